#include "export/xlsx/parts/rows.h"
#include "base/core/memory_blocks.h"
#include "base/core/number_text.h"
#include "export/xlsx/columns.h"
#include "export/xlsx/parts/part_xml.h"
#include "export/xlsx/parts/shared_strings.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TSheetDataRowC);
LISTA_DEF(TListaSheetDataRowC);
KLASA_DEF(TSheetDataRowBase);
KLASA_DEF(TSheetDataRow);
LISTA_DEF(TListaSheetDataRow);
KLASA_DEF(TSheetData);

// Calls the function with the name of each attribute, while the parser stands at its value.
template<class TFunkcja> static void DlaAtrybutow(TOdczytywaczXML& odczytywacz, TFunkcja funkcja) {
    TQVParser& parser = *odczytywacz.Parser;
    while (parser.Token() == toSymbol) {
        const char litera = parser.TokenStringLength() == 1 ? char(parser.TokenView()[0] | 0x20) : '\0';
        parser.NextToken();
        parser.ExpectToken('=');
        parser.CheckToken(toBajty);
        if (!funkcja(litera)) parser.NextToken();
    }
}

// The same for the elements inside; those that the function does not read are passed over.
template<class TFunkcja>
static void DlaElementow(
    const TObiekt& obiekt, TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, TFunkcja funkcja) {
    while (odczytywacz.NastepnyElement(nazwaObiektu)) {
        const QByteArray nazwa = odczytywacz.Parser->TokenString();
        odczytywacz.Parser->NextToken();
        if (!funkcja(nazwa)) odczytywacz.PominElementXML(obiekt, nazwa);
    }
}

// Documents may give all their elements a prefix.
static bool JestElementem(QByteArrayView nazwa, QByteArrayView szukana) {
    return nazwa.sliced(nazwa.indexOf(':') + 1).compare(szukana, Qt::CaseInsensitive) == 0;
}

// ---- A cell

void TSheetDataRowC::Odmow(QStringView operacja) const {
    ZglosBladFmt(u"brak implementacji %s.%s", {Klasa().Nazwa(), operacja});
}

int TSheetDataRowC::NrWiersza() const {
    const auto* wiersz = DajRodzica<TSheetDataRowBase>();
    return wiersz ? wiersz->r() : 0;
}

QString TSheetDataRowC::r() const { return NazwaKolumnyExcela(Kolumna) + QString::number(NrWiersza()); }

void TSheetDataRowC::Setr(QStringView adres) {
    constexpr qsizetype NajdluzszaNazwa = 3;
    QVarLengthArray<QChar, 8> litery;
    for (const QChar znak : adres)
        if (znak.isLetter()) litery.append(znak.toUpper());
    if (litery.size() > NajdluzszaNazwa) ZglosBladFmt(u"błędny adres komórki \"%s\"", {adres.left(20)});
    Kolumna = NumerKolumnyExcela(litery);
}

void TSheetDataRowC::Sets(int styl) {
    Fs = styl;
    FMaStyl = true;
}

void TSheetDataRowC::UsunStyl() {
    Fs = 0;
    FMaStyl = false;
}

QString TSheetDataRowC::v() const { return t() == CelkaWlasnegoTekstu ? QString() : Tekst(); }

QString TSheetDataRowC::Tekst() const { return QString::fromUtf8(QByteArrayView(FTresc).sliced(FDlugoscTypu)); }

void TSheetDataRowC::UstawWartosc(std::string_view typ, std::string_view wartosc) {
    FDlugoscTypu = quint8(std::min<std::size_t>(typ.size(), 255));
    FTresc.assign(typ.substr(0, FDlugoscTypu)).append(wartosc);
}

void TSheetDataRowC::KopiujTresc(const TSheetDataRowC& inna) {
    Fs = inna.Fs;
    FMaStyl = inna.FMaStyl;
    FDlugoscTypu = inna.FDlugoscTypu;
    FTresc = inna.FTresc;
}

void TSheetDataRowC::ZerujDane() {
    Kolumna = 0;
    UsunStyl();
    UstawWartosc({}, {});
}

qint64 TSheetDataRowC::ZajmowanaPamiec() const { return TObiekt::ZajmowanaPamiec() + PamiecAnsi(FTresc); }

