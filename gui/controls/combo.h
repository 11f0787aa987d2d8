// The suite's combo box. Its list can narrow to the typed text, but the items stay whole: an index always counts them
// all. The object of an item is its itemData. Adding items selects none.
#pragma once

#include "gui/controls/edit.h"
#include "gui/controls/item_drawing.h"
#include <QComboBox>

class QListView;
class TStringList;

// The first two can be edited. The list of csSimple is always open: the arrows walk it, and Enter leads on.
enum TComboBoxStyle { csDropDown, csSimple, csDropDownList, csOwnerDrawFixed };

enum TQVShowOnlyFoundOption {
    sofActive = 1,
    sofBlockIfNotFound = 2,  // refuses keys that lead to no item, and clears a text that is none on exit
    sofFindInText = 4,       // anywhere in an item, not only at its start
};
using TQVShowOnlyFoundOptions = int;

using TDropDownWidth = int;  // 0: as wide as the control
constexpr TDropDownWidth WgNajszerszejPozycji = -1;

class IQVKontrolkaEdycjiComboBox : public virtual IInterface {};

struct EOutOfResources : Exception {
    using Exception::Exception;
};

// The items of a combo box as a list of texts.
class TQVComboBoxStrings {
public:
    explicit TQVComboBoxStrings(QComboBox& lista) : FLista(lista) {}
    int Add(const QString& tekst) { return AddObject(tekst, {}); }
    int AddObject(const QString& tekst, const QVariant& obiekt);
    void Insert(int nr, const QString& tekst, const QVariant& obiekt = {});  // an error when the list is full
    void Exchange(int nr1, int nr2);
    void Assign(const TStringList& teksty);  // their objects become numbers

private:
    QComboBox& FLista;
};

class TQVComboBox : public TWymagalna<QComboBox>, public TKontrolkaZwiazana, public IQVKontrolkaEdycjiComboBox {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
    Q_PROPERTY(int MaxLength READ MaxLength WRITE UstawMaxLength)
    Q_PROPERTY(TEditCharCase CharCase READ CharCase WRITE UstawCharCase)
public:
    explicit TQVComboBox(QWidget* rodzic = nullptr);
    ~TQVComboBox() override;

    TComboBoxStyle Style() const { return !isEditable() && FStyle < csDropDownList ? csDropDownList : FStyle; }
    void UstawStyle(TComboBoxStyle styl);
    TQVShowOnlyFoundOptions ShowOnlyFoundOptions() const { return FShowOnlyFoundOptions; }
    void UstawShowOnlyFound(TQVShowOnlyFoundOptions opcje);  // the style becomes csDropDown
    int MaxLength() const { return FOgraniczenia->MaxLength; }
    void UstawMaxLength(int ile) { FOgraniczenia->MaxLength = std::max(ile, 0); }
    TEditCharCase CharCase() const { return FOgraniczenia->CharCase; }
    void UstawCharCase(TEditCharCase wielkosc) { FOgraniczenia->CharCase = wielkosc; }

    TQVComboBoxStrings Items() { return TQVComboBoxStrings(*this); }
    int ItemIndex() const;  // of the item that is shown; currentIndex stays while another text is typed
    void UstawItemIndex(int nr, int domyslny = -1) { setCurrentIndex(nr >= 0 && nr < count() ? nr : domyslny); }
    void UstawItemIndex(const QString& tresc) { setCurrentIndex(findText(tresc, Qt::MatchFixedString)); }
    bool CzyPusty() const { return currentText().isEmpty() && ItemIndex() < 0; }
    bool CzyPusto() const override { return CzyPusty(); }

    bool DroppedDown() const;  // the whole list or the narrowed one
    void showPopup() override;

    // ---- Sizes
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    int DajTextWidth() const;
    int DajMaxTextWidth(bool uwzglednijBold) const;  // with a margin; 0 without items
    void DopasujRozmiar();                           // the width, to the widest item
    int DefDropDownCount() const;                    // the rows that fit above or below it on the screen
    TDropDownWidth DropDownWidth() const { return FDropDownWidth; }
    void UstawDropDownWidth(TDropDownWidth szerokosc);

    // ---- The colours of the items in csOwnerDrawFixed. clDefault is that of the class, clNone that of the font.
    static void SetSpecialColors(TColor aktualna, TColor specjalna, TColor inne);
    static void DefSpecialColors() { SetSpecialColors(clBlue, clBlack, clGray); }
    void SetOwnSpecialColors(TColor aktualna, TColor specjalna, TColor inne);
    void DefOwnSpecialColors() { SetOwnSpecialColors(clBlue, clBlack, clGray); }
    void DefDrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) const;

    TColor ActualItemClr = clDefault, SpecialItemClr = clDefault, OtherItemsClr = clDefault;
    int SpecialIndex = -1;
    QVariant SpecialObject;  // the items with it are special too
    int ActItemIndex = -1;   // the current item when the list dropped down
    int OstKlawisz = 0;
    TRysowaniePozycji OnDrawItem;
    TZdarzenie<void()> OnDropDown;

protected:
    void Change();
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    bool Zablokowana() const override { return !isEnabled(); }
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void KeyPress(char16_t& znak) override;
    void DoExit() override;
    bool event(QEvent* e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;
    void paintEvent(QPaintEvent* e) override;
    void wheelEvent(QWheelEvent* e) override;
    void resizeEvent(QResizeEvent* e) override;
    void initStyleOption(QStyleOptionComboBox* opcje) const override;

    TOgraniczeniaTekstu* const FOgraniczenia = new TOgraniczeniaTekstu(this);
    std::pair<int, QString> FOczyszczonaPozycja{-1, {}};  // a check has changed its text, which still means it

private:
    void GdyInnyStan();
    void GdyInnePozycje();
    void GdyUsunietoPozycje();
    void UstawZwezanie();
    QAbstractItemView* ZwezonaLista() const;  // none while it is closed
    bool Blokuje() const { return (FShowOnlyFoundOptions & sofActive) && (FShowOnlyFoundOptions & sofBlockIfNotFound); }
    bool JestPozycja(const QString& fragment, bool wszedzie) const;
    void ZamknijListe();
    void WybierzZListy();
    void Wybierz(int nr);
    void UsunWybor(int& klawisz);

    void PrzygotujListe();
    void UstawSzerokoscListy();
    bool JestSpecjalna(int nr) const;
    void DrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan);

    void UstawStalaListe(bool jest);
    void RysujWStalejLiscie(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan);
    void PokazWyborWStalejLiscie();
    void RysujRamkePola();
    QSize ZeStalaLista(QSize pole, int wierszy) const;

    TComboBoxStyle FStyle = csDropDown;
    QListView* FStalaLista = nullptr;  // of csSimple
    TQVShowOnlyFoundOptions FShowOnlyFoundOptions = 0;
    TDropDownWidth FDropDownWidth = 0;
    bool FDropDownWidthDirty = true;
    bool FUsuwanaWybrana = false;
    std::pair<int, QString> FZgloszonyStan{-1, {}};
    mutable QStringList FMalymiLiterami;  // the items, made at the first search
};
