#include "customs/declaration/sets/set.h"
#include "base/core/value_texts.h"
#include "base/text/line_operations.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "base/text/text_fields.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/dw1.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/transit_export_data.h"

KLASA_DEF(TSADZestawSAD, WLASCIWOSC(MRNZestawu));
LISTA_DEF(TSADListaZestawowSAD);

// ---- Its place in the declaration

// Its declaration, or an empty one.
static const TSADUE& SADZestawu(const TSADZestawSAD& zestaw) { return LubPusty(zestaw.DajRodzica<TSADUE>()); }

bool TSADZestawSAD::DajNrZestawuWSAD(int& nrZestawu) const {
    nrZestawu = LubPusty(SADZestawu(*this).ZestawySADuLubNic()).ZnajdzObiekt(*this);
    return nrZestawu >= 0;
}

bool TSADZestawSAD::DajPozycjeZestawuSAD(TSADListaWskPozSADu& listaWskPoz) const {
    listaWskPoz.ZerujDane();
    int nr = 0;
    if (!DajNrZestawuWSAD(nr)) return false;
    listaWskPoz.SetPojemnoscListy(SADZestawu(*this).IlePozWZestawie(nr));
    for (TSADPozycjaSADu& pozycja : SADZestawu(*this).PozycjeZestawu(nr))
        listaWskPoz.DodajObiekt(pozycja);
    return true;
}

int TSADZestawSAD::DajLiczbePozZestawu() const {
    int nr = 0;
    return DajNrZestawuWSAD(nr) ? SADZestawu(*this).IlePozWZestawie(nr) : 0;
}

int TSADZestawSAD::DajNrPierwszejPozZest() const {
    int nr = 0;
    return DajNrZestawuWSAD(nr) ? SADZestawu(*this).PoczatekZestawu(nr) : -1;
}

// ---- Its numbers

void TSADZestawSAD::DajNrWlasneSprost(TStringList& lista) {
    constexpr int maxSprostowan = 1000;  // the count comes from stored data, and the numbers repeat long before this
    const TSADZestawCeliny& dane = DaneCeliny();
    const int ostatnie = dane.NrWyslanegoSprost();
    if (int nr = 0; ostatnie == 0 || SADZestawu(*this).Kontekst().NrWlasnyWgNumeratora()) {
        lista.Add(dane.VizovoNrSADu());
    } else if (DajNrZestawuWSAD(nr)) {
        for (int sprostowanie = ostatnie; sprostowanie >= 0 && ostatnie - sprostowanie < maxSprostowan; --sprostowanie)
            lista.Add(ZbudujNrWlasnyZestawu(nr, sprostowanie));
    }
    AddIfNotEmpty(lista, dane.VizovoNrPowiad());
}

QString TSADZestawSAD::DajNumerCelny() const {
    const TSADZestawCeliny& dane = LubPusty(DaneCelinyLubNic());
    QString numery;
    for (const QString& numer : {dane.VizovoNrPowiad(), dane.VizovoOGL(), dane.VizovoDTO(),
             LubPusty(DaneNCTSLubNic()).MRN(), LubPusty(DaneECSLubNic()).MRN()})
        numery = PolaczZSeparatorem(numery, numer, u", ");
    return numery;
}

// ---- The boxes that follow from its positions. A sum that lacked an unknown amount would pass for a known one, so it
// gets no value.

static bool Obejmuje(TSADOdswZestawyCo coOdswiezyc, TSADOdswDaneZest dane) {
    return coOdswiezyc == odzWszystkoSAD || (coOdswiezyc & dane);
}

void TSADZestawSAD::OdswiezDane(TSADOdswZestawyCo coOdswiezyc, int nrZestawu) {
    if (Obejmuje(coOdswiezyc, odzVizovoNrSADu)) OdswiezNrWlasny(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzP6LiczbaOpakowan)) WyznaczP6LiczbaOpakowan(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzP22WartoscZestawu)) WyznaczP22WartoscZestawu(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzP35BruttoZestawu)) WyznaczP35BruttoZestawu(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzSumyOplatZestawu)) WyznaczSumyOplatZestawu(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzWPR1PoleC49)) OdswiezWPR1PoleC49Zestawu(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzListaPWDPoleB)) WyznaczListePWDPoleBZestawu(nrZestawu);
    if (Obejmuje(coOdswiezyc, odzP46WartStatZestawu)) WyznaczP46WartStatZestawu(nrZestawu);
}

