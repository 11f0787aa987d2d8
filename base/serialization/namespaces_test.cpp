/*
 * Checks two helpers that steer the writing of documents. The first test fills a list of XML
 * namespaces from one object whose answers change between calls, and expects a single entry per
 * name. The second asks a filter of fields about an object and about a component inside it, as the
 * listed fields concern the outer object alone.
 */
#include "base/serialization/namespaces.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TZPrzestrzenia : public TObiekt {
    KLASA(TZPrzestrzenia, TObiekt);
    QString PrzestrzenNazwXML() const override { return Nazwa; }
    QString PrefPrzestrzNazwXML() const override { return Prefiks; }
    TFormDefaultXML ElemFormDefaultXML() const override { return Elementy; }

    QString Nazwa, Prefiks;
    TFormDefaultXML Elementy = fdxDefault;
};
KLASA_DEF(TZPrzestrzenia);

}  // namespace

TEST(PrzestrzenieNazw, JedenWpisNaNazwe) {
    TZPrzestrzenia klasa;
    TListaPrzestrzNazwXML lista;
    const auto dodaj = [&](const QString& nazwa, const QString& prefiks, TFormDefaultXML elementy) {
        klasa.Nazwa = nazwa;
        klasa.Prefiks = prefiks;
        klasa.Elementy = elementy;
        lista.DodajPrzestrzen(klasa, true, true);
    };
    dodaj(u"urn:b"_s, u"b"_s, fdxDefault);
    dodaj(u"urn:a"_s, {}, fdxQualified);
    dodaj(u""_s, u"x"_s, fdxQualified);
    EXPECT_FALSE(lista.DajPrzestrzen(u"URN:B"_s)->Qualified());
    // The name differs from "urn:b" only in letter case, so it finds that entry: prefix c replaces
    // b and Qualified turns true. The next call, with no prefix and fdxUnqualified, takes neither
    // back.
    dodaj(u"URN:B"_s, u"c"_s, fdxQualified);
    dodaj(u"urn:b"_s, {}, fdxUnqualified);
    EXPECT_EQ(lista.DajListeWartPola(TPrzestrzNazwXML::nrPrzestrzen, {}), u"urn:a,urn:b");
    EXPECT_TRUE(lista.DajPrzestrzen(u"urn:b"_s)->Qualified());
    EXPECT_EQ(lista.DajPrefiksPrzestrzNazw(u"urn:b"_s), "c");
    EXPECT_EQ(lista.DajPrefiksPrzestrzNazw(u"urn:x"_s), "");
}

TEST(FiltrZapisu, DotyczyKorzenia) {
    TTowar towar;
    towar.SetKodCN(u"1"_s);
    towar.SetIlosc(2);
    towar.Skladniki().Dodaj().SetIlosc(3);
    const std::vector<TStala> pola = {TTowar::nrKodCN, TTowar::nrNrWiersza};  // the second is empty
    const TObslugaZapisuDanych tylkoTe(towar, pola, true);
    // With nrIlosc as the last field allowed, Skladniki of the outer object is refused below
    // although it is not listed.
    const TObslugaZapisuDanych bezTych(towar, pola, false, TTowar::nrIlosc);
    const TTowar& skladnik = *towar.Skladniki()[0];
    EXPECT_TRUE(tylkoTe(towar, TTowar::nrKodCN) && tylkoTe(skladnik, TTowar::nrIlosc));
    EXPECT_FALSE(tylkoTe(towar, TTowar::nrIlosc) || tylkoTe(towar, TTowar::nrNrWiersza));
    EXPECT_TRUE(bezTych(towar, TTowar::nrIlosc) && bezTych(skladnik, TTowar::nrSkladniki));
    EXPECT_FALSE(bezTych(towar, TTowar::nrKodCN) || bezTych(towar, TTowar::nrSkladniki));
    EXPECT_EQ(TrescBledu([&] { TObslugaZapisuDanych(towar, {u"KodCN"}, true); }), u"OBW: Błędny typ indeksu"_s);
}
