#include "export/pdf/pdf_reader.h"
#include "base/core/text_cuts.h"
#include "base/core/value_texts.h"
#include "base/text/text_changes.h"
#include <QScopeGuard>
#include <QStringList>

KLASA_DEF(TQVPDFNapis);
LISTA_DEF(TQVPDFListaNapisow);
KLASA_DEF(TQVPDFReader);

constexpr double MilimetrowNaPunkt = 25.4 / 72;

// The items of a line that tells of a piece of text. Corner 1 is the lower left one, corner 3 the upper right one.
enum TElementNapisu { enCzcionka, enKolor, enRozmiar, enX1, enY1, enX2, enY2, enX3, enY3, enX4, enY4, enTekst };

// Commas part the items, but not inside of quotes; two quotes there stand for one.
static QStringList ElementyNapisu(QStringView linia) {
    QStringList elementy;
    for (qsizetype i = 0; i < linia.size(); ++i) {
        QString element;
        for (bool wCudzyslowie = false; i < linia.size() && (wCudzyslowie || linia[i] != u','); ++i) {
            if (linia[i] != u'"') {
                element += linia[i];
            } else if (wCudzyslowie && linia.sliced(i).startsWith(u"\"\"")) {
                element += linia[++i];
            } else {
                wCudzyslowie = !wCudzyslowie;
            }
        }
        elementy += element;
    }
    return elementy;
}

void TQVPDFNapis::WczytajZLinii(QStringView linia, double wysStrony) {
    const QStringList elementy = ElementyNapisu(linia);
    if (elementy.size() <= enTekst) ZglosBlad(u"Nieoczekiwany koniec pliku"_s);
    SetFontName(elementy[enCzcionka]);
    SetTextColor(elementy[enKolor]);
    SetTextSize(TekstNaFloat(elementy[enRozmiar]));
    SetLeft(TekstNaFloat(elementy[enX1]));
    SetBottom((wysStrony - TekstNaFloat(elementy[enY1])) * MilimetrowNaPunkt);
    SetRight(TekstNaFloat(elementy[enX3]));
    SetTop((wysStrony - TekstNaFloat(elementy[enY3])) * MilimetrowNaPunkt);
    SetTresc(elementy[enTekst]);
}

// ---- The document and its pages

void TQVPDFReader::ZerujDane() {
    TObiekt::ZerujDane();
    FDokPDF = nullptr;
}

void TQVPDFReader::PrzypnijDokument(TQVQuickPDF& dokPDF, int uchwytPliku) {
    FDokPDF = &dokPDF;
    uchwytPliku ? SetUchwytPliku(uchwytPliku) : SetMaWartosc(nrUchwytPliku, false);
    WyznaczIleStron();
    WybierzStroneNr(1);
}

TQVQuickPDF& TQVPDFReader::Dokument() const {
    if (!FDokPDF) ZglosBlad(u"brak dokumentu PDF"_s);
    return FDokPDF->Otwarty(UchwytPliku());
}

void TQVPDFReader::WyznaczIleStron() { SetIleStron(Dokument().PageCount()); }

void TQVPDFReader::WybierzStroneNr(int nrStrony) {
    SetWysStrony(Dokument().PageHeight(nrStrony));
    SetSzerStrony(Dokument().PageWidth(nrStrony));
    GetMaWartosc(nrUchwytPliku) ? SetUchwytStrony(nrStrony) : SetMaWartosc(nrUchwytStrony, false);
    SetNumerStrony(nrStrony);
}

QString TQVPDFReader::DajZrodloStrony() const {
    return PolskiAnsiNaString(Dokument().GetPageContentToString(NumerStrony()));
}

int TQVPDFReader::RenderujStrone(TStream& cel, int format, double dpi) const {
    return Dokument().RenderPageToStream(NumerStrony(), dpi, format, cel);
}

bool TQVPDFReader::StronaPasuje(const TListaPolImportu& pola) {
    for (const TPoleImportu& pole : pola) {
        if (!pole.Rozpoznajace()) break;
        if (!TrescPolaZgodna(DajTrescPola(&pole, ttpObszar, true), pole.TrescPola())) return false;
    }
    return !pola.ListaPusta();
}

bool TQVPDFReader::TrescPolaZgodna(const QString& trescPola, const QString& wzorzec) const {
    return PorownajTeksty(ZPojedynczymiOdstepami(trescPola), ZPojedynczymiOdstepami(wzorzec)) == 0;
}

