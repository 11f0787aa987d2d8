/*
 * Turns calls on the host's central services into messages, and the answers into plain results.
 * Each constructor names the answers that its part waits for. Questions go out through the methods
 * ending in ZOdp, which return the answer's text, and an empty one is treated as no result. Larger
 * requests travel as records written to text, and the versioner's answer is read back into the
 * same record.
 */
#include "platform/host_parts.h"
#include "base/core/number_text.h"
#include "base/records/additional_fields.h"
#include "base/system/process.h"
#include "platform/handler_base.h"
#include "platform/module_records.h"
#include "services/versioner_records.h"

// ---- The program's configuration

TPlugKonfigProgramu::TPlugKonfigProgramu(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"KonfigProgramu.WartoscParam."});
}

QString TPlugKonfigProgramu::OdczytajParametr(const QString& nazwa) {
    return WyslijWiadZOdp(u"KonfigProgramu.OdczytajParametr.", nazwa);
}

void TPlugKonfigProgramu::ZapiszParametr(const QString& nazwa, const QString& wartosc) {
    FObsluga.WyslijPrzezCentrum(u"KonfigProgramu.ZapiszParametr."_s + nazwa, wartosc);
}

void TPlugKonfigProgramu::KorygujKonfPolDod(const std::function<void(TListaKonfPolDod&)>& korekta) {
    const QString parametr = u"KontekstUzyt.DodPolaEdycji"_s;
    TListaKonfPolDod pola;
    pola.SetJakoString(OdczytajParametr(parametr));
    // Taken after loading, so that filling the list doesn't itself count as a change. Equal values
    // before and after the correction mean that nothing is written.
    const int wyroznik = pola.DajWyroznikObiektu();
    korekta(pola);
    if (pola.DajWyroznikObiektu() != wyroznik) ZapiszParametr(parametr, pola.GetJakoString());
}

// ---- Shared settings

TPlugUstawWspolne::TPlugUstawWspolne(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"UstawWspolne.DaneUstaw.", u"UstawWspolne.DaneUsunieto."});
    // DaneUsunieto is on both lists, so it is recognised with and without the name in its address.
    OczekujOdpowiedzi({u"UstawWspolne.DaneZapisano.", u"UstawWspolne.DaneUsunieto."}, 4);  // behind the setting's name
}

bool TPlugUstawWspolne::WczytajUstawWspolne(const QString& nazwa, QString& dane) {
    QString odpowiedz = WyslijWiadZOdp(u"UstawWspolne.WczytajUstawWspolne.", nazwa);
    // The caller's text stays as it was. A setting stored as empty can't be told from one that
    // doesn't exist.
    if (odpowiedz.isEmpty()) return false;
    dane = std::move(odpowiedz);
    return true;
}

bool TPlugUstawWspolne::ZapiszUstawWspolne(const QString& nazwa, const QString& dane) {
    return WyslijWiadZOdp(u"UstawWspolne.ZapiszUstawWspolne."_s + nazwa + u'.', dane) == u"True";
}

QString TPlugUstawWspolne::GetUstawWspolne(const QString& nazwa) {
    QString dane;
    WczytajUstawWspolne(nazwa, dane);
    return dane;
}

QString TPlugUstawWspolne::GetUstawWspolne(const QString& nazwa, quint32 czasWMsek) {
    const QString dane = WyslijWiadZOdp(u"UstawWspolne.WczytajUstawWspolneCzas.%1."_s.arg(czasWMsek), nazwa);
    // When the timed question brings nothing, the plain one follows, so a missing setting costs
    // two questions. A time of 500 is sent within the address, as "WczytajUstawWspolneCzas.500.".
    return dane.isEmpty() ? GetUstawWspolne(nazwa) : dane;
}

bool TPlugUstawWspolne::AktualizujUstawWspolne(const QString&, const TFunAktualizUstawWsp&) {
    BrakMetody(u"AktualizujUstawWspolne");
}

bool TPlugUstawWspolne::UsunUstawWspolne(const QString& nazwa) {
    return WyslijWiadZOdp(u"UstawWspolne.UsunUstawWspolne.", nazwa) == u"True";
}

// ---- The user's rights

TPlugPrawaUzytkownika::TPlugPrawaUzytkownika(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"KonfigProgramu.WartoscPrawa."});
}

void TPlugPrawaUzytkownika::RejestrujPrawo(const QString& prawo) {
    WyslijWiad(u"KonfigProgramu.RejestrujPrawo.", prawo);
}

