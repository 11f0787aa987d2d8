// Handing a letter to the user's mail program, on the main thread. The program is started by xdg-email, and always
// shows the letter before it goes. The codes and their texts are those of Simple MAPI, which the suite's users know.
#pragma once

#include "base/core/text.h"
#include <vector>

struct TZalacznikListu {
    QString NazwaPlikuZalacznika;  // as the recipient sees it
    QString SciezkaDoZalacznika;
};

// Addresses are separated by ";". The two names are not passed on.
struct TDaneListu {
    QString NazwaAdresata;
    QString AdresAdresata;
    QString NazwaAdresataDW;
    QString AdresAdresataDW;
    QString AdresAdresataUDW;
    QString TematListu;
    QString TrescListu;
    std::vector<TZalacznikListu> Zalaczniki;
};

struct TWynikWyslaniaListu {
    bool Wyslano = false;
    QString Blad;
    int Kod = 0;
};

TWynikWyslaniaListu WyslijList(const TDaneListu& list, quintptr sesja, quintptr oknoRodzica, bool zDialogiem);
bool WyslijPrzezMAPI(const TDaneListu& list, quintptr oknoRodzica, bool zDialogiem);  // the user hears of a failure
bool WyslijListDoProducenta(
    const QString& temat, const QString& tresc, quintptr oknoGlowne = 0);  // to the parameter AdresPomocy

// ---- What the mail program gets

enum TKlasaAdresata { MAPI_TO = 1, MAPI_CC = 2, MAPI_BCC = 3 };
constexpr int MAPI_LOGON_UI = 1, MAPI_DIALOG = 8;

struct TListDlaProgramu {
    QString Temat;
    QString Tresc;
    std::vector<std::pair<TKlasaAdresata, QString>> Adresaci;
    std::vector<TZalacznikListu> Zalaczniki;
    int Flagi = 0;
    quintptr OknoRodzica = 0;
};

// It answers 0 or the code of the failure. None means xdg-email.
void UstawProgramPocztowy(int (*program)(const TListDlaProgramu& list));
