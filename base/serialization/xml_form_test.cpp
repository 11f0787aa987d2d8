/*
 * Pins the exact bytes of XML documents and checks that reading them gives the object back, or the
 * expected error with its line and position. Small classes in unnamed namespaces supply one field
 * for each rule, and invoices with goods supply lists and references. Most tests go through Zapisz
 * and Wczytaj, which build a fresh writer or reader for each document, so that identifiers and
 * counts start anew. Tests that need a hook, a preset encoding or the list of skipped names set up
 * a reader of their own. The namespace test keeps its settings in static members, so the order of
 * its steps matters.
 */
#include "base/model/class_kernel.h"
#include "base/model/lists/text_list_field.h"
#include "base/serialization/documents.h"
#include "base/serialization/xml_form.h"
#include "base/system/streams.h"
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

// What the writer puts first by default. Expected documents are this line plus a body, and so the
// line end after it belongs to the comparison.
const QByteArray Naglowek = "<?xml version=\"1.0\" encoding=\"utf-8\" ?>\r\n";

using TUstawZapis = std::function<void(TZapisywaczXML&)>;

// The settings are applied before ZapiszObiekt, which writes the header at once. A new writer for
// each call makes the numbers of objects begin at 1 again.
QByteArray Zapisz(const TObiektBazowy& obiekt, const TUstawZapis& ustaw = {}) {
    TZapisywaczXML zapisywacz;
    if (ustaw) ustaw(zapisywacz);
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

// A writer with a rule of its own asks the class of each object, and nothing is prepared: both ways give the same.
TUstawZapis Uklad(TTypZapisuXML typ, bool pytaj = false) {
    // Captures by value, because the function outlives the call that made it.
    return [=](TZapisywaczXML& zapisywacz) {
        zapisywacz.TypZapisuXML = typ;
        if (!pytaj) return;
        zapisywacz.CzyZapisacPole = [](const TObiekt& obiekt, int nrPola) {
            return obiekt.PoleNiepuste(nrPola) && obiekt.PoleZapisywane(nrPola);
        };
    };
}

// Whether everything was understood.
bool Wczytaj(TObiektBazowy& obiekt, const QByteArray& dokument, TTypZapisuXML typ = tzxStandard) {
    // The result is false when the reader went past something the class does not know. A malformed
    // document throws instead, so callers that expect an error wrap this in TrescBledu.
    TOdczytywaczXML odczytywacz(dokument);
    odczytywacz.TypZapisuXML = typ;
    return odczytywacz.WczytajObiekt(obiekt);
}

// An amount with its currency: the amount is the text of the element.
class TKwota : public TObiekt {
    KLASA(TKwota, TObiekt);
    POLE(0, Waluta, TPoleString);
    POLE(1, _Value_, TPoleDouble);
    // Can be set without leaving a trace in a document. That gives an object that holds a value
    // and yet has nothing to write.
    POLE(2, Pewna, TPoleBoolean, .zapisywane = false);
};
KLASA_DEF(TKwota);

class TUwaga : public TObiekt {
    KLASA(TUwaga, TObiekt);
    POLE(0, Jezyk, TPoleString, .klucz = u"xml:lang");
    POLE(1, _Value_, TPoleString);
    POLE(2, Autor, TPoleString);
};
KLASA_DEF(TUwaga);

class TListaUwag : public TListaTyp<TUwaga> {
    LISTA(TListaUwag);
};
LISTA_DEF(TListaUwag);

// Id differs from the object's own attribute ID by case alone, Opis has another name in XML with
// letters beyond ASCII, and Kwota and Uwagi carry element text. Changing a field's order or
// options changes the expected documents below.
class TPrzesylka : public TObiekt {
    KLASA(TPrzesylka, TObiekt);
    POLE(0, Id, TPoleString);
    POLE(1, Data, TPoleDateTime);
    POLE(2, Oplacona, TPoleBoolean);
    POLE(3, Opis, TPoleString, .xml = u"Zawartość");
    POLE(4, Tresc, TPoleWideString);
    // Stays an attribute even in the layout that turns plain fields into elements. The mask pads
    // with zeros: 7 becomes "007".
    POLE(5, Numer, TPoleInteger, .atrybut = true, .maska = u"#000");
    PODOBIEKT(6, Kwota, TKwota);
    // Written by default; a writer with BezPomijanych set leaves it out.
    PODOBIEKT(7, Uwagi, TListaUwag, .pomijaneWXML = true);
    PODOBIEKT(8, Zalaczniki, TKolekcjaObiektow);
    POLE_REF(9, Poprzednia, TPrzesylka);
    PODOBIEKT(10, Kody, TPoleStrList);
    PODOBIEKT(11, Numery, TPoleIntList);
};
KLASA_DEF(TPrzesylka);

}  // namespace

