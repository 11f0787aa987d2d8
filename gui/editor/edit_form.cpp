#include "gui/editor/edit_form.h"
#include "base/text/literal_text.h"
#include "gui/controls/standard.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/navigation.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include "gui/kit/placement.h"
#include "gui/kit/view_mode.h"
#include <QApplication>
#include <QLineEdit>
#include <QScrollArea>
#include <QScrollBar>
#include <QStackedWidget>

TOknoDefEdycjiObiektu::TOknoDefEdycjiObiektu() : TQVForm(u"OknoDefEdycjiObiektu"_s, u" "_s) {
    constexpr QSize Poczatkowy(532, 397), Najmniejszy(179, 158);
    constexpr int Margines = 6;
    nbStrony = Nowa<QStackedWidget>(u"nbStrony"_s);
    nbStrony->addWidget(ZbudujStroneObiektu());
    nbStrony->addWidget(ZbudujStroneListy());
    bevRamka = Nowa<QFrame>(u"bevRamka"_s);
    bevRamka->setFrameStyle(int(QFrame::Panel) | int(QFrame::Raised));
    bevRamka->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    bevRamka->setLayout(BezMarginesow(Kolumna({nbStrony})));
    setLayout(Kolumna({bevRamka,
        Wiersz({{}, butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s),
            butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)})}));
    layout()->setContentsMargins(Margines, Margines, Margines, Margines);
    DodajNaglowek(u" "_s);
    setMinimumSize(Najmniejszy);
    resize(Poczatkowy);
    Position = poScreenCenter;

    PolaczSasiadowListy();
    OnShow = Metoda<&TOknoDefEdycjiObiektu::FormShow>(this);
    connect(butOk, &TQVButton::clicked, this, &TOknoDefEdycjiObiektu::butOkClick);
}

QWidget* TOknoDefEdycjiObiektu::ZbudujStroneObiektu() {
    sbxPapier = Nowa<QScrollArea>(u"sbxPapier"_s);
    sbxPapier->setFrameShape(QFrame::NoFrame);
    sbxPapier->setFocusPolicy(Qt::NoFocus);
    sbxPapier->setWidget(new QWidget);
    sbxPapier->viewport()->installEventFilter(this);
    connect(qApp, &QApplication::focusChanged, sbxPapier, [papier = sbxPapier](QWidget*, QWidget* aktywna) {
        if (aktywna && papier->isVisible() && papier->isAncestorOf(aktywna)) papier->ensureWidgetVisible(aktywna, 0);
    });
    auto* strona = Nowa<QWidget>(u"Obiekt"_s);
    strona->setLayout(BezMarginesow(Kolumna({sbxPapier})));
    return strona;
}

static QString NazwaEdytowanego(const TObiektBazowy& obiekt) {
    const auto* rodzic = Jako<TObiekt>(obiekt.Rodzic());
    const int nrPola = rodzic ? rodzic->NrTegoPola(obiekt) : -1;
    return nrPola >= 0 ? rodzic->NazwaEdycjiPolaNr(nrPola) : obiekt.NazwaEdycjiPolaNr(-1);
}

void TOknoDefEdycjiObiektu::Inicjuj(TPole* obiekt, bool podglad) {
    TrybPodgladu = podglad;
    if (const auto* zlozony = Jako<TObiektBazowy>(obiekt)) DajNaglowek()->SetCaption(NazwaEdytowanego(*zlozony));
    if (!obiekt)
        PokazUwage(u"Brak obiektu do edycji!"_s);
    else if (auto* zPolami = Jako<TObiekt>(obiekt))
        PokazObiekt(*zPolami);
    else if (auto* lista = Jako<TListaObiektow>(obiekt))
        PokazListe(*lista);
    else
        PokazUwage(Format(u"Brak funkcji edycji dla typu %s", {obiekt->Klasa().Nazwa()}));

    if (!TrybPodgladu) return;
    UstawPodgladFormy(*this);
    for (const TPoleEdycji& pole : ListaPol) {
        if (pole.TypKontrolki() == tkpPrzycisk) pole.Kontrolka->setEnabled(true);  // nested objects can be viewed
    }
}

void TOknoDefEdycjiObiektu::PokazUwage(const QString& tekst) {
    TrybPodgladu = true;
    TPoleEdycji& uwaga = ListaPol.DodajPoleEdycji();
    uwaga.SetTypKontrolki(tkpJednowierszowa);
    uwaga.UtworzEtykiete(u"labUwaga"_s, tekst, font());
    uwaga.Etykieta->setParent(sbxPapier->widget());
    uwaga.Etykieta->move(MarginesEdytorow, MarginesEdytorow);
    sbxPapier->widget()->adjustSize();
}

