// The host's EU tariff: its data, and what it computes for a declaration.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"
#include <QStringList>
#include <optional>

class TListaBledowPozycji;
class TSADListaDefIgnSrodki;
class TSADPozycjaSADu;
class TSADUE;

// A standard value of goods.
struct TPodstawaZTaryfy {
    double KwotaZa100kg = 0;
    QString KodWaluty;
    bool Przeterminowana = false;
};

class ITaryfaUESAD : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B3CD3295-4585-4146-A7EE-6F0B47E5D9E7}"_guid;

    virtual bool Gotowa() = 0;

    // Writes the position's lines of box 47, and its complaints into `bledy`. Both lists may be none.
    virtual void ObliczOplaty(int kontekst, TSADPozycjaSADu& pozycja, bool pomNieLiczWgPref,
        TSADListaDefIgnSrodki* ignSrodki, TDateTime data, TListaBledowPozycji* bledy) = 0;

    virtual bool TowarZAkcyza(const QString& kodCN, const QString& kodTaric, TDateTime data) = 0;
    virtual bool JestKodTowaru(const QString& kodCN, const QString& kodTaric, TDateTime data) = 0;  // valid then
    virtual bool DajFormuleRefundacji(
        const QString& kodCN, const QString& kodRefundacji, TDateTime data, const QString& kraj, QString& formula) = 0;

    // Whether a measure of one of these types applies to the position. None: the tariff cannot tell.
    virtual std::optional<bool> SaSrodkiTypow(
        const TSADPozycjaSADu& pozycja, const QStringList& typySrodkow, TDateTime data) = 0;

    // The tariff knows the kinds 0 and 1.
    virtual std::optional<TPodstawaZTaryfy> DajPodstawe(
        int rodzaj, const QString& kodCN, const QString& kodTaric, const QString& krajPochodzenia, TDateTime data) = 0;
    virtual std::optional<double> DajKursDoPLN(const QString& waluta, const TSADUE& sad) = 0;
};

// Each operation answers whether the tariff knows the text.
class ITaryfaUE : public virtual IInterface {
public:
    static constexpr QUuid IID = "{C25C0D8F-702E-4586-9D5D-5DCC7BA022FD}"_guid;

    virtual bool DajJednUzup(const QString& kodCN, const QString& kodTaric, int rodzaj, const QString& kraj,
        TDateTime data, QString& jednostka) = 0;
    virtual bool DajTekstWyrazenia(qint64 oidSrodka, int nrWyrazenia, TDateTime data, QString& tekst) = 0;

    // `kodTowaru` is the CN code with the TARIC code behind it. A national code may also be asked for without one.
    virtual bool DajOpisKoduDodUE(const QString& kodDod, const QString& kodTowaru, TDateTime data, QString& opis) = 0;
    virtual bool DajOpisKoduDodKrajowego(
        const QString& kodDod, const QString& kodTowaru, TDateTime data, QString& opis) = 0;
};
