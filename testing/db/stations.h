// For tests of the databases themselves: stations that open one embedded file, in this process or in others.
#pragma once

#include "base/system/process.h"
#include "db/driver/direct_calls.h"
#include "services/threads.h"
#include "testing/db/open_database.h"
#include "testing/db/watched_provider.h"
#include <sys/wait.h>

struct TStacja {
    TRef<IQVDatabasePoolEx> Pula;
    TRef<IQVDatabase> Baza;  // none when the opening has failed

    IQVDatabase* operator->() const { return Baza.Wsk(); }
    QString Wiersze(const QString& sql) const { return WierszeBazy(*Baza, sql); }
};

// Nothing is open at the start. The clock stands still, and nobody really sleeps.
class TTestStacji : public TStanowisko {
public:
    TOdpowiedz ZadajPytanie(
        const QString&, const QString& pytanie, const std::vector<TOdpowiedz>&, TOdpowiedz domyslna) override {
        Pytania += pytanie;
        return Odpowiedz.value_or(domyslna);
    }
    void ZakonczSesje() override { KoniecProgramu = true; }

protected:
    TTestStacji() { InicjujPlikBledow(); }
    ~TTestStacji() override {
        ZakonczWatki();
        UstawPlikRaportow({});
    }

    TStacja Otworz(const TRef<IQVDBSchema>& schema = {}, const QString& guid = u"A"_s) {
        const TRef<IQVDatabasePoolEx> pula = NowaPulaBaz(guid, Otoczenie);
        return {pula, pula->GetDatabase(schema.Wsk(), Opcje.get(), SesjaDomyslna.toString(), true, false)};
    }

    // No station may be open: its threads and connections would not survive the fork. `praca` answers the exit code.
    static pid_t WInnymProcesie(const std::function<int()>& praca) {
        const pid_t proces = fork();
        if (proces == 0) _exit(praca());
        return proces;
    }
    static int Zakonczenie(pid_t proces) {  // -1: it was killed
        int stan = 0;
        waitpid(proces, &stan, 0);
        return WIFEXITED(stan) ? WEXITSTATUS(stan) : -1;
    }

    // From now on the statements that hold the text are written down in Wyslane.
    void Notuj(const QString& tekst = {}) {
        Wyslane.clear();
        Dostawca.Sluchaj([this, tekst](const QString& sql) {
            if (sql.contains(tekst, Qt::CaseInsensitive)) Wyslane += sql;
        });
    }
    static testing::AssertionResult WLogu(const QString& tekst) {
        if (Log().simplified().contains(tekst)) return testing::AssertionSuccess();
        return testing::AssertionFailure() << Log().toStdString();
    }

    const TOLEProgramu OLE;
    const QString Plik = Katalog + u"dane.db"_s;
    const std::unique_ptr<TOpcjeLogowMSSQL> Opcje = OpcjeBazyWbudowanej(Plik);
    TDostawcaPodsluchiwany Dostawca;
    std::atomic<qint64> Takt = 1;
    std::atomic<int> Drzemki = 0;
    TOtoczenieBaz Otoczenie{&Dostawca, [this] { return Takt.load(); }, [this](int) { ++Drzemki; }};
    QStringList Wyslane;
    std::optional<TOdpowiedz> Odpowiedz;
    bool KoniecProgramu = false;
};
