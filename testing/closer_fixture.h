// The whole plug-in behind its exported functions, on a real file, with a host that answers from a table.
#pragma once

#include "base/records/additional_fields.h"
#include "closer/closing_records.h"
#include "closer/exports.h"
#include "closer/start_up.h"
#include "customs/clients/declaration_records.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "db/interfaces.h"
#include "services/access.h"
#include "testing/customs/declaration_builder.h"
#include "testing/host_double.h"
#include <sqlite3.h>

// A released declaration with a position in each set. Set n has the export case "<guid>n" from an invoice of its own,
// and the number "<guid>-n" in the system that it goes to. A transit has one set only.
inline std::unique_ptr<TSADUE> ZwolnionySAD(
    const QString& typ, const QString& procedura, int zestawow = 1, const QString& guid = u"A"_s) {
    TBudowaSADu budowa(typ);
    // The procedure is split: of "4000" the builder gets "40", and each position below gets "00"
    // as its second part.
    budowa.Procedura(procedura.left(2)).Zestawy(zestawow).Z({u"P1Kontekst.GUIDSADu", u"P1Kontekst.IDSADu"}, {guid, 15});
    // One invoice with one item for each set, so that the index nr below fits invoice, position
    // and set alike.
    for (int nr = 0; nr < zestawow; ++nr)
        budowa.Faktura(u"F"_s, u"EUR"_s).Towar({});
    auto sad = budowa.Gotowy();
    const TSADKontekst& kontekst = sad->Kontekst();
    if (kontekst.SADTypuEksport()) sad->P1Kontekst().SetDoECS(true);
    for (int nr = 0; nr < zestawow; ++nr) {
        TSADFaktura& faktura = *sad->FakturySADu()[nr];
        faktura.PolaDodFakt().WritePoleMemo(u"GUID_SPRAWY_WYW_SKLAD"_s, guid + QString::number(nr));
        sad->PozycjeSADu()[nr]->TowaryPozycji().DodajObiekt(*faktura.TowaryFakt()[0]);
        sad->PozycjeSADu()[nr]->SetP37ProceduraCz2(procedura.mid(2));
        // With the default guid, set 0 gets "A-0", the number that PotwierdzWywoz confirms by
        // default.
        const QString numer = u"%1-%2"_s.arg(guid).arg(nr);
        const TDateTime dzien = TBudowaSADu::DzienSADu();
        TSADZestawSAD& zestaw = *sad->ZestawySADu()[nr];
        // Each system keeps number, status and date in fields of its own; a declaration that is
        // neither export nor transit takes the last branch.
        if (kontekst.SADTypuEksport())
            zestaw.WpiszDane(
                {u"DaneECS.MRN", u"DaneECS.StatusECS", u"DaneECS.DaneTRO.DecyzjaUC.Data"}, {numer, 20, dzien});
        else if (kontekst.SADTypuTranzyt())
            zestaw.WpiszDane(
                {u"DaneNCTS.MRN", u"DaneNCTS.StatusNCTS", u"DaneNCTS.DaneTRO.DecyzjaUC.Data"}, {numer, 3, dzien});
        else
            zestaw.WpiszDane(
                {u"DaneCeliny.VizovoOGL", u"DaneCeliny.StatusSADu", u"DaneCeliny.DataOtrzymPZC"}, {numer, 256, dzien});
    }
    return sad;
}

inline QString TekstZwolnienia(const TSADUE& sad) {
    TZwolnionySAD zwolniony;
    zwolniony.SAD().KopiujDane(sad);
    return zwolniony.GetJakoString();
}

