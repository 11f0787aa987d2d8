/*
 * Checks the client of the registers against a scripted host: the text of the requests it sends,
 * how it reads an answer, and what stays in the caller's variables when none comes. Further tests
 * build entry numbers from scripted answers and deliver host events to handlers set on `Plug`. The
 * tests declared with plain TEST need no host and work directly on entries, their list, the filter
 * and the register data. In `Zapytania` the rows share variables, so their order is part of the
 * test.
 */
#include "customs/clients/permit_register.h"
#include "customs/clients/register_entries.h"
#include "customs/clients/register_requests.h"
#include "customs/clients/registers.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/sets/set.h"
#include "testing/client_calls.h"
#include "testing/customs/declaration_builder.h"

namespace {

// Google Test builds a new fixture for each TEST_F, so `Plug` and the handlers set on it do not
// carry over between tests.
struct Rejestr : TTestKlienta {
    TPlugUslugiRejProcUpr& Plug = Nowy<TPlugUslugiRejProcUpr>(&Obsluga);
};

// Seven positions starting at 101, in sets of three: 101 to 103, 104 to 106, and a last set with
// only 107. The first and last entry numbers are both 12.
void Wypelnij(TRejWpisRejestru& wpis, int idRejestru) {
    wpis.WpiszDane({u"IDRejestru", u"NrPoczWpisu", u"NrKonWpisu", u"NrPoczWgTow", u"IlePozycji", u"LiczbaPozWZest"},
        {idRejestru, 12, 12, 101, 7, 3});
    wpis.SetDataWpisu(EncodeDate(2024, 3, 5));
}

}  // namespace

