// Changing the currency of a declaration and the way its positions are made.
#include "base/model/class_kernel.h"
#include "customs/declaration/checks/options_and_checks.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/exchange_rates.h"
#include <cmath>

static bool WybierzWaluteZeSlownika(TSADUE& sad) {
    constexpr int SlownikWalut = 26;
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    QString kod = sad.P22WalutaSADu();
    if (!slowniki || !slowniki->DajKodPozycji(SlownikWalut, kod, false, sad.Kontekst().DataDekl())) return false;
    sad.SetP22WalutaSADu(kod);
    return sad.P22KursyWalut().DajDaneKursu(kod);
}

bool TOpcjeISprawdzenia::WybierzWaluteSADu() {
    if (CzyRecznaEdycjaKursow()) return WybierzWaluteZeSlownika(sad());
    const TRef<ISerwisKursowWalut> serwis = JadroKlas().DajInterfejs<ISerwisKursowWalut>();
    TKursWaluty kurs;
    kurs.SetWaluta(sad().P22WalutaSADu());
    if (!serwis || !serwis->WybierzKursWaluty(kurs, sad().Kontekst().DataDekl())) return false;
    sad().P22KursyWalut().DopiszKurs(kurs.Waluta(), kurs.KursWaluty(), kurs.Mnoznik());  // first: it refuses a bad one
    sad().SetP22WalutaSADu(kurs.Waluta());
    return true;
}

void TOpcjeISprawdzenia::SkorygujWalutyFaktur(QString& uwagi, double przeliczPoKursie) {
    if (sad().Kontekst().JestTypu(u"F") && !LubPusty(sad().Kontekst().OpcjeObliczenLubNic()).KalkulujZabezp()) return;
    const QString waluta = sad().P22WalutaSADu();
    const bool przelicz = przeliczPoKursie != 1;
    std::optional<QString> poprzednia;
    for (TSADFaktura& faktura : sad().FakturySADu()) {
        if (faktura.WalutaFaktury() == waluta) continue;
        if (!std::isfinite(przeliczPoKursie) || przeliczPoKursie <= 0)
            ZglosBladFmt(u"Brak kursu do przeliczenia faktur z %s na %s", {faktura.WalutaFaktury(), waluta});
        if (!poprzednia) poprzednia = faktura.WalutaFaktury();
        faktura.SetWalutaFaktury(waluta);
        for (TSADTowarFakt& towar : faktura.Towary()) {
            towar.SetBylyZmiany(true);  // grouping refreshes only the positions of such goods
            for (const int nrPola : {TSADTowarFakt::nrWartoscTow, TSADTowarFakt::nrInneKosztyTow})
                if (przelicz && towar.GetMaWartosc(nrPola))
                    towar.Pisz<TPoleDouble>(nrPola, towar.Czytaj<TPoleDouble>(nrPola) * przeliczPoKursie);
        }
    }
    if (!poprzednia) return;

    const QString koncowka = sad().FakturySADu().IleFaktur() == 1 ? u"y"_s : QString();
    uwagi += u'\r' + Format(u"- zmieniono walutę faktur%s SAD-u z %s na %s,\r", {koncowka, *poprzednia, waluta});
    uwagi += przelicz ? u"  wartości zostały przeliczone"_s : u"  wartości nie zostały przeliczone."_s;
    if (przelicz && !sad().Kontekst().GrupujRecznie()) sad().PogrupujWgFaktur();
}

// What has come from the invoices becomes the user's to edit.
static void OdlaczOdFaktur(TSADUE& sad) {
    sad.P2Nadawca().Firmy().ZerujDanePol({TSADFirma2lub8::nrWgFaktur});
    sad.P8Odbiorca().Firmy().ZerujDanePol({TSADFirma2lub8::nrWgFaktur});
    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        TSADPole31& pole31 = pozycja.P31ZnakiINumery();
        pole31.IlosciTow().ZerujDanePol({TSADIloscTow::nrWgFaktur});
        pole31.Opakowania().ZerujDanePol({TSADOpakowanie::nrWgFaktur});
        pole31.Kontenery().ZerujDanePol({TSADKontener::nrWgFaktur});
        pole31.Wagony().ZerujDanePol({TSADWagon::nrWgFaktur});
        TSADPole44& pole44 = pozycja.P44DodInfo();
        pole44.DokumWymag().ZerujDanePol({TSADDokumPola44::nrWgFaktur});
        pole44.DokumWymagWPT().ZerujDanePol({TSADDokWymagWPT::nrWgFaktur});
        pole44.KorektyZrodlowe().ZerujDanePol({TSADKorekta::nrKorWgFakt});
        pole44.KorektyZrodlowe().PosortujKorekty();  // the mark is one of their keys
        pozycja.P40DokumPoprz().DokumPoprz().ZerujDanePol({TSADDokumPoprz::nrJestWgFaktur});
        pozycja.P40DokumPoprz().DokumPoprzWPT().ZerujDanePol({TSADDokumPoprzWPT::nrWgFakturWPT});
    }
    sad.KorektyZbiorcze().ZerujDanePol({TSADKorekta::nrKorWgFakt});
}

void TOpcjeISprawdzenia::ZmienTypGrupowania(bool reczne, QString& uwagi) {
    if (!reczne && sad().Kontekst().GrupujRecznie()) OddajKorektyFakturom(sad());
    sad().P1Kontekst().SetGrupujRecznie(reczne);
    if (reczne) {
        if (sad().IlePozycjiSADu() == 0) sad().PozycjeSADu().Dodaj();
        return OdlaczOdFaktur(sad());
    }
    sad().OpcjeGrupowania().EdytujDane();
    SkorygujWalutyFaktur(uwagi);
    sad().PogrupujWgFaktur(true);
}

void TOpcjeISprawdzenia::OdswiezObliczenia() {
    sad().PozycjeSADu().OdswiezKorektyPol44(&sad().P22KursyWalut());
    sad().PozycjeSADu().OdswiezOpisyPol44();
    sad().PozycjeSADu().OdswiezWartStatPol46();
}

void TOpcjeISprawdzenia::OdswiezNumeryEORI() {
    sad().P2Nadawca().GenerujTrescDoDruku();
    sad().P8Odbiorca().GenerujTrescDoDruku();
    sad().P14ZglaszPrzedst().GenerujTrescDoDruku(sad().Kontekst().DoECS());
}
