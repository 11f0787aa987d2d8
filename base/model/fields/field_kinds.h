// The kinds of field with one plain value: texts, a Boolean, whole and other numbers, amounts, dates and times.
// Texts for people (JakoString, masks) follow the user's settings, the stored forms the program's.
#pragma once

#include "base/core/number_text.h"
#include "base/model/fields/field.h"
#include <limits>

// -1, 0 or 1. With a NaN on either side the answer is 1.
template<class T> int PorownajLiczbyPol(const T& a, const T& b, const TPorownywaczDanych*) {
    // Needs just == and < of T. A NaN fails both tests, so a against b and b against a both answer
    // 1; code that sorts by this result cannot rely on the two directions being opposite.
    return a == b ? 0 : a < b ? -1 : 1;
}
// These three fill the POROWNAJ parameter of TPoleWartosci, so their signature has to stay that of
// PorownajLiczbyPol. The comparer may be null, because Porownaj has nullptr as its default and
// hands it on unchanged.
int PorownajTekstyPol(const QString& a, const QString& b, const TPorownywaczDanych* porownywacz);
int PorownajTekstyWidePol(const QString& a, const QString& b, const TPorownywaczDanych* porownywacz);
int PorownajBajtyPol(const QByteArray& a, const QByteArray& b, const TPorownywaczDanych* porownywacz);

// What they have in common. TWart is the value, TBaza the place of the kind in the tree of classes.
template<class TWart, class TBaza = TPole, auto POROWNAJ = PorownajLiczbyPol<TWart>>
class TPoleWartosci : public TBaza {
public:
    using TWartosc = TWart;

    // An empty text is kept as "no value", a 0 is not.
    static bool Pusta(const TWartosc& wartosc) {
        // Chosen at compile time: a value type with isEmpty(), such as QString or QByteArray, is
        // asked. For numbers and bool the line vanishes and the answer is false.
        if constexpr (requires { wartosc.isEmpty(); }) return wartosc.isEmpty();
        return false;
    }

    const TWartosc& Wartosc() const { return FWartosc; }
    // Not virtual. TPoleDateTimeBazowe hides it with a version that trims the value first, so a
    // call through a reference to this template would store an untrimmed date.
    void UstawWartosc(TWartosc wartosc) { FWartosc = std::move(wartosc); }

    TVariant GetJakoVariant() const override { return FWartosc; }
    TVariant DajPustaWartosc() const override { return TWartosc{}; }
    void ZerujDane() override { FWartosc = TWartosc{}; }
    // Wider than Pusta: 0, false and an empty text all count as default here, while Pusta is true
    // just for the empty text. A null QString equals an empty one, so both pass.
    bool MaDefWartosc() const override { return FWartosc == TWartosc{}; }

    // The source may be of another kind: related classes may give one field number to different kinds.
    void KopiujDane(const TPole& zrodlo, TKopierDanych*) override {
        // Klasa() answers with the one description held by the class, so equal addresses mean the
        // same class. That makes the static_cast below correct without a dynamic check, and the
        // value is copied with no conversion.
        if (&zrodlo.Klasa() == &this->Klasa()) {
            FWartosc = static_cast<const TPoleWartosci&>(zrodlo).FWartosc;
        } else {
            // Between kinds the value travels as a variant and the target's own SetJakoVariant
            // converts it. A TPoleDateTime of 2.75 copied into a TPoleDate therefore arrives as 2.
            // What the target cannot hold is lost here.
            this->SetJakoVariant(zrodlo.GetJakoVariant());
        }
    }
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const override {
        // The address test spares the common case a dynamic_cast. For different classes the cast
        // still succeeds when both come from the same instance of this template: TPoleDate and
        // TPoleDateTime share the one for TDateTime and compare directly.
        const auto* pole = &inne.Klasa() == &this->Klasa() ? static_cast<const TPoleWartosci*>(&inne)
                                                           : dynamic_cast<const TPoleWartosci*>(&inne);
        // A null pole means another value type or another branch of the tree, for example
        // TPoleInteger against TPoleString. The base class then decides, since POROWNAJ takes two
        // values of one type.
        return pole ? POROWNAJ(FWartosc, pole->FWartosc, porownywacz) : this->PorownajZInnymRodzajem(inne, porownywacz);
    }

protected:
    // The braces matter: without them a new number field would hold an undefined value and
    // MaDefWartosc could not be relied on. Descendants may write here directly, which skips
    // whatever their UstawWartosc does.
    TWartosc FWartosc{};
};

