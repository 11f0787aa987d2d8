#include "customs/clients/permit_register.h"
#include "base/core/number_text.h"
#include "customs/clients/main_list.h"
#include "customs/clients/register_entries.h"
#include "customs/clients/register_requests.h"
#include "customs/clients/registers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "platform/register_numbers.h"

using TDaneRejestru = TDanePlugRejProcUpr;

TPlugUslugiRejProcUpr::TPlugUslugiRejProcUpr(const TTworzenie& tworzenie) : TPlugBazowyDB(tworzenie) {
    OczekujOdpowiedzi({u"RejestrProcUpr.DaneSADJestWRej.", u"RejestrProcUpr.OdpWpiszSADDoRej.",
        u"RejestrProcUpr.OdpZablokujSADWRej.", u"RejestrProcUpr.OdpDajRejestryFirmy.",
        u"RejestrProcUpr.OdpDajZakresWpisow.", u"RejestrProcUpr.OdpDajWpisyRejestru.",
        u"RejestrProcUpr.OdpDajIDSADowWgSADuUzup.", u"RejestrProcUpr.OdpTworzSADUzupelniajacy.",
        u"RejestrProcUpr.OdpDaneRejWgID.", u"RejestrProcUpr.OdpWczytaj.", u"RejestrProcUpr.OdpDajIDSADuUzupWgSADu.",
        u"RejestrProcUpr.OdpMoznaZapisacDaneSADuWgWpisuWRej."});
}

// ---- Events

static constexpr std::pair<QStringView, TURPUSADEvent TPlugUslugiRejProcUpr::*> Zdarzenia[] = {
    {u"RejestrProcUpr.ZablokowanoSAD", &TPlugUslugiRejProcUpr::OnZablokowanoSAD},
    {u"RejestrProcUpr.AnulowanoSAD", &TPlugUslugiRejProcUpr::OnAnulowanoSAD},
};

void TPlugUslugiRejProcUpr::RejestrujMaski() {
    for (const auto& [adres, zdarzenie] : Zdarzenia) {
        if (this->*zdarzenie) RejestrujMaskeWiad(adres);
    }
}

int TPlugUslugiRejProcUpr::PrzetworzWiad(const TWiadomosc& wiadomosc) {
    for (const auto& [adres, zdarzenie] : Zdarzenia) {
        if (!(this->*zdarzenie) || !wiadomosc.Dotyczy(adres)) continue;
        (this->*zdarzenie)(StrToInt(wiadomosc.Dane()));
        return wwObsluzona;
    }
    return TPlugBazowyDB::PrzetworzWiad(wiadomosc);
}

// ---- Requests

QByteArray TPlugUslugiRejProcUpr::PytajWgID(QStringView adres, int nrPola, int id, IQVDBConnection* transakcja) {
    if (!transakcja) return WyslijWiadAnsiZOdp(adres, QByteArray::number(id));
    TDaneRejestru dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.Pisz<TPoleInteger>(nrPola, id);
    return WyslijWiadAnsiZOdp(adres, dane.GetJakoQVAnsiString());
}

QByteArray TPlugUslugiRejProcUpr::PytajWgPol(
    QStringView adres, const TObiekt& dane, TStale pola, IQVDBConnection* transakcja) {
    if (!transakcja) return WyslijWiadAnsiZOdp(adres, dane.JakoQVAnsiStringPol(pola));
    TDaneRejestru ogolne;
    ogolne.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    for (const TStala& pole : pola)
        ogolne.PrzepiszDane(dane, {pole}, {dane.NazwaPolaNr(int(pole.Wartosc().JakoInt64()))});
    return WyslijWiadAnsiZOdp(adres, ogolne.GetJakoQVAnsiString());
}