static void ZapiszKolumne(TUjscie& cel, int numer) {
    constexpr int IleLiter = 26;
    if (numer > IleLiter) ZapiszKolumne(cel, (numer - 1) / IleLiter);
    cel.Dopisz(char('A' + (numer - 1) % IleLiter));
}

// Numbers and indexes, which nearly all values are, need no escaping.
static void ZapiszUTF8(TZapisywaczXML& zapisywacz, std::string_view tekst) {
    const auto zwykly = [](char znak) { return (znak >= '-' && znak <= '9') || (znak >= 'A' && znak <= 'z'); };
    if (std::ranges::all_of(tekst, zwykly)) return zapisywacz.ZapiszTxt(tekst);
    zapisywacz.ZapiszTekst(QString::fromUtf8(tekst.data(), qsizetype(tekst.size())));
}

void TSheetDataRowC::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView) const {
    zapisywacz.ZapiszTxt("<c");
    if (Kolumna > 0) {
        zapisywacz.ZapiszTxt(" r=\"");
        ZapiszKolumne(zapisywacz.Cel, Kolumna);
        zapisywacz.ZapiszInt(NrWiersza());
        zapisywacz.ZapiszTxt("\"");
    }
    if (FMaStyl) {
        zapisywacz.ZapiszTxt(" s=\"");
        zapisywacz.ZapiszInt(Fs);
        zapisywacz.ZapiszTxt("\"");
    }
    if (!t().empty()) {
        zapisywacz.ZapiszTxt(" t=\"");
        ZapiszUTF8(zapisywacz, t());
        zapisywacz.ZapiszTxt("\"");
    }
    if (Pusta()) return zapisywacz.ZapiszTxt("/>");
    const bool wlasny = t() == CelkaWlasnegoTekstu;
    zapisywacz.ZapiszTxt(wlasny ? "><is><t xml:space=\"preserve\">" : "><v>");
    ZapiszUTF8(zapisywacz, std::string_view(FTresc).substr(FDlugoscTypu));
    zapisywacz.ZapiszTxt(wlasny ? "</t></is></c>" : "</v></c>");
}

void TSheetDataRowC::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    QString typ, wartosc;
    DlaAtrybutow(odczytywacz, [&](char nazwa) {
        if (nazwa == 's') {
            const auto styl = TryStrToInt(QString::fromLatin1(odczytywacz.Parser->TokenView()));
            if (!styl) odczytywacz.Parser->Error(u"Spodziewana liczba całkowita");
            Sets(*styl);
        }
        if (nazwa == 'r') Setr(odczytywacz.WczytajTekst());
        if (nazwa == 't') typ = odczytywacz.WczytajTekst();
        if (nazwa == 'v') wartosc = odczytywacz.WczytajTekst();
        return nazwa == 'r' || nazwa == 't' || nazwa == 'v';
    });
    DlaElementow(*this, odczytywacz, nazwaObiektu, [&](QByteArrayView nazwa) {
        if (JestElementem(nazwa, "is")) {
            TSi tekst;
            tekst.WykonajOdczytXML(odczytywacz, nazwa);
            wartosc = tekst.Tekst();
            return true;
        }
        if (!JestElementem(nazwa, "v")) return false;
        wartosc = odczytywacz.WczytajElementListy(nazwa, 0).Tekst;
        return true;
    });
    UstawWartosc(typ.toStdString(), wartosc.toStdString());
}

// ---- The cells of a row

// By halves, after a look at the end: sheets are mostly filled in order.
template<class TLista, class TKlucz> static TZnalezione Wyszukaj(const TLista& lista, int szukany, TKlucz klucz) {
    int od = 0, za = lista.GetIleObiektow();
    if (za > 0 && klucz(*lista[za - 1]) <= szukany) od = za - 1;
    while (od < za) {
        const int srodek = od + (za - od) / 2;
        if (klucz(*lista[srodek]) < szukany) {
            od = srodek + 1;
        } else {
            za = srodek;
        }
    }
    return {lista[od] && klucz(*lista[od]) == szukany, od};
}

TZnalezione TListaSheetDataRowC::WyszukajCelke(int kolumna) const {
    return Wyszukaj(*this, kolumna, [](const TSheetDataRowC& celka) { return celka.Kolumna; });
}

