/*
 * Turns grid rows into a spreadsheet file along two paths: TEksportXLSX fills a worksheet object
 * cell by cell, and TArkuszBIFF appends binary records to a buffer. Both take their columns from
 * KopiowaneKolumny and share the helpers that decide whether a cell may go out as a number instead
 * of as its text. Each writer keeps a running line and column, so cells must be written from left
 * to right and a line closed before the next one starts. The file name is used only in the last
 * step, once the whole sheet is in memory. EksportujGridDoExcela sits on top: it asks for the
 * file, picks the path by extension and reports the outcome.
 */
#include "gui/grid/clipboard/spreadsheet_export.h"
#include "base/core/format_settings.h"
#include "base/core/number_text.h"
#include "base/core/text_cuts.h"
#include "base/records/hints.h"
#include "base/system/streams.h"
#include "base/text/dates.h"
#include "base/text/file_names.h"
#include "base/text/literal_text.h"
#include "export/xlsx/spreadsheet.h"
#include "gui/grid/clipboard/copied_rows.h"
#include "gui/grid/groups.h"
#include "gui/kit/cursor.h"
#include "gui/kit/desktop.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include <QDataStream>

namespace {

constexpr QStringView PostepEksportu = u"Kopiowanie do Excela ";

// Decides by the class of the field, not by its value, so digits in a text field never make it a
// number.
bool JestCalkowite(const TPole* pole) {
    return Jako<TPoleInteger>(pole) || Jako<TPoleSmallint>(pole) || Jako<TPoleWord>(pole) || Jako<TPoleByte>(pole);
}

// varUInt64 is left out although it is whole, so such a value goes out as text: its upper half
// would not fit the signed 64 bits that the parsing below and TArkuszBIFF::Pisz work with.
bool JestLiczba(const TVariant& wartosc) {
    return (wartosc.Calkowity() && wartosc.Typ() != varUInt64) || wartosc.Typ() == varDouble
        || wartosc.Typ() == varCurrency;
}

// A handler or a mask may have turned the number into a word. Blanks, also hard ones, only part its thousands.
bool PokazujeLiczbe(const QString& tekst, const TVariant& liczba) {
    // With the blanks gone, `1 234` becomes `1234` and parses, while `12 szt.` becomes `12szt.`
    // and does not, so that cell keeps its text. The digits only have to parse; they are not
    // compared with `liczba`.
    const QString cyfry = PrzytnijTekst(tekst).remove(u' ').remove(QChar::Nbsp);
    return liczba.Calkowity() ? TryStrToInt64(cyfry).has_value()
                              : TryStrToFloat(cyfry, UstawieniaUzytkownika()).has_value();
}

// What the path of a column gives where it names no field, such as a sum that the object works out.
TVariant WartoscSciezki(const TQVListGrid& grid, int indeksKol, int wiersz) {
    const TObiektBazowy* obiekt = grid.DefGetObiekt(wiersz);
    const TQVLGColumn* kolumna = grid.Columns().KolumnaLubNic(indeksKol);
    // The empty result fails JestLiczba, so the callers fall back to the text of the cell.
    if (!obiekt || !kolumna || kolumna->JestNumeremWiersza()) return {};
    return obiekt->GetVariantowoWgSciezki(kolumna->FieldName());
}

void SprawdzMiejsce(int linii, int kolumn, int najwiecejLinii, int najwiecejKolumn) {
    if (linii > najwiecejLinii || kolumn > najwiecejKolumn)
        ZglosBladFmt(
            u"arkusz w tym formacie mieści najwyżej %d wierszy i %d kolumn", {najwiecejLinii, najwiecejKolumn});
}

// Fills one worksheet from the grid. The line number lives in `Arkusz` and the column in
// `FKolumna`, and NastepnaLinia moves both together. With `FJako1Wiersz` data rows do not close
// their line, so the values of successive rows run on to the right: three rows of one column land
// in A, B and C.
class TEksportXLSX {
public:
    TEksportXLSX(TQVListGrid& grid, const std::vector<int>& nryKolumn, bool jako1Wiersz)
        : FGrid(grid), FKolumny(KopiowaneKolumny(grid, nryKolumn)), FJako1Wiersz(jako1Wiersz) {}

