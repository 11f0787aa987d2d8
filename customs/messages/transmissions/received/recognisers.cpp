// The documents of the platform PUESC and of the systems behind it. Each has its numbers in a place of its own, and
// some share their name with older ones, so the recognisers are asked in a fixed order until one accepts.
#include "base/crypto/hashes.h"
#include "base/system/zip.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/received/readers.h"
#include <QHash>

namespace {

class TRozpoznanie {
public:
    TRozpoznanie(TVizovoWysylkaSAD& wysylka, TOdebranyXML& xml)
        : FWysylka(wysylka), FXml(xml), FKorzen(xml.Korzen), FPierwszy(FKorzen.Pierwszy()),
          FNazwa(FKorzen.NazwaLokalna()) {}

    bool Rozpoznaj();

private:
    bool ZNaglowkiem();
    bool Poswiadczenie();
    bool WgKorzenia();
    bool DawnySystem();
    bool KopertaEMCS();

    // For a root that names a kind of the platform.
    bool Opakowanie();
    bool Szprot();
    bool Isztar();
    bool AIS();
    bool AISH7();
    bool OSOZ();
    bool Intrastat();
    bool AES();
    bool SENT();
    bool WynikBCP();
    bool EMCS();
    bool SATOS();

    static bool ZPlatformy(const TWierszRodzajuKom* wiersz) { return wiersz && JestSystememPUESC(wiersz->System); }
    bool RodzajSystemu(TKodSystemuKom system) const { return JestRodzajemSystemu(FWiersz->Kod, system); }
    bool WezNumery(TWezelXML wezel, QStringView nrWlasny = u"NrWlasny");  // and the MRN; false without the element
    bool NumerZglSENT();

    TVizovoWysylkaSAD& FWysylka;
    TOdebranyXML& FXml;
    const TWezelXML FKorzen, FPierwszy;
    const QString FNazwa;
    const TWierszRodzajuKom* FWiersz = nullptr;
    TKodSystemuKom FSystem = sysNieznany;  // in place of the row's
};

}  // namespace

bool TRozpoznanie::Rozpoznaj() {
    constexpr bool (TRozpoznanie::*kroki[])() = {&TRozpoznanie::ZNaglowkiem, &TRozpoznanie::Poswiadczenie,
        &TRozpoznanie::WgKorzenia, &TRozpoznanie::DawnySystem, &TRozpoznanie::KopertaEMCS};
    if (std::ranges::none_of(kroki, [this](auto krok) { return (this->*krok)(); })) return false;
    FWysylka.SetTypDocelowy(FWiersz->Kod);
    FWysylka.SetTypSystemu(FSystem != sysNieznany ? FSystem : FWiersz->System);
    return true;
}

bool TRozpoznanie::WezNumery(TWezelXML wezel, QStringView nrWlasny) {
    if (!wezel) return false;
    FWysylka.SetNrWlasny(wezel.Atrybut(nrWlasny));
    FWysylka.SetMRN(wezel.Atrybut(u"MRN"));
    return true;
}

bool TRozpoznanie::ZNaglowkiem() {
    const TWezelXML naglowek = FXml.Element(u"Naglowek");
    if (!naglowek) return false;
    FWiersz = WierszONazwie(FNazwa);
    // NCTS2 has taken these over without rows of its own.
    const bool przejety = FWiersz && LiczbaWTablicy(FWiersz->Kod, {komIE928, komIE140, komIE141});
    if (!przejety && !ZPlatformy(FWiersz)) return false;

    if (przejety) FSystem = sysNCTS2;
    FXml.Naglowek = naglowek;
    FXml.Dokument = naglowek.Nastepny();
    WezNumery(naglowek, u"NrWlasnyKomunikatuPowiazanego");
    FWysylka.SetLRN(naglowek.Atrybut(u"LRN"));
    FWysylka.SetNrWlasnyKom(naglowek.Atrybut(u"NrWlasny"));
    if (FWysylka.NrWlasny().isEmpty()) FWysylka.SetNrWlasny(FWysylka.NrWlasnyKom());
    FWysylka.SetDataUtworzeniaKom(Chwila(naglowek, u"DataUtworzenia"));
    return true;
}

