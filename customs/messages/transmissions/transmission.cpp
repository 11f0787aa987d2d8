/*
 * Keeps one transmission and answers questions about it: which of its stored XML texts is the
 * message, its hash, its file name, its kind and whether it is assigned to a document. The
 * operation usually decides whether the sent file, the status or the answer is used. To send a
 * file, the name is settled and stored first, then the content is packed under that name and
 * written to the export folder. The list class checks for errors and resets its transmissions for
 * another attempt.
 */
#include "customs/messages/transmissions/transmission.h"
#include "base/crypto/hashes.h"
#include "base/model/class_kernel.h"
#include "base/serialization/documents.h"
#include "base/system/files.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/text_compression.h"
#include "base/system/zip.h"
#include "base/text/byte_texts.h"
#include "base/text/customs_numbers.h"
#include "base/text/file_names.h"
#include "base/text/unique_ids.h"
#include "customs/messages/channels/print_templates.h"
#include "services/interfaces/access.h"

KLASA_DEF(TVizovoWysylkaSAD, WLASCIWOSC(TekstOperacji), WLASCIWOSC(TekstowyStatus));
LISTA_DEF(TVizovoListaWysylek);

TVizovoWysylkaSAD::TVizovoWysylkaSAD(TObiektBazowy* rodzic) : TObiekt(rodzic) {
    SetID_Wysylki(-1);  // the highest number first: the places of the fields are then made once
    SetDataRozpOper(DajAktualnyCzas());
    SetFlagiWysylki(0);
    SetGUID(NowyIdentyfikator());
}

TDateTime TVizovoWysylkaSAD::DajAktualnyCzas() {
    // The time service is used when one is registered, otherwise the clock of this machine.
    const TRef<ISerwerCzasu> serwer = JadroKlas().DajInterfejs<ISerwerCzasu>();
    return serwer ? serwer->DajBiezacyCzas() : Now();
}

// ---- The documents

void TVizovoWysylkaSAD::WczytajZObiektuDoEd(TObiekt& obiektDocelowy, TTypZapisuXML typZapisu) const {
    // The sent file goes first here, while StatusLubPlik prefers the status. If the chosen text is
    // blank, the object stays as it was.
    const QByteArray xml = PlikXML().isEmpty() ? StatusXML() : PlikXML();
    if (NiePustyAnsi(xml)) obiektDocelowy.WczytajZeStringuXML(xml, {.TypZapisu = typZapisu});
}

void TVizovoWysylkaSAD::WczytajZeStatusu(TObiekt& obiekt) const {
    if (NiePustyAnsi(StatusXML())) obiekt.WczytajZeStringuXML(StatusXML());
}

static QByteArray StatusLubPlik(const TVizovoWysylkaSAD& wysylka) {
    return NiePustyAnsi(wysylka.StatusXML()) ? wysylka.StatusXML() : wysylka.PlikXML();
}

void TVizovoWysylkaSAD::WpiszZeStatusuLubPlikuDo(TObiekt& obiekt) const {
    if (const QByteArray xml = StatusLubPlik(*this); NiePustyAnsi(xml)) obiekt.WczytajZeStringuXML(xml);
}

// The hashes are made from this text. A received message uses the answer before the status, and an
// operation that neither sends nor receives gives nothing, so its hash is empty too.
QByteArray TVizovoWysylkaSAD::DajXmlKomunikatu() const {
    if (OperacjeWysylki.Ma(Operacja()) || Operacja() == otOdpowiedzQuorbax) return PlikXML();
    if (!OperacjeOdbioru.Ma(Operacja())) return {};
    if (NiePustyAnsi(OdpowiedzXML())) return OdpowiedzXML();
    return NiePustyAnsi(StatusXML()) ? StatusXML() : QByteArray();
}

static QString SkrotKomunikatu(const QByteArray& xml, TKodowanieHasza kodowanie) {
    return JestPustyAnsi(xml) ? QString() : Haszuj(xml, thSHA1, kodowanie);
}

// Works out the hash anew on each call and stores it in the object, so the call changes the
// transmission. UstalHaszKom gives the same digest in Base64 and stores nothing.
QString TVizovoWysylkaSAD::DajSHA1() {
    SetSHA1wew(SkrotKomunikatu(DajXmlKomunikatu(), khHex));
    return SHA1wew();
}

QString TVizovoWysylkaSAD::UstalHaszKom() const { return SkrotKomunikatu(DajXmlKomunikatu(), khBase64); }

