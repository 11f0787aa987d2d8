#include "base/records/additional_fields.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/declaration_services.h"
#include "customs/clients/print_options.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/client_calls.h"
#include "testing/customs/declaration_builder.h"

namespace {

struct UslugiSAD : TTestKlienta {
    TPlugUslugiSAD& Plug = Nowy<TPlugUslugiSAD>(&Obsluga);
    TPoleIntList Lista;
    TSADUE SAD;
    int ID = 0;

    QString OpisListy(bool wynik) { return Opis({wynik, Lista.GetJakoString()}); }
    QString OpisSADu(bool wynik) { return Opis({wynik, SAD.Notatki()}); }
    TSADUE& StarySAD() { return SAD.Inicjuj({u"Notatki"}, {u"stare"}), SAD; }
    const TPoleIntList& Dwa() { return Lista.SetJakoString(u"15 16"_s), Lista; }

    static QString NowyTekst() { return TSADUE().Inicjuj({u"Notatki"}, {u"ŁŃĘ"}).GetJakoString(); }
};

}  // namespace

TEST_F(UslugiSAD, Szukanie) {
    TStringList guidy;
    TDaneZakresuSAD zakres;
    Sprawdz({
        {[&] {
             return Opis({Plug.DajIDSADuWgGUID(ID, u"{A}"_s), ID});
         },
            u"BazaSADow.DajIDSADuWgGUID.ID {A}"_s, u"BazaSADow.IDSADu."_s, u"7"_s, u"tak 7"_s, u"nie 0"_s},
        {[&] { return Dwa(), OpisListy(Plug.DajIDSADowWgMRNECS(Lista, u"24PL"_s)); },
            u"BazaSADow.DajIDSADowWgMRNECS.ID 24PL"_s, u"BazaSADow.IDSADow."_s, u"3 4"_s, u"tak 3 4"_s, u"nie"_s},
        {[&] { return OpisListy(Plug.DajIDSADowWgOGL(u"OGL"_s, Lista, Polaczenie())); },
            u"BazaSADow.DajIDSADowWgOGL.ID *QVDBConnection=* InnyIdSAD=\"OGL\" end"_s, u"bazasadow.IDSADow."_s, u"3"_s,
            u"nie"_s, u"nie"_s},
        {[&] { return OpisListy(Plug.DajIDSADowWgZakresu(Lista, zakres, Polaczenie())); },
            u"BazaSADow.DajIDSADowWgZakresu.ID object TDaneZakresuSAD QVDBConnection=*"_s, u"BazaSADow.IDSADow.cudzy"_s,
            u"3"_s, u"nie"_s, u"nie"_s},
        {[&] {
             return Opis({Plug.DajGUIDySADowWgID(guidy, Dwa()), guidy.Count()});
         },
            u"BazaSADow.DajGUIDySADowWgID.ID 15 16"_s, u"BazaSADow.GUIDySADow."_s, u"A\r\nB"_s, u"tak 2"_s, u"nie 0"_s},
        {[&] {
             return Opis({Plug.GenerujSADTranzytZSadowEksp(Dwa(), ID), ID});
         },
            u"BazaSADow.GenerujSADTranzytZSadowEksp.ID 15 16"_s, u"BazaSADow.WynikGenerujSADTranzytZSadowEksp."_s,
            u"x"_s, u"tak 0"_s, u"nie 0"_s},
        {[&] { return Opis({int(Plug.SaSADyDoprzepisania(2, {}))}); },
            u"BazaSADow.SaSadyDoPrzepisania.ID *Kategoria=2*"_s, u"BazaSADow.OdpSaSadyDoPrzepisania."_s, u"N"_s,
            Opis({int(tfrFalse)}), Opis({int(tfrUnknown)})},
        {[&] { return OpisListy(Plug.CzySaWybrane(&Lista)); }, u"GUISAD.CzySaWybrane.ID True"_s,
            u"GUISAD.WynikCzySaWybrane."_s, u"9"_s, u"tak 9"_s, u"nie"_s},
    });
}

