#include "gui/controls/rtf.h"
#include "base/core/code_pages.h"
#include "base/text/text_queries.h"
#include "gui/kit/any_control.h"
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>

// ---- Writing

static QString TekstRTF(const QString& tekst) {
    QString wynik;
    for (const QChar znak : tekst) {
        if (znak == u'\t')
            wynik += u"\\tab ";
        else if (znak == QChar::LineSeparator)
            wynik += u"\\line ";
        else if (znak == u'\\' || znak == u'{' || znak == u'}')
            wynik += u'\\' + QString(znak);
        else if (znak >= u' ' && znak <= u'~')
            wynik += znak;
        else
            wynik += u"\\u%1?"_s.arg(qint16(znak.unicode()));
    }
    return wynik;
}

template<class T> static qsizetype NumerWTabeli(QList<T>& tabela, const T& wpis) {
    if (!tabela.contains(wpis)) tabela += wpis;
    return tabela.indexOf(wpis);
}

static QString FormatRTF(const QTextCharFormat& format, QStringList& czcionki, QList<QColor>& kolory) {
    QString wynik;
    if (const QStringList rodziny = format.fontFamilies().toStringList(); !rodziny.isEmpty())
        wynik += u"\\f%1"_s.arg(NumerWTabeli(czcionki, rodziny.first()));
    if (format.fontPointSize() > 0) wynik += u"\\fs%1"_s.arg(qRound(format.fontPointSize() * 2));
    if (format.fontWeight() > QFont::Medium) wynik += u"\\b";
    if (format.fontItalic()) wynik += u"\\i";
    if (format.fontUnderline()) wynik += u"\\ul";
    if (format.fontStrikeOut()) wynik += u"\\strike";
    if (format.foreground().style() != Qt::NoBrush)
        wynik += u"\\cf%1"_s.arg(NumerWTabeli(kolory, format.foreground().color()) + 1);
    if (format.background().style() != Qt::NoBrush)
        wynik += u"\\highlight%1"_s.arg(NumerWTabeli(kolory, format.background().color()) + 1);
    return wynik.isEmpty() ? wynik : wynik + u' ';
}

QString ZapiszRTF(const QTextDocument& dokument) {
    QStringList czcionki{dokument.defaultFont().family()};
    QList<QColor> kolory;
    QString tresc;
    for (QTextBlock blok = dokument.begin(); blok.isValid(); blok = blok.next()) {
        const Qt::Alignment wyrownanie = blok.blockFormat().alignment();
        tresc += u"\\pard";
        tresc += wyrownanie & Qt::AlignRight ? u"\\qr"
            : wyrownanie & Qt::AlignHCenter  ? u"\\qc"
            : wyrownanie & Qt::AlignJustify  ? u"\\qj"
                                             : u"";
        for (auto kawalek = blok.begin(); !kawalek.atEnd(); ++kawalek) {
            const QTextFragment fragment = kawalek.fragment();
            tresc += u'{' + FormatRTF(fragment.charFormat(), czcionki, kolory) + TekstRTF(fragment.text()) + u'}';
        }
        tresc += u"\\par\r\n";
    }
    QString wynik = u"{\\rtf1\\ansi\\ansicpg1250\\deff0\\uc1{\\fonttbl"_s;
    for (qsizetype nr = 0; nr < czcionki.size(); ++nr)
        wynik += u"{\\f%1\\fnil\\fcharset238 %2;}"_s.arg(nr).arg(TekstRTF(czcionki[nr]));
    wynik += u"}\r\n{\\colortbl ;";
    for (const QColor& kolor : std::as_const(kolory))
        wynik += u"\\red%1\\green%2\\blue%3;"_s.arg(kolor.red()).arg(kolor.green()).arg(kolor.blue());
    return wynik + u"}\r\n"_s + tresc + u'}';
}

// ---- Reading

namespace {

class TCzytnikRTF {
public:
    TCzytnikRTF(QTextCursor& kursor, QStringView rtf) : FKursor(kursor), FReszta(rtf) {}
    void Czytaj();

private:
    enum TCel { cTresc, cCzcionki, cKolory, cPominiety };
    struct TStan {
        QTextCharFormat Format;
        Qt::Alignment Wyrownanie = Qt::AlignLeft;
        TCel Cel = cTresc;
        int ZnakowZastepczych = 1;  // after each \u
    };

