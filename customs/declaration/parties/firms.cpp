#include "customs/declaration/parties/firms.h"
#include "base/core/code_pages.h"
#include "base/text/identifiers.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/document_links.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

KLASA_DEF(TFirma, WLASCIWOSC(OpisIdentyfikatora));
LISTA_DEF(TListaFirm);
LISTA_DEF(TListaWskFirm);
KLASA_DEF(TOpisFirmyWgKraju);
LISTA_DEF(TListaOpisowWgKraju);
KLASA_DEF(TOpisyWgKraju);
KLASA_DEF(TListyAtrybutowIdentyfikujacych);
KLASA_DEF(TDaneFiltraFirmy);

// ---- Identifiers

QString TFirma::TINlubNIP(bool nieGenDlaNatPerson) const {
    if (!TIN().isEmpty() && (nieGenDlaNatPerson || TIN() != NaturalPerson)) return TIN();
    const QString cyfry = TylkoCyfry(NIP());
    if (cyfry.isEmpty()) return {};
    const bool zagraniczna = ZnakWTablicy(RodzKon(), u"CZ");
    return (Kraj().isEmpty() && !zagraniczna ? u"PL"_s : Kraj()) + cyfry;
}

QString TFirma::DajPLNIP() const {
    const QString cyfry = TylkoCyfry(NIP());
    return cyfry.isEmpty() && TIN().startsWith(u"PL") ? TIN().sliced(2) : cyfry;
}

QString TFirma::DajPLTIN() const {
    const QString tin = TINlubNIP();
    return tin.startsWith(u"PL") ? tin : u"PL"_s + TylkoCyfry(NIP());
}

QString TFirma::DajPelnyREGON(const QString& regon) {
    constexpr int PelnaDlugosc = 14;
    return regon.isEmpty() ? regon : regon.leftJustified(PelnaDlugosc, u'0');
}

QString TFirma::DajEORI(bool bezGenTIN) const {
    if (!EORI().isEmpty()) return EORI();
    if (JestOsobaFizyczna()) return NaturalPerson.toString();
    const QString wyliczony = NieGenEORI() ? QString() : UstalEORI(TINlubNIP(), REGON());
    return wyliczony.isEmpty() && !bezGenTIN ? TINlubNIP() : wyliczony;
}

bool TFirma::NiepewnyEORI() const {
    return EORI().isEmpty() && !TekstWTablicy(DajEORI(), {u"", NaturalPerson, TINlubNIP()});
}

QString TFirma::DajIdentOsobyFizDlaAES() const {
    if (RodzKon() == u"F" && Kraj() == u"PL" && NiePustyTekst(PESEL())) return PESEL();
    return NiePustyTekst(Identyfikator()) ? Identyfikator() : TIN();
}

QString TFirma::OpisIdentyfikatora() const {
    const auto pierwszy = [this](std::initializer_list<int> pola) {
        for (const int nrPola : pola)
            if (NiePustyTekst(GetTekstowo(nrPola)))
                return NazwaPolaNr(nrPola).toString() + u": "_s + GetTekstowo(nrPola);
        return QString();
    };
    return RodzKon() == u"F" ? pierwszy({nrPESEL, nrIdentyfikator})
                             : pierwszy({nrEORI, nrTIN, nrNIP, nrPESEL, nrIdentyfikator});
}

// ---- Kind

bool TFirma::JestPodmiotemGosp() const { return ZnakWTablicy(RodzKon(), u"CV"); }

bool TFirma::JestRodzaju(TRodzajFirmy rodzaj) const {
    switch (rodzaj) {
    case rfZleceniodawca: return Zleceniodawca();
    case rfPrzewoznik: return Przewoznik();
    case rfOdbiorcaTowaru: return OdbiorcaTowaru();
    }
    ZglosBlad(u"Nieznany rodzaj firmy "_s + QString::number(rodzaj));
}

void TFirma::UstawRodzKonWgKraju() { SetRodzKon(NiePustyTekst(PESEL()) ? u"F"_s : Kraj() == u"PL" ? u"V"_s : u"C"_s); }

// ---- Texts

static bool InnaPoczta(const QString& poczta, const QString& miasto) { return !poczta.isEmpty() && poczta != miasto; }

