/*
 * Implements the behaviour of the shared records: identifiers of a declarant and its exchange of
 * data with a firm, splitting and comparing of dates and times, and small text helpers. It also
 * issues the process-wide identifiers of entries, whose last value is kept here under a mutex.
 * Both directions of copying between a declarant and a firm use one table of field pairs, so a
 * pair added there works both ways.
 */
#include "customs/declaration/records/common_records.h"
#include "base/core/number_text.h"
#include "base/core/value_texts.h"
#include "base/text/identifiers.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/parties/firms.h"
#include <cmath>

KLASA_DEF(TBladPola);
LISTA_DEF(TListaBledowPola);
KLASA_DEF(TBledyPozycji);
LISTA_DEF(TListaBledowPozDokum);
KLASA_DEF(TTransport);
KLASA_DEF(TTransportZOznacz);
KLASA_DEF(TMiejsceData);
KLASA_DEF(TZglaszPrzedst);
KLASA_DEF(TDataGodzina);
KLASA_DEF(TAutoDataGodzina);
KLASA_DEF(TWarDostawy);
KLASA_DEF(TOperDokum);

QString TTransportZOznacz::DajOznaczenieWgRodzaju(const QString& rodzaj) {
    // For example, "8" gives "80", while "5" gives an empty text.
    return ZnakWTablicy(rodzaj, u"12348") ? rodzaj + u'0' : QString();
}

QString TMiejsceData::OpisTekstowy() const {
    // The line of NazwiskoImie stands even when it is empty, whereas a blank Stanowisko takes its
    // line end away with it.
    return PrzytnijTekst(Miejsce() + u' ' + GetTekstowo(nrData)) + u'\r' + NazwiskoImie() + u'\r'
        + WierszGdyJest(Stanowisko()) + Telefon();
}

QString TWarDostawy::DajKodIMiejsce() const { return PrzytnijTekst(Kod() + u' ' + Miejsce()); }

QString TOperDokum::DajTekstMasy(double masa, int maxDlugoscPolaMasy, bool masyDo3MiejscDzies) {
    const QString tekst = masyDo3MiejscDzies ? FormatFloat(u"0.000", masa, UstawieniaProgramu()) : FloatNaTekst(masa);
    // With a limit of 8, 12345.678 has nine characters and becomes 12346. In the default rounding
    // mode nearbyint takes halves to the even number, so 2.5 would give 2.
    return tekst.size() > maxDlugoscPolaMasy ? FloatNaTekst(std::nearbyint(masa)) : tekst;
}

// ---- The declarant

QString TZglaszPrzedst::TINlubNIP(bool nieGenDlaNatPerson) const {
    // A TIN that only says NaturalPerson is passed over in favour of the NIP, unless the caller
    // asks to keep it.
    if (!TIN().isEmpty() && (nieGenDlaNatPerson || TIN() != NaturalPerson)) return TIN();
    if (NIP().isEmpty()) return {};
    // A missing country counts as PL, and separators are dropped: NIP 123-456-78-90 gives
    // PL1234567890.
    return (Kraj().isEmpty() ? u"PL"_s : Kraj()) + TylkoCyfry(NIP());
}

QString TZglaszPrzedst::PelnyREGON() const { return TFirma::DajPelnyREGON(REGON()); }

// The order decides: a stored EORI wins, then the natural person, then the number worked out from
// TIN or NIP and REGON. NieGenEORI switches that working out off. If nothing results, TINlubNIP
// stands in, unless bezGenTIN forbids it.
QString TZglaszPrzedst::DajEORI(bool bezGenTIN) const {
    if (!EORI().isEmpty()) return EORI();
    if (CzyOsobaFiz() || (REGON().isEmpty() && Kraj() == u"PL")) return NaturalPerson.toString();
    const QString wyliczony = NieGenEORI() ? QString() : UstalEORI(TINlubNIP(), REGON());
    return wyliczony.isEmpty() && !bezGenTIN ? TINlubNIP() : wyliczony;
}

// True when DajEORI had to derive a number that nobody entered: it is neither empty, nor the mark
// of a natural person, nor equal to the stored TIN.
bool TZglaszPrzedst::NiepewnyEORI() const {
    return EORI().isEmpty() && !TekstWTablicy(DajEORI(), {u"", NaturalPerson, TIN()});
}

bool TZglaszPrzedst::CzyOsobaFiz() const { return TFirma::JestOsobaFizyczna(RodzKon()); }

