// What the details of a transmission are made with.
#pragma once

#include "base/core/interfaces.h"
#include "base/text/string_list.h"
#include "customs/messages/xml/dom.h"

// Lines, indented by their level.
class TListaSzczeg : public TStringList {
public:
    void PomDopiszTxt(int poziom, const QString& tekst) { Add(QString(qsizetype(3) * poziom, u' ') + tekst); }
    void PomDopiszTxt(int poziom, const QByteArray& tekst) { PomDopiszTxt(poziom, TekstXML(tekst)); }
    void PomDopiszNag(int poziom, const QString& tytul) {
        PomDopiszTxt(poziom, u"======== "_s + tytul + u" ========"_s);
    }
};

// Tells in words what a message says. Another module of the suite may register it in the class kernel.
class IOdczytStatusuKomunikatu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{C099B5B2-E253-46CB-9907-489435B4BFE8}"_guid;

    virtual bool DajTekstStatusu(qint16 rodzaj, const QByteArray& komunikat, QString& tekst) = 0;
};
