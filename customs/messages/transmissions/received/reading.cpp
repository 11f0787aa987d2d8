// What a received document is, and the way to its reader.
#include "base/crypto/hashes.h"
#include "base/records/error_reporting.h"
#include "base/text/byte_texts.h"
#include "customs/declaration/declaration_part.h"
#include "customs/messages/transmissions/received/readers.h"
#include <QRegularExpression>

using TWysylka = TVizovoWysylkaSAD;

// ---- Repairs

constexpr QByteArrayView BOM = "\xEF\xBB\xBF";
constexpr QByteArrayView Deklaracja = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r";

static bool BrakDeklaracji(const QByteArray& tekst) {
    return tekst.startsWith('<') && !ZawieraZnacznikPDF(tekst) && !tekst.toLower().contains("<?xml");
}

QByteArray TWysylka::UsunKrzakiZXML(const QByteArray& xml) {
    QByteArray tekst = xml.startsWith(BOM) ? xml.sliced(BOM.size()) : xml;
    if (BrakDeklaracji(tekst)) tekst.prepend(Deklaracja);
    return tekst;
}

// Plain characters and Polish letters, and at least one of these.
static bool JestWWindows1250(const QByteArray& tekst) {
    constexpr char paragraf = '\xA7';
    bool polskie = false;
    for (const char znak : tekst) {
        if ((znak >= ' ' && znak <= '~') || znak == '\t' || znak == '\n' || znak == '\r') continue;
        if (znak != paragraf && !JestPolskaLiteraAnsi(znak)) return false;
        polskie = true;
    }
    return polskie;
}

void TWysylka::UsunKrzakiZeStatusuXML() {
    constexpr QByteArrayView zepsutyBOM = "i>?<?xml", utf8 = "encoding=\"UTF-8\"";
    QByteArray xml = StatusXML();
    const QByteArray poczatek = xml.left(100);
    if (poczatek.startsWith(BOM) || poczatek.startsWith(zepsutyBOM) || poczatek.mid(4).startsWith(zepsutyBOM))
        xml.remove(0, BOM.size());
    const bool bezDeklaracji = BrakDeklaracji(poczatek);
    if (bezDeklaracji) xml.prepend(Deklaracja);
    const bool nibyUTF8 = bezDeklaracji || (!ZawieraZnacznikPDF(poczatek) && poczatek.contains(utf8));
    if (nibyUTF8 && (poczatek.contains("<PZC") || poczatek.contains("<POD")) && JestWWindows1250(xml))
        xml.replace(utf8, QByteArrayView("encoding=\"windows-1250\""));
    SetStatusXML(xml);
}

// ---- The kind

const TWierszRodzajuKom* WierszONazwie(QStringView nazwa, const TWierszRodzajuKom* poWierszu) {
    const auto tabela = TabelaRodzajowKom();
    for (const TWierszRodzajuKom& wiersz : tabela.subspan(poWierszu ? poWierszu - tabela.data() + 1 : 0))
        if (wiersz.Nazwa.compare(nazwa, Qt::CaseInsensitive) == 0) return &wiersz;
    return nullptr;
}

void UstawRodzajISystem(TWysylka& wysylka, const TWierszRodzajuKom& wiersz) {
    const bool intrastat = wiersz.Kod == komISTA || wiersz.Kod == komISTB
        || (wiersz.Kod == komUPOPDF && wysylka.TypSystemu() == sysAISIntrastat);
    wysylka.SetTypDocelowy(wiersz.Kod);
    wysylka.SetTypSystemu(intrastat && wysylka.DoPUESC() ? sysAISIntrastat : wiersz.System);
}

// ---- XML

bool TOdebranyXML::Wczytaj(const QByteArray& xml) {
    if (!FDokument->WczytajZeStringu(xml)) return false;
    Korzen = FDokument->DokXML()->Korzen();
    if (const QString przestrzen = Korzen.PrzestrzenNazw(); !przestrzen.isEmpty()) {
        FDokument->DokXML()->UstawPrzestrzenWyboru(u"myNS"_s, przestrzen);
        FPrefiks = u"myNS:"_s;
    }
    return true;
}

