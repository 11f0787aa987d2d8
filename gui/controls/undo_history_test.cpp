/*
 * Tests the history with short comma-separated texts: the first test walks through the states and
 * back, then checks sizes and sharing, and the second trims. Dopisz adds a text, and Krok makes
 * one step and returns the lines with the caret behind "@", or "nic" when there is no step.
 */
#include "gui/controls/undo_history.h"
#include "testing/printing.h"
#include <QStringList>

static void Dopisz(TDaneUndo& dane, const QString& linie, int pozycja = 0) {
    TStringList tresc;
    tresc.SetCommaText(linie);
    dane.DopiszDoUndo(tresc, pozycja);
}

static QString Krok(TDaneUndo& dane, bool undo) {
    const TStringList* tresc = nullptr;
    int pozycja = 0;
    return dane.DajTrescUndo(tresc, pozycja, undo) ? tresc->CommaText() + u'@' + QString::number(pozycja) : u"nic"_s;
}

TEST(Undo, KazdyStanWraca) {
    const QStringList stany = {u"a,b,c"_s, u"a,B,c"_s, u"a,a,B,c"_s, u"a,a"_s, u"a"_s, {}, u"x,a"_s};
    TDaneUndo dane;
    for (int nr = 0; nr < stany.size(); ++nr) {
        Dopisz(dane, stany[nr], nr);
        // A snapshot made by mistake would show its 99 on the way back.
        Dopisz(dane, stany[nr], 99);  // the same lines make no step
    }
    EXPECT_EQ(Krok(dane, false), u"nic");
    for (qsizetype nr = stany.size() - 2; nr >= 0; --nr)
        EXPECT_EQ(Krok(dane, true), stany[nr] + u'@' + QString::number(nr));
    EXPECT_EQ(Krok(dane, true), u"nic");
    EXPECT_EQ(Krok(dane, false), u"a,B,c@1");
    Dopisz(dane, stany[1]);
    EXPECT_FALSE(dane.MoznaRedo());
    // Two snapshots of three one-letter lines make 2 * 3 * 2 bytes. The cache still has a, b, B, c
    // and x, 5 * 2 bytes, as dropping snapshots does not shrink it.
    EXPECT_EQ(dane.RozmUndo(), 12);
    EXPECT_EQ(dane.CacheNapisow().RozmCache(), 10);
    // Compares addresses, since equal text alone would not prove sharing.
    EXPECT_EQ(dane.ListaUndo()[0]->Tresc().Wartosc[2].constData(), dane.ListaUndo()[1]->Tresc().Wartosc[2].constData());
}

TEST(Undo, PrzycinanieZaczynaOdNajstarszych) {
    TDaneUndo dane;
    for (const QString& stan : {u"zz,aa"_s, u"zz,yy"_s, u"zz,bb"_s, u"zz,cc"_s})
        Dopisz(dane, stan);
    // Four snapshots of 8 bytes shrink to one. The cache goes from 20 bytes to 12 by losing "aa"
    // and "bb"; "yy" is as unused but sorts behind them and stays.
    dane.PrzytnijUndoDoRozmiaru(12);
    EXPECT_EQ(dane.CacheNapisow().Napisy().Wartosc.Count(), 3);
    EXPECT_GE(dane.CacheNapisow().Napisy().Wartosc.IndexOf(u"cc"), 0);
    EXPECT_GE(dane.CacheNapisow().Napisy().Wartosc.IndexOf(u"zz"), 0);
    EXPECT_EQ(std::pair(dane.RozmUndo(), dane.AktUndo()), std::pair(8, 0));
    // The last snapshot has 8 bytes, so a limit of 7 empties the history.
    dane.PrzytnijUndoDoRozmiaru(7);
    EXPECT_TRUE(dane.ListaUndo().ListaPusta());
    EXPECT_FALSE(dane.MoznaUndo() || dane.MoznaRedo());
}
