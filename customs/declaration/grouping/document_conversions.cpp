#include "base/core/number_text.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/invoices/invoices.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"
#include <QHash>

using TTowar = TSADTowarFakt;

// ---- Import documents in box 40

// Hands them to the function and deletes them. Answers whether there were any.
template<class TFunkcja> static bool WyprowadzZZZIM(TPoz& pozycja, const TFunkcja& przejmij) {
    return WyprowadzWpisy(pozycja.P40DokumPoprz().DokumPoprz(), [&](const TSADDokumPoprz& dok) {
        if (dok.DokZZZIMlubMRN()) przejmij(dok);
        return dok.DokZZZIMlubMRN();
    });
}

// These answer whether the list has grown.
static bool DodajJakoZZZ(TSADListaDokWymagWPT& lista, const TSADDokumPoprz& dok) {
    const int bylo = lista.GetIleObiektow();
    lista.DajDokumWPT(u"ZZZ"_s, dok.Numer());
    return lista.GetIleObiektow() > bylo;
}

static bool DodajJakoZZZ(TSADListaDokPoprzWPT& lista, const TSADDokumPoprz& dok) {
    const int bylo = lista.GetIleObiektow();
    lista.DajDokument(u"ZZZ"_s, dok.Numer(), dok.DataDok());
    return lista.GetIleObiektow() > bylo;
}

// A position without goods keeps them.
template<class TDajListe> static void PrzeniesZZZIMDoTowarow(TSADUE& sad, const TDajListe& listaTowaru) {
    for (TPoz& pozycja : sad.Pozycje()) {
        if (TowaryWPozycji(pozycja).ListaPusta()) continue;
        WyprowadzZZZIM(pozycja, [&](const TSADDokumPoprz& dok) {
            for (TTowar& towar : TowaryWPozycji(pozycja)) {
                const bool usunieto = dok.JestWgFaktur() && towar.DokumPoprz().UsunDokumZZZlubMRN(dok);
                if (DodajJakoZZZ(listaTowaru(towar), dok) || usunieto) towar.SetBylyZmiany(true);
            }
        });
    }
    sad.FakturySADu().UsunDokumPoprzZZZIMlubMRN();
}

bool TBuforowanieSADu::SaDokumZZZIMlubMRNwPolu40() const {
    return PierwszyTaki(sad().Pozycje(), [](const TPoz& pozycja) {
        return PierwszyTaki(DokumPoprzPozycji(pozycja), std::mem_fn(&TSADDokumPoprz::DokZZZIMlubMRN));
    });
}

void TBuforowanieSADu::PrzeniesZZZIMzPola40do40() {
    for (TPoz& pozycja : sad().Pozycje()) {
        TSADPole40& pole40 = pozycja.P40DokumPoprz();
        if (WyprowadzZZZIM(pozycja, [&](const TSADDokumPoprz& dok) { DodajJakoZZZ(pole40.DokumPoprzWPT(), dok); }))
            pole40.GenerujTrescDoDruku();
    }
}

void TBuforowanieSADu::PrzeniesZZZIMzPola40do44() {
    for (TPoz& pozycja : sad().Pozycje()) {
        TSADPole44& pole44 = pozycja.P44DodInfo();
        bool dodano = false;
        const auto dodaj = [&](const TSADDokumPoprz& dok) { dodano |= DodajJakoZZZ(pole44.DokumWymagWPT(), dok); };
        if (WyprowadzZZZIM(pozycja, dodaj)) pozycja.P40DokumPoprz().GenerujTrescDoDruku();
        if (dodano) pole44.GenerujTrescDoDruku();
    }
}

void TBuforowanieSADu::UsunZZZIMlubMRNzPola40() {
    for (TPoz& pozycja : sad().Pozycje())
        pozycja.P40DokumPoprz().DokumPoprz().UsunWszystkieDokZZZIMlubMRN();
}

void TBuforowanieSADu::PrzeniesZZZIMzPola40doDokWymWPTTow() {
    PrzeniesZZZIMDoTowarow(
        sad(), [](TTowar & towar) -> auto& { return towar.DokumTowWPT(); });
}

void TBuforowanieSADu::PrzeniesZZZIMzPola40doDokPoprzWPTTow() {
    PrzeniesZZZIMDoTowarow(
        sad(), [](TTowar & towar) -> auto& { return towar.DokPoprzWPT(); });
}

// ---- Between the two lists of codes

namespace {

// Each conversion tells the lists of a good and of a position, the code in the other form, and how an entry is written
// there. The identifier is copied before the flag, which would draw a new one.
struct TWymaganeNaWPT {
    static constexpr int Slownik = 90;
    static auto Listy(TTowar& towar) { return std::pair(&towar.DokumTow(), TTowar::nrDokumTowWPT); }
    static auto Listy(TSADPole44& pole) { return std::pair(&pole.DokumWymag(), TSADPole44::nrDokumWymagWPT); }
    static TSADPole44& Pole(TPoz& pozycja) { return pozycja.P44DodInfo(); }
    static bool WgFaktur(const TSADDokumPola44& dok) { return dok.WgFaktur(); }

