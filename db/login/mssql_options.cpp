/*
 * Holds the login options of a SQL Server or embedded database and derives from them what the
 * driver needs. Server, database and file are cut out of AdresBazy on every call, so a change of
 * the address reaches them all. Files and the settings store receive the password encrypted, and
 * reading decrypts it. A file with several entries leads to WybierzOpcjeLogow, which settles on
 * one of them.
 */
#include "db/login/mssql_options.h"
#include "base/core/number_text.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/serialization/documents.h"
#include "base/system/folders.h"
#include "base/system/settings_store.h"
#include "base/system/start_parameters.h"
#include "base/text/text_queries.h"
#include "db/driver/connection.h"
#include "db/login/login_windows.h"
#include <QDir>

KLASA_DEF(TOpcjeLogowMSSQL, WLASCIWOSC(NazwaSerwera), WLASCIWOSC(NazwaBazy), WLASCIWOSC(NazwaPliku));
LISTA_DEF(TListaOpcjiLogowMSSQL);
KLASA_DEF(TDaneLogowMSSQL);

namespace {

struct TOpisKlienta {
    QStringView Nazwa;
    int Provider = {};
    QStringView TekstProvidera;
};
// Indexed by TKlientMSSQL, so the order must follow the enum.
constexpr TOpisKlienta Klienci[] = {{u"Native Client", 2, u"prNativeClient"}, {u"MS OLE DB", 5, u"prMSOLEDB"}};

const TOpisKlienta& OpisKlienta(quint8 klient) {
    if (klient > kmMSOLEDB) ZglosBladFmt(u"nieobsługiwany klient: %d", {int(klient)});
    return Klienci[klient];
}

constexpr QStringView WpisHasla = u"Haslo bazy MS";
constexpr QStringView WpisOstatnichOpcji = u"Ostatnie opcje logowania";
// Reading and writing both walk this table; the password has its own steps because it is
// encrypted.
constexpr std::pair<int, QStringView> JawneWpisy[] = {{TOpcjeLogowMSSQL::nrAdresBazy, u"Adres bazy MS"},
    {TOpcjeLogowMSSQL::nrLoginBazy, u"Login bazy MS"}, {TOpcjeLogowMSSQL::nrAutentykacjaWin, u"Autentykacja Windows"},
    {TOpcjeLogowMSSQL::nrKlient, u"Klient MS"}};

// The path may be one of the server's system, whatever ours is.
qsizetype PoczatekNazwyPliku(const QString& sciezka) {
    // A separator that is not found gives -1, so a plain name starts at 0. In D:\Bazy\Clo.mdf the
    // last backslash is at 7 and the name starts at 8.
    return std::max({sciezka.lastIndexOf(u'\\'), sciezka.lastIndexOf(u'/'), sciezka.lastIndexOf(u':')}) + 1;
}

}  // namespace

// ---- The address

QString TOpcjeLogowMSSQL::NazwaSerwera() const {
    const QString adres = AdresBazy();
    return adres.contains(u':') ? adres.section(u':', 0, 0) : QString();
}

// Cuts at the first colon only, so the one of a drive stays: srv:D:\Bazy\Clo.mdf gives
// D:\Bazy\Clo.mdf.
QString TOpcjeLogowMSSQL::CzescBazy() const { return AdresBazy().section(u':', 1); }

QString TOpcjeLogowMSSQL::NazwaBazy() const {
    const QString czesc = CzescBazy();
    const QString plik = czesc.sliced(PoczatekNazwyPliku(czesc));
    // Only the last extension goes: Clo.old.mdf gives Clo.old. Without a dot section would return
    // nothing, hence the check.
    return plik.contains(u'.') ? plik.section(u'.', 0, -2) : plik;
}

QString TOpcjeLogowMSSQL::NazwaPliku() const { return CzescBazy().contains(u'.') ? CzescBazy() : QString(); }

bool TOpcjeLogowMSSQL::JestWbudowana() const { return JestSerweremWbudowanym(NazwaSerwera()); }

QString TOpcjeLogowMSSQL::NazwaBazyDlaSterownika() const {
    return JestWbudowana() ? QDir(DajKatalogDanych()).absoluteFilePath(CzescBazy()) : NazwaBazy();
}

int TOpcjeLogowMSSQL::DajProvidera() const { return OpisKlienta(Klient()).Provider; }
QString TOpcjeLogowMSSQL::DajProvideraJakoString() const { return OpisKlienta(Klient()).TekstProvidera.toString(); }

