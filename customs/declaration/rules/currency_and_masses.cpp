#include "customs/declaration/rules/currency_and_masses.h"
#include "base/core/format_settings.h"
#include "base/core/number_text.h"
#include "base/model/class_kernel.h"
#include "base/records/additional_fields.h"
#include "base/system/start_parameters.h"
#include "base/text/numbers.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/transport/transport.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/tariff.h"

static const TSADKursWaluty& DaneKursuSADu(TSADUE& sad) {
    return LubPusty(sad.P22KursyWalut().DajDaneKursu(sad.P22WalutaSADu(), false));
}

double TWalutaIMasy::P23KursWaluty() { return DaneKursuSADu(sad()).Kurs(); }
int TWalutaIMasy::P23MnoznikWaluty() { return DaneKursuSADu(sad()).Mnoznik(); }
double TWalutaIMasy::KursSADu() { return sad().P22KursyWalut().KursWaluty(sad().P22WalutaSADu(), true); }

bool TWalutaIMasy::DajKursSADu(double& kurs) {
    kurs = KursSADu();
    return kurs > 0;
}

std::optional<double> TWalutaIMasy::DajKurs(const QString& waluta) {
    const bool moznaPytac = !CzyRecznaEdycjaKursow() || !LubPusty(sad().OpcjeGrupowaniaLubNic()).BezOkienDialog();
    const double kurs = sad().P22KursyWalut().KursWaluty(waluta, moznaPytac);
    return kurs > 0 ? std::optional(kurs) : std::nullopt;
}

bool TWalutaIMasy::SADEkspZgodnyZEMCS(int nrPozycji) const {
    if (!sad().Kontekst().DoECS() || !sad().Kontekst().SADTypuEksport()) return false;
    const auto akcyzowy = [](const TSADDokumPoprz& dokument) { return dokument.Kod() == u"AAD"; };
    return nrPozycji < 0 || PierwszyTaki(DokumPoprzPozycji(LubPusty(sad().Pozycje()[nrPozycji])), akcyzowy);
}

int TWalutaIMasy::DajPrecyzjeZaokrMasy(bool netto, int nrPozycji) const {
    return netto && SADEkspZgodnyZEMCS(nrPozycji) ? 2 : 3;
}

bool TWalutaIMasy::CzyMasaDokladna() {
    if (!JestParametrProgramu(u"ZaokrMas")) return true;
    if (PierwszyTaki(sad().Pozycje(), [](const TSADPozycjaSADu& pozycja) { return pozycja.NieZaokrMas(); }))
        return true;

    TRef<ITaryfaUESAD> taryfa;
    for (TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        if (pozycja.GetMaWartosc(TSADPozycjaSADu::nrNieZaokrMas)) continue;
        if (!JadroKlas().DajInterfejsGdyBrak(taryfa)) return false;
        const std::optional<bool> dokladna = taryfa->SaSrodkiTypow(pozycja, {u"482"_s, u"483"_s}, sad().DataSADu());
        if (!dokladna) return false;
        pozycja.SetNieZaokrMas(*dokladna);
        if (*dokladna) return true;
    }
    return false;
}

QString TWalutaIMasy::DajTekstMasy(bool doXML, bool netto, int nrPozycji, double masa) {
    if (masa < 0) return {};
    const bool wKilogramach = masa >= 1 && !sad().Kontekst().SADTypuTranzyt()
        && !(netto && SADEkspZgodnyZEMCS(nrPozycji)) && !CzyMasaDokladna();
    masa = ZaokraglijDoMiejsc(wKilogramach ? 0 : DajPrecyzjeZaokrMasy(netto, nrPozycji), masa);
    if (!doXML)
        return FormatFloat(
            wKilogramach ? QStringView(u"# ### ### ##0") : u"# ### ### ##0.000", masa, UstawieniaUzytkownika());

    if (!wKilogramach) {
        // What comes through a pipeline may weigh more than the message has digits for.
        QString tekst = FormatFloat(u"0.000", masa, UstawieniaProgramu());
        const int maxDlugosc = sad().Kontekst().SADTypuEksport() ? 16 : 12;
        if (tekst.size() <= maxDlugosc || LubPusty(sad().P21TranspNaGranicyLubNic()).Rodzaj() != u"7") return tekst;
    }
    return FormatFloat(u"0", masa, UstawieniaProgramu());
}

static const TWPR1Pozycja& DaneWPR1(const TSADUE& sad, int nrPozycji) {
    return LubPusty(LubPusty(sad.Pozycje()[nrPozycji]).DaneWPR1LubNic());
}

// The first position of a set has a sheet to itself, and so more room.
static bool ZaDuzoLinii(const TSADUE& sad, int nrPozycji, int ileLinii, int naPierwszejStronie) {
    constexpr int naDalszychStronach = 5;
    return ileLinii > (sad.KtoraPozWZestawie(nrPozycji) == 0 ? naPierwszejStronie : naDalszychStronach);
}

