#include "gui/filters/filter_panel.h"
#include "gui/filters/check_box_filter.h"
#include "gui/forms/navigation.h"
#include <QScopedValueRollback>

void TQVPanelFiltrow::PodlaczKontrolke(QWidget& kontrolka) {
    TQVFlowPanel::PodlaczKontrolke(kontrolka);
    auto* filtr = qobject_cast<TfraFiltr*>(&kontrolka);
    if (!filtr) return;
    FMaperNazwFiltrow.Clear();
    filtr->OnWybranoFiltr = [this](TfraFiltr& wybrany) { FOstWybranyFiltr = &wybrany; };
    filtr->GdyZmianaFiltra = [this](TfraFiltr* nadawca, qint16 zakladka) {
        if (MoznaZmienicFiltr(nadawca)) WykonajZmianeFiltra(pzfFiltrowanie, nadawca, zakladka);
    };
}

QList<TfraFiltr*> TQVPanelFiltrow::Filtry(bool tylkoWidoczne) const {
    QList<TfraFiltr*> filtry = findChildren<TfraFiltr*>(Qt::FindDirectChildrenOnly);
    if (tylkoWidoczne) filtry.removeIf([](const TfraFiltr* filtr) { return filtr->isHidden(); });
    return filtry;
}

QList<TfraFiltr*> TQVPanelFiltrow::WidoczneWKolejnosci() const {
    QList<TfraFiltr*> filtry;
    for (QWidget* kontrolka : Kontrolki()) {
        if (auto* filtr = qobject_cast<TfraFiltr*>(kontrolka); filtr && !filtr->isHidden()) filtry += filtr;
    }
    return filtry;
}

// ---- The layout

static QString LinieNazw(const QList<TfraFiltr*>& filtry) {
    QStringList nazwy;
    for (const TfraFiltr* filtr : filtry)
        nazwy += filtr->objectName();
    return nazwy.join(u'\r');
}

QStringList TQVPanelFiltrow::NazwyZLinii(const QString& linie) {
    QStringList nazwy = QString(linie).replace(u'\n', u'\r').split(u'\r', Qt::SkipEmptyParts);
    nazwy.removeDuplicates();
    return nazwy;
}

QString TQVPanelFiltrow::KonfigFiltrow() const { return LinieNazw(WidoczneWKolejnosci()); }
QString TQVPanelFiltrow::WczytajNazwyFiltrow(bool tylkoWidoczne) const { return LinieNazw(Filtry(tylkoWidoczne)); }

void TQVPanelFiltrow::SetKonfigFiltrow(const QString& uklad) {
    int pozycja = 0;
    for (QWidget* kontrolka : Kontrolki()) {
        if (!qobject_cast<TfraFiltr*>(kontrolka)) SetControlIndex(*kontrolka, pozycja++);
    }
    QList<TfraFiltr*> pozostale = Filtry(false);
    for (const QString& nazwa : NazwyZLinii(uklad)) {
        TfraFiltr* filtr = FiltrPoNazwie(nazwa);
        if (!filtr) continue;
        SetControlIndex(*filtr, pozycja++);
        filtr->setVisible(true);
        pozostale.removeOne(filtr);
    }
    for (TfraFiltr* filtr : pozostale) {
        filtr->hide();
        filtr->UstawDomyslne();
    }
    Realign();
    if (GdyZmianaFiltra && MoznaZmienicFiltr(nullptr)) GdyZmianaFiltra(nullptr, BiezacaZakladka);
    PoZmianieKonfig();
}

void TQVPanelFiltrow::PoZmianieKonfig() {
    if (GdyZmianaKonfig) GdyZmianaKonfig();
    ResizePanel();
}

TfraFiltr* TQVPanelFiltrow::FiltrPoNazwie(const QString& nazwaFiltra) const {
    for (TfraFiltr* filtr : Filtry(false)) {
        if (filtr->objectName() == nazwaFiltra) return filtr;
    }
    return nullptr;
}

void TQVPanelFiltrow::UstawNrPozycjiFiltra(const QString& nazwaFiltra, int nrPozycji) {
    TfraFiltr* filtr = FiltrPoNazwie(nazwaFiltra);
    if (!filtr) return;
    SetControlIndex(*filtr, int(Kontrolki().size() - Filtry(false).size()) + nrPozycji);
    Realign();
}

const TStringList& TQVPanelFiltrow::MaperNazwFiltrow() {
    if (FMaperNazwFiltrow.Count() == 0) {
        for (const TfraFiltr* filtr : Filtry(false))
            FMaperNazwFiltrow.Add(filtr->objectName() + u'=' + filtr->DajNazweFiltra());
    }
    return FMaperNazwFiltrow;
}

