#include "customs/declaration/fees/interest.h"
#include "base/core/value_texts.h"
#include "base/text/numbers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/exchange_rates.h"
#include <QSet>

void TOdsetkiSADu::UsunNieuzywaneKursyWalut() {
    QSet<QString> uzywane = {sad().P22WalutaSADu().toUpper()};
    const auto dodajWaluty = [&](const TSADListaKorekt* korekty) {
        for (const TSADKorekta& korekta : LubPusty(korekty))
            uzywane << korekta.WalutaKorekty().toUpper();
    };
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        const TSADPole44& pole44 = LubPusty(pozycja.P44DodInfoLubNic());
        dodajWaluty(pole44.KorektyZrodloweLubNic());
        for (const TSADInfoDodWPT& info : LubPusty(pole44.InfoDodWPTLubNic()))
            uzywane << LubPusty(info.DaneCALLubNic()).Waluta().toUpper();
        const QString podstawy = LubPusty(pozycja.PodstawaObliczenLubNic()).KodWaluty().toUpper();
        uzywane << (podstawy == u"EUC" ? u"EUR"_s : podstawy);
    }
    for (const TSADGwarWPolu52& gwarancja : LubPusty(LubPusty(sad().P52GwarancjeLubNic()).GwarancjeLubNic()))
        uzywane << gwarancja.WalutaGwar().toUpper();
    for (const TSADRozbicie& rozbicie : LubPusty(sad().KorektyZbiorczeLubNic()))
        uzywane << rozbicie.WalutaKorekty().toUpper();
    for (const auto& faktura : LubPusty(sad().FakturySADuLubNic())) {
        uzywane << faktura.WalutaFaktury().toUpper();
        for (const TSADTowarFakt& towar : LubPusty(faktura.TowaryFaktLubNic()))
            dodajWaluty(towar.KorektyTowLubNic());
    }
    TSADListaKursowWalut& kursy = sad().P22KursyWalut();
    kursy.UsunObiektyWgFun([&](int nr) { return !uzywane.contains(kursy[nr]->Waluta().toUpper()); });
}

// ---- Compensatory interest

namespace {

constexpr QStringView TypOdsetek = u"D10";

double PodstawaOdsetek(const TSADPozycjaSADu& pozycja) {
    return OplatyPozycji(pozycja).SumaOplatExt({TypOdsetek, u"B00"}, false);
}

QString TekstDnia(TDateTime dzien) { return FormatDateTime(u"YYYY-MM-DD", dzien, UstawieniaProgramu()); }

int NumerMiesiaca(TDateTime dzien) {
    const TCzesciDaty data = DecodeDate(dzien);
    return data.Rok * 12 + data.Miesiac;
}

TDateTime KoniecMiesiaca(TDateTime dzien) {
    const TCzesciDaty data = DecodeDate(dzien);
    return EncodeDate(data.Rok, data.Miesiac, DaysInAMonth(data.Rok, data.Miesiac))
        .OGodzinie(EncodeTime(23, 59, 59, 999));
}

// The lower of the rates of that day and of the end of its month.
std::optional<double> KursEURMiesiaca(ISerwisKursowWalut& serwis, TDateTime miesiac, QString& blad) {
    double nizszy = std::numeric_limits<double>::max();
    for (const TDateTime dzien : {miesiac, KoniecMiesiaca(miesiac)}) {
        TKursWaluty kurs;
        kurs.SetWaluta(u"EUR"_s);
        if (!serwis.DajKursWaluty(kurs, dzien) || !(kurs.KursWalutyWgMnoznika() > 0)) {
            blad = u"brak kursu EUR na "_s + TekstDnia(dzien);
            return {};
        }
        nizszy = std::min(nizszy, kurs.KursWalutyWgMnoznika());
    }
    return nizszy;
}

std::optional<double> StawkaWIBOR(ISlowniki& slowniki, TDateTime dzien, QString& blad) {
    constexpr int SlownikStawek = 9001;
    const QString tekst = DajOpisZeSlownika(slowniki, SlownikStawek, u"MWIBOR3M2"_s, dzien).value_or(QString());
    if (const auto stawka = ProbujTekstNaDouble(tekst); NiePustyTekst(tekst) && stawka && std::isfinite(*stawka))
        return stawka;
    blad = Format(u"brak stawki WIBOR3M dla %s, skontaktuj się z Velmor Software", {TekstDnia(dzien)});
    return {};
}

const TSADOplataPola47* PierwszaOplata(const TSADPozycjaSADu& pozycja, QStringView typ) {
    return PierwszyTaki(OplatyPozycji(pozycja), [typ](const TSADOplataPola47& oplata) { return oplata.Typ() == typ; });
}

QString MetodaPlatnosciCla(const TSADPozycjaSADu& pozycja) {
    const TSADOplataPola47* clo = PierwszaOplata(pozycja, u"A00");
    return LubPusty(clo ? clo : PierwszaOplata(pozycja, u"A10")).MP();
}

}  // namespace

