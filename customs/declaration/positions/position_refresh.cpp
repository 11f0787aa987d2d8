#include "customs/declaration/positions/position_refresh.h"
#include "base/system/process.h"
#include "base/text/line_operations.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/requests/requests.h"
#include "services/access.h"
#include "services/interfaces/goods_services.h"
#include "services/interfaces/tariff.h"

namespace {

const TSADOpcjeGrupow& OpcjeGrupowania(const TSADUE* sad) { return LubPusty(LubPusty(sad).OpcjeGrupowaniaLubNic()); }

// One refresh of a position from its goods.
class TPrzejmowanieTowarow {
public:
    explicit TPrzejmowanieTowarow(TPoz& pozycja)
        : FPozycja(pozycja), FSAD(pozycja.DajSAD()), FPole31(pozycja.P31ZnakiINumery()),
          FPole40(pozycja.P40DokumPoprz()), FPole44(pozycja.P44DodInfo()),
          FPominKody(LubPusty(OpcjeGrupowania(FSAD).PominWPolu44LubNic()).Wartosc),
          FZOpakowaniami(FSAD && (FSAD->OpakowaniaWymagane() || FSAD->OpakowaniaNieDoObl())),
          FZPolem41(!FSAD || FSAD->JakWypelnic(41) != NieWypelniac),
          FTranzyt(FSAD && FSAD->Kontekst().SADTypuTranzyt()) {}

    void Wykonaj() {
        UsunWpisyZFaktur();
        FPozycja.OdswiezMasyIWartoscWgFaktur();
        FPozycja.ZerujDanePol({TPoz::nrP41NazwaUzupJm, TPoz::nrP41IloscUzupJm});
        for (TSADTowarFakt& towar : TowaryWPozycji(FPozycja))
            Przejmij(towar);
        if (!FTranzyt) WpiszFakturyIPozwolenia();
        FPozycja.OdswiezOpisWgFaktur(false);
        if (FZPolem41) UzupelnijPole41();
        FPozycja.SetMaWartosc(TPoz::nrOpisWgFaktur, false);
        FPole40.GenerujTrescDoDruku();
    }

private:
    void UsunWpisyZFaktur() {
        const auto usun = [](TObiekt& pole, int nrListy, int nrFlagi) {
            if (TPole* lista = pole.PoleLubNic(nrListy))
                static_cast<TListaBazowa*>(lista)->UsunObiekty({nrFlagi}, {true});
        };
        usun(FPole31, TSADPole31::nrIlosciTow, TSADIloscTow::nrWgFaktur);
        usun(FPole31, TSADPole31::nrOpakowania, TSADOpakowanie::nrWgFaktur);
        usun(FPole31, TSADPole31::nrKontenery, TSADKontener::nrWgFaktur);
        usun(FPole31, TSADPole31::nrWagony, TSADWagon::nrWgFaktur);
        if (FPole31.TowarJestSamoch())
            FPole31.DaneSamoch().KopiujDane(LubPusty(LubPusty(TowaryWPozycji(FPozycja)[0]).DaneSamochoduLubNic()));
        usun(FPole40, TSADPole40::nrDokumPoprz, TSADDokumPoprz::nrJestWgFaktur);
        usun(FPole40, TSADPole40::nrDokumPoprzWPT, TSADDokumPoprzWPT::nrWgFakturWPT);
        usun(FPole44, TSADPole44::nrKorektyZrodlowe, TSADKorekta::nrKorWgFakt);
        usun(FPole44, TSADPole44::nrDokumWymag, TSADDokumPola44::nrWgFaktur);
        usun(FPole44, TSADPole44::nrDokumWymagWPT, TSADDokWymagWPT::nrWgFaktur);
        usun(FPole44, TSADPole44::nrInfoDod, TSADInfoDod::nrWgFaktur);
        usun(FPole44, TSADPole44::nrInfoDodWPT, TSADInfoDodWPT::nrWgFaktur);
    }