std::optional<bool> TPlugUslugiRejProcUpr::CzySADJestWRejestrze(
    int idSADu, TRejListaWpisow* wpisy, qint16 poczTyp, qint16 konTyp, bool pelnyOpis, IQVDBConnection* transakcja) {
    TDaneRejestru dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetIDSADu(idSADu);
    dane.SetPoczTyp(poczTyp);
    dane.SetKonTyp(konTyp);
    if (pelnyOpis) dane.SetPelnyOpis(true);
    if (wpisy) dane.SetDajWpisy(true);
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"RejestrProcUpr.SADJestWRejestrze.", dane.GetJakoQVAnsiString())))
        return {};
    if (!dane.WynikBoolean() && !dane.Blad().isEmpty()) return {};
    if (dane.WynikBoolean() && wpisy) wpisy->PrzepnijLubKopiuj(dane.Wpisy());
    return dane.WynikBoolean();
}

bool TPlugUslugiRejProcUpr::SADJestWRejestrze(
    int idSADu, TRejListaWpisow* wpisy, qint16 poczTyp, qint16 konTyp, bool pelnyOpis, IQVDBConnection* transakcja) {
    return CzySADJestWRejestrze(idSADu, wpisy, poczTyp, konTyp, pelnyOpis, transakcja).value_or(false);
}

bool TPlugUslugiRejProcUpr::DajDaneRejWgID(int idRejestru, TRejRejestr& rejestr, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz =
        PytajWgID(u"RejestrProcUpr.DajDaneRejWgID.", TDaneRejestru::nrIDRejestru, idRejestru, transakcja);
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(&rejestr, odpowiedz);
}

bool TPlugUslugiRejProcUpr::WpiszSADDoRej(TDaneDoWpisuWRej& dane, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgPol(u"RejestrProcUpr.WpiszSADDoRej.", dane,
        {TDaneDoWpisuWRej::nrIDSADu, TDaneDoWpisuWRej::nrWpisujacy, TDaneDoWpisuWRej::nrDataWpisu}, transakcja);
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(&dane, odpowiedz) && dane.Blad().isEmpty();
}

bool TPlugUslugiRejProcUpr::ZablokujSADWRej(TDaneDoZabWpisu& dane, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgPol(u"RejestrProcUpr.ZablokujSADWRej.", dane,
        {TDaneDoZabWpisu::nrIDSADu, TDaneDoZabWpisu::nrIDWpisu, TDaneDoZabWpisu::nrIDRejestru,
            TDaneDoZabWpisu::nrDataWpisu},
        transakcja);
    return !odpowiedz.isEmpty() && WczytajOdpowiedz(&dane, odpowiedz) && dane.Blad().isEmpty();
}

void TPlugUslugiRejProcUpr::DajRejestryFirmy(TRejRejestryFirmy& rejestry, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajWgPol(u"RejestrProcUpr.DajRejestryFirmy.", rejestry,
        {TRejRejestryFirmy::nrIDFirmyRej, TRejRejestryFirmy::nrFirmaRejestru}, transakcja);
    if (!odpowiedz.isEmpty()) WczytajOdpowiedz(&rejestry, odpowiedz);
}

void TPlugUslugiRejProcUpr::DajZakresWpisow(
    int idRejestru, int& poczLP, int& konLP, TDateTime odDaty, TDateTime doDaty, IQVDBConnection* transakcja) {
    TDaneZakresuWpisow dane;
    dane.SetIDRejestru(idRejestru);
    if (odDaty.Dni != 0) dane.SetOdDaty(odDaty);
    if (doDaty.Dni != 0) dane.SetDoDaty(doDaty);
    const QByteArray odpowiedz = PytajWgPol(u"RejestrProcUpr.DajZakresWpisow.", dane,
        {TDaneZakresuWpisow::nrIDRejestru, TDaneZakresuWpisow::nrOdDaty, TDaneZakresuWpisow::nrDoDaty}, transakcja);
    if (!WczytajOdpowiedz(&dane, odpowiedz)) return;
    poczLP = dane.PoczLP();
    konLP = dane.KonLp();
}

