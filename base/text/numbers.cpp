#include "base/text/numbers.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"

QStringView TekstWgLiczby(int liczba, QStringView pojedyncza, QStringView mnoga) {
    return liczba == 1 || liczba == -1 ? pojedyncza : mnoga;
}

QStringView OdmianaWgLiczby(int liczba, QStringView jeden, QStringView kilka, QStringView wiele) {
    if (liczba == 1 || liczba == -1) return jeden;
    const int jednosci = std::abs(liczba % 10);
    const int koncowka = std::abs(liczba % 100);
    const bool nascie = koncowka >= 12 && koncowka <= 14;
    return jednosci >= 2 && jednosci <= 4 && !nascie ? kilka : wiele;
}

QStringView TekstWgLiczbyZTablicy(int liczba, TTeksty formy) {
    return OdmianaWgLiczby(liczba, formy[0], formy[1], formy.back());
}

QString FormatujLiczbeZSeparatorem(QStringView wzor, int szerokosc, QChar znakDziesietny, double x) {
    const TFormatSettings& ustawienia = UstawieniaUzytkownika();
    QString tekst = FormatFloat(wzor, x, ustawienia);
    qsizetype koniecCalych = tekst.indexOf(ustawienia.DecimalSeparator);
    if (koniecCalych >= 0)
        tekst[koniecCalych] = znakDziesietny;
    else
        koniecCalych = tekst.size();

    const qsizetype pierwszaCyfra = tekst.startsWith(u'-') ? 1 : 0;
    const auto jestMiejsce = [&] { return szerokosc < 0 || tekst.size() < szerokosc; };
    for (qsizetype i = koniecCalych - 3; i > pierwszaCyfra && jestMiejsce(); i -= 3)
        tekst.insert(i, u' ');
    return tekst.rightJustified(szerokosc);
}

QString FormatujZaokraglona(int miejsca, QStringView wzor, double x) {
    const QString pelny = miejsca > 0 ? u"0."_s + QString(miejsca, u'0') : u"0"_s;
    return FormatFloat(wzor.isEmpty() ? pelny : wzor, ZaokraglijDoMiejsc(miejsca, x), UstawieniaUzytkownika());
}

int HexNaLiczbe(QStringView tekst) {
    if (tekst.size() > 255) throw ERangeError(u"Range check error"_s);
    uint liczba = 0;
    for (const QChar znak : tekst) {
        const uint cyfra = CyfraSzesnastkowa(znak);
        if (cyfra == BrakCyfry) throw Exception(Format(u"Błędna liczba Hex = %s", {tekst}));
        liczba = liczba * 16 + cyfra;
    }
    return int(liczba);
}

std::optional<quint16> TekstNaWord(QStringView tekst) {
    const std::optional<int> liczba = TryStrToInt(tekst);
    if (!liczba || *liczba < 0 || *liczba > 0xFFFF) return std::nullopt;
    return quint16(*liczba);
}

QString WersjaNaTekst(int wersja) { return u"%1.%2"_s.arg(wersja / 100).arg(wersja % 100, 2, 10, QChar(u'0')); }

int TekstNaWersje(QStringView tekst) {
    const auto numer = [](QStringView czesc) { return qint64(TryStrToInt(czesc).value_or(0)); };
    tekst = PrzytnijBiale(tekst);
    const qsizetype kropka = tekst.indexOf(u'.');
    if (kropka < 0) return int(numer(tekst) * 100);
    const QStringView reszta = tekst.sliced(kropka + 1);
    const qsizetype druga = reszta.indexOf(u'.');
    return int(numer(tekst.first(kropka)) * 100 + numer(PrzytnijBiale(reszta.left(druga < 0 ? 2 : druga))));
}
