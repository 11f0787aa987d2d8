#include "base/text/text_queries.h"
#include "base/core/code_pages.h"
#include "base/core/value_order.h"
#include <QCache>
#include <memory>

#define PCRE2_CODE_UNIT_WIDTH 16
#include "base/core/errors.h"
#include <pcre2.h>

bool TekstWTablicy(QStringView tekst, TTeksty tablica, TZgodnoscLiter litery) {
    return IndeksTekstuWTablicy(tekst, tablica, -1, litery) >= 0;
}

int IndeksTekstuWTablicy(QStringView tekst, TTeksty tablica, int domyslny, TZgodnoscLiter litery) {
    for (int i = int(tablica.size()) - 1; i >= 0; --i)
        if (tablica[i].size() == tekst.size() && ZgodnePoczatki(tekst, tablica[i], tekst.size(), litery)) return i;
    return domyslny;
}

int IndeksAnsiWTablicy(QByteArrayView tekst, TTeksty tablica, int domyslny, TZgodnoscLiter litery) {
    return IndeksTekstuWTablicy(PolskiAnsiNaString(tekst), tablica, domyslny, litery);
}

int SzukajBinarnieTekstu(QStringView tekst, TTeksty tablica, bool bezWielkosciAZ) {
    const auto porownaj = bezWielkosciAZ ? PorownajTeksty : PorownajTekstyDokladnie;
    const auto gdzie = std::ranges::lower_bound(
        tablica, tekst, [porownaj](QStringView jeden, QStringView drugi) { return porownaj(jeden, drugi) < 0; });
    return gdzie != tablica.end() && porownaj(*gdzie, tekst) == 0 ? int(gdzie - tablica.begin()) : -1;
}

qsizetype ZnajdzFragment(QStringView tekst, QStringView fragment, TZgodnoscLiter litery) {
    if (fragment.isEmpty()) return 0;
    if (litery == zlDokladna) return tekst.indexOf(fragment) + 1;
    for (qsizetype pozycja = 1; pozycja <= tekst.size() - fragment.size() + 1; ++pozycja)
        if (TekstMaNaPozycji(tekst, pozycja, fragment, litery)) return pozycja;
    return 0;
}

bool ZgodnePoczatki(QStringView jeden, QStringView drugi, qsizetype ile, TZgodnoscLiter litery) {
    if (ile < 0) throw ERangeError(u"Range check error"_s);
    const QStringView poczatek = drugi.first(std::min(ile, drugi.size()));
    return std::min(ile, jeden.size()) == poczatek.size() && TekstZaczynaSieOd(jeden, poczatek, litery);
}

bool TakiSamTekst(QStringView jeden, QStringView drugi) {
    return PorownajTekstyWgJezyka(jeden, drugi, lokUzytkownika) == 0;
}

bool JestPustyAnsi(QByteArrayView tekst, qsizetype pierwszy, qsizetype ostatni) {
    for (qsizetype i = std::max<qsizetype>(pierwszy, 1); i <= std::min(ostatni, tekst.size()); ++i)
        if (quint8(tekst[i - 1]) > ' ') return false;
    return true;
}

bool JestPolskaLitera(QChar znak) { return QStringView(u"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ").contains(znak); }

bool JestObcaLitera(QChar znak) {
    return QStringView(u"µÁÂÄÇÉËÍÎÔÖÚÝßáâäçéëíîôöúüýĂăČčĎďĐđĚěĹĺĽľŇňŐőŔŕŘřŞşŠšŢţŤťŮůŰűŽž").contains(znak);
}

bool JestSamogloska(QChar znak) { return QStringView(u"aeiouyAEIOUYóąęÓĄĘ").contains(znak); }

bool SkladaSieZeZnakow(QStringView tekst, QStringView znaki, qsizetype pierwszy, qsizetype ostatni) {
    if (pierwszy < 1 || tekst.isEmpty()) return false;
    if (ostatni == DoKonca) return pierwszy > tekst.size() || SkladaSieZeZnakow(tekst, znaki, pierwszy, tekst.size());
    return pierwszy <= ostatni && ZnakiZeZbioru(tekst, pierwszy, ostatni - pierwszy + 1, znaki);
}

constexpr QStringView CyfryILitery = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

bool SameCyfry(QStringView tekst, qsizetype pierwszy, qsizetype ostatni) {
    return SkladaSieZeZnakow(tekst, CyfryILitery.first(10), pierwszy, ostatni);
}

