// The text of an area of a PDF page. Areas are in points from the upper left corner; a character belongs to the one
// that holds its centre. Lines end with CR LF.
#pragma once

#include "export/pdf/pdf_program.h"

QString TekstObszaruPDF(const TStronaPDF& strona, const QRectF& obszar);

// A line of twelve items for each run of words in one font; its corners are measured from the lower edge.
QString NapisyObszaruPDF(const TStronaPDF& strona, const QRectF& obszar);
