#include "gui/controls/combo.h"
#include "base/text/string_list.h"
#include "base/text/text_changes.h"
#include <QAbstractProxyModel>
#include <QApplication>
#include <QCompleter>
#include <QListView>

// ---- Items

int TQVComboBoxStrings::AddObject(const QString& tekst, const QVariant& obiekt) {
    Insert(FLista.count(), tekst, obiekt);
    return FLista.count() - 1;
}

void TQVComboBoxStrings::Insert(int nr, const QString& tekst, const QVariant& obiekt) {
    if (nr < 0 || nr > FLista.count() || FLista.count() >= FLista.maxCount())
        throw EOutOfResources(u"Unable to insert a line"_s);
    FLista.insertItem(nr, tekst, obiekt);
}

void TQVComboBoxStrings::Exchange(int nr1, int nr2) {
    QAbstractItemModel& model = *FLista.model();
    const QModelIndex pierwsza = model.index(nr1, 0), druga = model.index(nr2, 0);
    if (!pierwsza.isValid() || !druga.isValid()) throw ERangeError(u"List index out of bounds"_s);
    for (const int rola : {Qt::DisplayRole, Qt::UserRole}) {
        const QVariant byla = pierwsza.data(rola);
        model.setData(pierwsza, druga.data(rola), rola);
        model.setData(druga, byla, rola);
    }
}

void TQVComboBoxStrings::Assign(const TStringList& teksty) {
    FLista.clear();
    for (int nr = 0; nr < teksty.Count(); ++nr)
        AddObject(teksty[nr], teksty.Objects(nr) ? QVariant(teksty.Objects(nr).Liczba()) : QVariant());
}

// ---- The control

TQVComboBox::TQVComboBox(QWidget* rodzic) : TWymagalna(rodzic) {
    setInsertPolicy(NoInsert);
    setPlaceholderText(u" "_s);  // else Qt selects the first item that is added
    FOgraniczenia->QtWkleja = true;
    PrzygotujListe();
    UstawStyle(csDropDown);
    FKolory.Pokaz(*this, true, false);
    connect(this, &QComboBox::editTextChanged, this, &TQVComboBox::GdyInnyStan);
    connect(this, &QComboBox::currentIndexChanged, this, &TQVComboBox::GdyInnyStan);
    connect(model(), &QAbstractItemModel::rowsInserted, this, &TQVComboBox::GdyInnePozycje);
    connect(model(), &QAbstractItemModel::rowsAboutToBeRemoved, this, [this](const QModelIndex&, int od, int doNr) {
        FUsuwanaWybrana = currentIndex() >= od && currentIndex() <= doNr;
    });
    connect(model(), &QAbstractItemModel::rowsRemoved, this, &TQVComboBox::GdyUsunietoPozycje);
    connect(model(), &QAbstractItemModel::dataChanged, this, &TQVComboBox::GdyInnePozycje);
    connect(model(), &QAbstractItemModel::layoutChanged, this, &TQVComboBox::GdyInnePozycje);
}

// Qt's own destructor still sends signals.
TQVComboBox::~TQVComboBox() {
    disconnect(this, nullptr, this, nullptr);
    disconnect(model(), nullptr, this, nullptr);
    if (lineEdit()) lineEdit()->blockSignals(true);
}

std::unique_ptr<TQVKontrolkaEdycji> TQVComboBox::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiComboBox>(*this);
}

void TQVComboBox::UstawStyle(TComboBoxStyle styl) {
    FStyle = styl;
    setEditable(styl < csDropDownList);
    setFocusPolicy(Qt::StrongFocus);
    UstawStalaListe(styl == csSimple);
    if (!isEditable()) return;
    if (lineEdit()->validator() != FOgraniczenia) FOgraniczenia->Pilnuj(*lineEdit());
    UstawZwezanie();
}

void TQVComboBox::UstawShowOnlyFound(TQVShowOnlyFoundOptions opcje) {
    FShowOnlyFoundOptions = opcje;
    UstawStyle(csDropDown);
    Change();
}

void TQVComboBox::UstawZwezanie() {
    const bool zweza = (FShowOnlyFoundOptions & sofActive) && !FStalaLista;
    completer()->setCompletionMode(zweza ? QCompleter::PopupCompletion : QCompleter::InlineCompletion);
    completer()->setFilterMode(
        zweza && (FShowOnlyFoundOptions & sofFindInText) ? Qt::MatchContains : Qt::MatchStartsWith);
    if (!zweza) return;
    auto& lista = *static_cast<QListView*>(completer()->popup());
    lista.setUniformItemSizes(true);
    lista.setFont(font());
    RysujPozycjePrzez(lista, Metoda<&TQVComboBox::DrawItem>(this));
}

