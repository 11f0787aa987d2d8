/*
 * Holds the firms of boxes 2 and 8, consignor and consignee, and answers questions that depend on
 * the declaration around them. The box finds that declaration through its parents, so a box or
 * firm standing alone gets defaults. Firms from invoices are merged in by DolaczFirmeZFakt, after
 * which GenerujTrescDoDruku must run again: it renews the printed text and the flag for several
 * firms that ZalacznikDoPol reads.
 */
#include "customs/declaration/parties/box2_8_firms.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/records/declaration_view.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/customs_registers.h"

KLASA_DEF(TSADFirma2lub8);
LISTA_DEF(TSADListaFirm2lub8);
LISTA_DEF(TSADListaWskFirm2lub8);
KLASA_DEF(TSADPole2lub8);

// ---- A firm

int TSADFirma2lub8::MaxDlugNazwyDlaCeliny() const {
    // The AIS limit applies only inside a declaration meant for that system. Otherwise the general
    // limit of a firm holds.
    const auto* sad = DajRodzica<TSADUE>();
    return sad && sad->Kontekst().DoAIS() ? MaxDlugNazwyDlaAIS() : TFirma::MaxDlugNazwyDlaCeliny();
}

bool TSADFirma2lub8::OsobaFizBezObowiazkuNIP() const {
    // The last condition limits this to firms inside a declaration; a firm standing alone never
    // qualifies.
    return RodzKon() == u"F" && Kraj() == u"PL" && DajEORI() == NaturalPerson && DajRodzica<TSADUE>();
}

bool TSADFirma2lub8::JestPozwolenieNaVatNaDekl(TDateTime dataWalidacji) const {
    const auto kartoteka = TQVDostep::Daj<IKartotekaPozwolen>();
    // With no register to ask, the flag of the firm decides alone, and the user's option to ignore
    // it is not consulted.
    if (!kartoteka) return VatNaDekl();
    const auto* sad = DajRodzica<TSADUE>();
    const int status = kartoteka->DajStatusPozwoleniaVAT(
        Skrot(), GUIDFirmy(), sad ? sad->Kontekst().UCZgloszenia() : QString(), dataWalidacji);
    // A definite answer of the register outweighs the flag, in both directions. Only when it
    // refers back to the firm do the flag and the user's option count.
    if (status != StatusVATWgFlagiFirmy) return status == StatusVATDozwolony;
    return VatNaDekl() && !(sad && sad->OpcjeUzytkownika.IgnorujFlageVAT);
}

// ---- Their list

bool TSADListaFirm2lub8::ZawieraFirme(TFirma& firma) const {
    for (const TSADFirma2lub8& wlasna : *this) {
        // This trims the caller's firm, so its name may be shorter afterwards. An empty list
        // leaves it alone.
        firma.PrzytnijNazweFirmy();
        if (wlasna.FirmaZgodna(firma)) return true;
    }
    return false;
}

void TSADListaFirm2lub8::PrzytnijNazwyFirm() {
    for (TFirma& firma : *this)
        firma.PrzytnijNazweFirmy();
}

void TSADListaFirm2lub8::UsunNazwyObcojezyczne() {
    for (TFirma& firma : *this)
        firma.UsunNazwyObcojezyczne();
}

// ---- The box

static const TSADListaFirm2lub8& FirmyPola(const TSADPole2lub8& pole) { return LubPusty(pole.FirmyLubNic()); }

int TSADPole2lub8::NrPolaSAD() const {
    const auto* sad = DajRodzica<TSADUE>();
    if (!sad) return 0;
    // The box is told by its address: the consignor box of the declaration is 2, and any other box
    // inside a declaration counts as 8. Outside one the answer is 0.
    return sad->P2NadawcaLubNic() == this ? 2 : 8;
}

bool TSADPole2lub8::WieleFirm() const {
    const auto* sad = DajRodzica<TSADUE>();
    if (!sad) return false;
    const TSADKontekst& kontekst = sad->Kontekst();
    // These cases allow several firms in either box. Below, box 2 still allows them on import, and
    // box 8 only under procedure 40 with C01 in at least one position.
    if ((FlagiFirmy() & FlagaMozeBycWieleFirm) || kontekst.JestTypu(u"F") || kontekst.SADTypuEksport()) return true;
    if (NrPolaSAD() == 2) return kontekst.SADTypuImport();
    return sad->P37ProceduraCz1() == u"40"
        && sad->Pozycje().JestObiekt({TSADPozycjaSADu::nrP37Szczegoly}, {u"C01"}, rlRozmLiterWazny);
}

bool TSADPole2lub8::NiepewnyEORI() const {
    const TSADListaFirm2lub8& firmy = FirmyPola(*this);
    // With several firms there is no single EORI to doubt, so the answer is false.
    return firmy.GetIleObiektow() == 1 && firmy[0]->NiepewnyEORI();
}

static bool SaKontakty(const TSADPole2lub8& pole, int nrPola, TStringList* kontakty) {
    bool sa = false;
    for (TFirma& firma : FirmyPola(pole)) {
        if (!firma.GetMaWartosc(nrPola)) continue;
        // Without a list to fill, the first firm with a value settles the answer. With one, all
        // firms are gone through.
        if (!kontakty) return true;
        // The entry points at the firm in the box, so it must not be used once that firm is
        // removed.
        kontakty->AddObject(Format(u"%s   %s", {firma.GetTekstowo(nrPola), firma.Nazwa()}), &firma);
        sa = true;
    }
    return sa;
}