bool TOdsetkiSADu::ObliczOdsetkiWyr(double& kwotaPLN, double& kwotaEUR, QString& bladWyl) {
    kwotaPLN = kwotaEUR = 0;
    bladWyl.clear();
    if (!sad().Kontekst().GetMaWartosc(TSADKontekst::nrMiesiacObjProcUCZ)) return false;
    if (sad().ZestawySADu().GetIleObiektow() >= 2) {
        bladWyl = u"SAD wielozestawowy"_s;
        return false;
    }
    const TDateTime objecie = sad().Kontekst().MiesiacObjProcUCZ();
    const TDateTime dzien = sad().DataSADu() < EncodeDate(2016, 5, 1) ? EncodeDate(2016, 4, 30) : sad().DataSADu();
    const int miesiace = NumerMiesiaca(dzien) - NumerMiesiaca(objecie);
    if (miesiace <= 0) return true;

    const auto serwis = TQVDostep::Daj<ISerwisKursowWalut>();
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    if (!serwis || !slowniki) {
        bladWyl = u"brak dostępu do kursów"_s;
        return false;
    }
    const std::optional<double> kurs = KursEURMiesiaca(*serwis, objecie, bladWyl);
    const std::optional<double> wibor = kurs ? StawkaWIBOR(*slowniki, dzien, bladWyl) : std::nullopt;
    if (!kurs || !wibor) return false;

    double podstawa = 0;
    int nr = 0;
    for (const TSADPozycjaSADu& pozycja : sad().PozycjeSADuZNum(nr)) {
        if (!pozycja.OplatyZnane()) {
            bladWyl = Format(u"brak kwoty opłat w pozycji %d", {nr + 1});
            return false;
        }
        podstawa += PodstawaOdsetek(pozycja);
    }
    constexpr double ProcentNaRok = 100 * 12;
    kwotaEUR = ZaokraglijDoGroszy(podstawa / *kurs * *wibor * miesiace / ProcentNaRok);
    kwotaPLN = ZaokraglijDoCalych(kwotaEUR * *kurs);
    return true;
}

double TOdsetkiSADu::DajSumeOdsWyrSAD() const {
    double suma = 0;
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje())
        suma += LubPusty(PierwszaOplata(pozycja, TypOdsetek)).Kwota();
    return suma;
}

void TOdsetkiSADu::UsunOdsetkiWyr(bool odswiezaj) {
    bool usunieto = false;
    for (TSADPozycjaSADu& pozycja : sad().PozycjeSADu()) {
        const TSADOplataPola47* odsetki = PierwszaOplata(pozycja, TypOdsetek);
        if (!odsetki) continue;
        usunieto = pozycja.P47Oplaty().UsunTenObiekt(*odsetki);
        if (odswiezaj) pozycja.OdswiezRazem();
    }
    if (usunieto && odswiezaj) sad().ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzSumyOplatZestawu);
}

void TOdsetkiSADu::WyliczOdsetkiWyr() {
    constexpr double NajmniejszeOdsetkiEUR = 20;
    double kwotaPLN = 0, kwotaEUR = 0;
    QString blad;
    if (!ObliczOdsetkiWyr(kwotaPLN, kwotaEUR, blad) || kwotaEUR < NajmniejszeOdsetkiEUR || kwotaPLN == 0) return;
    UsunOdsetkiWyr(false);

    int nr = 0;
    TRozbijacz udzialy;
    udzialy.SetRozmiar(sad().IlePozycjiSADu());
    for (const TSADPozycjaSADu& pozycja : sad().PozycjeSADuZNum(nr))
        udzialy.SetWartosci(nr, PodstawaOdsetek(pozycja));
    udzialy.RozbijKwote(kwotaPLN, wgWartosci, nullptr, 0);

    for (TSADPozycjaSADu& pozycja : sad().PozycjeSADuZNum(nr)) {
        TSADOplataPola47& odsetki = pozycja.P47Oplaty().Dodaj();
        odsetki.SetTyp(TypOdsetek.toString());
        odsetki.SetKwota(udzialy.Wartosci(nr));
        odsetki.SetMP(odsetki.Kwota() == 0 ? u"L"_s : MetodaPlatnosciCla(pozycja));
        odsetki.SetAutomatycznie(true);
        pozycja.P47Oplaty().PosortujOplaty();
        pozycja.OdswiezRazem();
    }
    sad().ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzSumyOplatZestawu);
}
