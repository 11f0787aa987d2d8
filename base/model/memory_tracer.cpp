#include "base/model/memory_tracer.h"
#include "base/core/digits.h"
#include "base/core/text_cuts.h"
#include "base/core/user_port.h"
#include "base/core/value_texts.h"
#include "base/model/memory.h"
#include "base/model/objects/composite.h"
#include "base/system/files.h"
#include "base/system/start_parameters.h"
#include "base/system/version_info.h"
#include "base/text/string_list.h"
#include <QFileInfo>
#include <map>

constinit std::atomic<TQVOKMemTracer*> TQVOKMemTracer::FAktywny = nullptr;

static constinit thread_local bool BezSledzenia = false;

TBezSledzenia::TBezSledzenia() : FPoprzednio(std::exchange(BezSledzenia, true)) {}
TBezSledzenia::~TBezSledzenia() { BezSledzenia = FPoprzednio; }

TQVOKMemTracer::TQVOKMemTracer() { FAktywny = this; }

TQVOKMemTracer::~TQVOKMemTracer() {
    TQVOKMemTracer* ja = this;
    FAktywny.compare_exchange_strong(ja, nullptr);
    if (PominRaport || (FObiekty.empty() && FBledy.isEmpty())) return;
    WykonajMimoBledow(u"Śledzenie pamięci", [this] { ZglosNiezwolnione(); });
}

void TQVOKMemTracer::UtworzonoObiekt(const TObiektBazowy& obiekt) {
    if (BezSledzenia) return;
    const std::lock_guard blokada(FZamek);
    if (!FObiekty.insert(&obiekt).second) FBledy += Format(u"Obiekt %s już istnieje\r\n", {obiekt.Klasa().Nazwa()});
    FMaxIleOb = std::max(FMaxIleOb, FObiekty.size());
}

void TQVOKMemTracer::ZwolnionoObiekt(const TObiektBazowy& obiekt) {
    if (BezSledzenia) return;
    std::unique_lock blokada(FZamek);
    FZmierzono.wait(blokada, [&] { return !FMierzone.contains(&obiekt); });
    if (!FObiekty.erase(&obiekt)) FBledy += Format(u"Obiekt %s nie istnieje\r\n", {obiekt.Klasa().Nazwa()});
}

qint64 TQVOKMemTracer::ZajmowanaPamiec() const {
    constexpr qint64 wpis = 5 * sizeof(void*);
    const std::lock_guard blokada(FZamek);
    return RozmiarBlokuPamieci(sizeof *this) + qint64(FObiekty.size()) * RozmiarBlokuPamieci(wpis);
}

const TObiektBazowy* TQVOKMemTracer::Korzen(const TObiektBazowy& obiekt) const {
    const TObiektBazowy* korzen = &obiekt;
    while (korzen->Rodzic()) {
        korzen = korzen->Rodzic();
        if (!FObiekty.contains(korzen)) return nullptr;
    }
    return korzen;
}

TQVOKMemTracer::TKorzenie TQVOKMemTracer::DajKorzenie() const {
    const std::lock_guard blokada(FZamek);
    TKorzenie korzenie;
    for (const TObiektBazowy* obiekt : FObiekty) {
        if (const TObiektBazowy* korzen = Korzen(*obiekt))
            korzenie.Obiekty.insert(korzen);
        else
            ++korzenie.Uszkodzone;
    }
    return korzenie;
}

// Without the lock: an object that is in use elsewhere may wait for it while we wait for the object.
std::optional<TQVOKMemTracer::TPomiar> TQVOKMemTracer::Zmierz(const TObiektBazowy* obiekt) const {
    std::unique_lock blokada(FZamek);
    if (!FObiekty.contains(obiekt)) return {};
    TPomiar pomiar{obiekt->Klasa().Nazwa().toString()};
    const auto mierzony = FMierzone.insert(obiekt);
    blokada.unlock();
    WykonajMimoBledow(pomiar.Klasa, [&] { pomiar.Bajty = obiekt->ZajmowanaPamiec(); });
    blokada.lock();
    FMierzone.erase(mierzony);
    FZmierzono.notify_all();
    return pomiar;
}

qint64 TQVOKMemTracer::DajInfoOPamieci(TStringList& info, bool ileRazem) const {
    struct TKlasaKorzeni {
        QString Nazwa;
        int Ile = 0;
        qint64 Bajty = 0;
    };
    info.Clear();
    const TKorzenie korzenie = DajKorzenie();
    if (korzenie.Obiekty.empty()) {
        info.Add(u"brak obiektów QVOK w pamięci"_s);
        return 0;
    }
    std::map<QString, TKlasaKorzeni> wgNazwy;
    qint64 razem = 0;
    const auto dolicz = [&](const QString& nazwa, qint64 bajty) {
        TKlasaKorzeni& klasa = wgNazwy[nazwa];
        klasa = {nazwa, klasa.Ile + 1, klasa.Bajty + bajty};
        razem += bajty;
    };
    for (const TObiektBazowy* korzen : korzenie.Obiekty)
        if (const auto pomiar = Zmierz(korzen)) dolicz(pomiar->Klasa, pomiar->Bajty);
    dolicz(u"TQVOKMemTracer"_s, ZajmowanaPamiec());

    std::vector<TKlasaKorzeni> klasy;
    klasy.reserve(wgNazwy.size());
    for (const auto& [nazwa, klasa] : wgNazwy)
        klasy.push_back(klasa);
    std::ranges::stable_sort(klasy, std::greater(), &TKlasaKorzeni::Bajty);

    const std::lock_guard blokada(FZamek);
    QString naglowek = Format(u"%d obiektów (max %d) w %d korzeniach o %d typach",
        {int(FObiekty.size()), int(FMaxIleOb), int(korzenie.Obiekty.size()), int(klasy.size())});
    if (ileRazem) naglowek += u" i łącznym rozmiarze "_s + OpisRozmiaru(razem, true);
    if (korzenie.Uszkodzone) naglowek += Format(u", z czego %d uszkodzonych", {korzenie.Uszkodzone});
    info.Add(naglowek + u':');
    const int szerokosc = DlugoscLiczby(qint64(klasy.size()));
    for (const auto& [nazwa, ile, bajty] : klasy) {
        const QString numer = QString::number(info.Count()).rightJustified(szerokosc);
        info.Add(numer + Format(u". %s (%d) = %s", {nazwa, ile, OpisRozmiaru(bajty, true)}));
    }
    return razem;
}

