/*
 * Runs a filter panel that tells each change at once or holds it until a button is pressed.
 * SetOpcje brings the option bits and the filter type into agreement, then rebuilds the buttons
 * and the menu. A change in a frame asks MoznaZmienicFiltr, which lets it through or marks it as
 * waiting and starts the reminder; Filtruj ends the wait. FWidokBiezacy carries the data between
 * the frames and a view: PakujDaneFiltrow fills it, and RozpakujDaneWidoku reads it back, the
 * layout before the values.
 */
#include "gui/filters/config_panel.h"
#include "base/core/text_cuts.h"
#include "base/records/hints.h"
#include "gui/controls/button.h"
#include "gui/filters/stored_settings.h"
#include "gui/filters/tab_set.h"
#include "gui/kit/font_table.h"
#include "gui/kit/fonts.h"
#include <QScopedValueRollback>
#include <QStyle>

static QString KodPrzypomnienia() { return u"PanelFiltrowPobierz001"_s; }

TQVPanelFiltrowKonfig::TQVPanelFiltrowKonfig(QWidget* rodzic)
    : TQVPanelFiltrow(rodzic), timDymek(Metoda<&TQVPanelFiltrowKonfig::timDymekTimer>(this)) {
    CzySzybkiFiltrWylaczony();  // the first panel asks the program's settings
    // FOpcje is still 0 here, so opUkryjZerujFiltry is not set and a new panel already gets the
    // menu button with the reset item.
    UtworzPrzyciski();
    UtworzMenu();
}

// The frames end after this class, and a control that loses the focus then may still tell a change.
TQVPanelFiltrowKonfig::~TQVPanelFiltrowKonfig() {
    for (TfraFiltr* filtr : Filtry(false)) {
        filtr->GdyZmianaFiltra = {};
        filtr->OnWybranoFiltr = {};
    }
    // An override in a derived class is not reached from here, as that part of the object is
    // already destroyed. Such a class has to release its own things itself.
    WykonajMimoBledow(u"TQVPanelFiltrowKonfig", [this] { TQVPanelFiltrowKonfig::ZwolnijObiekty(); });
}

// ---- Options

bool TQVPanelFiltrowKonfig::SzybkiWylaczony() const { return (FOpcje & opFiltrReczny) && CzySzybkiFiltrWylaczony(); }

// opFiltrSzybki may be set in FOpcje and still count as absent. The program's settings take it
// away only where opFiltrReczny can replace it, so a panel with quick filtering alone keeps it.
bool TQVPanelFiltrowKonfig::JestOpcja(TOpcjaQvPanFiltrKonf opcja) const {
    return (FOpcje & opcja) && !(opcja == opFiltrSzybki && SzybkiWylaczony());
}

void TQVPanelFiltrowKonfig::SetOpcje(int opcje) {
    // Options that name neither type get the quick one: opKonfig alone, 4, becomes 4 | 2 = 6.
    FOpcje = opcje & (opFiltrReczny | opFiltrSzybki) ? opcje : opcje | opFiltrSzybki;
    // A panel with opKonfig keeps the reset item, and one without it can save no configurations.
    // So 38 (32 + 4 + 2) becomes 6, and 10 (8 + 2) becomes 2.
    FOpcje &= JestOpcja(opKonfig) ? ~opUkryjZerujFiltry : ~opTworzKonfiguracje;
    // At least one type is present by now, so at most one of these two conditions holds and the
    // second does not undo the first.
    if (!JestOpcja(opFiltrSzybki)) FTypFiltra = tfReczny;
    if (!JestOpcja(opFiltrReczny)) {
        FTypFiltra = tfSzybki;
        FOpcje &= ~opUkryjFiltrReczny;
    }
    // Quick filtering has no filter button, so a change that still waits for it must lose its
    // marks and its reminder.
    if (FTypFiltra == tfSzybki) WlaczInfoORecznym(false);
    // The buttons come before the menu, because UtworzMenu hangs the menu on whichever of them
    // exist.
    UtworzPrzyciski();
    UtworzMenu();
    const bool wysokoscWgWierszy = AutoResize && Krawedz == Qt::TopEdge;  // it would replace this height
    if (const int najnizsza = GetMinSize().height(); najnizsza > 0 && !wysokoscWgWierszy) resize(width(), najnizsza);
    PoZmianieKonfig();
}

