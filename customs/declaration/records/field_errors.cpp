/*
 * Stores the errors found in a declaration and turns them into text. Errors are grouped by
 * position, and within a group they stay sorted by field, code and type, since the searches use
 * that order. Adding goes through the document's DodajBlad, which finds or creates the group and
 * hands the error to the group's own list. Reports walk the groups and sort only a separate list
 * of pointers. Codes can be exchanged for names and back, after which the order has to be
 * restored.
 */
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/errors_and_places.h"

// Reads the position out of the error's text: the digits after the first "pozycji " become a
// number counted from zero, so "pozycji 12" gives 11. Without that word there is no answer.
std::optional<int> TBladPola::DajNumerPozycji() const {
    constexpr QStringView slowo = u"pozycji ";
    const QString opis = OpisBledu();
    const qsizetype gdzie = opis.indexOf(slowo);
    if (gdzie < 0) return {};
    const QStringView reszta = QStringView(opis).sliced(gdzie + slowo.size());
    // Cuts the text at the first character that is not a digit, so that what follows the number
    // does not get in the way of the conversion.
    const auto numer = TryStrToInt(QStringView(reszta.begin(), std::ranges::find_if_not(reszta, JestCyfra)));
    return numer ? std::optional(*numer - 1) : std::nullopt;
}

// ---- The errors of one position

static bool MaTyp(const TBladPola& blad, int maska) { return maska == KazdyTypBledu || (blad.TypBledu() & maska); }

// Inserts behind the errors with the same field, code and type, which keeps the list sorted and
// equal errors in order of arrival. Unless dubDuplikatyOk is given, an error that also agrees in
// text, reference and additional data is returned as it is, in place of a new one.
TBladPola& TListaBledowPola::DodajBlad(int typ, int kod, const QString& opis, int pole, TObiektBazowy* ref,
    const QString& dodDane, TDuplikatyBledow duplikaty) {
    const auto zakres =
        WyszukajZakres({TBladPola::nrNrPola, TBladPola::nrKodBledu, TBladPola::nrTypBledu}, {pole, kod, typ});
    if (zakres && duplikaty != dubDuplikatyOk) {
        for (int nr = zakres.GdzieKon; nr >= zakres.GdziePocz; --nr) {
            TBladPola& byl = *(*this)[nr];
            if (byl.OpisBledu() == opis && byl.RefPola() == ref && byl.DodDaneBledu() == dodDane) return byl;
        }
    }
    TBladPola& blad = Dodaj(zakres ? zakres.GdzieKon + 1 : zakres.GdziePocz);
    // Field and type are stored in eight bits and the code in sixteen. Values beyond that would be
    // cut, and the error would no longer match the numbers it is searched by.
    blad.SetNrPola(quint8(pole));
    blad.SetKodBledu(qint16(kod));
    blad.SetTypBledu(quint8(typ));
    blad.SetOpisBledu(opis);
    blad.SetRefPola(ref);
    blad.SetDodDaneBledu(dodDane);
    return blad;
}

// KazdyTypBledu is compared as a whole in MaTyp, so it counts even an error whose type is 0, which
// no mask of bits could match.
int TListaBledowPola::IleBledow(int maska) const {
    int ile = 0;
    for (const TBladPola& blad : *this)
        ile += MaTyp(blad, maska);
    return ile;
}

// Gives the first match in list order, which is the one with the lowest field number, or null.
TBladPola* TListaBledowPola::SaBledy(int maska) const {
    for (TBladPola& blad : *this)
        if (MaTyp(blad, maska)) return &blad;
    return nullptr;
}

QString TListaBledowPola::OpisWgMaski(int maska) const {
    QString opis;
    for (const TBladPola& blad : *this)
        if (blad.TypBledu() & maska) opis += u"- "_s + blad.OpisBledu() + u'\r';
    return opis;
}

QString TBledyPozycji::OpisWgMaski(int maska) const { return LubPusty(BledyLubNic()).OpisWgMaski(maska); }

// ---- The errors of a document

QString TListaBledowPozDokum::TekstBleduWgKodu(int kod) const { return Format(u"Nieznany błąd o kodzie %d", {kod}); }

// The group of a position comes into being with its first error. Mind the arguments: the group's
// DodajBlad takes type, code, text and field, in a different order from this one.
TBladPola& TListaBledowPozDokum::DodajBlad(int nrPoz, int kod, int pole, int typ, const QString& tresc,
    TObiektBazowy* ref, const QString& dodDane, TDuplikatyBledow duplikaty) {
    auto& grupa = static_cast<TBledyPozycji&>(DodajObiektGdyBrak({TBledyPozycji::nrPozDokum}, {nrPoz}));
    return grupa.Bledy().DodajBlad(
        typ, kod, tresc.isEmpty() ? TekstBleduWgKodu(kod) : tresc, pole, ref, dodDane, duplikaty);
}

