// Streams of bytes: memory, files, compression, and some that only look at what is written to them.
//
//     TFileStream plik(nazwa, fmCreate);
//     TBuforZapisu bufor(plik);  // hands small pieces on in blocks
//     bufor.WriteBuffer(dane);
//     bufor.Flush();
//     plik.Zatwierdz();  // without it there is no new file
#pragma once

#include "base/core/text.h"
#include <memory>

class QFileDevice;
class QIODevice;
struct z_stream_s;

enum TSeekOrigin { soBeginning, soCurrent, soEnd };

// A class overrides what it can do; the rest fails with "niedozwolone użycie ...".
// One call moves a whole block: read and write in blocks, or put a TBuforZapisu in between.
class TStream {
public:
    TStream() = default;
    virtual ~TStream() = default;
    Q_DISABLE_COPY_MOVE(TStream)

    // Both answer how many bytes went through. Fewer than asked for is no end yet; 0 is.
    [[nodiscard]] virtual qint64 Read(void* bufor, qint64 ile);
    [[nodiscard]] virtual qint64 Write(const void* bufor, qint64 ile);
    virtual qint64 Seek(qint64 przesuniecie, TSeekOrigin skad);  // the new position
    virtual qint64 Size();
    virtual void SetSize(qint64 rozmiar);

    qint64 Position() { return Seek(0, soCurrent); }
    void SetPosition(qint64 pozycja) { Seek(pozycja, soBeginning); }

    // All of it, or EReadError and EWriteError.
    void ReadBuffer(void* bufor, qint64 ile);
    void WriteBuffer(const void* bufor, qint64 ile);
    void WriteBuffer(QByteArrayView bajty) { WriteBuffer(bajty.data(), bajty.size()); }

    QByteArray ReadToEnd();

    static constexpr qint64 DoKonca = -1;
    qint64 CopyFrom(TStream& zrodlo, qint64 ile = DoKonca);  // from where the source stands; how many were copied

protected:
    virtual QStringView NazwaKlasy() const { return u"TStream"; }
    [[noreturn]] void ZglosNiedozwolone(QStringView operacja) const;
    qint64 NowaPozycja(qint64 pozycja, qint64 przesuniecie, TSeekOrigin skad);  // what Seek is asked for
};

// The content is one QByteArray, shared with whoever gave it until somebody changes it.
class TMemoryStream : public TStream {
public:
    TMemoryStream() = default;
    explicit TMemoryStream(QByteArray bajty) : FBajty(std::move(bajty)) {}

    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Write(const void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;
    qint64 Size() override { return FBajty.size(); }
    void SetSize(qint64 rozmiar) override;
    void Clear() { SetBajty({}); }

    // For work on the content in place, without a copy.
    const QByteArray& Bajty() const { return FBajty; }
    char* Memory() { return FBajty.data(); }
    void SetBajty(QByteArray bajty);                // the position returns to the start
    void SetPointer(const void* blok, qint64 ile);  // reads a block of others, which must outlive the stream

    // Little-endian.
    void WriteInt(qint32 liczba);
    void WriteWord(quint16 liczba);

protected:
    QStringView NazwaKlasy() const override { return u"TMemoryStream"; }

    QByteArray FBajty;
    qint64 FPozycja = 0;
};

using TQVMemoryStream = TMemoryStream;

// Reads byte text in place.
class TQVReadOnlyRawByteStream : public TMemoryStream {
public:
    using TMemoryStream::TMemoryStream;
    qint64 Write(const void* bufor, qint64 ile) override;
    void SetSize(qint64 rozmiar) override;

protected:
    QStringView NazwaKlasy() const override { return u"TQVReadOnlyRawByteStream"; }
};

// What is written becomes a byte text, without a copy.
class TQVRawByteStringMaker : public TMemoryStream {
public:
    QByteArray DajWynik();  // leaves the stream empty

protected:
    QStringView NazwaKlasy() const override { return u"TQVRawByteStringMaker"; }
};

// A text whose bytes are those of Windows-1250.
class TStringStream : public TMemoryStream {
public:
    explicit TStringStream(QStringView tekst = {}) : TMemoryStream(StringNaPolskiAnsi(tekst)) {}
    QString DataString() const { return PolskiAnsiNaString(FBajty); }

protected:
    QStringView NazwaKlasy() const override { return u"TStringStream"; }
};

// Reads a text as Windows-1250 without converting it beforehand. A character below 256 is its own byte.
class TQVRawByteFromStringStream : public TStream {
public:
    explicit TQVRawByteFromStringStream(QString tresc) : FTresc(std::move(tresc)) {}
    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;
    qint64 Size() override { return FTresc.size(); }

protected:
    QStringView NazwaKlasy() const override { return u"TQVRawByteFromStringStream"; }

private:
    const QString FTresc;
    qint64 FPozycja = 0;
};

// Only counts what is written.
class TQVDummyStream : public TStream {
public:
    qint64 Write(const void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;
    qint64 Size() override { return FRozmiar; }

protected:
    QStringView NazwaKlasy() const override { return u"TQVDummyStream"; }

private:
    qint64 FPozycja = 0;
    qint64 FRozmiar = 0;
};

// Gathers small pieces and hands them on in blocks. Call Flush at the end: the destructor can only log a failure.
class TBuforZapisu : public TStream {
public:
    static constexpr qint64 ZwyklyRozmiar = 65536;

