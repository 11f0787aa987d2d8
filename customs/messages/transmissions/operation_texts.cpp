// What a transmission does or did, in one line.
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/transmission.h"

static QString TekstWyslania(const TVizovoWysylkaSAD& wysylka, bool zakonczona, const QString& droga) {
    const QString dokad = wysylka.TypSystemu() ? u" do "_s + NazwaSystemuKom(wysylka.TypSystemu()) : QString();
    return (zakonczona ? u"Wysłano"_s : u"Wysyłanie"_s) + dokad + u' ' + droga;
}

static QString TekstOdbioru(const TVizovoWysylkaSAD& wysylka, bool zakonczona, bool zOpisem, const QString& skad) {
    if (!zOpisem) return (zakonczona ? u"Odebrano "_s : u"Odbieranie "_s) + skad + u" IN"_s;
    QString tekst = TekstRodzajuKom(wysylka.TypDocelowy(), wysylka.DoPUESC());
    if (wysylka.GetMaWartosc(TVizovoWysylkaSAD::nrTypDocelowyPoziom2))
        tekst += u" do: "_s + TekstRodzajuKom(wysylka.TypDocelowyPoziom2(), wysylka.DoPUESC());
    if (!wysylka.NrWlasny().isEmpty()) tekst += u", nr własny: "_s + wysylka.NrWlasny();
    if (!wysylka.MRN().isEmpty()) tekst += u", MRN: "_s + wysylka.MRN();
    if (wysylka.IDDokumentu() > 0) tekst += u", nr: "_s + QString::number(wysylka.IDDokumentu());
    return tekst;
}

QString TVizovoWysylkaSAD::TekstOperacjiPUESC(bool zakonczona, bool zOpisem) const {
    if (WysylkiUslugaPUESC.Ma(Operacja())) return TekstWyslania(*this, zakonczona, u"przez IN PUESC"_s);
    if (WysylkiEmailemPUESC.Ma(Operacja())) return TekstWyslania(*this, zakonczona, u"przez e-mail PUESC"_s);
    if (Operacja() != otOdbierzZPUESC) return u"nieznana operacja"_s;
    const int kod = LubPusty(WysylkaWSLubNic()).Kod_Wyniku();
    if (zakonczona && kod == TWysylkaWS::kwBrakKomunikatow) return u" Brak komunikatów do odebrania z PUESC przez IN"_s;
    if (zakonczona && kod == TWysylkaWS::kwNieWszystkie)
        return u" Nie odebrano wszystkich komunikatów z PUESC przez IN. Spróbuj ponownie."_s;
    return TekstOdbioru(*this, zakonczona, zOpisem, u"z PUESC przez"_s);
}

QString TVizovoWysylkaSAD::TekstOperacjiBCP(bool zakonczona, bool zOpisem) const {
    if (Operacja() == otWyslijDoBCP) return TekstWyslania(*this, zakonczona, u"przez IN BCP"_s);
    if (Operacja() == otWyslijEmailDoBCP) return TekstWyslania(*this, zakonczona, u"przez e-mail BCP"_s);
    if (!OdbioryBCP.Ma(Operacja())) return u"nieznana operacja"_s;
    const int kod = LubPusty(WysylkaBCPLubNic()).Kod_Wyniku();
    if (zakonczona && kod == TWysylkaWS::kwBrakKomunikatow) return u" Brak komunikatów do odebrania z BCP przez IN"_s;
    if (zakonczona && kod == TWysylkaWS::kwNieWszystkie && WTle())
        return u" Nie odebrano wszystkich komunikatów z BCP przez IN. Spróbuj ponownie."_s;
    return TekstOdbioru(*this, zakonczona, zOpisem, u"z BCP przez"_s);
}

static bool JestDokumentem(int rodzaj) {
    constexpr std::pair<int, int> zakresy[] = {{komIE09, komIE906}, {komIE07, komIE58}, {komAccessCode, komINFR},
        {komPDFBachusa, komKOut010}, {komIE507, komEAD}, {komUserInfo, komZPNW}, {komEZalaczniki, komEZalaczniki}};
    return std::ranges::any_of(zakresy, [=](auto zakres) { return rodzaj >= zakres.first && rodzaj <= zakres.second; });
}

