#include "services/db_schema.h"
#include "base/system/version_info.h"

TdtmQVDBSchema::TdtmQVDBSchema(IInterface* owner, QStringView nazwaIWersja)
    : TObiektPlatformyRC(owner), FNazwa(TekstPoPodkreslniku(nazwaIWersja)), FWersja(DajWersjeZTekstu(nazwaIWersja)) {}

void TdtmQVDBSchema::DodajWzorzec(TWzorzecTablicy wzorzec) {
    if (!wzorzec.IndexDefs.empty()) {
        // The upgrade knows the primary key by its having no name.
        TIndexDef& pierwszy = wzorzec.IndexDefs.front();
        if (pierwszy.Options.testFlag(ixPrimary) && pierwszy.Name.startsWith(wzorzec.Name, Qt::CaseInsensitive))
            pierwszy.Name.clear();
    }
    FWzorce.push_back(std::move(wzorzec));
}

const TWzorzecTablicy* TdtmQVDBSchema::ZnajdzWzorzecTablicy(QStringView tablica) const {
    const TWzorzecTablicy* podobny = nullptr;
    for (const TWzorzecTablicy& wzorzec : FWzorce) {
        QStringView nazwa = wzorzec.TableName;
        if (const qsizetype kropka = nazwa.indexOf(u'.'); kropka >= 0 && !tablica.contains(u'.'))
            nazwa.truncate(kropka);
        if (tablica.compare(nazwa, Qt::CaseInsensitive) == 0) return &wzorzec;
        if (!nazwa.isEmpty() && tablica.endsWith(nazwa, Qt::CaseInsensitive)) podobny = &wzorzec;
    }
    return podobny;
}

int TdtmQVDBSchema::DajRozmiarPolaWzorca(QStringView tablica, QStringView pole) const {
    const TWzorzecTablicy* wzorzec = ZnajdzWzorzecTablicy(tablica);
    if (!wzorzec) ZglosBladFmt(u"brak wzorca tablicy %s", {tablica});
    const TFieldDef* definicja = wzorzec->ZnajdzPole(pole);
    if (!definicja) ZglosBladFmt(u"brak pola %s we wzorcu tablicy %s", {pole, tablica});
    return definicja->Size;
}

TdtmQVDBSchemaWersjonator::TdtmQVDBSchemaWersjonator(IInterface* owner)
    : TdtmQVDBSchema(owner, u"QVDBVER_WERSJONATOR=1.00") {
    DodajWzorzec({
        .TableName = u"Wersjonator"_s,
        .FieldDefs = {{u"Id_Wersjonatora"_s, ftAutoInc}, {u"NazwaModulu"_s, ftString, 79}, {u"Wersja"_s, ftInteger},
            {u"AplikWersj"_s, ftString, 40}},
        .IndexDefs = {{{}, u"Id_Wersjonatora"_s, ixPrimary | ixUnique},
            {u"Idx_Uniq_Wersjonator"_s, u"NazwaModulu"_s, ixUnique}},
    });
}
