// The XML form, as objects see it when they are read.
#include "base/model/lists/text_list_field.h"
#include "base/model/objects/paths.h"
#include "base/serialization/xml_form.h"
#include <QScopedValueRollback>
#include <map>

bool TObiektBazowy::WczytajXMLowo(TOdczytywaczXML& odczytywacz) {
    const int pominieto = odczytywacz.PominietoDane;
    WykonajOdczytXML(odczytywacz, NazwaElementuKlasy(Klasa()).toLatin1());
    return odczytywacz.PominietoDane == pominieto;
}

void TObiektBazowy::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { BledneWywolanie(u"WykonajOdczytXML"); }

// ---- The document.

static QStringView BezPrefiksu(QStringView nazwa) { return nazwa.sliced(nazwa.indexOf(u':') + 1); }

static void SprawdzNazweKorzenia(const TObiektBazowy& korzen, const QString& nazwa) {
    const auto* obiekt = Jako<TObiekt>(&korzen);
    const QString prosta = BezPrefiksu(nazwa).toString();
    if (korzen.MoznaCzytacDaneTypu(u'T' + prosta) || korzen.MoznaCzytacDaneTypu(prosta)) return;
    if (obiekt && prosta.compare(BezPrefiksu(obiekt->AliasXMLPolaNr(-1)), Qt::CaseInsensitive) == 0) return;
    throw EQVObcyTypError(nazwa, korzen.Klasa().Nazwa().toString());
}

// Elements of a list bear all the same name: that of their class, or "Item".
static void WczytajListe(TListaObiektow& lista, TOdczytywaczXML& odczytywacz, QByteArrayView nazwaListy) {
    TQVParser& parser = *odczytywacz.Parser;
    while (parser.Token() == toSymbol) {
        const QByteArray nazwa = parser.TokenString();
        if (parser.NextToken(); nazwa.compare("ID", Qt::CaseInsensitive) == 0) {
            parser.ExpectToken('=');
            odczytywacz.PrzypiszObiektDoID(lista, odczytywacz.WczytajTekstAnsi());
        } else {
            odczytywacz.PominAtrybutXML(lista, nazwa);
        }
    }
    QByteArray nazwaElementow;
    while (odczytywacz.NastepnyElement(nazwaListy)) {
        const QByteArray nazwa = parser.TokenString();
        if (nazwaElementow.isEmpty()) {
            const QByteArray klasa = lista.TypObiektowListy().Nazwa().toLatin1();
            const QByteArray prosta = nazwa.sliced(nazwa.indexOf(':') + 1);
            const bool znana =
                prosta.compare("Item", Qt::CaseInsensitive) == 0 || prosta.compare(klasa, Qt::CaseInsensitive) == 0;
            if (!znana) throw EQVObcyTypError(odczytywacz.Przekoduj(nazwa), QString::fromLatin1(klasa));
            nazwaElementow = nazwa;
        } else if (nazwa != nazwaElementow) {
            throw EQVObcyTypError(odczytywacz.Przekoduj(nazwa), odczytywacz.Przekoduj(nazwaElementow));
        }
        parser.NextToken();
        lista.WykonajOdczytXML(odczytywacz, nazwa);
    }
}

static void WczytajKorzen(TObiektBazowy& korzen, TOdczytywaczXML& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    if (parser.Token() == toKoniec) parser.Error(u"Nieoczekiwany koniec pliku");
    parser.CheckToken(toSymbol);
    const QByteArray nazwa = parser.TokenString();
    SprawdzNazweKorzenia(korzen, odczytywacz.Przekoduj(nazwa));
    parser.NextToken();
    if (auto* lista = Jako<TListaObiektow>(&korzen)) {
        WczytajListe(*lista, odczytywacz, nazwa);
    } else {
        korzen.WykonajOdczytXML(odczytywacz, nazwa);
    }
    parser.NextToken();
}

void TObiektBazowy::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) {
    const TBlokada blokada(*this);
    ZerujDane();
    odczytywacz.WczytajNaglowekXML();
    if (Jako<TListaWartBazowa>(this)) {  // each of its values is written as a root
        for (; odczytywacz.Parser->Token() != toKoniec; odczytywacz.PominDodatki())
            WczytajKorzen(*this, odczytywacz);
    } else {
        WczytajKorzen(*this, odczytywacz);
    }
    odczytywacz.KorygujReferencje();
}

// ---- Objects with fields.

