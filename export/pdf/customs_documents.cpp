/*
 * Gets MRNs, a date and labelled data out of customs PDFs in three ways. The reader class loads a
 * map of places for one form, checks the page against it and then reads single fields.
 * DajNrMRNZPDF tries the maps of both export forms first and searches the unpacked streams when
 * they give no number. CzytajDaneZPDF needs no map and goes through the text of page 1 line by
 * line.
 */
#include "export/pdf/customs_documents.h"
#include "base/core/date_text.h"
#include "base/core/text_cuts.h"
#include "base/crypto/hashes.h"
#include "base/records/error_reporting.h"
#include "base/serialization/documents.h"
#include "base/system/streams.h"
#include "base/system/text_compression.h"
#include "base/text/customs_numbers.h"
#include <set>

KLASA_DEF(TTDTFromPDFReader);

// Opis names the form in the refusal that the caller gets, NazwaZasobu is the resource that holds
// its map.
struct TTDTFromPDFReader::TFormularz {
    QStringView Opis, NazwaZasobu;
};
constinit const TTDTFromPDFReader::TFormularz TTDTFromPDFReader::TDT = {u"TDT z NCTS2", u"polapdf_TDTzNCTS2"};
constinit const TTDTFromPDFReader::TFormularz TTDTFromPDFReader::PSW = {u"PSW", u"polapdf_PSW"};
constinit const TTDTFromPDFReader::TFormularz TTDTFromPDFReader::WDT = {u"WDT", u"polapdf_WDT"};

// Data fields have a number other than 0, because 0 marks the fields that only recognise the form.
constexpr qint16 PoleDanych = 1;
constexpr qint16 PodpoleMRN = 1, PodpoleTytulu = 2, PodpoleTerminu = 3;

// ---- By the maps

QString TTDTFromPDFReader::CzytajPole(const TPoleImportu* pole) {
    return Graficzny() ? QString() : DajTrescPola(pole, ttpObszar, true);
}

// Each recognising field must show its expected text, with runs of spaces taken as one, and the
// first that differs settles the answer.
bool TTDTFromPDFReader::StronaJestZMapy() {
    for (const TPoleImportu& pole : PolaImp()) {
        if (!pole.Rozpoznajace()) continue;
        if (ZPojedynczymiOdstepami(CzytajPole(&pole)) != ZPojedynczymiOdstepami(pole.TrescPola())) return false;
    }
    // A map without a title field is judged by its recognising fields alone.
    const TPoleImportu* poleTytulu = PolaImp().DajPole(PoleDanych, PodpoleTytulu);
    if (!poleTytulu) return true;
    const QString tytul = CzytajPole(poleTytulu);
    // The words are looked for one by one, so it does not matter how the title is broken into
    // lines.
    return tytul.contains(u"TRANZYT") && tytul.contains(u"DOKUMENT") && tytul.contains(u"TOWARZYSZĄCY");
}

bool TTDTFromPDFReader::SprawdzDokument(TQVQuickPDF& dokPDF, QString& blad, const TFormularz& formularz) {
    // Documents are told apart by their address, so a second form can be tried on the same one
    // without pinning it again.
    if (&dokPDF != FDokPDF) {
        ZerujDaneOprocz({nrPolaImp});
        PrzypnijDokument(dokPDF);
    }
    // Trying WDT after PSW replaces the map, while a second question about the same form finds it
    // loaded.
    if (PolaImp().ListaPusta() || ZasobRES() != formularz.NazwaZasobu) {
        WczytajStalaRES(PolaImp(), formularz.NazwaZasobu.toString());
        SetZasobRES(formularz.NazwaZasobu.toString());
    }
    if (StronaJestZMapy()) return true;
    blad = Format(u"to nie jest %s", {formularz.Opis});
    return false;
}

// True means that the form was recognised, not that the number is valid. On false nrMRN keeps its
// old value.
bool TTDTFromPDFReader::WczytajNrMRN(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad, const TFormularz& formularz) {
    if (!SprawdzDokument(dokPDF, blad, formularz)) return false;
    nrMRN = CzytajPole(PolaImp().DajPole(PoleDanych, PodpoleMRN));
    return true;
}

bool TTDTFromPDFReader::WczytajNrMRNzTDT(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad) {
    return WczytajNrMRN(nrMRN, dokPDF, blad, TDT);
}

