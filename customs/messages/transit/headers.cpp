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

void PrzepiszNaglowek(TObiekt& komunikat, TTrybKopiowaniaPol tryb) {
    if (!komunikat.GetMaWartosc(nrNaglowek)) return;
    Podobiekt(komunikat, nrTresc)
        .PrzepiszDane(Podobiekt(komunikat, nrNaglowek), {TNaglowekMrn::nrMRN, TNaglowekMrn::nrNrWlasny},
            {nrMRNWTresci, nrNumerWTresci}, tryb);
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
        PrzepiszNaglowek(komunikat, tkpGdyCelPusty);  // the numbers have gone there for PUESC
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

void PrzepiszNaglowekNCTSDoTresci(TObiekt& komunikat) { PrzepiszNaglowek(komunikat, tkpGdyZrodloNiepuste); }

QString DajMRNKomunikatuNCTS(const TObiekt& komunikat) {
    const auto tekst = [&](int nrPodobiektu, int nrPola) {
        const auto* podobiekt = static_cast<const TObiekt*>(komunikat.PoleLubNic(nrPodobiektu));
        return podobiekt ? podobiekt->GetTekstowo(nrPola) : QString();
    };
    const QString wTresci = tekst(nrTresc, nrMRNWTresci);
    return wTresci.isEmpty() ? tekst(nrNaglowek, TNaglowekMrn::nrMRN) : wTresci;
}
