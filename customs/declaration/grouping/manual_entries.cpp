#include "customs/declaration/grouping/manual_entries.h"
#include "base/core/value_texts.h"
#include "base/records/additional_fields.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_list.h"

// ---- Documents

// Marks the documents that the goods have too as theirs. A permit that stayed the user's, with the unit that grouping
// has written into it, would keep these very goods out of the position.
static void OddajDokumentyTowarom(const TSADUE& sad, TSADPozycjaSADu& pozycja) {
    using TDok = TSADDokumPola44;
    const auto oddaj = [&](const auto& jegoDokument) {
        for (TDok& dokument : DokumWymagPozycji(pozycja))
            if (WpisanyRecznie(dokument) && jegoDokument(dokument)) dokument.SetWgFaktur(true);
    };
    const TSADFaktura* poprzednia = nullptr;
    for (const TSADTowarFakt& towar : TowaryWPozycji(pozycja)) {
        for (const TDok& jego : LubPusty(towar.DokumTowLubNic()))
            oddaj([&](const TDok& dokument) {
                const std::initializer_list<TStala> pola = {
                    TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrUwagiDokum, TDok::nrDataDokum};
                return dokument.PorownajWgPol(jego, pola, rlRozmLiterWazny) == 0;
            });
        const TSADFaktura* faktura = towar.FakturaTow();
        if (QString kod; faktura && faktura != poprzednia && sad.DajKodFaktury(*faktura, kod, false))
            oddaj([&](const TDok& dokument) {
                return dokument.KodDokum() == kod && dokument.NrDokum() == faktura->NrFaktury();
            });
        poprzednia = faktura;
    }
}

// ---- Corrections

// As they are stored, so that they are still the same after reading.
static QString KorektyJakoTekst(const TSADTowarFakt& towar) {
    QString tekst;
    for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic()))
        tekst +=
            Format(u"%s %s %s;", {korekta.KodKorekty(), FloatNaTekst(korekta.WartKorekty()), korekta.WalutaKorekty()});
    return tekst;
}

void ZapamietajKorektyTowarow(TSADUE& sad, bool takzeZmienionych) {
    const bool recznie = sad.Kontekst().GrupujRecznie();
    for (const TSADFaktura& faktura : sad.FakturySADu())
        for (TSADTowarFakt& towar : faktura.Towary()) {
            const bool pamietaj = recznie && (takzeZmienionych || !towar.BylyZmiany());
            const QString tekst = pamietaj ? KorektyJakoTekst(towar) : QString();
            if (tekst.isEmpty() && !towar.PolaDodTowLubNic()) continue;
            towar.PolaDodTow().WritePoleString(PoleKorektWPozycji, tekst);
            if (towar.PolaDodTow().ListaPusta()) towar.SetMaWartosc(TSADTowarFakt::nrPolaDodTow, false);
        }
}

// A good is marked as changed also when only its mass is.
static bool MaInneKorekty(const TSADTowarFakt& towar) {
    return towar.BylyZmiany()
        && KorektyJakoTekst(towar) != LubPusty(towar.PolaDodTowLubNic()).ReadPoleString(PoleKorektWPozycji);
}

// The goods get their shares of a kept split anew, by its amount.
static bool IdzieZaRozbiciem(const TSADKorekta& korekta) {
    const TSADRozbicie* rozbicie = korekta.KorektaZbiorcza();
    return rozbicie && rozbicie->KorWgFakt() && rozbicie->ZachowajRozbicie();
}

template<class TWarunek> static double Suma(const TSADListaKorekt& korekty, const TWarunek& warunek) {
    double suma = 0;
    for (const TSADKorekta& korekta : korekty)
        if (warunek(korekta)) suma += korekta.WartKorekty();
    return ZaokraglijDoMiejsc(8, suma);
}

void DodajKorektyTowarow(TSADListaKorekt& korekty, const TSADPozycjaSADu& pozycja) {
    for (const TSADTowarFakt& towar : TowaryWPozycji(pozycja))
        korekty.DodajKorektyZFakt(LubPusty(towar.KorektyTowLubNic()));
}

