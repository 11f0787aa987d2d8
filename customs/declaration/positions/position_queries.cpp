// The detail codes of a position, and questions about what it holds.
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/security/security_data.h"
#include <QStringList>

// ---- The detail codes of box 37

static const TStringList& DalszeSzczegoly(const TSADPozycjaSADu& pozycja) {
    return LubPusty(pozycja.P37ListaSzczegolowLubNic()).Wartosc;
}

// The first of them that meets the condition.
template<class TWarunek>
static std::optional<QString> Szczegol(const TSADPozycjaSADu& pozycja, const TWarunek& warunek) {
    if (QString pierwszy = pozycja.P37Szczegoly(); NiePustyTekst(pierwszy) && warunek(pierwszy)) return pierwszy;
    for (const QString& dalszy : DalszeSzczegoly(pozycja))
        if (warunek(dalszy)) return dalszy;
    return {};
}

bool TSADPozycjaSADu::JestP37Szczegoly(QStringView kod) const {
    return P37Szczegoly() == kod || Szczegol(*this, [kod](const QString& szczegol) { return szczegol == kod; });
}

bool TSADPozycjaSADu::SaP37Szczegoly(TTeksty kody) const {
    return std::ranges::any_of(kody, [this](QStringView kod) { return JestP37Szczegoly(kod); });
}

bool TSADPozycjaSADu::SaP37Szczegoly() const { return IleSzczegolowP37() > 0; }

bool TSADPozycjaSADu::JestP37SzczegolyInneNiz(TTeksty kody) const {
    return Szczegol(*this, [&](const QString& kod) { return !TekstWTablicy(kod, kody, zlBezWielkosci); }).has_value();
}

bool TSADPozycjaSADu::JestP37SzczegolyInneNiz(QStringView kod) const {
    return Szczegol(*this, [kod](const QString& szczegol) { return szczegol != kod; }).has_value();
}

bool TSADPozycjaSADu::JestP37SzczegolyOPocz(QStringView poczatek, QString& kod) const {
    const auto znaleziony =
        Szczegol(*this, [poczatek](const QString& szczegol) { return szczegol.startsWith(poczatek); });
    kod = znaleziony.value_or(QString());
    return znaleziony.has_value();
}

int TSADPozycjaSADu::IleSzczegolowP37() const { return DalszeSzczegoly(*this).Count() + NiePustyTekst(P37Szczegoly()); }

QString TSADPozycjaSADu::DajSzczegolP37ONr(int nr) const {
    const TStringList& dalsze = DalszeSzczegoly(*this);
    const bool jestPierwszy = NiePustyTekst(P37Szczegoly());
    if (dalsze.Count() == 0 || (jestPierwszy && nr == 0)) return P37Szczegoly();
    return nr >= 0 && nr - jestPierwszy < dalsze.Count() ? dalsze[nr - jestPierwszy] : QString();
}

void TSADPozycjaSADu::DodajP37Szczegoly(const QString& kod) {
    if (JestPusty(kod) || JestP37Szczegoly(kod)) return;
    if (JestPusty(P37Szczegoly()))
        SetP37Szczegoly(kod);
    else
        P37ListaSzczegolow().Wartosc.Add(kod);
}

void TSADPozycjaSADu::UsunZP37Szczegoly(QStringView kod) {
    if (JestPusty(kod)) return;
    if (P37Szczegoly() == kod) SetP37Szczegoly({});
    if (P37ListaSzczegolowLubNic()) DeleteString(P37ListaSzczegolow().Wartosc, kod);
}

bool TSADPozycjaSADu::SaZwolnienia(TTeksty lista) const {
    return Szczegol(*this, [&](const QString& kod) { return TekstWTablicy(kod, lista); }).has_value();
}

bool TSADPozycjaSADu::SaZwolnieniaZAkcyzy() const {
    return SaZwolnienia({u"6A1", u"6A2", u"6A3", u"6A4", u"6A5", u"6A6", u"6A7", u"6A8", u"6A9", u"7A1", u"7A2", u"7A3",
        u"7A4", u"7A5", u"7A6", u"7A7", u"7A8", u"7A9", u"8A8"});
}

bool TSADPozycjaSADu::SaZwolnieniaZVAT() const {
    return SaZwolnienia({u"0V1", u"0V2", u"0V3", u"0V4", u"0V6", u"0V7", u"0V8", u"0V9", u"1V0", u"1V1", u"1V5", u"1V6",
        u"1V8", u"1V9", u"2V0", u"2V5", u"2V6", u"2V7", u"2V8", u"2V9", u"3V0", u"3V1", u"3V2", u"3V3", u"3V4", u"3V5",
        u"3V6", u"3V7", u"3V8", u"3V9", u"4V0", u"4V1", u"4V2", u"4V3", u"4V4", u"4V5", u"5V5"});
}

// ---- What the position holds

int TSADPozycjaSADu::IleDokWymag() const { return DokumWymagPozycji(*this).GetIleObiektow(); }

QString TSADPozycjaSADu::DajKodCNTaricPozycji() const {
    const TSADPole33& pole33 = LubPusty(P33KodTowaruLubNic());
    return pole33.KodCN().leftJustified(8, u'0') + pole33.KodTaric();
}

