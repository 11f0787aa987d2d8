/*
 * Breaks a label's text into lines that suit its width and draws them, alone on a canvas or in a
 * band over several pages. FormatujLinie fills FFormattedLines, and may change Width, Height and
 * Left as it goes. The drawing methods then read those lines. FCurrentLine and FPrintFinished
 * carry the position in the text from one page to the next.
 */
#include "export/reports/label.h"
#include <QFontMetricsF>
#include <QPainter>
#include <QtMath>

// The element has no band until Dodaj has constructed it, so this caption is stored but not yet
// formatted.
TQVQRLabelWide::TQVQRLabelWide() {
    Width = 8;
    Height = 17;
    Transparent = true;
    SetCaption(u"?"_s);
}

// The comparison needs the old FName, so the name is replaced last.
void TQVQRCustomLabelWide::SetName(const QString& nazwa) {
    if (FCaption.isEmpty() || FCaption == FName) SetCaption(nazwa);
    FName = nazwa;
}

void TQVQRCustomLabelWide::SetCaption(const QString& napis) {
    FCaption = FPrintCaption = napis;
    FormatujLinie();
}

// Takes over only the size, so family and weight stay: 10 points become 13 pixels.
void TQVQRCustomLabelWide::SetFontSize(int punkty) {
    if (punkty <= 0) return;
    Font.setPixelSize(CzcionkaRaportu({}, punkty).pixelSize());
    FormatujLinie();
}

// Rounded up, so that a text which passes the comparison with Width truly fits: 50.2 pixels at
// Zoom 150 are 75.3 and count as 76.
int TQVQRCustomLabelWide::SzerokoscTekstuEtykiety(const QString& tekst) const {
    return qCeil(QFontMetricsF(Font).horizontalAdvance(tekst) * Zoom / 100);
}

int TQVQRCustomLabelWide::WysokoscWiersza() const { return qCeil(QFontMetricsF(Font).height() * Zoom / 100); }

void TQVQRCustomLabelWide::FormatujLinie() {
    if (!Pasmo()) return;
    FFormattedLines.clear();
    if (CaptionBased) {
        FormatujWiersz(FPrintCaption);
    } else if (AutoSize) {
        FFormattedLines = FLines;
    } else {
        for (const QString& wiersz : std::as_const(FLines))
            FormatujWiersz(wiersz);
    }
    // Height only grows here; a shorter text later does not shrink it.
    if (CaptionBased || AutoSize) Height = std::max(Height, WysokoscWiersza() + 1);
    if (AutoSize) DopasujRozmiar();
    if (AlignToBand) {
        // Needs the final Width, so it follows DopasujRozmiar and replaces the Left set there.
        // With a band of 718 and a Width of 118, centring gives 300.
        const int luz = Pasmo()->Raport.SzerokoscPasm() - Width;
        Left = Alignment == Qt::AlignRight ? luz : Alignment == Qt::AlignHCenter ? luz / 2 : 0;
    }
}

// Keeps the right edge or the centre in place. When Width shrinks from 80 to 50 at Left 100, right
// alignment moves Left to 130 and centring to 115. Formatting the same text again moves nothing.
void TQVQRCustomLabelWide::DopasujRozmiar() {
    int szerokosc = 0;
    for (const QString& wiersz : std::as_const(FFormattedLines))
        szerokosc = std::max(szerokosc, SzerokoscTekstuEtykiety(wiersz));
    szerokosc += (Frame.DrawLeft + Frame.DrawRight) * Frame.Piksele();
    if (Alignment == Qt::AlignRight) Left += Width - szerokosc;
    if (Alignment == Qt::AlignHCenter) Left += (Width - szerokosc) / 2;
    Width = szerokosc;
}

// Words end behind a space or hyphen and keep it: "ab cd-ef" gives "ab ", "cd-" and "ef". A '\r'
// ends the line and '\n' is skipped, so "\r\n" counts once.
void TQVQRCustomLabelWide::FormatujWiersz(QStringView tekst) {
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    QString wiersz, slowo;
    for (const QChar znak : tekst) {
        if (znak == u'\n') continue;
        if (znak != u'\r') slowo += znak;
        if (znak != u'\r' && znak != u' ' && znak != u'-') continue;

        const bool byloSlowo = !slowo.isEmpty();
        DodajSlowo(wiersz, std::exchange(slowo, {}));
        // An empty line after a word means that DodajSlowo has found the width used up; without
        // WordWrap the rest is dropped.
        if (byloSlowo && wiersz.isEmpty() && !WordWrap) return;
        if (znak == u'\r' && (!byloSlowo || !wiersz.isEmpty())) FFormattedLines += std::exchange(wiersz, {});
    }
    DodajSlowo(wiersz, slowo);
    if (!wiersz.isEmpty()) FFormattedLines += wiersz;
}

// Each pass either ends a line already begun or takes at least one character from the word, so the
// loop ends. If four letters fit, "abcdef" on an empty line leaves "abcd" there and carries "ef"
// on.
void TQVQRCustomLabelWide::DodajSlowo(QString& wiersz, QString slowo) {
    while (!slowo.isEmpty()) {
        // Only so much can fit, and measuring the whole of a huge word for each of its lines would take for ever.
        const QString poczatek = slowo.left(std::max(Width, 0) + 1);
        if (AutoSize || (poczatek.size() == slowo.size() && SzerokoscTekstuEtykiety(wiersz + slowo) <= Width)) {
            wiersz += slowo;
            return;
        }
        if ((WordWrap && LetterWrap) || wiersz.isEmpty()) {
            const qsizetype ile = IleZnakowSieMiesci(wiersz, poczatek);
            // Not even one character fits an empty line; going on would repeat this for ever.
            if (ile == 0 && wiersz.isEmpty()) return;
            wiersz += slowo.left(ile);
            slowo.remove(0, ile);
        }
        FFormattedLines += std::exchange(wiersz, {});
        if (!WordWrap) return;
        while (slowo.startsWith(u' '))
            slowo.remove(0, 1);
    }
}