bool TPlugUslugiRejProcUpr::DajWpisyRejestru(
    TRejListaWpisow& wpisy, int idRejestru, int poczLP, int konLP, bool pelnyOpis, IQVDBConnection* transakcja) {
    TDaneWpisowRejProcUpr dane;
    dane.SetIDRejestru(idRejestru);
    dane.SetPoczLP(poczLP);
    dane.SetKonLP(konLP);
    if (pelnyOpis) dane.SetPelnyOpis(true);
    WczytajOdpowiedz(&dane,
        PytajWgPol(u"RejestrProcUpr.DajWpisyRejestru.", dane,
            {TDaneWpisowRejProcUpr::nrIDRejestru, TDaneWpisowRejProcUpr::nrPoczLP, TDaneWpisowRejProcUpr::nrKonLP,
                TDaneWpisowRejProcUpr::nrPelnyOpis},
            transakcja));
    if (dane.WynikBoolean()) wpisy.PrzepnijLubKopiuj(dane.Wpisy());
    return dane.WynikBoolean();
}

bool TPlugUslugiRejProcUpr::DajIDSADowWgSADuUzup(int idSADuUzup, TPoleIntList& idSADow, IQVDBConnection* transakcja) {
    idSADow.SetJakoQVAnsiString(
        PytajWgID(u"RejestrProcUpr.DajIDSADowWgSADuUzup.", TDaneRejestru::nrIDSADuUzup, idSADuUzup, transakcja));
    return idSADow.Rozmiar() > 0;
}

bool TPlugUslugiRejProcUpr::TworzSADUzupelniajacy(int idWpisuWRej, int& idSADuUzup, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz =
        PytajWgID(u"RejestrProcUpr.TworzSADUzupelniajacy.", TDaneRejestru::nrIDWpisu, idWpisuWRej, transakcja);
    if (odpowiedz.isEmpty()) return false;
    const qint64 wynik = StrToInt(PolskiAnsiNaString(odpowiedz));
    idSADuUzup = int(std::abs(wynik));
    return wynik > 0;
}

bool TPlugUslugiRejProcUpr::Wczytaj(TRejListaWpisow& wpisy, TDaneFiltraRejWpis& filtr, IQVDBConnection* transakcja) {
    TDaneRejestru dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    const QByteArray tekst = transakcja
        ? dane.JakoQVAnsiStringPoWpieciu({{TDaneRejestru::nrDaneFiltraRejWpis, filtr}}, true)
        : filtr.JakoQVAnsiStringZChwilowymi();
    WczytajOdpowiedz(&wpisy, WyslijWiadAnsiZOdp(u"RejestrProcUpr.Wczytaj.", tekst));
    return !wpisy.ListaPusta();
}

bool TPlugUslugiRejProcUpr::DajIDSADuUzupWgSADu(int& idSADuUzup, int idSADu, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz =
        PytajWgID(u"RejestrProcUpr.DajIDSADuUzupWgSADu.", TDaneRejestru::nrIDSADu, idSADu, transakcja);
    if (odpowiedz.isEmpty()) return false;
    idSADuUzup = TryStrToInt(PolskiAnsiNaString(odpowiedz)).value_or(0);
    return idSADuUzup > 0;
}

bool TPlugUslugiRejProcUpr::MoznaZapisacDaneSADuWgWpisuWRej(
    TRejWpisRejestru& wpis, TRejRejestr& rejestr, TSADUE& sad, QString& coNiezgodne, bool sprawdzFirme) {
    using TPytanie = TDaneMoznaZapisacDaneSADuWgWpisuWRej;
    TPytanie pytanie;
    pytanie.SetSprawdzFirme(sprawdzFirme);
    const QByteArray tekst = pytanie.JakoQVAnsiStringPoWpieciu(
        {{TPytanie::nrWpisRej, wpis}, {TPytanie::nrRejestr, rejestr}, {TPytanie::nrSAD, sad}});
    TDaneWynikMoznaZapisacDaneSADuWgWpisuWRej wynik;
    if (!WczytajOdpowiedz(&wynik, WyslijWiadAnsiZOdp(u"RejestrProcUpr.MoznaZapisacDaneSADuWgWpisuWRej.", tekst)))
        return false;
    if (!wynik.Wynik()) coNiezgodne = wynik.Bledy();
    return wynik.Wynik();
}

