/*
 * Turns the words of a page into the text of an area. Both public functions first cut the words
 * down to the characters inside the area. One then joins them into lines of plain text, the other
 * gathers them into runs of one font and writes each run with its font, size and corners.
 */
#include "export/pdf/page_text.h"
#include <QStringList>

namespace {

constexpr QStringView KoniecLinii = u"\r\n";

// What an area holds of a word or, later, of a run of them.
struct TSlowo {
    QString Tekst;
    QRectF Miejsce;
    // Points into the page's own list, so the page must outlive it. In a run it stays with the
    // first word, whose font and size then hold for the whole run.
    const TSlowoPDF* Cale;
    bool ZeSpacja;
};

// In the order of reading: sorted by their places, the words of a vertical title would come backwards.
std::vector<TSlowo> SlowaObszaru(const TStronaPDF& strona, const QRectF& obszar) {
    std::vector<TSlowo> slowa;
    for (const TSlowoPDF& cale : strona.Slowa) {
        TSlowo slowo{{}, {}, &cale, cale.ZeSpacja};
        // Tekst and Miejsca run in parallel, one place for each character, so a word that crosses
        // the border gives only its inner part.
        for (qsizetype nr = 0; nr < cale.Tekst.size(); ++nr) {
            const QRectF& znak = cale.Miejsca[nr];
            if (!obszar.contains(znak.center())) continue;
            slowo.Tekst += cale.Tekst[nr];
            slowo.Miejsce |= znak;
        }
        if (!slowo.Tekst.isEmpty()) slowa.push_back(std::move(slowo));
    }
    return slowa;
}

// The centre of the second must lie within the height of the first, or within its width when the
// text is vertical.
bool WJednejLinii(const TSlowo& jedno, const TSlowo& drugie) {
    const QPointF srodek = drugie.Miejsce.center();
    if (jedno.Cale->Pionowe != drugie.Cale->Pionowe) return false;
    return jedno.Cale->Pionowe ? srodek.x() >= jedno.Miejsce.left() && srodek.x() <= jedno.Miejsce.right()
                               : srodek.y() >= jedno.Miejsce.top() && srodek.y() <= jedno.Miejsce.bottom();
}

// A change of the font cuts a word in two.
bool SaSklejone(const TSlowo& jedno, const TSlowo& drugie) {
    // At a size of 10 points, pieces up to 1 point apart still count as one word.
    const double luz = jedno.Cale->Rozmiar / 10;
    return !jedno.ZeSpacja && jedno.Miejsce.adjusted(-luz, -luz, luz, luz).intersects(drugie.Miejsce);
}

QString WCudzyslowie(QString tekst) { return u'"' + tekst.replace(u'"', u"\"\""_s) + u'"'; }

// The library does not tell the colour of a text, so all are black.
QString LiniaNapisu(const TSlowo& napis, double wysokoscStrony) {
    const double lewy = napis.Miejsce.left(), prawy = napis.Miejsce.right();
    // Areas count from the top and the output from the bottom: on a page 842 high, 100 becomes
    // 742. The corners go from the lower left through the lower right and upper right to the upper
    // left.
    const double dol = wysokoscStrony - napis.Miejsce.bottom(), gora = wysokoscStrony - napis.Miejsce.top();
    QString linia = WCudzyslowie(napis.Cale->Czcionka) + u",#000000,"_s;
    for (const double liczba : {napis.Cale->Rozmiar, lewy, dol, prawy, dol, prawy, gora, lewy, gora})
        linia += QString::number(liczba, 'f', 4) + u',';
    return linia + WCudzyslowie(napis.Tekst);
}

}  // namespace

QString TekstObszaruPDF(const TStronaPDF& strona, const QRectF& obszar) {
    QString tekst;
    const TSlowo* poprzednie = nullptr;
    for (const std::vector<TSlowo> slowa = SlowaObszaru(strona, obszar); const TSlowo& slowo : slowa) {
        if (poprzednie && !WJednejLinii(*poprzednie, slowo)) {
            tekst += KoniecLinii;
        } else if (poprzednie && !SaSklejone(*poprzednie, slowo)) {
            tekst += u' ';
        }
        tekst += slowo.Tekst;
        poprzednie = &slowo;
    }
    return tekst;
}

QString NapisyObszaruPDF(const TStronaPDF& strona, const QRectF& obszar) {
    std::vector<TSlowo> napisy;
    for (TSlowo& slowo : SlowaObszaru(strona, obszar)) {
        TSlowo* napis = napisy.empty() ? nullptr : &napisy.back();
        // Only a word followed by a space can be continued. The run takes over that mark from each
        // word it gains, so the last one decides about the next.
        if (napis && napis->ZeSpacja && napis->Cale->Czcionka == slowo.Cale->Czcionka && WJednejLinii(*napis, slowo)) {
            napis->Tekst += u' ' + slowo.Tekst;
            napis->Miejsce |= slowo.Miejsce;
            napis->ZeSpacja = slowo.ZeSpacja;
        } else {
            napisy.push_back(std::move(slowo));
        }
    }
    QStringList linie;
    for (const TSlowo& napis : napisy)
        linie += LiniaNapisu(napis, strona.Rozmiar.height());
    return linie.join(KoniecLinii);
}
