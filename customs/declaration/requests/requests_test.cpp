#include "customs/declaration/requests/requests.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QStringList>

TEST(FiltrSADow, PoszerzaSieTylkoOToCoZaslania) {
    const auto sad = TBudowaSADu::Eksport()
                         .Kontekst({u"KodOddzialu=GD"_s, u"UzytkownSADu=Ewa"_s, u"IDSADu=7"_s})
                         .Pozycja({.ProceduraPoprz = u"00"_s})
                         .Gotowy();
    const struct {
        QString Pole, Przepuszcza, Zaslania, Potem;
    } przypadki[] = {
        {u"NrZakladki"_s, u"0"_s, u"4"_s, u"2"_s},
        {u"KodOddzialu"_s, u"GD"_s, u"WA"_s, u"GD"_s},
        {u"Uzytkownik"_s, u"EWA"_s, u"Jan"_s, u"Jan"_s},
        {u"ProcSADu"_s, u"10"_s, u"1040"_s, u"1040"_s},
        {u"NrAktZgodny"_s, u" "_s, u"A/1"_s, u""_s},
        {u"IdWidok"_s, u"7"_s, u"8"_s, u""_s},
        {u"RodzajSADu"_s, u"0"_s, u"3"_s, u""_s},
        {u"OGLMRNLike"_s, u""_s, u"24%"_s, u""_s},
    };
    for (const auto& p : przypadki) {
        SCOPED_TRACE(p.Pole.toStdString());
        TDaneFiltraSAD filtr;
        filtr.WpiszDane({u"TylkoUzyt", u"Uzytkownik", u"TylkoProc", u"ProcSADu"}, {true, u"Ewa", true, u"1000"});
        filtr.SetTekstowoWgSciezki(p.Pole, p.Przepuszcza);
        EXPECT_FALSE(filtr.SkorygujWidok(*sad, true));
        filtr.SetTekstowoWgSciezki(p.Pole, p.Zaslania);
        EXPECT_TRUE(filtr.SkorygujWidok(*sad, true));
        EXPECT_EQ(filtr.GetTekstowoWgSciezki(p.Pole), p.Potem);
        EXPECT_EQ(filtr.TylkoUzyt(), p.Pole != u"Uzytkownik");
        EXPECT_FALSE(filtr.SkorygujWidok(*sad, true));
    }

    TDaneFiltraSAD filtr;
    filtr.SetStatusDokWECS(0);
    EXPECT_FALSE(filtr.SkorygujWidok(*sad, false));
    EXPECT_TRUE(filtr.SkorygujWidok(*sad, true));
}

TEST(FiltrSADow, PoPoszerzeniuPokazujeZgloszenieKazdegoTypu) {
    for (const QChar typ : u"ABCDEFGHIJKZ"_s) {
        for (const bool doPUESC : {false, true}) {
            const auto sad = TBudowaSADu(typ).Z({u"P1Kontekst.DoPUESC"}, {doPUESC}).Gotowy();
            TDaneFiltraSAD filtr;
            filtr.SetNrZakladki(99);
            EXPECT_TRUE(filtr.SkorygujWidok(*sad, false));
            EXPECT_FALSE(filtr.SkorygujWidok(*sad, false)) << typ.toLatin1() << doPUESC;
        }
    }
}

TEST(FiltrSADow, OkresSiegaDniaZgloszenia) {
    const auto sad = TBudowaSADu::Eksport().Gotowy();
    const TDateTime dzien = TBudowaSADu::DzienSADu(), luty = EncodeDate(2024, 2, 1);
    for (const auto& [zakladka, poczatek] : {std::pair{1, luty}, {7, dzien}}) {
        TDaneFiltraSAD filtr;
        filtr.WpiszDane({u"NrZakladki", u"DataOd", u"DataDo"}, {zakladka, luty, EncodeDate(2024, 2, 2)});
        EXPECT_TRUE(filtr.SkorygujWidok(*sad, false));
        EXPECT_EQ(filtr.NrZakladki(), zakEksport);
        EXPECT_EQ(filtr.WgOkresu(), 9);
        EXPECT_EQ(filtr.DataOd(), poczatek);
        EXPECT_EQ(filtr.DataDo(), dzien);
    }
}

TEST(FiltrSADow, PoleSortowania) {
    for (const auto& [widok, pole] :
        {std::pair{u"NrAkt"_s, u"NrAkt"_s}, {u"17"_s, u"DataSADu"_s}, {u"5"_s, QString()}}) {
        TDaneFiltraSAD filtr;
        filtr.SetSortWidok(widok);
        EXPECT_EQ(filtr.DajNazwePolaSort(), pole);
    }
}

TEST(ZerowanieDokumentow, DomyslneKodyNieZastepujaWybranych) {
    TZerowanieDokWymPole44 opcje;
    opcje.UstawBrakujaceOpcje();
    EXPECT_EQ(opcje.DajListeKodow(u"H").Wartosc.CommaText(), u"N325,N380,N935"_s);
    opcje.DajListeKodow(u"F").Wartosc.Delete(0);
    opcje.UstawBrakujaceOpcje();
    EXPECT_EQ(opcje.DajListeKodow(u"F").Wartosc.CommaText(), u"380"_s);
}
