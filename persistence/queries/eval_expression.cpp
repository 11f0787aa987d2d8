/*
 * Reads the text of an expression into a tree of closures and evaluates that tree for an object.
 * TCzytnikWyrazenia looks one token ahead and builds each closure around those of its operands;
 * the tree owns copies of all it needs from the text. An evaluation passes TOtoczenie down and
 * TWynik up, and Wartosc turns a result into a plain value where an operator, argument or index
 * needs one. Paths from Self run step by step through Skladowa and Element. The constructor reads
 * first and then makes a trial run, in which operators evaluate both sides.
 */
#include "persistence/queries/eval_expression.h"
#include "base/core/value_texts.h"
#include "base/model/lists/value_lists.h"
#include "base/model/objects/paths.h"
#include "persistence/queries/class_functions.h"
#include <QRegularExpression>

namespace {

using TWynik = TQVEvalExpression::TWynik;
using TOtoczenie = TQVEvalExpression::TOtoczenie;
using TWezel = TQVEvalExpression::TWezel;
using TArgumenty = std::optional<std::vector<TWezel>>;  // nothing: no brackets

// Reading, evaluating and freeing an expression all call themselves.
constexpr int NajwiecejPoziomow = 64;
// The limit of levels does not cover a chain such as 1+1+1: the reader loops over it, yet each
// operator wraps the closure before it one level deeper. The number of tokens bounds that depth,
// at two tokens per operator to about 1000.
constexpr int NajwiecejTokenow = 2000;

TWezel Stala(TVariant wartosc) {
    return [wartosc = std::move(wartosc)](const TOtoczenie&) { return TWynik{wartosc}; };
}

// Each place that needs a plain value goes through here, so an object used as one is reported with
// its class. A function named without brackets passes as an empty value.
TVariant Wartosc(const TWezel& wezel, const TOtoczenie& otoczenie) {
    TWynik wynik = wezel(otoczenie);
    if (wynik.Obiekt) ZglosBladFmt(u"an object of the class %s is no value", {wynik.Obiekt->Klasa().Nazwa()});
    return std::move(wynik.Wartosc);
}

// All arguments are evaluated, from left to right, before the function is called.
TArrayOfVariant Wartosci(const std::vector<TWezel>& wezly, const TOtoczenie& otoczenie) {
    TArrayOfVariant wartosci;
    for (const TWezel& wezel : wezly)
        wartosci.push_back(Wartosc(wezel, otoczenie));
    return wartosci;
}

// Positions count from 1, and 0 means not found: Pos('A', 'BANANA', 3) searches from index 2,
// finds index 3 and gives 4. A start below 1 is caught first, because indexOf would count a
// negative one from the end.
TVariant Pos(const TArrayOfVariant& argumenty) {
    if (argumenty.size() != 2 && argumenty.size() != 3) ZglosBlad(u"wrong number of arguments (required 2 or 3)"_s);
    const int od = argumenty.size() == 3 ? argumenty[2].JakoInteger() : 1;
    const QString szukany = argumenty[0].JakoTekst();
    return od < 1 || szukany.isEmpty() ? 0 : int(argumenty[1].JakoTekst().indexOf(szukany, od - 1)) + 1;
}

// PasujeDoWyrazenia refuses an empty match, and cannot tell a search that gave up from one that found nothing.
TVariant RegExIsMatch(const TArrayOfVariant& argumenty) {
    if (argumenty.size() != 2) ZglosBlad(u"wrong number of arguments (required 2)"_s);
    // Keeps the last pattern compiled, as one expression is usually run over many objects. Each
    // thread has its own, since the expression itself may be shared.
    thread_local QRegularExpression ostatnie({}, QRegularExpression::DotMatchesEverythingOption);
    const QString wzorzec = argumenty[1].JakoTekst();
    if (ostatnie.pattern() != wzorzec) ostatnie.setPattern(wzorzec);
    // Checked on each call, not just after setPattern: a bad pattern stays in the variable and
    // would be met again by the next call.
    if (!ostatnie.isValid()) ZglosBladFmt(u"invalid regular expression %s: %s", {wzorzec, ostatnie.errorString()});
    const QRegularExpressionMatch wynik = ostatnie.match(argumenty[0].JakoTekst());
    if (!wynik.isValid()) ZglosBladFmt(u"regular expression %s cannot be matched", {wzorzec});
    return wynik.hasMatch();
}

// An empty object stands in for one that is not there: the object itself must not be changed.
TWynik ObiektLubPusty(TPole* obiekt, const TKlasa* klasa) {
    if (obiekt) return {.Obiekt = obiekt};
    // Without a class that can be created the result is Null, which ends a path in SciezkaOdSelf
    // quietly. The TFieldRef owns the object created here.
    return klasa && !klasa->Abstrakcyjna() ? TWynik{.Obiekt = TFieldRef(klasa->Utworz())} : TWynik{TVariant::Null()};
}

TWynik PoleObiektu(const TObiekt& obiekt, int nrPola) {
    const TKlasa& klasa = *obiekt.TypPolaNr(nrPola);
    TPole* pole = obiekt.PoleLubNic(nrPola);
    if (klasa.DziedziczyPo(TPoleWskObiektu::KlasaStat())) return ObiektLubPusty(ObiektPola(pole), nullptr);
    if (klasa.DziedziczyPo(TObiektBazowy::KlasaStat())) return ObiektLubPusty(pole, &klasa);
    // A field that the object does not hold is read from the Wzor of its class, so reading adds
    // nothing to the object.
    return {(pole ? *pole : klasa.Wzor()).GetJakoVariant(), TypDanychKlasy(klasa)};
}

// Without brackets a name is looked up as a field, then a property, then a function. With brackets
// a function comes first, and a property is accepted only when there is no such function and the
// brackets are empty.
TWynik Skladowa(TObiektBazowy& obiekt, const QString& nazwa, const TArgumenty& argumenty, const TOtoczenie& otoczenie) {
    const TKlasa& klasa = obiekt.Klasa();
    if (!argumenty) {
        const auto* zPolami = Jako<TObiekt>(&obiekt);
        if (const int nrPola = zPolami ? zPolami->NrPolaONazwie(nazwa) : -1; nrPola >= 0)
            return PoleObiektu(*zPolami, nrPola);
    }
    const auto funkcja = ZnajdzFunkcjeZapytan(klasa, nazwa);
    const TOpisWlasciwosci* wlasciwosc = klasa.Wlasciwosc(nazwa);
    if (wlasciwosc && (!argumenty || (!funkcja && argumenty->empty())))
        return wlasciwosc->Odczyt ? TWynik{wlasciwosc->Odczyt(obiekt)}
                                  : ObiektLubPusty(wlasciwosc->Obiekt(obiekt), nullptr);
    if (!funkcja) ZglosBladFmt(u"there is no field \"%s\" in the class \"%s\"", {nazwa, klasa.Nazwa()});
    if (funkcja->TypWyniku == qdtUnknown) ZglosBladFmt(u"invalid function %s in class %s", {nazwa, klasa.Nazwa()});
    // The empty result still tells that the name exists; a further step behind it fails in
    // SciezkaOdSelf, as there is no object.
    if (!argumenty) return {};
    if (argumenty->size() != funkcja->Parametry.size())
        ZglosBladFmt(u"invalid number of parameters in method %s.%s", {klasa.Nazwa(), funkcja->Nazwa});
    return {funkcja->Wywolaj(obiekt, Wartosci(*argumenty, otoczenie)), funkcja->TypWyniku};
}

// A list of values gives the value itself. For a list of objects that returns none at this index,
// an empty object of its element class steps in, so a trial run can check the names behind the
// index.
TWynik Element(TObiektBazowy& obiekt, int nr) {
    if (const auto* wartosci = Jako<TListaWartBazowa>(&obiekt)) return {wartosci->VariantowoElemNr(nr)};
    const auto& lista = JakoLubBlad<TListaBazowa>(obiekt);
    return ObiektLubPusty(lista.GetObiekty(nr), lista.KlasaElementow());
}

TVariant Dzialanie(const QString& znak, int op, const TVariant& a, const TVariant& b, bool proba) {
    // Must come before the general case, because SpelniaPorownanie refuses qopNotEqual.
    if (op == qopNotEqual) return PorownajVariantyZapytania(a, b) != 0;
    if (JestOperatoremPorownania(op)) return SpelniaPorownanie(op, PorownajVariantyZapytania(a, b));
    // Shares its code with "or", so the sign has to tell them apart. 6 xor 3 is (6 or 3) and not
    // (6 and 3), that is 7 and not 2, which is 5.
    if (znak == u"xor") {
        const TVariant nieOba = DzialanieNaVariantach(qopBitNot, DzialanieNaVariantach(qopBitAnd, a, b));
        return DzialanieNaVariantach(qopBitAnd, DzialanieNaVariantach(qopBitOr, a, b), nieOba);
    }
    // Number fields of an empty object are usually 0, so a trial would fail on sound expressions.
    // Both operands have been evaluated by now, and their names checked.
    if (op == qopDivide && proba) return 0;
    if (op != qopDivide || znak == u"/") return DzialanieNaVariantach(op, a, b);
    const qint64 dzielna = a.JakoInt64(), dzielnik = b.JakoInt64();
    if (dzielnik == 0) ZglosBlad(u"division by zero"_s);
    if (dzielnik == -1) return znak == u"div" ? DzialanieNaVariantach(qopSubtract, 0, a) : TVariant(0);  // may overflow
    // Both round towards zero, as C++ does: -7 div 2 is -3 and -7 mod 2 is -1.
    const qint64 wynik = znak == u"div" ? dzielna / dzielnik : dzielna % dzielnik;
    return std::in_range<int>(wynik) ? TVariant(int(wynik)) : TVariant(wynik);
}

// FToken and FReszta are views into the text, which has to outlive the reader. An exception leaves
// the reader half way, so it is used for one expression and dropped.
class TCzytnikWyrazenia {
public:
    explicit TCzytnikWyrazenia(const QString& tekst) : FReszta(tekst) { Dalej(); }