static QByteArray XMLWJednejLinii(QByteArray xml) {
    // Drops whatever stands before the first tag, such as a byte order mark. With no tag indexOf
    // gives -1, which max turns into 0, so nothing is cut.
    xml.remove(0, std::max<qsizetype>(xml.indexOf('<'), 0));
    xml.removeIf([](char znak) { return znak == '\r' || znak == '\n'; });
    return xml;
}

// Fills dokum for a sent message and odpow for the others, so at least one of them is empty. The
// result is the filled one or, with komECS, the same source on a single line and compressed. Both
// parameters are overwritten in either case.
QByteArray TVizovoWysylkaSAD::DajTrescDoHashKod(QByteArray& dokum, QByteArray& odpow, bool komECS) const {
    constexpr auto zeStatusem =
        StatusyECS | OdbioryUsluga | TGrupaOperacji{otStatusWVizovo, otOdbierzEmail, otStatusWZefirze};
    const quint8 operacja = Operacja();
    const bool wysylka = OperacjeWysylki.Ma(operacja);
    QByteArray zrodlo;
    if (wysylka)
        zrodlo = PlikXML();
    else if (operacja == otOdpowiedzQuorbax)
        zrodlo = TypDocelowy() == komPDFBramki ? OdpowiedzXML() : PlikXML();
    else if (zeStatusem.Ma(operacja))
        zrodlo = StatusXML();
    else if (operacja == otKolejkaVizovo || operacja == otPobranyKomunikat)
        zrodlo = OdpowiedzXML();

    // An empty text stays empty, so a caller can still tell that there was no content.
    const auto kompresuj = [](const QByteArray& tekst) { return tekst.isEmpty() ? tekst : KompresujTekst(tekst); };
    dokum = wysylka ? kompresuj(zrodlo) : QByteArray();
    odpow = wysylka ? QByteArray() : kompresuj(zrodlo);
    if (!komECS) return dokum + odpow;
    return operacja == otOdpowiedzQuorbax ? QByteArray() : kompresuj(XMLWJednejLinii(zrodlo));
}

// A received message has a date only once it is done, by the program or by hand. Otherwise the
// result is an empty TDateTime.
TDateTime TVizovoWysylkaSAD::UstalDateUtworzenia() const {
    if (OperacjeWysylki.Ma(Operacja())) return DataWyslania();
    if (StatusTransmisji() == wtWykonana) return TypPolaczenia() == ptEmail ? DataEmail() : DataRozpOper();
    return StatusTransmisji() == wtWykonanaRecznie ? DataRozpOper() : TDateTime();
}

// ---- Files

QString TVizovoWysylkaSAD::UstalNazwePlikuWysylki() {
    // A stored name is used again. Otherwise one is built from what is known: document 15, list
    // number 0 and own number AB1 give 15zest1_AB1_, then the kind and .xml. The list number is
    // stored from zero and shown from one.
    QString nazwa = WysylkaWS().NazwaPliku();
    if (nazwa.isEmpty()) {
        if (GetMaWartosc(nrIDDokumentu)) nazwa = QString::number(IDDokumentu());
        if (GetMaWartosc(nrNrZestDokumentu)) nazwa += u"zest"_s + QString::number(NrZestDokumentu() + 1);
        if (!nazwa.isEmpty()) nazwa += u'_';
        nazwa += JestPusty(NrWlasny()) && NiePustyTekst(MRN()) ? MRN() : NrWlasny();
        nazwa += u'_' + TekstRodzajuKom(TypDocelowy(), DoPUESC()) + (Podpisany() ? u"_sig.xml"_s : u".xml"_s);
    }
    // A name that was there already may come from outside, and must not lead out of the folder either.
    if (!CzyPoprawnaNazwaPliku(nazwa)) nazwa = PoprawNazwePliku(nazwa);
    // Names such as . and .. point to folders, so each dot becomes an underscore.
    if (SkladaSieZeZnakow(nazwa, u".")) nazwa.fill(u'_');
    WysylkaWS().SetNazwaPliku(nazwa);
    // The stored name keeps its own ending, because it names the entry inside the archive. A name
    // without a dot is kept whole, as left(-1) returns all of it, and gets .zip added.
    return KompresjaZIP() ? nazwa.left(nazwa.lastIndexOf(u'.')) + u".zip"_s : nazwa;
}

