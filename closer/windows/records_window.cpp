#include "closer/windows/records_window.h"
#include "base/core/user_port.h"
#include "base/text/numbers.h"
#include "base/text/text_queries.h"
#include "closer/closing_records.h"
#include "closer/table/services.h"
#include "gui/filters/check_box_filter.h"
#include "gui/filters/date_filter.h"
#include "gui/filters/edit_filter.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/reports/info_window.h"

constexpr int LimitWpisow = 200;
constexpr int DlugoscSzukanegoTekstu = 30;
constexpr QSize RozmiarOknaWpisow{1480, 560};

// ---- The frame

TfraZorvan::TfraZorvan()
    : TfraWidokZFiltrami(u"fraZorvan"_s), aPokaz(DodajAkcje(u"aPokaz"_s, u"Pokaż obiekt wpisu"_s, [this] { Pokaz(); })),
      aPrzeterminowany(DodajAkcje(u"aPrzeterminowany"_s, u"Ustaw jako przeterminowany"_s,
          [this] {
              Ustaw(&IUslugiZorvan::UstawPrzetrminowawny, &IUslugiZorvan::UstawPrzetrminowawny,
                  u"Czy ustawić jako przeterminowane wszystkie %d pozycj%s?");
          })),
      aDoPrzetworzenia(DodajAkcje(u"aDoPrzetworzenia"_s, u"Do ponownego przetworzenia"_s,
          [this] {
              Ustaw(&IUslugiZorvan::UstawDoPrzetworzenia, &IUslugiZorvan::UstawDoPrzetworzenia,
                  u"Czy ustawić do ponownego przetwotzenia wszystkie %d pozycj%s?");
          })),
      aUsun(DodajAkcje(u"aUsun"_s, u"Usuń wpis"_s, [this] { Usun(); })) {
    DodajKolumny();
    DodajFiltry();
    ppmDokumenty->addSeparator();
    ppmDokumenty->addActions({aPokaz, aPrzeterminowany, aDoPrzetworzenia});
    ppmDokumenty->addSeparator();
    ppmDokumenty->addAction(aUsun);
    TfraZorvan::UpdateActions();
}

void TfraZorvan::DodajKolumny() {
    auto& kolumny = lgrDokumenty->Columns();
    // Together they fit a window 1366 pixels wide with its vertical scroll bar.
    kolumny.Add(u"Id"_s, u"IdZorvan"_s, 53);
    kolumny.Add(u"Dane wpisu"_s, u"DaneWyswietl"_s, 384);
    kolumny.Add(u"Data wpisu"_s, u"DataDodaniaWpisu"_s, 124);
    kolumny.Add(u"Proc. cz.1"_s, u"ProcCz1"_s, 60);
    kolumny.Add(u"Proc. cz.2"_s, u"ProcCz2"_s, 60);
    kolumny.Add(u"Przetw. cz.1"_s, u"PrzetwCz1"_s, 124);
    kolumny.Add(u"Przetw. cz.2"_s, u"PrzetwCz2"_s, 124);
    kolumny.Add(u"Ident. cz.1"_s, u"IdentCz1"_s, 130);
    kolumny.Add(u"Ident. cz.2"_s, u"IdentCz2"_s, 130);
    kolumny.Add(u"Sad uzup."_s, u"CzySadUzup"_s, 61).SetMask(u"?Nie;Tak;"_s);
    kolumny.Add(u"Opis"_s, u"Opis"_s, 76);
    lgrDokumenty->SetLGOptions(lgColumnsOnOff | lgAutoConfig | lgSortingOnOff | lgInternalSorting | lgRowSelecting
        | lgStoreSorting | lgGroupingOnOff);
    lgrDokumenty->SetGroupBarVisible(true);
    lgrDokumenty->OnGroupingChange = [this](QWidget&) {
        constexpr int pieciocyfrowyNumer = 38;  // beside the indents of the groups
        TQVLGColumn* pierwsza = lgrDokumenty->KolumnaNaPozycji(lgrDokumenty->FirstVisibleCol());
        if (pierwsza && pierwsza->FieldName() == u"IdZorvan")
            pierwsza->SetWidth(std::max(pierwsza->Width(), lgrDokumenty->WciecieGrup() + pieciocyfrowyNumer));
    };
    lgrDokumenty->OnCanAggregateCol = [this](QWidget&, int indeksKol, TQVLGSummaryTypes& dozwolone) {
        TQVLGColumn& kolumna = lgrDokumenty->Columns()[indeksKol];
        const bool bezSensu = kolumna.FieldName() == u"IdZorvan" || kolumna.FieldName() == u"CzySadUzup";
        dozwolone = bezSensu ? TQVLGSummaryTypes{suNone} : lgrDokumenty->WyznaczDostepneAgregaty(kolumna);
    };
}

