/*
 * Carries a field's traits to one Qt control, checks the control's value and tells observers when
 * it changes. The control owns its adapter, which is made at the first request. UstawCechy passes
 * traits one by one to the virtual Zastosuj, and a new description, requiredness reason or
 * validation error ends in UstawHint, which rewrites the control's hint. A change reported by the
 * control goes through ZmienionoWartosc to the observers first, and then the requiredness reason
 * is worked out again.
 */
#include "gui/controls/binding/adapter.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"
#include "gui/kit/any_control.h"
#include "gui/kit/view_mode.h"

// Gives null for a widget without the TKontrolkaZwiazana base; for others the call itself creates
// a missing adapter.
IQVKontrolkaEdycji* DajKontrolkeEdycji(QWidget& w) {
    auto* zwiazana = dynamic_cast<TKontrolkaZwiazana*>(&w);
    return zwiazana ? &zwiazana->KontrolkaEdycji() : nullptr;
}

TQVKontrolkaEdycji& TKontrolkaZwiazana::KontrolkaEdycji() {
    if (!FQVKontrolkaEdycji) FQVKontrolkaEdycji = UtworzAdapter();
    return *FQVKontrolkaEdycji;
}

// Observers register with the adapter, so while there is none nobody has to be told and none is
// made.
void TKontrolkaZwiazana::ZglosZmianeWartosci() {
    if (FQVKontrolkaEdycji) FQVKontrolkaEdycji->ZmienionoWartosc();
}

// The hint found here becomes the fixed first part of later hints, so one set on the control
// afterwards is lost at the next UstawHint.
TQVKontrolkaEdycji::TQVKontrolkaEdycji(QWidget& kontrolka)
    : FQVKontrolka(kontrolka), FOryginalnyHint(DajHintKontrolki(kontrolka).trimmed()),
      FJestWymagalnosc(dynamic_cast<IKontrolkaWymagalnosc*>(&kontrolka) != nullptr) {}

// ---- Traits

void TQVKontrolkaEdycji::UstawCechy(const IListaCechPola& cechy) {
    const auto ignorowana = [this](TTypCechyPola typ) {
        return typ < FIgnorowaneTypyCechPola.size() && FIgnorowaneTypyCechPola[typ];
    };
    // Traits from the previous list are cleared first, then the validation function goes in ahead
    // of the rest, which follow in list order.
    ZerujCechy();
    if (!ignorowana(tcpFunkcjaWalidacji)) {
        if (const TRef<ICechaPola> funkcja = cechy.DajCecheTypu(tcpFunkcjaWalidacji)) UstawCeche(*funkcja);
    }
    // The read-only trait is held back until the others are in place; if the list has several, the
    // last one counts.
    TRef<ICechaPola> tylkoDoOdczytu;
    for (int nr = 0; nr < cechy.IleCech(); ++nr) {
        const TRef<ICechaPola> cecha = cechy.DajCeche(nr);
        const TTypCechyPola typ = cecha->TypCechy();
        if (ignorowana(typ) || typ == tcpFunkcjaWalidacji) continue;
        if (typ == tcpTylkoDoOdczytu)
            tylkoDoOdczytu = cecha;
        else
            UstawCeche(*cecha);
    }
    if (tylkoDoOdczytu) UstawCeche(*tylkoDoOdczytu);
    PoUstawieniuCech();
}

void TQVKontrolkaEdycji::Zastosuj(TTypCechyPola typ, const TVariant& wartosc) {
    switch (typ) {
    case tcpOpis: FOpis = wartosc.JakoTekst(); return UstawHint();
    case tcpTylkoDoOdczytu:
        // In preview mode neither the control nor the flag changes. Otherwise the control is
        // switched only when the wanted state differs from the remembered one.
        if (FPodglad || wartosc.JakoBoolean() == FTylkoDoOdczytu) return;
        FTylkoDoOdczytu = !FTylkoDoOdczytu;
        return FTylkoDoOdczytu ? UstawPodgladKontrolki(FQVKontrolka) : PrzelaczKontrolkeNaEdycje(FQVKontrolka, false);
    case tcpNiewidoczne:  // without a parent it would be shown as a window
        if (wartosc.JakoBoolean() || FQVKontrolka.parentWidget()) FQVKontrolka.setHidden(wartosc.JakoBoolean());
        return;
    case tcpPoleKrytyczne: FPoleKrytyczne = wartosc.JakoBoolean(); return;
    case tcpWymagalnosc:
        if (FJestWymagalnosc) UstawPowodWymagalnosci(wartosc.JakoTablica());
        return;
    // These kinds are accepted without effect, so a list may carry them to a control that has no
    // use for them; an unknown kind is reported as an error.
    case tcpPoleZmieniaCechyPol:
    case tcpFunkcjaWalidacji:
    case tcpMaxLiczbaElem:
    case tcpBezWalidacji:
    case tcpPolaUnikalne:
    case tcpOpisFormatu:
    case tcpFormat:
    case tcpFormatRegEx: return;
    default: ZglosBladFmt(u"nieobsługiwana cecha %s w kontrolce %s", {NazwaTypuCechy(typ), FQVKontrolka.objectName()});
    }
}

// ---- Requiredness and the hint

TOpcjaWymagalnosci TQVKontrolkaEdycji::Wymagalnosc() const {
    return FJestWymagalnosc ? DajWymagalnosc(FQVKontrolka) : wBrak;
}

