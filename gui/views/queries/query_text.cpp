/*
 * Turns the text of a query into the forms it is kept, run and saved in, and back again. No state
 * is held between calls. The history stores and compares the one-line form, so a query finds its
 * earlier entry whatever its line ends were. ZapytanieDoWykonania relies on
 * DlugoscKomentarzaZapytania to cut the leading comment. The file writer adds one line end and the
 * reader takes one off, so a text with "\n" ends survives the round trip.
 */
#include "gui/views/queries/query_text.h"
#include "base/core/text_cuts.h"
#include "base/system/files.h"
#include "gui/kit/any_control.h"
#include <QFile>
#include <QStringDecoder>

constexpr QChar ZnakKoncaLinii = u'\u02D9';
constexpr QChar Apostrof = u'\'';

// ---- The stored form

QString PostacZapisanaZapytania(const QString& zapytanie) {
    QString linia = ZKoncamiLiniiQt(zapytanie);
    // Has to run before the line ends are replaced: the mark is greater than a blank and would
    // stay at the end. "select\n1 \n" is kept as "select˙1".
    while (!linia.isEmpty() && linia.back() <= u' ')
        linia.chop(1);
    return linia.replace(u'\n', ZnakKoncaLinii);
}

QString ZapytanieZPostaciZapisanej(QString linia) { return linia.replace(ZnakKoncaLinii, u'\n'); }

void DopiszDoHistoriiZapytan(TStringList& historia, const QString& zapytanie) {
    const QString linia = PostacZapisanaZapytania(zapytanie);
    if (linia.isEmpty()) return;
    for (int nr = 0; nr < historia.Count(); ++nr)
        if (historia[nr] == linia) return historia.Move(nr, 0);  // letter case counts in the texts that it quotes
    historia.Insert(0, linia);
    // A loop, not a single deletion, so a list that arrives too long is shortened as well.
    while (historia.Count() > DlugoscHistoriiZapytan)
        historia.Delete(historia.Count() - 1);
}

QString RozpakujZapytanie(const QString& tekst, bool kazdaLinia) {
    QStringList linie = ZKoncamiLiniiQt(tekst).split(u'\n');
    if (!kazdaLinia && !PrzytnijTekst(linie.first()).startsWith(Apostrof)) return linie.join(u'\n');
    for (QString& linia : linie) {
        linia = PrzytnijTekst(linia);
        const qsizetype otwarcie = linia.indexOf(Apostrof);
        // Without `kazdaLinia` a line that does not begin with an apostrophe is only trimmed.
        if (otwarcie < 0 || (otwarcie > 0 && !kazdaLinia)) continue;
        linia.remove(0, otwarcie + 1);
        // The last apostrophe closes the text, so what follows it, such as " +" or ",", goes too.
        // From "'select a' +" remains "select a". With no closing one the rest of the line is
        // kept.
        if (const qsizetype zamkniecie = linia.lastIndexOf(Apostrof); zamkniecie >= 0) linia.truncate(zamkniecie);
        linia.replace(u"''"_s, u"'"_s);
    }
    return linie.join(u'\n');
}

// ---- Syntax

int DlugoscKomentarzaZapytania(QStringView zapytanie) {
    // The index is taken in the untrimmed text, so white space before the brace is counted. With
    // no closing brace -1 + 1 gives 0.
    return zapytanie.trimmed().startsWith(u'{') ? int(zapytanie.lastIndexOf(u'}') + 1) : 0;
}

QString ZapytanieDoWykonania(QStringView zapytanie) {
    QString linia;
    QChar cudzyslow;
    for (const QChar znak : zapytanie.sliced(DlugoscKomentarzaZapytania(zapytanie)).trimmed()) {
        // A null `cudzyslow` means outside quotes. A doubled apostrophe closes the text and opens
        // it again at once, so the blanks in 'c''  d' are kept.
        if (cudzyslow.isNull() && znak.isSpace()) {
            if (!linia.endsWith(u' ')) linia += u' ';
            continue;
        }
        linia += znak;
        if (znak == cudzyslow) {
            cudzyslow = {};
        } else if (cudzyslow.isNull() && (znak == u'"' || znak == Apostrof)) {
            cudzyslow = znak;
        }
    }
    return linia;
}

