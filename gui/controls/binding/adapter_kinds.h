// The adapter of each kind of control. They write the properties MaxLength and CharCase by name, so the control
// declares them with Q_PROPERTY.
#pragma once

#include "base/core/events.h"
#include "gui/controls/binding/adapter.h"

class QAbstractButton;
class QLineEdit;
class QTextEdit;
class TQVComboBox;
class TWalidacja;

enum TEditCharCase { ecNormal, ecUpperCase, ecLowerCase };

using TGdySprawdzPoprawnosc = TZdarzenie<void(bool& poprawne)>;

// A further base of the memo and of the extended controls.
class TKontrolkaSprawdzana {
public:
    virtual ~TKontrolkaSprawdzana() = default;
    TGdySprawdzPoprawnosc GdySprawdzPoprawnosc;  // the control calls it after each change
};

// A further base of the extended edit and the extended combo box.
class TKontrolkaRozszerzona : public TKontrolkaSprawdzana {
public:
    virtual TWalidacja& OpcjeWalidacji() = 0;
    virtual void UstawOpisTekst(const QString& tekst) = 0;
    virtual bool CzyPusto() const = 0;
};

// What the controls with a text share: tcpRozmiar and tcpTylkoDuze.
class TQVKontrolkaEdycjiTekstu : public TQVKontrolkaEdycji {
public:
    using TQVKontrolkaEdycji::TQVKontrolkaEdycji;
    void ZerujCechy() override;

protected:
    void Zastosuj(TTypCechyPola typ, const TVariant& wartosc) override;
    void PodlaczWalidacje(TKontrolkaSprawdzana& kontrolka, const TVariant& funkcja);

    // For the two extended kinds; a control of another class is an EInvalidCast.
    TKontrolkaRozszerzona& Rozszerzona() const;
    void ZastosujWRozszerzonej(TTypCechyPola typ, const TVariant& wartosc);
    void ZerujWRozszerzonej();
};

// The value is the text; the free places of a mask are blanks in it.
class TQVKontrolkaEdycjiEdit : public TQVKontrolkaEdycjiTekstu {
public:
    explicit TQVKontrolkaEdycjiEdit(QLineEdit& edycja);
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;
};

// An empty mask is no value. A date or time has all its digits: "2024-05-06" for "2024-5_-6_". One that is not finished
// keeps the marks of its free places: with blanks "20__-05-06" would pass for a date of 2020.
class TQVKontrolkaEdycjiExtEdit : public TQVKontrolkaEdycjiEdit {
public:
    using TQVKontrolkaEdycjiEdit::TQVKontrolkaEdycjiEdit;
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;
    void ZerujCechy() override { ZerujWRozszerzonej(); }

protected:
    void Zastosuj(TTypCechyPola typ, const TVariant& wartosc) override { ZastosujWRozszerzonej(typ, wartosc); }
};

// The value is the position in the whole list of the item that the box shows.
class TQVKontrolkaEdycjiComboBox : public TQVKontrolkaEdycjiTekstu {
public:
    explicit TQVKontrolkaEdycjiComboBox(TQVComboBox& lista);
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;

private:
    TQVComboBox& FLista;
};

class TQVKontrolkaEdycjiExtComboBox : public TQVKontrolkaEdycjiComboBox {
public:
    using TQVKontrolkaEdycjiComboBox::TQVKontrolkaEdycjiComboBox;
    void ZerujCechy() override { ZerujWRozszerzonej(); }

protected:
    void Zastosuj(TTypCechyPola typ, const TVariant& wartosc) override { ZastosujWRozszerzonej(typ, wartosc); }
};

// The value is never Null.
class TQVKontrolkaEdycjiCheckBox : public TQVKontrolkaEdycji {
public:
    explicit TQVKontrolkaEdycjiCheckBox(QAbstractButton& przycisk);
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;

private:
    QAbstractButton& FPrzycisk;
};

class TQVKontrolkaEdycjiRadioButton : public TQVKontrolkaEdycjiCheckBox {
public:
    using TQVKontrolkaEdycjiCheckBox::TQVKontrolkaEdycjiCheckBox;
};

// For a QPlainTextEdit or a QTextEdit. Lines end with CR LF, but a text that nobody changed comes back as it was given.
class TQVKontrolkaEdycjiMemo : public TQVKontrolkaEdycjiTekstu {
public:
    using TQVKontrolkaEdycjiTekstu::TQVKontrolkaEdycjiTekstu;
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;
    bool MaWartosc() const override;

protected:
    void Zastosuj(TTypCechyPola typ, const TVariant& wartosc) override;

private:
    QString FPodany;
};

// The same without the blanks at the end of the text.
class TQVKontrolkaEdycjiRichEdit : public TQVKontrolkaEdycji {
public:
    explicit TQVKontrolkaEdycjiRichEdit(QTextEdit& edycja);
    TVariant DajWartosc() const override;
    void UstawWartosc(const TVariant& wartosc) override;
    bool MaWartosc() const override;

protected:
    void Zastosuj(TTypCechyPola typ, const TVariant& wartosc) override;

private:
    QString FPodany;
};
