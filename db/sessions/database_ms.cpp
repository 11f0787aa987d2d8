#include "db/sessions/database_ms.h"
#include "base/core/user_port.h"
#include "base/crypto/hashes.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include "db/connection_pool.h"
#include "db/database_error.h"
#include "db/driver/direct_calls.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"
#include "db/login/mssql_options.h"
#include "db/login/opening.h"
#include "db/schema/restructuring.h"
#include "db/schema/schema_upgrade.h"
#include "services/interfaces/db_schema.h"
#include "services/work_mode.h"

TdtmQVDatabaseMS::TdtmQVDatabaseMS(const TZasobyPuliBaz& zasoby) : TdtmQVDatabase(zasoby, Baza) {
    Baza.Dostawca = FOtoczenie.Dostawca;
    Baza.Ustawienia.Database = u"master"_s;
    UstawPytanieORestrukturyzacje(false);
}

const TKlasa& TdtmQVDatabaseMS::GetLoginOptionsClass() const { return TOpcjeLogowMSSQL::KlasaStat(); }
void TdtmQVDatabaseMS::RaiseDBError(const std::exception_ptr& blad) { PrzetlumaczBladMS(blad); }
void TdtmQVDatabaseMS::CloseDatabase() { ZamknijPolaczenieMS(Baza, true); }

bool TdtmQVDatabaseMS::SameLoginOptions(const TOpcjeLogowBazy& jedne, const TOpcjeLogowBazy& drugie) const {
    return JakoLubBlad<TOpcjeLogowMSSQL>(jedne).TenSamLogin(drugie);
}

TWynikOtwarciaBazy TdtmQVDatabaseMS::ConnectDatabase(TOpcjeLogowBazy& opcje, TTworzenieBazy tworzenie) {
    TWynikOtwarciaBazy wynik =
        OtworzBazeMS(Baza, JakoLubBlad<TOpcjeLogowMSSQL>(opcje), {.Komunikaty = PokazujKom(), .Tworzenie = tworzenie});
    if (wynik.Otwarta) FQVDBProperties = {QVDBMSSQL, Baza.ServerVersion(), Baza.ClientVersion()};
    return wynik;
}

QString TdtmQVDatabaseMS::BuildInsertReturningIdSQL(const QString& tabela, const QString& pola, const QString& poleId) {
    return Format(u"%s;\r\nset :%s=scope_identity()",
        {TdtmQVDatabase::BuildInsertReturningIdSQL(tabela, pola, poleId), ParametrNowegoId});
}

// ---- Tables

bool TdtmQVDatabaseMS::RestructureTable(const TWzorzecTablicy& wzorzec, bool naprawa, IQVDBSchema& schema) {
    const QString& tablica = wzorzec.TableName;
    std::optional<TPostep> postep;
    if (PokazujKom()) postep.emplace(u"Trwa otwieranie tablicy: "_s + tablica);
    try {
        const TRef<IQVDBConnection> uchwyt = GetDBConnection();
        TPolaczenieBazy& polaczenie = dynamic_cast<IQVDBConnectionEx&>(*uchwyt).GetDBConnObj().DatabaseConnection;
        SprawdzTabliceWgWzorca(polaczenie, tablica, &wzorzec,
            {.PrzedRestrukturyzacja = schema.DajPrzedRestrukturyzacja(),
                .PoRestrukturyzacji = schema.DajPoRestrukturyzacji(),
                .PoZmianiePola = schema.DajPoZmianiePola()});
        const TFieldDef& pierwsze = wzorzec.FieldDefs.at(0);
        const QString klucz = pierwsze.DataType == ftAutoInc ? pierwsze.Name : u"0"_s;
        OtworzWprost(polaczenie, Format(u"select * from %s where %s=-1", {tablica, klucz}));

        if (naprawa && ZaznaczonoNaprawaTablic() && !JestParametrProgramu(u"DatabaseRebuildOff"))
            PrzebudujTablice(polaczenie, tablica, PokazujKom(), /*pominZablokowana=*/true);
        return true;
    } catch (const Exception& blad) {
        Komunikat(u"Nie można otworzyć tabeli %s\rBłąd: %s", {tablica, blad.Message});
        return false;
    }
}

