#include "platform/message_handler.h"
#include "base/core/number_text.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "base/text/literal_text.h"
#include "platform/plugin_part.h"
#include "platform/translators.h"
#include "platform/version_check.h"
#include "services/interfaces/program_config.h"
#include "services/ole_thread.h"
#include "services/work_mode.h"
#include <cxxabi.h>

namespace {

// Something else than a std::exception, thrown by the host. Inside the program it travels as an error that everybody
// catches and records; the host gets back its own.
struct EWyjatekHosta : QVException {
    EWyjatekHosta() : QVException(u"nieznany błąd aplikacji"_s) {}
    std::exception_ptr Oryginal = std::current_exception();
};

template<class TWysylka> auto WHoscie(const TWysylka& wysylka) {
    try {
        return wysylka();
    } catch (const std::exception&) {
        throw;
    } catch (const abi::__forced_unwind&) {  // the host ends this thread
        throw;
    } catch (...) {
        throw EWyjatekHosta();
    }
}

}  // namespace

TObslugaKomunikatow::TObslugaKomunikatow(const TTworzenie& tworzenie)
    : TObslugaKomunikatowBazowa(tworzenie), NazwaProduktu(DajNazweProduktu()) {
    DanePluginu.WpiszDaneModulu();
    FMaski.Dodaj(u"QVPluginy.Halo");
    FMaski.Dodaj(u"QVPluginy.Konfiguruj."_s + NazwaProduktu);
    FZegar.start();
}

void TObslugaKomunikatow::AfterConstruction() {
    if (!FObslugiwaneInterfejsyAplikacji.empty()) FMaski.Dodaj(u"Application.IQVDostepBazowy");
    DajWeryfikacjeWersji().SprawdzWersjeAplikGlownej(0, NazwaProduktu);  // the greeting checks the real minimum
    JadroKlas().RejestrujInterfejs(*this);
    UstawPowiadomienieOKoncuWatku(Metoda<&TObslugaKomunikatow::PowiadomOKoncuWatku>(this));
}

void TObslugaKomunikatow::BeforeDestruction() {
    UstawPowiadomienieOKoncuWatku({});
    JadroKlas().WyrejestrujInterfejs(*this);
}

void TObslugaKomunikatow::RejestrujMaski() {
    RejestrujMaske(u"Application.IdleDone");
    RejestrujMaske(u"DajInfoOPamieci.*");
    FPlugi.DlaKazdego([](TPlugBazowy& plug) { plug.RejestrujMaski(); });
}

// ---- Receiving

int TObslugaKomunikatow::OdbierzWiad(QByteArrayView adres, QByteArrayView dane, ITlumacz* tlumacz) {
    if (!tlumacz) return 0;
    const TZTlumaczem zTlumaczem(*tlumacz);
    // The host's calls are our only time on the main thread. Inside a request its sender is in the middle of his work.
    CheckSynchronize(TZapytanie::Oczekujace() ? kwOczekiwane : kwWszystkie);
    try {
        return adres.isEmpty() ? WykonajCykl() : OdebranieWiad(adres, dane);
    } catch (const EWyjatekHosta& blad) {
        std::rethrow_exception(blad.Oryginal);
    }
}

int TObslugaKomunikatow::WykonajCykl() {
    try {
        return FOstPrzetwCykl = PrzetworzCykl();
    } catch (const std::exception& blad) {
        const QString tekst = QString::fromUtf8(blad.what());
        ZapiszWyjatek(NazwaTypu(typeid(*this)) + u".OdbierzWiad: "_s + tekst, false, {}, true);
        constexpr QStringView wzor = u"Uwaga!\rNieoczekiwany wyjątek w module [fsBold]%s:[Size=4]\r[]\r"
                                     u"[clYellow]%s[Size=4]\r[]\rPowiadom Velmor Software!";
        ::PokazPodpowiedz({.Tekst = Format(wzor, {NazwaProduktu, TekstDoslowny(tekst)}),
            .MaxSzerOkna = 500,
            .Flagi = fpPytanie,
            .MaxCzasWSek = CzasDoZamkniecia,
            .PozX = MiejsceUwag,
            .PozY = MiejsceUwag});
        return FOstPrzetwCykl;
    }
}

int TObslugaKomunikatow::ObsluzWiad(const TWiadomosc& wiadomosc) {
    if (ObsluzWiadZycia(wiadomosc) || ObsluzOdpowiedzHosta(wiadomosc)) return 0;
    if (wiadomosc.Dotyczy(u"Application.ValueOf.")) return PrzyjmijWartosc(wiadomosc);
    if (wiadomosc.Poczatek().startsWith(u"DajInfoOPamieci.")) {
        OdpowiedzOPamieci();
        return wwObsluzona;
    }
    return TObslugaKomunikatowBazowa::ObsluzWiad(wiadomosc);
}

