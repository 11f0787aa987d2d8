// Descriptions of objects for people, and cleaning of their texts and numbers before they are saved or sent.
#include "base/core/digits.h"
#include "base/core/text_cuts.h"
#include "base/model/lists/lists.h"
#include <algorithm>

// ---- One line for messages and logs: "Numer: F/1; Data: 2024-05-01".

static void DopiszOpisPola(QString& opis, const TObiekt& obiekt, int nrPola) {
    // Only a missing value is left out. A number 0 that was set is still described, as "Ile: 0".
    if (!obiekt.PoleNiepuste(nrPola)) return;
    const QString nazwa = obiekt.NazwaEdycjiPolaNr(nrPola);
    const auto* podobiekt = Jako<TObiektBazowy>(obiekt.PoleLubNic(nrPola));
    // The separator depends on what is already written and not on the field's number, so skipped
    // fields leave no stray "; " behind.
    if (!opis.isEmpty()) opis += u"; "_s;
    opis += nazwa.isEmpty() ? obiekt.NazwaPolaNr(nrPola) : nazwa;
    // A sub-object is described by its own method, which nests the names: "Dalsza: Ile: 3".
    opis += u": "_s + (podobiekt ? podobiekt->OpisTekstowy() : obiekt.GetTekstowoWide(nrPola));
}

// The qualified call goes to TObiekt's own version, whatever a derived class may have put in its
// place.
QString TObiekt::OpisTekstowy() const { return TObiekt::OpisTekstowyOprocz({}); }

// Fields come out in the order asked for, and one given twice is described twice. Unlike
// OpisTekstowyOprocz, this takes sub-objects too.
QString TObiekt::OpisTekstowyPol(std::initializer_list<int> pola) const {
    const TBlokada blokada(*this);
    QString opis;
    for (const int nrPola : pola)
        DopiszOpisPola(opis, *this, nrPola);
    return opis;
}

QString TObiekt::OpisTekstowyOprocz(std::initializer_list<int> pomijane) const {
    const TBlokada blokada(*this);
    QString opis;
    // The last used number is included. Sub-objects are left out, so the line stays at one level
    // and cannot run on through nested objects.
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (!Jako<TObiektBazowy>(PoleLubNic(nrPola)) && std::ranges::find(pomijane, nrPola) == pomijane.end())
            DopiszOpisPola(opis, *this, nrPola);
    return opis;
}

// ---- Texts. One that stays as it was is not written: that would count as a change of the object.

// A list of others' objects is left alone: they are no part of this one, and it may be among them.
static bool JestCudze(const TPole* pole) { return Jako<TListaWskObiektow>(pole); }

static bool JestTekstowe(const TPole* pole) { return Jako<TPoleString>(pole) || Jako<TPoleWideString>(pole); }

template<class TZmiana>
static void ZmienTekst(TObiekt& obiekt, int nrPola, TZmiana zmiana, const TProcCoPrzycieto& coZmieniono = {}) {
    const QString poprzedni = obiekt.GetTekstowoWide(nrPola);
    const QString nowy = zmiana(poprzedni);
    if (nowy == poprzedni) return;
    // A text that became empty takes the field's value away here. The callback comes after the
    // write, so it sees the object in its new state.
    obiekt.SetTekstowoWide(nrPola, nowy);
    if (coZmieniono) coZmieniono(obiekt, nrPola, nowy, poprzedni);
}

template<class TZmiana, class TPodobiekt>
static void ZmienTeksty(TObiekt& obiekt, TZmiana zmiana, TPodobiekt podobiekt) {
    const TBlokada blokada(obiekt);
    for (int nrPola = 0; nrPola <= obiekt.OstUzywanePole(); ++nrPola) {
        TPole* pole = obiekt.PoleLubNic(nrPola);
        // Others' lists are skipped before the step into sub-objects. An object that is in its own
        // list could otherwise lead back to itself without end.
        if (!obiekt.PoleNiepuste(nrPola) || JestCudze(pole)) continue;
        if (auto* calosc = Jako<TObiektBazowy>(pole)) {
            // The callback decides whether to go deeper; the text change itself is applied only to
            // this object's own fields.
            podobiekt(*calosc);
        } else if (JestTekstowe(pole)) {
            ZmienTekst(obiekt, nrPola, zmiana);
        }
    }
}

// Gives the trimming a form with one argument, as ZmienTekst needs; elsewhere PrzytnijTekst also
// takes a size.
static QString Trymuj(const QString& tekst) { return PrzytnijTekst(tekst); }

void TObiekt::TrymujPolaTekstowe(bool podobiektyTez) {
    ZmienTeksty(*this, Trymuj, [&](TObiektBazowy& obiekt) {
        if (podobiektyTez) obiekt.TrymujPolaTekstowe(true);
    });
}

