// The one road of messages and questions, and the small prompts. Without a display, or on another thread than the
// main one, a message goes to the log and gets the silent answer, and a prompt counts as cancelled.
#pragma once

#include "base/core/events.h"
#include "gui/kit/modal_result.h"
#include <QStringList>
#include <optional>

enum TMsgDlgType { mtWarning, mtError, mtInformation, mtConfirmation, mtCustom };
enum TMsgDlgBtn {
    mbYes,
    mbNo,
    mbOK,
    mbCancel,
    mbAbort,
    mbRetry,
    mbIgnore,
    mbAll,
    mbNoToAll,
    mbYesToAll,
    mbHelp,
    mbClose
};

// A set of buttons: {mbYes, mbNo}.
struct TMsgDlgButtons {
    constexpr TMsgDlgButtons(std::initializer_list<TMsgDlgBtn> przyciski = {}) {
        for (const TMsgDlgBtn przycisk : przyciski)
            Dodaj(przycisk);
    }
    constexpr void Dodaj(TMsgDlgBtn przycisk) { Bity |= quint16(1 << przycisk); }
    constexpr bool Ma(TMsgDlgBtn przycisk) const { return Bity >> przycisk & 1; }
    bool operator==(const TMsgDlgButtons&) const = default;

    quint16 Bity = 0;
};

TModalResult WynikPrzycisku(TMsgDlgBtn przycisk);  // mrNone for mbHelp and mbClose

// The suite's message window puts itself here. A hook that is set is always used, also in silent mode.
using TObslugaKomunikatu = TZdarzenie<int(const QString& tekst, TMsgDlgType, TMsgDlgButtons, int kontekstPomocy)>;
TObslugaKomunikatu& ObslugaKomunikatu();
using TObslugaPytania =
    TZdarzenie<int(const QString& tekst, TMsgDlgType, TMsgDlgButtons, int kontekstPomocy, TMsgDlgBtn domyslny)>;
TObslugaPytania& ObslugaPytania();

// No dialog is shown: the program runs as a service, the host has reported its silent mode, or it was switched on here.
bool CzyTrybCichy();
void UstawTrybCichy(bool cichy);

// ---- Messages and questions; all give the modal result

int PokazKomunikat(
    const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy);  // silent: OK, Yes or Cancel
int PokazKomunikatTyp(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski);
int PokazKomunikatOK(const QString& tekst, TMsgDlgType typ);
int PokazKomunikatFmt(QStringView wzor, TStale dane, TMsgDlgType typ);
int PokazKomunikatFmtZPrzyciskami(
    QStringView wzor, TStale dane, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy);
int PokazPytanie(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy,
    TMsgDlgBtn domyslny);  // silent: the default
int PokazPytanieFmt(
    QStringView wzor, TStale dane, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy, TMsgDlgBtn domyslny);

// ---- Prompts

// These two ask through the port to the user. Cancelled, the text stays as it was.
bool ZapytajOTekst(const QString& tytul, const QString& pytanie, QString& tekst);
QString PobierzTekst(const QString& tytul, const QString& pytanie, const QString& domyslny);

// The window itself, for the port of the windows.
std::optional<QString> PokazOknoTekstu(const QString& tytul, const QString& pytanie, const QString& propozycja);

// A command link for each caption that is not blank; what follows a "\r" in it is its hint. `wyniki` runs beside
// `napisy`. Cancelled: mrCancel.
int PokazWyborPolecenia(const QString& naglowek, const QString& tytul, const QString& tekst, const QString& rozwiniecie,
    const QStringList& napisy, const std::vector<int>& wyniki);
int PokazDialogZadania(const QString& naglowek, const QString& tytul, const QString& tekst, const QString& rozwiniecie,
    const QString& tekstWeryfikacji, const QStringList& napisy, const std::vector<int>& wyniki, bool& weryfikacja);

// ---- Printers

bool SprawdzBladDrukarki(const Exception& blad);  // true: a known failure, which has been explained to the user

// ---- Keyboard

// Returns at once: the repetitions of a key that is still held are dropped until it is released.
void CzekajNaZwolnienieKlawisza(int klawisz);
void CzekajNaZwolnienieEnter();
bool CzyShiftWcisniety();
bool CzyCtrlWcisniety();
bool CzyShiftICtrlWcisniete();