static QStringView RodzajPoswiadczenia(const QString& opis) {
    if (opis == u"Urzędowe Poświadczenie Przedłożenia") return u"UPP";
    if (opis == u"Poświadczenie Nieprzedłożenia Dokumentu") return u"NPP";
    if (opis == u"Urzędowe Poświadczenie Doręczenia") return u"UPD";
    if (opis == u"Poświadczenie Niedoręczenia Dokumentu") return u"PND";
    return {};
}

bool TRozpoznanie::Poswiadczenie() {
    const TWezelXML tresc = FXml.Element(u"OpisDokumentu").Nastepny();
    if (TekstWTablicy(tresc.NazwaLokalna(), {u"UPD", u"PND"})) FWysylka.SetDodatkoweID(u"???"_s);
    if (tresc.NazwaLokalna() != u"UPP") return false;

    QHash<QString, QString> informacje;  // they stand in the attestation or behind it
    for (const TWezelXML rodzic : {tresc, FKorzen}) {
        for (const TWezelXML informacja : FXml.Elementy(rodzic, u"InformacjaUzupelniajaca"))
            informacje[informacja.Atrybut(u"TypInformacjiUzupelniajacej")] = informacja.Tekst();
    }
    const QString skrot = informacje.value(u"skrotDokumentu"_s), id = informacje.value(u"idDokumentuSEAP"_s);
    const QString rodzaj = informacje.value(u"typPowiadomienia"_s);
    const TWierszRodzajuKom* wiersz = WierszONazwie(rodzaj.isEmpty() ? u"UPP" : RodzajPoswiadczenia(rodzaj));
    if (skrot.isEmpty() || id.isEmpty() || !ZPlatformy(wiersz)) return false;

    FWysylka.SetSHA1(skrot);
    FWysylka.WysylkaWS().SetPUESC_IDDokumentu(id);
    FWysylka.SetNrWlasny(informacje.value(u"idDokumentuSystemZewnetrzny"_s));
    const bool szprot =
        FWysylka.NrWlasny().isEmpty() && FXml.Element(FXml.Element(tresc, u"Adresat"), u"Nazwa").Tekst() == u"SZPROT";
    const TWierszRodzajuKom* wierszSzprota = szprot ? WierszONazwie(wiersz->Nazwa, wiersz) : nullptr;
    FWiersz = wierszSzprota ? wierszSzprota : wiersz;
    FXml.Dokument = tresc;
    return true;
}

bool TRozpoznanie::WgKorzenia() {
    constexpr bool (TRozpoznanie::*kroki[])() = {&TRozpoznanie::Opakowanie, &TRozpoznanie::Szprot,
        &TRozpoznanie::Isztar, &TRozpoznanie::AIS, &TRozpoznanie::AISH7, &TRozpoznanie::OSOZ, &TRozpoznanie::Intrastat,
        &TRozpoznanie::AES, &TRozpoznanie::SENT, &TRozpoznanie::WynikBCP, &TRozpoznanie::EMCS, &TRozpoznanie::SATOS};
    if (const TWierszRodzajuKom* dalszy = WierszONazwie(FNazwa, FWiersz)) FWiersz = dalszy;
    FXml.Dokument = FPierwszy;
    return ZPlatformy(FWiersz) && std::ranges::any_of(kroki, [this](auto krok) { return (this->*krok)(); });
}

// A confirmation or a rejection, around the description of the document that it concerns.
bool TRozpoznanie::Opakowanie() {
    const TWezelXML dokument = FXml.Element(u"Dokument");
    if (!dokument || !LiczbaWTablicy(FWiersz->Kod, {komUPO, komUPOPDF, komOdrzucenie})) return false;
    FXml.Dokument = dokument;
    FWysylka.SetNrWlasny(dokument.Atrybut(u"NrWlasny"));
    FWysylka.SetSHA1(dokument.Atrybut(u"Skrot"));
    if (const int rodzaj = RodzajKomONazwie(dokument.Atrybut(u"Typ"), true); rodzaj != BrakRodzajuKom)
        FWysylka.SetTypDocelowyPoziom2(qint16(rodzaj));
    FSystem = TakiSamTekst(FKorzen.Atrybut(u"NazwaSystemuWydajacego"), u"INTRASTAT") ? sysAISIntrastat : sysPUESC;
    if (FWiersz->Kod == komOdrzucenie) FXml.Naglowek = FXml.Element(u"Naglowek");
    return true;
}

