#include "platform/plugin_part.h"
#include "base/core/type_names.h"
#include "base/model/class_kernel.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"
#include "platform/handler_base.h"
#include <QScopeGuard>

static TObslugaKomunikatowBazowa& JakoObsluga(TComponent* owner) {
    auto* obsluga = dynamic_cast<TObslugaKomunikatowBazowa*>(owner);
    if (!obsluga) throw EInvalidCast(u"Właścicielem pluga musi być obsługa komunikatów"_s);
    return *obsluga;
}

TPlugBazowy::TPlugBazowy(const TTworzenie& tworzenie, QString identSluchacza)
    : TComponent(tworzenie), FObsluga(JakoObsluga(tworzenie.Owner)), FIdentSluchacza(std::move(identSluchacza)) {}

void TPlugBazowy::AfterConstruction() {
    FDaneChronione = KlasaDanychChronionych()();
    FObsluga.FPlugi.Dodaj(*this);
    JadroKlas().RejestrujInterfejs(*this);
}

void TPlugBazowy::SprawdzZwolnienie() const {
    if (FObsluga.FPlugi.BiezacyWatekJestW(*this))
        ZglosBladFmt(u"%s nie może zostać zwolniony w trakcie własnej pracy", {NazwaTypu(typeid(*this))});
}

void TPlugBazowy::BeforeDestruction() {
    JadroKlas().WyrejestrujInterfejs(*this);
    FObsluga.FPlugi.Usun(*this);
}

int TPlugBazowy::AddRef() {
    ++FReferencje;
    return -1;
}

int TPlugBazowy::Release() {
    --FReferencje;
    return -1;
}

QString TPlugBazowy::DajIdentSluchacza() const {
    return FIdentSluchacza.isEmpty() ? FObsluga.DajIdentSluchacza() : FIdentSluchacza;
}

QString TPlugBazowy::ZIdentemSluchacza(QStringView adres) const {
    return DopiszDoNaglowkaWiad(adres.toString(), DajIdentSluchacza());
}

// ---- Answers

void TPlugBazowy::OczekujOdpowiedzi(TTeksty poczatki, int nrPolaIdentu) {
    for (const QStringView poczatek : poczatki)
        FOczekiwane.push_back({poczatek, nrPolaIdentu, false});
}

void TPlugBazowy::OczekujBledu(QStringView poczatek) { FOczekiwane.push_back({poczatek, 3, true}); }

int TPlugBazowy::PrzetworzWiad(const TWiadomosc& wiadomosc) {
    if (!TZapytanie::Oczekujace(*this) && !FBylGUIDPozaZapytaniem) return wwNieobsluzona;
    for (const TOczekiwana& oczekiwana : FOczekiwane) {
        if (oczekiwana.Poczatek != wiadomosc.Poczatek()) continue;
        const QStringView ident = wiadomosc.Pole(oczekiwana.NrPolaIdentu);
        if (oczekiwana.Blad ? UstawDaneBlad(ident, wiadomosc) : UstawDaneWiad(ident, wiadomosc)) return wwObsluzona;
    }
    return wwNieobsluzona;
}

bool TPlugBazowy::UstawDaneWiad(QStringView ident, const TWiadomosc& odpowiedz) {
    return TZapytanie::PrzekazOdpowiedz(*this, ident, odpowiedz)
        || ZostawDlaWatku(ident, &TZmieneWatkowePluga::DaneWiad, odpowiedz);
}

bool TPlugBazowy::UstawDaneBlad(QStringView ident, const TWiadomosc& odpowiedz) {
    TZapytanie* zapytanie = TZapytanie::Oczekujace(*this, ident);
    if (zapytanie) zapytanie->Blad = odpowiedz.Dane();
    return zapytanie || ZostawDlaWatku(ident, &TZmieneWatkowePluga::DaneBlad, odpowiedz);
}

bool TPlugBazowy::ZostawDlaWatku(
    QStringView ident, TDaneChronionePluga::TZmienna zmienna, const TWiadomosc& odpowiedz) {
    if (!FBylGUIDPozaZapytaniem || ident.isEmpty() || ident != DajGUIDWiad()) return false;
    FDaneChronione->UstawZmienna(zmienna, odpowiedz.Dane());
    return true;
}

