#include "export/xlsx/spreadsheet.h"
#include "base/core/user_port.h"
#include "base/core/value_texts.h"
#include "base/system/files.h"
#include "base/system/process.h"
#include "export/xlsx/parts/part_xml.h"
#include <QFileInfo>
#include <QScopeGuard>

// None of these classes is registered: no message names them.
KLASA_DEF(TArkuszXLSX);

// ---- Files

bool TArkuszXLSX::OtworzExcela(const QString& nazwaPliku, QString& blad, const TPostepOperacjiExcel& postep, bool) {
    blad.clear();
    try {
        FOdczytUrwany = !WczytajZPlikuXLSX(nazwaPliku, false, postep);
    } catch (const std::exception& wyjatek) {
        blad = QString::fromUtf8(wyjatek.what());
        return false;
    }
    FNazPliku = nazwaPliku;
    if (FOdczytUrwany) blad = Format(u"Przerwano odczyt pliku %s.", {QFileInfo(nazwaPliku).fileName()});
    return !FOdczytUrwany;
}

bool TArkuszXLSX::OtworzExcela(const QString& nazwaPliku, const TPostepOperacjiExcel& postep, bool doZapisu) {
    QString blad;
    if (OtworzExcela(nazwaPliku, blad, postep, doZapisu)) return true;
    if (JestWatekGlowny()) PortUzytkownika().PokazKomunikat({}, u"Uwaga!\r"_s + blad, rkOstrzezenie);
    return false;
}

bool TArkuszXLSX::ZapiszDoPliku(const QString& nazwaPliku, const TPostepOperacjiExcel& postep) {
    if (nazwaPliku.endsWith(u".xlsx", Qt::CaseInsensitive)) return ZapiszWPlikuXLSX(nazwaPliku, postep);
    if (!nazwaPliku.endsWith(u".csv", Qt::CaseInsensitive)) {
        const QString rozszerzenie = QFileInfo(nazwaPliku).suffix();
        ZglosBlad(u"Nieznane rozszerzenie pliku "_s + (rozszerzenie.isEmpty() ? QString() : u'.' + rozszerzenie));
    }
    ZapiszWPlikuCSV(nazwaPliku, ';', tkcDomyslny, false);
    return true;
}

void TArkuszXLSX::ZamknijExcela(bool zapiszZmiany) {
    if (!zapiszZmiany) return;
    if (FOdczytUrwany) ZglosBladZapisuXLSX(FNazPliku, u"plik nie został wczytany do końca"_s);
    ZapiszWPlikuXLSX(FNazPliku);
}

void TArkuszXLSX::ZerujDane() { TPlikXLSX::ZerujDane(); }

void TArkuszXLSX::ZaktualizujDane() {
    if (IleArkuszy() == 0) DajArkusz();      // no program opens a workbook without one
    SpisArkuszy().SkrocListe(IleArkuszy());  // entries whose sheets were not read would point at nothing
    _rels().Rels().WypelnijDlaPakietu();
    if (!GetMaWartosc(nrdocProps)) {
        TStringList nazwy;
        DajListeArkuszy(nazwy);
        docProps().app().Wypelnij(nazwy);
        docProps().core().Wypelnij();
    }
    // Some programs declare a prefix where they use it, which the parts do not keep.
    docProps().app().UzupelnijPrzestrzenie();
    docProps().core().UzupelnijPrzestrzenie();
    int numer = 0;
    for (TSheetsSheet& wpis : SpisArkuszy()) {
        wpis.SetsheetId(++numer);
        wpis.Set_id(IdRelacji(numer));
    }
    const bool zMotywem = xl().GetMaWartosc(TKatalogXL::nrtheme), zeStylami = xl().GetMaWartosc(TKatalogXL::nrstyles);
    if (zeStylami) xl().DajStyles().UzupelnijDomyslne();
    xl()._rels().workbookXmlRels().WypelnijDlaSkoroszytu(numer, zMotywem, zeStylami);
    if (xl().sharedStrings().xmlns().isEmpty()) xl().sharedStrings().Setxmlns(PrzestrzenArkuszy());
    xl().workbook().UzupelnijDane(ZnajdzArkusz() ? FAktArkusz : 0);
    for (TWorksheet& arkusz : xl().worksheets().sheet()) {
        arkusz.ZaktualizujDane();
        arkusz.UzupelnijDane();
    }
    ContentTypes().Wypelnij(numer, zMotywem, zeStylami);
}