QString TQVPanelFiltrow::DajNazweDlaOpisu(const QString& opis) {
    const TStringList& maper = MaperNazwFiltrow();
    for (int nr = 0; nr < maper.Count(); ++nr) {
        if (maper.ValueFromIndex(nr).compare(opis, Qt::CaseInsensitive) == 0) return maper.Names(nr);
    }
    return opis;
}

// A check box stands at the bottom of its row, beside the edits and not beside their labels.
int TQVPanelFiltrow::WysokoscWWierszu(const QWidget& kontrolka, const QList<QWidget*>& wiersz) const {
    int wysokosc = TQVFlowPanel::WysokoscWWierszu(kontrolka, wiersz);
    if (!qobject_cast<const TfraFiltrCheckBox*>(&kontrolka)) return wysokosc;
    for (const QWidget* inna : wiersz) {
        if (!qobject_cast<const TfraFiltrCheckBox*>(inna))
            wysokosc = std::max(wysokosc, RozmiarKontrolki(*inna).height());
    }
    return wysokosc;
}

void TQVPanelFiltrow::ResizePanel() {
    Realign();
    UstawTabulatoryILinki();
}

void TQVPanelFiltrow::PoRozmieszczeniu() {
    constexpr int Zapas = 10;
    auto* panel = qobject_cast<TQVPanel*>(parentWidget());
    if (!panel) return;
    if (auto* zewnetrzny = qobject_cast<TQVPanel*>(panel->parentWidget())) panel = zewnetrzny;
    panel->setFixedHeight(height() + Zapas);
}

void TQVPanelFiltrow::UstawTabulatoryILinki() {
    QWidget* poprzednia = nullptr;
    const auto nastepna = [&](QWidget* kontrolka) {
        if (poprzednia) setTabOrder(poprzednia, kontrolka);
        poprzednia = kontrolka;
    };
    for (const TfraFiltr* filtr : WidoczneWKolejnosci()) {
        for (QWidget* kontrolka : filtr->findChildren<QWidget*>()) {
            if (!(kontrolka->focusPolicy() & Qt::TabFocus) || kontrolka->focusProxy()) continue;
            if (kontrolka->window() == window()) nastepna(kontrolka);  // else it is the list of a combo box
        }
        if (UstawLinki && isVisible() && filtr->DajGlownaKontrolke())
            WyznaczSasiadowKontrolek(*filtr->DajGlownaKontrolke(), /*globalnie=*/true);
    }
    for (QWidget* przycisk : Przyciski())
        nastepna(przycisk);
}

// ---- The values

void TQVPanelFiltrow::PakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool dlaKonfig) {
    for (TfraFiltr* filtr : Filtry(tylkoWidoczne))
        dlaKonfig ? filtr->PakujDlaKonfigu(daneFiltrow) : filtr->PakujDaneFiltra(daneFiltrow);
}

void TQVPanelFiltrow::RozpakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool blokujZmiany) {
    std::optional<TBezZdarzenia<TZmianaFiltra>> cisza;
    if (blokujZmiany) cisza.emplace(GdyZmianaFiltra);
    for (TfraFiltr* filtr : Filtry(tylkoWidoczne))
        filtr->RozpakujDaneFiltra(daneFiltrow);
}

void TQVPanelFiltrow::OdswiezFiltr(const QString& nazwaFiltra) {
    if (nazwaFiltra.isEmpty()) {
        for (TfraFiltr* filtr : Filtry(true))
            filtr->OdswiezFiltr();
    } else if (TfraFiltr* filtr = FiltrPoNazwie(nazwaFiltra)) {
        filtr->OdswiezFiltr();
    }
}

void TQVPanelFiltrow::ZerujFiltry() {
    {
        const TBezZdarzenia cisza(GdyZmianaFiltra);
        for (TfraFiltr* filtr : Filtry(true))
            filtr->UstawDomyslne();
    }
    if (GdyZerujFiltry) GdyZerujFiltry(*this);
    if (MoznaZmienicFiltr(nullptr)) WykonajZmianeFiltra(pzfZerowanie, nullptr, BiezacaZakladka);
}

void TQVPanelFiltrow::WykonajZmianeFiltra(TPrzyczynaZmianyFiltra przyczyna, TfraFiltr* nadawca, qint16 zakladka) {
    const QScopedValueRollback powod(FPrzyczynaZmianyFiltra, przyczyna);
    if (GdyZmianaFiltra) GdyZmianaFiltra(nadawca, zakladka);
}

void TQVPanelFiltrow::ZwolnijObiekty() { FMaperNazwFiltrow.Clear(); }
