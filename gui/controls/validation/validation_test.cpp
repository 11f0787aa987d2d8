#include "gui/controls/companions.h"
#include "gui/controls/validation/named_kinds.h"
#include "gui/controls/validation/validation.h"
#include "gui/kit/any_control.h"
#include "testing/gui/sample_window.h"

namespace {

class TEdycjaProbna : public QLineEdit, public TNieliczony, public IKontrolkaZWalidacja {
    Q_OBJECT
    Q_PROPERTY(int MaxLength MEMBER MaxLength)
public:
    void PrzywrocWyglad() override { Slad += u'1'; }
    void DostosujDoTypuDanych(TTypDanych) override { Slad += u'2'; }
    void UstawIkonePrzycisku() override { Slad += u'3'; }
    void ZglosZmiane() override { Slad += u'4'; }
    TTypDanych DajTypDanych() const override { return Opcje.TypDanych(); }

    bool Sprawdz(const QString& tekst, TOpcjaWymagalnosci wymagalnosc = wBrak) {
        setText(tekst);
        return Opcje.DefSprawdzPoprawnosc(wymagalnosc, MaxLength);
    }

    TWalidacja Opcje{*this};
    int MaxLength = 0;
    QString Slad;
};

struct TPrzypadekReguly {
    TTypDanych Typ;
    QStringView Wklejony, Oczyszczony, Zly, Klawisze;  // the last: what is left of "1aZ-/ .*ł"
    int MaxLength = 0;
};

constexpr TPrzypadekReguly Przypadki[] = {
    {tdInt, u"12", u"12", u"2147483648", {}},
    {tdNumerBDO, u"12", u"12", u"-1", {}},
    {tdInt64, u"2147483648", u"2147483648", u"1,5", {}},
    {tdFloat, u"1.5", u"1,5", u"1.5.5", {}},
    {tdMRN, u"24pl301010 e0123456", u"24PL301010E0123456", u"24PL301010E01234567890123456789ABCD", u"1AZ"},
    {tdMRN, u"24PL301010E01234567890123456789abcd", u"24PL301010E01234567890123456789ABCD", u"24", u"1AZ", 35},
    {tdMRNlubAwaryjny, u"a/123456/24/123456", u"A/123456/24/123456", u"B/123456/24/123456", u"1AZ/"},
    {tdNIP, u"PL526-025-02-74", u"526-025-02-74", u"5260250275", u"1-"},
    {tdTIN, u"ie1*23456b.", u"IE1*23456B", u"DE1", u"1AZ *"},
    {tdREGON, u"p123-456-785x", u"P123-456-785", u"123456786", u"1-"},
    {tdPESEL, u"440514-01359", u"44051401359", u"44051401358", u"1"},
    {tdNrAkcyz, u"pla-1234567890", u"PLA1234567890", u"PLA1", u"1AZ"},
    {tdEmail, u"Jan.K@a-b.pl ", u"Jan.K@a-b.pl", u"jan", u"1aZ-/.*"},
    {tdEORI, u"pl526025027400000.", u"PL526025027400000", u"1", u"1AZ-/ "},
    {tdUC, u"pl 301010", u"PL301010", u"PL30101", u"1AZ"},
    {tdEAN, u"9638-5074", u"96385074", u"96385073", u"1"},
    {tdWaluta, u"EUR1", u"EUR", {}, u"AZ"},
    {tdNrKonta, u"DE89370400440532013000", u"DE89370400440532013000", u"DE88370400440532013000", u"1AZ- "},
    {tdOGL, u"ogl/123456/123456/2024", u"OGL/123456/123456/2024", u"PWD/123456/12/123456/1999", u"1AZ/"},
    {tdPWD, u"pwd/123456/12/123456/1999", u"PWD/123456/12/123456/1999", u"OGL/123456/123456/2024", u"1AZ/"},
    {tdOglPwd, u"pwd/123456/12/123456/1999", u"PWD/123456/12/123456/1999", u"24PL301010E0123456", u"1AZ/"},
    {tdOglPwdMrn, u"OGL/123456/123456/2024", u"OGL/123456/123456/2024", u"ogl/123456/123456/2024", u"1AZ/"},
    {tdOglPwdMrn, u"24PL/301010E0123456", u"24PL301010E0123456", u"24PL301010E01234567890123456789ABCD", u"1AZ/", 35},
    {tdGRN, u"24pl1234567890120", u"24PL1234567890120", u"24PL1234567890121", u"1AZ"},
    {tdWIT, u"PLWIT-202412345", u"PLWIT202412345", u"PLWIT202312345", u"1AZ"},
    {tdWIP, u"PLBOI440000240001", u"PLBOI440000240001", u"PLBOI440000230001", u"1AZ"},
    {tdSENT, u"sent20240517123456", u"SENT20240517123456", u"SENT1", u"1AZ"},
    {tdSENTZb, u"sentzb20240517123456", u"SENTZB20240517123456", u"SENT20240517123456", u"1AZ"},
    {tdSENTKeyGeneric, u"kr-12xl", u"KR-12XL", u"KX-12XL", u"1AZ-"},
    {tdSENTKeySender, u"ks-12xl", u"KS-12XL", u"KR-12XL", u"1AZ-"},
    {tdSENTKeyCarrier, u"kd-12xl", u"KD-12XL", u"KR-12XL", u"1AZ-"},
    {tdSENTKeyRecipient, u"kr-12xl", u"KR-12XL", u"KS-12XL", u"1AZ-"},
    {tdFirma, u"\"Żółw\" 5%", u"ŻÓŁW 5", u"123456789012345678901", u"1AZ-/ .*Ł"},
    {tdZSLServiceNumber, u"zsl-abce-1", u"ZSL-ABCE-1", u"ZSL-ABCD-1", u"1AZ-"},
    {tdSENTLocatorNumber, u"z12-ab12ce-3", u"Z12-AB12CE-3", u"S12-AB12CE-3", u"1AZ-"},
    {tdSENTMobileLocatorNumber, u"m12-ab12ce-3", u"M12-AB12CE-3", u"Z12-AB12CE-3", u"1AZ-"},
    {tdPIN, u"12 34", u"1234", u"123", u"1", 4},
    {tdKodCN, u"8471 30", u"847130", u"8471300000", u"1", 8},
    {tdIPv4, u"10.0.* ", u"10.0.*", u"300.1.1.1", u"1.*"},
    {tdSlownik, u"a-1ż.", u"A-1", {}, {}},
    {tdData, u"2024-02-29", u"2024-02-29", u"1899-12-30", {}},
    {tdData, u"2024-5_-6_", u"2024-5_-6_", u"20__-05-06", {}},
    {tdGodzina, u"23:59:59", u"23:59:59", u"24:00:00", {}},
    {tdGodzina, u"7_:05:00", u"7_:05:00", u"07:5_:00", {}},
    {tdDataCzas, u"2024-02-29 00:00:00", u"2024-02-29 00:00:00", u"2024-02-29 __:__:__", {}},
    {tdDataCzas, u"2024-5_-6_ 7_:05:00", u"2024-5_-6_ 7_:05:00", u"2024-05-06 12:30:__", {}},
    {tdDataCzas, u"2024-5-6 7:05:00", u"2024-5-6 7:05:00", u"2024-5-6", {}},
};

}  // namespace

