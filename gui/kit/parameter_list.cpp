#include "gui/kit/parameter_list.h"
#include "base/core/number_text.h"

void TParameters::SetInteger(QStringView nazwa, int wartosc) { SetValues(nazwa, QString::number(wartosc)); }
void TParameters::SetDouble(QStringView nazwa, double wartosc) {
    SetValues(nazwa, FloatToStr(wartosc, UstawieniaUzytkownika()));
}
void TParameters::SetBoolean(QStringView nazwa, bool wartosc) { SetValues(nazwa, wartosc ? u"true"_s : u"false"_s); }
int TParameters::GetInteger(QStringView nazwa, int domyslna) const {
    return TryStrToInt(Values(nazwa)).value_or(domyslna);
}

double TParameters::GetDouble(QStringView nazwa, double domyslna) const {
    return TryStrToFloat(Values(nazwa), UstawieniaUzytkownika()).value_or(domyslna);
}

bool TParameters::GetBoolean(QStringView nazwa, bool domyslna) const {
    const QString tekst = Values(nazwa).toLower();
    return tekst == u"true" || (domyslna && tekst != u"false");
}

bool TParameters::Odczytano(QStringView nazwa, int& wartosc) const {
    const std::optional<int> liczba = TryStrToInt(Values(nazwa));
    wartosc = liczba.value_or(wartosc);
    return liczba.has_value();
}
