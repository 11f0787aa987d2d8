#include "customs/clients/sending_database.h"
#include "base/text/text_changes.h"
#include "customs/clients/sending_requests.h"
#include "customs/declaration/declaration.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/entry/goods_arrival.h"
#include "customs/messages/entry/notice_document.h"
#include "customs/messages/entry/summary_document.h"
#include "customs/messages/export/exit_arrival.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/enquiry.h"
#include "customs/messages/transit/unloading.h"
#include "customs/messages/transmissions/transmission.h"
#include "customs/messages/transmissions/view_filter.h"

using TDaneBazyWysylek = TDanePlugBazaWysylekVizovo;

static constexpr QStringView AdresSzukania = u"KomunikatySysCeln.ZnajdzWysylkiWgWarunkow.";  // also of the answer

TPlugBazaWysylekVizovo::TPlugBazaWysylekVizovo(const TTworzenie& tworzenie) : TPlugBazowyDB(tworzenie) {
    OczekujOdpowiedzi({AdresSzukania, u"KomunikatySysCeln.OdpWyslijICS_PDS.",
        u"KomunikatySysCeln.OdpWyslijICS_PrzybTow.", u"KomunikatySysCeln.OdpWyslijDS.",
        u"KomunikatySysCeln.OdpWyslijWOU.", u"KomunikatySysCeln.OdpWyslijWDS.", u"BazaWyslanych.WynikZapiszDoWysVizovo",
        u"BazaWyslanych.WynikDajHTML", u"BazaWyslanych.UzupelnijOplatyZC299_Wynik."});
}

void TPlugBazaWysylekVizovo::RejestrujMaski() {
    for (const QStringView adres : ZacznijOdbior())
        RejestrujMaskeWiad(adres);
    RejestrujMaskeWiad(AdresSzukania);
}

int TPlugBazaWysylekVizovo::PrzetworzWiad(const TWiadomosc& wiadomosc) {
    if (Powiadom(wiadomosc)) return wwObsluzona;
    if (wiadomosc.Poczatek() == u"BazaWyslanych.Blad" && DajGUIDWiad().isEmpty()) ZglosBlad(wiadomosc.Dane());
    return TPlugBazowyDB::PrzetworzWiad(wiadomosc);
}

// ---- Sending

void TPlugBazaWysylekVizovo::WyslijIE07(const TIE07& ie07) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE07.", ie07.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE07Ext(const TWysylkaIE007Ext& wysylka) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE07Ext.", wysylka.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE44(const TIE44& ie44) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE44.", ie44.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE14(const TIE14& ie14) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE14.", ie14.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE14WS(const TIE14& ie14) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE14WS.", ie14.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE141DoNCTS(const TIE141& ie141) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE141DoNCTS.", ie141.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE507(const TIE507& ie507) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE507.", ie507.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijIE507WS(const TIE507& ie507) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijIE507WS.", ie507.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijPowiadMailem(const TPowiadomUE& powiad) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijPWD.", powiad.GetJakoQVAnsiString());
}

void TPlugBazaWysylekVizovo::WyslijSADDoCelinyMailem(const TSADUE& sad) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijSADVizovo.", sad.JakoQVAnsiStringZChwilowymi());
}

void TPlugBazaWysylekVizovo::WyslijSADDoECSMailem(const TSADUE& sad) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijSADECS.", sad.JakoQVAnsiStringZChwilowymi());
}

void TPlugBazaWysylekVizovo::WyslijSADDoNCTSMailem(const TSADUE& sad) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijSADNCTS.", sad.JakoQVAnsiStringZChwilowymi());
}

void TPlugBazaWysylekVizovo::WyslijSADDoNCTSWS(const TSADUE& sad) {
    WyslijWiadAnsi(u"KomunikatySysCeln.WyslijSADNCTSWS.", sad.JakoQVAnsiStringZChwilowymi());
}

bool TPlugBazaWysylekVizovo::WyslijICS_PDS(TPrzywozDeklSkroc& pds, TOpcjeEksportuCeliny& opcjeEksportu) {
    TDanePDSPlug dane;
    const QByteArray tekst =
        dane.JakoQVAnsiStringPoWpieciu({{TDanePDSPlug::nrPDS, pds}, {TDanePDSPlug::nrOpcjeEksportu, opcjeEksportu}});
    return WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"KomunikatySysCeln.WyslijICS_PDS.", tekst))
        && dane.Blad().isEmpty();
}

