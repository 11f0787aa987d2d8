// How the panel begins, what it stores, and its tabs.
#include "base/core/number_text.h"
#include "gui/filters/config_panel.h"
#include "gui/filters/stored_settings.h"
#include "gui/filters/tab_set.h"
#include <QScopedValueRollback>

namespace {

constexpr QStringView KluczSzybki = u"Szybki", KluczZakladki = u"Zakladka";

QString Zapisane(const QString& klucz, QStringView koncowka = {}) {
    return KonfiguracjePaneliFiltrow().Values(QString(klucz + koncowka.toString()));
}

void Zapamietaj(const QString& klucz, QStringView koncowka, const QString& wartosc) {
    KonfiguracjePaneliFiltrow().SetValues(QString(klucz + koncowka.toString()), wartosc);
}

template<class T> std::unique_ptr<T> UtworzJako(const TKlasa& klasa) {
    std::unique_ptr<TPole> obiekt = klasa.Utworz();
    JakoLubBlad<T>(*obiekt);
    return Przejmij<T>(std::move(obiekt));
}

}  // namespace

void TQVPanelFiltrowKonfig::WczytajKonfPaneliFiltrow(const TStringList* listaKonf) {
    UstawTekstKonfigFiltrow(listaKonf ? listaKonf->Text() : QString());
}

void TQVPanelFiltrowKonfig::ZapiszKonfPaneliFiltrow(TStringList& listaKonf) {
    listaKonf.Assign(KonfiguracjePaneliFiltrow());
}

// ---- The beginning

void TQVPanelFiltrowKonfig::Rozpocznij() {
    ZwolnijObiekty();
    FKlucz = SciezkaWlascicieli(*this);
}

void TQVPanelFiltrowKonfig::InicjujPanel(const TKlasa& wgKlasyFiltra) {
    Rozpocznij();
    FFiltrKonfiguracjaAuto = UtworzJako<TFiltrKonfiguracja>(wgKlasyFiltra);
    TFiltrKonfiguracja& konfig = *FFiltrKonfiguracjaAuto;
    // An earlier version of the view may have stored only its filter data.
    if (!WczytajLubZeruj(konfig, Zapisane(FKlucz))) WczytajLubZeruj(konfig.BiezacyWidok(), Zapisane(FKlucz));
    if (konfig.GetMaWartosc(TFiltrKonfiguracja::nrCzyFiltrSzybki)
        && (konfig.CzyFiltrSzybki() || JestOpcja(opFiltrReczny)))
        SetTypFiltra(konfig.CzyFiltrSzybki() ? tfSzybki : tfReczny);
    FDaneWidokuAuto = Klonuj(konfig.BiezacyWidok());  // each query overwrites the current data
    InicjujPanel(*FDaneWidokuAuto, &konfig.ZapisaneWidoki(), /*tworzKopieListy=*/true);
}

void TQVPanelFiltrowKonfig::InicjujPanel(const TKlasa& wgKlasyWidoku, bool ustawieniaFiltra) {
    Rozpocznij();
    FDaneWidokuAuto = UtworzJako<TQVDaneFiltraBazowe>(wgKlasyWidoku);
    if (ustawieniaFiltra) WczytajLubZeruj(*FDaneWidokuAuto, Zapisane(FKlucz));
    const QString szybki = Zapisane(FKlucz, KluczSzybki);
    if (szybki == u"1") SetTypFiltra(tfSzybki);
    if (szybki == u"0" && JestOpcja(opFiltrReczny)) SetTypFiltra(tfReczny);
    InicjujPanel(*FDaneWidokuAuto, nullptr, /*tworzKopieListy=*/false);
}

