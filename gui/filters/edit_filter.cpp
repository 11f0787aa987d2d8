/*
 * A typed criterion moves between the filter data and an edit, in a frame that takes its size from
 * the edit with its label and button. Setters that can alter this layout end in Dopasuj, which
 * leads to UstawPozycjeOpisu, where the group is measured again. Typing and Enter both report a
 * change to the panel. Packing and unpacking first check that the options name a field, and do
 * nothing more when NiePakuj is set.
 */
#include "gui/filters/edit_filter.h"
#include "base/core/text_cuts.h"
#include <QScopedValueRollback>

TQVExtEdit& TOpcjeFiltraEdit::Edycja() const { return *FRamka.edFiltr; }

void TOpcjeFiltraEdit::SetEtykieta(const QString& etykieta) {
    Edycja().UstawOpisTekst(etykieta);
    Dopasuj();
}

void TOpcjeFiltraEdit::SetMaxLength(int ile) {
    Edycja().UstawMaxLength(ile);
    Dopasuj();
}

void TOpcjeFiltraEdit::SetTypDanych(TTypDanych typ) {
    Edycja().UstawTypDanych(typ);
    Dopasuj();
}

void TOpcjeFiltraEdit::SetOpisPozycja(TOpisPoz pozycja) { FRamka.UstawPozycjeOpisu(pozycja, true); }

void TOpcjeFiltraEdit::SetPrzyciskAkcji(bool jest) {
    // Read before Dopasuj, which fits the frame to the group. If taking the button away narrows
    // the group from 210 to 188, the frame still ends at 210.
    const QSize bylo = FRamka.sizeHint();
    Edycja().UstawOpcje(jest ? Edycja().Opcje() | opPrzyciskAkcji : Edycja().Opcje() & ~opPrzyciskAkcji);
    Dopasuj();
    FRamka.UstawRozmiar(FRamka.sizeHint().expandedTo(bylo));
}

TIkonka TOpcjeFiltraEdit::Ikonka() const { return PrzyciskAkcji() ? Edycja().PrzyciskAkcji->Ikonka() : ikBrak; }

void TOpcjeFiltraEdit::SetIkonka(TIkonka ikonka) {
    if (PrzyciskAkcji()) Edycja().PrzyciskAkcji->UstawIkonka(ikonka);
}

void TOpcjeFiltraEdit::SetHeight(int wysokosc) {
    Edycja().SetBounds({Edycja().pos(), QSize(Width(), wysokosc)});
    Dopasuj();
}

void TOpcjeFiltraEdit::SetWidth(int szerokosc) {
    Edycja().SetBounds({Edycja().pos(), QSize(szerokosc, Height())});
    Dopasuj();
}

TfraFiltrEdit::TfraFiltrEdit(const QString& nazwa, QWidget* rodzic)
    : TfraFiltrKomponent(nazwa, rodzic), edFiltr(new TQVExtEdit(this)), Filtrowanie(*this) {
    constexpr QSize RozmiarEdycji{185, TGrupaTowarzyszy::WysokoscPrzycisku};
    edFiltr->setObjectName(u"edFiltr"_s);
    edFiltr->AutoWidth = false;
    edFiltr->UstawFontID(CzcionkaZwyklejEdycji);
    edFiltr->SetBounds({{}, RozmiarEdycji});
    // Also gives the frame its first size through Dopasuj, so the bounds of the edit must be set
    // by now.
    Filtrowanie.SetEtykieta(u"Opis:"_s);
    connect(edFiltr, &QLineEdit::textChanged, this, [this] { WywolajGdyZmianaFiltra(); });
    edFiltr->OnKeyDown = [this](QWidget&, int& klawisz, Qt::KeyboardModifiers) { edFiltrKeyDown(klawisz); };
}

