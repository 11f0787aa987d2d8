// For the tests of printed forms: tables of expected texts, and a declaration in which every box holds something.
#pragma once

#include "testing/customs/declaration_builder.h"
#include "testing/station.h"

// An import of five positions, of which the first four make a set. The first position is filled in whole.
// `zmiany` are written on top of it: "P1Kontekst.TypSADu=A;P29UCGraniczny=". A "|" breaks a line. Paths that
// begin with "@" are those of the first position, and paths that begin with "." those of the context.
std::unique_ptr<TSADUE> WypelnionySAD(QStringView zmiany = {});

class TTestDruku : public TStanowisko {
protected:
    struct TPole {
        int Pozycja, NrPola, Podpole;
        QStringView Papier;
        std::optional<QStringView> Ekran = {};  // as on paper
        char16_t Litera = 0;
    };
    using TFormularz = QString (TSADUE::*)(int, int, int, QChar, bool);

    static void Sprawdz(TSADUE& sad, TFormularz formularz, std::initializer_list<TPole> pola) {
        for (const TPole& pole : pola)
            for (const bool naEkran : {false, true})
                EXPECT_EQ((sad.*formularz)(pole.Pozycja, pole.NrPola, pole.Podpole, pole.Litera, naEkran),
                    naEkran ? pole.Ekran.value_or(pole.Papier) : pole.Papier)
                    << "position " << pole.Pozycja << ", box " << pole.NrPola << '.' << pole.Podpole
                    << (naEkran ? " on the screen" : "");
    }
    static void Sprawdz(QStringView zmiany, TFormularz formularz, std::initializer_list<TPole> pola) {
        SCOPED_TRACE(zmiany.toString().toStdString());
        Sprawdz(*WypelnionySAD(zmiany), formularz, pola);
    }

    const TPolskiUzytkownik Uzytkownik;
};
