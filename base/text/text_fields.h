// Parts of texts, and texts laid out in lines. Fields and lines count from 1.
// What returns a view allocates nothing; the view lives as long as the text that was passed.
#pragma once

#include "base/text/text_queries.h"
#include <vector>

// Fields are split at the separator, though not within double quotes, which stay. A range of fields includes the
// separator behind its last field, as message addresses do. `ostatnie` -1 means one field.
QStringView DajCzescTekstu(QStringView tekst, int pierwsze, int ostatnie = -1, QChar separator = u'.');
QByteArrayView DajCzescTekstuAnsi(QByteArrayView tekst, int pierwsze, int ostatnie = -1, char separator = '.');
QString DajPolaTekstuAnsi(QByteArrayView tekst, int pierwsze, int ostatnie = -1, char separator = '.');

// The header of a message address is its first field. The identity of a listener stands at its end.
QStringView DajIdentSluch(QStringView adres);  // empty: none
QString UsunIdentSluch(QString adres);
QString DopiszDoNaglowkaWiad(QString adres, QStringView dodatek);
QByteArray DopiszDoNaglowkaWiadAnsi(QByteArray adres, QByteArrayView dodatek);

inline QStringView TekstPrzedKreska(QStringView tekst) { return PodzielTekstNaZnaku(tekst, u'|').first; }

QStringView DajZTablicyTekstow(TTeksty tablica, int indeks, QStringView domyslny = {});
int LiczbaWierszy(QStringView tekst);

// At most `ileWierszy` lines, joined by CR LF. Where the text is too long, the last line ends in "(...)", or is filled
// up to the width.
QString ZawinTekst(const QString& tekst, int ileWierszy, int szerokosc, bool wypelnijOstatni = false);
// Words, cut where they are longer than the width. A comma, colon or semicolon ends its word.
std::vector<QStringView> PodzielNaSlowa(QStringView tekst, int szerokosc);

// A printed field has either one long line or two short ones; a text that does not fit the one goes into the two.
enum TCzescDruku { cdCalosc = 1, cdPierwszyWiersz = 2, cdDrugiWiersz = 3 };
QString DajCzescTekstuDoDruku(const QString& tekst, int szerokosc, TCzescDruku czesc, bool bezSkrotow = false);

struct TCzesciAdresu {
    QString Ulica, NrDomu, NrMieszkania;
};
TCzesciAdresu PodzielAdres(const QString& adres);  // "Długa 12/3"
