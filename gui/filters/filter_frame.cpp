/*
 * Shared behaviour of the filter frames: they report to the panel when the user enters them or
 * changes their value, and find their field in the filter data by number or else by path.
 */
#include "gui/filters/filter_frame.h"
#include "gui/kit/application.h"
#include <QApplication>

TfraFiltr::TfraFiltr(const QString& nazwa, QWidget* rodzic) : TQVFrameBazowa(nazwa, rodzic) {
    // The focus that a window gives when it opens, or becomes active again, is not the user's choice.
    FZmianaFokusu = connect(qApp, &QApplication::focusChanged, this, [this](QWidget* bylo, QWidget* teraz) {
        // Counts only a move from outside the frame to inside it within one window. A step between
        // two controls of the frame is no new choice, and bylo is null when the application had no
        // focus before.
        if (bylo && bylo->window() == window() && isAncestorOf(teraz) && !isAncestorOf(bylo))
            WykonajWOknie([this] { FrameEnter(); });
    });
}

void TfraFiltr::FrameEnter() {
    if (OnWybranoFiltr && FormaKontrolki(*this)) OnWybranoFiltr(*this);
}

void TfraFiltr::WywolajGdyZmianaFiltra() {
    if (GdyZmianaFiltra && !isHidden()) GdyZmianaFiltra(this, BiezacaZakladka);
}

TStala TOpcjeFiltraNrPola::Pole() const {
    return NrPolaObiektu == BrakPolaFiltra ? TStala(SciezkaPolaObiektu) : TStala(NrPolaObiektu);
}

std::optional<TObiekt::TMiejscePola> TOpcjeFiltraNrPola::PoleZWartoscia(const TObiekt& dane) const {
    const TObiekt::TMiejscePola miejsce = dane.ZnajdzPoleWg(Pole());
    if (!miejsce.Obiekt || !miejsce.Obiekt->GetMaWartosc(miejsce.NrPola)) return {};
    return miejsce;
}

void TfraFiltrKomponent::SetNazwaFiltra(const QString& nazwa) {
    FNazwaFiltra = nazwa;
    auto* opcje = dynamic_cast<TOpcjeFiltraNrPolEtyk*>(&DajOpcjeFiltra());
    // A label that was set earlier stays; options without a label fail the cast and are passed
    // over.
    if (opcje && opcje->Etykieta().isEmpty()) opcje->SetEtykieta(nazwa);
}

void TfraFiltrKomponent::SprawdzIndeksPola() {
    const auto* opcje = dynamic_cast<TOpcjeFiltraNrPola*>(&DajOpcjeFiltra());
    // Either a number or a path will do, and a frame that is not packed needs neither.
    if (opcje && !opcje->NiePakuj && opcje->NrPolaObiektu == BrakPolaFiltra && opcje->SciezkaPolaObiektu.isEmpty())
        ZglosBlad(u"Nie zainicjowano indeksu pola filtra "_s + objectName());
}

void TfraFiltrKomponent::mouseDoubleClickEvent(QMouseEvent* e) {
    if (isEnabled() && e->button() == Qt::LeftButton) UstawDomyslne();
}