    QChar Wez() {
        const QChar znak = FReszta.isEmpty() ? QChar() : FReszta.front();
        FReszta = FReszta.mid(1);
        return znak;
    }
    QStringView WezPoki(bool (*pasuje)(QChar), qsizetype od = 0);
    void Polecenie();
    void Slowo(QStringView slowo, std::optional<int> liczba);
    bool SlowoFormatu(QStringView slowo, std::optional<int> liczba);
    void Znak(QChar znak);
    void Wypisz();

    QTextCursor& FKursor;
    QStringView FReszta;
    std::vector<TStan> FStos;
    TStan FStan;
    QString FTekst;  // read in the present format, and not inserted yet
    QHash<int, QString> FCzcionki;
    QList<QColor> FKolory;
    QColor FKolor;
    int FNrCzcionki = 0, FDoPominiecia = 0;
    bool FPoAkapicie = false;  // the last \par ends the text and opens no new paragraph
};

}  // namespace

static bool JestLiteraSlowa(QChar znak) { return znak.unicode() < 0x80 && znak.isLetter(); }

void TCzytnikRTF::Czytaj() {
    constexpr std::size_t NajwiekszaGlebokosc = 10'000;
    do {
        const QChar znak = Wez();
        if (znak == u'{' || znak == u'}') {
            Wypisz();
            FDoPominiecia = 0;
        }
        if (znak == u'{') {
            FStos.push_back(FStan);
        } else if (znak == u'}') {
            FStan = FStos.back();
            FStos.pop_back();
        } else if (znak == u'\\') {
            Polecenie();
        } else if (znak >= u' ' || znak == u'\t') {
            Znak(znak);
        }
    } while (!FReszta.isEmpty() && !FStos.empty() && FStos.size() < NajwiekszaGlebokosc);
    Wypisz();
}

QStringView TCzytnikRTF::WezPoki(bool (*pasuje)(QChar), qsizetype od) {
    const qsizetype ile = std::find_if_not(FReszta.begin() + od, FReszta.end(), pasuje) - FReszta.begin();
    return std::exchange(FReszta, FReszta.sliced(ile)).first(ile);
}

void TCzytnikRTF::Polecenie() {
    if (const QStringView slowo = WezPoki(JestLiteraSlowa); !slowo.isEmpty()) {
        const QStringView liczba = WezPoki(JestCyfra, FReszta.startsWith(u'-'));
        if (FReszta.startsWith(u' ')) Wez();
        return Slowo(slowo, liczba.isEmpty() ? std::nullopt : std::optional(liczba.toInt()));
    }
    switch (const QChar znak = Wez(); znak.unicode()) {
    case u'\'': return Znak(ZnakPolskiAnsi(char(std::exchange(FReszta, FReszta.mid(2)).left(2).toInt(nullptr, 16))));
    case u'*': return Slowo(u"object", {});
    case u'~': return Znak(QChar::Nbsp);
    case u'_': return Znak(u'-');
    case u'\r':
    case u'\n': return Slowo(u"par", {});
    case u'\\':
    case u'{':
    case u'}': return Znak(znak);
    default: return;
    }
}