TEST_F(UslugiSAD, OdczytIZmiany) {
    TSADListaSADUE sady, dwa;
    dwa.Dodaj().SetNotatki(u"a"_s);
    dwa.Dodaj().SetNotatki(u"b"_s);
    TDaneFiltraSAD filtr;
    filtr.SetNIP(u"1"_s);
    QString tekst;
    Sprawdz({
        {[&] { return OpisSADu(Plug.WczytajSADWgID(&StarySAD(), 15)); }, u"BazaSADow.WczytajSADWgID.ID 15"_s,
            u"BazaSADow.DaneSADu."_s, NowyTekst(), u"tak ŁŃĘ"_s, u"nie"_s},
        {[&] { return OpisSADu(Plug.WczytajSADWgID(&StarySAD(), 15, Polaczenie())); },
            u"BazaSADow.WczytajSADWgID.ID *IdSAD=15 end"_s, u"BazaSADow.Blad."_s, u"brak"_s, u"nie"_s, u"nie"_s},
        {[&] { return OpisSADu(Plug.OtworzSADWgID(&StarySAD(), 15)); }, u"BazaSADow.OtworzSADWgID.ID 15"_s,
            u"BazaSADow.DaneSADu."_s, NowyTekst(), u"tak ŁŃĘ"_s, u"nie stare"_s},
        {[&] { return OpisSADu(Plug.OdswiezObliczenia((StarySAD().SetIleSADowPom(3), SAD))); },
            u"BazaSADow.OdswiezObliczenia.ID *IleSADowPom=3*"_s, u"BazaSADow.DaneSADu."_s, NowyTekst(), u"tak ŁŃĘ"_s,
            u"nie stare"_s},
        {[&] {
             return Opis({Plug.WczytajSADyWgID(sady, Dwa()), sady.GetIleObiektow()});
         },
            u"BazaSADow.WczytajSADyWgID.ID 15 16"_s, u"BazaSADow.DaneSADow."_s, dwa.GetJakoString(), u"tak 2"_s,
            u"nie 0"_s},
        {[&] {
             return Opis({Plug.WczytajSADyWgID(sady, TPoleIntList()), sady.GetIleObiektow()});
         },
            {}, {}, {}, {}, u"nie 0"_s},
        {[&] { return Opis({Plug.WczytajDaneSADuWgID(tekst, 0)}); }, {}, {}, {}, {}, u"nie"_s},
        {[&] { return Opis({Plug.Wczytaj(nullptr, filtr)}); }, u"BazaSADow.Wczytaj.ID *TylkoZnajdz='T'*NIP=\"1\"*"_s,
            u"BazaSADow.Wczytano."_s, u"ok"_s, u"nie"_s, u"nie"_s},
        {[&] { return Opis({Plug.Wczytaj(&sady, filtr)}); }, u"BazaSADow.Wczytaj.ID *DotyczyListy='T'*"_s,
            u"BazaSADow.Wczytano."_s, u" "_s, u"nie"_s, u"nie"_s},
        {[&] { return Plug.DajKodOddzialuSADu(15); }, u"BazaSADow.Wczytaj.ID *SADyWidok='T'*IdWidok=15*109*"_s,
            u"BazaSADow.Wczytano."_s, u"object TSADWidok KodOddzialu=\"WAW\" end"_s, u"WAW"_s, {}},
        {[&] { return Opis({Plug.WpiszKomentarzSADu(15, u"Łoś"_s)}); }, u"BazaSADow.WpiszKomentarzSADu.15.ID Łoś"_s,
            u"BazaSADow.WpisanoKomentarz."_s, u"1"_s, u"tak"_s, u"nie"_s},
        {[&] { return Plug.DajNotatkiSADu(15); }, u"BazaSADow.DajNotatkiSADu.ID 15"_s, u"BazaSADow.NotatkiSADu."_s,
            u"Łoś"_s, u"Łoś"_s, {}},
        {[&] { return Opis({Plug.DajDokumPowiazaneSADu(15, nullptr)}); }, {}, {}, {}, {}, u"nie"_s},
        {[&] { return Plug.OdswiezListeSADow(), QString(); }, u"GUISAD.OdswiezListeSADow"_s},
    });
}