[[noreturn]] static void ZglosBrakPliku(const QString& sciezka) {
    ZglosBladFmt(u"Brak możliwości utworzenia pliku:\r%s\rJeśli ten plik istnieje, to go usuń\ri spróbuj wysłać "
                 u"dokument ponownie",
        {sciezka});
}

QString TVizovoWysylkaSAD::PrzygotujPlikDoWysylki(QByteArray& xml) {
    // This must run before the packing below, which reads the name stored here.
    const QString nazwa = UstalNazwePlikuWysylki();
    const QString katalog = DajPodkatalogDanych(u"EksportDoSysCel"_s);
    if (katalog.isEmpty()) ZglosBrakPliku(nazwa);
    xml = KompresjaZIP() ? SpakujTekstDoZip(PlikXML(), WysylkaWS().NazwaPliku()) : PlikXML();
    return katalog + nazwa;
}

QString TVizovoWysylkaSAD::PrzygotujPlikDoWysylki() {
    QByteArray xml;
    QString sciezka = PrzygotujPlikDoWysylki(xml);
    if (QString blad; !ZapiszPlikWlasciciela(xml, sciezka, blad)) {
        // The exact cause goes only to the log, as the error raised next carries just the path.
        ZapiszWLogu(u"PrzygotujPlikDoWysylki", Exception(blad));
        ZglosBrakPliku(sciezka);
    }
    return sciezka;
}

QString TVizovoWysylkaSAD::DajNazwePlikuKomunikatu() const {
    // Both numbers may come from a received letter, and must not lead out of the folder.
    QString numer = MRN().isEmpty() ? NrWlasny() : MRN();
    return numer.isEmpty() ? u"QV"_s : numer.replace(u'/', u'_');
}

// ---- What the message is

bool TVizovoWysylkaSAD::CzyKomunikatIST() const {
    return TypSystemu() == sysAISIntrastat || JestRodzajemSystemu(TypDocelowy(), sysAISIntrastat)
        || TypDocelowy() == komPWK0;
}

// A receipt or a text message does not show its system by its kind, so the second-level kind
// decides, if it is set.
bool TVizovoWysylkaSAD::CzyKomunikatISTExt() const {
    return CzyKomunikatIST()
        || (LiczbaWTablicy(TypDocelowy(), {komUPP, komNPP, komWiadomoscTekstowa}) && GetMaWartosc(nrTypDocelowyPoziom2)
            && JestRodzajemSystemu(TypDocelowyPoziom2(), sysAISIntrastat));
}

bool TVizovoWysylkaSAD::CzyKomunikatSENT() const { return JestKodemSENT(TypDocelowy()); }

bool TVizovoWysylkaSAD::CzyKomunikatSENT2() const {
    constexpr QByteArrayView wersja = "SENT/2017/12/08/";
    return CzyKomunikatSENT() && (StatusXML().contains(wersja) || PlikXML().contains(wersja));
}

bool TVizovoWysylkaSAD::CzyPochodziZPUESC() const {
    return OdbioryUsluga.Ma(Operacja())
        || (DoPUESC() && (Operacja() == otOdbierzEmail || StatusTransmisji() == wtWykonanaRecznie));
}

bool TVizovoWysylkaSAD::CzyKomunikatPUESCTxtInfo() const {
    return TypSystemu() == sysPUESC && TypDocelowy() == komWiadomoscTekstowa;
}

// Once both the own number and the second-level kind are set, the hash is no longer used for
// linking.
bool TVizovoWysylkaSAD::CzyMoznaWiazWgSHA1() const {
    return !SHA1().isEmpty() && (!GetMaWartosc(nrNrWlasny) || !GetMaWartosc(nrTypDocelowyPoziom2))
        && LiczbaWTablicy(TypDocelowy(), {komUPP, komNPP, komUPO, komUPOPDF, komOdrzucenie});
}

bool TVizovoWysylkaSAD::CzyMoznaWiazWgNazwaPliku() const {
    return !NazwaPlikuDoWiazania().isEmpty() && !GetMaWartosc(nrNrWlasny) && TypDocelowy() == komEmailResult;
}

