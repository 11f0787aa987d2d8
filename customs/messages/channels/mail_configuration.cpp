/*
 * Joins a user's private accounts and the shared ones into one list, and picks from it the account
 * for a transmission. AktualizujKontaEmail builds the list with the private accounts first, so the
 * number of a shared account is shifted by the count of private ones; UstawKonta undoes that
 * shift, changes a set and has the list built again. DajParZOpcjiProgramu then fills this
 * configuration's own account from the matching one of a user's configuration, for receiving or
 * for sending.
 */
#include "customs/messages/channels/mail_configuration.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"

KLASA_DEF(TAdresEmailSysCel);
KLASA_DEF(TAdresyEmailSysCel);
KLASA_DEF(TTrybPracySystemu);
LISTA_DEF(TTrybyPracySystemow);
KLASA_DEF(TKonfNCTS, WLASCIWOSC(CzyOdbieranieWTle));

void TAdresEmailSysCel::Inicjuj(const QString& email, const QString& defEmail) {
    SetAdresEmail(email);
    // An address equal to the default is kept in the field but not marked for use.
    SetUzywajAdresEmail(!email.isEmpty() && email != defEmail);
}

QString TAdresEmailSysCel::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Własny adres e-mail"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TAdresyEmailSysCel::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Własne adresy e-mail do systemów celnych"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

// ---- Joining the accounts

void TKonfNCTS::DolaczKonta(TKonfEmaili& zestaw) {
    // Zero stands for no checking in the background. The interval is written into the accounts of
    // the set itself before they are added, so the joined list receives it too.
    const int coIle = zestaw.SprawdzajNCTSWTle() ? zestaw.CoIleSprawdzajNCTS() : 0;
    for (TKonfEmail& konto : zestaw.KontaEmail())
        coIle > 0 ? konto.SetCoIleSprawdzaj(coIle) : konto.SetMaWartosc(TKonfEmail::nrCoIleSprawdzaj, false);
    KontaEmail().DopiszDane(zestaw.KontaEmail());
}

void TKonfNCTS::AktualizujKontaEmail(TKonfEmaili& kontaEmailWsp) {
    const TBlokada blokada(*this, kontaEmailWsp);
    TKonfEmaili& prywatne = KontaEmailPryw();
    TKonfEmaili& wspolne = kontaEmailWsp;
    if (!GetMaWartosc(nrUzyjKontaPryw)) SetUzyjKontaPryw(!UzyjKontaWsp());
    const bool zPrywatnymi = UzyjKontaPryw(), zeWspolnymi = UzyjKontaWsp();

    // Emptied first, so that a repeated call does not double the accounts.
    KontaEmail().ZerujDane();
    if (zPrywatnymi) DolaczKonta(prywatne);
    const int ilePrywatnych = KontaEmail().GetIleObiektow();
    if (zeWspolnymi) {
        // Marked before joining: IleKontPryw and UstawKonta tell the two kinds apart in the joined
        // list by this field.
        for (TKonfEmail& konto : wspolne.KontaEmail())
            konto.SetWspolne(true);
        DolaczKonta(wspolne);
    }

    // The private choice wins when private accounts are in use, or when neither set is. A shared
    // number moves up by the private accounts before it: with 2 of them, shared account 1 becomes
    // 3.
    if ((zPrywatnymi || !zeWspolnymi) && prywatne.GetMaWartosc(TKonfEmaili::nrNrKontaDoWysylki))
        SetNrKontaDoWysylki(prywatne.NrKontaDoWysylki());
    else if (wspolne.GetMaWartosc(TKonfEmaili::nrNrKontaDoWysylki))
        SetNrKontaDoWysylki(quint8(wspolne.NrKontaDoWysylki() + ilePrywatnych));
    else
        SetMaWartosc(nrNrKontaDoWysylki, false);

    // A flag is on if a set in use has it on. The result is written back to both sets, so a set
    // not in use loses its own value.
    const auto uzgodnijFlage = [&](int nrWlasnej, int nrWZestawie) {
        const bool flaga = (zeWspolnymi && wspolne.Czytaj<TPoleBoolean>(nrWZestawie))
            || (zPrywatnymi && prywatne.Czytaj<TPoleBoolean>(nrWZestawie));
        Pisz<TPoleBoolean>(nrWlasnej, flaga);
        wspolne.WpiszTrueLubZeruj(nrWZestawie, flaga);
        prywatne.WpiszTrueLubZeruj(nrWZestawie, flaga);
    };
    uzgodnijFlage(nrUzyjZewnKontaWys, TKonfEmaili::nrUzyjZewnKontaWys);
    uzgodnijFlage(nrUzyjZewnKonta, TKonfEmaili::nrUzyjZewnKonta);
    for (const TListaKonfEmail* konta : {&KontaEmail(), &prywatne.KontaEmail(), &wspolne.KontaEmail()}) {
        for (TKonfEmail& konto : *konta)
            konto.WpiszTrueLubZeruj(TKonfEmail::nrUzyjZewnKonta, UzyjZewnKonta());
    }
    if (!UzyjZewnKonta()) return;

    // CzyOdbieranieWTle reads the interval from the private set when an external account is used,
    // so the shared settings have to be there.
    if (zeWspolnymi && !zPrywatnymi)
        prywatne.KopiujDanePol(wspolne, {TKonfEmaili::nrSprawdzajNCTSWTle, TKonfEmaili::nrCoIleSprawdzajNCTS});
    // That method tests just the interval, so switched-off checking must be stored as 0.
    if (!prywatne.SprawdzajNCTSWTle()) prywatne.SetCoIleSprawdzajNCTS(0);
}

