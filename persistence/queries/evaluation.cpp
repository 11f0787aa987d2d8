/*
 * Decides whether one object meets the condition tree of a query. EvaluateNode answers yes or no
 * for logical operators, comparisons and condition functions, and asks Wartosc for the operands;
 * Wartosc comes back to EvaluateNode when a condition is used as a value. Computed operands live
 * in nodes borrowed from the pool and go back when their TOperand ends, so the pool must outlive
 * the evaluation. A selected EXISTS also leaves its matches in FTempExistsResult of its field,
 * where the caller has to take them before it evaluates the next object.
 */
#include "persistence/queries/evaluation.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "persistence/queries/execution.h"

TQVValue& TQVValuePool::NowaWartosc() {
    TQVValue& wartosc = FQVValueList.Dodaj();
    wartosc.FromPool = true;
    // Giving back happens in a unique_ptr destructor, where an exception would end the program.
    // With this room reserved, the push_back in ReleaseQVValue need not allocate.
    FUnusedList.reserve(FQVValueList.PojemnoscListy());  // giving one back must not fail
    return wartosc;
}

TQVValue& TQVValuePool::GetQVValue() {
    if (FUnusedList.empty()) return NowaWartosc();
    TQVValue* wartosc = FUnusedList.back();
    FUnusedList.pop_back();
    return *wartosc;
}

void TQVValuePool::ReleaseQVValue(TQVValue& wartosc) {
    if (!wartosc.FromPool) return;
    wartosc.ClearValue();
    FUnusedList.push_back(&wartosc);
}

void TQVValuePool::SetPoolSize(int rozmiar) {
    while (PoolSize() > std::max(rozmiar, 0)) {
        // The pointer has to leave the unused list before its node goes, or GetQVValue would hand
        // out a removed value. Nodes go from the end whether or not they are in use, so shrink the
        // pool only while no operand holds one.
        std::erase(FUnusedList, FQVValueList[PoolSize() - 1]);
        FQVValueList.UsunObiekt(PoolSize() - 1);
    }
    while (PoolSize() < rozmiar)
        FUnusedList.push_back(&NowaWartosc());
}

namespace {

using TSkrot = TQVConditionNode::TSkrot;

struct TOddajDoPuli {
    TQVValuePool* Pula;
    void operator()(TQVValue* wartosc) const { Pula->ReleaseQVValue(*wartosc); }
};
using TWartoscZPuli = std::unique_ptr<TQVValue, TOddajDoPuli>;

// The value of a node for one object.
struct TOperand {
    int Typ = qdtUnknown;
    TFieldRef Pole = {};                // none when it is empty or untyped
    const TQVValue* BezTypu = nullptr;  // an untyped value that is not empty
    const TQVObjectField* PoleZapytania = nullptr;
    // Keeps the pool node from being reused while Pole or BezTypu refers to it; empty for
    // constants and fields.
    TWartoscZPuli ZPuli = {};

    static TOperand Z(const TQVValue& wartosc) {
        if (wartosc.IsVariant()) return {.BezTypu = wartosc.GetHasValue() ? &wartosc : nullptr};
        const int typ = wartosc.QVDataType();
        return {typ, typ != qdtUnknown && wartosc.PoleNiepuste(typ) ? wartosc.PoleLubNic(typ) : nullptr};
    }
    static TOperand Z(TWartoscZPuli wartosc) {
        TOperand operand = Z(*wartosc);
        operand.ZPuli = std::move(wartosc);
        return operand;
    }

