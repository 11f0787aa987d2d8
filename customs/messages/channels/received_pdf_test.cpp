// Here, because the test program of the transmissions replaces the readers of PDF.
#include "customs/messages/transmissions/transmission.h"
#include "export/pdf/customs_documents.h"
#include "resources/resources.h"
#include "testing/station.h"
#include <QElapsedTimer>

namespace {

struct OdebranyPDF : TStanowisko {
    OdebranyPDF() { RejestrujZasoby(); }
    ~OdebranyPDF() override { WyrejestrujZasoby(); }

    // Places are "x y" in points from the lower left corner. The title runs up the margin.
    static QByteArray Druk(
        const QByteArray& naglowek, const QByteArray& numer, const QByteArray& margines, const QByteArray& tytul) {
        const QByteArray tekst = "BT /F 6 Tf 1 0 0 1 " + naglowek + " Tm (WSP#LNOTA EUROPEJSKA) Tj 1 0 0 1 " + numer
            + " Tm -23 0 Td (MRN) Tj 23 0 Td (24PL301010E0000017) Tj 0 1 -1 0 " + margines + " Tm (" + tytul
            + " DOKUMENT TOWARZYSZ$CY) Tj ET";
        const QByteArray obiekty[] = {
            "<</Type/Catalog/Pages 2 0 R>>",
            "<</Type/Pages/Kids[3 0 R]/Count 1>>",
            "<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>",
            "<</Length " + QByteArray::number(tekst.size()) + ">>stream\n" + tekst + "\nendstream",
            "<</Type/Font/Subtype/Type1/BaseFont/Helvetica/FirstChar 32/LastChar 90/Widths[" + "600 "_ba.repeated(59)
                + "]/Encoding<</Differences[35/Oacute/Aogonek]>>>>",
        };
        QByteArray plik = "%PDF-1.4\n", spis = "xref\n0 6\n0000000000 65535 f \n";
        for (int nr = 0; const QByteArray& obiekt : obiekty) {
            spis += QByteArray::number(plik.size()).rightJustified(10, '0') + " 00000 n \n";
            plik += QByteArray::number(++nr) + " 0 obj\n" + obiekt + "\nendobj\n";
        }
        return plik + spis + "trailer<</Size 6/Root 1 0 R>>\nstartxref\n" + QByteArray::number(plik.size())
            + "\n%%EOF\n";
    }
};

}  // namespace

TEST_F(OdebranyPDF, DrukDajeRodzajINumer) {
    const QByteArray tranzyt = Druk("34 804", "445 804", "44 558", "TRANZYTOWY");
    const std::pair<QByteArray, QString> przypadki[] = {
        {tranzyt, u"30 24PL301010E0000017"_s},
        {Druk("38 783", "402.5 778", "49 567", "WYWOZOWY"), u"295 24PL301010E0000017"_s},
        {tranzyt.first(300), u"353 "_s},
    };
    for (const auto& [tresc, opis] : przypadki) {
        TVizovoWysylkaSAD wysylka;
        wysylka.SetOperacja(otOdbierzZPUESC);
        wysylka.SetStatusXML(tresc);
        EXPECT_TRUE(wysylka.RozpakujInne());
        EXPECT_EQ(Format(u"%d %s", {wysylka.TypDocelowy(), wysylka.MRN()}), opis);
    }
}

// The message is tried as three kinds of document, and none of them may cost the full time again.
TEST_F(OdebranyPDF, WrogiTrzymaNieDluzejNizJednoCzytanie) {
    const QByteArray wrogi = "%PDF-1.4\n" + "trailer<<\n"_ba.repeated(3000);
    QElapsedTimer zegar;
    const auto trwa = [&](const std::function<void()>& praca) {
        zegar.start();
        praca();
        return zegar.elapsed();
    };
    QString numer, blad;
    const qint64 jedno = trwa([&] { OdczytajTDTzPDF(numer, wrogi, blad); });
    TVizovoWysylkaSAD wysylka;
    wysylka.SetOperacja(otOdbierzZPUESC);
    wysylka.SetStatusXML(wrogi);
    EXPECT_LT(trwa([&] { wysylka.RozpakujInne(); }), 2 * jedno);
    EXPECT_EQ(wysylka.TypDocelowy(), 353);
    EXPECT_TRUE(Log().contains(u"uszkodzony lub zbyt złożony PDF"));
}