    // A complete expression may be followed by nothing: "1 2" stops at the 2.
    TWezel Calosc() {
        TWezel wezel = Wyrazenie();
        if (!FToken.isEmpty()) Niespodziewany();
        return wezel;
    }

private:
    // A higher Poziom binds tighter. Several signs share a Kod, and then Dzialanie goes by Znak.
    struct TOperator {
        QStringView Znak;
        int Poziom = {};
        TQVOperatorType Kod = {};
    };
    // Comparisons bind tighter than "and" and "or", so a = 1 and b = 2 needs no brackets.
    // PoziomZnaku lies above all operators, which leaves a single factor to the minus sign.
    static constexpr int PoziomPorownan = 2, PoziomZnaku = 5;
    static constexpr TOperator Operatory[] = {{u"or", 0, qopBitOr}, {u"xor", 0, qopBitOr}, {u"and", 1, qopBitAnd},
        {u"=", 2, qopEqual}, {u"<>", 2, qopNotEqual}, {u"<", 2, qopLess}, {u"<=", 2, qopLessOrEqual},
        {u">", 2, qopGreater}, {u">=", 2, qopGreaterOrEqual}, {u"+", 3, qopAdd}, {u"-", 3, qopSubtract},
        {u"*", 4, qopMultiply}, {u"/", 4, qopDivide}, {u"div", 4, qopDivide}, {u"mod", 4, qopDivide}};

