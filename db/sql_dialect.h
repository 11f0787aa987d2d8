// The pieces of SQL that differ between servers. Generated statements ask for them and spell none themselves.
#pragma once

#include "db/interfaces.h"

// What is the same for every server.
class TSQLWgBazy : public TLiczony, public ISQLWgBazy {
public:
    // An empty result tells InsertInto to omit the key column and leave the key to the server.
    QString GenId(const QString& tabela) const override;
    QString DodajMiesiaceDoAktDaty(int miesiace) const override;
    QString DodajMiesiaceDoAktDatyCzas(int miesiace) const override;
    QString DodajDniDoAktDaty(int dni) const override;
    QString DodajDniDoAktDatyCzas(int dni) const override;
    QString NoLock() const override;
    QString DajNowyID(const QString& tabela) const override;
    // The list holds column names separated by commas; an entry may carry its own SQL, as in
    // B=getdate(). The caller binds parameters for just the remaining entries, in their order.
    // Entries with SQL are inserted unquoted, so texts in them must already be literals.
    QString InsertInto(
        const QString& tabela, const QString& pola, int wartoscPK = 0, const QString& polePK = {}) const override;
    QString DefFrom() const override;
    QString PustePoleTekstowe(const QString& pole) const override;
    QString NiepustePoleTekstowe(const QString& pole) const override;
    // Final because the one part that differs between servers comes from First.
    QString TabelaJestPusta(const QString& tabela) const final;
    // For a pattern written into the statement between apostrophes, which the caller adds.
    QString NormalizujWartoscLike(const QString& wartosc) const override;
};

// SQL Server's, which the embedded database takes too.
class TSQLWgBazyMSSQL : public TSQLWgBazy {
public:
    TQVDBType DajTypBazy() const override;
    QString First(const QString& zapytanie, int ile) const override;
    // Zero or less for koniec means up to the end of the text.
    QString SubString(const QString& tekst, int poczatek, int koniec = 0) const override;
    // Takes SQL expressions, so positions may come from columns.
    QString SubStringOdDo(const QString& tekst, const QString& poczatek, const QString& koniec = {}) const override;
    // Positions count from 1, and 0 means not found. A blank start searches from the beginning.
    QString SubStringPos(const QString& szukany, const QString& tekst, const QString& poczatek = {}) const override;
    QString MaskaDaty() const override;
    QString MaskaDatyGodz() const override;
    QString MaskaCzasu() const override;
    QString ZlaczTekst() const override;
    QString RokZDaty(const QString& pole) const override;
    QString MiesiacZDaty(const QString& pole) const override;
    QString AktData() const override;
    QString AktCzas() const override;
    QString AktDataCzas() const override;
    QString NoLock() const override;
    // The caller may append a where that refers to the alias.
    QString UpdateAlias(const QString& tabela, const QString& alias, const QString& przypisania) const override;
    QString DeleteAlias(const QString& tabela, const QString& alias) const override;
    QString PodmienZnakiSpecWar(const QString& parametr, const QString& wartosc) const override;
    // For a pattern bound as a parameter, where apostrophes need no doubling.
    QString PodmienZnakiSpecPar(const QString& wartosc) const override;
    QString DajAktId(const QString& tabela) const override;
    // This and the following checks return a query, not an answer: it gives a row with 1 if the
    // object exists in the current schema, and no row otherwise.
    QString TabelaIstnieje(const QString& tabela) const override;
    QString WidokIstnieje(const QString& widok) const override;
    QString ProceduraIstnieje(const QString& procedura) const override;
    QString FunkcjaIstnieje(const QString& funkcja) const override;
    QString WyzwalaczIstnieje(const QString& wyzwalacz) const override;
    QString TworzSekwencje(const QString& sekwencja) const override;
    QString SekwencjaIstnieje(const QString& sekwencja) const override;
    // Running the statement uses the number up, even if the caller then drops it.
    QString DajNastepnaWartoscSekwencji(const QString& sekwencja) const override;
    QString LPad(const QString& pole, int szerokosc, QChar znak) const override;
    // The bare function name; the caller adds the parentheses and the argument.
    QString DlugoscTekstu() const override;
    QString NormalizujWartoscLike(const QString& wartosc) const override;
};