void TQVPanelFiltrowKonfig::SetTypFiltra(TTypFiltra typ) {
    FTypFiltra = SzybkiWylaczony() ? tfReczny : typ;
    // The option of the chosen type is added, or SetOpcje would turn the type back. Choosing
    // tfSzybki with opFiltrReczny alone gives 1 | 2 = 3, and the panel then has both types.
    SetOpcje(FOpcje | (FTypFiltra == tfSzybki ? opFiltrSzybki : opFiltrReczny));
}

QString TQVPanelFiltrowKonfig::EtykietaPrzycisku() const {
    return FEtykietaPrzycisku.isEmpty() ? u"Filtr"_s : FEtykietaPrzycisku;
}

void TQVPanelFiltrowKonfig::SetEtykietaPrzycisku(const QString& etykieta) {
    FEtykietaPrzycisku = etykieta;
    UtworzPrzyciski();
}

void TQVPanelFiltrowKonfig::SetWysokoscPrzycisku(int wysokosc) {
    FWysokoscPrzycisku = wysokosc;
    UtworzPrzyciski();
}

void TQVPanelFiltrowKonfig::SetOffSetPrzycisk(int przesuniecie) {
    FOffSetPrzycisk = przesuniecie;
    Realign();
}

// ---- The buttons

// Makes or frees a control, so that it exists exactly while it is wanted.
template<class T> static bool Zapewnij(T*& kontrolka, bool potrzebna, QWidget* rodzic, const QString& nazwa) {
    if (!potrzebna) delete std::exchange(kontrolka, nullptr);
    // True means that the control was made just now. The callers connect signals and set fonts on
    // that answer, so repeated calls do not connect a second time.
    if (!potrzebna || kontrolka) return false;
    kontrolka = new T(rodzic);
    kontrolka->setObjectName(nazwa);
    kontrolka->show();
    return true;
}

void TQVPanelFiltrowKonfig::UtworzPrzyciski() {
    constexpr int MarginesNapisu = 25, SzerKonfig = 25;
    const bool filtruj = JestOpcja(opFiltrReczny) && FTypFiltra == tfReczny && !JestOpcja(opUkryjFiltrReczny);
    const bool zMenu = JestOpcja(opKonfig) || !JestOpcja(opUkryjZerujFiltry);
    const bool panel = zMenu || JestOpcja(opFiltrReczny);
    const bool konfig = panel && (zMenu || JestOpcja(opZapamietajOstWybrany) || ObaTypy());

    // The buttons are children of FPanelKonfig. Without a panel neither button is wanted, and
    // Zapewnij would delete through these pointers after the panel had already deleted its
    // children.
    if (!panel) FbutFiltruj = FButKonfig = nullptr;  // they end with it
    if (Zapewnij(FPanelKonfig, panel, this, u"PanelKonfig"_s)) FPanelKonfig->setFrameShape(QFrame::NoFrame);
    if (Zapewnij(FbutFiltruj, filtruj, FPanelKonfig, u"butFiltrujPanFiltr"_s)) {
        UstawCzcionkeWgID(*FbutFiltruj, CzcionkaOpisu);
        connect(FbutFiltruj, &QPushButton::clicked, this, [this] { Filtruj(false); });
    }
    if (Zapewnij(FButKonfig, konfig, FPanelKonfig, u"butKonfigFiltr"_s)) {
        UstawCzcionkeWgID(*FButKonfig, CzcionkaOpisu);
        FButKonfig->setIcon(Ikona(u"filters/LEJEK"_s));
    }
    // Size and caption are set outside the branches above, so that a new label or height also
    // reaches a button that already exists.
    if (FbutFiltruj) {
        FbutFiltruj->setText(EtykietaPrzycisku());
        FbutFiltruj->resize(
            FbutFiltruj->fontMetrics().horizontalAdvance(EtykietaPrzycisku()) + MarginesNapisu, FWysokoscPrzycisku);
    }
    if (FButKonfig) FButKonfig->resize(SzerKonfig, FWysokoscPrzycisku);
    Realign();
}

QList<QWidget*> TQVPanelFiltrowKonfig::Przyciski() const {
    QList<QWidget*> przyciski{FbutFiltruj, FButKonfig};
    przyciski.removeAll(nullptr);
    return przyciski;
}

