/*
 * Checks the requests that the dictionary client sends and how it reads the replies. Each case
 * gives a call, a pattern for its request, the address and text of the reply, and the expected
 * results. The last text of a case matches the path on which Pytaj returns false.
 */
#include "platform/clients/dictionaries.h"
#include "services/dictionary.h"
#include "testing/client_calls.h"

namespace {
struct Slowniki : TTestKlienta {};
}  // namespace

TEST_F(Slowniki, Zapytania) {
    ISlowniki& plug = Nowy<TPlugSlowniki>(&Obsluga);
    EXPECT_EQ(TrescBledu([&] { plug.JestKod(1, u"A"_s, {}, 0, [](auto&) { return true; }); }),
        u"brak obsługi parametru p_FunZgodnaPozycja"_s);
    // The error has to come before the sending, so no request may be recorded.
    EXPECT_EQ(Zapytania(), QString());

    TSlownik slownik;
    slownik.Pozycja().Dodaj().SetOpis(u"ŁŃĘ"_s);
    TDanePlugSlowniki dane;
    dane.WpiszDane({u"Kod", u"Opis", u"PozycjaSlownika.Opis"}, {u"PL", u"Polska", u"z hosta"});
    // Taken before the result is set to true, so nie and tak differ only in that field.
    const QString nie = dane.GetJakoString();
    dane.SetWynikBoolean(true);
    const QString tak = dane.GetJakoString();
    dane.SetOpis(slownik.GetJakoString());
    // Emptied so that the text expected from DajSlownik can come only from the reply.
    slownik.ZerujDane();
    // The cases share these variables and their order matters: JestKodIOpis expects Opis="Polska"
    // in its request, which the reply to DajKodWgOpisu has left in opis.
    QString kod = u"P"_s, opis;
    TPozycjaKraj pozycja;
    const auto stara = [&]() -> TPozycja& { return pozycja.Inicjuj({u"Opis"}, {u"stara"}), pozycja; };
    Sprawdz({
        {[&] {
             return Opis({plug.JestKod(28, kod, {}, 2), kod});
         },
            u"Slowniki.DajOpisWgKodu.ID *KodSlown=28 Kod=\"P\"*Test='T' Kontekst=2 end"_s, u"Slowniki.KodOpisWgKodu."_s,
            tak, u"tak P"_s, u"nie P"_s},
        {[&] {
             // A braced list is evaluated from left to right, so kod and opis are read after the
             // call has changed them.
             return Opis({plug.DajKodWgOpisu(28, kod, opis, false), kod, opis});
         },
            u"Slowniki.DajKodWgOpisu.ID *"_s, u"Slowniki.KodWgOpisu."_s, nie, u"nie PL Polska"_s, u"nie P"_s},
        {[&] { return Opis({plug.JestKodIOpis(28, kod, opis)}); }, u"Slowniki.JestKodIOpis.ID *Opis=\"Polska\" end"_s,
            u"Slowniki.JestKodIOpisWynik."_s, tak, u"tak"_s, u"nie"_s},
        {[&] {
             return Opis({plug.DajPozycjeWgKodu(28, stara(), true), pozycja.Opis()});
         },
            u"Slowniki.DajPozycjeWgKodu.ID *stara*"_s, u"Slowniki.PozycjaWgKodu."_s, nie, u"nie z hosta"_s,
            u"nie stara"_s},
        {[&] {
             return Opis({plug.DajSlownik(28, slownik), slownik.Pozycja().DajListeWartPola(TPozycja::nrOpis, {})});
         },
            u"Slowniki.DajSlownik.ID *KodSlown=28 end"_s, u"Slowniki.Slownik."_s, dane.GetJakoString(), u"tak ŁŃĘ"_s,
            u"nie"_s},
        {[&] {
             return Opis({plug.WybierzPozycjeSlownika(stara(), slownik), pozycja.Opis()});
         },
            u"Slowniki.WybierzPozycjeSlownika.ID *Slownik*"_s, u"Slowniki.WybranaPozycja."_s, nie, u"nie stara"_s,
            u"nie stara"_s},
    });
}
