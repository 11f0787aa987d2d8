// The window in which a date is picked. Edits reach it through date_entry.h.
#pragma once

#include "gui/forms/form.h"
#include <QDate>

class TQVLabel;

QString NazwaMiesiacaKalendarza(int miesiac);  // "styczeń" is 1

// "wcześniejsza niż 2024-01-10", or empty for a date within the limits. A limit of 0 is none.
QString PrzekroczoneGranice(TDateTime data, TDateTime minData, TDateTime maxData);

// The days of one month under the names of the days, from Monday.
class TCalendar : public TKontrolka<QWidget> {
    Q_OBJECT
public:
    explicit TCalendar(QWidget* rodzic = nullptr);

    TDateTime CalendarDate() const { return EncodeDate(FData.year(), FData.month(), FData.day()); }
    void SetCalendarDate(TDateTime data);
    void PrzesunMiesiac(int oIle) { Ustaw(FData.addMonths(oIle)); }  // a day that the month lacks becomes its last
    QRect PoleDnia(int dzien) const;

    int IleSasiadow() const override { return 0; }
    QSize sizeHint() const override;

    TZdarzenie<void()> OnChange, OnDblClick;

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void paintEvent(QPaintEvent*) override;
    void mousePressEvent(QMouseEvent* e) override { Wskaz(*e); }
    void mouseDoubleClickEvent(QMouseEvent* e) override;
    void wheelEvent(QWheelEvent* e) override;

private:
    void Ustaw(QDate data);
    bool Wskaz(const QMouseEvent& e);
    QRect Pole(int kolumna, int wiersz) const;

    QDate FData = QDate::currentDate();
};

class TOknoKalendarza : public TQVForm {
    Q_OBJECT
public:
    TOknoKalendarza();
    void Inicjuj(const QString& tytul, TDateTime minData, TDateTime maxData, TDateTime data);

    static bool Wybierz(TDateTime& data, const QString& tytul, TDateTime minData, TDateTime maxData);

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;

private:
    void ZbudujNaglowek();
    void OdswiezNaglowek();
    void WybierzMiesiac(int miesiac);
    void Zatwierdz();

    TCalendar* calKalendarz = nullptr;
    TQVLabel* labMiesiac = nullptr;
    TQVLabel* labRok = nullptr;
    TDateTime MinData, MaxData;
    bool BezTytulu = true;
};
