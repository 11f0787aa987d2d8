#include "export/xlsx/parts/relationships.h"
#include "export/xlsx/parts/part_xml.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TDefault);
LISTA_DEF(TListaDefault);
KLASA_DEF(TOverride);
LISTA_DEF(TListaOverride);
KLASA_DEF(TTypes);
KLASA_DEF(TRelationship);
LISTA_DEF(TListaRelationship);
KLASA_DEF(TRelationships);

QString IdRelacji(int numer) { return Format(u"rId%d", {numer}); }

static QString PlikArkusza(int numer) { return Format(u"worksheets/sheet%d.xml", {numer}); }

void TTypes::Wypelnij(int ileArkuszy, bool zMotywem, bool zeStylami) {
    const QString pakiet = u"application/vnd.openxmlformats-package."_s;
    const QString dokument = u"application/vnd.openxmlformats-officedocument."_s;
    const auto czesc = [this](const QString& nazwa, const QString& typ) {
        Override().Dodaj().WpiszDane({TOverride::nrPartName, TOverride::nrContentType}, {nazwa, typ});
    };
    const auto rozszerzenie = [this](const QString& nazwa, const QString& typ) {
        Default().Dodaj().WpiszDane({TDefault::nrExtension, TDefault::nrContentType}, {nazwa, typ});
    };
    ZerujDane();
    Setxmlns(NazwaOOXML(u"/package/2006/content-types"));
    rozszerzenie(u"rels"_s, pakiet + u"relationships+xml"_s);
    rozszerzenie(u"xml"_s, u"application/xml"_s);
    if (zMotywem) czesc(u"/xl/theme/theme1.xml"_s, dokument + u"theme+xml"_s);
    if (zeStylami) czesc(u"/xl/styles.xml"_s, dokument + u"spreadsheetml.styles+xml"_s);
    czesc(u"/xl/workbook.xml"_s, dokument + u"spreadsheetml.sheet.main+xml"_s);
    czesc(u"/docProps/app.xml"_s, dokument + u"extended-properties+xml"_s);
    for (int numer = 1; numer <= ileArkuszy; ++numer)
        czesc(u"/xl/"_s + PlikArkusza(numer), dokument + u"spreadsheetml.worksheet+xml"_s);
    czesc(u"/xl/sharedStrings.xml"_s, dokument + u"spreadsheetml.sharedStrings+xml"_s);
    czesc(u"/docProps/core.xml"_s, pakiet + u"core-properties+xml"_s);
}

void TRelationships::Dodaj(int numer, const QString& typ, const QString& cel) {
    Setxmlns(NazwaOOXML(u"/package/2006/relationships"));
    Relationship().Dodaj().WpiszDane(
        {TRelationship::nrId, TRelationship::nrType, TRelationship::nrTarget}, {IdRelacji(numer), typ, cel});
}

void TRelationships::WypelnijDlaPakietu() {
    const QString aplikacja = u"docProps/app.xml"_s, rdzen = u"docProps/core.xml"_s, skoroszyt = u"xl/workbook.xml"_s;
    if (GetMaWartosc(-1)) {
        Relationship().UsunObiektyWgFun([&](int nr) {
            QString cel = Relationship()[nr]->Target();
            if (cel.startsWith(u'/')) cel.remove(0, 1);
            return cel != aplikacja && cel != rdzen && cel != skoroszyt;
        });
        return;
    }
    Dodaj(3, PrzestrzenRelacji() + u"/extended-properties"_s, aplikacja);
    Dodaj(2, NazwaOOXML(u"/package/2006/relationships/metadata/core-properties"), rdzen);
    Dodaj(1, PrzestrzenRelacji() + u"/officeDocument"_s, skoroszyt);
}

void TRelationships::WypelnijDlaSkoroszytu(int ileArkuszy, bool zMotywem, bool zeStylami) {
    const auto dodaj = [this](const QString& typ, const QString& cel) {
        Dodaj(Relationship().GetIleObiektow() + 1, PrzestrzenRelacji() + typ, cel);
    };
    ZerujDane();
    for (int numer = 1; numer <= ileArkuszy; ++numer)
        dodaj(u"/worksheet"_s, PlikArkusza(numer));
    dodaj(u"/sharedStrings"_s, u"sharedStrings.xml"_s);
    if (zeStylami) dodaj(u"/styles"_s, u"styles.xml"_s);
    if (zMotywem) dodaj(u"/theme"_s, u"theme/theme1.xml"_s);
}
