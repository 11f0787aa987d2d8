// What has to hold for every class of the model that the program knows. A new kind of field needs a sample value here.
#include "base/model/class_kernel.h"
#include "base/model/fields/picture.h"
#include "base/model/lists/parameters.h"
#include "base/model/lists/text_list_field.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"
#include "closer/start_up.h"
#include "testing/printing.h"
#include <QDirIterator>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace {

struct TProbka {
    const TKlasa& Rodzaj;
    TVariant Wartosc;
};

const std::vector<TProbka>& Probki() {
    static const std::vector<TProbka> probki = {
        {TPoleString::KlasaStat(), u"Zażółć <1> & \"2\"\r\n'3'"_s},
        {TPoleRawByteString::KlasaStat(), QByteArray("\xB9 b")},
        {TPoleWideString::KlasaStat(), TVariant::Szeroki(u"Łódź Ж € 中"_s)},
        {TPoleBoolean::KlasaStat(), true},
        {TPoleByte::KlasaStat(), 200},
        {TPoleSmallint::KlasaStat(), -30000},
        {TPoleWord::KlasaStat(), 60000},
        {TPoleInteger::KlasaStat(), -2000000000},
        {TPoleCardinal::KlasaStat(), qint64(4000000000)},
        {TPoleInt64::KlasaStat(), qint64(-9007199254740993)},
        {TPoleDouble::KlasaStat(), 0.1},
        {TPoleCurrency::KlasaStat(), Currency{-1234567}},
        {TPoleDate::KlasaStat(), EncodeDate(2024, 2, 29)},
        {TPoleTime::KlasaStat(), EncodeTime(23, 59, 58)},
        {TPoleDateTime::KlasaStat(), EncodeDate(2024, 2, 29).OGodzinie(EncodeTime(6, 30, 0))},
    };
    return probki;
}

// Gives each field a value; objects inside of objects only down to this depth.
constexpr int Glebokosc = 3;
void Wypelnij(TObiektBazowy& obiekt, int poziom = 0);

// What references point at. JSON gives a list no identifier, so in a list it is the first element.
TObiektBazowy& CelReferencji(const TObiektBazowy& obiekt) {
    auto& korzen = const_cast<TObiektBazowy&>(obiekt.DajKorzen());
    const auto* lista = Jako<TListaObiektow>(&korzen);
    return lista ? *lista->GetObiekty(0) : korzen;
}

// A list that points at one class only gets the first such object of its tree, if there is one.
void WskazObiekt(TListaWskObiektow& wskazniki) {
    if (!wskazniki.KlasaElementow()) return wskazniki.DodajObiekt(CelReferencji(wskazniki));
    const_cast<TObiektBazowy&>(wskazniki.DajKorzen())
        .WykonajWDrzewie(
            [&](TObiektBazowy& obiekt) {
                wskazniki.DodajObiekt(obiekt);
                return false;
            },
            wskazniki.KlasaElementow());
}

void WypelnijPole(TObiekt& obiekt, int nrPola, int poziom) {
    const TKlasa& rodzaj = *obiekt.TypPolaNr(nrPola);
    // A party of the security data makes a missing printed text when it is read, so it gets one at any depth.
    if (obiekt.Klasa().Nazwa().startsWith(u"TFirmaBezp") && obiekt.NazwaPolaNr(nrPola) == u"TrescDoDruku") poziom = 0;
    // A transit message that is read keeps these in its body, and not in its header.
    if (poziom > 0 && obiekt.Klasa().Nazwa().startsWith(u"TNaglowekMrn")
        && (obiekt.NazwaPolaNr(nrPola) == u"NrWlasny" || obiekt.NazwaPolaNr(nrPola) == u"MRN"))
        return;
    if (rodzaj.DziedziczyPo(TObiektBazowy::KlasaStat()))
        return Wypelnij(static_cast<TObiektBazowy&>(obiekt.GetPola(nrPola)), poziom + 1);
    if (rodzaj.DziedziczyPo(TPoleWskObiektu::KlasaStat()))
        return obiekt.Pisz<TPoleWskObiektu>(nrPola, &CelReferencji(obiekt));
    if (obiekt.NazwaPolaNr(nrPola) == u"Proxy_Port")
        return obiekt.SetTekstowo(nrPola, u"8080"_s);  // a number as a text
    const auto probka =
        std::ranges::find_if(Probki(), [&](const TProbka& kandydat) { return rodzaj.DziedziczyPo(kandydat.Rodzaj); });
    ASSERT_NE(probka, Probki().end()) << "no sample value for " << rodzaj.Nazwa();
    obiekt.SetVariantowo(nrPola, probka->Wartosc);
}

