/*
 * Puts the two-list chooser frame into a modal window and gives the lists back only after
 * confirmation. WybierzKolumny unpacks both lists into the frame, runs the window and packs them
 * again after mrOk. The OK button does not close the window by itself but goes through Zatwierdz,
 * which may refuse.
 */
#include "gui/grid/column_chooser.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"

TOknoWybierzKol::TOknoWybierzKol(const QString& naglowek, bool wytlusc, bool cosMusiByc)
    : TQVForm(u"OknoWybierzKol"_s, u" "_s), fraWybElem(new TRamkaWybierzElem(u"fraWybElem"_s)),
      FCosMusiByc(cosMusiByc) {
    auto* labInfo = Nowa<TQVLabel>(u"labInfo"_s, u"wytłuszczeniem zaznaczono obecne kolumny grupujące"_s);
    auto* butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s);
    TQVButton* butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel);
    setLayout(Kolumna({fraWybElem, Wiersz({labInfo, {}, butOk, butAnuluj})}));
    DodajNaglowek(naglowek.isEmpty() ? u"Wybierz kolumny"_s : naglowek);
    setMinimumSize(minimumSizeHint().expandedTo({430, 325}));
    Position = poScreenCenter;
    fraWybElem->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    fraWybElem->SetWytlusc(wytlusc);
    fraWybElem->fraWybrane->lbxLista->setFocus();
    labInfo->setWordWrap(true);
    // The label explains the bold type, so it is hidden when nothing is set in bold.
    labInfo->setVisible(wytlusc);
    butOk->UstawSasiada(sasPrawo, butAnuluj);
    connect(butOk, &QPushButton::clicked, this, [this] { Zatwierdz(); });
}

void TOknoWybierzKol::Zatwierdz() {
    if (!FCosMusiByc || fraWybElem->fraWybrane->ListaElem().Count() > 0) return done(mrOk);
    // No done() here, so the window stays open for another try.
    PokazKomunikatOK(u"Musisz wybrać przynajmniej jedną kolumnę."_s, mtInformation);
}

bool WybierzKolumny(
    TStringList& wybrane, TStringList& dostepne, const QString& naglowek, bool wytlusc, bool cosMusiByc) {
    // Widgets cannot be created without an application object, so this comes first.
    if (!ZapewnijAplikacje()) return false;
    TOknoWybierzKol okno(naglowek, wytlusc, cosMusiByc);
    okno.fraWybElem->RozpakujDane(wybrane, dostepne);
    // Only the available list is sorted; the chosen one keeps the order that the user sets.
    okno.fraWybElem->SetDostepneSorted(true);
    if (okno.ShowModal() != mrOk) return false;
    okno.fraWybElem->SpakujDane(wybrane, dostepne);
    return true;
}
