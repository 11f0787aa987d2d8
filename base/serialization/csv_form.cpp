/*
 * Writes a list of objects as CSV rows and fills a list from such rows. Writing puts a header
 * named after the fields of the first object, then turns the fields of each object into texts that
 * go through one buffer. Reading loads the whole content into memory before it touches the list
 * and picks a view of UTF-16 or of bytes by the leading mark. TWierszeCSV then splits the view
 * into values, and TOdczytCSV stores them in new objects. Columns are matched once, against the
 * header, so that row has to be taken before the data rows.
 */
#include "base/serialization/csv_form.h"
#include "base/model/objects/paths.h"
#include "base/system/files.h"
#include <cstring>

static constexpr QByteArrayView ZnacznikUTF8 = "\xEF\xBB\xBF";
static constexpr QByteArrayView ZnacznikUTF16 = "\xFF\xFE";

// ---- Writing.

// Nothing for a field without a value and for a path that leads nowhere.
static QString TekstPola(const TObiektBazowy::TMiejscePola& miejsce, const TFormatSettings& formatDaty) {
    const auto [obiekt, nrPola] = miejsce;
    if (!obiekt || !obiekt->GetMaWartosc(nrPola)) return {};
    // A negative number means that the path ended at an object and not at one of its fields, so
    // the cell holds the text form of that whole object.
    if (nrPola < 0) return obiekt->GetJakoString();
    const auto& zPolami = static_cast<const TObiekt&>(*obiekt);
    const auto* data = Jako<TPoleDateTimeBazowe>(zPolami.PoleLubNic(nrPola));
    return data ? data->WartWgMaski({}, &formatDaty) : zPolami.GetTekstowoWide(nrPola);
}

static TObiektBazowy::TMiejscePola MiejsceKolumny(const TObiekt& obiekt, const TStala& pole) {
    return pole.Rodzaj() == vtInteger ? obiekt.ZnajdzPoleWg(pole) : obiekt.ZnajdzPole(SciezkaPola(pole, u"CSVW"));
}

static QString NazwaKolumny(const TObiekt& obiekt, const TStala& kolumna, QStringView operacja) {
    const bool numer = kolumna.Rodzaj() == vtInteger;
    return numer ? obiekt.AliasXMLPolaNr(kolumna.Wartosc().JakoInteger()) : SciezkaPola(kolumna, operacja);
}

static void ZapiszWiersze(const TListaBazowa& lista, TStream& strumien, const TOpcjeZapisuCSV& opcje) {
    const TBlokada blokada(lista);
    // Leaves before the mark and the header, so an empty list gives no bytes at all, which
    // WczytajZPlikuCSV in turn reads as a list without objects.
    if (lista.ListaPusta()) return;
    TBuforZapisu bufor(strumien);
    bool poczatekWiersza = true;
    const auto dopisz = [&](const QString& tekst) {
        // The separator goes in front of each value but the first of a row. std::exchange reads
        // the flag and clears it in one step; zakonczWiersz sets it again.
        if (!std::exchange(poczatekWiersza, false)) bufor.WriteBuffer({&opcje.Separator, 1});
        ZapiszTekstWKodowaniu(tekst, bufor, opcje.Separator, opcje.ZawszeCudzyslow, opcje.TypKodowania);
    };
    const auto zakonczWiersz = [&] {
        bufor.WriteBuffer("\r\n");
        poczatekWiersza = true;
    };

    if (opcje.TypKodowania == tkcUTF8) bufor.WriteBuffer(ZnacznikUTF8);
    const auto& pierwszy = JakoLubBlad<TObiekt>(*lista.GetObiekty(0));
    // This is the highest field number and not a count, hence the <= in the loops below.
    const int ostatniePole = pierwszy.RozmPolaNr(-1);
    if (opcje.ZapiszNaglowek) {
        for (const TStala& kolumna : opcje.NazwyKolumn)
            dopisz(NazwaKolumny(pierwszy, kolumna, u"CSVN"));
        if (opcje.NazwyKolumn.empty()) {
            for (const TStala& kolumna : opcje.KtorePola)
                dopisz(NazwaKolumny(pierwszy, kolumna, u"CSVK"));
        }
        if (opcje.NazwyKolumn.empty() && opcje.KtorePola.empty()) {
            for (int nrPola = 0; nrPola <= ostatniePole; ++nrPola)
                dopisz(pierwszy.AliasXMLPolaNr(nrPola));
        }
        zakonczWiersz();
    }

    const TFormatSettings formatDaty = opcje.FormatDaty ? *opcje.FormatDaty : DefFormatDatyCSV();
    for (const TObiektBazowy& element : lista) {
        const auto& obiekt = JakoLubBlad<TObiekt>(element);
        for (const TStala& pole : opcje.KtorePola)
            dopisz(TekstPola(MiejsceKolumny(obiekt, pole), formatDaty));
        if (opcje.KtorePola.empty()) {
            // Without WszystkiePola a row stops at the last field in use and can be shorter than
            // the header: an object with only field 0 set gives one value under five column names,
            // and an object with nothing set gives a blank line.
            const int ostatnie = opcje.WszystkiePola ? ostatniePole : obiekt.OstUzywanePole();
            for (int nrPola = 0; nrPola <= ostatnie; ++nrPola)
                dopisz(TekstPola(obiekt.ZnajdzPoleWg(nrPola), formatDaty));
        }
        zakonczWiersz();
    }
    bufor.Flush();
}

