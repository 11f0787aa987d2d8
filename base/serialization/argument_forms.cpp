// The stored forms of arrays of constants. Each constant tells its kind by name, in the binary form by number.
#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/model/lists/arguments.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"

// ---- Classes by name

// What is written must be found by its readers.
static QByteArray NazwaZapisywanej(const TKlasa& klasa) {
    JadroKlas().RejestrujKlase(klasa);
    return klasa.Nazwa().toLatin1();
}

static const TObiektBazowy& ObiektDoZapisu(const TArrayOfConst& tablica, const TStala& stala) {
    const auto* obiekt = Jako<TObiektBazowy>(stala.Obiekt());
    if (!obiekt)
        ZglosBladFmt(u"%s.WykonajZapis: błędna klasa %s", {tablica.Klasa().Nazwa(), stala.Obiekt()->Klasa().Nazwa()});
    return *obiekt;
}

static TObiektBazowy& NowyObiekt(TArrayOfConst& tablica, const QString& nazwa) {
    const TKlasa* klasa = JadroKlas().JestKlasaONazwie(nazwa);
    if (!klasa || klasa->Abstrakcyjna() || !klasa->DziedziczyPo(TObiektBazowy::KlasaStat()))
        ZglosBladFmt(u"%s.DopiszObiektOTypie: błędna klasa %s", {tablica.Klasa().Nazwa(), nazwa});
    return tablica.DodajObiekt(*klasa);
}

static bool JestNil(const QString& nazwa) { return nazwa == u"nil" || nazwa == u"null"; }

static const TKlasa* KlasaStalej(const TArrayOfConst& tablica, const QString& nazwa) {
    const TKlasa* klasa = JestNil(nazwa) ? nullptr : JadroKlas().JestKlasaONazwie(nazwa);
    if (!klasa && !JestNil(nazwa))
        ZglosBladFmt(u"%s.WykonajOdczyt: nieznana klasa %s", {tablica.Klasa().Nazwa(), nazwa});
    return klasa;
}

void TArrayOfConst::DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.DodajObiekt(*this);
    for (const TStala& stala : FParametry)
        if (const auto* obiekt = Jako<TObiektBazowy>(stala.Obiekt())) obiekt->DajObiektyDoZapisu(zapisywacz);
}

// ---- The binary form

// A fraction has 80 bits there.
constexpr int BajtowUlamka = 10;

static void ZapiszStala(const TArrayOfConst& tablica, const TStala& stala, TZapisywaczDanych& zapisywacz) {
    const TVariant& wartosc = stala.Wartosc();
    switch (stala.Rodzaj()) {
    case vtInteger: return zapisywacz.ZapiszWartosc(wartosc.JakoInteger());
    case vtBoolean: return zapisywacz.ZapiszWartosc(wartosc.JakoBoolean());
    case vtChar: return zapisywacz.Cel.Dopisz(wartosc.JakoBajty().leftJustified(1, '\0', true));
    case vtExtended: {
        const long double ulamek = stala.Ulamek();
        return zapisywacz.Cel.Dopisz({reinterpret_cast<const char*>(&ulamek), BajtowUlamka});
    }
    case vtString:
    case vtPChar:
    case vtAnsiString: return zapisywacz.ZapiszAnsiDoStrumienia(wartosc.Bajty());
    case vtPointer:
    case vtInterface: return zapisywacz.ZapiszWartosc(0);  // an address says nothing to a reader
    case vtObject:
        if (!stala.Obiekt()) return zapisywacz.ZapiszAnsiDoStrumienia("nil");
        zapisywacz.ZapiszAnsiDoStrumienia(NazwaZapisywanej(stala.Obiekt()->Klasa()));
        return ObiektDoZapisu(tablica, stala).ZapiszWStrumieniu(zapisywacz);
    case vtClass: return zapisywacz.ZapiszAnsiDoStrumienia(stala.Klasa() ? NazwaZapisywanej(*stala.Klasa()) : "nil");
    case vtWideChar: return zapisywacz.ZapiszWartosc(wartosc.Tekst().isEmpty() ? u'\0' : wartosc.Tekst()[0].unicode());
    case vtPWideChar:
    case vtWideString:
    case vtUnicodeString: return zapisywacz.ZapiszTekstUTF8DoStrumienia(wartosc.Tekst());
    case vtCurrency: return zapisywacz.ZapiszWartosc(wartosc.JakoCurrency().Skala);
    case vtInt64: return zapisywacz.ZapiszWartosc(wartosc.JakoInt64());
    case vtVariant: zapisywacz.ZapiszVariantWStrumieniu(wartosc);
    }
}

