// What follows from the procedure of a position, and what the host knows of its goods.
#include "base/text/text_fields.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/tariff.h"

static bool PoUszlachetnianiuBiernym(QStringView procedura, QStringView poprzednia) {
    return procedura == u"61" && poprzednia == u"21";
}

bool TWartosciPozycji::WyliczanieWgB05(QStringView p37ProcCz1, QStringView p37ProcCz2, QStringView p37Szczeg) {
    return PoUszlachetnianiuBiernym(p37ProcCz1, p37ProcCz2) && p37Szczeg == u"B05";
}

bool TWartosciPozycji::WyliczanieWgB05(QStringView p37ProcCz1) const {
    return WyliczanieWgB05(p37ProcCz1, pozycja().P37ProceduraCz2(), pozycja().P37Szczegoly());
}

bool TWartosciPozycji::WyliczanieWgB02B03(QStringView p37ProcCz1, TDateTime) const {
    return PoUszlachetnianiuBiernym(p37ProcCz1, pozycja().P37ProceduraCz2())
        && pozycja().SaP37Szczegoly({u"B02", u"B03"});
}

bool TWartosciPozycji::PoprNaprGwar(
    bool kor080BPozaCena, bool uszlBierBezSur, QStringView proc1, QStringView proc2, QStringView szczeg) {
    return !CzySzczegB02lubB03(proc1, proc2, szczeg) || (uszlBierBezSur && !kor080BPozaCena);
}

bool TWartosciPozycji::PrzywozPoWywozie205UKC() const {
    const TSADPozycjaSADu& poz = pozycja();
    if (poz.P37ProceduraCz2() != u"31" || LubPusty(poz.DajSAD()).P37ProceduraCz1() != u"61") return false;
    return (poz.JestP37Szczegoly(u"F04") && MaInfoDod(poz, u"10800"))
        || (poz.JestP37Szczegoly(u"F07") && poz.JestP37Szczegoly(u"F44"));
}

bool TWartosciPozycji::PreferencjaEndUse() const {
    return TekstWTablicy(pozycja().P36Preferencje(), {u"115", u"123", u"140", u"223", u"240", u"323", u"340"});
}

bool TWartosciPozycji::ObszaryWspolnotyWylaczoneZVat() const {
    const TSADPozycjaSADu& poz = pozycja();
    const TSADUE& sad = LubPusty(poz.DajSAD());
    if (sad.Kontekst().Dekl1() != u"CO" || poz.P34KrajPochodz() != u"EU" || poz.P36Preferencje() != u"100")
        return false;
    return sad.P37ProceduraCz1() == u"49"
        || (sad.P37ProceduraCz1() == u"45" && (poz.JestP37Szczegoly(u"1G1") || poz.P37ProceduraCz2() == u"1G1"));
}

bool TWartosciPozycji::ZwolnienieZPlatnAkcyzy4PL10() const { return MaInfoDod(pozycja(), u"4PL10"); }

QString TWartosciPozycji::DajKodKrajuDoObliczen() const {
    const TSADUE* sad = pozycja().DajSAD();
    return sad ? sad->DajKodKrajuDoObliczen(pozycja().P34KrajPochodz()) : QString();
}

bool TWartosciPozycji::ObliczeniaTaryfyDostepne() const {
    if (PrzywozPoWywozie205UKC()) return false;
    const TSADKontekst& kontekst = LubPusty(pozycja().DajSAD()).Kontekst();
    return kontekst.RodzajSADu() != rsadUzupelniajacy || ZnakWTablicy(kontekst.Dekl2(), u"XY")
        || MaInfoDod(pozycja(), u"1PL19");
}

// ---- The variants of special procedures

int TWartosciPozycji::KtoryWariantProcSpecAIS() const {
    const TSADPozycjaSADu& poz = pozycja();
    const TSADUE* sad = poz.DajSAD();
    if (!sad) return 0;
    if (poz.JestP37Szczegoly(u"F44")) {
        if (poz.JestP37Szczegoly(u"8K8")) return 2;
        if (poz.JestP37Szczegoly(u"7K7")) return 3;
        if (poz.JestP37Szczegoly(u"9K9")) return 4;
        if (poz.JestP37Szczegoly(u"1L1")) return 6;
        const auto kontyngent = [](const TSADDokumPola44& dokument) { return dokument.KodDokum() == u"2DK8"; };
        return PierwszyTaki(DokumWymagPozycji(poz), kontyngent) ? 7 : 1;
    }
    const QString procedura = sad->P37ProceduraCz1() + poz.P37ProceduraCz2();
    if (poz.JestP37Szczegoly(u"2K2")) return 5;
    if (TekstWTablicy(procedura, {u"5151", u"5154", u"5351", u"5354", u"7151", u"7154"})) return 8;
    if (poz.JestP37Szczegoly(u"3K3")) return 9;
    if (poz.JestP37Szczegoly(u"F41")) return 10;
    return TekstWTablicy(procedura, {u"4091", u"4092", u"4291", u"4292", u"4591", u"4592"}) ? 11 : 0;
}