static bool KolejneElementy(TWezelXML wezel, TTeksty nazwy) {
    return std::ranges::all_of(
        nazwy, [&](QStringView nazwa) { return std::exchange(wezel, wezel.Nastepny()).NazwaLokalna() == nazwa; });
}

bool TRozpoznanie::Szprot() {
    if (FWiersz->Kod == komKomunikatSzprot)
        return KolejneElementy(FPierwszy, {u"tresc"}) && KolejneElementy(FPierwszy.Pierwszy(), {u"system"})
            && FPierwszy.Pierwszy().Tekst() == u"SZPROT";
    if (FWiersz->Kod == komUPDSzprot)
        return KolejneElementy(
            FPierwszy, {u"identyfikator_poswiadczenia", u"wystawca_poswiadczenia", u"dane_poswiadczenia"});
    const TWierszRodzajuKom* drugi = WierszONazwie(FNazwa, FWiersz);
    if (!drugi || drugi->Kod != komUPOSzprot || !KolejneElementy(FPierwszy, {u"typ_systemowy", u"id_systemowy"}))
        return false;
    FWiersz = drugi;
    return true;
}

bool TRozpoznanie::Isztar() {
    constexpr qint64 najwiekszaOdpowiedz = qint64(64) << 20;
    if (FWiersz->Kod == komKopertaContent) {
        const QByteArray tresc = DekodujBase64(FKorzen.Tekst().toLatin1());
        FWysylka.SetOdpowiedzXML(tresc.startsWith("PK")
                ? RozpakujPlikZZip(tresc, u"IsztarHistoryResponse.xml"_s, najwiekszaOdpowiedz)
                : tresc);
    }
    return RodzajSystemu(sysISZTAR4);
}

bool TRozpoznanie::AIS() {
    if (!RodzajSystemu(sysAIS)) return false;
    const QString systemowy = FKorzen.Atrybut(u"NrSystemowyAIS");
    FWysylka.SetDataUtworzeniaKom(Chwila(FKorzen, u"DataUtworzenia"));
    if (FWiersz->Kod != komZC291) {
        FWysylka.SetNrWlasnyKom(systemowy.isEmpty() ? FKorzen.Atrybut(u"NumerSystemowyAIS") : systemowy);
        return WezNumery(FPierwszy, u"NrWlasny-LRN");
    }
    FWysylka.SetMRN(FPierwszy.Atrybut(u"MRN"));
    if (FWysylka.MRN().isEmpty()) return false;
    FWysylka.SetNrWlasny(systemowy);
    if (!systemowy.isEmpty()) FWysylka.SetNrWlasnyKom(systemowy);
    return !systemowy.isEmpty();
}

bool TRozpoznanie::AISH7() {
    if (!RodzajSystemu(sysAISH7)) return false;
    FWysylka.SetNrWlasnyKom(FPierwszy.Atrybut(u"NrSystemowyAIS"));
    if (!WezNumery(FPierwszy, u"LRN") || (FWysylka.NrWlasny().isEmpty() && FWysylka.MRN().isEmpty())) return false;
    FWysylka.SetDataUtworzeniaKom(Chwila(FKorzen, u"DataUtworzenia"));
    return true;
}

bool TRozpoznanie::OSOZ() {
    if (FWiersz->Kod != komObciazeniaOrazBiezaceSaldoResponse) return RodzajSystemu(sysOSOZ2);
    if (FPierwszy) FWysylka.SetNrWlasny(FPierwszy.Tekst());
    return bool(FPierwszy);
}

bool TRozpoznanie::Intrastat() {
    if (!RodzajSystemu(sysAISIntrastat)) return false;
    FWysylka.SetNrWlasny(FPierwszy.Atrybut(u"NrWlasny"));
    return true;
}

