// The strip below a list grid's rows: how many there are, a notice that not all were loaded, a status area, the
// footers.
#pragma once

#include "gui/controls/standard.h"
#include "gui/kit/canvas.h"

class TQVLGColumn;
class TQVListGrid;
class TWierszSum;

// It is a child of the grid's viewport and stands below the client area. The grid makes, places and frees it.
class TQVPanelLiczbaRek : public TKontrolka<QWidget> {
    Q_OBJECT
public:
    static constexpr int WysokoscLiniiLiczby = 18;
    static constexpr QStringView Zacheta = u"Prawym przyciskiem myszy włączysz tu podsumowania wybranych kolumn";
    static constexpr int MarginesZachety = 10;

    explicit TQVPanelLiczbaRek(TQVListGrid& grid);
    int IleSasiadow() const override { return 0; }

    TQVLabel* const FLbOdswiezIleRek;
    TQVLabel* const FLbPokazInfoOWiecej;
    TQVLabel* const FLbPokazWszystkie;  // a click on it raises the grid's OnPokazWszystkie

    QRect ObszarStatusu() const;
    void InvalidateStatus() { update(ObszarStatusu()); }

    // A column without a summary gets an empty frame while the mouse is over its footer.
    TQVLGColumn* ColUnderCursor() const { return FColUnderCursor; }
    void UkryjRamke();
    void ZapomnijKolumne(const TQVLGColumn& kolumna);
    TQVPopupMenu* GetPopupMenu();  // none without a column under the mouse

protected:
    void paintEvent(QPaintEvent* e) override;
    void mousePressEvent(QMouseEvent* e) override;
    void mouseMoveEvent(QMouseEvent* e) override;
    void mouseReleaseEvent(QMouseEvent* e) override;

private:
    void RysujStopke(int gora, TWierszSum& sumy, bool zaznaczone);
    void SzukajStopki(QPoint punkt);
    void OdswiezStopke(const TQVLGColumn* kolumna);  // none: the prompt of an empty footer

    TQVListGrid& FGrid;
    TQVLGColumn* FColUnderCursor = nullptr;
    TKanwa FKanwa;
};
