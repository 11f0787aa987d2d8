// A flow panel of filter frames: which are shown and in what order, packing them all, and one event for all changes.
// Frames are known by their names; a layout is such names, one in a line.
#pragma once

#include "gui/filters/filter_frame.h"
#include "gui/filters/flow_panel.h"

enum TPrzyczynaZmianyFiltra {
    pzfBrakPrzyczyny,
    pzfFiltrowanie,
    pzfWyborKonfiguracji,
    pzfZmianaKonfiguracji,
    pzfZerowanie,
    pzfDomyslneFiltry,
    pzfZmianaTypuFiltrowania,
    pzfZmianaZakladki,
};

class TQVPanelFiltrow : public TQVFlowPanel {
    Q_OBJECT
public:
    using TQVFlowPanel::TQVFlowPanel;

    // ---- The layout
    QString KonfigFiltrow() const;
    virtual void SetKonfigFiltrow(const QString& uklad);  // the other frames are hidden and reset
    TfraFiltr* FiltrPoNazwie(const QString& nazwaFiltra) const;
    void UstawNrPozycjiFiltra(const QString& nazwaFiltra, int nrPozycji);  // among the frames, from 0
    QString WczytajNazwyFiltrow(bool tylkoWidoczne) const;                 // in the order in which they were added
    const TStringList& MaperNazwFiltrow();                                 // lines "name=shown name"
    QString DajNazweDlaOpisu(const QString& opis);                         // or else `opis` itself
    void UstawTabulatoryILinki();
    virtual void ResizePanel();  // the panels around it follow its height
    virtual void PoZmianieKonfig();

    // ---- The values
    virtual void PakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool dlaKonfig);
    void RozpakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool blokujZmiany);
    void OdswiezFiltr(const QString& nazwaFiltra = {});  // no name: all that are shown
    virtual void ZerujFiltry();
    void WykonajZmianeFiltra(TPrzyczynaZmianyFiltra przyczyna, TfraFiltr* nadawca, qint16 zakladka);
    TPrzyczynaZmianyFiltra PrzyczynaZmianyFiltra() const { return FPrzyczynaZmianyFiltra; }  // inside the event
    virtual void ZwolnijObiekty();

    TZmianaFiltra GdyZmianaFiltra;
    TZdarzenie<void()> GdyZmianaKonfig;
    TZdarzenie<void(TQVFlowPanel&)> GdyZerujFiltry;
    bool UstawLinki = false;  // the frames' neighbours are computed from their places

protected:
    virtual bool MoznaZmienicFiltr(TfraFiltr* /*nadawca*/) { return true; }
    QList<TfraFiltr*> Filtry(bool tylkoWidoczne) const;  // in the order in which they were added
    QList<TfraFiltr*> WidoczneWKolejnosci() const;
    virtual QList<QWidget*> Przyciski() const { return {}; }  // they apply the filters, so Tab reaches them last
    static QStringList NazwyZLinii(const QString& linie);

    void PodlaczKontrolke(QWidget& kontrolka) override;
    int WysokoscWWierszu(const QWidget& kontrolka, const QList<QWidget*>& wiersz) const override;
    void PoRozmieszczeniu() override;

    TPrzyczynaZmianyFiltra FPrzyczynaZmianyFiltra = pzfBrakPrzyczyny;
    QPointer<TfraFiltr> FOstWybranyFiltr;

private:
    TStringList FMaperNazwFiltrow;
};
