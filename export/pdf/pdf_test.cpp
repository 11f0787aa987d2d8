#include "base/core/date_text.h"
#include "base/system/streams.h"
#include "base/system/text_compression.h"
#include "export/pdf/customs_documents.h"
#include "export/pdf/reading_time.h"
#include "resources/resources.h"
#include "testing/station.h"
#include <QBuffer>
#include <QPainter>
#include <QPdfWriter>
#include <future>
#include <qpdf/qpdf-c.h>
#include <sys/resource.h>

namespace {

constexpr QStringView MRN = u"24PL301010E0000017";

// It begins at this place on its base line, in millimetres.
struct TNapis {
    double X, Y;
    QStringView Tekst;
    bool Pionowy = false;
};
using TStrona = std::vector<TNapis>;

QByteArray Przerob(const QByteArray& pdf, void (*zmiana)(qpdf_data)) {
    qpdf_data dokument = qpdf_init();
    qpdf_read_memory(dokument, "test", pdf.constData(), pdf.size(), nullptr);
    qpdf_init_write_memory(dokument);
    zmiana(dokument);
    qpdf_write(dokument);
    QByteArray wynik(
        reinterpret_cast<const char*>(qpdf_get_buffer(dokument)), qsizetype(qpdf_get_buffer_length(dokument)));
    qpdf_cleanup(&dokument);
    return wynik;
}

// Drawn on its side, a page is turned upright by the viewer.
QByteArray Narysuj(const std::vector<TStrona>& strony, bool naBoku = false) {
    QBuffer plik;
    plik.open(QBuffer::WriteOnly);
    QPdfWriter pdf(&plik);
    pdf.setResolution(254);
    pdf.setPageLayout({QPageSize(QPageSize::A4), naBoku ? QPageLayout::Landscape : QPageLayout::Portrait, {}});
    QPainter malarz(&pdf);
    malarz.setFont(QFont(u"DejaVu Sans"_s, 6));
    for (const TStrona& strona : strony) {
        if (&strona != &strony.front()) pdf.newPage();
        for (const TNapis& napis : strona) {
            malarz.setTransform(naBoku ? QTransform().translate(0, 2100).rotate(-90) : QTransform());
            malarz.translate(napis.X * 10, napis.Y * 10);
            malarz.rotate(napis.Pionowy ? -90 : 0);
            malarz.drawText(0, 0, napis.Tekst.toString());
        }
    }
    malarz.end();
    if (!naBoku) return plik.data();
    return Przerob(plik.data(), [](qpdf_data dokument) {
        qpdf_oh_replace_key(dokument, qpdf_get_page_n(dokument, 0), "/Rotate", qpdf_oh_new_integer(dokument, 90));
    });
}

TStrona Tranzytowy(QStringView tytul = u"TRANZYTOWY DOKUMENT TOWARZYSZĄCY", QStringView termin = u"2024-04-09") {
    return {{12, 13.5, u"WSPÓLNOTA EUROPEJSKA"}, {149, 13.5, u"MRN"}, {157, 13.5, MRN}, {15.5, 100, tytul, true},
        {32, 272.6, termin}, {60, 40, u"Nadawca"}};
}

QByteArray Strumien(const QByteArray& tekst, const char* koniecLinii = "\n") {
    return ">>stream"_ba + koniecLinii + qCompress(tekst).sliced(4) + "endstream\n";
}

// One page, written by hand. The page and each form know the next form as /X.
QByteArray ZPolecen(const QByteArrayList& polecenia, const QByteArray& rozmiar = "595 842") {
    const auto zasoby = [](qsizetype nrFormy) -> QByteArray {
        return "/Resources<</Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>/XObject<</X "
            + QByteArray::number(nrFormy) + " 0 R>>>>";
    };
    QByteArray pdf = "%PDF-1.4\n1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj\n"
                     "2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj\n"
                     "3 0 obj<</Type/Page/Parent 2 0 R/Contents 4 0 R/MediaBox[0 0 "
        + rozmiar + ']' + zasoby(5) + ">>endobj\n";
    for (qsizetype nr = 4; const QByteArray& tresc : polecenia) {
        const QByteArray dane = qCompress(tresc).sliced(4);
        pdf += QByteArray::number(nr) + " 0 obj<</Subtype/Form/BBox[0 0 99 99]/Filter/FlateDecode" + zasoby(nr + 1)
            + "/Length " + QByteArray::number(dane.size()) + ">>stream\n" + dane + "\nendstream endobj\n";
        ++nr;
    }
    return pdf + "trailer<</Root 1 0 R/Size 99>>\n%%EOF\n";
}

struct PDF : TStanowisko {
    PDF() { RejestrujZasoby(); }
    ~PDF() override { WyrejestrujZasoby(); }

