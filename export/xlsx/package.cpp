#include "export/xlsx/package.h"
#include "base/system/folders.h"
#include "base/system/version_info.h"
#include "base/system/zip.h"
#include "base/text/unique_ids.h"
#include "export/xlsx/parts/part_xml.h"
#include <QDir>
#include <QScopeGuard>

// None of these classes is registered: no message names them.
KLASA_DEF(TKatalogXLSX);
KLASA_DEF(TKatalog_Rels);
KLASA_DEF(TKatalogDocProps);
KLASA_DEF(TKatalogXL_Rels);
KLASA_DEF(TKatalogTheme);
KLASA_DEF(TKatalogWorksheets);
KLASA_DEF(TKatalogXL);
KLASA_DEF(TPlikXLSX);

void ZglosBladZapisuXLSX(const QString& nazwaPliku, const QString& powod) {
    ZglosBladFmt(u"Błąd zapisu pliku %s:\r%s", {nazwaPliku, powod});
}

TStyleSheet& TKatalogXL::DajStyles() {
    if (styles().xmlns().isEmpty()) styles().Setxmlns(PrzestrzenArkuszy());
    return styles();
}

// ---- Parts

// The file is a temporary one: nobody needs to wait until it has reached the disk.
static void ZapiszCzescXLSX(const QString& nazwaPliku, const std::function<void(TStream&)>& zapisz) {
    QFile plik(nazwaPliku);
    if (!plik.open(QFile::WriteOnly | QFile::Unbuffered))
        ZglosBladZapisuXLSX(nazwaPliku, Format(u"Błąd utworzenia pliku \"%s\". %s", {nazwaPliku, plik.errorString()}));
    try {
        TUrzadzenie strumien(plik);
        zapisz(strumien);
    } catch (const Exception& blad) {
        ZglosBladZapisuXLSX(nazwaPliku, blad.Message);
    }
}

static void ZapiszCzescXLSX(const TObiektBazowy& czesc, const QString& nazwaPliku) {
    ZapiszCzescXLSX(nazwaPliku, [&](TStream& strumien) { TZapisywaczXML_XSLX(strumien).ZapiszObiekt(czesc); });
}

static void ZapiszCzescXLSX(const QByteArray& tresc, const QString& nazwaPliku) {
    ZapiszCzescXLSX(nazwaPliku, [&](TStream& strumien) { strumien.WriteBuffer(tresc); });
}

namespace {

class TOdczytywaczXML_XLSX : public TOdczytywaczXML_XLSXBazowy {
public:
    TOdczytywaczXML_XLSX(TStream& strumien, TTypZapisuXML tryb, TObslugaPostepu* obslugaPostepu, int poIluPustych)
        : TOdczytywaczXML_XLSXBazowy(strumien, tryb, poIluPustych), FObslugaPostepu(obslugaPostepu),
          FRozmiar(strumien.Size()) {}

    void OdczytywanoPole(TPole* pole) override {
        TOdczytywaczXML_XLSXBazowy::OdczytywanoPole(pole);
        if (FObslugaPostepu && !FObslugaPostepu->ObsluzPostepOdczytu(Parser->SourcePos(), FRozmiar))
            PrzerwijOdczyt = true;
    }

private:
    TObslugaPostepu* const FObslugaPostepu;
    const qint64 FRozmiar;
};

}  // namespace

// A part may only name prefixes that it declares, and it keeps the declarations of those that are its fields.
static void ZostawZadeklarowanePrzedrostki(TObiekt& czesc) {
    const int nrPomijanych = czesc.NrPolaONazwie(u"Ignorable"_s);
    if (nrPomijanych < 0 || !czesc.GetMaWartosc(nrPomijanych)) return;
    QStringList przedrostki = czesc.GetTekstowo(nrPomijanych).split(u' ', Qt::SkipEmptyParts);
    przedrostki.removeIf([&](const QString& przedrostek) {
        const int nr = czesc.NrPolaONazwie(przedrostek);
        return nr < 0 || !czesc.GetMaWartosc(nr);
    });
    czesc.SetTekstowo(nrPomijanych, przedrostki.join(u' '));
}

static void WczytajCzescXLSX(TObiektBazowy& czesc, const QString& nazwaPliku, bool wierszowo,
    TObslugaPostepu* obslugaPostepu, int poIluPustych) {
    std::unique_ptr<TStream> plik = OtworzCzescXLSX(nazwaPliku);
    if (obslugaPostepu) obslugaPostepu->OpisOperacji = u"Odczyt pliku "_s + QFileInfo(nazwaPliku).fileName();
    TOdczytywaczXML_XLSX(*plik, wierszowo ? tzxWierszowy : tzxStandard, obslugaPostepu, poIluPustych)
        .WczytajObiekt(czesc);
    if (auto* arkusz = Jako<TWorksheet>(&czesc); arkusz && wierszowo) arkusz->PrzejmijPlik(std::move(plik));
    if (auto* obiekt = Jako<TObiekt>(&czesc)) ZostawZadeklarowanePrzedrostki(*obiekt);
}