void Wypelnij(TObiektBazowy& obiekt, int poziom) {
    if (poziom > Glebokosc) return;
    if (auto* zPolami = Jako<TObiekt>(&obiekt)) {
        for (int nrPola = 0; nrPola <= zPolami->RozmPolaNr(-1); ++nrPola)
            WypelnijPole(*zPolami, nrPola, poziom);
    } else if (auto* lista = Jako<TListaObiektow>(&obiekt)) {
        for (int i = 0; i < 2; ++i)
            Wypelnij(lista->DodajObiekt(), poziom + 1);
    } else if (auto* kolekcja = Jako<TKolekcjaObiektow>(&obiekt)) {
        Wypelnij(*kolekcja->DodajObiektKlasy(u"TZakresNum"), poziom + 1);
        Wypelnij(*kolekcja->DodajObiektKlasy(u"TPoleGraphic"), poziom + 1);
    } else if (auto* wskazniki = Jako<TListaWskObiektow>(&obiekt)) {
        WskazObiekt(*wskazniki);
    } else if (auto* parametry = Jako<TArrayOfConst>(&obiekt)) {
        parametry->DolaczParam({-7, true, 0.5, u"Łódź", QByteArray("\xB9"), Currency{15000}, qint64(1) << 40, nullptr});
    } else if (auto* grafika = Jako<TPoleGraphic>(&obiekt)) {
        grafika->SetGraphic(TGrafika{u"TPNGObject"_s, QByteArray("\x89PNG\r\n\x1A\n...")});
    } else if (Jako<TListaTekstowPola>(&obiekt)) {
        obiekt.SetJakoString(u"jeden\r\n\r\ntrzy, \"cztery\"\r\n"_s);
    } else {
        ASSERT_TRUE(Jako<TListaWartBazowa>(&obiekt)) << "no sample value for " << obiekt.Klasa().Nazwa();
        obiekt.SetJakoString(u"1 20 300"_s);
    }
}

std::unique_ptr<TObiektBazowy> Nowy(const TKlasa& klasa) {
    auto obiekt = Przejmij<TObiektBazowy>(klasa.Utworz());
    obiekt->ZerujDane();  // some begin their life with values
    return obiekt;
}

// Setting one field of these sets others too. Their own tests see to that.
bool MaPolaSprzezone(const TKlasa& klasa) {
    return klasa.Nazwa().startsWith(u"TOpcjeProxy") || klasa.Nazwa() == u"TOpcjeCeliny";
}

// The same for single fields: older ones that pass their value on, flags that draw an identifier, derived keys.
bool PoleSprzezone(const TObiekt& obiekt, int nrPola) {
    const QStringView nazwa = obiekt.NazwaPolaNr(nrPola);
    return nazwa.contains(u"Wszedzie") || nazwa.endsWith(u"6CyfrCN") || nazwa.startsWith(u"SpecStat")
        || (nazwa == u"NazwiskoImie" && obiekt.Klasa().Nazwa().startsWith(u"TFirmaBezp"));
}

// Such a list stays empty in a tree that has no object of its class.
bool WskazujeJednaKlase(const TKlasa& klasa) {
    return klasa.DziedziczyPo(TListaWskObiektow::KlasaStat())
        && static_cast<const TListaBazowa&>(klasa.Wzor()).KlasaElementow();
}

bool ZostajePusty(const TKlasa& klasa) {
    return WskazujeJednaKlase(klasa) || (klasa.DziedziczyPo(TObiekt::KlasaStat()) && klasa.OstatniePole() < 0);
}

std::unique_ptr<TObiektBazowy> NowyPelny(const TKlasa& klasa) {
    auto obiekt = Nowy(klasa);
    Wypelnij(*obiekt);
    return obiekt;
}

