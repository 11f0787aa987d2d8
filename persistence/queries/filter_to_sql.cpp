/*
 * Translates a filter made for objects in memory into SQL text and view settings. The translator
 * reads the condition entries from first to last, turns them into tokens and joins these with
 * blanks; column names come from the mapper, and spelling that differs between databases comes
 * from the dialect. Values go either into the text or into the query as numbered parameters. Some
 * entries need a look ahead or a rewrite of tokens already written, so the position and the start
 * of the latest field are kept as state. Selected columns, the record limit and the sorting are
 * copied separately.
 */
#include "persistence/queries/filter_to_sql.h"
#include "base/core/value_texts.h"
#include "base/records/view_data.h"
#include "base/text/sql_conditions.h"
#include "persistence/mapping/mapper.h"
#include "persistence/sql/sql_query.h"

// The accepted types form one run of constants from qdtByte to qdtDateTime, with qdtRawByteString
// taken out.
static int TypDlaSQL(const TQVValue& wartosc) {
    const int typ = wartosc.QVDataType();
    if (typ < qdtByte || typ > qdtDateTime || typ == qdtRawByteString)
        ZglosBlad(u"nieobsługiwany typ wartości: "_s + QString::number(typ));
    return typ;
}

// Doubling the quotes keeps the text within one literal: O'Brien becomes 'O''Brien'.
static QString WApostrofach(QString tekst) { return u'\'' + tekst.replace(u'\'', u"''"_s) + u'\''; }

QString WartoscFiltraDoSQL(const TQVValue& wartosc, const ISQLWgBazy& dialekt) {
    // Comes before the test for null, so a null of an unsupported type is refused as well.
    const int typ = TypDlaSQL(wartosc);
    if (!wartosc.GetHasValue()) return u"null"_s;
    const auto wgMaski = [&](const QString& maska) {
        return FormatDateTime(maska, wartosc.GetAsVariant().JakoDataCzas(), UstawieniaProgramu());
    };
    switch (typ) {
    case qdtBoolean: return wartosc.BooleanV() ? u"1"_s : u"0"_s;
    case qdtString: return WApostrofach(wartosc.StringV());
    // The UTF-8 bytes are written as if they were Polish ANSI characters, so a letter that takes
    // two bytes becomes two characters in the literal.
    case qdtWideString: return WApostrofach(PolskiAnsiNaString(wartosc.WideStringV().toUtf8()));
    case qdtDouble: return FloatToStr(wartosc.DoubleV(), UstawieniaProgramu());  // a comma would make two values
    case qdtDate: return wgMaski(dialekt.MaskaDaty());
    case qdtTime: return wgMaski(dialekt.MaskaCzasu());
    case qdtDateTime:
        return wgMaski(wartosc.TDateTimeV().Czas().Dni != 0 ? dialekt.MaskaDatyGodz() : dialekt.MaskaDaty());
    default: return QString::number(wartosc.GetAsVariant().JakoInt64());
    }
}

// The counterpart of WartoscFiltraDoSQL for parameters: no quotes or masks, and wide text goes as
// its UTF-8 bytes.
TVariant WartoscFiltraDoVariant(const TQVValue& wartosc) {
    const int typ = TypDlaSQL(wartosc);
    if (!wartosc.GetHasValue()) return TVariant::Null();
    return typ == qdtWideString ? TVariant(wartosc.WideStringV().toUtf8()) : wartosc.GetAsVariant();
}

namespace {

// Serves one translation: the position, the parameter counter and the tokens are not reset. It
// holds references, so the entries, the query, the dialect and the mapper have to outlive it.
class TTlumaczWarunkow {
public:
    TTlumaczWarunkow(const TQVConditionsCollection& wpisy, TZapytSQL& zapytanie, const ISQLWgBazy& dialekt,
        bool zAliasem, const TMaperObiektTabelaDB& maper)
        : FWpisy(wpisy), FZapytanie(zapytanie), FDialekt(dialekt), FZAliasem(zAliasem), FMaper(maper) {}