QString TOpcjeLogowMSSQL::OpisOpcji() const {
    const QString kto = AutentykacjaWin() ? AdresBazy() : Format(u"%s; user = %s", {AdresBazy(), LoginBazy()});
    // An unknown client is shown by its number, so that describing the options does not fail as
    // OpisKlienta does.
    const QString klient = Klient() > kmMSOLEDB ? QString::number(Klient()) : Klienci[Klient()].Nazwa.toString();
    return Format(u"%s (%s)", {kto, klient});
}

QString TOpcjeLogowMSSQL::DajDefKodszyfru() const {
    return QString::fromUtf8(DajKluczInstalacji(u"OpcjeLogowMSSQL"_s));
}

// Collects all complaints instead of stopping at the first. An empty password is let through.
bool TOpcjeLogowMSSQL::OpcjeLogowPoprawne(QString& bledy) const {
    bledy.clear();
    if (JestPusty(NazwaSerwera())) bledy += u"\r- brak nazwy serwera"_s;
    if (JestPusty(NazwaBazy())) bledy += u"\r- brak nazwy bazy"_s;
    if (!AutentykacjaWin() && !JestWbudowana() && JestPusty(LoginBazy())) bledy += u"\rbrak login-u bazy"_s;
    return bledy.isEmpty();
}

bool TOpcjeLogowMSSQL::TenSamLogin(const TOpcjeLogow& inne) const {
    const auto* ms = Jako<TOpcjeLogowMSSQL>(&inne);
    // The base method is named in full: a virtual call would come back here through OpcjeTakieSame
    // and never end.
    return ms && TOpcjeLogowBazy::OpcjeTakieSame(inne) && AutentykacjaWin() == ms->AutentykacjaWin();
}

bool TOpcjeLogowMSSQL::OpcjeTakieSame(const TOpcjeLogow& inne) const {
    return TenSamLogin(inne) && Klient() == JakoLubBlad<TOpcjeLogowMSSQL>(inne).Klient();
}

bool TOpcjeLogowMSSQL::BrakAdresuILoginu() const {
    return AdresBazy().isEmpty() && (AutentykacjaWin() || (LoginBazy().isEmpty() && HasloBazy().isEmpty()));
}

// Acts only on options without address and login. A stored entry called `nazwa` comes first; its
// error is dropped, as the default then serves in its place.
void TOpcjeLogowMSSQL::WyznaczOpcjeLogGdyBrak(const TOpcjeLogow& domyslne, const QString& nazwa, bool komunikaty) {
    if (nazwa.isEmpty() || !BrakAdresuILoginu()) return;
    QString blad;
    WczytajOpcjeONazwie(nazwa, blad, komunikaty);
    if (!BrakAdresuILoginu()) return;

    const auto& wzor = JakoLubBlad<TOpcjeLogowBazy>(domyslne);
    const QString adres = wzor.AdresBazy();
    const qsizetype poczatek = PoczatekNazwyPliku(adres);
    // Server and folder come from the default: srv:D:\Bazy\Clo.mdf and Nowa give
    // srv:D:\Bazy\Nowa.mdf, while srv:Clo gives srv:Nowa. Only a dot after the last separator
    // counts, not one in the server's name.
    SetAdresBazy(adres.first(poczatek) + nazwa + (adres.indexOf(u'.', poczatek) >= 0 ? u".mdf"_s : QString()));
    if (AutentykacjaWin()) return;
    SetLoginBazy(wzor.LoginBazy());
    SetHasloBazy(wzor.HasloBazy());
}

// ---- Files and settings

bool TOpcjeLogowMSSQL::WczytajOpcjeZPliku(const QString& plik, QString& blad, bool, const QString& kluczRejestru) {
    // The outer try also catches what the inner handler throws, so a failed choice ends like a
    // failed read: message in `blad`, fields cleared.
    try {
        try {
            WczytajZPlikuXML(*this, plik);
            SetHasloBazy(DeszyfrujHaslo(HasloBazy()));
        } catch (const EQVObcyTypError& obcy) {
            if (obcy.OdczytanyTyp().compare(u"DaneLogowMSSQL", Qt::CaseInsensitive) != 0) throw;
            WybierzZDanychLogowania(plik, kluczRejestru);
        }
        blad.clear();
        return true;
    } catch (const Exception& wyjatek) {
        blad = wyjatek.Message;
        ZerujDane();
        return false;
    }
}

