#include "customs/declaration/documents/box44_documents.h"
#include "base/text/line_operations.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/coded_entries.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/rules/common_rules.h"

KLASA_DEF(TSADDokumPola44, WLASCIWOSC(DokumPowiaz));
LISTA_DEF(TSADListaDokumPola44);
LISTA_DEF(TListaWskSADDokumPola44);
KLASA_DEF(TSADDokWymagWPT);
LISTA_DEF(TSADListaDokWymagWPT);
KLASA_DEF(TDaneDokPola44, WLASCIWOSC(SADDokumPola44), WLASCIWOSC(SADInfoDodWPT));
LISTA_DEF(TListaDanychDokPola44);

using TDok = TSADDokumPola44;
using TDokWPT = TSADDokWymagWPT;

static QString OpisDokumentu(
    const QString& kod, const QString& numer, bool wszedzie, const QString& druk, const QString& uwagi) {
    QString opis = u"     Kod: "_s + kod + u"\r   Numer: "_s + numer + u"\rWszędzie: "_s + TakLubNie(wszedzie);
    if (!druk.isEmpty()) opis += u"\r  Drukuj: "_s + druk;
    if (!uwagi.isEmpty()) opis += u"\r   Uwagi: "_s + uwagi;
    return opis;
}

// ---- A document of the SAD

TWiazanieSkladDok* TSADDokumPola44::DokumPowiaz() const { return RefDokumPowiaz(); }
void TSADDokumPola44::SetDokumPowiaz(TWiazanieSkladDok* wiazanie) { SetRefDokumPowiaz(wiazanie); }

bool TSADDokumPola44::DrukowanyNaSAD() const { return DrukujNa() == dnWszystko || DrukujNa() == dnSAD; }

QString TSADDokumPola44::OpisKodINumer() const {
    return JestPusty(NrDokum()) ? KodDokum() : KodDokum() + u'-' + NrDokum();
}

QString TSADDokumPola44::OpisTekstowy() const {
    return OpisDokumentu(KodDokum(), NrDokum(), Wszedzie(), OpisMiejscaDrukuInfo(DrukujNa()), UwagiDokum());
}

void TSADDokumPola44::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDDokum);
}

void TSADDokumPola44::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDDokum && niepuste) UwzglednijUzytyID(IDDokum());
}

// ---- Their list

static int PorownajDokumenty(const TObiektBazowy& jeden, const TObiektBazowy& drugi) {
    if (const int wynik = jeden.PorownajWgPol(
            drugi, {TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrJmDokum, TDok::nrUwagiDokum}, rlRozmLiterWazny))
        return wynik;
    if (const int wynik = static_cast<const TDok&>(jeden).DrukujDate() - static_cast<const TDok&>(drugi).DrukujDate())
        return wynik;
    return jeden.PorownajWgPol(drugi, {TDok::nrDataDokum});
}

void TSADListaDokumPola44::PosortujDokumenty() { PosortujWgFun(PorownajDokumenty); }

void TSADListaDokumPola44::KopiujSortowanePola(const TSADDokumPola44& skad, TSADDokumPola44& gdzie) {
    gdzie.KopiujDanePol(skad,
        {TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrJmDokum, TDok::nrUwagiDokum, TDok::nrDrukDaty, TDok::nrDataDokum,
            TDok::nrRefDokumPowiaz});
}

TZnalezione TSADListaDokumPola44::JestDokument(const TSADDokumPola44& dok) const {
    return WyszukajWgFun(dok, PorownajDokumenty);
}

TZnalezione TSADListaDokumPola44::JestDokument(QStringView kod, QStringView numer) const {
    return WyszukajWgPol({TDok::nrKodDokum, TDok::nrNrDokum}, {kod, numer});
}

TZnalezione TSADListaDokumPola44::JestDokument(QStringView kod, QStringView numer, QStringView jmDokum) const {
    return WyszukajWgPol({TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrJmDokum}, {kod, numer, jmDokum});
}

TZnalezione TSADListaDokumPola44::JestDokumentOKodzie(QStringView kod) const {
    return WyszukajWgPol({TDok::nrKodDokum}, {kod});
}

TZnalezione TSADListaDokumPola44::JestDokumentOKodach(TTeksty kody) const {
    for (const QStringView kod : kody)
        if (const TZnalezione taki = JestDokumentOKodzie(kod)) return taki;
    return {};
}

TZnalezione TSADListaDokumPola44::JestTylkoJedenDokOKodzie(QStringView kod) const {
    const TZnalezionyZakres takie = SaDokumOKodzie(kod);
    return {takie && takie.GdziePocz == takie.GdzieKon, takie.GdziePocz};
}

TZnalezionyZakres TSADListaDokumPola44::SaDokumOKodzie(QStringView kod) const {
    return WyszukajZakres({TDok::nrKodDokum}, {kod});
}

