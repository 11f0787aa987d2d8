// All that the host application sees of the plug-in: three functions with C linkage, found by their names.
//
// Texts cross this border as zero-terminated bytes in Windows-1250, in both directions. What the host passes is read
// during the call only. What the plug-in gives stays its own: the host copies what it wants to keep.
//
// Loading the library starts nothing, the first call does. Before the host unloads the library it sends a message with
// the address "FreeLibrary", which ends everything again: it is answered when the calls of other threads have returned
// and the plug-in's own threads have ended. Sent from inside another call, it leaves that to the outermost one.
// Calls that begin meanwhile do nothing and answer 0.
//
// After a start that has failed, the plug-in wants the greeting alone and answers it with the reason.
//
// A null address or data is an empty text. Errors of a message, unlike those of the idle cycle, reach the host as
// std::exception, whose text is in UTF-8.
#pragma once

#include "services/interfaces/translator.h"
#include <cstdint>

extern "C" {

// A message, or with an empty address the idle cycle. The idle cycle answers after how many milliseconds
// it wants to be called again; 0: not at all. Without a translator nothing is done, and the answer is 0.
[[gnu::visibility("default")]] std::int32_t OdbierzWiad(const char* adres, const char* dane, ITlumacz* tlumacz);

// The masks of the messages that the plug-in wants: how many, and each by its number, counted from 1.
// There is an empty text behind every other number.
[[gnu::visibility("default")]] std::int32_t IleMasekWiad();
[[gnu::visibility("default")]] void DaneMasekWiad(std::int32_t nrMaski, const char** maska);

}  // extern "C"