void TObiekt::UsunZnakiSterujZPol(bool podobiektyTez) {
    ZmienTeksty(*this, UsunZnakiSterujace, [&](TObiektBazowy& obiekt) {
        if (podobiektyTez) obiekt.UsunZnakiSterujZPol(true);
    });
}

void TObiekt::TrymujPola(TStale ktorePola) {
    const TBlokada blokada(*this);
    for (const TStala& pole : ktorePola) {
        const auto [gdzie, nrPola] = ZnajdzPoleWg(pole, u"TrymujPola");
        // A selector that finds nothing is passed over, and the rest are still handled.
        if (!gdzie) continue;
        // A negative number means that the selector led to gdzie itself. The cast to TObiekt is
        // made only when there is a field number to look up in it.
        TPole* wartosc = nrPola < 0 ? gdzie : static_cast<TObiekt*>(gdzie)->PoleLubNic(nrPola);
        if (auto* obiekt = Jako<TObiektBazowy>(wartosc)) {
            // False keeps the trimming to the chosen object's own texts; objects inside it stay as
            // they were.
            obiekt->TrymujPolaTekstowe(false);
        } else {
            // The kind is not checked. A number has no outer spaces, so its text comes back equal
            // and ZmienTekst writes nothing.
            ZmienTekst(static_cast<TObiekt&>(*gdzie), nrPola, Trymuj);
        }
    }
}

void TObiekt::PrzytnijPoleWgRozm(
    int nrPola, bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    // -1 stands for the whole object. The loop there starts at 0, so it does not come back to this
    // branch.
    if (nrPola == -1) return PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
    const TBlokada blokada(*this);
    if (!PoleNiepuste(nrPola)) return;
    TPole* pole = PoleLubNic(nrPola);
    if (auto* obiekt = Jako<TObiektBazowy>(pole))
        return obiekt->PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
    if (!JestTekstowe(pole)) return;
    // The order matters: unwanted characters go first, then lines are joined, and the cut is last,
    // so that what is removed does not use up the size. With size 5, "  abcdefgh " trimmed gives
    // "abcde", but untrimmed "  abc".
    const auto przytnij = [&, rozmiar = RozmPolaNr(nrPola)](const QString& poprzedni) {
        QString tekst = usunObceZnaki ? UsunZnakiSterujace(poprzedni) : poprzedni;
        if (doLinii) tekst = ZlaczWiersze(tekst);
        // Joining lines brings trimming with it, even when trymuj is false.
        if (doLinii || trymuj) return PrzytnijTekst(tekst, rozmiar);
        // A size of 0 means no limit; left(0) would empty the text.
        return rozmiar > 0 ? tekst.left(rozmiar) : tekst;
    };
    ZmienTekst(*this, nrPola, przytnij, coPrzycieto);
}

void TObiekt::PrzytnijPolaWgRozm(bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    const TBlokada blokada(*this);
    // Others' lists are held back here, because the method for one field does not ask about them.
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (!JestCudze(PoleLubNic(nrPola))) PrzytnijPoleWgRozm(nrPola, trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

void TObiekt::PrzytnijPolaWgRozm(
    TStale ktorePola, bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    const TBlokada blokada(*this);
    for (const TStala& pole : ktorePola) {
        const auto [gdzie, nrPola] = ZnajdzPoleWg(pole, u"PrzytnijPolaWgRozm");
        if (!gdzie) continue;
        if (nrPola < 0) {
            gdzie->PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
        } else {
            static_cast<TObiekt*>(gdzie)->PrzytnijPoleWgRozm(nrPola, trymuj, usunObceZnaki, doLinii, coPrzycieto);
        }
    }
}

void TObiekt::ZaokraglPola(TStale ktorePola, int ileMiejscPoPrzecinku) {
    const TBlokada blokada(*this);
    for (const TStala& selektor : ktorePola) {
        // Only numbers are taken here, not names. Fields are rounded one by one, so those before a
        // wrong selector keep their rounding.
        if (selektor.Rodzaj() != vtInteger) ZglosBladFmt(u"%s: Błędny typ indeksu", {u"ZP"});
        const int nrPola = selektor.Wartosc().JakoInteger();
        // This comes before the check of the kind, so a field without a value passes whatever its
        // kind.
        if (!PoleNiepuste(nrPola)) continue;
        auto* pole = Jako<TPoleDouble>(PoleLubNic(nrPola));
        if (!pole) ZglosBladFmt(u"%s: Błędny typ pola %s", {u"ZP", NazwaPolaNr(nrPola)});
        pole->UstawWartosc(ZaokraglijLiczbe(ileMiejscPoPrzecinku, pole->Wartosc()));
        UstawNiepuste(nrPola, true);
    }
}
