#include "export/reports/printers.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QCommandLinkButton>
#include <QMessageBox>

namespace {

class Dialogi : public TStanowisko {
protected:
    ~Dialogi() override { UstawTrybCichy(false); }
    TBezZdarzenia<TObslugaKomunikatu> BezKomunikatu{ObslugaKomunikatu()};
    TBezZdarzenia<TObslugaPytania> BezPytania{ObslugaPytania()};
};

}  // namespace

TEST_F(Dialogi, TrybCichyOdpowiadaZArgumentow) {
    UstawTrybCichy(true);
    EXPECT_EQ(PokazKomunikatTyp({}, mtWarning, {mbYes, mbNo}), mrYes);
    EXPECT_EQ(PokazKomunikatTyp({}, mtWarning, {mbYes, mbOK, mbCancel}), mrOk);
    EXPECT_EQ(PokazKomunikatTyp({}, mtWarning, {mbNo, mbCancel}), mrCancel);
    const int odpowiedzi[] = {6, 7, 1, 2, 3, 4, 5, 12, 13, 14, 0, 0};
    for (int przycisk = mbYes; przycisk <= mbClose; ++przycisk)
        EXPECT_EQ(PokazPytanie({}, mtConfirmation, {mbYes, mbNo}, 0, TMsgDlgBtn(przycisk)), odpowiedzi[przycisk]);
}

TEST_F(Dialogi, PodpietaObslugaDzialaTakzeWCiszy) {
    UstawTrybCichy(true);
    ObslugaPytania() = [](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int pomoc, TMsgDlgBtn domyslny) {
        return tekst == u"Usunąć 3?" && pomoc == 9 && domyslny == mbNo ? mrAll : mrNone;
    };
    EXPECT_EQ(PokazPytanieFmt(u"Usunąć %d?", {3}, mtConfirmation, {mbYes, mbNo}, 9, mbNo), mrAll);

    ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
        return int((Komunikaty += tekst).size());
    };
    EXPECT_FALSE(SprawdzBladDrukarki(Exception(u"inny"_s)));
    EXPECT_TRUE(SprawdzBladDrukarki(Exception(BladBrakuDrukarki.toString())));
    EXPECT_TRUE(SprawdzBladDrukarki(Exception(u"List index out of bounds (3)"_s)));
    ASSERT_EQ(Komunikaty.size(), 2);
    EXPECT_TRUE(Komunikaty[0].startsWith(u"W systemie nie wybrano") && Komunikaty[1].startsWith(u"Jedna z"));
}

TEST_F(Dialogi, InnyWatekDostajeLogIOdpowiedzDomyslna) {
    int wynik = 0;
    testing::internal::CaptureStderr();
    std::thread([&] { wynik = PokazPytanie(u"z wątku"_s, mtError, {mbYes, mbNo}, 0, mbNo); }).join();
    EXPECT_TRUE((QString::fromStdString(testing::internal::GetCapturedStderr()) + Log()).contains(u"z wątku"));
    EXPECT_EQ(wynik, mrNo);
}

TEST_F(Dialogi, ZwykleOknoPokazujeTekstDoslownie) {
    WOknieModalnym([](QWidget& okno) {
        EXPECT_EQ(static_cast<QMessageBox&>(okno).textFormat(), Qt::PlainText);
        Klawisz(Qt::Key_Return);
    });
    EXPECT_EQ(PokazPytanie(u"<b>a</b>"_s, mtConfirmation, {mbYes, mbNo, mbCancel}, 0, mbNo), mrNo);
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Escape); });
    EXPECT_EQ(PokazKomunikatTyp(u"a"_s, mtWarning, {mbYes, mbNo, mbCancel}), mrCancel);
}

TEST_F(Dialogi, PytanieOTekst) {
    QString tekst = u"stary"_s;
    EXPECT_FALSE(::ZapytajOTekst({}, {}, tekst));
    EXPECT_EQ(PobierzTekst({}, {}, tekst), u"stary");
    Odpowiedzi += u"nowy"_s;
    EXPECT_TRUE(::ZapytajOTekst({}, {}, tekst));
    EXPECT_EQ(tekst, u"nowy");
    WOknieModalnym([](QWidget& okno) {
        constexpr int przyciskiRamki = 100;
        EXPECT_GT(okno.width(), okno.fontMetrics().horizontalAdvance(okno.windowTitle()) + przyciskiRamki);
        Pisz(u"łąka");
        Klawisz(Qt::Key_Return);
    });
    EXPECT_EQ(PokazOknoTekstu(u"Nazwa opcji w menu"_s, u"Nazwa:"_s, tekst), u"łąka"_s);
}

TEST_F(Dialogi, WyborPolecenia) {
    const QStringList napisy = {u" "_s, u"Wyślij\rOd razu."_s, u"Odłóż"_s};
    bool weryfikacja = false;
    WOknieModalnym([](QWidget& okno) {
        const auto polecenia = okno.findChildren<QCommandLinkButton*>();
        ASSERT_EQ(polecenia.size(), 2);
        EXPECT_EQ(polecenia[0]->text() + u'|' + polecenia[0]->description(), u"Wyślij|Od razu.");
        okno.findChild<QAbstractButton*>(u"chbWeryfikacja"_s)->click();
        Klawisz(Qt::Key_Return);
    });
    EXPECT_EQ(PokazDialogZadania({}, {}, {}, {}, u"Nie pytaj"_s, napisy, {100, 101, 102}, weryfikacja), 101);
    EXPECT_TRUE(weryfikacja);
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Escape); });
    EXPECT_EQ(PokazWyborPolecenia({}, {}, {}, {}, {QString()}, {100}), mrCancel);
    EXPECT_THROW(PokazWyborPolecenia({}, {}, {}, {}, napisy, {100}), ERangeError);
}

TEST_F(Dialogi, PlikDoZapisuDostajeRozszerzenie) {
    const TBezZdarzenia zwykleOkno(KlasaOknaZapisu());
    const QString filtr = u"Teksty (*.txt)|*.txt;*.log|Wszystkie|*.*"_s;
    EXPECT_EQ(FiltryPlikowQt(filtr).join(u'|'), u"Teksty (*.txt *.log)|Wszystkie (*)");
    QString plik = u"raport"_s;
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Escape); });
    EXPECT_FALSE(WybierzPlikDoZapisu(plik, u"txt"_s, Katalog, filtr, {}, true, 1));
    EXPECT_EQ(plik, u"raport");
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Return); });
    EXPECT_TRUE(WybierzPlikDoZapisu(plik, u"txt"_s, Katalog, filtr, {}, true, 1));
    EXPECT_EQ(plik, Katalog + u"raport.txt"_s);
    for (const auto& [nrFiltra, nazwa] : {std::pair(1, u"a.txt"_s), {2, u"a.xml"_s}}) {
        plik = u"a"_s;
        WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Return); });
        WybierzPlikDoZapisu(plik, u"txt"_s, Katalog, u"Teksty|*.log;*.txt|XML|*.xml"_s, {}, true, nrFiltra);
        EXPECT_EQ(plik, Katalog + nazwa);
    }
}