int TQVComboBox::ItemIndex() const {
    if (!isEditable()) return currentIndex();
    const QString tekst = currentText(), pozycja = itemText(currentIndex());
    if (FOczyszczonaPozycja == std::pair(currentIndex(), tekst)) return currentIndex();
    for (const QString& pokazana : {pozycja, FOgraniczenia->Przyciety(pozycja)}) {
        if (tekst.compare(pokazana, Qt::CaseInsensitive) == 0) return currentIndex();
    }
    const bool uciety = !tekst.isEmpty() && tekst.size() == MaxLength();
    const int nr = findText(tekst, Qt::MatchFixedString);
    return nr < 0 && uciety ? findText(tekst, Qt::MatchStartsWith) : nr;
}

// One choice changes both the text and the index.
void TQVComboBox::GdyInnyStan() {
    if (FZgloszonyStan != std::pair(currentIndex(), currentText())) Change();
}

void TQVComboBox::Change() {
    const QPointer<QWidget> ja = this;
    FZgloszonyStan = {currentIndex(), currentText()};
    if (FStalaLista) PokazWyborWStalejLiscie();
    ZglosZmianeWartosci();
    if (ja) PoZmianie();
    if (!ja || FZgloszonyStan.second == currentText()) return;
    FZgloszonyStan.second = currentText();  // a check cleans the text without a signal
    ZglosZmianeWartosci();
}

void TQVComboBox::GdyInnePozycje() {
    FDropDownWidthDirty = true;
    FMalymiLiterami.clear();
}

// Qt would choose the next item in its place.
void TQVComboBox::GdyUsunietoPozycje() {
    GdyInnePozycje();
    if (std::exchange(FUsuwanaWybrana, false)) setCurrentIndex(-1);
}

bool TQVComboBox::JestPozycja(const QString& fragment, bool wszedzie) const {
    for (int nr = int(FMalymiLiterami.size()); nr < count(); ++nr)
        FMalymiLiterami += MaleLitery(itemText(nr));
    const QString szukany = MaleLitery(fragment);
    return std::ranges::any_of(std::as_const(FMalymiLiterami),
        [&](const QString& pozycja) { return wszedzie ? pozycja.contains(szukany) : pozycja.startsWith(szukany); });
}

// ---- The list

QAbstractItemView* TQVComboBox::ZwezonaLista() const {
    if (!completer() || completer()->completionMode() != QCompleter::PopupCompletion) return nullptr;
    return completer()->popup()->isVisible() ? completer()->popup() : nullptr;
}

bool TQVComboBox::DroppedDown() const { return ZwezonaLista() || view()->isVisible(); }

void TQVComboBox::showPopup() {
    if (FStalaLista) return;
    const QPointer<QWidget> ja = this;
    ZamknijListe();
    OstKlawisz = 0;
    ActItemIndex = ItemIndex();
    if (OnDropDown) OnDropDown();
    if (!ja) return;
    if (std::exchange(FDropDownWidthDirty, false)) UstawSzerokoscListy();
    QComboBox::showPopup();
    view()->setCurrentIndex(model()->index(ItemIndex(), 0));  // without one Qt would start on the first item
}

void TQVComboBox::ZamknijListe() {
    if (QAbstractItemView* lista = ZwezonaLista()) lista->hide();
    if (view()->isVisible()) hidePopup();
}

void TQVComboBox::Wybierz(int nr) {
    const QPointer<QWidget> ja = this;
    setCurrentIndex(nr);
    if (ja) Q_EMIT activated(nr);
}

void TQVComboBox::WybierzZListy() {
    int nr = ItemIndex();
    if (const QAbstractItemView* lista = ZwezonaLista()) {
        QModelIndex wiersz = lista->currentIndex();
        if (!wiersz.isValid() && nr < 0 && Blokuje()) wiersz = lista->model()->index(0, 0);  // else it would be cleared
        if (wiersz.isValid()) nr = static_cast<QAbstractProxyModel*>(lista->model())->mapToSource(wiersz).row();
    }
    ZamknijListe();
    if (nr >= 0) Wybierz(nr);
}

// ---- Keys

void TQVComboBox::UsunWybor(int& klawisz) {
    if (Style() == csDropDownList) {
        klawisz = 0;
        ZamknijListe();
        setCurrentIndex(-1);
    } else if (Wymagalnosc() == wWymagane && !isEditable()) {
        klawisz = 0;
        setCurrentIndex(-1);
    } else if (Wymagalnosc() == wWymagane) {
        klawisz = 0;
        {
            const QSignalBlocker cisza(this), ciszaEdycji(lineEdit());  // Qt drops the text with the index
            const QString tekst = currentText();
            const int poczatek =
                lineEdit()->hasSelectedText() ? lineEdit()->selectionStart() : lineEdit()->cursorPosition();
            const int dlugosc = lineEdit()->selectionLength();
            setCurrentIndex(-1);
            lineEdit()->setText(tekst);
            lineEdit()->setSelection(poczatek, dlugosc);
        }
        lineEdit()->del();
    }
}

