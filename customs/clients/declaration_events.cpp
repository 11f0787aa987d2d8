// What the host says to the client of declarations: answers, events and questions.
#include "base/core/number_text.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/declaration_services.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/errors_and_places.h"

// Connects the host's messages with the handlers of the client. The constructor names the answers
// to expect, while the events and questions stand in the one table of DlaZdarzen, which serves
// both RejestrujMaski and PrzetworzWiad. An event is registered only if its handler is already set
// at that moment, so the handlers come first. A plain event is passed on and done with, while a
// question is unpacked, given to its handler and answered under an address of its own.
TPlugUslugiSAD::TPlugUslugiSAD(const TTworzenie& tworzenie) : TPlugBazowyDB(tworzenie) {
    OczekujOdpowiedzi({u"BazaSADow.IDSADu.", u"BazaSADow.IDSADow.", u"BazaSADow.DaneSADu.", u"BazaSADow.DaneSADow.",
        u"BazaSADow.GUIDySADow.", u"BazaSADow.ZapisanoSAD.", u"BazaSADow.BledySADu.", u"BazaSADow.ZapisanoReplikeSAD.",
        u"BazaSADow.OdswiezonoReplikeSAD.", u"BazaSADow.ZnalezionoSAD.", u"BazaFaktur.ZapisanoFakture.",
        u"BazaFaktur.FakturyONumerze.", u"BazaFaktur.WynikUsunFaktWgID.", u"BazaFaktur.DaneFakturyWgID.",
        u"BazaFaktur.DaneFaktur.", u"BazaSADow.KomentarzSADu.", u"BazaSADow.KomentarzDodSADu.",
        u"BazaSADow.NotatkiSADu.", u"BazaSADow.WpisanoKomentarz.", u"BazaSADow.WpisanoKomentarzDod.",
        u"BazaSADow.WpisanoNotatki.", u"BazaSADow.UtworzSADPdfDoWys.", u"BazaSADow.UtworzQRPTPdfDoWys.",
        u"BazaSADow.Wczytano.", u"BazaSADow.DaneDokumPowiazaneSAD.", u"BazaSADow.WpisanoDokumPowiazane.",
        u"BazaFaktur.WynikTransferFakturSAD.", u"BazaFaktur.WynikUslugiFakturSADDostepne.",
        u"BazaSADow.WynikGenerujSADTranzytZSadowEksp.", u"GUISAD.SADyDoGenDokum.", u"GUISAD.WynikCzySaWybrane.",
        u"BazaSADow.UsunietoSAD.", u"BazaSADow.DaneCelinyWgGUIDSADu.", u"BazaSADow.WynikDajNrWlasnyZestawuSAD.",
        u"BazaSADow.WynikWyznNrWlasnyZestawuSAD.", u"BazaSADow.OdpSaSadyDoPrzepisania."});
    OczekujBledu(u"BazaSADow.Blad.");
}

// Visits the events with their addresses, in the order of the masks, until the function answers true.
static bool DlaZdarzen(const TPlugUslugiSAD& plug, const auto& f) {
    // clang-format off
    return f(u"BazaSADow.ZwolnionoSAD", plug.OnZwolnionoSAD)
        || f(u"BazaSADow.ZwolnionoSADSynchr", plug.OnZwolnionoSADSynchr)
        || f(u"BazaSADow.ZwolnionoPWDSADu", plug.OnZwolnionoPWDSADu)
        || f(u"BazaSADow.ZwolnionoSADwECS", plug.OnZwolnionoSADwECS)
        || f(u"BazaSADow.ZwolnionoDoProc", plug.OnZwolnionoDoProc)
        || f(u"BazaSADow.ZwolnionoDoProcSynchr", plug.OnZwolnionoDoProcSynchr)
        || f(u"BazaSADow.UniewaznionoSADwAIS", plug.OnUniewaznSADAIS)
        || f(u"BazaSADow.ZmienionoOGL", plug.OnZmienionoOGL)
        || f(u"BazaSADow.UsuwamSAD", plug.OnUsuwamSAD)
        || f(u"DokumentySAD.UsunietoSAD", plug.OnUsunietoSAD)
        || f(u"BazaSADow.ZmianaStatusuSADu", plug.OnZmianaStatSADu)
        || f(u"BazaSADow.ZmianaDanychTRO", plug.OnZmianaDanychTRO)
        || f(u"BazaSADow.PoWczytaniuZBuf", plug.OnPoWczytaniuZBuf)
        || f(u"BazaSADow.PobierzDodatkoweDaneRaportuSADow", plug.OnPobierzDodDaneRapSADow)
        || f(u"BazaSADow.ObsluzZwolnionySAD", plug.OnObsluzZwolnionySAD)
        || f(u"GUISAD.ZrzuconoPliki", plug.OnZrzuconoPliki)
        || f(u"BazaSADow.SADMaBledy", plug.OnSADMaBledy);
    // clang-format on
}