void TArkuszXLSX::ZapiszWKatalogu(const QString& katalog) {
    ZaktualizujDane();
    PrzesunDaty(-DniDo1904);
    const QScopeGuard przywroc([this] { PrzesunDaty(DniDo1904); });
    TPlikXLSX::ZapiszWKatalogu(katalog);
}

void TArkuszXLSX::WczytajZKatalogu(
    const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) {
    FOdczytUrwany = true;
    TPlikXLSX::WczytajZKatalogu(katalog, wierszowo, obslugaPostepu, poIluPustychPrzerwac);
    const bool przerwano = obslugaPostepu && obslugaPostepu->Przerwano;
    // Any other archive would pass for an empty workbook, and ZamknijExcela would write that over it.
    if (!przerwano && IleArkuszy() == 0) ZglosBlad(u"plik nie zawiera arkusza"_s);
    FOdczytUrwany = przerwano;
    PrzesunDaty(DniDo1904);
    FAktArkusz = xl().workbook().bookViews().workbookView().activeTab();
    if (!ZnajdzArkusz()) FAktArkusz = 0;
    FNrLinii = 1;
}

// ---- Workbooks that count their days from 1904. In memory they count like all others.

bool TArkuszXLSX::DniOd1904() { return ProbujTekstNaBoolean(xl().workbook().workbookPr().date1904()).value_or(false); }

void TArkuszXLSX::PrzesunDaty(int dni) {
    if (!DniOd1904()) return;
    for (TWorksheet& arkusz : xl().worksheets().sheet())
        for (TSheetDataRow& wiersz : arkusz.sheetData().row())
            PrzesunDatyWiersza(wiersz, dni);
}

void TArkuszXLSX::PrzesunDatyWiersza(TSheetDataRow& wiersz, int dni) {
    for (int nr = 0; nr < wiersz.c().IleCelek(); ++nr) {
        TSheetDataRowC& celka = *wiersz.c()[nr];
        const auto data = celka.MaStyl() && celka.t().empty() ? ProbujTekstNaDouble(celka.v()) : std::nullopt;
        const bool samaGodzina = !data || std::abs(*data) < 1;
        if (!samaGodzina && FormatyCelek().StylDnia(celka.s(), xl().styles())) celka.UstawWartosc(*data + dni);
    }
}

void TArkuszXLSX::ZapiszWPlikuCSV(
    const QString& nazwaPliku, char separator, TTypKodowaniaCSV kodowanie, bool wszystkieKol) {
    const auto dlaWierszy = [this](const std::function<void(TSheetDataRow&, int ileCelek)>& funkcja) {
        if (!ZnajdzArkusz()) return;
        for (TSheetDataRow& wiersz : ZnajdzArkusz()->sheetData().row()) {
            if (Wierszowo()) ZnajdzWiersz(wiersz.r());  // which loads its cells
            if (!wiersz.c().ListaPusta()) funkcja(wiersz, wiersz.c().IleCelek());
        }
    };
    try {
        int szerokosc = 1;
        if (wszystkieKol)
            dlaWierszy(
                [&](TSheetDataRow& wiersz, int ile) { szerokosc = std::max(szerokosc, wiersz.KolumnaCelki(ile - 1)); });
        TFileStream plik(nazwaPliku, fmCreate);
        TBuforZapisu bufor(plik);
        dlaWierszy([&](TSheetDataRow& wiersz, int ile) {
            int kolumna = 1;
            const auto dojdzDo = [&](int cel) {
                for (; kolumna < cel; ++kolumna)
                    bufor.WriteBuffer(&separator, 1);
            };
            for (int nr = 0; nr < ile; ++nr) {
                dojdzDo(wiersz.KolumnaCelki(nr));
                ZapiszTekstWKodowaniu(DajTekstCelki(wiersz.c()[nr], false), bufor, separator, false, kodowanie);
            }
            dojdzDo(szerokosc);
            bufor.WriteBuffer("\r\n");
        });
        bufor.Flush();
        plik.Zatwierdz();
    } catch (const Exception& blad) {
        ZglosBladZapisuXLSX(nazwaPliku, blad.Message);
    }
}

