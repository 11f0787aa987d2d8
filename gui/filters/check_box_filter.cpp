/*
 * Ties a tick box to one field of the filter data. Ticking writes true, and a box that is off
 * clears the field, except in PakujDlaKonfigu, which keeps false as well. NiePakuj makes reading
 * and both ways of packing leave the field alone. Each change of the box goes on through
 * WywolajGdyZmianaFiltra.
 */
#include "gui/filters/check_box_filter.h"
#include "gui/controls/plain.h"
#include "gui/kit/font_table.h"
#include "gui/kit/layout.h"

QString TOpcjeFiltraCheckBox::Etykieta() const { return FPole.text(); }
void TOpcjeFiltraCheckBox::SetEtykieta(const QString& etykieta) { FPole.setText(etykieta); }

TfraFiltrCheckBox::TfraFiltrCheckBox(const QString& nazwa, QWidget* rodzic)
    : TfraFiltrKomponent(nazwa, rodzic), chbFiltr(Nowa<TQVCheckBox>(u"chbFiltr"_s)), Filtrowanie(*chbFiltr) {
    constexpr int DolnyMargines = 2;  // its caption stands level with the texts of the edits beside it
    setLayout(Kolumna({{}, chbFiltr}));
    layout()->setContentsMargins(0, 0, 0, DolnyMargines);
    layout()->setSpacing(0);
    UstawCzcionkeWgID(*chbFiltr, CzcionkaOpisu);
    connect(chbFiltr, &QCheckBox::toggled, this, [this] { WywolajGdyZmianaFiltra(); });
}

QWidget* TfraFiltrCheckBox::DajGlownaKontrolke() const { return chbFiltr; }

void TfraFiltrCheckBox::RozpakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    const auto pole = Filtrowanie.PoleZWartoscia(daneFiltra);
    // setChecked emits toggled when the state really changes, so reading can tell a change. A
    // caller that wants none has to silence GdyZmianaFiltra itself.
    chbFiltr->setChecked(pole ? pole->GetVariantowo().JakoBoolean() : Filtrowanie.WartoscDomyslna);
}

void TfraFiltrCheckBox::PakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    if (chbFiltr->isChecked())
        daneFiltra.WpiszDane({Filtrowanie.Pole()}, {true});
    else
        daneFiltra.ZerujDanePol({Filtrowanie.Pole()});
}

// False is written too: no value would come back as the default.
void TfraFiltrCheckBox::PakujDlaKonfigu(TObiekt& daneFiltra) {
    if (Filtrowanie.PominWKonfig) return;
    SprawdzIndeksPola();
    if (!Filtrowanie.NiePakuj) daneFiltra.WpiszDane({Filtrowanie.Pole()}, {chbFiltr->isChecked()});
}

void TfraFiltrCheckBox::UstawDomyslne() {
    // toggled fires inside setChecked, so the silence has to begin before it; it lasts until the
    // method ends.
    const TBezZdarzenia cisza(GdyZmianaFiltra);
    chbFiltr->setChecked(Filtrowanie.WartoscDomyslna);
}

void TfraFiltrCheckBox::ZmienGdyReczny(bool wlacz) { UstawKolorTekstu(*chbFiltr, KolorEtykietyFiltra(wlacz)); }
