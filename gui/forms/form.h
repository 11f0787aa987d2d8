// The base of nearly every window. It remembers its place, gives its code access to interfaces, and has the suite's
// keys: Shift+Enter confirms, Esc cancels. It runs the same in our own program and in a host's process.
//
//     class TOknoOpisu : public TQVForm {
//     public:
//         TOknoOpisu() : TQVForm(u"frmOpis"_s, u"Opis"_s) {
//             setLayout(Kolumna({edOpis, Zamykajacy(u"butOk"_s, u"&OK"_s, mrOk)}));  // gui/kit/layout.h
//         }
//         TQVEdit* const edOpis = Nowa<TQVEdit>(u"edOpis"_s);
//     };
//     if (TOknoOpisu okno; okno.ShowModal() == mrOk) opis = okno.edOpis->text();
#pragma once

#include "gui/forms/form_base.h"
#include "gui/forms/frame.h"

class TKlasa;
class TNakladkaObiekt;
class TObiektBazowy;
class TParameters;
class TPole;
class TQVNaglowek;
class TStringList;

enum TWindowState { wsNormal, wsMinimized, wsMaximized };
enum TCloseAction { caNone, caHide, caFree, caMinimize };
enum TFormBorderStyle { bsNone, bsSingle, bsSizeable, bsDialog, bsToolWindow, bsSizeToolWin };
enum TPosition { poDesigned, poScreenCenter, poMainFormCenter, poOwnerFormCenter };  // all but the first are centred
enum TQVFormOption { qvfAutoConfig = 1 };  // the form loads and saves its settings

// A control that keeps settings of its own among those of its window. The prefix is its name and a dot.
class IUstawieniaKontrolki : public virtual IInterface {
public:
    virtual void WczytajUstawienia(const TParameters& ustawienia, const QString& prefiks) = 0;
    virtual void ZapiszUstawienia(TParameters& ustawienia, const QString& prefiks) = 0;
};

TStringList& KonfiguracjaOkien();  // a line "name=settings" for each form; the platform loads and saves it

// Asks the application to close. With `zglos` the text is first reported as an error.
void ZakonczSesje(const QString& tekst, bool zglos);

class TQVForm : public TQVFormBazowe, public TDostepOkna {
    Q_OBJECT
public:
    // The name is data: other code finds the window by it, and settings are stored under it. `rodzic` is the owner.
    TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic = nullptr);
    TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic, IQVDostep* uchwytDostep);
    // Takes the access of the form or service that has made the object.
    TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic, const TObiektBazowy& obiektBazowy);
    ~TQVForm() override;

    TQVNaglowek& DodajNaglowek(const QString& napis, const QString& nazwa = u"Naglowek"_s);  // after setLayout
    TQVNaglowek* DajNaglowek() const;

    // ---- Showing and closing

    int ShowModal();  // mrOk, mrCancel (also for a closed window), or the pressed button's ModalResult
    void setVisible(bool widoczna) override;
    void done(int wynik) override;                    // every way of closing comes here: CloseQuery, then DoClose
    int ModalResult() const { return FModalResult; }  // already while these two run

    // Before it is shown. A modeless form is made by `new` and frees itself when it closes. The first of "butOk",
    // "butZamknij" and "butAnuluj" that can be pressed then does nothing but close it.
    void UstawNiemodalne(bool niemodalne);
    bool OknoNiemodalne() const { return FOknoNiemodalne; }

    virtual void RozpakujDaneEdycji() {}
    virtual void UpdateActions();  // whenever the program comes to rest while the form is shown

    // ---- Place and look

    TWindowState WindowState() const;
    // Maximising fills the reference window, if the form fits in it. So does the desktop's title bar, the first time.
    void UstawWindowState(TWindowState stan);
    bool CzyOgraniczenieMaks() const { return FOgraniczona && WindowState() == wsMaximized; }
    void MaksymalizujPelnie();
    void PrzesunMax(QPoint oIle);  // moves it; a form that fills its reference window takes that along

    TFormBorderStyle BorderStyle() const { return FBorderStyle; }
    void UstawBorderStyle(TFormBorderStyle styl);
    bool ShowOnTaskbar() const { return FShowOnTaskbar; }
    void UstawShowOnTaskbar(bool tak);

    // ---- Access

    void UstawUchwytDostep(IQVDostep* uchwyt);
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    TObiekt* DajKonfigProg() override;
    TObiekt* DajKonfigUzyt() override;
    TRef<IAutoFree> AutoFreeFormy() const { return UtworzAutoFree(); }

    // A window that is opened for such an object inherits this form's access. The object must end before the form.
    std::unique_ptr<TPole> QVCreateObject(const TKlasa& klasa);
    template<class T> std::unique_ptr<T> QVCreateObject() {
        return std::unique_ptr<T>(static_cast<T*>(QVCreateObject(T::KlasaStat()).release()));
    }
    TNakladkaObiekt& DajNakladkeObiekt();

    int QVFormOptions = qvfAutoConfig;
    TWindowState DefWindowState = wsNormal;  // while no settings are stored
    TPosition Position = poDesigned;
    bool RodzicOknaPulpit = false;  // it does not stay in front of the window from which it was opened
    bool ObslugaKeyDown = false;    // the control that Tab leaves hears the key too, and Esc does not cancel
    TObiektBazowy* DaneOknaEdycji = nullptr;

    TZdarzenie<void()> OnShow, OnEveryActivate, OnFormMove, OnUpdateActions;
    TZdarzenie<void(bool& mozna)> OnCloseQuery;
    TZdarzenie<void(TCloseAction& akcja)> OnClose;

