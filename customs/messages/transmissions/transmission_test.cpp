/*
 * Drives transmission records, their list and the document link with inputs written as short
 * texts, and compares statuses, texts, digests and files with fixed results. Many cases are rows
 * of a table that a loop turns into a fresh record each, so one row cannot disturb the next. The
 * fixture plays the host: it answers with a fixed time, renders a received message in a
 * predictable form and collects error reports in one text. The tests of view ranges and of links
 * run without it, and they set process-wide state through functions of their own.
 */
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/system/start_parameters.h"
#include "base/system/text_compression.h"
#include "base/system/zip.h"
#include "customs/messages/channels/print_templates.h"
#include "customs/messages/transmissions/details.h"
#include "customs/messages/transmissions/preview_data.h"
#include "customs/messages/transmissions/transmission.h"
#include "services/interfaces/access.h"
#include "testing/station.h"
#include <QDir>

namespace {

// "Pole=wartość|..."
std::unique_ptr<TVizovoWysylkaSAD> Wysylka(QStringView pola) {
    auto wysylka = std::make_unique<TVizovoWysylkaSAD>();
    // Skipping empty parts lets an empty text stand for an untouched record. A value cannot
    // contain a bar, because the bar ends it.
    for (const QStringView para : pola.split(u'|', Qt::SkipEmptyParts)) {
        // Splits at the first equals sign, so a value may contain more of them, as XML attributes
        // do. Each part needs at least one: without it the position is -1 and first() gets an
        // invalid length.
        const qsizetype rownosc = para.indexOf(u'=');
        // The name may be a path into subobjects and lists, such as
        // "ListaBledowPrzyjecia[0].Waga". Elements are created on the way: naming only
        // ListaKomunikatow[1] gives a list of two.
        wysylka->SetTekstowoWgSciezki(para.first(rownosc), para.sliced(rownosc + 1).toString());
    }
    return wysylka;
}

// The services of the host that a record asks.
class TWysylki : public TStanowisko,
                 TNieliczony,
                 public IZapisWyjatku,
                 public ISerwerCzasu,
                 public IOdczytStatusuKomunikatu {
protected:
    TWysylki() { JadroKlas().RejestrujInterfejs(static_cast<ISerwerCzasu&>(*this)); }
    // Takes the fixture out of the kernel again, which would otherwise keep a reference to a
    // destroyed object.
    ~TWysylki() override { JadroKlas().WyrejestrujInterfejs(static_cast<ISerwerCzasu&>(*this)); }

    int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool) override {
        // The letter between the bars records whether the report was to be shown, so a row can
        // check it as part of the text. Reports are appended; a loop has to clear Raporty between
        // rows.
        Raporty += wyjatek + (pokaz ? u"|T|"_s : u"|N|"_s) + komunikat;
        return 0;
    }
    void WyslijPlikBledowDoQV() override {}
    TDateTime DajBiezacyCzas() override { return Teraz; }
    TDateTime DajBiezacaDate() override { return Teraz.Data(); }
    bool DajTekstStatusu(qint16 rodzaj, const QByteArray& komunikat, QString& tekst) override {
        // Puts the kind before the bytes, so an expected text such as "251 a" proves both which
        // kind and which content the record asked about.
        tekst = QString::number(rodzaj) + u' ' + QString::fromLatin1(komunikat);
        // A message of a single question mark plays the unreadable one, and leads to "Brak
        // możliwości odczytania komunikatu."
        return komunikat != "?";
    }

    // A constant, so that dates can be compared for equality. The one-digit month, day, minute and
    // second also show whether a text pads them with zeros.
    const TDateTime Teraz = EncodeDate(2024, 3, 5).OGodzinie(EncodeTime(14, 7, 9));
    QString Raporty;
};

}  // namespace

