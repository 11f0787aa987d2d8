// The clients of the host's central services, which every plug-in has.
#pragma once

#include "base/records/error_reporting.h"
#include "platform/plugin_part.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/shared_settings.h"
#include "services/interfaces/user_rights.h"
#include "services/interfaces/versioner.h"

// A declaration is enough, since the list appears here only by reference.
class TListaKonfPolDod;

// Reading waits for the host's answer, while writing sends the value and reports nothing back, so
// a caller can't learn here whether it was stored.
class TPlugKonfigProgramu : public TPlugBazowy, public IKonfigProgramu {
public:
    explicit TPlugKonfigProgramu(const TTworzenie& tworzenie);

    QString OdczytajParametr(const QString& nazwa) override;
    void ZapiszParametr(const QString& nazwa, const QString& wartosc) override;

    // The user's additional fields of edit windows; written back only when the correction has changed them.
    void KorygujKonfPolDod(const std::function<void(TListaKonfPolDod&)>& korekta);
};

// Settings are exchanged as whole texts under a name. Reading, saving and deleting each wait for
// the host to answer.
class TPlugUstawWspolne : public TPlugBazowy, public IUstawWspolne {
public:
    explicit TPlugUstawWspolne(const TTworzenie& tworzenie);

    bool WczytajUstawWspolne(const QString& nazwa, QString& dane) override;
    bool ZapiszUstawWspolne(const QString& nazwa, const QString& dane) override;
    // Gives an empty text when there is no such setting; WczytajUstawWspolne tells the two cases
    // apart by its result.
    QString GetUstawWspolne(const QString& nazwa) override;
    QString GetUstawWspolne(const QString& nazwa, quint32 czasWMsek) override;
    // Drops the result of the saving. Whoever must know whether it succeeded should call
    // ZapiszUstawWspolne.
    void SetUstawWspolne(const QString& nazwa, const QString& dane) override { ZapiszUstawWspolne(nazwa, dane); }
    bool AktualizujUstawWspolne(const QString& nazwa, const TFunAktualizUstawWsp& aktualizuj) override;
    bool UsunUstawWspolne(const QString& nazwa) override;
};

// Only OdczytajPrawo waits for an answer. Registering and changing a right are sent without
// checking the outcome.
class TPlugPrawaUzytkownika : public TPlugBazowy, public IPrawaUzytkownika {
public:
    explicit TPlugPrawaUzytkownika(const TTworzenie& tworzenie);

    void RejestrujPrawo(const QString& prawo) override;
    bool OdczytajPrawo(const QString& prawo) override;
    void ZapiszPrawo(const QString& prawo, bool nadane) override;
};

// The id in the result of ZablokujWersjeGdyNowsza is what links the calls: ZapiszWersjeModulu and
// OdblokujWersje take such an id and keep nothing between calls.
class TPlugWersjonator : public TPlugBazowy, public IUslugiWersjonator {
public:
    explicit TPlugWersjonator(const TTworzenie& tworzenie);

    // `daneWynik` may be null when the details are not wanted. Otherwise it is cleared first and
    // filled only from an answer.
    TBlokadaWersji ZablokujWersjeGdyNowsza(const QString& nazwaModulu, int nowaWersja,
        TDaneWynikWersjonatora* daneWynik, bool pokazKom, bool blokadaRestr, const QString& nazwaAplik) override;
    void ZapiszWersjeModulu(int wersja, int idWersjonatora) override;
    void OdblokujWersje(int idWersjonatora) override;
    int DajWersjeModulu(const QString& nazwaModulu) override;
};

// Meant to be called while an error is being handled, so a failure to reach the host must not
// replace the error being reported.
class TPlugZapisWyjatku : public TPlugBazowy, public IZapisWyjatku {
public:
    explicit TPlugZapisWyjatku(const TTworzenie& tworzenie);

    // 1 when the host has confirmed it. Otherwise the error goes to the plug-in's own log.
    int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) override;
    // Sends the request alone; the result is not passed to the caller.
    void WyslijPlikBledowDoQV() override;
};
