// The view to derive from: a grid with a filter panel above it. It reads only the columns that are shown, and may
// refresh itself while the user is idle. A descendant adds columns and filters in its constructor:
//     PanelFiltrow->Dodaj(new TfraFiltrEdit(u"fraNumer"_s))->Filtrowanie.NrPolaObiektu = TFiltrFaktur::nrNumer;
#pragma once

#include "gui/filters/config_panel.h"
#include "gui/views/grid_view.h"

class TfraWidokZFiltrami : public TfraWidokBazowa {
    Q_OBJECT
public:
    explicit TfraWidokZFiltrami(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TfraWidokZFiltrami() override;

    bool ZmienWidok(qint16 zakladka = BezZakladki) override;
    void ZamknijRamke() override;
    void GdyShowOkna() override;
    QWidget* DajDomyslnaKontrolke() const override { return PanelFiltrow->DajWybranaKontrolkeZFiltra(); }

    // ---- The automatic refresh. Its countdown starts anew at every load.
    virtual bool BezOdswiezaniaAuto() const { return true; }
    virtual bool MoznaOdswiezycAuto() const;  // now
    virtual void WlaczOdswiezanieAuto();
    virtual void WylaczOdswiezanieAuto() { timOdswiezWidok.Stop(); }

    TQVPanel* const panFiltrow;
    TQVPanel* const panPodFiltrami;
    TQVPanelFiltrowKonfig* const PanelFiltrow;

protected:
    virtual void InicjujPanelFiltrow();
    virtual void UstawSortowanieZFiltra(qint16 zakladka);  // packs the panel's current data anew, with the sorting
    virtual bool OdswiezajWgKonfiguracji();
    virtual void PokazLicznikOdswiezen(int /*sekundy*/) {}
    virtual int DajCoIleSekOdswiezac() const { return 60; }
    virtual bool ZapisujKonfigFiltrow() const { return true; }
    virtual void UzupelnijFiltrPrzedZapisem(TQVDaneFiltraBazowe& /*filtr*/) {}

    bool PrzygotujInicjacje(TObiektBazowy* obiektSter) override;
    bool DokonczInicjacje(TObiektBazowy* obiektSter) override;
    bool OdswiezPoFiltrze() override;
    void PrzygotujFiltrBiezacych(TQVDaneFiltraBazowe& filtr) override;
    void UstawKolumnyFiltra(TQVDaneFiltraBazowe& filtr) override;
    void DopiszUstawienia(IMemoRegistry& ustawienia) override;
    void resizeEvent(QResizeEvent* e) override;

private:
    void ZerujLicznikOdswiezen();
    void UstawTimerOdswiezania(bool wlaczony);
    void timOdswiezWidokTimer();
    void FrameResize() { PanelFiltrow->ResizePanel(); }

    TTimer timOdswiezWidok;
    int FLicznikOdswiezen = 0;  // the seconds that are left
    int FCoIleSekOdswiezac = 0;
    bool FOdswiezajWgKonf = false;
};
