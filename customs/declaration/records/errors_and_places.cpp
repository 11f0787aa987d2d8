/*
 * Describes and checks goods locations, prepares the printed block of the principal, and converts
 * between a full name and its parts. The printed block draws on the firm, on the parent
 * declaration when there is one, and on the signature data. The name conversions work on the
 * fields of one record and do not look outside it.
 */
#include "customs/declaration/records/errors_and_places.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/firms.h"

LISTA_DEF(TListaBledowPozycji);
KLASA_DEF(TSADLokalizacja);
LISTA_DEF(TSADListaLokalizacji);
KLASA_DEF(TSADGlownyZobow);
KLASA_DEF(TSADMiejsceData);

QString TSADLokalizacja::DajOpisTypuLokalizacji() const {
    constexpr QStringView opisy[] = {u"kod miejsca", u"kod urzędu", u"opis miejsca"};
    const quint8 typ = TypLokalizacji();
    // Types 0 to 2 have a text; any other shows its number, for example "nieznany: 7".
    return typ < std::size(opisy) ? opisy[typ].toString() : u"nieznany: "_s + QString::number(typ);
}

bool TSADLokalizacja::DobryKodMiejsca(QStringView kod, TDateTime) {
    // Only codes that begin with "PL" are checked, so an empty or foreign code passes.
    if (!kod.startsWith(u"PL")) return true;
    constexpr QStringView maski[] = {
        u"PL000000J", u"PL000000XX*0000", u"PL00000000000", u"PLTST000000000000", u"PLCW*000000000000"};
    if (std::ranges::any_of(maski, [kod](QStringView maska) { return PasujeDoMaski(kod, maska); })) return true;
    // The mask is tried before the two letters at positions 8 and 9 are cut out, since sliced must
    // not reach past the end. In PL123456PU0001 they are "PU".
    return PasujeDoMaski(kod, u"PL000000XX0000")
        && TekstWTablicy(kod.sliced(8, 2),
            {u"PU", u"MU", u"MW", u"MZ", u"MC", u"SA", u"SB", u"SC", u"SD", u"SE", u"SF", u"SX", u"FZ", u"FW", u"UR"});
}

// ---- The principal

static QString IdentyfikatorDoDruku(const TFirma& firma, const TSADUE* sad) {
    const bool tranzyt = sad && sad->Kontekst().SADTypuTranzyt();
    const QString eori = firma.DajEORI();
    // In transit an EORI is taken even when empty and then prints as "BN"; the TIN or NIP serves
    // only for NaturalPerson. Outside transit an empty identifier stays empty, unless there is no
    // declaration at all.
    const QString ident = tranzyt && eori != NaturalPerson ? eori : firma.TINlubNIP();
    return ident.isEmpty() && (tranzyt || !sad) ? u"BN"_s : ident;
}

void TSADGlownyZobow::GenerujTrescDoDruku() {
    constexpr int WierszyFirmy = 4;
    constexpr int MaxDlugAdresu = 81;
    TStringList& tresc = TrescDoDruku().Wartosc;
    // Cleared before the early return, so that no old text remains when there is nothing to print.
    tresc.Clear();
    if (!GetMaWartosc(-1)) return;

    const TFirma& firma = GlZobow();
    tresc.Add(IdentyfikatorDoDruku(firma, DajRodzica<TSADUE>()));
    tresc.Add(firma.Nazwa());
    if (!firma.Opis1().isEmpty()) tresc.Add(firma.Opis1());
    const QString adres = firma.Adres(false, true);
    // An address of 81 characters still fits; from 82 the other form is used, without measuring it
    // again.
    tresc.Add(adres.size() > MaxDlugAdresu ? firma.Adres(false, false) : adres);
    // Without Opis1 there are three lines, and a blank fourth keeps the signature on lines five
    // and six.
    while (tresc.Count() < WierszyFirmy)
        tresc.Add({});

    const TMiejsceData& podpis = MiejsceData();
    tresc.Add(PrzytnijTekst(podpis.Stanowisko() + u' ' + podpis.NazwiskoImie() + u' ' + podpis.Telefon()));
    tresc.Add(PrzytnijTekst(podpis.Miejsce() + u' ' + podpis.WgMaski(TMiejsceData::nrData, u"YYYY-MM-DD"_s)));
}

bool TSADGlownyZobow::TINZamiastEORIDlaNCTS() const {
    return TekstWTablicy(LubPusty(GlZobowLubNic()).Kraj(), {u"CH", u"NO", u"SM", u"AD"});
}

// ---- Place and date

QString TSADMiejsceData::OpisTekstowy() const {
    QString opis = PrzytnijTekst(Miejsce()) + u' ' + GetTekstowo(nrData);
    // A blank field still adds its separator, so the later ones keep their rows.
    for (const int nrPola : {nrImie, nrNazwisko, nrStanowisko, nrTelefon})
        opis += u'\r' + PrzytnijTekst(GetTekstowo(nrPola));
    return PrzytnijTekst(opis);
}

QString TSADMiejsceData::DajNazwiskoImie(int maxDlug) const {
    const QString nazwa = PrzytnijTekst(PrzytnijTekst(Nazwisko()) + u' ' + PrzytnijTekst(Imie()));
    // Zero or less means no limit. With 10, a surname of 8 letters leaves one letter of the given
    // name.
    return maxDlug > 0 ? nazwa.left(maxDlug) : nazwa;
}

void TSADMiejsceData::GenerujNazwiskoImieZImieINazwisko() {
    SetNazwiskoImie(DajNazwiskoImie(RozmPolaNr(nrNazwiskoImie)));
}

void TSADMiejsceData::GenerujImieINazwiskoZNazwiskoImie() {
    if (NiePustyTekst(Imie()) || NiePustyTekst(Nazwisko())) return;
    const QString calosc = PrzytnijTekst(NazwiskoImie());
    // The first word is the surname and the rest the given names: "A B C" gives "A" and "B C".
    SetNazwisko(calosc.section(u' ', 0, 0));
    SetImie(PrzytnijTekst(calosc.section(u' ', 1)));
}
