#include "base/records/database_object.h"
#include "base/text/text_queries.h"
#include "base/text/unique_ids.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/contexts/detail_context.h"
#include "persistence/contexts/saving_level.h"
#include <QScopeGuard>

// The elements of a list share their statements, as long as the texts stay the same.
struct TQVKontekst::TZapisListy {
    struct TInstrukcja {
        QString Tekst;
        TRef<IQVSQL> SQL;
    };

    IQVSQL& Daj(TInstrukcja& instrukcja, const QString& tekst, const std::function<QString()>& sql) {
        if (!instrukcja.SQL || instrukcja.Tekst != tekst) {
            const TRef<IQVSQL> nowa = Baza.CreateSQL(Polaczenie);
            nowa->SetSQLQuery(sql());
            instrukcja = {tekst, nowa};
        }
        return *instrukcja.SQL;
    }

    IQVDatabase& Baza;
    TRef<IQVDBConnection> Polaczenie;
    TInstrukcja Wstawienie{};
    TInstrukcja Aktualizacja{};
};

bool TQVKontekst::Zapisz(TObiektBazowy& co, TOpcje opcje) {
    try {
        Maper().ZerujListyPolSQL();
        auto* ster = GetTrybRelacjiMasterDetail() == ttrDetail ? nullptr : Jako<TObiektSterZapisz>(opcje.Param);
        if (ster) ster->SetMaWartosc(TObiektSterZapisz::nrIleZapisano, false);
        bool zapisano = false;
        if (auto* obiekt = Jako<TObiekt>(&co)) {
            zapisano = ZapiszDok(*obiekt, DajMetaDok(), opcje);
            PoliczZapisany(opcje.Param);
        } else {
            zapisano = ZapiszListe(JakoLubBlad<TListaBazowa>(co), opcje);
        }
        if (zapisano) PoZmianieDanych();
        return zapisano;
    } catch (const Exception& blad) {
        if (!opcje.Bledy) throw;
        ZglosNaLiscie(u"Błąd zapisu danych: "_s + blad.Message, opcje.Bledy);
        return false;
    }
}

void TQVKontekst::PoliczZapisany(TObiektBazowy* param) {
    auto* ster = Jako<TObiektSterZapisz>(param);
    if (ster && GetTrybRelacjiMasterDetail() != ttrDetail) ster->SetIleZapisano(ster->IleZapisano() + 1);
}

bool TQVKontekst::ZapiszListe(TListaBazowa& lista, TOpcje opcje) {
    TPoziomZapisu poziom(NowyPoziom(opcje.Transakcja));
    const TOpcjeOperacji opcjeElementu{poziom.Polaczenie(), opcje.Bledy, opcje.Param};
    TZapisListy zapis{Baza(), poziom.Polaczenie()};
    const auto koniec =
        qScopeGuard([this, zewnetrzny = std::exchange(FZapisListy, &zapis)] { FZapisListy = zewnetrzny; });
    for (TObiektBazowy& element : lista) {
        auto& obiekt = JakoLubBlad<TObiekt>(element);
        const bool zapisano = ZapiszDok(obiekt, DajMetaDok(), opcjeElementu);
        PoliczZapisany(opcje.Param);
        if (!zapisano && PrzerwijPoBledzie(obiekt, opcje.Param)) return false;
    }
    poziom.Commit();
    return true;
}

bool TQVKontekst::ZapiszDok(TObiekt& obiekt, TQVMetaDok& metaDok, TOpcje opcjeWolajacego) {
    TPoziomZapisu poziom(NowyPoziom(opcjeWolajacego.Transakcja));
    const TOpcjeOperacji opcje{poziom.Polaczenie(), opcjeWolajacego.Bledy, opcjeWolajacego.Param};
    TMaperObiektTabelaDB& maper = metaDok.MaperObiektDB();
    int id = metaDok.DajIdObiektu(&obiekt);
    const bool nowy = id == 0;
    if (nowy && !JestPusty(metaDok.PoleGUID()) && JestPusty(metaDok.DajGUIDObiektu(&obiekt)))
        obiekt.SetTekstowoWgSciezki(metaDok.PoleGUID(), NowyIdentyfikator());

    auto* obiektDB = Jako<TObiektDB>(&obiekt);
    if (nowy || !obiektDB || obiektDB->CzyBylyZmiany()) {
        if (!PrzedZapisemObiektu(obiekt, metaDok, opcje)) return false;
        if (nowy) {
            id = WstawObiekt(obiekt, maper, opcje);
            if (id <= 0) return false;
            poziom.WpiszKlucz(obiekt, metaDok.PoleID(), id);
        } else if (!AktualizujObiekt(obiekt, id, maper, opcje)) {
            return false;
        }
        // The row is no longer what was opened: a change back to that must be written too.
        if (obiektDB) obiektDB->SetMaWartosc(TObiektDB::nrWyroznikPocz, false);
        if (!PoZapisieObiektu(obiekt, nowy, opcje.Transakcja)) return false;
    }
    if (!ZapiszDetale(obiekt, id, nowy, maper, opcje)) return false;
    poziom.Commit();
    return true;
}

