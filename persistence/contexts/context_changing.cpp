// Rows that are inserted, updated and deleted without their objects.
#include "base/core/code_pages.h"
#include "base/core/text_cuts.h"
#include "base/model/objects/paths.h"
#include "base/text/sql_conditions.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/contexts/detail_context.h"
#include "persistence/queries/class_functions.h"
#include "persistence/queries/query_fields.h"

// ---- Which rows

static bool MaZapytanieObiektowe(const TQVDaneFiltraBazowe& filtr) {
    const TDaneQVOF* dane = filtr.DaneQVOFLubNic();
    return dane && dane->PolaMajaWartosc({TDaneQVOF::nrZapytObjectSQL, TDaneQVOF::nrZapytQVOF}, kpdKtorekolwiek);
}

// Whether the filter chooses any rows. The other fields of its base class only say how a view looks.
static bool MaWarunki(const TQVDaneFiltraBazowe& filtr) {
    using TFiltr = TQVDaneFiltraBazowe;
    for (int nrPola = TFiltr::KlasaStat().OstatniePole() + 1; nrPola <= filtr.OstUzywanePole(); ++nrPola)
        if (filtr.GetMaWartosc(nrPola)) return true;
    return filtr.CzyUzytoPolaFiltra({TFiltr::nrIdWidok, TFiltr::nrGuidWidok, TFiltr::nrListaID});
}

// None when no row can be meant. Object queries are applied only by loading, so they are turned into keys first.
TRef<IGenZapytSQL> TQVKontekst::WarunkiZmiany(
    TQVDaneFiltraBazowe& filtr, TObiektBazowy* param, TPolaczenieLubNic transakcja) {
    if (PustaListaID(filtr)) return {};
    TRef<IGenZapytSQL> zapytanie = DajGenZapytSQL(&filtr, true, false);
    if (MaZapytanieObiektowe(filtr)) {
        const auto filtrKluczy = FiltrKluczy(filtr);
        filtrKluczy->SetMaxIle(0);
        TPoleIntList klucze;
        if (!Wczytaj(&klucze, filtrKluczy.get(), {.Transakcja = transakcja, .Param = param})) return {};
        zapytanie->SQLWZbiorze(Maper().DajPolePK(), klucze, NajwiecejNaLiscieSQL);
        return zapytanie->GetWarunki().isEmpty() ? nullptr : zapytanie;
    }
    PrzygotujSQLWgFiltra(*zapytanie, false, param);
    if (CzyFragmentPusty(zapytanie->GetWarunki()) && MaWarunki(filtr))
        ZglosBladFmt(u"filtr nie dał żadnego warunku dla tabeli %s", {Maper().NazwaTabeli()});
    return zapytanie;
}

// ---- Inserting and updating

namespace {

struct TWartoscPola {
    const TPoleMaperaBazoweDB* Pole;
    const TVariant* Wartosc;
};

// The mapper's texts leave out the key and calculated fields. Values given for those go too, or all others would shift.
std::vector<TWartoscPola> Sparuj(const TMaperObiektTabelaDB& maper, TStale pola, TWartosciSQL wartosci) {
    const auto bezKolumny = [](const TPoleMaperaBazoweDB* pole) {
        return pole->JestTypu(rpmKlucz) || pole->JestTypu(rpmWyliczane);
    };
    std::vector<const TPoleMaperaBazoweDB*> wpisy = maper.DajPola(pola);
    if (wpisy.size() != wartosci.size()) std::erase_if(wpisy, bezKolumny);
    if (wpisy.size() != wartosci.size()) ZglosBladFmt(u"%s: pola i wartości nie są parami", {maper.NazwaTabeli()});
    std::vector<TWartoscPola> pary;
    for (size_t i = 0; i < wpisy.size(); ++i)
        if (!bezKolumny(wpisy[i])) pary.push_back({wpisy[i], &wartosci[i]});
    return pary;
}

// The default reader of a wide field takes its column for UTF-8, whatever the kind.
bool JestPolemSzerokim(const TMaperObiektTabelaDB& maper, const TPoleMaperaBazoweDB& pole) {
    const TKlasa* klasa = maper.KlasaObiektu();
    if (!klasa || !pole.FunWczytajPoleZDSDomyslna()) return false;
    const TKlasa* typ = nullptr;
    if (const auto* wgIndeksu = Jako<TPoleMaperaIndeksDB>(&pole))
        typ = wgIndeksu->IndeksPolaOb() < 0 ? nullptr : TypPolaWKlasie(*klasa, wgIndeksu->IndeksPolaOb());
    else if (const auto* wzor = Jako<TObiekt>(WzorLubNic(klasa)))
        typ = KlasaKoncaSciezki(*wzor, JakoLubBlad<TPoleMaperaSciezkaDB>(pole).SciezkaPolaOb());
    return typ && typ->DziedziczyPo(TPoleWideString::KlasaStat());
}

// Byte strings and typed pairs say themselves how they are sent.
bool JestTekstem(const TVariant& wartosc) {
    return wartosc.Cel().Typ() == varUString || wartosc.Cel().Typ() == varOleStr;
}

// A wide text that is sent as it stands is encoded on its way.
TVariant ZakodujUTF8(const TPoleMaperaBazoweDB& pole, const TVariant& wartosc) {
    const bool wParze = pole.JestTypu(rpmMemo) || pole.JestTypu(rpmFmtMemo) || pole.JestTypu(rpmBlob);
    if (wParze ? !JestTekstem(wartosc) : wartosc.Cel().Typ() != varUString) return wartosc;
    return PolskiAnsiNaString(wartosc.JakoTekst().toUtf8());
}

}  // namespace

