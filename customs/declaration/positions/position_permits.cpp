// Invoices and permits in box 44, with the quantities of the position's goods.
#include "base/text/line_operations.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_reading.h"
#include "services/interfaces/goods_services.h"
#include <set>

namespace {

using TDokument = TSADDokumPola44;

class TDokumentyZIlosciami {
public:
    TDokumentyZIlosciami(TSADPozycjaSADu& pozycja, const TSADUE* sad, IUslugiJednostekZwyczajowych* uslugi)
        : FTowary(TowaryWPozycji(pozycja)), FDokumenty(pozycja.P44DodInfo().DokumWymag()), FSAD(LubPusty(sad)),
          FUslugi(uslugi) {}

    // Answers whether box 44 names a permit with one of these codes.
    bool WpiszDoPozwolenia(const TStringList& kody) {
        for (const QString& kod : kody) {
            TDokument* pozwolenie = PierwszyTaki(FDokumenty, [&](const TDokument& d) { return d.KodDokum() == kod; });
            if (!pozwolenie) continue;
            const bool wgFaktur = pozwolenie->WgFaktur();
            bool pierwszy = true;
            TDokument roboczy;
            TSADListaDokumPola44::KopiujSortowanePola(*pozwolenie, roboczy);
            for (const TSADTowarFakt& towar : FTowary) {
                if (!towar.PrzepiszIloscDoDokWymag(roboczy, TSADUE::DajPrecyzjeIlosciDokWym(), FUslugi, kod)) continue;
                if (std::exchange(pierwszy, false)) ZacznijSumowanie(*pozwolenie);
                FDokumenty.DolaczDokum(roboczy, wgFaktur);
            }
            return true;
        }
        return false;
    }

    bool DodajFakture(const TSADFaktura& faktura, const TStringList* kodyFakt, const TSADTowarFakt* towar,
        bool wgFaktur, const TStringList* pominKody) {
        const QString kod = faktura.KodDokWym().isEmpty() ? FSAD.DefKodFakturySADu() : faktura.KodDokWym();
        if (faktura.NrFaktury().isEmpty() || JestNaLiscie(kod, pominKody)) return false;
        TDokument dokument;
        dokument.SetKodDokum(kod);
        dokument.SetNrDokum(faktura.NrFaktury());
        if (faktura.GetMaWartosc(TSADFaktura::nrDataWystawienia)) dokument.SetDataDokum(faktura.DataWystawienia());
        if (faktura.UwagiDoPola44())
            dokument.SetUwagiDokum(PolaczTekstyListy(LubPusty(faktura.UwagiLubNic()).Wartosc, u" "));

        if (towar && (!kodyFakt || JestNaLiscie(kod, kodyFakt))) {
            if (WpiszIlosc(*towar, dokument, {})) {
                ZastapDokument(dokument, wgFaktur);
                return true;
            }
            if (FDokumenty.JestDokument(kod, faktura.NrFaktury())) return false;
        }
        FDokumenty.DolaczDokum(dokument, wgFaktur);
        return false;
    }

    // Each good gives its quantity to its invoice, or else to an invoice among its own documents.
    bool WpiszDoFakturTowarow(const TStringList& kody, const TStringList* pominKody) {
        bool wpisano = false;
        for (const TSADTowarFakt& towar : FTowary)
            wpisano |= DodajFakture(LubPusty(towar.FakturaTow()), &kody, &towar, true, pominKody)
                || WpiszDoDokumentuTowaru(towar, kody);
        return wpisano;
    }

    void WpiszDoJedynejFaktury(const TStringList& kody) {
        const TDokument* jedyna = JedynyOKtorymsKodzie(FDokumenty, kody);
        if (!jedyna) return;
        const auto wyjeta = FDokumenty.WyjmijObiekt(FDokumenty.ZnajdzObiekt(*jedyna));
        TDokument roboczy;
        TSADListaDokumPola44::KopiujSortowanePola(*jedyna, roboczy);
        bool wpisano = false;
        for (const TSADTowarFakt& towar : FTowary) {
            if (!WpiszIlosc(towar, roboczy, jedyna->KodDokum())) continue;
            FDokumenty.DolaczDokum(roboczy, false);
            wpisano = true;
        }
        // One that has come from invoices stays so: otherwise it would outlive its invoice as an entry made by hand.
        if (!wpisano) FDokumenty.DolaczDokum(*jedyna, jedyna->WgFaktur());
    }

private:
    static const TDokument* JedynyOKtorymsKodzie(const TSADListaDokumPola44& dokumenty, const TStringList& kody) {
        for (const QString& kod : kody)
            if (const TDokument* jedyny = JedynyDokumentOKodzie(dokumenty, kod)) return jedyny;
        return nullptr;
    }

