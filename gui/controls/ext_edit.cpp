// The extended edit: its width, and what a data type makes of it.
#include "gui/controls/ext_edit.h"
#include "base/text/text_queries.h"
#include "gui/kit/application.h"
#include "gui/kit/desktop.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/view_mode.h"

// The font that stands in for the monospaced one may be a little wider than SzerokoscPola reckons.
static void SciesnijZnaki(QWidget& w) {
    QFont czcionka = w.font();
    const qreal nadmiar = QFontMetricsF(czcionka).horizontalAdvance(u"0"_s) - (SzerokoscPola(1) - SzerokoscPola(0));
    if (nadmiar <= 0) return;
    czcionka.setLetterSpacing(QFont::AbsoluteSpacing, czcionka.letterSpacing() - nadmiar);
    w.setFont(czcionka);
}

TQVExtEdit::TQVExtEdit(QWidget* rodzic) : TZTowarzyszami(rodzic) {
    FOgraniczenia->BezZnakowSterujacych = true;
    UstawFontID(CzcionkaEdycji);
    SciesnijZnaki(*this);
}

// A window that closes is no exit.
TQVExtEdit::~TQVExtEdit() {
    if (FZmienKlawiature) WykonajWOknie([this] { Pulpit().UstawJezykKlawiatury(FBiezacaKlaw); });
}

std::unique_ptr<TQVKontrolkaEdycji> TQVExtEdit::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiExtEdit>(*this);
}

bool TQVExtEdit::JestChwila() const {
    return DajTypDanych() == tdData || DajTypDanych() == tdGodzina || DajTypDanych() == tdDataCzas;
}

bool TQVExtEdit::CzyPusto() const {
    return JestPusty(JestChwila() ? Text().remove(u':').remove(u'-').remove(u'_') : Text());
}

// ---- Width

void TQVExtEdit::ZmienSzerokosc(int szerokosc, bool wUkladzie) {
    FSzerokosc = wUkladzie ? szerokosc : 0;
    setSizePolicy(wUkladzie ? QSizePolicy::Fixed : QSizePolicy::Expanding, QSizePolicy::Fixed);
    updateGeometry();
    SetBounds({pos(), QSize(szerokosc, height())});
}

void TQVExtEdit::UstawWidth(int szerokosc) {
    FZmianaWidth = true;
    ZmienSzerokosc(szerokosc, true);
}

void TQVExtEdit::UstawMaxLength(int ile) {
    constexpr int NajdluzszyKod = 40;  // a longer text takes the width that the layout has
    if (ile == MaxLength()) return;
    TQVMaskEdit::UstawMaxLength(ile);
    UstalSzerokoscDaty();
    if (std::exchange(FZmianaWidth, false) || !AutoWidth) return;
    ZmienSzerokosc(ile > 0 ? SzerokoscPola(ile) : width(), ile > 0 && ile <= NajdluzszyKod);
}

void TQVExtEdit::UstalSzerokoscDaty() {
    constexpr TQVFontID CzcionkaBlednejEdycji = 11;
    const bool stala =
        JestChwila() && MaxLength() > 0 && (FontID() == CzcionkaEdycji || FontID() == CzcionkaBlednejEdycji);
    if (stala) {
        SciesnijZnaki(*this);
        setFixedWidth(SzerokoscPola(MaxLength()));
    } else if (FStalaSzerokosc) {
        setMinimumWidth(0);
        setMaximumWidth(QWIDGETSIZE_MAX);
    }
    FStalaSzerokosc = stala;
}

QSize TQVExtEdit::sizeHint() const {
    QSize rozmiar = TZTowarzyszami::sizeHint();
    if (FSzerokosc == 0) return rozmiar;
    rozmiar.setWidth(FSzerokosc);
    if (FSzerokosc != SzerokoscPola(MaxLength())) return rozmiar;
    const QString probka(MaxLength(), JestChwila() ? u'0' : u'D');  // the font may be wider than the rule reckons
    return rozmiar.expandedTo({fontMetrics().horizontalAdvance(probka) + SzerokoscPola(0), 0});
}

