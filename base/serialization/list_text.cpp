// The text form, as lists see it.
#include "base/model/lists/lists.h"
#include "base/serialization/reader.h"
#include "base/serialization/writer.h"

void TListaObiektow::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZwiekszAkapit();
    for (const TObiektBazowy* obiekt : FObiekty) {
        zapisywacz.ZapiszLinie("object");
        obiekt->ZapiszTekstowo(zapisywacz);
        zapisywacz.ZapiszLinie("end");
    }
    zapisywacz.ZmniejszAkapit();
}

void TListaObiektow::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    if (odczytywacz.PoleProste) odczytywacz.ZglosWartoscDlaObiektu();
    if (!parser.TokenSymbolIs("object") && !parser.TokenSymbolIs("end")) {
        odczytywacz.CofnijOdczytywanoPole();  // older data have a single object in place of the list
        DodajObiekt().WczytajTekstowo(odczytywacz);
        return;
    }
    while (!parser.TokenSymbolIs("end")) {
        parser.ExpectTokenSymbol("object");
        DodajObiekt().WczytajTekstowo(odczytywacz);
        if (odczytywacz.PrzerwijOdczyt) return;
        parser.ExpectTokenSymbol("end");
    }
}

void TKolekcjaObiektow::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZwiekszAkapit();
    for (const TObiektBazowy* obiekt : FObiekty) {
        zapisywacz.ZapiszLinie("object ");
        zapisywacz.ZapiszTxt(obiekt->Klasa().Nazwa().toLatin1());
        obiekt->ZapiszTekstowo(zapisywacz);
        zapisywacz.ZapiszLinie("end");
    }
    zapisywacz.ZmniejszAkapit();
}

void TKolekcjaObiektow::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    if (odczytywacz.PoleProste) odczytywacz.ZglosWartoscDlaObiektu();
    while (!parser.TokenSymbolIs("end")) {
        parser.ExpectTokenSymbol("object");
        parser.CheckToken(toSymbol);
        const QString klasa = QString::fromLatin1(parser.TokenView());
        TObiektBazowy* obiekt = DodajObiektKlasy(klasa);
        if (!obiekt) parser.ErrorFmt(u"%s: nieznana klasa %s", {u"TQVParser", klasa});
        parser.NextToken();
        obiekt->WczytajTekstowo(odczytywacz);
        if (odczytywacz.PrzerwijOdczyt) return;
        parser.ExpectTokenSymbol("end");
    }
}

void TListaWskObiektow::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    constexpr int dlugoscLinii = 64;
    zapisywacz.ZwiekszAkapit();
    zapisywacz.ZapiszLinie("(");
    int znakow = 0;
    const char* przecinek = "";
    for (const TObiektBazowy* obiekt : FObiekty) {
        const int numer = zapisywacz.Numer(obiekt);
        if (!numer) continue;
        zapisywacz.ZapiszTxt(std::exchange(przecinek, ","));
        if (++znakow > dlugoscLinii) {
            zapisywacz.NowaLinia();
            znakow = 0;
        }
        const QByteArray tekst = QByteArray::number(numer);
        zapisywacz.ZapiszTxt(tekst);
        znakow += int(tekst.size());
    }
    zapisywacz.ZapiszTxt(")");
    zapisywacz.ZmniejszAkapit();
}

void TListaWskObiektow::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    parser.ExpectToken('(');
    for (int miejsce = 0; parser.Token() != ')'; ++miejsce) {
        if (miejsce > 0) parser.ExpectToken(',');
        odczytywacz.WczytajRef(*this, miejsce);
    }
    parser.NextToken();
}
