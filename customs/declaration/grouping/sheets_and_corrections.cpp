#include "customs/declaration/grouping/sheets_and_corrections.h"
#include "base/text/numbers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_reading.h"
#include <QScopeGuard>

TSADRozbicie* TArkuszeIKorekty::DodajRozbicie(
    std::unique_ptr<TSADRozbicie> rozbicie, bool& brakMas, bool bezGrupowania) {
    const bool recznie = sad().Kontekst().GrupujRecznie();
    rozbicie->WpiszTrueLubZeruj(TSADRozbicie::nrKorWgFakt, !recznie);
    TSADRozbicie& dodane = *rozbicie;
    TSADListaRozbic& zbiorcze = sad().KorektyZbiorcze();
    zbiorcze.DodajObiekt(std::move(rozbicie), zbiorcze.JestTakaKorekta(dodane).Gdzie);
    if (recznie) {
        WykonajRozbicie(dodane, brakMas);
        return &dodane;
    }
    if (!WykonajRozbicieNaFakt(dodane, brakMas)) {
        const QString opis = dodane.OpisTekstowy();
        zbiorcze.UsunTenObiekt(dodane);
        ZglosBladFmt(u"Brak kursu waluty do rozbicia korekty %s wg wartości towarów", {opis});
    }
    if (bezGrupowania) return &dodane;
    const TPoleRefObiektu pozostale(&dodane);
    sad().PogrupujWgFaktur();
    UtworzListyRozbic(false);
    return Jako<TSADRozbicie>(pozostale.Wartosc());
}

// ---- Over the positions

int TArkuszeIKorekty::PrecyzjaRozbicia(QStringView waluta) const {
    return waluta == u"PLN" && LubPusty(sad().Kontekst().OpcjeObliczenLubNic()).ZaokrRozDo10gr() ? 1 : 2;
}

// Answers whether the correction has changed.
static bool WpiszUdzial(TSADKorekta& korekta, const TSADRozbicie& rozbicie, double udzial, TSADListaKorekt& lista) {
    using T = TSADKorekta;
    const bool innyKlucz = !korekta.TenSamKod(rozbicie) || korekta.KorWgFakt();
    const bool zmiana = innyKlucz || korekta.WartKorekty() != udzial || korekta.RozbijWg() != rozbicie.RozbijWg();
    korekta.KopiujDanePol(rozbicie, {T::nrRozbijWg, T::nrKodKorekty, T::nrWalutaKorekty, T::nrOpisKodu});
    korekta.SetWartKorekty(udzial);
    korekta.SetMaWartosc(T::nrKorWgFakt, false);
    if (innyKlucz) lista.PosortujKorekty();
    return zmiana;
}

bool TArkuszeIKorekty::WykonajRozbicie(TSADRozbicie& rozbicie, bool& brakMas) {
    const bool trwale = rozbicie.ZachowajRozbicie() || rozbicie.FakturaTransp();
    rozbicie.WpiszTrueLubZeruj(TSADRozbicie::nrAgregowana, !trwale);
    const int podstawa = std::abs(rozbicie.RozbijWg());
    if (podstawa == wgNieznany) return true;
    if (rozbicie.KorWgFakt() && !sad().Kontekst().GrupujRecznie()) {
        if (!AktualizujRozbicieNaFakt(rozbicie, brakMas)) return false;
        sad().PogrupujWgFaktur();
        UtworzListyRozbic(false);
        return !sad().OpcjeGrupowania().Przerwano();  // after a stop only the goods have their new shares
    }

    const TSADListaPozSADu& pozycje = sad().Pozycje();
    TRozbijacz udzialy;
    brakMas = false;
    if (podstawa == wgMasyBrutto)
        brakMas = !udzialy.NapelnijWgListy(pozycje, TPoz::nrP35MasaBrutto, TPoz::nrP38MasaNetto);
    else
        udzialy.NapelnijWgListy(pozycje, podstawa == wgMasyNetto ? TPoz::nrP38MasaNetto : TPoz::nrP42WartoscPozycji);
    udzialy.RozbijKwote(rozbicie.WartKorekty(), wgWartosci, nullptr, PrecyzjaRozbicia(rozbicie.WalutaKorekty()));

    bool zmiana = false;
    TSADListaRefKorekt& skojarzone = rozbicie.KorektySkojarzone();
    TSADKorekta& pusta = sad().KorektaPusta();
    for (int nr = 0; nr < pozycje.GetIleObiektow(); ++nr) {
        TSADListaKorekt& korekty = pozycje[nr]->P44DodInfo().KorektyZrodlowe();
        TSADKorekta* korekta = skojarzone[nr];
        if (!korekta || korekta == &pusta) {
            korekta = &korekty.Dodaj();
            skojarzone.WpiszKorekte(*korekta, nr, pusta);
            zmiana = true;
        }
        korekta->SetKorektaZbiorcza(trwale ? &rozbicie : nullptr);
        zmiana |= WpiszUdzial(*korekta, rozbicie, udzialy.Wartosci(nr), korekty);
    }
    rozbicie.SetMaWartosc(TSADRozbicie::nrCzesciowe, false);
    if (rozbicie.KorWgFakt()) {  // grouping is manual, and the split is the user's from now on
        rozbicie.SetMaWartosc(TSADRozbicie::nrKorWgFakt, false);
        sad().KorektyZbiorcze().PosortujKorekty();
    }
    return zmiana;
}