bool TObslugaKomunikatow::ObsluzWiadZycia(const TWiadomosc& wiadomosc) {
    if (wiadomosc.Dotyczy(u"QVPluginy.Halo")) {
        OdpowiedzNaPowitanie();
    } else if (wiadomosc.Dotyczy(u"QVPluginy.Konfiguruj.")) {
        if (DajWeryfikacjeWersji().WersjaZgodna(true)) EdytujKonfig();
    } else if (wiadomosc.Dotyczy(u"QVPluginy.ZaznaczonoNaprawaTablic")) {
        UstawZaznaczonoNaprawaTablic(true);
    } else if (wiadomosc.Dotyczy(u"QVPluginy.KoniecWatku")) {
        ZakonczonoWatek(wiadomosc.Dane());
    } else if (wiadomosc.Dotyczy(u"QVPluginy.ZwolnijZasoby")) {
        ZwolnijZasoby();
    } else if (wiadomosc.Dotyczy(u"QVPluginy.ZarazKoniec")) {
        ZarazKoniec();
    } else if (wiadomosc.Dotyczy(u"QVPluginy.KoniecPracy")) {
        ZakonczPrace(wiadomosc.Dane());
    } else if (wiadomosc.Dotyczy(u"QVPluginy.Blokada")) {
        ZakonczPrace(u"Blokada"_s);
    } else if (wiadomosc.Dotyczy(u"FreeLibrary")) {
        FUchwytOknaGlownego = 0;
    } else {
        return false;
    }
    return true;
}

bool TObslugaKomunikatow::ObsluzOdpowiedzHosta(const TWiadomosc& wiadomosc) {
    if (wiadomosc.Dotyczy(u"Application.IdleDone")) {
        TZapytanie::PrzekazOdpowiedz(*this, TagBezczynnosci, wiadomosc);
    } else if (wiadomosc.Dotyczy(u"Application.IQVDostepBazowy")) {
        PrzyjmijDostepAplikacji(wiadomosc);
    } else if (wiadomosc.Dotyczy(u"ManagerPluginow.OdpJestAktywnyPlugin.")) {
        if (wiadomosc.Pole(3) == NazwaProduktu) TZapytanie::PrzekazOdpowiedz(*this, TagAktywnegoPluginu, wiadomosc);
    } else {
        return false;
    }
    return true;
}

int TObslugaKomunikatow::PrzyjmijWartosc(const TWiadomosc& wiadomosc) {
    const QStringView tag = wiadomosc.Pole(3);
    if (tag == TagCzasu) TZapytanie::PrzekazOdpowiedz(*this, TagCzasu, wiadomosc);
    if (tag != TagOknaGlownego) return 0;
    const qint64 uchwyt = FUchwytOknaGlownego = TryStrToInt64(wiadomosc.Dane()).value_or(0);
    if (OnOknoGlowne) OnOknoGlowne(uchwyt);
    return wwObsluzona;
}

// A number is never an address. The host is asked first: it counts its objects apart from ours.
TRef<IInterface> TObslugaKomunikatow::InterfejsZWiadomosci(const TOpisInterfejsu& opis, const TWiadomosc& wiadomosc) {
    const QByteArray numer = wiadomosc.DaneAnsi().toByteArray();
    ITlumaczEx* tlumacz = AktTlumacz() ? AktTlumacz()->Rozszerzony() : nullptr;
    TRef<IInterface> obiekt = tlumacz ? tlumacz->DajInterfejsHosta(numer.constData()) : nullptr;
    if (!obiekt) obiekt = InterfejsUchwytu(numer.toInt());
    if (obiekt && opis.Jest(*obiekt)) return obiekt;
    ZapiszWyjatekFmt(u"%s: nieznany numer interfejsu", {wiadomosc.Adres()});  // the data may be anything, also secret
    return {};
}

void TObslugaKomunikatow::PrzyjmijDostepAplikacji(const TWiadomosc& wiadomosc) {
    auto dostep = InterfejsZWiadomosci<IQVDostepBazowy>(wiadomosc);
    if (!dostep) return;
    const std::lock_guard blokada(FZamek);
    std::swap(FIQVDostepBazowyAplikacji, dostep);
}

void TObslugaKomunikatow::OdpowiedzOPamieci() {
    const auto info = ZbierzInfoOPamieci(/*tylkoTracer=*/true);
    OdpowiedzAnsi(StringNaPolskiAnsi(u"InfoOPamieci."_s + NazwaProduktu), info->GetJakoQVAnsiString());
}

// ---- Opening and closing

// Without the host's main window ours have no owner, and all else works.
void TObslugaKomunikatow::ZapytajOOknoGlowne() {
    try {
        WyslijPrzezCentrum(u"Application.GetValue."_s.append(TagOknaGlownego), u"MainForm.Handle");
    } catch (const std::exception& blad) {
        ZapiszWLogu(u"MainForm.Handle", blad);
    }
}

