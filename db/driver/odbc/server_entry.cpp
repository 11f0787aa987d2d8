#include "db/driver/odbc/server_entry.h"
#include "base/core/number_text.h"
#include "base/system/start_parameters.h"
#include <QFile>
#include <sys/mman.h>
#include <unistd.h>

constexpr QStringView ParametrCertyfikatow = u"SQLCertyfikaty";
constexpr QStringView ParametrBezSprawdzania = u"SQLBezSprawdzaniaCertyfikatu";
constexpr QStringView ParametrBezSzyfrowania = u"SQLBezSzyfrowania";
constexpr int ZwyklyPort = 1433;

// A line break would bring in a further setting, and the two signs begin a comment.
static QString Wiersz(QStringView nazwa, const QString& wartosc) {
    constexpr qsizetype Najdluzsza = 220;  // FreeTDS takes what follows 255 bytes for a new line
    const auto zabroniony = [](QChar znak) { return znak < u' ' || znak == u';' || znak == u'#'; };
    if (std::ranges::any_of(wartosc, zabroniony) || wartosc.toUtf8().size() > Najdluzsza)
        throw EBladSterownika(
            0, Format(u"ustawienie połączenia %s zawiera znaki, których nie można przekazać", {nazwa}));
    return Format(u"%s = %s\n", {nazwa, wartosc});
}

// host, host\instance, host,port. The instance only serves to find the port, so a given port goes before it.
static QString WierszeAdresu(const TUstawieniaPolaczenia& ustawienia) {
    const QString adres = ustawienia.Server.section(u',', 0, 0), portAdresu = ustawienia.Server.section(u',', 1);
    const int port = portAdresu.isEmpty() ? ustawienia.Port : StrToInt(portAdresu.trimmed());
    const QString instancja = adres.section(u'\\', 1).trimmed();
    QString host = adres.section(u'\\', 0, 0).trimmed();
    if (host.isEmpty() || host == u"." || host.compare(u"(local)", Qt::CaseInsensitive) == 0) host = u"localhost"_s;

    if (port == 0 && !instancja.isEmpty()) return Wiersz(u"host", host) + Wiersz(u"instance", instancja);
    return Wiersz(u"host", host) + Wiersz(u"port", QString::number(port == 0 ? ZwyklyPort : port));
}

static QString WierszeOchrony() {
    if (JestParametrProgramu(ParametrBezSzyfrowania)) return u"encryption = off\n"_s;
    const QString szyfrowanie = u"encryption = require\n"_s;
    if (JestParametrProgramu(ParametrBezSprawdzania)) return szyfrowanie + u"ca file = \n"_s;
    const QString certyfikaty = DajWartoscParametru(ParametrCertyfikatow).value_or(QString());
    return szyfrowanie + Wiersz(u"ca file", certyfikaty.isEmpty() ? u"system"_s : certyfikaty)
        + u"check certificate hostname = yes\n"_s;
}

QString OpisSerwera(const TUstawieniaPolaczenia& ustawienia) { return WierszeAdresu(ustawienia) + WierszeOchrony(); }

namespace {

class TPlikWpisow {
public:
    // The application may have named a file of its own, whose entries stay within its reach.
    TPlikWpisow() {
        constexpr const char* Zmienna = "FREETDSCONF";
        QFile dotychczasowy(qEnvironmentVariable(Zmienna));
        const bool jest = qEnvironmentVariableIsSet(Zmienna) && dotychczasowy.open(QFile::ReadOnly);
        Dopisz((jest ? dotychczasowy.readAll() : QByteArray()) + '\n');
        qputenv(Zmienna, Format(u"/proc/%d/fd/%d", {int(getpid()), FPlik}).toLatin1());
    }

    QString Nazwa(const QString& opis) {
        const std::lock_guard blokada(FZamek);
        if (const auto znany = FNazwy.find(opis); znany != FNazwy.end()) return znany->second;
        QString nazwa = u"qvplug"_s + QString::number(FNazwy.size());
        Dopisz(Format(u"[%s]\n%s", {nazwa, opis}).toUtf8());
        FNazwy.emplace(opis, nazwa);
        return nazwa;
    }

private:
    void Dopisz(const QByteArray& tekst) const {
        if (write(FPlik, tekst.constData(), tekst.size()) != tekst.size())
            throw EBladSterownika(0, u"nie można zapisać ustawień połączenia: "_s + qt_error_string(errno));
    }

    const int FPlik = memfd_create("freetds.conf", MFD_CLOEXEC);
    std::mutex FZamek;
    std::map<QString, QString> FNazwy;
};

}  // namespace

QString DajNazweWpisuSerwera(const QString& opis) {
    static TPlikWpisow plik;
    return plik.Nazwa(opis);
}

QString RadaOSzyfrowaniu() {
    if (JestParametrProgramu(ParametrBezSzyfrowania)) return {};
    return Format(u"\nPołączenie musi być szyfrowane, a serwer musi mieć zaufany certyfikat na swoją nazwę. "
                  u"Parametr -(%s)plik wskazuje własny urząd certyfikacji; dla starego serwera -%s wyłącza "
                  u"sprawdzanie certyfikatu, a -%s szyfrowanie.",
        {ParametrCertyfikatow, ParametrBezSprawdzania, ParametrBezSzyfrowania});
}
