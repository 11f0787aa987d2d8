#include "services/object_pool.h"
#include "services/service_registrar.h"
#include "testing/sample_services.h"
#include "testing/threads.h"

namespace {

constexpr int Godzina = 3'600'000;

// Joins a registrar and a pool, as a platform does.
class TPlatforma : public TDostepTestowy, public IRepozytoriumBazowe {
public:
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override {
        return Pula->DajUchwyt(opis, nullptr, ident);
    }
    TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) override {
        *cechy = Cechy;
        return Rejestrator->DajInstancje(zamowienie.Interfejs, zamowienie.Ident).Obiekt;
    }

    const TRef<TQVRejestratorUslug> Rejestrator = Utworz<TQVRejestratorUslug>(this);
    IPulaObiektow* Pula = nullptr;
    TCechyInterfejsu Cechy{tiSingleCall, Godzina};
    std::atomic<int> Utworzone = 0, Zywe = 0;
};

class TUsluga : public TKursy, public ITaryfa {
public:
    explicit TUsluga(IInterface* owner) : TKursy(owner), FPlatforma(dynamic_cast<TPlatforma&>(*owner)) {
        ++FPlatforma.Zywe;
        Nr = ++FPlatforma.Utworzone;
    }
    ~TUsluga() override {
        if (NaKoniec) NaKoniec();
        --FPlatforma.Zywe;
    }

    int Nr = 0;
    bool Uzyta = false;  // not atomic: the thread checker sees two who have it at once
    std::function<void()> PrzyCzyszczeniu, NaKoniec;

protected:
    bool JestCacheInterfejsow() const override { return true; }
    void OddajDoPuli() override {
        if (PrzyCzyszczeniu) PrzyCzyszczeniu();
        Uzyta = false;
        TKursy::OddajDoPuli();
    }

private:
    TPlatforma& FPlatforma;
};

void NaWatkach(int ile, const std::function<void()>& praca) {
    std::vector<std::jthread> watki(ile);
    for (std::jthread& watek : watki)
        watek = std::jthread(praca);
}

class PulaObiektow : public TTestWatkow {
protected:
    PulaObiektow() {
        Platforma.Rejestrator->RejestrujUslugi<TUsluga, IKursy, ITaryfa>();
        Otworz(Godzina);
    }
    ~PulaObiektow() override {
        Pula = nullptr;
        ZakonczWatki();
        EXPECT_EQ(Platforma.Zywe, 0);
    }

    void Otworz(int coIle) {
        Pula = Utworz<TPulaObiektow>(u"testu"_s, &Platforma, coIle);
        Platforma.Pula = Pula.Wsk();
    }
    template<class I = IKursy> TRef<TUsluga> Daj(const QString& ident = {}) {
        return dynamic_cast<TUsluga*>(Platforma.DajInterfejs<I>(ident).Wsk());
    }

    TPlatforma Platforma;
    TRef<IPulaObiektow> Pula;
};

TEST_F(PulaObiektow, TypInstancjiMowiKtoDostajeTeSama) {
    // The first; another while that is held; one on another thread; one after all are let go.
    const std::pair<TTypInstancjiInt, std::vector<int>> przypadki[] = {
        {tiSingleCall, {1, 2, 2, 1}},
        {tiThreadSingleton, {1, 1, 2, 1}},
        {tiSingleton, {1, 1, 1, 1}},
        {tiSingleCallNoPooling, {1, 2, 3, 4}},
    };
    for (const auto& [typ, spodziewane] : przypadki) {
        Pula->OproznijPuleObiektow();
        Platforma.Utworzone = 0;
        Platforma.Cechy.TypInstancji = typ;
        TRef<TUsluga> pierwsza = Daj();
        std::vector<int> numery = {pierwsza->Nr, Daj()->Nr};
        NaWatkach(1, [&] { numery.push_back(Daj()->Nr); });
        pierwsza = nullptr;
        numery.push_back(Daj()->Nr);
        EXPECT_EQ(numery, spodziewane) << int(typ);
    }
}

TEST_F(PulaObiektow, WpisyRozniaSieInterfejsemIIdentyfikatorem) {
    const auto numery = [&] { return std::vector{Daj()->Nr, Daj(u"a"_s)->Nr, Daj<ITaryfa>()->Nr}; };
    EXPECT_EQ(numery(), std::vector({1, 2, 3}));
    EXPECT_FALSE(Platforma.DajInterfejs<ISerwerCzasu>());
    Pula->UsunWgIID({ISerwerCzasu::IID, IKursy::IID});
    EXPECT_EQ(Platforma.Zywe, 1);
    EXPECT_EQ(numery(), std::vector({4, 5, 3}));
}

