// A window around view frames: it gives each its services, keeps their settings, and lets the user browse or choose.
// Either describe the one frame,
//     opis.Inicjuj(OpisInterfejsu<IUslugiFaktur>, KlasaRamkiWidoku<TfraFaktury>, u"Faktury"_s);
//     TfrmWidokZRamka::OtworzOknoIWybierz(faktura, true, &opis);
// or derive a window that puts its frames in by WstawRamke and names them in RejestrujRamki.
#pragma once

#include "gui/forms/form.h"
#include "gui/views/view_frame.h"

class QBoxLayout;
class TQVButton;

class TfrmWidokZRamka : public TQVForm {
    Q_OBJECT
public:
    explicit TfrmWidokZRamka(QWidget* owner = nullptr) : TfrmWidokZRamka(u"frmWidokZRamka"_s, u"..."_s, owner) {}
    ~TfrmWidokZRamka() override;

    // ---- Each makes a window of the class TOkno. Without a display there is none, and nothing is chosen.
    template<class TOkno = TfrmWidokZRamka>
    static void OtworzOkno(bool podglad, QWidget* owner = nullptr, const TDaneOpisRamkiWidok* opis = nullptr,
        TObiektBazowy* obiektSter = nullptr) {
        if (const auto okno = Przygotuj(KlasaOkna<TOkno>(), owner, opis)) okno->Otworz(podglad, obiektSter);
    }
    template<class TOkno = TfrmWidokZRamka>
    static bool OtworzOknoIWybierz(TObiektBazowy& cel, bool podglad, const TDaneOpisRamkiWidok* opis = nullptr,
        TObiektBazowy* obiektSter = nullptr, QWidget* owner = nullptr) {
        const auto okno = Przygotuj(KlasaOkna<TOkno>(), owner, opis);
        return okno && okno->OtworzIWybierz(cel, podglad, obiektSter);
    }
    template<class TOkno = TfrmWidokZRamka>  // initialised, not shown
    static std::unique_ptr<TOkno> TworzOkno(bool podglad, QWidget* owner = nullptr,
        const TDaneOpisRamkiWidok* opis = nullptr, TObiektBazowy* obiektSter = nullptr, bool trybWyboru = false) {
        auto okno = Przygotuj(KlasaOkna<TOkno>(), owner, opis);
        if (okno) okno->Inicjuj(nullptr, podglad, obiektSter, trybWyboru);
        return std::unique_ptr<TOkno>(static_cast<TOkno*>(okno.release()));
    }
    template<class TOkno = TfrmWidokZRamka>  // one that is open already comes to the front
    static void OtworzOknoNiemodalne(bool podglad, QWidget* owner = nullptr, const TDaneOpisRamkiWidok* opis = nullptr,
        TObiektBazowy* obiektSter = nullptr) {
        PokazNiemodalne(KlasaOkna<TOkno>(), podglad, owner, opis, obiektSter);
    }

    // ---- Each initialises a new window and shows it modally. True: the user has chosen.
    void Otworz(bool podglad, TObiektBazowy* obiektSter = nullptr);
    bool OtworzIWybierz(TObiektBazowy& cel, bool podglad, TObiektBazowy* obiektSter = nullptr);
    bool OtworzIKopiujBiezacy(TObiekt& cel, bool podglad, TObiektBazowy* obiektSter = nullptr);  // as the view has it
    bool OtworzIDodajZaznaczone(
        TListaObiektow& cel, TStale ktorePola, bool podglad, TObiektBazowy* obiektSter = nullptr);

    // `dane` control the first frame, and `obiektSter` those that have no controlling object of their own.
    virtual bool Inicjuj(TObiektBazowy* dane, bool podglad, TObiektBazowy* obiektSter, bool trybWyboru);
    virtual void SpakujWybor(TObiektBazowy& cel);
    virtual void UstawTryb(bool podglad, bool trybWyboru);
    virtual void UstawTrybWyboru(bool trybWyboru);

    TfraWidokBazowaBezGrida* RamkaGlowna() const;

protected:
    TfrmWidokZRamka(const QString& nazwa, const QString& tytul, QWidget* owner);

    void WstawRamke(TQVFrame& ramka);  // below those that are there
    virtual void RejestrujRamki(TListaDaneRamkiWidok& /*ramki*/) {}
    virtual bool PrzedInicjacjaRamek() { return true; }
    virtual bool PoInicjacjiRamek() { return true; }

    virtual void PoOdczycieUstawien(IMemoRegistry& /*ustawienia*/) {}
    virtual void PrzedZapisemUstawien(IMemoRegistry& /*ustawienia*/) {}
    virtual bool CzyZapisacUstawienia() const { return true; }

    void DoShow() override;
    void DoClose(TCloseAction& akcja) override;
    void ZwolnijZasobyOkna() override;

    TListaDaneRamkiWidok FListaRamek;
    bool FPodglad = false, FTrybWyboru = false;

private:
    struct TKlasaOkna {
        const QMetaObject& Opis;
        TfrmWidokZRamka* (*Utworz)(QWidget* owner);
    };
    template<class TOkno> static TKlasaOkna KlasaOkna() {
        return {TOkno::staticMetaObject, [](QWidget* owner) -> TfrmWidokZRamka* { return new TOkno(owner); }};
    }
    static std::unique_ptr<TfrmWidokZRamka> Przygotuj(
        TKlasaOkna klasa, QWidget* owner, const TDaneOpisRamkiWidok* opis);
    static void PokazNiemodalne(
        TKlasaOkna klasa, bool podglad, QWidget* owner, const TDaneOpisRamkiWidok* opis, TObiektBazowy* obiektSter);

    void DodajOpisanaRamke(const TDaneOpisRamkiWidok& opis);
    void PrzejmijOgraniczenia(const QWidget& ramka);
    bool InicjujRamki(TObiektBazowy* dane, TObiektBazowy* obiektSter, bool wlasneUstawienia);
    bool Wybierz(bool podglad, TObiektBazowy* obiektSter);
    void DlaWidokow(const std::function<void(TfraWidokBazowaBezGrida&)>& proc) const;
    void butWybierzClick();

    QString KluczUstawienRamek() const { return u"UstawOkna"_s + objectName(); }
    bool WczytajUstawienia();  // whether each frame has read its own
    void ZapiszUstawienia();

    QBoxLayout* const FUkladRamek;
    TQVButton* const butWybierz;
    TQVButton* const butZamknij;
    TRef<IKonfigProgramu> FKonfigProgramu;
    const QMetaObject* FKlasaRamkiNiemodalnej = nullptr;
};
