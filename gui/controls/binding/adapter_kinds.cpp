/*
 * Translates between variants and what Qt controls hold, with one adapter for each kind of
 * control: edits, combo boxes, buttons and texts of many lines. DajWartosc reads the control and
 * UstawWartosc writes it, with Null standing for no text or no chosen item. Zastosuj takes the
 * traits that a kind handles itself and hands the rest to its base. The memo and rich text
 * adapters also remember the text last set, so that an unedited value can be returned in its own
 * form.
 */
#include "gui/controls/binding/adapter_kinds.h"
#include "base/core/date_text.h"
#include "base/text/text_queries.h"
#include "gui/controls/combo.h"
#include "gui/controls/validation/validation.h"
#include "gui/kit/any_control.h"
#include <QAbstractButton>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QTextBlock>
#include <QTextEdit>

static TVariant TekstLubNull(const QString& tekst) { return JestPusty(tekst) ? TVariant::Null() : TVariant(tekst); }

// Throws instead of giving null, so callers use the result unchecked.
template<class T> static T& JakoKlasa(QWidget& w) {
    auto* kontrolka = dynamic_cast<T*>(&w);
    if (!kontrolka) throw EInvalidCast(u"Invalid class typecast"_s);
    return *kontrolka;
}

// ---- Traits of the controls with a text

void TQVKontrolkaEdycjiTekstu::ZerujCechy() {
    TQVKontrolkaEdycji::ZerujCechy();
    // A list without tcpTylkoDuze does not touch the letter case, so the upper case of an earlier
    // list has to be undone here.
    UstawWlasciwosc(FQVKontrolka, "CharCase", int(ecNormal));
}

void TQVKontrolkaEdycjiTekstu::Zastosuj(TTypCechyPola typ, const TVariant& wartosc) {
    if (typ == tcpRozmiar)
        UstawWlasciwosc(FQVKontrolka, "MaxLength", wartosc.JakoInteger());
    else if (typ == tcpTylkoDuze)
        UstawWlasciwosc(FQVKontrolka, "CharCase", int(wartosc.JakoBoolean() ? ecUpperCase : ecNormal));
    else
        TQVKontrolkaEdycji::Zastosuj(typ, wartosc);
}

// The handler keeps its own copy of the function's handle but only a pointer to this adapter, so
// it must not be called after the adapter is gone. Connecting again replaces the earlier function.
void TQVKontrolkaEdycjiTekstu::PodlaczWalidacje(TKontrolkaSprawdzana& kontrolka, const TVariant& funkcja) {
    kontrolka.GdySprawdzPoprawnosc = [this, uchwyt = funkcja.JakoTekst()](
                                         bool& poprawne) { SprawdzPoprawnosc(poprawne, uchwyt); };
}

TKontrolkaRozszerzona& TQVKontrolkaEdycjiTekstu::Rozszerzona() const {
    return JakoKlasa<TKontrolkaRozszerzona>(FQVKontrolka);
}

// Drops the old handler and its error too, so that a new list without a validation function is not
// checked by the previous one.
void TQVKontrolkaEdycjiTekstu::ZerujWRozszerzonej() {
    Rozszerzona().GdySprawdzPoprawnosc = {};
    Rozszerzona().OpcjeWalidacji().TylkoDuze = false;
    ZapomnijBlad();
    // The qualified call skips virtual dispatch, so an override of ZerujCechy can call this helper
    // without being entered again.
    TQVKontrolkaEdycjiTekstu::ZerujCechy();
}