TEST_F(Rejestr, Zapytania) {
    TRejListaWpisow wpisy;
    // Entry 1 stands for the caller's old list and entry 2 for the host's answer, so the
    // identifier printed by `opis` tells whether the list was replaced.
    wpisy.Dodaj().SetIDWpisu(1);
    TDaneWpisowRejProcUpr znalezione;
    znalezione.SetWynikBoolean(true);
    znalezione.Wpisy().Dodaj().SetIDWpisu(2);
    TDaneDoWpisuWRej doWpisu;
    TDaneFiltraRejWpis filtr;
    filtr.SetIdSAD(15);
    TRejRejestryFirmy firma;
    firma.SetIDFirmyRej(3);
    firma.FirmaRejestru().SetIdFirmyDB(8);
    firma.Rejestry().Dodaj().SetIDRejestru(1);
    // Later rows rely on the values left by earlier ones: `a` goes from 1 to 5 to 57, and `b` from
    // 2 to 6 to 0.
    int a = 1, b = 2;
    const auto opis = [&](bool wynik) {
        return Opis({wynik, wpisy.DajListeWartPola(TRejWpisRejestru::nrIDWpisu, {})});
    };
    const auto wpisz = [&](IQVDBConnection* transakcja) {
        // Refilled before each call because an answer overwrites `doWpisu`. The old error must not
        // travel in the request, yet it stays in the object when the host is silent.
        doWpisu.Inicjuj({u"IDSADu", u"Blad"}, {15, u"dawny"});
        return Opis({Plug.WpiszSADDoRej(doWpisu, transakcja), doWpisu.Blad()});
    };
    // A row holds the call, the expected request, the name and content of the answer, then the
    // result with the answer and the result without it. The results fit only if the unanswered
    // call runs first: `DajWpisyRejestru` then still shows entry 1, and entry 2 after the answer.
    // `Wczytaj` is different, as silence leaves its list empty instead of keeping entry 2.
    Sprawdz({
        {[&] { return opis(Plug.SADJestWRejestrze(15, &wpisy, 1, 2, false)); },
            u"RejestrProcUpr.SADJestWRejestrze.ID *IDSADu=15 PoczTyp=1 KonTyp=2 DajWpisy='T' end"_s,
            u"RejestrProcUpr.DaneSADJestWRej."_s, u"object TDanePlugRejProcUpr WynikBoolean='N' end"_s, u"nie 1"_s,
            u"nie 1"_s},
        {[&] { return opis(Plug.DajWpisyRejestru(wpisy, 4, 1, 9, true, Polaczenie())); },
            u"RejestrProcUpr.DajWpisyRejestru.ID object TDanePlugRejProcUpr QVDB* PelnyOpis='T' IDRejestru=4 PoczLP=1 KonLP=9 end"_s,
            u"RejestrProcUpr.OdpDajWpisyRejestru."_s, znalezione.GetJakoString(), u"tak 2"_s, u"nie 1"_s},
        {[&] { return opis(Plug.Wczytaj(wpisy, filtr)); }, u"RejestrProcUpr.Wczytaj.ID *IdSAD=15*"_s,
            u"RejestrProcUpr.OdpWczytaj."_s, znalezione.Wpisy().GetJakoString(), u"tak 2"_s, u"nie"_s},
        {[&] { return wpisz(nullptr); }, u"RejestrProcUpr.WpiszSADDoRej.ID object TDaneDoWpisuWRej IDSADu=15 end"_s,
            u"RejestrProcUpr.OdpWpiszSADDoRej."_s, u"object TDaneDoWpisuWRej IDSADu=15 end"_s, u"tak"_s,
            u"nie dawny"_s},
        {[&] { return wpisz(Polaczenie()); },
            u"RejestrProcUpr.WpiszSADDoRej.ID object TDanePlugRejProcUpr QVDB* IDSADu=15 end"_s,
            u"RejestrProcUpr.OdpWpiszSADDoRej."_s, u"object TDaneDoWpisuWRej Blad=\"nowy\" end"_s, u"nie nowy"_s,
            u"nie dawny"_s},
        {[&] { return Plug.DajRejestryFirmy(firma), QString(); },
            u"RejestrProcUpr.DajRejestryFirmy.ID *IDFirmyRej=3 *IdFirmyDB=8 end end"_s},
        {[&] { return Plug.DajRejestryFirmy(firma, Polaczenie()), QString(); },
            u"RejestrProcUpr.DajRejestryFirmy.ID *QVDB*IDFirmyRej=3 *IdFirmyDB=8 end end"_s},
        {[&] {
             // Empty dates are left out of the request. Silence keeps 1 and 2, the answer sets 5
             // and 6.
             return Plug.DajZakresWpisow(4, a, b, {}, {}), Opis({a, b});
         },
            u"RejestrProcUpr.DajZakresWpisow.ID object TDaneZakresuWpisow IDRejestru=4 end"_s,
            u"RejestrProcUpr.OdpDajZakresWpisow."_s, u"object TDaneZakresuWpisow PoczLP=5 KonLp=6 end"_s, u"5 6"_s,
            u"1 2"_s},
        {[&] {
             // A negative number names a declaration that this call did not make: -57 gives false,
             // but `a` still becomes 57. Without an answer it keeps the 5 from the row before.
             return Opis({Plug.TworzSADUzupelniajacy(3, a), a});
         },
            u"RejestrProcUpr.TworzSADUzupelniajacy.ID 3"_s, u"RejestrProcUpr.OdpTworzSADUzupelniajacy."_s, u"-57"_s,
            u"nie 57"_s, u"nie 5"_s},
        {[&] {
             // An answer that is not a number gives false and sets `b` to 0, while silence leaves
             // the 6 read earlier.
             return Opis({Plug.DajIDSADuUzupWgSADu(b, 15), b});
         },
            u"RejestrProcUpr.DajIDSADuUzupWgSADu.ID 15"_s, u"RejestrProcUpr.OdpDajIDSADuUzupWgSADu."_s, u"x"_s,
            u"nie 0"_s, u"nie 6"_s},
    });
}

