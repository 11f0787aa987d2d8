// The header and the details that the views show for a transmission.
#include "customs/messages/transmissions/details.h"
#include "base/core/date_text.h"
#include "base/model/class_kernel.h"
#include "base/text/line_operations.h"
#include "customs/codes/code_texts.h"
#include "customs/codes/status_texts.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/preview_data.h"
#include "customs/messages/transmissions/transmission.h"

// ---- The header

static QString NazwaDokumentu(const TVizovoWysylkaSAD& wysylka) {
    constexpr TTekstKodu nazwy[] = {{komSAD, u"SAD"}, {komPowiadomienie, u"Powiadomienie"}, {komDS, u"DS"},
        {komIST, u"dekl. Intrastat"}, {komISA, u"dekl. Intrastat"}, {komBachus, u"Komunikat"}};
    QString nazwa = TekstKodu(nazwy, wysylka.TypDocelowy(), TekstRodzajuKom(wysylka.TypDocelowy(), wysylka.DoPUESC()));
    if (nazwa.isEmpty()) nazwa = u"?"_s;
    return wysylka.IDDokumentu() ? nazwa + u" dla dok. nr "_s + QString::number(wysylka.IDDokumentu()) : nazwa;
}

static QString NazwaAdresata(const TVizovoWysylkaSAD& wysylka) {
    constexpr TTekstKodu nazwy[] = {{ptVizovoOPUS, u"Vizovo OPUS"}, {ptVizovoWEBCEL, u"Vizovo WEBCEL"},
        {ptEmail, u"email"}, {ptPlikLokalny, u"plik lokalny"}, {ptECS, u"ECS"}, {ptICS, u"ICS"},
        {ptQuorbax, u"Quorbax"}, {ptPUESC, u"PUESC"}, {ptBCP, u"BCP"}, {ptPUESCv2, u"PUESCv2"},
        {ptBCPeCommerce, u"BCPeCommerce"}};
    constexpr TTekstKodu uslugi[] = {{ptECS, u"ECS niewizualny"}, {ptICS, u"ICS niewizualny"}};
    if (BezDanychCelnych(wysylka.TypDocelowy())) return u"?"_s;
    const QString nazwa = TekstKodu(nazwy, wysylka.TypPolaczenia(), u"?");
    return wysylka.GetMaWartosc(TVizovoWysylkaSAD::nrWysylkaECS) ? TekstKodu(uslugi, wysylka.TypPolaczenia(), nazwa)
                                                                 : nazwa;
}

static QString NazwaOperacji(const TVizovoWysylkaSAD& wysylka) {
    constexpr TTekstKodu nazwy[] = {
        {otWyslijDoVizovo, u"Wysłanie dokumentu"},
        {otWyslijDoECS, u"Wysłanie dokumentu"},
        {otWyslijDoICS, u"Wysłanie dokumentu"},
        {otWyslijDoZefira, u"Wysłanie dokumentu"},
        {otStatusWVizovo, u"Sprawdzenie statusu"},
        {otStatusWECS, u"Sprawdzenie statusu"},
        {otStatusWICS, u"Sprawdzenie statusu"},
        {otStatusWZefirze, u"Sprawdzenie statusu"},
        {otKolejkaVizovo, u"Sprawdzanie w kolejce"},
        {otOdbierzEmail, u"Odebranie dokumentu"},
        {otSprawdzSkrzynke, u"Sprawdzenie listy wiadomości"},
        {otPobierzKomunikaty, u"Odebranie dokumentów"},
        {otPobierzUtracone, u"Odebranie utraconych dokumentów"},
        {otPobranyKomunikat, u"Odebrany dokument"},
        {otWyslijDoQuorbax, u"Wysyłka do Quorbax"},
        {otOdpowiedzQuorbax, u"Odpowiedź z Quorbax"},
        {otOdbierzZPUESC, u"Odebranie dokumentów z PUESC"},
        {otWyslijEmailDoBCP, u"Wysłanie dokumentu do BCP"},
        {otStatusWBCP, u"Sprawdzenie statusu w BCP"},
        {otOdbierzZBCP, u"Odebranie dokumentów z BCP"},
        {otOdbierzZBCP2, u"Odebranie dokumentów z BCP"},
    };
    if ((WysylkiEmailemDawne | WysylkiPUESC).Ma(wysylka.Operacja())) return wysylka.TekstOperacjiPUESC(true, false);
    return TekstKodu(nazwy, wysylka.Operacja(), u"?");
}

