#include "customs/declaration/rules/export_rules.h"
#include "base/text/text_queries.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/sets/import_data.h"

QString TRegulyEksportu::DajNrPozwPieczatkiWPoluA() const {
    const TSADPozycjaSADu* pierwsza = sad().Pozycje()[0];
    if (!pierwsza || !sad().ECSAwaryjny() || !sad().Kontekst().SADTypuEksport()) return {};
    const TSADListaDokumPola44& dokumenty = LubPusty(LubPusty(pierwsza->P44DodInfoLubNic()).DokumWymagLubNic());
    for (const TSADDokumPola44& dokument : dokumenty)
        if (TekstWTablicy(dokument.KodDokum(), {u"2UP2", u"5SP5", u"C512", u"C513", u"C514", u"C515", u"C521"}))
            return dokument.NrDokum();
    return {};
}

bool TRegulyEksportu::EksportWartosciDoCelinyECS(bool ecsV2, QStringView trescPola24) const {
    if (ecsV2 && !trescPola24.isEmpty()) return true;
    if (sad().Kontekst().JestTypu(u"J")) return LubPusty(sad().P49SkladCelnyLubNic()).Typ() == u"E";
    return !sad().Kontekst().JestTypu(u"BDFG");
}

bool TRegulyEksportu::EksportOpakowanDoAIS() const {
    return sad().Kontekst().JestWpisemDoRejestru() || EksportSumyOpakowanDoAIS();
}
bool TRegulyEksportu::EksportSumyOpakowanDoAIS() const {
    return !TekstWTablicy(sad().P37ProceduraCz1(), {u"71", u"76"});
}

void TRegulyEksportu::SaIdentyfWPoluB(
    const TSADZestawCeliny& zestaw, bool naEkran, bool& id, bool& ogl, bool& pwd) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    const TOpcjeUzytkownikaSADu& opcje = sad().OpcjeUzytkownika;
    id = false;
    ogl = !opcje.BezDrukuPolaB && !zestaw.VizovoOGL().isEmpty() && (naEkran || !kontekst.SADTypuTranzyt());
    pwd = !opcje.NieDrukPWDPoleBSADUzup && kontekst.SADTypuImport() && kontekst.RodzajSADu() == rsadUzupelniajacy;
}

// A transit goes neither to the export nor to the import system.
bool TRegulyEksportu::CzySADZgodnyZ999() const { return !sad().Kontekst().SADTypuTranzyt(); }
