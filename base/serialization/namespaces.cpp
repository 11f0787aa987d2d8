#include "base/serialization/namespaces.h"
#include <algorithm>

KLASA_DEF(TPrzestrzNazwXML);       // not registered: it is never stored
LISTA_DEF(TListaPrzestrzNazwXML);  // not registered: it is never stored

void TListaPrzestrzNazwXML::DodajPrzestrzen(const TObiekt& obiekt, bool zapisAttr, bool zapisElem) {
    const QString nazwa = obiekt.PrzestrzenNazwXML();
    if (nazwa.isEmpty()) return;
    const auto zPrefiksem = [](TFormDefaultXML forma) { return EfektywnaFormaXML(forma) == fdxQualified; };
    auto& przestrzen = static_cast<TPrzestrzNazwXML&>(
        DodajObiektGdyBrak({TPrzestrzNazwXML::nrPrzestrzen}, {nazwa}, rlRozmLiterNiewazny));
    if (!przestrzen.Qualified())
        przestrzen.SetQualified((zapisElem && zPrefiksem(obiekt.ElemFormDefaultXML()))
            || (zapisAttr && zPrefiksem(obiekt.AttrFormDefaultXML())));
    const QString prefiks = obiekt.PrefPrzestrzNazwXML();
    if (!prefiks.isEmpty()) przestrzen.SetPrefiks(StringNaPolskiAnsi(prefiks));
}

TPrzestrzNazwXML* TListaPrzestrzNazwXML::DajPrzestrzen(const QString& przestrzen) const {
    if (przestrzen.isEmpty()) return nullptr;
    const TZnalezione taka = WyszukajWgPol({TPrzestrzNazwXML::nrPrzestrzen}, {przestrzen}, rlRozmLiterNiewazny);
    return taka ? (*this)[taka.Gdzie] : nullptr;
}

QByteArray TListaPrzestrzNazwXML::DajPrefiksPrzestrzNazw(const QString& przestrzen) const {
    const TPrzestrzNazwXML* taka = DajPrzestrzen(przestrzen);
    return taka ? taka->Prefiks() : QByteArray();
}

TObslugaZapisuDanych::TObslugaZapisuDanych(const TObiekt& korzen, TStale pola, bool zapisz, int maxNrPola)
    : FKorzen(&korzen), FZapisz(zapisz), FMaxNrPola(maxNrPola) {
    for (const TStala& pole : pola) {
        if (pole.Rodzaj() != vtInteger) ZglosBladFmt(u"%s: Błędny typ indeksu", {u"OBW"});
        const int nrPola = pole.Wartosc().JakoInteger();
        if (korzen.PoleNiepuste(nrPola)) FPola.push_back(nrPola);
    }
    std::ranges::sort(FPola);
}

bool TObslugaZapisuDanych::operator()(const TObiekt& obiekt, int nrPola) const {
    return &obiekt != FKorzen || (nrPola <= FMaxNrPola && std::ranges::binary_search(FPola, nrPola) == FZapisz);
}
