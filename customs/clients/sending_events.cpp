/*
 * Turns messages from a host into calls of the event members of TZdarzeniaWysylek. Constant tables
 * pair an address or a message kind with a pointer to an event member, and the same tables serve
 * to choose what to listen to and to dispatch. ZacznijOdbior has to run first: it returns the
 * addresses to listen to and sets the two flags without which Powiadom ignores received messages.
 * Powiadom tries the sending addresses, then hands the message to Odebrano or OdebranoNiezapisany,
 * which pick the event by kind.
 */
#include "customs/clients/sending_events.h"
#include "customs/messages/rejections/gateway_rejection.h"
#include "customs/messages/rejections/platform_rejection.h"
#include "customs/messages/transmissions/operations.h"
#include "customs/messages/transmissions/transmission.h"
#include "customs/messages/transmissions/transmission_errors.h"
#include "platform/message.h"

namespace {

using Z = TZdarzeniaWysylek;
using TObsluga = TPBWObslugaKom Z::*;

// It has one of the two kinds of event.
struct TOWysylce {
    constexpr TOWysylce(QStringView adres, TObsluga wyslano) : Adres(adres), Wyslano(wyslano) {}
    constexpr TOWysylce(QStringView adres, TPBWNieWyslanoKom Z::*nieWyslano) : Adres(adres), NieWyslano(nieWyslano) {}
    // In the rows below exactly one pointer is set, so a null Wyslano means that NieWyslano can be
    // followed. The result tells whether z has a handler there, not whether the row has a pointer.
    bool Przypisane(const Z& z) const { return Wyslano ? bool(z.*Wyslano) : bool(z.*NieWyslano); }

