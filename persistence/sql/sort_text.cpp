#include "persistence/sql/sort_text.h"
#include "base/text/text_queries.h"
#include <QStringList>

namespace {

constexpr QStringView Funkcje[] = {u"abs", u"coalesce", u"count", u"day", u"isnull", u"left", u"len", u"lower",
    u"ltrim", u"max", u"min", u"month", u"right", u"rtrim", u"substring", u"sum", u"upper", u"year"};

class TCzytnikSortowania {
public:
    explicit TCzytnikSortowania(QStringView tekst) : FReszta(tekst) {}

    bool Koniec() {
        PominOdstepy();
        return FReszta.isEmpty();
    }

    bool Wez(QChar znak) {
        if (Koniec() || FReszta.front() != znak) return false;
        FReszta = FReszta.sliced(1);
        return true;
    }

    // A name or a number, but not both: the server would read "1delete" as two words.
    QStringView WezSlowo() {
        const bool liczba = !Koniec() && JestCyfra(FReszta.front());
        const auto nalezy = [&](QChar znak) {
            return JestCyfra(znak) || (!liczba && (znak.isLetter() || znak == u'_'));
        };
        const QStringView slowo = FReszta.first(std::ranges::find_if_not(FReszta, nalezy) - FReszta.begin());
        FReszta = FReszta.sliced(slowo.size());
        return slowo;
    }

private:
    void PominOdstepy() {
        while (!FReszta.isEmpty() && QStringView(u" \t\r\n").contains(FReszta.front()))
            FReszta = FReszta.sliced(1);
    }

    QStringView FReszta;
};

}  // namespace

// Two words never follow each other but for a direction: the server needs no semicolon before a next statement.
bool PoprawnyTekstSortowania(QStringView tekst) {
    TCzytnikSortowania czytnik(tekst);
    for (qsizetype glebokosc = 0;;) {
        const QStringView slowo = czytnik.WezSlowo();
        if (slowo.isEmpty()) return false;
        if (czytnik.Wez(u'(')) {
            if (!TekstWTablicy(slowo, Funkcje, zlBezWielkosciAZ)) return false;
            ++glebokosc;
            continue;
        }
        while (!JestCyfra(slowo.front()) && czytnik.Wez(u'.')) {
            const QStringView czlon = czytnik.WezSlowo();
            if (czlon.isEmpty() || JestCyfra(czlon.front())) return false;
        }
        while (glebokosc > 0 && czytnik.Wez(u')'))
            --glebokosc;
        if (glebokosc == 0) {
            const QStringView kierunek = czytnik.WezSlowo();
            if (!kierunek.isEmpty() && !TekstWTablicy(kierunek, {u"asc", u"desc"}, zlBezWielkosciAZ)) return false;
            if (czytnik.Koniec()) return true;
        }
        if (!czytnik.Wez(u',')) return false;
    }
}

static QString KolumnaPozycji(QStringView pozycja) {
    QString kolumna = pozycja.toString().simplified().toLower();
    for (const QStringView kierunek : {u" asc", u" desc"})
        if (kolumna.endsWith(kierunek)) kolumna.chop(kierunek.size());
    return kolumna.remove(u' ');
}

QString BezPowtorzenWSortowaniu(const QString& tekst) {
    QStringList kolumny, pozycje;
    int glebokosc = 0;
    for (qsizetype od = 0, nr = 0; nr <= tekst.size(); ++nr) {
        const QChar znak = nr < tekst.size() ? tekst[nr] : QChar(u',');
        glebokosc += int(znak == u'(') - int(znak == u')');
        if (znak != u',' || (glebokosc > 0 && nr < tekst.size())) continue;
        const QString pozycja = tekst.sliced(od, nr - od), kolumna = KolumnaPozycji(pozycja);
        od = nr + 1;
        if (kolumny.contains(kolumna)) continue;
        kolumny += kolumna;
        pozycje += pozycja;
    }
    return pozycje.join(u',');
}
