// The plug-in's side of the host's message bus. Every plug-in derives its handler from this one, gives it parts and
// hooks, and overrides the steps of its life. The host calls on several threads, also from inside our own sends.
#pragma once

#include "base/records/hints.h"
#include "platform/handler_base.h"
#include "platform/module_records.h"
#include "services/interfaces/access.h"
#include <QElapsedTimer>

class TObslugaKomunikatow : public TObslugaKomunikatowBazowa, public virtual IQVDostepBazowy, public IPodpowiedzi {
public:
    explicit TObslugaKomunikatow(const TTworzenie& tworzenie);

    // An empty address is the idle cycle, whose errors are recorded and shown. Other errors go to the sender.
    int OdbierzWiad(QByteArrayView adres, QByteArrayView dane, ITlumacz* tlumacz);

    // ---- The way to the host. Without one nothing is sent.
    void OdpowiedzAnsi(const QByteArray& adres, const QByteArray& dane) override;
    int WyslijPrzezCentrumAnsi(const QByteArray& adres, const QByteArray& dane) override;
    bool CentrumWiadDostepne() const;
    TRef<ITlumaczEx> DajTlumaczaEx();

    // ---- Interfaces: those in the class kernel, its own, and those that it takes from the host.
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;

    // ---- Services of the host.
    virtual TDateTime DajBiezacyCzas();  // asks at most every 30 seconds; without an answer this machine's time
    TDateTime DajBiezacaDate() { return DajBiezacyCzas().Data(); }
    bool JestAktywnyPlugin(const QString& nazwa);
    void ZainstalowanoModul(const QString& opis, const QString& kodPodpowiedzi, int flagi);  // shows its note once

    // ---- The module's pages on the maker's site, which the parameter StronaProducenta names.
    QString MenuCoNowegoWModule(const QString& menu = {}) const;
    QString MenuInstrukcjaObslugi(const QString& menu = {}) const;
    QString AdresCoNowegoWModule() const;
    virtual QString AdresInstrukcjiObslugi() const;
    void CoNowegoWModule() const;
    void InstrukcjaObslugi() const;

    void IntegrujZSystemem(const QString& rozszerzenie, int nrIkony);  // once; see file_types.h

    // ---- Called by the plug-in's own windows.
    bool WcisnietoKlawisz(int klawisz, Qt::KeyboardModifiers modyfikatory);  // whether the key is used up
    bool Bezczynnosc();                                                      // false: somebody has more to do
    void ZmianaAktOkna();
    void ZmianaWidocznosciOperacji(bool widoczne) { FOknoOperacjiWidoczne = widoczne; }
    TZdarzenie<void()> OnPokazKalkulator;
    TZdarzenie<void(qint64 uchwyt)> OnOknoGlowne;  // the host has named its main window

    bool OknoOperacjiWidoczne() const { return FOknoOperacjiWidoczne; }  // the user is waiting for a long operation
    qint64 UchwytOknaGlownego() const { return FUchwytOknaGlownego; }    // the host's number for it; 0: none
    bool ModulOtwarty() const { return FModulOtwarty; }

    const QString NazwaProduktu;

protected:
    void AfterConstruction() override;
    void BeforeDestruction() override;
    void RejestrujMaski() override;
    int ObsluzWiad(const TWiadomosc& wiadomosc) override;

    // ---- The steps of a module's life.
    virtual bool OtworzModul();                // at the host's greeting; see UstawBladOtwarcia
    virtual int PrzetworzCykl() { return 0; }  // after how many milliseconds the next one is due; 0: never
    virtual void EdytujKonfig() {}
    virtual void ZarazKoniec() {}
    virtual void KoniecPracy(const QString& /*powod*/) {}
    virtual void PoKoncuPracy() {}  // also after an error of KoniecPracy
    virtual void KoniecWatku() {}
    virtual void ZwolnijZasoby();  // of the threads that have ended

    virtual std::optional<int> DajMinWersjeAplikacji() const { return {}; }
    virtual QString DajAdresStronyModulu() const { return {}; }
    virtual qint64 DajZegarMs() const { return FZegar.elapsed(); }

    void UstawBladOtwarcia(const QString& blad);

    // The object whose number a message carries. A number that nobody knows is logged, and the answer is none.
    template<class I> TRef<I> InterfejsZWiadomosci(const TWiadomosc& wiadomosc) {
        return JakoInterfejs<I>(InterfejsZWiadomosci(OpisInterfejsu<I>, wiadomosc));
    }

    // For the constructor.
    TModulDod DanePluginu;
    std::vector<QUuid> FObslugiwaneInterfejsyAplikacji;  // to be taken from the host

private:
    struct TCzasHosta {
        TDateTime Czas;
        qint64 OdczytanyMs;
    };

    static constexpr QStringView TagOknaGlownego = u"6sAkjVhwZ3j4S9wmF7sOI9";
    static constexpr QStringView TagCzasu = u"9qFO#fSX4Zl4lErmTWfuXN";
    static constexpr QStringView TagBezczynnosci = u"IdleDone";
    static constexpr QStringView TagAktywnegoPluginu = u"JestAktywnyPlugin";

    // Call ::PokazPodpowiedz instead: it also works without a way to the host.
    bool PokazPodpowiedz(const TDanePodpowiedzi& dane) override;
    void UkryjPodpowiedz(const TDanePodpowiedzi& dane) override;

    int WykonajCykl();
    bool ObsluzWiadZycia(const TWiadomosc& wiadomosc);
    bool ObsluzOdpowiedzHosta(const TWiadomosc& wiadomosc);
    int PrzyjmijWartosc(const TWiadomosc& wiadomosc);
    TRef<IInterface> InterfejsZWiadomosci(const TOpisInterfejsu& opis, const TWiadomosc& wiadomosc);
    void PrzyjmijDostepAplikacji(const TWiadomosc& wiadomosc);
    void OdpowiedzNaPowitanie();
    void ZapytajOOknoGlowne();
    void OdpowiedzOPamieci();
    void ZakonczPrace(const QString& powod);
    void ZakonczonoWatek(const QString& dane);
    void ZwolnijZasobyWatku(qint64 idWatku);
    void PowiadomOKoncuWatku(qint64 idWatku, bool zabity);

    TRef<ITlumacz> DajTlumacza();
    TRef<IQVDostepBazowy> DostepAplikacji() const;
    TRef<IQVDostepBazowy> DostepAplikacjiDo(const TOpisInterfejsu& opis) const;

    QElapsedTimer FZegar;
    std::atomic<int> FOstPrzetwCykl = 0;
    std::atomic<qint64> FUchwytOknaGlownego = 0;
    std::atomic<bool> FModulOtwarty = false;
    std::atomic<bool> FOknoOperacjiWidoczne = false;
    std::atomic<bool> FBylaNotkaOModule = false;
    std::atomic<bool> FBylaIntegracja = false;

    mutable std::mutex FZamek;  // of what follows and of DanePluginu; never held during a send
    QString FBladOtwarcia;
    std::optional<TCzasHosta> FCzasHosta;
    TRef<IQVDostepBazowy> FIQVDostepBazowyAplikacji;
};

// PokazPodpowiedz with a formatted text in place of the hint's own.
void PokazPodpowiedzFmt(QStringView wzor, TStale dane, TPodpowiedz podpowiedz = {});
