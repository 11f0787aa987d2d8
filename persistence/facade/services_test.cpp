/*
 * Checks the service facade against a trial context, a listening service against message
 * addresses, and the list of document errors against its expected text. The facade tests share a
 * fixture whose platform hands out the interfaces; the listener test builds its own platform and
 * centre. The error test goes through a window function that stores what it was given, then
 * through the port to the user.
 */
#include "persistence/facade/document_errors.h"
#include "persistence/facade/services.h"
#include "services/object_overlay.h"
#include "testing/persistence/delivery_fixture.h"

namespace {

// Names its context and overrides nothing else, so the tests below see the passing on of the base
// class itself.
class TUslugiDostaw : public TQVUslugi {
public:
    using TQVUslugi::TQVUslugi;
    TOpisInterfejsu InterfejsOperacji() const override { return OpisInterfejsu<IBazaDostawProbnych>; }
};

class Uslugi : public TTestDostaw {
protected:
    const TRef<TUslugiDostaw> Fasada = Utworz<TUslugiDostaw>(&Platforma);
};

// Only has to exist and be found: the methods do nothing and the test never looks at it.
class TCentrum : public ICentrumWiad, public TNieliczony {
public:
    int OdbierzWiad(const QByteArray&, const QByteArray&, IOdbiorcaWiad*) override { return 0; }
    void RejestrujSluchacza(ISluchaczWiad&) override {}
    void WyrejestrujSluchacza(ISluchaczWiad&) override {}
    int WyslijWiad(const QString&, const QString&, IOdbiorcaWiad*) override { return 0; }
    void NadajWiad(const QString&, const QString&) override {}
};

// Its data say what to do: handle another message meanwhile, or fail.
class TObsluga : public TQVObslugaCW {
public:
    using TQVObslugaCW::TQVObslugaCW;
    int DefIleMasekWiad() override { return 1; }
    QString DefDaneMasekWiad(int) override { return u"BazaSADow.*"_s; }
    int ObsluzWiadCW(const QString& adres, const QByteArray& dane) override {
        if (dane == "pada") ZglosBlad(adres);
        // The inner message has no sender and fails on purpose. Its error text is the address as
        // the handler got it, without the identifier of the listener:
        // "BazaSADowQVIdentSluchB.Wewn" arrives as "BazaSADow.Wewn".
        const QString blad = TrescBledu([&] { OdbierzWiad("BazaSADowQVIdentSluchB.Wewn", "pada", nullptr); });
        // After the inner message the sender and the centre of the outer one must be in place
        // again; only then is the answer 1.
        return blad == u"BazaSADow.Wewn" && Nadawca && CentrumWiad;
    }
};

// Its identifier is put into the mask before the dot, so "BazaSADow.*" becomes
// "BazaSADowQVIdentSluchB.*".
class TPlatformaB : public TPlatformaProbna, public IIdentSluchacza {
    QString DajIdentSluchacza() const override { return u"QVIdentSluchB"_s; }
};

}  // namespace

TEST_F(Uslugi, PrzekazujaKontekstowi) {
    ZapiszTrzy();
    IQVUslugi& uslugi = *Fasada;
    T dostawa;
    ASSERT_EQ(uslugi.Otworz(&dostawa, 2), woOK);
    EXPECT_TRUE(uslugi.Zapisz(Wypelnij(dostawa, u"X"_s)));
    // Opening has locked the object and saving does not unlock it; that takes the release below.
    EXPECT_TRUE(uslugi.Zablokowano(2));
    uslugi.Zwolnij(dostawa);
    EXPECT_FALSE(Dostawy->Zablokowano(2));
    // An empty list of keys succeeds and deletes nothing, as the final state shows.
    EXPECT_TRUE(uslugi.Usun(TPoleIntList{}));
    EXPECT_TRUE(uslugi.UsunWgPol({F::nrNumer}, {u"A"}));
    // False, and no "Y" in the state below: a call by name does not reach the context.
    EXPECT_FALSE(uslugi.WykonajMetode(u"Przenumeruj"_s, {3, u"Y"}));
    EXPECT_EQ(Stan(), u"X;C / 2,b1;3,c1");

    EXPECT_EQ(Fasada->DajKlaseSterKontekstu(u"TObiektSterUsun"), &TObiektSterUsun::KlasaStat());
    EXPECT_EQ(Fasada->DajKlaseSterKontekstu(u"tobiektsterusun"), nullptr);
    EXPECT_EQ(Fasada->DajKlaseSterKontekstu(u"tdostawaprobna"), &T::KlasaStat());
    EXPECT_FALSE(dynamic_cast<ISluchaczWiad*>(Fasada.Wsk()));
    EXPECT_FALSE(Fasada->ObslugaCW());

    const auto obiekt = Przejmij<T>(Fasada->QVCreateObject(T::KlasaStat()));
    EXPECT_TRUE(obiekt->DajRodzica<TNakladkaObiekt>()->GetQVDostep()->DajInterfejs<IBazaDostawProbnych>());
}

