/*
 * Tests how login options are encrypted, saved, read and named, through small concrete classes
 * defined at the top: one kind of options, its list and the data object that holds the list. The
 * fixture sets up a key file, an XML path, a Dane object and an error text. Tests then save or
 * read Dane and compare memory, file, messages and questions.
 */
#include "base/crypto/cipher.h"
#include "base/model/class_kernel.h"
#include "base/records/login_options.h"
#include "base/serialization/documents.h"
#include "testing/station.h"

namespace {

class TOpcjeSerwera : public TOpcjeLogowBazy {
    KLASA(TOpcjeSerwera, TOpcjeLogowBazy);
    QString DajTypBazy() const override { return u"T"_s; }
    QString AliasXMLPolaNr(int nrPola) const override {
        return nrPola < 0 ? u"Zrodlo"_s : TOpcjeLogowBazy::AliasXMLPolaNr(nrPola);
    }
    bool WczytajOpcjeZPliku(const QString& plik, QString& blad, bool, const QString&) override {
        blad.clear();
        return WczytajZPlikuXML(*this, plik);
    }
    void ZapiszOpcjeWPliku(const QString& plik) const override { ZapiszWPlikuXML(*this, plik); }
};
KLASA_DEF(TOpcjeSerwera);

class TListaSerwerow : public TListaTyp<TOpcjeSerwera, TListaOpcjiLogowBazy> {
    LISTA(TListaSerwerow);
};
LISTA_DEF(TListaSerwerow);

class TDaneSerwerow : public TDaneLogowaniaBazy {
    KLASA(TDaneSerwerow, TDaneLogowaniaBazy);
    PODOBIEKT_ZAWEZONY(ListaOpcjiLogow, TListaSerwerow);
};
KLASA_DEF(TDaneSerwerow);

// Calls with the same password build equal options, so a test can compare with a fresh copy. Names
// and values are paired by position.
std::unique_ptr<TOpcjeSerwera> Opcje(const QString& haslo = u"Żubr-tajny"_s) {
    return NowyObiekt<TOpcjeSerwera>({u"Nazwa", u"AdresBazy", u"LoginBazy", u"HasloBazy", u"LoginUzyt", u"HasloUzyt"},
        {u"Firma", u"srv:baza", u"agent", haslo, u"osobisty", u"osobiste"});
}

class OpcjeLogowania : public TStanowisko {
protected:
    // Fixed keys: now and then a random one deciphers anything.
    OpcjeLogowania() { UzyjKlucza("pierwszy"); }
    // The key file's path bears the key's name, so going back to "pierwszy" points at the same
    // path as before.
    void UzyjKlucza(const QByteArray& klucz) {
        Zapisz(Katalog + u"wzor"_s, "OpcjeLogow=" + klucz);
        UstawPlikKluczy(Katalog + QString::fromLatin1(klucz), Katalog + u"wzor"_s);
    }

    const QString Plik = Katalog + u"DefOpcjeLogA.xml"_s;
    TDaneSerwerow Dane;
    // Not empty at the start, so a check for an empty text proves that the call cleared it.
    QString Blad = u"poprzedni"_s;
};

}  // namespace

TEST_F(OpcjeLogowania, KluczemJestKodOObnizonychZnakach) {
    const auto opcje = Opcje();
    // Each character of the key drops by one, "bcd" to "abc", and the text goes in as Windows-1250
    // bytes: ą is B9 and € is 80.
    EXPECT_EQ(opcje->SzyfrujHaslo(u"ą€"_s, u"bcd"_s), SzyfrujTekstAnsi("\xB9\x80", "abc"));
    EXPECT_EQ(opcje->SzyfrujHaslo(u"ąñ"_s, u"bcd"_s), SzyfrujTekst(u"ąñ", "abc"));  // no letter of Windows-1250
    EXPECT_EQ(opcje->SzyfrujHaslo(u"x"_s), opcje->SzyfrujHaslo(u"x"_s, u"pierwszy"_s));

    opcje->SzyfrujDaneOpcji();
    EXPECT_EQ(opcje->LoginBazy(), opcje->SzyfrujHaslo(u"agent"_s));
    EXPECT_EQ(opcje->HasloBazy(), opcje->SzyfrujHaslo(u"Żubr-tajny"_s));
    opcje->DeszyfrujDaneOpcji();
    EXPECT_TRUE(opcje->OpcjeTakieSame(*Opcje()));
    opcje->UsunDaneWrazliwe();
    EXPECT_EQ(opcje->HasloBazy() + opcje->HasloUzyt(), QString());
}