    void Wczytaj(const QByteArray& tresc) { ASSERT_EQ(Dokument.LoadFromString(tresc), 1); }

    TQVQuickPDF Dokument;
    QString Numer, Blad;
};

}  // namespace

TEST_F(PDF, DokumentTranzytowyDajeNumerITerminTezZObroconejStrony) {
    for (const bool naBoku : {false, true}) {
        const QByteArray tresc = Narysuj({Tranzytowy()}, naBoku);
        Numer.clear();
        EXPECT_TRUE(OdczytajTDTzPDF(Numer, tresc + Narysuj({{{10, 10, u"drugi"}}}), Blad)) << QStringView(Blad);
        EXPECT_EQ(Numer, MRN);

        Wczytaj(tresc);
        TTDTFromPDFReader czytnik;
        TDateTime termin;
        EXPECT_TRUE(czytnik.WczytajTerminzTDT(termin, Dokument, Blad));
        EXPECT_EQ(termin, EncodeDate(2024, 4, 9));
        EXPECT_NEAR(czytnik.WysStrony(), 842, 1);
        czytnik.SetGraficzny(true);
        EXPECT_FALSE(czytnik.WczytajNrMRNzTDT(Numer, Dokument, Blad));
    }
}

TEST_F(PDF, ObcyTytulIZlyTerminMajaSwojeTeksty) {
    EXPECT_FALSE(OdczytajTDTzPDF(Numer, Narysuj({Tranzytowy(u"TRANZYTOWY DOKUMENT")}), Blad));
    EXPECT_EQ(Blad, u"to nie jest TDT z NCTS2"_s);

    Wczytaj(Narysuj({Tranzytowy(u"TRANZYT DOKUMENT TOWARZYSZĄCY", u"jutro")}));
    TDateTime termin;
    EXPECT_FALSE(TTDTFromPDFReader().WczytajTerminzTDT(termin, Dokument, Blad));
    EXPECT_EQ(Blad, u"\"jutro\" nie jest datą w formacie YYYY-MM-DD"_s);
}

TEST_F(PDF, ObaDokumentyWywozoweDajaNumer) {
    const TStrona strony[] = {
        {{12, 14, u"WSPÓLNOTA EUROPEJSKA"}, {151.2, 9.3, u"A   URZĄD WYSYŁKI/WYWOZU"}, {153, 20.8, MRN}},
        {{13.5, 20.8, u"WSPÓLNOTA EUROPEJSKA"}, {17.2, 97, u"WYWOZOWY DOKUMENT TOWARZYSZĄCY", true}, {142, 22.6, MRN}},
    };
    for (const TStrona& strona : strony) {
        Numer.clear();
        DajNrMRNZPDF(Narysuj({strona}), Blad, false, Numer);
        EXPECT_EQ(Numer, MRN);
        EXPECT_EQ(Blad, QString());
    }
}

TEST_F(PDF, NieczytelnyDokumentJestPrzeszukanyAJegoTrescNieTrafiaDoBledu) {
    const QByteArray zNumerem = "(tajne " + MRN.toLatin1() + ")";
    const std::tuple<QByteArray, bool, bool> przypadki[] = {
        {Strumien(zNumerem) + Strumien("nic") + Strumien(zNumerem), false, true},
        {KompresujTekst(Strumien(zNumerem)), true, true},
        {Strumien(zNumerem) + Strumien(" 24PL301010E0000025"), false, false},
        {Strumien(zNumerem, "\r\n"), false, false},
        {Strumien(zNumerem), true, false},
        {"tajne", false, false},
    };
    for (const auto& [tresc, skompresowany, jest] : przypadki) {
        Numer.clear();
        DajNrMRNZPDF(tresc, Blad, skompresowany, Numer);
        EXPECT_EQ(Numer, jest ? MRN : QStringView());
        EXPECT_TRUE(Blad.startsWith((jest ? u"ok, ale "_s : u""_s) + u"nie udało się wczytać treści PDF:\r"_s));
        EXPECT_FALSE(Blad.contains(u"tajne") || Blad.contains(u"stream"));
    }
}

