#include "persistence/queries/query_fields.h"
#include "persistence/queries/class_functions.h"
#include "persistence/queries/eval_expression.h"

KLASA_DEF(TQVObjQueryResult);        // not registered: no text names it
KLASA_DEF(TQVObjExistsResult);       // not registered: no text names it
KLASA_DEF(TListaQVObjExistsResult);  // not registered: no text names it
KLASA_DEF(TQVObjectField);
KLASA_DEF(TQVObjectFieldList);     // not registered: no text names it
KLASA_DEF(TQVFieldIndex);          // not registered: no text names it
KLASA_DEF(TQVFieldIndexList);      // not registered: no text names it
KLASA_DEF(TQVObjectFieldRefList);  // not registered: no text names it

void TQVObjExistsResult::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    TQVObjQueryResult::WykonajKopiowanie(zrodlo, kopier);
    if (const auto* wynik = Jako<TQVObjExistsResult>(&zrodlo)) FIQVObjFilterResult = wynik->FIQVObjFilterResult;
}

TQVObjectField::TQVObjectField(TObiektBazowy* rodzic) : TQVNodeObject(rodzic) { SetObjectType(qntField); }

void TQVObjectField::SetQVDataType(const TKlasa& klasaPola) {
    SetQVDataType(TypDanychKlasy(klasaPola));
    QVFieldClass = &klasaPola;
}

const TKlasa* KlasaKoncaSciezki(const TObiektBazowy& obiekt, QStringView sciezka) {
    if (sciezka.isEmpty()) return &obiekt.Klasa();
    if (sciezka.startsWith(u'^'))
        return obiekt.Rodzic() ? KlasaKoncaSciezki(*obiekt.Rodzic(), sciezka.sliced(1)) : nullptr;
    if (!obiekt.SciezkaIstnieje(sciezka)) return nullptr;
    const auto [klasa, nrPola] = obiekt.KlasaIPole(sciezka);
    return nrPola < 0 ? klasa : TypPolaWKlasie(*klasa, nrPola);
}

// A node that was read from a text has only its name.
const QString& TQVObjectField::Sciezka() {
    if (FPath.isEmpty()) FPath = QVFieldName();
    return FPath;
}

// Asks the classes: creating what is missing would change the object's parents.
void TQVObjectField::CheckQVDataType(const TObiektBazowy& obiekt) {
    if (!IsQVField() || QVDataType() != qdtUnknown) return;
    const TKlasa* klasa = KlasaKoncaSciezki(obiekt, Sciezka());
    if (!klasa) ZglosBladFmt(u"invalid object field path: %s", {QVFieldName()});
    SetQVDataType(*klasa);
}

std::span<const int> TQVObjectField::Indexes() const {
    const TPoleIntList* numery = FieldIndexesLubNic();
    return numery ? std::span<const int>(numery->Wartosci()) : std::span<const int>();
}

TStala TQVObjectField::NumberOrPath() const {
    if (Indexes().size() == 1 && IsQVField()) return Indexes()[0];
    return QVFieldName();
}

TFieldRef TQVObjectField::GetFieldValue(TObiektBazowy& obiekt, bool tworz) {
    if (FCompiledExpression) return WartoscWyrazenia(obiekt);
    const std::span<const int> numery = Indexes();
    if (numery.empty() && IsQVField()) {
        CheckQVDataType(obiekt);
        const TObiektBazowy::TMiejscePola miejsce = obiekt.ObiektIPole(Sciezka(), tworz);
        if (tworz && miejsce.NrPola >= 0) miejsce.Obiekt->SetMaWartosc(miejsce.NrPola, true);
        return miejsce.PoleLubNic();
    }
    TPole* pole = &obiekt;
    for (const int nrPola : numery) {
        auto* wlasciciel = Jako<TObiekt>(pole);
        if (!wlasciciel) return {};
        if (!wlasciciel->GetMaWartosc(nrPola)) {
            if (!tworz) return {};
            wlasciciel->GetPola(nrPola);
            wlasciciel->SetMaWartosc(nrPola, true);
        }
        pole = wlasciciel->PoleLubNic(nrPola);
    }
    return IsQVField() ? TFieldRef(pole) : WartoscSkladowej(pole);
}

TFieldRef TQVObjectField::WartoscSkladowej(TPole* wlasciciel) {
    if (!wlasciciel) return {};
    if (!wlasciciel->Klasa().DziedziczyPo(*FRttiClass))
        ZglosBladFmt(u"there is no field \"%s\" in the class \"%s\"", {QVFieldName(), wlasciciel->Klasa().Nazwa()});
    const TVariant wartosc = FRttiProperty
        ? FRttiProperty->Odczyt(*wlasciciel)
        : FRttiFunction->Wywolaj(static_cast<TObiektBazowy&>(*wlasciciel), FRttiFunParams);
    if (wartosc.Pusty()) return {};
    if (QVDataType() == qdtUnknown) SetQVDataType(TypDanychVariantu(wartosc));
    return TFieldRef::Obliczone(QVDataType(), wartosc);
}

