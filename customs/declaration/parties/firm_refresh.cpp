#include "customs/declaration/parties/firm_refresh.h"
#include "base/model/class_kernel.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "services/interfaces/customs_registers.h"
#include <map>

namespace {

// Asks the host's register once for each firm.
class TFirmyZKartoteki {
public:
    explicit TFirmyZKartoteki(IKartotekaFirm& kartoteka) : FKartoteka(kartoteka) {}

    // What a descendant adds to a firm stays.
    bool Odswiez(TFirma& firma) {
        const bool wgGUID = NiePustyTekst(firma.GUIDFirmy());
        if (!wgGUID && JestPusty(firma.Skrot())) return false;
        const auto [wpis, nowy] =
            wgGUID ? FWgGUID.try_emplace(firma.GUIDFirmy()) : FWgSkrotu.try_emplace(DuzeLitery(firma.Skrot()));
        if (nowy) {
            auto wczytana = std::make_unique<TFirma>();
            if (wgGUID ? FKartoteka.WczytajFirmeWgGUID(firma.GUIDFirmy(), *wczytana)
                       : FKartoteka.WczytajFirmeWgSkrotu(firma.Skrot(), *wczytana)) {
                wczytana->PrzytnijNazweFirmy();
                wpis->second = std::move(wczytana);
            }
        }
        if (wpis->second) firma.KopiujDaneKlas(*wpis->second, {&TFirma::KlasaStat()});
        return bool(wpis->second);
    }

    bool Odswiez(TSADPole2lub8& pole) {
        bool odswiezono = false;
        for (TFirma& firma : pole.Firmy())
            odswiezono |= Odswiez(firma);
        if (odswiezono) pole.GenerujTrescDoDruku();
        return odswiezono;
    }

private:
    IKartotekaFirm& FKartoteka;
    std::map<QString, std::unique_ptr<TFirma>> FWgGUID, FWgSkrotu;  // none: the register does not know it
};

const TDaneTRO& DaneTROZestawu(const TSADKontekst& kontekst, const TSADZestawSAD& zestaw) {
    if (kontekst.DoECS()) return LubPusty(LubPusty(zestaw.DaneECSLubNic()).DaneTROLubNic());
    if (kontekst.SADTypuTranzyt()) return LubPusty(LubPusty(zestaw.DaneNCTSLubNic()).DaneTROLubNic());
    return LubPusty(LubPusty(zestaw.DaneCelinyLubNic()).DaneTROLubNic());
}

QString SkrocDlaBazy(const QString& tekst, int maxDlugosc) {
    const QString urwany = u"(...)"_s;
    return tekst.size() <= maxDlugosc ? tekst : tekst.left(std::max<qsizetype>(maxDlugosc - urwany.size(), 0)) + urwany;
}

}  // namespace

bool TOdswiezanieFirm::OdswiezDaneFirm(bool tylkoWybrane, bool nadawcy, bool odbiorcy) {
    const TRef<IKartotekaFirm> kartoteka = JadroKlas().DajInterfejs<IKartotekaFirm>();
    if (!kartoteka) return false;
    TFirmyZKartoteki firmy(*kartoteka);
    bool odswiezono = false;
    if (!tylkoWybrane || nadawcy) odswiezono |= firmy.Odswiez(sad().P2Nadawca());
    if (!tylkoWybrane || odbiorcy) odswiezono |= firmy.Odswiez(sad().P8Odbiorca());
    if (!tylkoWybrane && !sad().Kontekst().GrupujRecznie())
        for (TSADFaktura& faktura : sad().FakturySADu())
            odswiezono |= firmy.Odswiez(faktura.Kontrahent());
    return odswiezono;
}

void TOdswiezanieFirm::OdswiezDaneTROSADu() {
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    TAutoDataGodzina& zgloszenie = sad().P1Kontekst().DaneTRO().Zgloszenie();
    TAutoDataGodzina& decyzja = sad().P1Kontekst().DaneTRO().DecyzjaUC();
    zgloszenie.ZerujDane();
    decyzja.ZerujDane();
    for (const TSADZestawSAD& zestaw : zestawy) {
        const TDaneTRO& dane = DaneTROZestawu(sad().Kontekst(), zestaw);
        const TAutoDataGodzina& zgloszono = LubPusty(dane.ZgloszenieLubNic());
        const TAutoDataGodzina& zdecydowano = LubPusty(dane.DecyzjaUCLubNic());
        // A set that has not been lodged is not the earliest one.
        if (zgloszono.GetMaWartosc(-1) && (!zgloszenie.GetMaWartosc(-1) || zgloszenie.PozniejNiz(zgloszono)))
            zgloszenie.KopiujDane(zgloszono);
        if (!decyzja.GetMaWartosc(-1) || zdecydowano.PozniejNiz(decyzja)) decyzja.KopiujDane(zdecydowano);
    }
}

QString TOdswiezanieFirm::NrAktDlaBazy(int maxDlugosc) {
    QString numery;
    for (TSADZestawSAD& zestaw : sad().ZestawySADu()) {
        numery = PolaczZSeparatorem(numery, zestaw.DajTrescPola7(), u", ");
        if (numery.size() > maxDlugosc) break;
    }
    return SkrocDlaBazy(numery, maxDlugosc);
}

QString TOdswiezanieFirm::NazwaZglaszDlaBazy(int maxDlugosc) const {
    if (sad().Kontekst().SADTypuTranzyt()) {
        const TFirma& zobowiazany = LubPusty(LubPusty(sad().P50GlownyZobowLubNic()).GlZobowLubNic());
        return SkrocDlaBazy(PrzytnijTekst(zobowiazany.Nazwa() + u' ' + zobowiazany.Opis1()), maxDlugosc);
    }
    const TSADZglaszPrzedst& zglaszajacy = LubPusty(sad().P14ZglaszPrzedstLubNic());
    const QString rodzaj = zglaszajacy.RodzajZglasz();
    return SkrocDlaBazy(rodzaj.size() < 2 ? zglaszajacy.Nazwa() : zglaszajacy.EtykietaRodzajuZglasz(), maxDlugosc);
}
