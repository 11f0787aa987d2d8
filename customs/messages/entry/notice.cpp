/*
 * Fills and checks the parts of the PWD message and looks things up in its document lists. Each
 * DokumentPoprawny gathers errors of its own element and passes them to Wynik together with the
 * caller's list. The lists find their elements by field numbers such as nrKod and nrNr, or by a
 * function on the index.
 */
#include "customs/messages/entry/notice.h"
#include "customs/declaration/parties/firms.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"

KLASA_DEF(TPWD);
KLASA_DEF(TPWDSprostowanie);
KLASA_DEF(TPWDPowiadomienie);
KLASA_DEF(TPWDTransport);
LISTA_DEF(TPWDListaTransport);
KLASA_DEF(TPWDTowar);
LISTA_DEF(TPWDListaTowar);
KLASA_DEF(TPWDDokumentPoprzedni);
LISTA_DEF(TPWDListaDokumentPoprzedni);
KLASA_DEF(TPWDDokumentWymagany);
LISTA_DEF(TPWDListaDokumentWymagany);
KLASA_DEF(TPWDKontener);
LISTA_DEF(TPWDListaKontener);
KLASA_DEF(TPWDInformacjaDodatkowa);
LISTA_DEF(TPWDListaInformacjaDodatkowa);
KLASA_DEF(TPWDZamkniecie);
LISTA_DEF(TPWDListaZamkniecie);
KLASA_DEF(TPWDRodzaj);
KLASA_DEF(TPWDUC);
KLASA_DEF(TPWDLokalizacja);
KLASA_DEF(TPWDFirma);
KLASA_DEF(TPWDTranzyt);
KLASA_DEF(TPWDZamknieciaCelne);
KLASA_DEF(TPWDMiejsceData);

// Only the list of MRNs is kept sorted; a number already there, even in other letter case, is not
// added again.
void TPWDPowiadomienie::UstawOpcjeList(int nrPola) {
    if (nrPola == nrMRNzIE07) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

// The order counts. EORI is set before it is compared, and for NATURAL PERSON the TIN written
// earlier is replaced by PESEL or, if that is empty, by NIP. Cutting to the field sizes comes
// last, so that it covers every value. Without kopiujAEO the old AEO stays.
void TPWDFirma::KopiujDaneFirmy(const TFirma& firma, bool kopiujAEO) {
    SetNazwa(firma.Nazwa());
    SetUlicaNumer(firma.UlicaDom());
    SetKodPocztowy(firma.Kod());
    SetMiejscowosc(firma.Miasto());
    SetKraj(firma.Kraj());
    SetEORI(firma.EORI());
    SetTIN(firma.TINlubNIP());
    SetRegon(firma.PelnyREGON());
    if (kopiujAEO) SetAEO(firma.AEO());
    if (EORI() == u"NATURAL PERSON") SetTIN(JestPusty(firma.PESEL()) ? firma.NIP() : firma.PESEL());
    PrzytnijPolaWgRozm(false, false, false);
}

bool TPWDTransport::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    SprawdzSrodekTransportu(kontrola, Rodzaj(), Znaki(), Kraj(),
        u"nieprawidłowe znaki środka transportu - mogą się składać tylko w dużych liter, cyfr oraz znaku /");
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

// With dokPrzyTow the category becomes compulsory, and for code CLE it must be Y, so a CLE
// document without one gets two messages. NrVizovo is checked only when filled.
bool TPWDDokumentPoprzedni::DokumentPoprawny(
    bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow, bool dokPrzyTow) {
    TKontrolaKomunikatu kontrola;
    SprawdzKodINumerDokumPoprz(kontrola, Kod(), Nr());
    kontrola.Gdy(dokPrzyTow && Kategoria().isEmpty(), u"brak kategorii dokumentu wymaganego");
    kontrola.Gdy(dokPrzyTow && Kod() == u"CLE" && Kategoria() != u"Y",
        u"niewłaściwa kategoria dokumentu wymaganego - oczekiwana 'Y'");
    kontrola.Gdy(
        GetMaWartosc(nrNrVizovo) && !SprawdzFormatNrDokumPoprz25(NrVizovo()), u"prawdopodobnie błędny Numer Vizovo");
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TPWDDokumentWymagany::DokumentPoprawny(
    bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrKod, u"brak kodu dokumentu wymaganego"}});
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TPWDInformacjaDodatkowa::DokumentPoprawny(
    bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrKod, u"brak kodu informacji dodatkowej"}});
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

// Returns the element with this code and number, adding it first if there is none. Letter case
// counts in the search. The reference is to the element in the list, so changes to it change the
// list.
TPWDDokumentPoprzedni& TPWDListaDokumentPoprzedni::DajDokumPoprz(const QString& kod, const QString& nr) {
    return static_cast<TElement&>(DopiszObiektGdyBrak({TElement::nrKod, TElement::nrNr}, {kod, nr}, rlRozmLiterWazny));
}

// When nothing is found, nrDok keeps its former value; look at the result before using it.
bool TPWDListaDokumentPoprzedni::DajNrDokOKodzie(QString& nrDok, const QString& kod) const {
    const TZnalezione dokument = JestObiekt({TElement::nrKod}, {kod});
    if (dokument) nrDok = (*this)[dokument.Gdzie]->Nr();
    return dokument.Jest;
}

TZnalezione TPWDListaDokumentPoprzedni::JestDokumCLE(const QString& nrCLE) const {
    return JestObiekt({TElement::nrKod, TElement::nrNr}, {u"CLE", nrCLE});
}

// Does nothing if the document is already there, so its category stays as it was even when
// vizovo2054 is true.
void TPWDListaDokumentPoprzedni::WpiszDokumCLE(const QString& nrCLE, bool vizovo2054) {
    if (JestDokumCLE(nrCLE)) return;
    TPWDDokumentPoprzedni& dokument = Dodaj(0);
    dokument.SetKod(u"CLE"_s);
    dokument.SetNr(nrCLE);
    if (vizovo2054) dokument.SetKategoria(u"Y"_s);
}

// The code must match exactly, while the start of the number may be in any letter case.
bool TPWDDokumentWymagany::CzyDokument0PL12() const {
    return Kod() == u"9DK8" && Nr().startsWith(u"0PL12", Qt::CaseInsensitive);
}

// Sorts by code and number, then brings the 0PL12 documents to the front. Those already ahead of
// all others stay put; each later one moves to place 0, so A, X1, X2 becomes X1, A, X2 and then
// X2, X1, A. Moving only shifts elements before nr, so the loop skips none.
void TPWDListaDokumentWymagany::PrzesortujDokumenty() {
    PosortujWgPol({TElement::nrKod, TElement::nrNr});
    bool bylInny = false;
    for (int nr = 0; nr < GetIleObiektow(); ++nr) {
        if (!(*this)[nr]->CzyDokument0PL12())
            bylInny = true;
        else if (bylInny)
            PrzeniesObiekt(nr, 0);
    }
}

// Searches from the start of the list, so the first document whose code is in listaKodow is found.
TZnalezione TPWDListaDokumentWymagany::JestDokumentWymagOKodzie(TTeksty listaKodow) const {
    return JestObiektWgFun(
        TFunNumeru([&](int nr) { return TekstWTablicy((*this)[nr]->Kod(), listaKodow); }), {rwOdPoczatku});
}
