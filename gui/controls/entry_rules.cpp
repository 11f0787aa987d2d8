#include "gui/controls/entry_rules.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/customs_numbers.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "gui/controls/validation/validation.h"
#include <QDate>

// ---- Numbers

static bool WGranicach(double liczba, const TWalidacja& opcje) {
    return (opcje.MinWartosc() == 0 || liczba >= opcje.MinWartosc())
        && (opcje.MaxWartosc() == 0 || liczba <= opcje.MaxWartosc());
}

static bool WZakresie(double liczba, const TWalidacja& opcje) {
    constexpr int Jednocyfrowa = 9;
    const int od = opcje.MinWartosc(), doIlu = opcje.MaxWartosc();
    if (od > Jednocyfrowa && doIlu > Jednocyfrowa && liczba > 0 && liczba < od) return true;
    if (od < -Jednocyfrowa && doIlu < -Jednocyfrowa && liczba < 0 && liczba > doIlu) return true;
    return WGranicach(liczba, opcje);
}

static bool MozeDorosnac(double liczba, const TWalidacja& opcje) {
    const int od = opcje.MinWartosc(), doIlu = opcje.MaxWartosc();
    return WZakresie(liczba, opcje) || (liczba > 0 && od >= 1 && (doIlu == 0 || liczba <= doIlu))
        || (liczba < 0 && doIlu < 0 && (od == 0 || liczba >= od));
}

static bool PrzedMinusem(const TTekstZZaznaczeniem& pole) {
    return pole.Poczatek == 0 && pole.Dlugosc == 0 && pole.Tekst.startsWith(u'-');
}

static bool MaZeroNaPoczatku(QStringView tekst) {
    if (tekst.startsWith(u'-')) tekst = tekst.sliced(1);
    return tekst.size() > 1 && tekst[0] == u'0' && JestCyfra(tekst[1]);
}

static bool MaDozwoloneCyfry(const QString& tekst, const TWalidacja& opcje) {
    return CzyPoprawnaLiczbaTekst(tekst, opcje.MaxLiczbaCyfr, opcje.Precyzja, opcje.UjemneTez);
}

bool MoznaWpisacDoCalkowitej(const TTekstZZaznaczeniem& pole, QChar znak, const TWalidacja& opcje) {
    if (!JestCyfra(znak)) return true;
    const QString tekst = pole.Z(znak);
    const std::optional<qint64> liczba = TryStrToInt64(tekst);
    return !PrzedMinusem(pole) && (!liczba || MozeDorosnac(double(*liczba), opcje)) && !MaZeroNaPoczatku(tekst);
}

bool MoznaWpisacDoLiczby(const TTekstZZaznaczeniem& pole, QChar znak, const TWalidacja& opcje) {
    const bool separator = znak == u',' || znak == u'.';
    if (!separator && znak != u'-' && !JestCyfra(znak)) return true;
    if (PrzedMinusem(pole)) return false;
    const QString tekst = pole.Z(separator ? UstawieniaUzytkownika().DecimalSeparator : znak);
    if (const std::optional<double> liczba = TryStrToFloat(tekst, UstawieniaUzytkownika())) {
        if (!MozeDorosnac(*liczba, opcje) || !MaDozwoloneCyfry(tekst, opcje)) return false;
        if (separator && !WGranicach(*liczba, opcje)) return false;
    }
    return !MaZeroNaPoczatku(tekst);
}

std::optional<TTekstZZaznaczeniem> PoWklejeniu(
    const TTekstZZaznaczeniem& pole, const QString& schowek, const TWalidacja& opcje) {
    if (opcje.TypDanych() == tdKodCN) {
        const QString cyfry = TylkoCyfry(schowek);
        if (cyfry.isEmpty()) return {};
        return TTekstZZaznaczeniem{pole.Z(cyfry), pole.Poczatek + int(cyfry.size())};
    }
    const bool ulamek = opcje.TypDanych() == tdFloat;
    const auto oczysc = [&](QString tekst) {
        tekst.removeIf([](QChar znak) { return znak.isSpace() || znak < u' '; });  // no-break spaces too
        const QChar separator = UstawieniaUzytkownika().DecimalSeparator;
        return ulamek ? tekst.replace(u'.', separator).replace(u',', separator) : tekst;
    };
    const QString tekst = oczysc(pole.Z(schowek));
    std::optional<double> liczba;
    if (ulamek && MaDozwoloneCyfry(tekst, opcje)) liczba = TryStrToFloat(tekst, UstawieniaUzytkownika());
    const bool szesnastkowa = tekst.contains(u'$') || tekst.contains(u'x', Qt::CaseInsensitive);  // "$120" is not 288
    if (const std::optional<qint64> calkowita = TryStrToInt64(tekst); !ulamek && !szesnastkowa && calkowita)
        liczba = double(*calkowita);
    if (!liczba || !WZakresie(*liczba, opcje)) return {};
    return TTekstZZaznaczeniem{tekst, int(oczysc(pole.Tekst.left(pole.Poczatek) + schowek).size())};
}

// ---- Dates and times

static std::optional<int> PoleTekstu(const QString& tekst, int od, int cyfr) {
    return tekst.size() < od + cyfr ? std::nullopt : TryStrToInt(tekst.mid(od, cyfr).trimmed());
}

static QString ZPolem(QString tekst, int od, int cyfr, int wartosc) {
    return tekst.replace(od, cyfr, QString::number(wartosc).rightJustified(cyfr, u'0'));
}

static QString PrzestawWKolo(const QString& tekst, int od, int pierwsza, int ostatnia, int krok) {
    const std::optional<int> byla = PoleTekstu(tekst, od, 2);
    if (!byla) return tekst;
    const int nowa = *byla + krok;
    return ZPolem(tekst, od, 2, nowa < pierwsza ? ostatnia : nowa > ostatnia && krok > 0 ? pierwsza : nowa);
}

QString PrzestawGodzine(const QString& tekst, int kursor, int krok) {
    constexpr int SzerokoscPola = 3, OstatniaGodzina = 23, OstatniaMinuta = 59;
    const int pole = std::min(kursor / SzerokoscPola, 2);
    return PrzestawWKolo(tekst, pole * SzerokoscPola, 0, pole == 0 ? OstatniaGodzina : OstatniaMinuta, krok);
}

QString PrzestawDate(const QString& tekst, int kursor, int krok) {
    constexpr int CyfrRoku = 4, Miesiac = 5, Dzien = 8, Czas = 11, OstatniRok = 9999, Miesiecy = 12, NajwiecejDni = 31;
    if (kursor >= Czas) return tekst.left(Czas) + PrzestawGodzine(tekst.mid(Czas), kursor - Czas, krok);
    const std::optional<int> rok = PoleTekstu(tekst, 0, CyfrRoku);
    if (kursor >= Dzien) {
        const QDate data(
            rok.value_or(0), PoleTekstu(tekst, Miesiac, 2).value_or(0), PoleTekstu(tekst, Dzien, 2).value_or(0));
        return PrzestawWKolo(tekst, Dzien, 1, data.isValid() ? data.daysInMonth() : NajwiecejDni, krok);
    }
    if (kursor >= Miesiac) return PrzestawWKolo(tekst, Miesiac, 1, Miesiecy, krok);
    return rok && *rok + krok >= 1 && *rok + krok <= OstatniRok ? ZPolem(tekst, 0, CyfrRoku, *rok + krok) : tekst;
}
