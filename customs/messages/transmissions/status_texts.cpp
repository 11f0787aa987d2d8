// The status of a transmission in words. Lists ask for every row, so nothing is created here.
#include "customs/codes/status_texts.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/transmission.h"

// Tells how the sending or receiving itself went, not what the other system answered. The methods
// for single systems fall back on it until the status is wtWykonana.
QString TVizovoWysylkaSAD::TekstowyStatusTransmisji() const {
    switch (StatusTransmisji()) {
    case wtNieustalony:
        // For these operations and kinds an undetermined status is left blank instead of being
        // reported as unknown.
        if ((OperacjeECS | OperacjeUslug).Ma(Operacja()) || JestRodzajemSystemu(TypDocelowy(), sysEMCS2)) return {};
        return u"Nieznany status transmisji"_s;
    case wtBladLogowania: return u"Nie udało się zalogować"_s;
    case wtPrzerwana: return u"Użytkownik przerwał operację"_s;
    case wtBlad:
        // Only a negative result code has its own text here. With zero, a positive code or no ECS
        // part the general message below is used.
        if (const TWysylkaECS* ecs = WysylkaECSLubNic(); OperacjeECS.Ma(Operacja()) && ecs && ecs->Kod_Wyniku() < 0)
            return DajTekstStatusuIN(ecs->Kod_Wyniku(), ecs->Opis_Wyniku());
        return u"Wystąpił inny błąd. Błąd może być konsekwencją błędnej konfiguracji programu lub problemem ze zdalnym "
               "serwerem. Sprawdź konfigurację i spróbuj za chwilę ponownie"_s;
    case wtWykonana: return u"Operacja poprawna"_s;
    case wtWykonanaRecznie: return u"Użytkownik wykonał operację ręcznie"_s;
    default: return {};
    }
}

// The first determined status describes the document and the second one the error. Which of them
// is shown depends on the operation.
QString TVizovoWysylkaSAD::TekstowyStatusDokumECS_ICS() const {
    if (StatusTransmisji() != wtWykonana) return TekstowyStatusTransmisji();
    constexpr int przyjety = 99;
    const int pierwszy = WyznaczonyStatus1(), drugi = WyznaczonyStatus2();
    // This has to come before the switch. A status query would otherwise take this value for a
    // failure, as it is not 99, and show the error text of the second status.
    if (StatusyECS.Ma(Operacja()) && pierwszy == spBrakDokumentow) return DajTekstStatusuPaczki(pierwszy);
    switch (Operacja()) {
    case otWyslijDoECS: return OpisStatusuECS(pierwszy);
    case otWyslijDoICS: return OpisStatusuICS(pierwszy);
    // A query succeeds only with 99. With a first status of 5 and a second of 12, the text is that
    // of error 12.
    case otStatusWECS: return pierwszy == przyjety ? OpisStatusuECS(pierwszy) : DajTekstBleduKomunikatu(drugi);
    case otStatusWICS: return pierwszy == przyjety ? OpisStatusuICS(pierwszy) : DajTekstBleduICS(drugi);
    case otPobierzKomunikaty:
    // The number of downloaded messages is handed over along with the package status.
    case otPobierzUtracone: return DajTekstStatusuPaczki(pierwszy, PobraneKomunikaty().GetIleObiektow());
    case otPobranyKomunikat:
        // For a downloaded message any first status other than zero is a real one, unlike in the
        // queries above, where only 99 counts.
        if (TypSystemu() == sysECS) return pierwszy ? OpisStatusuECS(pierwszy) : DajTekstBleduKomunikatu(drugi);
        if (TypSystemu() == sysICS) return pierwszy ? OpisStatusuICS(pierwszy) : DajTekstBleduICS(drugi);
        return {};
    default: return {};
    }
}

QString TVizovoWysylkaSAD::TekstowyStatusDokumEMCS() const {
    return StatusTransmisji() == wtWykonana ? u"Wysłano"_s : TekstowyStatusTransmisji();
}

QString TVizovoWysylkaSAD::TekstowyStatusDokumZefir(qint16 operacja) const {
    if (StatusTransmisji() != wtWykonana) return TekstowyStatusTransmisji();
    return operacja == otWyslijDoZefira ? u"Wysłano"_s
        : operacja == otStatusWZefirze  ? u"Sprawdzono status"_s
                                        : QString();
}

static bool JestOdbiorem(const TVizovoWysylkaSAD& wysylka) {
    return wysylka.Operacja() == otOdbierzEmail || wysylka.Operacja() == otOdbierzZPUESC;
}

