// One additional field.
#include "base/records/additional_fields.h"
#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/serialization/reader.h"

// The field lines have functions of this name too.
constexpr QString (TPoleDod::*OpisPolaDod)() const = &TPoleDod::OpisPola;
KLASA_DEF(TPoleDod, (OpisWlasciwosci<TPoleDod, OpisPolaDod>(u"OpisPola")));

static QStringView NazwaTypuPolaDod(quint8 typ) {
    // Indexed by TTypPolaDod, so the order must follow the enum: 8 is "WideStr", 10
    // "RawByteString".
    static constexpr std::array<QStringView, 11> nazwy = {u"?", u"String", u"Integer", u"Boolean", u"Double", u"Date",
        u"Memo", u"Graphic", u"WideStr", u"(obiekt)", u"RawByteString"};
    // The type is a stored byte and may lie outside the enum: 200 gives "?" instead of a read past
    // the array.
    return nazwy[typ < nazwy.size() ? typ : quint8(pdNieokreslony)];
}

// Only builds the exception; throwing it is left to the caller.
QVException TPoleDod::Wyjatek(QStringView doTypu) const {
    return QVException(Format(u"Pole \"%s\" : %s - błąd konwersji \"%s\" do typu %s",
        {NazwaPola(), NazwaTypuPolaDod(TypPola()), WartoscPola(), doTypu}));
}

// ---- Reading

template<class T> static T LubBlad(const std::optional<T>& wartosc, const TPoleDod& pole, QStringView doTypu) {
    if (!wartosc) throw pole.Wyjatek(doTypu);
    return *wartosc;
}

QString TPoleDod::OdczytajString() const {
    // Wide text is stored encoded and raw bytes lie in the other field, so both need decoding; the
    // remaining types are stored as they read.
    if (TypPola() == pdWideStr) return OdczytajWideString();
    return TypPola() == pdRawByteString ? PolskiAnsiNaString(WartoscRaw()) : WartoscPola();
}

QByteArray TPoleDod::OdczytajRawByteString() const {
    if (TypPola() == pdWideStr) return StringNaPolskiAnsi(OdczytajWideString());
    // For other types the bytes win if there are any, or else the text is turned into Polish ANSI.
    return TypPola() == pdRawByteString ? WartoscRaw() : OdczytajObiekt();
}

QString TPoleDod::OdczytajWideString() const {
    // A temporary field does the decoding. ZapiszWideString encodes through the same class, so the
    // two must change together.
    TPoleWideString szerokie;
    szerokie.SetJakoString(WartoscPola());
    return szerokie.Wartosc();
}

int TPoleDod::OdczytajInteger() const { return LubBlad(TryStrToInt(WartoscPola()), *this, u"integer"); }

bool TPoleDod::OdczytajBoolean() const {
    // Tries the text as a Boolean first and then as a number, where anything but 0 is true. What
    // is neither gives false, without the error that the numeric readers raise.
    return ProbujTekstNaBoolean(WartoscPola()).value_or(TryStrToInt(WartoscPola()).value_or(0) != 0);
}

double TPoleDod::OdczytajDouble() const { return LubBlad(ProbujTekstNaDouble(WartoscPola()), *this, u"Double"); }

TDateTime TPoleDod::OdczytajDateTime() const {
    return LubBlad(TryStrToDateTime(WartoscPola(), UstawieniaProgramu()), *this, u"TDateTime");
}

TVariant TPoleDod::OdczytajVariant() const {
    switch (TypPola()) {
    case pdInteger: return OdczytajInteger();
    case pdBoolean: return OdczytajBoolean();
    case pdDouble: return OdczytajDouble();
    case pdDate: return OdczytajDateTime();
    case pdWideStr: return TVariant::Szeroki(OdczytajWideString());
    case pdRawByteString: return OdczytajRawByteString();
    // Texts, memos, graphics, objects and unknown types give the stored text. A value kept as
    // bytes under one of these types thus reads as empty here.
    default: return WartoscPola();
    }
}

void TPoleDod::OdczytajObiekt(TObiektBazowy& obiekt) const {
    try {
        obiekt.WczytajZTekstu(OdczytajObiekt());
    } catch (Exception& blad) {
        // Only the message is replaced. Catching by reference and rethrowing with a bare throw
        // keeps the exception's own class for the callers.
        blad.Message = Format(
            u"Pole \"%s\" : %s - błąd rozpakowania do %s", {NazwaPola(), DajNazweTypu(), obiekt.Klasa().Nazwa()});
        throw;
    }
}

