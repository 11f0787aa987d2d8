/*
 * Implements lookups and checks for the small records that hang on a declaration context. Payment
 * methods are found by fee code, e-mail addresses are checked with one message per bad one, and
 * the goods statements are tested as a group. The goods record keeps no flags of its own: it reads
 * them through a reference to a context, so it reflects whatever that context holds at the time.
 */
#include "customs/declaration/context/context_records.h"
#include "base/text/customs_numbers.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TSADDefMP);
LISTA_DEF(TSADListaDefMP);
KLASA_DEF(TSADOpcjeObliczen);
KLASA_DEF(TSADDaneKarty3);
KLASA_DEF(TSADMiejsceSkladowania);
KLASA_DEF(TSADDaneECS);
KLASA_DEF(TSADWyslaneKom);
KLASA_DEF(TSADWymaganiePWD);
KLASA_DEF(TSADDaneNCTS);
KLASA_DEF(TDaneAIS);
KLASA_DEF(TFlagiTowaryNieSa);

QString TSADListaDefMP::GetMP(const QString& typOplaty) const {
    const TZnalezione wpis = WyszukajWgPol({TSADDefMP::nrKodOplaty}, {typOplaty});
    return wpis ? (*this)[wpis.Gdzie]->DefMP() : QString();
}

void TSADListaDefMP::SetMP(const QString& typOplaty, const QString& wartosc) {
    // Gives back the entry of this code or a new one, so setting a code twice overwrites its value
    // and leaves a single entry.
    static_cast<TSADDefMP&>(DodajObiektGdyBrak({TSADDefMP::nrKodOplaty}, {typOplaty}, rlRozmLiterWazny))
        .SetDefMP(wartosc);
}

bool TDaneAIS::PoprawneDane(TStringList& bledy) const {
    constexpr std::pair<int, QStringView> adresy[] = {
        {nrEmailPosiadPozwoleniaNaSkladCelny, u"nieprawidłowy adres e-mail posiadacza pozwolenia na skład celny"},
        {nrEmailProwadzacegoOndrav, u"nieprawidłowy adres e-mail prowadzącego magazyn czasowego składowania"},
        {nrEmailOperatoraPocztowegoLubEkspresowego,
            u"nieprawidłowy adres e-mail operatora pocztowego lub ekspresowego"},
    };
    bool poprawne = true;
    for (const auto& [nrPola, blad] : adresy) {
        const QString adres = GetTekstowo(nrPola);
        // An empty address passes. The loop goes on after a bad one so that the caller gets all
        // the messages at once.
        if (JestPusty(adres) || CzyZnakiAdresuEmail(adres)) continue;
        bledy.Add(blad.toString());
        poprawne = false;
    }
    return poprawne;
}

TSADKontekst* TFlagiTowaryNieSa::P1Kontekst() const { return RefP1Kontekst(); }
void TFlagiTowaryNieSa::SetP1Kontekst(TSADKontekst* kontekst) { SetRefP1Kontekst(kontekst); }

bool TFlagiTowaryNieSa::WszystkieSa(bool ustawione) const {
    const TSADKontekst* kontekst = P1Kontekst();
    // Without a context each statement reads as false, so WszystkieSa(false) holds and
    // WszystkieSa(true) does not.
    return std::ranges::all_of(TSADKontekst::NryPolTowaryNieSa(),
        [&](int nrPola) { return (kontekst && kontekst->Czytaj<TPoleBoolean>(nrPola)) == ustawione; });
}
