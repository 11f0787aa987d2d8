// What is done with a report without its window: files, letters, errors and the lock. From any thread.
#pragma once

#include "base/model/objects/object.h"
#include <QMap>

class IQVDostep;
class TKonfEmail;
class TRaport;
struct TDaneListu;

// rozszerzenie is "pdf" or "csv". Without a name the user is asked for one. `plik` stays empty when nothing was
// written.
void WyslijRaportDo(
    bool plikTymczasowy, TRaport& raport, const QString& nazwaPliku, QString& plik, const QString& rozszerzenie);
// With `email` the file is a temporary one and goes out in a letter, by the way that the window's user has chosen.
// The user addresses the letter: `adres` is not filled in.
bool ZapiszRaportWPliku(bool email, TRaport& raport, const QString& nazwaPliku, IQVDostep* okno, const QString& adres,
    const QString& rozszerzenie);
void ZapiszRaportWSkladnicy(TRaport& raport, IQVDostep& okno);

// True: the printer or its driver is to blame, and the user has been told. Other errors are recorded for the makers.
bool ObsluzBladRaportu(const std::exception& blad);

constexpr QStringView BladNiedostepnejDrukarki =
    u"Ta drukarka jest niedostępna - proszę\rspróbuj jeszcze raz. Jeśli błąd będzie się\rpowtarzał spróbuj "
    u"przeinstalować sterownik\rtej drukarki w systemie.";

// One job prints at a time. The main thread waits five seconds, then asks the user whether to wait on.
bool ZajmijDrukRaportow();
void ZwolnijDrukRaportow();

// How the host's mail service is to send a letter.
class TOpcjeWysylkiEmaili : public TObiekt {
    KLASA(TOpcjeWysylkiEmaili, TObiekt);
    PODOBIEKT(0, KonfEmail, TKonfEmail);
    POLE(1, WyslijEmailPrzez, TPoleSmallint);
    POLE(2, PokazOknoGdyStandardowyKlient, TPoleBoolean);
};

class IWysylkaEmaili : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3B8CF59B-E4FC-4543-A8F9-90E12085E779}"_guid;

    virtual bool WyslijList(const TDaneListu& list, const TOpcjeWysylkiEmaili& opcje, IQVDostep* okno, int flagi) = 0;
};

// The printer of each report, by the report's name, for as long as the library is loaded.
QMap<QString, QString>& KonfiguracjeRaportow();

void InicjujRaporty();
void ZakonczRaporty();  // deletes the files that were handed to a mail program or to the repository
