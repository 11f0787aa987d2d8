/*
 * Gives out query results row by row through field objects that hold no value of their own, just a
 * column number. Fields are made on first request and ask the data set for its current row at each
 * call, so one field serves while rows, and even queries, change. TImplemIQVDataSetROEx joins this
 * reader to an SQL command: Open closes the old rows, hands over text and parameters and opens the
 * query, with errors translated along the way. Letting go of the connection commits a transaction
 * the result took over.
 */
#include "db/data_set.h"
#include "base/system/streams.h"

[[noreturn, gnu::noinline]] static void ZglosBrakPola(int index) { ZglosBladFmt(u"brak pola o numerze: %d", {index}); }

// Counted with its data set.
class TImplemIQVFieldRO final : public IQVFieldRO {
public:
    TImplemIQVFieldRO(IQVDataSetRO& wynik, const TZbiorDanych& zbior, int index)
        : FWynik(wynik), FZbior(zbior), FIndex(index) {}
    // FPola owns the field, so a caller's reference to it has to hold the whole data set.
    int AddRef() override { return FWynik.AddRef(); }
    int Release() override { return FWynik.Release(); }

    bool AsBoolean() const override { return Wartosc().JakoInt64() != 0; }
    qint64 AsLargeInt() const override { return Logiczna() ? AsBoolean() : Wartosc().JakoInt64(); }
    int AsInteger() const override { return Logiczna() ? AsBoolean() : Wartosc().JakoInteger(); }
    TDateTime AsDateTime() const override { return Wartosc().JakoDataCzas(); }
    double AsFloat() const override { return Logiczna() ? AsBoolean() : Wartosc().JakoDouble(); }
    Currency AsCurrency() const override { return Logiczna() ? Currency(AsInteger()) : Wartosc().JakoCurrency(); }
    QString AsString() const override { return Wartosc().JakoTekst(); }
    QString AsUTF8String() const override { return QString::fromUtf8(AsAnsiString()); }
    QByteArray AsAnsiString() const override { return Wartosc().JakoBajty(); }
    TVariant AsVariant() const override {
        // A null in a string or memo column comes out as an empty string, while other types keep
        // the null.
        return DataType() == ftString || DataType() == ftMemo ? TVariant(AsString()) : Wartosc();
    }
    bool IsNull() const override { return Wartosc().Pusty(); }

    QString FieldName() const override { return Swoj(FZbior.Kolumny()).Nazwa; }
    TTypPolaBazy DataType() const override { return Swoj(FZbior.Kolumny()).Typ; }
    int Index() const override { return FIndex; }
    IQVDataSetRO& DataSet() const override { return FWynik; }

private:
    // The data set may have been closed since, or opened with fewer columns.
    template<class T> const T& Swoj(std::span<const T> elementy) const {
        // Negative numbers need no check, as UtworzPola counts from 0.
        if (FIndex >= std::ssize(elementy)) ZglosBrakPola(FIndex);
        return elementy[FIndex];
    }
    const TVariant& Wartosc() const { return Swoj(FZbior.Wiersz()); }
    bool Logiczna() const { return Wartosc().Typ() == varBoolean; }  // true is 1 in the database, -1 in a variant

    IQVDataSetRO& FWynik;
    const TZbiorDanych& FZbior;
    const int FIndex;
};

// FDataSet is declared before FWlasny, so the object is reached through `zbior` before the move
// empties it.
TImplemIQVDataSetRO::TImplemIQVDataSetRO(std::unique_ptr<TZbiorDanych> zbior)
    : FDataSet(*zbior), FWlasny(std::move(zbior)) {}

TImplemIQVDataSetRO::TImplemIQVDataSetRO(TZbiorDanych& zbior, bool zamknij) : FDataSet(zbior), FZamknij(zamknij) {}

TImplemIQVDataSetRO::~TImplemIQVDataSetRO() {
    if (FZamknij) FDataSet.Close();
}

