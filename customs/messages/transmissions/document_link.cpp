#include "customs/messages/transmissions/document_link.h"
#include "base/core/value_texts.h"
#include "base/system/start_parameters.h"
#include "customs/codes/message_kinds.h"

KLASA_DEF(TDokumZLink);

// Leaves `pozycja` at the marker near the end of the link.
static QString NastepnyLink(const QString& tekst, qsizetype& pozycja) {
    const qsizetype poczatek = tekst.indexOf(u"https://", pozycja);
    if (poczatek < 0) return {};
    const QString usluga = DajWartoscParametru(u"AdresUslugiLinkow").value_or(QString());
    const bool nasz = !usluga.isEmpty() && tekst.indexOf(usluga, poczatek) >= 0;
    constexpr qsizetype zaProtokolem = 9, zaNumeremWlasnym = 19, zaDwukropkiem = 5;
    const qsizetype znacznik = tekst.indexOf(nasz ? u"&nrwlasny="_s : u":"_s, poczatek + zaProtokolem);
    if (znacznik < 0) return {};
    pozycja = znacznik;
    return tekst.mid(poczatek, znacznik + (nasz ? zaNumeremWlasnym : zaDwukropkiem) + 1 - poczatek);
}

bool TDokumZLink::DajDaneZCiala(const QString& cialo) {
    qsizetype pozycja = 0;
    SetLinkWin10(NastepnyLink(cialo, pozycja));
    const QString link = NastepnyLink(cialo, pozycja);
    SetLink(link);

    const qsizetype pytajnik = link.indexOf(u'?');
    const qsizetype rownosc = pytajnik < 0 ? -1 : link.indexOf(u'=', pytajnik);
    if (rownosc < 0) return false;
    SetTypDokum(link.sliced(pytajnik + 1, rownosc - pytajnik - 1));
    const qsizetype dalsze = link.indexOf(u'&', rownosc);
    if (dalsze >= 0) SetNrWlasDokLink(link.sliced(rownosc + 1, dalsze - rownosc - 1));
    if (RodzajKomLinkuWgNazwy(TypDokum()) < 0) return false;

    constexpr qsizetype przedData = 7, dlugoscDaty = 19;
    const qsizetype data = link.indexOf(u"data=", std::max(dalsze, rownosc));
    SetData(
        data < 0 ? TDateTime() : ProbujTekstNaDataCzas(link.mid(data + przedData, dlugoscDaty)).value_or(TDateTime()));
    return true;
}
