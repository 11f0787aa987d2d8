/*
 * Collects the conditions of a WHERE section as a flat list of entries and turns the list into a
 * tree on request. The Add methods check a new entry against those already there and pass it to
 * AddEntry, which gives it to the list. ConditionsStructure first puts the entries in postfix
 * order with a stack of waiting operators, then joins them into nodes with a second stack. The
 * finished tree is kept for later calls; its nodes point at the entries and fields, so the methods
 * that change the list drop the tree first.
 */
#include "persistence/queries/conditions.h"
#include "persistence/queries/object_filter.h"

KLASA_DEF(TQVObjectFieldRef);
KLASA_DEF(TQVOperator);
KLASA_DEF(TQVFunction);
KLASA_DEF(TQVFunctionIn);
KLASA_DEF(TQVFunctionExists);
KLASA_DEF(TListaRefQVFunctionExists);  // not registered: no text names it
KLASA_DEF(TQVConditionsCollection);    // not registered: no text names it
KLASA_DEF(TQVConditionNode);           // not registered: no text names it
KLASA_DEF(TQVConditionNodeList);       // not registered: no text names it
KLASA_DEF(TQVWhereConditions);         // not registered: no text names it

static bool JestNawiasem(int op) { return op == qopOpeningBracket || op == qopClosingBracket; }
static bool JestJednoargumentowy(int op) { return op == qopNot || op == qopBitNot; }
static bool JestSpojnikiem(int op) { return op == qopAnd || op == qopOr; }

static TQVObjectField* PoleWpisu(const TObiektBazowy* wpis) {
    const auto* odwolanie = Jako<TQVObjectFieldRef>(wpis);
    return odwolanie ? odwolanie->OFRef() : nullptr;
}

void TQVWhereConditions::AddEntry(std::unique_ptr<TObiekt> wpis) {
    FQVConditionNode.reset();
    TObiektBazowy& dodany = Conditions().DodajObiekt(std::move(wpis));
    // The list of conditions owns the entry; this second list only refers to it.
    if (Jako<TQVFunctionExists>(&dodany)) FunExistsRefList().DodajObiekt(dodany);
}

void TQVWhereConditions::RemoveLastEntry() {
    const TObiektBazowy* ostatni = Conditions().Last();
    if (!ostatni) return;
    FQVConditionNode.reset();
    // The reference goes first, while the object still exists; the next line removes it from the
    // list that owns it.
    FunExistsRefList().UsunTenObiekt(*ostatni);
    Conditions().UsunTenObiekt(*ostatni);
}

void TQVWhereConditions::AddOperator(TQVOperatorType typ) {
    const auto* poprzedni = Jako<TQVOperator>(Conditions().Last());
    // Brackets may stand next to any operator, and NOT may follow one: "and not" passes, "and or"
    // is refused.
    if (poprzedni && !JestNawiasem(poprzedni->OpType()) && !JestNawiasem(typ) && !JestJednoargumentowy(typ))
        ZglosBladFmt(u"operator \"%d\" is not allowed after another operator", {int(typ)});
    auto wpis = std::make_unique<TQVOperator>();
    wpis->SetOpType(typ);
    AddEntry(std::move(wpis));
}

TQVValue& TQVWhereConditions::AddValue(const TVariant& wartosc) {
    const TQVConditionsCollection& wpisy = Conditions();
    if (!Jako<TQVOperator>(wpisy.Last()) && !Jako<TQVFunction>(wpisy.Last()))
        ZglosBladFmt(u"there must be an operator or a function before value %s", {wartosc.JakoTekst()});
    // The new value takes its type from a field or value already in the list, so one must be
    // there.
    const TZnalezione wzorzec = wpisy.JestObiektWgFun(
        TFunWykonaj([](const TObiektBazowy& wpis) { return PoleWpisu(&wpis) || Jako<TQVValue>(&wpis); }));
    if (!wzorzec)
        ZglosBladFmt(u"there must be a field or a value before an operator and value %s", {wartosc.JakoTekst()});
    const TObiektBazowy* wpis = wpisy.GetObiekty(wzorzec.Gdzie);
    const TQVObjectField* pole = PoleWpisu(wpis);

    auto nowa = std::make_unique<TQVValue>();
    // A known type is imposed on the value; when the type is 0, the variant itself decides.
    if (quint8 typ = pole ? pole->QVDataType() : static_cast<const TQVValue*>(wpis)->QVDataType()) {
        TQVValue::CorrectDataType(pole ? pole->QVFieldName() : QString(), typ, wartosc);
        nowa->SetQVDataType(typ);
        if (!wartosc.Cel().Pusty()) nowa->SetQVValue(wartosc.Cel());
    } else {
        nowa->SetAsVariant(wartosc);
    }
    AddEntry(std::move(nowa));
    return static_cast<TQVValue&>(*wpisy.Last());
}

