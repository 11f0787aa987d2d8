// Values for parameters of SQL statements that tell their type in the database. An object can stand there itself: its
// text is made when the statement runs, straight into the database's stream.
#pragma once

#include "base/core/database_types.h"
#include "base/model/objects/composite.h"

class IQVStream : public virtual IInterface {
public:
    static constexpr QUuid IID = "{9E4AC033-87FE-4A3A-B8C8-21EF40B67FED}"_guid;
    virtual int Write(const void* bufor, int ile) = 0;  // how many bytes were taken
};

class IQVStreamWriter : public virtual IInterface {
public:
    static constexpr QUuid IID = "{4C76B2F8-047D-4B7A-8C27-AE7446FAD045}"_guid;
    virtual void WriteDataToStream(IQVStream& strumien) = 0;
};

// Writes nothing when its object is gone.
class IQVBlobWriter : public IQVStreamWriter {
public:
    virtual TObiektBazowy* Obiekt() const = 0;
    virtual void SetObiekt(TObiektBazowy* obiekt) = 0;
};
TRef<IQVBlobWriter> UtworzBlobWriter(TObiektBazowy& obiekt, bool json = false);  // otherwise the text form

// Pairs of type and value.
TVariant ParamTypowanyBlob(TStream& strumien);  // its bytes from here on
TVariant ParamTypowanyBlobZDanych(const QByteArray& bajty);
TVariant ParamTypowanyMemo(const QString& tekst);
TVariant ParamTypowanyFmtMemo(const QByteArray& bajty);
TVariant ParamTypowanyWideString(const QString& tekst);
TVariant ParamTypowanyObiektZamkniecia(TObiektBazowy& obiekt, bool json = false);
