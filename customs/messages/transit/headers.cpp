#include "customs/messages/transit/headers.h"
#include "base/system/start_parameters.h"

KLASA_DEF(TNaglowekBase);
KLASA_DEF(TNaglowekMrn);
KLASA_DEF(TNaglowekMrnKanalZwrotny);
KLASA_DEF(TKanalZwrotny);
KLASA_DEF(TKanalEmail);
KLASA_DEF(TKanalWebService);
KLASA_DEF(TKanalSeap);
KLASA_DEF(TKanalEpuap);

namespace {

constexpr int nrXmlns = 0, nrTypyXmlns = 1, nrEmail = 2, nrNaglowek = 3, nrTresc = 4;
constexpr int nrNumerWTresci = 0, nrMRNWTresci = 1;

TObiekt& Podobiekt(TObiekt& komunikat, int nrPola) { return static_cast<TObiekt&>(komunikat.GetPola(nrPola)); }

QString Adres(QStringView parametr, const QString& sciezka) {
    return DajWartoscParametru(parametr).value_or(QString()) + sciezka;
}

// The numbers leave the header: one that stayed there would be sent in place of what the body gets later.
void PrzeniesNumeryDoTresci(TObiekt& komunikat, TTrybKopiowaniaPol tryb) {
    if (!komunikat.GetMaWartosc(nrNaglowek)) return;
    TObiekt& naglowek = Podobiekt(komunikat, nrNaglowek);
    Podobiekt(komunikat, nrTresc)
        .PrzepiszDane(naglowek, {TNaglowekMrn::nrMRN, TNaglowekMrn::nrNrWlasny}, {nrMRNWTresci, nrNumerWTresci}, tryb);
    naglowek.ZerujDanePol({TNaglowekMrn::nrMRN, TNaglowekMrn::nrNrWlasny});
}

}  // namespace

void SprawdzPoczatekNrWlasnego(bool doPUESC, QStringView nrWlasny, QStringView kod, TStringList& listaBledow) {
    const QString nazwa = (doPUESC && kod.size() == 2 ? u"IE0"_s : u"IE"_s) + kod.toString();
    if (!nrWlasny.mid(2).startsWith(nazwa))
        listaBledow.Add(Format(u"numer własny musi rozpoczynać się od roku, a później tekstu \"%s\"", {nazwa}));
}

void UstawFormeNCTS(TObiekt& komunikat, bool doPUESC, QStringView plikSchematuNCTS1, QStringView sciezkaNCTS2) {
    if (!doPUESC) {
        komunikat.SetTekstowo(
            nrXmlns, Adres(u"AdresSchematowVizovo", u"/Vizovo/CLN-XML/xsd/"_s + plikSchematuNCTS1.toString()));
        PrzeniesNumeryDoTresci(komunikat, tkpGdyCelPusty);  // they have gone to the header for PUESC
        komunikat.ZerujDanePol({nrNaglowek, nrTypyXmlns});
        return;
    }
    komunikat.SetTekstowo(nrXmlns, Adres(u"AdresSchematowNCTS2", sciezkaNCTS2.toString()));
    komunikat.SetTekstowo(nrTypyXmlns, Adres(u"AdresSchematowNCTS2", u"/schematy/NCTS2/TYPY/2013/10/"_s));
    TObiekt& tresc = Podobiekt(komunikat, nrTresc);
    Podobiekt(komunikat, nrNaglowek)
        .PrzepiszDane(
            tresc, {nrMRNWTresci, nrNumerWTresci}, {TNaglowekMrn::nrMRN, TNaglowekMrn::nrNrWlasny}, tkpGdyCelPusty);
    tresc.ZerujDanePol({nrNumerWTresci, nrMRNWTresci});
    komunikat.ZerujDanePol({nrEmail});
}

void PrzepiszNaglowekNCTSDoTresci(TObiekt& komunikat) { PrzeniesNumeryDoTresci(komunikat, tkpGdyZrodloNiepuste); }

void UsunPowtorzoneNumeryNCTS(TObiekt& komunikat) {
    if (!komunikat.GetMaWartosc(nrNaglowek) || !komunikat.GetMaWartosc(nrTresc)) return;
    TObiekt &naglowek = Podobiekt(komunikat, nrNaglowek), &tresc = Podobiekt(komunikat, nrTresc);
    const auto usunTakiSam = [&](int nrPola, int nrWTresci) {
        if (naglowek.GetTekstowo(nrPola) == tresc.GetTekstowo(nrWTresci)) naglowek.SetMaWartosc(nrPola, false);
    };
    usunTakiSam(TNaglowekMrn::nrMRN, nrMRNWTresci);
    usunTakiSam(TNaglowekMrn::nrNrWlasny, nrNumerWTresci);
}

QString DajMRNKomunikatuNCTS(const TObiekt& komunikat) {
    const auto tekst = [&](int nrPodobiektu, int nrPola) {
        const auto* podobiekt = static_cast<const TObiekt*>(komunikat.PoleLubNic(nrPodobiektu));
        return podobiekt ? podobiekt->GetTekstowo(nrPola) : QString();
    };
    const QString wTresci = tekst(nrTresc, nrMRNWTresci);
    return wTresci.isEmpty() ? tekst(nrNaglowek, TNaglowekMrn::nrMRN) : wTresci;
}