void TSADZestawSAD::WyznaczP6LiczbaOpakowan(int nrZestawu) {
    const TSADUE& sad = SADZestawu(*this);
    const int liczba = sad.JakWypelnic(6) == NieWypelniac ? 0 : sad.Pozycje().DajSumeOpak(nrZestawu);
    SetMaWartosc(nrP6LiczbaOpakowan, false);
    if (liczba > 0) SetP6LiczbaOpakowan(liczba);
}

void TSADZestawSAD::WyznaczP22WartoscZestawu(int nrZestawu) {
    const TSADUE& sad = SADZestawu(*this);
    const QString procedura = sad.P37ProceduraCz1();
    ZerujDanePol({nrIstnWyliczOWartStand, nrP22WartoscZestawu});
    std::optional<double> suma, sumaB05;
    bool wszystkieB05 = true, nieznana = false;
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu)) {
        if (pozycja.GetMaWartosc(TSADPozycjaSADu::nrP42WartoscPozycji)) {
            if (pozycja.WyliczenieWgWartStd())
                SetIstnWyliczOWartStand(true);
            else
                suma = suma.value_or(0) + pozycja.P42WartoscPozycji();
        }
        nieznana |= pozycja.CenaBezKursu();
        wszystkieB05 = wszystkieB05 && pozycja.WyliczanieWgB05(procedura);
        if (wszystkieB05) sumaB05 = sumaB05.value_or(0) + pozycja.WyliczWartoscTowB05();
    }
    if (IstnWyliczOWartStand() || nieznana) return;
    if (wszystkieB05 && procedura == u"61")
        SetP22WartoscZestawu(sumaB05.value_or(0));
    else if (suma && !sumaB05)
        SetP22WartoscZestawu(*suma);
}

void TSADZestawSAD::WyznaczP35BruttoZestawu(int nrZestawu) {
    double suma = 0, tylkoBrutto = 0;
    bool saBrutto = false, saWszystkie = false;
    if (SADZestawu(*this).Pozycje().DajSumeSumeMasBrutto(suma, saBrutto, tylkoBrutto, saWszystkie, nrZestawu))
        SetP35BruttoZestawu(suma);
    else
        SetMaWartosc(nrP35BruttoZestawu, false);
}

void TSADZestawSAD::WyznaczP46WartStatZestawu(int nrZestawu) {
    const TSADUE& sad = SADZestawu(*this);
    SetP46WartStatZestawu(sad.Pozycje().DajSumeWartStat(nrZestawu));
    if (sad.JakWypelnic(46) == NieWypelniac) return;
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu))
        if (!pozycja.GetMaWartosc(TSADPozycjaSADu::nrP46WartStatystyczna)) SetMaWartosc(nrP46WartStatZestawu, false);
}

void TSADZestawSAD::WyznaczSumyOplatZestawu(int nrZestawu) {
    const auto poleSumy = [](const TSADOplataPola47& oplata) -> int {
        switch (RodzajOplatyWgKodu(oplata.Typ())) {
        case toClo: return nrSumaClaZestawu;
        case toVAT: return nrSumaVATZestawu;
        case toAkcyza: return nrSumaAkcZestawu;
        default: return -1;
        }
    };
    ZerujDanePol({nrSumaClaZestawu, nrSumaVATZestawu, nrSumaAkcZestawu});
    std::vector<int> nieznane;
    for (const TSADPozycjaSADu& pozycja : SADZestawu(*this).PozycjeZestawu(nrZestawu)) {
        const bool znane = pozycja.OplatyZnane();
        for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja)) {
            const int nrPola = poleSumy(oplata);
            if (nrPola < 0) continue;
            Pisz<TPoleDouble>(nrPola, Czytaj<TPoleDouble>(nrPola) + oplata.Kwota());
            if (!znane && oplata.BrakKwoty()) nieznane.push_back(nrPola);
        }
    }
    for (const int nrPola : nieznane)
        SetMaWartosc(nrPola, false);
}

