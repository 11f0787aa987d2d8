#include "base/model/class_names.h"
#include "base/model/fields/field.h"

bool KlasaDziedziczyPoNazwie(const TKlasa& klasa, QStringView nazwa) {
    for (const TKlasa* przodek = &klasa; przodek; przodek = przodek->Przodek())
        if (przodek->Nazwa().compare(nazwa, Qt::CaseInsensitive) == 0) return true;
    return false;
}

QByteArray NazwaKlasyAnsi(const TKlasa& klasa) { return klasa.Nazwa().toLatin1(); }
QByteArray TekstPustegoObiektu(const TPole& obiekt) { return "object " + NazwaKlasyAnsi(obiekt.Klasa()) + " end"; }
