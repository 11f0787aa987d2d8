#include "gui/forms/messages/message_window.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/system/files.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "base/text/text_queries.h"
#include "gui/forms/messages/rich_label.h"
#include "gui/forms/open_save_dialogs.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/placement.h"
#include <QPlainTextEdit>
#include <QScopeGuard>
#include <QScrollArea>
#include <QScrollBar>

TObslugaWysylkiEmail& ObslugaWysylkiEmail() {
    static TObslugaWysylkiEmail obsluga;
    return obsluga;
}

TObslugaLinkuCenWiad& ObslugaLinkuCenWiad() {
    static TObslugaLinkuCenWiad obsluga;
    return obsluga;
}

constexpr int MarginesKomunikatu = 14, RozmiarIkony = 48, NajmniejszaSzerTekstu = 217, MiejsceNaReszteOkna = 95;
constexpr int NajmniejszaWysSzczegolow = 100, WysSzczegolow = 190;
constexpr TColor KolorKomunikatu{0xA00000};

// The ends of the names and the captions, in the order of TMsgDlgBtn.
static constexpr std::pair<QStringView, QStringView> OpisyPrzyciskow[] = {{u"Yes", u"&Tak"}, {u"No", u"&Nie"},
    {u"OK", u"OK"}, {u"Cancel", u"Anuluj"}, {u"Abort", u"Prze&rwij"}, {u"Retry", u"Ponów p&róbę"},
    {u"Ignore", u"&Ignoruj"}, {u"All", u"&Wszystkie"}, {u"NoToAll", u"Nie na wszystkie"},
    {u"YesToAll", u"Tak na wszystkie"}, {u"Help", u"&Pomoc"}, {u"Close", u""}};

QString& AdresWsparcia() {
    static QString adres;
    return adres;
}

static QString TekstProduktu() {
    const std::optional<TWersjaPliku> wersja = DajWersjePliku();
    return DajNazweProduktu()
        + (wersja ? Format(u" ver %d.%d", {int(wersja->Glowna), int(wersja->Podrzedna)}) : QString());
}

QString RaportKomunikatu(const TDaneKomunikatu& dane) {
    const std::pair<QString, QString> sekcje[] = {{u"Produkt"_s, TekstProduktu()},
        {u"Położenie"_s, DajNazwePlikuModulu()}, {u"Nagłówek"_s, dane.Naglowek}, {u"Komunikat"_s, dane.Komunikat},
        {u"Podpowiedź"_s, dane.Podpowiedz}, {u"Szczegóły"_s, dane.Szczegoly}};
    QStringList raport;
    for (const auto& [etykieta, tekst] : sekcje) {
        if (!JestPusty(tekst)) raport += etykieta + u":\r\n"_s + ZKoncamiLiniiQt(tekst).replace(u'\n', u"\r\n"_s);
    }
    return raport.join(u"\r\n\r\n"_s);
}

// ---- The window

TOknoKomunikat::TOknoKomunikat(TTypKomunikatu typ, TDaneKomunikatu dane)
    : TQVForm(u"OknoKomunikat"_s, dane.Naglowek.isEmpty() ? u" "_s : dane.Naglowek, dane.Owner),
      FDane(std::move(dane)) {
    QVFormOptions = 0;
    setWindowFlag(Qt::WindowMaximizeButtonHint, false);
    auto* pnlPrzyciski = Nowa<QWidget>(u"pnlPrzyciski"_s);
    pnlPrzyciski->setLayout(ZbudujPrzyciski());
    pnlPrzyciski->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    setLayout(BezMarginesow(Kolumna({ZbudujTresc(typ), pnlPrzyciski, ZbudujSzczegoly()})));
    layout()->setSpacing(0);
    for (TQVButton* przycisk : pnlPrzyciski->findChildren<TQVButton*>()) {
        if (przycisk->ModalResult != FDefResult || FDefResult == mrNone) continue;
        przycisk->setDefault(true);
        przycisk->setFocus();
    }
    Zegar.OnTimer = [this] {
        if (FDefResult != mrNone) done(FDefResult);
    };
    if (FDane.SekundDoZamkniecia != INT_MAX)
        Zegar.StartRaz(std::clamp(FDane.SekundDoZamkniecia, 0, INT_MAX / 1000) * 1000);
}

