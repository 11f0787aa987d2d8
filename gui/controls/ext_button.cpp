#include "gui/controls/ext_button.h"
#include "gui/kit/fonts.h"

constexpr QSize RozmiarPrzycisku(23, 23);

TExtButton::TExtButton(QWidget* rodzic) : TQVBitBtn(rodzic) { resize(RozmiarPrzycisku); }

QSize TExtButton::sizeHint() const { return RozmiarPrzycisku; }

void TExtButton::UstawIkonka(TIkonka ikonka) {
    static constexpr QStringView nazwy[] = {u"", u"DATA", u"CZAS", u"KATALOG", u"KSIAZKA", u"LUPKA", u"GUMKA"};
    FIkonka = ikonka;
    setIcon(ikonka == ikBrak ? QIcon() : Ikona(u"forms/"_s + nazwy[ikonka].toString()));
}

QWidget* TExtButton::DajSasiada(int nr) const {
    if (QWidget* wlasny = TQVBitBtn::DajSasiada(nr)) return wlasny;
    const TKontrolkaBazowa* edycja = JakoKontrolka(Wlasciciel(*this));
    if (!edycja || edycja->IleSasiadow() == 0) return nullptr;
    if (nr == sasLewo) return &edycja->Widget();
    return nr == sasGora || nr == sasDol ? edycja->DajSasiada(nr) : nullptr;
}

void TExtButton::UstawSasiada(int nr, QWidget* sasiad) {
    if ((nr == sasGora || nr == sasDol) && sasiad && sasiad == Wlasciciel(*this)) return;
    TQVBitBtn::UstawSasiada(nr, sasiad);
}
