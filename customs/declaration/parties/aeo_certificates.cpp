/*
 * Keeps the AEO certificates among the required documents of the positions in line with the firms
 * of the declaration. UstalPotrzebneDokAEO collects the documents that the parties call for, and
 * UzupCertAEO compares them with each position. Given an error list it reports what is missing or
 * unrelated, and without one it adds what is missing. In transit no certificates are called for,
 * so those present are only reported as needless.
 */
#include "base/text/numbers.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/errors_and_places.h"
#include <QStringList>

namespace {

// Whose certificate a document is.
struct TRolaAEO {
    QStringView Kod, ZKim, Czyje;
};

// The first four rows must stay in the order of TKto, which indexes them. Y026 has no value there:
// it is recognised on a document but not called for by these rules.
constexpr TRolaAEO Role[] = {
    {u"Y022", u"z nadawcą", u"nadawcy"},
    {u"Y023", u"z odbiorcą", u"odbiorcy"},
    {u"Y024", u"ze zgłaszającym", u"zgłaszającego"},
    {u"Y025", u"z przedstawicielem", u"przedstawiciela"},
    {u"Y026", u"z głównym zobowiązanym", u"gł. zobowiązanego"},
};
enum TKto { Nadawca, Odbiorca, Zglaszajacy, Przedstawiciel };

constexpr int PoleDokumentow = 44;

// Answers nullptr for a code outside the table, which also serves as the test whether a document
// is a certificate at all.
const TRolaAEO* RolaWgKodu(const QString& kod) {
    const TRolaAEO* rola = std::ranges::find(Role, QStringView(kod), &TRolaAEO::Kod);
    return rola == std::end(Role) ? nullptr : rola;
}

// Code and number alone decide. Whether the document comes from invoices or is meant for all
// positions is left to the callers.
TSADDokumPola44* TakiJak(const TSADListaDokumPola44& dokumenty, const TSADDokumPola44& wzor) {
    return PierwszyTaki(dokumenty, [&](const TSADDokumPola44& dokument) {
        return dokument.KodDokum() == wzor.KodDokum() && dokument.NrDokum() == wzor.NrDokum();
    });
}

// Copies of one document in all positions are edited together by their identifier, so new copies take that of the old.
void PrzejmijIdentyfikatory(const TSADUE& sad, TSADListaDokumPola44& potrzebne) {
    for (TSADDokumPola44& potrzebny : potrzebne) {
        for (const TSADPozycjaSADu& pozycja : sad.Pozycje()) {
            const TSADDokumPola44* kopia = TakiJak(DokumWymagPozycji(pozycja), potrzebny);
            // Only a copy meant for all positions has an identifier worth sharing. The first one
            // found settles it, and with none the new document keeps its own.
            if (!kopia || !kopia->Wszedzie()) continue;
            potrzebny.SetIDDokum(kopia->IDDokum());
            break;
        }
    }
}

bool DopiszBrakujace(TSADPozycjaSADu& pozycja, const TSADListaDokumPola44& potrzebne) {
    bool zmiana = false;
    for (const TSADDokumPola44& potrzebny : potrzebne) {
        const TSADDokumPola44* jest = TakiJak(DokumWymagPozycji(pozycja), potrzebny);
        // A document entered for this position alone does not count as present: it is written
        // again, so that it becomes one of the linked copies.
        if (jest && (jest->WgFaktur() || jest->Wszedzie())) continue;
        pozycja.P44DodInfo().DokumWymag().ZapiszZmianyDokWymag({.DoDodania = &potrzebny});
        zmiana = true;
    }
    return zmiana;
}

void ZglosBrakujace(const TSADUE& sad, const TSADListaDokumPola44& potrzebne, TListaBledowPozycji& bledy) {
    QStringList brakujace;
    // A document is reported once if at least one position lacks it, however many do. The role can
    // be used without a check, because the needed documents were made with codes from the table.
    for (const TSADDokumPola44& potrzebny : potrzebne)
        if (PierwszyTaki(sad.Pozycje(),
                [&](const TSADPozycjaSADu& pozycja) { return !TakiJak(DokumWymagPozycji(pozycja), potrzebny); }))
            brakujace += potrzebny.NrDokum() + u' ' + RolaWgKodu(potrzebny.KodDokum())->Czyje.toString();
    if (brakujace.isEmpty()) return;
    const int ile = int(brakujace.size());
    // All missing documents go into one error under number 0, not tied to a position. The two
    // endings make the Polish sentence agree with one document or several.
    bledy.DodajFmt(0, bsNieWszedzieDokWymagZCertAEO, {}, nullptr,
        {brakujace.join(u", "), TekstWgLiczby(ile, u"", u"y"), TekstWgLiczby(ile, u"e", u"ą")}, TypBleduZwykly,
        PoleDokumentow);
}

void ZglosNiepowiazane(const TSADUE& sad, const TSADListaDokumPola44& potrzebne, TListaBledowPozycji& bledy) {
    TSADListaDokumPola44 zgloszone;
    for (const TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        for (const TSADDokumPola44& dokument : DokumWymagPozycji(pozycja)) {
            const TRolaAEO* rola = RolaWgKodu(dokument.KodDokum());
            // Skips documents that are no certificates, those that are needed, and those reported
            // already, so a certificate repeated in ten positions gives one error.
            if (!rola || TakiJak(potrzebne, dokument) || TakiJak(zgloszone, dokument)) continue;
            zgloszone.DopiszObiekt(dokument);
            bledy.DodajFmt(0, bsDokWymagZCertAEONiepowiazany, {}, nullptr,
                {dokument.KodDokum(), dokument.NrDokum(), rola->ZKim, dokument.OpisTekstowy()}, TypBleduZwykly,
                PoleDokumentow);
        }
    }
}

void ZglosZbedneWTranzycie(const TSADUE& sad, TListaBledowPozycji& bledy) {
    int nr = 0;
    // The loop sets nr to the index of the current position, counted from 0, hence the nr + 1 in
    // the error.
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeSADuZNum(nr)) {
        QStringList opisy;
        for (const TSADDokWymagWPT& dokument : DokumWymagWPTPozycji(pozycja))
            if (RolaWgKodu(dokument.Kod())) opisy += dokument.OpisTekstowy();
        if (!opisy.isEmpty())
            bledy.DodajFmt(nr + 1, bsDokWymagZCertAEONiepotrzebny, {}, nullptr, {opisy.join(u'\r')}, TypBleduZwykly,
                PoleDokumentow);
    }
}

}  // namespace

