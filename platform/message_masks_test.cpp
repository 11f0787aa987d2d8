#include "platform/message.h"
#include "platform/message_masks.h"
#include "testing/printing.h"
#include <QStringList>

TEST(Maski, Pokrywanie) {
    const std::tuple<QStringView, QStringView, bool> przypadki[] = {
        {u"A.B", u"a.b", true},
        {u"Żółć", u"żÓŁĆ", true},
        {u"A.B.", u"A.B", true},
        {u"A.B", u"A.B.", true},
        {u"A.*", u"A.B.C", true},
        {u"A.*.X", u"A.B.C", true},
        {u"*", u"A.B", true},
        {u"A.B", u"A.*", false},
        {u"A.*", u"A", false},
        {u"A.B", u"A.B.C", false},
        {u"A.B*", u"A.BC", false},
    };
    for (const auto& [maska, adres, pokrywa] : przypadki)
        EXPECT_EQ(MaskaPokrywa(maska, adres), pokrywa) << maska.toUtf8().data() << ' ' << adres.toUtf8().data();
}

TEST(Maski, ListaNieTrzymaPokrytych) {
    const std::pair<QString, QByteArray> przypadki[] = {
        {u"A.B X A.C A.*"_s, "X A.*"},
        {u"A.* A.B.C"_s, "A.*"},
        {u"A.B a.b"_s, "A.B"},
        {u"A * B"_s, "*"},
        {u"Ł.Ж Ł.Ю"_s, "\xA3.?"},
    };
    for (const auto& [rejestrowane, zostaja] : przypadki) {
        TMaskiWiad maski;
        for (const QString& maska : rejestrowane.split(u' '))
            maski.Rejestruj(maska);
        QByteArrayList lista;
        for (int nr = 1; nr <= maski.Ile(); ++nr)
            lista.append(maski.Maska(nr));
        EXPECT_EQ(lista.join(' '), zostaja);
    }
}

TEST(Adresy, OdpowiedzNiesieIdentyfikator) {
    EXPECT_EQ(DajAdresZGUIDem(u"A.Wynik"_s, u"A.Daj.15.xyz", 3), u"A.Wynik.15.xyz"_s);
    EXPECT_EQ(DajAdresZGUIDem(u"A.Wynik."_s, u"A.\"D.aj\".xyz", 3), u"A.Wynik.xyz"_s);
    EXPECT_EQ(DajAdresZGUIDem(u"A.Wynik"_s, u"A.Daj. ", 3), u"A.Wynik"_s);
    EXPECT_EQ(DajAdresZGUIDem(u"A.Wynik"_s, u"A.Daj", 3), u"A.Wynik"_s);
}
