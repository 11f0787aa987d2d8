// Interfaces, services and an access for tests.
#pragma once

#include "base/model/objects/object.h"
#include "services/platform_object.h"
#include "testing/printing.h"

class IKursy : public virtual IInterface {
public:
    static constexpr QUuid IID = "{A0000000-0000-0000-0000-0000000000AB}"_guid;
};
class ITaryfa : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0B000000-0000-0000-F000-000000000000}"_guid;
};
template<class T> class IRejestr : public virtual IInterface {
public:
    static constexpr QUuid IID = "{C0000000-0000-0000-0000-000000000000}"_guid;
};

class TKursy : public TObiektPlatformyRC, public IKursy {
public:
    using TObiektPlatformyRC::TObiektPlatformyRC;
};
class TTaryfa : public TObiektPlatformyRC, public ITaryfa {
public:
    using TObiektPlatformyRC::TObiektPlatformyRC;
};

// Hands out one object, and notes the identifiers that it was asked for.
class TDostepTestowy : public TNieliczony, public IQVDostep {
public:
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override {
        Pytania += ident;
        return JestInterfejsWgOpisu(opis, ident) ? Oferta : nullptr;
    }
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString&) override {
        return Oferta && opis.Jest(*Oferta);
    }
    TObiekt* DajKonfigProg() override { return KonfigProg; }
    TObiekt* DajKonfigUzyt() override { return KonfigUzyt; }

    TRef<IInterface> Oferta;
    QStringList Pytania;
    TObiekt* KonfigProg = nullptr;
    TObiekt* KonfigUzyt = nullptr;
};

class TDomyslnyDostepTestowy : public TDostepTestowy {
public:
    TDomyslnyDostepTestowy() { UstawDostepDomyslny(this); }
    ~TDomyslnyDostepTestowy() override { UstawDostepDomyslny(nullptr); }
};
