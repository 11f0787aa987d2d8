#include "base/text/literal_text.h"

QString TekstDoslowny(QString tekst) {
    tekst.replace(u"\r\n"_s, u"\r"_s).replace(u'\n', u'\r').replace(u'\t', u' ');
    return tekst.replace(u'[', u"[["_s).replace(u'{', u"{{"_s);
}
