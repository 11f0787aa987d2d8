#pragma once

#include "base/model/lists/lists.h"
#include <QStringList>

// Some fields of all elements of a list, to compare at a glance: "CT/A/3 PX//1".
inline QString TekstListy(const TListaBazowa& lista, std::initializer_list<int> pola) {
    QStringList elementy;
    for (const TObiektBazowy& element : lista) {
        QStringList wartosci;
        for (const int nrPola : pola)
            wartosci << static_cast<const TObiekt&>(element).GetTekstowo(nrPola);
        elementy << wartosci.join(u'/');
    }
    return elementy.join(u' ');
}
