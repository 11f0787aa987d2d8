#include "db/login/client_driver.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "base/system/files.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/system_version.h"
#include "base/system/version_info.h"
#include "db/login/mssql_options.h"
#include "services/work_mode.h"
#include <QFile>

namespace {

constexpr QStringView UwagaORestarcie = u"UWAGA! Po instalacji może być wymagane ponowne uruchomienie systemu Windows.";

struct TSterownik {
    QStringView Plik, Licencja, Brak, Pytanie, Pobieranie, NiePobrano, Instalowanie, NieZainstalowano, Zainstalowano;
};

constexpr TSterownik Sterowniki[] = {
    {u"sqlncli", u"IACCEPTSQLNCLILICENSETERMS",
        u"Nie znaleziono Microsoft SQL Server Native Client,\rktóry jest wymagany do uruchomienia programu.",
        u"Czy chcesz pobrać i zainstalować SQL Server Native Client?", u"Pobieranie SQL Server Native Client...",
        u"Nie udało się pobrać SQL Server Native Client.", u"Instalowanie SQL Server Native Client...",
        u"Nie udało się zainstalować SQL Server Native Client z pliku:\r%s.",
        u"Instalacja SQL Server Native Client przebiegła pomyślnie."},
    {u"msoledbsql", u"IACCEPTMSOLEDBSQLLICENSETERMS",
        u"Nie znaleziono sterownika Microsoft OLE DB,\rktóry jest wymagany do uruchomienia programu.",
        u"Czy chcesz pobrać i zainstalować sterownik Microsoft OLE DB?", u"Pobieranie sterownika Microsoft OLE DB...",
        u"Nie udało się pobrać sterownika Microsoft OLE DB.", u"Instalowanie sterownika Microsoft OLE DB...",
        u"Nie udało się zainstalować sterownika Microsoft_OLE DB z pliku:\r%s.",
        u"Instalacja sterownika Microsoft OLE DB przebiegła pomyślnie."},
};

QString ZapytanieOLink(int klient) {
    const TOSVer& system = UstalWersjeSystemu();
    if (klient == kmMSOLEDB) return u"?LinkID="_s + (system.X64 ? u"2129954"_s : u"2131003"_s);
    const QString numer = system.X64 ? u"239648"_s : system.Enum > 10 ? u"239647"_s : u"188400"_s;
    return u"?LinkID="_s + numer + u"&clcid=0x409"_s;
}

// Empty when the log tells of no failure.
QString BladInstalacji(const TSterownik& sterownik, const QString& plik, const QString& plikLogu) {
    const QString log = WczytajPlikCP1250(plikLogu).value_or(QString()).remove(QChar(0));  // it may be in UTF-16
    if (!log.contains(u"installation failed", Qt::CaseInsensitive)) return {};
    if (log.contains(u"in the administrator group", Qt::CaseInsensitive))
        return Format(u"Nie posiadasz uprawnień administratora systemu Windows.\rZamknij program i uruchom go ponownie "
                      "jako administrator systemu Windows\r(kliknij prawym przyciskiem myszy plik:\r%s\r i wybierz z "
                      "menu opcję \"Uruchom jako administrator\").",
            {DajNazwePlikuProgramu()});
    return Format(u"%s\rSpróbuj uruchomić i zainstalować ten plik ręcznie.\r%s",
        {Format(sterownik.NieZainstalowano, {plik}), UwagaORestarcie});
}

bool Zainstaluj(int klient, const QString& plik, const QString& plikLogu, QString& blad) {
    const TSterownik& sterownik = Sterowniki[klient];
    const auto instalator = JadroKlas().DajInterfejs<IDriverInstaller>();
    const QString bladPobrania = instalator
        ? instalator->Pobierz(sterownik.Pobieranie.toString(), ZapytanieOLink(klient), plik)
        : u"Instalacja sterownika nie jest dostępna w tym systemie."_s;
    if (!bladPobrania.isEmpty()) {
        if (bladPobrania != u"przerwano pobieranie")
            blad = Format(u"%s\r%s\rSkontaktuj się z Velmor Software.", {sterownik.NiePobrano, bladPobrania});
        return false;
    }

    const TPostep postep(sterownik.Instalowanie.toString());
    const QString bladStartu =
        instalator->Uruchom(Format(u"msiexec /i \"%s\" %s=YES /qn /log \"%s\"", {plik, sterownik.Licencja, plikLogu}));
    if (!bladStartu.isEmpty()) {
        blad += Format(u"\rTreść błędu:\r%s", {bladStartu});
        return false;
    }
    const QString bladInstalacji = BladInstalacji(sterownik, plik, plikLogu);
    if (!bladInstalacji.isEmpty()) blad = bladInstalacji;
    return bladInstalacji.isEmpty();
}

}  // namespace

bool ZaproponujSterownikMS(int klient, QString& blad, const std::function<bool()>& polacz) {
    constexpr int FlagiPodpowiedzi = 0x31000000;
    if (klient < kmNativeClient || klient > kmMSOLEDB) ZglosBladFmt(u"Nieobsługiwany klient SQL Server: %d", {klient});
    const TSterownik& sterownik = Sterowniki[klient];
    blad = sterownik.Brak.toString();
    if (TrybPracyAplikacji() == TrybCichy || !JestWatekGlowny()) return false;

    QString pytanie = Format(u"%s\r\r%s", {blad, sterownik.Pytanie});
    if (klient == kmMSOLEDB) pytanie += Format(u"\r\r%s", {UwagaORestarcie});
    if (PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie}, odpNie) != odpTak) return false;

    const QString nazwa = DajKatalogTymczasowyProcesu() + sterownik.Plik.toString();
    const QString plik = nazwa + u".msi"_s, plikLogu = nazwa + u".log"_s;
    if (!Zainstaluj(klient, plik, plikLogu, blad) || !polacz()) return false;
    QFile::remove(plik);
    QFile::remove(plikLogu);
    PokazPodpowiedz({.Tekst = sterownik.Zainstalowano.toString(),
        .MaxSzerOkna = 400,
        .Flagi = FlagiPodpowiedzi,
        .MaxCzasWSek = 10,
        .PozX = -2,
        .PozY = -2});
    return true;
}
