#include "gui/forms/messages/operation_window.h"
#include "base/core/date_time.h"
#include "base/system/process.h"
#include "gui/forms/in_host.h"
#include "gui/kit/application.h"
#include "gui/kit/clock.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/late.h"
#include "gui/kit/layout.h"
#include "gui/kit/owner_window.h"
#include "gui/kit/placement.h"
#include <QProgressBar>
#include <QScopedValueRollback>
#include <QWindow>

KLASA_DEF(TOperacja);
LISTA_DEF(TListaOperacji);

constexpr int OpoznienieMs = 1000, OdstepOdswiezaniaMs = 50;

QCursor KursorProgramu(TKursorProgramu kursor) {
    constexpr int Rozmiar = 24;
    switch (kursor) {
    case crRaczka: return Qt::OpenHandCursor;
    case crChwyt: return Qt::ClosedHandCursor;
    case crLupka: return QCursor(Ikona(u"forms/LUPKA"_s).pixmap(Rozmiar));
    case crPalec: return Qt::PointingHandCursor;
    case crZakres: return QCursor(Ikona(u"forms/ZAKRES"_s).pixmap(Rozmiar));
    case crZakaz: return Qt::ForbiddenCursor;
    case crUsun: return QCursor(Ikona(u"forms/USUN"_s).pixmap(Rozmiar));
    }
    return {};
}

QString ZbudujTekstProcentu(const QString& tekst, int procent) {
    const qsizetype odstep =
        tekst.endsWith(u'%') ? tekst.chopped(std::min<qsizetype>(2, tekst.size())).lastIndexOf(u' ') : -1;
    return (odstep < 0 ? tekst : tekst.left(odstep)) + u' ' + QString::number(procent) + u'%';
}

TOknoOperacji::TOknoOperacji() {
    constexpr int Szerokosc = 303;
    setObjectName(u"OknoOperacji"_s);
    setWindowTitle(u" "_s);
    setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint);
    setAttribute(Qt::WA_ShowWithoutActivating);
    QLabel* naglowek = Nowa<QLabel>(u"Naglowek"_s, u" Proszę chwilę poczekać ..."_s);
    naglowek->setFont(Czcionka(u"Times New Roman"_s, -21, fsBold | fsItalic));
    UstawKolorTekstu(*naglowek, clNavy);
    labOperacja = Napis({});
    labOperacja->setObjectName(u"labOperacja"_s);
    setLayout(Kolumna({
        naglowek,
        labOperacja,
        Animate = Nowa<QProgressBar>(u"Animate"_s),
        gaPasek = Nowa<QProgressBar>(u"gaPasek"_s),
        Wiersz({{}, butPrzerwij = Nowa<TQVButton>(u"butPrzerwij"_s, u"Przerwij"_s)}),
    }));
    setMinimumWidth(Szerokosc);
    layout()->setSizeConstraint(QLayout::SetFixedSize);
    Animate->setRange(0, 0);
    QPalette paleta = palette();
    paleta.setColor(QPalette::Highlight, clNavy);
    setPalette(paleta);
    butPrzerwij->hide();
    connect(butPrzerwij, &QPushButton::clicked, this, &TOknoOperacji::reject);
}

void TOknoOperacji::reject() {
    if (butPrzerwij->isHidden()) return;
    Przerwano = true;
    butPrzerwij->setEnabled(false);
}

TOknoOperacji* DajOknoOperacji() { return TPozne<TOknoOperacji>::DajLubNic(); }

namespace {

// Most operations end within the second, so the window is made only when it is due.
struct TStan {
    TListaOperacji Operacje;
    QString AktOperacja, AktPodoperacja, Tekst;
    int AktProcentPodoper = 0, Procent = 0;
    qint64 Odswiezono = 0;
    bool Przerywalna = false;

