#include "gui/controls/validation/kind_rules.h"
#include "base/text/customs_numbers.h"
#include "base/text/identifiers.h"

bool JestWZbiorze(char16_t znak, QStringView zbior) {
    for (qsizetype i = 0; i < zbior.size(); ++i) {
        const char16_t od = zbior[i].unicode();
        if (i + 2 < zbior.size() && zbior[i + 1] == u'-') i += 2;
        if (znak >= od && znak <= zbior[i].unicode()) return true;
    }
    return false;
}

bool ZachowujeMaleLitery(QStringView eori) { return eori.startsWith(u"JP") || eori.startsWith(u"US"); }

template<auto WALIDATOR> static bool Sam(const QString& tekst, const TDodatkiPola&) { return WALIDATOR(tekst); }
template<auto WALIDATOR> static bool ZDlugoscia(const QString& tekst, const TDodatkiPola& d) {
    return WALIDATOR(tekst, d.MaxLength);
}
template<auto WALIDATOR> static bool ZData(const QString& tekst, const TDodatkiPola& d) {
    return WALIDATOR(tekst, d.DataWaznosci);
}

template<auto WALIDATOR> static bool MozeDlugi(const QString& tekst, const TDodatkiPola& d) {
    constexpr int DlugiMRN = 35;
    return WALIDATOR(tekst, d.MaxLength == DlugiMRN);
}

static bool Kazdy(const QString&, const TDodatkiPola&) { return true; }
static bool CzyEORI(QStringView tekst) { return !CzyBlednyIdentyfikatorOsoby(tekst); }
static bool CzyOglLubPwd(QStringView tekst) { return CzyNumerOGL(tekst) || CzyNumerPWD(tekst); }
static bool CzyNazwaFirmy(QStringView tekst, int dlugosc) { return SprawdzDlugoscIZnaki(tekst, dlugosc).isEmpty(); }

const TRegulaDanych* DajReguleDanych(TTypDanych typ) {
    static constexpr QStringView cyfry = u"0-9", alfa = u"0-9a-zA-Z", alfaZUkosnikiem = u"0-9a-zA-Z/",
                                 alfaZKreska = u"0-9a-zA-Z-";
    static constexpr QStringView duze = u"0-9A-Z", duzeZUkosnikiem = u"0-9A-Z/", duzeZKreska = u"0-9A-Z-";
    static constexpr QStringView email = u"0-9a-zA-Z.@_,;!#$%&'*+/=?^`{|}~-";
    static constexpr QStringView firma = u"0-9a-zA-ZąćęłńóśźżĄĆĘŁŃÓŚŹŻ !#$&()*+,./:;<=>?@[\\]^_`{|}~-";
    static constexpr TRegulaDanych reguly[] = {
        {tdMRN, alfa, true, MozeDlugi<CzyPoprawnyMRN>, duze},
        {tdMRNlubAwaryjny, alfaZUkosnikiem, true, MozeDlugi<CzyMRNLubNumerA>, duzeZUkosnikiem},
        {tdNIP, u"0-9-", false, Sam<CzyPoprawnyNIP>, u"0-9-"},
        {tdTIN, u"0-9a-zA-Z+* ", true, Sam<CzyPoprawnyNumerVAT>, u"0-9A-Z+* "},
        {tdREGON, u"0-9Pp-", true, Sam<CzyPoprawnyREGON>, u"0-9P-"},
        {tdPESEL, cyfry, false, Sam<CzyPoprawnyPESEL>, cyfry},
        {tdNrAkcyz, alfa, true, Sam<CzyNumerXX>, duze},
        {tdKodKraju, u"A-Z", true, nullptr, u"A-Z"},
        {tdEmail, email, false, Sam<CzyPoprawneAdresyEmail>, email},
        {tdEORI, u"0-9a-zA-Z/ -", true, Sam<CzyEORI>, u"0-9A-Z/ -"},
        {tdUC, alfa, true, Sam<CzyNumerXX000000>, duze},
        {tdEAN, cyfry, true, Sam<CzyPoprawnyEAN>, cyfry},
        {tdWaluta, u"A-Z", true, Kazdy, u"A-Z"},
        {tdNrKonta, {}, false, Sam<CzyPustyLubPoprawnyRachunek>, u"0-9A-Z -"},
        {tdOGL, alfaZUkosnikiem, true, Sam<CzyNumerOGL>, duzeZUkosnikiem},
        {tdPWD, alfaZUkosnikiem, true, Sam<CzyNumerPWD>, duzeZUkosnikiem},
        {tdOglPwd, alfaZUkosnikiem, true, Sam<CzyOglLubPwd>, duzeZUkosnikiem},
        {tdOglPwdMrn, {}, false, nullptr, duzeZUkosnikiem},
        {tdGRN, alfa, true, Sam<CzyPoprawnyNumerReferencyjny>, duze},
        {tdWIT, duze, true, ZData<CzyPoprawnyNumerWIT>, duze},
        {tdWIP, duze, true, ZData<CzyPoprawnyNumerBOI>, duze},
        {tdSENT, alfaZKreska, true, Sam<CzyNumerSENT>, duze},
        {tdSENTZb, alfaZKreska, true, Sam<CzyNumerSENTZB>, duze},
        {tdSENTKeyGeneric, alfaZKreska, true, Sam<CzyNumerKRSD>, duzeZKreska},
        {tdSENTKeySender, alfaZKreska, true, Sam<CzyNumerKS>, duzeZKreska},
        {tdSENTKeyCarrier, alfaZKreska, true, Sam<CzyNumerKD>, duzeZKreska},
        {tdSENTKeyRecipient, alfaZKreska, true, Sam<CzyNumerKR>, duzeZKreska},
        {tdFirma, firma, true, ZDlugoscia<CzyNazwaFirmy>, {}},
        {tdZSLServiceNumber, alfaZKreska, true, Sam<CzyNumerZSL>, duzeZKreska, true},
        {tdSENTLocatorNumber, alfaZKreska, true, Sam<CzyNumerZAUM>, duzeZKreska, true},
        {tdSENTMobileLocatorNumber, alfaZKreska, true, Sam<CzyNumerAMU>, duzeZKreska, true},
        {tdPIN, cyfry, false, ZDlugoscia<CzyCyfryDlugosci>, cyfry},
        {tdKodCN, cyfry, false, ZDlugoscia<CzyKodTowarowy>, cyfry},
        {tdIPv4, u"0-9.*", false, Sam<CzyPoprawnyAdresIP>, u"0-9.*"},
    };
    const auto* regula = std::ranges::find(reguly, typ, &TRegulaDanych::Typ);
    return regula == std::end(reguly) ? nullptr : regula;
}
