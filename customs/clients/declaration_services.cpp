#include "customs/clients/declaration_services.h"
#include "base/core/number_text.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/print_options.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/records/declaration_view.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/set.h"

using TDaneUslug = TDanePlugUslugiSAD;

QByteArray TPlugUslugiSAD::PytajWgID(QStringView adres, int idSADu, IQVDBConnection* transakcja) {
    if (!transakcja) return WyslijWiadAnsiZOdp(adres, QByteArray::number(idSADu));
    TDaneUslug dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetIdSAD(idSADu);
    return WyslijWiadAnsiZOdp(adres, dane.GetJakoQVAnsiString());
}

QByteArray TPlugUslugiSAD::PytajWgKlucza(QStringView adres, const QString& klucz, IQVDBConnection* transakcja) {
    if (!transakcja) return WyslijWiadZOdpAnsi(adres, klucz);
    TDaneUslug dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetInnyIdSAD(klucz);
    return WyslijWiadAnsiZOdp(adres, dane.GetJakoQVAnsiString());
}

// ---- Searching

static bool WczytajListe(TPoleIntList& lista, const QByteArray& odpowiedz) {
    lista.SetJakoQVAnsiString(odpowiedz);
    return lista.Rozmiar() > 0;
}

bool TPlugUslugiSAD::DajIDSADuWgGUID(int& idSADu, const QString& guid, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgKlucza(u"BazaSADow.DajIDSADuWgGUID.", guid, transakcja);
    if (!odpowiedz.isEmpty()) idSADu = StrToInt(PolskiAnsiNaString(odpowiedz));
    return !odpowiedz.isEmpty();
}

bool TPlugUslugiSAD::DajIDSADowWgMRN(TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja) {
    return WczytajListe(idSADow, PytajWgKlucza(u"BazaSADow.DajIDSADowWgMRN.", mrn, transakcja));
}

bool TPlugUslugiSAD::DajIDSADowWgMRNECS(TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja) {
    return WczytajListe(idSADow, PytajWgKlucza(u"BazaSADow.DajIDSADowWgMRNECS.", mrn, transakcja));
}

bool TPlugUslugiSAD::DajIDSADowWgNrWlasn(TPoleIntList& idSADow, const QString& nrWlasny, IQVDBConnection* transakcja) {
    return WczytajListe(idSADow, PytajWgKlucza(u"BazaSADow.DajIDSADowWgNrWlasn.", nrWlasny, transakcja));
}

bool TPlugUslugiSAD::DajIDSADowWgDodIDSADu(
    TPoleIntList& idSADow, const QString& dodIDSADu, IQVDBConnection* transakcja) {
    return WczytajListe(idSADow, PytajWgKlucza(u"BazaSADow.DajIDSADowWgDodIDSADu.", dodIDSADu, transakcja));
}

bool TPlugUslugiSAD::DajIDSADowWgOGL(const QString& nrOGL, TPoleIntList& idSADow, IQVDBConnection* transakcja) {
    return WczytajListe(idSADow, PytajWgKlucza(u"BazaSADow.DajIDSADowWgOGL.", nrOGL, transakcja));
}

bool TPlugUslugiSAD::DajIDSADowWgDanychWidok(
    TDaneFiltraSAD& filtr, TPoleIntList& idSADow, IQVDBConnection* transakcja) {
    filtr.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    return WczytajListe(
        idSADow, WyslijWiadAnsiZOdp(u"BazaSADow.DajIDSADowWgDanychWidok.", filtr.GetJakoQVAnsiString()));
}

bool TPlugUslugiSAD::DajIDSADowDlaDok(TPoleIntList& idSADow, TDaneFiltraDokSAD& filtr, IQVDBConnection* transakcja) {
    filtr.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    return WczytajListe(idSADow, WyslijWiadAnsiZOdp(u"BazaSADow.DajIDSADowDlaDok.", filtr.GetJakoQVAnsiString()));
}

