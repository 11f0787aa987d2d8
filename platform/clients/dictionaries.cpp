/*
 * Answers dictionary questions by asking the host. A method fills a TDanePlugSlowniki record with
 * the query and its conditions, Pytaj sends the record's text to an address, and the reply is read
 * into that same record. Results are then copied from the record to the caller's arguments. When
 * the reply is empty the method returns false and leaves those arguments as they were.
 */
#include "platform/clients/dictionaries.h"
#include "services/dictionary.h"

TPlugSlowniki::TPlugSlowniki(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"Slowniki.Slownik.", u"Slowniki.KodWgOpisu.", u"Slowniki.KodOpisWgKodu.",
        u"Slowniki.PozycjaWgKodu.", u"Slowniki.JestKodIOpisWynik.", u"Slowniki.WybranaPozycja."});
}

// Writes only the conditions that differ from their defaults, so a date with Dni 0, a zero
// kontekst or a false wszystkoZgodne adds nothing to the request. The cast to qint16 keeps just
// the low 16 bits, so kontekst has to fit in them.
static void UstawWarunki(TDanePlugSlowniki& dane, TDateTime dataWaznosci, int kontekst,
    const TFunZgodnaPozycja& funZgodnaPozycja, bool wszystkoZgodne = false) {
    // This comes before anything is sent, so a call with a filtering function never reaches the
    // host.
    if (funZgodnaPozycja) ZglosBlad(u"brak obsługi parametru p_FunZgodnaPozycja"_s);
    if (dataWaznosci.Dni != 0) dane.SetDataWaznosci(dataWaznosci);
    if (kontekst != 0) dane.SetKontekst(qint16(kontekst));
    if (wszystkoZgodne) dane.SetWszystkoZgodne(true);
}

// The record is loaded even from an empty reply. After false, callers must not read it as either
// the request or an answer.
bool TPlugSlowniki::Pytaj(QStringView adres, TDanePlugSlowniki& dane) {
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(adres, dane.GetJakoQVAnsiString());
    dane.SetJakoQVAnsiString(odpowiedz);
    return !odpowiedz.isEmpty();
}

// Both kod and opis go out with the request and are overwritten by whatever reply comes, even when
// its result is false. For example, kod "P" becomes "PL" when a negative reply carries Kod "PL".
bool TPlugSlowniki::PytajOKodIOpis(
    QStringView adres, TDanePlugSlowniki& dane, int kodSlown, QString& kod, QString& opis, bool test) {
    dane.SetKodSlown(qint16(kodSlown));
    dane.SetKod(kod);
    dane.SetOpis(opis);
    if (test) dane.SetTest(true);
    if (!Pytaj(adres, dane)) return false;
    kod = dane.Kod();
    opis = dane.Opis();
    return dane.WynikBoolean();
}

// The whole dictionary comes back as text inside the Opis field and is unpacked from there. The
// slownik is replaced on any non-empty reply, whatever the boolean result says.
bool TPlugSlowniki::DajSlownik(int kodSlown, TSlownik& slownik, const TDaneFiltraSlownikow* filtr) {
    TDanePlugSlowniki dane;
    dane.SetKodSlown(qint16(kodSlown));
    if (filtr) dane.DaneFiltraSlownikow().KopiujDane(*filtr);
    if (!Pytaj(u"Slowniki.DajSlownik.", dane)) return false;
    slownik.SetJakoString(dane.Opis());
    return dane.WynikBoolean();
}

bool TPlugSlowniki::DajKodWgOpisu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci,
    int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja) {
    TDanePlugSlowniki dane;
    UstawWarunki(dane, dataWaznosci, kontekst, funZgodnaPozycja);
    return PytajOKodIOpis(u"Slowniki.DajKodWgOpisu.", dane, kodSlown, kod, opis, test);
}

bool TPlugSlowniki::DajOpisWgKodu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci,
    int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja) {
    TDanePlugSlowniki dane;
    UstawWarunki(dane, dataWaznosci, kontekst, funZgodnaPozycja);
    return PytajOKodIOpis(u"Slowniki.DajOpisWgKodu.", dane, kodSlown, kod, opis, test);
}

// The caller's position travels in the request and is filled from the reply. It is overwritten
// even if the host's result is false, unlike in WybierzPozycjeSlownika.
bool TPlugSlowniki::DajPozycjeWgKodu(int kodSlown, TPozycja& pozycja, bool test, TDateTime dataWaznosci, int kontekst,
    const TFunZgodnaPozycja& funZgodnaPozycja, bool wszystkoZgodne) {
    TDanePlugSlowniki dane;
    UstawWarunki(dane, dataWaznosci, kontekst, funZgodnaPozycja, wszystkoZgodne);
    dane.SetKodSlown(qint16(kodSlown));
    if (test) dane.SetTest(true);
    dane.PozycjaSlownika().KopiujDanePrzodkow(pozycja);
    if (!Pytaj(u"Slowniki.DajPozycjeWgKodu.", dane)) return false;
    pozycja.KopiujDanePrzodkow(dane.PozycjaSlownika());
    return dane.WynikBoolean();
}

// Asks the same question as DajOpisWgKodu and drops the description, but kod still takes the value
// from the reply.
bool TPlugSlowniki::DajKodPozycji(int kodSlown, QString& kod, bool test, TDateTime dataWaznosci, int kontekst,
    const TFunZgodnaPozycja& funZgodnaPozycja) {
    QString opis;
    return DajOpisWgKodu(kodSlown, kod, opis, test, dataWaznosci, kontekst, funZgodnaPozycja);
}

bool TPlugSlowniki::JestKod(
    int kodSlown, const QString& kod, TDateTime dataWaznosci, int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja) {
    // The question writes the host's code back, so a copy protects the caller's constant one.
    QString kopia = kod;
    return DajKodPozycji(kodSlown, kopia, true, dataWaznosci, kontekst, funZgodnaPozycja);
}

bool TPlugSlowniki::JestKodIOpis(int kodSlown, const QString& kod, const QString& opis, TDateTime dataWaznosci,
    int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja) {
    TDanePlugSlowniki dane;
    UstawWarunki(dane, dataWaznosci, kontekst, funZgodnaPozycja);
    QString kopiaKodu = kod, kopiaOpisu = opis;
    // The last argument leaves Test out of the request, and the copies absorb the code and
    // description that come back.
    return PytajOKodIOpis(u"Slowniki.JestKodIOpis.", dane, kodSlown, kopiaKodu, kopiaOpisu, false);
}

bool TPlugSlowniki::WybierzPozycjeSlownika(TPozycja& pozycja, const TSlownik& slownik, TDateTime dataWaznosci,
    int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja, bool wszystkoZgodne) {
    TDanePlugSlowniki dane;
    UstawWarunki(dane, dataWaznosci, kontekst, funZgodnaPozycja, wszystkoZgodne);
    dane.Slownik().KopiujDane(slownik);
    // The position is written only after a positive result, so a refused choice keeps the caller's
    // data. The dictionary itself travels in the request, which is why no KodSlown is set.
    if (!Pytaj(u"Slowniki.WybierzPozycjeSlownika.", dane) || !dane.WynikBoolean()) return false;
    pozycja.KopiujDanePrzodkow(dane.PozycjaSlownika());
    return true;
}