TEST_F(TWysylki, NowaMaTozsamoscAPonowienieCzysciTylkoWynik) {
    TVizovoListaWysylek lista;
    TVizovoWysylkaSAD& wysylka = lista.DodajWysylke(
        Wysylka(u"Operacja=33|FlagiWysylki=7|StatusTransmisji=255|TrescWyjatku=x|PlikXML=<a/>|WyznaczonyStatus1=2"));
    wysylka.ListaBledowPrzyjecia().DodajBlad().SetTrescBledu(u"x"_s);
    // DodajWysylke without an argument makes the record itself, and that one needs its own GUID
    // too.
    EXPECT_NE(wysylka.GUID(), lista.DodajWysylke().GUID());
    EXPECT_EQ(wysylka.ID_Wysylki(), -1);
    EXPECT_EQ(wysylka.DataRozpOper(), Teraz);

    lista.DodajKolejnaProbeWykonania();
    // With kpdKtorekolwiek a single field that still has a value fails the test.
    EXPECT_FALSE(
        wysylka.PolaMajaWartosc({u"StatusTransmisji", u"TrescWyjatku", u"ListaBledowPrzyjecia"}, kpdKtorekolwiek));
    // Of the 7 only the bits 1 and 2, Wyslany and Przetworzony, are cleared; the remaining 4 has
    // to survive a retry.
    EXPECT_EQ(wysylka.FlagiWysylki(), 4);
    EXPECT_EQ(wysylka.PlikXML(), "<a/>"_ba);
    // The first status 2 set at the start is still there after the retry was prepared, and for
    // this operation it counts as an error.
    EXPECT_TRUE(lista.SaBledy());
}

TEST_F(TWysylki, SkrotyDotyczaKomunikatuOperacji) {
    // Operation 53 sends, so the digest covers PlikXML and ignores StatusXML. The digest of "abc"
    // is the standard SHA-1 test value.
    const auto wysylka = Wysylka(u"Operacja=53|PlikXML=abc|StatusXML=x\r\n<a>\r\n</a>");
    EXPECT_EQ(wysylka->DajSHA1(), u"a9993e364706816aba3e25717850c26c9cd0d89d"_s);
    // Base64 of the 20 raw bytes, not of the hexadecimal text; that gives 28 characters, the size
    // of the field HaszKom.
    EXPECT_EQ(wysylka->UstalHaszKom(), u"qZk+NkcGgWq6PiVxeFDCbJzQ2J0="_s);
    // DajSHA1 has left its result in SHA1wew, which is declared as not saved and must not show up
    // in the object text.
    EXPECT_FALSE(wysylka->GetJakoString().contains(u"a9993e"));
    QByteArray dokum, odpow;
    wysylka->SetOperacja(otOdbierzEmail);
    // The same record now stands for what it received. The text before the first tag and the line
    // ends are dropped before compression.
    EXPECT_EQ(DekompresujTekst(wysylka->DajTrescDoHashKod(dokum, odpow, true)), "<a></a>"_ba);
    // The two outputs together must lose nothing: dokum as it is and odpow unpacked give back the
    // whole StatusXML, line ends included.
    EXPECT_EQ(dokum + DekompresujTekst(odpow), wysylka->StatusXML());
    // This operation stands for no message, and the result is an empty text rather than the digest
    // of zero bytes.
    wysylka->SetOperacja(otSprawdzSkrzynke);
    EXPECT_EQ(wysylka->DajSHA1(), QString());
}

TEST_F(TWysylki, PlikPowstajeWeWlasnymKataloguDlaWlasciciela) {
    // Qt takes the temporary folder from TMPDIR on Unix, so the files land in the folder of the
    // fixture.
    qputenv("TMPDIR", Katalog.toUtf8());
    const auto wysylka = Wysylka(
        u"IDDokumentu=15|NrZestDokumentu=2|NrWlasny=W/1|TypDocelowy=251|Podpisany=T|KompresjaZIP=T|PlikXML=<a/>");
    QFile plik(wysylka->PrzygotujPlikDoWysylki());
    // Every part of the name comes from a field: set 2 is written as zest3, the slash of W/1
    // becomes an underscore, kind 251 gives IE515, Podpisany adds _sig, and KompresjaZIP changes
    // the extension.
    EXPECT_TRUE(plik.fileName().endsWith(u"/EksportDoSysCel/15zest3_W_1_IE515_sig.zip"))
        << QStringView(plik.fileName());
    ASSERT_TRUE(plik.open(QFile::ReadOnly));
    // Inside the archive the file keeps the same name with the extension .xml.
    EXPECT_EQ(RozpakujPlikZZip(plik.readAll(), u"15zest3_W_1_IE515_sig.xml"_s), "<a/>"_ba);
    EXPECT_FALSE(plik.permissions() & (QFile::ReadGroup | QFile::ReadOther));

    const QDir katalog = QFileInfo(plik).dir();
    // The names try to leave the folder by parent steps, by ".." alone and by an absolute path.
    // Each must still end as a plain file directly in the export folder.
    for (const QString& nazwa : {u"../../obcy.xml"_s, u".."_s, u"/etc/obcy"_s}) {
        const QFileInfo obcy(Wysylka(QString(u"WysylkaWS.NazwaPliku="_s + nazwa))->PrzygotujPlikDoWysylki());
        EXPECT_TRUE(obcy.isFile() && obcy.dir() == katalog) << QStringView(obcy.filePath());
    }
    // A folder that already has the wanted name cannot be opened for writing as a file, which
    // forces the error without touching any permissions.
    katalog.mkdir(u"zajety.xml"_s);
    EXPECT_TRUE(TrescBledu([] {
        Wysylka(u"WysylkaWS.NazwaPliku=zajety.xml")->PrzygotujPlikDoWysylki();
    }).startsWith(u"Brak możliwości utworzenia pliku:\r"));
    // The environment belongs to the whole process, so later tests would otherwise write into this
    // folder.
    qunsetenv("TMPDIR");
}