bool TSADPole2lub8::SaAdresyEmail(TStringList* adresy) const { return SaKontakty(*this, TFirma::nrEmail, adresy); }
bool TSADPole2lub8::SaTelefony(TStringList* telefony) const { return SaKontakty(*this, TFirma::nrTelefon, telefony); }

static TZnalezione SzukajFirmy(
    const TSADPole2lub8& pole, const TFirma& firma, int (*porownaj)(const TFirma*, const TFirma*)) {
    const TSADListaFirm2lub8& firmy = FirmyPola(pole);
    // The comparison answers 0 for equal firms. The two public searches differ only in the
    // function passed here.
    return firmy.JestObiektWgFun([&](int nr) { return porownaj(firmy[nr], &firma) == 0; });
}

TZnalezione TSADPole2lub8::ZnajdzFirme(const TFirma& firma) const { return SzukajFirmy(*this, firma, PorownajFirmy); }
TZnalezione TSADPole2lub8::ZnajdzFirmeVizovo(const TFirma& firma) const {
    return SzukajFirmy(*this, firma, PorownajFirmyPol2i8);
}

void TSADPole2lub8::DolaczFirmeZFakt(const TFirma& firma) {
    if (firma.Nazwa().isEmpty()) return;
    const TZnalezione taka = ZnajdzFirme(firma);
    TSADFirma2lub8& wlasna = taka ? *Firmy()[taka.Gdzie] : Firmy().Dodaj();
    // The firm given may be the very one found in this box, and it is then not copied onto itself.
    if (&wlasna != &firma) wlasna.KopiujDanePrzodkow(firma);
    wlasna.SetWgFaktur(true);
}

void TSADPole2lub8::PrzytnijNazwyFirm() { Firmy().PrzytnijNazwyFirm(); }
void TSADPole2lub8::UsunNazwyObcojezyczne() { Firmy().UsunNazwyObcojezyczne(); }

void TSADPole2lub8::GenerujTrescDoDruku() {
    const bool wiele = Firmy().GetIleObiektow() > 1;
    // Only the one bit is set or cleared; the other flags, such as the one that permits several
    // firms, are kept.
    SetFlagiFirmy(wiele ? FlagiFirmy() | FlagaJestWieleFirm : FlagiFirmy() & ~FlagaJestWieleFirm);
    TStringList& tresc = TrescDoDruku().Wartosc;
    tresc.Clear();
    // For several firms the box shows only this note after three line breaks, and the firms
    // themselves go to the attachment.
    if (wiele)
        tresc.SetText(u"\r\r\r"_s + Spacje(20) + u"Różni - 00200"_s);
    else if (!Firmy().ListaPusta() && DajRodzica<TSADUE>())
        TSADUE::DajTrescFirmy(*Firmy()[0], tresc);
}

QString TSADPole2lub8::ZalacznikDoPol(bool pominOpis) const {
    // Goes by the flag and not by the number of firms, so it reflects the list as it was at the
    // last GenerujTrescDoDruku.
    if (!(FlagiFirmy() & FlagaJestWieleFirm)) return {};
    constexpr int MaxDlugWiersza = 80;
    const TSADListaFirm2lub8& firmy = FirmyPola(*this);
    QString tekst = pominOpis ? QString() : QChar(QChar::Nbsp) + Format(u"Załącznik do pola %d", {NrPolaSAD()}) + u'\r';
    int nr = 0;
    for (const TFirma& firma : firmy) {
        // Name and description together decide: over 80 characters the description moves to a line
        // of its own, indented by three spaces.
        const bool dluga = firma.Nazwa().size() + firma.Opis1().size() > MaxDlugWiersza;
        // A single firm is indented, and numbering starts at 1 only when there are at least two.
        tekst += firmy.GetIleObiektow() < 2 ? u"   "_s : Format(u"%d. ", {++nr});
        tekst += PrzytnijTekst(
            firma.TINlubNIP() + u' ' + firma.Nazwa() + u' ' + (dluga ? u"\r   "_s : QString()) + firma.Opis1());
        tekst = PrzytnijZPrawej(tekst + u"\r   "_s + firma.Adres(false, false)) + u'\r';
    }
    return tekst;
}

QString TSADPole2lub8::OpisNaEkran(int maxDlug) const {
    constexpr int BezOgraniczenia = 32767;
    // -1 stands for the width of the consignee field in the default view. If the limit is still 0
    // or less after that, the text is practically unlimited.
    if (maxDlug == -1) maxDlug = LubPusty<TSADWidok>(nullptr).RozmPolaNr(TSADWidok::nrOdbiorca);
    if (maxDlug <= 0) maxDlug = BezOgraniczenia;

    const TSADListaFirm2lub8& firmy = FirmyPola(*this);
    QString opis = firmy.GetIleObiektow() > 1 ? u"różni: "_s : QString();
    // Names are added only until the limit is reached, so a long list is not read to its end.
    for (int nr = 0; nr < firmy.GetIleObiektow() && opis.size() < maxDlug; ++nr)
        opis += (nr > 0 ? u", "_s : QString()) + PrzytnijTekst(firmy[nr]->Nazwa());
    const QString dopisek = u"(...)"_s;
    // The mark takes part of the limit: with 20 allowed, 15 characters and the mark remain. The
    // lower bound of 0 matters because QString::left with a negative length would return the whole
    // text.
    return opis.size() > maxDlug ? opis.left(std::max<qsizetype>(maxDlug - dopisek.size(), 0)) + dopisek : opis;
}
