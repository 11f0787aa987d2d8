#include "example/goods.h"
#include "testing/printing.h"

namespace {

std::unique_ptr<TFaktura> Przyklad() {
    auto faktura = std::make_unique<TFaktura>();
    for (int i = 1; i <= 3; ++i)
        faktura->Towary().Dodaj().SetIlosc(i);
    faktura->SetRefGlowny(faktura->Towary()[1]);
    for (int nr : {0, 1, 0})
        faktura->Wybrane().DodajObiekt(*faktura->Towary()[nr]);
    return faktura;
}

}  // namespace

TEST(ZycieObiektow, ZwolnionyZnikaZewszad) {
    class TRzucajacy : public TWskazujacy {
        void ZerujRefDo(TObiektBazowy&) override { ZglosBlad(u"jeden z powiadamianych zawodzi"_s); }
    };
    const auto faktura = Przyklad();
    const QString uchwyt = faktura->GetTekstowo(TFaktura::nrRefGlowny);
    TRzucajacy rzucajacy[2];
    faktura->Towary()[1]->DodajReferencje(rzucajacy[0]);
    TFaktura inna;
    inna.SetTekstowo(TFaktura::nrRefGlowny, uchwyt);
    EXPECT_EQ(inna.RefGlowny()->DajRodzica<TFaktura>(), faktura.get());
    faktura->Towary()[1]->DodajReferencje(rzucajacy[1]);

    static QString wpis;
    const QtMessageHandler zwykly =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString& tresc) { wpis = tresc; });
    faktura->Towary().UsunObiekt(1);
    qInstallMessageHandler(zwykly);
    EXPECT_TRUE(wpis.startsWith(u"Wyjątek w ZwolnijReferencje w TTowar.Destroy (")) << wpis;
    EXPECT_TRUE(wpis.endsWith(u"): jeden z powiadamianych zawodzi")) << wpis;
    EXPECT_FALSE(faktura->GetMaWartosc(TFaktura::nrRefGlowny));
    EXPECT_FALSE(inna.GetMaWartosc(TFaktura::nrRefGlowny));
    EXPECT_THROW(inna.SetTekstowo(TFaktura::nrRefGlowny, uchwyt), QVException);

    auto wyjety = faktura->Towary().WyjmijObiekt(0);
    EXPECT_EQ(faktura->Wybrane().GetIleObiektow(), 2);  // taken out alive
    wyjety.reset();
    EXPECT_TRUE(faktura->Wybrane().ListaPusta());
}

namespace {

// Frees a part of itself when a field is set, also while it is copied or read.
class TZapominajacy : public TObiekt {
    KLASA(TZapominajacy, TObiekt);
    PODOBIEKT(0, Faktura, TFaktura);
    POLE(1, BezFaktury, TPoleInteger);

    void UstawNiepuste(int nrPola, bool niepuste) override {
        TObiekt::UstawNiepuste(nrPola, niepuste);
        if (nrPola == nrBezFaktury && BezFaktury() == 1) SetMaWartosc(nrFaktura, false);
    }
};
KLASA_DEF(TZapominajacy);

}  // namespace

TEST(ZycieObiektow, HakMozeJeSkracac) {
    TZapominajacy pelny;
    pelny.Faktura().KopiujDane(*Przyklad());
    pelny.SetBezFaktury(0);
    pelny.GetPola(TZapominajacy::nrBezFaktury).SetJakoString(u"1"_s);  // past the hook
    TZapominajacy skopiowany;
    skopiowany.KopiujDane(pelny);
    TZapominajacy odczytany;
    odczytany.SetJakoString(u"object TZapominajacy object Faktura object Towary object end end RefGlowny=3 end "
                            "object Faktura object Towary object end end RefGlowny=6 end BezFaktury=1 end"_s);
    EXPECT_FALSE(skopiowany.GetMaWartosc(TZapominajacy::nrFaktura));
    EXPECT_FALSE(odczytany.GetMaWartosc(TZapominajacy::nrFaktura));
}
