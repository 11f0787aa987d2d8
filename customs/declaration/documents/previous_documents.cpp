#include "customs/declaration/documents/previous_documents.h"
#include "base/text/line_operations.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/coded_entries.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/document_links.h"

KLASA_DEF(TSADDokumPoprz, WLASCIWOSC(DokumPowiaz), WLASCIWOSC(OpakZPola31SAD));
LISTA_DEF(TSADListaDokumPoprz);
LISTA_DEF(TListaWskSADDokumPoprz);
KLASA_DEF(TDaneDokumPoprzAIS);
KLASA_DEF(TSADDokumPoprzWPT);
LISTA_DEF(TSADListaDokPoprzWPT);

using TPoprz = TSADDokumPoprz;
using TPoprzWPT = TSADDokumPoprzWPT;

// ---- A document of the SAD

TWiazanieSkladDok* TSADDokumPoprz::DokumPowiaz() const { return RefDokumPowiaz(); }
void TSADDokumPoprz::SetDokumPowiaz(TWiazanieSkladDok* wiazanie) { SetRefDokumPowiaz(wiazanie); }
TSADOpakowanie* TSADDokumPoprz::OpakZPola31SAD() const { return RefOpakZPola31SAD(); }
void TSADDokumPoprz::SetOpakZPola31SAD(TSADOpakowanie* opakowanie) { SetRefOpakZPola31SAD(opakowanie); }

bool TSADDokumPoprz::MoznaPrzeniescDoP40WPT() const {
    return DokZZZIMlubMRN() || (Kategoria() == u"Z" && Kod() == u"EX");
}

bool TSADDokumPoprz::DokZZZIMlubMRN() const {
    return Kategoria() == u"Z" && (Kod() == u"MRN" || (Kod() == u"ZZZ" && Typ() == u"IM"));
}

double TSADDokumPoprz::DajMaseWkg() const {
    if (JM() == u"KGM") return Ilosc();
    return JM() == u"TNE" ? 1000 * Ilosc() : 0;
}

static const TPoleIntList& PozycjeDokumentu(const TPoprz& dok) {
    return LubPusty(LubPusty(dok.DaneDokPoprzAISLubNic()).ListaPozycjiLubNic());
}

QString TSADDokumPoprz::OpisPozycji() const {
    const TPoleIntList& pozycje = PozycjeDokumentu(*this);
    return pozycje.Rozmiar() == 0 ? QString() : u" ("_s + pozycje.OpisWartosci(u",", u"-") + u')';
}

void TSADDokumPoprz::DajKontekstEdycji(int& maxDlKod, int& kontekst) const {
    constexpr int KontekstECS = 4;
    const auto* sad = DajRodzica<TSADUE>();
    const bool ecs = !sad || sad->Kontekst().DoECS();
    maxDlKod = ecs ? 6 : 5;
    kontekst = ecs ? KontekstECS : 0;
}

void TSADDokumPoprz::SetBylyZmiany(int nrPola) {
    if (nrPola == nrJestWszedzie) NadajIDWszedzie(*this, nrJestWszedzie, nrIDDokPoprz);
}

void TSADDokumPoprz::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDDokPoprz && niepuste) UwzglednijUzytyID(IDDokPoprz());
}

// ---- Their list

void TSADListaDokumPoprz::PosortujDokumenty() {
    PosortujWgPol({TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer, TPoprz::nrJM});
}

TZnalezione TSADListaDokumPoprz::JestDokument(QStringView kategoria, QStringView kod) const {
    return WyszukajWgPol({TPoprz::nrKategoria, TPoprz::nrKod}, {kategoria, kod});
}

TZnalezione TSADListaDokumPoprz::JestDokument(QStringView kategoria, QStringView kod, QStringView typ) const {
    return WyszukajWgPol({TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp}, {kategoria, kod, typ});
}

TZnalezione TSADListaDokumPoprz::JestDokument(
    QStringView kategoria, QStringView kod, QStringView typ, QStringView numer) const {
    return WyszukajWgPol(
        {TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer}, {kategoria, kod, typ, numer});
}

TZnalezione TSADListaDokumPoprz::JestDokumentOKodzie(QStringView kod) const {
    return JestObiekt({TPoprz::nrKod}, {kod}, rlRozmLiterWazny);
}

