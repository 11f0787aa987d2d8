// The texts of box 44.
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/positions/box_layout.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/import_data.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

namespace {

constexpr int ObszarPola44[] = {75, 96, 96, 75, 75};
constexpr int SzerokoscWPR1 = 96, LiniiWPR1PierwszejPozycji = 9, LiniiWPR1 = 5;
constexpr int NrLiniiWaluty = 5;

QString KwotaPola44(double kwota) { return FormatFloat(u"0.00", kwota, UstawieniaUzytkownika()); }

// Gathers the elements of the box, in the order of its functions.
class TTrescPola44 {
public:
    TTrescPola44(TSADPole44& pole, TDrukNa drukNa) : FPole(pole), FSAD(pole.DajRodzica<TSADUE>()), FDrukNa(drukNa) {
        Generator.DodSeparator = u';';
    }

    TGeneratorOpisu Generator;

    void DodajUrzad(const TSADUCKontrolny& urzad) {
        if (!urzad.GetMaWartosc(-1)) return;
        for (const QString& czesc : {urzad.Nazwa(), urzad.UlicaDom(), urzad.KodPoczt(), urzad.Miasto()})
            Generator.DodajPoSpacji(czesc, eoTekst);
        if (!urzad.Kraj().isEmpty() && urzad.Kraj() != u"PL")
            Generator.DodajPoSpacji(u'(' + urzad.Kraj() + u')', eoWyraz);
        NowaLinia();
    }

    void DodajSzczegolyWartosci() {
        for (const TSADSzczegWart& szczegol : LubPusty(FPole.SzczegWartLubNic()))
            NowyWpis(szczegol.Kod());
    }

    void DodajKorekty() {
        const TSADKontekst& kontekst = LubPusty(FSAD).Kontekst();
        if (kontekst.SADImportowyH7() && FPole.GetMaWartosc(TSADPole44::nrWartosciH7)) return DodajWartosciH7();
        if (kontekst.PodtypSADu() == u"B" || FDrukNa == dnWPR1) return;
        for (const TSADKorekta& korekta : LubPusty(FPole.KorektyDoDrukuLubNic())) {
            if (FSAD && FSAD->KorektaUkrywana(korekta)) continue;
            QString kod = korekta.KodKorekty();
            if (kod == u"+") kod = u"1STW"_s;
            if (kod == u"-") kod = u"2STW"_s;
            const bool bezZnaku = kod == u"1STW" || kod == u"2STW";
            const double kwota = bezZnaku ? std::abs(korekta.WartKorekty()) : korekta.WartKorekty();
            kod += u'=';
            if (!bezZnaku && kwota >= 0) kod += QChar(korekta.ZnakKorekty());
            NowyWpis(kod);
            Generator.DodajElement(KwotaPola44(kwota), eoLiczba);
        }
    }

    void DodajDokumenty() {
        if (!FPole.GetMaWartosc(TSADPole44::nrDokumWymag)) return;
        FPole.DokumWymag().WczytajBrakujaceOpisy(FSAD);
        for (const TSADDokumPola44& dokument : FPole.DokumWymag())
            if (!dokument.Brakujacy() && Drukowany(dokument.DrukujNa())) DodajDokument(dokument);
        for (const TSADDokumPola44& dokument : FPole.DokumWymag())
            if (dokument.Brakujacy() && NaTymFormularzu(dokument.DrukujNa())) DodajDokument(dokument);
    }

    void DodajDokumentyWPT() {
        for (const TSADDokWymagWPT& dokument : LubPusty(FPole.DokumWymagWPTLubNic())) {
            NowyDokument(dokument.Kod());
            DodajNumer(dokument.Kod(), dokument.Nr());
            Generator.DodajPoSpacji(dokument.Uwagi(), eoTekst);
        }
    }

    void DodajInformacje() {
        if (!FPole.GetMaWartosc(TSADPole44::nrInfoDod)) return;
        FPole.InfoDod().WczytajBrakujaceOpisy(FSAD);
        QString zebrane0PL10;
        bool jest0PL10 = false;
        const auto wypiszZebrane = [&] {
            if (!std::exchange(jest0PL10, false)) return;
            NowyWpis(u"0PL10"_s);
            Generator.DodajElement(u" - "_s + zebrane0PL10, eoTekst);
            zebrane0PL10.clear();
        };
        for (const TSADInfoDod& info : FPole.InfoDod()) {
            if (!Drukowany(info.DrukujNa())) continue;
            if (info.KodInfo() == u"0PL10") {
                jest0PL10 = true;
                zebrane0PL10 = PolaczZSeparatorem(zebrane0PL10, UsunZnak(info.TekstInfo(), u' '), u",");
            } else {
                wypiszZebrane();
                DodajInformacje(info);
            }
        }
        wypiszZebrane();
    }