TEST_F(TWysylki, PytaniaOKomunikat) {
    using W = TVizovoWysylkaSAD;
    // Each row pairs a question with one record that must answer yes and one that must answer no.
    // Some pairs differ in a single field, so that field is what the answer turns on.
    const struct {
        bool (W::*Pytanie)() const;
        QStringView Tak, Nie;
    } przypadki[] = {
        {&W::CzyKomunikatISTExt, u"TypDocelowy=101|TypDocelowyPoziom2=174", u"TypDocelowy=100|TypDocelowyPoziom2=174"},
        {&W::CzyKomunikatSENT2, u"TypDocelowy=825|PlikXML=SENT/2017/12/08/",
            u"TypDocelowy=857|PlikXML=SENT/2017/12/08/"},
        {&W::CzyPochodziZPUESC, u"DoPUESC=T|StatusTransmisji=257", u"Operacja=17"},
        {&W::CzyMoznaWiazWgSHA1, u"SHA1=a|TypDocelowy=422|NrWlasny=W",
            u"SHA1=a|TypDocelowy=422|NrWlasny=W|TypDocelowyPoziom2=0"},
        {&W::CzyNiePrzypisany, u"Operacja=95|TypDocelowy=626|Przypisano=N", u"Operacja=95|TypDocelowy=626"},
        {&W::CzyNiePrzypisany, u"Operacja=17|TypSystemu=22", u"Operacja=17|TypDocelowy=456|Przypisano=N"},
    };
    for (const auto& [pytanie, tak, nie] : przypadki) {
        // The unary star binds tighter than the pointer-to-member operator, so the unique_ptr is
        // dereferenced first. The temporary record lives until the end of the expression.
        EXPECT_TRUE((*Wysylka(tak).*pytanie)()) << tak;
        EXPECT_FALSE((*Wysylka(nie).*pytanie)()) << nie;
    }

    // The slash in the MRN and the stray dot before the XML declaration are deliberate inputs for
    // the checks below.
    const auto wysylka = Wysylka(u"Typ=0|IDDokumentu=5|Wysylany=T|KodOddzialu=A|MRN=a/"
                                 u"b|TypDocelowy=100|StatusXML=.<?xml?>\r\n<UPO NazwaSystemuWydajacego=\"NCTS2\"/>");
    // Without force the known number 5 and branch A stay, although 9 and B are offered; with both
    // flags set they are replaced.
    wysylka->UstalTypIIDdokOddzial(4, 9, u"B"_s, 1);
    EXPECT_EQ(wysylka->KodOddzialu() + QString::number(wysylka->IDDokumentu()), u"A5"_s);
    wysylka->UstalTypIIDdokOddzial(4, 9, u"B"_s, 1, true, true);
    EXPECT_EQ(wysylka->KodOddzialu() + QString::number(wysylka->IDDokumentu()), u"B9"_s);
    // The subject keeps the slash of the MRN, "a/b", while the file name has to turn it into
    // "a_b".
    EXPECT_EQ(wysylka->DajTematMejla() + wysylka->DajNazwePlikuKomunikatu(), u"Komunikat UPO a/ba_b"_s);
    EXPECT_EQ(Wysylka(u"NrWlasny=../../a")->DajNazwePlikuKomunikatu(), u".._.._a"_s);
    // The templates are registered for the process, so they must be in place before the name is
    // asked for and be released afterwards.
    RejestrujSzablonyDruku();
    EXPECT_EQ(wysylka->NazwaSzablonuWydrukuDlaWysylki(), u"SzablonDrukUPO_NCTS2"_s);
    ZwolnijSzablonyDruku();
}