TEST_F(PDF, KomunikatPortaluDajeDaneZaEtykietami) {
    QString system, nrWlasny, skrot, ident;
    TDateTime data;
    const auto czytaj = [&](const QByteArray& tresc) {
        return CzytajDaneZPDF(system, nrWlasny, skrot, tresc, data, ident);
    };
    const QString wytworzono = u"Data wytworzenia: "_s + DateTimeToStr(EncodeDate(2024, 4, 2), UstawieniaUzytkownika());
    EXPECT_TRUE(
        czytaj(Narysuj({{{20, 20, wytworzono}, {20, 30, u"NUMER WŁASNY:"}, {90, 30, u"A/1:2"}, {20, 40, u"Skrót: abc="},
            {20, 50, u"Nazwa systemu wydającego: AES"}, {20, 60, u"Identyfikator ECIP/SEAP: 7"}}})));
    EXPECT_EQ(QStringList({system, nrWlasny, skrot, ident}).join(u'|'), u"AES|A/1:2|abc=|"_s);
    EXPECT_EQ(data, EncodeDate(2024, 4, 2));

    EXPECT_TRUE(czytaj(Narysuj({{{20, 30, u"Numer własny: 1"}, {20, 40, u"Skrót: x"}}})));
    EXPECT_FALSE(czytaj(Narysuj({{{20, 30, u"Numer własny: 1"}}})));
    EXPECT_FALSE(czytaj("%PDF-1.4"));
}

TEST_F(PDF, NieudaneWczytanieMowiDlaczegoIZostawiaDokument) {
    const QByteArray tresc = Narysuj({Tranzytowy()});
    Wczytaj(tresc);
    EXPECT_EQ(Dokument.LastErrorCodeStr(), u"nieznany błąd = 0"_s);
    const auto powod = [&](int wynik) { return wynik == 1 ? QString() : Dokument.LastErrorCodeStr(); };
    const QByteArray zHaslem = Przerob(tresc, [](qpdf_data dokument) {
        qpdf_set_r6_encryption_parameters2(
            dokument, "haslo", "inne", true, true, true, true, true, true, qpdf_r3p_full, true);
    });
    EXPECT_EQ(powod(Dokument.LoadFromString(zHaslem)), u"nieznane hasło"_s);
    EXPECT_EQ(powod(Dokument.LoadFromString(tresc.first(200))), u"to nie jest PDF"_s);
    EXPECT_EQ(powod(Dokument.LoadFromString({})), u"to nie jest PDF"_s);
    EXPECT_EQ(powod(Dokument.LoadFromFile(Katalog + u"brak"_s)), u"brak pliku"_s);
    EXPECT_EQ(powod(Dokument.LoadFromFile(Katalog)), u"plik niedostępny"_s);
    EXPECT_EQ(Dokument.PageCount(), 1);
}

