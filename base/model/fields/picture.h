// A picture as a field of an object. It is kept and stored as its bytes: windows make an image of them.
//
//     PODOBIEKT(3, Logo, TPoleGraphic);
//     firma.Logo().SetGraphic(TGrafika{u"TPNGObject"_s, bajtyPliku});
#pragma once

#include "base/model/objects/composite.h"
#include <optional>
#include <span>

struct TGrafika {
    QString Klasa;    // of its format
    QByteArray Dane;  // a file of this format
    bool operator==(const TGrafika&) const = default;
};

struct TFormatGrafiki {
    QStringView Klasa;
    QStringView Rozszerzenie;  // of its files
    QByteArrayView Poczatek;   // of their content
    bool Skompresowany = false;
};
std::span<const TFormatGrafiki> DajListeFormatowGrafiki();
const TFormatGrafiki* DajKlaseGrafikiWgNazwy(QStringView nazwa);  // in any letter case; or none

class TPoleGraphic : public TObiektBazowy {
    KLASA(TPoleGraphic, TObiektBazowy);

    const std::optional<TGrafika>& Graphic() const { return FGraphic; }
    void SetGraphic(std::optional<TGrafika> grafika);  // an error for a class that is not in the list of formats

    void ZerujDane() override { FGraphic.reset(); }
    bool PoleNiepuste(int) const override { return FGraphic.has_value(); }
    void UstawNiepuste(int, bool niepuste) override {
        if (!niepuste) ZerujDane();
    }
    QByteArray GetJakoQVAnsiString() const override;  // "GraphB64 " and the binary form in Base64
    void SetJakoQVAnsiString(const QByteArray& tekst) override;
    QString OpisTekstowy() const override;
    qint64 ZajmowanaPamiec() const override;

    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;

private:
    void WczytajZBajtow(const QByteArray& bajty);

    std::optional<TGrafika> FGraphic;
};