TEST_F(PulaObiektow, ZleCechyToBladKtoryNicNieZostawia) {
    const QString guid = u"{A0000000-0000-0000-0000-0000000000AB}"_s;
    Platforma.Cechy = {tiSingleCall, TCechyInterfejsu::BezKonca};
    EXPECT_EQ(TrescBledu([&] { Daj(); }), guid + u": nieprawidłowa wartość IleMSekWCache dla tiSingleCall"_s);
    Platforma.Cechy = {TTypInstancjiInt(9)};
    EXPECT_EQ(TrescBledu([&] { Daj(); }), guid + u": nieobsługiwany typ instancji: 9"_s);
    EXPECT_EQ(Platforma.Zywe, 0);
}

TEST_F(PulaObiektow, DostawcaIdziePrzedZrodlemANieliczonegoPulaNieTrzyma) {
    struct TDostawca : TNieliczony, IQVPobierzInt, IKursy {
        bool Aktywny() const override { return true; }
        bool JestInterfejs(const QUuid&, const QString&) const override { return true; }
        TRef<IInterface> DajUchwyt(const TZamowienie&, TCechyInterfejsu* cechy) override {
            cechy->TypInstancji = tiSingleton;
            return this;
        }
    } dostawca;
    EXPECT_EQ(Pula->DajUchwyt(OpisInterfejsu<IKursy>, &dostawca, {}).Wsk(), &dostawca);
    EXPECT_TRUE(Daj());
}

TEST_F(PulaObiektow, GotowaInstancjaWspolnegoRepozytoriumStoiWPuliRaz) {
    const auto gotowa = Utworz<TKursy>();
    DajRepozytoriumKlas()->RejestrujObiekt<IKursy>(gotowa);
    Pula = Utworz<TPulaObiektow>(u"testu"_s, nullptr, Godzina);
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(Pula->DajUchwyt(OpisInterfejsu<IKursy>, nullptr, {}).Wsk(), gotowa.Wsk());
    ZwolnijRepozytoriumKlas();
    EXPECT_EQ(gotowa->RefCount(), 2);
}

// ---- The way back

TEST_F(PulaObiektow, CzyszczonaInstancjaNieJestJeszczeWolna) {
    TRef<TUsluga> usluga = Daj();
    int wTymCzasie = 0;
    usluga->PrzyCzyszczeniu = [&] { NaWatkach(1, [&] { wTymCzasie = Daj()->Nr; }); };
    usluga = nullptr;
    EXPECT_EQ(wTymCzasie, 2);
    usluga = Daj();
    EXPECT_EQ(usluga->Nr, 1);
    usluga->PrzyCzyszczeniu = [] { ZglosBlad(u"nie umiem"_s); };
    usluga = nullptr;
    EXPECT_TRUE(Log().contains(u"Błąd zwalniania interfejsu: nie umiem"));
}

TEST_F(PulaObiektow, OproznieniePuliNieCzysciInstancjiWUzyciu) {
    const TRef<TUsluga> usluga = Daj();
    usluga->Uzyta = true;
    Pula->OproznijPuleObiektow();
    EXPECT_TRUE(usluga->Uzyta);
}

TEST_F(PulaObiektow, KazdyWatekDostajeCzystaInstancjeTylkoDlaSiebie) {
    Platforma.Cechy.IleMSekWCache = 0;
    Otworz(1);
    std::atomic<int> brudne = 0;
    std::mutex zamek;
    TRef<TUsluga> wspolna;  // so that two threads let go of one instance at the same time
    NaWatkach(4, [&] {
        for (int i = 0; i < 3000; ++i) {
            const TRef<TUsluga> usluga = Daj();
            brudne += std::exchange(usluga->Uzyta, true);
            usluga->DajInterfejs<ITaryfa>();
            if (i % 500 == 0) Pula->UsunWgIID({IKursy::IID});
            TRef<TUsluga> poprzednia = usluga;
            const std::lock_guard blokada(zamek);
            std::swap(poprzednia, wspolna);
        }
    });
    EXPECT_EQ(brudne, 0);
}

TEST_F(PulaObiektow, SingletonPowstajeRazINieJestCzyszczonyPodInnymWatkiem) {
    Platforma.Cechy.TypInstancji = tiSingleton;
    NaWatkach(4, [&] { Daj(); });
    Daj()->Uzyta = true;
    EXPECT_TRUE(Daj()->Uzyta);
    EXPECT_EQ(Platforma.Utworzone, 1);
}

// ---- Constructors that come back

TEST_F(PulaObiektow, KonstruktorMozeOproznicPuleIProsicOInne) {
    Platforma.Rejestrator->RejestrujInterfejs<IPulowany>([&](const TZamowienie& zamowienie) {
        Pula->OproznijPuleObiektow();
        Platforma.Rejestrator->RejestrujUsluge<TTaryfa, IQVDostep>();
        Daj();
        return Utworz<TUsluga>(zamowienie.Owner);
    });
    const TRef<TUsluga> pierwsza = Daj<IPulowany>();
    EXPECT_EQ(Daj<IPulowany>()->Nr, 4);  // its entry went away while it was being made
    EXPECT_EQ(Daj<IPulowany>()->Nr, 4);
    EXPECT_EQ(Daj()->Nr, 3);
}

