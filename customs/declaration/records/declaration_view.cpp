/*
 * Builds the metric of a SAD and keeps the derived fields of a row in the view of SADs. Attributes
 * with their raw values enter through UstawDanaMetryki, which sorts them into the header, statuses
 * or footer and stores a readable description beside the values. DajOpisy later joins those
 * descriptions, and UstawMiareMetryki condenses the values into numbers for comparing. The system
 * has to be set before the statuses, since their texts depend on it, and the measure comes after
 * them. The row computes its PolaWyliczane on first use and refreshes combined status keys
 * whenever a source field changes.
 */
#include "customs/declaration/records/declaration_view.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "customs/codes/declaration_types.h"
#include "customs/codes/message_kinds.h"
#include "customs/codes/status_texts.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/records/computed_fields.h"

KLASA_DEF(TDanaMetrykiSAD);
LISTA_DEF(TListaDanaMetrykiSAD);
KLASA_DEF(TNaglowekMetrykiSAD);
KLASA_DEF(TStopkaMetrykiSAD);
KLASA_DEF(TMiaraMetrykiSAD);
KLASA_DEF(TMetrykaSAD, WLASCIWOSC(MRN));
KLASA_DEF(TSADPolaWyliczane);
KLASA_DEF(TSADWidok);

// ---- Attributes

static QString Zlacz(const QString& pierwszy, const QString& drugi) {
    // With one side blank there is no bar: an empty text and "x" give "x", not "|x".
    if (JestPusty(pierwszy) || JestPusty(drugi)) return PrzytnijTekst(pierwszy + drugi);
    return pierwszy + u'|' + drugi;
}

// The tests are ranges, so they depend on the attributes of one system standing together in
// TTypAtrybutuSad. Attributes outside the four ranges are described for every system.
static bool OpisywanyDlaSystemu(TTypAtrybutuSad typ, int system) {
    if (typ >= tasSpecStatCeliny && typ <= tasStatusSADVizovo) return system == sysVizovo;
    if (typ >= tasSpecStanAIS && typ <= tasStanICSAIS) return system == sysAIS || system == BezSystemuMetryki;
    if (typ >= tasSpecStatECS && typ <= tasStatusBlECS) return system == sysAES;
    if (typ >= tasSpecStatNCTS && typ <= tasStatusBledowNCTS) return system == sysNCTS2;
    return true;
}

