/*
 * Turns what a session is asked to do into lines of text, keeps them, and plays back the answers
 * and errors that a test has scripted. A step first passes the session's own checks, then the
 * provider writes it down, calls the test's hook and throws the first scripted error that fits;
 * for a statement or a procedure call an answer is then looked up by the same line. The lines,
 * scripts and counters are shared by all sessions under one mutex, while the state of a
 * transaction and of an open result belongs to its session and has no lock.
 */
#include "testing/db/recording_provider.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"

namespace {

QString NazwaTypu(TTypPolaBazy typ) {
    static const QMap<TTypPolaBazy, QString> nazwy = {{ftUnknown, u"ftUnknown"_s}, {ftString, u"ftString"_s},
        {ftSmallint, u"ftSmallint"_s}, {ftInteger, u"ftInteger"_s}, {ftWord, u"ftWord"_s}, {ftBoolean, u"ftBoolean"_s},
        {ftFloat, u"ftFloat"_s}, {ftCurrency, u"ftCurrency"_s}, {ftDate, u"ftDate"_s}, {ftTime, u"ftTime"_s},
        {ftDateTime, u"ftDateTime"_s}, {ftBlob, u"ftBlob"_s}, {ftMemo, u"ftMemo"_s}, {ftWideString, u"ftWideString"_s},
        {ftLargeint, u"ftLargeint"_s}, {ftWideMemo, u"ftWideMemo"_s}};
    // A type that is not in the map appears as its number.
    return nazwy.value(typ, QString::number(typ));
}

QString OpisWartosci(const TVariant& wartosc) {
    // Default settings, not the user's, so that the expected lines don't change with the locale.
    const TFormatSettings zKropka;
    switch (wartosc.Typ()) {
    case varEmpty:
    case varNull: return u"NULL"_s;
    case varBoolean: return wartosc.JakoBoolean() ? u"true"_s : u"false"_s;
    case varSingle:
    case varDouble: return FloatToStr(wartosc.JakoDouble(), zKropka);
    case varCurrency: return CurrToStr(wartosc.JakoCurrency(), zKropka);
    case varDate: return FormatDateTime(u"yyyy-mm-dd hh':'nn':'ss.zzz", wartosc.JakoDataCzas(), zKropka);
    case varString: return u"0x"_s + QString::fromLatin1(wartosc.Bajty().toHex());
    case varOleStr:
    case varUString: return LiteralSQL(wartosc.Tekst());
    default: return wartosc.JakoTekst();
    }
}

QString Linia(const QString& tekst, std::span<const TParametrBazy> parametry) {
    // Indexed by the number of the direction, so the order must follow that enum, with plain
    // inputs first.
    static constexpr QStringView kierunki[] = {u"", u"out ", u"inout ", u"result "};
    QStringList opisy;
    // One arg call with all the texts replaces in a single pass, so a value that itself holds %1
    // stays as it is.
    for (const TParametrBazy& parametr : parametry)
        opisy.append(
            u"%1%2 %3"_s.arg(kierunki[parametr.Kierunek], NazwaTypu(parametr.Typ), OpisWartosci(parametr.Wartosc)));
    return opisy.isEmpty() ? tekst : tekst + u" <- "_s + opisy.join(u", ");
}

// Inputs are passed over without using up an answer. For an input, an output and a result with the
// answers {7}, the output gets 7 and the result keeps its value; answers left over are ignored.
void UstawWyjscia(std::span<TParametrBazy> parametry, const TArrayOfVariant& wyjscia) {
    auto wyjscie = wyjscia.begin();
    for (TParametrBazy& parametr : parametry)
        if (parametr.Kierunek != ptInput && wyjscie != wyjscia.end()) parametr.Wartosc = *wyjscie++;
}

}  // namespace

class TDostawcaNagrywajacy::TSesja : public TSesjaSterownika {
public:
    // Counted here and not in Polacz, so that a refused connection is never among the open ones.
    TSesja(TDostawcaNagrywajacy& dostawca, int numer) : FDostawca(dostawca), FNumer(numer) {
        const std::lock_guard blokada(FDostawca.FBlokada);
        ++FDostawca.FIleOtwartych;
    }

    // Zapisz takes the mutex itself, so it has to come before the guard: the mutex is not
    // recursive. Going round Krok keeps scripted errors and the hook out of a destructor, and
    // notes the end of a broken session too.
    ~TSesja() override {
        FDostawca.Zapisz(FNumer, u"disconnect"_s);
        const std::lock_guard blokada(FDostawca.FBlokada);
        --FDostawca.FIleOtwartych;
    }

    std::unique_ptr<TInstrukcjaSterownika> UtworzInstrukcje(const QString& sql) override;

