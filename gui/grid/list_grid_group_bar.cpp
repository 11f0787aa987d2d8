// The strip above the header with a button for each grouping column, and the hint that tells how to ungroup.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"

// Lays out and paints the buttons of the grouping columns and runs the fading hint beside them.
// RysujPasekGrup has the rectangles worked out again only when they are marked as out of date,
// then paints from back to front: strip, frames of joined columns, buttons, hint. The hint lives
// on one counter, FUngrInfoCounter, which the timer takes down to zero; painting only reads it,
// both to decide whether to show the hint and to choose its colour.
constexpr TColor KolorPaskaGrup = TColor::RGB(0x8D, 0x8D, 0x8D);
constexpr TColor KolorNapisowPaska = TColor::RGB(0xE0, 0xE0, 0xE0);
constexpr int TykniecPodpowiedzi = 66;
constexpr int TykniecGasniecia = 10;
constexpr int CzasTykniecia = 75;

static QPixmap ZnakZlaczenia(bool zlaczona) { return ObrazekGrida(zlaczona ? u"LGPLUSBOX"_s : u"LGPUSTYBOX"_s); }

// Gives the first pixel right of the last button, as right() of a QRect is still inside it. There
// must be at least one grouping column, which both callers check first.
static int KoniecPrzyciskow(TDaneGrupowania& korzen) {
    const TListaKolumnGrupujacych& kolumny = korzen.KolumnyGrupuj();
    return kolumny[kolumny.GetIleObiektow() - 1]->BtnRect.right() + 1;
}

void TQVListGrid::RozmiescPrzyciskiGrup() {
    constexpr int marginesyPrzycisku = 26;  // with room for the sort mark
    const QSize znak = RozmiarObrazka(ZnakZlaczenia(false));
    const int gora = (WysokoscPaskaGrup - 2 - DefRowHeight()) / 2;
    const int goraZnaku = (WysokoscPaskaGrup - znak.height()) / 2;
    // The font has to be set before the titles are measured below.
    UstawCzcionkeKanwy();
    int x = gora;
    // Past the last column the list gives null, which ends the loop.
    for (int nr = 0; TKolumnaGrupujaca* kolumna = FDaneGrupow->KolumnyGrupuj()[nr]; ++nr) {
        if (nr > 0) {
            kolumna->JoinRect = {x + znak.width() / 2, goraZnaku, znak.width(), WysokoscPaskaGrup - 2 * goraZnaku};
            // Leaves half a sign's width on both sides of the sign. For a sign 9 wide the sign
            // starts at x + 4 and the next button at x + 17.
            x += znak.width() + znak.width() / 2 * 2;
        }
        const int szerokosc = TextWidth(kolumna->KolGrida->GetDisplayName()) + marginesyPrzycisku;
        kolumna->BtnRect = {x, gora, szerokosc, WysokoscPaskaGrup - 2 * gora};
        x += szerokosc;
    }
    FDaneGrupow->SetDanePrzycOk(true);
}

void TQVListGrid::RysujPasekGrup() {
    Canvas.Pedzel = KolorPaskaGrup;
    Canvas.FillRect({0, 0, width(), WysokoscPaskaGrup - 1});
    Canvas.Pioro = clBlack;
    Canvas.LiniaPozioma(0, width(), WysokoscPaskaGrup - 1);
    UstawCzcionkeKanwy();
    if (!SaKolumnyGrupuj()) {
        constexpr int margines = 10;
        Canvas.KolorTekstu = KolorNapisowPaska;
        return Canvas.TextOut(margines, (WysokoscPaskaGrup - Canvas.TextHeight()) / 2,
            u"Przeciągnij tu kolumny, po których chcesz pogrupować widok"_s);
    }
    if (!FDaneGrupow->DanePrzycOk()) RozmiescPrzyciskiGrup();
    // The frames go first, since they reach behind the buttons and would otherwise cover them.
    RysujZlaczonePrzyciski();
    for (int nr = 0; const TKolumnaGrupujaca* kolumna = FDaneGrupow->KolumnyGrupuj()[nr]; ++nr) {
        constexpr int luk = 5;
        if (nr > 0)
            Canvas.Malarz().drawPixmap(kolumna->JoinRect.topLeft(), ZnakZlaczenia(kolumna->KolGrida->JoinToPrev()));
        Canvas.Pedzel = clBtnFace;
        Canvas.Pioro = clGray;
        Canvas.KolorTekstu = clBlack;
        Canvas.RoundRect(kolumna->BtnRect, luk, luk);
        DrawHeader(*kolumna->KolGrida, kolumna->BtnRect.adjusted(3, 2, 0, -1), true, {});
    }
    RysujInfoORozgrupowaniu();
}

