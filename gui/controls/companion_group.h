// What the extended edit and the extended combo box share: settings of validation, and companions that the control
// owns, that stand in its parent and move with it. A layout gives its place to the whole group.
#pragma once

#include "gui/controls/binding/adapter_kinds.h"
#include "gui/controls/ext_button.h"
#include "gui/controls/ext_labels.h"
#include "gui/controls/spin_button.h"
#include "gui/controls/validation/validation.h"
#include "gui/kit/control_interfaces.h"

enum TOpcjaTowarzyszy { opPrzyciskWyboru = 1, opPrzyciskAkcji = 2, opOpis = 4, opKomentarz = 8 };
enum TPrzyciskPoz { ppPrawo };

struct TOdstepyTowarzyszy {
    int PrzyciskWyboruOdstep = 4, PrzyciskAkcjiOdstep = 4, OpisOdstep = 4, KomentarzOdstep = 4;
};

class TGrupaTowarzyszy : public TKontrolkaRozszerzona,
                         public IKontrolkaZOpisem,
                         public IKontrolkaZKomentarzem,
                         public IKontrolkaPoprawneDane,
                         public IKontrolkaTrybPodgladu,
                         public IKontrolkaZWalidacja {
public:
    static constexpr int WysokoscPrzycisku = 23;

    // UstawOpcje makes and frees them. One that somebody else deletes is forgotten.
    QPointer<TExtSpinButton> PrzyciskWyboru;
    QPointer<TExtButton> PrzyciskAkcji;
    QPointer<TOpisLabel> Opis;
    QPointer<TKomentarzLabel> Komentarz;

    int Opcje() const;  // a sum of TOpcjaTowarzyszy
    void UstawOpcje(int opcje);
    const TOdstepyTowarzyszy& Odstepy() const { return FOdstepy; }
    void UstawOdstepy(const TOdstepyTowarzyszy& odstepy);
    TPrzyciskPoz PrzyciskWyboruPozycja() const { return ppPrawo; }
    TPrzyciskPoz PrzyciskAkcjiPozycja() const { return ppPrawo; }
    TOpisPoz OpisPozycja() const override { return FOpisPoz; }
    void UstawOpisPozycja(TOpisPoz pozycja) override;
    TKomentarzPoz KomentarzPozycja() const override { return FKomentarzPoz; }
    void UstawKomentarzPozycja(TKomentarzPoz pozycja) override;

    // A text that is not empty makes its label.
    QString OpisTekst() const override { return Opis ? Opis->text() : QString(); }
    void UstawOpisTekst(const QString& tekst) override;
    QString KomentarzTekst() const { return Komentarz ? Komentarz->text() : QString(); }
    virtual void UstawKomentarzTekst(const QString& tekst);
    QString DajTrescEtykiety() const;  // the description for a message: no "&", no ":"

    // The group with its visible companions.
    int ExtSzerokosc() const;
    int ExtWysokosc() const;
    int ExtLeft() const;
    void UstawExtLeft(int x);
    int ExtTop() const;
    void UstawExtTop(int y);
    void SetBounds(const QRect& r);  // of the control; the companions follow at once, also in a hidden window

    QWidget* Prawo() const;  // the neighbour behind the action button

    TWalidacja& OpcjeWalidacji() override { return FOpcjeWalidacji; }
    TTypDanych DajTypDanych() const override { return FOpcjeWalidacji.TypDanych(); }
    // For a form that is being built: the control keeps its look, and gets the companions and the mask of the type.
    void UstawTypDanych(TTypDanych typ);
    bool PoprawneDane() const override { return FPoprawneDane; }
    virtual bool DefSprawdzPoprawnosc();

protected:
    explicit TGrupaTowarzyszy(TKontrolkaBazowa& kontrolka);

    virtual int MozliweOpcje() const = 0;
    virtual void PodlaczPrzycisk(TOpcjaTowarzyszy /*nowy*/) {}
    virtual void PrzyciskAKClick() = 0;
    virtual int PodniesienieOpisu() const { return 0; }
    virtual bool JestLista() const { return false; }  // a combo box measures some heights otherwise

    void SprawdzTresc();  // after each change
    void PowtorzUTowarzyszy(const QEvent& e);
    void Rozmiesc();
    QMargins MarginesyGrupy() const;
    bool UstawSasiadaPrzycisku(int nr, QWidget* sasiad);  // false: the link is the control's own

    TWalidacja FOpcjeWalidacji;
    bool FProjektowana = false;  // inside UstawTypDanych

private:
    friend void WyrownajOpisy(std::initializer_list<TGrupaTowarzyszy*> kontrolki);
    QList<QWidget*> Towarzysze() const;
    void Przyjmij(QWidget& towarzysz);
    void DodajPrzyciskAkcji();
    void UsunPrzyciskAkcji();
    void Odswiez();
    int MiejsceOpisu(TOpisPoz pozycja) const;
    int MiejsceKomentarza(TKomentarzPoz pozycja) const;
    int MiejscePrzyciskow() const;
    int GoraKomentarza() const;

    TKontrolkaBazowa& FKontrolka;
    QWidget& FPole;
    TOdstepyTowarzyszy FOdstepy;
    TOpisPoz FOpisPoz = opLewo;
    TKomentarzPoz FKomentarzPoz = kpPrawo;
    int FKolumnaOpisow = 0;
    bool FUkryta = false, FWylaczona = false;  // as last told to the companions
    bool FPoprawneDane = true;
    bool FTrwaPoZmianieTresciPola = false;
};

// Controls that stand one below the other in a layout start at the same place, whatever their descriptions.
void WyrownajOpisy(std::initializer_list<TGrupaTowarzyszy*> kontrolki);

template<class B> class TZTowarzyszami : public TZCzcionkaWgID<B>, public TGrupaTowarzyszy {
public:
    explicit TZTowarzyszami(QWidget* rodzic)
        : TZCzcionkaWgID<B>(rodzic), TGrupaTowarzyszy(static_cast<TKontrolkaBazowa&>(*this)) {
        this->FOgraniczenia->BezZbednych = [this](const QString& tekst) {
            return BezZbednychZnakow(DajTypDanych(), tekst, FOpcjeWalidacji);
        };
    }

    bool CzyPusto() const override = 0;
    void UstawWymagalnosc(TOpcjaWymagalnosci stan) override {  // also the present one has the text checked anew
        this->FKolory.Stan = stan;
        PoZmianie();
    }
    void UstawSasiada(int nr, QWidget* sasiad) override {
        if (!UstawSasiadaPrzycisku(nr, sasiad)) B::UstawSasiada(nr, sasiad);
    }
    QRect ObszarGrupy() const override { return this->geometry() + MarginesyGrupy(); }
    void UstawObszarGrupy(const QRect& r) override { SetBounds(r - MarginesyGrupy()); }
    QSize sizeHint() const override { return B::sizeHint().expandedTo({0, WysokoscPrzycisku}); }

protected:
    void PoZmianie() override {
        this->UstawKolory();
        SprawdzTresc();
    }
    bool event(QEvent* e) override {
        const QPointer<QWidget> ja = this;
        const bool wynik = B::event(e);
        if (ja) PowtorzUTowarzyszy(*e);
        return wynik;
    }
};