    std::vector<TParametrBazy> OpiszProcedure(const QString& nazwa) override {
        // A scripted failure comes before the check for the name, and the line is written down
        // even if the procedure is unknown.
        Krok(u"describe "_s + nazwa);
        const std::lock_guard blokada(FDostawca.FBlokada);
        if (!FDostawca.FProcedury.contains(nazwa.toUpper()))
            throw EBladSterownika(BladBrakProcedury, u"brak procedury "_s + nazwa);
        return FDostawca.FProcedury.value(nazwa.toUpper());
    }

    void WykonajProcedure(const QString& nazwa, std::span<TParametrBazy> parametry) override {
        UstawWyjscia(parametry, Zapytaj(u"exec "_s + nazwa, parametry).Wyjscia);
    }

    void StartTransaction(TQVTransIsolationLevel poziom) override {
        // The flag is set only after the step has succeeded: a start that failed leaves no
        // transaction to be aborted by a deadlock.
        Krok(TekstPoczatkuTransakcji(poziom));
        FWTransakcji = true;
    }

    void Commit() override {
        Krok(TekstZatwierdzenia.toString());
        FWTransakcji = false;
    }

    void Rollback() override {
        // Cleared before the step, or Krok would refuse the very rollback that ends an aborted
        // transaction.
        FWTransakcji = FPrzerwana = false;
        Krok(TekstWycofania.toString());
    }

    void Savepoint(const QString& nazwa) override { Krok(TekstPunktuZapisu(nazwa)); }
    void RollbackToSavepoint(const QString& nazwa) override { Krok(TekstWycofaniaDoPunktu(nazwa)); }
    QString ServerVersion() override { return FDostawca.WersjaSerwera; }
    QString ClientVersion() override { return u"1.0"_s; }

    TOdpowiedzBazy Zapytaj(const QString& tekst, std::span<const TParametrBazy> parametry) {
        const QString linia = Linia(tekst, parametry);
        Krok(linia);
        return FDostawca.Odpowiedz(linia);
    }

    // What would not reach a server is not written down.
    void Krok(const QString& linia) {
        // A broken connection outranks an aborted transaction, and that outranks unread rows.
        // After a deadlock only Rollback gets through, as it clears the flag first.
        if (FZerwana) throw BladZerwania();
        if (FPrzerwana) throw BladPrzerwania();
        if (Czytana) throw BladNieodczytanychWierszy();
        try {
            FDostawca.Krok(FNumer, linia);
        } catch (const EBladSterownika& blad) {
            // Other numbers leave the session usable, and so does a deadlock outside a
            // transaction, since there is nothing to abort.
            FZerwana = blad.Numer == BladZerwanePolaczenie;
            FPrzerwana = blad.Numer == BladZakleszczenia && FWTransakcji;
            throw;
        }
    }

    // The statement whose rows are still open. Until it is closed, Krok refuses each further step
    // of the session.
    const TInstrukcja* Czytana = nullptr;

private:
    TDostawcaNagrywajacy& FDostawca;
    const int FNumer;
    bool FWTransakcji = false;
    bool FPrzerwana = false;
    bool FZerwana = false;
};

// Refers to its session even while being destroyed, so it must go first.
class TDostawcaNagrywajacy::TInstrukcja : public TInstrukcjaSterownika {
public:
    TInstrukcja(TSesja& sesja, QString sql) : FSesja(sesja), FSql(std::move(sql)) {}
    ~TInstrukcja() override { TInstrukcja::Zamknij(); }

    void Przygotuj() override { FSesja.Krok(u"prepare "_s + FSql); }

    int Wykonaj(std::span<TParametrBazy> parametry) override {
        const TOdpowiedzBazy odpowiedz = FSesja.Zapytaj(FSql, parametry);
        UstawWyjscia(parametry, odpowiedz.Wyjscia);
        return odpowiedz.IleWierszy;
    }

    // The session is marked as being read only after the query has succeeded; a failed one doesn't
    // block the next step.
    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
        TOdpowiedzBazy odpowiedz = FSesja.Zapytaj(FSql, parametry);
        FWiersze = std::move(odpowiedz.Wiersze);
        FNastepny = 0;
        FSesja.Czytana = this;
        return odpowiedz.Kolumny;
    }

    // The call that finds no more rows also closes the statement, which frees the session for its
    // next step. A scripted row shorter than the caller's makes at() fail.
    bool CzytajWiersz(std::span<TVariant> wiersz) override {
        if (FNastepny == FWiersze.size()) {
            Zamknij();
            return false;
        }
        const TArrayOfVariant& wartosci = FWiersze[FNastepny++];
        for (size_t i = 0; i < wiersz.size(); ++i)
            wiersz[i] = wartosci.at(i);
        return true;
    }

    // May be called repeatedly. Moving to the end makes later reads return false, and the
    // comparison keeps one statement from releasing another's rows.
    void Zamknij() noexcept override {
        FNastepny = FWiersze.size();
        if (FSesja.Czytana == this) FSesja.Czytana = nullptr;
    }