QSize TQVPanelFiltrowKonfig::Zarezerwowane() const {
    const int szerokosc = (FbutFiltruj ? FbutFiltruj->width() : 0) + (FButKonfig ? FButKonfig->width() : 0);
    // Without buttons nothing is reserved in either direction. Buttons 55 and 25 wide reserve 80,
    // and the height includes the top margin.
    return {szerokosc, szerokosc > 0 ? FWysokoscPrzycisku + MarginesyKontrolki.top() : 0};
}

// Their bottom is that of the first control, if it is tall enough.
int TQVPanelFiltrowKonfig::GoraPrzyciskow() const {
    for (const QWidget* kontrolka : Kontrolki()) {
        // isHidden asks for the control's own state; isVisible would also be false for as long as
        // the window is not shown.
        if (kontrolka->isHidden()) continue;
        // With a button 25 high and no offset, a control 40 high gives 15, and both end at the
        // same level. A control 21 high gives -4, so the position comes from the panel: at a
        // height of 40 it is min(20 - 10, 40 - 25) = 10, level with a centred control but not
        // below the panel's edge.
        const int gora = kontrolka->height() + FOffSetPrzycisk - FWysokoscPrzycisku;
        if (gora >= 0) return kontrolka->y() + gora;
        return std::min(height() / 2 - kontrolka->height() / 2, height() - FWysokoscPrzycisku);
    }
    return MarginesyKontrolki.top();
}

void TQVPanelFiltrowKonfig::PoRozmieszczeniu() {
    TQVPanelFiltrow::PoRozmieszczeniu();
    if (!FPanelKonfig) return;
    const int szerokosc = Zarezerwowane().width();
    // visualRect mirrors the strip for right-to-left layouts. In a panel 300 wide, a strip of 80
    // starts at 220, or at 0 when mirrored. It starts at the panel's top, so GoraPrzyciskow holds
    // inside it unchanged.
    FPanelKonfig->setGeometry(
        QStyle::visualRect(layoutDirection(), rect(), {width() - szerokosc, 0, szerokosc, height()}));
    if (FbutFiltruj) FbutFiltruj->move(0, GoraPrzyciskow());
    if (FButKonfig) FButKonfig->move(szerokosc - FButKonfig->width(), GoraPrzyciskow());
}

// ---- Manual filtering

bool TQVPanelFiltrowKonfig::MoznaZmienicFiltr(TfraFiltr* nadawca) {
    if (!GdyZmianaFiltra || FBlokujZmienWidok) return false;
    const auto* komponent = qobject_cast<TfraFiltrKomponent*>(nadawca);
    // Besides quick filtering, a frame that does not ask to be held back passes too. A null sender
    // gets no such exemption and waits in manual mode.
    if (!InformGdyRecznyFiltr || FTypFiltra == tfSzybki || (komponent && !komponent->BlokujGdyReczny())) {
        WlaczInfoORecznym(false);
        return true;
    }
    // There is no button to point at, so the change waits without marks or a reminder.
    if (JestOpcja(opUkryjFiltrReczny)) return false;
    FAktKontrolFiltr = nadawca;
    // With true this returns before UkryjPrzypomnienie, so the frame noted in the line above is
    // still there for the timer.
    WlaczInfoORecznym(true);
    if (!BezInfoOPobierz) timDymek.StartRaz(PrzypomnijPoMs);
    if (nadawca) nadawca->ZmienGdyReczny(true);
    return false;
}

void TQVPanelFiltrowKonfig::Filtruj(bool tylkoOznaczJakoOdfiltrowane) {
    if (!GdyZmianaFiltra) return;
    WlaczInfoORecznym(false);
    // The marks are already gone at this point, so a caller whose view is up to date can clear
    // them without filtering again.
    if (!tylkoOznaczJakoOdfiltrowane) WykonajZmianeFiltra(pzfFiltrowanie, nullptr, BiezacaZakladka);
}

void TQVPanelFiltrowKonfig::WlaczInfoORecznym(bool wlacz) {
    if (FbutFiltruj) UstawKolorTekstu(*FbutFiltruj, KolorEtykietyFiltra(wlacz));
    if (wlacz) return;
    UkryjPrzypomnienie();
    // Several frames may have been marked since the last filtering, so all of them are cleared,
    // and not just the one noted for the reminder.
    for (TfraFiltr* filtr : Filtry(false))
        filtr->ZmienGdyReczny(false);
}

void TQVPanelFiltrowKonfig::UkryjPrzypomnienie() {
    FAktKontrolFiltr = nullptr;
    timDymek.Stop();
    if (std::exchange(FPokazanoDymek, false)) UkryjPodpowiedz(KodPrzypomnienia());  // no message to the host per key
}