// Element 0 is the level and an optional element 1 the reason. A critical required field with
// reason "x" gives "pole jest bezwzględnie wymagane, ponieważ x". FPoleKrytyczne is read now, so
// its trait has to be applied earlier.
void TQVKontrolkaEdycji::UstawPowodWymagalnosci(const TArrayOfVariant& cecha) {
    if (cecha.empty()) throw ERangeError(u"tcpWymagalnosc: pusta tablica"_s);
    const auto wymagalnosc = TOpcjaWymagalnosci(cecha[0].JakoInteger());
    UstawWymagalnosc(FQVKontrolka, wymagalnosc);
    FPowodWymagalnosci = wymagalnosc == wBrak ? QString() : u"pole jest "_s;
    if (wymagalnosc == wWymagane && FPoleKrytyczne) FPowodWymagalnosci += u"bezwzględnie ";
    if (wymagalnosc == wWymagane) FPowodWymagalnosci += u"wymagane";
    if (wymagalnosc == wZabronione) FPowodWymagalnosci += u"zabronione";
    if (cecha.size() > 1) FPowodWymagalnosci += u", ponieważ "_s + cecha[1].JakoTekst();
    UstawWidocznoscPowodu(wymagalnosc);
}

void TQVKontrolkaEdycji::UstawWidocznoscPowodu(TOpcjaWymagalnosci wymagalnosc) {
    // A ban is explained all the time, a requirement only until the control has a value.
    FWidocznyPowodWymagalnosci =
        !FPowodWymagalnosci.isEmpty() && (wymagalnosc == wZabronione || (wymagalnosc == wWymagane && !MaWartosc()));
    UstawHint();
}

void TQVKontrolkaEdycji::OdswiezWymagalnosc() {
    if (FJestWymagalnosc) UstawWidocznoscPowodu(Wymagalnosc());
}

void TQVKontrolkaEdycji::UstawHint() {
    // Building from the original hint each time keeps repeated calls from piling up text. A
    // validation error takes the place of the requiredness reason.
    QString hint = FOryginalnyHint;
    const auto dopisz = [&hint](QStringView odstep, const QString& tekst) {
        if (!hint.isEmpty()) hint += odstep;
        hint += tekst;
    };
    if (!FOpis.isEmpty()) dopisz(u"\r\n\r\n", FOpis);
    if (!FBladGdySprawdzPoprawnosc.isEmpty())
        dopisz(u"\r\n\r\n* ", FBladGdySprawdzPoprawnosc);
    else if (FWidocznyPowodWymagalnosci)
        dopisz(u"\r\n\r\n* ", FPowodWymagalnosci);
    UstawHintKontrolki(FQVKontrolka, hint);
}

// The function is asked only when requiredness does not settle the matter: a forbidden field must
// be empty, and an empty one at wBrak passes at once. Those branches leave blad empty, which also
// wipes an older error from the hint.
void TQVKontrolkaEdycji::SprawdzPoprawnosc(bool& poprawne, const QString& funkcja) {
    const TOpcjaWymagalnosci wymagalnosc = Wymagalnosc();
    const bool maWartosc = MaWartosc();
    QString blad;
    if (wymagalnosc == wZabronione) {
        poprawne = !maWartosc;
    } else if (!maWartosc && wymagalnosc <= wWymagane) {
        poprawne = wymagalnosc == wBrak;
    } else {
        const TRef<IInterface> obiekt = InterfejsUchwytu(StrToInt(funkcja));
        if (auto* walidacja = dynamic_cast<IFunkcjaWalidacji*>(obiekt.Wsk())) blad = walidacja->DajBlad();
        poprawne = blad.isEmpty();
    }
    FBladGdySprawdzPoprawnosc = blad;
    UstawHint();
}

void TQVKontrolkaEdycji::ZapomnijBlad() {
    if (!std::exchange(FBladGdySprawdzPoprawnosc, {}).isEmpty()) UstawHint();
}

// ---- Observers

void TQVKontrolkaEdycji::DodajObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) {
    auto wpis = std::make_shared<TObserwator>();
    wpis->Kto = &obserwator;
    // A counted observer is held for as long as its entry exists. For a QObject the QPointer shows
    // when it is gone, and an unset optional means there is nothing to track.
    if (dynamic_cast<TLiczony*>(&obserwator)) wpis->Trzymany = &obserwator;
    if (auto* obiekt = dynamic_cast<QObject*>(&obserwator)) wpis->Obiekt.emplace(obiekt);
    FListaObserwatorow.push_back(std::move(wpis));
}

void TQVKontrolkaEdycji::UsunObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) {
    const auto wpis = std::ranges::find(FListaObserwatorow, &obserwator, &TObserwator::Kto);
    if (wpis == FListaObserwatorow.end()) return;
    (*wpis)->Kto = nullptr;  // a walk that is under way skips it
    FListaObserwatorow.erase(wpis);
}

void TQVKontrolkaEdycji::ZmienionoWartosc() {
    const QPointer<QWidget> kontrolka = &FQVKontrolka;
    // The walk uses a copy of the list, so observers may add or remove entries meanwhile. Entries
    // are shared, so a removal is still seen here; an added observer is first told at the next
    // change.
    for (const auto& wpis : std::vector(FListaObserwatorow)) {
        if (wpis->Kto && (!wpis->Obiekt || *wpis->Obiekt)) wpis->Kto->ZmienionoWartoscKontrolki(*this);
        // The adapter dies with its control, so no member may be touched after this.
        if (!kontrolka) return;
    }
    OdswiezWymagalnosc();
}
