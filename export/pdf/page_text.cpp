#include "export/pdf/page_text.h"
#include "base/core/text.h"
#include <QStringList>
#include <poppler-page.h>

namespace {

constexpr QStringView KoniecLinii = u"\r\n";

struct TSlowo {
    QString Tekst;
    QRectF Miejsce;
    bool Pionowe = false;
    bool ZeSpacja = false;  // the next word goes on behind a blank
    QString Czcionka;
    double Rozmiar = 0;
};

QString Tekst(const poppler::ustring& tekst) {
    return QString(reinterpret_cast<const QChar*>(tekst.data()), qsizetype(tekst.size()));
}

QRectF Prostokat(const poppler::rectf& p) { return QRectF(p.x(), p.y(), p.width(), p.height()).normalized(); }

// In the order of reading: sorted by their places, the words of a vertical title would come backwards.
std::vector<TSlowo> SlowaObszaru(const poppler::page& strona, const QRectF& obszar) {
    std::vector<TSlowo> slowa;
    for (const poppler::text_box& cale : strona.text_list(poppler::page::text_list_include_font)) {
        const QString znaki = Tekst(cale.text());
        TSlowo slowo;
        for (qsizetype nr = 0; nr < znaki.size(); ++nr) {
            const QRectF znak = Prostokat(cale.char_bbox(nr));
            if (!obszar.contains(znak.center())) continue;
            slowo.Tekst += znaki[nr];
            slowo.Miejsce |= znak;
        }
        if (slowo.Tekst.isEmpty()) continue;
        slowo.Pionowe = cale.rotation() % 180 != 0;
        slowo.ZeSpacja = cale.has_space_after();
        slowo.Czcionka = QString::fromStdString(cale.get_font_name());
        slowo.Rozmiar = cale.get_font_size();
        slowa.push_back(std::move(slowo));
    }
    return slowa;
}

bool WJednejLinii(const TSlowo& jedno, const TSlowo& drugie) {
    const QPointF srodek = drugie.Miejsce.center();
    if (jedno.Pionowe != drugie.Pionowe) return false;
    return jedno.Pionowe ? srodek.x() >= jedno.Miejsce.left() && srodek.x() <= jedno.Miejsce.right()
                         : srodek.y() >= jedno.Miejsce.top() && srodek.y() <= jedno.Miejsce.bottom();
}

// A change of the font cuts a word in two.
bool SaSklejone(const TSlowo& jedno, const TSlowo& drugie) {
    const double luz = jedno.Rozmiar / 10;
    return !jedno.ZeSpacja && jedno.Miejsce.adjusted(-luz, -luz, luz, luz).intersects(drugie.Miejsce);
}

QString WCudzyslowie(QString tekst) { return u'"' + tekst.replace(u'"', u"\"\""_s) + u'"'; }

// The library does not tell the colour of a text, so all are black.
QString LiniaNapisu(const TSlowo& napis, double wysokoscStrony) {
    const double lewy = napis.Miejsce.left(), prawy = napis.Miejsce.right();
    const double dol = wysokoscStrony - napis.Miejsce.bottom(), gora = wysokoscStrony - napis.Miejsce.top();
    QString linia = WCudzyslowie(napis.Czcionka) + u",#000000,"_s;
    for (const double liczba : {napis.Rozmiar, lewy, dol, prawy, dol, prawy, gora, lewy, gora})
        linia += QString::number(liczba, 'f', 4) + u',';
    return linia + WCudzyslowie(napis.Tekst);
}

}  // namespace

QString TekstStronyPDF(const poppler::page& strona) {
    const poppler::byte_array bajty = strona.text({}, poppler::page::physical_layout).to_utf8();
    QString tekst = QString::fromUtf8(bajty.data(), qsizetype(bajty.size()));
    return tekst.remove(u'\f').replace(u'\n', KoniecLinii.toString());
}

QString TekstObszaruPDF(const poppler::page& strona, const QRectF& obszar) {
    QString tekst;
    const TSlowo* poprzednie = nullptr;
    for (const std::vector<TSlowo> slowa = SlowaObszaru(strona, obszar); const TSlowo& slowo : slowa) {
        if (poprzednie && !WJednejLinii(*poprzednie, slowo)) {
            tekst += KoniecLinii;
        } else if (poprzednie && !SaSklejone(*poprzednie, slowo)) {
            tekst += u' ';
        }
        tekst += slowo.Tekst;
        poprzednie = &slowo;
    }
    return tekst;
}

QString NapisyObszaruPDF(const poppler::page& strona, const QRectF& obszar, double wysokoscStrony) {
    std::vector<TSlowo> napisy;
    for (TSlowo& slowo : SlowaObszaru(strona, obszar)) {
        TSlowo* napis = napisy.empty() ? nullptr : &napisy.back();
        if (napis && napis->ZeSpacja && napis->Czcionka == slowo.Czcionka && WJednejLinii(*napis, slowo)) {
            napis->Tekst += u' ' + slowo.Tekst;
            napis->Miejsce |= slowo.Miejsce;
            napis->ZeSpacja = slowo.ZeSpacja;
        } else {
            napisy.push_back(std::move(slowo));
        }
    }
    QStringList linie;
    for (const TSlowo& napis : napisy)
        linie += LiniaNapisu(napis, wysokoscStrony);
    return linie.join(KoniecLinii);
}
