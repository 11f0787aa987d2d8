#include "closer/start_up.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/model/class_kernel.h"
#include "base/model/memory_tracer.h"
#include "base/records/copy_options.h"
#include "base/records/model_classes.h"
#include "base/system/folders.h"
#include "base/system/main_thread.h"
#include "base/system/system_info.h"
#include "base/system/system_services.h"
#include "base/system/version_info.h"
#include "closer/closer_handler.h"
#include "closer/model_classes.h"
#include "closer/version_info.h"
#include "closer/window_hooks.h"
#include "closer/windows/options_window.h"
#include "customs/clients/model_classes.h"
#include "customs/declaration/model_classes.h"
#include "customs/messages/model_classes.h"
#include "customs/messages/start_up.h"
#include "db/login/server_logins.h"
#include "db/model_classes.h"
#include "db/schema/restructuring.h"
#include "export/pdf/model_classes.h"
#include "gui/filters/stored_settings.h"
#include "gui/forms/form.h"
#include "gui/grid/clipboard/clipboard_service.h"
#include "gui/grid/filter_row.h"
#include "gui/grid/stored_configs.h"
#include "gui/internet/download_window.h"
#include "gui/kit/gui_services.h"
#include "gui/logins/start_up.h"
#include "gui/reports/report_jobs.h"
#include "gui/views/edit_window.h"
#include "gui/views/grid_view.h"
#include "gui/views/model_classes.h"
#include "persistence/facade/document_errors.h"
#include "persistence/model_classes.h"
#include "platform/bases/stored_texts.h"
#include "platform/clients/host_editing.h"
#include "platform/lock_time.h"
#include "platform/thread_variables.h"
#include "platform/transaction_diagnostics.h"
#include "resources/resources.h"
#include "services/class_repository.h"
#include "services/model_classes.h"
#include "services/ole_thread.h"
#include "services/task_thread.h"
#include "services/work_mode.h"
#include <QFileInfo>
#include <vector>

static void SprawdzCzyBiblioteka() {
    if (JestBibliotekaWHoscie() || ProgramZastepujeHosta) return;
    ZglosBlad(
        u"Dołącz moduł OknoPokazPodpowiedz do projektu!\rW pluginie sprawdź czy masz DLL w opcjach kompilacji."_s);
}

// All applications of the suite show dates alike, whatever the user's system says.
static void UstawDatyUzytkownika() {
    TFormatSettings ustawienia = UstawieniaUzytkownika();
    ustawienia.TwoDigitYearCenturyWindow = 50;
    ustawienia.ShortDateFormat = u"YYYY-MM-DD"_s;
    ustawienia.DateSeparator = u'-';
    ZmienUstawieniaUzytkownika(ustawienia);
}

// The settings of windows that the host keeps between two starts.
static void PodlaczTekstyUstawien() {
    const auto zListy = [](TStringList* lista) -> TWlascicielTekstu {
        return {[lista] { return lista->Text(); }, [lista](const QString& tekst) { lista->SetText(tekst); }};
    };
    UstawWlascicielaTekstu(tuKonfigListGridow, zListy(KonfiguracjeGridow(rkgKolumny)));
    UstawWlascicielaTekstu(tuKonfigLGSorting, zListy(KonfiguracjeGridow(rkgSortowanie)));
    UstawWlascicielaTekstu(tuKonfigLGGrouping, zListy(KonfiguracjeGridow(rkgGrupowanie)));
    UstawWlascicielaTekstu(tuKonfigLGSummary, zListy(KonfiguracjeGridow(rkgPodsumowania)));
    UstawWlascicielaTekstu(
        tuUstawQVKontrolki, {[] { return DajListeKonfigKontrolek()->GetJakoString(); }, UstawListeKonfigKontrolek});
    UstawWlascicielaTekstu(tuKonfigFiltrow, {DajTekstKonfigFiltrow, UstawTekstKonfigFiltrow});
    UstawWlascicielaTekstu(tuKonfigQVForm, zListy(&KonfiguracjaOkien()));
    UstawWlascicielaTekstu(tuKonfigSchowka,
        {[] { return DajKonfigKopiowDoSchowka().GetJakoString(); },
            [](const QString& tekst) { DajKonfigKopiowDoSchowka().SetJakoString(tekst); }});
}