bool TArkuszeIKorekty::AktualizujRozbicia(bool pominTworzList) {
    const auto zwolnienie = qScopeGuard([&] {
        if (!pominTworzList) WykonajMimoBledow(u"AktualizujRozbicia", [this] { ZwolnijListyRozbic(); });
    });
    if (!pominTworzList) UtworzListyRozbic(true);
    bool zmiana = false, brakMas = false;
    for (TSADRozbicie& rozbicie : sad().KorektyZbiorcze())
        if (!rozbicie.KorWgFakt() && rozbicie.ZachowajRozbicie()) zmiana |= WykonajRozbicie(rozbicie, brakMas);
    return zmiana;
}

// ---- Over the goods

static std::optional<double> UdzialTowaru(const TSADTowarFakt& towar, const TSADRozbicie& rozbicie) {
    std::optional<double> udzial;
    for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic()))
        if (korekta.KorektaZbiorcza() == &rozbicie) udzial = udzial.value_or(0) + korekta.WartKorekty();
    return udzial;
}

static void DodajTowaryZUdzialem(TSADListaWskTowFakt& towary, const TSADUE& sad, const TSADRozbicie& rozbicie) {
    for (const TSADFaktura& faktura : LubPusty(sad.FakturySADuLubNic()))
        for (TSADTowarFakt& towar : faktura.Towary())
            if (UdzialTowaru(towar, rozbicie)) towary.DodajObiekt(towar);
}

// None when a rate is missing.
static std::optional<TDynTabDouble> UdzialyTowarow(
    const TSADRozbicie& rozbicie, const TListaBazowa& towary, bool& brakMas) {
    TRozbijacz udzialy;
    if (!udzialy.NapelnijWgTypu(towary, rozbicie.TypRozbicia(), brakMas)) return {};
    udzialy.RozbijKwote(rozbicie.WartKorekty(), wgWartosci);
    return udzialy;
}

static void WpiszUdzialy(TSADRozbicie& rozbicie, const TListaBazowa& towary, const TDynTabDouble& udzialy) {
    for (int nr = 0; nr < towary.GetIleObiektow(); ++nr) {
        auto& towar = JakoLubBlad<TSADTowarFakt>(*towary.GetObiekty(nr));
        towar.SetBylyZmiany(true);
        towar.KorektyTow().DodajKorekteZbiorcza(rozbicie, udzialy.Wartosci(nr));
    }
}

bool TArkuszeIKorekty::WykonajRozbicieNaFakt(TSADRozbicie& rozbicie, bool& brakMas) {
    brakMas = false;
    TSADListaWskTowFakt towary;
    for (const TSADFaktura& faktura : sad().FakturySADu())
        for (TSADTowarFakt& towar : faktura.Towary())
            towary.DodajObiekt(towar);
    return WykonajRozbicieNaTow(rozbicie, brakMas, towary);
}

bool TArkuszeIKorekty::WykonajRozbicieNaTow(TSADRozbicie& rozbicie, bool& brakMas, const TListaBazowa& towary) {
    const auto udzialy = UdzialyTowarow(rozbicie, towary, brakMas);
    if (udzialy) WpiszUdzialy(rozbicie, towary, *udzialy);
    return udzialy.has_value();
}

