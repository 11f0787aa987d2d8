// A long text or a list of lines under a header, to be read, searched, printed or saved, with a question or without.
#pragma once

#include "base/text/string_list.h"
#include "gui/forms/form.h"

class QLabel;
class TQVButton;
class TQVListBox;
class TQVMemo;

// True: the user said yes. With tylkoInfo there is only a button that closes it.
bool PokazOknoInfo(const QString& naglowek, const QString& tekst, const QString& pytanie = {}, bool tylkoInfo = true);
bool PokazOknoInfoPelne(
    const QString& naglowek, const QString& pytanie, const QString& tekst, bool tylkoInfo, const QString& tekstWide);

class TfrmInfo : public TQVForm {
    Q_OBJECT
public:
    TfrmInfo();

    bool WyswietlOkno(const QString& naglowek, const QString& pytanie, const TStringList& tresc, bool tylkoInfo);
    bool WyswietlTekst(const QString& naglowek, const QString& pytanie, const QString& tekst, bool tylkoInfo);
    void ZapiszDoPliku(const QString& plik);  // asks before it replaces one

    // Both get the object of the line of the list that the user wants to see.
    TZdarzenie<void(const TObiektLinii&obiekt)> FFunkcja, FPowiadomienie;

private:
    bool Pokaz(const QString& naglowek, const QString& pytanie, bool tylkoInfo);
    QString Tresc() const;
    void DodajMenuListy();
    void PokazWybrany();
    void Szukaj();

    QLabel *ImgObrazek, *labPytanie;
    TQVMemo *memNaglowek, *reTresc;
    TQVListBox* lstTresc;
    TQVButton *butSzukaj, *butOk, *butAnuluj;
    const TStringList* FLista = nullptr;
};