TEST(Walidacja, KazdyRodzajDanych) {
    const TPolskiUzytkownik uzytkownik;
    for (const TPrzypadekReguly& p : Przypadki) {
        SCOPED_TRACE(testing::Message() << int(p.Typ) << ' ' << p.Wklejony);
        TEdycjaProbna e;
        e.Opcje.SetTypDanych(p.Typ);
        e.Opcje.DataWaznosci = EncodeDate(2024, 5, 6);
        e.MaxLength = p.MaxLength;
        if (!p.Zly.isEmpty()) {
            EXPECT_FALSE(e.Sprawdz(p.Zly.toString()));
        }
        EXPECT_FALSE(e.Sprawdz({}, wWymagane));
        EXPECT_EQ(DajKolorTekstu(e), clRed);
        EXPECT_TRUE(e.Sprawdz(p.Wklejony.toString()));
        EXPECT_EQ(e.text(), p.Oczyszczony);
        EXPECT_EQ(DajKolorTekstu(e), clBlue);
        EXPECT_EQ(e.Sprawdz({}), p.Typ < tdZSLServiceNumber || p.Typ > tdSENTMobileLocatorNumber);

        if (p.Klawisze.isEmpty()) continue;
        QString przeszly;
        for (char16_t znak : std::u16string(u"1aZ-/ .*ł\x01\b\x1A")) {
            FiltrujKlawisz(p.Typ, e, znak);
            if (znak) przeszly += znak;
        }
        EXPECT_EQ(przeszly, p.Klawisze.toString() + u"\b\x1A"_s);
    }
}

TEST(Walidacja, JaponskiEORIZachowujeMaleLitery) {
    QLineEdit e(u"jpabc1"_s);
    SprawdzPoleEORI(e, clBlue, false, {});
    char16_t znak = u'd';
    FiltrujKlawiszEORI(e, znak);
    EXPECT_EQ(e.text() + znak, u"JPabc1d");
}

TEST(Walidacja, Kolory) {
    TEdycjaProbna e;
    UstawKolorTekstu(e, clNavy);
    e.Opcje.MinLength = 3;
    EXPECT_TRUE(e.Sprawdz({}));
    EXPECT_FALSE(e.Sprawdz(u"a"_s) || e.Sprawdz(u"ab"_s));
    EXPECT_EQ(DajKolorTekstu(e), clRed);
    EXPECT_TRUE(e.Sprawdz(u"abc"_s));
    EXPECT_EQ(DajKolorTekstu(e), clNavy);

    e.Opcje.SetTypDanych(tdInt);
    e.Sprawdz(u"123"_s, wZabronione);
    EXPECT_EQ(DajKolorTekstu(e), clGray);
    e.setReadOnly(true);
    e.Sprawdz(u"123"_s);
    EXPECT_EQ(DajKolorTekstu(e), clGreen);
    e.Sprawdz(u"12x"_s);
    EXPECT_EQ(DajKolorTekstu(e), clRed);
}

