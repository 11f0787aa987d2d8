#include "testing/customs/host_services.h"
#include "base/text/line_operations.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "services/dictionary_entries.h"

template<class TWiersz, class TTest> static const TWiersz* Pierwszy(const std::vector<TWiersz>& tabela, TTest test) {
    const auto wiersz = std::ranges::find_if(tabela, test);
    return wiersz == tabela.end() ? nullptr : &*wiersz;
}

template<class TKlucz, class T> static std::optional<T> Wartosc(const QMap<TKlucz, T>& tabela, const TKlucz& klucz) {
    return tabela.contains(klucz) ? std::optional(tabela.value(klucz)) : std::nullopt;
}

// An empty text is no answer.
static bool Odpowiedz(QStringView tekst, QString& wynik) {
    if (!tekst.isEmpty()) wynik = tekst.toString();
    return !tekst.isEmpty();
}

bool TUstawieniaTestowe::WczytajUstawWspolne(const QString& nazwa, QString& dane) {
    return Odpowiedz(Wartosci.value(nazwa), dane);
}

bool TUstawieniaTestowe::ZapiszUstawWspolne(const QString& nazwa, const QString& dane) {
    Wartosci[nazwa] = dane;
    return true;
}

// ---- Dictionaries

const TSlownikiTestowe::TWpis* TSlownikiTestowe::Szukaj(
    int kodSlown, TDateTime data, int kontekst, QStringView TWpis::*pole, QStringView wartosc) {
    ++IlePytan;
    return Pierwszy(Wpisy, [&](const TWpis& wpis) {
        return wpis.Slownik == kodSlown && wpis.*pole == wartosc && (wpis.Kontekst == -1 || wpis.Kontekst == kontekst)
            && (wpis.WaznyDo.Dni == 0 || data <= wpis.WaznyDo);
    });
}

bool TSlownikiTestowe::DajKodWgOpisu(
    int kodSlown, QString& kod, QString& opis, bool, TDateTime data, int kontekst, const TFunZgodnaPozycja&) {
    const TWpis* wpis = Szukaj(kodSlown, data, kontekst, &TWpis::Opis, opis);
    return wpis && Odpowiedz(wpis->Kod, kod);
}

bool TSlownikiTestowe::DajOpisWgKodu(
    int kodSlown, QString& kod, QString& opis, bool test, TDateTime data, int kontekst, const TFunZgodnaPozycja&) {
    const TWpis* wpis = Szukaj(kodSlown, data, kontekst, &TWpis::Kod, test ? kod : Wybor);
    if (!wpis) return false;
    kod = wpis->Kod.toString();
    opis = wpis->Opis.toString();
    return true;
}

bool TSlownikiTestowe::DajKodPozycji(
    int kodSlown, QString& kod, bool test, TDateTime data, int kontekst, const TFunZgodnaPozycja&) {
    QString opis;
    return DajOpisWgKodu(kodSlown, kod, opis, test, data, kontekst, {});
}

bool TSlownikiTestowe::JestKod(
    int kodSlown, const QString& kod, TDateTime data, int kontekst, const TFunZgodnaPozycja&) {
    return Szukaj(kodSlown, data, kontekst, &TWpis::Kod, kod);
}

bool TSlownikiTestowe::JestKodIOpis(
    int kodSlown, const QString& kod, const QString& opis, TDateTime data, int kontekst, const TFunZgodnaPozycja&) {
    const TWpis* wpis = Szukaj(kodSlown, data, kontekst, &TWpis::Kod, kod);
    return wpis && wpis->Opis == opis;
}

bool TKrajeTestowe::DajNazweKraju(const QString& kod, QString& nazwa, TDateTime, bool poAngielsku) {
    const TKraj* kraj = Pierwszy(Kraje, [&](const TKraj& wiersz) { return wiersz.Kod == kod; });
    return kraj && Odpowiedz(poAngielsku ? kraj->NazwaAng : kraj->Nazwa, nazwa);
}

