#include "db/driver/query.h"

void TZapytanieBazy::SetUniDirectional(bool tylkoNaprzod) {
    if (std::exchange(FTylkoNaprzod, tylkoNaprzod) != tylkoNaprzod) Close();
}

void TZapytanieBazy::Open() {
    Close();
    Polaczenie().WSesji([&](TSesjaSterownika& sesja) {
        FKolumny = Instrukcja(sesja).Otworz(Params());
        FCzytana = &Instrukcja(sesja);
    });
    Polaczenie().FCzytajacy = this;
    try {
        while (DolaczWiersz() && !FTylkoNaprzod) {
        }
    } catch (...) {
        Close();
        throw;
    }
    if (IsEmpty()) FWartosci.assign(FKolumny.size(), TVariant::Null());
    FOtwarte = true;
    FEof = IsEmpty();
    Stan(0);
}

void TZapytanieBazy::Close() noexcept {
    SkonczCzytanie();
    FBladDoczytania = nullptr;
    FKolumny.clear();
    FWiersz = {};
    FWartosci = TArrayOfVariant();
    FIleWierszy = FBiezacy = FPominiete = 0;
    FOtwarte = false;
    FBof = FEof = true;
}

void TZapytanieBazy::First() {
    SprawdzPrzewijanie(u"First");
    SetRecNo(1);
    FBof = true;
}

void TZapytanieBazy::Last() {
    SprawdzOtwarcie();
    while (!FEof)
        Next();
}

void TZapytanieBazy::Next() {
    SprawdzOtwarcie();
    if (FBiezacy + 1 < FIleWierszy) {
        Stan(FBiezacy + 1);
    } else if (FCzytana && CzytajWiersz(0)) {
        ++FPominiete;
    } else {
        if (FBladDoczytania) std::rethrow_exception(FBladDoczytania);
        FEof = true;
        return;
    }
    FBof = false;
}

void TZapytanieBazy::Prior() {
    SprawdzPrzewijanie(u"Prior");
    if (FBiezacy == 0)
        FBof = true;
    else
        SetRecNo(RecNo() - 1);
}

int TZapytanieBazy::RecordCount() {
    SprawdzPrzewijanie(u"RecordCount");
    return FIleWierszy;
}

void TZapytanieBazy::SetRecNo(int nr) {
    SprawdzPrzewijanie(u"RecNo");
    if (IsEmpty()) return;
    Stan(std::clamp(nr, 1, FIleWierszy) - 1);
    FBof = FEof = false;
}

void TZapytanieBazy::OpuscSesje() noexcept {
    Close();
    TPolecenieBazy::OpuscSesje();
}

// It stays open: a closed one would pass for an answer without rows.
void TZapytanieBazy::UtracSesje() noexcept {
    if (FCzytana) FBladDoczytania = std::make_exception_ptr(BrakPolaczeniaZBaza());
    SkonczCzytanie();
    TPolecenieBazy::UtracSesje();
}

// Runs when somebody else needs the session, who must not get an error of these rows: their reader meets it later.
void TZapytanieBazy::Doczytaj() noexcept {
    try {
        while (DolaczWiersz()) {
        }
    } catch (...) {
        SkonczCzytanie();
        FBladDoczytania = std::current_exception();
    }
    Stan(FBiezacy);
}

bool TZapytanieBazy::DolaczWiersz() {
    FWartosci.resize((FIleWierszy + 1) * FKolumny.size());
    if (!CzytajWiersz(FIleWierszy)) return false;
    ++FIleWierszy;
    return true;
}

// An error is kept for whoever reads on: without it the rows would seem to end here.
bool TZapytanieBazy::CzytajWiersz(int nr) {
    const auto wiersz = std::span(FWartosci).subspan(nr * FKolumny.size(), FKolumny.size());
    try {
        if (Connection()->Pilnuj([&] { return FCzytana->CzytajWiersz(wiersz); })) return true;
    } catch (...) {
        SkonczCzytanie();
        FBladDoczytania = std::current_exception();
        throw;
    }
    SkonczCzytanie();
    return false;
}

void TZapytanieBazy::SkonczCzytanie() noexcept {
    if (!FCzytana) return;
    std::exchange(FCzytana, nullptr)->Zamknij();
    Connection()->FCzytajacy = nullptr;
}

void TZapytanieBazy::Stan(int nr) {
    FBiezacy = nr;
    FWiersz = std::span(FWartosci).subspan(nr * FKolumny.size(), FKolumny.size());
}

void TZapytanieBazy::SprawdzOtwarcie() const {
    if (!FOtwarte) ZglosBlad(u"nie można wykonać operacji na zamkniętym datasecie"_s);
}

void TZapytanieBazy::SprawdzPrzewijanie(QStringView operacja) const {
    if (FTylkoNaprzod) ZglosBladFmt(u"nie można wykonać %s na jednokierunkowym datasecie", {operacja});
    SprawdzOtwarcie();
}
