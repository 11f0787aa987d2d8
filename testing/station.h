// For tests: an installation in a temporary folder, and a user who answers from a list.
#pragma once

#include "base/core/user_port.h"
#include "base/crypto/key_file.h"
#include "base/system/files.h"
#include "base/system/folders.h"
#include "base/system/log_file.h"
#include "testing/printing.h"
#include <QFile>
#include <QStringList>
#include <QTemporaryDir>

class TStanowisko : public testing::Test, public TPortUzytkownika {
public:
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Komunikaty += tekst; }
    std::optional<QString> ZapytajOTekst(const QString& tytul, const QString& pytanie, const QString&) override {
        Pytania += tytul + u'|' + pytanie;
        return Odpowiedzi.isEmpty() ? std::nullopt : std::optional(Odpowiedzi.takeFirst());
    }

protected:
    TStanowisko() {
        UstawKatalogDanych(Katalog);
        UstawPlikKluczy(Katalog + u"keys"_s);
        UstawPortUzytkownika(this);
    }
    ~TStanowisko() override {
        UstawPortUzytkownika(nullptr);
        UstawKatalogDanych({});
    }

    static QString Tresc(const QString& nazwa) {
        QFile plik(nazwa);
        return plik.open(QFile::ReadOnly) ? QString::fromUtf8(plik.readAll()) : QString();
    }
    static QString Log() { return Tresc(DajPlikBledow()); }
    static void Zapisz(const QString& nazwa, QByteArrayView tresc) {
        QString blad;
        ASSERT_TRUE(ZapiszDoPliku(tresc, nazwa, blad)) << QStringView(blad);
    }

    const QTemporaryDir Tymczasowy;
    const QString Katalog = Tymczasowy.path() + u'/';
    QStringList Komunikaty, Pytania, Odpowiedzi;
};
