// Lists of additional fields, and which of them the objects offer.
#include "base/records/additional_fields.h"

LISTA_DEF(TListaPolDod);
KLASA_DEF(TKonfPolDod);
LISTA_DEF(TListaKonfPolDod);

// Sorts only on the change from unsorted to sorted; switching off leaves the elements where they
// are. The key and the letter-case rule must be those that Znajdz uses for a sorted list, or its
// search would miss fields.
void TListaPolDod::SetSortowana(bool sortowana) {
    if (sortowana && !FSortowana) PosortujWgPol({TPoleDod::nrNazwaPola}, {rsRosnaco}, rlRozmLiterNiewazny);
    FSortowana = sortowana;
}

// ---- Finding a field

// Where the field stands, or else where a new one belongs.
TZnalezione TListaPolDod::Znajdz(const TVariant& indeks) const {
    // A position is given back even when nothing stands there, with the flag telling which it is.
    if (!indeks.Cel().Tekstowy()) return {GetObiekty(indeks.JakoInteger()) != nullptr, indeks.JakoInteger()};
    if (FSortowana) return WyszukajWgPol({TPoleDod::nrNazwaPola}, {indeks.JakoTekst()}, rlRozmLiterNiewazny);
    const TZnalezione pole = JestObiekt({TPoleDod::nrNazwaPola}, {indeks.JakoTekst()});
    // In an unsorted list a new field goes to the end, so the failed search is turned into that
    // place.
    return pole ? pole : TZnalezione{false, NaKoniec};
}

TPoleDod* TListaPolDod::DajPoleONazwie(const QString& nazwa) const {
    const TZnalezione pole = Znajdz(nazwa);
    return pole ? (*this)[pole.Gdzie] : nullptr;
}

// The place of a failed search is where the new field is inserted, which keeps a sorted list in
// order once the name is set. The type is given to a new field only; one that is found keeps its
// own.
TPoleDod* TListaPolDod::DajPoleONazwie(const QString& nazwa, bool tworz, TTypPolaDod typ) {
    const TZnalezione pole = Znajdz(nazwa);
    if (pole || !tworz) return pole ? (*this)[pole.Gdzie] : nullptr;
    TPoleDod& nowe = Dodaj(pole.Gdzie);
    nowe.SetNazwaPola(nazwa);
    if (typ != pdNieokreslony) nowe.SetTypPola(typ);
    return &nowe;
}

// The two kinds of index fail differently: an unknown name gives null, a missing position raises
// an error.
TPoleDod* TListaPolDod::DajPoleOIndeksie(const TVariant& indeks) const {
    if (indeks.Cel().Tekstowy()) return DajPoleONazwie(indeks.JakoTekst());
    TPoleDod* pole = (*this)[indeks.JakoInteger()];
    if (!pole) ZglosBladFmt(u"DajPoleOIndeksie : %d", {indeks.JakoInteger()});
    return pole;
}

TPoleDod* TListaPolDod::DajPoleOIndeksie(const TVariant& indeks, bool tworz) {
    if (indeks.Cel().Tekstowy()) return DajPoleONazwie(indeks.JakoTekst(), tworz);
    // A sorted list gets no field by position, since a nameless one would break its order; a
    // missing position then ends in the error of the other overload. With tworz set the result is
    // therefore a field or an error, on which the writers rely when they dereference it.
    if (tworz && !FSortowana) DajLubDodaj(indeks.JakoInteger());
    return DajPoleOIndeksie(indeks);
}

TPoleDod& TListaPolDod::DodajPoleGdyBrak(const QString& nazwa, TTypPolaDod typ, int rozmiar, const QString& wartosc) {
    // Must be asked before the next line, which creates the field and would make the answer false
    // every time.
    const bool nowe = !Znajdz(nazwa);
    TPoleDod& pole = *DajPoleONazwie(nazwa, true);
    // An existing field loses its old type and size even when the caller gives none, but its value
    // stays.
    pole.ZerujDanePol({TPoleDod::nrTypPola, TPoleDod::nrRozmiarPola});
    if (typ != pdNieokreslony) pole.SetTypPola(typ);
    // The size is capped before it is narrowed: 40000 becomes 32767, where a bare cast would give
    // -25536. Zero or less leaves it unset.
    if (rozmiar > 0) pole.SetRozmiarPola(qint16(std::min<int>(rozmiar, std::numeric_limits<qint16>::max())));
    if (typ == pdObiekt)
        pole.SetNazwaTypu(wartosc);
    else if (nowe)
        pole.SetWartoscPola(wartosc);
    return pole;
}

