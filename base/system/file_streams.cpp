#include "base/core/errors.h"
#include "base/core/values.h"
#include "base/system/streams.h"
#include <QFileInfo>
#include <QSaveFile>

qint64 TUrzadzenie::Read(void* bufor, qint64 ile) {
    const qint64 przeczytane = FUrzadzenie.read(static_cast<char*>(bufor), ile);
    if (przeczytane < 0 && !FUrzadzenie.isSequential()) throw EReadError(u"Stream read error"_s);
    return std::max<qint64>(przeczytane, 0);
}

qint64 TUrzadzenie::Write(const void* bufor, qint64 ile) {
    return std::max<qint64>(FUrzadzenie.write(static_cast<const char*>(bufor), ile), 0);
}

qint64 TUrzadzenie::Seek(qint64 przesuniecie, TSeekOrigin skad) {
    const qint64 pozycja = NowaPozycja(FUrzadzenie.pos(), przesuniecie, skad);
    if (pozycja != FUrzadzenie.pos() && !FUrzadzenie.seek(pozycja)) throw EReadError(u"Stream read error"_s);
    return pozycja;
}

qint64 TUrzadzenie::Size() { return FUrzadzenie.size(); }

static std::unique_ptr<QFileDevice> OtworzPlik(const QString& nazwaPliku, TTrybPliku tryb) {
    if (tryb == fmOpenRead) {
        auto plik = std::make_unique<QFile>(nazwaPliku);
        if (!plik->open(QIODevice::ReadOnly | QIODevice::Unbuffered))
            throw EFOpenError(Format(u"Cannot open file \"%s\". %s", {nazwaPliku, plik->errorString()}));
        return plik;
    }
    // A device or a pipe cannot be replaced by a new file.
    const QFileInfo stary(nazwaPliku);
    std::unique_ptr<QFileDevice> plik;
    if (stary.exists() && !stary.isFile())
        plik = std::make_unique<QFile>(nazwaPliku);
    else
        plik = std::make_unique<QSaveFile>(nazwaPliku);
    if (!plik->open(QIODevice::WriteOnly | QIODevice::Unbuffered))
        throw EFCreateError(Format(u"Cannot create file \"%s\". %s", {nazwaPliku, plik->errorString()}));
    return plik;
}

TFileStream::TFileStream(const QString& nazwaPliku, TTrybPliku tryb) : TFileStream(OtworzPlik(nazwaPliku, tryb)) {}

TFileStream::TFileStream(std::unique_ptr<QFileDevice> plik) : TUrzadzenie(*plik), FPlik(std::move(plik)) {}

TFileStream::~TFileStream() = default;

void TFileStream::Zatwierdz() {
    bool zapisany = false;
    if (auto* nowy = qobject_cast<QSaveFile*>(FPlik.get())) {
        zapisany = nowy->commit();
    } else {
        FPlik->close();
        zapisany = FPlik->error() == QFileDevice::NoError;
    }
    if (!zapisany) throw EWriteError(u"Stream write error"_s);
}

QString TFileStream::FileName() const { return FPlik->fileName(); }
