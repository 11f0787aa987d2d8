// The host's registers of simplified procedures, with their options and their firm.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/parties/firms.h"

class TSADListaDokWymagWPT;
class TSADListaDokumWymag;
class TSADListaLokalizacji;
class TSADListaSklCelnych;

class TRejProcedura : public TObiekt {
    KLASA(TRejProcedura, TObiekt);
    POLE(0, Czesc1, TPoleString);
    POLE(1, Czesc2, TPoleString);
    POLE(2, Opis1, TPoleString, .zapisywane = false);
    POLE(3, Opis2, TPoleString, .zapisywane = false);

    QString GetKod() const;  // the first part always takes two characters
};

class TRejListaProcedur : public TListaTyp<TRejProcedura> {
    LISTA(TRejListaProcedur);

    TRejProcedura& DodajProcedure(int gdzie = NaKoniec) { return Dodaj(gdzie); }
    TRejProcedura* Procedury(int nr) const { return (*this)[nr]; }

    QString DaneWBazie() const;  // as a column holds the list: "4000,4071"
    void SetDaneWBazie(const QString& dane);
};

class TRejFiltrDokSAD : public TObiekt {
    KLASA(TRejFiltrDokSAD, TObiekt);
    POLE(0, AkceptTypy, TPoleString, .rozmiar = 11);
    POLE(1, TypDodatk, TPoleByte);
    PODOBIEKT(2, ProcSADu, TRejListaProcedur);
    POLE(3, TypRejEksp, TPoleByte);
};

class TRejOpcjeWydruku : public TObiekt {
    KLASA(TRejOpcjeWydruku, TObiekt);
    POLE(0, NazwaDoDruku, TPoleString, .rozmiar = 512);
    POLE(1, DrukujNadOdb, TPoleBoolean);
    POLE(2, DrukujDodInfo, TPoleBoolean);
    POLE(3, MaskaDodInfo, TPoleString);
    POLE(4, DrukujWartStat, TPoleBoolean);
    POLE(5, DrukujNumerOGL, TPoleBoolean);
    POLE(6, DrukujMRNiOGL, TPoleBoolean);
    POLE(7, DrukujPodsumOplat, TPoleBoolean);
    POLE(8, BezTla, TPoleBoolean);
    POLE(9, NazwaKolData, TPoleString);
    POLE(10, NazwaKolDod, TPoleString);
    POLE(11, NazwaKolRodzIlosc, TPoleString);
    POLE(12, DrukKazdyWpisOsobno, TPoleBoolean);
    POLE(13, DrukujDateZamkTranz, TPoleBoolean);
    POLE(14, DrukujKrajPoch, TPoleBoolean);
    PODOBIEKT(15, DrukujOpisDodInfDla, TPoleStrList);
    POLE(16, DrukujDateOGL, TPoleBoolean);
    POLE(17, NazwaSkrocDoDrukPlik, TPoleString);
    POLE(18, DrukSzczegProc, TPoleBoolean);

    void UstawOpcjeList(int nrPola) override;
};

class TOpcjeDokPrzew : public TObiekt {
    KLASA(TOpcjeDokPrzew, TObiekt);
    PODOBIEKT(0, KodyDokPrzew, TSADListaDokumWymag);
    PODOBIEKT(1, KodyDokPrzewWPT, TSADListaDokWymagWPT);
};

class TOpcjeDodRejestr : public TObiekt {
    KLASA(TOpcjeDodRejestr, TObiekt);
    POLE(0, GenNumDodDlaOGL, TPoleBoolean);
    POLE(1, UCZglosz, TPoleString);
    POLE(2, Dekl2SADu, TPoleString);
    POLE(3, TypOdprawy, TPoleSmallint);
    POLE(4, KodOddzRej, TPoleString, .rozmiar = 3);
    POLE(5, NieRozsylajKom, TPoleBoolean);
};

class TSADListaInfoDodRPU : public TListaTyp<TSADInfoDod, TSADListaInfoDod> {
    LISTA(TSADListaInfoDodRPU);

    bool KodPowtarzalny(QStringView kod) const override;
};

class TRejRejestr : public TObiekt {
    KLASA(TRejRejestr, TObiekt);
    POLE(0, IDRejestru, TPoleInteger);
    POLE(1, IDMFirmyRej, TPoleInteger);
    POLE(2, NazwaRejestru, TPoleString, .rozmiar = 40);
    POLE(3, NazwaSkrocona, TPoleString, .rozmiar = 15);
    PODOBIEKT(4, FiltrDokSAD, TRejFiltrDokSAD);
    POLE(5, Zamkniety, TPoleBoolean);
    POLE(6, SpytajONumer, TPoleBoolean);
    POLE(7, NumWgSADow, TPoleBoolean);
    POLE(8, TylkoNrWpisu, TPoleBoolean);
    PODOBIEKT(9, JuzWpisane, TRejFiltrDokSAD, .zapisywane = false);
    PODOBIEKT(10, OpcjeWydruku, TRejOpcjeWydruku);
    PODOBIEKT(11, Lokalizacje, TSADListaLokalizacji);
    PODOBIEKT(12, Sklady, TSADListaSklCelnych);
    PODOBIEKT(13, DokumWymag, TSADListaDokumWymag);
    PODOBIEKT(14, InfDod, TSADListaInfoDodRPU);
    PODOBIEKT(15, OpcjeDokPrzew, TOpcjeDokPrzew);
    PODOBIEKT(16, OpcjeDodRejestr, TOpcjeDodRejestr);
    POLE(17, IDPoprzRej, TPoleInteger);
    POLE(18, KodOddzFirmy, TPoleString, .rozmiar = 3);
    POLE(19, WNowymRokuOd1, TPoleBoolean);
    POLE(20, Pomocniczy, TPoleBoolean);

    QString NazwaNaEkran() const;  // without the marks of accelerators
};

class TRejListaRejestrow : public TListaTyp<TRejRejestr> {
    LISTA(TRejListaRejestrow);

    TRejRejestr& DodajRejestr(int gdzie = NaKoniec) { return Dodaj(gdzie); }
    TRejRejestr* Rejestry(int nr) const { return (*this)[nr]; }
};

class TRejFirma : public TFirma {
    KLASA(TRejFirma, TFirma);
    POLE(69, IdFirmyDB, TPoleInteger);
    POLE(70, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(71, RejZamkniete, TPoleBoolean, .zapisywane = false);
    POLE(72, PokazWMenu, TPoleBoolean, .zapisywane = false);
    POLE(73, ZablokujDostep, TPoleBoolean);
};

class TRejRejestryFirmy : public TObiekt {
    KLASA(TRejRejestryFirmy, TObiekt);
    POLE(0, IDFirmyRej, TPoleInteger);
    PODOBIEKT(1, FirmaRejestru, TRejFirma);
    PODOBIEKT(2, Rejestry, TRejListaRejestrow);
};
