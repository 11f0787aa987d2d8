#include "services/dictionary.h"

LISTA_DEF(TListaPozycja);
KLASA_DEF(TSlownikBazowy);
KLASA_DEF(TSlownik);
KLASA_DEF(TDaneFiltraSlownikow);
KLASA_DEF(TDanePlugSlowniki);

namespace {

// It leaves the reader from any depth.
struct EKoniecOdczytu : QVException {
    EKoniecOdczytu() : QVException(u"przerwano odczyt słownika"_s) {}
};

}  // namespace

void TListaPozycja::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    if (!PoOdczyciePozycji) return TListaTyp::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (GetIleObiektow() > 1) SkrocListe(1);
    TPozycja& pozycja = ListaPusta() ? Dodaj() : *Pozycja(0);
    pozycja.ZerujDaneBezZwalniania();
    pozycja.WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (!PoOdczyciePozycji(pozycja)) throw EKoniecOdczytu();
}

void TListaPozycja::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) try {
    TListaTyp::WczytajXMLCalosc(odczytywacz);
} catch (const EKoniecOdczytu&) {
    // The caller has seen enough.
}

void TSlownik::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) try {
    TSlownikBazowy::WczytajXMLCalosc(odczytywacz);
} catch (const EKoniecOdczytu&) {
    // The caller has seen enough.
}

void TSlownik::ZerujDane() {
    if (PozycjaLubNic() && PozycjaLubNic()->PoOdczyciePozycji)
        ZerujDaneBezZwalniania();
    else
        TSlownikBazowy::ZerujDane();
}

bool TSlownik::PoprawTrescPolPozycji() {
    bool zmiana = false;
    for (TPozycja& pozycja : Pozycja())
        zmiana = pozycja.PoprawTrescPol() || zmiana;
    return zmiana;
}
