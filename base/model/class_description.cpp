#include "base/model/class_description.h"

KLASA_DEF(TWlasciwosc);        // not registered: it is never stored
KLASA_DEF(TOpisKlasy);         // not registered: it is never stored
LISTA_DEF(TListaWlasciwosci);  // not registered: it is never stored

int TListaWlasciwosci::JestPoleONazwie(QStringView nazwa) const {
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if ((*this)[nr]->Nazwa().compare(nazwa, Qt::CaseInsensitive) == 0) return nr;
    return -1;
}

std::unique_ptr<TOpisKlasy> NowyOpisKlasy(const TKlasa& klasa) {
    auto opis = std::make_unique<TOpisKlasy>();
    TListaWlasciwosci& wlasciwosci = opis->ListaWlasciwosci();
    opis->SetNazwa(klasa.Nazwa().toString());
    opis->SetModul(klasa.Modul().toString());
    for (int nrPola = 0; nrPola <= klasa.OstatniePole(); ++nrPola) {
        TWlasciwosc& wlasciwosc = wlasciwosci.Dodaj();
        wlasciwosc.SetNazwa(klasa.Pole(nrPola).Nazwa.toString());
        wlasciwosc.Typ = &klasa.Pole(nrPola).Typ();
    }
    return opis;
}