bool TVizovoWysylkaSAD::CzyNiePrzypisany() const {
    if (!OperacjeOdbioru.Ma(Operacja())) return false;
    if (NalezyDoSystemu(sysEMCS)) return JestPusty(GUIDDokumentuZrd());
    // A field that was never set differs from false: only a transmission explicitly marked as not
    // assigned goes on to the checks of kind.
    if (!GetMaWartosc(nrPrzypisano) || Przypisano()) return false;
    const int rodzaj = TypDocelowy();
    // The range relies on the numeric order of the kinds. It leaves out komBachus and includes
    // komOdrzucenie.
    return TypSystemu() == sysSENT || (rodzaj > komBachus && rodzaj <= komOdrzucenie)
        || JestRodzajemSystemu(rodzaj, sysAIS) || JestRodzajemSystemu(rodzaj, sysSATOS)
        || JestRodzajemSystemu(rodzaj, sysEZalaczniki);
}

void TVizovoWysylkaSAD::UstalTypIIDdokOddzial(
    qint16 typ, int idDok, const QString& kodOddzialu, qint16 nrZest, bool wymusDokum, bool wymusOddzial) {
    // A missing type, -1 and 3 all count as unknown. Together with a document number of 0 they let
    // the document be filled in without wymusDokum, so an existing link is not overwritten by
    // accident.
    const bool typNieznany = !GetMaWartosc(nrTyp) || Typ() == -1 || Typ() == 3;
    if (wymusDokum || (typNieznany && IDDokumentu() == 0)) {
        SetIDDokumentu(idDok);
        SetTyp(typ);
        // A negative list number leaves the stored one as it is.
        if (nrZest >= 0) SetNrZestDokumentu(quint8(nrZest));
    }
    // Without wymusOddzial the branch is kept only for a sent transmission that already has one.
    if (wymusOddzial || !Wysylany() || !GetMaWartosc(nrKodOddzialu)) SetKodOddzialu(kodOddzialu);
}

void TVizovoWysylkaSAD::WpiszBladPrzypisania(const QString& trescBledu) {
    SetPrzypisano(false);
    SetBladPrzypisywania(trescBledu);
}

// ---- Printing and letters

QString TVizovoWysylkaSAD::NazwaSzablonuWydrukuDlaWysylki() const {
    // Joining the lines also cuts off anything before the first tag, so the test for the XML
    // declaration works at the very start. Only a komUPO issued by NCTS2 asks for a template of
    // that system.
    const QByteArray upo = TypDocelowy() == komUPO ? XMLWJednejLinii(StatusLubPlik(*this)) : QByteArray();
    const bool zTranzytu = AnsiZaczynaSieOd(upo, "<?XML", zlBezWielkosciAZ) && upo.contains("<UPO ")
        && upo.contains("NazwaSystemuWydajacego=\"NCTS2\"");
    return ZnajdzSzablonDruk(
        NazwaRodzajuKom(TypDocelowy(), DoPUESC()), zTranzytu ? NazwaSystemuKom(sysNCTS2) : QString());
}

QString TVizovoWysylkaSAD::NazwaSzablonuSENT() const {
    return NazwaRodzajuKom(TypDocelowy(), DoPUESC()) + (CzyKomunikatSENT2() ? u"_S2"_s : QString());
}

QString TVizovoWysylkaSAD::DajTematMejla() const {
    QString temat = u"Komunikat"_s;
    const QString rodzaj = GetMaWartosc(nrTypDocelowy) ? NazwaRodzajuKom(TypDocelowy(), DoPUESC()) : QString();
    for (const QString& czesc : {rodzaj, NrWlasny(), MRN()})
        temat = PolaczZSeparatorem(temat, czesc, u" ");
    return temat;
}

QString TVizovoWysylkaSAD::DajStackTraceDlaWyjatku() { return u"Stos wywołań:\r"_s + StosWywolan(); }

// ---- A list

bool TVizovoListaWysylek::SaBledy() const {
    for (const TVizovoWysylkaSAD& wysylka : *this)
        if (wysylka.SaBledy()) return true;
    return false;
}

// Clears only the outcome of the last attempt and the marks of being sent and processed. The
// documents, the numbers and the GUID stay, so it is still the same transmission.
void TVizovoListaWysylek::DodajKolejnaProbeWykonania() {
    for (TVizovoWysylkaSAD& wysylka : *this) {
        wysylka.ZerujDanePol({TElement::nrListaBledowPrzyjecia, TElement::nrStatusTransmisji, TElement::nrUwagiStatusu,
            TElement::nrTrescWyjatku, TElement::nrPrzyjeto, TElement::nrTekstStatusowZgloszenia});
        wysylka.SetWyslany(false);
        wysylka.SetPrzetworzony(false);
    }
}
