/*
 * Gives the unloading remarks their behaviour: reading and naming in both forms, rounding, the
 * types of items, and the rules for a correct message. After reading, the numbers from the header
 * are brought into UwagiRozladunkowe, which is where DokumentPoprawny looks. The type of an item
 * is derived from its fields and remark codes, so those have to be changed first and the type
 * refreshed afterwards. Each check collects its errors in a TKontrolaKomunikatu and lets it decide
 * the result at the end.
 */
#include "customs/messages/transit/unloading.h"
#include "base/core/format_settings.h"
#include "base/core/number_text.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/headers.h"
#include "customs/messages/transit/transit_checks.h"
#include <cmath>

KLASA_DEF(TIE44);
KLASA_DEF(TIE44OpcjeEdycji);
KLASA_DEF(TIE44UwagiRozladunkowe);
KLASA_DEF(TIE44Towar);
LISTA_DEF(TIE44ListaTowar);
KLASA_DEF(TIE44WK);
LISTA_DEF(TIE44ListaWK);
KLASA_DEF(TIE44UwagiDoRozladunku);
KLASA_DEF(TIE44UC);
KLASA_DEF(TIE44Transport);
KLASA_DEF(TIE44UpowaznionyOdbiorca);
KLASA_DEF(TIE44Przedstawiciel);
KLASA_DEF(TIE44TowarWrazliwy);
LISTA_DEF(TIE44ListaTowarWrazliwy);
KLASA_DEF(TIE44Opakowanie);
LISTA_DEF(TIE44ListaOpakowanie);
KLASA_DEF(TIE44DokumentWymaganyWPT);
LISTA_DEF(TIE44ListaDokumentWymaganyWPT);

// The number -1 asks for the name of the message itself, which follows the form; the names of the
// fields do not change here.
QString TIE44::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? (DoPUESC() ? u"IE044"_s : u"IE44"_s) : TPrzodek::AliasXMLPolaNr(nrPola);
}

// Accepts IE044 whatever DoPUESC holds, because a new object calls itself IE44 until the flag is
// set.
bool TIE44::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(u"IE044", Qt::CaseInsensitive) == 0 || TPrzodek::MoznaCzytacDaneTypu(nazwaTypu);
}

// The header must be filled before its numbers can be copied, so the base reading comes first.
void TIE44::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) {
    TObiekt::WczytajXMLCalosc(odczytywacz);
    PrzepiszDaneNCTS2DoNCTS();
}

// Stored text can hold the numbers both in the header and in the content. The repeated ones are
// removed once everything is read; otherwise an old header number could win over a later
// correction.
void TIE44::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TObiekt::WykonajOdczytTekstowy(odczytywacz);
    UsunPowtorzoneNumeryNCTS(*this);
}

