/*
 * Judges the text of a control and shows the verdict by its colour. A check reads the text, may
 * put a cleaned one back through Popraw, and in most cases ends in Pokoloruj, which paints the
 * control and passes the verdict on as its result. SprawdzPole works by the rule that
 * DajReguleDanych gives for a kind; numbers, dictionary codes and dates have functions of their
 * own. OdczytajChwile and PodzielChwile work on plain strings and touch no control.
 */
#include "gui/controls/validation/field_checks.h"
#include "base/core/date_text.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"
#include "base/text/customs_numbers.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "gui/controls/validation/kind_rules.h"
#include "gui/kit/any_control.h"
#include <QScopedValueRollback>

// One flag for all controls, which is enough because widgets belong to the GUI thread.
static bool TrwaKolorowanie = false;

bool TrwaKolorowanieWalidacji() { return TrwaKolorowanie; }

void UstawKolorCzcionki(QWidget& w, TColor kolor) {
    // Puts the former value back on leaving, so a nested call does not end the outer one's state
    // early.
    const QScopedValueRollback trwa(TrwaKolorowanie, true);
    UstawKolorTekstu(w, kolor != clRed && JestEdycja(w) && CzyTylkoDoOdczytu(w) ? clGreen : kolor);
}

static bool Pokoloruj(QWidget& w, TColor kolor, bool dobre) {
    UstawKolorCzcionki(w, dobre ? kolor : clRed);
    return dobre;
}

static void Popraw(QWidget& w, const QString& tekst) {
    if (w.inherits("QComboBox") && !TDowolnaEdycja(w)) return;  // there another text would choose another item
    if (tekst != DajTekstKontrolki(w)) UstawTekstBezZdarzenia(w, tekst);
}

// A small letter whose capital is allowed stays, to become it.
void OgraniczZnakiKontrolki(QWidget& w, QStringView dozwolone, bool duzeLitery) {
    const QString tekst = DajTekstKontrolki(w), znaki = dozwolone.toString();
    // With "AB" allowed and duzeLitery set, "abx" first keeps "ab" and then becomes "AB"; without
    // duzeLitery nothing of it is left.
    Popraw(w, duzeLitery ? DuzeLitery(ZostawZnaki(tekst, znaki + MaleLitery(znaki))) : ZostawZnaki(tekst, znaki));
}

// Only removes characters. A small letter kept for the sake of its capital stays small here, and
// Oczyszczony raises it.
static QString ZostawWgReguly(QString tekst, const TRegulaDanych& regula) {
    return tekst.removeIf([&](QChar znak) {
        return !JestWZbiorze(znak.unicode(), regula.Zostaja)
            && !(regula.Duze && JestWZbiorze(znak.toUpper().unicode(), regula.Zostaja));
    });
}

static QString Oczyszczony(QString tekst, const TRegulaDanych& regula) {
    // An empty set puts no limit on the characters, and the text is left entirely as it is.
    if (regula.Zostaja.isEmpty()) return tekst;
    // The first two characters of an EORI become capitals in any case. The rest may keep its small
    // letters, which ZachowujeMaleLitery decides from the text with its start already raised.
    if (regula.Typ == tdEORI) tekst = DuzeLitery(tekst.left(2)) + tekst.mid(2);
    const bool duze = regula.Duze && !(regula.Typ == tdEORI && ZachowujeMaleLitery(tekst));
    tekst = ZostawWgReguly(std::move(tekst), regula);
    return duze ? DuzeLitery(tekst) : tekst;
}

