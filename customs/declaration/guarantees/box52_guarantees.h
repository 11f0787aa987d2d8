// Guarantees of box 52, and the summaries of fees.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/guarantees/guarantees.h"

class TSADGwarWPolu52 : public TSADGwarancja {
    KLASA(TSADGwarWPolu52, TSADGwarancja);
    POLE(10, KwotaWolnaGwar, TPoleDouble);
    POLE(11, WalutaGwar, TPoleString);
    POLE(12, KwotaWolnaPom, TPoleDouble, .zapisywane = false);
};

class TSADListaGwarWPolu52 : public TListaTyp<TSADGwarWPolu52> {
    LISTA(TSADListaGwarWPolu52);

    TZnalezione JestGwarONumerze(const QString& numer) const;
    // Corrects the number to that of the guarantee which begins most like it. True only when the two were equal.
    bool DajNumerIWalute(QString& nrGwar, QString& waluta) const;
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);

    // ---- Charging. KwotaWolnaPom is what is still free. The answer is false after any error; `bledy` may be none.
    void PrzygotujDoZabezp();
    // Lowers `kwotaZabPLN`, which is still to be secured, by what the records secure.
    bool ObciazGwarancje(double& kwotaZabPLN, TSADListaDaneCAL& daneCAL, TSADListaKursowWalut& kursyWalut,
        int nrZestawu, TListaBledowPozycji* bledy);
    // The same, and adds records for the rest as far as the other guarantees reach.
    bool ObciazIUzupelnijCAL(TSADListaDaneCAL& daneCAL, TSADListaKursowWalut& kursyWalut, TListaBledowPozycji* bledy,
        int nrZestawu, double kwotaZabPLN);
};

class TSADGwarZgloszP52 : public TObiekt {
    KLASA(TSADGwarZgloszP52, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    PODOBIEKT(1, Gwarancje, TSADListaGwarWPolu52);
    PODOBIEKT(2, DaneCALZestawow, TSADListaDaneCALZest, .zapisywane = false);

    // Works the records of DaneCALZestawow out anew. Each set can use only what those before it have left.
    bool WyliczDaneCAL(bool usunReczne, TSADListaKursowWalut& kursyWalut, TListaBledowPozycji* bledy);
    void GenerujTrescDoDruku();
    QString OpisTekstowy() const override;
};

class TKwotaObcGwar : public TObiekt {
    KLASA(TKwotaObcGwar, TObiekt);
    POLE(0, NrGwar, TPoleString);
    POLE(1, Kwota, TPoleDouble);
};

class TListaKwotObcGwar : public TListaTyp<TKwotaObcGwar> {
    LISTA(TListaKwotObcGwar);

    TKwotaObcGwar& DodajKwoteDoGwar(const QString& nrGwar, double kwota);
};

// The fees of several positions by type and method of payment.
class TSADPodliczeniaBIS : public TObiekt {
    KLASA(TSADPodliczeniaBIS, TObiekt);
    PODOBIEKT(0, Oplaty, TSADListaOplatBIS);
    POLE(1, SumaOplat, TPoleDouble);

    void DodajOplate(const QString& typOplaty, const QString& mpOplaty, double kwotaOplaty);
    void WyznaczSume();  // of what has to be paid
};

class TSADOplataBIS : public TObiekt {
    KLASA(TSADOplataBIS, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 3);
    POLE(1, Kwota, TPoleDouble);
    PODOBIEKT(2, KwotyMP, TSADListaKwotMP);

    void DodajKwote(const QString& mpOplaty, double kwotaOplaty);
    QString MP() const;  // of the largest amount
};

class TSADListaOplatBIS : public TListaTyp<TSADOplataBIS> {
    LISTA(TSADListaOplatBIS);
};

class TSADKwotaMP : public TObiekt {
    KLASA(TSADKwotaMP, TObiekt);
    POLE(0, Kwota, TPoleDouble);
    POLE(1, MP, TPoleString);
};

class TSADListaKwotMP : public TListaTyp<TSADKwotaMP> {
    LISTA(TSADListaKwotMP);
};
