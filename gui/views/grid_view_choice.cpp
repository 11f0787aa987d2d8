// The view with a grid: its current object, the chosen rows, and searching among them.
#include "base/core/user_port.h"
#include "base/records/view_data.h"
#include "gui/forms/messages/message_window.h"
#include "gui/kit/owners.h"
#include "gui/views/grid_view.h"
#include "gui/views/queries/query_editor.h"
#include "gui/views/row_choice.h"
#include "persistence/mapping/mapper.h"

constexpr QStringView TytulWyszukiwania = u"Wyszukiwanie danych";

TEdytorZapytan& EdytorZapytanWidoku() {
    // Made at the first call, so it does not depend on the order in which static objects start.
    // The reference lets a caller put another editor in its place.
    static TEdytorZapytan edytor = &PokazEdytorZapytanObiektowych;
    return edytor;
}

bool TfraWidokBazowa::CzySaDane() const {
    const TListaBazowa* wiersze = lgrDokumenty->DispLista();
    return Zainicjowana() && wiersze && !wiersze->ListaPusta();
}

bool TfraWidokBazowa::JestAktObiekt() const { return Zainicjowana() && lgrDokumenty->JestBiezObiekt(); }

TObiekt* TfraWidokBazowa::DajAktObiekt() const { return lgrDokumenty->DajBiezacyObiekt<TObiekt>(); }

int TfraWidokBazowa::DajIdZObiektu(const TObiektBazowy* obiekt) const {
    // JestAktObiekt also asks whether the view is initialised, so a call without an argument gets
    // as far as Uslugi() only then, and otherwise answers BrakIdWidoku. An object passed in skips
    // that check, and the caller must see to it.
    if (!obiekt && JestAktObiekt()) obiekt = DajAktObiekt();
    return obiekt ? Uslugi().DajMetaDok().DajIdObiektu(obiekt) : BrakIdWidoku;
}

TPoleIntList& TfraWidokBazowa::DajIdZaznObiektow(bool tylkoZaznaczone, bool kolejnoscWgGrida) {
    TPoleIntList& listaID = TfraWidokBazowaBezGrida::DajIdZaznObiektow(tylkoZaznaczone, kolejnoscWgGrida);
    DajIdZaznObiektow(listaID, tylkoZaznaczone, kolejnoscWgGrida);
    return listaID;
}

void TfraWidokBazowa::DajIdZaznObiektow(TPoleIntList& listaID, bool tylkoZaznaczone, bool kolejnoscWgGrida) {
    DodajZaznaczoneDoListyID(*this, listaID, tylkoZaznaczone, kolejnoscWgGrida);
}

bool TfraWidokBazowa::DajListeIDZWyborem(TPoleIntList& listaDBId, const QString& opisNaPotrzeby,
    bool pokazOpcjeWyboruWszystkichWBazie, bool pokazOpcjeWyboruWszystkieWidoczne, bool pokazOknoWyboruGdyJednaOpcja) {
    // The three flags go on in the reverse of the order in which they came. All are bool, so the
    // compiler would not notice a mix-up.
    return DajListeIDZWyboremWidoku(*this, listaDBId, opisNaPotrzeby, pokazOknoWyboruGdyJednaOpcja,
        pokazOpcjeWyboruWszystkieWidoczne, pokazOpcjeWyboruWszystkichWBazie);
}

void TfraWidokBazowa::ZaznaczWgListyID(const TPoleIntList& listaID, bool czyscZaznaczenie) {
    ZaznaczWgListyIDWidoku(*this, listaID, czyscZaznaczenie);
}

void TfraWidokBazowa::WczytajWybraneDokum(TListaObiektow& listaDokum, const TFunWczytaj& funcWczyt) {
    // Emptied before the early return, so the caller is never left with rows from an earlier call.
    listaDokum.ZerujDane();
    if (!JestAktObiekt()) return;
    const auto filtr = Uslugi().NoweDaneFiltra();
    // With false, the current row stands in when none is selected.
    DajIdZaznObiektow(filtr->ListaID(), false, false);
    if (filtr->ListaID().Rozmiar() > 0)
        UchwytUslugOdczytu()->Wczytaj(&listaDokum, filtr.get(), {.FuncWczyt = funcWczyt});
    // Comes after the read, so a read that throws leaves the selection as it was.
    lgrDokumenty->AnulujWszystkie();
}