void ZapiszWPlikuCSV(const TListaBazowa& lista, const QString& nazwaPliku, const TOpcjeZapisuCSV& opcje) {
    const auto zapisz = [&](TStream& strumien) { ZapiszWiersze(lista, strumien, opcje); };
    opcje.Strumien ? ZapiszPlik(nazwaPliku, *opcje.Strumien, zapisz) : ZapiszPlik(nazwaPliku, zapisz);
}

// ---- Reading.

namespace {

// The rows of a text that is a view of bytes or of UTF-16.
template<class TWidok> class TWierszeCSV {
public:
    TWierszeCSV(TWidok tresc, const TOpcjeOdczytuCSV& opcje)
        : FTresc(tresc), FOpcje(opcje), FSeparator(uchar(opcje.Separator)) {}

    // Answers false only when no characters are left, so a final line break adds no row, while a
    // blank line gives a row with one empty value. A separator at the very end still opens a
    // value: "e;" gives "e" and an empty text.
    bool Nastepny(std::vector<QString>& wartosci) {
        if (FPozycja == FTresc.size()) return false;
        wartosci.clear();
        bool dalej = true;
        while (dalej) {
            wartosci.push_back(WczytajWartosc());
            dalej = Znak(FPozycja) == FSeparator;
            // Steps over what ended the value: two characters for CR LF, one for a separator or a
            // lone CR or LF, and none at the end, where the comparison yields 0.
            FPozycja += Znak(FPozycja) == '\r' && Znak(FPozycja + 1) == '\n' ? 2 : FPozycja < FTresc.size();
        }
        return true;
    }

private:
    using TBufor = std::conditional_t<std::is_same_v<TWidok, QStringView>, QString, QByteArray>;

    int Znak(qsizetype pozycja) const {  // -1 at the end
        if (pozycja >= FTresc.size()) return -1;
        if constexpr (std::is_same_v<TWidok, QStringView>)
            return FTresc[pozycja].unicode();
        else
            return uchar(FTresc[pozycja]);
    }
    bool KonczyWartosc(qsizetype pozycja) const {
        const int znak = Znak(pozycja);
        return znak == -1 || znak == FSeparator || znak == '\r' || znak == '\n';
    }

    // Up to what ends the value.
    QString WczytajWartosc() {
        TBufor zebrane;  // what comes before a quote that is no part of the value
        // Start of the piece that is not yet in `zebrane`. A value without quotes is never copied
        // there, but decoded straight from the view.
        qsizetype poczatek = FPozycja;
        const auto pominCudzyslow = [&] {
            zebrane.append(FTresc.sliced(poczatek, FPozycja - poczatek));
            poczatek = ++FPozycja;
        };
        bool wCudzyslowie = false;
        // Inside quotes separators and line breaks belong to the value, so only the end of the
        // text stops the loop. A quote that is never closed takes in everything after it.
        while (wCudzyslowie ? FPozycja < FTresc.size() : !KonczyWartosc(FPozycja)) {
            // An opening quote may stand anywhere in a value; a closing one counts only before a
            // separator, a line break or the end. Any other quote inside stays. For "d""e" the
            // outer quotes are dropped, the first of the inner pair is skipped and the second is
            // stepped over as text, which leaves d"e.
            if (Znak(FPozycja) != '"' || FOpcje.IgnorujCudzyslow) {
                ++FPozycja;
            } else if (!wCudzyslowie || KonczyWartosc(FPozycja + 1)) {
                pominCudzyslow();
                wCudzyslowie = !wCudzyslowie;
            } else {
                if (Znak(FPozycja + 1) == '"') pominCudzyslow();  // of two stays one
                ++FPozycja;
            }
        }
        const TWidok reszta = FTresc.sliced(poczatek, FPozycja - poczatek);
        return zebrane.isEmpty() ? Tekst(reszta) : Tekst(zebrane.append(reszta));
    }

    QString Tekst(QStringView tekst) const { return tekst.toString(); }
    QString Tekst(QByteArrayView bajty) const {
        switch (FOpcje.TypKodowania) {
        case tkcUTF8: return UTF8LubAnsiNaString(bajty);
        case tkcISO88592: return AnsiNaUnicode(bajty, cpISO88592);
        default: return PolskiAnsiNaString(bajty);
        }
    }

    // A view and a reference, not copies: the content and the options have to outlive this object.
    const TWidok FTresc;
    const TOpcjeOdczytuCSV& FOpcje;
    // Made from an unsigned char, like the bytes that Znak gives. A plain char above 0x7F could be
    // negative and would match no byte, or be taken for the -1 of the end.
    const int FSeparator;
    qsizetype FPozycja = 0;
};

class TOdczytCSV {
public:
    TOdczytCSV(TListaObiektow& lista, const TOpcjeOdczytuCSV& opcje)
        : FLista(lista), FOpcje(opcje), FFormatDaty(opcje.FormatDaty ? *opcje.FormatDaty : DefFormatDatyCSV()) {}

