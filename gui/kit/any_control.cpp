#include "gui/kit/any_control.h"
#include "gui/kit/balloon.h"
#include "gui/kit/control.h"
#include "gui/kit/control_interfaces.h"
#include "gui/kit/modal_result.h"
#include "gui/kit/window_palette.h"
#include <QAbstractButton>
#include <QComboBox>
#include <QDialog>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QTextBlock>
#include <QTextEdit>

constexpr int DowolnaDlugoscQt = 32767;

static bool JestLista(const QWidget& w) { return qobject_cast<const QComboBox*>(&w); }

bool JestEdycja(const QWidget& w) {
    return qobject_cast<const QLineEdit*>(&w) || qobject_cast<const QTextEdit*>(&w)
        || qobject_cast<const QPlainTextEdit*>(&w);
}

QString NazwaKlasyKontrolki(const QObject& o) { return QString::fromLatin1(o.metaObject()->className()); }

// ---- Text

static const char* WlasciwoscTekstu(const QWidget& w) {  // isWindow() would not do: so is a control without a parent
    for (const char* nazwa : {"text", "plainText", "currentText", "title", "Text"}) {
        if (MaWlasciwosc(w, nazwa)) return nazwa;
    }
    return "windowTitle";
}

QString DajTekstKontrolki(const QWidget& w) {
    if (const auto* linia = qobject_cast<const QLineEdit*>(&w))
        return linia->inputMask().isEmpty() ? linia->text() : linia->displayText();
    return w.property(WlasciwoscTekstu(w)).toString();
}

void UstawTekstKontrolki(QWidget& w, const QString& t) { w.setProperty(WlasciwoscTekstu(w), t); }

void UstawTekstBezZdarzenia(QWidget& w, const QString& t) {
    const QSignalBlocker cisza(w);
    TDowolnaEdycja edycja(w);
    const qsizetype odKonca = edycja ? DajTekstKontrolki(w).size() - edycja.Poczatek() : 0;
    UstawTekstKontrolki(w, t);
    if (edycja) edycja.Zaznacz(int(t.size() - odKonca), 0);
}

QString TekstGodzinyBezMaski(const QWidget& w) {
    const QString tekst = DajTekstKontrolki(w);
    return tekst == u"__:__" || tekst == u"__:__:__" ? QString() : tekst;
}

QString UsunZnakiSkrotu(QStringView napis) {
    QString wynik;
    for (qsizetype i = 0; i < napis.size(); ++i) {
        if (napis[i] != u'&') {
            wynik += napis[i];
        } else if (napis.sliced(i).startsWith(u"&&")) {
            wynik += u"&&";
            ++i;
        }
    }
    return wynik;
}

QString NapisBezSkrotu(QString tekst) { return tekst.replace(u'&', u"&&"_s); }

