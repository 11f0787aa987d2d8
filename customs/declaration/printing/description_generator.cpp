#include "customs/declaration/printing/description_generator.h"
#include "base/core/number_text.h"
#include "base/text/string_list.h"
#include "base/text/text_changes.h"
#include <QList>
#include <numeric>

QString PrzytnijZPrawej(QString tekst) {
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    return tekst;
}

// ---- Elements

// Year, month and day or the other way round, with a year of so many digits.
static bool JestDataZRokiem(QStringView tekst, QChar separator, int cyfrRoku) {
    const auto czesci = tekst.split(separator);
    if (czesci.size() != 3 || !std::ranges::all_of(czesci, [](QStringView czesc) { return SameCyfry(czesc); }))
        return false;
    const auto istnieje = [&](QStringView rok, QStringView dzien) {
        return rok.size() == cyfrRoku
            && TryEncodeDate(rok.toInt() + (cyfrRoku == 2 ? 2000 : 0), czesci[1].toInt(), dzien.toInt());
    };
    return istnieje(czesci[0], czesci[2]) || istnieje(czesci[2], czesci[0]);
}

static bool JestData(QStringView tekst) {
    if (tekst.isEmpty() || !JestCyfra(tekst.front())) return false;
    const QChar separator = tekst.contains(u'.') ? u'.' : u'-';
    return JestDataZRokiem(tekst.left(10), separator, 4) || JestDataZRokiem(tekst.left(8), separator, 2);
}

static bool JestLiczba(QStringView tekst) {
    while (!tekst.isEmpty() && QStringView(u",;?!").contains(tekst.back()))
        tekst.chop(1);
    return TryStrToFloat(tekst, UstawieniaUzytkownika()).has_value();
}

static TTypElemOpisu Rozpoznaj(const QString& element, TTypElemOpisu typElem) {
    if (typElem != eoNieznany && typElem != eoElemTekstu) return typElem;
    if (element.contains(u'\r')) return eoTekst;
    if (element == u" ") return eoSpacja;
    if (JestData(PrzytnijBiale(element))) return eoData;
    if (JestLiczba(PrzytnijBiale(element))) return eoLiczba;
    return typElem == eoElemTekstu ? eoWyraz : eoTekst;
}

void TGeneratorOpisu::DodajElement(const QString& element, TTypElemOpisu typElem) {
    if (element.isEmpty()) return;
    typElem = Rozpoznaj(element, typElem);
    if (typElem == eoTekst) return PodzielNaElementy(element);
    FElementy.push_back({element, typElem});
}

void TGeneratorOpisu::DodajPoSpacji(const QString& element, TTypElemOpisu typElem) {
    if (!element.isEmpty() && !element.startsWith(u' ') && CosJuzDodano() && !FElementy.back().Tekst.endsWith(u' '))
        DodajElement(u" "_s, eoSpacja);
    DodajElement(element, typElem);
}

void TGeneratorOpisu::OdNowejLinii() {
    if (CosJuzDodano() && FElementy.back().TypElementu != eoEnter) DodajElement(u" "_s, eoEnter);
}

// Punctuation ends an element, though not inside a number or a date.
static bool KonczyElement(QStringView tekst, qsizetype nr) {
    const bool poCyfrze = nr > 0 && JestCyfra(tekst[nr - 1]);
    const bool przedCyfra = nr + 1 < tekst.size() && JestCyfra(tekst[nr + 1]);
    if (tekst[nr] == u',' || tekst[nr] == u'.') return !poCyfrze;
    if (tekst[nr] == u'-') return !(poCyfrze && przedCyfra && UstawieniaUzytkownika().DateSeparator == u'-');
    return QStringView(u"!:;?").contains(tekst[nr]);
}

// A word carries the blank before it.
void TGeneratorOpisu::PodzielNaElementy(const QString& tekst) {
    QString czesc;
    const auto zakoncz = [&] { DodajElement(std::exchange(czesc, {}), eoElemTekstu); };
    for (qsizetype nr = 0; nr < tekst.size(); ++nr) {
        const QChar znak = tekst[nr];
        if (znak == u'\r' || znak == u' ') zakoncz();
        if (znak == u'\r') DodajElement(u" "_s, eoEnter);
        if (znak == u'\r' || znak == u'\n') continue;
        czesc += znak;
        if (KonczyElement(tekst, nr)) zakoncz();
    }
    zakoncz();
}

void TGeneratorOpisu::PrzygotujElementy() {
    qint64 ileDoKonca = 0;
    bool saSpecElem = false;
    for (auto element = FElementy.rbegin(); element != FElementy.rend(); ++element) {
        ileDoKonca += element->Tekst.size() - element->Tekst.count(u' ');
        saSpecElem |= element->TypElementu == eoLiczba || element->TypElementu == eoData;
        element->IleDoKonca = ileDoKonca;
        element->SaSpecElem = saSpecElem;
        element->BezPodwojnychSpacji = ZamienTekst(element->Tekst, u"  ", u" ", true);
    }
}

