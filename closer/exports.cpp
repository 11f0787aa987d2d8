#include "closer/exports.h"
#include "closer/start_up.h"
#include <QByteArray>

std::int32_t OdbierzWiad(const char* adres, const char*, ITlumacz*) {
    if (qstricmp(adres, "FreeLibrary") == 0)
        StartProgramu().Zakoncz();
    else
        StartProgramu().Uruchom();
    return 0;
}

std::int32_t IleMasekWiad() {
    StartProgramu().Uruchom();
    return 0;
}

void DaneMasekWiad(std::int32_t, const char** maska) {
    StartProgramu().Uruchom();
    *maska = "";
}
