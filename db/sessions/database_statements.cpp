// Statements, queries and the questions about the structure of a database.
#include "base/text/text_changes.h"
#include "db/data_set.h"
#include "db/database_error.h"
#include "db/sessions/database.h"
#include "db/stored_procedure.h"
#include <QRandomGenerator>

// Without the caller's connection the work gets one of its own, and a transaction.
template<class TPraca> auto TdtmQVDatabase::NaPolaczeniu(int timeout, TPolaczenieLubNic polaczenie, TPraca praca) {
    SprawdzZapis();
    if (polaczenie) return praca(polaczenie);
    TTransakcja transakcja(GetDBConnection(timeout));
    auto wynik = praca(transakcja.Polaczenie());
    transakcja.Commit();
    return wynik;
}

TRef<IQVSQL> TdtmQVDatabase::CreateSQL(TPolaczenieLubNic polaczenie) {
    SprawdzZapis();
    return Utworz<TQVSQL>(this, polaczenie);
}

TRef<IQVStoredProc> TdtmQVDatabase::CreateStoredProc(TPolaczenieLubNic polaczenie) {
    SprawdzZapis();
    return Utworz<TQVStoredProc>(this, polaczenie);
}

TRef<IQVDataSetROEx> TdtmQVDatabase::CreateDataSetRO(TPolaczenieLubNic polaczenie) {
    return Utworz<TImplemIQVDataSetROEx>(this, polaczenie);
}

int TdtmQVDatabase::ExecSQL(const QString& sql, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic polaczenie) {
    return NaPolaczeniu(timeout, polaczenie, [&](TPolaczenieLubNic uzyte) {
        const TRef<IQVSQL> instrukcja = CreateSQL(uzyte);
        instrukcja->SetSQLQuery(sql);
        return instrukcja->ExecuteParams(wartosci);
    });
}

int TdtmQVDatabase::ExecSQLInList(const QString& poczatekSQL, TWartosciSQL wartosci, int timeout,
    TPolaczenieLubNic polaczenie, int ileNaRaz, const QStringList& lista, const QString& pole) {
    SprawdzZapis();
    if (lista.isEmpty()) return 0;
    if (ileNaRaz < 1) ZglosBladFmt(u"niepoprawna liczba wartości w jednej instrukcji: %d", {ileNaRaz});
    return NaPolaczeniu(timeout, polaczenie, [&](TPolaczenieLubNic uzyte) {
        int wierszy = 0;
        for (qsizetype od = 0; od < lista.size(); od += ileNaRaz) {
            const QString porcja = lista.mid(od, ileNaRaz).replaceInStrings(u"'", u"''").join(u"','");
            wierszy += ExecSQL(Format(u"%s %s in ('%s')", {poczatekSQL, pole, porcja}), wartosci, timeout, uzyte);
        }
        return wierszy;
    });
}

int TdtmQVDatabase::TryExecSQLQuery(const QString& sql, TWartosciSQL wartosci, int timeout,
    TPolaczenieLubNic polaczenie, int minPrzerwaMs, int ileProb) {
    constexpr int ZaMaloProb = 1, ZaMaloMs = 9, NajmniejszyRozrzutMs = 250;
    SprawdzZapis();
    if (ileProb <= ZaMaloProb)
        ZglosBladFmt(u"niepoprawna wartość p_MaxRetryCount (musi być większe od %d)", {ZaMaloProb});
    if (minPrzerwaMs <= ZaMaloMs)
        ZglosBladFmt(u"niepoprawna wartość p_MinSleepTime (musi być większa od %d)", {ZaMaloMs});
    QString bledy;
    for (int proba = 1;; ++proba) {
        try {
            return ExecSQL(sql, wartosci, timeout, polaczenie);
        } catch (const Exception& blad) {
            bledy += Format(u"\rpróba nr: %d, błąd: %s", {proba, blad.Message});
        }
        if (proba == ileProb) ZglosBlad(u"TryExecSQLQuery:"_s + bledy);
        FOtoczenie.Spij(
            minPrzerwaMs + QRandomGenerator::global()->bounded(std::max(minPrzerwaMs, NajmniejszyRozrzutMs)));
    }
}

QString TdtmQVDatabase::BuildInsertReturningIdSQL(const QString& tabela, const QString& pola, const QString& poleId) {
    return FDialekt->InsertInto(tabela, pola, 0, poleId);
}

void TdtmQVDatabase::InsertRecordEx(const QString& tabela, const QString& pola, int timeout,
    TPolaczenieLubNic polaczenie, TWartosciSQL wartosci, const QString& poleId) {
    ExecSQL(FDialekt->InsertInto(tabela, pola, 0, poleId), wartosci, timeout, polaczenie);
}

int TdtmQVDatabase::InsertReturningIdEx(const QString& tabela, const QString& pola, int timeout,
    TPolaczenieLubNic polaczenie, TWartosciSQL wartosci, const QString& poleId) {
    return NaPolaczeniu(timeout, polaczenie, [&](TPolaczenieLubNic uzyte) {
        const TRef<IQVSQL> instrukcja = CreateSQL(uzyte);
        instrukcja->SetSQLQuery(BuildInsertReturningIdSQL(tabela, pola, poleId));
        return instrukcja->ExecuteIdentityParams(wartosci);
    });
}

