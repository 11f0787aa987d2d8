// The outcome of a transport, and the two statuses that a transmission gives to its document.
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/system/process.h"
#include "base/text/text_queries.h"
#include "customs/codes/transmission_texts.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/transmission.h"

// ---- The transport

// What the user can do about an error of the transport; empty when nothing is known.
static QString RadaDlaBledu(const QString& blad) {
    const auto zawiera = [&](QStringView fragment) { return blad.contains(fragment, Qt::CaseInsensitive); };
    // The first matching test wins, so a text with both "socket error" and "authenticat" gets the
    // advice on server addresses, not the one on passwords.
    if (zawiera(u"socket error") || zawiera(u"gracefully"))
        return u"Wystąpił błąd podczas transmisji danych.\rSprawdź konfigurację serwerów kont e-mail i systemów "
               u"celnych\r"
               "(adresy serwerów, porty, ustawienia SSL).\rJeśli posiadasz program antywirusowy, to wyłącz skanowanie "
               "katalogów,\rw których są zainstalowane aplikacje Velmor Software\roraz wyłącz skanowanie tych "
               "aplikacji "
               "(plików/procesów .EXE).\r"_s;
    if (zawiera(u"authenticat") || zawiera(u"authoriz"))
        return u"Wystąpił błąd podczas transmisji danych.\rSprawdź konfigurację kont e-mail i systemów celnych\r"
               "(loginy, hasła, ustawienia SSL).\r"_s;
    if (zawiera(u"http") && zawiera(u"404"))
        return u"Wystąpił błąd podczas transmisji danych.\r"
               "Sprawdź adresy serwerów w konfiguracji kont e-mail i systemów celnych.\r"_s;
    return {};
}

// When the host has registered no IZapisWyjatku the failure goes unreported. The T or N in the
// heading tells whether this is the main thread.
static void ZglosBladTransmisji(const TVizovoWysylkaSAD& wysylka, bool pokaz) {
    const TRef<IZapisWyjatku> zapis = JadroKlas().DajInterfejs<IZapisWyjatku>();
    if (!zapis) return;
    const QString blad = wysylka.TrescWyjatku();
    QString naglowek = Format(u"TVizovoWysylkaSAD.PrzypiszStatusTransmisji %s/%s/%s: %s",
        {OpisOperacjiTransmisji(wysylka.Operacja()), JestWatekGlowny() ? u"T"_s : u"N"_s, wysylka.Login_Wysylki(),
            blad});
    QString komunikat;
    // With BladBrakuSSL in the text the report is passed on as not to be shown, whatever the
    // caller asked for, and the message stays empty.
    if (blad.contains(BladBrakuSSL)) {
        pokaz = false;
    } else if (blad.contains(u"The security token could not be authenticated or authorized")) {
        // This branch has to precede RadaDlaBledu, because the text also contains "authenticat"
        // and would get only the general advice. The usual heading is replaced, raw error
        // included.
        naglowek = komunikat = u"Wystąpił błąd podczas komunikacji z PUESC dla loginu: "_s + wysylka.Login_Wysylki()
            + u".\rPrawdopodobnie używasz złego hasła do PUESC!\r"
              "Wpisz poprawne w menu: \"Opcje/Hasło do interfejsu niewizualnego PUESC IN\"."_s;
    } else {
        const QString rada = RadaDlaBledu(blad);
        // The stack goes into the heading only for an error without advice: "x" with the stack "s"
        // ends in "x\r\rs".
        if (rada.isEmpty()) naglowek += u"\r\r"_s + wysylka.TrescStosu();
        komunikat = rada + blad;
    }
    zapis->ZapiszWyjatek(naglowek, pokaz, komunikat, /*logujStos=*/false);
}

void TVizovoWysylkaSAD::PrzypiszStatusTransmisji(bool infoZalogowane, bool infoZatrzymaj) {
    // A stop outranks a failed login: not logged in and stopped gives wtPrzerwana, not logged in
    // alone gives wtBladLogowania.
    TWynikTransmisji wynik = infoZatrzymaj ? wtPrzerwana : infoZalogowane ? wtNieustalony : wtBladLogowania;
    // Success overrides both. ECS and Zefir operations count as done once Wyslany is set, the
    // others once the answer has been read, so FlagiWysylki=2 is enough for the latter and not for
    // the former.
    if ((OperacjeECS | OperacjeZefira).Ma(Operacja()) ? Wyslany() : Przetworzony()) wynik = wtWykonana;
    const bool wyjatek = NiePustyTekst(TrescWyjatku());
    // wtNieustalony is never stored: it becomes wtBlad, as does any result that comes with an
    // exception text.
    SetStatusTransmisji(wynik == wtNieustalony || wyjatek ? wtBlad : wynik);
    // Looks at wynik, not at the stored status: an exception after a completed exchange is stored
    // as wtBlad but not reported. After a stop the report is passed on as not to be shown.
    if (wyjatek && wynik != wtWykonana) ZglosBladTransmisji(*this, !infoZatrzymaj);
    if (StatusTransmisji() == wtWykonana) SetDataWyslania(DajAktualnyCzas());
}

