/*
 * Gives the rate of one unit of a currency from the list kept with a declaration, and fills gaps
 * on demand. A lookup searches the list first, then asks either the user or the host's service,
 * and both answers enter the list through DopiszKurs, which checks them. The choice between the
 * two is a switch shared by the whole process, and a lookup that fails turns it to entry by hand.
 * The functions at the end find the object that keeps the list for a given one.
 */
#include "customs/declaration/rates/exchange_rates.h"
#include "base/core/user_port.h"
#include "base/core/value_texts.h"
#include "base/system/process.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "services/access.h"
#include "services/interfaces/exchange_rates.h"

KLASA_DEF(TKursWaluty);
KLASA_DEF(TSADKursWaluty);
LISTA_DEF(TSADListaKursowWalut);

// A rate of 4.3 for 100 units gives 0.043. A multiplier below 1 gives BrakKursu, which also avoids
// dividing by 0.
static double KursJednostki(double kurs, int mnoznik) { return mnoznik >= 1 ? kurs / mnoznik : BrakKursu; }

double TKursWaluty::KursWalutyWgMnoznika() const { return KursJednostki(KursWaluty(), Mnoznik()); }
double TSADKursWaluty::KursWalutyWgMnoznika() const { return KursJednostki(Kurs(), Mnoznik()); }

// ---- The switch

namespace {

// The flag is atomic and is read without a lock. The mutex guards the function, which cannot be
// copied while another thread replaces it.
struct TRecznaEdycja {
    std::atomic<bool> Wlaczona = false;
    std::mutex ZamekFunkcji;
    std::function<void()> PoZmianie;
};

TRecznaEdycja& RecznaEdycja() {
    // A local static is built at the first call, and the language makes that safe between threads.
    static TRecznaEdycja stan;
    return stan;
}

}  // namespace

bool CzyRecznaEdycjaKursow() { return RecznaEdycja().Wlaczona; }

void UstawRecznaEdycjeKursow(bool wartosc) {
    TRecznaEdycja& stan = RecznaEdycja();
    // exchange gives the former value in one step, so of several threads setting the same value
    // one goes on to the call and the others return.
    if (stan.Wlaczona.exchange(wartosc) == wartosc) return;
    std::unique_lock blokada(stan.ZamekFunkcji);
    // The function is copied under the lock and called after it is released. It may then register
    // another function without a deadlock, and the copy survives such a replacement.
    const std::function<void()> poZmianie = stan.PoZmianie;
    blokada.unlock();
    if (poZmianie) poZmianie();
}

void UstawPoZmianieRecznejEdycjiKursow(std::function<void()> funkcja) {
    const std::lock_guard blokada(RecznaEdycja().ZamekFunkcji);
    RecznaEdycja().PoZmianie = std::move(funkcja);
}

// ---- The list

void TSADListaKursowWalut::SetDataKursow(TDateTime data) {
    // Rates of one day must not serve another, so a new date empties the list. Setting the same
    // date again keeps it.
    if (std::exchange(FDataKursow, data) != data) SkrocListe(0);
}

bool TSADListaKursowWalut::DajDateKursow(TDateTime& data) const {
    // The list's own date goes first, and 0 passes the question to the declaration above. With
    // neither, the result is false and the date stays 0.
    data = FDataKursow;
    if (data.Dni != 0) return true;
    const auto* sad = DajRodzica<TSADUE>();
    if (sad) data = sad->Kontekst().DataDekl();
    return sad;
}

TZnalezione TSADListaKursowWalut::JestKursWaluty(const QString& waluta) const {
    return WyszukajWgPol({TSADKursWaluty::nrWaluta}, {waluta});
}

void TSADListaKursowWalut::PosortujKursy() { PosortujWgPol({TSADKursWaluty::nrWaluta}); }

TSADKursWaluty& TSADListaKursowWalut::DopiszKurs(const QString& kodWaluty, double kursWaluty, int mnoznikWaluty) {
    QString bledy;
    if (JestPusty(kodWaluty)) bledy += u"\r- brak kodu waluty"_s;
    // Written as a negation so that NaN is refused as well as 0 and negative rates.
    if (!(kursWaluty > 0))
        bledy += Format(
            u"\r- nieprawidłowy kurs waluty %s: %s", {kodWaluty, FloatToStr(kursWaluty, UstawieniaUzytkownika())});
    if (mnoznikWaluty < 1)
        bledy += Format(u"\r- nieprawidłowy mnożnik waluty %s: %s", {kodWaluty, QString::number(mnoznikWaluty)});
    // All faults are gathered before the error is raised, and raising it here leaves the list
    // unchanged.
    if (!bledy.isEmpty()) ZglosBlad(u"niepoprawny kurs: "_s + bledy);

    // The currency is the key: a second rate for JPY overwrites the first one instead of adding an
    // entry.
    auto& kurs =
        static_cast<TSADKursWaluty&>(DodajObiektGdyBrak({TSADKursWaluty::nrWaluta}, {kodWaluty}, rlRozmLiterWazny));
    kurs.SetKurs(kursWaluty);
    kurs.SetMnoznik(mnoznikWaluty);
    return kurs;
}

