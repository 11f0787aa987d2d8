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

static bool TrwaKolorowanie = false;

bool TrwaKolorowanieWalidacji() { return TrwaKolorowanie; }

void UstawKolorCzcionki(QWidget& w, TColor kolor) {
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
    Popraw(w, duzeLitery ? DuzeLitery(ZostawZnaki(tekst, znaki + MaleLitery(znaki))) : ZostawZnaki(tekst, znaki));
}

static QString ZostawWgReguly(QString tekst, const TRegulaDanych& regula) {
    return tekst.removeIf([&](QChar znak) {
        return !JestWZbiorze(znak.unicode(), regula.Zostaja)
            && !(regula.Duze && JestWZbiorze(znak.toUpper().unicode(), regula.Zostaja));
    });
}

static QString Oczyszczony(QString tekst, const TRegulaDanych& regula) {
    if (regula.Zostaja.isEmpty()) return tekst;
    if (regula.Typ == tdEORI) tekst = DuzeLitery(tekst.left(2)) + tekst.mid(2);
    const bool duze = regula.Duze && !(regula.Typ == tdEORI && ZachowujeMaleLitery(tekst));
    tekst = ZostawWgReguly(std::move(tekst), regula);
    return duze ? DuzeLitery(tekst) : tekst;
}

bool SprawdzPole(TTypDanych typ, QWidget& w, TColor kolor, bool wymagane, const TDodatkiPola& dodatki) {
    constexpr int DlugoscNazwyFirmy = 20;
    const QString wpisany = DajTekstKontrolki(w);
    if (typ == tdKatalog) return CzyPoprawnaSciezkaPliku(wpisany);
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
    const QString tekst = DajTekstKontrolki(w);
    if ((wymagane || regula->ZawszeWymagane) && JestPusty(tekst)) return Pokoloruj(w, kolor, false);
    TDodatkiPola dane = dodatki;
    if (typ == tdFirma) dane.MaxLength = w.inherits("TQVExtEditFirma") ? DajMaxDlugosc(w) : DlugoscNazwyFirmy;
    try {
        return Pokoloruj(w, kolor, tekst.isEmpty() || regula->Poprawny(tekst, dane));
    } catch (const EConvertError&) {
        return Pokoloruj(w, kolor, false);
    }
}

// ---- Numbers

bool SprawdzPoleLiczbowe(QWidget& w, TColor kolor, bool wymagane, bool ujemneTez, int miejsc, int maksCyfr) {
    QString tekst = DajTekstKontrolki(w);
    if (JestPusty(tekst)) return Pokoloruj(w, kolor, !wymagane);
    for (const qsizetype gdzie : {tekst.indexOf(u'.'), tekst.indexOf(u',')}) {
        if (gdzie >= 0) tekst[gdzie] = UstawieniaUzytkownika().DecimalSeparator;
    }
    Popraw(w, tekst);
    return Pokoloruj(w, kolor, CzyPoprawnaLiczbaTekst(tekst, maksCyfr, miejsc, ujemneTez, !w.inherits("TQVExtEdit")));
}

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
    if (PolskieTez) znaki += u"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ";
    return znaki;
}

static QString ZnakiSlownika(const TZnakiKodu& znaki) { return u'-' + znaki.ZnakiDodatkowe + znaki.LiteryICyfry(); }

QString BezZbednychZnakow(TTypDanych typ, QString tekst, const TZnakiKodu& znaki) {
    if (typ == tdSlownik) return ZostawZnaki(std::move(tekst), ZnakiSlownika(znaki));
    const TRegulaDanych* regula = DajReguleDanych(typ == tdOglPwdMrn ? tdOglPwd : typ);
    if (!regula) return tekst;
    if (regula->Zostaja.isEmpty()) return tekst.trimmed();
    return ZostawWgReguly(std::move(tekst), *regula);
}

bool SprawdzPoleSlownik(QWidget& w, TColor kolor, bool wymagane, const TZnakiKodu& znaki) {
    OgraniczZnakiKontrolki(w, ZnakiSlownika(znaki), znaki.TylkoDuze);
    return Pokoloruj(w, kolor, !wymagane || !JestPusty(DajTekstKontrolki(w)));
}

// ---- Dates and times

constexpr int DlugoscDaty = 10, DlugoscCzasu = 8;

QString CzasZTekstuDaty(const QString& tekst) { return tekst.mid(DlugoscDaty + 1, DlugoscCzasu); }

static bool JestData(const QString& tekst) {
    return TryStrToDate(tekst, UstawieniaUzytkownika()).value_or(TDateTime()).Dni >= 1;
}
static bool JestCzas(const QString& tekst) { return TryStrToTime(tekst, UstawieniaUzytkownika()).has_value(); }

static bool SprawdzChwile(
    QWidget& w, TColor kolor, bool wymagane, QStringView pustaMaska, bool (*poprawna)(const QString&)) {
    const QString tekst = DajTekstKontrolki(w);
    if (JestPusty(tekst)) return Pokoloruj(w, kolor, !wymagane);
    if (tekst == pustaMaska) return Pokoloruj(w, kolor, true);
    return Pokoloruj(w, kolor == clDefault ? clBlue : kolor, poprawna(tekst));
}

bool SprawdzPoleDaty(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"____-__-__" : u"", JestData);
}

bool SprawdzPoleGodziny(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"__:__:__" : u"", JestCzas);
}

bool SprawdzPoleDatyICzasu(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzChwile(w, kolor, wymagane, pustaMaska ? u"____-__-__ __:__:__" : u"",
        [](const QString& tekst) { return JestData(tekst.left(DlugoscDaty)) && JestCzas(CzasZTekstuDaty(tekst)); });
}
