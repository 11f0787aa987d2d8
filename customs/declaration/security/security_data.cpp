#include "customs/declaration/security/security_data.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/transport/transport.h"

KLASA_DEF(TFirmaBezp);
KLASA_DEF(TFirmaBezpPrzewoznik);
KLASA_DEF(TSADBezpieczBaz);
KLASA_DEF(TSADBezpieczTow);
KLASA_DEF(TSADKrajPrzewozu);
LISTA_DEF(TSADListaKrajPrzew);
KLASA_DEF(TTrasaBezp);
KLASA_DEF(TUrzadKolWprow);
LISTA_DEF(TListaUrzKolWprow);
KLASA_DEF(TSADBezpieczZgl);

// ---- The parties

bool TFirmaBezp::CzySaDaneDoNCTS() const {
    return PolaMajaWartosc({nrNazwa, nrUlicaDom, nrKod, nrMiasto, nrKraj}, kpdKtorekolwiek) || NiePustyTekst(DajEORI())
        || (TIN() == NaturalPerson && NiePustyTekst(TINlubNIP()));
}

void TFirmaBezp::UstawNiepuste(int nrPola, bool niepuste) {
    TFirma::UstawNiepuste(nrPola, niepuste);
    if (!niepuste) return;
    if (nrPola == nrNazwiskoImie) {
        SetNazwa(NazwiskoImie());
        SetRodzKon(u"F"_s);
        SetMaWartosc(nrNazwiskoImie, false);
    }
    if (nrPola == nrNazwiskoImie || nrPola == nrEORI) FOdswiezTresc = true;
}

void TFirmaBezp::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    FOdswiezTresc = false;
    TFirma::WykonajOdczyt(odczytywacz);
    OdswiezPoOdczycie();
}

void TFirmaBezp::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    FOdswiezTresc = false;
    TFirma::WykonajOdczytTekstowy(odczytywacz);
    OdswiezPoOdczycie();
}

void TFirmaBezp::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    FOdswiezTresc = false;
    TFirma::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    OdswiezPoOdczycie();
}

static void GenerujTrescFirmy(TFirmaBezp& firma) { TSADUE::DajTrescFirmy(firma, firma.TrescDoDruku().Wartosc); }

void TFirmaBezp::OdswiezPoOdczycie() {
    if (!std::exchange(FOdswiezTresc, false)) return;
    const bool bezRodzaju = JestPusty(RodzKon());
    if (bezRodzaju) SetRodzKon(EORI().startsWith(u"PL") ? u"V"_s : u"C"_s);
    if ((bezRodzaju || !GetMaWartosc(nrTrescDoDruku)) && DajRodzica<TSADUE>()) GenerujTrescFirmy(*this);
}

// ---- Lists in printed boxes

constexpr int SzerokoscPolaSSD = 59;
constexpr int ObszarZamkniec[] = {38, 38, 38, 38};

// A line is never broken before a comma.
static QString RozmiescListe(const TListaBazowa& lista, int nrPola, bool zeSpacjami, TTablica<int> obszar) {
    TGeneratorOpisu generator;
    for (int nr = 0; nr < lista.GetIleObiektow(); ++nr) {
        const bool ostatni = nr == lista.GetIleObiektow() - 1;
        const QString tekst = static_cast<const TObiekt*>(lista.GetObiekty(nr))->GetTekstowo(nrPola);
        generator.DodajElement(ostatni ? tekst : tekst + u',', eoWyraz);
        if (!ostatni && zeSpacjami) generator.DodajElement(u" "_s, eoSpacja);
    }
    generator.RozmiescElementy(obszar, -1, taNaOkretke);
    return generator.WynOpis;
}

void TSADListaKrajPrzew::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    WczytajBrakujaceNazwyKrajow(*this, TSADKrajPrzewozu::nrKraj, TSADKrajPrzewozu::nrOpisKodu, sad);
}

void TTrasaBezp::GenerujTrescDoDruku(TTablica<int> obszar) {
    TrescDoDruku().Wartosc.SetText(RozmiescListe(Kraje(), TSADKrajPrzewozu::nrKraj, false, obszar));
}

void TListaUrzKolWprow::GenerujTrescDoDruku(TTablica<int> obszar, TStringList& tresc) const {
    tresc.SetText(RozmiescListe(*this, TUrzadKolWprow::nrUC, false, obszar));
}

// ---- The data of a position

QString TSADBezpieczBaz::GenerujTrescDoDrukuZamk(TTablica<int> obszar) const {
    return RozmiescListe(LubPusty(ZamknieciaLubNic()), TSADZamkniecie::nrNumer, true, obszar);
}

void TSADBezpieczBaz::GenerujTrescDoDrukuUwagi() {
    constexpr int IleLinii = 7;
    TGeneratorOpisu generator;
    generator.DodajElement(Uwagi(), eoTekst);
    generator.RozmiescElementy({SzerokoscPolaSSD}, IleLinii - 1, taNaOkretke, TrescDoDrukuUwagi().Wartosc);
}

void TSADBezpieczBaz::GenerujTrescDoDrukuTransp() {
    TGeneratorOpisu generator;
    for (const TICS_ECS_TransportNaGranicyTow& srodek : LubPusty(SrodkiTranspLubNic())) {
        if (generator.CosJuzDodano()) generator.DodajElement(u"; "_s, eoWyraz);
        generator.DodajPoSpacji(srodek.Znaki(), eoTekst);
        generator.DodajPoSpacji(srodek.Kraj(), eoWyraz);
    }
    generator.RozmiescElementy({SzerokoscPolaSSD}, -1, taNaOkretke);
    SetTrescDoDrukuSroTran(generator.WynOpis);
}

