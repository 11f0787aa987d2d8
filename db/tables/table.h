// The rows of one table, to be browsed and edited one at a time. It reads all of them when it is opened.
// For one thread at a time.
#pragma once

#include "db/driver/query.h"
#include <functional>

enum TDataSetState : quint8 { dsInactive, dsBrowse, dsEdit, dsInsert };  // the numbers appear in messages
enum TDataEvent : quint8 { deDataSetChange = 2, deUpdateState = 6, deKrokTabeli = 15 };

using TBookmark = QByteArray;  // four bytes; empty: none

struct TOpcjeTabeli {
    bool ReadOnly = false;
    bool RefreshBeforeEdit = false;
    bool SetEmptyStrToNull = false;
    bool StrictUpdate = true;  // a record that is gone is an error for its update, deletion and refresh
    bool FullRefresh = false;  // a record is refreshed through the whole query, with what that joins or computes
    bool AutoCommit = true;    // off: changes are refused outside a transaction
    bool AutoCalcFields = true;
    bool FetchAll = false;  // this one and the next say how records are counted
    bool QueryRecCount = false;

    bool operator==(const TOpcjeTabeli&) const = default;
};

class TTabelaBazy : public TZbiorDanych, public TKlientPolaczenia {
public:
    ~TTabelaBazy() override;

    // ---- What is read. A change holds from the next opening or refresh on.
    QString Name;
    QString TableName;
    QString SQL;                     // empty: the whole table
    QMap<QString, TVariant> Params;  // by their names in capitals
    QString KeyFields;               // separated by ";"; empty: the identity or the primary key
    TOpcjeTabeli Options;

    bool Filtered = false;
    QString Filter;                                        // a condition in SQL
    TZdarzenie<bool(TTabelaBazy& tabela)> OnFilterRecord;  // whether the current record stays
    TZdarzenie<void(TTabelaBazy& tabela)> OnCalcFields;

    // A detail shows the records whose DetailFields equal the MasterFields of its master's current record.
    QString MasterFields, DetailFields;
    TTabelaBazy* MasterSource() const { return FMaster; }
    void SetMasterSource(TTabelaBazy* master);  // either of the two may end first

    // ---- Opening and moving. A move posts the record that is being edited.
    void Open();
    void Close() noexcept override;
    void Refresh();  // stays on the current record when that is still there
    TDataSetState State() const { return FState; }
    bool Edytowana() const { return FState == dsEdit || FState == dsInsert; }

    QString TekstSQL() const override;
    bool Active() const override { return FState != dsInactive; }
    bool IsEmpty() const override { return FWiersze.empty(); }
    bool Bof() const override { return FBof; }
    bool Eof() const override { return FEof; }
    void First() override;
    void Last() override;
    void Next() override;
    void Prior() override;
    int RecordCount() override { return int(FWiersze.size()); }
    int RecNo() const override { return IsEmpty() ? 0 : FBiezacy + 1; }
    void SetRecNo(int nr) override;
    virtual bool Locate(const QString& pola, const TArrayOfVariant& wartosci, bool bezWielkosciLiter = false);

    // ---- The current record.
    const TVariant& FieldValue(QStringView pole) const { return FWiersz[NrPola(pole)]; }
    void SetFieldValue(QStringView pole, TVariant wartosc);  // while it is edited; a calculated field at any time
    void Edit();
    void Insert();
    void Post();
    void Cancel();
    void Delete();
    virtual void RefreshRecord();

    // ---- Whoever shows the table hears of its changes, unless controls are disabled.
    std::vector<TZdarzenie<void(TDataEvent zdarzenie, int info)>> DataLinks;
    void DisableControls() { ++FWylaczenia; }
    void EnableControls();

protected:
    virtual void DoBeforeOpen() {}
    virtual void DoAfterOpen() {}
    virtual void DoAfterClose() {}
    virtual void DoBeforeEdit() {}
    virtual void DoBeforeInsert() {}
    virtual void DoBeforePost() {}
    virtual void DoAfterPost() {}
    virtual void DoAfterCancel() {}
    virtual void DoBeforeDelete() {}
    virtual void DoAfterDelete() {}
    virtual void DoAfterRefresh() {}
    virtual void DodajPolaWyliczane() {}  // once the columns of the query are known
    virtual QStringList KluczGlowny() const { return {}; }
    virtual void WDostepieDoRekordu(const std::function<void()>& krok) { krok(); }  // around its statements

    int NrPola(QStringView pole) const;  // an error for an unknown one
    std::span<const TKolumnaBazy> KolumnyZapytania() const { return Kolumny().first(FIleKolumnZapytania); }
    void DodajKolumneWyliczana(TKolumnaBazy kolumna);
    void DataEvent(TDataEvent zdarzenie, int info = 0);
    void SprawdzOtwarcie() const;

    struct TTekstZWartosciami {
        QString Sql;
        std::vector<TParametrBazy> Parametry = {};

        QString Dodaj(TTypPolaBazy typ, TVariant wartosc);  // answers its marker
        std::unique_ptr<TZapytanieBazy> Przygotuj(TPolaczenieBazy& polaczenie) const;
    };
    TTekstZWartosciami Zapytanie(bool zPorzadkiem) const;  // with the filter and the master's values

    // Without line ends, in capitals outside quotes, and split at " ORDER BY ".
    static std::pair<QString, QString> RozdzielPorzadek(const QString& sql);

private:
    void OpuscSesje() noexcept override { Close(); }
    void UtracSesje() noexcept override {}

    void Wczytaj();
    void Wylicz();
    void Stan(int nr);
    void Przejdz(int nr, bool poczatek, bool koniec);
    void PoZmianie();
    void UstawStan(TDataSetState stan);
    void ZakonczEdycje();
    void ZakonczEdycjeDetali();
    void SprawdzZmiane() const;

    std::vector<int> NumeryKlucza() const;
    QString WarunekRekordu(TTekstZWartosciami& tekst) const;
    void Wstaw();
    void Zmien();
    void WykonajNaRekordzie(TTekstZWartosciami tekst);
    void WczytajRekord();

    TDataSetState FState = dsInactive;
    size_t FIleKolumnZapytania = 0;  // the calculated ones follow
    std::vector<TArrayOfVariant> FWiersze;
    TArrayOfVariant FBufor;       // the record that is being edited, or the Nulls of a table without records
    std::vector<int> FZmienione;  // its columns that were given a value
    int FBiezacy = 0;
    bool FBof = true, FEof = true;
    int FWylaczenia = 0;
    TTabelaBazy* FMaster = nullptr;
    std::vector<TTabelaBazy*> FDetale;
};
