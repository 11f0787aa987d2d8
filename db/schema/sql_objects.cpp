/*
 * Drops the SQL objects of a schema and creates them again from its scripts. Rozpoznaj reads the
 * kind and name of each object out of the script text, and PrzejdzPoObiektach then offers the
 * objects to a step given by UsunObiektySQL or UtworzObiektySQL until none is left waiting. The
 * step decides whether an object is done, must wait for others or ends the work. It also counts
 * the tries, and without that count the passes over a hopeless object would have no end.
 */
#include "db/schema/sql_objects.h"
#include "base/core/user_port.h"
#include "base/text/text_changes.h"
#include "db/database_error.h"
#include "db/sessions/database.h"
#include "db/transaction.h"

namespace {

constexpr int NajwiecejProb = 500;

struct TObiektSQL {
    QString SQL;
    QString Rodzaj;  // the word of its drop statement; empty for a script that creates nothing known
    QString Nazwa;
    // Position just after the name in the script, where TekstUsuniecia starts to look for the
    // table of an index.
    qsizetype KoniecNazwy = 0;
    int Proby = 0;
};

// Positions found in the lower-case text are later used in the original one, so both must have the
// same length. For "CREATE UNIQUE INDEX\tix_a ON T (Kod, id)" the pattern ends at 19, the tab is
// skipped, and the name lies from 20 to 24. The result is the kind "index", the name IX_A and
// KoniecNazwy 24.
TObiektSQL Rozpoznaj(const TSkryptSQL& skrypt) {
    const QString tekst = MaleLitery(skrypt.SQL);
    for (const QStringView wzor : {u"create procedure", u"create function", u"create trigger", u"create view",
             u"create exception", u"create index", u"create unique index"}) {
        qsizetype poczatek = tekst.indexOf(wzor);
        if (poczatek < 0) continue;
        for (poczatek += wzor.size(); poczatek < tekst.size() && tekst[poczatek] <= u' ';)
            ++poczatek;
        qsizetype koniec = poczatek;
        while (
            koniec < tekst.size() && (tekst[koniec].isLetterOrNumber() || QStringView(u"_@#").contains(tekst[koniec])))
            ++koniec;
        return {skrypt.SQL, wzor.toString().section(u' ', -1), DuzeLitery(tekst.sliced(poczatek, koniec - poczatek)),
            koniec};
    }
    // Scripts such as an insert or a create table end here. With no kind they are not dropped, and
    // their given name serves for messages.
    return {skrypt.SQL, {}, skrypt.Name};
}

// SQL Server needs the table in the drop of an index. It is the text between ON and the first
// bracket after it, so "ix_a ON T (Kod, id)" gives "drop index IX_A ON T". A script without these
// parts raises an error, which UsunObiektySQL shows with the object's name.
QString TekstUsuniecia(const TObiektSQL& obiekt, TQVDBType typBazy) {
    QString sql = Format(u"drop %s %s", {obiekt.Rodzaj, obiekt.Nazwa});
    if (obiekt.Rodzaj != u"index" || typBazy != QVDBMSSQL) return sql;
    constexpr QStringView On = u" ON ";
    const qsizetype on = obiekt.SQL.indexOf(On, obiekt.KoniecNazwy, Qt::CaseInsensitive);
    const qsizetype nawias = on < 0 ? -1 : obiekt.SQL.indexOf(u'(', on);
    if (nawias < 0) ZglosBlad(u"Brak nazwy indeksu: "_s + obiekt.Nazwa);
    return sql + u" ON "_s + obiekt.SQL.first(nawias).sliced(on + On.size()).trimmed();
}

enum TWynikProby { wpGotowe, wpPozniej, wpBlad };

// Objects depend on each other in an order that nobody tells, so those that fail wait for a later pass.
bool PrzejdzPoObiektach(TdtmQVDatabase& baza, const std::vector<TSkryptSQL>& skrypty, const QString& tytul,
    const std::function<TWynikProby(TObiektSQL&)>& proba) {
    std::optional<TPostep> postep;
    if (baza.PokazujKom()) postep.emplace(tytul);
    std::vector<TObiektSQL> czekajace;
    std::ranges::transform(skrypty, std::back_inserter(czekajace), Rozpoznaj);
    // Each pass takes the whole list and leaves an empty one behind, to which the objects that
    // must wait are added in their old order. Adding to the list being walked would break the
    // loop. Progress counts finished objects, so a retry does not move it.
    for (int gotowych = 0; !czekajace.empty();)
        for (TObiektSQL& obiekt : std::exchange(czekajace, {})) {
            const TWynikProby wynik = proba(obiekt);
            if (wynik == wpBlad) return false;
            if (wynik == wpPozniej)
                czekajace.push_back(std::move(obiekt));
            else if (postep)
                postep->Krok(++gotowych, std::ssize(skrypty));
        }
    return true;
}

// The code of the error when it is one of the `spodziewane`; any other is raised.
std::optional<TKodBleduBazy> Sprobuj(std::initializer_list<TKodBleduBazy> spodziewane, const auto& krok) {
    try {
        krok();
        return {};
    } catch (const EQVDBError& blad) {
        if (std::ranges::count(spodziewane, blad.KodBledu) == 0) throw;
        return blad.KodBledu;
    }
}

}  // namespace

