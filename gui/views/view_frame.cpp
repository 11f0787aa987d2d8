#include "gui/views/view_frame.h"
#include "base/model/objects/paths.h"
#include "base/records/view_data.h"
#include "base/system/settings_store.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/owners.h"
#include "persistence/mapping/mapper.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/user_rights.h"
#include <QScopeGuard>

// ---- Life

TfraWidokBazowaBezGrida::TfraWidokBazowaBezGrida(const QString& nazwa, QWidget* rodzic) : TQVFrame(nazwa, rodzic) {}

TfraWidokBazowaBezGrida::~TfraWidokBazowaBezGrida() { BeforeDestruction(); }

void TfraWidokBazowaBezGrida::DoCreate() {
    TQVFrame::DoCreate();
    PoUtworzeniu();
}

void TfraWidokBazowaBezGrida::DoDestroy() {
    TQVFrame::DoDestroy();
    ZwolnijZasobyWidoku();
}

IQVOperacje& TfraWidokBazowaBezGrida::Uslugi() const {
    if (!FUslugi) ZglosBladFmt(u"Ramka %s nie jest zainicjowana", {objectName()});
    return *FUslugi;
}

QString TfraWidokBazowaBezGrida::DajOdmianeNazwy(TPrzypadekRzeczownika przypadek, bool mnoga) const {
    return ::DajOdmianeNazwy(FUslugi.Wsk(), przypadek, mnoga);
}

bool TfraWidokBazowaBezGrida::InicjujRamke(
    TRef<IQVOperacje> uslugi, bool podglad, bool trybWyboru, TObiektBazowy* obiektSter, bool autoKonfig) {
    if (Zainicjowana())
        ZglosBladFmt(u"Próba ponownej inicjalizacji ramki %s (%s)", {objectName(), DajSciezkeDoRamki()});
    AfterConstruction();
    if (autoKonfig) WczytajUstawieniaRamki();

    FUslugi = InterfejsLubBlad(std::move(uslugi));
    auto cofnij = qScopeGuard([this] { FUslugi = {}; });
    const TKlasa* klasaListy = DajKlaseListy();
    if (!klasaListy) ZglosBlad(u"Nie zdefiniowano typu listy "_s + DajOdmianeNazwy(pDopelniacz, true));
    cofnij.dismiss();

    FPodglad = podglad;
    FTrybWyboru = trybWyboru;
    if (!PrzygotujInicjacje(obiektSter)) return false;
    PoPodlaczeniuUslug();
    DodajRamkiDetali(FListaDaneRamekDetaile);
    if (autoKonfig) WczytajUstawieniaRamki();  // now also those of the details
    InicjujDetale();

    if (!FListaDokum) FListaDokum = Przejmij<TListaObiektow>(klasaListy->Utworz());
    PodepnijListe();
    return (BlokujZmianeWidoku || ZmienWidok()) && DokonczInicjacje(obiektSter);
}

// A detail loads nothing until the master has a current object.
void TfraWidokBazowaBezGrida::InicjujDetale() {
    for (const TDaneRamkiWidok& wpis : FListaDaneRamekDetaile) {
        auto* detal = qobject_cast<TfraWidokBazowaBezGrida*>(wpis.UchwytRamki);
        if (!detal) continue;
        auto uslugi = JakoInterfejs<IQVOperacje>(DajInterfejsWgOpisu(wpis.GUIDIntUslug, {}));
        if (!uslugi) ZglosBrakInterfejsu(wpis.GUIDIntUslug.IID, {});
        detal->BlokujZmianeWidoku = true;
        const auto odblokuj = qScopeGuard([detal] { detal->BlokujZmianeWidoku = false; });
        if (!detal->InicjujRamke(std::move(uslugi), FPodglad, FTrybWyboru, wpis.ObiektSter(), false)) return;
    }
}

void TfraWidokBazowaBezGrida::ZamknijRamke() {
    DlaDetali([](TfraWidokBazowaBezGrida& detal) { detal.ZamknijRamke(); });
    FListaDaneRamekDetaile.ZerujDane();
    ZwolnijZasobyWidoku();
    FUslugi = {};
    FKonfigProgramu = {};
}

bool TfraWidokBazowaBezGrida::MaPrawo(const QString& operacja, bool pokazKomunikat) {
    if (!DajInterfejsGdyBrak(FPrawaUzyt) || FPrawaUzyt->OdczytajPrawo(operacja)) return true;
    if (pokazKomunikat) PokazKomunikatOK(u"Uwaga!\rNie masz uprawnień do korzystania z tej opcji"_s, mtWarning);
    return false;
}

// ---- Loading

