// The kinds of field with one plain value: texts, a Boolean, whole and other numbers, amounts, dates and times.
#pragma once

#include "base/model/field.h"

// What they have in common. TWart is the value, TBaza the place of the kind in the tree of classes.
template<class TWart, class TBaza = TPole> class TPoleWartosci : public TBaza {
public:
    using TWartosc = TWart;

    // An empty text is kept as "no value", a 0 is not.
    static bool Pusta(const TWartosc& wartosc) {
        if constexpr (requires { wartosc.isEmpty(); }) return wartosc.isEmpty();
        return false;
    }

    const TWartosc& Wartosc() const { return FWartosc; }
    void UstawWartosc(TWartosc wartosc) { FWartosc = std::move(wartosc); }

    void ZerujDane() override { FWartosc = TWartosc{}; }
    bool MaDefWartosc() const override { return FWartosc == TWartosc{}; }
    void KopiujDane(const TPole& zrodlo, TKopierDanych*) override {
        if (&zrodlo.Klasa() == &this->Klasa()) {
            FWartosc = static_cast<const TPoleWartosci&>(zrodlo).FWartosc;
        } else {
            this->SetJakoVariant(zrodlo.GetJakoVariant());  // related classes may use one number for different kinds
        }
    }

protected:
    TWartosc FWartosc{};
};

class TPoleString : public TPoleWartosci<QString> {
    KLASA_POLA(TPoleString, TPole);
    TVariant GetJakoVariant() const override { return Wartosc(); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoTekst()); }
    QString GetJakoString() const override { return Wartosc(); }
    void SetJakoString(const QString& tekst) override { UstawWartosc(tekst); }
    TVariant DajPustaWartosc() const override { return QString(); }
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const override;
    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

class TPoleRawByteString : public TPoleWartosci<QByteArray> {
    KLASA_POLA(TPoleRawByteString, TPole);
    TVariant GetJakoVariant() const override { return Wartosc(); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoBajty()); }
    QString GetJakoString() const override { return PolskiAnsiNaString(Wartosc()); }
    void SetJakoString(const QString& tekst) override { UstawWartosc(StringNaPolskiAnsi(tekst)); }
    TVariant DajPustaWartosc() const override { return QByteArray(); }
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const override;
    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};

class TPoleInteger : public TPoleWartosci<int> {
    KLASA_POLA(TPoleInteger, TPole);
    TVariant GetJakoVariant() const override { return Wartosc(); }
    void SetJakoVariant(const TVariant& wartosc) override { UstawWartosc(wartosc.JakoInteger()); }
    QString GetJakoString() const override { return QString::number(Wartosc()); }
    void SetJakoString(const QString& tekst) override { SetJakoVariant(tekst); }
    TVariant DajPustaWartosc() const override { return 0; }
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const override;
    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;
};
