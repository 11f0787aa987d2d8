// Values of fields by number, whatever their kind.
#include "base/model/lists/text_list_field.h"
#include "base/text/line_operations.h"

// An empty value takes the field's value away. Numbers that the class does not have are passed over:
// older data may hold them.
template<class TWpis> static void WpiszLubOproznij(TObiekt& obiekt, int nrPola, bool niepuste, TWpis wpis) {
    // The block holds for the write, the flag and the change notice, so the three count as one
    // step.
    const TBlokada blokada(obiekt);
    // The value goes in before the flag is set. If wpis throws, the two lines below are skipped
    // and the flag stays as it was; WpiszLubZeruj relies on this and clears the field itself.
    if (niepuste && obiekt.TypPolaNr(nrPola)) wpis(obiekt.GetPola(nrPola));
    obiekt.UstawNiepuste(nrPola, niepuste);
    obiekt.SetBylyZmiany(nrPola);
}

template<class TWynik, class TOdczyt>
static TWynik CzytajNiepuste(const TObiekt& obiekt, int nrPola, TWynik gdyPuste, TOdczyt odczyt) {
    // An unknown number, which gives a null pole, and a field without a value both end in
    // gdyPuste. Thus odczyt gets an existing field that has a value, and needs no checks of its
    // own.
    const TBlokada blokada(obiekt);
    const TPole* pole = obiekt.PoleLubNic(nrPola);
    return pole && obiekt.PoleNiepuste(nrPola) ? odczyt(*pole) : gdyPuste;
}

QString TObiekt::GetTekstowo(int nrPola) const {
    return CzytajNiepuste(*this, nrPola, QString(), [](const TPole& pole) { return pole.GetJakoString(); });
}

void TObiekt::SetTekstowo(int nrPola, const QString& tekst) {
    WpiszLubOproznij(*this, nrPola, !tekst.isEmpty(), [&](TPole& pole) { pole.SetJakoString(tekst); });
}

QByteArray TObiekt::GetTekstowoAnsi(int nrPola) const {
    return CzytajNiepuste(*this, nrPola, QByteArray(), [](const TPole& pole) { return pole.GetJakoQVAnsiString(); });
}

void TObiekt::SetTekstowoAnsi(int nrPola, const QByteArray& tekst) {
    WpiszLubOproznij(*this, nrPola, !tekst.isEmpty(), [&](TPole& pole) { pole.SetJakoQVAnsiString(tekst); });
}

QString TObiekt::GetTekstowoWide(int nrPola) const {
    return CzytajNiepuste(*this, nrPola, QString(), [](const TPole& pole) {
        const TVariant wartosc = pole.GetJakoVariant();
        // Text is taken straight from the variant. Other kinds, such as numbers, go through
        // GetJakoString, so they read the same here as in GetTekstowo.
        return wartosc.Tekstowy() ? wartosc.JakoTekst() : pole.GetJakoString();
    });
}

void TObiekt::SetTekstowoWide(int nrPola, const QString& tekst) {
    WpiszLubOproznij(*this, nrPola, !tekst.isEmpty(), [&](TPole& pole) {
        // The kind is judged by the field's empty value and not by its present one, so the choice
        // is the same for a field that has no value yet.
        pole.DajPustaWartosc().Tekstowy() ? pole.SetJakoVariant(TVariant::Szeroki(tekst)) : pole.SetJakoString(tekst);
    });
}

TVariant TObiekt::GetVariantowo(int nrPola) const {
    return CzytajNiepuste(*this, nrPola, TVariant::Null(), [](const TPole& pole) { return pole.GetJakoVariant(); });
}

void TObiekt::SetVariantowo(int nrPola, const TVariant& wartosc) {
    const TVariant& cel = wartosc.Cel();
    // An empty text inside a variant counts as no value, which keeps this setter in step with
    // SetTekstowo. A zero is neither, so it is written.
    const bool puste = cel.Pusty() || (cel.Tekstowy() && cel.JakoTekst().isEmpty());
    WpiszLubOproznij(*this, nrPola, !puste, [&](TPole& pole) { pole.SetJakoVariant(cel); });
}

// Lines of a list of texts are taken as they are; other texts are divided at their line breaks.
static TStringList* ListaTekstow(TPole* pole) {
    // dynamic_cast of null gives null, so an unknown number simply counts as "not a list". The
    // result points into the field itself: what is written through it changes the object at once.
    auto* lista = dynamic_cast<TListaTekstowPola*>(pole);
    return lista ? &lista->Wartosc : nullptr;
}

