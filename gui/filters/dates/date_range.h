// The frame in which a range of dates is picked: a period from a list, or two dates, with times of day if wanted.
//
// It reads its stored settings when it is first shown, or first given a period or a date. Their key is its path, so
// let it stand in its form by then. A date of 0 is none.
//
// A period from the list moves with the days: a window that stays open overnight reads the new day. Dates stay.
#pragma once

#include "base/records/periods.h"
#include "gui/forms/frame.h"
#include "gui/kit/clock.h"
#include "gui/kit/colours.h"

class QCheckBox;
class QTimeEdit;
class TQVBitBtn;
class TQVExtComboBox;
class TQVLabel;
class TQVPanel;

// A time of day with a tick that means "has a time".
class TWyborGodziny : public QWidget {
    Q_OBJECT
public:
    TWyborGodziny(const QString& nazwa, QWidget* rodzic);

    std::optional<TDateTime> Godzina() const;             // whole minutes
    void UstawGodzine(std::optional<TDateTime> godzina);  // tells no change; none shows 0:00
    void UstawKolor(TColor kolor);

    TZdarzenie<void()> OnChange;
    QCheckBox* const Znacznik;
    QTimeEdit* const Czas;
};

class TQVZakresDaty : public TQVFrameBazowa {
    Q_OBJECT
public:
    explicit TQVZakresDaty(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TQVZakresDaty() override;

    // ---- How it is set up
    QString Etykieta() const;
    void SetEtykieta(const QString& etykieta);
    bool KonfigurujOkresy() const { return FKonfigDostepny; }  // the list offers "Konfiguruj..."
    void SetKonfigurujOkresy(bool dostepny);
    bool BezWyboruZListy() const { return FBezWyborZListy; }
    void SetBezWyboruZListy(bool bez);
    bool WyborGodzin() const { return FWyborGodzin; }
    void SetWyborGodzin(bool wybor);
    bool BezWszystkie() const { return FBezWszystkie; }
    void SetBezWszystkie(bool bez);

    qint16 DefOkres = owOstTydzien;  // for data that name no period
    bool AutoKonfig = false;         // it reads its settings, and stores them at its end
    TZdarzenie<void()> GdyZmiana;    // never for a range that ends before it begins

    // ---- The range
    TDateTime DataOd() const;
    void SetDataOd(TDateTime chwila);
    TDateTime DataDo() const;  // the last second of its day, or of its minute
    void SetDataDo(TDateTime chwila);
    qint16 WybranyOkres() const;         // a TDefOkresyWg
    void SetWybranyOkres(qint16 okres);  // one that is not offered gives the first
    qint16 DajOkresDlaKonf(qint16 okresWg) const;
    bool PoprawneDane() const { return FPoprawneDane; }

    void SpakujDane(TDaneZakresDat& daneZakresDat);
    void RozpakujDane(TDaneZakresDat& daneZakresDat);  // writes the dates of a moving period into the data
    void PrzesunOkresDoDnia(TDateTime chwila);
    void UstawOkresGdyZaDuzy(int gdyWiekszyNizDni, qint16 okres);

    // ---- Settings (date_range_settings.cpp)
    void InicjujZakresDat(bool odswiezKonfig);
    void ZapewnijInicjacje();  // initialises it unless that is done, and tells no change
    void ZapiszKonfig();
    QString KonfigZakresDat();
    void SetKonfigZakresDat(const QString& konfig);

    TQVExtComboBox* const cmbWgOkresu;
    TQVPanel* const panObsluga;
    TQVBitBtn* const butPoprzedni;
    TQVLabel *const labEtOd, *const labEtDo, *const labOd, *const labDo;
    TWyborGodziny *const dtGodzOd, *const dtGodzDo;
    TQVBitBtn *const butNastepny, *const butKalDo;

protected:
    void showEvent(QShowEvent* e) override;
    void DoDestroy() override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    void Rozmiesc();
    void WypelnijListe();
    qint16 OkresPozycji(int nr) const;
    qint16 DomyslnyOkres() const;
    bool ZaznaczOkres(qint16 okres);
    void ZaznaczOkresWgDat(qint16 okres, TDateTime od, TDateTime doDnia);
    int IleOkresow(int nr) const;
    TDateTime Od() const;  // whole days
    TDateTime Do() const;
    void UstalDni(TDateTime od, TDateTime doDnia);
    std::optional<TDateTime> Godzina(const TWyborGodziny& wybor) const;
    void PrzyjmijGodzine(TWyborGodziny& wybor, TDateTime chwila);
    void PrzyjmijDaty(TDateTime od, TDateTime doDnia);
    void ZapamietajDaty();
    void Sprawdz();
    void ZglosZmiane();
    void JakoJednaZmiana(const std::function<void()>& kroki);

    void cmbWgOkresuChange();
    void cmbWgOkresuDropDown();
    void KonfigurujListe();
    void WybierzDate(bool poczatek);
    void butKalDoClick();
    void PrzesunZakres(bool wPrzod);

    void WczytajKonfig(bool odswiez);
    void ZastosujBezWszystkie();
    void PokazKonfig();

    TOkresWg FOkresWg;
    QString FKlucz;  // kept from the start: at the end the owners can no longer be asked
    struct TRuchomyOkres {
        int Ile;
        qint16 Okres;
    };
    std::optional<TRuchomyOkres> FRuchomy;  // ends today, whatever day that is
    TDateTime FOd, FDo;                     // without it
    TTimer FZmianaDnia;                     // for the labels
    int FOstIndex = -1;
    bool FKonfigDostepny = false, FBezWyborZListy = false, FWyborGodzin = false, FBezWszystkie = false;
    bool FPoprawneDane = true, FBlokujZmiane = false, FZainicjowany = false;
};

void ZwolnijListeOkresow();  // the settings of all such frames, at the program's end
