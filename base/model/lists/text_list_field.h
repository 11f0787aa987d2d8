// Lists of texts as one field.
//
//     PODOBIEKT(2, Uwagi, TPoleStrList);
//     towar.Uwagi().Wartosc.Add(u"Kruche"_s);
#pragma once

#include "base/model/lists/value_lists.h"

// What both kinds have in common.
class TListaTekstowPola : public TListaWartBazowa {
    KLASA(TListaTekstowPola, TListaWartBazowa);

    TStringList Wartosc;  // the lines themselves

    int IleWartosci() const override { return Wartosc.Count(); }
    QString TekstowoElemNr(int nrElem) const override;
    bool DolaczWartosc(const TObiektBazowy& obiekt, int nrPola = -1, TJakDolaczyc = {}) override;  // always appends
    void UsunZnakiSterujZPol(bool podobiektyTez) override;
    void ZerujDane() override { Wartosc.Clear(); }
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;

protected:
    void WczytajElementXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, bool wide);
};

class TPoleStrList : public TListaTekstowPola {
    KLASA(TPoleStrList, TListaTekstowPola);

    TVariant VariantowoElemNr(int nrElem) const override;
    QString GetJakoString() const override { return Wartosc.Text(); }
    void SetJakoString(const QString& tekst) override { Wartosc.SetText(tekst); }
    QString OpisTekstowy() const override;  // "a, b"
    qint64 ZajmowanaPamiec() const override;
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

// Texts of any script. As with TPoleWideString, JakoString is their carrier.
class TPoleWideStrList : public TListaTekstowPola {
    KLASA(TPoleWideStrList, TListaTekstowPola);

    TVariant VariantowoElemNr(int nrElem) const override;
    TVariant GetJakoVariant() const override { return TVariant::Szeroki(Wartosc.Text()); }
    void SetJakoVariant(const TVariant& wartosc) override { Wartosc.SetText(wartosc.JakoTekst()); }
    TVariant DajPustaWartosc() const override { return TVariant::Szeroki({}); }
    QString GetJakoString() const override { return PolskiAnsiNaString(Wartosc.Text().toUtf8()); }
    void SetJakoString(const QString& tekst) override { Wartosc.SetText(TekstZNosnika(tekst)); }
    QString OpisTekstowy() const override;  // "a b"
    qint64 ZajmowanaPamiec() const override;
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};
