#include "gui/controls/gradient_header.h"
#include "gui/kit/any_control.h"
#include "gui/kit/fonts.h"
#include "gui/kit/gradients.h"
#include <QFontDatabase>
#include <QScopedValueRollback>

constexpr int SzerokoscNaglowka = 200, WysokoscNaglowka = 38, MarginesTytulu = 10, OdstepZaTytulem = 15;
constexpr int WysokoscImpact = 27, WysokoscZastepczej = 29;

static QFont CzcionkaTytulu() {
    if (QFontDatabase::hasFamily(u"Impact"_s)) return Czcionka(u"Impact"_s, WysokoscImpact, fsItalic);
    QFont zastepcza = Czcionka(u"Arial Black"_s, WysokoscZastepczej, fsItalic);
    zastepcza.setStretch(QFont::Condensed);
    return zastepcza;
}

TQVGradientBazowy::TQVGradientBazowy(QWidget* rodzic) : TKontrolka(rodzic) {
    setAttribute(Qt::WA_OpaquePaintEvent);
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setFont(CzcionkaTytulu());
    UstawKolorTekstu(*this, clWhite);
    resize(SzerokoscNaglowka, WysokoscNaglowka);
}

void TQVGradientBazowy::SetCaption(const QString& napis) {
    if (napis == FCaption) return;
    FCaption = napis;
    update();  // all of it: a descendant may draw behind the title
}

bool TQVGradientBazowy::CzyRysowacSzklo(bool oknoAktywne) const {
    if (FTloNaglowka != ttDomyslne) return FTloNaglowka == ttSzklo;
    return TloNaglowkaDomyslne == ttSzklo || (TloNaglowkaDomyslne == ttDomyslne && oknoAktywne);
}

TColor TQVGradientBazowy::WyszarzKolor(TColor kolor) const {
    return CzyWyszarzac() ? MieszajKolory(kolor, {0xEEEEEE}, 50) : kolor;
}
bool TQVGradientBazowy::CzcionkaZastepcza() const {
    return font().family() == u"Arial Black" && font().pixelSize() == WysokoscZastepczej;
}

int TQVGradientBazowy::WysokoscNapisu() const {
    const bool impact = font().family() == u"Impact" && font().pixelSize() == WysokoscImpact;
    return impact || CzcionkaZastepcza() ? WysokoscNaglowka : fontMetrics().height() + 5;
}

QSize TQVGradientBazowy::sizeHint() const { return {SzerokoscNaglowka, WysokoscNapisu()}; }

QString TQVGradientBazowy::NapisDoPokazania(int margines) const {
    if (margines + SzerNapisu() + OdstepZaTytulem <= width()) return FCaption;
    const QFontMetrics metryka = fontMetrics();
    const QString kropki = u" ..."_s;
    qsizetype miesci = 0, zaDlugi = FCaption.size() + 1;
    while (zaDlugi - miesci > 1) {
        const qsizetype ile = (miesci + zaDlugi) / 2;
        (margines + metryka.horizontalAdvance(FCaption.left(ile) + kropki) <= width() ? miesci : zaDlugi) = ile;
    }
    return FCaption.left(miesci) + kropki;
}

void TQVGradientBazowy::RysujZnakWodny(const QString& tekst, int margines, TColor kolor) {
    const QScopedValueRollback czcionka(
        Canvas.Font, Czcionka(u"Arial Black"_s, WysokoscCzcionki(9), fsBold | fsItalic));
    Canvas.KolorTekstu = kolor;
    const QString wzor = tekst + u"  "_s;
    const int szerokosc = std::max(Canvas.TextWidth(wzor), 1), wysokosc = std::max(Canvas.TextHeight() - 5, 1);
    for (int y = -2; y < height() - 2; y += wysokosc) {
        for (int x = margines + y - szerokosc; x < width(); x += szerokosc)
            Canvas.TextOut(x, y, wzor);
    }
}

int TQVGradientBazowy::RysujNapis(
    bool oknoAktywne, bool szklo, int margines, const QString& znakWodny, TColor& koniec, TColor& poczatek) {
    Canvas.Font = font();
    if (szklo && poczatek == clNavy && koniec == KolorKoncaNaglowka) {
        poczatek = {0x601000};
        koniec = {0xFF8000};
    }
    if (!oknoAktywne) {
        poczatek = WyszarzKolor(poczatek);
        koniec = WyszarzKolor(koniec);
    }
    if (szklo)
        RysujPasekGradientowy(Canvas, rect(), poczatek, koniec);
    else
        RysujGradient(Canvas, rect(), poczatek, GradientPionowy(), koniec);
    if (!znakWodny.isEmpty()) RysujZnakWodny(znakWodny, margines, koniec);

    const QString napis = NapisDoPokazania(margines);
    const int y = (height() - Canvas.TextHeight()) / 2 - (CzcionkaZastepcza() ? 2 : 0);
    const TColor kolorNapisu = DajKolorTekstu(*this);
    if ((szklo || !znakWodny.isEmpty()) && kolorNapisu != poczatek) {
        Canvas.KolorTekstu = poczatek;
        for (const QPoint cien : {QPoint(1, 1), QPoint(-1, -1), QPoint(-1, 1), QPoint(1, -1)}) {
            Canvas.TextOut(margines + cien.x(), y + cien.y(), napis);
            if (znakWodny.isEmpty()) break;  // only a watermark needs an outline all around
        }
    }
    Canvas.KolorTekstu = kolorNapisu;
    Canvas.TextOut(margines, y, napis);
    return margines + Canvas.TextWidth(napis) + OdstepZaTytulem;
}

void TQVGradientBazowy::Paint() {
    TColor koniec = FEndColor, poczatek = FColor;
    RysujNapis(CzyOknoAktywne(), CzyRysowacSzklo(CzyOknoAktywne()), MarginesTytulu, {}, koniec, poczatek);
}

void TQVGradientBazowy::paintEvent(QPaintEvent*) {
    const TKanwa::TMalowanie malowanie(Canvas, *this);
    Paint();
}

bool TQVGradientBazowy::event(QEvent* e) {
    if (e->type() == QEvent::FontChange) resize(width(), WysokoscNapisu());
    if (e->type() == QEvent::WindowActivate || e->type() == QEvent::WindowDeactivate) update();
    return TKontrolka::event(e);
}