TEST_F(UslugiSAD, ZapisBezOdpowiedziZglaszaBladHostaINieNiszczyDanych) {
    TDaneZapisuSAD jak;
    jak.SetBezHistorii(true);
    Odpowiadaj(u"BazaSADow.Blad."_s, u"zablokowany"_s);
    EXPECT_EQ(TrescBledu([&] { Plug.ZapiszSAD(StarySAD(), nullptr, &jak); }), u"zablokowany"_s);
    EXPECT_TRUE(Zapytania().contains(QRegularExpression(u"TDanePlugUslugiSAD.*Notatki=\"stare\".*BezHistorii='T'"_s)));
    EXPECT_EQ(SAD.Notatki(), u"stare"_s);
    EXPECT_FALSE(SAD.Rodzic());
    Host.OnWiadomosc = {};
    EXPECT_THROW(Plug.ZapiszDaneSADu(u"x"_s), QVException);
    Odpowiadaj(u"BazaSADow.ZapisanoSAD."_s, NowyTekst());
    EXPECT_EQ(OpisSADu(Plug.ZapiszSADBiezacy(SAD)), u"tak ŁŃĘ"_s);
}

TEST_F(UslugiSAD, PolaczenieBezPuliAplikacjiNieWychodzi) {
    Obsluga.Pula = false;
    auto& plug = Nowy<TPlugUslugiSAD>(&Obsluga);
    EXPECT_EQ(TrescBledu([&] { plug.UsunSADWgID(1, Polaczenie()); }), u"niezainicjowana pula baz danych aplikacji"_s);
    EXPECT_EQ(Zapytania(), QString());
}

TEST_F(UslugiSAD, Faktury) {
    TSADFaktura faktura;
    faktura.SetNrFaktury(u"F/1"_s);
    TSADListaFaktur faktury;
    TDaneSaFakturyONumerze sa;
    sa.SetJestInfo(true);
    sa.Info().Dodaj().SetIDFakt(8);
    TDanePlugUslugiFakturSAD transfer;
    transfer.SetWynik(true);
    transfer.ListaFakturSAD().Dodaj().SetIDFakt(9);
    const auto opis = [&](bool wynik) { return Opis({wynik, faktury.DajListeWartPola(TSADFaktura::nrIDFakt, {})}); };
    Sprawdz({
        {[&] {
             return Opis({Plug.ZapiszFakture(faktura), faktura.IDFakt()});
         },
            u"BazaFaktur.ZapiszFakture.ID object TSADFaktura *"_s, u"BazaFaktur.ZapisanoFakture."_s, u"5"_s, u"tak 5"_s,
            u"nie 0"_s},
        {[&] { return opis(Plug.SaFakturyONumerze(u"F/1"_s, &faktury, 3)); },
            u"BazaFaktur.SaFakturyONumerze.ID *NrFakt=\"F/1\" JestInfo='T' BezSADuNr=3 end"_s,
            u"BazaFaktur.FakturyONumerze."_s, sa.GetJakoString(), u"tak 8"_s, u"nie"_s},
        {[&] { return opis(Plug.TransferFakturSAD(faktury)); }, u"BazaFaktur.TransferFakturSAD.ID *IDFakt=8*"_s,
            u"BazaFaktur.WynikTransferFakturSAD."_s, transfer.GetJakoString(), u"tak 9"_s, u"nie 8"_s},
        {[&] { return Opis({Plug.UsunFaktureWgID(5, u"moj"_s)}); }, u"BazaFaktur.UsunFaktureWgID.moj 5"_s,
            u"BazaFaktur.WynikUsunFaktWgID."_s, u"-2"_s, u"-2"_s, u"0"_s},
        {[&] { return Opis({Plug.UslugiFakturSADDostepne(false)}); }, u"BazaFaktur.UslugiFakturSADDostepne.ID N"_s,
            u"BazaFaktur.WynikUslugiFakturSADDostepne."_s, u"T"_s, u"tak"_s, u"nie"_s},
    });
}