QString TArkuszXLSX::DajTrescWyjatku(const QString& komunikat) const {
    const QString celka = FLiniaCelki ? NazwaKolumnyExcela(FKolumnaCelki) + QString::number(FLiniaCelki) : QString();
    return Format(u"Błąd w linii %d (%s) pliku %s:\r%s", {FNrLinii, celka, FNazPliku, komunikat});
}

QString TArkuszXLSX::DajTrescWyjatku(const Exception& blad) const { return DajTrescWyjatku(blad.Message); }
void TArkuszXLSX::ObsluzWyjatek(const Exception& blad) const { throw Exception(DajTrescWyjatku(blad)); }

// ---- Sheets

TWorksheet& TArkuszXLSX::DajArkusz() {
    if (TWorksheet* arkusz = ZnajdzArkusz()) return *arkusz;
    UzupelnijArkusze();
    return *ZnajdzArkusz();
}

void TArkuszXLSX::UzupelnijArkusze() {
    if (FAktArkusz < 0) ZglosBladFmt(u"błędny numer arkusza = %d", {NrAktArkusza()});
    while (IleArkuszy() <= FAktArkusz)
        DodajArkusz();
}

void TArkuszXLSX::DodajArkusz() {
    xl().worksheets().sheet().Dodaj();
    const auto nazwa = [](int numer) -> QString { return u"Arkusz"_s + QString::number(numer); };
    int numer = 1;
    while (SpisArkuszy().JestObiekt({TSheetsSheet::nr_name}, {nazwa(numer)}))
        ++numer;
    if (SpisArkuszy().GetIleObiektow() < IleArkuszy()) SpisArkuszy().Dodaj().Set_name(nazwa(numer));
}

int TArkuszXLSX::IleArkuszy() { return xl().worksheets().sheet().GetIleObiektow(); }
void TArkuszXLSX::AktywujArkusz(int numer) { FAktArkusz = numer - 1; }
void TArkuszXLSX::AktywujArkusz(const QString& nazwa) { AktywujArkuszONazwie(nazwa, rlRozmLiterWazny); }

bool TArkuszXLSX::AktywujArkuszONazwie(const QString& nazwa, TRozmiarLiter rozmLiter) {
    const TZnalezione wpis = SpisArkuszy().JestObiekt({TSheetsSheet::nr_name}, {nazwa}, rozmLiter);
    if (wpis) FAktArkusz = wpis.Gdzie;
    return wpis.Jest;
}

void TArkuszXLSX::DajListeArkuszy(TStringList& lista) { SpisArkuszy().WpiszDoStrings(lista, TSheetsSheet::nr_name); }

QString TArkuszXLSX::NazwaAktArkusza() {
    const TSheetsSheet* wpis = SpisArkuszy()[FAktArkusz];
    return wpis ? wpis->_name() : QString();
}

void TArkuszXLSX::SetNazwaAktArkusza(const QString& nazwa) {
    constexpr qsizetype NajdluzszaNazwa = 31;
    if (nazwa.size() > NajdluzszaNazwa) ZglosBlad(u"za długa nazwa arkusza"_s);
    // Other programs refuse a file with such a name, and one with two equal names.
    const auto zabroniony = [](QChar znak) { return QStringView(u":\\/?*[]").contains(znak); };
    if (nazwa.isEmpty() || std::ranges::any_of(nazwa, zabroniony))
        ZglosBladFmt(u"niedozwolona nazwa arkusza \"%s\"", {nazwa});
    DajArkusz();
    for (int nr = 0; nr < SpisArkuszy().GetIleObiektow(); ++nr)
        if (nr != FAktArkusz && nazwa.compare(SpisArkuszy()[nr]->_name(), Qt::CaseInsensitive) == 0)
            ZglosBladFmt(u"jest już arkusz o nazwie \"%s\"", {nazwa});
    static_cast<TSheetsSheet*>(SpisArkuszy().DajLubDodaj(FAktArkusz))->Set_name(nazwa);
}

QString TArkuszXLSX::NaglowekArkusza() {
    const QString naglowek = ZnajdzArkusz() ? ZnajdzArkusz()->headerFooter().oddHeader() : QString();
    return naglowek.startsWith(u"&C") ? naglowek.sliced(2) : naglowek;  // the code that centres it
}

