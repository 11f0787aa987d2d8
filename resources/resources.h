// What resources/resources.qrc lists is carried in the library, and read as files whose names begin with ":/".
#pragma once

void RejestrujZasoby();
void WyrejestrujZasoby();