TStart& StartProgramu() {
    // {u"name for the log", start, end}: each step may rely on those above it.
    static const std::vector<TKrokStartu> kroki = {
        {u"Wątek główny", nullptr, ZapomnijWatekGlowny},
        {u"Usługi systemowe", [] { InicjujUslugiSystemowe(InfoWersji.toString()); }, ZwolnijSzyfratory},
        {u"Biblioteka", SprawdzCzyBiblioteka},
        {u"Zasoby", RejestrujZasoby, WyrejestrujZasoby},
        {u"Klucze", [] { UstawPlikKluczy(DajKatalogKonfiguracji() + u"keys"_s, u":/keys.template"_s); }},
        {u"Śledzenie pamięci", WlaczSledzeniePamieci, WylaczSledzeniePamieci},
        {u"Jądro klas", RejestrujKlasyBazowe, [] { JadroKlas().Zwolnij(); }},
        {u"Klasy usług", RejestrujKlasyUslug},
        {u"Klasy baz danych", RejestrujKlasyBazDanych},
        {u"Klasy trwałości", RejestrujKlasyTrwalosci},
        {u"Błędy dokumentów", WlaczPokazywanieBledowDokumentu, WylaczPokazywanieBledowDokumentu},
        {u"Klasy platformy", RejestrujKlasyPlatformy},
        {u"Klasy PDF", RejestrujKlasyPDF},
        {u"Klasy deklaracji", RejestrujKlasyDeklaracji},
        {u"Klasy komunikatów", RejestrujKlasyKomunikatow},
        {u"Klasy klientów", RejestrujKlasyKlientow},
        {u"Klasy widoków", RejestrujKlasyWidokow},
        {u"Klasy zamykacza", RejestrujKlasyZamykacza},
        {u"Komunikaty celne", InicjujKomunikatyCelne, ZwolnijKomunikatyCelne},
        {u"Zmienne wątków", nullptr, [] { DaneChronioneWspolne().Wyczysc(); }},
        {u"OLE", RozpocznijOLE, ZakonczOLE},
        {u"Wątki", nullptr, ZakonczWatki},
        {u"Daty użytkownika", UstawDatyUzytkownika},
        {u"Tryb pracy", InicjujTrybPracy},
        {u"Czas blokady", WczytajCzasBlokady},
        {u"Diagnostyka zadań", InicjujDiagnostykeZadan},
        {u"Loginy serwerów", InicjujOpcjeLoguSerwera, ZwolnijOpcjeLoguSerwera},
        {u"Pytanie o zmiany tablic", [] { UstawPytanieORestrukturyzacje(true); }},
        {u"Repozytorium klas", InicjujRepozytoriumKlas, ZwolnijRepozytoriumKlas},
        {u"Ustawienia gridów", UtworzKonfiguracjeGridow, ZwolnijKonfiguracjeGridow},
        {u"Ustawienia filtrów gridów", nullptr, ZwolnijKonfiguracjeFiltrowGridow},
        {u"Schowek gridów", InicjujObslugeSchowka, ZwolnijObslugeSchowka},
        {u"Ustawienia filtrów", UtworzUstawieniaFiltrow, ZwolnijUstawieniaFiltrow},
        {u"Kontrolki", InicjujKontrolki, ZakonczKontrolki},
        {u"Raporty", InicjujRaporty, ZakonczRaporty},
        {u"Ustawienia schowka", nullptr, ZwolnijKonfigKopiowDoSchowka},
        {u"Teksty ustawień", PodlaczTekstyUstawien, ZapomnijTekstyUstawien},
        {u"Diagnostyka transakcji", [] { WlaczDiagnostykeTransakcji(QFileInfo(DajNazwePlikuModulu()).path() + u'/'); },
            WylaczDiagnostykeTransakcji},
        {u"Domyślne okno edycji", WlaczDomyslneOknoEdycji, WylaczDomyslneOknoEdycji},
        {u"Edycja w oknie hosta", [] { UstawDomyslnaFunEdycji(EdytujDaneWOknieHosta); },
            [] { UstawDomyslnaFunEdycji({}); }},
        {u"Uruchamiacz", [] { RozpoznajUruchamiacz(DajNazwePlikuProgramu()); }},
        {u"Okna", PodlaczOkna, OdlaczOkna},
        {u"Okna logowania", ZarejestrujOknaLogowania, WyrejestrujOknaLogowania},
        {u"Okno pobierania", ZarejestrujOknoPobierania, WyrejestrujOknoPobierania},
        {u"Limit widoków", ZapomnijLimitWidokow},
        {u"Okno opcji", ZarejestrujOknoOpcjiZorvan},
        {u"Obsługa komunikatów", UtworzObslugeKom, ZwolnijObslugeKom},
        {u"Zdarzenia okien", PodlaczOknaDoObslugi, OdlaczOknaOdObslugi},
    };
    static TStart start(kroki);
    return start;
}

bool TStart::Uruchom() {
    if (FStan == TStan::Spoczywa) {
        const std::lock_guard blokada(FZamek);
        if (FStan == TStan::Spoczywa) FStan = WykonajKroki() ? TStan::Dziala : TStan::Nieudany;
    }
    return FStan == TStan::Dziala;
}

void TStart::Zakoncz() noexcept {
    const std::lock_guard blokada(FZamek);
    CofnijKroki();
    FStan = TStan::Spoczywa;
}

bool TStart::WykonajKroki() {
    for (const TKrokStartu& krok : FKroki) {
        try {
            if (krok.Start) krok.Start();
        } catch (const std::exception& blad) {
            ZapiszWLogu(krok.Nazwa, blad);
            FBlad = Format(u"%s: %s", {krok.Nazwa, QString::fromUtf8(blad.what())});
            CofnijKroki();
            return false;
        }
        ++FWykonane;
    }
    return true;
}

void TStart::CofnijKroki() noexcept {
    while (FWykonane > 0) {
        const TKrokStartu& krok = FKroki[--FWykonane];
        if (krok.Koniec) WykonajMimoBledow(krok.Nazwa, krok.Koniec);
    }
}