void TArkuszXLSX::SetNaglowekArkusza(const QString& naglowek) {
    if (!naglowek.isEmpty() || ZnajdzArkusz()) DajArkusz().headerFooter().SetoddHeader(naglowek);
}

void TArkuszXLSX::UstawWidok(QStringView kolumna, int nrLinii, int powiekszenie) {
    TSheetViewsSheetView& widok = DajArkusz().sheetViews().sheetView();
    widok.SetzoomScale(powiekszenie);
    widok.SetzoomScaleNormal(powiekszenie);
    widok.SettabSelected(u"1"_s);
    widok.SetworkbookViewId(0);
    const QString adres = kolumna.toString() + QString::number(nrLinii);
    widok.selection().SetactiveCell(adres);
    widok.selection().Setsqref(adres + u':' + adres);
}

// ---- Columns and lines

int TArkuszXLSX::NrLinii() const { return FNrLinii; }
void TArkuszXLSX::SetNrLinii(int nrLinii) { FNrLinii = nrLinii; }
void TArkuszXLSX::DajNrNastKol(QString& kolumna) const { NastepnaKolumnaExcela(kolumna); }

int TArkuszXLSX::IleLiniiArkusza() {
    if (!ZnajdzArkusz()) return 0;
    for (const TSheetDataRow& wiersz : ZnajdzArkusz()->sheetData().row().OdKonca())
        if (wiersz.Niepusty()) return wiersz.r();
    return 0;
}

void TArkuszXLSX::UstawPojemnoscArkusza(int ileLinii) {
    TListaSheetDataRow& wiersze = DajArkusz().sheetData().row();
    if (wiersze.PojemnoscListy() < ileLinii) wiersze.SetPojemnoscListy(ileLinii);
}

QString TArkuszXLSX::DajOstKolLinii(int nrLinii) {
    TSheetDataRow* wiersz = ZnajdzWiersz(nrLinii == BiezacaLinia ? FNrLinii : nrLinii);
    if (!wiersz || wiersz->c().ListaPusta()) return {};
    return NazwaKolumnyExcela(wiersz->KolumnaCelki(wiersz->c().IleCelek() - 1));
}

bool TArkuszXLSX::DajIndeksKolumny(const QString& naglowek, QString& kolumna, int maxNrKol) {
    for (int numer = 1; numer <= maxNrKol; ++numer) {
        if (DajTekstCelki(ZnajdzCelke(numer, FNrLinii), false).compare(naglowek, Qt::CaseInsensitive) != 0) continue;
        kolumna = NazwaKolumnyExcela(numer);
        return true;
    }
    return false;
}

bool TArkuszXLSX::DajIndeksyKolumn(
    const QStringList& naglowki, QStringList& indeksy, QString& braki, bool caseInsensitive, int maxNrKol) {
    indeksy = QStringList(naglowki.size());
    for (int numer = 1; numer - 1 <= maxNrKol && indeksy.contains(QString()); ++numer) {
        const QString tekst = DajTekstCelki(ZnajdzCelke(numer, FNrLinii), false);
        qsizetype nr = naglowki.size() - 1;
        while (nr >= 0 && tekst.compare(naglowki[nr], caseInsensitive ? Qt::CaseInsensitive : Qt::CaseSensitive) != 0)
            --nr;
        if (nr >= 0 && indeksy[nr].isEmpty()) indeksy[nr] = NazwaKolumnyExcela(numer);
    }
    QStringList brakujace;
    for (qsizetype nr = 0; nr < naglowki.size(); ++nr)
        if (indeksy[nr].isEmpty()) brakujace += u'"' + naglowki[nr] + u'"';
    braki = brakujace.join(u", ");
    return brakujace.isEmpty();
}

double TArkuszXLSX::SzerKolumny(QStringView kolumna) {
    constexpr double ZwyklaSzerokosc = 8.43;
    const TColsCol* dane = ZnajdzArkusz() ? ZnajdzArkusz()->DajDaneKolumny(NumerKolumnyExcela(kolumna)) : nullptr;
    return dane && dane->GetMaWartosc(TColsCol::nrwidth) ? dane->width() : ZwyklaSzerokosc;
}