TRef<IQVDataSetRO> TdtmQVDatabase::OpenSQL(const QString& sql, TWartosciSQL wartosci, int timeout, bool tylkoNaprzod,
    int ileWierszy, TPolaczenieLubNic polaczenie) {
    std::optional<TTransakcja> wlasna;
    if (!polaczenie) wlasna.emplace(TTransakcja::TylkoDoOdczytu(GetDBConnection(timeout)));
    auto wynik = Utworz<TImplemIQVDataSetROEx>(this, wlasna ? wlasna->Polaczenie() : polaczenie);
    wynik->SetSQLQuery(ileWierszy >= 0 ? FDialekt->First(sql, ileWierszy) : sql);
    wynik->SetUniDirectional(tylkoNaprzod);
    wynik->OpenParams(wartosci);
    if (wlasna) wynik->PrzejmijTransakcje(std::move(*wlasna));
    return wynik;
}

TRef<IQVParamsSQLRO> TdtmQVDatabase::ExecStoredProc(
    const QString& nazwa, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic polaczenie) {
    return NaPolaczeniu(timeout, polaczenie, [&](TPolaczenieLubNic uzyte) {
        const TRef<IQVStoredProc> procedura = CreateStoredProc(uzyte);
        procedura->SetStoredProcName(nazwa);
        TRef<IQVParamsSQLRO> wyniki = procedura->ExecuteParams(wartosci);
        procedura->DetachConnection();  // or the results would keep it from the pool
        return wyniki;
    });
}

TDateTime TdtmQVDatabase::GetServerDateTime(TPolaczenieLubNic polaczenie) {
    constexpr qint64 WaznoscOdczytuMs = 30'000;
    constexpr double MsWDobie = 86'400'000;
    const std::lock_guard blokada(FSekcjaOtwarciaBazy);
    if (const qint64 minelo = FOtoczenie.TaktMs() - FOstOdczytCzasu;
        FOstCzasBazy.Dni != 0 && minelo <= WaznoscOdczytuMs)
        return {FOstCzasBazy.Dni + double(minelo) / MsWDobie};

    const QString sql = Format(u"select %s %s", {FDialekt->AktDataCzas(), FDialekt->DefFrom()});
    const TRef<IQVDataSetRO> wynik = OpenSQL(sql, {}, BezLimituCzasu, true, WszystkieWiersze, polaczenie);
    if (wynik->JestPusty()) ZglosBlad(u"błąd odczytu daty i czasu z serwera bazy danych"_s);
    FOstCzasBazy = wynik->PoleNr(0).AsDateTime();
    FOstOdczytCzasu = FOtoczenie.TaktMs();
    return FOstCzasBazy;
}

// ---- The structure

bool TdtmQVDatabase::DajeWiersz(const QString& sql, TPolaczenieLubNic polaczenie, int timeout) {
    return !OpenSQL(sql, {}, timeout, true, WszystkieWiersze, polaczenie)->JestPusty();
}

TWynikUsuniecia TdtmQVDatabase::Usun(QStringView rodzaj, TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    try {
        ExecSQL(Format(u"drop %s %s", {rodzaj, nazwa}), {}, timeout, polaczenie);
        return wuUsuniety;
    } catch (const EQVDBError& blad) {
        if (blad.KodBledu == kbObiektWUzyciu) return wuWUzyciu;
        if (blad.KodBledu == kbBrakObiektu) return wuNieIstnieje;
        throw;
    }
}

bool TdtmQVDatabase::TableExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->TabelaIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::ViewExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->WidokIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::ProcedureExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->ProceduraIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::FunctionExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->FunkcjaIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::TriggerExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->WyzwalaczIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::SequenceExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return DajeWiersz(FDialekt->SekwencjaIstnieje(nazwa), polaczenie, timeout);
}

bool TdtmQVDatabase::TableIsEmpty(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return !DajeWiersz(FDialekt->TabelaJestPusta(nazwa), polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropTable(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"table", nazwa, polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropView(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"view", nazwa, polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropProcedure(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"procedure", nazwa, polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropFunction(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"function", nazwa, polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropTrigger(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"trigger", nazwa, polaczenie, timeout);
}

TWynikUsuniecia TdtmQVDatabase::DropSequence(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    return Usun(u"sequence", nazwa, polaczenie, timeout);
}

void TdtmQVDatabase::CreateSequence(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    ExecSQL(FDialekt->TworzSekwencje(nazwa), {}, timeout, polaczenie);
}

int TdtmQVDatabase::NextSequenceValue(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) {
    const QString sql = FDialekt->DajNastepnaWartoscSekwencji(nazwa);
    return OpenSQL(sql, {}, timeout, true, WszystkieWiersze, polaczenie)->PoleNr(0).AsInteger();
}