bool TPlugUslugiSAD::DajIDSADowWgZakresu(TPoleIntList& idSADow, TObiekt& zakres, IQVDBConnection* transakcja) {
    if (auto* dane = Jako<TDaneZakresuSAD>(&zakres); dane && transakcja)
        dane->SetQVDBConnection(PolaczenieNaTekst(transakcja));
    return WczytajListe(idSADow, WyslijWiadAnsiZOdp(u"BazaSADow.DajIDSADowWgZakresu.", zakres.GetJakoQVAnsiString()));
}

bool TPlugUslugiSAD::DajGUIDySADowWgID(TStringList& guidy, const TPoleIntList& idSADow, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgKlucza(u"BazaSADow.DajGUIDySADowWgID.", idSADow.GetJakoString(), transakcja);
    guidy.SetText(PolskiAnsiNaString(odpowiedz));
    return !odpowiedz.isEmpty();
}

bool TPlugUslugiSAD::DajDaneCelinyWgGUIDSADu(TListaSADZestawCeliny* zestawy, const QString& guid) {
    const QByteArray odpowiedz = WyslijWiadZOdpAnsi(u"BazaSADow.DajDaneCelinyWgGUIDSADu.", guid);
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(zestawy, odpowiedz);
}

bool TPlugUslugiSAD::GenerujSADTranzytZSadowEksp(const TPoleIntList& idSADowEksp, int& idSADuTranzyt) {
    const QString odpowiedz = WyslijWiadZOdp(u"BazaSADow.GenerujSADTranzytZSadowEksp.", idSADowEksp.GetJakoString());
    idSADuTranzyt = TryStrToInt(odpowiedz).value_or(0);
    return !odpowiedz.isEmpty();
}

bool TPlugUslugiSAD::ZnajdzSADWgCech(const QString& cechy) {
    return WyslijWiadZOdp(u"BazaSADow.ZnajdzSADWgCech.", cechy) == u"1";
}

// ---- Loading

bool TPlugUslugiSAD::WczytajSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja) {
    return WczytajOdpowiedz(sad, PytajWgID(u"BazaSADow.WczytajSADWgID.", idSADu, transakcja));
}

bool TPlugUslugiSAD::WczytajSADyWgID(TSADListaSADUE& sady, const TPoleIntList& idSADow, IQVDBConnection* transakcja) {
    if (idSADow.Rozmiar() == 0) return WczytajOdpowiedz(&sady, {});
    TDaneUslug dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.ListaIdSAD().KopiujDane(idSADow);
    const QByteArray tekst = transakcja ? dane.GetJakoQVAnsiString() : idSADow.GetJakoQVAnsiString();
    WczytajOdpowiedz(&sady, WyslijWiadAnsiZOdp(u"BazaSADow.WczytajSADyWgID.", tekst));
    return !sady.ListaPusta();
}

bool TPlugUslugiSAD::WczytajDaneSADuWgID(QString& dane, int idSADu, IQVDBConnection* transakcja) {
    dane = idSADu == 0 ? QString() : PolskiAnsiNaString(PytajWgID(u"BazaSADow.WczytajSADWgID.", idSADu, transakcja));
    return !dane.isEmpty();
}

bool TPlugUslugiSAD::OtworzSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgID(u"BazaSADow.OtworzSADWgID.", idSADu, transakcja);
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(sad, odpowiedz);
}