bool TArkuszeIKorekty::AktualizujRozbicieNaFakt(TSADRozbicie& rozbicie, bool& brakMas) {
    brakMas = false;
    TSADListaWskTowFakt towary, bezUdzialu;
    DodajTowaryZUdzialem(towary, sad(), rozbicie);
    const auto udzialy = UdzialyTowarow(rozbicie, towary, brakMas);
    if (!udzialy || towary.ListaPusta()) return false;
    for (TSADFaktura& faktura : sad().FakturySADu())
        faktura.UsunKorekteZbiorcza(rozbicie, bezUdzialu);
    WpiszUdzialy(rozbicie, towary, *udzialy);
    return true;
}

// A share also follows a new code or currency, which the split may have got while grouping was manual.
static bool AktualnyUdzial(const TSADTowarFakt& towar, const TSADRozbicie& rozbicie, double udzial) {
    const auto nieaktualna = [&](const TSADKorekta& korekta) {
        return korekta.KorektaZbiorcza() == &rozbicie && !korekta.TenSamKod(rozbicie);
    };
    return RowneLiczby(*UdzialTowaru(towar, rozbicie), udzial)
        && !PierwszyTaki(LubPusty(towar.KorektyTowLubNic()), nieaktualna);
}

bool TArkuszeIKorekty::OdswiezRozbiciaNaFakt() {
    bool zmiana = false;
    for (TSADRozbicie& rozbicie : sad().KorektyZbiorcze()) {
        if (!rozbicie.KorWgFakt() || !rozbicie.ZachowajRozbicie()) continue;
        bool brakMas = false;
        TSADListaWskTowFakt towary;
        DodajTowaryZUdzialem(towary, sad(), rozbicie);
        const auto udzialy = UdzialyTowarow(rozbicie, towary, brakMas);
        bool aktualne = true;
        for (int nr = 0; udzialy && nr < towary.GetIleObiektow(); ++nr)
            aktualne &= AktualnyUdzial(*towary[nr], rozbicie, udzialy->Wartosci(nr));
        if (!aktualne) zmiana |= AktualizujRozbicieNaFakt(rozbicie, brakMas);
    }
    return zmiana;
}

// ---- After goods have changed

void TArkuszeIKorekty::ZerujKorZbiorDoOdswiez() { sad().KorZbiorczeDoOdswiez().ZerujDane(); }

void TArkuszeIKorekty::DodajKorZbiorDoOdswiez(const TSADTowarFakt& towar, TTablica<int> rodzaje) {
    sad().KorZbiorczeDoOdswiez().WyznaczKorZbiorczeDoOdswiez(towar, rodzaje);
}

void TArkuszeIKorekty::DodajKorZbiorDoOdswiez(const TSADFaktura& faktura, TTablica<int> rodzaje) {
    sad().KorZbiorczeDoOdswiez().WyznaczKorZbiorczeDoOdswiez(faktura, rodzaje);
}

void TArkuszeIKorekty::AktualizujRozbNaFakt(const TSADListaWskSADRozbicie* lista) {
    bool brakMas = false;
    const TSADListaWskSADRozbicie& wybrane = lista ? *lista : sad().KorZbiorczeDoOdswiez();
    // The list is not told when a split is deleted, so only those that the declaration still has are followed.
    for (TSADRozbicie& rozbicie : sad().KorektyZbiorcze())
        if (wybrane.ZnajdzObiekt(rozbicie) >= 0) AktualizujRozbicieNaFakt(rozbicie, brakMas);
    if (!lista) ZerujKorZbiorDoOdswiez();
}

void TArkuszeIKorekty::AktualizujRozbNaFakt(const TSADTowarFakt& towar, TTablica<int> rodzaje) {
    ZerujKorZbiorDoOdswiez();
    DodajKorZbiorDoOdswiez(towar, rodzaje);
    AktualizujRozbNaFakt();
}

void TArkuszeIKorekty::AktualizujRozbNaFakt(const TSADFaktura& faktura, TTablica<int> rodzaje) {
    ZerujKorZbiorDoOdswiez();
    DodajKorZbiorDoOdswiez(faktura, rodzaje);
    AktualizujRozbNaFakt();
}

// ---- The link lists