// ---- The derived statuses

bool TVizovoWysylkaSAD::NalezyDoSystemu(quint8 system) const {
    if (TypSystemu() == system) return true;
    // Holds one way only: a record of sysNCTS2 belongs to sysNCTS, but one of sysNCTS does not
    // belong to sysNCTS2.
    switch (TypSystemu()) {
    case sysNCTS2: return system == sysNCTS;
    case sysEMCS2: return system == sysEMCS;
    case sysAES: return system == sysECS;
    case sysAISICS: return system == sysICS;
    case sysOSOZ2: return system == sysOSOZ;
    case sysZefir2: return system == sysZefir;
    case sysAIS:
    case sysAISH7: return system == sysVizovo;
    default: return false;
    }
}

const TListaPobranychKomunikatow& TVizovoWysylkaSAD::PobraneKomunikaty() const {
    return LubPusty(LubPusty(LubPusty(WysylkaECSLubNic()).KomunikatyLubNic()).ListaKomunikatowLubNic());
}

bool TVizovoWysylkaSAD::SaBledy() const {
    return OperacjeECS.Ma(Operacja())
        && !LiczbaWTablicy(
            WyznaczonyStatus1(), {1, 4, 25, 40, spBrakDokumentow, spOdebrano, spOdebranoUtracone, 50, 99});
}

namespace {

// The first statuses of VIZOVO, which other systems partly share.
enum TStatusVizovo : qint16 {
    svDoPlikuWInnymSystemie = -2,
    svBrak = 0,
    svBladWysylania = 1,
    svOdrzucony = 2,
    svPrzyjetyZUwagami = 3,
    svPrzyjety = 4,
    svWKolejce = 5,
    svWKolejceZUwagami = 6,
    svOdrzuconyZKolejki = 7,
    svDoPliku = 9,
    // wyslano in StatusRecznejWysylki is 10 too, so a status number can be read only together with
    // TypSystemu.
    svCzeka = 10,
    svCzekaZUwagami = 11,
    svNieznanyDokument = 12,
};

// With these the kind of the message tells the statuses.
constexpr TGrupaOperacji OperacjeWgRodzaju =
    WysylkiEmailem | OperacjeUslug | TGrupaOperacji{otOdbierzEmail, otSprawdzSkrzynke};

}  // namespace

// Asking through NalezyDoSystemu also covers sysEMCS2. For these records both statuses become 0,
// even if the reader of the document had set one.
static bool BezStatusow(const TVizovoWysylkaSAD& wysylka) {
    return wysylka.NalezyDoSystemu(sysEMCS) || wysylka.TypSystemu() == sysPUESCInfo;
}

static bool Wykonana(const TVizovoWysylkaSAD& wysylka) {
    return wysylka.StatusTransmisji() == wtWykonana || wysylka.StatusTransmisji() == wtWykonanaRecznie;
}

// The reader of a received document may have set it. What a sending has is left from an earlier attempt.
static bool MaStatusZDokumentu(const TVizovoWysylkaSAD& wysylka, int nrPola) {
    return OperacjeOdbioru.Ma(wysylka.Operacja()) && wysylka.GetMaWartosc(nrPola);
}

static qint16 StatusRecznejWysylki(const TVizovoWysylkaSAD& wysylka) {
    if (wysylka.NalezyDoSystemu(sysNCTS) || wysylka.NalezyDoSystemu(sysECS) || wysylka.NalezyDoSystemu(sysICS))
        return svDoPlikuWInnymSystemie;
    // Compared directly, because NalezyDoSystemu(sysVizovo) would let sysVizovo itself in.
    if (wysylka.TypSystemu() == sysAIS || wysylka.TypSystemu() == sysAISH7) {
        constexpr qint16 wyslano = 10, przedstawionoTowar = 30;
        return LiczbaWTablicy(wysylka.TypDocelowy(), {komZC283, komZC285, komZC285H7}) ? przedstawionoTowar : wyslano;
    }
    return wysylka.TypSystemu() == sysAISIntrastat ? svDoPliku : svBrak;
}

static qint16 StatusWymianyECS(const TVizovoWysylkaSAD& wysylka, qint16 statusRodzaju) {
    if (!(StatusyECS | PobraniaECS).Ma(wysylka.Operacja())) return statusRodzaju;
    // Has to come before the test for a status query, so that a query with an empty list also
    // gives spBrakDokumentow instead of the status of the kind.
    if (wysylka.PobraneKomunikaty().ListaPusta()) return spBrakDokumentow;
    if (StatusyECS.Ma(wysylka.Operacja())) return statusRodzaju;
    return wysylka.Operacja() == otPobierzKomunikaty ? spOdebrano : spOdebranoUtracone;
}

