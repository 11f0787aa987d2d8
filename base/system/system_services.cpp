#include "base/system/system_services.h"
#include "base/core/date_text.h"
#include "base/core/user_port.h"
#include "base/system/folders.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/settings_store.h"
#include "base/system/start_parameters.h"
#include "base/system/system_info.h"
#include "base/system/version_info.h"
#include <QDir>
#include <QStringList>

constexpr int KodBrakZapisu = 101;
constexpr int KodBrakKatalogu = 102;

constexpr QStringView WartoscKatalog = u"Katalog danych";
constexpr QStringView WartoscData = u"Data zapisu";

static QString KluczProgramu() { return u"Software\\VelmorSoftware\\"_s + DajNazweProgramu(); }

// The host and its threads go on until the end, so nothing of theirs is torn down before.
[[noreturn]] static void ZakonczProces(const QString& powod, int kod) {
    PokazBlad(powod);
    fflush(nullptr);
    std::quick_exit(kod);
}

void PokazBlad(const QString& tekst) {
    if (JestTrybUslugi())
        ZapiszWDziennikuZdarzen(tekst, rzBlad);
    else if (JestWatekGlowny())
        PortUzytkownika().PokazKomunikat(u"Błąd"_s, tekst, rkBlad);
}

static QString ZSeparatorem(const QString& katalog) {
    const QString przyciety = katalog.trimmed();
    return przyciety.isEmpty() || przyciety.endsWith(u'/') ? przyciety : przyciety + u'/';
}

// Of the user's own setting and that of the machine the later one holds.
static QString DajKatalogDanychZRejestru() {
    const TRegDefaults uzytkownika(krUzytkownik, KluczProgramu());
    const TRegDefaults komputera(krKomputer, KluczProgramu());
    QString katalog;
    if (uzytkownika.ReadString(WartoscData) >= komputera.ReadString(WartoscData))
        katalog = ZSeparatorem(uzytkownika.ReadString(WartoscKatalog));
    if (katalog.isEmpty()) katalog = ZSeparatorem(komputera.ReadString(WartoscKatalog));
    return katalog.isEmpty() ? DajKatalogDanychDomyslny() : katalog;
}

static void ZapamietajKatalogDanych(const QString& katalog) {
    WykonajMimoBledow(u"Katalog danych", [&] {
        TRegDefaults rejestr(krUzytkownik, KluczProgramu());
        rejestr.WriteString(WartoscKatalog, katalog);
        rejestr.WriteString(WartoscData, FormatDateTime(u"yymmddhhnn", Now(), UstawieniaProgramu()));
    });
}

static QString ZastepczyKatalogDanych(const QString& katalog) {
    const QString domyslny = DajKatalogDanychDomyslny();
    QString nowy = UtworzKatalog(domyslny) ? domyslny : DajKatalogProgramu();
    if (JestBibliotekaWHoscie()) return nowy;
    const QStringView powod = QDir(katalog).exists() ? u"Brak uprawnień do zapisu i modyfikacji w katalogu danych: %s"
                                                     : u"Błąd tworzenia katalogu danych: %s";
    PokazBlad(Format(powod, {katalog}) + Format(u"\rZmieniono katalog danych na katalog: %s", {nowy}));
    ZapamietajKatalogDanych(nowy);
    return nowy;
}

void UstalKatalogDanych() {
    QString katalog = ZSeparatorem(DajWartoscParametru(u"KatalogDanych").value_or(QString()));
    if (katalog.isEmpty() && JestTrybUslugi())
        ZakonczProces(u"Brak wymaganego parametru KatalogDanych dla trybu usługi."_s, KodBrakKatalogu);
    if (katalog.isEmpty()) katalog = DajKatalogDanychZRejestru();

    bool zapisywalny = UtworzKatalog(katalog) && CzyKatalogZapisywalny(katalog);
    if (!zapisywalny && !JestTrybUslugi()) {
        katalog = ZastepczyKatalogDanych(katalog);
        zapisywalny = CzyKatalogZapisywalny(katalog);
    }
    UstawKatalogDanych(katalog);
    if (!zapisywalny && !JestBibliotekaWHoscie())
        ZakonczProces(Format(u"Brak uprawnień do zapisu i modyfikacji w katalogu danych: %s\r"
                             u"Jeśli posiadasz odpowiednie uprawnienia, sprawdź, czy dostęp do folderu nie jest "
                             u"blokowany przez program antywirusowy.\r\rProgram zostanie zamknięty.",
                          {katalog}),
            KodBrakZapisu);
}

void InicjujUslugiSystemowe(const QString& infoWersji) {
    UstawInfoWersjiModulu(infoWersji);
    WczytajParametry(ArgumentyProcesu());
    WczytajPlikIni(DajNazwePlikuIni());
    UstalKatalogDanych();
    InicjujPlikBledow();
}
