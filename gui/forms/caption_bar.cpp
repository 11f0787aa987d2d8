#include "gui/forms/caption_bar.h"
#include "gui/forms/form.h"
#include "gui/kit/application.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/placement.h"
#include <QApplication>
#include <QDropEvent>
#include <QMimeData>
#include <QTimer>
#include <QWindow>

TZdarzenie<void(const QString&)>& ObslugaPomocy() {
    static TZdarzenie<void(const QString&)> obsluga;
    return obsluga;
}

constexpr int MarginesPaska = 10, SzerokoscKodu = 12, WysokoscZOzdobami = 38;
constexpr int SzerokoscDanych = 204, DrugaKolumnaDanych = 110, WierszDanych = 11;
constexpr int SzerokoscProstokata = 15, KrokProstokatow = 18, MarginesProstokatow = 7;
constexpr QSize RozmiarLogo(34, 34);
constexpr QRect RogPrzelacznika(0, 0, 8, 8);

TDaneProducenta& DaneProducenta() {
    static TDaneProducenta dane;
    return dane;
}

TOzdobyNaglowka RozmiescOzdobyNaglowka(int opcje, int koniecNapisu, int szerokosc) {
    constexpr int OdstepLogo = 6;
    TOzdobyNaglowka ozdoby;
    int granica = szerokosc;
    if (opcje & DaneFirmy && koniecNapisu < granica - SzerokoscDanych) ozdoby.Dane = granica -= SzerokoscDanych;
    if (const int x = granica - RozmiarLogo.width() - OdstepLogo; opcje & LogoFirmy && koniecNapisu < x)
        ozdoby.Logo = granica = x;
    if (opcje & Prostokaty && koniecNapisu < granica - 3 * KrokProstokatow) ozdoby.Prostokaty = koniecNapisu;
    return ozdoby;
}

TQVNaglowek::TQVNaglowek(QWidget* rodzic) : TQVGradientBazowy(rodzic) { SetCaption(u"Nagłówek"_s); }

void TQVNaglowek::SetOpcje(int opcje) {
    Zmien(FOpcje, opcje);
    updateGeometry();
}

QString TQVNaglowek::DajKodNaglowka() {
    QString kod;
    if (OnKodNaglowka) OnKodNaglowka(*this, kod);
    return kod;
}

int TQVNaglowek::SzerNapisuZKodem() { return SzerNapisu() + (DajKodNaglowka().isEmpty() ? 0 : SzerokoscKodu); }

bool TQVNaglowek::CzyRysowacSzklo(bool oknoAktywne) const {
    return FNapisTla.isEmpty() && TQVGradientBazowy::CzyRysowacSzklo(oknoAktywne);
}

int TQVNaglowek::WysokoscNapisu() const {
    return std::max(TQVGradientBazowy::WysokoscNapisu(), FOpcje & (LogoFirmy | DaneFirmy) ? WysokoscZOzdobami : 0);
}

// ---- The events of the form

void TQVNaglowek::PrzypnijWndProc() {
    QWidget* forma = FormaKontrolki(*this) ? FormaKontrolki(*this) : window();
    if (forma == this) return;
    OdepnijWndProc();
    FForma = forma;
    forma->installEventFilter(this);
    // Dropped files are taken there, before an edit under the mouse would take their names as a text.
    FOknoSystemu = forma->window()->windowHandle();
    if (FOknoSystemu) FOknoSystemu->installEventFilter(this);
    if (FOnDropFiles) forma->setAcceptDrops(true);
}

void TQVNaglowek::OdepnijWndProc() {
    if (FForma) FForma->removeEventFilter(this);
    if (FOknoSystemu) FOknoSystemu->removeEventFilter(this);
    FForma = nullptr;
    FOknoSystemu = nullptr;
}

void TQVNaglowek::SetOnDropFiles(TZdarzenie<void(const QStringList&)> zdarzenie) {
    FOnDropFiles = std::move(zdarzenie);
    if (FForma) FForma->setAcceptDrops(bool(FOnDropFiles));
}