void TArrayOfConst::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    constexpr int najwiecej = 32767;
    if (IleParam() > najwiecej) ZglosBladFmt(u"%s: za dużo parametrów: %d", {Klasa().Nazwa(), IleParam()});
    zapisywacz.ZapiszKrotkaLiczbe(IleParam());
    for (const TStala& stala : FParametry) {
        zapisywacz.ZapiszWartosc(quint8(stala.Rodzaj()));
        ZapiszStala(*this, stala, zapisywacz);
    }
}

static TStala WczytajStala(const TArrayOfConst& tablica, TRodzajStalej rodzaj, TOdczytywaczDanych& odczytywacz) {
    switch (rodzaj) {
    case vtInteger: return odczytywacz.WczytajWartosc<int>();
    case vtBoolean: return odczytywacz.WczytajWartosc<quint8>() != 0;
    case vtChar: return {rodzaj, QByteArray(1, odczytywacz.WczytajWartosc<char>())};
    case vtExtended: {
        long double ulamek = 0;
        odczytywacz.WczytajBufor(&ulamek, BajtowUlamka);
        return ulamek;
    }
    case vtString:
    case vtPChar:
    case vtAnsiString: return {rodzaj, odczytywacz.WczytajAnsiZeStrumienia()};
    case vtPointer: return odczytywacz.WczytajWartosc<int>(), nullptr;
    case vtInterface: return odczytywacz.WczytajWartosc<int>(), TRef<IInterface>();
    case vtClass: return KlasaStalej(tablica, PolskiAnsiNaString(odczytywacz.WczytajAnsiZeStrumienia()));
    case vtWideChar: return {rodzaj, QString(QChar(odczytywacz.WczytajWartosc<quint16>()))};
    case vtPWideChar:
    case vtWideString:
    case vtUnicodeString: return {rodzaj, odczytywacz.WczytajTekstUTF8ZeStrumienia()};
    case vtCurrency: return Currency::ZeSkali(odczytywacz.WczytajWartosc<qint64>());
    case vtInt64: return odczytywacz.WczytajWartosc<qint64>();
    case vtVariant: {
        TVariant wartosc;
        odczytywacz.WczytajVariantZeStrumienia(wartosc);
    }
    default: ZglosBladFmt(u"błędny typ parametru: %d", {int(rodzaj)});
    }
}

void TArrayOfConst::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    ZerujDane();
    for (int ile = odczytywacz.WczytajKrotkaLiczbe(); ile > 0; --ile) {
        const auto rodzaj = TRodzajStalej(odczytywacz.WczytajWartosc<quint8>());
        if (rodzaj != vtObject) {
            Dopisz(WczytajStala(*this, rodzaj, odczytywacz));
        } else if (const QString klasa = PolskiAnsiNaString(odczytywacz.WczytajAnsiZeStrumienia()); JestNil(klasa)) {
            Dopisz(static_cast<TPole*>(nullptr));
        } else {
            NowyObiekt(*this, klasa).WczytajZeStrumienia(odczytywacz);
        }
    }
}

// ---- The text form, and what XML and JSON have in common with it

