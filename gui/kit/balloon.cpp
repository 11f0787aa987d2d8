#include "gui/kit/balloon.h"
#include "gui/kit/any_control.h"
#include "gui/kit/clock.h"
#include "gui/kit/late.h"
#include "gui/kit/placement.h"
#include <QEnterEvent>
#include <QPainter>
#include <QPainterPath>

constexpr int WysokoscWskaznika = 10, MarginesDymku = 5, WysokoscKursora = 22, LukDymku = 21;
constexpr int TekstDymku = Qt::TextWordWrap | Qt::AlignLeft | Qt::AlignTop;

static int IleDymkow = 0;

namespace {

// Watches the mouse over the controls that have a hint.
class TStraznikHintow : public QObject {
public:
    TTimer DoPokazania{[this] {
        if (FPodMysza && FPodMysza->isVisible()) PokazDymek(FMysz, DajHintKontrolki(*FPodMysza));
    }};
    TTimer DoUkrycia{UkryjDymek};

    bool eventFilter(QObject* obiekt, QEvent* e) override {
        if (IleDymkow == 0) return false;
        switch (e->type()) {
        case QEvent::ToolTip: return true;
        case QEvent::Enter:
            Wejdz(static_cast<QWidget&>(*obiekt), static_cast<QEnterEvent*>(e)->globalPosition().toPoint());
            break;
        case QEvent::MouseMove: FMysz = static_cast<QMouseEvent*>(e)->globalPosition().toPoint(); break;
        case QEvent::Leave:
        case QEvent::Hide:
        case QEvent::MouseButtonPress:
        case QEvent::KeyPress:
        case QEvent::Wheel:
        case QEvent::WindowDeactivate:
            if (obiekt == FPodMysza) Wyjdz();
            break;
        default: break;
        }
        return false;
    }

private:
    void Wejdz(QWidget& w, QPoint mysz) {
        disconnect(FKoniecKontrolki);
        FKoniecKontrolki = connect(&w, &QObject::destroyed, this, &TStraznikHintow::Wyjdz);
        FPodMysza = &w;
        FMysz = mysz;
        w.setMouseTracking(true);
        const TUstawieniaDymkow& ustawienia = UstawieniaDymkow();
        const bool dopieroByl = FUkryto && ZegarOkien().Milisekundy() - *FUkryto < ustawienia.Pause;
        DoPokazania.StartRaz(dopieroByl ? ustawienia.ShortPause : ustawienia.Pause);
    }
    void Wyjdz() {
        disconnect(FKoniecKontrolki);
        FUkryto = DoUkrycia.Enabled() ? std::optional(ZegarOkien().Milisekundy()) : std::nullopt;
        FPodMysza = nullptr;
        UkryjDymek();
    }

    QPointer<QWidget> FPodMysza;
    QMetaObject::Connection FKoniecKontrolki;
    QPoint FMysz;
    std::optional<qint64> FUkryto;
};

}  // namespace

TUstawieniaDymkow& UstawieniaDymkow() {
    static TUstawieniaDymkow ustawienia;
    return ustawienia;
}

TDymek::TDymek(const TTworzenie& tworzenie) : TComponent(tworzenie) { ++IleDymkow; }

TDymek::~TDymek() {
    if (--IleDymkow > 0 || !JestAplikacjaOkien()) return;
    UkryjDymek();
    TPozne<TOknoDymku>::Zwolnij();
}

TMiejsceDymku UmiescDymek(QRect proponowany, const QRect& ekran) {
    const int h = proponowany.height(), w = proponowany.width() + 1;
    proponowany.translate(0, -(h + WysokoscKursora));
    const bool miesciSieNad = proponowany.top() >= ekran.top();
    if (proponowany.right() > ekran.right())
        return miesciSieNad ? TMiejsceDymku{proponowany.translated(-w, 0), tsLeftTop}
                            : TMiejsceDymku{proponowany.translated(-w, h + 1), tsLeftBottom};
    if (miesciSieNad) return {proponowany, tsRightTop};
    if (w < proponowany.left() - ekran.left()) return {proponowany.translated(-w, h + MarginesDymku), tsLeftBottom};
    return {proponowany.translated(0, h + WysokoscKursora), tsRightBottom};
}

// ---- The window

static QFont CzcionkaDymku(bool naglowek) {
    QFont czcionka = UstawieniaDymkow().Font.value_or(Czcionka(u"Tahoma"_s, WysokoscCzcionki(8)));
    if (naglowek) czcionka.setBold(true);
    return czcionka;
}

TOknoDymku::TOknoDymku() : QWidget(nullptr, Qt::ToolTip | Qt::FramelessWindowHint | Qt::WindowTransparentForInput) {
    setAttribute(Qt::WA_ShowWithoutActivating);
}