bool TQVNaglowek::eventFilter(QObject* obiekt, QEvent* e) {
    const QPointer<QWidget> forma = FForma;
    if (!forma) return false;  // it is ending
    if (obiekt != forma) return PrzyjmijPliki(*e);
    WykonajWOknie([&] { NaglowekWndProc(*e); });
    return !forma;
}

static QStringList UpuszczanePliki(const QDropEvent& e) {
    QStringList pliki;
    for (const QUrl& adres : e.mimeData()->urls()) {
        if (adres.isLocalFile()) pliki += adres.toLocalFile();
    }
    return pliki;
}

bool TQVNaglowek::PrzyjmijPliki(QEvent& e) {
    if (e.type() != QEvent::DragEnter && e.type() != QEvent::DragMove && e.type() != QEvent::Drop) return false;
    if (!FOnDropFiles || !FForma->isVisible() || !FForma->isEnabled()) return false;
    if (const QWidget* modalne = QApplication::activeModalWidget(); modalne && modalne != FForma->window())
        return false;
    auto& upuszczenie = static_cast<QDropEvent&>(e);
    const QStringList pliki = UpuszczanePliki(upuszczenie);
    const QPoint punkt = FForma->mapFrom(FForma->window(), upuszczenie.position().toPoint());
    if (pliki.isEmpty() || !FForma->rect().contains(punkt)) return false;  // the window may be the host's
    upuszczenie.setDropAction(Qt::CopyAction);  // after a move the file manager would delete the files
    upuszczenie.accept();
    if (e.type() == QEvent::Drop) {
        MouseDropPos = punkt;
        WykonajWOknie([&] { FOnDropFiles(pliki); });
    }
    return true;
}

// An inner part of a control, such as its row of tabs, has no name of ours.
static const QWidget& NajblizszyKomponent(const QWidget& w) {
    const bool czesc = w.objectName().isEmpty() || w.objectName().startsWith(u"qt_");
    return czesc && !w.isWindow() ? NajblizszyKomponent(*w.parentWidget()) : w;
}

void TQVNaglowek::NaglowekWndProc(QEvent& e) {
    switch (e.type()) {
    case QEvent::WindowActivate:
        if (!std::exchange(FPluginyOk, true)) PierwszaAktywacja();
        break;
    case QEvent::Hide:
        if (e.spontaneous() || !FForma->isModal() || !FForma->inherits("QDialog")) break;
        for (QTimer* zegar : FForma->findChildren<QTimer*>(Qt::FindDirectChildrenOnly))
            zegar->stop();
        if (const auto zdarzenie = std::exchange(OnWindowClose, {})) zdarzenie();
        break;
    case QEvent::KeyPress:
        if (static_cast<QKeyEvent&>(e).key() == Qt::Key_F1 && ObslugaPomocy() && QApplication::focusWidget())
            ObslugaPomocy()(DajPelnaNazweKomponentu(NajblizszyKomponent(*QApplication::focusWidget())));
        break;
    default: break;
    }
}

void TQVNaglowek::PierwszaAktywacja() {
    if (BezPluginow) return;
    const QPointer<TQVNaglowek> ja = this;
    const auto* forma = qobject_cast<TQVForm*>(FForma);
    const bool maksymalna = forma ? forma->WindowState() == wsMaximized : FForma->isMaximized();
    const QRect bylo = FForma->geometry();
    WywolajGlobalnaObsluge(*FForma);
    if (!ja) return;
    if (maksymalna && FForma->geometry() != bylo) FForma->setGeometry(bylo);
    if (AfterPlugLoad) AfterPlugLoad();
}

// ---- The mouse

void TQVNaglowek::DefaultHitTest(QPoint punkt, bool& pomin) const {
    if (FForma && DajKontrolkeWPunkcie(*FForma, punkt.x(), punkt.y()).inherits("QAbstractButton")) pomin = true;
}

