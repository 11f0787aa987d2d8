#include "base/core/code_pages.h"
#include <algorithm>
#include <array>
#include <string_view>

namespace {

constexpr char16_t OstatniZnak = u'™';  // of all the tables

class TTablicaZnakow {
public:
    // The characters of the last bytes; those before them stand for themselves.
    constexpr explicit TTablicaZnakow(std::u16string_view znaki) {
        for (std::size_t i = 0; i < 256; ++i) {
            const std::size_t pierwszy = 256 - znaki.size();
            FZnaki[i] = i < pierwszy ? char16_t(i) : znaki[i - pierwszy];
            FBajty[FZnaki[i]] = quint8(i);
        }
    }

    QChar Znak(char bajt) const { return FZnaki[quint8(bajt)]; }
    quint8 Bajt(char16_t znak) const { return znak <= OstatniZnak ? FBajty[znak] : 0; }  // 0: none

    QString NaTekst(QByteArrayView bajty) const {
        QString tekst(bajty.size(), Qt::Uninitialized);
        std::ranges::transform(bajty, tekst.begin(), [this](char bajt) { return Znak(bajt); });
        return tekst;
    }

    QByteArray NaBajty(QStringView tekst, char zastepczy, bool& zastapiono) const {
        QByteArray bajty(tekst.size(), Qt::Uninitialized);
        std::ranges::transform(tekst, bajty.begin(), [&](QChar znak) {
            const char16_t kod = znak.unicode();
            const quint8 bajt = Bajt(kod);
            if (bajt || !kod) return char(bajt);
            zastapiono = true;
            return zastepczy;
        });
        return bajty;
    }

private:
    std::array<char16_t, 256> FZnaki{};
    std::array<quint8, OstatniZnak + 1> FBajty{};
};

constexpr TTablicaZnakow Win1250(u"€\x81‚\x83„…†‡\x88‰Š‹ŚŤŽŹ\x90‘’“”•–—\x98™š›śťžź"
                                 u"\xA0ˇ˘Ł¤Ą¦§¨©Ş«¬\xAD®Ż°±˛ł´µ¶·¸ąş»Ľ˝ľż"
                                 u"ŔÁÂĂÄĹĆÇČÉĘËĚÍÎĎĐŃŇÓÔŐÖ×ŘŮÚŰÜÝŢß"
                                 u"ŕáâăäĺćçčéęëěíîďđńňóôőö÷řůúűüýţ˙");
constexpr TTablicaZnakow Win1251(u"ЂЃ‚ѓ„…†‡€‰Љ‹ЊЌЋЏђ‘’“”•–—\x98™љ›њќћџ"
                                 u"\xA0ЎўЈ¤Ґ¦§Ё©Є«¬\xAD®Ї°±Ііґµ¶·ё№є»јЅѕї"
                                 u"АБВГДЕЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ"
                                 u"абвгдежзийклмнопрстуфхцчшщъыьэюя");
constexpr TTablicaZnakow ISO88591(u"");
constexpr TTablicaZnakow ISO88592(u"\xA0Ą˘Ł¤ĽŚ§¨ŠŞŤŹ\xADŽŻ°ą˛ł´ľśˇ¸šşťź˝žż"
                                  u"ŔÁÂĂÄĹĆÇČÉĘËĚÍÎĎĐŃŇÓÔŐÖ×ŘŮÚŰÜÝŢß"
                                  u"ŕáâăäĺćçčéęëěíîďđńňóôőö÷řůúűüýţ˙");

const TTablicaZnakow& Tablica(TStronaKodowa strona) {
    switch (strona) {
    case cpWin1251: return Win1251;
    case cpISO88591: return ISO88591;
    case cpISO88592: return ISO88592;
    default: return Win1250;
    }
}

}  // namespace

QString AnsiNaUnicode(QByteArrayView bajty, TStronaKodowa strona) {
    return strona == cpUTF8 ? QString::fromUtf8(bajty) : Tablica(strona).NaTekst(bajty);
}

