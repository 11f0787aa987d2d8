// The built library in other hands: in processes of the stand-in host, and beside a host's own copy of the database
// code.
#include "closer/closer_handler.h"
#include "testing/closer_fixture.h"
#include "testing/db/open_database.h"
#include <QFileInfo>
#include <csignal>
#include <dlfcn.h>

namespace {

QString ObokTestu(const QString& plik) { return QFileInfo(DajNazwePlikuProgramu()).path() + u'/' + plik; }

// Not QProcess: the thread checker does not survive the way in which that one starts a program.
struct TProcesHosta {
    void Start(const QStringList& polecenie) {
        Wyjscie.reset(popen(qUtf8Printable(u"echo $$; exec '%1'"_s.arg(polecenie.join(u"' '"))), "r"));
        Pid = Wiersz().trimmed().toInt();
    }
    QByteArray Wiersz() const {
        char wiersz[100];
        return fgets(wiersz, sizeof wiersz, Wyjscie.get()) ? wiersz : "";
    }
    QByteArray Reszta() const {  // up to its end
        QByteArray reszta;
        for (QByteArray wiersz; !(wiersz = Wiersz()).isEmpty();)
            reszta += wiersz;
        return reszta;
    }

    std::unique_ptr<FILE, int (*)(FILE*)> Wyjscie{nullptr, pclose};
    pid_t Pid = 0;
};

struct Stanowiska : TTestZamykacza {
    void ZapiszPlik(const QString& nazwa, const QString& tresc) const {
        QString blad;
        ASSERT_TRUE(ZapiszDoPliku(tresc.toUtf8(), Katalog.filePath(nazwa), blad));
    }

    // Releases the declarations "<name>0", "<name>1" ... of two sets, each beside a periodic task, and prints a line
    // after each. Returns when the plug-in is open.
    void Uruchom(TProcesHosta& proces, const QString& nazwa, int ileZdarzen) const {
        ZapiszPlik(nazwa + u".db"_s, u"object TOpcjeLogowMSSQL AdresBazy=\"sqlite:%1\" end"_s.arg(PlikBazy));
        const QString parametr =
            u"answer KonfigProgramu.OdczytajParametr.<id> | %1 | KonfigProgramu.WartoscParam.<id> | %2\n"_s;
        QString skrypt = parametr.arg(u"Aplikacja", u"Tarvex")
            + parametr.arg(u"KontekstProg.GdzieBaza", u'@' + nazwa + u".db"_s)
            + u"load\nsend main | QVPluginy.Halo\nnote open\n"_s;
        const QString tekst = TekstZwolnienia(*ZwolnionySAD(u"C"_s, u"3171"_s, 2, u"@@"_s)).replace(u"\r\n"_s, u" "_s);
        for (int nr = 0; nr < ileZdarzen; ++nr)
            skrypt += u"start worker\nstart main | BazaSADow.ZwolnionoDoProc | %1\nwait\nnote done\n"_s.arg(
                QString(tekst).replace(u"@@"_s, nazwa + QString::number(nr)));
        ZapiszPlik(nazwa, skrypt + u"unload\n"_s);
        proces.Start({ObokTestu(u"../host/host"_s), ObokTestu(u"QVPlugZorvanMS.so"_s), Katalog.filePath(nazwa),
            u"-(KatalogDanych)"_s + Katalog.filePath(nazwa + u"-dane"_s)});
        ASSERT_EQ(proces.Wiersz(), "open\n");
    }
    static void SprawdzZdarzenia(const QStringList& wpisy, const QString& nazwa, qsizetype ile) {
        for (int nr = 0; nr < ile; ++nr)
            for (const int zestaw : {0, 1})
                EXPECT_EQ(wpisy.count(u"%1 %2 %1-%2 [%1%2]"_s.arg(nazwa + QString::number(nr)).arg(zestaw)), 1)
                    << QStringView(nazwa) << nr;
    }
};

// Knows one number, which the plug-in's own register may well have given to something else.
struct THostZPula final : ITlumaczEx {
    THostZPula(ITlumacz& zwykly, IInterface& pula) : Zwykly(zwykly), Pula(pula) {}
    IInterface* DajInterfejsHosta(const char* numer) override { return qstrcmp(numer, "1") == 0 ? &Pula : nullptr; }

