#include "base/text/file_names.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"

constexpr qsizetype NajdluzszaNazwa = 235;
constexpr qsizetype NajdluzszaZRozszerzeniem = 260;
constexpr qsizetype NajwiecejBajtow = 255;  // as UTF-8, in the file systems of Linux

static bool JestSeparator(QChar znak) { return znak == u'\\' || znak == u'/'; }

static qsizetype OstatniSeparator(QStringView sciezka) {
    return std::max(sciezka.lastIndexOf(u'\\'), sciezka.lastIndexOf(u'/'));
}

// With its dot; empty when the name has none.
static QStringView Rozszerzenie(QStringView nazwaPliku) {
    const qsizetype kropka = nazwaPliku.lastIndexOf(u'.');
    return kropka > OstatniSeparator(nazwaPliku) ? nazwaPliku.sliced(kropka) : QStringView();
}

static QString OczyscCzescNazwyPliku(QStringView czesc, QChar zastepczy, bool bezpieczne) {
    constexpr QStringView niedozwolone = u"\\/:*?\"<>|";
    QString wynik;
    for (QChar znak : czesc) {
        if (bezpieczne) znak = BezPolskiegoZnaku(znak);
        const bool dozwolony = bezpieczne ? JestCyfra(znak) || JestLitera(znak) : !niedozwolone.contains(znak);
        if (dozwolony)
            wynik += znak;
        else if (!zastepczy.isNull())
            wynik += zastepczy;
    }
    return wynik;
}

QString DajUnikalnaNazwePliku(const QString& nazwa, QChar zastepczy, bool bezpieczne) {
    qsizetype kropka = nazwa.lastIndexOf(u'.');
    if (nazwa.size() - kropka > NajdluzszaZRozszerzeniem - NajdluzszaNazwa) kropka = -1;  // it ends a word
    const QStringView sama = QStringView(nazwa).first(kropka < 0 ? nazwa.size() : kropka);
    QString rozszerzenie;
    if (kropka >= 0) rozszerzenie = OczyscCzescNazwyPliku(QStringView(nazwa).sliced(kropka + 1), zastepczy, bezpieczne);
    if (!rozszerzenie.isEmpty()) rozszerzenie.prepend(u'.');

    QString wynik = OczyscCzescNazwyPliku(sama, zastepczy, bezpieczne);
    wynik.truncate(std::min(NajdluzszaNazwa, NajdluzszaZRozszerzeniem - rozszerzenie.size()));
    const auto jestNia = [&](QStringView urzadzenie) { return urzadzenie.compare(wynik, Qt::CaseInsensitive) == 0; };
    if (std::ranges::any_of(NazwyUrzadzen, jestNia)) wynik += u'_';
    while (!wynik.isEmpty() && wynik.toUtf8().size() + rozszerzenie.toUtf8().size() > NajwiecejBajtow)
        wynik.chop(1);
    return wynik + rozszerzenie;
}

bool MaRozszerzenie(QStringView nazwaPliku, QStringView rozszerzenie) {
    return Rozszerzenie(nazwaPliku).compare(rozszerzenie, Qt::CaseInsensitive) == 0;
}

static bool JestBezwzgledna(QStringView sciezka) {
    return sciezka.startsWith(u"\\\\") || sciezka.startsWith(u'/')
        || (sciezka.size() > 1 && JestLitera(sciezka[0]) && sciezka[1] == u':');
}

QString RozwinSciezke(QStringView katalogBazowy, const QString& sciezka) {
    if (JestBezwzgledna(sciezka)) return sciezka;
    const QChar separator = katalogBazowy.contains(u'\\') ? u'\\' : u'/';
    QString wzgledna = sciezka;
    if (Rozszerzenie(wzgledna).size() <= 1 && !wzgledna.isEmpty() && !JestSeparator(wzgledna.back()))
        wzgledna += separator;

    QStringView baza = katalogBazowy;
    const auto bezSeparatora = [](QStringView katalog) {
        return !katalog.isEmpty() && JestSeparator(katalog.back()) ? katalog.chopped(1) : katalog;
    };
    baza = bezSeparatora(baza);
    QStringView reszta = wzgledna;
    const auto zaczynaSieOdKropek = [&](qsizetype ile) {
        return reszta.size() > ile && reszta.first(ile) == QStringView(u"..").first(ile) && JestSeparator(reszta[ile]);
    };
    if (zaczynaSieOdKropek(1)) reszta = reszta.sliced(2);
    while (zaczynaSieOdKropek(2)) {
        reszta = reszta.sliced(3);
        baza = baza.first(std::max<qsizetype>(OstatniSeparator(baza), 0));
    }
    return baza.toString() + separator + reszta.toString().replace(separator == u'/' ? u'\\' : u'/', separator);
}
