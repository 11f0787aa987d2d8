#include "gui/forms/modeless_windows.h"
#include "base/core/errors.h"
#include <QPointer>
#include <QWidget>

namespace {

struct TWpis {
    const QMetaObject* Klasa = nullptr;
    QPointer<QWidget> Okno;
};
using TWpisy = std::vector<TWpis>;

enum TRejestr { rWgRamki, rWgKlasy, rLista };

TWpisy& Wpisy(TRejestr rejestr) {
    static TWpisy rejestry[rLista + 1];
    std::erase_if(rejestry[rejestr], [](const TWpis& wpis) { return !wpis.Okno; });
    return rejestry[rejestr];
}

QWidget* Znajdz(TRejestr rejestr, const QMetaObject& klasa) {
    const TWpisy& wpisy = Wpisy(rejestr);
    const auto wpis = std::ranges::find(wpisy, &klasa, &TWpis::Klasa);
    return wpis == wpisy.end() ? nullptr : wpis->Okno.data();
}

void Dodaj(TRejestr rejestr, const QMetaObject& klasa, QWidget& okno) {
    if (Znajdz(rejestr, klasa)) ZglosBlad(u"Duplicates not allowed"_s);
    Wpisy(rejestr).push_back({&klasa, &okno});
}

void Usun(TRejestr rejestr, const QMetaObject& klasa) {
    std::erase_if(Wpisy(rejestr), [&](const TWpis& wpis) { return wpis.Klasa == &klasa; });
}

}  // namespace

void TObslugaOkienNiemodalnych::RejestrujOkno(QWidget& okno) { Wpisy(rLista).push_back({nullptr, &okno}); }
void TObslugaOkienNiemodalnych::RejestrujOknoWgKlasy(QWidget& okno) { Dodaj(rWgKlasy, *okno.metaObject(), okno); }
void TObslugaOkienNiemodalnych::RejestrujRamke(const QMetaObject& klasaRamki, QWidget& okno) {
    Dodaj(rWgRamki, klasaRamki, okno);
}

void TObslugaOkienNiemodalnych::WyrejestrujOkno(const QWidget& okno) {
    std::erase_if(Wpisy(rLista), [&](const TWpis& wpis) { return wpis.Okno == &okno; });
}
void TObslugaOkienNiemodalnych::WyrejestrujOknoWgKlasy(const QWidget& okno) { Usun(rWgKlasy, *okno.metaObject()); }
void TObslugaOkienNiemodalnych::WyrejestrujRamke(const QMetaObject& klasaRamki) { Usun(rWgRamki, klasaRamki); }

bool TObslugaOkienNiemodalnych::ZarejestrowanoOkno(const QWidget& okno) {
    return std::ranges::any_of(Wpisy(rLista), [&](const TWpis& wpis) { return wpis.Okno == &okno; });
}
QWidget* TObslugaOkienNiemodalnych::ZarejestrowanoOknoWgKlasy(const QMetaObject& klasa) {
    return Znajdz(rWgKlasy, klasa);
}
QWidget* TObslugaOkienNiemodalnych::ZarejestrowanoRamke(const QMetaObject& klasaRamki) {
    return Znajdz(rWgRamki, klasaRamki);
}

void TObslugaOkienNiemodalnych::ZamknijOkna() {
    for (const TRejestr rejestr : {rWgRamki, rWgKlasy, rLista}) {
        const TWpisy migawka = Wpisy(rejestr);  // closing changes the register
        for (const TWpis& wpis : migawka) {
            if (wpis.Okno) wpis.Okno->close();
        }
    }
}
