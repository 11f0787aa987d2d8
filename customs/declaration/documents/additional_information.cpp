#include "customs/declaration/documents/additional_information.h"
#include "base/text/line_operations.h"
#include "base/text/text_fields.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/coded_entries.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/rules/common_rules.h"

KLASA_DEF(TSADInfoDod);
LISTA_DEF(TSADListaInfoDod);
LISTA_DEF(TSADListaWskInfoDod);
KLASA_DEF(TSADInfoDodWPT, WLASCIWOSC(OpisBezKodu));
LISTA_DEF(TSADListaInfoDodWPT);

using TInfo = TSADInfoDod;
using TInfoWPT = TSADInfoDodWPT;

QString OpisMiejscaDrukuInfo(int drukujNa) {
    return DajZTablicyTekstow({u"na SAD i WPR1", u"tylko na WPR1", u"tylko na SAD"}, drukujNa, u"?").toString();
}

// Entries of a code that may repeat stand as they were added: a new one goes behind the last of them.
static TZnalezione SzukajPowtarzalnego(
    const TListaBazowa& lista, int poleKodu, int poleTekstu, QStringView kod, QStringView tekst) {
    if (const TZnalezione taki = lista.JestObiekt({poleKodu, poleTekstu}, {kod, tekst}, rlRozmLiterWazny)) return taki;
    const TZnalezionyZakres zKodem = lista.WyszukajZakres({poleKodu}, {kod});
    return {false, zKodem ? zKodem.GdzieKon + 1 : zKodem.GdziePocz};
}

// ---- The SAD

int TSADInfoDod::MaxDlInfDod(bool sprPrzekroczenieDl) const {
    const int limit = TOperSADu::MaxDlInfDodSADu(DajRodzica<TSADUE>());
    return sprPrzekroczenieDl ? limit : std::max(limit, int(TekstInfo().size()));
}

QString TSADInfoDod::OpisTekstowy() const {
    const QString opis = u"     Kod: "_s + KodInfo() + u"\rWszędzie: "_s + TakLubNie(Wszedzie()) + u"\r  Drukuj: "_s
        + OpisMiejscaDrukuInfo(DrukujNa());
    return opis + (TekstInfo().isEmpty() ? QString() : u"\r\""_s + TekstInfo() + u'"');
}

void TSADInfoDod::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDInfo);
}

void TSADInfoDod::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDInfo && niepuste) UwzglednijUzytyID(IDInfo());
}

bool TSADListaInfoDod::KodPowtarzalny(QStringView kod) const {
    return TekstWTablicy(kod,
        {u"3PL04", u"3PL13", u"Y913", u"1PL03", u"0PL05", u"0PL06", u"0PL07", u"0PL08", u"0PL09", u"0PL10", u"4PL06",
            u"00700"});
}

// Entries of a code that may repeat keep their order.
void TSADListaInfoDod::PosortujInfDod() {
    std::ranges::stable_sort(FObiekty, [](const TObiektBazowy* a, const TObiektBazowy* b) {
        return a->PorownajWgPol(*b, {TInfo::nrKodInfo}, rlRozmLiterWazny) < 0;
    });
}

TZnalezione TSADListaInfoDod::TakaInfDodJuzJest(QStringView kod, QStringView tekst) const {
    return KodPowtarzalny(kod) ? SzukajPowtarzalnego(*this, TInfo::nrKodInfo, TInfo::nrTekstInfo, kod, tekst)
                               : JestInfDodOKodzie(kod);
}

TZnalezione TSADListaInfoDod::JestInfDodOKodzie(QStringView kod) const {
    return WyszukajWgPol({TInfo::nrKodInfo}, {kod});
}

bool TSADListaInfoDod::JestInfDodOKodach(TTeksty kody) const {
    return std::ranges::any_of(kody, [this](QStringView kod) { return JestInfDodOKodzie(kod).Jest; });
}

bool TSADListaInfoDod::DodajInfoGdyBrak(const QString& kod, const QString& tekst, int* gdzie) {
    const TZnalezione taka = TakaInfDodJuzJest(kod, tekst);
    if (!taka) Dodaj(taka.Gdzie).WpiszDane({TInfo::nrKodInfo, TInfo::nrTekstInfo}, {kod, tekst});
    if (gdzie) *gdzie = taka.Gdzie;
    return !taka;
}

