/*
 * Checks a program context and the rights of a user: aliases in paths, the description of the
 * surroundings, opening of tables, a field encrypted in place, and rights looked up by name. The
 * fixture builds on TStanowisko and holds a new context and new rights for each test. It gives the
 * module a version before the test and withdraws it afterwards, together with the global context,
 * so nothing passes on to the next test.
 */
#include "base/records/program_context.h"
#include "base/system/version_info.h"
#include "testing/station.h"

namespace {

class TOpcjeProbne : public TOpcjeLogowBazy {
    KLASA(TOpcjeProbne, TOpcjeLogowBazy);
    // The address alone describes the database, which keeps the password out of the description
    // checked below.
    QString OpisOpcji() const override { return AdresBazy(); }
};
KLASA_DEF(TOpcjeProbne);

class TKontekstProbny : public TKontekstProgBazowy {
    KLASA(TKontekstProbny, TKontekstProgBazowy);
    PODOBIEKT_ZAWEZONY(GdzieBaza, TOpcjeProbne);
    QString NazwaProduktu() const override { return u"CelnikMS"_s; }
    QString NazwaProgramu() const override { return u"Celnik MS"_s; }
    QString RdzenNazwyProd() const override { return u"Celnik"_s; }
};
KLASA_DEF(TKontekstProbny);

class KontekstProgramu : public TStanowisko {
protected:
    // Two tests count on this version: the description shows it as 5.12, and tables of version 512
    // match it.
    KontekstProgramu() { UstawInfoWersjiModulu(u"FileVersion=5.12.0.0"_s); }
    ~KontekstProgramu() override {
        UstawInfoWersjiModulu({});
        // The body of a destructor runs before the members are destroyed, so the global pointer is
        // withdrawn while Kontekst still lives.
        UstawKontekstProgramu(nullptr);
    }
    TKontekstProbny Kontekst;
    TPrawaUzytBazowe Prawa;
};

}  // namespace

TEST_F(KontekstProgramu, AliasyProwadzaDoKataloguDanych) {
    // Letter case in an alias does not matter, and a separator after it is not doubled, since
    // Katalog already ends with one. An alias alone gives the directory without a closing
    // separator. An unknown alias stays as it is, with its backslash.
    const std::pair<QString, QString> przypadki[] = {
        {u"%KATALOGDANYCH%Archiwum"_s, Katalog + u"Archiwum"_s},
        {u"%celnik%\\Archiwum\\a.zip"_s, Katalog + u"Archiwum/a.zip"_s},
        {u"srv:%KatalogDanych%/a.db"_s, u"srv:"_s + Katalog + u"a.db"_s},
        {u"%CELNIK%"_s, Tymczasowy.path()},
        {u"%INNY%\\a"_s, u"%INNY%\\a"_s},
    };
    for (const auto& [sciezka, wynik] : przypadki)
        EXPECT_EQ(Kontekst.RozpakujAliasy(sciezka), wynik);
    // The given directory has no closing separator, so one has to be put between it and "a".
    EXPECT_EQ(
        TKontekstProbny::RozpakujAlias(Kontekst.DefAliasBazy(), u"D:\\Bazy"_s, u"%CelnikDane%a"_s), u"D:\\Bazy\\a"_s);
}

TEST_F(KontekstProgramu, OpisSrodowiskaNieZdradzaHasla) {
    EXPECT_TRUE(Kontekst.DajOpisSrodowiska().endsWith(u"\r\nBaza: "));
    Kontekst.WpiszDane({u"Komputer", u"KatalogEXE", u"KatalogPrywatny", u"GdzieBaza.AdresBazy", u"GdzieBaza.HasloBazy"},
        {u"K", u"E", u"P", u"srv:baza", u"tajne"});
    EXPECT_EQ(Kontekst.DajOpisSrodowiska(),
        u"Prog: Celnik MS 5.12\r\nKomp: K\r\nEXE : E\r\nPryw: P\r\nDane: "_s + Katalog + u"\r\nBaza: srv:baza"_s);
    Kontekst.UsunDaneWrazliwe();
    EXPECT_FALSE(Kontekst.GetJakoString().contains(u"tajne"));
}

