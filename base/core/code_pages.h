// Texts as bytes: the single-byte code pages and UTF-8.
#pragma once

#include <QByteArray>
#include <QString>

enum TStronaKodowa {
    cpWin1250 = 1250,
    cpWin1251 = 1251,
    cpISO88591 = 28591,
    cpISO88592 = 28592,
    cpUTF8 = 65001,
};

// Invalid UTF-8 gives U+FFFD: whoever has to notice it asks isValidUtf8 first.
QString AnsiNaUnicode(QByteArrayView bajty, TStronaKodowa strona);

// A letter and its accent written apart become one letter where the code page has it. What it lacks becomes
// `zastepczy`, and `zastapiono` tells of it.
QByteArray UnicodeNaAnsi(QStringView tekst, TStronaKodowa strona, char zastepczy = '?', bool* zastapiono = nullptr);

inline QByteArray AnsiNaUTF8(QByteArrayView bajty, TStronaKodowa strona) {
    return AnsiNaUnicode(bajty, strona).toUtf8();
}

// Windows-1250 has a character for each of the 256 bytes, which comes back unchanged: object texts hold UTF-8
// and travel through places that know only Windows-1250.
QString PolskiAnsiNaString(QByteArrayView bajty);
QByteArray StringNaPolskiAnsi(QStringView tekst);  // "?" for a character that the code page lacks
QChar ZnakPolskiAnsi(char bajt);

// For sorting as Windows-1250 does: a character changes places with the one whose code is its byte.
char16_t MiejsceWgCp1250(char16_t kod);

// For texts that do not tell their encoding. "SPÓŁKA" in Windows-1250 is no UTF-8, although it happens to be valid.
bool WygladaNaUTF8(QByteArrayView bajty);
QString UTF8LubAnsiNaString(QByteArrayView bajty);

// The text whose UTF-8 travels as letters of Windows-1250. One that is no such carrier stays as it is.
QString TekstZNosnika(const QString& tekst);

// The encodings of XML documents.
enum TTypKodowaniaXML : quint8 {
    tkxDomyslny,
    tkxWin1250,
    tkxUTF8,
    tkxISO88592,
    tkxWin1251,
    tkxISO88591,
};
QByteArray NazwaKodowaniaXML(TTypKodowaniaXML kodowanie);
TTypKodowaniaXML KodowanieXMLWgNazwy(QByteArrayView nazwa);  // tkxDomyslny for an unknown one
TStronaKodowa StronaKodowaniaXML(TTypKodowaniaXML kodowanie);