bool TRozpoznanie::AES() {
    if (!RodzajSystemu(sysAES)) return false;
    enum : qint16 { zwolniony = 20, uniewazniony = 30, odmowaUniewaznienia = 20 };
    FWysylka.SetNrWlasnyKom(FKorzen.Atrybut(u"NrWlasny"));
    switch (FWiersz->Kod) {
    case komIE560:
        if (!WezNumery(FXml.Element(u"Kontrola"))) WezNumery(FXml.Element(u"PowiadomienieORozbieznosciach"));
        return true;
    case komIE582:
        FWysylka.SetNrWlasny(FKorzen.Atrybut(u"NrWlasny"));
        FWysylka.SetMRN(FXml.Element(u"Zapytanie").Atrybut(u"MRN"));
        return true;
    case komIE5TR:
    case komIE5PT: FWysylka.SetNrWlasny(FPierwszy.Atrybut(u"NrWlasnyIE515")); return bool(FPierwszy);
    case komIE6AN: FWysylka.SetNrWlasny(FPierwszy.Atrybut(u"NrWlasnyIE615")); return bool(FPierwszy);
    case komIE5PCA: {
        const TWezelXML decyzja = FXml.Element(u"OdpowiedzNaWniosekDecyzja");
        WezNumery(decyzja);
        const bool zgoda =
            !FWysylka.MRN().isEmpty() && FXml.Element(decyzja, u"WynikKontroli").Atrybut(u"Kod") != u"B1";
        UstawStatusy(FWysylka, zgoda ? zwolniony : uniewazniony, 0);
        return true;
    }
    case komIE5PCR: {
        const TWezelXML anulowanie = FXml.Element(u"AnulowanieWniosku");
        FWysylka.SetMRN(anulowanie.Atrybut(u"MRN"));
        const bool odmowa =
            anulowanie.Atrybut(u"InicjowanaPrzezUC") == u"0" && anulowanie.Atrybut(u"DecyzjaDoWniosku") != u"1";
        odmowa ? UstawStatusy(FWysylka, 0, odmowaUniewaznienia) : UstawStatusy(FWysylka, uniewazniony, 0);
        return true;
    }
    case komIE5PCS: return bool(FPierwszy);
    default: return WezNumery(FPierwszy);
    }
}

// In any namespace: these documents take their parts from several schemas.
static TWezelXML Dziecko(TWezelXML rodzic, QStringView nazwa) {
    TWezelXML dziecko = rodzic.Pierwszy();
    while (dziecko && dziecko.NazwaLokalna() != nazwa)
        dziecko = dziecko.Nastepny();
    return dziecko;
}

bool TRozpoznanie::NumerZglSENT() {
    for (const QString& nazwa : {u"SentNumber"_s, u"ZSLServiceNumber"_s, u"MultipleSentNumber"_s}) {
        const TWezelXML numer = FXml.Element(nazwa);
        if (!numer) continue;
        FWysylka.SetMRN(numer.Tekst());
        return true;
    }
    return false;
}

bool TRozpoznanie::SENT() {
    if (!RodzajSystemu(sysSENT)) return false;
    const TWezelXML umowa =
        FXml.Element(u"RegisteredAgreementInfo").Wybierz(u".//*[local-name()='SourceDocumentId']"_s);
    const TWezelXML wlasny = umowa.Tekst().isEmpty() ? FXml.Element(u"DocumentId") : umowa;
    if (wlasny) {
        FWysylka.SetNrWlasny(wlasny.Tekst());
        return true;
    }
    if (const TWezelXML podmiot = FXml.Element(u"OilEntityIdentityNumber"); !NumerZglSENT() && podmiot)
        FWysylka.SetDodatkoweID(podmiot.Tekst());

    const int rodzaj = FWiersz->Kod;
    TWezelXML info = FXml.Element(rodzaj == komSENT500 ? u"SourceDocumentInfo"
            : rodzaj == komSENT417                     ? u"ResponseInfo"
                                                       : u"RegisteredSentInfo");
    const TWezelXML skrot = Dziecko(info, u"ChecksumOfDocument");
    if (!info) info = FXml.Element(u"RegisteredInfo");
    if (const TWezelXML suma = rodzaj == komSENT500 && skrot ? skrot : Dziecko(info, u"ChecksumOfSourceDocument"))
        FWysylka.SetSHA1(suma.Tekst());
    if (const TWezelXML zrodlo = Dziecko(info, u"SourceDocumentId")) FWysylka.SetNrWlasny(zrodlo.Tekst());
    return FWysylka.GetMaWartosc(TVizovoWysylkaSAD::nrSHA1);
}

