#include "base/text/identifiers.h"
#include "base/core/values.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"

static int Cyfra(QChar znak) { return znak.unicode() - u'0'; }

static int SumaWazona(QStringView cyfry, std::initializer_list<int> wagi) {
    int suma = 0;
    for (qsizetype i = 0; const int waga : wagi)
        suma += waga * Cyfra(cyfry[i++]);
    return suma;
}

bool CzyPoprawnyNIP(QStringView nip) {
    if (PasujeDoMaski(nip, u"000-000-00-00") || PasujeDoMaski(nip, u"000-00-00-000"))
        return CzyPoprawnyNIP(TylkoCyfry(nip.toString()));
    return PasujeDoMaski(nip, u"0000000000")
        && SumaWazona(nip, {6, 5, 7, 2, 3, 4, 5, 6, 7}) % 11 % 10 == Cyfra(nip.back());
}

QString NormalizujNIP(const QString& nip) { return TylkoCyfry(nip); }

bool CzyPoprawnyREGON(QStringView regon) {
    if (regon.isEmpty() || (regon.front() != u'P' && !JestCyfra(regon.front()))) return false;
    const QString cyfry = UsunZnak(regon.sliced(regon.front() == u'P').toString(), u'-');
    if (!SameCyfry(cyfry) || (cyfry.size() != 9 && cyfry.size() != 14)) return false;
    if (SumaWazona(cyfry, {8, 9, 2, 3, 4, 5, 6, 7}) % 11 % 10 != Cyfra(cyfry[8])) return false;
    return cyfry.size() == 9 || cyfry.endsWith(u"00000")
        || SumaWazona(cyfry, {2, 4, 8, 5, 0, 9, 7, 3, 6, 1, 2, 4, 8}) % 11 % 10 == Cyfra(cyfry[13]);
}

bool CzyPoprawnyPESEL(QStringView pesel) {
    return PasujeDoMaski(pesel, u"00000000000") && SumaWazona(pesel, {1, 3, 7, 9, 1, 3, 7, 9, 1, 3, 1}) % 10 == 0;
}

bool CzyPoprawnyEAN(QStringView ean) {
    if (!SameCyfry(ean)) return false;
    if (ean.size() == 8) return SumaWazona(ean, {3, 1, 3, 1, 3, 1, 3, 1}) % 10 == 0;
    return ean.size() == 13 && SumaWazona(ean, {1, 3, 1, 3, 1, 3, 1, 3, 1, 3, 1, 3, 1}) % 10 == 0;
}

QString UstalEORI(const QString& nipZKrajem, QStringView regon) {
    const QString nip = TylkoCyfryILitery(nipZKrajem);
    if (nip.size() != 12 || !TekstZaczynaSieOd(nip, u"PL", zlBezWielkosci)) return {};
    if (regon.size() == 9) return nip + u"00000"_s;
    return regon.size() == 14 ? nip + regon.last(5).toString() : QString();
}

// Of a number in which letters stand for two digits each, from A = 10 on.
static int ResztaZ97(QStringView znaki) {
    int reszta = 0;
    for (const QChar znak : znaki)
        reszta = JestCyfra(znak) ? (reszta * 10 + Cyfra(znak)) % 97
                                 : (reszta * 100 + znak.toUpper().unicode() - u'A' + 10) % 97;
    return reszta;
}

bool CzyPoprawnyIBAN(const QString& rachunek, bool* pelny) {
    QString iban = TylkoCyfryILitery(rachunek);
    const bool bezKraju = iban.size() > 2 && !JestDuzaLitera(iban.front());
    if (bezKraju) iban.prepend(u"PL");
    const bool zKrajem = iban.size() > 2 && SameDuzeLitery(iban, 1, 2);
    if (pelny) *pelny = zKrajem && iban.size() == 28 && SameCyfry(iban, 3);
    return zKrajem && iban.size() <= 32 && ResztaZ97(iban.mid(4) + iban.left(4)) == 1;
}

bool CzyPustyLubPoprawnyRachunek(const QString& rachunek) { return JestPusty(rachunek) || CzyPoprawnyIBAN(rachunek); }

constexpr QStringView MaskaKontenera = u"XXXX0000000";

bool CzyPoprawnyNumerKontenera(const QString& numer) {
    const QString znaki = TylkoCyfryILitery(numer);
    return PasujeDoMaski(znaki, MaskaKontenera) && QStringView(u"UJZR").contains(znaki[3])
        && CyfraKontrolnaISO6346(QStringView(znaki).first(10)) == Cyfra(znaki[10]);
}

QString KomunikatBlednegoNumeruKontenera(const QString& numer, const QString& wzor) {
    QString komunikat = Format(wzor.isEmpty() ? u"błędny numer \"%s\" kontenera"_s : wzor, {numer});
    // The check digit 0 also stands for the remainder 10, which not every owner of containers writes so.
    if (TylkoCyfryILitery(numer).mid(10, 1) == u"0") komunikat.prepend(u"prawdopodobnie ");
    if (!PasujeDoMaski(numer, MaskaKontenera)) komunikat += Format(u" (spodziewany format %s)", {MaskaKontenera});
    return komunikat;
}

int WartoscZnakuISO6346(QChar znak) {
    if (JestCyfra(znak)) return Cyfra(znak);
    if (!JestDuzaLitera(znak)) return -1;
    const int numer = znak.unicode() - u'A';
    return 10 + numer + (numer + 9) / 10;  // 11, 22 and 33 are left out
}

int CyfraKontrolnaISO6346(QStringView znaki) {
    int suma = 0;
    for (int waga = 1; const QChar znak : znaki) {
        suma += waga * (WartoscZnakuISO6346(znak) + 11);  // only the remainder counts, and it is never below 0
        waga = waga * 2 % 11;
    }
    return suma % 11 % 10;
}

bool CzyPoprawnyNumerReferencyjny(QStringView numer) {
    const auto zgodnaKontrolna = [numer](int pozycja) {
        return CyfraKontrolnaISO6346(numer.first(pozycja - 1)) == Cyfra(numer[pozycja - 1]);
    };
    if (!SameCyfry(numer, 1, 2) || !SameLitery(numer, 3, 4)) return false;
    if (numer.size() == 24)
        return SameCyfry(numer, 5, 10) && numer[10] == u'T' && SameCyfryIDuzeLitery(numer, 12, 16)
            && zgodnaKontrolna(17) && SameLitery(numer, 18, 18) && SameCyfry(numer, 19, 24);
    if (numer.size() != 17) return false;
    const QChar rodzaj = numer[8];
    if (QStringView(u"GXYZ").contains(rodzaj)) {
        const bool moznaT = rodzaj == u'G' || rodzaj == u'Y';
        return SameCyfry(numer, 5, 8) && (numer[9] == u'D' || (moznaT && numer[9] == u'T')) && SameCyfry(numer, 11, 17)
            && zgodnaKontrolna(16);
    }
    return (SameCyfry(numer, 5, 10) || (SameCyfry(numer, 5, 9) && SameLitery(numer, 10, 11)))
        && SameCyfry(numer, 12, 17) && zgodnaKontrolna(17);
}
