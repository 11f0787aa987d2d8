/*
 * Builds the reference number of a set, stores it in the set's import data, and reads back the
 * numbers under which the set is quoted. A built number runs from two year digits and a prefix
 * through a counter to a tail for set and correction, in a layout that follows the length the
 * declaration allows. The counter and the random part live in the declaration's context and are
 * filled in on first use, so later calls build on the same values.
 */
#include "customs/declaration/sets/set_number.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/text/dates.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "services/interfaces/set_operations.h"
#include <QRandomGenerator>

// The character for a number, or "?" after a word to the user when there are too few characters.
static QChar ZnakNumeru(int wartosc, QStringView blad, int wBledzie) {
    constexpr QStringView znaki = TSADUE::DajZnakiNumWlasny();
    if (wartosc >= 0 && wartosc < znaki.size()) return znaki[wartosc];
    PortUzytkownika().PokazKomunikat({}, Format(blad, {wBledzie}), rkBlad);
    return u'?';
}

QString TSADZestawSAD::ZbudujNrWlasnyZestawu(int nrZestawu, int nrSprostowania) {
    // A number that carries this ID is returned as stored instead of being built; a set without a
    // declaration takes the same way out.
    constexpr int numerZZewnatrz = -1;
    TSADUE* sad = DajRodzica<TSADUE>();
    if (!sad || sad->Kontekst().IDNruWlas() == numerZZewnatrz) return LubPusty(DaneCelinyLubNic()).VizovoNrSADu();

    TSADKontekst& kontekst = sad->P1Kontekst();
    // The counter is copied once. After that a change of IDSADu no longer alters the number.
    if (!kontekst.GetMaWartosc(TSADKontekst::nrIDNruWlas) && kontekst.GetMaWartosc(TSADKontekst::nrIDSADu))
        kontekst.SetIDNruWlas(kontekst.IDSADu());

    constexpr QStringView znaki = TSADUE::DajZnakiNumWlasny();
    constexpr int ileZnakow = int(znaki.size());
    const TUkladNruWlasnego uklad(sad->ObliczMaksDlNruWlasnego());
    const TDateTime data = sad->DajDateDlaNrWlasnego();
    QString numer = data > TDateTime() ? DwieCyfryRoku(DecodeDate(data).Rok) : u"??"_s;
    numer += uklad.Przedrostek;

    // An office ID past the last character goes through ZnakNumeru even where the layout has no
    // office, so the user gets the message and the number a "?".
    if (uklad.ZOddzialem || kontekst.IDOddzialu() >= ileZnakow)
        numer += ZnakNumeru(
            kontekst.IDOddzialu(), u"UWAGA!\rBłąd krytyczny : za duży ID oddziału = %d!", kontekst.IDOddzialu());

    // Digits are filled in from the right in base ileZnakow; a counter of ileZnakow + 1 ends in
    // znaki[1], znaki[1]. Higher digits that do not fit are dropped, and without a counter the
    // question marks stay.
    QString licznik(uklad.DlugoscLicznika, u'?');
    if (kontekst.GetMaWartosc(TSADKontekst::nrIDNruWlas)) {
        uint reszta = kontekst.IDNruWlas();
        for (int i = uklad.DlugoscLicznika - 1; i >= 0; --i, reszta /= ileZnakow)
            licznik[i] = znaki[reszta % ileZnakow];
    }
    numer += licznik;

    // The short layout has one character for set and correction together. With 3 sets, set 1 in
    // correction 2 gives 1 + 2 * 3 = 7; from ileZnakow on the characters repeat.
    if (!uklad.ZZestawem)
        return numer
            + znaki[(uint(nrZestawu) + uint(nrSprostowania) * sad->IleZestawowSADu(sad->IlePozycjiSADu())) % ileZnakow];

    numer += ZnakNumeru(nrZestawu, u"UWAGA!\rBłąd krytyczny : za duży nr zestawu = %d!", nrZestawu + 1);
    if (!kontekst.GetMaWartosc(TSADKontekst::nrIDLosowy))
        kontekst.SetIDLosowy(QRandomGenerator::global()->bounded(ileZnakow));
    // The start is drawn once and kept in the context, so each correction moves the last character
    // one further from the same place.
    return numer + znaki[(kontekst.IDLosowy() + uint(nrSprostowania)) % ileZnakow];
}

void TSADZestawSAD::WyznaczVizovoNrSADu(int nrZestawu) {
    const QString numer = ZbudujNrWlasnyZestawu(nrZestawu, 0);
    DaneCeliny().SetVizovoNrSADu(numer);
}

void TSADZestawSAD::OdswiezNrWlasny(int nrZestawu) {
    // Nothing is numbered before the declaration has an identifier.
    if (!LubPusty(DajRodzica<TSADUE>()).MaIdentyfikator()) return;
    if (const TRef<IOperacjeZestawSAD> operacje = JadroKlas().DajInterfejs<IOperacjeZestawSAD>())
        operacje->WyznaczNrWlasnyZestawuSAD(*this, false);
    else
        WyznaczVizovoNrSADu(nrZestawu);
}

QString TSADZestawSAD::DajTrescPola7() const {
    return PolaczZSeparatorem(LubPusty(DaneCelinyLubNic()).VizovoNrSADu(), P7NrAkt(), u"/");
}

// Older numbers lack the part that follows the office.
QString NumerVizovoZestawu(const TSADZestawSAD& zestaw) {
    // Just behind the second slash of the mask: OGL/301010/000123/2024 becomes
    // OGL/301010/00/000123/2024. Numbers of another shape pass unchanged.
    constexpr int DlugoscDoUrzedu = 11;
    QString numer = LubPusty(zestaw.DaneCelinyLubNic()).VizovoOGL();
    if (PasujeDoMaski(numer, u"XXX/000000/000000/0000")) numer.insert(DlugoscDoUrzedu, u"00/");
    return numer;
}