int TQVExtEdit::PodniesienieOpisu() const {
    constexpr int BezRamki = 4;
    return hasFrame() ? 0 : BezRamki;
}

// ---- Data types

void TQVExtEdit::PrzywrocWyglad() {
    if (FProjektowana) return;
    setFrame(true);
    UstawKolorTla(*this, clWindow);
    setCursor(Qt::IBeamCursor);
    UstawEditMask({});
    if (MaxLength() == 0) UstawFontID(CzcionkaZwyklejEdycji);
    setReadOnly(FPodglad);  // another type is no way out of view mode
}

void TQVExtEdit::DostosujDate(TTypDanych typ) {
    if (typ == tdData && FProjektowana && !MaKontrolkeEdycji()) {
        UstawOpcje(opPrzyciskAkcji | opOpis | (Opcje() & opKomentarz));
    } else if (MaKontrolkeEdycji() || FProjektowana) {
        UstawOpcje(Opcje() | opPrzyciskWyboru | opPrzyciskAkcji | opOpis);
        UstawEditMask((typ == tdData ? MaskaDaty : typ == tdGodzina ? MaskaGodziny : MaskaDatyICzasu).toString());
    }
    if (!PrzyciskAkcji || typ == tdGodzina) return;
    UstawHintKontrolki(*PrzyciskAkcji,
        typ == tdData ? u"wciśnij przycisk z klawiszem Shift, aby ustawić bieżącą datę"_s
                      : u"wciśnij przycisk z klawiszem Shift, aby ustawić bieżący czas"_s);
}

void TQVExtEdit::DostosujDoTypuDanych(TTypDanych typ) {
    const bool zwiazana = MaKontrolkeEdycji() || FProjektowana;
    const int od = FOpcjeWalidacji.MinWartosc(), doIlu = FOpcjeWalidacji.MaxWartosc();
    FOgraniczenia->JestLiczba = typ == tdFloat || typ == tdInt || typ == tdInt64 || typ == tdNumerBDO;
    const auto domyslnaBez = [&](int zbedne) {
        UstawMaxLength(DomyslnaDlugoscDanych(typ));
        if (zwiazana) UstawOpcje(Opcje() & ~zbedne);
    };
    switch (typ) {
    case tdInt:
    case tdInt64:
    case tdNumerBDO:
        // The one limit tells nothing of how long a number may grow on the other side.
        if (doIlu > 0 ? od != 0 || !FOpcjeWalidacji.UjemneTez : od != 0 && doIlu != 0)
            UstawMaxLength(int(std::max(QString::number(od).size(), QString::number(doIlu).size())));
        break;
    case tdNIP: domyslnaBez(opPrzyciskWyboru | opPrzyciskAkcji); break;
    case tdTIN:
    case tdPESEL:
    case tdNrAkcyz:
    case tdKodKraju:
    case tdEORI:
    case tdUC:
    case tdFirma: domyslnaBez(opPrzyciskWyboru); break;
    case tdData:
    case tdGodzina:
    case tdDataCzas:
        domyslnaBez(0);
        DostosujDate(typ);
        break;
    case tdKatalog:
        if (!zwiazana) break;
        UstawMaxLength(0);
        UstawOpcje(opPrzyciskAkcji | opOpis | (Opcje() & opKomentarz));
        break;
    default:
        if ((typ >= tdEAN && typ <= tdSENTKeyRecipient) || typ == tdSENTZb || typ == tdIPv4) domyslnaBez(0);
    }
    UstalSzerokoscDaty();
    if (FPodglad) UstawPodgladKontrolki(*this);
}

// ---- Companions

void TQVExtEdit::UstawIkonePrzycisku() {
    if (!PrzyciskAkcji) return;
    switch (DajTypDanych()) {
    case tdData:
    case tdDataCzas: return PrzyciskAkcji->UstawIkonka(ikKalendarz);
    case tdGodzina: return PrzyciskAkcji->UstawIkonka(ikZegar);
    case tdSlownik: return PrzyciskAkcji->UstawIkonka(ikKsiazka);
    case tdKatalog: return PrzyciskAkcji->UstawIkonka(ikKatalog);
    default: return;
    }
}

