/*
 * Turns pictures of several kinds into pixmaps for the grid and draws its built-in signs from SVG
 * resources. Built-in pictures are found by name, drawn once at the size their name calls for, and
 * then served from the pixmap cache.
 */
#include "gui/grid/icons.h"
#include "gui/kit/fonts.h"
#include <QFile>
#include <QGuiApplication>
#include <QPixmapCache>

std::optional<QPixmap> DajGraphic(const TObrazGrida& obraz) {
    QPixmap wynik;
    if (const auto* gotowy = std::get_if<QPixmap>(&obraz)) wynik = *gotowy;
    if (const auto* piksele = std::get_if<QImage>(&obraz)) wynik = QPixmap::fromImage(*piksele);
    return wynik.isNull() ? std::nullopt : std::optional(wynik);
}

TIkonaGrida::TIkonaGrida(const std::vector<TObrazGrida>& obrazy) : FLista(true) {
    for (const TObrazGrida& obraz : obrazy)
        Dodaj(obraz);
}

void TIkonaGrida::Dodaj(const TObrazGrida& obraz) {
    // Pictures that are null are skipped, so later ones move up.
    if (std::optional<QPixmap> grafika = DajGraphic(obraz)) FObrazy.push_back(std::move(*grafika));
}

// Copies of a picture share it. 0 stands for none.
static std::pair<bool, qint64> Tozsamosc(const TObrazGrida& obraz) {
    const auto* gotowy = std::get_if<QPixmap>(&obraz);
    const auto* piksele = std::get_if<QImage>(&obraz);
    // The flag keeps pixmaps and images apart, as their cache keys are not comparable.
    return {gotowy, gotowy ? gotowy->cacheKey() : piksele ? piksele->cacheKey() : 0};
}

// Runs from the end, so erasing does not shift places still to be visited. Gaps after the last
// icon are erased; those before it get zastepcza, or are erased too if that is null. With Z as
// zastepcza, A, null, B, null becomes A, Z, B.
void TQVListGridIconList::RemoveNullIcons(const TObrazGrida& zastepcza) {
    const auto luka = Tozsamosc(zastepcza);
    bool bylaIkona = false;
    for (std::ptrdiff_t nr = std::ssize(*this) - 1; nr >= 0; --nr) {
        const auto ikona = Tozsamosc(begin()[nr]);
        // An icon equal to zastepcza counts as a gap, except in the first place, where it stays.
        if (ikona.second && (ikona != luka || nr == 0)) {
            bylaIkona = true;
        } else if (bylaIkona && luka.second) {
            begin()[nr] = zastepcza;
        } else {
            erase(begin() + nr);
        }
    }
}

static QSize RozmiarObrazkaGrida(const QString& nazwa) {
    if (nazwa.startsWith(u"PGSORTUJ")) return RozmiarZnakuSortowania;
    if (nazwa.startsWith(u"LGSU")) return RozmiarZnakuSumy;
    if (nazwa.startsWith(u"LGWEZEL")) return {9, 9};
    return nazwa.endsWith(u"BOX") ? QSize(12, 12) : QSize(15, 15);
}

QPixmap ObrazekGrida(const QString& nazwa) {
    const QString plik = u"grid/"_s + nazwa.toLower();
    QPixmap obraz;
    // A name without a file gives a null pixmap, which is not cached.
    if (QPixmapCache::find(plik, &obraz) || !QFile::exists(u":/icons/"_s + plik + u".svg"_s)) return obraz;
    // The size depends on nazwa in capitals, not on the lower-case path.
    obraz = Ikona(plik).pixmap(RozmiarObrazkaGrida(nazwa), qGuiApp->devicePixelRatio());
    QPixmapCache::insert(plik, obraz);
    return obraz;
}

QPixmap ObrazekSumy(TQVLGSummaryType rodzaj) { return ObrazekGrida(u"LGSU"_s + NazwaRodzajuSumy(rodzaj).toUpper()); }
QPixmap ObrazekWezlaGrupy(bool otwarta) { return ObrazekGrida(otwarta ? u"LGWEZELOTW"_s : u"LGWEZELZAMK"_s); }
