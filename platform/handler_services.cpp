// What a handler gets from the host for the rest of the plug-in.
#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/system/programs.h"
#include "base/system/start_parameters.h"
#include "base/system/version_info.h"
#include "platform/file_types.h"
#include "platform/message_handler.h"
#include "platform/request.h"

// ---- Interfaces

TRef<IInterface> TObslugaKomunikatow::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    // The plug-in's own class kernel comes first, then the handler itself, and the host's
    // application last. JestInterfejsWgOpisu keeps the same order.
    if (TRef<IInterface> zJadra = JadroKlas().DajInterfejs(opis)) return zJadra;
    if (opis.Jest(*this)) return this;
    const TRef<IQVDostepBazowy> aplikacja = DostepAplikacjiDo(opis);
    return aplikacja ? aplikacja->DajInterfejsWgOpisu(opis, ident) : nullptr;
}

bool TObslugaKomunikatow::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    if (JadroKlas().DajInterfejs(opis) || opis.Jest(*this)) return true;
    const TRef<IQVDostepBazowy> aplikacja = DostepAplikacjiDo(opis);
    return aplikacja && aplikacja->JestInterfejsWgOpisu(opis, ident);
}

TRef<IQVDostepBazowy> TObslugaKomunikatow::DostepAplikacjiDo(const TOpisInterfejsu& opis) const {
    const auto& obslugiwane = FObslugiwaneInterfejsyAplikacji;
    // The application is asked just for interfaces on this list; for others the caller gets null
    // without troubling the host.
    return std::ranges::find(obslugiwane, opis.IID) != obslugiwane.end() ? DostepAplikacji() : nullptr;
}

// ---- Questions

TDateTime TObslugaKomunikatow::DajBiezacyCzas() {
    constexpr qint64 WaznoscMs = 30'000;
    constexpr double MsNaDobe = 86'400'000;
    std::unique_lock blokada(FZamek);
    if (FCzasHosta) {
        // The last answer serves for 30 seconds, moved on by the handler's own clock. With 45000.5
        // read at 1000 ms, a call at 31000 ms gives 45000.5 + 30000 / 86400000, about 45000.50035.
        const qint64 minelo = DajZegarMs() - FCzasHosta->OdczytanyMs;
        if (minelo <= WaznoscMs) return {FCzasHosta->Czas.Dni + double(minelo) / MsNaDobe};
    }
    // Other threads need not wait for the host's answer. Two may therefore ask at the same time,
    // and the later one to finish sets the stored time.
    blokada.unlock();

    TZapytanie zapytanie(*this, TagCzasu.toString());
    WyslijPrzezCentrum(u"Application.DajBiezacyCzas."_s.append(TagCzasu));
    // No answer means the local time. Text that is not a number throws here, before anything is
    // stored, so the next call asks again.
    const TDateTime czas = zapytanie.Dane.isEmpty() ? Now() : TDateTime{TekstNaFloat(zapytanie.Dane)};
    // A thread that could not even ask does not set the time for those that can.
    if (!CentrumWiadDostepne()) return czas;

    blokada.lock();
    FCzasHosta = {czas, DajZegarMs()};
    return czas;
}

bool TObslugaKomunikatow::JestAktywnyPlugin(const QString& nazwa) {
    TZapytanie zapytanie(*this, TagAktywnegoPluginu.toString());
    // Both are needed: the host must have handled the question, and its answer must read as true.
    return WyslijPrzezCentrum(u"ManagerPluginow.JestAktywnyPlugin."_s + NazwaProduktu, nazwa) >= wwObsluzona
        && TekstNaBoolean(zapytanie.Dane);
}

// ---- Hints

bool TObslugaKomunikatow::PokazPodpowiedz(const TDanePodpowiedzi& dane) {
    if (!CentrumWiadDostepne()) return false;
    WyslijPrzezCentrumAnsi("Podpowiedzi.PokazPodpowiedz", dane.GetJakoQVAnsiString());
    return true;
}

void PokazPodpowiedzFmt(QStringView wzor, TStale dane, TPodpowiedz podpowiedz) {
    podpowiedz.Tekst = Format(wzor, dane);
    PokazPodpowiedz(podpowiedz);
}

void TObslugaKomunikatow::UkryjPodpowiedz(const TDanePodpowiedzi& dane) {
    WyslijPrzezCentrumAnsi("Podpowiedzi.UkryjPodpowiedz", dane.GetJakoQVAnsiString());
}

