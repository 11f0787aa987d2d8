#include "base/core/code_pages.h"
#include "customs/messages/xml/xml_document.h"
#include "testing/station.h"
#include <QElapsedTimer>

class TDokumentyXML : public TStanowisko {
protected:
    ~TDokumentyXML() override { ZapomnijParseryXML(); }
    TWezelXML Korzen() const { return Dokument->DokXML()->Korzen(); }

    const TRef<TDokumentXML> Dokument = Utworz<TDokumentXML>();
};

TEST_F(TDokumentyXML, BledyPlikuSaOpisaneANazwaZapamietana) {
    const QString plik = Katalog + u"a.xml"_s, brak = Katalog + u"brak.xml"_s;
    Zapisz(plik, "<a>\n<b></a>");
    QString blad;
    EXPECT_FALSE(Dokument->WczytajZkodemBledu(plik, blad));
    EXPECT_TRUE(
        blad.startsWith(u"Podczas wczytywania pliku: \""_s + plik + u"\"\rwystąpił następujący błąd: Opening"_s))
        << QStringView(blad);
    EXPECT_FALSE(Dokument->Wczytaj(brak, true));
    EXPECT_EQ(Komunikaty, QStringList(u"Brak pliku "_s + brak));

    Dokument->DodajWezel(u"nowy"_s);
    Dokument->Zapisz();
    EXPECT_EQ(Tresc(plik), u"<nowy/>"_s);
    EXPECT_TRUE(Dokument->WczytajZkodemBledu(plik, blad));
    EXPECT_EQ(blad, QString());
}

TEST_F(TDokumentyXML, TekstJestOczyszczanyIDekodowany) {
    EXPECT_TRUE(Dokument->WczytajZeStringu(
        "<?xml version='1.0' encoding='Windows-1250'?><a b='x&#1;\xA3\x81'>\n <c> t </c>\n</a>"_ba));
    EXPECT_EQ(Korzen().Atrybut(u"b"), u"xŁ\u0081"_s);
    EXPECT_EQ(Korzen().Tekst(), u"t"_s);

    EXPECT_FALSE(Dokument->WczytajZeStringu(QByteArray(), true));
    EXPECT_TRUE(Korzen());
    EXPECT_FALSE(Dokument->WczytajZeStringu(QByteArray(600, 'x'), true));
    ASSERT_EQ(Komunikaty.size(), 2);
    EXPECT_EQ(Komunikaty[0], u"Brak zawartości pliku XML do wczytania."_s);
    EXPECT_TRUE(Komunikaty[1].startsWith(
        u"Podczas wczytywania pliku: \r"_s + QString(500, u'x') + u"...\rwystąpił następujący błąd:\r"_s));
}

// Such texts come with any letter, and must not hold the program.
TEST_F(TDokumentyXML, WrogiCzytaSieNieDluzejNizDobry) {
    const auto czas = [&](const QByteArray& xml, bool dobry) {
        QElapsedTimer zegar;
        zegar.start();
        EXPECT_EQ(Dokument->WczytajZeStringu(xml), dobry) << xml.first(20).data();
        return zegar.nsecsElapsed();
    };
    constexpr int ile = 60'000;
    QByteArray atrybuty;
    for (int nr = 0; nr < ile; ++nr)
        atrybuty += " a" + QByteArray::number(nr) + "='>'";
    const qint64 wzor = czas("<a><!-- a='" + "<b c=''"_ba.repeated(ile) + "--></a>", true);
    EXPECT_LT(czas("<a><!--" + "--a"_ba.repeated(ile) + "--></a>", false), wzor * 50);
    EXPECT_LT(czas("<a" + atrybuty + "/>", false), wzor * 50);
}

TEST_F(TDokumentyXML, ZbudowanyZapisujeSieWZadanejPostaci) {
    const TWezelXML korzen = Dokument->DodajWezel(u"a"_s);
    const TWezelXML ostatni = Dokument->DodajWezel(korzen, u"c"_s);
    Dokument->DodajWezelPrzed(korzen, u"b"_s, ostatni);
    Dokument->UstawAtrybut(ostatni, u"x"_s, u"stara"_s);
    Dokument->UstawAtrybut(ostatni, u"x"_s, u"Ł<&Ж"_s);
    Dokument->UstawAtrybut({}, u"x"_s, u"nic"_s);
    EXPECT_THROW(Dokument->DodajWezel(korzen, u"b/><d"_s), QVException);

    Dokument->Zapisz1(Katalog + u"a.xml"_s);
    EXPECT_EQ(Tresc(Katalog + u"a.xml"_s), u"<a>\n  <b/>\n  <c x=\"Ł&lt;&amp;Ж\"/>\n</a>"_s);
    TMemoryStream strumien;
    Dokument->Zapisz(strumien, false, true, u"windows-1250"_s);
    EXPECT_EQ(strumien.Bajty(),
        "<?xml version=\"1.0\" encoding=\"windows-1250\" standalone=\"yes\"?>\n<a>\n  <b/>\n  <c x=\"\xA3&lt;&amp;&#1046;\"/>\n</a>"_ba);
    TMemoryStream szeroki;
    Dokument->Zapisz(szeroki, true, true, u"UTF-16"_s);
    ASSERT_TRUE(Dokument->WczytajZeStringu(QByteArrayView(szeroki.Bajty()).toByteArray()));
    EXPECT_EQ(Korzen().Wybierz(u"c"_s).Atrybut(u"x"), u"Ł<&Ж"_s);
}