    explicit TBuforZapisu(TStream& cel, qint64 rozmiar = ZwyklyRozmiar);
    ~TBuforZapisu() override;
    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Write(const void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;
    void Flush();
    void Clear() { FZajete = 0; }  // forgets what has not been handed on

private:
    TStream& FCel;
    const qint64 FRozmiar;
    const std::unique_ptr<char[]> FBufor;
    qint64 FZajete = 0;
};

// Compresses what is written (zlib format). Only Zakoncz completes the data: readers notice when it was not called.
class TCompressionStream : public TStream {
public:
    static constexpr int Najmocniej = 9;

    explicit TCompressionStream(TStream& cel, int poziom = Najmocniej);
    ~TCompressionStream() override;
    qint64 Write(const void* bufor, qint64 ile) override;
    void Zakoncz();

protected:
    QStringView NazwaKlasy() const override { return u"TCompressionStream"; }

private:
    void Spakuj(const void* bufor, qint64 ile, int tryb);

    TStream& FCel;
    const std::unique_ptr<z_stream_s> FZlib;
};

// Decompresses while it is read; reads its source ahead. Damaged or cut data end in EZlibError.
class TDecompressionStream : public TStream {
public:
    // A few bytes can stand for gigabytes: beyond the limit reading fails.
    static constexpr qint64 ZwyklyLimit = qint64(1) << 30;

    explicit TDecompressionStream(TStream& zrodlo, qint64 limit = ZwyklyLimit);
    ~TDecompressionStream() override;
    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;  // only tells the position

protected:
    QStringView NazwaKlasy() const override { return u"TDecompressionStream"; }

private:
    TStream& FZrodlo;
    const qint64 FLimit;
    const std::unique_ptr<z_stream_s> FZlib;
    const std::unique_ptr<char[]> FBufor;
    qint64 FPozycja = 0;
    bool FKoniec = false;
};

// An open QIODevice of somebody else as a stream.
class TUrzadzenie : public TStream {
public:
    explicit TUrzadzenie(QIODevice& urzadzenie) : FUrzadzenie(urzadzenie) {}
    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Write(const void* bufor, qint64 ile) override;
    qint64 Seek(qint64 przesuniecie, TSeekOrigin skad) override;
    qint64 Size() override;

protected:
    QStringView NazwaKlasy() const override { return u"TUrzadzenie"; }

private:
    QIODevice& FUrzadzenie;
};

enum TTrybPliku { fmOpenRead, fmCreate };

// A created file takes the place of the old one in Zatwierdz, which fails unless everything has reached the disk.
// Without that call the old file stays as it was.
class TFileStream : public TUrzadzenie {
public:
    TFileStream(const QString& nazwaPliku, TTrybPliku tryb);  // EFOpenError, EFCreateError
    ~TFileStream() override;
    void Zatwierdz();
    QString FileName() const;

protected:
    QStringView NazwaKlasy() const override { return u"TFileStream"; }

private:
    explicit TFileStream(std::unique_ptr<QFileDevice> plik);

    const std::unique_ptr<QFileDevice> FPlik;
};
