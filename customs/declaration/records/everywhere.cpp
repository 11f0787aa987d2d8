/*
 * Carries edits of shared entries into the list of one position: it finds the copies, updates or
 * removes them, adopts or appends new ones, and releases them from their flag. TworzRodzaje
 * describes how the kinds of entry differ, and RodzajWpisow picks the row that fits a list.
 * ZapiszZmianyWszedzie joins list and row in a TScalanieWpisow, then runs the removals, the
 * additions, the sort and the release of flags, in that order. Finding a copy rests on the
 * identifier, so NadajIDWszedzie and UsunZbedneIDWszedzie keep it in step with the flag.
 */
#include "customs/declaration/records/everywhere.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"

namespace {

// How a flag is taken off. The stored forms tell false from no value.
enum TZdjecieFlagi { zfZostaje, zfFalse, zfFalseGdyTrue, zfBezWartosci };

// A list that has no copy of an entry yet may adopt an own entry with the same key, in place of getting a second one.
enum TKogoPrzejac {
    // The values are bits that each add a condition. Zero adds none, so an entry with an equal key
    // is adopted even when it is flagged or comes from the invoices.
    kpKazdy = 0,
    kpBezFlagi = 1,
    kpReczny = 2,          // not one from the invoices
    kpRecznyPozaUzup = 4,  // the same, except in a supplementary declaration
};

// A row with neither Klucz nor Rowne adopts nothing: its entries are only updated or appended.
struct TRodzajWpisu {
    const TKlasa* Klasa = nullptr;
    int Flaga = -1;
    int ID = -1;
    // It may stay at -1 only if Przejmowane has neither kpReczny nor kpRecznyPozaUzup and both
    // WgFaktur rules below are zfZostaje; otherwise the field is read or written.
    int WgFaktur = -1;
    std::vector<TStala> Klucz = {};
    // In place of a key: the list's own rule. What is equal by it takes over the data, and counts as a change.
    bool (*Rowne)(const TListaObiektow& lista, const TObiekt& wpis, const TObiekt& wzor) = nullptr;
    int Przejmowane = kpBezFlagi;
    TRozmiarLiter RozmLiter = rlRozmLiterWazny;
    bool KopiaBezFlagiTez = false;  // the identifier alone makes an entry a copy
    TZdjecieFlagi ZdjecieFlagi = zfFalse;

    // What becomes of WgFaktur in a supplementary declaration.
    TZdjecieFlagi WgFakturPrzejetego = zfZostaje;
    // Used by ZdejmijFlage, where the rule above is used by Przejmij. Both apply in a
    // supplementary declaration alone.
    TZdjecieFlagi WgFakturPoZdjeciu = zfZostaje;