bool TKrajeTestowe::DajKraj(TPozycjaKraj& kraj, TDateTime data) {
    QString nazwa;
    if (!DajNazweKraju(kraj.Kod(), nazwa, data, false)) return false;
    kraj.SetOpis(nazwa);
    return true;
}

// ---- Rates

TKursyTestowe::TKursyTestowe() { UstawRecznaEdycjeKursow(false); }
TKursyTestowe::~TKursyTestowe() { UstawRecznaEdycjeKursow(false); }

bool TKursyTestowe::DajKursWaluty(TKursWaluty& kurs, TDateTime data, int rodzajKursu) {
    ++IlePytan;
    const TKurs* znany = Pierwszy(Kursy, [&](const TKurs& wiersz) {
        return wiersz.Waluta == kurs.Waluta() && (wiersz.Data.Dni == 0 || wiersz.Data == data.Data());
    });
    if (!znany || rodzajKursu != RodzajKursuCelnego) return false;
    kurs.SetKursWaluty(znany->Kurs);
    kurs.SetMnoznik(znany->Mnoznik);
    return true;
}

bool TKursyTestowe::WybierzKursWaluty(TKursWaluty& kurs, TDateTime data) {
    if (Wybor.isEmpty()) return false;
    kurs.SetWaluta(Wybor);
    return DajKursWaluty(kurs, data, RodzajKursuCelnego);
}

// ---- Goods

bool TJednostkiTestowe::DajJednZwycz(TJednZwycz& jednostka) {
    const TJednostka* znana =
        Pierwszy(Jednostki, [&](const TJednostka& wiersz) { return wiersz.JednZwycz == jednostka.JednZwycz(); });
    if (!znana) return false;
    jednostka.SetJednSAD(znana->JednSAD.toString());
    jednostka.SetPrzelicznik(znana->Przelicznik);
    return true;
}

bool TJednostkiTestowe::PrzeliczIlosc(
    double ilosc, const QString& zJednostki, const QString& naJednostke, double& wynik) {
    const TJednostka* z = Pierwszy(Jednostki, [&](const TJednostka& wiersz) { return wiersz.JednZwycz == zJednostki; });
    const TJednostka* na =
        Pierwszy(Jednostki, [&](const TJednostka& wiersz) { return wiersz.JednZwycz == naJednostke; });
    if (!z || !na || z->JednSAD != na->JednSAD) return false;
    wynik = ilosc * z->Przelicznik / na->Przelicznik;
    return true;
}

void TOpisyTowarowTestowe::DajOpisyTowaru(const QString& kodCN, TStringList& opisy) {
    ++IlePytan;
    for (auto wiersz = Opisy.cbegin(); wiersz != Opisy.cend(); ++wiersz) {
        if (!kodCN.startsWith(wiersz.key())) continue;
        for (const QString& opis : wiersz.value())
            opisy.Add(opis);
    }
}

QString TOpisyTowarowTestowe::DajOpisTowaru(const QString& kodCN, const QString& kodTaric, const QString& kontekst) {
    OstatniKontekst = kontekst;
    TStringList opisy;
    DajOpisyTowaru(kodCN + kodTaric, opisy);
    return LastLine(opisy);
}

// ---- Registers

bool TKartotekiTestowe::Wczytaj(int nrPola, const QString& wartosc, TFirma& firma) const {
    const TZnalezione znana = Firmy.JestObiekt({nrPola}, {wartosc}, rlRozmLiterWazny);
    if (!znana || wartosc.isEmpty()) return false;
    firma.KopiujDanePrzodkow(*Firmy[znana.Gdzie]);
    return true;
}

bool TKartotekiTestowe::WczytajFirmy(const TStringList& guidyFirm, const TStringList& skroty, TListaFirm& firmy) {
    const int bylo = firmy.GetIleObiektow();
    for (const TFirma& firma : Firmy)
        if (ContainsString(guidyFirm, firma.GUIDFirmy()) || ContainsString(skroty, firma.Skrot()))
            firmy.DopiszObiekt(firma);
    return firmy.GetIleObiektow() > bylo;
}

