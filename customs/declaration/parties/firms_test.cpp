#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/common_records.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

// "Pole=wartość;..."
template<class T = TFirma> static std::unique_ptr<T> Z(const QString& pola) {
    auto obiekt = std::make_unique<T>();
    for (const QString& pole : pola.split(u';', Qt::SkipEmptyParts))
        obiekt->SetTekstowoWgSciezki(pole.section(u'=', 0, 0), pole.section(u'=', 1));
    return obiekt;
}

TEST(Firma, EORIJestPodanyAlboWyliczony) {
    const struct {
        QString Pola, Firmy, Zglaszajacego;
        bool Niepewny = false;
    } przypadki[] = {
        {u"EORI=X;RodzKon=F"_s, u"X"_s, u"X"_s},
        {u"RodzKon=Z;NIP=1"_s, u"NATURAL PERSON"_s, u"NATURAL PERSON"_s},
        {u"TIN=PL1234567890;REGON=12345678912345"_s, u"PL123456789012345"_s, u"PL123456789012345"_s, true},
        {u"NIP=123-456-78-90;REGON=123456789"_s, u"PL123456789000000"_s, u"PL123456789000000"_s, true},
        {u"NIP=123-456-78-90;REGON=123456789;NieGenEORI=1"_s, u"PL1234567890"_s, u"PL1234567890"_s},
        {u"NIP=1234567890;Kraj=PL"_s, u"PL1234567890"_s, u"NATURAL PERSON"_s},
        {u"NIP=12;RodzKon=C;TIN=NATURAL PERSON"_s, u"12"_s, u"PL12"_s},
        {u"NIP=12;Kraj=DE"_s, u"DE12"_s, u"DE12"_s},
    };
    for (const auto& p : przypadki) {
        EXPECT_EQ(Z(p.Pola)->DajEORI(), p.Firmy);
        EXPECT_EQ(Z(p.Pola)->NiepewnyEORI(), p.Niepewny) << QStringView(p.Pola);
        EXPECT_EQ(Z<TZglaszPrzedst>(p.Pola)->DajEORI(), p.Zglaszajacego);
    }
    EXPECT_EQ(Z(u"NIP=12;Kraj=DE"_s)->DajEORI(true), QString());
    EXPECT_EQ(Z(u"TIN=PL1;PESEL=2"_s)->GetTekstowoWgSciezki(u"OpisIdentyfikatora"), u"TIN: PL1"_s);
    EXPECT_EQ(Z(u"TIN=PL1;PESEL=2;RodzKon=F"_s)->OpisIdentyfikatora(), u"PESEL: 2"_s);
}

TEST(Firma, ZgodnoscRozstrzygaPierwszyWspolnyIdentyfikator) {
    const QString przypadki[][3] = {
        {u"TIN=A;NIP=1"_s, u"TIN=B;NIP=1"_s, u"TIN"_s},
        {u"TIN=A;NIP=1-2;Nazwa=Alfa"_s, u"NIP=12;Nazwa=Omega"_s, {}},
        {u"REGON=123456789"_s, u"REGON=12345678900000"_s, {}},
        {u"Nazwa=Żuraw"_s, u"Nazwa=ZURAWY"_s, {}},
        {u"Nazwa=Żurawy"_s, u"Nazwa=Żuraw"_s, u"Nazwa"_s},
        {u"Nazwa=A;UlicaDom=Długa"_s, u"Nazwa=A;UlicaDom=Polna"_s, u"Ulica/Dom"_s},
        {u"Nazwa=A;Miasto=Koło"_s, u"Nazwa=A"_s, u"Miasto"_s},
        {{}, {}, u"Nazwa"_s},
    };
    for (const auto& [moja, inna, roznica] : przypadki) {
        TStringList roznice;
        EXPECT_EQ(Z(moja)->FirmaZgodna(*Z(inna), &roznice), roznica.isEmpty()) << QStringView(moja);
        EXPECT_EQ(roznice.CommaText(), roznica);
    }
}