private:
    TSesja& FSesja;
    const QString FSql;
    std::vector<TArrayOfVariant> FWiersze;
    size_t FNastepny = 0;
};

// Defined down here because make_unique needs the complete TInstrukcja.
std::unique_ptr<TInstrukcjaSterownika> TDostawcaNagrywajacy::TSesja::UtworzInstrukcje(const QString& sql) {
    return std::make_unique<TInstrukcja>(*this, sql);
}

std::unique_ptr<TSesjaSterownika> TDostawcaNagrywajacy::Polacz(const TUstawieniaPolaczenia& ustawienia) {
    std::unique_lock blokada(FBlokada);
    // The number is taken before the connection can fail, so a refused one uses it up and its line
    // can be found by Zapis(numer).
    const int numer = FIleSesji++;
    FUstawienia = ustawienia;
    FUstawienia.Password.clear();
    // Krok locks the same mutex and would wait for itself forever.
    blokada.unlock();

    const QString login = ustawienia.Username.isEmpty() ? QString() : u" as "_s + ustawienia.Username;
    Krok(numer, u"connect %1:%2%3"_s.arg(ustawienia.Server, ustawienia.Database, login));
    return std::make_unique<TSesja>(*this, numer);
}

QStringList TDostawcaNagrywajacy::Zapis() const {
    const std::lock_guard blokada(FBlokada);
    QStringList linie;
    for (const TLinia& linia : FZapis)
        linie.append(linia.Tekst);
    return linie;
}

QStringList TDostawcaNagrywajacy::Zapis(int sesja) const {
    const std::lock_guard blokada(FBlokada);
    QStringList linie;
    for (const TLinia& linia : FZapis)
        if (linia.Sesja == sesja) linie.append(linia.Tekst);
    return linie;
}

QStringList TDostawcaNagrywajacy::ZabierzZapis() {
    const std::lock_guard blokada(FBlokada);
    QStringList linie;
    // Taken and emptied under one lock, so a line from another thread is neither lost nor handed
    // out twice.
    for (const TLinia& linia : std::exchange(FZapis, {}))
        linie.append(linia.Tekst);
    return linie;
}

int TDostawcaNagrywajacy::IleOtwartychSesji() const {
    const std::lock_guard blokada(FBlokada);
    return FIleOtwartych;
}

TUstawieniaPolaczenia TDostawcaNagrywajacy::OstatnieUstawienia() const {
    const std::lock_guard blokada(FBlokada);
    return FUstawienia;
}

void TDostawcaNagrywajacy::Odpowiadaj(const QString& tekst, TOdpowiedzBazy odpowiedz) {
    const std::lock_guard blokada(FBlokada);
    // Put in front, as Odpowiedz takes the first that fits: a later, narrower text wins over an
    // earlier, wider one.
    FOdpowiedzi.emplace(FOdpowiedzi.begin(), tekst, std::move(odpowiedz));
}

void TDostawcaNagrywajacy::DodajProcedure(const QString& nazwa, std::vector<TParametrBazy> parametry) {
    const std::lock_guard blokada(FBlokada);
    FProcedury[nazwa.toUpper()] = std::move(parametry);
}

void TDostawcaNagrywajacy::Zawiedz(const QString& tekst, int numer, const QString& komunikat) {
    const std::lock_guard blokada(FBlokada);
    // Put at the back, unlike the answers: errors with the same text come in the order in which
    // they were scripted.
    FBledy.emplace_back(tekst, EBladSterownika(numer, komunikat));
}

void TDostawcaNagrywajacy::Zapisz(int sesja, const QString& linia) {
    const std::lock_guard blokada(FBlokada);
    FZapis.push_back({sesja, linia});
}

void TDostawcaNagrywajacy::Krok(int sesja, const QString& linia) {
    // Written down first, so a step that fails is in the record. The hook then runs with the mutex
    // free and may itself call Zapis or Odpowiadaj.
    Zapisz(sesja, linia);
    if (PrzyKroku) PrzyKroku(sesja, linia);

    const std::lock_guard blokada(FBlokada);
    const auto miejsce = std::ranges::find_if(FBledy, [&](const auto& blad) { return linia.contains(blad.first); });
    if (miejsce == FBledy.end()) return;
    // Moved out before erase destroys it; once erased, it can't strike a second time.
    EBladSterownika blad = std::move(miejsce->second);
    FBledy.erase(miejsce);
    throw EBladSterownika(std::move(blad));
}

// Returns a copy, so one answer serves many requests. The line holds the parameters as well, so a
// text can also match a value.
TOdpowiedzBazy TDostawcaNagrywajacy::Odpowiedz(const QString& linia) const {
    const std::lock_guard blokada(FBlokada);
    for (const auto& [tekst, odpowiedz] : FOdpowiedzi)
        if (linia.contains(tekst)) return odpowiedz;
    return {};
}
