#include "base/system/system_version.h"
#include <QSysInfo>
#include <QVersionNumber>

// By Enum.
static constexpr QStringView NazwySystemow[] = {u"?", u"Windows 95", u"Windows 95 OSR-2", u"Windows 98",
    u"Windows 98 SE", u"Windows ME", u"Windows 9x New", u"Windows NT 3", u"Windows NT 4", u"Windows 2000",
    u"Windows XP", u"Windows 2003", u"Windows Vista", u"Windows 2008", u"Windows 7", u"Windows 2008 R2", u"Windows 8",
    u"Windows 2012", u"Windows 8.1", u"Windows 2012 R2", u"Windows 10", u"Windows NT New"};
constexpr quint8 NajnowszyNt = std::size(NazwySystemow) - 1;

static quint8 NumerWin9x(quint32 major, quint32 minor, quint32 build) {
    if (major <= 3) return 0;
    if (major > 4 || minor > 90) return 6;
    if (minor > 10) return 5;
    if (minor == 10) return build > 2700 ? 5 : build > 2000 ? 4 : 3;
    return build <= 1000 ? 1 : 2;
}

static quint8 NumerWinNt(quint32 major, quint32 minor, bool serwer) {
    switch (major) {
    case 0:
    case 1:
    case 2:
    case 3: return 7;
    case 4: return 8;
    case 5: return minor == 0 ? 9 : minor == 1 || !serwer ? 10 : 11;
    case 6: return minor <= 3 ? quint8(12 + 2 * minor + serwer) : NajnowszyNt;
    case 10: return 20;
    default: return NajnowszyNt;
    }
}

TOSVer OpiszWersjeSystemu(const TFaktySystemu& fakty) {
    TOSVer wersja;
    wersja.Major = fakty.Major;
    wersja.Minor = fakty.Minor;
    wersja.Build = fakty.Build;
    wersja.SpStr = fakty.SpStr;
    if (fakty.Rodzina == TFaktySystemu::Win9x) {
        wersja.Build &= 0xFFFF;  // above it the version is repeated
        wersja.Win9x = true;
        wersja.Enum = wersja.Win9xEnum = NumerWin9x(wersja.Major, wersja.Minor, wersja.Build);
    } else if (fakty.Rodzina == TFaktySystemu::WinNt) {
        wersja.WinNt = true;
        wersja.Enum = NumerWinNt(wersja.Major, wersja.Minor, fakty.Serwer);
        if (!fakty.Nazwa.isEmpty()) wersja.Enum = NajnowszyNt;
        wersja.WinNtEnum = wersja.Enum;
        wersja.X64 = fakty.X64;
    }
    wersja.OsName = fakty.Nazwa.isEmpty() ? NazwySystemow[wersja.Enum].toString() : fakty.Nazwa;
    wersja.FullOsName = wersja.OsName;
    if (wersja.WinNt) {
        if (fakty.R2) wersja.FullOsName += u" R2";
        if (fakty.TabletPC) wersja.FullOsName += u" Tablet PC";
        if (fakty.Starter) wersja.FullOsName += u" Starter";
        if (fakty.MediaCenter && wersja.Enum < 12) wersja.FullOsName += u" Media Center";
        if (wersja.X64) wersja.FullOsName += u" x64";
        if (!wersja.SpStr.isEmpty()) wersja.FullOsName += u' ' + wersja.SpStr;
    }
    if (fakty.WersjaJadra)
        wersja.VersionAll = QVersionNumber(int(wersja.Major), int(wersja.Minor), int(wersja.Build)).toString();
    return wersja;
}

const TOSVer& UstalWersjeSystemu() {
    static const TOSVer wersja = [] {
        const auto numer = QVersionNumber::fromString(QSysInfo::productVersion());
        return OpiszWersjeSystemu({
            .Rodzina = TFaktySystemu::WinNt,
            .Major = quint32(numer.majorVersion()),
            .Minor = quint32(numer.minorVersion()),
            .Build = quint32(numer.microVersion()),
            .X64 = QSysInfo::currentCpuArchitecture() == u"x86_64",
            .WersjaJadra = true,
            .Nazwa = QSysInfo::prettyProductName(),
        });
    }();
    return wersja;
}

bool CzyAdresStronyWWW(QStringView adres, const TAdresyPobierania& adresy) {
    return !adresy.HostStrony.isEmpty() && adres.contains(adresy.HostStrony, Qt::CaseInsensitive);
}

QString NaAdresPobierania(QString adres, const TAdresyPobierania& adresy) {
    if (adresy.HostStrony.isEmpty()) return adres;
    return adres.replace(adresy.HostStrony, adresy.MiejscePobierania, Qt::CaseInsensitive);
}
