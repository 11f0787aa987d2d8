// Where the writers of all forms put their bytes: into memory, or into a stream in large blocks.
#pragma once

#include <QByteArray>
#include <cstring>

class TStream;

class TUjscie {
public:
    TUjscie() = default;  // into memory: DajWynik
    explicit TUjscie(TStream& strumien) : FStrumien(&strumien) {}
    ~TUjscie();  // a last try to hand on what the stream has not got yet: only the log learns of a failure
    Q_DISABLE_COPY_MOVE(TUjscie)

    void Dopisz(char znak) {
        *Miejsce(1) = znak;
        ++FGdzie;
    }
    void Dopisz(QByteArrayView bajty) {
        if (FKoniec - FGdzie < bajty.size()) return DopiszDuze(bajty);
        if (bajty.size()) std::memcpy(FGdzie, bajty.data(), std::size_t(bajty.size()));
        FGdzie += bajty.size();
    }

    // For whoever makes the bytes in place: room for so many, then where they ended.
    char* Miejsce(qsizetype ile) {
        if (FKoniec - FGdzie < ile) Powieksz(ile);
        return FGdzie;
    }
    void Zajeto(char* koniec) { FGdzie = koniec; }

    QByteArray DajWynik();  // without a copy; leaves nothing behind
    void Oproznij();        // hands on everything to the stream; EWriteError when that fails

private:
    void Powieksz(qsizetype ile);
    void DopiszDuze(QByteArrayView bajty);

    TStream* const FStrumien = nullptr;
    QByteArray FBufor;
    char* FPoczatek = nullptr;
    char* FGdzie = nullptr;
    char* FKoniec = nullptr;
};