    void Przejmij(TSADTowarFakt& towar) {
        if (FZOpakowaniami) DodajOpakowaniaZTowaru(FPole31.Opakowania(), towar);
        if (const auto* ilosci = towar.IlosciTowaruLubNic()) FPole31.IlosciTow().DodajListeIlosci(*ilosci, true);
        if (FZPolem41) PrzejmijIloscUzup(towar);
        if (const auto* korekty = towar.KorektyTowLubNic()) FPole44.KorektyZrodlowe().DodajKorektyZFakt(*korekty);
        if (FTranzyt)
            PrzejmijDokumentyWPT(towar);
        else
            PrzejmijDokumenty(towar);
        if (!towar.NrKontenera().isEmpty()) FPole31.Kontenery().DolaczKontener(towar.NrKontenera(), true);
        if (const auto* wagony = towar.WagonyLubNic()) FPole31.Wagony().DodajWagonyZFakt(*wagony);
    }

    // Box 41 counts in the unit of the first good that names one.
    void PrzejmijIloscUzup(TSADTowarFakt& towar) {
        using T = TSADTowarFakt;
        if (FSAD) towar.WyznaczIloscUzup(FJednostki.Wsk());
        if (!towar.GetMaWartosc(T::nrIloscUzupTow)) {
            FNiepelnePole41 |= towar.PolaMajaWartosc({T::nrIloscTow, T::nrJednMiary, T::nrJednUzup}, kpdWszystkie);
            return;
        }
        if (FPozycja.P41NazwaUzupJm().isEmpty()) FPozycja.SetP41NazwaUzupJm(towar.JednUzup());
        const auto ilosc =
            T::PrzeliczIloscUzup(towar.IloscUzupTow(), towar.JednUzup(), FPozycja.P41NazwaUzupJm(), FJednostki.Wsk());
        FNiepelnePole41 |= !ilosc;
        FPozycja.SetP41IloscUzupJm(FPozycja.P41IloscUzupJm() + ilosc.value_or(0));
    }

    // A sum that lacks some of the goods would be a wrong quantity.
    void UzupelnijPole41() {
        if (!FPozycja.GetMaWartosc(TPoz::nrP41IloscUzupJm))
            FPozycja.KopiujIloscUzupZPola31();
        else if (FNiepelnePole41)
            FPozycja.ZerujDanePol({TPoz::nrP41NazwaUzupJm, TPoz::nrP41IloscUzupJm});
    }

    void PrzejmijDokumenty(const TSADTowarFakt& towar) {
        if (const auto* dokumenty = towar.DokumTowLubNic())
            FPole44.DokumWymag().DodajDokumZFakt(*dokumenty, &FPominKody);
        if (const auto* korekty = towar.KorektyTowLubNic())
            DodajDokumPola44ZKorekt(FPole44.DokumWymag(), *korekty, true, &FPominKody);
        if (const auto* informacje = towar.InfoDodTowLubNic()) FPole44.InfoDod().DodajInfoDodZFakt(*informacje);
        if (const auto* poprzednie = towar.DokumPoprzLubNic()) FPole40.DokumPoprz().DodajDokumZFakt(*poprzednie);
    }

    void PrzejmijDokumentyWPT(const TSADTowarFakt& towar) {
        TSADListaDokWymagWPT& wymagane = FPole44.DokumWymagWPT();
        if (const auto* dokumenty = towar.DokumTowWPTLubNic()) wymagane.DodajDokumZFakt(*dokumenty, &FPominKody);
        if (const auto* korekty = towar.KorektyTowLubNic())
            DodajDokWymagWPTZKorekt(wymagane, *korekty, true, &FPominKody);

        const TSADFaktura& faktura = LubPusty(towar.FakturaTow());
        const QString kod = faktura.KodDokWPT().isEmpty() ? FSAD->DefKodFakturySADu() : faktura.KodDokWPT();
        if (!faktura.NrFaktury().isEmpty() && !JestNaLiscie(kod, &FPominKody)) {
            TSADDokWymagWPT& dokument = wymagane.DajDokumWPT(kod, faktura.NrFaktury());
            dokument.ZerujDanePol({TSADDokWymagWPT::nrWszedzie, TSADDokWymagWPT::nrIDDokum});
            if (faktura.UwagiDoPola44())
                dokument.SetUwagi(PolaczTekstyListy(LubPusty(faktura.UwagiLubNic()).Wartosc, u" "));
            dokument.SetWgFaktur(true);
        }

        if (towar.GetMaWartosc(TSADTowarFakt::nrDokPoprzWPT))
            FPole40.DokumPoprzWPT().DodajDokWPTZFakt(*towar.DokPoprzWPTLubNic());
        else if (const auto* poprzednie = towar.DokumPoprzLubNic())
            FPole40.DokumPoprzWPT().DodajDokumZFakt(*poprzednie);
        if (const auto* informacje = towar.InfoDodWPTTowLubNic())
            FPole44.InfoDodWPT().DodajInfoDodWPTZFakt(*informacje);
    }

