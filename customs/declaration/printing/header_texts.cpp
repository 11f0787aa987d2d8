// The boxes of the declaration's form that do not belong to a position.
#include "base/text/text_fields.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/transport/transport.h"

namespace {

using P = const TPytanieOPole&;

const TSADDaneECS& DaneECS(P p) { return LubPusty(p.Kontekst.DaneECSLubNic()); }
const TDaneAIS& DaneAIS(P p) { return LubPusty(p.Kontekst.DaneAISLubNic()); }
bool StatusWspolnotowy(P p) { return p.Kontekst.JestTypu(u"G") && p.Kontekst.DoPUESC(); }

// ---- Box 1

QString SymbolZgloszenia(P p) {
    const QString symbol = p.Kontekst.Dekl1();
    const bool dalszyArkusz = !p.NaEkran && p.NrWZestawie > 0 && TekstWTablicy(symbol, {u"IM", u"EX", u"EU", u"CO"});
    return (p.Kontekst.SADImportowyH7() ? u"IM"_s : symbol) + TekstGdy(dalszyArkusz, u"/"_s);
}

QString DataPrzedstawienia(P p) {
    const QString data =
        LubPusty(p.Kontekst.DaneNCTSLubNic()).WgMaski(TSADDaneNCTS::nrDataPrzedstawienia, u"DD-MM-YYYY HH:nn"_s);
    return TekstGdy(!data.isEmpty(), u"Przedst. tow.: "_s + data);
}

QString DaneWywozu(P p) {
    const TSADDaneECS& ecs = DaneECS(p);
    if (StatusWspolnotowy(p)) {
        const QString termin =
            u"    Wn. o przedł. terminu do : "_s + ecs.GetTekstowo(TSADDaneECS::nrWnioskTerminPrzedlStatWsp);
        return Format(u"druk SRD: %d", {ecs.drukSRD()}) + TekstGdy(ecs.WnioskTerminPrzedlStatWsp().Dni != 0, termin);
    }
    return Format(u"druk EAD: %d   ", {ecs.drukEAD()})
        + ecs.WgMaski(TSADDaneECS::nrSpecyfOkolicz, u"specyf. okol.: %s"_s) + u"   "_s
        + ecs.WgMaski(TSADDaneECS::nrTowarNiebezp, u"towar niebezp.: %s"_s);
}

QString Skladowanie(P p) {
    const TSADDaneECS& ecs = DaneECS(p);
    if (StatusWspolnotowy(p)) return ecs.WgMaski(TSADDaneECS::nrUzasadnWnioskPrzedlStatWsp, u"Uzasadnienie: %s"_s);
    return TekstGdy(ecs.Skladowanie(), u"Składowanie: "_s + LubPusty(ecs.MiejsceSkladowLubNic()).DaneMiejsca());
}

QString NumerCRN(P p) {
    constexpr int Szerokosc = 52;
    if (p.NaEkran || StatusWspolnotowy(p)) return {};
    if (const QString crn = DaneECS(p).CRNZgloszenia(); !crn.isEmpty())
        return u"CRN: "_s + ZawinTekst(crn, 1, Szerokosc);
    return TekstGdy(p.SAD.BrakCRNWPozycjach(), u"CRN: "_s + p.Kontekst.GUIDSADu() + u" (numer zastępczy)"_s);
}

QString OdniesieniaPodatkowe(P p) {
    const TListaSADOdniesieniePodatkowe& lista = LubPusty(DaneAIS(p).OdniesieniaPodatkoweLubNic());
    if (lista.ListaPusta()) return {};
    if (lista.GetIleObiektow() > 1) return Format(u"Liczba odniesień podatkowych: %d", {lista.GetIleObiektow()});
    return Format(u"Odnies. podat. - Nr VAT: %s | Rola: %s", {lista[0]->NumerVAT(), lista[0]->Rola()});
}

QString Pole1(P p) {
    switch (p.Podpole) {
    case 1: return SymbolZgloszenia(p);
    case 2: return p.Kontekst.SADImportowyH7() ? u"H7"_s : p.Kontekst.Dekl2();
    case 3: return p.Kontekst.Dekl3();
    case 4: return DataPrzedstawienia(p);
    case 5: return DaneWywozu(p);
    case 6: return Skladowanie(p);
    case 7: return NumerCRN(p);
    case 8: return p.Kontekst.UCZgloszenia() + u' ' + p.Kontekst.GetTekstowo(TSADKontekst::nrDataDekl);
    case 9: return DaneAIS(p).WgMaski(TDaneAIS::nrNrRefPrzesylki, u"Nr ref. przesyłki: %s"_s);
    case 10: return DaneAIS(p).WgMaski(TDaneAIS::nrUCPrzedstawieniaTowaru, u"UC przedst. towaru: %s"_s);
    case 11: return OdniesieniaPodatkowe(p);
    default: return {};
    }
}

// ---- The others

// The continuation sheets of an import name the consignee in this place.
QString Pole2(P p) {
    if (!p.NaEkran && p.NrWZestawie > 0 && p.Kontekst.SADTypuImport()) return p.Tresc(p.SAD.P8OdbiorcaLubNic());
    return TekstGdy(!p.BezDruku(), p.Tresc(p.SAD.P2NadawcaLubNic()));
}

QString Pole3(P p) {
    if (!p.NaEkran) return p.NumerArkusza(p.Podpole);
    const int ilePozycji = p.SAD.IlePozycjiSADu();
    return TekstGdy(ilePozycji >= 2, Format(u"1/%d", {(ilePozycji + 1) / 3 + 1}));
}

QString Pole6(P p) {
    if (p.NaEkran && p.SAD.ZestawySADu().GetIleObiektow() >= 2) return u"(wg zestawu)"_s;
    return TekstGdy(!p.BezDruku(), WysrodkujTekst(p.Zestaw().GetTekstowo(TSADZestawSAD::nrP6LiczbaOpakowan), 12));
}

QString Pole7(P p) {
    if (p.NaEkran && p.SAD.IlePozycjiSADu() > p.SAD.MaxLiczbaPozSADu()) return u"(wg zestawu)"_s;
    if (!p.NaEkran && p.Kontekst.JestTypu(u"G") && p.Kontekst.Dekl3().startsWith(u"T2L")) return {};
    return p.Zestaw().DajTrescPola7();
}

constexpr int SzerokoscKraju = 28;

QString Pole15(P p) {
    return p.Jedno({TekstGdy(p.NaEkran || p.Kontekst.DrukujNazKraj(), p.SAD.P15KrajWysylki().left(SzerokoscKraju)),
        TekstGdy(p.NaEkran || p.Litera == u'A', p.SAD.P15aKodKrajuWys())});
}

// A long name begins in a short line above its own, which is the part 3.
QString Pole17(P p) {
    if (p.Podpole == 2) {
        const QString region = p.SAD.P17KrajPrzeznaczRegion();
        return TekstGdy(p.Litera == u'A',
            p.SAD.P17aKodKrajuPrzeznacz() + TekstGdy(p.Kontekst.DoAIS() && NiePustyTekst(region), u" / "_s + region));
    }
    if (!p.NaEkran && !p.Kontekst.DrukujNazKraj()) return {};
    constexpr int MaxDlugWyrazu = 6, KrotkaLinia = 13;
    QString nazwa = p.SAD.P17KrajPrzeznacz();
    if (nazwa.size() > SzerokoscKraju) nazwa = SkrocTekst(nazwa, MaxDlugWyrazu);
    const int wyzej = nazwa.size() > SzerokoscKraju ? KrotkaLinia : 0;
    return p.Jedno({nazwa.mid(wyzej, SzerokoscKraju), {}, nazwa.left(wyzej)});
}

QString SrodekTransportu(P p, const TSADTransport* transport) {
    return transport ? p.Jedno({transport->Znaki(), transport->Kraj(), transport->OznSrodTransp()}) : QString();
}

QString Pole20(P p) {
    const TSADWarDostawy& warunki = LubPusty(p.SAD.P20WarDostawyLubNic());
    return TekstGdy(!p.BezDruku(), p.Jedno({warunki.Kod(), warunki.Miejsce(), warunki.KodMiejsca()}));
}

QString Pole22(P p) {
    constexpr int Szerokosc = 16;
    const TSposobWypelnienia sposob = p.SAD.JakWypelnic(22);
    if (p.Podpole == 1) return TekstGdy(sposob == Wypelniac || p.DrukujWyliczone(), p.SAD.P22WalutaSADu());
    if (p.Podpole != 2 || sposob == NieWypelniac || p.Zestaw().IstnWyliczOWartStand()) return {};
    if (p.NaEkran) return TekstKwoty(p.SAD.ZestawySADu().SumaP22Wartosc(), Szerokosc, u"0.00");
    return TekstGdy(
        p.DrukujWyliczone(), TekstKwoty(p.Zestaw(), TSADZestawSAD::nrP22WartoscZestawu, Szerokosc, u"0.00"));
}

QString Pole23(P p) {
    if (p.SAD.P22WalutaSADu().isEmpty() || !(p.NaEkran || p.SAD.DrukujPole23())) return {};
    return TekstKwoty(p.SAD.P23KursWaluty(), -1, u"0.0000");
}

QString Pole24(P p) {
    const QString rodzaj = p.SAD.P24RodzTransakcji();
    return p.NaEkran ? rodzaj : p.Jedno({rodzaj.left(1), rodzaj.mid(1, 1)});
}

QString Pole50(P p) {
    if (!p.Kontekst.SADTypuImport()) return p.Tresc(p.SAD.P50GlownyZobowLubNic());
    return LubPusty(p.SAD.P50InneDaneLubNic()).GetLiniaPola(TSADPole50InneDane::nrTrescDoDruku, p.Podpole - 1);
}

QString Pole51(P p) {
    if (p.Kontekst.SADTypuEksport() && p.Kontekst.DoECS())
        return LubPusty(p.SAD.P51KrajeTrasyECSLubNic()).DajTrescSekcji(p.Podpole);
    return LubPusty(LubPusty(p.SAD.P51PrzewUrzTranzytLubNic())[p.Podpole - 1]).KodUC();
}

QString Pole53(P p) {
    const TSADPole53& pole = LubPusty(p.SAD.P53UCPrzeznaczLubNic());
    return p.NaEkran ? p.Jedno({pole.UCPrzeznacz(), pole.UpowOdbiorca()}) : pole.UCPrzeznacz();
}

QString Pole54(P p) {
    const TSADMiejsceData& podpis = LubPusty(p.SAD.P54MiejsceDataLubNic());
    const QString data = TekstGdy(!podpis.NieDrukujDaty(), podpis.GetTekstowo(TMiejsceData::nrData));
    QStringList linie = {PrzytnijTekst(podpis.Miejsce() + u' ' + data), podpis.NazwiskoImie()};
    for (const QString& linia :
        {podpis.Stanowisko(), podpis.Telefon(), podpis.Email(), PrzytnijZPrawej(podpis.Uwagi())})
        if (!linia.isEmpty()) linie << linia;
    return linie.value(p.Podpole - 1);
}

constexpr TPoleDruku TekstyNaglowka[] = {
    {1, Pole1},
    {2, Pole2},
    {3, Pole3},
    {4, [](P p) { return p.SAD.GetTekstowo(TSADUE::nrP4ListyTowarowe); }},
    {5, [](P p) { return WysrodkujTekst(QString::number(p.NaEkran ? p.SAD.IlePozycjiSADu() : p.IleWZestawie()), 6); }},
    {6, Pole6},
    {7, Pole7},
    {8, [](P p) { return p.Tresc(p.SAD.P8OdbiorcaLubNic()); }},
    {12, [](P p) { return p.SAD.P12SzczegDotWart(); }},
    {14, [](P p) { return p.Tresc(p.SAD.P14ZglaszPrzedstLubNic()); }},
    {15, Pole15},
    {17, Pole17},
    {18,
        [](P p) {
            return TekstGdy(
                !p.BezDruku() || p.Kontekst.DrukTranspWPolu18(), SrodekTransportu(p, p.SAD.P18TransportLubNic()));
        }},
    {19, [](P p) { return p.SAD.GetTekstowo(TSADUE::nrP19Kontenery); }},
    {20, Pole20},
    {21, [](P p) { return TekstGdy(!p.BezDruku(), SrodekTransportu(p, p.SAD.P21TranspNaGranicyLubNic())); }},
    {22, Pole22},
    {23, Pole23},
    {24, Pole24},
    {25, [](P p) { return LubPusty(p.SAD.P21TranspNaGranicyLubNic()).Rodzaj(); }},
    {26, [](P p) { return LubPusty(p.SAD.P18TransportLubNic()).Rodzaj(); }},
    {28, [](P p) { return p.Tresc(p.SAD.P28AdnotFiniBankLubNic()); }},
    {29, [](P p) { return p.SAD.P29UCGraniczny(); }},
    {30, [](P p) { return LubPusty(p.SAD.P30LokalizacjaLubNic()).DaneLokalizacji(); }},
    {48, [](P p) { return p.SAD.P48PlatnoscOdrocz(); }},
    {49, [](P p) { return LubPusty(p.SAD.P49SkladCelnyLubNic()).OpisTekstowy(); }},
    {50, Pole50},
    {51, Pole51},
    {52, [](P p) { return p.Tresc(p.SAD.P52GwarancjeLubNic()); }},
    {53, Pole53},
    {54, Pole54},
};

}  // namespace

TPolaDruku PolaNaglowkaSADu() { return TekstyNaglowka; }
