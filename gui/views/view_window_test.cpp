/*
 * Checks a window built around a frame of deliveries: how it lets one choose, what it is called,
 * how it opens without being modal, what a failed opening leaves behind, and which settings last
 * from one opening to the next. For a modal window a test first hands its steps to WOknieModalnym
 * and then makes the opening call, which returns after those steps have closed the window. The
 * fixture describes the window with one frame, and TOknoDwochRamek adds a second frame and
 * switches for the hooks.
 */
#include "base/system/settings_store.h"
#include "gui/views/view_window.h"
#include "testing/views/view_test.h"
#include <QAbstractButton>

namespace {

class OknoZRamka : public TProbaWidokow {
protected:
    OknoZRamka() {
        // The fixture is built anew for each test, so a test may change Opis freely, as those that
        // swap its services or its frame class do.
        Opis.Inicjuj(OpisInterfejsu<IBazaDostawProbnych>, KlasaRamkiWidoku<TfraDostawyProbne>, u"Dostawy"_s);
    }

    static TfraDostawyProbne& Ramka(QWidget& okno) {
        // Both casts are to references, so a window or frame of another type throws std::bad_cast
        // here.
        return dynamic_cast<TfraDostawyProbne&>(*dynamic_cast<TfrmWidokZRamka&>(okno).RamkaGlowna());
    }
    static QList<TfrmWidokZRamka*> Otwarte() {
        // A window deleted by deleteLater() stays among the top-level widgets until this event is
        // handled. Without the flush a closed one would still be counted.
        QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QList<TfrmWidokZRamka*> okna;
        for (QWidget* okno : QApplication::topLevelWidgets())
            if (auto* widok = qobject_cast<TfrmWidokZRamka*>(okno)) okna += widok;
        return okna;
    }

    TDaneOpisRamkiWidok Opis;
};

// Two frames of its own, with the same services.
class TOknoDwochRamek : public TfrmWidokZRamka {
public:
    TOknoDwochRamek() : TfrmWidokZRamka(u"frmDwie"_s, u"Dwie"_s, nullptr) {
        // Both frames are of one class, so the second gets a name of its own. The settings test
        // expects their notes to be kept apart.
        Druga.setObjectName(u"fraDruga"_s);
        WstawRamke(Pierwsza);
        WstawRamke(Druga);
    }

