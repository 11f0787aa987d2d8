#include "gui/forms/pickers/calculator_window.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "gui/controls/edit.h"
#include "gui/controls/entry_rules.h"
#include "gui/controls/plain.h"
#include "gui/controls/validation/validation.h"
#include "gui/forms/caption_bar.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/desktop.h"
#include "gui/kit/fonts.h"
#include "gui/kit/late.h"
#include "gui/kit/layout.h"
#include "gui/kit/placement.h"
#include <QListWidget>
#include <QScreen>
#include <QStyledItemDelegate>
#include <QWindow>

constexpr int OkresTestuMs = 750, DlugoscWejscia = 12, BokPrzycisku = 33, WysokoscLinii = 20;
constexpr QSize RozmiarKalkulatora(330, 380);

static QPoint OstatniePolozenie(-500, 0);  // outside the desktop: the first time it is centred

static QPointer<TOknoKalkulatora>& Kalkulator() {
    static QPointer<TOknoKalkulatora> okno;
    return okno;
}

void PokazKalkulator() {
    if (!ZapewnijAplikacje() || CzyKalkulatorWidoczny()) return;
    if (!Kalkulator()) {
        Kalkulator() = new TOknoKalkulatora;
        qAddPostRoutine(ZamknijKalkulator);  // a widget must not outlive the application
    }
    Kalkulator()->show();
    Kalkulator()->activateWindow();
}

bool CzyKalkulatorWidoczny() { return Kalkulator() && Kalkulator()->isVisible(); }
void ZamknijKalkulator() { delete Kalkulator().data(); }
QWidget* DajKalkulator() { return Kalkulator(); }

namespace {

struct TLiniaTasmy : QStyledItemDelegate {
    using QStyledItemDelegate::QStyledItemDelegate;
    QSize sizeHint(const QStyleOptionViewItem&, const QModelIndex&) const override { return {1, WysokoscLinii}; }
    void paint(QPainter* malarz, const QStyleOptionViewItem& opcje, const QModelIndex& nr) const override {
        const QString tekst = nr.data().toString();
        const bool wybrana = opcje.state.testFlag(QStyle::State_Selected), wynik = tekst.startsWith(u'=');
        QFont czcionka = opcje.font;
        czcionka.setBold(wynik);
        malarz->fillRect(opcje.rect, QColor(wybrana ? clNavy : clWhite));
        malarz->setFont(czcionka);
        malarz->setPen(QColor(wynik ? (wybrana ? clYellow : clMaroon) : (wybrana ? clWhite : clBlack)));
        malarz->drawText(opcje.rect.adjusted(2, 0, 0, 0), Qt::AlignVCenter, tekst);
    }
};

// What is counted is what is shown: a pasted amount keeps its decimals, and what is no amount is refused.
class TPoleKalkulatora : public TQVEdit {
public:
    explicit TPoleKalkulatora(QWidget* rodzic = nullptr) : TQVEdit(rodzic), FOpcje(*this) {
        FOpcje.SetTypDanych(tdFloat);
    }

protected:
    void Wklej(const QString& tekst) override {
        const int poczatek = hasSelectedText() ? selectionStart() : cursorPosition();
        const auto nowy = PoWklejeniu({text(), poczatek, selectionLength()}, tekst, FOpcje);
        const auto nieLiczy = [](QChar znak) {  // "12e3" would count as 123
            return !JestCyfra(znak) && znak != UstawieniaUzytkownika().DecimalSeparator;
        };
        if (!nowy || nowy->Tekst.size() > MaxLength() || std::ranges::any_of(nowy->Tekst, nieLiczy)) return;
        setText(nowy->Tekst);
        setCursorPosition(nowy->Poczatek);
    }

private:
    TWalidacja FOpcje;
};

}  // namespace

