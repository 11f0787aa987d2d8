// A part of the plug-in talks to one service of the host. A message handler owns it, and others find its interfaces in
// the class kernel. A client names the answers of its service once, and then an operation is a line:
//
//     OczekujOdpowiedzi({u"KonfigProgramu.WartoscParam."});                // in the constructor
//     return WyslijWiadZOdp(u"KonfigProgramu.OdczytajParametr.", nazwa);  // on any thread
//
// An address that ends with a dot gets a new identifier. The service answers before the send returns, under one of
// those beginnings and the same identifier. There is no waiting: no answer, or an empty one, is a failure.
#pragma once

#include "base/component/component.h"
#include "base/core/errors.h"
#include "platform/request.h"
#include "platform/thread_variables.h"
#include "services/interfaces/message_centre.h"

class TObslugaKomunikatowBazowa;

struct EBrakMetody : QVException {
    using QVException::QVException;
};

class TPlugBazowy : public TComponent, public IIdentSluchacza {
public:
    explicit TPlugBazowy(const TTworzenie& tworzenie, QString identSluchacza = {});

    QString DajIdentSluchacza() const override;  // without one of its own the handler's

    // A reference does not keep a part alive, but its freeing waits for it. Whoever keeps one beyond a call, as a cache
    // of interfaces does, has to go before the parts: in the handler's BeforeDestruction at the latest.
    int AddRef() override;
    int Release() override;
    bool MaReferencje() const { return FReferencje > 0; }

    // ---- Called by the handler.
    virtual void RejestrujMaski() {}  // of events; answers need none
    virtual void OtworzPluga() {}
    virtual int PrzetworzWiad(const TWiadomosc& wiadomosc);  // takes the expected answers
    virtual void ZwolnijZasobyWatku(qint64 idWatku) { FDaneChronione->ZwolnijZasobyWatku(idWatku); }

protected:
    void AfterConstruction() override;
    void SprawdzZwolnienie() const override;
    void BeforeDestruction() override;  // waits until no other thread is inside

    virtual TKlasaDanychChronionych KlasaDanychChronionych() const { return KlasaDanychPluga<TDaneChronionePluga>; }
    TDaneChronionePluga& DaneChronione() const { return *FDaneChronione; }  // once the part is constructed

    // ---- For the constructor. Letter case counts; the texts are literals.
    void OczekujOdpowiedzi(TTeksty poczatki, int nrPolaIdentu = 3);
    void OczekujBledu(QStringView poczatek);

    // ---- Requests. These two tell whether an answer came, and leave it for DajDaneWiad.
    bool WyslijWiad(QStringView adres, QStringView dane = {}, const QString& ident = {});
    bool WyslijWiadAnsi(QStringView adres, const QByteArray& dane = {}, const QString& ident = {});

    QString WyslijWiadZOdp(QStringView adres, QStringView dane = {}, const QString& ident = {});
    QByteArray WyslijWiadZOdpAnsi(QStringView adres, QStringView dane = {}, const QString& ident = {});
    QByteArray WyslijWiadAnsiZOdp(QStringView adres, const QByteArray& dane = {}, const QString& ident = {});

    // The answer to this thread's last request.
    QString DajDaneWiad() const { return FDaneChronione->CzytajZmienna(&TZmieneWatkowePluga::DaneWiad); }
    QString DajIZerujDaneBlad() { return FDaneChronione->CzytajIZerujDaneBlad(); }
    void ZglosBladWiad(bool zawsze);  // raises its error, if it had one

    // For answers of an unusual form. False: no request of this thread waits under this identifier.
    bool UstawDaneWiad(QStringView ident, const TWiadomosc& odpowiedz);
    bool UstawDaneBlad(QStringView ident, const TWiadomosc& odpowiedz);

    // The identifier of the innermost request that waits. Outside of a request it is the thread's own: an answer
    // under it is left for DajDaneWiad, until an empty one is set.
    QString DajGUIDWiad() const;
    void UstawGUIDWiad(const QString& ident);

    // ---- The handler's operations, with the listener's identity in the address.
    void RejestrujMaskeWiad(QStringView maska);
    void OdpowiedzWiad(QStringView adres, QStringView dane = {});
    void OdpowiedzWiadAnsi(QStringView adres, const QByteArray& dane);

    [[noreturn]] void BrakMetody(QStringView metoda) const;

    TObslugaKomunikatowBazowa& FObsluga;

private:
    struct TOczekiwana {
        QStringView Poczatek;
        int NrPolaIdentu = 0;
        bool Blad = false;
    };

    bool ZostawDlaWatku(QStringView ident, TDaneChronionePluga::TZmienna zmienna, const TWiadomosc& odpowiedz);
    QString ZIdentemSluchacza(QStringView adres) const;
    void Wyslij(TZapytanie& zapytanie, QStringView adres, const QByteArray& dane, bool zostawOdpowiedz);

    const QString FIdentSluchacza;
    std::vector<TOczekiwana> FOczekiwane;
    std::unique_ptr<TDaneChronionePluga> FDaneChronione;
    std::atomic<bool> FBylGUIDPozaZapytaniem = false;  // spares all other parts a lock for each message
    std::atomic<int> FReferencje = 0;
};