void TQVListGrid::RysujZlaczonePrzyciski() {
    constexpr TColor tla[] = {TColor::RGB(0x99, 0xD9, 0xEA), TColor::RGB(0xD3, 0xF9, 0xBC)};
    constexpr TColor ramki[] = {TColor::RGB(0x70, 0x9A, 0xD1), TColor::RGB(0xA8, 0xE6, 0x1D)};
    constexpr int luk = 8;
    const TListaKolumnGrupujacych& kolumny = FDaneGrupow->KolumnyGrupuj();
    int ktory = 0;
    // Each pass takes one run of joined columns, from od up to but not including za. With B joined
    // to A and D joined to C the runs are 0 to 2 and 2 to 4.
    for (int od = 0, za = 1; kolumny[od]; od = za++) {
        while (kolumny[za] && kolumny[za]->KolGrida->JoinToPrev())
            ++za;
        if (za - od < 2) continue;
        // Only drawn frames are counted, so the two colours alternate whatever single columns
        // stand between them.
        Canvas.Pedzel = tla[ktory % 2];
        Canvas.Pioro = ramki[ktory++ % 2];
        Canvas.RoundRect({QPoint(kolumny[od]->BtnRect.left() - 3, 2),
                             QPoint(kolumny[za - 1]->BtnRect.right() + 3, WysokoscPaskaGrup - 3)},
            luk, luk);
    }
}

// ---- The hint.

void TQVListGrid::UstawInfoORozgrupowaniu() {
    // Once the user has ungrouped something the full hint no longer starts, and a counter of zero
    // also stops the timer.
    FUngrInfoCounter = SaKolumnyGrupuj() && !BylyRozgrupowania ? TykniecPodpowiedzi : 0;
    FTimerInfoORozgrupowaniu.OnTimer = [this] { TyknijInfoORozgrupowaniu(); };
    FUngrInfoCounter > 0 ? FTimerInfoORozgrupowaniu.Start(CzasTykniecia) : FTimerInfoORozgrupowaniu.Stop();
    OdswiezInfoORozgrupowaniu();
}

void TQVListGrid::TyknijInfoORozgrupowaniu() {
    FUngrInfoCounter = std::max(FUngrInfoCounter - 1, 0);
    if (FUngrInfoCounter == 0) FTimerInfoORozgrupowaniu.Stop();
    // Above this limit the colour stays the same, so nothing is repainted. The first repaint comes
    // at 9, and the one at 0 wipes the hint away.
    if (FUngrInfoCounter < TykniecGasniecia) OdswiezInfoORozgrupowaniu();
}

void TQVListGrid::PoRozgrupowaniuMysza(int licznik) {
    constexpr int tykniecNaPozegnanie = 15;
    BylyRozgrupowania = true;
    // Shortens the rest of the hint but never lengthens it: 40 becomes 15, which is five ticks in
    // full colour and then the fading, while 8 stays 8.
    FUngrInfoCounter = std::min(licznik, tykniecNaPozegnanie);
    if (FUngrInfoCounter > 0) FTimerInfoORozgrupowaniu.Start(CzasTykniecia);
    OdswiezInfoORozgrupowaniu();
}

void TQVListGrid::OdswiezInfoORozgrupowaniu() {
    // The arrow starts 6 pixels after the buttons, so a repaint from 5 covers the whole hint and
    // spares the buttons.
    if (SaKolumnyGrupuj() && FGroupBarVisible)
        viewport()->update(KoniecPrzyciskow(*FDaneGrupow) + 5, 0, width(), WysokoscPaskaGrup);
}

void TQVListGrid::RysujInfoORozgrupowaniu() {
    if (FUngrInfoCounter <= 0 || !SaKolumnyGrupuj()) return;
    const int koniec = KoniecPrzyciskow(*FDaneGrupow);
    const QRect obszar(QPoint(koniec + 20, 0), QPoint(ClientWidth() - 11, WysokoscPaskaGrup - 1));
    const QString pelna = FDaneGrupow->KolumnyGrupuj().GetIleObiektow() == 1
        ? u"Aby usunąć pogrupowanie, przeciągnij ten przycisk na tabelę poniżej"_s
        : u"Aby usunąć pogrupowanie, przeciągnij te przyciski na tabelę poniżej"_s;
    const QString krotka = u"Aby usunąć pogrupowanie, przeciągnij je na tabelę"_s;
    const auto miesciSie = [&](const QString& tekst) {
        return !obszar.isEmpty()
            && Canvas.Metryka().boundingRect(obszar, Qt::TextWordWrap, tekst).height() < WysokoscPaskaGrup;
    };
    UstawCzcionkeKanwy();
    // The share is 100 while the counter is 10 or more and then falls by 10 with each tick, for
    // instance to 70 at 7.
    Canvas.KolorTekstu = Canvas.Pioro = MieszajKolory(
        KolorNapisowPaska, KolorPaskaGrup, std::min(FUngrInfoCounter, TykniecGasniecia) * 100 / TykniecGasniecia);
    // Tries the full text on one line, then the full text wrapped, then the short one wrapped. If
    // none fits, the arrow is left out too.
    if (TextWidth(pelna) <= obszar.width()) {
        Canvas.TextOut(obszar.left(), (WysokoscPaskaGrup - Canvas.TextHeight()) / 2, pelna);
    } else if (miesciSie(pelna) || miesciSie(krotka)) {
        Canvas.DrawText(obszar, Qt::TextWordWrap, miesciSie(pelna) ? pelna : krotka);
    } else {
        return;
    }
    const QPoint grot(koniec + 6, WysokoscPaskaGrup / 2);
    Canvas.LiniaPozioma(grot.x(), grot.x() + 10, grot.y());
    // The head grows by one pixel up and down at each step away from the tip, so the arrow points
    // left at the buttons.
    for (int krok = 1; krok <= 3; ++krok)
        Canvas.LiniaPionowa(grot.x() + krok, grot.y() - krok, grot.y() + krok + 1);
}
