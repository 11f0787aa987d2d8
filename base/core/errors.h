// The classes of errors, and how one is raised.
#pragma once

#include "base/core/values.h"
#include <exception>

class Exception : public std::exception {
public:
    explicit Exception(QString tekst) : Message(std::move(tekst)) {}
    const char* what() const noexcept override;

    // Whoever lets an error pass may extend its text and say `throw;`: the error keeps its class.
    QString Message;

private:
    mutable QByteArray FUtf8;
};

// The program's own errors. The others tell callers what exactly went wrong below.
struct QVException : Exception {
    using Exception::Exception;
};
struct EConvertError : Exception {  // a text or value that is not what it should be
    using Exception::Exception;
};
// What a text was read as, or an error that names the text.
template<class T> T LubBlad(const std::optional<T>& wartosc, QStringView tekst, const QString& blad) {
    if (!wartosc) throw EConvertError(blad.arg(tekst));
    return *wartosc;
}

struct ERangeError : Exception {
    using Exception::Exception;
};
struct EListError : Exception {
    using Exception::Exception;
};
struct EStringListError : Exception {
    using Exception::Exception;
};
struct EInvalidCast : Exception {
    using Exception::Exception;
};
struct EAbstractError : Exception {
    using Exception::Exception;
};
struct EResNotFound : Exception {
    using Exception::Exception;
};
struct EReadError : Exception {
    using Exception::Exception;
};
struct EWriteError : Exception {
    using Exception::Exception;
};
struct EFCreateError : Exception {
    using Exception::Exception;
};
struct EFOpenError : Exception {
    using Exception::Exception;
};
struct EZlibError : Exception {
    using Exception::Exception;
};
struct EOSError : Exception {
    using Exception::Exception;
};
struct EParserError : Exception {
    using Exception::Exception;
};
struct EQVParserError : EParserError {
    using EParserError::EParserError;
};

// A stored object of another class than its reader expects.
class EQVObcyTypError : public EQVParserError {
public:
    EQVObcyTypError(const QString& odczytany, const QString& spodziewany);
    QString OdczytanyTyp(bool bezPrzestrzeniNazw = false) const;

    QString SpodziewanyTyp;

private:
    QString FOdczytanyTyp;
};

// These throw a QVException.
[[noreturn]] void ZglosBlad(const QString& tekst);
[[noreturn]] void ZglosBladFmt(QStringView wzor, TStale dane);
[[noreturn]] void ZglosBrakInterfejsu(const QUuid& iid, const QString& wzor = {});

// For writers that open a file: keeps the file name that stands in quotes, and says what failed.
void PoprawKomunikatTworzeniaPliku(Exception& blad);

// Writes an error that nobody can be told of into the log.
void ZapiszWLogu(QStringView kto, const std::exception& blad);

// For destructors and their like: what fails must not keep the next step from being done.
template<class TKrok> void WykonajMimoBledow(QStringView kto, TKrok krok) noexcept {
    try {
        krok();
    } catch (const std::exception& blad) {
        ZapiszWLogu(kto, blad);
    }
}
