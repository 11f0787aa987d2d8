/*
 * Gives access to what a query has found. A cursor walks over the objects, and Field() joins the
 * current one with a selected field into a TQVFieldRec, which fetches its value on the first
 * demand. A record may carry the result of a sub-query, and ObjectRecords() unfolds such nested
 * results into one table, kept until Clear(). The records hold plain pointers to the fields and
 * objects of the result, so they are of use only while those exist.
 */
#include "persistence/queries/results.h"

KLASA_DEF(TQVObjectRecord);      // not registered: no text names it
KLASA_DEF(TQVObjectRecordList);  // not registered: no text names it

// ---- One field.

const TFieldRef& TQVFieldRec::DajWartosc(bool tworz) const {
    // FGetChecked also remembers that nothing was found, so an empty field is not asked again.
    // Only a call with `tworz` repeats the request while there is still no field.
    if (FQVObject && (!FGetChecked || (tworz && !FQVField))) {
        FQVField = FQVObjectField->GetFieldValue(*FQVObject, tworz);
        FGetChecked = true;
    }
    return FQVField;
}

TVariant TQVFieldRec::JakoVariant() const { return IsNull() ? TVariant::Null() : FQVField->GetJakoVariant(); }
QString TQVFieldRec::JakoTekst() const { return IsNull() ? QString() : FQVField->GetJakoString(); }
bool TQVFieldRec::JakoBoolean() const { return !IsNull() && JakoLubBlad<TPoleBoolean>(*FQVField).Wartosc(); }

int TQVFieldRec::DataType() const {
    if (FQVObjectField->QVDataType() == qdtUnknown) DajWartosc();  // an EVAL is typed by its value
    return FQVObjectField->QVDataType();
}

// The entries follow the result, so the right one mostly stands at the number of the record.
const TQVObjExistsResult* TQVFieldRec::FindExistsResult(bool zglosBlad) const {
    constexpr int Okno = 10;
    const TListaQVObjExistsResult* wpisy = FQVObjectField->ExistsResultsLubNic();
    // Walks from `od` up to but without `za`, in either direction, and stops at a hit; a hit kept
    // from an earlier call makes all three walks empty. In a long list the order for record 20 is
    // 20 to 30, then 19 down to 0, then 31 to the end.
    const auto szukaj = [&](int od, int za, int krok) {
        for (int nr = od; !FExistsResult && (za - nr) * krok > 0; nr += krok)
            if (const TQVObjExistsResult* wpis = (*wpisy)[nr]; wpis && wpis->QVObjRef() == FQVObject)
                FExistsResult = wpis;
    };
    if (wpisy) {
        szukaj(FQVObjectIndex, FQVObjectIndex + Okno + 1, 1);
        szukaj(std::min(FQVObjectIndex, wpisy->Count()) - 1, -1, -1);
        szukaj(FQVObjectIndex + Okno + 1, wpisy->Count(), 1);
    }
    if (!FExistsResult && zglosBlad) ZglosBlad(u"ExistsFilterResult not found"_s);
    return FExistsResult;
}

bool TQVFieldRec::SelectResultExists() const {
    // The entry is looked for first, because ExistsSelectResult() raises an error without one.
    return FQVObjectField->QVDataType() == qdtObjectList && FindExistsResult(false) && ExistsSelectResult();
}

TRef<IQVObjFilterResult> TQVFieldRec::ExistsFilterResult() const { return FindExistsResult(true)->FIQVObjFilterResult; }

TRef<IQVObjSelectResult> TQVFieldRec::ExistsSelectResult() const {
    return dynamic_cast<IQVObjSelectResult*>(ExistsFilterResult().Wsk());
}

TRef<IQVObjSelectResult> TQVFieldRec::DajWynikZagniezdzony() const { return ExistsSelectResult(); }

// ---- A row.

namespace {

// A path has to end in an object; this one stands for a value that is a list or an object.
class TKomorkaRekordu : public TObiekt {
    KLASA(TKomorkaRekordu, TObiekt);
    TQVFieldRec Pole;

    TVariant GetJakoVariant() const override { return Pole.JakoVariant(); }
    QString GetJakoString() const override { return Pole.JakoVariant().JakoTekst(); }
    QString OpisTekstowy() const override { return Pole.IsNull() ? QString() : Pole.DajWartosc()->WartWgMaski({}); }
    bool PoleNiepuste(int) const override { return !Pole.IsNull(); }
};
KLASA_DEF(TKomorkaRekordu);  // not registered: no text names it

}  // namespace