void TQVPanelFiltrowKonfig::timDymekTimer() {
    constexpr int PonizejGoryFiltra = 40, SzerokoscDymka = 300, CzasWSek = 20, FlagiDymka = 2097152;
    // Taking the frame out makes the hint appear once for a noted change. The pointer turns null
    // if the frame is destroyed while the timer runs.
    const QPointer<TfraFiltr> filtr = std::exchange(FAktKontrolFiltr, nullptr);
    UkryjPodpowiedz(KodPrzypomnienia());
    // The reminders may have been switched off during the delay. The flag then stays false, and
    // UkryjPrzypomnienie has no hint to hide.
    FPokazanoDymek = filtr && InformGdyRecznyFiltr;
    if (!FPokazanoDymek) return;
    const QPoint miejsce = filtr->mapToGlobal(QPoint(0, PonizejGoryFiltra));
    PokazPodpowiedz(
        {.Tekst = Format(u"Kliknij %s, aby odświeżyć widok", {u"[fsBold,clred]"_s + EtykietaPrzycisku() + u"[]"_s}),
            .MaxSzerOkna = SzerokoscDymka,
            .Kod = KodPrzypomnienia(),
            .Flagi = FlagiDymka,
            .MaxCzasWSek = CzasWSek,
            .PozX = miejsce.x(),
            .PozY = miejsce.y()});
}

void TQVPanelFiltrowKonfig::ZerujFiltry() {
    // With this flag off MoznaZmienicFiltr holds nothing back, so the reset is told at once in
    // manual mode too. The old value returns at the end, also after an exception.
    const QScopedValueRollback odRazu(InformGdyRecznyFiltr, false);
    TQVPanelFiltrow::ZerujFiltry();
}

// ---- The layout

QStringList TQVPanelFiltrowKonfig::FiltryDozwolone() const {
    return NazwyZLinii(
        GdyDajFiltryDozwolone ? GdyDajFiltryDozwolone(DajWlascZakladke(FZakladka)) : WczytajNazwyFiltrow(false));
}

QStringList TQVPanelFiltrowKonfig::FiltryDomyslne() const {
    const QStringList filtry =
        NazwyZLinii(GdyDajFiltryDomyslne ? GdyDajFiltryDomyslne(DajWlascZakladke(FZakladka)) : QString());
    // An empty answer counts the same as no handler: everything that is allowed is then shown by
    // default.
    return filtry.isEmpty() ? FiltryDozwolone() : filtry;
}

QStringList TQVPanelFiltrowKonfig::FiltryObowiazkowe() const {
    return NazwyZLinii(GdyDajFiltryObowiazkowe ? GdyDajFiltryObowiazkowe(DajWlascZakladke(FZakladka)) : QString());
}

QString TQVPanelFiltrowKonfig::PoprawUklad(QStringList nazwy) const {
    const QStringList dozwolone = FiltryDozwolone();
    nazwy.removeIf([&](const QString& nazwa) { return !dozwolone.contains(nazwa); });
    QStringList brakujace = FiltryObowiazkowe();
    // A mandatory filter that is already in the layout keeps its place, and a missing one goes to
    // the front. With A, B, C allowed and C mandatory, "B, X" becomes "C, B", while "B, C" stays
    // as it is.
    brakujace.removeIf([&](const QString& nazwa) { return nazwy.contains(nazwa); });
    return (brakujace + nazwy).join(u'\r');
}

void TQVPanelFiltrowKonfig::SetKonfigFiltrow(const QString& uklad) {
    TQVPanelFiltrow::SetKonfigFiltrow(PoprawUklad(NazwyZLinii(uklad)));
}

void TQVPanelFiltrowKonfig::PoZmianieKonfig() {
    FZapisano = false;
    TQVPanelFiltrow::PoZmianieKonfig();
}

TfraFiltr* TQVPanelFiltrowKonfig::DajWybranyFiltr() const {
    return FZapamietajWybrany && JestOpcja(opZapamietajOstWybrany) ? FOstWybranyFiltr.data() : nullptr;
}

QWidget* TQVPanelFiltrowKonfig::DajWybranaKontrolkeZFiltra() const {
    const TfraFiltr* filtr = DajWybranyFiltr();
    return filtr && !filtr->isHidden() ? filtr->DajGlownaKontrolke() : nullptr;
}

