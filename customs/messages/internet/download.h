// Downloading a file over HTTP or HTTPS. It is written beside its target and takes that one's place only when it is
// whole: a download that fails or is stopped leaves an earlier file as it was.
#pragma once

#include "services/threads.h"
#include <mutex>

struct TSerweryPobierania {
    QString Host;                       // the maker's web server
    QString HostAlternatywny;           // has the same files below /download
    bool NajpierwAlternatywny = false;  // otherwise it is the second attempt
    QString PlikCA;                     // empty: the authorities that the system trusts

    static TSerweryPobierania ZParametrow();  // HostProducenta, HostAlternatywny and the switch SerwerAlternatywny
};

// What the switches TLS_1_0 and TLS_1_2 ask for. Either of them means exactly TLS 1.2: nothing older is ever spoken.
enum TWersjaTLS { wtNajnowsza = 0, wtTLS_1_0 = 3, wtTLS_1_2 = 5 };
TWersjaTLS WybranaWersjaTLS();

inline constexpr QStringView PrzerwanoPobieranie = u"przerwano pobieranie";

// The maximum is 0 when the server does not tell it. False stops the download; `koniecDanych` is the last chance.
using TFunPostepuPobierania = std::function<bool(qint64 postep, qint64 maksimum, bool koniecDanych)>;

// On the caller's thread. The result tells what went wrong; it is empty on success.
QString PobierzZInternetu(const QString& adres, const QString& plik, const TFunPostepuPobierania& postep = {},
    const TSerweryPobierania& serwery = TSerweryPobierania::ZParametrow());

// The user sees the progress and may stop it. Offline it is false at once, with an empty `wynik`.
bool PobierzZInternetuZOknem(const QString& adres, const QString& plik, QString& wynik, const QString& tytul = {});

// A window of its own takes the place of the port to the user; it runs a TPobieraczZInternetu. Set at the start.
using TOknoPobierania = bool (*)(const QString& adres, const QString& plik, QString& wynik, const QString& tytul);
void UstawOknoPobierania(TOknoPobierania okno);

bool SprawdzTrybOffline(bool powiadom);  // whether the program is offline

// A download on a thread of its own, which starts at once. Whoever does not want to wait for it calls Przerwij and
// gives it to ZwolnijPoZakonczeniu.
class TPobieraczZInternetu final : public TThread {
public:
    // On the main thread. The last report has this progress, and the maximum 0, or -1 with the text of the failure.
    static constexpr qint64 Koniec = 2147483647;
    using TPostepOper = TZdarzenie<void(qint64 postep, qint64 maksimum, const QString& tekst)>;

    TPobieraczZInternetu(QString nazwaSkad, TPostepOper postepOper, QString nazwaGdzie);
    ~TPobieraczZInternetu() override;

    bool Przerwij();                          // no report follows. False: too late, the file is being put in its place
    QString Wynik() const { return FWynik; }  // once it has finished

private:
    void Execute() override;
    void Zglos(qint64 postep, qint64 maksimum, const QString& tekst = {});

    const QString NazwaSkad, NazwaGdzie;
    QString FWynik;

    std::mutex SekcjaKryt;
    TPostepOper PostepOper;
    bool FKoniecDanych = false;
};
