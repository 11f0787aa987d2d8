// Builds declarations for tests. Each step adds to what was begun last: a good to its invoice, a fee to its position.
//
//     auto sad = TBudowaSADu::Import()
//                    .Waluta(u"EUR"_s, 4.25)
//                    .Faktura(u"F/1"_s, u"EUR"_s).Towar({.KodCN = u"84713000"_s, .Wartosc = 1200, .MasaNetto = 3})
//                    .Pozycja({.KodCN = u"84713000"_s}).Oplata(u"A00"_s, 51, u"H"_s)
//                    .Gotowy();
#pragma once

#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/sets/set.h"

// What is left out here gets no value.
struct TFirmaTestowa {
    QString Nazwa = {}, NIP = {}, Kraj = u"PL"_s, UlicaDom = {}, Kod = {}, Miasto = {}, REGON = {}, NrSwiadAEO = {};
};

struct TTowarTestowy {
    QString KodCN = {}, Nazwa = {};
    std::optional<double> Ilosc = {}, Wartosc = {}, MasaNetto = {}, MasaBrutto = {};
    QString JednMiary = {}, KrajPoch = {};
};

struct TPozycjaTestowa {
    QString KodCN = {}, ProceduraPoprz = {}, Szczegol = {}, KrajPoch = {};
    std::optional<double> Wartosc = {}, MasaNetto = {}, MasaBrutto = {};
};

class TBudowaSADu {
public:
    explicit TBudowaSADu(const QString& typSADu);  // nothing but the type

    // Box 1, the procedure 10 or 40, both parties, and DzienSADu() as both dates.
    static TBudowaSADu Eksport();
    static TBudowaSADu Import();
    static TDateTime DzienSADu() { return EncodeDate(2024, 3, 5); }

    // Any fields, by their paths: Z({u"P1Kontekst.DoPUESC", u"P4ListyTowarowe"}, {true, 2})
    TBudowaSADu& Z(TStale pola, TStale wartosci);
    TBudowaSADu& Kontekst(const QStringList& pola);  // for tables of cases: {u"DoECS=1"_s, u"^P19Kontenery=1"_s}
    TBudowaSADu& Data(TDateTime data);               // of the context and of box 54
    TBudowaSADu& Procedura(const QString& wnioskowana);
    TBudowaSADu& Waluta(const QString& kod, double kurs, int mnoznik = 1);  // of box 22
    TBudowaSADu& Kurs(const QString& kod, double kurs, int mnoznik = 1);
    TBudowaSADu& Nadawca(const TFirmaTestowa& firma);
    TBudowaSADu& Odbiorca(const TFirmaTestowa& firma);

    TBudowaSADu& Faktura(const QString& numer, const QString& waluta);
    TBudowaSADu& Towar(const TTowarTestowy& towar);

    TBudowaSADu& Pozycja(const TPozycjaTestowa& pozycja = {});
    TBudowaSADu& Pozycje(int ile);  // empty ones
    TBudowaSADu& Zestawy(int ile);  // as many positions, each in a set of its own
    TBudowaSADu& Oplata(const QString& typ, double kwota, const QString& metodaPlatnosci);
    TBudowaSADu& Dokument(const QString& kod, const QString& numer);
    TBudowaSADu& DokumentPoprz(const QString& kategoria, const QString& kod, const QString& numer);
    TBudowaSADu& InfoDod(const QString& kod);

    std::unique_ptr<TSADUE> Gotowy() { return std::move(FSAD); }

private:
    TSADPozycjaSADu& OstatniaPozycja();

    std::unique_ptr<TSADUE> FSAD = std::make_unique<TSADUE>();
};

inline std::unique_ptr<TSADUE> NowySAD(const QString& typSADu, int ilePozycji = 0) {
    return TBudowaSADu(typSADu).Pozycje(ilePozycji).Gotowy();
}