TEST_F(UslugiSAD, NrWlasnyZestawu) {
    TSADZestawSAD luzem;
    EXPECT_EQ(TrescBledu([&] { Plug.WyznaczNrWlasnyZestawuSAD(luzem, false); }), u"brak rodzica"_s);
    const auto sad = TBudowaSADu::Import().Zestawy(2).Gotowy();
    TSADZestawSAD& drugi = *sad->ZestawySADu()[1];
    TSADZestawSAD obcy(sad.get());
    EXPECT_EQ(TrescBledu([&] { Plug.DajNrWlasnyZestawuSAD(obcy, 0, false); }), u"brak danych SAD-u dla zestawu"_s);

    Host.OnWiadomosc = [&](const QString& adres, const QString& tekst) {
        TDanePlugUslugiSAD dane;
        dane.SetJakoString(tekst);
        dane.SAD().P1Kontekst().SetIDSADu(15);
        dane.SAD().ZestawySADu()[dane.NrZestawu()]->DaneCeliny().SetVizovoNrSADu(u"24/2"_s);
        Host.Wyslij(u"BazaSADow.WynikWyznNrWlasnyZestawuSAD."_s + TTestowyHost::Ident(adres), dane.GetJakoString());
    };
    Plug.WyznaczNrWlasnyZestawuSAD(drugi, true);
    EXPECT_EQ(Opis({sad->Kontekst().IDSADu(), drugi.DaneCeliny().VizovoNrSADu()}), u"15 24/2"_s);
    EXPECT_EQ(sad->ZestawySADu()[0]->DaneCeliny().VizovoNrSADu(), QString());
}

TEST_F(UslugiSAD, ListaHostaIEdytor) {
    QString wartosc;
    Host.OnWiadomosc = [&](const QString& adres, const QString& tag) {
        if (adres.startsWith(u"QVPlugMenu.GetValue.") && !adres.contains(u"SelectedRows"))
            Host.Wyslij(u"QVPlugMenu.ValueOf."_s + tag, wartosc);
    };
    EXPECT_FALSE(Plug.DajIDZaznaczSADow(Lista, true, true));
    EXPECT_EQ(Pokazane.Tekst(), u"Brak dokumentu SAD!"_s);
    Plug.ZapiszPoleDodSADu(u"A"_s, nullptr);
    EXPECT_FALSE(Zapytania().contains(u"SetValue"));

    wartosc = u"15"_s;
    EXPECT_EQ(OpisListy(Plug.DajIDZaznaczSADow(Lista, false, false)), u"nie"_s);
    EXPECT_EQ(OpisListy(Plug.DajIDZaznaczSADow(Lista, false, true)), u"tak 15"_s);
    EXPECT_TRUE(Zapytania().contains(u"lgrDokumenty@CurListItem.IDSADUE"));

    wartosc = u"object TPoleDod NazwaPola=\"A\" WartoscPola=\"x\" end"_s;
    Plug.ZapiszPoleDodSADu(u"A"_s, nullptr);
    const QString zapis = Zapytania().section(u"SetValue."_s, 1);
    EXPECT_TRUE(zapis.startsWith(u"OknoDokumSADUE.lgrGrupyTow@ListaGrida.^PolaDodSADu['A'] object")
        && !zapis.contains(u"\"x\""))
        << QStringView(zapis);
}

