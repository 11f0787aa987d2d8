#include "testing/customs/declaration_builder.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/errors_and_places.h"
#include <QStringList>

static void WpiszGdyJest(TObiekt& obiekt, int nrPola, std::optional<double> wartosc) {
    if (wartosc) obiekt.Pisz<TPoleDouble>(nrPola, *wartosc);
}

static void DodajFirme(TSADPole2lub8& pole, const TFirmaTestowa& dane) {
    TFirma& firma = pole.Firmy().Dodaj();
    firma.SetNazwa(dane.Nazwa);
    firma.SetNIP(dane.NIP);
    firma.SetKraj(dane.Kraj);
    firma.SetUlicaDom(dane.UlicaDom);
    firma.SetKod(dane.Kod);
    firma.SetMiasto(dane.Miasto);
    firma.SetREGON(dane.REGON);
    firma.SetNrSwiadAEO(dane.NrSwiadAEO);
}

static TFirmaTestowa FirmaKrajowa() {
    return {.Nazwa = u"Młyn Żytni sp. z o.o."_s,
        .NIP = u"1234563218"_s,
        .UlicaDom = u"Długa 12"_s,
        .Kod = u"80-001"_s,
        .Miasto = u"Gdańsk"_s,
        .REGON = u"123456785"_s};
}

static TFirmaTestowa FirmaObca() {
    return {.Nazwa = u"Fjord Handel AS"_s,
        .Kraj = u"NO"_s,
        .UlicaDom = u"Storgata 1"_s,
        .Kod = u"0155"_s,
        .Miasto = u"Oslo"_s};
}

TBudowaSADu::TBudowaSADu(const QString& typSADu) { FSAD->P1Kontekst().SetTypSADu(typSADu); }

TBudowaSADu TBudowaSADu::Eksport() {
    TBudowaSADu budowa(u"A"_s);
    budowa.Z({u"P1Kontekst.Dekl1", u"P1Kontekst.Dekl2", u"P1Kontekst.PodtypSADu"}, {u"EX", u"A", u"A"});
    budowa.Procedura(u"10"_s).Data(DzienSADu()).Nadawca(FirmaKrajowa()).Odbiorca(FirmaObca());
    return budowa;
}

TBudowaSADu TBudowaSADu::Import() {
    TBudowaSADu budowa(u"H"_s);
    budowa.Z({u"P1Kontekst.Dekl1", u"P1Kontekst.Dekl2", u"P1Kontekst.PodtypSADu"}, {u"IM", u"A", u"A"});
    budowa.Procedura(u"40"_s).Data(DzienSADu()).Nadawca(FirmaObca()).Odbiorca(FirmaKrajowa());
    return budowa;
}

TBudowaSADu& TBudowaSADu::Z(TStale pola, TStale wartosci) {
    FSAD->WpiszDane(pola, wartosci);
    return *this;
}

TBudowaSADu& TBudowaSADu::Kontekst(const QStringList& pola) {
    for (const QString& pole : pola)
        FSAD->P1Kontekst().WpiszDane({pole.section(u'=', 0, 0)}, {pole.section(u'=', 1)});
    return *this;
}

TBudowaSADu& TBudowaSADu::Data(TDateTime data) {
    FSAD->P1Kontekst().SetDataDekl(data);
    FSAD->P54MiejsceData().SetData(data);
    return *this;
}

TBudowaSADu& TBudowaSADu::Procedura(const QString& wnioskowana) {
    FSAD->SetP37ProceduraCz1(wnioskowana);
    return *this;
}

TBudowaSADu& TBudowaSADu::Waluta(const QString& kod, double kurs, int mnoznik) {
    FSAD->SetP22WalutaSADu(kod);
    return Kurs(kod, kurs, mnoznik);
}

TBudowaSADu& TBudowaSADu::Kurs(const QString& kod, double kurs, int mnoznik) {
    FSAD->P22KursyWalut()
        .DodajObiektGdyBrak({TSADKursWaluty::nrWaluta}, {kod})
        .WpiszDane({TSADKursWaluty::nrKurs, TSADKursWaluty::nrMnoznik}, {kurs, mnoznik});
    return *this;
}

TBudowaSADu& TBudowaSADu::Nadawca(const TFirmaTestowa& firma) {
    DodajFirme(FSAD->P2Nadawca(), firma);
    return *this;
}

TBudowaSADu& TBudowaSADu::Odbiorca(const TFirmaTestowa& firma) {
    DodajFirme(FSAD->P8Odbiorca(), firma);
    return *this;
}