static TStatusVizovo StatusWVizovo(const TVizovoWysylkaSAD& wysylka) {
    // An answer that has not been read gives no status, even if the sending failed;
    // svBladWysylania on the next line needs Przetworzony without Wyslany.
    if (!wysylka.Przetworzony()) return svBrak;
    if (!wysylka.Wyslany()) return svBladWysylania;
    // Has to come before the tests of IDwCelinie, or a local file without an identifier would come
    // out as svOdrzucony.
    if (wysylka.TypPolaczenia() == ptPlikLokalny) return svDoPliku;

    const bool maID = !wysylka.IDwCelinie().isEmpty();
    const bool kolejka = wysylka.Operacja() == otKolejkaVizovo;
    // Without an identifier a sending is rejected, while a queue query goes on for komIST and
    // komISA and can end as svNieznanyDokument.
    if (!maID && !kolejka) return svOdrzucony;
    if (!maID && !LiczbaWTablicy(wysylka.TypDocelowy(), {komIST, komISA})) return svBladWysylania;

    // Every entry counts, whatever its Waga: an identifier, Przyjeto "t" and one entry of weight 0
    // give svWKolejceZUwagami, 6.
    const bool uwagi = !LubPusty(wysylka.ListaBledowPrzyjeciaLubNic()).ListaPusta();
    const QString przyjeto = wysylka.Przyjeto().toUpper();
    if (przyjeto.isEmpty()) return uwagi ? svPrzyjetyZUwagami : maID ? svPrzyjety : svNieznanyDokument;
    if (przyjeto == u"C") return uwagi ? svCzekaZUwagami : svCzeka;
    if (przyjeto == u"T") return uwagi ? svWKolejceZUwagami : svWKolejce;
    return przyjeto == u"N" ? svOdrzuconyZKolejki : svBrak;
}

static qint16 PierwszyStatus(const TVizovoWysylkaSAD& wysylka) {
    if (BezStatusow(wysylka)) return svBrak;
    const quint8 operacja = wysylka.Operacja();
    const TWierszRodzajuKom* rodzaj = WierszRodzajuKom(wysylka.TypDocelowy(), wysylka.DoPUESC());
    const qint16 statusRodzaju = rodzaj ? rodzaj->Status1 : qint16(0);
    if (OperacjeWgRodzaju.Ma(operacja)) {
        // A kind without a row in the table ends here as well: a download with TypDocelowy -1
        // gives 1 in sysVizovo and sysAIS, and 0 elsewhere.
        if (!Wykonana(wysylka) || !rodzaj)
            return wysylka.TypSystemu() == sysVizovo || wysylka.TypSystemu() == sysAIS ? svBladWysylania : svBrak;
        if (MaStatusZDokumentu(wysylka, TVizovoWysylkaSAD::nrWyznaczonyStatus1)) return wysylka.WyznaczonyStatus1();
        // Receiving e-mail and the service operations never count as manual here, so even with
        // wtWykonanaRecznie they take the status of the kind.
        const bool recznie = wysylka.StatusTransmisji() == wtWykonanaRecznie && operacja != otOdbierzEmail
            && !OperacjeUslug.Ma(operacja);
        return recznie ? StatusRecznejWysylki(wysylka) : statusRodzaju;
    }
    if (!(OperacjeECS | OperacjeZefira).Ma(operacja)) return StatusWVizovo(wysylka);
    if (!wysylka.Wyslany()) return svBladWysylania;
    return StatusWymianyECS(wysylka, statusRodzaju);
}

// Unlike the first status, a failed exchange leaves 0 here, and for ECS operations the result code
// of the answer decides.
static qint16 DrugiStatus(const TVizovoWysylkaSAD& wysylka) {
    if (BezStatusow(wysylka)) return 0;
    const quint8 operacja = wysylka.Operacja();
    const TWierszRodzajuKom* rodzaj = WierszRodzajuKom(wysylka.TypDocelowy(), wysylka.DoPUESC());
    const qint16 statusRodzaju = rodzaj ? rodzaj->Status2 : qint16(0);
    if (OperacjeWgRodzaju.Ma(operacja)) {
        if (!Wykonana(wysylka) || !rodzaj) return 0;
        return MaStatusZDokumentu(wysylka, TVizovoWysylkaSAD::nrWyznaczonyStatus2) ? wysylka.WyznaczonyStatus2()
                                                                                   : statusRodzaju;
    }
    enum { kodBrakDokumentow, kodGotowe, kodWToku };
    if (OperacjeZefira.Ma(operacja) && LubPusty(wysylka.WysylkaZefirLubNic()).Kod_Wyniku() == kodGotowe)
        return statusRodzaju;
    if (!OperacjeECS.Ma(operacja)) return 0;
    switch (LubPusty(wysylka.WysylkaECSLubNic()).Kod_Wyniku()) {
    case kodBrakDokumentow: return spBrakDokumentow;
    case kodGotowe: return StatusWymianyECS(wysylka, statusRodzaju);
    case kodWToku: return spOdbieranie;
    default: return 0;
    }
}

// Both statuses depend on StatusTransmisji, so PrzypiszStatusTransmisji has to run first; neither
// reads the other.
void TVizovoWysylkaSAD::WyznaczStatus1() { SetWyznaczonyStatus1(PierwszyStatus(*this)); }
void TVizovoWysylkaSAD::WyznaczStatus2() { SetWyznaczonyStatus2(DrugiStatus(*this)); }
