#include "gui/controls/validation/key_filters.h"
#include "base/core/format_settings.h"
#include "gui/controls/validation/kind_rules.h"
#include "gui/kit/any_control.h"
#include "gui/kit/control.h"

constexpr char16_t znCtrlZ = 26;  // Ctrl+Shift+Z, which redoes, sends it too

bool JestZnakSterujacy(char16_t znak) {
    return znak == znCtrlC || znak == znBackspace || znak == znEnter || znak == znCtrlV || znak == znCtrlX
        || znak == znCtrlZ;
}

static char16_t DuzaLitera(char16_t znak) {
    return JestWZbiorze(znak, u"a-ząćęłńóśźż") ? QChar(znak).toUpper().unicode() : znak;
}

void FiltrujKlawisz(TTypDanych typ, const QWidget& w, char16_t& znak) {
    if (JestZnakSterujacy(znak)) return;
    if (typ == tdFirma) {
        znak = znak < u' ' || JestWZbiorze(znak, u"\"%'") ? u'\0' : DuzaLitera(znak);
        return;
    }
    const TRegulaDanych* regula = DajReguleDanych(typ);
    if (!regula || JestWZbiorze(znak, regula->Klawisze)) return;
    if (typ == tdEORI && JestWZbiorze(znak, u"a-z") && ZachowujeMaleLitery(DajTekstKontrolki(w))) return;
    znak = JestWZbiorze(DuzaLitera(znak), regula->Klawisze) ? DuzaLitera(znak) : u'\0';
}

void FiltrujKlawiszLiczby(QWidget& w, char16_t& znak, bool ujemneTez, bool ulamkiTez) {
    if (znak != u',' && znak != u'.') return FiltrujKlawiszCalkowitej(w, znak, ujemneTez);
    const QChar separator = UstawieniaUzytkownika().DecimalSeparator;
    znak = ulamkiTez && !DajTekstKontrolki(w).contains(separator) ? separator.unicode() : u'\0';
}

static bool MoznaWpisacMinus(QWidget& w) {
    const TDowolnaEdycja edycja(w);
    return edycja && edycja.Poczatek() == 0
        && (!DajTekstKontrolki(w).contains(u'-') || edycja.Zaznaczony().startsWith(u'-'));
}

void FiltrujKlawiszCalkowitej(QWidget& w, char16_t& znak, bool ujemneTez) {
    if (JestZnakSterujacy(znak) || JestWZbiorze(znak, u"0-9")) return;
    if (znak != u'-' || !ujemneTez || !MoznaWpisacMinus(w)) znak = 0;
}

void FiltrujKlawiszSlownik(QWidget& w, char16_t& znak, const TZnakiKodu& znaki) {
    const bool wielowierszowa = w.inherits("TMultiLineEdit") || w.inherits("TMultiLineEditWide");
    if (wielowierszowa ? w.property("TylkoPodglad").toBool() : !JestEdycja(w) || CzyTylkoDoOdczytu(w)) return;
    if (znaki.ZnakiDodatkowe.contains(znak)) return;
    if (znaki.TylkoDuze) znak = DuzaLitera(znak);
    if (JestZnakSterujacy(znak) || znak == u'-') return;
    if (!znaki.LiteryICyfry().contains(znak)) {
        znak = 0;
    } else if ((wielowierszowa ? w.property("LinSzer").toInt() : DajMaxDlugosc(w)) == 1) {
        const QString nowy = QChar(std::exchange(znak, u'\0'));
        TDowolnaEdycja edycja(w);
        if (!edycja) return UstawTekstKontrolki(w, nowy);
        edycja.Zaznacz(0, int(DajTekstKontrolki(w).size()));
        edycja.ZastapZaznaczony(nowy);  // unlike a new text it can be undone
    }
}
