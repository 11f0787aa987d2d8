#include "gui/kit/gui_services.h"
#include "base/model/class_kernel.h"
#include "base/system/folders.h"
#include "base/system/log_file.h"
#include "base/system/start_parameters.h"
#include "base/system/version_info.h"
#include "gui/controls/gradient_header.h"
#include "gui/controls/undo_history.h"
#include "gui/kit/desktop.h"
#include <QFileInfo>

TGlobalnaObslugaFormy& GlobalnaObslugaFormy() {
    static TGlobalnaObslugaFormy obsluga;
    return obsluga;
}

void OdtworzDzwiek(const QString& plik, bool wPetli) {
    if (plik.isEmpty()) return Pulpit().Dzwiek({}, false);
    const QString pelna = QFileInfo(plik).isFile() ? plik : DajKatalogDanych() + plik;
    if (QFileInfo(pelna).isFile()) Pulpit().Dzwiek(pelna, wPetli);
}

QString PlikLoguAkcji() { return DajKatalogDanych() + DajNazweProduktu() + u"UpdateActions.txt"_s; }

void ZapiszLogAkcji(const QString& tekst) {
    constexpr qint64 LimitLoguAkcji = 102'400;
    DopiszDoLogu(tekst, PlikLoguAkcji(), LimitLoguAkcji, /*zWersja=*/true);
}

void WywolajGlobalnaObsluge(QWidget& forma) {
    if (GlobalnaObslugaFormy()) GlobalnaObslugaFormy()(forma);
}

void InicjujKontrolki() {
    JadroKlas().RejestrujKlasy(
        {&TCacheNapisow::KlasaStat(), &TDaneUndo::KlasaStat(), &TListaUndoRedo::KlasaStat(), &TUndoRedo::KlasaStat()});
    if (JestParametrProgramu(u"v")) {
        NaglowekZawszeAktywny = true;
        TloNaglowkaDomyslne = ttGradient;
    }
}

void ZakonczKontrolki() {
    OdtworzDzwiek({});
    GlobalnaObslugaFormy() = {};
}