    // Member initialisers run before the constructor's body, so both frames exist when WstawRamke
    // takes them.
    TfraDostawyProbne& Pierwsza = *new TfraDostawyProbne;
    TfraDostawyProbne& Druga = *new TfraDostawyProbne;
    QString Wlasne;
    // Answers for the two hooks below: whether closing keeps the settings, and whether the frames
    // are initialised at all.
    bool Zapisuje = true, Rusza = true;

protected:
    void RejestrujRamki(TListaDaneRamkiWidok& ramki) override {
        for (TQVFrame* ramka : {&Pierwsza, &Druga})
            ramki.DodajRamke(*ramka, OpisInterfejsu<IBazaDostawProbnych>, nullptr, false);
    }
    void PoOdczycieUstawien(IMemoRegistry& ustawienia) override { Wlasne = ustawienia.ReadString(u"Wlasne"); }
    void PrzedZapisemUstawien(IMemoRegistry& ustawienia) override { ustawienia.WriteString(u"Wlasne", Wlasne); }
    bool CzyZapisacUstawienia() const override { return Zapisuje; }
    bool PrzedInicjacjaRamek() override { return Rusza; }
};

TEST_F(OknoZRamka, WyborCzytaCalyObiektAEscNic) {
    ZapiszDostawy(u"A,B"_s);
    for (const Qt::Key koniec : {Qt::Key_Escape, Qt::Key_Return}) {
        TDostawaProbna wybrana;
        WOknieModalnym([&](QWidget& okno) {
            EXPECT_EQ(okno.windowTitle(), u"Dostawy"_s);
            // Down moves from A to B, so the number B shows that the current row was taken and not
            // simply the first one.
            Klawisz(Qt::Key_Down);
            Klawisz(koniec);
        });
        const bool wybrano = koniec == Qt::Key_Return;
        EXPECT_EQ(TfrmWidokZRamka::OtworzOknoIWybierz(wybrana, true, &Opis), wybrano);
        EXPECT_EQ(wybrana.Numer(), wybrano ? u"B"_s : QString());
        // The two items show that the whole object was read; after Escape the object stays as
        // empty as it was.
        EXPECT_EQ(wybrana.Pozycje().GetIleObiektow(), wybrano ? 2 : 0);
    }
    EXPECT_TRUE(Host.Sluchacze.isEmpty());
}

TEST_F(OknoZRamka, WyborBezPonownegoOdczytu) {
    ZapiszDostawy(u"A,B"_s);
    const auto wybierz = [](QWidget& okno) {
        // All rows are marked, yet the first call below must copy just the current one, A, and the
        // second must add both.
        Ramka(okno).lgrDokumenty->ZaznaczWszystkie();
        Klawisz(Qt::Key_Return);
    };
    TDostawaProbna biezaca;
    WOknieModalnym(wybierz);
    EXPECT_TRUE(TOknoDwochRamek().OtworzIKopiujBiezacy(biezaca, true));
    EXPECT_EQ(biezaca.Numer(), u"A"_s);
    // The copy comes from the list without another read, so it has a number but no items.
    EXPECT_TRUE(biezaca.Pozycje().ListaPusta());

    TListaDostawProbnych zaznaczone;
    WOknieModalnym(wybierz);
    EXPECT_TRUE(TOknoDwochRamek().OtworzIDodajZaznaczone(zaznaczone, {TDostawaProbna::nrNumer}, true));
    EXPECT_EQ(zaznaczone.GetIleObiektow(), 2);
}

TEST_F(OknoZRamka, PustyWidokNieDajeWybrac) {
    WOknieModalnym([&](QWidget& okno) {
        Kliknij(*okno.findChild<QAbstractButton*>(u"butWybierz"_s));
        EXPECT_TRUE(okno.isVisible());
        EXPECT_EQ(
            Komunikaty, QStringList(u"Brak %1 do wybrania."_s.arg(Ramka(okno).DajOdmianeNazwy(pDopelniacz, false))));
        // The refused choice leaves the window open, so the modal call would not end without this
        // key.
        Klawisz(Qt::Key_Escape);
    });
    TDostawaProbna wybrana;
    EXPECT_FALSE(TfrmWidokZRamka::OtworzOknoIWybierz(wybrana, true, &Opis));
}

TEST_F(OknoZRamka, DrugieOknoTejRamkiMaInnaNazwe) {
    const auto pierwsze = TfrmWidokZRamka::TworzOkno(true, nullptr, &Opis);
    // The first window is still held here, so its name is taken and the second gets "_1".
    const auto drugie = TfrmWidokZRamka::TworzOkno(true, nullptr, &Opis);
    EXPECT_TRUE(pierwsze->objectName().startsWith(u"TfrmWidokZRamka_Tfra"));
    EXPECT_EQ(drugie->objectName(), pierwsze->objectName() + u"_1"_s);
}

TEST_F(OknoZRamka, NiemodalneOtwieraSieRaz) {
    // The second round shows that a window can be opened again after the first one was closed.
    for (int raz = 0; raz < 2; ++raz) {
        TfrmWidokZRamka::OtworzOknoNiemodalne(true, nullptr, &Opis);
        TfrmWidokZRamka::OtworzOknoNiemodalne(true, nullptr, &Opis);
        ASSERT_EQ(Otwarte().size(), 1);
        PokazAktywne(*Otwarte()[0]);
        Klawisz(Qt::Key_Escape);  // only a choice is cancelled so
        ASSERT_EQ(Otwarte().size(), 1);
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);
        EXPECT_TRUE(Otwarte().isEmpty());
    }
}

// The name is the key of its settings.
TEST_F(OknoZRamka, NiemodalneOtwarteZarazPoZamknieciuMaTeSamaNazwe) {
    QStringList nazwy;
    for (int raz = 0; raz < 2; ++raz) {
        TfrmWidokZRamka::OtworzOknoNiemodalne(true, nullptr, &Opis);
        ASSERT_EQ(Otwarte().size(), 1);
        nazwy += Otwarte()[0]->objectName();
        // Nothing flushes deferred deletions between this and the next opening, so the closed
        // window may still exist when the new one gets its name.
        Otwarte()[0]->close();
    }
    EXPECT_TRUE(Otwarte().isEmpty());
    EXPECT_EQ(nazwy[1], nazwy[0]);
}