    void WpiszFakturyIPozwolenia() {
        TStringList kodyDokum, kodyFaktur;
        if (!FSAD || !FSAD->SumujIloscWgPozw(FPozycja, &kodyDokum, &kodyFaktur))
            return FPozycja.DodajFakturyTowarowDoPola44(&FPominKody);

        const auto zIloscia = [](const TSADDokumPola44& dokument) {
            return TekstWTablicy(dokument.KodDokum(), KodyFakturPola44)
                || JestKodPozwoleniaZIloscia(dokument.KodDokum());
        };
        TSADListaDokumPola44& dokumenty = FPole44.DokumWymag();
        for (TSADDokumPola44& dokument : dokumenty)
            if (zIloscia(dokument)) dokument.SetMaWartosc(TSADDokumPola44::nrIloscDokum, false);
        DeleteStrings(kodyDokum, FPominKody);
        DeleteStrings(kodyFaktur, FPominKody);
        if (kodyDokum.Count() + kodyFaktur.Count() > 0)
            FPozycja.WyznaczIlosciWgPozw(kodyDokum, kodyFaktur, &FPominKody);

        bool zmienionoKlucz = false;
        for (TSADDokumPola44& dokument : dokumenty) {
            if (!zIloscia(dokument) || !dokument.WgFaktur() || JestPusty(dokument.JmDokum())
                || dokument.GetMaWartosc(TSADDokumPola44::nrIloscDokum))
                continue;
            dokument.SetJmDokum({});
            zmienionoKlucz = true;
        }
        if (zmienionoKlucz) dokumenty.PosortujDokumenty();
    }

    TPoz& FPozycja;
    TSADUE* FSAD;
    TSADPole31& FPole31;
    TSADPole40& FPole40;
    TSADPole44& FPole44;
    const TStringList& FPominKody;
    const TRef<IUslugiJednostekZwyczajowych> FJednostki = TSADUE::DajUslugiJednZwycz();
    bool FZOpakowaniami, FZPolem41, FTranzyt, FNiepelnePole41 = false;
};

void OpiszWgKoduCN(TPoz& pozycja, TSADUE& sad) {
    TSADPole31& pole31 = pozycja.P31ZnakiINumery();
    const TOpisyWgKoduCN& opisyKodu = sad.DajOpisyWgKoduCN(pozycja.DajKodCNTaricPozycji());
    const TStringList& opisy = LubPusty(opisyKodu.OpisyLubNic()).Wartosc;
    const QString bezOpisu = u"(opis wg słownika)"_s;
    QString wybrany = pole31.OpisWgBazyOpisow();
    if (wybrany.isEmpty() || !opisyKodu.JestTakiOpis(wybrany)) {
        if (opisy.Count() == 1) {
            wybrany = opisy[0];
        } else if (OpcjeGrupowania(&sad).BezOkienDialog() || !JestWatekGlowny()) {
            return pole31.SetOpisTowaru(opisy.Count() > 0 ? opisy[0] : bezOpisu);
        } else if (const auto uslugi = TQVDostep::Daj<IUslugiOpisowTowarow>()) {
            const TSADPole33& pole33 = pozycja.P33KodTowaru();
            wybrany = uslugi->DajOpisTowaru(pole33.KodCN(), pole33.KodTaric(), pozycja.DajKontekstDlaOpisyTow());
        } else {
            return pole31.SetOpisTowaru(bezOpisu);
        }
    }
    pole31.SetOpisTowaru(wybrany);
    pole31.SetOpisWgBazyOpisow(wybrany);
}

}  // namespace

void TOdswiezaniePozycji::OdswiezDaneWgFaktur(int nrPoz, bool pominPole44) {
    TPrzejmowanieTowarow(pozycja()).Wykonaj();
    if (TSADUE* sad = pozycja().DajSAD(); sad && !pominPole44) pozycja().PrzygotujDoDruku(*sad, nrPoz);
}

