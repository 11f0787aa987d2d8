/*
 * Calls a stored procedure through FStoredProc, whose parameter list starts with the return value,
 * followed by the inputs and then the outputs. Execute has the procedure described if needed,
 * names the inputs in FParams, copies their values one place further into the driver's list, runs
 * the call and hands the same list to TWyniki. TWyniki keeps a copy of the results and is one
 * object for the whole life of the procedure, so results handed out earlier show the values of the
 * latest execution.
 */
#include "db/stored_procedure.h"

// Those of the last execution. They and each of them are counted with their procedure.
class TQVStoredProc::TWyniki final : public IQVParamsSQLRO {
public:
    explicit TWyniki(TQVStoredProc& procedura) : FProcedura(procedura) {}
    int AddRef() override { return FProcedura.AddRef(); }
    int Release() override { return FProcedura.Release(); }

    // The split goes by the number of inputs, not by direction. With four parameters and two
    // inputs, 3 < 4 holds and the results start at index 3. With two parameters and one input, 2 <
    // 2 fails and the return value at index 0 is the only result. The list has at least one
    // element here, since PrzekazWejscia refuses as many inputs as there are parameters.
    void Ustaw(std::span<const TParametrBazy> parametry, int ileWejsc) {
        FJestProcedura = ileWejsc + 1 < std::ssize(parametry);
        const auto wyniki = FJestProcedura ? parametry.subspan(ileWejsc + 1) : parametry.first(1);
        FWartosci.assign(wyniki.begin(), wyniki.end());
    }

    int GetParamCount() const override { return int(FWartosci.size()); }

    IQVParamSQLRO& GetParams(int index) override {
        // Without outputs any index, and below any name, leads to the return value.
        if (!FJestProcedura) index = 0;
        Sprawdz(index);
        // Wrappers are made on first use, up to the index asked for. The vector holds pointers, so
        // its growth does not move a wrapper that a caller refers to.
        while (index >= std::ssize(FParametry))
            FParametry.push_back(std::make_unique<TImplemIQVParamSQLRO>(*this, int(FParametry.size())));
        return *FParametry[index];
    }

    IQVParamSQLRO& ParamByName(QStringView nazwa) override {
        const int nr = FJestProcedura ? NrONazwie(FWartosci, nazwa) : 0;
        if (nr < 0) ZglosBladFmt(u"brak parametru SQL o nazwie: %s", {nazwa});
        return GetParams(nr);
    }

private:
    // Holds no value, only an index that is looked up at every read. Counting goes on to the
    // procedure, so a caller who keeps one parameter keeps the whole procedure alive.
    class TImplemIQVParamSQLRO final : public IQVParamSQLRO {
    public:
        TImplemIQVParamSQLRO(TWyniki& wyniki, int index) : FWyniki(wyniki), FIndex(index) {}
        int AddRef() override { return FWyniki.AddRef(); }
        int Release() override { return FWyniki.Release(); }

        bool AsBoolean() const override { return AsVariant().JakoBoolean(); }
        TDateTime AsDateTime() const override { return AsVariant().JakoDataCzas(); }
        double AsFloat() const override { return AsVariant().JakoDouble(); }
        Currency AsCurrency() const override { return AsVariant().JakoCurrency(); }
        qint64 AsLargeInt() const override { return AsVariant().JakoInt64(); }
        int AsInteger() const override { return AsVariant().JakoInteger(); }
        QString AsString() const override { return AsVariant().JakoTekst(); }
        QString AsUTF8String() const override { return QString::fromUtf8(AsBlob()); }
        QByteArray AsBlob() const override { return AsVariant().JakoBajty(); }
        QByteArray AsRawMemo() const override { return AsBlob(); }
        TVariant AsVariant() const override { return ParamRO().Wartosc; }
        TTypPolaBazy DataType() const override { return ParamRO().Typ; }
        QString ParamName() const override { return ParamRO().Nazwa; }

