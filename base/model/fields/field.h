// Fields: the values that objects are made of. A kind of field is a class; the plain kinds stand in field_kinds.h.
#pragma once

#include "base/core/errors.h"
#include "base/core/format_settings.h"
#include "base/core/values.h"
#include "base/model/fields/field_lines.h"
#include "base/model/objects/tree_comparison.h"
#include <functional>
#include <mutex>

class TKopierDanych;
class TObiektBazowy;
class TOdczytywaczDanych;
class TOdczytywaczJSON;
class TOdczytywaczTekstu;
class TOdczytywaczXML;
class TZapisywaczDanych;
class TZapisywaczJSON;
class TZapisywaczTekstu;
class TZapisywaczXML;

// For whoever keeps a pointer to an object that somebody else may free.
// Registers with DodajReferencje and is told of the end while the object is still whole.
class TWskazujacy {
public:
    virtual ~TWskazujacy() = default;
    virtual void ZerujRefDo(TObiektBazowy& obiekt) = 0;

    // Where another thread may free the object: the lock under which this one changes its pointers, also at its own
    // end. The object holds it while it tells.
    virtual std::recursive_mutex* Zamek() const { return nullptr; }
};

// Shows a value to the user; with `podglad` only to look at. Whether it was changed and accepted.
using TFunEdycji = std::function<bool(TPole& pole, bool podglad, TObiektBazowy* parametry)>;

// For classes without a function of their own. Set by the windows at their start.
void UstawDomyslnaFunEdycji(TFunEdycji funkcja);

class TPole : public TWskazujacy {
public:
    using TSam = TPole;
    using TPrzodek = void;

    TPole() = default;
    Q_DISABLE_COPY(TPole)  // KopiujDane copies the value

    static const TKlasa& KlasaStat();
    virtual const TKlasa& Klasa() const = 0;
    virtual bool JestObiektem() const { return false; }  // an object or a list
    void ZerujRefDo(TObiektBazowy&) override {}

    // The value, whatever its kind. Byte text is Windows-1250.
    virtual TVariant GetJakoVariant() const = 0;
    virtual void SetJakoVariant(const TVariant& wartosc) = 0;
    virtual QString GetJakoString() const = 0;
    virtual void SetJakoString(const QString& tekst) = 0;
    virtual QByteArray GetJakoQVAnsiString() const { return StringNaPolskiAnsi(GetJakoString()); }
    virtual void SetJakoQVAnsiString(const QByteArray& tekst) { SetJakoString(PolskiAnsiNaString(tekst)); }
    virtual QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const;

    // Whether a field has a value is known to its object. These two concern the value itself.
    virtual void ZerujDane() = 0;
    virtual bool MaDefWartosc() const = 0;
    virtual TVariant DajPustaWartosc() const = 0;  // the same for all of a kind: ask Klasa().Wzor()

    virtual qint64 ZajmowanaPamiec() const;

    virtual void KopiujDane(const TPole& zrodlo, TKopierDanych* kopier = nullptr) = 0;

    // -1 when this value goes first, 0 or 1.
    virtual bool MoznaPorownywacZ(const TPole& inne, const TPorownywaczDanych* porownywacz = nullptr) const;
    virtual int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const = 0;
    int PorownajZInnymRodzajem(const TPole& inne, const TPorownywaczDanych* porownywacz) const;  // numbers before texts
    virtual int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const;  // here the trait goes first: -1 when it is smaller

    // By the function that the windows registered for this very class. Whether the value was changed and accepted.
    virtual bool EdytujDane(TObiektBazowy* parametry = nullptr, bool podglad = false);

    // The stored forms. A reader answers whether the field has a value now.
    // XML and JSON look like the text form unless a kind says otherwise.
    virtual void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const = 0;
    virtual void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) = 0;
    virtual void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const = 0;
    virtual bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) = 0;
    virtual void ZapiszXMLowo(TZapisywaczXML& zapisywacz) const;
    virtual bool WczytajXMLowo(TOdczytywaczXML& odczytywacz);
    virtual void ZapiszJSON(TZapisywaczJSON& zapisywacz) const;
    virtual bool WczytajJSON(TOdczytywaczJSON& odczytywacz);

    bool EdytujDane(TStale parametry, bool podglad = false);

protected:
    [[noreturn]] virtual void BledneWywolanie(QStringView metoda) const;
    // Also asks the ancestors up to a boundary, for classes whose editor serves their descendants.
    bool WykonajEdycjeDanych(TObiektBazowy* parametry, bool podglad, const TKlasa& klasaGraniczna);
};

// The field as a T, or none. T is a class of the model (quick) or an interface.
template<class T, class TPola> auto Jako(TPola* pole) {
    using TWynik = std::conditional_t<std::is_const_v<TPola>, const T, T>;
    if constexpr (std::same_as<T, TObiektBazowy>) {
        return pole && pole->JestObiektem() ? static_cast<TWynik*>(pole) : nullptr;  // asked at every step
    } else if constexpr (std::derived_from<T, TPole>) {
        static_assert(std::same_as<T, typename T::TSam>, "without KLASA of its own it would be taken for its ancestor");
        return pole && pole->Klasa().DziedziczyPo(T::KlasaStat()) ? static_cast<TWynik*>(pole) : nullptr;
    } else {
        return dynamic_cast<TWynik*>(pole);
    }
}

template<class T, class TPola> auto& JakoLubBlad(TPola& pole) {
    auto* wynik = Jako<T>(&pole);
    if (!wynik) throw EInvalidCast(Format(u"%s nie jest %s", {pole.Klasa().Nazwa(), T::KlasaStat().Nazwa()}));
    return *wynik;
}

// Passes the ownership on as a T; the caller knows the class.
template<class T> std::unique_ptr<T> Przejmij(std::unique_ptr<TPole> pole) {
    return std::unique_ptr<T>(static_cast<T*>(pole.release()));
}

int PorownajWartoscZCecha(
    const TVariant& wartosc, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID = lokProgramu);
