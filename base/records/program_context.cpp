/*
 * Gives a program's context its texts, path aliases, options and encrypted fields, and manages the
 * rights of its user. Rights lie in two places: boolean fields with captions, and PrawaDod, where
 * being listed means being held. DajListePraw merges the two and UstawPrawaWgListy splits them
 * again. The current context is one process-wide pointer, possibly null, that supplies the names
 * of further rights.
 */
#include "base/records/program_context.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/system/folders.h"
#include "base/system/version_info.h"
#include "base/text/text_changes.h"

KLASA_DEF(TKontekstProgBazowy);  // not registered: a base of others
KLASA_DEF(TPrawaUzytBazowe);

// ---- Names

QString TKontekstProgBazowy::NazwaIWersjaProg() const { return NazwaProgramu() + u' ' + DajTekstWersjiModulu(); }

QString TKontekstProgBazowy::DajNazwePlikuCoNowego() const {
    return Format(u"%sCoNowego%s.txt", {DajKatalogDanych(), NazwaProduktu()});
}

QString TKontekstProgBazowy::DajOpisSrodowiska() const {
    const TBlokada blokada(*this);
    const QString baza = GetMaWartosc(nrGdzieBaza) ? GdzieBazaLubNic()->OpisOpcji() : QString();
    return Format(u"Prog: %s\r\nKomp: %s\r\nEXE : %s\r\nPryw: %s\r\nDane: %s\r\nBaza: %s",
        {NazwaIWersjaProg(), Komputer(), KatalogEXE(), KatalogPrywatny(), DajKatalogDanych(), baza});
}

QString TKontekstProgBazowy::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Profil użytkownika"_s : TObiektTS::NazwaEdycjiPolaNr(nrPola);
}

// ---- Aliases

QString TKontekstProgBazowy::DefAliasProduktu() const { return DuzeLitery(u'%' + RdzenNazwyProd() + u'%'); }

// Stored paths may come from another system: what follows the folder takes the folder's delimiter.
QString TKontekstProgBazowy::RozpakujAlias(const QString& alias, const QString& katalog, const QString& sciezka) {
    // Only the first occurrence is replaced, in any case of letters. With the folder /dane,
    // "%katalogdanych%Baza\a.xml" leaves "Baza\a.xml", which becomes "Baza/a.xml", gets a slash in
    // front and ends as "/dane/Baza/a.xml".
    const qsizetype gdzie = sciezka.indexOf(alias, 0, Qt::CaseInsensitive);
    if (gdzie < 0) return sciezka;
    const QChar separator = katalog.contains(u'/') ? u'/' : u'\\';
    QString reszta = sciezka.sliced(gdzie + alias.size()).replace(u'\\', separator);
    if (!reszta.isEmpty() && reszta[0] != separator) reszta.prepend(separator);
    return sciezka.first(gdzie) + katalog + reszta;
}

QString TKontekstProgBazowy::RozpakujAliasy(const QString& sciezka) const {
    // RozpakujAlias puts the delimiter in itself, so the folder must come without its last one.
    const QString katalog = UsunOstatniZnak(u'/', DajKatalogDanych());
    return RozpakujAlias(DefAliasProduktu(), katalog, RozpakujAlias(u"%KATALOGDANYCH%"_s, katalog, sciezka));
}

// ---- Options

bool TKontekstProgBazowy::DajOtworzWszystko() const {
    const TBlokada blokada(*this);
    return NaprawaTablic() || OtworzWszystko() || WersjaTablic() != DajWersjeModulu();
}

TKontekstProgBazowy::TNaprawIWszystko TKontekstProgBazowy::DajNaprawIWszystko() const {
    // Held across both reads, so the pair describes one state. DajOtworzWszystko locks again
    // inside it.
    const TBlokada blokada(*this);
    return {NaprawaTablic(), DajOtworzWszystko()};
}

void TKontekstProgBazowy::UstawBrakujaceOpcjeProgramu() {
    const TBlokada blokada(*this);
    OpcjeWydajnosci().UstawDomyslne();
}

std::vector<TStala> TKontekstProgBazowy::DajPolaDoPorownania() const {
    return {nrKonfArchiwum, nrOpcjeKontroliHasel, nrOpcjeHaslaBazy, nrKonfiguracjaLDAP, nrNazwaBazy, nrOpcjeWydajnosci};
}

// ---- Secrets

void TKontekstProgBazowy::UsunDaneWrazliwe() {
    const TBlokada blokada(*this);
    GdzieBaza().UsunDaneWrazliwe();
    KonfArchiwum().UsunDaneWrazliwe();
}

static QByteArray KluczKontekstu() { return DajKluczInstalacji(u"KontekstProgramu"_s); }

void TKontekstProgBazowy::SzyfrujPole(TObiekt& obiekt, int nrPola) {
    // Nothing here marks the field as encrypted, so calls must be paired: a second one would
    // encrypt the ciphertext.
    obiekt.SetTekstowoWide(nrPola, SzyfrujTekst(obiekt.GetTekstowoWide(nrPola), KluczKontekstu()));
}

