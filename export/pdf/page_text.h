// The text of a PDF page. Areas are in points from the upper left corner; a character belongs to the one that holds its
// centre. Lines end with CR LF.
#pragma once

#include <QRectF>
#include <QString>

namespace poppler {
class page;
}

QString TekstStronyPDF(const poppler::page& strona);
QString TekstObszaruPDF(const poppler::page& strona, const QRectF& obszar);

// A line of twelve items for each run of words in one font; its corners are measured from the lower edge.
QString NapisyObszaruPDF(const poppler::page& strona, const QRectF& obszar, double wysokoscStrony);
