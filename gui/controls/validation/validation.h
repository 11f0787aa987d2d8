// How the text of an extended edit or combo box is validated: its kind of data, limits and classes of characters.
#pragma once

#include "gui/controls/validation/field_checks.h"

// A change of the data type calls the first four in this order.
class IKontrolkaZWalidacja : public virtual IInterface {
public:
    virtual void PrzywrocWyglad() = 0;
    virtual void DostosujDoTypuDanych(TTypDanych typ) = 0;
    virtual void UstawIkonePrzycisku() = 0;
    virtual void ZglosZmiane() = 0;  // as if the user had edited the text
    virtual TTypDanych DajTypDanych() const = 0;
};

// A member of its control. It keeps the control's property MaxLength in step with the limits.
class TWalidacja : public TZnakiKodu {
public:
    explicit TWalidacja(QWidget& owner) : FOwner(owner) {}
    Q_DISABLE_COPY_MOVE(TWalidacja)

    TColor Kolor = clBlue;  // of a valid text
    bool UjemneTez = false;
    TDateTime DataWaznosci;
    int Kontekst = 0;  // this and the next are kept for the owner
    int KodSlownika = 0;
    int MaxLiczbaCyfr = 0;  // 0: any
    int Precyzja = -1;      // -1: any
    int MinLength = 0;

    TTypDanych TypDanych() const { return FTypDanych; }
    void SetTypDanych(TTypDanych typ);
    int MinWartosc() const { return FMinWartosc; }  // 0 is no limit
    void SetMinWartosc(int wartosc);
    int MaxWartosc() const { return FMaxWartosc; }
    void SetMaxWartosc(int wartosc);
    void WpiszOpcjeWalidacji(int minWartosc, int maxWartosc, bool ujemneTez, int maxLiczbaCyfr, int precyzja);
    void UstawDomyslneOpcjeWalidacji();                 // all but MinLength
    void UstawOpcjeWgKlasyPola(QStringView klasaPola);  // for the small integer fields
    void DopasujMaxLength();  // the setters do it; call it after changing UjemneTez or Precyzja

    bool DefSprawdzPoprawnosc(TOpcjaWymagalnosci wymagalnosc, int maxLength);  // also cleans and colours the text
    int PoprawWgMinMax(int wartosc) const;
    QString DajDomyslnaWartosc() const;  // the text of the empty mask
    void PobierzKatalog();               // the user chooses a folder into the owner's text

private:
    bool SprawdzWgTypu(TColor kolor, bool wymagane, int maxLength);
    bool SprawdzZakres() const;
    void UstawMaxLength(int dlugosc);
    void MaxLengthWgZakresu();
    void MaxLengthWgPrecyzji();

    QWidget& FOwner;
    TTypDanych FTypDanych = tdBrak;
    int FMinWartosc = 0;
    int FMaxWartosc = 0;
    int FWyliczonaDlugosc = 0;
    TColor FZwyklyKolor = clBlue;  // what the text had before it turned red
    bool FZaczerwieniono = false;
};
