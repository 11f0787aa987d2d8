// The handler that plug-ins derive from. Between the host's greeting and the end of work it holds their services in
// an object pool, their configuration and the settings of their windows; any object finds interfaces through it.
//
//     class TObslugaKomWag : public TPlatformaPluginu {
//     public:
//         explicit TObslugaKomWag(const TTworzenie& tworzenie) : TPlatformaPluginu(tworzenie) {
//             Nowy<TPlugSlowniki>(this);  // a part for each service of the host that the plug-in uses
//             PodepnijMetode({.NazwaOkna = u"OknoTarvex"_s, .Kontrolka = u"opcNarzedzia"_s, .Opcja = u"Wagi..."_s,
//                 .Metoda = Metoda<&TObslugaKomWag::PokazWagi>(this)});  // a command in the host's menu
//         }
//
//     protected:
//         void RejestrujKlasy(IQVRejestratorUslug& rejestrator) override {  // the plug-in's own services
//             rejestrator.RejestrujUsluge<TWagi, IWagi>();
//         }
//     };
//
// A plug-in with tables derives from TPlatformaPluginuDB: closer/closer_handler.h is a complete one. Its start list
// makes the one handler, and its exported functions pass everything to it.
#pragma once

#include "base/records/error_reporting.h"
#include "platform/bases/platform_modules.h"
#include "platform/bases/plugin_config.h"
#include "platform/message_handler.h"
#include "platform/plugin_info.h"
#include "services/interfaces/registrar.h"

class TPlugKonfigProgramu;
class TPlugPrawaUzytkownika;
class TPlugZapisWyjatku;
class TQVRejestratorUslug;

class IInfoDanePluginuEx : public virtual IInterface {
public:
    static constexpr QUuid IID = "{4B07E9D5-C2A1-4F63-9E48-71D3A85C06B2}"_guid;
    virtual QString DajOpisPluginu() = 0;
};

class IZmianaOddzialu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{A9D2613E-7F05-48BC-86A4-C1E85B3F70D9}"_guid;
    virtual void ZmienionoOddzial(const QString& kodOddzialu) = 0;
};

// A step of the start. The program "rundll32.exe" only shows a file: it has no settings, rights or versions to ask for.
void RozpoznajUruchamiacz(const QString& plikProgramu);

class TPlatformaPluginu : public TObslugaKomunikatow,
                          public IInfoDanePluginuEx,
                          public IZmianaOddzialu,
                          public IObslugaPluginu,
                          public IZapisWyjatku,
                          public ISerwerCzasu,
                          public IRepozytoriumBazowe,
                          public virtual IQVDostep {
public:
    explicit TPlatformaPluginu(const TTworzenie& tworzenie);
    ~TPlatformaPluginu() override;

    // ---- Interfaces: its own ones, then the object pool, then what every handler finds.
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) override;  // for the pool
    TObiekt* DajKonfigProg() override { return nullptr; }
    TObiekt* DajKonfigUzyt() override { return nullptr; }

    IInfoDanePluginu& InfoDanePluginu() { return FDaneInfoPluginu; }
    QString DajOpisPluginu() override { return FDaneInfoPluginu.DajOpisPluginu(); }
    void ZmienionoOddzial(const QString& kodOddzialu) override { FDaneInfoPluginu.UstawOddzial(kodOddzialu); }

    TDateTime DajBiezacyCzas() override { return TObslugaKomunikatow::DajBiezacyCzas(); }
    TDateTime DajBiezacaDate() override { return TObslugaKomunikatow::DajBiezacaDate(); }

    int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) override;
    int ZapiszWyjatekFmt(
        QStringView wzor, TStale dane, bool pokaz = false, const QString& komunikat = {}, bool logujStos = false);
    void WyslijPlikBledowDoQV() override;

    // ---- The configuration.
    bool WczytajKonfigPluginu(TKonfigPluginu& konfig, bool pominUwage = false) override;
    void ZapiszKonfigPluginu(TKonfigPluginu& konfig) override;
    bool OtworzOknoEdycjiKonfigPluginu(TKonfigPluginu& konfig) override;
    bool EdytujKonfigPluginu() override;
    const TKlasa* DajKlaseKonfigPluginu() override;

    virtual bool ModulSprawdzony() const { return FModulSprawdzony; }

