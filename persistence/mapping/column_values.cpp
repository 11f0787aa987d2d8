// One value on its way from a column into a field, and from a field into a parameter.
#include "base/core/code_pages.h"
#include "base/model/lists/text_list_field.h"
#include "base/serialization/stream_writers.h"
#include "db/interfaces.h"
#include "persistence/mapping/mapped_fields.h"

namespace {

// The reading method is a template argument, so each use is a plain function that fits into the
// table below. The value is converted to the type that the field holds.
template<class TPola, auto ODCZYT> void Przepisz(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    obiekt.Pisz<TPola>(nrPola, typename TPola::TWartosc((kolumna.*ODCZYT)()));
}

template<auto ODCZYT> void PrzepiszTekstowo(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    obiekt.SetTekstowo(nrPola, (kolumna.*ODCZYT)());
}

// Whole-number columns are true for anything but 0. Other types are asked for a boolean first, and
// if the driver refuses, the number decides in the same way.
bool WartoscLogiczna(const IQVFieldRO& kolumna) {
    const TTypPolaBazy typ = kolumna.DataType();
    if (typ == ftSmallint || typ == ftInteger || typ == ftWord) return kolumna.AsInteger() != 0;
    try {
        return kolumna.AsBoolean();
    } catch (const Exception&) {
        return kolumna.AsInteger() != 0;
    }
}

void PrzepiszLogiczna(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    obiekt.Pisz<TPoleBoolean>(nrPola, WartoscLogiczna(kolumna));
}

// A date of 0 stands for none. A time of 0 is midnight.
void PrzepiszDate(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    // With a date of 0 nothing is written and the field keeps what it had. Times do not come here,
    // because TPoleTime stands before TPoleDateTimeBazowe in the table.
    if (const TDateTime data = kolumna.AsDateTime(); data.Dni > 0) obiekt.Pisz<TPoleDateTimeBazowe>(nrPola, data);
}

void PrzepiszObiekt(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    const QByteArray tekst = kolumna.AsAnsiString();
    // A negative number means that the column holds the whole object, not one field.
    nrPola < 0 ? obiekt.SetJakoQVAnsiString(tekst) : obiekt.SetTekstowoAnsi(nrPola, tekst);
}

// The way for classes that the table does not name, and for a field whose class is not known.
void PrzepiszVariant(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) {
    obiekt.SetVariantowo(nrPola, kolumna.AsVariant());
}

struct TOdczytKlasy {
    const TKlasa& (*Klasa)() = nullptr;
    TPoleMaperaBazoweDB::TOdczytKolumny Odczyt = nullptr;
    // Falls back to the plain reading, so a row of the table needs a third entry only where UTF-8
    // matters. It has to stay declared after Odczyt, whose value it takes.
    TPoleMaperaBazoweDB::TOdczytKolumny OdczytUTF8 = Odczyt;
};

// The first class that a field derives from decides.
constexpr TOdczytKlasy Odczyty[] = {
    {TPoleString::KlasaStat, Przepisz<TPoleString, &IQVFieldRO::AsString>,
        Przepisz<TPoleString, &IQVFieldRO::AsUTF8String>},
    {TPoleInteger::KlasaStat, Przepisz<TPoleInteger, &IQVFieldRO::AsInteger>},
    {TPoleCurrency::KlasaStat, Przepisz<TPoleCurrency, &IQVFieldRO::AsCurrency>},
    {TPoleDouble::KlasaStat, Przepisz<TPoleDouble, &IQVFieldRO::AsFloat>},
    {TPoleBoolean::KlasaStat, PrzepiszLogiczna},
    {TPoleTime::KlasaStat, Przepisz<TPoleTime, &IQVFieldRO::AsDateTime>},
    {TPoleDateTimeBazowe::KlasaStat, PrzepiszDate},
    {TPoleSmallint::KlasaStat, Przepisz<TPoleSmallint, &IQVFieldRO::AsInteger>},
    {TPoleByte::KlasaStat, Przepisz<TPoleByte, &IQVFieldRO::AsInteger>},
    {TPoleStrList::KlasaStat, PrzepiszTekstowo<&IQVFieldRO::AsString>, PrzepiszTekstowo<&IQVFieldRO::AsUTF8String>},
    {TPoleWideString::KlasaStat, Przepisz<TPoleWideString, &IQVFieldRO::AsUTF8String>},
    {TPoleRawByteString::KlasaStat, Przepisz<TPoleRawByteString, &IQVFieldRO::AsAnsiString>},
    {TObiektBazowy::KlasaStat, PrzepiszObiekt},
};

TVariant Parametr(int rodzaj, const TVariant& wartosc) {
    switch (rodzaj) {
    case rpmBlob: return ParamTypowanyBlobZDanych(wartosc.JakoBajty());
    case rpmMemo: return ParamTypowanyMemo(wartosc.JakoTekst());
    case rpmFmtMemo: return ParamTypowanyFmtMemo(wartosc.JakoBajty());
    // Each byte of the UTF-8 form becomes one character of the Polish code page, so a letter of
    // two bytes is sent as two characters. Doing this twice would spoil the text.
    case rpmUTF8: return PolskiAnsiNaString(wartosc.JakoTekst().toUtf8());
    default: return wartosc;
    }
}

QString NazwaTypuWartosci(int typ) {
    // The position is the type code, so the unnamed 15 must keep its place: 16 is "ShortInt" and
    // 21, the last, "UInt64". A code of 22 is given as a number.
    constexpr QStringView nazwy[] = {u"Empty", u"Null", u"Smallint", u"Integer", u"Single", u"Double", u"Currency",
        u"Date", u"OleStr", u"Dispatch", u"Error", u"Boolean", u"Variant", u"Unknown", u"Decimal", u"15", u"ShortInt",
        u"Byte", u"Word", u"LongWord", u"Int64", u"UInt64"};
    // Tested before the table, since the flag lifts the code beyond its end: an array of type 17
    // becomes "Array Byte".
    if (typ & varArray) return u"Array "_s + NazwaTypuWartosci(typ & ~varArray);
    return typ < std::ssize(nazwy) ? nazwy[typ].toString() : QString::number(typ);
}

}  // namespace

