#include "base/model/lists/text_list_field.h"
#include "base/model/memory.h"
#include "base/text/line_operations.h"

KLASA_DEF(TListaTekstowPola);  // not registered: a base of others
KLASA_DEF(TPoleStrList);
KLASA_DEF(TPoleWideStrList);

QString TListaTekstowPola::TekstowoElemNr(int nrElem) const {
    return nrElem >= 0 && nrElem < Wartosc.Count() ? Wartosc[nrElem] : QString();
}

bool TListaTekstowPola::DolaczWartosc(const TObiektBazowy& obiekt, int nrPola, TJakDolaczyc) {
    const int przedtem = Wartosc.Count();
    const auto* rodzic = Jako<TObiekt>(&obiekt);
    const auto* lista = Jako<TListaWartBazowa>(&obiekt);
    if (rodzic && nrPola >= 0) {
        Wartosc.Add(rodzic->GetTekstowoWide(nrPola));
    } else if (lista) {
        const int ile = lista->IleWartosci();  // it may be this list
        for (int nr = 0; nr < ile; ++nr)
            Wartosc.Add(lista->TekstowoElemNr(nr));
    } else {
        Wartosc.Add(obiekt.GetJakoString());
    }
    return Wartosc.Count() > przedtem;
}

// The lines come in anew, since a sorted list may have to order them again.
void TListaTekstowPola::UsunZnakiSterujZPol(bool) {
    const TJednaZmiana zmiana(Wartosc);
    TStringList linie;
    linie.AddStrings(Wartosc);
    Wartosc.Clear();
    for (int nr = 0; nr < linie.Count(); ++nr)
        Wartosc.AddObject(UsunZnakiSterujace(linie[nr]), linie.Objects(nr));
}

void TListaTekstowPola::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych&) {
    const TJednaZmiana zmiana(Wartosc);
    Wartosc.Clear();
    if (const auto* lista = dynamic_cast<const TListaTekstowPola*>(&zrodlo)) {
        Wartosc.AddStrings(lista->Wartosc);
    } else {
        DolaczWartosc(zrodlo);  // related classes may use one number for different kinds
    }
}

TVariant TPoleStrList::VariantowoElemNr(int nrElem) const {
    return nrElem >= 0 && nrElem < Wartosc.Count() ? TVariant(Wartosc[nrElem]) : TVariant::Null();
}

TVariant TPoleWideStrList::VariantowoElemNr(int nrElem) const {
    return nrElem >= 0 && nrElem < Wartosc.Count() ? TVariant::Szeroki(Wartosc[nrElem]) : TVariant::Null();
}

QString TPoleStrList::OpisTekstowy() const { return PolaczTekstyListy(Wartosc, u", ", true, true); }
QString TPoleWideStrList::OpisTekstowy() const { return ZlaczWiersze(Wartosc.Text()); }

qint64 TPoleStrList::ZajmowanaPamiec() const {
    return TListaTekstowPola::ZajmowanaPamiec() + PamiecListyTekstow(Wartosc);
}
qint64 TPoleWideStrList::ZajmowanaPamiec() const {
    return TListaTekstowPola::ZajmowanaPamiec() + PamiecListyWide(Wartosc);
}

static int PorownajLinie(const TStringList& a, const TStringList& b, const TOpcjePorownania& opcje, auto porownaj) {
    if (a.Count() != b.Count()) return a.Count() > b.Count() ? 1 : -1;
    for (int nr = 0; nr < a.Count(); ++nr)
        if (const int wynik = porownaj(a[nr], b[nr], opcje.RozmLiter, opcje.LocaleID)) return wynik;
    return 0;
}

int TPoleStrList::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const auto* lista = dynamic_cast<const TListaTekstowPola*>(&inny);
    if (!lista) return PorownajZInnymRodzajem(inny, &porownywacz);
    return PorownajLinie(Wartosc, lista->Wartosc, porownywacz.Opcje, PorownajTekstyWgOpcji);
}

int TPoleWideStrList::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const auto* lista = dynamic_cast<const TListaTekstowPola*>(&inny);
    if (!lista) return PorownajZInnymRodzajem(inny, &porownywacz);
    return PorownajLinie(Wartosc, lista->Wartosc, porownywacz.Opcje, PorownajWideWgOpcji);
}