class TPoleString : public TPoleWartosci<QString, TPole, PorownajTekstyPol> {
    // The macro also opens a public section, so the members after it are public although this is a
    // class. The ancestor named is TPole, not the template in between, because the template has no
    // KlasaStat of its own.
    KLASA_POLA(TPoleString, TPole);
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoTekst()); }
    QString GetJakoString() const override { return Wartosc(); }
    void SetJakoString(const QString& tekst) override { UstawWartosc(tekst); }
    int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
    qint64 ZajmowanaPamiec() const override;

    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

// Bytes that stay as they are. As a text they are Windows-1250, with "?" for what that does not have.
class TPoleRawByteString : public TPoleWartosci<QByteArray, TPole, PorownajBajtyPol> {
    KLASA_POLA(TPoleRawByteString, TPole);
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoBajty()); }
    QString GetJakoString() const override { return PolskiAnsiNaString(Wartosc()); }
    void SetJakoString(const QString& tekst) override { UstawWartosc(StringNaPolskiAnsi(tekst)); }
    // The byte accessors bypass Windows-1250 conversion in both directions, so they, like the
    // variant ones, are the way to move contents that are not text without loss.
    QByteArray GetJakoQVAnsiString() const override { return Wartosc(); }
    void SetJakoQVAnsiString(const QByteArray& tekst) override { UstawWartosc(tekst); }
    qint64 ZajmowanaPamiec() const override;

    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

// Text of any script. JakoString is its carrier, not the text: the UTF-8 bytes, each read as a Windows-1250 character.
class TPoleWideString : public TPoleWartosci<QString, TPole, PorownajTekstyWidePol> {
    KLASA_POLA(TPoleWideString, TPole);
    // The wide variant has a type of its own (varOleStr, where TPoleString gives varUString) and
    // carries the real text, not the carrier. The empty value below is marked in the same way, so
    // that both have one type.
    TVariant GetJakoVariant() const override { return TVariant::Szeroki(Wartosc()); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoTekst()); }
    TVariant DajPustaWartosc() const override { return TVariant::Szeroki({}); }
    // For "ł" the UTF-8 bytes are C5 82, which read as Windows-1250 give the two characters "Ĺ‚".
    // Code that shows the text to people has to use Wartosc() or WartWgMaski instead.
    QString GetJakoString() const override { return PolskiAnsiNaString(Wartosc().toUtf8()); }
    // Takes a carrier as well as a plain text: a carrier is turned back into the text that it
    // stands for, and "ł ж" given as it is stays "ł ж".
    void SetJakoString(const QString& tekst) override { UstawWartosc(TekstZNosnika(tekst)); }
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;
    int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
    qint64 ZajmowanaPamiec() const override;

    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

// The binary form of a value with a fixed number of bytes.
void ZapiszBajtyWartosci(TZapisywaczDanych& zapisywacz, const void* wartosc, int ile);
void WczytajBajtyWartosci(TOdczytywaczDanych& odczytywacz, void* wartosc, int ile);

// Gives the binary form to kinds whose value is a plain block of memory. TWart must hold no
// pointers to data elsewhere, and changing its size or layout changes the stored form.
template<class TWart, class TBaza = TPole> class TPoleStalejDlugosci : public TPoleWartosci<TWart, TBaza> {
public:
    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override {
        ZapiszBajtyWartosci(zapisywacz, &this->FWartosc, sizeof(TWart));
    }
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override {
        // The bytes land in FWartosc directly, past UstawWartosc and any check in it. A kind for
        // which not every bit pattern is a proper value needs its own override, as TPoleBoolean
        // and the date kinds have.
        WczytajBajtyWartosci(odczytywacz, &this->FWartosc, sizeof(TWart));
    }
};

class TPoleBoolean : public TPoleStalejDlugosci<bool> {
    KLASA_POLA(TPoleBoolean, TPole);
    void SetJakoVariant(const TVariant& wartosc) override;
    QString GetJakoString() const override;  // "T" or "N"
    void SetJakoString(const QString& tekst) override;
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