TOknoKalkulatora::TOknoKalkulatora() : TQVForm(u"OknoKalkulatora"_s, u" "_s) {
    QVFormOptions = 0;
    setWindowFlag(Qt::WindowStaysOnTopHint);
    setAttribute(Qt::WA_ShowWithoutActivating);  // for coming back over a modal window; later the desktop ignores it
    UstawBorderStyle(bsSizeToolWin);
    TQVButton* butCE = nullptr;
    TQVButton* butSchowek = nullptr;
    setLayout(Kolumna({
        lbxWyniki = Nowa<TQVListBox>(u"lbxWyniki"_s),
        Wiersz({
            Kolumna({
                Wiersz({edDane = Nowa<TPoleKalkulatora>(u"edDane"_s),
                    butCE = Staly(Nowa<TQVButton>(u"butCE"_s, u"&CE"_s), BokPrzycisku, BokPrzycisku)}),
                Wiersz({PrzyciskOperacji(u"butPlus"_s, u'+'), PrzyciskOperacji(u"butMinus"_s, u'-'),
                    PrzyciskOperacji(u"butRazy"_s, u'*'), PrzyciskOperacji(u"butDziel"_s, u'/'),
                    PrzyciskOperacji(u"butRowne"_s, u'=')}),
                {},
            }),
            Kolumna({
                butSchowek = Nowa<TQVButton>(u"butSchowek"_s, u"&Do schowka"_s),
                butDoPola = Nowa<TQVButton>(u"butDoPola"_s, u"Do &pola"_s),
                butDoPolaIZamknij = Nowa<TQVButton>(u"butDoPolaIZamknij"_s, u"Do pola i &zamknij"_s),
                Zamykajacy(u"butKoniec"_s, u"&Koniec"_s, mrCancel),
            }),
        }),
    }));
    layout()->setContentsMargins(6, 6, 6, 6);
    static_cast<QBoxLayout*>(layout())->setStretch(0, 1);
    DodajNaglowek(u"Kalkulator"_s);
    PowiazSasiadow();
    lbxWyniki->setFont(Czcionka(u"Courier New"_s, -16));
    lbxWyniki->setFocusPolicy(Qt::TabFocus);  // a click below its lines must not take the keys from the input
    lbxWyniki->viewport()->setFocusPolicy(Qt::NoFocus);
    lbxWyniki->setItemDelegate(new TLiniaTasmy(this));
    edDane->setFont(Czcionka(u"Courier New"_s, -19));
    UstawMaxDlugosc(*edDane, DlugoscWejscia);
    edDane->setFocus();
    butCE->setFont(Czcionka(u"Tahoma"_s, -12, fsBold));
    UstawKolorTekstu(*butCE, clRed);
    auto* ramka = new QFrame(this);
    ramka->setObjectName(u"shpOperacja"_s);
    ramka->setFrameStyle(QFrame::Box);
    ramka->setLineWidth(2);
    ramka->setAttribute(Qt::WA_TransparentForMouseEvents);
    UstawKolorTekstu(*ramka, clMaroon);
    ramka->hide();
    shpOperacja = ramka;
    resize(RozmiarKalkulatora.expandedTo(minimumSizeHint()));
    setFixedWidth(width());

    edDane->OnKeyPress = [this](QWidget&, char16_t& znak) { ZnakWejscia(znak); };
    edDane->OnKeyDown = [this](QWidget&, int& klawisz, Qt::KeyboardModifiers mod) {
        if (klawisz == Qt::Key_Return) klawisz = 0;  // its character does the work
        if (mod || (klawisz != Qt::Key_Up && klawisz != Qt::Key_Down)) return;
        const int nr = lbxWyniki->currentRow() + (std::exchange(klawisz, 0) == Qt::Key_Up ? -1 : 1);
        if (lbxWyniki->item(nr)) lbxWyniki->setCurrentRow(nr);
    };
    connect(lbxWyniki, &QListWidget::clicked, this, [this] { edDane->setFocus(); });
    connect(butCE, &QPushButton::clicked, this, &TOknoKalkulatora::Kasuj);
    connect(butSchowek, &QPushButton::clicked, this, [this] { DajSchowek().SetAsWideText(FKalkulator.Wynik()); });
    connect(butDoPola, &QPushButton::clicked, this, [this] { WstawDoPola(false); });
    connect(butDoPolaIZamknij, &QPushButton::clicked, this, [this] { WstawDoPola(true); });
    FZmianaFokusu = connect(qApp, &QApplication::focusChanged, this, &TOknoKalkulatora::UstalAktywnePole);
    timTestDoPola.OnTimer = [this] {
        UstalAktywnePole();
        WyjdzSpodOknaModalnego();
    };
}

