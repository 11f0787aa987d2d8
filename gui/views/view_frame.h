// The base of all views: a frame that holds the objects which some services yield, and drives its detail frames.
// docs/views.md has the recipe. Its window calls InicjujRamke once, and ZamknijRamke before it closes.
#pragma once

#include "gui/views/frame_records.h"
#include "gui/views/view_interfaces.h"
#include "persistence/contexts/operations.h"

class IKonfigProgramu;
class IMemoRegistry;
class IPrawaUzytkownika;

constexpr qint16 BezZakladki = -1;

class TfraWidokBazowaBezGrida : public TQVFrame, public virtual IOdmianaNazwy, public IRamkaWidokBazowa {
    Q_OBJECT
public:
    using TFunFiltrWgMastera = TZdarzenie<bool(TQVDaneFiltraBazowe& filtr)>;  // false: there is nothing to show

    explicit TfraWidokBazowaBezGrida(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TfraWidokBazowaBezGrida() override;

    // ---- Life. The frame stands in its form by now: settings and interfaces come through it.
    virtual bool InicjujRamke(
        TRef<IQVOperacje> uslugi, bool podglad, bool trybWyboru, TObiektBazowy* obiektSter, bool autoKonfig);
    virtual void ZamknijRamke();  // the list stays, and the frame may be initialised again
    virtual bool Zainicjowana() const { return bool(FUslugi); }
    virtual void GdyShowOkna() {}
    bool Podglad() const { return FPodglad; }
    bool TrybWyboru() const { return FTrybWyboru; }

    bool BlokujZmianeWidoku = false;  // InicjujRamke loads nothing

    // ---- Loading. An error of the database passes.
    virtual bool ZmienWidok(qint16 zakladka = BezZakladki);
    virtual void OdswiezWidok(bool tylkoBiezacyDok, bool ustawNaBiezacym, int id);
    TRef<IQVOperacje> UchwytUslug() const override { return FUslugi; }
    virtual TRef<IQVOperacje> UchwytUslugOdczytu() const { return UchwytUslug(); }
    TListaObiektow* UchwytListy() const { return FListaDokum.get(); }  // none before the first initialisation
    QString DajOdmianeNazwy(TPrzypadekRzeczownika przypadek, bool mnoga) const override;

    // ---- The current object and the chosen ones.
    virtual bool CzySaDane() const;
    virtual bool JestAktObiekt() const { return CzySaDane(); }
    virtual TObiekt* DajAktObiekt() const;
    virtual int DajIdZObiektu(const TObiektBazowy* obiekt = nullptr) const;  // none: of the current one, or -1
    virtual TPoleIntList& DajIdZaznObiektow(bool tylkoZaznaczone, bool kolejnoscWgGrida);  // the frame's own list
    virtual void DodajZaznaczoneWgPol(TListaObiektow& /*obiekty*/, TStale /*ktorePola*/) {}
    // An object gets the current one, a list the chosen ones, both read in full; a TPoleIntList their identifiers.
    void SpakujDane(TObiektBazowy& dane);

    virtual QWidget* DajDomyslnaKontrolke() const { return nullptr; }
    virtual QWidget* DajGlownyKomponentWidoku() const { return nullptr; }

    // ---- Rights.
    virtual bool MaPrawo(const QString& operacja, bool pokazKomunikat);  // granted where nobody keeps rights
    virtual bool MaPrawoDoOperacji(const QString& /*operacja*/) { return true; }

    // ---- Details, attached in DodajRamkiDetali. `uslugi` is OpisInterfejsu<IUslugiPozycji>. The detail is narrowed by
    // a function, by a field of its filter that gets the master's identifier, or by a field of its objects that holds
    // it.
    void DodajRamkeDetaila(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
        TFunFiltrWgMastera dajFiltrWgMastera, TObiektBazowy* obiektSter = nullptr);
    void DodajRamkeDetaila(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
        int indeksIdMasteraWFiltrzeDetaila, TObiektBazowy* obiektSter = nullptr);
    void DodajRamkeDetailaWgIndFK(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi,
        int indeksPolaIdMasteraWKlasieDetaila, TObiektBazowy* obiektSter = nullptr);
    TfraWidokBazowaBezGrida* DajAktRamkeDetaili() const;
    void ZmienWidokDetaili();
    const TFunFiltrWgMastera& OnDajFiltrWgMastera() const { return FOnDajFiltrWgMastera; }
    virtual void SetOnDajFiltrWgMastera(TFunFiltrWgMastera funkcja) { FOnDajFiltrWgMastera = std::move(funkcja); }

    TZdarzenie<TfraWidokBazowaBezGrida*()> OnDajAktRamkeDetaili;  // without it the first detail is the current one
    TZdarzenie<bool()> OnZmienWidokDetaili;                       // true: it has refreshed the details itself

    // ---- Settings, as lines name=value in the host's configuration.
    virtual void WczytajUstawieniaRamki();
    virtual void ZapiszUstawieniaRamki();
    virtual QString DajUstawieniaRamki();  // also saves those of the details
    virtual void WprowadzUstawieniaRamki(const QString& ustawienia);

protected:
    // ---- The steps of InicjujRamke, in their order. The first runs once in the frame's life.
    virtual void PoUtworzeniu() {}
    virtual bool PrzygotujInicjacje(TObiektBazowy* /*obiektSter*/) { return true; }
    virtual void PoPodlaczeniuUslug() {}
    virtual void DodajRamkiDetali(TListaDaneRamkiWidok& /*ramki*/) {}
    virtual const TKlasa* DajKlaseListy() const { return Uslugi().TypListyObiektow(); }
    virtual void PodepnijListe() {}
    virtual bool DokonczInicjacje(TObiektBazowy* /*obiektSter*/) { return true; }
    // Runs at ZamknijRamke and at the end of the frame. A class that overrides it calls BeforeDestruction in its
    // destructor.
    virtual void ZwolnijZasobyWidoku() {}

    // ---- The steps of loading.
    virtual bool OdswiezPoFiltrze() { return false; }  // true: a filter has reloaded the view
    virtual bool UstawFiltrWgMastera(TQVDaneFiltraBazowe& filtr);
    virtual void UzupelnijFiltr(TQVDaneFiltraBazowe& /*filtr*/) {}
    virtual void UstawKolumnyFiltra(TQVDaneFiltraBazowe& /*filtr*/) {}
    virtual void UstawLimitFiltra(TQVDaneFiltraBazowe& /*filtr*/) {}
    virtual bool WczytajListe(TListaObiektow& lista, TQVDaneFiltraBazowe& filtr);

    // ---- The steps of the settings.
    virtual void DopiszUstawienia(IMemoRegistry& /*ustawienia*/) {}
    virtual void OdczytajDopisaneUstawienia(IMemoRegistry& /*ustawienia*/) {}
    virtual void ZapiszUstawieniaDetaili();
    virtual void OdczytajUstawieniaDetaili();
    virtual bool OknoZapisujeKonfigGrida() const;

    IQVOperacje& Uslugi() const;  // an error unless the frame is initialised
    IKonfigProgramu& KonfigProgramu();
    bool MaRamkiDetaili() const { return !FListaDaneRamekDetaile.ListaPusta(); }
    bool MasterBezObiektu() const { return FUchwytRamkiMastera && !FUchwytRamkiMastera->JestAktObiekt(); }
    void DoCreate() override;
    void DoDestroy() override;

    std::unique_ptr<TListaObiektow> FListaDokum;

private:
    void PodlaczDetal(TfraWidokBazowaBezGrida& ramka, const TOpisInterfejsu& uslugi, TObiektBazowy* obiektSter);
    void DlaDetali(const std::function<void(TfraWidokBazowaBezGrida&)>& proc) const;
    void InicjujDetale();
    QString KluczUstawien() const { return u"UstawOkna"_s + DajSciezkeDoRamki(); }

    TRef<IQVOperacje> FUslugi;
    TRef<IKonfigProgramu> FKonfigProgramu;
    TRef<IPrawaUzytkownika> FPrawaUzyt;
    TPoleIntList* FListaIdWybranychObiektow = nullptr;  // in the frame's pool
    TListaDaneRamkiWidok FListaDaneRamekDetaile;
    QPointer<TfraWidokBazowaBezGrida> FUchwytRamkiMastera;
    TFunFiltrWgMastera FOnDajFiltrWgMastera;
    int FIndeksMasteraWFiltrzeDetaila = -1;
    bool FPodglad = false, FTrybWyboru = false;
};
