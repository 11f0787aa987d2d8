#include "base/system/files.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QTemporaryFile>
#include <unistd.h>

static TFileStream UtworzPlik(const QString& nazwaPliku) {
    try {
        return TFileStream(nazwaPliku, fmCreate);
    } catch (Exception& blad) {
        PoprawKomunikatTworzeniaPliku(blad);
        throw;
    }
}

// One class of error for all files that cannot be used at all.
static TFileStream OtworzDoOdczytu(const QString& nazwaPliku) {
    try {
        return TFileStream(nazwaPliku, fmOpenRead);
    } catch (const EFOpenError& blad) {
        const QString przyczyna = blad.Message.section(u"\". "_s, -1);
        throw EFCreateError(Format(u"Błąd otwarcia pliku %s:\r%s", {nazwaPliku, przyczyna}));
    }
}

void ZapiszPlik(const QString& nazwaPliku, const std::function<void(TStream&)>& zapisz) {
    TFileStream plik = UtworzPlik(nazwaPliku);
    ZapiszPlik(nazwaPliku, plik, [&](TStream& strumien) {
        zapisz(strumien);
        plik.Zatwierdz();
    });
}

void ZapiszPlik(const QString& nazwaPliku, TStream& strumien, const std::function<void(TStream&)>& zapisz) {
    try {
        zapisz(strumien);
    } catch (Exception& blad) {
        blad.Message = Format(u"Błąd zapisu pliku %s:\r%s", {nazwaPliku, blad.Message});
        throw;
    }
}

bool WczytajPlik(const QString& nazwaPliku, const std::function<bool(TStream&)>& wczytaj) {
    TFileStream plik = OtworzDoOdczytu(nazwaPliku);
    return WczytajPlik(nazwaPliku, plik, wczytaj);
}

bool WczytajPlik(const QString& nazwaPliku, TStream& strumien, const std::function<bool(TStream&)>& wczytaj) {
    try {
        return wczytaj(strumien);
    } catch (Exception& blad) {
        blad.Message = Format(u"Błąd odczytu pliku %s:\r%s", {nazwaPliku, blad.Message});
        throw;
    }
}

std::optional<QString> WczytajPlikCP1250(const QString& nazwaPliku) {
    try {
        return PolskiAnsiNaString(TFileStream(nazwaPliku, fmOpenRead).ReadToEnd());
    } catch (const Exception&) {
        return std::nullopt;
    }
}

bool ZapiszDoPliku(QByteArrayView dane, const QString& nazwaPliku, QString& blad) {
    try {
        TFileStream plik(nazwaPliku, fmCreate);
        plik.WriteBuffer(dane);
        plik.Zatwierdz();
        return true;
    } catch (const Exception& wyjatek) {
        blad = wyjatek.Message;
        return false;
    }
}

bool ZapiszPlikWlasciciela(QByteArrayView dane, const QString& nazwaPliku, QString& blad) {
    QTemporaryFile plik(nazwaPliku + u".XXXXXX"_s);  // made for its owner only
    const bool zapisany = plik.open() && plik.write(dane.data(), dane.size()) == dane.size() && plik.flush()
        && fsync(plik.handle()) == 0
        && rename(QFile::encodeName(plik.fileName()).data(), QFile::encodeName(nazwaPliku).data()) == 0;
    if (!zapisany) blad = qt_error_string();
    plik.setAutoRemove(!zapisany);
    return zapisany;
}

bool ZapiszPlikZLogiem(QByteArrayView dane, const QString& nazwaPliku, const std::function<void(const QString&)>& log) {
    QString blad;
    if (ZapiszDoPliku(dane, nazwaPliku, blad)) return true;
    log ? log(blad) : ZapiszWLogu(u"ZapiszPlikZLogiem", Exception(blad));
    return false;
}