// ---- Folders

// A descendant of the package may have further fields, which are no files.
static int OstatniePoleKatalogu(const TKatalogXLSX& katalog) {
    return Jako<TPlikXLSX>(&katalog) ? TPlikXLSX::KlasaStat().OstatniePole() : katalog.Klasa().OstatniePole();
}

static QString PlikCzesci(const QString& sciezka, const TKatalogXLSX& katalog, int nrPola) {
    const QString nazwa = katalog.NazwaEdycjiPolaNr(nrPola);
    return QDir(sciezka).filePath(nazwa.contains(u'.') ? nazwa : katalog.NazwaPolaNr(nrPola).toString() + u".xml"_s);
}

static QString PlikSerii(const QString& poczatek, int numer) { return Format(u"%s%d.xml", {poczatek, numer}); }

void TKatalogXLSX::ZapiszWKatalogu(const QString& katalog) {
    QDir().mkpath(katalog);
    for (int nrPola = 0; nrPola <= OstatniePoleKatalogu(*this); ++nrPola) {
        if (!GetMaWartosc(nrPola)) continue;
        const QString sciezka = QDir(katalog).filePath(NazwaPolaNr(nrPola).toString());
        auto& pole = static_cast<TObiektBazowy&>(GetPola(nrPola));
        if (auto* podkatalog = Jako<TKatalogXLSX>(&pole)) {
            podkatalog->ZapiszWKatalogu(sciezka);
        } else if (const auto* seria = Jako<TListaObiektow>(&pole)) {
            for (int nr = 0; nr < seria->GetIleObiektow(); ++nr)
                ZapiszCzescXLSX(*seria->GetObiekty(nr), PlikSerii(sciezka, nr + 1));
        } else {
            ZapiszCzescXLSX(pole, PlikCzesci(katalog, *this, nrPola));
        }
    }
}

void TKatalogXLSX::WczytajZKatalogu(
    const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) {
    const auto dalej = [&] { return !obslugaPostepu || !obslugaPostepu->Przerwano; };
    ZerujDane();
    for (int nrPola = 0; nrPola <= OstatniePoleKatalogu(*this) && dalej(); ++nrPola) {
        const QString sciezka = QDir(katalog).filePath(NazwaPolaNr(nrPola).toString());
        auto& pole = static_cast<TObiektBazowy&>(GetPola(nrPola));
        if (auto* podkatalog = Jako<TKatalogXLSX>(&pole)) {
            podkatalog->WczytajZKatalogu(sciezka, wierszowo, obslugaPostepu, poIluPustychPrzerwac);
        } else if (auto* seria = Jako<TListaObiektow>(&pole)) {
            for (int numer = 1; dalej() && QFile::exists(PlikSerii(sciezka, numer)); ++numer)
                WczytajCzescXLSX(
                    seria->DodajObiekt(), PlikSerii(sciezka, numer), wierszowo, obslugaPostepu, poIluPustychPrzerwac);
        } else if (const QString plik = PlikCzesci(katalog, *this, nrPola); QFile::exists(plik)) {
            WczytajCzescXLSX(pole, plik, wierszowo, obslugaPostepu, poIluPustychPrzerwac);
        }
    }
}

void TKatalogTheme::WczytajZKatalogu(
    const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) {
    TKatalogXLSX::WczytajZKatalogu(katalog, wierszowo, obslugaPostepu, poIluPustychPrzerwac);
    FWczytane.KopiujDane(theme());
    FTresciPlikow.clear();
    for (int nr = 0; nr < theme().GetIleObiektow(); ++nr)
        FTresciPlikow.append(OtworzCzescXLSX(PlikSerii(QDir(katalog).filePath(u"theme"_s), nr + 1))->ReadToEnd());
}

void TKatalogTheme::ZapiszWKatalogu(const QString& katalog) {
    TKatalogXLSX::ZapiszWKatalogu(katalog);
    for (int nr = 0; nr < theme().GetIleObiektow() && nr < FTresciPlikow.size(); ++nr)
        if (theme()[nr]->Porownaj(*FWczytane[nr]) == 0)
            ZapiszCzescXLSX(FTresciPlikow[nr], PlikSerii(QDir(katalog).filePath(u"theme"_s), nr + 1));
}

struct TPlikArkusza {
    QString Sciezka;
    bool ZCelkami = false;  // and not a chart that has a tab of its own
};

// In the order in which the workbook lists its sheets. None when any of them is missing.
static std::vector<TPlikArkusza> PlikiArkuszy(
    const QDir& xl, const QString& plikSkoroszytu, const QString& plikRelacji) {
    TWorkbook skoroszyt;
    WczytajCzescXLSX(skoroszyt, plikSkoroszytu, false, nullptr, 0);
    TRelationships relacje;
    WczytajCzescXLSX(relacje, plikRelacji, false, nullptr, 0);
    QHash<QString, const TRelationship*> wgId;
    for (const TRelationship& relacja : relacje.Relationship())
        wgId.insert(relacja.Id(), &relacja);

    std::vector<TPlikArkusza> pliki;
    for (const TSheetsSheet& wpis : skoroszyt.sheets().sheet()) {
        const TRelationship* relacja = wgId.take(wpis._id());
        if (!relacja) return {};
        const QString cel = relacja->Target();
        const QString plik = QDir::cleanPath(cel.startsWith(u'/') ? xl.filePath(u".."_s) + cel : xl.filePath(cel));
        if (!plik.startsWith(xl.path() + u'/') || !QFileInfo(plik).isFile()) return {};
        pliki.push_back({plik, relacja->Type().endsWith(u"/worksheet")});
    }
    return pliki;
}