// A rejected declaration holds the access codes of its guarantees, which no log may show.
static QString BezSekretow(QString xml) {
    static const QRegularExpression sekret(uR"(((?:Dostepu|AccessCode|Haslo|Password)\w*\s*(?:=\s*["']|>))[^"'<]*)"_s,
        QRegularExpression::CaseInsensitiveOption);
    return xml.replace(sekret, u"\\1***"_s);
}

static QString NrWlasnyOdpowiedzi(TWysylka& wysylka, const TOdebranyXML& xml, int poziom = 0);

// The gateway's answers carry the document that they answer.
static QString NrWlasnyZalacznika(TWysylka& wysylka, TWezelXML zalacznik, int poziom) {
    // The text is decoded already, whatever its own declaration says.
    QString tekst = zalacznik.Atrybut(u"Zawartosc").trimmed();
    if (tekst.startsWith(u"<?xml")) tekst.remove(0, tekst.indexOf(u'>') + 1);
    QByteArray tresc = tekst.toUtf8();
    try {
        if (tresc.isEmpty()) tresc = DekodujBase64(zalacznik.Atrybut(u"ZawartoscB64").toLatin1());
        if (tresc.isEmpty()) return {};
        TOdebranyXML xml;
        if (!xml.Wczytaj(tresc)) ZglosBlad(xml.Blad());
        xml.Dokument = xml.Korzen.Pierwszy();
        if (const auto* wiersz = WierszONazwie(xml.Korzen.NazwaLokalna())) wysylka.SetTypDocelowyPoziom2(wiersz->Kod);
        return NrWlasnyOdpowiedzi(wysylka, xml, poziom + 1);
    } catch (const Exception&) {
        ZapiszWyjatek(u"Błąd odczytu nr własnego z XML: "_s + BezSekretow(UTF8LubAnsiNaString(tresc)));
        return {};
    }
}

static QString NrWlasnyOdpowiedzi(TWysylka& wysylka, const TOdebranyXML& xml, int poziom) {
    constexpr int najglebiej = 4;
    const int rodzaj = wysylka.TypDocelowy();
    const bool zBramki = LiczbaWTablicy(rodzaj, {komPWK1, komPWK2, komIE906});
    QString numer;
    if (zBramki && !wysylka.GetMaWartosc(TWysylka::nrTypDocelowyPoziom2) && poziom < najglebiej)
        numer = NrWlasnyZalacznika(wysylka, xml.Element(xml.Dokument, u"Dokument"), poziom);
    if (numer.isEmpty()) numer = xml.Dokument.Atrybut(u"NrWlasny");
    if (numer.isEmpty()) numer = xml.Korzen.Atrybut(u"MessageId");
    if (!numer.isEmpty()) return numer;

    if (zBramki) {
        const QString mrn = xml.Dokument.Atrybut(u"MRN");
        if (wysylka.TypDocelowyPoziom2() == komIE507 && !mrn.isEmpty()) wysylka.SetMRN(mrn);
        return xml.Korzen.Atrybut(u"NrWlasny");
    }
    switch (rodzaj) {
    case komIE349: return xml.Element(xml.Dokument, u"Przywoz").Atrybut(u"NrWlasny");
    case komIE330: return xml.Element(xml.Dokument, u"DeklaracjaPrzywozowa").Atrybut(u"NrWlasny");
    case komSENT186:
    case komSENT187: return xml.Dokument.Wybierz(u"RegisteredAgreementInfo"_s).Atrybut(u"SourceDocumentId");
    default: return {};
    }
}

bool OdczytajXML(TWysylka& wysylka) {
    QByteArray tresc = wysylka.StatusXML();
    tresc.remove(0, std::max<qsizetype>(tresc.indexOf("<?"), 0));
    TOdebranyXML xml;
    if (!xml.Wczytaj(tresc)) {
        // Letters and other texts come this way too, and are no error.
        if (tresc.startsWith('<')) ZglosBlad(xml.Blad());
        return false;
    }
    if (!RozpoznajDokumentPUESC(wysylka, xml)) {
        const TWierszRodzajuKom* wiersz = WierszONazwie(xml.Korzen.NazwaLokalna());
        if (!wiersz) return false;
        UstawRodzajISystem(wysylka, *wiersz);
        xml.Dokument = xml.Korzen.Pierwszy();
    }
    if (!xml.Dokument) return true;

    if (!wysylka.DoPUESC() || wysylka.TypDocelowy() == komIE349) {
        wysylka.SetMRN(xml.Dokument.Atrybut(u"MRN"));
        wysylka.SetNrWlasny(NrWlasnyOdpowiedzi(wysylka, xml));
    }
    if (!OperacjeECS.Ma(wysylka.Operacja())) wysylka.SetIDwCelinie(xml.Dokument.Atrybut(u"IdSystemowy"));
    OdczytajPolaRodzaju(wysylka, xml);
    return true;
}

