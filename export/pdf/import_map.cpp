/*
 * Describes the fields of an import map and keeps them sorted by number, mark and subfield, so
 * that DajPole can search for one or insert it in its place.
 */
#include "export/pdf/import_map.h"
#include "base/core/number_text.h"

KLASA_DEF(TPoleImportu);
LISTA_DEF(TListaPolImportu);

QString TPoleImportu::OpisTekstowy() const {
    // A numeric mark needs the dot: 31 with mark 2 gives "31.2 (1)", with mark a "31a (1)".
    const QStringView wzor = TryStrToInt(ZnakPola()) ? u"%d.%s (%d)" : u"%d%s (%d)";
    return Format(wzor, {int(NrPola()), ZnakPola(), int(Podpole())});
}

void TListaPolImportu::PosortujPolaImportu() {
    PosortujWgPol({TPoleImportu::nrNrPola, TPoleImportu::nrZnakPola, TPoleImportu::nrPodpole});
}

// A map is in the order of its fields, which the search relies on.
TPoleImportu* TListaPolImportu::DajPole(qint16 nrPola, qint16 podpole, const QString& znakPola, bool tworz) {
    const TZnalezione znalezione =
        WyszukajWgPol({TPoleImportu::nrNrPola, TPoleImportu::nrZnakPola, TPoleImportu::nrPodpole},
            {int(nrPola), znakPola, int(podpole)});
    if (znalezione) return (*this)[znalezione.Gdzie];
    if (!tworz) return nullptr;
    // A failed search also tells where the field belongs, so inserting there keeps the order.
    TPoleImportu& pole = Dodaj(znalezione.Gdzie);
    pole.SetPodpole(podpole);
    pole.SetNrPola(nrPola);
    pole.SetZnakPola(znakPola);
    return &pole;
}
