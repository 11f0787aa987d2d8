#include "closer/closer_handler.h"
#include "base/core/user_port.h"
#include "base/records/periods.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "closer/closing_rules.h"
#include "closer/options.h"
#include "closer/table/schema.h"
#include "closer/table/services.h"
#include "customs/clients/declaration_services.h"
#include "customs/clients/permit_register.h"
#include "customs/clients/sending_database.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/sets/set.h"
#include "platform/clients/dictionaries.h"
#include "platform/clients/shared_settings.h"
#include "platform/version_check.h"
#include "services/threads.h"

constexpr QStringView OknoGlowne = u"OknoTarvex";
constexpr QStringView KluczKopiowania = u"ZorvanKopiujSAD";

TObslugaKomZorvan::TObslugaKomZorvan(const TTworzenie& tworzenie) : TPlatformaPluginuDB(tworzenie) {
    Nowy<TPlugSlowniki>(this);
    DanePluginu.SetMaKonfig(true);
    FUslugiSAD = &Nowy<TPlugUslugiSAD>(this);
    FUslugiRejProcUpr = &Nowy<TPlugUslugiRejProcUpr>(this);
    FBazaWysCel = &Nowy<TPlugBazaWysylekVizovo>(this);
    Nowy<TPlugUstawWspolne>(this);

    for (const QString& kontrolka : {u"butKopiuj"_s, u"opcKopiuj"_s, u"opcKopiuj2"_s})
        PodepnijMetode({.NazwaOkna = OknoGlowne.toString(),
            .Kontrolka = kontrolka,
            .Opcja = u"OnClick"_s,
            .GUID = KluczKopiowania.toString(),
            .Zdarzenie = true,
            .Metoda = Metoda<&TObslugaKomZorvan::ZabezpieczPrzedSkopiowaniem>(this)});
    PodepnijMetode({.NazwaOkna = OknoGlowne.toString(),
        .Kontrolka = u"opcNarzedzia"_s,
        .Opcja = u"Zorvan..."_s,
        .Metoda = Metoda<&TObslugaKomZorvan::PokazDaneZorvan>(this)});

    FUslugiSAD->OnZwolnionoDoProc = Metoda<&TObslugaKomZorvan::ZwolnionoSAD>(this);
    FUslugiSAD->OnObsluzZwolnionySAD = Metoda<&TObslugaKomZorvan::ObsluzZwolnionySAD>(this);
    FUslugiSAD->OnZmienionoOGL = Metoda<&TObslugaKomZorvan::ZmienionoOGL>(this);
    FBazaWysCel->OnOdebranoIE599 = Metoda<&TObslugaKomZorvan::ObsluzIE599>(this);
}

void TObslugaKomZorvan::RejestrujKlasy(IQVRejestratorUslug& rejestrator) {
    TPlatformaPluginuDB::RejestrujKlasy(rejestrator);
    rejestrator.RejestrujKontekst<TBazaZorvan, IBazaZorvan>();
    rejestrator.RejestrujUsluge<TUslugiZorvan, IUslugiZorvan>();
    rejestrator.RejestrujDBScheme<TdtmQVDBSchemaZorvan>();
}

// ---- The host's windows

void TObslugaKomZorvan::PoOtwarciuOkna(const QString& nazwaOkna) {
    if (nazwaOkna.compare(OknoGlowne, Qt::CaseInsensitive) != 0 || !DajWeryfikacjeWersji().WersjaZgodna(false)) return;
    ZainstalowanoModul(u"Moduł umożliwia automatyczne zamykanie spraw wywozowych\r"
                       u"w programach Brendol oraz Prelux. Moduł dodaje opcję\r"
                       u"w menu głównym:[clNavy] Narzędzia/Zorvan...[]"_s,
        u"bETPgD3y8ca5ppaI1l2ZWV"_s, fpInformacja);
}

void TObslugaKomZorvan::EdytujKonfig() { EdytujOpcjeZorvan(); }

void TObslugaKomZorvan::PokazDaneZorvan() { DajInterfejsLubBlad<IUslugiZorvan>(ModulNieOtwarty())->WyswietlWpisy(); }

bool TObslugaKomZorvan::DajSADzOknaGlownego(TSADUE& sad) {
    const auto uslugi = DajInterfejsLubBlad<IUslugiSAD>();
    int idSADu = 0;
    if (uslugi->DajIDBiezSADu(idSADu, /*pokazKomunikat=*/false) && uslugi->WczytajSADWgID(&sad, idSADu)) return true;
    PortUzytkownika().PokazKomunikat({}, u"Nie udało się wczytać dokumentu SAD."_s, rkBlad);
    return false;
}

void TObslugaKomZorvan::ZabezpieczPrzedSkopiowaniem() {
    TSADUE sad;
    DajSADzOknaGlownego(sad);
    TStringList sprawy;
    sprawy.SetSorted(true);
    DajGUIDySprawWyw(sad, WszystkieZestawy, sprawy);
    if (sprawy.Count() == 0 || sad.Kontekst().JestTypu(u"I")) return UruchomDefObsluge(KluczKopiowania.toString());
    PortUzytkownika().PokazKomunikat({},
        u"SAD został utworzony w Brendol-zie/Prelux-u (zawiera GUID sprawy wywozowej).\r"
        u"Nie można skopiować takiego SAD-u."_s,
        rkInformacja);
}

// ---- The periodic task

int TObslugaKomZorvan::PrzetworzCykl() {
    if (JestWatekGlowny()) return CyklPominietyMs;
    const auto wykonaj = [this](QStringView nazwa, int (IUslugiZorvan::*krok)(), const QString& coZrobiono) {
        try {
            if (const int ile = (*DajInterfejsLubBlad<IUslugiZorvan>(ModulNieOtwarty()).*krok)(); ile > 0)
                DopiszDoLoguFmt(u"%s: %s (%d)", {nazwa, coZrobiono, ile});
        } catch (const Exception& blad) {
            DopiszDoLoguFmt(u"%s: %s", {nazwa, blad.Message});
        }
    };
    wykonaj(u"Zorvan.UsunPrzeterminowane", &IUslugiZorvan::UsunPrzeterminowane,
        Format(u"Usunięto wpisy starsze niż %d %s", {LataDoUsuniecia, OpisLiczbyOkresow(LataDoUsuniecia, owRok)}));
    wykonaj(u"Zorvan.UstawPrzeterminowane", &IUslugiZorvan::UstawPrzeterminowane,
        Format(u"Oznaczono jako przeterminowane wpisy starsze niż %d dni", {DniDoPrzeterminowania}));
    return CyklMs;
}

// ---- The one handler

static constinit TObslugaKomZorvanMS* Obsluga = nullptr;

TObslugaKomZorvanMS* GlobalnaObslugaKom() { return Obsluga; }

void UtworzObslugeKom() { Obsluga = &Nowy<TObslugaKomZorvanMS>(nullptr); }

// Threads that nobody owns may be using the parts. One that is stuck keeps them: freeing would wait for it for ever,
// or take them from under it.
void ZwolnijObslugeKomWCzasie(int ms) {
    static auto& porzucone = *new std::vector<TComponent*>;
    if (ZakonczWatkiWCzasie(ms))
        Zwolnij(*std::exchange(Obsluga, nullptr));
    else
        porzucone.push_back(std::exchange(Obsluga, nullptr));
}
