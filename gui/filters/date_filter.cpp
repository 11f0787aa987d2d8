#include "gui/filters/date_filter.h"
#include "gui/controls/ext_combo.h"
#include "gui/kit/layout.h"

TfraFiltrZakresDat::TfraFiltrZakresDat(const QString& nazwa, QWidget* rodzic)
    : TfraFiltrKomponent(nazwa, rodzic), ZakresDat(new TQVZakresDaty(u"ZakresDat"_s)), Filtrowanie(*ZakresDat) {
    setLayout(Wiersz({ZakresDat}));
    layout()->setContentsMargins(0, 0, 1, 0);
    ZakresDat->AutoKonfig = true;
    ZakresDat->SetKonfigurujOkresy(true);
    ZakresDat->GdyZmiana = [this] { WywolajGdyZmianaFiltra(); };
}

QWidget* TfraFiltrZakresDat::DajGlownaKontrolke() const { return ZakresDat->cmbWgOkresu; }

void TfraFiltrZakresDat::SprawdzIndeksPola() {
    if (Filtrowanie.NiePakuj || Filtrowanie.NrPolaDaneZakresDat != BrakPolaFiltra) return;
    QStringList brakuje;
    const auto dopisz = [&](const QString& pole) { brakuje += u"Numer pola \""_s + pole + u'"'; };
    if (Filtrowanie.NrPolaOd == BrakPolaFiltra) dopisz(u"Od"_s);
    if (Filtrowanie.NrPolaDo == BrakPolaFiltra) dopisz(u"Do"_s);
    if (brakuje.isEmpty()) return;
    dopisz(u"Dane zakres dat"_s);
    ZglosBladFmt(u"Nie zainicjowano indeksów pól filtra %s:\r%s", {objectName(), brakuje.join(u'\r')});
}

// Converts, since the fields of the filter data may be of any fitting kind.
static void Przepisz(TObiekt& cel, int doPola, const TObiekt& zrodlo, int zPola) {
    if (doPola == BrakPolaFiltra || zPola == BrakPolaFiltra) return;
    if (zrodlo.GetMaWartosc(zPola))
        cel.SetVariantowo(doPola, zrodlo.GetVariantowo(zPola));
    else
        cel.SetMaWartosc(doPola, false);
}

void TfraFiltrZakresDat::PakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    if (Filtrowanie.NrPolaDaneZakresDat != BrakPolaFiltra)
        return ZakresDat->SpakujDane(JakoLubBlad<TDaneZakresDat>(daneFiltra.GetPola(Filtrowanie.NrPolaDaneZakresDat)));
    TDaneZakresDat zakres;
    ZakresDat->SpakujDane(zakres);
    Przepisz(daneFiltra, Filtrowanie.NrPolaWgOkresu, zakres, TDaneZakresDat::nrWgOkresu);
    Przepisz(daneFiltra, Filtrowanie.NrPolaOd, zakres, TDaneZakresDat::nrDataOd);
    Przepisz(daneFiltra, Filtrowanie.NrPolaDo, zakres, TDaneZakresDat::nrDataDo);
}

void TfraFiltrZakresDat::RozpakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    if (Filtrowanie.NrPolaDaneZakresDat != BrakPolaFiltra)
        return ZakresDat->RozpakujDane(
            JakoLubBlad<TDaneZakresDat>(daneFiltra.GetPola(Filtrowanie.NrPolaDaneZakresDat)));
    TDaneZakresDat zakres;
    Przepisz(zakres, TDaneZakresDat::nrWgOkresu, daneFiltra, Filtrowanie.NrPolaWgOkresu);
    Przepisz(zakres, TDaneZakresDat::nrDataOd, daneFiltra, Filtrowanie.NrPolaOd);
    Przepisz(zakres, TDaneZakresDat::nrDataDo, daneFiltra, Filtrowanie.NrPolaDo);
    ZakresDat->RozpakujDane(zakres);
    if (ZakresDat->WybranyOkres() != owWgZakresuDat) {
        Przepisz(daneFiltra, Filtrowanie.NrPolaOd, zakres, TDaneZakresDat::nrDataOd);
        Przepisz(daneFiltra, Filtrowanie.NrPolaDo, zakres, TDaneZakresDat::nrDataDo);
    } else if (Filtrowanie.PrzesunZakresDatDoDzisiaj && !std::exchange(FPrzesunietoOkres, true)) {
        ZakresDat->PrzesunOkresDoDnia(Now());
    }
}

void TfraFiltrZakresDat::UstawDomyslne() {
    ZakresDat->ZapewnijInicjacje();  // or its stored times would come back afterwards
    if (ZakresDat->WyborGodzin()) {
        ZakresDat->dtGodzOd->UstawGodzine({});
        ZakresDat->dtGodzDo->UstawGodzine({});
    }
    if (Filtrowanie.NrPolaWgOkresu != BrakPolaFiltra) ZakresDat->SetWybranyOkres(ZakresDat->DefOkres);
}

void TfraFiltrZakresDat::ZmienGdyReczny(bool wlacz) {
    if (QWidget* opis = ZakresDat->cmbWgOkresu->Opis) UstawKolorTekstu(*opis, KolorEtykietyFiltra(wlacz));
}