// Halves the range between a length that fits and one that is too long. For 5 characters of which
// 3 fit, it tries 3, then 4, and returns 3. A result between the halves of a surrogate pair steps
// back by one.
qsizetype TQVQRCustomLabelWide::IleZnakowSieMiesci(const QString& wiersz, const QString& slowo) const {
    qsizetype miesci = 0, zaDuzo = slowo.size() + 1;
    while (miesci + 1 < zaDuzo) {
        const qsizetype proba = (miesci + zaDuzo) / 2;
        (SzerokoscTekstuEtykiety(wiersz + slowo.left(proba)) <= Width ? miesci : zaDuzo) = proba;
    }
    return miesci > 0 && slowo[miesci - 1].isHighSurrogate() ? miesci - 1 : miesci;
}

QRect TQVQRCustomLabelWide::PierwszyWiersz(QPoint rog) const {
    const int lewa = Frame.DrawLeft ? Frame.Piksele() : 0, gora = Frame.DrawTop ? Frame.Piksele() : 0;
    return {rog.x() + lewa, rog.y() + gora, Width - lewa, WysokoscWiersza()};
}

void TQVQRCustomLabelWide::RysujWiersz(QPainter& plotno, const QRect& gdzie, const QString& tekst) const {
    if (tekst.isEmpty()) return;
    int x = gdzie.x();
    const int luz = gdzie.width() - SzerokoscTekstuEtykiety(tekst);
    if (Alignment == Qt::AlignHCenter) x += luz / 2;
    if (Alignment == Qt::AlignRight)
        x += luz - (Font.italic() ? SzerokoscTekstuEtykiety(u" "_s) : 0);  // slanted letters lean out
    QFont czcionka = Font;
    // Font may have been set in points, and then its own pixelSize is -1; QFontInfo gives the real
    // one.
    if (Zoom != 100) czcionka.setPixelSize(std::max(QFontInfo(Font).pixelSize() * Zoom / 100, 1));
    plotno.setFont(czcionka);
    plotno.setPen(FontColor);
    plotno.drawText(QPointF(x, gdzie.y() + QFontMetricsF(czcionka).ascent()), tekst);
}

void TQVQRCustomLabelWide::RysujLinie(QPainter& plotno) {
    FormatujLinie();
    if (!Transparent) plotno.fillRect(0, 0, Width, Height, Color);
    QRect gdzie = PierwszyWiersz({});
    for (const QString& wiersz : std::as_const(FFormattedLines)) {
        RysujWiersz(plotno, gdzie, wiersz);
        gdzie.translate(0, gdzie.height());
    }
}

// A cancelled run may have stopped in the middle of a text; this makes the next one start at its
// first line.
void TQVQRCustomLabelWide::Przygotuj() {
    FPrintFinished = true;
    SetCaption(FCaption);
}

void TQVQRCustomLabelWide::DrukujNaPlotnie(QPoint rogPasma) {
    TPasmoRaportu& pasmo = *Pasmo();
    // A continued text skips this, so OnPrint is asked once for it and the lines stay as they were
    // on the former page. FPrintCaption is put back after formatting, which limits the change to
    // this print.
    if (FPrintFinished) {
        if (OnPrint && !FPrintCaption.isEmpty()) OnPrint(FPrintCaption);
        FormatujLinie();
        FPrintCaption = FCaption;
        FCurrentLine = 0;
    }

    QPainter* plotno = pasmo.Raport.Plotno();
    QRect calosc(rogPasma + QPoint(Left, Top), QSize(Width, Height));
    if (plotno && !Transparent) plotno->fillRect(calosc, Color);
    for (QRect gdzie = PierwszyWiersz(calosc.topLeft()); FCurrentLine < FFormattedLines.size();
         gdzie.translate(0, gdzie.height())) {
        if (pasmo.DolnaGranica() < gdzie.y() + gdzie.height()) {
            if (!AutoStretch || !pasmo.MoznaRozszerzyc(gdzie.height())) break;
            pasmo.Rozszerz(gdzie.height());
        }
        // Only the strip below the old bottom is filled, or the lines already drawn would be
        // covered.
        if (AutoStretch && gdzie.bottom() > calosc.bottom()) {
            if (plotno && !Transparent)
                plotno->fillRect(calosc.x(), calosc.bottom() + 1, Width, gdzie.bottom() - calosc.bottom(), Color);
            calosc.setBottom(gdzie.bottom());
        }
        const QString& wiersz = FFormattedLines.at(FCurrentLine++);
        if (plotno) RysujWiersz(*plotno, gdzie, wiersz);
        // Also called without a painter, since a pass for export has none.
        pasmo.Raport.EksportujTekst(gdzie.topLeft(), wiersz);
    }
    // Without AutoStretch, lines that found no room are dropped and the label counts as finished.
    FPrintFinished = !AutoStretch || FCurrentLine == FFormattedLines.size();
    if (plotno) Frame.Rysuj(*plotno, calosc);
}