bool TQVNaglowek::Przeciaga(const QMouseEvent& e) {
    if (e.button() != Qt::LeftButton || !FForma || !FForma->isWindow()) return false;
    bool pomin = false;
    const QPoint punkt = mapTo(FForma, e.pos());
    OnHitTest ? OnHitTest(punkt, pomin) : DefaultHitTest(punkt, pomin);
    return !pomin;
}

void TQVNaglowek::mousePressEvent(QMouseEvent* e) {
    FCelownik = FForma && e->modifiers().testFlags(Qt::ShiftModifier | Qt::ControlModifier);
    FLastPosition.reset();
    if (FCelownik) {
        FOldCaption = FForma->windowTitle();
        setCursor(Qt::CrossCursor);
    } else if (Przeciaga(*e)) {
        FLastPosition = e->globalPosition().toPoint();
    }
    if (OnMouseDown) OnMouseDown(*e);
}

QString TQVNaglowek::NazwaPodCelownikiem(const QMouseEvent& e) const {
    const QPoint punkt = mapTo(FForma, e.pos());
    const QWidget& w = NajblizszyKomponent(DajKontrolkeWPunkcie(*FForma, punkt.x(), punkt.y()));
    if (&w != FForma && &w != this) return DajPelnaNazweKomponentu(w);
    const bool naWierzchu = FForma->windowFlags().testFlag(Qt::WindowStaysOnTopHint);
    return DajPelnaNazweKomponentu(*FForma) + (naWierzchu ? u" fsStayOnTop"_s : u" fsNormal"_s);
}

void TQVNaglowek::mouseMoveEvent(QMouseEvent* e) {
    if (FCelownik && FForma) {
        FForma->setWindowTitle(NazwaPodCelownikiem(*e));
    } else if (FLastPosition && FForma && !FForma->isMaximized()) {
        auto* forma = qobject_cast<TQVForm*>(FForma);
        const QPoint teraz = e->globalPosition().toPoint();
        const QPoint oIle = teraz - *std::exchange(FLastPosition, teraz);
        if (FForma->windowHandle()->startSystemMove())
            FLastPosition.reset();
        else if (forma && forma->CzyOgraniczenieMaks())
            forma->PrzesunMax(oIle);
        else
            FForma->move(FForma->pos() + oIle);
    }
    if (OnMouseMove) OnMouseMove(*e);
}

void TQVNaglowek::mouseReleaseEvent(QMouseEvent* e) {
    FLastPosition.reset();
    if (std::exchange(FCelownik, false) && FForma) {
        unsetCursor();
        FForma->setWindowTitle(FOldCaption);
        if (RogPrzelacznika.contains(e->pos()))
            return SetTloNaglowka(TQVGradientBazowy::CzyRysowacSzklo(true) ? ttGradient : ttSzklo);
        QString nazwa = NazwaPodCelownikiem(*e);
        if (ZapytajOTekst(FOldCaption, u"Kod komponentu :"_s, nazwa)) DajSchowek().SetAsWideText(nazwa);
        return;
    }
    const QPointer<TQVNaglowek> ja = this;
    if (OnClick && e->button() == Qt::LeftButton && rect().contains(e->pos())) OnClick();
    if (ja && OnMouseUp) OnMouseUp(*e);
}

// As on the title of a window: it fills the reference window, then the monitor, then comes back.
void TQVNaglowek::mouseDoubleClickEvent(QMouseEvent* e) {
    FLastPosition.reset();
    if (OnDblClick) return OnDblClick();
    auto* forma = qobject_cast<TQVForm*>(FForma);
    if (!forma || FCelownik || !Przeciaga(*e) || !forma->windowFlags().testFlag(Qt::WindowMaximizeButtonHint)) return;
    if (forma->CzyOgraniczenieMaks())
        forma->MaksymalizujPelnie();
    else
        forma->UstawWindowState(forma->WindowState() == wsNormal ? wsMaximized : wsNormal);
}

