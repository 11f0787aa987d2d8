#include "gui/forms/messages/markup.h"
#include "base/core/number_text.h"
#include "gui/kit/fonts.h"
#include <QFontMetricsF>
#include <QtMath>
#include <map>
#include <span>

static bool Rowne(QStringView a, QStringView b) { return a.compare(b, Qt::CaseInsensitive) == 0; }

std::optional<TColor> KolorZNazwy(QStringView nazwa) {
    static constexpr std::pair<QStringView, TColor> kolory[] = {{u"clBlack", clBlack}, {u"clMaroon", clMaroon},
        {u"clGreen", clGreen}, {u"clOlive", clOlive}, {u"clNavy", clNavy}, {u"clPurple", clPurple}, {u"clTeal", clTeal},
        {u"clGray", clGray}, {u"clSilver", clSilver}, {u"clRed", clRed}, {u"clLime", clLime}, {u"clYellow", clYellow},
        {u"clBlue", clBlue}, {u"clFuchsia", clFuchsia}, {u"clAqua", clAqua}, {u"clWhite", clWhite},
        {u"clMoneyGreen", {0xC0DCC0}}, {u"clSkyBlue", {0xF0CAA6}}, {u"clCream", {0xF0FBFF}}, {u"clMedGray", {0xA4A0A0}},
        {u"clWindow", clWindow}, {u"clWindowFrame", clWindowFrame}, {u"clWindowText", clWindowText},
        {u"clHighlight", clHighlight}, {u"clHighlightText", clHighlightText}, {u"clBtnFace", clBtnFace},
        {u"clBtnShadow", clBtnShadow}, {u"clGrayText", clGrayText}, {u"clBtnText", clBtnText},
        {u"clBtnHighlight", clBtnHighlight}, {u"cl3DDkShadow", cl3DDkShadow}, {u"cl3DLight", cl3DLight},
        {u"clInfoText", clInfoText}, {u"clInfoBk", clInfoBk}};
    for (const auto& [znana, kolor] : kolory) {
        if (Rowne(nazwa, znana)) return kolor;
    }
    if (const std::optional<int> liczba = TryStrToInt(nazwa)) return TColor{quint32(*liczba)};
    return {};
}

TDaneStylu TDaneStylu::ZeZnacznika(QStringView tresc) {
    constexpr int NajwiekszyRozmiar = 500;
    static constexpr std::tuple<QStringView, int, int> slowa[] = {{u"fsBold", fsBold, 0}, {u"fsItalic", fsItalic, 0},
        {u"fsUnderline", fsUnderline, 0}, {u"fsStrikeOut", fsStrikeOut, 0}, {u"fsOutline", 0, fsOutline},
        {u"fsShadow", 0, fsShadow}};
    TDaneStylu styl;
    for (QStringView czesc : tresc.split(u',')) {
        czesc = czesc.trimmed();
        for (const auto& [slowo, zwykly, rozszerzony] : slowa) {
            if (!Rowne(czesc, slowo)) continue;
            styl.Styl |= zwykly;
            styl.StylEx |= rozszerzony;
        }
        const qsizetype znak = czesc.indexOf(u'=');
        if (znak < 0) {
            if (styl.Kolor == clNone) styl.Kolor = KolorZNazwy(czesc).value_or(clNone);
        } else if (Rowne(czesc.left(znak), u"Name")) {
            styl.Kroj = czesc.mid(znak + 1).toString();
        } else if (Rowne(czesc.left(znak), u"Size")) {
            styl.Rozm = std::clamp(TryStrToInt(czesc.mid(znak + 1)).value_or(styl.Rozm), 0, NajwiekszyRozmiar);
        }
    }
    return styl;
}

QFont TDaneStylu::Czcionka(const QFont& bazowa) const {
    QFont czcionka = bazowa;
    if (!Kroj.isEmpty()) czcionka.setFamilies(::Czcionka(Kroj).families());
    if (Rozm > 0) czcionka.setPixelSize(-WysokoscCzcionki(Rozm));
    UstawStylCzcionki(czcionka, Styl);
    if (StylEx & fsOutline) czcionka.setLetterSpacing(QFont::AbsoluteSpacing, 1);
    return czcionka;
}

namespace {

// Reads the markup and places its words one after another.
class TZecer {
public:
    TZecer(const QFont& czcionka, int szerokosc) : FBazowa(czcionka), FMetryka(czcionka), FSzerokosc(szerokosc) {
        UstawStyl({});
    }

    TUkladTresci Uloz(QStringView tekst) {
        for (qsizetype i = 0; i < tekst.size(); ++i) {
            const QChar znak = tekst[i];
            const bool nawias = (znak == u'[' || znak == u'{') && i + 1 < tekst.size();
            const auto doZnaku = [&](QChar koniec) {
                const qsizetype od = i + 1, znaleziony = tekst.indexOf(koniec, od);
                i = znaleziony < 0 ? tekst.size() : znaleziony;
                return tekst.mid(od, i - od);
            };
            if (nawias && tekst[i + 1] == znak) {
                DodajZnak(tekst[++i]);
            } else if (nawias && znak == u'[') {
                ZakonczElement();
                UstawStyl(TDaneStylu::ZeZnacznika(doZnaku(u']')));
            } else if (nawias) {
                ZakonczElement();
                FUklad.TresciLinkow.emplace_back();
                FNrLinku = int(FUklad.TresciLinkow.size());
            } else if (FNrLinku && (znak == u'|' || znak == u'}')) {
                ZakonczElement();
                if (znak == u'|') FUklad.TresciLinkow.last() = doZnaku(u'}').toString();
                FNrLinku = 0;
            } else if (znak == u'\r') {
                UmiescSlowo();
                ZlamLinie();
            } else if (znak >= u' ') {
                DodajZnak(znak);
            }
        }
        ZakonczElement();
        if (FPierwszyWLinii < FUklad.DispLista.size()) ZlamLinie();
        return std::move(FUklad);
    }

private:
    using TCechyStyluNapisu = std::tuple<quint32, int, int, int, QString>;

