// From the host's events to closing records: one for each set of a declaration.
#include "base/system/log_file.h"
#include "base/text/text_queries.h"
#include "closer/closer_handler.h"
#include "closer/closing_records.h"
#include "closer/closing_rules.h"
#include "closer/options.h"
#include "closer/table/services.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/declaration_services.h"
#include "customs/clients/permit_register.h"
#include "customs/clients/register_entries.h"
#include "customs/clients/registers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "customs/messages/export/exit_result.h"
#include "customs/messages/transmissions/transmission.h"

namespace {

// Records that are missing because the host has not given their data, or the database has not taken them. Nothing
// repeats an event, so all others are written, and then the host hears of these.
class TBrakujaceWpisy {
public:
    bool Odczytaj(const QString& co, const std::function<void()>& odczyt) {  // whether it went through
        try {
            odczyt();
            return true;
        } catch (const std::exception& blad) {
            Dodaj(co, QString::fromUtf8(blad.what()));
            return false;
        }
    }
    void Dodaj(const QString& co, const QString& powod) { FNieodczytane += Format(u"%s (%s)", {co, powod}); }

    // A locked database takes ten seconds to refuse a record, so after two refusals in a row the rest is only named.
    void Zapisz(const QString& wpis, const std::function<void()>& zapis) {
        constexpr int DosycOdmow = 2;
        if (FOdmowPodRzad == DosycOdmow) {
            FNiezapisane += wpis;
            return;
        }
        try {
            zapis();
            FOdmowPodRzad = 0;
        } catch (const std::exception& blad) {
            ++FOdmowPodRzad;
            FNiezapisane += Format(u"%s (%s)", {wpis, QString::fromUtf8(blad.what())});
        }
    }

    void Zglos() const {
        QString opis;
        if (!FNieodczytane.isEmpty()) opis += u" Nie udało się odczytać: "_s + FNieodczytane.join(u"; ");
        if (!FNiezapisane.isEmpty()) opis += u" Nie udało się zapisać: "_s + FNiezapisane.join(u"; ");
        if (!opis.isEmpty()) ZglosBlad(u"Nie powstały wszystkie wpisy zamykające sprawy wywozowe."_s + opis);
    }

private:
    QStringList FNieodczytane, FNiezapisane;
    int FOdmowPodRzad = 0;
};

constexpr QStringView BrakDanych = u"brak danych";

QString OpisSADu(int idSADu) { return Format(u"SAD o ID %d", {idSADu}); }
QString OpisWRejestrze(int idSADu) { return OpisSADu(idSADu) + u" w rejestrze procedur uproszczonych"_s; }

// The declaration's entry in the register of simplified procedures. The host is asked once, for the first set that
// needs it.
class TWpisWRejestrze {
public:
    enum TStan { Nieznany, Brak, Jest, Nieodczytany };

    TWpisWRejestrze(TPlugUslugiRejProcUpr& rejestry, int idSADu) : FRejestry(rejestry), FIdSADu(idSADu) {}

    TStan Odczytaj(TBrakujaceWpisy& brakujace) {
        if (FStan != Nieznany) return FStan;
        FStan = Nieodczytany;
        brakujace.Odczytaj(OpisWRejestrze(FIdSADu), [this] { FStan = Zapytaj() ? Jest : Brak; });
        return FStan;
    }
    QString DajNumer(int nrZestawu) const { return ZbudujNrWpisuRPU(FWpis, FRejestr, nrZestawu); }
    TDateTime DajDate() const { return FWpis.DataWpisu(); }

private:
    bool Zapytaj() {
        constexpr int PierwszyTypWpisu = 1, OstatniTypWpisu = 2;
        TRejListaWpisow wpisy;
        const std::optional<bool> jest =
            FRejestry.CzySADJestWRejestrze(FIdSADu, &wpisy, PierwszyTypWpisu, OstatniTypWpisu, /*pelnyOpis=*/true);
        if (!jest) ZglosBlad(BrakDanych.toString());
        if (wpisy.ListaPusta()) return false;
        wpisy.PosortujWgPol({TRejWpisRejestru::nrIDRejestru});
        FWpis.KopiujDane(*wpisy[0]);
        if (!FRejestry.DajDaneRejWgID(FWpis.IDRejestru(), FRejestr)) ZglosBlad(BrakDanych.toString());
        return true;
    }

