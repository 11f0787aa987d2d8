#include "base/core/user_port.h"
#include "base/model/memory_tracer.h"
#include "base/system/version_info.h"
#include "example/goods.h"
#include "testing/printing.h"
#include <QFile>
#include <QFileInfo>

namespace {

struct SledzeniePamieci : testing::Test, TPortUzytkownika {
    SledzeniePamieci() {
        QFile::remove(Plik);
        UstawPortUzytkownika(this);
    }
    ~SledzeniePamieci() override {
        UstawPortUzytkownika(nullptr);
        QFile::remove(Plik);
    }
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Komunikat = tekst; }
    QByteArray Raport() const {
        QFile plik(Plik);
        return plik.open(QFile::ReadOnly) ? plik.readAll() : QByteArray();
    }

    const QString Plik = DajNazwePlikuProgramu() + u"TraceMem.txt"_s;
    QString Komunikat;
};

}  // namespace

TEST_F(SledzeniePamieci, PodsumowujeKorzenie) {
    class TZawodny : public TTowar {
    public:
        TZawodny() { ZglosBlad(u"konstruktor zawodzi"_s); }
    };
    TQVOKMemTracer sledzenie;
    TStringList info;
    EXPECT_THROW(TZawodny(), QVException);
    EXPECT_EQ(sledzenie.DajInfoOPamieci(info), 0);
    EXPECT_EQ(info[0], u"brak obiektów QVOK w pamięci");
    {
        TTowar towary[2];
        TFaktura faktura;
        faktura.Towary().Dodaj().SetKodCN(u"8471"_s);
        TFakturaCelna::KlasaStat().Wzor();  // belongs to the class
        const qint64 razem = sledzenie.DajInfoOPamieci(info, true);
        EXPECT_GT(razem, faktura.ZajmowanaPamiec() + 2 * towary[0].ZajmowanaPamiec());
        EXPECT_EQ(info.Count(), 4);
        EXPECT_TRUE(info[0].startsWith(u"5 obiektów (max 5) w 3 korzeniach o 3 typach i łącznym rozmiarze "))
            << info[0];
        EXPECT_TRUE(info.Text().contains(u". TTowar (2) = ")) << info.Text();
    }
    EXPECT_EQ(sledzenie.DajInfoOPamieci(info), 0);
}

TEST_F(SledzeniePamieci, ZnosiKorzenieZwolnioneIZawodne) {
    struct TKlopotliwy : TTowar {
        qint64 ZajmowanaPamiec() const override {
            Drugi->reset();
            ZglosBlad(u"pomiar zawodzi"_s);
        }
        std::unique_ptr<TKlopotliwy>* Drugi = nullptr;
    };
    TQVOKMemTracer sledzenie;
    auto a = std::make_unique<TKlopotliwy>();
    auto b = std::make_unique<TKlopotliwy>();
    a->Drugi = &b;
    b->Drugi = &a;
    TStringList info;
    sledzenie.DajInfoOPamieci(info);
    EXPECT_TRUE(info.Text().contains(u". TTowar (1) = 0")) << info.Text();
}

TEST_F(SledzeniePamieci, ZglaszaNiezwolnione) {
    for (const bool zTresciami : {false, true}) {
        auto stary = std::make_unique<TTowar>();
        std::unique_ptr<TFaktura> faktura;
        {
            TQVOKMemTracer sledzenie;
            sledzenie.ZTresciami = zTresciami;
            stary.reset();
            faktura = std::make_unique<TFaktura>();
            faktura->Towary().Dodaj().SetKodCN(u"8471"_s);
        }
        EXPECT_TRUE(Komunikat.startsWith(u"Niezwolnionych zostało 3 obiektów w korzeniach :\r\n\r\nTFaktura (1)\r\n"))
            << Komunikat;
        EXPECT_TRUE(Komunikat.contains(u"Obiekt TTowar nie istnieje")) << Komunikat;
        EXPECT_TRUE(Raport().contains(StringNaPolskiAnsi(u". TTowar\r\nScieżka : Towary[0]\r\n")))
            << Raport().toStdString();
        EXPECT_EQ(Raport().contains("8471"), zTresciami);
        EXPECT_EQ(QFile::permissions(Plik) & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());
    }
    Komunikat.clear();
    TTowar towar;
    {
        TQVOKMemTracer sledzenie;
        sledzenie.PominRaport = true;
        towar.Skladniki().Dodaj();
    }
    EXPECT_EQ(Komunikat, u"");
}