// ---- The whole

static bool OdczytajDokument(TWysylka& wysylka, quint8 system) {
    if (ZawieraZnacznikPDF(wysylka.StatusXML())) return OdczytajPDF(wysylka, system);
    if (const QString typ = LubPusty(wysylka.DaneDokumZLinkLubNic()).TypDokum(); !typ.isEmpty()) {
        const TWierszRodzajuKom* wiersz = WierszRodzajuKom(RodzajKomONazwie(QString(typ + u"Link"_s)));
        if (wiersz) UstawRodzajISystem(wysylka, *wiersz);
        return wiersz;
    }
    try {
        return OdczytajXML(wysylka);
    } catch (const Exception& blad) {
        ZapiszWLogu(u"TVizovoWysylkaSAD.RozpakujInne", blad);
        wysylka.SetTypDocelowy(komBezDanychCelnych);
        return false;
    }
}

static void ZakonczOdczyt(TWysylka& wysylka) {
    if (wysylka.Data1().Dni == 0) wysylka.SetMaWartosc(TWysylka::nrData1, false);
    wysylka.SetPrzetworzony(true);
    wysylka.SetWyslany(true);
    if (!(OperacjeECS | OperacjeZefira | OperacjeUslug).Ma(wysylka.Operacja())) {
        wysylka.SetOperacja(otOdbierzEmail);
        wysylka.SetTypPolaczenia(ptEmail);
    }
    if (!wysylka.GetMaWartosc(TWysylka::nrDataRozpOper)) wysylka.SetDataRozpOper(TWysylka::DajAktualnyCzas());
    if (!wysylka.GetMaWartosc(TWysylka::nrDataWyslania)) wysylka.SetDataWyslania(wysylka.DataRozpOper());

    enum : qint16 { dokumentSAD = 0, dokumentIntrastat = 4, dokumentEMCS = 8 };
    if (JestRodzajemSystemu(wysylka.TypDocelowy(), sysAISIntrastat)) {
        wysylka.SetTyp(dokumentIntrastat);
    } else if (JestRodzajemSystemu(wysylka.TypDocelowy(), sysEMCS2)) {
        wysylka.SetTyp(dokumentEMCS);
        wysylka.SetOdpowiedzXML(wysylka.StatusXML());
    } else if (JestRodzajemLinku(wysylka.TypDocelowy())) {
        wysylka.SetTyp(dokumentSAD);
    }
}

bool TWysylka::RozpakujInne(quint8 system) {
    ZerujDanePol({nrWyznaczonyStatus1, nrWyznaczonyStatus2});  // of an earlier attempt
    const bool list = LubPusty(WysylkaWSLubNic()).TypPliku() == tpwEmail
        || LiczbaWTablicy(TypDocelowy(), {komZC291DoOdbioru, komZC299DoOdbioru});
    if (Operacja() == otOdbierzEmail && list && OdczytajList(*this)) return true;
    SetTypDocelowy(komBezDanychCelnych);
    if (!OdczytajDokument(*this, system)) return false;
    ZakonczOdczyt(*this);
    return true;
}

void TWysylka::UstalTypSystemu() {
    // Only its content tells which system has confirmed.
    if (LiczbaWTablicy(TypDocelowy(), {komUPO, komUPOPDF}) && !StatusXML().isEmpty())
        RozpakujInne(sysNieznany);
    else
        SetTypSystemu(SystemRodzajuKom(TypDocelowy(), DoPUESC()));
}

void TWysylka::RozpakujDaneOdebr() {
    UstalTypSystemu();
    if (OperacjeECS.Ma(Operacja())) {
        SetPrzetworzony(true);
        SetWyslany(true);
        WyznaczStatus1();
        WyznaczStatus2();
    } else if (OperacjeWysylki.Ma(Operacja())) {
        SetPrzetworzony(true);
    } else if (OperacjeOdbioru.Ma(Operacja())) {
        SetPrzetworzony(!StatusXML().isEmpty());
    }
}
