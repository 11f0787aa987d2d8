/*
 * Keeps the wagons, quantities and fees of a declaration, adds up the fees by kind, and checks
 * customary units. Lists are searched by key fields, and the place a search returns also serves
 * for inserting a missing entry. Adding invoice data joins entries with an equal key and marks
 * wagons and quantities as coming from invoices. Fees are first joined by key, then rows with a
 * zero amount are folded into their neighbours, which needs the order that joining made.
 */
#include "customs/declaration/records/small_records.h"
#include "base/core/number_text.h"
#include "base/records/goods.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"

KLASA_DEF(TDaneTRO);
KLASA_DEF(TICS_ECS_TransportNaGranicyTow);
LISTA_DEF(TListaICS_ECSTransportNaGranicyTow);
KLASA_DEF(TSADWagon);
LISTA_DEF(TSADListaWagonow);
KLASA_DEF(TSADIloscTow);
LISTA_DEF(TSADListaIloscTow);
LISTA_DEF(TListaRefSADIloscTow);
KLASA_DEF(TSADIloscEksportTow);
LISTA_DEF(TListaSADIloscEksportTow);
KLASA_DEF(TSADDaneSamoch);
KLASA_DEF(TOpisTowFakt);
LISTA_DEF(TListaOpisowTow);
KLASA_DEF(TDaneMilitarne);
KLASA_DEF(TSADOplataBaz);
LISTA_DEF(TSADListaOplatBaz);
KLASA_DEF(TSADDaneOplat);
KLASA_DEF(TJednZwycz);

QString TICS_ECS_TransportNaGranicyTow::AliasXMLPolaNr(int nrPola) const {
    // Here -1 stands for the object itself rather than for one of its fields.
    return nrPola == -1 ? u"TransportNaGranicy"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

// ---- Wagons

void TSADWagon::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDWagonu);
}

void TSADWagon::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    // An ID is reported as used when it gains a value; clearing it reports nothing.
    if (nrPola == nrIDWagonu && niepuste) UwzglednijUzytyID(IDWagonu());
}

TZnalezione TSADListaWagonow::JestWagon(const QString& numer) const {
    return WyszukajWgPol({TSADWagon::nrNumer}, {numer}, rlRozmLiterNiewazny);
}

TSADWagon& TSADListaWagonow::DajWagon(const QString& numer) {
    // Numbers that differ only in case are one wagon, so asking for "B2" returns an existing "b2"
    // with its spelling unchanged.
    return static_cast<TSADWagon&>(DodajObiektGdyBrak({TSADWagon::nrNumer}, {numer}, rlRozmLiterNiewazny));
}

void TSADListaWagonow::DolaczWagon(const TSADWagon& wagon, bool wgFakt) {
    TSADWagon& wlasny = DajWagon(wagon.Numer());
    // Nothing but the number is taken from the given wagon. An entry that was already there loses
    // its Wszedzie flag and ID, and with wgFakt false the invoice mark as well.
    wlasny.ZerujDanePol({TSADWagon::nrWszedzie, TSADWagon::nrIDWagonu});
    wlasny.WpiszTrueLubZeruj(TSADWagon::nrWgFaktur, wgFakt);
}

void TSADListaWagonow::DodajWagonyZFakt(const TSADListaWagonow& wagonyZFakt) {
    for (const TSADWagon& wagon : wagonyZFakt)
        DolaczWagon(wagon, true);
}

void TSADListaWagonow::PosortujWagony() { PosortujWgPol({TSADWagon::nrNumer}, {rsRosnaco}, rlRozmLiterNiewazny); }

bool TSADListaWagonow::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujWagony(); });
}

QString TSADListaWagonow::DajOpisWagonowNCTS() const {
    // The text opens with a comma so that it can follow other text. An empty list gives an empty
    // string, without the "WGN" label.
    QString opis;
    for (const TSADWagon& wagon : *this)
        opis += (opis.isEmpty() ? u", WGN: "_s : u", "_s) + wagon.Numer();
    return opis;
}

