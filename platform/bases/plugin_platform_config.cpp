// The plug-in's configuration. Each of its two parts is stored as an object text with its checksum beside it, so that
// reading it again costs two short answers as long as nothing has changed.
#include "base/core/user_port.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "base/text/text_queries.h"
#include "platform/bases/plugin_platform.h"
#include "platform/clients/program_config.h"
#include "platform/clients/user_rights.h"
#include "services/interfaces/shared_settings.h"

namespace {

QString Wyroznik(const TObiekt& czesc) { return QString::number(czesc.DajWyroznikObiektu()); }

// A part that the plug-in has, and the way to its stored texts.
struct TCzescKonfiguracji {
    TObiekt& Dane;
    std::function<QString(const QString& nazwa)> Czytaj;
    QString ZapisanyWyroznik = {};

    bool Aktualna() const { return ZapisanyWyroznik == Wyroznik(Dane); }
    bool Niezapisana() const { return JestPusty(ZapisanyWyroznik); }
    // No checksum is stored, yet the part holds values from an earlier read: the stored
    // configuration has vanished or cannot be reached. A part without values counts as merely
    // unsaved.
    bool Zaginela() const { return Niezapisana() && Dane.GetMaWartosc(-1); }
};

// A part still of the base class has no settings of the plug-in's own and is left out, as is the
// user's part without program parameters. The entries refer to `konfig` and the services, which
// must outlive the list.
std::vector<TCzescKonfiguracji> Czesci(TKonfigPluginu& konfig, IUstawWspolne& wspolne, IKonfigProgramu* parametry) {
    std::vector<TCzescKonfiguracji> czesci;
    if (&konfig.UstawWspolne().Klasa() != &TUstawWspolneKonfigPluginu::KlasaStat())
        czesci.push_back({konfig.UstawWspolne(), [&](const QString& nazwa) { return wspolne.GetUstawWspolne(nazwa); }});
    if (parametry && &konfig.UstawUzytkownika().Klasa() != &TUstawUzytkownikaKonfigPluginu::KlasaStat())
        czesci.push_back({konfig.UstawUzytkownika(), std::bind_front(&IKonfigProgramu::OdczytajParametr, parametry)});
    return czesci;
}

void PokazUwage(QStringView wzor, const QString& produkt) {
    PokazPodpowiedzFmt(wzor, {produkt},
        {.MaxSzerOkna = 450, .MaxCzasWSek = CzasDoZamkniecia, .PozX = MiejsceUwag, .PozY = MiejsceUwag});
}

}  // namespace

// First called by the constructor, so other threads only read.
bool TPlatformaPluginu::DaneSterKonfiguracjiPoprawne() {
    // The first call decides for good, so the error message below appears at most once.
    if (FDaneSterKonfiguracjiPluginu) return FDaneSterKonfiguracjiPluginuPoprawne;
    FDaneSterKonfiguracjiPluginu = std::make_unique<TDaneSterKonfiguracjiPluginu>();
    TDaneSterKonfiguracjiPluginu& dane = *FDaneSterKonfiguracjiPluginu;
    UstawDaneSterKonfiguracji(dane);
    // A plug-in that filled in nothing simply has no configuration, which is answered without a
    // message.
    if (!dane.GetMaWartosc(-1)) return false;

    TStringList bledy;
    FDaneSterKonfiguracjiPluginuPoprawne = dane.DanePoprawne(bledy);
    if (!FDaneSterKonfiguracjiPluginuPoprawne && JestWatekGlowny())
        PortUzytkownika().PokazKomunikat({},
            Format(u"Nieprawidłowe dane obsługi konfiguracji modułu %s:\r%s", {NazwaProduktu, bledy.Text()}), rkBlad);
    return FDaneSterKonfiguracjiPluginuPoprawne;
}

const TKlasa* TPlatformaPluginu::DajKlaseKonfigPluginu() {
    return DaneSterKonfiguracjiPoprawne() ? FDaneSterKonfiguracjiPluginu->KlasaKonfigPluginu : nullptr;
}

