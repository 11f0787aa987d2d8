// For tests of persistence: a delivery with two lists of details, and the contexts that keep them.
#pragma once

#include "base/records/database_object.h"
#include "base/records/periods.h"
#include "persistence/contexts/context.h"

class TPozycjaProbna : public TObiektDB {
    KLASA(TPozycjaProbna, TObiektDB);
    POLE(3, IdDostawy, TPoleInteger);
    POLE(4, IdZwrotu, TPoleInteger);
    POLE(5, Towar, TPoleString, .rozmiar = 10);
};

class TListaPozycjiProbnych : public TListaTyp<TPozycjaProbna, TListaObiektowDB> {
    LISTA(TListaPozycjiProbnych);
};

class TAdresProbny : public TObiekt {
    KLASA(TAdresProbny, TObiekt);
    POLE(0, Miasto, TPoleString);
    POLE(1, Ulica, TPoleString);
};

class TDostawaProbna : public TObiektDB {
    KLASA(TDostawaProbna, TObiektDB);
    POLE(3, Numer, TPoleString, .rozmiar = 20);
    POLE(4, Wartosc, TPoleCurrency);
    POLE(5, Data, TPoleDateTime);
    POLE(6, Pilna, TPoleBoolean);
    POLE(7, Uwagi, TPoleString);
    PODOBIEKT(8, Adres, TAdresProbny);
    PODOBIEKT(9, Pozycje, TListaPozycjiProbnych);
    PODOBIEKT(10, Zwroty, TListaPozycjiProbnych);
    POLE(11, Nadawca, TPoleWideString);
    POLE(12, Skan, TPoleRawByteString);
    POLE(13, Autor, TPoleString);
    POLE(14, Kierowca, TPoleString);  // has no column of its own
};

class TListaDostawProbnych : public TListaTyp<TDostawaProbna> {
    LISTA(TListaDostawProbnych);
};

class TFiltrPozycjiProbnych : public TQVDaneFiltraBazowe {
    KLASA(TFiltrPozycjiProbnych, TQVDaneFiltraBazowe);
    POLE(17, IdDostawy, TPoleInteger);
    POLE(18, Towar, TPoleString);
};

class TFiltrDostawProbnych : public TQVDaneFiltraBazowe {
    KLASA(TFiltrDostawProbnych, TQVDaneFiltraBazowe);
    POLE(17, Numer, TPoleString, .rozmiar = 10);
    POLE(18, Ile, TPoleInteger);
    POLE(19, Od, TPoleDateTime);
    POLE(20, Do, TPoleDateTime);
    PODOBIEKT(21, Okres, TDaneZakresDat);
    PODOBIEKT(22, Numery, TZakresNum);
    PODOBIEKT(23, Pozycje, TFiltrPozycjiProbnych);
    POLE(24, Pilna, TPoleBoolean);
};

class IBazaPozycjiProbnych : public virtual IQVKontekst {
public:
    static constexpr QUuid IID = "{0D5F1A32-6C47-4E98-B2A1-7F30C9E5D846}"_guid;
};

class IBazaDostawProbnych : public virtual IQVKontekst {
public:
    static constexpr QUuid IID = "{91C4E7B0-3A58-4D26-8F1E-B65D02A7C39F}"_guid;
};

class TBazaPozycjiProbnych : public TQVKontekst, public IBazaPozycjiProbnych {
public:
    using TQVKontekst::TQVKontekst;

protected:
    QString IdentKontekstu() const override { return u"Pozycje"_s; }
    const TKlasa* DefTypObiekt() const override { return &TPozycjaProbna::KlasaStat(); }
    const TKlasa* DefTypFiltr() const override { return &TFiltrPozycjiProbnych::KlasaStat(); }
    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override;
    void PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param) override;
};

class TBazaDostawProbnych : public TQVKontekst, public IBazaDostawProbnych {
public:
    using TQVKontekst::TQVKontekst;

protected:
    QString IdentKontekstu() const override { return u"Dostawy"_s; }
    const TKlasa* DefTypObiekt() const override { return &TDostawaProbna::KlasaStat(); }
    const TKlasa* DefTypListyObiektow() const override { return &TListaDostawProbnych::KlasaStat(); }
    const TKlasa* DefTypFiltr() const override { return &TFiltrDostawProbnych::KlasaStat(); }
    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override;
    void PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param) override;
};

void UtworzTabeleDostaw(IQVDatabase& baza);

// The owner of contexts and services: it answers the interfaces that it was given.
class TPlatformaProbna : public TObiektPlatformy {
public:
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString&) override {
        const auto wpis = Interfejsy.find(opis.IID);
        return wpis == Interfejsy.end() ? nullptr : wpis->second;
    }

    std::map<QUuid, TRef<IInterface>> Interfejsy;
};