// Rounds before the base trims to the field sizes, so that surplus decimals do not use up the
// room. The corrected gross mass is text in a remark, out of reach of ZaokraglPola, and is handled
// separately.
void TIE44::PrzytnijPolaWgRozm(bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    UwagiRozladunkowe().ZaokraglPola({TIE44UwagiRozladunkowe::nrMasaBrutto}, MiejscaMasyWKomunikacie);
    const QString poleMasyBrutto = u"35"_s;
    if (TIE44WK* uwaga = UwagiRozladunkowe().WK().OstatniaUwaga(u"DI"_s, poleMasyBrutto)) {
        bool liczba = false;
        const double masa = uwaga->PoprawionaWartosc().remove(u' ').replace(u',', u'.').toDouble(&liczba);
        if (liczba && std::isfinite(masa))
            uwaga->SetPoprawionaWartosc(FormatFloat(u"0.###", masa, UstawieniaProgramu()).replace(u',', u'.'));
    }
    TObiekt::PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

// Collects the errors of the whole message instead of stopping at the first, so the user sees them
// together.
bool TIE44::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TIE44UwagiRozladunkowe& tresc = UwagiRozladunkowe();
    const TIE44UwagiDoRozladunku& rozladunek = tresc.UwagiDoRozladunku();
    SprawdzNumeryNCTS(kontrola, tresc, DoPUESC(), u"44");
    kontrola.Gdy(
        tresc.LiczbaPozycji() < 1, u"brak/błąd liczby pozycji oryginalnego zgłoszenia (musi być większa od zera)");
    kontrola.Gdy(tresc.MasaBrutto() <= 0, u"brak/błąd masy brutto oryginalnego zgłoszenia (musi być większa od zera)");
    kontrola.Wymagaj(rozladunek, {{TIE44UwagiDoRozladunku::nrDataRozladunku, u"brak daty rozładunku"}});
    kontrola.Gdy(SameSpacje(rozladunek.Uwagi()), u"błędne uwagi dotyczące zgłoszenia (same spacje w tekscie)");

    // Seals are optional and are checked only when something about them was entered. The chain
    // gives at most one message. Zero is a valid count, but together with Zgodnosc it still needs
    // StanZamkniecPrawidlowy.
    if (const TIE44ZamknieciaCelne& zamkniecia = tresc.ZamknieciaCelne(); zamkniecia.GetMaWartosc(-1)) {
        if (!zamkniecia.GetMaWartosc(TIE44ZamknieciaCelne::nrIlosc))
            kontrola.Dodaj(u"brak ilości zamknięć celnych"_s);
        else if (zamkniecia.Ilosc() < 0)
            kontrola.Dodaj(u"ilość zamknięć celnych musi być większa lub równa zero"_s);
        else if (rozladunek.Zgodnosc() && !rozladunek.StanZamkniecPrawidlowy())
            kontrola.Dodaj(
                u"zaznaczono \"Brak uwag do rozładunku\" i wpisano zamknięcia celne, a nie zaznaczono \"Zamknięcia celne prawidłowe\""_s);
    }
    kontrola.Wymagaj(tresc.UC(), {{TIE44UC::nrUCPrzedstawienia, u"brak numeru urzędu celnego zgłoszenia"}});
    constexpr int maksTowarow = 1000;
    kontrola.Gdy(
        tresc.Towar().GetIleObiektow() > maksTowarow, u"zbyt duża liczba towarów - maksymalnie %d", {maksTowarow});

    // Zgodnosc and remarks exclude each other, and one of them is required. Being on the list is
    // enough for an item to count, whatever its type.
    const bool saUwagi = !tresc.WK().ListaPusta() || !tresc.Towar().ListaPusta();
    if (rozladunek.Zgodnosc())
        kontrola.Gdy(saUwagi, u"przy istnieniu uwag nie mogą wystąpić towary z różnicami i dodatkowe uwagi");
    else
        kontrola.Gdy(
            !saUwagi, u"przy istnieniu uwag należy albo wskazać towary z różnicami albo wpisać dodatkowe uwagi");

    SprawdzAdresOdbiorcyNCTS(kontrola, tresc.UpowaznionyOdbiorca());
    // The TIN is required here even if a representative is given.
    kontrola.Gdy(JestPusty(tresc.UpowaznionyOdbiorca().TIN()), u"brak EORI Przedstawiającego Odbiorcy");

    const auto bezTresci = [](const TIE44WK& uwaga) { return uwaga.Kod() == u"OT" && uwaga.Uwagi().isEmpty(); };
    // Counts the filled fields of a correction: DI needs both, OT must have neither. DI with
    // Wskaznik 35 and no corrected value counts 1 and is reported; other codes pass.
    const auto niespojna = [](const TIE44WK& uwaga) {
        const int ileDanych = !uwaga.Wskaznik().isEmpty() + !uwaga.PoprawionaWartosc().isEmpty();
        return (uwaga.Kod() == u"DI" && ileDanych < 2) || (uwaga.Kod() == u"OT" && ileDanych > 0);
    };
    kontrola.Gdy(KtorysElement(tresc.WK(), bezTresci), u"brak treści dodatkowych uwag dla zgłoszenia");
    kontrola.Gdy(KtorysElement(tresc.WK(), niespojna), u"błąd wewnętrzny poprawionych danych zgłoszenia");
    // An empty page is allowed. The comparison is between texts, so 2 without the leading zero is
    // refused.
    kontrola.Gdy(!tresc.TIRStrona().isEmpty()
            && !TekstWTablicy(
                tresc.TIRStrona(), {u"02", u"04", u"06", u"08", u"10", u"12", u"14", u"16", u"18", u"20"}),
        u"strona TIR musi być równa 02,04,06,08,10,12,14,16,18 lub 20");
    kontrola.Gdy(!tresc.TIRRozladunek().isEmpty() && !TekstWTablicy(tresc.TIRRozladunek(), {u"D1", u"D2", u"D3"}),
        u"numer rozładunku TIR musi być równy D1, D2 lub D3");
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

// Acts when the own number receives a value. Setting the number from here may lead back into this
// method, but the new number has 044 after IE, no longer matches, and so the change happens once.
void TIE44UwagiRozladunkowe::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola != nrNrWlasny || !niepuste) return;
    const QString numer = NrWlasny();
    // Skipping seven characters, one more than 24IE44 has, makes room for the added zero:
    // 24IE4412345678 becomes 24IE0442345678.
    if (numer.mid(2).startsWith(u"IE44")) SetNrWlasny(numer.left(4) + u"044"_s + numer.mid(7));
}