// Stands in for the host and for the user at once: messages go in through Host, answers are read
// from its conversation, and what the plug-in tells the user lands in Komunikaty. The path of the
// database is a host parameter, set before Otwiera greets the plug-in.
class TTestZamykacza : public testing::Test, public TPortUzytkownika {
protected:
    TTestZamykacza() {
        ProgramZastepujeHosta = true;
        // Set before the plug-in is opened, so that what follows these variables lands in the
        // temporary directory and not in the developer's own.
        qputenv("XDG_CONFIG_HOME", Katalog.path().toUtf8());
        qputenv("XDG_DATA_HOME", Katalog.path().toUtf8());
        qunsetenv("DISPLAY");  // a test without an application must not open windows on the developer's screen
        qunsetenv("QT_QPA_PLATFORM");
        Host.UstawParametr(u"Aplikacja"_s, u"Tarvex"_s);
        UstawPlikBazy(PlikBazy);
        // The answer's address ends with the data of the request, so one handler serves whatever
        // name is asked for, with 15 each time.
        Host.OnWiadomosc = [this](const QString& adres, const QString& dane) {
            if (adres.startsWith(u"QVPlugMenu.GetValue.")) Host.Wyslij(u"QVPlugMenu.ValueOf."_s + dane, u"15"_s);
        };
    }
    // Unloads in the body, while Host and the directory of the database still exist; the members
    // go afterwards.
    ~TTestZamykacza() override { Wyladuj(); }

    // ---- The host.
    void UstawPlikBazy(const QString& plik) {
        Host.UstawParametr(
            u"KontekstProg.GdzieBaza"_s, u"object TOpcjeLogowMSSQL AdresBazy=\"sqlite:%1\" end"_s.arg(plik));
    }
    bool Otwiera() {
        IleMasekWiad();
        Host.Wyslij(u"QVPluginy.Halo"_s);
        UstawPortUzytkownika(this);
        const QString odpowiedz = Host.Rozmowa().section(u'\n', -1);
        // The plug-in can introduce itself and still report in the same line that opening failed,
        // so both are checked.
        return odpowiedz.startsWith(u"<QVPluginy.Jestem") && !odpowiedz.contains(u"BladOtwarcia");
    }
    void Wyladuj() {
        Host.Wyslij(u"FreeLibrary"_s);
        // After FreeLibrary, so that messages shown while unloading still reach Komunikaty.
        UstawPortUzytkownika(nullptr);
    }
    void Zwolnij(const TSADUE& sad, const QString& zdarzenie = u"ZwolnionoDoProc"_s) {
        Host.Wyslij(u"BazaSADow."_s + zdarzenie, TekstZwolnienia(sad));
    }
    void MaSAD(int id, const TSADUE& sad) {
        Host.Odpowiadaj(u"BazaSADow.WczytajSADWgID. %1"_s.arg(id), u"BazaSADow.DaneSADu."_s, sad.GetJakoString());
    }
    void MaOpcje(const QString& pola) {
        Host.Odpowiadaj(u"UstawWspolne.WczytajUstawWspolne. OpcjeZorvan"_s, u"UstawWspolne.DaneUstaw."_s,
            u"object TZorvanKonfig %1 end"_s.arg(pola));
    }
    void MaWpisyRejestru(const QString& opcjeRejestru) {
        // Of the two entries, 9 comes first and is bare, while 4 has the figures; only 4 gets an
        // answer to DajDaneRejWgID below.
        Host.Odpowiadaj(u"RejestrProcUpr.SADJestWRejestrze."_s, u"RejestrProcUpr.DaneSADJestWRej."_s,
            u"object TDanePlugRejProcUpr WynikBoolean='T' object Wpisy object IDRejestru=9 end object IDRejestru=4 "
            "DataWpisu=\"2024-03-01 00:00:00\" NrPoczWpisu=7 NrPoczWgTow=10 IlePozycji=11 LiczbaPozWZest=5 end end end"_s);
        Host.Odpowiadaj(u"RejestrProcUpr.DajDaneRejWgID. 4"_s, u"RejestrProcUpr.OdpDaneRejWgID."_s,
            u"object TRejRejestr IDRejestru=4 %1 end"_s.arg(opcjeRejestru));
    }
    void NieMaWpisowRejestru() {
        Host.Odpowiadaj(u"RejestrProcUpr.SADJestWRejestrze."_s, u"RejestrProcUpr.DaneSADJestWRej."_s,
            u"object TDanePlugRejProcUpr WynikBoolean='N' end"_s);
    }
    void PotwierdzWywoz(const QString& pole = u"StatusXML"_s, const QString& mrn = u"A-0"_s,
        const QString& wynikKontroli = {}, const QString& data = u"2024-04-02"_s) {
        // The XML stands in single quotes because its own attributes use double ones. Places are
        // filled by number, so the date is %4 though it stands before %3.
        Host.Wyslij(u"OdbieraczWiadNCTS.OdebranoWiadomosc"_s,
            u"object TVizovoWysylkaSAD TypDocelowy=294 %1='<IE599><PotwierdzenieWywozu MRN=\"%2\" "
            "DataWyprowadzenia=\"%4\">%3</PotwierdzenieWywozu></IE599>' end"_s.arg(pole, mrn, wynikKontroli, data));
    }
    int CyklWTle() {
        int przerwa = 0;
        // The temporary jthread joins at the end of this statement, so przerwa is set before it is
        // returned. The calling thread only waits and serves no Synchronize meanwhile.
        std::jthread([&] { przerwa = Host.Wyslij({}); }).join();
        return przerwa;
    }

