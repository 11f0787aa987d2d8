// The extended edit: keys, pasting and its two buttons. None of them changes a read-only edit.
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/ext_edit.h"
#include "gui/controls/validation/key_filters.h"
#include "gui/kit/dialogs.h"

constexpr int DlugoscSamejDaty = 10;

TTekstZZaznaczeniem TQVExtEdit::Zaznaczenie() const {
    return {Text(), hasSelectedText() ? selectionStart() : cursorPosition(), selectionLength()};
}

// ---- Keys and pasting

void TQVExtEdit::KeyPress(char16_t& znak) {
    const TWalidacja& opcje = FOpcjeWalidacji;
    switch (DajTypDanych()) {
    case tdFloat:
        if (!MoznaWpisacDoLiczby(Zaznaczenie(), znak, opcje)) znak = 0;
        FiltrujKlawiszLiczby(*this, znak, opcje.UjemneTez, opcje.Precyzja != 0);
        break;
    case tdInt:
    case tdInt64:
        if (!MoznaWpisacDoCalkowitej(Zaznaczenie(), znak, opcje)) znak = 0;
        [[fallthrough]];
    case tdNumerBDO: FiltrujKlawiszCalkowitej(*this, znak, opcje.UjemneTez); break;
    case tdData: FiltrujZnakDaty(znak); break;
    case tdGodzina: FiltrujZnakGodziny(znak); break;
    case tdDataCzas: FiltrujZnakDatyICzasu(znak); break;
    case tdSlownik: FiltrujKlawiszSlownik(*this, znak, opcje); break;
    default: FiltrujKlawisz(DajTypDanych(), *this, znak);
    }
    if (znak) TQVMaskEdit::KeyPress(znak);
}

void TQVExtEdit::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool pionowo = klawisz == Qt::Key_Up || klawisz == Qt::Key_Down;
    if (pionowo && mod.testFlag(Qt::AltModifier) && JestChwila() && (DajTypDanych() != tdData || MaKontrolkeEdycji())) {
        const int krok = std::exchange(klawisz, 0) == Qt::Key_Up ? 1 : -1;
        if (PrzyciskWyboru) PrzyciskWyboruClick(krok);
    } else if (klawisz == Qt::Key_D && mod == (Qt::ControlModifier | Qt::ShiftModifier) && DajTypDanych() == tdData) {
        if (!isReadOnly()) UstawText(DateToStr(Now(), UstawieniaUzytkownika()));
    } else {
        TQVMaskEdit::KeyDown(klawisz, mod);
    }
}

void TQVExtEdit::Wklej(const QString& tekst) {
    const TTypDanych typ = DajTypDanych();
    if (typ != tdFloat && typ != tdInt && typ != tdInt64 && typ != tdKodCN) {
        // Cleaned before it is cut: else the blanks of "PL 443020" would push its last digit out.
        return TQVMaskEdit::Wklej(BezZbednychZnakow(typ, WgWielkosciLiter(tekst, CharCase()), FOpcjeWalidacji));
    }
    const std::optional<TTekstZZaznaczeniem> nowy = PoWklejeniu(Zaznaczenie(), tekst, FOpcjeWalidacji);
    if (!nowy) return;
    if (typ != tdKodCN && MaxLength() > 0 && nowy->Tekst.size() > MaxLength())
        return;  // cut, it would be another number
    const QPointer<QWidget> ja = this;
    selectAll();
    insert(nowy->Tekst);
    if (ja) setCursorPosition(std::min(nowy->Poczatek, int(text().size())));
}

// ---- The choice button

void TQVExtEdit::PrzyciskWyboruClick(int krok) {
    if (isReadOnly() || !isEnabled()) return;
    const TTypDanych typ = DajTypDanych();
    if (typ == tdInt || typ == tdNumerBDO) return krok > 0 ? IntUp(1) : IntDown(1);
    if (typ == tdInt64) return krok > 0 ? Int64Up(1) : Int64Down(1);
    if (JestChwila()) PrzestawChwile(krok);
}