TEST_F(UslugiSAD, ZdarzeniaTylkoPrzypisane) {
    QStringList bylo;
    Plug.OnZwolnionoDoProc = [&](QByteArrayView dane) { bylo += PolskiAnsiNaString(dane); };
    Plug.OnUsunietoSAD = [&](int id) { bylo += QString::number(id + 1); };
    EXPECT_TRUE(Maski().contains(u"BazaSADow.ZwolnionoDoProc DokumentySAD.UsunietoSAD"));
    EXPECT_FALSE(Maski().contains(u"ZmienionoOGL"));
    EXPECT_EQ(Host.Wyslij(u"bazasadow.zwolnionodoproc"_s, u"Łoś"_s), 1);
    EXPECT_EQ(Host.Wyslij(u"DokumentySAD.UsunietoSAD"_s, u"15"_s), 1);
    for (const QString& adres :
        {u"BazaSADow.ZmienionoOGL"_s, u"BazaSADow.ZwolnionoDoProcSynchr"_s, u"BazaSADow.ZwolnionoDoProc.1"_s})
        EXPECT_EQ(Host.Wyslij(adres, u"x"_s), 0);
    EXPECT_EQ(bylo.join(u' '), u"Łoś 16"_s);
}

TEST_F(UslugiSAD, PytaniaHosta) {
    bool zReferencja = false;
    Plug.OnSADMaBledyPreTest = [](const QString& dane) { return dane.contains(u"Notatki"); };
    Plug.OnSADMaBledy = [&](TSADUE& sad, TListaBledowPozycji& bledy) {
        bledy.Dodaj(2, bsIdentNadOdb, dubDefault, {}, zReferencja ? &sad : nullptr, sad.Notatki());
        return true;
    };
    Plug.OnZrzuconoPliki = [](TStringList& pliki) { return pliki.Count(); };
    Plug.OnPobierzDodDaneRapSADow = [](TDaneDodatkoweRaportuSADow& dane) {
        dane.ListaPozycjiRaportu().Dodaj().SetIdSADu(dane.TypRaportu());
        return dane.TypRaportu() != 0;
    };
    Host.Wyslij(u"BazaSADow.SADMaBledy"_s, u"nie tekst"_s);
    Host.Wyslij(u"BazaSADow.PobierzDodatkoweDaneRaportuSADow"_s);
    Host.Wyslij(u"GUISAD.ZrzuconoPliki"_s, u"a\r\nb"_s);
    EXPECT_EQ(Zapytania(), u"<GUISAD.WynikZrzuconoPliki 2"_s);
    Host.Wyslij(
        u"BazaSADow.PobierzDodatkoweDaneRaportuSADow"_s, u"object TDaneDodatkoweRaportuSADow TypRaportu=4 end"_s);
    EXPECT_TRUE(
        Zapytania().contains(QRegularExpression(u"^<BazaSADow.WynikPobierzDodatkoweDaneRaportuSADow .*IdSADu=4"_s)));
    Host.Wyslij(u"BazaSADow.SADMaBledy"_s, StarySAD().GetJakoString());
    EXPECT_TRUE(Zapytania().contains(QRegularExpression(u"^<BazaSADow.WynikSADMaBledy .*stare.*NazKoduBledu"_s)));

    zReferencja = true;
    const QByteArray tekst = SAD.GetJakoQVAnsiString();
    EXPECT_TRUE(TrescBledu([&] {
        Plug.PrzetworzWiad({u"BazaSADow.SADMaBledy"_s, tekst});
    }).endsWith(u"Dotyczy stare dla pozycji 2 i nr pola 0"));
    EXPECT_EQ(Zapytania(), QString());
}

TEST(OpcjeDruku, KartyWgTypuSADu) {
    const std::tuple<QString, int, int> typy[] = {{u"A"_s, 0b100'0111, 3}, {u"F"_s, 0b101'1001, 8},
        {u"a"_s, 0b100'0000, 8}, {u"H"_s, 0b1110'0000, 8}, {{}, 0b100'1000, 8}};
    for (const auto& [typ, karty, dlaKsieg] : typy) {
        TKonfExpSadDoPdf konf;
        konf.SetTypSADu(u"G"_s);
        konf.SetDostepneKarty(7, true);
        konf.SetDostepneKarty(9, true);
        konf.DajDefKonf(typ);
        EXPECT_EQ(konf.FlagiWybrKart(), karty) << QStringView(typ);
        EXPECT_EQ(konf.KartaDlaKsieg(), dlaKsieg);
        EXPECT_FALSE(konf.DostepneKarty(9));
    }
}