// A path that leads nowhere is an empty column.
static TArrayOfVariant WartosciObiektu(const TObiekt& obiekt, const TMaperObiektTabelaDB& maper, bool nowy) {
    TArrayOfVariant wartosci = maper.DajListeWartZObiektu(obiekt, /*oproczPolaPK=*/true, 0, nowy);
    for (TVariant& wartosc : wartosci)
        if (wartosc.Typ() == varError) wartosc = TVariant::Null();
    return wartosci;
}

int TQVKontekst::WstawObiekt(const TObiekt& obiekt, TMaperObiektTabelaDB& maper, TOpcje opcje) {
    const TArrayOfVariant wartosci = WartosciObiektu(obiekt, maper, true);
    const QString pola = maper.DajListePol({}, /*pominPolePK=*/true, /*tworzNaNowo=*/false, /*pominBezZapis=*/true);
    const bool wLiscie = FZapisListy && FZapisListy->Polaczenie.Wsk() == opcje.Transakcja.Wsk() && &maper == &Maper();
    int id = 0;
    const auto sql = [&] { return Baza().BuildInsertReturningIdSQL(maper.NazwaTabeli(), pola, maper.DajPolePK()); };
    const auto wstaw = [&] {
        id = wLiscie ? FZapisListy->Daj(FZapisListy->Wstawienie, pola, std::cref(sql)).ExecuteIdentityParams(wartosci)
                     : WstawRekord(maper.NazwaTabeli(), pola, opcje.Transakcja, wartosci, maper.DajPolePK());
    };
    return WykonajZObsluga(std::cref(wstaw), opcje.Bledy) ? id : 0;
}

bool TQVKontekst::AktualizujObiekt(const TObiekt& obiekt, int id, TMaperObiektTabelaDB& maper, TOpcje opcje) {
    TArrayOfVariant wartosci = WartosciObiektu(obiekt, maper, false);
    wartosci.emplace_back(id);
    const QString poczatek = maper.DajListePolDlaUpdate({}, /*tworzNaNowo=*/false, /*pominBezZapis=*/true, opcje.Param);
    const bool wLiscie = FZapisListy && FZapisListy->Polaczenie.Wsk() == opcje.Transakcja.Wsk();
    int ile = 0;
    const auto sql = [&] { return poczatek + u" Where "_s + maper.DajPolePK() + u" = :0"_s; };
    const auto aktualizuj = [&] {
        ile = wLiscie ? FZapisListy->Daj(FZapisListy->Aktualizacja, poczatek, std::cref(sql)).ExecuteParams(wartosci)
                      : WykonajSQL(sql(), wartosci, opcje.Transakcja);
    };
    return WykonajZObsluga(std::cref(aktualizuj), opcje.Bledy) && ile > 0;
}

// ---- Details

// A detail that comes from another relation still has the key of that one, and would stand in neither. It loses both
// keys and so becomes a new row: the other relation deletes the old one.
static void OdlaczOdInnejRelacji(TObiektBazowy& detale, const TPoleMaperaRelacjaDB& relacja) {
    if (auto* lista = Jako<TListaBazowa>(&detale)) {
        for (TObiektBazowy& element : *lista)
            OdlaczOdInnejRelacji(element, relacja);
    } else if (auto* detal = Jako<TObiekt>(&detale)) {
        for (const int nrPola : ListaLubPusta(relacja.PolaFKNullLubNic()))
            if (detal->GetMaWartosc(nrPola)) detal->ZerujDanePol({nrPola, relacja.IndeksPolaFK()});
    }
}

