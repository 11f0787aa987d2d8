/*
 * Supplies the behaviour behind the parts of an entry summary declaration: titles for editing,
 * package counting and checking, and fitting goods descriptions to their XML limit. Each class and
 * list of the header has its KLASA_DEF or LISTA_DEF here. The kind of a package decides which of
 * its counts is meaningful, and both the counting and the check branch on it. Totals over packages
 * and items are formed by the list classes.
 */
#include "customs/messages/entry/summary_parts.h"
#include "customs/declaration/records/small_records.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/entry/summary.h"

KLASA_DEF(TIE315Nadawca);
KLASA_DEF(TIE315Odbiorca);
LISTA_DEF(TListaIE315Odbiorcy);
KLASA_DEF(TIE315Skladajacy);
KLASA_DEF(TIE315PrzedstawicielPodmiotu);
KLASA_DEF(TIE315PodmiotWprowadzajacy);
KLASA_DEF(TIE315OsobaKontaktowa);
KLASA_DEF(TIE315Trasa);
LISTA_DEF(TListaIE315Trasa);
KLASA_DEF(TIE315Kontener);
LISTA_DEF(TListaIE315Kontener);
KLASA_DEF(TIE315Opakowanie);
LISTA_DEF(TListaIE315Opakowanie);
KLASA_DEF(TIE315DokumentWymagany);
LISTA_DEF(TListaIE315DokumentWymagany);
KLASA_DEF(TIE315InformacjaDodatkowa);
LISTA_DEF(TListaIE315InformacjaDodatkowa);
KLASA_DEF(TIE315KolejnyUrzadWprowadzenia);
LISTA_DEF(TListaIE315KolejnyUrzadWprowadzenia);
KLASA_DEF(TIE315Zamkniecie);
LISTA_DEF(TListaIE315Zamkniecie);
KLASA_DEF(TIE315MiejsceData);
KLASA_DEF(TIE315Towar);
LISTA_DEF(TListaIE315Towar);

QString TIE315Trasa::NazwaEdycjiPolaNr(int nrPola) const {
    // Here and in the overrides below, -1 stands for the object or list itself; real field numbers
    // go on to the base class.
    return nrPola == -1 ? u"Trasa przewozu"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TIE315Zamkniecie::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Zamknięcie"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TIE315MiejsceData::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Miejsce i data wypełnienia deklaracji"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TIE315Towar::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Towar"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TListaIE315Kontener::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Kontenery"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TListaIE315Opakowanie::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Opakowania"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TListaIE315KolejnyUrzadWprowadzenia::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Kolejne urzędy wprowadzenia"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TListaIE315Zamkniecie::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Nałożone zamknięcia"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}

QString TIE315MiejsceData::AliasXMLPolaNr(int nrPola) const {
    // Gives the object itself the XML name "MiejsceData"; its fields keep the names the base class
    // gives them.
    return nrPola == -1 ? u"MiejsceData"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

int TIE315Opakowanie::DajLiczbeOpakowan() const {
    // For the first two kinds LiczbaOpakowan is not read at all, so a count left there does not
    // affect the result.
    return RodzajBezOpakowania(Rodzaj()) ? LiczbaSztuk() : RodzajOpakowaniaLuzem(Rodzaj()) ? 1 : LiczbaOpakowan();
}

int TListaIE315Opakowanie::SumaOpakowan() const {
    // Adds by kind, not by one field: 3 unpacked pieces, one bulk entry and 10 cartons give 3 + 1
    // + 10 = 14.
    qint64 suma = 0;
    for (const TIE315Opakowanie& opakowanie : *this)
        suma += opakowanie.DajLiczbeOpakowan();
    return int(suma);
}

bool TIE315Opakowanie::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    // Whether a count was entered is kept apart from its value, since an entered 0 and an empty
    // field are judged differently below.
    const bool maLiczbe = GetMaWartosc(nrLiczbaOpakowan), maSztuki = GetMaWartosc(nrLiczbaSztuk);
    if (Rodzaj().isEmpty()) {
        // Without a kind it is unknown which counts are required, so this is the only message in
        // that case.
        kontrola.Dodaj(u"Wybierz rodzaj opakowania"_s);
    } else if (RodzajOpakowaniaLuzem(Rodzaj())) {
        kontrola.Gdy(maLiczbe, u"Zbędna liczba opakowań");
        kontrola.Gdy(maSztuki, u"Zbędna liczba sztuk");
    } else if (RodzajBezOpakowania(Rodzaj())) {
        kontrola.Gdy(!maSztuki, u"Wpisz liczbę sztuk");
        kontrola.Gdy(maSztuki && LiczbaSztuk() <= 0, u"Liczba sztuk musi być większa od zera");
        kontrola.Gdy(maLiczbe, u"Zbędna liczba opakowań");
    } else {
        // Here 0 packages is accepted, but an empty field is not; for unpacked goods the number of
        // pieces must be at least 1.
        kontrola.Gdy(!maLiczbe, u"Wpisz liczbę opakowań (większą lub równą 0)");
        kontrola.Gdy(LiczbaOpakowan() < 0, u"Liczba opakowań musi być większa lub równa 0");
        kontrola.Gdy(maSztuki, u"Zbędna liczba sztuk");
        // Marks are required only for a package that belongs to a TIE315 message, and not when its
        // declaration states special circumstances. A package checked on its own skips this rule.
        if (const TIE315* komunikat = DajRodzica<TIE315>()) {
            const TIE315DeklaracjaPrzywozowa* deklaracja = komunikat->DeklaracjaPrzywozowaLubNic();
            const bool zwykla = !deklaracja || JestPusty(deklaracja->SpecyficzneOkolicznosci());
            kontrola.Gdy(zwykla && JestPusty(Znaki()), u"Wpisz znaki opakowania");
        }
    }
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

// A text of 278 characters with one "&" measures 277 + 5 = 282 and is too long for 280.
bool TIE315Towar::ZaDlugiOpisTowaru() const { return DlugoscTekstuWXML(OpisTowaru()) > RozmPolaNr(nrOpisTowaru); }

QString TIE315Towar::PrzytnijOpis(const QString& opis) {
    QString tekst = ZlaczWiersze(opis);
    const int rozmiar = KlasaStat().CechyPola(nrOpisTowaru).rozmiar;
    // The last character is measured in the body, before chop removes it, so the running length
    // stays right without measuring the whole text again. With 279 plain characters and a final
    // "&" the length is 284; dropping the "&" leaves 279 and the loop ends.
    for (qsizetype dlugosc = DlugoscTekstuWXML(tekst); dlugosc > rozmiar; tekst.chop(1))
        dlugosc -= DlugoscTekstuWXML(QStringView(tekst).last(1));
    return tekst;
}

double TListaIE315Towar::DajSumeMasBruttoTow() const { return DajSumeWartPola(TIE315Towar::nrMasaBrutto); }
