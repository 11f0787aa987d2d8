#include "base/core/number_text.h"
#include <QVarLengthArray>
#include <span>

namespace {

struct TZnakMaski {
    QChar Znak;
    char Rola = 0;  // 0 # . , ; E, or none for text that stands in the result
};
using TZnakiMaski = QVarLengthArray<TZnakMaski, 64>;
using TCzescMaski = std::span<const TZnakMaski>;

// What a part of a mask asks for.
struct TWzorLiczby {
    int Przed = 0;          // places before the decimal point
    int NajmniejPrzed = 0;  // those that are filled even with a 0
    int Po = 0;             // the same behind it
    int NajmniejPo = 0;
    bool Tysiace = false;
    bool Wykladnik = false;
};

}  // namespace

static TZnakiMaski ZnakiMaski(QStringView maska) {
    TZnakiMaski znaki;
    QChar cudzyslow;
    for (qsizetype i = 0; i < maska.size(); ++i) {
        const QChar znak = maska[i];
        if (!cudzyslow.isNull()) {
            if (znak == cudzyslow) {
                cudzyslow = {};
            } else {
                znaki.append({znak, 0});
            }
        } else if (znak == u'\'' || znak == u'"') {
            cudzyslow = znak;
        } else if (QStringView(u"0#.,;").contains(znak)) {
            znaki.append({znak, char(znak.unicode())});
        } else if (const QStringView reszta = maska.sliced(i).first(std::min(maska.size() - i, qsizetype(2)));
                   reszta == u"E+" || reszta == u"E-" || reszta == u"e+" || reszta == u"e-") {
            znaki.append({znak, 'E'});
            znaki.append({maska[++i], 0});
        } else {
            znaki.append({znak, 0});
        }
    }
    return znaki;
}

// The part with the given number, or the first one when there is none or it is empty.
static TCzescMaski Czesc(TCzescMaski maska, int ktora) {
    const auto srednik = [](const TZnakMaski& znak) { return znak.Rola == ';'; };
    TCzescMaski pierwsza;
    for (int i = 0; i <= ktora; ++i) {
        const auto koniec = std::ranges::find_if(maska, srednik);
        const TCzescMaski czesc(maska.begin(), koniec);
        if (i == 0) pierwsza = czesc;
        if (i == ktora && !czesc.empty()) return czesc;
        if (koniec == maska.end()) break;
        maska = TCzescMaski(koniec + 1, maska.end());
    }
    return pierwsza;
}

static TWzorLiczby Wzor(TCzescMaski czesc) {
    TWzorLiczby wzor;
    bool poKropce = false;
    for (const TZnakMaski& znak : czesc) {
        if (znak.Rola == '.') poKropce = true;
        if (znak.Rola == ',') wzor.Tysiace = true;
        if (znak.Rola == 'E') {
            wzor.Wykladnik = true;
            break;
        }
        if (znak.Rola != '0' && znak.Rola != '#') continue;
        if (poKropce) {
            ++wzor.Po;
            if (znak.Rola == '0') wzor.NajmniejPo = wzor.Po;
        } else {
            ++wzor.Przed;
            if (znak.Rola == '0' || wzor.NajmniejPrzed > 0) ++wzor.NajmniejPrzed;
        }
    }
    return wzor;
}

static QString Wypisz(
    TCzescMaski czesc, const TWzorLiczby& wzor, const TCyfry& liczba, const TFormatSettings& ustawienia) {
    QString wynik;
    wynik.reserve(qsizetype(czesc.size()) + liczba.Ile);
    const int calkowitych = wzor.Wykladnik ? wzor.Przed : liczba.Calkowitych;
    const int ulamkowych = std::max(liczba.Ile - calkowitych, wzor.NajmniejPo);
    int przed = std::max(wzor.Przed, calkowitych);  // digits before the point still to come
    int miejsc = wzor.Przed;                        // and places for them
    int po = 0;
    bool poKropce = false;

    const auto doMiejsca = [&](int ostatnie) {  // the first place also takes the digits that have none
        for (; przed >= ostatnie && przed > 0; --przed) {
            if (przed > calkowitych && przed > wzor.NajmniejPrzed) continue;
            wynik += liczba.Cyfra(calkowitych - przed);
            if (wzor.Tysiace && przed > 1 && przed % 3 == 1) wynik += ustawienia.ThousandSeparator;
        }
    };
    for (std::size_t i = 0; i < czesc.size(); ++i) {
        switch (czesc[i].Rola) {
        case '0':
        case '#':
            if (!poKropce) {
                doMiejsca(miejsc--);
            } else if (++po <= ulamkowych) {
                if (po == 1) wynik += ustawienia.DecimalSeparator;
                wynik += liczba.Cyfra(calkowitych + po - 1);
            }
            break;
        case '.':
            doMiejsca(1);
            poKropce = true;
            break;
        case 'E': {
            const int wykladnik = liczba.Zero() ? 0 : liczba.Calkowitych - calkowitych;
            wynik += czesc[i].Znak;
            const bool plus = czesc[++i].Znak == u'+';
            wynik += wykladnik < 0 ? u"-" : plus ? u"+" : u"";
            int cyfr = 0;
            for (; i + 1 < czesc.size() && czesc[i + 1].Rola == '0'; ++i)
                ++cyfr;
            wynik += QString::number(std::abs(wykladnik)).rightJustified(cyfr, u'0');
            break;
        }
        case ',': break;
        default: wynik += czesc[i].Znak;
        }
    }
    return wynik;
}

QString FormatFloat(QStringView maska, TCyfry liczba, const TFormatSettings& ustawienia) {
    const TZnakiMaski znaki = ZnakiMaski(maska);
    const bool ujemna = liczba.Minus;
    TCzescMaski czesc = Czesc(znaki, liczba.Zero() ? 2 : ujemna ? 1 : 0);
    if (czesc.empty() || liczba.Nazwa) return FloatToStrF(plOgolna, liczba, 15, ustawienia);

    TWzorLiczby wzor = Wzor(czesc);
    liczba.Zaokraglij(wzor.Wykladnik ? wzor.Przed + wzor.Po : liczba.Calkowitych + wzor.Po);
    if (liczba.Zero()) {  // perhaps only now
        czesc = Czesc(znaki, 2);
        wzor = Wzor(czesc);
    }
    QString wynik = Wypisz(czesc, wzor, liczba, ustawienia);
    const bool wlasnaCzesc = czesc.data() != Czesc(znaki, 0).data();  // says by itself that the number is negative
    if (liczba.Minus && !wlasnaCzesc) {
        const auto niepusty = std::ranges::find_if(wynik, [](QChar znak) { return znak != u' '; });
        wynik.insert(niepusty - wynik.begin(), u'-');
    }
    return wynik;
}
