#include "example/goods.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/cursor.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/parameter_list.h"
#include "gui/kit/rtti.h"
#include "gui/kit/screen_events.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/sample_window.h"
#include "testing/station.h"
#include <QClipboard>
#include <QMimeData>

using UslugiOkien = TStanowisko;

TEST_F(UslugiOkien, DzwiekILogAkcji) {
    const TProbnyPulpit pulpit;
    QStringList grane;
    pulpit->Dzwiek = [&](const QString& plik, bool) { grane += plik; };
    Zapisz(Katalog + u"gong.wav"_s, "x");
    for (const QString& plik : {u"gong.wav"_s, u"brak.wav"_s, QString()})
        OdtworzDzwiek(plik, true);
    EXPECT_EQ(grane, QStringList({Katalog + u"gong.wav"_s, {}}));
    ZapiszLogAkcji(u"krok"_s);
    EXPECT_TRUE(Tresc(PlikLoguAkcji()).contains(QRegularExpression(u"-> .*\tV .*\tkrok"_s)));
}

TEST_F(UslugiOkien, ProgramowSieNieOtwiera) {
    Zapisz(Katalog + u"a.sh"_s, "#!/bin/sh");
    QFile::setPermissions(Katalog + u"a.sh"_s, QFile::ReadOwner | QFile::ExeOwner);
    EXPECT_FALSE(Pulpit().Otworz(Katalog + u"a.sh"_s));
    EXPECT_FALSE(Pulpit().Otworz(u"rm -rf x"_s));
}

TEST(Kursor, StosNieZdejmujeCudzego) {
    QApplication::setOverrideCursor(Qt::CrossCursor);
    EXPECT_THROW(WykonajZKursorem([] { ZglosBlad({}); }), Exception);
    UstawKursor(Qt::WaitCursor);
    std::thread(PrzywrocKursor).join();
    EXPECT_EQ(QApplication::overrideCursor()->shape(), Qt::WaitCursor);
    PrzywrocKursor();
    PrzywrocKursor();
    EXPECT_EQ(QApplication::overrideCursor()->shape(), Qt::CrossCursor);
    QApplication::restoreOverrideCursor();
}

TEST(Zegar, PrawdziwyTimerBijeRaz) {
    int razy = 0;
    TTimer timer([&] { ++razy; });
    timer.StartRaz(0);
    EXPECT_TRUE(QTest::qWaitFor([&] { return razy > 0; }, 60'000));
    QApplication::processEvents();
    EXPECT_EQ(razy, 1);
}

TEST(Schowek, CzekaNaInnyProgram) {
    const TSztucznyZegar zegar;
    const TProbnyPulpit pulpit;
    const qint64 start = zegar.Milisekundy();
    pulpit->OtworzSchowek = [&] { return zegar.Milisekundy() - start >= 450 && QApplication::overrideCursor(); };
    DajSchowek().SetAsWideText(u"Żółć"_s);
    EXPECT_EQ(zegar.Milisekundy() - start, 450);
    EXPECT_FALSE(QApplication::overrideCursor());
    EXPECT_EQ(DajSchowek().GetAsWideText(), u"Żółć");
    pulpit->OtworzSchowek = [] { return false; };
    EXPECT_EQ(TrescBledu([] { DajSchowek().GetAsWideText(); }), u"Schowek Windows jest niedostępny!");
}

TEST(Schowek, TekstBajtowyIPliki) {
    auto* dane = new QMimeData;
    dane->setData(u"text/plain"_s, "\xB3\xB9ka");
    dane->setUrls({QUrl::fromLocalFile(u"/a"_s), QUrl(u"http://x"_s), QUrl::fromLocalFile(u"/b"_s)});
    QApplication::clipboard()->setMimeData(dane);
    EXPECT_EQ(DajSchowek().GetAsWideText(), u"łąka");
    TStringList pliki;
    TQVClipBoard::EnumFiles(pliki);
    EXPECT_FALSE(TQVClipBoard::EnumFiles([&](const QString& plik) { return pliki.Add(plik) < 0; }));
    EXPECT_EQ(pliki.CommaText(), u"/a,/b,/a");
}

TEST(ZdarzeniaEkranu, OstatniSlyszyPierwszy) {
    TOknoProbne o;
    auto& wlasciciel = Nowy<TComponent>(nullptr);
    QString slad;
    std::map<char16_t, TQVScreenEvents*> kto;
    std::function<void()> uC = [] {};
    for (const char16_t nazwa : {u'A', u'B', u'C'}) {
        kto[nazwa] = &Nowy<TQVScreenEvents>(&wlasciciel);
        kto[nazwa]->OnActiveControlChange = [&, nazwa] {
            slad += nazwa;
            if (nazwa == u'C') std::exchange(uC, [] {})();
        };
    }
    const auto zmiana = [&] {
        (o.a.hasFocus() ? o.b : o.a).setFocus();
        return std::exchange(slad, {});
    };
    uC = [&] { kto[u'A']->Activate(); };
    EXPECT_EQ(zmiana(), u"CBA");
    uC = [&] { kto[u'C']->CancelDispatch(); };
    EXPECT_EQ(zmiana(), u"AC");
    EXPECT_EQ(zmiana(), u"ACB");
    uC = [&] {
        kto[u'B']->Activate();
        Zwolnij(*kto[u'B']);
    };
    EXPECT_EQ(zmiana(), u"AC");
    EXPECT_EQ(zmiana(), u"AC");
    Zwolnij(wlasciciel);
}

TEST(Parametry, ZlaWartoscToDomyslna) {
    const TPolskiUzytkownik uzytkownik;
    TParameters p;
    p.SetCommaText(u"a=TRUE,b=1,c=12x,d=False"_s);
    EXPECT_TRUE(p.GetBoolean(u"a", false) && p.GetBoolean(u"b", true));
    EXPECT_FALSE(p.GetBoolean(u"b", false) || p.GetBoolean(u"d", true));
    int liczba = 5;
    EXPECT_FALSE(p.Odczytano(u"c", liczba));
    EXPECT_EQ(p.GetInteger(u"brak", liczba), 5);
    p.SetDouble(u"b", 1.5);
    EXPECT_EQ(p[1], u"b=1,5");
    EXPECT_EQ(p.GetDouble(u"b", 0), 1.5);
}

TEST(Atrybuty, PierwszyPasujacy) {
    struct TOpis : TCustomAttribute {};
    struct TDlugiOpis : TOpis {};
    const TKlasa& klasa = TTowar::KlasaStat();
    TQVRtti::RttiContext().Deklaruj(klasa, u"KodCN"_s, std::make_unique<TCustomAttribute>());
    TQVRtti::RttiContext().Deklaruj(klasa, u"KodCN"_s, std::make_unique<TDlugiOpis>());
    TQVRtti::RttiContext().Deklaruj(klasa, u"KodCN"_s, std::make_unique<TOpis>());
    EXPECT_EQ(
        TQVRtti::DajAtrybutProperty<TOpis>(klasa, u"kodcn"_s), TQVRtti::DajAtrybutyProperty(klasa, u"KodCN"_s).at(1));
    EXPECT_EQ(TQVRtti::DajAtrybutKlasy<TOpis>(klasa), nullptr);
    EXPECT_TRUE(TQVRtti::DajAtrybutyProperty(TQVEdit::staticMetaObject, u"KodCN"_s).empty());
}
