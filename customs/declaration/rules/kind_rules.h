// What follows from the kind of a declaration and its procedure.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyRodzaju : public TCzescSADUE<TRegulyRodzaju> {
public:
    static QString DajTypSADuNaPodstProc(QStringView procedura, QStringView proceduraPoprz);  // empty when unknown

    bool JestPowiadomieniem() const;
    bool JestDokumentemUzup() const;
    bool Zbiorczy() const;
    bool OpakowaniaWymagane() const;
    bool OpakowaniaNieDoObl() const;
    bool PodlegaSprawdzP40Objecia() const;
    bool DoliczajMatPowierz() const;
    bool ProceduraUszlachetnianiaLubSkladowania() const;
    bool NieLaczRoznychJednMiary() const;
    int MaxIleDokPoprzEkspGosp() const;
    bool NieSprawdzajSADu() const;  // dated before 2019-08-01
    bool DrukujPole23() const;
    QString DajNazDokWPR1() const;
    bool CzyJestTowarMilitarny() const;
    bool BrakCRNWPozycjach() const;
    bool JestPozZObliczeniaTaryfyDostepne() const;

    QString DajProcSADu() const;     // the four characters of box 37 of the first position
    QString DajProcSADuCz2() const;  // empty when the positions differ

    // ---- The additional information 1PL05.
    bool MusiWystapic1PL05() const;
    // Makes it an entry for every position; it takes the identifier of such an entry with this code, if there is one.
    void PrzygotujInfoDodOKodzie(TSADInfoDod& info, const QString& kod) const;
    void DopiszWszedzie1PL05();
    void UsunWszedzie1PL05();

    // ---- Fees.
    bool SaJakiesOplaty() const;
    void ZerujDaneOplat(bool pominOdswiezSumOplat);
    bool ZawieraClo() const;

    bool WymagaWyslaniaPWD(TPozwolenieProcUpr& pozwolenie) const;  // a prior notification; sorts the permit's codes

    // The codes of the permits and of the invoices under which the quantities of a position are summed.
    // False, with the lists as they were, when its procedure sums none.
    bool SumujIloscWgPozw(
        const TSADPozycjaSADu& pozycja, TStringList* kodyDokum = nullptr, TStringList* kodyFaktur = nullptr) const;
    static constexpr int DajPrecyzjeIlosciDokWym() { return 5; }
    static QString DajMaskeIlosciDokWym();

    // Whether the tariff lacks the goods code of some position on that day, or at the end of next month.
    bool WNastMiesiacuBrakKodowCN(TDateTime data) const;
    bool ZaMiesBedaKodyNieaktualne() const;
};