static void WpiszSume(TPoz& pozycja, int nrPola, const std::optional<double>& suma) {
    constexpr int precyzja = 8;
    if (suma)
        pozycja.Pisz<TPoleDouble>(nrPola, ZaokraglijDoMiejsc(precyzja, *suma));
    else
        pozycja.SetMaWartosc(nrPola, false);
}

static void Dodaj(std::optional<double>& suma, double skladnik) { suma = suma.value_or(0) + skladnik; }

bool TOdswiezaniePozycji::OdswiezMasyIWartoscWgFaktur() {
    using TTowar = TSADTowarFakt;
    std::optional<double> netto, brutto;
    for (const TTowar& towar : TowaryWPozycji(pozycja())) {
        const bool jestNetto = towar.GetMaWartosc(TTowar::nrMasaNettoTow);
        if (jestNetto) Dodaj(netto, towar.MasaNettoTow());
        if (towar.GetMaWartosc(TTowar::nrMasaBruttoTow))
            Dodaj(brutto, towar.MasaBruttoTow());
        else if (jestNetto)
            Dodaj(brutto, towar.MasaNettoTow());
    }
    WpiszSume(pozycja(), TPoz::nrP38MasaNetto, netto);
    WpiszSume(pozycja(), TPoz::nrP35MasaBrutto, brutto);
    return OdswiezWartoscWgFaktur();
}

bool TOdswiezaniePozycji::OdswiezWartoscWgFaktur() {
    using TTowar = TSADTowarFakt;
    TSADUE* sad = pozycja().DajSAD();
    const QString walutaSADu = LubPusty(sad).P22WalutaSADu();
    QStringList bezKursu;  // nobody is asked again for each good
    const auto kurs = [&](const QString& waluta) {
        if (bezKursu.contains(waluta)) return qQNaN();
        if (const auto znany = sad->DajKurs(waluta)) return *znany;
        bezKursu += waluta;
        return qQNaN();
    };

    // A missing rate turns a sum into not-a-number, which is never stored.
    std::optional<double> cena, surowce, powierzone;
    for (const TTowar& towar : TowaryWPozycji(pozycja())) {
        const QString waluta = LubPusty(towar.FakturaTow()).WalutaFaktury();
        const bool inna = sad && !waluta.isEmpty() && waluta != walutaSADu;
        const auto wWalucieSADu = [&](double kwota) { return inna ? kwota * kurs(waluta) / kurs(walutaSADu) : kwota; };
        if (towar.GetMaWartosc(TTowar::nrWartoscTow))
            Dodaj(cena, wWalucieSADu(towar.WartoscTow() + towar.InneKosztyTow()));
        if (sad && towar.GetMaWartosc(TTowar::nrSurowceWCenie))
            Dodaj(surowce, towar.SurowceWCenie() * kurs(inna ? waluta : walutaSADu));
        if (sad && towar.GetMaWartosc(TTowar::nrMatPowierzTow)) Dodaj(powierzone, wWalucieSADu(towar.MatPowierzTow()));
    }

    bool saKursy = true;
    for (auto [nrPola, suma] : {std::pair(TPoz::nrP42WartoscPozycji, cena), {TPoz::nrP47SurowceWCenie, surowce},
             {TPoz::nrP47MatPowierzone, powierzone}}) {
        if (suma && std::isnan(*suma)) {
            suma.reset();
            saKursy = false;
        }
        WpiszSume(pozycja(), nrPola, suma);
    }
    return saKursy;
}

// ---- The description

