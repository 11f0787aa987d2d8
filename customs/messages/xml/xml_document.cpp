#include "customs/messages/xml/xml_document.h"
#include "base/core/code_pages.h"
#include "base/core/number_text.h"
#include "base/core/user_port.h"
#include "base/system/files.h"
#include "base/system/programs.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include <QFileInfo>
#include <map>
#include <mutex>

// ---- The parser

namespace {
struct TParsery {
    std::mutex Zamek;
    QStringList Brakujace;
    std::map<QString, QString> Sprawdzone;  // by their names without the version
};
}  // namespace

static TParsery& Parsery() {
    static TParsery parsery;
    return parsery;
}

void UstawBrakujaceParseryXML(const QStringList& progID) {
    const std::lock_guard blokada(Parsery().Zamek);
    Parsery().Brakujace = progID;
}

void ZapomnijParseryXML() {
    const std::lock_guard blokada(Parsery().Zamek);
    Parsery().Brakujace.clear();
    Parsery().Sprawdzone.clear();
}

[[noreturn]] static void ZglosBrakParsera(bool czyWyswietlacInfo) {
    const QString pytanie = u"Do pracy programu wymagany jest Microsoft DOM. Czy chcesz przenieść się na stronę Velmor "
                            "Software aby zainstalować ten komponent? (musisz być zalogowany do Internetu)"_s;
    if (czyWyswietlacInfo && PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie}, odpNie) == odpTak) {
        if (const auto adres = DajWartoscParametru(u"AdresInstalatoraXML")) OtworzAdres(*adres);
    }
    ZglosBlad(u"Błąd tworzenia template - brak parsera plików XML - MS XML DOM"_s);
}

static QString DajProgID(const QString& rodzaj, bool czyWyswietlacInfo) {
    TParsery& parsery = Parsery();
    std::unique_lock blokada(parsery.Zamek);
    QString& sprawdzony = parsery.Sprawdzone[rodzaj];
    for (const QString& progID : {sprawdzony.isEmpty() ? rodzaj + u".6.0"_s : sprawdzony, rodzaj + u".3.0"_s})
        if (!parsery.Brakujace.contains(progID)) return sprawdzony = progID;
    blokada.unlock();
    ZglosBrakParsera(czyWyswietlacInfo);
}

TDokumentXML::TDokumentXML(bool czyWyswietlacInfo, bool czyFreeThreaded)
    : FDokXML(Utworz<TDomXML>(DajProgID(
        czyFreeThreaded ? u"Msxml2.FreeThreadedDOMDocument"_s : u"Msxml2.DOMDocument"_s, czyWyswietlacInfo))) {}

TRef<TSzablonXSL> TDokumentXML::UtworzTemplate(bool czyWyswietlacInfo) {
    return Utworz<TSzablonXSL>(DajProgID(u"Msxml2.XSLTemplate"_s, czyWyswietlacInfo));
}

// ---- Loading

static void Pokaz(const QString& tekst) { PortUzytkownika().PokazKomunikat({}, tekst, rkInformacja); }

static void PokazBladWczytania(const QString& co, const QString& powod) {
    Pokaz(Format(u"Podczas wczytywania pliku: \r%s\rwystąpił następujący błąd:\r%s", {co, powod}));
}

bool TDokumentXML::WczytajPlik(const QString& nazwaPliku, QString& powod) {
    FNazwaPliku = nazwaPliku;
    try {
        const bool wczytany = FDokXML->Wczytaj(TFileStream(nazwaPliku, fmOpenRead).ReadToEnd());
        powod = FDokXML->BladParsowania();
        return wczytany;
    } catch (const Exception& blad) {
        FDokXML->Wczytaj({});
        powod = blad.Message;
        return false;
    }
}

bool TDokumentXML::Wczytaj(const QString& nazwaPliku, bool czyWyswietlacInfo) {
    if (!QFileInfo(nazwaPliku).isFile()) {
        if (czyWyswietlacInfo) Pokaz(Format(u"Brak pliku %s", {nazwaPliku}));
        return false;
    }
    QString powod;
    const bool wczytany = WczytajPlik(nazwaPliku, powod);
    if (!wczytany && czyWyswietlacInfo) PokazBladWczytania(nazwaPliku, powod);
    return wczytany;
}

bool TDokumentXML::WczytajZkodemBledu(const QString& nazwaPliku, QString& trescBledu) {
    trescBledu.clear();
    if (!QFileInfo(nazwaPliku).isFile())
        trescBledu = Format(u"Brak pliku %s", {nazwaPliku});
    else if (QString powod; !WczytajPlik(nazwaPliku, powod))
        trescBledu = Format(u"Podczas wczytywania pliku: \"%s\"\rwystąpił następujący błąd: %s", {nazwaPliku, powod});
    return trescBledu.isEmpty();
}