// ---- The entry of a declaration

bool TPlugUslugiRejProcUpr::WczytajWpisRejSADu(
    const TSADUE& sad, TRejWpisRejestru& wpis, TRejRejestr* rejestr, TStringList* bledy) {
    constexpr qint16 PierwszyTypWpisu = 1, OstatniTypWpisu = 2;
    const auto brak = [bledy](const QString& powod) {
        if (bledy) bledy->Add(powod);
        return false;
    };
    wpis.ZerujDane();
    const TSADKontekst& kontekst = sad.Kontekst();
    if (!kontekst.SADTypuImport() || !kontekst.JestWpisemDoRejestru())
        return brak(u"SAD nie jest typu importowego lub nie został oznaczony do wpisania do rejestru"_s);
    TRejListaWpisow wpisy;
    if (!SADJestWRejestrze(kontekst.IDSADu(), &wpisy, PierwszyTypWpisu, OstatniTypWpisu, true))
        return brak(u"SAD nie został wpisany do rejestru"_s);
    if (wpisy.ListaPusta()) return false;

    wpisy.PosortujWgPol({TRejWpisRejestru::nrIDRejestru});
    const int idRejestru = wpisy[0]->IDRejestru();
    if (rejestr && !DajDaneRejWgID(idRejestru, *rejestr))
        return brak(Format(u"Rejestr o ID %d nie został odnaleziony.", {idRejestru}));
    wpis.KopiujDane(*wpisy[0]);
    return true;
}

QString ZbudujNrWpisuRPU(const TRejWpisRejestru& wpis, const TRejRejestr& rejestr, int nrZestawu) {
    const int pozycjiWZestawie = wpis.LiczbaPozWZest() > 0 ? wpis.LiczbaPozWZest() : DomyslnaLiczbaPozWZest;
    return ZbudujNumerIDate(wpis.NrPoczWgTow(), wpis.NrPoczWpisu(), nrZestawu, wpis.DataWpisu(), rejestr.TylkoNrWpisu(),
        rejestr.NumWgSADow(), pozycjiWZestawie, wpis.IlePozycji());
}

QString TPlugUslugiRejProcUpr::DajNrWpisuRPU(
    const TSADUE& sad, int nrZestawu, TRejWpisRejestru* wpis, TStringList* bledy, const TFunNrWpisu& onWyznaczNrWpisu) {
    TRejWpisRejestru wlasny;
    TRejWpisRejestru& znaleziony = wpis ? *wpis : wlasny;
    TRejRejestr rejestr;
    if (!WczytajWpisRejSADu(sad, znaleziony, &rejestr, bledy)) return {};
    return onWyznaczNrWpisu ? onWyznaczNrWpisu(znaleziony, rejestr) : ZbudujNrWpisuRPU(znaleziony, rejestr, nrZestawu);
}

// ---- The host's list of entries

static constexpr TListaGlowna ListaWpisow = {u"IDWpisu", u"Brak wpisu w Rejestrze Procedur Uproszczonych!"};

bool TPlugUslugiRejProcUpr::DajIDBiezWpisu(int& idWpisu, bool pokazKomunikat) {
    return ListaWpisow.DajIDBiezacego(FObsluga, idWpisu, pokazKomunikat);
}

bool TPlugUslugiRejProcUpr::DajIDZaznaczWpisow(TPoleIntList& idWpisow, bool pokazKomunikat) {
    return ListaWpisow.DajIDZaznaczonych(FObsluga, idWpisow, pokazKomunikat, true);
}
