/*
 * Checks that the weighing service counts the tare once for each item of goods. The service comes
 * from the registrar, as callers get it, and is weighed first without a configuration on offer and
 * then with the double below.
 */
#include "example/goods.h"
#include "example/weighing.h"
#include "services/interfaces/program_config.h"
#include "services/service_registrar.h"
#include "testing/sample_services.h"

namespace {

// A double of the host's service.
struct TKonfigZTara : IKonfigProgramu, TLiczony {
    QString OdczytajParametr(const QString& nazwa) override { return nazwa == u"KontekstUzyt.Tara" ? Tara : QString(); }
    void ZapiszParametr(const QString&, const QString&) override {}
    QString Tara;
};

}  // namespace

TEST(Wazenie, DoliczaTareKazdegoTowaruGdyHostJaZna) {
    TFakturaCelna faktura;
    for (const int gramy : {1200, 300})
        faktura.Towary().Dodaj().SetGramy(gramy);

    TDostepTestowy platforma;
    const auto rejestrator = Utworz<TQVRejestratorUslug>(&platforma);
    RejestrujWazenie(*rejestrator);
    const auto wazenie = JakoInterfejs<IWazenie>(rejestrator->DajInstancje(OpisInterfejsu<IWazenie>, {}).Obiekt);
    ASSERT_TRUE(wazenie);
    EXPECT_EQ(wazenie->DajGramyBrutto(faktura), 1500);

    const auto konfig = Utworz<TKonfigZTara>();
    platforma.Oferta = konfig;
    // With 50 the sum is 1200 + 300 + 2 * 50 = 1600. Text that is no number counts as a tare of 0.
    for (const auto& [tara, gramy] : {std::pair(u"50"_s, 1600), {u"dużo"_s, 1500}}) {
        konfig->Tara = tara;
        EXPECT_EQ(wazenie->DajGramyBrutto(faktura), gramy) << QStringView(tara);
    }
}
