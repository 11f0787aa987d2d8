// For tests of the checks of messages: a correct document is spoiled in one way at a time.
#pragma once

#include "base/core/text_cuts.h"
#include "base/serialization/documents.h"
#include "persistence/facade/document_errors.h"
#include "testing/station.h"
#include <QRegularExpression>

// Checks that a document reports exactly the errors expected of it. Sprawdz loads the correct XML
// afresh for each case, has Zmien change it, runs DokumentPoprawny and compares the result. The
// error texts come by a side path: the constructor installs a handler for the error window, the
// handler fills Pokazane, and Sprawdz reads that list afterwards.
class TTestKontroli : public TStanowisko {
protected:
    struct TPrzypadek {
        QStringView Zmiany;  // "Sciezka=wartość;Inna=": without a value the field is cleared
        QStringView Bledy;   // separated by "|"; one that ends in "..." is the beginning of its line
    };

    TTestKontroli() {
        UstawOknoBledowDokumentu([this](const TOknoBledowDokumentu& okno) {
            // Cuts the details at every line break followed by a number such as " 3. ", so each
            // error is kept without its number. What stands before the first number is dropped by
            // mid(1), and details without a numbered line leave the list empty.
            Pokazane = okno.Szczegoly.split(QRegularExpression(u"[\r\n] {0,2}\\d+\\. "_s)).mid(1);
            for (QString& blad : Pokazane)
                blad = blad.trimmed();
            return Ignoruj;
        });
    }
    // The handler captures this object, so it has to be replaced before the object is gone.
    ~TTestKontroli() override { UstawOknoBledowDokumentu({}); }

    static void Zmien(TObiekt& obiekt, const QString& poczatekSciezek, QStringView zmiany) {
        for (const QStringView zmiana : zmiany.split(u';', Qt::SkipEmptyParts)) {
            const auto [sciezka, wartosc] = PodzielTekstNaZnaku(zmiana, u'=');
            const QString pelna =
                sciezka.startsWith(u'^') ? sciezka.mid(1).toString() : QString(poczatekSciezek + sciezka.toString());
            const auto miejsce = obiekt.ObiektIPole(pelna, true);
            ASSERT_TRUE(miejsce.Obiekt) << QStringView(pelna);
            if (wartosc.isEmpty())
                obiekt.ZerujPole(pelna);
            else
                obiekt.SetTekstowoWgSciezki(pelna, wartosc.toString());
        }
    }

    // Paths begin with poczatekSciezek, unless they begin with "^".
    template<class T>
    void Sprawdz(
        const QByteArray& poprawnyXML, const QString& poczatekSciezek, std::initializer_list<TPrzypadek> przypadki) {
        for (const TPrzypadek& przypadek : przypadki) {
            T obiekt;
            ASSERT_TRUE(obiekt.WczytajZeStringuXML(poprawnyXML));
            Zmien(obiekt, poczatekSciezek, przypadek.Zmiany);
            // Should the check end without calling the handler, the errors of the case before
            // would still be here.
            Pokazane.clear();
            EXPECT_EQ(obiekt.DokumentPoprawny(true, false), przypadek.Bledy.isEmpty()) << przypadek.Zmiany;
            const QList<QStringView> oczekiwane = przypadek.Bledy.split(u'|', Qt::SkipEmptyParts);
            // Errors are matched by place, so their order counts. With "Brak pola..." expected, a
            // shown "Brak pola 33" is overwritten with "Brak pola...", which lets the joined texts
            // below be equal. Lists of different lengths are paired only as far as the shorter one
            // goes, and the joined texts then differ.
            for (qsizetype nr = 0; nr < std::min(oczekiwane.size(), Pokazane.size()); ++nr) {
                if (oczekiwane[nr].endsWith(u"...") && Pokazane[nr].startsWith(oczekiwane[nr].chopped(3)))
                    Pokazane[nr] = oczekiwane[nr].toString();
            }
            EXPECT_EQ(Pokazane.join(u'|'), przypadek.Bledy.toString()) << przypadek.Zmiany;
        }
    }

    static QByteArray DoWysylki(const TObiekt& komunikat) {
        return komunikat.ZapiszWStringuXML({.TypZapisu = tzxVizovo, .BezPolPomijanych = true});
    }

    QStringList Pokazane;
    bool Ignoruj = false;  // the user's answer
};
