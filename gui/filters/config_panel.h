// The filter panel of views. It filters at each change or at a button, lets the user choose its filters and save them
// under names, keeps filter data for each tab of a tab set, and remembers all this between runs.
// docs/filters.md has the recipe.
#pragma once

#include "base/records/view_data.h"
#include "gui/filters/filter_panel.h"
#include "gui/kit/clock.h"

class TQVBitBtn;
class TQVTabSet;

enum TOpcjaQvPanFiltrKonf {
    opFiltrReczny = 1 << 0,
    opFiltrSzybki = 1 << 1,
    opKonfig = 1 << 2,  // the user chooses the filters
    opTworzKonfiguracje = 1 << 3,
    opUkryjFiltrReczny = 1 << 4,  // no filter button: the owner calls Filtruj
    opUkryjZerujFiltry = 1 << 5,
    opZapamietajOstWybrany = 1 << 6,
};
enum TTypFiltra { tfSzybki, tfReczny };

class TQVPanelFiltrowKonfig : public TQVPanelFiltrow {
    Q_OBJECT
public:
    using TGdyDajFiltry = TZdarzenie<QString(qint16 zakladka)>;  // names of frames, one in a line
    using TProcUzupFiltr = TZdarzenie<void(TQVDaneFiltraBazowe&)>;
    static constexpr int PrzypomnijPoMs = 2000;

    explicit TQVPanelFiltrowKonfig(QWidget* rodzic = nullptr);
    ~TQVPanelFiltrowKonfig() override;

    // ---- How it is set up
    int Opcje() const { return FOpcje; }  // a sum of TOpcjaQvPanFiltrKonf
    void SetOpcje(int opcje);
    bool JestOpcja(TOpcjaQvPanFiltrKonf opcja) const;  // the program's settings may switch the quick filter off
    TTypFiltra TypFiltra() const { return FTypFiltra; }
    void SetTypFiltra(TTypFiltra typ);
    QString EtykietaPrzycisku() const;
    void SetEtykietaPrzycisku(const QString& etykieta);
    int WysokoscPrzycisku() const { return FWysokoscPrzycisku; }
    void SetWysokoscPrzycisku(int wysokosc);
    int OffSetPrzycisk() const { return FOffSetPrzycisk; }
    void SetOffSetPrzycisk(int przesuniecie);

    QString FiltrowanieCzego;          // for the name of an exported file, and for messages
    QPointer<TQVTabSet> Zakladki;      // its owner calls DefOnZmianaZakladki from its OnChange
    bool InformGdyRecznyFiltr = true;  // the reminders; without them no change waits for the button
    bool BezInfoOPobierz = false;      // a change waits without a hint
    TZdarzenie<void()> GdyInicjujFiltry, GdyZapiszFiltry, GdyPrzedRozpakujFiltry;
    TGdyDajFiltry GdyDajFiltryDozwolone, GdyDajFiltryDomyslne, GdyDajFiltryObowiazkowe;

    // ---- Life (config_panel_storing.cpp). It stands in its form by now: its path is the key of its settings.
    void InicjujPanel(const TKlasa& wgKlasyFiltra);                         // a TFiltrKonfiguracja
    void InicjujPanel(const TKlasa& wgKlasyWidoku, bool ustawieniaFiltra);  // filter data; no saved configurations
    // The caller keeps the data, and the list unless it is copied. The panel stores nothing of them.
    void InicjujPanel(TQVDaneFiltraBazowe& daneWidoku, TListaDanychFiltrowania* listaFiltrow, bool tworzKopieListy);
    void InicjujPanel(const TKlasa& klasaListyWidokow, const TListaObiektow* wgListyKonfiguracji);  // for tabs
    bool Zablokowany() const { return FBlokujZmienWidok; }  // it tells no change, as before InicjujPanel
    // Stores once, and again only after the layout has changed.
    virtual void ZapiszKonfig(bool ustawieniaFiltra, const TProcUzupFiltr& procUzupFiltrPrzedZapisem = {});
    void ZwolnijObiekty() override;

    static void WczytajKonfPaneliFiltrow(const TStringList* listaKonf);  // none clears
    static void ZapiszKonfPaneliFiltrow(TStringList& listaKonf);