void TQVKontrolkaEdycjiTekstu::ZastosujWRozszerzonej(TTypCechyPola typ, const TVariant& wartosc) {
    TWalidacja& opcje = Rozszerzona().OpcjeWalidacji();
    switch (typ) {
    // The label gets a colon: "Kod" is shown as "Kod:".
    case tcpNazwa: Rozszerzona().UstawOpisTekst(wartosc.JakoTekst() + u':'); break;
    case tcpFunkcjaWalidacji: PodlaczWalidacje(Rozszerzona(), wartosc); break;
    case tcpMinLength: opcje.MinLength = wartosc.JakoInteger(); break;
    case tcpTypDanych: opcje.SetTypDanych(TTypDanych(wartosc.JakoInteger())); break;
    case tcpUjemneTez: opcje.UjemneTez = wartosc.JakoBoolean(); break;
    case tcpCyfry: opcje.Cyfry = wartosc.JakoBoolean(); break;
    case tcpZnaki: opcje.Znaki = wartosc.JakoBoolean(); break;
    case tcpMaxLiczbaCyfr: opcje.MaxLiczbaCyfr = wartosc.JakoInteger(); break;
    case tcpPrecyzja: opcje.Precyzja = wartosc.JakoInteger(); break;
    case tcpPolskieTez: opcje.PolskieTez = wartosc.JakoBoolean(); break;
    case tcpZnakiDodatkowe: opcje.ZnakiDodatkowe = wartosc.JakoTekst(); break;
    case tcpMinWartosc: opcje.SetMinWartosc(wartosc.JakoInteger()); break;
    case tcpMaxWartosc: opcje.SetMaxWartosc(wartosc.JakoInteger()); break;
    // Upper case is needed in two places: the validation options here and, by falling through, the
    // CharCase property set by the base.
    case tcpTylkoDuze: opcje.TylkoDuze = wartosc.JakoBoolean(); [[fallthrough]];
    default: TQVKontrolkaEdycjiTekstu::Zastosuj(typ, wartosc);
    }
    // These may come after the limits, and the length has to leave room for them.
    if (typ == tcpUjemneTez || (opcje.TypDanych() == tdFloat && (typ == tcpPrecyzja || typ == tcpMaxLiczbaCyfr)))
        opcje.DopasujMaxLength();
}

// ---- Edits

TQVKontrolkaEdycjiEdit::TQVKontrolkaEdycjiEdit(QLineEdit& edycja) : TQVKontrolkaEdycjiTekstu(edycja) {}

TVariant TQVKontrolkaEdycjiEdit::DajWartosc() const {
    // A control with its own Text property is read through it; the mask matters only for a plain
    // line edit.
    if (MaWlasciwosc(FQVKontrolka, "Text")) return TekstLubNull(FQVKontrolka.property("Text").toString());
    // Under an input mask underscores are read as blanks, so "12_4" gives "12 4". Without a mask
    // they stay as typed.
    const bool zMaska = !static_cast<QLineEdit&>(FQVKontrolka).inputMask().isEmpty();
    QString tekst = DajTekstKontrolki(FQVKontrolka);
    return TekstLubNull(zMaska ? tekst.replace(u'_', u' ') : tekst);
}

void TQVKontrolkaEdycjiEdit::UstawWartosc(const TVariant& wartosc) {
    // When the Text property cannot be set, the value goes in as the control's ordinary text.
    if (!UstawWlasciwosc(FQVKontrolka, "Text", wartosc.JakoTekst()))
        UstawTekstKontrolki(FQVKontrolka, wartosc.JakoTekst());
}

// Writes the moment in the user's format as a date, a time, or both with a blank between. Any
// other data type is reported as an error.
static QString TekstDaty(TDateTime chwila, TTypDanych typ) {
    const TFormatSettings& ustawienia = UstawieniaUzytkownika();
    if (typ == tdData) return DateToStr(chwila, ustawienia);
    if (typ == tdGodzina) return TimeToStr(chwila, ustawienia);
    if (typ == tdDataCzas) return DateToStr(chwila, ustawienia) + u' ' + TimeToStr(chwila, ustawienia);
    ZglosBlad(u"niepoprawny typ danych dla typu varDate: "_s + QString::number(typ));
}