void TObslugaKomunikatow::OdpowiedzNaPowitanie() {
    if (FUchwytOknaGlownego == 0 && AktTlumacz()) ZapytajOOknoGlowne();
    const bool otwarty = FModulOtwarty = OtworzModul();

    std::unique_lock blokada(FZamek);
    DanePluginu.SetBladOtwarcia(otwarty ? QString() : FBladOtwarcia.isEmpty() ? u"nieznany błąd"_s : FBladOtwarcia);
    const QByteArray dane = DanePluginu.GetJakoQVAnsiString();
    blokada.unlock();
    OdpowiedzAnsi("QVPluginy.Jestem", dane);
}

bool TObslugaKomunikatow::OtworzModul() {
    QString blad;
    const bool zgodna =
        DajWeryfikacjeWersji().SprawdzWersjeAplikGlownej(DajMinWersjeAplikacji().value_or(0), NazwaProduktu, &blad);
    UstawBladOtwarcia(blad);  // or none
    if (const auto konfig = DajInterfejs<IKonfigProgramu>())
        UstawTrybOffline(konfig->OdczytajParametr(u"TrybOffline"_s) == u"True");
    if (!FObslugiwaneInterfejsyAplikacji.empty()) WyslijPrzezCentrum(u"Application.GetIQVDostepBazowy");
    FPlugi.DlaKazdego([](TPlugBazowy& plug) { plug.OtworzPluga(); });
    return zgodna;
}

void TObslugaKomunikatow::UstawBladOtwarcia(const QString& blad) {
    const std::lock_guard blokada(FZamek);
    FBladOtwarcia = blad;
}

void TObslugaKomunikatow::ZakonczPrace(const QString& powod) {
    try {
        KoniecPracy(powod);
    } catch (...) {
        WykonajMimoBledow(u"PoKoncuPracy", [this] { PoKoncuPracy(); });
        throw;
    }
    PoKoncuPracy();
}

// ---- Threads

void TObslugaKomunikatow::PowiadomOKoncuWatku(qint64 idWatku, bool zabity) {
    ZwolnijZasobyWatku(idWatku);  // the message may find no way to the host and back
    WyslijPrzezCentrum(u"QVPluginy.KoniecWatku", (zabity ? u"K="_s : u"E="_s) + QString::number(idWatku));
}

void TObslugaKomunikatow::ZakonczonoWatek(const QString& dane) {
    if (dane.startsWith(u"E=") || dane.startsWith(u"K=")) return ZwolnijZasobyWatku(StrToInt64(dane.sliced(2)));
    if (!JestWatekGlowny()) ZwolnijZasobyWatku(IDBiezacegoWatku());
    if (dane.isEmpty()) KoniecWatku();
}

void TObslugaKomunikatow::ZwolnijZasoby() {
    for (const qint64 idWatku : DaneChronioneWspolne().WyjmijZakonczoneWatki())
        ZwolnijZasobyWatku(idWatku);
}

void TObslugaKomunikatow::ZwolnijZasobyWatku(qint64 idWatku) {
    DaneChronioneWspolne().UsunWatek(idWatku);
    FPlugi.DlaKazdego([idWatku](TPlugBazowy& plug) { plug.ZwolnijZasobyWatku(idWatku); });
}

// ---- Sending

// The host reads up to the first zero: it would take a part of the text for the whole.
static const char* DlaHosta(const QByteArray& tekst) {
    if (tekst.contains('\0')) throw EConvertError(u"Wiadomość nie może zawierać znaku o kodzie 0"_s);
    return tekst.constData();
}

void TObslugaKomunikatow::OdpowiedzAnsi(const QByteArray& adres, const QByteArray& dane) {
    if (ITlumacz* tlumacz = AktTlumacz()) WHoscie([&] { tlumacz->Odpowiedz(DlaHosta(adres), DlaHosta(dane)); });
}

int TObslugaKomunikatow::WyslijPrzezCentrumAnsi(const QByteArray& adres, const QByteArray& dane) {
    const TRef<ITlumacz> tlumacz = DajTlumacza();
    if (!tlumacz) return wwNieobsluzona;
    const TZTlumaczem zTlumaczem(*tlumacz);
    return WHoscie([&] { return tlumacz->WyslijPrzezCentrum(DlaHosta(adres), DlaHosta(dane)); });
}

bool TObslugaKomunikatow::CentrumWiadDostepne() const { return AktTlumacz() || DostepAplikacji(); }

TRef<ITlumaczEx> TObslugaKomunikatow::DajTlumaczaEx() {
    const TRef<ITlumacz> tlumacz = DajTlumacza();
    return tlumacz ? tlumacz->Rozszerzony() : nullptr;
}

TRef<ITlumacz> TObslugaKomunikatow::DajTlumacza() {
    if (AktTlumacz()) return AktTlumacz();
    const TRef<IQVDostepBazowy> dostep = DostepAplikacji();
    const TRef<ICentrumWiad> centrum = dostep ? dostep->DajInterfejs<ICentrumWiad>() : nullptr;
    if (!centrum) return {};
    return Utworz<TTlumaczObslKom>(*this, centrum);
}

TRef<IQVDostepBazowy> TObslugaKomunikatow::DostepAplikacji() const {
    const std::lock_guard blokada(FZamek);
    return FIQVDostepBazowyAplikacji;
}