QString TSADListaDokumPola44::DajNumerDokum(QStringView kodDok) const {
    for (const TDok& dokument : *this)
        if (dokument.KodDokum() == kodDok) return dokument.NrDokum();
    return {};
}

bool TSADListaDokumPola44::DajNumeryDokumOKodzie(QStringView kodDok, TStringList& numery, bool zeruj) const {
    return DajNumeryDokum({kodDok}, zeruj, &numery);
}

bool TSADListaDokumPola44::DajNumeryDokum(TTeksty kody, bool zeruj, TStringList* lista) const {
    return DajNumeryWpisow(
        *this, TDok::nrNrDokum, zeruj, lista, [kody](const TDok& dok) { return TekstWTablicy(dok.KodDokum(), kody); });
}

TSADDokumPola44* TSADListaDokumPola44::DajDokument(
    const QString& kod, const QString& numer, bool pominBezNumeru, bool* dodano) {
    if (dodano) *dodano = false;
    if (pominBezNumeru && numer.isEmpty()) return nullptr;
    return &static_cast<TDok&>(DodajObiektGdyBrak(
        {TDok::nrKodDokum, TDok::nrNrDokum}, {kod, numer}, rlRozmLiterWazny, rsRosnaco, nullptr, dodano));
}

bool TSADListaDokumPola44::DolaczDokum(const TSADDokumPola44& dok, bool wgFakt) {
    const TZnalezione taki = JestDokument(dok);
    if (!taki) {
        TDok& nowy = Dodaj(taki.Gdzie);
        KopiujSortowanePola(dok, nowy);
        nowy.KopiujDanePol(dok, {TDok::nrBrakujacy, TDok::nrDrukujNa, TDok::nrBezUwag, TDok::nrIloscDokum});
        if (wgFakt) nowy.SetWgFaktur(true);
        return true;
    }
    TDok& wlasny = *(*this)[taki.Gdzie];
    const bool inneZrodlo = wlasny.WgFaktur() != wgFakt;
    const bool przejety = wlasny.Wszedzie() || inneZrodlo;
    if (przejety) wlasny.ZerujDanePol({TDok::nrWszedzie, TDok::nrIDDokum, TDok::nrIloscDokum});
    if (inneZrodlo) wlasny.WpiszTrueLubZeruj(TDok::nrWgFaktur, wgFakt);
    if (dok.DokumPowiaz() && !wlasny.DokumPowiaz()) wlasny.SetDokumPowiaz(dok.DokumPowiaz());
    if (dok.IloscDokum() == 0) return przejety;
    wlasny.SetIloscDokum(wlasny.IloscDokum() + dok.IloscDokum());
    return true;
}

void TSADListaDokumPola44::DodajDokumZFakt(const TSADListaDokumPola44& dokumZFakt, const TStringList* pominKody) {
    for (const TDok& dok : dokumZFakt)
        if (!JestNaLiscie(dok.KodDokum(), pominKody)) DolaczDokum(dok, true);
}

bool TSADListaDokumPola44::ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujDokumenty(); });
}

bool TSADListaDokumPola44::UsunDokum(const QString& kodDok, const QString& nrDok) {
    return UsunObiekty({TDok::nrKodDokum, TDok::nrNrDokum}, {kodDok, nrDok}, rlRozmLiterWazny);
}

bool TSADListaDokumPola44::UsunDokumOKodach(TTeksty kody) {
    return UsunWpisyWgKodu(*this, TDok::nrKodDokum, [kody](QStringView kod) { return TekstWTablicy(kod, kody); });
}

bool TSADListaDokumPola44::UsunDokumOKodach(const TStringList& kody) {
    return UsunWpisyWgKodu(*this, TDok::nrKodDokum, [&](QStringView kod) { return JestNaLiscie(kod, &kody); });
}

bool TSADListaDokumPola44::UsunDokumPrzesylek() {
    return UsunWpisyWgKodu(*this, TDok::nrKodDokum, JestKodDokumPrzesylki);
}

void TSADListaDokumPola44::ZliczDokumWymag(int& zwykle, int& brakujace, const TStringList* pominKody) const {
    zwykle = brakujace = 0;
    for (const TDok& dok : *this)
        if (dok.DrukowanyNaSAD() && !JestNaLiscie(dok.KodDokum(), pominKody)) ++(dok.Brakujacy() ? brakujace : zwykle);
}

int TSADListaDokumPola44::IleDokumBezBrakuj() const {
    int zwykle = 0, brakujace = 0;
    ZliczDokumWymag(zwykle, brakujace);
    return zwykle;
}

bool TSADListaDokumPola44::SaBrakujace() const { return JestObiekt({TDok::nrBrakujacy}, {true}).Jest; }