    void DodajInformacjeWPT() {
        QString wagony;
        for (const TSADInfoDodWPT& info : LubPusty(FPole.InfoDodWPTLubNic())) {
            const QString kod = info.Kod();
            if (kod == u"WGN") {
                wagony = PolaczZSeparatorem(wagony, PrzytnijTekst(info.Tekst()), u", ");
                continue;
            }
            NowyWpis(kod);
            if (kod == u"CAL") {
                const TSADDaneCAL& dane = LubPusty(info.DaneCALLubNic());
                Generator.DodajPoSpacji(KwotaPola44(dane.Kwota()), eoLiczba);
                Generator.DodajPoSpacji(dane.Waluta(), eoWyraz);
                Generator.DodajPoSpacji(dane.NrGwar(), eoWyraz);
            } else {
                Generator.DodajPoSpacji(PrzytnijTekst(info.OpisTekstowyBezKodu()), eoTekst);
            }
        }
        if (!wagony.isEmpty()) NowyWpis(u"WGN: "_s + wagony, eoTekst);
    }

private:
    bool NaTymFormularzu(int drukujNa) const { return drukujNa == dnWszystko || drukujNa == FDrukNa; }
    bool Drukowany(int drukujNa) const { return FDrukNa == dnWszystko || NaTymFormularzu(drukujNa); }

    void NowaLinia() {
        Generator.OdNowejLinii();
        FJestWpisWLinii = false;
    }

    void Oddziel() {
        if (std::exchange(FJestWpisWLinii, true)) Generator.DodajElement(u";"_s, eoWyraz);
    }

    void NowyWpis(const QString& poczatek, TTypElemOpisu typ = eoWyraz) {
        Oddziel();
        Generator.DodajPoSpacji(poczatek, typ);
    }

    void NowyDokument(const QString& kod) {
        if (!std::exchange(FBylDokument, true)) NowaLinia();
        NowyWpis(kod);
    }

    void DodajPoKresce(const QString& tekst) {
        if (!tekst.isEmpty()) Generator.DodajElement(u'-' + tekst, eoTekst);
    }

    // The number of an AEO certificate follows its code directly.
    void DodajNumer(const QString& kod, const QString& numer) {
        if (numer.isEmpty()) return;
        if (!TekstWTablicy(kod, KodyDokumAEO)) Generator.DodajElement(u"-"_s, eoWyraz);
        Generator.DodajElement(numer, eoWyraz);
    }

    void DodajWartosciH7() {
        const TSADWartosciH7& h7 = FPole.WartosciH7();
        const auto dodaj = [this](const QString& nazwa, double kwota, const QString& waluta) {
            if (kwota == 0) return;
            NowaLinia();
            Generator.DodajElement(nazwa, eoTekst);
            Generator.DodajPoSpacji(KwotaPola44(kwota), eoLiczba);
            Generator.DodajPoSpacji(waluta, eoWyraz);
        };
        dodaj(u"koszty transp. i ubezp.:"_s, h7.KosztyTransportu(), h7.WalutaKosztTransp());
        dodaj(u"inne korekty, doliczane do wartości:"_s, h7.InneKosztyWWalSAD(), FSAD->P22WalutaSADu());
        NowaLinia();
    }

    void DodajDokument(const TSADDokumPola44& dokument) {
        const QString kod = dokument.KodDokum();
        NowyDokument(dokument.Brakujacy() ? u'[' + kod + u']' : kod);
        if (!dokument.BezUwag()) DodajPoKresce(dokument.UwagiDokum());
        DodajNumer(kod, dokument.NrDokum());
        if (kod == u"Y914") DodajPoKresce(dokument.OpisKodu());
        if (dokument.DrukujDate()) {
            Generator.DodajElement(u"/"_s, eoWyraz);
            Generator.DodajElement(FormatDateTime(u"YYYY-MM-DD", dokument.DataDokum(), UstawieniaProgramu()), eoData);
        }
        QString ilosc;
        if (dokument.GetMaWartosc(TSADDokumPola44::nrIloscDokum))
            ilosc = FormatFloat(TSADUE::DajMaskeIlosciDokWym(), dokument.IloscDokum(), UstawieniaUzytkownika());
        ilosc = PolaczZSeparatorem(ilosc, dokument.JmDokum(), u" ");
        if (!ilosc.isEmpty()) Generator.DodajElement(u'(' + ilosc + u')', eoTekst);
    }

    QString OpisInformacji(const TSADInfoDod& info) const {
        constexpr int slownikKodowBezOpisu = 9010;
        QString opis = info.OpisKoduInfo();
        if (opis.isEmpty()
            || TekstWTablicy(info.KodInfo(),
                {u"3PL13", u"Y913", u"4PL01", u"4PL02", u"0PL04", u"1PL03", u"0PL05", u"0PL06", u"0PL07", u"0PL08",
                    u"0PL09", u"4PL06", u"71KAL", u"1PL05", u"1PL06", u"0PL12", u"0PL14"}))
            return {};
        const auto slowniki = TQVDostep::Daj<ISlowniki>();
        if (slowniki && slowniki->JestKod(slownikKodowBezOpisu, info.KodInfo(), DajDateObiektu(FPole))) return {};
        if (const qsizetype kreska = opis.indexOf(u" - "); kreska >= 0) opis.truncate(kreska);
        return UsunOstatniZnak(u'.', opis);
    }

