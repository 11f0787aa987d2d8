// A letter without an attachment: its subject, and sometimes its body, tell what it is about.
#include "base/text/text_changes.h"
#include "customs/codes/transmission_texts.h"
#include "customs/messages/transmissions/received/readers.h"
#include <QRegularExpression>
#include <gmime/gmime.h>

namespace {

struct TList {
    QString Temat, Tresc;
};

template<class T> using TObiektGLib = std::unique_ptr<T, decltype(&g_object_unref)>;

}  // namespace

// The library joins encoded words that stand side by side before it decodes them, and then ends at the first "=" that
// pads one of them. So what follows such a word is decoded apart. The others may share a letter, and stay together.
static QString TematListu(GMimeMessage* list, GMimeParserOptions* opcje) {
    GMimeHeader* pole = g_mime_header_list_get_header(g_mime_object_get_header_list(GMIME_OBJECT(list)), "Subject");
    if (!pole) return {};
    const std::unique_ptr<char, decltype(&g_free)> surowy(
        g_mime_utils_header_unfold(g_mime_header_get_raw_value(pole)), g_free);
    static const QRegularExpression zaDopelnionym(uR"((?<==\?=)\s*(?==\?))"_s);
    QString temat;
    for (const QString& slowa : QString::fromLatin1(surowy.get()).split(zaDopelnionym)) {
        const std::unique_ptr<char, decltype(&g_free)> tekst(
            g_mime_utils_header_decode_text(opcje, slowa.toLatin1().constData()), g_free);
        temat += QString::fromUtf8(tekst.get());
    }
    return temat;
}

// The plain text if there is one, else the first text of another kind.
static QString TrescListu(GMimeMessage* list) {
    GMimeTextPart* wybrana = nullptr;
    const auto zwykla = [](GMimeTextPart* czesc) {
        return g_mime_content_type_is_type(g_mime_object_get_content_type(GMIME_OBJECT(czesc)), "text", "plain");
    };
    const std::unique_ptr<GMimePartIter, decltype(&g_mime_part_iter_free)> czesci(
        g_mime_part_iter_new(GMIME_OBJECT(list)), g_mime_part_iter_free);
    for (bool jest = g_mime_part_iter_is_valid(czesci.get()); jest; jest = g_mime_part_iter_next(czesci.get())) {
        GMimeObject* czesc = g_mime_part_iter_get_current(czesci.get());
        if (GMIME_IS_TEXT_PART(czesc) && (!wybrana || (!zwykla(wybrana) && zwykla(GMIME_TEXT_PART(czesc)))))
            wybrana = GMIME_TEXT_PART(czesc);
    }
    if (!wybrana) return {};
    const std::unique_ptr<char, decltype(&g_free)> tekst(g_mime_text_part_get_text(wybrana), g_free);
    return UTF8LubAnsiNaString(tekst.get());  // a part that names no encoding comes as it is
}

// With all the lines that go on with it, since they begin with a blank.
static QByteArrayView PierwszePole(QByteArrayView zrodlo) {
    qsizetype koniec = zrodlo.indexOf('\n') + 1;
    while (koniec > 0 && koniec < zrodlo.size() && (zrodlo[koniec] == ' ' || zrodlo[koniec] == '\t'))
        koniec = zrodlo.indexOf('\n', koniec) + 1;
    return koniec > 0 ? zrodlo.first(koniec) : zrodlo;
}

// An encoded word is "=?utf-8?q?text?=". Its text may end in "=", so the ends are looked for first.
static qsizetype IleSlowBezKonca(QByteArrayView pole) {
    qsizetype ile = 0;
    for (qsizetype od = 0, koniec = 0; koniec >= 0; od = koniec + 2) {
        koniec = pole.indexOf("?=", od);
        const qsizetype poczatki = pole.sliced(od, (koniec < 0 ? pole.size() : koniec) - od).count("=?");
        ile += koniec < 0 ? poczatki : std::max<qsizetype>(poczatki - 1, 0);
    }
    return ile;
}

