// The filter row: its edit, its box of columns and its two switches.
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/grid/filter_row.h"
#include "gui/kit/application.h"
#include "gui/kit/fonts.h"

constexpr int OdstepCzesci = 6, MarginesGorny = 3, MarginesyPionowe = 5;
constexpr int NajwezszaLista = 60, NajwezszaFraza = 40;

void TQVListGridFilter::UtworzPoleFrazy() {
    setFont(Czcionka());
    SetColor(FColor);
    FSearchPhrase = new TQVExtEdit(this);
    FSearchPhrase->setObjectName(u"SearchPhrase"_s);
    FSearchPhrase->UstawWlasciciela(*this);
    FSearchPhrase->UstawFontID(CzcionkaZwyklejEdycji);
    FSearchPhrase->UstawOpisTekst(u"&Szukaj:"_s);
    connect(FSearchPhrase, &QLineEdit::textChanged, this, [this] { WykonajWOknie([this] { SzukajFrazy(true); }); });
    setFocusPolicy(Qt::TabFocus);
    setFocusProxy(FSearchPhrase);
    SetOptions({});
    resize(sizeHint());
}

void TQVListGridFilter::UtworzListeKolumn() {
    FSearchColumns = new TQVExtComboBox(this);
    FSearchColumns->setObjectName(u"SearchColumns"_s);
    FSearchColumns->UstawWlasciciela(*this);
    FSearchColumns->UstawStyle(csDropDownList);
    FSearchColumns->UstawFontID(CzcionkaZwyklejEdycji);
    FSearchColumns->UstawDropDownWidth(WgNajszerszejPozycji);
    FSearchColumns->UstawOpisTekst(FColumnsCaption);
    FSearchColumns->OnDropDown = [this] {
        if (!FSearchInitialized || !FListGrid) WypelnijKolumny();
    };
    connect(FSearchColumns, &QComboBox::activated, this, [this] { WykonajWOknie([this] { WybranoKolumne(); }); });
    FSearchColumns->show();
    WypelnijKolumny();
}

TQVCheckBox* TQVListGridFilter::NowyPrzelacznik(const QString& nazwa, bool stan) {
    auto* przelacznik = new TQVCheckBox(this);
    przelacznik->setObjectName(nazwa);
    przelacznik->UstawWlasciciela(*this);
    przelacznik->setChecked(stan);
    connect(przelacznik, &QCheckBox::toggled, this, [this, przelacznik](bool wlaczony) {
        WykonajWOknie([&] { przelacznik == FFilterOption ? SetFilter(wlaczony) : SetAnywhere(wlaczony); });
    });
    przelacznik->show();
    return przelacznik;
}

void TQVListGridFilter::SetOptions(TQVLGFOptions opcje) {
    FOptions = opcje;
    if (!opcje.testFlag(lgfColumnChoice)) delete FSearchColumns;
    if (!opcje.testFlag(lgfAnywhere)) delete FAnywhereOption;
    if (!opcje.testFlag(lgfFilter)) delete FFilterOption;
    if (opcje.testFlag(lgfColumnChoice) && !FSearchColumns) UtworzListeKolumn();
    if (opcje.testFlag(lgfAnywhere) && !FAnywhereOption)
        FAnywhereOption = NowyPrzelacznik(u"AnywhereOption"_s, FAnywhere);
    if (opcje.testFlag(lgfFilter) && !FFilterOption) FFilterOption = NowyPrzelacznik(u"FilterOption"_s, FFilter);

    const bool bylaGumka = FSearchPhrase->PrzyciskAkcji;
    const int bezGumki = FSearchPhrase->Opcje() & ~opPrzyciskAkcji;
    FSearchPhrase->UstawOpcje(opcje.testFlag(lgfHideEraser) ? bezGumki : bezGumki | opPrzyciskAkcji);
    if (TExtButton* gumka = FSearchPhrase->PrzyciskAkcji; gumka && !bylaGumka) {
        gumka->UstawIkonka(ikGumka);
        FSearchPhrase->UstawOdstepy({.PrzyciskAkcjiOdstep = 0});
        connect(gumka, &QAbstractButton::clicked, this, [this] { FSearchPhrase->clear(); });
    }
    // Qt has put the edit behind the others, since it takes the focus for all of them.
    QWidget* poprzednia = FSearchPhrase;
    for (QWidget* czesc :
        std::initializer_list<QWidget*>{FSearchPhrase->PrzyciskAkcji, FSearchColumns, FAnywhereOption, FFilterOption})
        if (czesc) setTabOrder(std::exchange(poprzednia, czesc), czesc);
    PolaczCzesci();
    Rozmiesc();
}

decltype(TKontrolkaBazowa::OnKeyDown)& TQVListGridFilter::OnSearchKeyDown() { return FSearchPhrase->OnKeyDown; }

// ---- Neighbours.

void TQVListGridFilter::UstawSasiada(int nr, QWidget* sasiad) {
    TKontrolka::UstawSasiada(nr, sasiad);
    PolaczCzesci();
}