bool TListaSheetDataRowC::SaNiepusteCelki() const {
    for (const TSheetDataRowC& celka : *this)
        if (!celka.Pusta()) return true;
    return false;
}

// ---- A row

bool TSheetDataRow::MaAdresy() {
    const TListaSheetDataRowC& celki = c();
    return celki.ListaPusta() || (celki[0]->Kolumna > 0 && celki[celki.GetIleObiektow() - 1]->Kolumna > 0);
}

int TSheetDataRow::KolumnaCelki(int nrCelki) {
    constexpr int OstatniaKolumna = 16384;
    if (const int kolumna = c()[nrCelki]->Kolumna) return kolumna;
    const int pierwsza = c()[0]->Kolumna ? c()[0]->Kolumna : TryStrToInt(spans().section(u':', 0, 0)).value_or(1);
    return std::clamp(pierwsza, 1, OstatniaKolumna) + nrCelki;
}

void TSheetDataRow::NadajAdresy() {
    if (MaAdresy()) return;
    for (int nr = 0; nr < c().GetIleObiektow(); ++nr)
        if (!c()[nr]->Kolumna) c()[nr]->Kolumna = nr == 0 ? KolumnaCelki(0) : c()[nr - 1]->Kolumna + 1;
}

TSheetDataRowC* TSheetDataRow::ZnajdzCelke(int kolumna) {
    if (!MaAdresy()) return c()[kolumna - KolumnaCelki(0)];
    const TZnalezione celka = c().WyszukajCelke(kolumna);
    return celka ? c()[celka.Gdzie] : nullptr;
}

TSheetDataRowC& TSheetDataRow::DajCelke(int kolumna) {
    if (kolumna < 1) ZglosBladFmt(u"błędny numer kolumny = %d", {kolumna});
    NadajAdresy();
    TListaSheetDataRowC& celki = c();
    const TZnalezione znana = celki.WyszukajCelke(kolumna);
    TSheetDataRowC& celka = znana ? *celki[znana.Gdzie] : celki.Dodaj(znana.Gdzie);
    celka.Kolumna = kolumna;
    return celka;
}

void TSheetDataRow::UsunCelke(int kolumna) {
    NadajAdresy();
    if (const TZnalezione celka = c().WyszukajCelke(kolumna)) c().UsunObiekt(celka.Gdzie);
}

bool TSheetDataRow::Niepusty() const { return FPozWPliku > 0 ? FNiepusty : cLubNic() && cLubNic()->SaNiepusteCelki(); }

void TSheetDataRow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    if (odczytywacz.TypZapisuXML == tzxWierszowy) {
        Przejrzyj(odczytywacz, nazwaObiektu);
    } else {
        TSheetDataRowBase::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    }
    if (auto* zLimitem = dynamic_cast<TOdczytywaczXML_XLSXBazowy*>(&odczytywacz)) zLimitem->OdczytanoWiersz(Niepusty());
}

void TSheetDataRow::Przejrzyj(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    FPozWPliku = odczytywacz.Parser->SourcePos();
    DlaAtrybutow(odczytywacz, [&](char nazwa) {
        if (nazwa == 'r') Setr(StrToInt(odczytywacz.WczytajTekst()));
        return nazwa == 'r';
    });
    DlaElementow(*this, odczytywacz, nazwaObiektu, [&](QByteArrayView nazwa) {
        if (FNiepusty || !JestElementem(nazwa, "c")) return false;
        TSheetDataRowC celka;
        celka.WykonajOdczytXML(odczytywacz, nazwa);
        FNiepusty = !celka.Pusta();
        return true;
    });
}

// ---- All rows

TZnalezione TListaSheetDataRow::WyszukajWiersz(int nrWiersza) const {
    return Wyszukaj(*this, nrWiersza, [](const TSheetDataRow& wiersz) { return wiersz.r(); });
}

// A row that tells no number follows the one before it.
void TListaSheetDataRow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    const int poprzedni = ListaPusta() ? 0 : (*this)[GetIleObiektow() - 1]->r();
    TSheetDataRow& wiersz = Dodaj();
    wiersz.WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (wiersz.r() == 0 && poprzedni < std::numeric_limits<int>::max()) wiersz.Setr(poprzedni + 1);
}

bool TSheetData::PoleNiepuste(int nrPola) const { return nrPola == -1 || TObiekt::PoleNiepuste(nrPola); }