// Tells a missing field from an empty one: the first gives nothing, the second an empty text,
// unless tylkoNiepuste makes both give nothing.
std::optional<QString> TListaPolDod::DajTrescPola(const QString& nazwa, bool tylkoNiepuste) const {
    const TPoleDod* pole = DajPoleONazwie(nazwa);
    if (!pole) return {};
    QString tresc = pole->OdczytajString();
    if (tylkoNiepuste && tresc.isEmpty()) return {};
    return tresc;
}

// Goes by the stored value alone, so fields that PolaNullOk keeps in the list without a value are
// removed too.
void TListaPolDod::UsunPustePola() {
    UsunObiektyWgFun([this](int nr) { return (*this)[nr]->PoleJestPuste(); });
}

// ---- Having a value

static bool PustyTekstToWartosc(const TPoleDod& pole) {
    // Of the types, only these two can tell an empty value from none; for the rest empty means no
    // value.
    return pole.TypPola() == pdString || pole.TypPola() == pdWideStr;
}

bool TListaPolDod::ReadPoleMaWartosc(const TVariant& indeks) const {
    const TZnalezione znalezione = Znajdz(indeks);
    // Without PolaNullOk a field that is in the list has a value by definition, even if its text
    // is empty.
    if (!znalezione || !PolaNullOk) return znalezione.Jest;
    const TPoleDod& pole = *(*this)[znalezione.Gdzie];
    // With PolaNullOk an empty pdString counts until WartNull is set, while an empty pdInteger
    // does not count at all.
    return !pole.PoleJestPuste() || (PustyTekstToWartosc(pole) && !pole.WartNull());
}

void TListaPolDod::WritePoleMaWartosc(const TVariant& indeks, bool ma) {
    const TZnalezione znalezione = Znajdz(indeks);
    if (ma || !znalezione) return;
    // The list either drops the field or, with PolaNullOk, keeps it with its name and type and
    // only empties it.
    if (!PolaNullOk) return UsunObiekt(znalezione.Gdzie);
    TPoleDod& pole = *(*this)[znalezione.Gdzie];
    pole.ZerujWartoscPola();
    // The mark is needed because an empty text alone would still read as a value; the next write
    // to the field takes it off.
    if (PustyTekstToWartosc(pole)) pole.SetWartNull(true);
}

// ---- Reading

template<class T> static T Odczytaj(const TPoleDod* pole, T (TPoleDod::*odczyt)() const, T gdyBrak = {}) {
    // Null comes only from an unknown name, as a missing position has already raised its error in
    // DajPoleOIndeksie.
    return pole ? (pole->*odczyt)() : gdyBrak;
}

// Takes the stored text as it is, without regard to the type. DajTrescPola goes through
// OdczytajString instead, which decodes wide text and raw bytes.
QString TListaPolDod::ReadPoleString(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::WartoscPola);
}

QByteArray TListaPolDod::ReadPoleRawByteString(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajRawByteString);
}

QString TListaPolDod::ReadPoleWideString(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajWideString);
}

int TListaPolDod::ReadPoleInteger(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajInteger);
}

bool TListaPolDod::ReadPoleBoolean(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajBoolean);
}

double TListaPolDod::ReadPoleDouble(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajDouble);
}

TDateTime TListaPolDod::ReadPoleDateTime(const TVariant& indeks) const {
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajDateTime);
}

TVariant TListaPolDod::ReadPoleVariant(const TVariant& indeks) const {
    // The default is spelled out so that a missing field reads as Null rather than as whatever a
    // default TVariant holds.
    return Odczytaj(DajPoleOIndeksie(indeks), &TPoleDod::OdczytajVariant, TVariant::Null());
}

