#include "customs/declaration/parties/declarant.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

KLASA_DEF(TSADZglaszPrzedst);

QString TSADZglaszPrzedst::NazwaRodzajuZglasz() const {
    constexpr std::pair<QStringView, QStringView> nazwy[] = {{u"2", u"Przedstawiciel bezpośredni"},
        {u"3", u"Przedstawiciel pośredni"}, {u"00300", u"Nadawca"}, {u"00400", u"Eksporter"}, {u"00500", u"Odbiorca"}};
    for (const auto& [rodzaj, nazwa] : nazwy)
        if (rodzaj == RodzajZglasz()) return nazwa.toString();
    return {};
}

QString TSADZglaszPrzedst::EtykietaRodzajuZglasz() const {
    const QString nazwa = NazwaRodzajuZglasz();
    return nazwa.isEmpty() || JestPrzedstawicielem() ? QString() : nazwa + u" - "_s + RodzajZglasz();
}

// ---- Identifiers

bool TSADZglaszPrzedst::OsobaFizBezObowiazkuNIP() const {
    const QString eori = DajEORI();
    return (RodzKon().isEmpty() || RodzKon() == u"F") && (eori.isEmpty() || eori == NaturalPerson) && Kraj() == u"PL"
        && DajRodzica<TSADUE>();
}

QString TSADZglaszPrzedst::DajIdentOsobyFizDlaAES() const {
    if (RodzKon() == u"F" && Kraj() == u"PL" && NiePustyTekst(PESEL())) return PESEL();
    return NiePustyTekst(Identyfikator()) ? Identyfikator() : TIN();
}

QString TSADZglaszPrzedst::DajIdentDlaAES() const {
    return TFirma::JestOsobaFizyczna(RodzKon()) ? DajIdentOsobyFizDlaAES() : TINlubNIP();
}

TIdentMoc TSADZglaszPrzedst::DekodujIdentMoc(const QString& identMoc) {
    const QChar separator = identMoc.mid(1, 1) == u";" ? u';' : u'-';
    if (!identMoc.contains(separator)) return {{}, identMoc, {}};
    return {PrzytnijTekst(identMoc.section(separator, 0, 0)), PrzytnijTekst(identMoc.section(separator, 1, 1)),
        PrzytnijTekst(identMoc.section(separator, 2))};
}

QString TSADZglaszPrzedst::DajIdentMoc(const TIdentMoc& czesci, bool skroc) const {
    const auto* sad = DajRodzica<TSADUE>();
    QString separator = !sad || sad->Kontekst().DoPUESC() ? u" - "_s : u"-"_s;
    if (sad && sad->Kontekst().DoAIS()) separator = u";"_s;

    QString tekst = czesci.Identyfikator;
    if (!czesci.Typ.isEmpty()) {
        tekst = czesci.Typ + separator + PrzytnijTekst(tekst);
        if (NiePustyTekst(czesci.Opis)) tekst += separator + PrzytnijTekst(czesci.Opis);
    }
    return skroc ? tekst.left(TOperSADu::MaxDlInfDodSADu(sad)) : tekst;
}

void TSADZglaszPrzedst::SkorygujDaneWgECS(bool doECS) {
    if (doECS || JestPrzedstawicielem()) return;
    ZerujDanePol({nrNazwa, nrUlicaDom, nrKodPoczt, nrMiasto, nrKraj, nrREGON, nrNIP, nrRejPolPodm, nrTIN, nrEORI,
        nrGUIDFirmy, nrNieGenEORI, nrNrSwiadAEO, nrPESEL});
}

// ---- The printed box