static int NrPolaTresci(const TObiekt& obiekt) {
    const int nrPola = obiekt.NrPolaONazwie("_Value_");
    return nrPola >= 0 ? nrPola : obiekt.NrPolaOPoprzNazwie("_Value_");
}

static void WczytajWartosc(TObiekt& obiekt, int nrPola, TOdczytywaczXML& odczytywacz) {
    if (obiekt.GetPola(nrPola).WczytajXMLowo(odczytywacz)) obiekt.UstawNiepuste(nrPola, true);
}

[[noreturn]] static void ZglosBlednaTresc(const TOdczytywaczXML& odczytywacz, QString tresc, const TPole& pole) {
    constexpr qsizetype najdluzsza = 255;
    if (tresc.size() > najdluzsza) tresc = tresc.first(najdluzsza) + u"(...)"_s;
    odczytywacz.Parser->ErrorFmt(u"Błędna treść \"%s\", spodziewany typ %s", {tresc, pole.Klasa().Nazwa()});
}

// An attribute for an object or a list is the text of that object, or of a new element.
static void WczytajWartoscPodobiektu(TPole& pole, TOdczytywaczXML& odczytywacz) {
    auto* obiekt = Jako<TObiekt>(&pole);
    auto* lista = Jako<TListaObiektow>(&pole);
    const auto* wzor = lista ? Jako<TObiekt>(WzorLubNic(lista->KlasaElementow())) : obiekt;
    const int nrPola = wzor ? NrPolaTresci(*wzor) : -1;
    if (nrPola < 0) ZglosBlednaTresc(odczytywacz, odczytywacz.Przekoduj(odczytywacz.Parser->TokenView()), pole);
    WczytajWartosc(obiekt ? *obiekt : static_cast<TObiekt&>(lista->DodajObiekt()), nrPola, odczytywacz);
}

static void WczytajAtrybuty(TObiekt& obiekt, TOdczytywaczXML& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    while (parser.Token() == toSymbol) {
        const int nrPola = odczytywacz.NrPolaDokumentu(obiekt, odczytywacz.NazwaWDokumencie());
        if (nrPola == TOdczytywaczXML::nieznanePole) {
            const QByteArray nazwa = parser.TokenString();
            parser.NextToken();
            obiekt.PominNieznanyAtrybutXML(odczytywacz, nazwa);
            continue;
        }
        parser.NextToken();
        parser.ExpectToken('=');
        parser.CheckToken(toBajty);
        if (nrPola == TOdczytywaczXML::idObiektu) {
            odczytywacz.PrzypiszObiektDoID(obiekt, odczytywacz.WczytajTekstAnsi());
            continue;
        }
        odczytywacz.OdczPole = nrPola;
        if (parser.TokenStringLength() == 0) {
            obiekt.UstawNiepuste(nrPola, false);
            parser.NextToken();
        } else if (TPole& pole = obiekt.GetPola(nrPola); pole.JestObiektem() && !Jako<TListaTekstowPola>(&pole)) {
            WczytajWartoscPodobiektu(pole, odczytywacz);
        } else {
            WczytajWartosc(obiekt, nrPola, odczytywacz);
        }
    }
}

// Lines that tell their positions may come in any order, so they are joined at the end of their object.
using TLiniePol = std::map<int, QStringList>;
constexpr QStringView KoniecLinii = u"\r\n";

static void UstawTekst(TObiekt& obiekt, int nrPola, QString tekst) {
    const bool niepusty = !tekst.isEmpty();
    TPole& pole = obiekt.GetPola(nrPola);
    if (auto* napis = Jako<TPoleString>(&pole)) {
        napis->UstawWartosc(std::move(tekst));
    } else {
        static_cast<TPoleWideString&>(pole).UstawWartosc(std::move(tekst));
    }
    obiekt.UstawNiepuste(nrPola, niepusty);
}

// Several elements of one name are the lines of a text.
template<class TPola>
static bool WczytajLinie(
    TObiekt& obiekt, int nrPola, TPole& pole, TOdczytywaczXML& odczytywacz, QByteArrayView nazwa, TLiniePol& liniePol) {
    auto* tekstowe = Jako<TPola>(&pole);
    if (!tekstowe) return false;
    constexpr bool wide = std::same_as<TPola, TPoleWideString>;
    QString tekst = tekstowe->Wartosc();
    if (NazwaPozycji(odczytywacz.TypZapisuXML).isEmpty() || tekst.isEmpty()) {
        tekstowe->ZerujDane();  // so that the text can grow in place
        if (!tekst.isEmpty()) tekst += KoniecLinii;
        tekst += odczytywacz.WczytajElementListy(nazwa, 0, wide).Tekst;
        UstawTekst(obiekt, nrPola, std::move(tekst));
        return true;
    }
    QStringList& linie = liniePol[nrPola];
    if (linie.isEmpty()) linie = tekst.split(KoniecLinii.toString());
    const auto [miejsce, linia] = odczytywacz.WczytajElementListy(nazwa, int(linie.size()), wide);
    while (linie.size() <= miejsce)
        linie += QString();
    linie[miejsce] = linia;
    return true;
}