bool TTDTFromPDFReader::WczytajNrMRNzPSW(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad) {
    return WczytajNrMRN(nrMRN, dokPDF, blad, PSW);
}

bool TTDTFromPDFReader::WczytajNrMRNzWDT(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad) {
    return WczytajNrMRN(nrMRN, dokPDF, blad, WDT);
}

bool TTDTFromPDFReader::WczytajTerminzTDT(TDateTime& termin, TQVQuickPDF& dokPDF, QString& blad) {
    if (!SprawdzDokument(dokPDF, blad, TDT)) return false;
    // A copy of the settings is changed, so the printed form of the date is read alike whatever
    // the program's own format is.
    TFormatSettings ustawienia = UstawieniaProgramu();
    ustawienia.ShortDateFormat = u"YYYY-MM-DD"_s;
    ustawienia.DateSeparator = u'-';
    const QString tekst = CzytajPole(PolaImp().DajPole(PoleDanych, PodpoleTerminu));
    const std::optional<TDateTime> data = TryStrToDate(tekst, ustawienia);
    if (data) {
        termin = *data;
    } else {
        blad = Format(u"\"%s\" nie jest datą w formacie YYYY-MM-DD", {tekst});
    }
    // termin is written only when the date could be read, otherwise the caller's value stays.
    return data.has_value();
}

// Some systems send several documents in one file, one behind the other.
static QByteArray ObetnijDoPierwszegoPDF(const QByteArray& tresc) {
    constexpr QByteArrayView Poczatek = "%PDF-";
    // The search starts behind the first header, which would otherwise find itself.
    const qsizetype drugi = tresc.startsWith(Poczatek) ? tresc.indexOf(Poczatek, Poczatek.size()) : -1;
    // Only a header at the start of a line begins another document. The same characters in the
    // middle of a line leave the content whole.
    const bool odNowejLinii = drugi > 0 && (tresc[drugi - 1] == '\r' || tresc[drugi - 1] == '\n');
    return odNowejLinii ? tresc.first(drugi) : tresc;
}

// Gives a reason both for a refused document and for an Exception. Other exceptions pass to the
// callers, which catch std::exception.
static bool WczytajPDF(TQVQuickPDF& dokument, const QByteArray& tresc, QString& blad) {
    try {
        if (dokument.LoadFromString(ObetnijDoPierwszegoPDF(tresc)) == 1) return true;
        blad = u"nie udało się wczytać treści PDF"_s;
    } catch (const Exception& wyjatek) {
        blad = wyjatek.Message;
    }
    return false;
}

bool OdczytajTDTzPDF(QString& nrMRN, const QByteArray& tresc, QString& blad) {
    try {
        TQVQuickPDF dokument;
        return WczytajPDF(dokument, tresc, blad) && TTDTFromPDFReader().WczytajNrMRNzTDT(nrMRN, dokument, blad);
    } catch (const std::exception&) {
        return false;
    }
}

static bool DajNrMRNWywozuZPDF(QString& nrMRN, const QByteArray& tresc, QString& blad) {
    try {
        // The reader holds on to the document it has pinned, so the document is declared first and
        // destroyed last.
        TQVQuickPDF dokument;
        TTDTFromPDFReader czytnik;
        const bool jest = WczytajPDF(dokument, tresc, blad)
            && (czytnik.WczytajNrMRNzPSW(nrMRN, dokument, blad) || czytnik.WczytajNrMRNzWDT(nrMRN, dokument, blad));
        // When PSW fails and WDT succeeds, blad still holds the refusal of PSW, and a caller would
        // take it for a failure.
        if (jest) blad.clear();
        return jest;
    } catch (const std::exception& wyjatek) {
        blad = QString::fromUtf8(wyjatek.what());
        return false;
    }
}

// ---- In the raw bytes

static void DodajNumeryMRN(const QByteArray& tekst, std::set<QString>& numery) {
    constexpr qsizetype DlugoscMRN = 18, CyfryRoku = 2;
    for (qsizetype kraj = tekst.indexOf("PL"); kraj >= CyfryRoku;
         kraj = tekst.indexOf("PL", kraj - CyfryRoku + DlugoscMRN)) {
        // The year stands before the country code: PL found at 20 makes a candidate of the
        // characters 18 to 35. The set counts a number that is repeated as one.
        const QString numer = QString::fromLatin1(tekst.mid(kraj - CyfryRoku, DlugoscMRN));
        if (CzyPoprawnyMRN(numer)) numery.insert(numer);
    }
}