void TSADListaKursowWalut::PoprosORecznyKurs(const QString& waluta) {
    PortUzytkownika().PokazKomunikat({},
        Format(u"Wypełnij kurs i mnożnik waluty %s w oknie walut SAD-u\r\r"
               u"(automatyczne pobieranie kursów walut z internetu zostało\r"
               u"wyłączone. Aby ponownie je włączyć wyłącz opcję \"ręczna edycja\r"
               u"kursów walut\" w menu przycisku \"Inne\")",
            {waluta}),
        rkInformacja);
}

TSADKursWaluty* TSADListaKursowWalut::ZapytajOKurs(const QString& waluta) {
    // The window belongs to the main thread, so a missing rate in another thread ends in an error
    // and not in a question.
    if (!JestWatekGlowny())
        ZglosBlad(u"Ręczna edycja kursów walut jest niedostępna w wątku.\rSprawdź czy jest wyłączony tryb offline."_s);
    PoprosORecznyKurs(waluta);
    TSADKursWaluty kurs(this);
    kurs.SetMnoznik(1);
    do {
        // Set again in each round, because the user can change the currency in the window. The
        // rate typed so far is kept, and closing the window without accepting ends the loop with
        // null.
        kurs.SetWaluta(waluta);
        if (!kurs.EdytujDane()) return nullptr;
    } while (kurs.Waluta() != waluta || !(kurs.KursWalutyWgMnoznika() > 0));
    return &DopiszKurs(waluta, kurs.Kurs(), kurs.Mnoznik());
}

// An answer that nothing could be computed with counts as none.
static bool PobierzKurs(ISerwisKursowWalut& serwis, const QString& waluta, TDateTime data, TKursWaluty& kurs) {
    kurs.SetWaluta(waluta);
    return serwis.DajKursWaluty(kurs, data, RodzajKursuCelnego) && NiePustyTekst(kurs.Waluta())
        && kurs.KursWalutyWgMnoznika() > 0;
}

TSADKursWaluty* TSADListaKursowWalut::DajDaneKursu(const QString& nazwaWaluty, bool dodajGdyBrak) {
    // This runs for every good and correction, and there are only a few currencies.
    for (TSADKursWaluty& znany : *this)
        if (znany.Waluta() == nazwaWaluty) return &znany;
    // A known rate has been returned by now, so neither the switch nor the host matters for it.
    if (!dodajGdyBrak) return nullptr;
    if (CzyRecznaEdycjaKursow()) return ZapytajOKurs(nazwaWaluty);

    TDateTime data;
    TKursWaluty kurs;
    const auto serwis = TQVDostep::Daj<ISerwisKursowWalut>();
    if (!serwis || !DajDateKursow(data) || !PobierzKurs(*serwis, nazwaWaluty, data, kurs)) return nullptr;
    return &DopiszKurs(kurs.Waluta(), kurs.KursWaluty(), kurs.Mnoznik());
}

double TSADListaKursowWalut::KursWaluty(const QString& nazwaWaluty, bool dodajGdyBrak) {
    if (nazwaWaluty.isEmpty() || nazwaWaluty == u"PLN") return 1;
    if (const TSADKursWaluty* kurs = DajDaneKursu(nazwaWaluty, dodajGdyBrak)) return kurs->KursWalutyWgMnoznika();
    // Reached also when dodajGdyBrak is false: a mere query for an unknown currency turns the
    // entry by hand on.
    UstawRecznaEdycjeKursow(true);
    return BrakKursu;
}

bool TSADListaKursowWalut::DajKursWaluty(double& kurs, const QString& nazwaWaluty, bool dodajGdyBrak) {
    kurs = KursWaluty(nazwaWaluty, dodajGdyBrak);
    return kurs > 0;
}

bool TSADListaKursowWalut::OdswiezKursy() {
    const auto* sad = DajRodzica<TSADUE>();
    const auto serwis = TQVDostep::Daj<ISerwisKursowWalut>();
    if (!serwis || (!sad && FDataKursow.Dni == 0)) return false;
    const TDateTime data = sad ? sad->Kontekst().DataDekl() : FDataKursow;
    bool zmieniono = false;
    for (TSADKursWaluty& kurs : *this) {
        TKursWaluty nowy;
        // A currency for which the host has no usable answer keeps its present rate.
        if (!PobierzKurs(*serwis, kurs.Waluta(), data, nowy)) continue;
        // Equal values are skipped, so the result is true only after a real change.
        if (nowy.KursWaluty() == kurs.Kurs() && nowy.Mnoznik() == kurs.Mnoznik()) continue;
        kurs.SetKurs(nowy.KursWaluty());
        kurs.SetMnoznik(nowy.Mnoznik());
        zmieniono = true;
    }
    return zmieniono;
}

IZrodloKursowWalut* DajZrodloKursow(TObiektBazowy* obiekt) {
    auto* zrodlo = Jako<IZrodloKursowWalut>(obiekt);
    // The object itself is preferred and its parents come next. A null object gives null without
    // being asked for a parent.
    return zrodlo || !obiekt ? zrodlo : obiekt->DajRodzica<IZrodloKursowWalut>();
}

bool DajKursyWalutFaktur(TSADListaKursowWalut*& kursy, TDateTime& dataKursow, TObiektBazowy* faktury) {
    IZrodloKursowWalut* zrodlo = DajZrodloKursow(faktury);
    // Both outputs are set in either case, to null and a zero date when there is no source, so
    // nothing of an earlier call remains in them.
    kursy = zrodlo ? &zrodlo->DajKursyWalut() : nullptr;
    dataKursow = zrodlo ? zrodlo->DajDateKursow() : TDateTime();
    return kursy;
}
