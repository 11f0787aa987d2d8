// Checks of a control's text by the kind of its data. They clean the text, colour it (`kolor` when it is good, else
// red) and tell whether it is good. An empty text is good unless it is required. Bad input is never an error.
#pragma once

#include "base/core/data_kinds.h"
#include "gui/kit/colours.h"

class QWidget;

// A read-only edit shows green in place of any colour but red.
void UstawKolorCzcionki(QWidget& w, TColor kolor);

// True inside UstawKolorCzcionki: a control must not learn such a colour as its own.
bool TrwaKolorowanieWalidacji();

void OgraniczZnakiKontrolki(QWidget& w, QStringView dozwolone, bool duzeLitery);  // without a signal

struct TZnakiKodu;
// Without the characters that the check of the kind would remove, and the blanks around a code.
QString BezZbednychZnakow(TTypDanych typ, QString tekst, const TZnakiKodu& znaki);

// What some kinds need to know.
struct TDodatkiPola {
    int MaxLength = 0;       // 35 allows the long form of an MRN; the length of a PIN; the longest CN code
    TDateTime DataWaznosci;  // of a permit
};

// For every kind but those below, which have settings of their own. A kind without a check is good and not coloured.
bool SprawdzPole(TTypDanych typ, QWidget& w, TColor kolor, bool wymagane, const TDodatkiPola& dodatki = {});

// `miejsc` -1 and `maksCyfr` 0 are no limits; only an extended edit is held to them.
bool SprawdzPoleLiczbowe(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez, int miejsc, int maksCyfr);
bool SprawdzPoleCalkowite(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez);
bool SprawdzPoleInt64(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez);

// The characters of a dictionary code. "-" is always allowed.
struct TZnakiKodu {
    bool Cyfry = true;
    bool Znaki = true;
    bool PolskieTez = false;
    bool TylkoDuze = true;
    QString ZnakiDodatkowe = {};

    QString LiteryICyfry() const;
};
bool SprawdzPoleSlownik(QWidget& w, TColor kolor, bool wymagane, const TZnakiKodu& znaki);

// With `pustaMaska` the untouched mask is good, also when required. clDefault shows a good value in blue.
bool SprawdzPoleDaty(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska);
bool SprawdzPoleGodziny(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska);
bool SprawdzPoleDatyICzasu(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska);

// What a date or time edit shows; nothing for another kind of data or an unfinished text. "_" is a free place of the
// mask: "2024-5_-6_" is a date, since a month, a day and an hour need one digit only. A year and minutes need them all.
std::optional<TDateTime> OdczytajChwile(TTypDanych typ, const QString& tekst);

// The date and the time of "2024-05-06 13:45:00", whether they are finished or not.
std::pair<QString, QString> PodzielChwile(const QString& tekst);
