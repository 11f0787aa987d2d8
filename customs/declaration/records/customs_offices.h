// Customs offices and their working periods.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TUrzadCelny : public TObiekt {
    KLASA(TUrzadCelny, TObiekt);
    POLE(0, DBId, TPoleInteger, .zapisywane = false);
    POLE(1, KodUC, TPoleString, .rozmiar = 8);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
    POLE(3, NazwaUC, TPoleString, .rozmiar = 64);
    POLE(4, Miasto, TPoleString, .rozmiar = 36);
    POLE(5, KodPoczt, TPoleString, .rozmiar = 16);
    POLE(6, Ulica, TPoleString, .rozmiar = 66);
    POLE(7, Wybrany, TPoleSmallint);
    POLE(8, BlokadaImportu, TPoleBoolean);
    POLE(9, UrzadNadrzedny, TPoleString, .rozmiar = 8);
    POLE(10, UrzadGlowny, TPoleString, .rozmiar = 8);
    POLE(11, UrzadPrzejecia, TPoleString, .rozmiar = 8);
    PODOBIEKT(12, DaneIE931, TDaneIE931);
};

class TDaneIE931 : public TObiekt {
    KLASA(TDaneIE931, TObiekt);
    PODOBIEKT(0, CUSOFFTIM110, TListaCUSOFFTIM110);
};

class TCUSOFFTIM110 : public TObiekt {
    KLASA(TCUSOFFTIM110, TObiekt);
    POLE(0, SeaCod57, TPoleByte, .etykieta = u"Kod sezonu");
    POLE(1, SeaNam58, TPoleWideString, .etykieta = u"Nazwa sezonu");
    POLE(2, SeaStaDat60, TPoleString, .etykieta = u"Data początkowa sezonu");
    POLE(3, SeaEndDat61, TPoleString, .etykieta = u"Data końcowa sezonu");
    PODOBIEKT(4, CUSOFFTIMLIN111, TListaCUSOFFTIMLIN111, .etykieta = u"Dni i godziny pracy w sezonie");
};

class TListaCUSOFFTIM110 : public TListaTyp<TCUSOFFTIM110> {
    LISTA(TListaCUSOFFTIM110);
};

class TCUSOFFTIMLIN111 : public TObiekt {
    KLASA(TCUSOFFTIMLIN111, TObiekt);
    POLE(0, DayInTheWeeBEGDA63, TPoleByte, .etykieta = u"Początkowy dzień tygodnia");
    POLE(1, OpeHouTimFirPerF64, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty od godziny (1 przedział)");
    POLE(2, OpeHouTimFirPerT65, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty do godziny (1 przedział)");
    POLE(3, DayInTheWeeENDDA66, TPoleByte, .etykieta = u"Końcowy dzień tygodnia");
    POLE(4, OpeHouTimSecPerF67, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty od godziny (2 przedział)");
    POLE(5, OpeHouTimSecPerT68, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty do godziny (2 przedział)");
    PODOBIEKT(6, CUSOFFROLCOM112, TListaCUSOFFROLCOM112, .etykieta = u"Lista ról urzędu");
};

class TListaCUSOFFTIMLIN111 : public TListaTyp<TCUSOFFTIMLIN111> {
    LISTA(TListaCUSOFFTIMLIN111);
};

class TCUSOFFROLCOM112 : public TObiekt {
    KLASA(TCUSOFFROLCOM112, TObiekt);
    POLE(0, Rol70, TPoleString, .rozmiar = 3, .etykieta = u"Rola");
    POLE(1, TraTyp71, TPoleString, .rozmiar = 3, .etykieta = u"Transport");
};

class TListaCUSOFFROLCOM112 : public TListaTyp<TCUSOFFROLCOM112> {
    LISTA(TListaCUSOFFROLCOM112);
};