void TKontekstProgBazowy::DeszyfrujPole(TObiekt& obiekt, int nrPola) {
    obiekt.SetTekstowoWide(nrPola, DeszyfrujTekst(obiekt.GetTekstowoWide(nrPola), KluczKontekstu()));
}

// ---- Rights

static std::atomic<TKontekstProgBazowy*> KontekstProgramu = nullptr;

void UstawKontekstProgramu(TKontekstProgBazowy* kontekst) { KontekstProgramu = kontekst; }
TKontekstProgBazowy* TPrawaUzytBazowe::DajKontekstProgramu() { return KontekstProgramu; }

void TPrawaUzytBazowe::UstawDefPrawa() {
    const TBlokada blokada(*this);
    // Takes away five of the eight rights that are fields. The other three keep their values
    // unless an override of UstawDefGdyBrak sets them.
    for (const int nrPola : {nrprwNadawaniaPraw, nrprwKonfiguracji, nrprwArchiwizacja, nrprwLDAP, nrprwKonfigModDod})
        Pisz<TPoleBoolean>(nrPola, false);
    UstawDefGdyBrak();
}

bool TPrawaUzytBazowe::GetPrawoONazwie(const QString& nazwa) const {
    const TBlokada blokada(*this);
    // Field names are tried first, where a true boolean reads as "T", then PrawaDod, and captions
    // last.
    if (const int nrPola = NrPolaONazwie(nazwa); nrPola >= 0) return GetTekstowo(nrPola) == u"T";
    if (PrawaDodLubNic() && PrawaDodLubNic()->Wartosc.IndexOf(nazwa) >= 0) return true;
    TStringList prawa;
    DodajPrawaPol(prawa);
    const int nr = prawa.IndexOf(nazwa);
    return nr >= 0 && prawa.Objects(nr);
}

static void DodajGdyBrak(TStringList& lista, const QString& prawo, TObiektLinii nadane) {
    // The first entry wins, mark included, so callers add held rights before merely known ones.
    if (lista.IndexOf(prawo) < 0) lista.AddObject(prawo, nadane);
}

static void DodajGdyBrak(TStringList& lista, const TPoleStrList* prawa, bool nadane) {
    if (!prawa) return;
    for (const QString& prawo : prawa->Wartosc)
        DodajGdyBrak(lista, prawo, nadane);
}

// Whether it was there.
static bool UsunPrawo(TStringList& lista, const QString& prawo) {
    const int ile = lista.Count();
    // Looks anew after each deletion, as the indexes shift and a name may be there twice.
    for (int nr = lista.IndexOf(prawo); nr >= 0; nr = lista.IndexOf(prawo))
        lista.Delete(nr);
    return lista.Count() < ile;
}

void TPrawaUzytBazowe::SetPrawoONazwie(const QString& nazwa, bool nadane) {
    const TBlokada blokada(*this);
    if (NrPolaONazwie(nazwa) >= 0) return;
    if (nadane)
        DodajGdyBrak(PrawaDod().Wartosc, nazwa, {});
    else
        UsunPrawo(PrawaDod().Wartosc, nazwa);
}

void TPrawaUzytBazowe::DodajPrawaPol(TStringList& lista) const {
    // Relies on nrPrawaDod, 8, following right after the boolean fields 0 to 7.
    for (int nrPola = 0; nrPola < nrPrawaDod; ++nrPola)
        DodajGdyBrak(lista, NazwaEdycjiPolaNr(nrPola), Czytaj<TPoleBoolean>(nrPola));
}

void TPrawaUzytBazowe::DajListePraw(TStringList& lista) const {
    const TKontekstProgBazowy* kontekst = DajKontekstProgramu();
    // Both objects are read below, so both are locked; without a context this one fills both
    // places.
    const TBlokada blokada(*this, kontekst ? *kontekst : static_cast<const TObiekt&>(*this));
    lista.Clear();
    DodajPrawaPol(lista);
    DodajGdyBrak(lista, PrawaDodLubNic(), true);
    // Added last and as not held, so a right already listed from PrawaDod keeps its 1.
    if (kontekst) DodajGdyBrak(lista, kontekst->NazwyPrawDodLubNic(), false);
}

void TPrawaUzytBazowe::UstawPrawaWgListy(const TStringList& nadane) {
    const TBlokada blokada(*this);
    TStringList& dodatkowe = PrawaDod().Wartosc;
    // Being in the list counts, not the mark beside a line. Everything is copied first; each field
    // then pulls its caption out and becomes true if it was there. From "Konfiguracja" and "X",
    // prwKonfiguracji becomes true, the other fields false, and "X" stays in PrawaDod.
    dodatkowe.Assign(nadane);
    for (int nrPola = 0; nrPola < nrPrawaDod; ++nrPola)
        Pisz<TPoleBoolean>(nrPola, UsunPrawo(dodatkowe, NazwaEdycjiPolaNr(nrPola)));
}
