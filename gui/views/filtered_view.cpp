#include "gui/views/filtered_view.h"
#include "base/model/objects/paths.h"
#include "base/system/start_parameters.h"
#include "gui/kit/layout.h"
#include "persistence/mapping/mapper.h"
#include "services/interfaces/program_config.h"
#include <QApplication>
#include <QScopeGuard>

constexpr int TyknieciaCoMs = 1000;
constexpr QMargins MarginesyPaneluFiltrow{3, 0, 3, 0};

// ---- Life

TfraWidokZFiltrami::TfraWidokZFiltrami(const QString& nazwa, QWidget* rodzic)
    : TfraWidokBazowa(nazwa, rodzic), panFiltrow(Nowa<TQVPanel>(u"panFiltrow"_s)),
      panPodFiltrami(Nowa<TQVPanel>(u"panPodFiltrami"_s)), PanelFiltrow(Nowa<TQVPanelFiltrowKonfig>(u"PanelFiltrow"_s)),
      timOdswiezWidok([this] { timOdswiezWidokTimer(); }) {
    panPodFiltrami->setFrameShape(QFrame::NoFrame);
    PanelFiltrow->setFrameShape(QFrame::NoFrame);
    panPodFiltrami->setLayout(Kolumna({PanelFiltrow, {}}));
    panPodFiltrami->layout()->setContentsMargins(MarginesyPaneluFiltrow);
    panFiltrow->setLayout(BezMarginesow(Kolumna({panPodFiltrami})));
    Uklad().insertWidget(0, panFiltrow);
    Uklad().setSpacing(0);

    PanelFiltrow->SetEtykietaPrzycisku(u"Pobierz"_s);
    PanelFiltrow->SetOpcje(opFiltrReczny | opFiltrSzybki | opKonfig | opTworzKonfiguracje);
    PanelFiltrow->SetTypFiltra(tfReczny);
    PanelFiltrow->GdyZmianaFiltra = [this](TfraFiltr* nadawca, qint16 zakladka) {
        PanelFiltrowGdyZmianaFiltra(nadawca, zakladka);
    };
}

TfraWidokZFiltrami::~TfraWidokZFiltrami() {
    PanelFiltrow->GdyZmianaFiltra = {};  // the panel ends later, with the widget
}

bool TfraWidokZFiltrami::PrzygotujInicjacje(TObiektBazowy* obiektSter) {
    const bool wynik = TfraWidokBazowa::PrzygotujInicjacje(obiektSter);
    ZerujLicznikOdswiezen();
    InicjujPanelFiltrow();
    PanelFiltrow->InformGdyRecznyFiltr = false;
    FOdswiezajWgKonf = OdswiezajWgKonfiguracji();
    return wynik;
}

void TfraWidokZFiltrami::InicjujPanelFiltrow() {
    const TKlasa* klasaFiltra = Uslugi().TypDaneFiltra();
    if (!klasaFiltra) ZglosBlad(u"Nie zdefiniowano obiektu filtrów danych"_s);
    PanelFiltrow->InicjujPanel(*klasaFiltra, true);
}

bool TfraWidokZFiltrami::DokonczInicjacje(TObiektBazowy* obiektSter) {
    PanelFiltrow->InformGdyRecznyFiltr = true;
    UstawTimerOdswiezania(FOdswiezajWgKonf && !BezOdswiezaniaAuto());
    return TfraWidokBazowa::DokonczInicjacje(obiektSter);
}

void TfraWidokZFiltrami::ZamknijRamke() {
    timOdswiezWidok.Stop();
    TfraWidokBazowa::ZamknijRamke();
    PanelFiltrow->ZwolnijObiekty();
}

void TfraWidokZFiltrami::GdyShowOkna() {
    PanelFiltrow->ResizePanel();
    panFiltrow->layout()->activate();
    PanelFiltrow->UstawLinkiFiltrowDoKontrolki(lgrDokumenty);
}

void TfraWidokZFiltrami::resizeEvent(QResizeEvent* e) {
    TfraWidokBazowa::resizeEvent(e);
    FrameResize();
}

void TfraWidokZFiltrami::DopiszUstawienia(IMemoRegistry&) {
    if (!ZapisujKonfigFiltrow()) return;
    PanelFiltrow->ZapiszKonfig(true, [this](TQVDaneFiltraBazowe& filtr) { UzupelnijFiltrPrzedZapisem(filtr); });
}

// ---- Loading