// Gives an empty text when the attribute belongs to another system, and reports an error for a
// type the switch doesn't know. Combined attributes call this method again for each of their two
// halves.
QString DajOpisAtrybutuSAD(TTypAtrybutuSad typAtrybutu, const TArrayOfVariant& wartosci, int typSystemu) {
    constexpr int StanyMieszane = -1;
    if (!OpisywanyDlaSystemu(typAtrybutu, typSystemu)) return {};
    // A value that was not supplied reads as an empty variant, so short arrays do not run past
    // their end.
    const auto wartosc = [&](std::size_t nr) { return nr < wartosci.size() ? wartosci[nr] : TVariant(); };
    const auto kod = [&] { return wartosc(0).JakoInteger(); };
    // The first half gets the whole array, the second only its own value, because each simple
    // attribute looks for its code at place 0.
    const auto para = [&](TTypAtrybutuSad pierwszy, TTypAtrybutuSad drugi, std::size_t nrDrugiego) {
        return Zlacz(DajOpisAtrybutuSAD(pierwszy, wartosci, typSystemu),
            DajOpisAtrybutuSAD(drugi, {wartosc(nrDrugiego)}, typSystemu));
    };
    switch (typAtrybutu) {
    case tasMRN: return wartosc(0).JakoTekst();
    case tasZwolniony: return DajTekstStanuZwolnienia(kod());
    case tasSpecStatCeliny: return para(tasStatusWysylkiVizovo, tasStatusSADVizovo, 1);
    case tasStatusWysylkiVizovo: return DajTekstStatusuWysylki(kod());
    case tasStatusSADVizovo: return OpisStatusuSAD(kod());
    // Three values are expected: a flag for mixed states, the state and, at place 2, the status.
    // The state needs the first two, so the status cannot stand at place 1 as in the other pairs.
    case tasSpecStanAIS: return para(tasStanAIS, tasStatusAIS, 2);
    case tasStanAIS:
        return u"Stan: "_s
            + (wartosc(0).JakoBoolean() ? DajTekstStatusuKomunikatowAIS(StanyMieszane)
                                        : DajTekstStatusuAISImport(wartosc(1).JakoInteger()));
    case tasStatusAIS: return u"Status: "_s + DajTekstStatusuKomunikatowAIS(kod());
    case tasStanKontyngAIS: return DajTekstStanuKontyngentu(kod());
    case tasStanZabezpieczAIS: return DajTekstStanuZabezpieczenia(kod());
    case tasStanICSAIS: return DajTekstStatusuICS(kod());
    case tasSpecStatECS: return para(tasStatusECS, tasStatusBlECS, 1);
    case tasStatusECS: return DajTekstStatusuECS(kod());
    // No error gives an empty text, and Zlacz then leaves out the bar as well.
    case tasStatusBlECS: return kod() == 0 ? QString() : DajTekstBleduKomunikatu(kod());
    case tasSpecStatNCTS: return para(tasStatusNCTS, tasStatusBledowNCTS, 1);
    case tasStatusNCTS: return DajTekstStatusuNCTS(kod());
    case tasStatusBledowNCTS: return kod() == 0 ? QString() : DajTekstStatusuTranzytuTab(kod());
    case tasDataWysylki:
    case tasDataZwolnienia:
        const TDateTime chwila = wartosc(0).JakoDataCzas();
        // Day numbers 0 and 1 count as no date and give an empty text.
        return chwila.Dni > 1 ? FormatDateTime(u"yyyy-mm-dd hh:nn", chwila, UstawieniaProgramu()) : QString();
    }
    ZglosBladFmt(u"Nieprawidłowy typ atrybutu SAD: %d do wyznaczenia opisu", {int(typAtrybutu)});
}

// Several attributes share one kind of data: the combined and the simple state of each system are
// all tdmsStan. The table follows the order of TTypAtrybutuSad; the assertion catches a wrong
// length but not a wrong order.
static TTypDanejMetrykiSad TypDanej(TTypAtrybutuSad typ) {
    constexpr TTypDanejMetrykiSad typy[] = {tdmsMRN, tdmsZwolniony, tdmsStan, tdmsStan, tdmsStatus, tdmsStan, tdmsStan,
        tdmsStatus, tdmsKontyngent, tdmsZabezpieczenie, tdmsStanICSAIS, tdmsStan, tdmsStan, tdmsStatus, tdmsStan,
        tdmsStan, tdmsStatus, tdmsDataWysylki, tdmsDataZwolnienia};
    static_assert(std::size(typy) == tasDataZwolnienia + 1);
    // Checked before the table is read. MRNs are refused because they are kept as a list in the
    // header and do not pass through UstawDanaMetryki.
    if (typ == tasMRN || typ > tasDataZwolnienia) ZglosBladFmt(u"Nieprawidłowy typ %d dla atrybutu SAD", {int(typ)});
    return typy[typ];
}

// ---- The parts of a metric

QString TDanaMetrykiSAD::EtykietaDanej(TTypDanejMetrykiSad typDanej) {
    // In the order of TTypDanejMetrykiSad. A kind beyond the table is shown as its number.
    constexpr QStringView etykiety[] = {u"Identyfikator (MRN)", u"Zwolnienie", u"Stan", u"Status", u"Kontyngent",
        u"Zabezpieczenie", u"Stan ICS", u"Data wysyłki", u"Data zwolnienia"};
    return typDanej < std::size(etykiety) ? etykiety[typDanej].toString() : QString::number(typDanej);
}

QString TNaglowekMetrykiSAD::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Nagłówek metryki SAD-u"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