TEST(FormaXML, KazdyUkladMaSwojDokument) {
    // Declared before the invoice and so destroyed after it, as the invoice refers to it.
    TTowar obcy;
    TFaktura faktura;
    // Covers what has to be escaped, letters beyond ASCII, a tab and the control character 0x1F.
    // The standard and row layouts keep the last as "&#31;", the other three drop it.
    faktura.SetNumer(u"\"Łódź\" & <1>\t\x1F"_s);
    // A zero that was set is still a value, hence Ilosc="0" in the documents. NrWiersza is set
    // too, but appears in none of them.
    faktura.Towary().Dodaj().WpiszDane({u"Ilosc", u"NrWiersza"}, {0, 7});
    faktura.Towary().Dodaj().SetKodCN(u"1"_s);
    // This makes the second item ID 1 and leaves ID 2 to the first: numbers follow the references,
    // not the order of the list. They are known before writing starts, since the row layout writes
    // both items ahead of RefGlowny.
    faktura.SetRefGlowny(faktura.Towary()[1]);
    // Positions count what is written, not the index in the list. Towary()[1] is third here, but
    // with obcy left out it gets PozId="2".
    for (TTowar* towar : {faktura.Towary()[0], &obcy, faktura.Towary()[1]})  // obcy is not in the document
        faktura.Wybrane().DodajObiekt(*towar);

    // The start tag shared by the layouts for other systems. The standard one differs by the kept
    // control character, which replace() puts back in behind the tab.
    const QByteArray poczatek = "<Faktura Numer=\"&quot;Łódź&quot; &amp; &lt;1&gt;&#9;\" RefGlowny=\"1\">\r\n";
    const std::vector<std::pair<TTypZapisuXML, QByteArray>> dokumenty = {
        {tzxStandard,
            QByteArray(poczatek).replace("&#9;", "&#9;&#31;")
                + "<Towary ID=\"2\" Ilosc=\"0\"/>\r\n<Towary ID=\"1\" KodCN=\"1\"/>\r\n"
                  "<Wybrane Ref=\"2\"/>\r\n<Wybrane Ref=\"1\"/>\r\n</Faktura>"},
        {tzxWierszowy,
            "<Faktura>\r\n<Numer>&quot;Łódź&quot; &amp; &lt;1&gt;&#9;&#31;</Numer>\r\n"
            "<Towary ID=\"2\">\r\n<Ilosc>0</Ilosc>\r\n</Towary>\r\n"
            "<Towary ID=\"1\">\r\n<KodCN>1</KodCN>\r\n</Towary>\r\n"
            "<RefGlowny>1</RefGlowny>\r\n<Wybrane Ref=\"2\"/>\r\n<Wybrane Ref=\"1\"/>\r\n</Faktura>"},
        {tzxVizovo,
            poczatek
                + "<Towary PozId=\"1\" ID=\"2\" Ilosc=\"0\"/>\r\n<Towary PozId=\"2\" ID=\"1\" KodCN=\"1\"/>\r\n"
                  "<Wybrane PozId=\"1\" Ref=\"2\"/>\r\n<Wybrane PozId=\"2\" Ref=\"1\"/>\r\n</Faktura>"},
        {tzxOSOZ,
            poczatek
                + "<Towary ItemId=\"1\" ID=\"2\" Ilosc=\"0\"/>\r\n<Towary ItemId=\"2\" ID=\"1\" KodCN=\"1\"/>\r\n"
                  "<Wybrane ItemId=\"1\" Ref=\"2\"/>\r\n<Wybrane ItemId=\"2\" Ref=\"1\"/>\r\n</Faktura>"},
        {tzxECS,
            poczatek
                + "<Towary ID=\"2\" Ilosc=\"0\"/>\r\n<Towary ID=\"1\" KodCN=\"1\"/>\r\n"
                  "<Wybrane Ref=\"2\"/>\r\n<Wybrane Ref=\"1\"/>\r\n</Faktura>"},
    };
    // The object read is compared by writing it again, not with the original: it lacks the foreign
    // reference and, in three layouts, the control character.
    for (const auto& [typ, dokument] : dokumenty) {
        EXPECT_EQ(Zapisz(faktura, Uklad(typ)), Naglowek + dokument) << typ;
        EXPECT_EQ(Zapisz(faktura, Uklad(typ, true)), Naglowek + dokument) << typ;
        TFaktura odczytana;
        EXPECT_TRUE(Wczytaj(odczytana, Naglowek + dokument, typ)) << typ;
        // In most layouts RefGlowny="1" stands in the start tag, before the item with ID="1" was
        // read. So the reference has to be resolved later, and to the new item rather than that of
        // the source invoice.
        EXPECT_EQ(odczytana.RefGlowny(), odczytana.Towary()[1]) << typ;
        EXPECT_EQ(Zapisz(odczytana, Uklad(typ)), Naglowek + dokument) << typ;
    }
    EXPECT_EQ(Zapisz(faktura, Uklad(tzxDomyslny)), Zapisz(faktura));
}

TEST(FormaXML, PolaMajaWlasneZapisy) {
    TPrzesylka przesylka;
    przesylka.SetId(u"P1"_s);
    // Day 45000 is 2023-03-15, and the half is noon.
    przesylka.SetData({45000.5});
    przesylka.SetOplacona(true);
    // Line ends inside a text are written as "&#13;&#10;". A raw one in an attribute would be
    // lost, as the case "ab" in TrescElementowCzytaDokladnie shows.
    przesylka.SetOpis(u"dwie\r\nlinie"_s);
    przesylka.SetTresc(u"Ж"_s);
    przesylka.SetNumer(7);
    przesylka.Kwota().SetWaluta(u"EUR"_s);
    przesylka.Kwota().Set_Value_(12.5);
    przesylka.Uwagi().Dodaj().Set_Value_(u" a "_s);
    przesylka.Uwagi().Dodaj().SetAutor(u"b"_s);
    // A reference to itself makes the root need an ID, and its target is still being read when the
    // reference is met.
    przesylka.SetPoprzednia(&przesylka);
    const QByteArray standard = Naglowek
        + "<Przesylka ID=\"1\" Id=\"P1\" Data=\"2023-03-15T12:00:00\" Oplacona=\"true\" "
          "Zawartość=\"dwie&#13;&#10;linie\" Tresc=\"Ж\" Numer=\"007\" Poprzednia=\"1\">\r\n"
          "<Kwota Waluta=\"EUR\">12.5</Kwota>\r\n<Uwagi> a </Uwagi>\r\n<Uwagi Autor=\"b\"/>\r\n</Przesylka>";
    // Numer and ID remain attributes here. The amount follows the element Waluta on a new line,
    // and the reader has to drop that line break to get at 12.5.
    const QByteArray wierszowy = Naglowek
        + "<Przesylka ID=\"1\" Numer=\"007\">\r\n<Id>P1</Id>\r\n<Data>2023-03-15T12:00:00</Data>\r\n"
          "<Oplacona>true</Oplacona>\r\n<Zawartość>dwie&#13;&#10;linie</Zawartość>\r\n<Tresc>Ж</Tresc>\r\n"
          "<Kwota>\r\n<Waluta>EUR</Waluta>\r\n12.5</Kwota>\r\n<Uwagi> a </Uwagi>\r\n"
          "<Uwagi>\r\n<Autor>b</Autor>\r\n</Uwagi>\r\n<Poprzednia>1</Poprzednia>\r\n</Przesylka>";
    EXPECT_EQ(Zapisz(przesylka), standard);
    EXPECT_EQ(Zapisz(przesylka, Uklad(tzxWierszowy)), wierszowy);
    EXPECT_EQ(Zapisz(przesylka, Uklad(tzxStandard, true)), standard);
    EXPECT_EQ(Zapisz(przesylka, Uklad(tzxWierszowy, true)), wierszowy);
    EXPECT_FALSE(Zapisz(przesylka, [](auto& zapisywacz) { zapisywacz.BezPomijanych = true; }).contains("Uwagi"));
    // Both are read with the reader's default layout: a field is found as an attribute or as an
    // element, whichever the document has. Written again, both give the standard document.
    for (const QByteArray& dokument : {standard, wierszowy}) {
        TPrzesylka odczytana;
        EXPECT_TRUE(Wczytaj(odczytana, dokument));
        EXPECT_EQ(odczytana.Poprzednia(), &odczytana);  // the attribute ID, though there is a field Id
        EXPECT_EQ(Zapisz(odczytana), standard);
    }

    // More digits than the mask has room for are an error; the number is not cut.
    przesylka.SetNumer(12345);
    EXPECT_EQ(TrescBledu([&] { Zapisz(przesylka); }), u"błąd zapisu wg maski: \"12345\" <> \"#000\" w "_s);
}