// A value behind the name of its kind. XML and JSON have other marks for texts and Booleans, and "null" for "nil".
static void ZapiszWartosc(TZapisywaczTekstu& zapisywacz, const TStala& stala, QByteArrayView nil) {
    const TVariant& wartosc = stala.Wartosc();
    switch (stala.Rodzaj()) {
    case vtInteger:
    case vtInt64: return zapisywacz.ZapiszInt(wartosc.JakoInt64());
    case vtPointer:
    case vtInterface: return zapisywacz.ZapiszInt(0);  // an address says nothing to a reader
    case vtBoolean: return zapisywacz.ZapiszBoolean(wartosc.JakoBoolean());
    case vtExtended: return zapisywacz.ZapiszDouble(double(stala.Ulamek()));
    case vtCurrency: return zapisywacz.ZapiszCurrency(wartosc.JakoCurrency());
    case vtObject: return zapisywacz.ZapiszTxt(nil);
    case vtClass:
        return stala.Klasa() ? zapisywacz.ZapiszBajty(NazwaZapisywanej(*stala.Klasa())) : zapisywacz.ZapiszTxt(nil);
    case vtChar:
    case vtString:
    case vtPChar:
    case vtAnsiString: return zapisywacz.ZapiszBajty(wartosc.Bajty());
    case vtVariant:
        if (wartosc.Cel().Typ() == varDate) zapisywacz.SprawdzDate(wartosc.JakoDataCzas());
        return zapisywacz.ZapiszTekst(VariantNaTekst(wartosc));
    default: return zapisywacz.ZapiszTekst(wartosc.Tekst());
    }
}

// How a constant begins. A variant may tell its type first: vtVarType=3.
struct TPoczatekStalej {
    QByteArray Nazwa;
    int TypVar = -1;
};

static TPoczatekStalej WczytajPoczatek(TQVParser& parser, char przedWartoscia) {
    TPoczatekStalej poczatek = {parser.TokenString()};
    parser.NextToken();
    if (poczatek.Nazwa.compare("vtVarType", Qt::CaseInsensitive) != 0) return poczatek;
    parser.ExpectToken(przedWartoscia);
    poczatek.TypVar = int(parser.TokenInt());
    if (parser.NextToken() == ',') parser.NextToken();
    if (parser.TokenSymbolIs("end")) return poczatek;
    poczatek.Nazwa = parser.TokenString();
    parser.NextToken();
    return poczatek;
}

static TVariant VariantZTekstu(const TArrayOfConst& tablica, const QString& tekst, int typ) {
    if (typ < 0) return TVariant::Szeroki(tekst);
    const auto wartosc = TekstNaVariant(tekst, TTypVar(typ));
    if (!wartosc) ZglosBladFmt(u"%s.DopiszParam: nieznany Variant %d = %s", {tablica.Klasa().Nazwa(), typ, tekst});
    return *wartosc;
}

static TStala WczytajStala(
    const TArrayOfConst& tablica, const TPoczatekStalej& poczatek, TOdczytywaczTekstu& odczytywacz) {
    const auto jestNazwa = [&](int numer) {
        return poczatek.Nazwa.compare(NazwaRodzajuStalej(TRodzajStalej(numer)), Qt::CaseInsensitive) == 0;
    };
    int numer = 0;
    while (numer <= vtUnicodeString && !jestNazwa(numer))
        ++numer;
    if (numer > vtUnicodeString) odczytywacz.Parser->ErrorFmt(u"Błędny token = %s", {poczatek.Nazwa});
    const auto rodzaj = TRodzajStalej(numer);
    const QString tekst = odczytywacz.WczytajTekst();
    switch (rodzaj) {
    case vtInteger: return StrToInt(tekst);
    case vtInt64: return StrToInt64(tekst);
    case vtPointer: return nullptr;
    case vtInterface: return TRef<IInterface>();
    case vtBoolean: return tekst == u"T" || tekst == u"true" || tekst == u"1";
    case vtExtended: return TekstNaFloat(tekst);
    case vtCurrency: return TekstNaCurrency(tekst);
    case vtObject:
        if (JestNil(tekst)) return static_cast<TPole*>(nullptr);
        ZglosBladFmt(u"%s.DopiszParam: błędna klasa %s", {tablica.Klasa().Nazwa(), tekst});
    case vtClass: return KlasaStalej(tablica, tekst);
    case vtChar: return {rodzaj, StringNaPolskiAnsi(tekst.left(1))};
    case vtString: return {rodzaj, StringNaPolskiAnsi(tekst.left(255))};
    case vtPChar:
    case vtAnsiString: return {rodzaj, StringNaPolskiAnsi(tekst)};
    case vtVariant: return VariantZTekstu(tablica, tekst, poczatek.TypVar);
    case vtWideChar: return {rodzaj, tekst.left(1)};
    case vtPWideChar:
    case vtWideString:
    case vtUnicodeString: return {rodzaj, tekst};
    }
    Q_UNREACHABLE();
}

