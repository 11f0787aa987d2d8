/*
 * Interprets the stored codes of document links and maintains lists of links. A raw code is first
 * narrowed to a known value, then turned into a text, and that text decides whether the link
 * counts as automatic, which in turn guides the removal of links. The wording of the texts is
 * therefore part of the logic.
 */
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/declaration_part.h"

KLASA_DEF(TWiazanieSkladDok, WLASCIWOSC(KodPowiazaniaDok, SetKodPowiazaniaDok), WLASCIWOSC(KodPowiazaniaAsString));
LISTA_DEF(TListaWiazanSkladDok);
KLASA_DEF(TDokumPowiazane);
KLASA_DEF(TPowiazany);
LISTA_DEF(TListaPowiazanych);
KLASA_DEF(TZalacznikWiazania);
LISTA_DEF(TListaZalacznikowWiazania);
KLASA_DEF(TDanePolozeniaGeogr);

TKodPowiazaniaDok TWiazanieSkladDok::KodPowiazaniaDok() const {
    const qint16 kod = KodPowiazania();
    // A number outside 0 to 30 reads as kpdNieznany, which keeps the table lookup below within
    // bounds. The stored field is not changed.
    return kod < 0 || kod > kdpDeclaration ? kpdNieznany : TKodPowiazaniaDok(kod);
}

QString TWiazanieSkladDok::KodPowiazaniaAsString() const {
    static constexpr QStringView teksty[] = {u"Nieznany", u"Ręcznie", u"Ręcznie - pole 40", u"Ręcznie - pole 44",
        u"Automatycznie", u"Automatycznie - POD", u"Automatycznie - PZC", u"Automatycznie - IE599",
        u"Automatycznie - N830", u"WSK Przyjęcia", u"Baza firm - Nowość", u"Baza firm - Nowość WWW", u"Nieznany",
        u"Automatycznie - IE45", u"Automatycznie - TDT", u"Dostawy", u"KVT", u"Automatycznie - EAD",
        u"Automatycznie - CLNZ", u"Automatycznie - IE29", u"Automatycznie - IE43", u"Automatycznie - IE44",
        u"Automatycznie - IE25", u"Automatycznie - IE529", u"Automatycznie - RPU", u"Nieznany", u"Nieznany",
        u"Automatycznie - ZC299", u"Automatycznie - ZC291", u"Automatycznie - PW229", u"Nieznany"};
    // Guards the number of texts, not their order: each must stand at the index of its code.
    static_assert(std::size(teksty) == kdpDeclaration + 1);
    return teksty[KodPowiazaniaDok()].toString();
}

// Codes whose text is "Nieznany" are not automatic, kpdZwolnienieSAD among them.
bool TWiazanieSkladDok::IsAutomatic() const { return KodPowiazaniaAsString().startsWith(u"Automatycznie"); }

TPowiazany& TWiazanieSkladDok::DopiszPowiazany(const QString& kategoriaKod, const QString& numer) {
    // Both fields together are the key, and letter case counts. An existing entry is returned as
    // it is.
    return static_cast<TPowiazany&>(ListaPowiazanych().DopiszObiektGdyBrak(
        {TPowiazany::nrKategoriaKod, TPowiazany::nrNumer}, {kategoriaKod, numer}, rlRozmLiterWazny));
}

void TListaWiazanSkladDok::UsunAutomWiaz() {
    UsunObiektyWgFun([this](int nr) {
        const TKodPowiazaniaDok kod = (*this)[nr]->KodPowiazaniaDok();
        // kpdZwolnienieSAD needs its own test because its text does not mark it as automatic;
        // kpdAutoN830 is marked so, yet stays.
        return kod == kpdZwolnienieSAD || (kod != kpdAutoN830 && (*this)[nr]->IsAutomatic());
    });
}

void TDokumPowiazane::Zaktualizuj(const TDokumPowiazane& dokumPowiazane, bool czyDopisac) {
    // A source without a list is read as an empty one. Appending then changes nothing, while
    // copying leaves this list empty.
    const TListaWiazanSkladDok& wiazania = LubPusty(dokumPowiazane.ListaWiazanSkladDokLubNic());
    if (czyDopisac)
        ListaWiazanSkladDok().DopiszDane(wiazania);
    else
        ListaWiazanSkladDok().KopiujDane(wiazania);
}