bool Rowne(const TObiektBazowy& a, const TObiektBazowy& b, TRodzPorownPol pola = rpWszystkiePola) {
    const TOpcjePorownania opcje{.Pola = pola, .RozmLiter = rlRozmLiterWazny, .Referencje = tprRefJakoSciezki};
    return a.PorownajZObiektem(b, opcje) == 0 && b.PorownajZObiektem(a, opcje) == 0;
}

void SprawdzNumeryINazwy(const TObiekt& obiekt) {
    const int ostatnie = obiekt.RozmPolaNr(-1);
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola) {
        const QStringView nazwa = obiekt.NazwaPolaNr(nrPola);
        EXPECT_FALSE(nazwa.isEmpty()) << nrPola;
        EXPECT_EQ(obiekt.NrPolaONazwie(nazwa), nrPola) << nazwa;
        EXPECT_FALSE(obiekt.NazwaEdycjiPolaNr(nrPola).isEmpty()) << nazwa;
        EXPECT_FALSE(obiekt.AliasXMLPolaNr(nrPola).isEmpty()) << nazwa;
        ASSERT_TRUE(obiekt.TypPolaNr(nrPola)) << nazwa;
        EXPECT_FALSE(obiekt.TypPolaNr(nrPola)->Abstrakcyjna()) << nazwa;
    }
    EXPECT_TRUE(obiekt.NazwaPolaNr(ostatnie + 1).isEmpty());
    EXPECT_FALSE(obiekt.TypPolaNr(ostatnie + 1));
}

// Each field alone: it has a value when one is set, changes the comparison, and can be emptied.
void SprawdzZnaczniki(const TKlasa& klasa) {
    const auto pusty = Nowy(klasa);
    EXPECT_FALSE(pusty->GetMaWartosc(-1));
    for (int nrPola = 0; nrPola <= klasa.OstatniePole(); ++nrPola) {
        const QStringView nazwa = klasa.Pole(nrPola).Nazwa;
        const auto obiekt = Nowy(klasa);
        EXPECT_FALSE(obiekt->GetMaWartosc(nrPola)) << nazwa;
        auto& zPolami = static_cast<TObiekt&>(*obiekt);
        if (PoleSprzezone(zPolami, nrPola) || ZostajePusty(*zPolami.TypPolaNr(nrPola))) continue;
        WypelnijPole(zPolami, nrPola, 0);
        EXPECT_TRUE(obiekt->GetMaWartosc(nrPola)) << nazwa;
        EXPECT_FALSE(Rowne(*obiekt, *pusty)) << nazwa;
        obiekt->SetMaWartosc(nrPola, false);
        EXPECT_FALSE(obiekt->GetMaWartosc(nrPola)) << nazwa;
        EXPECT_TRUE(Rowne(*obiekt, *pusty)) << nazwa;
    }
}

void SprawdzKopie(const TObiektBazowy& pelny) {
    EXPECT_TRUE(pelny.GetMaWartosc(-1));
    const auto klon = Klonuj(pelny);
    EXPECT_EQ(&klon->Klasa(), &pelny.Klasa());
    EXPECT_TRUE(Rowne(*klon, pelny));
    EXPECT_EQ(klon->GetJakoQVAnsiString(), pelny.GetJakoQVAnsiString());

    klon->ZerujDane();
    EXPECT_FALSE(klon->GetMaWartosc(-1));
    EXPECT_FALSE(Rowne(*klon, pelny));
    klon->KopiujDane(pelny);
    EXPECT_TRUE(Rowne(*klon, pelny));
}