bool TfraWidokBazowaBezGrida::ZmienWidok(qint16) {
    if (!Zainicjowana() || !FListaDokum) return false;
    const auto filtr = Uslugi().NoweDaneFiltra();
    if (!UstawFiltrWgMastera(*filtr) && MasterBezObiektu()) {
        FListaDokum->ZerujDane();
        return false;
    }
    UzupelnijFiltr(*filtr);
    UstawKolumnyFiltra(*filtr);
    return WczytajListe(*FListaDokum, *filtr);
}

void TfraWidokBazowaBezGrida::OdswiezWidok(bool, bool, int) {
    if (!OdswiezPoFiltrze()) ZmienWidok();
}

bool TfraWidokBazowaBezGrida::WczytajListe(TListaObiektow& lista, TQVDaneFiltraBazowe& filtr) {
    filtr.SetTylkoNaglowek(true);
    UstawLimitFiltra(filtr);
    Uslugi().Wczytaj(&lista, &filtr);  // false only means that there are no rows
    return true;
}

// ---- The current object and the chosen ones

bool TfraWidokBazowaBezGrida::CzySaDane() const { return Zainicjowana() && FListaDokum && !FListaDokum->ListaPusta(); }

TObiekt* TfraWidokBazowaBezGrida::DajAktObiekt() const {
    return FListaDokum ? Jako<TObiekt>(FListaDokum->GetObiekty(0)) : nullptr;
}

int TfraWidokBazowaBezGrida::DajIdZObiektu(const TObiektBazowy* obiekt) const {
    if (!obiekt && Zainicjowana() && FListaDokum) obiekt = FListaDokum->GetObiekty(0);
    return obiekt ? Uslugi().DajMetaDok().DajIdObiektu(obiekt) : BrakIdWidoku;
}

TPoleIntList& TfraWidokBazowaBezGrida::DajIdZaznObiektow(bool, bool) {
    if (!FListaIdWybranychObiektow) DajAutoFreePool().Add(FListaIdWybranychObiektow, std::make_unique<TPoleIntList>());
    return *FListaIdWybranychObiektow;
}

void TfraWidokBazowaBezGrida::SpakujDane(TObiektBazowy& dane) {
    if (auto* listaID = Jako<TPoleIntList>(&dane))
        return listaID->KopiujZArray(DajIdZaznObiektow(false, false).Wartosci());

    const auto filtr = Uslugi().NoweDaneFiltra();
    if (Jako<TObiekt>(&dane)) {
        const int id = DajIdZObiektu();
        if (id == BrakIdWidoku) return dane.ZerujDane();
        filtr->SetIdWidok(id);
        UzupelnijFiltr(*filtr);
        Uslugi().Wczytaj(&dane, filtr.get());
        return;
    }
    auto& lista = JakoLubBlad<TListaObiektow>(dane);
    lista.ZerujDane();
    UzupelnijFiltr(*filtr);
    for (const int id : DajIdZaznObiektow(false, false)) {
        filtr->SetIdWidok(id);
        auto element = lista.TworzElemListy(true);
        if (Uslugi().Wczytaj(element.get(), filtr.get())) lista.DodajObiekt(std::move(element));  // or it was deleted
    }
}

// ---- Details

void TfraWidokBazowaBezGrida::DlaDetali(const std::function<void(TfraWidokBazowaBezGrida&)>& proc) const {
    FListaDaneRamekDetaile.WykonajDlaRamek([&](TQVFrame& ramka) {
        if (auto* detal = qobject_cast<TfraWidokBazowaBezGrida*>(&ramka)) proc(*detal);
    });
}

void TfraWidokBazowaBezGrida::PodlaczDetal(
    TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi, TObiektBazowy* obiektSter) {
    FListaDaneRamekDetaile.DodajRamke(ramka, uslugi, obiektSter, false);
    ramka.FUchwytRamkiMastera = this;
}

void TfraWidokBazowaBezGrida::DodajRamkeDetaila(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
    TFunFiltrWgMastera dajFiltrWgMastera, TObiektBazowy* obiektSter) {
    PodlaczDetal(ramka, uslugi, obiektSter);
    ramka.SetOnDajFiltrWgMastera(std::move(dajFiltrWgMastera));
}

void TfraWidokBazowaBezGrida::DodajRamkeDetaila(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
    int indeksIdMasteraWFiltrzeDetaila, TObiektBazowy* obiektSter) {
    PodlaczDetal(ramka, uslugi, obiektSter);
    ramka.FIndeksMasteraWFiltrzeDetaila = indeksIdMasteraWFiltrzeDetaila;
}