TEST(FormaXML, NaglowekMowiOKodowaniuISzablonie) {
    const std::vector<std::pair<QString, QByteArray>> szablony = {
        {u""_s, ""},
        {u"C:\\dok\\d.xsl"_s, "<?xml-stylesheet type=\"text/xsl\" href=\"file://C:/dok/d.xsl\"?>\r\n"},
        {u"HTTP://x/d.xsl"_s, "<?xml-stylesheet type=\"text/xsl\" href=\"HTTP://x/d.xsl\"?>\r\n"},
        {u"<?inna?> \r\n"_s, "<?inna?>\r\n"},
    };
    for (const auto& [szablon, linia] : szablony) {
        // The name is captured by a copy of its own, since before C++20 a lambda cannot capture a
        // structured binding directly.
        const QByteArray dokument =
            Zapisz(TTowar(), [&, szablon = szablon](auto& zapisywacz) { zapisywacz.SzablonXSL = szablon; });
        EXPECT_EQ(dokument, Naglowek + linia + "<Towar/>");
        TTowar towar;
        EXPECT_TRUE(Wczytaj(towar, dokument));
    }
}

TEST(FormaXML, KazdeKodowanieOddajeTekst) {
    const QString polski = u"Zażółć gęślą jaźń ŁŃĘ"_s;
    struct TKodowanie {
        TTypKodowaniaXML Typ;
        QByteArray Nazwa, Bajty;  // of "ąЖ"
        QString Tekst;
    };
    // A letter that the encoding lacks is written as "?" without an error, so the text that comes
    // back is the fourth column, not the original. Windows-1250 has ą as 0xB9 but no Ж,
    // windows-1251 has Ж as 0xC6 but no ą.
    const std::vector<TKodowanie> kodowania = {
        {tkxDomyslny, "utf-8", "ą\xD0\x96", u"ąЖ"_s},
        {tkxWin1250, "windows-1250", "\xB9?", u"ą?"_s},
        {tkxUTF8, "utf-8", "ą\xD0\x96", u"ąЖ"_s},
        {tkxISO88592, "ISO-8859-2", "\xB1?", u"ą?"_s},
        {tkxWin1251, "windows-1251", "?\xC6", u"?Ж"_s},
        {tkxISO88591, "ISO-8859-1", "??", u"??"_s},
    };
    for (const auto& [typ, nazwa, bajty, tekst] : kodowania) {
        TPrzesylka przesylka;
        przesylka.SetId(u"ąЖ"_s);
        // Relies on the numeric order of the enum. A new encoding placed before tkxISO88592 gets
        // this field as well and must be able to write "Zawartość".
        if (typ <= tkxISO88592) przesylka.SetOpis(polski);  // the others lack letters of its name
        przesylka.SetTresc(u"ąЖ"_s);                        // wide texts, too
        const QByteArray dokument = Zapisz(przesylka, [typ = typ](auto& zapisywacz) { zapisywacz.KodowanieXML = typ; });
        EXPECT_TRUE(dokument.startsWith("<?xml version=\"1.0\" encoding=\"" + nazwa + "\" ?>")) << typ;
        EXPECT_TRUE(dokument.contains(" Id=\"" + bajty + '"')) << typ;
        TPrzesylka odczytana;
        EXPECT_TRUE(Wczytaj(odczytana, dokument)) << typ;
        EXPECT_EQ(odczytana.Id(), tekst) << typ;
        EXPECT_EQ(odczytana.Tresc(), tekst) << typ;
        EXPECT_EQ(odczytana.Opis(), przesylka.Opis()) << typ;
    }
}