void TQVPanelFiltrowKonfig::InicjujPanel(
    TQVDaneFiltraBazowe& daneWidoku, TListaDanychFiltrowania* listaFiltrow, bool tworzKopieListy) {
    FBlokujZmienWidok = true;
    if (GdyInicjujFiltry) GdyInicjujFiltry();
    PodepnijListeWidokow();
    FWidokBiezacy = &daneWidoku;
    if (listaFiltrow != FKopiaListyFiltrow.get())
        FKopiaListyFiltrow = listaFiltrow && tworzKopieListy ? Klonuj(*listaFiltrow) : nullptr;
    FListaFiltrowania = FKopiaListyFiltrow ? FKopiaListyFiltrow.get() : listaFiltrow;
    if (GdyPrzedRozpakujFiltry) GdyPrzedRozpakujFiltry();
    OdswiezPozycjeKonfiguracji();
    RozpakujDaneWidoku(/*tylkoWidoczne=*/false, /*blokujZmiany=*/true);
    FBlokujZmienWidok = false;
}

void TQVPanelFiltrowKonfig::InicjujPanel(const TKlasa& klasaListyWidokow, const TListaObiektow* wgListyKonfiguracji) {
    Rozpocznij();
    FListaWidokow = UtworzJako<TListaObiektow>(klasaListyWidokow);
    if (wgListyKonfiguracji && !wgListyKonfiguracji->ListaPusta())
        FListaWidokow->KopiujDane(*wgListyKonfiguracji);
    else
        WczytajLubZeruj(*FListaWidokow, Zapisane(FKlucz));
    if (Zakladki) {
        const int zakladka = TryStrToInt(Zapisane(FKlucz, KluczZakladki)).value_or(0);
        const TBezZdarzenia cisza(Zakladki->OnChange);
        Zakladki->SetTabIndex(zakladka >= 0 && zakladka < Zakladki->count() ? zakladka : 0);
    }
    if (Zapisane(FKlucz, KluczSzybki) == u"1") SetTypFiltra(tfSzybki);
    PodepnijListeWidokow();
    if (GdyInicjujFiltry) GdyInicjujFiltry();
    WybierzWidokZakladki(std::max<qint16>(DajWlascZakladke(BiezacaZakladka), 0), nullptr);
    FBlokujZmienWidok = false;
    if (GdyZmianaFiltra) GdyZmianaFiltra(nullptr, BiezacaZakladka);
}

// ---- The end

void TQVPanelFiltrowKonfig::ZapiszKonfig(bool ustawieniaFiltra, const TProcUzupFiltr& procUzupFiltrPrzedZapisem) {
    if (FZapisano || !FWidokBiezacy) return;
    if (ustawieniaFiltra) {
        PakujDaneFiltrow(*FWidokBiezacy, /*tylkoWidoczne=*/true, /*dlaKonfig=*/true);
        if (procUzupFiltrPrzedZapisem) procUzupFiltrPrzedZapisem(*FWidokBiezacy);
    }
    const bool szybki = FTypFiltra == tfSzybki;
    if (TFiltrKonfiguracja* konfig = FFiltrKonfiguracjaAuto.get()) {
        konfig->SetCzyFiltrSzybki(szybki && !SzybkiWylaczony());
        if (ustawieniaFiltra) {
            konfig->BiezacyWidok().KopiujDane(*FWidokBiezacy);
            FListaFiltrowania ? konfig->ZapisaneWidoki().KopiujDane(*FListaFiltrowania)
                              : konfig->ZapisaneWidoki().ZerujDane();
        }
        Zapamietaj(FKlucz, {}, TekstWJednejLinii(*konfig));
    } else if (FDaneWidokuAuto || FListaWidokow) {
        Zapamietaj(FKlucz, KluczSzybki, szybki ? u"1"_s : u"0"_s);
        if (FListaWidokow) Zapamietaj(FKlucz, KluczZakladki, QString::number(DajWlascZakladke(BiezacaZakladka)));
        if (ustawieniaFiltra)
            Zapamietaj(
                FKlucz, {}, FListaWidokow ? TekstWJednejLinii(*FListaWidokow) : TekstWJednejLinii(*FWidokBiezacy));
    }
    FZapisano = true;
}

