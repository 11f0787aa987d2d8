// Texts and numbers as the stored forms write them. A text in which nothing has to change comes back as it is,
// without a copy.
#pragma once

#include <QByteArray>
#include <QString>
#include <optional>

struct TOpcjeZnakowXML {
    bool Znormalizowany = false;  // ' and > stay, references are hexadecimal
    bool BezSterujacych = false;  // drops control characters other than tab and line feed
};

QByteArray KodujZnakiXMLAnsi(const QByteArray& bajty, TOpcjeZnakowXML opcje = {});
qsizetype DlugoscAnsiWXML(QByteArrayView bajty, TOpcjeZnakowXML opcje = {});  // of what KodujZnakiXMLAnsi gives
qsizetype DlugoscTekstuWXML(QStringView tekst, TOpcjeZnakowXML opcje = {});
QString DekodujZnakiXML(QString tekst);
std::optional<QString> DekodujUTF8WXML(QByteArrayView bajty);  // the same from UTF-8 in one pass; none: it is not

// What one character becomes, for writers that go through a text only once.
QByteArrayView ZapisZnakuXML(char znak, TOpcjeZnakowXML opcje);
QByteArrayView ZapisZnakuJSON(char znak);

QByteArray KodujZnakiJSONAnsi(const QByteArray& bajty);
qsizetype DlugoscAnsiWJSON(QByteArrayView bajty);
QString DekodujZnakiJSON(QString tekst);
std::optional<QString> DekodujUTF8WJSON(QByteArrayView bajty);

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
