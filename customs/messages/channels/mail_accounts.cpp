/*
 * Checks, describes, compares, enciphers and selects mail accounts, and spaces out the sendings of
 * a server. Secrets are enciphered in place by SzyfrujDane; DeszyfrujDane tries the keys on a
 * clone and copies the clear fields back after full success. The helpers between them choose the
 * fields and the order of keys by whether the account is shared. The list applies both to its
 * accounts, merges the results into one, and finds the account to send from.
 */
#include "customs/messages/channels/mail_accounts.h"
#include "base/core/user_port.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/text/dates.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/channels/secrets.h"
#include "services/interfaces/shared_settings.h"
#include <thread>

KLASA_DEF(TKonfSerweraEmail);
KLASA_DEF(TKonfEmail);
LISTA_DEF(TListaKonfEmail);
KLASA_DEF(TKonfEmaili);

// ---- A server

QString TKonfSerweraEmail::OpisTekstowy() const {
    if (FlagiKonfSerwera() == 0) return TObiektITS::OpisTekstowy();
    return OpisTekstowyOprocz({nrFlagiKonfSerwera}) + WybierzTekst(PolaczenieSSL(), u"; Połączenie SSL"_s)
        + WybierzTekst(ZalacznikiQuotedPrint(), u"; załączniki w trybie tekstowym"_s);
}

quint32 TKonfSerweraEmail::IleCzekac(quint32 teraz) const {
    constexpr quint32 zaDlugo = 30'000;
    const TBlokada blokada(*this);
    // Times are milliseconds cut to 32 bits, so the clock can wrap round; a current time not after
    // the last sending means no wait and keeps the subtraction from wrapping. With the last
    // sending at 10000 and a gap of 5000, a call at 12000 gives 3000.
    if (teraz <= CzasOstWysyl() || teraz - CzasOstWysyl() >= OdstepWysyl()) return 0;
    const quint32 reszta = OdstepWysyl() - (teraz - CzasOstWysyl());
    return reszta < zaDlugo ? reszta : 0;
}

void TKonfSerweraEmail::OpoznijJesliTrzeba() {
    std::this_thread::sleep_for(std::chrono::milliseconds(IleCzekac(quint32(DajCzasMs64()))));
    // The clock is read again after the sleep, so the next gap counts from the end of this wait.
    SetCzasOstWysyl(quint32(DajCzasMs64()));
}

void TKonfSerweraEmail::UstalMaxRozmiar(qint64 maxRozmiar) {
    const TBlokada blokada(*this);
    // Zero means that no limit is set yet. Starting from 0, the values 10, 5 and 8 leave 10, 5 and
    // 5.
    if (maxRozmiar > 0 && (MaxRozmiar() == 0 || MaxRozmiar() > maxRozmiar)) SetMaxRozmiar(maxRozmiar);
}

// ---- An account

bool TKonfEmail::DaneKompletne(QString& opis) const {
    const TBlokada blokada(*this);
    opis.clear();
    const auto brakuje = [&](bool brak, const QString& czego) {
        if (brak) opis = PolaczZSeparatorem(opis, u" - "_s + czego, u"\r");
    };
    // The return address is required in either case. With OAuth the authorisation code replaces
    // the password, whatever zHaslem says; a login taken from the program needs no password here.
    const auto sprawdzLogowanie = [&](bool zHaslem) {
        brakuje(JestPusty(AdresEmail()), u"adres zwrotny"_s);
        if (UzytoOAuth20())
            brakuje(JestPusty(LubPusty(OAuthLubNic()).KodAutoryzacyjny()), u"autoryzacja"_s);
        else
            brakuje(zHaslem && !AutoryzLoginemProg() && JestPusty(Haslo()), u"hasło do konta pocztowego"_s);
    };
    const TKonfiguracjaProgPocztowy& program = LubPusty(KonfOOMiExchangeLubNic());
    QString blad;
    switch (Protokol()) {
    case rskSerwery:
        brakuje(JestPusty(Login()), u"login"_s);
        // LubPusty puts an empty object in place of an absent server, so a missing server is
        // listed as a missing address and port.
        brakuje(JestPusty(LubPusty(SerwerWychLubNic()).Adres()), u"adres serwera"_s);
        brakuje(LubPusty(SerwerWychLubNic()).Port() == 0, u"numer portu serwera"_s);
        sprawdzLogowanie(Uwierzytelnianie());
        break;
    case rskExchange:
        brakuje(JestPusty(Login()), u"login"_s);
        sprawdzLogowanie(LubPusty(program.KonfigExchangeLubNic()).SSL());
        program.KonfiguracjaExchangePoprawna(blad);
        break;
    case rskOutlook: program.KonfiguracjaOOMPoprawna(blad); break;
    default: ZglosBlad(u"błędny typ skrzynki pocztowej"_s);
    }
    // The checks of the mail program report through blad, not through a result used here; its text
    // becomes one more line of the list.
    brakuje(!blad.isEmpty(), blad);
    return opis.isEmpty();
}