    // ---- Filtering
    TQVDaneFiltraBazowe* DajBiezacyWidok(bool pakujDane);        // none unless it is initialised
    void ZmienDlaWidoku(const TQVDaneFiltraBazowe& daneWidoku);  // shows a copy of these, and tells no change
    void RozpakujDaneWidoku(bool tylkoWidoczne, bool blokujZmiany);
    void Filtruj(bool tylkoOznaczJakoOdfiltrowane);
    void WlaczInfoORecznym(bool wlacz);
    TfraFiltr* DajWybranyFiltr() const;  // none unless the user has it remembered
    QWidget* DajWybranaKontrolkeZFiltra() const;
    void UstawLinkiFiltrowDoKontrolki(QWidget* kontrolka);
    TListaDanychFiltrowania* ListaFiltrowania() const { return FListaFiltrowania; }

    void SetKonfigFiltrow(const QString& uklad) override;  // only the allowed filters, and all mandatory ones
    void PakujDaneFiltrow(TObiekt& daneFiltrow, bool tylkoWidoczne, bool dlaKonfig) override;
    void ZerujFiltry() override;
    void PoZmianieKonfig() override;

    // ---- Tabs (config_panel_storing.cpp)
    qint16 DajWlascZakladke(qint16 zakladka) const;
    TQVDaneFiltraBazowe* DajDaneWidokDlaZakladki(qint16 zakladka);  // none without tabs or their list
    virtual void PodepnijListeWidokow();
    void ZmienZakladke(QWidget* nadawca, qint16 newTab, const TQVDaneFiltraBazowe* nowyFiltr);
    void DefOnZmianaZakladki(qint16 newTab);

protected:
    bool MoznaZmienicFiltr(TfraFiltr* nadawca) override;
    QSize Zarezerwowane() const override;
    void PoRozmieszczeniu() override;
    QList<QWidget*> Przyciski() const override;

private:
    bool SzybkiWylaczony() const;
    bool ObaTypy() const { return JestOpcja(opFiltrReczny) && JestOpcja(opFiltrSzybki); }
    QStringList FiltryDozwolone() const;
    QStringList FiltryDomyslne() const;
    QStringList FiltryObowiazkowe() const;
    QString PoprawUklad(QStringList nazwy) const;
    void UtworzPrzyciski();
    int GoraPrzyciskow() const;
    void timDymekTimer();
    void UkryjPrzypomnienie();

    void Rozpocznij();
    void WybierzWidokZakladki(qint16 zakladka, const TQVDaneFiltraBazowe* nowyFiltr);

    // ---- The menu (config_panel_menu.cpp)
    void UtworzMenu();
    void PrzygotujMenu();
    void OdswiezPozycjeKonfiguracji();
    void ZmienTypFiltra();
    void PrzelaczZapamietywanie();
    void Konfiguruj();
    void UstawDomyslnyUklad();
    void UstawUklad(const QStringList& uklad, TPrzyczynaZmianyFiltra przyczyna);
    void ZapiszFiltrowanie();
    void UsunFiltrowanie();
    void ZastosujFiltrowanie(int nr);
    void Importuj();
    void Eksportuj();

    int FOpcje = 0;
    TTypFiltra FTypFiltra = tfSzybki;
    QString FEtykietaPrzycisku;
    int FWysokoscPrzycisku = 25, FOffSetPrzycisk = 0;
    TQVPanel* FPanelKonfig = nullptr;
    TQVBitBtn *FButKonfig = nullptr, *FbutFiltruj = nullptr;
    TQVPopupMenu* FPopupMenu = nullptr;
    QList<QAction*> FPozycjeKonfiguracji;  // beside FListaFiltrowania
    TTimer timDymek;
    QPointer<TfraFiltr> FAktKontrolFiltr;  // its change waits
    bool FPokazanoDymek = false, FZapamietajWybrany = false;

    QString FKlucz;
    std::unique_ptr<TFiltrKonfiguracja> FFiltrKonfiguracjaAuto;  // these three tell which way it began
    std::unique_ptr<TQVDaneFiltraBazowe> FDaneWidokuAuto;
    std::unique_ptr<TListaObiektow> FListaWidokow;
    std::unique_ptr<TListaDanychFiltrowania> FKopiaListyFiltrow;
    QHash<QString, TQVDaneFiltraBazowe*> FWidokiZakladek;  // elements of FListaWidokow, by the captions of their tabs
    TListaDanychFiltrowania* FListaFiltrowania = nullptr;
    TQVDaneFiltraBazowe* FWidokBiezacy = nullptr;
    qint16 FZakladka = BiezacaZakladka;
    bool FZapisano = false, FBlokujZmienWidok = true;
};