TEST_F(TDokumentyXML, PrzestrzenNazwNieZmieniaSciezki) {
    ASSERT_TRUE(Dokument->WczytajZeStringu("<p:a xmlns:p='urn:\"x\"'><p:b d='2024.03.05'/><b/></p:a>"_ba));
    Dokument->DokXML()->UstawPrzestrzenWyboru(u"myNS"_s, Korzen().PrzestrzenNazw());
    const TWezelXML wybrany = Korzen().Wybierz(u"myNS:b"_s);
    EXPECT_EQ(wybrany.Nazwa(), u"p:b"_s);
    EXPECT_TRUE(wybrany.XML().startsWith(u"<p:b xmlns:p="));
    EXPECT_EQ(Dokument->OdczytajAtrybutJakoData(wybrany, u"d"), EncodeDate(2024, 3, 5));
    EXPECT_THROW(Korzen().Wybierz(u"b["_s), QVException);
}

TEST(TekstXML, TezGdyTrescNieMaPodanegoKodowania) {
    for (const auto& [nazwa, strona] :
        {std::pair("UTF-8", cpWin1250), {"windows-1250", cpWin1250}, {"ISO-8859-2", cpISO88592}}) {
        const QString xml = u"<?xml version='1.0' encoding='%1'?><a>CZĘŚCI, SPÓŁKA</a>"_s.arg(QLatin1StringView(nazwa));
        EXPECT_EQ(TekstXML(UnicodeNaAnsi(xml, strona)), xml);
        EXPECT_EQ(TekstXML(xml.toUtf8()), xml);
    }
}

TEST(DataWgPozycji, CzytaCzesciZIchMiejsc) {
    constexpr QStringView format = u"yyyy-mm-dd hh:nn:ss";
    EXPECT_EQ(
        DataWgPozycji(u"2024-03-05T14:07:09.5+01:00", format), EncodeDate(2024, 3, 5).OGodzinie(EncodeTime(14, 7, 9)));
    EXPECT_EQ(DataWgPozycji(u"2024-03-05", format), EncodeDate(2024, 3, 5));
    for (const QString& zla : {u"2023-02-29"_s, u"2024-03-05 25:00:00"_s, u"x"_s, QString()})
        EXPECT_EQ(DataWgPozycji(zla, format).Dni, 0) << QStringView(zla);
}

TEST_F(TDokumentyXML, StarszyParserJestZapamietanyABrakObuToBlad) {
    UstawBrakujaceParseryXML({u"Msxml2.DOMDocument.6.0"_s});
    EXPECT_EQ(Utworz<TDokumentXML>()->DokXML()->ProgID(), u"Msxml2.DOMDocument.3.0"_s);
    UstawBrakujaceParseryXML({u"Msxml2.DOMDocument.3.0"_s});
    EXPECT_EQ(TrescBledu([] { Utworz<TDokumentXML>(true); }),
        u"Błąd tworzenia template - brak parsera plików XML - MS XML DOM"_s);
    EXPECT_EQ(Utworz<TDokumentXML>(false, true)->DokXML()->ProgID(), u"Msxml2.FreeThreadedDOMDocument.6.0"_s);
}

TEST_F(TDokumentyXML, SzablonPrzeksztalcaAleNieCzytaPlikow) {
    Zapisz(Katalog + u"tajny.xml"_s, "<t>TAJEMNICA</t>");
    const auto przeksztalc = [&](const QByteArray& wyrazenie, const QByteArray& poczatek = {}) {
        TDomXML arkusz, dane;
        arkusz.Wczytaj(QByteArray("<xsl:stylesheet version='1.0' xmlns:xsl='http://www.w3.org/1999/XSL/Transform'>"
            + poczatek + "<xsl:output method='text'/><xsl:template match='/'><xsl:value-of select=\"" + wyrazenie
            + "\"/></xsl:template></xsl:stylesheet>"));
        dane.Wczytaj("<a b='Łoś'/>");
        const TRef<TSzablonXSL> szablon = TDokumentXML::UtworzTemplate();
        szablon->Wczytaj(arkusz);
        return szablon->Przeksztalc(dane);
    };
    EXPECT_EQ(przeksztalc("a/@b"), "Łoś"_ba);
    EXPECT_THROW(przeksztalc("document('" + Katalog.toUtf8() + "tajny.xml')"), QVException);
    EXPECT_THROW(przeksztalc("a", "<xsl:import href='tajny.xml'/>"), QVException);
    EXPECT_THROW(przeksztalc("a["), QVException);
}