    // Writing stays the inherited raw form, but reading is replaced: a bool whose memory holds
    // something other than 0 or 1 has undefined behaviour in C++.
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

// ---- Numbers.

class TPoleNumeryczne : public TPole {
    KLASA_POLA(TPoleNumeryczne, TPole);
    // The common measure of all number kinds, dates included, which lets code work with a
    // TPoleNumeryczne without knowing how the value is stored.
    virtual double JakoDouble() const = 0;
    int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
};

class TPoleCalkowitoliczbowe : public TPoleNumeryczne {
    KLASA_POLA(TPoleCalkowitoliczbowe, TPoleNumeryczne);
    // The one thing that a whole-number kind has to supply here; JakoInteger, JakoDouble and
    // GetJakoString are all derived from it.
    virtual qint64 JakoInt64() const = 0;
    int JakoInteger() const { return int(JakoInt64()); }  // the low 32 bits
    // Exact up to 2^53. Beyond that neighbours merge: 9007199254740993 becomes 9007199254740992,
    // so large Int64 values should be compared through JakoInt64.
    double JakoDouble() const override { return double(JakoInt64()); }
    int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
    QString GetJakoString() const override { return QString::number(JakoInt64()); }
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;

protected:
    // Of the text form: kinds below 32 bits refuse a number that they cannot hold, the others keep its low bits.
    static qint64 WczytajLiczbe(TOdczytywaczTekstu& odczytywacz, qint64 najmniejsza, qint64 najwieksza);
};

template<class TLiczba> class TPoleCalkowite : public TPoleStalejDlugosci<TLiczba, TPoleCalkowitoliczbowe> {
public:
    // Whatever is set is kept to the width of the kind.
    void SetJakoVariant(const TVariant& wartosc) override {
        // Kinds up to 32 bits signed go through int, Cardinal and Int64 through qint64. The cast
        // then drops the high bits without an error: 257 set in a TPoleByte leaves 1, and -1 in a
        // TPoleWord leaves 65535.
        this->FWartosc = TLiczba(MiesciSieWInt ? wartosc.JakoInteger() : wartosc.JakoInt64());
    }
    void SetJakoString(const QString& tekst) override {
        // The conversion runs before the assignment, so a text that it refuses throws and the old
        // value stays. The limit is that of the conversion, not of the kind: "5000000000" is
        // refused for an Integer, but "257" is accepted for a Byte and becomes 1.
        this->FWartosc = TLiczba(MiesciSieWInt ? StrToInt(tekst) : StrToInt64(tekst));
    }
    qint64 JakoInt64() const override { return this->FWartosc; }
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override {
        using TGranice = std::numeric_limits<std::conditional_t<sizeof(TLiczba) < 4, TLiczba, qint64>>;
        // Stricter than SetJakoString for the small kinds: a Byte gets the limits 0 to 255, so 257
        // is refused here. From 32 bits up the limits are those of qint64 and the cast trims:
        // 4294967297 read into an Integer becomes 1.
        this->FWartosc = TLiczba(this->WczytajLiczbe(odczytywacz, TGranice::min(), TGranice::max()));
        return true;
    }

private:
    // Testing the maximum is enough for the types used below: quint32 fails with 4294967295
    // against 2147483647, and so does qint64, while the minimum of each remaining type fits too.
    static constexpr bool MiesciSieWInt = std::in_range<int>(std::numeric_limits<TLiczba>::max());
};

class TPoleByte : public TPoleCalkowite<quint8> {
    KLASA_POLA(TPoleByte, TPoleCalkowitoliczbowe);
};
class TPoleSmallint : public TPoleCalkowite<qint16> {
    KLASA_POLA(TPoleSmallint, TPoleCalkowitoliczbowe);
};
class TPoleWord : public TPoleCalkowite<quint16> {
    KLASA_POLA(TPoleWord, TPoleCalkowitoliczbowe);
};
class TPoleInteger : public TPoleCalkowite<qint32> {
    KLASA_POLA(TPoleInteger, TPoleCalkowitoliczbowe);
};
class TPoleCardinal : public TPoleCalkowite<quint32> {
    KLASA_POLA(TPoleCardinal, TPoleCalkowitoliczbowe);
    // Handed out as a 64-bit signed number, so that 4294967295 stays positive for every receiver.
    // The empty value has to keep the same type.
    TVariant GetJakoVariant() const override { return JakoInt64(); }
    TVariant DajPustaWartosc() const override { return qint64(0); }
    void SetJakoString(const QString& tekst) override;
};
class TPoleInt64 : public TPoleCalkowite<qint64> {
    KLASA_POLA(TPoleInt64, TPoleCalkowitoliczbowe);
};

class TPoleZmiennoprzecinkowe : public TPoleNumeryczne {
    KLASA_POLA(TPoleZmiennoprzecinkowe, TPoleNumeryczne);
    // The text becomes a variant, and the SetJakoVariant of the actual kind picks the conversion:
    // to double, to Currency or to a date. A descendant gets text reading just by defining that
    // method.
    void SetJakoString(const QString& tekst) override { SetJakoVariant(tekst); }
};

class TPoleDouble : public TPoleStalejDlugosci<double, TPoleZmiennoprzecinkowe> {
    KLASA_POLA(TPoleDouble, TPoleZmiennoprzecinkowe);
    double JakoDouble() const override { return Wartosc(); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoDouble()); }
    // The empty value is a Currency although GetJakoVariant gives a double, so the two differ in
    // variant type. Compare their values, not their types.
    TVariant DajPustaWartosc() const override { return Currency(); }
    QString GetJakoString() const override;
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

class TPoleCurrency : public TPoleStalejDlugosci<Currency, TPoleZmiennoprzecinkowe> {
    KLASA_POLA(TPoleCurrency, TPoleZmiennoprzecinkowe);
    double JakoDouble() const override { return Wartosc().JakoDouble(); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoCurrency()); }
    QString GetJakoString() const override;
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

// ---- Dates and times.

class TPoleDateTimeBazowe : public TPoleStalejDlugosci<TDateTime, TPoleZmiennoprzecinkowe> {
    KLASA_POLA(TPoleDateTimeBazowe, TPoleZmiennoprzecinkowe);
    // Every value set through this class passes Dopasuj, which keeps the invariant that a
    // TPoleDate has no time of day and a TPoleTime no date. SetJakoVariant relies on it, and so
    // does SetJakoString through SetJakoVariant.
    void UstawWartosc(TDateTime wartosc) { FWartosc = Dopasuj(wartosc); }
    double JakoDouble() const override { return Wartosc().Dni; }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoDataCzas()); }
    TVariant DajPustaWartosc() const override { return Currency(); }
    QString GetJakoString() const override { return JakoTekst(UstawieniaUzytkownika()); }
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

    // A text of another system: "2023-04-05T10:11:12.5+02:00" and its parts; what a kind does not hold is left out.
    virtual void WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia = nullptr) = 0;

    // Replaces the raw copy of TPoleStalejDlugosci, which would put the stored bytes into FWartosc
    // without Dopasuj.
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;