// The current row stays where it is.
void TfraWidokBazowa::DodajZaznaczoneWgPol(TListaObiektow& obiekty, TStale ktorePola) {
    const auto dodaj = [&](const TObiektBazowy& wiersz) {
        // The new element receives the named fields alone; the others keep their initial values.
        JakoLubBlad<TObiekt>(obiekty.DodajObiekt()).KopiujDanePol(JakoLubBlad<TObiekt>(wiersz), ktorePola);
    };
    // Selected rows take precedence, and the current one counts only when there are none.
    if (lgrDokumenty->SaZaznaczone()) {
        for (const TObiektBazowy& wiersz : lgrDokumenty->SelectedRows())
            dodaj(wiersz);
    } else if (const TObiekt* biezacy = DajAktObiekt()) {
        dodaj(*biezacy);
    }
}

void TfraWidokBazowa::WybierzBiezacy() {
    if (!TrybWyboru()) return;
    if (!JestAktObiekt()) {
        PokazKomunikatOK(u"Nie wybrano żadnego wiersza."_s, mtInformation);
    } else if (auto* forma = qobject_cast<QDialog*>(FormaKontrolki(*this))) {
        // Ends the dialog with mrOk, by which its caller learns that a row was chosen. In a window
        // that is not a dialog nothing happens.
        forma->done(mrOk);
    }
}

// False: the user has given up.
bool TfraWidokBazowa::WybierzDoSzukania(TPoleIntList& listaID) {
    const QString pytanie = u"Operacja wyszukania danych może być czasochłonna.\rCzy chcesz kontynuować?"_s;
    if (PokazKomunikatTyp(pytanie, mtConfirmation, {mbYes, mbNo}) != mrYes) return false;
    const int zakres = KomunikatPytanie({
        .Naglowek = TytulWyszukiwania.toString(),
        .Komunikat = u"Czy chcesz wyszukać tylko wśród zaznaczonych wierszy, czy wśród wszystkich widocznych?"_s,
        .Przyciski = {mbYes, mbNo, mbCancel},
        .Napisy = {u"Wśród zaznaczonych"_s, u"Wśród wszystkich widocznych"_s, u"Anuluj wyszukiwanie"_s},
        .Domyslny = mbYes,
    });
    // The buttons carry their own captions: Yes stands for the selected rows, No for all the
    // visible ones. The answer can be true with an empty list, for example on the row of a group,
    // so the caller must check the list.
    if (zakres == mrYes) DajIdZaznObiektow(listaID, false, false);
    if (zakres == mrNo) DodajWidoczneDoListyID(*this, listaID);
    return zakres == mrYes || zakres == mrNo;
}

void TfraWidokBazowa::aSzukajQVOFExecute() {
    // Checked here too, because a direct call does not pass through the enabled state of the
    // action.
    if (!CzySaDane()) {
        PokazKomunikatOK(
            u"Na liście nie są widoczne żadne dane.\rOperacja wyszukania danych nie może zostać wykonana."_s,
            mtInformation);
        return;
    }
    const auto filtr = Uslugi().NoweDaneFiltra();
    if (!WybierzDoSzukania(filtr->ListaID())) return;

    // The search works on a list of its own. The filter does not ask for headers alone, so the
    // objects come with their details and the rows of the grid stay untouched.
    const auto lista = Przejmij<TListaObiektow>(DajKlaseListy()->Utworz());
    if (filtr->ListaID().Rozmiar() > 0) {  // a filter without identifiers would read the whole table
        const TPostep postep(u"Trwa odczyt danych, proszę czekać..."_s);
        Uslugi().Wczytaj(lista.get(), filtr.get());
    }
    if (lista->ListaPusta()) {
        PokazKomunikatOK(u"Nie wczytano danych."_s, mtInformation);
    } else if (EdytorZapytanWidoku()) {
        // The list ends with this method, so the editor must be done with it when it returns. It
        // gets the view as well, to select the rows it has found.
        EdytorZapytanWidoku()(*lista, TytulWyszukiwania.toString(), this);
    }
}