// ---- Quantities

TZnalezione TSADListaIloscTow::JestIlosc(const QString& jm, const QString& kwalifJm) const {
    return WyszukajWgPol({TSADIloscTow::nrJm, TSADIloscTow::nrKwalifJm}, {jm, kwalifJm});
}

void TSADListaIloscTow::UsunIlosc(const QString& jm, const QString& kwalifJm) {
    // Unit codes are compared with case, unlike wagon numbers.
    UsunObiekty({TSADIloscTow::nrJm, TSADIloscTow::nrKwalifJm}, {jm, kwalifJm}, rlRozmLiterWazny);
}

void TSADListaIloscTow::UstawNieEksportuj(const QString& jm, const QString& kwalifJm) {
    for (TSADIloscTow& ilosc : *this)
        if (ilosc.Jm() == jm && ilosc.KwalifJm() == kwalifJm) ilosc.SetNieEksportuj(true);
}

void TSADListaIloscTow::PosortujIlosci() { PosortujWgPol({TSADIloscTow::nrJm, TSADIloscTow::nrKwalifJm}); }

void TSADListaIloscTow::DodajListeIlosci(const TSADListaIloscTow& listaIlosci, bool wgFaktur) {
    for (const TSADIloscTow& dodawana : listaIlosci) {
        const TZnalezione taka = JestIlosc(dodawana.Jm(), dodawana.KwalifJm());
        // A missing entry is copied whole, quantity included, so the sum below is left to entries
        // that were found; otherwise a new quantity would count twice.
        auto& ilosc = taka ? *(*this)[taka.Gdzie] : static_cast<TSADIloscTow&>(DopiszObiekt(dodawana, taka.Gdzie));
        // The first invoice quantity replaces a manual one: 100 becomes 0 + 3, and a further 3
        // makes 6. The invoice mark is read here, so it has to be set afterwards.
        if (taka) ilosc.SetIlosc((wgFaktur && !ilosc.WgFaktur() ? 0 : ilosc.Ilosc()) + dodawana.Ilosc());
        if (wgFaktur) ilosc.SetWgFaktur(true);
    }
}

QString TSADListaIloscTow::SumyIlosciWgJedn() const {
    QString opis;
    // Entries are listed, not added up: two entries in KGM would give two parts. "0.##" shows at
    // most two decimals, so 6 prints as "6" and 2.5 as "2.5".
    for (const TSADIloscTow& ilosc : *this)
        opis = PolaczZSeparatorem(
            opis, FormatFloat(u"0.##", ilosc.Ilosc(), UstawieniaProgramu()) + u' ' + ilosc.Jm(), u"; ");
    return opis;
}

void TSADListaIloscTow::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikJednostek = 68;
    constexpr int SlownikKwalifikatorow = 69;
    // Units and qualifiers have separate dictionaries, so the list is gone through once for either
    // code.
    WczytajBrakujaceOpisyDla(*this, SlownikJednostek, TSADIloscTow::nrJm, TSADIloscTow::nrOpisJm, sad);
    WczytajBrakujaceOpisyDla(*this, SlownikKwalifikatorow, TSADIloscTow::nrKwalifJm, TSADIloscTow::nrOpisKwalif, sad);
}

// ---- Fees

TTypOplaty RodzajOplatyWgKodu(QStringView kod) {
    if (kod == u"B00") return toVAT;
    if (kod == u"1A1") return toAkcyza;
    // Codes outside this list become toInne and are left out of the three sums.
    return TekstWTablicy(kod, {u"A00", u"A10", u"1R1", u"A20", u"A30", u"A35", u"A40", u"A45", u"1U1", u"1P1"})
        ? toClo
        : toInne;
}

static double SumaOplat(const TSADDaneOplat& dane, TTypOplaty typ) {
    double suma = 0;
    // A missing fee list is treated as an empty one, and the sum is then 0.
    for (const TSADOplataBaz& oplata : LubPusty(dane.OplatyLubNic()))
        if (RodzajOplatyWgKodu(oplata.Typ()) == typ) suma += oplata.Kwota();
    return suma;
}