// Only the list of MRNs gets these options: sorted, with repeated numbers dropped and case
// ignored.
void TNaglowekMetrykiSAD::UstawOpcjeList(int nrPola) {
    if (nrPola == nrMRN) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

// The numbers are a plain list in the header, so an entry is made up for them here. The release
// already is such an entry and follows it.
void TNaglowekMetrykiSAD::DodajDaneNaglowka(TListaDanaMetrykiSAD& listaDanych) {
    TDanaMetrykiSAD& numery = listaDanych.Dodaj();
    numery.SetTypDanejMetryki(tdmsMRN);
    numery.Wartosci().Wartosc.AddStrings(MRN().Wartosc);
    numery.SetNrGrupy(ngmsNaglowek);
    numery.SetTypAtrybutuSAD(tasMRN);
    numery.SetOpis(MRN().Wartosc.CommaText());
    listaDanych.DopiszObiekt(Zwolniony());
}

void TStopkaMetrykiSAD::DodajDaneStopki(TListaDanaMetrykiSAD& listaDanych) {
    listaDanych.DopiszObiekt(DataWysylki());
    listaDanych.DopiszObiekt(DataZwolnienia());
}

// The first differing number decides: 1, 4 comes before 1, 9. The order in which UstawMiareMetryki
// adds the numbers is therefore the order of importance: release, system, then the statuses.
int TMiaraMetrykiSAD::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych&) const {
    const auto& inna = JakoLubBlad<TPoleIntList>(inny);
    for (int nr = 0; nr < Rozmiar(); ++nr) {
        if (nr >= inna.Rozmiar()) return 1;
        if ((*this)[nr] != inna[nr]) return (*this)[nr] > inna[nr] ? 1 : -1;
    }
    return 0;
}

// ---- The metric

QString TMetrykaSAD::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Metryka SAD-u"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TMetrykaSAD::MRN() const { return LubPusty(LubPusty(NaglowekLubNic()).MRNLubNic()).Wartosc.CommaText(); }

// Call this before setting any status, because DajOpisAtrybutuSAD returns nothing for a system
// that does not match. The number is stored in 16 bits.
void TMetrykaSAD::UstawDaneZrodloweISystem(TObiekt* daneZrodlowe, int system) {
    SetDaneZrodlowe(daneZrodlowe);
    SetTypSystemu(qint16(system));
}

void TMetrykaSAD::UstawNaglowekMetryki(const TStringList& mrn, int zwolniony, const QString& opis) {
    Naglowek().MRN().Wartosc.Assign(mrn);
    Naglowek().SetOpis(opis);
    UstawDanaMetryki(tasZwolniony, {zwolniony, 0});
}

void TMetrykaSAD::UstawStopkeMetryki(TDateTime dataWysylki, TDateTime dataZwolnienia) {
    UstawDanaMetryki(tasDataWysylki, {dataWysylki});
    UstawDanaMetryki(tasDataZwolnienia, {dataZwolnienia});
}

void TMetrykaSAD::UstawDanaMetryki(TTypAtrybutuSad typAtrybutuSAD, const TArrayOfVariant& wartosci) {
    const TTypDanejMetrykiSad typ = TypDanej(typAtrybutuSAD);
    // Relies on the two dates being the last kinds in TTypDanejMetrykiSad.
    const TNrGrupyMetrykiSad grupa = typ == tdmsZwolniony ? ngmsNaglowek
        : typ >= tdmsDataWysylki                          ? ngmsStopka
                                                          : ngmsStatusy;
    // Found by kind and not by attribute, so a second state reuses the entry of the first instead
    // of adding another.
    TDanaMetrykiSAD* byla = GetDanaMetrykiSAD(typ);
    TDanaMetrykiSAD& dana = byla ? *byla : Dane().Dodaj();
    dana.SetNrGrupy(grupa);
    // The header and footer mean the same in every system, so they are described without one.
    dana.SetOpis(DajOpisAtrybutuSAD(typAtrybutuSAD, wartosci, grupa == ngmsStatusy ? TypSystemu() : BezSystemuMetryki));
    dana.SetTypDanejMetryki(typ);
    dana.SetTypAtrybutuSAD(typAtrybutuSAD);
    for (const TVariant& wartosc : wartosci)
        dana.Wartosci().Wartosc.Add(wartosc.JakoTekst());
}

