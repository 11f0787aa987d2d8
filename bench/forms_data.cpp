/*
 * Produces the documents of the benchmark by letting a generator report its data to a writer.
 * Dokumenty picks the writer by the form, calls the generator of the set between Obiekt and
 * KoniecObiektu, and takes the finished bytes. The generators draw their values from an engine
 * with a fixed seed or the document number as seed, so that each form gets the same data. The
 * calls must be nested properly, and an object has to report its plain fields before its list,
 * because the XML writer puts them into the start tag that is still open.
 */
#include "bench/forms_data.h"
#include "base/core/escaping.h"
#include <QDataStream>
#include <QIODevice>
#include <random>

using namespace Qt::StringLiterals;

// The distributions of the standard library differ between its versions.
class TLosowanie {
public:
    explicit TLosowanie(int ziarno) : FSilnik(ziarno) {}
    // The standard fixes the numbers that std::mt19937 gives for a seed, so a plain remainder is
    // repeatable. The result lies between 0 and ponizej - 1; ponizej must be above 0.
    int Liczba(int ponizej) { return int(FSilnik() % uint(ponizej)); }
    // Draws whole hundredths: Kwota(100'000) takes a number below 10,000,000, which gives 0.00 to
    // 99,999.99. The product has to fit into an int.
    double Kwota(int ponizej) { return Liczba(ponizej * 100) / 100.0; }
    template<std::size_t N> QString Z(const std::array<QStringView, N>& teksty) { return teksty[Liczba(N)].toString(); }
    QString Cyfry(int ile) {
        QString cyfry;
        while (cyfry.size() < ile)
            cyfry += QChar(u'0' + Liczba(10));
        return cyfry;
    }

private:
    std::mt19937 FSilnik;
};

constexpr std::array<QStringView, 8> Kody = {u"8471300000", u"8517130000", u"0901210000", u"6403999600", u"8708299000",
    u"3926909790", u"9403609000", u"2204210600"};
constexpr std::array<QStringView, 8> Towary = {u"komputer przenośny", u"telefon komórkowy", u"kawa palona ziarnista",
    u"obuwie męskie skórzane", u"części nadwozi samochodów", u"artykuły z tworzyw sztucznych", u"meble drewniane",
    u"wino gronowe czerwone"};
constexpr std::array<QStringView, 8> Nazwiska = {
    u"Nowak", u"Wiśniewska", u"Wójcik", u"Kamińska", u"Żółciński", u"Szymański", u"Dąbrowska", u"Kozłowski"};
constexpr std::array<QStringView, 6> Miasta = {
    u"Łódź", u"Gdańsk", u"Kraków", u"Świnoujście", u"Warszawa", u"Biała Podlaska"};
constexpr std::array<QStringView, 5> Kraje = {u"CN", u"DE", u"US", u"VN", u"TR"};
constexpr std::array<QStringView, 3> Waluty = {u"EUR", u"USD", u"PLN"};
constexpr std::array<QStringView, 4> Uwagi = {u"bez uwag", u"towar używany", u"próbka handlowa", u"zwrot po naprawie"};

