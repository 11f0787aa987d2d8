#include "gui/controls/text_limits.h"
#include "base/text/text_changes.h"
#include <QLineEdit>

QString WgWielkosciLiter(const QString& tekst, TEditCharCase wielkosc) {
    return wielkosc == ecUpperCase ? DuzeLitery(tekst) : wielkosc == ecLowerCase ? MaleLitery(tekst) : tekst;
}

void TOgraniczeniaTekstu::Pilnuj(QLineEdit& edycja) {
    FEdycja = &edycja;
    edycja.setMaxLength(std::numeric_limits<int>::max());
    edycja.setValidator(this);
}

// Qt asks again about a text that was changed here.
QValidator::State TOgraniczeniaTekstu::validate(QString& tekst, int& kursor) const {
    const QString podany = tekst;
    const auto oczysc = [&](auto usun) {
        kursor = int(usun(tekst.left(kursor)).size());
        tekst = usun(tekst);
    };
    if (BezZnakowSterujacych) oczysc(UsunZnakiSterujaceWide);
    if (FEdycja && FEdycja->isModified()) oczysc(UsunKonceLinii);  // a cell of a spreadsheet is pasted with one
    tekst = WgWielkosciLiter(tekst, CharCase);
    const int nadmiar = int(tekst.size()) - MaxLength;
    if (MaxLength > 0 && nadmiar > 0 && FEdycja && FEdycja->inputMask().isEmpty()) {
        if (!FEdycja->isModified()) {
            tekst.truncate(MaxLength);
            kursor = std::min(kursor, MaxLength);
        } else if (tekst.size() > FPoprzedni.size()) {
            kursor = std::max(kursor - nadmiar, 0);
            tekst.remove(kursor, nadmiar);  // the end of what was inserted
            if (kursor > 0 && tekst[kursor - 1].isHighSurrogate()) tekst.remove(--kursor, 1);
            if (FPoprzedni.size() > MaxLength || tekst == FPoprzedni) return Invalid;
        }
    }
    if (tekst == podany) FPoprzedni = tekst;
    return Acceptable;
}
