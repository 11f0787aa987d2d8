#include "base/serialization/stream_writers.h"
#include "base/serialization/json_form.h"
#include "base/system/streams.h"

namespace {

class TQVBlobStreamAdapter : public TStream {
public:
    explicit TQVBlobStreamAdapter(IQVStream& strumien) : FStream(strumien) {}
    qint64 Write(const void* bufor, qint64 ile) override {
        return FStream.Write(bufor, int(std::min<qint64>(ile, std::numeric_limits<int>::max())));
    }

protected:
    QStringView NazwaKlasy() const override { return u"TQVBlobStreamAdapter"; }

private:
    IQVStream& FStream;
};

class TQVBlobWriter : public IQVBlobWriter, public TLiczony {
public:
    TQVBlobWriter(TObiektBazowy& obiekt, bool json) : FRefObiektu(&obiekt), FJSON(json) {}
    TObiektBazowy* Obiekt() const override { return FRefObiektu.Wartosc(); }
    void SetObiekt(TObiektBazowy* obiekt) override { FRefObiektu.UstawWartosc(obiekt); }

    void WriteDataToStream(IQVStream& strumien) override {
        if (!Obiekt()) return;
        TQVBlobStreamAdapter cel(strumien);
        FJSON ? TZapisywaczJSON(cel).ZapiszObiekt(*Obiekt()) : TZapisywaczTekstu(cel).ZapiszObiekt(*Obiekt());
    }

private:
    TPoleRefObiektu FRefObiektu;
    const bool FJSON;
};

}  // namespace

TRef<IQVBlobWriter> UtworzBlobWriter(TObiektBazowy& obiekt, bool json) { return Utworz<TQVBlobWriter>(obiekt, json); }

static TVariant Para(TTypPolaBazy typ, TVariant wartosc) { return TArrayOfVariant{qint16(typ), std::move(wartosc)}; }

TVariant ParamTypowanyBlob(TStream& strumien) { return ParamTypowanyBlobZDanych(strumien.ReadToEnd()); }
TVariant ParamTypowanyBlobZDanych(const QByteArray& bajty) { return Para(ftBlob, bajty); }
TVariant ParamTypowanyMemo(const QString& tekst) { return Para(ftMemo, tekst); }
TVariant ParamTypowanyFmtMemo(const QByteArray& bajty) { return Para(ftFmtMemo, bajty); }
TVariant ParamTypowanyWideString(const QString& tekst) { return Para(ftWideString, tekst); }
TVariant ParamTypowanyObiektZamkniecia(TObiektBazowy& obiekt, bool json) {
    return Para(ftObject, TRef<IInterface>(UtworzBlobWriter(obiekt, json)));
}