TEST_F(TWysylki, WynikTransportuIJegoRaport) {
    // Results are 256 for done, 255 for an error, 1 for a failed login and 2 for a stop.
    // FlagiWysylki=2 sets only Przetworzony, which is enough in the first row but not for
    // operation 45, which goes by Wyslany.
    const struct {
        QStringView Pola;
        bool Zalogowany, Zatrzymany;
        int Wynik;
        QStringView Raport;  // its beginning
    } przypadki[] = {
        {u"FlagiWysylki=2", true, false, 256, u""},
        {u"FlagiWysylki=2|Operacja=45", true, false, 255, u""},
        {u"FlagiWysylki=2|TrescWyjatku=x", true, false, 255, u""},
        {u"", false, false, 1, u""},
        {u"", false, true, 2, u""},
        {u"Operacja=53|Login_Wysylki=jan|TrescWyjatku=x|TrescStosu=s", false, true, 255,
            u"TVizovoWysylkaSAD.PrzypiszStatusTransmisji wysyłaniePUESC IN/T/jan: x\r\rs|N|x"},
        {u"TrescWyjatku=HTTP 404", true, false, 255,
            u"TVizovoWysylkaSAD.PrzypiszStatusTransmisji /T/: HTTP 404|T|Wystąpił błąd podczas transmisji "
            u"danych.\rSprawdź adresy"},
        {u"TrescWyjatku=The security token could not be authenticated or authorized", true, false, 255,
            u"Wystąpił błąd podczas komunikacji z PUESC"},
    };
    for (const auto& przypadek : przypadki) {
        Raporty.clear();
        const auto wysylka = Wysylka(przypadek.Pola);
        wysylka->PrzypiszStatusTransmisji(przypadek.Zalogowany, przypadek.Zatrzymany);
        EXPECT_EQ(wysylka->StatusTransmisji(), przypadek.Wynik) << przypadek.Pola;
        // The date is set on success only, so it must equal the fixed time exactly when the result
        // is 256.
        EXPECT_EQ(wysylka->DataWyslania() == Teraz, przypadek.Wynik == 256) << przypadek.Pola;
        // An empty expectation demands that nothing was reported at all; otherwise only the
        // beginning is compared, as long as the text in the row.
        EXPECT_EQ(
            przypadek.Raport.isEmpty() ? Raporty : Raporty.left(przypadek.Raport.size()), przypadek.Raport.toString());
    }
}

