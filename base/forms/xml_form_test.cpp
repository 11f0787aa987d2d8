#include "base/forms/xml_form.h"
#include "base/model/test_print.h"
#include "example/goods.h"

namespace {

template<class T = TZapisywaczXML>
QByteArray Zapisz(const TObiektBazowy& obiekt, const std::function<void(TZapisywaczXML&)>& opcje = {}) {
    T zapisywacz;
    if (opcje) opcje(zapisywacz);
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

const QByteArray Naglowek = "<?xml version=\"1.0\" encoding=\"utf-8\" ?>\r\n";

// What the documents of this test are about.
void Wypelnij(TFaktura& faktura) {
    faktura.SetNumer(u"\"Łódź\" & <1>\r\n"_s);
    faktura.Towary().Dodaj().WpiszDane({u"Ilosc", u"NrWiersza"}, {0, 7});
    faktura.Towary().Dodaj().SetKodCN(u"1"_s);
    faktura.SetRefGlowny(faktura.Towary()[1]);
    faktura.Wybrane().DodajObiekt(*faktura.Towary()[0]);
    faktura.Wybrane().DodajObiekt(*faktura.Towary()[1]);
}

}  // namespace

TEST(FormaXML, KazdyUkladMaSwojDokument) {
    TTowar obcy;
    TFaktura faktura;
    Wypelnij(faktura);
    faktura.Wybrane().DodajObiekt(obcy);  // not in the document, so the reference is left out
    const std::vector<std::pair<TTypZapisuXML, QByteArray>> dokumenty = {
        {tzxStandard,
            "<Faktura Numer=\"&quot;Łódź&quot; &amp; &lt;1&gt;&#13;&#10;\" RefGlowny=\"1\">\r\n"
            "<Towary ID=\"2\" Ilosc=\"0\"/>\r\n"
            "<Towary ID=\"1\" KodCN=\"1\"/>\r\n"
            "<Wybrane Ref=\"2\"/>\r\n<Wybrane Ref=\"1\"/>\r\n"
            "</Faktura>"},
    };
    for (const auto& [typ, dokument] : dokumenty) {
        EXPECT_EQ(
            Zapisz(faktura, [&](TZapisywaczXML& zapisywacz) { zapisywacz.TypZapisuXML = typ; }), Naglowek + dokument)
            << typ;
        TFaktura odczytana;
        TOdczytywaczXML odczytywacz(Naglowek + dokument);
        odczytywacz.TypZapisuXML = typ;
        EXPECT_TRUE(odczytywacz.WczytajObiekt(odczytana)) << typ;
        EXPECT_EQ(odczytana.GetJakoQVAnsiString(), faktura.GetJakoQVAnsiString()) << typ;
    }
}