void TOpcjeLogowMSSQL::WybierzZDanychLogowania(const QString& plik, const QString& kluczRejestru) {
    TDaneLogowMSSQL dane;
    if (QString blad; !dane.WczytajDaneLogowZPliku(plik, blad)) ZglosBlad(blad);
    TListaOpcjiLogowMSSQL& lista = dane.ListaOpcjiLogow();
    if (lista.GetIleObiektow() == 0) return ZerujDane();
    if (lista.GetIleObiektow() == 1) return KopiujDane(*lista[0]);

    if (!kluczRejestru.isEmpty()) SetNazwa(WczytajTekstZRejestru(WpisOstatnichOpcji, kluczRejestru));
    WybierzOpcjeLogow(lista, *this, /*podglad=*/true, /*bezAnulowania=*/true);
    if (kluczRejestru.isEmpty()) return;
    TStringList wpisy;
    wpisy.Add(Format(u"%s=%s", {WpisOstatnichOpcji, Nazwa()}));
    ZapiszTekstyWRejestrze(wpisy, kluczRejestru);
}

void TOpcjeLogowMSSQL::ZapiszOpcjeWPliku(const QString& plik) const {
    // Encrypts in a copy, so that the options in use keep their readable password.
    const auto doZapisu = Klonuj(*this);
    doZapisu->SetHasloBazy(SzyfrujHaslo(HasloBazy()));
    ZapiszWPlikuXML(*doZapisu, plik);
}

void TOpcjeLogowMSSQL::WczytajOpcjeZRejestru(const QString& klucz) {
    const TRegDefaults rejestr(krUzytkownik, klucz);
    for (const auto& [nrPola, wpis] : JawneWpisy)
        WpiszLubZeruj(nrPola, rejestr.ReadString(wpis));
    QString haslo;
    // An unreadable password costs only itself: it becomes empty and the other fields stay.
    WykonajMimoBledow(WpisHasla, [&] { haslo = DeszyfrujHaslo(rejestr.ReadString(WpisHasla)); });
    SetHasloBazy(JestNieodszyfrowane(haslo) ? QString() : haslo);
}

void TOpcjeLogowMSSQL::ZapiszOpcjeWRejestrze(const QString& klucz) const {
    TRegDefaults rejestr(krUzytkownik, klucz);
    for (const auto& [nrPola, wpis] : JawneWpisy)
        rejestr.WriteString(wpis, GetTekstowo(nrPola));
    rejestr.WriteString(WpisHasla, SzyfrujHaslo(HasloBazy()));
}

QString TOpcjeLogowMSSQL::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"OpcjeLogowZrodloMS"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

// Clearing forces nothing: options that were emptied have to stay empty.
void TOpcjeLogowMSSQL::UstawNiepuste(int nrPola, bool niepuste) {
    TPrzodek::UstawNiepuste(nrPola, niepuste);
    const auto przelacznik = niepuste ? DajWartoscParametru(u"MSSQLKlient") : std::nullopt;
    const std::optional<int> numer = przelacznik ? TryStrToInt(*przelacznik) : std::nullopt;
    // No switch, text that is no number and numbers other than 0 and 1 all end here.
    if (numer != 0 && numer != 1) return;
    const TKlientMSSQL wymuszony = numer == 0 ? kmNativeClient : kmMSOLEDB;
    // A Klient without a value is set even if it already reads as the forced one.
    if (!GetMaWartosc(nrKlient) || Klient() != wymuszony) SetKlient(wymuszony);
}

// ---- Lists

TZnalezione TListaOpcjiLogowMSSQL::ZnajdzOpcjeLogow(const TOpcjeLogow& opcje) const {
    return JestObiektWgFun([&](int nr) { return (*this)[nr]->TenSamLogin(opcje); }, {.Kierunek = rwOdPoczatku});
}

TOpcjeLogowMSSQL& TListaOpcjiLogowMSSQL::DodajOpcjeLogowMSSQL(std::unique_ptr<TOpcjeLogowMSSQL> opcje, int gdzie) {
    // The cast needs DodajObiekt to return an object of this list's type, also when `opcje` is
    // null.
    return static_cast<TOpcjeLogowMSSQL&>(DodajObiekt(std::move(opcje), gdzie));
}
