#include "customs/declaration/rules/fill_rules.h"
#include "base/text/text_queries.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include <array>

namespace {

// One question about one box, with what the rules of several types have in common.
struct TPytanie {
    const TSADUE& SAD;
    const TSADKontekst& Kontekst;
    int Czesc = {};
    QChar Kolumna;
    TSposobWypelnienia Bazowy = {};  // the answer where no rule says otherwise

    TSposobWypelnienia Gdy(bool warunek, TSposobWypelnienia sposob = Wypelniac) const {
        return warunek ? sposob : Bazowy;
    }
    TSposobWypelnienia PozaH7(TSposobWypelnienia sposob) const {
        return Kontekst.SADImportowyH7() ? MoznaWypelniac : sposob;
    }
    bool Podtyp(QStringView litery) const { return ZnakWTablicy(Kontekst.PodtypSADu(), litery); }
    bool Dekl2(QStringView litery) const { return ZnakWTablicy(Kontekst.Dekl2(), litery); }
    bool DoSystemuEksportu() const { return Kontekst.DoECS() && Kontekst.TypDlaECS(); }
    bool T2L() const { return Kontekst.Dekl3().startsWith(u"T2L"); }
    bool KolumnaTypuLubPodstawy() const { return Czesc == 0 || Kolumna == u'A' || Kolumna == u'B'; }
};

using TRegula = TSposobWypelnienia (*)(const TPytanie&);

TSposobWypelnienia ChybaZe(bool zakaz) { return zakaz ? NieWypelniac : Wypelniac; }

TSposobWypelnienia Tak(const TPytanie&) { return Wypelniac; }
TSposobWypelnienia Mozna(const TPytanie&) { return MoznaWypelniac; }
TSposobWypelnienia Bazowy(const TPytanie& p) { return p.Bazowy; }

TSposobWypelnienia Pole1(const TPytanie& p) { return p.Gdy(LiczbaWTablicy(p.Czesc, {0, 1, 2, 4})); }
TSposobWypelnienia Pole1Tranzytu(const TPytanie& p) { return p.Gdy(LiczbaWTablicy(p.Czesc, {0, 3, 4})); }

// Goods that come from processing inside the country have no consignor.
TSposobWypelnienia Pole2Importu(const TPytanie& p) {
    const bool zbedny = TekstWTablicy(p.SAD.P37ProceduraCz1(),
                            {u"01", u"02", u"07", u"40", u"41", u"42", u"43", u"45", u"48", u"51", u"91"})
        && !p.SAD.Pozycje().ListaPusta() && !PierwszyTaki(p.SAD.Pozycje(), [](const TSADPozycjaSADu& pozycja) {
               return !TekstWTablicy(pozycja.P37ProceduraCz2(), {u"51", u"91"});
           });
    return ChybaZe(zbedny);
}

TSposobWypelnienia Pole12Importu(const TPytanie& p) {
    return p.Dekl2(u"Z") ? p.Gdy(p.Kontekst.DoAIS(), MoznaWypelniac) : Wypelniac;
}

TSposobWypelnienia PoleKraju(const TPytanie& p) {
    if (p.Czesc == 0 || (p.Czesc == 2 && p.Kolumna == u'A')) return Wypelniac;
    return p.Gdy(p.Czesc == 1 && p.Kontekst.DrukujNazKraj(), MoznaWypelniac);
}

TSposobWypelnienia MoznaPozaPUESC(const TPytanie& p) { return p.Kontekst.DoPUESC() ? NieWiadomo : MoznaWypelniac; }

TSposobWypelnienia PoleKrajuG(const TPytanie& p) {
    return p.Gdy(p.T2L() && (p.Czesc == 0 || (p.Czesc == 1 && p.Kontekst.DrukujNazKraj())), MoznaPozaPUESC(p));
}

TSposobWypelnienia Pole18Eksportu(const TPytanie& p) {
    return p.Gdy(p.DoSystemuEksportu() && (p.Kontekst.UCZgloszenia() != p.SAD.P29UCGraniczny() || p.Dekl2(u"BC")));
}

TSposobWypelnienia Pole18H(const TPytanie& p) {
    return p.PozaH7(!p.Dekl2(u"Z") ? Wypelniac : p.Kontekst.DoAIS() ? MoznaWypelniac : NieWypelniac);
}

TSposobWypelnienia Pole21Eksportu(const TPytanie& p) { return p.Gdy(p.DoSystemuEksportu()); }
TSposobWypelnienia Pole22(const TPytanie& p) { return ChybaZe(p.Czesc == 2 && p.Kontekst.BezWartWPolu22()); }

TSposobWypelnienia Pole22D(const TPytanie& p) {
    if (p.Czesc == 2 && p.Kontekst.BezWartWPolu22()) return NieWypelniac;
    return p.Gdy(p.Czesc == 0 || p.Czesc == 2, MoznaWypelniac);
}

TSposobWypelnienia Pole22J(const TPytanie& p) {
    if (p.Czesc == 0) return MoznaWypelniac;
    if (p.Kontekst.BezWartWPolu22()) return NieWypelniac;
    if (p.Bazowy == MoznaWypelniac) return Wypelniac;
    return p.Czesc == 2 ? MoznaWypelniac : NieWypelniac;
}

TSposobWypelnienia Pole23(const TPytanie& p) { return p.Gdy(p.SAD.DrukujPole23(), MoznaWypelniac); }

TSposobWypelnienia Pole29(const TPytanie& p) {
    return ChybaZe(!p.Kontekst.DoAIS() && ((p.Dekl2(u"Z") && !p.SAD.JestPowiadomieniem()) || p.Podtyp(u"C")));
}

TSposobWypelnienia Pole33BezTaric(const TPytanie& p) { return p.Gdy(p.Czesc != 2); }
TSposobWypelnienia Pole33CNIKrajowy(const TPytanie& p) { return p.Gdy(p.Czesc < 2 || p.Czesc == 5); }
TSposobWypelnienia Pole33TylkoCN(const TPytanie& p) { return p.Gdy(p.Czesc <= 1); }
TSposobWypelnienia Pole34Eksportu(const TPytanie& p) {
    return p.Gdy(p.Czesc == 0 || p.Kolumna == u'A', MoznaWypelniac);
}
TSposobWypelnienia Pole34WgPodtypu(const TPytanie& p) { return ChybaZe(p.Podtyp(u"B")); }
TSposobWypelnienia Pole41Eksportu(const TPytanie& p) { return ChybaZe(p.Podtyp(u"BCD") && !p.Kontekst.DoECS()); }
TSposobWypelnienia Pole41Importu(const TPytanie& p) { return ChybaZe(p.Podtyp(u"BCD")); }

// ---- The rules of each type, by the numbers of the boxes

constexpr int OstatniePole = 54, OstatniePoleTranzytu = 56;
using TRegulyTypu = std::array<TRegula, OstatniePoleTranzytu + 1>;

struct TPolaZRegula {
    std::initializer_list<int> Pola;
    TRegula Regula = {};
};

TRegulyTypu Reguly(TRegula pozostale, std::initializer_list<TPolaZRegula> wiersze) {
    TRegulyTypu reguly;
    reguly.fill(Bazowy);
    std::fill_n(reguly.begin(), OstatniePole + 1, pozostale);
    for (const TPolaZRegula& wiersz : wiersze)
        for (const int pole : wiersz.Pola)
            reguly.at(pole) = wiersz.Regula;
    return reguly;
}

const TRegulyTypu* RegulyTypu(char16_t litera) {
    using P = const TPytanie&;
    // clang-format off
    static const std::array<TRegulyTypu, 11> odAdoK = {
        // A
        Reguly(Tak, {{{0, 4, 9, 10, 11, 12, 13, 16, 27, 28, 35, 36, 39, 43, 45, 51, 52, 53}, Bazowy}, {{7, 50}, Mozna},
            {{1}, Pole1}, {{15, 17}, PoleKraju}, {{22}, Pole22}, {{33}, Pole33BezTaric}, {{34}, Pole34Eksportu},
            {{41}, Pole41Eksportu}, {{42}, [](P p) { return ChybaZe(!p.Podtyp(u"B")); }}}),
        // B
        Reguly(Bazowy, {{{2, 3, 5, 8, 14, 19, 25, 26, 29, 30, 31, 32, 37, 38, 40, 44, 46, 49, 54}, Tak}, {{7}, Mozna},
            {{1}, Pole1}, {{15, 17}, PoleKraju}, {{18}, Pole18Eksportu}, {{21}, Pole21Eksportu}, {{23}, Pole23},
            {{33}, Pole33BezTaric}, {{34}, Pole34WgPodtypu}, {{41}, Pole41Eksportu},
            {{47}, [](P p) { return p.Gdy(p.KolumnaTypuLubPodstawy()); }}}),
        // C
        Reguly(Tak, {{{0, 4, 9, 10, 11, 12, 13, 16, 27, 28, 35, 36, 39, 42, 43, 45, 51, 52, 53}, Bazowy},
            {{7, 50}, Mozna}, {{1}, Pole1}, {{15, 17}, PoleKraju}, {{22}, Pole22}, {{33}, Pole33CNIKrajowy},
            {{34}, Pole34Eksportu}, {{41}, Pole41Eksportu}}),
        // D
        Reguly(Bazowy, {{{2, 3, 5, 6, 8, 14, 19, 25, 26, 29, 30, 31, 32, 37, 38, 40, 44, 46, 49, 54}, Tak},
            {{7, 24, 50}, Mozna}, {{1}, Pole1}, {{15, 17}, PoleKraju}, {{18}, Pole18Eksportu}, {{21}, Pole21Eksportu},
            {{22}, Pole22D}, {{23}, Pole23}, {{33}, Pole33CNIKrajowy}, {{34}, Pole34Eksportu}, {{41}, Pole41Eksportu}}),
        // E
        Reguly(Tak, {{{0, 4, 9, 10, 11, 12, 13, 16, 27, 28, 35, 36, 39, 42, 43, 45, 51, 52, 53}, Bazowy},
            {{7, 34, 50}, Mozna}, {{1}, Pole1}, {{15, 17}, PoleKraju}, {{22}, Pole22}, {{33}, Pole33BezTaric},
            {{41}, Pole41Eksportu}}),
        // F
        Reguly(Bazowy, {{{3, 4, 5, 6, 18, 19, 21, 25, 26, 30, 31, 32, 40, 44, 50, 51, 52, 53, 55, 56}, Tak},
            {{2, 7, 8, 35, 38}, Mozna}, {{1}, Pole1Tranzytu}, {{15, 17}, PoleKraju}, {{23}, Pole23},
            {{33}, Pole33TylkoCN}}),
        // G
        Reguly(Bazowy, {{{2, 3, 5, 14, 30, 31, 32, 35, 38, 40, 44}, Tak}, {{54}, Mozna}, {{1}, Pole1Tranzytu},
            {{4}, [](P p) { return ChybaZe(p.Kontekst.DoPUESC()); }},
            {{6}, [](P p) { return p.Gdy(p.T2L() || p.Kontekst.DoPUESC(), MoznaWypelniac); }},
            {{7}, [](P p) { return p.Kontekst.DoPUESC() ? Wypelniac : MoznaWypelniac; }},
            {{19}, [](P p) { return p.Gdy(p.Kontekst.DoPUESC()); }},
            {{15, 17}, PoleKrajuG}, {{23}, Pole23}, {{33}, Pole33TylkoCN}, {{34, 50}, MoznaPozaPUESC}}),
        // H
        Reguly(Tak, {{{0, 4, 9, 10, 11, 13, 16, 27, 28, 45, 51, 52, 53}, Bazowy}, {{7, 50}, Mozna},
            {{2}, Pole2Importu}, {{12}, Pole12Importu}, {{18}, Pole18H}, {{22}, Pole22}, {{41}, Pole41Importu},
            {{1}, [](P p) { return p.Kontekst.SADImportowyH7() ? ChybaZe(p.Czesc != 0) : Pole1(p); }},
            {{15}, [](P p) { return p.PozaH7(PoleKraju(p)); }},
            {{17, 19, 21, 24, 25, 26, 36, 38, 39, 43, 49}, [](P p) { return p.PozaH7(Wypelniac); }},
            {{20}, [](P p) { return p.Podtyp(u"C") ? NieWypelniac : p.PozaH7(Wypelniac); }},
            {{29}, [](P p) { return Pole29(p) == NieWypelniac ? NieWypelniac : p.PozaH7(Wypelniac); }},
            {{34}, [](P p) { return p.PozaH7(Pole34WgPodtypu(p)); }},
            {{47}, [](P p) { return ChybaZe(p.SAD.CzySADC08() || p.SAD.CzySADIOSS()); }}}),
        // I
        Reguly(Tak, {{{0, 4, 9, 10, 11, 13, 16, 27, 28, 45, 51, 52, 53}, Bazowy}, {{7, 50}, Mozna}, {{1}, Pole1},
            {{2}, Pole2Importu}, {{12}, Pole12Importu}, {{15}, PoleKraju}, {{22}, Pole22}, {{29}, Pole29},
            {{34}, Pole34WgPodtypu}, {{41}, Pole41Importu}, {{18}, [](P p) { return ChybaZe(p.Dekl2(u"Z")); }}}),
        // J
        Reguly(Bazowy, {{{3, 5, 8, 14, 17, 19, 25, 26, 30, 31, 32, 33, 35, 37, 38, 40, 44, 46, 49, 54}, Tak},
            {{6, 7, 36, 50}, Mozna}, {{1}, Pole1}, {{15}, PoleKraju}, {{22}, Pole22J}, {{23}, Pole23}, {{29}, Pole29},
            {{34}, Pole34WgPodtypu}, {{41}, Pole41Importu},
            {{42}, [](P p) { return p.Gdy(p.Czesc == 0, MoznaWypelniac); }}}),
        // K
        Reguly(Tak, {{{0, 2, 4, 6, 9, 10, 11, 13, 16, 18, 21, 24, 27, 28, 36, 39, 45, 48, 51, 52, 53}, Bazowy},
            {{7, 50}, Mozna}, {{1}, Pole1}, {{15}, PoleKraju}, {{22}, Pole22}, {{23}, Pole23}, {{29}, Pole29},
            {{34}, Pole34WgPodtypu}, {{41}, Pole41Importu}, {{12}, [](P p) { return p.Gdy(p.Dekl2(u"C")); }},
            {{47}, [](P p) { return p.Gdy(p.KolumnaTypuLubPodstawy() || p.Dekl2(u"C")); }}}),
    };
    // clang-format on
    return litera >= u'A' && litera <= u'K' ? &odAdoK[litera - u'A'] : nullptr;
}

// The boxes that are settled before the type is looked at.
std::optional<TSposobWypelnienia> SposobPonadTypami(const TSADKontekst& kontekst, int nrPola) {
    if (LiczbaWTablicy(nrPola, {28, 80, NrPolaA, NrPolaB, NrPolaC})) return MoznaWypelniac;
    if (nrPola == NrPolaD)
        return kontekst.SADTypuImport() || kontekst.SADEkspTypu({tseUzup, tseNiekompl}) ? NieWypelniac : MoznaWypelniac;
    if ((nrPola == 48 || nrPola == 49) && kontekst.SADEkspTypu({tseUzup})) return NieWypelniac;
    if (nrPola == 49 && kontekst.SADImportowyH7()) return NieWypelniac;
    if (nrPola % 100 == 35 && kontekst.DoECS() && kontekst.SADTypuEksport()) return MoznaWypelniac;
    return {};
}

// A declaration that goes to a warehouse of type E may carry the value of its goods.
bool PoleWartosciSkladuE(const TSADUE& sad, int pole) {
    if (!LiczbaWTablicy(pole, {20, 22, 42, 43}) || LubPusty(sad.P49SkladCelnyLubNic()).Typ() != u"E") return false;
    return pole != 42 || !ZnakWTablicy(sad.Kontekst().PodtypSADu(), u"BD");
}

}  // namespace

