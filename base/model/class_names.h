// Classes told by their names.
#pragma once

#include <QByteArray>
#include <QString>

class TKlasa;
class TPole;

// By name, since the host has classes of its own under the names of ours.
bool KlasaDziedziczyPoNazwie(const TKlasa& klasa, QStringView nazwa);

QByteArray NazwaKlasyAnsi(const TKlasa& klasa);
QByteArray TekstPustegoObiektu(const TPole& obiekt);  // the object text of one without values