    bool MaWartosc() const { return Pole || BezTypu; }
    QStringView NazwaKlasy() const { return Pole ? Pole->Klasa().Nazwa() : TQVValue::KlasaStat().Nazwa(); }
    TVariant JakoVariant() const {
        if (Pole) return Pole->GetJakoVariant();
        if (BezTypu) return BezTypu->GetAsVariant();
        // An empty operand of a known type takes part in arithmetic as that type's default, and
        // one of unknown type as null.
        return Typ == qdtUnknown ? TVariant::Null() : DomyslnaWartoscTypu(Typ);
    }
};

bool JestTypemTekstu(int typ) { return typ >= qdtString && typ <= qdtWideString; }

// Calls `test` for each list at the end of the path that has elements, until it answers true.
template<class TTest> bool DlaList(TPole& pole, std::span<const int> numery, const TTest& test) {
    // A list uses up no index itself. With the path {3, 5}, field 3 of the object is a list, each
    // of its elements is asked for field 5, and the test gets the lists found there.
    if (auto* lista = Jako<TListaBazowa>(&pole)) {
        if (numery.empty()) return !lista->ListaPusta() && test(*lista);
        for (TObiektBazowy& element : *lista)
            if (DlaList(element, numery, test)) return true;
        return false;
    }
    const auto* obiekt = Jako<TObiekt>(&pole);
    TPole* dalej = obiekt && !numery.empty() ? obiekt->PoleLubNic(numery[0]) : nullptr;
    return dalej && DlaList(*dalej, numery.subspan(1), test);
}

template<class TLista, class TLiczba>
std::optional<bool> ZawieraLiczbe(const TPole* pole, const TVariant& wartosc, TLiczba (TVariant::*jako)() const) {
    const auto* lista = Jako<TLista>(pole);
    // No answer means a list of another type, which differs from a plain no: ListaZawiera then
    // tries the next type.
    return lista ? std::optional(lista->JestWartosc((wartosc.*jako)()).Jest) : std::nullopt;
}

bool ListaZawiera(const TPole* pole, const TVariant& wartosc) {
    if (const auto* teksty = Jako<TListaTekstowPola>(pole)) return teksty->Wartosc.IndexOf(wartosc.JakoTekst()) >= 0;
    if (const auto jest = ZawieraLiczbe<TPoleIntList>(pole, wartosc, &TVariant::JakoInteger)) return *jest;
    if (const auto jest = ZawieraLiczbe<TPoleInt64List>(pole, wartosc, &TVariant::JakoInt64)) return *jest;
    if (const auto jest = ZawieraLiczbe<TPoleDoubleList>(pole, wartosc, &TVariant::JakoDouble)) return *jest;
    return ZawieraLiczbe<TPoleCurrencyList>(pole, wartosc, &TVariant::JakoCurrency).value_or(false);
}

// The matches in one more list of the same object.
void DolaczWynik(IQVObjFilterResult& cel, IQVObjFilterResult& dalszy) {
    cel.ObjList().DopiszDane(dalszy.ObjList());
    auto* wybor = dynamic_cast<IQVObjSelectResult*>(&cel);
    // Results move field by field by number, which works because Exists makes both sides from the
    // same sub-query. A plain filter result has no such fields and skips the loop.
    for (int nr = 0; wybor && nr < wybor->FieldCount(); ++nr) {
        TQVObjectField& pole = *dynamic_cast<IQVObjSelectResult&>(dalszy).ObjectFields()[nr];
        wybor->ObjectFields()[nr]->ExistsResults().PrzeniesDane(pole.ExistsResults());
    }
}

class TObliczenie {
public:
    TObliczenie(TObiektBazowy& obiekt, TQVValuePool& pula, bool czyscNiewybrane)
        : FObiekt(obiekt), FPula(pula), FCzyscNiewybrane(czyscNiewybrane) {}

    bool EvaluateNode(const TQVConditionNode& wezel) {
        const TSkrot& skrot = wezel.Skrot;
        if (skrot.Rodzaj == qntOperator) {
            switch (skrot.Kod) {
            // The right side is left alone when the left one decides, so an error in it does not
            // come up and an EXISTS there is not run.
            case qopAnd: return EvaluateNode(*skrot.Lewy) && EvaluateNode(*skrot.Prawy);
            case qopOr: return EvaluateNode(*skrot.Lewy) || EvaluateNode(*skrot.Prawy);
            case qopNot: return !EvaluateNode(*skrot.Lewy);
            // Porownanie says no when only one side is empty, whatever the operator, so <> is
            // taken as the opposite of =. One empty side then gives yes, two give no.
            case qopNotEqual: return !Porownanie(skrot, qopEqual);
            default:
                if (JestOperatoremPorownania(skrot.Kod)) return Porownanie(skrot, skrot.Kod);
            }
        } else if (skrot.Rodzaj == qntFunction) {
            if (skrot.Kod == qfnLike) return Like(skrot);
            if (skrot.Kod == qfnIn) return In(skrot);
            if (skrot.Kod == qfnExists) return Exists(JakoLubBlad<TQVFunctionExists>(*skrot.Wpis));
        }
        Wartosc(wezel);  // is no condition, but may be an error
        return false;
    }

private:
    TWartoscZPuli ZPuli() { return {&FPula.GetQVValue(), {&FPula}}; }

    TOperand Wartosc(const TQVConditionNode& wezel) {
        const TSkrot& skrot = wezel.Skrot;
        if (skrot.Rodzaj == qntValue) return TOperand::Z(static_cast<const TQVValue&>(*skrot.Wpis));
        if (skrot.Rodzaj != qntField) return WartoscObliczona(wezel);
        auto& pole = static_cast<TQVObjectField&>(*skrot.Wpis);
        TFieldRef wartosc = pole.GetFieldValue(FObiekt);  // first: it may type the field
        return {pole.QVDataType(), std::move(wartosc), nullptr, &pole};
    }