TFieldRef TQVObjectField::WartoscWyrazenia(TObiektBazowy& obiekt) {
    constexpr int RodzajObiekt = 7;
    const auto [wartosc, znanyTyp, wynikObiekt] = FCompiledExpression->Oblicz(obiekt);
    if (wynikObiekt) ZglosBladFmt(u"unsupported EVAL result type: %d:\r%s", {RodzajObiekt, QVFieldName()});
    if (wartosc.Typ() == varEmpty) {
        ZglosBladFmt(u"empty EVAL result, check brackets when calling a function, for example: Self.TestFun():\r%s",
            {QVFieldName()});
    }
    if (wartosc.Pusty()) return {};
    TQVDataType typ = znanyTyp != qdtUnknown ? znanyTyp : TypDanychVariantu(wartosc);
    if (typ == qdtUnknown) ZglosBladFmt(u"unsupported EVAL result type: %d:\r%s", {int(wartosc.Typ()), QVFieldName()});
    if (typ == qdtCardinal && !std::in_range<int>(wartosc.JakoInt64())) typ = qdtInt64;
    if (typ == qdtByte || typ == qdtSmallint || typ == qdtWord || typ == qdtCardinal) typ = qdtInteger;
    if (typ == qdtWideString) typ = qdtString;
    SetQVDataType(typ);
    return TFieldRef::Obliczone(typ, wartosc);
}

void TQVObjectField::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    TQVNodeObject::WykonajKopiowanie(zrodlo, kopier);
    const auto* pole = Jako<TQVObjectField>(&zrodlo);
    if (!pole) return;
    QVFieldClass = pole->QVFieldClass;
    FPath = pole->FPath;
    FRttiClass = pole->FRttiClass;
    FRttiProperty = pole->FRttiProperty;
    FRttiFunction = pole->FRttiFunction;
    FRttiFunParams = pole->FRttiFunParams;
    FCompiledExpression = pole->FCompiledExpression;
    FTempExistsResult = pole->FTempExistsResult ? Klonuj(*pole->FTempExistsResult) : nullptr;
}

// ---- The tree of field numbers.

const std::vector<TStala>& TQVFieldIndexList::GetFieldIndexes() {
    if (FFieldIndexes.empty())
        for (const TQVFieldIndex& wpis : *this)
            FFieldIndexes.emplace_back(int(wpis.FieldIndex()));
    return FFieldIndexes;
}

void TQVFieldIndexList::ClearUnselectedFields(TObiektBazowy& obiekt) {
    if (const auto* lista = Jako<TListaBazowa>(&obiekt)) {
        for (TObiektBazowy& element : *lista)
            ClearUnselectedFields(element);
    } else if (auto* zPolami = Jako<TObiekt>(&obiekt)) {
        for (TQVFieldIndex& wpis : *this) {
            auto* podobiekt = Jako<TObiektBazowy>(zPolami->PoleLubNic(wpis.FieldIndex()));
            if (podobiekt && !wpis.SubFieldsIndexes().ListaPusta())
                wpis.SubFieldsIndexes().ClearUnselectedFields(*podobiekt);
        }
        zPolami->ZerujDaneOprocz(GetFieldIndexes());
    }
}

void TQVFieldIndexList::ZerujDane() {
    FFieldIndexes.clear();
    TQVQueryList::ZerujDane();
}

TQVFieldIndexList& TQVObjectFieldRefList::QVFieldIndexList() {
    if (FQVFieldIndexList) return *FQVFieldIndexList;
    FQVFieldIndexList = std::make_unique<TQVFieldIndexList>();
    for (const TQVObjectField& pole : *this) {
        TQVFieldIndexList* poziom = FQVFieldIndexList.get();
        for (const int nrPola : pole.Indexes()) {
            auto& wpis = poziom->DodajObiektGdyBrak({TQVFieldIndex::nrFieldIndex}, {nrPola});
            poziom = &static_cast<TQVFieldIndex&>(wpis).SubFieldsIndexes();
        }
    }
    return *FQVFieldIndexList;
}

void TQVObjectFieldRefList::DodajObiekt(TObiektBazowy& obiekt, int gdzie) {
    FQVFieldIndexList.reset();
    TQVQueryList::DodajObiekt(obiekt, gdzie);
}

void TQVObjectFieldRefList::ZerujDane() {
    FQVFieldIndexList.reset();
    TQVQueryList::ZerujDane();
}
