#include "gui/forms/page_control.h"
#include "base/core/number_text.h"
#include "base/text/string_list.h"
#include "gui/kit/application.h"
#include <QCheckBox>
#include <QContextMenuEvent>
#include <QGridLayout>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QTabBar>
#include <QWidgetAction>

TStringList& KonfiguracjeZakladek() {
    static TStringList konfiguracje;
    return konfiguracje;
}

QString NumerujZakladke(const QString& napis, int numer) {
    constexpr int OstatniNumer = 9;
    const qsizetype kropka = napis.indexOf(u'.');
    if (kropka < 0) return napis;
    qsizetype poczatek = kropka;
    while (poczatek > 0 && napis[poczatek - 1].isDigit())
        --poczatek;
    return napis.left(poczatek) + (numer <= OstatniNumer ? QString::number(numer) + u'.' : QString())
        + napis.mid(kropka + 1);
}

TQVPageControl::TQVPageControl(QWidget* rodzic) : TKontrolka(rodzic) { tabBar()->installEventFilter(this); }

TQVPageControl::~TQVPageControl() {
    tabBar()->removeEventFilter(this);
    if (PCOptions & pcAutoConfig && !FKlucz.isEmpty()) SaveTabConfig();
}

// ---- Pages

std::vector<int> TQVPageControl::Widoczne() const {
    std::vector<int> numery;
    for (int nr = 0; nr < count(); ++nr) {
        if (isTabVisible(nr)) numery.push_back(nr);
    }
    return numery;
}

int TQVPageControl::Sasiednia(bool dalej, bool wKolko) const {
    for (int krok = 1; krok < count(); ++krok) {
        int nr = currentIndex() + (dalej ? krok : -krok);
        if (wKolko) nr = (nr + count()) % count();
        if (widget(nr) && isTabVisible(nr) && isTabEnabled(nr)) return nr;
    }
    return -1;
}

bool TQVPageControl::CanChange() {
    bool mozna = true;
    if (OnChanging) OnChanging(mozna);
    return mozna;
}

void TQVPageControl::Change() {
    const QPointer<QWidget> ja = this;
    if (OnChange) OnChange();
    if (ja) FokusNaPierwszaWgTaborder();
}

bool TQVPageControl::UstawZakladke(QWidget* zakladka) {
    if (indexOf(zakladka) < 0 || zakladka == currentWidget() || !CanChange()) return false;
    setCurrentWidget(zakladka);
    Change();
    return true;
}

void TQVPageControl::SelectNextPage(bool dalej) { UstawZakladke(widget(Sasiednia(dalej, /*wKolko=*/true))); }

void TQVPageControl::SetTabIndex(int nrWidocznej) {
    const std::vector<int> widoczne = Widoczne();
    if (FTrwaZmiana || nrWidocznej < 0 || nrWidocznej >= std::ssize(widoczne)) return;
    const QScopedValueRollback zmiana(FTrwaZmiana, true);
    setCurrentIndex(widoczne[nrWidocznej]);
}

bool TQVPageControl::CanShowTab(int nrWidocznej) const {
    const std::vector<int> widoczne = Widoczne();
    return nrWidocznej >= 0 && nrWidocznej < std::ssize(widoczne) && widget(widoczne[nrWidocznej])->isEnabled();
}

void TQVPageControl::FokusNaPierwszaWgTaborder() {
    const QWidget* strona = currentWidget();
    if (!strona) return;
    for (const bool tylkoNasze : {true, false}) {
        for (QWidget* w = window()->nextInFocusChain(); w != window(); w = w->nextInFocusChain()) {
            const TKontrolkaBazowa* nasza = JakoKontrolka(w);
            if (!strona->isAncestorOf(w) || (tylkoNasze && (!nasza || nasza->IleSasiadow() == 0))) continue;
            const QPointer<QLineEdit> edycja = qobject_cast<QLineEdit*>(w);
            if (!AktywujKontrolke(w)) continue;
            if (edycja && edycja->fontMetrics().horizontalAdvance(edycja->text()) > edycja->contentsRect().width()) {
                const int dlugosc = int(edycja->text().size());
                edycja->setSelection(dlugosc, -dlugosc);  // the caret, and so the view, is at the start
            }
            return;
        }
    }
}

void TQVPageControl::RenumerujZakladki() {
    int numer = 0;
    for (const int nr : Widoczne())
        setTabText(nr, NumerujZakladke(tabText(nr), ++numer));
}

// ---- Configuration

