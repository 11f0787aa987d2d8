#include "base/core/value_order.h"
#include "testing/printing.h"
#include <cmath>

TEST(Porownania, PorzadekWin1250TakiJakBajtow) {
    QString znaki = PolskiAnsiNaString(QByteArray::fromHex("00417A7F"));
    for (int bajt = 128; bajt < 256; ++bajt)
        znaki += PolskiAnsiNaString(QByteArray(1, char(bajt)));
    for (const QChar a : znaki) {
        for (const QChar b : znaki) {
            const QString tekstA = u'x' + QString(a);
            const QString tekstB = u'x' + QString(b);
            const int bajtow = PorownajAnsiTekstyDokladnie(StringNaPolskiAnsi(tekstA), StringNaPolskiAnsi(tekstB));
            ASSERT_EQ(PorownajWgCp1250(tekstA, tekstB, rlRozmLiterWazny), bajtow) << tekstA << tekstB;
        }
    }
    EXPECT_EQ(PorownajWgCp1250(u"\u2122", u"\u2123", rlRozmLiterWazny), -1);  // the last one in the table and the next
}

TEST(Porownania, TekstyWgOpcji) {
    struct {
        QStringView A, B;
        quint32 Locale = 0;
        int Wazny = 0, Niewazny = 0;
    } const przypadki[] = {
        {u"z", u"ą", lokWin1250, -1, -1},
        {u"a", u"A", lokWin1250, 1, 0},
        {u"ą", u"Ą", lokProgramu, 1, 1},  // only a-z are folded
        {u"ab", u"abc", lokWin1250, -1, -1},
        {u"ź", u"ż", lokWin1250, -1, -1},
        {u"Z", u"a", lokOrdynalny, -1, 1},
        {u"^", u"a", lokOrdynalny, -1, 1},  // folded to capitals, not to small letters
        {u"z", u"ą", lokPolski, 1, 1},
        {u"ą", u"Ą", lokPolski, -1, 0},
        {u"Ćma", u"cyna", lokPolski, 1, 1},
        {u"Ćma", u"cyna", 1033, -1, -1},
        {u"", u"", lokUzytkownika, 0, 0},
    };
    for (const auto& [a, b, locale, wazny, niewazny] : przypadki) {
        EXPECT_EQ(PorownajTekstyWgOpcji(a, b, rlRozmLiterWazny, locale), wazny) << a << ' ' << b << ' ' << locale;
        EXPECT_EQ(PorownajTekstyWgOpcji(b, a, rlRozmLiterNiewazny, locale), -niewazny)
            << a << ' ' << b << ' ' << locale;
    }
    EXPECT_EQ(PorownajWideWgOpcji(u"\u0105", u"\u00F3", rlRozmLiterWazny, lokProgramu), 1);  // by codes there
    EXPECT_EQ(PorownajTekstyWgOpcji(u"\u0105", u"\u00F3", rlRozmLiterWazny, lokProgramu), -1);
    EXPECT_EQ(PorownajZnakiNiezmiennie(u'b', u'C'), -1);
    EXPECT_THROW(PorownajTekstyWgJezyka(u"a", u"b", 0x3FF), EOSError);
}

TEST(Porownania, Varianty) {
    const TVariant tekst5(u"5");
    const std::tuple<TVariant, TVariant, int> przypadki[] = {
        {TVariant(), TVariant::Null(), 0},
        {TVariant(), u"", -1},
        {0, TVariant::Null(), 1},
        {QByteArray("\xB9"), u"ą", 0},
        {u"ą", QByteArray("\xB9"), 0},
        {QByteArray("z"), QByteArray("\xB9"), -1},
        {TVariant::Szeroki(u"ABC"_s), u"abc", 0},
        {u"10", 9, -1},            // as texts
        {QByteArray("10"), 9, 1},  // as numbers
        {10, u"9", 1},
        {TVariant::Odwolanie(tekst5), 5.0, 0},
        {Currency::ZeSkali(1000), 0.1, 0},
        {qint64(9007199254740993), qint64(9007199254740992), 1},  // more than a double can tell
        {true, false, 1},
        {true, 1, 0},
        {EncodeDate(2024, 1, 2), EncodeDate(2024, 1, 3), -1},
        {std::nan(""), 1, -1},
    };
    for (const auto& [a, b, wynik] : przypadki) {
        EXPECT_EQ(PorownajVarianty(a, b, rlRozmLiterNiewazny, lokWin1250), wynik)
            << a.JakoTekst() << ' ' << b.JakoTekst();
    }
    EXPECT_THROW(PorownajVarianty(1, u"x", rlRozmLiterNiewazny, lokWin1250), EConvertError);
}