    TPlugUslugiRejProcUpr& FRejestry;
    const int FIdSADu;
    TStan FStan = Nieznany;
    TRejWpisRejestru FWpis;
    TRejRejestr FRejestr;
};

bool KazdyZestawMaOGL(TSADUE& sad) {
    for (TSADZestawSAD& zestaw : sad.ZestawyBezNumerowania())
        if (zestaw.DaneCeliny().VizovoOGL().isEmpty()) return false;
    return true;
}

QString NumerZSystemu(const TSADKontekst& kontekst, TSADZestawSAD& zestaw) {
    if (kontekst.DoECS()) return zestaw.DaneECS().MRN();
    return kontekst.SADTypuTranzyt() ? zestaw.DaneNCTS().MRN() : zestaw.DaneCeliny().VizovoOGL();
}

// Whether the receiving application is to take the declaration into its own records. A host that fails to give the
// options, or to show the note that there are none, must not cost the record.
bool UstalPrzeniesienieSADu(TSADUE& sad, bool wymus) {
    if (wymus && sad.Kontekst().JestTypu(u"IJ")) return true;
    const int opcja = OpcjaPrzeniesienia(sad);
    try {
        TZorvanKonfig opcje;
        return opcja >= 0 && WczytajOpcjeZorvan(opcje, /*bezInfo=*/false) && opcje.Czytaj<TPoleBoolean>(opcja);
    } catch (const std::exception& blad) {
        ZapiszWLogu(u"OpcjeZorvan", blad);
        return false;
    }
}

bool JestDzien(TDateTime moment) { return moment.Data() > TDateTime(); }

// A record object that is used again must not keep the day of the set before.
void WpiszDateEwid(TZorvankniecieSADSklad& zamkniecie, TDateTime data) {
    zamkniecie.SetDataEwid(data);
    if (!JestDzien(data)) zamkniecie.SetMaWartosc(TZorvankniecieSADSklad::nrDataEwid, false);
}

// Cases that stay open by the rules, without an error.
void ZapiszWLoguOtwarte(const TSADUE& sad, const QString& powod) {
    DopiszDoLoguFmt(
        u"Zorvan: %s nie zamyka wszystkich spraw wywozowych: %s", {OpisSADu(sad.Kontekst().IDSADu()), powod});
}
void ZapiszWLoguBrakNumerow(const TSADUE& sad, int ileZestawow) {
    if (ileZestawow > 0) ZapiszWLoguOtwarte(sad, Format(u"zwolnione zestawy bez numeru: %d", {ileZestawow}));
}

void UstawZapiszZamkniecie(
    TZorvankniecieSADSklad& zamkniecie, TSADUE& sad, const TRef<IUslugiZorvan>& uslugi, TBrakujaceWpisy& brakujace) {
    if (zamkniecie.NumerEwid().isEmpty()) return;
    UstawProcedury(zamkniecie, sad);
    const auto otwarte = InterfejsLubBlad(uslugi, ModulNieOtwarty());  // without them no record can be written at all
    brakujace.Zapisz(Format(u"%s, %s", {OpisSADu(sad.Kontekst().IDSADu()), zamkniecie.NumerEwid()}),
        [&] { otwarte->ZapiszDaneZamkniecia(zamkniecie); });
}

}  // namespace

// An event takes the services first and holds them, so that an end of work in its middle costs none of its records.
TRef<IUslugiZorvan> TObslugaKomZorvan::ZatrzymajUslugi() {
    auto uslugi = DajInterfejs<IUslugiZorvan>();
    if (uslugi) uslugi->TypObiektu();  // any call loads the context and its database, and they stay held
    return uslugi;
}

void TObslugaKomZorvan::ZglosBrakDanychSADu() {
    FUslugiSAD->ZglosBladHosta();
    ZglosBlad(BrakDanych.toString());
}

void TObslugaKomZorvan::WczytajSAD(TSADUE& sad, int idSADu) {
    if (!FUslugiSAD->WczytajSADWgID(&sad, idSADu) || !sad.GetMaWartosc(-1)) ZglosBrakDanychSADu();
}

// ---- Released declarations

void TObslugaKomZorvan::WyslijDaneOZamknieciu(
    QByteArrayView daneZwolSAD, bool zmienionoOGL, bool wymusPrzeniesienieSADu) {
    const auto uslugi = ZatrzymajUslugi();
    TZwolnionySAD zwolniony;
    zwolniony.SetJakoQVAnsiString(QByteArray::fromRawData(daneZwolSAD.data(), daneZwolSAD.size()));
    TSADUE& sad = zwolniony.SAD();
    if (daneZwolSAD.isEmpty()) {
        if (!DajSADzOknaGlownego(sad)) ZglosBlad(u"Nie udało się wczytać dokumentu SAD."_s);
    } else if (zmienionoOGL) {
        const int idSADu = sad.Kontekst().IDSADu();
        TBrakujaceWpisy brakujace;
        brakujace.Odczytaj(OpisSADu(idSADu), [&] { WczytajSAD(sad, idSADu); });
        brakujace.Zglos();
        if (!KazdyZestawMaOGL(sad)) return;
    }

    if (!SADDoZamkniecia(sad)) return;
    if (sad.Kontekst().RodzajSADu() == rsadUzupelniajacy)
        ZamknijWchodzaceDoUzup(sad, uslugi);
    else
        ZamknijZestawy(sad, wymusPrzeniesienieSADu, uslugi);
}

