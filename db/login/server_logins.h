// The store of logins and passwords that all databases of a server share. It exists only when the program is started
// with -(opcjelogserwera)file, and never holds a local server. A file of another user is neither read nor written.
#pragma once

#include "base/model/lists/lists.h"

class TOpcjeLogowBazy;

enum TTypBazySerwera : quint8 { tbsFirebird = 1, tbsMSSQL = 2, tbsOracle = 3 };  // not the numbers of TQVDBType

class TOpcjeLogSerw : public TObiekt {
    KLASA(TOpcjeLogSerw, TObiekt);
    POLE(0, TypBazy, TPoleByte);
    POLE(1, AdresSerwera, TPoleString);
    POLE(2, LoginSerwera, TPoleString);
    POLE(3, HasloSerwera, TPoleString);                        // enciphered in the file, plain in memory
    POLE(4, HasloSerwera2, TPoleString, .zapisywane = false);  // as the older key deciphers it
};

class TListaOpcjiLogSerw : public TListaTyp<TOpcjeLogSerw> {
    LISTA(TListaOpcjiLogSerw);
};

class TDaneLogSerw : public TObiektTS {
    KLASA(TDaneLogSerw, TObiektTS);
    PODOBIEKT(0, ListaOpcjiLogSerw, TListaOpcjiLogSerw);
    POLE(1, PlikOpcji, TPoleString, .zapisywane = false);
    POLE(2, OstOdczyt, TPoleDateTime, .zapisywane = false);  // the time of the file when it was last read or written

    bool OdswiezDaneLogSerw();  // reads the file when it has changed; whether it exists
    void ZapiszDaneLogSerw();
};

// For the start and the end of the program.
void InicjujOpcjeLoguSerwera();
void ZwolnijOpcjeLoguSerwera();
TDaneLogSerw* DaneLogSerw();  // none without the switch

bool JestSerweremLokalnym(QStringView adres);

// Without the store these do nothing and answer false.
bool UzupelnijHasloZSerwera(TOpcjeLogowBazy& opcje, TTypBazySerwera typ);
void ZapamietajLoginSerwera(const TOpcjeLogowBazy& opcje, TTypBazySerwera typ);
bool ZapytajOZmianeHasla(TOpcjeLogowBazy& opcje);  // whether the user has given a new one
