#include "db/blob_stream.h"
#include <QScopeGuard>

int TQVBlobStream::Write(const void* bufor, int ile) {
    if (!FBlob || ile <= 0) return 0;
    FBlob->append(static_cast<const char*>(bufor), ile);
    return ile;
}

QByteArray BajtyZapisywacza(IQVStreamWriter& zapisywacz) {
    QByteArray bajty;
    const auto strumien = Utworz<TQVBlobStream>(bajty);
    const auto odetnij = qScopeGuard([&] { strumien->Clear(); });  // the writer may keep it
    zapisywacz.WriteDataToStream(*strumien);
    return bajty;
}