// The order of the questions decides when several codes are present: NE comes before DI, DI before
// OT, OT before OR. An item without any of the listed fields is missing whatever its remarks say;
// PozId and the net mass do not count as a description.
void TIE44Towar::OdswiezTypTowaru() {
    const auto jest = [&](QStringView kod) { return bool(WK().JestObiekt({TIE44WK::nrKod}, {kod})); };
    const bool opisany = PolaMajaWartosc(
        {nrOpisTowaru, nrKodTowarowy, nrMasaBrutto, nrTowarWrazliwy, nrOpakowanie, nrKontener, nrDokumentWymaganyWPT},
        kpdKtorekolwiek);
    SetTypTowaru(!opisany ? ttBrakujacy
            : jest(u"NE") ? ttNowy
            : jest(u"DI") ? ttZRoznicami
            : jest(u"OT") ? ttZInnaUwaga
            : jest(u"OR") ? ttOryginalny
                          : ttBezUwag);
}

// Works by changing the remarks and then deriving the type from them. An OT remark stays when the
// new type is ttOryginalny, ttZRoznicami or ttNowy.
void TIE44Towar::UstawTypTowaru(quint8 typ) {
    // This empties the remarks too, so it has to come before the code DI is added below.
    if (typ == ttBrakujacy) ZerujDaneOprocz({nrPozId});
    if (typ <= ttZInnaUwaga) {
        for (const QStringView kod : {u"OR", u"DI", u"NE"})
            WK().UsunObiekty({TIE44WK::nrKod}, {kod});
        // Indexed by TTypTowaruIE44, so the order must follow the enum. DI stands twice, for
        // ttZRoznicami and for ttBrakujacy; what tells them apart is whether the goods are
        // described.
        constexpr QStringView kodyTypow[] = {u"", u"OR", u"DI", u"NE", u"DI", u"OT"};
        if (typ == ttBezUwag)
            WK().UsunObiekty({TIE44WK::nrKod}, {u"OT"});
        else
            WK().DopiszObiektGdyBrak({TIE44WK::nrKod}, {kodyTypow[typ]});
    }
    // The type is worked out again and not simply stored, so it agrees with the data even where
    // that differs from the type asked for.
    OdswiezTypTowaru();
}

