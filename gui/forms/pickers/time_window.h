// The window in which a time of day is picked by an hour button and a minute button. Edits reach it through
// date_entry.h.
#pragma once

#include "gui/forms/form.h"

class QCheckBox;
class QLabel;
class QToolButton;
class TQVButton;

// Where the buttons stand in a window of some width.
struct TUkladGodzMin {
    explicit TUkladGodzMin(int szerokosc);
    QRect Godzina(int godzina) const;
    QRect Minuta(int minuta) const;  // the multiples of five make the first row
    int GoraNapisuMinut() const;
    int Wysokosc(bool wszystkieMinuty) const;
    int WysokoscCzcionki() const { return std::min(Rozm / 2, 17); }

    int Rozm, Odstep;
};

class TfrmEdycjaGodzMin : public TQVForm {
    Q_OBJECT
public:
    TfrmEdycjaGodzMin();
    void RozpakujDane(TDateTime godzMin, bool maWartosc);
    void SpakujDane(TDateTime& godzMin, bool& maWartosc) const;

    static bool Edytuj(TDateTime& godzMin, bool& maWartosc);

protected:
    void DoShow() override;
    void DoClose(TCloseAction& akcja) override;
    void resizeEvent(QResizeEvent*) override { Rozmiesc(); }

private:
    template<class T> T* Dodaj(const QString& nazwa, const QString& napis);
    void DodajPrzyciski(std::vector<QToolButton*>& przyciski, int ile, const QString& nazwa, int& wybrany);
    void Rozmiesc();
    void PokazWybor();
    void Zatwierdz();
    void UstawIZakoncz(TDateTime godzMin, bool maWartosc);

    std::vector<QToolButton*> FPrzyciskiGodz, FPrzyciskiMin;
    int FWybranaGodz = -1, FWybranaMin = -1;
    QLabel *labGodziny = nullptr, *labMinuty = nullptr, *labGodzCien = nullptr, *labGodzina = nullptr;
    std::vector<TQVButton*> FKolumna;  // OK, cancel, the present time, clear
    TQVButton *butWiecej = nullptr, *butMniej = nullptr;
    QCheckBox* chbWyborMinutyZamyka = nullptr;
};