TSposobWypelnienia TRegulyWypelniania::JakWypelnic(int nrPola, int czesc, QChar kolumna) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (const auto sposob = SposobPonadTypami(kontekst, nrPola)) return *sposob;

    const int pole = nrPola % 100;
    const char16_t litera = kontekst.LiteraTypu();
    if ((pole == 18 || pole == 21) && czesc == 3 && !kontekst.DoAIS()) return NieWypelniac;
    const TRegulyTypu* reguly = RegulyTypu(litera);
    if (!reguly) return NieWiadomo;

    const bool dozwolone = (pole == 51 && kontekst.DoECS() && kontekst.SADTypuEksport())
        || (litera == u'J' && PoleWartosciSkladuE(sad(), pole));
    TSposobWypelnienia sposob = dozwolone ? MoznaWypelniac : NieWypelniac;
    if (pole >= 0 && pole <= OstatniePoleTranzytu) sposob = (*reguly)[pole]({sad(), kontekst, czesc, kolumna, sposob});
    return sposob == NieWypelniac && EdycjaPolaBezDruku(pole) ? MoznaWypelniac : sposob;
}

bool TRegulyWypelniania::EdycjaPolaBezDruku(int nrPola) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (nrPola == 2 && kontekst.DoAIS()) return !sad().CzyEksportujDaneNadawcyAIS();
    const auto zZabezpieczeniem = [&] { return LubPusty(kontekst.OpcjeObliczenLubNic()).KalkulujZabezp(); };
    switch (kontekst.LiteraTypu()) {
    case u'A': return nrPola == 42;
    case u'D': return nrPola == 18 || nrPola == 42;
    case u'F': return LiczbaWTablicy(nrPola, {22, 34, 42, 46, 47}) && zZabezpieczeniem();
    case u'G': return (nrPola == 8 || nrPola == 18) && kontekst.Dekl3().startsWith(u"T2L");
    case u'J': return LiczbaWTablicy(nrPola, {2, 6, 18, 20, 21, 36}) || (nrPola == 47 && zZabezpieczeniem());
    default: return false;
    }
}
