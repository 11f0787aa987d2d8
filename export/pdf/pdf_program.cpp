#include "export/pdf/pdf_program.h"
#include "base/core/errors.h"
#include "base/system/programs.h"
#include "base/system/version_info.h"
#include "export/pdf/reading_time.h"
#include <QDataStream>
#include <QFileInfo>

namespace {

constexpr qsizetype NajdluzszaStrona = qsizetype(4) << 20;  // a dense page takes a tenth
constexpr qsizetype NajwiekszaOdpowiedz = qsizetype(100) << 20;

class TOdpowiedzPDF {
public:
    TOdpowiedzPDF(const QByteArray& tresc, QStringView zadanie, int nrStrony, const QString& dodatek = u"0"_s,
        qsizetype najwiecej = NajwiekszaOdpowiedz)
        : FBajty(Zapytaj(tresc, {zadanie.toString(), QString::number(nrStrony), dodatek}, najwiecej)) {
        FStrumien.setByteOrder(QDataStream::ByteOrder(QSysInfo::ByteOrder));
    }

    template<class T> T Czytaj() {
        T wartosc{};
        FStrumien >> wartosc;
        if (FStrumien.status() != QDataStream::Ok) ZglosBlad(u"uszkodzony lub zbyt złożony PDF"_s);
        return wartosc;
    }

private:
    static QByteArray Zapytaj(const QByteArray& tresc, const QStringList& parametry, qsizetype najwiecej) {
        const TCzasCzytaniaPDF czas;
        const QString program = QFileInfo(DajNazwePlikuModulu()).path() + u"/QVPlugZorvanMS-pdf"_s;
        try {
            return ZapytajProgram(program, parametry, tresc, TCzasCzytaniaPDF::Koniec(), najwiecej);
        } catch (const Exception&) {
            TCzasCzytaniaPDF::ZapiszBrakProgramu();
            throw;
        }
    }

    const QByteArray FBajty;
    QDataStream FStrumien{FBajty};
};

template<> QRectF TOdpowiedzPDF::Czytaj() {
    const double x = Czytaj<double>(), y = Czytaj<double>(), szerokosc = Czytaj<double>();
    return QRectF(x, y, szerokosc, Czytaj<double>()).normalized();
}

template<> QString TOdpowiedzPDF::Czytaj() { return QString::fromUtf8(Czytaj<QByteArray>()); }

TSlowoPDF CzytajSlowo(TOdpowiedzPDF& odpowiedz) {
    TSlowoPDF slowo;
    const auto znaki = odpowiedz.Czytaj<QByteArray>();  // as UTF-16
    slowo.Tekst.resize(znaki.size() / qsizetype(sizeof(QChar)));
    memcpy(slowo.Tekst.data(), znaki.data(), size_t(slowo.Tekst.size()) * sizeof(QChar));
    for (qsizetype nr = 0; nr < slowo.Tekst.size(); ++nr)
        slowo.Miejsca.push_back(odpowiedz.Czytaj<QRectF>());
    slowo.Pionowe = odpowiedz.Czytaj<bool>();
    slowo.ZeSpacja = odpowiedz.Czytaj<bool>();
    slowo.Czcionka = odpowiedz.Czytaj<QString>();
    slowo.Rozmiar = odpowiedz.Czytaj<double>();
    return slowo;
}

}  // namespace

// The start of each answer about a page.
static TOdczytPDF CzytajDokument(TOdpowiedzPDF& odpowiedz) {
    TOdczytPDF odczyt;
    odczyt.JestPDF = odpowiedz.Czytaj<bool>();
    odczyt.ZHaslem = odczyt.JestPDF && odpowiedz.Czytaj<bool>();
    if (odczyt.JestPDF && !odczyt.ZHaslem) {
        odczyt.IleStron = odpowiedz.Czytaj<qint32>();
        if (odpowiedz.Czytaj<bool>()) odczyt.Strona.emplace();
    }
    return odczyt;
}

TOdczytPDF OdczytajStronePDF(const QByteArray& tresc, int nrStrony) {
    TOdpowiedzPDF odpowiedz(tresc, u"strona", nrStrony, u"0"_s, NajdluzszaStrona);
    TOdczytPDF odczyt = CzytajDokument(odpowiedz);
    if (!odczyt.Strona) return odczyt;
    odczyt.Strona->Rozmiar.setWidth(odpowiedz.Czytaj<double>());
    odczyt.Strona->Rozmiar.setHeight(odpowiedz.Czytaj<double>());
    odczyt.Strona->Tekst = odpowiedz.Czytaj<QString>().remove(u'\f').replace(u'\n', u"\r\n"_s);
    for (auto zostalo = odpowiedz.Czytaj<quint32>(); zostalo > 0; --zostalo)
        odczyt.Strona->Slowa.push_back(CzytajSlowo(odpowiedz));
    return odczyt;
}

QImage NarysujStronePDF(const QByteArray& tresc, int nrStrony, double dpi) {
    TOdpowiedzPDF odpowiedz(tresc, u"obraz", nrStrony, QString::number(dpi, 'g', 17));
    if (!CzytajDokument(odpowiedz).Strona) return {};
    const auto szerokosc = odpowiedz.Czytaj<qint32>(), wysokosc = odpowiedz.Czytaj<qint32>();
    const auto punkty = odpowiedz.Czytaj<QByteArray>();
    constexpr qint64 BajtowNaPunkt = 4;
    if (szerokosc <= 0 || wysokosc <= 0 || BajtowNaPunkt * szerokosc * wysokosc != punkty.size()) return {};
    const QImage widok(reinterpret_cast<const uchar*>(punkty.data()), szerokosc, wysokosc, BajtowNaPunkt * szerokosc,
        QImage::Format_RGB32);
    return widok.copy();
}

QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony) {
    return TOdpowiedzPDF(tresc, u"zrodlo", nrStrony).Czytaj<QByteArray>();
}

QByteArray PDFBezStron(const QByteArray& tresc, int odStrony, int ile) {
    return TOdpowiedzPDF(tresc, u"usun", odStrony, QString::number(ile)).Czytaj<QByteArray>();
}