    // Uaktualnij leaves these out of the comparison as well as the copying, so a position's own
    // value is neither overwritten nor reported as a change.
    std::vector<TStala> PolaWlasne = {};  // each copy keeps its own values of them
    int Tekst = -1;                       // a marker, which comes without one, leaves the texts of its copies alone
    // After an entry was adopted or appended. Answers whether that counts as a change.
    bool (*PoDolaczeniu)(TObiekt& wpis, const TObiekt& wzor, bool sadUzup) = nullptr;
};

// The count belongs to PolaWlasne, so later updates leave it alone and this is the one moment when
// the pattern sets it. A pattern with count 5 and ZerujLiczbeOpak gives 0. The answer makes an
// adoption count as a change when the number differed.
bool PrzepiszLiczbeOpakowan(TObiekt& wpis, const TObiekt& wzor, bool) {
    auto& opakowanie = static_cast<TSADOpakowanie&>(wpis);
    const auto& dane = static_cast<const TSADOpakowanie&>(wzor);
    const int liczba = dane.ZerujLiczbeOpak() ? 0 : dane.LiczbaOpak();
    const bool inna = opakowanie.LiczbaOpak() != liczba;
    if (inna || dane.ZerujLiczbeOpak()) opakowanie.SetLiczbaOpak(liczba);
    return inna;
}

// The text matters only for codes that the list calls repeatable. For the others an equal code is
// enough, and the shared entry replaces the position's own text.
bool RowneInformacje(const TListaObiektow& lista, const TObiekt& wpis, const TObiekt& wzor) {
    const auto &info = static_cast<const TSADInfoDod&>(wpis), &dane = static_cast<const TSADInfoDod&>(wzor);
    return info.KodInfo() == dane.KodInfo()
        && (info.TekstInfo() == dane.TekstInfo()
            || !static_cast<const TSADListaInfoDod&>(lista).KodPowtarzalny(dane.KodInfo()));
}

// The same rule as for RowneInformacje, except that the pattern itself knows whether its code may
// repeat, so the list is not needed.
bool RowneInformacjeWPT(const TListaObiektow&, const TObiekt& wpis, const TObiekt& wzor) {
    const auto &info = static_cast<const TSADInfoDodWPT&>(wpis), &dane = static_cast<const TSADInfoDodWPT&>(wzor);
    return info.Kod() == dane.Kod() && (!dane.KodPowtarzalny() || info.TekstLubNrGwar() == dane.TekstLubNrGwar());
}

bool RowneZabezpieczenia(const TListaObiektow&, const TObiekt& wpis, const TObiekt& wzor) {
    return static_cast<const TZabezpieczeniePozycjaAIS&>(wpis).ZgodneZ(
        static_cast<const TZabezpieczeniePozycjaAIS&>(wzor));
}

// A refresh of the position would take a wagon of the invoices away.
bool OdlaczWagonOdFaktur(TObiekt& wpis, const TObiekt&, bool) {
    wpis.SetMaWartosc(TSADWagon::nrWgFaktur, false);
    return false;
}

// Przejmij writes only the identifier and the flag, so nrProcGosp has to be carried over here. The
// row keeps WgFakturPrzejetego at zfZostaje, which makes this the place where an adopted entry
// gets the pattern's nrJestWgFaktur.
bool PrzepiszCechyDokumPoprz(TObiekt& wpis, const TObiekt& wzor, bool sadUzup) {
    wpis.KopiujDanePol(wzor, {TSADDokumPoprz::nrProcGosp}, tkpGdyZrodloNiepuste);
    if (sadUzup) wpis.KopiujDanePol(wzor, {TSADDokumPoprz::nrJestWgFaktur});
    return false;
}

// RodzajWpisow takes the first row whose class fits, so a row for a derived class would have to
// stand before the row of its base. What a row leaves out follows the defaults in TRodzajWpisu.
std::vector<TRodzajWpisu> TworzRodzaje() {
    using TWagon = TSADWagon;
    using TOpak = TSADOpakowanie;
    using TKont = TSADKontener;
    using TDok = TSADDokumPola44;
    using TDokWPT = TSADDokWymagWPT;
    using TPoprz = TSADDokumPoprz;
    using TPoprzWPT = TSADDokumPoprzWPT;
    using TInfo = TSADInfoDod;
    using TInfoWPT = TSADInfoDodWPT;
    using TSzczeg = TSADSzczegWart;
    using TOdnies = TSADOdniesieniePodatkowe;
    using TSwiad = TWPR1SwiadRefun;
    using TZabezp = TZabezpieczeniePozycjaAIS;
    // Designated initializers must keep the order in which TRodzajWpisu declares its fields. As an
    // example of a row, a container is normally adopted only if it has neither the flag nor the
    // invoice mark; in a supplementary declaration a marked one qualifies too, and loses the mark.
    return {
        {.Klasa = &TWagon::KlasaStat(),
            .Flaga = TWagon::nrWszedzie,
            .ID = TWagon::nrIDWagonu,
            .Klucz = {TWagon::nrNumer},
            .Przejmowane = kpKazdy,
            .RozmLiter = rlRozmLiterNiewazny,
            .KopiaBezFlagiTez = true,
            .ZdjecieFlagi = zfBezWartosci,
            .PoDolaczeniu = OdlaczWagonOdFaktur},
        {.Klasa = &TOpak::KlasaStat(),
            .Flaga = TOpak::nrWszedzie,
            .ID = TOpak::nrIDOpak,
            .WgFaktur = TOpak::nrWgFaktur,
            .Klucz = {TOpak::nrRodzOpak, TOpak::nrZnakiOpak},
            .Przejmowane = kpBezFlagi | kpRecznyPozaUzup,
            .WgFakturPrzejetego = zfBezWartosci,
            .WgFakturPoZdjeciu = zfFalse,
            .PolaWlasne = {TOpak::nrLiczbaOpak},
            .PoDolaczeniu = PrzepiszLiczbeOpakowan},
        {.Klasa = &TKont::KlasaStat(),
            .Flaga = TKont::nrWszedzie,
            .ID = TKont::nrIDKont,
            .WgFaktur = TKont::nrWgFaktur,
            .Klucz = {TKont::nrNumer},
            .Przejmowane = kpBezFlagi | kpRecznyPozaUzup,
            .ZdjecieFlagi = zfBezWartosci,
            .WgFakturPrzejetego = zfBezWartosci,
            .WgFakturPoZdjeciu = zfBezWartosci},
        {.Klasa = &TDok::KlasaStat(),
            .Flaga = TDok::nrWszedzie,
            .ID = TDok::nrIDDokum,
            .WgFaktur = TDok::nrWgFaktur,
            .Klucz = {TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrDataDokum, TDok::nrUwagiDokum},
            .Przejmowane = kpBezFlagi | kpRecznyPozaUzup,
            .WgFakturPrzejetego = zfFalseGdyTrue,
            .WgFakturPoZdjeciu = zfFalseGdyTrue},
        {.Klasa = &TDokWPT::KlasaStat(),
            .Flaga = TDokWPT::nrWszedzie,
            .ID = TDokWPT::nrIDDokum,
            .WgFaktur = TDokWPT::nrWgFaktur,
            .Klucz = {TDokWPT::nrKod, TDokWPT::nrNr, TDokWPT::nrUwagi},
            .Przejmowane = kpReczny,
            .ZdjecieFlagi = zfBezWartosci},
        {.Klasa = &TPoprz::KlasaStat(),
            .Flaga = TPoprz::nrJestWszedzie,
            .ID = TPoprz::nrIDDokPoprz,
            .WgFaktur = TPoprz::nrJestWgFaktur,
            .Klucz = {TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer, TPoprz::nrNrVizovo},
            .Przejmowane = kpBezFlagi | kpRecznyPozaUzup,
            .ZdjecieFlagi = zfBezWartosci,
            .WgFakturPoZdjeciu = zfBezWartosci,
            .PoDolaczeniu = PrzepiszCechyDokumPoprz},
        {.Klasa = &TPoprzWPT::KlasaStat(),
            .Flaga = TPoprzWPT::nrJestWszedzieWPT,
            .ID = TPoprzWPT::nrIDDokPoprzWPT,
            .WgFaktur = TPoprzWPT::nrWgFakturWPT,
            .Klucz = {TPoprzWPT::nrKodDok, TPoprzWPT::nrNrDok},
            .Przejmowane = kpBezFlagi | kpReczny,
            .ZdjecieFlagi = zfBezWartosci},
        {.Klasa = &TInfo::KlasaStat(),
            .Flaga = TInfo::nrWszedzie,
            .ID = TInfo::nrIDInfo,
            .Rowne = RowneInformacje,
            .Tekst = TInfo::nrTekstInfo},
        {.Klasa = &TInfoWPT::KlasaStat(),
            .Flaga = TInfoWPT::nrWszedzieWPT,
            .ID = TInfoWPT::nrIDInfoWPT,
            .Rowne = RowneInformacjeWPT,
            .Tekst = TInfoWPT::nrTekst},
        {.Klasa = &TSzczeg::KlasaStat(),
            .Flaga = TSzczeg::nrWszedzie,
            .ID = TSzczeg::nrIDSzczeg,
            .Klucz = {TSzczeg::nrKod}},
        {.Klasa = &TOdnies::KlasaStat(),
            .Flaga = TOdnies::nrWszedzie,
            .ID = TOdnies::nrIDOdnies,
            .WgFaktur = TOdnies::nrWgFaktur,
            .Klucz = {TOdnies::nrNumerVAT, TOdnies::nrRola},
            .Przejmowane = kpReczny},
        {.Klasa = &TSwiad::KlasaStat(), .Flaga = TSwiad::nrWszedzie, .ID = TSwiad::nrIDDokum, .KopiaBezFlagiTez = true},
        {.Klasa = &TZabezp::KlasaStat(),
            .Flaga = TZabezp::nrWszedzie,
            .ID = TZabezp::nrIDDokum,
            .Rowne = RowneZabezpieczenia},
    };
}

// The table is built on the first call and lives until the program ends, so references to its rows
// may be kept.
const TRodzajWpisu& RodzajWpisow(const TListaObiektow& lista) {
    static const std::vector<TRodzajWpisu> rodzaje = TworzRodzaje();
    for (const TRodzajWpisu& rodzaj : rodzaje)
        if (lista.TypObiektowListy().DziedziczyPo(*rodzaj.Klasa)) return rodzaj;
    // There is no row to return at this point, so the function relies on ZglosBladFmt not coming
    // back.
    ZglosBladFmt(u"%s nie jest listą wpisów \"wszędzie\"", {lista.Klasa().Nazwa()});
}

bool JestFlaga(const TObiekt& wpis, int nrPola) { return wpis.Czytaj<TPoleBoolean>(nrPola); }

// zfFalseGdyTrue leaves a field without a value as it is, where zfFalse would store false in it.
// zfZostaje touches nothing, which is why it may come with a field number of -1.
void Zdejmij(TObiekt& wpis, int nrPola, TZdjecieFlagi jak) {
    if (jak == zfBezWartosci) wpis.SetMaWartosc(nrPola, false);
    if (jak == zfFalse || (jak == zfFalseGdyTrue && JestFlaga(wpis, nrPola))) wpis.Pisz<TPoleBoolean>(nrPola, false);
}

// Holds references to the list and to its row, so it must not outlive the list. The public steps
// answer whether they did something, and DlaKazdego gathers those answers.
class TScalanieWpisow {
public:
    explicit TScalanieWpisow(TListaObiektow& lista) : FLista(lista), FRodzaj(RodzajWpisow(lista)) {
        // A list that stands outside a declaration has no such parent and is treated as one of an
        // ordinary declaration.
        const auto* sad = lista.DajRodzica<TSADUE>();
        FSADUzup = sad && sad->Kontekst().RodzajSADu() == rsadUzupelniajacy;
    }

