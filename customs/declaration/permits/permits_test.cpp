/*
 * Exercises the permit on its own, without a declaration: validity in time, choice of the goods
 * code entry, the duty to send a PWD, and collisions between entries. The fixture holds one permit
 * with a reference to its list of codes. Tests add entries in any order, because the lookups made
 * through the permit are told to sort first.
 */
#include "customs/declaration/permits/permits.h"
#include "testing/printing.h"

class Pozwolenie : public testing::Test {
protected:
    // Adds at the end without sorting. The cast is needed to set fields of the entry on the
    // returned reference.
    TKodCNPozwProcUpr& Kod(QStringView kod, TTypKoduCNPozw typ = tkpDowolny) {
        return static_cast<TKodCNPozwProcUpr&>(Kody.Dodaj().WpiszDane({u"KodCN", u"TypKodu"}, {kod, int(typ)}));
    }
    // Asks with TARIC 10 and sorts each time. An empty text means that no entry was found.
    QString Wpis(const QString& kodCN, TTypKoduCNPozw typ, bool pozaGodz = false) {
        const auto* wpis = Dane.DajKodCNPozwProcUpr(
            kodCN, u"10"_s, pozaGodz, true, typ == tkpImport, typ == tkpEksport, typ == tkpTranzyt, false);
        return wpis ? wpis->KodCN() : QString();
    }

    TPozwolenieProcUpr Dane;
    // Initialised from Dane, so it has to be declared after it.
    TListaKodowCNPozwProcUpr& Kody = Dane.KodyCN().DaneKodCNPozwProcUpr();
};

TEST_F(Pozwolenie, GospodarczeTrwaPoTerminie) {
    Dane.WpiszDane({u"NumerPozw", u"TypPozw", u"WazneOd", u"WazneDo"},
        {u"P1", u"C512", EncodeDate(2024, 1, 1), EncodeDate(2024, 3, 4)});
    // Noon on the last day still counts, even for a type that is not economic.
    EXPECT_TRUE(Dane.PozwProcUprWazneNa(EncodeDate(2024, 3, 4).OGodzinie({0.5}), true));
    EXPECT_FALSE(Dane.PozwProcUprWazneNa(EncodeDate(2024, 3, 5), false)
        || Dane.PozwProcUprWazneNa(EncodeDate(2023, 12, 31), false));
    Dane.SetTypPozw(u"1PG1"_s);
    EXPECT_TRUE(Dane.PozwProcUprWazneNa(EncodeDate(2024, 3, 5), false));
    EXPECT_FALSE(Dane.PozwProcUprWazneNa(EncodeDate(2024, 3, 5), true));

    EXPECT_EQ(Dane.OpisTekstowy(), u"nr P1, typ 1PG1, ważne od 2024-01-01 do 2024-03-04, kody CN:\rbrak"_s);
    Kod(u"8471300010");
    Kod(u"85");
    EXPECT_EQ(Kody.OpisTekstowy(), u"85, 8471300010"_s);
    Kod(u"0101");
    // The leading zero of 0101 turns off sorting by number, so the codes appear as they were
    // added.
    EXPECT_EQ(Kody.OpisTekstowy(), u"8471300010, 85, 0101"_s);
}

TEST_F(Pozwolenie, KodTowaruBierzeNajblizszyWpisSwojegoRodzaju) {
    // The list exists already, through the reference in the fixture, but is empty, so all goods
    // are accepted.
    EXPECT_TRUE(Dane.PozwProcUprMaKodCN(u"84713000"_s, {}, false, true, true, false, false, false));
    Kod(u"847130", tkpImport).SetTylkoWGodzUC(true);
    Kod(u"8471").PomijaneKodyCN().Wartosc.Add(u"84714"_s);
    Kod(u"84");
    Kod(u"8471500010");
    Kod(u"8");
    EXPECT_EQ(Wpis(u"84713000"_s, tkpImport), u"847130"_s);
    // Outside the hours 847130 drops out and the walk goes on to 8471. In the next line the code
    // itself is on the list, and so nothing shorter is tried.
    EXPECT_EQ(Wpis(u"84713000"_s, tkpImport, true), u"8471"_s);
    EXPECT_EQ(Wpis(u"847130"_s, tkpImport, true), QString());
    EXPECT_EQ(Wpis(u"84713000"_s, tkpEksport), u"8471"_s);
    // 8471 omits what begins with 84714, which leaves 84.
    EXPECT_EQ(Wpis(u"84714100"_s, tkpEksport), u"84"_s);
    EXPECT_EQ(Wpis(u"84715000"_s, tkpEksport), u"8471500010"_s);
    EXPECT_EQ(Wpis(u"84713000"_s, tkpTranzyt), QString());
    // The nearest entry before this code belongs to chapter 84, and that ends the walk; the entry
    // 8 is never reached.
    EXPECT_EQ(Wpis(u"85010000"_s, tkpImport), QString());
    EXPECT_TRUE(Kody.JestKodCNNaPozw(u"847130"_s, u"H") && Kody.JestKodCNNaPozw(u"8471"_s, u"A"));
    EXPECT_FALSE(Kody.JestKodCNNaPozw(u"847130"_s, u"A") || Kody.JestKodCNNaPozw(u"8471"_s, u"F")
        || Kody.JestKodCNNaPozw(u"8471"_s, u"G"));
}