QString TQVPageControl::WpisStrony(int nr) const {
    const QString znak = !isTabVisible(nr) ? u"-"_s : nr == currentIndex() ? u"+"_s : QString();
    return widget(nr)->objectName() + u'=' + znak + QString::number(nr);
}

QString TQVPageControl::GetTabsConfig() const {
    QStringList wpisy;
    for (int nr = 0; nr < count(); ++nr)
        wpisy += WpisStrony(nr);
    return wpisy.join(u'|');
}

void TQVPageControl::SetTabsConfig(const QString& konfiguracja) {
    QWidget* aktywna = nullptr;
    for (const QString& wpis : konfiguracja.split(u'|', Qt::SkipEmptyParts)) {
        const QString nazwa = wpis.section(u'=', 0, 0), wartosc = wpis.section(u'=', 1);
        int nr = 0;
        while (nr < count() && widget(nr)->objectName() != nazwa)
            ++nr;
        if (nr == count()) continue;
        const int miejsce = int(std::min<qint64>(std::abs(qint64(StrToInt(wartosc))), count() - 1));
        tabBar()->moveTab(nr, miejsce);
        setTabVisible(miejsce, !wartosc.startsWith(u'-'));
        if (wartosc.startsWith(u'+') && !aktywna) aktywna = widget(miejsce);
    }
    if (aktywna) setCurrentWidget(aktywna);
}

QString TQVPageControl::KluczKonfiguracji() const {
    if (!ConfigGUID.isEmpty()) return ConfigGUID + u'\\' + objectName();
    QStringList nazwy;
    for (const QWidget* w = Wlasciciel(*this); w; w = PCOptions & pcFullPathConfig ? Wlasciciel(*w) : nullptr)
        nazwy.prepend(w->objectName());
    const QString klucz = nazwy.join(u'.');
    return (klucz.isEmpty() ? u"nil"_s : klucz) + u'\\' + objectName();
}

void TQVPageControl::LoadTabConfig() {
    FKlucz = KluczKonfiguracji();
    QStringList wpisy = KonfiguracjeZakladek().Values(FKlucz).remove(u'\n').split(u'|', Qt::SkipEmptyParts);
    if (wpisy.isEmpty()) return;
    const bool jestAktywna = !wpisy.filter(u"=+"_s).isEmpty();
    for (int nr = 0; nr < count(); ++nr) {
        const QString poczatek = widget(nr)->objectName() + u'=';
        if (std::ranges::any_of(wpisy, [&](const QString& wpis) { return wpis.startsWith(poczatek); })) continue;
        wpisy.insert(std::min<qsizetype>(nr, wpisy.size()), jestAktywna ? WpisStrony(nr).remove(u'+') : WpisStrony(nr));
    }
    // A new page has pushed the later ones on, so their stored numbers would put them before it.
    int miejsce = 0;
    for (QString& wpis : wpisy) {
        const QString nazwa = wpis.section(u'=', 0, 0), wartosc = wpis.section(u'=', 1);
        bool jest = false;
        for (int nr = 0; nr < count(); ++nr)
            jest = jest || widget(nr)->objectName() == nazwa;
        if (!jest) continue;
        StrToInt(wartosc);  // a damaged number is an error
        wpis = nazwa + u'=' + (wartosc[0].isDigit() ? QString() : wartosc.left(1)) + QString::number(miejsce++);
    }
    SetTabsConfig(wpisy.join(u'|'));
}

void TQVPageControl::SaveTabConfig() {
    KonfiguracjeZakladek().SetValues(FKlucz.isEmpty() ? KluczKonfiguracji() : FKlucz, GetTabsConfig());
}

bool TQVPageControl::event(QEvent* e) {
    if (e->type() == QEvent::Polish && PCOptions & pcAutoConfig && FKlucz.isEmpty())
        WykonajWOknie([this] { LoadTabConfig(); });
    // Qt's bar ends with the last tab, but the menu belongs to the whole row.
    if (e->type() == QEvent::ContextMenu && PCOptions & pcTabOnOff) {
        const auto& menu = static_cast<QContextMenuEvent&>(*e);
        if (menu.y() >= tabBar()->y() && menu.y() <= tabBar()->geometry().bottom()) {
            PokazMenuZakladek(menu.globalPos());
            e->accept();
            return true;
        }
    }
    return TKontrolka::event(e);
}

// ---- Keys