void TSADZestawSAD::OdswiezWPR1PoleC49Zestawu(int nrZestawu) {
    const TSADUE& sad = SADZestawu(*this);
    if (!sad.Kontekst().JestWPR1lubCOM7()) return;
    bool pierwsza = true;
    for (TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu))
        pozycja.DaneWPR1().PC49DeklUzup().OdswiezTrescDoDruku(std::exchange(pierwsza, false), false);
}

void TSADZestawSAD::WyznaczListePWDPoleBZestawu(int nrZestawu) {
    constexpr int liniiPolaB = 8, szerokoscPolaB = 57;
    SetMaWartosc(nrListaPWDPoleBPom, false);
    const TSADUE& sad = SADZestawu(*this);
    bool jestID = false, jestOGL = false, saPWD = false;
    sad.SaIdentyfWPoluB(LubPusty(DaneCelinyLubNic()), false, jestID, jestOGL, saPWD);
    if (!saPWD) return;

    TStringList numery;
    UstawListeSortowana(numery, false);
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu))
        for (const TSADDokumPoprz& dokument : DokumPoprzPozycji(pozycja))
            if (dokument.Kategoria() == u"Y" && dokument.Kod() == u"CLE")
                AddIfNotEmpty(numery, PrzytnijTekst(dokument.NrVizovo()));
    if (numery.Count() == 0) return;

    // The first line of the box is a short one: it takes one number, unless something else stands there.
    const int zajeteLinie = jestID + (jestOGL || (sad.JestDokumentemUzup() && sad.OpcjeUzytkownika.DrukNrWpisRejPoleB));
    QString pierwszaLinia;
    if (zajeteLinie == 0) {
        pierwszaLinia = numery.Count() > 1 ? numery[0] + u',' : numery[0];
        numery.Delete(0);
    }
    TStringList& linie = ListaPWDPoleBPom().Wartosc;
    linie.SetText(ZawinTekst(PolaczTekstyListy(numery, u", "), liniiPolaB - std::max(zajeteLinie, 1), szerokoscPolaB));
    if (zajeteLinie == 0) linie.Insert(0, pierwszaLinia);
}

int TSADZestawSAD::IleLiniiPWDWPoluB() const { return LubPusty(ListaPWDPoleBPomLubNic()).IleWartosci(); }

// ---- The list

void TSADListaZestawowSAD::OdswiezDane(TSADOdswZestawyCo coOdswiezyc, int odTejPozycji) {
    TSADUE* sad = DajRodzica<TSADUE>();
    if (!sad || coOdswiezyc == 0) return;
    for (int nr = sad->KtoryZestaw(odTejPozycji); nr < GetIleObiektow(); ++nr)
        (*this)[nr]->OdswiezDane(coOdswiezyc, nr);
    if (Obejmuje(coOdswiezyc, odzP46WartStatZestawu)) sad->SetObliczonaWartStatZestawow(true);
}

int TSADListaZestawowSAD::SumaP6LiczbaOpak() const {
    return int(std::clamp<double>(DajSumeWartPola(TSADZestawSAD::nrP6LiczbaOpakowan), -NaKoniec, NaKoniec));
}

double TSADListaZestawowSAD::SumaP22Wartosc() const {
    return ZaokraglijDoGroszy(DajSumeWartPola(TSADZestawSAD::nrP22WartoscZestawu));
}

double TSADListaZestawowSAD::SumaP35Brutto() const { return DajSumeWartPola(TSADZestawSAD::nrP35BruttoZestawu); }

double TSADListaZestawowSAD::SumaNalCelnych() const {
    double suma = 0;
    for (const TSADZestawSAD& zestaw : *this)
        suma += zestaw.SumaClaZestawu() + zestaw.SumaVATZestawu() + zestaw.SumaAkcZestawu();
    return suma;
}

QString TSADListaZestawowSAD::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    if (maska.compare(u"SumaP22Wartosc", Qt::CaseInsensitive) != 0) return TListaTyp::WartWgMaski(maska, ustawienia);
    return FormatFloat(u"0.##", SumaP22Wartosc(), ustawienia ? *ustawienia : UstawieniaUzytkownika());
}