TEST_F(OpcjeLogowania, HaslaSaJawneTylkoWPamieci) {
    Dane.ListaOpcjiLogow().DodajObiekt(Opcje());
    Dane.ListaOpcjiLogow().DodajObiekt(Opcje({}));
    // This save fails for want of the folder. The password is checked after both saves, so neither
    // may leave ciphertext in memory.
    EXPECT_THROW(Dane.ZapiszDaneLogowONazwie(u"A"_s, Katalog + u"brak/"_s), Exception);
    Dane.ZapiszDaneLogowONazwie(u"A"_s);
    EXPECT_EQ(Dane.ListaOpcjiLogow()[0]->HasloBazy(), u"Żubr-tajny"_s);
    EXPECT_TRUE(Tresc(Plik).contains(u"agent"));
    // "osobist" begins both the personal login and the personal password, so one search covers the
    // two.
    EXPECT_FALSE(Tresc(Plik).contains(u"tajny") || Tresc(Plik).contains(u"osobist"));

    TDaneSerwerow odczytane;
    EXPECT_TRUE(odczytane.WczytajDaneLogowONazwie(u"A"_s, Blad));
    EXPECT_EQ(Blad, QString());
    EXPECT_EQ(odczytane.GetJakoString(), Dane.GetJakoString());
}

TEST_F(OpcjeLogowania, ZapisPodZlymKluczemNieGubiHasla) {
    Dane.ListaOpcjiLogow().DodajObiekt(Opcje());
    Dane.ZapiszDaneLogowWPliku(Plik);

    UzyjKlucza("drugi");
    EXPECT_TRUE(Dane.WczytajDaneLogowZPliku(Plik, Blad));
    EXPECT_TRUE(TOpcjeLogow::JestNieodszyfrowane(Dane.ListaOpcjiLogow()[0]->HasloBazy()));
    EXPECT_EQ(Komunikaty, QStringList(u"Nie udało się odszyfrować hasła w opcjach logowania \"Firma\"."_s));
    // The clone goes over the same file under the second key. The undeciphered text must pass
    // through copy and save unchanged, or the first key could not read it below.
    Klonuj(Dane)->ZapiszDaneLogowWPliku(Plik);

    UzyjKlucza("pierwszy");
    EXPECT_TRUE(Dane.WczytajDaneLogowZPliku(Plik, Blad));
    EXPECT_EQ(Dane.ListaOpcjiLogow()[0]->HasloBazy(), u"Żubr-tajny"_s);
}

TEST_F(OpcjeLogowania, PlikZSamymiOpcjamiToListaZJednymWpisem) {
    Dane.ListaOpcjiLogow().DodajObiekt(Opcje());
    // Writes bare options, not a list, to the same path. The entry added above must give way to
    // the one read, hence 1 and not 2.
    Opcje({})->ZapiszOpcjeONazwie(u"A"_s);
    EXPECT_TRUE(Dane.WczytajDaneLogowZPliku(Plik, Blad)) << QStringView(Blad);
    ASSERT_EQ(Dane.ListaOpcjiLogow().GetIleObiektow(), 1);
    EXPECT_EQ(Dane.ListaOpcjiLogow()[0]->DajOpisBazy(), u"T|srv:baza"_s);
}

