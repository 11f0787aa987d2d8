#include "base/routines/folders.h"
#include <QStandardPaths>

QString DajKatalogKonfiguracji() {
    return QStandardPaths::writableLocation(QStandardPaths::GenericConfigLocation) + u"/VelmorSoftware/"_s;
}