void TOknoDefEdycjiObiektu::PokazObiekt(TObiekt& obiekt) {
    EdytowanyObiekt = &obiekt;
    QWidget* papier = sbxPapier->widget();
    for (int nr = 0; nr <= obiekt.RozmPolaNr(-1); ++nr) {
        if (!PoleMaEdytor(obiekt, nr)) continue;
        TPoleEdycji& pole = ListaPol.DodajPoleEdycji();
        pole.SetIndPolaObiektu(qint16(nr));
        pole.UtworzEdytor(obiekt, font());
        pole.Kontrolka->setParent(papier);
        if (pole.Etykieta) pole.Etykieta->setParent(papier);
        if (auto* przycisk = qobject_cast<TQVButton*>(pole.Kontrolka))
            connect(przycisk, &TQVButton::clicked, this, [this, &pole] { butPoleClick(pole); });
    }
    ListaPol.PosortujWgPol({TPoleEdycji::nrTypKontrolki, TPoleEdycji::nrIndPolaObiektu}, {rsRosnaco, rsRosnaco});
    QWidget* poprzednia = butAnuluj;  // Tab goes round
    for (const TPoleEdycji& pole : ListaPol)
        setTabOrder(std::exchange(poprzednia, pole.Kontrolka), pole.Kontrolka);
}

// ---- Layout

QSize TOknoDefEdycjiObiektu::RozmiescPola() {
    std::vector<TMiejsceEdytora> miejsca;
    for (const TPoleEdycji& pole : ListaPol)
        miejsca.push_back(
            {pole.TypKontrolki(), pole.Etykieta ? pole.Etykieta->rect() : QRect(), pole.Kontrolka->rect()});
    const QSize zajete = RozmiescEdytory(miejsca, bevRamka->contentsRect().width());
    auto miejsce = miejsca.begin();
    for (const TPoleEdycji& pole : ListaPol) {
        if (pole.Etykieta) pole.Etykieta->setGeometry(miejsce->Etykieta);
        pole.Kontrolka->setGeometry(miejsce++->Kontrolka);
    }
    sbxPapier->widget()->resize(
        zajete.width() - MarginesEdytorow, zajete.height());  // the scroll bar may take the rest
    return zajete;
}

// The window shrinks to its editors, or grows downward as far as the screen allows.
void TOknoDefEdycjiObiektu::DopasujOkno() {
    constexpr int NaPasekTytulu = 40;
    layout()->activate();
    const QSize nadmiar = bevRamka->contentsRect().size() - RozmiescPola();
    resize(width() - std::max(nadmiar.width() - MarginesEdytorow, 0),
        std::min(height() - nadmiar.height(), DajObszarRoboczy(geometry()).height() - NaPasekTytulu));
}

void TOknoDefEdycjiObiektu::WczytajUstawieniaOkna() {
    if (EdytowanyObiekt) DopasujOkno();
    TQVForm::WczytajUstawieniaOkna();
}

// A size that the user gives stays: taking it back would fight the window manager while the edge is dragged.
void TOknoDefEdycjiObiektu::resizeEvent(QResizeEvent* e) {
    TQVForm::resizeEvent(e);
    if (EdytowanyObiekt && isVisible()) FormResize();
}

void TOknoDefEdycjiObiektu::FormResize() {
    sbxPapier->horizontalScrollBar()->setValue(0);
    sbxPapier->verticalScrollBar()->setValue(0);
    RozmiescPola();
    WyznaczSasiadowKontrolek(*butOk, /*globalnie=*/true);
}

void TOknoDefEdycjiObiektu::FormShow() {
    if (FLista) AktywujKontrolke(lgrTabelka);
    if (!EdytowanyObiekt) return;
    FormResize();
    for (const TPoleEdycji& pole : ListaPol) {
        if (!AktywujKontrolke(pole.Kontrolka)) continue;
        if (auto* edycja = qobject_cast<QLineEdit*>(pole.Kontrolka)) edycja->selectAll();  // as Tab would
        return;
    }
}

bool TOknoDefEdycjiObiektu::eventFilter(QObject* obiekt, QEvent* e) {
    const int obrot = e->type() == QEvent::Wheel ? static_cast<QWheelEvent*>(e)->angleDelta().y() : 0;
    if (obrot == 0 || obiekt != sbxPapier->viewport()) return TQVForm::eventFilter(obiekt, e);
    PrzewinKolkiem(*sbxPapier, obrot > 0);
    e->accept();
    return true;
}

// ---- Editing

void TOknoDefEdycjiObiektu::butPoleClick(TPoleEdycji& pole) {
    if (EdytowanyObiekt->GetPola(pole.IndPolaObiektu()).EdytujDane(nullptr, TrybPodgladu))
        pole.OpiszPrzycisk(*EdytowanyObiekt);
}

bool TOknoDefEdycjiObiektu::ZapiszPola(TObiekt& obiekt) {
    for (const TPoleEdycji& pole : ListaPol) {
        try {
            if (pole.Zmienione()) pole.ZapiszW(obiekt);
        } catch (const std::exception&) {
            PokazKomunikatFmt(u"Pole %s ma niewłaściwą wartość - popraw!",
                {TekstDoslowny(obiekt.NazwaPolaNr(pole.IndPolaObiektu()).toString())}, mtWarning);
            AktywujKontrolke(pole.Kontrolka);
            return false;
        }
    }
    return true;
}

// The values are tried on a copy first. The copy is not copied back, which would free nested objects that others know.
void TOknoDefEdycjiObiektu::butOkClick() {
    if (EdytowanyObiekt && !TrybPodgladu) {
        if (!ZapiszPola(*Klonuj(*EdytowanyObiekt, EdytowanyObiekt->Rodzic())) || !ZapiszPola(*EdytowanyObiekt)) return;
    }
    done(mrOk);
}