bool TSADListaDokumPoprz::DajNumeryDokum(QStringView kategoria, TTeksty kody, bool zeruj, TStringList* lista) const {
    return DajNumeryWpisow(*this, TPoprz::nrNumer, zeruj, lista,
        [&](const TPoprz& dok) { return dok.Kategoria() == kategoria && TekstWTablicy(dok.Kod(), kody); });
}

void TSADListaDokumPoprz::ZliczDokumenty(int& liczbaPoprz, int& liczbaGosp) const {
    for (const TPoprz& dok : *this)
        ++(dok.ProcGosp() ? liczbaGosp : liczbaPoprz);
}

TSADDokumPoprz& TSADListaDokumPoprz::DajDokument(
    const QString& kategoria, const QString& kod, const QString& numer, const QString& typ) {
    return static_cast<TPoprz&>(DodajObiektGdyBrak(
        {TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer}, {kategoria, kod, typ, numer}));
}

TSADDokumPoprz& TSADListaDokumPoprz::WpiszDokumCLE(const QString& nrCLE, const QString& nrWCelinie, int nrWgTow) {
    const bool nowy = !JestDokumCLE(nrCLE);
    TPoprz& dok = DajDokument(u"Y"_s, u"CLE"_s, nrCLE);
    if (nowy) dok.SetNrVizovo(nrWCelinie);
    if (nrWgTow > 0) dok.DaneDokPoprzAIS().ListaPozycji().DodajWartoscGdyBrak(nrWgTow);
    return dok;
}

TSADDokumPoprz& TSADListaDokumPoprz::WpiszDokumMRN(const QString& nrVizovo, int nrWgTow) {
    TPoprz& dok = DajDokument(u"Z"_s, u"MRN"_s, nrVizovo);
    dok.DaneDokPoprzAIS().ListaPozycji().DodajWartoscGdyBrak(nrWgTow);
    return dok;
}

// A document has place for packages of one kind: others are left out.
static void DodajIlosciIOpakowania(TPoprz& dok, const TPoprz& dodawany) {
    if (dok.GetMaWartosc(TPoprz::nrIlosc))
        dok.SetIlosc(dok.Ilosc() + dodawany.Ilosc());
    else
        dok.KopiujDanePol(dodawany, {TPoprz::nrJM, TPoprz::nrIlosc}, tkpGdyZrodloNiepuste);

    const TSADOpakowanie& dodawane = LubPusty(dodawany.OpakowanieLubNic());
    if (!dok.GetMaWartosc(TPoprz::nrOpakowanie))
        dok.KopiujDanePol(dodawany, {TPoprz::nrOpakowanie});
    else if (dodawane.LiczbaOpak() > 0 && dodawane.RodzOpak() == dok.Opakowanie().RodzOpak())
        dok.Opakowanie().SetLiczbaOpak(dok.Opakowanie().LiczbaOpak() + dodawane.LiczbaOpak());
}

void TSADListaDokumPoprz::DolaczDokum(const TSADDokumPoprz& dok, bool wgFakt) {
    const auto inneZrodlo = [wgFakt](
                                const TPoprz& taki) { return taki.JestWszedzie() || taki.JestWgFaktur() != wgFakt; };
    const auto maTaSamaJednostke = [&](const TPoprz& taki) {
        return taki.JM() == dok.JM() || !taki.GetMaWartosc(TPoprz::nrIlosc) || !dok.GetMaWartosc(TPoprz::nrIlosc);
    };
    const TZnalezionyZakres takie = WyszukajZakres({TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer},
        {dok.Kategoria(), dok.Kod(), dok.Typ(), dok.Numer()});
    int gdzie = takie.GdziePocz;
    while (takie && gdzie <= takie.GdzieKon && !inneZrodlo(*(*this)[gdzie]) && !maTaSamaJednostke(*(*this)[gdzie]))
        ++gdzie;

    const bool nowy = !takie || gdzie > takie.GdzieKon;
    TPoprz& wlasny = nowy ? Dodaj(gdzie) : *(*this)[gdzie];
    if (nowy) {
        wlasny.KopiujDanePol(dok,
            {TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer, TPoprz::nrNrVizovo, TPoprz::nrProcGosp,
                TPoprz::nrDaneDokPoprzAIS, TPoprz::nrJM, TPoprz::nrIlosc, TPoprz::nrOpakowanie, TPoprz::nrDataDok,
                TPoprz::nrRefDokumPowiaz});
    } else {
        if (inneZrodlo(wlasny))
            wlasny.KopiujDanePol(dok, {TPoprz::nrJM, TPoprz::nrIlosc, TPoprz::nrOpakowanie});
        else
            DodajIlosciIOpakowania(wlasny, dok);
        wlasny.KopiujDanePol(dok, {TPoprz::nrDataDok, TPoprz::nrRefDokumPowiaz}, tkpGdyCelPusty);
        if (!dok.NrVizovo().isEmpty()) wlasny.SetNrVizovo(dok.NrVizovo());
        wlasny.ZerujDanePol({TPoprz::nrJestWszedzie, TPoprz::nrIDDokPoprz});
        if (wgFakt && !wlasny.JestWgFaktur()) wlasny.SetMaWartosc(TPoprz::nrDaneDokPoprzAIS, false);
        if (wlasny.GetMaWartosc(TPoprz::nrProcGosp)) wlasny.SetProcGosp(dok.ProcGosp());
        if (dok.GetMaWartosc(TPoprz::nrDaneDokPoprzAIS))
            wlasny.DaneDokPoprzAIS().ListaPozycji().DolaczDane(
                PozycjeDokumentu(dok), {.DuplikatyOk = false, .Posortowana = true});
    }
    wlasny.SetJestWgFaktur(wgFakt);
}