void TKonfNCTS::UstawKonta(
    bool wspolne, bool kontoDoWysylki, int nrKonta, TKonfEmaili& kontaEmail, TKonfEmaili& kontaEmailWsp) {
    if (kontoDoWysylki) {
        // Here nrKonta counts in the joined list: with 2 private accounts, 3 becomes number 1 of
        // the shared set.
        kontaEmail.SetNrKontaDoWysylki(quint8(wspolne ? nrKonta - IleKontPryw() : nrKonta));
        if (!wspolne) SetNrKontaDoWysylki(quint8(nrKonta));
    } else {
        const TBlokada blokada(*this, kontaEmail);
        for (TKonfEmail& konto : kontaEmail.KontaEmail()) {
            // Searched from the end, so of several accounts with the same address and kind the
            // last one decides.
            for (const TKonfEmail& wybrane : KontaEmail().OdKonca()) {
                if (wybrane.Wspolne() != wspolne || !TakiSamTekst(wybrane.AdresEmail(), konto.AdresEmail())) continue;
                konto.SetUwzglednijPrzySynchr(wybrane.UwzglednijPrzySynchr());
                break;
            }
        }
    }
    // This comes last because it empties the joined list, from which the loop above and
    // IleKontPryw read.
    AktualizujKontaEmail(kontaEmailWsp);
}

int TKonfNCTS::IleKontPryw() const {
    const TBlokada blokada(*this);
    int ile = 0;
    for (const TKonfEmail& konto : LubPusty(KontaEmailLubNic()))
        ile += !konto.Wspolne();
    return ile;
}

bool TKonfNCTS::CzyOdbieranieWTle() const {
    const TBlokada blokada(*this);
    if (UzyjZewnKonta()) return LubPusty(KontaEmailPrywLubNic()).CoIleSprawdzajNCTS() > 0;
    for (const TKonfEmail& konto : LubPusty(KontaEmailLubNic()))
        if (konto.CoIleSprawdzaj() > 0) return true;
    return false;
}

void TKonfNCTS::UsunDaneWrazliwe() {
    const TBlokada blokada(*this);
    for (const TListaKonfEmail* konta : {&KontaEmail(), &KontaEmailPryw().KontaEmail()}) {
        for (TKonfEmail& konto : *konta)
            konto.UsunDaneWrazliwe();
    }
}

// ---- The account of one transmission

bool TKonfNCTS::UstalKontoDoWysylki(
    int& nrKonta, bool& przezAdresyEmail, const TStringList* wysPrzezAdresyEmail) const {
    const TBlokada blokada(*this);
    // An unset number becomes -1, for which the list takes its single account, if it has just one.
    nrKonta = GetMaWartosc(nrNrKontaDoWysylki) ? NrKontaDoWysylki() : -1;
    return LubPusty(KontaEmailLubNic()).UstalKontoDoWysylki(nrKonta, przezAdresyEmail, wysPrzezAdresyEmail);
}

bool TKonfNCTS::DajParZOpcjiProgramu(bool& przezAdresyEmail, const TKonfNCTS& konfNCTSUzyt, bool odb) {
    const TBlokada blokada(*this, konfNCTSUzyt);
    przezAdresyEmail = false;
    return odb ? WezKontoDoOdbioru(konfNCTSUzyt) : WezKontoDoWysylki(konfNCTSUzyt, przezAdresyEmail);
}

bool TKonfNCTS::WezKontoDoOdbioru(const TKonfNCTS& uzytkownika) {
    TKonfEmail* wlasne = KontaEmail()[0];
    if (!wlasne || !uzytkownika.CzyOdbieranieWTle()) return false;
    const TKonfSerweraEmail& szukany = LubPusty(wlasne->SerwerPrzychLubNic());
    for (const TKonfEmail& konto : LubPusty(uzytkownika.KontaEmailLubNic()).OdKonca()) {
        const TKonfSerweraEmail& serwer = LubPusty(konto.SerwerPrzychLubNic());
        const bool toSamo = konto.Login() == wlasne->Login() && serwer.Adres() == szukany.Adres()
            && serwer.TypSerwera() == szukany.TypSerwera();
        // A match is not enough: the account must also take part in synchronising and have a
        // positive interval. Otherwise the search goes on.
        if (!toSamo || !konto.UwzglednijPrzySynchr() || konto.CoIleSprawdzaj() <= 0) continue;
        // The own outgoing server is left as it was; sending does the reverse and spares the
        // incoming one.
        wlasne->KopiujDaneOprocz(konto, {TKonfEmail::nrSerwerWych});
        SetEmailListowZNCTS(uzytkownika.EmailListowZNCTS());
        return true;
    }
    return false;
}

bool TKonfNCTS::WezKontoDoWysylki(const TKonfNCTS& uzytkownika, bool& przezAdresyEmail) {
    int nrKonta = -1;
    if (!uzytkownika.UstalKontoDoWysylki(nrKonta, przezAdresyEmail, &WysPrzezAdresyEmail().Wartosc)) return false;
    // The successful search above proves that the list exists and that the number is within it.
    const TKonfEmail& wybrane = *(*uzytkownika.KontaEmailLubNic())[nrKonta];
    // An account found by address goes into a new entry, without comparison. Otherwise the first
    // own account must exist and agree in login and outgoing server address.
    TKonfEmail* wlasne = przezAdresyEmail ? &KontaEmail().Dodaj() : KontaEmail()[0];
    if (!wlasne) return false;
    const bool toSamo = wlasne->Login() == wybrane.Login()
        && LubPusty(wlasne->SerwerWychLubNic()).Adres() == LubPusty(wybrane.SerwerWychLubNic()).Adres();
    if (!przezAdresyEmail && !toSamo) return false;
    wlasne->KopiujDaneOprocz(wybrane, {TKonfEmail::nrSerwerPrzych});
    return true;
}
