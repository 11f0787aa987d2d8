#include "customs/declaration/boxes/header_boxes.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/requests/requests.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

KLASA_DEF(TSADSkladCelny);
LISTA_DEF(TSADListaSklCelnych);
KLASA_DEF(TSADPrzewUrzTranz);
LISTA_DEF(TSADListaPrzewUrzTranz);
KLASA_DEF(TSADPole53);
KLASA_DEF(TSADDanePolaD);
KLASA_DEF(TSADKrajTrasyECS);
LISTA_DEF(TSADListaKrajTrasyECS);
KLASA_DEF(TWartMiejscaDost);
LISTA_DEF(TListaWartMiejscaDost);
KLASA_DEF(TSADPole50InneDane);
KLASA_DEF(TSADPole50);
KLASA_DEF(TSADPrzedstawiciel);
KLASA_DEF(TSADLokalizacjaAIS);
KLASA_DEF(TSADLokalizacjaAdres);
KLASA_DEF(TSADAdnotFinIBank);
KLASA_DEF(TSADOpcjeZerowania);

QString TSADListaPrzewUrzTranz::OpisTekstowy() const {
    return DajListeWartPola(TSADPrzewUrzTranz::nrKodUC, {.Separator = u", "_s, .Trymuj = true, .Posortuj = true});
}

// ---- Box D

namespace {

constexpr int SzerokoscPolaD = 73, IleLiniiD = 5;
constexpr int SzerokosciEtykiet[IleLiniiD] = {2, 11, 2, 8, 1};  // which the form prints before the lines

using TLiniePolaD = std::array<QString, IleLiniiD>;

TLiniePolaD LinieZDanych(const TSADDanePolaD& pole) {
    return {pole.KodKontroli(), pole.GetTekstowo(TSADDanePolaD::nrIleZamkniec),
        LubPusty(pole.ZamknieciaLubNic()).OpisTekstowy(), pole.GetTekstowo(TSADDanePolaD::nrTerminDostarcz),
        pole.Nakladajacy()};
}

TLiniePolaD LinieDoDruku(const TSADDanePolaD& pole) {
    TLiniePolaD linie;
    for (int nr = 0; nr < IleLiniiD; ++nr)
        linie[nr] = pole.GetLiniaPola(TSADDanePolaD::nrTrescDoDruku, nr + 1);
    return linie;
}

QString OpisWynikuKontroli(const QString& kod) {
    constexpr int SlownikWynikowKontroli = 50;
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    const std::optional<QString> opis =
        slowniki ? DajOpisZeSlownika(*slowniki, SlownikWynikowKontroli, kod, {}) : std::nullopt;
    return opis ? opis->section(u'(', 0, 0) : kod;
}

// The line before the remark has grown by `przyrost` characters and leaves it `miejsce` of them.
QString PrzesunUwage(QString uwaga, qsizetype przyrost, qsizetype miejsce) {
    if (przyrost < 0) return Spacje(int(-przyrost)) + uwaga;
    for (; przyrost > 0 && !uwaga.isEmpty(); --przyrost) {
        if (uwaga.startsWith(u' '))
            uwaga.remove(0, 1);
        else if (uwaga.size() > miejsce)
            uwaga.chop(1);
    }
    return uwaga;
}

}  // namespace

QString TSADDanePolaD::OpisTekstowy() const {
    if (!GetMaWartosc(-1)) return {};
    const TLiniePolaD linie = GetMaWartosc(nrTrescDoDruku) ? LinieDoDruku(*this) : LinieZDanych(*this);
    return u"Wynik: "_s + linie[0] + u"\rNałożone zamknięcia: "_s + linie[1] + u"\rZnaki: "_s + linie[2]
        + u"\rTermin (ost. dzień): "_s + linie[3] + u"\rPodpis: "_s + linie[4];
}

void TSADDanePolaD::GenerujTrescDoDruku() {
    constexpr int LiniaWyniku = 0, LiniaTerminu = 3;
    const TLiniePolaD stare = LinieDoDruku(*this);
    TLiniePolaD nowe = LinieZDanych(*this);
    nowe[LiniaWyniku] = OpisWynikuKontroli(KodKontroli());
    if (TerminDostarcz().Data().Dni == 0) nowe[LiniaTerminu].clear();

    TStringList &tresc = TrescDoDruku().Wartosc, &uwagi = Uwagi().Wartosc;
    tresc.Clear();
    for (int nr = 0; nr < IleLiniiD; ++nr) {
        tresc.Add(nowe[nr]);
        if (nr < uwagi.Count())
            uwagi.SetStrings(nr,
                PrzesunUwage(uwagi[nr], nowe[nr].size() - stare[nr].size(),
                    SzerokoscPolaD - SzerokosciEtykiet[nr] - nowe[nr].size()));
    }
}

void TSADDanePolaD::WpiszPotwierdzenie() {
    const TLiniePolaD linie = LinieDoDruku(*this);
    std::array<int, IleLiniiD> konce{};
    for (int nr = 0; nr < IleLiniiD; ++nr)
        konce[nr] = SzerokosciEtykiet[nr] + int(linie[nr].size());
    const int kolumna = std::ranges::max(konce);

    TGeneratorOpisu generator;
    generator.DodajElement(
        u"Potwierdzenie :\r(art. 199 ust. 2 Przepisów Wykonawczych do Kodeksu Celnego / art. 4 ust 2 Załącznika III do Konwencji"_s,
        eoTekst);
    TStringList& uwagi = Uwagi().Wartosc;
    generator.RozmiescElementy({std::max(SzerokoscPolaD - kolumna, 0)}, IleLiniiD - 1, taNaOkretke, uwagi);
    for (int nr = 0; nr < std::min(uwagi.Count(), IleLiniiD); ++nr)
        uwagi.SetStrings(nr, Spacje(kolumna - konce[nr]) + uwagi[nr]);
}

// ---- Boxes 50 and 51

void TSADListaKrajTrasyECS::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    WczytajBrakujaceNazwyKrajow(*this, TSADKrajTrasyECS::nrKodKraju, TSADKrajTrasyECS::nrOpisKraju, sad);
}

QString TSADListaKrajTrasyECS::DajTrescSekcji(int nrSekcji) const {
    constexpr int KrajowWSekcji = 4;
    const int pierwszy = (nrSekcji - 1) * KrajowWSekcji;
    QString tresc;
    for (int nr = pierwszy; nr < pierwszy + KrajowWSekcji && (*this)[nr]; ++nr)
        tresc += (nr > pierwszy ? u","_s : QString()) + (*this)[nr]->KodKraju();
    return tresc;
}

QString TSADPole50InneDane::OpisTekstowy() const { return GetTekstowo(nrTrescDoDruku); }

QString TSADPole50::DajTINZobow() const {
    return GetMaWartosc(nrPrzedstawiciel) ? PrzedstawicielLubNic()->TIN() : LubPusty(GlZobowLubNic()).TINlubNIP();
}