int TListaBledowPozDokum::IleBledow(int maska) const {
    int ile = 0;
    for (TBledyPozycji& grupa : *this)
        ile += grupa.Bledy().IleBledow(maska);
    return ile;
}

TBladPola* TListaBledowPozDokum::SaBledy(int maska) const {
    for (TBledyPozycji& grupa : *this)
        if (TBladPola* blad = grupa.Bledy().SaBledy(maska)) return blad;
    return nullptr;
}

// Leaving the type out still works with the sorted list, because field and code are the leading
// parts of its order.
static TBladPola* Wyszukaj(const TListaBledowPola& bledy, int pole, int kod, std::optional<int> typ) {
    const TZnalezione blad = typ
        ? bledy.WyszukajWgPol({TBladPola::nrNrPola, TBladPola::nrKodBledu, TBladPola::nrTypBledu}, {pole, kod, *typ})
        : bledy.WyszukajWgPol({TBladPola::nrNrPola, TBladPola::nrKodBledu}, {pole, kod});
    return blad ? bledy[blad.Gdzie] : nullptr;
}

TBladPola* TListaBledowPozDokum::JestBladOTypie(int kod, int pole, int typBledu) const {
    for (TBledyPozycji& grupa : *this)
        if (TBladPola* blad = Wyszukaj(grupa.Bledy(), pole, kod, typBledu)) return blad;
    return nullptr;
}

// The field comes first in the sort order, so without it there is nothing to search by and every
// error is looked at. The type must be equal here; it is not a mask.
TBladPola* TListaBledowPozDokum::JestBladOTypie(int kod, int typBledu) const {
    for (TBledyPozycji& grupa : *this)
        for (TBladPola& blad : grupa.Bledy())
            if (blad.KodBledu() == kod && blad.TypBledu() == typBledu) return &blad;
    return nullptr;
}

// KazdyTypBledu is not a type that an error could be stored under, so it becomes nullopt and the
// search goes by field and code alone.
TBladPola* TListaBledowPozDokum::JestBladPoz(int pozDokum, int kod, int typBledu, int pole) const {
    const TZnalezione grupa = WyszukajWgPol({TBledyPozycji::nrPozDokum}, {pozDokum});
    if (!grupa) return nullptr;
    return Wyszukaj(
        (*this)[grupa.Gdzie]->Bledy(), pole, kod, typBledu == KazdyTypBledu ? std::nullopt : std::optional(typBledu));
}

QString TListaBledowPozDokum::OpisTekstowy() const {
    QString opis;
    for (const TBledyPozycji& grupa : *this)
        opis += grupa.OpisTekstowy();
    return opis;
}

// ---- The errors of a declaration

QString TListaBledowPozycji::TekstBleduWgKodu(int kod) const {
    const QStringView wzor = WzorBleduSADu(kod);
    return wzor.isEmpty() ? TListaBledowPozDokum::TekstBleduWgKodu(kod) : wzor.toString();
}

TBladPola& TListaBledowPozycji::Dodaj(int nrPoz, int kod, TDuplikatyBledow duplikaty, const QString& dodDaneBledu,
    TObiektBazowy* ref, const QString& tresc, int typ, int pole) {
    return DodajBlad(nrPoz, kod, pole, typ, tresc, ref, dodDaneBledu, duplikaty);
}

// The text is completed before DodajBlad gets it, so whenever duplicates are checked, the same
// code with other arguments remains an error of its own.
TBladPola& TListaBledowPozycji::DodajFmt(
    int nrPoz, int kod, const QString& dodDaneBledu, TObiektBazowy* ref, TStale argumenty, int typ, int pole) {
    return DodajBlad(nrPoz, kod, pole, typ, Format(TekstBleduWgKodu(kod), argumenty), ref, dodDaneBledu);
}

// Gathers all errors of the other list under one position and one code. The original position
// survives only in the text, as in " (poz. 3) ", and the original error as the reference. As
// references differ, two source errors with the same text are not taken for duplicates.
void TListaBledowPozycji::DodajBledySADUzup(const TListaBledowPozycji& bledy) {
    for (TBledyPozycji& grupa : bledy) {
        const QString miejsce = grupa.PozDokum() >= 1 ? Format(u" (poz. %d) ", {grupa.PozDokum()}) : QString();
        for (TBladPola& blad : grupa.Bledy())
            DodajBlad(PozycjaSADuUzup, bsBladDocelowegoSADuUzup, blad.NrPola(), blad.TypBledu(),
                miejsce + blad.OpisBledu(), &blad);
    }
}