TQVButton* TOknoKalkulatora::PrzyciskOperacji(const QString& nazwa, char16_t znak) {
    auto* przycisk = Nowa<TQVButton>(nazwa, QChar(znak));
    przycisk->setMinimumWidth(BokPrzycisku);  // together they are as wide as the row above
    przycisk->setFixedHeight(BokPrzycisku);
    przycisk->setFont(Czcionka(u"Arial"_s, -16, fsBold));
    UstawKolorTekstu(*przycisk, clMaroon);
    connect(przycisk, &QPushButton::clicked, this, [this, znak] { ObsluzZnak(znak); });
    return FPrzyciski[znak] = przycisk;
}

void TOknoKalkulatora::PowiazSasiadow() {
    // A control, then its neighbours above, to the left, to the right and below.
    static constexpr QStringView sasiedzi[][sasDol + 1] = {{u"edDane", u"lbxWyniki", {}, u"butCE", u"butPlus"},
        {u"butCE", {}, u"edDane", u"butSchowek", u"butRowne"}, {u"butPlus", u"edDane", {}, u"butMinus"},
        {u"butMinus", u"edDane", u"butPlus", u"butRazy"}, {u"butRazy", u"edDane", u"butMinus", u"butDziel"},
        {u"butDziel", u"edDane", u"butRazy", u"butRowne"}, {u"butRowne", u"butCE", u"butDziel", u"butKoniec"},
        {u"butSchowek", {}, u"butCE", {}, u"butDoPola"},
        {u"butDoPola", u"butSchowek", u"butCE", {}, u"butDoPolaIZamknij"},
        {u"butDoPolaIZamknij", u"butDoPola", u"butCE", {}, u"butKoniec"},
        {u"butKoniec", u"butDoPolaIZamknij", u"butRowne"}};
    for (const auto& wiersz : sasiedzi) {
        TKontrolkaBazowa& kontrolka = *JakoKontrolka(Komponent(*this, wiersz[0].toString()));
        for (int nr = sasGora; nr <= sasDol; ++nr) {
            if (!wiersz[nr].isEmpty()) kontrolka.UstawSasiada(nr, Komponent(*this, wiersz[nr].toString()));
        }
    }
}

// ---- Showing and closing

void TOknoKalkulatora::WczytajUstawieniaOkna() {
    if (!screen()->virtualGeometry().intersects({OstatniePolozenie, size()}))
        OstatniePolozenie = screen()->geometry().center() - rect().center();
    move(OstatniePolozenie);
    UstalAktywnePole();
    timTestDoPola.Start(OkresTestuMs);
}

void TOknoKalkulatora::DoClose(TCloseAction& akcja) {
    timTestDoPola.Stop();
    OstatniePolozenie = pos();
    akcja = caFree;
    if (Kalkulator() == this) Kalkulator() = nullptr;
}

// Where the calculator, which stays on top, does not hide most of the window.
static QPoint MiejsceObok(const QRect& kalkulator, const QRect& okno) {
    const QRect zakryte = kalkulator & okno;
    if (2 * zakryte.width() * zakryte.height() <= okno.width() * okno.height()) return kalkulator.topLeft();
    const QRect ekran = DajObszarRoboczy(okno);
    const bool poPrawej = ekran.right() - okno.right() >= okno.left() - ekran.left();
    TPolozenie polozenie = ProstokatNaPolozenie(kalkulator);
    polozenie.Left = poPrawej ? okno.right() + 1 : okno.left() - kalkulator.width();
    DopasujOdcinek(ekran.x(), ekran.width(), polozenie.Left, polozenie.Width);
    return {polozenie.Left, polozenie.Top};
}

// A modal window blocks all but the windows that belong to it.
void TOknoKalkulatora::WyjdzSpodOknaModalnego() {
    const QWidget* modalne = QApplication::activeModalWidget();
    if (!modalne || !modalne->windowHandle() || modalne->windowHandle()->isAncestorOf(windowHandle())) return;
    if (windowHandle()->isAncestorOf(modalne->windowHandle())) return;  // its own message
    const QPoint miejsce = MiejsceObok(frameGeometry(), modalne->frameGeometry());
    // NOLINTNEXTLINE(bugprone-parent-virtual-call): the form neither closes nor opens
    QDialog::setVisible(false);
    windowHandle()->setTransientParent(modalne->windowHandle());
    move(miejsce);
    // NOLINTNEXTLINE(bugprone-parent-virtual-call): the form neither closes nor opens
    QDialog::setVisible(true);
}

// ---- Counting

