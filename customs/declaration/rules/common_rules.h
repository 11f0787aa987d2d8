// Small rules that the parts of a declaration share: groups of codes, and what an object learns from its declaration.
#pragma once

#include "base/core/values.h"
#include "customs/declaration/declaration_fwd.h"

class TObiektBazowy;

// ---- Codes
bool JestKodKorektySurowcow(QStringView kod);  // of raw materials outside the price
bool JestKodCla(QStringView typOplaty);
bool JestKodClaDodatkowego(QStringView typOplaty);  // additional, anti-dumping or countervailing
bool JestKodDokumPrzesylki(QStringView kod);
bool JestKodDokumPrzesylkiWPT(QStringView kod);
bool CzySzczegB02lubB03(QStringView procedura, QStringView proceduraPoprz, QStringView szczegol);
bool JestKodWSlowniku53(const QString& kod, TDateTime data);   // of countries
bool CzyPoprawnyKodKraju(const QString& kod, TDateTime data);  // there or in the host's table of countries

// Which rules hold for the electronic attachments of such a declaration; 0 is none.
int DajTypEZalacznikowSADu(QStringView typSADu, int rodzajSADu, QStringView dekl2, bool importH7);

// ---- The declaration that an object is, or stands in
const TSADUE* DajSADObiektu(const TObiektBazowy& obiekt);
bool SADObiektuMaIdentyfikator(const TObiektBazowy& obiekt);
// The day on which its codes have to be valid: DataDekl, or without a declaration the date of its invoice, or today.
TDateTime DajDateObiektu(const TObiektBazowy& obiekt);
TDateTime DajDateSADuRodzica(const TObiektBazowy& obiekt, bool dzisGdyBrak);  // the DataSADu of its declaration
QString OpisRejestruSADow(const TSADUE* sad);  // where its goods come from, in the genitive

class TOperSADu {
public:
    static int MaxDlInfDodSADu(const TSADUE* sad);
};

// ---- Two orders of firms. A missing firm goes first; an empty text, other than the name, equals any.
int PorownajFirmy(const TFirma* jedna, const TFirma* druga);        // by name, kind, numbers, country and postal code
int PorownajFirmyPol2i8(const TFirma* jedna, const TFirma* druga);  // by name, address and TIN
