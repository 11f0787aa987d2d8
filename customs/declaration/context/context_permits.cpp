#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/permits/permits.h"
#include "services/access.h"
#include "services/interfaces/customs_registers.h"
#include "services/interfaces/program_config.h"

namespace {

// Which of the register's permits hold for a declaration.
class TOcenaPozwolen {
public:
    explicit TOcenaPozwolen(TSADUE& sad) : FSAD(sad) {}

    // Those whose numbers the declaration names.
    bool Wczytaj(TListaPozwolenProcUpr& pozwolenia) {
        const auto kartoteka = TQVDostep::Daj<IKartotekaPozwolen>();
        if (!kartoteka) return false;
        const auto konfig = TQVDostep::Daj<IKonfigProgramu>();
        const bool bezJednMRN = konfig && konfig->OdczytajParametr(u"KontekstUzyt.opPozwProcUprJednMRN"_s) == u"T";
        if (!FSAD.DajNumeryPozwPU(
                FNumery, {u"2UP2", u"5SP5", u"C512", u"C513", u"C514", u"C515", u"C521"}, false, false, bezJednMRN))
            return false;
        if (!FSAD.DajGUIDyFirm(FGUIDyFirm, true)) return false;

        TDaneFiltraPozwProcUpr filtr;
        filtr.ListaNumerPozw().Wartosc.AddStrings(FNumery.Numery());
        FSAD.P14ZglaszPrzedst().KopiujDaneDoFirmy(FZglaszajacy);
        return kartoteka->WczytajPozwolenia(filtr, pozwolenia);
    }

    bool Wazne(const TPozwolenieProcUpr& pozwolenie) {
        return Wymienione(pozwolenie)
            && pozwolenie.PozwProcUprWazneNa(FSAD.Kontekst().DataDekl(), FSAD.ProceduraUszlachetnianiaLubSkladowania())
            && FirmaSADu(pozwolenie.GUIDFirmy());
    }

private:
    bool Wymienione(const TPozwolenieProcUpr& pozwolenie) {
        const auto szukane = std::pair(pozwolenie.TypPozw(), pozwolenie.NumerPozw());
        for (int nr = 0; nr < FNumery.Count(); ++nr) {
            for (const TDaneDokPola44& dane : FNumery.GetDokPola44(nr)) {
                const TSADDokumPola44* dokument = dane.WskSADDokumPola44();
                const TSADInfoDodWPT* info = dane.WskSADInfoDodWPT();
                if (dokument && std::pair(dokument->KodDokum(), dokument->NrDokum()) == szukane) return true;
                if (info && std::pair(info->Kod(), info->Tekst()) == szukane) return true;
            }
        }
        return false;
    }

    // A party that was typed in has no identifier of the register, but may be the holder all the same.
    bool FirmaSADu(const QString& guidFirmy) {
        if (FGUIDyFirm.IndexOf(guidFirmy) >= 0) return true;
        TFirma firma;
        const auto kartoteka = TQVDostep::Daj<IKartotekaFirm>();
        if (!kartoteka || !kartoteka->WczytajFirmeWgGUID(guidFirmy, firma)) return false;
        firma.PrzytnijNazweFirmy();
        TSADPole2lub8& strona = FSAD.Kontekst().SADTypuEksport() ? FSAD.P2Nadawca() : FSAD.P8Odbiorca();
        return firma.FirmaZgodna(FZglaszajacy) || strona.Firmy().ZawieraFirme(firma);
    }

    TSADUE& FSAD;
    TListaNumPozw FNumery;
    TStringList FGUIDyFirm;
    TFirma FZglaszajacy;
};

}  // namespace

bool TSADKontekst::SaWaznePozwProcUpr(TObiektBazowy* danePozw) {
    auto* sad = DajRodzica<TSADUE>();
    if (!sad) return false;
    TOcenaPozwolen ocena(*sad);
    if (auto* lista = Jako<TListaPozwolenProcUpr>(danePozw)) {
        if (!ocena.Wczytaj(*lista)) return false;
        lista->UsunObiektyWgFun([&](int nr) { return !ocena.Wazne(*(*lista)[nr]); });
        return !lista->ListaPusta();
    }

    TListaPozwolenProcUpr pozwolenia;
    if (!ocena.Wczytaj(pozwolenia)) return false;
    for (TPozwolenieProcUpr& pozwolenie : pozwolenia.OdKonca()) {
        if (!ocena.Wazne(pozwolenie)) continue;
        if (auto* wynik = Jako<TPozwolenieProcUpr>(danePozw))
            wynik->PrzepnijLubKopiuj(pozwolenie);
        else if (danePozw)
            ZglosBladFmt(u"%s.SaWaznePozwProcUpr (%s)", {Klasa().Nazwa(), danePozw->Klasa().Nazwa()});
        return true;
    }
    return false;
}

int TSADKontekst::DajObowWyslPWD(bool& wymagaPWD, QString& nrPozw) {
    enum TZwolnienieZPWD { zwBrak, zwPelne, zwWgTowarow };
    nrPozw.clear();
    wymagaPWD = true;
    const auto* sad = DajRodzica<TSADUE>();
    if (!sad) return zwBrak;
    if (!sad->Kontekst().SADTypuImport() || !sad->Kontekst().JestWpisemDoRejestru()) {
        wymagaPWD = false;
        return zwPelne;
    }
    TPozwolenieProcUpr pozwolenie;
    if (!SaWaznePozwProcUpr(&pozwolenie)) return zwBrak;

    const int zwolnienie = pozwolenie.ZwolnienieZPWD();
    const bool saProcedury = pozwolenie.DaneDodatkowe().GetMaWartosc(TDanePozwProcUpr::nrProceduryPoprzPWD);
    if (zwolnienie == zwWgTowarow || (zwolnienie == zwBrak && saProcedury))
        wymagaPWD = sad->WymagaWyslaniaPWD(pozwolenie);
    else
        wymagaPWD = zwolnienie == zwBrak;
    nrPozw = pozwolenie.NumerPozw();
    return zwolnienie;
}

bool TSADKontekst::CzySADWymagaPWD(bool odswiezWymagaPWD) {
    if (!odswiezWymagaPWD && GetMaWartosc(nrWymaganiePWD)) return WymaganiePWD().Wymaga();
    bool wymaga = true;
    QString nrPozw;
    DajObowWyslPWD(wymaga, nrPozw);
    return wymaga;
}

bool TSADKontekst::SADImpNieMozeBycBezpap(TListaBledowPozycji* bledy) {
    constexpr int PoleOdbiorcy = 8;
    auto* sad = DajRodzica<TSADUE>();
    const bool przezPrzedstawiciela = sad && ZnakWTablicy(sad->P14ZglaszPrzedst().RodzajZglasz(), u"23");
    if (!przezPrzedstawiciela || !SADTypuImport()) return false;
    bool nieMoze = false;
    for (TSADFirma2lub8& firma : sad->P8Odbiorca().Firmy()) {
        if (firma.RodzKon() != u"V" || firma.ReprezPDR()) continue;
        if (!bledy) return true;
        bledy->DodajFmt(0, bsFirmaNieZarejstrWPDR, {}, &firma, {}, TypBleduZwykly, PoleOdbiorcy);
        nieMoze = true;
    }
    return nieMoze;
}
