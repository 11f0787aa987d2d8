#include "export/xlsx/cell_formats.h"
#include "base/core/date_text.h"
#include "base/core/value_texts.h"
#include "export/xlsx/parts/style_sheet.h"
#include <QRegularExpression>
#include <cmath>

// None of these classes is registered: no message names them.
KLASA_DEF(TFormatCelki);
LISTA_DEF(TListaFormatowCelki);

namespace {

struct TFormatWbudowany {
    int Od = {}, Do = {};
    TTypFormatuCelki Typ = {};
    QStringView Kod;
};

constexpr TFormatWbudowany FormatyWbudowane[] = {
    {1, 1, tfcLiczba, u"0"},
    {2, 2, tfcLiczba, u"0.00"},
    {3, 3, tfcLiczba, u"#,##0"},
    {4, 4, tfcLiczba, u"#,##0.00"},
    {5, 6, tfcLiczba, u"$#,##0);($#,##0)"},
    {7, 8, tfcLiczba, u"$#,##0.00);($#,##0.00)"},
    {9, 9, tfcLiczba, u"0%"},
    {10, 10, tfcLiczba, u"0.00%"},
    {11, 11, tfcLiczba, u"0.00E+00"},
    {14, 14, tfcData, u""},
    {15, 15, tfcData, u"d-mmm-yy"},
    {16, 16, tfcData, u"d-mmm"},
    {17, 17, tfcData, u"mmm-yy"},
    {18, 18, tfcData, u"h:mm AM/PM"},
    {19, 19, tfcData, u"h:mm:ss AM/PM"},
    {20, 20, tfcData, u"h:mm"},
    {21, 21, tfcData, u"h:mm:ss"},
    {22, 22, tfcData, u"m/d/yyyy h:mm"},
    {37, 38, tfcLiczba, u"#,##0);(#,##0)"},
    {39, 40, tfcLiczba, u"#,##0.00);(#,##0.00)"},
    {45, 45, tfcData, u"mm:ss"},
    {46, 46, tfcData, u"h:mm:ss"},
    {47, 47, tfcData, u"mm:ss.0"},
    {48, 48, tfcLiczba, u"##0.0E+0"},
};

// Reads the sections of a format code, which stand between semicolons.
class TCzytnikKodu {
public:
    TCzytnikKodu(QStringView kod, TTypFormatuCelki typ) : Typ(typ), FReszta(kod) {}

    // False for the last section.
    bool CzytajSekcje(QString& maska) {
        while (!FReszta.isEmpty()) {
            const QChar znak = Wez(1).front();
            switch (znak.unicode()) {
            case u';': return true;
            case u'\'': maska += u"\"'\""; break;
            case u'*': Wez(1); break;  // the character that fills the cell
            case u'_':                 // room for the next character
                Wez(1);
                maska += u' ';
                break;
            case u'\\':
                if (!FReszta.isEmpty()) maska += u'"' + Wez(1).toString() + u'"';
                break;
            case u'"': maska += znak + WezDo(u'"').toString(); break;
            case u'[': maska += Waluta(WezDo(u']')); break;
            default:
                maska += znak;
                if (QStringView(u"#0").contains(znak)) Zaznacz(tfcLiczba);
                if (QStringView(u"/APdhmsy").contains(znak)) Zaznacz(tfcData);
            }
        }
        return false;
    }

    TTypFormatuCelki Typ;

private:
    QStringView Wez(qsizetype ile) {
        const QStringView wziete = FReszta.left(ile);
        FReszta = FReszta.sliced(wziete.size());
        return wziete;
    }
    QStringView WezDo(QChar koniec) {
        return Wez(FReszta.contains(koniec) ? FReszta.indexOf(koniec) + 1 : FReszta.size());
    }

    // "$€-415]" gives the sign; colours and conditions give nothing.
    static QString Waluta(QStringView nawias) {
        const bool jest = nawias.startsWith(u'$') && nawias.endsWith(u']');
        return jest ? nawias.sliced(1).chopped(1).toString().section(u'-', 0, 0) : QString();
    }
    void Zaznacz(TTypFormatuCelki typ) { Typ = Typ == tfcBrak || Typ == typ ? typ : tfcMieszany; }

    QStringView FReszta;
};

}  // namespace