bool TPlugPrawaUzytkownika::OdczytajPrawo(const QString& prawo) {
    // This answer is a single "T", unlike the "True" of the shared settings. Anything else,
    // silence included, means that the right is not granted.
    return WyslijWiadZOdp(u"KonfigProgramu.OdczytajPrawo.", prawo) == u"T";
}

void TPlugPrawaUzytkownika::ZapiszPrawo(const QString& prawo, bool nadane) {
    // Granting and withdrawing are two separate messages; the name of the right is the data of
    // both.
    WyslijWiad(nadane ? u"KonfigProgramu.NadajPrawo." : u"KonfigProgramu.OdbierzPrawo.", prawo);
}

// ---- The versioner

TPlugWersjonator::TPlugWersjonator(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"BazaWersjonator.OdblokowanoWersje.", u"BazaWersjonator.WynikWersjonatora.",
        u"BazaWersjonator.ZapisanoWersje.", u"BazaWersjonator.WersjaModulu."});
}

TBlokadaWersji TPlugWersjonator::ZablokujWersjeGdyNowsza(const QString& nazwaModulu, int nowaWersja,
    TDaneWynikWersjonatora* daneWynik, bool pokazKom, bool blokadaRestr, const QString& nazwaAplik) {
    // Cleared before the question, so that without an answer the caller doesn't find the results
    // of an earlier call.
    if (daneWynik) daneWynik->ZerujDane();
    TDaneZablokWersj dane;
    dane.SetNazwaModulu(nazwaModulu);
    dane.SetWersjaModulu(nowaWersja);
    dane.SetPokazKom(pokazKom);
    dane.SetNazwaAplik(nazwaAplik);
    dane.SetBlokadaRestr(blokadaRestr);
    const QByteArray wynik =
        WyslijWiadAnsiZOdp(u"BazaWersjonator.ZablokujWersjeGdyNowsza.", dane.GetJakoQVAnsiString());
    // No answer gives a default result, and the caller's record stays cleared.
    if (wynik.isEmpty()) return {};
    // The answer has the form of the question: it overwrites the same record, now with the outcome
    // and the versioner's id.
    dane.SetJakoQVAnsiString(wynik);
    if (daneWynik) daneWynik->KopiujDane(dane.DaneWynik());
    return {dane.WynikZablokowania(), dane.Id_Wersjonator()};
}

void TPlugWersjonator::ZapiszWersjeModulu(int wersja, int idWersjonatora) {
    TDaneZablokWersj dane;
    dane.SetWersjaModulu(wersja);
    // Ties the version to an entry of the versioner by the same field that ZablokujWersjeGdyNowsza
    // returns as its second value.
    dane.SetId_Wersjonator(idWersjonatora);
    WyslijWiadAnsi(u"BazaWersjonator.ZapiszWersjeModulu.", dane.GetJakoQVAnsiString());
}

void TPlugWersjonator::OdblokujWersje(int idWersjonatora) {
    WyslijWiad(u"BazaWersjonator.OdblokujWersje.", QString::number(idWersjonatora));
}

int TPlugWersjonator::DajWersjeModulu(const QString& nazwaModulu) {
    // No answer, or one that is not a number, gives 0.
    return TryStrToInt(WyslijWiadZOdp(u"BazaWersjonator.DajWersjeModulu.", nazwaModulu)).value_or(0);
}

// ---- The log of errors

TPlugZapisWyjatku::TPlugZapisWyjatku(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"ZapisWyjatku.ZapisanoWyjatek.", u"ZapisWyjatku.WyslanoPlikBledowDoQV."});
}

int TPlugZapisWyjatku::ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) {
    TDaneZapisWyjatku dane;
    dane.SetWyjatek(wyjatek);
    dane.SetPokaz(pokaz);
    dane.SetKomunikat(komunikat);
    dane.SetLogujStos(logujStos);
    // The stack has to be taken here, while the caller is still on it, and only on request.
    if (logujStos) dane.SetStos(StosWywolan());
    // Stays false when the sending throws, so an exception leads to the local log just as a
    // refusal does.
    bool zapisany = false;
    // Callers are dealing with an error already, which a second one must not hide.
    WykonajMimoBledow(u"ZapiszWyjatek",
        [&] { zapisany = WyslijWiadAnsi(u"ZapisWyjatku.ZapiszWyjatek.", dane.GetJakoQVAnsiString()); });
    if (!zapisany) ZapiszWyjatekWLogu(wyjatek, komunikat);
    return zapisany;
}

void TPlugZapisWyjatku::WyslijPlikBledowDoQV() { WyslijWiadAnsi(u"ZapisWyjatku.WyslijPlikBledowDoQV."); }