static void DopiszGdyJest(TListaSzczeg& linie, const QString& etykieta, const QString& wartosc) {
    if (!wartosc.isEmpty()) linie.PomDopiszTxt(1, etykieta + u' ' + wartosc);
}

QString TVizovoWysylkaSAD::DajNaglowek() const {
    const auto chwila = [](TDateTime czas) {
        return czas.Dni != 0 ? DateTimeToStr(czas, UstawieniaUzytkownika()) : QString();
    };
    TListaSzczeg linie;
    linie.PomDopiszNag(0, u"INFORMACJE"_s);
    linie.PomDopiszTxt(1, u"Dokument: "_s + NazwaDokumentu(*this));
    linie.PomDopiszTxt(1, u"Adresat: "_s + NazwaAdresata(*this));
    linie.PomDopiszTxt(1, u"Operacja: "_s + NazwaOperacji(*this));
    if (!JestRodzajemSystemu(TypDocelowy(), sysEMCS2))
        DopiszGdyJest(linie, u"Dodatkowe ID dokumentu:"_s, DodatkoweID());
    DopiszGdyJest(linie, u"Operację rozpoczęto:"_s, chwila(DataRozpOper()));
    DopiszGdyJest(linie, u"Operację ukończono:"_s, chwila(DataWyslania()));
    if (GetMaWartosc(nrWysylkaECS)) {
        linie.Add({});
        linie.Add(DajNaglowekECS());
    }
    return linie.Text();
}

QString TVizovoWysylkaSAD::DajNaglowekECS() const {
    const TWysylkaECS& ecs = LubPusty(WysylkaECSLubNic());
    const QString pakiet = LubPusty(ecs.KomunikatyLubNic()).numerPakietu();
    TListaSzczeg linie;
    linie.PomDopiszNag(0, u"DANE SYSTEMU ECS/ICS NIEWIZUALNY"_s);
    DopiszGdyJest(linie, u"Identyfikator wysyłki w systemie:"_s, ecs.IDECS());
    DopiszGdyJest(linie, u"Kod placówki:"_s, ecs.Kod_Placowki());
    DopiszGdyJest(linie, u"Numer paczki:"_s, pakiet.isEmpty() ? ecs.NrPaczki() : pakiet);
    return linie.Text();
}

// ---- The message

QByteArray TVizovoWysylkaSAD::RozpakujWiadomosc(TDanePodgladuKomun* danePodgladu, qint16 nrKom) {
    const quint8 operacja = Operacja();
    QByteArray komunikat;
    if (StatusyECS.Ma(operacja) || operacja == otPobranyKomunikat || operacja == otStatusWZefirze)
        komunikat = OdpowiedzXML();
    else if (PobraniaECS.Ma(operacja))
        komunikat = LubPusty(PobraneKomunikaty()[nrKom]).daneKomunikatu();
    else if (OdbioryUsluga.Ma(operacja) || operacja == otOdbierzEmail)
        komunikat = NiePustyAnsi(OdpowiedzXML()) ? OdpowiedzXML() : StatusXML();
    else if (OperacjeWysylki.Ma(operacja) || operacja == otOdpowiedzQuorbax)
        komunikat = PlikXML();
    if (danePodgladu) danePodgladu->SetXMLDane(PobraniaECS.Ma(operacja) ? QByteArray() : komunikat);

    QString tekst;
    if (!CzyKomunikatIST()) {
        const TRef<IOdczytStatusuKomunikatu> odczyt = JadroKlas().DajInterfejs<IOdczytStatusuKomunikatu>();
        if (komunikat.isEmpty() || !odczyt || !odczyt->DajTekstStatusu(TypDocelowy(), komunikat, tekst))
            tekst = u"Brak możliwości odczytania komunikatu."_s;
    }
    SetTekstStatusowZgloszenia(tekst);
    return komunikat;
}

// ---- The details

namespace {

constexpr TGrupaOperacji OperacjeUkladuPUESC = OperacjePUESC | OperacjeBCP | TGrupaOperacji{otOdbierzEmail};

class TSzczegoly : public TListaSzczeg {
public:
    TSzczegoly(TVizovoWysylkaSAD& wysylka, TDanePodgladuKomun* podglad, bool bezPelnegoXML, bool bezNaglECS)
        : FWysylka(wysylka), FPodglad(podglad), FBezPelnegoXML(bezPelnegoXML), FBezNaglECS(bezNaglECS) {}

    void DopiszBladTransmisji();
    void DopiszUklad();

private:
    void UkladLinku();
    void UkladVizovo();
    void UkladECS();
    void DopiszPobrane();
    void UkladZefira();
    void UkladPUESC(bool sent);

