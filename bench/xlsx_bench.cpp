// A sheet of a million cells written to a file, by us and by libxlsxwriter. Each run has a process of its own, so that
// its memory can be told.
#include "export/xlsx/spreadsheet.h"
#include <QFileInfo>
#include <QTemporaryDir>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <xlsxwriter.h>

constexpr int IleKolumn = 10, KolumnTekstu = 4, KolumnLiczb = 4;  // the rest are dates
constexpr int IleStylow = 5;
constexpr int FormatyLiczb[IleStylow] = {49, 1, 2, 4, 14};

static int NrStylu(int kolumna) {
    return kolumna < KolumnTekstu ? 0 : kolumna < KolumnTekstu + KolumnLiczb ? 1 + kolumna % 3 : 4;
}

// Every text stands twice.
static QByteArray Tekst(int wiersz, int kolumna) {
    return "Części zamienne nr " + QByteArray::number(wiersz / 2 * KolumnTekstu + kolumna);
}

static double Liczba(int wiersz, int kolumna) {
    return kolumna < KolumnTekstu + KolumnLiczb ? double((qint64(wiersz) * 7919 + kolumna) % 10'000'000) / 100
                                                : 45'000 + wiersz % 700;
}

static void ZapiszNasz(const QString& plik, int ileWierszy) {
    TArkuszXLSX arkusz;
    std::vector<int> style;
    QStringList kolumny;
    for (int kolumna = 0; kolumna < IleKolumn; ++kolumna) {
        style.push_back(arkusz.DajStyl(-1, {.FormatLiczb = FormatyLiczb[NrStylu(kolumna)]}));
        kolumny += NazwaKolumnyExcela(kolumna + 1);
    }
    for (int wiersz = 0; wiersz < ileWierszy; ++wiersz) {
        arkusz.SetNrLinii(wiersz + 1);
        for (int kolumna = 0; kolumna < IleKolumn; ++kolumna) {
            if (kolumna < KolumnTekstu) {
                arkusz.SetCelkaTxt(kolumny[kolumna], QString::fromUtf8(Tekst(wiersz, kolumna)));
            } else {
                arkusz.SetCelkaFlo(kolumny[kolumna], Liczba(wiersz, kolumna));
            }
            arkusz.SetStylCelki(kolumny[kolumna], style[kolumna]);
        }
    }
    arkusz.ZapiszDoPliku(plik);
}

static void ZapiszRywala(const QString& plik, int ileWierszy) {
    lxw_workbook* skoroszyt = workbook_new(QFile::encodeName(plik).constData());
    lxw_worksheet* arkusz = workbook_add_worksheet(skoroszyt, nullptr);
    std::vector<lxw_format*> style;
    for (const int format : FormatyLiczb)
        format_set_num_format_index(style.emplace_back(workbook_add_format(skoroszyt)), quint8(format));
    for (int wiersz = 0; wiersz < ileWierszy; ++wiersz) {
        for (lxw_col_t kolumna = 0; kolumna < IleKolumn; ++kolumna) {
            if (kolumna < KolumnTekstu) {
                worksheet_write_string(
                    arkusz, wiersz, kolumna, Tekst(wiersz, kolumna).constData(), style[NrStylu(kolumna)]);
            } else {
                worksheet_write_number(arkusz, wiersz, kolumna, Liczba(wiersz, kolumna), style[NrStylu(kolumna)]);
            }
        }
    }
    workbook_close(skoroszyt);
}

struct TPomiar {
    double Sekundy = 0, Pamiec = 0, Plik = 0;  // of the processor; both in MB
};

static TPomiar Zmierz(const char* nazwa, void (*zapisz)(const QString&, int), const QString& plik, int ileWierszy) {
    std::fflush(stdout);
    if (fork() == 0) {
        zapisz(plik, ileWierszy);
        _exit(0);
    }
    int stan = 0;
    rusage zuzycie{};
    if (wait3(&stan, 0, &zuzycie) < 0 || stan != 0) std::exit(1);
    const auto sekundy = [](timeval czas) { return double(czas.tv_sec) + double(czas.tv_usec) / 1e6; };
    const TPomiar pomiar = {sekundy(zuzycie.ru_utime) + sekundy(zuzycie.ru_stime), double(zuzycie.ru_maxrss) / 1024,
        double(QFileInfo(plik).size()) / 1e6};
    std::printf("%-16s%9d cells%8.2f s%8.0f MB of memory%8.2f MB of file\n", nazwa, ileWierszy * IleKolumn,
        pomiar.Sekundy, pomiar.Pamiec, pomiar.Plik);
    return pomiar;
}

int main() {
    const QTemporaryDir katalog;
    const QString nasz = katalog.filePath(u"nasz.xlsx"_s), rywala = katalog.filePath(u"rywala.xlsx"_s);
    const TPomiar maly = Zmierz("ours", ZapiszNasz, nasz, 10'000), duzy = Zmierz("ours", ZapiszNasz, nasz, 100'000);
    const TPomiar rywal = Zmierz("libxlsxwriter", ZapiszRywala, rywala, 100'000);
    std::printf("ours to libxlsxwriter: time %.2f, memory %.2f, file %.2f; ten times the cells: %.1f times the time\n",
        duzy.Sekundy / rywal.Sekundy, duzy.Pamiec / rywal.Pamiec, duzy.Plik / rywal.Plik, duzy.Sekundy / maly.Sekundy);

    TArkuszXLSX jeden, drugi;
    jeden.WczytajZPlikuXLSX(nasz);
    drugi.WczytajZPlikuXLSX(rywala);
    for (int wiersz = 1; wiersz <= 100'000; wiersz += 97)
        for (int kolumna = 1; kolumna <= IleKolumn; ++kolumna)
            if (jeden.CelkaXY(NazwaKolumnyExcela(kolumna), wiersz)
                != drugi.CelkaXY(NazwaKolumnyExcela(kolumna), wiersz))
                return std::printf("the files differ in row %d\n", wiersz), 1;
}