// ---- Painting

void TQVNaglowek::Paint() {
    const QString kod = DajKodNaglowka();
    const bool szklo = CzyRysowacSzklo(CzyOknoAktywne());
    TColor koniec = EndColor(), poczatek = Color();
    const int koniecNapisu = RysujNapis(
        CzyOknoAktywne(), szklo, MarginesPaska + (kod.isEmpty() ? 0 : SzerokoscKodu), FNapisTla, koniec, poczatek);
    if (!kod.isEmpty()) RysujKod(kod, MieszajKolory(poczatek, clWhite, 20));

    const TOzdobyNaglowka ozdoby = RozmiescOzdobyNaglowka(FOpcje, koniecNapisu, width());
    if (ozdoby.Dane) RysujDane(*ozdoby.Dane);
    if (ozdoby.Logo) {
        Ikona(FBialeLogo ? u"forms/LogoFirmyBiale"_s : u"forms/LogoFirmyCzarne"_s)
            .paint(&Canvas.Malarz(), {QPoint(*ozdoby.Logo, 2), RozmiarLogo});
    }
    if (ozdoby.Prostokaty) RysujProstokaty(*ozdoby.Prostokaty, szklo, poczatek);
}

void TQVNaglowek::RysujKod(const QString& kod, TColor kolor) {
    QFont czcionka = Czcionka();
    czcionka.setLetterSpacing(QFont::AbsoluteSpacing, 1);
    QPainter& malarz = Canvas.Malarz();
    const int grubosc = QFontMetrics(czcionka).height();
    malarz.save();
    malarz.setFont(czcionka);
    malarz.setPen(QColor(kolor));
    malarz.translate(0, height());
    malarz.rotate(-90);
    malarz.drawText(QRect(0, 0, height(), grubosc), Qt::AlignCenter, kod);
    malarz.restore();
    Canvas.Pioro = kolor;
    Canvas.LiniaPionowa(grubosc + 1, 0, height());
}

void TQVNaglowek::RysujDane(int x) {
    const TDaneProducenta& dane = DaneProducenta();
    Canvas.KolorTekstu = FDaneColor;
    int nr = 0;
    for (const QString& tekst : {dane.Nazwa, dane.Ulica, dane.Miasto, dane.AdresWWW, dane.Telefon1, dane.Telefon2}) {
        Canvas.Font = Czcionka(u"Tahoma"_s, WysokoscCzcionki(8), nr == 0 ? fsBold : 0);
        Canvas.TextOut(x + nr / 3 * DrugaKolumnaDanych, 1 + nr % 3 * WierszDanych, tekst);
        ++nr;
    }
}

void TQVNaglowek::RysujProstokaty(int x, bool szklo, TColor kolorPaska) {
    constexpr int Rozjasnienie = 32;
    const int koniecPolysku = (height() - 2) * 10 / 28 + 2;
    for (const TColor wlasny : FKolory) {
        const TColor kolor = CzyOknoAktywne() ? wlasny : WyszarzKolor(wlasny);
        const QRect r(x, MarginesProstokatow, SzerokoscProstokata, height() - 2 * MarginesProstokatow);
        x += KrokProstokatow;
        Canvas.Pedzel = kolor;
        Canvas.FillRect(r);
        if (!szklo) continue;
        Canvas.Pedzel = RozjasnijKolor(kolor, Rozjasnienie);
        Canvas.FillRect({r.x(), r.y(), r.width(), std::max(koniecPolysku - r.y(), 0)});
        Canvas.Pioro = kolorPaska;
        Canvas.LiniaPionowa(r.right() + 1, r.top() + 1, r.bottom() + 2);
        Canvas.LiniaPozioma(r.left() + 1, r.right() + 2, r.bottom() + 1);
    }
}