    void Odstep() { Add(u" "_s); }
    void DopiszUwagi() { AddIfNotEmpty(*this, FWysylka.UwagiStatusu()); }
    void DopiszBrakSzczegolow() { PomDopiszTxt(1, u"Nie udało się odczytać szczegółów komunikatu"_s); }
    void NaglowekInformacji() { PomDopiszNag(0, u"INFORMACJE I BŁĘDY"_s); }
    void DopiszPelnyXML(const QByteArray& xml);

    TVizovoWysylkaSAD& FWysylka;
    TDanePodgladuKomun* const FPodglad;
    const bool FBezPelnegoXML, FBezNaglECS;
};

}  // namespace

void TSzczegoly::DopiszBladTransmisji() {
    if (!LiczbaWTablicy(FWysylka.StatusTransmisji(), {wtBladLogowania, wtPrzerwana, wtBlad})) return;
    const QString status = FWysylka.TekstowyStatusTransmisji();
    if (status.isEmpty()) return;
    PomDopiszNag(0, u"Uwaga!"_s);
    PomDopiszTxt(1, status);
    if (FWysylka.StatusTransmisji() != wtPrzerwana) {
        QString blad = FWysylka.TrescWyjatku();
        if (blad.contains(BladBrakuSSL))
            blad += u"\rSpróbuj zaznaczyć opcję SSL w konfiguracji konta e-mail"_s;
        else if (blad.contains(u"10051"))
            blad += u"\rNie można nawiązać połączenia z serwerem poczty.\r"
                    "Sprawdź, czy port nie jest blokowany przez oprogramowanie antywirusowe lub firewall."_s;
        if (NiePustyTekst(blad)) PomDopiszTxt(1, Format(u"Treść błędu: %s", {blad}));
        QString odebrane;
        for (const QByteArray& tresc : {FWysylka.OdpowiedzXML(), FWysylka.StatusXML()})
            if (!ZawieraZnacznikPDF(tresc)) odebrane += TekstXML(tresc);
        if (NiePustyTekst(odebrane)) PomDopiszTxt(1, u"Odebrany tekst: "_s + odebrane);
    }
    Add({});
}

void TSzczegoly::DopiszUklad() {
    const int rodzaj = FWysylka.TypDocelowy();
    const quint8 operacja = FWysylka.Operacja();
    const bool sent = FWysylka.TypSystemu() == sysSENT;
    if (FWysylka.KomNieTejBazy())
        Add(u"Brak dokumentu źródłowego dla tego komunikatu."_s);
    else if (BezDanychCelnych(rodzaj))
        return;
    else if (OperacjeUkladuPUESC.Ma(operacja) && !sent && !JestRodzajemLinku(rodzaj)
        && !JestRodzajemSystemu(rodzaj, sysEMCS2))
        UkladPUESC(false);
    else if (sent || JestRodzajemSystemu(FWysylka.TypDocelowyPoziom2(), sysSENT))
        UkladPUESC(true);
    else if (operacja == otSprawdzSkrzynke && !FWysylka.UwagiStatusu().isEmpty())
        Add(u"UWAGI: "_s + FWysylka.UwagiStatusu());
    else if (OperacjeECS.Ma(operacja))
        UkladECS();
    else if (OperacjeZefira.Ma(operacja))
        UkladZefira();
    else if ((WysylkiEmailem | OperacjeUkladuPUESC).Ma(operacja))
        JestRodzajemLinku(rodzaj) ? UkladLinku() : UkladVizovo();
}

void TSzczegoly::DopiszPelnyXML(const QByteArray& xml) {
    const bool drukowany = LiczbaWTablicy(FWysylka.TypDocelowy(), {komTDT, komEAD, komPDFBachusa, komPDFBramki});
    if (FBezPelnegoXML || drukowany || ZawieraZnacznikPDF(xml)) return;
    Odstep();
    PomDopiszNag(0, u"PEŁNY XML ODPOWIEDZI"_s);
    PomDopiszTxt(1, xml);
}

void TSzczegoly::UkladLinku() {
    DopiszUwagi();
    if (!FPodglad) return;
    const TDokumZLink& link = LubPusty(FWysylka.DaneDokumZLinkLubNic());
    FPodglad->SetXMLPelny(StringNaPolskiAnsi(link.Link()));
    FPodglad->SetHTTPZInfo(true);
    FPodglad->SetNazwaZaklXMLPelny(u"Strona pobierania komunikatu "_s + link.TypDokum());
    FPodglad->SetZapytanieoHTTP(!FWysylka.Odpowiedziano());
    FPodglad->SetXMLDane(StringNaPolskiAnsi(link.Cialo()));
    FPodglad->SetNazwaZaklXMLDane(u"Treść odebranego e-maila"_s);
}