void TSADBezpieczBaz::GenerujDaneDoDruku() {
    auto* pozycja = DajRodzica<TSADPozycjaSADu>();
    if (!pozycja) return;
    pozycja->P31ZnakiINumery().GenerujTrescDlaSSD();
    if (DajRodzica<TSADUE>()) {
        GenerujTrescFirmy(pozycja->BezpieczTow().Odbiorca());
        GenerujTrescFirmy(pozycja->BezpieczTow().Nadawca());
    }
    TrescDoDrukuZamk().Wartosc.SetText(GenerujTrescDoDrukuZamk(ObszarZamkniec));
    GenerujTrescDoDrukuUwagi();
    GenerujTrescDoDrukuTransp();
}

bool TSADBezpieczTow::SaDaneBezpNCTSTow() const {
    return PolaMajaWartosc({nrNadawca, nrOdbiorca, nrNrRefPrzesylki, nrMPOplTransp, nrUNDG}, kpdKtorekolwiek);
}

// ---- The data of the declaration

bool TSADBezpieczZgl::SaDaneBezpNCTS() const {
    return PolaMajaWartosc({nrSCI, nrMPOplTransp, nrNrRefPrzesylki, nrNrRefPrzewozu, nrMiejsceWyl, nrMiejsceZal,
                               nrNadawca, nrOdbiorca, nrPrzewoznik},
               kpdKtorekolwiek)
        || !LubPusty(LubPusty(TrasaLubNic()).KrajeLubNic()).ListaPusta();
}

TSposobWypelnienia TSADBezpieczZgl::JakWypelnic(int indeksPola) const {
    const auto* sad = DajRodzica<TSADUE>();
    if (!sad) return NieWypelniac;
    const TSADKontekst& kontekst = sad->Kontekst();
    const bool tranzyt = kontekst.JestTypu(u"F"), przywoz = kontekst.SADTypuImport(), wywoz = kontekst.SADTypuEksport();
    const auto sci = [this](QStringView litery) { return ZnakWTablicy(SCI().left(1), litery); };
    const auto gdy = [](bool warunek) { return warunek ? Wypelniac : NieWypelniac; };

    switch (indeksPola) {
    case nrSCI: return Wypelniac;
    case nrNrRefPrzesylki: return gdy(!sci(u"A"));
    case nrMPOplTransp: return gdy(tranzyt || (!sci(u"E") && (przywoz || wywoz)));
    case nrTrasa: return gdy(!(wywoz && sci(u"B")));
    case nrCzasPrzyb1Miej:
    case nrKod1Miejsca: return gdy(przywoz);
    case nrUrzKolWprow:
    case nrPrzedstSkladaj: return gdy(przywoz || wywoz);
    case nrOsobaKont: {
        const bool kolejLubDroga = ZnakWTablicy(LubPusty(sad->P21TranspNaGranicyLubNic()).Rodzaj().left(1), u"23");
        return gdy(przywoz && !sci(u"AE") && !kolejLubDroga);
    }
    case nrMiejsceWyl: return gdy(tranzyt || (przywoz && !sci(u"E")));
    case nrZamkniecia:
    case nrTrescDoDrukuZamk: return gdy(!(przywoz && sci(u"AE")) && !(wywoz && sci(u"ABE")));
    case nrNrRefPrzewozu:
    case nrPrzewoznik:
    case nrNadawca:
    case nrOdbiorca:
    case nrMiejsceZal:
    case nrSkladajacyDekl: return gdy(tranzyt || przywoz);
    default: return NieWiadomo;
    }
}

void TSADBezpieczZgl::ZerujDaneWgDekl() {
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (GetMaWartosc(nrPola) && JakWypelnic(nrPola) == NieWypelniac) SetMaWartosc(nrPola, false);
}

QString TSADBezpieczZgl::GenerujTrescDoDrukuZamk(TTablica<int> obszar) const {
    return RozmiescListe(LubPusty(ZamknieciaLubNic()), TSADZamkniecie::nrNumer, true, obszar);
}

void TSADBezpieczZgl::GenerujDaneDoDrukuZgl() {
    if (!DajRodzica<TSADUE>()) return;
    for (const int nrPola : {nrPrzewoznik, nrOdbiorca, nrNadawca, nrSkladajacyDekl, nrPrzedstSkladaj, nrOsobaKont})
        GenerujTrescFirmy(static_cast<TFirmaBezp&>(GetPola(nrPola)));
    TrescDoDrukuZamk().Wartosc.SetText(GenerujTrescDoDrukuZamk(ObszarZamkniec));
    Trasa().GenerujTrescDoDruku({SzerokoscPolaSSD, SzerokoscPolaSSD, SzerokoscPolaSSD});
    UrzKolWprowDane().GenerujTrescDoDruku({SzerokoscPolaSSD}, UrzKolWprow().Wartosc);
}

void TSADBezpieczZgl::GenerujDaneDoDruku() {
    GenerujDaneDoDrukuZgl();
    if (auto* sad = DajRodzica<TSADUE>())
        for (TSADPozycjaSADu& pozycja : sad->PozycjeSADu())
            pozycja.BezpieczTow().GenerujDaneDoDruku();
}

void TSADBezpieczZgl::GenerujDaneDoDrukuESS() {
    constexpr int ObszarZamkniecESS[] = {59, 59, 59, 59, 59};
    TrescDoDrukuZamkESS().Wartosc.SetText(GenerujTrescDoDrukuZamk(ObszarZamkniecESS));
    Trasa().GenerujTrescDoDruku({SzerokoscPolaSSD - 1});
}
