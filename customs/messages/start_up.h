// What messages and transmissions need at the start of the program, besides their classes, and at its end.
#pragma once

void InicjujKomunikatyCelne();
void ZwolnijKomunikatyCelne();
