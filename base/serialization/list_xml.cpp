// The XML form, as lists see it.
#include "base/model/objects/paths.h"
#include "base/serialization/xml_form.h"
#include <QScopedValueRollback>

// Elements with a field of that name tell their position by themselves.
static bool MaPolePozycji(const TListaObiektow& lista, QByteArrayView nazwa) {
    const auto* wzor = Jako<TObiekt>(WzorLubNic(lista.KlasaElementow()));
    return wzor && wzor->NrPolaONazwie(nazwa) >= 0;
}

void TListaObiektow::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    const QByteArrayView pozycja = NazwaPozycji(zapisywacz.TypZapisuXML);
    const bool zPozycjami = !pozycja.isEmpty() && !MaPolePozycji(*this, pozycja);
    for (int nr = 0; nr < GetIleObiektow(); ++nr) {
        if (nr > 0) zapisywacz.NowaLinia();
        if (zPozycjami) zapisywacz.PozIdObiektu = zapisywacz.AtrybutPozycji(nr);
        FObiekty[nr]->WykonajZapisXML(zapisywacz, nazwaObiektu);
    }
    zapisywacz.PozIdObiektu.clear();
}

// Called for one element at a time. Those that an element's position leaves out before it are made, too.
void TListaObiektow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    const QByteArrayView pozycja = NazwaPozycji(odczytywacz.TypZapisuXML);
    if (!pozycja.isEmpty() && odczytywacz.Parser->TokenSymbolIs(pozycja) && !MaPolePozycji(*this, pozycja)) {
        odczytywacz.Parser->NextToken();
        const int miejsce = odczytywacz.WczytajPozycje(GetIleObiektow());
        while (GetIleObiektow() <= miejsce)
            DodajObiekt();
        return FObiekty[miejsce]->WykonajOdczytXML(odczytywacz, nazwaObiektu);
    }
    const QScopedValueRollback pozListy(odczytywacz.PozListy, 0);
    DodajObiekt().WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (odczytywacz.PozListy == 0) return;
    const int miejsce = odczytywacz.MiejsceWgPozycji(odczytywacz.PozListy, GetIleObiektow());
    while (GetIleObiektow() <= miejsce)
        DodajObiekt(nullptr, GetIleObiektow() - 1);
    if (miejsce == GetIleObiektow() - 1) return;
    UsunObiekt(miejsce);
    PrzeniesObiekt(GetIleObiektow() - 1, miejsce);
}

void TKolekcjaObiektow::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    zapisywacz.ZapiszTxt("<");
    zapisywacz.ZapiszTxt(nazwaObiektu);
    zapisywacz.ZapiszPrzestrzenNazw(*this);
    zapisywacz.ZapiszTxt(">");
    zapisywacz.ZwiekszAkapit();
    for (const TObiektBazowy* obiekt : FObiekty) {
        zapisywacz.NowaLinia();
        obiekt->WykonajZapisXML(zapisywacz, obiekt->Klasa().Nazwa().toLatin1());
    }
    zapisywacz.ZmniejszAkapit();
    zapisywacz.ZapiszTxt("</");
    zapisywacz.ZapiszTxt(nazwaObiektu);
    zapisywacz.ZapiszTxt(">");
}

void TKolekcjaObiektow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    odczytywacz.PominAtrybuty();
    while (odczytywacz.NastepnyElement(nazwaObiektu)) {
        const QByteArray klasa = parser.TokenString();
        TObiektBazowy* obiekt = DodajObiektKlasy(QString::fromLatin1(klasa));
        if (!obiekt) parser.ErrorFmt(u"%s: nieznana klasa %s", {u"TQVXMLParser", klasa});
        parser.NextToken();
        obiekt->WykonajOdczytXML(odczytywacz, klasa);
        if (odczytywacz.PrzerwijOdczyt) return;
    }
}

void TListaWskObiektow::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    int ile = 0;
    for (const TObiektBazowy* obiekt : FObiekty) {
        const int numer = zapisywacz.Numer(obiekt);
        if (!numer) continue;
        if (ile > 0) zapisywacz.NowaLinia();
        zapisywacz.ZapiszTxt("<");
        zapisywacz.ZapiszTxt(nazwaObiektu);
        zapisywacz.ZapiszTxt(zapisywacz.AtrybutPozycji(ile++) + " Ref=\"");
        zapisywacz.ZapiszInt(numer);
        zapisywacz.ZapiszTxt("\"/>");
    }
}

void TListaWskObiektow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView) {
    TQVParser& parser = *odczytywacz.Parser;
    const QByteArrayView pozycja = NazwaPozycji(odczytywacz.TypZapisuXML);
    int miejsce = odczytywacz.NoweMiejsce();
    if (!pozycja.isEmpty() && parser.TokenSymbolIs(pozycja)) {
        parser.NextToken();
        miejsce = odczytywacz.WczytajPozycje(miejsce);
    }
    parser.ExpectTokenSymbol("Ref");
    parser.ExpectToken('=');
    odczytywacz.WczytajRef(*this, miejsce);
    parser.ExpectToken('/');
    parser.CheckToken('>');
}
