#include "customs/messages/channels/print_templates.h"
#include "base/text/string_list.h"

constexpr QStringView SzablonyDwujezyczne[] = {
    u"PWDEU", u"DSEU", u"IE529", u"IE599", u"POD", u"PZC", u"ZC291", u"ZC291H7", u"ZC299", u"ZC299H7"};

constexpr QStringView SzablonyPolskie[] = {u"PW215", u"PW201", u"PW202", u"PW203", u"PW210", u"PW228", u"PW229",
    u"PW261", u"PW282", u"ZC202", u"ZC203", u"ZC204", u"ZC205", u"ZC209", u"ZC210", u"ZC213", u"ZC213UPB", u"ZC213UPZ",
    u"ZC213UZP", u"ZC214", u"ZC214UPB", u"ZC214UPZ", u"ZC214UZP", u"ZC215", u"ZC215UPB", u"ZC215UPZ", u"ZC215UZP",
    u"ZC216", u"ZC228", u"ZC247", u"ZC261", u"ZC262", u"ZC263", u"ZC272", u"ZC282", u"ZC283", u"ZC284", u"ZC285",
    u"ZC297", u"ZC202H7", u"ZC203H7", u"ZC204H7", u"ZC209H7", u"ZC213H7", u"ZC214H7", u"ZC215H7", u"ZC216H7",
    u"ZC228H7", u"ZC261H7", u"ZC262H7", u"ZC272H7", u"ZC284H7", u"ZC285H7", u"IE509", u"IE513", u"IE513B", u"IE514",
    u"IE515", u"IE515B", u"IE515C", u"IE515XY", u"IE516", u"IE528", u"IE560", u"IE504", u"IE505", u"IE507", u"IE508",
    u"IE522", u"IE525", u"IE547", u"IE548", u"IE551", u"IE561", u"IE582", u"IE583", u"IE590", u"IE591", u"IE5PCA",
    u"IE5PCC", u"IE5PCR", u"IE5PCS", u"IE5PT", u"IE5PU", u"IE5TR", u"IE5PCK", u"UPP", u"NPP", u"UPO", u"ISTA",
    u"UPO_NCTS2", u"OdrzucenieKomunikatu", u"IE004", u"IE005", u"IE007", u"IE008", u"IE009", u"IE013", u"IE014",
    u"IE015", u"IE016", u"IE025", u"IE028", u"IE029", u"IE043", u"IE044", u"IE045", u"IE051", u"IE054", u"IE055",
    u"IE058", u"IE060", u"IE062", u"IE140", u"IE141", u"IE906", u"IE928"};

static TStringList& Szablony() {
    static TStringList szablony;
    return szablony;
}

QString DajNazweSzablonuDruk(const QString& nazwa, const QString& wariant) {
    return u"SzablonDruk"_s + nazwa + (wariant.isEmpty() ? QString() : u'_' + wariant);
}

QString ZnajdzSzablonDruk(const QString& nazwa, const QString& wariant) {
    const QString klucz = DajNazweSzablonuDruk(nazwa, wariant);
    return Szablony().IndexOf(klucz) >= 0 ? klucz : QString();
}

void RejestrujSzablonDruk(const QString& klucz, bool angielskiTez) {
    Szablony().Add(klucz);
    if (angielskiTez) Szablony().Add(klucz + u"_EN"_s);
}

void RejestrujSzablonyDruku() {
    Szablony().SetCaseSensitive(false);
    Szablony().SetDuplicates(dupError);
    Szablony().SetSorted(true);
    for (const QStringView nazwa : SzablonyDwujezyczne)
        RejestrujSzablonDruk(DajNazweSzablonuDruk(nazwa.toString()), true);
    for (const QStringView nazwa : SzablonyPolskie)
        RejestrujSzablonDruk(DajNazweSzablonuDruk(nazwa.toString()));
}

void ZwolnijSzablonyDruku() { Szablony().Clear(); }