    template<class TWidok> void Wczytaj(TWierszeCSV<TWidok> wiersze);

private:
    int NrKolumny(const TStala& kolumna, const std::vector<QString>& naglowek) const;
    void WczytajObiekt(TObiekt& obiekt, const std::vector<QString>& wartosci) const;
    void Wpisz(TObiekt& obiekt, const TStala& pole, const QString& wartosc) const;
    void WpiszDoPola(TObiekt& obiekt, int nrPola, const QString& wartosc) const;

    TListaObiektow& FLista;
    const TOpcjeOdczytuCSV& FOpcje;
    const TFormatSettings FFormatDaty;
    std::vector<int> FKolumny;  // for each field; -1: none
};

template<class TWidok> void TOdczytCSV::Wczytaj(TWierszeCSV<TWidok> wiersze) {
    std::vector<QString> wartosci;
    int nrWiersza = 0;
    if (FOpcje.JestNaglowek && wiersze.Nastepny(wartosci)) ++nrWiersza;
    // `wartosci` still holds the header here, or nothing when there is none; the next call of
    // Nastepny overwrites it.
    for (const TStala& kolumna : FOpcje.KtoreKolumny)
        FKolumny.push_back(NrKolumny(kolumna, wartosci));
    while (wiersze.Nastepny(wartosci)) {
        ++nrWiersza;
        try {
            WczytajObiekt(JakoLubBlad<TObiekt>(FLista.DodajObiekt()), wartosci);
        } catch (Exception& blad) {
            // The message changes in the caught exception itself and `throw;` passes that object
            // on, so its type is kept. WpiszDoPola has put the field name in front by then.
            blad.Message = Format(u"Linia %d: %s", {nrWiersza, blad.Message});
            throw;
        }
    }
}

int TOdczytCSV::NrKolumny(const TStala& kolumna, const std::vector<QString>& naglowek) const {
    constexpr QStringView operacja = u"WczytajZPlikuCSV,Map";
    const bool numer = kolumna.Rodzaj() == vtInteger;
    if (!FOpcje.JestNaglowek && !numer) FLista.BledneWywolanie(operacja);
    if (numer) {
        const int nrKolumny = kolumna.Wartosc().JakoInteger();
        // Without a header the width is not known yet, so the number is taken as it is;
        // WczytajObiekt skips it in rows that are too short.
        if (!FOpcje.JestNaglowek || nrKolumny < int(naglowek.size())) return nrKolumny;
        if (FOpcje.ZglosBrakKol) ZglosBladFmt(u"%s: Błędna wartość indeksu = %d", {operacja, nrKolumny});
        return -1;
    }
    const QString nazwa = SciezkaPola(kolumna, operacja);
    // Searched from the end, so of two columns with the same name the last one counts. A search
    // without success ends at -1, the value for no column.
    int nrKolumny = int(naglowek.size()) - 1;
    while (nrKolumny >= 0 && naglowek[nrKolumny].compare(nazwa, Qt::CaseInsensitive) != 0)
        --nrKolumny;
    if (nrKolumny < 0 && FOpcje.ZglosBrakKol) ZglosBlednaSciezke(operacja, nazwa);
    return nrKolumny;
}

void TOdczytCSV::WczytajObiekt(TObiekt& obiekt, const std::vector<QString>& wartosci) const {
    const std::vector<TStala>& pola = FOpcje.KtorePola;
    const int ilePol = !pola.empty() ? int(pola.size())
        : !FKolumny.empty()          ? int(FKolumny.size())
                                     : obiekt.RozmPolaNr(-1) + 1;
    // Goes from the last field to the first, so when two entries mean the same field, the earlier
    // entry is stored last.
    for (int nr = ilePol - 1; nr >= 0; --nr) {
        // Without chosen columns field `nr` takes column `nr`. When fewer columns than fields are
        // given, the fields past the end of FKolumny get none.
        const int nrKolumny = FKolumny.empty() ? nr : nr < int(FKolumny.size()) ? FKolumny[nr] : -1;
        // An empty value is skipped and not stored as an empty text, so the field is left as the
        // new object has it.
        if (nrKolumny < 0 || nrKolumny >= int(wartosci.size()) || wartosci[nrKolumny].isEmpty()) continue;
        Wpisz(obiekt, pola.empty() ? TStala(nr) : pola[nr], wartosci[nrKolumny]);
    }
}

void TOdczytCSV::Wpisz(TObiekt& obiekt, const TStala& pole, const QString& wartosc) const {
    if (pole.Rodzaj() == vtInteger) return WpiszDoPola(obiekt, pole.Wartosc().JakoInteger(), wartosc);
    const auto [cel, nrPola] = obiekt.ObiektIPole(SciezkaPola(pole, u"WczytajZPlikuCSV,Read"), true);
    if (!cel) return;
    nrPola < 0 ? cel->SetJakoString(wartosc) : WpiszDoPola(static_cast<TObiekt&>(*cel), nrPola, wartosc);
}

void TOdczytCSV::WpiszDoPola(TObiekt& obiekt, int nrPola, const QString& wartosc) const {
    try {
        if (obiekt.PoleNrJestTypu(nrPola, TPoleDateTimeBazowe::KlasaStat())) {
            static_cast<TPoleDateTimeBazowe&>(obiekt.GetPola(nrPola)).WczytajZTekstu(wartosc, &FFormatDaty);
            // Set only after the text has been read, so a date that fails to parse does not get
            // here.
            obiekt.SetMaWartosc(nrPola, true);
        } else {
            obiekt.SetTekstowo(nrPola, wartosc);
        }
    } catch (Exception& blad) {
        blad.Message = Format(u"pole %s: %s", {obiekt.NazwaPolaNr(nrPola), blad.Message});
        throw;
    }
}

QString TekstUTF16(QByteArrayView bajty) {
    // The division drops an odd last byte. The bytes are copied because a byte array need not be
    // aligned for 16-bit units.
    QString tekst(bajty.size() / 2, Qt::Uninitialized);
    std::memcpy(tekst.data(), bajty.data(), std::size_t(tekst.size()) * 2);
    return tekst;
}

}  // namespace

