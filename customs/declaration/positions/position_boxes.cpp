#include "customs/declaration/positions/position_boxes.h"
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/box_layout.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/tariff.h"

KLASA_DEF(TSADPole31);
KLASA_DEF(TSADPole33, WLASCIWOSC(KodCNiTaric, SetKodCNiTaric));
KLASA_DEF(TSADPole40);
KLASA_DEF(TSADPole44);
KLASA_DEF(TSADWartosciH7);

// The print text follows a change.
template<class TPolePozycji> static bool PoZmianie(TPolePozycji& pole, bool zmiana) {
    if (zmiana) pole.GenerujTrescDoDruku();
    return zmiana;
}

// ---- Box 31

QString TSADPole31::OpisTekstowy() const { return LubPusty(TrescDoDrukuLubNic()).Wartosc.Text(); }

bool TSADPole31::ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, Opakowania().ZapiszZmianyOpakowan(zmiany));
}
bool TSADPole31::ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, Kontenery().ZapiszZmianyKontenerow(zmiany));
}
bool TSADPole31::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, Wagony().ZapiszZmianyWagonow(zmiany));
}

int TSADPole31::MaxDlOpisuDoEksp(QStringView typSADu, bool doPUESC) {
    if (typSADu == u"F") return 260;
    if (ZnakWTablicy(typSADu, u"ABCDE")) return 280;
    return doPUESC ? 512 : 1000;
}

bool TSADPole31::SaIlosciDoEksp() const {
    return PierwszyTaki(LubPusty(IlosciTowLubNic()), [](const TSADIloscTow& ilosc) { return !ilosc.NieEksportuj(); });
}

// ---- Box 33

constexpr int OgraniczenieDo6Cyfr = 1, OgraniczenieDo4Cyfr = 2;
constexpr int DlugoscKoduCN = 8;

void TSADPole33::SetKodCNiTaric(const QString& kod) {
    SetKodCN(kod.left(DlugoscKoduCN));
    SetKodTaric(kod.mid(DlugoscKoduCN, 2));
}

void TSADPole33::UstawNiepuste(int nrPola, bool niepuste) {
    const bool dawnaOpcja = nrPola == nrDrukuj6CyfrCN && niepuste;
    if (dawnaOpcja && Drukuj6CyfrCN()) SetDrukujOgraniczCN(OgraniczenieDo6Cyfr);
    TObiekt::UstawNiepuste(nrPola, niepuste && !dawnaOpcja);
}

int TSADPole33::DajDlugoscOgranCN() const {
    return DrukujOgraniczCN() == OgraniczenieDo6Cyfr ? 6 : DrukujOgraniczCN() == OgraniczenieDo4Cyfr ? 4 : 0;
}

void TSADPole33::ZerujPolaWgDekl() {
    const TSADUE* sad = DajRodzica<TSADUE>();
    if (!sad) return;
    const int ileCyfr = sad->Kontekst().LiczbaCyfrTaryfy();
    if (ileCyfr <= DlugoscKoduCN) SetKodTaric({});
    SetKodCN(KodCN().left(ileCyfr));
    if (!sad->Kontekst().JestTypu(u"G")) ZerujDanePol({nrKodCUS, nrP1c});
}

bool TSADPole33::EksportujDoNCTS() const {
    const auto* pozycja = DajRodzica<TSADPozycjaSADu>();
    const TSADUE* sad = DajRodzica<TSADUE>();
    if (!pozycja || !sad) return false;
    return LubPusty(pozycja->P31ZnakiINumeryLubNic()).GetMaWartosc(TSADPole31::nrTowaryWraz)
        || (!NieDrukuj() && !sad->Kontekst().NieEkspCNTran());
}

void TSADPole33::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    const auto taryfa = TQVDostep::Daj<ITaryfaUE>();
    if (!taryfa) return;
    const TDateTime data = DajDateSADuRodzica(sad ? *sad : *this, true);
    for (TSADKodDod& kod : LubPusty(KodDodPLLubNic()))
        if (QString opis; BrakOpisuKodu(kod.Opis())
            && (taryfa->DajOpisKoduDodKrajowego(kod.Kod(), KodCNiTaric(), data, opis)
                || taryfa->DajOpisKoduDodKrajowego(kod.Kod(), {}, data, opis)))
            kod.SetOpis(opis);
    for (TSADKodDod& kod : LubPusty(KodDodUELubNic()))
        if (QString opis; BrakOpisuKodu(kod.Opis()) && taryfa->DajOpisKoduDodUE(kod.Kod(), KodCNiTaric(), data, opis))
            kod.SetOpis(opis);
}

