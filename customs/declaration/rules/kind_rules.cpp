/*
 * Answers questions about a declaration from its type, kind, procedure and positions. The queries
 * read the declaration through sad() at each call and keep nothing themselves; where positions
 * matter, PierwszyTaki looks for one that meets a condition, and finding it or not decides the
 * answer. The few methods that write either change the additional information 1PL05 or clear the
 * fee data. The checks of goods codes ask the tariff service about a given day.
 */
#include "customs/declaration/rules/kind_rules.h"
#include "base/model/class_kernel.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/set.h"
#include "services/interfaces/tariff.h"

QString TRegulyRodzaju::DajTypSADuNaPodstProc(QStringView procedura, QStringView proceduraPoprz) {
    const auto jest = [procedura](TTeksty kody) { return TekstWTablicy(procedura, kody); };
    if (jest({u"10", u"11", u"23"})) return u"A"_s;
    if (jest({u"76", u"77"})) return u"B"_s;
    // Only here does the previous procedure matter: 31 after 71 gives D, 31 after 10 gives C.
    if (jest({u"31"})) return TekstWTablicy(proceduraPoprz, {u"71", u"78"}) ? u"D"_s : u"C"_s;
    if (jest({u"21", u"22"})) return u"E"_s;
    if (jest({u"01", u"02", u"07", u"40", u"41", u"42", u"43", u"45", u"48", u"49", u"61", u"63", u"68"}))
        return u"H"_s;
    if (jest({u"51", u"53", u"54", u"91", u"92"})) return u"I"_s;
    return jest({u"71", u"78"}) ? u"J"_s : QString();
}

bool TRegulyRodzaju::JestPowiadomieniem() const {
    return sad().Kontekst().JestWpisemDoRejestru() && !sad().Kontekst().JestTypu(u"GHIJK");
}

bool TRegulyRodzaju::JestDokumentemUzup() const {
    return sad().Kontekst().RodzajSADu() == rsadUzupelniajacy || ZnakWTablicy(sad().Kontekst().Dekl2(), u"XYZ");
}

bool TRegulyRodzaju::Zbiorczy() const {
    // The first position may be missing; the null pointer then makes the answer no.
    const TSADPozycjaSADu* pierwsza = sad().Pozycje()[0];
    return pierwsza && pierwsza->JestP37Szczegoly(u"0PL"_s);
}

bool TRegulyRodzaju::OpakowaniaWymagane() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    return sad().P4ListyTowarowe() == 0
        && (kontekst.JestTypu(u"ACDEFHI") || (kontekst.JestTypu(u"G") && kontekst.DoPUESC()));
}

bool TRegulyRodzaju::OpakowaniaNieDoObl() const { return sad().Kontekst().JestTypu(u"J"); }

bool TRegulyRodzaju::PodlegaSprawdzP40Objecia() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    // For an entry in the register only export decides, and the kind of the declaration is not
    // looked at.
    if (kontekst.JestWpisemDoRejestru()) return kontekst.SADTypuEksport();
    return kontekst.RodzajSADu() == rsadZwykly || kontekst.RodzajSADu() == rsadUzupelniajacy;
}

bool TRegulyRodzaju::DoliczajMatPowierz() const {
    return sad().Kontekst().JestTypu(u"C") && sad().P37ProceduraCz1() == u"31";
}
bool TRegulyRodzaju::ProceduraUszlachetnianiaLubSkladowania() const {
    return TekstWTablicy(sad().P37ProceduraCz1(), {u"51", u"54", u"71", u"76", u"77"});
}
bool TRegulyRodzaju::NieLaczRoznychJednMiary() const {
    return TekstWTablicy(sad().P37ProceduraCz1(), {u"21", u"31", u"51", u"53", u"71"});
}
int TRegulyRodzaju::MaxIleDokPoprzEkspGosp() const { return sad().Kontekst().DoPUESC() ? 999 : 99; }
bool TRegulyRodzaju::NieSprawdzajSADu() const { return sad().DataSADu() < EncodeDate(2019, 8, 1); }

bool TRegulyRodzaju::DrukujPole23() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.DrukujKursWal()) return true;
    // Without an explicit wish to print the rate, the box is printed when the declaration date
    // differs from the date in box 54, unless the type is one of those listed.
    return kontekst.DataDekl() != LubPusty(sad().P54MiejsceDataLubNic()).Data() && !kontekst.JestTypu(u"BDFGJK");
}

