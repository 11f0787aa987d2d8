/*
 * Checks three behaviours of declaration rows: sort keys that follow the statuses, computed fields
 * filled by the list on first request, and metrics that are described and measured. Each test
 * builds its objects in memory and steps through states that depend on the earlier ones, so the
 * order of statements matters. Expected numbers are written out, while status texts come from the
 * same functions that the code under test is expected to use.
 */
#include "customs/codes/message_kinds.h"
#include "customs/codes/status_texts.h"
#include "customs/declaration/records/computed_fields.h"
#include "customs/declaration/records/declaration_view.h"
#include "testing/printing.h"

TEST(WidokSADu, KluczeSortowaniaIdaZaStatusami) {
    TSADWidok widok, wczytany;
    widok.WpiszDane(
        {u"StatusSADu", u"StatusWysylki", u"StatusNCTS", u"StatusBledow", u"UCZgloszenia", u"POD", u"IleFaktur"},
        {3, 2, 4, 1, u"DE123456", 1, 5});
    // The keys are not part of the saved text, so equal keys in `wczytany` prove that reading the
    // statuses computes them again.
    wczytany.SetJakoString(widok.GetJakoString());
    for (const TSADWidok* wiersz : {&widok, &wczytany})
        EXPECT_EQ(std::tuple(wiersz->SpecStatCeliny(), wiersz->SpecStatNCTS(), wiersz->SpecStatPOD(),
                      wiersz->SpecStatGrupow()),
            std::tuple(131075, 131081, 65536, 5));
    widok.ZerujDanePol({u"StatusSADu", u"StatusWysylki"});
    EXPECT_FALSE(widok.GetMaWartosc(TSADWidok::nrSpecStatCeliny));
    widok.SetGrupujRecznie(true);
    EXPECT_EQ(widok.SpecStatGrupow(), -1);
    // GrupujRecznie is still true here, so -2 also shows which of the two rules wins.
    widok.SetRodzajSADu(3);
    EXPECT_EQ(widok.SpecStatGrupow(), -2);
}

TEST(WidokSADu, ListaWyliczaPolaRazNaZadanie) {
    struct TLista : TKolekcjaObiektow, TZrodloPolWyliczanych {
    } lista;
    int wyliczen = 0;
    lista.OnPolaWyliczane = [&](TObiektBazowy& obiekt) {
        // PolaWyliczane() is called from inside its own filling. It must find the object already
        // made, or this would call itself without end.
        static_cast<TSADWidok&>(obiekt).PolaWyliczane().SetMRN(QString::number(++wyliczen));
    };
    TObiektBazowy& widok = lista.DodajObiekt(std::make_unique<TSADWidok>());
    EXPECT_EQ(widok.GetTekstowoWgSciezki(u"PolaWyliczane.MRN"), u"1"_s);
    // The copy shows "1" and not "2": it takes over the computed value without asking the list.
    EXPECT_EQ(lista.DopiszObiekt(widok).GetTekstowoWgSciezki(u"PolaWyliczane.MRN"), u"1"_s);
    lista.BlokadaWyliczania = true;
    EXPECT_EQ(lista.DodajObiekt(std::make_unique<TSADWidok>()).GetTekstowoWgSciezki(u"PolaWyliczane.MRN"), QString());
    EXPECT_EQ(wyliczen, 1);
}

TEST(MetrykaSADu, OpisujeIMierzyStatusySwojegoSystemu) {
    TMetrykaSAD metryka;
    TStringList numery;
    numery.SetCommaText(u"B,A,b"_s);
    metryka.UstawDaneZrodloweISystem(nullptr, sysAES);
    metryka.UstawNaglowekMetryki(numery, 1, {});
    metryka.UstawDanaMetryki(tasSpecStatECS, {1, 6});
    // An NCTS status in an AES metric: it appears in the measure below as 3 * 65536 = 196608, but
    // not in the descriptions.
    metryka.UstawDanaMetryki(tasStatusBledowNCTS, {3});
    metryka.UstawStopkeMetryki(EncodeDate(2024, 3, 5), {});
    metryka.UstawMiareMetryki();
    EXPECT_EQ(metryka.MRN(), u"A,B"_s);
    EXPECT_EQ(metryka.MiaraMetryki().Wartosci(), std::vector({1, 23, 65542, 196608}));
    metryka.Naglowek().Zwolniony().SetOpis(u"Brak"_s);
    EXPECT_EQ(metryka.DajOpisy({ngmsNaglowek, ngmsStatusy, ngmsStopka}),
        DajTekstStatusuECS(1) + u'|' + DajTekstBleduKomunikatu(6) + u"|2024-03-05 00:00"_s);
    EXPECT_EQ(DajOpisAtrybutuSAD(tasSpecStanAIS, {true, 1, 2}, -1),
        u"Stan: "_s + DajTekstStatusuKomunikatowAIS(-1) + u"|Status: "_s + DajTekstStatusuKomunikatowAIS(2));
    EXPECT_EQ(TrescBledu([&] { metryka.UstawDanaMetryki(tasMRN, {}); }), u"Nieprawidłowy typ 0 dla atrybutu SAD"_s);
    EXPECT_EQ(TrescBledu([] { DajOpisAtrybutuSAD(TTypAtrybutuSad(19), {}, 1); }),
        u"Nieprawidłowy typ atrybutu SAD: 19 do wyznaczenia opisu"_s);

    // The expected sign is that of the metric's measure against `inna`. The first case is a
    // shorter beginning and the last a longer continuation, and only the latter counts as equal.
    const std::pair<std::vector<int>, int> inne[] = {
        {{1, 23}, 1}, {{1, 25}, -1}, {{0, 25}, 1}, {{1, 23, 65542, 196608, 7}, 0}};
    for (const auto& [wartosci, wynik] : inne) {
        TMiaraMetrykiSAD inna;
        inna.KopiujZArray(wartosci);
        EXPECT_EQ(metryka.MiaraMetryki().Porownaj(inna), wynik);
    }
}
