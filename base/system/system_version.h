// The system that the program runs on, and what depends on it.
#pragma once

#include <QString>

struct TOSVer {
    quint32 Major = 0;
    quint32 Minor = 0;
    quint32 Build = 0;
    QString SpStr;  // service pack
    bool Win9x = false;
    quint8 Win9xEnum = 0;
    bool WinNt = false;
    quint8 WinNtEnum = 0;
    quint8 Enum = 0;  // newer systems have greater numbers; 16 is Windows 8
    bool X64 = false;
    QString FullOsName;
    QString VersionAll;  // "10.0.19045"; empty when the kernel does not tell
    QString OsName;
};

// What a system tells of itself.
struct TFaktySystemu {
    enum TRodzina : quint8 { Inna, Win9x, WinNt };

    TRodzina Rodzina = Inna;
    quint32 Major = 0;
    quint32 Minor = 0;
    quint32 Build = 0;
    QString SpStr = {};
    bool Serwer = false;
    bool X64 = false;
    bool WersjaJadra = false;  // the numbers come from the kernel, which hides nothing
    bool R2 = false;
    bool TabletPC = false;
    bool Starter = false;
    bool MediaCenter = false;
    QString Nazwa = {};  // of a system that is not in the table of names: it counts as the newest
};
TOSVer OpiszWersjeSystemu(const TFaktySystemu& fakty);

const TOSVer& UstalWersjeSystemu();  // of this one, found once

// The web site's files also lie on the update server, where a download tries its luck when the site fails.
struct TAdresyPobierania {
    QString HostStrony;
    QString MiejscePobierania;  // a host with a path
};
bool CzyAdresStronyWWW(QStringView adres, const TAdresyPobierania& adresy);
QString NaAdresPobierania(QString adres, const TAdresyPobierania& adresy);