void TSADListaDokumPoprz::DodajDokumZFakt(const TSADListaDokumPoprz& dokumZFakt) {
    for (const TPoprz& dok : dokumZFakt)
        DolaczDokum(dok, true);
}

bool TSADListaDokumPoprz::ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujDokumenty(); });
}

bool TSADListaDokumPoprz::UsunDokum(const QString& kodDok, const QString& nrDok) {
    return UsunObiekty({TPoprz::nrKod, TPoprz::nrNumer}, {kodDok, nrDok}, rlRozmLiterWazny);
}

bool TSADListaDokumPoprz::UsunDokumWgKatIKodu(QStringView kategoria, QStringView kod) {
    return UsunObiekty({TPoprz::nrKategoria, TPoprz::nrKod}, {kategoria, kod}, rlRozmLiterWazny);
}

bool TSADListaDokumPoprz::UsunDokumCLE(bool doAIS) {
    const bool bylMRN = doAIS && UsunDokumWgKatIKodu(u"Z", u"MRN");
    return UsunDokumWgKatIKodu(u"Y", u"CLE") || bylMRN;
}

bool TSADListaDokumPoprz::UsunDokumZZZlubMRN(const TSADDokumPoprz& dokum) {
    return dokum.Kod() == u"MRN"
        && UsunObiekty({TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrNumer},
            {dokum.Kategoria(), dokum.Kod(), dokum.Numer()}, rlRozmLiterWazny);
}

bool TSADListaDokumPoprz::UsunWszystkieDokZZZIMlubMRN() {
    return UsunObiektyWgFun([this](int nr) { return (*this)[nr]->DokZZZIMlubMRN(); });
}

// ---- The transit form

bool TSADDokumPoprzWPT::DokMRNEkspWymagObslugiwTranz(QStringView kodDok, QStringView nrDok, QStringView uc) {
    constexpr int DlugoscRoku = 2, DlugoscKoduUC = 8;
    return TekstWTablicy(kodDok, {u"EX", u"EU"}) && (JestPusty(uc) || nrDok.mid(DlugoscRoku, DlugoscKoduUC) != uc);
}

int TSADDokumPoprzWPT::DajKontekstSlow() const {
    const auto* sad = DajRodzica<TSADUE>();
    return sad && sad->Kontekst().SADDoDakosy() ? KontekstSlownikaDakosy : 0;
}

void TSADDokumPoprzWPT::SetBylyZmiany(int nrPola) {
    if (nrPola == nrJestWszedzieWPT) NadajIDWszedzie(*this, nrJestWszedzieWPT, nrIDDokPoprzWPT);
}

void TSADDokumPoprzWPT::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDDokPoprzWPT && niepuste) UwzglednijUzytyID(IDDokPoprzWPT());
}

// A date of 0 is no date.
static int PorownajDokumentyWPT(const TObiektBazowy& jeden, const TObiektBazowy& drugi) {
    if (const int wynik = jeden.PorownajWgPol(
            drugi, {TPoprzWPT::nrKodDok, TPoprzWPT::nrNrDok, TPoprzWPT::nrUwagiDok}, rlRozmLiterWazny))
        return wynik;
    const TDateTime data = static_cast<const TPoprzWPT&>(jeden).DataDokWPT(),
                    inna = static_cast<const TPoprzWPT&>(drugi).DataDokWPT();
    return (data > inna) - (data < inna);
}

