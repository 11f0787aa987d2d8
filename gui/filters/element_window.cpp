/*
 * A modal window passes the available and the chosen elements to a selection frame and takes them
 * back after OK. While an obligatory element is still among the available ones, OK only shows a
 * message that names it, and the window stays open.
 */
#include "gui/filters/element_window.h"
#include "base/text/literal_text.h"
#include "gui/forms/caption_bar.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"

TOknoWyboruElem::TOknoWyboruElem()
    : TQVForm(u"OknoWyboruElem"_s, u"Wybór elementów"_s), fraWybElem(new TRamkaWybierzElem(u"fraWybElem"_s)) {
    auto* butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s);
    TQVButton* butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel);
    setLayout(Kolumna({fraWybElem, Wiersz({{}, butOk, butAnuluj})}));
    DodajNaglowek(windowTitle());
    setMinimumSize(minimumSizeHint().expandedTo({394, 314}));
    Position = poScreenCenter;
    fraWybElem->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    fraWybElem->fraWybrane->lbxLista->setFocus();
    butOk->UstawSasiada(sasPrawo, butAnuluj);
    connect(butOk, &QPushButton::clicked, this, [this] { butOkClick(); });
}

bool TOknoWyboruElem::PokazOkno(TStringList& listaDost, TStringList& listaWybranych, const QString& naglowekOkna,
    const TStringList* listaObowiazkowa) {
    // Only the pointer is kept, for butOkClick to read, so the list must live until ShowModal
    // returns.
    FListaObowiaz = listaObowiazkowa;
    if (!naglowekOkna.isEmpty()) DajNaglowek()->SetCaption(naglowekOkna);
    fraWybElem->RozpakujDane(listaWybranych, listaDost);
    if (ShowModal() != mrOk) return false;
    fraWybElem->SpakujDane(listaWybranych, listaDost);
    return true;
}

void TOknoWyboruElem::butOkClick() {
    // Packed into local lists, so a refused OK leaves the caller's lists untouched.
    TStringList wybrane, dostepne;
    fraWybElem->SpakujDane(wybrane, dostepne);
    QStringList brakujace;
    for (int nr = 0; FListaObowiaz && nr < FListaObowiaz->Count(); ++nr) {
        // The test looks for what is still available, not for what is missing from the chosen. An
        // obligatory element that is in neither list does not block OK.
        if (dostepne.IndexOf((*FListaObowiaz)[nr]) >= 0) brakujace += (*FListaObowiaz)[nr];
    }
    if (brakujace.isEmpty()) return done(mrOk);
    PokazKomunikatOK(
        u"Poniższe elementy muszą zostać wybrane:\r"_s + TekstDoslowny(brakujace.join(u'\r')), mtInformation);
}

bool WybierzElementy(TStringList& listaDost, TStringList& listaWybranych, const QString& naglowekOkna,
    const TStringList* listaObowiazkowa) {
    return ZapewnijAplikacje()
        && TOknoWyboruElem().PokazOkno(listaDost, listaWybranych, naglowekOkna, listaObowiazkowa);
}