// The one MRN that the compressed streams hold. None when there are several, or when a stream is damaged.
static QString SzukajNrMRNWStrumieniach(const QByteArray& tresc) {
    constexpr QByteArrayView Poczatek = ">>stream", Koniec = "endstream";
    qint64 limit = qint64(32) << 20;  // of what all streams together unpack to: a fraction of a second
    std::set<QString> numery;
    for (qsizetype gdzie = tresc.indexOf(Poczatek); gdzie >= 0;) {
        const qsizetype dane = gdzie + Poczatek.size() + 1;  // behind the line's end
        const qsizetype koniec = tresc.indexOf(Koniec, dane);
        if (koniec < 0) break;
        TMemoryStream spakowany;
        // The data are offered up to the end of the file and not up to "endstream", since a zlib
        // stream marks its own end.
        spakowany.SetPointer(tresc.constData() + dane, tresc.size() - dane);
        const QByteArray strumien = TDecompressionStream(spakowany, limit).ReadToEnd();
        // Each stream leaves less for those behind it, so many small ones cannot get round the
        // limit together.
        limit -= strumien.size();
        DodajNumeryMRN(strumien, numery);
        gdzie = tresc.indexOf(Poczatek, koniec + Koniec.size());
    }
    return numery.size() == 1 ? *numery.begin() : QString();
}

// The refusal of the forms stays in blad even when the search then finds a number, which is how
// the caller can tell the two ways apart.
void DajNrMRNZPDF(const QByteArray& tresc, QString& blad, bool skompresowany, QString& nrMRN) {
    blad.clear();
    DajNrMRNWywozuZPDF(nrMRN, tresc, blad);
    try {
        if (nrMRN.isEmpty())
            nrMRN = SzukajNrMRNWStrumieniach(ObetnijDoPierwszegoPDF(skompresowany ? DekompresujTekst(tresc) : tresc));
    } catch (const Exception&) {  // what cannot be unpacked holds no number
    }
    // An empty reason means that a form was recognised, and then nothing is added.
    if (blad.isEmpty()) return;
    if (!nrMRN.isEmpty()) blad.prepend(u"ok, ale "_s);
    // The text goes to a log, where a firm's document must not stand: these two are enough to tell which one it was.
    blad += Format(u":\rPDF, %d B, SHA-1 %s", {tresc.size(), HaszBuf(tresc, thSHA1, khHex)});
}

// ---- By labels

bool CzytajDaneZPDF(QString& system, QString& nrWlasny, QString& skrot, const QByteArray& tresc, TDateTime& dataWytw,
    QString& identECIP) {
    // A label with a text value needs only a line here. If it occurs twice, the later line wins.
    const std::pair<QStringView, QString*> etykiety[] = {{u"Nazwa systemu wydającego", &system},
        {u"Numer własny", &nrWlasny}, {u"Skrót", &skrot}, {u"Identyfikator ECIP/SEAP", &identECIP}};
    for (const auto& [etykieta, wartosc] : etykiety)
        wartosc->clear();
    TQVQuickPDF dokument;
    TStringList linie;
    try {
        // A document that does not load leaves no lines, so the answer is then false with the four
        // texts empty.
        if (dokument.LoadFromString(tresc) == 1) linie.SetText(dokument.GetPageText(1, ttpStrona));
    } catch (const QVException& blad) {
        ZapiszWyjatek(blad.Message);
    }
    for (const QString& linia : linie) {
        const auto maEtykiete = [&](QStringView etykieta) {
            return TekstZaczynaSieOd(linia, etykieta, zlBezWielkosci, true);
        };
        const QStringView tekst = TekstPoZnaku(linia, u':', true);
        for (const auto& [etykieta, wartosc] : etykiety)
            if (maEtykiete(etykieta)) *wartosc = tekst.toString();
        // A date that is absent or unreadable leaves the caller's value as it was.
        if (maEtykiete(u"Data wytworzenia"))
            dataWytw = TryStrToDateTime(tekst, UstawieniaUzytkownika()).value_or(dataWytw);
        if (!system.isEmpty() && !nrWlasny.isEmpty() && !skrot.isEmpty()) return true;
    }
    // The system's name counts only for stopping early. Without it the whole page is read, and the
    // own number and the digest are enough.
    return !nrWlasny.isEmpty() && !skrot.isEmpty();
}
