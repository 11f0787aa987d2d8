// The cases of Polish grammar.
#pragma once

enum TPrzypadek { pMianownik, pDopelniacz, pCelownik, pBiernik, pNarzednik, pMiejscownik, pWolacz };
