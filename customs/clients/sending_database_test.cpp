#include "base/serialization/documents.h"
#include "customs/clients/sending_database.h"
#include "customs/clients/sending_requests.h"
#include "customs/declaration/declaration.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/entry/goods_arrival.h"
#include "customs/messages/entry/notice_document.h"
#include "customs/messages/entry/summary_document.h"
#include "customs/messages/export/exit_arrival.h"
#include "customs/messages/rejections/gateway_rejection.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/enquiry.h"
#include "customs/messages/transit/unloading.h"
#include "customs/messages/transmissions/transmission.h"
#include "customs/messages/transmissions/transmission_errors.h"
#include "customs/messages/transmissions/view_filter.h"
#include "testing/client_calls.h"
#include <barrier>

namespace {

struct BazaWysylek : TTestKlienta {
    TPlugBazaWysylekVizovo& Plug = Nowy<TPlugBazaWysylekVizovo>(&Obsluga);
    QString Bylo;

    TPBWObslugaKom Notuj(const QString& nazwa) {
        return [this, nazwa](const QString&) { Bylo += nazwa; };
    }

    // The result and the events that were raised.
    QString Odbierz(const QString& dane, const QString& jak = u"OdebranoWiadomosc"_s) {
        const int wynik = Host.Wyslij(u"OdbieraczWiadNCTS."_s + jak, dane);
        return Opis({wynik, std::exchange(Bylo, {})});
    }
    static QString Rekord(int rodzaj, const QByteArray& status = {}, const QByteArray& plik = {}) {
        return TVizovoWysylkaSAD()
            .WpiszDane({u"TypDocelowy", u"StatusXML", u"PlikXML"}, {rodzaj, status, plik})
            .GetJakoString();
    }

    template<class TDokument>
    TWywolanieKlienta BezOdpowiedzi(
        void (TPlugBazaWysylekVizovo::*wyslij)(const TDokument&), QStringView pole, const QString& adres) {
        const auto dokument = std::make_shared<TDokument>();
        dokument->WpiszDane({pole}, {u"moje"});
        return {[=, this] { return (Plug.*wyslij)(*dokument), QString(); }, adres + u" object *moje*"_s};
    }

    // The host finds one transmission, whose MRN is the condition.
    void OdpowiedzWarunkiem(const QString& adres, const QString& warunek) {
        TVizovoListaWysylek lista;
        lista.Dodaj().SetMRN(warunek);
        Host.Wyslij(adres, lista.GetJakoString());
    }
    QString Znajdz(const QString& warunek) {
        TVizovoListaWysylek lista;
        return Plug.ZnajdzWysylkiWgWarunkow(warunek, &lista) ? lista[0]->MRN() : u"brak"_s;
    }
};

}  // namespace

