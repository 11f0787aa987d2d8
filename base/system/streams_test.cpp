#include "base/crypto/checksum_stream.h"
#include "base/system/streams.h"
#include "testing/printing.h"
#include <QBuffer>
#include <QFile>
#include <QTemporaryDir>
#include <csignal>
#include <sys/resource.h>
#include <unistd.h>

namespace {

QByteArray DuzaTresc() {
    QByteArray tresc;
    for (int i = 0; i < 20'000; ++i)
        tresc += QByteArray::number(i * 7919);
    return tresc;
}

template<class TBlad> void OczekujBledu(QStringView tekst, const std::function<void()>& krok) {
    try {
        krok();
        ADD_FAILURE() << "no error: " << tekst.toUtf8().constData();
    } catch (const TBlad& blad) {
        EXPECT_EQ(blad.Message, tekst.toString());
    }
}

// Gives and takes a few bytes at a time, as pipes do.
class TKroplomierz : public TMemoryStream {
public:
    using TMemoryStream::TMemoryStream;
    qint64 Read(void* bufor, qint64 ile) override { return TMemoryStream::Read(bufor, std::min<qint64>(ile, 7)); }
    qint64 Write(const void* bufor, qint64 ile) override {
        return TMemoryStream::Write(bufor, std::min<qint64>(ile, 7));
    }
};

QByteArray Spakowane(QByteArrayView tresc) {
    TMemoryStream cel;
    TCompressionStream pakowacz(cel);
    pakowacz.WriteBuffer(tresc);
    pakowacz.Zakoncz();
    return cel.Bajty();
}

}  // namespace

TEST(Strumienie, PamiecPiszeICzytaWKazdymMiejscu) {
    TMemoryStream strumien;
    strumien.WriteInt(0x01020304);
    strumien.WriteWord(0xA0B0);
    EXPECT_EQ(strumien.Bajty(), QByteArray("\x04\x03\x02\x01\xB0\xA0"));
    strumien.SetPosition(8);
    strumien.WriteBuffer("xy");
    EXPECT_EQ(strumien.Bajty().sliced(6), QByteArray("\0\0xy", 4));
    EXPECT_EQ(strumien.Seek(-3, soEnd), 7);
    EXPECT_EQ(strumien.ReadToEnd(), QByteArray("\0xy", 3));
    strumien.SetSize(5);
    EXPECT_EQ(strumien.Position(), 5);
    strumien.SetPosition(-1);
    char znak = 0;
    EXPECT_EQ(strumien.Read(&znak, 1), 0);
    OczekujBledu<EWriteError>(u"Stream write error", [&] { strumien.WriteBuffer("a"); });
}

TEST(Strumienie, CudzaPamiecZostajeNietknieta) {
    char blok[] = "abc";
    TMemoryStream strumien;
    strumien.SetPointer(blok, 3);
    strumien.WriteBuffer("X");
    strumien.Memory()[1] = 'Y';
    EXPECT_EQ(strumien.Bajty(), "XYc");
    EXPECT_STREQ(blok, "abc");
}

TEST(Strumienie, CzesciSkladajaSieWCalosc) {
    const QByteArray tresc = DuzaTresc();
    TKroplomierz zrodlo(tresc);
    TKroplomierz cel;
    EXPECT_EQ(cel.CopyFrom(zrodlo), tresc.size());
    EXPECT_EQ(cel.Bajty(), tresc);
    cel.SetPosition(0);
    QByteArray odczytane(tresc.size(), '\0');
    cel.ReadBuffer(odczytane.data(), odczytane.size());
    EXPECT_EQ(odczytane, tresc);
    OczekujBledu<EReadError>(u"Stream read error", [&] { cel.ReadBuffer(odczytane.data(), 1); });
    zrodlo.SetPosition(tresc.size() - 3);
    OczekujBledu<EReadError>(u"Stream read error", [&] { cel.CopyFrom(zrodlo, 4); });
    EXPECT_EQ(cel.CopyFrom(zrodlo, 0), 0);
}

TEST(Strumienie, BajtyCzytaneWMiejscuSaTylkoDoOdczytu) {
    const QByteArray tresc = "zażółć";
    TQVReadOnlyRawByteStream strumien(tresc);
    EXPECT_EQ(strumien.Bajty().constData(), tresc.constData());
    OczekujBledu<Exception>(
        u"niedozwolone użycie Write w TQVReadOnlyRawByteStream", [&] { strumien.WriteBuffer("a"); });
    OczekujBledu<Exception>(u"niedozwolone użycie SetSize w TQVReadOnlyRawByteStream", [&] { strumien.SetSize(0); });
    EXPECT_EQ(strumien.ReadToEnd(), tresc);
}

TEST(Strumienie, BudowniczyOddajeSwojBufor) {
    TQVRawByteStringMaker budowniczy;
    EXPECT_TRUE(budowniczy.DajWynik().isEmpty());
    budowniczy.WriteBuffer("abc");
    const char* bufor = budowniczy.Memory();
    const QByteArray wynik = budowniczy.DajWynik();
    EXPECT_EQ(wynik, "abc");
    EXPECT_EQ(wynik.constData(), bufor);
    budowniczy.WriteBuffer("d");
    EXPECT_EQ(budowniczy.DajWynik(), "d");
}

TEST(Strumienie, TekstCzytanyJakoBajty) {
    TQVRawByteFromStringStream strumien(u"ąóãЖ"_s);
    EXPECT_EQ(strumien.ReadToEnd(), "\xB9\xF3\xE3?");
    EXPECT_EQ(strumien.Seek(-3, soEnd), 1);
    char bajty[2];
    EXPECT_EQ(strumien.Read(bajty, 2), 2);
    EXPECT_EQ(QByteArray(bajty, 2), "\xF3\xE3");
    OczekujBledu<Exception>(
        u"niedozwolone użycie Write w TQVRawByteFromStringStream", [&] { strumien.WriteBuffer("a"); });
    EXPECT_EQ(TStringStream(u"żółw").DataString(), u"żółw"_s);
}

TEST(Strumienie, LicznikPamietaTylkoRozmiar) {
    TQVDummyStream licznik;
    licznik.WriteBuffer("0123456789");
    licznik.SetPosition(4);
    licznik.WriteBuffer("ab");
    EXPECT_EQ(licznik.Size(), 10);
    EXPECT_EQ(licznik.Position(), 6);
    char znak = 0;
    OczekujBledu<Exception>(u"niedozwolone użycie Read w TQVDummyStream", [&] { licznik.ReadBuffer(&znak, 1); });
    OczekujBledu<Exception>(u"TQVDummyStream.Seek : Offset 11 beyond Size 10", [&] { licznik.Seek(11, soBeginning); });
    OczekujBledu<Exception>(u"TQVDummyStream.Seek : Offset 1 > 0", [&] { licznik.Seek(1, soEnd); });
    OczekujBledu<Exception>(
        u"TQVDummyStream.Seek : Offset -11 before begining (Size = 10) ", [&] { licznik.Seek(-11, soEnd); });
}

TEST(Strumienie, SumaKontrolnaBezOdwrocenia) {
    TQVCRCStream suma;
    suma.WriteBuffer("1234");
    suma.WriteBuffer("56789");
    EXPECT_EQ(suma.DataCRC(), 0x340BC6D9);
    suma.Reset();
    EXPECT_EQ(suma.DataCRC(), -1);
    char znak = 0;
    OczekujBledu<QVException>(u"TQVCRCStream.Read", [&] { suma.ReadBuffer(&znak, 1); });
}

TEST(Strumienie, BuforZapisuZachowujeKolejnosc) {
    const QByteArray tresc = DuzaTresc();
    TMemoryStream cel;
    {
        TBuforZapisu bufor(cel, 100);
        bufor.WriteBuffer(QByteArrayView(tresc).first(90));
        EXPECT_EQ(cel.Size(), 0);
        for (qsizetype pozycja = 90, ile = 1; pozycja < tresc.size(); pozycja += ile, ile = (ile * 3 + 1) % 257)
            bufor.WriteBuffer(QByteArrayView(tresc).sliced(pozycja).first(std::min(ile, tresc.size() - pozycja)));
        bufor.Flush();
        EXPECT_EQ(cel.Bajty(), tresc);
        bufor.WriteBuffer("zapomniane");
        bufor.Clear();
        bufor.WriteBuffer("!");
        OczekujBledu<Exception>(u"Unexpected call to Seek method", [&] { bufor.SetPosition(0); });
        OczekujBledu<Exception>(u"Unexpected call to Read method", [&] { bufor.ReadToEnd(); });
    }
    EXPECT_EQ(cel.Bajty(), tresc + "!");
}

TEST(Kompresja, WracaTaSamaTresc) {
    for (const QByteArray& tresc : {QByteArray(), QByteArray("a"), DuzaTresc(), QByteArray(300'000, 'x')}) {
        const QByteArray spakowane = Spakowane(tresc);
        EXPECT_EQ(spakowane.left(2), "\x78\xDA");
        TKroplomierz zrodlo(spakowane);
        TDecompressionStream rozpakowane(zrodlo, tresc.size());
        EXPECT_EQ(rozpakowane.ReadToEnd(), tresc);
        EXPECT_EQ(rozpakowane.Position(), tresc.size());
    }
}

TEST(Kompresja, ZleDaneSaBledem) {
    const QByteArray dobre = Spakowane(DuzaTresc());
    QByteArray zepsute = dobre;
    zepsute[dobre.size() / 2] = char(~zepsute[dobre.size() / 2]);
    QByteArray zlaSuma = dobre;
    zlaSuma.back() = char(~zlaSuma.back());
    for (const QByteArray& dane : {zepsute, zlaSuma, dobre.chopped(1), QByteArray(), QByteArray("to nie zlib")}) {
        TMemoryStream zrodlo(dane);
        TDecompressionStream rozpakowane(zrodlo);
        EXPECT_THROW(rozpakowane.ReadToEnd(), EZlibError);
    }
    TMemoryStream bomba(Spakowane(QByteArray(10'000'000, '\0')));
    TDecompressionStream rozpakowane(bomba, 1'000'000);
    EXPECT_THROW(rozpakowane.ReadToEnd(), EZlibError);
}

TEST(Kompresja, BezZakonczeniaDaneSaNiepelne) {
    TMemoryStream cel;
    {
        TCompressionStream pakowacz(cel);
        pakowacz.WriteBuffer(DuzaTresc());
        cel.Clear();
        pakowacz.Zakoncz();
        EXPECT_THROW(pakowacz.WriteBuffer("a"), EZlibError);
    }
    cel.Clear();
    TCompressionStream(cel).WriteBuffer("abc");
    cel.SetPosition(0);
    EXPECT_THROW(TDecompressionStream(cel).ReadToEnd(), EZlibError);
}

class Pliki : public testing::Test {
protected:
    void SetUp() override { Zapisz("stara treść"); }

    void Zapisz(QByteArrayView tresc) {
        TFileStream plik(Nazwa, fmCreate);
        plik.WriteBuffer(tresc);
        plik.Zatwierdz();
    }
    QByteArray Tresc() { return TFileStream(Nazwa, fmOpenRead).ReadToEnd(); }

    QTemporaryDir Katalog;
    QString Nazwa = Katalog.filePath(u"zażółć.txt"_s);
};

TEST_F(Pliki, NowaTrescZastepujeStaraDopieroPoZatwierdzeniu) {
    {
        TFileStream porzucony(Nazwa, fmCreate);
        porzucony.WriteBuffer("nowa");
        EXPECT_EQ(Tresc(), "stara treść");
    }
    EXPECT_EQ(Tresc(), "stara treść");
    TFileStream plik(Nazwa, fmCreate);
    plik.WriteBuffer("nOwa");
    plik.SetPosition(1);
    plik.WriteBuffer("o");
    plik.Zatwierdz();
    EXPECT_EQ(Tresc(), "nowa");
    EXPECT_EQ(QDir(Katalog.path()).entryList(QDir::Files).size(), 1);
}

TEST_F(Pliki, NieudanyZapisZostawiaStaryPlik) {
    const auto dawnaObsluga = std::signal(SIGXFSZ, SIG_IGN);
    rlimit dawny{};
    getrlimit(RLIMIT_FSIZE, &dawny);
    const rlimit maly{100'000, dawny.rlim_max};
    setrlimit(RLIMIT_FSIZE, &maly);
    OczekujBledu<EWriteError>(u"Stream write error", [&] { Zapisz(DuzaTresc()); });
    setrlimit(RLIMIT_FSIZE, &dawny);
    std::signal(SIGXFSZ, dawnaObsluga);
    EXPECT_EQ(Tresc(), "stara treść");
}

TEST_F(Pliki, PelnyDyskIZamknietePotokiSaBledem) {
    OczekujBledu<EWriteError>(u"Stream write error", [] { TFileStream(u"/dev/full"_s, fmCreate).WriteBuffer("a"); });

    const auto dawnaObsluga = std::signal(SIGPIPE, SIG_IGN);
    int potok[2];
    ASSERT_EQ(pipe(potok), 0);
    TFileStream strumien(u"/dev/fd/%1"_s.arg(potok[1]), fmCreate);
    close(potok[0]);
    OczekujBledu<EWriteError>(u"Stream write error", [&] { strumien.WriteBuffer("a"); });
    close(potok[1]);
    std::signal(SIGPIPE, dawnaObsluga);
}

TEST_F(Pliki, BledyOtwarciaPodajaNazwe) {
    const QString brak = Katalog.filePath(u"brak/plik"_s);
    OczekujBledu<EFOpenError>(
        u"Cannot open file \"%1\". No such file or directory"_s.arg(brak), [&] { TFileStream(brak, fmOpenRead); });
    OczekujBledu<EFCreateError>(
        u"Cannot create file \"%1\". No such file or directory"_s.arg(brak), [&] { TFileStream(brak, fmCreate); });
    EXPECT_THROW(TFileStream(Katalog.path(), fmCreate), EFCreateError);
}

TEST(Urzadzenia, ObceUrzadzenieJakoStrumien) {
    QByteArray bajty = "abcdef";
    QBuffer bufor(&bajty);
    bufor.open(QIODevice::ReadWrite);
    TUrzadzenie strumien(bufor);
    EXPECT_EQ(strumien.Seek(-2, soEnd), 4);
    EXPECT_EQ(strumien.ReadToEnd(), "ef");
    strumien.SetPosition(1);
    strumien.WriteBuffer("XY");
    EXPECT_EQ(bajty, "aXYdef");
    EXPECT_THROW(strumien.SetPosition(-1), EReadError);
}
