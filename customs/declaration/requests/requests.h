// Requests to the host for loading, saving and filtering declarations.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "base/records/view_data.h"
#include "customs/declaration/declaration_fwd.h"

// The tabs of the declaration list.
enum TZakladkaSADow { zakWszystkie, zakImport, zakEksport, zakTranzyt, zakTranzytZakonczony, zakUzupelniajace };

class TDaneFiltraSAD : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraSAD, TQVDaneFiltraBazowe);
    POLE(17, DataOd, TPoleDateTime);
    POLE(18, DataDo, TPoleDateTime);
    POLE(19, WgOkresu, TPoleSmallint);
    POLE(20, WyslaneDoUC, TPoleBoolean);
    POLE(21, Tranzyt, TPoleBoolean);
    POLE(22, Import, TPoleBoolean);
    POLE(23, Eksport, TPoleBoolean);
    POLE(24, NadanyNumerOGLMRN, TPoleBoolean);
    POLE(25, OGLMRNLubWyslane, TPoleBoolean);
    POLE(26, RodzajSADu, TPoleSmallint);
    POLE(27, NrZakladki, TPoleInteger);
    POLE(28, TylkoUzyt, TPoleBoolean);
    POLE(29, TylkoProc, TPoleBoolean);
    POLE(30, ProcSADu, TPoleString);
    POLE(31, Uzytkownik, TPoleString);
    POLE(32, RozliczVAT, TPoleSmallint);
    POLE(33, OdIDSAD, TPoleInteger);
    POLE(34, Kategoria, TPoleSmallint);
    POLE(35, NrAkt, TPoleString, .rozmiar = 36);
    POLE(36, Nadawca, TPoleString, .rozmiar = 50);
    POLE(37, Odbiorca, TPoleString, .rozmiar = 50);
    POLE(38, SzukanyNrSADu, TPoleString);
    PODOBIEKT(39, ListaIdSADow, TPoleIntList);
    POLE(40, GUIDSADu, TPoleString);
    POLE(41, WgSQL, TPoleString);
    POLE(42, Zablokowane, TPoleBoolean);
    POLE(43, NrAktZgodny, TPoleString, .rozmiar = 36);
    POLE(44, OGLMRN, TPoleString);
    POLE(45, StatusDokWCelinie, TPoleInteger);
    POLE(46, StatusDokWECS, TPoleInteger);
    POLE(47, StatusDokWNCTS, TPoleInteger);
    POLE(48, OGLMRNLike, TPoleString, .rozmiar = 30);
    POLE(49, BezSADuUzup, TPoleBoolean);
    POLE(50, CRN, TPoleString, .rozmiar = 70);
    POLE(51, ZleceniodawcaSkrot, TPoleString, .rozmiar = 20);
    POLE(52, SaNiezaplaconeNalezn, TPoleBoolean);
    POLE(53, NrGwar, TPoleString);
    PODOBIEKT(54, ListaDokSAD, TListaFiltrDokSAD);
    POLE(55, NrKontenera, TPoleString, .rozmiar = 30);
    POLE(56, QVDBConnection, TPoleString);
    POLE(57, KodOddzialu, TPoleString);
    POLE(58, KoniecObslugi, TPoleSmallint);
    PODOBIEKT(59, DataDekl, TDaneZakresDat);
    POLE(60, UCWyprowadzenia, TPoleString);
    POLE(61, UCZgloszenia, TPoleString);
    POLE(62, NIP, TPoleString);
    POLE(63, PUESC, TPoleSmallint);
    POLE(64, TIN, TPoleString);
    POLE(65, DataMRNPocz, TPoleDateTime);
    POLE(66, DataMRNKon, TPoleDateTime);
    PODOBIEKT(67, ZakresID, TZakresNum);

    bool SkorygujWidok(TSADUE& sad, bool trybDodawania);  // widens the filter to show it; false when it already does
    QString DajNazwePolaSort() const;
};

