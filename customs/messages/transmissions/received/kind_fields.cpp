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
    {28, TWysylka::nrData1, u"DataPrzyjecia", Dzien},                                                       // IE28
    {29, TWysylka::nrData1, u"DataZwolnienia", Dzien},                                                      // IE29
    {45, TWysylka::nrData1, u"DataZamkniecia", Dzien},                                                      // IE45
    {172, TWysylka::nrData1, u"DataOdmowy", Dzien},                                                         // CLNN
    {173, TWysylka::nrData1, u"TerminNaPrzedstawienieTowaru", Dzien},                                       // CLNT
    {242, TWysylka::nrDataNadaniaNrEwid, u"CzasPrzyjecia"},                                                 // CLNE
    {244, TWysylka::nrData1, u"CzasZwolnienia", Chwila, u"CzasKontroli"},                                   // CLNZ
    {245, TWysylka::nrData1, u"DataUniewaznienia", Dzien},                                                  // CLNW
    {288, TWysylka::nrData1, u"DataPrzyjecia"},                                                             // IE528
    {289, TWysylka::nrData1, u"DataZwolnienia"},                                                            // IE529
    {komIE599, TWysylka::nrData1, u"DataWyprowadzenia", Dzien}, {306, TWysylka::nrData1, u"DataDecyzji"},   // IE5TR
    {616, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},                                                 // ZC228
    {643, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},                                                 // DS128
    {685, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},                                                 // PW228
    {936, TWysylka::nrDataNadaniaNrEwid, u"DataPrzyjecia"},                                                 // ZC228H7
    {619, TWysylka::nrData1, u"DataUtworzenia"},                                                            // ZC209
    {683, TWysylka::nrData1, u"DataUtworzenia"},                                                            // PW203
    {687, TWysylka::nrData1, u"DataUtworzenia"},                                                            // PW229
    {625, TWysylka::nrData2, u"DataUtworzenia"},                                                            // ZC291
    {626, TWysylka::nrData1, u"DataUtworzenia"},                                                            // ZC299
    {626, TWysylka::nrData2, u"DataPrzyjecia", Dzien}, {629, TWysylka::nrData1, u"DataRozliczeniaVAT33a"},  // ZC297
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
    enum {
        ie09 = 9,
        clnn = 172,
        clnt = 173,
        istc = 175,
        istd,
        iste,
        wou = 181,
        clna = 240,
        clnb,
        clne,
        clnr,
        clnz,
        clnw,
        ie509 = 283,
        ie6un = 315,
        iest2 = 399,
        ie348 = 413,
        iet13 = 420,
        odrzucenieZefira = 456,
        zc261 = 621,
        zc297 = 629,
        pw261 = 689,
    };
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
    case ie09: return OdczytajDecyzje(wysylka, dokument, uniewaznionyTranzyt, odmowaWTranzycie, Dzien);
    case ie509:
    case ie6un: return OdczytajDecyzje(wysylka, dokument, uniewaznionyWywoz, odmowaWWywozie, Chwila);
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
    case istc: return OdczytajOdmoweIST(wysylka, xml, u"WstrzymanieAkceptacji", u"DataWstrzymaniaAkceptacji");
    case istd:
        wysylka.SetPrzyjeto(u"N"_s);
        return OdczytajBledyIST(
            wysylka, xml, OdczytajOdpowiedzIST(wysylka, xml, u"InformacjaOBledach", u"DataWalidacji", true));
    case iste: return OdczytajAnulowanieIST(wysylka, xml);
    case clnn:
    case clna:
    case clnb:
    case clne:
    case clnr:
    case clnz:
    case clnw:
        wysylka.SetIDwCelinie(dokument.Atrybut(u"IdDok"));
        wysylka.SetNrEwid(dokument.Atrybut(u"NrVizovo"));
        wysylka.SetMRN(wysylka.NrEwid());
        if (rodzaj == clnr && dokument.NazwaLokalna() == u"KorektaZgloszenia") wysylka.SetWyznaczonyStatus2(korektaSAD);
        return;
    case clnt: return wysylka.SetIDwCelinie(dokument.Atrybut(u"IdDokumentu"));
    case wou: return wysylka.SetMRN(dokument.Atrybut(u"UniewaznianyNrVizovo"));
    case komIE599:
        if (const TWezelXML wynik = xml.Element(dokument, u"WynikKontroli"))
            wynik.Atrybut(u"Kod") == u"B1" ? UstawStatusy(wysylka, eksportZamkniety, 0)
                                           : UstawStatusy(wysylka, 0, odmowaPrzekroczenia);
        return;
    case iest2:
        if (dokument.Atrybut(u"status").toUpper() == u"KONTROLA") wysylka.SetWyznaczonyStatus1(kontrolaST);
        return;
    case ie348:
    case iet13: return wysylka.SetMRN(dokument.Atrybut(u"MRZ"));
    case odrzucenieZefira: return wysylka.SetNrWlasny(xml.Element(u"Header").Atrybut(u"selfRef"));
    case zc261:
    case pw261:
        if (dokument.NazwaLokalna() == u"KorektaZgloszenia") wysylka.SetWyznaczonyStatus1(skorygowanyWAIS);
        if (dokument.NazwaLokalna() == u"DokumentWymagany") wysylka.SetWyznaczonyStatus1(kontrolaDokumentow);
        return;
    case zc297: {
        const QString czesciowo = dokument.Atrybut(u"RozliczonyCzesciowo");
        return wysylka.SetWyznaczonyStatus1(czesciowo == u"1" ? rozliczonyCzesciowo
                : czesciowo == u"0"                           ? rozliczony
                                                              : nierozliczony);
    }
    default: return;
    }
}