static void WczytajPole(
    TObiekt& obiekt, int nrPola, TOdczytywaczXML& odczytywacz, QByteArrayView nazwa, TLiniePol& liniePol) {
    TQVParser& parser = *odczytywacz.Parser;
    TPole& pole = obiekt.GetPola(nrPola);
    odczytywacz.OdczPole = nrPola;
    odczytywacz.OdczytywanoPole(&pole);
    if (auto* podobiekt = Jako<TObiektBazowy>(&pole)) return podobiekt->WykonajOdczytXML(odczytywacz, nazwa);
    if (WczytajLinie<TPoleString>(obiekt, nrPola, pole, odczytywacz, nazwa, liniePol)) return;
    if (WczytajLinie<TPoleWideString>(obiekt, nrPola, pole, odczytywacz, nazwa, liniePol)) return;

    odczytywacz.PominAtrybuty();
    if (odczytywacz.JestPustyElement()) return;
    odczytywacz.WczytajTrescProsta(Jako<TPoleRawByteString>(&pole));
    if (parser.TokenStringLength() > 0) {
        WczytajWartosc(obiekt, nrPola, odczytywacz);
    } else {
        obiekt.UstawNiepuste(nrPola, false);
        parser.NextToken();
    }
    odczytywacz.ZakonczElement(nazwa);
}

// The field "_Value_" holds the text of the element.
static void UstawTresc(TObiekt& obiekt, int nrPola, const QString& tekst, const TOdczytywaczXML& odczytywacz) {
    TPole& pole = obiekt.GetPola(nrPola);
    if (auto* napis = Jako<TPoleString>(&pole)) {
        napis->UstawWartosc(tekst);
    } else if (auto* szeroki = Jako<TPoleWideString>(&pole)) {
        szeroki->UstawWartosc(tekst);
    } else {
        try {
            TOdczytywaczXML wartosc('"' + KodujZnakiXMLAnsi(tekst.trimmed().toUtf8()) + '"');  // as in an attribute
            pole.WczytajXMLowo(wartosc);
        } catch (const EParserError&) {  // which knows no place in the document
            ZglosBlednaTresc(odczytywacz, tekst, pole);
        }
    }
    obiekt.UstawNiepuste(nrPola, true);
}

void TObiekt::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    const QScopedValueRollback obiekt(odczytywacz.OdczObiekt, this);
    const QScopedValueRollback numer(odczytywacz.OdczPole, -1);
    WczytajAtrybuty(*this, odczytywacz);
    if (odczytywacz.JestPustyElement()) return;

    const int nrTresci = NrPolaTresci(*this);
    TOdczytywaczXML::TTresc tresc;
    tresc.Wide = nrTresci >= 0 && PoleNrJestTypu(nrTresci, TPoleWideString::KlasaStat());
    QByteArray nazwa;
    TLiniePol liniePol;
    int nrPola = -1;
    while (odczytywacz.NastepnyElement(nazwaObiektu, nrTresci >= 0 ? &tresc : nullptr)) {
        if (parser.TokenView() != nazwa) {
            nazwa = parser.TokenString();
            nrPola = odczytywacz.NrPolaDokumentu(*this, odczytywacz.NazwaWDokumencie(), false);
        }
        parser.NextToken();
        try {
            if (nrPola >= 0) {
                WczytajPole(*this, nrPola, odczytywacz, nazwa, liniePol);
            } else {
                odczytywacz.PominElementXML(*this, nazwa);
            }
        } catch (Exception& blad) {
            TOdczytywaczXML::KorygujTrescWyjatku(blad.Message, odczytywacz.Przekoduj(nazwa));
            throw;
        }
    }
    for (const auto& [nr, linie] : liniePol)
        UstawTekst(*this, nr, linie.join(KoniecLinii));
    if (!tresc.Tekst.isEmpty()) UstawTresc(*this, nrTresci, tresc.Tekst, odczytywacz);
}

void TObiekt::PominNieznanyAtrybutXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwa) {
    odczytywacz.PominAtrybutXML(*this, nazwa);
}