// What a declarant and a firm of any kind have in common.
static constexpr std::pair<int, int> PolaZglaszajacegoIFirmy[] = {
    {TZglaszPrzedst::nrRodzKon, TFirma::nrRodzKon},
    {TZglaszPrzedst::nrIdentyfikator, TFirma::nrIdentyfikator},
    {TZglaszPrzedst::nrUlicaDom, TFirma::nrUlicaDom},
    {TZglaszPrzedst::nrKodPoczt, TFirma::nrKod},
    {TZglaszPrzedst::nrMiasto, TFirma::nrMiasto},
    {TZglaszPrzedst::nrKraj, TFirma::nrKraj},
    {TZglaszPrzedst::nrREGON, TFirma::nrREGON},
    {TZglaszPrzedst::nrNIP, TFirma::nrNIP},
    {TZglaszPrzedst::nrTIN, TFirma::nrTIN},
    {TZglaszPrzedst::nrEORI, TFirma::nrEORI},
    {TZglaszPrzedst::nrGUIDFirmy, TFirma::nrGUIDFirmy},
    {TZglaszPrzedst::nrNieGenEORI, TFirma::nrNieGenEORI},
    {TZglaszPrzedst::nrEmailPodmiotu, TFirma::nrEmail},
    {TZglaszPrzedst::nrNrSwiadAEO, TFirma::nrNrSwiadAEO},
};

void TZglaszPrzedst::KopiujDaneDoFirmy(TFirma& firma) const {
    for (const auto& [mojePole, poleFirmy] : PolaZglaszajacegoIFirmy)
        firma.SetVariantowo(poleFirmy, GetVariantowo(mojePole));
    // For a party that is not a natural person, the firm's Imie, Nazwisko and PESEL keep their
    // former values.
    if (!CzyOsobaFiz()) return firma.SetNazwa(Nazwa());
    firma.SetImie(Imie());
    firma.SetNazwisko(Nazwisko());
    firma.SetPESEL(PESEL());
    firma.SetNazwa(PrzytnijTekst(PrzytnijTekst(Imie()) + u' ' + PrzytnijTekst(Nazwisko())));
}

// The table must be copied first, because it brings RodzKon, on which CzyOsobaFiz below depends.
void TZglaszPrzedst::KopiujDaneZFirmy(const TFirma& firma) {
    for (const auto& [mojePole, poleFirmy] : PolaZglaszajacegoIFirmy)
        SetVariantowo(mojePole, firma.GetVariantowo(poleFirmy));
    SetNazwa(firma.Nazwa());
    PrzytnijNazweZglaszPrzedst();
    if (!CzyOsobaFiz()) return;
    // One filled field is enough to take both as they stand. Only when both are blank is the firm
    // asked through DajImie and DajNazwisko.
    const bool zNazwy = JestPusty(firma.Imie()) && JestPusty(firma.Nazwisko());
    SetImie(zNazwy ? firma.DajImie() : firma.Imie());
    SetNazwisko(zNazwy ? firma.DajNazwisko() : firma.Nazwisko());
    SetPESEL(firma.PESEL());
}

void TZglaszPrzedst::PrzytnijNazweZglaszPrzedst() {
    // A size of 0 or less means no limit. With the declared 35, a name of 40 characters loses its
    // last five.
    const int limit = RozmPolaNr(nrNazwa);
    if (limit > 0 && Nazwa().size() > limit) SetNazwa(Nazwa().left(limit));
}

QString TZglaszPrzedst::OpisTekstowy() const { return GetTekstowo(nrTrescDoDruku); }

// ---- Date and time

static void KopiujTekstowo(const TObiekt& skad, int zPola, TObiekt& dokad, int doPola) {
    // A text that the target field refuses leaves that field without a value, and the caller sees
    // no exception.
    try {
        dokad.SetTekstowo(doPola, skad.GetTekstowo(zPola));
    } catch (const Exception&) {
        dokad.SetMaWartosc(doPola, false);
    }
}

void TDataGodzina::WpiszDateICzas(const TObiekt& obiekt, int idPolaDaty, int idPolaGodz) {
    KopiujTekstowo(obiekt, idPolaDaty, *this, nrData);
    if (idPolaGodz >= 0) return KopiujTekstowo(obiekt, idPolaGodz, *this, nrGodzina);
    // One source field holds both parts here, so without a date there is no time either.
    if (!GetMaWartosc(nrData)) return SetMaWartosc(nrGodzina, false);
    // The time must be taken before SetData cuts it off: 45000.75 gives the time 0.75 and then the
    // day 45000.
    SetGodzina(Data().Czas());
    SetData(Data().Data());
}