TEST_F(Rejestr, NumerWpisuZestawu) {
    // Calls append to this list without clearing it, so the three failures below leave three lines
    // in order.
    TStringList bledy;
    const auto sad = TBudowaSADu::Import().Z({u"P1Kontekst.RodzajSADu"}, {2}).Gotowy();
    const auto numer = [&](int nrZestawu) { return Plug.DajNrWpisuRPU(*sad, nrZestawu, nullptr, &bledy); };
    // An export is refused before the host is asked, even with the same RodzajSADu as the import;
    // that is why no request has been recorded.
    EXPECT_EQ(
        Plug.DajNrWpisuRPU(*TBudowaSADu::Eksport().Z({u"P1Kontekst.RodzajSADu"}, {2}).Gotowy(), 0, nullptr, &bledy),
        QString());
    EXPECT_EQ(Zapytania(), QString());
    // Nothing is scripted yet, so this query for entries goes unanswered and is reported as a
    // missing entry.
    EXPECT_EQ(numer(0), QString());

    TDanePlugRejProcUpr wpisy;
    wpisy.SetWynikBoolean(true);
    Wypelnij(wpisy.Wpisy().Dodaj(), 9);
    // The entry of register 4 comes second in the list, yet it is the one chosen, because the
    // lowest register identifier decides and not the position.
    Wypelnij(wpisy.Wpisy().Dodaj(), 4);
    Host.Odpowiadaj(
        u"RejestrProcUpr.SADJestWRejestrze."_s, u"RejestrProcUpr.DaneSADJestWRej."_s, wpisy.GetJakoString());
    // The entries now arrive, but the data of register 4 do not, and without them no number can be
    // built.
    EXPECT_EQ(numer(0), QString());
    EXPECT_EQ(bledy.Text(),
        u"SAD nie jest typu importowego lub nie został oznaczony do wpisania do rejestru\r\n"
        u"SAD nie został wpisany do rejestru\r\nRejestr o ID 4 nie został odnaleziony.\r\n"_s);

    // Set 0 covers 101 to 103. Set 2 starts at 101 + 2 * 3 = 107. With NumWgSADow the entry number
    // moves with the set, 12 + 1 = 13, and the range 104 to 106 follows it unless TylkoNrWpisu is
    // also set.
    const std::tuple<QString, int, QString> numery[] = {{u"IDRejestru=4"_s, 0, u"20240305-101..103"_s},
        {u"TylkoNrWpisu='T'"_s, 2, u"20240305-107"_s}, {u"NumWgSADow='T'"_s, 1, u"20240305-13/104..106"_s},
        {u"NumWgSADow='T' TylkoNrWpisu='T'"_s, 1, u"20240305-13"_s}};
    for (const auto& [opcje, nrZestawu, oczekiwany] : numery) {
        // Only the answer about the register changes here; the one with the entries stays in
        // force.
        Host.Odpowiadaj(u"RejestrProcUpr.DajDaneRejWgID. 4"_s, u"RejestrProcUpr.OdpDaneRejWgID."_s,
            u"object TRejRejestr %1 end"_s.arg(opcje));
        EXPECT_EQ(numer(nrZestawu), oczekiwany);
    }
    TRejWpisRejestru starszy;
    Wypelnij(starszy, 4);
    starszy.SetIlePozycji(120);
    // With no LiczbaPozWZest a set counts as 99 positions: set 0 ends at 101 + 98 = 199, and set 1
    // runs from 200 to the last position, 101 + 120 - 1 = 220.
    starszy.ZerujPole(u"LiczbaPozWZest");
    EXPECT_EQ(ZbudujNrWpisuRPU(starszy, {}, 0), u"20240305-101..199"_s);
    EXPECT_EQ(ZbudujNrWpisuRPU(starszy, {}, 1), u"20240305-200..220"_s);

    TRejWpisRejestru wpis;
    // The caller's function replaces the built number, `wpis` receives the chosen entry, and the
    // error list may be null.
    EXPECT_EQ(Plug.DajNrWpisuRPU(*sad, 0, &wpis, nullptr, [](auto&, auto&) { return u"własny"_s; }), u"własny"_s);
    EXPECT_EQ(wpis.IDRejestru(), 4);
}

