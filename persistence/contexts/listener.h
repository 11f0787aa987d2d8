// How services and contexts hear the host's message centre. A listener says which messages it wants and handles them:
//
//     class TObslugaKursow : public TQVObslugaCW { ... };
//     class TUslugiKursow : public TZeSluchaczem<TQVUslugiCW, TObslugaKursow> { ... };
#pragma once

#include "services/interfaces/message_centre.h"
#include "services/platform_object.h"

class TQVObslugaCW : public TObiektPlatformyAggregate, public IIdentSluchacza, public ISluchaczWiad {
public:
    using TObiektPlatformyAggregate::TObiektPlatformyAggregate;

    IInterface* ObiektOwnera = nullptr;
    QString IdentSluchacza;  // it hears only addresses that carry this identity

    QString DajIdentSluchacza() const override { return IdentSluchacza; }
    int IleMasekWiad() override { return DefIleMasekWiad(); }
    QByteArray DaneMasekWiad(int nrMaski) override;
    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override;
    QStringList Maski();  // without the identity

protected:
    virtual int ObsluzWiadCW(const QString& adres, const QByteArray& dane) = 0;  // the identity is taken out
    virtual int DefIleMasekWiad() = 0;
    virtual QString DefDaneMasekWiad(int nrMaski) = 0;  // counted from 1

    // These two are set while a message is handled.
    TRef<ICentrumWiad> CentrumWiad;
    IOdbiorcaWiad* Nadawca = nullptr;

private:
    int FIleObsluzWiad = 0;
};

// What services and contexts that may have a listener share.
class TWlascicielObslugiCW : public IIdentSluchacza {
public:
    TQVObslugaCW* ObslugaCW();  // made on first use; none for a class without a listener

protected:
    using TKlasaObslugiCW = std::unique_ptr<TQVObslugaCW> (*)(IInterface* kontroler);
    virtual TKlasaObslugiCW KlasaObslugiCW() const { return nullptr; }
    static QString IdentSluchaczaOwnera(IInterface* owner);

private:
    std::unique_ptr<TQVObslugaCW> FObslugaCW;
};

// Gives a service or a context its listener: only such a class answers ISluchaczWiad.
template<std::derived_from<TWlascicielObslugiCW> TBaza, std::derived_from<TQVObslugaCW> TObsluga>
class TZeSluchaczem : public TBaza, public ISluchaczWiad {
public:
    using TBaza::TBaza;
    static QStringList MaskiWiad() { return TObsluga(nullptr).Maski(); }

    int IleMasekWiad() override { return this->ObslugaCW()->IleMasekWiad(); }
    QByteArray DaneMasekWiad(int nrMaski) override { return this->ObslugaCW()->DaneMasekWiad(nrMaski); }
    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override {
        return this->ObslugaCW()->OdbierzWiad(adres, dane, nadawca);
    }

protected:
    typename TBaza::TKlasaObslugiCW KlasaObslugiCW() const override {
        return [](IInterface* kontroler) -> std::unique_ptr<TQVObslugaCW> {
            return std::make_unique<TObsluga>(kontroler);
        };
    }
};