bool TPlugUslugiSAD::Wczytaj(TObiektBazowy* cel, TDaneFiltraSAD& filtr, IQVDBConnection* transakcja) {
    TDaneWczytSAD dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.WpiszTrueLubZeruj(TDaneWczytSAD::nrTylkoZnajdz, !cel);
    dane.WpiszTrueLubZeruj(TDaneWczytSAD::nrSADyWidok, Jako<TSADWidok>(cel));
    dane.WpiszTrueLubZeruj(TDaneWczytSAD::nrDotyczyListy, Jako<TSADListaSADUE>(cel));
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(
        u"BazaSADow.Wczytaj.", dane.JakoQVAnsiStringPoWpieciu({{TDaneWczytSAD::nrFiltrujWg, filtr}}, true));
    if (!cel) return odpowiedz == "OK";
    const bool pusta = std::ranges::all_of(odpowiedz, [](char znak) { return quint8(znak) <= ' '; });
    return WczytajOdpowiedz(cel, pusta ? QByteArray() : odpowiedz);
}

QString TPlugUslugiSAD::DajKodOddzialuSADu(int idSADu) {
    TDaneFiltraSAD filtr;
    filtr.SetIdWidok(idSADu);
    filtr.KtoreKolumny().DodajParamGdyBrak({TSADWidok::nrKodOddzialu});
    TSADWidok widok;
    Wczytaj(&widok, filtr);
    return widok.KodOddzialu();
}

// ---- Saving and processing

bool TPlugUslugiSAD::Zapisz(QStringView adres, TSADUE& sad, IQVDBConnection* transakcja, TDaneZapisuSAD* daneZapisu) {
    TDaneUslug dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    if (daneZapisu) dane.DaneZapisuSAD().KopiujDane(*daneZapisu);
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(adres,
        transakcja || daneZapisu ? dane.JakoQVAnsiStringPoWpieciu({{TDaneUslug::nrSAD, sad}})
                                 : sad.GetJakoQVAnsiString());
    if (odpowiedz.isEmpty()) ZglosBladWiad(true);
    return WczytajOdpowiedz(&sad, odpowiedz);
}

bool TPlugUslugiSAD::ZapiszSAD(TSADUE& sad, IQVDBConnection* transakcja, TDaneZapisuSAD* daneZapisu) {
    return Zapisz(u"BazaSADow.ZapiszSAD.", sad, transakcja, daneZapisu);
}

bool TPlugUslugiSAD::ZapiszSADBiezacy(TSADUE& sad, IQVDBConnection* transakcja) {
    return Zapisz(u"BazaSADow.ZapiszSADBiezacy.", sad, transakcja, nullptr);
}

bool TPlugUslugiSAD::ZapiszDaneSADu(const QString& dane) {
    if (WyslijWiadZOdpAnsi(u"BazaSADow.ZapiszSAD.", dane).isEmpty()) ZglosBladWiad(true);
    return true;
}

bool TPlugUslugiSAD::Przetworz(QStringView adres, TSADUE& sad) {
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(adres, sad.JakoQVAnsiStringZChwilowymi());
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(&sad, odpowiedz);
}

void TPlugUslugiSAD::InicjujSAD(TSADUE& sad) { Przetworz(u"BazaSADow.InicjujSAD.", sad); }
bool TPlugUslugiSAD::OdswiezPogrSADu(TSADUE& sad) { return Przetworz(u"BazaSADow.OdswiezPogrSADu.", sad); }
bool TPlugUslugiSAD::OdswiezObliczenia(TSADUE& sad) { return Przetworz(u"BazaSADow.OdswiezObliczenia.", sad); }
bool TPlugUslugiSAD::DodajDokumentyDomyslne(TSADUE& sad) {
    return Przetworz(u"BazaSADow.DodajDokumentyDomyslne.", sad);
}

bool TPlugUslugiSAD::SprawdzSAD(const TSADUE& sad, TListaBledowPozycji& bledy) {
    return WczytajOdpowiedz(&bledy, WyslijWiadAnsiZOdp(u"BazaSADow.SprawdzSAD.", sad.GetJakoQVAnsiString()));
}

bool TPlugUslugiSAD::UsunSADWgID(int idSADu, IQVDBConnection* transakcja) {
    return !PytajWgID(u"BazaSADow.UsunSADWgID.", idSADu, transakcja).isEmpty();
}