protected:
    // For 2.75, that is day 2 at 18:00, TPoleDate keeps 2, TPoleTime keeps 0.75 and TPoleDateTime
    // the whole. Being virtual and pure here, it must not be reached from a constructor of this
    // class.
    virtual TDateTime Dopasuj(TDateTime wartosc) const = 0;  // what the kind keeps of a value
    virtual QString JakoTekst(const TFormatSettings& ustawienia) const = 0;
};

class TPoleDate : public TPoleDateTimeBazowe {
    KLASA_POLA(TPoleDate, TPoleDateTimeBazowe);
    void WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia = nullptr) override;

protected:
    TDateTime Dopasuj(TDateTime wartosc) const final { return wartosc.Data(); }
    QString JakoTekst(const TFormatSettings& ustawienia) const override;
};

class TPoleTime : public TPoleDateTimeBazowe {
    KLASA_POLA(TPoleTime, TPoleDateTimeBazowe);
    void WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia = nullptr) override;

protected:
    TDateTime Dopasuj(TDateTime wartosc) const final { return wartosc.Czas(); }
    QString JakoTekst(const TFormatSettings& ustawienia) const override;
};

class TPoleDateTime : public TPoleDateTimeBazowe {
    KLASA_POLA(TPoleDateTime, TPoleDateTimeBazowe);
    void WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia = nullptr) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    void ZapiszXMLowo(TZapisywaczXML& zapisywacz) const override;

protected:
    TDateTime Dopasuj(TDateTime wartosc) const final { return wartosc; }
    // A part that is zero is left out: midnight of a day gives "2023-04-05" alone, and a time
    // without a day gives "10:11:00" alone.
    QString JakoTekst(const TFormatSettings& ustawienia) const override;
};
