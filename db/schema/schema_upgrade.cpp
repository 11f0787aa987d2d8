/*
 * Compares the version of a schema in the database with the program's and, when the database is
 * behind or a repair is asked for, runs the upgrade. Control goes from AktualizujSchemeBazy to
 * Wykonaj, which picks between leaving the database alone, asking the user and upgrading, and then
 * to Aktualizuj, which works through data, SQL objects and tables. The steps share the version
 * read before the upgrade and report failure by returning false or by an exception, which the
 * entry function turns into a message.
 */
#include "db/schema/schema_upgrade.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include "db/database_error.h"
#include "db/driver/long_work.h"
#include "db/schema/sql_objects.h"
#include "db/sessions/database.h"
#include "services/interfaces/db_schema.h"
#include <QScopeGuard>

namespace {

QString KluczSchemy(const QString& nazwa) { return u"SCHEMY."_s + DuzeLitery(nazwa); }
// The last two digits are the minor part: 205 gives 2.05 and 100 gives 1.00.
QString TekstWersji(int wersja) { return Format(u"%d.%.2d", {wersja / 100, wersja % 100}); }

// Blank items are dropped and the others trimmed, so " T1, ,T2" gives T1 and T2. A blank text
// gives an empty list, which SprawdzTablice takes as a sign to look for the names elsewhere.
QStringList NazwyPoPrzecinkach(const QString& tekst) {
    QStringList nazwy;
    for (const QString& nazwa : tekst.split(u','))
        if (!nazwa.trimmed().isEmpty()) nazwy.append(nazwa.trimmed());
    return nazwy;
}

// Wide texts are kept as their UTF-8 bytes, and every table has a primary key.
TWzorzecTablicy WzorzecDlaBazy(TWzorzecTablicy wzorzec) {
    // The size of a wide field is multiplied by this, so a field of 2 characters becomes a string
    // of 6 bytes.
    constexpr int BajtowNaZnak = 3;
    for (TFieldDef& pole : wzorzec.FieldDefs)
        if (pole.DataType == ftWideString) pole = {pole.Name, ftString, pole.Size * BajtowNaZnak, pole.Attributes};
    // A first index without a name is the mark of a template that brings its own primary key.
    // Otherwise `id` and its index go to the front of both lists: WzorzecJednejTablicy skips the
    // index at position 0, and the record version trigger is given the name of the first field.
    if (wzorzec.IndexDefs.empty() || !wzorzec.IndexDefs.front().Name.isEmpty()) {
        wzorzec.FieldDefs.insert(wzorzec.FieldDefs.begin(), {u"id"_s, ftAutoInc});
        wzorzec.IndexDefs.insert(wzorzec.IndexDefs.begin(), {{}, u"id"_s, ixPrimary | ixUnique});
    }
    return wzorzec;
}

// Several tables may share a template; `nr` counts them from 0.
TWzorzecTablicy WzorzecJednejTablicy(TWzorzecTablicy wzorzec, const QString& tablica, int nr, bool zWersjaRekordu) {
    constexpr int ZnakowNazwyTablicy = 17;
    wzorzec.TableName = tablica;
    if (zWersjaRekordu) {
        wzorzec.FieldDefs.push_back({PoleWersjiRekordu.toString(), ftInteger});
        wzorzec.IndexDefs.push_back({u"idxRV"_s + tablica.left(ZnakowNazwyTablicy), PoleWersjiRekordu.toString()});
    }
    // The first table keeps the index names as they are and the next ones get a number: for `nr` 1
    // the index iKod becomes iKod0. This also parts the idxRV names of tables that share their
    // first 17 characters. The loop begins at 1 because the primary key index has an empty name
    // that must stay empty.
    for (size_t indeks = 1; nr > 0 && indeks < wzorzec.IndexDefs.size(); ++indeks)
        wzorzec.IndexDefs[indeks].Name += QString::number(nr - 1);
    return wzorzec;
}

class TAktualizacjaSchemy {
public:
    TAktualizacjaSchemy(TdtmQVDatabase& baza, IQVDBSchema& schema, bool naprawa)
        : FBaza(baza), FSchema(schema), FNazwa(schema.DajNazweSchemy()), FKlucz(KluczSchemy(FNazwa)),
          FWersjaProgramu(schema.DajWersjeSchemy()), FNaprawa(naprawa) {}