    TArkuszXLSX Arkusz;

    // Writes straight to column A without touching `FKolumna`, so it may only be called at the
    // start of a line.
    void PiszLinie(const QString& tekst) {
        Arkusz.SetCelkaTxt(u"A", tekst);
        NastepnaLinia();
    }

    void PiszTytuly() {
        for (int wiersz = 0; wiersz < FGrid.FixedRows(); ++wiersz) {
            for (const int indeksKol : FKolumny)
                Arkusz.SetCelkaTxt(NastepnaKolumna(), FGrid.DefGetText(indeksKol, wiersz));
            // Closes the line in the one-line mode too, which keeps the titles above the data and
            // not in front of them.
            NastepnaLinia();
        }
    }

    void PiszWiersz(int wiersz) {
        if (auto* grupa = FGrid.DefGetObiekt<TGrupaWierszy>(wiersz)) {
            // A group's description is merged across the whole line, so it has no place among
            // values that run on in one line, and such rows are skipped there.
            if (!FJako1Wiersz) PiszGrupe(wiersz, *grupa);
        } else {
            for (const int indeksKol : FKolumny)
                PiszKomorke(NastepnaKolumna(), Wartosc(indeksKol, wiersz));
        }
        if (!FJako1Wiersz) NastepnaLinia();
    }

private:
    QString NastepnaKolumna() {
        constexpr int najwiecejLinii = 1'048'576, najwiecejKolumn = 16'384;
        // The increment inside the call is what moves to the next column; without it each cell
        // would overwrite the one before. It starts from 0, so the first cell of a line gets
        // number 1.
        SprawdzMiejsce(Arkusz.NrLinii(), ++FKolumna, najwiecejLinii, najwiecejKolumn);
        return NazwaKolumnyExcela(FKolumna);
    }

    void NastepnaLinia() {
        Arkusz.SetNrLinii(Arkusz.NrLinii() + 1);
        FKolumna = 0;
    }

    void PiszGrupe(int wiersz, TGrupaWierszy& grupa) {
        constexpr TColor tlo{0xF7EBE7}, ramka{0xE5D7D0}, litery{0x9B8280};
        // The style is made for the first group and its number reused, so a grid with many groups
        // adds it to the sheet once.
        if (!FStylGrupy) FStylGrupy = Arkusz.DajStylCelki(u"Grupowanie"_s, tlo, ramka);
        TListaExcelRun opis;
        // Two grouping columns, Kraj with PL and Data with no value, give `Kraj : PL; Data :
        // (brak)`. Only a real value such as PL gets the true flag; titles, separators and the
        // substitute do not.
        for (const auto& [tytul, wartosc] : CzesciOpisuGrupy(FGrid, wiersz, grupa)) {
            if (!opis.ListaPusta()) opis.DodajElem(u"; "_s, false, litery);
            opis.DodajElem(tytul + u" : "_s, false, litery);
            opis.DodajElem(wartosc.isEmpty() ? u"(brak)"_s : wartosc, !wartosc.isEmpty(), litery);
        }
        // `FKolumna` is 0 here, because groups are written only when each row closes its line, so
        // the text lands in the first column. The merge then spans as many columns as a data row
        // fills.
        Arkusz.WpiszTresc(NastepnaKolumna(), &opis, *FStylGrupy);
        Arkusz.PolaczCelki(u"A", Arkusz.NrLinii(), NazwaKolumnyExcela(int(FKolumny.size())), Arkusz.NrLinii());
    }

