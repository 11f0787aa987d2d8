/*
 * Builds the description of a position from the goods of invoices, merging goods with the same
 * text into one entry, within a limit on length. DodajTowarFakt first works out how long the
 * description would become, refuses the good if that is too much, and changes the entries after
 * that. DajOpisTowaru later writes the entries out. IleZajete carries the counted length from one
 * call to the next, so the counting helpers and the writing have to agree on separators, brackets
 * and number formats.
 */
#include "customs/declaration/invoices/goods_descriptions.h"
#include "base/core/number_text.h"
#include "base/records/additional_fields.h"
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADOpisWgFaktur);
KLASA_DEF(TSADOpisWgFakt);
LISTA_DEF(TSADListaOpisowWgFakt);
KLASA_DEF(TSADTrescPolDod);
LISTA_DEF(TSADListaTresciPolDod);
KLASA_DEF(TSADOpcjeGrupow);
KLASA_DEF(TSADOpcjeSterGrupow, WLASCIWOSC(OdbTowNCTS));
KLASA_DEF(TSADOpcjeGrupowPolDod);
KLASA_DEF(TSADOpcjePolaDod);
LISTA_DEF(TSADListaOpcjiPolDod);

void TSADOpisWgFakt::UstawOpcjeList(int nrPola) {
    // A symbol that differs in case alone counts as the same and is dropped, so adding one twice
    // does no harm.
    if (nrPola == nrSymbole) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

void TSADTrescPolDod::UstawOpcjeList(int nrPola) {
    if (nrPola == nrTresci) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

void TSADOpcjeGrupow::UstawOpcjeList(int nrPola) {
    if (nrPola == nrPominWPolu44) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

TSADFirma2lub8* TSADOpcjeSterGrupow::OdbTowNCTS() const { return WskOdbTowNCTS(); }
void TSADOpcjeSterGrupow::SetOdbTowNCTS(TSADFirma2lub8* firma) { SetWskOdbTowNCTS(firma); }

namespace {

// Limit for names when the object does not stand inside a declaration that could give its own.
constexpr int MaxDlOpisuBezSADu = 260;

// The characters around a number or a symbol in the text: " - 5 kg", " 5 m3", "(a) " and "[1]".
constexpr int ZnakiPrzyIlosci = 4, ZnakiPrzySymbolach = 3, ZnakiPrzyNumerach = 2;

// Used both for counting and for writing, so the two cannot differ in length. At most three
// decimals, and four for volumes.
QString TekstIlosci(double ilosc) { return FormatFloat(u"0.###", ilosc, UstawieniaUzytkownika()); }
QString TekstObjetosci(double objetosc) { return FormatFloat(u"0.####", objetosc, UstawieniaUzytkownika()); }

QString TekstTowaru(const TSADTowarFakt& towar, const TSADOpcjeGrupow& opcje) {
    // The result is also the key by which goods are merged: whatever goes in here keeps goods
    // apart. Symbols and position numbers that are to be collected in one entry are therefore left
    // out and handled by the caller.
    QString tekst;
    const auto dopisz = [&tekst](const QString& czesc) { tekst = PolaczZSeparatorem(tekst, czesc, u" "); };
    if (opcje.OpisSymbolTow() && !opcje.OpisLaczSymbole() && !towar.SymbolTow().isEmpty())
        dopisz(u'(' + towar.SymbolTow() + u')');
    if (opcje.OpisNazwaPolska()) dopisz(PrzytnijTekst(towar.NazwaPolska()));
    if (opcje.OpisNazwaObca()) dopisz(PrzytnijTekst(towar.NazwaObca()));
    if (opcje.OpisDodOpis()) dopisz(PrzytnijTekst(LubPusty(towar.DodOpisLubNic()).Wartosc.Text()));
    if (opcje.OpisNrFaktury()) dopisz(LubPusty(towar.FakturaTow()).NrFaktury());
    if (opcje.OpisNrPozNaFakt() && !opcje.OpisGrupujNryPoz() && towar.GetMaWartosc(TSADTowarFakt::nrNrPozNaFakt))
        dopisz(u'[' + QString::number(towar.NrPozNaFakt()) + u']');
    return tekst;
}

// How much longer the text of an entry gets when this is added to one of its numbers.
qsizetype PrzyrostLiczby(
    const TSADOpisWgFakt& wpis, int nrPola, double dodawana, QString (*tekst)(double), qsizetype znakiPrzyNowej) {
    const double dotad = wpis.Czytaj<TPoleDouble>(nrPola);
    // Such a sum is not written by DodajGdyDodatnia either, so it takes no room.
    if (!(dotad + dodawana > 0)) return 0;
    // A new 5 kg counts 1 for the digit, 2 for the unit and 4 for " - " and the space, 7 in all.
    // Adding 5 to an existing 5 counts 1, as "5" becomes "10". The result can be negative: 2.5 and
    // 0.5 make the shorter "3".
    return tekst(dotad + dodawana).size() + (wpis.GetMaWartosc(nrPola) ? -tekst(dotad).size() : znakiPrzyNowej);
}

// The same for all that a good adds to an entry, which may still be an empty one.
qsizetype PrzyrostWpisu(const TSADOpisWgFakt& wpis, const TSADTowarFakt& towar, const TSADOpcjeGrupow& opcje,
    const QString& symbol, bool zNumerem) {
    qsizetype ile = 0;
    if (zNumerem)
        ile += QString::number(towar.NrPozNaFakt()).size()
            + (wpis.GetMaWartosc(TSADOpisWgFakt::nrPozNaFakt) ? 1 : ZnakiPrzyNumerach);
    // The first symbol brings its brackets and a space, each further one a comma, and a known one
    // nothing.
    const TStringList& symbole = LubPusty(wpis.SymboleLubNic()).Wartosc;
    if (!symbol.isEmpty() && symbole.IndexOf(symbol) < 0)
        ile += symbol.size() + (symbole.Count() > 0 ? 1 : ZnakiPrzySymbolach);
    if (opcje.OpisIloscJedn())
        ile += PrzyrostLiczby(wpis, TSADOpisWgFakt::nrIloscTow, towar.IloscTow(), TekstIlosci,
            towar.JednMiary().size() + ZnakiPrzyIlosci);
    if (opcje.OpisObjetosc())
        ile +=
            PrzyrostLiczby(wpis, TSADOpisWgFakt::nrObjetoscTow, towar.ObjetoscTow(), TekstObjetosci, ZnakiPrzyIlosci);
    return ile;
}

void DodajGdyDodatnia(TSADOpisWgFakt& wpis, int nrPola, double dodawana) {
    // A sum that is not positive leaves the field as it was. A field never written has no value,
    // and DajOpisTowaru then leaves it out.
    if (const double suma = wpis.Czytaj<TPoleDouble>(nrPola) + dodawana; suma > 0) wpis.Pisz<TPoleDouble>(nrPola, suma);
}

}  // namespace

bool TSADOpisWgFaktur::DodajTowarFakt(const TSADTowarFakt& towar, const TSADOpcjeGrupow& opcje, int maxDlOpisu,
    int maxDlOpisuWgSys, bool dodajBezwarunkowo) {
    TSADListaOpisowWgFakt& wpisy = OpisyTow();
    const QString tekst = TekstTowaru(towar, opcje);
    // When quantities are printed the unit is part of the key, because amounts in different units
    // cannot be added in one entry.
    const TZnalezione znany = opcje.OpisIloscJedn()
        ? wpisy.WyszukajWgPol(
            {TSADOpisWgFakt::nrNazwaTow, TSADOpisWgFakt::nrJednTow}, {tekst, towar.JednMiary()}, rlRozmLiterNiewazny)
        : wpisy.WyszukajWgPol({TSADOpisWgFakt::nrNazwaTow}, {tekst}, rlRozmLiterNiewazny);
    const int tryb = opcje.MaxTowWPozycji();
    const bool pierwszy = wpisy.ListaPusta();
    // In this mode a position takes further goods just when their text is already there.
    if (!znany && !pierwszy && tryb == TSADOpcjeGrupow::JedenOpisWPozycji) return false;

    const QString symbol = opcje.OpisSymbolTow() && opcje.OpisLaczSymbole() ? towar.SymbolTow() : QString();
    const bool zNumerem =
        opcje.OpisNrPozNaFakt() && opcje.OpisGrupujNryPoz() && towar.GetMaWartosc(TSADTowarFakt::nrNrPozNaFakt);
    const auto dodajPolaDod = [&](bool tylkoPolicz) {
        return TresciPolDod().DodajTresciPolDod(
            LubPusty(towar.PolaDodTowLubNic()), LubPusty(opcje.OpcjePolDodLubNic()), tylkoPolicz);
    };
    // A dry run that changes no contents, as the good may still be refused.
    const int naPolaDod = opcje.OpisPolaDod() ? dodajPolaDod(true) : 0;
    qsizetype zajete = qsizetype(IleZajete()) + naPolaDod
        + PrzyrostWpisu(LubPusty(znany ? wpisy[znany.Gdzie] : nullptr), towar, opcje, symbol, zNumerem);
    // A new entry also needs its separator: "\r", or ";\r" when entries are to be divided, so 1 or
    // 2 characters. The first one needs none.
    if (!znany) zajete += DlugoscTekstuWXML(tekst) + (pierwszy ? 0 : 1 + opcje.OpisRozdzielaj());

    // The first good is taken whatever its length, or a long text would fit into no position at
    // all.
    const bool bezLimitu = dodajBezwarunkowo || pierwszy || tryb == TSADOpcjeGrupow::BezLimituOpisu
        || opcje.SposobGenPola31() == TSADOpcjeGrupow::OpisWgKoduCN;
    // With limits of 200 and 500, a length of 300 passes only under LimitOpisuWgSystemu. A refusal
    // comes before any entry has been changed, so the caller can offer the good elsewhere.
    if (!bezLimitu && zajete > maxDlOpisu && (tryb != TSADOpcjeGrupow::LimitOpisuWgSystemu || zajete > maxDlOpisuWgSys))
        return false;

    // The failed search has given the place at which the new entry belongs, so later searches can
    // find it.
    TSADOpisWgFakt& wpis = znany ? *wpisy[znany.Gdzie] : wpisy.Dodaj(znany.Gdzie);
    if (!znany) {
        wpis.SetNazwaTow(tekst);
        wpis.SetJednTow(towar.JednMiary());
    } else if (!opcje.OpisIloscJedn() && wpis.JednTow().compare(towar.JednMiary(), Qt::CaseInsensitive) != 0) {
        wpis.SetJednTow({});  // so that box 41 is not filled from a sum of different units
    }
    DodajGdyDodatnia(wpis, TSADOpisWgFakt::nrIloscTow, towar.IloscTow());
    DodajGdyDodatnia(wpis, TSADOpisWgFakt::nrObjetoscTow, towar.ObjetoscTow());
    if (!symbol.isEmpty()) wpis.Symbole().Wartosc.Add(symbol);
    if (zNumerem) wpis.PozNaFakt().DodajWartosc(towar.NrPozNaFakt());
    if (naPolaDod > 0) dodajPolaDod(false);
    // Kept up even when no limit applies, since later goods are measured from it.
    SetIleZajete(int(zajete));
    return true;
}

bool TSADOpisWgFaktur::DodajNazweTow(const QString& nazwa, bool laczNazwy, bool zawszeDodaj) {
    TSADListaOpisowWgFakt& wpisy = OpisyTow();
    const TZnalezione znany = wpisy.WyszukajWgPol({TSADOpisWgFakt::nrNazwaTow}, {nazwa}, rlRozmLiterNiewazny);
    // Without `laczNazwy` the same name gets a further entry and takes up room again.
    if (znany && laczNazwy) return true;
    const TSADUE* sad = DajRodzica<TSADUE>();
    // The 1 is for the separator and is counted for the first name too. With the limit of 260 and
    // 200 in use, a name counted as 59 still fits and one of 60 does not.
    const qsizetype zajete = IleZajete() + DlugoscTekstuWXML(nazwa) + 1;
    if (!zawszeDodaj && !wpisy.ListaPusta() && zajete > (sad ? sad->Kontekst().MaxDlOpisuTow() : MaxDlOpisuBezSADu))
        return false;
    wpisy.Dodaj(znany.Gdzie).SetNazwaTow(nazwa);
    SetIleZajete(int(zajete));
    return true;
}

QString TSADOpisWgFaktur::DajOpisTowaru(bool ilosciTez, bool objetosciTez, bool rozdzielaj) const {
    // The general description comes first, then the goods, then the additional fields. A full
    // entry reads "(a,b) name [1,2] - 5 kg 3 m3"; the constants for the surrounding characters
    // follow this form and have to change with it.
    QString opis = OpisOgolny();
    const auto oddziel = [&] {
        if (!opis.isEmpty()) opis += rozdzielaj ? u";\r"_s : u"\r"_s;
    };
    for (const TSADOpisWgFakt& wpis : LubPusty(OpisyTowLubNic())) {
        oddziel();
        if (wpis.GetMaWartosc(TSADOpisWgFakt::nrSymbole))
            opis += u'(' + PolaczTekstyListy(wpis.SymboleLubNic()->Wartosc, u",") + u") "_s;
        opis += wpis.NazwaTow();
        if (wpis.GetMaWartosc(TSADOpisWgFakt::nrPozNaFakt)) {
            // No second space when the name is empty and the text already ends with the one after
            // the symbols.
            if (!opis.isEmpty() && opis.back() > u' ') opis += u' ';
            opis += u'[' + wpis.PozNaFaktLubNic()->OpisWartosci(u",") + u']';
        }
        if (ilosciTez && wpis.GetMaWartosc(TSADOpisWgFakt::nrIloscTow))
            opis += u" - "_s + TekstIlosci(wpis.IloscTow()) + u' ' + wpis.JednTow();
        if (objetosciTez && wpis.GetMaWartosc(TSADOpisWgFakt::nrObjetoscTow))
            opis += u' ' + TekstObjetosci(wpis.ObjetoscTow()) + u" m3"_s;
    }
    for (const TSADTrescPolDod& tresc : LubPusty(TresciPolDodLubNic())) {
        oddziel();
        if (!tresc.OpisPola().isEmpty()) opis += tresc.OpisPola() + u": "_s;
        opis += PolaczTekstyListy(LubPusty(tresc.TresciLubNic()).Wartosc, u", ");
    }
    return opis;
}

void TSADOpisWgFaktur::DodajOpisyObce(const TListaOpisowTow& opisy) {
    // These texts are kept apart from the entries and do not count towards IleZajete.
    for (const TOpisTowFakt& opis : opisy)
        if (NiePustyTekst(opis.Opis())) AddIfMissing(OpisyObce().Wartosc, opis.Opis());
}

QString TSADOpisWgFaktur::DajOpisObcy() const {
    return PolaczTekstyListy(LubPusty(OpisyObceLubNic()).Wartosc, u"\r\n");
}

int TSADListaTresciPolDod::DodajTresciPolDod(
    const TListaPolDod& polaDod, const TSADOpcjeGrupowPolDod& opcje, bool tylkoPolicz) {
    constexpr int dlugoscSeparatora = 2;  // ", " or ": "
    qsizetype ile = 0;
    for (const TSADOpcjePolaDod& wybrane : LubPusty(opcje.KtorePolaDodLubNic())) {
        const QString wartosc = PrzytnijTekst(polaDod.ReadPoleString(wybrane.NazwaPola()));
        // Neither an empty value nor one the field already holds takes room or is added.
        if (wartosc.isEmpty()) continue;
        const TZnalezione znana = JestObiekt({TSADTrescPolDod::nrNazwaPola}, {wybrane.NazwaPola()});
        if (znana && (*this)[znana.Gdzie]->Tresci().Wartosc.IndexOf(wartosc) >= 0) continue;
        ile += wartosc.size();
        // For a field described as "Kolor" the value "red" counts 3 + 5 + 2 = 10, and a further
        // "blue" counts 4 + 2 = 6. A new field without a description counts its value alone.
        if (znana)
            ile += dlugoscSeparatora;
        else if (!wybrane.OpisPola().isEmpty())
            ile += wybrane.OpisPola().size() + dlugoscSeparatora;
        // Everything above has to stay free of changes to the list, because the caller runs this
        // once to count and again to add.
        if (tylkoPolicz) continue;

        TSADTrescPolDod& tresc = znana ? *(*this)[znana.Gdzie] : Dodaj();
        if (!znana) {
            tresc.SetNazwaPola(wybrane.NazwaPola());
            tresc.SetOpisPola(wybrane.OpisPola());
        }
        tresc.Tresci().Wartosc.Add(wartosc);
    }
    return int(ile);
}
