#include "db/driver/odbc/connection_texts.h"
#include "base/core/number_text.h"
#include "db/driver/odbc/server_entry.h"

namespace {

int OpcjaLiczbowa(const TUstawieniaPolaczenia& ustawienia, const QString& nazwa, int domyslna) {
    const QString tekst = ustawienia.SpecificOptions.value(nazwa);
    return tekst.isEmpty() ? domyslna : StrToInt(tekst);
}

// In braces no value can bring in a further setting. FreeTDS knows no way to escape a closing brace, and the driver
// manager goes on reading settings behind one.
QString Wpis(QStringView nazwa, const QString& wartosc) {
    const QString zaKlamra = wartosc.section(u'}', 1);
    if (wartosc.contains(u'\0') || zaKlamra.contains(u';') || zaKlamra.contains(u'='))
        throw EBladSterownika(0, u"ustawienie połączenia %1 zawiera znaki, których nie można przekazać"_s.arg(nazwa));
    return u"%1={%2};"_s.arg(nazwa, wartosc);
}

QString WpisyLoginu(const TUstawieniaPolaczenia& ustawienia) {
    if (ustawienia.SpecificOptions.value(u"Authentication"_s) == u"auWindows") return u"Trusted_Connection=Yes;"_s;
    return Wpis(u"UID", ustawienia.Username) + Wpis(u"PWD", ustawienia.Password);
}

}  // namespace

// With the code page of the database as the client's own, the bytes of 8-bit columns pass untouched.
QString LancuchFreeTDS(const TUstawieniaPolaczenia& ustawienia) {
    const QString baza = ustawienia.Database.isEmpty() ? QString() : Wpis(u"Database", ustawienia.Database);
    return u"Driver=FreeTDS;TDS_Version=7.4;ClientCharset=CP1250;APP=QVPlugZorvanMS;"_s
        + Wpis(u"Servername", DajNazweWpisuSerwera(OpisSerwera(ustawienia))) + baza + WpisyLoginu(ustawienia);
}

int SekundyNaPolaczenie(const TUstawieniaPolaczenia& ustawienia) {
    return OpcjaLiczbowa(ustawienia, u"ConnectionTimeout"_s, 30);
}

int SekundyNaOdpowiedz(const TUstawieniaPolaczenia& ustawienia) {
    return OpcjaLiczbowa(ustawienia, u"QueryTimeout"_s, 60);
}

// Whatever the server, the login or the driver's own file prefer: large values are not cut, rows are counted, a failed
// statement is undone alone, none opens a transaction by itself, and January is the month both of '01/02/2024' and of
// '2024-01-02', to which the driver strips {d '2024-01-02'}.
QString TekstUstawienSesji(const TUstawieniaPolaczenia& ustawienia) {
    return u"SET TEXTSIZE 2147483647; SET NOCOUNT OFF; SET XACT_ABORT OFF; SET IMPLICIT_TRANSACTIONS OFF; "
           u"SET DATEFORMAT mdy; SET LOCK_TIMEOUT %1"_s.arg(OpcjaLiczbowa(ustawienia, u"LockTimeout"_s, -1));
}
