// Rules that several transit messages share. The classes differ, but their fields have the same names.
#pragma once

#include "customs/messages/common/checks.h"
#include "customs/messages/transit/headers.h"

// A missing number has length 0, so it gets the same message as one of the wrong length. The
// length and the beginning of the own number are checked separately, so an own number of just 24
// is reported twice.
template<class T> void SprawdzNumeryNCTS(TKontrolaKomunikatu& kontrola, const T& tresc, bool doPUESC, QStringView kod) {
    kontrola.Gdy(tresc.NrWlasny().size() != 14, u"nieprawidłowa długość lub brak numeru własnego");
    SprawdzPoczatekNrWlasnego(doPUESC, tresc.NrWlasny(), kod, kontrola.Bledy);
    kontrola.Gdy(tresc.MRN().size() != 18, u"nieprawidłowa długość lub brak numeru MRN");
}

template<class T> void SprawdzAdresOdbiorcyNCTS(TKontrolaKomunikatu& kontrola, const T& odbiorca) {
    // T has to offer these fields under exactly these names; the country code must have two
    // characters, so an empty one fails as well.
    kontrola.WymagajTekstu(odbiorca,
        {{T::nrNazwa, u"brak nazwy Przedstawiającego Odbiorcy"},
            {T::nrUlicaNumer, u"brak adresu Przedstawiającego Odbiorcy"},
            {T::nrMiejscowosc, u"brak miejscowości Przedstawiającego Odbiorcy"},
            {T::nrKodPocztowy, u"brak kodu Przedstawiającego Odbiorcy"}});
    kontrola.Gdy(odbiorca.Kraj().size() != 2, u"błędna długość kodu kraju Przedstawiającego Odbiorcy");
}