void TObslugaKomZorvan::ZamknijZestawy(TSADUE& sad, bool wymusPrzeniesienieSADu, const TRef<IUslugiZorvan>& uslugi) {
    if (!FakturyDoZamkniecia(sad)) {
        TStringList sprawy;
        DajGUIDySprawWyw(sad, WszystkieZestawy, sprawy);
        if (sprawy.Count() > 0) ZapiszWLoguOtwarte(sad, u"pierwsza faktura nie ma sprawy"_s);
        return;
    }
    const TSADKontekst& kontekst = sad.P1Kontekst();
    TWpisWRejestrze wpis(*FUslugiRejProcUpr, kontekst.IDSADu());
    TBrakujaceWpisy brakujace;
    std::optional<bool> przeniesc;  // decided once, for all sets
    int bezNumeru = 0;

    const TSADListaZestawowSAD& zestawy = sad.ZestawyBezNumerowania();
    for (int nrZestawu = 0; nrZestawu < zestawy.GetIleObiektow(); ++nrZestawu) {
        TSADZestawSAD& zestaw = *zestawy[nrZestawu];
        TDateTime data;
        if (zestaw.CzyZwolnionyZestaw(data) != szZwolniony) break;

        QString numer = NumerZSystemu(kontekst, zestaw);
        if (numer.isEmpty() && !kontekst.NCTSlubECS()) {
            const auto stan = kontekst.JestWpisemDoRejestru() ? wpis.Odczytaj(brakujace) : TWpisWRejestrze::Brak;
            if (stan == TWpisWRejestrze::Nieodczytany) continue;
            numer = stan == TWpisWRejestrze::Jest ? wpis.DajNumer(nrZestawu) : zestaw.DajMRN();
            if (stan == TWpisWRejestrze::Jest && !JestDzien(data)) data = wpis.DajDate();
        }
        if (numer.isEmpty()) {
            ++bezNumeru;
            continue;
        }

        TZorvankniecieSADSklad zamkniecie;
        DajGUIDySprawWyw(sad, nrZestawu, zamkniecie.ListaGUIDowWyw().Wartosc);
        zamkniecie.SetNumerEwid(numer);
        WpiszDateEwid(zamkniecie, data);
        zamkniecie.SetZestaw(nrZestawu);
        if (!przeniesc) przeniesc = UstalPrzeniesienieSADu(sad, wymusPrzeniesienieSADu);
        zamkniecie.SetCzyPrzeniescSAD(*przeniesc);
        zamkniecie.SetGUID(kontekst.GUIDSADu());
        UstawZapiszZamkniecie(zamkniecie, sad, uslugi, brakujace);
    }
    ZapiszWLoguBrakNumerow(sad, bezNumeru);
    brakujace.Zglos();
}

// The records are those of the declarations from the register; the supplementary one gives them its numbers.
void TObslugaKomZorvan::ZamknijWchodzaceDoUzup(TSADUE& uzupelniajacy, const TRef<IUslugiZorvan>& uslugi) {
    struct TZwolnienie {
        QString Numer;
        TDateTime Data;
    };
    std::vector<TZwolnienie> zwolnienia;  // of its sets, up to the first that is not released
    const TSADListaZestawowSAD& zestawy = uzupelniajacy.ZestawyBezNumerowania();
    for (TSADZestawSAD& zestaw : zestawy) {
        TDateTime data;
        if (zestaw.CzyZwolnionyZestaw(data) != szZwolniony) break;
        const QString ogl = zestaw.DaneCeliny().VizovoOGL();
        zwolnienia.push_back({ogl.isEmpty() ? zestaw.DajMRN() : ogl, data});
    }
    ZapiszWLoguBrakNumerow(
        uzupelniajacy, int(std::ranges::count_if(zwolnienia, &QString::isEmpty, &TZwolnienie::Numer)));
    const bool wszystkie = int(zwolnienia.size()) == zestawy.GetIleObiektow();
    if (zwolnienia.empty()) return;

    TSADGuidTypIDLista wchodzace;
    TBrakujaceWpisy brakujace;
    const auto otwarte = InterfejsLubBlad(uslugi, ModulNieOtwarty());
    const int idUzupelniajacego = uzupelniajacy.Kontekst().IDSADu();
    brakujace.Odczytaj(
        OpisWRejestrze(idUzupelniajacego), [&] { otwarte->DajSADyWchodzaceDoUzup(idUzupelniajacego, wchodzace); });
    for (const TSADGuidTypId& wchodzacy : wchodzace) {
        TSADUE sad;
        if (!brakujace.Odczytaj(OpisSADu(wchodzacy.IDSad()), [&] { WczytajSAD(sad, wchodzacy.IDSad()); })) continue;
        TZorvankniecieSADSklad zamkniecie;  // its cases grow from set to set
        if (ZnakWTablicy(wchodzacy.Typ().left(1), u"BIJ")) zamkniecie.SetGUID(wchodzacy.Guid());
        const int ileZestawow = sad.ZestawyBezNumerowania().GetIleObiektow();
        for (int nrZestawu = 0; nrZestawu < ileZestawow; ++nrZestawu) {
            TStringList& sprawy = zamkniecie.ListaGUIDowWyw().Wartosc;
            DajGUIDySprawWyw(sad, nrZestawu, sprawy);
            for (const auto& [numer, data] : zwolnienia) {
                zamkniecie.SetNumerEwid(numer);
                WpiszDateEwid(zamkniecie, data);
                zamkniecie.SetZestaw(nrZestawu);
                zamkniecie.SetCzyPrzeniescSAD(false);
                zamkniecie.SetCzyUzupelniajacy(true);
                if (!zamkniecie.GUID().isEmpty() || sprawy.Count() > 0)
                    UstawZapiszZamkniecie(zamkniecie, sad, uslugi, brakujace);
            }
            if (!wszystkie) return brakujace.Zglos();
        }
    }
    brakujace.Zglos();
}

