#include "services/db_schema.h"
#include "testing/printing.h"

namespace {

class TSchemat : public TdtmQVDBSchema {
public:
    explicit TSchemat(std::initializer_list<TWzorzecTablicy> wzorce) : TdtmQVDBSchema(nullptr, u"QVDBVER_Test=2.05") {
        for (const TWzorzecTablicy& wzorzec : wzorce)
            DodajWzorzec(wzorzec);
    }
};

TRef<IQVDBSchema> Schemat(std::initializer_list<TWzorzecTablicy> wzorce) { return Utworz<TSchemat>(wzorce); }

TEST(SchematBazy, WzorzecZnajdujeSiePoNazwieLubJejKoncu) {
    const auto schemat = Schemat({{u"Towary"_s}, {u"ary"_s}, {u"Kraje.db"_s}, {u"StareTowary"_s}, {u""_s}});
    const std::pair<QString, QString> przypadki[] = {
        {u"TOWARY"_s, u"Towary"_s},
        {u"StareTowary"_s, u"StareTowary"_s},
        {u"ArchTowary"_s, u"ary"_s},  // the last that fits
        {u"kraje"_s, u"Kraje.db"_s},
        {u"Kraje.DB"_s, u"Kraje.db"_s},
        {u"Kraje.x"_s, u"brak"_s},
        {u"Tow"_s, u"brak"_s},
    };
    for (const auto& [szukana, znaleziona] : przypadki) {
        const TWzorzecTablicy* wzorzec = schemat->ZnajdzWzorzecTablicy(szukana);
        EXPECT_EQ(wzorzec ? wzorzec->TableName : u"brak"_s, znaleziona);
    }
}

TEST(SchematBazy, KluczGlownyNazwanyOdWzorcaTraciNazwe) {
    const std::pair<TIndexDef, QString> przypadki[] = {
        {{u"TOWARYIndex1"_s, u"Id"_s, ixPrimary | ixUnique}, {}},
        {{u"TowaryIndex1"_s, u"Id"_s, ixUnique}, u"TowaryIndex1"_s},
        {{u"PK_Towary"_s, u"Id"_s, ixPrimary}, u"PK_Towary"_s},
    };
    for (const auto& [indeks, nazwa] : przypadki) {
        const auto schemat = Schemat({{u"Towary"_s, {}, {indeks, indeks}}});
        EXPECT_EQ(schemat->DajWzorceTablic()[0].IndexDefs[0].Name, nazwa);
        EXPECT_EQ(schemat->DajWzorceTablic()[0].IndexDefs[1].Name, indeks.Name);
    }
}

TEST(SchematBazy, WersjonatorZnaSwojaWersjeIRozmiaryPol) {
    const auto schemat = TdtmQVDBSchema::GetDBSchema<TdtmQVDBSchemaWersjonator>();
    EXPECT_EQ(schemat->DajNazweSchemy(), u"WERSJONATOR"_s);
    EXPECT_EQ(schemat->DajWersjeSchemy(), 100);
    EXPECT_EQ(schemat->DajRozmiarPolaWzorca(u"wersjonator", u"NAZWAMODULU"), 79);
    EXPECT_EQ(TrescBledu([&] { schemat->DajRozmiarPolaWzorca(u"Inna", u"Wersja"); }), u"brak wzorca tablicy Inna"_s);
    EXPECT_THROW(schemat->DajRozmiarPolaWzorca(u"Wersjonator", u"Inne"), Exception);
}

TEST(SchematBazy, OpisRoznicMaCzescDlaPolICzescDlaIndeksow) {
    const TListaZmianPol pola = {{.NazwaPola = u"A"_s, .OpisZmiany = OpisBleduPolaTablicy(bptBrakPola) + u'A'},
        {.NazwaPola = u"B"_s, .OpisZmiany = OpisBleduPolaTablicy(bptZbednePole) + u'B'}};
    const TListaZmianInd indeksy = {{.NazwaInd = u"I"_s, .OpisZmiany = OpisBleduPolaTablicy(bptZbednyIndeks) + u'I'}};
    const QString oPolach = u"Różnice pól:\r- brak pola A\r- zbędne pole B\r"_s;
    const QString oIndeksach = u"Różnice indeksów:\r- zbędny indeks I\r"_s;

    EXPECT_EQ(OpisRoznicTablicy(pola, {}), oPolach);
    EXPECT_EQ(OpisRoznicTablicy({}, indeksy), oIndeksach);
    EXPECT_EQ(OpisRoznicTablicy(pola, indeksy), oPolach + u'\r' + oIndeksach);
    EXPECT_EQ(OpcjeIndeksuJakoTekst(ixDescending | ixPrimary | ixCaseInsensitive), u"Primary,Descending"_s);
}

}  // namespace