void TSADListaInfoDod::DolaczInfoDod(const TSADInfoDod& info, bool wgFakt) {
    int gdzie = 0;
    DodajInfoGdyBrak(info, &gdzie);
    TInfo& wlasna = *(*this)[gdzie];
    if (wgFakt && info.TekstInfo().isEmpty() && !wlasna.TekstInfo().isEmpty()) return;  // the entry keeps its text
    wlasna.ZerujDanePol({TInfo::nrWszedzie, TInfo::nrIDInfo});
    wlasna.KopiujDanePol(info, {TInfo::nrTekstInfo, TInfo::nrDrukujNa});
    wlasna.SetWgFaktur(wgFakt);
}

void TSADListaInfoDod::DodajInfoDodZFakt(const TSADListaInfoDod& infoDod) {
    for (const TInfo& info : infoDod)
        DolaczInfoDod(info, true);
}

bool TSADListaInfoDod::ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujInfDod(); });
}

bool TSADListaInfoDod::UsunInfoDod(QStringView kod, QStringView tekst) {
    return KodPowtarzalny(kod) ? UsunObiekty({TInfo::nrKodInfo, TInfo::nrTekstInfo}, {kod, tekst}, rlRozmLiterWazny)
                               : UsunInfDodOKodzie(kod);
}

bool TSADListaInfoDod::UsunInfDodOKodzie(QStringView kod) {
    return UsunObiekty({TInfo::nrKodInfo}, {kod}, rlRozmLiterWazny);
}

bool TSADListaInfoDod::UsunDokumOKodach(const TStringList& kody) {
    return UsunWpisyWgKodu(*this, TInfo::nrKodInfo, [&](QStringView kod) { return JestNaLiscie(kod, &kody); });
}

void TSADListaInfoDod::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikInformacji = 36;
    WczytajBrakujaceOpisyDla(*this, SlownikInformacji, TInfo::nrKodInfo, TInfo::nrOpisKoduInfo, sad);
}

// ---- The transit form

bool TSADInfoDodWPT::KodPowtarzalny() const { return TekstWTablicy(Kod(), {u"CAL", u"DG2", u"WGN"}); }
QString TSADInfoDodWPT::TekstLubNrGwar() const { return JestCAL() ? LubPusty(DaneCALLubNic()).NrGwar() : Tekst(); }

void TSADInfoDodWPT::DajDaneInfoDodDoUsun(QString& kod, QString& tekstLubNrGwar) const {
    kod = Kod();
    tekstLubNrGwar = TekstLubNrGwar();
}

QString TSADInfoDodWPT::OpisTekstowyBezKodu() const {
    if (JestCAL()) {
        const TSADDaneCAL& dane = LubPusty(DaneCALLubNic());
        return Format(u"%.2f %s %s", {dane.Kwota(), dane.Waluta(), dane.NrGwar()});
    }
    if (Kod() == u"DG0" || Kod() == u"DG1")
        return (WywozZUE() ? u"(wywóz z UE) "_s : u"(wywóz z "_s + KrajWywozu() + u") "_s) + Tekst();
    return Kod() == u"WGN" ? u"Wagony: "_s + Tekst() : Tekst();
}

QString TSADInfoDodWPT::OpisTekstowy() const { return PrzytnijTekst(Kod() + u' ' + OpisTekstowyBezKodu()); }

void TSADInfoDodWPT::ZmienIDInfoJesliJest() {
    if (!WszedzieWPT()) return;
    UsunFlageWszedzie();
    SetWszedzieWPT(true);
}

void TSADInfoDodWPT::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzieWPT) NadajIDWszedzie(*this, nrWszedzieWPT, nrIDInfoWPT);
}

void TSADInfoDodWPT::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDInfoWPT && niepuste) UwzglednijUzytyID(IDInfoWPT());
}

