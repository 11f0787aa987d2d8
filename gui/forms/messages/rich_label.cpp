#include "gui/forms/messages/rich_label.h"
#include "gui/kit/any_control.h"
#include "gui/kit/desktop.h"
#include "gui/kit/fonts.h"
#include <QDesktopServices>
#include <QPainter>
#include <QScopedValueRollback>
#include <QUrl>

TQVRichLabel::TQVRichLabel(QWidget* rodzic) : TKontrolka(rodzic) {
    setMouseTracking(true);
    QSizePolicy polityka(QSizePolicy::Preferred, QSizePolicy::Preferred);
    polityka.setHeightForWidth(true);
    setSizePolicy(polityka);
}

// ---- Layout

int TQVRichLabel::GetMaxSzerTresci() const {
    return (FAutoRozmiar ? FMaxSzerTresci : std::min(width(), FMaxSzerTresci)) - SzerMarginesow();
}

int TQVRichLabel::DostepnaSzerokosc(int szerokosc) const {
    if (FAutoRozmiar) szerokosc = BezGranicySzerokosci;
    if (FMaxSzerTresci > SzerMarginesow()) szerokosc = std::min(szerokosc, FMaxSzerTresci);
    return szerokosc - SzerMarginesow();
}

int TQVRichLabel::FlagiZwyklego() const {
    if (FLayout == tlTop) return Qt::TextWordWrap | Qt::TextExpandTabs;
    return int(Qt::TextSingleLine) | (FLayout == tlCenter ? Qt::AlignVCenter : Qt::AlignBottom);
}

// None for a text that has markup or does not fit.
std::optional<QSize> TQVRichLabel::ZmierzZwykly(int dostepna) const {
    if (FTresc.contains(u'{') || FTresc.contains(u'[')) return {};
    const QSize rozmiar =
        fontMetrics().boundingRect({0, 0, dostepna, 0}, FlagiZwyklego(), ZKoncamiLiniiQt(FTresc)).size();
    return rozmiar.width() <= dostepna ? std::optional(rozmiar) : std::nullopt;
}

QSize TQVRichLabel::Zmierz(int dostepna) const {
    const std::optional<QSize> zwykly = ZmierzZwykly(dostepna);
    return (zwykly ? *zwykly : UlozTresc(FTresc, font(), dostepna).Rozmiar).grownBy(FMarginesTresci);
}

QSize TQVRichLabel::sizeHint() const { return Zmierz(DostepnaSzerokosc(BezGranicySzerokosci)); }
int TQVRichLabel::heightForWidth(int szerokosc) const { return Zmierz(DostepnaSzerokosc(szerokosc)).height(); }

int TQVRichLabel::PrzesuniecieDoPrawej() const {
    return FTekstDoPrawej ? std::max(width() - FObszarTresci.width() - FMarginesTresci.right(), 0) : 0;
}

void TQVRichLabel::RozpakujTresc() {
    FAktywnyLink = FKliknietyLink = 0;
    FTresc = FCaption;
    while (!FTresc.isEmpty() && FTresc.back() <= u' ')
        FTresc.chop(1);
    FUklad = {};
    FObszarTresci = {};
    update();
    if (FTresc.isEmpty() || (size().isEmpty() && !FAutoRozmiar)) return;

    const int dostepna = DostepnaSzerokosc(width());
    const std::optional<QSize> zwykly = ZmierzZwykly(dostepna);
    if (!zwykly) FUklad = UlozTresc(FTresc, font(), dostepna);
    const QSize tresc = zwykly.value_or(FUklad.Rozmiar);
    if (FAutoRozmiar) {
        const QScopedValueRollback bezUkladania(FNieRozpakowuj, true);
        resize(tresc.grownBy(FMarginesTresci));
    }
    int y = FMarginesTresci.top();
    if (!zwykly && !FAutoRozmiar && FLayout != tlTop) y = (height() - tresc.height()) / (FLayout == tlCenter ? 2 : 1);
    FObszarTresci.setSize(tresc + QSize(FMarginesTresci.left(), y));
    const int x = FMarginesTresci.left() + PrzesuniecieDoPrawej();
    for (TElemDispListy& element : FUklad.DispLista) {
        element.XPocz += x;
        element.XKon += x;
        element.YPocz += y;
        element.YKon += y;
    }
}

void TQVRichLabel::resizeEvent(QResizeEvent*) {
    if (!FNieRozpakowuj && !FAutoRozmiar) RozpakujTresc();
}

void TQVRichLabel::changeEvent(QEvent* e) {
    if (e->type() == QEvent::FontChange) RozpakujTresc();
    TKontrolka::changeEvent(e);
}

QString TQVRichLabel::DajTresc(bool bezFormatowania) const {
    if (bezFormatowania || FUklad.DispLista.empty()) return FTresc;
    QString tekst;
    for (int koniec = 0; const TElemDispListy& element : FUklad.DispLista) {
        if (element.XPocz < std::exchange(koniec, element.XKon)) tekst += u'\r';
        tekst += element.Tekst;
    }
    return tekst;
}

// ---- Painting

static bool Zapytaj(const TZdarzenie<void(int, bool&)>& zdarzenie, int nrLinku) {
    bool tak = nrLinku > 0;
    if (tak && zdarzenie) zdarzenie(nrLinku - 1, tak);
    return tak;
}

