// The repository of one platform, from its two sides.
#pragma once

#include "services/interfaces/db_schema.h"
#include "services/interfaces/message_centre.h"
#include "services/interfaces/repository.h"

// Where a plug-in says what it has. Objects are made with the platform as their owner.
//     rejestrator.RejestrujUsluge<TUslugiZorvan, IUslugiZorvan>();
class IQVRejestratorUslug : public virtual IRepozytoriumKlas {
public:
    static constexpr QUuid IID = "{A072FBBF-81A7-4C89-AE46-E3C16866E4B2}"_guid;

    template<class T, class I> void RejestrujKontekst() { RejestrujInterfejs<T, I>(u"RU_KNT"_s); }
    template<class T, class I> void RejestrujUsluge() { RejestrujInterfejs<T, I>(u"RU_USL"_s); }
    template<class T, class... I> void RejestrujUslugi() { (RejestrujUsluge<T, I>(), ...); }
    template<class T, class I> void RejestrujObiektPlatformy() { RejestrujInterfejs<T, I>(u"RU_OBIEKTPLATFORMY"_s); }
    template<class T> void RejestrujSluchacza() { RejestrujSluchacza(KlasaUslugi<T>); }
    template<std::derived_from<IQVDBSchema> T> void RejestrujDBScheme() { RejestrujDBScheme(KlasaUslugi<T>); }

    template<class T, class I> void RejestrujInterfejs(const QString& ident, TKonstruktor konstruktor = {}) {
        static_assert(std::derived_from<T, I>);
        RejestrujInterfejs({I::IID, ident, &KlasaUslugi<T>, std::move(konstruktor)});
    }
    template<class I> void RejestrujInterfejs(TKonstruktor konstruktor, const QString& ident = {}) {
        RejestrujInterfejs({I::IID, ident, nullptr, std::move(konstruktor)});
    }
    template<class T, class I> void RejestrujInterfejsGeneryczny(const QString& ident = {}) {
        static_assert(InterfejsGeneryczny<I>);
        if (!std::derived_from<T, I>) ZglosBrakInterfejsu(I::IID, u"nie znaleziono interfejsu:"_s);
        RejestrujInterfejs({I::IID, TObslugaInterfejsow::DajIdent<I>(ident), &KlasaUslugi<T>, {}, true});
    }

    virtual void RejestrujInterfejs(const TDaneObiektu& dane) = 0;
    virtual void RejestrujSluchacza(const TKlasaUslugi& klasa) = 0;
    virtual void RejestrujDBScheme(const TKlasaUslugi& klasa) = 0;
};

// What the platform asks.
class IQVRejestratorUslugEx : public virtual IInterface {
public:
    static constexpr QUuid IID = "{5E6E6773-87C1-40D9-AF82-C54C1B30C53B}"_guid;

    struct TInstancja {
        TRef<IInterface> Obiekt{};            // none when nobody has registered the interface
        const TKlasaUslugi* Klasa = nullptr;  // none for an entry that has only a constructor
    };
    // A new listener, or the class of one that the caller keeps; both are empty when nobody listens.
    struct TSluchacz {
        TRef<ISluchaczWiad> Nowy{};
        const TKlasaUslugi* KlasaSingletona = nullptr;  // the caller keeps its one instance
    };

    // The identifier chooses among the entries of a generic interface only: otherwise it is meant for the instance.
    virtual TInstancja DajInstancje(const TOpisInterfejsu& opis, const QString& ident) = 0;
    virtual bool JestInterfejs(const QUuid& iid) const = 0;
    virtual std::vector<const TKlasaUslugi*> DajListeKlas() const = 0;

    virtual int IleMasekWiad() const = 0;
    virtual QString DaneMasekWiad(int nrMaski) const = 0;  // counted from 1; empty when there is no such mask
    virtual TSluchacz DajSluchacza(QStringView adres) = 0;

    virtual int DajIleDBSchem() const = 0;
    virtual TRef<IQVDBSchema> DajDBSchema(int nr) = 0;  // a new one; counted from 0; none when there is no such schema

    virtual void WyrejestrujUslugi() = 0;  // everything
};
