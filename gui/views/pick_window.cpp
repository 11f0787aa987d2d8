/*
 * Lets the user pick one item of a short text list, as radio buttons when they fit on the screen
 * and as a combo box otherwise. The constructor only builds hidden controls; UstawOknoWyboru then
 * fills them, picks between the two forms and fixes the size, so it has to run before the window
 * is shown. Clicks, list changes and shortcut keys all end in FWybor, the number of the item
 * counted from 0. The optional OnZmianaWyb is told about the choice when the window appears, when
 * the choice changes and when the window moves.
 */
#include "gui/views/pick_window.h"
#include "base/text/string_list.h"
#include "gui/controls/ext_combo.h"
#include "gui/controls/plain.h"
#include "gui/controls/standard.h"
#include "gui/forms/caption_bar.h"
#include "gui/kit/application.h"
#include "gui/kit/layout.h"
#include "gui/kit/placement.h"
#include "gui/kit/view_mode.h"
#include <QScreen>

constexpr QSize NajmniejszeOkno(174, 171);
constexpr int SzerokoscListy = 152;  // before it is widened for its texts
constexpr int NajszerszaPozycja = 550;
constexpr int MiejscePodLista = 80, MarginesyListy = 90, MarginesyNaglowka = 40;

// Gives the height of one radio button, or nothing when the buttons would be too cramped. With
// 1000 pixels, 920 are left for the list: 10 items would get 83 each and are cut to 24, 40 items
// get 22, and 60 items get 15, which is too low. The extra 1 in the divisor leaves room for one
// more row and avoids division by zero for an empty list.
std::optional<int> WysokoscPozycjiWyboru(int miejsce, int ilePozycji) {
    constexpr int zaNiska = 16, najwyzsza = 24;
    const int wysokosc = (miejsce - MiejscePodLista) / (ilePozycji + 1);
    return wysokosc > zaNiska ? std::optional(std::min(wysokosc, najwyzsza)) : std::nullopt;
}

bool WybierzZListy(
    const QString& naglowek, const QString& opis, const QString& pozycje, qint16& wybor, const TOpcjeWyboru& opcje) {
    if (!ZapewnijAplikacje()) return false;
    TOknoWyboru okno;
    okno.UstawOknoWyboru(naglowek, opis, pozycje, wybor, opcje);
    // Any way out other than OK leaves `wybor` as it was.
    if (okno.ShowModal() != mrOk) return false;
    wybor = okno.Wybor();
    return true;
}