TEST(Firma, AdresNazywaKrajGdyHostGoZna) {
    const auto niemiecka = Z(u"UlicaDom=Ring 1;Miasto=Ulm;Poczta=Süd;Kraj=DE;KrajPoAng=1"_s);
    EXPECT_EQ(niemiecka->Adres(false, false), u"Ring 1; Süd Ulm; (DE)"_s);
    const TKrajeTestowe kraje;
    EXPECT_EQ(niemiecka->Adres(true, false), u"Ring 1\rSüd Ulm; Germany"_s);
    const auto polska = Z(u"Nazwa=Alfa;Miasto=Wola;Kod=62-600;Poczta=Koło;Kraj=PL;NIP=1;EORI=2"_s);
    EXPECT_EQ(polska->KodMiastoKraj(true), u"Wola 62-600 Koło; Polska"_s);
    EXPECT_EQ(polska->OpisTekstowyPelny(), u"Alfa\rWola 62-600 Koło\rNIP: 1, EORI: 2"_s);

    TListaOpisowWgKraju opisy;
    for (const QString& kod : {u"DE"_s, u"FR"_s, u"CN"_s})
        opisy.Dodaj().SetKodKraju(kod);
    opisy.WczytajBrakujaceOpisy({});
    EXPECT_EQ(opisy.DajListeWartPola(u"OpisKraju", {}), u"Niemcy,Chiny"_s);
    QString kody;
    EXPECT_FALSE(opisy.DajKrajeOpisow(kody, 7));
    EXPECT_EQ(kody, u"DE,FR"_s);
    EXPECT_TRUE(opisy.DajKrajeOpisow(kody, -1) && opisy[0]->OpisJestPusty());
}

TEST(Firma, NazwaMiesciSieWSystemieCelnym) {
    const QString nazwa(30, u'n');
    const auto firma = Z(u"Nazwa="_s + nazwa + u";Opis1= sp.\r\n z o.o."_s);
    EXPECT_EQ(firma->DajNazweDlaCeliny(), nazwa);
    EXPECT_EQ(firma->DajNazweDlaCeliny(true), nazwa + u" sp. z o.o."_s);
    EXPECT_EQ(firma->DajNazweDlaAIS(), nazwa + u" sp. z o.o."_s);
    firma->SetNazwa(nazwa + nazwa);
    EXPECT_EQ(firma->DajNazweDlaAES().size(), 35);
}

TEST(Firma, CzysciTylkoWybranePola) {
    const auto firma = Z(u"Nazwa= a\r\n b ;Imie= c ;Miasto=Київ;UlicaDom=Żółta;KrajPoAng=1"_s);
    firma->TrymujPolaTekstowe(false);
    EXPECT_EQ(firma->Nazwa(), u"a\r\n b"_s);
    firma->WyczyscPolaTekstowe();
    firma->UsunNazwyObcojezyczne();
    EXPECT_EQ(firma->GetJakoString(), Z(u"Nazwa=a b;Imie= c ;UlicaDom=Żółta;KrajPoAng=1"_s)->GetJakoString());
}

TEST(Firma, OsobaPrzechodziPrzezZglaszajacegoZImieniemINazwiskiem) {
    TZglaszPrzedst zglaszajacy;
    zglaszajacy.KopiujDaneZFirmy(*Z(u"RodzKon=F;Nazwa=Jan  Nowak Kowalski;Kod=1;Email=a@b.pl;PESEL=2;Bank=3"_s));
    TFirma firma;
    firma.SetTIN(u"stary"_s);
    zglaszajacy.KopiujDaneDoFirmy(firma);
    EXPECT_EQ(firma.GetJakoString(),
        Z(u"RodzKon=F;Nazwa=Jan Nowak Kowalski;Imie=Jan;Nazwisko=Nowak Kowalski;Kod=1;Email=a@b.pl;PESEL=2"_s)
            ->GetJakoString());
    zglaszajacy.KopiujDaneZFirmy(*Z(u"Nazwa="_s + QString(40, u'n')));
    EXPECT_EQ(zglaszajacy.Nazwa().size(), 35);
}
