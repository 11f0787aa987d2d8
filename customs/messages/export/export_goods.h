// A goods item of an export message, and what stands in it.
#pragma once

#include "customs/messages/export/export_parts.h"

namespace Wywoz {

// PozIdDokumentWymagany is a plain integer, as is PozId in TDokumentWymagany. The class holds no
// reference to a document, so whoever changes one number has to look after the other.
class TIloscTowaru : public TObiekt {
    KLASA(TIloscTowaru, TObiekt);
    POLE(0, KwalifikatorJm, TPoleString, .rozmiar = 1);
    POLE(1, Ilosc, TPoleDouble);
    POLE(2, Jm, TPoleString, .rozmiar = 3);
    POLE(3, PozIdDokumentWymagany, TPoleInteger);
};

// The list has a class of its own so that PODOBIEKT can hold it like a single object. Its elements
// are reached by index as pointers, as in Towar()[0]->Nr().
class TListaIloscTowaru : public TListaTyp<TIloscTowaru> {
    LISTA(TListaIloscTowaru);
};

class TOpakowanie : public TObiekt {
    KLASA(TOpakowanie, TObiekt);
    POLE(0, LiczbaOpakowan, TPoleInteger);
    POLE(1, Rodzaj, TPoleString, .rozmiar = 2);
    POLE(2, Znaki, TPoleString, .rozmiar = 42);
    // A double, while LiczbaOpakowan is an integer, so comparing the two mixes types.
    POLE(3, LiczbaSztuk, TPoleDouble, .rozmiar = 3);
    POLE(4, StanGr, TPoleString, .rozmiar = 1);
};

class TListaOpakowanie : public TListaTyp<TOpakowanie> {
    LISTA(TListaOpakowanie);
};

class TKontener : public TObiekt {
    KLASA(TKontener, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17);
    // One character of text here and in the other goods classes that have a StanGr, whereas
    // StanZamkniec of TWynikKontroliGr is a byte.
    POLE(1, StanGr, TPoleString, .rozmiar = 1);
};

class TListaKontener : public TListaTyp<TKontener> {
    LISTA(TListaKontener);
};

// Has the same shape as TKodDodatkowyPL but is a type of its own, so the compiler keeps the two
// lists of a goods item apart.
class TKodDodatkowyUE : public TObiekt {
    KLASA(TKodDodatkowyUE, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
};

class TListaKodDodatkowyUE : public TListaTyp<TKodDodatkowyUE> {
    LISTA(TListaKodDodatkowyUE);
};

class TKodDodatkowyPL : public TObiekt {
    KLASA(TKodDodatkowyPL, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
};

class TListaKodDodatkowyPL : public TListaTyp<TKodDodatkowyPL> {
    LISTA(TListaKodDodatkowyPL);
};

// Wraps a single number because a list here holds objects, not bare values. This is how one
// previous document can name several positions.
class TPozycjaDokumentu : public TObiekt {
    KLASA(TPozycjaDokumentu, TObiekt);
    POLE(0, NrPozycji, TPoleInteger);
};

class TListaPozycjaDokumentu : public TListaTyp<TPozycjaDokumentu> {
    LISTA(TListaPozycjaDokumentu);
};

// Serves three fields of a goods item: DokumentPoprzedni, DokumentPoprzedniProcGosp and
// DokumentProwizoryczny. An object does not tell which of them it came from, only the list that
// holds it does.
class TDokumentPoprzedni : public TObiekt {
    KLASA(TDokumentPoprzedni, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 35);
    POLE(1, Kod, TPoleString, .rozmiar = 6);
    PODOBIEKT(2, PozycjaDokumentu, TListaPozycjaDokumentu);
};

class TListaDokumentPoprzedni : public TListaTyp<TDokumentPoprzedni> {
    LISTA(TListaDokumentPoprzedni);
};

// Nr has the same length as in TDokumentPoprzedni, but Kod takes 4 characters instead of 6, so
// codes cannot be moved freely between the two.
class TDokumentWymagany : public TObiekt {
    KLASA(TDokumentWymagany, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 35);
    POLE(1, Kod, TPoleString, .rozmiar = 4);
    // A single text here, while the GrK of a goods item is a list of TGrK objects; code for one
    // does not fit the other.
    POLE(2, GrK, TPoleString, .rozmiar = 100);
    POLE(3, StanGr, TPoleString, .rozmiar = 1);
    POLE(4, Uwagi, TPoleString, .rozmiar = 35);
    POLE(5, Jm, TPoleString, .rozmiar = 3);
    POLE(6, Ilosc, TPoleDouble);
    POLE(7, PozId, TPoleInteger);
};

class TListaDokumentWymagany : public TListaTyp<TDokumentWymagany> {
    LISTA(TListaDokumentWymagany);
};

class TInformacjaDodatkowa : public TObiekt {
    KLASA(TInformacjaDodatkowa, TObiekt);
    POLE(0, Tekst, TPoleString, .rozmiar = 70);
    POLE(1, Kod, TPoleString, .rozmiar = 5);
};

class TListaInformacjaDodatkowa : public TListaTyp<TInformacjaDodatkowa> {
    LISTA(TListaInformacjaDodatkowa);
};

// Wartosc is signed: the test reads a correction with the code 031W and the value -3.25. Code that
// adds corrections up must expect the sum to fall.
class TKorekta : public TObiekt {
    KLASA(TKorekta, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Wartosc, TPoleDouble);
};

class TListaKorekta : public TListaTyp<TKorekta> {
    LISTA(TListaKorekta);
};

// Waluta stands once for the whole object; a correction has no currency field of its own.
class TWartoscTowaru : public TObiekt {
    KLASA(TWartoscTowaru, TObiekt);
    POLE(0, Waluta, TPoleString, .rozmiar = 3);
    POLE(1, WartoscStatystyczna, TPoleDouble);
    PODOBIEKT(2, Korekta, TListaKorekta);
};

// Podstawa, Stawka and Kwota are stored independently. Nothing in the class computes the amount
// from the base and the rate, so changing one leaves the others as they were.
class TOplata : public TObiekt {
    KLASA(TOplata, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 3);
    POLE(1, Kwota, TPoleDouble);
    POLE(2, Podstawa, TPoleDouble);
    POLE(3, Stawka, TPoleDouble);
    POLE(4, MP, TPoleString, .rozmiar = 1);
};

class TListaOplata : public TListaTyp<TOplata> {
    LISTA(TListaOplata);
};

// One goods item. A child element is matched by the name of the field and not by that of its
// class, which is why this class is read from elements called Towar.
class TIE529Towar : public TObiekt {
    KLASA(TIE529Towar, TObiekt);
    // Fields such as KrajPrzeznaczenia, CRN, SumaOplat and MasaBrutto also exist in
    // TPotwierdzenieWywozu. They are separate values, and these declarations do not copy one level
    // to the other.
    POLE(0, KrajPrzeznaczenia, TPoleString, .rozmiar = 2);
    POLE(1, Nr, TPoleDouble, .rozmiar = 3);
    POLE(2, IloscUzupelniajacaJm, TPoleDouble);
    POLE(3, CRN, TPoleString, .rozmiar = 70);
    POLE(4, ProceduraPoprzednia, TPoleString, .rozmiar = 2);
    POLE(5, ProceduraWnioskowana, TPoleString, .rozmiar = 2);
    POLE(6, SumaOplat, TPoleDouble);
    POLE(7, KrajWysylki, TPoleString, .rozmiar = 2);
    POLE(8, KrajPochodzenia, TPoleString, .rozmiar = 2);
    POLE(9, MasaNetto, TPoleDouble);
    POLE(10, ProceduraSzczegoly, TPoleString, .rozmiar = 3);
    POLE(11, MasaBrutto, TPoleDouble);
    POLE(12, TowarNiebezpieczny, TPoleString, .rozmiar = 4);
    POLE(13, OpisTowaru, TPoleString, .rozmiar = 280);
    // Takes 8 characters, with 2 more in KodTaric. KodTowarowyGr is one text of up to 22, so it
    // need not be comparable with this field alone.
    POLE(14, KodTowarowy, TPoleString, .rozmiar = 8);
    POLE(15, KodTaric, TPoleString, .rozmiar = 2);
    PODOBIEKT(16, Nadawca, TNadawca);
    PODOBIEKT(17, Odbiorca, TOdbiorca);
    PODOBIEKT(18, IloscTowaru, TListaIloscTowaru);
    PODOBIEKT(19, Opakowanie, TListaOpakowanie);
    PODOBIEKT(20, Kontener, TListaKontener);
    PODOBIEKT(21, KodDodatkowyUE, TListaKodDodatkowyUE);
    PODOBIEKT(22, KodDodatkowyPL, TListaKodDodatkowyPL);
    PODOBIEKT(23, DokumentPoprzedni, TListaDokumentPoprzedni);
    PODOBIEKT(24, DokumentWymagany, TListaDokumentWymagany);
    PODOBIEKT(25, InformacjaDodatkowa, TListaInformacjaDodatkowa);
    PODOBIEKT(26, WartoscTowaru, TWartoscTowaru);
    PODOBIEKT(27, Oplata, TListaOplata);
    POLE(28, DokumentPrzewozowy, TPoleString, .rozmiar = 1);
    POLE(29, OpisTowaruGr, TPoleString, .rozmiar = 100);
    POLE(30, StanGr, TPoleString, .rozmiar = 1);
    POLE(31, MasaBruttoGr, TPoleDouble);
    POLE(32, MasaNettoGr, TPoleDouble);
    POLE(33, KodTowarowyGr, TPoleString, .rozmiar = 22);
    // The numbers of the Gr fields and of these remarks are mixed with the declared ones, so a
    // range of numbers cannot pick out the findings.
    PODOBIEKT(34, GrK, TListaGrK);
    POLE(35, OplatyTransportoweMP, TPoleString, .rozmiar = 1);
    PODOBIEKT(36, DokumentPoprzedniProcGosp, TListaDokumentPoprzedni);
    // In the test a document B here is read apart from a document A in DokumentPoprzedni, although
    // both lists have one type.
    PODOBIEKT(37, DokumentProwizoryczny, TListaDokumentPoprzedni);
};

// Keeps the order of the document: in the test, the item with Nr 1 is element 0 and the one with
// Nr 2 is element 1.
class TListaTowar : public TListaTyp<TIE529Towar> {
    LISTA(TListaTowar);
};

}  // namespace Wywoz
