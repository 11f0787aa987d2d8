// From the host's events to closing records: one for each set of a declaration.
#include "base/text/text_queries.h"
#include "closer/closer_handler.h"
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
#include "customs/declaration/records/closing_records.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "customs/messages/export/exit_result.h"
#include "customs/messages/transmissions/transmission.h"

static bool KazdyZestawMaOGL(TSADUE& sad) {
    for (TSADZestawSAD& zestaw : sad.ZestawySADu())
        if (zestaw.DaneCeliny().VizovoOGL().isEmpty()) return false;
    return true;
}

// Whether the receiving application is to take the declaration into its own records.
static bool UstalPrzeniesienieSADu(TSADUE& sad, bool wymus) {
    if (wymus && sad.Kontekst().JestTypu(u"IJ")) return true;
    TZorvanKonfig opcje;
    return WczytajOpcjeZorvan(opcje, /*bezInfo=*/false) && PrzenosicWgOpcji(sad, opcje);
}

static void UstawZapiszZamkniecie(TZorvankniecieSADSklad& zamkniecie, TSADUE& sad, const TRef<IUslugiZorvan>& uslugi) {
    if (zamkniecie.NumerEwid().isEmpty()) return;
    UstawProcedury(zamkniecie, sad);
    InterfejsLubBlad(uslugi)->ZapiszDaneZamkniecia(zamkniecie);
}

// An event takes the services first and holds them, so that an end of work in its middle costs none of its records.
TRef<IUslugiZorvan> TObslugaKomZorvan::ZatrzymajUslugi() {
    auto uslugi = DajInterfejs<IUslugiZorvan>();
    if (uslugi) uslugi->TypObiektu();  // with the first question they take their context, and it the database
    return uslugi;
}

// ---- Released declarations

void TObslugaKomZorvan::WyslijDaneOZamknieciu(
    const QString& daneZwolSAD, bool zmienionoOGL, bool wymusPrzeniesienieSADu) {
    const auto uslugi = ZatrzymajUslugi();
    const auto uslugiSAD = DajInterfejsLubBlad<IUslugiSAD>();
    TZwolnionySAD zwolniony;
    zwolniony.SetJakoString(daneZwolSAD);
    TSADUE& sad = zwolniony.SAD();
    if (daneZwolSAD.isEmpty())
        DajSADzOknaGlownego(sad);
    else if (zmienionoOGL && !(uslugiSAD->WczytajSADWgID(&sad, sad.Kontekst().IDSADu()) && KazdyZestawMaOGL(sad)))
        return;

    if (!SADDoZamkniecia(sad)) return;
    if (sad.Kontekst().RodzajSADu() == rsadUzupelniajacy)
        ZamknijWchodzaceDoUzup(sad, uslugi);
    else
        ZamknijZestawy(sad, wymusPrzeniesienieSADu, uslugi);
}

void TObslugaKomZorvan::ZamknijZestawy(TSADUE& sad, bool wymusPrzeniesienieSADu, const TRef<IUslugiZorvan>& uslugi) {
    if (!FakturyDoZamkniecia(sad)) return;
    const TSADKontekst& kontekst = sad.P1Kontekst();
    const bool zRejestru = kontekst.RodzajSADu() == rsadDoRejestru || kontekst.RodzajSADu() == rsadWRejestrze;
    int nrZestawu = 0;
    for (TSADZestawSAD& zestaw : sad.ZestawySADuZNum(nrZestawu)) {
        TDateTime zwolniono;
        if (zestaw.CzyZwolnionyZestaw(zwolniono) != szZwolniony) return;

        QString numer;
        if (kontekst.DoECS()) {
            numer = zestaw.DaneECS().MRN();
        } else if (kontekst.SADTypuTranzyt()) {
            numer = zestaw.DaneNCTS().MRN();
        } else {
            numer = zestaw.DaneCeliny().VizovoOGL();
            TDateTime wpisano;
            if (numer.isEmpty() && zRejestru && !DajNumerIDateZRejestru(kontekst.IDSADu(), nrZestawu, wpisano, numer))
                continue;
        }

        TZorvankniecieSADSklad zamkniecie;
        DajGUIDySprawWyw(sad, nrZestawu, zamkniecie.ListaGUIDowWyw().Wartosc);
        zamkniecie.SetNumerEwid(numer);
        zamkniecie.SetDataEwid(zwolniono);
        zamkniecie.SetZestaw(nrZestawu);
        zamkniecie.SetCzyPrzeniescSAD(UstalPrzeniesienieSADu(sad, wymusPrzeniesienieSADu));
        zamkniecie.SetGUID(kontekst.GUIDSADu());
        UstawZapiszZamkniecie(zamkniecie, sad, uslugi);
    }
}