// The release and the two dates have fixed places and are always found. A status gives nullptr
// until it has been set. Asking for tdmsMRN or an unknown kind is an error.
TDanaMetrykiSAD* TMetrykaSAD::GetDanaMetrykiSAD(TTypDanejMetrykiSad typDanej) {
    if (typDanej == tdmsZwolniony) return &Naglowek().Zwolniony();
    if (typDanej == tdmsDataWysylki) return &Stopka().DataWysylki();
    if (typDanej == tdmsDataZwolnienia) return &Stopka().DataZwolnienia();
    if (typDanej == tdmsMRN || typDanej > tdmsDataZwolnienia)
        ZglosBladFmt(u"Nieprawidłowy typ danej dla metryki SAD: %d", {int(typDanej)});
    for (TDanaMetrykiSAD& dana : Dane())
        if (dana.TypDanejMetryki() == typDanej) return &dana;
    return nullptr;
}

void TMetrykaSAD::UstawMiareMetryki() {
    const auto liczba = [](TDanaMetrykiSAD& dana, int nr) {
        // A missing or non-numeric text counts as 0.
        return TryStrToInt(dana.Wartosci().TekstowoElemNr(nr)).value_or(0);
    };
    TMiaraMetrykiSAD& miara = MiaraMetryki();
    miara.DodajWartosc(liczba(Naglowek().Zwolniony(), 0));
    miara.DodajWartosc(TypSystemu());
    for (TDanaMetrykiSAD& dana : Dane())
        miara.DodajWartosc(int(uint(liczba(dana, 0)) << 16 | quint16(liczba(dana, 1))));
}

// The groups appear in the order given by the caller. Blank descriptions and "Brak" are skipped,
// the rest are trimmed and joined with bars.
QString TMetrykaSAD::DajOpisy(std::initializer_list<TNrGrupyMetrykiSad> grupy) {
    QString opisy;
    const auto dopisz = [&](const TDanaMetrykiSAD& dana) {
        if (JestPusty(dana.Opis()) || dana.Opis() == u"Brak") return;
        opisy += (opisy.isEmpty() ? QString() : u"|"_s) + PrzytnijTekst(dana.Opis());
    };
    for (const TNrGrupyMetrykiSad grupa : grupy) {
        if (grupa == ngmsNaglowek) dopisz(Naglowek().Zwolniony());
        for (int nr = 0; grupa == ngmsStatusy && nr < Dane().GetIleObiektow(); ++nr) {
            // Puts a quota that directly follows the first status on a new line. The bar is still
            // added by dopisz, so "A" and "B" give "A", a carriage return, then "|B".
            if (nr == 1 && Dane()[nr]->TypDanejMetryki() == tdmsKontyngent) opisy += u'\r';
            dopisz(*Dane()[nr]);
        }
        if (grupa == ngmsStopka) {
            dopisz(Stopka().DataWysylki());
            dopisz(Stopka().DataZwolnienia());
        }
    }
    return opisy;
}

// ---- The row