const TQVFieldRec* TQVObjectRecord::Kolumna(QStringView numer) const {
    const int nr = TryStrToInt(numer).value_or(-1);
    return nr >= 0 && nr < std::ssize(FFieldRecList) ? &FFieldRecList[nr] : nullptr;
}

TVariant TQVObjectRecord::DajTrescWgSciezki(QStringView nazwaPola, bool preferujTekst, bool) const {
    const TQVFieldRec* kolumna = Kolumna(nazwaPola);
    const TVariant wartosc = kolumna ? kolumna->JakoVariant() : TVariant::Null();
    return preferujTekst ? wartosc.JakoTekst() : wartosc;
}

TObiektBazowy::TMiejscePola TQVObjectRecord::ObiektIPole(QStringView sciezka, bool tworz) {
    const TQVFieldRec* kolumna = Kolumna(sciezka);
    if (!kolumna) return TObiekt::ObiektIPole(sciezka, tworz);
    FKomorki.resize(FFieldRecList.size());
    // FKomorki runs parallel to FFieldRecList, and the distance from the first record is the
    // column number. The row owns the cell, so the returned pointer is good until ZerujDane() or
    // until the cell has to change its kind.
    std::unique_ptr<TObiekt>& komorka = FKomorki[kolumna - FFieldRecList.data()];
    // Fetched here so that the copy put into the cell below already carries the value.
    kolumna->DajWartosc();
    // A plain value stands in a field of its own kind, so that masks and sums work on it.
    if (const int typ = kolumna->DataType(); (typ >= qdtByte && typ <= qdtDateTime) || typ == qdtCurrency) {
        if (!Jako<TQVValue>(komorka.get())) komorka = std::make_unique<TQVValue>();
        if (!kolumna->IsNull()) komorka->SetVariantowo(typ, kolumna->JakoVariant());
        // The type doubles as the number of the field in TQVValue that holds the value.
        return {komorka.get(), typ};
    }
    if (!Jako<TKomorkaRekordu>(komorka.get())) komorka = std::make_unique<TKomorkaRekordu>();
    static_cast<TKomorkaRekordu&>(*komorka).Pole = *kolumna;
    return {komorka.get()};
}

void TQVObjectRecord::ZerujDane() {
    FKomorki.clear();
    FFieldRecList.clear();
}

void TQVObjectRecord::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych&) {
    // The copied records still point to the objects of the source's result. The cells are not
    // copied, since ObiektIPole() makes them on demand.
    FFieldRecList = JakoLubBlad<TQVObjectRecord>(zrodlo).FFieldRecList;
}

// ---- The cursor.

void TImplemIQVObjSelectResult::First() {
    FQVObjIndex = 0;
    FBOF = true;
    FEOF = false;
}

void TImplemIQVObjSelectResult::Last() {
    FQVObjIndex = std::max(Count() - 1, 0);
    FBOF = false;
    FEOF = true;
}

void TImplemIQVObjSelectResult::Next() {
    FBOF = false;
    // Last() puts the index back on the last record and sets Eof. With 3 records a step from 1 to
    // 2 leaves Eof false; the next one makes the index 3, and it returns to 2 with Eof true, so a
    // loop still visits the last record.
    if (++FQVObjIndex >= Count()) Last();
    PobierzZawczasu(ObjList(), FQVObjIndex);
}

void TImplemIQVObjSelectResult::Prior() {
    FEOF = false;
    if (--FQVObjIndex < 0) First();
}

void TImplemIQVObjSelectResult::SetRecNo(int index) {
    if (index == FQVObjIndex) return;
    if (index < 0 || index >= Count())
        ZglosBladFmt(u"object index (%d) is out of bounds (must be between/equal 0 and/or %d)", {index, Count() - 1});
    FQVObjIndex = index;
    FBOF = index == 0;
    FEOF = index == Count() - 1;
}

TQVFieldRec TImplemIQVObjSelectResult::Field(int index) {
    if (!CurrentObject()) ZglosBlad(u"QVObjectFilter result is empty"_s);
    TQVObjectField* pole = FQVObjectFieldList[index];
    if (!pole) ZglosBladFmt(u"field \"%s\" does not exist", {QString::number(index)});
    return {*pole, *CurrentObject(), FQVObjIndex};
}

TQVFieldRec TImplemIQVObjSelectResult::PoleWg(int nrCechy, QStringView tekst, QStringView blad) {
    for (int nr = 0; nr < FieldCount(); ++nr)
        if (tekst.compare(FQVObjectFieldList[nr]->GetTekstowo(nrCechy), Qt::CaseInsensitive) == 0) return Field(nr);
    ZglosBladFmt(blad, {tekst});
}

