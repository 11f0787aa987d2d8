#include "gui/controls/binding/adapter_kinds.h"
#include "gui/controls/combo.h"
#include "gui/controls/standard.h"
#include "gui/controls/validation/validation.h"
#include "gui/kit/any_control.h"
#include "gui/kit/control_interfaces.h"
#include "testing/gui/field_traits.h"
#include "testing/gui/gui_test.h"
#include <QLineEdit>
#include <QPlainTextEdit>

namespace {

// The least that the adapter of the extended edit asks of its control.
class TPoleProbne : public TKontrolka<QLineEdit>,
                    public IKontrolkaWymagalnosc,
                    public TKontrolkaZwiazana,
                    public TKontrolkaRozszerzona {
    Q_OBJECT
    Q_PROPERTY(int MaxLength MEMBER MaxLength)
    Q_PROPERTY(TEditCharCase CharCase MEMBER CharCase)
public:
    TPoleProbne() {
        setObjectName(u"edPole"_s);
        connect(this, &QLineEdit::textChanged, [this] {
            ZglosZmianeWartosci();
            if (GdySprawdzPoprawnosc) GdySprawdzPoprawnosc(Poprawne);
        });
    }
    TOpcjaWymagalnosci Wymagalnosc() const override { return Stan; }
    void UstawWymagalnosc(TOpcjaWymagalnosci stan) override { Stan = stan; }
    TWalidacja& OpcjeWalidacji() override { return Opcje; }
    void UstawOpisTekst(const QString& tekst) override { Opis = tekst; }
    bool CzyPusto() const override { return text().remove(u':').trimmed().isEmpty(); }
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override {
        return std::make_unique<TQVKontrolkaEdycjiExtEdit>(*this);
    }

    TWalidacja Opcje{*this};
    TOpcjaWymagalnosci Stan = wBrak;
    TEditCharCase CharCase = ecNormal;
    int MaxLength = 0;
    bool Poprawne = true;
    QString Opis;
};

struct TObserwator : QObject, TNieliczony, IObserwatorQVKontrolkiEdycji {
    void ZmienionoWartoscKontrolki(IQVKontrolkaEdycji& kontrolka) override {
        Slad += kontrolka.DajWartosc().JakoBoolean() ? u'+' : u'-';
        if (Potem) Potem();
    }
    QString Slad;
    std::function<void()> Potem;
};

struct TZawszeBlad : TLiczony, IFunkcjaWalidacji {
    QString DajBlad() override { return u"zły kod"_s; }
};

}  // namespace

TEST(Adapter, CechyTrafiajaDoKontrolki) {
    TPoleProbne e;
    IQVKontrolkaEdycji& a = *DajKontrolkeEdycji(e);
    a.UstawIgnorowaneCechy(TTypyCechPola().set(tcpKodSlownika));
    a.UstawCechy(TCechyProbne{{tcpTylkoDoOdczytu, false}, {tcpTylkoDoOdczytu, true}, {tcpNazwa, u"Masa"_s},
        {tcpKodSlownika, 1}, {tcpTypDanych, tdFloat}, {tcpPrecyzja, 0}, {tcpMaxWartosc, 999}, {tcpMinWartosc, -999},
        {tcpUjemneTez, true}, {tcpPrecyzja, 3}, {tcpTylkoDuze, true}, {tcpFormat, 1}});
    EXPECT_TRUE(e.isReadOnly() && e.Opcje.TylkoDuze);
    EXPECT_EQ(e.Opis, u"Masa:");
    EXPECT_EQ(e.MaxLength, 8);  // -999,999
    EXPECT_EQ(e.CharCase, ecUpperCase);

    a.UstawPodglad(true);
    a.UstawCechy(TCechyProbne{{tcpTylkoDoOdczytu, false}});
    EXPECT_TRUE(e.isReadOnly() && e.CharCase == ecNormal);
    a.UstawPodglad(false);
    a.UstawCeche(TCechaProbna(tcpTylkoDoOdczytu, false));
    EXPECT_FALSE(e.isReadOnly());
    EXPECT_EQ(TrescBledu([&] { a.UstawCeche(TCechaProbna(tcpKodSlownika, 1)); }),
        u"nieobsługiwana cecha tcpKodSlownika w kontrolce edPole");
}

TEST(Adapter, HintMowiOWymagalnosciIBledzie) {
    TPoleProbne e;
    UstawHintKontrolki(e, u" H "_s);
    IQVKontrolkaEdycji& a = *DajKontrolkeEdycji(e);
    TRef<TZawszeBlad> funkcja = Utworz<TZawszeBlad>();
    a.UstawCechy(TCechyProbne{{tcpOpis, u"D"_s}, {tcpPoleKrytyczne, true}, {tcpWymagalnosc, TArrayOfVariant{wWymagane}},
        {tcpFunkcjaWalidacji, QString::number(DajUchwyt(*funkcja))}});
    EXPECT_EQ(DajHintKontrolki(e), u"H\r\n\r\nD\r\n\r\n* pole jest bezwzględnie wymagane");
    e.setText(u"a"_s);
    EXPECT_FALSE(e.Poprawne);
    EXPECT_EQ(DajHintKontrolki(e), u"H\r\n\r\nD\r\n\r\n* zły kod");
    funkcja = nullptr;
    e.setText(u"b"_s);
    EXPECT_TRUE(e.Poprawne);
    EXPECT_EQ(DajHintKontrolki(e), u"H\r\n\r\nD");

    a.UstawCeche(TCechaProbna(tcpWymagalnosc, TArrayOfVariant{wZabronione, u"R"_s}));
    e.setText(u"c"_s);
    EXPECT_FALSE(e.Poprawne);
    e.setText(u"  :  :  "_s);
    EXPECT_TRUE(e.Poprawne);
    EXPECT_EQ(a.DajWartosc().Typ(), varNull);
    EXPECT_TRUE(DajHintKontrolki(e).endsWith(u"* pole jest zabronione, ponieważ R"));
}

