#include "base/records/database_object.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"

KLASA_DEF(TObiektDB);
LISTA_DEF(TListaObiektowDB);

// Calls krok for the database objects inside, but not for those inside of them: each passes the step on itself.
static void DlaPodobiektowDB(TObiekt& obiekt, const std::function<void(TObiektDB&)>& krok) {
    for (int nrPola = 0; nrPola <= obiekt.OstUzywanePole(); ++nrPola) {
        if (obiekt.PoleNrJestTypu(nrPola, TObiektDB::KlasaStat())) {
            krok(static_cast<TObiektDB&>(obiekt.GetPola(nrPola)));
        } else if (const auto* lista = Jako<TListaZObiektami>(obiekt.PoleLubNic(nrPola))) {
            for (TObiektBazowy& element : *lista) {
                if (auto* obiektDB = Jako<TObiektDB>(&element))
                    krok(*obiektDB);
                else if (auto* zwykly = Jako<TObiekt>(&element))
                    DlaPodobiektowDB(*zwykly, krok);
            }
        }
    }
}

// Database objects inside have checksums of their own.
bool TObiektDB::PoleWWyrozniku(const TObiekt& obiekt, int nrPola) const {
    if (!Jako<TObiektDB>(&obiekt)) return true;
    return nrPola != nrWyroznikPocz && !obiekt.PoleNrJestTypu(nrPola, TObiektDB::KlasaStat())
        && !obiekt.PoleNrJestTypu(nrPola, TListaObiektowDB::KlasaStat());
}

int TObiektDB::WyliczWyroznik() const {
    return DajWyroznikObiektu([this](const TObiekt& obiekt, int nrPola) { return PoleWWyrozniku(obiekt, nrPola); });
}

void TObiektDB::UstalWyroznik() {
    SetWyroznikPocz(WyliczWyroznik());
    DlaPodobiektowDB(*this, [](TObiektDB& podobiekt) { podobiekt.UstalWyroznik(); });
}

bool TObiektDB::CzyBylyZmiany() {
    FBezZmian = GetMaWartosc(nrWyroznikPocz) && WyroznikPocz() == WyliczWyroznik();
    return !FBezZmian;
}

void TObiektDB::UzupelnijDane() {
    if (PrzytnijBiale(GUID()).isEmpty()) SetGUID(NowyIdentyfikator());
    DlaPodobiektowDB(*this, [](TObiektDB& podobiekt) { podobiekt.UzupelnijDane(); });
}

void TObiektDB::PrzygotujPoWczytaniu() {
    DlaPodobiektowDB(*this, [](TObiektDB& podobiekt) { podobiekt.PrzygotujPoWczytaniu(); });
}

void TObiektDB::ZerujDaneBazowe(TSetOfOperUslugi operacje) {
    SetMaWartosc(nrdbID, false);
    if (operacje.Ma(tolDodajNowy) || operacje.Ma(tolKopiuj)) SetMaWartosc(nrGUID, false);
    DlaPodobiektowDB(*this, [&](TObiektDB& podobiekt) { podobiekt.ZerujDaneBazowe(operacje); });
}

void TObiektDB::WpiszIDMastera(int nrPola, int id) { WpiszDane({nrPola}, {id}); }

static TFunWyswietlBledy& WyswietlanieBledow() {
    static TFunWyswietlBledy& funkcja = *new TFunWyswietlBledy;  // never freed: objects may outlive every static one
    return funkcja;
}

void UstawWyswietlanieBledow(TFunWyswietlBledy funkcja) { WyswietlanieBledow() = std::move(funkcja); }

bool TObiektDB::WyswietlBledy(const TStringList& bledy, bool pytajCzyPominac) const {
    return WyswietlanieBledow() && WyswietlanieBledow()(bledy, pytajCzyPominac);
}