    ITlumaczEx* Rozszerzony() override { return this; }
    int AddRef() override { return -1; }
    int Release() override { return -1; }
    void Odpowiedz(const char* adres, const char* dane) override { Zwykly.Odpowiedz(adres, dane); }
    std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) override {
        return Zwykly.WyslijPrzezCentrum(adres, dane);
    }
    std::int32_t WyslijPrzezCentrumDo(const char*, const char*, IOdbiorcaWiad*) override { return wwNieobsluzona; }
    void NadajPrzezCentrum(const char*, const char*) override {}

    ITlumacz& Zwykly;
    IInterface& Pula;
};

}  // namespace

TEST_F(Stanowiska, DwaZamykajaDoJednegoPliku) {
    constexpr int Ile = 150;
    TProcesHosta pierwsze, drugie;
    Uruchom(pierwsze, u"p"_s, Ile);
    Uruchom(drugie, u"d"_s, Ile);
    for (TProcesHosta* proces : {&pierwsze, &drugie}) {
        EXPECT_TRUE(proces->Reszta().endsWith("All as expected.\n"));
        EXPECT_EQ(pclose(proces->Wyjscie.release()), 0);
    }
    const QStringList wpisy = NoweWpisy().split(u"; "_s);
    EXPECT_EQ(wpisy.size(), 4 * Ile);
    SprawdzZdarzenia(wpisy, u"p"_s, Ile);
    SprawdzZdarzenia(wpisy, u"d"_s, Ile);
}

TEST_F(Stanowiska, ZabiteNieTraciZakonczonychZdarzen) {
    constexpr int PrzedZabiciem = 10;
    TProcesHosta proces;
    Uruchom(proces, u"z"_s, 2000);
    for (int nr = 0; nr < PrzedZabiciem; ++nr)
        ASSERT_EQ(proces.Wiersz(), "done\n");
    ASSERT_GT(proces.Pid, 0);
    kill(proces.Pid, SIGKILL);
    const QByteArray reszta = proces.Reszta();
    ASSERT_TRUE(WIFSIGNALED(pclose(proces.Wyjscie.release())));
    ASSERT_TRUE(Otwiera());
    SprawdzZdarzenia(NoweWpisy().split(u"; "_s), u"z"_s, PrzedZabiciem + reszta.count("done\n"));
    Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s));
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]"_s);
}

TEST_F(Stanowiska, HostZWlasnymKodemBazDajeSwojaPule) {
    const std::unique_ptr<void, int (*)(void*)> biblioteka(
        dlopen(qUtf8Printable(ObokTestu(u"QVPlugZorvanMS.so"_s)), RTLD_NOW), dlclose);
    ASSERT_TRUE(biblioteka);
    const auto odbierz = reinterpret_cast<decltype(&OdbierzWiad)>(dlsym(biblioteka.get(), "OdbierzWiad"));
    ASSERT_NE(odbierz, &OdbierzWiad);

    IleMasekWiad();  // this program's copy needs its folders too
    const auto pula = NowaPulaBaz(u"HOST"_s);
    ASSERT_TRUE(pula->RegisterSession(*OpcjeBazyWbudowanej(PlikBazy), SesjaDomyslna.toString(), true, false));
    THostZPula rozszerzony(Host, *pula);
    Wtyczka = [&](const char* adres, const char* dane, ITlumacz*) { return odbierz(adres, dane, &rozszerzony); };
    const auto sad = ZwolnionySAD(u"C"_s, u"3171"_s);
    UstawPlikBazy(Katalog.filePath(u"wlasna.db"_s));

    for (const bool znany : {true, false}) {
        EXPECT_EQ(Host.Wyslij(u"Application.IQVDatabasePool"_s, znany ? u"1"_s : u"2"_s), 1);
        EXPECT_EQ(Host.Rozmowa().contains(u"nieznany numer interfejsu"), !znany);
        EXPECT_TRUE(Otwiera());
        Zwolnij(*sad);
        EXPECT_EQ(CyklWTle(), TObslugaKomZorvan::CyklMs);
        EXPECT_EQ(NoweWpisy(), znany ? u"A 0 A-0 [A0]"_s : QString());
        EXPECT_EQ(QFile::exists(Katalog.filePath(u"wlasna.db"_s)), !znany);
        Wyladuj();
        EXPECT_EQ(dynamic_cast<TLiczony&>(*pula).RefCount(), 1);
    }
    EXPECT_FALSE(Log().contains(u"Zorvan.U"));
    Wtyczka = OdbierzWiad;
}
