// The adapter through which a control answers IQVKontrolkaEdycji, and the base of the controls that have one.
#pragma once

#include "gui/controls/binding/edit_control.h"
#include <QPointer>
#include <QWidget>

class TQVKontrolkaEdycji : public TNieliczony, public IQVKontrolkaEdycji {
public:
    explicit TQVKontrolkaEdycji(QWidget& kontrolka);
    Q_DISABLE_COPY_MOVE(TQVKontrolkaEdycji)

    virtual bool MaWartosc() const { return !DajWartosc().Pusty(); }
    void UstawCeche(const ICechaPola& cecha) final { Zastosuj(cecha.TypCechy(), cecha.WartoscCechy()); }
    void UstawCechy(const IListaCechPola& cechy) override;
    void ZerujCechy() override { FPoleKrytyczne = false; }
    void UstawIgnorowaneCechy(const TTypyCechPola& typy) override { FIgnorowaneTypyCechPola = typy; }
    void DodajObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) override;
    void UsunObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) override;
    void UstawPodglad(bool podglad) override { FPodglad = podglad; }
    void OdswiezWymagalnosc() override;

    void ZmienionoWartosc();  // tells the observers; one of them may end the control

    // A value is wrong when it is missing or forbidden, or when the function that tcpFunkcjaWalidacji names refuses it.
    // The hint shows the error of that function.
    void SprawdzPoprawnosc(bool& poprawne, const QString& funkcja);

protected:
    virtual void Zastosuj(TTypCechyPola typ, const TVariant& wartosc);  // a descendant takes its own kinds first
    virtual void PoUstawieniuCech() {}
    void ZapomnijBlad();

    QWidget& FQVKontrolka;

private:
    struct TObserwator {
        IObserwatorQVKontrolkiEdycji* Kto = nullptr;
        TRef<IInterface> Trzymany;
        std::optional<QPointer<QObject>> Obiekt;
    };

    TOpcjaWymagalnosci Wymagalnosc() const;
    void UstawPowodWymagalnosci(const TArrayOfVariant& cecha);
    void UstawWidocznoscPowodu(TOpcjaWymagalnosci wymagalnosc);
    void UstawHint();

    std::vector<std::shared_ptr<TObserwator>> FListaObserwatorow;
    QString FPowodWymagalnosci, FOryginalnyHint, FBladGdySprawdzPoprawnosc, FOpis;
    TTypyCechPola FIgnorowaneTypyCechPola;
    bool FJestWymagalnosc;
    bool FPoleKrytyczne = false;
    bool FTylkoDoOdczytu = false;
    bool FWidocznyPowodWymagalnosci = false;
    bool FPodglad = false;
};

// A further base of a control that can be bound to a field.
class TKontrolkaZwiazana {
public:
    virtual ~TKontrolkaZwiazana() = default;
    TQVKontrolkaEdycji& KontrolkaEdycji();  // made at the first call
    bool MaKontrolkeEdycji() const { return FQVKontrolkaEdycji != nullptr; }

protected:
    virtual std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() = 0;  // one of adapter_kinds.h
    void ZglosZmianeWartosci();                                       // for the control's change handler

private:
    std::unique_ptr<TQVKontrolkaEdycji> FQVKontrolkaEdycji;
};