QByteArray TPoleDod::OdczytajObiekt() const {
    // Bytes go before text: an object written packed lies in WartoscRaw, one written from a living
    // object in WartoscPola.
    return WartoscRaw().isEmpty() ? StringNaPolskiAnsi(WartoscPola()) : WartoscRaw();
}

// ---- Writing

void TPoleDod::Zapisz(const QString& tekst, const QByteArray& bajty, TTypPolaDod typ, bool zapisujTyp) {
    // Every writer ends here. Both forms are set each time, with the unused one emptied, because
    // the readers prefer bytes and would otherwise return an older value. Clearing WartNull makes
    // an empty text count as a value again. Without zapisujTyp the field keeps its type, whatever
    // kind of value it receives.
    SetWartoscPola(tekst);
    SetWartoscRaw(bajty);
    SetMaWartosc(nrWartNull, false);
    if (zapisujTyp) SetTypPola(typ);
}

void TPoleDod::ZapiszString(const QString& wartosc, bool zapisujTyp) { Zapisz(wartosc, {}, pdString, zapisujTyp); }
void TPoleDod::ZapiszMemo(const QString& wartosc, bool zapisujTyp) { Zapisz(wartosc, {}, pdMemo, zapisujTyp); }

void TPoleDod::ZapiszRawByteString(const QByteArray& wartosc, bool zapisujTyp) {
    Zapisz({}, wartosc, pdRawByteString, zapisujTyp);
}

void TPoleDod::ZapiszWideString(const QString& wartosc, bool zapisujTyp) {
    TPoleWideString szerokie;
    szerokie.UstawWartosc(wartosc);
    Zapisz(szerokie.GetJakoString(), {}, pdWideStr, zapisujTyp);
}

void TPoleDod::ZapiszInteger(qint64 wartosc, bool zapisujTyp) {
    Zapisz(QString::number(wartosc), {}, pdInteger, zapisujTyp);
}

void TPoleDod::ZapiszBoolean(bool wartosc, bool zapisujTyp) {
    // Digits rather than words, so the value can also be read as an integer.
    Zapisz(wartosc ? u"1"_s : u"0"_s, {}, pdBoolean, zapisujTyp);
}

void TPoleDod::ZapiszDouble(double wartosc, bool zapisujTyp) {
    Zapisz(FloatNaTekst(wartosc), {}, pdDouble, zapisujTyp);
}

void TPoleDod::ZapiszDateTime(TDateTime wartosc, bool zapisujTyp) {
    // The order of the parts is fixed, year first; NN stands for the minutes, as MM is taken by
    // the month.
    Zapisz(FormatDateTime(u"YYYY-MM-DD HH:NN:SS", wartosc, UstawieniaProgramu()), {}, pdDate, zapisujTyp);
}

void TPoleDod::ZapiszVariant(const TVariant& wartosc, bool zapisujTyp) {
    // Works on what the variant finally refers to. Integers are sorted out before the switch, so
    // its cases need not list them; kinds without a case are stored as text.
    const TVariant& cel = wartosc.Cel();
    if (cel.Calkowity()) return ZapiszInteger(cel.JakoInt64(), zapisujTyp);
    switch (cel.Typ()) {
    case varSingle:
    case varDouble:
    case varCurrency: return ZapiszDouble(cel.JakoDouble(), zapisujTyp);
    case varDate: return ZapiszDateTime(cel.JakoDataCzas(), zapisujTyp);
    case varOleStr: return ZapiszWideString(cel.Tekst(), zapisujTyp);
    case varBoolean: return ZapiszBoolean(cel.JakoBoolean(), zapisujTyp);
    case varString: return ZapiszRawByteString(cel.Bajty(), zapisujTyp);
    default: return ZapiszString(cel.JakoTekst(), zapisujTyp);
    }
}

void TPoleDod::ZapiszObiekt(const TObiektBazowy& obiekt, bool zapisujTyp) {
    Zapisz(obiekt.GetJakoString(), {}, pdObiekt, zapisujTyp);
    // A name that is already there must be renewed, as DajNazweTypu prefers it to the text and
    // would report the class of the previous object. Otherwise a name is added only when the type
    // is to be written and the text does not itself declare the class.
    if (GetMaWartosc(nrNazwaTypu) || (zapisujTyp && NazwaZDeklaracjiObiektu(WartoscPola()).isEmpty()))
        SetNazwaTypu(obiekt.Klasa().Nazwa().toString());
}

