// Loads, saves, deletes and locks one kind of object. A subclass names the classes and declares the mapping in
// PoUtworzeniuMetaDok; one without a mapper writes its own query and reads its own rows. docs/persistence.md shows
// both. One thread at a time uses a context.
#pragma once

#include "persistence/contexts/base_context.h"
#include "persistence/contexts/named_methods.h"
#include "persistence/mapping/field_selection.h"

class TObiektObslugiWyjatku;
class TPoleStrList;
class TQVObjectFilter;

enum TDecyzjaWyjatku { dwyPorzuc, dwyZglos, dwyPonow };

class TQVKontekst : public TQVKontekstBazowyDB, public virtual IQVKontekst {
public:
    explicit TQVKontekst(IInterface* owner = nullptr);
    ~TQVKontekst() override;

    // ---- The operations, as operations.h tells them.
    bool WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) override;
    bool WczytajWgKlucza(TObiektBazowy* co, int id, TStale ktoreKolumny, TOpcje opcje) override;
    bool WczytajWgZapytania(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    TRef<IQVObjSelectResult> WczytajWynik(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    // The query is taken only by a filter that has no class yet.
    bool WczytajWgQVOF(TObiektBazowy* co, TQVObjectFilter& filtrObiektow, TOpcje opcje = {},
        const QString& zapytanie = {}, TWartosciSQL parametry = {});

    bool Zapisz(TObiektBazowy& co, TOpcje opcje = {}) override;
    int Wstaw(TStale pola, TWartosciSQL wartosci, TOpcje opcje = {}) override;
    int AktualizujWgFiltra(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje opcje) override;
    int AktualizujWgKlucza(TStale pola, TWartosciSQL wartosci, int id, TOpcje opcje) override;
    int AktualizujWgZapytania(
        TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    bool UsunWgFiltra(TQVDaneFiltraBazowe& filtr, TOpcje opcje) override;
    bool UsunWgZapytania(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    void UsunBrakujaceRekordy(const TObiektBazowy& co, const TPoleMaperaRelacjaDB& relacja, int idMastera,
        TPolaczenieLubNic transakcja, const TProcUsun& procUsun = {}) override;

    TWynikOtworz OtworzWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje opcje) override;
    TWynikOtworz OtworzWgZapytania(
        TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    TWynikOtworz OtworzWgKlucza(TObiektBazowy* co, int id, TOpcje opcje) override;
    TWynikOtworz OtworzWgKluczy(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje opcje) override;
    TWynikOtworz OtworzWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje = {}) override;
    void ZwolnijObiekt(const TObiektBazowy& co) override;
    void ZwolnijKlucz(int id) override;
    bool WykonajOperacjeDla(
        const TFunWykonajOperacje& operacja, TQVDaneFiltraBazowe& filtr, bool blokujZasob, TOpcje opcje = {}) override;
    bool WykonajMetode(const QString& nazwa, TWartosciSQL parametry = {}) override;

    TQVMetaDok& DajMetaDok() override;
    const TKlasa* TypObiektu() override { return DefTypObiekt(); }
    const TKlasa* TypListyObiektow() override { return DefTypListyObiektow(); }
    const TKlasa* TypDaneFiltra() override { return DefTypFiltr(); }
    TQVDaneFiltraBazowe& DaneFiltra() override;
    TQVDaneFiltraBazowe& DaneFiltraPuste() override;
    const TKlasa& DajKlaseObiektuSterKontekstu(TTypOperSterKonteksty typ) override;
    TRef<IGenZapytSQL> DajGenZapytSQL(TQVDaneFiltraBazowe* filtr, bool nowe, bool doOdczytu) override;
    void OznaczZPuli() override;

protected:
    // ---- What a subclass says of itself.
    virtual const TKlasa* DefTypObiekt() const = 0;
    virtual const TKlasa* DefTypListyObiektow() const { return nullptr; }
    virtual const TKlasa* DefTypFiltr() const { return &TQVDaneFiltraBazowe::KlasaStat(); }
    virtual const TKlasa& DajKlaseMetaDok() const { return TQVMetaDok::KlasaStat(); }
    virtual void PoUtworzeniuMetaDok(TQVMetaDok&) {}  // its mapper has the class already
    virtual std::vector<TMetodaKontekstu> DefMetody() { return {}; }

    // ---- The steps of loading, from the outermost one.
    using TOtwarcieZbioru = std::function<TRef<IQVDataSetRO>()>;
    virtual void InicjujKtorePolaSQL(IGenZapytSQL& zapytanie, bool doOdczytu);
    virtual bool WczytajWewn(TObiektBazowy* co, IGenZapytSQL& zapytanie, TOpcje opcje);
    virtual bool WczytajZeZbioru(
        TObiektBazowy* co, const TOtwarcieZbioru& otworz, IGenZapytSQL& zapytanie, TOpcje opcje);
    virtual TRef<IQVDataSetRO> OtworzZbiorWczytaj(IGenZapytSQL& zapytanie, TOpcje opcje);
    virtual void UstawSelektSQL(IGenZapytSQL& zapytanie, bool zKolumnaQVOF);
    // The conditions of a filter, also for changing and deleting: those statements have no alias.
    virtual void PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param);
    virtual void DodajWarunekQVOF(IGenZapytSQL& zapytanie);
    virtual TRef<IQVDataSetRO> OtworzZbiorDanych(
        IGenZapytSQL& zapytanie, QString sql, bool zLimitemWierszy, TPolaczenieLubNic transakcja);
    virtual bool SpelniaFiltrQVOF(IQVDataSetRO& zbior, IGenZapytSQL& zapytanie);
    virtual void WczytajObiektDlaQVOF(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie);
    virtual void WczytajDokZWidoku(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje);
    virtual bool CzyWczytacRelacje(TObiekt& obiekt, const TPoleMaperaRelacjaDB& relacja, bool wszystkie,
        const TQVParam* ktoreKolumny, IGenZapytSQL& zapytanie);
    // For a subclass that joins further tables: whether this load needs one of those fields.
    virtual bool CzyPotrzebnePola(const TQVDaneFiltraBazowe& filtr, TStale polaFiltra, TStale pola, bool zSortowaniem);

    // ---- The steps of changing.
    virtual bool ZapiszDok(TObiekt& obiekt, TQVMetaDok& metaDok, TOpcje opcje);
    virtual bool PrzedZapisemObiektu(TObiekt&, TQVMetaDok&, TOpcje) { return true; }
    virtual bool PoZapisieObiektu(TObiekt&, bool /*nowy*/, TPolaczenieLubNic) { return true; }
    virtual bool PrzerwijPoBledzie(TObiekt&, TObiektBazowy* /*param*/) { return true; }  // false: the list goes on
    virtual void WpiszIDMasteraWDetalach(
        TObiektBazowy& detale, int idMastera, IQVKontekst& kontekstDetali, bool nowy, int nrPolaFK);
    virtual bool UzyjPrzygotowaniaPol() { return false; }
    virtual void PrzygotujPolaAktualizacji(TArrayOfConst& /*pola*/, TArrayOfConst& /*wartosci*/) {}
    virtual bool MaRelacje(const TMaperObiektTabelaDB& maper);
    virtual bool UsunDetaleWgID(const TPoleIntList& klucze, const TMaperObiektTabelaDB& maper, TQVBledyBazowe* bledy,
        TPolaczenieLubNic transakcja);
    virtual void PoZmianieDanych() {}
    virtual TDecyzjaWyjatku ObsluzWyjatek(Exception&, TQVBledyBazowe*, bool /*flaga*/, TObiektObslugiWyjatku*) {
        return dwyZglos;
    }
    bool WykonajZObsluga(const std::function<void()>& krok, TQVBledyBazowe* bledy);  // false: its error was dropped

    // ---- Tools.
    TMaperObiektTabelaDB& Maper() { return DajMetaDok().MaperObiektDB(); }
    QString AliasTabeli() { return Maper().PrefiksKolumn(); }  // with its dot
    static TObiektBazowy& DajObiektRelacji(TObiekt& master, const TPoleMaperaRelacjaDB& relacja);
    static bool WczytajKolumneLiczb(
        TPoleIntList& lista, IQVDataSetRO& zbior, bool zeruj = true, int kolumna = 0, bool tylkoNowe = false);
    static bool WczytajKolumneTekstow(TPoleStrList& lista, IQVDataSetRO& zbior, bool zeruj = true, int kolumna = 0);

private:
    class TKontekstDetali;
    struct TFiltrWPamieci;
    struct TZapisListy;

    bool FiltrujeWPamieci(const IGenZapytSQL& zapytanie);
    const TKlasa& KlasaObiektuQVOF();
    void UstawWarunki(IGenZapytSQL& zapytanie, const QString& zapytanieObiektowe, TWartosciSQL parametry);
    bool WczytajWgWarunkow(TObiektBazowy* co, TQVObjectFilter& filtrObiektow, TQVDaneFiltraBazowe& filtr, TOpcje opcje);
    bool WczytajKlucze(TPoleIntList& klucze, const QString& zapytanie, TWartosciSQL parametry,
        TQVDaneFiltraBazowe& filtr, TOpcje opcje);
    void WczytajObiekt(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje);
    void WczytajListe(TListaObiektow& lista, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje);
    void WczytajRelacje(TObiekt& obiekt, IGenZapytSQL& zapytanie, TOpcje opcje);
    static bool PustaListaID(const TQVDaneFiltraBazowe& filtr);
    std::unique_ptr<TQVDaneFiltraBazowe> FiltrKluczy(const TQVDaneFiltraBazowe& filtr);
    void WpiszKluczDoKolumn(TQVDaneFiltraBazowe& filtr);

    bool ZapiszListe(TListaBazowa& lista, TOpcje opcje);
    void PoliczZapisany(TObiektBazowy* param);
    int WstawObiekt(const TObiekt& obiekt, TMaperObiektTabelaDB& maper, TOpcje opcje);
    bool AktualizujObiekt(const TObiekt& obiekt, int id, TMaperObiektTabelaDB& maper, TOpcje opcje);
    bool ZapiszDetale(TObiekt& obiekt, int id, bool nowy, const TMaperObiektTabelaDB& maper, TOpcje opcje);
    int AktualizujWiersze(TStale pola, TWartosciSQL wartosci, const IGenZapytSQL& warunki, TOpcje opcje);
    TRef<IGenZapytSQL> WarunkiZmiany(TQVDaneFiltraBazowe& filtr, TObiektBazowy* param, TPolaczenieLubNic transakcja);
    std::optional<int> UsunWiersze(const QString& sql, TWartosciSQL wartosci, TOpcje opcje);
    void UstawIleUsunieto(TObiektBazowy* param, std::optional<int> ile);
    void ZglosNaLiscie(const QString& tekst, TQVBledyBazowe* bledy, bool pokaz = false);

    TWynikOtworz ZablokujIWczytaj(
        TObiektBazowy* co, const TPoleIntList& klucze, TQVDaneFiltraBazowe& filtr, TTransakcja& poziom, TOpcje opcje);
    bool WykonajOperacje(const TFunWykonajOperacje& operacja, TObiekt& obiekt, int id, std::vector<int>* zablokowane,
        bool& przerwij, TOpcje opcje);

    std::unique_ptr<TQVMetaDok> FMetaDok;
    std::unique_ptr<TQVDaneFiltraBazowe> FDaneFiltra;
    std::shared_ptr<TFiltrWPamieci> FQVOF;  // of the read loop that runs
    int FIleOdczytow = 0;                   // a callback or a detail may load through this context again
    TZapisListy* FZapisListy = nullptr;
};
