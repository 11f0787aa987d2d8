/*
 * Runs statements and stored procedures in the session of their connection. A statement is made in
 * the driver on first use and kept until the text or the session changes, while a procedure asks
 * the database for its parameters before its first run.
 */
#include "db/driver/command.h"
#include "db/driver/sql_tokens.h"

void TPolecenieBazy::SetSQL(const QString& sql) {
    // The driver's statement was made for the old text, so it goes first, and the mark of being
    // prepared with it.
    OpuscSesje();
    FSQL = sql;
    FParametry.clear();
    for (const QString& nazwa : NazwyParametrow(FSQL))
        FParametry.push_back({.Nazwa = nazwa});
}

TParametrBazy* TPolecenieBazy::FindParam(QStringView nazwa) {
    const int nr = NrONazwie(FParametry, nazwa);
    return nr < 0 ? nullptr : &FParametry[nr];
}

void TPolecenieBazy::Prepare() {
    if (FPrzygotowane) return;
    Polaczenie().WSesji([&](TSesjaSterownika& sesja) { Instrukcja(sesja).Przygotuj(); });
    FPrzygotowane = true;
}

int TPolecenieBazy::Execute() {
    return Polaczenie().WSesji([&](TSesjaSterownika& sesja) { return Instrukcja(sesja).Wykonaj(FParametry); });
}

TInstrukcjaSterownika& TPolecenieBazy::Instrukcja(TSesjaSterownika& sesja) {
    if (FInstrukcja) return *FInstrukcja;
    FInstrukcja = sesja.UtworzInstrukcje(FSQL);
    // True here after a lost session: UtracSesje drops the statement but keeps the mark, so the
    // new one is prepared again.
    if (FPrzygotowane) FInstrukcja->Przygotuj();
    return *FInstrukcja;
}

void TPolecenieBazy::OpuscSesje() noexcept {
    FInstrukcja.reset();
    FPrzygotowane = false;
}

void TProceduraBazy::SetStoredProcName(const QString& nazwa) {
    FNazwa = nazwa;
    FOpisana = false;
    FOpis.clear();
    ClearParams();
}

void TProceduraBazy::Prepare() {
    FOpis = Polaczenie().WSesji([&](TSesjaSterownika& sesja) { return sesja.OpiszProcedure(FNazwa); });
    FOpisana = true;
    // This replaces the values too, so they are to be set after Prepare.
    ClearParams();
}

void TProceduraBazy::Execute() {
    if (!FOpisana) Prepare();
    Polaczenie().WSesji([&](TSesjaSterownika& sesja) { sesja.WykonajProcedure(FNazwa, FParametry); });
}
