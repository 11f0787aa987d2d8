// The numbers, dates, decisions and errors that each kind of received document holds.
#include "customs/messages/transmissions/received/readers.h"

using TWysylka = TVizovoWysylkaSAD;

// ---- A date of the document's element, as a field of the record

namespace {
struct TDataRodzaju {
    int Rodzaj = 0;
    int NrPola = -1;
    QStringView Atrybut;
    TDateTime (*Czytaj)(TWezelXML, QStringView) = Chwila;
    QStringView GdyBrak = {};  // another attribute
};
}  // namespace

constexpr TDataRodzaju Daty[] = {
    {komPWK1, TWysylka::nrData1, u"CzasPrzyjecia", Chwila, u"Data"},
    {komIE28, TWysylka::nrData1, u"DataPrzyjecia", Dzien},
    {komIE29, TWysylka::nrData1, u"DataZwolnienia", Dzien},
    {komIE45, TWysylka::nrData1, u"DataZamkniecia", Dzien},
    {komCLNN, TWysylka::nrData1, u"DataOdmowy", Dzien},
    {komCLNT, TWysylka::nrData1, u"TerminNaPrzedstawienieTowaru", Dzien},
    {komCLNE, TWysylka::nrDataNadaniaNrEwid, u"CzasPrzyjecia"},
    {komCLNZ, TWysylka::nrData1, u"CzasZwolnienia", Chwila, u"CzasKontroli"},
    {komCLNW, TWysylka::nrData1, u"DataUniewaznienia", Dzien},
    {komIE528, TWysylka::nrData1, u"DataPrzyjecia"},
    {komIE529, TWysylka::nrData1, u"DataZwolnienia"},
    {komIE599, TWysylka::nrData1, u"DataWyprowadzenia", Dzien},
    {komIE5TR, TWysylka::nrData1, u"DataDecyzji"},
    {komZC228, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},
    {komDS128, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},
    {komPW228, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},
    {komZC228H7, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},
    {komZC209, TWysylka::nrData1, u"DataUtworzenia"},
    {komPW203, TWysylka::nrData1, u"DataUtworzenia"},
    {komPW229, TWysylka::nrData1, u"DataUtworzenia"},
    {komZC291, TWysylka::nrData2, u"DataUtworzenia"},
    {komZC299, TWysylka::nrData1, u"DataUtworzenia"},
    {komZC299, TWysylka::nrData2, u"DataPrzyjecia", Dzien},
    {komZC297, TWysylka::nrData1, u"DataRozliczeniaVAT33a"},
};

// ---- Decisions on an invalidation

static void OdczytajDecyzje(TWysylka& wysylka, TWezelXML decyzja, qint16 statusZgody, qint16 statusOdmowy,
    TDateTime (*czytajDate)(TWezelXML, QStringView)) {
    const bool uniewazniono =
        decyzja.Atrybut(u"DecyzjaDoWniosku") == u"1" || decyzja.Atrybut(u"InicjowanaPrzezUC") == u"1";
    wysylka.SetOdrzucono(uniewazniono);
    if (!uniewazniono) return UstawStatusy(wysylka, 0, statusOdmowy);
    UstawStatusy(wysylka, statusZgody, 0);
    wysylka.SetData1(czytajDate(decyzja, u"DataDecyzji"));
}

// ---- Intrastat

static TWezelXML OdczytajOdpowiedzIST(
    TWysylka& wysylka, const TOdebranyXML& xml, QStringView nazwa, QStringView data, bool zNrDeklaracji) {
    const TWezelXML odpowiedz = xml.Element(nazwa);
    if (!odpowiedz) return odpowiedz;
    wysylka.SetNrWlasny(odpowiedz.Atrybut(u"NrWlasny"));
    wysylka.SetIDwCelinie(odpowiedz.Atrybut(u"IdentyfikatorSystemowy"));
    wysylka.SetData1(Chwila(odpowiedz, data));
    if (zNrDeklaracji) wysylka.SetNrEwid(odpowiedz.Atrybut(u"NrDeklaracji"));
    return odpowiedz;
}

static void OdczytajBledyIST(TWysylka& wysylka, const TOdebranyXML& xml, TWezelXML odpowiedz) {
    const bool odrzucenie = wysylka.TypDocelowy() == komISTB;
    for (const TWezelXML element : xml.Elementy(odpowiedz, u"Blad")) {
        QString tresc = element.Atrybut(u"OpisBledu");
        if (tresc.isEmpty() && odrzucenie) tresc = element.Atrybut(u"Komunikat");
        const QString pozycja = element.Atrybut(u"Pozycja");
        TVizovoWysylkaBlad& blad = wysylka.ListaBledowPrzyjecia().DodajBlad();
        blad.SetTypBledu(element.Atrybut(u"Kod"));
        blad.SetTrescBledu((pozycja.isEmpty() ? u" NAGLOWEK: "_s : u" POZYCJA "_s + pozycja + u": "_s) + tresc);
        if (odrzucenie) blad.SetWaga(element.Atrybut(u"Waga") == u"Błąd krytyczny" ? 1 : 0);
    }
}

static void OdczytajOdmoweIST(TWysylka& wysylka, const TOdebranyXML& xml, QStringView nazwa, QStringView data) {
    const TWezelXML odmowa = OdczytajOdpowiedzIST(wysylka, xml, nazwa, data, false);
    wysylka.SetPrzyjeto(Chwila(odmowa, data).Dni != 0 ? u"N"_s : u"T"_s);
    OdczytajBledyIST(wysylka, xml, odmowa);
}

