#include "gui/forms/pickers/calendar_window.h"
#include "base/core/date_text.h"
#include "gui/controls/standard.h"
#include "gui/forms/caption_bar.h"
#include "gui/kit/application.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/menus.h"

constexpr int DniTygodnia = 7, WierszyKalendarza = 7, Miesiecy = 12, OstatniRok = 9999;

QString NazwaMiesiacaKalendarza(int miesiac) {
    static constexpr QStringView nazwy[] = {u"styczeń", u"luty", u"marzec", u"kwiecień", u"maj", u"czerwiec", u"lipiec",
        u"sierpień", u"wrzesień", u"październik", u"listopad", u"grudzień"};
    return miesiac >= 1 && miesiac <= Miesiecy ? nazwy[miesiac - 1].toString() : QString();
}

static QString TekstDaty(TDateTime data) { return FormatDateTime(u"yyyy-mm-dd", data, UstawieniaUzytkownika()); }

QString PrzekroczoneGranice(TDateTime data, TDateTime minData, TDateTime maxData) {
    QStringList czesci;
    if (minData != TDateTime() && data < minData) czesci += u"wcześniejsza niż "_s + TekstDaty(minData);
    if (maxData != TDateTime() && data > maxData) czesci += u"późniejsza niż "_s + TekstDaty(maxData);
    return czesci.join(u" oraz "_s);
}

// ---- The grid of days

TCalendar::TCalendar(QWidget* rodzic) : TKontrolka(rodzic) { setFocusPolicy(Qt::StrongFocus); }

QSize TCalendar::sizeHint() const {
    return {DniTygodnia * (fontMetrics().horizontalAdvance(u"Wt"_s) + 18),
        WierszyKalendarza * (fontMetrics().height() + 8)};
}

void TCalendar::Ustaw(QDate termin) {
    if (!termin.isValid() || termin.year() < 1 || termin.year() > OstatniRok) return;
    FData = termin;
    update();
    if (OnChange) OnChange();
}

void TCalendar::SetCalendarDate(TDateTime termin) {
    const auto [rok, miesiac, dzien] = DecodeDate(termin);
    Ustaw(QDate(rok, miesiac, dzien));
}

QRect TCalendar::Pole(int kolumna, int wiersz) const {
    return {QPoint(kolumna * width() / DniTygodnia, wiersz * height() / WierszyKalendarza),
        QPoint((kolumna + 1) * width() / DniTygodnia - 1, (wiersz + 1) * height() / WierszyKalendarza - 1)};
}

QRect TCalendar::PoleDnia(int dzien) const {
    const int nr = QDate(FData.year(), FData.month(), 1).dayOfWeek() - Qt::Monday + dzien - 1;
    return Pole(nr % DniTygodnia, nr / DniTygodnia + 1);
}

void TCalendar::paintEvent(QPaintEvent*) {
    static constexpr QStringView dni[] = {u"Pn", u"Wt", u"Śr", u"Cz", u"Pt", u"So", u"N"};
    TKanwa kanwa;
    const TKanwa::TMalowanie malowanie(kanwa, *this);
    kanwa.Font = font();
    kanwa.FillRect(rect());
    kanwa.Pedzel = clBtnFace;
    for (int kolumna = 0; kolumna < DniTygodnia; ++kolumna) {
        kanwa.FillRect(Pole(kolumna, 0));
        kanwa.DrawText(Pole(kolumna, 0), Qt::AlignCenter, dni[kolumna].toString());
    }
    for (int dzien = 1; dzien <= FData.daysInMonth(); ++dzien) {
        const QDate termin(FData.year(), FData.month(), dzien);
        kanwa.Pedzel = termin == FData ? clHighlight : clWindow;
        kanwa.Pioro = termin == QDate::currentDate() ? QColor(clNavy) : kanwa.Pedzel;
        kanwa.Rectangle(PoleDnia(dzien).adjusted(1, 1, -1, -1));
        kanwa.KolorTekstu = termin == FData    ? clHighlightText
            : termin.dayOfWeek() == Qt::Sunday ? clMaroon
                                               : clWindowText;
        kanwa.DrawText(PoleDnia(dzien), Qt::AlignCenter, QString::number(dzien));
    }
}