void TIE44Towar::PrzytnijPolaWgRozm(
    bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    // Runs for the items when the whole message is trimmed, as the base passes the call down to
    // them.
    ZaokraglPola({nrMasaBrutto, nrMasaNetto}, MiejscaMasyWKomunikacie);
    TObiekt::PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

bool TIE44Towar::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Gdy(GetMaWartosc(nrTowarWrazliwy) && !GetMaWartosc(nrKodTowarowy),
        u"wymagany kod towarowy, gdy podany jest Towar Wrażliwy");
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

// Takes the last item and not the highest number, so it relies on the items being in the order of
// PozId. After 7 comes 8, and an empty list starts from 1.
int TIE44ListaTowar::WyznaczPozIDTowaru() const {
    return ListaPusta() ? 1 : (*this)[GetIleObiektow() - 1]->PozId() + 1;
}

// Stricter than the check of the whole message, which demands the text only for the code OT.
bool TIE44WK::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrUwagi, u"wymagane jest podanie treści uwag"}});
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

// Uses the found position without asking whether there was one, and so depends on the list giving
// null for the position of a failed search. Callers have to test the result.
TIE44WK* TIE44ListaWK::OstatniaUwaga(const QString& kod, const QString& wskaznik) const {
    return (*this)[JestObiekt({TIE44WK::nrKod, TIE44WK::nrWskaznik}, {kod, wskaznik}).Gdzie];
}

// Leaves poprWart as it was when there is no such remark, so a caller can put a default there.
bool TIE44ListaWK::DajPoprWartDla(const QString& kod, const QString& wskaznik, QString& poprWart) const {
    const TIE44WK* uwaga = OstatniaUwaga(kod, wskaznik);
    if (uwaga) poprWart = uwaga->PoprawionaWartosc();
    return uwaga;
}

void TIE44TowarWrazliwy::PrzytnijPolaWgRozm(
    bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    ZaokraglPola({nrIlosc}, MiejscaMasyWKomunikacie);
    TObiekt::PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

bool TIE44TowarWrazliwy::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrIlosc, u"brak ilości towaru wrażliwego"}});
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

bool TIE44Opakowanie::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    const QString rodzaj = Rodzaj();
    // Asks whether the fields were filled and not what they hold, so an entered 0 counts as given.
    const bool maLiczbe = GetMaWartosc(nrLiczbaOpakowan), maSztuki = GetMaWartosc(nrIloscSztuk);
    if (rodzaj.isEmpty()) {
        kontrola.Dodaj(u"brak rodzaju opakowania"_s);
    } else if (RodzajOpakowaniaLuzem(rodzaj)) {
        kontrola.Gdy(
            maLiczbe || maSztuki, u"dla rodzaju %s nie podaje się liczby opakowań oraz ilości sztuk", {rodzaj});
    } else if (rodzaj == u"NE") {
        kontrola.Gdy(maLiczbe, u"dla rodzaju %s nie podaje się liczba opakowań", {rodzaj});
        kontrola.Gdy(!maSztuki, u"dla rodzaju %s należy podać ilość sztuk", {rodzaj});
    } else {
        kontrola.Gdy(!maLiczbe, u"dla rodzaju %s należy podać liczbę opakowań", {rodzaj});
        kontrola.Gdy(maSztuki, u"dla rodzaju %s nie można podać ilości sztuk", {rodzaj});
        kontrola.Gdy(!GetMaWartosc(nrZnaki), u"dla rodzaju %s należy podać znaki", {rodzaj});
    }
    // Applies to every kind once one is chosen, next to the rules above. Without a kind the error
    // is already reported, and this one would only distract.
    kontrola.Gdy(!rodzaj.isEmpty() && maSztuki && IloscSztuk() <= 0, u"ilość sztuk musi być większa od zera");
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

// nrDok changes only when a document with this code exists.
bool TIE44ListaDokumentWymaganyWPT::DajNrDokOKOdzie(QString& nrDok, const QString& kod) const {
    const TZnalezione dokument = JestObiekt({TIE44DokumentWymaganyWPT::nrKod}, {kod});
    if (dokument) nrDok = (*this)[dokument.Gdzie]->Nr();
    return dokument.Jest;
}

// The recipient has no DoPUESC of its own, so the form is taken from the TIE44 it belongs to.
QString TIE44UpowaznionyOdbiorca::AliasXMLPolaNr(int nrPola) const {
    return NazwaXMLWgFormyNCTS<TIE44>(*this, TObiekt::AliasXMLPolaNr(nrPola));
}
