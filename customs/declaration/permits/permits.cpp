/*
 * Works out whether a permit is valid on a day, which of its goods codes covers given goods, and
 * whether that code demands a PWD. The goods codes are kept sorted by code and then by kind of
 * declaration, and the lookups search by halves for the code itself, then for the code with its
 * TARIC part. If neither is there, they walk back from that place over the shorter codes of the
 * same chapter. Hours of the office, kind of declaration and omitted codes filter the candidates.
 * The order has to be in place before any lookup, either by an earlier sort or by the
 * posortujKodyCN parameter.
 */
#include "customs/declaration/permits/permits.h"
#include "base/text/line_operations.h"
#include "customs/codes/declaration_types.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/document_links.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

// Each KLASA or LISTA in the header has its counterpart here, so a new type is added in both
// places.
KLASA_DEF(TPozwolenieProcUpr);
LISTA_DEF(TListaPozwolenProcUpr);
KLASA_DEF(TBazaKodCNPozwProcUpr);
KLASA_DEF(TKodCNPozwProcUpr);
LISTA_DEF(TListaKodowCNPozwProcUpr);
KLASA_DEF(TDanePozwProcUpr);
KLASA_DEF(TSADLokalizacjaPozwProcUpr);
LISTA_DEF(TSADListaLokalizacjiPozwProcUpr);
KLASA_DEF(TDaneFiltraPozwProcUpr);

using TKodCN = TKodCNPozwProcUpr;

void TDaneFiltraPozwProcUpr::UstawOpcjeList(int nrPola) {
    // Letter case counts here, so two GUIDs that differ only in case both stay. The other lists
    // get their options from the base class.
    if (nrPola == nrListaGUIDyFirm) return UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterWazny);
    TQVDaneFiltraBazowe::UstawOpcjeList(nrPola);
}

bool JestKodWSlowniku84(const QString& kod, TDateTime data) {
    constexpr int Slownik84 = 84;
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    return slowniki && slowniki->JestKod(Slownik84, kod, data);
}

// ---- Kinds of clearance