bool TDokumentXML::WczytajZeStringu(const QByteArray& tresc, bool czyWyswietlacInfo) {
    if (tresc.isEmpty()) {
        if (czyWyswietlacInfo) Pokaz(u"Brak zawartości pliku XML do wczytania."_s);
        return false;
    }
    QByteArray xml = tresc;
    if (FDokXML->Wczytaj(xml) || (UsunZakazaneEncjeXML(xml) && FDokXML->Wczytaj(xml))) return true;
    if (czyWyswietlacInfo) {
        constexpr qsizetype najdluzszy = 500;
        const QString tekst = TekstXML(xml);
        PokazBladWczytania(
            tekst.size() > najdluzszy ? tekst.first(najdluzszy) + u"..."_s : tekst, FDokXML->BladParsowania());
    }
    return false;
}

bool TDokumentXML::WczytajZeStringu(const QString& tresc, bool czyWyswietlacInfo) {
    return WczytajZeStringu(StringNaPolskiAnsi(tresc), czyWyswietlacInfo);
}

// ---- Saving

// What a single-byte code page lacks is written as a reference.
static QByteArray Zakoduj(const QString& xml, const QByteArray& kodowanie, bool zBOM) {
    const QString calosc = zBOM ? QChar(QChar::ByteOrderMark) + xml : xml;
    if (kodowanie.toUpper() == "UTF-16") return {reinterpret_cast<const char*>(calosc.utf16()), calosc.size() * 2};
    const TTypKodowaniaXML typ = KodowanieXMLWgNazwy(kodowanie);
    if (typ == tkxUTF8) return calosc.toUtf8();
    if (typ == tkxDomyslny) ZglosBladFmt(u"Nieznana strona kodowa: %s", {kodowanie});

    QByteArray bajty;
    for (const char32_t kod : xml.toUcs4()) {
        bool brak = false;
        const QByteArray bajt = kod < 128
            ? QByteArray(1, char(kod))
            : UnicodeNaAnsi(QString::fromUcs4(&kod, 1), StronaKodowaniaXML(typ), '?', &brak);
        bajty += brak ? "&#" + QByteArray::number(uint(kod)) + ';' : bajt;
    }
    return bajty;
}

void TDokumentXML::Zapisz(TStream& strumien, bool wpiszBOM, bool wpiszDeklaracjeXML, const QString& stronaKodowa) {
    const QString deklaracja = Format(u"<?xml version=\"1.0\" encoding=\"%s\" standalone=\"yes\"?>\n", {stronaKodowa});
    strumien.WriteBuffer(
        Zakoduj((wpiszDeklaracjeXML ? deklaracja : QString()) + FDokXML->XML(true), stronaKodowa.toLatin1(), wpiszBOM));
}

void TDokumentXML::Zapisz1(const QString& nazwaPliku) {
    ZapiszPlik(nazwaPliku, [&](TStream& plik) { Zapisz(plik, false, false, u"UTF-8"_s); });
}

void TDokumentXML::Zapisz(const QString& nazwaPliku) {
    const bool zDeklaracja = !FDokXML->Kodowanie().isEmpty();
    const QByteArray kodowanie =
        KodowanieXMLWgNazwy(FDokXML->Kodowanie()) == tkxDomyslny ? "UTF-8"_ba : FDokXML->Kodowanie();
    const QString deklaracja =
        zDeklaracja ? Format(u"<?xml version=\"1.0\" encoding=\"%s\"?>\n", {kodowanie}) : QString();
    ZapiszPlik(
        nazwaPliku, [&](TStream& plik) { plik.WriteBuffer(Zakoduj(deklaracja + FDokXML->XML(), kodowanie, false)); });
}

// A text has no encoding to declare.
QString TDokumentXML::ZapiszWStringu() const {
    return (FDokXML->Kodowanie().isEmpty() ? QString() : u"<?xml version=\"1.0\"?>\n"_s) + FDokXML->XML();
}

// ---- Dates

TDateTime DataWgPozycji(QStringView tekst, QStringView format) {
    const auto liczba = [&](QChar litera) {
        const qsizetype od = format.indexOf(litera, 0, Qt::CaseInsensitive);
        return od < 0
            ? 0
            : TryStrToInt(tekst.mid(od, format.lastIndexOf(litera, -1, Qt::CaseInsensitive) - od + 1)).value_or(0);
    };
    const auto data = TryEncodeDate(liczba(u'y'), liczba(u'm'), liczba(u'd'));
    const auto czas = TryEncodeTime(liczba(u'h'), liczba(u'n'), liczba(u's'));
    return data && czas ? data->OGodzinie(*czas) : TDateTime();
}

TDateTime TDokumentXML::OdczytajAtrybutJakoData(TWezelXML wezel, QStringView nazwaAtrybutu, QStringView formatDaty) {
    return DataWgPozycji(wezel.Atrybut(nazwaAtrybutu), formatDaty);
}