void TCalendar::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool alt = mod == Qt::AltModifier;
    switch (klawisz) {
    case Qt::Key_Left: Ustaw(alt ? FData.addMonths(-1) : FData.addDays(-1)); break;
    case Qt::Key_Right: Ustaw(alt ? FData.addMonths(1) : FData.addDays(1)); break;
    case Qt::Key_Up: Ustaw(FData.addDays(-DniTygodnia)); break;
    case Qt::Key_Down: Ustaw(FData.addDays(DniTygodnia)); break;
    case Qt::Key_PageUp: PrzesunMiesiac(-1); break;
    case Qt::Key_PageDown: PrzesunMiesiac(1); break;
    case Qt::Key_Home: Ustaw(FData.addDays(1 - FData.day())); break;
    case Qt::Key_End: Ustaw(FData.addDays(FData.daysInMonth() - FData.day())); break;
    default: return;
    }
    klawisz = 0;
}

bool TCalendar::Wskaz(const QMouseEvent& e) {
    for (int dzien = 1; dzien <= FData.daysInMonth() && e.button() == Qt::LeftButton; ++dzien) {
        if (!PoleDnia(dzien).contains(e.pos())) continue;
        Ustaw(QDate(FData.year(), FData.month(), dzien));
        return true;
    }
    return false;
}

void TCalendar::mouseDoubleClickEvent(QMouseEvent* e) {
    if (Wskaz(*e) && OnDblClick) OnDblClick();
}

void TCalendar::wheelEvent(QWheelEvent* e) { PrzesunMiesiac(-e->angleDelta().y() / QWheelEvent::DefaultDeltasPerStep); }

// ---- The window