TEST_F(KontekstProgramu, WszystkoOtwieraSiePoZmianieWersjiLubNaZyczenie) {
    // A context without a version of tables opens everything; 512 agrees with the module's 5.12
    // and stops that.
    EXPECT_TRUE(Kontekst.DajOtworzWszystko());
    Kontekst.SetWersjaTablic(512);
    EXPECT_FALSE(Kontekst.DajOtworzWszystko());
    Kontekst.SetOtworzWszystko(true);
    EXPECT_TRUE(Kontekst.DajNaprawIWszystko().Wszystko && !Kontekst.DajNaprawIWszystko().Napraw);
    Kontekst.SetOtworzWszystko(false);
    // Repair brings opening of everything with it, although that was switched off one line
    // earlier. The reverse does not hold.
    Kontekst.SetNaprawaTablic(true);
    EXPECT_TRUE(Kontekst.DajNaprawIWszystko().Wszystko && Kontekst.DajNaprawIWszystko().Napraw);
}

TEST_F(KontekstProgramu, PoleSzyfrujeSieWMiejscu) {
    // The last letter is Cyrillic, outside the code page of the Polish ones, so the round trip
    // must keep full Unicode.
    Kontekst.SetNazwaBazy(u"Łódź Ж"_s);
    TKontekstProbny::SzyfrujPole(Kontekst, TKontekstProbny::nrNazwaBazy);
    EXPECT_TRUE(Kontekst.NazwaBazy().startsWith(u'@'));
    TKontekstProbny::DeszyfrujPole(Kontekst, TKontekstProbny::nrNazwaBazy);
    EXPECT_EQ(Kontekst.NazwaBazy(), u"Łódź Ж"_s);
}

TEST_F(KontekstProgramu, PrawaMajaNazwyPolOpisyAlboWlasneNazwy) {
    TStringList lista;
    // The first name is the description of a right that has its own field, X fits no field and
    // goes to the additional rights. prwLDAP, granted before, must be gone afterwards.
    lista.SetText(u"Archiwizacja\nX\nArchiwizacja"_s);
    Prawa.SetprwLDAP(true);
    Prawa.UstawPrawaWgListy(lista);
    EXPECT_EQ(Prawa.PrawaDod().Wartosc.CommaText(), u"X"_s);
    Prawa.SetPrawoONazwie(u"Y"_s, true);
    Prawa.SetPrawoONazwie(u"Y"_s, true);
    Prawa.SetPrawoONazwie(u"X"_s, false);
    // This name leaves no trace: it is not added to the additional rights, and asking for it below
    // gives false.
    Prawa.SetPrawoONazwie(u"prwKonfiguracji"_s, true);
    EXPECT_EQ(Prawa.PrawaDod().Wartosc.CommaText(), u"Y"_s);
    for (const QString& nazwa : {u"prwArchiwizacja"_s, u"Archiwizacja"_s, u"Y"_s})
        EXPECT_TRUE(Prawa.GetPrawoONazwie(nazwa)) << QStringView(nazwa);
    for (const QString& nazwa : {u"prwLDAP"_s, u"prwKonfiguracji"_s, u"Konfiguracja"_s, u"X"_s})
        EXPECT_FALSE(Prawa.GetPrawoONazwie(nazwa)) << QStringView(nazwa);

    Prawa.DajListePraw(lista);
    // Eight rights with fields, and Y, which this user holds.
    EXPECT_EQ(lista.Count(), 9);
    Kontekst.NazwyPrawDod().Wartosc.SetText(u"Y\nZ"_s);
    // Names of additional rights come from the global context, so it must be set before the list
    // is asked for again. Y is then listed once and Z is new, which makes ten entries.
    UstawKontekstProgramu(&Kontekst);
    Prawa.DajListePraw(lista);
    QString nadane;
    for (int nr = 0; nr < lista.Count(); ++nr)
        nadane += QString::number(lista.Objects(nr).Liczba());
    // The ones stand at 2, for archiving, and at 8, for Y. Z at 9 is known but not granted.
    EXPECT_EQ(nadane, u"0010000010"_s);
    EXPECT_EQ(lista[0] + lista[8] + lista[9], u"Nadawanie prawYZ"_s);
}

TEST_F(KontekstProgramu, DomyslniePrawAdministratoraNieMaNikt) {
    // Everything is granted first, to show that the defaults also take away: fields 0 to 4 must
    // turn to N.
    Prawa.WpiszDane({0, 1, 2, 3, 4, 5}, {true, true, true, true, true, true});
    Prawa.UstawDefPrawa();
    for (int nrPola = 0; nrPola <= TPrawaUzytBazowe::nrprwKonfigLoguZdarzen; ++nrPola)
        EXPECT_EQ(Prawa.GetTekstowo(nrPola), nrPola < 5 ? u"N"_s : u"T"_s);
}