    TVariant Wartosc(int indeksKol, int wiersz) {
        const TPole* pole = FGrid.DefGetPole(indeksKol, wiersz);
        // Dates go out as the text the grid shows. The test stands before the floating-point one,
        // so a date field that also counts as floating-point does not turn into a bare number.
        if (Jako<TPoleDateTimeBazowe>(pole)) return FGrid.DefGetText(indeksKol, wiersz);
        // Floating-point fields give their value whatever the cell shows; only whole numbers and
        // path values are checked against the text.
        if (Jako<TPoleZmiennoprzecinkowe>(pole)) return pole->GetJakoVariant();
        if (!pole) {
            const QString tekst = FGrid.GetCellTextForCopy(indeksKol, wiersz);
            const TVariant liczba = WartoscSciezki(FGrid, indeksKol, wiersz);
            // Without an OnGetText handler nothing could have replaced the number, so its text is
            // not examined.
            return JestLiczba(liczba) && (!FGrid.OnGetText || PokazujeLiczbe(tekst, liczba)) ? liczba : TVariant(tekst);
        }
        const TVariant liczba = JestCalkowite(pole) ? pole->GetJakoVariant() : TVariant();
        const QString tekst = TekstDoKopii(FGrid, indeksKol, wiersz);
        // Covers fields of other classes as well as whole-number fields that hold no value.
        if (liczba.Pusty()) return TekstLubIkony(FGrid, indeksKol, wiersz, tekst);
        // An empty text can mean two things. If an icon stands in its place, the number behind the
        // icon is exported; if not, the cell stays empty. A 3 shown as `trzy` goes out as that
        // word.
        const bool jakoLiczba =
            tekst.isEmpty() ? IkonaZamiastTekstu(FGrid, indeksKol, wiersz) : PokazujeLiczbe(tekst, liczba);
        return jakoLiczba ? liczba : TVariant(tekst);
    }

    void PiszKomorke(const QString& kolumna, const TVariant& wartosc) {
        if (wartosc.Tekstowy()) return Arkusz.SetCelkaTxt(kolumna, wartosc.Tekst());
        wartosc.Calkowity() ? Arkusz.SetCelkaInt(kolumna, wartosc) : Arkusz.SetCelkaFlo(kolumna, wartosc);
    }

    TQVListGrid& FGrid;
    // Fixed at construction, so that titles, data rows and the merged group lines agree on the
    // columns.
    const std::vector<int> FKolumny;
    const bool FJako1Wiersz;
    // The last column written in the current line, counted from 1; 0 means that the line is still
    // empty.
    int FKolumna = 0;
    std::optional<int> FStylGrupy;
};

// A worksheet as a row of records, each with its number and its length.
class TArkuszBIFF {
public:
    explicit TArkuszBIFF(quint16 nrKompilacji) {
        constexpr quint16 wersja = 0, arkusz = 0x0010, rok = 0;
        // Must come before the first record, since QDataStream writes big-endian by default. The
        // length 8 below is the four 16-bit values that follow it.
        FZapis.setByteOrder(QDataStream::LittleEndian);
        Rekord(rekBOF, 8) << wersja << arkusz << nrKompilacji << rok;
    }

    void Pisz(const TVariant& wartosc) {
        // An RK cell keeps a whole number in the upper 30 bits, and the 2 added below marks it as
        // whole: 5 is stored as 5 * 4 + 2 = 22. The largest value allowed, 2^29 - 1, gives
        // 2'147'483'646, which still fits 32 signed bits. Larger numbers and fractions take the
        // 8-byte double.
        constexpr qint64 granicaRK = 1 << 29;
        if (wartosc.Tekstowy()) return PiszTekst(wartosc.Tekst());
        if (wartosc.Calkowity() && wartosc.JakoInt64() >= -granicaRK && wartosc.JakoInt64() < granicaRK) {
            Komorka(rekRK, 4) << qint32(wartosc.JakoInteger() * 4 + 2);
        } else {
            Komorka(rekNUMBER, 8) << wartosc.JakoDouble();
        }
    }

    void NastepnaLinia() {
        ++FLinia;
        FKolumna = 0;
    }

    // Whether it has any cells.
    bool Zapisz(const QString& nazwaPliku) {
        // Ends the stream, so nothing may be written to the sheet afterwards and the method can
        // run only once.
        Rekord(rekEOF, 0);
        TFileStream plik(nazwaPliku, fmCreate);
        plik.WriteBuffer(FBajty);
        // Must follow the write: it is the step that confirms the new content, and a failure
        // before it skips it.
        plik.Zatwierdz();
        return FSaKomorki;
    }

private:
    enum TRekord { rekBOF = 0x0809, rekLABEL = 0x0204, rekNUMBER = 0x0203, rekRK = 0x027E, rekEOF = 0x000A };