TVariant TQVKontrolkaEdycjiExtEdit::DajWartosc() const {
    if (Rozszerzona().CzyPusto()) return TVariant::Null();
    const TTypDanych typ = Rozszerzona().OpcjeWalidacji().TypDanych();
    if (typ != tdData && typ != tdGodzina && typ != tdDataCzas) return TQVKontrolkaEdycjiEdit::DajWartosc();
    const QString tekst = DajTekstKontrolki(FQVKontrolka);
    const std::optional<TDateTime> chwila = OdczytajChwile(typ, tekst);
    // A date or time that can be read comes back as text in the user's format, not as a varDate.
    // Text that cannot be read is returned as typed, so the entry is not lost.
    return chwila ? TekstDaty(*chwila, typ) : tekst;
}

void TQVKontrolkaEdycjiExtEdit::UstawWartosc(const TVariant& wartosc) {
    if (wartosc.Cel().Typ() != varDate) return TQVKontrolkaEdycjiEdit::UstawWartosc(wartosc);
    // The control's data type decides the form of the text, so it has to be a date or time type
    // before a varDate value is set.
    TQVKontrolkaEdycjiEdit::UstawWartosc(TekstDaty(wartosc.JakoDataCzas(), Rozszerzona().OpcjeWalidacji().TypDanych()));
}

// ---- Combo boxes

TQVKontrolkaEdycjiComboBox::TQVKontrolkaEdycjiComboBox(TQVComboBox& lista)
    : TQVKontrolkaEdycjiTekstu(lista), FLista(lista) {}

// The value is the position in the list, not the item's text: the third item gives 2, and no
// selection gives Null.
TVariant TQVKontrolkaEdycjiComboBox::DajWartosc() const {
    const int nr = FLista.ItemIndex();
    return nr < 0 ? TVariant::Null() : TVariant(nr);
}

void TQVKontrolkaEdycjiComboBox::UstawWartosc(const TVariant& wartosc) {
    FLista.setCurrentIndex(wartosc.Pusty() ? -1 : wartosc.JakoInteger());
}

// ---- Check boxes and radio buttons

TQVKontrolkaEdycjiCheckBox::TQVKontrolkaEdycjiCheckBox(QAbstractButton& przycisk)
    : TQVKontrolkaEdycji(przycisk), FPrzycisk(przycisk) {}
// An unchecked button gives false, not Null.
TVariant TQVKontrolkaEdycjiCheckBox::DajWartosc() const { return FPrzycisk.isChecked(); }

void TQVKontrolkaEdycjiCheckBox::UstawWartosc(const TVariant& wartosc) {
    const bool zaznacz = wartosc.JakoBoolean();
    // Checking a button, or unchecking one outside an exclusive group, needs no detour.
    if (zaznacz || !FPrzycisk.autoExclusive()) return FPrzycisk.setChecked(zaznacz);
    // Unchecking sends signals, and a handler may destroy the button; the guard then finds a null
    // pointer and leaves it alone.
    const QPointer<QAbstractButton> przycisk = &FPrzycisk;
    const auto przywroc = qScopeGuard([&] {
        if (przycisk) przycisk->setAutoExclusive(true);
    });
    przycisk->setAutoExclusive(false);  // Qt would keep one button of the group checked
    przycisk->setChecked(false);
}

// ---- Texts of many lines

static const QTextDocument& Dokument(QWidget& w) {
    // The two Qt editors share no base class that offers document(), so each is tried in turn;
    // another widget raises EInvalidCast.
    auto* zwykla = qobject_cast<QPlainTextEdit*>(&w);
    return zwykla ? *zwykla->document() : *JakoKlasa<QTextEdit>(w).document();
}

// toPlainText would turn no-break spaces into blanks.
static QString TekstDokumentu(QWidget& w, const QString& podany) {
    static constexpr char16_t PoczatekKomorki = 0xFDD0, KoniecTabeli = 0xFDD1;  // of a pasted table
    static constexpr char16_t podzialy[] = {
        QChar::ParagraphSeparator, QChar::LineSeparator, PoczatekKomorki, KoniecTabeli};
    QString tekst = Dokument(w).toRawText();
    for (const char16_t podzial : podzialy)
        tekst.replace(podzial, u'\n');
    // An unedited document gives back the very string that was set, with its own line ends. After
    // an edit the lines are joined by CR LF: "a" and "bc" give "a\r\nbc".
    if (tekst == ZKoncamiLiniiQt(podany)) return podany;
    return tekst.remove(QChar::ObjectReplacementCharacter).replace(u'\n', u"\r\n"_s);  // a picture is no text
}