QWidget* TOknoKomunikat::ZbudujTresc(TTypKomunikatu typ) {
    static constexpr QStringView ikony[] = {u"blad", u"ostrzezenie", u"ostrzezenie", u"pytanie", u"informacja", u""};
    const QSize ekran = DajObszarRoboczy(DajObszarDlaFormy(*this)).size();
    auto* imgIkona = Nowa<QLabel>(u"imgIkona"_s);
    imgIkona->setAlignment(Qt::AlignTop);
    if (typ == tkBezIkony)
        imgIkona->hide();
    else
        imgIkona->setPixmap(Ikona(u"forms/"_s + ikony[typ].toString()).pixmap(RozmiarIkony));

    QLabel* labKomunikat = Napis(ZKoncamiLiniiQt(FDane.Komunikat));
    labKomunikat->setObjectName(u"labKomunikat"_s);
    labKomunikat->setWordWrap(true);
    labKomunikat->setAlignment(Qt::AlignLeft | Qt::AlignTop);
    labKomunikat->setFont(Czcionka(u"Tahoma"_s, -15));
    UstawKolorTekstu(*labKomunikat, KolorKomunikatu);
    QSize komunikat(0, 0);
    if (JestPusty(FDane.Komunikat)) {
        labKomunikat->hide();
    } else {
        komunikat = labKomunikat->fontMetrics()
                        .boundingRect({0, 0, ekran.width() / 2, 0}, Qt::TextWordWrap, labKomunikat->text())
                        .size()
                        .boundedTo({ekran.width() - 2 * RozmiarIkony - 2 * MarginesKomunikatu, ekran.height() / 3});
        labKomunikat->setFixedSize(std::max(komunikat.width() + 2, NajmniejszaSzerTekstu), komunikat.height());
    }

    int szerokosc = typ == tkBezIkony ? ekran.width() - 4 * MarginesKomunikatu : ekran.width() / 2;
    if (FDane.MaxSzerPodpowiedzi > 0) szerokosc = std::min(szerokosc, FDane.MaxSzerPodpowiedzi);
    const int wysokosc = ekran.height() - MiejsceNaReszteOkna - 3 * MarginesKomunikatu - komunikat.height()
        - (JestPusty(FDane.Szczegoly) ? 0 : WysSzczegolow);
    QLayout* teksty = Kolumna({{}, labKomunikat, ZbudujPodpowiedz(szerokosc, wysokosc), {}});
    teksty->setSpacing(MarginesKomunikatu / 2);

    auto* panel = Nowa<QWidget>(u"pnlKomunikat"_s);
    panel->setLayout(Wiersz({imgIkona, teksty, {}}));
    panel->layout()->setContentsMargins(MarginesKomunikatu, MarginesKomunikatu, MarginesKomunikatu, MarginesKomunikatu);
    panel->layout()->setSpacing(MarginesKomunikatu);
    panel->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    panel->setAutoFillBackground(true);
    QPalette paleta = panel->palette();
    paleta.setColor(QPalette::Window, Qt::white);
    paleta.setColor(QPalette::WindowText, Qt::black);
    panel->setPalette(paleta);
    return panel;
}

