#include "gui/controls/rich_edit.h"
#include "gui/kit/menus.h"
#include "testing/gui/edit_test.h"
#include <QMimeData>
#include <QScrollBar>
#include <random>

static QTextCharFormat FormatZnaku(const QTextEdit& edycja, int nr) {
    QTextCursor kursor(edycja.document());
    kursor.setPosition(nr + 1);
    return kursor.charFormat();
}

TEST(RichEdit, CofaNieDalejNizDoWczytanejWartosci) {
    TZSasiadami<TQVRichEdit> o;
    o.k.KontrolkaEdycji().UstawWartosc(u"a\r\nb"_s);
    Pisz(u"xy");
    Klawisz(Qt::Key_Backspace, Qt::AltModifier);
    for (int razy = 0; razy < 3; ++razy)
        Klawisz(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_EQ(o.k.toPlainText(), u"a\nb");
    Klawisz(Qt::Key_Z, Qt::ControlModifier | Qt::ShiftModifier);
    Pisz(u"z");
    EXPECT_EQ(o.k.toPlainText(), u"xza\nb");
    EXPECT_FALSE(o.k.CanRedo());
    o.k.UstawMaxRozmUndo(1);
    EXPECT_FALSE(o.k.CanUndo());
}

// The history follows the changed paragraphs only.
TEST(RichEdit, KazdaZmianeMoznaCofnac) {
    TQVRichEdit edycja;
    const QString wstawki[] = {{}, u"a"_s, u"\n"_s, u"b\nc\n\nd"_s, u"e\n"_s.repeated(30)};
    std::mt19937 los(7);
    edycja.setPlainText(u"raz\ndwa"_s);
    QStringList stany{edycja.toPlainText()};
    for (int krok = 0; krok < 200; ++krok) {
        TDowolnaEdycja(edycja).Zaznacz(int(los() % (stany.last().size() + 1)), int(los() % 3 ? los() % 4 : los() % 80));
        const QString& wstawka = wstawki[los() % std::size(wstawki)];
        krok % 50 == 49 ? edycja.setPlainText(wstawka) : edycja.insertPlainText(wstawka);
        if (edycja.toPlainText() != stany.last()) stany += edycja.toPlainText();
    }
    for (stany.removeLast(); !stany.isEmpty(); stany.removeLast()) {
        edycja.Undo();
        ASSERT_EQ(edycja.toPlainText(), stany.last());
    }
}

TEST(RichEdit, SasiedziNaBrzegach) {
    TZSasiadami<TQVRichEdit> o;
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    Pisz(u"ab");
    EXPECT_EQ(o.Dokad(Qt::Key_Return), 0);
    Pisz(u"c");
    EXPECT_EQ(std::pair(o.k.Line(), o.k.Col()), std::pair(1, 1));
    EXPECT_EQ(o.Dokad(Qt::Key_Right), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), sasGora);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), sasLewo);
    o.k.WantReturns = false;
    EXPECT_EQ(o.Dokad(Qt::Key_Return), sasNastepny);
}

TEST(RichEdit, InformacjePrzechodzaPrzezRTF) {
    TQVRichEdit zrodlo, kopia;
    zrodlo.DopiszInformacje(u"Błąd:"_s, u"a{\\}\rdwa"_s, true, 10);
    zrodlo.DopiszInformacje(u"Nic:"_s, {}, false, 10);
    kopia.UstawTrescRTF(zrodlo.TrescRTF());
    for (const TQVRichEdit* edycja : {&zrodlo, &kopia}) {
        EXPECT_EQ(edycja->toPlainText(), u"    Błąd: a{\\}\n          dwa\n");
        EXPECT_EQ(FormatZnaku(*edycja, 4).foreground().color(), QColor(clNavy));
        EXPECT_EQ(FormatZnaku(*edycja, 26).foreground().color(), QColor(clRed));
        EXPECT_EQ(FormatZnaku(*edycja, 26).fontWeight(), QFont::Bold);
    }
}

TEST(RichEdit, ObcyIUszkodzonyRTF) {
    const QString rtf =
        uR"({\rtf1\ansi{\fonttbl{\f0\fswiss Arial;}}{\colortbl ;\red0\green128\blue0;}{\*\generator X;})"
        uR"(\pard\cf1\f0\fs20 \'a3\'f3d\u378?{\pict\bin2 }}}\b\tab x\b0\par y\par })"_s;
    TQVRichEdit edycja;
    edycja.UstawTrescRTF(rtf);
    EXPECT_EQ(edycja.toPlainText(), u"Łódź\tx\ny");
    EXPECT_EQ(FormatZnaku(edycja, 0).foreground().color(), QColor(clGreen));
    for (qsizetype ile = 5; ile < rtf.size(); ++ile) {
        edycja.UstawTrescRTF(rtf.left(ile));
        EXPECT_FALSE(edycja.toPlainText().contains(u"Arial")) << ile;
    }
    edycja.UstawTrescRTF(u"<b>zwykły</b>"_s);
    EXPECT_EQ(edycja.toPlainText(), u"<b>zwykły</b>");
}