static bool JestSlowemKluczowym(QStringView slowo) {
    static constexpr QStringView slowa[] = {u"and", u"as", u"by", u"desc", u"distinct", u"eval", u"exists", u"false",
        u"format", u"formatdatetime", u"from", u"ifall", u"ifany", u"ifthen", u"in", u"is", u"like", u"lowercase",
        u"max", u"min", u"not", u"null", u"or", u"order", u"pos", u"regex_ismatch", u"round", u"select", u"self",
        u"strtodatetime", u"substring", u"top", u"tostr", u"true", u"upper", u"uppercase", u"where"};
    return std::ranges::any_of(
        slowa, [&](QStringView znane) { return slowo.compare(znane, Qt::CaseInsensitive) == 0; });
}

std::vector<QStringView> SlowaKluczoweWLinii(QStringView linia) {
    const auto wSlowie = [](QChar znak) { return znak.isLetterOrNumber() || znak == u'_'; };
    std::vector<QStringView> znalezione;
    for (qsizetype od = 0, za = 0; od < linia.size(); od = za) {
        za = od + 1;
        if (linia[od] == u'"' || linia[od] == Apostrof) {
            // An unclosed quote gives -1 + 1 = 0 and ends the search, as the rest of the line is
            // quoted.
            za = linia.indexOf(linia[od], za) + 1;
            if (za == 0) break;
        } else if (wSlowie(linia[od])) {
            while (za < linia.size() && wSlowie(linia[za]))
                ++za;
            if (const QStringView slowo = linia.sliced(od, za - od); JestSlowemKluczowym(slowo))
                znalezione.push_back(slowo);
        }
    }
    return znalezione;
}

// ---- Files

static std::optional<QString> TekstZBajtow(const QByteArray& bajty) {
    const auto kodowanie = QStringConverter::encodingForData(bajty);
    if (!kodowanie) return PolskiAnsiNaString(bajty);
    // The decoder drops the mark and the encoder below writes it again. The blank added there
    // makes the result longer, so only its beginning is compared.
    const QString tekst = QStringDecoder(*kodowanie)(bajty);
    // What does not give the same bytes back is damaged, or cut off inside a character.
    const QByteArray ponownie = QStringEncoder(*kodowanie, QStringConverter::Flag::WriteBom)(tekst + u' ');
    return ponownie.startsWith(bajty) ? std::optional(tekst) : std::nullopt;
}

QString WczytajPlikZapytania(const QString& plik) {
    QFile dane(plik);
    if (!dane.open(QIODevice::ReadOnly)) ZglosBladFmt(u"Nie można otworzyć pliku %s. %s", {plik, dane.errorString()});
    // Checked before reading, so that a file over the limit is not loaded into memory.
    if (dane.size() > NajdluzszeZapytanie) ZglosBladFmt(u"Plik %s jest za duży.", {plik});
    const QByteArray bajty = dane.readAll();
    if (dane.error() != QFile::NoError) ZglosBladFmt(u"Nie można odczytać pliku %s. %s", {plik, dane.errorString()});
    const std::optional<QString> tekst = TekstZBajtow(bajty);
    if (!tekst || tekst->contains(QChar::Null))
        ZglosBladFmt(u"Plik %s jest uszkodzony lub nie jest plikiem tekstowym.", {plik});
    QString linie = ZKoncamiLiniiQt(*tekst);
    if (linie.endsWith(u'\n')) linie.chop(1);
    return linie;
}

void ZapiszPlikZapytania(const QString& plik, const QString& zapytanie) {
    const QString tekst = QString(zapytanie + u'\n').replace(u'\n', u"\r\n"_s);
    QByteArray bajty = StringNaPolskiAnsi(tekst);
    // A character that Windows-1250 lacks does not come back the same. The text then goes out as
    // UTF-8 with the mark by which TekstZBajtow knows it.
    if (PolskiAnsiNaString(bajty) != tekst) bajty = QString(QChar(QChar::ByteOrderMark) + tekst).toUtf8();
    if (QString blad; !ZapiszDoPliku(bajty, plik, blad)) ZglosBlad(blad);
}