TEST_F(Pozwolenie, PWDZalezyOdGodzinPrzedstawicielstwaIProcedury) {
    Kod(u"8471").WpiszDane({u"ObowiazekPWD", u"TylkoPozaGodzUC", u"PrzedstPWD"}, {true, true, 2});
    Kod(u"84").ProceduryPoprzPWD().Wartosc.SetCommaText(u"71,4051"_s);
    const auto wymaga = [&](const QString& kod, bool pozaGodz, int przedst, const QString& poprz = {}) {
        return Dane.KodCNWymagaPWD(kod, {}, pozaGodz, przedst, true, u"40"_s, poprz);
    };
    // In the second case 8471 is the only entry of that very code, so it holds within the hours
    // although it is marked for outside them.
    EXPECT_TRUE(wymaga(u"84713000"_s, true, 2) && wymaga(u"8471"_s, false, 2));
    EXPECT_FALSE(
        wymaga(u"84713000"_s, false, 2) || wymaga(u"84713000"_s, true, 3) || wymaga(u"84713000"_s, false, 2, u"00"_s));
    // Within the hours 8471 demands nothing, but the walk reaches 84, which lists 71 alone and 51
    // as the second half of 4051.
    EXPECT_TRUE(wymaga(u"84713000"_s, false, 2, u"71"_s) && wymaga(u"84713000"_s, false, 2, u"51"_s));
}

TEST_F(Pozwolenie, ZKilkuWpisowKoduWystarczyJedenNaTeGodziny) {
    Kod(u"84713000", tkpImport).WpiszDane({u"TylkoWGodzUC", u"ObowiazekPWD"}, {true, true});
    Kod(u"84713000", tkpImport).SetTylkoPozaGodzUC(true);
    // The second round runs on a list already in order and would show it if another sort swapped
    // the two equal entries.
    for (int raz = 0; raz < 2; ++raz) {
        for (const bool pozaGodz : {true, false}) {
            // Within the hours the first entry applies and has the obligation; outside them the
            // second one applies and has none.
            EXPECT_EQ(Dane.KodCNWymagaPWD(u"84713000"_s, {}, pozaGodz, 0, true, u"40"_s, {}), !pozaGodz) << raz;
            EXPECT_EQ(Wpis(u"84713000"_s, tkpImport, pozaGodz), u"84713000"_s) << raz;
        }
    }
}

TEST_F(Pozwolenie, WpisyKolidujaGdyDzielaRodzajIGodziny) {
    TKodCNPozwProcUpr& stary = Kod(u"8471");
    stary.SetTylkoWGodzUC(true);
    const auto koliduje = [&](int typ, bool pozaGodz) {
        return Kody
            .JestTakiKodCNPozw(
                *NowyObiekt<TKodCNPozwProcUpr>({u"KodCN", u"TypKodu", u"TylkoPozaGodzUC"}, {u"8471", typ, pozaGodz}))
            .Jest;
    };
    // The stored entry is for "any" and for office hours, so an export entry without limits
    // overlaps with it. One for outside the hours or for transit does not, nor does the entry with
    // itself.
    EXPECT_TRUE(koliduje(tkpEksport, false));
    EXPECT_FALSE(koliduje(tkpEksport, true) || koliduje(tkpTranzyt, false) || Kody.JestTakiKodCNPozw(stary, &stary));
    // The error appears only because 8471 is on the list; the kind is checked after the code is
    // found.
    EXPECT_EQ(TrescBledu([&] { koliduje(252, false); }), u"nieznany typ kodu CN pozwolenia: 252"_s);
}