// Tells what a position has from its goods from what the user has entered in it. The amounts stay.
static void RozpoznajKorektyTowarow(TSADPozycjaSADu& pozycja) {
    TSADListaKorekt& korekty = pozycja.P44DodInfo().KorektyZrodlowe();
    const auto poprzednie = Klonuj(korekty);
    TSADListaKorekt zTowarow;
    DodajKorektyTowarow(zTowarow, pozycja);
    zTowarow.PosortujKorekty();  // those of no split first: what the user has left of a share becomes one of them
    const bool zmienione = PierwszyTaki(TowaryWPozycji(pozycja), MaInneKorekty);

    for (const TSADKorekta& jego : zTowarow) {
        if (IdzieZaRozbiciem(jego)) continue;
        const auto taka = [&](const TSADKorekta& inna) {
            return inna.TenSamKod(jego) && inna.KorektaZbiorcza() == jego.KorektaZbiorcza();
        };
        const auto usunTakie = [&](TSADListaKorekt& lista) {
            lista.UsunObiektyWgFun([&](int nr) { return taka(*lista[nr]); });
        };
        const double razem = Suma(korekty, taka);
        const double oddane = Suma(korekty, [&](const TSADKorekta& inna) { return taka(inna) && inna.KorWgFakt(); });
        double wlasne = ZaokraglijDoMiejsc(8, razem - std::max(oddane, jego.WartKorekty()));
        if (wlasne < 0) {
            // What is missing in the position, the user has deleted or split anew, and the goods lose theirs. But goods
            // that were changed meanwhile may have got more than the position ever had, if not as a share of a split.
            const auto zKodem = [&](const TSADKorekta& inna) {
                return inna.TenSamKod(jego) && !IdzieZaRozbiciem(inna);
            };
            const bool dopisane =
                zmienione && !jego.KorektaZbiorcza() && Suma(*poprzednie, zKodem) < Suma(zTowarow, zKodem);
            wlasne = dopisane ? 0 : razem;
            if (!dopisane)
                for (TSADTowarFakt& towar : TowaryWPozycji(pozycja))
                    if (towar.KorektyTowLubNic()) usunTakie(towar.KorektyTow());
        }
        usunTakie(korekty);
        const auto dodaj = [&](double wartosc, bool wgFaktur, TSADRozbicie* rozbicie) {
            if (ZaokraglijDoMiejsc(8, wartosc) != 0)
                korekty.DodajNowaKorekte(jego.KodKorekty(), jego.WalutaKorekty(), wartosc, wgFaktur, rozbicie);
        };
        dodaj(wlasne, false, nullptr);
        dodaj(razem - wlasne, true, jego.KorektaZbiorcza());
    }
    for (TSADKorekta& korekta : korekty)
        if (IdzieZaRozbiciem(korekta)) korekta.SetKorWgFakt(true);
    korekty.PosortujKorekty();
}

// The goods' shares of kept splits may differ from those that the position had while it was the user's.
static void OdswiezKorektyTowarow(TSADPozycjaSADu& pozycja) {
    TSADListaKorekt& korekty = pozycja.P44DodInfo().KorektyZrodlowe();
    const auto poprzednie = Klonuj(korekty);
    korekty.UsunObiekty({TSADKorekta::nrKorWgFakt}, {true});
    DodajKorektyTowarow(korekty, pozycja);
    const auto zmieniona = [&](const TSADKorekta& korekta) {
        const auto taka = [&](const TSADKorekta& inna) { return inna.TenSamKod(korekta); };
        return Suma(korekty, taka) != Suma(*poprzednie, taka);
    };
    if (PierwszyTaki(korekty, zmieniona) || PierwszyTaki(*poprzednie, zmieniona)) pozycja.SetBylyZmiany(true);
}

void OddajKorektyFakturom(TSADUE& sad) {
    std::vector<TSADTowarFakt*> niezmienione;
    for (const TSADFaktura& faktura : sad.FakturySADu())
        for (TSADTowarFakt& towar : faktura.Towary()) {
            if (!towar.BylyZmiany()) niezmienione.push_back(&towar);
            for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic()))
                if (TSADRozbicie* rozbicie = korekta.KorektaZbiorcza()) rozbicie->SetKorWgFakt(true);
        }
    sad.KorektyZbiorcze().PosortujKorekty();

    // Also those that have lost their goods: their shares of kept splits go to the goods that are left.
    for (TSADPozycjaSADu& pozycja : sad.Pozycje())
        RozpoznajKorektyTowarow(pozycja);
    sad.OdswiezRozbiciaNaFakt();
    for (TSADPozycjaSADu& pozycja : sad.Pozycje())
        OdswiezKorektyTowarow(pozycja);
    // The steps above may have marked these goods as changed. But the positions have the new shares already, and the
    // mark is for what the user enters.
    for (TSADTowarFakt* towar : niezmienione)
        towar->SetMaWartosc(TSADTowarFakt::nrBylyZmiany, false);
}

void OddajWpisyFakturom(TSADUE& sad) {
    OddajKorektyFakturom(sad);
    for (TSADPozycjaSADu& pozycja : sad.Pozycje())
        OddajDokumentyTowarom(sad, pozycja);
}