// StatusListu calls this only when at least one of the two numbers is not zero. In most systems a
// first number other than zero wins, and otherwise the second is looked up as an error or a state:
// 0 and 7 give the text for 7.
static QString StatusWSystemie(const TVizovoWysylkaSAD& wysylka) {
    const int pierwszy = wysylka.WyznaczonyStatus1(), drugi = wysylka.WyznaczonyStatus2();
    switch (wysylka.TypSystemu()) {
    case sysNCTS:
    case sysNCTS2: return pierwszy ? DajTekstStatusuNCTS(pierwszy) : DajTekstStatusuTranzytuTab(drugi);
    case sysOSOZ:
    case sysOSOZ2: return pierwszy ? DajTekstStatusuGwarancji(pierwszy) : DajTekstBleduZefirOSOZ(drugi);
    case sysINFOP: return DajTekstStatusuRozliczenia(pierwszy);
    case sysECS:
    case sysAES: return pierwszy ? OpisStatusuECS(pierwszy, wysylka.Typ()) : DajTekstBleduKomunikatu(drugi);
    case sysICS:
    case sysAISICS: return pierwszy ? OpisStatusuICS(pierwszy) : DajTekstBleduICS(drugi);
    case sysPWK:
    case sysPUESC: return pierwszy ? DajTekstStatusuPrzyjecia(pierwszy) : DajTekstBleduOdrzucenia(drugi);
    // There is no table of texts here, so any first status other than zero only tells the
    // direction.
    case sysAISIntrastat: return !pierwszy ? QString() : JestOdbiorem(wysylka) ? u"Odebrano"_s : u"Wysłano"_s;
    case sysSENT: return u"???"_s;
    default: return {};
    }
}

// The order of the checks matters. Outside PUESC some kinds are described by the kind alone,
// before the transmission status is looked at, so a link reads as waiting or received even if the
// transmission failed.
static QString StatusListu(const TVizovoWysylkaSAD& wysylka) {
    const int rodzaj = wysylka.TypDocelowy();
    if (!wysylka.DoPUESC()) {
        if (rodzaj == komSkladnica) return u"Odebrano przez składnicę dokumentów"_s;
        if (rodzaj == komBezDanychCelnych) return u"Brak danych celnych"_s;
        if (JestRodzajemLinku(rodzaj)) return wysylka.Odpowiedziano() ? u"Odebrano"_s : u"Do odebrania"_s;
        if (JestRodzajemSystemu(rodzaj, sysVizovo)) {
            // A second status other than zero goes before the fixed texts, so a komPOD with an
            // error shows the error and not that it was received.
            if (const int drugi = wysylka.Status2(sysVizovo)) return DajTekstStatusuSADTab(drugi);
            return rodzaj == komPOD ? u"Odebrano"_s
                : rodzaj == komCLNT ? QString()
                                    : OpisStatusuCeliny(wysylka.Status1(sysVizovo));
        }
    }
    if (wysylka.StatusTransmisji() != wtWykonana) return JestOdbiorem(wysylka) ? u"Nie odebrano"_s : u"Nie wysłano"_s;
    // Both numbers are zero below this line, so only the kind or the remarks are left to describe
    // the message.
    if (wysylka.WyznaczonyStatus1() != 0 || wysylka.WyznaczonyStatus2() != 0) return StatusWSystemie(wysylka);
    if (rodzaj == komIE583 || rodzaj == komIEST1 || (rodzaj == komEZalaczniki && wysylka.DoPUESC()))
        return u"Wysłano"_s;
    return rodzaj == komIEST2 ? u"Odebrano"_s : wysylka.UwagiStatusu();
}

// Picks the text by operation: first the single ones, then the groups. A message for another
// database is reported before anything else, whatever its operation or status. An operation that
// fits nowhere gives an empty text.
QString TVizovoWysylkaSAD::TekstowyStatus() const {
    if (KomNieTejBazy()) return u"Komunikat nie do tej bazy"_s;
    const quint8 operacja = Operacja();
    switch (operacja) {
    case otWyslijDoVizovo:
    case otKolejkaVizovo: return OpisStatusuCeliny(Status1(sysVizovo));
    case otStatusWVizovo: return DajTekstStatusuSADTab(Status2(sysVizovo));
    case otSprawdzSkrzynke: return UwagiStatusu();
    case otWyslijDoEMCS:
    case otWyslijEmailDoEMCS2: return TekstowyStatusDokumEMCS();
    case otAnalizaWiadomosci: return u"Analiza wiadomości..."_s;
    default: break;
    }
    if (OperacjeECS.Ma(operacja)) return TekstowyStatusDokumECS_ICS();
    if (OperacjeZefira.Ma(operacja)) return TekstowyStatusDokumZefir(operacja);

    constexpr TGrupaOperacji zTekstemPUESC = {otOdbierzZPUESC, 53, 55, 57, 59, 61, 65, 69, 70, 75, 78, 91};
    if ((zTekstemPUESC | OperacjeBCP).Ma(operacja)) {
        if (StatusTransmisji() != wtWykonana) return TekstowyStatusTransmisji();
        // The BCP group is asked first, so an operation in both sets gets the BCP text.
        return OperacjeBCP.Ma(operacja) ? TekstOperacjiBCP(true, false) : TekstOperacjiPUESC(true, false);
    }
    return WysylkiEmailem.Ma(operacja) || operacja == otOdbierzEmail ? StatusListu(*this) : QString();
}