IQVFieldRO& TImplemIQVDataSetRO::PoleNr(int index) {
    // Checked against the columns of now, since FPola may be longer: after a query with six
    // columns and then one with a single column, number 3 must fail.
    if (index < 0 || index >= std::ssize(FDataSet.Kolumny())) ZglosBrakPola(index);
    if (index >= std::ssize(FPola)) UtworzPola();
    return *FPola[index];
}

// Apart from PoleNr, which runs for each value of each row.
[[gnu::noinline]] void TImplemIQVDataSetRO::UtworzPola() {
    // Growing the vector moves the pointers, not the fields, so references already given out stay
    // valid.
    while (FPola.size() < FDataSet.Kolumny().size())
        FPola.push_back(std::make_unique<TImplemIQVFieldRO>(*this, FDataSet, int(FPola.size())));
}

IQVFieldRO& TImplemIQVDataSetRO::PoleONazwie(QStringView nazwa) {
    IQVFieldRO* pole = ZnajdzPole(nazwa);
    if (!pole) ZglosBladFmt(u"brak pola o nazwie: %s", {nazwa});
    return *pole;
}

IQVFieldRO* TImplemIQVDataSetRO::ZnajdzPole(QStringView nazwa) {
    const int nr = NrONazwie(FDataSet.Kolumny(), nazwa);
    return nr < 0 ? nullptr : &PoleNr(nr);
}

std::unique_ptr<TStream> TImplemIQVDataSetRO::StrumienBloba(int index) {
    return std::make_unique<TQVReadOnlyRawByteStream>(PoleNr(index).AsAnsiString());
}

TImplemIQVDataSetROEx::TImplemIQVDataSetROEx(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie)
    : TImplemIQVDataSetRO(std::make_unique<TZapytanieBazy>()), TQVSQLCommand(std::move(baza)),
      FQuery(static_cast<TZapytanieBazy&>(FDataSet)) {
    if (polaczenie) AttachConnection(polaczenie);
}

TImplemIQVDataSetROEx::~TImplemIQVDataSetROEx() {
    // Done here while FWlasnaTransakcja still exists; an error of the commit must not leave a
    // destructor.
    WykonajMimoBledow(u"TImplemIQVDataSetROEx", [&] { DetachConnection(); });
}

void TImplemIQVDataSetROEx::AttachConnection(const TRef<IQVDBConnection>& polaczenie) {
    TQVSQLCommand::AttachConnection(polaczenie);
    FIQVDBConnection = polaczenie;
}

// Closed first, or the commit would read all the rows that are left.
void TImplemIQVDataSetROEx::DetachConnection() {
    TQVSQLCommand::DetachConnection();
    FIQVDBConnection = {};
    if (!FWlasnaTransakcja) return;
    // Taken out before the commit, so that if it throws, the destructor's call does not commit a
    // second time.
    TTransakcja transakcja = std::move(*FWlasnaTransakcja);
    FWlasnaTransakcja.reset();
    transakcja.Commit();
}

void TImplemIQVDataSetROEx::Open() {
    // Comes before anything that can fail, so that a refused parameter does not leave the old rows
    // open.
    FQuery.Close();
    TlumaczBledy(FSQLQuery, [&] {
        // The text goes first: SetSQL builds a new parameter list and would drop values already
        // passed.
        PrzekazTekst();
        PrzekazParametry();
        FQuery.Open();
    });
}

void TImplemIQVDataSetROEx::Ostatni() {
    TlumaczBledy(FSQLQuery, [&] { FQuery.Last(); });
}

void TImplemIQVDataSetROEx::Nastepny() {
    TlumaczBledy(FSQLQuery, [&] { FQuery.Next(); });
}

void TImplemIQVDataSetROEx::PrzekazParametr(const TQVParamSQL& parametr, TParametrBazy& cel) const {
    const TTypPolaBazy typ = parametr.DataType();
    // A null blob still passes; one with data stops Open before the query is opened.
    if ((typ == ftBlob || typ == ftObject) && !parametr.IsNull()) TQVSQLParams::TypParamError(typ);
    parametr.Przekaz(cel);
}