QString TdtmQVDatabaseMS::TablicaWyzwalacza(const QString& wyzwalacz) {
    const TRef<IQVDataSetRO> wynik =
        OpenSQL(u"select t.name from sysobjects tg INNER JOIN sys.tables t ON tg.parent_obj = t.object_id INNER JOIN "
                "sys.schemas s ON t.schema_id = s.schema_id WHERE tg.xtype = 'TR' and s.name = schema_name() and "
                "Upper(tg.name)="_s
            + LiteralSQL(DuzeLitery(wyzwalacz)));
    return wynik->JestPusty() ? QString() : wynik->PoleNr(0).AsString();
}

// A table keeps the trigger that it has: a second one would count each change twice.
bool TdtmQVDatabaseMS::CreateRecordVersionTrigger(const QString& tablica, const QString& poleKlucza) {
    constexpr int ZnakowNazwyTablicy = 21, ZnakowSumy = 6;
    const QString nazwaTablicy = MaleLitery(tablica);
    const auto jestTejTablicy = [&](const QString& inna) { return MaleLitery(inna) == nazwaTablicy; };
    try {
        QString wyzwalacz = u"trv"_s + nazwaTablicy.left(ZnakowNazwyTablicy);
        const QString czyj = TablicaWyzwalacza(wyzwalacz);
        bool istnieje = jestTejTablicy(czyj);
        if (!istnieje) {
            const QString suma = QString::number(CRC32(nazwaTablicy.toUtf8()), 16).rightJustified(ZnakowSumy, u'0');
            const QString zSuma = wyzwalacz + suma.right(ZnakowSumy);
            istnieje = jestTejTablicy(TablicaWyzwalacza(zSuma));
            if (istnieje || !czyj.isEmpty()) wyzwalacz = zSuma;  // the other table's name begins alike
        }
        ExecSQL(Format(u"%s trigger %s on %2:s after insert,update as begin if not exists(select 1 from deleted)  "
                       "update %2:s set %3:s=0 where %4:s in   (select %4:s from inserted) else update u set "
                       "u.%3:s=coalesce(d.%3:s + 1, 0) from %2:s u       inner join deleted d on u.%4:s=d.%4:s end",
            {istnieje ? u"alter"_s : u"create"_s, wyzwalacz, MaleLitery(tablica), PoleWersjiRekordu, poleKlucza}));
        return true;
    } catch (const Exception& blad) {
        const auto* bazy = dynamic_cast<const EQVDBError*>(&blad);
        if (bazy && bazy->KodBledu == kbJuzIstnieje) return true;
        Komunikat(u"Nie można utworzyć triggera trv dla tabeli %s.\rBłąd: %s", {tablica, blad.Message});
        return false;
    }
}

// ---- Statistics

qint64 TdtmQVDatabaseMS::LiczbaOBazie(QStringView sql, TWartosciSQL wartosci) {
    const TRef<IQVDataSetRO> wynik = OpenSQL(sql.toString(), wartosci);
    return wynik->JestPusty() ? -1 : wynik->PoleNr(0).AsLargeInt();
}

qint64 TdtmQVDatabaseMS::FreeSpaceMB() {
    return LiczbaOBazie(ZapytanieOWolneMiejsceMS, {TypedMemoParam(Baza.Ustawienia.Database)});
}
qint64 TdtmQVDatabaseMS::DatabaseSizeMB() { return LiczbaOBazie(ZapytanieORozmiarBazyMS); }

qint64 TdtmQVDatabaseMS::FreeSpaceMBFor(const TOpcjeLogowBazy& opcje) {
    return WolneMiejsceBazyMB(JakoLubBlad<TOpcjeLogowMSSQL>(opcje), FOtoczenie.Dostawca);
}

qint64 TdtmQVDatabaseMS::DatabaseSizeMBFor(const TOpcjeLogowBazy& opcje) {
    return RozmiarBazyMB(JakoLubBlad<TOpcjeLogowMSSQL>(opcje), FOtoczenie.Dostawca);
}