    // ---- The database. Rows are read past the plug-in: "a,b;c,NULL".
    static TRef<IQVDatabase> Baza() { return TQVDostep::DajLubBlad<IQVDatabase>(); }
    QString Wiersze(const char* sql) const {
        QStringList wiersze;
        // Without a capture, as sqlite3_exec takes a plain function pointer; the list comes
        // through its void pointer. Returning anything but 0 would stop the query.
        const auto dodaj = [](void* lista, int ile, char** wartosci, char**) {
            QStringList pola;
            for (int nr = 0; nr < ile; ++nr)
                pola += wartosci[nr] ? QString::fromUtf8(wartosci[nr]) : u"NULL"_s;
            *static_cast<QStringList*>(lista) += pola.join(u',');
            return 0;
        };
        sqlite3* baza = nullptr;
        sqlite3_open(qUtf8Printable(PlikBazy), &baza);
        EXPECT_EQ(sqlite3_exec(baza, sql, dodaj, &wiersze, nullptr), SQLITE_OK) << sqlite3_errmsg(baza);
        sqlite3_close(baza);
        return wiersze.join(u';');
    }

    // The records since the last call: "GUID set number [cases]", and what is true of M(ove), S(upplementary), X
    // (exit).
    QString NoweWpisy() {
        QStringList opisy;
        const QStringList teksty =
            Wiersze("select Dane from Zorvan order by Id_Zorvan").split(u';', Qt::SkipEmptyParts);
        // The exchange hands mid the old count and stores the new one: with 2 shown and 3 rows
        // now, mid(2) gives the third alone. This relies on records being added at the end and on
        // texts without a semicolon, at which the rows are split.
        for (const QString& tekst : teksty.mid(std::exchange(FPokazane, teksty.size()))) {
            Ostatni.SetJakoString(tekst);
            const auto znak = [](bool jest, const QString& litera) { return jest ? litera : QString(); };
            opisy += u"%1 %2 %3 [%4]"_s.arg(Ostatni.GUID(), QString::number(Ostatni.Zestaw()), Ostatni.NumerEwid(),
                         Ostatni.ListaGUIDowWyw().OpisTekstowy())
                + znak(Ostatni.CzyPrzeniescSAD(), u"M"_s) + znak(Ostatni.CzyUzupelniajacy(), u"S"_s)
                + znak(Ostatni.CzyIE599(), u"X"_s);
        }
        return opisy.join(u"; ");
    }

    static QString Log() {
        QFile plik(DajPlikBledow());
        return plik.open(QFile::ReadOnly) ? QString::fromUtf8(plik.readAll()) : QString();
    }

    // Declared before PlikBazy and Host: the path is made from it, and it is removed after them.
    const QTemporaryDir Katalog;
    const QString PlikBazy = Katalog.filePath(u"suite.db"_s);
    TTestowyHost::TOdbiorca Wtyczka = OdbierzWiad;  // a test may stand between the host and the plug-in
    // Looks up Wtyczka at each message, so a test can replace it after Host is built.
    TTestowyHost Host{[this](auto adres, auto dane, auto tlumacz) { return Wtyczka(adres, dane, tlumacz); }};
    TZorvankniecieSADSklad Ostatni;  // that NoweWpisy has read
    QStringList Komunikaty;

private:
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Komunikaty += tekst; }

    qsizetype FPokazane = 0;
};

struct TTestOtwartegoZamykacza : TTestZamykacza {
    // In SetUp because a failed ASSERT there keeps the test body from running, and ASSERT cannot
    // be used in a constructor.
    void SetUp() override { ASSERT_TRUE(Otwiera()); }
};