// A hint that is higher than the screen can be scrolled: the buttons must stay within reach.
QWidget* TOknoKomunikat::ZbudujPodpowiedz(int szerokosc, int najwiekszaWysokosc) {
    auto* panel = Nowa<QScrollArea>(u"pnlPodpowiedz"_s);
    auto* napis = new TQVRichLabel;
    napis->setObjectName(u"labPodpowiedz"_s);
    panel->setWidget(napis);
    napis->SetAutoRozmiar(true);
    napis->SetMaxSzerTresci(szerokosc);
    napis->SetCaption(FDane.Podpowiedz);
    napis->OnLinkDostepny = napis->OnLinkCzynny = [napis](int nr, bool& tak) {
        tak = ObslugaWysylkiEmail() || !napis->Uklad().TresciLinkow[nr].startsWith(u"mailto:", Qt::CaseInsensitive);
    };
    napis->OnSendEmail = ObslugaWysylkiEmail();
    napis->OnCenWiadMsg = [](const QString& adres, const QString& dane) {
        if (ObslugaLinkuCenWiad()) ObslugaLinkuCenWiad()(adres, dane);
    };

    const bool przewijana = napis->height() > najwiekszaWysokosc;
    panel->setFrameShape(QFrame::NoFrame);
    panel->setFocusPolicy(przewijana ? Qt::TabFocus : Qt::NoFocus);
    panel->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    panel->setVerticalScrollBarPolicy(przewijana ? Qt::ScrollBarAlwaysOn : Qt::ScrollBarAlwaysOff);
    panel->setFixedSize(std::max(napis->width(), NajmniejszaSzerTekstu) + (przewijana ? 2 * MarginesKomunikatu : 0),
        std::min(napis->height(), std::max(najwiekszaWysokosc, RozmiarIkony)));
    if (JestPusty(FDane.Podpowiedz)) panel->hide();
    return panel;
}

QLayout* TOknoKomunikat::ZbudujPrzyciski() {
    butSzczegoly = Nowa<TQVButton>(u"butSzczegoly"_s, u"Szczegóły >>"_s);
    if (JestPusty(FDane.Szczegoly)) butSzczegoly->hide();
    connect(butSzczegoly, &QPushButton::clicked, this, &TOknoKomunikat::PrzelaczSzczegoly);
    QLayout* wiersz = Wiersz({butSzczegoly, {}});

    const auto jest = [&](TMsgDlgBtn rodzaj) { return std::ranges::count(FDane.Przyciski, rodzaj) > 0; };
    const TMsgDlgBtn anulujacy = jest(mbCancel) ? mbCancel : jest(mbNo) ? mbNo : mbOK;
    TQVButton* poprzedni = butSzczegoly;
    for (qsizetype nr = 0; const TMsgDlgBtn rodzaj : FDane.Przyciski) {
        const auto& [nazwa, napis] = OpisyPrzyciskow[rodzaj];
        TQVButton* przycisk =
            Zamykajacy(u"but"_s + nazwa.toString(), FDane.Napisy.value(nr++, napis.toString()), WynikPrzycisku(rodzaj));
        przycisk->Cancel = rodzaj == anulujacy;
        if (przycisk->Cancel) FWynikAnulowania = przycisk->ModalResult;
        if (rodzaj == FDane.Domyslny) FDefResult = przycisk->ModalResult;
        if (rodzaj == mbClose) przycisk->ModalResult = mrCancel;
        std::exchange(poprzedni, przycisk)->UstawSasiada(sasPrawo, przycisk);
        wiersz->addWidget(przycisk);
    }
    return wiersz;
}