TEST_F(TWysylki, StatusyIIchTeksty) {
    // Pierwszy and Drugi are the two derived statuses. For operation 36 the element [1] makes a
    // list of two messages, hence 49 as the first status and "(2)" in the text, while Kod_Wyniku=2
    // alone makes the second status 47.
    const struct {
        QStringView Pola;
        int Pierwszy, Drugi;
        QStringView Tekst;
    } przypadki[] = {
        {u"Operacja=2|TypSystemu=1|IDwCelinie=1|Przyjeto=t|ListaBledowPrzyjecia[0].Waga=0", 6, 0,
            u"Przyjęty do kolejki z uwagami"},
        {u"Operacja=4|TypSystemu=1|TypDocelowy=174", 12, 0, u"Brak dokumentu o zadanym ID w systemie"},
        {u"Operacja=2|TypSystemu=1", 2, 0, u"Odrzucony"},
        {u"Operacja=41|TypSystemu=9|TypDocelowy=502|WyznaczonyStatus1=5", 0, 0, u"Wysłano"},
        {u"Operacja=35|WysylkaECS.Kod_Wyniku=1", 46, 46, u"Brak dokumentów do pobrania"},
        {u"Operacja=36|WysylkaECS.Kod_Wyniku=2|WysylkaECS.Komunikaty.ListaKomunikatow[1].powiazanie=a", 49, 47,
            u"Odebrano utracone dokumenty (2)"},
        {u"Operacja=33|FlagiWysylki=0|StatusTransmisji=255|WysylkaECS.Kod_Wyniku=-1|WysylkaECS.Opis_Wyniku=x", 1, 0,
            u"IN - Błąd wysyłania/odbierania: x"},
        {u"Operacja=46|TypDocelowy=457|WysylkaZefir.Kod_Wyniku=1", 0, 5, u"Sprawdzono status"},
        {u"Operacja=60|TypSystemu=25|TypDocelowy=705|StatusTransmisji=257|DoPUESC=T", 30, 0, u"Nie wysłano"},
        {u"Operacja=16|TypSystemu=21|TypDocelowy=15|StatusTransmisji=257", -2, 0, u"Nie wysłano"},
        {u"Operacja=17|TypSystemu=21|TypDocelowy=16|DoPUESC=T", 0, 1, u"Odrzucone zgł. do tranzytu (IE015)"},
        {u"Operacja=17|TypSystemu=23|TypDocelowy=294|DoPUESC=T|WyznaczonyStatus1=0|WyznaczonyStatus2=45", 0, 45,
            u"Odmowa przekroczenia granicy"},
        {u"Operacja=17|TypSystemu=1|TypDocelowy=244", 0, 256, u"Zwolniony"},
        {u"Operacja=17|TypSystemu=1|TypDocelowy=-1", 1, 0, u"Brak danych celnych"},
        {u"Operacja=53|TypSystemu=23|TypDocelowy=251", 1, 0, u"Wysłano do AES przez IN PUESC"},
        {u"Operacja=51|TypDocelowy=-1", 0, 0, u" Brak komunikatów do odebrania z PUESC przez IN"},
        {u"Operacja=83|TypDocelowy=-1|WysylkaBCP.Kod_Wyniku=-3", 0, 0, u"Odebrano z BCP przez IN"},
    };
    for (const auto& przypadek : przypadki) {
        // The row comes after the defaults, both flags set and status 256, so it can override
        // them, as the row with FlagiWysylki=0 does.
        const auto wysylka = Wysylka(QString(u"FlagiWysylki=3|StatusTransmisji=256|"_s + przypadek.Pola.toString()));
        wysylka->WyznaczStatus1();
        wysylka->WyznaczStatus2();
        EXPECT_EQ(std::pair(int(wysylka->WyznaczonyStatus1()), int(wysylka->WyznaczonyStatus2())),
            std::pair(przypadek.Pierwszy, przypadek.Drugi))
            << przypadek.Pola;
        // Measured after the statuses and again after the texts: asking for a text must not create
        // missing subobjects in the record.
        const qint64 pamiec = wysylka->ZajmowanaPamiec();
        EXPECT_EQ(wysylka->TekstowyStatus(), przypadek.Tekst.toString()) << przypadek.Pola;
        wysylka->TekstOperacji();
        EXPECT_EQ(wysylka->ZajmowanaPamiec(), pamiec) << przypadek.Pola;
    }
}

// Users send again what seems to have failed.
TEST_F(TWysylki, UdanePonowienieDajeStatusyJakUdanaPierwszaProba) {
    // Follows the order that the statuses depend on: flags, then the transport status, then the
    // two derived statuses.
    const auto wyslij = [](TVizovoWysylkaSAD& wysylka, bool udana) {
        wysylka.SetPrzetworzony(udana);
        wysylka.SetWyslany(udana);
        wysylka.PrzypiszStatusTransmisji(true, false);
        wysylka.WyznaczStatus1();
        wysylka.WyznaczStatus2();
    };
    for (const QStringView dokument : {u"TypSystemu=1|TypDocelowy=0", u"TypSystemu=21|TypDocelowy=16|DoPUESC=T",
             u"TypSystemu=25|TypDocelowy=705|DoPUESC=T"}) {
        // Operacja is a byte, so this runs through every value it can hold, including numbers that
        // no operation uses.
        for (int operacja = 0; operacja < 256; ++operacja) {
            // Left out because receiving keeps a derived status that is already set, so a repeat
            // does not have to match a first attempt.
            if (OperacjeOdbioru.Ma(quint8(operacja))) continue;
            const QString pola = Format(u"Operacja=%d|%s", {operacja, dokument});
            const auto pierwsza = Wysylka(pola);
            wyslij(*pierwsza, true);
            TVizovoListaWysylek lista;
            TVizovoWysylkaSAD& ponowiona = lista.DodajWysylke(Wysylka(pola));
            wyslij(ponowiona, false);
            // Clears the outcome but not the derived statuses, so those of the failed attempt are
            // still in the record and the next call has to replace them.
            lista.DodajKolejnaProbeWykonania();
            wyslij(ponowiona, true);
            EXPECT_EQ(ponowiona.TekstowyStatus(), pierwsza->TekstowyStatus()) << QStringView(pola);
            EXPECT_EQ(std::pair(ponowiona.WyznaczonyStatus1(), ponowiona.WyznaczonyStatus2()),
                std::pair(pierwsza->WyznaczonyStatus1(), pierwsza->WyznaczonyStatus2()))
                << QStringView(pola);
        }
    }
}