template<class TZapisywacz, class TOdczytywacz> void SprawdzForme(const char* forma, const TObiektBazowy& pelny) {
    SCOPED_TRACE(forma);
    const auto zapisz = [](const TObiektBazowy& obiekt) {
        TZapisywacz zapisywacz;
        zapisywacz.ZapiszObiekt(obiekt);
        return zapisywacz.Cel.DajWynik();
    };
    const QByteArray dane = zapisz(pelny);
    const auto odczytany = Nowy(pelny.Klasa());
    TOdczytywacz odczytywacz(dane);
    EXPECT_TRUE(odczytywacz.WczytajObiekt(*odczytany)) << dane.toStdString();
    EXPECT_TRUE(Rowne(*odczytany, pelny, rpBezChwilowych)) << dane.toStdString() << "\n\n"
                                                           << odczytany->GetJakoQVAnsiString().toStdString();
    EXPECT_EQ(zapisz(*odczytany), dane);
    if (const auto* zPolami = Jako<TObiekt>(&pelny); zPolami && !MaPolaSprzezone(pelny.Klasa())) {
        for (int nrPola = 0; nrPola <= zPolami->OstUzywanePole(); ++nrPola)
            if (!PoleSprzezone(*zPolami, nrPola) && !ZostajePusty(*zPolami->TypPolaNr(nrPola))) {
                EXPECT_EQ(odczytany->GetMaWartosc(nrPola), zPolami->PoleZapisywane(nrPola)) << nrPola;
            }
    }
}

void SprawdzKlase(const TKlasa& klasa) {
    ASSERT_TRUE(klasa.DziedziczyPo(TObiektBazowy::KlasaStat()));
    ASSERT_FALSE(klasa.Abstrakcyjna());
    if (klasa.DziedziczyPo(TObiekt::KlasaStat())) {
        SprawdzNumeryINazwy(static_cast<const TObiekt&>(klasa.Wzor()));
        if (!MaPolaSprzezone(klasa)) SprawdzZnaczniki(klasa);
    }
    if (ZostajePusty(klasa)) return;
    const auto pelny = NowyPelny(klasa);
    SprawdzKopie(*pelny);
    SprawdzForme<TZapisywaczDanych, TOdczytywaczDanych>("binary", *pelny);
    SprawdzForme<TZapisywaczTekstu, TOdczytywaczTekstu>("text", *pelny);
    SprawdzForme<TZapisywaczXML, TOdczytywaczXML>("XML", *pelny);
    SprawdzForme<TZapisywaczJSON, TOdczytywaczJSON>("JSON", *pelny);
}

// The classes that the library defines, but for those marked: KLASA_DEF(TBaza);  // not registered: abstract
QStringList KlasyZeZrodel() {
    const QRegularExpression definicja(uR"(^(?:KLASA|LISTA)_DEF\((?:\w+::)*(\w+)[^;]*;(?! +// not registered))"_s,
        QRegularExpression::MultilineOption);
    QStringList nazwy;
    for (const QString& pokoj : QStringLiteral(POKOJE).split(u':')) {
        for (QDirIterator pliki(pokoj, {u"*.cpp"_s}, QDir::Files, QDirIterator::Subdirectories); pliki.hasNext();) {
            QFile plik(pliki.next());
            if (plik.fileName().endsWith(u"_test.cpp") || !plik.open(QFile::ReadOnly)) continue;
            const QString tresc = QString::fromUtf8(plik.readAll());
            if (tresc.contains(u"// None of these classes is registered")) continue;
            for (const auto& trafienie : definicja.globalMatch(tresc))
                nazwy += trafienie.captured(1);
        }
    }
    EXPECT_TRUE(nazwy.contains(u"TDanePodpowiedzi"_s));
    return nazwy;
}

}  // namespace

TEST(KlasyModelu, KazdaZarejestrowanaJestCala) {
    const QTemporaryDir katalog;  // the start writes its settings there
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    qputenv("XDG_DATA_HOME", katalog.path().toUtf8());
    ProgramZastepujeHosta = true;
    ASSERT_TRUE(StartProgramu().Uruchom());
    TStringList klasy;
    JadroKlas().DajListeZnanychKlas(klasy);
    EXPECT_GT(klasy.Count(), 0);
    for (int i = 0; i < klasy.Count(); ++i) {
        SCOPED_TRACE(klasy[i].toStdString());
        try {
            SprawdzKlase(*klasy.Objects(i).Wskaznik<const TKlasa>());
        } catch (const std::exception& blad) {
            ADD_FAILURE() << blad.what();
        }
    }
    for (const QString& nazwa : KlasyZeZrodel())
        EXPECT_TRUE(JadroKlas().JestKlasaONazwie(nazwa)) << QStringView(nazwa) << " is neither registered nor marked";
    StartProgramu().Zakoncz();
}