QString TPlugBazowy::DajGUIDWiad() const {
    const TZapytanie* zapytanie = TZapytanie::Oczekujace(*this);
    return zapytanie ? zapytanie->Ident : FDaneChronione->CzytajZmienna(&TZmieneWatkowePluga::GUIDWiad);
}

void TPlugBazowy::UstawGUIDWiad(const QString& ident) {
    if (TZapytanie* zapytanie = TZapytanie::Oczekujace(*this)) {
        zapytanie->Ident = ident;
        return;
    }
    FBylGUIDPozaZapytaniem = true;
    FDaneChronione->UstawZmienna(&TZmieneWatkowePluga::GUIDWiad, ident);
}

void TPlugBazowy::ZglosBladWiad(bool zawsze) {
    const QString blad = DajIZerujDaneBlad();
    if (zawsze || !blad.isEmpty()) ZglosBlad(blad);
}

// ---- Requests

static QString IdentZapytania(QStringView adres, const QString& ident) {
    return ident.isEmpty() && adres.endsWith(u'.') ? NowyIdentyfikator() : ident;
}

void TPlugBazowy::Wyslij(TZapytanie& zapytanie, QStringView adres, const QByteArray& dane, bool zostawOdpowiedz) {
    FObsluga.FPlugi.WykonajW(*this, [&] {
        // Only at the end, also of a failed send: requests inside this one use the same variables.
        const QScopeGuard zostaw([&] {
            FDaneChronione->UstawZmienna(&TZmieneWatkowePluga::DaneWiad, zostawOdpowiedz ? zapytanie.Dane : QString());
            FDaneChronione->UstawZmienna(&TZmieneWatkowePluga::DaneBlad, zapytanie.Blad);
        });
        FObsluga.WyslijPrzezCentrumAnsi(StringNaPolskiAnsi(ZIdentemSluchacza(adres) + zapytanie.Ident), dane);
    });
}

bool TPlugBazowy::WyslijWiad(QStringView adres, QStringView dane, const QString& ident) {
    return WyslijWiadAnsi(adres, StringNaPolskiAnsi(dane), ident);
}

bool TPlugBazowy::WyslijWiadAnsi(QStringView adres, const QByteArray& dane, const QString& ident) {
    TZapytanie zapytanie(*this, IdentZapytania(adres, ident));
    Wyslij(zapytanie, adres, dane, true);
    return !zapytanie.Dane.isEmpty();
}

QString TPlugBazowy::WyslijWiadZOdp(QStringView adres, QStringView dane, const QString& ident) {
    TZapytanie zapytanie(*this, IdentZapytania(adres, ident));
    Wyslij(zapytanie, adres, StringNaPolskiAnsi(dane), false);
    return std::move(zapytanie.Dane);
}

QByteArray TPlugBazowy::WyslijWiadZOdpAnsi(QStringView adres, QStringView dane, const QString& ident) {
    return WyslijWiadAnsiZOdp(adres, StringNaPolskiAnsi(dane), ident);
}

QByteArray TPlugBazowy::WyslijWiadAnsiZOdp(QStringView adres, const QByteArray& dane, const QString& ident) {
    TZapytanie zapytanie(*this, IdentZapytania(adres, ident), TZapytanie::Bajty);
    Wyslij(zapytanie, adres, dane, false);
    return std::move(zapytanie.DaneAnsi);
}

// ---- The rest

void TPlugBazowy::RejestrujMaskeWiad(QStringView maska) { FObsluga.RejestrujMaske(ZIdentemSluchacza(maska)); }

void TPlugBazowy::OdpowiedzWiad(QStringView adres, QStringView dane) {
    FObsluga.Odpowiedz(ZIdentemSluchacza(adres), dane);
}

void TPlugBazowy::OdpowiedzWiadAnsi(QStringView adres, const QByteArray& dane) {
    FObsluga.OdpowiedzAnsi(StringNaPolskiAnsi(ZIdentemSluchacza(adres)), dane);
}

void TPlugBazowy::BrakMetody(QStringView metoda) const {
    throw EBrakMetody(Format(u"%s : brak metody %s", {NazwaTypu(typeid(*this)).mid(1), metoda}));
}