    // The length goes out ahead of the content and nothing checks it later, so the caller has to
    // write exactly that many bytes, or the reader loses its place in all the records that follow.
    QDataStream& Rekord(TRekord numer, int dlugosc) { return FZapis << quint16(numer) << quint16(dlugosc); }

    QDataStream& Komorka(TRekord numer, int dlugoscWartosci) {
        constexpr int najwiecejLinii = 65'536, najwiecejKolumn = 256;
        constexpr quint16 format = 0;
        SprawdzMiejsce(FLinia + 1, FKolumna + 1, najwiecejLinii, najwiecejKolumn);
        FSaKomorki = true;
        // The 6 bytes added are line, column and format, two each. The column moves on here, so
        // each call uses up one cell.
        return Rekord(numer, 6 + dlugoscWartosci) << quint16(FLinia) << quint16(FKolumna++) << format;
    }

    void PiszTekst(const QString& tekst) {
        constexpr int najdluzszy = 255;
        QByteArray bajty = StringNaPolskiAnsi(tekst);
        // The limit counts bytes after the conversion: 300 bytes are cut to 252 and three dots,
        // which makes 255.
        if (bajty.size() > najdluzszy) bajty = bajty.first(najdluzszy - 3) + "...";
        // Raw writing matters below, because the stream operator for QByteArray would put a 32-bit
        // length of its own before the bytes. The 2 added to the record length is the 16-bit
        // length written here.
        const int dlugosc = int(bajty.size());
        (Komorka(rekLABEL, 2 + dlugosc) << quint16(dlugosc)).writeRawData(bajty.data(), dlugosc);
    }

    // Has to be declared before `FZapis`, which opens on its address and must be destroyed first.
    QByteArray FBajty;
    QDataStream FZapis{&FBajty, QIODevice::WriteOnly};
    int FLinia = 0;
    int FKolumna = 0;
    bool FSaKomorki = false;
};

// Gives the value for one cell of the binary sheet. Rows of titles skip the search for a number
// and go out as text.
TVariant WartoscDoXLS(TQVListGrid& grid, int indeksKol, int wiersz) {
    QString tekst = grid.GetCellText(indeksKol, wiersz);
    if (wiersz >= grid.FixedRows()) {
        tekst = TekstLubIkony(grid, indeksKol, wiersz, tekst);
        const TPole* pole = grid.DefGetPole(indeksKol, wiersz);
        TVariant liczba = pole ? TVariant() : WartoscSciezki(grid, indeksKol, wiersz);
        if (JestCalkowite(pole) || Jako<TPoleZmiennoprzecinkowe>(pole)) liczba = pole->GetJakoVariant();
        const bool jestLiczba = JestLiczba(liczba) && !Jako<TPoleDateTimeBazowe>(pole);
        // Floating-point fields are checked against the text here as well, but only when a handler
        // may have changed it. Otherwise the value goes out as it is, and its mask is lost.
        if (jestLiczba && (!grid.OnGetText || PokazujeLiczbe(tekst, liczba))) return liczba;
    }
    return tekst.replace(u'\t', u' ');
}

// Answers only when the request is for the current cell or row and that item is a group; then its
// description is the whole export. For other requests group rows are met while walking the grid.
TGrupaWierszy* WskazanaGrupa(const TQVListGrid& grid, int ktoreWiersze) {
    const bool biezacy = ktoreWiersze == kwBiezacaKomorka || ktoreWiersze == kwBiezacyWiersz;
    return biezacy ? Jako<TGrupaWierszy>(grid.CurGridItem()) : nullptr;
}

QString TytulBiezacejKolumny(const TQVListGrid& grid) {
    return grid.CurGridColumn() ? grid.CurGridColumn()->GetDisplayName() : QString();
}

}  // namespace

