// The first step of the program's start: what the other routines of this room know about the program.
#pragma once

#include "base/core/text.h"

void InicjujUslugiSystemowe(const QString& infoWersji);  // with the module's own version lines

// From the parameter KatalogDanych, or the stored settings. When nothing can be written there it takes another folder
// and tells so. May end the process, after telling why: exit code 102 for a service without the parameter, 101 for
// a program that cannot write anywhere.
void UstalKatalogDanych();

void PokazBlad(const QString& tekst);  // to whoever sits there; a service has only the system's log
