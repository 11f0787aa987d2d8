// What travels to and from the host's services of declarations and invoices. The release events carry a
// TZwolnionySAD.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "services/request_records.h"

class TDaneZapisuSAD;
class TDokumPowiazane;
class TKonfExpSadDoPdf;
class TListaPolDod;
class TListaPozycjiDodatkowychRaportuSADow;
class TListaSzczegDodRaportuSADowDlaSadu;
class TSADFaktura;
class TSADListaFaktur;
class TSADListaSADUE;
class TSADUE;
class TStatusPlatnosciNoty;

class TDaneDodatkoweRaportuSADow : public TObiekt {
    KLASA(TDaneDodatkoweRaportuSADow, TObiekt);
    PODOBIEKT(0, ListaIDSADow, TPoleIntList);
    PODOBIEKT(1, ListaPozycjiRaportu, TListaPozycjiDodatkowychRaportuSADow);
    POLE(2, TypRaportu, TPoleSmallint);
};

class TPozycjaDodRaportuSADow : public TObiekt {
    KLASA(TPozycjaDodRaportuSADow, TObiekt);
    POLE(0, IdSADu, TPoleInteger);
    PODOBIEKT(1, Szczegoly, TListaSzczegDodRaportuSADowDlaSadu);
};

class TListaPozycjiDodatkowychRaportuSADow : public TListaTyp<TPozycjaDodRaportuSADow> {
    LISTA(TListaPozycjiDodatkowychRaportuSADow);
};

class TSzczegDodRaportuSADowDlaSadu : public TObiekt {
    KLASA(TSzczegDodRaportuSADowDlaSadu, TObiekt);
    PODOBIEKT(0, ListaPolDod, TListaPolDod);
    POLE(1, TypDok, TPoleSmallint);
};

class TListaSzczegDodRaportuSADowDlaSadu : public TListaTyp<TSzczegDodRaportuSADowDlaSadu> {
    LISTA(TListaSzczegDodRaportuSADowDlaSadu);
};

class TZwolnionySAD : public TObiekt {
    KLASA(TZwolnionySAD, TObiekt);
    PODOBIEKT(0, SAD, TSADUE);
    PODOBIEKT(1, ZwolnioneZestawy, TPoleIntList);
    POLE(2, Wysylka, TPoleRawByteString);
    POLE(3, Transakcja, TPoleString);
};

class TDanePlugUslugiSAD : public TDanePlugBazoweDB {
    KLASA(TDanePlugUslugiSAD, TDanePlugBazoweDB);
    POLE(1, IdSAD, TPoleInteger);
    POLE(2, InnyIdSAD, TPoleString);
    PODOBIEKT(3, ListaIdSAD, TPoleIntList);
    PODOBIEKT(4, SAD, TSADUE);
    PODOBIEKT(5, DaneZapisuSAD, TDaneZapisuSAD);
    POLE(6, NrZestawu, TPoleSmallint);
    PODOBIEKT(7, StatusPlatnosciNoty, TStatusPlatnosciNoty);
    POLE(8, NrSprostowania, TPoleInteger);
    POLE(9, WymusGenNrWlasnego, TPoleBoolean);
    PODOBIEKT(10, ListaBledow, TPoleStrList);
    POLE(11, Wynik, TPoleBoolean);
    POLE(12, TylkoGdySADBezBledow, TPoleBoolean);
};

class TDanePlugUslugiFakturSAD : public TDanePlugBazoweDB {
    KLASA(TDanePlugUslugiFakturSAD, TDanePlugBazoweDB);
    PODOBIEKT(1, ListaFakturSAD, TSADListaFaktur);
    POLE(2, Wynik, TPoleBoolean);
    PODOBIEKT(3, FakturaSAD, TSADFaktura);
    POLE(4, IdFaktury, TPoleInteger);
};

class TDaneZakresuSAD : public TObiekt {
    KLASA(TDaneZakresuSAD, TObiekt);
    POLE(0, Kategoria, TPoleSmallint);
    POLE(1, DataPocz, TPoleDateTime);
    POLE(2, DataKon, TPoleDateTime);
    POLE(3, Filtr, TPoleString);
    POLE(4, QVDBConnection, TPoleString);
};

class TDaneSaFakturyONumerze : public TObiekt {
    KLASA(TDaneSaFakturyONumerze, TObiekt);
    POLE(0, NrFakt, TPoleString);
    POLE(1, JestInfo, TPoleBoolean);
    PODOBIEKT(2, Info, TSADListaFaktur);
    POLE(3, BezSADuNr, TPoleInteger);
    POLE(4, DlaSADuNr, TPoleInteger);
    POLE(5, DataPocz, TPoleDateTime);
    POLE(6, DataKon, TPoleDateTime);
    POLE(7, Test, TPoleBoolean);
    POLE(8, QVDBConnection, TPoleString);
};

class TDaneTworzSADPDF : public TObiekt {
    KLASA(TDaneTworzSADPDF, TObiekt);
    PODOBIEKT(0, DaneSAD, TSADUE);
    PODOBIEKT(1, KonfWydr, TKonfExpSadDoPdf);
    POLE(2, NrZestawu, TPoleSmallint);
    POLE(3, NazwaPliku, TPoleString);
};

class TDaneZakladekSAD : public TObiekt {
    KLASA(TDaneZakladekSAD, TObiekt);
    PODOBIEKT(0, ListaID, TPoleIntList);
    POLE(1, CzyscWybrane, TPoleBoolean);
    POLE(2, PokazZakladke, TPoleBoolean);
    POLE(3, Zaznacz, TPoleBoolean);
};

class TDaneDokumPowiazanychSAD : public TObiekt {
    KLASA(TDaneDokumPowiazanychSAD, TObiekt);
    POLE(0, IdSADu, TPoleInteger);
    PODOBIEKT(1, DokumPowiazane, TDokumPowiazane);
    POLE(2, CzyDopisac, TPoleBoolean);
    POLE(3, QVDBConnection, TPoleString);
};

class TDaneDajSADyDlaGenDokum : public TObiekt {
    KLASA(TDaneDajSADyDlaGenDokum, TObiekt);
    POLE(0, NazwaDok, TPoleString);
    POLE(1, Mianownik, TPoleString);
    POLE(2, MianownikLM, TPoleString);
    POLE(3, Dopelniacz, TPoleString);
    POLE(4, PoCichu, TPoleBoolean);
    PODOBIEKT(5, SADy, TSADListaSADUE);
};