    QString Tekst() {
        // Past the last entry the getter gives null, which ends the loop. The position has already
        // moved on, so inside the handlers FNastepny points at the entry after the current one.
        while (const TObiektBazowy* wpis = FWpisy.GetObiekty(FNastepny++)) {
            if (const auto* pole = Jako<TQVObjectFieldRef>(wpis)) {
                Pole(*pole->OFRef());
            } else if (const auto* op = Jako<TQVOperator>(wpis)) {
                Operator(op->OpType());
            } else if (const auto* wartosc = Jako<TQVValue>(wpis)) {
                FTokeny += Wartosc(*wartosc, wartosc->QVParamRef());
                ZamknijUpper();
            } else if (const auto* in = Jako<TQVFunctionIn>(wpis)) {
                In(ListaLubPusta(in->ArgsLubNic()));
            } else {
                Funkcja(JakoLubBlad<TQVFunction>(*wpis).FunType());
            }
        }
        return FTokeny.join(u' ');
    }

private:
    void Pole(const TQVObjectField& pole) {
        const TPoleMaperaBazoweDB& mapowane = FMaper.DajPoleDBWg(pole.NumberOrPath());
        QString kolumna = ((FZAliasem ? FMaper.PrefiksKolumny(mapowane) : QString()) + mapowane.PoleDB()).trimmed();
        FPoleUTF8 = mapowane.JestTypu(rpmUTF8);
        // An open "upper (" belongs to the field, so the start moves back to it. With that as the
        // single token, 1 - 1 gives 0.
        FPoczatekPola = FTokeny.size() - (FOtwarteUpper ? 1 : 0);
        const auto* op = Jako<TQVOperator>(FWpisy.GetObiekty(FNastepny));
        const auto* wartosc = op ? Jako<TQVValue>(FWpisy.GetObiekty(FNastepny + 1)) : nullptr;
        // In SQL a comparison with null is unknown, so "kod = null" has to become a test for null.
        // The operator and the value are used up here and skipped.
        if (wartosc && !wartosc->GetHasValue() && (op->OpType() == qopEqual || op->OpType() == qopNotEqual)) {
            if (std::exchange(FOtwarteUpper, false)) FTokeny.removeLast();  // a condition has no upper case
            FTokeny += WarunekPustego(kolumna, wartosc->QVDataType(), op->OpType() == qopEqual);
            FNastepny += 2;
            return;
        }
        // Oracle gets the time as text, so the column is turned into text of the same kind. A
        // parameter keeps its type and needs no conversion.
        if (wartosc && FDialekt.DajTypBazy() == QVDBOracle && wartosc->QVDataType() == qdtTime && !wartosc->QVParamRef()
            && JestOperatoremPorownania(op->OpType()))
            kolumna = u"to_char("_s + kolumna + u", 'HH24:MI:SS')"_s;
        FTokeny += kolumna;
        ZamknijUpper();
    }

    QString WarunekPustego(const QString& kolumna, int typ, bool puste) const {
        // For text the dialect writes the test, as databases differ in how they treat an empty
        // text.
        if (typ != qdtString && typ != qdtWideString) return kolumna + (puste ? u" is null"_s : u" is not null"_s);
        return puste ? FDialekt.PustePoleTekstowe(kolumna) : FDialekt.NiepustePoleTekstowe(kolumna);
    }

    void Operator(int typ) {
        // Indexed by the operator's number, so the order must match that of the operator
        // constants. The table has 15 entries, and numbers from 15 up are refused.
        constexpr QStringView Teksty[] = {
            u"and", u"or", u"not", u"=", u">", u">=", u"<", u"<=", u"(", u")", u"<>", u"+", u"-", u"*", u"/"};
        if (typ >= std::ssize(Teksty)) ZglosBlad(u"nieobsługiwany typ operatora: "_s + QString::number(typ));
        FTokeny += Teksty[typ].toString();
    }

