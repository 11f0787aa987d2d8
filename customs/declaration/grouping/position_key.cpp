#include "customs/declaration/grouping/position_key.h"
#include "base/core/value_order.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/rules/common_rules.h"
#include <QStringList>

static int PorownajLiczby(qsizetype a, qsizetype b) { return (a > b) - (a < b); }

// ---- Additional codes

TKodyDodatkowe::TKodyDodatkowe(std::initializer_list<QString> kody) {
    for (const QString& kod : kody)
        if (!kod.isEmpty()) Dodaj(kod);
}

TKodyDodatkowe::TKodyDodatkowe(const TSADListaKodowDod* kody) {
    for (const TSADKodDod& kod : LubPusty(kody))
        Dodaj(kod.Kod());
}

void TKodyDodatkowe::Dodaj(const QString& kod) {
    const auto mniejszy = [](const QString& a, const QString& b) { return PorownajTeksty(a, b) < 0; };
    FKody.insert(std::upper_bound(FKody.cbegin(), FKody.cend(), kod, mniejszy), kod);
}

int TKodyDodatkowe::Porownaj(const TKodyDodatkowe& inne) const {
    for (qsizetype nr = 0; nr < std::min(FKody.size(), inne.FKody.size()); ++nr)
        if (const int roznica = PorownajTeksty(FKody[nr], inne.FKody[nr])) return roznica;
    return PorownajLiczby(FKody.size(), inne.FKody.size());
}

QString TKodyDodatkowe::Tekst() const {
    QString tekst;
    for (const QString& kod : FKody)
        tekst += kod + u',';
    return tekst;
}

// ---- The key

TKluczPozycji TKluczPozycji::Towaru(
    const TSADTowarFakt& towar, const TSADKontekst& kontekst, const TSADOpcjeSterGrupow& opcje) {
    const bool zBezpieczenstwem = kontekst.DoECSlubZgodny() || kontekst.SADTypuTranzyt();
    TKluczPozycji klucz;
    klucz.KodTowaru = opcje.IgnorujKodTaric() ? towar.KodCNTow() : towar.KodCNTaric();
    klucz.KodyUE = {towar.KodDodUE1(), towar.KodDodUE2(), towar.KodDodUE3()};
    klucz.KodyPL = {towar.KodDodPL1(), towar.KodDodPL2(), towar.KodDodPL3()};
    if (!opcje.IgnorujKrajPoch()) klucz.KrajPoch = towar.KrajPochTow();
    if (!opcje.IgnorujPrefer()) klucz.Preferencje = towar.PreferTow();
    if (!opcje.IgnorujP1c()) klucz.P1c = towar.P1c();
    klucz.Odbiorca = opcje.OdbTowNCTS();
    if (zBezpieczenstwem) klucz.TowNiebezp = towar.TowNiebezp();
    if (zBezpieczenstwem || kontekst.SADImportowyH7()) klucz.CRN = towar.CRNTow();
    klucz.Wyroznik = qint16(towar.WyroznikTow());  // as the position will hold it
    if (kontekst.JestWPR1lubCOM7()) klucz.Receptura = towar.KodReceptury();
    return klucz;
}

TKluczPozycji TKluczPozycji::Pozycji(const TSADPozycjaSADu& pozycja, const TSADKontekst& kontekst) {
    const TSADPole33& pole33 = LubPusty(pozycja.P33KodTowaruLubNic());
    const TSADDaneNCTSTow& daneNCTS = LubPusty(pozycja.DaneNCTSLubNic());
    TKluczPozycji klucz;
    klucz.KodTowaru = pole33.KodCNiTaric();
    klucz.KodyUE = TKodyDodatkowe(pole33.KodDodUELubNic());
    klucz.KodyPL = TKodyDodatkowe(pole33.KodDodPLLubNic());
    klucz.KrajPoch = pozycja.P34KrajPochodz();
    klucz.Preferencje = pozycja.P36Preferencje();
    klucz.P1c = kontekst.JestTypu(u"G") && kontekst.DoPUESC() ? pole33.P1c() : daneNCTS.P1cTow();
    klucz.Odbiorca = daneNCTS.OdbiorcaTow();
    klucz.TowNiebezp = pozycja.TowarNiebezp();
    klucz.CRN = pozycja.CRNPozycji();
    klucz.Wyroznik = pozycja.Wyroznik();
    klucz.WyrSAD = pozycja.WyrSAD();
    if (kontekst.JestWPR1lubCOM7()) klucz.Receptura = LubPusty(pozycja.DaneWPR1LubNic()).PC42KodReceptury();
    return klucz;
}

int TKluczPozycji::Porownaj(const TKluczPozycji& inny) const {
    if (const int roznica = PorownajTeksty(KodTowaru, inny.KodTowaru)) return roznica;
    if (const int roznica = KodyUE.Porownaj(inny.KodyUE)) return roznica;
    if (const int roznica = KodyPL.Porownaj(inny.KodyPL)) return roznica;
    if (const int roznica = PorownajTeksty(KrajPoch, inny.KrajPoch)) return roznica;
    if (const int roznica = PorownajTeksty(Preferencje, inny.Preferencje)) return roznica;
    if (const int roznica = PorownajTeksty(P1c, inny.P1c)) return roznica;
    if (const int roznica = Odbiorca == inny.Odbiorca ? 0 : PorownajFirmy(Odbiorca, inny.Odbiorca)) return roznica;
    if (const int roznica = PorownajTeksty(TowNiebezp, inny.TowNiebezp)) return roznica;
    if (const int roznica = PorownajTeksty(CRN, inny.CRN)) return roznica;
    if (const int roznica = PorownajLiczby(Wyroznik, inny.Wyroznik)) return roznica;
    if (const int roznica = PorownajLiczby(WyrSAD, inny.WyrSAD)) return roznica;
    return PorownajTeksty(Receptura, inny.Receptura);
}

// Without the consignee, since firms may be equal where their texts are not.
QString TKluczPozycji::Skrot() const {
    const QStringList czesci = {KodTowaru, KodyUE.Tekst(), KodyPL.Tekst(), KrajPoch, Preferencje, P1c, TowNiebezp, CRN,
        QString::number(Wyroznik), Receptura};
    return czesci.join(u'|').toUpper();
}
