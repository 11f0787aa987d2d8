// The whole plug-in with its windows, behind the exported functions. The host keeps what it is given to store.
#pragma once

#include "closer/windows/records_window.h"
#include "testing/closer_fixture.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include <QTimer>

// Makes the gesture, and runs the action in the modal window that it opens, also above another one. The action closes
// it.
inline void WOknieOtwartymPrzez(const std::function<void()>& gest, const std::function<void(QWidget&)>& akcja) {
    const QPointer<QWidget> poprzednie = QApplication::activeModalWidget();
    bool otwarto = false;
    QTimer czujka;
    QObject::connect(&czujka, &QTimer::timeout, [&] {
        if (QApplication::activeModalWidget() == poprzednie) return;
        czujka.stop();
        otwarto = true;
        WOknieModalnym(akcja);
    });
    czujka.start();
    gest();
    EXPECT_TRUE(otwarto) << "no window has opened";
    if (poprzednie) PokazAktywne(*poprzednie);
}

class TTestOkienZamykacza : public TTestZamykacza {
protected:
    TTestOkienZamykacza() {
        Host.OnWiadomosc = [this](const QString& adres, const QString& dane) {
            const QString zapis = u"KonfigProgramu.ZapiszParametr."_s;
            if (adres.startsWith(zapis)) Host.UstawParametr(adres.mid(zapis.size()), dane);
            if (adres.startsWith(u"UstawWspolne.ZapiszUstawWspolne.OpcjeZorvan."))
                Host.Odpowiadaj(u"UstawWspolne.WczytajUstawWspolne. OpcjeZorvan"_s, u"UstawWspolne.DaneUstaw."_s, dane);
            if (adres == u"QVPlugMenu.AddOption.opcNarzedzia") FKluczMenu = dane.section(u'#', 1);
            if (adres.startsWith(u"ZapisWyjatku.ZapiszWyjatek.")) Bledy += dane;
        };
        Host.Odpowiadaj(
            u"UstawWspolne.ZapiszUstawWspolne.OpcjeZorvan."_s, u"UstawWspolne.DaneZapisano.OpcjeZorvan."_s, u"True"_s);
        Host.Odpowiadaj(u"ZapisWyjatku.ZapiszWyjatek."_s, u"ZapisWyjatku.ZapisanoWyjatek."_s, u"1"_s);
    }
    void SetUp() override {
        Wiersze("vacuum");  // makes the file, or the plug-in would ask whether to do so
        Uruchom();
    }
    void TearDown() override {
        Wyladuj();
        EXPECT_EQ(Bledy, QStringList());
    }

    void Uruchom() {
        ASSERT_TRUE(Otwiera());
        Host.Wyslij(u"QVPlugMenu.OnCreate.OknoTarvex"_s);
    }
    void Zakoncz() {
        Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
        Wyladuj();
    }

    // "Zorvan..." in the host's menu. The window is closed after the work, as a user would.
    void WWidoku(const std::function<void(TfrmWidokZorvan&)>& praca) {
        WOknieOtwartymPrzez([&] { Host.Wyslij(u"QVPlugMenu.OnClick."_s + FKluczMenu); },
            [&](QWidget& okno) {
                auto& widok = dynamic_cast<TfrmWidokZorvan&>(okno);
                Grid = widok.fraZorvan->lgrDokumenty;
                praca(widok);
                Klawisz(Qt::Key_Return, Qt::ShiftModifier);
            });
    }
    void WOpcjach(const std::function<void(QWidget&)>& praca) {
        WOknieOtwartymPrzez([&] { Host.Wyslij(u"QVPluginy.Konfiguruj.ZorvanMS"_s); }, praca);
    }

    TSztucznyZegar Zegar;
    QPointer<TQVListGrid> Grid;  // of the open view
    QStringList Bledy;           // that the host was told of

private:
    QString FKluczMenu;
};
