// What a handler says to the host's windows.
#include "base/core/number_text.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"
#include "platform/handler_base.h"
#include "platform/request.h"
#include <QScopedValueRollback>

// The address under which the host will report the event, and so the mask to register. An event
// "OnEnter" with the key "K1" gives "QVPlugMenu.OnEnter.K1". OnClose is the exception: it is
// addressed by the window's name, not by the key.
static QString MaskaMetody(const TMetodaObslugi& metoda) {
    if (!metoda.Zdarzenie) return u"QVPlugMenu.OnClick."_s + metoda.GUID;
    if (metoda.Opcja.compare(u"OnClose", Qt::CaseInsensitive) == 0) return u"NotifyEvent.OnClose."_s + metoda.NazwaOkna;
    return u"QVPlugMenu."_s + metoda.Opcja + u'.' + metoda.GUID;
}

QString TObslugaKomunikatowBazowa::PodepnijMetode(TMetodaObslugi metoda) {
    // The key has to exist before the hook is stored and its mask is built, since both use it.
    if (!metoda.Zdarzenie && metoda.GUID.isEmpty()) metoda.GUID = NowyIdentyfikator();
    ObslugaOkien.RejestrujMetode(metoda);
    // Needed even for a hook without a method: OtwartoOkno applies hooks in answer to this
    // message.
    RejestrujMaske(u"QVPlugMenu.OnCreate."_s + metoda.NazwaOkna);
    if (metoda.Metoda) RejestrujMaske(MaskaMetody(metoda));
    // PoOtwarciuOkna may add a hook when the loop in OtwartoOkno is already over. Applied at once,
    // it doesn't have to wait for the next opening of the window.
    if (!FOtwieraneOkno.isEmpty() && metoda.NazwaOkna.compare(FOtwieraneOkno, Qt::CaseInsensitive) == 0)
        Zastosuj(metoda);
    return metoda.GUID;
}

void TObslugaKomunikatowBazowa::OtwartoOkno(const QString& nazwaOkna) {
    // Puts the former name back on every exit, also after an exception or when one window opens
    // within the opening of another.
    const QScopedValueRollback naCzasOtwierania(FOtwieraneOkno, nazwaOkna);
    for (const TMetodaObslugi& metoda : ObslugaOkien.MetodyOkna(nazwaOkna))
        Zastosuj(metoda);
    PoOtwarciuOkna(nazwaOkna);
}

void TObslugaKomunikatowBazowa::Zastosuj(const TMetodaObslugi& metoda) {
    // For an event, Opcja is the name of a property, and the key becomes its value.
    if (metoda.Zdarzenie)
        UstawProperty(metoda.Kontrolka, metoda.Opcja, metoda.GUID);
    else
        PodepnijOpcje(metoda.Kontrolka, metoda.Opcja, metoda.Skrot, metoda.GUID);
}

void TObslugaKomunikatowBazowa::PodepnijOpcje(
    const QString& kontrolka, const QString& opcja, const QString& skrot, const QString& klucz) {
    Odpowiedz(u"QVPlugMenu.AddOption."_s + kontrolka, opcja + u'#' + klucz);
    // The shortcut is addressed by the key that AddOption has just introduced, so the order
    // matters.
    Odpowiedz(u"QVPlugMenu.SetShortCut."_s + klucz, skrot);
}

void TObslugaKomunikatowBazowa::ZmienNazweOpcji(const QString& klucz, const QString& opcja) {
    Odpowiedz(u"QVPlugMenu.RenOption."_s + klucz, opcja);
}

void TObslugaKomunikatowBazowa::UsunOpcjeMenu(const QString& klucz) { Odpowiedz(u"QVPlugMenu.DelOption."_s + klucz); }

void TObslugaKomunikatowBazowa::UstawZaOpcja(const QString& klucz, const QString& innaOpcja) {
    // An index of 4 places the option at 5, right behind the other one. The sum is made in 64
    // bits, so the largest int doesn't overflow. Without a readable index nothing is sent.
    if (const auto indeks = CzytajLiczbe(innaOpcja, u"MenuIndex"_s))
        UstawProperty(klucz, u"MenuIndex"_s, QString::number(qint64(*indeks) + 1));
}

void TObslugaKomunikatowBazowa::UruchomDefObsluge(const QString& klucz, const QString& dane) {
    Odpowiedz(u"QVPlugMenu.RunDefEvent."_s + klucz, dane);
}

void TObslugaKomunikatowBazowa::UstawProperty(
    const QString& kontrolka, const QString& property, const QString& wartosc) {
    Odpowiedz(u"QVPlugMenu.SetValue."_s + kontrolka + u'@' + property, wartosc);
}

QString TObslugaKomunikatowBazowa::CzytajProperty(const QString& kontrolka, const QString& property) {
    // Must exist before the question goes out: the answer comes back through ObsluzWiad while
    // Odpowiedz is still running, and Dane is read straight after it.
    TZapytanie zapytanie(*this, TagProperty.toString());
    Odpowiedz(u"QVPlugMenu.GetValue."_s + kontrolka + u'@' + property, TagProperty);
    return zapytanie.Dane;
}

std::optional<int> TObslugaKomunikatowBazowa::CzytajLiczbe(const QString& kontrolka, const QString& property) {
    return TryStrToInt(CzytajProperty(kontrolka, property));
}

std::optional<QRect> TObslugaKomunikatowBazowa::DajPozycjeNaEkranie(const QString& kontrolka) {
    // The answers are guesses: parents may form a ring, and the sum of any numbers must still be one.
    constexpr int NajwiecejRodzicow = 100;
    static constexpr int NajwiecejPikseli = 1'000'000;
    const auto piksele = [this](const QString& czyje, const QString& property) {
        const std::optional<int> liczba = CzytajLiczbe(czyje, property);
        // An empty optional compares as less than any number, so a missing value fails the first
        // test and stays missing.
        return liczba > -NajwiecejPikseli && liczba < NajwiecejPikseli ? liczba : std::nullopt;
    };

    const auto lewo = piksele(kontrolka, u"Left"_s), gora = piksele(kontrolka, u"Top"_s);
    const auto szerokosc = piksele(kontrolka, u"Width"_s), wysokosc = piksele(kontrolka, u"Height"_s);
    if (!lewo || !gora || !szerokosc || !wysokosc) return {};
    QRect pozycja(*lewo, *gora, *szerokosc, *wysokosc);

    QString rodzic = CzytajProperty(kontrolka, u"Parent"_s);
    // Walks up the parents, adding the position of each. At most 100 are added, so with the
    // control's own position the sum stays below 101 million, well within an int. A longer chain,
    // as from a ring, gives no position.
    for (int poziom = 0; !rodzic.isEmpty(); ++poziom, rodzic = CzytajProperty(rodzic, u"Parent"_s)) {
        const auto x = piksele(rodzic, u"Left"_s), y = piksele(rodzic, u"Top"_s);
        if (!x || !y || poziom == NajwiecejRodzicow) return {};
        pozycja.translate(*x, *y);
    }
    // Added once, for the outermost window, and not for each parent; the size is unchanged.
    const QMargins ramka = OnDajRamkeOkna ? OnDajRamkeOkna() : QMargins();
    return pozycja.translated(ramka.left(), ramka.top());
}
