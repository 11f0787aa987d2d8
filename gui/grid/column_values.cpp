// What a column reads from an object.
#include "base/core/value_texts.h"
#include "base/model/objects/paths.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/row_order.h"

// Works out how the column gets its value by looking its name up in a pattern object of `klasa`,
// and sets `FFieldID` on the way. Once cached, the kind and the number serve objects of other
// classes too, unless the grid has lgNoCacheFldID.
TQVFieldType TQVLGColumn::CheckFieldType(const TKlasa* klasa) {
    if (FFieldType != TQVFieldType::ftUnknown) return FFieldType;
    TQVFieldType typ = ftRowNumber;
    if (!JestNumeremWiersza()) {
        const auto* wzor = Jako<TObiekt>(WzorLubNic(klasa));
        // Returns past the cache, so a later call with a usable class can still settle the kind.
        if (!wzor || Jako<TSpecElemDispListy>(wzor)) return ftVolatile;
        FFieldID = wzor->NrPolaONazwie(FFieldName);
        if (FFieldID >= 0) {
            typ = wzor->PoleNrJestTypu(FFieldID, TPoleWideString::KlasaStat()) ? TQVFieldType::ftWideString : ftNormal;
        } else {
            typ = FFieldName.endsWith(u'*') ? ftCount : ftVolatile;
        }
    }
    // A column outside a grid is not cached either and is looked up again on each call.
    if (Grid() && !Grid()->LGOptions().testFlag(lgNoCacheFldID)) FFieldType = typ;
    return typ;
}

QString TQVLGColumn::GetTextForLp(int lp) const {
    if (lp < 1) return {};
    return FMask.isEmpty() ? QString::number(lp) + u'.' : FormatFloat(FMask, lp, UstawieniaUzytkownika());
}

TVariant TQVLGColumn::GetCountForObj(const TObiektBazowy& obiekt) const {
    // Cuts the star and the character before it, so `Lista.*` leads to `Lista`. The minimum covers
    // a bare `*`, where cutting two would go past the start.
    const QStringView sciezka = QStringView(FFieldName).chopped(std::min<qsizetype>(2, FFieldName.size()));
    const auto* lista = Jako<TListaBazowa>(obiekt.ZnajdzPole(sciezka).PoleLubNic());
    // An empty list gives 0, but a path that leads to no list gives an empty value and so no text.
    return lista ? TVariant(lista->GetIleObiektow()) : TVariant();
}

TObiektBazowy::TMiejscePola TQVLGColumn::ZnajdzPole(const TObiektBazowy& obiekt) const {
    return OnZnajdzPole ? OnZnajdzPole(obiekt) : obiekt.ZnajdzPole(FFieldName);
}

TPole* TQVLGColumn::PoleObiektu(const TObiektBazowy* obiekt) {
    if (!obiekt || Jako<TSpecElemDispListy>(obiekt)) return nullptr;
    // Has to run before `FFieldID` is read, since it may be what sets it. Row numbers and counts
    // have no field behind them and give null.
    switch (CheckFieldType(&obiekt->Klasa())) {
    case ftVolatile: return ZnajdzPole(*obiekt).PoleLubNic();
    case ftNormal:
    case TQVFieldType::ftWideString: return PoleZWartoscia(*obiekt, FFieldID);
    default: return nullptr;
    }
}

static QString TekstPola(const TObiektBazowy& obiekt, int nrPola, const QString& maska) {
    const auto* zPolami = Jako<TObiekt>(&obiekt);
    return zPolami ? zPolami->WgMaski(nrPola, maska) : QString();
}

QString TQVLGColumn::GetTextForObj(const TObiektBazowy* obiekt, int lp) {
    if (!obiekt || Jako<TSpecElemDispListy>(obiekt)) return {};
    switch (CheckFieldType(&obiekt->Klasa())) {
    case ftRowNumber: return GetTextForLp(lp);
    case ftCount: return GetCountForObj(*obiekt).JakoTekst();
    case ftVolatile: {
        const auto [wlasciciel, nrPola] = ZnajdzPole(*obiekt);
        // An owner with a field number gives that field by the mask; a negative number means that
        // the path ended at the owner itself, which is then formatted as a whole. Without an owner
        // the path is worked out as a value.
        if (wlasciciel) return nrPola >= 0 ? TekstPola(*wlasciciel, nrPola, FMask) : wlasciciel->WartWgMaski(FMask);
        const TVariant wartosc = obiekt->GetVariantowoWgSciezki(FFieldName);
        return FMask.isEmpty() ? wartosc.JakoTekst() : FormatujVariant(FMask, wartosc);
    }
    default: return TekstPola(*obiekt, FFieldID, FMask);
    }
}

// Unlike GetTextForObj, reads the plain values of fields and paths and leaves the mask out.
QString TQVLGColumn::GetTextForObjWide(const TObiektBazowy* obiekt, int lp) {
    if (!obiekt || Jako<TSpecElemDispListy>(obiekt)) return {};
    switch (CheckFieldType(&obiekt->Klasa())) {
    case ftRowNumber: return GetTextForLp(lp);
    case ftCount: return GetCountForObj(*obiekt).JakoTekst();
    case ftVolatile: return obiekt->GetVariantowoWgSciezki(FFieldName).JakoTekst();
    default:
        const TPole* pole = PoleZWartoscia(*obiekt, FFieldID);
        return pole ? pole->GetJakoVariant().JakoTekst() : QString();
    }
}

// The kind is settled by the class of `a` alone. Row numbers always compare as equal.
int TQVLGColumn::DefCompareFields(const TObiektBazowy& a, const TObiektBazowy& b) {
    switch (CheckFieldType(&a.Klasa())) {
    case ftVolatile: return TQVListGrid::DefPorownajPola(a, b, FFieldName);
    case ftCount: return PorownajWartosciKomorek(GetCountForObj(a), GetCountForObj(b));
    case ftNormal:
    case TQVFieldType::ftWideString:
        // Without the cache the field may have another number in the other class.
        if (FFieldType == TQVFieldType::ftUnknown && &a.Klasa() != &b.Klasa())
            return PorownajPolaKomorek(PoleObiektu(&a), PoleObiektu(&b));
        return TQVListGrid::DefPorownajPola(a, b, FFieldID);
    default: return 0;
    }
}

int TQVLGColumn::CompareObjects(const TObiektBazowy& a, const TObiektBazowy& b) {
    const int kierunek = FSortType == stDescending ? -1 : 1;
    const TQVListGrid* grid = Grid();
    // The direction is applied to the handler's result too, so a handler must compare as if
    // ascending.
    return kierunek * (grid && grid->OnCompareFields ? grid->OnCompareFields(*this, a, b) : DefCompareFields(a, b));
}