    static bool ZnakNazwy(QChar znak) { return znak.isLetterOrNumber() || znak == u'_'; }

    // A length of 0 means the end of the text, which the reader sees as an empty FToken.
    qsizetype DlugoscTokenu() const {
        if (FReszta.isEmpty()) return 0;
        const QChar pierwszy = FReszta[0];
        qsizetype ile = 1;
        if (pierwszy == u'\'' || pierwszy == u'"') {
            for (;; ++ile) {  // a doubled mark goes on
                // For 'a''b' the first round ends at length 3, where another mark follows; the
                // search goes on behind it and returns 6.
                ile = FReszta.indexOf(pierwszy, ile) + 1;
                if (ile == 0) ZglosBlad(u"no value closing apostrophe has been found"_s);
                if (!FReszta.sliced(ile).startsWith(pierwszy)) return ile;
            }
        }
        if (!ZnakNazwy(pierwszy))
            return FReszta.startsWith(u"<=") || FReszta.startsWith(u">=") || FReszta.startsWith(u"<>") ? 2 : 1;
        // A dot belongs to a number but ends a name: 1.5 is one token, Self.Ilosc is three.
        while (ile < FReszta.size() && (ZnakNazwy(FReszta[ile]) || (pierwszy.isDigit() && FReszta[ile] == u'.')))
            ++ile;
        return ile;
    }

