/*
 * Finds a field in a declared table and puts the differences between tables into words, with "\r"
 * as the line end.
 */
#include "services/table_template.h"
#include "base/core/text.h"
#include <QStringList>
#include <array>

const TFieldDef* TWzorzecTablicy::ZnajdzPole(QStringView nazwa) const {
    for (const TFieldDef& pole : FieldDefs)
        if (nazwa.compare(pole.Name, Qt::CaseInsensitive) == 0) return &pole;
    return nullptr;
}

QString OpisBleduPolaTablicy(TBladPolaTablicy kod) {
    // Indexed by the value of TBladPolaTablicy, so the order must follow that enum. The text for
    // bptZaMalyBlok is returned with both %s still unfilled.
    static constexpr std::array<QStringView, bptZaMalyBlok + 1> opisy = {
        u"- bez błędu ",
        u"- brak tablicy ",
        u"- brak pola ",
        u"- inny typ pola ",
        u"- inny rozmiar pola ",
        u"- inny rozmiar pola ",
        u"- zbędne pole ",
        u"- nieaktualny opis w FieldDefs pola ",
        u"- brak indeksu ",
        u"- inne pola indeksu ",
        u"- inne opcje indeksu ",
        u"- zbędny indeks ",
        u"- za mały rozmiar bloku (%s zamiast %s)",
    };
    return opisy.at(kod).toString();
}

QString OpisRoznicTablicy(const TListaZmianPol& pola, const TListaZmianInd& indeksy) {
    QString opis;
    // A second section is set off by an empty line: changes "a" and "b" give "Różnice
    // pól:\ra\r\rRóżnice indeksów:\rb\r". Two empty lists give an empty text.
    const auto dopisz = [&opis](QStringView naglowek, const auto& zmiany) {
        if (zmiany.empty()) return;
        if (!opis.isEmpty()) opis += u'\r';
        opis += naglowek;
        for (const auto& zmiana : zmiany)
            opis += zmiana.OpisZmiany + u'\r';
    };
    dopisz(u"Różnice pól:\r", pola);
    dopisz(u"Różnice indeksów:\r", indeksy);
    return opis;
}

QString OpcjeIndeksuJakoTekst(TIndexOptions opcje) {
    QStringList nazwy;
    // Options beyond these three are dropped: ixUnique with ixCaseInsensitive gives "Unique".
    if (opcje.testFlag(ixPrimary)) nazwy += u"Primary"_s;
    if (opcje.testFlag(ixUnique)) nazwy += u"Unique"_s;
    if (opcje.testFlag(ixDescending)) nazwy += u"Descending"_s;
    return nazwy.join(u',');
}