QString TWartosciPozycji::DajOpisWariantuProcSpecAIS(int wariant) {
    static constexpr QStringView opisy[] = {
        u"",
        u"I.1. Procedura dopuszczenia do obrotu po procedurze uszlachetniania czynnego z zastosowaniem art. 86 ust. 3 "
        u"UKC.",
        u"I.2.1 Dopuszczenie do obrotu towarów objętych procedurą uszlachetniania czynnego (z kodem F44), które w "
        u"wyniku przetworzenia stały się wyrobami akcyzowymi",
        u"I.2.2 dopuszczenie do obrotu towarów objętych procedurą uszlachetniania czynnego, z których powstał produkt "
        u"przetworzony niebędący wyrobem akcyzowym uzyskany w procedurze uszlachetniania czynnego z towarów będących "
        u"wyrobami akcyzowymi (z kodem F44)",
        u"I.3. Dopuszczenie do obrotu towaru objętego pierwotnie uszlachetnianiem czynnym, ale dopuszczenie do obrotu "
        u"następuje bezpośrednio po procedurze odprawy czasowej z całkowitym zwolnieniem od należności celnych albo "
        u"składowania celnego albo woc – z zastosowaniem elementów kalkulacyjnych właściwych dla towarów z dnia "
        u"przyjęcia zgłoszenia do procedury uszlachetniania czynnego (art. 86 ust. 3 UKC)",
        u"I.4. Dopuszczenie do obrotu towaru objętego pierwotnie uszlachetnianiem czynnym, który na etapie pośrednim "
        u"był objęty procedurą odprawy czasowej z częściowym zwolnieniem z należności celnych",
        u"I.5. Dopuszczenie do obrotu po uszlachetnianiu czynnym produktu przetworzonego korzystającego ze zwolnienia "
        u"z cła lub obniżonej stawki celnej ze względu na swoje szczególne przeznaczenie, zgodnie z warunkami "
        u"określonymi w art. 73 RD",
        u"I.6. Dopuszczenie do obrotu po uszlachetnianiu czynnym z uwzględnieniem kontyngentów (art. 74 RD)",
        u"II. Procedury specjalne (uszlachetnianie czynne, odprawa czasowa, składowanie celne) po uszlachetnianiu "
        u"czynnym",
        u"III.1. Dopuszczenie do obrotu towarów podlegających należnościom celnym, podatkowi akcyzowemu i podatkowi "
        u"VAT objętych procedurą odprawy czasowej z całkowitym zwolnieniem od należności celnych przed dniem 1 maja "
        u"2016 r. (art. 349 ust. 2 pkt b RW).",
        u"III.2 Dopuszczenia do obrotu towarów przeznaczonych na imprezy publiczne lub do sprzedaży (art. 576 RWKC)",
        u"IV. Procedura dopuszczenia do obrotu po procedurze przetwarzania pod kontrolą celną. Dotyczy objęcia "
        u"procedurą przetwarzania pod kontrolą celną przed dniem 1 maja 2016 r.",
    };
    return DajZTablicyTekstow(opisy, wariant).toString();
}

bool TWartosciPozycji::CzySpodziewaneRowneDatyKalkulacji(int wariantAIS) { return LiczbaWTablicy(wariantAIS, {8, 10}); }

bool TWartosciPozycji::CzySpodziewaneRozneDatyKalkulacji(int wariantAIS) {
    return LiczbaWTablicy(wariantAIS, {1, 3, 4, 5, 6, 7, 9});
}

bool TWartosciPozycji::CzyNalezyPodawacAkcyzeiVAT(int wariantAIS) { return wariantAIS != 5; }

TDateTime TWartosciPozycji::DajDateDoObliczen() const {
    const TSADUE* sad = pozycja().DajSAD();
    if (!sad) return {};
    return LiczbaWTablicy(KtoryWariantProcSpecAIS(), {1, 2, 3, 4, 5, 6, 7, 9, 11}) ? sad->DataSADu()
                                                                                   : sad->Kontekst().DataDekl();
}

// ---- Questions to the host

bool TWartosciPozycji::SaTowaryRolne() const {
    constexpr int slownikTowarowRolnych = 9013;
    const QString kodCN = LubPusty(pozycja().P33KodTowaruLubNic()).KodCN();
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    if (JestPusty(kodCN) || !slowniki) return false;
    const TDateTime data = DajDateObiektu(pozycja());
    return slowniki->JestKod(slownikTowarowRolnych, kodCN.left(2), data)
        || slowniki->JestKod(slownikTowarowRolnych, kodCN.left(4), data);
}

bool TWartosciPozycji::IstniejaStawkiAntydump(TDateTime dataObl, ITaryfaUESAD* taryfa) const {
    const TRef<ITaryfaUESAD> taryfaHosta = taryfa ? TRef<ITaryfaUESAD>() : TQVDostep::Daj<ITaryfaUESAD>();
    if (!taryfa) taryfa = taryfaHosta.Wsk();
    return taryfa && taryfa->Gotowa()
        && taryfa->SaSrodkiTypow(pozycja(), {u"551"_s, u"552"_s, u"553"_s, u"554"_s}, dataObl).value_or(false);
}

bool TWartosciPozycji::TowarZAkcyza(TRef<ITaryfaUESAD>& taryfa) const {
    if (!taryfa) taryfa = TQVDostep::Daj<ITaryfaUESAD>();
    const TSADUE* sad = pozycja().DajSAD();
    const TSADPole33& pole33 = LubPusty(pozycja().P33KodTowaruLubNic());
    return sad && taryfa && taryfa->TowarZAkcyza(pole33.KodCN(), pole33.KodTaric(), sad->Kontekst().DataDekl());
}

bool TWartosciPozycji::OdczytajFormRefZTaryfy(QString& formula, TRef<ITaryfaUESAD>& taryfa) const {
    if (!taryfa) taryfa = TQVDostep::Daj<ITaryfaUESAD>();
    const TSADUE* sad = pozycja().DajSAD();
    const QString kodRefundacji = pozycja().DajKodRefundRolnej();
    return sad && taryfa && !kodRefundacji.isEmpty()
        && taryfa->DajFormuleRefundacji(LubPusty(pozycja().P33KodTowaruLubNic()).KodCN(), kodRefundacji,
            sad->Kontekst().DataDekl(), sad->P17aKodKrajuPrzeznacz(), formula);
}
