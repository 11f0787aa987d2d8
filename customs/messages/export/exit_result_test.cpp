/*
 * Checks that an IE599 text survives being stored in a transmission and is then read into the
 * typed objects. Komunikat builds one message in a chosen encoding, and the first test sends it
 * through TVizovoWysylkaSAD and back. The other tests cover which of the two stored texts is read,
 * which roots and broken documents are refused, and how a class made of attributes is written.
 */
#include "base/serialization/documents.h"
#include "customs/messages/export/exit_result.h"
#include "customs/messages/transmissions/transmission.h"
#include "customs/messages/xml/xml_document.h"
#include "testing/printing.h"

// The declaration must be the first thing in an XML text, so the raw string starts with it. The
// name put in for %1 has to agree with `strona`, since the parser decodes by what is declared. Ł,
// Ń and Ę exist in all three code pages, with two bytes each in UTF-8 and one in the others.
static QByteArray Komunikat(QStringView kodowanie, TStronaKodowa strona) {
    const QString wzor = uR"(<?xml version="1.0" encoding="%1"?>
<IE599 xmlns="urn:ie599" xmlns:n2="urn:typy" XMLNS:DS="urn:podpis" NrWlasny="1">
  <PotwierdzenieWywozu MRN="24PL301010E0000001" DataWyprowadzenia="2024-03-05" MasaBrutto="12.5" Nowy="x"
      DataZatrzymania="2024-03-04T10:30:00">
    <n2:Nadawca Nazwa="ŁŃĘ &amp; syn" EmailPodmiotu="a@b.pl"/>
    <Nieznany><Towar Nr="9"/></Nieznany>
    <Towar Nr="1"><DokumentPoprzedni Nr="A"/><DokumentProwizoryczny Nr="B"/></Towar>
    <Towar Nr="2"><WartoscTowaru><Korekta Kod="031W" Wartosc="-3.25"/></WartoscTowaru></Towar>
  </PotwierdzenieWywozu>
  <ds:Signature><ds:SignatureValue>AAAA</ds:SignatureValue></ds:Signature>
</IE599>)"_s;
    return UnicodeNaAnsi(wzor.arg(kodowanie), strona);
}

TEST(IE599, PrzechodziWTekscieWysylkiWKazdymKodowaniu) {
    // The first element spells out std::pair, which gives the braced ones a type to convert to.
    for (const auto& [nazwa, strona] :
        {std::pair(u"UTF-8", cpUTF8), {u"windows-1250", cpWin1250}, {u"ISO-8859-2", cpISO88592}}) {
        TVizovoWysylkaSAD uHosta, wysylka;
        uHosta.SetStatusXML(Komunikat(nazwa, strona));
        // A decoy: were the file read in place of the status, its IE515 root would not fit TIE599.
        uHosta.SetPlikXML("<IE515/>");
        wysylka.SetJakoString(uHosta.GetJakoString());
        EXPECT_EQ(wysylka.StatusXML(), uHosta.StatusXML());

        TIE599 komunikat;
        wysylka.WpiszZeStatusuLubPlikuDo(komunikat);
        TPotwierdzenieWywozu& wywoz = komunikat.PotwierdzenieWywozu();
        // The message spells this attribute XMLNS:DS, so the match must ignore case.
        EXPECT_EQ(komunikat.xmlns_ds(), u"urn:podpis"_s);
        EXPECT_EQ(wywoz.MRN(), u"24PL301010E0000001"_s);
        EXPECT_EQ(wywoz.DataWyprowadzenia(), EncodeDate(2024, 3, 5));
        EXPECT_EQ(wywoz.DataZatrzymania(), EncodeDate(2024, 3, 4).OGodzinie(EncodeTime(10, 30, 0)));
        EXPECT_EQ(wywoz.Nadawca().Nazwa(), u"ŁŃĘ & syn"_s);
        // Stops the test before the indexing below if the count is wrong. The Towar inside
        // Nieznany must not be counted, otherwise there would be 3.
        ASSERT_EQ(wywoz.Towar().GetIleObiektow(), 2);
        EXPECT_EQ(wywoz.Towar()[0]->DokumentProwizoryczny()[0]->Nr(), u"B"_s);
        EXPECT_EQ(wywoz.Towar()[1]->WartoscTowaru().Korekta()[0]->Wartosc(), -3.25);
    }
}

TEST(IE599, PustyStatusUstepujePlikowi) {
    TVizovoWysylkaSAD wysylka;
    wysylka.SetStatusXML(" \r\n");
    TIE599* komunikat = nullptr;
    // The new object is handed over, and `komunikat` only points at it. The guard is kept to the
    // end of the test because the pointer is used until the last line.
    const TRef<IAutoFree> straznik = wysylka.WpiszZeStatusuLubPlikuDo(komunikat, std::make_unique<TIE599>());
    EXPECT_FALSE(komunikat->GetMaWartosc(-1));

    wysylka.SetPlikXML("<IE599><PotwierdzenieWywozu MRN=\"M\"/></IE599>");
    wysylka.WpiszZeStatusuLubPlikuDo(*komunikat);
    EXPECT_EQ(komunikat->PotwierdzenieWywozu().MRN(), u"M"_s);
    // An attribute that is absent leaves its field without a value, which differs from a date of
    // zero.
    EXPECT_FALSE(komunikat->PotwierdzenieWywozu().GetMaWartosc(TPotwierdzenieWywozu::nrDataWyprowadzenia));
}

TEST(IE599, KorzenMozeMiecPrefiksAWrogiDokumentJestBledem) {
    TIE599 komunikat;
    // The three leading bytes are the UTF-8 byte order mark, which has to be skipped before the
    // root is found.
    komunikat.WczytajZeStringuXML(
        "\xEF\xBB\xBF<ns2:IE599 xmlns:ns2='urn:a'><ns2:PotwierdzenieWywozu MRN='M'/></ns2:IE599>");
    EXPECT_EQ(komunikat.PotwierdzenieWywozu().MRN(), u"M"_s);
    // A wrong root, a text that breaks off, and 100,000 nested elements: the last must end in an
    // exception rather than exhaust the stack.
    for (const QByteArray& xml :
        {"<IE515/>"_ba, "<IE599><PotwierdzenieWywozu MRN='M'"_ba, QByteArray("<IE599>" + "<a>"_ba.repeated(100'000))})
        EXPECT_THROW(komunikat.WczytajZeStringuXML(xml), EParserError) << xml.left(40).toStdString();
}

TEST(IE599, ZglaszajacyMaSameAtrybutyTakzeWUkladzieWierszowym) {
    Wywoz::TZglaszajacyPrzedstawiciel zglaszajacy;
    zglaszajacy.SetNazwa(u"Łoś"_s);
    zglaszajacy.SetDataWpisu(EncodeDate(2024, 3, 5));
    TDomXML dokument;
    // The text is parsed again, so the checks below do not depend on the order or spacing of the
    // attributes.
    ASSERT_TRUE(dokument.Wczytaj(zglaszajacy.ZapiszWStringuXML({.TypZapisu = tzxWierszowy})));
    EXPECT_EQ(dokument.Korzen().Atrybut(u"Nazwa"), u"Łoś"_s);
    // DataWpisu is a TPoleDateTime, yet a value without a time of day is written as the date
    // alone.
    EXPECT_EQ(dokument.Korzen().Atrybut(u"DataWpisu"), u"2024-03-05"_s);
}