    QString Wartosc(const TQVValue& wartosc, bool parametr) {
        // The copy has a wide type, so the call below does not come back into this branch.
        if (FPoleUTF8 && wartosc.QVDataType() == qdtString && wartosc.GetHasValue()) {
            TQVValue szeroka;  // goes as UTF-8, like the texts that it is compared with
            szeroka.SetQVDataType(qdtWideString);
            szeroka.SetQVValue(TVariant::Szeroki(wartosc.StringV()));
            return Wartosc(szeroka, parametr);
        }
        if (!parametr) return WartoscFiltraDoSQL(wartosc, FDialekt);
        // The parameter is added without a name, and its number is its place in the order of
        // adding, from ":0". Both steps must stay together.
        FZapytanie.DodajWarunekParam({}, WartoscFiltraDoVariant(wartosc));
        return u':' + QString::number(FNrParametru++);
    }

    void In(const TQVValueList& argumenty) {
        if (argumenty.Count() == 0)  // false, as in memory: "in (null)" is unknown, and so would be its negation
            return ZamiastPola(u"(0 = 1)"_s);
        // With too many parameters the list is written into the text instead. The count includes
        // those already used by earlier conditions, because the limit concerns the whole query.
        if (argumenty.QVParamRef() && FNrParametru + argumenty.Count() > NajwiecejWartosciNaListach)
            return ZamiastPola(WTresci(FTokeny.sliced(FPoczatekPola).join(u' '), argumenty));
        QStringList wartosci;
        for (const TQVValue& argument : argumenty)
            wartosci += Wartosc(argument, argumenty.QVParamRef());
        FTokeny << u"in ("_s << wartosci.join(argumenty.QVParamRef() ? u", "_s : u" , "_s) << u")"_s;
    }

    void ZamiastPola(const QString& warunek) {
        // Drops the tokens of the latest field, its upper case included, since the new condition
        // names the column itself or needs none.
        FTokeny.resize(FPoczatekPola);
        FTokeny += warunek;
    }

    QString WTresci(const QString& kolumna, const TQVValueList& argumenty) {
        std::vector<int> liczby;
        QStringList wartosci;
        for (const TQVValue& argument : argumenty) {
            const TVariant wartosc = argument.GetHasValue() ? argument.GetAsVariant() : TVariant();
            // The numeric form is used if every value is a whole number that fits in an int. One
            // null, or one 5000000000, leaves fewer numbers than values and sends the entire list
            // as texts.
            if (wartosc.Calkowity() && std::in_range<int>(wartosc.JakoInt64())) liczby.push_back(wartosc.JakoInteger());
            wartosci += Wartosc(argument, false);
        }
        return std::ssize(liczby) == wartosci.size()
            ? WarunekSQLDlaListyLiczb(kolumna, std::move(liczby), NajwiecejNaLiscieSQL)
            : WarunekSQLDlaListyWartosci(kolumna, wartosci, NajwiecejNaLiscieSQL);
    }

    void Funkcja(int typ) {
        if (typ != qfnLike && typ != qfnUpper) ZglosBlad(u"nieobsługiwany typ funkcji: "_s + QString::number(typ));
        FTokeny += typ == qfnLike ? u"like"_s : u"upper ("_s;
        // The bracket stays open until the next field or value closes it.
        FOtwarteUpper = typ == qfnUpper;
        const auto* wzorzec = typ == qfnLike ? Jako<TQVValue>(FWpisy.GetObiekty(FNastepny)) : nullptr;
        // A field may stand as the pattern too. It is left for the main loop and gets no escaping.
        if (!wzorzec) return;
        FTokeny += Wartosc(*ZeZnakamiDoslownie(*wzorzec), wzorzec->QVParamRef());
        // The pattern has been written here, and without this step the main loop would write it
        // again.
        ++FNastepny;
    }