// The list itself has to stay in the order that its searches rely on.
static std::vector<const TBladPola*> WKolejnosciRaportu(TBledyPozycji& grupa) {
    std::vector<const TBladPola*> bledy;
    for (const TBladPola& blad : grupa.Bledy())
        bledy.push_back(&blad);
    if (grupa.PozDokum() == TListaBledowPozycji::PozycjaSADuUzup) {
        // A result above zero puts the greater text first, so the order is descending. Equal texts
        // keep the order of the list.
        std::ranges::stable_sort(bledy, [](const TBladPola* a, const TBladPola* b) {
            return PorownajWgCp1250(a->OpisBledu(), b->OpisBledu(), rlRozmLiterWazny) > 0;
        });
    }
    return bledy;
}

// Zero stands for the whole document and negative numbers for sets, so -3 becomes "Zestaw 3". The
// wider parameter lets std::abs take even the smallest int, whose positive counterpart does not
// fit an int.
static QString NaglowekGrupy(qint64 pozDokum) {
    if (pozDokum == 0) return u"   Dokument\r"_s;
    return (pozDokum < 0 ? u"   Zestaw "_s : u"   Pozycja "_s) + QString::number(std::abs(pozDokum)) + u'\r';
}

QString TListaBledowPozycji::OpisTekstowyOpc(bool tylkoBledy, bool tylkoOstrz) const {
    QString raport;
    for (TBledyPozycji& grupa : *this) {
        // Gathered apart so that the lines marked with "!" come before the others of their group,
        // whatever their order in the list.
        QString oznaczone, zwykle;
        for (const TBladPola* blad : WKolejnosciRaportu(grupa)) {
            if (blad->TypBledu() == TypBleduZwykly && !tylkoOstrz)
                oznaczone += u"      ! "_s + blad->OpisBledu() + u'\r';
            else if (!tylkoBledy)
                zwykle += u"      "_s + blad->OpisBledu() + u'\r';
        }
        // A group with no line chosen gets no heading, and no empty line before it either.
        if (JestPusty(oznaczone) && JestPusty(zwykle)) continue;
        if (!raport.isEmpty()) raport += u'\r';
        raport += NaglowekGrupy(grupa.PozDokum()) + oznaczone + zwykle;
    }
    // Each line ends with a carriage return, so the last one is cut off here. OpisTekstowyNagl
    // adds its own between heading and report.
    while (!raport.isEmpty() && raport.back() <= u' ')
        raport.chop(1);
    return raport;
}

QString TListaBledowPozycji::OpisTekstowyNagl(int id) const {
    const QString raport = OpisTekstowy();
    return u"SAD "_s + QString::number(id) + (raport.isEmpty() ? QString() : u'\r' + raport);
}

// A code without a name leaves the earlier name in place.
void TListaBledowPozycji::WpiszNazweKodu(TBladPola& blad) {
    const QStringView nazwa = NazwaKoduBleduSADu(blad.KodBledu());
    if (!nazwa.isEmpty()) blad.SetNazKoduBledu(nazwa.toString());
}

// An unknown name leaves the error as it was, and the name is kept even with zerujNazwe, so what
// it said is not lost.
void TListaBledowPozycji::WpiszKodWgNazwy(TBladPola& blad, bool zerujNazwe) {
    const auto kod = KodBleduSADuONazwie(blad.NazKoduBledu());
    if (!kod) return;
    blad.SetKodBledu(*kod);
    if (zerujNazwe) blad.SetNazKoduBledu({});
}

// Names have no part in the sort order, so nothing needs sorting afterwards.
void TListaBledowPozycji::WpiszNazwyKodow() {
    for (TBledyPozycji& grupa : *this)
        for (TBladPola& blad : grupa.Bledy())
            WpiszNazweKodu(blad);
}

void TListaBledowPozycji::WpiszKodyWgNazw(bool zerujNazwy) {
    for (TBledyPozycji& grupa : *this) {
        TListaBledowPola& bledy = grupa.Bledy();
        for (TBladPola& blad : bledy)
            WpiszKodWgNazwy(blad, zerujNazwy);

        // New numbers may have upset the order. Equal errors keep theirs.
        const auto klucz = [&](int nr) {
            // These must be the fields that DodajBlad and Wyszukaj search by, in the same order.
            return std::tuple(bledy[nr]->NrPola(), bledy[nr]->KodBledu(), bledy[nr]->TypBledu());
        };
        // An insertion sort by swaps of neighbours. Codes 5, 3, 4 of one field become 3, 5, 4 and
        // then 3, 4, 5. The strict comparison is what leaves equal errors unswapped.
        for (int nr = 1; nr < bledy.GetIleObiektow(); ++nr)
            for (int gdzie = nr; gdzie > 0 && klucz(gdzie) < klucz(gdzie - 1); --gdzie)
                bledy.ZamienObiekty(gdzie, gdzie - 1);
    }
}