void TSADListaDokumPola44::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikDokumentow = 34;
    WczytajBrakujaceOpisyDla(*this, SlownikDokumentow, TDok::nrKodDokum, TDok::nrOpisKodu, sad);
}

// ---- The transit form

QString TSADDokWymagWPT::OpisTekstowy() const { return OpisDokumentu(Kod(), Nr(), Wszedzie(), {}, Uwagi()); }

void TSADDokWymagWPT::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDDokum);
}

void TSADDokWymagWPT::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDDokum && niepuste) UwzglednijUzytyID(IDDokum());
}

void TSADListaDokWymagWPT::PosortujDokumenty() { PosortujWgPol({TDokWPT::nrKod, TDokWPT::nrNr}); }

TZnalezione TSADListaDokWymagWPT::JestDokumWPT(QStringView kod) const { return WyszukajWgPol({TDokWPT::nrKod}, {kod}); }

TZnalezione TSADListaDokWymagWPT::JestDokumWPT(QStringView kod, QStringView numer) const {
    return WyszukajWgPol({TDokWPT::nrKod, TDokWPT::nrNr}, {kod, numer});
}

TZnalezionyZakres TSADListaDokWymagWPT::SaDokumOKodzie(QStringView kod) const {
    return WyszukajZakres({TDokWPT::nrKod}, {kod});
}

bool TSADListaDokWymagWPT::DajNumeryDokum(TTeksty kody, bool zeruj, TStringList* lista) const {
    return DajNumeryWpisow(
        *this, TDokWPT::nrNr, zeruj, lista, [kody](const TDokWPT& dok) { return TekstWTablicy(dok.Kod(), kody); });
}

TSADDokWymagWPT& TSADListaDokWymagWPT::DajDokumWPT(const QString& kod, const QString& numer) {
    return static_cast<TDokWPT&>(DodajObiektGdyBrak({TDokWPT::nrKod, TDokWPT::nrNr}, {kod, numer}));
}

void TSADListaDokWymagWPT::DolaczDokum(const TSADDokWymagWPT& dok, bool wgFakt) {
    TDokWPT& wlasny = DajDokumWPT(dok.Kod(), dok.Nr());
    wlasny.ZerujDanePol({TDokWPT::nrWszedzie, TDokWPT::nrIDDokum});
    if (wlasny.Uwagi().isEmpty()) wlasny.SetUwagi(dok.Uwagi());
    wlasny.KopiujDanePol(dok, {TDokWPT::nrDataDokWPT}, tkpGdyCelPusty);
    wlasny.SetWgFaktur(wgFakt);
}

void TSADListaDokWymagWPT::DodajDokumZFakt(const TSADListaDokWymagWPT& dokumZFakt, const TStringList* pominKody) {
    for (const TDokWPT& dok : dokumZFakt)
        if (!JestNaLiscie(dok.Kod(), pominKody)) DolaczDokum(dok, true);
}

bool TSADListaDokWymagWPT::ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujDokumenty(); });
}

bool TSADListaDokWymagWPT::UsunDokum(const QString& kodDok, const QString& nrDok) {
    return UsunObiekty({TDokWPT::nrKod, TDokWPT::nrNr}, {kodDok, nrDok}, rlRozmLiterWazny);
}

bool TSADListaDokWymagWPT::UsunDokumOKodach(TTeksty kody) {
    return UsunWpisyWgKodu(*this, TDokWPT::nrKod, [kody](QStringView kod) { return TekstWTablicy(kod, kody); });
}

bool TSADListaDokWymagWPT::UsunDokumOKodach(const TStringList& kody) {
    return UsunWpisyWgKodu(*this, TDokWPT::nrKod, [&](QStringView kod) { return JestNaLiscie(kod, &kody); });
}

bool TSADListaDokWymagWPT::UsunDokumPrzesylek() {
    return UsunWpisyWgKodu(*this, TDokWPT::nrKod, JestKodDokumPrzesylkiWPT);
}

int TSADListaDokWymagWPT::ZliczDokWymWPT(const TStringList* pominKody) const {
    int ile = 0;
    for (const TDokWPT& dok : *this)
        ile += !JestNaLiscie(dok.Kod(), pominKody);
    return ile;
}

void TSADListaDokWymagWPT::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikDokumentowWPT = 90;
    WczytajBrakujaceOpisyDla(*this, SlownikDokumentowWPT, TDokWPT::nrKod, TDokWPT::nrOpisKodu, sad);
}

TSADDokumPola44* TDaneDokPola44::SADDokumPola44() const { return WskSADDokumPola44(); }
TSADInfoDodWPT* TDaneDokPola44::SADInfoDodWPT() const { return WskSADInfoDodWPT(); }