TEST(FormaXML, RozpoznajeKodowanieDokumentu) {
    // An unknown encoding name leaves the reader's preset, UTF-8. "<!--->" opens a comment without
    // closing it, so the first Przesylka is inside of it and "b" wins. A ">" or "]>" in quotes or
    // in a comment does not end the DOCTYPE. xmlns:Id is a declaration and not the field Id,
    // though prefixes are otherwise ignored. In the error, position 15 is the opening quote,
    // counted from 1.
    const std::vector<std::pair<QByteArray, QString>> dokumenty = {
        {"<?xml version=\"1.0\" encoding=\"WINDOWS-1250\"?><Przesylka Id=\"\xB9\"/>", u"ą"_s},
        {"<?xml version='1.0' encoding='iso-8859-2'?><Przesylka Id='\xB1'/>", u"ą"_s},
        {"<?xml version=\"1.0\" encoding=\"nieznane\"?><Przesylka Id=\"ą\"/>", u"ą"_s},
        {"<?xml version=\"1.0\"?><Przesylka Id=\"ą\"/>", u"ą"_s},
        {"<Przesylka Id=\"ą\"/>", u"ą"_s},
        {"\xEF\xBB\xBF<!-- <x> --><!DOCTYPE a [<!ELEMENT a>]><Przesylka Id=\"ą\"/>", u"ą"_s},
        {"<Przesylka Id=\"\xB9\"/>", u"błędna wartość UTF-8: \"ą\" w linii 1 na pozycji 15"_s},
        {"<!---><Przesylka Id=\"a\"/>--><Przesylka Id=\"b\"/>", u"b"_s},
        {"<!DOCTYPE a SYSTEM 'x>y' [<!ENTITY b \"]>\"><!-- it's ] -->]><Przesylka Id=\"b\"/>", u"b"_s},
        {"<Przesylka Id=\"b\" xmlns:Id=\"urn:x\"/>", u"b"_s},
        {"\xFF\xFE<\0", u"Wykryto format UTF16 (nie jest wspierany)"_s},
    };
    for (const auto& [dokument, tekst] : dokumenty) {
        TPrzesylka przesylka;
        const QString blad = TrescBledu([&, &bajty = dokument] { EXPECT_TRUE(Wczytaj(przesylka, bajty)); });
        // One column serves for both outcomes: TrescBledu answers "bez błędu" when nothing was
        // thrown, and then the field is compared instead of the message.
        EXPECT_EQ(blad == u"bez błędu" ? przesylka.Id() : blad, tekst) << dokument.constData();
    }

    TOdczytywaczXML odczytywacz("<Przesylka Id=\"\xB9\"/>"_ba);
    // The same document gave an error above. With the hook, the bytes that are no UTF-8 are handed
    // over and its answer becomes the text.
    odczytywacz.OnBlednyUTF8 = [](const QByteArray& bajty) { return PolskiAnsiNaString(bajty); };
    TPrzesylka przesylka;
    odczytywacz.WczytajObiekt(przesylka);
    EXPECT_EQ(przesylka.Id(), u"ą");

    const QString szeroki = u"SPÓŁKA"_s;
    // A wide text is recognised by its bytes when the document names no encoding, so UTF-8 is
    // understood even though the reader is preset to Windows-1250.
    for (const QByteArray& bajty : {szeroki.toUtf8(), StringNaPolskiAnsi(szeroki)}) {
        TOdczytywaczXML bezKodowania("<Przesylka Tresc=\"" + bajty + "\"/>");
        bezKodowania.KodowanieXML = tkxWin1250;
        bezKodowania.WczytajObiekt(przesylka);
        EXPECT_EQ(przesylka.Tresc(), szeroki);
    }
}

TEST(FormaXML, PomijaNieznane) {
    // Nowe has to be skipped as a whole: the ">" in its attribute and the "</Nowe>" in the CDATA
    // section and in the comment do not end it, and the Numer inside must not overwrite that of
    // the invoice.
    const QByteArray dokument = "<Faktura xmlns=\"a\" xmlns:b=\"c\" Obcy=\"1\" Numer='F\"1'>tekst\r\n"
                                "<Nowe a='>'><Numer>x</Numer><![CDATA[</Nowe>]]><!-- </Nowe> --> y <z/></Nowe>\r\n"
                                "<Towary Inny=\"2\"><Nowe/><Ilosc>5</Ilosc></Towary></Faktura>";
    TStringList pominiete;
    TOdczytywaczXML odczytywacz(dokument);
    odczytywacz.CoPominieto = &pominiete;
    TFaktura faktura;
    EXPECT_FALSE(odczytywacz.WczytajObiekt(faktura));
    // Counted are Obcy, the loose text, Nowe, Inny and the inner Nowe. The text has no name, so
    // the list holds four paths. What lies inside a skipped element is not counted again, nor are
    // the xmlns attributes.
    EXPECT_EQ(odczytywacz.PominietoDane, 5);
    EXPECT_EQ(pominiete.CommaText(), u"Obcy,Nowe,Towary[0].Inny,Towary[0].Nowe");
    EXPECT_EQ(faktura.Numer(), u"F\"1");
    EXPECT_EQ(faktura.Towary()[0]->Ilosc(), 5);
}

