// What ties the parts of a package together: their content types, and who refers to whom.
#pragma once

#include "base/model/lists/lists.h"

// By the packaging standard, a default gives the content type of parts whose names end in its
// extension, unless an override names the part itself.
class TDefault : public TObiekt {
    KLASA(TDefault, TObiekt);
    POLE(0, Extension, TPoleString, .atrybut = true);
    POLE(1, ContentType, TPoleString, .atrybut = true);
};

class TListaDefault : public TListaTyp<TDefault> {
    LISTA(TListaDefault);
};

// PartName is the full name inside the package and begins with a slash, unlike the Target of a
// relationship, which may be relative to the part it starts from.
class TOverride : public TObiekt {
    KLASA(TOverride, TObiekt);
    POLE(0, PartName, TPoleString, .atrybut = true);
    POLE(1, ContentType, TPoleString, .atrybut = true);
};

class TListaOverride : public TListaTyp<TOverride> {
    LISTA(TListaOverride);
};

class TTypes : public TObiekt {
    KLASA(TTypes, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    PODOBIEKT(1, Default, TListaDefault, .xml = u"Default", .klucz = u"_Default");
    PODOBIEKT(2, Override, TListaOverride, .xml = u"Override", .klucz = u"_Override");

    void Wypelnij(int ileArkuszy, bool zMotywem, bool zeStylami);
};

class TRelationship : public TObiekt {
    KLASA(TRelationship, TObiekt);
    // Other parts name a relationship by this text alone, so it must be unique within its own
    // list.
    POLE(0, Id, TPoleString, .xml = u"Id", .atrybut = true, .klucz = u"_Id");
    POLE(1, Type, TPoleString, .xml = u"Type", .atrybut = true, .klucz = u"_Type");
    POLE(2, Target, TPoleString, .atrybut = true);
};

class TListaRelationship : public TListaTyp<TRelationship> {
    LISTA(TListaRelationship);
};

class TRelationships : public TObiekt {
    KLASA(TRelationships, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    PODOBIEKT(1, Relationship, TListaRelationship);

    void WypelnijDlaPakietu();  // one that was read keeps what points at parts that are written
    // Takes the same three facts as TTypes::Wypelnij. Give both the same values, so that what is
    // referred to also has a content type.
    void WypelnijDlaSkoroszytu(int ileArkuszy, bool zMotywem, bool zeStylami);

private:
    void Dodaj(int numer, const QString& typ, const QString& cel);
};

QString IdRelacji(int numer);