bool TKartotekiTestowe::WczytajPozwolenia(const TDaneFiltraPozwProcUpr& filtr, TListaPozwolenProcUpr& pozwolenia) {
    const TPoleStrList* numery = filtr.ListaNumerPozwLubNic();
    pozwolenia.ZerujDane();
    for (const TPozwolenieProcUpr& pozwolenie : Pozwolenia)
        if (!numery || ContainsString(numery->Wartosc, pozwolenie.NumerPozw())) pozwolenia.DopiszObiekt(pozwolenie);
    return !pozwolenia.ListaPusta();
}

bool TKartotekiTestowe::DajOpisUrzedu(const QString& kodUC, QString& opis, bool, bool) {
    return Odpowiedz(Urzedy.value(kodUC), opis);
}

bool TKartotekiTestowe::UzupelnijUrzad(TUrzadCelny& urzad) {
    if (!Urzedy.contains(urzad.KodUC())) return false;
    urzad.SetNazwaUC(Urzedy.value(urzad.KodUC()));
    urzad.SetKraj(urzad.KodUC().left(2));
    return true;
}

void TNumeratorTestowy::WyznaczNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) {
    zestaw.DaneCeliny().SetVizovoNrSADu(DajNrWlasnyZestawuSAD(zestaw, 0, wymusGenerowanieNumeru));
}

QString TNumeratorTestowy::DajNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, int, bool) {
    return u'H' + QString::number(zestaw.DajRodzica<TListaBazowa>()->ZnajdzObiekt(zestaw) + 1);
}

// ---- The tariff

void TTaryfaTestowa::ObliczOplaty(
    int kontekst, TSADPozycjaSADu& pozycja, bool, TSADListaDefIgnSrodki*, TDateTime, TListaBledowPozycji* bledy) {
    if (Obliczenia) Obliczenia(kontekst, pozycja, bledy);
}

bool TTaryfaTestowa::DajFormuleRefundacji(
    const QString& kodCN, const QString&, TDateTime, const QString&, QString& formula) {
    return Odpowiedz(Towary.value(kodCN).FormulaRefundacji, formula);
}

std::optional<bool> TTaryfaTestowa::SaSrodkiTypow(
    const TSADPozycjaSADu& pozycja, const QStringList& typySrodkow, TDateTime) {
    const auto towar = Wartosc(Towary, LubPusty(pozycja.P33KodTowaruLubNic()).KodCN());
    if (!towar) return {};
    return std::ranges::any_of(typySrodkow, [&](const QString& typ) { return towar->TypySrodkow.contains(typ); });
}

std::optional<TPodstawaZTaryfy> TTaryfaTestowa::DajPodstawe(
    int rodzaj, const QString& kodCN, const QString&, const QString&, TDateTime) {
    return Wartosc(Towary.value(kodCN).Podstawy, rodzaj);
}

std::optional<double> TTaryfaTestowa::DajKursDoPLN(const QString& waluta, const TSADUE&) {
    return Wartosc(KursyDoPLN, waluta);
}

bool TTaryfaTestowa::DajJednUzup(
    const QString& kodCN, const QString&, int, const QString&, TDateTime, QString& jednostka) {
    return Odpowiedz(Towary.value(kodCN).JednUzup, jednostka);
}

bool TTaryfaTestowa::DajTekstWyrazenia(qint64 oidSrodka, int nrWyrazenia, TDateTime, QString& tekst) {
    return Wyrazenia.contains(oidSrodka)
        && Odpowiedz(Wyrazenia.value(oidSrodka) + u" #"_s + QString::number(nrWyrazenia), tekst);
}

bool TTaryfaTestowa::DajOpisKoduDodUE(const QString& kodDod, const QString& kodTowaru, TDateTime, QString& opis) {
    return Odpowiedz(OpisyKodowDod.value(PrzytnijTekst(kodDod + u' ' + kodTowaru)), opis);
}