bool SameLitery(QStringView tekst, qsizetype pierwszy, qsizetype ostatni) {
    return SkladaSieZeZnakow(tekst, CyfryILitery.sliced(10), pierwszy, ostatni);
}

bool SameDuzeLitery(QStringView tekst, qsizetype pierwszy, qsizetype ostatni) {
    return SkladaSieZeZnakow(tekst, CyfryILitery.sliced(10, 26), pierwszy, ostatni);
}

bool SameCyfryIDuzeLitery(QStringView tekst, qsizetype pierwszy, qsizetype ostatni) {
    return SkladaSieZeZnakow(tekst, CyfryILitery.first(36), pierwszy, ostatni);
}

bool SameCyfryILitery(QStringView tekst, qsizetype pierwszy, qsizetype ostatni) {
    return SkladaSieZeZnakow(tekst, CyfryILitery, pierwszy, ostatni);
}

bool ZnakiZeZbioru(QStringView tekst, qsizetype pierwszy, qsizetype ile, QStringView zbior) {
    if (ile <= 0) return true;
    if (pierwszy < 1 || ile > tekst.size() - pierwszy + 1) return false;
    return std::ranges::all_of(tekst.sliced(pierwszy - 1, ile), [zbior](QChar znak) { return zbior.contains(znak); });
}

bool PasujeDoMaski(QStringView tekst, QStringView maska) {
    return std::ranges::equal(tekst, maska, [](QChar znak, QChar wzor) {
        switch (wzor.unicode()) {
        case u'*': return JestCyfraLubDuzaLitera(znak);
        case u'0': return JestCyfra(znak);
        case u'X': return JestDuzaLitera(znak);
        default: return znak == wzor;
        }
    });
}

bool PasujeDoWzorca(QStringView tekst, QStringView wzorzec, bool bezWielkosciLiter, bool pominBiale) {
    const qsizetype procent = wzorzec.indexOf(u'%');
    if (procent < 0) return bezWielkosciLiter ? TakiSamTekst(tekst, wzorzec) : tekst == wzorzec;

    const TZgodnoscLiter litery = bezWielkosciLiter ? zlBezWielkosci : zlDokladna;
    const QStringView poczatek = wzorzec.first(procent);
    const QStringView reszta = wzorzec.sliced(procent + 1);
    if (poczatek.isEmpty() && reszta.contains(u'%'))
        return ZawieraFragment(tekst, reszta.first(reszta.indexOf(u'%')), litery);
    return (poczatek.isEmpty() || TekstZaczynaSieOd(tekst, poczatek, litery, pominBiale))
        && (reszta.isEmpty() || TekstKonczySieNa(tekst, reszta, litery, pominBiale));
}

namespace {

class TWyrazenie {
public:
    explicit TWyrazenie(const QString& wyrazenie) {
        int blad = 0;
        PCRE2_SIZE gdzie = 0;
        FKod.reset(pcre2_compile(Znaki(wyrazenie), wyrazenie.size(), PCRE2_MATCH_INVALID_UTF, &blad, &gdzie, nullptr));
        if (!FKod) ZglosBladFmt(u"Błędne wyrażenie regularne: %s", {wyrazenie});
        FWynik.reset(pcre2_match_data_create_from_pattern(FKod.get(), nullptr));
    }

    bool Pasuje(QStringView tekst) const {
        return pcre2_match(FKod.get(), Znaki(tekst), tekst.size(), 0, PCRE2_NOTEMPTY, FWynik.get(), nullptr) >= 0;
    }

private:
    static PCRE2_SPTR Znaki(QStringView tekst) {  // PCRE refuses an expression without an address, even an empty one
        return reinterpret_cast<PCRE2_SPTR>(tekst.isEmpty() ? u"" : tekst.utf16());
    }

    struct TZwolnij {
        void operator()(pcre2_code* kod) const { pcre2_code_free(kod); }
        void operator()(pcre2_match_data* wynik) const { pcre2_match_data_free(wynik); }
    };
    std::unique_ptr<pcre2_code, TZwolnij> FKod;
    std::unique_ptr<pcre2_match_data, TZwolnij> FWynik;
};

}  // namespace

bool PasujeDoWyrazenia(QStringView tekst, const QString& wyrazenie) {
    thread_local QCache<QString, TWyrazenie> skompilowane(100);
    TWyrazenie* kod = skompilowane.object(wyrazenie);
    if (!kod) {
        kod = new TWyrazenie(wyrazenie);
        skompilowane.insert(wyrazenie, kod);
    }
    return kod->Pasuje(tekst);
}