void TQVListGridFilter::PolaczCzesci() {
    std::vector<TKontrolkaBazowa*> czesci = {FSearchPhrase, FSearchColumns, FAnywhereOption, FFilterOption};
    std::erase(czesci, nullptr);
    for (std::size_t nr = 0; nr < czesci.size(); ++nr) {
        QWidget* nastepna = nr + 1 < czesci.size() ? &czesci[nr + 1]->Widget() : nullptr;
        czesci[nr]->UstawSasiada(sasGora, DajSasiada(sasGora));
        czesci[nr]->UstawSasiada(sasDol, DajSasiada(sasDol));
        czesci[nr]->UstawSasiada(sasLewo, nr > 0 ? &czesci[nr - 1]->Widget() : DajSasiada(sasLewo));
        czesci[nr]->UstawSasiada(sasPrawo, nastepna ? nastepna : DajSasiada(sasPrawo));
        czesci[nr]->UstawSasiada(sasNastepny, nastepna ? nullptr : DajSasiada(sasNastepny));
    }
}

// ---- The look.

QString TQVListGridFilter::SearchCaption() const { return FSearchPhrase->OpisTekst(); }

void TQVListGridFilter::SetSearchCaption(const QString& napis) {
    FSearchPhrase->UstawOpisTekst(napis);
    Rozmiesc();
}

void TQVListGridFilter::SetColumnsCaption(const QString& napis) {
    FColumnsCaption = napis;
    if (FSearchColumns) FSearchColumns->UstawOpisTekst(napis);
    Rozmiesc();
}

void TQVListGridFilter::SetAnywhereCaption(const QString& napis) {
    FAnywhereCaption = napis;
    Rozmiesc();
}

void TQVListGridFilter::SetFilterCaption(const QString& napis) {
    FFilterCaption = napis;
    SetOptions(napis.isEmpty() ? FOptions : FOptions | lgfFilter);
}

void TQVListGridFilter::SetColumnsWidth(int szerokosc) {
    FColumnsWidth = szerokosc;
    Rozmiesc();
}

void TQVListGridFilter::SetLabelsAbove(bool powyzej) {
    FLabelsAbove = powyzej;
    Rozmiesc();
}

void TQVListGridFilter::SetTrybPodgladu(bool podglad) {
    if (std::exchange(FTrybPodgladu, podglad) == podglad || !FSearchPhrase->Opis) return;
    FSearchPhrase->Opis->UstawFontID(CzcionkaOpisu);
    if (podglad) UstawKolorTekstu(*FSearchPhrase->Opis, clBlack);
}

void TQVListGridFilter::SetColor(TColor kolor) {
    FColor = kolor;
    QPalette paleta = palette();
    paleta.setColor(QPalette::Window, QColor(kolor));
    setPalette(paleta);
}

QSize TQVListGridFilter::sizeHint() const {
    constexpr int szerokosc = 300;
    return {szerokosc, minimumHeight()};
}

void TQVListGridFilter::showEvent(QShowEvent*) {
    Loaded();
    Rozmiesc();
}

// From the right to the left; the edit takes what is left.
void TQVListGridFilter::Rozmiesc() {
    const int wysokosc = FSearchPhrase->sizeHint().height();
    FSearchPhrase->UstawOpisPozycja(FLabelsAbove ? opGora : opLewo);
    const QRect grupa = FSearchPhrase->ObszarGrupy();
    const QRect pole = FSearchPhrase->geometry();
    const int gora = MarginesGorny + (FLabelsAbove ? pole.top() - grupa.top() : 0);
    int x = width() - OdstepCzesci;
    for (const auto& [przelacznik, napis] :
        {std::pair(FFilterOption, FFilterCaption), {FAnywhereOption, FAnywhereCaption}}) {
        if (!przelacznik) continue;
        przelacznik->setText(napis);
        przelacznik->adjustSize();
        przelacznik->move(x - przelacznik->width(), gora + (wysokosc - przelacznik->height()) / 2);
        x = przelacznik->x() - OdstepCzesci;
    }
    if (FSearchColumns) {
        const int szerokosc = std::max(FColumnsWidth, NajwezszaLista);
        FSearchColumns->UstawOpisPozycja(FSearchPhrase->OpisPozycja());
        FSearchColumns->SetBounds({x - szerokosc, gora, szerokosc, wysokosc});
        x = FSearchColumns->ObszarGrupy().left() - OdstepCzesci;
    }
    const int lewa = OdstepCzesci + pole.left() - grupa.left();
    const int gumka = FSearchPhrase->PrzyciskAkcji ? FSearchPhrase->PrzyciskAkcji->width() : 0;
    FSearchPhrase->SetBounds({lewa, gora, std::max(x - lewa - gumka, NajwezszaFraza), wysokosc});
    setFixedHeight(gora - MarginesGorny + wysokosc + MarginesyPionowe);
}