static QString Linia(const TObiekt& obiekt, int nrPola, int nrLinii, QString (TObiekt::*odczyt)(int) const) {
    const TBlokada blokada(obiekt);
    // A list is read in place. For other kinds odczyt decides how the value becomes text, which
    // lets the plain and the Wide getters share this code.
    if (const TStringList* lista = ListaTekstow(obiekt.PoleLubNic(nrPola))) return DajWierszListy(*lista, nrLinii);
    TStringList linie;
    linie.SetText((obiekt.*odczyt)(nrPola));
    return DajWierszListy(linie, nrLinii);
}

static void UstawLinie(TStringList& linie, int nrLinii, const QString& tekst) {
    // Lines are counted from 1 and missing ones are filled with empty texts. With one line present
    // and nrLinii 3, two are added and index 2 is then written. The caller must have ruled out
    // numbers below 1, which would give a negative index.
    while (linie.Count() < nrLinii)
        linie.Add({});
    linie.SetStrings(nrLinii - 1, tekst);
}

static void UstawLinie(TObiekt& obiekt, int nrPola, int nrLinii, const QString& tekst,
    QString (TObiekt::*odczyt)(int) const, void (TObiekt::*zapis)(int, const QString&)) {
    // Leaves before anything is touched, so a bad line number is not reported as a change.
    if (nrLinii < 1) return;
    const TBlokada blokada(obiekt);
    if (TStringList* lista = ListaTekstow(&obiekt.GetPola(nrPola))) {
        UstawLinie(*lista, nrLinii, tekst);
        // The list was changed in place, past the setters, so the flag and the change notice have
        // to be given here.
        obiekt.UstawNiepuste(nrPola, true);
        return obiekt.SetBylyZmiany(nrPola);
    }
    TStringList linie;
    // The whole text is read, divided, changed in one line and written back. The flag and the
    // change notice come from zapis, so odczyt and zapis must be a matching pair.
    linie.SetText((obiekt.*odczyt)(nrPola));
    UstawLinie(linie, nrLinii, tekst);
    (obiekt.*zapis)(nrPola, linie.Text());
}

QString TObiekt::GetLiniaPola(int nrPola, int nrLinii) const {
    return Linia(*this, nrPola, nrLinii, &TObiekt::GetTekstowo);
}

void TObiekt::SetLiniaPola(int nrPola, int nrLinii, const QString& tekst) {
    UstawLinie(*this, nrPola, nrLinii, tekst, &TObiekt::GetTekstowo, &TObiekt::SetTekstowo);
}

QString TObiekt::GetLiniaPolaWide(int nrPola, int nrLinii) const {
    return Linia(*this, nrPola, nrLinii, &TObiekt::GetTekstowoWide);
}

void TObiekt::SetLiniaPolaWide(int nrPola, int nrLinii, const QString& tekst) {
    UstawLinie(*this, nrPola, nrLinii, tekst, &TObiekt::GetTekstowoWide, &TObiekt::SetTekstowoWide);
}

bool TObiekt::WpiszLubZeruj(int nrPola, const QString& wartosc) {
    try {
        // An empty text also gives true: it takes the value away without an error.
        SetTekstowo(nrPola, wartosc);
        return true;
    } catch (const std::exception&) {
        // After a failed write the earlier value would still count as present, so it is withdrawn.
        // The caller then finds either the new value or none.
        SetMaWartosc(nrPola, false);
        return false;
    }
}

void TObiekt::WpiszTrueLubZeruj(int nrPola, bool wartosc) {
    // False is passed as a default-made variant and not as TVariant(false), so the field is not
    // handed a false to keep.
    SetVariantowo(nrPola, wartosc ? TVariant(true) : TVariant());
}

QString TObiekt::WgMaski(
    int nrPola, const QString& maska, const QString& gdyPuste, const TFormatSettings* ustawienia) const {
    const TBlokada blokada(*this);
    const TPole* pole = PoleLubNic(nrPola);
    if (pole && PoleNiepuste(nrPola)) return pole->WartWgMaski(maska, ustawienia);
    // A given gdyPuste wins for every kind. The mask is consulted only for a boolean field and
    // only when gdyPuste is empty.
    if (!gdyPuste.isEmpty() || !PoleNrJestTypu(nrPola, TPoleBoolean::KlasaStat())) return gdyPuste;
    // Sections count from 0, so "a;b;c" gives "c". A mask of two parts, "a;b", gives an empty
    // text.
    return maska.section(u';', 2, 2);  // "yes;no;not known"
}
