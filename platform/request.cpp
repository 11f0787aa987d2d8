#include "platform/request.h"

static constinit thread_local TZapytanie* Najglebsze = nullptr;

TZapytanie::TZapytanie(const TComponent& pytajacy, QString ident, TPostac postac)
    : Ident(std::move(ident)), FPytajacy(pytajacy), FPostac(postac), FZewnetrzne(std::exchange(Najglebsze, this)) {}

TZapytanie::~TZapytanie() { Najglebsze = FZewnetrzne; }

TZapytanie* TZapytanie::Oczekujace() { return Najglebsze; }

TZapytanie* TZapytanie::Oczekujace(const TComponent& pytajacy) {
    TZapytanie* zapytanie = Najglebsze;
    while (zapytanie && &zapytanie->FPytajacy != &pytajacy)
        zapytanie = zapytanie->FZewnetrzne;
    return zapytanie;
}

TZapytanie* TZapytanie::Oczekujace(const TComponent& pytajacy, QStringView ident) {
    TZapytanie* zapytanie = Najglebsze;
    while (zapytanie && (&zapytanie->FPytajacy != &pytajacy || zapytanie->Ident != ident))
        zapytanie = zapytanie->FZewnetrzne;
    return zapytanie;
}

bool TZapytanie::PrzekazOdpowiedz(const TComponent& pytajacy, QStringView ident, const TWiadomosc& odpowiedz) {
    TZapytanie* zapytanie = Oczekujace(pytajacy, ident);
    if (!zapytanie) return false;
    if (zapytanie->FPostac == Tekst)
        zapytanie->Dane = odpowiedz.Dane();
    else
        zapytanie->DaneAnsi = odpowiedz.DaneAnsi().toByteArray();
    return true;
}
