#include "gui/reports/info_window.h"
#include "base/system/files.h"
#include "base/system/log_file.h"
#include "gui/controls/plain.h"
#include "gui/forms/messages/markup.h"
#include "gui/kit/application.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/popup_menu.h"
#include "gui/reports/info_report.h"
#include <QFile>

bool PokazOknoInfo(const QString& naglowek, const QString& tekst, const QString& pytanie, bool tylkoInfo) {
    return PokazOknoInfoPelne(naglowek, pytanie, tekst, tylkoInfo, {});
}

bool PokazOknoInfoPelne(
    const QString& naglowek, const QString& pytanie, const QString& tekst, bool tylkoInfo, const QString& tekstWide) {
    return ZapewnijAplikacje()
        && TfrmInfo().WyswietlTekst(naglowek, pytanie, tekst.isEmpty() ? tekstWide : tekst, tylkoInfo);
}

TfrmInfo::TfrmInfo() : TQVForm(u"frmInfo"_s, u"Potwierdzenie"_s) {
    auto* butDrukuj = Nowa<TQVButton>(u"butDrukuj"_s, u"Drukuj"_s);
    auto* butZapisz = Nowa<TQVButton>(u"butZapisz"_s, u"Zapisz do pliku"_s);
    setLayout(Kolumna({
        Wiersz({ImgObrazek = Nowa<QLabel>(u"ImgObrazek"_s), memNaglowek = Nowa<TQVMemo>(u"memNaglowek"_s)}),
        lstTresc = Nowa<TQVListBox>(u"lstTresc"_s),
        reTresc = Nowa<TQVMemo>(u"reTresc"_s),
        labPytanie = Nowa<QLabel>(u"labPytanie"_s),
        Wiersz({butDrukuj, butZapisz, butSzukaj = Nowa<TQVButton>(u"butSzukaj"_s), {},
            butOk = Zamykajacy(u"butOk"_s, u"&Tak"_s, mrOk),
            butAnuluj = Zamykajacy(u"butAnuluj"_s, u"&Nie"_s, mrCancel)}),
    }));
    setMinimumSize(450, 200);
    resize(680, 460);
    Position = poScreenCenter;

    for (QWidget* napis : std::initializer_list<QWidget*>{memNaglowek, labPytanie}) {
        napis->setFont(Czcionka(u"Tahoma"_s, -11, fsBold));
        UstawKolorTekstu(*napis, clNavy);
    }
    labPytanie->setTextFormat(Qt::PlainText);
    labPytanie->setWordWrap(true);
    memNaglowek->setFrameShape(QFrame::NoFrame);
    memNaglowek->viewport()->setAutoFillBackground(false);
    memNaglowek->setReadOnly(true);
    reTresc->setReadOnly(true);
    reTresc->setUndoRedoEnabled(false);
    reTresc->setFont(Czcionka(u"Courier New"_s, -12));
    lstTresc->setFont(reTresc->font());
    lstTresc->setUniformItemSizes(true);
    DodajMenuListy();

    auto* aSzukaj = new QAction(u"Szukaj"_s, butSzukaj);
    aSzukaj->setObjectName(u"aSzukaj"_s);
    aSzukaj->setShortcut(Qt::CTRL | Qt::Key_F);
    butSzukaj->addAction(aSzukaj);
    butSzukaj->UstawAkcje(*aSzukaj);
    UstawHintKontrolki(*butSzukaj, u" Szukaj ciągu znaków w treści komunikatu."_s);
    connect(aSzukaj, &QAction::triggered, [this] { WykonajWOknie([this] { Szukaj(); }); });
    connect(butDrukuj, &QPushButton::clicked,
        [this] { DrukujInformacje(memNaglowek->toPlainText().replace(u'\n', u'\r'), Tresc(), true); });
    connect(butZapisz, &QPushButton::clicked, [this] {
        TSaveDialog okno;
        okno.DefaultExt = u"txt"_s;
        okno.FileName = u"Komunikat"_s;
        okno.Filter = u"Plik tekstowy|*.txt"_s;
        if (okno.Execute()) ZapiszDoPliku(okno.FileName);
    });
}

void TfrmInfo::DodajMenuListy() {
    auto* pmPodglad = new TQVPopupMenu(this);
    pmPodglad->setObjectName(u"pmPodglad"_s);
    connect(pmPodglad->addAction(u"Podgląd"_s), &QAction::triggered, [this] { PokazWybrany(); });
    QAction* kopiuj = pmPodglad->addAction(u"Kopiuj"_s);
    kopiuj->setShortcut(QKeySequence::Copy);
    connect(kopiuj, &QAction::triggered, [this] {
        if (const QListWidgetItem* wiersz = lstTresc->currentItem())
            WykonajWOknie([&] { DajSchowek().SetAsWideText(wiersz->text()); });
    });
    lstTresc->PopupMenu = pmPodglad;
    connect(lstTresc, &QListWidget::itemDoubleClicked, [this] { PokazWybrany(); });
}