bool TListaPolDod::OdczytajObiekt(const QString& nazwa, TObiektBazowy& obiekt) const {
    const TPoleDod* pole = DajPoleONazwie(nazwa);
    // Without a field the object is cleared, so that what it held before cannot pass for the value
    // read.
    pole ? pole->OdczytajObiekt(obiekt) : obiekt.ZerujDane();
    return obiekt.GetMaWartosc(-1);
}

bool TListaPolDod::OdczytajObiekt(const QString& nazwa, QByteArray& spakowany) const {
    const TPoleDod* pole = DajPoleONazwie(nazwa);
    spakowany = pole ? pole->OdczytajObiekt() : QByteArray();
    // Bytes up to the space do not count, so a value of blanks and line ends gives false though
    // spakowany still receives it. The comparison is on uchar because a signed char would make
    // bytes from 128 up negative.
    return std::ranges::any_of(std::as_const(spakowany), [](uchar bajt) { return bajt > ' '; });
}

// ---- Writing

// None when the value is written by removing the field.
TPoleDod* TListaPolDod::PoleDoZapisu(const TVariant& indeks, bool pustaWartosc) {
    // With PolaNullOk even an empty value creates the field. Otherwise the field is removed, and
    // if there is none nothing happens.
    if (!pustaWartosc || PolaNullOk) return DajPoleOIndeksie(indeks, true);
    WritePoleMaWartosc(indeks, false);
    return nullptr;
}