bool TPlugBazaWysylekVizovo::WyslijICS_PrzybTow(TIE347& ie347, TOpcjeEksportuCeliny& opcjeEksportu) {
    TDaneZawPrzybPlug dane;
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu(
        {{TDaneZawPrzybPlug::nrZawPrzyb, ie347}, {TDaneZawPrzybPlug::nrOpcjeEksportu, opcjeEksportu}});
    return WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"KomunikatySysCeln.WyslijICS_PrzybTow.", tekst))
        && dane.Blad().isEmpty();
}

bool TPlugBazaWysylekVizovo::WyslijDSMailem(const TDeklSkrocUE&, bool, bool) { return false; }
bool TPlugBazaWysylekVizovo::WyslijWOUMailem(const TWOU&, bool) { return false; }

// ---- The database

bool TPlugBazaWysylekVizovo::ZnajdzWysylkiWgWarunkow(
    const QString& filtr, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja) {
    TDaneBazyWysylek dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetFiltr(filtr);
    const QByteArray odpowiedz =
        WyslijWiadAnsiZOdp(AdresSzukania, transakcja ? dane.GetJakoQVAnsiString() : StringNaPolskiAnsi(filtr));
    return wysylki && !odpowiedz.isEmpty() && WczytajOdpowiedz(wysylki, odpowiedz);
}

bool TPlugBazaWysylekVizovo::ZnajdzWysylkiWgMRNiTypu(
    const QString& mrn, qint16 typ, TVizovoListaWysylek* wysylki, IQVDBConnection* transakcja) {
    const QString warunek = Format(u"NrMrnDok='%s' and TypDokumentuDoc=%d", {PodwojApostrofy(mrn), typ});
    return wysylki && ZnajdzWysylkiWgWarunkow(warunek, wysylki, transakcja);
}

bool TPlugBazaWysylekVizovo::ZapiszDoWysylekVizovo(TVizovoWysylkaSAD& wysylka, quint8 typPolaczenia,
    const QString& blad, bool zawszeWgHasz, bool aktualRozesl, IQVDBConnection* transakcja) {
    TDaneBazyWysylek dane;
    if (aktualRozesl) dane.SetAktualRozesl(true);
    if (zawszeWgHasz) dane.SetZawszeWgHasz(true);
    dane.SetBlad(blad);
    dane.SetTypPolaczenia(typPolaczenia);
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneBazyWysylek::nrWysylka, wysylka}});
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"BazaWyslanych.ZapiszDoWysylekVizovo", tekst))) return false;
    // An answer that holds only the result must not wipe the caller's message.
    if (dane.GetMaWartosc(TDaneBazyWysylek::nrWysylka)) wysylka.PrzepnijLubKopiuj(dane.Wysylka());
    return dane.Wynik();
}

QByteArray TPlugBazaWysylekVizovo::DajHTML(TVizovoWysylkaSAD& wysylka, QByteArray& zawartoscXML, bool& jestSzablon) {
    zawartoscXML.clear();
    TDaneBazyWysylek dane;
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneBazyWysylek::nrWysylka, wysylka}});
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"BazaWyslanych.DajHTML", tekst))) return {};
    zawartoscXML = dane.TrescXML();
    jestSzablon = dane.JestSzablon();
    return dane.TrescHTML();
}

void TPlugBazaWysylekVizovo::UzupelnijOplatyZC299(TSADUE& sad) {
    const QByteArray odpowiedz =
        WyslijWiadAnsiZOdp(u"KomunikatySysCeln.UzupelnijOplatyZC299.", sad.JakoQVAnsiStringZChwilowymi());
    if (!odpowiedz.isEmpty()) WczytajOdpowiedz(&sad, odpowiedz);
}

void TPlugBazaWysylekVizovo::PokazOknoKomunikatow(const TDaneSterOknaWysKom& daneSterOkna) {
    WyslijWiadAnsi(u"BazaWyslanych.PokazOknoKomunikatow", daneSterOkna.GetJakoQVAnsiString());
}
