// For tests of the clients of the host: a table of calls, each with its request, the host's answer and the result.
#pragma once

#include "db/interfaces.h"
#include "platform/database_part.h"
#include "testing/db/open_database.h"
#include "testing/host_double.h"

struct TObslugaZPula : TObslugaKomunikatow, IQVPlatformaPluginuDB {
    using TObslugaKomunikatow::TObslugaKomunikatow;
    bool UzywaPuliBazDanychAplikacji() const override { return Pula; }
    bool Pula = true;
};

struct TWywolanieKlienta {
    std::function<QString()> Wywolaj;  // tells what came of it
    QString Zapytanie;                 // as Zapytania gives it; "*" stands for anything
    QString AdresOdpowiedzi = {};      // the request's identifier follows its last dot
    QString Odpowiedz = {};
    QString Wynik = {};
    QString WynikBezOdpowiedzi = {};  // of a call that comes first
};

class TTestKlienta : public TTestObslugi<TObslugaZPula> {
protected:
    // Its arguments side by side.
    static QString Opis(TStale wartosci) {
        QStringList teksty;
        for (const TStala& wartosc : wartosci) {
            const bool logiczna = wartosc.Rodzaj() == vtBoolean;
            teksty +=
                logiczna ? (wartosc.Wartosc().JakoBoolean() ? u"tak"_s : u"nie"_s) : wartosc.Wartosc().JakoTekst();
        }
        return teksty.join(u' ').trimmed();
    }

    // The conversation, with blanks for the line breaks and indents of object texts.
    QString Zapytania() { return Host.Rozmowa().replace(u'|', u' ').simplified(); }

    void Sprawdz(std::initializer_list<TWywolanieKlienta> wywolania) {
        for (const TWywolanieKlienta& wywolanie : wywolania) {
            SCOPED_TRACE(wywolanie.Zapytanie.toStdString());
            Host.OnWiadomosc = {};
            EXPECT_EQ(wywolanie.Wywolaj(), wywolanie.WynikBezOdpowiedzi);
            const QString wzor = QRegularExpression::escape(wywolanie.Zapytanie).replace(u"\\*"_s, u".*"_s);
            const QString zapytania = Zapytania();
            EXPECT_TRUE(zapytania.contains(QRegularExpression(QRegularExpression::anchoredPattern(wzor))))
                << QStringView(zapytania);
            if (wywolanie.AdresOdpowiedzi.isEmpty()) continue;
            Odpowiadaj(wywolanie.AdresOdpowiedzi, wywolanie.Odpowiedz);
            EXPECT_EQ(wywolanie.Wywolaj(), wywolanie.Wynik);
            Host.Rozmowa();
        }
    }

    // To whatever is asked.
    void Odpowiadaj(const QString& adres, const QString& dane) {
        Host.OnWiadomosc = [=, this](const QString& zapytanie, const QString&) {
            Host.Wyslij(adres.endsWith(u'.') ? adres + TTestowyHost::Ident(zapytanie) : adres, dane);
        };
    }

    IQVDBConnection* Polaczenie() { return FPolaczenie.Wsk(); }

private:
    const TRef<IQVDatabasePoolEx> FPula = NowaPulaBaz(u"TEST"_s);
    const TRef<IQVDatabase> FBaza = FPula->GetDatabase(
        nullptr, OpcjeBazyWbudowanej(Katalog + u"dane.db"_s).get(), SesjaDomyslna.toString(), true, false);
    const TRef<IQVDBConnection> FPolaczenie = FBaza->GetDBConnection();
};