bool TQVKontekst::ZapiszDetale(TObiekt& obiekt, int id, bool nowy, const TMaperObiektTabelaDB& maper, TOpcje opcje) {
    for (const TPoleMaperaRelacjaDB& relacja : ListaLubPusta(maper.PolaMaperaRelacjeLubNic())) {
        if (relacja.JestZapOdczyt(cpmBezZapisu)) continue;
        const TKontekstDetali kontekst(*this, relacja);
        TObiektBazowy& detale = DajObiektRelacji(obiekt, relacja);
        OdlaczOdInnejRelacji(detale, relacja);
        WpiszIDMasteraWDetalach(detale, id, *kontekst, nowy, relacja.IndeksPolaFK());
        if (!nowy) kontekst->UsunBrakujaceRekordy(detale, relacja, id, opcje.Transakcja);
        if (!kontekst->Zapisz(detale, opcje)) return false;
    }
    return true;
}

// A detail that was copied within its list still has the original's key, and would overwrite that row.
static void OdbierzPowtorzoneKlucze(const TListaObiektow& detale, const TQVMetaDok& metaDok) {
    std::unordered_set<int> klucze;
    for (TObiektBazowy& detal : detale) {
        const int klucz = metaDok.DajIdObiektu(&detal);
        if (klucz == 0 || klucze.insert(klucz).second) continue;
        detal.ZerujPole(metaDok.PoleID());
        if (auto* detalDB = Jako<TObiektDB>(&detal)) {
            detalDB->ZerujDaneBazowe({tolKopiuj});
            detalDB->UzupelnijDane();
        }
    }
}

void TQVKontekst::WpiszIDMasteraWDetalach(
    TObiektBazowy& detale, int idMastera, IQVKontekst& kontekstDetali, bool nowy, int nrPolaFK) {
    if (auto* lista = Jako<TListaBazowa>(&detale)) {
        for (TObiektBazowy& element : *lista)
            TQVKontekst::WpiszIDMasteraWDetalach(element, idMastera, kontekstDetali, nowy, nrPolaFK);
        if (const auto* wlasne = Jako<TListaObiektow>(lista))
            OdbierzPowtorzoneKlucze(*wlasne, kontekstDetali.DajMetaDok());
        return;
    }
    auto* detal = Jako<TObiekt>(&detale);
    if (!detal) ZglosBlad(u"Nieznany typ obiektu detail "_s + detale.Klasa().Nazwa().toString());

    // One that was copied from another master becomes a new row.
    const bool obcy = nowy || detal->GetVariantowo(nrPolaFK).JakoInteger() != idMastera;
    if (auto* detalDB = Jako<TObiektDB>(detal)) {
        if (obcy) detalDB->SetMaWartosc(TObiektDB::nrdbID, false);
        detalDB->WpiszIDMastera(nrPolaFK, idMastera);
        detalDB->UzupelnijDane();
    } else {
        const QString poleID = kontekstDetali.DajMetaDok().PoleID();
        if (obcy && !JestPusty(poleID)) detal->ZerujPole(poleID);
        detal->SetVariantowo(nrPolaFK, idMastera);
    }
}

void TQVKontekst::UsunBrakujaceRekordy(const TObiektBazowy& co, const TPoleMaperaRelacjaDB& relacja, int idMastera,
    TPolaczenieLubNic transakcja, const TProcUsun& procUsun) {
    const auto* lista = Jako<TListaObiektow>(&co);
    if (!lista) return;
    TTransakcja poziom = NowyPoziom(transakcja);
    const TOpcjeOperacji opcje{poziom.Polaczenie()};
    const TQVMetaDok& metaDok = DajMetaDok();
    TPoleIntList zbedne;
    const QString zapytanie = u"select "_s + metaDok.PoleID() + u" where "_s + relacja.DajWarunekDetali(*TypObiektu());
    if (Wczytaj(&zbedne, zapytanie, {idMastera}, opcje)) {
        std::unordered_set<int> obecne;
        for (const TObiektBazowy& element : *lista)
            obecne.insert(metaDok.DajIdObiektu(&element));
        zbedne.UsunWartosciWgFun([&](int id) { return obecne.contains(id); });
    }
    if (zbedne.Rozmiar() > 0) {
        if (procUsun)
            procUsun(zbedne, opcje.Transakcja);
        else if (!Usun(zbedne, opcje))  // or the master would be saved with details that it no longer has
            ZglosBladFmt(u"Nie udało się usunąć zbędnych rekordów z tabeli %s", {Maper().NazwaTabeli()});
    }
    poziom.Commit();
}
