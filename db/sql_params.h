// The parameters of a statement, as its caller fills them and as the driver gets them.
#pragma once

#include "db/interfaces.h"

class TQVParamSQL final : public IQVParamSQLEx, public TLiczony {
public:
    TQVParamSQL();
    ~TQVParamSQL() override;

    bool AsBoolean() const override { return FIntegerValue != 0; }
    TDateTime AsDateTime() const override { return FDateTimeValue; }
    double AsFloat() const override { return FFloatValue; }
    Currency AsCurrency() const override { return FCurrencyValue; }
    qint64 AsLargeInt() const override { return FInt64Value; }
    int AsInteger() const override { return FIntegerValue; }
    QString AsString() const override { return FStringValue; }
    QString AsMemo() const override { return FStringValue; }
    QString AsUTF8String() const override { return QString::fromUtf8(StringNaPolskiAnsi(FStringValue)); }
    TVariant AsVariant() const override { return FValue; }
    QByteArray AsBlob() const override;
    QByteArray AsRawMemo() const override { return FBlobValue; }
    TRef<IQVStreamWriter> AsStreamWriter() const override;
    TMemoryStream& BlobStream() override;
    TTypPolaBazy DataType() const override { return FDataType; }
    QString ParamName() const override { return FParamName; }
    bool IsSetAsBlob() const override { return FIsSetAsBlob; }
    bool IsNull() const override { return FIsNull; }

    void SetAsBoolean(bool wartosc) override { Ustaw(ftBoolean, FIntegerValue, int(wartosc)); }
    void SetAsDateTime(TDateTime wartosc) override { Ustaw(ftDateTime, FDateTimeValue, wartosc); }
    void SetAsFloat(double wartosc) override { Ustaw(ftFloat, FFloatValue, wartosc); }
    void SetAsCurrency(Currency wartosc) override { Ustaw(ftCurrency, FCurrencyValue, wartosc); }
    void SetAsLargeInt(qint64 wartosc) override { Ustaw(ftLargeint, FInt64Value, wartosc); }
    void SetAsInteger(int wartosc) override { Ustaw(ftInteger, FIntegerValue, wartosc); }
    void SetAsString(const QString& tekst) override { Ustaw(ftString, FStringValue, tekst); }
    void SetAsMemo(const QString& tekst) override { Ustaw(ftMemo, FStringValue, tekst); }
    void SetAsUTF8String(const QString& tekst) override { SetAsString(PolskiAnsiNaString(tekst.toUtf8())); }
    void SetAsRawMemo(const QByteArray& bajty) override { Ustaw(ftFmtMemo, FBlobValue, bajty); }
    void SetAsBlob(const QByteArray& bajty) override { Ustaw(ftBlob, FBlobValue, bajty); }
    void SetAsVariant(const TVariant& wartosc) override;
    void SetAsStreamWriter(const TRef<IQVStreamWriter>& zapisywacz) override;
    void SetParamName(const QString& nazwa) override { FParamName = nazwa; }
    void Clear(TTypPolaBazy typ) override;

    bool MaNazwe() const { return !FParamName.isEmpty(); }
    void Przyjmij(const TVariant& wartosc);  // by its kind; an array is a pair of type and value
    void Przekaz(TParametrBazy& cel) const;  // type and value

private:
    template<class T> void Ustaw(TTypPolaBazy typ, T& miejsce, const T& wartosc) {
        miejsce = wartosc;
        FDataType = typ;
        FIsSetAsBlob = typ == ftBlob;
        FIsNull = false;
    }
    void PrzyjmijPare(const TArrayOfVariant& para);
    void PrzyjmijBlob(const TVariant& wartosc);
    TTypPolaBazy TypDlaBazy() const;
    TVariant WartoscDlaBazy() const;

    TTypPolaBazy FDataType = ftUnknown;
    bool FIsNull = true;
    bool FIsSetAsBlob = false;
    int FIntegerValue = 0;
    qint64 FInt64Value = 0;
    double FFloatValue = 0;
    Currency FCurrencyValue;
    TDateTime FDateTimeValue;
    TVariant FValue;
    QString FStringValue;
    QByteArray FBlobValue;
    std::unique_ptr<TMemoryStream> FBlobStream;
    TRef<IQVStreamWriter> FStreamWriter;
    QString FParamName;
};

class TQVSQLParams {
public:
    TQVParamSQL& GetParams(int index) {  // the list grows to have it
        return size_t(index) < FParams.size() && FParams[index] ? *FParams[index] : Dodaj(index);
    }
    int GetParamCount() const { return int(FParams.size()); }
    void SetParamCount(int ile);
    TQVParamSQL& ParamByName(QStringView nazwa);
    void ClearParams();
    void CopyParams(TWartosciSQL wartosci);

    void QVSQLLog(const QString& sql, const QString& komunikat);  // only with the switch SQLExceptionLog
    [[noreturn]] static void TypParamError(int typ);

private:
    TQVParamSQL& Dodaj(int index);

    std::vector<TRef<TQVParamSQL>> FParams;  // empty until they are asked for
};