TEST_F(TWysylki, SzczegolyPokazujaLiteryWKazdymKodowaniu) {
    // The letters ą, ś and ź have different codes in windows-1250 and ISO-8859-2 (ą is B9 in one
    // and B1 in the other), so mixing up the two pages shows.
    const QString wzor = u"<?xml version='1.0' encoding='%1'?><IE599 a='Łódź, ąęśż'/>"_s;
    for (const auto& [nazwa, strona] :
        {std::pair(u"UTF-8", cpUTF8), {u"windows-1250", cpWin1250}, {u"ISO-8859-2", cpISO88592}}) {
        const QString xml = wzor.arg(QStringView(nazwa));
        const auto wysylka = Wysylka(u"Operacja=17|TypDocelowy=294|StatusTransmisji=1");
        wysylka->SetStatusXML(UnicodeNaAnsi(xml, strona));
        // The document is expected twice with its letters intact; a wrong code page in either
        // place lowers the count.
        EXPECT_EQ(wysylka->TekstSzczegolow(nullptr).count(xml), 2) << QStringView(nazwa);
    }
}

TEST_F(TWysylki, TekstOperacji) {
    // Where both IDwCelinie and IDECS are set, the ECS status query shows the latter, 8. Checking
    // a mailbox without any account gives a configuration error, and operation 85 gives an empty
    // text.
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"Operacja=2|IDDokumentu=12|NrZestDokumentu=1|NrWlasny=X|IDwCelinie=7",
            u"Wysyłanie SAD-u nr 12 zestaw nr 1 (nr własny X) (7)"},
        {u"Operacja=34|TypDocelowy=251|NrWlasny=X|IDwCelinie=7|WysylkaECS.IDECS=8",
            u"Sprawdzanie statusu dokumentu IE515 (nr własny X) (8)"},
        {u"Operacja=17|TypDocelowy=800|NrWlasny=X", u"Odbieranie e-mail komunikatu SENT100"},
        {u"Operacja=18|KonfNCTS.KontaEmail[0].Login=jan", u"Sprawdzanie wiadomości w skrzynce:  (jan/)"},
        {u"Operacja=18", u"Błąd konfiguracji kont e-mail"},
        {u"Operacja=51|WysylkaWS.Kod_Wyniku=1|TypDocelowy=101|TypDocelowyPoziom2=251|MRN=M|IDDokumentu=3",
            u"UPP do: IE515, MRN: M, nr: 3"},
        {u"Operacja=80|TypSystemu=25", u"Wysyłanie do AIS przez e-mail BCP"},
        {u"Operacja=85", u""},
    };
    for (const auto& [pola, tekst] : przypadki)
        EXPECT_EQ(Wysylka(pola)->TekstOperacji(), tekst.toString());
}