bool EksportujGridDoXLSX(TQVListGrid& grid, const QString& nazwaPliku, int ktoreWiersze, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool zNaglowGrup, bool jako1Wiersz) {
    // Excel takes no longer sheet names, so the grid's name is cut to fit.
    constexpr int najdluzszaNazwaArkusza = 31;
    if ((jako1Wiersz && nryKolumn.size() > 1) || ktoreWiersze < kwBiezacaKomorka || ktoreWiersze > kwWszystkieWiersze)
        return false;
    const TZKursorem klepsydra;
    TEksportXLSX eksport(grid, nryKolumn, jako1Wiersz);
    if (!grid.objectName().isEmpty()) eksport.Arkusz.SetNazwaAktArkusza(grid.objectName().left(najdluzszaNazwaArkusza));
    if (TGrupaWierszy* grupa = WskazanaGrupa(grid, ktoreWiersze)) {
        eksport.PiszLinie(grid.OpisGrupyDoSchowka(grid.Row(), *grupa, false));
    } else if (ktoreWiersze == kwBiezacaKomorka) {
        if (!bezNazwKolumn) eksport.PiszLinie(TytulBiezacejKolumny(grid));
        // GetColOrder turns the current position into the column index that DefGetPole and the
        // text getters are given.
        const int indeksKol = grid.GetColOrder(grid.Col());
        const bool szerokie = Jako<TPoleWideString>(grid.DefGetPole(indeksKol, grid.Row()));
        eksport.PiszLinie(szerokie ? grid.GetCellTextWide(indeksKol, grid.Row()) : TekstBiezacejKomorki(grid));
    } else {
        if (!bezNazwKolumn) eksport.PiszTytuly();
        const auto pisz = [&](int wiersz) { eksport.PiszWiersz(wiersz); };
        ktoreWiersze == kwBiezacyWiersz
            ? pisz(grid.Row())
            : DlaKopiowanychWierszy(grid, ktoreWiersze == kwZaznaczone, zNaglowGrup, PostepEksportu.toString(), pisz);
    }
    return eksport.Arkusz.ZapiszWPlikuXLSX(nazwaPliku);
}

bool EksportujGridDoXLS(TQVListGrid& grid, const QString& nazwaPliku, int ktoreWiersze, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool jako1Wiersz, quint16 nrKompilacji) {
    const TZKursorem klepsydra;
    TArkuszBIFF arkusz(nrKompilacji);
    const std::vector<int> kolumny = KopiowaneKolumny(grid, nryKolumn);
    // Such a request gets into none of the row branches below, so no cell is written and the
    // result is false.
    const bool zaWieleKolumn = jako1Wiersz && (nryKolumn.empty() ? grid.Columns().Count() : int(nryKolumn.size())) > 1;
    const auto pisz = [&](int wiersz) {
        for (const int indeksKol : kolumny)
            arkusz.Pisz(WartoscDoXLS(grid, indeksKol, wiersz));
        // In the one-line mode each row takes the next column, so with one column the 257th value
        // exceeds the sheet and raises.
        if (!jako1Wiersz) arkusz.NastepnaLinia();
    };
    if (TGrupaWierszy* grupa = WskazanaGrupa(grid, ktoreWiersze)) {
        arkusz.Pisz(grid.OpisGrupyDoSchowka(grid.Row(), *grupa, false));
    } else if (ktoreWiersze == kwBiezacaKomorka) {
        if (!bezNazwKolumn) {
            arkusz.Pisz(TytulBiezacejKolumny(grid));
            arkusz.NastepnaLinia();
        }
        arkusz.Pisz(grid.GetCellTextForCopy(grid.GetColOrder(grid.Col()), grid.Row()));
    } else if (!zaWieleKolumn && ktoreWiersze >= kwBiezacyWiersz && ktoreWiersze <= kwWszystkieWiersze) {
        for (int wiersz = 0; !bezNazwKolumn && wiersz < grid.FixedRows(); ++wiersz)
            pisz(wiersz);
        if (ktoreWiersze == kwBiezacyWiersz) {
            pisz(grid.Row());
        } else {
            // In the one-line mode `pisz` leaves the line of titles open, so it is closed here;
            // otherwise the first value would stand beside the title.
            if (jako1Wiersz && !bezNazwKolumn) arkusz.NastepnaLinia();
            // Group headings are switched off because `pisz` writes plain cells for each row it
            // gets, with no form for a group such as PiszWiersz has.
            DlaKopiowanychWierszy(grid, ktoreWiersze == kwZaznaczone, false, PostepEksportu.toString(), pisz);
        }
    }
    return arkusz.Zapisz(nazwaPliku);
}

