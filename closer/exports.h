// All that the host application sees of the plug-in: a note in the file, and three functions with C linkage.
//
// BEFORE LOADING the host may read the ELF note named below (section ".note.qvplug"). It holds lines "Name=value":
// `Applications` names the editions of the host that the plug-in is for, `QVPlugVersion` the version of this border.
//
// TEXTS cross the border as zero-terminated bytes in Windows-1250, in both directions. What the host passes is read
// during the call only. What the plug-in gives stays its own: the host copies what it wants to keep. A null address or
// data is an empty text.
//
// THE LIFE. Loading the library starts nothing, the first call does. The host then
//  1. asks for the masks, and from then on passes each message that fits one. The messages about the life itself
//     (QVPluginy.KoniecPracy, .Blokada, .ZarazKoniec, .KoniecWatku, .ZwolnijZasoby, FreeLibrary) and the answers to
//     requests have no masks;
//  2. may offer its pool of databases: "Application.IQVDatabasePool" with a number. The offer holds for one greeting;
//  3. greets with "QVPluginy.Halo". The thread that greets first is the main one: only there do menu commands run and
//     windows open. The reply "QVPluginy.Jestem" has a field BladOtwarcia when the plug-in cannot work; a later
//     greeting tries again, and one for another user opens anew. After a start that has failed, the plug-in wants the
//     greeting alone and tells the reason;
//  4. calls the idle cycle on another thread than the main one, or old records never expire;
//  5. sends "QVPluginy.KoniecPracy", on which the plug-in stores its settings and lets go of the database;
//  6. sends "FreeLibrary" before it unloads the library. It is answered when the calls of other threads have returned
//     and the plug-in's own threads have ended; sent from inside another call, it leaves that to the outermost one.
//     Calls that begin meanwhile do nothing and answer 0. The host calls nothing afterwards unless to start anew: any
//     call is the first one of a new life, which needs its own "FreeLibrary". A process may also end without it.
//
// REQUESTS of the plug-in come through the translator, as "Service.Operation.<id>". The host answers by a nested call
// of OdbierzWiad, on the same thread and before the request returns, under the same <id>. Nothing waits for a later
// answer. docs/closer.md lists all requests. To "KonfigProgramu.OdczytajParametr.<id>" with a name the answer is
// "KonfigProgramu.WartoscParam.<id>" with the value. Two parameters must be answered:
//     Aplikacja               "Tarvex"; an unknown name is an error
//     KontekstProg.GdzieBaza  the object text of TOpcjeLogowMSSQL, unless the host has offered its pool;
//                             docs/closer.md shows one
// and these may be: TrybPracyAplikacji, TrybOffline, TrybPracy, NazwaProduktu, WersjaProgramu, KontekstUzyt.Uzytkownik,
// KontekstUzyt.IDOddzialu, KontekstProg.NowaWersja, KontekstProg.NaprawaTablic, and the settings that the plug-in has
// stored itself.
//
// NUMBERS in messages are never addresses. The host vouches for its own through ITlumaczEx::DajInterfejsHosta; such an
// object must come from the same sources and compiler as the library. A number that nobody knows is logged, and the
// plug-in goes on without that object. The numbers of its threads, in "QVPluginy.KoniecWatku", are made of its place in
// memory, so that they differ from those of all other modules.
//
// ERRORS of a message, unlike those of the idle cycle, reach the host as C++ exceptions: a std::exception whose text is
// in UTF-8. The host must catch them. An event that ends so has not written all its records, and nothing repeats it.
#pragma once

#include "services/interfaces/translator.h"
#include <cstdint>

constexpr char NazwaNotkiWersji[] = "QVPlug";
constexpr std::uint32_t TypNotkiWersji = 1;

extern "C" {

// A message, or with an empty address the idle cycle. The idle cycle answers after how many milliseconds
// it wants to be called again; 0: not at all. Without a translator nothing is done, and the answer is 0.
[[gnu::visibility("default")]] std::int32_t OdbierzWiad(const char* adres, const char* dane, ITlumacz* tlumacz);

// The masks of the messages that the plug-in wants: how many, and each by its number, counted from 1.
// There is an empty text behind every other number.
[[gnu::visibility("default")]] std::int32_t IleMasekWiad();
[[gnu::visibility("default")]] void DaneMasekWiad(std::int32_t nrMaski, const char** maska);

}  // extern "C"
