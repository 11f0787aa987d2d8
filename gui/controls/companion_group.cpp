#include "gui/controls/companion_group.h"
#include <QLayout>
#include <QScopedValueRollback>

// Qt also calls a widget hidden that has merely not been shown yet.
static bool JestUkryty(const QWidget& w) { return w.isHidden() && w.testAttribute(Qt::WA_WState_ExplicitShowHide); }
static bool Widac(const QWidget* w) { return w && !JestUkryty(*w); }
static int Szerokosc(const QWidget* w, int odstep = 0) { return Widac(w) ? w->width() + odstep : 0; }
static int Wysokosc(const QWidget* w, int odstep = 0) { return Widac(w) ? w->height() + odstep : 0; }

TGrupaTowarzyszy::TGrupaTowarzyszy(TKontrolkaBazowa& kontrolka)
    : FOpcjeWalidacji(kontrolka.Widget()), FKontrolka(kontrolka), FPole(kontrolka.Widget()) {}

// ---- Which companions there are

QList<QWidget*> TGrupaTowarzyszy::Towarzysze() const {
    QList<QWidget*> wszyscy{PrzyciskWyboru, PrzyciskAkcji, Opis, Komentarz};
    wszyscy.removeAll(nullptr);
    return wszyscy;
}

int TGrupaTowarzyszy::Opcje() const {
    return (PrzyciskWyboru ? opPrzyciskWyboru : 0) | (PrzyciskAkcji ? opPrzyciskAkcji : 0) | (Opis ? opOpis : 0)
        | (Komentarz ? opKomentarz : 0);
}

void TGrupaTowarzyszy::Przyjmij(QWidget& towarzysz) {
    JakoKontrolka(&towarzysz)->UstawWlasciciela(FKontrolka);
    towarzysz.setDisabled(FPole.testAttribute(Qt::WA_ForceDisabled));
    if (JestUkryty(FPole)) towarzysz.hide();
}

void TGrupaTowarzyszy::UstawOpcje(int opcje) {
    opcje &= MozliweOpcje();
    if (opcje == Opcje()) return;
    const int nowe = opcje & ~Opcje(), zbedne = Opcje() & ~opcje;
    if (zbedne & opPrzyciskWyboru) delete PrzyciskWyboru;
    if (nowe & opPrzyciskWyboru) {
        Przyjmij(*(PrzyciskWyboru = new TExtSpinButton(FPole.parentWidget())));
        PrzyciskWyboru->setObjectName(u"PrzyciskWyboru"_s);
        PodlaczPrzycisk(opPrzyciskWyboru);
    }
    if (zbedne & opPrzyciskAkcji) UsunPrzyciskAkcji();
    if (nowe & opPrzyciskAkcji) DodajPrzyciskAkcji();
    if (PrzyciskAkcji) UstawIkonePrzycisku();
    if (zbedne & opOpis) delete Opis;
    if (nowe & opOpis) Przyjmij(*(Opis = new TOpisLabel(&FPole)));
    if (zbedne & opKomentarz) delete Komentarz;
    if (nowe & opKomentarz) Przyjmij(*(Komentarz = new TKomentarzLabel(&FPole)));
    for (QWidget* towarzysz : Towarzysze()) {
        if (FPole.parentWidget() && !FPole.isHidden()) towarzysz->show();
    }
    Odswiez();
}

void TGrupaTowarzyszy::DodajPrzyciskAkcji() {
    QWidget* dalszy = FKontrolka.DajSasiada(sasPrawo);
    Przyjmij(*(PrzyciskAkcji = new TExtButton(FPole.parentWidget())));
    PrzyciskAkcji->setObjectName(u"PrzyciskAkcji"_s);
    PrzyciskAkcji->resize(WysokoscPrzycisku, WysokoscPrzycisku);
    QObject::connect(PrzyciskAkcji, &QAbstractButton::clicked, &FPole, [this] { PrzyciskAKClick(); });
    FKontrolka.UstawSasiada(sasPrawo, PrzyciskAkcji);
    if (auto* k = JakoKontrolka(dalszy); k && k->DajSasiada(sasLewo) == &FPole) k->UstawSasiada(sasLewo, PrzyciskAkcji);
    PrzyciskAkcji->UstawSasiada(sasPrawo, dalszy);
    if (FPole.parentWidget()) QWidget::setTabOrder(&FPole, PrzyciskAkcji);
    PodlaczPrzycisk(opPrzyciskAkcji);
}

// The links to a deleted button are free, so the neighbour links back by itself.
void TGrupaTowarzyszy::UsunPrzyciskAkcji() {
    const QPointer<QWidget> dalszy = Prawo();
    delete std::exchange(PrzyciskAkcji, nullptr).data();  // it still tells that the mouse leaves it
    FKontrolka.UstawSasiada(sasPrawo, dalszy);
}

QWidget* TGrupaTowarzyszy::Prawo() const {
    return PrzyciskAkcji ? PrzyciskAkcji->DajSasiada(sasPrawo) : FKontrolka.DajSasiada(sasPrawo);
}