    TOperand WartoscObliczona(const TQVConditionNode& wezel) {
        const TSkrot& skrot = wezel.Skrot;
        if (skrot.Rodzaj != qntOperator && skrot.Rodzaj != qntFunction) {
            const TObiektBazowy* wpis = wezel.NodeObjectRef();
            ZglosBladFmt(u"invalid node object class: %s", {wpis ? wpis->Klasa().Nazwa() : u"object is not assigned"});
        }
        // Relies on the order of the qfn codes: those from qfnUpper on, except EXISTS, go to
        // Upper.
        if (skrot.Rodzaj == qntFunction && skrot.Kod >= qfnUpper && skrot.Kod != qfnExists) return Upper(skrot);
        TWartoscZPuli wynik = ZPuli();
        // The codes chosen here must be ones that EvaluateNode settles itself. It passes what it
        // does not know back to Wartosc, and the two would call each other without end.
        if (skrot.Rodzaj == qntFunction || skrot.Kod <= qopLessOrEqual || skrot.Kod == qopNotEqual) {
            wynik->SetAsVariant(EvaluateNode(wezel));
        } else {
            const TVariant lewy = Wartosc(*skrot.Lewy).JakoVariant();
            const TVariant prawy = skrot.Prawy ? Wartosc(*skrot.Prawy).JakoVariant() : TVariant();
            wynik->SetAsVariant(DzialanieNaVariantach(skrot.Kod, lewy, prawy));
        }
        return TOperand::Z(std::move(wynik));
    }

    // A path through lists has a value when any of the lists at its end has an element.
    bool MaWartosc(const TOperand& operand) const {
        if (operand.MaWartosc()) return true;
        return operand.Typ == qdtObjectList && operand.PoleZapytania
            && DlaList(FObiekt, operand.PoleZapytania->Indexes(), [](const TListaBazowa&) { return true; });
    }

    static int Porownaj(const TOperand& a, const TOperand& b) {
        if (a.Typ != b.Typ || !a.Pole || !b.Pole) return PorownajVariantyZapytania(a.JakoVariant(), b.JakoVariant());
        TPorownywaczDanych porownywacz(nullptr, nullptr, {.RozmLiter = rlRozmLiterWazny});
        return a.Pole->Porownaj(*b.Pole, &porownywacz);
    }

    bool Porownanie(const TSkrot& skrot, int op) {
        const TOperand a = Wartosc(*skrot.Lewy), b = Wartosc(*skrot.Prawy);
        const bool maA = MaWartosc(a);
        // Two empty sides count as a difference of 0, so = holds for them and < does not. With one
        // empty side the answer is no before anything is compared.
        return maA == MaWartosc(b) && SpelniaPorownanie(op, maA ? Porownaj(a, b) : 0);
    }

    bool Like(const TSkrot& skrot) {
        const TOperand tekst = Wartosc(*skrot.Lewy), prawy = Wartosc(*skrot.Prawy);
        // Two empty sides match, one empty side does not. This comes before the type check, so an
        // empty field of a wrong type raises no error.
        if (!tekst.MaWartosc() || !prawy.MaWartosc()) return tekst.MaWartosc() == prawy.MaWartosc();
        const QString wzorzec = prawy.JakoVariant().JakoTekst();
        const auto pasuje = [&](QStringView linia) { return PasujeDoWzorca(linia, wzorzec, false, true); };
        if (JestTypemTekstu(tekst.Typ)) return pasuje(tekst.JakoVariant().JakoTekst());
        const auto* linie = Jako<TListaTekstowPola>(tekst.Pole.Wsk());
        if (!linie) ZglosBladFmt(u"invalid data type (%d) of LIKE field: %s", {tekst.Typ, tekst.NazwaKlasy()});
        for (const QString& linia : linie->Wartosc)
            if (pasuje(linia)) return true;
        return false;
    }

    bool In(const TSkrot& skrot) {
        const TOperand szukany = Wartosc(*skrot.Lewy);
        const TQVValueList* argumenty = JakoLubBlad<TQVFunctionIn>(*skrot.Wpis).ArgsLubNic();
        // Unlike with =, an empty value is not found here even when one of the arguments is empty.
        if (!szukany.MaWartosc() || !argumenty) return false;
        const bool lista = JestTypemListyWartosci(szukany.Typ);
        for (const TQVValue& argument : *argumenty) {
            // For a list field one common element is enough: with the values 2 and 7, IN (7, 9)
            // holds at the first argument.
            if (lista ? ListaZawiera(szukany.Pole.Wsk(), argument.GetAsVariant())
                      : Porownaj(szukany, TOperand::Z(argument)) == 0)
                return true;
        }
        return false;
    }

