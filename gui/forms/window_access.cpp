#include "gui/forms/window_access.h"
#include "base/records/error_reporting.h"

TRef<ISerwerCzasu> TDostepOkna::SerwerCzasu(bool wymagany) {
    return wymagany ? DajInterfejsLubBlad<ISerwerCzasu>() : DajInterfejs<ISerwerCzasu>();
}

TDateTime TDostepOkna::DajBiezacyCzas(bool bladGdyBrakSerwera) {
    const TRef<ISerwerCzasu> serwer = SerwerCzasu(bladGdyBrakSerwera);
    return serwer ? serwer->DajBiezacyCzas() : Now();
}

TDateTime TDostepOkna::DajBiezacaDate(bool bladGdyBrakSerwera) {
    const TRef<ISerwerCzasu> serwer = SerwerCzasu(bladGdyBrakSerwera);
    return serwer ? serwer->DajBiezacaDate() : Now().Data();
}

int TDostepOkna::ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) {
    if (const TRef<IZapisWyjatku> zapis = DajInterfejs<IZapisWyjatku>())
        return zapis->ZapiszWyjatek(wyjatek, pokaz, komunikat, logujStos);
    ZapiszWyjatekWLogu(wyjatek, komunikat);
    return 0;
}