void TQVPanelFiltrowKonfig::UstawLinkiFiltrowDoKontrolki(QWidget* kontrolka) {
    for (const TfraFiltr* filtr : WidoczneWKolejnosci() + Filtry(false)) {  // the way back leads to the first shown
        TKontrolkaBazowa* glowna = JakoKontrolka(filtr->DajGlownaKontrolke());
        if (!glowna) continue;
        glowna->UstawSasiada(sasDol, kontrolka);
        glowna->UstawSasiada(sasNastepny, kontrolka);
    }
}

// ---- The current view

TQVDaneFiltraBazowe* TQVPanelFiltrowKonfig::DajBiezacyWidok(bool pakujDane) {
    if (FWidokBiezacy && pakujDane) {
        // Only visible filters are packed below, so without this a filter hidden since the last
        // packing would leave its old value behind.
        FWidokBiezacy->ZerujDane();
        PakujDaneFiltrow(*FWidokBiezacy, /*tylkoWidoczne=*/true, /*dlaKonfig=*/false);
    }
    return FWidokBiezacy;
}

void TQVPanelFiltrowKonfig::PakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool dlaKonfig) {
    auto* widok = Jako<TQVDaneFiltraBazowe>(&daneFiltrow);
    if (dlaKonfig && widok && (!Zakladki || Zakladki->TabIndex() >= 0)) {
        // Clearing has to come first, since the layout, the chosen filter and then the values from
        // the base class are written into the same object. Calls that are not for storing skip
        // this block and leave the clearing to the caller.
        widok->ZerujDane();
        widok->WidoczneFiltry().Wartosc.SetText(KonfigFiltrow());
        widok->SetWybranyFiltr(DajWybranyFiltr() ? DajWybranyFiltr()->objectName() : QString());
        widok->FiltryDomyslne().Wartosc.SetText(FiltryDomyslne().join(u'\r'));
        if (Zakladki) widok->SetNazwaWidoku(Zakladki->tabText(DajWlascZakladke(FZakladka)));
    }
    TQVPanelFiltrow::PakujDaneFiltrow(daneFiltrow, tylkoWidoczne, dlaKonfig);
}

void TQVPanelFiltrowKonfig::RozpakujDaneWidoku(bool tylkoWidoczne, bool blokujZmiany) {
    if (!FWidokBiezacy) return;
    TQVDaneFiltraBazowe& widok = *FWidokBiezacy;
    {
        // One change at the end: whoever heard of an earlier one would pack the frames over what is still to be read.
        const TBezZdarzenia cisza(GdyZmianaFiltra);
        const QString domyslne = FiltryDomyslne().join(u'\r');
        const bool maUklad = widok.GetMaWartosc(TQVDaneFiltraBazowe::nrWidoczneFiltry);
        // A stored layout goes through PoprawUklad like any other: filters no longer allowed drop
        // out, and missing mandatory ones return.
        SetKonfigFiltrow(maUklad ? widok.DajWidoczneKolumny(domyslne) : domyslne);
        widok.FiltryDomyslne().Wartosc.SetText(domyslne);
        RozpakujDaneFiltrow(widok, tylkoWidoczne, /*blokujZmiany=*/true);
    }
    // A view without a remembered filter leaves the present choice alone. A name that fits no
    // frame switches remembering on but does not change FOstWybranyFiltr.
    if (const QString wybrany = widok.WybranyFiltr(); !CzyFragmentPusty(wybrany)) {
        FZapamietajWybrany = true;
        for (TfraFiltr* filtr : Filtry(false)) {
            if (filtr->objectName().compare(wybrany, Qt::CaseInsensitive) == 0) FOstWybranyFiltr = filtr;
        }
    }
    // The silence ended with the block above, so the handler is in place again. In manual mode
    // this change waits for the button like one made by the user.
    if (!blokujZmiany && MoznaZmienicFiltr(nullptr)) GdyZmianaFiltra(nullptr, BiezacaZakladka);
}

void TQVPanelFiltrowKonfig::ZmienDlaWidoku(const TQVDaneFiltraBazowe& daneWidoku) {
    if (!FWidokBiezacy) return;
    // The caller may pass the current view itself, for instance from DajBiezacyWidok; it is then
    // only shown again.
    if (&daneWidoku != FWidokBiezacy) FWidokBiezacy->KopiujDane(daneWidoku);
    RozpakujDaneWidoku(/*tylkoWidoczne=*/false, /*blokujZmiany=*/true);
}
