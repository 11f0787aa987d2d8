// Pointers to objects that somebody else owns.
#pragma once

#include "base/model/objects/composite.h"

class TObiekt;

// A borrowed object. Nothing tells this field of its end: whoever sets it sees to it that the object lives longer.
class TPoleWskObiektu : public TPole {
    KLASA_POLA(TPoleWskObiektu, TPole);
    using TWartosc = TObiektBazowy*;
    static bool Pusta(const TObiektBazowy* wartosc) { return !wartosc; }

    TObiektBazowy* Wartosc() const { return FWartosc; }
    virtual void UstawWartosc(TObiektBazowy* wartosc) { FWartosc = wartosc; }
    TObiekt* Rodzic() const { return FRodzic; }
    virtual void UstawRodzica(
        TObiekt* rodzic, int nrPola);  // called by the object that takes the field in or lets it go

    void ZerujDane() override { UstawWartosc(nullptr); }
    bool MaDefWartosc() const override { return !FWartosc; }
    TVariant GetJakoVariant() const override;
    void SetJakoVariant(const TVariant& wartosc) override;
    QString GetJakoString() const override;
    void SetJakoString(const QString& tekst) override;
    TVariant DajPustaWartosc() const override { return QString(); }
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;
    void KopiujDane(const TPole& zrodlo, TKopierDanych* kopier) override;
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const override;
    int PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
    QString SciezkaDoPolaWskazanego(const TObiektBazowy* odObiektu) const;  // empty when it points at nothing

    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) override;

protected:
    TObiektBazowy* FWartosc = nullptr;
    TObiekt* FRodzic = nullptr;  // whose field this is, if any
    int FNrPola = -1;
};

// Becomes empty when its object goes away. Outside of objects it serves as a safe pointer.
class TPoleRefObiektu : public TPoleWskObiektu {
    KLASA_POLA(TPoleRefObiektu, TPoleWskObiektu);
    explicit TPoleRefObiektu(TObiektBazowy* wartosc = nullptr) { TPoleRefObiektu::UstawWartosc(wartosc); }
    ~TPoleRefObiektu() override { TPoleRefObiektu::UstawWartosc(nullptr); }

    void UstawWartosc(TObiektBazowy* wartosc) override;
    void UstawRodzica(TObiekt* rodzic, int nrPola) override;
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    std::recursive_mutex* Zamek() const override;
};

// A number stands for a live object where only text can travel. An address read from a text could be anything.
int DajUchwyt(TObiektBazowy* obiekt);      // 0 for none
TObiektBazowy* ObiektUchwytu(int uchwyt);  // none when the object is gone
int IleUchwytow();                         // an object gives its number up at its end

// Whether the address, which may be an old one, is that of a live object with such a number.
bool CzyPoprawnyObiekt(const TObiektBazowy* obiekt);
