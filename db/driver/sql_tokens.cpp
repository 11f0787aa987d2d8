#include "db/driver/sql_tokens.h"
#include "base/text/text_queries.h"
#include "db/driver/provider.h"

namespace {

constexpr int BladNiezamknietyCudzyslow = 105;
constexpr int BladNiezamknietyKomentarz = 113;

bool JestWParametrze(QChar znak) { return znak.isLetterOrNumber() || znak == u'_'; }
bool JestWSlowie(QChar znak) { return JestWParametrze(znak) || znak == u'@' || znak == u'#' || znak == u'$'; }

class TPodzial {
public:
    explicit TPodzial(QStringView sql) : FSql(sql) {}

    std::vector<TLeksem> Leksemy() {
        std::vector<TLeksem> leksemy;
        while (PominOdstepy()) {
            const qsizetype poczatek = FPozycja;
            const TRodzajLeksemu rodzaj = CzytajLeksem();
            leksemy.push_back({rodzaj, FSql.sliced(poczatek, FPozycja - poczatek)});
        }
        return leksemy;
    }

private:
    // Whether anything follows.
    bool PominOdstepy() {
        for (;;) {
            PominDopoki([](QChar znak) { return znak.isSpace(); });
            if (Pomin(u"--"))
                PominDopoki([](QChar znak) { return znak != u'\n' && znak != u'\r'; });
            else if (Pomin(u"/*"))
                PominKomentarz();
            else
                return FPozycja < FSql.size();
        }
    }

    void PominKomentarz() {
        for (int glebokosc = 1; glebokosc > 0;) {  // the server nests them
            if (Pomin(u"/*"))
                ++glebokosc;
            else if (Pomin(u"*/"))
                --glebokosc;
            else if (++FPozycja > FSql.size())
                throw EBladSterownika(BladNiezamknietyKomentarz, u"niezamknięty komentarz w tekście SQL"_s);
        }
    }

    TRodzajLeksemu CzytajLeksem() {
        if (Pomin(u"'") || Pomin(u"N'") || Pomin(u"n'")) return CzytajDo(u'\'', lkTekst);
        if (Pomin(u"\"")) return CzytajDo(u'"', lkNazwa);
        if (Pomin(u"[")) return CzytajDo(u']', lkNazwa);
        if (JestCyfra(Znak()) || (Znak() == u'.' && JestCyfra(Znak(1)))) return CzytajLiczbe();
        if (PominDopoki(JestWSlowie)) return lkSlowo;
        for (const QStringView para : {u"<>", u"<=", u">=", u"!=", u"!<", u"!>", u"::"})
            if (Pomin(para)) return lkZnak;
        return FSql[FPozycja++] == u':' && PominDopoki(JestWParametrze) ? lkParametr : lkZnak;
    }

    TRodzajLeksemu CzytajDo(QChar koniec, TRodzajLeksemu rodzaj) {
        do {
            FPozycja = FSql.indexOf(koniec, FPozycja) + 1;
            if (FPozycja == 0)
                throw EBladSterownika(BladNiezamknietyCudzyslow, u"niezamknięty cudzysłów w tekście SQL"_s);
        } while (Pomin({&koniec, 1}));
        return rodzaj;
    }

    TRodzajLeksemu CzytajLiczbe() {
        if (Pomin(u"0x") || Pomin(u"0X")) {
            PominDopoki([](QChar znak) { return JestCyfra(znak) || QStringView(u"abcdefABCDEF").contains(znak); });
            return lkLiczba;
        }
        PominDopoki(JestCyfra);
        if (Pomin(u".")) PominDopoki(JestCyfra);
        const int doCyfry = Znak(1) == u'+' || Znak(1) == u'-' ? 2 : 1;
        if (Znak().toLower() == u'e' && JestCyfra(Znak(doCyfry))) {
            FPozycja += doCyfry;
            PominDopoki(JestCyfra);
        }
        return lkLiczba;
    }

    QChar Znak(int dalej = 0) const { return FPozycja + dalej < FSql.size() ? FSql[FPozycja + dalej] : QChar(); }

    bool Pomin(QStringView tekst) {
        const bool jest = Znak() == tekst[0] && FSql.sliced(FPozycja).startsWith(tekst);
        if (jest) FPozycja += tekst.size();
        return jest;
    }

    bool PominDopoki(bool (*warunek)(QChar)) {
        const qsizetype poczatek = FPozycja;
        while (FPozycja < FSql.size() && warunek(FSql[FPozycja]))
            ++FPozycja;
        return FPozycja > poczatek;
    }

    const QStringView FSql;
    qsizetype FPozycja = 0;
};

}  // namespace

bool TLeksem::Jest(QStringView slowoLubZnak) const {
    return (Rodzaj == lkSlowo || Rodzaj == lkZnak) && Zapis.compare(slowoLubZnak, Qt::CaseInsensitive) == 0;
}

QString TLeksem::Tresc() const {
    if (Rodzaj == lkParametr) return Zapis.sliced(1).toString();
    if (Rodzaj != lkTekst && Rodzaj != lkNazwa) return Zapis.toString();
    const QChar koniec = Zapis.back();
    const QStringView wnetrze = Zapis.sliced(Zapis.front().isLetter() ? 2 : 1).chopped(1);
    return wnetrze.toString().replace(QString(2, koniec), koniec);
}

std::vector<TLeksem> PodzielSQL(QStringView sql) { return TPodzial(sql).Leksemy(); }

QStringList NazwyParametrow(QStringView sql) {
    QStringList nazwy;
    for (const TLeksem& leksem : PodzielSQL(sql))
        if (leksem.Rodzaj == lkParametr && NrParametru(nazwy, leksem) < 0) nazwy.append(leksem.Tresc());
    return nazwy;
}

int NrParametru(const QStringList& nazwy, const TLeksem& parametr) {
    const QStringView nazwa = parametr.Zapis.sliced(1);
    const auto miejsce = std::ranges::find_if(nazwy, [nazwa](QStringView inna) {
        return inna.size() == nazwa.size() && inna.compare(nazwa, Qt::CaseInsensitive) == 0;
    });
    return miejsce == nazwy.end() ? -1 : int(miejsce - nazwy.begin());
}
