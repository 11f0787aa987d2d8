#include "gui/controls/ext_combo.h"
#include "gui/controls/validation/key_filters.h"
#include "gui/kit/view_mode.h"

static QString NazwaTypuDanych(TTypDanych typ) {
    static constexpr QStringView nazwy[] = {u"tdBrak", u"tdFloat", u"tdInt", u"tdInt64", u"tdMRN", u"tdMRNlubAwaryjny",
        u"tdNIP", u"tdTIN", u"tdREGON", u"tdPESEL", u"tdNrAkcyz", u"tdKodKraju", u"tdEmail", u"tdData", u"tdGodzina",
        u"tdSlownik", u"tdEORI", u"tdLink", u"tdKatalog", u"tdUC", u"tdEAN", u"tdWaluta", u"tdNrKonta", u"tdOGL",
        u"tdPWD", u"tdOglPwd", u"tdOglPwdMrn", u"tdGRN", u"tdWIT", u"tdWIP", u"tdSENT", u"tdSENTKeyGeneric",
        u"tdSENTKeySender", u"tdSENTKeyCarrier", u"tdSENTKeyRecipient", u"tdFirma", u"tdZSLServiceNumber",
        u"tdSENTLocatorNumber", u"tdSENTMobileLocatorNumber", u"tdNumerBDO", u"tdDataCzas", u"tdSENTZb", u"tdPIN",
        u"tdKodCN", u"tdIPv4"};
    static_assert(std::size(nazwy) == tdIPv4 + 1);
    return typ <= tdIPv4 ? nazwy[typ].toString() : QString::number(typ);
}

TQVExtComboBox::TQVExtComboBox(QWidget* rodzic) : TZTowarzyszami(rodzic) {
    FOgraniczenia->BezZnakowSterujacych = true;
    UstawFontID(CzcionkaEdycji);
}

std::unique_ptr<TQVKontrolkaEdycji> TQVExtComboBox::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiExtComboBox>(*this);
}

void TQVExtComboBox::UstawOpisTekst(const QString& tekst) {
    if (tekst.isEmpty()) return UstawOpcje(Opcje() & ~opOpis);
    TZTowarzyszami::UstawOpisTekst(tekst);
}

void TQVExtComboBox::UstawKomentarzTekst(const QString& tekst) {
    if (tekst.isEmpty()) return UstawOpcje(Opcje() & ~opKomentarz);
    TZTowarzyszami::UstawKomentarzTekst(tekst);
}

void TQVExtComboBox::PrzywrocWyglad() {
    if (FProjektowana) return;
    UstawKolorTla(*this, clWindow);
    unsetCursor();
    UstawFontID(CzcionkaZwyklejEdycji);
    UstawMaxLength(0);
}

void TQVExtComboBox::DostosujDoTypuDanych(TTypDanych typ) {
    const bool zwiazana = MaKontrolkeEdycji() || FProjektowana;
    switch (typ) {
    case tdBrak:
    case tdFloat:
    case tdInt:
    case tdInt64:
    case tdMRN:
    case tdREGON:
    case tdEmail:
    case tdSlownik:
    case tdLink: return;
    case tdNIP:
        if (zwiazana) UstawOpcje(Opcje() & ~opPrzyciskAkcji);
        [[fallthrough]];
    case tdTIN:
    case tdPESEL:
    case tdNrAkcyz:
    case tdKodKraju:
    case tdEORI:
    case tdEAN:
    case tdWaluta: return UstawMaxLength(DomyslnaDlugoscDanych(typ));
    case tdKatalog:
        if (!zwiazana) return;
        UstawOpcje(Opcje() | opPrzyciskAkcji | opOpis);
        return UstawMaxLength(0);
    default:
        ZglosBladFmt(
            u"typ %s nie jest obsługiwany przez kontrolkę %s", {NazwaTypuDanych(typ), NazwaKlasyKontrolki(*this)});
    }
}

void TQVExtComboBox::UstawIkonePrzycisku() {
    if (PrzyciskAkcji && DajTypDanych() == tdKatalog) PrzyciskAkcji->UstawIkonka(ikKatalog);
}

void TQVExtComboBox::PrzyciskAKClick() {
    if (isEnabled() && DajTypDanych() == tdKatalog) FOpcjeWalidacji.PobierzKatalog();
}

void TQVExtComboBox::PoZmianie() {
    const QPointer<QWidget> ja = this;
    const int wybrana = ItemIndex();
    TZTowarzyszami::PoZmianie();
    if (!ja) return;
    if (wybrana >= 0 && wybrana == currentIndex()) FOczyszczonaPozycja = {wybrana, currentText()};
    // The checks know no view mode of a combo box, and would turn its green text blue.
    if (FPodglad && DajKolorTekstu(*this) != clRed) UstawKolorCzcionki(*this, clGreen);
}

void TQVExtComboBox::KeyPress(char16_t& znak) {
    switch (const TTypDanych typ = DajTypDanych()) {
    case tdFloat: FiltrujKlawiszLiczby(*this, znak, FOpcjeWalidacji.UjemneTez, true); break;
    case tdInt:
    case tdInt64: FiltrujKlawiszCalkowitej(*this, znak, FOpcjeWalidacji.UjemneTez); break;
    case tdSlownik:
        if (isEditable()) FiltrujKlawiszSlownik(*lineEdit(), znak, FOpcjeWalidacji);
        break;
    case tdMRN: break;  // it is only checked
    default: FiltrujKlawisz(typ, *this, znak);
    }
    if (znak) TQVComboBox::KeyPress(znak);
}

void TQVExtComboBox::WejdzWTrybPodgladu(const TWykluczone& wykluczone) {
    FPodglad = true;
    for (QWidget* napis : QList<QWidget*>{Opis, Komentarz}) {
        if (!napis) continue;
        napis->setEnabled(true);  // an excluded one stays so
        PrzelaczKontrolkeNaPodglad(*napis, wykluczone, false);
    }
}

void TQVExtComboBox::WyjdzZTrybuPodgladu() {
    FPodglad = false;
    for (QWidget* napis : QList<QWidget*>{Opis, Komentarz}) {
        if (napis) PrzelaczKontrolkeNaEdycje(*napis, false);
    }
    PoZmianie();  // the requiredness may have changed meanwhile
}