void WczytajZPlikuCSV(TListaObiektow& lista, const QString& nazwaPliku, const TOpcjeOdczytuCSV& opcje) {
    QByteArray tresc;
    const auto wczytaj = [&](TStream& strumien) {
        tresc = strumien.ReadToEnd();
        return true;
    };
    // Runs before the list is locked or emptied, so an exception while reading the file leaves the
    // old content in place.
    opcje.Strumien ? WczytajPlik(nazwaPliku, *opcje.Strumien, wczytaj) : WczytajPlik(nazwaPliku, wczytaj);

    const TBlokada blokada(lista);
    if (tresc.isEmpty()) return lista.ZerujDane();  // an empty list is written without a header
    lista.SkrocListe(0, true);
    if (tresc.size() > 2 && tresc.startsWith(ZnacznikUTF16)) {
        const QString tekst = TekstUTF16(QByteArrayView(tresc).sliced(ZnacznikUTF16.size()));
        TOdczytCSV(lista, opcje).Wczytaj(TWierszeCSV<QStringView>(tekst, opcje));
    } else {
        // The mark is cut off whatever TypKodowania says, otherwise it would become part of the
        // first column name; it does not change how the bytes are decoded.
        const bool znacznik = tresc.startsWith(ZnacznikUTF8);
        const QByteArrayView bajty = QByteArrayView(tresc).sliced(znacznik ? ZnacznikUTF8.size() : 0);
        TOdczytCSV(lista, opcje).Wczytaj(TWierszeCSV<QByteArrayView>(bajty, opcje));
    }
    lista.SkrocListe(lista.GetIleObiektow());
}