bool TfrmInfo::WyswietlOkno(const QString& naglowek, const QString& pytanie, const TStringList& tresc, bool tylkoInfo) {
    FLista = &tresc;
    WykonajZKursorem([&] {
        lstTresc->clear();
        for (const QString& wiersz : tresc)
            lstTresc->addItem(wiersz);
    });
    return Pokaz(naglowek, pytanie, tylkoInfo);
}

bool TfrmInfo::WyswietlTekst(const QString& naglowek, const QString& pytanie, const QString& tekst, bool tylkoInfo) {
    FLista = nullptr;
    reTresc->setPlainText(ZKoncamiLiniiQt(tekst));
    return Pokaz(naglowek, pytanie, tylkoInfo);
}

bool TfrmInfo::Pokaz(const QString& naglowek, const QString& pytanie, bool tylkoInfo) {
    if (tylkoInfo) {
        setWindowTitle(u"Informacja"_s);
        butOk->hide();
        butAnuluj->setText(u"&Ok"_s);
    }
    (tylkoInfo ? butAnuluj : butOk)->setFocus();
    constexpr int rozmiarIkony = 32;
    ImgObrazek->setPixmap(Ikona(tylkoInfo ? u"forms/informacja"_s : u"forms/pytanie"_s).pixmap(rozmiarIkony));
    memNaglowek->setPlainText(ZKoncamiLiniiQt(naglowek));
    constexpr int wysokoscWiersza = 13, marginesy = 10;
    memNaglowek->setFixedHeight(std::clamp(memNaglowek->blockCount(), 3, 20) * wysokoscWiersza + marginesy);
    labPytanie->setText(ZKoncamiLiniiQt(pytanie));
    labPytanie->setVisible(!pytanie.isEmpty());
    lstTresc->setVisible(FLista);
    reTresc->setVisible(!FLista);
    butSzukaj->setVisible(!FLista);
    return ShowModal() == mrOk;
}

QString TfrmInfo::Tresc() const { return FLista ? FLista->Text() : reTresc->toPlainText(); }

void TfrmInfo::PokazWybrany() {
    if (!FLista || lstTresc->currentRow() < 0) return;
    WykonajWOknie([this] {
        const TObiektLinii obiekt = FLista->Objects(lstTresc->currentRow());
        if (FFunkcja) FFunkcja(obiekt);
        if (FPowiadomienie) FPowiadomienie(obiekt);
    });
}

void TfrmInfo::Szukaj() {
    QTextCursor calosc(reTresc->document());
    calosc.select(QTextCursor::Document);
    calosc.setCharFormat({});
    QString szukany;
    if (!ZapytajOTekst(u"Znajdź tekst"_s, u"Szukaj:"_s, szukany) || szukany.isEmpty()) return;

    QTextCursor pierwszy = reTresc->document()->find(szukany);
    if (pierwszy.isNull()) {
        PokazKomunikatOK(u"Tekstu nie odnaleziono."_s, mtInformation);
        return;
    }
    QTextCharFormat wyroznienie;
    wyroznienie.setFontWeight(QFont::Bold);
    wyroznienie.setForeground(Qt::red);
    calosc.beginEditBlock();  // laid out once, not after each find
    for (QTextCursor trafienie = pierwszy; !trafienie.isNull();
         trafienie = reTresc->document()->find(szukany, trafienie))
        trafienie.setCharFormat(wyroznienie);
    calosc.endEditBlock();
    pierwszy.clearSelection();
    reTresc->setTextCursor(pierwszy);
}

void TfrmInfo::ZapiszDoPliku(const QString& plik) {
    const QString pytanie =
        Format(u"Plik o nazwie \"%s\" już istnieje.\rCzy chcesz go nadpisać?", {TekstDoslowny(plik)});
    if (QFile::exists(plik) && PokazPytanie(pytanie, mtConfirmation, {mbYes, mbNo}, 0, mbNo) != mrYes) return;
    TStringList naglowek, tresc;
    naglowek.SetText(memNaglowek->toPlainText());
    tresc.SetText(Tresc());
    const QString tekst = naglowek.Text() + u"\r\n"_s + tresc.Text();
    // Windows-1250, as the suite's other text files, unless that would lose letters.
    const QByteArray ansi = StringNaPolskiAnsi(tekst);
    QString blad;
    if (!::ZapiszDoPliku(
            PolskiAnsiNaString(ansi) == tekst ? ansi : QByteArray("\xEF\xBB\xBF" + tekst.toUtf8()), plik, blad))
        ZglosBlad(blad);
    PokazKomunikatOK(u"Zawartość okna zapisano w pliku o nazwie:\r"_s + TekstDoslowny(plik), mtInformation);
}