bool UsunObiektySQL(TdtmQVDatabase& baza, const std::vector<TSkryptSQL>& skrypty, const QString& schema) {
    if (skrypty.empty()) return true;
    const TRef<IQVDBConnection> polaczenie = baza.GetDBConnection();
    std::optional<TTransakcja> transakcja(std::in_place, polaczenie);
    // Names are in upper case here, so two scripts that differ just in letter case count as the
    // same object.
    QMap<QString, QString> usuniete;  // the kinds, by name

    // Firebird tells only at the commit that an object is still in use.
    const auto jeszczeWUzyciu = [&] {
        if (baza.GetDBType() != QVDBFirebird) return false;
        const bool wUzyciu = Sprobuj({kbObiektWUzyciu}, [&] { transakcja->Commit(); }).has_value();
        transakcja.emplace(polaczenie);
        return wUzyciu;
    };
    const auto usun = [&](TObiektSQL& obiekt) {
        if (obiekt.Rodzaj.isEmpty()) return wpGotowe;
        // A name not seen before yields the object's own kind as the default, so the check passes.
        // It stops a view IX_A after an index IX_A has been dropped, but lets the same kind come
        // twice.
        if (usuniete.value(obiekt.Nazwa, obiekt.Rodzaj) != obiekt.Rodzaj) {
            baza.Komunikat(u"Nie mogą istnieć wzorce obiektów SQL różnych typów\ro tej samej nazwie: %s (schema: %s).",
                {obiekt.Nazwa, schema});
            return wpBlad;
        }
        try {
            const QString sql = TekstUsuniecia(obiekt, baza.GetDBType());
            // A missing object is no error, which lets the first upgrade of a database and a
            // repeat after a failed one go through. The statement uses the connection of the open
            // transaction.
            Sprobuj({kbObiektWUzyciu, kbBrakObiektu}, [&] { baza.ExecSQL(sql, {}, BezLimituCzasu, polaczenie); });
            if (!jeszczeWUzyciu()) {
                usuniete[obiekt.Nazwa] = obiekt.Rodzaj;
                return wpGotowe;
            }
            // 500 failed tries send the object to a later pass, and the next one ends the work
            // with a message.
            if (++obiekt.Proby <= NajwiecejProb) return wpPozniej;
            baza.Komunikat(
                u"Przekroczono %d prób usuwania obiektu SQL %s (schema: %s)", {NajwiecejProb, obiekt.Nazwa, schema});
        } catch (const Exception& blad) {
            transakcja->Cancel();
            baza.Komunikat(u"Błąd usuwania obiektu SQL %s (schema: %s): %s", {obiekt.Nazwa, schema, blad.Message});
        }
        return wpBlad;
    };
    if (!PrzejdzPoObiektach(baza, skrypty, Format(u"Trwa usuwanie obiektów SQL schemy %s...", {schema}), usun))
        return false;
    // On databases other than Firebird this is the one commit for all the drops.
    transakcja->Commit();
    return true;
}

bool UtworzObiektySQL(TdtmQVDatabase& baza, const std::vector<TSkryptSQL>& skrypty, const QString& schema) {
    if (skrypty.empty()) return true;
    TTransakcja transakcja(baza.GetDBConnection());
    const auto utworz = [&](TObiektSQL& obiekt) {
        try {
            // The result is empty on success, so the comparison below takes both success and an
            // object that already exists as done. A missing object means that something this
            // script needs may come from a later one, and the script waits.
            const auto blad = Sprobuj({kbObiektJuzUtworzony, kbBrakObiektu},
                [&] { baza.ExecSQL(obiekt.SQL, {}, BezLimituCzasu, transakcja.Polaczenie()); });
            if (blad != kbBrakObiektu) return wpGotowe;
            // The error is raised inside the try, so the handler below cancels the transaction and
            // puts the object's name in the message, as for any other failure.
            if (++obiekt.Proby > NajwiecejProb)
                ZglosBladFmt(u"przekroczono %d prób utworzenia obiektu", {NajwiecejProb});
            return wpPozniej;
        } catch (const Exception& blad) {
            transakcja.Cancel();
            baza.Komunikat(u"Błąd tworzenia obiektu SQL %s (schema: %s): %s", {obiekt.Nazwa, schema, blad.Message});
            return wpBlad;
        }
    };
    if (!PrzejdzPoObiektach(baza, skrypty, Format(u"Trwa tworzenie obiektów SQL schemy %s...", {schema}), utworz))
        return false;
    // The whole set is committed together, after the last waiting script has succeeded.
    transakcja.Commit();
    return true;
}