// ---- Box 40

void TSADPole40::GenerujTrescDoDruku() {
    constexpr int szerokosc = 44;
    const TSADListaDokumPoprz& zwykle = LubPusty(DokumPoprzLubNic());
    const TSADListaDokPoprzWPT& tranzytowe = LubPusty(DokumPoprzWPTLubNic());
    SetWgZalacznika(zwykle.GetIleObiektow() + tranzytowe.GetIleObiektow() > 1);
    TStringList& tresc = TrescDoDruku().Wartosc;
    tresc.Clear();
    if (WgZalacznika()) {
        tresc.Add(BezBialychNaKoncu(WysrodkujTekst(u"Różne"_s, szerokosc)));
    } else if (const TSADDokumPoprz* dokument = zwykle[0]) {
        const QString kod = dokument->Kod() == u"ZZZ" && !dokument->Typ().isEmpty() ? dokument->Typ() : dokument->Kod();
        tresc.Add(dokument->Kategoria() + u'-' + kod + u'-' + dokument->Numer() + dokument->OpisPozycji());
    } else if (const TSADDokumPoprzWPT* tranzytowy = tranzytowe[0]) {
        tresc.Add(tranzytowy->KodDok() + u'-' + tranzytowy->NrDok());
    }
}

QString TSADPole40::ZalacznikDoPol(int nrPozSADu) const {
    if (!WgZalacznika()) return {};
    QString tekst = NaglowekZalacznikaPola(nrPozSADu, 40);
    for (const TSADDokumPoprz& dokument : LubPusty(DokumPoprzLubNic())) {
        tekst += dokument.Kategoria() + u'-' + dokument.Kod();
        if (dokument.Kod() == u"ZZZ") tekst += dokument.Typ();
        tekst += u'-' + dokument.Numer() + dokument.OpisPozycji();
        if (!dokument.NrVizovo().isEmpty()) tekst += u";  "_s + dokument.NrVizovo();
        if (dokument.ProcGosp()) tekst += u"-proc. gosp.";
        tekst += u'\r';
    }
    for (const TSADDokumPoprzWPT& dokument : LubPusty(DokumPoprzWPTLubNic()))
        tekst += Format(u"%s-%s\r", {dokument.KodDok(), dokument.NrDok()});
    return tekst;
}

bool TSADPole40::ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, DokumPoprz().ZapiszZmianyDokPoprz(zmiany));
}
bool TSADPole40::ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, DokumPoprzWPT().ZapiszZmianyDokPoprzWPT(zmiany));
}

// ---- Box 44

QString TSADPole44::OpisTekstowy() const { return LubPusty(TrescDoDruku44LubNic()).Wartosc.Text(); }

bool TSADPole44::SaDrukujNaWPR1() const {
    const auto tylkoNaWPR1 = [](const auto& wpis) { return wpis.DrukujNa() == dnWPR1; };
    return PierwszyTaki(LubPusty(DokumWymagLubNic()), tylkoNaWPR1)
        || PierwszyTaki(LubPusty(InfoDodLubNic()), tylkoNaWPR1);
}

bool TSADPole44::ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, SzczegWart().ZapiszZmianySzczegWart(zmiany));
}
bool TSADPole44::ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, DokumWymag().ZapiszZmianyDokWymag(zmiany));
}
bool TSADPole44::ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, DokumWymagWPT().ZapiszZmianyDokWymWPT(zmiany));
}
bool TSADPole44::ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, InfoDod().ZapiszZmianyInfoDod(zmiany));
}
bool TSADPole44::ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany) {
    return PoZmianie(*this, InfoDodWPT().ZapiszZmianyInfoDodWPT(zmiany));
}

bool TSADPole44::UsunDokumWymagOKodzie(const QString& kod) {
    return PoZmianie(*this, DokumWymag().UsunDokumOKodzie(kod));
}