    void DodajInformacje(const TSADInfoDod& info) {
        const QString kod = info.KodInfo();
        if (kod == u"3PL04" && FDrukNa == dnWPR1) {
            Oddziel();
            Generator.OdNowejLinii();
            return Generator.DodajElement(info.TekstInfo(), eoTekst);
        }
        const QString opis = OpisInformacji(info);
        NowyWpis(TekstWTablicy(kod, {u"3PL05", u"3PL14", u"3PL15"}) ? PolaczZSeparatorem(kod, opis, u" - ")
                                                                    : PolaczZSeparatorem(opis, kod, u" - "),
            eoTekst);
        if (kod == u"3PL14")
            Generator.DodajPoSpacji(info.TekstInfo(), eoTekst);
        else
            DodajPoKresce(info.TekstInfo());
    }

    TSADPole44& FPole;
    const TSADUE* FSAD;
    TDrukNa FDrukNa;
    bool FJestWpisWLinii = false;
    bool FBylDokument = false;
};

}  // namespace

bool TSADPole44::GenerujTresc(
    TStringList& tresc, TTablica<int> obszarOpisu, TDrukNa drukNa, bool doZalacznika, const TSADUCKontrolny* ucKontr) {
    const TSADUE* sad = DajRodzica<TSADUE>();
    const TSADKontekst& kontekst = LubPusty(sad).Kontekst();
    const bool zwykle = !kontekst.SADTypuTranzyt(), tranzytowe = !sad || kontekst.SADTypuTranzyt();
    TTrescPola44 elementy(*this, drukNa);
    elementy.DodajUrzad(ucKontr ? *ucKontr : LubPusty(LubPusty(sad).P44UCKontrolnyLubNic()));
    elementy.DodajSzczegolyWartosci();
    elementy.DodajKorekty();
    if (zwykle) elementy.DodajDokumenty();
    if (tranzytowe) elementy.DodajDokumentyWPT();
    if (zwykle) elementy.DodajInformacje();
    if (tranzytowe) elementy.DodajInformacjeWPT();
    const bool miesciSie = RozmiescTrescPola(elementy.Generator, obszarOpisu, doZalacznika, tresc);

    // The corner of the box names the currency of the corrections and the fees.
    if (drukNa == dnSAD && !doZalacznika && (GetMaWartosc(nrKorektyDoDruku) || kontekst.SADTypuImport())) {
        while (tresc.Count() <= NrLiniiWaluty)
            tresc.Add({});
        tresc.SetStrings(NrLiniiWaluty, u"PLN"_s);
    }
    return miesciSie;
}

void TSADPole44::GenerujTrescDoDruku(const TSADUCKontrolny* ucKontr, TDrukNa drukNa) {
    SetWgZalacznika44(!GenerujTresc(TrescDoDruku44().Wartosc, ObszarPola44, drukNa, false, ucKontr));
}

void TSADPole44::GenerujTrescDlaWPR1(TWPR1Pole44& wpr1Pole44, int nrPoz, const TSADUCKontrolny* ucKontr) {
    const bool pierwsza = LubPusty(DajRodzica<TSADUE>()).KtoraPozWZestawie(nrPoz) == 0;
    const std::vector<int> obszar(pierwsza ? LiniiWPR1PierwszejPozycji : LiniiWPR1, SzerokoscWPR1);
    TStringList& tresc = wpr1Pole44.TrescDoDruku().Wartosc;
    const bool miesciSie = GenerujTresc(tresc, obszar, dnWPR1, false, ucKontr);
    if (!miesciSie) tresc.SetText(u"\r\r"_s + WysrodkujTekst(u"Załącznik-OPLO1"_s, SzerokoscWPR1));
    wpr1Pole44.WpiszTrueLubZeruj(TWPR1Pole44::nrWgZalacznika, !miesciSie);
    wpr1Pole44.SetDrukWgWPR(true);
}

QString TSADPole44::ZalacznikDoPol(int nrPozSADu) {
    if (!WgZalacznika44()) return {};
    const TSADUCKontrolny bezUrzedu;
    TStringList tresc;
    GenerujTresc(tresc, {SzerokoscZalacznika}, dnSAD, true, &bezUrzedu);
    return NaglowekZalacznikaPola(nrPozSADu, 44) + PrzytnijTekst(PolaczTekstyListy(tresc, u"\r")) + u'\r';
}
