// Pages with tabs that take part in the suite's keyboard navigation. The user may drag tabs with Shift, and hide them.
// A page is a named widget: addTab(Nowa<QWidget>(u"tsOgolne"_s), u"Ogólne"_s).
#pragma once

#include "gui/kit/control.h"
#include <QTabWidget>

class TStringList;

enum TQVPCOption {
    pcTabOnOff = 1,        // a menu on the tabs hides and shows them
    pcAutoConfig = 2,      // the configuration is loaded before the first showing, and saved at the end
    pcFullPathConfig = 4,  // its key holds all owners
    pcDontUseCtrlTab = 8,
};

TStringList& KonfiguracjeZakladek();  // lines "key=configuration"; they last as long as the program

QString NumerujZakladke(const QString& napis, int numer);  // "3. Towary" as the first is "1. Towary"
constexpr int PozycjiWKolumnieMenu(int stron) { return (stron + stron / 20) / (stron / 20 + 1); }

class TQVPageControl : public TKontrolka<QTabWidget> {
    Q_OBJECT
public:
    explicit TQVPageControl(QWidget* rodzic = nullptr);
    ~TQVPageControl() override;

    int IleSasiadow() const override { return sasDol; }

    bool UstawZakladke(QWidget* zakladka);  // as the user would, with OnChanging and OnChange; false: no change
    void SelectNextPage(bool dalej);
    void SetTabIndex(int nrWidocznej);  // these two count the visible tabs only
    bool CanShowTab(int nrWidocznej) const;
    void FokusNaPierwszaWgTaborder();
    void RenumerujZakladki();

    QString GetTabsConfig() const;  // "tsA=+0|tsB=-1|tsC=2": the active page, a hidden one, any other
    void SetTabsConfig(const QString& konfiguracja);
    void LoadTabConfig();
    void SaveTabConfig();

    static bool ObsluzCtrlTab(QWidget& aktywna, bool dalej);  // for the form; false: no page control around takes it

    int PCOptions = 0;   // a sum of TQVPCOption
    QString ConfigGUID;  // the key of the configuration, in place of the owner's name
    TZdarzenie<void(bool& mozna)> OnChanging;
    TZdarzenie<void()> OnChange;  // not for setCurrentIndex

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void keyPressEvent(QKeyEvent* e) override;
    bool event(QEvent* e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    bool CanChange();
    void Change();
    bool ZdarzenieZakladek(QEvent& e);
    std::vector<int> Widoczne() const;
    int Sasiednia(bool dalej, bool wKolko) const;
    QString WpisStrony(int nr) const;
    QString KluczKonfiguracji() const;
    void PokazMenuZakladek(QPoint naEkranie);

    QString FKlucz;  // kept from the loading: at the end the owners can no longer be asked
    QPointer<TQVPopupMenu> FMenuZakladek;
    bool FTrwaZmiana = false, FPrzeciaganie = false;
};