bool TKonfEmail::KompletDanychWysylka(bool powiadamiaj) const {
    QString opis;
    const bool kompletne = DaneKompletne(opis);
    if (!kompletne && powiadamiaj)
        PortUzytkownika().PokazKomunikat({},
            u"Niekompletna konfiguracja konta pocztowego,\r\nnastępujące dane wymagają uzupełnienia:\r\n"_s + opis,
            rkOstrzezenie);
    return kompletne;
}

// Paths of the secrets, with dots leading into subobjects. Both the starred description and
// UsunDaneWrazliwe go by this list, so a new secret field must be added here or it will be shown
// in clear and survive the removal.
constexpr QStringView Sekrety[] = {u"Haslo", u"OAuth.KluczTajny", u"OAuth.KodAutoryzacyjny", u"OAuth.KodOdswiezenia",
    u"KonfOOMiExchange.Haslo", u"KonfOOMiExchange.KonfigExchange.Haslo"};

QString TKonfEmail::OpisTekstowyWyswietl() const {
    // The stars are written into a clone, so the account keeps its real secrets.
    const auto kopia = Klonuj(*this);
    for (const QStringView sekret : Sekrety)
        if (!kopia->GetTekstowoWgSciezki(sekret).isEmpty()) kopia->SetTekstowoWgSciezki(sekret, u"********"_s);
    if (!kopia->GetMaWartosc(nrHaslo)) return kopia->OpisTekstowy();

    // These words are read from the bits of FlagiKonta, so they must be gathered before that field
    // is cleared below.
    const QString flagi = WybierzTekst(kopia->UwzglednijPrzySynchr(), u"; uwzględnij przy synchronizacji"_s)
        + WybierzTekst(kopia->Uwierzytelnianie(), u"; uwierzytelnianie"_s)
        + WybierzTekst(kopia->UzyjEHLO(), u"; typ EHLO"_s);
    if (kopia->FlagiKonta() != 0) kopia->SetMaWartosc(nrFlagiKonta, false);
    return kopia->OpisTekstowy() + flagi + u"; SMTP: "_s + LubPusty(kopia->SerwerWychLubNic()).OpisTekstowy();
}

void TKonfEmail::UsunDaneWrazliwe() {
    for (const QStringView sekret : Sekrety)
        ZerujPole(sekret);
}

bool TKonfEmail::ToSamoKonto(const TKonfEmail& konto) const {
    const TBlokada blokada(*this, konto);
    const auto tenSam = [](const TKonfSerweraEmail* jeden, const TKonfSerweraEmail* drugi) {
        return LubPusty(jeden).Adres() == LubPusty(drugi).Adres()
            && LubPusty(jeden).TypSerwera() == LubPusty(drugi).TypSerwera();
    };
    // The address must agree, and one of the two servers by address and type. Absent servers
    // compare as empty ones, so two accounts that both lack one agree on it.
    return AdresEmail() == konto.AdresEmail()
        && (tenSam(SerwerPrzychLubNic(), konto.SerwerPrzychLubNic())
            || tenSam(SerwerWychLubNic(), konto.SerwerWychLubNic()));
}

// ---- Its secrets

static QByteArray KluczKontWspolnych() { return DajKluczInstalacji(u"KontaWspolne"_s); }

// Enciphering and deciphering both take their fields from here, so a caller must pass the same
// bezLoginu to both.
static std::vector<int> PolaSzyfrowane(const TKonfEmail& konto, bool bezLoginu) {
    if (bezLoginu || konto.Wspolne()) return {TKonfEmail::nrHaslo};
    return {TKonfEmail::nrHaslo, TKonfEmail::nrLogin};
}

void TKonfEmail::SzyfrujDane(const QString& hasloKontekstu, bool bezLoginu) {
    const TBlokada blokada(*this);
    // The fields must be clear on entry: HasloZaszyfrowano is set below but not consulted.
    const QByteArray klucz = Wspolne() ? KluczKontWspolnych() : StringNaPolskiAnsi(hasloKontekstu);
    for (const int nrPola : PolaSzyfrowane(*this, bezLoginu))
        if (GetMaWartosc(nrPola)) SetTekstowo(nrPola, SzyfrujSekret(GetTekstowo(nrPola), klucz));
    SetHasloZaszyfrowano(true);
    if (GetMaWartosc(nrOAuth)) OAuth().SzyfrujDane();
}

