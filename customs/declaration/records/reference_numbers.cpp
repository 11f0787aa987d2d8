/*
 * Takes movement reference numbers and register numbers apart into fields, puts them together
 * again, and follows the status of an export movement. Both setters empty the record, have a
 * static method check the text and report a bad one before they fill the fields; callers can use
 * the same checks to get the message without raising an error. The transit record at the end
 * passes sender and recipient through to its stored references.
 */
#include "customs/declaration/records/reference_numbers.h"
#include "base/text/customs_numbers.h"
#include "base/text/dates.h"
#include "base/text/text_queries.h"
#include "customs/codes/message_kinds.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TStrukturaNumeruMRN, WLASCIWOSC(NumerMRN, SetNumerMRN), WLASCIWOSC(NrUstawiony));
KLASA_DEF(TNumerWCelinie, WLASCIWOSC(NumerWCelinie, SetNumerWCelinie));
KLASA_DEF(TMRNEksport);
LISTA_DEF(TListaMRNEksport);
KLASA_DEF(TDaneNCTS);
KLASA_DEF(TSADDaneNCTSTow, WLASCIWOSC(NadawcaTow), WLASCIWOSC(OdbiorcaTow));

// ---- MRN

QString TStrukturaNumeruMRN::NumerMRN() const {
    // The year stands for the whole number: without it the result is empty, whatever the other
    // parts hold.
    return Rok().isEmpty() ? QString() : Rok() + Kraj() + KodJednostki() + RodzajMRN() + Numer() + ZnakKontrolny();
}

void TStrukturaNumeruMRN::SetNumerMRN(const QString& numer) {
    ZerujDane();
    FNrUstawiony = NiePustyTekst(numer);
    if (const QString blad = SprawdzStruktureMRN(numer); FNrUstawiony && !blad.isEmpty()) ZglosBlad(blad);

    // The pattern for a blank number has 18 characters like a real one, 2 for the year and 16
    // here, so the loop below can cut both alike.
    const QString czesci = FNrUstawiony ? numer : DwieCyfryRoku(DecodeDate(Now()).Rok) + u"PL000000I0000000"_s;
    int poczatek = 0;
    // Field numbers must follow the order of the text. "24PL301010E12A4567" is cut by the widths
    // 2, 2, 6, 1, 6, 1 into 24, PL, 301010, E, 12A456 and 7.
    for (int nrPola = nrRok; nrPola <= nrZnakKontrolny; ++nrPola) {
        SetTekstowo(nrPola, czesci.mid(poczatek, RozmPolaNr(nrPola)));
        poczatek += RozmPolaNr(nrPola);
    }
}

QString TStrukturaNumeruMRN::SprawdzStruktureMRN(const QString& numer) {
    if (numer.isEmpty()) return u"Nieprawidłowy kod kraju w MRN: "_s;
    // The mask comes first, since the fixed positions below have a meaning only in a text of this
    // shape. They count from one: 5 starts the office code, 12 the number.
    if (!PasujeDoMaski(numer, u"00PL000000X******0")) return u"Błędny format numeru MRN: "_s + numer;
    if (TekstMaNaPozycji(numer, 5, u"000000")) return u"Pusty kod jednostki dla numeru MRN: "_s + numer;
    if (TekstMaNaPozycji(numer, 12, u"000000")) return u"Pusty numer w jednostce dla MRN: "_s + numer;
    return CzyPoprawnyMRN(numer) ? QString() : u"Błędny format numeru MRN: "_s + numer;
}

QString TStrukturaNumeruMRN::DomyslnyRodzajMRN(const TSADKontekst& kontekst) {
    if (kontekst.SADTypuImport())
        return !kontekst.DoAIS() ? QString() : kontekst.JestWpisemDoRejestru() ? u"M"_s : u"I"_s;
    if (kontekst.SADTypuEksport()) return kontekst.SADEkspTypu({tseUzup}) ? u"U"_s : u"E"_s;
    // Other procedures get one letter, these up to two: T1 on an ordinary declaration gives NS,
    // TIR on one for the register gives TU.
    if (!TekstWTablicy(kontekst.Dekl2(), {u"T1", u"T2", u"TIR"})) return u"T"_s;
    QString rodzaj = kontekst.Dekl2() == u"TIR" ? u"T"_s : u"N"_s;
    if (kontekst.RodzajSADu() == rsadDoRejestru) rodzaj += u'U';
    if (kontekst.RodzajSADu() == rsadZwykly) rodzaj += u'S';
    return rodzaj;
}

