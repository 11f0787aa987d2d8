// The main editor of a field. The data type of its OpcjeWalidacji decides the mask, the companions, the keys that pass
// and what the buttons do; every change is validated and coloured. It may have all four companions.
#pragma once

#include "gui/controls/companion_group.h"
#include "gui/controls/entry_rules.h"
#include "gui/controls/mask_edit.h"

using TOpcjaQVExtEdit = TOpcjaTowarzyszy;
using TOpcjeQVExtEdit = int;

class TQVExtEdit : public TZTowarzyszami<TQVMaskEdit> {
    Q_OBJECT
public:
    explicit TQVExtEdit(QWidget* rodzic = nullptr);
    ~TQVExtEdit() override;

    bool CzyPusto() const override;  // blanks and an untouched mask are empty
    bool CzyPustyTekst() const override { return Text().isEmpty(); }

    // ---- Width
    void UstawMaxLength(int ile) override;
    void UstawWidth(int szerokosc);  // it stays when MaxLength changes, and in a layout
    QSize sizeHint() const override;
    bool AutoWidth = true;  // the width follows MaxLength

    // ---- Values
    void WpiszData(TDateTime dzien);
    void WpiszCzas(TDateTime czas);  // with seconds when the mask has them
    void WpiszDataCzas(TDateTime chwila);
    void DopiszCzasDoDaty(TDateTime czas);
    void IntUp(int oIle) { DodajDoCalkowitej(oIle, FOpcjeWalidacji.MinWartosc()); }  // within the limits
    void IntDown(int oIle) { DodajDoCalkowitej(-qint64(oIle), FOpcjeWalidacji.MaxWartosc()); }
    void Int64Up(qint64 oIle);  // without limits
    void Int64Down(qint64 oIle);

    // ---- What is painted over the text
    QString TextHint() const { return FTextHint; }  // in an empty edit
    void UstawTextHint(const QString& hint);
    QString Sugestia() const { return FSugestia; }  // when the user types its beginning, the rest is shown behind it
    void UstawSugestia(const QString& sugestia);
    bool KreslZera() const { return FKreslZera; }
    void UstawKreslZera(bool kresl);

    bool AutoKlawiatura = false;  // Latin codes are typed on an English layout in place of a Greek or Bulgarian one

    void PrzywrocWyglad() override;
    void DostosujDoTypuDanych(TTypDanych typ) override;
    void UstawIkonePrzycisku() override;
    void ZglosZmiane() override { Q_EMIT textChanged(text()); }
    void WejdzWTrybPodgladu(const TWykluczone& wykluczone) override;
    void WyjdzZTrybuPodgladu() override;

protected:
    virtual void PrzyciskWyboruClick(int krok);  // 1 up, -1 down
    void PrzyciskAKClick() override;
    virtual void PrzyciskAKMouseEnter();
    virtual void PrzyciskAKMouseLeave();

    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    int MozliweOpcje() const override { return opPrzyciskWyboru | opPrzyciskAkcji | opOpis | opKomentarz; }
    void PodlaczPrzycisk(TOpcjaTowarzyszy nowy) override;
    int PodniesienieOpisu() const override;
    void Wklej(const QString& tekst) override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void KeyPress(char16_t& znak) override;
    void DoEnter() override;
    void DoExit() override;
    bool event(QEvent* e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;
    void paintEvent(QPaintEvent* e) override;

private:
    bool JestChwila() const;  // a date, a time or both
    void ZmienSzerokosc(int szerokosc, bool wUkladzie);
    void UstalSzerokoscDaty();
    void DostosujDate(TTypDanych typ);
    TTekstZZaznaczeniem Zaznaczenie() const;
    QString FormatCzasu() const;
    void Wpisz(const QString& format, TDateTime chwila, const QString& poczatek = {});
    void DodajDoCalkowitej(qint64 oIle, int gdyPusto);
    void PrzestawChwile(int krok);
    void EdytujGodzine();
    void PrzekreslZera(QPainter& malarz, const QString& wiersz, QPointF poczatek) const;

    QString FTextHint, FSugestia;
    int FSzerokosc = 0;  // in a layout; 0: what the layout gives
    int FBiezacaKlaw = 0;
    bool FZmienKlawiature = false;
    bool FZmianaWidth = false;
    bool FStalaSzerokosc = false;
    bool FKreslZera = false;
    bool FPodglad = false;
};