    // Views a literal from the table below, so the addresses that ZacznijOdbior hands out do not
    // expire.
    QStringView Adres;
    TObsluga Wyslano = nullptr;
    TPBWNieWyslanoKom Z::*NieWyslano = nullptr;
};

// The address is matched as text, and the member may be spelled otherwise: NieWyslanoSAD goes to
// OnNieWyslanoSADu, WyslanoPWD to OnWyslanoPowiad. The KoniecProb rows have the same event type as
// the NieWyslano ones, so Powiadom decodes both as errors.
constexpr TOWysylce OWysylce[] = {
    {u"OdbieraczWiadNCTS.WyslanoWiadomosc", &Z::OnWyslanoWiadomosc},
    {u"KomunikatySysCeln.NieWyslanoIE507", &Z::OnNieWyslanoIE507},
    {u"KomunikatySysCeln.WyslanoIE07", &Z::OnWyslanoIE07},
    {u"KomunikatySysCeln.NieWyslanoIE07", &Z::OnNieWyslanoIE07},
    {u"KomunikatySysCeln.KoniecProbWysylIE07", &Z::OnKoniecProbWysylIE07},
    {u"KomunikatySysCeln.WyslanoIE44", &Z::OnWyslanoIE44},
    {u"KomunikatySysCeln.NieWyslanoIE44", &Z::OnNieWyslanoIE44},
    {u"KomunikatySysCeln.KoniecProbWysylIE44", &Z::OnKoniecProbWysylIE44},
    {u"KomunikatySysCeln.WyslanoIE14", &Z::OnWyslanoIE14},
    {u"KomunikatySysCeln.NieWyslanoIE14", &Z::OnNieWyslanoIE14},
    {u"KomunikatySysCeln.KoniecProbWysylIE14", &Z::OnKoniecProbWysylIE14},
    {u"KomunikatySysCeln.WyslanoSAD", &Z::OnWyslanoSAD},
    {u"KomunikatySysCeln.NieWyslanoSAD", &Z::OnNieWyslanoSADu},
    {u"KomunikatySysCeln.KoniecProbWysylSAD", &Z::OnKoniecProbWysylSADu},
    {u"KomunikatySysCeln.WyslanoPWD", &Z::OnWyslanoPowiad},
    {u"KomunikatySysCeln.NieWyslanoPWD", &Z::OnNieWyslanoPowiad},
    {u"KomunikatySysCeln.KoniecProbWysylPWD", &Z::OnKoniecProbWysylPowiad},
    {u"KomunikatySysCeln.WyslanoICS_PDS", &Z::OnWyslanoICS_PDS},
    {u"KomunikatySysCeln.NieWyslanoICS_PDS", &Z::OnNieWyslanoICS_PDS},
    {u"KomunikatySysCeln.KoniecProbWysylICS_PDS", &Z::OnKoniecProbWysylICS_PDS},
    {u"KomunikatySysCeln.WyslanoICS_SprostPDS", &Z::OnWyslanoICS_SprostPDS},
    {u"KomunikatySysCeln.NieWyslanoICS_SprostPDS", &Z::OnNieWyslanoICS_SprostPDS},
    {u"KomunikatySysCeln.KoniecProbWysylICS_SprostPDS", &Z::OnKoniecProbWysylICS_SprostPDS},
    {u"KomunikatySysCeln.WyslanoICS_PrzybTow", &Z::OnWyslanoICS_PrzybTow},
    {u"KomunikatySysCeln.NieWyslanoICS_PrzybTow", &Z::OnNieWyslanoICS_PrzybTow},
    {u"KomunikatySysCeln.KoniecProbWysylICS_PrzybTow", &Z::OnKoniecProbWysylICS_PrzybTow},
    {u"KomunikatySysCeln.WyslanoDS", &Z::OnWyslanoDS},
    {u"KomunikatySysCeln.NieWyslanoDS", &Z::OnNieWyslanoDS},
    {u"KomunikatySysCeln.KoniecProbWysylDS", &Z::OnKoniecProbWysylDS},
    {u"KomunikatySysCeln.WyslanoWOU", &Z::OnWyslanoWOU},
    {u"KomunikatySysCeln.NieWyslanoWOU", &Z::OnNieWyslanoWOU},
    {u"KomunikatySysCeln.KoniecProbWysylWOU", &Z::OnKoniecProbWysylWOU},
    {u"KomunikatySysCeln.WyslanoDS115", &Z::OnWyslanoDS115},
    {u"KomunikatySysCeln.NieWyslanoDS115", &Z::OnNieWyslanoDS115},
    {u"KomunikatySysCeln.KoniecProbWysylkiDS115", &Z::OnKoniecProbWysylkiDS115},
    {u"KomunikatySysCeln.WyslanoIE347DSK", &Z::OnWyslanoIE347DSK},
    {u"KomunikatySysCeln.NieWyslanoIE347DSK", &Z::OnNieWyslanoIE347DSK},
    {u"KomunikatySysCeln.KoniecProbWysylkiIE347DSK", &Z::OnKoniecProbWysylkiIE347DSK},
    {u"KomunikatySysCeln.WyslanoDS113", &Z::OnWyslanoDS113},
    {u"KomunikatySysCeln.NieWyslanoDS113", &Z::OnNieWyslanoDS113},
    {u"KomunikatySysCeln.KoniecProbWysylkiDS113", &Z::OnKoniecProbWysylkiDS113},
    {u"KomunikatySysCeln.WyslanoIET13DSK", &Z::OnWyslanoIET13DSK},
    {u"KomunikatySysCeln.NieWyslanoIET13DSK", &Z::OnNieWyslanoIET13DSK},
    {u"KomunikatySysCeln.KoniecProbWysylkiIET13DSK", &Z::OnKoniecProbWysylkiIET13DSK},
    {u"KomunikatySysCeln.WyslanoDS114", &Z::OnWyslanoDS114},
    {u"KomunikatySysCeln.NieWyslanoDS114", &Z::OnNieWyslanoDS114},
    {u"KomunikatySysCeln.KoniecProbWysylkiDS114", &Z::OnKoniecProbWysylkiDS114},
    {u"KomunikatySysCeln.WyslanoSENT", &Z::OnWyslanoSENT},
    {u"KomunikatySysCeln.WyslanoWDS", &Z::OnWyslanoWDS},
    {u"KomunikatySysCeln.NieWyslanoWDS", &Z::OnNieWyslanoWDS},
    {u"KomunikatySysCeln.KoniecProbWysylWDS", &Z::OnKoniecProbWysylWDS},
    {u"KomunikatySysCeln.WyslanoSAT104", &Z::OnWyslanoSAT104},
    {u"KomunikatySysCeln.NieWyslanoSAT104", &Z::OnNieWyslanoSAT104},
    {u"KomunikatySysCeln.KoniecProbWysylkiSAT104", &Z::OnKoniecProbWysylkiSAT104},
};

struct TORodzaju {
    int Rodzaj;
    TObsluga Zdarzenie;
};

// komPWK2 and komOdrzucenie have no row, because the kind alone does not settle their event;
// Odebrano works it out from the record. An event left out of this table would neither start the
// listening nor be called.
constexpr TORodzaju Odebrane[] = {
    {komPWK1, &Z::OnOdebranoPWK1},
    {komIE09, &Z::OnOdebranoIE09},
    {komIE13, &Z::OnOdebranoIE13},
    {komIE15, &Z::OnOdebranoIE15},
    {komIE16, &Z::OnOdebranoIE16},
    {komIE28, &Z::OnOdebranoIE28},
    {komIE29, &Z::OnOdebranoIE29},
    {komTDT, &Z::OnOdebranoTDT},
    {komIE928, &Z::OnOdebranoIE928},
    {komIE45, &Z::OnOdebranoIE45},
    {komIE60, &Z::OnOdebranoIE60},
    {komIE140, &Z::OnOdebranoIE140},
    {komIE906, &Z::OnOdebranoIE906},
    {komUPOPDF, &Z::OnOdebranoUPO},
    {komUPO, &Z::OnOdebranoUPO},
    {komUPP, &Z::OnOdebranoUPP},
    {komNPP, &Z::OnOdebranoNPP},
    {komIE08, &Z::OnOdebranoIE08},
    {komIE25, &Z::OnOdebranoIE25},
    {komIE43, &Z::OnOdebranoIE43},
    {komIE58, &Z::OnOdebranoIE58},
    {komCLNN, &Z::OnOdebranoCLNN},
    {komCLNB, &Z::OnOdebranoCLNB},
    {komCLNE, &Z::OnOdebranoCLNE},
    {komCLNR, &Z::OnOdebranoCLNR},
    {komCLNZ, &Z::OnOdebranoCLNZ},
    {komCLNW, &Z::OnOdebranoCLNW},
    {komPOD, &Z::OnOdebranoPOD},
    {komPZC, &Z::OnOdebranoPZC},
    {komIE504, &Z::OnOdebranoIE504},
    {komIE505, &Z::OnOdebranoIE505},
    {komIE509, &Z::OnOdebranoIE509},
    {komIE516, &Z::OnOdebranoIE516},
    {komIE528, &Z::OnOdebranoIE528},
    {komIE529, &Z::OnOdebranoIE529},
    {komIE551, &Z::OnOdebranoIE551},
    {komIE560, &Z::OnOdebranoIE560},
    {komIE599, &Z::OnOdebranoIE599},
    {komEAD, &Z::OnOdebranoEAD},
    {komIE582, &Z::OnOdebranoIE582},
    {komIE616, &Z::OnOdebranoIE616},
    {komIE628, &Z::OnOdebranoIE628},
    {komIE304, &Z::OnOdebranoICS_IE304},
    {komIE305, &Z::OnOdebranoICS_IE305},
    {komIE316, &Z::OnOdebranoICS_IE316},
    {komIE322, &Z::OnOdebranoICS_IE322},
    {komIE328, &Z::OnOdebranoICS_IE328},
    {komIE329, &Z::OnOdebranoICS_IE329},
    {komIE348, &Z::OnOdebranoICS_IE348},
    {komIE349, &Z::OnOdebranoICS_IE349},
    {komIE351, &Z::OnOdebranoICS_IE351},
    {komIE361, &Z::OnOdebranoICS_IE361},
    {komIE330, &Z::OnOdebranoICS_IE330},
    {komZC216, &Z::OnOdebranoZC216},
    {komZC228, &Z::OnOdebranoZC228},
    {komZC209, &Z::OnOdebranoZC209},
    {komZC261, &Z::OnOdebranoZC261},
    {komZC291, &Z::OnOdebranoZC291},
    {komZC299, &Z::OnOdebranoZC299},
    {komDS116, &Z::OnOdebranoDS116},
    {komDS122, &Z::OnOdebranoDS122},
    {komDS128, &Z::OnOdebranoDS128},
    {komDS130, &Z::OnOdebranoDS130},
    {komDS161, &Z::OnOdebranoDS161},
    {komDS104, &Z::OnOdebranoDS104},
    {komDS109, &Z::OnOdebranoDS109},
    {komPW228, &Z::OnOdebranoPW228},
    {komPW229, &Z::OnOdebranoPW229},
    {komPW261, &Z::OnOdebranoPW261},
    {komSENT100, &Z::OnOdebranoSENT100},
    {komSENT110, &Z::OnOdebranoSENT110},
    {komSENT111, &Z::OnOdebranoSENT111},
    {komSENT112, &Z::OnOdebranoSENT112},
    {komSENT210, &Z::OnOdebranoSENT210},
    {komSENT500, &Z::OnOdebranoSENT500},
    {komSAT001, &Z::OnOdebranoSAT001},
    {komSAT002, &Z::OnOdebranoSAT002},
    {komSAT005, &Z::OnOdebranoSAT005},
};

// The event of a rejection depends on what was rejected, or by whom.
constexpr TObsluga Odrzucenia[] = {&Z::OnOdebranoICS_PWK2, &Z::OnOdebranoECS_PWK2, &Z::OnOdebranoVizovo_PWK2,
    &Z::OnOdebranoNiezn_PWK2, &Z::OnOdebranoAIS_ICS_Odrzuc, &Z::OnOdebranoAES_Odrzuc, &Z::OnOdebranoNiezn_Odrzuc};

// Kept apart from Odebrane because the same kind, such as komIE09, leads to another event when the
// host has not stored the message.
constexpr TORodzaju Niezapisane[] = {
    {komIE09, &Z::OnOdebranoNiezapisanyIE09},
    {komIE28, &Z::OnOdebranoNiezapisanyIE28},
    {komIE29, &Z::OnOdebranoNiezapisanyIE29},
    {komIE45, &Z::OnOdebranoNiezapisanyIE45},
    {komIE51, &Z::OnOdebranoNiezapisanyIE51},
};

constexpr QStringView AdresOdebranych = u"OdbieraczWiadNCTS.OdebranoWiadomosc";
constexpr QStringView AdresNiezapisanych = u"OdbieraczWiadNCTS.OdebranoNiezapisanaWiadomosc";

// Null means that the kind has no row. This is not the same as a row whose event has no handler,
// and the callers answer the two cases differently.
TObsluga ZdarzenieRodzaju(std::span<const TORodzaju> tabela, int rodzaj) {
    const auto wiersz = std::ranges::find(tabela, rodzaj, &TORodzaju::Rodzaj);
    return wiersz == tabela.end() ? nullptr : wiersz->Zdarzenie;
}

// Most messages interest nobody, so their kind is found without reading the record. Quoted texts are passed over:
// they come from outside and must not choose the event.
int RodzajWTekscie(QByteArrayView tekst) {
    // The equals sign is part of the key, so a longer name that merely starts the same way does
    // not match.
    constexpr QByteArrayView Klucz = "TypDocelowy=";
    // Caps the sum so that a long run of digits cannot overflow: from the cap the next step is at
    // most 100000 * 10 + 9 = 1000009, which fits an int and is cut back to 100000.
    constexpr int PozaRodzajami = 100'000;
    for (qsizetype i = 0; i < tekst.size(); ++i) {
        if (tekst[i] == '"' || tekst[i] == '\'') {
            // Jumps to the next mark of the same sort, so an apostrophe within double quotes does
            // not end the text. A doubled mark closes one text and at once opens another, so what
            // follows it is still passed over.
            i = tekst.indexOf(tekst[i], i + 1);
            // A quoted text that is never closed hides all that follows, and the kind is then 0.
            if (i < 0) break;
        } else if (tekst[i] == Klucz.front() && tekst.sliced(i).startsWith(Klucz)) {
            int rodzaj = 0;
            // For TypDocelowy=15 the sum goes 0, 1, 15 and stops at the first character that is
            // not a digit. With no digit after the key, as before a minus sign, it stays 0.
            for (i += Klucz.size(); i < tekst.size() && tekst[i] >= '0' && tekst[i] <= '9'; ++i)
                rodzaj = std::min(rodzaj * 10 + tekst[i] - '0', PozaRodzajami);
            return rodzaj;
        }
    }
    return 0;
}

// Spaces, line ends and other control characters do not count as content. The cast matters where
// char is signed: bytes from 0x80 up, as in UTF-8 letters, would be negative and pass for blanks.
bool MaTresc(const QByteArray& tekst) {
    return std::ranges::any_of(tekst, [](char znak) { return quint8(znak) > ' '; });
}

// The rejected message is recognised by finding its code in the text. The result is never null: a
// blank status or a text without a known code gives OnOdebranoNiezn_PWK2.
TObsluga ZdarzeniePWK2(const TVizovoWysylkaSAD& wysylka) {
    if (!MaTresc(wysylka.StatusXML())) return &Z::OnOdebranoNiezn_PWK2;
    TPWK2 pwk2;
    pwk2.WczytajZeStringuXML(wysylka.StatusXML());
    QByteArray tekst = pwk2.TrescKomOdrzucWPWK2();
    // If the record yields no text of the rejected message, the codes are sought in the whole
    // status.
    if (!MaTresc(tekst)) tekst = wysylka.StatusXML();
    const auto jest = [&](std::initializer_list<QByteArrayView> kody) {
        return std::ranges::any_of(kody, [&](QByteArrayView kod) { return tekst.contains(kod); });
    };
    // The order of the groups decides when a text holds several codes. IE347DSK contains both
    // IE347 and DS, and comes out as OnOdebranoICS_PWK2 only because this group is asked before
    // the last one.
    if (jest({"IE315", "IE313", "IE347", "IE323", "IET13"})) return &Z::OnOdebranoICS_PWK2;
    // These also find their variants, such as IE513B and IE515XY.
    if (jest({"IE513", "IE515", "IE507", "IE514", "IE547", "IE583", "IE613", "IE615"})) return &Z::OnOdebranoECS_PWK2;
    // Codes this short can also occur inside longer names, so they are asked last.
    if (jest({"SAD", "DS", "PWD", "WOU", "IPT"})) return &Z::OnOdebranoVizovo_PWK2;
    return &Z::OnOdebranoNiezn_PWK2;
}

// Here the issuer decides, not what was rejected. A rejection issued by neither system gets
// OnOdebranoNiezn_Odrzuc, so the result is never null.
TObsluga ZdarzenieOdrzucenia(const TVizovoWysylkaSAD& wysylka) {
    TOdrzucenieKomunikatu odrzucenie;
    wysylka.WpiszZeStatusuLubPlikuDo(odrzucenie);
    if (odrzucenie.WydanePrzezAIS()) return &Z::OnOdebranoAIS_ICS_Odrzuc;
    return odrzucenie.WydanePrzezAES() ? &Z::OnOdebranoAES_Odrzuc : &Z::OnOdebranoNiezn_Odrzuc;
}

}  // namespace

