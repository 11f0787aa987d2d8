// For tests: the contexts of deliveries over a new embedded file, with hooks that a test can set.
#pragma once

#include "base/records/error_lists.h"
#include "persistence/contexts/control_objects.h"
#include "testing/db/open_database.h"
#include "testing/persistence/deliveries.h"

class TDostawyZHakami : public TBazaDostawProbnych {
public:
    using TBazaDostawProbnych::TBazaDostawProbnych;

    std::function<bool(TObiekt&, TPolaczenieLubNic)> PoZapisie;
    std::function<TDecyzjaWyjatku(int nrWywolania)> PoWyjatku;
    bool Przerywaj = true;
    int IleZmian = 0;

    void Przenumeruj(int id, const QString& numer, TPolaczenieLubNic transakcja) {
        Aktualizuj({TDostawaProbna::nrNumer}, {numer}, id, {transakcja});
    }

protected:
    bool PoZapisieObiektu(TObiekt& obiekt, bool, TPolaczenieLubNic transakcja) override {
        return !PoZapisie || PoZapisie(obiekt, transakcja);
    }
    TDecyzjaWyjatku ObsluzWyjatek(Exception&, TQVBledyBazowe*, bool, TObiektObslugiWyjatku* obsluga) override {
        return PoWyjatku ? PoWyjatku(obsluga ? obsluga->NrWywolania() : 0) : dwyZglos;
    }
    bool PrzerwijPoBledzie(TObiekt&, TObiektBazowy*) override { return Przerywaj; }
    void PoZmianieDanych() override { ++IleZmian; }
    std::vector<TMetodaKontekstu> DefMetody() override {
        return {{u"Przenumeruj"_s, this, &TDostawyZHakami::Przenumeruj}};
    }
};

class TTestDostaw : public TTestOtwartejBazy {
protected:
    using T = TDostawaProbna;
    using F = TFiltrDostawProbnych;

    TTestDostaw() {
        UtworzTabeleDostaw(*Baza);
        Dostawy->UstawBazeDanych(Baza);
        Pozycje->UstawBazeDanych(Baza);
        Platforma.Interfejsy = {{IBazaDostawProbnych::IID, Dostawy}, {IBazaPozycjiProbnych::IID, Pozycje}};
    }

    static T& Wypelnij(T& dostawa, const QString& numer, std::initializer_list<QStringView> towary = {}) {
        dostawa.SetNumer(numer);
        for (const QStringView towar : towary)
            dostawa.Pozycje().Dodaj().SetTowar(towar.toString());
        return dostawa;
    }

    // A, B and C, with the identifiers 1 to 3. Only B has no driver.
    void ZapiszTrzy() {
        TListaDostawProbnych lista;
        Wypelnij(lista.Dodaj(), u"A"_s, {u"a1", u"a2"}).SetKierowca(u"Jan"_s);
        Wypelnij(lista.Dodaj(), u"B"_s, {u"b1"});
        Wypelnij(lista.Dodaj(), u"C"_s, {u"c1"}).SetKierowca(u"Jan"_s);
        ASSERT_TRUE(Dostawy->Zapisz(lista));
    }

    // "A;B / 1,a1;2,b1"
    QString Stan() const {
        return Wiersze(u"select Numer from Dostawy order by Id"_s) + u" / "_s
            + Wiersze(u"select coalesce(IdDostawy, -IdZwrotu), Towar from Pozycje order by IdPoz"_s);
    }
    static constexpr QStringView StanTrzech = u"A;B;C / 1,a1;1,a2;2,b1;3,c1";

    static QString Numery(const TListaDostawProbnych& lista) { return lista.DajListeWartPola(T::nrNumer, {}); }

    TPlatformaProbna Platforma;
    const TRef<TDostawyZHakami> Dostawy = Utworz<TDostawyZHakami>(&Platforma);
    const TRef<TBazaPozycjiProbnych> Pozycje = Utworz<TBazaPozycjiProbnych>(&Platforma);
    TQVBledyBazowe Bledy;
};