    int Ile() const { return Operacje.GetIleObiektow(); }
    TOperacja& Ostatnia() const { return *Operacje[Ile() - 1]; }
};

TStan* Stan = nullptr;  // while an operation runs
bool TrwaOdswiezanie = false;

// While the user may stop the work, other windows get no input, and Esc in any of them stops it.
struct TTylkoPrzerwanie : QObject {
    TTylkoPrzerwanie() { qApp->installEventFilter(this); }
    bool eventFilter(QObject* obiekt, QEvent* e) override {
        TOknoOperacji* okno = DajOknoOperacji();
        const bool wejscie = e->isInputEvent() || e->type() == QEvent::Close;
        const auto* w = qobject_cast<QWidget*>(obiekt);
        if (e->type() == QEvent::Shortcut) return !QApplication::activeModalWidget();
        if (!okno || !w || !wejscie || (w->window() != Modalne && w->window()->isModal())) return false;
        if (e->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(e)->key() == Qt::Key_Escape) okno->reject();
        if (w->window() == okno) return false;
        e->setAccepted(e->type() != QEvent::Close);  // an accepted override keeps shortcuts from running
        return true;
    }
    const QWidget* const Modalne = QApplication::activeModalWidget();  // one that opens later must be answered
};

bool Dziala() { return JestWatekGlowny() && !CzyTrybCichy(); }
bool Trwa() { return Dziala() && Stan; }
bool MinelaSekunda(const TOperacja& operacja) { return ZegarOkien().Milisekundy() - operacja.Start > OpoznienieMs; }

void ZglosWidocznosc(bool widoczne) {
    if (ZdarzeniaOkien().OnWidocznoscOperacji) ZdarzeniaOkien().OnWidocznoscOperacji(widoczne);
}

void PokazOknoOperacjiJesliCzas(bool wymus) {
    const bool nowe = !DajOknoOperacji();
    if (nowe && !wymus && !MinelaSekunda(*Stan->Operacje[0])) return;
    TOknoOperacji* okno = TPozne<TOknoOperacji>::Daj();
    if (!okno) return;
    const QSize byl = okno->size();
    const int najszerzej = DajObszarRoboczy(okno->frameGeometry()).width() * 3 / 4;
    const QString tekst = okno->fontMetrics().elidedText(Stan->Tekst.simplified(), Qt::ElideMiddle, najszerzej);
    const bool innyTekst = tekst != okno->labOperacja->text();
    okno->labOperacja->setText(tekst);
    okno->Animate->setVisible(Stan->Ostatnia().UkryjPasekPostepu());
    okno->gaPasek->setVisible(!Stan->Ostatnia().UkryjPasekPostepu());
    okno->gaPasek->setValue(Stan->Procent);
    okno->butPrzerwij->setVisible(Stan->Przerywalna);
    if (innyTekst)  // it only grows: a window that follows every text would flicker
        okno->labOperacja->setMinimumWidth(
            std::max(okno->labOperacja->minimumWidth(), okno->labOperacja->sizeHint().width()));
    okno->layout()->activate();
    if (nowe || okno->width() != byl.width()) WysrodkujForme(*okno);
    if (nowe) {
        // A modal window would block its button, unless it belongs to that window.
        PrzypnijDoWlasciciela(*okno, QApplication::activeModalWidget());
        okno->show();
        ZglosWidocznosc(true);
    }
    const qint64 teraz = ZegarOkien().Milisekundy();
    if (!nowe && teraz - Stan->Odswiezono < OdstepOdswiezaniaMs) {
        if (innyTekst) okno->repaint();
        return;
    }
    Stan->Odswiezono = teraz;
    if (!Stan->Przerywalna) return OdswiezOknaWTrakciePracy();
    if (TrwaOdswiezanie) return;
    const QScopedValueRollback odswiezanie(TrwaOdswiezanie, true);
    const TTylkoPrzerwanie filtr;
    QApplication::processEvents();
}

void UstawOpisPodoperacji(const QString& tekst) {
    if (!Stan->AktPodoperacja.startsWith(tekst) || !Stan->AktPodoperacja.endsWith(u'%'))
        Stan->Tekst = Stan->AktOperacja + u" ("_s + tekst + u')';
    Stan->AktPodoperacja = tekst;
}

void UstawOpis(const QString& opis) {
    Stan->Ostatnia().SetOpis(opis);
    if (Stan->Ile() > 1) return UstawOpisPodoperacji(opis);
    Stan->Tekst = Stan->AktOperacja = opis;
    Stan->AktPodoperacja.clear();
}

}  // namespace

