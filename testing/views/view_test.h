// What tests of views share: deliveries in a real database file, a host that every window reaches, a clock that stands
// still, and a user who reads all messages.
#pragma once

#include "gui/kit/dialogs.h"
#include "services/access.h"
#include "testing/db/open_database.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include "testing/views/sample_views.h"

class TProbaWidokow : public TTestOtwartejBazy {
protected:
    TProbaWidokow() {
        UtworzTabeleDostaw(*Baza);
        Dostawy->UstawBazeDanych(Baza);
        Pozycje->UstawBazeDanych(Baza);
        Platforma.Interfejsy = {{IBazaDostawProbnych::IID, Dostawy}, {IBazaPozycjiProbnych::IID, Pozycje},
            {IKonfigProgramu::IID, &Host}, {IPrawaUzytkownika::IID, &Host}, {ICentrumWiad::IID, &Host}};
        UstawDostepDomyslny(&Platforma);
        UtworzKonfiguracjeGridow();
        ZapomnijLimitWidokow();
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            Komunikaty += tekst;
            return Odpowiedz;
        };
    }
    ~TProbaWidokow() override {
        ObslugaKomunikatu() = {};
        ZwolnijKonfiguracjeGridow();
        UstawDostepDomyslny({});
    }

    // "A,B" get the next identifiers, from 1, and the items a1, a2 and b1, b2.
    void ZapiszDostawy(const QString& numery) {
        TListaDostawProbnych lista;
        for (const QString& numer : numery.split(u',')) {
            TDostawaProbna& dostawa = lista.Dodaj();
            dostawa.SetNumer(numer);
            for (const QChar nr : {u'1', u'2'})
                dostawa.Pozycje().Dodaj().SetTowar(numer.toLower() + nr);
        }
        ASSERT_TRUE(Dostawy->Zapisz(lista));
    }
    // "D0001" and so on, without items.
    void ZapiszDostawy(int ile) {
        TListaDostawProbnych lista;
        for (int nr = 1; nr <= ile; ++nr)
            lista.Dodaj().SetNumer(u"D%1"_s.arg(nr, 4, 10, QChar(u'0')));
        ASSERT_TRUE(Dostawy->Zapisz(lista));
    }

    // In between, the database itself refuses to read the column Pilna.
    void ZepsujBaze() { Baza->ExecSQL(u"alter table Dostawy drop column Pilna"_s); }
    void NaprawBaze() { Baza->ExecSQL(u"alter table Dostawy add Pilna smallint"_s); }

    TSztucznyZegar Zegar;
    THostWidokow Host;
    TPlatformaProbna Platforma;
    const TRef<TDostawyWidoku> Dostawy = Utworz<TDostawyWidoku>(&Platforma);
    const TRef<TPozycjeWidoku> Pozycje = Utworz<TPozycjeWidoku>(&Platforma);
    int Odpowiedz = mrOk;  // to every message
};

// Has the window with master and detail.
class TProbaOknaDostaw : public TProbaWidokow {
protected:
    void Otworz(bool trybWyboru = false) {
        ASSERT_TRUE(Widok.InicjujRamke(Dostawy, false, trybWyboru, nullptr, true));
        PokazAktywne(Okno);
        Grid.setFocus();
    }
    void Odczekaj() { Zegar.Przesun(TfraWidokBazowa::OpoznienieMs); }

    QString Numery() { return TekstyKolumny(Grid, u"Numer"_s); }
    QString Towary() { return TekstyKolumny(*Okno.Pozycje.lgrDokumenty, u"Towar"_s); }
    QString Wybrane() { return Widok.DajIdZaznObiektow(true, true).ListaWartosci(); }

    TOknoDostaw Okno;
    TfraDostawyProbne& Widok = Okno.Dostawy;
    TQVListGrid& Grid = *Widok.lgrDokumenty;
};
