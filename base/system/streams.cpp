#include "base/system/streams.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QtEndian>

qint64 TStream::Read(void*, qint64) { ZglosNiedozwolone(u"Read"); }

qint64 TStream::Write(const void*, qint64) { ZglosNiedozwolone(u"Write"); }

qint64 TStream::Seek(qint64, TSeekOrigin) { ZglosNiedozwolone(u"Seek"); }

qint64 TStream::Size() {
    const qint64 pozycja = Position();
    const qint64 rozmiar = Seek(0, soEnd);
    SetPosition(pozycja);
    return rozmiar;
}

void TStream::SetSize(qint64) { ZglosNiedozwolone(u"SetSize"); }

void TStream::ReadBuffer(void* bufor, qint64 ile) {
    for (char* dokad = static_cast<char*>(bufor); ile > 0;) {
        const qint64 przeczytane = Read(dokad, ile);
        if (przeczytane <= 0) throw EReadError(u"Stream read error"_s);
        dokad += przeczytane;
        ile -= przeczytane;
    }
}

void TStream::WriteBuffer(const void* bufor, qint64 ile) {
    for (const char* skad = static_cast<const char*>(bufor); ile > 0;) {
        const qint64 zapisane = Write(skad, ile);
        if (zapisane <= 0) throw EWriteError(u"Stream write error"_s);
        skad += zapisane;
        ile -= zapisane;
    }
}

QByteArray TStream::ReadToEnd() {
    TQVRawByteStringMaker wynik;
    wynik.CopyFrom(*this);
    return wynik.DajWynik();
}

qint64 TStream::CopyFrom(TStream& zrodlo, qint64 ile) {
    constexpr qint64 RozmiarBloku = 65536;
    char blok[RozmiarBloku];
    qint64 skopiowane = 0;
    while (skopiowane != ile) {
        const qint64 prosba = ile == DoKonca ? RozmiarBloku : std::min(RozmiarBloku, ile - skopiowane);
        const qint64 porcja = zrodlo.Read(blok, prosba);
        if (porcja <= 0) {
            if (ile == DoKonca) break;
            throw EReadError(u"Stream read error"_s);
        }
        WriteBuffer(blok, porcja);
        skopiowane += porcja;
    }
    return skopiowane;
}

void TStream::ZglosNiedozwolone(QStringView operacja) const {
    throw Exception(Format(u"niedozwolone użycie %s w %s", {operacja, NazwaKlasy()}));
}

qint64 TStream::NowaPozycja(qint64 pozycja, qint64 przesuniecie, TSeekOrigin skad) {
    switch (skad) {
    case soBeginning: return przesuniecie;
    case soCurrent: return pozycja + przesuniecie;
    case soEnd: return Size() + przesuniecie;
    }
    throw Exception(Format(u"%s: unknown origin", {NazwaKlasy()}));
}

qint64 TMemoryStream::Read(void* bufor, qint64 ile) {
    if (FPozycja < 0 || ile <= 0 || FPozycja >= FBajty.size()) return 0;
    ile = std::min(ile, FBajty.size() - FPozycja);
    memcpy(bufor, FBajty.constData() + FPozycja, ile);
    FPozycja += ile;
    return ile;
}

qint64 TMemoryStream::Write(const void* bufor, qint64 ile) {
    if (FPozycja < 0 || ile <= 0) return 0;
    if (FPozycja > FBajty.size()) FBajty.resize(FPozycja, '\0');
    if (FPozycja + ile > FBajty.size()) FBajty.resize(FPozycja + ile);
    memcpy(FBajty.data() + FPozycja, bufor, ile);
    FPozycja += ile;
    return ile;
}

qint64 TMemoryStream::Seek(qint64 przesuniecie, TSeekOrigin skad) {
    return FPozycja = NowaPozycja(FPozycja, przesuniecie, skad);
}

void TMemoryStream::SetSize(qint64 rozmiar) {
    FBajty.resize(rozmiar, '\0');
    FPozycja = std::min(FPozycja, rozmiar);
}