    // Steps on and returns the token just left, so that callers can test FToken and take it in one
    // go.
    QStringView Dalej() {
        if (++FIleTokenow > NajwiecejTokenow) ZglosBlad(u"the expression is too complex"_s);
        FReszta = FReszta.trimmed();
        const QStringView poprzedni = std::exchange(FToken, FReszta.first(DlugoscTokenu()));
        FReszta = FReszta.sliced(FToken.size());
        return poprzedni;
    }

    bool Jest(QStringView token) const { return FToken.compare(token, Qt::CaseInsensitive) == 0; }
    bool Wez(QStringView token) { return Jest(token) && (Dalej(), true); }
    void Oczekuj(QStringView token) {
        if (!Wez(token)) Niespodziewany();
    }
    [[noreturn]] void Niespodziewany() const {
        if (FToken.isEmpty()) ZglosBlad(u"unexpected end of the expression"_s);
        ZglosBladFmt(u"unexpected \"%s\"", {FToken});
    }

    // Operators below odPoziomu are left to the caller. In 1 + 2 * 3 the right side of "+" is read
    // from level 4 and takes the "*" along. In 10 - 4 - 3 it leaves the second "-" to this loop,
    // which gives (10 - 4) - 3 = 3.
    TWezel Wyrazenie(int odPoziomu = 0) {
        if (++FPoziom > NajwiecejPoziomow) ZglosBlad(u"the expression is too complex"_s);
        TWezel lewy = Czynnik();
        while (true) {
            const TOperator* op = std::ranges::find_if(Operatory, [&](const TOperator& o) { return Jest(o.Znak); });
            if (op == std::end(Operatory) || op->Poziom < odPoziomu) break;
            Dalej();
            lewy = [a = std::move(lewy), b = Wyrazenie(op->Poziom + 1), znak = op->Znak.toString(), kod = op->Kod](
                       const TOtoczenie& otoczenie) -> TWynik {
                const TVariant wartosc = Wartosc(a, otoczenie);
                // A Boolean on the left that settles the result spares the right side, so
                // Self.Ilosc <> 0 and 10 / Self.Ilosc > 1 does not divide by zero. A trial skips
                // this to reach the names on the right. The sign comes from the table, hence in
                // lower case however it was written.
                if (wartosc.Typ() == varBoolean && !otoczenie.Proba && znak == (wartosc.JakoBoolean() ? u"or" : u"and"))
                    return {wartosc};
                return {Dzialanie(znak, kod, wartosc, Wartosc(b, otoczenie), otoczenie.Proba)};
            };
        }
        --FPoziom;
        return lewy;
    }

    TWezel Czynnik() {
        if (Wez(u"not")) {
            // Reads a whole comparison: not a = b and c means (not (a = b)) and c.
            return [a = Wyrazenie(PoziomPorownan)](const TOtoczenie& otoczenie) {
                return TWynik{DzialanieNaVariantach(qopBitNot, Wartosc(a, otoczenie))};
            };
        }
        if (Wez(u"-")) {
            return [a = Wyrazenie(PoziomZnaku)](const TOtoczenie& otoczenie) {
                return TWynik{DzialanieNaVariantach(qopSubtract, 0, Wartosc(a, otoczenie))};
            };
        }
        if (Wez(u"(")) {
            TWezel wezel = Wyrazenie();
            Oczekuj(u")");
            return wezel;
        }
        if (Wez(u"Self")) return SciezkaOdSelf();
        if (Wez(u"True")) return Stala(true);
        if (Wez(u"False")) return Stala(false);
        if (Wez(u"MaxInt")) return Stala(std::numeric_limits<int>::max());
        if (Wez(u"Pos")) return Wywolanie(Pos);
        if (Wez(u"RegEx_IsMatch")) return Wywolanie(RegExIsMatch);
        if (FToken.startsWith(u'\'') || FToken.startsWith(u'"')) {
            const QString znak = FToken.first(1).toString();
            // Strips the outer marks and halves the doubled ones: 'a''b' becomes a'b.
            return Stala(Dalej().sliced(1).chopped(1).toString().replace(znak + znak, znak));
        }
        if (FToken.isEmpty() || !FToken[0].isDigit()) Niespodziewany();
        const QStringView liczba = Dalej();
        const auto calkowita = TryStrToInt64(liczba);
        // Whole numbers beyond 64 bits also end up here.
        if (!calkowita) return Stala(StrToFloat(liczba, UstawieniaProgramu()));
        return std::in_range<int>(*calkowita) ? Stala(int(*calkowita)) : Stala(*calkowita);
    }