static QStringList KodyRefundacji(const TSADPozycjaSADu& pozycja) {
    QStringList kody;
    for (const TSADKodDod& kod : LubPusty(LubPusty(pozycja.P33KodTowaruLubNic()).KodDodUELubNic()))
        if (kod.Kod().startsWith(u'9')) kody += kod.Kod();
    return kody;
}

bool TSADPozycjaSADu::SaKodyRefundRolnej() const { return !KodyRefundacji(*this).isEmpty(); }

QString TSADPozycjaSADu::DajKodRefundRolnej() const {
    const QStringList kody = KodyRefundacji(*this);
    return kody.size() == 1 ? kody.front() : QString();
}

bool TSADPozycjaSADu::SaWartosciH7() const {
    return LubPusty(P44DodInfoLubNic()).GetMaWartosc(TSADPole44::nrWartosciH7);
}

bool TSADPozycjaSADu::BlednaMasaBrutto() const {
    return GetMaWartosc(nrP35MasaBrutto) && P35MasaBrutto() < P38MasaNetto();
}

bool TSADPozycjaSADu::MaKrajPoch(const TStringList& krajePoch) const {
    if (LubPusty(DajSAD()).Kontekst().GrupujRecznie()) return JestWsrodKrajowPoch(P34KrajPochodz(), krajePoch);
    return PierwszyTaki(TowaryWPozycji(*this), [&](const TSADTowarFakt& towar) { return towar.MaKrajPoch(krajePoch); });
}

bool TSADPozycjaSADu::OplataObejmujePozycje(const TSADRozbicie& oplata) const {
    return OplataObejmujeKorekty(oplata, LubPusty(LubPusty(P44DodInfoLubNic()).KorektyZrodloweLubNic()));
}

bool TSADPozycjaSADu::DajNumeryFaktur(bool tranzyt, TStringList& numery, bool zeruj) const {
    if (zeruj) UstawListeSortowana(numery, false);
    return tranzyt ? DokumWymagWPTPozycji(*this).DajNumeryDokum({u"325", u"380"}, false, &numery)
                   : DokumWymagPozycji(*this).DajNumeryDokum(KodyFakturPola44, false, &numery);
}

bool TSADPozycjaSADu::SaTowaryMilitarne(bool daneMilitarneTez) const {
    return PierwszyTaki(TowaryWPozycji(*this), [&](const TSADTowarFakt& towar) {
        return towar.Militarny() || (daneMilitarneTez && towar.GetMaWartosc(TSADTowarFakt::nrDaneMilitarneTow));
    });
}

bool TSADPozycjaSADu::SaOplatyAkcyzowe() const { return OplatyPozycji(*this).JestOplata(u"1A1").Jest; }

bool TSADPozycjaSADu::SaTowaryCITES() const {
    return PierwszyTaki(DokumWymagPozycji(*this), [](const TSADDokumPola44& dokument) {
        return TekstWTablicy(
            dokument.KodDokum(), {u"C400", u"C401", u"C402", u"C403", u"C404", u"C405", u"C406", u"C638"});
    });
}

bool TSADPozycjaSADu::SaDaneBezpTowNCTS() const { return LubPusty(BezpieczTowLubNic()).SaDaneBezpNCTSTow(); }

void TSADPozycjaSADu::DajNumeryIOSS(TStringList& numery) const {
    for (const TSADOdniesieniePodatkowe& odniesienie : LubPusty(LubPusty(DaneAISLubNic()).OdniesieniaPodatkoweLubNic()))
        if (odniesienie.Rola() == u"FR5") numery.Add(odniesienie.NumerVAT());
}

bool TSADPozycjaSADu::ZawieraPozSADuZrod(int idSADuZrod, int nrPozSADuZrod) const {
    return PierwszyTaki(LubPusty(PozycjeSADowZrodLubNic()),
        [&](const TPozSADuZrod& zrodlo) { return zrodlo.IDSADu() == idSADuZrod && zrodlo.NrPoz() == nrPozSADuZrod; });
}

// ---- What has not fitted into the boxes

bool TSADPozycjaSADu::WymagaDrukuZalacznika() const {
    return LubPusty(P31ZnakiINumeryLubNic()).WgZalacznika() || LubPusty(P40DokumPoprzLubNic()).WgZalacznika()
        || LubPusty(P44DodInfoLubNic()).WgZalacznika44();
}

QString TSADPozycjaSADu::ZalacznikDoPol(int nrPozSADu) {
    const QString pola31i40 = PolaczZSeparatorem(
        P31ZnakiINumery().ZalacznikDoPol(nrPozSADu), P40DokumPoprz().ZalacznikDoPol(nrPozSADu), u"\r");
    return PolaczZSeparatorem(pola31i40, P44DodInfo().ZalacznikDoPol(nrPozSADu), u"\r");
}

QString TSADPozycjaSADu::ZalacznikDoWPR1(int nrPozSADu) {
    return PolaczZSeparatorem(
        P31ZnakiINumery().ZalacznikDoPol(nrPozSADu), DaneWPR1().PC49DeklUzup().ZalacznikDoWPR1(nrPozSADu), u"\r");
}