void TSADPolaWyliczane::UstawOpcjeList(int nrPola) {
    if (nrPola == nrListaNrWlasne || nrPola == nrListaMRN) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

void TSADWidok::UstawOpcjeList(int nrPola) {
    if (nrPola == nrListaDodMRN || nrPola == nrListaDodNrWlasne)
        UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

// The object is made before the handler runs, so a handler that calls this method finds it and
// does not start the computing again. For the same reason the computing is tried once per object,
// even if it was blocked at that time.
TSADPolaWyliczane& TSADWidok::PolaWyliczane() {
    if (!PolaWyliczaneLubNic()) {
        PolaWyliczane<>();  // the handler asks for it too
        TZrodloPolWyliczanych::Wylicz(*this);
    }
    return PolaWyliczane<>();
}

TObiektBazowy::TMiejscePola TSADWidok::ObiektIPole(QStringView sciezka, bool tworz) {
    // The pattern of the class is shared by all threads and stays empty.
    const bool wyliczane = sciezka.startsWith(u"PolaWyliczane.") && this != &Klasa().Wzor();
    // A path into the computed fields must set off the computing just as a direct call does, or it
    // would lead to fields nobody has filled.
    if (wyliczane) PolaWyliczane();
    return TObiekt::ObiektIPole(sciezka, tworz || wyliczane);
}

// Chooses one of three numbers by the type of the SAD. The first test wins, and types that fit
// neither test get mrn.
QString TSADWidok::DajMRN(const QString& ogl, const QString& mrn, const QString& mrnECS) const {
    if (JestTypSADuHdoK(TypSADu())) return ogl;
    return JestTypSADuAdoE(TypSADu()) || TypSADu() == u"G" ? mrnECS : mrn;
}

bool TSADWidok::SADImportowyH7() const {
    constexpr int TypH7 = 2;
    return TypH6H7() == TypH7;
}

// Keeps the combined keys in step with their source fields. The base call comes first, as the keys
// are built from the new state. None of the keys is itself a case below, so writing one does not
// lead to another round.
void TSADWidok::UstawNiepuste(int nrPola, bool niepuste) {
    constexpr qint64 StarszeSlowo = 65536;
    constexpr int GrupaUzupelniajacych = -2;
    constexpr int GrupaRecznych = -1;
    TObiekt::UstawNiepuste(nrPola, niepuste);

    const auto ustaw = [this](int nrKlucza, bool jest, qint64 klucz) {
        jest ? Pisz<TPoleInteger>(nrKlucza, int(klucz)) : SetMaWartosc(nrKlucza, false);
    };
    // The key exists when either field has a value. The second number goes above the first: 5 and
    // 2 give 5 + 2 * 65536 = 131077.
    const auto zPary = [&](int nrKlucza, int mlodsze, int starsze) {
        ustaw(nrKlucza, GetMaWartosc(mlodsze) || GetMaWartosc(starsze),
            GetVariantowo(mlodsze).JakoInt64() + GetVariantowo(starsze).JakoInt64() * StarszeSlowo);
    };
    switch (nrPola) {
    case nrStatusSADu:
    case nrStatusWysylki: return zPary(nrSpecStatCeliny, nrStatusSADu, nrStatusWysylki);
    case nrStatusECS:
    case nrStatusBlECS: return zPary(nrSpecStatECS, nrStatusECS, nrStatusBlECS);
    case nrStatusPOD:
    case nrPOD: return zPary(nrSpecStatPOD, nrStatusPOD, nrPOD);
    case nrStatusPZC:
    case nrPZC: return zPary(nrSpecStatPZC, nrStatusPZC, nrPZC);
    case nrStatusNCTS:
    case nrStatusBledow:
    case nrUCZgloszenia:
        // The lowest bit tells whether the office code starts with "DE", and the statuses are
        // doubled to make room for it. With "DE", status 3 and error status 1 this is 1 + 2 * (3 +
        // 65536) = 131079.
        return ustaw(nrSpecStatNCTS,
            GetMaWartosc(nrStatusNCTS) || (GetMaWartosc(nrStatusBledow) && GetMaWartosc(nrUCZgloszenia)),
            UCZgloszenia().startsWith(u"DE") + 2 * (StatusNCTS() + StatusBledow() * StarszeSlowo));
    case nrIleFaktur:
    case nrRodzajSADu:
    case nrGrupujRecznie:
        // The two special groups are negative so that they do not mix with a count of invoices.
        // The kind of SAD is tested first and outweighs manual grouping.
        return SetSpecStatGrupow(RodzajSADu() == rsadUzupelniajacy ? GrupaUzupelniajacych
                : GrupujRecznie()                                  ? GrupaRecznych
                                                                   : IleFaktur());
    default: return;
    }
}
