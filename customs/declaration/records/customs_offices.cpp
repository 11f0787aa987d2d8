/*
 * Describes customs offices, classifies their codes and tells whether an office plays a role at a
 * given moment. Each role method fills a TPytanieORole and hands it to PelniRole, which walks the
 * seasons of the office, then their periods of days and hours, then the roles listed there. One
 * single period has to satisfy the day, the hours and the role together. Received seasons enter
 * the same tree through PolaczDaneCUSOFFTIM110, which matches them by their two dates.
 */
#include "customs/declaration/records/customs_offices.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"

KLASA_DEF(TUrzadCelny);
KLASA_DEF(TDaneIE931);
KLASA_DEF(TCUSOFFTIM110);
LISTA_DEF(TListaCUSOFFTIM110);
KLASA_DEF(TCUSOFFTIMLIN111);
LISTA_DEF(TListaCUSOFFTIMLIN111);
KLASA_DEF(TCUSOFFROLCOM112);
LISTA_DEF(TListaCUSOFFROLCOM112);

// The number -1 stands for the object itself rather than one of its fields; other numbers are left
// to TObiekt. The three overrides below keep the same rule.
QString TDaneIE931::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Lista sezonów (okresów pracy urzędu)"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TCUSOFFTIM110::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Sezon pracy urzędu celnego"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TCUSOFFTIMLIN111::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Okres pracy urzędu w sezonie"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TCUSOFFROLCOM112::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Rola i rodzaj transportu"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

// ---- Texts and codes

static constexpr QStringView NieDotyczy = u"N/A";

static constexpr std::pair<QStringView, QStringView> SkrotyUrzedow[] = {
    {u"OC", u"Oddział Celny"}, {u"PC", u"Posterunek Celny"}, {u"UC", u"Urząd Celny"}};

// In the order of TTransportUC: the code of a declaration, and that of the list of offices.
static constexpr QStringView KodyTransportu[] = {u"1", u"2", u"3", u"4", u"7", u"8"};
// Indexed by TTransportUC, so tucLotniczy, which is 3, gives "AIR" here and "4" above. There is no
// entry for tucDowolny: test for it before indexing.
static constexpr QStringView TransportyRol[] = {u"P", u"V", u"R", u"AIR", u"PP", u"C"};

// Starts from the name and lets the city and street replace it while it is empty or "N/A",
// otherwise appends them after sep. The postcode is joined with a plain space, so it stays next to
// the city or name.
QString TUrzadCelny::OpisUC(QStringView sep) const {
    QString opis = NazwaUC();
    const auto dopisz = [&](const QString& czesc) {
        if (!czesc.isEmpty()) opis = opis.isEmpty() || opis == NieDotyczy ? czesc : opis + sep.toString() + czesc;
    };
    if (Miasto().compare(NazwaUC(), Qt::CaseInsensitive) != 0) dopisz(Miasto());
    if (!KodPoczt().isEmpty() && KodPoczt() != NieDotyczy) opis += u' ' + KodPoczt();
    dopisz(Ulica());
    return opis;
}

// Cuts as many characters as the full name has and puts the abbreviation there: "Posterunek Celny
// w Kole" loses 16 and becomes "PC w Kole".
QString TUrzadCelny::SkrocOpisUrzCelnego(const QString& opis) {
    for (const auto& [skrot, nazwa] : SkrotyUrzedow)
        if (opis.startsWith(skrot.front())) return skrot.toString() + opis.mid(nazwa.size());
    return opis;
}

// Trims first, so that leading spaces don't hide the abbreviation. "UC" is left as it stands,
// which means this does not reverse SkrocOpisUrzCelnego for such offices.
QString TUrzadCelny::RozwinOpisUrzCelnego(const QString& opis) {
    QString tekst = PrzytnijTekst(opis);
    for (const auto& [skrot, nazwa] : SkrotyUrzedow)
        if (skrot != u"UC" && tekst.startsWith(skrot)) return nazwa.toString() + tekst.sliced(skrot.size());
    return tekst;
}

TTransportUC TUrzadCelny::DajKodTransportuUC(QStringView kodRodzajuTransportu) {
    return TTransportUC(IndeksTekstuWTablicy(kodRodzajuTransportu, KodyTransportu, tucDowolny));
}