QString ZKoncamiLiniiQt(QString tekst) { return tekst.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n'); }

void UstawHintKontrolki(QWidget& w, const QString& hint) {
    if (hint == DajHintKontrolki(w)) return;
    if (!w.property("Hint").isValid()) SledzHint(w);
    w.setProperty("Hint", hint);
    w.setToolTip(hint.isEmpty()
            ? QString()
            : u"<p style='white-space:pre-wrap'>"_s + ZKoncamiLiniiQt(hint).toHtmlEscaped() + u"</p>"_s);
}

QString DajHintKontrolki(const QWidget& w) {
    const QVariant hint = w.property("Hint");
    return hint.isValid() ? hint.toString() : w.toolTip();
}

// ---- Edits

static TDowolnaEdycja EdycjaLubBlad(QWidget& w, const QString& blad, bool takzeLista = false) {
    if (!JestEdycja(w) && !(takzeLista && JestLista(w))) ZglosBlad(blad + NazwaKlasyKontrolki(w));
    return TDowolnaEdycja(w);
}

int DajPoczatekZaznaczenia(QWidget& w) {
    const TDowolnaEdycja edycja = EdycjaLubBlad(w, u"QVGetSelStart: błędna klasa"_s, true);
    return edycja ? edycja.Poczatek() : 0;
}

void UstawPoczatekZaznaczenia(QWidget& w, int poczatek) {
    if (TDowolnaEdycja edycja = EdycjaLubBlad(w, u"QVSetSelStart: błędna klasa"_s, true)) edycja.Zaznacz(poczatek, 0);
}

QString DajZaznaczonyTekst(QWidget& w) { return EdycjaLubBlad(w, u"QVGetSelText: błędna klasa"_s).Zaznaczony(); }
void UstawZaznaczonyTekst(QWidget& w, const QString& t) {
    EdycjaLubBlad(w, u"QVSetSelText: błędna klasa"_s).ZastapZaznaczony(t);
}
bool CzyTylkoDoOdczytu(QWidget& w) {
    return !JestLista(w) && EdycjaLubBlad(w, u"QVGetReadonly: błędna klasa"_s).TylkoDoOdczytu();
}
void UstawTylkoDoOdczytu(QWidget& w, bool tak) {
    EdycjaLubBlad(w, u"QVSetReadonly: błędna klasa"_s).UstawTylkoDoOdczytu(tak);
}

template<class I> static I& WymagalnoscLubBlad(auto& w) {
    auto* kontrolka = dynamic_cast<I*>(&w);
    if (!kontrolka) ZglosBladFmt(u"Kontrolka %s bez wymagalności", {NazwaKlasyKontrolki(w)});
    return *kontrolka;
}

TOpcjaWymagalnosci DajWymagalnosc(const QWidget& w) {
    return WymagalnoscLubBlad<const IKontrolkaWymagalnosc>(w).Wymagalnosc();
}

void UstawWymagalnosc(QWidget& w, TOpcjaWymagalnosci wymagalnosc) {
    WymagalnoscLubBlad<IKontrolkaWymagalnosc>(w).UstawWymagalnosc(wymagalnosc);
}

int DajMaxDlugosc(const QWidget& w) {
    if (MaWlasciwosc(w, "MaxLength")) return w.property("MaxLength").toInt();
    const auto* linia = qobject_cast<const QLineEdit*>(&w);
    return linia && linia->maxLength() != DowolnaDlugoscQt ? linia->maxLength() : 0;
}

void UstawMaxDlugosc(QWidget& w, int dlugosc) {
    if (!UstawWlasciwosc(w, "MaxLength", dlugosc))
        UstawWlasciwosc(w, "maxLength", dlugosc > 0 ? dlugosc : DowolnaDlugoscQt);
}

void UstawIndeksBezZdarzenia(int indeks, QComboBox& lista, bool wywolajZdarzenie) {
    lista.setCurrentIndex(indeks);
    if (wywolajZdarzenie) Q_EMIT lista.activated(lista.currentIndex());
}

void PokolorujTekstRichEdit(
    QTextEdit& edycja, int linia, int kolumna, int dlugosc, bool pogrubiony, TColor tlo, TColor kolor) {
    const QTextBlock blok = edycja.document()->findBlockByNumber(linia);
    if (!blok.isValid()) return;
    TDowolnaEdycja(edycja).Zaznacz(blok.position() + kolumna - 1, dlugosc);
    if (!pogrubiony && tlo == clNone) return;
    QTextCharFormat format;
    format.setFontWeight(pogrubiony ? QFont::Bold : QFont::Normal);
    if (tlo != clNone) format.setBackground(QColor(tlo));
    if (kolor != clNone) format.setForeground(QColor(kolor));
    edycja.textCursor().mergeCharFormat(format);
}

// ---- Look and place

// A combo box shows its text in one role while it can be edited, and in the other while it cannot.
static QList<QPalette::ColorRole> RoleTekstu(const QWidget& w) {
    if (JestLista(w)) return {QPalette::Text, QPalette::ButtonText};
    if (JestEdycja(w) || w.inherits("QAbstractScrollArea")) return {QPalette::Text};
    return {w.inherits("QPushButton") ? QPalette::ButtonText : QPalette::WindowText};
}

TColor DajKolorTekstu(const QWidget& w) { return KolorZPalety(w, RoleTekstu(w).first()); }

void UstawKolorTekstu(QWidget& w, TColor kolor) {
    QPalette paleta = w.palette();
    for (const QPalette::ColorRole rola : RoleTekstu(w)) {
        const QColor nowy = kolor == clDefault ? PaletaOkien().color(QPalette::Active, rola) : QColor(kolor);
        paleta.setColor(QPalette::Active, rola, nowy);
        paleta.setColor(QPalette::Inactive, rola, nowy);
        if (JestLista(w)) paleta.setColor(QPalette::Disabled, rola, nowy);  // view mode disables it, yet it is read
    }
    ZmienPalete(w, paleta);
}

void PrzeniesDoRodzica(QWidget& w, QWidget& rodzic) {
    const QRect miejsce(rodzic.mapFromGlobal(w.mapToGlobal(QPoint())), w.size());
    const bool widoczna = w.parentWidget() && w.isVisibleTo(w.parentWidget());
    w.setParent(&rodzic);
    w.setGeometry(miejsce);
    if (widoczna) w.show();
}

void ObsluzEnterWFormie(QDialog& forma, int& klawisz, Qt::KeyboardModifiers mod, QAbstractButton* przycisk) {
    if (klawisz != Qt::Key_Return || mod != Qt::ShiftModifier) return;
    klawisz = 0;
    if (!przycisk) return forma.done(mrOk);
    if (!przycisk->isEnabled()) return;
    const QPointer<QAbstractButton> trwa = przycisk;
    AktywujKontrolke(przycisk);  // the edit that is left hands in its value
    if (trwa) przycisk->click();
}

// ---- Properties

bool MaWlasciwosc(const QObject& o, const char* nazwa) { return o.metaObject()->indexOfProperty(nazwa) >= 0; }

// QObject::setProperty would quietly make a new property of an unknown name.
bool UstawWlasciwosc(QObject& o, const char* nazwa, const QVariant& w) {
    return MaWlasciwosc(o, nazwa) && o.setProperty(nazwa, w);
}