    // Answers whether the step has answered true for any entry.
    template<class TKrok> bool DlaKazdego(const TObiektBazowy* wpisy, TKrok krok) const {
        // The argument may be null, a list or a single entry. The list is tried first; null gives
        // false without calling the step.
        const auto* lista = Jako<TListaBazowa>(wpisy);
        if (!lista) return wpisy && krok(SprawdzonyWpis(*wpisy));
        bool zmieniono = false;
        // The steps do the actual work, so their answers are joined with |=, which still runs the
        // step for the entries after the first true.
        for (const TObiektBazowy& wpis : *lista)
            zmieniono |= krok(SprawdzonyWpis(wpis));
        return zmieniono;
    }

    // Removes one entry. An own entry that was adopted earlier is a copy by now and goes too; it
    // does not return to its former state.
    bool Usun(const TObiekt& wzor) {
        const TObiekt* kopia = Kopia(wzor);
        return kopia && FLista.UsunTenObiekt(*kopia);
    }

    // The search by identifier comes first, so repeating an addition updates the copy and never
    // makes a second one. Only when there is no copy is an own entry considered, and only when
    // none fits is the pattern appended.
    bool Dodaj(const TObiekt& wzor, bool pominGdyBrak) {
        if (TObiekt* kopia = Kopia(wzor)) return Uaktualnij(*kopia, wzor);
        if (pominGdyBrak) return false;
        TObiekt* przejety = DoPrzejecia(wzor);
        // Here the whole data is taken over, identifier and flag included, so Przejmij is not
        // needed. PoDolaczeniu is not reached this way, so a row with Rowne cannot count on it.
        if (przejety && FRodzaj.Rowne) return Uaktualnij(*przejety, wzor);
        if (przejety) Przejmij(*przejety, wzor);
        TObiekt& wpis = przejety ? *przejety : static_cast<TObiekt&>(FLista.DopiszObiekt(wzor));
        const bool zmieniony = FRodzaj.PoDolaczeniu && FRodzaj.PoDolaczeniu(wpis, wzor, FSADUzup);
        // Adopting sets only markers and does not count by itself, which also spares the list a
        // sort. Appending always counts.
        return zmieniony || !przejety;
    }