void TListaPolDod::WritePoleString(const TVariant& indeks, const QString& wartosc) {
    if (TPoleDod* pole = PoleDoZapisu(indeks, wartosc.isEmpty())) pole->ZapiszString(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleMemo(const TVariant& indeks, const QString& wartosc) {
    if (TPoleDod* pole = PoleDoZapisu(indeks, wartosc.isEmpty())) pole->ZapiszMemo(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleRawByteString(const TVariant& indeks, const QByteArray& wartosc) {
    if (TPoleDod* pole = PoleDoZapisu(indeks, wartosc.isEmpty())) pole->ZapiszRawByteString(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleWideString(const TVariant& indeks, const QString& wartosc) {
    if (TPoleDod* pole = PoleDoZapisu(indeks, wartosc.isEmpty())) pole->ZapiszWideString(wartosc, ZapisujTyp);
}

// Numbers, Booleans and dates have no empty form, so 0 or false is stored like any other value and
// does not remove the field.
void TListaPolDod::WritePoleInteger(const TVariant& indeks, int wartosc) {
    DajPoleOIndeksie(indeks, true)->ZapiszInteger(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleBoolean(const TVariant& indeks, bool wartosc) {
    DajPoleOIndeksie(indeks, true)->ZapiszBoolean(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleDouble(const TVariant& indeks, double wartosc) {
    DajPoleOIndeksie(indeks, true)->ZapiszDouble(wartosc, ZapisujTyp);
}

void TListaPolDod::WritePoleDateTime(const TVariant& indeks, TDateTime wartosc) {
    DajPoleOIndeksie(indeks, true)->ZapiszDateTime(wartosc, ZapisujTyp);
}

// Unlike the text writers, this one does not remove the field for an empty text inside the
// variant.
void TListaPolDod::WritePoleVariant(const TVariant& indeks, const TVariant& wartosc) {
    DajPoleOIndeksie(indeks, true)->ZapiszVariant(wartosc, ZapisujTyp);
}

// An object that is null or has no value counts as empty. The type is written by the parameter
// here, not by the list's ZapisujTyp. With PolaNullOk a null object is stored as no bytes.
void TListaPolDod::ZapiszObiekt(const QString& nazwa, const TObiektBazowy* obiekt, bool zapisujTyp) {
    if (TPoleDod* pole = PoleDoZapisu(nazwa, !obiekt || !obiekt->GetMaWartosc(-1)))
        obiekt ? pole->ZapiszObiekt(*obiekt, zapisujTyp) : pole->ZapiszObiekt(QByteArray(), zapisujTyp);
}

void TListaPolDod::ZapiszObiekt(const QString& nazwa, const QByteArray& spakowany, bool zapisujTyp) {
    if (TPoleDod* pole = PoleDoZapisu(nazwa, spakowany.isEmpty())) pole->ZapiszObiekt(spakowany, zapisujTyp);
}

// ---- As a list of the model

QString TListaPolDod::OpisTekstowy() const {
    QString opis;
    for (const TPoleDod& pole : *this)
        opis += pole.NazwaPola() + u": "_s + pole.WartWgMaski({}) + u"\r\n"_s;
    // Cuts the last line break and also any blanks before it: a lone field Kod without a value
    // gives "Kod: \r\n" and ends as "Kod:".
    while (!opis.isEmpty() && opis.back() <= u' ')
        opis.chop(1);
    return opis;
}

TObiektBazowy::TMiejscePola TListaPolDod::ObiektIPole(QStringView sciezka, bool tworz) {
    if (sciezka.startsWith(u"['")) {
        // In "['Kod'].X" the closing mark is found at 5, so the name is characters 2 to 4 and the
        // rest begins at 7. The search starts at 2 to pass over the opening quote.
        const qsizetype koniec = sciezka.indexOf(u"']", 2);
        TPoleDod* pole = koniec < 0 ? nullptr : DajPoleONazwie(sciezka.first(koniec).sliced(2).toString(), tworz);
        if (!pole) return {};
        const QStringView reszta = sciezka.sliced(koniec + 2);
        if (reszta.isEmpty()) return {pole};
        // The Boolean serves as a length: one leading point is dropped if there is one.
        return pole->ObiektIPole(reszta.sliced(reszta.startsWith(u'.')), tworz);
    }
    const TMiejscePola miejsce = TListaTyp::ObiektIPole(sciezka, tworz);
    // The base class has the first say. What begins with "[" or "^" is not tried as a name, or
    // tworz would add a field called "[9]" for a missing position.
    if (miejsce.Obiekt || sciezka.isEmpty() || sciezka[0] == u'[' || sciezka[0] == u'^') return miejsce;
    TPoleDod* pole = DajPoleONazwie(sciezka.toString(), tworz);
    // A field that holds an object is returned whole, with -1 for the field number; a plain one
    // leads to its value.
    return {pole, pole && pole->DajNazweTypu().isEmpty() ? TPoleDod::nrWartoscPola : -1};
}

// The order comes with the elements, and only another list of this kind knows what it is.
static bool JestSortowana(const TObiektBazowy& lista) {
    const auto* pola = Jako<TListaPolDod>(&lista);
    return pola && pola->Sortowana();
}

void TListaPolDod::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    // The flag must follow the source: a sorted list that takes over elements from an unsorted one
    // would otherwise be searched by an order it no longer has.
    FSortowana = JestSortowana(zrodlo);
    TListaTyp::WykonajKopiowanie(zrodlo, kopier);
}

void TListaPolDod::PrzepnijLubKopiuj(TListaObiektow& dane) {
    FSortowana = JestSortowana(dane);
    TListaTyp::PrzepnijLubKopiuj(dane);
}

// ---- The configuration

TKonfPolDod* TListaKonfPolDod::KonfDlaAdresu(const QString& adres) const {
    // Gives null for an unknown address, and both callers test for it.
    return (*this)[JestObiekt({TKonfPolDod::nrAdres}, {adres}).Gdzie];
}

// The name is used for a new entry only; an existing one keeps its own.
TKonfPolDod& TListaKonfPolDod::DodajGdyBrak(const QString& adres, const QString& nazwa) {
    if (TKonfPolDod* konf = KonfDlaAdresu(adres)) return *konf;
    TKonfPolDod& nowa = Dodaj();
    nowa.SetNazwa(nazwa);
    nowa.SetAdres(adres);
    return nowa;
}

// Here nazwa is the name of the field. An entry made on the way for a new address stays nameless.
TPoleDod& TListaKonfPolDod::DodajDefPolaDod(
    const QString& adres, const QString& nazwa, TTypPolaDod typ, int rozmiar, const QString& wartosc) {
    return DodajGdyBrak(adres).DefPolaDod().DodajPoleGdyBrak(nazwa, typ, rozmiar, wartosc);
}

// The fields belong to the entry in this list, so the pointer must not outlive it.
TListaPolDod* TListaKonfPolDod::PolaDodDlaAdresu(const QString& adres) {
    TKonfPolDod* konf = KonfDlaAdresu(adres);
    return konf ? &konf->DefPolaDod() : nullptr;
}