bool TfraWidokZFiltrami::ZmienWidok(qint16 zakladka) {
    ZerujLicznikOdswiezen();
    if (PanelFiltrow->Zablokowany() || !Zainicjowana() || !FListaDokum) return false;
    UstawSortowanieZFiltra(zakladka);
    TQVDaneFiltraBazowe* filtr = PanelFiltrow->DajBiezacyWidok(false);
    if (!filtr) return false;
    UstawKolumnyFiltra(*filtr);
    if (GdyPakujWidok) GdyPakujWidok(*filtr, zakladka);
    // False also comes from a view that has no master, which then loads all. A detail whose master has no object loads
    // nothing: it would get the rows of all masters.
    const bool pusty = !UstawFiltrWgMastera(*filtr) && MasterBezObiektu();
    if (pusty) FListaDokum->ZerujDane();
    const bool wynik = !pusty && WczytajListe(*FListaDokum, *filtr);
    PrzebudujGrid();
    return wynik;
}

void TfraWidokZFiltrami::UstawSortowanieZFiltra(qint16) {
    if (TQVDaneFiltraBazowe* filtr = PanelFiltrow->DajBiezacyWidok(true)) UstawSortowanieWFiltrze(*filtr);
}

void TfraWidokZFiltrami::UstawKolumnyFiltra(TQVDaneFiltraBazowe& filtr) {
    lgrDokumenty->WpiszWidoczneKolumny(filtr.KtoreKolumny());
    // Mappers know the fields of the class itself by their numbers.
    const auto* wzor = Jako<TObiekt>(WzorLubNic(lgrDokumenty->KlasaWierszy()));
    const auto dodaj = [&](const QString& pole) {
        const int nrPola = wzor ? wzor->NrPolaONazwie(pole) : -1;
        nrPola >= 0 ? filtr.DodajKolumny({nrPola}) : filtr.DodajKolumny({pole});
    };
    // A hidden column may still group or sort the rows; the window that chooses grouping columns hides them all.
    for (TQVLGColumn& kolumna : lgrDokumenty->Columns()) {
        const bool porzadkuje = kolumna.Grouping() || kolumna.SortType() != stNotSorted;
        if (porzadkuje && !kolumna.Visible() && !kolumna.FieldName().endsWith(u'*')) dodaj(kolumna.FieldName());
    }
    dodaj(Uslugi().DajMetaDok().PoleID());
}

bool TfraWidokZFiltrami::OdswiezPoFiltrze() {
    PanelFiltrow->Filtruj(/*tylkoOznaczJakoOdfiltrowane=*/true);
    return false;
}

void TfraWidokZFiltrami::PrzygotujFiltrBiezacych(TQVDaneFiltraBazowe& filtr) {
    UstawSortowanieZFiltra(BezZakladki);
    if (const TQVDaneFiltraBazowe* biezacy = PanelFiltrow->DajBiezacyWidok(false)) filtr.KopiujDane(*biezacy);
}

// ---- The automatic refresh

bool TfraWidokZFiltrami::OdswiezajWgKonfiguracji() {
    const auto konfig = DajInterfejs<IKonfigProgramu>();
    return konfig && konfig->OdczytajParametr(u"KontekstProg.NieOdswiezaj"_s) != u"T" && !JestParametrProgramu(u"v");
}

bool TfraWidokZFiltrami::MoznaOdswiezycAuto() const {
    if (BezOdswiezaniaAuto() || !FOdswiezajWgKonf) return false;
    if (PanelFiltrow->TypFiltra() == tfReczny || lgrDokumenty->SaKolumnyGrupuj()) return false;
    const int limit = DajLimitWidoku();
    if (limit > 0 && limit < lgrDokumenty->IleRekordow()) return false;
    return !lgrDokumenty->SaZaznaczone();
}

void TfraWidokZFiltrami::WlaczOdswiezanieAuto() { UstawTimerOdswiezania(MoznaOdswiezycAuto()); }

void TfraWidokZFiltrami::UstawTimerOdswiezania(bool wlaczony) {
    timOdswiezWidok.Stop();
    if (wlaczony) timOdswiezWidok.Start(TyknieciaCoMs);
}

void TfraWidokZFiltrami::ZerujLicznikOdswiezen() {
    FLicznikOdswiezen = FCoIleSekOdswiezac = DajCoIleSekOdswiezac();
    PokazLicznikOdswiezen(FLicznikOdswiezen);
}

void TfraWidokZFiltrami::timOdswiezWidokTimer() {
    timOdswiezWidok.Stop();
    const auto wznow = qScopeGuard([ramka = QPointer(this)] {
        if (ramka) ramka->UstawTimerOdswiezania(ramka->Zainicjowana());
    });
    if (QApplication::activeWindow() != window() || !MoznaOdswiezycAuto()) return;
    PokazLicznikOdswiezen(--FLicznikOdswiezen);
    if (FLicznikOdswiezen < 0) OdswiezWidok(false, true, BrakIdWidoku);
}
