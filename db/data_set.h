// Results of queries, to be read only.
#pragma once

#include "db/driver/query.h"
#include "db/sql_statement.h"
#include "db/transaction.h"
#include <optional>

class TImplemIQVFieldRO;

// Reads any data set.
class TImplemIQVDataSetRO : public virtual IQVDataSetRO, public TLiczony {
public:
    explicit TImplemIQVDataSetRO(std::unique_ptr<TZbiorDanych> zbior);
    TImplemIQVDataSetRO(TZbiorDanych& zbior, bool zamknij);  // somebody else's; `zamknij`: at this one's end
    ~TImplemIQVDataSetRO() override;

    IQVFieldRO& PoleNr(int index) override;
    IQVFieldRO& PoleONazwie(QStringView nazwa) override;
    IQVFieldRO* ZnajdzPole(QStringView nazwa) override;
    int IleKolumn() const override { return int(FDataSet.Kolumny().size()); }
    std::unique_ptr<TStream> StrumienBloba(int index) override;
    QString TekstSQL() const override { return FDataSet.TekstSQL(); }

    bool JestPusty() const override { return FDataSet.IsEmpty(); }
    bool JestPoczatek() const override { return FDataSet.Bof(); }
    bool JestKoniec() const override { return FDataSet.Eof(); }
    int IleRekordow() override { return FDataSet.RecordCount(); }
    int NrRekordu() const override { return FDataSet.RecNo(); }
    void Pierwszy() override { FDataSet.First(); }
    void Ostatni() override { FDataSet.Last(); }
    void Nastepny() override { FDataSet.Next(); }
    void Poprzedni() override { FDataSet.Prior(); }

protected:
    TZbiorDanych& FDataSet;

private:
    void UtworzPola();

    const std::unique_ptr<TZbiorDanych> FWlasny;
    const bool FZamknij = false;
    std::vector<std::unique_ptr<TImplemIQVFieldRO>> FPola;  // never fewer: callers keep them from query to query
};

// Has a query of its own.
class TImplemIQVDataSetROEx final : public IQVDataSetROEx, public TImplemIQVDataSetRO, public TQVSQLCommand {
public:
    explicit TImplemIQVDataSetROEx(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie = {});
    ~TImplemIQVDataSetROEx() override;

    // For a connection that was taken for this result alone: its level is committed when the result lets go of it.
    // A caller's transaction is never ended here.
    void PrzejmijTransakcje(TTransakcja transakcja) { FWlasnaTransakcja.emplace(std::move(transakcja)); }

    void AttachConnection(const TRef<IQVDBConnection>& polaczenie) override;
    void DetachConnection() override;
    TZapytanieBazy& GetDataSet() override { return FQuery; }
    QString TekstSQL() const override { return FSQLQuery; }
    bool IsUniDirectional() const override { return FQuery.UniDirectional(); }
    void SetUniDirectional(bool tylkoNaprzod) override { FQuery.SetUniDirectional(tylkoNaprzod); }
    void AssignSQL() override { PrzekazTekst(); }
    void Open() override;
    void Close() override { FQuery.Close(); }
    bool Active() const override { return FQuery.Active(); }
    void Ostatni() override;
    void Nastepny() override;

private:
    TPolecenieBazy& Polecenie() override { return FQuery; }
    void PrzekazParametr(const TQVParamSQL& parametr, TParametrBazy& cel) const override;

    TZapytanieBazy& FQuery;
    TRef<IQVDBConnection> FIQVDBConnection;
    std::optional<TTransakcja> FWlasnaTransakcja;
};

// The value of an 8-bit column whose bytes are Windows-1250, whatever the client's code page.
struct TQVStringFieldIB {
    QString AsString() const { return PolskiAnsiNaString(Bajty); }
    TVariant AsVariant() const { return AsString(); }
    void SetAsString(QStringView tekst) { Bajty = StringNaPolskiAnsi(tekst); }
    void SetAsVariant(const TVariant& wartosc) { SetAsString(wartosc.JakoTekst()); }

    QByteArray Bajty;
};
