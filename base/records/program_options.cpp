/*
 * Gives options their defaults, checks whether they agree with each other, and works out from them
 * file names, dates and locks. Archive options travel through an XML file, and a failed read
 * leaves the object empty. Times are counted in days, so minutes are fractions of one. The checks
 * return their messages through a parameter, and an empty text means success.
 */
#include "base/records/program_options.h"
#include "base/serialization/documents.h"
#include "base/system/folders.h"
#include "base/system/start_parameters.h"
#include <QFile>

KLASA_DEF(TOpcjeArchiwum);
KLASA_DEF(TOpcjeHasel);
KLASA_DEF(TOpcjeHaselUzyt);
KLASA_DEF(THasloUzytkownika);
KLASA_DEF(TOpcjeHaslaBazy);
KLASA_DEF(TLDAPKonfiguracja);
KLASA_DEF(TOpcjeWydajnosci);

// ---- Archiving

QString TOpcjeArchiwum::DefNazwaPlikuOpcji(const QString& nazwa) {
    // With KonfigArch given, nazwa plays no part. A value with a slash is a whole path, while
    // "a.xml" is looked for in the data directory.
    const QString plik = DajWartoscParametru(u"KonfigArch").value_or(QString());
    if (plik.isEmpty()) return Format(u"%sDefOpcjeArch%s.xml", {DajKatalogDanych(), nazwa});
    return plik.contains(u'/') ? plik : DajKatalogDanych() + plik;
}

bool TOpcjeArchiwum::WczytajOpcjeZPliku(const QString& plik) {
    const TBlokada blokada(*this);
    try {
        if (QFile::exists(plik)) {
            WczytajZPlikuXML(*this, plik);
            return true;
        }
    } catch (const Exception& blad) {
        ZapiszWLogu(u"Opcje archiwum", blad);
    }
    // Reached when the file is missing and also after an error, so neither older values nor half
    // of a file remain.
    ZerujDane();
    return false;
}

void TOpcjeArchiwum::ZapiszOpcjeWPliku(const QString& plik) const { ZapiszWPlikuXML(*this, plik); }

// ---- Passwords

void TOpcjeHasel::UstawDefOpcje() {
    SetCoIleZmiana(1);
    SetOkresZmiany(ozhMiesiace);
}

TDateTime TOpcjeHasel::DajDateZmianyHasla(TDateTime teraz) const {
    // The time of day is dropped, so the result is a whole day. From 30 April 2024 with a count of
    // 2, months give 29 February, weeks 16 April and days 28 April.
    const TDateTime dzis = teraz.Data();
    switch (OkresZmiany()) {
    case ozhMiesiace: return IncMonth(dzis, -CoIleZmiana());
    case ozhTygodnie: return {dzis.Dni - 7 * CoIleZmiana()};
    case ozhDni: return {dzis.Dni - CoIleZmiana()};
    default: return dzis;
    }
}

void TOpcjeHaselUzyt::UstawDefOpcje() {
    TOpcjeHasel::UstawDefOpcje();
    SetMinIleZnakow(8);
    SetMinIleMalych(1);
    SetMinIleDuzych(1);
    SetMinIleCyfr(1);
    SetMaxPowtZnakow(3);
    SetMinRozneHasla(8);
    SetPoIluBlokada(3);
    SetIleMinBlokada(20);
}

bool TOpcjeHaselUzyt::OpcjePoprawne(QString& bledy) const {
    bledy.clear();
    // Each required character takes a place of its own: 1 + 1 + 2 need a length of at least 4.
    const int wymagane = MinIleDuzych() + MinIleMalych() + MinIleCyfr();
    if (MinIleZnakow() < wymagane)
        bledy = Format(u"\r- min. liczba znaków powinnna wynosić co najmniej %d", {wymagane});
    return bledy.isEmpty();
}

TDateTime TOpcjeHaselUzyt::DajCzasBlokady() const {
    constexpr double minutDoby = 24 * 60;
    // A negative number counts as zero. The divisor is a double, so 20 minutes give about 0.0139
    // of a day, and 3000 minutes simply pass 2 days.
    return {std::max<int>(IleMinBlokada(), 0) / minutDoby};
}

bool TOpcjeHaselUzyt::BlokadaKonta(int ileNieudanych, TDateTime teraz, TDateTime ostatniaNieudana) const {
    // The lock ends at the very minute it runs out: after 20 minutes the comparison is already
    // false.
    return KontrolaHasel() && PoIluBlokada() != 0 && ileNieudanych >= PoIluBlokada()
        && teraz.Dni < ostatniaNieudana.Dni + DajCzasBlokady().Dni;
}

// Its name in older files.
bool TOpcjeHaselUzyt::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(u"TOpcjeKontroliHasel", Qt::CaseInsensitive) == 0
        || TOpcjeHasel::MoznaCzytacDaneTypu(nazwaTypu);
}

// ---- LDAP

void TLDAPKonfiguracja::UstawDefOpcje() {
    SetSSL(true);  // passwords travel on this connection
    SetNazwaIDUzyt(u"cn="_s);
}

bool TLDAPKonfiguracja::OpcjePoprawne(QString& bledy) const {
    // Old messages must go first, because the result depends on the text being empty. An empty
    // prefix fails too, so the defaults alone do not pass: they set no PrefixBaseDN.
    bledy.clear();
    if (!NazwaIDUzyt().contains(u'=')) bledy += u"\rBłędny prefiks użytkownika. Przykład: cn=";
    if (!PrefixBaseDN().contains(u'=')) bledy += u"\rBłędny prefiks bazowy. Przykład: dc=firma,dc=pl";
    return bledy.isEmpty();
}

// ---- Limits

void TOpcjeWydajnosci::UstawDomyslne() {
    // A stored 0 is a value and stays; 20 comes in only where the limit is on and its number was
    // never set.
    if (CzyOgraniczycIlosc() && !GetMaWartosc(nrOgraniczDoIlosci)) SetOgraniczDoIlosci(20);
    if (!GetMaWartosc(nrCzyOgraniczycIlosc)) SetCzyOgraniczycIlosc(false);
    if (!GetMaWartosc(nrWylaczSzybkiFiltr)) SetWylaczSzybkiFiltr(false);
}