// In the genitive: it follows a verb.
static QString DokumentWDopelniaczu(const TVizovoWysylkaSAD& wysylka) {
    const QString nr = wysylka.IDDokumentu() > 0 ? u"nr "_s + QString::number(wysylka.IDDokumentu()) : QString();
    const QString wlasny = wysylka.NrWlasny().isEmpty() ? QString() : u" (nr własny "_s + wysylka.NrWlasny() + u')';
    const int zestaw = wysylka.NrZestDokumentu();
    const int rodzaj = wysylka.TypDocelowy();
    switch (rodzaj) {
    case komSAD: return u"SAD-u "_s + nr + (zestaw ? u" zestaw nr "_s + QString::number(zestaw) : QString()) + wlasny;
    case komPowiadomienie: return u"powiadomienia "_s + wysylka.OpisDokum() + wlasny;
    case komDS: return u"deklaracji skróconej "_s + wysylka.OpisDokum() + wlasny;
    case komIST:
    case komISA: return u"dekl. Intrastat "_s + nr + wlasny;
    case komBachus: return u" - komunikat Bachus"_s;
    case komWOU: return u"wniosku o unieważnienie"_s;
    case komIEST1: return u"zapytania o stan obsługi zgłoszenia"_s;
    default: break;
    }
    const QString nazwa = TekstRodzajuKom(rodzaj, wysylka.DoPUESC());
    return JestDokumentem(rodzaj) ? u"dokumentu "_s + nazwa + wlasny : u"komunikatu "_s + nazwa;
}

static QString NazwaCzynnosci(quint8 operacja) {
    constexpr auto wysylanie =
        WysylkiECS | TGrupaOperacji{otWyslijDoVizovo, 30, 31, 32, 38, otWyslijDoEMCS, otWyslijDoZefira, 72, 73};
    if (wysylanie.Ma(operacja)) return u"Wysyłanie"_s;
    switch (operacja) {
    case otStatusWVizovo:
    case otStatusWECS:
    case otStatusWICS:
    case otStatusWZefirze: return u"Sprawdzanie statusu"_s;
    case otKolejkaVizovo: return u"Sprawdzanie w kolejce"_s;
    case otWyslijDoNCTS: return u"Wysyłanie do NCTS"_s;
    case otOdbierzEmail: return u"Odbieranie e-mail"_s;
    case otWyslijDoOSOZ: return u"Wysyłanie do OSOZ/ZEFIR"_s;
    default: return {};
    }
}

static QString TekstSprawdzaniaSkrzynki(const TKonfNCTS& konfiguracja) {
    if (konfiguracja.UzyjZewnKonta()) return u"Sprawdzanie wiadomości w skrzynce zewnętrznej"_s;
    const TListaKonfEmail& konta = LubPusty(konfiguracja.KontaEmailLubNic());
    if (konta.GetIleObiektow() != 1) return u"Błąd konfiguracji kont e-mail"_s;
    const TKonfEmail& konto = *konta[0];
    return Format(u"Sprawdzanie wiadomości w skrzynce: %s (%s/%s)",
        {konto.AdresEmail(), konto.Login(), LubPusty(konto.SerwerPrzychLubNic()).Adres()});
}

QString TVizovoWysylkaSAD::TekstOperacji() const {
    const auto jestCoOpisac = [](const TWysylkaWS& wynik) {
        return !LiczbaWTablicy(wynik.Kod_Wyniku(), {TWysylkaWS::kwBrakKomunikatow, TWysylkaWS::kwNieWszystkie});
    };
    const quint8 operacja = Operacja();
    if (OperacjePUESC.Ma(operacja)) return TekstOperacjiPUESC(false, jestCoOpisac(LubPusty(WysylkaWSLubNic())));
    if (OperacjeBCP.Ma(operacja)) return TekstOperacjiBCP(false, jestCoOpisac(LubPusty(WysylkaBCPLubNic())));
    switch (operacja) {
    case otSprawdzSkrzynke: return TekstSprawdzaniaSkrzynki(LubPusty(KonfNCTSLubNic()));
    case otPobierzKomunikaty: return u"Pobieranie komunikatów"_s;
    case otPobierzUtracone:
        return u"Pobieranie utraconych komunikatów (ID paczki: "_s + LubPusty(WysylkaECSLubNic()).NrPaczki() + u')';
    case otPobranyKomunikat: return u"Pobrano komunikat"_s;
    default: break;
    }
    const QString czynnosc = NazwaCzynnosci(operacja);
    if (czynnosc.isEmpty()) return {};
    QString id = IDwCelinie();
    if (OperacjeECS.Ma(operacja)) id = LubPusty(WysylkaECSLubNic()).IDECS();
    if (OperacjeZefira.Ma(operacja)) id = LubPusty(WysylkaZefirLubNic()).IDZefir();
    return czynnosc + u' ' + DokumentWDopelniaczu(*this) + (id.isEmpty() ? id : u" ("_s + id + u')');
}