TEST_F(TWysylki, NaglowekISzczegoly) {
    EXPECT_EQ(Wysylka(u"Operacja=33|TypDocelowy=251|IDDokumentu=4|TypPolaczenia=4|WysylkaECS.NrPaczki=9")
                  ->DajNaglowek()
                  .replace(u"\r\n"_s, u"|"_s),
        u"======== INFORMACJE ========|   Dokument: IE515 dla dok. nr 4|   Adresat: ECS niewizualny|   Operacja: "
        u"Wysłanie dokumentu|"
        "   Operację rozpoczęto: 2024-03-05 14:07:09||======== DANE SYSTEMU ECS/ICS NIEWIZUALNY ========|   Numer paczki: 9||"_s);
    // A PDF is not printed as received text: with a failed login it is left out, and only an
    // OdpowiedzXML is shown. A remark that a message cannot be read replaces its content.
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"StatusTransmisji=1|TrescWyjatku=10051|TypDocelowy=-1|StatusXML=a",
            u"#Uwaga!#|   Nie udało się zalogować|   Treść błędu: 10051\rNie można nawiązać połączenia z serwerem "
            u"poczty.\r"
            "Sprawdź, czy port nie jest blokowany przez oprogramowanie antywirusowe lub firewall.|   Odebrany tekst: "
            "a||"},
        {u"Operacja=53|TypDocelowy=251|PlikXML=a|WysylkaWS.PUESC_IDDokumentu=R",
            u" |#INFORMACJE I BŁĘDY#|   Numer referencyjny: R|251 a| |#PEŁNY XML ODPOWIEDZI#|   a|"},
        {u"Operacja=17|TypDocelowy=295|StatusXML=?|UwagiStatusu=u",
            u"u| |#INFORMACJE I BŁĘDY#|Brak możliwości odczytania komunikatu.|"},
        {u"Operacja=51|TypDocelowy=97|StatusXML=%PDF-1.4", u" |#INFORMACJE I BŁĘDY#|97 %PDF-1.4|"},
        {u"StatusTransmisji=1|TypDocelowy=-1|StatusXML=%PDF-1.4", u"#Uwaga!#|   Nie udało się zalogować||"},
        {u"StatusTransmisji=1|TypDocelowy=-1|OdpowiedzXML=a|StatusXML=%PDF-1.4",
            u"#Uwaga!#|   Nie udało się zalogować|   Odebrany tekst: a||"},
        {u"Operacja=81|TypSystemu=32|PlikXML=a|WysylkaBCP.OrderId=O",
            u" |#DODATKOWE INFORMACJE:#|   Numer referencyjny: O| |#PEŁNY XML ODPOWIEDZI#|   a|"},
        {u"Operacja=16|TypDocelowy=14|Przypisano=N|BladPrzypisywania=b|MRN=M",
            u"#STATUS ZGŁOSZENIA#|   OPERACJA: Wysyłanie do NCTS dokumentu IE14|   UWAGI: b|   STATUS: Nie wysłano|   "
            u"MRN: M| |"},
        {u"Operacja=17|TypDocelowy=501|StatusXML=a|TekstStatusowZgloszenia=t",
            u"   OPERACJA: Odbieranie e-mail komunikatu EMCS| |#DANE KOMUNIKATU#|t| |#PEŁNY XML ODPOWIEDZI#|   a|"},
        {u"Operacja=34|StatusTransmisji=256|WyznaczonyStatus1=46",
            u"#INFORMACJE I BŁĘDY#|   Brak dokumentów do pobrania|"},
        {u"Operacja=46|StatusTransmisji=256|OdpowiedzXML=a|WysylkaZefir.Kod_Wyniku=1|WysylkaZefir.MessageMetaData."
         u"ListaMetadataType[0].Nazwa=n",
            u"#STATUS DOKUMENTU#|   Stan: Sprawdzono status|   Numer własny: |   Identyfikator Zefir: ||#INFORMACJE I "
            u"BŁĘDY#|0 a||"
            "#Sekcja: META DATA#|   Identyfikator Zefir: |   0. n: |"},
    };
    for (const auto& [pola, tekst] : przypadki) {
        // The preview is optional, so every row also checks that details can be built with a null
        // pointer.
        QString szczegoly = Wysylka(pola)->TekstSzczegolow(nullptr);
        // Line ends become bars and the heading rules become hash signs, only to keep the expected
        // texts short.
        EXPECT_EQ(szczegoly.replace(u"\r\n"_s, u"|"_s).replace(u"======== "_s, u"#"_s).replace(u" ========"_s, u"#"_s),
            tekst.toString());
    }
}

TEST_F(TWysylki, LinkTrafiaDoPodgladu) {
    const auto wysylka = Wysylka(u"Operacja=17|TypDocelowy=249|UwagiStatusu=u|DaneDokumZLink.TypDokum=PZC|"
                                 u"DaneDokumZLink.Link=https://a.test/1|DaneDokumZLink.Cialo=Łoś");
    TDanePodgladuKomun podglad;
    // With a link only the remark stays in the text; the address and the body of the letter go to
    // the preview.
    EXPECT_EQ(wysylka->TekstSzczegolow(&podglad), u"u\r\n"_s);
    EXPECT_EQ(podglad.XMLPelny(), "https://a.test/1"_ba);
    EXPECT_EQ(podglad.NazwaZaklXMLPelny(), u"Strona pobierania komunikatu PZC"_s);
    // The body arrives in windows-1250, where Ł is A3 and ś is 9C.
    EXPECT_EQ(podglad.XMLDane(), "\xA3o\x9C"_ba);
    EXPECT_TRUE(podglad.HTTPZInfo() && podglad.ZapytanieoHTTP());
}