protected:
    virtual void Loaded();  // once, before it is first shown
    virtual void DoShow();
    virtual bool CloseQuery();
    virtual void DoClose(TCloseAction& akcja);
    // Runs once, before the controls end. An override runs only after deleteLater, or when its own class's destructor
    // calls ZakonczOkno.
    virtual void ZwolnijZasobyOkna();
    void ZakonczOkno();

    virtual void PoZmianieStanuOkna(TWindowState poprzedni);
    virtual QString DajKluczUstawien() const { return objectName(); }
    virtual QPoint WyznaczPozycjeSrodka(QSize rozmiar) const;
    virtual QRect DajPolozenieNormalne() const;  // the corner of its frame and the size of its inside
    virtual void WczytajUstawieniaOkna();
    virtual void ZapiszUstawieniaOkna();
    virtual void WczytajUstawieniaKontrolek(const TParameters& ustawienia);
    virtual void ZapiszUstawieniaKontrolek(TParameters& ustawienia);

    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;        // Shift+Enter confirms
    bool KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) override;  // Tab walks on, Esc cancels
    void keyPressEvent(QKeyEvent* e) override;  // an Enter that nobody has used presses the default button
    bool focusNextPrevChild(bool nastepna) override;
    bool event(QEvent* e) override;

private:
    IQVDostep* UchwytDostep() const;
    IInterface* Owner() const;
    bool ObsluzTab(bool dalej, Qt::KeyboardModifiers mod);
    bool Rozciagalna() const { return FBorderStyle == bsSizeable || FBorderStyle == bsSizeToolWin; }
    QRect ObszarOdniesienia() const;
    void UstawProstokat(const QRect& r);
    void UstalRozmiar();
    void UstawFlagi();
    bool WypelnijOknoOdniesienia();
    void ZacznijUkladanie();
    void ZmianaOdPulpitu(const QEvent& e);
    void SprawdzStanOkna();

    TRef<IQVDostep> FUchwytDostep;
    QPointer<QObject> FOknoDostepu;  // in its place when the access is a window, which no reference keeps alive
    TNakladkaObiekt* FNakladkaObiekt = nullptr;
    QPointer<QWidget> FOknoRobocze;
    QRect FNormalPosition;   // where it last stood in the normal state
    QSize FRozmiarMaks;      // valid from filling the reference window until it is normal again
    qint64 FUkladanaDo = 0;  // until then the desktop may still report places that the form has left
    QMetaObject::Connection FBezczynnosc;
    TWindowState FStan = wsNormal;
    TFormBorderStyle FBorderStyle = bsSizeable;
    int FModalResult = mrNone;
    bool FLimitedMax = false, FOgraniczona = false, FOknoNiemodalne = false, FShowOnTaskbar = false;
    bool FZaladowana = false, FTrwaPokazywanie = false, FTrwaZamykanie = false, FZakonczona = false;
    bool FOddajeTab = false;
};
