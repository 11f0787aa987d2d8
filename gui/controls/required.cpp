#include "gui/controls/required.h"
#include "gui/controls/validation/field_checks.h"
#include "gui/kit/any_control.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/window_palette.h"
#include <QScopedValueRollback>

TColor DajKolorTla(const QWidget& w) { return KolorZPalety(w, QPalette::Base); }

void UstawKolorTla(QWidget& w, TColor kolor) {
    QPalette paleta = w.palette();
    const auto ustaw = [&](QPalette::ColorRole rola) {
        paleta.setColor(rola, kolor);
        if (QColor(kolor) == QColor(clWindow))  // a plain control that is disabled still has to look it
            paleta.setColor(QPalette::Disabled, rola, PaletaOkien().color(QPalette::Disabled, rola));
    };
    ustaw(QPalette::Base);
    if (w.inherits("QComboBox")) ustaw(QPalette::Button);  // one that cannot be edited is drawn as a button
    ZmienPalete(w, paleta);
}

void UstawCzytelnySzary(QWidget& w) {
    QPalette paleta = w.palette();
    for (const QPalette::ColorRole rola : {QPalette::Text, QPalette::WindowText, QPalette::ButtonText})
        paleta.setColor(QPalette::Disabled, rola, clGrayText);
    w.setPalette(paleta);
}

void TKoloryWymagalnosci::Zapamietaj(const QWidget& w) {
    const bool inneTlo = std::exchange(FTlo, DajKolorTla(w)) != DajKolorTla(w);
    const bool innyTekst = std::exchange(FTekst, DajKolorTekstu(w)) != DajKolorTekstu(w);
    if (FTrwaZmiana || TrwaKolorowanieWalidacji()) return;
    if (inneTlo && Stan == wBrak) DefColor = FTlo;
    if (innyTekst && (Stan == wBrak || (Stan == wWymagane && CzcionkaWymaganegoJestWlasna))) DefFontColor = FTekst;
}

void TKoloryWymagalnosci::Pokaz(QWidget& w, bool pusto, bool zablokowana) {
    const TOpcjaWymagalnosci stan = CzyKolorowacWymagane ? Stan : wBrak;
    if (zablokowana && stan != wWymagane) return;
    const QScopedValueRollback trwa(FTrwaZmiana, true);
    UstawKolorTla(w, stan == wZabronione ? cl3DLight : stan == wWymagane && pusto ? KolorWymaganego : DefColor);
    if (CzyKolorowacWymagane || ZawszePrzywracaCzcionke)
        UstawKolorTekstu(w, stan == wZabronione ? clGray : DefFontColor);
    Zapamietaj(w);
}