TEST_F(Uslugi, BezKontekstu) {
    // Done before the first call that needs the context, since one already found would be kept and
    // used.
    Platforma.Interfejsy.clear();
    EXPECT_TRUE(TrescBledu([&] { Fasada->Usun(1); }).startsWith(u"Błąd otwarcia modułu logiki "));
    Fasada->PokazInfoWynikOtworz(woBrakDanych, 0);
    EXPECT_EQ(Komunikaty, QStringList{u"Nie udało się wczytać danych dokumentów"_s});
}

TEST(Sluchacz, SlyszyTylkoSwojeAdresy) {
    using TUslugi = TZeSluchaczem<TQVUslugiCW, TObsluga>;
    TCentrum centrum;
    TPlatformaB platforma;
    const auto uslugi = Utworz<TUslugi>(&platforma);
    EXPECT_EQ(KlasaUslugi<TUslugi>.MaskiWiad(), QStringList{u"BazaSADow.*"_s});
    EXPECT_EQ(uslugi->DaneMasekWiad(1), "BazaSADowQVIdentSluchB.*");
    // The address fits, so the 0 comes from the missing centre. The data "pada" would make the
    // handler fail if it were reached.
    EXPECT_EQ(uslugi->OdbierzWiad("BazaSADowQVIdentSluchB.Zapisz", "pada", &centrum), 0);  // there is no centre yet
    platforma.Interfejsy[ICentrumWiad::IID] = &centrum;
    EXPECT_EQ(uslugi->OdbierzWiad("BazaSADowQVIdentSluchA.Zapisz", "pada", &centrum), 0);
    EXPECT_EQ(uslugi->OdbierzWiad("BazaSADow.Zapisz", "pada", &centrum), 0);
    // The identifier differs from that of the platform only in the case of its last letter and is
    // still accepted. Empty data lead into the branch with the inner message.
    EXPECT_EQ(uslugi->OdbierzWiad("BazaSADowQVIdentSluchb.Zapisz", "", &centrum), 1);
}

TEST(BledyDokumentu, NumerowaneISkracane) {
    TOknoBledowDokumentu okno;
    UstawOknoBledowDokumentu([&](const TOknoBledowDokumentu& pokazane) { return okno = pokazane, true; });
    TStringList bledy;
    for (const QString& linia : {u"a\r\nb"_s, u"* c"_s, u"d"_s})
        bledy.Add(linia);
    EXPECT_FALSE(PokazBledyDokumentu(bledy, false, u"N"_s, true, u"K"_s));
    // "* c" is indented and takes no number, so "d" is 2. The window said yes, yet the answer
    // above is false because nothing was asked.
    EXPECT_EQ(okno.Tresc, u"  1. a\r      b\r\n      * c\r\n  2. d\r\n\rK");

    // Three lines and 27 more make 30, two above the limit. This time indents are not kept, so "*
    // c" gets a number too.
    while (bledy.Count() < 30)
        bledy.Add(u"x"_s);
    WlaczPokazywanieBledowDokumentu();
    EXPECT_TRUE(TObiektDB().WyswietlBledy(bledy, true));
    WylaczPokazywanieBledowDokumentu();
    // The function refers to a local variable and must be gone before the test ends. The last
    // check then goes through the port.
    UstawOknoBledowDokumentu({});
    EXPECT_TRUE(okno.Tresc.contains(u"\r  9. x\r10. x\r"));
    EXPECT_TRUE(okno.Tresc.endsWith(u"\r28. x\r... i inne.\r\rCzy chcesz zignorować te błędy i kontynuować?"));
    EXPECT_TRUE(okno.Szczegoly.startsWith(u"Podczas sprawdzania dokumentu znaleziono następujące błędy:\r  1. a"));
    EXPECT_TRUE(okno.Szczegoly.endsWith(u"30. x\r\n"));
    EXPECT_FALSE(PokazBledyDokumentu(bledy, true));  // nobody is there to say yes
}
