#include "base/records/document_nouns.h"
#include "base/core/values.h"

QString DajOdmianeNazwy(const IInterface* obiekt, TPrzypadekRzeczownika przypadek, bool mnoga) {
    static constexpr QStringView dokument[][2] = {
        {u"dokument", u"dokumenty"},
        {u"dokumentu", u"dokumentów"},
        {u"dokumentowi", u"dokumentom"},
        {u"dokument", u"dokumenty"},
        {u"dokumentem", u"dokumentami"},
        {u"dokumencie", u"dokumentach"},
        {u"dokumencie", u"dokumenty"},
    };
    const auto* odmiana = dynamic_cast<const IOdmianaNazwy*>(obiekt);
    return odmiana ? odmiana->DajOdmianeNazwy(przypadek, mnoga) : dokument[przypadek][mnoga].toString();
}

QString KomunikatBleduWczytania(TWynikOtworz wynik, int id, const IInterface* obiekt) {
    const QString nazwa = DajOdmianeNazwy(obiekt, pDopelniacz, id == 0);
    if (wynik == woBrakDanych) return u"Nie udało się wczytać danych "_s + nazwa;
    return Format(u"Nie udało się wczytać danych %s,\r"
                  "ponieważ inny użytkownik obecnie edytuje te dane\r"
                  "lub dane te są przetwarzane w tle.\r"
                  "Spróbuj ponownie za chwilę.",
        {nazwa});
}