void TPlugUslugiSAD::ZwolnijSAD(int idSADu) { PytajWgID(u"BazaSADow.ZwolnijSAD.", idSADu, nullptr); }
void TPlugUslugiSAD::EdytujSADWgID(int idSADu) { PytajWgID(u"BazaSADow.EdytujSADWgID.", idSADu, nullptr); }

void TPlugUslugiSAD::PokazSADWgID(int idSADu) {
    const QByteArray sad = PytajWgID(u"BazaSADow.WczytajSADWgID.", idSADu, nullptr);
    if (!sad.isEmpty()) WyslijWiadAnsi(u"JadroKlas.PodgladDanych.", sad);
}

TQVFunResult TPlugUslugiSAD::SaSADyDoprzepisania(int kategoria, TDateTime data) {
    TDaneZakresuSAD zakres;
    zakres.SetKategoria(qint16(kategoria));
    zakres.SetDataPocz(data);
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(u"BazaSADow.SaSadyDoPrzepisania.", zakres.GetJakoQVAnsiString());
    return odpowiedz == "T" ? tfrTrue : odpowiedz == "N" ? tfrFalse : tfrUnknown;
}

void TPlugUslugiSAD::ZapiszStatusPlatnosciNoty(TStatusPlatnosciNoty& status, int idSADu, IQVDBConnection* transakcja) {
    TDaneUslug dane;
    if (transakcja) dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetIdSAD(idSADu);
    WyslijWiadAnsi(u"BazaSADow.ZapiszStatusPlatnosciNoty.",
        dane.JakoQVAnsiStringPoWpieciu({{TDaneUslug::nrStatusPlatnosciNoty, status}}));
}

// ---- Own numbers of sets

// Fills in the request about a set, and answers its declaration.
static TSADUE& OpiszZestaw(TDaneUslug& dane, const TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) {
    auto* sad = zestaw.DajRodzica<TSADUE>();
    if (!sad) ZglosBlad(u"brak rodzica"_s);
    const TSADListaZestawowSAD* zestawy = sad->ZestawySADuLubNic();
    const int nrZestawu = zestawy ? zestawy->ZnajdzObiekt(zestaw) : -1;
    if (nrZestawu < 0) ZglosBlad(u"brak danych SAD-u dla zestawu"_s);
    dane.SetNrZestawu(qint16(nrZestawu));
    dane.SetWymusGenNrWlasnego(wymusGenerowanieNumeru);
    return *sad;
}

void TPlugUslugiSAD::WyznaczNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) {
    TDaneUslug dane;
    TSADUE& sad = OpiszZestaw(dane, zestaw, wymusGenerowanieNumeru);
    const int nrZestawu = dane.NrZestawu();
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneUslug::nrSAD, sad}}, true);
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"BazaSADow.WyznaczNrWlasnyZestawuSAD.", tekst))) return;

    // An answer without this set must not wipe the context or the numbers that the declaration has.
    const TSADListaZestawowSAD* zestawy = dane.SAD().ZestawySADuLubNic();
    TSADZestawSAD* zwrocony = zestawy ? (*zestawy)[nrZestawu] : nullptr;
    if (!zwrocony) return;
    sad.P1Kontekst().PrzepnijLubKopiuj(dane.SAD().P1Kontekst());
    zestaw.DaneCeliny().PrzepnijLubKopiuj(zwrocony->DaneCeliny());
}

QString TPlugUslugiSAD::DajNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, int nrSprostowania, bool wymusGenerowanieNumeru) {
    TDaneUslug dane;
    TSADUE& sad = OpiszZestaw(dane, zestaw, wymusGenerowanieNumeru);
    dane.SetNrSprostowania(quint8(nrSprostowania));
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneUslug::nrSAD, sad}}, true);
    return PolskiAnsiNaString(WyslijWiadAnsiZOdp(u"BazaSADow.DajNrWlasnyZestawuSAD.", tekst));
}