    void UstawStyl(const TDaneStylu& styl) {
        std::vector<TDaneStylu>& style = FUklad.ListaStylow;
        const TCechyStyluNapisu cechy = {styl.Kolor.v, styl.Styl, styl.StylEx, styl.Rozm, styl.Kroj};
        FNrStylu = FNumeryStylow.try_emplace(cechy, int(style.size())).first->second;
        if (FNrStylu == std::ssize(style)) style.push_back(styl);
        FMetryka = QFontMetricsF(styl.Czcionka(FBazowa));
        FWysLinii = qCeil(FMetryka.height()) + (styl.StylEx & fsOutline ? (styl.StylEx & fsShadow ? 2 : 1) : 0);
    }

    void DodajZnak(QChar znak) {
        if (!FSlowo.isEmpty() && (FSlowo[0] == u' ') != (znak == u' ')) UmiescSlowo();
        FSlowo += znak;
        if (znak == u',') UmiescSlowo();
    }

    // The longest start of the word that fits on a whole line.
    qsizetype IleSieMiesci(QStringView slowo) const {
        qsizetype miesci = 0, zaDlugi = std::min<qsizetype>(slowo.size(), FSzerokosc) + 1;
        while (zaDlugi - miesci > 1) {
            const qsizetype ile = (miesci + zaDlugi) / 2;
            (FMetryka.horizontalAdvance(slowo.left(ile).toString()) <= FSzerokosc ? miesci : zaDlugi) = ile;
        }
        return miesci > 0 && miesci < slowo.size() && slowo[miesci].isLowSurrogate() ? miesci - 1 : miesci;
    }

    void UmiescSlowo() {
        const QString slowo = std::exchange(FSlowo, {});
        if (slowo.isEmpty()) return;
        const qreal szerokosc = FMetryka.horizontalAdvance(slowo);
        if (FX + szerokosc <= FSzerokosc) return Dolacz(slowo, szerokosc);
        if (slowo[0] == u' ') return ZlamLinie();
        if (FX > 0) ZlamLinie();
        for (QStringView reszta = slowo; !reszta.isEmpty();) {
            const qsizetype ile = IleSieMiesci(reszta);
            const QString kawalek = (ile > 0 ? reszta.left(ile) : reszta).toString();
            Dolacz(kawalek, FMetryka.horizontalAdvance(kawalek));
            reszta = reszta.mid(kawalek.size());
            if (!reszta.isEmpty()) ZlamLinie();
        }
    }

    void Dolacz(const QString& slowo, qreal szerokosc) {
        if (slowo[0] != u' ') {
            if (FTekst.isEmpty()) FPoczatek = qRound(FX);
            FKoniec = FX + szerokosc;
        }
        if (slowo[0] != u' ' || !FTekst.isEmpty()) FTekst += slowo;
        FX += szerokosc;
    }

    void WydajElement() {
        if (FTekst.isEmpty()) return;
        FUklad.DispLista.push_back({std::exchange(FTekst, {}).trimmed(), FPoczatek, FY, qCeil(FKoniec), FY + FWysLinii,
            qRound(FMetryka.ascent()), FNrLinku, FNrStylu});
        FUklad.Rozmiar.rwidth() = std::max(FUklad.Rozmiar.width(), qCeil(FKoniec));
        FX = qCeil(FX);
    }

    void ZakonczElement() {
        UmiescSlowo();
        WydajElement();
    }

    // All elements of the line come to stand on the baseline of the highest one.
    void ZlamLinie() {
        WydajElement();
        const auto linia = std::span(FUklad.DispLista).subspan(FPierwszyWLinii);
        int ascent = 0, dol = linia.empty() ? FY + FWysLinii : FY;
        for (const TElemDispListy& element : linia)
            ascent = std::max(ascent, element.AscTekstu);
        for (TElemDispListy& element : linia) {
            element.YPocz += ascent - element.AscTekstu;
            element.YKon += ascent - element.AscTekstu;
            dol = std::max(dol, element.YKon);
        }
        FUklad.Rozmiar.rheight() = FY = dol;
        FPierwszyWLinii = FUklad.DispLista.size();
        FX = 0;
    }

    const QFont FBazowa;
    QFontMetricsF FMetryka;
    const int FSzerokosc;
    TUkladTresci FUklad;
    std::map<TCechyStyluNapisu, int> FNumeryStylow;
    QString FSlowo, FTekst;  // being read; placed, but no element yet
    qreal FX = 0, FKoniec = 0;
    int FY = 0, FPoczatek = 0, FWysLinii = 0, FNrStylu = 0, FNrLinku = 0;
    std::size_t FPierwszyWLinii = 0;
};

}  // namespace

TUkladTresci UlozTresc(QStringView tekst, const QFont& czcionka, int szerokosc) {
    return TZecer(czcionka, std::max(szerokosc, 0)).Uloz(tekst);
}
