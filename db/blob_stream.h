// Takes what an object writes of itself, as the value of a parameter.
#pragma once

#include "base/serialization/stream_writers.h"

class TQVBlobStream : public IQVStream, public TLiczony {
public:
    explicit TQVBlobStream(QByteArray& blob) : FBlob(&blob) {}
    int Write(const void* bufor, int ile) override;
    void Clear() { FBlob = nullptr; }  // from now on it takes nothing

private:
    QByteArray* FBlob;
};

QByteArray BajtyZapisywacza(IQVStreamWriter& zapisywacz);
