#include "base/system/csv_fields.h"
#include "base/text/cases.h"
#include "testing/printing.h"

TEST(CSV, PoleWCudzyslowachTylkoGdyTrzeba) {
    struct TPrzypadek {
        QStringView Tekst;
        QByteArray Zapis;
        TTypKodowaniaCSV Kodowanie = tkcDomyslny;
        bool ZawszeCudzyslow = false;
    };
    const TPrzypadek przypadki[] = {
        {u"", "", tkcDomyslny, true},
        {u"a,b", "a,b"},
        {u"a,b", "\"a,b\"", tkcDomyslny, true},
        {u"a;b", "\"a;b\""},
        {u"\"a\"", "\"\"\"a\"\"\""},
        {u"a\rb\r\nc\nd\r", "\"a\r\nb\r\nc\nd\r\n\""},
        {u"ąśŹЖ", "\xB9\x9C\x8F?"},
        {u"ąśŹ±", "\xB1\xB6\xAC?", tkcISO88592},
        {u"ą;Ж", "\"ą;Ж\"", tkcUTF8},
    };
    for (const TPrzypadek& przypadek : przypadki) {
        TMemoryStream strumien;
        ZapiszTekstWKodowaniu(
            przypadek.Tekst.toString(), strumien, ';', przypadek.ZawszeCudzyslow, przypadek.Kodowanie);
        EXPECT_EQ(strumien.Bajty(), przypadek.Zapis);
    }
}
