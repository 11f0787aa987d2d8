#include "db/interfaces.h"
#include "base/serialization/stream_writers.h"

IQVDatabaseEx* IQVDBConnectionEx::GetDatabaseEx() const { return dynamic_cast<IQVDatabaseEx*>(&GetDatabase()); }

int IQVSQL::ExecuteParams(TWartosciSQL wartosci) {
    CopyParams(wartosci);
    return Execute();
}

int IQVSQL::ExecuteIdentityParams(TWartosciSQL wartosci) {
    CopyParams(wartosci);
    return ExecuteIdentity();
}

TRef<IQVParamsSQLRO> IQVStoredProc::ExecuteParams(TWartosciSQL wartosci) {
    CopyParams(wartosci);
    return Execute();
}

void IQVDataSetROEx::OpenParams(TWartosciSQL wartosci) {
    CopyParams(wartosci);
    Open();
}

TVariant IQVDatabase::TypedBlobParam(TStream& strumien) { return ParamTypowanyBlob(strumien); }
TVariant IQVDatabase::TypedBlobDataParam(const QByteArray& bajty) { return ParamTypowanyBlobZDanych(bajty); }
TVariant IQVDatabase::TypedMemoParam(const QString& tekst) { return ParamTypowanyMemo(tekst); }
TVariant IQVDatabase::TypedFmtMemoParam(const QByteArray& bajty) { return ParamTypowanyFmtMemo(bajty); }
TVariant IQVDatabase::TypedWideStringParam(const QString& tekst) { return ParamTypowanyWideString(tekst); }

void IQVDatabase::InsertRecord(
    const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic polaczenie, TWartosciSQL wartosci) {
    InsertRecordEx(tabela, pola, timeout, polaczenie, wartosci, u"id"_s);
}

int IQVDatabase::InsertReturningId(
    const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic polaczenie, TWartosciSQL wartosci) {
    return InsertReturningIdEx(tabela, pola, timeout, polaczenie, wartosci, u"id"_s);
}

void IQVDatabase::OpenSQLIntf(TRef<IInterface>& wynik, const QString& sql, TWartosciSQL wartosci, int timeout,
    bool tylkoNaprzod, int ileWierszy, TPolaczenieLubNic polaczenie) {
    wynik = {};
    wynik = OpenSQL(sql, wartosci, timeout, tylkoNaprzod, ileWierszy, polaczenie);
}
