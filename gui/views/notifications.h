// Connects a view to the host's message centre. Under the identifier X a document view hears "X.CWGUIOdswiez.*" and
// "X.CWGUIDajIdZObiektu.*". Without OnDajIdentyfikator it stays silent. Main thread only.
#pragma once

#include "base/core/events.h"
#include "base/model/objects/object.h"
#include "services/interfaces/message_centre.h"
#include <QStringList>
#include <optional>

class IGUIDok;
class TStringList;

// What "CWGUIOdswiez" carries, in its text form.
class TDaneOdswiezWidok : public TObiekt {
    KLASA(TDaneOdswiezWidok, TObiekt);
    POLE(0, TylkoBiezacyWidok, TPoleBoolean);
    POLE(1, UstawNaBiezacym, TPoleBoolean);
    POLE(2, DlaID, TPoleInteger);
};

class TObslugaCWDlaGUI : public TNieliczony, public ISluchaczWiad {
public:
    TObslugaCWDlaGUI() = default;
    ~TObslugaCWDlaGUI() override;
    Q_DISABLE_COPY_MOVE(TObslugaCWDlaGUI)

    void Loaded() { RejestrujPoZaladowaniu(); }  // its owner calls it once the events are set
    virtual void Rejestruj();
    virtual void Wyrejestruj();

    QString DajAdres(const QString& adres) const { return FIdentyfikator + u'.' + adres; }
    static QString DajGUIDAdresu(const QString& adres, int nrElem);  // ".K1.K2": from that element on, counted from 1
    QString DajAdresOdpowiedzi(const QString& adres, const QString& adresOdebrany) const;

    // Straight to the sender of the message that is being handled, or else through the centre. Gives `wynik`.
    int Odpowiedz(const QString& adresOdp, const QByteArray& daneOdp, int wynik);
    IOdbiorcaWiad* Nadawca() const { return FNadawca; }

    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override;
    int IleMasekWiad() override { return DefIleMasekWiad(); }
    QByteArray DaneMasekWiad(int nrMaski) override;

    TZdarzenie<QString()> OnDajIdentyfikator;
    TZdarzenie<void(TStringList& maski)> OnDajMaski;  // asked once
    TZdarzenie<bool(const QString& adres, const QByteArray& dane, QByteArray& wynik, IOdbiorcaWiad* nadawca)>
        OnObsluzWiadomosc;

protected:
    virtual int DefIleMasekWiad() { return int(Maski().size()); }
    virtual QString DefDaneMasekWiad(int nrMaski);  // counted from 1
    virtual void DodajWlasneMaski(TStringList& /*maski*/) {}
    virtual bool ObsluzWiadomosc(
        const QString& adres, const QByteArray& dane, QByteArray& wynik, IOdbiorcaWiad* nadawca);
    virtual void RejestrujPoZaladowaniu() { Rejestruj(); }

private:
    const QStringList& Maski();
    TRef<ICentrumWiad> CentrumWiad();

    QString FIdentyfikator;
    std::optional<QStringList> FMaski;
    IOdbiorcaWiad* FNadawca = nullptr;
    TRef<ICentrumWiad> FCentrumWiad;  // kept only while messages are handled
    int FIleObsluzWiad = 0;
    bool FZarejestrowano = false;
};

class TObslugaCWDlaGUIDok : public TObslugaCWDlaGUI {
public:
    using TObslugaCWDlaGUI::Rejestruj;
    void Rejestruj(IGUIDok& widok);  // which outlives this object

protected:
    void DodajWlasneMaski(TStringList& maski) override;
    bool ObsluzWiadomosc(
        const QString& adres, const QByteArray& dane, QByteArray& wynik, IOdbiorcaWiad* nadawca) override;

private:
    IGUIDok* FGUIDok = nullptr;
};