// Sent with "BazaSADow.Wczytaj.".
class TDaneWczytSAD : public TObiekt {
    KLASA(TDaneWczytSAD, TObiekt);
    POLE(0, TylkoZnajdz, TPoleBoolean);
    POLE(1, DotyczyListy, TPoleBoolean);
    POLE(2, SADyWidok, TPoleBoolean);
    PODOBIEKT(3, FiltrujWg, TDaneFiltraSAD);
    POLE(4, QVDBConnection, TPoleString);
};

// Sent with "BazaSADow.ZapiszSAD.".
class TDaneZapisuSAD : public TObiekt {
    KLASA(TDaneZapisuSAD, TObiekt);
    POLE(0, BezDatyOstEdycji, TPoleBoolean);
    POLE(1, CoZapisac, TPoleSmallint);
    POLE(2, NieRozglaszajKom, TPoleBoolean);
    POLE(3, NieWysylajKomOZm, TPoleBoolean);
    PODOBIEKT(4, ZmienioneZest, TPoleIntList);
    POLE(5, NadanieOGL, TPoleBoolean);
    POLE(6, PWDZamk, TPoleBoolean);
    POLE(7, Wysylka, TPoleRawByteString);
    POLE(8, BezHistorii, TPoleBoolean);

    TDaneZapisuSAD& Inicjuj(TStale ktorePola, TStale jakieWartosci);  // clears all first
};

class TDaneFiltraDokSAD : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraDokSAD, TQVDaneFiltraBazowe);
    POLE(17, KodDok, TPoleString);
    POLE(18, NrDok, TPoleString);
    POLE(19, DataOd, TPoleDateTime);
    POLE(20, PustaData, TPoleBoolean);
    POLE(21, IdSAD, TPoleInteger);
    POLE(22, DataDo, TPoleDateTime);
    POLE(23, TypDok, TPoleSmallint);
    POLE(24, QVDBConnection, TPoleString);
    PODOBIEKT(25, ListaTypKodDok, TListaDaneDokSADTypKodDok);
};

class TFiltrDokSAD : public TObiekt {
    KLASA(TFiltrDokSAD, TObiekt);
    POLE(0, TypDok, TPoleSmallint);
    POLE(1, KodDok, TPoleString, .rozmiar = 6);
    PODOBIEKT(2, ListaNrDok, TPoleStrList);
};

class TListaFiltrDokSAD : public TListaTyp<TFiltrDokSAD> {
    LISTA(TListaFiltrDokSAD);
};

class TDaneDokSADTypKodDok : public TObiekt {
    KLASA(TDaneDokSADTypKodDok, TObiekt);
    POLE(0, TypDok, TPoleSmallint);
    POLE(1, KodDok, TPoleString);
};

class TListaDaneDokSADTypKodDok : public TListaTyp<TDaneDokSADTypKodDok> {
    LISTA(TListaDaneDokSADTypKodDok);
};

// Which documents of box 44 a copy of a declaration does not keep.
class TZerowanieDokWymPole44 : public TObiekt {
    KLASA(TZerowanieDokWymPole44, TObiekt);
    POLE(0, CzyZerowac, TPoleBoolean);
    PODOBIEKT(1, KodyDokNTranzPole44, TPoleStrList);
    PODOBIEKT(2, KodyDokTranzytPole44, TPoleStrList);

    void UstawBrakujaceOpcje();  // the codes of invoices, unless the user has already chosen
    TPoleStrList& DajListeKodow(QStringView typSADu);
    static void DajKodySlownikow(QStringView typSADu, TPoleIntList& kody);  // where the user picks the codes from
    static QString DajEtykiete(QStringView typSADu);

    void UstawOpcjeList(int nrPola) override;
};

class TOpisyWgKoduCN : public TObiekt {
    KLASA(TOpisyWgKoduCN, TObiekt);
    POLE(0, KodCN, TPoleString);
    PODOBIEKT(1, Opisy, TPoleStrList);

    bool JestTakiOpis(QStringView opis) const;
};

class TListaOpisyWgKoduCN : public TListaTyp<TOpisyWgKoduCN> {
    LISTA(TListaOpisyWgKoduCN);
};
