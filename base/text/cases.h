// The cases of Polish grammar.
#pragma once

enum TPrzypadekRzeczownika { pMianownik, pDopelniacz, pCelownik, pBiernik, pNarzednik, pMiejscownik, pWolacz };
