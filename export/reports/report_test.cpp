#include "export/pdf/pdf_document.h"
#include "export/reports/label.h"
#include "testing/station.h"
#include <QPrinter>

namespace {

class Raport : public TStanowisko {
protected:
    Raport() {
        Wydruk.Szczegoly.Height = 20;
        Wydruk.Stopka.Height = 20;
        Etykieta.Font = CzcionkaRaportu(u"Courier New"_s, 10);
        Etykieta.AutoSize = false;
        Etykieta.AutoStretch = true;
        Etykieta.Width = Wydruk.SzerokoscPasm();
        Wydruk.BeforePrint = [this] { FNr = 0; };
        Wydruk.OnNeedData = [this](bool& saDane) {
            saDane = FNr < Rekordy.size();
            if (saDane) Etykieta.SetCaption(Rekordy[FNr++]);
        };
        Wydruk.Stopka.Dodaj<TQVQRLabelWide>().OnPrint = [this](QString& napis) {
            napis = u"Strona %1"_s.arg(Wydruk.PageNumber());
        };
    }
    ~Raport() override { Drukarki() = FDrukarki; }

    static QStringList StronyPDF(const QString& plik) {
        TQVQuickPDF pdf;
        QStringList strony;
        EXPECT_EQ(pdf.LoadFromFile(plik), 1);
        for (int nr = 1; nr <= pdf.PageCount(); ++nr)
            strony += pdf.GetPageText(nr, 0).simplified();
        return strony;
    }

    TRaport Wydruk;
    TQVQRLabelWide& Etykieta = Wydruk.Szczegoly.Dodaj<TQVQRLabelWide>();
    QStringList Rekordy;

private:
    const TDrukarki FDrukarki = Drukarki();
    int FNr = 0;
};

}  // namespace

TEST_F(Raport, EtykietaLamieTekst) {
    Etykieta.Width = Etykieta.SzerokoscTekstuEtykiety(u"1234"_s);
    const struct {
        QStringView Tekst;
        bool Slowami, Literami;
        QStringView Wiersze;
    } przypadki[] = {
        {u"ala ma kot  ", true, false, u"ala |ma |kot"},
        {u"ab-cde", true, false, u"ab-|cde"},
        {u"a żółtawiuteńki", true, false, u"a |żółt|awiu|teńk|i"},
        {u"a żółtawy", true, true, u"a żó|łtaw|y"},
        {u"żółtawy kot", false, false, u"żółt"},
        {u"a\r\n\r\nb", true, false, u"a||b"},
    };
    for (const auto& przypadek : przypadki) {
        Etykieta.WordWrap = przypadek.Slowami;
        Etykieta.LetterWrap = przypadek.Literami;
        Etykieta.SetCaption(przypadek.Tekst.toString());
        Etykieta.FormatujLinie();
        EXPECT_EQ(Etykieta.FormattedLines().join(u'|'), przypadek.Wiersze.toString());
    }
    Etykieta.Width = 1;
    Etykieta.FormatujLinie();
    EXPECT_EQ(Etykieta.FormattedLines().join(QString()), QString());
}

TEST_F(Raport, EtykietaDoPrawejRosnieWLewo) {
    Etykieta.AutoSize = true;
    Etykieta.Alignment = Qt::AlignRight;
    Etykieta.SetCaption(u"Razem"_s);
    EXPECT_EQ(Etykieta.Width, Etykieta.SzerokoscTekstuEtykiety(u"Razem"_s));
    EXPECT_EQ(Etykieta.Left + Etykieta.Width, Wydruk.SzerokoscPasm());
}

TEST_F(Raport, DlugiRekordPrzechodziNaKolejneStronyIWracaZPDF) {
    QStringList wiersze;
    for (int nr = 0; nr < 150; ++nr)
        wiersze += u"Żółć%1"_s.arg(nr);
    Rekordy = {u"początek"_s, wiersze.join(u'\r'), u"koniec"_s};
    Wydruk.Prepare();
    for (const double skala : {1.0, 1.5}) {
        ASSERT_TRUE(Wydruk.ZapiszPDF(Katalog + u"r.pdf"_s, skala));
        QStringList strony = StronyPDF(Katalog + u"r.pdf"_s);
        ASSERT_EQ(strony.size(), 3);
        for (int nr = 0; nr < strony.size(); ++nr) {
            EXPECT_TRUE(strony[nr].endsWith(u" Strona %1"_s.arg(nr + 1))) << QStringView(strony[nr]);
            strony[nr].chop(9);
        }
        EXPECT_EQ(strony.join(u' '), Rekordy.join(u' ').simplified());
    }
    EXPECT_FALSE(Wydruk.ZapiszPDF(Katalog + u"nie/ma.pdf"_s));
}

TEST_F(Raport, WierszWyzszyOdStronyNieZapetlaWydruku) {
    Etykieta.SetFontSize(900);
    Etykieta.AutoSize = true;
    Rekordy = {u"a\rb"_s};
    Wydruk.Prepare();
    EXPECT_EQ(Wydruk.PageCount(), 2);
}

TEST_F(Raport, CSVMaWierszDlaTekstowObokSiebie) {
    auto& obok = Wydruk.Szczegoly.Dodaj<TQVQRLabelWide>();
    obok.Left = 300;
    obok.SetCaption(u"1,5"_s);
    Rekordy = {u"\"Łoś\""_s, u"b"_s};
    ASSERT_TRUE(Wydruk.ZapiszCSV(Katalog + u"r.csv"_s));
    QFile plik(Katalog + u"r.csv"_s);
    ASSERT_TRUE(plik.open(QFile::ReadOnly));
    EXPECT_EQ(plik.readAll(), QByteArray("\"\"\"\xA3o\x9C\"\"\",\"1,5\"\r\n\"b\",\"1,5\"\r\n\"Strona 1\"\r\n"));
}

TEST_F(Raport, DrukujeWybraneStronyNaSwojejDrukarce) {
    Drukarki().Nazwy = [] { return QStringList{u"a.pdf"_s, u"b.pdf"_s}; };
    Drukarki().Wybierz = [this](
                             QPrinter& drukarka, const QString& nazwa) { drukarka.setOutputFileName(Katalog + nazwa); };
    Rekordy = QStringList(120, u"x"_s);
    Wydruk.PrinterSettings = {.PrinterIndex = 1, .Copies = 2, .FirstPage = 2, .LastPage = 9};
    Wydruk.Print();
    const QStringList strony = StronyPDF(Katalog + u"b.pdf"_s);
    ASSERT_EQ(strony.size(), 4);
    EXPECT_TRUE(strony[2].endsWith(u"Strona 2"));

    Wydruk.PrinterSettings.PrinterIndex = 2;
    EXPECT_EQ(TrescBledu([&] { Wydruk.Prepare(); }), BladNumeruDrukarki.toString());
}