    bool Wykonaj();

private:
    bool JestWersjonatorem() const { return FKlucz == u"SCHEMY.WERSJONATOR"; }
    int Wersja() const { return FWersjaWBazie.value_or(0); }
    std::optional<int> CzytajWersje();
    bool ZgodaNaStarszaScheme();
    bool Aktualizuj();
    bool SprawdzTablice();
    bool SprawdzTablice(const TWzorzecTablicy& wzorzec, bool zWersjaRekordu);
    void ZapiszWersje();

    TdtmQVDatabase& FBaza;
    IQVDBSchema& FSchema;
    const QString FNazwa;
    const QString FKlucz;  // of its row in Wersjonator, and of its lock
    const int FWersjaProgramu;
    const bool FNaprawa;
    // Empty when the database has no row for this schema, which is not the same as a row with 0:
    // ZapiszWersje inserts in the first case and updates in the second. It keeps the old version
    // during the whole upgrade, since the data steps and table hooks are told what they start
    // from.
    std::optional<int> FWersjaWBazie;
};

bool TAktualizacjaSchemy::Wykonaj() {
    FSchema.UstawBaze(FBaza);
    // A second turn comes only when the version changed while the lock was being taken. The new
    // version then goes through the same choices again, and usually ends at one of the two returns
    // below without an upgrade.
    for (;;) {
        FWersjaWBazie = CzytajWersje();
        // An older program works on the newer tables as they are. Even a repair would take away what it does not know.
        if (Wersja() > FWersjaProgramu) return ZgodaNaStarszaScheme();
        if (!FNaprawa && Wersja() == FWersjaProgramu) return true;
        if (JestWersjonatorem() || FKlucz == u"SCHEMY.QVBLOKADY") return Aktualizuj();  // locks need these two

        if (!FBaza.Pula().AcquireLockFor(FKlucz, FBaza)) {
            FBaza.Komunikat(u"Trwa aktualizacja bazy danych \"%s\" na innym stanowisku.\r"
                            "Spróbuj za chwilę ponownie uruchomić program.",
                {FNazwa});
            return false;
        }
        // The guard lives until the end of the turn, so the lock is held all through Aktualizuj
        // and is given back before the loop starts again.
        const auto zwolnij = qScopeGuard(
            [&] { WykonajMimoBledow(u"ReleaseLock", [&] { FBaza.Pula().ReleaseLockFor(FKlucz, FBaza); }); });
        // Another station may have finished just before the lock was ours: its data steps must not run again.
        if (CzytajWersje() == FWersjaWBazie) return Aktualizuj();
    }
}

std::optional<int> TAktualizacjaSchemy::CzytajWersje() {
    // On a new database the versioner's schema is the one that creates this table, so it can't
    // query it yet. Other schemas come after it and read their row directly.
    if (JestWersjonatorem() && !FBaza.TableExists(u"Wersjonator"_s, {}, BezLimituCzasu)) return {};
    return WersjaSchemyWBazie(FBaza, FNazwa);
}

bool TAktualizacjaSchemy::ZgodaNaStarszaScheme() {
    const QString opis =
        Format(u"Numer wersji schemy w bazie danych (%s)\rjest większy niż numer wersji schemy w programie (%s).",
            {TekstWersji(Wersja()), TekstWersji(FWersjaProgramu)});
    const QString pytanie =
        Format(u"%s\rCzy mimo tego chcesz uruchomić starą wersję schemy (%s) na nowszej bazie danych?", {opis, FNazwa});
    // Without somebody to ask, the question is skipped and the older program is refused, as it is
    // after any answer other than yes.
    if (MoznaPytacUzytkownika() && PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie}, odpNie) == odpTak)
        return true;
    FBaza.Komunikat(u"%s\rNie można uruchomić starej wersji schemy (%s) na nowszej bazie danych.", {opis, FNazwa});
    return false;
}

bool TAktualizacjaSchemy::Aktualizuj() {
    const TDlugaPraca praca;
    const std::vector<TSkryptSQL>& skrypty = FSchema.DajObiektySQL();
    // The order matters, and the first step that returns false stops the rest. Stage 1 still sees
    // the old tables and SQL objects. The objects are dropped before the tables change, because
    // they may depend on them, and are created again on the new structure, where stage 2 finds
    // them.
    const bool udana = FSchema.AktualizujDaneEtap1(FBaza, Wersja()) && UsunObiektySQL(FBaza, skrypty, FNazwa)
        && SprawdzTablice() && UtworzObiektySQL(FBaza, skrypty, FNazwa) && FSchema.AktualizujDaneEtap2(FBaza, Wersja());
    // A repair at an unchanged version has nothing to record.
    if (udana && Wersja() != FWersjaProgramu) ZapiszWersje();
    return udana;
}