// Each of them would take the libraries minutes or gigabytes.
TEST_F(PDF, NajgorszePlikiKonczaSieBledem) {
    const QByteArray dziesiecForm = "/X Do "_ba.repeated(10), napis = "BT /F 9 Tf 9 9 Td (tekst) Tj ET ";
    const QByteArray pliki[] = {
        "%PDF-1.4\n" + "trailer<<\n"_ba.repeated(3000),
        ZPolecen({napis}) + "%\n"_ba.repeated(500'000),
        ZPolecen({napis}) + "9000000 0 obj null endobj",
        ZPolecen({napis.repeated(200'000)}),
        ZPolecen({"q "_ba.repeated(5'000'000)}),
        ZPolecen(QByteArrayList(12, dziesiecForm)),
    };
    std::vector<std::future<QString>> wyniki;  // side by side, as the threads of a program may read
    for (const QByteArray& plik : pliki)
        wyniki.push_back(std::async(std::launch::async, [plik] {
            TQVQuickPDF dokument;
            return TrescBledu([&] {
                dokument.LoadFromString(plik);
                dokument.GetPageContentToString(1);
            });
        }));
    for (std::size_t nr = 0; nr < wyniki.size(); ++nr)
        EXPECT_EQ(wyniki[nr].get(), u"uszkodzony lub zbyt złożony PDF"_s) << nr;
    EXPECT_FALSE(OdczytajTDTzPDF(Numer, pliki[0], Blad));
    EXPECT_EQ(Blad, u"uszkodzony lub zbyt złożony PDF"_s);

    Wczytaj(ZPolecen({dziesiecForm, dziesiecForm, napis}));
    EXPECT_EQ(Dokument.GetPageText(1, ttpStrona).trimmed(), u"tekst"_s);
    TMemoryStream obraz;
    Wczytaj(ZPolecen({""}, "200000000 0.0001"));
    EXPECT_EQ(Dokument.RenderPageToStream(1, 72, fspBMP, obraz), 0);
}

TEST_F(PDF, NieczytanyBoProgramNieRuszylRozniSieOdNieczytelnego) {
    const TCzasCzytaniaPDF czas;
    EXPECT_FALSE(OdczytajTDTzPDF(Numer, "%PDF-1.4", Blad));
    EXPECT_FALSE(TCzasCzytaniaPDF::BrakProgramu());

    rlimit zwykly{};  // of open files
    getrlimit(RLIMIT_NOFILE, &zwykly);
    const rlimit zaden{0, zwykly.rlim_max};
    setrlimit(RLIMIT_NOFILE, &zaden);
    OdczytajTDTzPDF(Numer, "%PDF-1.4", Blad);
    setrlimit(RLIMIT_NOFILE, &zwykly);
    EXPECT_TRUE(TCzasCzytaniaPDF::BrakProgramu()) << QStringView(Blad);
}

TEST_F(PDF, ZostajeTylkoWybranaStrona) {
    const QByteArray tresc = Narysuj({{{20, 20, u"s1"}}, {{20, 20, u"s2"}}, {{20, 20, u"s3"}}});
    for (const int nrStrony : {1, 2, 3}) {
        Wczytaj(tresc);
        EXPECT_EQ(TrescBledu([&] { Dokument.UsunStronyOprocz(4); }), u"błędny nr strony = 4"_s);
        Dokument.UsunStronyOprocz(nrStrony);
        Dokument.SaveToFile(Katalog + u"a.pdf"_s);
        ASSERT_EQ(Dokument.LoadFromFile(Katalog + u"a.pdf"_s), 1);
        EXPECT_EQ(Dokument.PageCount(), 1);
        EXPECT_EQ(Dokument.GetPageText(1, ttpStrona).trimmed(), u"s%1"_s.arg(nrStrony));
    }
}

TEST_F(PDF, CzytnikDajeNapisyZMiejscamiZrodloIObraz) {
    TMemoryStream plik(
        Narysuj({{}, {{20, 50, u"dolny, \"w cudzysłowie\""}, {20, 30, u"górny napis"}, {100, 50, u"obok"}}}));
    TQVPDFReader czytnik;
    czytnik.PrzypnijDokument(Dokument, Dokument.DAOpenFromStream(plik));
    EXPECT_EQ(TrescBledu([&] { czytnik.WybierzStroneNr(3); }), u"błędny nr strony = 3"_s);
    czytnik.WybierzStroneNr(2);

    TListaPolImportu mapa;
    EXPECT_FALSE(czytnik.StronaPasuje(mapa));
    TPoleImportu* pole = mapa.DajPole(1, 1, {}, true);
    pole->WpiszDane({u"PozX", u"PozY", u"SzerPola", u"WysPola"}, {10, 10, 60, 60});
    EXPECT_TRUE(czytnik.StronaPasuje(mapa));
    EXPECT_EQ(czytnik.DajTrescPola(mapa, 1, 1, ttpObszar, true), u"górny napis\r\ndolny, \"w cudzysłowie\""_s);

    TQVPDFListaNapisow napisy;
    czytnik.WczytajNapisy(napisy, pole);
    ASSERT_EQ(napisy.GetIleObiektow(), 2);
    EXPECT_EQ(napisy[1]->Tresc(), u"dolny, \"w cudzysłowie\""_s);
    EXPECT_NEAR(napisy[1]->Left(), 20 * 72 / 25.4, 1);
    EXPECT_NEAR(napisy[1]->Bottom(), 50.5, 0.5);
    pole->SetPozX(90);
    EXPECT_EQ(czytnik.DajTrescPola(pole, *napisy[1], ttpObszar, true), u"obok"_s);

    TPoleImportu* rozpoznajace = mapa.DajPole(0, 1, {}, true);
    rozpoznajace->WpiszDane({u"PozX", u"PozY", u"SzerPola", u"WysPola"}, {10, 25, 60, 10});
    for (const auto& [wzorzec, pasuje] : {std::pair(u"GóRNY   napis"_s, true), {u"GÓRNY napis"_s, false}}) {
        rozpoznajace->SetTrescPola(wzorzec);
        EXPECT_EQ(czytnik.StronaPasuje(mapa), pasuje) << QStringView(wzorzec);
    }
    pole->SetUzyjOCR(true);
    EXPECT_EQ(TrescBledu([&] { czytnik.DajTrescPola(pole, ttpObszar, true); }), u"brak obsługi OCR"_s);
    EXPECT_EQ(TrescBledu([&] { napisy[0]->WczytajZLinii(u"a,b,1,2", 0); }), u"Nieoczekiwany koniec pliku"_s);

    EXPECT_TRUE(czytnik.DajZrodloStrony().contains(u"Tj"));
    TMemoryStream obraz;
    EXPECT_EQ(czytnik.RenderujStrone(obraz, fspPNG, 1e6), 0);
    EXPECT_EQ(czytnik.RenderujStrone(obraz, fspPNG, 72), 1);
    EXPECT_EQ(QImage::fromData(obraz.Bajty()).size(), QSize(595, 842));
}