void TDanePozwProcUpr::UstawOpcjeList(int nrPola) {
    if (nrPola == nrProceduryPoprzPWD) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

bool TDanePozwProcUpr::OdprawaWymagaPWD(int typOdprawy, bool pozaGodzUC) {
    // Type 2 demands a PWD outside the hours but not within them, while type 6 demands it at any
    // time.
    return pozaGodzUC ? LiczbaWTablicy(typOdprawy, {2, 5, 6}) : typOdprawy == 6;
}

bool TDanePozwProcUpr::OdprawaWGodzUC(int typOdprawy) { return LiczbaWTablicy(typOdprawy, {2, 3}); }

// ---- Goods codes

void TKodCN::UstawOpcjeList(int nrPola) {
    if (nrPola == nrProceduryPoprzPWD || nrPola == nrPomijaneKodyCN)
        UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

bool TKodCN::PomijanyKodCN(QStringView kodCN) const {
    // An item omits every code that begins with it: "84714" omits "84714100". Empty items are
    // passed over, because every text begins with an empty one and the whole entry would stop
    // working.
    return AnyString(LubPusty(PomijaneKodyCNLubNic()).Wartosc,
        [kodCN](const QString& poczatek) { return !poczatek.isEmpty() && kodCN.startsWith(poczatek); });
}

bool TKodCN::PomijanyKodLokalizacji(QStringView kodLokalizacji) const {
    // Unlike the goods codes, a location is omitted only by its whole code, in either letter case.
    return AnyString(LubPusty(PomijaneKodyLokLubNic()).Wartosc,
        [kodLokalizacji](const QString& kod) { return kodLokalizacji.compare(kod, Qt::CaseInsensitive) == 0; });
}

// The fields and the letter case have to agree with those used in the searches, or the search by
// halves would miss entries.
void TListaKodowCNPozwProcUpr::PosortujKodyCNPozw() {
    // Sorting swaps equal entries, and the first that fits is the answer.
    if (!ListaMaPosortowanie({TKodCN::nrKodCN, TKodCN::nrTypKodu}, {rsRosnaco}, rlRozmLiterNiewazny))
        PosortujWgPol({TKodCN::nrKodCN, TKodCN::nrTypKodu}, {rsRosnaco}, rlRozmLiterNiewazny);
}

// "Any" covers itself, import and export, but the relation goes one way: an import entry does not
// cover a question about "any".
static bool TypObejmuje(int typKodu, int typ) { return typKodu == typ || (typKodu == tkpDowolny && typ < tkpTranzyt); }

static bool GodzinyPasuja(const TKodCN& kod, bool pozaGodzUC, bool wGodzUC) {
    // Throws out an entry limited to the other hours. An entry without a limit passes, and with
    // both flags false every entry does.
    return !(pozaGodzUC && kod.TylkoWGodzUC()) && !(wGodzUC && kod.TylkoPozaGodzUC());
}

TZnalezione TListaKodowCNPozwProcUpr::JestTakiKodCNPozw(const TKodCN& kodCNPozw, const TKodCN* roznyOdKodCNPozw) const {
    constexpr int PierwszyBlednyTyp = 252;
    const auto zakres = WyszukajZakres({TKodCN::nrKodCN}, {kodCNPozw.KodCN()}, rlRozmLiterNiewazny);
    if (!zakres) return {false, zakres.GdziePocz};
    const int typ = kodCNPozw.TypKodu();
    // Reached only when the code is already on the list. Kinds above transit but below this bound
    // raise no error and collide with nothing, since the loop does not run for them.
    if (typ >= PierwszyBlednyTyp) ZglosBladFmt(u"nieznany typ kodu CN pozwolenia: %d", {typ});

    for (int nr = zakres.GdziePocz; nr <= zakres.GdzieKon && typ <= tkpTranzyt; ++nr) {
        const TKodCN& inny = *(*this)[nr];
        // Asked both ways, because a new import entry collides with a stored "any" one just as a
        // new "any" entry does with a stored import one.
        const bool wspolnyTyp = TypObejmuje(inny.TypKodu(), typ) || TypObejmuje(typ, inny.TypKodu());
        // The exception is compared by address, so an entry being edited does not collide with
        // itself while an equal copy of it does.
        if (&inny != roznyOdKodCNPozw && wspolnyTyp
            && GodzinyPasuja(inny, kodCNPozw.TylkoPozaGodzUC(), kodCNPozw.TylkoWGodzUC()))
            return {true, nr};
    }
    return {false, zakres.GdziePocz};
}

static TTypKoduCNPozw TypKoduDla(bool sadImport, bool sadEksport, bool sadTranzyt) {
    // The first true flag wins; with none set the kind is "any".
    return sadImport ? tkpImport : sadEksport ? tkpEksport : sadTranzyt ? tkpTranzyt : tkpDowolny;
}

bool TListaKodowCNPozwProcUpr::JestKodCNNaPozw(const QString& kodCN, QStringView typSADu) const {
    const TTypKoduCNPozw typ = TypKoduDla(JestTypSADuHdoK(typSADu), JestTypSADuAdoE(typSADu), JestTypSADuF(typSADu));
    const auto zakres = WyszukajZakres({TKodCN::nrKodCN}, {kodCN}, rlRozmLiterNiewazny);
    // A type of declaration outside import, export and transit finds nothing, even among the
    // entries for "any".
    if (typ == tkpDowolny || !zakres) return false;
    // Only entries found under the given code count here; there is no walk back to shorter ones as
    // in DajKodCNPozwProcUpr.
    for (int nr = zakres.GdziePocz; nr <= zakres.GdzieKon; ++nr) {
        const TKodCN& kod = *(*this)[nr];
        if (kod.KodCN().startsWith(kodCN) && !kod.PomijanyKodCN(kodCN) && TypObejmuje(kod.TypKodu(), typ)) return true;
    }
    return false;
}

QString TListaKodowCNPozwProcUpr::OpisTekstowy() const {
    TPoleInt64List liczby;
    for (const TKodCN& kod : *this) {
        bool liczba = false;
        const qint64 wartosc = kod.KodCN().toLongLong(&liczba);
        // A leading zero would be lost in a number, so such a code is not counted as one. 64 bits
        // are needed: 8471300010 does not fit in 32.
        if (liczba && !kod.KodCN().startsWith(u'0')) liczby.DodajWartosc(wartosc);
    }
    liczby.PosortujWartosci();
    // Sorted as numbers only if every code became one: 85 comes before 8471300010. A single code
    // such as 0101 makes the whole list appear as text in its own order.
    const QString opis = liczby.Rozmiar() == GetIleObiektow()
        ? liczby.ListaWartosci(u", ")
        : DajListeWartPola(TKodCN::nrKodCN, {.Separator = u", "_s});
    return opis.isEmpty() ? u"brak"_s : opis;
}

// ---- The permit

bool TPozwolenieProcUpr::PozwolenieGospodarcze() const { return TekstWTablicy(TypPozw(), {u"1PG1", u"1PG2", u"C601"}); }

bool TPozwolenieProcUpr::PozwProcUprWazneNa(TDateTime data, bool proceduraUszlachetnianiaLubSkladowania) const {
    // A missing date leaves that side open. The start binds economic permits too; only the end is
    // relaxed for them.
    if (GetMaWartosc(nrWazneOd) && data < WazneOd()) return false;
    const bool poTerminie = GetMaWartosc(nrWazneDo) && data.Data() > WazneDo();  // its last day counts whole
    return !poTerminie || (PozwolenieGospodarcze() && !proceduraUszlachetnianiaLubSkladowania);
}

void TPozwolenieProcUpr::PosortujKodyCN() { KodyCN().DaneKodCNPozwProcUpr().PosortujKodyCNPozw(); }

// A code may have several entries, such as one for the hours of the office and one for all others.
template<class TTest>
static TKodCN* SzukajWZakresie(const TListaKodowCNPozwProcUpr& kody, const TZnalezionyZakres& zakres, TTest test) {
    // Both ends of the range belong to it.
    for (int nr = zakres.GdziePocz; nr <= zakres.GdzieKon; ++nr)
        if (test(*kody[nr])) return kody[nr];
    return nullptr;
}

// Shorter codes stand before the place where a longer one was looked for, within the same chapter of the tariff.
template<class TTest>
static TKodCN* SzukajWstecz(const TListaKodowCNPozwProcUpr& kody, int przed, const QString& kodCN, TTest test) {
    // A beginning sorts before the codes that continue it, so going back meets the longest one
    // first: for 84713000 that is 847130, then 8471, then 84. The walk stops at another chapter,
    // and also at an entry of one digit. The code needs at least two characters, which both
    // callers check beforehand.
    for (int nr = przed - 1; nr >= 0 && kody[nr]->KodCN().startsWith(QStringView(kodCN).first(2)); --nr)
        if (test(*kody[nr])) return kody[nr];
    return nullptr;
}

TKodCN* TPozwolenieProcUpr::DajKodCNPozwProcUpr(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC,
    bool posortujKodyCN, bool sadImport, bool sadEksport, bool sadTranzyt, bool tylkoWGodzUC) {
    constexpr int DlugoscZTaric = 10;
    if (kodCN.size() < 2) return nullptr;
    if (posortujKodyCN) PosortujKodyCN();
    const TListaKodowCNPozwProcUpr& kody = KodyCN().DaneKodCNPozwProcUpr();
    const int typ = TypKoduDla(sadImport, sadEksport, sadTranzyt);
    const QString pelny = kodCN + kodTaric;

    const auto wTychGodzinach = [&](const TKodCN& kod) { return GodzinyPasuja(kod, pozaGodzUC, tylkoWGodzUC); };

    auto takie = kody.WyszukajZakres({TKodCN::nrKodCN, TKodCN::nrTypKodu}, {kodCN, typ}, rlRozmLiterNiewazny);
    // This second search also sets the starting point of the walk back. The place for the full
    // code lies behind an entry of the same code for "any", as that kind has the lowest number, so
    // the walk can still find it.
    if (!takie) takie = kody.WyszukajZakres({TKodCN::nrKodCN, TKodCN::nrTypKodu}, {pelny, typ}, rlRozmLiterNiewazny);
    // Once the code is there for this very kind, its entries decide alone: if none suits the
    // hours, the answer is null and shorter codes are not tried. Omitted codes are not looked at
    // here.
    if (takie) return SzukajWZakresie(kody, takie, wTychGodzinach);

    // With 8471 omitting 84714, the goods 84714100 pass over that entry and get 84. The comparison
    // with the full code lets 84715000 with TARIC 10 find an entry 8471500010 kept for "any".
    return SzukajWstecz(kody, takie.GdziePocz, kodCN, [&](const TKodCN& kod) {
        const bool obejmuje = kodCN.startsWith(kod.KodCN()) || (pelny.size() == DlugoscZTaric && kod.KodCN() == pelny);
        return obejmuje && wTychGodzinach(kod) && TypObejmuje(kod.TypKodu(), typ) && !kod.PomijanyKodCN(pelny);
    });
}

bool TPozwolenieProcUpr::PozwProcUprMaKodCN(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC,
    bool posortujKodyCN, bool sadImport, bool sadEksport, bool sadTranzyt, bool tylkoWGodzUC) {
    // A permit without goods codes accepts all goods, whereas KodCNWymagaPWD answers false for it.
    return !SaKodyCNPozwolenia()
        || DajKodCNPozwProcUpr(
            kodCN, kodTaric, pozaGodzUC, posortujKodyCN, sadImport, sadEksport, sadTranzyt, tylkoWGodzUC);
}

bool TPozwolenieProcUpr::KodCNWymagaPWD(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC, int zglPrzedst,
    bool posortujKodyCN, const QString& kodProcP37Cz1, const QString& kodProcPoprz) {
    if (kodCN.size() < 2 || !SaKodyCNPozwolenia()) return false;
    if (posortujKodyCN) PosortujKodyCN();
    const TListaKodowCNPozwProcUpr& kody = KodyCN().DaneKodCNPozwProcUpr();
    const QString pelny = kodCN + kodTaric;

    // There are two separate grounds: the obligation, which depends on the hours and on who lodges
    // the declaration, and the previous procedure, which does not. After 51 under 40, the list may
    // hold either 51 or 4051.
    const auto wymaga = [&](const TKodCN& kod, bool wTychGodzinach) {
        if (wTychGodzinach && kod.ObowiazekPWD() && (kod.PrzedstPWD() == 0 || kod.PrzedstPWD() == zglPrzedst))
            return true;
        const TStringList& procedury = LubPusty(kod.ProceduryPoprzPWDLubNic()).Wartosc;
        return !kodProcPoprz.isEmpty()
            && (procedury.IndexOf(kodProcPoprz) >= 0 || procedury.IndexOf(kodProcP37Cz1 + kodProcPoprz) >= 0);
    };
    // The kind of declaration plays no part in this search, so import and export entries of a code
    // are judged together.
    auto takie = kody.WyszukajZakres({TKodCN::nrKodCN}, {kodCN}, rlRozmLiterNiewazny);
    if (!takie) takie = kody.WyszukajZakres({TKodCN::nrKodCN}, {pelny}, rlRozmLiterNiewazny);
    // A single entry holds at any hour.
    const bool jedyny = takie.GdziePocz == takie.GdzieKon;
    if (takie)
        return SzukajWZakresie(kody, takie, [&](const TKodCN& kod) {
            return (jedyny || GodzinyPasuja(kod, pozaGodzUC, !pozaGodzUC)) && wymaga(kod, true);
        });

    // Here the hours limit only the obligation, so an entry for other hours can still demand a PWD
    // by its procedures. The walk also goes on past an entry that demands nothing, until a shorter
    // code does or the chapter ends.
    return SzukajWstecz(kody, takie.GdziePocz, kodCN, [&](const TKodCN& kod) {
        return kodCN.startsWith(kod.KodCN()) && !kod.PomijanyKodCN(pelny)
            && wymaga(kod, kod.TylkoPozaGodzUC() == pozaGodzUC || kod.TylkoWGodzUC() != pozaGodzUC);
    });
}

QString TPozwolenieProcUpr::OpisPozwolenia(bool kodyCNTez) const {
    const QString maska = u"YYYY-MM-DD"_s;
    QString opis = Format(u"nr %s, typ %s, ważne od %s do %s",
        {NumerPozw(), TypPozw(), WgMaski(nrWazneOd, maska), WgMaski(nrWazneDo, maska)});
    // Both levels may be missing; an empty list then stands in, and the description ends with
    // "brak".
    if (kodyCNTez)
        opis += u", kody CN:\r"_s + LubPusty(LubPusty(KodyCNLubNic()).DaneKodCNPozwProcUprLubNic()).OpisTekstowy();
    return opis;
}
