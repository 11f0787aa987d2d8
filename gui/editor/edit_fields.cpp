#include "gui/editor/edit_fields.h"
#include "base/model/lists/text_list_field.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/plain.h"
#include "gui/controls/rich_edit.h"
#include "gui/controls/standard.h"
#include "gui/controls/validation/key_filters.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"

KLASA_DEF(TPoleEdycji);
LISTA_DEF(TListaPolEdycji);

TPoleEdycji& TListaPolEdycji::DodajPoleEdycji(std::unique_ptr<TPoleEdycji> nowyElem, int gdzie) {
    return static_cast<TPoleEdycji&>(DodajObiekt(std::move(nowyElem), gdzie));
}

bool PoleMaEdytor(const TObiekt& obiekt, int nrPola) {
    const TKlasa* klasa = obiekt.TypPolaNr(nrPola);
    return klasa && obiekt.PoleZapisywane(nrPola) && !klasa->DziedziczyPo(TPoleWskObiektu::KlasaStat())
        && !klasa->DziedziczyPo(TListaWskObiektow::KlasaStat());
}

// ---- Making the controls

// A descendant does not count: its texts may look otherwise.
template<class... TPola> static bool JestDokladnie(const TKlasa& klasa) {
    return ((&klasa == &TPola::KlasaStat()) || ...);
}

static QString TekstPola(const TObiekt& obiekt, int nrPola) {
    const bool szerokie = obiekt.PoleNrJestTypu(nrPola, TPoleWideString::KlasaStat())
        || obiekt.PoleNrJestTypu(nrPola, TPoleWideStrList::KlasaStat());
    return szerokie ? obiekt.GetTekstowoWide(nrPola) : obiekt.GetTekstowo(nrPola);
}

// In characters, with the sign of a number and the time of a date. 0 is any length.
static int DlugoscEdycji(const TObiekt& obiekt, int nrPola) {
    const TKlasa& klasa = *obiekt.TypPolaNr(nrPola);
    if (JestDokladnie<TPoleString, TPoleWideString>(klasa)) return std::max(obiekt.RozmPolaNr(nrPola), 0);
    const std::pair<const TKlasa&, int> dlugosci[] = {{TPoleByte::KlasaStat(), 3}, {TPoleSmallint::KlasaStat(), 6},
        {TPoleInteger::KlasaStat(), 11}, {TPoleDouble::KlasaStat(), 15}, {TPoleDateTime::KlasaStat(), 19}};
    for (const auto& [rodzaj, dlugosc] : dlugosci) {
        if (&rodzaj == &klasa) return dlugosc;
    }
    return 0;
}

// The font that stands in for the monospaced one may be a little wider than SzerokoscPola reckons.
static int SzerokoscEdycji(int dlugosc, const QFontMetrics& czcionka) {
    constexpr int BezOgraniczenia = 100, Najszersza = 480;
    if (dlugosc == 0) return BezOgraniczenia;
    const int znakow = std::min(dlugosc, Najszersza);
    const int wgCzcionki = czcionka.horizontalAdvance(QString(znakow, u'0')) + SzerokoscPola(0);
    return std::min(std::max(SzerokoscPola(znakow), wgCzcionki), Najszersza);
}

// The checks only colour the text. What the field refuses is found at OK.
static void PodlaczSprawdzanie(TQVEdit& edycja, const TKlasa& klasa) {
    edycja.WklejaTylkoCaly = JestDokladnie<TPoleByte, TPoleSmallint, TPoleInteger, TPoleDouble>(klasa);
    const auto poZmianie = [&](auto sprawdz) { QObject::connect(&edycja, &QLineEdit::textChanged, &edycja, sprawdz); };
    if (JestDokladnie<TPoleByte, TPoleSmallint, TPoleInteger>(klasa)) {
        poZmianie([&edycja] { SprawdzPoleCalkowite(edycja, clBlue, /*wymagane=*/false, /*ujemneTez=*/false); });
        edycja.OnKeyPress = [](QWidget& w, char16_t& znak) { FiltrujKlawiszCalkowitej(w, znak, /*ujemneTez=*/false); };
    } else if (JestDokladnie<TPoleDouble>(klasa)) {
        poZmianie([&edycja] {
            SprawdzPoleLiczbowe(edycja, clBlue, /*wymagane=*/false, /*ujemneTez=*/false, /*miejsc=*/-1, /*maksCyfr=*/0);
        });
        edycja.OnKeyPress = [](QWidget& w, char16_t& znak) {
            FiltrujKlawiszLiczby(w, znak, /*ujemneTez=*/true, /*ulamkiTez=*/true);
        };
    } else if (JestDokladnie<TPoleDateTime>(klasa)) {
        poZmianie([&edycja] {
            const auto sprawdz = edycja.text().trimmed().contains(u' ') ? SprawdzPoleDatyICzasu : SprawdzDateKontrolki;
            sprawdz(edycja, clDefault, /*wymagane=*/false, /*pustaMaska=*/false);
        });
        edycja.OnKeyPress = [](QWidget&, char16_t& znak) { FiltrujZnakDatyICzasu(znak); };
        edycja.OnKeyDown = [](QWidget& w, int& klawisz, Qt::KeyboardModifiers mod) {
            if (klawisz != Qt::Key_Insert || mod) return;
            klawisz = 0;
            if (CzyTylkoDoOdczytu(w)) return;
            const bool maCzas = !PodzielChwile(DajTekstKontrolki(w).trimmed()).second.isEmpty();
            (maCzas ? WybierzDateCzasDoKontrolki : WybierzDateDoKontrolki)(w, nullptr);
        };
    }
}

