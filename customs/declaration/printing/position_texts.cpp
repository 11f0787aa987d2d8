// The boxes of the declaration's form that belong to a position.
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/sets/import_data.h"

namespace {

using P = const TPytanieOPole&;

// ---- A box for one code takes up to four of them in two lines of small letters.

QString JedynyKod(const QStringList& kody) { return kody.size() == 1 ? kody[0] : QString(); }
QString GorneKody(const QStringList& kody) {
    return kody.size() < 2 ? QString() : kody.mid(0, kody.size() == 2 ? 1 : 2).join(u',');
}
QString DolneKody(const QStringList& kody) { return kody.mid(kody.size() == 2 ? 1 : 2, 2).join(u','); }

QStringList KodyDodatkowe(const TSADListaKodowDod* lista) {
    QStringList kody;
    for (const TSADKodDod& kod : LubPusty(lista))
        kody << kod.Kod();
    return kody;
}

QString KodCN(P p, const TSADPole33& pole) {
    constexpr int DlugoscPodpozycji = 6, DlugoscPozycji = 4;
    if (!p.NaEkran && p.Kontekst.JestTypu(u"F") && (pole.NieDrukuj() || p.Kontekst.NieEkspCNTran())) return {};
    if (LubPusty(p.Pozycja.P31ZnakiINumeryLubNic()).GetMaWartosc(TSADPole31::nrTowaryWraz))
        return pole.KodCN().left(DlugoscPodpozycji);
    switch (pole.DrukujOgraniczCN()) {
    case 0: return pole.KodCN();
    case 1: return pole.KodCN().left(DlugoscPodpozycji);
    case 2: return pole.KodCN().left(DlugoscPozycji);
    default:
        ZglosBladFmt(u"Nieoczekiwane ograniczenie dł. kodu CN: %s", {pole.GetTekstowo(TSADPole33::nrDrukujOgraniczCN)});
    }
}

QString Pole33(P p) {
    const TSADPole33& pole = LubPusty(p.Pozycja.P33KodTowaruLubNic());
    if (p.Podpole == 1) return KodCN(p, pole);
    if (p.Podpole == 2) return pole.KodTaric();
    if (!p.NaEkran && p.Kontekst.JestTypu(u"F")) return {};

    const QStringList unijne = KodyDodatkowe(pole.KodDodUELubNic()), krajowe = KodyDodatkowe(pole.KodDodPLLubNic());
    if (p.NaEkran)
        return p.Jedno({{}, {}, unijne.value(0), TekstGdy(unijne.size() == 2, unijne.value(1)),
            TekstGdy(unijne.size() > 2, unijne.value(1)), TekstGdy(unijne.size() == 3, unijne.value(2)),
            JedynyKod(krajowe), GorneKody(krajowe), DolneKody(krajowe)});
    const QString dalszyUnijny = p.Litera == u'A' ? unijne.value(1) : TekstGdy(p.Litera == u'B', unijne.value(2));
    return p.Jedno(
        {{}, {}, unijne.value(0), dalszyUnijny, JedynyKod(krajowe) + DolneKody(krajowe), GorneKody(krajowe)});
}

// The first position of a set shows the mass of the whole set; its own stands in the part 3.
QString Pole35(P p) {
    if (!p.JestPozycja() || (!p.NaEkran && p.Kontekst.NieDrukujMas())) return {};
    const bool pierwsza = p.NrWZestawie == 0;
    if (p.Podpole == 1 && p.NaEkran && p.NrPozycji == 1)
        return p.SAD.DajTekstMasy(false, false, 0, p.SAD.ZestawySADu().SumaP35Brutto());
    if (p.Podpole == 1 && pierwsza) return p.TekstMasy(p.Zestaw(), TSADZestawSAD::nrP35BruttoZestawu);
    const bool wlasna =
        p.Podpole == 1 ? !p.NaEkran && p.Kontekst.DrukMasBruttoDlaPoz() : p.Podpole == (pierwsza ? 3 : 2);
    return wlasna ? p.TekstMasy(p.Pozycja, TPoz::nrP35MasaBrutto) : QString();
}

QString Pole37(P p) {
    const bool doAIS = p.Kontekst.DoAIS();
    QStringList szczegoly;
    for (int nr = 0; doAIS && nr < p.Pozycja.IleSzczegolowP37(); ++nr)
        szczegoly << p.Pozycja.DajSzczegolP37ONr(nr);
    return p.Jedno(
        {p.SAD.P37ProceduraCz1() + p.Pozycja.P37ProceduraCz2(), doAIS ? JedynyKod(szczegoly) : p.Pozycja.P37Szczegoly(),
            TekstGdy(p.NaEkran && p.Pozycja.TowarPowracajacy(), u"TP"_s), GorneKody(szczegoly), DolneKody(szczegoly)});
}

QString Pole39(P p) {
    const TSADListaKontyng& kontyngenty = LubPusty(p.Pozycja.P39KontyngentLubNic());
    if (kontyngenty.ListaPusta()) return {};
    if (kontyngenty.GetIleObiektow() == 1) return p.Jedno({kontyngenty[0]->NumerKontyng()});
    return p.Jedno({{}, kontyngenty[0]->NumerKontyng(), kontyngenty[1]->NumerKontyng()});
}

constexpr int SzerokoscKwoty = 12;

QString Pole42(P p) {
    if (!p.Pozycja.GetMaWartosc(TPoz::nrP42WartoscPozycji)) return {};
    const QString doDruku = TekstKwoty(p.Pozycja.WartoscP42DoDruku(), SzerokoscKwoty, u"0.00");
    if (!p.NaEkran && !LubPusty(p.Kontekst.OpcjeObliczenLubNic()).NalezCelne())
        return TekstGdy(!p.BezDruku() || p.Kontekst.SADTypuEksport(), doDruku);

    const QString procedura = p.SAD.P37ProceduraCz1();
    const bool dwieWartosci = (procedura == u"51" && p.Pozycja.P37ProceduraCz2() == u"21")
        || p.Pozycja.WyliczenieWgWartStd() || p.Pozycja.WyliczanieWgB05(procedura);
    if (!dwieWartosci) return p.Jedno({doDruku});
    return p.Jedno({{}, TekstKwoty(p.Pozycja.P42WartoscPozycji(), SzerokoscKwoty, u"0.00"), doDruku});
}

// The first two lines hold the address of the control office.
QString Pole44(P p) {
    const QString linia = p.Linia(LubPusty(p.Pozycja.P44DodInfoLubNic()), TSADPole44::nrTrescDoDruku44);
    const bool obcyUrzad =
        p.SAD.GetMaWartosc(TSADUE::nrP44UCKontrolny) && p.SAD.P44UCKontrolnyLubNic()->Kraj() != u"PL";
    return !p.NaEkran && p.Podpole <= 2 && obcyUrzad ? UsunObceZnaki(linia) : linia;
}

QString Pole47(P p) {
    constexpr int WierszSumy = 10, SzerokoscStawki = 8;
    if (p.Podpole == WierszSumy)
        return TekstGdy(p.Litera == u'A', TekstKwoty(p.Pozycja, TPoz::nrP47Razem, SzerokoscKwoty, u"0"));
    const TSADOplataPola47* oplata = OplatyPozycji(p.Pozycja)[p.Podpole - 1];
    if (!oplata || p.Podpole > WierszSumy || !p.DrukujWyliczone()) return {};
    switch (p.Litera.unicode()) {
    case u'A': return oplata->Typ();
    case u'B': return TekstKwoty(*oplata, TSADOplataBaz::nrPodstawa, SzerokoscKwoty, u"0");
    case u'C':
        return TekstGdy(!oplata->UkryjStawke(), TekstKwoty(*oplata, TSADOplataBaz::nrStawka, SzerokoscStawki, u"0.##"));
    case u'D': return TekstKwoty(*oplata, TSADOplataBaz::nrKwota, SzerokoscKwoty, u"0");
    case u'E': return oplata->MP();
    default: return {};
    }
}

// A single entry stands in the part 0, and several in the parts from 1 on, of which the form shows two.
template<class TLista> QString WpisAIS(P p, const TLista& lista) {
    const int ile = lista.GetIleObiektow();
    const auto* wpis = lista[ile == 1 ? p.Podpole : p.Podpole - 1];
    return wpis ? wpis->TrescDlaPolaSAD() + TekstGdy(p.Podpole == 2 && ile > 2, u"(...)"_s) : QString();
}

constexpr TPoleDruku TekstyPozycji[] = {
    {31, [](P p) { return p.Tresc(p.Pozycja.P31ZnakiINumeryLubNic()); }},
    {32, [](P p) { return TekstGdy(p.JestPozycja(), QString::number(p.NaEkran ? p.NrPozycji : p.NrWZestawie + 1)); }},
    {33, Pole33},
    {34, [](P p) { return TekstGdy(p.Podpole == 1 && !p.BezDruku(), p.Pozycja.P34KrajPochodz()); }},
    {35, Pole35},
    {36, [](P p) { return TekstGdy(!p.BezDruku(), p.Pozycja.P36Preferencje()); }},
    {37, Pole37},
    {38,
        [](P p) {
            return TekstGdy(
                p.NaEkran || !p.Kontekst.NieDrukujMas(), p.TekstMasy(p.Pozycja, TPoz::nrP38MasaNetto, true));
        }},
    {39, Pole39},
    {40, [](P p) { return p.Tresc(p.Pozycja.P40DokumPoprzLubNic()); }},
    {41, [](P p) { return p.Pozycja.WgMaski(TPoz::nrP41IloscUzupJm, u"### ### ### ##0.###"_s); }},
    {42, Pole42},
    {43, [](P p) { return TekstGdy(p.NaEkran || p.Pozycja.P43MetWartosc() != u"0", p.Pozycja.P43MetWartosc()); }},
    {44, Pole44},
    {46,
        [](P p) {
            return TekstGdy(p.DrukujWyliczone(), p.Pozycja.WgMaski(TPoz::nrP46WartStatystyczna, u"### ### ### ##0"_s));
        }},
    {47, Pole47},
    {60, [](P p) { return WpisAIS(p, LubPusty(p.DaneAISPozycji().ListaZabezpieczenLubNic())); }},
    {61, [](P p) { return WpisAIS(p, LubPusty(p.DaneAISPozycji().OdniesieniaPodatkoweLubNic())); }},
};

}  // namespace

TPolaDruku PolaPozycjiSADu() { return TekstyPozycji; }
