// How a class and its fields are declared; example/goods.h shows the use.
#pragma once

#include "base/core/values.h"
#include "base/model/class_info.h"
#include <array>
#include <concepts>
#include <type_traits>
#include <utility>

class TObiekt;

// For a kind of field, with KLASA_POLA_DEF in the .cpp file.
#define KLASA_POLA(NAZWA, PRZODEK) \
public: \
    static const TKlasa& KlasaStat(); \
    const TKlasa& Klasa() const override { return KlasaStat(); } \
    using TSam = NAZWA; \
    using TPrzodek = PRZODEK

// For an object or a list. The destructor is here because an object's end has to begin in its own class.
// KLASA_DEF holds its body: so it and the table of virtual functions are compiled once, not by everyone who makes one.
#define KLASA(NAZWA, PRZODEK) \
    KLASA_POLA(NAZWA, PRZODEK); \
    ~NAZWA() override; \
    using TPrzodek::TPrzodek

// In the .cpp file. What paths shall find besides the fields follows the name:
// KLASA_DEF(TFaktura, WLASCIWOSC(SumaIlosci), WLASCIWOSC(Rabat, SetRabat));
#define KLASA_DEF(NAZWA, ...) \
    NAZWA::~NAZWA() { this->Zakoncz(); } \
    KLASA_POLA_DEF(NAZWA, __VA_ARGS__)

