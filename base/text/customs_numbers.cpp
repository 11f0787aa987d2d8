#include "base/text/customs_numbers.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"
#include "base/text/dates.h"
#include "base/text/file_names.h"
#include "base/text/identifiers.h"
#include "base/text/numbers.h"

namespace {

// What follows the country in a VAT number: masks, any of which may fit.
struct TNumeryKraju {
    QStringView Kraj;
    std::array<QStringView, 4> Maski;
};
constexpr TNumeryKraju NumeryVAT[] = {
    {u"BE", {u"000000000", u"0000000000"}},
    {u"CY", {u"00000000X"}},
    {u"CZ", {u"00000000", u"000000000", u"0000000000"}},
    {u"DE", {u"000000000"}},
    {u"DK", {u"00000000"}},
    {u"EE", {u"000000000"}},
    {u"EL", {u"000000000"}},
    {u"ES", {u"X00000000", u"00000000X", u"X0000000X"}},
    {u"FI", {u"00000000"}},
    {u"FR", {u"00000000000", u"X0000000000", u"0X000000000", u"XX000000000"}},
    {u"GB", {u"000000000", u"000000000000", u"GD000", u"HA000"}},
    {u"HR", {u"00000000000"}},
    {u"HU", {u"00000000"}},
    {u"IT", {u"00000000000"}},
    {u"LT", {u"000000000", u"000000000000"}},
    {u"LU", {u"00000000"}},
    {u"LV", {u"00000000000"}},
    {u"MT", {u"00000000"}},
    {u"NL", {u"000000000B00"}},
    {u"PT", {u"000000000"}},
    {u"SE", {u"000000000000"}},
    {u"SI", {u"00000000"}},
    {u"SK", {u"000000000", u"0000000000"}},
};

bool CzyPoprawnyNumerIE(QStringView numer) {
    if (PasujeDoMaski(numer, u"0000000XX"))
        return numer[7] <= u'W' && (numer[8] <= u'I' || numer[8] == u'W') && ZnakKontrolnyIE(numer);
    if (numer.size() != 8 || !JestCyfra(numer[0]) || !PasujeDoMaski(numer.sliced(2), u"00000X")) return false;
    return JestCyfraLubDuzaLitera(numer[1]) || numer[1] == u'*' || numer[1] == u'+';
}

}  // namespace

bool CzyPoprawnyNumerVAT(QStringView numer) {
    if (numer == u"NATURAL PERSON") return true;
    const QStringView kraj = numer.left(2);
    const QStringView reszta = numer.mid(2);
    if (kraj == u"PL") return CzyPoprawnyNIP(reszta);
    if (kraj == u"IE") return CzyPoprawnyNumerIE(reszta);
    if (TekstWTablicy(kraj, {u"AT", u"BG", u"RO", u"XI"})) return true;

    const auto* numery = std::ranges::find(NumeryVAT, kraj, &TNumeryKraju::Kraj);
    if (numery == std::end(NumeryVAT) || reszta.isEmpty()) return false;
    if (kraj == u"NL" && reszta.endsWith(u"00")) return false;
    if (kraj == u"FR" && (reszta.contains(u'I') || reszta.contains(u'O'))) return false;
    return std::ranges::any_of(numery->Maski, [reszta](QStringView maska) { return PasujeDoMaski(reszta, maska); });
}

bool ZnakKontrolnyIE(QStringView numer) {
    const auto wartosc = [numer](int nr) {
        const QChar znak = numer[nr];
        if (JestCyfra(znak)) return znak.unicode() - u'0';
        if (znak < u'A' || znak > u'W') throw Exception(u"niewłaściwy znak"_s);
        return znak == u'W' ? 0 : znak.unicode() - u'A' + 1;
    };
    int suma = numer.size() > 8 ? 9 * wartosc(8) : 0;
    for (int i = 0; i < 7; ++i)
        suma += (8 - i) * wartosc(i);
    return wartosc(7) == suma % 23;
}