static TSADRozbicie& DajZbiorcza(TSADListaRozbic& zbiorcze, const TSADKorekta& korekta) {
    using T = TSADKorekta;
    if (TSADRozbicie* wlasna = korekta.KorektaZbiorcza()) return *wlasna;
    const TZnalezione taka = zbiorcze.JestTakaKorekta(korekta);
    if (taka) return *zbiorcze[taka.Gdzie];
    TSADRozbicie& nowa = zbiorcze.Dodaj(taka.Gdzie);
    nowa.KopiujDanePol(korekta, {T::nrKodKorekty, T::nrWalutaKorekty, T::nrKorWgFakt, T::nrRozbijWg});
    nowa.SetAgregowana(true);
    return nowa;
}

static bool ObejmujeWszystko(TSADUE& sad, TSADRozbicie& rozbicie) {
    if (sad.Kontekst().GrupujRecznie()) return rozbicie.KorektySkojarzone().ZnajdzObiekt(sad.KorektaPusta()) < 0;
    const TSADListaFaktur& faktury = sad.FakturySADu();
    return !faktury.ListaPusta()
        && !faktury.DajTowarWgFunc([&](const TSADTowarFakt& towar) { return !towar.OplataObejmujeTowar(rozbicie); });
}

void TArkuszeIKorekty::UtworzListyRozbic(bool tylkoPrzeliczane) {
    TSADListaRozbic& zbiorcze = sad().KorektyZbiorcze();
    TSADKorekta& pusta = sad().KorektaPusta();
    zbiorcze.ZerujDanePol({TSADRozbicie::nrKorektySkojarzone});

    int nr = 0;
    for (const TPoz& pozycja : sad().PozycjeSADuZNum(nr)) {
        for (TSADKorekta& korekta : LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).KorektyZrodloweLubNic())) {
            if (tylkoPrzeliczane && !korekta.ZachowajRozbicie()) continue;
            TSADRozbicie& rozbicie = DajZbiorcza(zbiorcze, korekta);
            // A correction that only looks alike must not take the place of a share: the next split would overwrite it.
            const TSADKorekta* zajmujaca = rozbicie.KorektySkojarzone()[nr];
            if (zajmujaca && zajmujaca->KorektaZbiorcza() && !korekta.KorektaZbiorcza()) continue;
            rozbicie.KorektySkojarzone().WpiszKorekte(korekta, nr, pusta);
        }
    }

    const int ostatnia = sad().IlePozycjiSADu() - 1;
    for (TSADRozbicie& rozbicie : zbiorcze) {
        const bool siegaKonca = rozbicie.KorektySkojarzone()[ostatnia] != nullptr;
        if (!siegaKonca && ostatnia >= 0) rozbicie.KorektySkojarzone().WpiszKorekte(pusta, ostatnia, pusta);
        rozbicie.WpiszTrueLubZeruj(TSADRozbicie::nrCzesciowe, !siegaKonca || !ObejmujeWszystko(sad(), rozbicie));
        // A split that DajZbiorcza has just made has no amount yet: without this sum the next step would split 0.
        if (!rozbicie.ZachowajRozbicie() || !rozbicie.GetMaWartosc(TSADRozbicie::nrWartKorekty))
            rozbicie.ObliczIWpiszSumeKorekt();
    }
}

void TArkuszeIKorekty::ZwolnijListyRozbic() {
    TSADListaRozbic& zbiorcze = sad().KorektyZbiorcze();
    zbiorcze.UsunObiektyWgFun([&](int nr) {
        TSADRozbicie& rozbicie = *zbiorcze[nr];
        rozbicie.ZerujDanePol({TSADRozbicie::nrKorektySkojarzone, TSADRozbicie::nrCzesciowe});
        if (rozbicie.ZachowajRozbicie()) return false;
        rozbicie.SetMaWartosc(TSADRozbicie::nrWartKorekty, false);
        return !rozbicie.FakturaTransp() && (!rozbicie.KorWgFakt() || rozbicie.Agregowana());
    });
}

// ---- Questions

bool TArkuszeIKorekty::KorektaUkrywana(const TSADKorekta& korekta) const {
    return TekstWTablicy(korekta.KodKorekty(), {u"1STW", u"2STW"}) && sad().JakWypelnic(47) != Wypelniac;
}

bool TArkuszeIKorekty::ProcWnioskowanaZaczynaSieOd(TTeksty poczatki) const {
    const QString procedura = sad().P37ProceduraCz1();
    return !procedura.isEmpty()
        && std::ranges::any_of(poczatki, [&](QStringView poczatek) { return TekstZaczynaSieOd(procedura, poczatek); });
}
