#include "gui/internet/download_window.h"
#include "customs/messages/internet/download.h"
#include "gui/kit/application.h"
#include "gui/kit/clock.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include <QPainter>
#include <QProgressBar>

namespace {

// A sheet of paper flies from one folder to the other.
class TAnimacjaKopiowania : public QWidget {
public:
    TAnimacjaKopiowania() { setMinimumHeight(Bok + Wzlot); }

protected:
    void showEvent(QShowEvent*) override { FTimer.Start(MsNaKlatke); }
    void hideEvent(QHideEvent*) override { FTimer.Stop(); }
    void paintEvent(QPaintEvent*) override {
        constexpr QSizeF Kartka(12, 16);
        const double droga = double(FKlatka) / IleKlatek;
        const QPointF rog((Bok - Kartka.width()) / 2 + droga * (width() - Bok),
            1 + (height() - Bok) * (2 * droga - 1) * (2 * droga - 1));
        QPainter malarz(this);
        malarz.setPen(Qt::darkGray);
        malarz.setBrush(Qt::white);
        malarz.drawRect(QRectF(rog, Kartka));
        for (const int x : {0, width() - Bok})
            FKatalog.paint(&malarz, x, height() - Bok, Bok, Bok);
    }

private:
    static constexpr int Bok = 32, Wzlot = 12, IleKlatek = 30, MsNaKlatke = 50;

    const QIcon FKatalog = Ikona(u"forms/KATALOG"_s);
    int FKlatka = 0;
    TTimer FTimer{[this] {
        FKlatka = (FKlatka + 1) % IleKlatek;
        update();
    }};
};

bool PobierzWOknie(const QString& adres, const QString& plik, QString& wynik, const QString& tytul) {
    const bool zOknem = !CzyTrybCichy() && ZapewnijAplikacje();
    wynik = zOknem ? TOknoPobierzZInternetu(tytul).Pobierz(adres, plik) : PobierzZInternetu(adres, plik);
    return wynik.isEmpty();
}

}  // namespace

void ZarejestrujOknoPobierania() { UstawOknoPobierania(PobierzWOknie); }
void WyrejestrujOknoPobierania() { UstawOknoPobierania(nullptr); }

TOknoPobierzZInternetu::TOknoPobierzZInternetu(const QString& tytul) : TQVForm(u"OknoPobierzZInternetu"_s, tytul) {
    constexpr QSize Rozmiar(320, 129);
    setLayout(Kolumna({
        new TAnimacjaKopiowania,
        gaPasek = Nowa<QProgressBar>(u"gaPasek"_s),
        Wiersz({{}, butPrzerwij = Zamykajacy(u"butPrzerwij"_s, u"Przerwij"_s, mrCancel), {}}),
    }));
    QSizePolicy zMiejscem = gaPasek->sizePolicy();
    zMiejscem.setRetainSizeWhenHidden(true);
    gaPasek->setSizePolicy(zMiejscem);
    gaPasek->hide();
    UstawBorderStyle(bsDialog);
    resize(Rozmiar.expandedTo(minimumSizeHint()));
    Position = poScreenCenter;
    QVFormOptions = 0;
}

QString TOknoPobierzZInternetu::Pobierz(const QString& adres, const QString& plik) {
    auto watek =
        std::make_unique<TPobieraczZInternetu>(adres, Metoda<&TOknoPobierzZInternetu::PokazPostep>(this), plik);
    ShowModal();
    const bool przerwano = watek->Przerwij();
    if (!FWynikPobierania && !przerwano) {  // the file is being put in its place, so the user has come too late
        watek->WaitFor();
        FWynikPobierania = watek->Wynik();
    }
    TThread::ZwolnijPoZakonczeniu(std::move(watek));
    return FWynikPobierania.value_or(PrzerwanoPobieranie.toString());
}

void TOknoPobierzZInternetu::PokazPostep(qint64 postep, qint64 maksimum, const QString& tekst) {
    if (postep == TPobieraczZInternetu::Koniec) {
        FWynikPobierania = tekst;
        butPrzerwij->setEnabled(false);
        done(maksimum == 0 ? mrOk : mrCancel);
    } else if (maksimum > 0) {
        gaPasek->setValue(int(gaPasek->maximum() * std::min(double(postep) / double(maksimum), 1.0)));
        gaPasek->show();
    }
}