void TfraZorvan::DodajFiltry() {
    using TFiltr = TDaneWidokuZorvan;
    auto* okres = PanelFiltrow->Dodaj(new TfraFiltrZakresDat(u"fraDataWpisu"_s));
    okres->SetNazwaFiltra(u"Data wpisu"_s);
    okres->Filtrowanie.SetEtykieta(u"Data wpisu:"_s);
    okres->Filtrowanie.SetDefOkres(owOstTydzien);
    okres->Filtrowanie.SetWyborGodzin(false);
    okres->Filtrowanie.NrPolaOd = TFiltr::nrWpisDataPocz;
    okres->Filtrowanie.NrPolaDo = TFiltr::nrWpisDataKon;
    okres->Filtrowanie.NrPolaWgOkresu = TFiltr::nrWpisWgOkresu;

    auto* dane = PanelFiltrow->Dodaj(new TfraFiltrEdit(u"fraDaneWpisu"_s));
    dane->SetNazwaFiltra(u"Dane wpisu"_s);
    dane->Filtrowanie.SetEtykieta(u"Dane wpisu:"_s);
    dane->Filtrowanie.SetOpisPozycja(opGora);
    dane->Filtrowanie.SetMaxLength(DlugoscSzukanegoTekstu);
    dane->Filtrowanie.NrPolaObiektu = TFiltr::nrDaneLike;

    const auto dodajPole = [this](const QString& nazwa, const QString& napis, int nrPola) {
        auto* pole = PanelFiltrow->Dodaj(new TfraFiltrCheckBox(nazwa));
        pole->SetNazwaFiltra(napis);
        pole->Filtrowanie.SetEtykieta(napis);
        pole->Filtrowanie.NrPolaObiektu = nrPola;
    };
    dodajPole(u"fraNiePrzetwCz1"_s, u"Nie przetw. proc. cz1"_s, TFiltr::nrNiePrzetwCz1);
    dodajPole(u"fraNiePrzetwCz2"_s, u"Nie przetw. proc. cz2"_s, TFiltr::nrNiePrzetwCz2);
}

bool TfraZorvan::InicjujRamke(
    TRef<IQVOperacje> uslugi, bool podglad, bool trybWyboru, TObiektBazowy* obiektSter, bool autoKonfig) {
    lgrDokumenty->Loaded();  // notes the defaults first
    lgrDokumenty->LoadSortingConfig();
    lgrDokumenty->LoadColumnsConfig({}, /*ustawGdyBrakKonf=*/true);
    lgrDokumenty->LoadGroupingConfig();
    FIdZorvan = BrakIdWidoku;
    return TfraWidokZFiltrami::InicjujRamke(std::move(uslugi), podglad, trybWyboru, obiektSter, autoKonfig);
}

void TfraZorvan::Finalizuj() {
    lgrDokumenty->SaveSortingConfig();
    lgrDokumenty->SaveColumnsConfig();
    lgrDokumenty->SaveGroupingConfig();
    PanelFiltrow->ZapiszKonfig(/*ustawieniaFiltra=*/true);
}

int TfraZorvan::DajLimitWidoku() const { return DajOgraniczenieIlosci(LimitWpisow); }

void TfraZorvan::OdswiezWgId(int idZorvan) {
    OdswiezWidok(/*tylkoBiezacyDok=*/false, /*ustawNaBiezacym=*/true, BrakIdWidoku);
    if (idZorvan != FIdZorvan) ZnajdzNaLiscieWgId(idZorvan);
}

TRef<IUslugiZorvan> TfraZorvan::UslugiZorvan() const {
    return InterfejsLubBlad(JakoInterfejs<IUslugiZorvan>(UchwytUslug()));
}

const TWidokZorvan* TfraZorvan::Biezacy() const { return lgrDokumenty->DajBiezacyObiekt<TWidokZorvan>(); }

void TfraZorvan::lgrDokumentyRowChanged() {
    TfraWidokZFiltrami::lgrDokumentyRowChanged();
    UpdateActions();
}

// Loading and sorting put another record under the same row, so the key is taken here, which is before each command.
void TfraZorvan::UpdateActions() {
    TfraWidokZFiltrami::UpdateActions();
    const TWidokZorvan* biezacy = Biezacy();
    FIdZorvan = biezacy ? biezacy->IdZorvan() : BrakIdWidoku;
    for (QAction* akcja : {aPokaz, aPrzeterminowany, aDoPrzetworzenia, aUsun})
        akcja->setEnabled(biezacy);
}

// ---- The commands. Each notes its records before it asks: a filter may reload the view while the question stands.