bool TQVPageControl::ObsluzCtrlTab(QWidget& aktywna, bool dalej) {
    TQVPageControl* zewnetrzne = nullptr;
    for (QWidget* w = &aktywna; !w->isWindow(); w = w->parentWidget()) {
        auto* strony = qobject_cast<TQVPageControl*>(w);
        if (strony && !(strony->PCOptions & pcDontUseCtrlTab)) zewnetrzne = strony;
    }
    if (zewnetrzne) zewnetrzne->SelectNextPage(dalej);
    return zewnetrzne;
}

void TQVPageControl::KeyDown(int& klawisz, Qt::KeyboardModifiers) {
    const int kierunek = KierunekKlawisza(klawisz);
    if (!tabBar()->hasFocus() || kierunek < sasGora || kierunek > sasDol) return;
    klawisz = 0;
    if (kierunek == sasDol) return FokusNaPierwszaWgTaborder();
    if (const int nr = kierunek == sasGora ? -1 : Sasiednia(kierunek == sasPrawo, /*wKolko=*/false); nr >= 0)
        UstawZakladke(widget(nr));
    else
        AktywujKontrolke(this, kierunek);
}

// Qt's own handling would turn pages whatever the options say.
void TQVPageControl::keyPressEvent(QKeyEvent* e) {
    const bool tab = e->key() == Qt::Key_Tab || e->key() == Qt::Key_Backtab;
    e->setAccepted(tab && e->modifiers().testFlag(Qt::ControlModifier)
        && ObsluzCtrlTab(*this, !e->modifiers().testFlag(Qt::ShiftModifier)));
}

// ---- The row of tabs

bool TQVPageControl::eventFilter(QObject* obiekt, QEvent* e) {
    bool zuzyte = true;
    WykonajWOknie([&] { zuzyte = obiekt == tabBar() && ZdarzenieZakladek(*e); });
    return zuzyte;
}

bool TQVPageControl::ZdarzenieZakladek(QEvent& e) {
    if (!isEnabled()) return false;
    switch (e.type()) {
    case QEvent::KeyPress: e.ignore(); return true;  // it comes to this control's key road
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseButtonPress: {
        const auto& mysz = static_cast<QMouseEvent&>(e);
        if (mysz.button() != Qt::LeftButton) return false;
        FPrzeciaganie = mysz.modifiers().testFlag(Qt::ShiftModifier);
        const int nr = tabBar()->tabAt(mysz.pos());
        const QPointer<QWidget> ja = this;
        if (!(isTabEnabled(nr) && UstawZakladke(widget(nr))) && ja) FokusNaPierwszaWgTaborder();
        return true;
    }
    case QEvent::MouseButtonRelease: {
        const int nr = tabBar()->tabAt(static_cast<QMouseEvent&>(e).pos());
        if (std::exchange(FPrzeciaganie, false) && nr >= 0) tabBar()->moveTab(currentIndex(), nr);
        return false;
    }
    case QEvent::Wheel:
    case QEvent::Shortcut: {
        if (!CanChange()) return true;
        const int byla = currentIndex();
        static_cast<QObject*>(tabBar())->event(&e);
        if (currentIndex() != byla) Change();
        return true;
    }
    default: return false;
    }
}

void TQVPageControl::PokazMenuZakladek(QPoint naEkranie) {
    if (FMenuZakladek) FMenuZakladek->deleteLater();
    FMenuZakladek = new TQVPopupMenu(this);
    // A menu of Qt has one column, so a long list stands in it as a table of check boxes.
    const int wKolumnie = PozycjiWKolumnieMenu(count());
    QGridLayout* tabela = nullptr;
    if (wKolumnie < count()) {
        auto* pozycja = new QWidgetAction(FMenuZakladek);
        pozycja->setDefaultWidget(new QWidget);
        tabela = new QGridLayout(pozycja->defaultWidget());
        FMenuZakladek->addAction(pozycja);
    }
    const bool ostatnia = Widoczne().size() == 1;
    for (int nr = 0; nr < count(); ++nr) {
        const auto przygotuj = [&](auto* pozycja) {
            pozycja->setCheckable(true);
            pozycja->setChecked(isTabVisible(nr));
            pozycja->setEnabled(!(ostatnia && isTabVisible(nr)));
            connect(pozycja, &std::remove_pointer_t<decltype(pozycja)>::toggled, this, [this, nr](bool widoczna) {
                setTabVisible(nr, widoczna);
                FMenuZakladek->close();
            });
            return pozycja;
        };
        if (tabela)
            tabela->addWidget(przygotuj(new QCheckBox(tabText(nr))), nr % wKolumnie, nr / wKolumnie);
        else
            przygotuj(FMenuZakladek->addAction(tabText(nr)));
    }
    FMenuZakladek->Popup(naEkranie, this);
}