// ---- At the end.

void TQVOKMemTracer::ZglosNiezwolnione() const {
    const TKorzenie korzenie = DajKorzenie();
    QString tekst;
    if (!FObiekty.empty()) {
        std::map<QStringView, int> klasy;
        for (const TObiektBazowy* korzen : korzenie.Obiekty)
            ++klasy[korzen->Klasa().Nazwa()];
        tekst = Format(u"Niezwolnionych zostało %d obiektów w korzeniach :\r\n\r\n", {int(FObiekty.size())});
        if (korzenie.Uszkodzone) tekst += u"Wykryto uszkodzenia w niezwolnionych obiektach.\r"_s;
        for (const auto& [nazwa, ile] : klasy)
            tekst += Format(u"%s (%d)\r\n", {nazwa, ile});
        tekst += u"\r\n"_s;
    }
    tekst += FBledy;

    const QFileInfo program(DajNazwePlikuProgramu());
    const QString plik = program.path() + u'/' + program.completeBaseName() + u"TraceMem.txt"_s;
    QString blad;
    if (ZapiszPlikWlasciciela(TrescRaportu(tekst, korzenie), plik, blad))
        tekst += Format(u"Pełny raport zapisano w pliku\r%s\rPrzekaż go programistom!", {plik});
    else
        tekst += Format(u"Pliku %s nie zapisano:\r%s", {plik, blad});
    PortUzytkownika().PokazKomunikat(u"Uwaga!"_s, tekst, rkOstrzezenie);
}

static QByteArray TrescObiektu(const TObiektBazowy& obiekt) {
    try {
        return obiekt.GetJakoQVAnsiString();
    } catch (const std::exception&) {
        return "<error>\r\n";
    }
}

QByteArray TQVOKMemTracer::TrescRaportu(const QString& podsumowanie, const TKorzenie& korzenie) const {
    const QString program = DajNazwePlikuProgramu();
    const auto wersja = DajWersjePliku(program);
    QByteArray raport = StringNaPolskiAnsi(program) + "\r\n";
    if (wersja) raport += StringNaPolskiAnsi(Format(u"%d.%d", {int(wersja->Glowna), int(wersja->Podrzedna)}));
    raport += "\r\n" + StringNaPolskiAnsi(podsumowanie);
    raport += StringNaPolskiAnsi(u"Treści poszczególnych obiektów :\r\n--------------------------------\r\n\r\n");
    int numer = 0;
    for (const TObiektBazowy* obiekt : FObiekty) {
        const TObiektBazowy* rodzic = obiekt->Rodzic();
        QString nazwaRodzica = rodzic ? u"<error>"_s : u"nil"_s;
        QString opis = Format(u"%d. %s\r\n", {++numer, obiekt->Klasa().Nazwa()});
        if (rodzic && Korzen(*obiekt)) {
            opis += u"Scieżka : "_s + obiekt->DajSciezkeDoSiebie() + u"\r\n"_s;
            nazwaRodzica = rodzic->Klasa().Nazwa().toString();
        }
        raport += StringNaPolskiAnsi(opis + u"Rodzic : "_s + nazwaRodzica) + "\r\n";
        if (ZTresciami) raport += TrescObiektu(*obiekt);
        raport += "\r\n\r\n";
    }
    if (!ZTresciami) return raport;
    raport += StringNaPolskiAnsi(u"Treści korzeni :\r\n----------------\r\n\r\n");
    for (const TObiektBazowy* korzen : korzenie.Obiekty)
        raport += TrescObiektu(*korzen) + "\r\n\r\n";
    return raport;
}

// ---- The settings.

static bool JestWlaczone(QStringView ustawienie) {
    return TekstNaBoolean(DajParametrZIni(ustawienie).value_or(u"false"_s));
}

void WlaczSledzeniePamieci() {
    if (TQVOKMemTracer::Aktywny() || !JestWlaczone(u"SledzeniePamieci")) return;
    auto* sledzenie = new TQVOKMemTracer;  // freed by the last step
    sledzenie->ZTresciami = JestWlaczone(u"SledzenieTresci");
}

void WylaczSledzeniePamieci() { delete TQVOKMemTracer::Aktywny(); }
