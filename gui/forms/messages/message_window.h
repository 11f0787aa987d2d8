// The suite's message box: a title, a large message, a hint in the markup of markup.h, buttons, and details.
// Put values from outside into a hint through TekstDoslowny. All routines give the modal result of the pressed button.
// In silent mode and without a display that is the default button's; on another thread it is mrCancel.
#pragma once

#include "base/records/hints.h"
#include "gui/forms/form.h"
#include "gui/forms/messages/markup.h"
#include "gui/kit/clock.h"
#include "gui/kit/dialogs.h"

class QPlainTextEdit;
class TQVButton;
class TQVRichLabel;

// KomunikatPytanie({.Naglowek = u"Wysyłka"_s, .Komunikat = u"Wysłać?"_s, .Przyciski = {mbYes, mbNo}, .Domyslny = mbNo})
struct TDaneKomunikatu {
    QString Naglowek = {}, Komunikat = {}, Podpowiedz = {};
    std::vector<TMsgDlgBtn> Przyciski = {mbOK};
    QStringList Napisy = {};  // of the first buttons
    TMsgDlgBtn Domyslny = mbOK;
    QString Szczegoly = {};
    QWidget* Owner = nullptr;
    int MaxSzerPodpowiedzi = -1;  // none
    bool OtworzSzczegoly = false, StalaSzerokoscZnakow = false;
    int SekundDoZamkniecia = INT_MAX;  // never
};

int PokazOknoKomunikatu(TTypKomunikatu typ, const TDaneKomunikatu& dane);
int KomunikatBlad(TDaneKomunikatu dane);    // with the one button "Zamknij"
int KomunikatWlasny(TDaneKomunikatu dane);  // with the one button "OK"
inline int KomunikatInfo(const TDaneKomunikatu& dane) { return PokazOknoKomunikatu(tkOstrzezenieWybor, dane); }
inline int KomunikatPytanie(const TDaneKomunikatu& dane) { return PokazOknoKomunikatu(tkPytanie, dane); }

// What the routines of dialogs.h come to, once the window is registered. "Uwaga! ..." makes a large "Uwaga!".
int PokazKomunikatTypu(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, TMsgDlgBtn domyslny);
TDaneKomunikatu RozbierzKomunikat(const QString& tekst, TMsgDlgType typ);
void ZarejestrujOknoKomunikatu();
void WyrejestrujOknoKomunikatu();

QString RaportKomunikatu(const TDaneKomunikatu& dane);  // for a file or a letter

// Without the first, "Wyślij" and e-mail links are off. The report goes to AdresWsparcia.
using TObslugaWysylkiEmail =
    TZdarzenie<void(const QString& adres, const QString& temat, const QString& tresc, const QString& pliki)>;
TObslugaWysylkiEmail& ObslugaWysylkiEmail();
using TObslugaLinkuCenWiad = TZdarzenie<void(const QString& adres, const QString& dane)>;
TObslugaLinkuCenWiad& ObslugaLinkuCenWiad();
QString& AdresWsparcia();

class TOknoKomunikat : public TQVForm {
    Q_OBJECT
public:
    TOknoKomunikat(TTypKomunikatu typ, TDaneKomunikatu dane);
    void reject() override { done(FWynikAnulowania); }

protected:
    void WczytajUstawieniaOkna() override;
    // Shift+Enter has no role here: pressed once too often in a form, it would confirm the question that follows.
    void Loaded() override {}
    void KeyDown(int&, Qt::KeyboardModifiers) override {}

private:
    QWidget* ZbudujTresc(TTypKomunikatu typ);
    QWidget* ZbudujPodpowiedz(int szerokosc, int najwiekszaWysokosc);
    QLayout* ZbudujPrzyciski();
    QWidget* ZbudujSzczegoly();
    void PrzelaczSzczegoly();
    void ZapiszDoPliku();

    const TDaneKomunikatu FDane;
    TQVButton* butSzczegoly = nullptr;
    QWidget* pnlSzczegoly = nullptr;
    QPlainTextEdit* memSzczegoly = nullptr;
    QSize FPoczRozmiar;  // without the details
    int FDefResult = mrNone, FWynikAnulowania = mrCancel;
    TTimer Zegar;
};