    bool ZdejmijFlage(const TObiekt& wzor) {
        TObiekt* kopia = Kopia(wzor);
        if (!kopia) return false;
        Zdejmij(*kopia, FRodzaj.Flaga, FRodzaj.ZdjecieFlagi);
        // Without the identifier a later edit no longer reaches the entry, which matters most
        // where KopiaBezFlagiTez lets the identifier alone decide.
        kopia->SetMaWartosc(FRodzaj.ID, false);
        if (FSADUzup) Zdejmij(*kopia, FRodzaj.WgFaktur, FRodzaj.WgFakturPoZdjeciu);
        return true;
    }

private:
    // The functions in the table cast the pattern with static_cast and no check of their own, so a
    // pattern of another class has to be stopped here.
    const TObiekt& SprawdzonyWpis(const TObiektBazowy& wpis) const {
        if (!wpis.Klasa().DziedziczyPo(*FRodzaj.Klasa))
            ZglosBladFmt(u"%s: obcy element %s", {FLista.Klasa().Nazwa(), wpis.Klasa().Nazwa()});
        return static_cast<const TObiekt&>(wpis);
    }

    // Searches from the end, so of several fitting entries the last one wins. The cast holds
    // because the row was chosen by the class of the list's elements.
    template<class TTest> TObiekt* Ostatni(TTest test) const {
        for (TObiektBazowy& wpis : FLista.OdKonca())
            if (test(static_cast<TObiekt&>(wpis))) return static_cast<TObiekt*>(&wpis);
        return nullptr;
    }

