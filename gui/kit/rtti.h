// Attributes: objects that describe a class of controls or of the model, or one of its properties.
#pragma once

#include "base/core/text.h"
#include <map>
#include <memory>
#include <vector>

class TKlasa;
struct QMetaObject;

class TCustomAttribute {
public:
    virtual ~TCustomAttribute() = default;
};
using TAtrybuty = std::vector<const TCustomAttribute*>;

// TQVEdit::staticMetaObject or TTowar::KlasaStat().
struct TTypRtti {
    TTypRtti(const QMetaObject& klasa) : Opis(&klasa) {}
    TTypRtti(const TKlasa& klasa) : Opis(&klasa) {}
    const void* Opis;
};

class TRttiContext {
public:
    // An empty `wlasciwosc` means the class itself.
    void Deklaruj(TTypRtti klasa, const QString& wlasciwosc, std::unique_ptr<TCustomAttribute> atrybut);
    TAtrybuty Atrybuty(TTypRtti klasa, const QString& wlasciwosc) const;  // in the order of their declarations

private:
    std::map<const void*, std::multimap<QString, std::unique_ptr<TCustomAttribute>>> FAtrybuty;
};

class TQVRtti {
public:
    static TRttiContext& RttiContext();
    static TAtrybuty DajAtrybutyKlasy(TTypRtti klasa) { return RttiContext().Atrybuty(klasa, {}); }
    static TAtrybuty DajAtrybutyProperty(TTypRtti klasa, const QString& nazwa) {
        return nazwa.isEmpty() ? TAtrybuty() : RttiContext().Atrybuty(klasa, nazwa);
    }

    // The first one of the class T or of a descendant; or none.
    template<class T> static const T* DajAtrybutKlasy(TTypRtti klasa) { return Pierwszy<T>(DajAtrybutyKlasy(klasa)); }
    template<class T> static const T* DajAtrybutProperty(TTypRtti klasa, const QString& nazwa) {
        return Pierwszy<T>(DajAtrybutyProperty(klasa, nazwa));
    }

private:
    template<class T> static const T* Pierwszy(const TAtrybuty& atrybuty) {
        for (const TCustomAttribute* atrybut : atrybuty) {
            if (const auto* szukany = dynamic_cast<const T*>(atrybut)) return szukany;
        }
        return nullptr;
    }
};