TEST_F(Rejestr, Zdarzenia) {
    int anulowany = 0;
    Plug.OnAnulowanoSAD = [&](int id) { anulowany = id; };
    // An event without a handler gets no mask, so the handler has to be assigned before the masks
    // are read.
    EXPECT_TRUE(Maski().contains(u"RejestrProcUpr.AnulowanoSAD") && !Maski().contains(u"ZablokowanoSAD"));
    EXPECT_EQ(Host.Wyslij(u"RejestrProcUpr.ZablokowanoSAD"_s, u"1"_s), 0);
    // Message names are matched regardless of letter case. The result is 1 for a handled message
    // and 0 for one without a handler.
    EXPECT_EQ(Host.Wyslij(u"rejestrprocupr.anulowanosad"_s, u"15"_s), 1);
    EXPECT_EQ(anulowany, 15);
}

TEST(WpisRejestru, BierzeDaneZSADu) {
    const auto sad = TBudowaSADu(u"H"_s)
                         .Data(TBudowaSADu::DzienSADu())
                         .Waluta(u"EUR"_s, 4)
                         .Nadawca({.Nazwa = QString(60, u'n')})
                         .Odbiorca({.Nazwa = u"Odbiorca"_s})
                         .Zestawy(2)
                         .Z({u"ZestawySADu[0].P22WartoscZestawu", u"ZestawySADu[1].P22WartoscZestawu"}, {10.5, 2})
                         .Gotowy();
    TRejWpisRejestru wpis;
    wpis.OdczytajDaneZSADu(*sad);
    EXPECT_EQ(wpis.DataDekl().Dni, TBudowaSADu::DzienSADu().Dni);
    EXPECT_EQ(wpis.TypSADu() + wpis.WalutaSADu() + wpis.Odbiorca(), u"HEUROdbiorca"_s);
    // The name of 60 characters is cut to 45 and gets a five-character mark, which together fill
    // the 50 characters of the field.
    EXPECT_EQ(wpis.Nadawca(), QString(45, u'n') + u"(...)"_s);
    // The sum of the values of both sets, 10.5 + 2.
    EXPECT_EQ(wpis.OgolnaWartosc(), 12.5);
    EXPECT_EQ(wpis.IlePozycji(), 2);
    EXPECT_EQ(wpis.LiczbaPozWZest(), 1);
}

TEST(WpisRejestru, NumerNaEkran) {
    TRejWpisRejestru wpis;
    EXPECT_EQ(wpis.DajNrWpisu(true), QString());
    Wypelnij(wpis, 1);
    EXPECT_EQ(wpis.DajNrWpisu(false), u"101 - 107"_s);
    EXPECT_EQ(wpis.DajNrWpisu(true), u"12\r(101 - 107)"_s);
    wpis.WpiszDane({u"IlePozycji", u"NrKonWpisu"}, {1, 14});
    EXPECT_EQ(wpis.DajNrWpisu(true), u"12 - 14\r(101)"_s);
}