static QString KodIMiasto(const QString& kod, const QString& miasto, const QString& poczta) {
    return PrzytnijTekst(InnaPoczta(poczta, miasto) ? miasto + u' ' + kod + u' ' + poczta : kod + u' ' + miasto);
}

static QString ZlaczAdres(const QString& ulica, const QString& reszta, bool dwieLinie) {
    if (dwieLinie && !ulica.isEmpty()) return ulica + u'\r' + PrzytnijTekst(reszta);
    return PolaczZSeparatorem(ulica, PrzytnijTekst(reszta), u"; ");
}

QString TFirma::KodMiastoKraj(bool polskaTez) const {
    const QString kraj = Kraj();
    const bool zagranica = !kraj.isEmpty() && kraj != u"PL";
    QString tekst = zagranica && Kod().isEmpty() && InnaPoczta(Poczta(), Miasto())
        ? PrzytnijTekst(Poczta() + u' ' + Miasto())
        : KodIMiasto(Kod(), Miasto(), Poczta());
    if (kraj.isEmpty() || !(zagranica || polskaTez)) return tekst;

    QString nazwa;
    const auto kraje = TQVDostep::Daj<INazwyKrajow>();
    if (!kraje || !kraje->DajNazweKraju(kraj, nazwa, {}, KrajPoAng())) nazwa = u'(' + kraj + u')';
    return PolaczZSeparatorem(tekst, nazwa, u"; ");
}

QString TFirma::Adres(bool dwieLinie, bool polskaTez) const {
    return ZlaczAdres(UlicaDom(), KodMiastoKraj(polskaTez), dwieLinie);
}

QString TFirma::OpisTekstowy() const {
    return PrzytnijTekst(Nazwa() + u'\r' + WierszGdyJest(Opis1()) + Adres(false, false));
}

QString TFirma::OpisTekstowyPelny() const {
    QString opis = OpisTekstowy() + u'\r';
    if (!NIP().isEmpty()) opis += u"NIP: "_s + NIP();
    if (!REGON().isEmpty()) opis += u", REGON: "_s + REGON();
    if (!EORI().isEmpty()) opis += u", EORI: "_s + EORI();
    return opis;
}

QString TFirma::DajImie() const {
    return Imie().isEmpty() ? TekstPrzedZnakiem(PrzytnijBiale(Nazwa()), u' ').toString() : Imie();
}

QString TFirma::DajNazwisko() const {
    return Nazwisko().isEmpty() ? TekstPoZnaku(PrzytnijBiale(Nazwa()), u' ', true).toString() : Nazwisko();
}

static QString NazwaZOpisem(const TFirma& firma, int limit, bool pelnyOpis) {
    const QString nazwa = ZlaczWiersze(firma.Nazwa());
    const QString opis = ZlaczWiersze(firma.Opis1());
    const QString calosc = opis.isEmpty() ? nazwa : nazwa + u' ' + opis;
    return pelnyOpis || calosc.size() <= limit ? calosc : nazwa.left(limit);
}

QString TFirma::DajNazweDlaCeliny(bool pelnyOpis) const {
    return NazwaZOpisem(*this, MaxDlugNazwyDlaCeliny(), pelnyOpis);
}
QString TFirma::DajNazweDlaAES(bool pelnyOpis) const { return NazwaZOpisem(*this, MaxDlugNazwyDlaAES(), pelnyOpis); }
QString TFirma::DajNazweDlaAIS(bool pelnyOpis) const { return NazwaZOpisem(*this, MaxDlugNazwyDlaAIS(), pelnyOpis); }

// ---- Cleaning

template<class TZmiana> static void ZmienPolaTekstowe(TFirma& firma, TZmiana zmiana) {
    using F = TFirma;
    constexpr int pola[] = {F::nrNazwa, F::nrOpis1, F::nrOpis2, F::nrUlicaDom, F::nrMiasto, F::nrKod, F::nrPoczta,
        F::nrKraj, F::nrREGON, F::nrPESEL, F::nrNIP, F::nrTIN, F::nrBank, F::nrKonto, F::nrUwagi, F::nrTelefon,
        F::nrFaks, F::nrEmail, F::nrSWIFT, F::nrCRP, F::nrKrajPoAng, F::nrNrAkcyzowy, F::nrEORI, F::nrSymbolPKD,
        F::nrNrSwiadAEO, F::nrSkrot, F::nrSkrotDod};
    for (const int nrPola : pola) {
        const QString tekst = firma.GetTekstowo(nrPola);
        if (const QString nowy = zmiana(tekst); nowy != tekst) firma.SetTekstowo(nrPola, nowy);
    }
}

