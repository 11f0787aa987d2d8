// The cells of a row, in the order of their columns. A sheet may have millions of them, so a cell is no object of the
// model but a small value in its list, and writes and reads its XML by itself.
#pragma once

#include "base/model/lists/list_base.h"
#include <QSharedData>
#include <string>
#include <variant>

// The types of cells. A number has none.
constexpr std::string_view CelkaTekstu = "s";  // the value is the index of a shared text
constexpr std::string_view CelkaWlasnegoTekstu = "inlineStr";
constexpr std::string_view CelkaTekstuFormuly = "str";
constexpr std::string_view CelkaBledu = "e";

struct TIndeksTekstu {
    int Nr = 0;
};

// What a file has said of a cell stays as it was written there, in UTF-8.
struct TWczytanaWartosc : QSharedData {
    std::string Typ, Tekst;
};

using TWartoscCelki =
    std::variant<std::monostate, double, qint64, TIndeksTekstu, QExplicitlySharedDataPointer<TWczytanaWartosc>>;

class TSheetDataRowC {
public:
    QString r(int nrWiersza) const;  // "B12"
    void Setr(QStringView adres);    // takes the letters only

    bool MaStyl() const { return Fs != BezStylu; }
    int s() const { return MaStyl() ? Fs : 0; }
    void Sets(int styl) { Fs = styl; }
    void UsunStyl() { Fs = BezStylu; }

    std::string_view t() const;
    QString v() const;
    QString Tekst() const;  // the same; of the type "inlineStr", which has no v, the text that the cell holds itself
    bool Pusta() const;
    void UstawWartosc(TWartoscCelki wartosc) { FWartosc = std::move(wartosc); }  // a number must be finite
    void KopiujTresc(const TSheetDataRowC& inna);                                // its style, type and value

    qint64 ZajmowanaPamiec() const;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, int nrWiersza) const;
    // What it passes over is put down to `rodzic`.
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, const TObiektBazowy& rodzic);

    int Kolumna = 0;  // 0: the file gave the cell no address

private:
    static constexpr int BezStylu = std::numeric_limits<int>::min();

    const TWczytanaWartosc* Wczytana() const;
    void ZapiszWartosc(TZapisywaczXML& zapisywacz) const;

    int Fs = BezStylu;
    TWartoscCelki FWartosc;
};

// XML is its only stored form: the others, copying and comparing are errors.
class TListaSheetDataRowC : public TObiektBazowy {
    KLASA(TListaSheetDataRowC, TObiektBazowy);

    int IleCelek() const { return int(FCelki.size()); }
    bool ListaPusta() const { return FCelki.empty(); }
    // None beyond the end. The pointer is good until a cell is added to the list or removed from it.
    TSheetDataRowC* operator[](int nr) { return nr >= 0 && nr < IleCelek() ? &FCelki[nr] : nullptr; }
    const TSheetDataRowC* operator[](int nr) const { return nr >= 0 && nr < IleCelek() ? &FCelki[nr] : nullptr; }
    TSheetDataRowC& DodajC(int gdzie) { return *FCelki.emplace(FCelki.begin() + gdzie); }
    void UsunC(int nr) { FCelki.erase(FCelki.begin() + nr); }
    void Rezerwuj(int ileCelek) { FCelki.reserve(ileCelek); }

    TZnalezione WyszukajCelke(int kolumna) const;
    bool SaNiepusteCelki() const;

    void ZerujDane() override { FCelki = std::vector<TSheetDataRowC>(); }  // gives the memory back, too
    bool PoleNiepuste(int) const override { return !ListaPusta(); }
    void UstawNiepuste(int nrPola, bool niepuste) override;
    qint64 ZajmowanaPamiec() const override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;  // one more cell

    [[noreturn]] void BledneWywolanie(QStringView metoda) const final;
    int WykonajPorownanie(const TObiektBazowy&, TPorownywaczDanych&) const override {
        BledneWywolanie(u"WykonajPorownanie");
    }
    void WykonajKopiowanie(const TObiektBazowy&, TKopierDanych&) override { BledneWywolanie(u"WykonajKopiowanie"); }

private:
    std::vector<TSheetDataRowC> FCelki;
};

// By halves, after a look at the end: sheets are mostly filled in order.
template<class TLista, class TKlucz>
TZnalezione WyszukajOdKonca(const TLista& lista, int ile, int szukany, TKlucz klucz) {
    int od = ile > 0 && klucz(*lista[ile - 1]) <= szukany ? ile - 1 : 0;
    for (int za = ile; od < za;) {
        const int srodek = od + (za - od) / 2;
        if (klucz(*lista[srodek]) < szukany) {
            od = srodek + 1;
        } else {
            za = srodek;
        }
    }
    return {od < ile && klucz(*lista[od]) == szukany, od};
}