static QByteArrayView NazwaPola(QByteArrayView pole) {
    const QByteArrayView nazwa = pole.first(std::max<qsizetype>(pole.indexOf(':'), 0)).trimmed();
    return nazwa.contains(' ') ? QByteArrayView() : nazwa;  // a sentence is no field
}

// Where the library does not find the end of an address, a parameter or an encoded word, it goes through the rest of
// the field, and does so again for the next one: a letter of 1 MB would hold it for minutes. In a field of addresses a
// colon opens a group besides, and the library calls itself for each one until the stack ends.
// Also looks at the text as if it were fields, because a letter may carry other letters.
static bool MaZbytZawilePole(QByteArrayView zrodlo) {
    constexpr qsizetype najwiecejGrup = 500, najwiecejSlowBezKonca = 100;
    constexpr qsizetype najwiecejKrokow = 200'000'000;  // half a second; a thousand addresses with names take fewer
    constexpr qsizetype najdluzszeParametry = 8192;     // they may themselves be encoded, and show nothing to count
    for (qsizetype kroki = 0; !zrodlo.isEmpty();) {
        const QByteArrayView pole = PierwszePole(zrodlo), nazwa = NazwaPola(pole);
        zrodlo = zrodlo.sliced(pole.size());
        if (nazwa.isEmpty()) continue;
        const auto jednoZ = [&](std::initializer_list<QByteArrayView> nazwy) {
            return std::ranges::any_of(nazwy, [&](auto inna) { return nazwa.compare(inna, Qt::CaseInsensitive) == 0; });
        };
        if (jednoZ({"Sender", "From", "Reply-To", "To", "Cc", "Bcc"})) {
            kroki += pole.count(',') * pole.size();
            if (kroki > najwiecejKrokow || pole.count(':') > najwiecejGrup) return true;
        }
        if (pole.size() > najdluzszeParametry && jednoZ({"Content-Type", "Content-Disposition"})) return true;
        if (IleSlowBezKonca(pole) > najwiecejSlowBezKonca) return true;
    }
    return false;
}

static std::optional<TList> RozbierzList(const QByteArray& zrodlo) {
    if (MaZbytZawilePole(zrodlo)) return std::nullopt;
    static GMimeParserOptions* const opcje = [] {
        g_mime_init();
        GMimeParserOptions* nowe = g_mime_parser_options_new();
        const char* gdyNiePodano[] = {"utf-8", "windows-1250", nullptr};
        g_mime_parser_options_set_fallback_charsets(nowe, gdyNiePodano);
        return nowe;
    }();
    const TObiektGLib<GMimeStream> strumien(
        g_mime_stream_mem_new_with_buffer(zrodlo.constData(), std::size_t(zrodlo.size())), g_object_unref);
    const TObiektGLib<GMimeParser> parser(g_mime_parser_new_with_stream(strumien.get()), g_object_unref);
    const TObiektGLib<GMimeMessage> list(g_mime_parser_construct_message(parser.get(), opcje), g_object_unref);
    if (!list) return std::nullopt;
    return TList{TematListu(list.get(), opcje), TrescListu(list.get())};
}

static bool UstawRodzaj(TVizovoWysylkaSAD& wysylka, TKodSystemuKom system, qint16 rodzaj) {
    wysylka.SetTypSystemu(system);
    wysylka.SetTypDocelowy(rodzaj);
    return true;
}

static bool OdczytajWiadomoscOKomunikacie(TVizovoWysylkaSAD& wysylka, QString nazwa, const QString& nrWlasny) {
    constexpr QStringView sent = u"SENT";
    nazwa = PrzytnijTekst(nazwa);
    int rodzaj = RodzajKomONazwie(nazwa, true);
    if (rodzaj == BrakRodzajuKom && nazwa.startsWith(sent))
        rodzaj = RodzajKomONazwie(nazwa.insert(sent.size(), u'_'), true);
    if (rodzaj == BrakRodzajuKom) return false;
    wysylka.SetTypDocelowyPoziom2(qint16(rodzaj));
    wysylka.SetNrWlasny(PrzytnijTekst(nrWlasny));
    return UstawRodzaj(wysylka, sysPUESC, komWiadomoscTekstowa);
}