QWidget* TOknoKomunikat::ZbudujSzczegoly() {
    memSzczegoly = Nowa<TKontrolka<QPlainTextEdit>>(u"memSzczegoly"_s);
    memSzczegoly->setReadOnly(true);
    memSzczegoly->setLineWrapMode(QPlainTextEdit::NoWrap);
    memSzczegoly->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    if (FDane.StalaSzerokoscZnakow) memSzczegoly->setFont(Czcionka(u"Courier New"_s, WysokoscCzcionki(8)));
    memSzczegoly->setPlainText(ZKoncamiLiniiQt(FDane.Szczegoly));
    auto* zapisz = Nowa<TQVButton>(u"butZapiszDoPliku"_s, u"Zapisz do pliku"_s);
    auto* wyslij = Nowa<TQVButton>(u"butWyslij"_s, u"Wyślij"_s);
    pnlSzczegoly = Nowa<QWidget>(u"pnlSzczegoly"_s);
    pnlSzczegoly->setLayout(Kolumna({memSzczegoly, Wiersz({zapisz, wyslij, {}})}));
    pnlSzczegoly->hide();
    zapisz->UstawSasiada(sasPrawo, wyslij);
    wyslij->setEnabled(bool(ObslugaWysylkiEmail()));
    connect(zapisz, &QPushButton::clicked, this, &TOknoKomunikat::ZapiszDoPliku);
    connect(wyslij, &QPushButton::clicked, this, [this] {
        ObslugaWysylkiEmail()(AdresWsparcia(), u"Okno komunikatu w "_s + TekstProduktu(), RaportKomunikatu(FDane), {});
    });
    return pnlSzczegoly;
}

void TOknoKomunikat::WczytajUstawieniaOkna() {
    if (FPoczRozmiar.isValid()) return;
    layout()->setSizeConstraint(QLayout::SetNoConstraint);
    FPoczRozmiar = layout()->sizeHint();
    setFixedSize(FPoczRozmiar);
    if (FDane.OtworzSzczegoly && !butSzczegoly->isHidden()) PrzelaczSzczegoly();
    WysrodkujForme(*this);
}

void TOknoKomunikat::PrzelaczSzczegoly() {
    const bool otwiera = pnlSzczegoly->isHidden();
    const QRect bylo = frameGeometry();
    const QSize ramka = frameSize() - size(), monitor = DajObszarRoboczy(bylo).size();
    pnlSzczegoly->setVisible(otwiera);
    butSzczegoly->setText(otwiera ? u"Szczegóły <<"_s : u"Szczegóły >>"_s);
    QSize rozmiar = FPoczRozmiar;
    if (otwiera) {
        const QSize tekst = memSzczegoly->fontMetrics().size(0, memSzczegoly->toPlainText());
        setMaximumSize(QWIDGETSIZE_MAX, QWIDGETSIZE_MAX);
        setMinimumSize(FPoczRozmiar + QSize(0, NajmniejszaWysSzczegolow));
        rozmiar.setWidth(
            std::max(rozmiar.width(), std::min(tekst.width() + 4 * MarginesKomunikatu, monitor.width() * 2 / 3)));
        rozmiar.rheight() +=
            std::max(WysSzczegolow, std::min(tekst.height() + NajmniejszaWysSzczegolow, monitor.height() / 3));
    } else {
        setFixedSize(rozmiar);
    }
    rozmiar += ramka;
    TPolozenie polozenie{bylo.x() + (bylo.width() - rozmiar.width()) / 2, bylo.y(), rozmiar.width(), rozmiar.height()};
    DopasujDoObszaruMonitora(polozenie);
    UstawPolozenieFormy(*this, polozenie);
}

void TOknoKomunikat::ZapiszDoPliku() {
    TQVSaveDialog okno;
    okno.Title = u"Zapisz komunikat w pliku"_s;
    okno.Filter = u"*.txt|*.txt|*.*|*.*"_s;
    okno.DefaultExt = u"txt"_s;
    okno.FileName = u"Komunikat"_s + TekstProduktu() + u".txt"_s;  // the dot of the version is no extension
    if (!okno.Execute()) return;
    QString blad;
    if (!::ZapiszDoPliku((RaportKomunikatu(FDane) + u"\r\n"_s).toUtf8(), okno.FileName, blad)) ZglosBlad(blad);
}

// ---- The routines

static void ZapiszWLoguKomunikat(const TDaneKomunikatu& dane) {
    TPortUzytkownika().PokazKomunikat(
        dane.Naglowek, (dane.Komunikat + u'\r' + dane.Podpowiedz).trimmed(), rkInformacja);
}

