// File dialogs to which other plug-ins add formats over the message centre, when IDTypuDanych names a kind of data.
#pragma once

#include "base/model/lists/lists.h"
#include "gui/kit/file_dialogs.h"
#include "services/interfaces/message_centre.h"

class TFormatZapisu : public TObiekt {
    KLASA(TFormatZapisu, TObiekt);
    POLE(0, OpisFormatu, TPoleString);
    POLE(1, MaskaPliku, TPoleString);
    POLE(2, IDFormatu, TPoleString);

    bool ZawieraMaske(const QString& maska) const;
};

class TListaFormatowZapisu : public TListaTyp<TFormatZapisu> {
    LISTA(TListaFormatowZapisu);

    int IleFormatow() const { return GetIleObiektow(); }
    void DodajTypyPlikow(const QString& filtr);
    QString OpisTekstowy() const override;  // as a filter
    void Uporzadkuj();                      // "*.*" goes to the end
    // The identifier comes before the extension. False leaves the index, which counts from 1.
    bool WyznaczFilterIndex(int& filterIndex, const QString& defaultExt, const QString& defIDFormatu) const;
};

class TDaneZapisu : public TObiekt {
    KLASA(TDaneZapisu, TObiekt);
    POLE(0, NazwaPliku, TPoleString);
    POLE(1, Dane, TPoleString);
};

// What both dialogs share.
class TFormatyDialogu : public TNieliczony, public IOdbiorcaWiad {
public:
    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override;

    QString IDTypuDanych;
    QString DefIDFormatu;  // follows the user's choice
    TListaFormatowZapisu ListaFormatow;
    TZdarzenie<void(const QString& dane)> OnDaneGotowe;

protected:
    explicit TFormatyDialogu(QString kierunek) : FKierunek(std::move(kierunek)) {}
    bool Wykonaj(TOpenDialog& okno, const std::function<bool()>& pokaz);
    void Wyslij(const QString& temat, const QString& dane);

private:
    const QString FKierunek;
};

class TQVOpenDialog : public TOpenDialog, public TFormatyDialogu {
public:
    TQVOpenDialog() : TFormatyDialogu(u"ImportDanych"_s) {}
    bool Execute() override;
    int IleDefFormatow() const;  // in Filter, without a "*.*" that follows others
    void DefImportDanych(const QString& nazwaPliku);
};

class TQVSaveDialog : public TSaveDialog, public TFormatyDialogu {
public:
    TQVSaveDialog() : TFormatyDialogu(u"EksportDanych"_s) { OverwritePrompt = true; }
    bool Execute() override;
    void DefEksportDanych(const QString& nazwaPliku, const QString& dane);  // nothing without a format for the file
};