bool CzyBlednyIdentyfikatorOsoby(QStringView identyfikator) {
    if (identyfikator == u"NATURAL PERSON") return false;
    return identyfikator.size() <= 2 || !SameDuzeLitery(identyfikator, 1, 2)
        || !SkladaSieZeZnakow(identyfikator, u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-", 3);
}

bool CzyPoprawnyMRN(QStringView mrn, bool moze35) {
    return (mrn.size() == 18 || (moze35 && mrn.size() == 35)) && SameCyfry(mrn, 1, 2) && SameDuzeLitery(mrn, 3, 4)
        && SameCyfryIDuzeLitery(mrn, 5);
}

bool CzyMRNLubNumerA(QStringView numer, bool moze35) {
    return CzyPoprawnyMRN(numer, moze35) || PasujeDoMaski(numer, u"A/000000/00/000000");
}

int RodzajZnakuMRN(QStringView mrn) {
    constexpr QStringView rodzaje = u"MIDLEN";
    const qsizetype rodzaj = mrn.size() > 10 ? rodzaje.indexOf(mrn[10]) : -1;
    return int(rodzaj < 0 ? rodzaje.size() : rodzaj);
}

bool CzyKodTowarowy(QStringView kod, int maksDlugosc) {
    return kod.size() <= maksDlugosc && kod.size() <= 10 && kod.size() % 2 == 0 && SameCyfry(kod);
}

bool CzyCyfryDlugosci(QStringView tekst, int dlugosc) { return tekst.size() == dlugosc && SameCyfry(tekst); }

bool CzyNumerXX000000(QStringView numer) { return PasujeDoMaski(numer, u"XX000000"); }
bool CzyNumerXX(QStringView numer) { return PasujeDoMaski(numer, u"XX***********"); }

bool CzyRokNaKoncu(QStringView numer) {
    if (numer.size() < 4) return false;
    const int rok = TryStrToInt(numer.last(4)).value_or(0);
    return rok >= 1970 && rok <= 2037;
}

bool CzyNumerOGL(QStringView numer) {
    return CzyRokNaKoncu(numer)
        && (PasujeDoMaski(numer, u"OGL/000000/00/000000/0000") || PasujeDoMaski(numer, u"OGL/000000/000000/0000"));
}

bool CzyNumerPWD(QStringView numer) {
    return CzyRokNaKoncu(numer)
        && (PasujeDoMaski(numer, u"PWD/000000/00/000000/0000") || PasujeDoMaski(numer, u"PWD/000000/000000/0000"));
}

bool CzyPoprawnyNumerWIT(QStringView numer, TDateTime data) {
    if (!numer.startsWith(u"PL"))
        return numer.size() >= 5 && SameDuzeLitery(numer, 1, 2) && SameCyfryIDuzeLitery(numer, 3);
    const auto zgodnyRok = [&](int pozycja) {
        return data.Dni <= 0 || TekstMaNaPozycji(numer, pozycja, QString::number(DecodeDate(data).Rok));
    };
    return (PasujeDoMaski(numer, u"PLWIT000000000") && zgodnyRok(6))
        || (PasujeDoMaski(numer, u"PLBTIWIT0000000000") && zgodnyRok(9));
}

bool CzyPoprawnyNumerBOI(QStringView numer, TDateTime data) {
    if (!numer.startsWith(u"PL"))
        return numer.size() >= 6 && SameDuzeLitery(numer, 1, 2) && TekstMaNaPozycji(numer, 3, u"BOI")
            && SameCyfryIDuzeLitery(numer, 3);
    const bool bezDaty = data.Dni == 0;
    if (!bezDaty && data < EncodeDate(2016, 5, 1)) return SameCyfryIDuzeLitery(numer);  // the old numbers
    return PasujeDoMaski(numer, u"PLBOI440000000000")
        && (bezDaty || TekstMaNaPozycji(numer, 12, DwieCyfryRoku(DecodeDate(data).Rok)));
}

bool CzyNumerKRSD(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[K][RSD]{1}[-][123456789]{2}[XLANTCYDRUEFZPHMJSKW]{2}"_s);
}
bool CzyNumerKS(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[K][S][-][123456789]{2}[XLANTCYDRUEFZPHMJSKW]{2}"_s);
}
bool CzyNumerKD(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[K][D][-][123456789]{2}[XLANTCYDRUEFZPHMJSKW]{2}"_s);
}
bool CzyNumerKR(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[K][R][-][123456789]{2}[XLANTCYDRUEFZPHMJSKW]{2}"_s);
}

bool CzyNumerZSL(QStringView numer) {
    return numer.size() == 10
        && PasujeDoWyrazenia(numer, u"[Z][S][L]-[A,B,C,E,F,G,H,K,M,N,P,R,S,T,W,X,Y,Z]{4}-[0-9]{1}"_s);
}

bool CzyNumerZAUM(QStringView numer) {
    return numer.size() == 12
        && PasujeDoWyrazenia(numer,
            u"[Z, A, U, M][0-9]{2}-[A,B,C,E,F,G,H,K,M,N,P,R,S,T,W,X,Y,Z]{2}[0-9]{2}"
            u"[A,B,C,E,F,G,H,K,M,N,P,R,S,T,W,X,Y,Z]{2}-[0-9]{1}"_s);
}

bool CzyNumerAMU(QStringView numer) {
    return numer.size() == 12
        && PasujeDoWyrazenia(numer,
            u"[A, M, U][0-9]{2}-[A,B,C,E,F,G,H,K,M,N,P,R,S,T,W,X,Y,Z]{2}[0-9]{2}"
            u"[A,B,C,E,F,G,H,K,M,N,P,R,S,T,W,X,Y,Z]{2}-[0-9]{1}"_s);
}

bool CzyNumerSENT(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[S][E][N][T][1234567890]{8}[1234567890]{6}"_s);
}
bool CzyNumerSENTZB(QStringView numer) {
    return PasujeDoWyrazenia(numer, u"[S][E][N][T][Z][B][1234567890]{8}[1234567890]{6}"_s);
}

bool CzyPoprawnaLiczbaTekst(QStringView tekst, int maksCyfr, int maksMiejsc, bool moznaUjemna, bool bezLimitow) {
    const std::optional<double> liczba = TryStrToFloat(tekst, UstawieniaUzytkownika());
    if (!liczba || (*liczba < 0 && !moznaUjemna)) return false;
    if (bezLimitow) return true;
    if (maksCyfr != 0 && std::ranges::count_if(tekst, JestCyfra) > maksCyfr) return false;
    const qsizetype separator = std::max(tekst.lastIndexOf(u'.'), tekst.lastIndexOf(u','));
    if (maksMiejsc == -1 || separator < 0) return true;
    return maksMiejsc != 0 && tekst.size() - separator - 1 <= maksMiejsc;
}

bool CzyPoprawnaLiczba(int maksCyfr, int maksMiejsc, bool moznaUjemna, double x) {
    return CzyPoprawnaLiczbaTekst(FloatToStr(x, UstawieniaUzytkownika()), maksCyfr, maksMiejsc, moznaUjemna);
}

bool JestZnakiemNiedozwolonym(QChar znak) { return znak < u' ' || znak == u'"' || znak == u'%' || znak == u'\''; }

QString SprawdzDlugoscIZnaki(QStringView tekst, int maksDlugosc) {
    const auto niedozwolony = std::ranges::find_if(tekst, JestZnakiemNiedozwolonym);
    if (niedozwolony != tekst.end()) {
        const int kod = niedozwolony->unicode();
        return u"- zawiera niedozwolony znak "_s + (kod < 32 ? u"o kodzie "_s + QString::number(kod) : *niedozwolony);
    }
    if (const int nadmiar = int(tekst.size()) - maksDlugosc; nadmiar > 0) {
        const QStringView komunikat = OdmianaWgLiczby(
            nadmiar, u"jest za długi o %d znak", u"jest za długi o %d znaki", u"jest za długi o %d znaków");
        return u"- "_s + Format(komunikat, {nadmiar});
    }
    bool zastapiono = false;
    UnicodeNaAnsi(tekst, cpWin1250, '?', &zastapiono);
    return zastapiono ? u" - zawiera niepolskie znaki"_s : QString();
}

bool CzyZnakiAdresuEmail(QStringView adres) {
    const auto dozwolony = [](QChar znak) {
        return JestCyfra(znak) || JestLitera(znak) || QStringView(u"!#$%&'*+-/=?^_`{|}~.@").contains(znak);
    };
    return std::ranges::all_of(adres, dozwolony) && adres.count(u'@') == 1 && !adres.endsWith(u'@')
        && adres.contains(u'.') && !adres.endsWith(u'.') && !adres.contains(u"..");
}

bool CzyPoprawneAdresyEmail(QStringView adresy) {
    const qsizetype srednik = adresy.indexOf(u';');
    return std::ranges::all_of(adresy.split(srednik < 0 ? u',' : u';'), CzyZnakiAdresuEmail);  // no address holds them
}

static bool MaZnakZ(QStringView znaki, QStringView tekst) {
    return std::ranges::any_of(tekst, [znaki](QChar znak) { return znaki.contains(znak); });
}

bool CzyPoprawnaNazwaPliku(QStringView nazwa) {
    return !MaZnakZ(u"\\/:*?\"<>|", nazwa) && !TekstWTablicy(nazwa, NazwyUrzadzen, zlBezWielkosciAZ);
}

bool CzyPoprawnaSciezkaPliku(QStringView sciezka) { return !MaZnakZ(u"\"*<>?|", sciezka) && sciezka.count(u':') <= 1; }

bool CzyPoprawnyAdresIP(QStringView adres) {
    return PasujeDoWyrazenia(adres,
        u"^(?:25[0-5]|2[0-4][0-9]|[01]?[0-9][0-9]?)\\.(?:(?=\\*)\\*$|(?:25[0-5]|2[0-4][0-9]|[01]?[0-9][0-9]?)\\."
        u"(?:(?=\\*)\\*$|(?:25[0-5]|2[0-4][0-9]|[01]?[0-9][0-9]?)\\."
        u"(?:(?=\\*)\\*$|(?:25[0-5]|2[0-4][0-9]|[01]?[0-9][0-9]?)$)))"_s);
}