// Picks the reading by the class of the field and stores it in the mapping as well. The plain
// pointer goes back to the caller, which can keep it for the next rows and skip the search.
TPoleMaperaBazoweDB::TOdczytKolumny TPoleMaperaBazoweDB::UstawFunWczytajPole(const TKlasa* klasaPola) {
    const auto* wpis = std::ranges::find_if(
        Odczyty, [&](const TOdczytKlasy& kandydat) { return klasaPola && klasaPola->DziedziczyPo(kandydat.Klasa()); });
    TOdczytKolumny odczyt = PrzepiszVariant;
    if (wpis != std::end(Odczyty)) odczyt = JestTypu(rpmUTF8) ? wpis->OdczytUTF8 : wpis->Odczyt;
    SetFunWczytajPoleZDS(
        [odczyt](TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna) { odczyt(obiekt, nrPola, kolumna); });
    return odczyt;
}

TVariant TPoleMaperaBazoweDB::WartoscZObiektu(const TObiekt& obiekt, int nrPola) const {
    const int rodzaj = Rodzaj();
    // A writing function of the mapping goes before the usual ways, even for a whole object; its
    // result is still wrapped according to the kind of parameter.
    if (PoleNiepuste(nrMetZapPole)) {
        TVariant wartosc;
        FunZapiszPole()(obiekt, nrPola, wartosc);
        return Parametr(rodzaj, wartosc);
    }
    if (nrPola < 0) return Parametr(rodzaj, obiekt.GetJakoVariant());
    switch (rodzaj) {
    case rpmBlob:
    // Taken as bytes, so that the content does not pass through a conversion to text.
    case rpmFmtMemo: return Parametr(rodzaj, obiekt.GetTekstowoAnsi(nrPola));
    case rpmMemo: return Parametr(rodzaj, obiekt.GetTekstowo(nrPola));
    case rpmUTF8: return Parametr(rodzaj, obiekt.GetTekstowoWide(nrPola));  // a carrier would be encoded twice
    default: return obiekt.GetVariantowo(nrPola);
    }
}

TVariant TPoleMaperaBazoweDB::WartoscDoZapisu(const TVariant& wartosc) const {
    // The check and the wrapping both work on the target of the variant, not on the variant that
    // was passed in.
    const TVariant& cel = wartosc.Cel();
    // A blob is made of bytes taken from text. For a number the error names its type, for example
    // "Integer" for code 3.
    if (JestTypu(rpmBlob) && !cel.Tekstowy())
        ZglosBlad(u"nieobsługiwany typ danych bloba: "_s + NazwaTypuWartosci(cel.Typ()));
    return Parametr(Rodzaj(), cel);
}