TOknoWyboru::TOknoWyboru(QWidget* rodzic) : TQVForm(u"OknoWyboru"_s, u" "_s, rodzic) {
    TQVButton* ok = nullptr;
    setLayout(Kolumna({
        labKomentarz = Nowa<TQVLabel>(u"labKomentarz"_s),
        rgLista = Nowa<TQVRadioGroup>(u"rgLista"_s),
        cmbLista = Nowa<TQVExtComboBox>(u"cmbLista"_s),
        chbOpcja = Nowa<TQVCheckBox>(u"chbOpcja"_s),
        {},
        Wiersz({{}, ok = Zamykajacy(u"butOk"_s, u"&OK"_s, mrOk),
            butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek({});
    UstawBorderStyle(bsDialog);
    Position = poScreenCenter;
    QVFormOptions = 0;  // each use has a size of its own
    ok->setDefault(true);
    labKomentarz->setWordWrap(true);
    UstawKolorTekstu(*labKomentarz, clBlue);
    cmbLista->UstawStyle(csOwnerDrawFixed);
    cmbLista->setMaxVisibleItems(20);
    for (QWidget* ukryta : std::initializer_list<QWidget*>{rgLista, cmbLista, chbOpcja})
        ukryta->hide();

    connect(rgLista, &TQVRadioGroup::Zmieniono, this, &TOknoWyboru::Wybierz);
    connect(cmbLista, &QComboBox::currentIndexChanged, this, &TOknoWyboru::Wybierz);
    // The limit is worked out again each time the list is about to open.
    cmbLista->OnDropDown = [this] { cmbLista->setMaxVisibleItems(cmbLista->DefDropDownCount()); };
    OnFormMove = [this] { ZglosZmiane(); };
}

void TOknoWyboru::UstawOknoWyboru(
    const QString& naglowek, const QString& opis, const QString& pozycje, qint16 wybor, const TOpcjeWyboru& opcje) {
    FOpcje = opcje;
    TStringList linie;
    linie.SetText(pozycje);
    FPozycje.clear();
    for (int nr = 0; nr < linie.Count(); ++nr)
        FPozycje += linie[nr];
    // A number past the end becomes the last item, and an empty list gives -1, which means no
    // choice.
    const int poczatkowy = std::min<int>(wybor, linie.Count() - 1);

    DajNaglowek()->SetCaption(naglowek);
    labKomentarz->setText(ZKoncamiLiniiQt(opcje.Komentarz));
    labKomentarz->setVisible(!opcje.Komentarz.isEmpty());
    chbOpcja->setText(opcje.Opcja);
    chbOpcja->setChecked(opcje.StanOpcji);
    chbOpcja->setVisible(!opcje.Opcja.isEmpty());

    const QSize ekran = screen()->size();
    // Adds up what stands above the list, because the height left for the buttons depends on it.
    // The comment is measured at the narrowest width it may get, where it takes the most lines.
    int gora = DajNaglowek()->sizeHint().height() + layout()->contentsMargins().top();
    if (!labKomentarz->isHidden())
        gora += labKomentarz->heightForWidth(std::max(SzerokoscListy, opcje.MinSzerokosc)) + 6;
    const auto wysokoscPozycji = WysokoscPozycjiWyboru(ekran.height() - DajWysokoscPaskaZadan() - gora, linie.Count());
    // Both conditions must hold: the rows fit on the screen, and there are no more of them than
    // the caller allows as buttons.
    const bool przyciski = wysokoscPozycji && linie.Count() <= opcje.MaxPozycjiRadio;
    rgLista->setVisible(przyciski);
    cmbLista->setVisible(!przyciski);
    // Only UstawPrzyciski fills the shortcuts again, so a window with the combo box has none.
    FSkroty.clear();
    const int szerListy = przyciski ? UstawPrzyciski(opis, *wysokoscPozycji) : UstawListe(opis);
    if (przyciski) {
        rgLista->UstawItemIndex(poczatkowy);
    } else {
        cmbLista->UstawItemIndex(poczatkowy);
        cmbLista->SpecialIndex = poczatkowy;
    }
    // Set directly, because Wybierz ignores negative numbers and would leave an older choice in
    // place for an empty list.
    FWybor = qint16(poczatkowy);

    // In view mode "Anuluj" is the only way out.
    if (opcje.BezAnuluj && !opcje.TylkoPodglad) butAnuluj->hide();
    if (opcje.TylkoPodglad) UstawPodgladFormy(*this);

    // The widest need wins, but never beyond the screen. The height follows from this width, since
    // the comment wraps.
    const int szerokosc = std::min(ekran.width(),
        std::max({szerListy + MarginesyListy, DajNaglowek()->SzerNapisu() + MarginesyNaglowka, opcje.MinSzerokosc,
            NajmniejszeOkno.width(), layout()->totalMinimumSize().width()}));
    const int wysokosc =
        layout()->hasHeightForWidth() ? layout()->totalHeightForWidth(szerokosc) : layout()->totalSizeHint().height();
    setFixedSize(szerokosc, std::max(wysokosc, NajmniejszeOkno.height()));
}

int TOknoWyboru::UstawListe(const QString& opis) {
    cmbLista->UstawOpisPozycja(opGora);
    cmbLista->UstawOpisTekst(opis);
    cmbLista->clear();
    // A radio button needs "&&" to show one "&", while the combo box shows its text as it stands.
    // The replacement works on a copy, so FPozycje, which OnZmianaWyb receives, keeps the original
    // texts.
    cmbLista->addItems(QStringList(FPozycje).replaceInStrings(u"&&"_s, u"&"_s));
    cmbLista->DefOwnSpecialColors();
    cmbLista->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
    int szerokosc = std::max(SzerokoscListy - 25, fontMetrics().horizontalAdvance(opis));
    for (const QString& pozycja : FPozycje)
        szerokosc = std::max(szerokosc, cmbLista->fontMetrics().horizontalAdvance(pozycja));
    return szerokosc;
}

int TOknoWyboru::UstawPrzyciski(const QString& opis, int wysokoscPozycji) {
    rgLista->setTitle(u' ' + opis + u' ');
    rgLista->UstawItems(FPozycje);
    rgLista->layout()->setSpacing(0);
    int szerokosc = std::max(SzerokoscListy - 45, rgLista->fontMetrics().horizontalAdvance(rgLista->title()) - 25);
    for (QRadioButton* przycisk : rgLista->findChildren<QRadioButton*>()) {
        const QString napis = przycisk->text();
        const int szerNapisu = przycisk->fontMetrics().horizontalAdvance(napis);
        // A text wider than the limit does not widen the window further, so the whole of it is
        // offered as a hint.
        if (szerNapisu > NajszerszaPozycja) UstawHintKontrolki(*przycisk, napis);
        szerokosc = std::max(szerokosc, std::min(szerNapisu, NajszerszaPozycja));
        przycisk->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
        przycisk->setFixedHeight(wysokoscPozycji);
        // Double clicks on the buttons are caught in eventFilter.
        przycisk->installEventFilter(this);
        // Takes the letter after a single "&": "Za&pisz" gives "P", and "A && &B" gives "B"
        // because the doubled sign is removed first. A text without a shortcut adds an empty
        // string, which keeps positions in FSkroty equal to item numbers.
        FSkroty += QString(napis).remove(u"&&"_s).section(u'&', 1).left(1).toUpper();
    }
    return szerokosc;
}

bool TOknoWyboru::StanOpcji() const { return chbOpcja->isChecked(); }

void TOknoWyboru::Wybierz(int nr) {
    // The combo box reports -1 when it is cleared, which is not a choice.
    if (nr < 0) return;
    FWybor = qint16(nr);
    WykonajWOknie([this] { ZglosZmiane(); });
}

void TOknoWyboru::ZglosZmiane() {
    // Selections made while the window is being set up are not reported; DoShow reports the
    // starting one.
    if (FOpcje.OnZmianaWyb && isVisible()) FOpcje.OnZmianaWyb(FPozycje, FWybor, *this);
}

void TOknoWyboru::DoShow() {
    TQVForm::DoShow();
    if (!cmbLista->isHidden()) {
        // Focus goes to the control in use. With FWybor at -1 the lookup gives null, and no button
        // takes it.
        cmbLista->setFocus();
    } else if (QRadioButton* wybrany = rgLista->findChildren<QRadioButton*>().value(FWybor)) {
        wybrany->setFocus();
    }
    if (FOpcje.OnZmianaWyb) FOpcje.OnZmianaWyb(FPozycje, FWybor, *this);
}

// Qt gives a digit of the number pad the same key as the other one. The combo box would keep Enter for its neighbour.
void TOknoWyboru::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    // Codes of keys such as Enter or the arrows lie above 0xFFFF and would be cut to some
    // unrelated character in a QChar, so they are kept away from the shortcut search.
    const bool znak = klawisz > 0 && !QChar::requiresSurrogates(klawisz);
    // When two items share a letter, the later one wins.
    const qsizetype nr = znak ? FSkroty.lastIndexOf(QString(QChar(klawisz).toUpper())) : -1;
    const bool enterWLiscie = klawisz == Qt::Key_Return && cmbLista->hasFocus() && !cmbLista->DroppedDown();
    if (FOpcje.TylkoPodglad || (nr < 0 && !enterWLiscie)) return TQVForm::KeyDown(klawisz, mod);
    klawisz = 0;
    // The shortcut picks and confirms in one step, without checking the button, so OnZmianaWyb is
    // not told from here.
    if (nr >= 0) FWybor = qint16(nr);
    done(mrOk);
}

// A double click with the left button on a radio button selects it and confirms, as OK would. In
// view mode, and for other events, the form decides.
bool TOknoWyboru::eventFilter(QObject* obiekt, QEvent* e) {
    auto* przycisk = qobject_cast<QRadioButton*>(obiekt);
    if (!przycisk || e->type() != QEvent::MouseButtonDblClick || FOpcje.TylkoPodglad
        || static_cast<QMouseEvent*>(e)->button() != Qt::LeftButton)
        return TQVForm::eventFilter(obiekt, e);
    przycisk->setChecked(true);
    done(mrOk);
    return true;
}