void TQVWhereConditions::AddFunction(TQVFunctionType typ) {
    if (typ == qfnLike) {
        const TQVObjectField* pole = PoleWpisu(Conditions().Last());
        const int typPola = pole ? pole->QVDataType() : 0;
        constexpr int Tekstowe[] = {qdtUnknown, qdtString, qdtRawByteString, qdtWideString, qdtStrList, qdtWideStrList};
        // A field of unknown type is let through. A missing field is refused and reported as type
        // 0.
        if (!pole || std::ranges::count(Tekstowe, typPola) == 0) {
            ZglosBladFmt(u"invalid data type \"%d\" of LIKE function argument "
                         "(expected String/TStringList or WideString/TWideStringList type)",
                {typPola});
        }
    }
    auto wpis = std::make_unique<TQVFunction>();
    wpis->SetFunType(typ);
    AddEntry(std::move(wpis));
}

TQVValueList& TQVWhereConditions::AddFunctionIn(const TArrayOfVariant& wartosci) {
    const TQVObjectField* pole = PoleWpisu(Conditions().Last());
    if (!pole) ZglosBlad(u"there must be a field before IN function"_s);
    auto wpis = std::make_unique<TQVFunctionIn>();
    wpis->SetFunType(qfnIn);
    // The reference stays valid after the entry is moved into the list, because only the pointer
    // changes hands, not the object.
    TQVValueList& argumenty = wpis->Args();
    argumenty.FQVDataType = pole->QVDataType();
    try {
        argumenty.SetValues(wartosci);
    } catch (Exception& blad) {
        // The message gets the field's name and the same exception goes on. The entry has not been
        // added yet, so the conditions stay as they were.
        blad.Message =
            Format(u"Invalid parameter of IN function: field \"%s\": %s", {pole->QVFieldName(), blad.Message});
        throw;
    }
    AddEntry(std::move(wpis));
    return argumenty;
}

void TQVWhereConditions::ZerujDane() {
    FQVConditionNode.reset();
    TObiekt::ZerujDane();
}

void TQVWhereConditions::UstawNiepuste(int nrPola, bool niepuste) {
    // Fields can also be emptied or filled this way, without AddEntry, so the tree is dropped here
    // too.
    FQVConditionNode.reset();
    TObiekt::UstawNiepuste(nrPola, niepuste);
}

// ---- The tree.

using TSkrot = TQVConditionNode::TSkrot;

[[noreturn]] static void ZglosBledneWarunki() { ZglosBlad(u"invalid conditions in the WHERE section"_s); }
[[noreturn]] static void ZglosBledneNawiasy() { ZglosBlad(u"odd number of brackets in the object query"_s); }

static TSkrot OpisWpisu(TObiektBazowy& wpis) {
    if (const auto* op = Jako<TQVOperator>(&wpis)) return {&wpis, qntOperator, op->OpType()};
    if (const auto* funkcja = Jako<TQVFunction>(&wpis)) return {&wpis, qntFunction, funkcja->FunType()};
    if (Jako<TQVValue>(&wpis)) return {&wpis, qntValue};
    // The node gets the field itself, not the entry that refers to it. A reference without a field
    // ends in the error below.
    if (TQVObjectField* pole = PoleWpisu(&wpis)) return {pole, qntField};
    ZglosBladFmt(u"invalid node object class: %s", {wpis.Klasa().Nazwa()});
}

// Whether the operator that waits on the stack binds less tightly than the one that arrives.
static bool Czeka(int naStosie, int nowy) {
    // With + on the stack, an arriving * makes it wait, so a + b * c multiplies first. Equal rank
    // does not wait, so a - b - c is (a - b) - c. A comparison waits for arithmetic and bit
    // operators, AND and NOT wait for all but AND and OR, and OR waits for all but OR.
    const bool mnozenie = nowy == qopMultiply || nowy == qopDivide;
    const bool arytmetyka = mnozenie || nowy == qopAdd || nowy == qopSubtract;
    switch (naStosie) {
    case qopOpeningBracket: return true;
    case qopOr: return nowy != qopOr;
    case qopAnd:
    case qopNot: return !JestSpojnikiem(nowy);
    case qopBitOr: return arytmetyka || nowy == qopBitAnd;
    case qopBitAnd: return arytmetyka;
    case qopAdd:
    case qopSubtract: return mnozenie;
    default: return JestOperatoremPorownania(naStosie) && (arytmetyka || nowy == qopBitAnd || nowy == qopBitOr);
    }
}