TEST_F(OpcjeLogowania, ZlyPlikNieZostawiaDanych) {
    EXPECT_FALSE(Dane.WczytajDaneLogowZPliku(Plik, Blad));
    EXPECT_EQ(Blad, u"Brak pliku "_s + Plik);

    TDaneSerwerow jawne;
    jawne.ListaOpcjiLogow().DodajObiekt(Opcje());
    const QByteArray bezSzyfru = jawne.ZapiszWStringuXML({});
    // Three refusals: a foreign root element, XML cut short by 30 bytes, and whole XML whose
    // password is not encrypted. An entry is added before each read, so the last check shows that
    // a failed read empties Dane.
    for (const QByteArray& tresc : {QByteArray("<Faktura/>"), bezSzyfru.chopped(30), bezSzyfru}) {
        Dane.ListaOpcjiLogow().DodajObiekt(Opcje());
        Blad.clear();
        Zapisz(Plik, tresc);
        EXPECT_FALSE(Dane.WczytajDaneLogowZPliku(Plik, Blad));
        EXPECT_FALSE(Blad.isEmpty() || Blad.contains(u"tajny")) << QStringView(Blad);
        EXPECT_FALSE(Dane.GetMaWartosc(-1));
    }
}

TEST_F(OpcjeLogowania, NoweOpcjeDostajaWolnaNazwe) {
    TListaSerwerow lista;
    lista.DodajObiekt(Opcje());
    EXPECT_FALSE(lista.DodajOpcjeDoListy(Opcje()));
    EXPECT_TRUE(Pytania.isEmpty());

    EXPECT_FALSE(lista.DodajOpcjeDoListy(Opcje(u"ŻUBR-tajny"_s)));  // another password; cancelled
    EXPECT_EQ(Pytania, QStringList(u"Nazwa opcji logowania|Podaj nazwę:"_s));

    // The empty answer and "firma" are each refused with a message, the latter because names are
    // compared without regard to case. The third is taken and lands at index 1.
    Odpowiedzi = {QString(), u"firma"_s, u"Oddział"_s};
    const TOpcjeLogow* dodane = lista.DodajOpcjeDoListy(Opcje(u"inne"_s), u"Import"_s);
    ASSERT_TRUE(dodane);
    EXPECT_EQ(dodane->Nazwa(), u"Oddział"_s);
    EXPECT_EQ(lista.ZnajdzOpcjeLogow(*dodane).Gdzie, 1);
    EXPECT_EQ(Pytania.last(), u"Import|Podaj nazwę:"_s);
    EXPECT_EQ(Komunikaty,
        QStringList(
            {u"Nazwa opcji nie może być pusta"_s, u"Są już opcje o nazwie \"firma\".\rWprowadź inną nazwę."_s}));
}

TEST_F(OpcjeLogowania, WyroznikBazyToRejestrCRCDuzychLiter) {
    TOpcjeSerwera opcje;
    opcje.SetAdresBazy(u"a"_s);
    // CRC-32 ends by inverting its register; ~ undoes that and leaves 0x2C266174, so the expected
    // text is "740712820".
    EXPECT_EQ(opcje.DajWyroznikBazy(), QString::number(qint32(~0xD3D99E8BU)));  // the CRC-32 of "A"
    EXPECT_EQ(opcje.DajIDSerwera(), u"T|a"_s);
}

TEST_F(OpcjeLogowania, EdytorListySluzyJejPotomkom) {
    JadroKlas().RejestrujFunEdycji(TListaOpcjiLogow::KlasaStat(), [](TPole&, bool, TObiektBazowy*) { return true; });
    EXPECT_TRUE(Dane.ListaOpcjiLogow().EdytujDane());
    // The kernel is not part of the fixture, so the empty function takes the editor away again.
    // The check above is an EXPECT, which lets this line run even when it fails.
    JadroKlas().RejestrujFunEdycji(TListaOpcjiLogow::KlasaStat(), {});
}