bool SprawdzPole(TTypDanych typ, QWidget& w, TColor kolor, bool wymagane, const TDodatkiPola& dodatki) {
    constexpr int DlugoscNazwyFirmy = 20;
    const QString wpisany = DajTekstKontrolki(w);
    // A path is neither cleaned nor coloured, and `wymagane` plays no part.
    if (typ == tdKatalog) return CzyPoprawnaSciezkaPliku(wpisany);
    // The beginning chooses the rule: "OGL" or "PWD" leads to tdOglPwd, and other texts, an empty
    // one too, to tdMRN.
    if (typ == tdOglPwdMrn)
        return SprawdzPole(
            wpisany.startsWith(u"OGL") || wpisany.startsWith(u"PWD") ? tdOglPwd : tdMRN, w, kolor, wymagane);
    const TRegulaDanych* regula = DajReguleDanych(typ);
    if (!regula) return true;
    if (!regula->Poprawny) {
        if (regula->Duze) Popraw(w, DuzeLitery(wpisany));
        return true;
    }

    Popraw(w, Oczyszczony(wpisany, *regula));
    // Read again, because Popraw may have changed the text or, in a combo box, refused to; the
    // verdict must fit what the control now shows.
    const QString tekst = DajTekstKontrolki(w);
    if ((wymagane || regula->ZawszeWymagane) && JestPusty(tekst)) return Pokoloruj(w, kolor, false);
    TDodatkiPola dane = dodatki;
    // For a company name the caller's MaxLength is replaced: by the edit's own limit in a
    // TQVExtEditFirma, by 20 elsewhere.
    if (typ == tdFirma) dane.MaxLength = w.inherits("TQVExtEditFirma") ? DajMaxDlugosc(w) : DlugoscNazwyFirmy;
    try {
        // An empty text that got past the test for required ones is good, and the rule is not
        // asked.
        return Pokoloruj(w, kolor, tekst.isEmpty() || regula->Poprawny(tekst, dane));
    } catch (const EConvertError&) {
        // A rule may convert parts of the text and throw on the way; for the caller that is just a
        // bad value.
        return Pokoloruj(w, kolor, false);
    }
}

// ---- Numbers

bool SprawdzPoleLiczbowe(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez, int miejsc, int maksCyfr) {
    QString tekst = DajTekstKontrolki(w);
    if (JestPusty(tekst)) return Pokoloruj(w, kolor, !wymagane);
    // Both places are found before either is changed, so a replaced dot is not taken for the
    // comma. With a comma as the separator "12.5" becomes "12,5", while "1.234,5" becomes
    // "1,234,5" and is left for the check below to judge.
    for (const qsizetype gdzie : {tekst.indexOf(u'.'), tekst.indexOf(u',')}) {
        if (gdzie >= 0) tekst[gdzie] = UstawieniaUzytkownika().DecimalSeparator;
    }
    Popraw(w, tekst);
    return Pokoloruj(w, kolor, CzyPoprawnaLiczbaTekst(tekst, maksCyfr, miejsc, ujemneTez, !w.inherits("TQVExtEdit")));
}

// The reader passed in decides which numbers fit, and no result from it means a bad value. Zero is
// accepted without `ujemneTez`.
static bool SprawdzCalkowita(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez, auto odczytaj) {
    const QString tekst = DajTekstKontrolki(w);
    if (JestPusty(tekst)) return Pokoloruj(w, kolor, !wymagane);
    const auto liczba = odczytaj(tekst);
    return Pokoloruj(w, kolor, liczba && (ujemneTez || *liczba >= 0));
}

bool SprawdzPoleCalkowite(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez) {
    return SprawdzCalkowita(w, kolor, wymagane, ujemneTez, TryStrToInt);
}
bool SprawdzPoleInt64(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez) {
    return SprawdzCalkowita(w, kolor, wymagane, ujemneTez, TryStrToInt64);
}

// ---- Dictionary codes

QString TZnakiKodu::LiteryICyfry() const {
    QString znaki;
    if (Cyfry) znaki += u"0123456789";
    if (Znaki) znaki += u"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    // Depends on its own flag alone, so these letters can be allowed even with Znaki off.
    if (PolskieTez) znaki += u"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ";
    return znaki;
}

// Used both for cleaning and for checking, so the two agree on the allowed characters.
static QString ZnakiSlownika(const TZnakiKodu& znaki) { return u'-' + znaki.ZnakiDodatkowe + znaki.LiteryICyfry(); }

// Unlike Oczyszczony it leaves the letter case alone. A tdOglPwdMrn text is cleaned by the rule of
// tdOglPwd, whatever it begins with, and a kind without a rule comes back unchanged.
QString BezZbednychZnakow(TTypDanych typ, QString tekst, const TZnakiKodu& znaki) {
    if (typ == tdSlownik) return ZostawZnaki(std::move(tekst), ZnakiSlownika(znaki));
    const TRegulaDanych* regula = DajReguleDanych(typ == tdOglPwdMrn ? tdOglPwd : typ);
    if (!regula) return tekst;
    if (!regula->Zostaja.isEmpty()) tekst = ZostawWgReguly(std::move(tekst), *regula);
    return typ == tdFirma ? tekst : tekst.trimmed();  // a part of a name may begin with a blank
}