void TArrayOfConst::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZwiekszAkapit();
    for (const TStala& stala : FParametry) {
        zapisywacz.ZapiszLinie("object");
        if (stala.Obiekt()) {
            zapisywacz.ZapiszTxt(" " + NazwaZapisywanej(stala.Obiekt()->Klasa()));
            ObiektDoZapisu(*this, stala).ZapiszTekstowo(zapisywacz);
        } else {
            zapisywacz.ZwiekszAkapit();
            zapisywacz.ZapiszLinie("");
            if (stala.Rodzaj() == vtVariant) {
                zapisywacz.ZapiszTxt("vtVarType=");
                zapisywacz.ZapiszInt(stala.Wartosc().Typ());
                zapisywacz.ZapiszLinie("");
            }
            zapisywacz.ZapiszTxt(NazwaRodzajuStalej(stala.Rodzaj()));
            zapisywacz.ZapiszTxt("=");
            stala.Rodzaj() == vtBoolean ? zapisywacz.ZapiszTxt(BooleanNaZnakAnsi(stala.Wartosc().JakoBoolean()))
                                        : ZapiszWartosc(zapisywacz, stala, "nil");
            zapisywacz.ZmniejszAkapit();
        }
        zapisywacz.ZapiszLinie("end");
    }
    zapisywacz.ZmniejszAkapit();
}

void TArrayOfConst::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    while (parser.TokenSymbolIs("object")) {
        parser.NextToken();
        const TPoczatekStalej poczatek = WczytajPoczatek(parser, '=');
        if (parser.Token() == '=') {
            parser.NextToken();
            Dopisz(WczytajStala(*this, poczatek, odczytywacz));
        } else if (poczatek.TypVar < 0) {  // otherwise it has no value
            NowyObiekt(*this, QString::fromLatin1(poczatek.Nazwa)).WczytajTekstowo(odczytywacz);
            if (odczytywacz.PrzerwijOdczyt) return;
        }
        parser.ExpectTokenSymbol("end");
    }
}

// ---- XML: <Const vtInteger="5"/>, or an object inside of <Const>

static void ZapiszConst(TZapisywaczXML& zapisywacz, const TStala& stala) {
    zapisywacz.ZapiszTxt("<Const ");
    if (stala.Rodzaj() == vtVariant)
        zapisywacz.ZapiszTxt("vtVarType=\"" + QByteArray::number(stala.Wartosc().Typ()) + "\" ");
    zapisywacz.ZapiszTxt(NazwaRodzajuStalej(stala.Rodzaj()));
    zapisywacz.ZapiszTxt("=\"");
    ZapiszWartosc(zapisywacz, stala, "null");
    zapisywacz.ZapiszTxt("\"/>");
}

void TArrayOfConst::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    zapisywacz.ZapiszTxt("<");
    zapisywacz.ZapiszTxt(nazwaObiektu);
    zapisywacz.ZapiszPrzestrzenNazw(*this);
    if (FParametry.empty()) return zapisywacz.ZapiszTxt("/>");
    zapisywacz.ZapiszTxt(">");
    zapisywacz.ZwiekszAkapit();
    for (const TStala& stala : FParametry) {
        zapisywacz.NowaLinia();
        if (!stala.Obiekt()) {
            ZapiszConst(zapisywacz, stala);
            continue;
        }
        zapisywacz.ZapiszTxt("<Const>");
        zapisywacz.ZwiekszAkapit();
        zapisywacz.NowaLinia();
        ObiektDoZapisu(*this, stala).WykonajZapisXML(zapisywacz, NazwaZapisywanej(stala.Obiekt()->Klasa()));
        zapisywacz.ZmniejszAkapit();
        zapisywacz.NowaLinia();
        zapisywacz.ZapiszTxt("</Const>");
    }
    zapisywacz.ZmniejszAkapit();
    zapisywacz.NowaLinia();
    zapisywacz.ZapiszTxt("</");
    zapisywacz.ZapiszTxt(nazwaObiektu);
    zapisywacz.ZapiszTxt(">");
}