    // An entry without an identifier has no copies: it must not be taken for the others that have none.
    TObiekt* Kopia(const TObiekt& wzor) const {
        if (!wzor.GetMaWartosc(FRodzaj.ID)) return nullptr;
        const int id = wzor.Czytaj<TPoleInteger>(FRodzaj.ID);
        return Ostatni([&](const TObiekt& wpis) {
            return wpis.Czytaj<TPoleInteger>(FRodzaj.ID) == id
                && (FRodzaj.KopiaBezFlagiTez || JestFlaga(wpis, FRodzaj.Flaga));
        });
    }

    // A change of letter case is an edit too.
    bool Uaktualnij(TObiekt& kopia, const TObiekt& wzor) const {
        // The same fields must be skipped in comparing and in copying, or an update would report a
        // change that it does not make, or make one unreported. For example, a copy with 9
        // packages against a pattern with 6 stays at 9 and gives false.
        std::vector<TStala> pomijane = FRodzaj.PolaWlasne;
        if (FRodzaj.Tekst >= 0 && !wzor.GetMaWartosc(FRodzaj.Tekst)) pomijane.push_back(FRodzaj.Tekst);
        if (kopia.PorownajOproczPol(wzor, pomijane, rlRozmLiterWazny) == 0) return false;
        kopia.KopiujDaneOprocz(wzor, pomijane);
        return true;
    }

