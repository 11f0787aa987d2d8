// Collective corrections: amounts that are split over the positions or over the invoice goods.
#pragma once

#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include <memory>

class TListaBazowa;

// `brakMas` tells that a net mass had to stand in for a gross one.
class TArkuszeIKorekty : public TCzescSADUE<TArkuszeIKorekty> {
public:
    // Splits over the goods and groups them anew, or over the positions when those are made by hand.
    // Answers the stored split, or none: grouping deletes one that is Agregowana and not to be kept. An error, with
    // nothing stored, when the goods have different currencies and a rate is missing.
    TSADRozbicie* DodajRozbicie(std::unique_ptr<TSADRozbicie> rozbicie, bool& brakMas, bool bezGrupowania = false);

    // ---- Over the positions. These answer whether anything has changed.
    // It finds its earlier shares by the link lists. Unless grouping is manual, a split with KorWgFakt goes over the
    // goods and groups them, which may delete it as above.
    bool WykonajRozbicie(TSADRozbicie& rozbicie, bool& brakMas);
    bool AktualizujRozbicia(bool pominTworzList = false);
    int PrecyzjaRozbicia(QStringView waluta) const;  // the decimals of the shares

    // ---- Over the goods. False when a rate is missing: the shares stay as they are.
    bool WykonajRozbicieNaFakt(TSADRozbicie& rozbicie, bool& brakMas);
    bool WykonajRozbicieNaTow(TSADRozbicie& rozbicie, bool& brakMas, const TListaBazowa& towary);
    // Over the goods that have a share; false also when none has.
    bool AktualizujRozbicieNaFakt(TSADRozbicie& rozbicie, bool& brakMas);
    // Brings the kept splits up to date, since they follow the goods that are left, their values and masses, and the
    // rates. Whether any share changed.
    bool OdswiezRozbiciaNaFakt();

    // ---- After goods have changed. `rodzaje` are the values of RozbijWg whose weights have changed; none means all.
    void ZerujKorZbiorDoOdswiez();
    void DodajKorZbiorDoOdswiez(const TSADTowarFakt& towar, TTablica<int> rodzaje = {});
    void DodajKorZbiorDoOdswiez(const TSADFaktura& faktura, TTablica<int> rodzaje = {});
    void AktualizujRozbNaFakt(const TSADListaWskSADRozbicie* lista = nullptr);  // none means those added above
    void AktualizujRozbNaFakt(const TSADTowarFakt& towar, TTablica<int> rodzaje = {});
    void AktualizujRozbNaFakt(const TSADFaktura& faktura, TTablica<int> rodzaje = {});

    // ---- The link lists lead from each collective correction to its share in each position. While they exist, all
    // other corrections of the positions appear among the collective ones too, as sums.
    void UtworzListyRozbic(bool tylkoPrzeliczane);
    void ZwolnijListyRozbic();

    bool KorektaUkrywana(const TSADKorekta& korekta) const;
    bool ProcWnioskowanaZaczynaSieOd(TTeksty poczatki) const;
};