QString ZPojedynczymiOdstepami(QString tekst) { return ZlaczWiersze(tekst.replace(u'\t', u' ')); }

// ---- Texts

QString TQVPDFReader::DajTekstObszaru(double leftMM, double topMM, double widthMM, double heightMM, int tryb) const {
    const auto punkty = [](double mm) { return mm / MilimetrowNaPunkt; };
    const TObszarPDF obszar = {punkty(leftMM), WysStrony() - punkty(topMM), punkty(widthMM), punkty(heightMM)};
    return Dokument().GetPageText(NumerStrony(), tryb, obszar);
}

bool TQVPDFReader::DajTrescPola(
    double leftMM, double topMM, double widthMM, double heightMM, TStringList* linie, int tryb, bool trymuj) {
    if (!linie) return false;
    TStringList odczytane;
    odczytane.SetText(DajTekstObszaru(leftMM, topMM, widthMM, heightMM, tryb));
    linie->BeginUpdate();
    const QScopeGuard koniec([&] { linie->EndUpdate(); });
    linie->Clear();
    for (const QString& linia : odczytane)
        if (!trymuj || !CzyFragmentPusty(linia)) linie->Add(trymuj ? PrzytnijTekst(linia) : linia);
    return linie->Count() > 0;
}

QString TQVPDFReader::DajTrescPola(
    double leftMM, double topMM, double widthMM, double heightMM, int tryb, bool trymuj) {
    TStringList linie;
    DajTrescPola(leftMM, topMM, widthMM, heightMM, &linie, tryb, trymuj);
    return linie.Text().chopped(linie.Count() > 0 ? linie.LineBreak().size() : 0);
}

QString TQVPDFReader::DajTrescPola(const TPoleImportu* pole, int tryb, bool trymuj) {
    if (!pole) return {};
    if (pole->UzyjOCR()) DajTrescPolaWgOCR(pole->PozX(), pole->PozY(), pole->SzerPola(), pole->WysPola(), trymuj);
    return DajTrescPola(pole->PozX(), pole->PozY(), pole->SzerPola(), pole->WysPola(), tryb, trymuj);
}

bool TQVPDFReader::DajTrescPola(const TPoleImportu* pole, TStringList& linie, int tryb, bool trymuj) {
    return pole && DajTrescPola(pole->PozX(), pole->PozY(), pole->SzerPola(), pole->WysPola(), &linie, tryb, trymuj);
}

QString TQVPDFReader::DajTrescPola(TPoleImportu* pole, const TQVPDFNapis& napis, int tryb, bool trymuj) {
    if (!pole) return {};
    pole->SetPozY(napis.Top());
    pole->SetWysPola(napis.Bottom() - napis.Top());
    return DajTrescPola(pole, tryb, trymuj);
}

QString TQVPDFReader::DajTrescPola(TListaPolImportu& polaStrony, qint16 nrPola, qint16 podpole, int tryb, bool trymuj) {
    return PrzytnijTekst(DajTrescPola(polaStrony.DajPole(nrPola, podpole), tryb, trymuj));
}

QString TQVPDFReader::DajTrescPolaWgOCR(double, double, double, double, bool) { ZglosBlad(u"brak obsługi OCR"_s); }

void TQVPDFReader::WczytajNapisy(TQVPDFListaNapisow& napisy, const TPoleImportu* pole) {
    TStringList linie;
    DajTrescPola(pole, linie, ttpNapisy, true);
    napisy.ZerujDane();
    for (const QString& linia : linie)
        napisy.Dodaj().WczytajZLinii(linia, WysStrony());
    napisy.PosortujWgPol({TQVPDFNapis::nrTop});
}

bool TQVPDFReader::DajPozLinii(QStringView linia, double& poczLinii, double& wysLinii) const {
    constexpr double Zapas = 0.1;
    const QStringList elementy = ElementyNapisu(linia);
    const auto gora = ProbujTekstNaDouble(elementy.value(enY3)), dol = ProbujTekstNaDouble(elementy.value(enY1));
    if (!gora || !dol) return false;
    poczLinii = (WysStrony() - *gora) * MilimetrowNaPunkt - Zapas;
    wysLinii = (WysStrony() - *dol) * MilimetrowNaPunkt - poczLinii + Zapas;
    return true;
}
