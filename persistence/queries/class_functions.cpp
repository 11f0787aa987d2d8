/*
 * Keeps the functions that queries may call on objects and turns the text of a call's arguments
 * into typed values. The registry maps a class and a lower-case name to a shared function, and one
 * mutex guards it. A search climbs from the class to its ancestors and returns a shared pointer,
 * so the caller can use the function without the lock even if another thread replaces the entry.
 * For a call, the argument text is first split at its commas, then each piece is converted by the
 * type of its parameter, and any failure ends in an error that names the method.
 */
#include "persistence/queries/class_functions.h"
#include "base/core/value_texts.h"
#include "base/model/lists/list_base.h"
#include "base/model/objects/object.h"
#include "base/model/objects/paths.h"

namespace {

// The cast is not checked, so these functions may be registered only for TListaBazowa and its
// descendants.
template<auto FUNKCJA> TVariant FunkcjaListy(TObiektBazowy& lista, const TArrayOfVariant&) {
    return (static_cast<TListaBazowa&>(lista).*FUNKCJA)();
}

struct TRejestrFunkcji {
    TRejestrFunkcji() {
        const TKlasa& lista = TListaBazowa::KlasaStat();
        Dodaj(lista, {u"GetIleObiektow"_s, qdtInteger, {}, FunkcjaListy<&TListaBazowa::GetIleObiektow>});
        Dodaj(lista, {u"ListaPusta"_s, qdtBoolean, {}, FunkcjaListy<&TListaBazowa::ListaPusta>});
    }

    void Dodaj(const TKlasa& klasa, TFunkcjaZapytan funkcja) {
        const std::lock_guard blokada(Zamek);
        // The key is made in a statement of its own, before the function is moved and its name
        // with it.
        auto& miejsce = Funkcje[{&klasa, funkcja.Nazwa.toLower()}];
        miejsce = std::make_shared<const TFunkcjaZapytan>(std::move(funkcja));
    }

    std::mutex Zamek;
    std::map<std::pair<const TKlasa*, QString>, std::shared_ptr<const TFunkcjaZapytan>> Funkcje;
};

TRejestrFunkcji& RejestrFunkcji() {
    // Built at the first use, once even with several threads, so a registration during static
    // initialisation finds it ready.
    static TRejestrFunkcji rejestr;
    return rejestr;
}

}  // namespace

void RejestrujFunkcjeZapytan(const TKlasa& klasa, TFunkcjaZapytan funkcja) {
    RejestrFunkcji().Dodaj(klasa, std::move(funkcja));
}

std::shared_ptr<const TFunkcjaZapytan> ZnajdzFunkcjeZapytan(const TKlasa& klasa, QStringView nazwa) {
    const QString klucz = nazwa.toString().toLower();
    const std::lock_guard blokada(RejestrFunkcji().Zamek);
    const auto& funkcje = RejestrFunkcji().Funkcje;
    // The nearest class wins, so a descendant can have its own version of an inherited function.
    for (const TKlasa* czyja = &klasa; czyja; czyja = czyja->Przodek())
        if (const auto wpis = funkcje.find({czyja, klucz}); wpis != funkcje.end()) return wpis->second;
    return nullptr;
}

int NrPolaWKlasie(const TKlasa& klasa, QStringView nazwa) {
    // The prototype object is asked first; a class without one answers from its own description.
    const auto* wzor = Jako<TObiekt>(WzorLubNic(&klasa));
    return wzor ? wzor->NrPolaONazwie(nazwa) : klasa.NrPolaONazwie(nazwa);
}

const TKlasa* TypPolaWKlasie(const TKlasa& klasa, int nrPola) {
    if (const auto* wzor = Jako<TObiekt>(WzorLubNic(&klasa))) return wzor->TypPolaNr(nrPola);
    return klasa.MaPole(nrPola) ? &klasa.Pole(nrPola).Typ() : nullptr;
}

static QStringList PodzielArgumenty(QStringView tekst) {
    QStringList argumenty;
    if (tekst.trimmed().isEmpty()) return argumenty;
    bool wTekscie = false;
    qsizetype poczatek = 0;
    // The loop goes one step past the end, which closes the last argument as a comma would. So
    // "1," gives two arguments, the second one empty.
    for (qsizetype i = 0; i <= tekst.size(); ++i) {
        // A doubled quote switches the state twice and stays inside the text: 1, 'a,b''c' gives 1
        // and a,b'c.
        if (i < tekst.size() && tekst[i] == u'\'') wTekscie = !wTekscie;
        if (i < tekst.size() && (wTekscie || tekst[i] != u',')) continue;
        QStringView argument = tekst.sliced(poczatek, i - poczatek);
        // Trimming comes before the quotes are removed, so spaces inside them are kept.
        while (!argument.isEmpty() && argument.front() <= u' ')
            argument = argument.sliced(1);
        while (!argument.isEmpty() && argument.back() <= u' ')
            argument.chop(1);
        const bool cytat = argument.size() > 1 && argument.front() == u'\'' && argument.back() == u'\'';
        argumenty += cytat ? argument.sliced(1).chopped(1).toString().replace(u"''"_s, u"'"_s) : argument.toString();
        poczatek = i + 1;
    }
    return argumenty;
}