QString TRegulyRodzaju::DajNazDokWPR1() const {
    if (sad().Kontekst().JestWPR1()) return u"WPR1"_s;
    return sad().Kontekst().JestCOM7() ? u"COM7"_s : QString();
}

bool TRegulyRodzaju::CzyJestTowarMilitarny() const {
    return !sad().Kontekst().GrupujRecznie()
        && PierwszyTaki(sad().Pozycje(), [](TSADPozycjaSADu& pozycja) { return pozycja.SaTowaryMilitarne(false); });
}

bool TRegulyRodzaju::BrakCRNWPozycjach() const {
    // A declaration without positions gives true as well, since no position with a CRN is found.
    return !PierwszyTaki(
        sad().Pozycje(), [](const TSADPozycjaSADu& pozycja) { return !pozycja.CRNPozycji().isEmpty(); });
}

bool TRegulyRodzaju::JestPozZObliczeniaTaryfyDostepne() const {
    return PierwszyTaki(sad().Pozycje(), [](TSADPozycjaSADu& pozycja) { return pozycja.ObliczeniaTaryfyDostepne(); });
}

QString TRegulyRodzaju::DajProcSADu() const {
    const QString wnioskowana = sad().P37ProceduraCz1();
    // Two spaces hold the place of a missing first part, so that the second part stays in columns
    // three and four: 40 and 00 give 4000.
    return (wnioskowana.isEmpty() ? u"  "_s : wnioskowana) + LubPusty(sad().Pozycje()[0]).P37ProceduraCz2();
}

QString TRegulyRodzaju::DajProcSADuCz2() const {
    QString wspolna;
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        // Leading positions without a previous procedure are passed over, but an empty one after a
        // filled one counts as a difference. So empty, 00, 00 gives 00, while 00, empty, 00 gives
        // an empty text.
        if (wspolna.isEmpty())
            wspolna = pozycja.P37ProceduraCz2();
        else if (pozycja.P37ProceduraCz2() != wspolna)
            return {};
    }
    return wspolna;
}

bool TRegulyRodzaju::MusiWystapic1PL05() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.DoAIS() || kontekst.RodzajSADu() != rsadUzupelniajacy || !kontekst.SADTypuImport()) return false;
    // The entry is needed only when the date of the entry in the register is known.
    if (kontekst.DataWpisuWRej() == TDateTime() || ZnakWTablicy(kontekst.Dekl2(), u"XY")) return false;
    const auto zwalniajacy = [](const TSADDokumPola44& dokument) {
        return TekstWTablicy(dokument.KodDokum(), {u"7SP7", u"1PG4"});
    };
    // One position is enough to release the whole declaration, either by its previous procedure or
    // by a document with one of the two codes. With no positions nothing releases it, and the
    // answer is true.
    return !PierwszyTaki(sad().Pozycje(), [&](const TSADPozycjaSADu& pozycja) {
        return TekstWTablicy(pozycja.P37ProceduraCz2(), {u"51", u"53", u"54"})
            || PierwszyTaki(DokumWymagPozycji(pozycja), zwalniajacy);
    });
}

void TRegulyRodzaju::PrzygotujInfoDodOKodzie(TSADInfoDod& info, const QString& kod) const {
    info.SetKodInfo(kod);
    const auto wszedzie = [&kod](const TSADInfoDod& inna) { return inna.Wszedzie() && inna.KodInfo() == kod; };
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        // Only entries marked as standing everywhere count; one with the same code that belongs to
        // a single position is passed over. When none is found, info keeps the identifier it came
        // with.
        if (const TSADInfoDod* taka = PierwszyTaki(InfoDodPozycji(pozycja), wszedzie)) {
            info.SetIDInfo(taka->IDInfo());
            break;
        }
    }
    info.SetWszedzie(true);
}

void TRegulyRodzaju::DopiszWszedzie1PL05() {
    TSADInfoDod info;
    PrzygotujInfoDodOKodzie(info, u"1PL05"_s);
    // The prepared record carries the identifier of an entry already present, so the method can be
    // called again after a position is added and the code still stands once in each.
    sad().PozycjeSADu().ZapiszZmianyInfoDod({.DoDodania = &info});
}