    // No brackets and empty brackets are different results, and Skladowa relies on that. After a
    // comma an argument must follow, as Wyrazenie refuses the closing bracket.
    TArgumenty Argumenty() {
        if (!Wez(u"(")) return std::nullopt;
        std::vector<TWezel> argumenty;
        while (!Wez(u")")) {
            if (!argumenty.empty()) Oczekuj(u",");
            argumenty.push_back(Wyrazenie());
        }
        return argumenty;
    }

    TWezel Wywolanie(TVariant (*funkcja)(const TArrayOfVariant&)) {
        return [funkcja, argumenty = Argumenty()](const TOtoczenie& otoczenie) {
            return argumenty ? TWynik{funkcja(Wartosci(*argumenty, otoczenie))} : TWynik();
        };
    }

    TWezel SciezkaOdSelf() {
        std::vector<std::function<TWynik(TObiektBazowy&, const TOtoczenie&)>> kroki;
        while (Jest(u".") || Jest(u"[")) {
            if (Dalej() == u"[") {
                // The index is a full expression of its own; a Self in it means the object being
                // evaluated, not the list.
                kroki.emplace_back([nr = Wyrazenie()](TObiektBazowy& obiekt, const TOtoczenie& otoczenie) {
                    return Element(obiekt, Wartosc(nr, otoczenie).JakoInteger());
                });
                Oczekuj(u"]");
                continue;
            }
            if (FToken.isEmpty() || !ZnakNazwy(FToken[0])) Niespodziewany();
            const QString nazwa = Dalej().toString();
            kroki.emplace_back([nazwa, argumenty = Argumenty()](TObiektBazowy& obiekt, const TOtoczenie& otoczenie) {
                return Skladowa(obiekt, nazwa, argumenty, otoczenie);
            });
        }
        return [kroki = std::move(kroki)](const TOtoczenie& otoczenie) {
            TWynik wynik{.Obiekt = &otoczenie.Self};
            QVarLengthArray<TFieldRef, 4> poDrodze;  // a stand-in owns what the next step finds in it
            for (const auto& krok : kroki) {
                // Null ends the path and becomes its result, so the steps after a pointer that
                // leads nowhere are not run.
                if (wynik.Wartosc.Typ() == varNull) break;
                if (!wynik.Obiekt) ZglosBlad(u"only an object has members"_s);
                poDrodze.append(wynik.Obiekt);
                wynik = krok(JakoLubBlad<TObiektBazowy>(*wynik.Obiekt), otoczenie);
            }
            // What is left of an object at the end is its class, for the message that it is no value.
            if (wynik.Obiekt) wynik.Obiekt = TFieldRef(wynik.Obiekt->Klasa().Utworz());
            return wynik;
        };
    }

    QStringView FReszta;
    QStringView FToken;
    int FPoziom = 0;
    int FIleTokenow = 0;
};

}  // namespace

TQVEvalExpression::TQVEvalExpression(const QString& tekst, const TKlasa& klasa)
    : FKorzen(TCzytnikWyrazenia(tekst).Calosc()) {
    // The trial calls registered functions as well, so they have to cope with an empty object.
    // Names behind a pointer stay unchecked, because the path ends there with Null; for an
    // abstract class there is no trial, and wrong names show up in Oblicz.
    if (!klasa.Abstrakcyjna()) FKorzen({*Przejmij<TObiektBazowy>(klasa.Utworz()), true});
}