TEST(FormaXML, TrescElementowCzytaDokladnie) {
    struct TPrzypadek {
        QByteArray Dokument;
        QString Tekst;
    };
    // Blanks and line ends count as long as the element holds nothing but text. Behind an inner
    // element the leading ones are layout and are dropped, so "\r\n  a b" gives "a b". A comment
    // does not split the text, and inside CDATA "&lt;" stays as it is.
    const std::vector<TPrzypadek> tresci = {
        {"<Uwaga> 12 jabłek &lt;1&gt;\n</Uwaga>", u" 12 jabłek <1>\n"_s},
        {"<Uwaga> </Uwaga>", u" "_s},
        {"<Uwaga>a<!-- b -->c<![CDATA[&lt;]]>]]&gt;</Uwaga>", u"ac&lt;]]>"_s},
        {"<Uwaga>\r\n<Autor>x</Autor>\r\n  a b</Uwaga>", u"a b"_s},
        {"<Uwaga>\r\n<Autor>x</Autor>\r\n</Uwaga>", u""_s},
        {"<Uwaga _Value_=\"a\r\nb\"/>", u"ab"_s},
    };
    for (const auto& [dokument, tekst] : tresci) {
        TUwaga uwaga;
        EXPECT_TRUE(Wczytaj(uwaga, dokument));
        EXPECT_EQ(uwaga._Value_(), tekst) << dokument.constData();
    }

    // A repeated element adds a line to the text: " a\r\n", "" and "b" joined by "\r\n" give "
    // a\r\n\r\n\r\nb". An attribute and an element of the same field join likewise. Elements
    // inside of a text field are kept as written, with an inner Id not ending the outer one.
    const std::vector<TPrzypadek> linie = {
        {"<Przesylka><Id> a\r\n</Id><Id/><Id>b</Id></Przesylka>", u" a\r\n\r\n\r\nb"_s},
        {"<Przesylka Id=\"a\"><Id x=\"1\">b</Id></Przesylka>", u"a\r\nb"_s},
        {"<Przesylka><Id><b c=\">\">x</b> <Id>y</Id></Id></Przesylka>", u"<b c=\">\">x</b> <Id>y</Id>"_s},
        {"<Przesylka><ID>b</ID></Przesylka>", u"b"_s},  // only an attribute is the identifier of the object
        {"<Przesylka><Id><![CDATA[&amp;<]]>&amp;</Id></Przesylka>", u"&amp;<&"_s},
        {"<Przesylka Id=\"a\"><Data> 2024-01-02 </Data><Oplacona/></Przesylka>", u"a"_s},
    };
    for (const auto& [dokument, tekst] : linie) {
        TPrzesylka przesylka;
        EXPECT_TRUE(Wczytaj(przesylka, dokument));
        EXPECT_EQ(przesylka.Id(), tekst) << dokument.constData();
        // An empty element leaves a Boolean without a value; it does not make it false.
        EXPECT_FALSE(przesylka.GetMaWartosc(TPrzesylka::nrOplacona));
        // 45293 is 2024-01-02. Blanks around a date are ignored, unlike those around a text.
        EXPECT_EQ(przesylka.Data().Dni, dokument.contains("Data") ? 45293 : 0);
    }

    TPrzesylka przesylka;
    // Nested objects may come as attributes. Kwota takes the value as its text, with a comma as
    // the decimal sign, a repeated Uwagi adds one item each time, and Kody is split at line ends.
    // An empty Id stays without a value.
    EXPECT_TRUE(Wczytaj(przesylka,
        "<Przesylka Id=\"\" Kwota=\"1,5\" Uwagi=\"a\" Uwagi=\"b\" "
        "Kody=\"a&#10;b\"/>"));
    EXPECT_EQ(przesylka.Kody().Wartosc.CommaText(), u"a,b");
    EXPECT_EQ(przesylka.Kwota()._Value_(), 1.5);
    EXPECT_EQ(przesylka.Uwagi()[1]->_Value_(), u"b");
    EXPECT_FALSE(przesylka.GetMaWartosc(TPrzesylka::nrId));
}

