#include "db/sql_statement.h"
#include "db/connection_pool.h"

TPolaczenieBazy& TQVCommand::PolaczenieSterownika(const TRef<IQVDBConnection>& polaczenie) const {
    const auto* pelne = dynamic_cast<const IQVDBConnectionEx*>(polaczenie.Wsk());
    if (!pelne) ZglosBrakInterfejsu(IQVDBConnectionEx::IID);
    if (&pelne->GetDatabase() != FBaza.Wsk()) ZglosBlad(u"invalid database interface"_s);
    return pelne->GetDBConnObj().DatabaseConnection;
}

void TQVCommand::ZglosBladBazy(Exception& blad, const QString& sql) {
    WykonajMimoBledow(u"QVSQLLog", [&] { FParams.QVSQLLog(sql, blad.Message); });
    blad.Message += u"\r\n"_s + sql;
    FBaza->RaiseDBError(std::current_exception());
}

void TQVSQLCommand::SetSQLQuery(const QString& sql) {
    FSQLQuery = sql;
    FParams.SetParamCount(0);
    Polecenie().SetSQL({});
    FPrepared = prNie;
    FAssignedSQL = false;
}

void TQVSQLCommand::AttachConnection(const TRef<IQVDBConnection>& polaczenie) {
    TPolaczenieBazy& sterownika = PolaczenieSterownika(polaczenie);
    if (Polecenie().Connection() == &sterownika) return;
    DetachConnection();
    Polecenie().SetConnection(&sterownika);
}

void TQVSQLCommand::DetachConnection() {
    Polecenie().SetConnection(nullptr);
    FPrepared = prNie;
}

void TQVSQLCommand::Prepare() {
    if (FPrepared == prNie) FPrepared = prZlecone;
}

bool TQVSQLCommand::PrzekazTekst() {
    if (FAssignedSQL) return false;
    Polecenie().SetSQL(FSQLQuery);
    const std::span<TParametrBazy> parametry = Polecenie().Params();
    if (!parametry.empty()) FParams.SetParamCount(int(parametry.size()));
    for (int i = 0; i < std::ssize(parametry); ++i)
        FParams.GetParams(i).SetParamName(parametry[i].Nazwa);
    FAssignedSQL = true;
    return true;
}

void TQVSQLCommand::PrzekazParametry() {
    const std::span<TParametrBazy> parametry = Polecenie().Params();
    for (int i = 0; i < std::ssize(parametry); ++i) {
        TQVParamSQL& parametr = FParams.GetParams(i);
        if (!parametr.MaNazwe()) parametr.SetParamName(parametry[i].Nazwa);  // the list was shorter in between
        PrzekazParametr(parametr, parametry[i]);
    }
    if (FPrepared != prZlecone || parametry.empty()) return;
    if (std::ranges::count(parametry, ftUnknown, &TParametrBazy::Typ) == 0) Polecenie().Prepare();
    FPrepared = prZrobione;
}

TQVSQL::TQVSQL(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie) : TQVSQLCommand(std::move(baza)) {
    if (polaczenie) AttachConnection(polaczenie);
}

int TQVSQL::Execute() {
    return TlumaczBledy(FSQLQuery, [&] {
        if (TParametrBazy* noweId = PrzekazTekst() ? FQuery.FindParam(ParametrNowegoId) : nullptr) {
            noweId->Kierunek = ptOutput;
            noweId->Typ = ftInteger;
        }
        PrzekazParametry();
        return FQuery.Execute();
    });
}

int TQVSQL::ExecuteIdentity() {
    Execute();
    return TlumaczBledy(FSQLQuery, [&] {
        const TParametrBazy* noweId = FQuery.FindParam(ParametrNowegoId);
        if (!noweId) ZglosBladFmt(u"brak parametru SQL o nazwie: %s", {ParametrNowegoId});
        return noweId->Wartosc.JakoInteger();
    });
}

void TQVSQL::PrzekazParametr(const TQVParamSQL& parametr, TParametrBazy& cel) const {
    if (cel.Kierunek == ptOutput)
        cel.Wartosc = TVariant::Null();
    else
        parametr.Przekaz(cel);
}
