// The services, contexts, listeners and schemas of one platform.
#pragma once

#include "base/core/events.h"
#include "services/class_repository.h"
#include "services/interfaces/registrar.h"

// Adds listeners, schemas and a registration event to the class repository and offers them through
// two interfaces. Registrations fill the lists; the Daj methods later make objects from them.
// Class descriptions are held by pointer, so they must outlive the registrar, as the KlasaUslugi
// constants do.
class TQVRejestratorUslug : public TRepozytoriumKlas, public IQVRejestratorUslug, public IQVRejestratorUslugEx {
public:
    using TRepozytoriumKlas::TRepozytoriumKlas;

    using IQVRejestratorUslug::RejestrujDBScheme;
    using IQVRejestratorUslug::RejestrujInterfejs;
    using IQVRejestratorUslug::RejestrujSluchacza;

    void RejestrujInterfejs(const TDaneObiektu& dane) override;
    void RejestrujSluchacza(const TKlasaUslugi& klasa) override;
    void RejestrujDBScheme(const TKlasaUslugi& klasa) override;
    void WyrejestrujUslugi() override;

    TInstancja DajInstancje(const TOpisInterfejsu& opis, const QString& ident) override;
    // Tells that an entry exists, not that its factory will give an object.
    bool JestInterfejs(const QUuid& iid) const override { return PierwszyWpis(iid) != nullptr; }
    std::vector<const TKlasaUslugi*> DajListeKlas() const override;

    int IleMasekWiad() const override { return int(Maski().size()); }
    // Numbered from 1; any other number gives an empty text.
    QString DaneMasekWiad(int nrMaski) const override;
    // Fills at most one field of the answer: a new listener, or the class of a singleton service.
    TSluchacz DajSluchacza(QStringView adres) override;

    int DajIleDBSchem() const override;
    // Numbered from 0, unlike the masks; none when out of range.
    TRef<IQVDBSchema> DajDBSchema(int nr) override;

    // klasa is null when a bare factory was registered.
    TZdarzenie<void(const QUuid& iid, const TKlasaUslugi* klasa, const QString& ident)> OnGdyRejestrujInterfejs;

private:
    struct TMaska {
        QString Tekst;
        const TKlasaUslugi* Klasa = nullptr;
    };

    TWpis ZnajdzWpis(const QUuid& iid, const QString& ident) const;
    QList<TMaska> Maski() const;

    QList<TMaska> FMaskiSluchaczy;  // in the order of registration; a copy costs nothing
    QList<const TKlasaUslugi*> FKlasyDBSchem;
};
