/*
 * Sorts the driver's errors by server number into the few codes that callers can act on.
 * PrzetlumaczBladMS rethrows the error it is given, looks up its code and throws an EQVDBError
 * that keeps the original, or a plain program error when there is no code. The message is settled
 * in the EQVDBError constructor, from the description, the code's text or the original, in this
 * order.
 */
#include "db/database_error.h"
#include "db/driver/error_numbers.h"
#include "db/driver/provider.h"
#include "db/driver/server_texts.h"

static QString OpisKodu(TKodBleduBazy kod) {
    switch (kod) {
    case kbJuzIstnieje: return u"próba dodania do bazy wartości już istniejącej"_s;
    case kbWymaganaWartosc: return u"próba zapisu pustego pola, którego wartość jest wymagana"_s;
    case kbRekordZablokowany: return u"próba dostępu do rekordu zablokowanego na innym stanowisku"_s;
    case kbBrakRekordu: return u"rekord nie istnieje w bazie danych"_s;
    // An empty text lets the constructor go on to the original's message.
    default: return {};
    }
}

EQVDBError::EQVDBError(TKodBleduBazy kod, std::exception_ptr oryginalny, const QString& opis)
    : QVException(opis.isEmpty() ? OpisKodu(kod) : opis), KodBledu(kod) {
    FWyjatekOryginalny.swap(oryginalny);
    if (!Message.isEmpty()) return;
    if (const Exception* blad = WyjatekOryginalny()) Message = blad->Message;
}

const Exception* EQVDBError::WyjatekOryginalny() const {
    try {
        // Rethrowing is how the type of a stored exception is found out; one that is not an
        // Exception gives null, as if none were stored.
        if (FWyjatekOryginalny) std::rethrow_exception(FWyjatekOryginalny);
    } catch (const Exception& blad) {
        return &blad;
    } catch (const std::exception&) {  // not one of ours
    }
    return nullptr;
}

static std::optional<TKodBleduBazy> KodBledu(const EBladSterownika& blad) {
    const auto jedenZ = [&](std::initializer_list<int> numery) { return std::ranges::count(numery, blad.Numer) > 0; };
    if (jedenZ({BladIndeksIstnieje, BladWyzwalaczIstnieje, BladPowtorzonyWIndeksie, BladPowtorzonyKlucz,
            BladKolumnaIstnieje, BladObiektIstnieje}))
        return kbJuzIstnieje;
    if (jedenZ({BladBrakWartosci})) return kbWymaganaWartosc;
    if (jedenZ({BladZakleszczenia, BladCzasBlokady, BladZaleznejTransakcji, BladKonfliktuMigawki,
            BladPowtarzalnegoOdczytu, BladSzeregowalnosci}))
        return kbRekordZablokowany;
    if (jedenZ({BladBrakTabeli, BladBrakTabeliIndeksu, BladBrakTabeliWyzwalacza, BladBrakFunkcji, BladBrakUsuwanego,
            BladPrzygotowania}))
        return kbBrakObiektu;
    if (jedenZ({BladObiektWskazywany})) return kbObiektWskazywany;
    // Tried after the numbers, for a duplicate reported under another one, such as 3621 in the
    // tests.
    if (blad.Message.contains(u"cannot insert duplicate key row", Qt::CaseInsensitive)) return kbJuzIstnieje;
    return {};
}

void PrzetlumaczBladMS(const std::exception_ptr& blad, const QString& przedrostek) {
    try {
        std::rethrow_exception(blad);
    } catch (EBladSterownika& sterownika) {
        // The prefix goes into the driver's error itself, because a code without its own text
        // takes the message from there: 208 with "T: " ends as "T: od serwera".
        sterownika.Message.prepend(przedrostek);
        if (const auto kod = KodBledu(sterownika)) throw EQVDBError(*kod, blad);
        ZglosBladFmt(u"MSErrorCode: %d, błąd: %s", {sterownika.Numer, sterownika.Message});
    } catch (const Exception& inny) {
        ZglosBlad(przedrostek + inny.Message);
    }
}

bool JestZerwanePolaczenie(const std::exception& blad) {
    const auto* sterownika = dynamic_cast<const EBladSterownika*>(&blad);
    return sterownika && sterownika->Numer == BladZerwanePolaczenie;
}