// The caller must have had true from DaneSterKonfiguracjiPoprawne, which guarantees that the class
// pointer is not null.
std::unique_ptr<TKonfigPluginu> TPlatformaPluginu::NowyKonfigPluginu() const {
    return Przejmij<TKonfigPluginu>(FDaneSterKonfiguracjiPluginu->KlasaKonfigPluginu->Utworz());
}

// Works on a copy of its own and fills `konfig` late, so an early answer of false leaves the
// caller's object untouched.
bool TPlatformaPluginu::WczytajKonfigPluginu(TKonfigPluginu& konfig, bool pominUwage) {
    const auto wspolne = DajInterfejs<IUstawWspolne>();
    if (!wspolne || !DaneSterKonfiguracjiPoprawne()) return false;
    auto wczytana = NowyKonfigPluginu();
    // Starting from the last read lets the stored checksums be compared with data already in
    // memory. The mutex is held just for this copy, before the services are asked.
    if (const std::lock_guard blokada(FSekcjaKonfiguracji); FKonfigPluginu) wczytana->KopiujDane(*FKonfigPluginu);

    std::vector<TCzescKonfiguracji> czesci = Czesci(*wczytana, *wspolne, FKonfigProgramu);
    for (TCzescKonfiguracji& czesc : czesci)
        czesc.ZapisanyWyroznik = czesc.Czytaj(FDaneSterKonfiguracjiPluginu->DajNazweWyroznikaUstawien());
    if (std::ranges::all_of(czesci, &TCzescKonfiguracji::Aktualna)) {
        konfig.KopiujDane(*wczytana);
        return true;
    }
    // Ends before anything is written, so that a store that is briefly out of reach is not
    // overwritten from here.
    if (std::ranges::any_of(czesci, &TCzescKonfiguracji::Zaginela)) {
        PokazUwage(u"Uwaga!\rNie udało się odczytać konfiguracji modułu %0:s, jest ona uszkodzona lub nie udało się "
                   u"uzyskać dostępu do danych.\rSkontaktuj się z administratorem systemu.",
            NazwaProduktu);
        return false;
    }

    for (const TCzescKonfiguracji& czesc : czesci)
        czesc.Dane.SetJakoString(czesc.Czytaj(FDaneSterKonfiguracjiPluginu->NazwaUstawien()));
    // Decided before WykonajPoOdczycie, which may change the data that WymagaZapisuDanych judges.
    // A part without a stored checksum also calls for saving.
    const bool doZapisu =
        wczytana->WymagaZapisuDanych() || std::ranges::any_of(czesci, &TCzescKonfiguracji::Niezapisana);
    wczytana->WykonajPoOdczycie();
    const bool poprawna = wczytana->PoprawneDane();
    if (!poprawna && !pominUwage)
        PokazUwage(u"Uwaga!\rModuł %0:s nie został prawidłowo skonfigurowany.\rAby go skonfigurować wybierz plugin "
                   u"%0:s z listy modułów\rw menu: [clBlue]Opcje->Konfiguracja modułów[]\ri kliknij przycisk "
                   u"\"Konfiguruj\".",
            NazwaProduktu);
    // An invalid configuration is not written back. The copy to `konfig` comes after the saving,
    // because WykonajPrzedZapisem may still change the data.
    if (poprawna && doZapisu) ZapiszKonfigPluginu(*wczytana);
    konfig.KopiujDane(*wczytana);
    const std::lock_guard blokada(FSekcjaKonfiguracji);
    // The swap leaves the previous copy in `wczytana`, which was declared before the lock and so
    // is destroyed after the mutex is released.
    FKonfigPluginu.swap(wczytana);
    return poprawna;
}

