/*
 * Finds the length and the date that apply to an own number, and takes over a number typed by the
 * user. ZmienNrWlasny first checks length, year and prefix with BladPoczatku, then reads the
 * remaining characters by the layout for that length. The context is written only after the whole
 * number has passed, so a refused number changes nothing. At the end the sets refresh their own
 * numbers from the context.
 */
#include "customs/declaration/rules/own_number.h"
#include "base/text/dates.h"
#include "base/text/text_queries.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/sets/set.h"

int TNumeryZgloszenia::ObliczMaksDlNruWlasnego() const {
    constexpr int dlugoscLRN = 22;  // the number of the lodging party and the own number together
    const TSADKontekst& kontekst = sad().Kontekst();
    if (!kontekst.SADTypuImport())
        return kontekst.SADTypuTranzyt() && kontekst.DoPUESC() ? TUkladNruWlasnego::Tranzytowy
                                                               : TUkladNruWlasnego::Zwykly;

    // For an import the identifier decides how much is left of the 22 characters: 10 characters
    // leave 12, which is cut to 10, 15 leave 7, and 18 leave 4, which is an error. The identifier
    // is that of the lodging party for kinds 2 and 3, otherwise that of the consignee.
    const TSADZglaszPrzedst& zglaszajacy = LubPusty(sad().P14ZglaszPrzedstLubNic());
    const TSADFirma2lub8& odbiorca = LubPusty(LubPusty(LubPusty(sad().P8OdbiorcaLubNic()).FirmyLubNic())[0]);
    const QString identyfikator =
        ZnakWTablicy(zglaszajacy.RodzajZglasz(), u"23") ? zglaszajacy.TINlubNIP(false) : odbiorca.TINlubNIP(false);
    const int dlugosc = dlugoscLRN - int(identyfikator.size());
    if (dlugosc < TUkladNruWlasnego::Najkrotszy)
        ZglosBladFmt(
            u"Długość numeru własnego SAD-u nie może być mniejsza niż %d znaków", {TUkladNruWlasnego::Najkrotszy});
    return std::min(dlugosc, TUkladNruWlasnego::Zwykly);
}

static TDateTime DataPola50(const TSADUE& sad) {
    return LubPusty(LubPusty(sad.P50GlownyZobowLubNic()).MiejsceDataLubNic()).Data();
}

TDateTime TNumeryZgloszenia::DajDateDlaNrWlasnego() const {
    // Transit falls back on the date of the declaration when box 50 has none; BladPoczatku does
    // not, and refuses the number.
    return sad().Kontekst().SADTypuTranzyt() && DataPola50(sad()) != TDateTime() ? DataPola50(sad()) : sad().DataSADu();
}

// What is wrong with the length, the year or the prefix; empty when nothing is.
static QString BladPoczatku(const TSADUE& sad, const QString& numer, int dlugosc) {
    // The length comes first because the later steps reach for characters by their place.
    if (numer.size() != dlugosc) return Format(u"numer własny musi mieć długość %d znaków", {dlugosc});

    const bool tranzyt = sad.Kontekst().SADTypuTranzyt();
    const TDateTime data = tranzyt ? DataPola50(sad) : LubPusty(sad.P54MiejsceDataLubNic()).Data();
    if (data == TDateTime()) return tranzyt ? u"brak daty w polu 50"_s : u"brak daty w polu 54"_s;
    const QString rok = DwieCyfryRoku(DecodeDate(data).Rok);
    if (!numer.startsWith(rok)) return u"nr własny powinien zaczynać się od cyfr "_s + rok;

    if (QStringView(numer).sliced(rok.size()).startsWith(TUkladNruWlasnego(dlugosc).Przedrostek)) return {};
    return dlugosc == TUkladNruWlasnego::Tranzytowy ? u"nr własny powinien zawierać tekst IE015 od trzeciego znaku"_s
                                                    : u"3 znakiem numeru musi być S"_s;
}

bool TNumeryZgloszenia::ZmienNrWlasny(const QString& numer, QString& blad) {
    const int dlugosc = ObliczMaksDlNruWlasnego();
    blad = BladPoczatku(sad(), numer, dlugosc);
    if (!blad.isEmpty()) return false;

    // The first character that is not allowed makes the error.
    const auto wartoscZnaku = [&](int gdzie, QStringView dozwolone = DajZnakiNumWlasny()) {
        const int wartosc = int(dozwolone.indexOf(numer[gdzie]));
        if (wartosc < 0 && blad.isEmpty())
            blad = Format(u"błędny %d. znak numeru: \"%s\" (dopuszczalne znaki to %s)",
                {gdzie + 1, numer.mid(gdzie, 1), dozwolone});
        return wartosc;
    };
    const TUkladNruWlasnego uklad(dlugosc);
    const int poPrzedrostku = 2 + int(uklad.Przedrostek.size());
    const int oddzial = uklad.ZOddzialem ? wartoscZnaku(poPrzedrostku) : 0;
    if (uklad.ZZestawem) {
        // The set character is limited to the sets in use, so two sets allow 01. It is checked
        // before the counter, so its error is the one reported when both are wrong.
        wartoscZnaku(dlugosc - 2, DajZnakiNumWlasny().left(sad().IleZestawowSADu(sad().IlePozycjiSADu())));
        wartoscZnaku(dlugosc - 1);
    }
    int licznik = 0;
    // The counter is read in base 36: ABC0 gives ((10 * 36 + 11) * 36 + 12) * 36 + 0 = 481248. A
    // forbidden character adds -1, but that result is dropped by the return below.
    for (int i = 0; i < uklad.DlugoscLicznika; ++i)
        licznik = licznik * int(DajZnakiNumWlasny().size()) + wartoscZnaku(poPrzedrostku + uklad.ZOddzialem + i);
    const int ostatni = wartoscZnaku(dlugosc - 1);
    if (!blad.isEmpty()) return false;

    TSADKontekst& kontekst = sad().P1Kontekst();
    // Short layouts have no branch or random character, so the old values must be cleared first or
    // they would outlive the number they came from.
    kontekst.ZerujDanePol({TSADKontekst::nrIDOddzialu, TSADKontekst::nrIDLosowy, TSADKontekst::nrNrWlasnyWgNumeratora});
    kontekst.SetIDNruWlas(licznik);
    if (uklad.ZOddzialem) kontekst.SetIDOddzialu(oddzial);
    if (uklad.ZZestawem) kontekst.SetIDLosowy(ostatni);
    int nr = 0;
    for (TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nr))
        zestaw.OdswiezNrWlasny(nr);
    return true;
}
