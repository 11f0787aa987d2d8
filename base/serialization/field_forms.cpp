// The values of the plain fields in the stored forms. XML and JSON readers and writers have the same operations as
// those of the text form, so one road serves all three.
#include "base/core/value_texts.h"
#include "base/serialization/text_form.h"
#include <bit>

// ---- Texts. Where the kind of a field has changed, older data have the text as the former kind wrote it.

void TPoleString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(Wartosc()); }
bool TPoleString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    const TKlasa* dawny = odczytywacz.OdczObiekt->PoprzTypPolaNr(odczytywacz.OdczPole);
    const bool bylSzeroki = dawny && dawny->DziedziczyPo(TPoleWideString::KlasaStat());
    UstawWartosc(bylSzeroki ? odczytywacz.WczytajTekstWide() : odczytywacz.WczytajTekst());
    return !Wartosc().isEmpty();
}

void TPoleRawByteString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszBajty(Wartosc()); }
bool TPoleRawByteString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    SetJakoString(odczytywacz.WczytajTekst());
    return !Wartosc().isEmpty();
}

void TPoleWideString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(Wartosc()); }
bool TPoleWideString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    const bool bylTekstem = odczytywacz.OdczObiekt->PoleByloTekstowe(odczytywacz.OdczPole, odczytywacz.OdczTunel);
    UstawWartosc(bylTekstem ? odczytywacz.WczytajTekst() : odczytywacz.WczytajTekstWide());
    return !Wartosc().isEmpty();
}

// ---- Boolean and numbers. In quotes they are read as well.

static qint64 WczytajCalkowita(TOdczytywaczTekstu& odczytywacz) {
    const qint64 liczba = odczytywacz.Parser->TokenInt();
    odczytywacz.Parser->NextToken();
    return liczba;
}

void TPoleBoolean::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszBoolean(Wartosc()); }
bool TPoleBoolean::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(WczytajCalkowita(odczytywacz) != 0);
    return true;
}

void TPoleCalkowitoliczbowe::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszInt(JakoInt64()); }
qint64 TPoleCalkowitoliczbowe::WczytajLiczbe(TOdczytywaczTekstu& odczytywacz, qint64 najmniejsza, qint64 najwieksza) {
    const qint64 liczba = odczytywacz.Parser->TokenInt();
    if (liczba < najmniejsza || liczba > najwieksza) odczytywacz.Parser->ErrorFmt(u"za duża wartość: %d", {liczba});
    odczytywacz.Parser->NextToken();
    return liczba;
}

// The parser sees three tokens in 12,5 and in 1,2E-5.
template<class T>
static T WczytajUlamkowa(TOdczytywaczTekstu& odczytywacz, T (TQVParser::*konwersja)(QByteArrayView) const) {
    TQVParser& parser = *odczytywacz.Parser;
    if (parser.Token() != toCalkowita) {
        const T liczba = (parser.*konwersja)(parser.TokenView());
        parser.NextToken();
        return liczba;
    }
    QVarLengthArray<char, 32> znaki(parser.TokenView().begin(), parser.TokenView().end());
    const auto jestLiczba = [](char token) { return token == toCalkowita || token == toUlamkowa; };
    if (parser.NextToken() == ',' && jestLiczba(parser.NextToken())) {
        znaki.append(',');
        znaki.append(parser.TokenView().data(), parser.TokenView().size());
        parser.NextToken();
    }
    return (parser.*konwersja)({znaki.data(), znaki.size()});
}

void TPoleDouble::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszDouble(Wartosc()); }
bool TPoleDouble::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(WczytajUlamkowa(odczytywacz, &TQVParser::StringToFloat));
    return true;
}

void TPoleCurrency::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszCurrency(Wartosc()); }
bool TPoleCurrency::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(WczytajUlamkowa(odczytywacz, &TQVParser::StringToCurrency));
    return true;
}

// ---- Dates and times.

void TPoleDateTimeBazowe::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.SprawdzDate(Wartosc());
    zapisywacz.ZapiszTekst(JakoTekst(UstawieniaProgramu()));
}
bool TPoleDateTimeBazowe::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    WczytajZTekstu(odczytywacz.WczytajTekst());
    return true;
}

void TPoleDateTime::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.SprawdzDate(Wartosc());
    zapisywacz.ZapiszTekst(DataNaTekst(Wartosc()) + u' ' + CzasNaTekst(Wartosc()));
}

// ---- References. They have a value when their object is found, which may stand further on.

void TPoleWskObiektu::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszRef(Wartosc()); }
bool TPoleWskObiektu::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    odczytywacz.WczytajRef(*FRodzic, FNrPola);
    return false;
}

void TPoleWskObiektu::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(zapisywacz.Numer(Wartosc()));
}
void TPoleWskObiektu::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    odczytywacz.WczytajRefZeStrumienia(*FRodzic, FNrPola);
}

// ---- The binary form.

void TPoleString::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszTekstDoStrumienia(Wartosc());
}
void TPoleString::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajTekstZeStrumienia());
}

void TPoleRawByteString::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszAnsiDoStrumienia(Wartosc());
}
void TPoleRawByteString::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajAnsiZeStrumienia());
}

void TPoleWideString::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const {
    const auto& normalizuj = zapisywacz.NormalizujTekst;
    zapisywacz.ZapiszTekstUTF8DoStrumienia(normalizuj ? normalizuj(Wartosc()) : Wartosc());
}
void TPoleWideString::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajTekstUTF8ZeStrumienia());
}

void ZapiszBajtyWartosci(TZapisywaczDanych& zapisywacz, const void* wartosc, int ile) {
    static_assert(std::endian::native == std::endian::little);
    zapisywacz.Cel.Dopisz({static_cast<const char*>(wartosc), ile});
}
void WczytajBajtyWartosci(TOdczytywaczDanych& odczytywacz, void* wartosc, int ile) {
    odczytywacz.WczytajBufor(wartosc, ile);
}

void TPoleBoolean::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajWartosc<quint8>() != 0);  // any byte may stand there
}

void TPoleDateTimeBazowe::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    UstawWartosc({odczytywacz.WczytajWartosc<double>()});
}