    // What an earlier refresh has summed must not count twice. A permit without a unit gives way to one that has it.
    void ZacznijSumowanie(const TDokument& pozwolenie) {
        for (TDokument& dokument : FDokumenty)
            if (dokument.KodDokum() == pozwolenie.KodDokum() && dokument.NrDokum() == pozwolenie.NrDokum())
                dokument.SetMaWartosc(TDokument::nrIloscDokum, false);
        if (JestPusty(pozwolenie.JmDokum())) FDokumenty.UsunTenObiekt(pozwolenie);
    }

    // Here a quantity in an unknown unit counts too.
    bool WpiszIlosc(const TSADTowarFakt& towar, TDokument& dokument, const QString& wezZKodu) const {
        return towar.PrzepiszIloscDoDokWymag(dokument, TSADUE::DajPrecyzjeIlosciDokWym(), FUslugi, wezZKodu)
            || dokument.GetMaWartosc(TDokument::nrIloscDokum);
    }

    bool WpiszDoDokumentuTowaru(const TSADTowarFakt& towar, const TStringList& kody) {
        const TDokument* wlasny = JedynyOKtorymsKodzie(LubPusty(towar.DokumTowLubNic()), kody);
        if (!wlasny) return false;
        TDokument kopia;
        TSADListaDokumPola44::KopiujSortowanePola(*wlasny, kopia);
        if (!WpiszIlosc(towar, kopia, wlasny->KodDokum())) return false;
        ZastapDokument(kopia, true);
        return true;
    }

    // The first good of an invoice replaces what has stood there, and the others add to it.
    void ZastapDokument(const TDokument& dokument, bool wgFaktur) {
        if (FZastapione.emplace(dokument.KodDokum(), dokument.NrDokum()).second)
            FDokumenty.UsunDokum(dokument.KodDokum(), dokument.NrDokum());
        FDokumenty.DolaczDokum(dokument, wgFaktur);
    }

    const TSADListaRefTowFakt& FTowary;
    TSADListaDokumPola44& FDokumenty;
    const TSADUE& FSAD;
    IUslugiJednostekZwyczajowych* FUslugi;
    std::set<std::pair<QString, QString>> FZastapione;
};

}  // namespace

void TOdswiezaniePozycji::WyznaczIlosciWgPozw(
    const TStringList& kodyDokum, const TStringList& kodyFakt, const TStringList* pominKody) {
    const TRef<IUslugiJednostekZwyczajowych> uslugi = TSADUE::DajUslugiJednZwycz();
    TDokumentyZIlosciami dokumenty(pozycja(), pozycja().DajSAD(), uslugi.Wsk());
    if (dokumenty.WpiszDoPozwolenia(kodyDokum))
        DodajFakturyTowarowDoPola44(pominKody);
    else if (!dokumenty.WpiszDoFakturTowarow(kodyFakt, pominKody))
        dokumenty.WpiszDoJedynejFaktury(kodyFakt);
}

bool TOdswiezaniePozycji::DodajFaktureDoPola44(const TSADFaktura& faktura, const TSADUE* sad,
    const TStringList* kodyFakt, IUslugiJednostekZwyczajowych* uslugi, const TSADTowarFakt* towar, bool wgFaktur,
    const TStringList* pominKody) {
    return TDokumentyZIlosciami(pozycja(), sad, uslugi).DodajFakture(faktura, kodyFakt, towar, wgFaktur, pominKody);
}

void TOdswiezaniePozycji::DodajFakturyTowarowDoPola44(const TStringList* pominKody) {
    const TSADFaktura* poprzednia = nullptr;
    for (const TSADTowarFakt& towar : TowaryWPozycji(pozycja())) {
        const TSADFaktura* faktura = towar.FakturaTow();
        if (faktura && faktura != poprzednia)
            DodajFaktureDoPola44(*faktura, pozycja().DajSAD(), nullptr, nullptr, nullptr, true, pominKody);
        poprzednia = faktura;
    }
}