// ---- Goods that have left the country

// A message without a result of the control confirms the exit too.
static bool PotwierdzaWyprowadzenie(const TPotwierdzenieWywozu& potwierdzenie) {
    constexpr QStringView ZgodaNaWyprowadzenie = u"B1";
    return !potwierdzenie.GetMaWartosc(TPotwierdzenieWywozu::nrWynikKontroli)
        || LubPusty(potwierdzenie.WynikKontroliLubNic()).Kod() == ZgodaNaWyprowadzenie;
}

void TObslugaKomZorvan::ObsluzIE599(const QString& daneWysylki) {
    if (JestPusty(daneWysylki)) return;
    const auto uslugi = ZatrzymajUslugi();
    TVizovoWysylkaSAD wysylka;
    wysylka.SetJakoString(daneWysylki);
    TIE599 komunikat;
    wysylka.WpiszZeStatusuLubPlikuDo(komunikat);
    const auto& potwierdzenie = komunikat.PotwierdzenieWywozu();
    const QString mrn = potwierdzenie.MRN();
    if (!PotwierdzaWyprowadzenie(potwierdzenie)) return;
    if (JestPusty(mrn)) {  // the host would look for the declarations that have none
        DopiszDoLogu(u"Zorvan: IE599 bez MRN nie zamyka spraw wywozowych"_s);
        return;
    }

    TBrakujaceWpisy brakujace;
    TPoleIntList identyfikatory;
    brakujace.Odczytaj(u"SAD o MRN "_s + mrn, [&] {
        if (!FUslugiSAD->DajIDSADowWgMRNECS(identyfikatory, mrn)) FUslugiSAD->ZglosBladHosta();  // or there is none
    });
    brakujace.Zglos();
    if (identyfikatory.Rozmiar() == 0) return;

    TSADListaSADUE sady;
    identyfikatory.UsunDuplikaty();
    const QString opisSADow = u"SAD o ID "_s + identyfikatory.ListaWartosci();
    brakujace.Odczytaj(opisSADow, [&] {
        if (!FUslugiSAD->WczytajSADyWgID(sady, identyfikatory)) ZglosBrakDanychSADu();
    });
    brakujace.Zglos();
    if (sady.GetIleObiektow() < identyfikatory.Rozmiar()) {
        for (const TSADUE& sad : sady)
            identyfikatory.UsunWartosc(sad.Kontekst().IDSADu());
        brakujace.Dodaj(u"SAD o ID "_s + identyfikatory.ListaWartosci(), BrakDanych.toString());
    }

    TZorvankniecieSADSklad zamkniecie;  // one for the whole message: each row also has the cases of those before it
    WpiszDateEwid(zamkniecie, potwierdzenie.DataWyprowadzenia());
    zamkniecie.SetCzyIE599(true);
    for (TSADUE& sad : sady) {
        const TSADListaZestawowSAD& zestawy = sad.ZestawyBezNumerowania();
        for (int nrZestawu = 0; nrZestawu < zestawy.GetIleObiektow(); ++nrZestawu) {
            zamkniecie.SetGUID(sad.Kontekst().GUIDSADu());
            zamkniecie.SetZestaw(nrZestawu);
            zamkniecie.SetNumerEwid(zestawy[nrZestawu]->DaneECS().MRN());
            DajGUIDySprawWyw(sad, nrZestawu, zamkniecie.ListaGUIDowWyw().Wartosc);
            UstawZapiszZamkniecie(zamkniecie, sad, uslugi, brakujace);
        }
    }
    brakujace.Zglos();
}