    private:
        const TParametrBazy& ParamRO() const {
            // Checked at each read, because a later execution may have left fewer values than when
            // this wrapper was made.
            FWyniki.Sprawdz(FIndex);
            return FWyniki.FWartosci[FIndex];
        }

        TWyniki& FWyniki;
        const int FIndex;
    };

    void Sprawdz(int index) const {
        if (index < 0 || index >= GetParamCount()) ZglosBladFmt(u"brak parametru SQL o numerze: %d", {index});
    }

    TQVStoredProc& FProcedura;
    bool FJestProcedura = false;
    std::vector<TParametrBazy> FWartosci;
    std::vector<std::unique_ptr<TImplemIQVParamSQLRO>> FParametry;  // never fewer: callers may keep them
};

TQVStoredProc::TQVStoredProc(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie)
    : TQVCommand(std::move(baza)), FWyniki(std::make_unique<TWyniki>(*this)) {
    if (polaczenie) AttachConnection(polaczenie);
}

// Stands here because the header only declares TWyniki, and deleting it needs the full class.
TQVStoredProc::~TQVStoredProc() = default;

void TQVStoredProc::SetStoredProcName(const QString& nazwa) {
    FStoredProc.SetStoredProcName(nazwa.toUpper());
    // Values meant for the former procedure must not reach the new one.
    FParams.SetParamCount(0);
}

void TQVStoredProc::AttachConnection(const TRef<IQVDBConnection>& polaczenie) {
    // The driver gets the new connection before the old reference is released, so it does not
    // point to a connection that may be gone. If the conversion throws, the former connection
    // stays attached.
    FStoredProc.SetConnection(&PolaczenieSterownika(polaczenie));
    FIQVDBConnection = polaczenie;
}

void TQVStoredProc::DetachConnection() {
    FStoredProc.SetConnection(nullptr);
    FIQVDBConnection = {};
}

void TQVStoredProc::Prepare() {
    FStoredProc.Prepare();
    NazwijWejscia();
}

TRef<IQVParamsSQLRO> TQVStoredProc::Execute() {
    TlumaczBledy(GetStoredProcName(), [&] {
        if (!IsPrepared()) FStoredProc.Prepare();
        NazwijWejscia();  // each time: a shorter list of values must not move the results
        PrzekazWejscia();
        FStoredProc.Execute();
    });
    // Reached only when the call succeeded; an exception leaves the former results in place.
    FWyniki->Ustaw(FStoredProc.Params(), FParams.GetParamCount());
    return FWyniki.get();
}

void TQVStoredProc::NazwijWejscia() {
    int nr = 0;
    // Parameters of other directions are passed over, so an input-output one counts among the
    // results.
    for (const TParametrBazy& parametr : FStoredProc.Params())
        if (parametr.Kierunek == ptInput) FParams.GetParams(nr++).SetParamName(parametr.Nazwa);
}

void TQVStoredProc::PrzekazWejscia() {
    FStoredProc.ClearParams();  // what came out the last time must not go in now
    const std::span<TParametrBazy> cele = FStoredProc.Params();
    // Equal counts are already too many, since the first place belongs to the return value: a
    // procedure described with two parameters takes one input.
    if (FParams.GetParamCount() >= std::ssize(cele)) ZglosBlad(u"procedura ma mniej parametrów, niż podano"_s);
    for (int i = 0; i < FParams.GetParamCount(); ++i) {
        const TQVParamSQL& parametr = FParams.GetParams(i);
        const TTypPolaBazy typ = parametr.DataType();
        if (typ == ftBlob || typ == ftMemo || typ == ftFmtMemo || typ == ftObject) TQVSQLParams::TypParamError(typ);
        TParametrBazy podany;
        // Goes into a temporary, so that the name and direction that the server described stay
        // untouched.
        parametr.Przekaz(podany);
        // An empty value is left out and the parameter goes as NULL of its described type.
        if (podany.Wartosc.Pusty()) continue;
        cele[i + 1].Typ = podany.Typ;
        cele[i + 1].Wartosc = podany.Wartosc;
    }
}