void TOknoKalkulatora::ZnakWejscia(char16_t& znak) {
    if ((znak >= u'0' && znak <= u'9') || znak == znBackspace) return;
    const char16_t wpisany = std::exchange(znak, 0);
    const QChar przecinek = UstawieniaUzytkownika().DecimalSeparator;
    if (wpisany == znEnter || FPrzyciski.contains(wpisany))
        ObsluzZnak(wpisany == znEnter ? u'=' : wpisany);
    else if (wpisany == u'c' || wpisany == u'C')
        Kasuj();
    else if ((wpisany == u',' || wpisany == u'.') && !edDane->text().isEmpty() && !edDane->text().contains(przecinek))
        znak = przecinek.unicode();
}

void TOknoKalkulatora::ObsluzZnak(char16_t znak) {
    PokazOperacje(znak);
    QString wejscie = edDane->text();
    FKalkulator.ObsluzZnak(znak, wejscie);
    edDane->setText(wejscie);
    lbxWyniki->addItems(FKalkulator.Tasma.mid(lbxWyniki->count()));
    lbxWyniki->setCurrentRow(lbxWyniki->count() - 1);
    lbxWyniki->scrollToBottom();
    edDane->setFocus();
}

void TOknoKalkulatora::PokazOperacje(char16_t znak) {
    shpOperacja->setGeometry(FPrzyciski[znak]->geometry().adjusted(-2, -2, 2, 2));
    shpOperacja->setVisible(znak != u'=');
}

// The buttons keep to the bottom, and the frame goes with them.
void TOknoKalkulatora::resizeEvent(QResizeEvent*) { shpOperacja->move(shpOperacja->x(), FPrzyciski[u'=']->y() - 2); }

void TOknoKalkulatora::Kasuj() {
    FKalkulator.Kasuj();
    lbxWyniki->clear();
    shpOperacja->hide();
    edDane->setFocus();
}

// ---- Handing the result back

static bool PrzyjmujeWynik(QWidget* w) {
    if (!w || !w->isEnabled()) return false;
    if (const auto* grid = dynamic_cast<IGridDoEdycji*>(w)) return grid->PozwalaNaEdycje();
    return JestEdycja(*w) && !CzyTylkoDoOdczytu(*w);
}

void TOknoKalkulatora::UstalAktywnePole() {
    QWidget* aktywne = QApplication::activeWindow();
    std::erase_if(FOkna, [&](const QPointer<QWidget>& okno) { return !okno || !okno->isVisible() || okno == aktywne; });
    if (aktywne && aktywne != this) FOkna.emplace_back(aktywne);
    QWidget* pole = FOkna.empty() ? nullptr : FOkna.back()->focusWidget();
    AktywnePole = PrzyjmujeWynik(pole) ? pole : nullptr;
    butDoPola->setEnabled(AktywnePole);
    butDoPolaIZamknij->setEnabled(AktywnePole);
}

// An edit would cut what does not fit, and 12000 would become 1200. Only zeros behind the separator may go.
static bool WpiszWCalosci(QWidget& edycja, QString wynik) {
    const qsizetype byl = DajTekstKontrolki(edycja).size(), zaznaczony = DajZaznaczonyTekst(edycja).size();
    const qsizetype miejsce = DajMaxDlugosc(edycja) - (zaznaczony > 0 ? byl - zaznaczony : 0);
    if (DajMaxDlugosc(edycja) > 0 && wynik.size() > miejsce) {
        while (wynik.endsWith(u'0'))
            wynik.chop(1);
        if (wynik.endsWith(UstawieniaUzytkownika().DecimalSeparator)) wynik.chop(1);
        if (wynik.size() > miejsce) return false;
    }
    if (zaznaczony == 0) QMetaObject::invokeMethod(&edycja, "selectAll");
    UstawZaznaczonyTekst(edycja, wynik);
    return true;
}

void TOknoKalkulatora::WstawDoPola(bool zamknij) {
    UstalAktywnePole();
    if (!AktywnePole) return;
    if (auto* grid = dynamic_cast<IGridDoEdycji*>(AktywnePole.data())) {
        grid->SetEditText(FKalkulator.Wynik());
        if (AktywnePole) grid->SelectCell();
    } else if (!WpiszWCalosci(*AktywnePole, FKalkulator.Wynik())) {
        return Pulpit().DzwiekSystemowy({});
    }
    if (zamknij) close();
}