TEST(FormaXML, PozycjeElementowList) {
    struct TPrzypadek {
        QByteArray Towary;
        QString Ilosci;  // or the error
    };
    // Position 3 before 1 makes three places with an empty one between. A place named twice still
    // gives one item. Zero, negative and huge positions are errors; the smallest 64-bit number is
    // there because taking 1 from it would overflow. A leading PozId is reported at its quote,
    // position 24, while one behind other attributes is judged after the start tag, at the ">" in
    // position 47.
    const std::vector<TPrzypadek> przypadki = {
        {"<Towary PozId=\"3\" Ilosc=\"3\"/><Towary PozId=\"1\" Ilosc=\"1\"/>", u"1,,3"_s},
        {"<Towary Ilosc=\"3\" PozId=\"3\"/><Towary Ilosc=\"1\" PozId=\"1\"/>", u"1,,3"_s},
        {"<Towary PozId=\"1\" Ilosc=\"1\"/><Towary PozId=\"1\" KodCN=\"a\"/>", u"1"_s},
        {"<Towary ID=\"1\" RefOpakowanie=\"1\" Ilosc=\"1\"/><Towary Ilosc=\"2\" PozId=\"1\"/>", u"2"_s},
        {"<Towary Ilosc=\"1\"/><Towary Ilosc=\"2\"/>", u"1,2"_s},
        {"<Towary PozId=\"0\"/>", u"Zero w polu \"PozId\" w linii 1 na pozycji 24"_s},
        {"<Towary PozId=\"-1\"/>", u"Błędny token = -1 w linii 1 na pozycji 24"_s},
        {"<Towary PozId=\"-9223372036854775808\"/>", u"Błędny token = -9223372036854775808 w linii 1 na pozycji 24"_s},
        {"<Towary PozId=\"2000000000\"/>", u"Błędny token = 2000000000 w linii 1 na pozycji 24"_s},
        {"<Towary Ilosc=\"1\" PozId=\"2000000000\"/>", u"Błędny token = 2000000000 w linii 1 na pozycji 47"_s},
    };
    for (const auto& [towary, ilosci] : przypadki) {
        TFaktura faktura;
        const QString blad = TrescBledu(
            [&, &pozycje = towary] { EXPECT_TRUE(Wczytaj(faktura, "<Faktura>" + pozycje + "</Faktura>", tzxVizovo)); });
        // Duplicates and empty values are kept, or else a free place would not show in "1,,3".
        const QString odczytane =
            faktura.Towary().DajListeWartPola(TTowar::nrIlosc, {.Duplikaty = dupAccept, .PominPuste = false});
        EXPECT_EQ(blad == u"bez błędu" ? odczytane : blad,
            ilosci + (blad == u"bez błędu" ? u""_s : u" podczas odczytu pola \"Towary\""_s));
    }

    TPrzesylka przesylka;  // a few bytes must not fill the memory step by step either
    // The limit on free places holds for the document, not for one step. Position 900000 leaves
    // 899,999 free and is accepted; 1800000 would leave as many again, together more than the
    // 1,000,000 allowed. The first value is already in the list when the error comes.
    const QByteArray kody = "<Kody PozId=\"900000\" Txt=\"a\"/><Kody PozId=\"1800000\" Txt=\"b\"/>";
    EXPECT_THROW(Wczytaj(przesylka, "<Przesylka>" + kody + "</Przesylka>", tzxVizovo), EQVParserError);
    EXPECT_EQ(przesylka.Kody().IleWartosci(), 900'000);
}

TEST(FormaXML, ListyJakoDokumenty) {
    TListaTowarow towary;
    towary.Dodaj().SetIlosc(1);
    towary.Dodaj();
    // An item without fields keeps its element, or the list would come back shorter. The names of
    // root and items depend on the layout, and the reader accepts both pairs without being told
    // which.
    EXPECT_EQ(Zapisz(towary), Naglowek + "<ListaTowarow>\r\n<Item Ilosc=\"1\"/>\r\n<Item/>\r\n</ListaTowarow>");
    EXPECT_EQ(Zapisz(towary, Uklad(tzxWierszowy)),
        Naglowek + "<ArrayOfTTowar>\r\n<TTowar>\r\n<Ilosc>1</Ilosc>\r\n</TTowar>\r\n<TTowar/>\r\n</ArrayOfTTowar>");
    for (const TTypZapisuXML typ : {tzxStandard, tzxWierszowy}) {
        TListaTowarow odczytane;
        EXPECT_TRUE(Wczytaj(odczytane, Zapisz(towary, Uklad(typ))));
        EXPECT_EQ(odczytane.GetIleObiektow(), 2);
        EXPECT_EQ(odczytane[0]->Ilosc(), 1);
    }

    // A collection holds objects of different classes, so its elements bear class names. The
    // reader has to find the class by that name, which requires registering it first.
    JadroKlas().RejestrujKlasy({&TTowar::KlasaStat(), &TKwota::KlasaStat()});
    TPrzesylka przesylka;
    przesylka.Zalaczniki().DodajObiekt(std::make_unique<TTowar>());
    przesylka.Zalaczniki().DodajObiekt(std::make_unique<TKwota>());
    const QByteArray dokument =
        Naglowek + "<Przesylka>\r\n<Zalaczniki>\r\n<TTowar/>\r\n<TKwota/></Zalaczniki>\r\n</Przesylka>";
    EXPECT_EQ(Zapisz(przesylka), dokument);
    TPrzesylka odczytana;
    EXPECT_TRUE(Wczytaj(odczytana, dokument));
    EXPECT_TRUE(Jako<TKwota>(odczytana.Zalaczniki().GetObiekty(1)));
}

TEST(FormaXML, ZlyDokumentToBlad) {
    // The last two cases nest 100,000 elements, once known and once unknown. Both ways of
    // descending need a limit, because without one such input would exhaust the stack. For errors
    // inside nested objects the message ends with the path of fields, such as "Towary.Skladniki".
    const std::vector<std::pair<QByteArray, QString>> dokumenty = {
        {"", u"Nieoczekiwany koniec pliku"_s},
        {"<?xml version=\"1.0\"?>", u"Nieoczekiwany koniec pliku"_s},
        {"<!-- ", u"Nieoczekiwany koniec pliku"_s},
        {"<Towar/>", u"Obcy typ Towar, spodziewany TFaktura"_s},
        {"<Faktura", u"Błędny token = "_s},
        {"<Faktura><Towary></Faktura>",
            u"Spodziewany symbol Towary w linii 1 na pozycji 20 podczas odczytu pola \"Towary\""_s},
        {"<Faktura><Towary>\r\n<Skladniki Ilosc=\"x\"/></Towary></Faktura>",
            u"Spodziewana liczba całkowita w linii 2 na pozycji 18 podczas odczytu pola \"Towary.Skladniki\""_s},
        {"<Faktura Towary=\"1\"/>", u"Błędna treść \"1\", spodziewany typ TListaTowarow w linii 1 na pozycji 17"_s},
        {"<Faktura Numer=1/>", u"Spodziewany tekst w linii 1 na pozycji 16"_s},
        {"<Faktura><Towary ID=\"1\"/><Towary ID=\"1\"/></Faktura>", u"zdublowany ID=\"1\""_s},
        {"<Faktura>" + QByteArray("<Towary><Skladniki>").repeated(100000), u"za głębokie zagnieżdżenie"_s},
        {"<Faktura>" + QByteArray("<a>").repeated(100000), u"za głębokie zagnieżdżenie"_s},
    };
    for (const auto& [dokument, tresc] : dokumenty) {
        TFaktura faktura;
        const QString blad = TrescBledu([&, &bajty = dokument] { Wczytaj(faktura, bajty); });
        // Compares the beginning only, as some messages go on with a position. The output is cut
        // to 60 bytes because of the huge documents.
        EXPECT_TRUE(blad.startsWith(tresc))
            << dokument.first(std::min<qsizetype>(dokument.size(), 60)).constData() << "\n"
            << blad;
    }
    TPrzesylka przesylka;
    // A list of numbers refuses to be an attribute, unlike the list of texts Kody above.
    EXPECT_EQ(TrescBledu([&] { Wczytaj(przesylka, "<Przesylka Numery=\"1\"/>"); }),
        u"Błędna treść \"1\", spodziewany typ TPoleIntList w linii 1 na pozycji 19"_s);
    // The text is converted once the element has ended, so position 18 is the ">" of "</Kwota>".
    EXPECT_EQ(TrescBledu([&] { Wczytaj(przesylka, "<Przesylka>\n<Kwota> x </Kwota></Przesylka>"); }),
        u"Błędna treść \" x \", spodziewany typ TPoleDouble w linii 2 na pozycji 18 podczas odczytu pola \"Kwota\""_s);
    TListaTowarow towary;
    // A foreign element is skipped in an object but is an error in a list, where the items have
    // one name.
    EXPECT_EQ(TrescBledu([&] { Wczytaj(towary, "<ListaTowarow><Item/><Inny/></ListaTowarow>"); }),
        u"Obcy typ Inny, spodziewany Item"_s);
}

namespace {

// Stops when enough was read, as readers of large tables do.
class TDoPierwszegoTowaru : public TOdczytywaczXML {
public:
    using TOdczytywaczXML::TOdczytywaczXML;
    // Called before an element is read, with the parser behind its name. At the second Towary the
    // list holds one item; the flag set then lets that element be finished, and so two items are
    // read. Fields that are not this list are passed over.
    void OdczytywanoPole(TPole* pole) override {
        const auto* towary = Jako<TListaTowarow>(pole);
        if (!towary) return;
        Pozycje.push_back(Parser->SourcePos());
        PrzerwijOdczyt = towary->GetIleObiektow() == 1;
    }
    std::vector<qint64> Pozycje;
};

}  // namespace

TEST(FormaXML, OdczytMoznaPrzerwacIWrocic) {
    TMemoryStream strumien("<Faktura><Towary Ilosc=\"1\"/><Towary Ilosc=\"2\"/><Towary Ilosc=\"3\"/></Faktura>");
    TDoPierwszegoTowaru odczytywacz(strumien);
    TFaktura faktura;
    odczytywacz.WczytajObiekt(faktura);
    EXPECT_EQ(faktura.Towary().GetIleObiektow(), 2);

    // The flag must be cleared, or reading would stop again. The stream is moved before the parser
    // is reset, so that the parser drops what it had buffered and goes on from the new place.
    odczytywacz.PrzerwijOdczyt = false;
    strumien.SetPosition(odczytywacz.Pozycje[1]);
    odczytywacz.Parser->Reset();
    TTowar towar;
    // Pozycje[1] lies behind the name of the second element, where an object expects the parser.
    // The name is passed along because it can no longer be read there.
    towar.WykonajOdczytXML(odczytywacz, "Towary");
    EXPECT_EQ(towar.Ilosc(), 2);
}

namespace {

// Each of these tells the namespace of its elements and attributes.
template<int NR> struct TOpisPrzestrzeni {
    // Static, so that objects made by the reader answer like the one written. The number gives
    // each class a set of its own.
    static inline QString Nazwa, Prefiks;
    static inline TFormDefaultXML Elementy = fdxDefault, Atrybuty = fdxDefault;
};

class TWewnetrzny : public TObiekt {
    KLASA(TWewnetrzny, TObiekt);
    using TOpis = TOpisPrzestrzeni<1>;
    POLE(0, A, TPoleInteger, .atrybut = true);
    POLE(1, B, TPoleInteger);
    QString PrzestrzenNazwXML() const override { return TOpis::Nazwa; }
    QString PrefPrzestrzNazwXML() const override { return TOpis::Prefiks; }
    TFormDefaultXML ElemFormDefaultXML() const override { return TOpis::Elementy; }
    TFormDefaultXML AttrFormDefaultXML() const override { return TOpis::Atrybuty; }
};
KLASA_DEF(TWewnetrzny);

class TZewnetrzny : public TObiekt {
    KLASA(TZewnetrzny, TObiekt);
    using TOpis = TOpisPrzestrzeni<0>;
    POLE(0, A, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, W, TWewnetrzny);
    QString PrzestrzenNazwXML() const override { return TOpis::Nazwa; }
    QString PrefPrzestrzNazwXML() const override { return TOpis::Prefiks; }
    TFormDefaultXML ElemFormDefaultXML() const override { return TOpis::Elementy; }
    TFormDefaultXML AttrFormDefaultXML() const override { return TOpis::Atrybuty; }
};
KLASA_DEF(TZewnetrzny);

}  // namespace

TEST(FormaXML, PrzestrzenieNazw) {
    struct TPrzypadek {
        TFormDefaultXML Elementy, Atrybuty;
        QString Prefiks;  // that both classes prefer
        QByteArray Dokument;
    };
    // Unqualified inner elements leave "w" unused, so it is not declared. With qualified ones "z"
    // becomes the default namespace, and W goes without a prefix because it is a field of the
    // outer class; its own B belongs to "w". When both classes want "p" and both need a prefix,
    // "w" gets it and "z" falls back to "qv1".
    const std::vector<TPrzypadek> przypadki = {
        {fdxDefault, fdxDefault, {},
            "<qv1:Zewnetrzny xmlns:qv1=\"z\" A=\"1\">\r\n<W A=\"2\">\r\n<B>3</B>\r\n</W>\r\n</qv1:Zewnetrzny>"},
        {fdxQualified, fdxDefault, {},
            "<Zewnetrzny xmlns=\"z\" xmlns:qv1=\"w\" A=\"1\">\r\n<W "
            "A=\"2\">\r\n<qv1:B>3</qv1:B>\r\n</W>\r\n</Zewnetrzny>"},
        {fdxQualified, fdxDefault, u"p"_s,
            "<Zewnetrzny xmlns=\"z\" xmlns:p=\"w\" A=\"1\">\r\n<W A=\"2\">\r\n<p:B>3</p:B>\r\n</W>\r\n</Zewnetrzny>"},
        {fdxUnqualified, fdxQualified, u"p"_s,
            "<qv1:Zewnetrzny xmlns:p=\"w\" xmlns:qv1=\"z\" qv1:A=\"1\">\r\n<W "
            "p:A=\"2\">\r\n<B>3</B>\r\n</W>\r\n</qv1:Zewnetrzny>"},
    };
    TOpisPrzestrzeni<0>::Nazwa = u"z"_s;
    TOpisPrzestrzeni<1>::Nazwa = u"w"_s;
    TZewnetrzny obiekt;
    obiekt.SetA(1);
    obiekt.W().SetA(2);
    obiekt.W().SetB(3);
    for (const auto& [elementy, atrybuty, prefiks, dokument] : przypadki) {
        TOpisPrzestrzeni<0>::Elementy = TOpisPrzestrzeni<1>::Elementy = elementy;
        TOpisPrzestrzeni<0>::Atrybuty = TOpisPrzestrzeni<1>::Atrybuty = atrybuty;
        TOpisPrzestrzeni<0>::Prefiks = TOpisPrzestrzeni<1>::Prefiks = prefiks;
        EXPECT_EQ(Zapisz(obiekt, Uklad(tzxWierszowy)), Naglowek + dokument);
        TZewnetrzny odczytany;
        EXPECT_TRUE(Wczytaj(odczytany, dokument));
        EXPECT_EQ(odczytany.W().B(), 3);
        EXPECT_EQ(odczytany.W().A(), 2);
    }
    // Still uses the settings of the last case, since the static members keep them. Another case
    // added at the end changes what is expected here.
    TKolekcjaObiektow kolekcja;  // no class of its own decides on the prefixes
    kolekcja.DodajObiekt(Klonuj(obiekt));
    EXPECT_TRUE(Zapisz(kolekcja).contains("<KolekcjaObiektow xmlns:p=\"w\" xmlns:qv1=\"z\">"));
}

// Other systems choose prefixes as they like. A name in XML need not be that of the field.
TEST(FormaXML, CzytaNazwyZKazdymPrefiksem) {
    TPrzesylka przesylka;
    // The object's identifier is found behind a prefix, too: n:ID='7' is what Poprzednia refers
    // to, while the element n:Id fills the field.
    EXPECT_TRUE(Wczytaj(przesylka,
        "<n:Przesylka xmlns:n='urn:a' n:ID='7' n:Numer='5'><n:Id>P</n:Id><n:Zawartość>x</n:Zawartość>"
        "<n:Poprzednia>7</n:Poprzednia></n:Przesylka>"));
    EXPECT_EQ(przesylka.Opis(), u"x"_s);
    EXPECT_EQ(przesylka.Numer(), 5);
    EXPECT_EQ(przesylka.Id(), u"P"_s);  // the attribute ID is the identifier of the object
    EXPECT_EQ(przesylka.Poprzednia(), &przesylka);

    TListaTowarow towary;
    EXPECT_TRUE(Wczytaj(towary, "<n:ArrayOfTTowar><n:TTowar Ilosc='2'/><n:TTowar/></n:ArrayOfTTowar>"));
    EXPECT_EQ(towary.GetIleObiektow(), 2);
}

// Strict readers refuse an element without content and an exponent. Stored documents and workbooks keep both.
TEST(FormaXML, InneSystemyDostajaTylkoToCoMaTresc) {
    TPrzesylka przesylka;
    przesylka.Kwota().SetPewna(true);  // is not stored
    const auto dokument = [&](TTypZapisuXML typ) {
        // Cuts off the header and the line ends, so that the layouts can be compared as one line.
        return Zapisz(przesylka, Uklad(typ)).sliced(Naglowek.size()).replace("\r\n", "");
    };
    for (const TTypZapisuXML typ : {tzxStandard, tzxWierszowy})
        EXPECT_EQ(dokument(typ), "<Przesylka><Kwota/></Przesylka>") << typ;
    for (const TTypZapisuXML typ : {tzxVizovo, tzxOSOZ, tzxECS})
        EXPECT_EQ(dokument(typ), "<Przesylka/>") << typ;

    // Small and large numbers are spelled out in digits. Zero is a value that was set, so its
    // element is written.
    const std::pair<double, QByteArray> liczby[] = {
        {0.00005, "0.00005"}, {-1.5e17, "-150000000000000000"}, {0.1, "0.1"}, {12, "12"}, {0, "0"}};
    for (const auto& [liczba, tekst] : liczby) {
        przesylka.Kwota().Set_Value_(liczba);
        EXPECT_EQ(dokument(tzxVizovo), "<Przesylka><Kwota>" + tekst + "</Kwota></Przesylka>");
    }
    przesylka.Kwota().Set_Value_(0.00005);
    EXPECT_EQ(dokument(tzxStandard), "<Przesylka><Kwota>5E-5</Kwota></Przesylka>");
}

TEST(FormaXML, SzerokiTekstWracaZDokumentuOPodanymKodowaniu) {
    TPrzesylka przesylka;
    EXPECT_TRUE(Wczytaj(przesylka, "<?xml version='1.0' encoding='windows-1250'?><Przesylka Tresc='SP\xD3\xA3KA'/>"));
    EXPECT_EQ(przesylka.Tresc(), u"SPÓŁKA"_s);
    // Without a named encoding 0xB9 is no valid UTF-8, and a wide field then takes it as
    // Windows-1250. In the plain field Id the same byte is an error unless a hook handles it.
    EXPECT_TRUE(Wczytaj(przesylka, "<Przesylka Tresc='\xB9'/>"));
    EXPECT_EQ(przesylka.Tresc(), u"ą"_s);
}

TEST(FormaXML, NieZapisujeZnakowKtorychXMLNieZna) {
    TPrzesylka przesylka;
    // XML 1.0 excludes U+FFFE and U+FFFF, and each becomes "?". U+FFFD is allowed and stays.
    przesylka.SetTresc(u"a\uFFFE\uFFFF\uFFFD"_s);
    EXPECT_TRUE(przesylka.ZapiszWStringuXML({}).contains("\"a??\uFFFD\""));
}

// Read line by line into a joined text, these would take hours.
TEST(FormaXML, LinieZPozycjamiSkladaRaz) {
    // Two text fields and a list take turns, so the lines of several fields have to be collected
    // at once. Naming position 100000 again replaces that line and leaves no further places free;
    // otherwise 2000 rounds would exceed the limit of 1,000,000.
    QByteArray dokument = "<Przesylka><Id PozId='1' Txt='a'/><Tresc PozId='1' Txt='b'/>";
    for (int i = 0; i < 2000; ++i)
        dokument += "<Id PozId='100000' Txt='y'/><Tresc PozId='3' Txt='z'/><Kody PozId='100000' Txt='k'/>";
    TOdczytywaczXML odczytywacz(dokument + "</Przesylka>");
    odczytywacz.TypZapisuXML = tzxVizovo;
    TPrzesylka przesylka;
    EXPECT_TRUE(odczytywacz.WczytajObiekt(przesylka));
    EXPECT_TRUE(przesylka.Id() == u"a"_s + u"\r\n"_s.repeated(99'999) + u"y"_s);
    EXPECT_EQ(przesylka.Tresc(), u"b\r\n\r\nz"_s);
    EXPECT_EQ(przesylka.Kody().Wartosc.Count(), 100'000);
}

TEST(FormaJSON, KluczMozeMiecUcieczki) {
    TPrzesylka przesylka;
    // The raw literal leaves the escapes to the JSON reader. The first key becomes "Zawartość",
    // the name that Opis has in XML, and the second becomes "Id".
    EXPECT_TRUE(przesylka.WczytajZeStringuJSON(R"({"Zawarto\u015b\u0107":"x","\u0049d":"y"})"));
    EXPECT_EQ(przesylka.Opis() + przesylka.Id(), u"xy"_s);
}