TTypUC TUrzadCelny::TypUC(QStringView kod) {
    // This has to come first: the tests below read characters 4 and 6, counted from 0, and rely on
    // the length the mask demands.
    if (!PasujeDoMaski(kod, u"XX000000")) return typZlyKodUC;
    if (!kod.startsWith(u"PL")) return typInnyUC;
    if (kod[4] != u'0' && kod.endsWith(u"00")) return typUCPL;
    if (kod.endsWith(u"0000")) return typICPL;
    // Codes ending in "00" with a non-zero character 4 are gone by now. "PL301010" has '1' at both
    // places and is typOCPL, while "PL301001" has '0' at place 6 and is typInnyUCPL.
    return kod[4] == u'0' || kod[6] == u'0' ? typInnyUCPL : typOCPL;
}

// ---- Roles and hours

namespace {

int Liczba(QStringView cyfry) { return SameCyfry(cyfry) ? cyfry.toInt() : 0; }

// A text that makes no valid date gives the default TDateTime instead of an error.
TDateTime DataSezonu(QStringView tekst) {
    return TryEncodeDate(Liczba(tekst.mid(0, 4)), Liczba(tekst.mid(4, 2)), Liczba(tekst.mid(6, 2)))
        .value_or(TDateTime());
}

int SekundaDnia(int godzina, int minuta, int sekunda = 0) { return (godzina * 60 + minuta) * 60 + sekunda; }

// Turns "0730" into (7 * 60 + 30) * 60 = 27000. Hour 24 is let through so that "2400" gives 86400,
// one second past 23:59:59, and can close a span at the end of the day. Hours above 24 and minutes
// above 59 count as 0.
int SekundaDnia(QStringView tekst) {
    const int godzina = Liczba(tekst.mid(0, 2));
    const int minuta = Liczba(tekst.mid(2, 2));
    return SekundaDnia(godzina <= 24 ? godzina : 0, minuta < 60 ? minuta : 0);
}

// One question put to all seasons of an office. The callers fill it by position, so the order of
// the fields must not change.
struct TPytanieORole {
    TTeksty Role;  // none: any
    bool SprawdzGodziny = {};
    TTransportUC Transport = {};
    TDateTime Chwila;

    bool WGodzinach(const QString& od, const QString& doGodziny) const {
        if (od.isEmpty() && doGodziny.isEmpty()) return false;  // no such span, not even at midnight
        const TCzesciCzasu czas = DecodeTime(Chwila);
        const int sekunda = SekundaDnia(czas.Godzina, czas.Minuta, czas.Sekunda);
        // Both ends belong to the span: with "1200" as its end, 12:00:00 is inside and 12:00:01 is
        // not.
        return sekunda >= SekundaDnia(od) && sekunda <= SekundaDnia(doGodziny);
    }

    bool WOkresie(const TCUSOFFTIMLIN111& okres) const {
        if (Chwila.Dni > 0) {
            // DayOfWeek counts from Sunday as 1, so Monday, 2, gives 7 % 7 + 1 = 1 and Sunday
            // gives 6 % 7 + 1 = 7.
            const int dzien = (DayOfWeek(Chwila) + 5) % 7 + 1;  // from Monday
            if (dzien < okres.DayInTheWeeBEGDA63()) return false;
            if (okres.GetMaWartosc(TCUSOFFTIMLIN111::nrDayInTheWeeENDDA66) && dzien > okres.DayInTheWeeENDDA66())
                return false;
        }
        return !SprawdzGodziny || WGodzinach(okres.OpeHouTimFirPerF64(), okres.OpeHouTimFirPerT65())
            || WGodzinach(okres.OpeHouTimSecPerF67(), okres.OpeHouTimSecPerT68());
    }

    bool Pasuje(const TCUSOFFROLCOM112& rola) const {
        if (!Role.empty() && !TekstWTablicy(rola.Rol70(), Role)) return false;
        const QString transport = rola.TraTyp71();
        // The test for tucDowolny above keeps this index within the array. A role with a blank or
        // "N/A" transport suits every means of transport.
        return Transport == tucDowolny || JestPusty(transport) || transport == NieDotyczy
            || transport == TransportyRol[Transport];
    }