bool TRozpoznanie::WynikBCP() {
    const auto wartosc = [](TWezelXML wezel, QStringView nazwa) {
        const QString atrybut = wezel.Atrybut(nazwa);
        return atrybut.isEmpty() ? Dziecko(wezel, nazwa).Tekst() : atrybut;
    };
    const TWezelXML wynik = Dziecko(FKorzen, u"Result"), zalacznik = Dziecko(FKorzen, u"AttachmentResult");
    if (!wynik) return false;
    FWysylka.WysylkaWS().SetPUESC_KodBledu(wartosc(wynik, u"code"));
    if (!zalacznik) return true;
    if (wartosc(zalacznik, u"attachmentName").isEmpty()) return false;

    FWysylka.WysylkaBCP().SetOrderId(wartosc(zalacznik, u"orderId"));
    FWysylka.SetSHA1(wartosc(zalacznik, u"documentHash"));
    FWysylka.SetNazwaPlikuDoWiazania(wartosc(zalacznik, u"attachmentName"));
    const TWezelXML jegoWynik = Dziecko(zalacznik, u"Result");
    if (wartosc(jegoWynik, u"code").isEmpty()) return false;
    FWysylka.WysylkaWS().SetPUESC_KodBledu(wartosc(jegoWynik, u"code"));
    FWysylka.WysylkaWS().SetPUESC_OpisBledu(wartosc(jegoWynik, u"description"));
    return true;
}

bool TRozpoznanie::EMCS() { return RodzajSystemu(sysEMCS2) && KolejneElementy(FPierwszy, {u"Header", u"Body"}); }

bool TRozpoznanie::SATOS() {
    const TWezelXML lrn = RodzajSystemu(sysSATOS) ? FXml.Element(FXml.Element(u"DaneDokumentu"), u"LRN") : TWezelXML();
    if (lrn) FWysylka.SetNrWlasny(lrn.Tekst());
    return bool(lrn);
}

// A kind of an older system, which its successor sends under the same name.
bool TRozpoznanie::DawnySystem() {
    if (!FWiersz || ZPlatformy(FWiersz)) return false;
    const QString przestrzen = FKorzen.PrzestrzenNazw();
    const bool intrastat = (FWiersz->Kod == komISTA && przestrzen.endsWith(u"ISTA.xsd"))
        || (FWiersz->Kod == komISTB && przestrzen.endsWith(u"ISTB.xsd"));
    if (const TWierszRodzajuKom* nowszy = intrastat ? WierszONazwie(FNazwa, FWiersz) : nullptr) {
        FWiersz = nowszy;
        return Intrastat();
    }
    if (!FWysylka.CzyPochodziZPUESC() || !(RodzajSystemu(sysAISICS) || RodzajSystemu(sysZefir2))) return false;
    FSystem = RodzajSystemu(sysAISICS) ? sysAISICS : sysZefir2;
    WezNumery(FWiersz->Kod == komIE330 ? FXml.Element(FPierwszy, u"DeklaracjaPrzywozowa") : FPierwszy);
    return true;
}

bool TRozpoznanie::KopertaEMCS() {
    const bool koperta = TekstWTablicy(
        FNazwa, {u"EMCSToTrader", u"TraderToEMCS", u"EADToTrader", u"EDDToTrader", u"TraderToEAD", u"TraderToEDD"});
    FWiersz = nullptr;
    if (FNazwa == u"TraderToEMCSResponse" && FPierwszy.NazwaLokalna() == u"Response")
        FWiersz = WierszRodzajuKom(komOdpEMCS);
    else if (koperta && FPierwszy.NazwaLokalna() == u"Message")
        FWiersz = WierszONazwie(FPierwszy.Pierwszy().NazwaLokalna());
    else if (TakiSamTekst(FNazwa, u"IE801"))
        FWiersz = WierszONazwie(FNazwa);
    FXml.Dokument = {};
    return FWiersz;
}

bool RozpoznajDokumentPUESC(TVizovoWysylkaSAD& wysylka, TOdebranyXML& xml) {
    const bool rozpoznany = TRozpoznanie(wysylka, xml).Rozpoznaj();
    wysylka.SetDoPUESC(rozpoznany || OdbioryUsluga.Ma(wysylka.Operacja()));
    if (rozpoznany) return true;

    // What the platform itself has handed over is kept, also when nobody knows it.
    wysylka.SetTypSystemu(wysylka.DoPUESC() ? sysPUESC : sysNieznany);
    if (!wysylka.DoPUESC()) return false;
    const int plik = LubPusty(wysylka.WysylkaWSLubNic()).TypPliku();
    wysylka.SetTypDocelowy(plik == tpwPDF ? komNieznanyPDF : plik == tpwXML ? komNieznanyXML : komNieznany);
    return true;
}