void TQVExtEdit::PodlaczPrzycisk(TOpcjaTowarzyszy nowy) {
    if (nowy == opPrzyciskAkcji) {
        UstawPrzycisk(PrzyciskAkcji);
        PrzyciskAkcji->installEventFilter(this);
        return;
    }
    if (isReadOnly()) PrzyciskWyboru->setEnabled(false);
    connect(PrzyciskWyboru, &TSpinButton::UpClick, this, [this] { PrzyciskWyboruClick(1); });
    connect(PrzyciskWyboru, &TSpinButton::DownClick, this, [this] { PrzyciskWyboruClick(-1); });
}

void TQVExtEdit::PrzyciskAKMouseEnter() {
    if (JestChwila() && CzyShiftWcisniety()) PrzyciskAkcji->UstawIkonka(ikZegar);
}

void TQVExtEdit::PrzyciskAKMouseLeave() {
    if (JestChwila()) UstawIkonePrzycisku();
}

bool TQVExtEdit::eventFilter(QObject* obiekt, QEvent* e) {
    if (e->type() == QEvent::Enter && obiekt == PrzyciskAkcji) PrzyciskAKMouseEnter();
    if (e->type() == QEvent::Leave && obiekt == PrzyciskAkcji) PrzyciskAKMouseLeave();
    return TZTowarzyszami::eventFilter(obiekt, e);
}

bool TQVExtEdit::event(QEvent* e) {
    const QPointer<QWidget> ja = this;
    const bool wynik = TZTowarzyszami::event(e);
    if (ja && PrzyciskWyboru && (e->type() == QEvent::ReadOnlyChange || e->type() == QEvent::EnabledChange))
        PrzyciskWyboru->setDisabled(isReadOnly() || testAttribute(Qt::WA_ForceDisabled));
    return wynik;
}

void TQVExtEdit::WejdzWTrybPodgladu(const TWykluczone& wykluczone) {
    FPodglad = true;
    for (QWidget* towarzysz : QList<QWidget*>{Opis, Komentarz, PrzyciskAkcji, PrzyciskWyboru}) {
        if (towarzysz) PrzelaczKontrolkeNaPodglad(*towarzysz, wykluczone, false);
    }
}

void TQVExtEdit::WyjdzZTrybuPodgladu() {
    FPodglad = false;
    for (QWidget* towarzysz : QList<QWidget*>{Opis, Komentarz, PrzyciskAkcji, PrzyciskWyboru}) {
        if (towarzysz) PrzelaczKontrolkeNaEdycje(*towarzysz, false);
    }
    PoZmianie();  // a wrong text is red again
}

// ---- The layout of the keyboard

void TQVExtEdit::DoEnter() {
    constexpr int Grecki = 0x0408, Bulgarski = 0x0402, Angielski = 0x0409;
    static constexpr TTypDanych lacinskie[] = {tdMRN, tdTIN, tdNrAkcyz, tdKodKraju, tdEORI, tdUC};
    const QPointer<QWidget> ja = this;
    TZTowarzyszami::DoEnter();
    if (!ja || !AutoKlawiatura) return;
    FBiezacaKlaw = Pulpit().JezykKlawiatury();
    FZmienKlawiature =
        (FBiezacaKlaw == Grecki || FBiezacaKlaw == Bulgarski) && std::ranges::count(lacinskie, DajTypDanych()) > 0;
    if (FZmienKlawiature) Pulpit().UstawJezykKlawiatury(Angielski);
}

void TQVExtEdit::DoExit() {
    const bool przywroc = std::exchange(FZmienKlawiature, false);
    const int jezyk = FBiezacaKlaw;
    TZTowarzyszami::DoExit();
    if (przywroc) Pulpit().UstawJezykKlawiatury(jezyk);
}