void TQVComboBox::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool ctrl = mod == Qt::ControlModifier;
    const int kierunek = KierunekKlawisza(klawisz);
    if (kierunek == sasNastepny) {
        const QPointer<QWidget> ja = this;
        const bool otwarta = DroppedDown();
        klawisz = 0;
        if (otwarta || (isEditable() && ItemIndex() != currentIndex())) WybierzZListy();
        if (ja && !otwarta) AktywujKontrolke(this, sasNastepny);
    } else if (kierunek == sasLewo || kierunek == sasPrawo) {
        const QLineEdit* edycja = lineEdit();
        const qsizetype brzeg = kierunek == sasLewo ? 0 : currentText().size();
        if (edycja && !ctrl && (mod || edycja->hasSelectedText() || edycja->cursorPosition() != brzeg)) return;
        ZamknijListe();
        IdzDo(kierunek, klawisz);
    } else if (kierunek) {
        if (!mod && !DroppedDown() && !FStalaLista) IdzDo(kierunek, klawisz);
    } else if (klawisz == Qt::Key_Delete && (!mod || !isEditable())) {  // with Shift it cuts
        UsunWybor(klawisz);
    } else if (klawisz == Qt::Key_A && ctrl && isEditable()) {
        klawisz = 0;  // the key filters would drop its character
        lineEdit()->selectAll();
    } else if (klawisz == Qt::Key_D && ctrl) {
        klawisz = 0;
        ZamknijListe();
        WstawDateZKalendarza(*this);
    }
}

void TQVComboBox::KeyPress(char16_t& znak) {
    if (znak == znEnter) znak = 0;
    if (znak < u' ' || !isEditable()) return;
    WgWielkosciLiter(znak, CharCase());
    if (!Blokuje() || JestPozycja(currentText() + QChar(znak), FShowOnlyFoundOptions & sofFindInText)) return;
    if (lineEdit()->selectionLength() != currentText().size() || !JestPozycja(QChar(znak), false)) znak = 0;
}

void TQVComboBox::DoExit() {
    const QPointer<QWidget> ja = this;
    if (Blokuje() && isEnabled() && ItemIndex() < 0) setCurrentIndex(-1);
    if (ja) TWymagalna::DoExit();
}

bool TQVComboBox::event(QEvent* e) {
    if (e->type() == QEvent::FontChange) FDropDownWidthDirty = true;
    if (e->type() == QEvent::EnabledChange && testAttribute(Qt::WA_ForceDisabled))
        UstawCzytelnySzary(*this);  // view mode then makes it green
    if (FStalaLista && e->type() == QEvent::Show) PokazWyborWStalejLiscie();
    if (FStalaLista && (e->type() == QEvent::FocusIn || e->type() == QEvent::FocusOut))
        FStalaLista->viewport()->update();
    if (e->type() != QEvent::KeyPress) return TWymagalna::event(e);
    OstKlawisz = static_cast<QKeyEvent*>(e)->key();
    const bool esc = OstKlawisz == Qt::Key_Escape;
    if (ZwezonaLista() && (esc || OstKlawisz == Qt::Key_Tab || OstKlawisz == Qt::Key_Backtab)) {
        ZamknijListe();
        e->accept();
        if (esc) return true;  // it closes the list, not the form
    }
    return TWymagalna::event(e);
}

// Qt's open list keeps all keys to itself. Tab and the side arrows take the marked row and go on.
bool TQVComboBox::eventFilter(QObject* obiekt, QEvent* e) {
    if (e->type() != QEvent::KeyPress || obiekt != view()) return QComboBox::eventFilter(obiekt, e);
    const auto& klawisz = *static_cast<QKeyEvent*>(e);
    const bool pisze =
        klawisz.key() == Qt::Key_Backspace || (!klawisz.text().isEmpty() && klawisz.text().at(0).isPrint());
    const int wskazana = view()->currentIndex().row();
    if (wskazana < 0 && (klawisz.key() == Qt::Key_Return || klawisz.key() == Qt::Key_Enter)) {
        hidePopup();
        return true;
    }
    const bool wychodzi = klawisz.key() == Qt::Key_Tab || klawisz.key() == Qt::Key_Backtab
        || klawisz.key() == Qt::Key_Left || klawisz.key() == Qt::Key_Right;
    if (!wychodzi && klawisz.key() != Qt::Key_Delete && !(pisze && isEditable())) return false;
    const QPointer<QWidget> ja = this;
    hidePopup();
    if (wychodzi && wskazana >= 0 && wskazana != ItemIndex()) Wybierz(wskazana);
    if (ja) QApplication::sendEvent(this, e);
    return true;
}

// A form that is scrolled with the wheel must not change the values that pass under the mouse.
void TQVComboBox::wheelEvent(QWheelEvent* e) {
    if (hasFocus() && !FStalaLista) return QComboBox::wheelEvent(e);
    e->ignore();
}
