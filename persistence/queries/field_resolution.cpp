// From the text or number of a field to its node in the query.
#include "base/model/class_kernel.h"
#include "base/model/objects/paths.h"
#include "persistence/queries/class_functions.h"
#include "persistence/queries/eval_expression.h"
#include "persistence/queries/object_filter.h"

namespace {

// No start means that the path had no range. A start without an end comes from "[max]".
struct TZakresSciezki {
    std::optional<int> Poczatek, Koniec;
};

[[noreturn]] void ZglosBrakPola(QStringView pole, const TKlasa& klasa) {
    ZglosBladFmt(u"there is no field \"%s\" in the class \"%s\"", {pole, klasa.Nazwa()});
}

// The model follows a path by calling itself for each step.
bool ZaDlugaSciezka(QStringView sciezka) {
    constexpr int NajwiecejKrokow = 200;
    // Separators are counted rather than steps: 200 of them pass and 201 are refused.
    return sciezka.count(u'.') + sciezka.count(u'[') + sciezka.count(u'^') > NajwiecejKrokow;
}

// Two paths of one name still differ when the texts that they quote do.
bool TeSameCytaty(QStringView a, QStringView b) {
    // Null while outside quotes, otherwise the mark that opened the quoted text.
    QChar otwarty;
    for (qsizetype i = 0; i < std::min(a.size(), b.size()); ++i) {
        // The caller has already found the lower-case names equal, so outside quotes a difference
        // can be one of case alone and is ignored. Thus "Tekst(Kod, 'a')" equals "tekst(kod, 'a')"
        // but not "tekst(kod, 'A')".
        if (!otwarty.isNull() && a[i] != b[i]) return false;
        // A doubled quote inside a text closes it and opens it again at once, so the state after
        // the pair is right.
        if (a[i] == otwarty) {
            otwarty = QChar();
        } else if (otwarty.isNull() && (a[i] == u'\'' || a[i] == u'"')) {
            otwarty = a[i];
        }
    }
    return true;
}

// Where the node of the path stands, or belongs.
TZnalezione ZnajdzWezel(const TQVObjectFieldList& pola, const QString& sciezka) {
    // The list is kept sorted by lower-case name. The halving below finds the first name that is
    // not less than the wanted one, and in an empty list it stays at 0.
    const QString nazwa = sciezka.toLower();
    int od = 0;
    for (int za = pola.Count(); od < za;) {
        const int srodek = (od + za) / 2;
        pola[srodek]->QVFieldName() < nazwa ? od = srodek + 1 : za = srodek;
    }
    // Nodes of equal name stand side by side and differ in their quoted texts, so the whole run is
    // searched.
    for (; od < pola.Count() && pola[od]->QVFieldName() == nazwa; ++od) {
        if (!TeSameCytaty(pola[od]->FPath, sciezka)) continue;
        if (pola[od]->ExistsField()) ZglosBladFmt(u"field \"%s\" is already used in an EXIST function", {sciezka});
        return {true, od};
    }
    // Here the index is just past any run of equal names, and inserting at it keeps the list
    // sorted for the next search.
    return {false, od};
}

// Keeps the path twice: in lower case for sorting and searching, and as written, because case
// counts within quoted texts.
std::unique_ptr<TQVObjectField> NowyWezel(const QString& sciezka) {
    auto wezel = std::make_unique<TQVObjectField>();
    wezel->SetQVFieldName(sciezka.toLower());
    wezel->FPath = sciezka;
    return wezel;
}

// Cuts "[2]", "[max]" or "[2..max]" off the path.
TZakresSciezki OdetnijZakres(QStringView& sciezka) {
    // An index in the middle, as in "towary[1].kodcn", is not a range for this function, and the
    // path stays whole.
    if (!sciezka.endsWith(u']')) return {};
    const QStringView calosc = sciezka;
    const qsizetype nawias = calosc.lastIndexOf(u'[');
    if (nawias < 0) ZglosBladFmt(u"invalid start or end list indexes in field name \"%s\"", {calosc});
    // Shortens the caller's view, while the copy taken above keeps the full text for the messages.
    sciezka = calosc.first(nawias);
    const QStringView tresc = calosc.sliced(nawias + 1).chopped(1);
    const auto jestMax = [](QStringView tekst) { return tekst.compare(u"max", Qt::CaseInsensitive) == 0; };
    // Without an end, UstawZakres leaves the end index of the node as it is.
    if (jestMax(tresc)) return {NaKoniec, std::nullopt};

    const qsizetype kropki = tresc.indexOf(u"..");
    const std::optional<int> poczatek = TryStrToInt(kropki < 0 ? tresc : tresc.first(kropki));
    if (!poczatek) ZglosBladFmt(u"invalid start list index in field name \"%s\"", {calosc});
    // A single index serves as both bounds, so "[2]" is 2 to 2. In "[2..max]" the dots are at 1,
    // the start is "2" and the rest from position 3 is "max".
    const QStringView tekstKonca = kropki < 0 ? tresc : tresc.sliced(kropki + 2);
    const std::optional<int> koniec = jestMax(tekstKonca) ? NaKoniec : TryStrToInt(tekstKonca);
    if (!koniec) ZglosBladFmt(u"invalid end list index in field name \"%s\"", {calosc});
    SprawdzZakresListy(*poczatek, *koniec, Format(u"field \"%s\": ", {calosc}));
    return {poczatek, koniec};
}

// Needs the type of the node to be set, since a range is accepted on an object list alone.
void UstawZakres(TQVObjectField& wezel, const TZakresSciezki& zakres) {
    if (!zakres.Poczatek) return;
    if (wezel.QVDataType() != qdtObjectList)
        ZglosBladFmt(u"list indexes are not allowed in field \"%s\"", {wezel.FPath});
    wezel.SetStartListIndex(*zakres.Poczatek);
    if (zakres.Koniec) wezel.SetEndListIndex(*zakres.Koniec);
}

// A property tells its type only by a value. One that fails on an empty object is typed by the first real one.
TQVDataType TypWlasciwosci(const TKlasa& klasa, const TOpisWlasciwosci& wlasciwosc) {
    try {
        return TypDanychVariantu(wlasciwosc.Odczyt(*klasa.Utworz()));
    } catch (const Exception&) {
        // Not an error for the query: the type stays open until a real object supplies a value.
        return qdtUnknown;
    }
}

// Whether the step names a property or a registered function of the class.
bool RozwiazSkladowa(TQVObjectField& wezel, const TKlasa& klasa, QStringView krok) {
    // Brackets count when they close the step, so "tekst(Kod, 'a')" splits into the name "tekst"
    // and the arguments "Kod, 'a'".
    const qsizetype nawias = krok.endsWith(u')') ? krok.indexOf(u'(') : -1;
    const QStringView nazwa = nawias < 0 ? krok : krok.first(nawias).trimmed();
    const QStringView argumenty = nawias < 0 ? QStringView() : krok.sliced(nawias + 1).chopped(1);
    const auto zglosZlyTyp = [&](const QString& typ) {
        ZglosBladFmt(u"unsupported data type %s", {QString(typ + Format(u" (%s.%s)", {klasa.Nazwa(), nazwa}))});
    };
    const auto funkcja = ZnajdzFunkcjeZapytan(klasa, nazwa);
    const TOpisWlasciwosci* wlasciwosc = klasa.Wlasciwosc(nazwa);
    // Without brackets a property wins over a function of the same name. With empty brackets it is
    // the other way round, and the property is read if there is no such function.
    if (wlasciwosc && (nawias < 0 || (!funkcja && argumenty.trimmed().isEmpty()))) {
        if (!wlasciwosc->Odczyt) zglosZlyTyp(u"TObiektBazowy"_s);
        wezel.FRttiProperty = wlasciwosc;
        wezel.SetQVDataType(TypWlasciwosci(klasa, *wlasciwosc));
    } else if (funkcja) {
        const TQVDataType typ = funkcja->TypWyniku;
        if (typ == qdtUnknown) ZglosBladFmt(u"invalid function %s in class %s", {nazwa, klasa.Nazwa()});
        // Relies on the order of the type constants: those up to qdtDateTime are accepted, and
        // qdtCurrency is let in by name.
        if (typ > qdtDateTime && typ != qdtCurrency) zglosZlyTyp(QString::number(typ));
        wezel.FRttiFunParams = ArgumentyFunkcjiZapytan(klasa, *funkcja, argumenty);
        wezel.FRttiFunction = funkcja;
        wezel.SetQVDataType(typ);
    } else {
        return false;
    }
    wezel.FRttiClass = &klasa;
    return true;
}

// Walks the path from the filter's class and records a field number for each step. In
// "towary.skladniki" the first step leads to a list class, so the second is looked up in the class
// of its items.
void RozwiazKroki(TQVObjectField& wezel, const TKlasa& klasaFiltra, QStringView sciezka, const QString& tekstPola) {
    const QList<QStringView> kroki = sciezka.split(u'.');
    const TKlasa* typ = &klasaFiltra;
    bool przezListe = false;
    for (qsizetype i = 0; i < kroki.size(); ++i) {
        const bool lista = typ->DziedziczyPo(TListaBazowa::KlasaStat());
        const TKlasa* klasa = lista ? TJadroKlas::TypObiektowListy(typ) : typ;
        const int nrPola = klasa ? NrPolaWKlasie(*klasa, kroki[i]) : -1;
        if (nrPola >= 0) {
            wezel.FieldIndexes().DodajWartosc(nrPola);
            typ = TypPolaWKlasie(*klasa, nrPola);
            przezListe |= lista;
            continue;
        }
        // Reached when the step is no field. The member is looked up in the list class itself, not
        // in that of its items, which is how "towary.GetIleObiektow" finds the count. A member
        // ends the path.
        if ((i == 0 || i == kroki.size() - 1) && RozwiazSkladowa(wezel, *typ, kroki[i])) break;
        if (!klasa) ZglosBladFmt(u"method TypObiektow is not defined in field %s", {kroki[i - 1]});
        if (!lista && !typ->DziedziczyPo(TObiekt::KlasaStat()))
            ZglosBladFmt(u"class \"%s\" does not inherit from TObiekt/TListaBazowa", {typ->Nazwa()});
        // If the first step fails, the message quotes the field as the user wrote it; later it
        // names the failing step.
        ZglosBrakPola(i == 0 ? QStringView(tekstPola) : kroki[i], *klasa);
    }
    // For a property or function the type has been set already, and the class reached here is just
    // its owner.
    if (wezel.IsQVField()) wezel.SetQVDataType(*typ);
    // A path through a list stands for many items at once, so it has to end in a list:
    // "towary.skladniki" passes, "towary.kodcn" does not.
    if (przezListe && wezel.QVDataType() != qdtObjectList)
        ZglosBladFmt(u"last field in path \"%s\" does not inherit from TListaBazowa", {sciezka});
}

void RozwiazEval(TQVObjectField& wezel, const TQVObjectFilter& filtr, const QString& sciezka) {
    if (!sciezka.endsWith(u')')) ZglosBlad(u"no closing bracket after EVAL expression: "_s + sciezka);
    const qsizetype nawias = sciezka.indexOf(u'(');
    if (nawias < 0) ZglosBlad(u"no opening bracket before EVAL expression: "_s + sciezka);
    // Runs from the first opening bracket to the last character, so brackets within the expression
    // survive: "eval(Pos('A', Self.Kod))" gives "Pos('A', Self.Kod)".
    const QString wyrazenie = sciezka.sliced(nawias + 1).chopped(1);
    try {
        wezel.FCompiledExpression = filtr.CompileEval(wyrazenie);
    } catch (Exception& blad) {
        // The message gains the expression, and the bare throw passes on the same exception with
        // its type kept.
        blad.Message = Format(u"EVAL error: %s:\r%s", {blad.Message, wyrazenie});
        throw;
    }
}

// Turns the number into the field's name first, so that a field given once by number and once by
// name shares one node.
TQVObjectField& RozwiazNumer(TQVObjectFieldList& pola, const TKlasa& klasa, int nrPola) {
    const TKlasa* typ = nrPola < 0 ? nullptr : TypPolaWKlasie(klasa, nrPola);
    if (!typ) ZglosBrakPola(QString::number(nrPola), klasa);
    const auto* wzor = Jako<TObiekt>(WzorLubNic(&klasa));
    const QString nazwa = (wzor ? wzor->NazwaPolaNr(nrPola) : klasa.Pole(nrPola).Klucz()).toString().toLower();
    const TZnalezione miejsce = ZnajdzWezel(pola, nazwa);
    if (miejsce) return *pola[miejsce.Gdzie];
    auto wezel = NowyWezel(nazwa);
    wezel->FieldIndexes().DodajWartosc(nrPola);
    wezel->SetQVDataType(*typ);
    return pola.Add(std::move(wezel), miejsce.Gdzie);
}

}  // namespace