TEST_F(BazaWysylek, Zapytania) {
    TIE07 ie07;
    ie07.SetEmailPodmiotu(u"a@b.pl"_s);
    TPrzywozDeklSkroc pds;
    pds.SetOpisPDS(u"opis"_s);
    TIE347 ie347;
    ie347.SetNrWlasny(u"24"_s);
    TOpcjeEksportuCeliny opcje;
    TSADUE sad;
    sad.SetIleSADowPom(3);
    TVizovoListaWysylek lista;
    TVizovoWysylkaSAD wysylka;
    wysylka.SetMRN(u"moje"_s);
    TDanePlugBazaWysylekVizovo dane;
    dane.WpiszDane({u"Wynik", u"TrescXML", u"TrescHTML", u"JestSzablon"}, {true, "<A/>"_ba, "<p>"_ba, true});
    const QString bezWysylki = dane.GetJakoString();
    dane.Wysylka().SetMRN(u"ŁŃĘ"_s);
    QByteArray xml = "stare";
    bool szablon = false;
    const auto zapisz = [&] { return Opis({Plug.ZapiszDoWysylekVizovo(wysylka, 2, {}, true, false), wysylka.MRN()}); };
    Sprawdz({
        {[&] { return Plug.WyslijIE07(ie07), QString(); }, u"KomunikatySysCeln.WyslijIE07.ID object TIE07 *a@b.pl*"_s},
        {[&] { return Plug.WyslijSADDoECSMailem(sad), QString(); },
            u"KomunikatySysCeln.WyslijSADECS.ID *IleSADowPom=3*"_s},
        {[&] { return Opis({Plug.WyslijICS_PDS(pds, opcje)}); }, u"KomunikatySysCeln.WyslijICS_PDS.ID *opis*"_s,
            u"KomunikatySysCeln.OdpWyslijICS_PDS."_s, u"object TDanePDSPlug ProcAwar='N' end"_s, u"tak"_s, u"nie"_s},
        {[&] { return Opis({Plug.WyslijICS_PrzybTow(ie347, opcje)}); },
            u"KomunikatySysCeln.WyslijICS_PrzybTow.ID *ZawPrzyb*24*"_s, u"KomunikatySysCeln.OdpWyslijICS_PrzybTow."_s,
            u"object TDaneZawPrzybPlug Blad=\"x\" end"_s, u"nie"_s, u"nie"_s},
        {[&] { return Opis({Plug.ZnajdzWysylkiWgMRNiTypu(u"a' or 1=1"_s, 294, &lista)}); },
            u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow.ID NrMrnDok='a'' or 1=1' and TypDokumentuDoc=294"_s,
            u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow.cudzy"_s, u"x"_s, u"nie"_s, u"nie"_s},
        {[&] { return Opis({Plug.ZnajdzWysylkiWgWarunkow(u"A=1"_s, nullptr, Polaczenie())}); },
            u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow.ID *QVDBConnection=* Filtr=\"A=1\" end"_s,
            u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow."_s, u"x"_s, u"nie"_s, u"nie"_s},
        {zapisz, u"BazaWyslanych.ZapiszDoWysylekVizovo *moje*TypPolaczenia=2*ZawszeWgHasz='T' end"_s,
            u"BazaWyslanych.WynikZapiszDoWysVizovo"_s, bezWysylki, u"tak moje"_s, u"nie moje"_s},
        {zapisz, u"*"_s, u"BazaWyslanych.WynikZapiszDoWysVizovo"_s, dane.GetJakoString(), u"tak ŁŃĘ"_s, u"nie moje"_s},
        {[&] {
             return Opis({Plug.DajHTML(wysylka, xml, szablon), xml, szablon});
         },
            u"BazaWyslanych.DajHTML *MRN=*"_s, u"BazaWyslanych.WynikDajHTML"_s, bezWysylki, u"<p> <A/> tak"_s,
            u"nie"_s},
        {[&] { return Plug.UzupelnijOplatyZC299(sad), Opis({sad.IleSADowPom()}); },
            u"KomunikatySysCeln.UzupelnijOplatyZC299.ID *"_s, u"BazaWyslanych.UzupelnijOplatyZC299_Wynik."_s,
            u"object TSADUE IleSADowPom=4 end"_s, u"4"_s, u"3"_s},
    });
    EXPECT_EQ(TrescBledu([&] { Plug.PrzetworzWiad({u"BazaWyslanych.Blad"_s, "pelna"}); }), u"pelna"_s);
    EXPECT_EQ(Plug.PrzetworzWiad({u"BazaWyslanych.Blad.1"_s, "pelna"}), 0);
}

TEST_F(BazaWysylek, KazdyDokumentMaSwojAdres) {
    using T = TPlugBazaWysylekVizovo;
    Sprawdz({
        BezOdpowiedzi(&T::WyslijIE07Ext, u"IE007.EmailPodmiotu", u"KomunikatySysCeln.WyslijIE07Ext.ID"_s),
        BezOdpowiedzi(&T::WyslijIE44, u"EmailPodmiotu", u"KomunikatySysCeln.WyslijIE44.ID"_s),
        BezOdpowiedzi(&T::WyslijIE14, u"EmailPodmiotu", u"KomunikatySysCeln.WyslijIE14.ID"_s),
        BezOdpowiedzi(&T::WyslijIE14WS, u"EmailPodmiotu", u"KomunikatySysCeln.WyslijIE14WS.ID"_s),
        BezOdpowiedzi(&T::WyslijIE141DoNCTS, u"EmailPodmiotu", u"KomunikatySysCeln.WyslijIE141DoNCTS.ID"_s),
        BezOdpowiedzi(&T::WyslijIE507, u"NrWlasny", u"KomunikatySysCeln.WyslijIE507.ID"_s),
        BezOdpowiedzi(&T::WyslijIE507WS, u"NrWlasny", u"KomunikatySysCeln.WyslijIE507WS.ID"_s),
        BezOdpowiedzi(&T::WyslijPowiadMailem, u"Komentarz", u"KomunikatySysCeln.WyslijPWD.ID"_s),
        BezOdpowiedzi(&T::WyslijSADDoCelinyMailem, u"Komentarz1", u"KomunikatySysCeln.WyslijSADVizovo.ID"_s),
        BezOdpowiedzi(&T::WyslijSADDoNCTSMailem, u"Komentarz1", u"KomunikatySysCeln.WyslijSADNCTS.ID"_s),
        BezOdpowiedzi(&T::WyslijSADDoNCTSWS, u"Komentarz1", u"KomunikatySysCeln.WyslijSADNCTSWS.ID"_s),
        BezOdpowiedzi(&T::PokazOknoKomunikatow, u"DaneFiltra.MRN", u"BazaWyslanych.PokazOknoKomunikatow"_s),
    });
}

TEST_F(BazaWysylek, ZagniezdzoneZapytaniaDostajaSwojeOdpowiedzi) {
    Host.OnWiadomosc = [&](const QString& adres, const QString& warunek) {
        if (warunek == u"ŁŃĘ") Bylo += Znajdz(u"przed"_s);
        if (warunek != u"bez") OdpowiedzWarunkiem(adres, warunek);
        if (warunek == u"ŁŃĘ") Bylo += Znajdz(u"bez"_s);
    };
    EXPECT_EQ(Znajdz(u"ŁŃĘ"_s), u"ŁŃĘ"_s);
    EXPECT_EQ(Bylo, u"przedbrak"_s);
}

// These requests carry no identifier, so only the thread tells whose answer it is.
TEST_F(BazaWysylek, DwaWatkiDostajaSwojeOdpowiedzi) {
    std::barrier razem(2);
    Host.OnWiadomosc = [&](const QString&, const QString& tekst) {
        TDanePlugBazaWysylekVizovo dane;
        dane.SetJakoString(tekst);
        dane.SetTrescHTML(dane.Wysylka().PlikXML());
        razem.arrive_and_wait();
        Host.Wyslij(u"BazaWyslanych.WynikDajHTML"_s, dane.GetJakoString());
        razem.arrive_and_wait();
    };
    const auto pytaj = [&](const QByteArray& tresc) {
        const TZTlumaczem wHoscie(Host);
        TVizovoWysylkaSAD wysylka;
        wysylka.SetPlikXML(tresc);
        QByteArray xml;
        bool szablon = false;
        EXPECT_EQ(Plug.DajHTML(wysylka, xml, szablon), tresc);
    };
    const std::jthread drugi(pytaj, "drugi"_ba);
    pytaj("pierwszy");
}

TEST_F(BazaWysylek, PowiadomieniaOWysylce) {
    Plug.OnWyslanoPowiad = [&](const QString& dane) { Bylo += dane; };
    Plug.OnKoniecProbWysylSADu = [&](const QString& komunikat, const QString& blad) { Bylo += komunikat + blad; };
    EXPECT_TRUE(Maski().contains(u"KomunikatySysCeln.KoniecProbWysylSAD KomunikatySysCeln.WyslanoPWD "
                                 u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow."));
    TVizovoBladWysylkiKom blad;
    blad.WpiszDane({u"TrescKom", u"BladWysylki.TrescBledu"}, {u"B", u"Ł"});
    EXPECT_EQ(Host.Wyslij(u"komunikatysysceln.wyslanopwd"_s, u"A"_s), 1);
    EXPECT_EQ(Host.Wyslij(u"KomunikatySysCeln.KoniecProbWysylSAD"_s, blad.GetJakoString()), 1);
    EXPECT_EQ(Host.Wyslij(u"KomunikatySysCeln.NieWyslanoSAD"_s, blad.GetJakoString()), 0);
    Plug.OnOdebranoIE599 = Notuj(u"za późno"_s);
    EXPECT_EQ(Odbierz(Rekord(294)), u"0 ABŁ"_s);
}

TEST_F(BazaWysylek, RodzajOdebranegoWybieraZdarzenie) {
    QString odebrane;
    Plug.OnOdebranoIE599 = [&](const QString& dane) { odebrane = dane; };
    Plug.OnOdebranoUPO = Notuj(u"UPO"_s);
    Plug.OnOdebranoNiezapisanyIE51 = Notuj(u"IE51"_s);
    Maski();
    const QString ie599 = Rekord(294, "<IE599 A='\xC5\x81\xC5\x83\xC4\x98'/>");
    EXPECT_EQ(Odbierz(ie599), u"1"_s);
    EXPECT_EQ(odebrane, ie599);

    const std::pair<QString, QString> przypadki[] = {{Rekord(97), u"1 UPO"_s}, {Rekord(100), u"1 UPO"_s},
        {Rekord(9), u"1"_s}, {Rekord(7), u"0"_s}, {Rekord(-1), u"0"_s}, {u"TypDocelowy=97 TypDocelowy=7"_s, u"1 UPO"_s},
        {u"typdocelowy=97"_s, u"0"_s}, {u"TypDocelowy=4294967393"_s, u"0"_s},
        {u"A=\"it's TypDocelowy=97\" B='\"TypDocelowy=97' TypDocelowy=7"_s, u"0"_s},
        {u"A=\"it's\" TypDocelowy=97"_s, u"1 UPO"_s}, {u"A='TypDocelowy=97"_s, u"0"_s}};
    for (const auto& [dane, wynik] : przypadki)
        EXPECT_EQ(Odbierz(dane), wynik) << QStringView(dane);

    for (const auto& [rodzaj, wynik] : {std::pair(51, u"1 IE51"_s), {9, u"1"_s}, {97, u"0"_s}})
        EXPECT_EQ(Odbierz(Rekord(rodzaj), u"OdebranoNiezapisanaWiadomosc"_s), wynik);
}

TEST_F(BazaWysylek, OdrzuceniaWgTegoCoIKtoOdrzucil) {
    Plug.OnOdebranoICS_PWK2 = Notuj(u"ICS"_s);
    Plug.OnOdebranoECS_PWK2 = Notuj(u"ECS"_s);
    Plug.OnOdebranoVizovo_PWK2 = Notuj(u"Vizovo"_s);
    Plug.OnOdebranoAIS_ICS_Odrzuc = Notuj(u"AIS"_s);
    Maski();
    const auto pwk2 = [](const QString& dokument, const QString& nrWlasny = u"1"_s) {
        return Rekord(8,
            TPWK2()
                .WpiszDane({u"Odrzucenie.Dokument.Zawartosc", u"Odrzucenie.NrWlasny"}, {dokument, nrWlasny})
                .ZapiszWStringuXML({}));
    };
    const auto odrzucenie = [](const QByteArray& system) {
        return "<OdrzucenieKomunikatu NazwaSystemuWydajacego='" + system + "'/>";
    };
    const std::pair<QString, QString> przypadki[] = {{pwk2(u"IE515 IE315"_s), u"1 ICS"_s},
        {pwk2(u"IE513B SAD"_s), u"1 ECS"_s}, {pwk2(u"DS115"_s, u"IE315"_s), u"1 Vizovo"_s},
        {pwk2({}, u"IE315"_s), u"1 ICS"_s}, {pwk2(u"inny"_s), u"0"_s}, {Rekord(8), u"0"_s},
        {Rekord(422, odrzucenie("AIS-ICS")), u"1 AIS"_s}, {Rekord(422, " ", odrzucenie("AIS")), u"1 AIS"_s},
        {Rekord(422, odrzucenie("AES")), u"1"_s}, {Rekord(422, odrzucenie("aes")), u"0"_s}, {Rekord(422), u"0"_s}};
    for (const auto& [dane, wynik] : przypadki)
        EXPECT_EQ(Odbierz(dane), wynik) << QStringView(dane);

    Plug.OnOdebranoNiezn_PWK2 = Notuj(u"PWK2"_s);
    Plug.OnOdebranoNiezn_Odrzuc = Notuj(u"inne"_s);
    EXPECT_EQ(Odbierz(Rekord(8)), u"1 PWK2"_s);
    EXPECT_EQ(Odbierz(Rekord(422)), u"1 inne"_s);
}