#define KLASA_POLA_DEF(NAZWA, ...) \
    const TKlasa& NAZWA::KlasaStat() { \
        static const TKlasa& klasa = TKlasa::Opisz(u"" #NAZWA, u"" __FILE_NAME__, DaneKlasy<NAZWA>(), {__VA_ARGS__}); \
        return klasa; \
    } \
    static_assert(std::is_void_v<NAZWA::TPrzodek> || std::is_base_of_v<NAZWA::TPrzodek, NAZWA>)

// A value or an object that a function without arguments answers; another function may set the value.
#define WLASCIWOSC(ODCZYT, ...) OpisWlasciwosci<TSam, &TSam::ODCZYT __VA_OPT__(, &TSam::__VA_ARGS__)>(u"" #ODCZYT)

// A plain value: KodCN(), SetKodCN(x) and the number nrKodCN. Numbers go on from the ancestor's, without a gap.
#define POLE(NR, NAZWA, TYP, ...) \
    OPIS_POLA(NR, NAZWA, TYP, __VA_ARGS__) \
    TYP::TWartosc NAZWA() const { return Czytaj<TYP>(NR); } \
    void Set##NAZWA(TYP::TWartosc wartosc) { Pisz<TYP>(NR, std::move(wartosc)); } \
    [[maybe_unused]] static constexpr int nr##NAZWA = NR

// An object or a list that belongs to this one. Asking for it creates it, ...LubNic does not.
// Templates, because the class may be declared only.
#define PODOBIEKT(NR, NAZWA, TYP, ...) \
    OPIS_POLA(NR, NAZWA, TYP, __VA_ARGS__) \
    GETTERY_PODOBIEKTU(NR, NAZWA, TYP) \
    [[maybe_unused]] static constexpr int nr##NAZWA = NR

// An object that belongs to somebody else. The reference becomes empty when that object goes away.
#define POLE_REF(NR, NAZWA, CEL, ...) POLE_OBIEKTU(NR, NAZWA, TPoleRefObiektu, CEL, __VA_ARGS__)

// The same, but nobody tells the field when that object goes away: only for one that certainly lives longer.
#define POLE_WSK(NR, NAZWA, CEL, ...) POLE_OBIEKTU(NR, NAZWA, TPoleWskObiektu, CEL, __VA_ARGS__)

// An inherited PODOBIEKT holds a descendant of its class here.
#define PODOBIEKT_ZAWEZONY(NAZWA, TYP) \
    template<class T = TYP> static void ZmienPole(TNrPola<TSam, nr##NAZWA>, TOpisPola& opis) { \
        static_assert(std::is_base_of_v<std::remove_reference_t<decltype(std::declval<TPrzodek&>().NAZWA())>, T>); \
        opis.Typ = &T::KlasaStat; \
    } \
    GETTERY_PODOBIEKTU(nr##NAZWA, NAZWA, TYP) \
    using TTyp##NAZWA = TYP

// An inherited field has other features here: CECHY_POLA(KodCN, cechy.rozmiar = 10);
#define CECHY_POLA(NAZWA, ZMIANA) \
    static void ZmienPole(TNrPola<TSam, nr##NAZWA>, TOpisPola& opis) { \
        TCechyPola& cechy = opis.Cechy; \
        ZMIANA; \
    }

// ---- what the lines are made of

// Makes a line findable by class and number.
template<class K, int NR> struct TNrPola {};

#define OPIS_POLA(NR, NAZWA, TYP, ...) \
    template<class T = TYP> static constexpr TOpisPola OpisPola(TNrPola<TSam, NR>) { \
        return {u"" #NAZWA, &T::KlasaStat, {__VA_ARGS__}}; \
    }

#define POLE_OBIEKTU(NR, NAZWA, TYP, CEL, ...) \
    OPIS_POLA(NR, NAZWA, TYP, __VA_ARGS__) \
    template<class T = CEL> T* NAZWA() const { return Jako<T>(Czytaj<TYP>(NR)); } \
    void Set##NAZWA(TObiektBazowy* cel) { Pisz<TYP>(NR, cel); } \
    [[maybe_unused]] static constexpr int nr##NAZWA = NR

#define GETTERY_PODOBIEKTU(NR, NAZWA, TYP) \
    template<class T = TYP> T& NAZWA() { return static_cast<T&>(this->GetPola(NR)); } \
    template<class T = TYP> const T* NAZWA##LubNic() const { return static_cast<const T*>(this->PoleLubNic(NR)); }

template<class K, int NR>
concept MaPole = requires {
    K::OpisPola(TNrPola<K, NR>());
};

template<class K, int NR>
concept ZmieniaPole = requires(TOpisPola& opis) {
    K::ZmienPole(TNrPola<K, NR>(), opis);
};

template<int ILE> using TNumery = std::make_integer_sequence<int, ILE>;

template<class K, int OD, int... NR> constexpr bool MaKtoresPole(std::integer_sequence<int, NR...>) {
    return (MaPole<K, OD + NR> || ...);
}

template<class K, int NR> constexpr int KoniecPol() {
    if constexpr (MaPole<K, NR>) return KoniecPol<K, NR + 1>();
    return NR;
}

// With those of the ancestors.
template<class K> constexpr int IlePol() {
    if constexpr (!std::is_void_v<K>) return KoniecPol<K, IlePol<typename K::TPrzodek>()>();
    return 0;
}

template<class K, int OD, int... NR>
inline constexpr std::array<TOpisPola, sizeof...(NR)> OpisyPol = {K::OpisPola(TNrPola<K, OD + NR>())...};

template<class K, int OD, int... NR>
constexpr std::span<const TOpisPola> WlasnePola(std::integer_sequence<int, NR...>) {
    return OpisyPol<K, OD, NR...>;
}

template<class K, int NR> void ZmienOpisPola(std::span<TOpisPola> pola) {
    if constexpr (ZmieniaPole<K, NR>) K::ZmienPole(TNrPola<K, NR>(), pola[NR]);
}

template<class K, int... NR> constexpr TDaneKlasy::TZmiany ZmianyPol(std::integer_sequence<int, NR...>) {
    if constexpr ((ZmieniaPole<K, NR> || ...))
        return [](std::span<TOpisPola> pola) { (ZmienOpisPola<K, NR>(pola), ...); };
    return nullptr;
}

// Functions that a class does not override belong to TObiekt, and so do their types.
template<class K> constexpr bool StaleOdpowiedzi() {
    return requires {
        requires std::is_same_v<decltype(&K::NazwaPolaNr), QStringView (TObiekt::*)(int) const>;
        requires std::is_same_v<decltype(&K::NrPolaONazwie), int (TObiekt::*)(QAnyStringView, int) const>;
        requires std::is_same_v<decltype(&K::PoleNiepuste), bool (TObiekt::*)(int) const>;
        requires std::is_same_v<decltype(&K::PoleZapisywane), bool (TObiekt::*)(int) const>;
        requires std::is_same_v<decltype(&K::TypPolaNr), const TKlasa* (TObiekt::*)(int) const>;
    };
}

template<class K, class TOb = TObiekt> constexpr bool StaleOdpowiedziWXML() {
    return StaleOdpowiedzi<K>() && requires {
        requires std::is_same_v<decltype(&K::AliasXMLPolaNr), decltype(&TOb::AliasXMLPolaNr)>;
        requires std::is_same_v<decltype(&K::NrPolaOAliasieXML), decltype(&TOb::NrPolaOAliasieXML)>;
        requires std::is_same_v<decltype(&K::MaskaZapisuPolaNr), decltype(&TOb::MaskaZapisuPolaNr)>;
        requires std::is_same_v<decltype(&K::JestAtrybutem), decltype(&TOb::JestAtrybutem)>;
        requires std::is_same_v<decltype(&K::PominPoleWXML), decltype(&TOb::PominPoleWXML)>;
        requires std::is_same_v<decltype(&K::DajKolejnoscPolXML), decltype(&TOb::DajKolejnoscPolXML)>;
        requires std::is_same_v<decltype(&K::FormatujWartoscPola), decltype(&TOb::FormatujWartoscPola)>;
        requires std::is_same_v<decltype(&K::FormatujWartoscPolaJSON), decltype(&TOb::FormatujWartoscPolaJSON)>;
    };
}

template<class T> T ZVariantu(const TVariant& wartosc) {
    if constexpr (std::is_same_v<T, QString>)
        return wartosc.JakoTekst();
    else if constexpr (std::is_same_v<T, QByteArray>)
        return wartosc.JakoBajty();
    else if constexpr (std::is_same_v<T, Currency>)
        return wartosc.JakoCurrency();
    else if constexpr (std::is_same_v<T, TDateTime>)
        return wartosc.JakoDataCzas();
    else if constexpr (std::is_same_v<T, bool>)
        return wartosc.JakoBoolean();
    else if constexpr (std::is_floating_point_v<T>)
        return wartosc.JakoDouble();
    else
        return T(wartosc.JakoInt64());
}

template<class K, auto ODCZYT, auto ZAPIS = nullptr> TOpisWlasciwosci OpisWlasciwosci(QStringView nazwa) {
    TOpisWlasciwosci opis{nazwa};
    using TWynik = std::remove_cvref_t<std::invoke_result_t<decltype(ODCZYT), K&>>;
    if constexpr (std::is_pointer_v<TWynik>) {
        opis.Obiekt = [](TPole& obiekt) -> TPole* { return (static_cast<K&>(obiekt).*ODCZYT)(); };
    } else if constexpr (std::is_base_of_v<TPole, TWynik>) {
        opis.Obiekt = [](TPole& obiekt) -> TPole* { return &(static_cast<K&>(obiekt).*ODCZYT)(); };
    } else {
        opis.Odczyt = [](TPole& obiekt) -> TVariant { return (static_cast<K&>(obiekt).*ODCZYT)(); };
    }
    if constexpr (!std::is_null_pointer_v<decltype(ZAPIS)>) {
        opis.Zapis = [](TPole& obiekt, const TVariant& wartosc) {
            (static_cast<K&>(obiekt).*ZAPIS)(ZVariantu<TWynik>(wartosc));
        };
    }
    return opis;
}

template<class K> TPole* NowyKlasy([[maybe_unused]] TObiektBazowy* rodzic) {
    if constexpr (std::is_base_of_v<TObiektBazowy, K>)
        return new K(rodzic);
    else
        return new K;
}

template<class K> constexpr TDaneKlasy ZbierzDaneKlasy() {
    constexpr int pierwsze = IlePol<typename K::TPrzodek>();
    constexpr int ile = IlePol<K>();
    static_assert(!MaKtoresPole<K, 0>(TNumery<pierwsze>()), "a field has a number of an ancestor's field");
    static_assert(!MaKtoresPole<K, ile>(TNumery<20>()), "a field number is missing");

    TDaneKlasy dane{int(sizeof(K)), StaleOdpowiedzi<K>(), StaleOdpowiedziWXML<K>(),
        WlasnePola<K, pierwsze>(TNumery<ile - pierwsze>()), ZmianyPol<K>(TNumery<ile>())};
    if constexpr (!std::is_void_v<typename K::TPrzodek>) dane.Przodek = &K::TPrzodek::KlasaStat;
    if constexpr (!std::is_abstract_v<K>) dane.Fabryka = &NowyKlasy<K>;
    return dane;
}

// Constant data: code for each field would take several times as long to compile. Not constexpr itself, so that it
// waits for the end of the file, where the classes of all fields are complete.
template<class K> const TDaneKlasy& DaneKlasy() {
    static constexpr TDaneKlasy dane = ZbierzDaneKlasy<K>();
    return dane;
}