TEST_F(OknoZRamka, BladOtwarciaNieZostawiaOkna) {
    // Two failures at different points: the broken database stops the opening, the unknown service
    // stops the making of the window. Neither may leave a window or a listener.
    ZepsujBaze();
    EXPECT_THROW(TfrmWidokZRamka::OtworzOknoNiemodalne(true, nullptr, &Opis), Exception);
    Opis.GUIDIntUslug = OpisInterfejsu<IGUIDok>;  // nobody offers it
    EXPECT_THROW(TfrmWidokZRamka::TworzOkno(true, nullptr, &Opis), Exception);
    EXPECT_TRUE(Otwarte().isEmpty());
    EXPECT_TRUE(Host.Sluchacze.isEmpty());

    TOknoDwochRamek okno;
    okno.Rusza = false;
    // Inicjuj runs first, and the frame is asked afterwards: a refusal in PrzedInicjacjaRamek must
    // give false and leave it uninitialised.
    EXPECT_FALSE(okno.Inicjuj(nullptr, true, nullptr, false) || okno.Pierwsza.Zainicjowana());
}

TEST_F(OknoZRamka, UstawieniaRamekIOkna) {
    // Answers what the window had read on opening, then sets new values and closes it. Each call
    // makes a new window, so values pass from one to the next through the settings alone.
    const auto otworz = [](const QString& nowe, bool zapisuje) {
        TOknoDwochRamek okno;
        QString odczytane;
        WOknieModalnym([&](QWidget&) {
            odczytane = okno.Pierwsza.Notatka + u',' + okno.Druga.Notatka + u',' + okno.Wlasne;
            okno.Pierwsza.Notatka = nowe + u'1';
            okno.Druga.Notatka = nowe + u'2';
            okno.Wlasne = nowe;
            okno.Zapisuje = zapisuje;
            okno.close();
        });
        okno.Otworz(true);
        return odczytane;
    };
    EXPECT_EQ(otworz(u"a"_s, true), u",,"_s);
    EXPECT_EQ(otworz(u"b"_s, false), u"a1,a2,a"_s);
    // The values of "b" were not saved, so those of "a" are still read.
    EXPECT_EQ(otworz(u"c"_s, true), u"a1,a2,a"_s);
    // This replaces the whole entry of the window frmDwie with text that has a note for the first
    // frame alone, so the other two values come back empty.
    Host.Parametry[u"UstawOknafrmDwie"_s] = u"DaneGlowne=Notatka=dawna"_s;
    EXPECT_EQ(otworz({}, false), u"dawna,,"_s);
}

TEST_F(OknoZRamka, UszkodzoneUstawieniaOknaDajaDomyslne) {
    ZapiszDostawy(u"A,B"_s);
    const auto otworz = [&] {
        WOknieModalnym([](QWidget& okno) {
            EXPECT_EQ(TekstyKolumny(Ramka(okno).DajGrid(), u"Numer"_s), u"A,B");
            // One step checks that the note starts empty and leaves another to be saved on
            // closing. The second opening would find that one if the damaged text were not
            // dropped.
            EXPECT_EQ(std::exchange(Ramka(okno).Notatka, u"była"_s), u"");
            okno.close();
        });
        TfrmWidokZRamka::OtworzOkno(true, nullptr, &Opis);
    };
    otworz();
    ASSERT_FALSE(Host.Parametry.isEmpty());
    for (QString& tekst : Host.Parametry)
        tekst = u"=\r\n[\r\n\"bez końca\r\n==|\\"_s;
    otworz();
    EXPECT_EQ(Komunikaty, QStringList());
    // Every entry was overwritten above, so this word can come only from the second closing.
    EXPECT_TRUE(Host.Parametry.values().join(u' ').contains(u"była"));  // and they are kept again
}

TEST_F(OknoZRamka, OknoPrzejmujeGraniceRamki) {
    struct TRamkaZGranicami : TfraDostawyProbne {
        TRamkaZGranicami() {
            setMinimumSize(500, 300);
            setMaximumHeight(350);
        }
    };
    Opis.KlasaRamki = KlasaRamkiWidoku<TRamkaZGranicami>;
    const auto okno = TfrmWidokZRamka::TworzOkno(true, nullptr, &Opis);
    okno->DefWindowState = wsNormal;
    PokazAktywne(*okno);
    // Qt does not go below the minimum size, so the window stops at the smallest that holds the
    // frame's 500 by 300.
    okno->resize(1, 1);
    EXPECT_EQ(Ramka(*okno).size(), QSize(500, 300));
    // The frame stands at 300 of at most 350, so the window may grow by the same 50.
    EXPECT_EQ(okno->maximumHeight(), okno->height() + 50);
}

}  // namespace