// Both flags are worked out afresh on each call. A received-message event assigned later is heard
// only if its flag was already set, while Powiadom looks at the sending events themselves each
// time.
std::vector<QStringView> TZdarzeniaWysylek::ZacznijOdbior() {
    std::vector<QStringView> adresy;
    for (const TOWysylce& wiersz : OWysylce) {
        if (wiersz.Przypisane(*this)) adresy.push_back(wiersz.Adres);
    }
    const auto przypisane = [this](TObsluga zdarzenie) { return bool(this->*zdarzenie); };
    // The rejection events are asked separately because they have no rows in Odebrane. Otherwise
    // assigning only OnOdebranoAES_Odrzuc would not start the listening.
    FOdbierajKom =
        std::ranges::any_of(Odebrane, przypisane, &TORodzaju::Zdarzenie) || std::ranges::any_of(Odrzucenia, przypisane);
    FOdbierajNiezapisaneKom = std::ranges::any_of(Niezapisane, przypisane, &TORodzaju::Zdarzenie);
    if (FOdbierajKom) adresy.push_back(AdresOdebranych);
    if (FOdbierajNiezapisaneKom) adresy.push_back(AdresNiezapisanych);
    return adresy;
}

bool TZdarzeniaWysylek::Powiadom(const TWiadomosc& wiadomosc) const {
    for (const TOWysylce& wiersz : OWysylce) {
        // The handler is tested before the call, so a row whose event is unassigned does not take
        // the message.
        if (!wiadomosc.Dotyczy(wiersz.Adres) || !wiersz.Przypisane(*this)) continue;
        if (wiersz.Wyslano) {
            (this->*wiersz.Wyslano)(wiadomosc.Dane());
        } else {
            // Failure data are a record, not plain text: it is decoded first, and the handler gets
            // the message text and the error text separately.
            TVizovoBladWysylkiKom blad;
            blad.SetJakoQVAnsiString(wiadomosc.DaneAnsi().toByteArray());
            (this->*wiersz.NieWyslano)(blad.TrescKom(), blad.BladWysylki().TrescBledu());
        }
        return true;
    }
    if (FOdbierajKom && wiadomosc.Dotyczy(AdresOdebranych)) return Odebrano(wiadomosc);
    return FOdbierajNiezapisaneKom && wiadomosc.Dotyczy(AdresNiezapisanych) && OdebranoNiezapisany(wiadomosc);
}

