#include "customs/clients/registers.h"
#include "base/core/text_cuts.h"
#include "base/text/text_changes.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/records/errors_and_places.h"
#include <QStringList>

KLASA_DEF(TRejProcedura);
const TKlasa* TRejListaProcedur::KlasaElementow() const { return &TRejProcedura::KlasaStat(); }
KLASA_DEF(TRejListaProcedur, WLASCIWOSC(DaneWBazie, SetDaneWBazie));
KLASA_DEF(TRejFiltrDokSAD);
KLASA_DEF(TRejOpcjeWydruku);
KLASA_DEF(TOpcjeDokPrzew);
KLASA_DEF(TOpcjeDodRejestr);
LISTA_DEF(TSADListaInfoDodRPU);
KLASA_DEF(TRejRejestr, WLASCIWOSC(NazwaNaEkran));
LISTA_DEF(TRejListaRejestrow);
KLASA_DEF(TRejFirma);
KLASA_DEF(TRejRejestryFirmy);

QString TRejProcedura::GetKod() const { return DopelnijDoDlugosci(Czesc1(), 2, true) + Czesc2(); }

QString TRejListaProcedur::DaneWBazie() const {
    QStringList kody;
    for (const TRejProcedura& procedura : *this)
        kody.append(procedura.GetKod());
    return kody.join(u',');
}

void TRejListaProcedur::SetDaneWBazie(const QString& dane) {
    ZerujDane();
    for (const QString& kod : dane.split(u',', Qt::SkipEmptyParts)) {
        TRejProcedura& procedura = DodajProcedure();
        procedura.SetCzesc1(kod.left(2));
        procedura.SetCzesc2(kod.mid(2, 2));
    }
}

void TRejOpcjeWydruku::UstawOpcjeList(int nrPola) {
    if (nrPola == nrDrukujOpisDodInfDla) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

bool TSADListaInfoDodRPU::KodPowtarzalny(QStringView kod) const {
    return kod == u"0PL12" || TSADListaInfoDod::KodPowtarzalny(kod);
}

QString TRejRejestr::NazwaNaEkran() const { return PrzytnijTekst(NazwaRejestru().remove(u'&')); }
