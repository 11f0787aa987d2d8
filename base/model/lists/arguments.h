// Constants of mixed kinds as one field: the arguments of a query, the fields that somebody chose.
#pragma once

#include "base/model/lists/lists.h"

// Owns only the objects that it has made; others may go away and leave an empty place. Also lives alone, made by
// Utworz.
class TArrayOfConst : public TObiektBazowy, public TLiczony {
    KLASA(TArrayOfConst, TObiektBazowy);

    int IleParam() const { return int(FParametry.size()); }
    void SetIleParam(int ile);  // new places hold the number 0
    const std::vector<TStala>& Dane() const { return FParametry; }

    void Inicjuj(TStale parametry);  // in place of what there was
    void DolaczParam(TStale parametry);
    void DolaczVarianty(const TArrayOfVariant& wartosci);
    void DodajGdyBrak(TStale parametry);
    void SetParametry(int nrParam, TStala wartosc);  // grows where there is no such place
    TObiektBazowy& DodajObiekt(const TKlasa& klasa);
    void UsunParamNr(int nrParam);

    // The last one of this kind and value. All kinds of text are one.
    TZnalezione JestTakiParam(const TStala& param) const;

    // Converted where the kinds differ. Beyond the end: 0, empty, false or TVariant::BrakParametru().
    TStala GetParametry(int nrParam) const { return MaParam(nrParam) ? FParametry[nrParam] : TStala(); }
    QString GetParamString(int nrParam) const;
    int GetParamInteger(int nrParam) const;
    qint64 GetParamInt64(int nrParam) const;
    bool GetParamBoolean(int nrParam) const;
    long double GetParamExtended(int nrParam) const;
    Currency GetParamCurrency(int nrParam) const;
    TVariant GetParamVariant(int nrParam) const;
    TArrayOfVariant JakoVarianty() const;

    bool PoleNiepuste(int) const override { return IleParam() > 0; }
    void UstawNiepuste(int, bool niepuste) override {
        if (!niepuste) ZerujDane();
    }
    void ZerujDane() override { Inicjuj({}); }
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    qint64 ZajmowanaPamiec() const override;
    QString OpisTekstowy() const override { return Opis({}); }
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

    void DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const override;
    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;

private:
    bool MaParam(int nrParam) const { return nrParam >= 0 && nrParam < IleParam(); }
    void Dopisz(TStala stala);
    void Zwolnij(TStale usuniete);
    QString Opis(const QString& akapit) const;
    static QString OpisWartosci(const TStala& stala, const QString& akapit);

    std::vector<TStala> FParametry;
};

// "vtInteger": the stored names of the kinds, by their numbers.
QByteArrayView NazwaRodzajuStalej(TRodzajStalej rodzaj);