TEST_F(TWysylki, OgladaniePobranychNieZmieniaWysylki) {
    const auto wysylka = Wysylka(u"Operacja=36|StatusTransmisji=256|TypDocelowy=271|WysylkaECS.Odpowiedz_XML=calosc");
    // The two messages have kinds of their own, and both differ from the TypDocelowy of the
    // record.
    for (const QString& typ : {u"IE528"_s, u"IE599"_s})
        wysylka->WysylkaECS().Komunikaty().ListaKomunikatow().Dodaj().WpiszDane(
            {u"typKomunikatu", u"daneKomunikatu"}, {typ, u"x"});
    const QString przed = wysylka->GetJakoString();
    TDanePodgladuKomun podglad;
    const QString tekst = wysylka->TekstSzczegolow(&podglad);
    // The second message is shown as kind 294, taken from its own typKomunikatu, not as the 271 of
    // the record.
    EXPECT_TRUE(tekst.contains(
        u"DOKUMENT NR: 2 ========\r\n   typ: IE599\r\n   Stan: Odebrano utracone dokumenty (2)\r\n   294 x\r\n"))
        << QStringView(tekst);
    EXPECT_EQ(podglad.XMLPelny(), "calosc"_ba);
    // The object text has to be identical, so the kind of a downloaded message must not be left
    // behind in the record.
    EXPECT_EQ(wysylka->GetJakoString(), przed);
}

TEST(RodzajeWysylek, ZakresyIListy) {
    qint16 od = 0, koniec = 0;
    // Starts as true, so that the first call has to clear it and the second to set it again.
    bool pwk = true;
    TPoleIntList lista;
    TVizovoWysylkaSAD::DajTypPoczKonWysylek(tkwVizovoWysl, od, koniec, pwk, lista);
    EXPECT_TRUE(od == 0 && koniec == 3 && !pwk);
    TVizovoWysylkaSAD::DajTypPoczKonWysylek(tkwSATOS, od, koniec, pwk, lista);
    // A range of -1 and -1 means that the list alone says which kinds are shown.
    EXPECT_TRUE(od == -1 && koniec == -1 && pwk);
    EXPECT_EQ(lista.ListaWartosci(), u"0,1,2,3,181,180,900,901,902,903,904"_s);
    for (const bool akcyza : {true, false}) {
        // The last part of the path decides, in any letter case; the same word as a folder further
        // up does not count.
        RozpoznajAplikacjeAkcyzowa(akcyza ? u"/opt/Feltrix"_s : u"/feltrix/inny"_s);
        // The call appends to the list, so values from the previous pass would otherwise remain.
        lista.ZerujDane();
        TVizovoWysylkaSAD::DajTypPoczKonWysylek(tkwWszystkie, od, koniec, pwk, lista);
        EXPECT_EQ(koniec, akcyza ? -1 : 422);
        EXPECT_EQ(bool(lista.JestWartosc(502)), akcyza);
    }
}

TEST(LinkDoDokumentu, DaneSaWDrugimLinku) {
    TDokumZLink link;
    const QString pierwszy = u"https://a.pl/x?data=12:00:00"_s;
    // A single link is not enough to return true, yet it is stored; the two link fields joined
    // hold it exactly once, colons included.
    EXPECT_FALSE(link.DajDaneZCiala(pierwszy + u" koniec"_s));
    EXPECT_EQ(link.LinkWin10() + link.Link(), pierwszy);
    // ABC is not a known kind of document, so the second link is not read and its date stays
    // unset.
    EXPECT_FALSE(link.DajDaneZCiala(pierwszy + u" https://a.pl/x?ABC=W1&data=  2024-03-05 14:07:09."_s));
    EXPECT_FALSE(link.GetMaWartosc(TDokumZLink::nrData));
    // With PZC the same text is accepted: the number is W1, and the date is read despite the
    // leading spaces and the full stop after it.
    EXPECT_TRUE(link.DajDaneZCiala(pierwszy + u" https://a.pl/x?PZC=W1&data=  2024-03-05 14:07:09."_s));
    EXPECT_EQ(link.NrWlasDokLink(), u"W1"_s);
    EXPECT_EQ(link.Data(), EncodeDate(2024, 3, 5).OGodzinie(EncodeTime(14, 7, 9)));

    WczytajParametry({u"-(AdresUslugiLinkow)linki.pl"_s});
    const QString nasz = u"https://linki.pl/?POD=W2&nrwlasny=0123456789"_s;
    // Text glued to the end of a link of the configured service, here AB and CD, must not become
    // part of it.
    EXPECT_TRUE(link.DajDaneZCiala(nasz + u"AB "_s + nasz + u"CD"_s));
    EXPECT_EQ(link.Link(), nasz);
    // This link has no date, so the one left in the object by the previous call has to be gone.
    EXPECT_EQ(link.Data().Dni, 0);
    // Start parameters are shared by the process; this removes the service address again for other
    // tests.
    WczytajParametry({});
}
