// Measurements of windows run without a display.
#pragma once

#include <QByteArray>

// Qt would say for every window what it cannot do there, and the figures would be lost among these lines.
inline void BezEkranu() {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_LOGGING_RULES", "default.warning=false");
}