// The records are those of the declarations from the register; the supplementary one gives them its numbers.
void TObslugaKomZorvan::ZamknijWchodzaceDoUzup(TSADUE& uzupelniajacy, const TRef<IUslugiZorvan>& uslugi) {
    TSADGuidTypIDLista wchodzace;
    InterfejsLubBlad(uslugi)->DajSADyWchodzaceDoUzup(uzupelniajacy.Kontekst().IDSADu(), wchodzace);
    for (const TSADGuidTypId& wchodzacy : wchodzace) {
        TSADUE sad;
        if (!FUslugiSAD->WczytajSADWgID(&sad, wchodzacy.IDSad())) continue;
        TZorvankniecieSADSklad zamkniecie;  // its cases grow from set to set
        if (ZnakWTablicy(wchodzacy.Typ().left(1), u"BIJ")) zamkniecie.SetGUID(wchodzacy.Guid());
        for (int nrZestawu = 0; nrZestawu < sad.ZestawySADu().GetIleObiektow(); ++nrZestawu) {
            TStringList& sprawy = zamkniecie.ListaGUIDowWyw().Wartosc;
            DajGUIDySprawWyw(sad, nrZestawu, sprawy);
            for (TSADZestawSAD& zestawUzup : uzupelniajacy.ZestawySADu()) {
                TDateTime zwolniono;
                if (zestawUzup.CzyZwolnionyZestaw(zwolniono) != szZwolniony) return;
                zamkniecie.SetDataEwid(zwolniono);
                zamkniecie.SetNumerEwid(zestawUzup.DaneCeliny().VizovoOGL());
                zamkniecie.SetZestaw(nrZestawu);
                zamkniecie.SetCzyPrzeniescSAD(false);
                zamkniecie.SetCzyUzupelniajacy(true);
                if (!zamkniecie.GUID().isEmpty() || sprawy.Count() > 0) UstawZapiszZamkniecie(zamkniecie, sad, uslugi);
            }
        }
    }
}

bool TObslugaKomZorvan::DajNumerIDateZRejestru(int idSADu, int nrZestawu, TDateTime& dataRej, QString& nrRej) {
    constexpr int PierwszyTypWpisu = 1, OstatniTypWpisu = 2;
    nrRej.clear();
    const auto uslugi = DajInterfejsLubBlad<IUslugiRejProcUpr>();
    TRejListaWpisow wpisy;
    if (!FUslugiRejProcUpr->SADJestWRejestrze(idSADu, &wpisy, PierwszyTypWpisu, OstatniTypWpisu, /*pelnyOpis=*/true)
        || wpisy.ListaPusta())
        return false;
    wpisy.PosortujWgPol({TRejWpisRejestru::nrIDRejestru});
    const TRejWpisRejestru& wpis = *wpisy[0];
    TRejRejestr rejestr;
    if (!uslugi->DajDaneRejWgID(wpis.IDRejestru(), rejestr)) return false;
    dataRej = wpis.DataWpisu();
    nrRej = ZbudujNrWpisuRPU(wpis, rejestr, nrZestawu);
    return true;
}

// ---- Goods that have left the country

void TObslugaKomZorvan::ObsluzIE599(const QString& daneWysylki) {
    if (JestPusty(daneWysylki)) return;
    const auto uslugi = ZatrzymajUslugi();
    TVizovoWysylkaSAD wysylka;
    wysylka.SetJakoString(daneWysylki);
    TIE599 komunikat;
    wysylka.WpiszZeStatusuLubPlikuDo(komunikat);
    const auto& potwierdzenie = komunikat.PotwierdzenieWywozu();
    // The host would look for the declarations that have no MRN.
    if (JestPusty(potwierdzenie.MRN())) return;

    const auto uslugiSAD = DajInterfejsLubBlad<IUslugiSAD>();
    TPoleIntList identyfikatory;
    TSADListaSADUE sady;
    if (!uslugiSAD->DajIDSADowWgMRNECS(identyfikatory, potwierdzenie.MRN())
        || !uslugiSAD->WczytajSADyWgID(sady, identyfikatory))
        return;

    TZorvankniecieSADSklad zamkniecie;  // one for the whole message: each row also has the cases of those before it
    for (TSADUE& sad : sady) {
        int nrZestawu = 0;
        for (TSADZestawSAD& zestaw : sad.ZestawySADuZNum(nrZestawu)) {
            zamkniecie.SetGUID(sad.Kontekst().GUIDSADu());
            zamkniecie.SetZestaw(nrZestawu);
            zamkniecie.SetNumerEwid(zestaw.DaneECS().MRN());
            zamkniecie.SetDataEwid(potwierdzenie.DataWyprowadzenia());
            zamkniecie.SetCzyIE599(true);
            DajGUIDySprawWyw(sad, nrZestawu, zamkniecie.ListaGUIDowWyw().Wartosc);
            UstawZapiszZamkniecie(zamkniecie, sad, uslugi);
        }
    }
}
