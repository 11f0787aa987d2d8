// The documents of a set that are sent as electronic attachments.
#include "base/core/user_port.h"
#include "customs/codes/message_kinds.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

void TStanyZestawu::UstawStatusEZalaczniki(int typDocelowy) {
    constexpr int statusBezZalacznikow = 0, statusPoczatkowy = 1;
    static constexpr std::pair<int, int> statusyPoKomunikatach[] = {
        {komEZalacznikiInfo, 3}, {komEZ1, 4}, {komEZ2, 5}, {komEZ4, 6}, {komEZalaczniki, 2}};
    const TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return;
    const TSADKontekst& kontekst = sad->Kontekst();
    if (DajTypEZalacznikowSADu(kontekst.TypSADu(), kontekst.RodzajSADu(), kontekst.Dekl2(), kontekst.SADImportowyH7())
        == 0)
        return zestaw().SetStatusEZalaczniki(statusBezZalacznikow);
    if (zestaw().StatusEZalaczniki() <= statusBezZalacznikow) return zestaw().SetStatusEZalaczniki(statusPoczatkowy);
    for (const auto& [komunikat, status] : statusyPoKomunikatach)
        if (komunikat == typDocelowy) zestaw().SetStatusEZalaczniki(status);
}

bool TStanyZestawu::DajDokumEZalaczniki(
    TSADListaDokumPola44& dokumP44, TSADListaDokWymagWPT& dokumP44WPT, bool elektron) const {
    constexpr int slownikZalacznikow = 9007, slownikElektronicznych = 9008;
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    const TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad || !slowniki) return false;
    dokumP44.ZerujDane();
    dokumP44WPT.ZerujDane();
    const TDateTime data = sad->Kontekst().DataDekl();
    const auto doZalaczenia = [&](const QString& kod) {
        return slowniki->JestKod(slownikElektronicznych, kod, data) == elektron
            && (elektron || slowniki->JestKod(slownikZalacznikow, kod, data));
    };

    TSADListaWskPozSADu pozycje;
    zestaw().DajPozycjeZestawuSAD(pozycje);
    for (int nr = 0; nr < pozycje.GetIleObiektow(); ++nr) {
        const auto dopisz = [&](auto& lista, const TObiekt& dokument, TStale pola) {
            auto& kopia = lista.Dodaj();
            kopia.KopiujDanePol(dokument, pola);
            if (pozycje.GetIleObiektow() > 1) kopia.SetIDDokum(nr + 1);
        };
        if (sad->Kontekst().JestTypu(u"F")) {
            using T = TSADDokWymagWPT;
            for (const T& dokument : DokumWymagWPTPozycji(*pozycje[nr]))
                if (doZalaczenia(dokument.Kod())) dopisz(dokumP44WPT, dokument, {T::nrKod, T::nrNr, T::nrDataDokWPT});
        } else {
            using T = TSADDokumPola44;
            for (const T& dokument : DokumWymagPozycji(*pozycje[nr]))
                if (doZalaczenia(dokument.KodDokum()))
                    dopisz(dokumP44, dokument, {T::nrKodDokum, T::nrNrDokum, T::nrDataDokum});
        }
    }
    return !dokumP44.ListaPusta() || !dokumP44WPT.ListaPusta();
}

bool TStanyZestawu::DajDokumEZalacznikiInne(TSADListaDokWymagWPT& dokumP44WPT, bool sadTranzyt) const {
    using TInny = TDokDoZalaczeniaInne;
    const int ilePozycji = zestaw().DajLiczbePozZestawu();
    for (int nr = 1; nr <= ilePozycji;) {
        if (TInny inny; inny.EdytujDane({sadTranzyt})) {
            TSADDokWymagWPT& dokument = dokumP44WPT.Dodaj();
            dokument.PrzepiszDane(inny, {TInny::nrKodDokum, TInny::nrNrDokum, TInny::nrDataDokum},
                {TSADDokWymagWPT::nrKod, TSADDokWymagWPT::nrNr, TSADDokWymagWPT::nrDataDokWPT});
            if (ilePozycji > 1) dokument.SetIDDokum(nr);
        }
        const QString pytanie =
            u"Czy chcesz dołączyć jeszcze jakiś dokument dla pozycji: "_s + QString::number(nr) + u'?';
        if (PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie}, odpNie) != odpTak) ++nr;
    }
    return !dokumP44WPT.ListaPusta();
}
