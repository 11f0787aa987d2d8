// Texts and numbers as the stored forms write them. A text in which nothing has to change comes back as it is,
// without a copy.
#pragma once

#include <QByteArray>
#include <QString>

struct TOpcjeZnakowXML {
    bool Znormalizowany = false;  // ' and > stay, references are hexadecimal
    bool BezSterujacych = false;  // drops control characters other than tab and line feed
};

QByteArray KodujZnakiXMLAnsi(const QByteArray& bajty, TOpcjeZnakowXML opcje = {});
qsizetype DlugoscAnsiWXML(QByteArrayView bajty, TOpcjeZnakowXML opcje = {});  // of what KodujZnakiXMLAnsi gives
qsizetype DlugoscTekstuWXML(QStringView tekst, TOpcjeZnakowXML opcje = {});
QString DekodujZnakiXML(const QString& tekst);

QByteArray KodujZnakiJSONAnsi(const QByteArray& bajty);
qsizetype DlugoscAnsiWJSON(QByteArrayView bajty);
QString DekodujZnakiJSON(const QString& tekst);

QByteArray IntNaAnsi(qint64 liczba);

// Whether the elements of an XML document carry the prefix of their namespace.
enum TFormDefaultXML : quint8 {
    fdxUnknown,
    fdxDefault,
    fdxQualified,
    fdxUnqualified,
};
constexpr TFormDefaultXML EfektywnaFormaXML(TFormDefaultXML forma) {
    return forma == fdxDefault ? fdxUnqualified : forma;
}