int PokazOknoKomunikatu(TTypKomunikatu typ, const TDaneKomunikatu& dane) {
    if (CzyTrybCichy()) return WynikPrzycisku(dane.Domyslny);
    if (!JestWatekGlowny()) {
        const TRef<IZapisWyjatku> zapis = JadroKlas().DajInterfejs<IZapisWyjatku>();
        if (zapis && (typ == tkBlad || typ == tkOstrzezenie)) {
            const QString tekst = dane.Naglowek + u'\r' + dane.Komunikat + u'\r' + dane.Podpowiedz;
            zapis->ZapiszWyjatek(u"Komunikat z wątku:\r"_s + tekst.trimmed(), /*pokaz=*/true, {}, /*logujStos=*/false);
        } else {
            ZapiszWLoguKomunikat(dane);
        }
        return mrCancel;
    }
    if (!ZapewnijAplikacje()) {
        ZapiszWLoguKomunikat(dane);
        return WynikPrzycisku(dane.Domyslny);
    }
    CzekajNaZwolnienieEnter();
    const TZKursorem bezKlepsydry(Qt::ArrowCursor);
    const QPointer<TOknoKomunikat> okno = new TOknoKomunikat(typ, dane);  // its owner may end while it is shown
    const auto naKoniec = qScopeGuard([&] {
        delete okno.data();
        CzekajNaZwolnienieEnter();
    });
    return okno->ShowModal();
}

int KomunikatBlad(TDaneKomunikatu dane) {
    dane.Przyciski = {dane.Domyslny = mbCancel};
    dane.Napisy = {u"Zamknij"_s};
    return PokazOknoKomunikatu(tkOstrzezenie, dane);
}

int KomunikatWlasny(TDaneKomunikatu dane) {
    dane.Przyciski = {dane.Domyslny = mbOK};
    dane.Napisy = {};
    return PokazOknoKomunikatu(tkInformacja, dane);
}

TDaneKomunikatu RozbierzKomunikat(const QString& tekst, TMsgDlgType typ) {
    static constexpr QStringView tytuly[] = {u"UWAGA!", u"Błąd", u"Informacja", u"Potwierdź"};
    const QString slowo = u"UWAGA"_s;
    if (!tekst.trimmed().startsWith(slowo, Qt::CaseInsensitive))
        return {.Naglowek = typ == mtCustom ? DajNazweProgramu() : tytuly[typ].toString(), .Podpowiedz = tekst};
    // In "Uwaga: plik zniknął!" the first "!" ends the message itself, which must not be lost.
    const QString reszta = tekst.trimmed().mid(slowo.size()).trimmed();
    return {.Komunikat = u"Uwaga!"_s, .Podpowiedz = reszta.startsWith(u'!') ? reszta.mid(1).trimmed() : tekst};
}

int PokazKomunikatTypu(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, TMsgDlgBtn domyslny) {
    static constexpr TTypKomunikatu rodzaje[] = {tkOstrzezenie, tkBlad, tkInformacja, tkPytanie, tkBezIkony};
    TDaneKomunikatu dane = RozbierzKomunikat(tekst, typ);
    dane.Domyslny = domyslny;
    dane.Przyciski.clear();
    for (int nr = mbYes; nr <= mbClose; ++nr) {
        if (przyciski.Ma(TMsgDlgBtn(nr))) dane.Przyciski.push_back(TMsgDlgBtn(nr));
    }
    return PokazOknoKomunikatu(rodzaje[typ], dane);
}

void ZarejestrujOknoKomunikatu() {
    ObslugaKomunikatu() = [](const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int) {
        return PokazKomunikatTypu(tekst, typ, przyciski,
            przyciski.Ma(mbOK)        ? mbOK
                : przyciski.Ma(mbYes) ? mbYes
                                      : mbRetry);
    };
    ObslugaPytania() = [](const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int, TMsgDlgBtn domyslny) {
        return PokazKomunikatTypu(tekst, typ, przyciski, domyslny);
    };
}

void WyrejestrujOknoKomunikatu() {
    ObslugaKomunikatu() = {};
    ObslugaPytania() = {};
}
