// A step of the start: the windows of logins answer IOknaLogowania, and edit TListaOpcjiLogow and TOpcjeLogSerw.
#pragma once

void ZarejestrujOknaLogowania();
void WyrejestrujOknaLogowania();
