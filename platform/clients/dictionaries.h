// The host's dictionaries of codes. A function cannot travel to the host: a `funZgodnaPozycja` is an error here.
#pragma once

#include "platform/plugin_part.h"
#include "services/interfaces/dictionaries.h"

class TDanePlugSlowniki;

// Declares no fields, so nothing is remembered here between calls. A false result covers both an
// empty reply and a negative answer, and the caller cannot tell them apart by it.
class TPlugSlowniki : public TPlugBazowy, public ISlowniki {
public:
    explicit TPlugSlowniki(const TTworzenie& tworzenie);

    bool DajSlownik(int kodSlown, TSlownik& slownik, const TDaneFiltraSlownikow* filtr = nullptr) override;
    // Here kod and opis are input and output at once, and a negative answer can change them too.
    bool DajKodWgOpisu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) override;
    bool DajOpisWgKodu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) override;
    // A pozycja passed here may be changed although the result is false.
    bool DajPozycjeWgKodu(int kodSlown, TPozycja& pozycja, bool test, TDateTime dataWaznosci = {}, int kontekst = 0,
        const TFunZgodnaPozycja& funZgodnaPozycja = {}, bool wszystkoZgodne = false) override;
    // Use this instead of JestKod when the code as the host returns it is needed.
    bool DajKodPozycji(int kodSlown, QString& kod, bool test, TDateTime dataWaznosci = {}, int kontekst = 0,
        const TFunZgodnaPozycja& funZgodnaPozycja = {}) override;
    bool JestKod(int kodSlown, const QString& kod, TDateTime dataWaznosci = {}, int kontekst = 0,
        const TFunZgodnaPozycja& funZgodnaPozycja = {}) override;
    bool JestKodIOpis(int kodSlown, const QString& kod, const QString& opis, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) override;
    // False guarantees that this method has not copied a reply into pozycja.
    bool WybierzPozycjeSlownika(TPozycja& pozycja, const TSlownik& slownik, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}, bool wszystkoZgodne = false) override;

private:
    bool Pytaj(QStringView adres, TDanePlugSlowniki& dane);  // whether an answer has taken the place of the request
    // Sets the dictionary code, code and description itself, so callers prepare only the extra
    // conditions in dane beforehand.
    bool PytajOKodIOpis(
        QStringView adres, TDanePlugSlowniki& dane, int kodSlown, QString& kod, QString& opis, bool test);
};
