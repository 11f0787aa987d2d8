#include "testing/views/sample_views.h"
#include "base/system/settings_store.h"
#include "gui/kit/layout.h"

bool TDostawyWidoku::WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) {
    // Counted and copied before the base class loads, so a load that fails is noted too. A null
    // filter leaves the previous copy in place.
    ++IleOdczytow;
    if (filtr) OstatniFiltr.KopiujDane(*filtr);
    return TBazaDostawProbnych::WczytajWgFiltra(co, filtr, opcje);
}

int THostWidokow::WyslijWiad(const QString& adres, const QString& dane, IOdbiorcaWiad*) {
    // Appends one entry and calls none of the registered listeners; the result is 1 for any
    // message.
    Wyslane += adres + u'=' + dane;
    return 1;
}

int THostWidokow::OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad*) {
    Odebrane += PolskiAnsiNaString(adres + '=' + dane);
    return 1;
}

void DodajKolumnyDostaw(TQVListGrid& grid) {
    grid.Columns().Add(u"L.p."_s, u"*"_s, 45);
    grid.Columns().Add(u"Numer"_s, u"Numer"_s, 130);
    grid.Columns().Add(u"Wartość"_s, u"Wartosc"_s, 100).SetAlignment(taRightJustify);
    grid.Columns().Add(u"Data"_s, u"Data"_s, 100);
    grid.Columns().Add(u"Miasto"_s, u"Adres.Miasto"_s, 120);
}

TfraDostawyProbne::TfraDostawyProbne() : TfraWidokBazowa(u"fraDostawy"_s) {
    DodajKolumnyDostaw(*lgrDokumenty);
    SetOnDajFiltrWgMastera([this](TQVDaneFiltraBazowe& filtr) {
        // Numer is read on each call, so a test can change it between loads; while empty, it sets
        // nothing in the filter.
        if (!Numer.isEmpty()) JakoLubBlad<TFiltrDostawProbnych>(filtr).SetNumer(Numer);
        UstawSortowanieWFiltrze(filtr);
        return true;
    });
}

void TfraDostawyProbne::DopiszUstawienia(IMemoRegistry& ustawienia) { ustawienia.WriteString(u"Notatka", Notatka); }
void TfraDostawyProbne::OdczytajDopisaneUstawienia(IMemoRegistry& ustawienia) {
    Notatka = ustawienia.ReadString(u"Notatka");
}

TfraPozycjeProbne::TfraPozycjeProbne() : TfraWidokBazowa(u"fraPozycje"_s) {
    lgrDokumenty->Columns().Add(u"L.p."_s, u"*"_s, 45);
    lgrDokumenty->Columns().Add(u"Towar"_s, u"Towar"_s, 130);
}

void TfraPozycjeProbne::DopiszUstawienia(IMemoRegistry& ustawienia) { ustawienia.WriteString(u"Notatka", Notatka); }
void TfraPozycjeProbne::OdczytajDopisaneUstawienia(IMemoRegistry& ustawienia) {
    Notatka = ustawienia.ReadString(u"Notatka");
}

TOknoDostaw::TOknoDostaw() : TQVForm(u"frmDostawy"_s, u"Dostawy"_s) {
    setLayout(Kolumna({&Dostawy, &Pozycje}));
    DodajNaglowek(u"Dostawy"_s);
    resize(640, 480);
    // Only stored here; it runs when the frame calls DodajRamkiDetali.
    Dostawy.DodajDetale = [this] {
        Dostawy.DodajRamkeDetailaWgIndFK(Pozycje, OpisInterfejsu<IBazaPozycjiProbnych>, TPozycjaProbna::nrIdDostawy);
    };
}

QString TekstyKolumny(TQVListGrid& grid, const QString& nazwaPola) {
    QStringList teksty;
    // Skips the header rows and stops at the first row without an object, so a grid without
    // objects gives an empty string.
    for (int wiersz = grid.FixedRows(); wiersz < grid.RowCount() && grid.DefGetObiekt(wiersz); ++wiersz)
        teksty += grid.GetCellText(grid.ColByFieldName(nazwaPola)->Index(), wiersz);
    return teksty.join(u',');
}
