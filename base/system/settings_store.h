// Settings as names with values: those of the user and the machine, which outlive the program, and texts that hold
// some. Reading never fails: what is missing or cannot be understood gives the default.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"
#include "base/text/string_list.h"
#include <QSettings>

// Each root is a file in the user's configuration folder.
enum TKorzenRejestru { krUzytkownik, krKomputer, krKlasy };

// One key (a branch, "Software\\VelmorSoftware\\...") of the stored settings. Its default value has an empty name.
class TRegDefaults {
public:
    TRegDefaults(TKorzenRejestru korzen, QStringView klucz);

    bool ValueExists(QStringView nazwa) const;
    QString ReadString(QStringView nazwa, const QString& domyslna = {}) const;  // also for an empty value
    int ReadInteger(QStringView nazwa, int domyslna = 0) const;
    bool ReadBool(QStringView nazwa, bool domyslna = false) const;

    // QVException when the file cannot be written.
    void WriteString(QStringView nazwa, const QString& wartosc);
    void WriteInteger(QStringView nazwa, int wartosc) { WriteString(nazwa, QString::number(wartosc)); }
    void WriteBool(QStringView nazwa, bool wartosc) { WriteInteger(nazwa, wartosc); }
    void WriteStrMin(QStringView nazwa, int minimum);  // raises a lower number, or what is none
    void WriteIfNone(QStringView nazwa, const QString& wartosc);

private:
    QSettings FUstawienia;
};

QString WczytajTekstZRejestru(QStringView nazwa, QStringView klucz, TKorzenRejestru korzen = krUzytkownik);
// Lines of the form name=value. False when not all could be written.
bool ZapiszTekstyWRejestrze(const TStringList& teksty, QStringView klucz, TKorzenRejestru korzen = krUzytkownik);

class IMemoRegistry : public virtual IInterface {
public:
    static constexpr QUuid IID = "{827BB105-DC0D-4009-9258-5F905121B3E9}"_guid;

    virtual QString ReadString(QStringView nazwa, const QString& domyslna = {}) const = 0;
    virtual int ReadInteger(QStringView nazwa, int domyslna = 0) const = 0;
    virtual bool ReadBool(QStringView nazwa, bool domyslna = false) const = 0;
    virtual double ReadFloat(QStringView nazwa, double domyslna = 0) const = 0;
    virtual TDateTime ReadDateTime(QStringView nazwa, TDateTime domyslna = {}) const = 0;
    virtual void WriteString(QStringView nazwa, QStringView wartosc) = 0;  // an empty value takes the name away
    virtual void WriteInteger(QStringView nazwa, int wartosc) = 0;
    virtual void WriteBool(QStringView nazwa, bool wartosc) = 0;
    virtual void WriteFloat(QStringView nazwa, double wartosc) = 0;
    virtual void WriteDateTime(QStringView nazwa, TDateTime wartosc) = 0;
    virtual QString Text() const = 0;
    virtual void SetText(const QString& tekst) = 0;
};

// Settings kept as one text with lines name=value. Made by Utworz.
class TMemoRegistry : public TLiczony, public IMemoRegistry {
public:
    explicit TMemoRegistry(const QString& domyslna = {}) { FWiersze.SetText(domyslna); }

    QString ReadString(QStringView nazwa, const QString& domyslna = {}) const override;
    int ReadInteger(QStringView nazwa, int domyslna = 0) const override;
    bool ReadBool(QStringView nazwa, bool domyslna = false) const override;
    double ReadFloat(QStringView nazwa, double domyslna = 0) const override;
    TDateTime ReadDateTime(QStringView nazwa, TDateTime domyslna = {}) const override;
    void WriteString(QStringView nazwa, QStringView wartosc) override { FWiersze.SetValues(nazwa, wartosc); }
    void WriteInteger(QStringView nazwa, int wartosc) override { WriteString(nazwa, QString::number(wartosc)); }
    void WriteBool(QStringView nazwa, bool wartosc) override { WriteInteger(nazwa, wartosc); }
    void WriteFloat(QStringView nazwa, double wartosc) override;
    void WriteDateTime(QStringView nazwa, TDateTime wartosc) override;
    QString Text() const override { return FWiersze.Text(); }
    void SetText(const QString& tekst) override { FWiersze.SetText(tekst); }

private:
    TStringList FWiersze;
};
