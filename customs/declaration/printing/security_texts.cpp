// The security forms (SSD, and ESS for an export), and the import system's sheet of a position.
#include "base/core/user_port.h"
#include "base/text/line_operations.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "customs/declaration/transport/transport.h"

namespace {

using P = const TPytanieOPole&;
using TZgl = TSADBezpieczZgl;
using TTow = TSADBezpieczTow;

const TZgl& Zgl(P p) { return LubPusty(p.SAD.BezpieczenstwoLubNic()); }
const TTow& Tow(P p) { return LubPusty(p.Pozycja.BezpieczTowLubNic()); }

QString LiniaPola31(P p, const TSADPozycjaSADu& pozycja, int nrPola) {
    return p.Linia(LubPusty(pozycja.P31ZnakiINumeryLubNic()), nrPola);
}

// ---- SSD

QString CzescNumeru(P p, const QString& numer) {
    constexpr qsizetype Szerokosc = 55;
    return p.Podpole >= 1 ? numer.mid(Szerokosc * (p.Podpole - 1), Szerokosc) : QString();
}

QString NumerMRN(P p) {
    return TekstGdy(p.SAD.SADdlaPDSK(), p.Jedno({LubPusty(LubPusty(p.SAD.ZestawySADu()[0]).DaneECSLubNic()).MRN()}));
}

QString Kontenery(P p) {
    if (p.SAD.SADdlaPDSK()) return p.Linia(Zgl(p), TZgl::nrNumeryKontenDlaPDS);
    return p.SAD.IlePozycjiSADu() == 1 ? LiniaPola31(p, *p.SAD.Pozycje()[0], TSADPole31::nrTrescDoDrukuKontenery)
                                       : QString();
}

constexpr TPoleDruku PolaSSD[] = {
    {1,
        [](P p) {
            return p.Jedno({p.Kontekst.Dekl1(), Zgl(p).SCI()});
        }},
    {2, [](P p) { return p.Tresc(Zgl(p).PrzewoznikLubNic()); }},
    {3,
        [](P p) {
            return p.Jedno({QString::number(p.NrPozycji), QString::number(p.SAD.IlePozycjiSADu())});
        }},
    {4, [](P p) { return DopelnijDoDlugosciZLewej(QString::number(p.SAD.IlePozycjiSADu()), 5); }},
    {5, NumerMRN},
    {6, [](P p) { return p.TekstSAD(7).left(59); }},
    {7, [](P p) { return p.TekstSAD(21); }},
    {8, [](P p) { return p.Tresc(Zgl(p).TrasaLubNic()); }},
    {9, [](P p) { return LubPusty(p.SAD.P21TranspNaGranicyLubNic()).Rodzaj(); }},
    {10, [](P p) { return Zgl(p).NrRefPrzewozu().left(28); }},
    {11,
        [](P p) {
            return p.Jedno({Zgl(p).WgMaski(TZgl::nrCzasPrzyb1Miej, u"yyyy-mm-dd hh:nn"_s), Zgl(p).Kod1Miejsca()});
        }},
    {12, [](P p) { return p.TekstSAD(29); }},
    {13, [](P p) { return p.TekstSAD(30); }},
    {14, [](P p) { return p.Linia(Zgl(p), TZgl::nrUrzKolWprow); }},
    {15, [](P p) { return TekstGdy(p.SAD.SADdlaPDSK(), p.Linia(p.SAD, TSADUE::nrZnakiOpakDlaPDS)); }},
    {16, [](P p) { return p.Tresc(Zgl(p).OdbiorcaLubNic()); }},
    {17, [](P p) { return p.Tresc(Zgl(p).OsobaKontLubNic()); }},
    {18, [](P p) { return p.Tresc(Zgl(p).NadawcaLubNic()); }},
    {19, [](P p) { return Zgl(p).MiejsceZal(); }},
    {20, [](P p) { return Zgl(p).MiejsceWyl(); }},
    {21, [](P p) { return CzescNumeru(p, Zgl(p).NrRefPrzesylki()); }},
    {22, Kontenery},
    {23, [](P p) { return p.Linia(Zgl(p), TZgl::nrTrescDoDrukuZamk); }},
    {24, [](P p) { return p.TekstMasy(p.Zestaw(), TSADZestawSAD::nrP35BruttoZestawu); }},
    {25, [](P p) { return Zgl(p).MPOplTransp(); }},
    {30, [](P p) { return p.Tresc(Zgl(p).SkladajacyDeklLubNic()); }},
    {31, [](P p) { return p.Tresc(Zgl(p).PrzedstSkladajLubNic()); }},

    {101, [](P p) { return p.Tresc(Tow(p).OdbiorcaLubNic()); }},
    {102, [](P p) { return p.Tresc(Tow(p).OsobaKontLubNic()); }},
    {103, [](P p) { return p.Tresc(Tow(p).NadawcaLubNic()); }},
    {104, [](P p) { return Tow(p).MiejsceZal(); }},
    {105, [](P p) { return Tow(p).MiejsceWyl(); }},
    {106, [](P p) { return CzescNumeru(p, Tow(p).NrRefPrzesylki()); }},
    {107, [](P p) { return LiniaPola31(p, p.Pozycja, TSADPole31::nrTrescDoDrukuKontenery); }},
    {108, [](P p) { return p.Linia(Tow(p), TTow::nrTrescDoDrukuZamk); }},
    {109, [](P p) { return p.TekstMasy(p.Pozycja, TSADPozycjaSADu::nrP35MasaBrutto); }},
    {110, [](P p) { return Tow(p).MPOplTransp(); }},
    {111, [](P p) { return LiniaPola31(p, p.Pozycja, TSADPole31::nrTrescDoDrukuOpak); }},
    {112, [](P p) { return Tow(p).TrescDoDrukuSroTran(); }},
    {113, [](P p) { return p.Linia(Tow(p), TTow::nrTrescDoDrukuUwagi); }},
    {114, [](P p) { return LiniaPola31(p, p.Pozycja, TSADPole31::nrTrescDoDrukuOpisTow); }},
    {115, [](P p) { return LubPusty(p.Pozycja.P33KodTowaruLubNic()).KodCN().left(p.SAD.SADdlaPDSK() ? 8 : 4); }},
    {116, [](P p) { return Tow(p).UNDG(); }},
    {117, [](P p) { return QString::number(p.NrPozycji); }},
    {118, [](P p) { return Tow(p).NrRefPrzewozu(); }},
    {119, [](P p) { return p.TekstSAD(54); }},
};

// ---- The import system's sheet

using TAIS = TSADDanePozycjaAIS;

constexpr TPoleDruku PolaPozycjiAIS[] = {
    {1, [](P p) { return p.DaneAISPozycji().WgMaski(TAIS::nrDataDoKalkulacji1, u"yyyy-mm-dd"_s); }},
    {2, [](P p) { return p.DaneAISPozycji().WgMaski(TAIS::nrDataDoKalkulacji2, u"yyyy-mm-dd"_s); }},
    {3, [](P p) { return p.DaneAISPozycji().KodKrajuWysylki(); }},
    {4, [](P p) { return p.DaneAISPozycji().KodKrajuPrzeznaczenia(); }},
    {5, [](P p) { return p.DaneAISPozycji().RegionKrajuPrzeznaczenia(); }},
    {6, [](P p) { return TSADUE::DajLinieOpisuFirmy(p.DaneAISPozycji().RefEksporterTow(), p.Podpole); }},
    {7, [](P p) { return p.Pozycja.CRNPozycji(); }},
};

// ---- ESS: the declaration's own form, but for a few boxes

// Since that day several positions stand on a list of their own.
bool JestListaSzczegolow(P p) { return p.SAD.IlePozycjiSADu() > 1 && p.Kontekst.DataDekl() >= EncodeDate(2010, 8, 1); }

QString TekstPieczatki(P p) {
    constexpr int DlugoscNumeru = 6;
    const QString rok = LubPusty(p.SAD.P54MiejsceDataLubNic()).WgMaski(TMiejsceData::nrData, u"YY"_s);
    const TSADDokumPoprz* wpis = OstatniWpisDoRejestru(LubPusty(p.SAD.Pozycje()[0]));
    if (rok.isEmpty() || !wpis) return {};
    const QString numer = wpis->Numer();
    return rok + u" E "_s + DopelnijDoDlugosciZLewej(TekstPoZnaku(numer, u'-').toString(), DlugoscNumeru, true, u'0');
}

QString PoleAESS(P p, bool jestPieczatka) {
    if (QString pieczatka = jestPieczatka ? TekstPieczatki(p) : QString(); !pieczatka.isEmpty()) {
        if (p.Podpole == 6) return TylkoCyfry(p.Kontekst.UCZgloszenia());
        if (p.Podpole == 7) return p.SAD.P54MiejsceDataLubNic()->WgMaski(TMiejsceData::nrData, u"yyyy-mm-dd"_s);
        if (p.Podpole == 8) return pieczatka;
    }
    return TekstGdy(!p.Kontekst.JestTypu(u"F") && p.Kontekst.GetMaWartosc(TSADKontekst::nrNrWpisuWRej), p.TekstSAD());
}

QString TekstESS(P p, int nrZestawu, bool jestPieczatka) {
    constexpr int PozycjiNaArkuszu = 4;
    switch (p.NrPola) {
    case 1: return p.Podpole == 3 ? Zgl(p).SCI() : p.TekstSAD();
    case 3: return p.NumerArkusza(p.Podpole, PozycjiNaArkuszu);
    case 13: return PolaczTekstyListy(LubPusty(LubPusty(Zgl(p).TrasaLubNic()).TrescDoDrukuLubNic()).Wartosc, u", ");
    case 15: return p.Podpole == 1 ? Zgl(p).MPOplTransp() : p.TekstSAD();
    case 28: return p.Linia(Zgl(p), TZgl::nrTrescDoDrukuZamkESS);
    case 31: return JestListaSzczegolow(p) ? p.Jedno({u"Patrz lista szczegółów"_s}) : p.TekstSAD();
    case 35: return p.TekstMasy(LubPusty(p.SAD.ZestawySADu()[nrZestawu - 1]), TSADZestawSAD::nrP35BruttoZestawu);
    case NrPolaA: return PoleAESS(p, jestPieczatka);
    case 128: return TekstGdy(!JestListaSzczegolow(p), LubPusty(Tow(p).ZamknieciaLubNic()).OpisTekstowy());
    default: {
        const bool szczegol = (p.NrPola >= 32 && p.NrPola <= 50) || p.NrPola == NrPolaB;
        return szczegol && JestListaSzczegolow(p) ? QString() : p.TekstSAD();
    }
    }
}

}  // namespace