TQVFieldRec TImplemIQVObjSelectResult::FieldByName(QStringView nazwa) {
    return PoleWg(TQVObjectField::nrQVFieldName, nazwa, u"field \"%s\" does not exist");
}

TQVFieldRec TImplemIQVObjSelectResult::FieldByAlias(QStringView alias) {
    return PoleWg(TQVObjectField::nrQVFieldAlias, alias, u"alias \"%s\" does not exist");
}

void TImplemIQVObjSelectResult::Clear() {
    // The rows go first, as they point to the fields and objects that are removed next.
    FQVObjectRecordList.reset();
    FQVOrderByFields.ZerujDane();
    FQVObjectFieldList.ZerujDane();
    FQVObjIndex = PrzedUruchomieniem;
    TImplemIQVObjFilterResult::Clear();
}

// ---- Masters and details as one table. No cursor is moved.

using TWiersz = std::vector<TQVFieldRec>;

static TWiersz PolaRekordu(IQVObjSelectResult& wynik, int nrRekordu) {
    TWiersz pola;
    for (TQVObjectField& pole : wynik.ObjectFields())
        pola.emplace_back(pole, *wynik.GetObject(nrRekordu), nrRekordu);
    return pola;
}

// A nested result gives the fields of all its records.
static void DopiszDoWiersza(TWiersz& wiersz, std::span<const TQVFieldRec> pola) {
    // Works at every depth, and the field with the nested result gets no column itself: if it
    // stands behind A and has two records of X and Y, the row becomes A, X, Y, X, Y. An empty
    // nested result adds nothing.
    for (const TQVFieldRec& pole : pola) {
        if (!pole.SelectResultExists()) {
            wiersz.push_back(pole);
            continue;
        }
        const TRef<IQVObjSelectResult> szczegoly = pole.ExistsSelectResult();
        for (int nr = 0; nr < szczegoly->Count(); ++nr)
            DopiszDoWiersza(wiersz, PolaRekordu(*szczegoly, nr));
    }
}

// The field whose records become rows; -1 when none has a nested result.
static int PoleSzczegolow(const TWiersz& pola) {
    int ostatnie = -1, wielokrotne = -1;
    for (int nr = 0; nr < std::ssize(pola); ++nr) {
        if (!pola[nr].SelectResultExists()) continue;
        ostatnie = nr;
        if (pola[nr].ExistsSelectResult()->Count() <= 1) continue;
        // Two details with several records each would leave open which of their rows belong
        // together. Details with one record or none do no harm, as their fields fit into the same
        // row.
        if (wielokrotne >= 0) ZglosBlad(u"master can have only one detail with more than one record"_s);
        wielokrotne = nr;
    }
    return wielokrotne >= 0 ? wielokrotne : ostatnie;
}

static std::vector<TWiersz> FlattenRecords(IQVObjSelectResult& wynik, bool glowny) {
    std::vector<TWiersz> wiersze;
    // For the outer result the first record decides: if it has no nested result, the others are
    // taken as they are, without a search.
    const bool plaski = glowny && !wynik.IsEmpty() && PoleSzczegolow(PolaRekordu(wynik, 0)) < 0;
    for (int nrRekordu = 0; nrRekordu < wynik.Count(); ++nrRekordu) {
        TWiersz pola = PolaRekordu(wynik, nrRekordu);
        const int szczegoly = plaski ? -1 : PoleSzczegolow(pola);
        if (szczegoly < 0) {
            wiersze.push_back(std::move(pola));
            continue;
        }
        // Each row of the detail becomes a row of the table with the master's fields repeated
        // around it: A, D, B with the records X1 and X2 in D gives A, X1, B and A, X2, B. A master
        // whose chosen detail is empty gives no row.
        for (const TWiersz& srodek : FlattenRecords(*pola[szczegoly].ExistsSelectResult(), false)) {
            TWiersz& wiersz = wiersze.emplace_back();
            DopiszDoWiersza(wiersz, std::span(pola).first(szczegoly));
            wiersz.insert(wiersz.end(), srodek.begin(), srodek.end());
            DopiszDoWiersza(wiersz, std::span(pola).subspan(szczegoly + 1));
        }
    }
    return wiersze;
}

TQVObjectRecordList& TImplemIQVObjSelectResult::ObjectRecords() {
    if (!FQVObjectRecordList) {
        auto rekordy = std::make_unique<TQVObjectRecordList>();
        for (TWiersz& wiersz : FlattenRecords(*this, true))
            rekordy->Dodaj().GetFieldRecList() = std::move(wiersz);
        // Stored only when complete: after an error in FlattenRecords() nothing is kept, and the
        // next call tries again.
        FQVObjectRecordList = std::move(rekordy);
    }
    return *FQVObjectRecordList;
}