void TfraFiltrEdit::RozpakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    const auto pole = Filtrowanie.PoleZWartoscia(daneFiltra);
    if (!pole) return UstawDomyslne();
    const auto* szerokie = Jako<TPoleWideString>(pole->PoleLubNic());  // its plain text would be its UTF-8 bytes
    edFiltr->UstawText(szerokie ? szerokie->Wartosc() : pole->GetTekstowo());
}

void TfraFiltrEdit::PakujDaneFiltra(TObiekt& daneFiltra) {
    SprawdzIndeksPola();
    if (Filtrowanie.NiePakuj) return;
    // The number goes before the path, as in Pole, so that writing and reading meet the same
    // field.
    const auto wpisz = [&](const QString& tekst) {
        if (Filtrowanie.NrPolaObiektu == BrakPolaFiltra)
            daneFiltra.SetTekstowoWgSciezki(Filtrowanie.SciezkaPolaObiektu, tekst);
        else
            daneFiltra.SetTekstowo(Filtrowanie.NrPolaObiektu, tekst);
    };
    const QString tekst = TQVKontrolkaEdycjiExtEdit(*edFiltr).DajWartosc().JakoTekst();  // with all digits of a date
    try {
        // Blank or refused text is written as an empty one, so that the previous criterion does
        // not linger in the data.
        wpisz(!CzyFragmentPusty(tekst) && edFiltr->PoprawneDane() ? tekst : QString());
    } catch (const Exception&) {  // such as a number that is still being typed
        wpisz({});
    }
}

void TfraFiltrEdit::PakujDlaKonfigu(TObiekt& daneFiltra) {
    if (Filtrowanie.PamietajWKonfig) PakujDaneFiltra(daneFiltra);
}

void TfraFiltrEdit::UstawDomyslne() { edFiltr->UstawText(Filtrowanie.WartoscDomyslna); }

void TfraFiltrEdit::ZmienGdyReczny(bool wlacz) {
    FCzekaWRecznym = wlacz;
    if (edFiltr->Opis) UstawKolorTekstu(*edFiltr->Opis, KolorEtykietyFiltra(wlacz));
}

void TfraFiltrEdit::edFiltrKeyDown(int& klawisz) {
    if (klawisz != Qt::Key_Return) return;
    if (FCzekaWRecznym) klawisz = 0;
    // The panel can ask BlokujGdyReczny during the call and learns that this change need not wait.
    // The old value returns when the method ends, even by an exception.
    const QScopedValueRollback odRazu(FBlokujGdyReczny, false);
    WywolajGdyZmianaFiltra();
}

void TfraFiltrEdit::UstawPozycjeOpisu(TOpisPoz pozOpis, bool zmienWymiary) {
    constexpr int OdstepNaGorze = 1, OdstepZLewej = 4;
    TOdstepyTowarzyszy odstepy = edFiltr->Odstepy();
    odstepy.OpisOdstep = pozOpis == opGora ? OdstepNaGorze : OdstepZLewej;
    edFiltr->UstawOdstepy(odstepy);
    edFiltr->UstawOpisPozycja(pozOpis);
    // Measured only now, because the gap and the side of the label both change the area of the
    // group.
    if (zmienWymiary) UstawRozmiar(edFiltr->ObszarGrupy().size());
    edFiltr->UstawObszarGrupy({{}, edFiltr->ObszarGrupy().size()});

    // Each call connects anew, so the old connection must go, or one click would run the handler
    // several times. It also lets the button be replaced or removed.
    disconnect(FKlikniecie);
    if (!edFiltr->PrzyciskAkcji) return;
    FKlikniecie = connect(edFiltr->PrzyciskAkcji, &QAbstractButton::clicked, this, [this] {
        if (OnPrzyciskAkcjiClick) OnPrzyciskAkcjiClick(*this);
    });
}

void TfraFiltrEdit::UstawRozmiar(QSize rozmiar) {
    // sizeHint returns this field, so it must be set before updateGeometry makes the parent layout
    // ask again.
    FRozmiar = rozmiar;
    resize(rozmiar);
    updateGeometry();
}