    // For the server "_" and "[" are wildcards too. In memory only "%" is one.
    std::unique_ptr<TQVValue> ZeZnakamiDoslownie(const TQVValue& wzorzec) const {
        // Works on a copy, so the filter keeps its pattern as given and still means the same in
        // memory.
        auto kopia = Klonuj(wzorzec);
        if (wzorzec.GetMaWartosc(TQVValue::nrStringV))
            kopia->SetStringV(FDialekt.PodmienZnakiSpecPar(wzorzec.StringV()));
        if (wzorzec.GetMaWartosc(TQVValue::nrWideStringV))
            kopia->SetWideStringV(FDialekt.PodmienZnakiSpecPar(wzorzec.WideStringV()));
        return kopia;
    }

    void ZamknijUpper() {
        // Clears the mark while testing it, so one "upper (" gets one closing bracket.
        if (std::exchange(FOtwarteUpper, false)) FTokeny += u")"_s;
    }

    const TQVConditionsCollection& FWpisy;
    TZapytSQL& FZapytanie;
    const ISQLWgBazy& FDialekt;
    const bool FZAliasem;
    const TMaperObiektTabelaDB& FMaper;
    QStringList FTokeny;
    qsizetype FPoczatekPola = 0;  // the first token of the latest field
    int FNastepny = 0;
    int FNrParametru = 0;
    bool FOtwarteUpper = false;
    bool FPoleUTF8 = false;  // the latest one
};

}  // namespace

void FiltrObiektowDoSQL(TQVObjectFilter& filtr, TZapytSQL& zapytanie, const ISQLWgBazy& dialekt, bool zAliasem,
    const TMaperObiektTabelaDB& maper) {
    // Without conditions the query is left untouched rather than given an empty "where ()".
    if (!filtr.HasConditions()) return;
    TQVWhereConditions& warunki = filtr.QVObjectQuery().ConditionsSet();
    warunki.ConditionsStructure();  // refuses "a = 1) or (b = 2", which would get out of the brackets below
    const QString tekst = TTlumaczWarunkow(warunki.Conditions(), zapytanie, dialekt, zAliasem, maper).Tekst();
    // The outer brackets keep an "or" in the filter from mixing with conditions that are joined on
    // later.
    zapytanie.SetWarunki(u"where ("_s + tekst + u')');
}

void UstawDaneFiltraZObjQuery(TQVObjectFilter& filtr, TQVDaneFiltraBazowe& daneFiltra) {
    // Both lists are emptied first, so using the same settings again does not pile up columns or
    // sort keys.
    daneFiltra.KtoreKolumny().ZerujDane();
    daneFiltra.Sortowanie().ZerujDane();
    TQVSelectFields& wybor = filtr.QVObjectQuery().SelectFields();
    // When all fields are selected, the column list stays empty.
    if (!wybor.SelectAll())
        for (const TQVObjectField& pole : wybor.FieldsToSelect())
            daneFiltra.KtoreKolumny().Parametry().DolaczParam({pole.NumberOrPath()});
    daneFiltra.SetMaxIle(wybor.TopCount());
    daneFiltra.SetSelectDistinct(wybor.Distinct());
    for (const TQVSorting& sortowanie : filtr.QVObjectQuery().OrderByFields().FieldsToOrderBy()) {
        const TStala pole = sortowanie.ObjectFieldRef()->NumberOrPath();
        TQVDaneSortowania& klucz = daneFiltra.Sortowanie().Dodaj();
        // A field known by its number is stored as an index, any other as a path. The sort keys
        // keep the order of the query, on which their priority depends.
        klucz.SetVariantowo(
            pole.Rodzaj() == vtInteger ? TQVDaneSortowania::nrIndeksPola : TQVDaneSortowania::nrSciezkaPola,
            pole.Wartosc());
        klucz.SetDesc(sortowanie.Desc());
    }
}