void TMemoryStream::SetBajty(QByteArray bajty) {
    FBajty = std::move(bajty);
    FPozycja = 0;
}

void TMemoryStream::SetPointer(const void* blok, qint64 ile) {
    SetBajty(QByteArray::fromRawData(static_cast<const char*>(blok), ile));
}

void TMemoryStream::WriteInt(qint32 liczba) {
    const qint32 bajty = qToLittleEndian(liczba);
    WriteBuffer(&bajty, sizeof bajty);
}

void TMemoryStream::WriteWord(quint16 liczba) {
    const quint16 bajty = qToLittleEndian(liczba);
    WriteBuffer(&bajty, sizeof bajty);
}

qint64 TQVReadOnlyRawByteStream::Write(const void*, qint64) { ZglosNiedozwolone(u"Write"); }

void TQVReadOnlyRawByteStream::SetSize(qint64) { ZglosNiedozwolone(u"SetSize"); }

QByteArray TQVRawByteStringMaker::DajWynik() {
    FPozycja = 0;
    return std::exchange(FBajty, {});
}

qint64 TQVRawByteFromStringStream::Read(void* bufor, qint64 ile) {
    if (FPozycja < 0 || ile <= 0 || FPozycja >= FTresc.size()) return 0;
    const QStringView porcja = QStringView(FTresc).mid(FPozycja, ile);
    std::ranges::transform(porcja, static_cast<char*>(bufor), [](const QChar& znak) {
        return znak.unicode() < 256 ? char(znak.unicode()) : StringNaPolskiAnsi({&znak, 1}).front();
    });
    FPozycja += porcja.size();
    return porcja.size();
}

qint64 TQVRawByteFromStringStream::Seek(qint64 przesuniecie, TSeekOrigin skad) {
    return FPozycja = NowaPozycja(FPozycja, przesuniecie, skad);
}

qint64 TQVDummyStream::Write(const void*, qint64 ile) {
    FPozycja += ile;
    FRozmiar = std::max(FRozmiar, FPozycja);
    return ile;
}

qint64 TQVDummyStream::Seek(qint64 przesuniecie, TSeekOrigin skad) {
    const auto blad = [this](const QString& tekst) {
        return Exception(Format(u"%s.Seek : %s", {NazwaKlasy(), tekst}));
    };
    if (skad == soBeginning && przesuniecie > FRozmiar)
        throw blad(Format(u"Offset %d beyond Size %s", {przesuniecie, QString::number(FRozmiar)}));
    if (skad == soEnd && przesuniecie > 0) throw blad(Format(u"Offset %d > 0", {przesuniecie}));
    if (skad == soEnd && przesuniecie < -FRozmiar)
        throw blad(Format(u"Offset %d before begining (Size = %d) ", {przesuniecie, FRozmiar}));
    return FPozycja = NowaPozycja(FPozycja, przesuniecie, skad);
}

TBuforZapisu::TBuforZapisu(TStream& cel, qint64 rozmiar)
    : FCel(cel), FRozmiar(rozmiar), FBufor(std::make_unique_for_overwrite<char[]>(rozmiar)) {}

TBuforZapisu::~TBuforZapisu() {
    WykonajMimoBledow(u"TBuforZapisu", [this] { Flush(); });
}

qint64 TBuforZapisu::Read(void*, qint64) { throw Exception(u"Unexpected call to Read method"_s); }

qint64 TBuforZapisu::Write(const void* bufor, qint64 ile) {
    if (ile > FRozmiar - FZajete) Flush();
    if (ile >= FRozmiar) {
        FCel.WriteBuffer(bufor, ile);
        return ile;
    }
    memcpy(FBufor.get() + FZajete, bufor, ile);
    FZajete += ile;
    return ile;
}

qint64 TBuforZapisu::Seek(qint64, TSeekOrigin) { throw Exception(u"Unexpected call to Seek method"_s); }

// After a failure nobody knows how much has arrived: what was buffered is given up, not written twice.
void TBuforZapisu::Flush() { FCel.WriteBuffer(FBufor.get(), std::exchange(FZajete, 0)); }