void TFormatCelki::UstawFormat(TTypFormatuCelki typ, QStringView kod) {
    TCzytnikKodu czytnik(kod, typ);
    int ile = 0;
    bool dalej = true;
    for (const int nrPola : {nrMaska, nrMaskaNeg, nrMaskaZero, nrMaskaTxt}) {
        QString maska;
        dalej = dalej && czytnik.CzytajSekcje(maska);
        if (dalej || !maska.isEmpty()) ++ile;
        SetTekstowo(nrPola, maska);
    }
    SetIleMasek(quint8(ile));
    SetTypFormatu(czytnik.Typ);
}

QString TFormatCelki::DajMaskeWgWartosci(double wartosc) const {
    if (wartosc < 0 && IleMasek() >= 2) return MaskaNeg();
    return wartosc == 0 && IleMasek() >= 3 ? MaskaZero() : Maska();
}

QString LiczbaCalkowitaNaTekst(double wartosc) { return QString::number(std::trunc(wartosc) + 0.0, 'f', 0); }

QString TFormatCelki::Formatuj(const QString& tekst, const TFormatSettings& ustawienia) const {
    if (TypFormatu() != tfcLiczba && TypFormatu() != tfcData) return tekst;
    const std::optional<double> wartosc = ProbujTekstNaDouble(tekst);
    QString maska = wartosc ? DajMaskeWgWartosci(*wartosc) : QString();
    if (!wartosc || maska == u"@") return tekst;
    if (TypFormatu() == tfcData) {
        constexpr double PierwszyDzien = -693'593, ZaOstatnimDniem = 2'958'466;  // of the years 1 to 9999
        if (*wartosc < PierwszyDzien || *wartosc >= ZaOstatnimDniem) return tekst;
        maska.replace(u"mm:ss"_s, u"nn:ss"_s);  // without hours before them, these would be the month
        return FormatDateTime(maska, TDateTime{*wartosc}, ustawienia);
    }
    if (maska == u"0" && *wartosc > std::numeric_limits<int>::max()) return LiczbaCalkowitaNaTekst(*wartosc);
    // A mask may tell the sign itself. One that does so only by a colour, which is dropped, needs the minus.
    const bool mowiZnak = IleMasek() >= 2 && (maska.contains(u'-') || maska.contains(u'('));
    const double liczba = mowiZnak ? std::abs(*wartosc) : *wartosc;
    if (maska.endsWith(u'%')) return FormatFloat(maska.chopped(1), liczba * 100, ustawienia);
    return FormatFloat(maska, liczba, ustawienia);
}

static void UstawWgStylu(TFormatCelki& format, int nrFormatuLiczb, TStyleSheet& style) {
    for (const TNumFmtsNumFmt& wlasny : style.numFmts().numFmt())  // a file need not have them in order
        if (wlasny.numFmtId() == nrFormatuLiczb) return format.UstawFormat(tfcBrak, wlasny.formatCode());
    for (const TFormatWbudowany& wbudowany : FormatyWbudowane)
        if (nrFormatuLiczb >= wbudowany.Od && nrFormatuLiczb <= wbudowany.Do)
            return format.UstawFormat(wbudowany.Typ, wbudowany.Kod);
}

bool TListaFormatowCelki::StylDnia(int nrStylu, TStyleSheet& style) {
    if (DajFormatCelki(nrStylu, style).TypFormatu() != tfcData) return false;
    const int nrFormatu = style.cellXfs().xf()[nrStylu]->numFmtId();
    static const QRegularExpression ponadDobe(u"\\[(h+|m+|s+)\\]"_s, QRegularExpression::CaseInsensitiveOption);
    for (const TNumFmtsNumFmt& wlasny : style.numFmts().numFmt())
        if (wlasny.numFmtId() == nrFormatu) return !wlasny.formatCode().contains(ponadDobe);
    constexpr int GodzinyPonadDobe = 46;
    return nrFormatu != GodzinyPonadDobe;
}

const TFormatCelki& TListaFormatowCelki::DajFormatCelki(int nrStylu, TStyleSheet& style) {
    const TFormatCelki* zwykle = nrStylu > 0 ? (*this)[nrStylu - 1] : nullptr;
    if (zwykle && zwykle->NrFormatu() == nrStylu) return *zwykle;
    bool dodano = false;
    auto& format = static_cast<TFormatCelki&>(
        DodajObiektGdyBrak({TFormatCelki::nrNrFormatu}, {nrStylu}, rlRozmLiterWazny, rsRosnaco, nullptr, &dodano));
    if (const TCellFormat* styl = style.cellXfs().xf()[nrStylu]; styl && dodano)
        UstawWgStylu(format, styl->numFmtId(), style);
    return format;
}