int TQVKontekst::Wstaw(TStale pola, TWartosciSQL wartosci, TOpcje opcje) {
    try {
        TMaperObiektTabelaDB& maper = Maper();
        const QString kolumny = maper.DajListePol(pola, /*pominPolePK=*/true, /*tworzNaNowo=*/true, false);
        TArrayOfVariant parametry;
        for (const auto& [pole, wartosc] : Sparuj(maper, pola, wartosci)) {
            const bool utf8 = pole->JestTypu(rpmUTF8) || JestPolemSzerokim(maper, *pole);
            const TVariant parametr = utf8 ? ZakodujUTF8(*pole, *wartosc) : *wartosc;
            const bool memo = pole->JestTypu(rpmMemo) && JestTekstem(parametr);  // a bare text goes as Windows-1250
            parametry.push_back(memo ? pole->WartoscDoZapisu(parametr) : parametr);
        }
        const int id = WstawRekord(maper.NazwaTabeli(), kolumny, opcje.Transakcja, parametry, maper.DajPolePK());
        if (id > 0) PoZmianieDanych();
        return id;
    } catch (Exception& blad) {
        if (ObsluzWyjatek(blad, opcje.Bledy, false, nullptr) != dwyPorzuc) throw;
        return 0;
    }
}

int TQVKontekst::AktualizujWiersze(TStale pola, TWartosciSQL wartosci, const IGenZapytSQL& warunki, TOpcje opcje) {
    TArrayOfConst przygotowanePola, przygotowaneWartosci;
    TArrayOfVariant noweWartosci;
    if (UzyjPrzygotowaniaPol()) {
        przygotowanePola.Inicjuj(pola);
        przygotowaneWartosci.DolaczVarianty({wartosci.begin(), wartosci.end()});
        PrzygotujPolaAktualizacji(przygotowanePola, przygotowaneWartosci);
        noweWartosci = przygotowaneWartosci.JakoVarianty();
        pola = przygotowanePola.Dane();
        wartosci = noweWartosci;
    }
    const QString sql =
        Maper().DajListePolDlaUpdate(pola, /*tworzNaNowo=*/true, false, opcje.Param) + warunki.GetWarunki();
    TArrayOfVariant parametry;
    for (const auto& [pole, wartosc] : Sparuj(Maper(), pola, wartosci)) {
        const bool koduj = !pole->JestTypu(rpmUTF8) && JestPolemSzerokim(Maper(), *pole);  // that kind encodes itself
        parametry.push_back(pole->WartoscDoZapisu(koduj ? ZakodujUTF8(*pole, *wartosc) : *wartosc));
    }
    parametry.insert(parametry.end(), warunki.DajParametry().begin(), warunki.DajParametry().end());

    int ile = 0;
    WykonajZObsluga([&] { ile = WykonajSQL(sql, parametry, opcje.Transakcja); }, opcje.Bledy);
    if (ile > 0) PoZmianieDanych();
    return ile;
}

int TQVKontekst::AktualizujWgFiltra(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    try {
        const TRef<IGenZapytSQL> warunki = WarunkiZmiany(filtr, opcje.Param, opcje.Transakcja);
        return warunki ? AktualizujWiersze(pola, wartosci, *warunki, opcje) : 0;
    } catch (const Exception& blad) {
        if (!opcje.Bledy) throw;
        ZglosNaLiscie(u"Błąd aktualizacji danych: "_s + blad.Message, opcje.Bledy);
        return 0;
    }
}

int TQVKontekst::AktualizujWgKlucza(TStale pola, TWartosciSQL wartosci, int id, TOpcje opcje) {
    return Aktualizuj(pola, wartosci, NoweDaneFiltra()->InicjujIdWidok(id), opcje);
}

int TQVKontekst::AktualizujWgZapytania(
    TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    try {
        TQVDaneFiltraBazowe pusty;
        const TRef<IGenZapytSQL> warunki = DajGenZapytSQL(&pusty, true, false);
        UstawWarunki(*warunki, zapytanie, parametry);
        return AktualizujWiersze(pola, wartosci, *warunki, opcje);
    } catch (const Exception& blad) {
        if (!opcje.Bledy) throw;
        ZglosNaLiscie(u"Błąd aktualizacji danych: "_s + blad.Message, opcje.Bledy);
        return 0;
    }
}