// Every draw moves the shared engine on, so a field added or moved here changes the values of all
// that follow.
static void Pozycja(int nr, TLosowanie& los, TOdbiorcaDanych& dane) {
    dane.Liczba("NrPozycji", nr);
    dane.Tekst("KodCN", los.Z(Kody));
    dane.Tekst("Opis", los.Z(Towary) + u" nr "_s + los.Cyfry(5));
    dane.Tekst("KrajPochodzenia", los.Z(Kraje));
    dane.Liczba("MasaBrutto", los.Liczba(10'000'000) / 1000.0);
    dane.Liczba("MasaNetto", los.Liczba(10'000'000) / 1000.0);
    dane.Liczba("IloscSztuk", los.Liczba(5000));
    dane.Liczba("Wartosc", los.Kwota(100'000));
    dane.Tekst("Waluta", los.Z(Waluty));
    dane.Liczba("Kurs", los.Liczba(60'000) / 10'000.0);
    dane.Liczba("WartoscPLN", los.Kwota(500'000));
    dane.Liczba("KwotaCla", los.Kwota(10'000));
    dane.Liczba("KwotaVAT", los.Kwota(100'000));
    dane.Tekst("Procedura", u"4000"_s);
    // The month is 01 to 09 and the day 10 to 19, so the date exists whatever is drawn: 4 and 7
    // give 2024-05-17.
    dane.Tekst("DataPrzyjecia", u"2024-0%1-1%2"_s.arg(1 + los.Liczba(9)).arg(los.Liczba(10)));
    dane.Tekst("NrFaktury", u"FV/%1/2024"_s.arg(los.Cyfry(6)));
    dane.Tekst("Nadawca", los.Z(Nazwiska) + u" sp. z o.o."_s);
    dane.Tekst("Miejscowosc", los.Z(Miasta));
    dane.Tekst("Odbiorca", los.Z(Nazwiska));
    dane.Tekst("Uwagi", los.Z(Uwagi));
}

static void Deklaracja(int, TOdbiorcaDanych& dane) {
    // The seed does not depend on the document number, as the set has a single document.
    TLosowanie los(1);
    dane.Lista("Pozycje");
    for (int i = 1; i <= 100'000; ++i) {
        dane.Element();
        Pozycja(i, los, dane);
        dane.KoniecElementu();
    }
    dane.KoniecListy();
}

static void Opcje(int nr, TOdbiorcaDanych& dane) {
    TLosowanie los(nr);
    dane.Tekst("Nazwa", u"okno%1"_s.arg(nr));
    dane.Liczba("Szerokosc", los.Liczba(2000));
    dane.Liczba("Wysokosc", los.Liczba(1000));
    dane.Tekst("Uzytkownik", los.Z(Nazwiska));
    dane.Tekst("Kolumny", u"1;2;5;8"_s);
}

static void DlugiTekst(int nr, TOdbiorcaDanych& dane) {
    TLosowanie los(nr);
    QString tresc;
    // Quotes, ampersands and line breaks are mixed in so that the text forms have something to
    // escape. About one piece in five ends with a line break. The last piece may run past the
    // million.
    while (tresc.size() < 1'000'000)
        tresc += los.Z(Towary) + u", \""_s + los.Z(Nazwiska) + u"\" & "_s + los.Z(Miasta)
            + (los.Liczba(5) ? u" "_s : u"\r\n"_s);
    dane.Tekst("Tresc", tresc);
}

static void Galaz(int glebokosc, TLosowanie& los, TOdbiorcaDanych& dane) {
    dane.Tekst("Nazwa", los.Z(Miasta));
    dane.Liczba("RefGlowny", 1 + los.Liczba(100'000));
    dane.Liczba("RefPoprzedni", 1 + los.Liczba(100'000));
    // Objects of depth 0 are the leaves and get no list. From depth 5 this makes 1 + 10 + 100 +
    // 1,000 + 10,000 + 100,000 = 111,111 objects, the number given in ZestawyDanych.
    if (!glebokosc) return;
    dane.Lista("Galezie");
    for (int i = 0; i < 10; ++i) {
        dane.Element();
        Galaz(glebokosc - 1, los, dane);
        dane.KoniecElementu();
    }
    dane.KoniecListy();
}

static void Drzewo(int nr, TOdbiorcaDanych& dane) {
    TLosowanie los(nr);
    Galaz(5, los, dane);
}

// The numbers of objects are written by hand and include the root, hence 100,001 for 100,000
// positions. They must follow any change of the generators.
const std::array<TZestawDanych, 4> ZestawyDanych = {{
    {"100,000 positions of 20 fields", 1, 100'001, Deklaracja},
    {"20,000 small objects, one by one", 20'000, 20'000, Opcje},
    {"8 texts of a million characters", 8, 8, DlugiTekst},
    {"a tree full of references", 1, 111'111, Drzewo},
}};

// With 15 digits a decimal number comes back as it was drawn, as 0.1 and not 0.10000000000000001.
static QByteArray Cyfry(double liczba) { return QByteArray::number(liczba, 'g', 15); }

class TPisarz : public TOdbiorcaDanych {
public:
    QByteArray Wynik;
};

class TPisarzTekstu : public TPisarz {
    void Obiekt(QByteArrayView klasa) override { Wynik += "object " + klasa.toByteArray(); }
    void KoniecObiektu() override { Wynik += "\r\nend"; }
    void Lista(QByteArrayView pole) override { Wynik += "\r\nobject " + pole.toByteArray(); }
    // Lists and elements both open with the same word and close with the same end; only the list
    // bears a name.
    void Element() override { Wynik += "\r\nobject"; }
    void KoniecElementu() override { Wynik += "\r\nend"; }
    void KoniecListy() override { Wynik += "\r\nend"; }
    void Tekst(QByteArrayView pole, const QString& wartosc) override {
        QByteArray bajty = wartosc.toUtf8();
        // Quotes go first: the second replacement brings in quotes of its own, which must not be
        // escaped again. So a"b becomes a"#34"b.
        bajty.replace('"', "\"#34\"").replace("\r\n", "\"#13#10\"");
        Wynik += "\r\n" + pole.toByteArray() + "=\"" + bajty + '"';
    }
    void Liczba(QByteArrayView pole, double wartosc) override {
        Wynik += "\r\n" + pole.toByteArray() + '=' + Cyfry(wartosc);
    }
};

class TPisarzXML : public TPisarz {
    void Obiekt(QByteArrayView klasa) override { Otworz(klasa.toByteArray()); }
    void KoniecObiektu() override { Zamknij(); }
    // Writes nothing, but remembers the name for the tags of the elements. A stack is needed
    // because lists lie within lists.
    void Lista(QByteArrayView pole) override { FListy += pole.toByteArray(); }
    void Element() override { Otworz(FListy.last()); }
    void KoniecElementu() override { Zamknij(); }
    void KoniecListy() override { FListy.removeLast(); }
    void Tekst(QByteArrayView pole, const QString& wartosc) override {
        Wynik += ' ' + pole.toByteArray() + "=\"" + KodujZnakiXMLAnsi(wartosc.toUtf8()) + '"';
    }
    void Liczba(QByteArrayView pole, double wartosc) override {
        Wynik += ' ' + pole.toByteArray() + "=\"" + Cyfry(wartosc) + '"';
    }

    void Otworz(const QByteArray& nazwa) {
        // The start tag stays open for attributes until a child comes; only then is it closed with
        // its bracket.
        if (std::exchange(FWZnaczniku, true)) Wynik += '>';
        Wynik += (FElementy.isEmpty() ? "<" : "\r\n<") + nazwa;
        FElementy += nazwa;
    }
    void Zamknij() {
        const QByteArray nazwa = FElementy.takeLast();
        // If the tag is still open, there were no children and the short end will do. The flag is
        // false afterwards, so the parent, which now has a child, gets a full end tag.
        Wynik += std::exchange(FWZnaczniku, false) ? "/>"_ba : "\r\n</" + nazwa + '>';
    }

    QByteArrayList FListy, FElementy;
    bool FWZnaczniku = false;  // the start tag is still open
};

class TPisarzJSON : public TPisarz {
    void Obiekt(QByteArrayView klasa) override {
        Wynik += "{\"_type_\":\"" + klasa.toByteArray() + '"';
        // The type is already the first member, so the next one needs a comma.
        FPrzecinek = true;
    }
    void KoniecObiektu() override { Wynik += "\r\n}"; }
    void Lista(QByteArrayView pole) override {
        Klucz(pole);
        Wynik += '[';
        FPrzecinek = false;
    }
    void Element() override { Wynik += std::exchange(FPrzecinek, false) ? ",\r\n{" : "\r\n{"; }
    void KoniecElementu() override {
        Wynik += "\r\n}";
        // Serves the next element as well as a member that follows the list.
        FPrzecinek = true;
    }
    void KoniecListy() override { Wynik += "\r\n]"; }
    void Tekst(QByteArrayView pole, const QString& wartosc) override {
        Klucz(pole);
        Wynik += '"' + KodujZnakiJSONAnsi(wartosc.toUtf8()) + '"';
    }
    void Liczba(QByteArrayView pole, double wartosc) override {
        Klucz(pole);
        Wynik += Cyfry(wartosc);
    }

    void Klucz(QByteArrayView pole) {
        // Writes the comma that the previous member left due and leaves one due for the next.
        Wynik += (std::exchange(FPrzecinek, true) ? ",\r\n\"" : "\r\n\"") + pole.toByteArray() + "\":";
    }

    bool FPrzecinek = false;
};

// The kind of each value stands before it.
class TPisarzBinarny : public TPisarz {
    void Obiekt(QByteArrayView) override {}
    // The only mark of structure in this form: the 0 at which reading stops. Lists and elements
    // leave no trace, so their values simply follow each other.
    void KoniecObiektu() override { FStrumien << quint8(0); }
    void Lista(QByteArrayView) override {}
    void Element() override {}
    void KoniecElementu() override {}
    void KoniecListy() override {}
    void Tekst(QByteArrayView, const QString& wartosc) override { FStrumien << quint8(1) << wartosc; }
    void Liczba(QByteArrayView, double wartosc) override { FStrumien << quint8(2) << wartosc; }

    // Writes straight into Wynik, which exists by then because the base class is constructed
    // first.
    QDataStream FStrumien{&Wynik, QIODevice::WriteOnly};
};

static std::unique_ptr<TPisarz> Pisarz(TFormaDanych forma) {
    switch (forma) {
    case fdTekst: return std::make_unique<TPisarzTekstu>();
    case fdXML: return std::make_unique<TPisarzXML>();
    case fdJSON: return std::make_unique<TPisarzJSON>();
    default: return std::make_unique<TPisarzBinarny>();
    }
}

QByteArrayList Dokumenty(const TZestawDanych& zestaw, TFormaDanych forma) {
    QByteArrayList dokumenty;
    for (int nr = 1; nr <= zestaw.IleDokumentow; ++nr) {
        const auto pisarz = Pisarz(forma);
        pisarz->Obiekt("TDanePomiaru");
        zestaw.Dokument(nr, *pisarz);
        pisarz->KoniecObiektu();
        // The bytes are moved out only after KoniecObiektu has added the end; the writer is not
        // used again.
        dokumenty += std::move(pisarz->Wynik);
    }
    return dokumenty;
}