bool TGrupaTowarzyszy::UstawSasiadaPrzycisku(int nr, QWidget* sasiad) {
    if (nr != sasPrawo || !PrzyciskAkcji || sasiad == PrzyciskAkcji) return false;
    if (sasiad != &FPole) PrzyciskAkcji->UstawSasiada(sasPrawo, sasiad);
    return true;
}

void TGrupaTowarzyszy::PowtorzUTowarzyszy(const QEvent& e) {
    switch (e.type()) {
    case QEvent::ParentChange:
        for (QWidget* towarzysz : Towarzysze())
            towarzysz->setParent(FPole.parentWidget());
        return;
    case QEvent::ShowToParent:
    case QEvent::HideToParent: {
        const bool inaczej = std::exchange(FUkryta, FPole.isHidden()) != FPole.isHidden();
        for (QWidget* towarzysz : Towarzysze()) {  // one that was hidden by itself stays so when the window opens
            if (FPole.parentWidget() && (inaczej || !JestUkryty(*towarzysz))) towarzysz->setHidden(FUkryta);
        }
        return Odswiez();
    }
    case QEvent::EnabledChange:
        if (FWylaczona == FPole.testAttribute(Qt::WA_ForceDisabled)) return;  // the parent has switched them, too
        FWylaczona = !FWylaczona;
        for (QWidget* towarzysz : Towarzysze())
            towarzysz->setDisabled(FWylaczona);
        return;
    case QEvent::LayoutDirectionChange:
        for (QWidget* towarzysz : Towarzysze())
            towarzysz->setLayoutDirection(FPole.layoutDirection());
        return;
    case QEvent::Move:
    case QEvent::Resize: return Rozmiesc();
    default: return;
    }
}

// ---- Texts

void TGrupaTowarzyszy::UstawOpisTekst(const QString& tekst) {
    if (!tekst.isEmpty()) UstawOpcje(Opcje() | opOpis);
    if (Opis) Opis->setText(tekst);
}

void TGrupaTowarzyszy::UstawKomentarzTekst(const QString& tekst) {
    if (!tekst.isEmpty()) UstawOpcje(Opcje() | opKomentarz);
    if (Komentarz) Komentarz->UstawTekst(tekst);
}

QString TGrupaTowarzyszy::DajTrescEtykiety() const {
    const QString tekst = OpisTekst().remove(u'&');
    return tekst.endsWith(u':') ? tekst.chopped(1) : tekst;
}

// ---- Places

void TGrupaTowarzyszy::UstawOdstepy(const TOdstepyTowarzyszy& odstepy) {
    FOdstepy = odstepy;
    Odswiez();
}

void TGrupaTowarzyszy::UstawOpisPozycja(TOpisPoz pozycja) {
    FOpisPoz = pozycja;
    Odswiez();
}

void TGrupaTowarzyszy::UstawKomentarzPozycja(TKomentarzPoz pozycja) {
    FKomentarzPoz = pozycja;
    Odswiez();
}

void TGrupaTowarzyszy::SetBounds(const QRect& r) {
    FPole.setGeometry(r);
    Rozmiesc();
}

// Qt would not ask a control of a fixed size again, though its group has changed.
void TGrupaTowarzyszy::Odswiez() {
    Rozmiesc();
    FPole.updateGeometry();
    if (FPole.parentWidget() && FPole.parentWidget()->layout()) FPole.parentWidget()->layout()->invalidate();
}

int TGrupaTowarzyszy::MiejscePrzyciskow() const {
    return Szerokosc(PrzyciskWyboru, FOdstepy.PrzyciskWyboruOdstep)
        + Szerokosc(PrzyciskAkcji, FOdstepy.PrzyciskAkcjiOdstep);
}

int TGrupaTowarzyszy::MiejsceOpisu(TOpisPoz pozycja) const {
    return pozycja != FOpisPoz ? 0 : (pozycja == opLewo ? Szerokosc : Wysokosc)(Opis, FOdstepy.OpisOdstep);
}

int TGrupaTowarzyszy::MiejsceKomentarza(TKomentarzPoz pozycja) const {
    return pozycja != FKomentarzPoz ? 0
                                    : (pozycja == kpPrawo ? Szerokosc : Wysokosc)(Komentarz, FOdstepy.KomentarzOdstep);
}

// One line stands in the middle of the control, more lines start at its top.
int TGrupaTowarzyszy::GoraKomentarza() const {
    const QFontMetrics metryka = Komentarz->fontMetrics();
    const int wiersz = std::max(metryka.size(0, u"Mg"_s).height(), 1);
    const int flagi = Komentarz->wordWrap() ? Qt::TextWordWrap : 0;
    const int calosc = Komentarz->AutoSize() || JestLista()
        ? Komentarz->height()
        : metryka.boundingRect(0, 0, Komentarz->width(), 0, flagi, Komentarz->text()).height();
    return (calosc + wiersz / 2) / wiersz < 2 ? FPole.y() + (FPole.height() - wiersz) / 2 : FPole.y() - 1;
}

