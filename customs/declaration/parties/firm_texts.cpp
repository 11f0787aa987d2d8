#include "customs/declaration/parties/firm_texts.h"
#include "base/text/text_changes.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/printing/description_generator.h"

constexpr int SzerokoscPolaFirmy = 59, SzerokoscIdentyfikatora = 26, IleLiniiPolaFirmy = 6;

static QString LiniaIdentyfikatora(const QString& identyfikator) {
    return DopelnijDoDlugosciZLewej(identyfikator.isEmpty() ? u"BN"_s : identyfikator, SzerokoscIdentyfikatora, true);
}

static QString TekstREGON(const TFirma& firma) {
    constexpr int pelnaDlugosc = 14;
    return firma.REGON().isEmpty() ? u"BR"_s : DopelnijDoDlugosci(firma.REGON(), pelnaDlugosc, false, u'0');
}

static QString IdentyfikatorFirmy(const TFirma& firma) {
    if (QString eori = firma.DajEORI(false); eori != NaturalPerson) return eori;
    const TSADFirma2lub8* strona = Jako<TSADFirma2lub8>(&firma);
    return strona && strona->OsobaFizBezObowiazkuNIP() ? firma.PESEL() : firma.TINlubNIP(false);
}

void TTresciFirm::DajTrescFirmy(TFirma& firma, TStringList& trescFirmy) {
    firma.PrzytnijNazweFirmy();
    TGeneratorOpisu generator;
    generator.DodajElement(firma.Nazwa(), eoTekst);
    generator.OdNowejLinii();
    generator.DodajElement(firma.Opis1(), eoTekst);
    generator.OdNowejLinii();
    generator.DodajElement(firma.Adres(false, true), eoTekst);
    generator.RozmiescElementy({SzerokoscPolaFirmy}, IleLiniiPolaFirmy - 2, taNaOkretke, trescFirmy);

    trescFirmy.Insert(0, LiniaIdentyfikatora(IdentyfikatorFirmy(firma)));
    while (trescFirmy.Count() < IleLiniiPolaFirmy)
        trescFirmy.Add({});

    // The REGON ends the last line, in place of whatever would stand there.
    constexpr int koniecREGON = 56;
    const QString regon = u' ' + TekstREGON(firma);
    const int przedREGON = std::max(koniecREGON - int(regon.size()), 0);
    trescFirmy.SetStrings(
        IleLiniiPolaFirmy - 1, DopelnijDoDlugosci(trescFirmy[IleLiniiPolaFirmy - 1], przedREGON, true) + regon);
}

QString TTresciFirm::DajLinieOpisuFirmy(const TFirma* firma, int nrLinii) {
    if (!firma) return {};
    const bool zOpisem = !firma->Opis1().isEmpty();
    switch (nrLinii) {
    case 1: return LiniaIdentyfikatora(firma->NIP().isEmpty() ? QString() : u"PL"_s + TylkoCyfry(firma->NIP()));
    case 2: return firma->Nazwa();
    case 3: return zOpisem ? firma->Opis1() : firma->UlicaDom();
    case 4: return zOpisem ? firma->UlicaDom() : firma->KodMiastoKraj(false);
    case 5: return zOpisem ? firma->KodMiastoKraj(false) : QString();
    case 6: return DopelnijDoDlugosciZLewej(TekstREGON(*firma), SzerokoscPolaFirmy, true);
    default: return {};
    }
}