namespace {

constexpr int SzerokoscPola = 59, OstatniaLinia = 4;

QString NazwaDoDruku(const TSADZglaszPrzedst& kto) {
    if (!TFirma::JestOsobaFizyczna(kto.RodzKon())) return PrzytnijTekst(kto.Nazwa());
    return PolaczZSeparatorem(PrzytnijTekst(kto.Imie()), PrzytnijTekst(kto.Nazwisko()), u" ");
}

QString MiejscowoscDoDruku(const TSADZglaszPrzedst& kto) {
    QString miejsce = PrzytnijTekst(kto.KodPoczt() + u' ' + kto.Miasto());
    if (kto.Kraj().isEmpty() || kto.Kraj() == u"PL") return miejsce;
    QString kraj;
    const auto kraje = TQVDostep::Daj<INazwyKrajow>();
    if (kraje && kraje->DajNazweKraju(kto.Kraj(), kraj) && !kraj.isEmpty())
        return PolaczZSeparatorem(miejsce, kraj, u"; ");
    return miejsce + u'(' + kto.Kraj() + u')';
}

QString IdentyfikatorDoDruku(const TSADZglaszPrzedst& kto) {
    if (!kto.DajRodzica<TSADUE>()) return kto.TINlubNIP();
    if (kto.OsobaFizBezObowiazkuNIP()) return kto.PESEL();
    const QString eori = kto.DajEORI();
    return eori == NaturalPerson ? kto.TINlubNIP() : eori;
}

void RozmiescNazweIAdres(const TSADZglaszPrzedst& kto, TStringList& tresc) {
    const QString nazwa = NazwaDoDruku(kto), ulica = kto.UlicaDom(), miejsce = MiejscowoscDoDruku(kto);
    QString opis;
    if (!nazwa.isEmpty()) opis += nazwa + u'\r';
    if (!ulica.isEmpty())
        opis += ulica + (!miejsce.isEmpty() && ulica.size() + 1 + miejsce.size() <= SzerokoscPola ? u' ' : u'\r');
    if (!miejsce.isEmpty()) opis += miejsce + u'\r';

    // The kind stands in brackets before the first line; the entry in the register takes the last one.
    const int obszar[] = {SzerokoscPola - 3 - int(kto.RodzajZglasz().size()), SzerokoscPola, SzerokoscPola - 1};
    TGeneratorOpisu generator;
    generator.DodajElement(opis, eoTekst);
    generator.RozmiescElementy(TTablica<int>(obszar, kto.NrWpisu().isEmpty() ? 3 : 2), -1, taNaOkretke, tresc);
}

}  // namespace

void TSADZglaszPrzedst::GenerujTrescDoDruku(bool doECS) {
    TStringList& tresc = TrescDoDruku().Wartosc;
    tresc.Clear();
    if (!GetMaWartosc(-1)) return;

    const bool bezDanych = NazwaDoDruku(*this).isEmpty()
        && !PolaMajaWartosc({nrUlicaDom, nrKodPoczt, nrMiasto, nrKraj, nrNIP, nrREGON, nrTIN}, kpdKtorekolwiek);
    const bool samaEtykieta = doECS ? bezDanych : RodzajZglasz().size() > 1;
    if (!samaEtykieta) {
        constexpr int SzerokoscIdentyfikatora = 17;
        RozmiescNazweIAdres(*this, tresc);
        const QString identyfikator = IdentyfikatorDoDruku(*this);
        tresc.Insert(
            0, DopelnijDoDlugosciZLewej(identyfikator.isEmpty() ? u"BN"_s : identyfikator, SzerokoscIdentyfikatora));
        SetLiniaPola(nrTrescDoDruku, 2, u'[' + RodzajZglasz() + u"] "_s + GetLiniaPola(nrTrescDoDruku, 2));
    } else if (!NazwaRodzajuZglasz().isEmpty()) {
        const QString etykieta = EtykietaRodzajuZglasz();
        tresc.Add(u"\r\r"_s + Spacje((SzerokoscPola - int(etykieta.size())) / 2) + etykieta);
    }
    if (!NrWpisu().isEmpty())
        SetLiniaPola(nrTrescDoDruku, OstatniaLinia, PolaczZSeparatorem(NrWpisu(), GetTekstowo(nrDataWpisu), u" "));
    if (samaEtykieta) return;

    constexpr int DlugoscREGON = 14;
    const QString regon =
        REGON().isEmpty() ? u"BR"_s : DopelnijDoDlugosci(TylkoCyfry(REGON()), DlugoscREGON, false, u'0');
    const int przedREGON = std::max(SzerokoscPola - 1 - int(regon.size()), 0);
    SetLiniaPola(nrTrescDoDruku, OstatniaLinia,
        DopelnijDoDlugosci(GetLiniaPola(nrTrescDoDruku, OstatniaLinia), przedREGON, true) + u' ' + regon);
}
