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

// A cell of a spreadsheet is pasted with a line break. What stood there before keeps its own.
void TOgraniczeniaTekstu::SklejWstawione(QString& tekst, int& kursor) const {
    const qsizetype najdalej = std::min<qsizetype>(kursor, FPoprzedni.size() - (tekst.size() - kursor));
    qsizetype od = 0;
    while (od < najdalej && tekst[od] == FPoprzedni[od])
        ++od;
    QString wstawiony = UsunKonceLinii(tekst.sliced(od, kursor - od));
    if (ZaDlugi(tekst) && BezZbednych) wstawiony = BezZbednych(wstawiony);
    tekst.replace(od, kursor - od, wstawiony);
    kursor = int(od + wstawiony.size());
}

// Cleaned before it is cut: else the blank of " EUR" would push its last letter out.
QString TOgraniczeniaTekstu::Przyciety(QString tekst) const {
    if (ZaDlugi(tekst) && BezZbednych) tekst = BezZbednych(tekst);
    if (ZaDlugi(tekst)) tekst.truncate(tekst[MaxLength - 1].isHighSurrogate() ? MaxLength - 1 : MaxLength);
    return tekst;
}

// Qt asks again about a text that was changed here.
QValidator::State TOgraniczeniaTekstu::validate(QString& tekst, int& kursor) const {
    if (FEdycja && FEdycja->isRedoAvailable()) {  // undone: it stood there before, whatever its length
        FPoprzedni = tekst;
        return Acceptable;
    }
    const QString podany = tekst;
    const bool wpisany = FEdycja && FEdycja->isModified();
    const auto oczysc = [&](auto usun) {
        kursor = int(usun(tekst.left(kursor)).size());
        tekst = usun(tekst);
    };
    if (BezZnakowSterujacych) oczysc(UsunZnakiSterujaceWide);
    if (QtWkleja && wpisany) SklejWstawione(tekst, kursor);
    tekst = WgWielkosciLiter(tekst, CharCase);
    const int nadmiar = int(tekst.size()) - MaxLength;
    const bool widoczny = FEdycja && FEdycja->echoMode() == QLineEdit::Normal;  // of a password a cut would not show
    if (MaxLength > 0 && nadmiar > 0 && widoczny && FEdycja->inputMask().isEmpty()) {
        if (!wpisany && !JestLiczba) {
            tekst = Przyciety(tekst);
            kursor = std::min(kursor, int(tekst.size()));
        } else if (wpisany && tekst.size() > FPoprzedni.size()) {
            kursor = std::max(kursor - nadmiar, 0);
            tekst.remove(kursor, nadmiar);  // the end of what was inserted
            if (kursor > 0 && tekst[kursor - 1].isHighSurrogate()) tekst.remove(--kursor, 1);
            if (FPoprzedni.size() > MaxLength || tekst == FPoprzedni) return Invalid;
        }
    }
    if (!wpisany && FEdycja && !FEdycja->hasFocus()) kursor = 0;
    if (tekst == podany) FPoprzedni = tekst;
    return Acceptable;
}