// ---- The layout

// Wherever a line breaks, the rest may go on with a rougher method. The search tries the gentlest one first and
// comes back for the others. All branches write into one text, and the stack is its own: a box may have any length.
class TGeneratorOpisu::TUklad {
public:
    TUklad(TGeneratorOpisu& generator, TTablica<int> obszar, int maxLinia)
        : FGenerator(generator), FElementy(generator.FElementy), FObszar(obszar),
          FMaxLinia(maxLinia == -1 ? int(obszar.size()) - 1 : maxLinia) {
        const qint64 dalszychLinii = std::max<qint64>(0, qint64(FMaxLinia) + 1 - std::ssize(obszar));
        FCaleMiejsce = std::accumulate(obszar.begin(), obszar.end(), dalszychLinii * Szerokosc(FMaxLinia));
    }

    // A sketch keeps to one method and goes on until the box is full.
    bool Rozmiesc(TAlgorytmRozm algorytm, TAlgorytmRozm maxAlgorytm, bool szkic) {
        constexpr int MaxRuchow = 100'000;
        FMaxAlgorytm = maxAlgorytm;
        FSzkic = szkic;
        FStan = {.Wolne = FCaleMiejsce, .Algorytm = algorytm};
        FTekst.resize(0);
        FRozwidlenia.clear();

        TKoniecRuchu koniec = Ruch();
        for (int ileRuchow = 1; koniec != krGotowe && ileRuchow <= MaxRuchow; ++ileRuchow) {
            if (koniec == krZlamanie) FRozwidlenia.push_back({FStan, FTekst.size(), FStan.Algorytm});
            if (!WybierzGalaz()) break;
            koniec = Ruch();
        }
        if (koniec == krGotowe || szkic) {
            FGenerator.WynOpis = FTekst;
            FGenerator.WynNrLinii = FStan.Linia;
            FGenerator.WynNrZnaku = FStan.Kolumna;
        }
        return koniec == krGotowe;
    }

private:
    enum TKoniecRuchu { krGotowe, krZlamanie, krBrakMiejsca };

    struct TStan {
        std::size_t NrElem = 0;
        int Linia = 0;
        int Kolumna = 0;
        qint64 Wolne = 0;
        TAlgorytmRozm Algorytm = taZachowajUklad;
    };
    struct TRozwidlenie {
        TStan Stan;
        qsizetype DlugoscTekstu;
        int NastepnyAlgorytm;
    };

    int Szerokosc(int linia) const {
        return FObszar.empty() ? 0 : FObszar[std::min<std::size_t>(linia, FObszar.size() - 1)];
    }

    // Goes back to the latest break at which a method is still untried.
    bool WybierzGalaz() {
        for (; !FRozwidlenia.empty(); FRozwidlenia.pop_back()) {
            TRozwidlenie& punkt = FRozwidlenia.back();
            const bool saSpecElem = punkt.Stan.NrElem < FElementy.size() && FElementy[punkt.Stan.NrElem].SaSpecElem;
            if (punkt.NastepnyAlgorytm == taTnijWyrazy && FMaxAlgorytm != taTnijWyrazy && !saSpecElem)
                ++punkt.NastepnyAlgorytm;
            if (punkt.NastepnyAlgorytm > FMaxAlgorytm) continue;
            FStan = punkt.Stan;
            FStan.Algorytm = TAlgorytmRozm(punkt.NastepnyAlgorytm++);
            FTekst.resize(punkt.DlugoscTekstu);
            return true;
        }
        return false;
    }

    // Places elements up to the next break.
    TKoniecRuchu Ruch() {
        while (FStan.NrElem < FElementy.size()) {
            const std::size_t nr = FStan.NrElem++;
            const TDaneElOpisu& element = FElementy[nr];
            if (!FSzkic && FStan.Wolne < element.IleDoKonca) return krBrakMiejsca;
            const bool enter = element.TypElementu == eoEnter;
            if (enter && FStan.Algorytm == taZachowajUklad) ZamknijLinie();
            if (enter && (FStan.Algorytm == taZachowajUklad || (nr > 0 && FElementy[nr - 1].TypElementu == eoEnter)))
                return krZlamanie;
            const TKoniecRuchu koniec = Umiesc(element);
            if (koniec != krGotowe) return koniec;
            if (enter) return krZlamanie;
        }
        return krGotowe;
    }