static std::optional<QString> WybierzPlikArkusza() {
    constexpr int filtrXLS = 2;
    // Lives as long as the program, so the next export starts with the form used last. It is
    // stored even when the user cancels.
    static int ostatniFiltr = 1;
    const std::unique_ptr<TSaveDialog> okno = KlasaOknaZapisu() ? KlasaOknaZapisu()() : std::make_unique<TSaveDialog>();
    okno->Filter = Format(u"pliki %s (*.xlsx)|*.xlsx|pliki %s (*.xls)|*.xls|wszystkie pliki (*.*)|*.*",
        {u"Excel 2007", u"Excel 97-2003"});
    okno->FilterIndex = ostatniFiltr;
    okno->DefaultExt = ostatniFiltr == filtrXLS ? u"xls"_s : u"xlsx"_s;
    okno->Title = u"Wskaż plik docelowy"_s;
    okno->OverwritePrompt = true;
    const bool wybrano = okno->Execute();
    ostatniFiltr = okno->FilterIndex;
    return wybrano ? std::optional(okno->FileName) : std::nullopt;
}

void EksportujGridDoExcela(TQVListGrid& grid, int ktoreWiersze, bool otworzPoSkop, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool zNaglowGrup, bool jako1Wiersz, quint16 nrKompilacji) {
    constexpr double milisekundyDoby = 86'400'000;
    constexpr int flagiCzasu = 0x0400'0000;
    // The grid can be destroyed while the file dialog runs its own event loop. The pointer then
    // turns null, and the check below must come before `grid` is touched again.
    const QPointer<QWidget> zywy = &grid;
    const std::optional<QString> plik = WybierzPlikArkusza();
    if (!plik || !zywy) return;
    // Read after the dialog closes, so the time the user spends choosing is not counted.
    const qint64 poczatek = ZegarOkien().Milisekundy();
    try {
        // Any name that does not end in `.xlsx`, also one with another extension, goes to the old
        // binary form.
        const bool zapisano = MaRozszerzenie(*plik, u".xlsx")
            ? EksportujGridDoXLSX(grid, *plik, ktoreWiersze, bezNazwKolumn, nryKolumn, zNaglowGrup, jako1Wiersz)
            : EksportujGridDoXLS(grid, *plik, ktoreWiersze, bezNazwKolumn, nryKolumn, jako1Wiersz, nrKompilacji);
        if (!zapisano) return PokazBrakKopii(jako1Wiersz);
    } catch (const std::exception& blad) {
        PokazKomunikatFmt(u"Uwaga!\rEksport do pliku %s nie udał się:\r%s",
            {TekstDoslowny(*plik), TekstDoslowny(QString::fromUtf8(blad.what()))}, mtWarning);
        return;
    }
    // The duration is passed as a fraction of a day: 4320 ms / 86'400'000 = 0.00005.
    const QString czas = OpisCzasuTrwania(pBiernik, double(ZegarOkien().Milisekundy() - poczatek) / milisekundyDoby);
    PokazPodpowiedz({.Tekst = Format(u"Eksport danych trwał [clBlue]%s[]", {czas}),
        .MaxSzerOkna = 300,
        .Flagi = flagiCzasu,
        .MaxCzasWSek = 3,
        .PozX = MiejsceNowosci,
        .PozY = -1});
    // Reached only after a successful export, as both an empty one and a failed one return
    // earlier.
    if (otworzPoSkop) Pulpit().Otworz(*plik);
}