TEST_F(Rejestr, WpisBierzeDaneZSADu) {
    const auto sad = TBudowaSADu(u"H"_s)
                         .Data(TBudowaSADu::DzienSADu())
                         .Waluta(u"EUR"_s, 4)
                         .Pozycja({.KodCN = u"84713000"_s, .Wartosc = 100})
                         .Pozycja({.KodCN = u"84714100"_s, .Wartosc = 20.5})
                         .Gotowy();
    sad->P1Kontekst().SetLiczbaPozWZest(1);
    // The entry takes its value from the sets and not from the positions, so the sets are
    // refreshed once the positions and the set size are known. One position per set gives 100 +
    // 20.5 = 120.5.
    sad->ZestawySADu().OdswiezDane(odzWszystkoSAD | odzP22WartoscZestawu);
    sad->WpiszDane({u"P2Nadawca.Firmy[0].Nazwa", u"P8Odbiorca.Firmy[0].Nazwa"}, {QString(60, u'n'), u"Odbiorca"});
    TRejWpisRejestru wpis;
    wpis.OdczytajDaneZSADu(*sad);
    EXPECT_EQ(wpis.DataDekl(), TBudowaSADu::DzienSADu());
    EXPECT_EQ(wpis.TypSADu() + wpis.WalutaSADu() + wpis.Odbiorca(), u"HEUROdbiorca"_s);
    EXPECT_EQ(wpis.Nadawca(), QString(45, u'n') + u"(...)"_s);
    EXPECT_EQ(wpis.OgolnaWartosc(), 120.5);
    EXPECT_EQ(wpis.IlePozycji(), 2);
    EXPECT_EQ(wpis.LiczbaPozWZest(), 1);
}

TEST(WpisRejestru, PolaWyliczaneSaWypelnianeRazPrzyPierwszymUzyciu) {
    TRejListaWpisow wpisy;
    int ileRazy = 0;
    // The handler must be in place before the first use of an entry's computed fields. It writes
    // the running count, so a second run would store 2 and `JestZwolniony` would turn false.
    wpisy.OnPolaWyliczane = [&](TObiektBazowy& wpis) {
        JakoLubBlad<TRejWpisRejestru>(wpis).PolaWyliczane().SetCzySADZwolniony(quint8(++ileRazy));
    };
    TRejWpisRejestru& wpis = wpisy.Dodaj();
    // Reading by path is enough to create and fill the computed fields; the call after it uses
    // them again.
    EXPECT_EQ(wpis.GetTekstowoWgSciezki(u"PolaWyliczane.CzySADZwolniony"), u"1"_s);
    EXPECT_TRUE(wpis.JestZwolniony());
    // While this is set, new entries keep empty computed fields and the handler is not called.
    wpisy.BlokadaWyliczania = true;
    EXPECT_FALSE(wpisy.Dodaj().JestZwolniony());
    EXPECT_EQ(ileRazy, 1);

    TDaneFiltraRejWpis filtr;
    // Neither the object as a whole nor an ordinary column counts; only a path that goes inside
    // PolaWyliczane does.
    filtr.KtoreKolumny().DodajParamGdyBrak({TRejWpisRejestru::nrPolaWyliczane, u"Nadawca"});
    EXPECT_FALSE(filtr.CzyWczytacPolaCalc());
    filtr.KtoreKolumny().DodajParamGdyBrak({u"PolaWyliczane.SumaCla"});
    EXPECT_TRUE(filtr.CzyWczytacPolaCalc());
}

TEST(DaneRejestru, ProceduryINazwa) {
    TRejListaProcedur procedury;
    procedury.SetDaneWBazie(u"4000,4071"_s);
    EXPECT_EQ(procedury[1]->Czesc2(), u"71"_s);
    // A one-character part is padded with a space to two, so that both parts keep their places in
    // the text.
    procedury.Dodaj().WpiszDane({u"Czesc1", u"Czesc2"}, {u"4", u"00"});
    EXPECT_EQ(procedury.DaneWBazie(), u"4000,4071,4 00"_s);

    TRejRejestr rejestr;
    rejestr.SetNazwaRejestru(u"&Import  "_s);
    // For display the ampersand and the trailing spaces are dropped.
    EXPECT_EQ(rejestr.NazwaNaEkran(), u"Import"_s);
    const TSADListaInfoDod& informacje = rejestr.InfDod();
    EXPECT_TRUE(informacje.KodPowtarzalny(u"0PL12") && informacje.KodPowtarzalny(u"Y913"));
    // The code is repeatable in the list that belongs to a register, not in one that stands alone.
    EXPECT_FALSE(TSADListaInfoDod().KodPowtarzalny(u"0PL12"));
}
