// A query over the objects of one class. It is filled from a text or by a chain of calls (filter_builder.h), and then
// run in memory (execution.h) or turned into SQL (filter_to_sql.h).
//
//     TQVObjectFilter filtr;
//     filtr.SetQVObjectClass(&TTowar::KlasaStat());
//     filtr.SetQVObjectQuery(u"select KodCN where Ilosc > :od order by KodCN desc"_s, {5});
//
// After an error it is partly filled: set the class again before the next query.
#pragma once

#include "persistence/queries/filter_builder.h"
#include "persistence/queries/object_query.h"
#include <QSet>

// The parameters of a text and their values, taken by position. Sub-queries go on with the outer text's.
class TQVParamBinding {
public:
    TQVParamBinding(TQVOFParamList& lista, const TArrayOfVariant& wartosci);

    // Checks the name and takes the next value; nothing when no values were given at all.
    std::optional<TVariant> Take(const QString& nazwa);
    TQVOFParam& Register(const QString& nazwa, TObiektBazowy& wartosc);

    int Depth = 0;  // of the sub-query that is being read

private:
    TQVOFParamList& FLista;
    const TArrayOfVariant& FWartosci;
    std::size_t FUzyte = 0;
    QSet<QString> FNazwy;
};

class TQVObjectFilter : public TObiekt {
    KLASA(TQVObjectFilter, TObiekt);
    PODOBIEKT(0, QVObjectQuery, TQVObjectQuery);
    POLE(1, IsExistsFilter, TPoleBoolean);  // a sub-query; its parameters stand in the outer filter

    const TKlasa* QVObjectClass() const { return FQVObjectClass; }
    void SetQVObjectClass(const TKlasa* klasa);  // clears all first
    void AssignQVObjectClass(const TQVObjectFilter& filtr);

    // Replaces the parts that the text has. Either every parameter gets a value, or none.
    void SetQVObjectQuery(const QString& zapytanie, const TArrayOfVariant& parametry = {});
    bool HasConditions() const;

    // ---- The beginnings of a chain. Each replaces its part of the query; {u"*"} selects all fields.
    TQVOF_Select Select(const TArrayOfVariant& pola);
    TQVOF_Select SelectTop(int ile, const TArrayOfVariant& pola);
    TQVOF_Select SelectDistinct(const TArrayOfVariant& pola);
    TQVOF_Select SelectDistinctTop(int ile, const TArrayOfVariant& pola);
    TQVOF_Where Where();
    void OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco = {});

    // ---- What the parser and the chain are made of.
    void ParseQVObjectQuery(const QString& zapytanie, TQVParamBinding& parametry);
    void SetClassFromQuery(const TKlasa& klasa);         // keeps the object of the parameter list
    TQVObjectField& ResolveField(const TVariant& pole);  // a path or a number; one node for each path
    bool IsPath(QStringView tekst) const;
    std::shared_ptr<const TQVEvalExpression> CompileEval(const QString& wyrazenie) const;
    void SelectField(const TVariant& pole);
    void SetTopCount(int ile);
    void AddField(const TVariant& pole);
    void AddExists(const TVariant& pole, const QString& zapytanie, TQVParamBinding& parametry);
    TQVSorting& AddSorting(const TVariant& pole);

    // Builds the trees of its conditions and of all sub-queries, so that threads only read them.
    void BuildExistsTrees();

    void ZerujDane() override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

private:
    const TKlasa& KlasaLubBlad() const;
    void DopiszKlase(const TKlasa& klasa);
    TQVObjectField& PoleWarunku(const TVariant& pole);

    const TKlasa* FQVObjectClass = nullptr;
    std::vector<const TKlasa*> FQVObjectClasses;
};

void SprawdzZakresListy(int poczatek, int koniec, const QString& przedrostekBledu = {});