void TQVExtEdit::DodajDoCalkowitej(qint64 oIle, int gdyPusto) {
    if (JestPusty(Text())) return UstawText(QString::number(gdyPusto));
    const std::optional<int> byla = TryStrToInt(Text());
    if (!byla || !std::in_range<int>(*byla + oIle)) return;
    if (const int nowa = FOpcjeWalidacji.PoprawWgMinMax(int(*byla + oIle)); nowa != *byla)
        UstawText(QString::number(nowa));
}

void TQVExtEdit::Int64Up(qint64 oIle) {
    const std::optional<qint64> byla = TryStrToInt64(Text());
    if (qint64 nowa = 0; byla && !qAddOverflow(*byla, oIle, &nowa)) UstawText(QString::number(nowa));
}

void TQVExtEdit::Int64Down(qint64 oIle) {
    const std::optional<qint64> byla = TryStrToInt64(Text());
    if (!byla || (*byla == 0 && !FOpcjeWalidacji.UjemneTez)) return;
    if (qint64 nowa = 0; !qSubOverflow(*byla, oIle, &nowa)) UstawText(QString::number(nowa));
}

void TQVExtEdit::PrzestawChwile(int krok) {
    const bool godzina = DajTypDanych() == tdGodzina;
    TTekstZZaznaczeniem pole = Zaznaczenie();
    if (!godzina && !hasFocus()) pole = {pole.Tekst, DlugoscSamejDaty};
    const QString nowy = (godzina ? PrzestawGodzine : PrzestawDate)(pole.Tekst, pole.Poczatek, krok);
    if (nowy == pole.Tekst) return;
    const QPointer<QWidget> ja = this;
    UstawText(nowy);
    if (ja) TDowolnaEdycja(*this).Zaznacz(pole.Poczatek, pole.Dlugosc);
}

// ---- The action button

void TQVExtEdit::PrzyciskAKClick() {
    if (isReadOnly() || !isEnabled()) return;
    const TTypDanych typ = DajTypDanych();
    if (typ == tdKatalog)
        FOpcjeWalidacji.PobierzKatalog();
    else if (typ == tdGodzina)
        CzyPusto() ? WpiszCzas(Now()) : EdytujGodzine();
    else if (JestChwila() && !CzyShiftWcisniety())
        (typ == tdData ? WybierzDateDoKontrolki : WybierzDateCzasDoKontrolki)(*this, DajSasiada(sasNastepny));
    else if (typ == tdData)
        WpiszData(Now());
    else if (typ == tdDataCzas)
        CzyPusto() ? WpiszDataCzas(Now()) : DopiszCzasDoDaty(Now());
}

void TQVExtEdit::EdytujGodzine() {
    const QPointer<QWidget> ja = this;
    const std::optional<TDateTime> byl = TryStrToTime(Text(), UstawieniaUzytkownika());
    TDateTime czas = byl.value_or(TDateTime());
    bool maWartosc = byl.has_value();
    if (!EdytujGodzMin(czas, maWartosc) || !ja) return;
    maWartosc ? WpiszCzas(czas) : UstawText({});
}

// ---- Writing dates

QString TQVExtEdit::FormatCzasu() const {
    return EditMask().section(u';', 0, 0).count(u':') >= 2 ? u"HH:NN:SS"_s : u"HH:NN"_s;
}

void TQVExtEdit::Wpisz(const QString& format, TDateTime chwila, const QString& poczatek) {
    QString tekst;
    try {
        tekst = FormatDateTime(format, chwila, UstawieniaUzytkownika());
    } catch (const EConvertError&) {
        return;  // no date of the calendar: the text stays
    }
    UstawText(poczatek + tekst);
}

void TQVExtEdit::WpiszData(TDateTime dzien) { Wpisz(u"YYYY/MM/DD"_s, dzien); }
void TQVExtEdit::WpiszCzas(TDateTime czas) { Wpisz(FormatCzasu(), czas); }
void TQVExtEdit::WpiszDataCzas(TDateTime chwila) { Wpisz(u"YYYY/MM/DD "_s + FormatCzasu(), chwila); }

void TQVExtEdit::DopiszCzasDoDaty(TDateTime czas) {
    Wpisz(FormatCzasu(), czas, Text().leftJustified(DlugoscSamejDaty + 1, u' ', true));
}