void TQVPanelFiltrowKonfig::ZwolnijObiekty() {
    FBlokujZmienWidok = true;
    FZakladka = BiezacaZakladka;
    FWidokBiezacy = nullptr;
    FListaFiltrowania = nullptr;
    FWidokiZakladek.clear();
    FKopiaListyFiltrow.reset();
    FFiltrKonfiguracjaAuto.reset();
    FDaneWidokuAuto.reset();
    FListaWidokow.reset();
    UkryjPrzypomnienie();
    TQVPanelFiltrow::ZwolnijObiekty();
}

// ---- Tabs

qint16 TQVPanelFiltrowKonfig::DajWlascZakladke(qint16 zakladka) const {
    if (!Zakladki) return BiezacaZakladka;
    return zakladka == BiezacaZakladka ? qint16(Zakladki->TabIndex()) : zakladka;
}

TQVDaneFiltraBazowe* TQVPanelFiltrowKonfig::DajDaneWidokDlaZakladki(qint16 zakladka) {
    zakladka = DajWlascZakladke(zakladka);
    if (!FListaWidokow || zakladka < 0 || zakladka >= Zakladki->count()) return nullptr;
    const QString nazwa = Zakladki->tabText(zakladka);
    // Asked first, because data that were packed for a query have lost their name.
    if (TQVDaneFiltraBazowe* podpiety = FWidokiZakladek.value(nazwa)) return podpiety;
    const TZnalezione jest = FListaWidokow->JestObiekt({TQVDaneFiltraBazowe::nrNazwaWidoku}, {nazwa}, rlRozmLiterWazny);
    auto& widok =
        JakoLubBlad<TQVDaneFiltraBazowe>(jest ? *FListaWidokow->GetObiekty(jest.Gdzie) : FListaWidokow->DodajObiekt());
    if (!jest) {
        widok.SetNazwaWidoku(nazwa);
        widok.UstawDomyslne();
    }
    return FWidokiZakladek[nazwa] = &widok;
}

void TQVPanelFiltrowKonfig::PodepnijListeWidokow() {
    for (int nr = 0; Zakladki && nr < Zakladki->count(); ++nr)
        DajDaneWidokDlaZakladki(qint16(nr));
}

void TQVPanelFiltrowKonfig::WybierzWidokZakladki(qint16 zakladka, const TQVDaneFiltraBazowe* nowyFiltr) {
    FZakladka = zakladka;
    if (TQVDaneFiltraBazowe* widok = DajDaneWidokDlaZakladki(zakladka)) FWidokBiezacy = widok;
    if (FWidokBiezacy && nowyFiltr && nowyFiltr != FWidokBiezacy) {
        FWidokBiezacy->KopiujDaneOprocz(
            *nowyFiltr, {TQVDaneFiltraBazowe::nrWidoczneFiltry, TQVDaneFiltraBazowe::nrFiltryDomyslne});
    }
    OdswiezPozycjeKonfiguracji();
    RozpakujDaneWidoku(/*tylkoWidoczne=*/true, /*blokujZmiany=*/true);
}

void TQVPanelFiltrowKonfig::ZmienZakladke(QWidget*, qint16 newTab, const TQVDaneFiltraBazowe* nowyFiltr) {
    if (FWidokBiezacy) PakujDaneFiltrow(*FWidokBiezacy, /*tylkoWidoczne=*/true, /*dlaKonfig=*/true);
    if (!Zakladki) return;
    const QScopedValueRollback blokada(FBlokujZmienWidok, true);
    const QScopedValueRollback odRazu(InformGdyRecznyFiltr, false);
    const TBezZdarzenia cisza(Zakladki->OnChange);
    Zakladki->SetTabIndex(DajWlascZakladke(newTab));
    WybierzWidokZakladki(DajWlascZakladke(BiezacaZakladka), nowyFiltr);
}

void TQVPanelFiltrowKonfig::DefOnZmianaZakladki(qint16 newTab) {
    if (!FWidokBiezacy) return;
    ZmienZakladke(nullptr, newTab, nullptr);
    WlaczInfoORecznym(false);  // what waited belonged to the other tab
    WykonajZmianeFiltra(pzfZmianaZakladki, nullptr, newTab);
}