    TKoniecRuchu Umiesc(const TDaneElOpisu& element) {
        const bool moznaCiac =
            FStan.Algorytm == taNaOkretke || (FStan.Algorytm >= taTnijWyrazy && element.TypElementu == eoWyraz);
        TKoniecRuchu koniec = krGotowe;
        QStringView czesc = FStan.Algorytm >= taPominSpacje ? element.BezPodwojnychSpacji : element.Tekst;
        while (!(czesc = BezZbednychZnakow(czesc)).isEmpty()) {
            const bool dalejBezMiejsca = FStan.Linia >= std::ssize(FObszar) && Szerokosc(FStan.Linia) <= 0;
            if (FStan.Linia > FMaxLinia || dalejBezMiejsca) return krBrakMiejsca;
            const int miejsce = std::max(0, Szerokosc(FStan.Linia) - FStan.Kolumna);
            if (czesc.size() <= miejsce) {
                Dopisz(czesc);
                break;
            }
            if (FStan.Kolumna > 0) koniec = krZlamanie;
            if (FStan.Kolumna == 0 || moznaCiac) {
                Dopisz(czesc.first(miejsce));
                czesc = czesc.sliced(miejsce);
            }
            ZamknijLinie();
        }
        return koniec;
    }

    QStringView BezZbednychZnakow(QStringView czesc) const {
        if (FStan.Kolumna == 0) {
            while (czesc.startsWith(u' '))
                czesc = czesc.sliced(1);
            if (czesc.startsWith(FGenerator.DodSeparator)) czesc = czesc.sliced(1);
        }
        if (FStan.Algorytm >= taPominSpacje && czesc.startsWith(u' ') && FTekst.endsWith(u' ')) czesc = czesc.sliced(1);
        if (FStan.Algorytm < taUsunSpacje || !czesc.startsWith(u' ')) return czesc;

        constexpr QStringView interpunkcja = u"!(),-.:;=?";
        const QStringView dalej = czesc.size() > 1 || FStan.NrElem == FElementy.size()
            ? czesc.sliced(1)
            : QStringView(FElementy[FStan.NrElem].Tekst);
        const bool zbedna =
            ZnakWTablicy(dalej.left(1), interpunkcja) || ZnakWTablicy(QStringView(FTekst).right(1), interpunkcja);
        return zbedna ? czesc.sliced(1) : czesc;
    }

    void Dopisz(QStringView czesc) {
        FTekst += czesc;
        FStan.Kolumna += int(czesc.size());
        FStan.Wolne -= czesc.size();
    }

    void ZamknijLinie() {
        FTekst += u'\r';
        FStan.Wolne -= Szerokosc(FStan.Linia) - FStan.Kolumna;
        FStan.Kolumna = 0;
        ++FStan.Linia;
    }

    TGeneratorOpisu& FGenerator;
    const std::vector<TDaneElOpisu>& FElementy;
    const TTablica<int> FObszar;
    const int FMaxLinia;
    qint64 FCaleMiejsce = 0;

    TAlgorytmRozm FMaxAlgorytm = taZachowajUklad;
    bool FSzkic = false;
    TStan FStan;
    QString FTekst;
    std::vector<TRozwidlenie> FRozwidlenia;
};

static void NadpiszKoniec(QString& tekst, QStringView dopisek) {
    while (tekst.endsWith(u'\r'))
        tekst.chop(1);
    for (qsizetype nr = tekst.size() - 1; nr >= 0 && !dopisek.isEmpty(); --nr) {
        if (tekst[nr] == u'\r') continue;
        tekst[nr] = dopisek.back();
        dopisek.chop(1);
    }
}

bool TGeneratorOpisu::RozmiescElementy(TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm) {
    maxAlgorytm = std::min(maxAlgorytm, taNaOkretke);
    PrzygotujElementy();
    TUklad uklad(*this, obszar, maxLinia);
    for (int dozwolony = taZachowajUklad; dozwolony < std::max(maxAlgorytm, taPominEntery); ++dozwolony)
        for (int pierwszy = taZachowajUklad; pierwszy <= dozwolony; ++pierwszy)
            if (uklad.Rozmiesc(TAlgorytmRozm(pierwszy), TAlgorytmRozm(dozwolony), false)) return true;
    uklad.Rozmiesc(maxAlgorytm, maxAlgorytm, true);
    NadpiszKoniec(WynOpis, Dopisek);
    return false;
}

bool TGeneratorOpisu::RozmiescElementy(TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm, QString& wynik) {
    const bool zmiescil = RozmiescElementy(obszar, maxLinia, maxAlgorytm);
    wynik = WynOpis;
    return zmiescil;
}

bool TGeneratorOpisu::RozmiescElementy(
    TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm, TStringList& wynik) {
    const bool zmiescil = RozmiescElementy(obszar, maxLinia, maxAlgorytm);
    wynik.SetText(WynOpis);
    return zmiescil;
}