static QWidget* NowaEdycjaPola(const TObiekt& obiekt, int nrPola, const QString& nazwa) {
    constexpr int PunktyCzcionki = 9;
    auto* edycja = Nowa<TQVEdit>(nazwa);
    const QString tekst = TekstPola(obiekt, nrPola);
    const int dlugosc = DlugoscEdycji(obiekt, nrPola);
    edycja->setFont(Czcionka(u"Courier New"_s, WysokoscCzcionki(PunktyCzcionki)));
    UstawKolorTekstu(*edycja, clBlue);
    if (dlugosc > 0) edycja->UstawMaxLength(std::max(dlugosc, int(tekst.size())));  // a longer value is not cut
    edycja->setText(tekst);
    edycja->resize(SzerokoscEdycji(dlugosc, edycja->fontMetrics()), edycja->sizeHint().height());
    PodlaczSprawdzanie(*edycja, *obiekt.TypPolaNr(nrPola));
    return edycja;
}

template<class TEdycja> static QWidget* NowaEdycjaLinii(const TObiekt& obiekt, int nrPola, const QString& nazwa) {
    constexpr int Wysokosc = 46;
    auto* edycja = Nowa<TEdycja>(nazwa);
    QString linie = ZKoncamiLiniiQt(TekstPola(obiekt, nrPola));
    if (linie.endsWith(u'\n')) linie.chop(1);
    edycja->setPlainText(linie);
    UstawKolorTekstu(*edycja, clBlue);
    edycja->resize(edycja->width(), Wysokosc);
    return edycja;
}

template<class TPrzycisk>
static TPrzycisk* NowyZNapisem(const QString& nazwa, const QString& napis, const QFont& czcionka) {
    constexpr int Margines = 20;
    auto* przycisk = Nowa<TPrzycisk>(nazwa, NapisBezSkrotu(napis));
    przycisk->setFont(czcionka);
    const int szerokosc = przycisk->fontMetrics().horizontalAdvance(napis) + Margines;
    const QSize wgStylu = przycisk->sizeHint();
    przycisk->resize(
        std::is_same_v<TPrzycisk, TQVCheckBox> ? std::max(szerokosc, wgStylu.width()) : szerokosc, wgStylu.height());
    return przycisk;
}

void TPoleEdycji::UtworzEdytor(const TObiekt& obiekt, const QFont& czcionkaOkna) {
    const int nr = IndPolaObiektu();
    const TKlasa& klasa = *obiekt.TypPolaNr(nr);
    const QString klucz = obiekt.NazwaPolaNr(nr).toString(), napis = obiekt.NazwaEdycjiPolaNr(nr);
    SetTypKontrolki(tkpJednowierszowa);
    if (klasa.DziedziczyPo(TListaTekstowPola::KlasaStat())) {
        SetTypKontrolki(tkpWielowierszowa);
        Kontrolka = klasa.DziedziczyPo(TPoleWideStrList::KlasaStat())
            ? NowaEdycjaLinii<TQVRichEdit>(obiekt, nr, u"mem"_s + klucz)
            : NowaEdycjaLinii<TQVMemo>(obiekt, nr, u"mem"_s + klucz);
    } else if (klasa.DziedziczyPo(TObiektBazowy::KlasaStat())) {
        SetTypKontrolki(tkpPrzycisk);
        auto* przycisk = NowyZNapisem<TQVButton>(u"but"_s + klucz, napis, czcionkaOkna);
        przycisk->Tag = nr;
        Kontrolka = przycisk;
        OpiszPrzycisk(obiekt);
    } else if (JestDokladnie<TPoleBoolean>(klasa)) {
        auto* przelacznik = NowyZNapisem<TQVCheckBox>(u"chb"_s + klucz, napis, czcionkaOkna);
        przelacznik->setChecked(obiekt.GetMaWartosc(nr) && obiekt.Czytaj<TPoleBoolean>(nr));
        Kontrolka = przelacznik;
    } else {
        Kontrolka = NowaEdycjaPola(obiekt, nr, u"ed"_s + klucz);
    }
    if (JestEdycja(*Kontrolka)) UtworzEtykiete(u"lab"_s + klucz, NapisBezSkrotu(napis), czcionkaOkna);
    FTrescPoczatkowa = Tresc();
}

