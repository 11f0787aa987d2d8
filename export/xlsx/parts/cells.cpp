#include "export/xlsx/parts/cells.h"
#include "base/core/memory_blocks.h"
#include "base/core/number_text.h"
#include "base/core/value_texts.h"
#include "export/xlsx/columns.h"
#include "export/xlsx/parts/part_xml.h"
#include "export/xlsx/parts/rows.h"
#include "export/xlsx/parts/shared_strings.h"

KLASA_DEF(TListaSheetDataRowC);  // not registered: no message names it

// ---- A cell

QString TSheetDataRowC::r(int nrWiersza) const { return NazwaKolumnyExcela(Kolumna) + QString::number(nrWiersza); }

void TSheetDataRowC::Setr(QStringView adres) {
    constexpr qsizetype NajdluzszaNazwa = 3;
    QVarLengthArray<QChar, 8> litery;
    for (const QChar znak : adres)
        if (znak.isLetter()) litery.append(znak.toUpper());
    if (litery.size() > NajdluzszaNazwa) ZglosBladFmt(u"błędny adres komórki \"%s\"", {adres.left(20)});
    Kolumna = NumerKolumnyExcela(litery);
}

const TWczytanaWartosc* TSheetDataRowC::Wczytana() const {
    const auto* wczytana = std::get_if<QExplicitlySharedDataPointer<TWczytanaWartosc>>(&FWartosc);
    return wczytana ? wczytana->data() : nullptr;
}

std::string_view TSheetDataRowC::t() const {
    if (const TWczytanaWartosc* wczytana = Wczytana()) return wczytana->Typ;
    return std::holds_alternative<TIndeksTekstu>(FWartosc) ? CelkaTekstu : std::string_view();
}

QString TSheetDataRowC::v() const { return t() == CelkaWlasnegoTekstu ? QString() : Tekst(); }

QString TSheetDataRowC::Tekst() const {
    if (const auto* liczba = std::get_if<double>(&FWartosc)) return FloatNaTekst(*liczba);
    if (const auto* calkowita = std::get_if<qint64>(&FWartosc)) return QString::number(*calkowita);
    if (const auto* indeks = std::get_if<TIndeksTekstu>(&FWartosc)) return QString::number(indeks->Nr);
    return Wczytana() ? QString::fromStdString(Wczytana()->Tekst) : QString();
}

bool TSheetDataRowC::Pusta() const {
    return Wczytana() ? Wczytana()->Tekst.empty() : std::holds_alternative<std::monostate>(FWartosc);
}

void TSheetDataRowC::KopiujTresc(const TSheetDataRowC& inna) {
    Fs = inna.Fs;
    FWartosc = inna.FWartosc;
}

qint64 TSheetDataRowC::ZajmowanaPamiec() const {
    const TWczytanaWartosc* wczytana = Wczytana();
    return qint64(sizeof *this) + (wczytana ? PamiecAnsi(wczytana->Typ) + PamiecAnsi(wczytana->Tekst) : 0);
}

static void ZapiszKolumne(TUjscie& cel, int numer) {
    if (numer > IleLiterKolumn) ZapiszKolumne(cel, (numer - 1) / IleLiterKolumn);
    cel.Dopisz(char('A' + (numer - 1) % IleLiterKolumn));
}

// Numbers and indexes, which nearly all values are, need no escaping.
static void ZapiszUTF8(TZapisywaczXML& zapisywacz, std::string_view tekst) {
    const auto zwykly = [](char znak) { return (znak >= '-' && znak <= '9') || (znak >= 'A' && znak <= 'z'); };
    if (std::ranges::all_of(tekst, zwykly)) return zapisywacz.ZapiszTxt(tekst);
    zapisywacz.ZapiszTekst(QString::fromUtf8(tekst.data(), qsizetype(tekst.size())));
}

void TSheetDataRowC::ZapiszWartosc(TZapisywaczXML& zapisywacz) const {
    if (const auto* liczba = std::get_if<double>(&FWartosc)) return zapisywacz.ZapiszDouble(*liczba);
    if (const auto* calkowita = std::get_if<qint64>(&FWartosc)) return zapisywacz.ZapiszInt(*calkowita);
    if (const auto* indeks = std::get_if<TIndeksTekstu>(&FWartosc)) return zapisywacz.ZapiszInt(indeks->Nr);
    if (Wczytana()) ZapiszUTF8(zapisywacz, Wczytana()->Tekst);
}

void TSheetDataRowC::WykonajZapisXML(TZapisywaczXML& zapisywacz, int nrWiersza) const {
    zapisywacz.ZapiszTxt("<c");
    if (Kolumna > 0) {
        zapisywacz.ZapiszTxt(" r=\"");
        ZapiszKolumne(zapisywacz.Cel, Kolumna);
        zapisywacz.ZapiszInt(nrWiersza);
        zapisywacz.ZapiszTxt("\"");
    }
    if (MaStyl()) {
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
    ZapiszWartosc(zapisywacz);
    zapisywacz.ZapiszTxt(wlasny ? "</t></is></c>" : "</v></c>");
}

void TSheetDataRowC::WykonajOdczytXML(
    TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, const TObiektBazowy& rodzic) {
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
    DlaElementow(rodzic, odczytywacz, nazwaObiektu, [&](QByteArrayView nazwa) {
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
    if (typ.isEmpty() && wartosc.isEmpty()) return UstawWartosc({});
    const QExplicitlySharedDataPointer<TWczytanaWartosc> wczytana(new TWczytanaWartosc);
    wczytana->Typ = typ.toStdString();
    wczytana->Tekst = wartosc.toStdString();
    UstawWartosc(wczytana);
}

// ---- The cells of a row

TZnalezione TListaSheetDataRowC::WyszukajCelke(int kolumna) const {
    return WyszukajOdKonca(*this, IleCelek(), kolumna, [](const TSheetDataRowC& celka) { return celka.Kolumna; });
}

bool TListaSheetDataRowC::SaNiepusteCelki() const { return !std::ranges::all_of(FCelki, &TSheetDataRowC::Pusta); }

void TListaSheetDataRowC::UstawNiepuste(int, bool niepuste) {
    if (!niepuste) ZerujDane();
}

qint64 TListaSheetDataRowC::ZajmowanaPamiec() const {
    qint64 suma = TObiektBazowy::ZajmowanaPamiec();
    for (const TSheetDataRowC& celka : FCelki)
        suma += celka.ZajmowanaPamiec();
    return suma;
}

void TListaSheetDataRowC::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView) const {
    const auto* wiersz = DajRodzica<TSheetDataRowBase>();
    const int nrWiersza = wiersz ? wiersz->r() : 0;
    for (const TSheetDataRowC& celka : FCelki)
        celka.WykonajZapisXML(zapisywacz, nrWiersza);
}

void TListaSheetDataRowC::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    FCelki.emplace_back().WykonajOdczytXML(odczytywacz, nazwaObiektu, *this);
}

void TListaSheetDataRowC::BledneWywolanie(QStringView metoda) const {
    ZglosBladFmt(u"brak implementacji %s.%s", {u"TSheetDataRowC", metoda});
}