TEST_F(PulaObiektow, PulaIRejestratorNieCzekajaNaSiebieNawzajem) {
    std::atomic<int> wKonstruktorach = 0;
    const auto spotkajSie = [&] {
        ++wKonstruktorach;
        Doczekaj([&] { return wKonstruktorach >= 2; });
    };
    Platforma.Rejestrator->RejestrujInterfejs<IPulowany>([&](const TZamowienie&) {
        spotkajSie();
        return Platforma.Rejestrator->DajInstancje(OpisInterfejsu<ITaryfa>, {}).Obiekt;
    });
    Platforma.Rejestrator->RejestrujInterfejs<IQVDostep>([&](const TZamowienie&) {
        spotkajSie();
        return Daj();
    });
    const std::jthread przezPule([&] { EXPECT_TRUE(Daj<IPulowany>()); });
    EXPECT_TRUE(Platforma.Rejestrator->DajInstancje(OpisInterfejsu<IQVDostep>, {}).Obiekt);
}

// ---- The cleaning

TEST_F(PulaObiektow, ZnikajaTylkoNieuzywaneIPrzeterminowane) {
    Otworz(1);
    Daj(u"na godzinę"_s);
    Platforma.Cechy = {tiSingleton, TCechyInterfejsu::BezKonca};
    Daj(u"na zawsze"_s);
    Platforma.Cechy = {tiSingleton, 0};
    const TRef<TUsluga> trzymana = Daj(u"w użyciu"_s);
    Daj();
    Doczekaj([&] { return Platforma.Zywe == 3; });
    EXPECT_EQ(Daj(u"na godzinę"_s)->Nr, 1);
    EXPECT_EQ(Daj(u"na zawsze"_s)->Nr, 2);
    EXPECT_EQ(Daj(u"w użyciu"_s)->Nr, 3);

    Platforma.Cechy = {tiSingleCall, 20};  // a new entry takes the traits of today
    TRef<TUsluga> pierwsza = Daj();
    EXPECT_EQ(pierwsza->Nr, 5);
    EXPECT_EQ(Daj()->Nr, 6);
    pierwsza = nullptr;
    Doczekaj([&] { return Platforma.Zywe == 3; });
}

TEST_F(PulaObiektow, CzasWPuliLiczySieOdOstatniegoUzycia) {
    using TZegar = std::chrono::steady_clock;
    constexpr std::chrono::milliseconds wPuli(100);
    Otworz(1);
    for (const bool trzymana : {false, true}) {
        Platforma.Cechy = {tiSingleCall, quint32(wPuli.count())};
        TRef<TUsluga> usluga = Daj();
        if (!trzymana) usluga = nullptr;
        std::this_thread::sleep_for(wPuli / 2);

        const TZegar::time_point uzyta = TZegar::now();
        if (trzymana) {
            Platforma.Cechy.IleMSekWCache = 0;
            Daj<ITaryfa>();
            Doczekaj([&] { return Platforma.Zywe == 1; });  // so a cleaning has seen the other one in use
        } else {
            usluga = Daj();
        }
        usluga->NaKoniec = [&] { EXPECT_GE(TZegar::now() - uzyta, wPuli) << trzymana; };
        usluga = nullptr;
        Doczekaj([&] { return Platforma.Zywe == 0; });
    }
}

TEST_F(PulaObiektow, CzyszczenieWracaGdyPustaPulaZnowCosDostaje) {
    Platforma.Cechy.IleMSekWCache = 0;
    Otworz(1);
    for (int i = 0; i < 3; ++i) {
        Daj();
        Doczekaj([&] { return Platforma.Zywe == 0; });
    }
}

TEST_F(PulaObiektow, KoniecPuliCzekaNaCzyszczenieKtoreJeszczeJejUzywa) {
    Platforma.Cechy = {tiSingleton, 0};
    Otworz(1);
    std::atomic<bool> zwalniana = false;
    Daj()->NaKoniec = [&] {
        Platforma.Cechy.IleMSekWCache = Godzina;
        zwalniana = true;
        // An ending pool keeps nothing.
        Doczekaj([&] {
            const auto usluga = Daj(QString::number(Platforma.Utworzone));
            return usluga && usluga->RefCount() == 1;
        });
    };
    Doczekaj([&] { return zwalniana.load(); });
    Pula = nullptr;
    EXPECT_EQ(Platforma.Zywe, 0);
}

TEST_F(PulaObiektow, PulaMozeSieSkonczycNaWlasnymWatku) {
    Otworz(1);
    Daj<ITaryfa>();
    Platforma.Cechy.IleMSekWCache = 0;
    TRef<TUsluga> usluga = Daj();
    usluga->NaKoniec = [ostatnia = std::move(Pula)] {};
    usluga = nullptr;
    Doczekaj([&] { return Platforma.Zywe == 0; });
}

}  // namespace
