// What travels to and from the host's service of the registers of simplified procedures.
#pragma once

#include "base/model/lists/lists.h"
#include "services/request_records.h"

class TDaneFiltraRejWpis;
class TDaneMoznaZapisacDaneSADuWgWpisuWRej;
class TRejFirma;
class TRejGdzieWpisySADu;
class TRejListaWpisow;

class TDanePlugRejProcUpr : public TDanePlugBazoweDB {
    KLASA(TDanePlugRejProcUpr, TDanePlugBazoweDB);
    POLE(1, IDSADu, TPoleInteger);
    POLE(2, IDSADuUzup, TPoleInteger);
    PODOBIEKT(3, Wpisy, TRejListaWpisow);
    POLE(4, PoczTyp, TPoleSmallint);
    POLE(5, KonTyp, TPoleSmallint);
    POLE(6, PelnyOpis, TPoleBoolean);
    POLE(7, DajWpisy, TPoleBoolean);
    POLE(8, WynikBoolean, TPoleBoolean);
    POLE(9, IDRejestru, TPoleInteger);
    POLE(10, IDWpisu, TPoleInteger);
    POLE(11, Wpisujacy, TPoleString);
    POLE(12, DataWpisu, TPoleDateTime);
    POLE(13, IDFirmyRej, TPoleInteger);
    PODOBIEKT(14, FirmaRejestru, TRejFirma);
    POLE(15, PoczLP, TPoleInteger);
    POLE(16, KonLP, TPoleInteger);
    POLE(17, OdDaty, TPoleDateTime);
    POLE(18, DoDaty, TPoleDateTime);
    POLE(19, Blad, TPoleString);
    PODOBIEKT(20, DaneFiltraRejWpis, TDaneFiltraRejWpis);
    PODOBIEKT(21, DaneRejestrZgodnyZSAD, TDaneMoznaZapisacDaneSADuWgWpisuWRej);
};

class TDaneDoWpisuWRej : public TObiekt {
    KLASA(TDaneDoWpisuWRej, TObiekt);
    POLE(0, IDSADu, TPoleInteger);
    POLE(1, Wpisujacy, TPoleString);
    POLE(2, DataWpisu, TPoleDateTime);
    PODOBIEKT(3, GdzieWpisy, TRejGdzieWpisySADu);
    POLE(4, Blad, TPoleString);
};

class TDaneDoZabWpisu : public TObiekt {
    KLASA(TDaneDoZabWpisu, TObiekt);
    POLE(0, IDSADu, TPoleInteger);
    POLE(1, IDWpisu, TPoleInteger);
    POLE(2, IDRejestru, TPoleInteger);
    POLE(3, DataWpisu, TPoleDateTime);
    POLE(4, Blad, TPoleString);
};

class TDaneWpisowRejProcUpr : public TObiekt {
    KLASA(TDaneWpisowRejProcUpr, TObiekt);
    POLE(0, IDRejestru, TPoleInteger);
    POLE(1, PoczLP, TPoleInteger);
    POLE(2, KonLP, TPoleInteger);
    PODOBIEKT(3, Wpisy, TRejListaWpisow);
    POLE(4, PelnyOpis, TPoleBoolean);
    POLE(5, WynikBoolean, TPoleBoolean);
};

class TDaneZakresuWpisow : public TObiekt {
    KLASA(TDaneZakresuWpisow, TObiekt);
    POLE(0, IDRejestru, TPoleInteger);
    POLE(1, PoczLP, TPoleInteger);
    POLE(2, KonLp, TPoleInteger);
    POLE(3, OdDaty, TPoleDateTime);
    POLE(4, DoDaty, TPoleDateTime);
};