TEST(RichEdit, WklejaBezFormatowania) {
    TZSasiadami<TQVRichEdit> o;
    auto* dane = new QMimeData;
    dane->setText(u"x"_s);
    dane->setHtml(u"<b>x</b>"_s);
    QApplication::clipboard()->setMimeData(dane);
    o.k.ObsluzSchowek = true;
    Klawisz(Qt::Key_V, Qt::ControlModifier);
    o.k.ObsluzSchowek = false;
    Klawisz(Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(FormatZnaku(o.k, 0).fontWeight(), QFont::Normal);
    EXPECT_EQ(FormatZnaku(o.k, 1).fontWeight(), QFont::Bold);
}

TEST(RichEdit, WklejonaTabelaIObrazDajaSamTekst) {
    TZSasiadami<TQVRichEdit> o;
    TQVKontrolkaEdycji& pole = o.k.KontrolkaEdycji();
    const auto wklej = [&](const QString& html) {
        pole.UstawWartosc(TVariant::Null());
        auto* dane = new QMimeData;
        dane->setHtml(html);
        QApplication::clipboard()->setMimeData(dane);
        Klawisz(Qt::Key_V, Qt::ControlModifier);
    };
    wklej(u"<img src='file:///etc/passwd'>"_s);
    EXPECT_FALSE(pole.MaWartosc());
    wklej(u"a<img src='x.png'><table><tr><td>b</td><td>c</td></tr></table>"_s);
    EXPECT_EQ(pole.DajWartosc().JakoTekst(), u"a\r\nb\r\nc");
    Klawisz(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_TRUE(o.k.CzyPusto());
}

TEST(RichEdit, NowaWartoscNieDziedziczyFormatu) {
    TQVRichEdit edycja;
    edycja.DopiszInformacje(u"Błąd:"_s, u"brak"_s, true, 0);
    edycja.KontrolkaEdycji().UstawWartosc(u"zwykły"_s);
    EXPECT_EQ(FormatZnaku(edycja, 0).fontWeight(), QFont::Normal);
    EXPECT_FALSE(FormatZnaku(edycja, 0).hasProperty(QTextFormat::ForegroundBrush));
}

TEST(RichEdit, MenuNieZmieniaCzytanego) {
    TZSasiadami<TQVRichEdit> o;
    Pisz(u"ab");
    o.k.selectAll();
    o.k.setReadOnly(true);
    QApplication::clipboard()->setText(u"x"_s);
    o.k.PopupMenu->Popup({}, &o.k);
    QStringList czynne;
    for (QAction* pozycja : WidocznePozycjeMenu(*o.k.PopupMenu)) {
        if (pozycja->isEnabled()) czynne += pozycja->text();
        pozycja->trigger();
    }
    EXPECT_EQ(czynne, (QStringList{u"&Kopiuj"_s, u"Wkl&ej"_s, u"Zaznacz &wszystko"_s}));
    EXPECT_EQ(o.k.toPlainText(), u"ab");
}

TEST(RichEdit, ZmianyHurtemZostawiajaWidok) {
    TZSasiadami<TQVRichEdit> o;
    o.k.setPlainText(u"wiersz\n"_s.repeated(200));
    TDowolnaEdycja(o.k).Zaznacz(700, 3);
    const int pierwszy = o.k.FirstVisibleLine();
    EXPECT_GT(pierwszy, 50);
    o.k.BeginUpdate();
    o.k.DopiszInformacje(u"a"_s, u"b"_s, false, 0);
    o.k.EndUpdate();
    EXPECT_EQ(o.k.FirstVisibleLine(), pierwszy);
    EXPECT_EQ(DajZaznaczonyTekst(o.k), u"wie");
    EXPECT_TRUE(o.k.updatesEnabled());
}

TEST(RichEdit, PrzerwanyDrukToNieBlad) {
    const TBezZdarzenia prawdziwy(ObslugaDrukuTekstu());
    ObslugaDrukuTekstu() = [](const QTextDocument&, const QString& tytul) { ZglosBlad(tytul); };
    const TQVRichEdit edycja;
    EXPECT_NO_THROW(edycja.Print(u"Printer is not currently printing"_s));
    EXPECT_THROW(edycja.Print(u"brak papieru"_s), Exception);
}
