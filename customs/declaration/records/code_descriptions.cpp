#include "customs/declaration/records/code_descriptions.h"
#include "base/core/text_cuts.h"
#include "base/model/lists/list_base.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

std::optional<QString> DajOpisZeSlownika(ISlowniki& slowniki, int slownik, QString kod, TDateTime data, int kontekst) {
    QString opis;
    if (kod.isEmpty() || !slowniki.DajOpisWgKodu(slownik, kod, opis, true, data, kontekst)) return {};
    return opis;
}

bool UzupelnijOpisyZeSlownika(
    TListaBazowa& lista, int slownik, int poleKodu, int poleKontekstu, int poleOpisu, TDateTime data) {
    TRef<ISlowniki> slowniki;
    bool wpisano = false;
    for (TObiektBazowy& element : lista) {
        auto& obiekt = JakoLubBlad<TObiekt>(element);
        if (!BrakOpisuKodu(obiekt.GetTekstowo(poleOpisu))) continue;
        if (!DajInterfejsObiektuGdyBrak(slowniki, Jako<IInterface>(&obiekt))) break;

        const QString kod = obiekt.GetTekstowo(poleKodu);
        const int kontekst = poleKontekstu < 0 ? 0 : obiekt.GetVariantowo(poleKontekstu).JakoInteger();
        std::optional<QString> opis = DajOpisZeSlownika(*slowniki, slownik, kod, data, kontekst);
        if (!opis) {
            opis = DajOpisZeSlownika(*slowniki, slownik, kod, {}, kontekst);
            if (!opis) continue;
            opis->prepend(u"(?) ");
        }
        obiekt.SetTekstowoWide(poleOpisu, PrzytnijTekst(*opis));
        wpisano = true;
    }
    return wpisano;
}

bool WczytajBrakujaceOpisyDla(TListaBazowa& lista, int slownik, int poleKodu, int poleOpisu, const TObiektBazowy* sad) {
    return !lista.ListaPusta()
        && UzupelnijOpisyZeSlownika(
            lista, slownik, poleKodu, -1, poleOpisu, DajDateSADuRodzica(sad ? *sad : lista, true));
}
