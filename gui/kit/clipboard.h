// The clipboard. It waits while another program holds it.
#pragma once

#include "base/core/events.h"

class QWidget;
class TStringList;

class TQVClipBoard {
public:
    // Tries five times, under the hourglass. False: it failed and OnOpenError was called; without one it is an error.
    bool Open();
    QString GetAsWideText();
    void SetAsWideText(const QString& tekst);

    // The files copied in a file manager. False: the callback has asked to stop.
    using TEnumFilesCallback = std::function<bool(const QString& plik)>;
    static bool EnumFiles(const TEnumFilesCallback& dalej);
    static void EnumFiles(TStringList& pliki);

    TZdarzenie<void()> OnOpenError;
};

TQVClipBoard& DajSchowek();
void KopiujTekstDoSchowka(const QWidget& kontrolka);