// Gives operands before their operator: a = 1 and b = 2 becomes a 1 = b 2 = and. The first =
// leaves the stack when AND arrives, while AND waits for the second =.
static std::vector<TSkrot> WKolejnosciObliczania(const TQVConditionsCollection& wpisy) {
    std::vector<TSkrot> wyjscie, stos;
    const auto funkcjaNaStosie = [&] { return !stos.empty() && stos.back().Rodzaj == qntFunction; };
    const auto zdejmij = [&] {
        wyjscie.push_back(stos.back());
        stos.pop_back();
    };
    const auto zdejmijDoNawiasu = [&] {
        // The kind is tested before the code, because a function's code comes from another
        // enumeration and could equal that of a bracket.
        while (!stos.empty() && (funkcjaNaStosie() || stos.back().Kod != qopOpeningBracket))
            zdejmij();
    };
    for (TObiektBazowy& obiekt : wpisy) {
        const TSkrot wpis = OpisWpisu(obiekt);
        if (wpis.Rodzaj == qntValue || wpis.Rodzaj == qntField) {
            wyjscie.push_back(wpis);
        } else if (wpis.Rodzaj == qntFunction) {
            // A function waiting for the operand on the left is finished before LIKE or IN takes
            // its result.
            while ((wpis.Kod == qfnLike || wpis.Kod == qfnIn) && funkcjaNaStosie())
                zdejmij();
            stos.push_back(wpis);
        } else if (wpis.Kod == qopClosingBracket) {
            zdejmijDoNawiasu();
            if (stos.empty()) ZglosBledneNawiasy();
            stos.pop_back();
            // The bracket held the argument of the function in front of it, so that function is
            // now complete.
            if (funkcjaNaStosie()) zdejmij();
        } else {
            while (wpis.Kod != qopOpeningBracket && !stos.empty()) {
                const bool funkcja = funkcjaNaStosie();
                if (!funkcja && Czeka(stos.back().Kod, wpis.Kod)) break;
                zdejmij();
                // Below a finished function only AND and OR go on taking operators off. In a = f b
                // + c the + completes f and leaves = waiting for the sum.
                if (funkcja && !JestSpojnikiem(wpis.Kod)) break;
            }
            stos.push_back(wpis);
        }
    }
    // With balanced brackets this empties the stack; what stays is an opening bracket that was
    // never closed.
    zdejmijDoNawiasu();
    if (!stos.empty()) ZglosBledneNawiasy();
    return wyjscie;
}

static int IleArgumentow(const TSkrot& wpis) {
    if (wpis.Rodzaj == qntOperator) return JestJednoargumentowy(wpis.Kod) ? 1 : 2;
    // EXISTS takes nothing from the stack. IN keeps its values in its own list, so its one operand
    // is the field.
    if (wpis.Rodzaj == qntFunction) return wpis.Kod == qfnExists ? 0 : wpis.Kod == qfnLike ? 2 : 1;
    return 0;
}

TQVConditionNode& TQVWhereConditions::ConditionsStructure() {
    // The reference given out is valid only until the conditions change.
    if (FQVConditionNode) return *FQVConditionNode;
    std::vector<std::unique_ptr<TQVConditionNode>> stos;
    for (TSkrot wpis : WKolejnosciObliczania(Conditions())) {
        auto wezel = std::make_unique<TQVConditionNode>();
        wezel->SetNodeObjectRef(wpis.Wpis);
        wezel->SetNodeObjectType(quint8(wpis.Rodzaj));
        for (int ile = IleArgumentow(wpis); ile > 0; --ile) {
            if (stos.empty()) ZglosBledneWarunki();
            // The last operand comes off the stack first, so it is the right one. Inserting at
            // position 0 puts the left one before it, in reading order; a single operand is the
            // left one.
            const TQVConditionNode& argument = wezel->SubNodes().Add(std::move(stos.back()), 0);
            stos.pop_back();
            (ile == 2 ? wpis.Prawy : wpis.Lewy) = &argument;
            wpis.Wysokosc = std::max(wpis.Wysokosc, argument.Skrot.Wysokosc + 1);
        }
        // A row of conditions joined by AND leans to the left, so each further one adds a level
        // and a long row can reach this limit.
        if (wpis.Wysokosc > MaxTreeHeight) ZglosBledneWarunki();
        wezel->Skrot = wpis;
        stos.push_back(std::move(wezel));
    }
    // Exactly one root must remain. An empty list leaves none, and two operands without an
    // operator leave two. The tree is stored only after this check, so a failure leaves nothing
    // half-built.
    if (stos.size() != 1) ZglosBledneWarunki();
    FQVConditionNode = std::move(stos.back());
    return *FQVConditionNode;
}