double TSADDaneOplat::SumaCla() const { return SumaOplat(*this, toClo); }
double TSADDaneOplat::SumaVAT() const { return SumaOplat(*this, toVAT); }
double TSADDaneOplat::SumaAkcyzy() const { return SumaOplat(*this, toAkcyza); }

void TSADListaOplatBaz::DolaczOplaty(const TSADListaOplatBaz& oplaty) {
    for (const TSADOplataBaz& dodawana : oplaty) {
        // Type, rate and MP make the key; basis and amount add up. A new row goes in where the
        // search points, which keeps rows of one type and rate side by side for ScalZeroweOplaty.
        const TZnalezione taka =
            WyszukajWgPol(dodawana, {TSADOplataBaz::nrTyp, TSADOplataBaz::nrStawka, TSADOplataBaz::nrMP});
        if (!taka) {
            DopiszObiekt(dodawana, taka.Gdzie);
            continue;
        }
        TSADOplataBaz& oplata = *(*this)[taka.Gdzie];
        oplata.SetPodstawa(oplata.Podstawa() + dodawana.Podstawa());
        oplata.SetKwota(oplata.Kwota() + dodawana.Kwota());
    }
}

void TSADListaOplatBaz::ScalZeroweOplaty() {
    // Going backwards keeps the lower indexes valid when a row is removed.
    for (int nr = GetIleObiektow() - 1; nr >= 1; --nr) {
        const TSADOplataBaz& zerowa = *(*this)[nr];
        if (zerowa.Kwota() != 0) continue;
        // The index can be one past the last row, so a null entry has to mean no match.
        const auto pasuje = [&](int inna) {
            const TSADOplataBaz* oplata = (*this)[inna];
            return oplata && oplata->Typ() == zerowa.Typ() && oplata->Stawka() == zerowa.Stawka();
        };
        // Walks back to the first row of the same type and rate, though a matching row right
        // behind takes precedence. With bases 4, 8 and 16 at one rate and a zero amount on the
        // last, 16 goes to the first row and makes 20.
        int partner = nr;
        while (pasuje(partner - 1))
            --partner;
        if (pasuje(nr + 1)) partner = nr + 1;
        // With no partner the row stays, zero amount and all, so its basis is not lost.
        if (partner == nr) continue;
        (*this)[partner]->SetPodstawa((*this)[partner]->Podstawa() + zerowa.Podstawa());
        // Removal comes after the transfer, because zerowa refers to the row inside the list.
        UsunObiekt(nr);
    }
}

// ---- Customary units

bool TJednZwycz::SprawdzDaneJednZwycz(TJednZwycz& jednZwycz, QString& bledy) {
    if (JestPusty(jednZwycz.JednZwycz())) bledy += u"\r- brak nazwy zwyczajowej"_s;
    if (!jednZwycz.GetMaWartosc(nrPrzelicznik)) bledy += u"\r- brak przelicznika"_s;
    // A kind of 0 counts as given; an unset field is what gets reported.
    if (!jednZwycz.GetMaWartosc(nrRodzaj)) bledy += u"\r- brak rodzaju"_s;
    // Messages are appended to the caller's text, so a text that was not empty on entry fails even
    // a complete unit. The record is changed only after this point, which leaves an incomplete one
    // as it was entered.
    if (!bledy.isEmpty()) return false;
    jednZwycz.SetJednZwycz(PrzytnijTekst(jednZwycz.JednZwycz()));
    // Cuts codes to the width of their fields, for example "NARX" to "NAR".
    jednZwycz.PrzytnijPolaWgRozm(false, false, false);
    // A choice already made is kept; 1 is just the default for an unset field.
    if (!jednZwycz.GetMaWartosc(nrWybrana)) jednZwycz.SetWybrana(1);
    return true;
}