TOknoKalendarza::TOknoKalendarza() : TQVForm(u"OknoKalendarza"_s, u"Kalendarz"_s) {
    constexpr int Odstep = 3;
    UstawBorderStyle(bsDialog);
    Position = poScreenCenter;
    TQVButton* butUstawDzisiaj = nullptr;
    TQVButton* butOk = nullptr;
    TQVButton* butAnuluj = nullptr;
    setLayout(Kolumna({
        calKalendarz = Nowa<TCalendar>(u"calKalendarz"_s),
        butUstawDzisiaj = Nowa<TQVButton>(u"butUstawDzisiaj"_s, u"ustaw &dzisiejszą datę"_s),
        Wiersz({butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s),
            butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    layout()->setContentsMargins(Odstep, Odstep, Odstep, Odstep);
    layout()->setSpacing(Odstep);
    ZbudujNaglowek();
    butOk->UstawSasiada(sasPrawo, butAnuluj);
    butUstawDzisiaj->UstawSasiada(sasGora, calKalendarz);
    butUstawDzisiaj->UstawSasiada(sasDol, butOk);
    butAnuluj->UstawSasiada(sasGora, butUstawDzisiaj);
    calKalendarz->setFocus();

    calKalendarz->OnChange = [this] { OdswiezNaglowek(); };
    calKalendarz->OnDblClick = [this] { Zatwierdz(); };
    calKalendarz->OnKeyDown = [this](QWidget&, int& klawisz, Qt::KeyboardModifiers) {
        if (klawisz != Qt::Key_Return) return;
        klawisz = 0;
        Zatwierdz();
    };
    connect(butOk, &QPushButton::clicked, this, &TOknoKalendarza::Zatwierdz);
    connect(butUstawDzisiaj, &QPushButton::clicked, this, [this] {
        calKalendarz->SetCalendarDate(Now());
        calKalendarz->setFocus();
    });
    OdswiezNaglowek();
}

void TOknoKalendarza::ZbudujNaglowek() {
    constexpr QSize Strzalka(24, 25);
    const auto krok = [&](const QString& nazwa, const QString& napis, int miesiecy) {
        auto* przycisk = Staly(Nowa<TQVBitBtn>(nazwa, napis), Strzalka.width(), Strzalka.height());
        przycisk->setFont(Czcionka(u"Tahoma"_s, -15, fsBold));
        przycisk->setFocusPolicy(Qt::TabFocus);  // after a click the arrow keys still move the day
        connect(przycisk, &QPushButton::clicked, this, [this, miesiecy] { calKalendarz->PrzesunMiesiac(miesiecy); });
        return przycisk;
    };
    TQVNaglowek& naglowek = DodajNaglowek({});
    naglowek.setLayout(Wiersz({
        krok(u"sbtPoprzRok"_s, u"«"_s, -Miesiecy),
        krok(u"sbtPoprzedni"_s, u"‹"_s, -1),
        {},
        labMiesiac = Nowa<TQVLabel>(u"labMiesiac"_s),
        labRok = Nowa<TQVLabel>(u"labRok"_s),
        {},
        krok(u"sbtNastepny"_s, u"›"_s, 1),
        krok(u"sbtNastRok"_s, u"»"_s, Miesiecy),
    }));
    naglowek.layout()->setContentsMargins(4, 6, 4, 7);
    naglowek.layout()->setSpacing(2);
    for (TQVBitBtn* przycisk : naglowek.findChildren<TQVBitBtn*>()) {
        przycisk->setPalette(palette());
        UstawKolorTekstu(*przycisk, clNavy);
    }
    for (TQVLabel* napis : {labMiesiac, labRok}) {
        QFont czcionka = Czcionka(u"Tahoma"_s, -12, fsBold);
        czcionka.setStretch(QFont::Unstretched);
        napis->setFont(czcionka);
        napis->setMargin(1);
        UstawKolorTekstu(*napis, clWhite);
    }

    auto* pmMiesiace = new TQVPopupMenu(this);
    pmMiesiace->setObjectName(u"pmMiesiace"_s);
    for (int miesiac = 1; miesiac <= Miesiecy; ++miesiac) {
        DodajPozycjeMenu(*pmMiesiace, QString::number(miesiac), NazwaMiesiacaKalendarza(miesiac),
            [this, miesiac](QAction&) { WybierzMiesiac(miesiac); });
    }
    labMiesiac->PopupMenu = pmMiesiace;
    labMiesiac->setCursor(Qt::PointingHandCursor);
    connect(labMiesiac, &TQVLabel::clicked, this, [this] {
        labMiesiac->PopupMenu->Popup(labMiesiac->mapToGlobal(QPoint(0, labMiesiac->height() + 2)), labMiesiac);
    });
}

void TOknoKalendarza::Inicjuj(const QString& tytul, TDateTime minData, TDateTime maxData, TDateTime termin) {
    MinData = minData.Data();
    MaxData = maxData.Data();
    BezTytulu = tytul.isEmpty();
    if (!BezTytulu) setWindowTitle(tytul);
    calKalendarz->SetCalendarDate(termin);
}

void TOknoKalendarza::OdswiezNaglowek() {
    const auto [rok, miesiac, dzien] = DecodeDate(calKalendarz->CalendarDate());
    labMiesiac->setText(NazwaMiesiacaKalendarza(miesiac));
    labRok->setNum(rok);
    if (BezTytulu) setWindowTitle(u"Wybrana data: "_s + TekstDaty(calKalendarz->CalendarDate()));
}

void TOknoKalendarza::WybierzMiesiac(int miesiac) {
    const auto [rok, biezacy, dzien] = DecodeDate(calKalendarz->CalendarDate());
    calKalendarz->PrzesunMiesiac(miesiac - biezacy);
}

void TOknoKalendarza::Zatwierdz() {
    const QString powod = PrzekroczoneGranice(calKalendarz->CalendarDate(), MinData, MaxData);
    if (powod.isEmpty()) return done(mrOk);
    PokazKomunikatOK(u"Uwaga!\rData nie może być "_s + powod, mtInformation);
}

void TOknoKalendarza::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool ctrl = mod == Qt::ControlModifier;
    if ((ctrl && klawisz == Qt::Key_V) || (mod == Qt::ShiftModifier && klawisz == Qt::Key_Insert)) {
        if (const auto termin = TryStrToDate(DajSchowek().GetAsWideText().trimmed(), UstawieniaUzytkownika()))
            calKalendarz->SetCalendarDate(*termin);
    } else if (ctrl && (klawisz == Qt::Key_C || klawisz == Qt::Key_Insert)) {
        DajSchowek().SetAsWideText(DateToStr(calKalendarz->CalendarDate(), UstawieniaUzytkownika()));
    } else {
        return TQVForm::KeyDown(klawisz, mod);
    }
    klawisz = 0;
}

bool TOknoKalendarza::Wybierz(TDateTime& termin, const QString& tytul, TDateTime minData, TDateTime maxData) {
    if (!ZapewnijAplikacje()) return false;
    TOknoKalendarza okno;
    okno.Inicjuj(tytul, minData, maxData, termin);
    if (okno.ShowModal() != mrOk) return false;
    termin = okno.calKalendarz->CalendarDate();
    return true;
}
