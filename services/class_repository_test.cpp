#include "services/class_repository.h"
#include "services/controller.h"
#include "testing/sample_services.h"
#include "testing/threads.h"

namespace {

class TKursyITaryfa : public TKursy, public ITaryfa {
public:
    using TKursy::TKursy;
};

IInterface* OwnerDla(const TRef<IInterface>& obiekt) { return dynamic_cast<TObiektPlatformy&>(*obiekt).Owner(); }

class RepozytoriumKlas : public TTestWatkow {
protected:
    TDostepTestowy Owner;
    const TRef<TRepozytoriumKlas> Repo = Utworz<TRepozytoriumKlas>(&Owner);
    const TRef<IKursy> Gotowe = Utworz<TKursy>();
};

TEST_F(RepozytoriumKlas, PierwszyWpisKluczaZostaje) {
    Repo->RejestrujObiekt(Gotowe, u"NBP"_s);
    Repo->RejestrujObiekt<IKursy>(Utworz<TKursy>(), u"NBP"_s);
    Repo->RejestrujObiekt<IKursy>(Utworz<TKursy>(), u"EBC"_s);
    Repo->RejestrujInterfejsyKlasy<TTaryfa, ITaryfa>();

    EXPECT_EQ(Repo->DajUchwyt<IKursy>(u"NBP"_s).Wsk(), Gotowe.Wsk());
    EXPECT_EQ(Repo->DajListeIdentyfikatorow(IKursy::IID).join(u' '), u"EBC NBP"_s);
    EXPECT_FALSE(Repo->JestZarejestrowany(IKursy::IID, {}) || Repo->JestZarejestrowany(IKursy::IID, u"nbp"_s));
    Repo->WyrejestrujObiekt(IKursy::IID, u"EBC"_s);
    EXPECT_EQ(Repo->DajListeIdentyfikatorow(IKursy::IID).join(u' '), u"NBP"_s);
    Repo->WyrejestrujObiekty();
    EXPECT_FALSE(Repo->DajUchwyt<IKursy>(u"NBP"_s) || Repo->DajUchwyt<ITaryfa>());
}

TEST_F(RepozytoriumKlas, KlasaDajeNoweObiektyPodKazdymSwoimInterfejsem) {
    const TKlasaUslugi& klasa = KlasaUslugi<TKursyITaryfa>;
    Repo->RejestrujInterfejsyKlasy<TKursyITaryfa, IKursy, ITaryfa>();
    Repo->RejestrujObiekt({IKursy::IID, u"zostaje"_s, &klasa});

    const TRef<IKursy> kursy = Repo->DajUchwyt<IKursy>();
    EXPECT_NE(Repo->DajUchwyt<IKursy>().Wsk(), kursy.Wsk());
    EXPECT_EQ(OwnerDla(kursy), &Owner);
    EXPECT_EQ(OwnerDla(Repo->DajUchwyt({OpisInterfejsu<ITaryfa>, {}, Gotowe.Wsk()}, nullptr)), Gotowe.Wsk());
    EXPECT_TRUE(Repo->DajIIDWgKlasy(klasa) == ITaryfa::IID);  // the lower GUID
    EXPECT_FALSE(Repo->DajKonstruktor(IKursy::IID, {}));

    Repo->WyrejestrujInterfejsyKlasy(klasa);
    EXPECT_FALSE(Repo->JestZarejestrowany(ITaryfa::IID, {}));
    EXPECT_EQ(Repo->DajListeIdentyfikatorow(IKursy::IID).join(u' '), u"zostaje"_s);
}

TEST_F(RepozytoriumKlas, KonstruktorDostajeParametryIMozeZmieniacRepozytorium) {
    Repo->RejestrujObiekt<IKursy>([this, waluta = u"EUR"_s](const TZamowienie& zamowienie) -> TRef<IInterface> {
        Repo->WyrejestrujObiekty();  // also the entry that holds this closure
        return zamowienie.Parametry->ParamToStr(0) == waluta ? Gotowe : nullptr;
    });
    EXPECT_TRUE(Repo->DajKonstruktor(IKursy::IID, {}));
    EXPECT_EQ(Repo->DajUchwytLubBlad<IKursy>({}, {u"EUR"}).Wsk(), Gotowe.Wsk());
}

TEST_F(RepozytoriumKlas, ObiektBezInterfejsuToBrakObiektu) {
    Repo->RejestrujObiekt({IKursy::IID, {}, &KlasaUslugi<TTaryfa>});
    EXPECT_FALSE(Repo->DajUchwyt({OpisInterfejsu<IKursy>}, nullptr));

    const QString blad = u"interfejs {A0000000-0000-0000-0000-0000000000AB} nieodnaleziony w repozytorium"_s;
    EXPECT_EQ(TrescBledu([&] { Repo->DajUchwytLubBlad<IKursy>(); }), blad);
    EXPECT_EQ(TrescBledu([&] { Repo->DajUchwytLubBlad<IKursy>(u"5%d"_s); }), blad + u" z identyfikatorem: 5%d"_s);
    EXPECT_THROW(Repo->RejestrujObiekt<ITaryfa>(TKonstruktor()), Exception);
}

class TSluchacz : public TNieliczony, public IKontrolowany {
public:
    explicit TSluchacz(std::function<void(const QString&)> reakcja) : FReakcja(std::move(reakcja)) {}
    void Operacja(const QString& ident) override { FReakcja(ident); }
    void OdepnijKontroler() override { FReakcja(u"koniec"_s); }

private:
    std::function<void(const QString&)> FReakcja;
};

TEST(Kontroler, PowiadamiaPoKoleiTychKtorzyByliNaPoczatku) {
    TZapiski zapiski;
    TRef<TKontroler> kontroler = Utworz<TKontroler>();
    TSluchacz staly([&](const QString& ident) { zapiski.Dodaj(u"staly:"_s + ident); });
    TSluchacz jednorazowy([&](const QString& ident) {
        zapiski.Dodaj(u"raz:"_s + ident);
        kontroler->Wyrejestruj(jednorazowy);
    });
    for (TSluchacz* sluchacz : {&jednorazowy, &staly, &staly})
        kontroler->Rejestruj(*sluchacz);
    kontroler->PrzedOperacja = [](const QString& ident, bool& anuluj) { anuluj = ident == u"b"; };

    for (const QString& ident : {u"a"_s, u"b"_s, u"c"_s})
        kontroler->Operacja(ident);
    kontroler = nullptr;
    EXPECT_EQ(zapiski.Tekst(), u"raz:a staly:a staly:c staly:koniec"_s);
}

TEST_F(RepozytoriumKlas, WspolneKonczySieMimoBleduIZaczynaOdNowa) {
    TSluchacz oporny([](const QString&) { ZglosBlad(u"nie"_s); });
    bool odpiety = false;
    TSluchacz nastepny([&](const QString&) { odpiety = true; });
    InicjujRepozytoriumKlas();
    DajRepozytoriumKlas()->RejestrujInterfejsyKlasy<TKursy, IKursy>();
    DajKontroler()->Rejestruj(oporny);
    DajKontroler()->Rejestruj(nastepny);
    EXPECT_EQ(OwnerDla(DajRepozytoriumKlas()->DajUchwytLubBlad<IKursy>()), DajKontroler().Wsk());

    ZwolnijRepozytoriumKlas();
    EXPECT_TRUE(Log().endsWith(u": nie\r\n"));
    EXPECT_TRUE(odpiety);
    EXPECT_FALSE(DajRepozytoriumKlas()->DajUchwyt<IKursy>());
    ZwolnijRepozytoriumKlas();
    EXPECT_EQ(Pokazane.Tekst(), u"Błąd zwalniania repozytorium klas w finalization"_s);
}

}  // namespace