void TOdswiezaniePozycji::OdswiezOpisWgFaktur(bool zerujOpisWgFakt) {
    TPoz& poz = pozycja();
    TSADUE* sad = poz.DajSAD();
    const TSADOpcjeGrupow& opcje = OpcjeGrupowania(sad);
    const TSADOpisWgFaktur& zebrany = LubPusty(poz.OpisWgFakturLubNic());
    TSADPole31& pole31 = poz.P31ZnakiINumery();
    if (sad && opcje.SposobGenPola31() == TSADOpcjeGrupow::OpisWgKoduCN)
        OpiszWgKoduCN(poz, *sad);
    else
        pole31.SetOpisTowaru(
            zebrany.DajOpisTowaru(opcje.OpisIloscJedn(), opcje.OpisObjetosc(), opcje.OpisRozdzielaj()));
    pole31.GenerujTrescDoDruku();
    pole31.SetOpisObcy(zebrany.DajOpisObcy());
    pole31.GenerujOpisObcyDoDruku();
    if (zerujOpisWgFakt) poz.SetMaWartosc(TPoz::nrOpisWgFaktur, false);
    if (sad && sad->Kontekst().JestWPR1lubCOM7()) pole31.GenerujTrescDlaWPR1(poz.DaneWPR1().P31ZnakiINumery());
}

QString TOdswiezaniePozycji::DajKontekstDlaOpisyTow(const TSADTowarFakt* towar) const {
    QString tekst;
    if (!towar) {
        if (TowaryWPozycji(pozycja()).ListaPusta())
            return LubPusty(pozycja().OpisWgFakturLubNic()).DajOpisTowaru(false, false, false);
        for (const TSADTowarFakt& kolejny : TowaryWPozycji(pozycja()))
            tekst = PolaczZSeparatorem(tekst, DajKontekstDlaOpisyTow(&kolejny), u"\r\n");
        return tekst;
    }
    if (!towar->SymbolTow().isEmpty()) tekst = u'(' + towar->SymbolTow() + u") "_s;
    for (const QString& czesc : {towar->NazwaPolska(), towar->NazwaObca(),
             PolaczTekstyListy(LubPusty(towar->DodOpisLubNic()).Wartosc, u" ", true, true)})
        if (NiePustyTekst(czesc)) tekst += PrzytnijTekst(czesc) + u' ';
    tekst += LubPusty(towar->FakturaTow()).WgMaski(TSADFaktura::nrNrFaktury, u"- %s "_s);
    return PrzytnijTekst(tekst + towar->WgMaski(TSADTowarFakt::nrNrPozNaFakt, u"[0]"_s));
}

// ---- Box 41

// The sum of the gathered quantities in that unit; none unless they all have one unit that can be converted.
static std::optional<double> IloscZOpisow(
    const TPoz& pozycja, const QString& naJednostke, IUslugiJednostekZwyczajowych& uslugi) {
    const TSADListaOpisowWgFakt& wpisy = LubPusty(LubPusty(pozycja.OpisWgFakturLubNic()).OpisyTowLubNic());
    const QString jednostka = LubPusty(wpisy[0]).JednTow();
    if (jednostka.isEmpty()
        || PierwszyTaki(wpisy, [&](const TSADOpisWgFakt& wpis) { return wpis.JednTow() != jednostka; }))
        return {};
    double ilosc = 0;
    if (!uslugi.PrzeliczIlosc(wpisy.DajSumeWartPola(TSADOpisWgFakt::nrIloscTow), jednostka, naJednostke, ilosc))
        return {};
    return ilosc;
}

bool TOdswiezaniePozycji::KopiujIloscUzupZPola31() {
    constexpr int jednostkaEksportu = 2;
    TPoz& poz = pozycja();
    const TSADUE* sad = poz.DajSAD();
    if (!sad || !LiczbaWTablicy(sad->JakWypelnic(41), {Wypelniac, MoznaWypelniac})) return false;
    const auto taryfa = TQVDostep::Daj<ITaryfaUE>();
    const TSADKontekst& kontekst = sad->Kontekst();
    const int rodzaj = kontekst.RodzJednUzupDlaSAD();
    const TSADPole33& pole33 = LubPusty(poz.P33KodTowaruLubNic());
    const QString kraj = rodzaj == jednostkaEksportu ? sad->P17aKodKrajuPrzeznacz() : poz.P34KrajPochodz();
    QString nazwa;
    if (!taryfa || !taryfa->DajJednUzup(pole33.KodCN(), pole33.KodTaric(), rodzaj, kraj, kontekst.DataDekl(), nazwa)
        || nazwa.isEmpty())
        return false;
    poz.SetP41NazwaUzupJm(nazwa);

    const TRef<IUslugiJednostekZwyczajowych> uslugi = TSADUE::DajUslugiJednZwycz();
    if (!uslugi) return false;
    std::optional<double> ilosc;
    TJednZwycz jednostka;
    jednostka.SetJednZwycz(nazwa);
    if (uslugi->DajJednZwycz(jednostka)) {
        const auto wTejJednostce = [&](const TSADIloscTow& wpis) { return wpis.Jm() == jednostka.JednSAD(); };
        if (const TSADIloscTow* wpis = PierwszyTaki(poz.P31ZnakiINumery().IlosciTow(), wTejJednostce))
            ilosc = wpis->Ilosc();
    }
    if (!ilosc && !kontekst.GrupujRecznie()) ilosc = IloscZOpisow(poz, nazwa, *uslugi);
    if (ilosc) poz.SetP41IloscUzupJm(*ilosc);
    return ilosc.has_value();
}