static void WczytajObiektXML(TArrayOfConst& tablica, TOdczytywaczXML& odczytywacz) {
    TObiektBazowy* obiekt = nullptr;
    while (odczytywacz.NastepnyElement("Const")) {  // a list has several of them
        const QByteArray klasa = odczytywacz.Parser->TokenString();
        odczytywacz.Parser->NextToken();
        if (!obiekt) obiekt = &NowyObiekt(tablica, QString::fromLatin1(klasa));
        obiekt->WykonajOdczytXML(odczytywacz, klasa);
    }
    if (!obiekt) tablica.DolaczParam({static_cast<TPole*>(nullptr)});  // an empty one has none
}

void TArrayOfConst::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    odczytywacz.PominAtrybuty();
    while (odczytywacz.NastepnyElement(nazwaObiektu)) {
        parser.ExpectTokenSymbol("Const");
        if (parser.Token() != toSymbol) {
            WczytajObiektXML(*this, odczytywacz);
            continue;
        }
        const TPoczatekStalej poczatek = WczytajPoczatek(parser, '=');
        parser.ExpectToken('=');
        Dopisz(WczytajStala(*this, poczatek, odczytywacz));
        parser.ExpectToken('/');
        parser.CheckToken('>');
    }
}

// ---- JSON: [{"vtInteger":5}]

void TArrayOfConst::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    const bool wLiniach = IleParam() > 1 || (IleParam() == 1 && FParametry[0].Obiekt());
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, wLiniach);
    for (int nr = 0; nr < IleParam(); ++nr) {
        const TStala& stala = FParametry[nr];
        if (nr > 0) zapisywacz.ZapiszPrzecinek(true);
        zapisywacz.ZapiszTxt("{");
        zapisywacz.ZwiekszAkapit();
        if (stala.Rodzaj() == vtVariant) {
            zapisywacz.NowaLinia();
            zapisywacz.ZapiszTxt("\"vtVarType\":" + QByteArray::number(stala.Wartosc().Typ()));
            zapisywacz.ZapiszPrzecinek(true);
        }
        zapisywacz.ZapiszTxt('"' + NazwaRodzajuStalej(stala.Rodzaj()).toByteArray() + "\":");
        if (stala.Obiekt()) {
            NazwaZapisywanej(stala.Obiekt()->Klasa());
            zapisywacz.ZapiszZTypem(ObiektDoZapisu(*this, stala));
        } else {
            ZapiszWartosc(zapisywacz, stala, "null");
        }
        zapisywacz.ZmniejszAkapit();
        if (stala.Rodzaj() == vtVariant) zapisywacz.NowaLinia();
        zapisywacz.ZapiszTxt("}");
    }
    zapisywacz.ZapiszKonTablicy(wLiniach);
}

void TArrayOfConst::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    odczytywacz.ZacznijTablice(odczytanoTyp);
    while (odczytywacz.JestElement()) {
        parser.ExpectToken('{');
        const TPoczatekStalej poczatek = WczytajPoczatek(parser, ':');
        parser.ExpectToken(':');
        if (parser.Token() == '{') {
            parser.NextToken();
            odczytywacz.WczytajZTypem(NowyObiekt(*this, odczytywacz.OdczytajTypObiektu(true)));
        } else {
            Dopisz(WczytajStala(*this, poczatek, odczytywacz));
        }
        parser.ExpectToken('}');
    }
}
