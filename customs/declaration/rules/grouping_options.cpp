/*
 * Derives the switches that steer how goods are grouped into positions from the type of the
 * declaration and from how boxes 36, 37 and 43 are to be filled. UstawOpcjeSterGrupowania writes
 * them into the control options held by the declaration. For types F and G it then lets
 * UstalPole1c settle where the goods status stands, which also changes the context and can clear
 * the positions.
 */
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/records/reference_numbers.h"

// The status of the goods stands once in box 1, or, where the invoices differ, in each position.
static void UstalPole1c(TSADUE& sad, TSADOpcjeSterGrupow& opcje) {
    TSADKontekst& kontekst = sad.P1Kontekst();
    const bool tranzyt = kontekst.SADTypuTranzyt();
    const QString wspolne = sad.FakturySADu().Pole1cFaktur();
    // An asterisk stands for differing statuses: those already in the positions are left alone,
    // and the header gets T- in transit or nothing otherwise.
    if (wspolne == u"*") {
        opcje.SetOdswiezP1c(true);
        kontekst.SetDekl3(tranzyt ? u"T-"_s : QString());
        return;
    }
    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        if (tranzyt)
            pozycja.DaneNCTS().SetP1cTow({});
        else
            pozycja.P33KodTowaru().SetP1c({});
    }
    if (!wspolne.isEmpty()) kontekst.SetDekl3(wspolne);
}

void TRegulyWypelniania::UstawOpcjeSterGrupowania() {
    const TSADKontekst& kontekst = sad().P1Kontekst();
    TSADOpcjeGrupow& grupowanie = sad().OpcjeGrupowania();
    TSADOpcjeSterGrupow& opcje = grupowanie.OpcjeSter();
    const TSposobWypelnienia preferencje = JakWypelnic(36);

    opcje.SetTuneluj37(JakWypelnic(37) != NieWypelniac);
    opcje.SetTuneluj43(JakWypelnic(43) != NieWypelniac);
    opcje.SetIgnorujPrefer(preferencje == NieWiadomo || preferencje == NieWypelniac);
    opcje.SetIgnorujKrajPoch(
        (grupowanie.IgnKrajPoch() && kontekst.DoECS()) || kontekst.PodtypSADu() == u"B" || kontekst.JestTypu(u"FG"));
    opcje.SetIgnorujKodTaric(ZnakWTablicy(kontekst.PodtypSADu(), u"BD") || kontekst.JestTypu(u"ABCDEFG"));
    // The status counts in two cases: type G with DoPUESC, and transit with T- in the header.
    // Dekl3 is read before UstalPole1c below may rewrite it, so the order of these steps affects
    // the result.
    opcje.SetIgnorujP1c(
        !(kontekst.JestTypu(u"G") && kontekst.DoPUESC()) && !(kontekst.SADTypuTranzyt() && kontekst.Dekl3() == u"T-"));
    if (kontekst.JestTypu(u"FG"))
        UstalPole1c(sad(), opcje);
    else
        opcje.SetOdswiezP1c(false);
    opcje.SetNieLaczRoznychJm(sad().NieLaczRoznychJednMiary());
}