bool TrwaOdswiezanieOkien() { return TrwaOdswiezanie; }

void OdswiezOknaWTrakciePracy() {
    if (!JestAplikacjaOkien() || TrwaOdswiezanie) return;
    const QScopedValueRollback odswiezanie(TrwaOdswiezanie, true);
    QApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
}

void RozpocznijOperacje(const QString& opis, bool odRazu, bool bezPaskaPostepu) {
    if (!Dziala() || (!Stan && !ZapewnijAplikacje())) return;
    if (!Stan) {
        Stan = new TStan;
        UstawKursor(Qt::WaitCursor);
    }
    const TDateTime teraz = Now();
    TOperacja& operacja = Stan->Operacje.Dodaj();
    operacja.SetNumer(Stan->Ile());
    operacja.SetKrok(0);
    operacja.SetCzasRozpoczecia(teraz);
    operacja.SetCzasZakonczenia(teraz);
    operacja.SetCzasPoprzednKroku(teraz);
    operacja.SetProcPoprzednKroku(0);
    operacja.SetUkryjPasekPostepu(bezPaskaPostepu);
    operacja.Start = ZegarOkien().Milisekundy();
    Stan->AktProcentPodoper = 0;
    UstawOpis(opis);
    PokazOknoOperacjiJesliCzas(odRazu || bezPaskaPostepu);
}

void RozpocznijOperacjeFmt(QStringView wzor, TStale dane, bool odRazu, bool bezPaskaPostepu) {
    RozpocznijOperacje(Format(wzor, dane), odRazu, bezPaskaPostepu);
}

void UstawOpisOperacji(const QString& opis) {
    if (opis.isEmpty()) return ZakonczOperacje();
    if (!Trwa()) return RozpocznijOperacje(opis);
    UstawOpis(opis);
    PokazOknoOperacjiJesliCzas(false);
}

void UstawPostepOperacji(int procent) {
    if (!Trwa()) return;
    procent = std::clamp(procent, 0, 100);
    TOperacja& operacja = Stan->Ostatnia();
    if (Stan->Ile() == 1) {
        if (MinelaSekunda(operacja)) Stan->Procent = procent;
        operacja.SetProcPoprzednKroku(procent * 0.01);
    } else if (procent != Stan->AktProcentPodoper && MinelaSekunda(operacja)) {
        UstawOpisPodoperacji(ZbudujTekstProcentu(Stan->AktPodoperacja, Stan->AktProcentPodoper = procent));
    }
    PokazOknoOperacjiJesliCzas(false);
}

bool CzyPrzerwanoOperacje() {
    if (!Trwa()) return false;
    Stan->Przerywalna = true;
    PokazOknoOperacjiJesliCzas(false);
    return DajOknoOperacji() && DajOknoOperacji()->Przerwano;
}

// Also in silent mode, which may have begun meanwhile: the hourglass would stay for ever.
void ZakonczOperacje() {
    if (!JestWatekGlowny() || !Stan) return;
    if (Stan->Ile() == 1) return ZakonczWszystkieOperacje();
    Stan->Operacje.UsunObiekt(Stan->Ile() - 1);
    UstawOpis(Stan->Ostatnia().Opis());
    if (Dziala()) PokazOknoOperacjiJesliCzas(false);
}

void ZakonczWszystkieOperacje() {
    if (!JestWatekGlowny() || !Stan) return;
    delete std::exchange(Stan, nullptr);
    const bool byloWidoczne = DajOknoOperacji();
    TPozne<TOknoOperacji>::Zwolnij();
    PrzywrocKursor();
    if (byloWidoczne) ZglosWidocznosc(false);
}