void TObslugaKomunikatow::ZainstalowanoModul(const QString& opis, const QString& kodPodpowiedzi, int flagi) {
    // The exchange is atomic, so even with several threads calling, one note is shown in the
    // handler's life.
    if (FBylaNotkaOModule.exchange(true)) return;
    constexpr QStringView modul = u"moduł ";
    // The note's text already says "moduł", so a product named "moduł Akcyza" is shown as
    // "Akcyza".
    const QString nazwa = NazwaProduktu.mid(NazwaProduktu.startsWith(modul, Qt::CaseInsensitive) ? modul.size() : 0);
    QString dopisek = u'\r' + opis;
    // The line break put in front of the description is itself below a space. A blank description
    // is thus stripped to nothing and leaves no empty line, while "Opis \r\n" becomes "\rOpis".
    while (!dopisek.isEmpty() && dopisek.back() <= u' ')
        dopisek.chop(1);
    ::PokazPodpowiedz({.Tekst = Format(u"Uwaga!\rZainstalowano nowy moduł [clNavy,fsBold]%s.[]%s", {nazwa, dopisek}),
        .MaxSzerOkna = 450,
        .Kod = kodPodpowiedzi,
        .Flagi = flagi,
        .MaxCzasWSek = 30,
        .PozX = MiejsceUwag,
        .PozY = MiejsceNowosci});
}

// ---- The module's pages

static QString MenuLubPomoc(const QString& menu) { return menu.isEmpty() ? u"Pomoc"_s : menu; }

static QString StronaProducenta() {
    const QString strona = DajWartoscParametru(u"StronaProducenta").value_or(QString());
    if (strona.isEmpty()) ZglosBlad(u"Brak parametru StronaProducenta z adresem strony producenta."_s);
    // The addresses built from this add their own slash, so one at the end is dropped here.
    return strona.endsWith(u'/') ? strona.chopped(1) : strona;
}

QString TObslugaKomunikatow::MenuCoNowegoWModule(const QString& menu) const {
    return Format(u"^%s\\Co nowego w module %s?", {MenuLubPomoc(menu), NazwaProduktu});
}

QString TObslugaKomunikatow::MenuInstrukcjaObslugi(const QString& menu) const {
    return Format(u"%s\\Instrukcja obsługi modułu %s", {MenuLubPomoc(menu), NazwaProduktu});
}

QString TObslugaKomunikatow::AdresCoNowegoWModule() const {
    return Format(u"%s/serwis/index.php?x=nowosci&y=%s&od=%d&sort=nowe",
        {StronaProducenta(), NazwaProduktu.toLower(), DajWersjeModulu()});
}

QString TObslugaKomunikatow::AdresInstrukcjiObslugi() const {
    const QString sciezka = DajAdresStronyModulu();
    // A module without a page of its own is looked up by its product name in lower case.
    if (sciezka.isEmpty()) return Format(u"%s/index.php?x=%s", {StronaProducenta(), NazwaProduktu.toLower()});
    return Format(u"%s/%s/", {StronaProducenta(), sciezka});
}

void TObslugaKomunikatow::CoNowegoWModule() const { OtworzAdres(AdresCoNowegoWModule()); }

void TObslugaKomunikatow::InstrukcjaObslugi() const { OtworzAdres(AdresInstrukcjiObslugi()); }

void TObslugaKomunikatow::IntegrujZSystemem(const QString& rozszerzenie, int nrIkony) {
    // The flag is set before the registration, so a later call does nothing, even with another
    // extension or after a failure.
    if (!FBylaIntegracja.exchange(true)) RejestrujTypPliku(rozszerzenie, DajNazwePlikuModulu(), nrIkony);
}

// ---- Events of the plug-in's own windows

bool TObslugaKomunikatow::WcisnietoKlawisz(int klawisz, Qt::KeyboardModifiers modyfikatory) {
    // Shift+F1 sends its request but is still answered with false below, as a key not consumed.
    // F12 is consumed only when a calculator has been attached.
    if (klawisz == Qt::Key_F1 && modyfikatory.testFlag(Qt::ShiftModifier))
        WyslijPrzezCentrum(u"PokazInfoOPamieci."_s + NazwaProduktu);
    if (klawisz != Qt::Key_F12 || !OnPokazKalkulator) return false;
    OnPokazKalkulator();
    return true;
}

bool TObslugaKomunikatow::Bezczynnosc() {
    TZapytanie zapytanie(*this, TagBezczynnosci.toString());
    WyslijPrzezCentrum(u"Application.OnIdle");
    // Just the exact text "false" counts as a refusal. Silence, or "False" with a capital, gives
    // true.
    return zapytanie.Dane != u"false";
}

void TObslugaKomunikatow::ZmianaAktOkna() { WyslijPrzezCentrum(u"Podpowiedzi.ZmianaAktOkna"); }