// ---- Documents

bool TPlugUslugiSAD::TworzSADPdfDoWys(
    TSADUE& sad, TKonfExpSadDoPdf& konf, qint16 nrZestawu, const QString& nazwaPliku) {
    TDaneTworzSADPDF dane;
    dane.SetNrZestawu(nrZestawu);
    dane.SetNazwaPliku(nazwaPliku);
    return WyslijWiadAnsi(u"BazaSADow.TworzSADPdfDoWys.",
        dane.JakoQVAnsiStringPoWpieciu({{TDaneTworzSADPDF::nrDaneSAD, sad}, {TDaneTworzSADPDF::nrKonfWydr, konf}}));
}

bool TPlugUslugiSAD::TworzQrptPdfDoWys(TSADUE& sad, qint16 nrZestawu, const QString& nazwaPliku) {
    TDaneTworzSADPDF dane;
    dane.SetNrZestawu(nrZestawu);
    dane.SetNazwaPliku(nazwaPliku);
    return WyslijWiadAnsi(
        u"BazaSADow.TworzQRPTPdfDoWys.", dane.JakoQVAnsiStringPoWpieciu({{TDaneTworzSADPDF::nrDaneSAD, sad}}));
}

bool TPlugUslugiSAD::DajDokumPowiazaneSADu(int idSADu, TDokumPowiazane* dokumenty, IQVDBConnection* transakcja) {
    return dokumenty && WczytajOdpowiedz(dokumenty, PytajWgID(u"BazaSADow.DajDokumPowiazaneSAD.", idSADu, transakcja));
}

bool TPlugUslugiSAD::ZapiszDokumPowiazaneSADu(
    int idSADu, TDokumPowiazane& dokumenty, bool dopisz, IQVDBConnection* transakcja) {
    TDaneDokumPowiazanychSAD dane;
    dane.SetIdSADu(idSADu);
    dane.SetCzyDopisac(dopisz);
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneDokumPowiazanychSAD::nrDokumPowiazane, dokumenty}});
    return WyslijWiadAnsiZOdp(u"BazaSADow.ZapiszDokumPowiazaneSAD.", tekst) == "T";
}

// ---- Comments and notes

bool TPlugUslugiSAD::WpiszTekst(QStringView adres, int idSADu, const QString& tekst, IQVDBConnection* transakcja) {
    return PytajWgKlucza(Format(u"%s%d.", {adres, idSADu}), tekst, transakcja) == "1";
}

QString TPlugUslugiSAD::DajKomentarzSADu(int idSADu, IQVDBConnection* transakcja) {
    return PolskiAnsiNaString(PytajWgID(u"BazaSADow.DajKomentarzSADu.", idSADu, transakcja));
}

bool TPlugUslugiSAD::WpiszKomentarzSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja) {
    return WpiszTekst(u"BazaSADow.WpiszKomentarzSADu.", idSADu, tekst, transakcja);
}

QString TPlugUslugiSAD::DajKomentarzDodSADu(int idSADu, IQVDBConnection* transakcja) {
    return PolskiAnsiNaString(PytajWgID(u"BazaSADow.DajKomentarzDodSADu.", idSADu, transakcja));
}

bool TPlugUslugiSAD::WpiszKomentarzDodSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja) {
    return WpiszTekst(u"BazaSADow.WpiszKomentarzDodSADu.", idSADu, tekst, transakcja);
}

QString TPlugUslugiSAD::DajNotatkiSADu(int idSADu, IQVDBConnection* transakcja) {
    return PolskiAnsiNaString(PytajWgID(u"BazaSADow.DajNotatkiSADu.", idSADu, transakcja));
}

bool TPlugUslugiSAD::WpiszNotatkiSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja) {
    return WpiszTekst(u"BazaSADow.WpiszNotatkiSADu.", idSADu, tekst, transakcja);
}