static void WpiszKlucz(
    TPoprzWPT& dok, const QString& kod, const QString& numer, TDateTime dataDok, const QString& uwagi) {
    dok.SetKodDok(kod);
    dok.SetNrDok(numer);
    if (!TSADListaDokPoprzWPT::DokMozeMiecUwagiIDate(kod)) return;
    dok.SetUwagiDok(uwagi);
    if (dataDok.Dni != 0) dok.SetDataDokWPT(dataDok);
}

static void OznaczWgFaktur(TPoprzWPT& dok) {
    dok.ZerujDanePol({TPoprzWPT::nrJestWszedzieWPT, TPoprzWPT::nrIDDokPoprzWPT});
    dok.SetWgFakturWPT(true);
}

bool TSADListaDokPoprzWPT::DokMozeMiecUwagiIDate(QStringView kod) { return TekstWTablicy(kod, {u"EU", u"EX", u"ZZZ"}); }

void TSADListaDokPoprzWPT::PosortujDokumenty() { PosortujWgFun(PorownajDokumentyWPT); }

TZnalezione TSADListaDokPoprzWPT::JestDokument(
    const QString& kod, const QString& numer, TDateTime dataDok, const QString& uwagi) const {
    TPoprzWPT wzor;
    WpiszKlucz(wzor, kod, numer, dataDok, uwagi);
    return JestDokument(wzor);
}

TZnalezione TSADListaDokPoprzWPT::JestDokument(const TSADDokumPoprzWPT& dok) const {
    return DokMozeMiecUwagiIDate(dok.KodDok()) ? WyszukajWgFun(dok, PorownajDokumentyWPT)
                                               : WyszukajWgPol(dok, {TPoprzWPT::nrKodDok, TPoprzWPT::nrNrDok});
}

TZnalezione TSADListaDokPoprzWPT::JestDokumentOKodzie(QStringView kod) const {
    return WyszukajWgPol({TPoprzWPT::nrKodDok}, {kod});
}

TSADDokumPoprzWPT& TSADListaDokPoprzWPT::DajDokument(
    const QString& kod, const QString& numer, TDateTime dataDok, const QString& uwagi) {
    const TZnalezione taki = JestDokument(kod, numer, dataDok, uwagi);
    if (!taki) WpiszKlucz(Dodaj(taki.Gdzie), kod, numer, dataDok, uwagi);
    return *(*this)[taki.Gdzie];
}

void TSADListaDokPoprzWPT::DolaczDokumenty(const TSADListaDokPoprzWPT& dokumenty) {
    for (const TPoprzWPT& dok : dokumenty)
        if (const TZnalezione taki = JestDokument(dok); !taki) DopiszObiekt(dok, taki.Gdzie);
}

void TSADListaDokPoprzWPT::DodajDokumZFakt(const TSADListaDokumPoprz& dokumZFakt) {
    for (const TPoprz& dok : dokumZFakt)
        if (dok.MoznaPrzeniescDoP40WPT()) OznaczWgFaktur(DajDokument(u"ZZZ"_s, dok.Numer(), dok.DataDok()));
}

void TSADListaDokPoprzWPT::DodajDokWPTZFakt(const TSADListaDokPoprzWPT& dokWPTZFakt) {
    for (const TPoprzWPT& dok : dokWPTZFakt)
        OznaczWgFaktur(DajDokument(dok.KodDok(), dok.NrDok(), dok.DataDokWPT(), dok.UwagiDok()));
}

bool TSADListaDokPoprzWPT::ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujDokumenty(); });
}

bool TSADListaDokPoprzWPT::UsunDokum(const QString& kod, const QString& numer) {
    return UsunObiekty({TPoprzWPT::nrKodDok, TPoprzWPT::nrNrDok}, {kod, numer}, rlRozmLiterWazny);
}

bool TSADListaDokPoprzWPT::UsunDokumOKodach(TTeksty kody) {
    return UsunWpisyWgKodu(*this, TPoprzWPT::nrKodDok, [kody](QStringView kod) { return TekstWTablicy(kod, kody); });
}

bool TSADListaDokPoprzWPT::UsunDokumOKodach(const TStringList& kody) {
    return UsunWpisyWgKodu(*this, TPoprzWPT::nrKodDok, [&](QStringView kod) { return JestNaLiscie(kod, &kody); });
}