void TPoleEdycji::UtworzEtykiete(const QString& nazwa, const QString& tekst, const QFont& czcionkaOkna) {
    QFont gruba = czcionkaOkna;
    gruba.setBold(true);
    Etykieta = Nowa<TQVLabel>(nazwa, tekst);
    Etykieta->setFont(gruba);
    UstawKolorTekstu(*Etykieta, clNavy);
    Etykieta->setBuddy(Kontrolka);
    Etykieta->resize(Etykieta->sizeHint());
}

void TPoleEdycji::OpiszPrzycisk(const TObiekt& obiekt) {
    const int nr = IndPolaObiektu();
    const auto* dane = obiekt.GetMaWartosc(nr) ? Jako<TObiektBazowy>(obiekt.PoleLubNic(nr)) : nullptr;
    UstawHintKontrolki(*Kontrolka, dane ? dane->OpisTekstowy() : QString());
    UstawKolorTekstu(*Kontrolka, dane ? clWindowText : clGray);
}

// ---- Values

QString TPoleEdycji::Tresc() const {
    if (const auto* przelacznik = qobject_cast<QCheckBox*>(Kontrolka))
        return QString::number(przelacznik->checkState());
    return Kontrolka && JestEdycja(*Kontrolka) ? DajTekstKontrolki(*Kontrolka) : QString();
}

// A field of whole numbers keeps the low bits of what it is given: a byte would make 44 of 300.
static void SprawdzZakresPola(const TKlasa& klasa, const QString& tekst) {
    if (tekst.isEmpty() || !klasa.DziedziczyPo(TPoleCalkowitoliczbowe::KlasaStat())) return;
    const auto liczba = TryStrToInt64(tekst);
    const auto pole = Przejmij<TPoleCalkowitoliczbowe>(klasa.Utworz(nullptr));
    pole->SetJakoString(tekst);
    if (liczba && *liczba != pole->JakoInt64()) ZglosBladFmt(u"liczba %s nie mieści się w polu", {tekst});
}

void TPoleEdycji::ZapiszW(TObiekt& obiekt) const {
    const int nr = IndPolaObiektu();
    if (const auto* przelacznik = qobject_cast<QCheckBox*>(Kontrolka))
        return obiekt.SetVariantowo(nr, przelacznik->isChecked());
    if (!Kontrolka || !JestEdycja(*Kontrolka)) return;
    if (obiekt.PoleNrJestTypu(nr, TPoleWideString::KlasaStat()) || qobject_cast<TQVRichEdit*>(Kontrolka))
        return obiekt.SetVariantowo(nr, Tresc());
    if (const TKlasa* klasa = obiekt.TypPolaNr(nr)) SprawdzZakresPola(*klasa, Tresc());
    obiekt.SetTekstowo(nr, Tresc());
}

void TPoleEdycji::UstawRozmPola(QWidget& edycja, int nrPola) const {
    if (RozmPolaNr(nrPola) > 0) UstawMaxDlugosc(edycja, RozmPolaNr(nrPola));
}

void TPoleEdycji::WpiszDoPola(QWidget& edycja, int nrPola, int rozmPola) const {
    if (rozmPola > 0)
        UstawMaxDlugosc(edycja, rozmPola);
    else
        UstawRozmPola(edycja, nrPola);
    UstawTekstKontrolki(edycja, TekstPola(*this, nrPola));
}

// ---- Places

QSize RozmiescEdytory(std::vector<TMiejsceEdytora>& edytory, int szerokoscStrony) {
    constexpr int MiedzyWierszami = 10, PodEtykieta = 2, ObokWielowierszowej = 46;
    int x = MarginesEdytorow, y = MiedzyWierszami, dol = y, prawo = x;
    const TMiejsceEdytora* poprzedni = nullptr;
    for (TMiejsceEdytora& edytor : edytory) {
        if (edytor.TypKontrolki == tkpWielowierszowa) edytor.Kontrolka.setWidth(szerokoscStrony - ObokWielowierszowej);
        const int szerokosc = std::max(edytor.Etykieta.width(), edytor.Kontrolka.width());
        if (poprzedni
            && (poprzedni->TypKontrolki != edytor.TypKontrolki || x + szerokosc > szerokoscStrony - MarginesEdytorow)) {
            x = MarginesEdytorow;
            y = dol + MiedzyWierszami;
        }
        edytor.Etykieta.moveTo(x, y);
        edytor.Kontrolka.moveTo(x, edytor.Etykieta.isNull() ? y : y + edytor.Etykieta.height() + PodEtykieta);
        dol = std::max(dol, edytor.Kontrolka.y() + edytor.Kontrolka.height());
        prawo = std::max(prawo, x + szerokosc);
        x += szerokosc + MarginesEdytorow;
        poprzedni = &edytor;
    }
    return {prawo + MarginesEdytorow, dol + MarginesEdytorow};
}
