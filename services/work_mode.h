// How the host says that the application works. Thread-safe.
#pragma once

constexpr int TrybCichy = 1;         // messages are not shown and take their default answer
constexpr int TrybInteraktywny = 5;  // only in this one do other threads speak to the user

int TrybPracyAplikacji();
void UstawTrybPracyAplikacji(int tryb);

bool TrybOffline();
void UstawTrybOffline(bool offline);

bool ZaznaczonoNaprawaTablic();
void UstawZaznaczonoNaprawaTablic(bool zaznaczono);

void InicjujTrybPracy();  // for the start of the program