TEST(Adapter, DataWgRodzajuPola) {
    TPoleProbne e;
    IQVKontrolkaEdycji& a = *DajKontrolkeEdycji(e);
    const TDateTime dzien = EncodeDate(2024, 5, 6);
    EXPECT_EQ(TrescBledu([&] { a.UstawWartosc(dzien); }), u"niepoprawny typ danych dla typu varDate: 0");
    e.Opcje.SetTypDanych(tdDataCzas);
    a.UstawWartosc(dzien);
    EXPECT_EQ(a.DajWartosc().JakoTekst(), u"2024-05-06 00:00:00");
    e.Opcje.SetTypDanych(tdGodzina);
    a.UstawWartosc(dzien.OGodzinie(EncodeTime(7, 8, 9)));
    EXPECT_EQ(e.text(), u"07:08:09");
    a.UstawWartosc(TVariant::Null());
    EXPECT_EQ(e.text(), u"");
}

TEST(Adapter, ListaOddajeToCoWidac) {
    TQVComboBox lista;
    lista.addItems({u"Anglia"_s, u"Belgia"_s, u"Czechy"_s});
    TQVKontrolkaEdycjiComboBox a(lista);
    lista.setEditText(u"czechy"_s);
    EXPECT_EQ(a.DajWartosc().JakoInteger(), 2);
    lista.setEditText(u"Cz"_s);
    EXPECT_EQ(a.DajWartosc().Typ(), varNull);
    a.UstawWartosc(0);
    EXPECT_EQ(lista.currentText(), u"Anglia");
    a.UstawWartosc(TVariant::Null());
    EXPECT_FALSE(a.MaWartosc());
}

TEST(Adapter, NietknietyTekstWracaTakiSam) {
    QPlainTextEdit memo;
    TQVKontrolkaEdycjiMemo a(memo);
    const QString tekst = u"a\rb\u00A0c\n"_s;
    a.UstawWartosc(tekst);
    EXPECT_EQ(a.DajWartosc().JakoTekst(), tekst);
    memo.insertPlainText(u"x"_s);
    EXPECT_EQ(a.DajWartosc().JakoTekst(), u"xa\r\nb\u00A0c\r\n");
    a.UstawWartosc(u" \r\n"_s);
    EXPECT_TRUE(!a.MaWartosc() && a.DajWartosc().Typ() == varNull);

    QTextEdit bogata;
    TQVKontrolkaEdycjiRichEdit b(bogata);
    b.UstawWartosc(u"<b>a\r\nb \r\n"_s);
    EXPECT_EQ(b.DajWartosc().JakoTekst(), u"<b>a\r\nb");
    EXPECT_THROW(b.UstawCeche(TCechaProbna(tcpTylkoDuze, true)), Exception);
}

TEST(Adapter, KazdyPrzyciskGrupyMowiOZmianie) {
    QWidget okno;
    TQVRadioButton pierwszy(&okno), drugi(&okno);
    IQVKontrolkaEdycji& a = *DajKontrolkeEdycji(pierwszy);
    TObserwator obserwator;
    a.DodajObserwatora(obserwator);
    a.UstawWartosc(true);
    a.UstawWartosc(true);
    drugi.setChecked(true);
    EXPECT_EQ(obserwator.Slad, u"+-");
    a.DodajObserwatora(obserwator);
    a.UstawWartosc(true);
    a.UsunObserwatora(obserwator);
    a.UstawWartosc(TVariant::Null());
    EXPECT_EQ(obserwator.Slad, u"+-++-");
    EXPECT_EQ(a.DajWartosc().Typ(), varBoolean);
}

TEST(Adapter, ObserwatorIKontrolkaKonczaWDowolnejKolejnosci) {
    auto przycisk = std::make_unique<TQVRadioButton>();
    TQVKontrolkaEdycji& a = przycisk->KontrolkaEdycji();
    TObserwator pierwszy, drugi;
    a.DodajObserwatora(*std::make_unique<TObserwator>());
    a.DodajObserwatora(pierwszy);
    a.DodajObserwatora(drugi);
    pierwszy.Potem = [&] { a.UsunObserwatora(pierwszy); };
    drugi.Potem = [&] { przycisk.reset(); };
    a.ZmienionoWartosc();
    EXPECT_EQ(pierwszy.Slad + drugi.Slad, u"--");
}

#include "adapter_test.moc"