QByteArray UnicodeNaAnsi(QStringView tekst, TStronaKodowa strona, char zastepczy, bool* zastapiono) {
    bool brakuje = false;
    QByteArray bajty;
    if (strona == cpUTF8) {
        bajty = tekst.toUtf8();
    } else {
        bajty = Tablica(strona).NaBajty(tekst, zastepczy, brakuje);
        if (brakuje) {
            brakuje = false;
            const QString zlozony = tekst.toString().normalized(QString::NormalizationForm_C);
            bajty = Tablica(strona).NaBajty(zlozony, zastepczy, brakuje);
        }
    }
    if (zastapiono) *zastapiono = brakuje;
    return bajty;
}

QString PolskiAnsiNaString(QByteArrayView bajty) { return Win1250.NaTekst(bajty); }
QByteArray StringNaPolskiAnsi(QStringView tekst) { return UnicodeNaAnsi(tekst, cpWin1250); }
QChar ZnakPolskiAnsi(char bajt) { return Win1250.Znak(bajt); }

// Whether a text has come of reading Polish letters in Windows-1250 as UTF-8.
static bool JestZPolskichLiter(QStringView tekst) {
    // The bytes of ĘŁ, ĘŚ, ĘŹ, ĘŻ, ÓŁ, ÓŚ, ÓŹ, ÓŻ and ężą give these, in Windows-1250 and where ISO-8859-2 differs.
    // No language writes with them alone.
    constexpr QStringView przypadkowe = u"ʣʌʏʯӣӌӏӯ꿹ʦʬӦӬ꿱";
    bool sa = false;
    for (const QChar znak : tekst) {
        if (znak.unicode() < 0x80) continue;
        if (!przypadkowe.contains(znak)) return false;
        sa = true;
    }
    return sa;
}

bool WygladaNaUTF8(QByteArrayView bajty) {
    return bajty.isValidUtf8() && !JestZPolskichLiter(QString::fromUtf8(bajty));
}

QString UTF8LubAnsiNaString(QByteArrayView bajty) {
    if (bajty.isValidUtf8()) {
        QString tekst = QString::fromUtf8(bajty);
        if (!JestZPolskichLiter(tekst)) return tekst;
    }
    return PolskiAnsiNaString(bajty);
}

QString TekstZNosnika(const QString& tekst) {
    bool obceZnaki = false;
    const QByteArray bajty = UnicodeNaAnsi(tekst, cpWin1250, '?', &obceZnaki);
    return obceZnaki ? tekst : UTF8LubAnsiNaString(bajty);
}

char16_t MiejsceWgCp1250(char16_t kod) {
    if (kod < 256) return Win1250.Znak(char(kod)).unicode();
    const quint8 bajt = Win1250.Bajt(kod);
    return bajt ? bajt : kod;
}

constexpr QByteArrayView NazwyKodowan[] = {
    "windows-1250", "windows-1250", "utf-8", "ISO-8859-2", "windows-1251", "ISO-8859-1"};

QByteArray NazwaKodowaniaXML(TTypKodowaniaXML kodowanie) { return NazwyKodowan[kodowanie].toByteArray(); }

TTypKodowaniaXML KodowanieXMLWgNazwy(QByteArrayView nazwa) {
    for (int i = tkxWin1250; i <= tkxISO88591; ++i)
        if (nazwa.compare(NazwyKodowan[i], Qt::CaseInsensitive) == 0) return TTypKodowaniaXML(i);
    return tkxDomyslny;
}

TStronaKodowa StronaKodowaniaXML(TTypKodowaniaXML kodowanie) {
    constexpr TStronaKodowa strony[] = {cpWin1250, cpWin1250, cpUTF8, cpISO88592, cpWin1251, cpISO88591};
    return strony[kodowanie];
}