    static QString Kod(const TSADDokumPola44& dok) {
        if (!dok.KodDokum().startsWith(u'N')) return {};
        const QString reszta = dok.KodDokum().mid(1);
        const auto liczba = SameCyfry(reszta) ? TryStrToInt(reszta) : std::nullopt;
        return liczba ? QString::number(*liczba) : reszta;
    }
    static void Wpisz(TPole& lista, const QString& kod, const TSADDokumPola44& dok) {
        using TZ = TSADDokumPola44;
        using TDo = TSADDokWymagWPT;
        static_cast<TSADListaDokWymagWPT&>(lista)
            .DajDokumWPT(kod, dok.NrDokum())
            .PrzepiszDane(dok, {TZ::nrUwagiDokum, TZ::nrIDDokum, TZ::nrWszedzie},
                {TDo::nrUwagi, TDo::nrIDDokum, TDo::nrWszedzie});
    }
};

struct TPoprzednieNaWPT {
    static constexpr int Slownik = 35;
    static auto Listy(TTowar& towar) { return std::pair(&towar.DokumPoprz(), TTowar::nrDokPoprzWPT); }
    static auto Listy(TSADPole40& pole) { return std::pair(&pole.DokumPoprz(), TSADPole40::nrDokumPoprzWPT); }
    static TSADPole40& Pole(TPoz& pozycja) { return pozycja.P40DokumPoprz(); }
    static bool WgFaktur(const TSADDokumPoprz& dok) { return dok.JestWgFaktur(); }

    static QString Kod(const TSADDokumPoprz& dok) { return dok.Kod(); }
    static void Wpisz(TPole& lista, const QString& kod, const TSADDokumPoprz& dok) {
        using TZ = TSADDokumPoprz;
        using TDo = TSADDokumPoprzWPT;
        static_cast<TSADListaDokPoprzWPT&>(lista)
            .DajDokument(kod, dok.Numer(), dok.DataDok())
            .PrzepiszDane(dok, {TZ::nrIDDokPoprz, TZ::nrJestWszedzie}, {TDo::nrIDDokPoprzWPT, TDo::nrJestWszedzieWPT});
    }
};

struct TWPTNaWymagane {
    static constexpr int Slownik = 34;
    static auto Listy(TTowar& towar) { return std::pair(&towar.DokumTowWPT(), TTowar::nrDokumTow); }
    static auto Listy(TSADPole44& pole) { return std::pair(&pole.DokumWymagWPT(), TSADPole44::nrDokumWymag); }
    static TSADPole44& Pole(TPoz& pozycja) { return pozycja.P44DodInfo(); }
    static bool WgFaktur(const TSADDokWymagWPT& dok) { return dok.WgFaktur(); }

    static QString Kod(const TSADDokWymagWPT& dok) { return u'N' + dok.Kod().rightJustified(3, u'0'); }
    static void Wpisz(TPole& lista, const QString& kod, const TSADDokWymagWPT& dok) {
        using TZ = TSADDokWymagWPT;
        using TDo = TSADDokumPola44;
        auto& dokumenty = static_cast<TSADListaDokumPola44&>(lista);
        dokumenty.DajDokument(kod, dok.Nr())
            ->PrzepiszDane(dok, {TZ::nrUwagi, TZ::nrIDDokum, TZ::nrWszedzie},
                {TDo::nrUwagiDokum, TDo::nrIDDokum, TDo::nrWszedzie});
        dokumenty.PosortujDokumenty();  // by the remarks too
    }
};

template<class TKonwersja> bool Konwertuj(TSADUE& sad) {
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    if (!slowniki) return false;
    const TDateTime data = sad.Kontekst().DataDekl();
    QHash<QString, bool> znane;
    const auto jestKod = [&](const QString& kod) {
        if (!znane.contains(kod)) znane[kod] = !kod.isEmpty() && slowniki->JestKod(TKonwersja::Slownik, kod, data);
        return znane[kod];
    };
    const auto konwertuj = [&](auto& wlasciciel, bool wgFakturTez) {
        const auto listy = TKonwersja::Listy(wlasciciel);
        return WyprowadzWpisy(*listy.first, [&](const auto& dok) {
            const QString kod = TKonwersja::Kod(dok);
            if ((!wgFakturTez && TKonwersja::WgFaktur(dok)) || !jestKod(kod)) return false;
            TKonwersja::Wpisz(wlasciciel.GetPola(listy.second), kod, dok);
            return true;
        });
    };

    bool zmiana = false;
    if (!sad.Kontekst().GrupujRecznie()) {
        for (const TSADFaktura& faktura : sad.FakturySADu()) {
            for (TTowar& towar : faktura.Towary()) {
                if (!konwertuj(towar, true)) continue;
                towar.SetBylyZmiany(true);
                zmiana = true;
            }
        }
    }
    for (TPoz& pozycja : sad.Pozycje())
        zmiana |= konwertuj(TKonwersja::Pole(pozycja), false);
    return zmiana;
}

}  // namespace

bool TBuforowanieSADu::KonwertujDokWymDoWPT() { return Konwertuj<TWymaganeNaWPT>(sad()); }
bool TBuforowanieSADu::KonwertujDokPoprzDoWPT() { return Konwertuj<TPoprzednieNaWPT>(sad()); }
bool TBuforowanieSADu::KonwertujDokWPTDoWym() { return Konwertuj<TWPTNaWymagane>(sad()); }