void TSzczegoly::UkladVizovo() {
    DopiszUwagi();
    const bool odebrano = NiePustyAnsi(FWysylka.StatusXML());
    const bool zTekstem = odebrano && NiePustyTekst(FWysylka.TekstStatusowZgloszenia());
    if (JestRodzajemSystemu(FWysylka.TypDocelowy(), sysEMCS2)) {
        PomDopiszTxt(1, u"OPERACJA: "_s + FWysylka.TekstOperacji());
        if (zTekstem) {
            Odstep();
            PomDopiszNag(0, u"DANE KOMUNIKATU"_s);
        }
    } else {
        PomDopiszNag(0, u"STATUS ZGŁOSZENIA"_s);
        PomDopiszTxt(1, u"OPERACJA: "_s + FWysylka.TekstOperacji());
        if (FWysylka.GetMaWartosc(TVizovoWysylkaSAD::nrPrzypisano) && !FWysylka.Przypisano())
            PomDopiszTxt(1, u"UWAGI: "_s + FWysylka.BladPrzypisywania());
        if (const QString status = FWysylka.TekstowyStatus(); status != FWysylka.UwagiStatusu())
            PomDopiszTxt(1, u"STATUS: "_s + status);
        DopiszGdyJest(*this, u"MRN:"_s, FWysylka.MRN());
        Odstep();
        if (zTekstem) NaglowekInformacji();
    }
    if (zTekstem) Add(FWysylka.TekstStatusowZgloszenia());
    if (odebrano) DopiszPelnyXML(FWysylka.StatusXML());
    if (!FPodglad) return;
    FPodglad->SetXMLPelny(FWysylka.StatusXML());
    FPodglad->SetXMLDane(FWysylka.PlikXML());
}

// A copy of the record stands for each message in turn: looking at a record must not change it.
void TSzczegoly::DopiszPobrane() {
    const TListaPobranychKomunikatow& komunikaty = FWysylka.PobraneKomunikaty();
    if (!FBezNaglECS) Add(FWysylka.DajNaglowekECS());
    PomDopiszNag(
        0, FWysylka.Operacja() == otPobierzKomunikaty ? u"POBRANE DOKUMENTY"_s : u"POBRANE UTRACONE DOKUMENTY"_s);
    PomDopiszTxt(1, u"Liczba odebranych dokumentów: "_s + QString::number(komunikaty.GetIleObiektow()));
    Add({});
    const auto kopia = Klonuj(FWysylka);
    kopia->SetTypSystemu(sysECS);
    kopia->SetWyslany(true);
    kopia->SetPrzetworzony(true);
    for (int nr = 0; nr < komunikaty.GetIleObiektow(); ++nr) {
        kopia->SetTypDocelowy(qint16(RodzajKomONazwie(komunikaty[nr]->typKomunikatu())));
        kopia->WyznaczStatus1();
        kopia->WyznaczStatus2();
        kopia->RozpakujWiadomosc(FPodglad, qint16(nr));
        PomDopiszNag(1, u"DOKUMENT NR: "_s + QString::number(nr + 1));
        PomDopiszTxt(1, u"typ: "_s + TekstRodzajuKom(kopia->TypDocelowy(), kopia->DoPUESC()));
        PomDopiszTxt(1, u"Stan: "_s + kopia->TekstowyStatus());
        PomDopiszTxt(1, kopia->TekstStatusowZgloszenia());
    }
}

void TSzczegoly::UkladECS() {
    const quint8 operacja = FWysylka.Operacja();
    if (WysylkiECS.Ma(operacja) ? JestPustyAnsi(FWysylka.PlikXML()) : FWysylka.PobraneKomunikaty().ListaPusta()) {
        NaglowekInformacji();
        if (FWysylka.StatusTransmisji() != wtWykonana)
            DopiszBrakSzczegolow();
        else if (FWysylka.WyznaczonyStatus1() == spBrakDokumentow)
            PomDopiszTxt(1, DajTekstStatusuPaczki(spBrakDokumentow));
        return;
    }
    if (PobraniaECS.Ma(operacja)) {
        DopiszPobrane();
    } else {
        FWysylka.RozpakujWiadomosc(FPodglad);
        PomDopiszNag(0, u"STATUS DOKUMENTU"_s);
        if (!StatusyECS.Ma(operacja)) PomDopiszTxt(1, u"Stan "_s + FWysylka.TekstowyStatus());
        PomDopiszTxt(StatusyECS.Ma(operacja) ? 0 : 1, FWysylka.TekstStatusowZgloszenia());
    }
    Odstep();
    const QByteArray odpowiedz = LubPusty(FWysylka.WysylkaECSLubNic()).Odpowiedz_XML();
    if (!FBezPelnegoXML) {
        PomDopiszNag(0, u"PEŁNY XML ODPOWIEDZI"_s);
        PomDopiszTxt(1, odpowiedz);
    }
    if (FPodglad) FPodglad->SetXMLPelny(odpowiedz);
}