bool TWalutaIMasy::ZaDuzoWPolu44WPR1(int nrPozycji) const {
    const TWPR1Pole44& pole44 = LubPusty(DaneWPR1(sad(), nrPozycji).P44DodInfoLubNic());
    return ZaDuzoLinii(sad(), nrPozycji, LubPusty(pole44.TrescDoDrukuLubNic()).IleWartosci(), 9);
}

bool TWalutaIMasy::ZaDuzoWPoluC47WPR1(int nrPozycji) const {
    return ZaDuzoLinii(
        sad(), nrPozycji, LubPusty(DaneWPR1(sad(), nrPozycji).P47DaneIloscioweLubNic()).GetIleObiektow(), 10);
}

bool TWalutaIMasy::ZaDuzoWPoluC48WPR1(int nrPozycji) const {
    return ZaDuzoLinii(
        sad(), nrPozycji, LubPusty(DaneWPR1(sad(), nrPozycji).PC48SwiadRefunLubNic()).GetIleObiektow(), 10);
}

void TWalutaIMasy::OdswiezKrajPochWPR(int nrPozycji) {
    if (nrPozycji >= 1) return;
    const TSADPozycjaSADu* pierwsza = sad().Pozycje()[0];
    if (pierwsza && sad().Kontekst().JestWPR1lubCOM7() && sad().WPR1().P16KrajPochodzenia().isEmpty()) {
        const QString kod = pierwsza->P34KrajPochodz();
        if (sad().WPR1().KodKrajuPochSADu() == kod) return;
        const TRef<INazwyKrajow> kraje = JadroKlas().DajInterfejs<INazwyKrajow>();
        if (QString nazwa; kraje && kraje->DajNazweKraju(kod, nazwa)) {
            sad().WPR1().SetKodKrajuPochSADu(kod);
            sad().WPR1().SetNazKrajuPochSADu(nazwa);
            return;
        }
    }
    if (sad().GetMaWartosc(TSADUE::nrWPR1))
        sad().WPR1().ZerujDanePol({TWPR1::nrKodKrajuPochSADu, TWPR1::nrNazKrajuPochSADu});
}

bool TWalutaIMasy::CzyEksportujDaneNadawcyAIS() const {
    const QString procedura = sad().P37ProceduraCz1();
    if (!TekstWTablicy(procedura, {u"51", u"40", u"42"})) return procedura != u"71";
    return !PierwszyTaki(sad().Pozycje(), [](const TSADPozycjaSADu& pozycja) {
        return TekstWTablicy(pozycja.P37ProceduraCz2(), {u"51", u"54", u"91", u"92"});
    });
}

bool TWalutaIMasy::CzyEksportujOplatyAIS() const { return !sad().EdycjaPolaBezDruku(47); }

QString TWalutaIMasy::NumerPolaSADDoDruku(int nrPozycji, int nrPola) const {
    if (nrPola != NrPolaD || nrPozycji != 0) return QString::number(nrPola);
    return sad().Kontekst().SADTypuImport() ? u"J"_s : u"D"_s;
}

QString TWalutaIMasy::NazwaPolaSADDoDruku(int, int nrPola) const {
    const bool import = sad().Kontekst().SADTypuImport();
    switch (nrPola) {
    case 18:
        return u"Znaki i przynależność państwowa środka transportu przy "_s + (import ? u"przybyciu"_s : u"wyjściu"_s);
    case 29: return import ? u"Urząd wprowadzenia"_s : u"Urząd wyprowadzenia"_s;
    case NrPolaD: return u"KONTROLA PRZEZ URZĄD "_s + (import ? u"PRZEZNACZENIA"_s : u"WYJŚCIA"_s);
    default: return {};
    }
}

bool TWalutaIMasy::CzyPoleDrukowane(int nrPola) const {
    return !sad().EdycjaPolaBezDruku(nrPola) || LubPusty(sad().Kontekst().OpcjeObliczenLubNic()).NalezCelne();
}

QString TWalutaIMasy::DajTekstRejestru(int nrPozycjiOd1) const {
    const TSADPozycjaSADu* pozycja = sad().Pozycje()[nrPozycjiOd1 - 1];
    if (!pozycja) return {};
    const auto wpis = [](const TSADDokumPoprz& dokument) {
        return dokument.Kategoria() == u"Y" && dokument.Kod() == u"CLE";
    };
    const QString rejestr = LubPusty(sad().PolaDodSADuLubNic()).ReadPoleString(u"SADNazwaSkrocRej");
    return rejestr + (JestPusty(rejestr) ? QString() : u"-"_s)
        + LubPusty(PierwszyTaki(DokumPoprzPozycji(*pozycja), wpis)).Numer();
}

QString TWalutaIMasy::NumerNa6Cyfr(int numer) { return Format(u"%.6d", {numer}); }