TBudowaSADu& TBudowaSADu::Faktura(const QString& numer, const QString& waluta) {
    TSADFaktura& faktura = FSAD->FakturySADu().Dodaj();
    faktura.SetNrFaktury(numer);
    faktura.SetWalutaFaktury(waluta);
    return *this;
}

TBudowaSADu& TBudowaSADu::Towar(const TTowarTestowy& dane) {
    TSADListaFaktur& faktury = FSAD->FakturySADu();
    TSADListaTowarowFakt& towary =
        (faktury.ListaPusta() ? faktury.Dodaj() : *faktury[faktury.GetIleObiektow() - 1]).TowaryFakt();
    TSADTowarFakt& towar = towary.Dodaj();
    towar.SetNrPozNaFakt(towary.GetIleObiektow());
    towar.SetKodCNTow(dane.KodCN);
    towar.SetNazwaPolska(dane.Nazwa);
    towar.SetJednMiary(dane.JednMiary);
    towar.SetKrajPochTow(dane.KrajPoch);
    WpiszGdyJest(towar, TSADTowarFakt::nrIloscTow, dane.Ilosc);
    WpiszGdyJest(towar, TSADTowarFakt::nrWartoscTow, dane.Wartosc);
    WpiszGdyJest(towar, TSADTowarFakt::nrMasaNettoTow, dane.MasaNetto);
    WpiszGdyJest(towar, TSADTowarFakt::nrMasaBruttoTow, dane.MasaBrutto);
    return *this;
}

TBudowaSADu& TBudowaSADu::Pozycja(const TPozycjaTestowa& dane) {
    TSADPozycjaSADu& pozycja = FSAD->PozycjeSADu().Dodaj();
    if (!dane.KodCN.isEmpty()) pozycja.P33KodTowaru().SetKodCN(dane.KodCN);
    pozycja.SetP37ProceduraCz2(dane.ProceduraPoprz);
    pozycja.SetP37Szczegoly(dane.Szczegol);
    pozycja.SetP34KrajPochodz(dane.KrajPoch);
    WpiszGdyJest(pozycja, TSADPozycjaSADu::nrP42WartoscPozycji, dane.Wartosc);
    WpiszGdyJest(pozycja, TSADPozycjaSADu::nrP38MasaNetto, dane.MasaNetto);
    WpiszGdyJest(pozycja, TSADPozycjaSADu::nrP35MasaBrutto, dane.MasaBrutto);
    return *this;
}

TBudowaSADu& TBudowaSADu::Pozycje(int ile) {
    for (int i = 0; i < ile; ++i)
        Pozycja();
    return *this;
}

TBudowaSADu& TBudowaSADu::Zestawy(int ile) {
    FSAD->P1Kontekst().SetLiczbaPozWZest(1);
    FSAD->P1Kontekst().SetLiczbaPozWZestAIS(1);
    return Pozycje(ile);
}

TBudowaSADu& TBudowaSADu::Oplata(const QString& typ, double kwota, const QString& metodaPlatnosci) {
    TSADOplataPola47& oplata = OstatniaPozycja().P47Oplaty().Dodaj();
    oplata.SetTyp(typ);
    oplata.SetKwota(kwota);
    oplata.SetMP(metodaPlatnosci);
    return *this;
}

TBudowaSADu& TBudowaSADu::Dokument(const QString& kod, const QString& numer) {
    OstatniaPozycja().P44DodInfo().DokumWymag().DajDokument(kod, numer);
    return *this;
}

TBudowaSADu& TBudowaSADu::DokumentPoprz(const QString& kategoria, const QString& kod, const QString& numer) {
    TSADDokumPoprz& dokument = OstatniaPozycja().P40DokumPoprz().DokumPoprz().Dodaj();
    dokument.SetKategoria(kategoria);
    dokument.SetKod(kod);
    dokument.SetNumer(numer);
    return *this;
}

TBudowaSADu& TBudowaSADu::InfoDod(const QString& kod) {
    OstatniaPozycja().P44DodInfo().InfoDod().DodajObiektGdyBrak({TSADInfoDod::nrKodInfo}, {kod});
    return *this;
}

TSADPozycjaSADu& TBudowaSADu::OstatniaPozycja() {
    if (FSAD->Pozycje().ListaPusta()) Pozycja();
    return *FSAD->Pozycje()[FSAD->IlePozycjiSADu() - 1];
}