    // Answers with an own entry that the pattern may take over, or null, upon which Dodaj appends.
    TObiekt* DoPrzejecia(const TObiekt& wzor) const {
        if (FRodzaj.Klucz.empty() && !FRodzaj.Rowne) return nullptr;
        // The package row has kpBezFlagi | kpRecznyPozaUzup, that is 5. In a supplementary
        // declaration 5 & 2 is 0 and entries from the invoices qualify; elsewhere 5 & 6 is 4 and
        // they do not.
        const bool tylkoReczny = FRodzaj.Przejmowane & (FSADUzup ? kpReczny : kpReczny | kpRecznyPozaUzup);
        const auto pasuje = [&](const TObiekt& wpis) {
            if ((FRodzaj.Przejmowane & kpBezFlagi) && JestFlaga(wpis, FRodzaj.Flaga)) return false;
            if (tylkoReczny && JestFlaga(wpis, FRodzaj.WgFaktur)) return false;
            return FRodzaj.Rowne ? FRodzaj.Rowne(FLista, wpis, wzor)
                                 : wpis.PorownajWgPol(wzor, FRodzaj.Klucz, FRodzaj.RozmLiter) == 0;
        };
        // Documents may differ in their quantities alone: the one with the same data goes first.
        std::vector<TStala> znaczniki = {FRodzaj.Flaga, FRodzaj.ID};
        // The markers differ between a pattern and an own entry by their nature. Compared along
        // with the data, they would keep the two from ever being equal.
        if (FRodzaj.WgFaktur >= 0) znaczniki.emplace_back(FRodzaj.WgFaktur);
        // With quantities 5 and 10 in the list and 5 in the pattern, the key alone would pick the
        // 10, being last; the full comparison picks the 5.
        TObiekt* taki = Ostatni([&](const TObiekt& wpis) {
            return pasuje(wpis) && wpis.PorownajOproczPol(wzor, znaczniki, rlRozmLiterWazny) == 0;
        });
        return taki ? taki : Ostatni(pasuje);
    }

    // The identifier goes first, or the flag would draw a new one.
    void Przejmij(TObiekt& wpis, const TObiekt& wzor) const {
        // Nothing but markers is written, so the entry keeps its own data, such as a wagon number
        // in its own letter case.
        wpis.SetVariantowo(FRodzaj.ID, wzor.GetVariantowo(FRodzaj.ID));
        wpis.Pisz<TPoleBoolean>(FRodzaj.Flaga, true);
        if (FSADUzup) Zdejmij(wpis, FRodzaj.WgFaktur, FRodzaj.WgFakturPrzejetego);
    }

    TListaObiektow& FLista;
    const TRodzajWpisu& FRodzaj;
    bool FSADUzup = false;
};

}  // namespace

// PominGdyBrak is left out, since it only qualifies the additions and changes nothing by itself.
bool TZmianyWszedzie::SaZmiany() const { return JakakolwiekListaNiepusta(DoDodania, DoUsuniecia, DoZdjeciaFlag); }

bool ZapiszZmianyWszedzie(TListaObiektow& lista, const TZmianyWszedzie& zmiany, const std::function<void()>& posortuj) {
    TScalanieWpisow scalanie(lista);
    // Removals go first. Wagons adopt whatever has the same number, so an addition could otherwise
    // take over a copy due for removal and give it a new identifier, under which Usun would not
    // find it.
    const bool usunieto =
        scalanie.DlaKazdego(zmiany.DoUsuniecia, [&](const TObiekt& wzor) { return scalanie.Usun(wzor); });
    const bool dodano = scalanie.DlaKazdego(
        zmiany.DoDodania, [&](const TObiekt& wzor) { return scalanie.Dodaj(wzor, zmiany.PominGdyBrak); });
    // Removing entries cannot upset the order of the rest, so only additions call for a sort. An
    // empty std::function must not be called: it would throw.
    if (dodano && posortuj) posortuj();
    // Running last, this lets a pattern that is also in DoDodania first bring its copy up to date
    // and then release it.
    scalanie.DlaKazdego(zmiany.DoZdjeciaFlag, [&](const TObiekt& wzor) { return scalanie.ZdejmijFlage(wzor); });
    return dodano || usunieto;
}

// An identifier already present is kept. Setting the flag again, or right after an adoption has
// written the shared identifier, therefore does not part the entry from its copies.
void NadajIDWszedzie(TObiekt& wpis, int nrFlagi, int nrID) {
    if (JestFlaga(wpis, nrFlagi) && !wpis.GetMaWartosc(nrID)) wpis.Pisz<TPoleInteger>(nrID, DajNowyUnikalnyID());
}

// A leftover identifier would do harm where KopiaBezFlagiTez is set: the entry would still be
// taken for a copy.
void UsunZbedneIDWszedzie(TListaObiektow& lista) {
    const TRodzajWpisu& rodzaj = RodzajWpisow(lista);
    for (TObiektBazowy& wpis : lista)
        if (!JestFlaga(static_cast<TObiekt&>(wpis), rodzaj.Flaga)) wpis.SetMaWartosc(rodzaj.ID, false);
}
