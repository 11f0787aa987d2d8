// "Proszę chwilę poczekać ...": the window of long operations, which may nest. It appears after a second, and goes
// with the last one. In silent mode, on other threads and without a display nothing happens.
// Code that may fail holds a TPostep (user_port.h), which ends its operation in any case.
#pragma once

#include "base/model/lists/lists.h"
#include "gui/forms/form_base.h"

class QLabel;
class QProgressBar;
class TQVButton;

void RozpocznijOperacje(const QString& opis, bool odRazu = false, bool bezPaskaPostepu = false);
void RozpocznijOperacjeFmt(QStringView wzor, TStale dane, bool odRazu = false, bool bezPaskaPostepu = false);
void UstawOpisOperacji(const QString& opis);  // an empty one ends the innermost operation; without one, one is started
void UstawPostepOperacji(int procent);
bool CzyPrzerwanoOperacje();  // asking also offers the user the button and Esc for it
void ZakonczOperacje();
void ZakonczWszystkieOperacje();

QString ZbudujTekstProcentu(const QString& tekst, int procent);  // "Towary 40%" becomes "Towary 45%"

// Lets windows be redrawn in the middle of a long work. The user's keys and clicks wait.
void OdswiezOknaWTrakciePracy();
bool TrwaOdswiezanieOkien();

enum TKursorProgramu { crRaczka = 1, crChwyt, crLupka, crPalec, crZakres, crZakaz, crUsun };
QCursor KursorProgramu(TKursorProgramu kursor);

class TOperacja : public TObiekt {
    KLASA(TOperacja, TObiekt);
    POLE(0, Numer, TPoleInteger);
    POLE(1, Opis, TPoleString);
    POLE(2, Krok, TPoleInt64);
    POLE(3, CzasRozpoczecia, TPoleDateTime);
    POLE(4, CzasZakonczenia, TPoleDateTime);
    POLE(5, UkryjPasekPostepu, TPoleBoolean);
    POLE(6, CzasPoprzednKroku, TPoleDateTime);
    POLE(7, ProcPoprzednKroku, TPoleDouble);
    POLE(8, CzasZakonczeniaProc, TPoleDateTime);
    POLE(9, IleKrokowOper, TPoleInt64);

    qint64 Start = 0;  // by the clock of the windows, which never goes back
};

class TListaOperacji : public TListaTyp<TOperacja> {
    LISTA(TListaOperacji);
};

class IZamkniecieOkna : public virtual IInterface {
public:
    static constexpr QUuid IID = "{FA884365-74B9-45D0-AE26-2C477C23A963}"_guid;
    virtual bool MoznaZamknacOkno() = 0;
};

class TOknoOperacji : public TQVFormBazowe, public IZamkniecieOkna {
    Q_OBJECT
public:
    TOknoOperacji();

    bool MoznaZamknacOkno() override { return false; }
    void reject() override;  // asks the operation to stop, if it listens; the window stays

    QLabel* labOperacja = nullptr;
    QProgressBar* Animate = nullptr;
    QProgressBar* gaPasek = nullptr;
    TQVButton* butPrzerwij = nullptr;
    bool Przerwano = false;
};

TOknoOperacji* DajOknoOperacji();  // none while it is not shown