void TSzczegoly::UkladZefira() {
    const bool wysylka = FWysylka.Operacja() == otWyslijDoZefira;
    if (!FWysylka.GetMaWartosc(TVizovoWysylkaSAD::nrWysylkaZefir)
        || (wysylka ? FWysylka.PlikXML() : FWysylka.OdpowiedzXML()).isEmpty()) {
        NaglowekInformacji();
        return DopiszBrakSzczegolow();
    }
    FWysylka.RozpakujWiadomosc(FPodglad);
    const TWysylkaZefir& zefir = FWysylka.WysylkaZefir();
    zefir.Kod_Wyniku() == 1 ? PomDopiszNag(0, u"STATUS DOKUMENTU"_s) : NaglowekInformacji();
    PomDopiszTxt(1, u"Stan: "_s + FWysylka.TekstowyStatus());
    PomDopiszTxt(1, u"Numer własny: "_s + FWysylka.NrWlasny());
    PomDopiszTxt(1, u"Identyfikator Zefir: "_s + zefir.IDZefir());
    if (wysylka) return;

    if (NiePustyTekst(FWysylka.TekstStatusowZgloszenia())) {
        Add({});
        NaglowekInformacji();
        Add(FWysylka.TekstStatusowZgloszenia());
    }
    const TMessageMetaDataType& metadane = LubPusty(zefir.MessageMetaDataLubNic());
    Add({});
    PomDopiszNag(0, u"Sekcja: META DATA"_s);
    PomDopiszTxt(1, u"Identyfikator Zefir: "_s + metadane.MessageID());
    int nr = 0;
    for (const TMetadataType& pozycja : LubPusty(metadane.ListaMetadataTypeLubNic()))
        PomDopiszTxt(1, Format(u"%d. %s: %s", {nr++, pozycja.Nazwa(), pozycja.Wartosc()}));
}

void TSzczegoly::UkladPUESC(bool sent) {
    DopiszUwagi();
    const quint8 operacja = FWysylka.Operacja();
    const QByteArray komunikat = FWysylka.RozpakujWiadomosc(FPodglad);
    if (NiePustyAnsi(komunikat)) {
        const bool zNumerem = WysylkiUsluga.Ma(operacja);
        if (!sent || zNumerem) {
            Odstep();
            sent ? PomDopiszNag(0, u"DODATKOWE INFORMACJE:"_s) : NaglowekInformacji();
        }
        if (zNumerem) {
            const QString numer = operacja == otWyslijDoBCP ? LubPusty(FWysylka.WysylkaBCPLubNic()).OrderId()
                                                            : LubPusty(FWysylka.WysylkaWSLubNic()).PUESC_IDDokumentu();
            PomDopiszTxt(1, u"Numer referencyjny: "_s + numer);
        }
        if (!sent && JadroKlas().DajInterfejs<IOdczytStatusuKomunikatu>()
            && NiePustyTekst(FWysylka.TekstStatusowZgloszenia()))
            Add(FWysylka.TekstStatusowZgloszenia());
        DopiszPelnyXML(komunikat);
    }
    if (!FPodglad) return;
    (WysylkiPUESC | WysylkiBCP).Ma(operacja) ? FPodglad->SetXMLDane(komunikat) : FPodglad->SetXMLPelny(komunikat);
    if (FWysylka.TypDocelowy() == komWiadomoscTekstowa) FPodglad->SetNazwaZaklXMLPelny(u"Zawartość e-maila jako eml"_s);
}

QString TVizovoWysylkaSAD::TekstSzczegolow(TDanePodgladuKomun* danePodgladu, bool bezPelnegoXML, bool bezNaglECS) {
    TSzczegoly szczegoly(*this, danePodgladu, bezPelnegoXML, bezNaglECS);
    szczegoly.DopiszBladTransmisji();
    szczegoly.DopiszUklad();
    return szczegoly.Text();
}