// It is asked at every key, so it stops at the first line with a text.
static bool DokumentMaTekst(QWidget& w) {
    for (QTextBlock linia = Dokument(w).begin(); linia.isValid(); linia = linia.next()) {
        // Soft line breaks and pictures are taken out first, so a line holding nothing else does
        // not count as text.
        if (!JestPusty(linia.text().remove(QChar::LineSeparator).remove(QChar::ObjectReplacementCharacter)))
            return true;
    }
    return false;
}

TVariant TQVKontrolkaEdycjiMemo::DajWartosc() const { return TekstLubNull(TekstDokumentu(FQVKontrolka, FPodany)); }
// Replaces the base test, which would build the whole text through DajWartosc just to see whether
// there is any.
bool TQVKontrolkaEdycjiMemo::MaWartosc() const { return DokumentMaTekst(FQVKontrolka); }

void TQVKontrolkaEdycjiMemo::UstawWartosc(const TVariant& wartosc) {
    // Stored before the control is filled, so a change handler that reads the value during the
    // call compares it with the new text.
    FPodany = wartosc.JakoTekst();
    UstawTekstKontrolki(FQVKontrolka, ZKoncamiLiniiQt(FPodany));
}

void TQVKontrolkaEdycjiMemo::Zastosuj(TTypCechyPola typ, const TVariant& wartosc) {
    // The memo has to be a TKontrolkaSprawdzana to take a validation function, otherwise the cast
    // throws.
    if (typ == tcpFunkcjaWalidacji)
        PodlaczWalidacje(JakoKlasa<TKontrolkaSprawdzana>(FQVKontrolka), wartosc);
    else
        TQVKontrolkaEdycjiTekstu::Zastosuj(typ, wartosc);
}

TQVKontrolkaEdycjiRichEdit::TQVKontrolkaEdycjiRichEdit(QTextEdit& edycja) : TQVKontrolkaEdycji(edycja) {}
bool TQVKontrolkaEdycjiRichEdit::MaWartosc() const { return DokumentMaTekst(FQVKontrolka); }

TVariant TQVKontrolkaEdycjiRichEdit::DajWartosc() const {
    QString tekst = TekstDokumentu(FQVKontrolka, FPodany);
    // Blanks, tabs and line ends at the end are cut, so "abc \r\n" reads as "abc", even when the
    // value was set that way. A no-break space is above u' ' and stays.
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    return TekstLubNull(tekst);
}

void TQVKontrolkaEdycjiRichEdit::UstawWartosc(const TVariant& wartosc) {
    auto& edycja = static_cast<QTextEdit&>(FQVKontrolka);
    // Moving the caret also drops the selection, so the format reset does not restyle selected
    // text.
    edycja.moveCursor(QTextCursor::Start);
    edycja.setCurrentCharFormat({});  // else the whole value takes the look of the old text at the caret
    FPodany = wartosc.JakoTekst();
    UstawTekstKontrolki(FQVKontrolka, ZKoncamiLiniiQt(FPodany));
}

// Only the length is handled here. The base ignores a validation function, but reports
// tcpTylkoDuze as unsupported unless that kind is on the ignored list.
void TQVKontrolkaEdycjiRichEdit::Zastosuj(TTypCechyPola typ, const TVariant& wartosc) {
    if (typ == tcpRozmiar)
        UstawWlasciwosc(FQVKontrolka, "MaxLength", wartosc.JakoInteger());
    else
        TQVKontrolkaEdycji::Zastosuj(typ, wartosc);
}