static bool OdczytajZawiadomienie(
    TVizovoWysylkaSAD& wysylka, const QString& temat, QStringView znacznik, qint16 rodzaj) {
    const qsizetype miejsce = temat.indexOf(znacznik);
    if (miejsce < 0) return false;
    wysylka.SetMRN(temat.sliced(miejsce + znacznik.size()));
    return UstawRodzaj(wysylka, sysPUESC, rodzaj);
}

static bool OdczytajListOZalacznikach(TVizovoWysylkaSAD& wysylka, QStringView resztaTematu, const QString& tresc) {
    if (resztaTematu.contains(u"potwierdzenie otrzymania e-maila")
        || resztaTematu.contains(u"potwierdzenie otrzymania maila"))
        return UstawRodzaj(wysylka, sysEZalaczniki, komEZalacznikiInfo);
    const bool przyjete = resztaTematu.contains(u"EZ1");
    QString mrn, nrWlasny, uzasadnienie;
    if (!przyjete && !resztaTematu.contains(u"EZ4")) return false;
    if (!DajNrIUzasadnienieZTresci(mrn, nrWlasny, uzasadnienie, !przyjete, tresc)) return false;
    wysylka.SetMRN(mrn);
    wysylka.SetNrWlasny(nrWlasny);
    if (!przyjete) wysylka.SetOpisDokum(uzasadnienie);
    return UstawRodzaj(wysylka, sysEZalaczniki, przyjete ? komEZ1 : komEZ4);
}

static bool OdczytajListOProblemie(TVizovoWysylkaSAD& wysylka, const TList& list) {
    TStringList linie;
    linie.SetText(list.Tresc);
    if (linie.Count() <= 3
        || linie[1] != u"Wystąpił problem podczas przetwarzania dokumentów wysłanych za pomocą kanału email."
        || !linie[2].contains(u"Problem z załącznikiem"))
        return false;
    if (linie[2].contains(u"Nieznany błąd podczas przetwarzania załącznika"))
        return UstawRodzaj(wysylka, sysPUESC, komBrakKontaPUESC);
    return OdczytajWiadomoscOKomunikacie(wysylka, list.Temat.section(u' ', 1), {});
}

static bool Rozpoznaj(TVizovoWysylkaSAD& wysylka, const TList& list) {
    constexpr QStringView zalaczniki = u"E-ZAŁĄCZNIKI";
    if (OdczytajWiadomoscOKomunikacie(wysylka, list.Temat.section(u' ', 1, 1), list.Temat.section(u' ', 2))
        || OdczytajZawiadomienie(wysylka, list.Temat, u"ZC291 MRN-", komZC291DoOdbioru)
        || OdczytajZawiadomienie(wysylka, list.Temat, u"ZC299 MRN-", komZC299DoOdbioru))
        return true;
    if (DuzeLitery(list.Temat).startsWith(zalaczniki))
        return OdczytajListOZalacznikach(wysylka, list.Temat.sliced(zalaczniki.size()), list.Tresc);
    return OdczytajListOProblemie(wysylka, list);
}

bool OdczytajList(TVizovoWysylkaSAD& wysylka) {
    const std::optional<TList> list = RozbierzList(wysylka.StatusXML());
    if (!list || !Rozpoznaj(wysylka, *list)) return false;
    wysylka.SetTypPolaczenia(ptEmail);
    wysylka.SetPrzetworzony(true);
    wysylka.SetWyslany(true);
    wysylka.SetDataRozpOper(TVizovoWysylkaSAD::DajAktualnyCzas());
    return true;
}
