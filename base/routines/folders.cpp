#include "base/routines/folders.h"
#include <QStandardPaths>

constexpr QStringView KatalogFirmy = u"VelmorSoftware/";

QString DajKatalogKonfiguracji() {
    return QStandardPaths::writableLocation(QStandardPaths::GenericConfigLocation) + u'/' + KatalogFirmy;
}