protected:
    void AfterConstruction() override;
    void BeforeDestruction() override;
    void Notification(TComponent& komponent) override;
    bool OtworzModul() override;  // a platform that is open stays as it is
    void KoniecPracy(const QString& powod) override;
    void EdytujKonfig() override { EdytujKonfigPluginu(); }

    // ---- The opening, in its order. False from a step ends it, and what was done is undone.
    virtual void RejestrujModulyPlatformy(TRejestratorModulowPlatformy& /*rejestrator*/) {}
    virtual bool OtworzPlatforme();
    virtual bool MoznaOtworzycPlatforme() { return true; }
    virtual bool PrzygotujPlatforme() { return true; }
    virtual void RejestrujKlasy(IQVRejestratorUslug& /*rejestrator*/) {}
    virtual bool MoznaOtworzycModuly() { return true; }
    virtual bool SprawdzModul() { return FModulSprawdzony = OtworzModuly(); }
    virtual void WczytajKonfigGlobalne();
    virtual bool WynikOtwarcia() { return true; }

    virtual void ZamknijPlatforme();        // also one that is closed, or open only in part
    virtual void ZamknijDlaPoprzedniego();  // another user has greeted
    virtual void ZapiszKonfigGlobalne();

    // ---- Instances, on any thread.
    virtual TRef<IInterface> DajInterfejsWlasny(const TOpisInterfejsu& opis, const QString& ident);
    virtual void UstawCechyKlasy(const TKlasaUslugi& klasa, TCechyInterfejsu& cechy);
    virtual bool PrzygotujInstancje(IInterface& /*instancja*/, const QUuid& /*iid*/, const QString& /*ident*/) {
        return true;
    }

    virtual QString PrzygotujTekstWyjatku(const QString& tekst) { return tekst; }
    virtual void UstawDaneSterKonfiguracji(TDaneSterKonfiguracjiPluginu& /*dane*/) {}
    virtual bool MoznaEdytowacKonfig(QString& powod);
    virtual void UstawNowaWersjaPluginuDB(bool nowa) { FDaneInfoPluginu.UstawNowaWersjaPluginuDB(nowa); }

    IQVRejestratorUslugEx& RejestratorUslug() const;

private:
    using TDlaKogo = std::optional<QString>;  // the user that the platform is open for; none: it is closed

    bool ZmienStan(const TDlaKogo& cel, const std::function<bool()>& przygotuj);
    bool OtworzLubWycofaj();
    void SprawdzTypyInstancji();
    bool OtworzModuly();
    template<class I> std::vector<I*> KomponentyZ() const;
    TRef<IPulaObiektow> PulaObiektow() const;
    std::vector<IQVPobierzInt*> Dostawcy() const;

    void KonfigurujPlugin();
    bool DaneSterKonfiguracjiPoprawne();
    std::unique_ptr<TKonfigPluginu> NowyKonfigPluginu() const;

    TDaneInfoPluginu FDaneInfoPluginu{*this};
    TRejestratorModulowPlatformy FRejestratorModulowPlatformy{*this};
    const TRef<TQVRejestratorUslug> FRejestratorUslug;
    TPlugKonfigProgramu* FKonfigProgramu = nullptr;
    TPlugPrawaUzytkownika* FPrawaUzytkownika = nullptr;
    TPlugZapisWyjatku* FZapisWyjatku = nullptr;
    std::atomic<bool> FModulSprawdzony = false;

    // One thread at a time opens and closes. Others, and the host from inside of it, only change its aim.
    std::mutex FSekcjaStanu;
    TDlaKogo FOtwartaDla;
    TDlaKogo FCel;
    qint64 FWatekZmiany = 0;
    std::condition_variable FKoniecZmiany;
    bool FWczytanoKonfigGlobalne = false;  // for the thread that opens and closes

    mutable std::mutex FSekcjaPuli;
    TRef<IPulaObiektow> FPulaObiektow;
    std::vector<IQVPobierzInt*>
        FDostawcy;  // the components as of the opening: only the main thread may walk their list

    std::unique_ptr<TDaneSterKonfiguracjiPluginu> FDaneSterKonfiguracjiPluginu;
    bool FDaneSterKonfiguracjiPluginuPoprawne = false;
    std::mutex FSekcjaKonfiguracji;                  // never held while the host is asked
    std::unique_ptr<TKonfigPluginu> FKonfigPluginu;  // as it was read last
};