void TFirma::TrymujPolaTekstowe(bool) {
    ZmienPolaTekstowe(*this, [](const QString& tekst) { return PrzytnijTekst(tekst); });
}

void TFirma::WyczyscPolaTekstowe() {
    ZmienPolaTekstowe(*this, [](const QString& tekst) { return ZlaczWiersze(tekst); });
}

void TFirma::PrzytnijNazweFirmy() {
    if (Nazwa().size() > DlugoscNazwyFirmy()) SetNazwa(Nazwa().left(DlugoscNazwyFirmy()));
}

void TFirma::UsunNazwyObcojezyczne() {
    for (const int nrPola : {nrNazwa, nrImie, nrNazwisko, nrOpis1, nrOpis2, nrUlicaDom, nrMiasto, nrKraj}) {
        const QString tekst = GetTekstowo(nrPola);
        if (PolskiAnsiNaString(StringNaPolskiAnsi(tekst)) != tekst) SetMaWartosc(nrPola, false);
    }
}

void TListaFirm::PrzytnijNazwyFirm() {
    for (TFirma& firma : *this)
        firma.PrzytnijNazweFirmy();
}

// ---- Comparing

bool TFirma::FirmaZgodna(const TFirma& firma, TStringList* roznice) const {
    const auto zgodne = [roznice](bool takieSame, QStringView co) {
        if (!takieSame && roznice) roznice->Add(co.toString());
        return takieSame;
    };
    const std::tuple<QStringView, QString, QString> identyfikatory[] = {
        {u"TIN", PrzytnijTekst(TIN()), PrzytnijTekst(firma.TIN())},
        {u"NIP", TylkoCyfry(NIP()), TylkoCyfry(firma.NIP())},
        {u"REGON", PrzytnijTekst(PelnyREGON()), PrzytnijTekst(firma.PelnyREGON())},
    };
    for (const auto& [nazwa, moj, jej] : identyfikatory)
        if (!moj.isEmpty() && !jej.isEmpty()) return zgodne(moj == jej, nazwa);

    return zgodne(!firma.Nazwa().isEmpty() && PodobneTeksty(Nazwa(), firma.Nazwa(), true), u"Nazwa")
        && zgodne(PodobneTeksty(UlicaDom(), firma.UlicaDom(), true), u"Ulica/Dom")
        && zgodne(PodobneTeksty(Miasto(), firma.Miasto(), true), u"Miasto");
}

// ---- Descriptions by country

TOpisyWgKraju* TFirma::DajOpisyWgKraju() {
    const int nrPola = NrPolaONazwie(u"OpisyWgKraju");
    return nrPola < 0 ? nullptr : Jako<TOpisyWgKraju>(&GetPola(nrPola));
}

QString TOpisFirmyWgKraju::KodMiastoKrajWgKraju() const {
    return PolaczZSeparatorem(KodIMiasto(Kod(), Miasto(), Poczta()), NazwaKraju(), u"; ");
}

QString TOpisFirmyWgKraju::AdresWgKraju(bool dwieLinie) const {
    return ZlaczAdres(UlicaDom(), KodMiastoKrajWgKraju(), dwieLinie);
}

bool TListaOpisowWgKraju::DajKrajeOpisow(QString& kraje, int maxDlug) const {
    const int maxIle = maxDlug == -1 ? NaKoniec : (maxDlug + 1) / 3;  // two letters and a comma
    kraje.clear();
    for (int nr = 0; nr < std::min(maxIle, GetIleObiektow()); ++nr)
        kraje += (nr > 0 ? u","_s : QString()) + (*this)[nr]->KodKraju();
    return GetIleObiektow() < maxIle;
}

void TListaOpisowWgKraju::WczytajBrakujaceOpisy(TDateTime dataSlownikow) {
    const auto kraje = TQVDostep::Daj<INazwyKrajow>();
    if (!kraje) return;
    for (TOpisFirmyWgKraju& opis : *this) {
        QString nazwa;
        if (BrakOpisuKodu(opis.OpisKraju()) && kraje->DajNazweKraju(opis.KodKraju(), nazwa, dataSlownikow))
            opis.SetOpisKraju(nazwa);
    }
}