void TRegulyStatusow::UstalPotrzebneDokAEO(TSADListaDokumPola44& dokumenty) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.SADTypuTranzyt()) return;
    const auto wymagaj = [&](TKto kto, const QString& numer) {
        // A party without a certificate number calls for nothing. The flag marks the document as
        // due in every position.
        if (NiePustyTekst(numer)) dokumenty.DajDokument(Role[kto].Kod.toString(), numer, false)->SetWszedzie(true);
    };
    const auto wymagajOdFirm = [&](TKto kto, const TSADPole2lub8* pole) {
        // A missing box or a missing list of firms is read as an empty one, so the loop just does
        // not run.
        for (const TSADFirma2lub8& firma : LubPusty(LubPusty(pole).FirmyLubNic()))
            wymagaj(kto, firma.NrSwiadAEO());
    };
    if (kontekst.SADTypuEksport()) wymagajOdFirm(Nadawca, sad().P2NadawcaLubNic());
    if (kontekst.SADTypuImport()) wymagajOdFirm(Odbiorca, sad().P8OdbiorcaLubNic());

    const TSADZglaszPrzedst& zglaszajacy = LubPusty(sad().P14ZglaszPrzedstLubNic());
    const QString rodzaj = zglaszajacy.RodzajZglasz();
    // Kind 2 calls for the representative's document alone. Kind 3 calls for both, with the same
    // number: Y025 and Y024.
    if (rodzaj == u"2" || rodzaj == u"3") wymagaj(Przedstawiciel, zglaszajacy.NrSwiadAEO());
    if (rodzaj == u"3") wymagaj(Zglaszajacy, zglaszajacy.NrSwiadAEO());
    // Under these codes the declarant's certificate is taken from the firms of box 2 or 8. The
    // same number may thus be needed twice, as Y022 and Y024 on an export.
    if (rodzaj == u"00300" || rodzaj == u"00400") wymagajOdFirm(Zglaszajacy, sad().P2NadawcaLubNic());
    if (rodzaj == u"00500") wymagajOdFirm(Zglaszajacy, sad().P8OdbiorcaLubNic());
}

// Without an error list this fills in documents, with one it reports. Documents of poprzDokumAEO
// that are no longer needed are removed in both cases, except in transit, where the list is left
// untouched.
void TRegulyStatusow::UzupCertAEO(TListaBledowPozycji* bledy, TSADListaDokumPola44* poprzDokumAEO) {
    if (sad().Kontekst().SADTypuTranzyt()) {
        if (bledy) ZglosZbedneWTranzycie(sad(), *bledy);
        return;
    }
    TSADListaDokumPola44 potrzebne;
    UstalPotrzebneDokAEO(potrzebne);
    // This must come before the loop, since the documents are copied into positions together with
    // their identifiers.
    PrzejmijIdentyfikatory(sad(), potrzebne);

    int nr = 0;
    for (TSADPozycjaSADu& pozycja : sad().PozycjeSADuZNum(nr)) {
        bool zmiana = false;
        for (const TSADDokumPola44& poprzedni : LubPusty(poprzDokumAEO))
            if (!TakiJak(potrzebne, poprzedni))
                zmiana |= pozycja.P44DodInfo().DokumWymag().UsunDokum(poprzedni.KodDokum(), poprzedni.NrDokum());
        // The call stands to the right of |= and so runs even after a removal. Written with || it
        // would be skipped.
        if (!bledy) zmiana |= DopiszBrakujace(pozycja, potrzebne);
        // The printed texts depend on the documents, so they are made anew only for positions
        // where something was added or removed.
        if (!zmiana) continue;
        pozycja.P44DodInfo().GenerujTrescDoDruku(sad().P44UCKontrolnyLubNic());
        if (sad().Kontekst().JestWPR1lubCOM7())
            pozycja.P44DodInfo().GenerujTrescDlaWPR1(pozycja.DaneWPR1().P44DodInfo(), nr, sad().P44UCKontrolnyLubNic());
    }
    // Cleared only after the loop, because every position has to be checked against it.
    if (poprzDokumAEO) poprzDokumAEO->ZerujDane();
    if (!bledy) return;
    ZglosBrakujace(sad(), potrzebne, *bledy);
    ZglosNiepowiazane(sad(), potrzebne, *bledy);
}