std::vector<TfraZorvan::TWpis> TfraZorvan::Wybrane() const {
    TListaWskObiektow zaznaczone;
    std::vector<TWpis> wpisy;
    for (const TObiektBazowy& obiekt : lgrDokumenty->DajListeWybranych(zaznaczone, /*biezacyGdyBrakWybr=*/false)) {
        if (const auto* wpis = Jako<TWidokZorvan>(&obiekt)) wpisy.push_back({wpis->IdZorvan(), wpis->DaneWyswietl()});
    }
    if (wpisy.size() < 2) return {{FIdZorvan, Biezacy()->DaneWyswietl()}};
    return wpisy;
}

static bool Potwierdzono(const QString& pytanie) {
    return PokazPytanie(pytanie, mtConfirmation, {mbYes, mbNo}, 0, mbNo) == mrYes;
}

static QString OPozycjach(QStringView pytanie, std::size_t ile) {
    return Format(pytanie, {int(ile), OdmianaWgLiczby(int(ile), u"e", u"e", u"i")});
}

void TfraZorvan::Pokaz() {
    const TWidokZorvan& wpis = *Biezacy();
    PokazOknoInfo(
        u"Wpis Zorvan"_s, JestPusty(wpis.Opis()) ? wpis.Dane() : wpis.Dane() + u"\r\rOPIS:\r"_s + wpis.Opis());
}

// Takes them in portions, between which the user may stop. `naWielu` does a whole portion, or fails and has done
// nothing. Then its records are done one by one: those before the one that fails keep their change.
template<class TWpisy, class TNaWielu, class TNaWpisie>
static void WykonajNaWpisach(const QString& opis, const TWpisy& wpisy, TNaWielu naWielu, TNaWpisie naWpisie) {
    PortUzytkownika().PrzetworzKomunikaty();  // the answered question leaves the screen
    TPostep postep(opis);
    const int ile = int(wpisy.size());
    for (int od = 0; od < ile && !postep.Przerwano(); od += WpisowNaRaz) {
        std::vector<int> klucze;
        QStringList teksty;
        const std::span porcja(wpisy.data() + od, std::min(WpisowNaRaz, ile - od));
        for (const auto& wpis : porcja) {
            klucze.push_back(wpis.Id);
            teksty += wpis.DaneWyswietl;
        }
        bool zrobione = false;
        try {
            zrobione = porcja.size() > 1 && naWielu(klucze, teksty);
        } catch (const Exception&) {  // comes again with its record
        }
        if (!zrobione) std::ranges::for_each(porcja, naWpisie);
        postep.Krok(od + std::ssize(porcja), ile);
    }
}

void TfraZorvan::Ustaw(TNaWpisie operacja, TNaWielu naWielu, QStringView pytanieOWiele) {
    const std::vector<TWpis> wpisy = Wybrane();
    if (wpisy.size() > 1 && !Potwierdzono(OPozycjach(pytanieOWiele, wpisy.size()))) return;
    const int biezacy = FIdZorvan;
    const auto uslugi = UslugiZorvan();
    WykonajNaWpisach(
        u"Trwa zmiana wpisów..."_s, wpisy,
        [&](const std::vector<int>& klucze, const QStringList&) { return (*uslugi.*naWielu)(klucze), true; },
        [&](const TWpis& wpis) { (*uslugi.*operacja)(wpis.Id); });
    OdswiezWgId(biezacy);
}

void TfraZorvan::Usun() {
    const std::vector<TWpis> wpisy = Wybrane();
    if (!Potwierdzono(wpisy.size() > 1 ? OPozycjach(u"Czy na pewno usunąć wszystkie %d pozycj%s?", wpisy.size())
                                       : u"Czy na pewno usunąć bieżący wpis?"_s))
        return;
    const auto uslugi = UslugiZorvan();
    WykonajNaWpisach(
        u"Trwa usuwanie wpisów..."_s, wpisy,
        [&](const std::vector<int>& klucze, const QStringList& teksty) { return uslugi->UsunWgId(klucze, teksty); },
        [&](const TWpis& wpis) { uslugi->UsunWgId(wpis.Id, wpis.DaneWyswietl); });
    OdswiezWgId(BrakIdWidoku);
}

// ---- The window

TfrmWidokZorvan::TfrmWidokZorvan(QWidget* owner)
    : TfrmWidokZRamka(u"frmWidokZorvan"_s, u"Wpisy Zorvan"_s, owner), fraZorvan(new TfraZorvan) {
    WstawRamke(*fraZorvan);
    resize(RozmiarOknaWpisow);
    DefWindowState = wsNormal;
}

void TfrmWidokZorvan::RejestrujRamki(TListaDaneRamkiWidok& ramki) {
    ramki.DodajRamke(*fraZorvan, OpisInterfejsu<IUslugiZorvan>, nullptr, /*ramkaGlowna=*/true);
}

void TfrmWidokZorvan::DoClose(TCloseAction& akcja) {
    WykonajWOknie([this] { fraZorvan->Finalizuj(); });
    TfrmWidokZRamka::DoClose(akcja);
}