void TPoleDod::ZapiszObiekt(const QByteArray& spakowany, bool zapisujTyp) {
    Zapisz({}, spakowany, pdObiekt, zapisujTyp);
}

// Empties both forms of the value; type, size, class name and WartNull stay.
void TPoleDod::ZerujWartoscPola() { ZerujDanePol({nrWartoscPola, nrWartoscRaw}); }

// ---- For people

QString TPoleDod::DajNazweTypu() const {
    // A field without a type may still hold an object, so it is examined like pdObiekt. The stored
    // name goes first, then the declaration in the bytes, then the one in the text.
    if (TypPola() != pdNieokreslony && TypPola() != pdObiekt) return {};
    if (!NazwaTypu().isEmpty()) return NazwaTypu();
    const QString nazwa = NazwaZDeklaracjiObiektu(WartoscRaw());
    return nazwa.isEmpty() ? NazwaZDeklaracjiObiektu(WartoscPola()) : nazwa;
}

QString TPoleDod::OpisPola() const {
    // The list's OpisPola is virtual, so a derived list can describe its fields in its own way; a
    // field outside such a list shows its name.
    const auto* lista = Jako<TListaPolDod>(Rodzic());
    return lista ? lista->OpisPola(*this) : NazwaPola();
}

static TFunOpisuPolaDod& OpisNieznanychObiektow() {
    static TFunOpisuPolaDod& funkcja = *new TFunOpisuPolaDod;  // never freed: objects may outlive every static one
    return funkcja;
}

// Replaces the function set before. An empty one brings back the built-in text "(nieznany obiekt
// ...)".
void UstawOpisNieznanychObiektow(TFunOpisuPolaDod funkcja) { OpisNieznanychObiektow() = std::move(funkcja); }

QString TPoleDod::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    constexpr qsizetype najwiekszyObiekt = 10'485'760;
    const QString nazwaKlasy = DajNazweTypu();
    if (nazwaKlasy.isEmpty()) {
        // Bytes are shown even if the type does not say so, as in a field without a type.
        if (TypPola() == pdRawByteString || !WartoscRaw().isEmpty()) return PolskiAnsiNaString(WartoscRaw());
        return OdczytajString();
    }
    const TKlasa* klasa = JadroKlas().JestKlasaONazwie(nazwaKlasy);
    if (!klasa) {
        const TFunOpisuPolaDod& opis = OpisNieznanychObiektow();
        return opis ? opis(*this, maska, ustawienia) : Format(u"(nieznany obiekt %s)", {nazwaKlasy});
    }
    // Checked before unpacking. The larger of the two sizes counts, and a value of exactly the
    // limit is still unpacked.
    if (std::max(WartoscRaw().size(), WartoscPola().size()) > najwiekszyObiekt)
        return Format(u"(duży obiekt %s)", {nazwaKlasy});
    try {
        return ObiektWgMaski(*klasa, maska, ustawienia);
    } catch (const Exception& blad) {
        // An object that cannot be unpacked or shown gives the text of its error, so showing a
        // list does not stop at one bad field.
        return blad.Message;
    }
}

QString TPoleDod::ObiektWgMaski(const TKlasa& klasa, const QString& maska, const TFormatSettings* ustawienia) const {
    // The object is unpacked for this one call and freed at its end; only the text leaves the
    // method.
    const std::unique_ptr<TPole> nowy = klasa.Utworz();
    auto& obiekt = JakoLubBlad<TObiektBazowy>(*nowy);
    OdczytajObiekt(obiekt);
    const qsizetype malpa = maska.indexOf(u'@');
    // No "@", or one at the very start, leaves the whole mask to the object. In "Kod@mask" it
    // stands at 3, so "Kod" names the field and "mask" is passed on to it; an unknown field gives
    // an empty text.
    if (malpa < 1) return obiekt.WartWgMaski(maska, ustawienia);
    const TPole* pole = obiekt.PoleONazwie(QStringView(maska).first(malpa));
    return pole ? pole->WartWgMaski(maska.sliced(malpa + 1), ustawienia) : QString();
}