void TQVRichLabel::RysujElement(QPainter& malarz, const TElemDispListy& element) const {
    constexpr int Przyciemnienie = -48;
    const TDaneStylu& styl = FUklad.ListaStylow[element.NrStylu];
    QFont czcionka = styl.Czcionka(font());
    if (element.NrLinku) czcionka.setUnderline(true);
    malarz.setFont(czcionka);
    const auto pisz = [&](QPoint przesuniecie, const QColor& kolor) {
        malarz.setPen(kolor);
        malarz.drawText(QPoint(element.XPocz, element.YPocz + element.AscTekstu) + przesuniecie, element.Tekst);
    };
    const auto obrysuj = [&](QPoint srodek, const QColor& kolor) {
        for (const QPoint rog : {QPoint(-1, -1), QPoint(1, -1), QPoint(1, 1), QPoint(-1, 1)})
            pisz(srodek + rog, kolor);
    };
    if (styl.StylEx & fsShadow) {
        const QColor cien = RozjasnijKolor(TColor::Z(palette().color(backgroundRole())), Przyciemnienie);
        if (styl.StylEx & fsOutline) obrysuj({2, 2}, cien);
        pisz({2, 2}, cien);
    }
    if (styl.StylEx & fsOutline) obrysuj({}, Qt::black);
    if (!element.NrLinku)
        return pisz({}, styl.Kolor == clNone ? palette().color(foregroundRole()) : QColor(styl.Kolor));
    if (!Zapytaj(OnLinkCzynny, element.NrLinku)) return pisz({}, FLockedLinkColor);
    pisz({}, element.NrLinku == FAktywnyLink ? FHooverColor : FLinkColor);
}

void TQVRichLabel::paintEvent(QPaintEvent* e) {
    constexpr int Naddatek = 4;  // of outlines and shadows
    QPainter malarz(this);
    try {
        for (const TElemDispListy& element : FUklad.DispLista) {
            if (element.YKon + Naddatek >= e->rect().top() && element.YPocz - Naddatek <= e->rect().bottom())
                RysujElement(malarz, element);
        }
        if (!FUklad.ListaStylow.empty()) return;
        const QRect obszar(FMarginesTresci.left() + PrzesuniecieDoPrawej(), FMarginesTresci.top(),
            DostepnaSzerokosc(width()), height() - FMarginesTresci.top());
        malarz.drawText(obszar, FlagiZwyklego(), ZKoncamiLiniiQt(FTresc));
    } catch (const std::exception& blad) {
        malarz.drawText(10, 10 + malarz.fontMetrics().ascent(), u"Error: "_s + QString::fromUtf8(blad.what()));
    }
}

// ---- Links

int TQVRichLabel::LinkWPunkcie(QPoint punkt) const {
    for (const TElemDispListy& element : FUklad.DispLista) {
        if (element.NrLinku && element.Obszar().contains(punkt)) return element.NrLinku;
    }
    return 0;
}

void TQVRichLabel::mouseMoveEvent(QMouseEvent* e) {
    const int link = LinkWPunkcie(e->pos());
    Zapytaj(OnLinkDostepny, link) ? setCursor(Qt::PointingHandCursor) : unsetCursor();
    if (std::exchange(FAktywnyLink, link) != link) update();
}

void TQVRichLabel::leaveEvent(QEvent*) {
    FAktywnyLink = FKliknietyLink = 0;
    unsetCursor();
    update();
}

void TQVRichLabel::mousePressEvent(QMouseEvent* e) {
    FKliknietyLink = e->button() == Qt::LeftButton ? LinkWPunkcie(e->pos()) : 0;
}

void TQVRichLabel::mouseReleaseEvent(QMouseEvent* e) {
    const QPointer<QWidget> ja = this;
    if (OnClick && e->button() == Qt::LeftButton && rect().contains(e->pos())) OnClick();
    if (!ja) return;
    const int link = std::exchange(FKliknietyLink, 0);
    if (link == LinkWPunkcie(e->pos()) && Zapytaj(OnLinkDostepny, link))
        OtworzLink(FUklad.TresciLinkow.value(link - 1));
}

void TQVRichLabel::OtworzLink(const QString& cel) {
    const QString schemat = cel.contains(u':') ? cel.section(u':', 0, 0).toLower() : QString();
    const QString reszta = cel.section(u':', 1);
    const QStringList czesci = reszta.split(u'|');
    if (schemat == u"mailto" && OnSendEmail) {
        QString pliki;
        for (const QString& plik : czesci.mid(3))
            pliki += plik + u'\r';
        OnSendEmail(czesci.value(0), czesci.value(1), czesci.value(2), pliki);
    } else if (schemat == u"cenwiad" && OnCenWiadMsg) {
        OnCenWiadMsg(czesci.value(0), czesci.value(1));
    } else if (schemat == u"custom" && OnCustomLink) {
        OnCustomLink(reszta);
    } else if (schemat == u"mailto" || schemat == u"cenwiad" || schemat == u"custom") {
        Pulpit().DzwiekSystemowy({});
    } else if (schemat == u"ftp") {
        QDesktopServices::openUrl(QUrl(cel));
    } else if (!cel.trimmed().isEmpty()) {
        Pulpit().Otworz(cel);
    }
}