void TPlatformaPluginu::ZapiszKonfigPluginu(TKonfigPluginu& konfig) {
    if (!DaneSterKonfiguracjiPoprawne()) return;
    const auto wspolne = DajInterfejsLubBlad<IUstawWspolne>();
    // Stores one text for each part under the given name. The texts are taken under the object's
    // lock but written after its release, so that it is not held during calls to the services.
    const auto zapisz = [&](const QString& nazwa, QString (*tekstCzesci)(const TObiekt& czesc)) {
        QString wszystkich, uzytkownika;
        {
            const TBlokada blokada(konfig);
            wszystkich = tekstCzesci(konfig.UstawWspolne());
            uzytkownika = tekstCzesci(konfig.UstawUzytkownika());
        }
        wspolne->SetUstawWspolne(nazwa, wszystkich);
        if (FKonfigProgramu) FKonfigProgramu->ZapiszParametr(nazwa, uzytkownika);
    };
    konfig.WykonajPrzedZapisem();
    zapisz(FDaneSterKonfiguracjiPluginu->NazwaUstawien(), [](const TObiekt& czesc) { return czesc.GetJakoString(); });
    konfig.WykonajPoZapisie();
    // The checksums go last: a reader that sees a new one finds the data belonging to it already
    // stored.
    zapisz(FDaneSterKonfiguracjiPluginu->DajNazweWyroznikaUstawien(), Wyroznik);
}

// ---- Editing

bool TPlatformaPluginu::OtworzOknoEdycjiKonfigPluginu(TKonfigPluginu& konfig) {
    if (!DaneSterKonfiguracjiPoprawne()) return false;
    const auto& okno = FDaneSterKonfiguracjiPluginu->KlasaOknaKonfigPluginu;
    return okno && okno->EdytujKonfigPluginu(konfig);
}

bool TPlatformaPluginu::MoznaEdytowacKonfig(QString& powod) {
    powod.clear();
    return true;
}

bool TPlatformaPluginu::EdytujKonfigPluginu() {
    if (QString powod; !MoznaEdytowacKonfig(powod)) {
        PortUzytkownika().PokazKomunikat(u"Brak możliwoście edycji konfiguracji"_s,
            u"Konfiguracja modułu jest niedostępna"_s + (JestPusty(powod) ? u"."_s : u" z powodu: \r"_s + powod),
            rkInformacja);
        return false;
    }
    if (!DaneSterKonfiguracjiPoprawne()) return false;
    const auto konfig = NowyKonfigPluginu();
    // The answer is not tested, because an invalid configuration may be just what the user wants
    // to correct.
    WczytajKonfigPluginu(*konfig, /*pominUwage=*/true);
    if (!OtworzOknoEdycjiKonfigPluginu(*konfig)) return false;
    ZapiszKonfigPluginu(*konfig);
    if (ModulOtwarty() && konfig->WymagaRestartu())
        PortUzytkownika().PokazKomunikat(u"Zmiana ustawień modułu"_s,
            u"Nastąpiła zmiana ustawień modułu, która wymaga ponownego uruchomienia programu."_s, rkInformacja);
    return true;
}

// At the greeting, whoever may configure the plug-in is asked to when it cannot work as it is.
void TPlatformaPluginu::KonfigurujPlugin() {
    // Without the rights part, as under rundll32, nobody is asked. Either of the two rights below
    // is enough.
    if (!DaneSterKonfiguracjiPoprawne() || !FPrawaUzytkownika) return;
    if (!FPrawaUzytkownika->OdczytajPrawo(u"prwKonfigModDod"_s)
        && !FPrawaUzytkownika->OdczytajPrawo(u"prwKonfiguracji"_s))
        return;
    const auto konfig = NowyKonfigPluginu();
    WczytajKonfigPluginu(*konfig, /*pominUwage=*/true);
    // The start parameter brings up the window even for a valid configuration.
    if (!JestParametrProgramu(u"KonfigurujPluginy") && konfig->PoprawneDane()) return;
    // Saves only what is both confirmed and valid, while EdytujKonfigPluginu saves whatever is
    // confirmed.
    if (OtworzOknoEdycjiKonfigPluginu(*konfig) && konfig->PoprawneDane()) ZapiszKonfigPluginu(*konfig);
}
