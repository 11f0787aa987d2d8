#include "base/serialization/json_form.h"
#include "base/core/escaping.h"
#include "base/serialization/utf8_writer.h"

constexpr auto SpodziewanySymbol = u"Spodziewany symbol %s";

// ---- Writing.

void TZapisywaczJSON::ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView) {
    obiekt.ZapiszJSONCalosc(*this);
    Cel.Oproznij();
}

void TZapisywaczJSON::ZapiszTekst(QStringView tekst) {
    ZapiszTxt("\"");
    DopiszUTF8ZeZmianami<'"', '\\'>(Cel, tekst, ZapisZnakuJSON);
    ZapiszTxt("\"");
}

void TZapisywaczJSON::ZapiszBajty(QByteArrayView bajty) { ZapiszTekst(PolskiAnsiNaString(bajty)); }
void TZapisywaczJSON::ZapiszBoolean(bool wartosc) { ZapiszTxt(wartosc ? "true" : "false"); }

void TZapisywaczJSON::ZapiszRef(const TObiektBazowy* cel) {
    if (const int numer = Numer(cel)) return ZapiszInt(numer);
    ZapiszTxt("null");
}

void TZapisywaczJSON::ZapiszZTypem(const TObiektBazowy& obiekt) {
    ZapiszTxt("{\"_type_\":");
    ZapiszTekst(obiekt.Klasa().Nazwa());
    ZwiekszAkapit();
    obiekt.WykonajZapisJSON(*this, true);
    ZapiszKonObiektu();
}

void TZapisywaczJSON::ZapiszKonObiektu() {
    ZmniejszAkapit();
    NowaLinia();
    ZapiszTxt("}");
}

void TZapisywaczJSON::ZapiszPropValue() {
    ZapiszPrzecinek(true);
    ZapiszTxt("\"value\":");
}

void TZapisywaczJSON::ZapiszPoczTablicy(bool zapisanoTyp, bool wLiniach) {
    if (zapisanoTyp) ZapiszPropValue();
    ZapiszTxt("[");
    ZwiekszAkapit();
    if (wLiniach) NowaLinia();
}

void TZapisywaczJSON::ZapiszPrzecinek(bool wLiniach) {
    ZapiszTxt(",");
    if (wLiniach) NowaLinia();
}

void TZapisywaczJSON::ZapiszKonTablicy(bool wLiniach) {
    ZmniejszAkapit();
    if (wLiniach) NowaLinia();
    ZapiszTxt("]");
}

// ---- Reading.

TOdczytywaczJSON::TOdczytywaczJSON(TZrodloTekstu zrodlo, TStringCache* stringCache)
    : TOdczytywaczTekstuZRef(std::make_unique<TQVJSONParser>(std::move(zrodlo)), stringCache) {}

bool TOdczytywaczJSON::WczytajObiekt(TObiektBazowy& obiekt) {
    obiekt.WczytajJSONCalosc(*this);
    return PominietoDane == 0;
}

QByteArray TOdczytywaczJSON::WczytajTekstAnsi() {
    QByteArray tekst = Parser->TokenString();
    Parser->NextToken();
    return tekst;
}

QString TOdczytywaczJSON::WczytajTekst() {
    if (!Parser->HasHighBytes() && !Parser->HasEscapes()) {
        QString tekst = DekodujASCII(Parser->TokenView());
        Parser->NextToken();
        return tekst;
    }
    std::optional<QString> utf8 = DekodujUTF8WJSON(Parser->TokenView());
    QString tekst = utf8 ? *std::move(utf8) : DekodujZnakiJSON(PolskiAnsiNaString(Parser->TokenView()));
    UzyjCache(tekst);
    Parser->NextToken();
    return tekst;
}

QString TOdczytywaczJSON::OdczytajTypObiektu(bool wymagany) {
    if (Parser->Token() != toTekst || Parser->TokenView() != "_type_") {
        if (wymagany) Parser->ErrorFmt(SpodziewanySymbol, {u"_type_"});
        return {};
    }
    Parser->NextToken();
    Parser->ExpectToken(':');
    Parser->CheckToken(toTekst);
    QString typ = WczytajTekst();
    if (Parser->Token() == ',') Parser->NextToken();
    return typ;
}

void TOdczytywaczJSON::WczytajZTypem(TObiektBazowy& obiekt) {
    obiekt.WykonajOdczytJSON(*this, true);
    if (!Jako<TObiekt>(&obiekt) && !PrzerwijOdczyt) Parser->ExpectToken('}');  // objects read theirs themselves
}

void TOdczytywaczJSON::CzytajPropValue() {
    if (Parser->Token() != toTekst || Parser->TokenView() != "value") Parser->ErrorFmt(SpodziewanySymbol, {u"value"});
    Parser->NextToken();
    Parser->ExpectToken(':');
}

void TOdczytywaczJSON::ZacznijTablice(bool odczytanoTyp) {
    if (odczytanoTyp) CzytajPropValue();
    Parser->ExpectToken('[');
}

bool TOdczytywaczJSON::JestElement(char koniec) {
    if (PrzerwijOdczyt) return false;
    if (Parser->Token() == ',') Parser->NextToken();
    if (Parser->Token() == toKoniec) Parser->Error(KoniecPliku);
    if (Parser->Token() != koniec) return true;
    Parser->NextToken();
    return false;
}

void TOdczytywaczJSON::SprawdzProsta() const {
    switch (Parser->Token()) {
    case toTekst:
    case toCalkowita:
    case toUlamkowa:
    case toSymbol: return;
    case toKoniec: Parser->Error(KoniecPliku);
    default: Parser->ErrorFmt(BlednyToken, {Parser->TokenString()});
    }
}

void TOdczytywaczJSON::PominWartosc() {
    const TPoziomZagniezdzenia poziom(*Parser);
    const char znak = Parser->Token();
    if (znak == ']' || znak == '}' || znak == ',' || znak == ':')
        Parser->ErrorFmt(BlednyToken, {Parser->TokenString()});
    Parser->NextToken();
    if (znak == '[') {
        while (JestElement(']'))
            PominWartosc();
    } else if (znak == '{') {
        while (JestElement('}')) {
            Parser->ExpectToken(toTekst);
            Parser->ExpectToken(':');
            PominWartosc();
        }
    }
}
