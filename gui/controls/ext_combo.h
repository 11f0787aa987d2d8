// A combo box with a data type, validation, and the companions of the extended edit but the choice button.
#pragma once

#include "gui/controls/combo.h"
#include "gui/controls/companion_group.h"

using TOpcjaQVExtComboBox = TOpcjaTowarzyszy;
using TOpcjeQVExtComboBox = int;

class TQVExtComboBox : public TZTowarzyszami<TQVComboBox> {
    Q_OBJECT
public:
    explicit TQVExtComboBox(QWidget* rodzic = nullptr);

    bool CzyPusto() const override { return CzyPusty(); }
    bool CzyPustyTekst() const override { return ItemIndex() < 0; }

    // An empty text frees the label.
    void UstawOpisTekst(const QString& tekst) override;
    void UstawKomentarzTekst(const QString& tekst) override;

    void PrzywrocWyglad() override;
    void DostosujDoTypuDanych(TTypDanych typ) override;  // an error for dates and most customs numbers
    void UstawIkonePrzycisku() override;
    void ZglosZmiane() override { Change(); }
    void WejdzWTrybPodgladu(const TWykluczone& wykluczone) override;
    void WyjdzZTrybuPodgladu() override;

protected:
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    int MozliweOpcje() const override { return opPrzyciskAkcji | opOpis | opKomentarz; }
    bool JestLista() const override { return true; }
    void PrzyciskAKClick() override;
    void PoZmianie() override;
    void KeyPress(char16_t& znak) override;

private:
    bool FPodglad = false;
};