void TfraWidokBazowaBezGrida::DodajRamkeDetailaWgIndFK(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
    int indeksPolaIdMasteraWKlasieDetaila, TObiektBazowy* obiektSter) {
    const auto filtrWgFK = [master = QPointer(this), &ramka, nrPola = indeksPolaIdMasteraWKlasieDetaila](
                               TQVDaneFiltraBazowe& filtr) {
        if (!master || !master->JestAktObiekt()) {
            filtr.ZerujDane();
            return false;
        }
        const auto* wzor = Jako<TObiekt>(WzorLubNic(ramka.Uslugi().TypObiektu()));
        if (!wzor) ZglosBlad(u"Nie zdefiniowano typu "_s + ramka.DajOdmianeNazwy(pDopelniacz, false));
        filtr.DaneQVOF().SetZapytObjectSQL(wzor->NazwaPolaNr(nrPola).toString() + u"=:0"_s);
        filtr.DaneQVOF().ParamObjectSQL().SetParametry(0, master->DajIdZObiektu());
        return true;
    };
    DodajRamkeDetaila(ramka, uslugi, filtrWgFK, obiektSter);
}

bool TfraWidokBazowaBezGrida::UstawFiltrWgMastera(TQVDaneFiltraBazowe& filtr) {
    if (FOnDajFiltrWgMastera) return FOnDajFiltrWgMastera(filtr);
    if (FIndeksMasteraWFiltrzeDetaila < 0 || !FUchwytRamkiMastera) return false;
    const bool jest = FUchwytRamkiMastera->JestAktObiekt();
    filtr.SetVariantowo(FIndeksMasteraWFiltrzeDetaila, jest ? FUchwytRamkiMastera->DajIdZObiektu() : 0);
    return jest;
}

TfraWidokBazowaBezGrida* TfraWidokBazowaBezGrida::DajAktRamkeDetaili() const {
    if (!MaRamkiDetaili()) return nullptr;
    if (OnDajAktRamkeDetaili) return OnDajAktRamkeDetaili();
    return qobject_cast<TfraWidokBazowaBezGrida*>(FListaDaneRamekDetaile.DajRamkeGlowna());
}

void TfraWidokBazowaBezGrida::ZmienWidokDetaili() {
    if (OnZmienWidokDetaili && OnZmienWidokDetaili()) return;
    if (TfraWidokBazowaBezGrida* detal = DajAktRamkeDetaili(); detal && detal->Zainicjowana()) detal->ZmienWidok();
}

// ---- Settings

static QString BezBialychNaKoncu(QString tekst) {
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    return tekst;
}

IKonfigProgramu& TfraWidokBazowaBezGrida::KonfigProgramu() {
    if (!FKonfigProgramu) FKonfigProgramu = DajInterfejsLubBlad<IKonfigProgramu>();
    return *FKonfigProgramu;
}

bool TfraWidokBazowaBezGrida::OknoZapisujeKonfigGrida() const {
    return dynamic_cast<const IOknoZapisujeKonfigGrida*>(FormaKontrolki(*this)) != nullptr;
}

void TfraWidokBazowaBezGrida::WczytajUstawieniaRamki() {
    WprowadzUstawieniaRamki(KonfigProgramu().OdczytajParametr(KluczUstawien()));
}

void TfraWidokBazowaBezGrida::ZapiszUstawieniaRamki() {
    KonfigProgramu().ZapiszParametr(KluczUstawien(), DajUstawieniaRamki());
}

QString TfraWidokBazowaBezGrida::DajUstawieniaRamki() {
    const auto ustawienia = Utworz<TMemoRegistry>();
    DopiszUstawienia(*ustawienia);
    QString tekst = BezBialychNaKoncu(ustawienia->Text());
    ZapiszUstawieniaDetaili();
    return tekst;
}

void TfraWidokBazowaBezGrida::WprowadzUstawieniaRamki(const QString& ustawienia) {
    OdczytajDopisaneUstawienia(*Utworz<TMemoRegistry>(BezBialychNaKoncu(ustawienia)));
    OdczytajUstawieniaDetaili();
}

// The key of a detail is its path alone.
void TfraWidokBazowaBezGrida::ZapiszUstawieniaDetaili() {
    DlaDetali([this](TfraWidokBazowaBezGrida& detal) {
        KonfigProgramu().ZapiszParametr(detal.DajSciezkeDoRamki(), detal.DajUstawieniaRamki());
    });
}

void TfraWidokBazowaBezGrida::OdczytajUstawieniaDetaili() {
    DlaDetali([this](TfraWidokBazowaBezGrida& detal) {
        detal.WprowadzUstawieniaRamki(KonfigProgramu().OdczytajParametr(detal.DajSciezkeDoRamki()));
    });
}
