// Which method of the plug-in stands behind which menu option or event of the host's windows. Main thread only.
#pragma once

#include "base/core/events.h"
#include <map>
#include <vector>

// Names of windows, components and options are compared in any letter case, keys exactly.
struct TMetodaObslugi {
    QString NazwaOkna = {};
    QString Kontrolka = {};  // the host's menu or control
    QString Opcja = {};      // the caption of a menu option, or the name of an event: "OnClick"
    QString Skrot = {};      // of a menu option, on the keyboard
    QString GUID = {};       // the key that the host's messages carry
    bool Zdarzenie = false;
    TZdarzenie<void()> Metoda = {};
};

class TObslugaOkien {
public:
    void RejestrujMetode(const TMetodaObslugi& metoda);  // in place of the one for the same component and option
    std::vector<TMetodaObslugi> MetodyOkna(QStringView nazwaOkna) const;

    // Several components may share a key and an event: one message runs the method once.
    void UruchomMetode(QStringView zdarzenie, const QString& klucz, const QString& dane);
    void UruchomOnClose(QStringView nazwaOkna, const QString& modalResult);
    QString DajModalResult(QStringView nazwaOkna) const;  // while a method for OnClose runs

    // The data of the message, while a method of this key runs.
    QString DefDaneMetody(const QString& klucz) const;
    void SetDefDaneMetody(const QString& klucz, const QString& dane);

private:
    std::vector<TMetodaObslugi> MetodyKlucza(const QString& klucz) const;

    // What runs is a copy: a method may hook further ones.
    std::vector<TMetodaObslugi> FMetody;
    std::map<QString, QString> FDaneWgKlucza;
    std::map<QString, QString> FModalResultWgOkna;
};