void TPlugUslugiSAD::RejestrujMaski() {
    // The function always answers false, so the walk goes through the whole table instead of
    // stopping at the first event.
    DlaZdarzen(*this, [this](QStringView adres, const auto& zdarzenie) {
        if (zdarzenie) RejestrujMaskeWiad(adres);
        return false;
    });
}

int TPlugUslugiSAD::PrzetworzWiad(const TWiadomosc& wiadomosc) {
    // Stops at the first event that has a handler and whose address fits. A message for an event
    // without a handler goes on to the base class, like any unknown one.
    const bool obsluzona = DlaZdarzen(*this, [&]<class T>(QStringView adres, const T& zdarzenie) {
        if (!zdarzenie || !wiadomosc.Dotyczy(adres)) return false;
        // The type of the handler decides at compile time how the message is unpacked: as text, as
        // a number or as a question. A type not named here falls to the last branch, the report,
        // so a new kind of handler needs its own branch before it.
        if constexpr (std::is_same_v<T, TPUSZwolSADEvent>)
            zdarzenie(wiadomosc.DaneAnsi());
        else if constexpr (std::is_same_v<T, TPUSSADEvent>)
            zdarzenie(StrToInt(wiadomosc.Dane()));
        else if constexpr (std::is_same_v<T, TPUSSADMaBledy>)
            OdpowiedzOBledach(wiadomosc);
        else if constexpr (std::is_same_v<T, TZrzuconoPlikiEvent>)
            OdpowiedzOPlikach(wiadomosc);
        else
            OdpowiedzORaporcie(wiadomosc);
        // The message counts as handled even when the handler declined and no answer was sent.
        return true;
    });
    return obsluzona ? wwObsluzona : TPlugBazowyDB::PrzetworzWiad(wiadomosc);
}

// A reference would point into our copy of the declaration, which the host does not have.
static void SprawdzBrakReferencji(const TListaBledowPozycji& bledy) {
    // Raises at the first reference found, so it has to run before the answer is sent. The error
    // names the description, the position and the field.
    for (TBledyPozycji& pozycja : bledy) {
        for (const TBladPola& blad : pozycja.Bledy()) {
            if (!blad.RefPola()) continue;
            ZglosBladFmt(
                u"RefPola nie może zostać wypełnione w strukturze błędów. Dotyczy %s dla pozycji %d i nr pola %d",
                {blad.OpisBledu(), pozycja.PozDokum(), blad.NrPola()});
        }
    }
}

void TPlugUslugiSAD::OdpowiedzOBledach(const TWiadomosc& pytanie) {
    // The optional first test sees the raw text, so a refusal here spares the unpacking of the
    // whole declaration. The host then gets no answer.
    if (OnSADMaBledyPreTest && !OnSADMaBledyPreTest(pytanie.Dane())) return;
    TSADUE sad;
    WczytajOdpowiedz(&sad, pytanie.DaneAnsi().toByteArray());
    TListaBledowPozycji bledy;
    // With false the list of errors is dropped and nothing is sent.
    if (!OnSADMaBledy(sad, bledy)) return;
    SprawdzBrakReferencji(bledy);
    // The names must be filled in before the list is turned into text, as the answer carries that
    // text and not the list.
    bledy.WpiszNazwyKodow();
    OdpowiedzWiadAnsi(u"BazaSADow.WynikSADMaBledy", bledy.GetJakoQVAnsiString());
}

void TPlugUslugiSAD::OdpowiedzORaporcie(const TWiadomosc& pytanie) {
    TDaneDodatkoweRaportuSADow dane;
    WczytajOdpowiedz(&dane, pytanie.DaneAnsi().toByteArray());
    // The handler works on the unpacked data in place. Only the list of positions goes back, and
    // nothing at all when it returns false.
    if (!OnPobierzDodDaneRapSADow(dane)) return;
    OdpowiedzWiadAnsi(
        u"BazaSADow.WynikPobierzDodatkoweDaneRaportuSADow", dane.ListaPozycjiRaportu().GetJakoQVAnsiString());
}

// Takes one file from each line of the message. Unlike the two questions above it always answers,
// with the handler's result written as a decimal number.
void TPlugUslugiSAD::OdpowiedzOPlikach(const TWiadomosc& pytanie) {
    TStringList pliki;
    pliki.SetText(pytanie.Dane());
    OdpowiedzWiad(u"GUISAD.WynikZrzuconoPliki", QString::number(OnZrzuconoPliki(pliki)));
}