bool SprawdzPoleSlownik(QWidget& w, TColor kolor, bool wymagane, const TZnakiKodu& znaki) {
    OgraniczZnakiKontrolki(w, ZnakiSlownika(znaki), znaki.TylkoDuze);
    // Judged after the cleaning: a required edit that held only forbidden characters is empty by
    // now and turns red.
    return Pokoloruj(w, kolor, !wymagane || !JestPusty(DajTekstKontrolki(w)));
}

// ---- Dates and times

static std::optional<TDateTime> OdczytajDate(QString tekst) {
    constexpr int DlugoscRoku = 4;
    // Tested before the gaps become blanks: "202_-05-06" has one within its first four characters
    // and is refused.
    if (tekst.left(DlugoscRoku).contains(u'_')) return {};
    return TryStrToDate(tekst.replace(u'_', u' '), UstawieniaUzytkownika());
}

static std::optional<TDateTime> OdczytajCzas(QString tekst) {
    constexpr int DlugoscGodziny = 2;
    // Gaps may stand only in the first two characters: "1_:45:00" goes on to be read, "13:4_:00"
    // does not.
    if (tekst.mid(DlugoscGodziny).contains(u'_')) return {};
    return TryStrToTime(tekst.replace(u'_', u' '), UstawieniaUzytkownika());
}

// In a mask the blank has its place; a date without one may be shorter.
std::pair<QString, QString> PodzielChwile(const QString& tekst) {
    constexpr int DlugoscDaty = 10;
    // Position 10 is tried first, since a blank inside an unfinished date must not split it.
    // "2024-5-6 13:45" has no blank there and is split at its first one, position 8.
    const qsizetype odstep = tekst.mid(DlugoscDaty, 1) == u" " ? DlugoscDaty : tekst.indexOf(u' ');
    if (odstep < 0 && tekst.contains(UstawieniaUzytkownika().TimeSeparator)) return {{}, tekst};
    // Without a blank odstep is -1, for which left() returns the whole text: a date alone comes
    // back with an empty time.
    return {tekst.left(odstep), odstep < 0 ? QString() : tekst.mid(odstep + 1)};
}

std::optional<TDateTime> OdczytajChwile(TTypDanych typ, const QString& tekst) {
    if (typ == tdData) return OdczytajDate(tekst);
    if (typ == tdGodzina) return OdczytajCzas(tekst);
    if (typ != tdDataCzas) return {};
    const auto [dzien, godzina] = PodzielChwile(tekst);
    const std::optional<TDateTime> data = OdczytajDate(dzien), czas = OdczytajCzas(godzina);
    // If either part cannot be read there is no result, rather than the date at midnight.
    return data && czas ? std::optional(data->OGodzinie(*czas)) : std::nullopt;
}

static bool SprawdzChwile(QWidget& w, TColor kolor, bool wymagane, QStringView pustaMaska, TTypDanych typ) {
    const QString tekst = DajTekstKontrolki(w);
    if (JestPusty(tekst)) return Pokoloruj(w, kolor, !wymagane);
    // Must come before the reading, which refuses a mask with gaps in the year. An empty
    // pustaMaska matches nothing here, as empty texts have already been dealt with.
    if (tekst == pustaMaska) return Pokoloruj(w, kolor, true);
    const std::optional<TDateTime> chwila = OdczytajChwile(typ, tekst);
    // A date must have Dni of at least 1; a time alone carries no date and is excused from that.
    return Pokoloruj(w, kolor == clDefault ? clBlue : kolor, chwila && (typ == tdGodzina || chwila->Dni >= 1));
}

bool SprawdzPoleDaty(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"____-__-__" : u"", tdData);
}

bool SprawdzPoleGodziny(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"__:__:__" : u"", tdGodzina);
}

bool SprawdzPoleDatyICzasu(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    // The blank of this mask stands at position 10, where PodzielChwile looks first.
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"____-__-__ __:__:__" : u"", tdDataCzas);
}
