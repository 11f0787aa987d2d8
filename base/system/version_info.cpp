#include "base/system/version_info.h"
#include "base/text/numbers.h"
#include "base/text/string_list.h"
#include <QFile>
#include <QFileInfo>
#include <dlfcn.h>
#include <link.h>

static QString& InfoWersjiModulu() {
    static QString wiersze;
    return wiersze;
}

void UstawInfoWersjiModulu(const QString& wiersze) { InfoWersjiModulu() = wiersze; }

QString DajNazwePlikuProgramu() { return QFile::symLinkTarget(u"/proc/self/exe"_s); }

QString DajNazwePlikuModulu() {
    Dl_info opis;
    link_map* modul = nullptr;
    const auto adres = reinterpret_cast<void*>(&DajNazwePlikuModulu);
    const bool znany = dladdr1(adres, &opis, reinterpret_cast<void**>(&modul), RTLD_DL_LINKMAP);
    // The program itself has no name in this list.
    if (!znany || !*modul->l_name) return DajNazwePlikuProgramu();
    return QFileInfo(QFile::decodeName(modul->l_name)).absoluteFilePath();
}

QString DajNazweProgramu() {
    const QString program = DajNazwePlikuProgramu();
    const QString nazwa = DajNazweProduktu(program == DajNazwePlikuModulu() ? QString() : program);
    return nazwa.isEmpty() ? QFileInfo(program).completeBaseName() : nazwa;
}

QString DajInfoWersji(QStringView nazwa, const QString& plik) {
    QString tekst = InfoWersjiModulu();
    if (!plik.isEmpty()) {
        QFile opis(plik + u".ver"_s);
        if (!opis.open(QFile::ReadOnly)) return {};
        tekst = UTF8LubAnsiNaString(opis.readAll());
    }
    TStringList wiersze;
    wiersze.SetText(tekst);
    return wiersze.Values(nazwa);
}

std::optional<TWersjaPliku> DajWersjePliku(const QString& plik) {
    const QString wersja = DajInfoWersji(u"FileVersion", plik);
    std::array<quint16, 4> liczby{};
    const auto czesci = QStringView(wersja).split(u'.');
    if (czesci.size() != qsizetype(liczby.size())) return {};
    for (std::size_t i = 0; i < liczby.size(); ++i) {
        const auto liczba = TekstNaWord(czesci[qsizetype(i)]);
        if (!liczba) return {};
        liczby[i] = *liczba;
    }
    return TWersjaPliku{liczby[0], liczby[1], liczby[2], liczby[3]};
}

int DajWersjeModulu(const QString& plik) {
    const auto wersja = DajWersjePliku(plik);
    return wersja ? wersja->Glowna * 100 + wersja->Podrzedna : 0;
}

int DajNumerKompilacjiModulu(const QString& plik) {
    const auto wersja = DajWersjePliku(plik);
    return wersja ? wersja->Kompilacja : 0;
}

QString DajTekstWersjiModulu() {
    const int wersja = DajWersjeModulu();
    const int kompilacja = DajNumerKompilacjiModulu();
    if (!wersja) return u"?.??"_s;
    return WersjaNaTekst(wersja) + (kompilacja ? u'.' + QString::number(kompilacja) : QString());
}

QString TekstPoPodkreslniku(QStringView tekst) {
    const QStringView nazwa = tekst.first(tekst.indexOf(u'=') < 0 ? tekst.size() : tekst.indexOf(u'='));
    return nazwa.contains(u'_') ? TekstPoZnaku(nazwa, u'_').toString() : QString();
}

QString TekstPoRownasie(QStringView tekst) {
    return tekst.contains(u'=') ? TekstPoZnaku(tekst, u'=').toString() : QString();
}

int DajWersjeZTekstu(QStringView tekst) { return TekstNaWersje(TekstPoRownasie(tekst)); }