static bool DeszyfrujKluczem(TKonfEmail& konto, const QByteArray& klucz, bool bezLoginu) {
    // Stops at the first field that fails, when an earlier one may already be clear; that is why
    // DeszyfrujDane hands over a clone.
    for (const int nrPola : PolaSzyfrowane(konto, bezLoginu)) {
        try {
            if (konto.GetMaWartosc(nrPola))
                konto.SetTekstowo(nrPola, DeszyfrujSekret(konto.GetTekstowo(nrPola), klucz));
        } catch (const EDecipherError& blad) {
            const TRef<IUstawWspolne> ustawienia = JadroKlas().DajInterfejs<IUstawWspolne>();
            // The report is shown if there are no shared settings to ask, or if this one is "T".
            const bool pokaz =
                !ustawienia || ustawienia->GetUstawWspolne(u"PoZmianieHaslaKontekstuUstawWspolKontEmail"_s) == u"T";
            ZapiszWyjatekFmt(u"Błąd deszyfrowania danych pola: %s.%s:\r%s",
                {konto.Klasa().Nazwa(), konto.NazwaPolaNr(nrPola), blad.Message}, pokaz);
            return false;
        }
    }
    return true;
}

// A shared account has one enciphered field, so a wrong key leaves it ready for the next.
static TWynikDeszyfrowania DeszyfrujLogowanie(TKonfEmail& konto, const QByteArray& kluczKontekstu, bool bezLoginu) {
    if (!konto.Wspolne()) return DeszyfrujKluczem(konto, kluczKontekstu, bezLoginu) ? wdBiezacymKluczem : wdNieudane;
    // The password is still clear, so there is nothing to decipher, but the account should be
    // saved again.
    if (!konto.HasloZaszyfrowano()) return wdZapiszPonownie;
    if (DeszyfrujKluczem(konto, KluczKontWspolnych(), bezLoginu)) return wdBiezacymKluczem;
    if (DeszyfrujKluczem(konto, kluczKontekstu, bezLoginu)) return wdZapiszPonownie;
    // The older keys come last. One equal to the context's key is skipped, as it has just failed.
    for (const QString& nazwa : {u"KontaWspolneDawny1"_s, u"KontaWspolneDawny2"_s}) {
        const QByteArray dawny = DajKluczInstalacji(nazwa);
        if (dawny != kluczKontekstu && DeszyfrujKluczem(konto, dawny, bezLoginu)) return wdZapiszPonownie;
    }
    return wdNieudane;
}

// Works on a copy: an account that is half clear would be ruined by the next saving. The reports also go to the host,
// so no lock may be held meanwhile.
TWynikDeszyfrowania TKonfEmail::DeszyfrujDane(const QString& hasloKontekstu, bool bezLoginu) {
    const auto jawne = Klonuj(*this);
    const TWynikDeszyfrowania wynik = DeszyfrujLogowanie(*jawne, StringNaPolskiAnsi(hasloKontekstu), bezLoginu);
    // The codes of OAuth must succeed too; otherwise the clone is dropped, even if the login is
    // already clear.
    if (wynik == wdNieudane || (jawne->GetMaWartosc(nrOAuth) && !jawne->OAuth().DeszyfrujDane())) return wdNieudane;
    KopiujDanePol(*jawne, {nrLogin, nrHaslo, nrOAuth});
    return wynik;
}

// ---- A list of accounts

bool TListaKonfEmail::UstalKontoDoWysylki(
    int& nrKonta, bool& przezAdresyEmail, const TStringList* wysPrzezAdresyEmail) const {
    const TBlokada blokada(*this);
    przezAdresyEmail = wysPrzezAdresyEmail && wysPrzezAdresyEmail->Count() > 0;
    if (przezAdresyEmail) {
        nrKonta = -1;
        // The order of the addresses decides, not that of the accounts. If no address has an
        // account the result is false, without falling back on the number that was passed in.
        for (int i = 0; i < wysPrzezAdresyEmail->Count() && nrKonta < 0; ++i)
            if (const TZnalezione konto = JestObiekt({TKonfEmail::nrAdresEmail}, {(*wysPrzezAdresyEmail)[i]}))
                nrKonta = konto.Gdzie;
    } else if (!GetObiekty(nrKonta)) {
        // The given number has no account: with a single account, 3 becomes 0; with two accounts
        // it becomes -1.
        nrKonta = GetIleObiektow() == 1 ? 0 : -1;
    }
    return nrKonta >= 0;
}

void TListaKonfEmail::SzyfrujDane(const QString& hasloKontekstu) {
    for (TKonfEmail& konto : *this)
        konto.SzyfrujDane(hasloKontekstu);
}

TWynikDeszyfrowania TListaKonfEmail::DeszyfrujDane(const QString& hasloKontekstu) {
    TWynikDeszyfrowania wynik = wdBiezacymKluczem;
    for (TKonfEmail& konto : *this) {
        const TWynikDeszyfrowania konta = konto.DeszyfrujDane(hasloKontekstu);
        // A failure must leave at once, since std::max would hide -1 behind 0. Accounts before it
        // are already clear, and those after it are untouched.
        if (konta == wdNieudane) return wdNieudane;
        // One account that needs saving again (1) outweighs those that do not (0); an empty list
        // gives 0.
        wynik = std::max(wynik, konta);
    }
    return wynik;
}