// False means that the kind has no event here, or that an unknown rejection found no handler.
bool TZdarzeniaWysylek::Odebrano(const TWiadomosc& wiadomosc) const {
    const int rodzaj = RodzajWTekscie(wiadomosc.DaneAnsi());
    TObsluga zdarzenie = ZdarzenieRodzaju(Odebrane, rodzaj);
    // Only these two kinds need the whole record read, since their event depends on its content.
    // The lookup above has given null for them, and it is replaced here.
    if (rodzaj == komPWK2 || rodzaj == komOdrzucenie) {
        TVizovoWysylkaSAD wysylka;
        wysylka.SetJakoQVAnsiString(wiadomosc.DaneAnsi().toByteArray());
        zdarzenie = rodzaj == komPWK2 ? ZdarzeniePWK2(wysylka) : ZdarzenieOdrzucenia(wysylka);
    }
    if (!zdarzenie) return false;
    // A known kind without a handler still counts as taken. The two events for unknown rejections
    // are the exception: unhandled, they give false, so the caller learns that nobody dealt with
    // the message.
    if (!(this->*zdarzenie)) return zdarzenie != &Z::OnOdebranoNiezn_PWK2 && zdarzenie != &Z::OnOdebranoNiezn_Odrzuc;
    (this->*zdarzenie)(wiadomosc.Dane());
    return true;
}

// Takes the kind from the decoded record instead of scanning the text. A kind with a row in
// Niezapisane counts as taken even if its event has no handler; other kinds give false.
bool TZdarzeniaWysylek::OdebranoNiezapisany(const TWiadomosc& wiadomosc) const {
    TVizovoWysylkaSAD wysylka;
    wysylka.SetJakoQVAnsiString(wiadomosc.DaneAnsi().toByteArray());
    const TObsluga zdarzenie = ZdarzenieRodzaju(Niezapisane, wysylka.TypDocelowy());
    if (zdarzenie && this->*zdarzenie) (this->*zdarzenie)(wiadomosc.Dane());
    return zdarzenie;
}