// ---- Splitting over its goods

// What each good is worth in PLN with its corrections; none when that cannot be told.
static std::optional<TDynTabDouble> WagiTowarow(const TPoz& pozycja) {
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja);
    TSADUE* sad = pozycja.DajSAD();
    if (towary.ListaPusta() || !sad) return {};
    TDynTabDouble wagi;
    wagi.SetRozmiar(towary.GetIleObiektow());
    for (int nr = 0; nr < wagi.Rozmiar(); ++nr) {
        const auto kurs = sad->DajKurs(LubPusty(towary[nr]->FakturaTow()).WalutaTowarow());
        double korekty = 0;
        if (!kurs || !LubPusty(towary[nr]->KorektyTowLubNic()).DajSumeKorektPLN(korekty, &sad->P22KursyWalut(), false))
            return {};
        wagi.SetWartosci(nr, towary[nr]->WartoscTow() * *kurs + korekty);
    }
    return wagi;
}

double TOdswiezaniePozycji::RozbijKwoteDlaTowaru(double kwota, int nrTowaru, TRozbijacz* rozbijacz) const {
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja());
    if (!towary[nrTowaru]) return 0;
    TRozbijacz wlasny;
    TRozbijacz& udzialy = rozbijacz ? *rozbijacz : wlasny;
    if (!udzialy.NapelnijWgWartosci(towary)) return 0;
    udzialy.RozbijKwote(kwota, wgWartosci);
    return udzialy.Wartosci(nrTowaru);
}

bool TOdswiezaniePozycji::RozbijOplatyPozNaTow() {
    const auto wagi = WagiTowarow(pozycja());
    if (!wagi) return false;
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja());
    for (TSADTowarFakt& towar : towary)
        towar.SetMaWartosc(TSADTowarFakt::nrDaneOplatTow, false);
    TRozbijacz kwoty, podstawy;
    for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja())) {
        kwoty.RozbijKwote(oplata.Kwota(), wgWartosci, &*wagi);
        podstawy.RozbijKwote(oplata.Podstawa(), wgWartosci, &*wagi);
        for (int nr = 0; nr < wagi->Rozmiar(); ++nr) {
            TSADOplataBaz& udzial = towary[nr]->DaneOplatTow().Oplaty().Dodaj();
            udzial.KopiujDanePol(oplata, {TSADOplataBaz::nrTyp, TSADOplataBaz::nrStawka, TSADOplataBaz::nrMP});
            udzial.SetKwota(kwoty.Wartosci(nr));
            udzial.SetPodstawa(podstawy.Wartosci(nr));
        }
    }
    return true;
}

bool TOdswiezaniePozycji::RozbijKorektyDoDrukuNaTow() {
    const auto wagi = WagiTowarow(pozycja());
    if (!wagi) return false;
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja());
    for (TSADTowarFakt& towar : towary)
        towar.SetMaWartosc(TSADTowarFakt::nrKorektyDoDrukuTow, false);
    TRozbijacz kwoty;
    for (const TSADKorekta& korekta : pozycja().P44DodInfo().KorektyDoDruku()) {
        kwoty.RozbijKwote(korekta.WartKorekty(), wgWartosci, &*wagi);
        for (int nr = 0; nr < wagi->Rozmiar(); ++nr) {
            TSADKorekta& udzial = towary[nr]->KorektyDoDrukuTow().Dodaj();
            udzial.SetKodKorekty(korekta.KodKorekty());
            udzial.SetWartKorekty(kwoty.Wartosci(nr));
        }
    }
    return true;
}
