#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"
#include "persistence/facade/document_errors.h"

void TKontrolaKomunikatu::Gdy(bool jestBlad, QStringView blad) {
    if (jestBlad) Dodaj(blad.toString());
}

void TKontrolaKomunikatu::Gdy(bool jestBlad, QStringView wzor, TStale dane) {
    if (jestBlad) Dodaj(Format(wzor, dane));
}

void TKontrolaKomunikatu::Wymagaj(const TObiekt& obiekt, TTablica<TBrak> braki) {
    for (const TBrak& brak : braki)
        Gdy(!obiekt.GetMaWartosc(brak.NrPola), brak.Blad);
}

void TKontrolaKomunikatu::WymagajTekstu(const TObiekt& obiekt, TTablica<TBrak> braki) {
    for (const TBrak& brak : braki)
        Gdy(JestPusty(obiekt.GetTekstowo(brak.NrPola)), brak.Blad);
}

bool TKontrolaKomunikatu::Wynik(bool pokaz, bool pytaj, TStringList* zewnListaBledow) const {
    if (Bledy.Count() == 0) return true;
    if (zewnListaBledow) zewnListaBledow->AddStrings(Bledy);
    return pokaz && PokazBledyDokumentu(Bledy, pytaj);
}

bool KtorysMaPole(const TListaBazowa& lista, int nrPola) {
    return KtorysElement(lista, [&](const TObiektBazowy& element) { return element.GetMaWartosc(nrPola); });
}

bool KtoremusBrakPola(const TListaBazowa& lista, int nrPola) {
    return KtorysElement(lista, [&](const TObiektBazowy& element) { return !element.GetMaWartosc(nrPola); });
}

void SprawdzSrodekTransportu(TKontrolaKomunikatu& kontrola, const QString& rodzaj, const QString& znaki,
    const QString& kraj, QStringView bladZnakow) {
    if (rodzaj.isEmpty()) return kontrola.Dodaj(u"brak rodzaju transportu"_s);
    if (ZnakWTablicy(rodzaj, u"57"))
        kontrola.Gdy(!znaki.isEmpty(), u"dla typów transportu \"5\" i \"7\" znaków transportu nie podaje się");
    else
        kontrola.Gdy(znaki.isEmpty(), u"dla typów transportu innych niż \"5\" i \"7\" należy podać znaki transportu");
    kontrola.Gdy(rodzaj == u"3" && !ZnakiZDozwolonych(znaki), bladZnakow);
    kontrola.Gdy(ZnakWTablicy(rodzaj, u"257") && !kraj.isEmpty(),
        u"dla typów transportu \"2\", \"5\" i \"7\" kraju transportu nie podaje się");
}

void SprawdzKodINumerDokumPoprz(TKontrolaKomunikatu& kontrola, const QString& kod, const QString& nr) {
    kontrola.Gdy(kod.isEmpty(), u"brak kodu dokumentu poprzedniego");
    kontrola.Gdy(kod == u"355" && !SprawdzFormatNrDokumPoprz(nr),
        u"Numer%s musi być podany w formacie \"Nr MRN PDS\"/\"Nr towaru z PDS\", np. 10PL351010P0000218/5", {u""});
}