void TGrupaTowarzyszy::Rozmiesc() {
    const int x = FPole.x(), y = FPole.y(), prawy = x + FPole.width();
    const auto srodek = [&](const QWidget& w) { return y + (FPole.height() - w.height()) / 2; };
    if (PrzyciskWyboru) PrzyciskWyboru->move(prawy + FOdstepy.PrzyciskWyboruOdstep, srodek(*PrzyciskWyboru));
    if (PrzyciskAkcji) {
        const int zaWyborem = prawy + Szerokosc(PrzyciskWyboru, FOdstepy.PrzyciskWyboruOdstep);
        PrzyciskAkcji->move(zaWyborem + FOdstepy.PrzyciskAkcjiOdstep, srodek(*PrzyciskAkcji));
    }
    if (Opis && FOpisPoz == opLewo)
        Opis->move(x - Opis->width() - FOdstepy.OpisOdstep, srodek(*Opis) - PodniesienieOpisu() - 1);
    else if (Opis)
        Opis->move(x, y - Opis->height() - FOdstepy.OpisOdstep);
    if (Komentarz && FKomentarzPoz == kpPrawo)
        Komentarz->move(prawy + MiejscePrzyciskow() + FOdstepy.KomentarzOdstep, GoraKomentarza());
    else if (Komentarz)
        Komentarz->move(x, y + FPole.height() + FOdstepy.KomentarzOdstep);
}

int TGrupaTowarzyszy::ExtSzerokosc() const {
    const int wRzedzie = MiejsceOpisu(opLewo) + FPole.width() + MiejscePrzyciskow() + MiejsceKomentarza(kpPrawo);
    return std::max({wRzedzie, Szerokosc(Opis), Szerokosc(Komentarz)});
}

int TGrupaTowarzyszy::ExtWysokosc() const {
    return std::max({MiejsceOpisu(opGora) + FPole.height() + MiejsceKomentarza(kpDol), Wysokosc(PrzyciskWyboru),
        JestLista() ? 0 : Wysokosc(PrzyciskAkcji), Wysokosc(Opis), Wysokosc(Komentarz)});
}

int TGrupaTowarzyszy::ExtLeft() const { return FPole.x() - MiejsceOpisu(opLewo); }
int TGrupaTowarzyszy::ExtTop() const { return FPole.y() - MiejsceOpisu(opGora); }
void TGrupaTowarzyszy::UstawExtLeft(int x) { SetBounds(FPole.geometry().translated(x - ExtLeft(), 0)); }
void TGrupaTowarzyszy::UstawExtTop(int y) { SetBounds(FPole.geometry().translated(0, y - ExtTop())); }

// They must not depend on the size that the layout gives.
QMargins TGrupaTowarzyszy::MarginesyGrupy() const {
    const QSize pole = FPole.sizeHint().boundedTo(FPole.maximumSize());
    const int nadIPod =
        std::max(FOpisPoz == opGora ? Szerokosc(Opis) : 0, FKomentarzPoz == kpDol ? Szerokosc(Komentarz) : 0);
    return {std::max(MiejsceOpisu(opLewo), FKolumnaOpisow), MiejsceOpisu(opGora),
        std::max(MiejscePrzyciskow() + MiejsceKomentarza(kpPrawo), nadIPod - pole.width()),
        FKomentarzPoz == kpDol ? MiejsceKomentarza(kpDol) : std::max(Wysokosc(Komentarz) - pole.height(), 0)};
}

void WyrownajOpisy(std::initializer_list<TGrupaTowarzyszy*> kontrolki) {
    int najszerszy = 0;
    for (const TGrupaTowarzyszy* kontrolka : kontrolki)
        najszerszy = std::max(najszerszy, kontrolka->MiejsceOpisu(opLewo));
    for (TGrupaTowarzyszy* kontrolka : kontrolki) {
        kontrolka->FKolumnaOpisow = najszerszy;
        kontrolka->Odswiez();
    }
}

// ---- Validation

void TGrupaTowarzyszy::UstawTypDanych(TTypDanych typ) {
    const QScopedValueRollback projekt(FProjektowana, true);
    FOpcjeWalidacji.SetTypDanych(typ);
}

bool TGrupaTowarzyszy::DefSprawdzPoprawnosc() {
    return FPoprawneDane = FOpcjeWalidacji.DefSprawdzPoprawnosc(DajWymagalnosc(FPole), DajMaxDlugosc(FPole));
}

void TGrupaTowarzyszy::SprawdzTresc() {
    if (std::exchange(FTrwaPoZmianieTresciPola, true)) return;
    const QPointer<QWidget> ja = &FPole;
    const auto koniec = qScopeGuard([&] {
        if (ja) FTrwaPoZmianieTresciPola = false;
    });
    if (!GdySprawdzPoprawnosc) {
        FPoprawneDane = DefSprawdzPoprawnosc();
        return;
    }
    bool poprawne = FPoprawneDane;
    GdySprawdzPoprawnosc(poprawne);
    if (!ja) return;
    FPoprawneDane = poprawne;
    if (!CzyPusto()) UstawKolorCzcionki(FPole, poprawne ? FOpcjeWalidacji.Kolor : clRed);
}