TEST(Walidacja, CzyszczenieZostawiaKaretkeIMilczy) {
    QLineEdit e(u"12x34"_s);
    e.setCursorPosition(3);
    QObject::connect(&e, &QLineEdit::textChanged, [] { ADD_FAILURE(); });
    SprawdzPolePESEL(e, clBlue, false, {});
    EXPECT_EQ(e.cursorPosition(), 2);
}

TEST(Walidacja, PusteMaskiSaDobre) {
    for (const auto& [typ, maska] : {std::pair(tdData, u"____-__-__"_s), {tdGodzina, u"  :  :  "_s},
             {tdGodzina, u"__:__:__"_s}, {tdDataCzas, u"____-__-__ __:__:__"_s}}) {
        TEdycjaProbna e;
        e.Opcje.SetTypDanych(typ);
        EXPECT_TRUE(e.Sprawdz(maska, wWymagane)) << typ;
    }
}

TEST(Walidacja, ZakresIDlugosc) {
    const struct {
        TTypDanych Typ;
        int Min, Max;
        bool Ujemne;
        int Precyzja, Dlugosc;
    } przypadki[] = {{tdInt, -5, 120, true, 0, 3}, {tdInt, 0, 120, false, 0, 0}, {tdFloat, -1000, 50, true, 2, 8},
        {tdFloat, 0, 99, false, 0, 2}, {tdFloat, 0, 99, true, 2, 0}, {tdFloat, 1, 99, false, -1, 18}};
    for (const auto& p : przypadki) {
        TEdycjaProbna e;
        e.Opcje.SetTypDanych(p.Typ);
        e.Opcje.WpiszOpcjeWalidacji(p.Min, p.Max, p.Ujemne, 0, p.Precyzja);
        EXPECT_EQ(e.MaxLength, p.Dlugosc) << p.Min << ' ' << p.Max;
    }
    TEdycjaProbna e;
    e.Opcje.UstawOpcjeWgKlasyPola(u"tpolesmallint");
    EXPECT_EQ(e.Slad, u"1234");
    EXPECT_EQ(e.MaxLength, 6);
    EXPECT_TRUE(e.Sprawdz(u"-32768"_s) && !e.Sprawdz(u"32768"_s));
    EXPECT_EQ(e.Opcje.PoprawWgMinMax(40000), 32767);
    EXPECT_THROW(e.Opcje.WpiszOpcjeWalidacji(10, 0, false, 0, 0), Exception);
    e.Opcje.UstawDomyslneOpcjeWalidacji();
    EXPECT_EQ(e.Opcje.PoprawWgMinMax(-3), 0);
    e.Opcje.SetTypDanych(tdInt);
    e.Opcje.SetMinWartosc(10);
    EXPECT_TRUE(e.Sprawdz(u"100000"_s) && !e.Sprawdz(u"9"_s));
}

TEST(Walidacja, CyfryLiczyTylkoRozszerzonaEdycja) {
    const TPolskiUzytkownik uzytkownik;
    QLineEdit zwykla(u"1,234"_s);
    TQVExtEdit rozszerzona;
    rozszerzona.setText(zwykla.text());
    EXPECT_TRUE(SprawdzPoleLiczbowe(zwykla, clBlue, false, false, 2, 0));
    EXPECT_FALSE(SprawdzPoleLiczbowe(rozszerzona, clBlue, false, false, 2, 0));
}

TEST(Walidacja, WyborKatalogu) {
    const TProbnyPulpit pulpit;
    pulpit->WybierzKatalog = [](const QString&, QString& katalog) { return (katalog += u"/b") == u"/a/b"; };
    TEdycjaProbna e;
    e.setText(u"/a"_s);
    e.Opcje.PobierzKatalog();
    e.Opcje.PobierzKatalog();  // cancelled
    EXPECT_EQ(e.text(), u"/a/b");
}

TEST(FiltryKlawiszy, LiczbyIKody) {
    const TPolskiUzytkownik uzytkownik;
    TOknoProbne o;
    o.a.OnKeyPress = [](QWidget& w, char16_t& znak) { FiltrujKlawiszLiczby(w, znak, true, true); };
    Pisz(u"--1x.2,3-");
    EXPECT_EQ(o.a.text(), u"-1,23");
    o.a.selectAll();
    Pisz(u"-4");
    EXPECT_EQ(o.a.text(), u"-4");

    o.a.clear();
    o.a.OnKeyPress = [](QWidget& w, char16_t& znak) {
        FiltrujKlawiszSlownik(w, znak, {.Cyfry = false, .PolskieTez = true, .ZnakiDodatkowe = u"x."_s});
    };
    Pisz(u"a1ż-x.,");
    EXPECT_EQ(o.a.text(), u"AŻ-x.");
    UstawMaxDlugosc(o.a, 1);
    Pisz(u"b");
    EXPECT_EQ(o.a.text(), u"B");
    Klawisz(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_EQ(o.a.text(), u"AŻ-x.");
}

#include "validation_test.moc"