// ---- Numbers of the register

QString TNumerWCelinie::NumerWCelinie() const {
    if (NrEwid().isEmpty()) return {};
    // The lane brings its own slash, so a number without one has no empty part in the middle.
    return RodzEwid() + u'/' + KodUC() + u'/' + (NrPasa().isEmpty() ? QString() : NrPasa() + u'/') + NrEwid() + u'/'
        + Rok();
}

void TNumerWCelinie::SetNumerWCelinie(const QString& wartosc) {
    ZerujDane();
    // Passing false makes the office code compulsory for a number that is to be stored.
    if (const QString blad = SprawdzNrWCelinie(wartosc, false); !blad.isEmpty()) ZglosBlad(blad);
    SetRodzEwid(wartosc.section(u'/', 0, 0));
    SetKodUC(wartosc.section(u'/', 1, 1));
    // The third part is a lane only when there are five parts. The number and the year are counted
    // from the end, so they are found either way.
    if (NrWCelinieZPasem(wartosc, false)) SetNrPasa(wartosc.section(u'/', 2, 2));
    SetNrEwid(wartosc.section(u'/', -2, -2));
    SetRok(wartosc.section(u'/', -1));
}

bool TNumerWCelinie::NrWCelinieZPasem(QStringView wartosc, bool pozwolNaPustyUC) {
    return PasujeDoMaski(wartosc, u"XXX/000000/00/000000/0000")
        || (pozwolNaPustyUC && PasujeDoMaski(wartosc, u"XXX//00/000000/0000"));
}

QString TNumerWCelinie::SprawdzNrWCelinie(const QString& wartosc, bool pozwolNaPustyUC) {
    const bool bezPasa = PasujeDoMaski(wartosc, u"XXX/000000/000000/0000")
        || (pozwolNaPustyUC && PasujeDoMaski(wartosc, u"XXX//000000/0000"));
    if (!wartosc.isEmpty() && !bezPasa && !NrWCelinieZPasem(wartosc, pozwolNaPustyUC))
        return u"Błędny format numeru OGL: "_s + wartosc;
    // The mask lets any three letters through, such as ABC, so the kind of register is checked
    // separately.
    const QString rodzaj = wartosc.left(3);
    return TekstWTablicy(rodzaj, {u"OGL", u"PWD", u"DSK"}) ? QString()
                                                           : u"Numer ma nieprawidłowy rodzaj ewidencji: "_s + rodzaj;
}

// ---- Transit

void TMRNEksport::UstalStatusMRN(int typDocelowy) {
    // These values go into the Status field, so reordering or inserting names would change what
    // existing records mean.
    enum TStatusMRN : qint16 { smWyslany = 1, smPotwierdzony, smZakonczony, smOdrzucony };
    // A confirmation counts only from the sent state and a rejection cannot undo a finished
    // movement, but a new sending resets any state. After a rejection, status 4, a confirmation is
    // therefore ignored until the movement is sent again.
    if (LiczbaWTablicy(typDocelowy, {komPWK1, komUPOPDF, komUPO, komUPP, komIE507}) && Status() == smWyslany)
        SetStatus(smPotwierdzony);
    if (LiczbaWTablicy(typDocelowy, {komPWK2, komIE906, komNPP, komIE508, komIE521, komIE522, komIE561, komOdrzucenie})
        && Status() != smZakonczony)
        SetStatus(smOdrzucony);
    if (LiczbaWTablicy(typDocelowy, {komIE13, komIE15})) SetStatus(smWyslany);
    if (LiczbaWTablicy(typDocelowy, {komIE525})) SetStatus(smZakonczony);
}

TSADFirma2lub8* TSADDaneNCTSTow::NadawcaTow() const { return RefNadawcaTow(); }
void TSADDaneNCTSTow::SetNadawcaTow(TSADFirma2lub8* firma) { SetRefNadawcaTow(firma); }
TSADFirma2lub8* TSADDaneNCTSTow::OdbiorcaTow() const { return RefOdbiorcaTow(); }
void TSADDaneNCTSTow::SetOdbiorcaTow(TSADFirma2lub8* firma) { SetRefOdbiorcaTow(firma); }