    TOperand Upper(const TSkrot& skrot) {
        const TOperand tekst = Wartosc(*skrot.Lewy);
        if (!tekst.MaWartosc()) return {tekst.Typ};
        const auto* linie = Jako<TListaTekstowPola>(tekst.Pole.Wsk());
        if (!JestTypemTekstu(tekst.Typ) && !(linie && JestTypemListyWartosci(tekst.Typ)))
            ZglosBladFmt(u"invalid data type (%d) of UPPER field: %s", {tekst.Typ, tekst.NazwaKlasy()});
        TWartoscZPuli wynik = ZPuli();
        // The type comes first, since GetValueField is then asked for the list that the lines go
        // into.
        wynik->SetQVDataType(quint8(tekst.Typ));
        if (auto* duze = linie ? Jako<TListaTekstowPola>(&wynik->GetValueField()) : nullptr) {
            for (const QString& linia : linie->Wartosc)
                duze->Wartosc.Add(DuzeLitery(linia));
        } else {
            wynik->SetQVValue(DuzeLitery(tekst.JakoVariant().JakoTekst()));
        }
        return TOperand::Z(std::move(wynik));
    }

    bool Exists(TQVFunctionExists& funkcja) {
        TQVObjectField& pole = *funkcja.ExistsFieldRef();
        TQVObjectFilter& podfiltr = funkcja.QVOFExists();
        const int od = pole.StartListIndex();
        const int koniec = pole.GetMaWartosc(TQVObjectField::nrEndListIndex) ? pole.EndListIndex() : NaKoniec;
        // DlaList follows the indexes from the object itself. A field without indexes gives its
        // value at once, and that must then be the list.
        const TFieldRef poczatek = pole.Indexes().empty() ? pole.GetFieldValue(FObiekt) : TFieldRef(&FObiekt);
        if (!poczatek) return false;
        if (!pole.Selected()) {
            const TQVConditionNode& korzen = podfiltr.QVObjectQuery().ConditionsStructure();
            return DlaList(*poczatek, pole.Indexes(), [&](const TListaBazowa& lista) {
                // NaKoniec as the start picks the last element: in a list of 5 with an open end,
                // ostatni is 4 and the loop runs for 4 alone. A start beyond the list finds
                // nothing.
                const int ostatni = lista.GetIleObiektow() - 1;
                for (int nr = od == NaKoniec ? ostatni : od; nr <= std::min(koniec, ostatni); ++nr)
                    if (EvaluateConditions(*lista.GetObiekty(nr), korzen, &FPula, FCzyscNiewybrane)) return true;
                return false;
            });
        }

        // A selected field needs the matches of each list and not just a yes, so the function
        // below answers false to keep DlaList going.
        const bool wybor = podfiltr.QVObjectQuery().GetMaWartosc(TQVObjectQuery::nrSelectFields);
        TRef<TImplemIQVObjFilterResult> zebrane;
        DlaList(*poczatek, pole.Indexes(), [&](TListaBazowa& lista) {
            TRef<TImplemIQVObjFilterResult> wynik;
            wybor ? wynik = Utworz<TImplemIQVObjSelectResult>() : wynik = Utworz<TImplemIQVObjFilterResult>();
            TQVObjQuery::QVObjQuery(lista, {}, {}, *wynik, wybor, &podfiltr, od, koniec, FCzyscNiewybrane);
            if (wynik->IsEmpty()) return false;
            if (zebrane) {
                DolaczWynik(*zebrane, *wynik);
            } else {
                zebrane = wynik;
            }
            return false;
        });
        if (!zebrane) return false;
        // Held apart from ExistsResults because the object may still fail another condition.
        // TPrzeglad::Wykonaj takes it out and keeps it only for a row that passed.
        pole.FTempExistsResult = std::make_unique<TQVObjExistsResult>();
        pole.FTempExistsResult->FIQVObjFilterResult = zebrane;
        return true;
    }

    TObiektBazowy& FObiekt;
    TQVValuePool& FPula;
    const bool FCzyscNiewybrane;
};

}  // namespace

bool EvaluateConditions(
    TObiektBazowy& obiekt, const TQVConditionNode& korzen, TQVValuePool* pula, bool czyscNiewybrane) {
    // With a pool from the caller the nodes are reused from one object to the next; without one
    // they are made anew for each call.
    if (pula) return TObliczenie(obiekt, *pula, czyscNiewybrane).EvaluateNode(korzen);
    TQVValuePool wlasna;
    return EvaluateConditions(obiekt, korzen, &wlasna, czyscNiewybrane);
}