QSize TOknoDymku::CalcHintRect(const QString& hint) {
    constexpr int NajmniejszaSzerokosc = 29;
    const qsizetype kreska = hint.indexOf(u'|');
    Naglowek = kreska < 0 ? QString() : ZKoncamiLiniiQt(hint.left(kreska).trimmed());
    Tresc = ZKoncamiLiniiQt(hint.mid(kreska + 1));
    const auto zmierz = [](const QString& tekst, bool naglowek) {
        const QFontMetrics metryka(CzcionkaDymku(naglowek));
        const auto wSzerokosci = [&](int szerokosc) {
            return metryka.boundingRect(QRect(0, 0, szerokosc, 0), TekstDymku, tekst).size();
        };
        QSize rozmiar = wSzerokosci(UstawieniaDymkow().HintWidth);
        while (wSzerokosci(rozmiar.width()).height() > rozmiar.height())  // the measured width is rounded
            ++rozmiar.rwidth();
        return rozmiar;
    };
    const QSize tresc = zmierz(Tresc, false), naglowek = Naglowek.isEmpty() ? QSize(0, 0) : zmierz(Naglowek, true);
    FWysokoscNaglowka = naglowek.height();
    return {std::max(std::max(tresc.width(), naglowek.width()) + 2 * MarginesDymku, NajmniejszaSzerokosc),
        tresc.height() + naglowek.height() + 2 * MarginesDymku + WysokoscWskaznika};
}

QRect TOknoDymku::Korpus() const {
    return WskaznikUDolu() ? rect().adjusted(0, 0, 0, -WysokoscWskaznika) : rect().adjusted(0, WysokoscWskaznika, 0, 0);
}

QPolygon TOknoDymku::Wskaznik() const {
    const int w = width(), h = height();
    switch (TypeShowHint) {
    case tsLeftTop: return QPolygon({{w - 9, h - 11}, {w - 21, h - 11}, {w, h}});
    case tsRightTop: return QPolygon({{10, h - 11}, {20, h - 11}, {-1, h}});
    case tsLeftBottom: return QPolygon({{w - 9, 10}, {w - 22, 10}, {w - 1, 0}});
    default: return QPolygon({{9, 10}, {22, 10}, {-1, -1}});
    }
}

static QPainterPath KsztaltDymku(const QRect& korpus, const QPolygon& wskaznik) {
    QPainterPath ksztalt, trojkat;
    ksztalt.addRoundedRect(korpus.adjusted(0, 0, -1, -1), LukDymku / 2.0, LukDymku / 2.0);
    const QPolygon odSrodka({wskaznik[0], wskaznik[2], wskaznik[1], QPoint(wskaznik[1].x(), korpus.center().y())});
    trojkat.addPolygon(odSrodka);  // it reaches into the body, so that no line stands between the two
    trojkat.closeSubpath();
    return ksztalt.united(trojkat);
}

void TOknoDymku::ActivateHint(const QRect& proponowany, const QString& hint) {
    CalcHintRect(hint);
    const TMiejsceDymku miejsce = UmiescDymek(proponowany, DajObszarRoboczy({proponowany.topLeft(), QSize(1, 1)}));
    if (isVisible() && miejsce.Obszar != geometry()) hide();
    TypeShowHint = miejsce.Typ;
    setGeometry(miejsce.Obszar);
    const QRegion wnetrze(KsztaltDymku(Korpus(), Wskaznik()).toFillPolygon().toPolygon());
    setMask(
        wnetrze + wnetrze.translated(1, 0) + wnetrze.translated(0, 1) + wnetrze.translated(1, 1));  // with its outline
    show();
    update();
}

void TOknoDymku::paintEvent(QPaintEvent*) {
    const TUstawieniaDymkow& ustawienia = UstawieniaDymkow();
    QPainter malarz(this);
    malarz.fillRect(rect(), QColor(ustawienia.Color));
    malarz.setRenderHint(QPainter::Antialiasing);
    malarz.strokePath(KsztaltDymku(Korpus(), Wskaznik()).translated(0.5, 0.5), QPen(QColor(ustawienia.BorderColor)));
    const QRect tekst = Korpus().adjusted(MarginesDymku, MarginesDymku, -MarginesDymku, -MarginesDymku);
    malarz.setPen(QColor(ustawienia.FontColor));
    malarz.setFont(CzcionkaDymku(true));
    malarz.drawText(tekst, TekstDymku | Qt::TextDontClip, Naglowek);
    malarz.setFont(CzcionkaDymku(false));
    malarz.drawText(tekst.adjusted(0, FWysokoscNaglowka, 0, 0), TekstDymku | Qt::TextDontClip, Tresc);
}

// ---- Showing

void PokazDymek(QPoint naEkranie, const QString& hint) {
    if (hint.isEmpty()) return UkryjDymek();
    TOknoDymku* okno = TPozne<TOknoDymku>::Daj();
    if (!okno) return;
    okno->ActivateHint({naEkranie + QPoint(0, WysokoscKursora - 2), okno->CalcHintRect(hint)}, hint);
    TPozne<TStraznikHintow>::Daj()->DoUkrycia.StartRaz(UstawieniaDymkow().HidePause);
}

void UkryjDymek() {
    if (TOknoDymku* okno = TPozne<TOknoDymku>::DajLubNic()) okno->hide();
    if (TStraznikHintow* straznik = TPozne<TStraznikHintow>::DajLubNic()) {
        straznik->DoPokazania.Stop();
        straznik->DoUkrycia.Stop();
    }
}

void SledzHint(QWidget& w) { w.installEventFilter(TPozne<TStraznikHintow>::Daj()); }