bool TQVObjectFilter::IsPath(QStringView tekst) const {
    const TKlasa& klasa = KlasaLubBlad();
    // A path to an outer object cannot be checked against this class, so it is taken as a path
    // without further question.
    if (tekst.startsWith(u'^')) return true;
    // An abstract class has no prototype object to follow the path on, so the first step alone is
    // checked.
    if (klasa.Abstrakcyjna()) return NrPolaWKlasie(klasa, PodzielSciezke(tekst).Nazwa) >= 0;
    // The length is tested first because following the path is recursive.
    return !ZaDlugaSciezka(tekst) && static_cast<const TObiekt&>(klasa.Wzor()).SciezkaIstnieje(tekst);
}

std::shared_ptr<const TQVEvalExpression> TQVObjectFilter::CompileEval(const QString& wyrazenie) const {
    if (wyrazenie.trimmed().isEmpty()) ZglosBlad(u"empty EVAL expression"_s);
    return std::make_shared<const TQVEvalExpression>(wyrazenie, KlasaLubBlad());
}

// Finds or creates the node of a field. The same path given again yields the same node, so the
// parts of a query share it.
TQVObjectField& TQVObjectFilter::ResolveField(const TVariant& pole) {
    const TKlasa& klasa = KlasaLubBlad();
    TQVObjectFieldList& pola = QVObjectQuery().ObjectFields();
    if (!pole.Cel().Tekstowy()) return RozwiazNumer(pola, klasa, pole.JakoInteger());

    const QString tekst = pole.JakoTekst();
    QString sciezka = tekst, alias;
    if (tekst.endsWith(u'"')) {
        const qsizetype cudzyslow = QStringView(tekst).chopped(1).lastIndexOf(u'"');
        if (cudzyslow < 0) ZglosBladFmt(u"no alias opening quotation mark for field \"%s\"", {tekst});
        alias = tekst.sliced(cudzyslow + 1).chopped(1);
        // A selected alias is tried before any path, which lets "order by \"N\"" reach a field
        // selected as "N".
        for (TQVObjectField& wybrane : QVObjectQuery().SelectFields().FieldAliases())
            if (wybrane.Selected() && wybrane.QVFieldAlias().compare(alias, Qt::CaseInsensitive) == 0) return wybrane;
        if (tekst.startsWith(u'"')) ZglosBladFmt(u"alias \"%s\" does not exist", {alias});
        constexpr int DlugoscAs = 3;  // with the blank before it
        // For 'kod as "K"' this leaves "kod as"; cutting three characters and trimming gives
        // "kod".
        sciezka = tekst.first(cudzyslow).trimmed();
        sciezka.chop(DlugoscAs);
        sciezka = sciezka.trimmed();
    }

    // The search uses the path with its range, so "towary[0]" and "towary[max]" are separate
    // nodes.
    const TZnalezione miejsce = ZnajdzWezel(pola, sciezka);
    if (miejsce && !alias.isEmpty())
        ZglosBladFmt(u"alias \"%s\" must be defined with first field \"%s\" occurrence", {alias, sciezka});
    QStringView bezZakresu = sciezka;
    const TZakresSciezki zakres = OdetnijZakres(bezZakresu);
    if (miejsce) {
        UstawZakres(*pola[miejsce.Gdzie], zakres);  // a new SELECT part has cleared it
        return *pola[miejsce.Gdzie];
    }

    auto wezel = NowyWezel(sciezka);
    // A real field whose name begins with "eval" is still resolved as a path.
    if (bezZakresu.startsWith(u"eval", Qt::CaseInsensitive) && !IsPath(bezZakresu)) {
        RozwiazEval(*wezel, *this, bezZakresu.toString());
    } else if (ZaDlugaSciezka(sciezka)) {
        ZglosBladFmt(u"invalid object field path: %s", {sciezka});
    } else if (zakres.Poczatek || !(sciezka.contains(u'[') || sciezka.contains(u'^'))) {
        RozwiazKroki(*wezel, klasa, bezZakresu, tekst);
    } else if (!sciezka.startsWith(u'^') && !klasa.Abstrakcyjna()) {
        // An index inside the path has no place among the field numbers. Only the final type is
        // taken from the prototype, and the path text stays in the node. Paths that begin with "^"
        // skip this and keep their type open.
        const TKlasa* typ = KlasaKoncaSciezki(static_cast<const TObiekt&>(klasa.Wzor()), sciezka);
        if (!typ) ZglosBladFmt(u"invalid object field path: %s", {sciezka});
        wezel->SetQVDataType(*typ);
    }
    UstawZakres(*wezel, zakres);
    // Added last, so a path refused above leaves no half-made node in the list.
    TQVObjectField& dodany = pola.Add(std::move(wezel), miejsce.Gdzie);
    if (!alias.isEmpty()) {
        dodany.SetQVFieldAlias(alias);
        QVObjectQuery().SelectFields().FieldAliases().DodajObiekt(dodany);
    }
    return dodany;
}