QString TDrukInnychFormularzy::DaneDrukuPolaSSD(
    int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    if (nrPola == 1) sad().FPokazanoBladSSD = false;
    try {
        TWydrukSADu wydruk(sad());
        return TekstPolaDruku(PolaSSD, {wydruk, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran});
    } catch (const Exception& blad) {
        if (!std::exchange(sad().FPokazanoBladSSD, true))
            PortUzytkownika().PokazKomunikat(
                {}, Format(u"%d %d %d %s", {nrPozSADu, nrPola, nrPodpola, blad.Message}), rkBlad);
        return {};
    }
}

QString TDrukInnychFormularzy::DaneDrukuPolaPozycjeAIS(
    int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    TWydrukSADu wydruk(sad());
    return TekstPolaDruku(PolaPozycjiAIS, {wydruk, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran});
}

QString TDrukInnychFormularzy::DaneDrukuPolaESS(
    int nrZestawu, int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool jestPieczatka, bool naEkran) {
    if (nrPozSADu > sad().IlePozycjiSADu()) return {};
    TWydrukSADu wydruk(sad());
    return TekstESS({wydruk, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran}, nrZestawu, jestPieczatka);
}

// The boxes of a position have numbers above 100 themselves; on the further sheets those of the second one above 200.
QString TDrukInnychFormularzy::DaneDrukuSSD(int nrZestawu, int nrDokum, int nrPola, int podpole, QChar znakPola) {
    constexpr int KolumnNaArkuszu = 2;
    const bool druga = nrDokum >= 2 && nrPola >= 2 * MnoznikKolumny;
    const int pozycja = PozycjaNaArkuszu(sad(), nrZestawu, nrDokum, druga ? 2 : 1, KolumnNaArkuszu);
    return pozycja ? DaneDrukuPolaSSD(pozycja, druga ? nrPola - MnoznikKolumny : nrPola, podpole, znakPola) : QString();
}

QString TDrukInnychFormularzy::DaneDrukuESS(
    int nrZestawu, int, int nrPola, int podpole, QChar znakPola, bool jestPieczatka) {
    const int pozycja = PozycjaNaArkuszu(sad(), nrZestawu, 1, 1, 1);
    return pozycja ? DaneDrukuPolaESS(nrZestawu, pozycja, nrPola, podpole, znakPola, jestPieczatka) : QString();
}