void TRegulyRodzaju::UsunWszedzie1PL05() {
    for (TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        // Positions without the code are skipped, so their print text is not generated again.
        if (!MaInfoDod(pozycja, u"1PL05")) continue;
        // The match is by code alone, so entries that were not marked as standing everywhere go
        // too.
        pozycja.P44DodInfo().InfoDod().UsunObiekty({TSADInfoDod::nrKodInfo}, {u"1PL05"}, rlRozmLiterWazny);
        // The text for printing is generated from the entries, so this must follow the removal;
        // otherwise it would still show the removed code.
        pozycja.P44DodInfo().GenerujTrescDoDruku(sad().P44UCKontrolnyLubNic());
    }
}

bool TRegulyRodzaju::SaJakiesOplaty() const {
    return PierwszyTaki(sad().Pozycje(),
        [](const TSADPozycjaSADu& pozycja) { return pozycja.GetMaWartosc(TSADPozycjaSADu::nrP47Oplaty); });
}

void TRegulyRodzaju::ZerujDaneOplat(bool pominOdswiezSumOplat) {
    // The confirmation of additional fees belongs to the sets, not to the positions, so it has to
    // be withdrawn separately.
    for (TSADZestawSAD& zestaw : sad().ZestawySADu())
        zestaw.SetMaWartosc(TSADZestawSAD::nrDodOplatyPotwierdzone, false);
    for (TSADPozycjaSADu& pozycja : sad().Pozycje())
        pozycja.ZerujDaneOplat(pominOdswiezSumOplat);
}

bool TRegulyRodzaju::ZawieraClo() const {
    const auto clo = [](const TSADOplataPola47& oplata) { return RodzajOplatyWgKodu(oplata.Typ()) == toClo; };
    return sad().Kontekst().SADTypuImport() && PierwszyTaki(sad().Pozycje(), [&](const TSADPozycjaSADu& pozycja) {
        return PierwszyTaki(OplatyPozycji(pozycja), clo);
    });
}

// With a precision of 5 the mask is 0.##### and shows no trailing zeros.
QString TRegulyRodzaju::DajMaskeIlosciDokWym() { return u"0."_s + QString(DajPrecyzjeIlosciDokWym(), u'#'); }

// So many digits of the goods code does the declaration state.
static int DlugoscKoduTowaru(const TSADKontekst& kontekst, const TSADPole33& pole33) {
    constexpr int do6Cyfr = 1, do4Cyfr = 2;
    // The limit set in the position goes before the default of the context, and zero in both means
    // no limit.
    const int ograniczenie = pole33.DrukujOgraniczCN() != 0 ? pole33.DrukujOgraniczCN() : kontekst.SADFDomyslOgranCN();
    if (!kontekst.SADTypuTranzyt() || ograniczenie == 0) return kontekst.LiczbaCyfrTaryfy();
    if (ograniczenie == do6Cyfr) return 6;
    if (ograniczenie == do4Cyfr) return 4;
    // Any other limit ends in an exception, which is why no length is returned here.
    ZglosBladFmt(u"Nieoczekiwane ograniczenie dł. kodu CN: %s", {QString::number(ograniczenie)});
}

bool TRegulyRodzaju::WNastMiesiacuBrakKodowCN(TDateTime data) const {
    constexpr int dlugoscCN = 8;
    const TRef<ITaryfaUESAD> taryfa = JadroKlas().DajInterfejs<ITaryfaUESAD>();
    // Without a tariff service nothing can be checked, and the answer is false rather than an
    // error.
    return taryfa && PierwszyTaki(sad().Pozycje(), [&](const TSADPozycjaSADu& pozycja) {
        const TSADPole33& pole33 = LubPusty(pozycja.P33KodTowaruLubNic());
        const int dlugosc = DlugoscKoduTowaru(sad().Kontekst(), pole33);
        // The code is cut to the length that the declaration states, and the TARIC part goes along
        // only when that length exceeds 8. In transit with limit 1 the length is 6, so 12345678 is
        // looked up as 123456 with an empty TARIC part.
        return !taryfa->JestKodTowaru(
            pole33.KodCN().left(dlugosc), dlugosc > dlugoscCN ? pole33.KodTaric() : QString(), data);
    });
}

bool TRegulyRodzaju::ZaMiesBedaKodyNieaktualne() const {
    // The day checked is the last one of the following month: a declaration of 15 January 2024
    // gives February 2024, which has 29 days, so the codes are looked up for 29 February.
    const TCzesciDaty zaMiesiac = DecodeDate(IncMonth(sad().Kontekst().DataDekl()));
    return WNastMiesiacuBrakKodowCN(
        EncodeDate(zaMiesiac.Rok, zaMiesiac.Miesiac, DaysInAMonth(zaMiesiac.Rok, zaMiesiac.Miesiac)));
}