bool ZmienKodDokumentow(TSADListaDokumPola44& dokumenty, const QString& staryKod, const QString& nowyKod) {
    constexpr int nrKodu = TSADDokumPola44::nrKodDokum;
    if (!dokumenty.WpiszDoPolObiektowOCechach({nrKodu}, {nowyKod}, {nrKodu}, {staryKod})) return false;
    dokumenty.PosortujDokumenty();
    return true;
}

bool TSADPole44::ZmienKodDokumWymag(const QString& nowyKod, const QString& staryKod) {
    return PoZmianie(*this, ZmienKodDokumentow(DokumWymag(), staryKod, nowyKod));
}

void TSADPole44::UsunDokWymagDW1() { PoZmianie(*this, DokumWymag().UsunDokumOKodach({u"C602", u"N934"})); }

bool TSADPole44::MoznaPodmienicRefundacje(int& nrRefun) const {
    const TSADDokumPola44* jedyny = JedynyDokumentOKodzie(LubPusty(DokumWymagLubNic()), u"Y913");
    nrRefun = jedyny && !jedyny->Wszedzie() ? DokumWymagLubNic()->ZnajdzObiekt(*jedyny) : -1;
    return nrRefun >= 0;
}

bool TSADPole44::DodajKwoteRefundacji(const QString& opisKwoty, int nrElem) {
    TSADDokumPola44 nowy;
    TSADDokumPola44* dokument = nrElem < 0 ? &nowy : DokumWymag()[nrElem];
    if (!dokument) return false;
    dokument->SetKodDokum(u"Y913"_s);
    dokument->SetNrDokum(opisKwoty);
    if (nrElem < 0)
        DokumWymag().DolaczDokum(nowy, false);
    else
        DokumWymag().PosortujDokumenty();
    return true;
}

bool TSADPole44::TworzKorektyDoDruku(TSADListaKursowWalut* listaKursow) {
    // An H7 import prints these in place of the corrections, and its text is made before its value is computed.
    const TSADUE* sad = DajRodzica<TSADUE>();
    if (sad && sad->Kontekst().SADImportowyH7()) OdswiezWartosciH7();
    return KorektyDoDruku().TworzKorektyDoDruku(KorektyZrodlowe(), listaKursow);
}

// The currency of the costs of transport, or of the other corrections. It is empty when they differ, and none when
// there are no such corrections.
static std::optional<QString> WspolnaWaluta(const TSADListaKorekt& korekty, bool transport) {
    std::optional<QString> waluta;
    for (const TSADKorekta& korekta : korekty) {
        if (korekta.JestKosztemH7() != transport) continue;
        if (waluta && *waluta != korekta.WalutaKorekty()) return QString();
        waluta = korekta.WalutaKorekty();
    }
    return waluta;
}

bool TSADPole44::OdswiezWartosciH7() {
    SetMaWartosc(nrWartosciH7, false);
    const TSADListaKorekt& korekty = LubPusty(KorektyZrodloweLubNic());
    TSADWartosciH7 wartosci;
    if (const auto waluta = WspolnaWaluta(korekty, true)) {
        double suma = korekty.DajSumeKorektWWalucieOryg(true, kkTylkoTransp);
        if (waluta->isEmpty() && !korekty.DajSumeKorektPLN(suma, nullptr, true, kkTylkoTransp)) return false;
        wartosci.SetKosztyTransportu(suma);
        wartosci.SetWalutaKosztTransp(waluta->isEmpty() ? u"PLN"_s : *waluta);
    }
    TSADUE* sad = DajRodzica<TSADUE>();
    if (const auto waluta = WspolnaWaluta(korekty, false); waluta && sad) {
        double suma = korekty.DajSumeKorektWWalucieOryg(true, kkTylkoInne), kurs = 1;
        if ((waluta->isEmpty() || *waluta != sad->P22WalutaSADu())
            && (!korekty.DajSumeKorektPLN(suma, nullptr, true, kkTylkoInne) || !sad->DajKursSADu(kurs)))
            return false;
        wartosci.SetInneKosztyWWalSAD(suma / kurs);
    }
    WartosciH7().KopiujDane(wartosci);
    return true;
}