static int PorownajInfoWPT(const TObiektBazowy& jedna, const TObiektBazowy& druga) {
    const auto &a = static_cast<const TInfoWPT&>(jedna), &b = static_cast<const TInfoWPT&>(druga);
    const int wynik = a.Kod().compare(b.Kod());
    return wynik ? wynik : a.TekstLubNrGwar().compare(b.TekstLubNrGwar());
}

void TSADListaInfoDodWPT::PosortujInfoDodWPT() { PosortujWgFun(PorownajInfoWPT); }

TZnalezione TSADListaInfoDodWPT::TakaInfDodWPTJuzJest(const TSADInfoDodWPT& info) const {
    if (!info.KodPowtarzalny()) return JestInfDodWPT(info.Kod());
    if (info.Kod() == u"WGN")
        return SzukajPowtarzalnego(*this, TInfoWPT::nrKod, TInfoWPT::nrTekst, info.Kod(), info.Tekst());
    return WyszukajWgFun(info, PorownajInfoWPT);
}

TZnalezione TSADListaInfoDodWPT::JestInfDodWPT(QStringView kod) const {
    return WyszukajWgPol({TInfoWPT::nrKod}, {kod});
}

bool TSADListaInfoDodWPT::DodajInfDodWPTGdyBrak(const QString& kod, const QString& tekst, int* gdzie) {
    auto nowa = NowyObiekt<TInfoWPT>({TInfoWPT::nrKod, TInfoWPT::nrTekst}, {kod, tekst});
    const TZnalezione taka = TakaInfDodWPTJuzJest(*nowa);
    if (!taka) DodajObiekt(std::move(nowa), taka.Gdzie);
    if (gdzie) *gdzie = taka.Gdzie;
    return !taka;
}

TSADInfoDodWPT& TSADListaInfoDodWPT::DajInfDodWPT(const QString& kod, const QString& tekst) {
    int gdzie = 0;
    DodajInfDodWPTGdyBrak(kod, tekst, &gdzie);
    return *(*this)[gdzie];
}

void TSADListaInfoDodWPT::DolaczInfoDodWPT(const TSADInfoDodWPT& info, bool wgFakt) {
    const TZnalezione taka = TakaInfDodWPTJuzJest(info);
    TInfoWPT& wlasna = taka ? *(*this)[taka.Gdzie] : Dodaj(taka.Gdzie);
    if (wgFakt && info.Tekst().isEmpty() && !wlasna.Tekst().isEmpty()) return;
    wlasna.UsunFlageWszedzie();
    wlasna.KopiujDanePol(
        info, {TInfoWPT::nrKod, TInfoWPT::nrWywozZUE, TInfoWPT::nrKrajWywozu, TInfoWPT::nrTekst, TInfoWPT::nrDaneCAL});
    wlasna.SetWgFaktur(wgFakt);
}

void TSADListaInfoDodWPT::DodajInfoDodWPTZFakt(const TSADListaInfoDodWPT& infoDod) {
    for (const TInfoWPT& info : infoDod)
        DolaczInfoDodWPT(info, true);
}

bool TSADListaInfoDodWPT::ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujInfoDodWPT(); });
}

bool TSADListaInfoDodWPT::UsunInfoDod(const QString& kod, const QString& tekstLubNrGwar) {
    TInfoWPT wzor;
    wzor.SetKod(kod);
    if (wzor.JestCAL())
        wzor.DaneCAL().SetNrGwar(tekstLubNrGwar);
    else
        wzor.SetTekst(tekstLubNrGwar);
    const TZnalezione taka = TakaInfDodWPTJuzJest(wzor);
    if (taka) UsunObiekt(taka.Gdzie);
    return taka.Jest;
}

bool TSADListaInfoDodWPT::UsunDokumOKodach(const TStringList& kody) {
    return UsunWpisyWgKodu(*this, TInfoWPT::nrKod, [&](QStringView kod) { return JestNaLiscie(kod, &kody); });
}

void TSADListaInfoDodWPT::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikInformacjiWPT = 39;
    WczytajBrakujaceOpisyDla(*this, SlownikInformacjiWPT, TInfoWPT::nrKod, TInfoWPT::nrOpisKoduInfoWPT, sad);
}