bool TAktualizacjaSchemy::SprawdzTablice() {
    std::optional<TPostep> postep;
    if (FBaza.PokazujKom()) postep.emplace(Format(u"Sprawdzanie struktury tabel schemy %s ...", {FNazwa}));
    const QStringList zWersjaRekordu = NazwyPoPrzecinkach(FSchema.DajTabliceZWersjaRekordu());
    const std::vector<TWzorzecTablicy>& wzorce = FSchema.DajWzorceTablic();
    for (int gotowych = 0; const TWzorzecTablicy& wzorzec : wzorce) {
        // The names given by the schema come first, and the template's own table name is used when
        // there are none. A template with neither raises an error, which ends the upgrade before
        // the version is written.
        QStringList tablice = NazwyPoPrzecinkach(FSchema.DajNazwyTablic(wzorzec));
        if (tablice.isEmpty()) tablice = NazwyPoPrzecinkach(wzorzec.TableName);
        if (tablice.isEmpty()) ZglosBlad(u"brak nazwy tabeli we wzorcu: "_s + wzorzec.Name);
        for (int nr = 0; nr < tablice.size(); ++nr) {
            const bool zWersja = zWersjaRekordu.contains(tablice[nr], Qt::CaseInsensitive);
            if (!SprawdzTablice(WzorzecJednejTablicy(WzorzecDlaBazy(wzorzec), tablice[nr], nr, zWersja), zWersja))
                return false;
        }
        if (postep) postep->Krok(++gotowych, std::ssize(wzorce));
    }
    return true;
}

bool TAktualizacjaSchemy::SprawdzTablice(const TWzorzecTablicy& wzorzec, bool zWersjaRekordu) {
    const QString& tablica = wzorzec.TableName;
    // The trigger comes last because the column it counts in is added by the restructuring. When
    // any step returns false, the later ones are not run for this table.
    return FSchema.PrzedRestrukturyzacjaTablicy(FBaza, Wersja(), tablica)
        && FBaza.RestructureTable(wzorzec, FNaprawa, FSchema)
        && FSchema.PoRestrukturyzacjiTablicy(FBaza, Wersja(), tablica)
        && (!zWersjaRekordu || FBaza.CreateRecordVersionTrigger(tablica, wzorzec.FieldDefs.front().Name));
}

void TAktualizacjaSchemy::ZapiszWersje() {
    if (FWersjaWBazie) {
        // Anything but one changed row means that the version was not recorded, so it is raised as
        // an error and the upgrade does not pass for a finished one.
        if (FBaza.ExecSQL(u"update Wersjonator set Wersja=:0 where NazwaModulu=:1"_s, {FWersjaProgramu, FKlucz}) != 1)
            ZglosBladFmt(u"nie udało się zaktualizować wersji do %d", {FWersjaProgramu});
        return;
    }
    // Losing the race to insert the row is accepted only if the row now holds the version this
    // program was about to write. Any other failure goes on to AktualizujSchemeBazy.
    try {
        FBaza.InsertRecordEx(u"Wersjonator"_s, u"NazwaModulu,Wersja"_s, BezLimituCzasu, {}, {FKlucz, FWersjaProgramu},
            u"ID_Wersjonatora"_s);
    } catch (const EQVDBError& blad) {
        // Two stations may be making the tables that take no lock at the same time.
        if (blad.KodBledu != kbJuzIstnieje || CzytajWersje() != FWersjaProgramu) throw;
    }
}

}  // namespace

bool AktualizujSchemeBazy(TdtmQVDatabase& baza, IQVDBSchema& schema, bool naprawa) {
    try {
        return TAktualizacjaSchemy(baza, schema, naprawa).Wykonaj();
    } catch (const Exception& blad) {
        baza.Komunikat(
            u"Wystąpił błąd podczas aktualizacji struktur schemy %s:\r%s", {schema.DajNazweSchemy(), blad.Message});
        return false;
    }
}

std::optional<int> WersjaSchemyWBazie(IQVDatabase& baza, const QString& nazwaSchemy) {
    const auto wynik =
        baza.OpenSQL(u"select Wersja from Wersjonator where NazwaModulu=:0"_s, {KluczSchemy(nazwaSchemy)});
    // No row gives an empty result and not 0, so that the caller can tell a schema never recorded
    // from one recorded with version 0.
    return wynik->JestPusty() ? std::nullopt : std::optional(wynik->PoleNr(0).AsInteger());
}

bool MoznaPytacUzytkownika() { return JestWatekGlowny() && !JestTrybUslugi(); }