void TDataGodzina::WpiszDate(const TObiekt& obiekt, int idPolaDaty) {
    // Goes through the form with a single field because that one reduces the value to a whole day.
    WpiszDateICzas(obiekt, idPolaDaty);
    SetMaWartosc(nrGodzina, false);
}

void TDataGodzina::RozpakujDateICzas(TDateTime dataICzas) {
    if (dataICzas.Dni == 0) return ZerujDanePol({nrData, nrGodzina});
    SetData(dataICzas.Data());
    SetGodzina(dataICzas.Czas());
}

bool TDataGodzina::PozniejNiz(const TDataGodzina& moment) const {
    // If only one side has a date, neither counts as later than the other.
    if (GetMaWartosc(nrData) != moment.GetMaWartosc(nrData)) return false;
    if (Data() != moment.Data()) return Data() > moment.Data();
    // On the same day both times are needed: 10:00 is not later than a moment without a time.
    return GetMaWartosc(nrGodzina) && moment.GetMaWartosc(nrGodzina) && Godzina() > moment.Godzina();
}

QString TDataGodzina::OpisTekstowy() const {
    return PrzytnijTekst(WgMaski(nrData, u"YYYY-MM-DD"_s) + WgMaski(nrGodzina, u" HH:NN"_s));
}

// ---- Identifiers of entries

static constinit std::mutex ZamekID;
// Read and changed only under ZamekID. Being constinit, both are ready before any dynamic
// initialization, so static objects elsewhere may already ask for identifiers.
static constinit int OstatniID = 0;

int DajNowyUnikalnyID() {
    constexpr int LatWOkresie = 5;  // so many still fit into 32 bits
    constexpr double JednostekNaDzien = 1'000'000;
    const TDateTime teraz = Now();
    // Integer division finds the start of the five-year period: 2023 / 5 * 5 is 2020. Such a
    // period has at most 1827 days, so the clock stays below 1,827,000,000, while six years would
    // exceed an int.
    const TDateTime poczatek = EncodeDate(DecodeDate(teraz).Rok / LatWOkresie * LatWOkresie, 1, 1);
    const int zZegara = int(std::llround((teraz.Dni - poczatek.Dni) * JednostekNaDzien));

    const std::lock_guard blokada(ZamekID);
    // Tested before the addition below, since adding 1 to the largest int is undefined.
    if (OstatniID == std::numeric_limits<int>::max()) ZglosBlad(u"Wyczerpano unikalne identyfikatory wpisów"_s);
    // Taking the larger value keeps the numbers growing when calls share a clock unit, the clock
    // goes back or a new period starts. After 500, a clock reading of 480 gives 501. It also
    // covers a thread that read the clock earlier but got the lock later.
    return OstatniID = std::max(OstatniID + 1, zZegara);
}

void UwzglednijUzytyID(int wartosc) {
    // The clock never gives so much. A damaged file must not use up the identifiers of the whole process.
    constexpr int NajwiekszyWiarygodny = 2'100'000'000;
    if (wartosc > NajwiekszyWiarygodny) return;
    const std::lock_guard blokada(ZamekID);
    // A smaller or negative value changes nothing. Even the largest accepted one leaves over 47
    // million identifiers before DajNowyUnikalnyID fails.
    OstatniID = std::max(OstatniID, wartosc);
}

// ---- Small tests and texts

bool ListaNiepusta(const TObiektBazowy* obiekt) {
    const auto* lista = Jako<TListaBazowa>(obiekt);
    // For an object that is not a list its mere presence counts, so null gives false.
    return lista ? !lista->ListaPusta() : obiekt != nullptr;
}

bool JakakolwiekListaNiepusta(
    const TObiektBazowy* obiekt1, const TObiektBazowy* obiekt2, const TObiektBazowy* obiekt3) {
    return ListaNiepusta(obiekt1) || ListaNiepusta(obiekt2) || ListaNiepusta(obiekt3);
}

bool CzyTylkoLiteryICyfry(QStringView tekst) { return std::ranges::all_of(tekst, JestCyfraLubDuzaLitera); }

QString WierszGdyJest(QStringView tekst) {
    // Tabs, line ends and other control characters sort at or below the blank, so they are skipped
    // too. Blanks at the end stay.
    const auto* poczatek = std::ranges::find_if(tekst, [](QChar znak) { return znak > u' '; });
    return poczatek == tekst.end() ? QString() : QStringView(poczatek, tekst.end()).toString() + u'\r';
}