static void OdczytajAnulowanieIST(TWysylka& wysylka, const TOdebranyXML& xml) {
    const TWezelXML anulowanie = OdczytajOdpowiedzIST(wysylka, xml, u"Anulowanie", u"DataAnulowania", true);
    if (!anulowanie) return;
    if (const QString przyczyna = anulowanie.Atrybut(u"PrzyczynaAnulowania"); !przyczyna.isEmpty())
        wysylka.ListaBledowPrzyjecia().DodajBlad().SetTrescBledu(przyczyna);
    wysylka.SetUzytkownik(anulowanie.Atrybut(u"Uzytkownik"));
}

// ---- All kinds

void OdczytajPolaRodzaju(TWysylka& wysylka, const TOdebranyXML& xml) {
    enum : qint16 { uniewaznionyTranzyt = 6, odmowaWTranzycie = 4, uniewaznionyWywoz = 30, odmowaWWywozie = 20 };
    enum : qint16 { eksportZamkniety = 70, odmowaPrzekroczenia = 45, korektaSAD = 20, kontrolaST = 10 };
    enum : qint16 {
        skorygowanyWAIS = 70,
        kontrolaDokumentow = 60,
        nierozliczony = 0,
        rozliczony = 1,
        rozliczonyCzesciowo = 2
    };
    const int rodzaj = wysylka.TypDocelowy();
    const TWezelXML dokument = xml.Dokument;

    for (const TDataRodzaju& data : Daty) {
        if (data.Rodzaj != rodzaj) continue;
        const TDateTime wartosc = data.Czytaj(dokument, data.Atrybut);
        wysylka.Pisz<TPoleDateTime>(data.NrPola, wartosc.Dni != 0 ? wartosc : data.Czytaj(dokument, data.GdyBrak));
    }

    switch (rodzaj) {
    case komIE09: return OdczytajDecyzje(wysylka, dokument, uniewaznionyTranzyt, odmowaWTranzycie, Dzien);
    case komIE509:
    case komIE6UN: return OdczytajDecyzje(wysylka, dokument, uniewaznionyWywoz, odmowaWWywozie, Chwila);
    case komIE928: {
        const QString zNaglowka = wysylka.DoPUESC() ? xml.Naglowek.Atrybut(u"LRN") : QString();
        return wysylka.SetLRN(zNaglowka.isEmpty() ? dokument.Atrybut(u"LRN") : zNaglowka);
    }
    case komUPO:
        wysylka.SetData1(Chwila(xml.Korzen, u"DataWytworzenia"));
        wysylka.SetIDwCelinie(xml.Korzen.Atrybut(u"IdentyfikatorECIPSEAP"));
        return wysylka.SetDodatkoweID(xml.Korzen.Atrybut(u"NumerIdentyfikacyjny"));
    case komISTA: OdczytajOdpowiedzIST(wysylka, xml, u"Akceptacja", u"DataPrzyjecia", true); return;
    case komISTB: return OdczytajOdmoweIST(wysylka, xml, u"Odrzucenie", u"DataOdmowyPrzyjecia");
    case komISTC: return OdczytajOdmoweIST(wysylka, xml, u"WstrzymanieAkceptacji", u"DataWstrzymaniaAkceptacji");
    case komISTD:
        wysylka.SetPrzyjeto(u"N"_s);
        return OdczytajBledyIST(
            wysylka, xml, OdczytajOdpowiedzIST(wysylka, xml, u"InformacjaOBledach", u"DataWalidacji", true));
    case komISTE: return OdczytajAnulowanieIST(wysylka, xml);
    case komCLNN:
    case komCLNA:
    case komCLNB:
    case komCLNE:
    case komCLNR:
    case komCLNZ:
    case komCLNW:
        wysylka.SetIDwCelinie(dokument.Atrybut(u"IdDok"));
        wysylka.SetNrEwid(dokument.Atrybut(u"NrVizovo"));
        wysylka.SetMRN(wysylka.NrEwid());
        if (rodzaj == komCLNR && dokument.NazwaLokalna() == u"KorektaZgloszenia")
            wysylka.SetWyznaczonyStatus2(korektaSAD);
        return;
    case komCLNT: return wysylka.SetIDwCelinie(dokument.Atrybut(u"IdDokumentu"));
    case komWOU: return wysylka.SetMRN(dokument.Atrybut(u"UniewaznianyNrVizovo"));
    case komIE599:
        if (const TWezelXML wynik = xml.Element(dokument, u"WynikKontroli"))
            wynik.Atrybut(u"Kod") == u"B1" ? UstawStatusy(wysylka, eksportZamkniety, 0)
                                           : UstawStatusy(wysylka, 0, odmowaPrzekroczenia);
        return;
    case komIEST2:
        if (dokument.Atrybut(u"status").toUpper() == u"KONTROLA") wysylka.SetWyznaczonyStatus1(kontrolaST);
        return;
    case komIE348:
    case komIET13: return wysylka.SetMRN(dokument.Atrybut(u"MRZ"));
    case komRejectionZefir: return wysylka.SetNrWlasny(xml.Element(u"Header").Atrybut(u"selfRef"));
    case komZC261:
    case komPW261:
        if (dokument.NazwaLokalna() == u"KorektaZgloszenia") wysylka.SetWyznaczonyStatus1(skorygowanyWAIS);
        if (dokument.NazwaLokalna() == u"DokumentWymagany") wysylka.SetWyznaczonyStatus1(kontrolaDokumentow);
        return;
    case komZC297: {
        const QString czesciowo = dokument.Atrybut(u"RozliczonyCzesciowo");
        return wysylka.SetWyznaczonyStatus1(czesciowo == u"1" ? rozliczonyCzesciowo
                : czesciowo == u"0"                           ? rozliczony
                                                              : nierozliczony);
    }
    default: return;
    }
}