    bool Pasuje(const TCUSOFFTIM110& sezon) const {
        for (const TCUSOFFTIMLIN111& okres : LubPusty(sezon.CUSOFFTIMLIN111LubNic())) {
            if (!WOkresie(okres)) continue;
            for (const TCUSOFFROLCOM112& rola : LubPusty(okres.CUSOFFROLCOM112LubNic()))
                if (Pasuje(rola)) return true;
        }
        return false;
    }
};

// Looks for a season in force that fits, and remembers the latest one on the way. Only when no
// season is in force can the latest one be stretched past its end.
bool PelniRole(const TUrzadCelny& urzad, const TPytanieORole& pytanie) {
    const auto daty = [](const TCUSOFFTIM110& sezon) { return std::pair(sezon.SeaStaDat60(), sezon.SeaEndDat61()); };
    const TDateTime dzien = pytanie.Chwila.Data();
    const TCUSOFFTIM110* ostatni = nullptr;
    bool bylSezon = false;
    for (const TCUSOFFTIM110& sezon : LubPusty(LubPusty(urzad.DaneIE931LubNic()).CUSOFFTIM110LubNic())) {
        // Pairs of yyyymmdd texts compare like the dates themselves. This must stay above the date
        // test, since the season to be extended is one that the test skips.
        if (!ostatni || daty(sezon) >= daty(*ostatni)) ostatni = &sezon;
        if (dzien.Dni != 0 && (DataSezonu(sezon.SeaStaDat60()) > dzien || DataSezonu(sezon.SeaEndDat61()) < dzien))
            continue;
        if (pytanie.Pasuje(sezon)) return true;
        bylSezon = true;
    }

    // The seasons of a new year may come a few days late.
    constexpr int DniPrzedluzenia = 4;
    // A season ending on 20231231 still serves on 4 January 2024 but not on the 5th. The start is
    // checked too, because a day before the season also finds none in force.
    return !bylSezon && ostatni && ostatni->SeaEndDat61().endsWith(u"1231")
        && dzien >= DataSezonu(ostatni->SeaStaDat60())
        && dzien.Dni <= DataSezonu(ostatni->SeaEndDat61()).Dni + DniPrzedluzenia && pytanie.Pasuje(*ostatni);
}

}  // namespace

bool TUrzadCelny::UrzadWyjscia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    return PelniRole(*this, {{u"DEP"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

bool TUrzadCelny::UrzadPrzeznaczenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    return PelniRole(*this, {{u"DES"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

bool TUrzadCelny::UrzadWprowadzenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    return PelniRole(*this, {{u"ENT"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

bool TUrzadCelny::UrzadWyprowadzenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    // Either of the two roles is enough.
    return PelniRole(*this, {{u"EXT", u"EIN"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

bool TUrzadCelny::UrzadTranzytowy(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    return PelniRole(*this, {{u"TRA"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

bool TUrzadCelny::UrzadWywozu(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const {
    return PelniRole(*this, {{u"EXP"}, sprawdzGodzinyPracy, rodzajTransportu, data});
}

// An empty list of roles accepts any, yet a period still has to hold at least one role to count,
// as Pasuje goes through them.
bool TUrzadCelny::WGodzinachPracyUC(TDateTime data) const { return PelniRole(*this, {{}, true, tucDowolny, data}); }

// A received season with the same two dates overwrites the data of the one here; others are
// inserted. Sorting comes first because the search by dates also supplies the place for inserting,
// which keeps the list in order.
void TListaCUSOFFTIM110::PolaczDaneCUSOFFTIM110(const TListaCUSOFFTIM110& sezony) {
    const std::vector<TStala> daty = {TCUSOFFTIM110::nrSeaStaDat60, TCUSOFFTIM110::nrSeaEndDat61};
    PosortujWgPol(daty);
    UsunObiekty(daty, {u"20150101", u"20161231"});
    for (const TCUSOFFTIM110& sezon : sezony) {
        const TZnalezione taki = WyszukajWgPol(sezon, daty);
        if (taki)
            (*this)[taki.Gdzie]->KopiujDane(sezon);
        else
            DopiszObiekt(sezon, taki.Gdzie);
    }
}
