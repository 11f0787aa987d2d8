#include "base/text/text_changes.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/documents/required_documents.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(PoleD, UwagiZostajaWSwojejKolumnie) {
    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{50, u"A1", u"Zgodne(po rewizji)"}};
    TSADDanePolaD pole;
    EXPECT_EQ(pole.OpisTekstowy(), QString());
    pole.WpiszDane({u"KodKontroli", u"IleZamkniec", u"Nakladajacy"}, {u"A1", 2, u"Nowak"});
    pole.Zamkniecia().Dodaj().SetNumer(u"Z1"_s);
    pole.Zamkniecia().Dodaj().SetNumer(u"Z222222222"_s);
    pole.GenerujTrescDoDruku();
    EXPECT_EQ(pole.OpisTekstowy(),
        u"Wynik: Zgodne\rNałożone zamknięcia: 2\rZnaki: Z1, Z222222222\rTermin (ost. dzień): \rPodpis: Nowak"_s);

    const auto sprawdzKolumne = [&] {
        constexpr int etykiety[] = {2, 11, 2, 8, 1};
        ASSERT_GE(pole.Uwagi().Wartosc.Count(), 3);
        for (int nr = 0; nr < pole.Uwagi().Wartosc.Count(); ++nr) {
            const QString linia = Spacje(etykiety[nr]) + pole.TrescDoDruku().Wartosc[nr] + pole.Uwagi().Wartosc[nr];
            EXPECT_EQ(linia.mid(16), pole.Uwagi().Wartosc[nr].trimmed()) << nr;
        }
    };
    pole.WpiszPotwierdzenie();
    sprawdzKolumne();
    pole.SetIleZamkniec(100);
    pole.Zamkniecia().UsunObiekt(1);
    pole.GenerujTrescDoDruku();
    sprawdzKolumne();
}

TEST(Pole51, UrzedyIKrajeTrasy) {
    TSADListaPrzewUrzTranz urzedy;
    for (const QString& kod : {u"PL1"_s, u" DE2"_s, QString(), u"PL1"_s})
        urzedy.Dodaj().SetKodUC(kod);
    EXPECT_EQ(urzedy.OpisTekstowy(), u"DE2, PL1"_s);

    TSADListaKrajTrasyECS trasa;
    for (const QString& kod : u"PL DE FR ES PT MA"_s.split(u' '))
        trasa.Dodaj().SetKodKraju(kod);
    QStringList sekcje;
    for (int nr = 0; nr <= 3; ++nr)
        sekcje << trasa.DajTrescSekcji(nr);
    EXPECT_EQ(sekcje.join(u'|'), u"|PL,DE,FR,ES|PT,MA|"_s);

    const TKrajeTestowe kraje;
    trasa[0]->SetOpisKraju(u"własny"_s);
    trasa.WczytajBrakujaceOpisy();
    EXPECT_EQ(trasa[0]->OpisKraju() + trasa[1]->OpisKraju() + trasa[2]->OpisKraju(), u"własnyNiemcy"_s);
}