// ---- Deleting

void TQVKontekst::UstawIleUsunieto(TObiektBazowy* param, std::optional<int> ile) {
    auto* ster = Jako<TObiektSterUsun>(param);
    if (ster && GetTrybRelacjiMasterDetail() != ttrDetail)
        ster->SetVariantowo(TObiektSterUsun::nrIleUsunieto, ile ? TVariant(*ile) : TVariant());
}

// The number of rows; none when the step has failed.
std::optional<int> TQVKontekst::UsunWiersze(const QString& sql, TWartosciSQL wartosci, TOpcje opcje) {
    std::optional<int> ile;
    WykonajZObsluga([&] { ile = WykonajSQL(sql, wartosci, opcje.Transakcja); }, opcje.Bledy);
    return ile;
}

bool TQVKontekst::UsunWgFiltra(TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    try {
        UstawIleUsunieto(opcje.Param, {});
        if (!DajMetaDok().MaMaper()) return false;
        const TMaperObiektTabelaDB& maper = Maper();
        TTransakcja poziom = NowyPoziom(opcje.Transakcja);
        const TOpcjeOperacji wPoziomie{poziom.Polaczenie(), opcje.Bledy};
        const TRef<IGenZapytSQL> warunki = WarunkiZmiany(filtr, nullptr, poziom.Polaczenie());
        if (!warunki) return true;
        if (MaRelacje(maper)) {
            const auto filtrKluczy = FiltrKluczy(filtr);
            filtrKluczy->SetMaxIle(0);  // the statement below knows no limit either
            TPoleIntList klucze;
            if (!Wczytaj(&klucze, filtrKluczy.get(), {poziom.Polaczenie()})) return true;
            if (!UsunDetaleWgID(klucze, maper, opcje.Bledy, poziom.Polaczenie())) return false;
        }
        const QString sql = u"Delete From "_s + maper.NazwaTabeli() + u' ' + warunki->GetWarunki();
        const std::optional<int> ile = UsunWiersze(sql, warunki->DajParametry(), wPoziomie);
        if (!ile) return false;
        poziom.Commit();
        UstawIleUsunieto(opcje.Param, ile);
        PoZmianieDanych();
        return true;
    } catch (const Exception& blad) {
        ZglosNaLiscie(u"Błąd usuwania danych "_s + blad.Message, opcje.Bledy, /*pokaz=*/true);
        return false;
    }
}

bool TQVKontekst::UsunWgZapytania(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    try {
        UstawIleUsunieto(opcje.Param, {});
        const TMaperObiektTabelaDB& maper = Maper();
        TQVDaneFiltraBazowe pusty;
        const TRef<IGenZapytSQL> warunki = DajGenZapytSQL(&pusty, true, false);
        UstawWarunki(*warunki, zapytanie, parametry);
        const QString skad = maper.NazwaTabeli() + u' ' + warunki->GetWarunki();

        std::optional<int> ile = 0;
        if (MaRelacje(maper)) {
            TTransakcja poziom = NowyPoziom(opcje.Transakcja);
            const QString polePK = maper.DajPolePK();
            TPoleIntList klucze;
            const QString wybor = u"Select + "_s + polePK + u" from "_s + skad;
            if (WczytajKolumneLiczb(klucze, *OtworzSQL(wybor, warunki->DajParametry(), poziom.Polaczenie()))) {
                const QString warunek = WarunekSQLDlaListyLiczb(polePK, klucze.Wartosci(), NajwiecejNaLiscieSQL);
                const QString sql = u"Delete From "_s + maper.NazwaTabeli() + u" where "_s + warunek;
                ile = UsunWiersze(sql, {}, {poziom.Polaczenie(), opcje.Bledy});
                if (!ile || !UsunDetaleWgID(klucze, maper, opcje.Bledy, poziom.Polaczenie())) return false;
            }
            poziom.Commit();
        } else {
            ile = UsunWiersze(u"delete from "_s + skad, warunki->DajParametry(), opcje);
        }
        UstawIleUsunieto(opcje.Param, ile);
        return ile.has_value();
    } catch (const Exception& blad) {
        if (!opcje.Bledy) throw;
        ZglosNaLiscie(u"Błąd usuwania danych: "_s + blad.Message, opcje.Bledy);
        return false;
    }
}

bool TQVKontekst::UsunDetaleWgID(const TPoleIntList& klucze, const TMaperObiektTabelaDB& maper, TQVBledyBazowe* bledy,
    TPolaczenieLubNic transakcja) {
    if (klucze.Rozmiar() == 0) return true;
    for (const TPoleMaperaRelacjaDB& relacja : ListaLubPusta(maper.PolaMaperaRelacjeLubNic())) {
        const TKontekstDetali kontekst(*this, relacja);
        const QString warunek = relacja.DajWarunekDetali(*kontekst->TypObiektu());
        for (const int klucz : klucze)
            if (!kontekst->Usun(warunek, {klucz}, {transakcja, bledy})) return false;
    }
    return true;
}