// Empty for a text that is no such value; nothing for a type that a text cannot give.
static std::optional<TVariant> Argument(
    const TKlasa& klasa, const TParametrFunkcjiZapytan& parametr, const QString& tekst) {
    const auto lubPusty = [](const auto& wartosc) { return wartosc ? TVariant(*wartosc) : TVariant(); };
    const auto numer = [](qsizetype nr) { return nr >= 0 ? TVariant(int(nr)) : TVariant(); };
    const auto nrNazwy = [&](const QStringList& nazwy) {
        const auto nazwa = std::ranges::find_if(
            nazwy, [&](const QString& jedna) { return jedna.compare(tekst, Qt::CaseInsensitive) == 0; });
        return nazwa == nazwy.end() ? -1 : nazwa - nazwy.begin();
    };
    const auto data = [&](auto czytaj) {
        // A plain number is tried first and taken as a count of days; only then is the text read
        // in the program's format.
        const auto dni = ProbujTekstNaDouble(tekst);
        return dni ? TVariant(TDateTime{*dni}) : lubPusty(czytaj(tekst, UstawieniaProgramu()));
    };
    // A parameter with listed names takes only those names, whatever its type: for {Low, High} the
    // text high gives 1, while the text 1 is refused.
    if (!parametr.Wyliczenie.isEmpty()) return numer(nrNazwy(parametr.Wyliczenie));
    switch (parametr.Typ) {
    case qdtBoolean: {
        const auto nr = nrNazwy({u"False"_s, u"True"_s});
        return nr < 0 ? TVariant() : TVariant(nr == 1);
    }
    case qdtByte:
    case qdtSmallint:
    case qdtWord:
    case qdtInteger:
    case qdtCardinal:
        // After MaxInt and plain numbers, the text is tried as a field name of the class, so a
        // query can name a field where the function expects its number.
        if (tekst.compare(u"MaxInt", Qt::CaseInsensitive) == 0) return std::numeric_limits<int>::max();
        if (const auto liczba = TryStrToInt(tekst)) return *liczba;
        return numer(NrPolaWKlasie(klasa, tekst));
    case qdtInt64: return lubPusty(TryStrToInt64(tekst));
    case qdtCurrency: return lubPusty(TryStrToCurr(tekst, UstawieniaProgramu()));
    case qdtDouble: return lubPusty(ProbujTekstNaDouble(tekst));
    case qdtDate: return data(TryStrToDate);
    case qdtTime: return data(TryStrToTime);
    case qdtDateTime: return data(TryStrToDateTime);
    case qdtString:
    case qdtRawByteString:
    case qdtWideString: return tekst;
    default: return std::nullopt;
    }
}

TArrayOfVariant ArgumentyFunkcjiZapytan(const TKlasa& klasa, const TFunkcjaZapytan& funkcja, QStringView tekst) {
    const QStringList teksty = PodzielArgumenty(tekst);
    // The counts must agree before the loop, which takes the texts by position without a further
    // check.
    if (teksty.size() != std::ssize(funkcja.Parametry))
        ZglosBladFmt(u"invalid number of parameters in method %s.%s", {klasa.Nazwa(), funkcja.Nazwa});
    TArrayOfVariant wartosci;
    for (const TParametrFunkcjiZapytan& parametr : funkcja.Parametry) {
        // One value is added in each round, so the number of values so far is the index of the
        // current argument.
        const QString& argument = teksty[std::ssize(wartosci)];
        const std::optional<TVariant> wartosc = Argument(klasa, parametr, argument);
        if (!wartosc) {
            ZglosBladFmt(u"unsupported parameter %s type %s in method %s.%s",
                {parametr.Nazwa, QString::number(parametr.Typ), klasa.Nazwa(), funkcja.Nazwa});
        }
        if (wartosc->Pusty()) {
            ZglosBladFmt(u"invalid parameter %s value %s in method %s.%s",
                {parametr.Nazwa, argument, klasa.Nazwa(), funkcja.Nazwa});
        }
        wartosci.push_back(*wartosc);
    }
    return wartosci;
}
