// What travels to and from the host's sending database.
#pragma once

#include "base/model/lists/lists.h"
#include "services/request_records.h"

// Declared only by name to keep their headers out of this one; the source file with KLASA_DEF
// includes them.
class TIE07;
class TOpcjeEksportuCeliny;
class TVizovoWysylkaSAD;

class TDanePlugBazaWysylekVizovo : public TDanePlugBazoweDB {
    KLASA(TDanePlugBazaWysylekVizovo, TDanePlugBazoweDB);
    PODOBIEKT(1, Wysylka, TVizovoWysylkaSAD);
    POLE(2, TypPolaczenia, TPoleByte);
    POLE(3, Blad, TPoleString);
    POLE(4, ZawszeWgHasz, TPoleBoolean);
    POLE(5, AktualRozesl, TPoleBoolean);
    POLE(6, Wynik, TPoleBoolean);
    POLE(7, Filtr, TPoleString);
    POLE(8, TrescXML, TPoleRawByteString);
    // The XML and HTML contents are raw bytes, unlike the string fields Blad and Filtr.
    POLE(9, TrescHTML, TPoleRawByteString);
    POLE(10, JestSzablon, TPoleBoolean);
};

class TWysylkaIE007Ext : public TObiekt {
    KLASA(TWysylkaIE007Ext, TObiekt);
    // Numbering starts at 0 here, but at 1 in the class above.
    PODOBIEKT(0, IE007, TIE07);
    PODOBIEKT(1, OpcjeEksportu, TOpcjeEksportuCeliny);
};