// A moved sheet keeps the name of its file, and files may have any names. They get those under which they are read.
static void PonumerujArkusze(QDir xl) {
    const QString skoroszyt = xl.filePath(u"workbook.xml"_s), relacje = xl.filePath(u"_rels/workbook.xml.rels"_s);
    if (!QFile::exists(skoroszyt) || !QFile::exists(relacje)) return;
    const QString arkusze = xl.filePath(u"worksheets"_s), ponumerowane = xl.filePath(u"numbered"_s);
    xl.mkpath(ponumerowane);
    int numer = 0;
    for (const auto& [plik, zCelkami] : PlikiArkuszy(xl, skoroszyt, relacje)) {
        const QString nowy = PlikSerii(QDir(ponumerowane).filePath(u"sheet"_s), ++numer);
        QFile::rename(plik, nowy);
        if (!zCelkami) ZapiszCzescXLSX("<worksheet/>", nowy);
    }
    if (numer == 0) return;
    UsunKatalog(arkusze);
    xl.rename(ponumerowane, arkusze);
}

void TKatalogXL::WczytajZKatalogu(
    const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) {
    PonumerujArkusze(katalog);
    TKatalogXLSX::WczytajZKatalogu(katalog, wierszowo, obslugaPostepu, poIluPustychPrzerwac);
}

// ---- The package

static QString NowyKatalogTymczasowy() {
    const QString procesu = DajKatalogTymczasowyProcesu();
    QString katalog = procesu + NowyIdentyfikator();
    if (procesu.isEmpty() || !QDir().mkpath(katalog)) ZglosBladFmt(u"nie można utworzyć katalogu %s", {katalog});
    return katalog;
}

bool TPlikXLSX::ZapiszWPlikuXLSX(const QString& nazwaPliku, const TPostepOperacjiExcel& postep) {
    if (Wierszowo()) ZglosBladZapisuXLSX(nazwaPliku, u"tryb mapowania (arkusz zawiera tylko jeden wiersz)"_s);
    if (const QFileInfo cel(nazwaPliku); cel.exists() && !(cel.isFile() && cel.isWritable()))
        ZglosBladZapisuXLSX(nazwaPliku, u"plik niedostępny (pewnie otwarty w programie Excel)"_s);
    const QString katalog = NowyKatalogTymczasowy();
    const QScopeGuard sprzatanie([&] { UsunKatalog(katalog); });
    ZapiszWKatalogu(katalog);

    TObslugaPostepu obsluga(postep);
    obsluga.OpisOperacji = u"Pakowanie pliku"_s;
    try {
        const QString komentarz = Format(u"QVXLSX, %s %s", {DajNazweProduktu(), DajTekstWersjiModulu()});
        return SpakujKatalogDoZip(katalog, nazwaPliku, komentarz, [&](int procent) { return obsluga.Zglos(procent); });
    } catch (const Exception& blad) {
        ZglosBladZapisuXLSX(nazwaPliku, blad.Message);
    }
}

bool TPlikXLSX::WczytajZPlikuXLSX(
    const QString& nazwaPliku, bool wierszowo, const TPostepOperacjiExcel& postep, int poIluPustychPrzerwac) {
    const QString katalog = NowyKatalogTymczasowy();
    const QScopeGuard sprzatanie([&] {
        if (FKatalog != katalog) UsunKatalog(katalog);
    });
    TObslugaPostepu obsluga(postep);
    obsluga.OpisOperacji = Format(u"rozpakowanie pliku %s", {QFileInfo(nazwaPliku).fileName()});
    try {
        if (!RozpakujZipDoKatalogu(nazwaPliku, katalog, [&](int procent) { return obsluga.Zglos(procent); }))
            return false;
    } catch (const Exception& blad) {
        throw EFOpenError(Format(u"Błąd otwarcia pliku %s:\r%s", {nazwaPliku, blad.Message}));
    }
    // Half a workbook must not be taken for a whole one.
    QScopeGuard porzuc([&] { ZerujDane(); });
    WczytajZKatalogu(katalog, wierszowo, postep ? &obsluga : nullptr, poIluPustychPrzerwac);
    if (obsluga.Przerwano) return false;
    porzuc.dismiss();
    if (wierszowo) FKatalog = katalog;
    return true;
}

void TPlikXLSX::ZerujDane() {
    TKatalogXLSX::ZerujDane();
    UsunKatalog(std::exchange(FKatalog, {}));
}
