// The cursor of the whole screen, as a stack. On another thread than the main one nothing happens.
#pragma once

#include <QCursor>
#include <functional>
#include <variant>

// A shape stays a shape: Qt ends the process when a QCursor is made without an application.
using TKursor = std::variant<Qt::CursorShape, QCursor>;

void UstawKursor(const TKursor& kursor);  // Qt::WaitCursor is the hourglass
void PrzywrocKursor();                    // one too many changes nothing, not even a cursor that the host has set
void OdswiezKursor();
void WykonajZKursorem(const std::function<void()>& procedura, const TKursor& kursor = Qt::WaitCursor);

// Shows the cursor for as long as it lives.
class TZKursorem {
public:
    explicit TZKursorem(const TKursor& kursor = Qt::WaitCursor) { UstawKursor(kursor); }
    ~TZKursorem() { PrzywrocKursor(); }
    Q_DISABLE_COPY_MOVE(TZKursorem)
};
