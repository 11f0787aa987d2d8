// Rows of a database with a place among them.
#pragma once

#include "db/driver/command.h"

// A step beyond either end stays on the row at that end, and sets Bof or Eof. Without rows all values are Null.
class TZbiorDanych {
public:
    virtual ~TZbiorDanych() = default;

    std::span<const TKolumnaBazy> Kolumny() const { return FKolumny; }  // none while it is closed
    std::span<const TVariant> Wiersz() const { return FWiersz; }
    virtual QString TekstSQL() const { return {}; }

    virtual bool Active() const = 0;
    virtual void Close() noexcept = 0;
    virtual bool IsEmpty() const = 0;
    virtual bool Bof() const = 0;
    virtual bool Eof() const = 0;
    virtual void First() = 0;
    virtual void Last() = 0;
    virtual void Next() = 0;
    virtual void Prior() = 0;
    virtual int RecordCount() = 0;
    virtual int RecNo() const = 0;  // from 1; 0 without rows
    virtual void SetRecNo(int nr) = 0;

protected:
    std::vector<TKolumnaBazy> FKolumny;
    std::span<const TVariant> FWiersz;
};

// Reads all its rows when it is opened. A forward-only one holds a single row, until something else needs the session.
class TZapytanieBazy : public TPolecenieBazy, public TZbiorDanych {
public:
    ~TZapytanieBazy() override { TZapytanieBazy::Close(); }

    bool UniDirectional() const { return FTylkoNaprzod; }
    void SetUniDirectional(bool tylkoNaprzod);  // a change closes it
    void Open();                                // an open one runs anew

    QString TekstSQL() const override { return SQL(); }
    bool Active() const override { return FOtwarte; }
    void Close() noexcept override;
    bool IsEmpty() const override { return FIleWierszy == 0; }
    bool Bof() const override { return FBof; }
    bool Eof() const override { return FEof; }
    void First() override;
    void Last() override;
    void Next() override;
    void Prior() override;
    int RecordCount() override;
    int RecNo() const override { return IsEmpty() ? 0 : FPominiete + FBiezacy + 1; }
    void SetRecNo(int nr) override;

private:
    void OpuscSesje() noexcept override;
    void UtracSesje() noexcept override;
    void Doczytaj() noexcept override;
    bool DolaczWiersz();
    bool CzytajWiersz(int nr);
    void SkonczCzytanie() noexcept;
    void Stan(int nr);
    void SprawdzOtwarcie() const;
    void SprawdzPrzewijanie(QStringView operacja) const;

    TInstrukcjaSterownika* FCzytana = nullptr;  // while rows wait in the session
    std::exception_ptr FBladDoczytania;         // belongs behind the last row in memory
    TArrayOfVariant FWartosci;                  // row after row
    int FIleWierszy = 0;
    int FBiezacy = 0;
    int FPominiete = 0;  // rows that are no longer in memory
    bool FTylkoNaprzod = false;
    bool FOtwarte = false;
    bool FBof = true;
    bool FEof = true;
};