void TArkuszXLSX::SetSzerKolumny(QStringView kolumna, double szerokosc) {
    constexpr int PikseliZnaku = 8, Margines = 5;
    const double zMarginesem = std::trunc(szerokosc * PikseliZnaku + Margines) / PikseliZnaku;
    DajArkusz().WpiszDaneKolumny(NumerKolumnyExcela(kolumna), TColsCol::nrwidth, FloatNaTekst(zMarginesem));
}

bool TArkuszXLSX::KolumnaUkryta(QStringView kolumna) {
    const TColsCol* dane = ZnajdzArkusz() ? ZnajdzArkusz()->DajDaneKolumny(NumerKolumnyExcela(kolumna)) : nullptr;
    return dane && ProbujTekstNaBoolean(dane->hidden()).value_or(false);
}

void TArkuszXLSX::SetKolumnaUkryta(QStringView kolumna, bool ukryta) {
    if (ukryta != KolumnaUkryta(kolumna))
        DajArkusz().WpiszDaneKolumny(NumerKolumnyExcela(kolumna), TColsCol::nrhidden, ukryta ? u"1"_s : QString());
}

double TArkuszXLSX::WysWiersza(int nrLinii) {
    const TSheetDataRow* wiersz = ZnajdzWiersz(nrLinii);
    return wiersz && wiersz->GetMaWartosc(TSheetDataRow::nrht) ? wiersz->ht() : DefWysWiersza();
}

void TArkuszXLSX::SetWysWiersza(int nrLinii, double wysokosc) {
    TSheetDataRow& wiersz = DajWiersz(DajArkusz(), nrLinii);
    wiersz.SetcustomHeight(u"1"_s);
    wiersz.Setht(wysokosc);
}

double TArkuszXLSX::DefWysWiersza() {
    constexpr double ZwyklaWysokosc = 15;
    const TSheetFormatPr* format = ZnajdzArkusz() ? ZnajdzArkusz()->sheetFormatPrLubNic() : nullptr;
    return format && format->GetMaWartosc(TSheetFormatPr::nrdefaultRowHeight) ? format->defaultRowHeight()
                                                                              : ZwyklaWysokosc;
}

void TArkuszXLSX::SetDefWysWiersza(double wysokosc) { DajArkusz().sheetFormatPr().SetdefaultRowHeight(wysokosc); }

// ---- Styles

void TArkuszXLSX::UstawDefCzcionke(const TCechyCzcionki& cechy) {
    xl().DajStyles().UzupelnijDomyslne();
    xl().DajStyles().DajFonts().font()[0]->WpiszTakieCechy(cechy);
}

int TArkuszXLSX::DajCzcionke(const TCechyCzcionki& cechy) { return xl().DajStyles().DajCzcionke(cechy); }
int TArkuszXLSX::DajObramowanie(const TKoloryRamki& kolory) { return xl().DajStyles().DajObramowanie(kolory); }

int TArkuszXLSX::DajWypelnienie(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    return xl().DajStyles().DajWypelnienie(kolorTla, typ, kolorDesenia);
}

TRef<TWyrownanieCelki> TArkuszXLSX::DajWyrownanie(
    const QString& poziome, const QString& pionowe, TUlozenieTekstu ulozenie, qint16 pochylenie) {
    auto wyrownanie = Utworz<TWyrownanieCelki>();
    wyrownanie->WpiszTakieCechy(poziome, pionowe, ulozenie, pochylenie);
    return wyrownanie->GetMaWartosc(-1) ? wyrownanie : nullptr;
}

int TArkuszXLSX::DajDefStylu(const QString& nazwaStylu, const TCechyStylu& cechy) {
    return xl().DajStyles().DajDefStylu(nazwaStylu, cechy);
}
int TArkuszXLSX::DajStyl(int bazaStylu, const TCechyStylu& cechy) { return xl().DajStyles().DajStyl(bazaStylu, cechy); }

int TArkuszXLSX::DajStylCelki(const QString& nazwaStylu, TColor kolorTla, TColor kolorRamki) {
    const int obramowanie = DajObramowanie({kolorRamki, kolorRamki, kolorRamki, kolorRamki});
    const int wypelnienie = DajWypelnienie(kolorTla, u"solid"_s);
    return DajStyl(
        DajDefStylu(nazwaStylu, {.Obramowanie = obramowanie, .Wypelnienie = wypelnienie, .UzyjFormat = false}), {});
}
