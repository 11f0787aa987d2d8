// Shows what the check of a document has found, as a numbered list.
#pragma once

#include "base/text/string_list.h"

// With `pytaj` the answer is whether the user wants to ignore the errors; otherwise it is false.
// With `zachowajWciecia` lines that begin with "* " or "   - " are indented in place of being numbered.
bool PokazBledyDokumentu(const TStringList& bledy, bool pytaj, const QString& naglowek = {},
    bool zachowajWciecia = false, const QString& zakonczenie = {});

struct TOknoBledowDokumentu {
    QString Tytul;
    QString Naglowek;
    QString Tresc;
    QString Szczegoly;  // all lines, where Tresc has only the first ones
    bool Pytaj = false;
};

// The windows put theirs in at their start; it answers whether the user said yes. Without one the port to the user
// shows the heading and the text.
void UstawOknoBledowDokumentu(std::function<bool(const TOknoBledowDokumentu& okno)> okno);

// Steps of the program's start and end: database objects show their errors this way.
void WlaczPokazywanieBledowDokumentu();
void WylaczPokazywanieBledowDokumentu();
