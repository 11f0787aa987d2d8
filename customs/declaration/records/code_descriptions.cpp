/*
 * Fills in texts that list elements lack, using the dictionary services of the host. For
 * descriptions, WczytajBrakujaceOpisyDla settles the date, UzupelnijOpisyZeSlownika walks the
 * list, and DajOpisZeSlownika asks for one code. Names of countries take a separate path through
 * INazwyKrajow.
 */
#include "customs/declaration/records/code_descriptions.h"
#include "base/core/text_cuts.h"
#include "base/model/lists/list_base.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

std::optional<QString> DajOpisZeSlownika(ISlowniki& slowniki, int slownik, QString kod, TDateTime data, int kontekst) {
    QString opis;
    // An empty code is never looked up. A known code with an empty description still gives a
    // value, unlike an unknown one.
    if (kod.isEmpty() || !slowniki.DajOpisWgKodu(slownik, kod, opis, true, data, kontekst)) return {};
    return opis;
}

bool UzupelnijOpisyZeSlownika(TListaBazowa& lista, int slownik, int poleKodu, int poleKontekstu, int poleOpisu,
    TDateTime data, int kontekstListy) {
    TRef<ISlowniki> slowniki;
    bool wpisano = false;
    for (TObiektBazowy& element : lista) {
        auto& obiekt = JakoLubBlad<TObiekt>(element);
        if (!BrakOpisuKodu(obiekt.GetTekstowo(poleOpisu))) continue;
        // Reached only by an element that lacks its description, so a complete list needs no
        // dictionaries. If they cannot be had, the loop ends and the answer covers what was
        // written so far.
        if (!DajInterfejsObiektuGdyBrak(slowniki, Jako<IInterface>(&obiekt))) break;

        const QString kod = obiekt.GetTekstowo(poleKodu);
        const int kontekst = poleKontekstu < 0 ? kontekstListy : obiekt.GetVariantowo(poleKontekstu).JakoInteger();
        std::optional<QString> opis = DajOpisZeSlownika(*slowniki, slownik, kod, data, kontekst);
        if (!opis) {
            // The second lookup has no date, and its result is marked as doubtful. A code unknown
            // here too leaves the element unchanged.
            opis = DajOpisZeSlownika(*slowniki, slownik, kod, {}, kontekst);
            if (!opis) continue;
            opis->prepend(u"(?) ");
        }
        obiekt.SetTekstowoWide(poleOpisu, PrzytnijTekst(*opis));
        wpisano = true;
    }
    return wpisano;
}

bool WczytajBrakujaceOpisyDla(
    TListaBazowa& lista, int slownik, int poleKodu, int poleOpisu, const TObiektBazowy* sad, int kontekst) {
    // The empty list is tested first, so no date is sought for it.
    return !lista.ListaPusta()
        && UzupelnijOpisyZeSlownika(
            lista, slownik, poleKodu, -1, poleOpisu, DajDateSADuRodzica(sad ? *sad : lista, true), kontekst);
}

void WczytajBrakujaceNazwyKrajow(TListaBazowa& lista, int poleKodu, int poleNazwy, const TObiektBazowy* sad) {
    const auto kraje = TQVDostep::Daj<INazwyKrajow>();
    if (!kraje) return;
    const TDateTime data = DajDateSADuRodzica(sad ? *sad : lista, true);
    for (TObiektBazowy& element : lista) {
        auto& kraj = JakoLubBlad<TObiekt>(element);
        QString nazwa;
        if (!kraj.GetMaWartosc(poleNazwy) && kraje->DajNazweKraju(kraj.GetTekstowo(poleKodu), nazwa, data))
            kraj.SetTekstowo(poleNazwy, nazwa);
    }
}