void TCzytnikRTF::Slowo(QStringView slowo, std::optional<int> liczba) {
    static constexpr QStringView pomijane[] = {u"stylesheet", u"info", u"pict", u"object", u"header", u"footer",
        u"footnote", u"fldinst", u"listtable", u"listoverridetable"};
    static constexpr std::pair<QStringView, char16_t> znaki[] = {{u"tab", u'\t'}, {u"cell", u'\t'},
        {u"line", QChar::LineSeparator}, {u"emdash", u'—'}, {u"endash", u'–'}, {u"bullet", u'•'}, {u"lquote", u'‘'},
        {u"rquote", u'’'}, {u"ldblquote", u'“'}, {u"rdblquote", u'”'}};
    const int n = liczba.value_or(0);
    if (slowo == u"bin") FReszta = FReszta.mid(std::max(n, 0));
    if (FStan.Cel == cPominiety) return;
    if (slowo == u"u") {
        FDoPominiecia = 0;
        Znak(QChar(char16_t(n)));
        FDoPominiecia = FStan.ZnakowZastepczych;
        return;
    }
    for (const auto& [nazwa, znak] : znaki) {
        if (slowo == nazwa) return Znak(znak);
    }
    Wypisz();
    if (std::ranges::count(pomijane, slowo)) FStan.Cel = cPominiety;
    if (slowo == u"fonttbl") FStan.Cel = cCzcionki;
    if (slowo == u"colortbl") FStan.Cel = cKolory;
    if (slowo == u"uc") FStan.ZnakowZastepczych = n;
    if (FStan.Cel == cCzcionki && slowo == u"f") FNrCzcionki = n;
    if (FStan.Cel == cKolory) {
        const int skladowa = std::clamp(n, 0, 255);
        if (!FKolor.isValid()) FKolor = Qt::black;
        if (slowo == u"red") FKolor.setRed(skladowa);
        if (slowo == u"green") FKolor.setGreen(skladowa);
        if (slowo == u"blue") FKolor.setBlue(skladowa);
        if (slowo == u"colortbl") FKolor = {};  // an empty first entry is the colour of the control
    }
    if (FStan.Cel != cTresc || SlowoFormatu(slowo, liczba) || (slowo != u"par" && slowo != u"row")) return;
    if (std::exchange(FPoAkapicie, true)) FKursor.insertBlock({}, {});
}

bool TCzytnikRTF::SlowoFormatu(QStringView slowo, std::optional<int> liczba) {
    constexpr int NajwiekszyRozmiar = 3276;  // in half points
    QTextCharFormat& format = FStan.Format;
    const int n = liczba.value_or(1);
    const auto ustawKolor = [&](QTextFormat::Property cecha) {
        const QColor kolor = FKolory.value(n);
        kolor.isValid() ? format.setProperty(cecha, QBrush(kolor)) : format.clearProperty(cecha);
    };
    // clang-format off
    if (slowo == u"plain") format = {};
    else if (slowo == u"b") format.setFontWeight(n ? QFont::Bold : QFont::Normal);
    else if (slowo == u"i") format.setFontItalic(n);
    else if (slowo == u"ul" || slowo == u"ulnone") format.setFontUnderline(n && slowo == u"ul");
    else if (slowo == u"strike") format.setFontStrikeOut(n);
    else if (slowo == u"fs") format.setFontPointSize(std::clamp(n, 2, NajwiekszyRozmiar) / 2.0);
    else if (slowo == u"f" && FCzcionki.contains(n)) format.setFontFamilies({FCzcionki[n].trimmed()});
    else if (slowo == u"cf") ustawKolor(QTextFormat::ForegroundBrush);
    else if (slowo == u"highlight" || slowo == u"cb") ustawKolor(QTextFormat::BackgroundBrush);
    else if (slowo == u"pard" || slowo == u"ql") FStan.Wyrownanie = Qt::AlignLeft;
    else if (slowo == u"qr") FStan.Wyrownanie = Qt::AlignRight;
    else if (slowo == u"qc") FStan.Wyrownanie = Qt::AlignHCenter;
    else if (slowo == u"qj") FStan.Wyrownanie = Qt::AlignJustify;
    else return false;
    // clang-format on
    return true;
}

void TCzytnikRTF::Znak(QChar znak) {
    if (FDoPominiecia > 0) {
        --FDoPominiecia;
    } else if (FStan.Cel == cTresc && !znak.isNull()) {
        FTekst += znak;
    } else if (FStan.Cel == cCzcionki && znak != u';') {
        FCzcionki[FNrCzcionki] += znak;
    } else if (FStan.Cel == cKolory && znak == u';') {
        FKolory += std::exchange(FKolor, {});
    }
}

void TCzytnikRTF::Wypisz() {
    if (FTekst.isEmpty()) return;
    if (std::exchange(FPoAkapicie, false)) FKursor.insertBlock({}, {});
    if (QTextBlockFormat akapit = FKursor.blockFormat(); akapit.alignment() != FStan.Wyrownanie) {
        akapit.setAlignment(FStan.Wyrownanie);
        FKursor.setBlockFormat(akapit);
    }
    FKursor.insertText(std::exchange(FTekst, {}), FStan.Format);
}

void WstawRTF(QTextCursor& kursor, const QString& rtf) {
    if (rtf.startsWith(u"{\\rtf")) return TCzytnikRTF(kursor, rtf).Czytaj();
    kursor.insertText(ZKoncamiLiniiQt(rtf), {});
}
