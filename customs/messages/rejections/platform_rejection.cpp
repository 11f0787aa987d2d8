/*
 * Registers the classes of a platform's rejection and gathers its error texts from two nested
 * lists, information by information, into one list of lines.
 */
#include "customs/messages/rejections/platform_rejection.h"
#include "base/text/text_queries.h"

KLASA_DEF(TOdrzKomDokument);
KLASA_DEF(TOdrzKomWskaznikXpath);
LISTA_DEF(TListaOdrzKomWskaznikXpath);
KLASA_DEF(TOdrzKomInformacjaTresc);
LISTA_DEF(TListaOdrzKomInformacjaTresc);
KLASA_DEF(TOdrzKomInformacja);
LISTA_DEF(TListaOdrzKomInformacja);
KLASA_DEF(TOdrzucenieKomunikatu);

QString TOdrzKomInformacja::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Informacja"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

bool TListaOdrzKomInformacja::WpiszTrescBledowDoStrings(TStringList& lista) const {
    // Lines from earlier use must go, because the answer is judged by the count at the end.
    lista.Clear();
    for (const TOdrzKomInformacja& informacja : *this) {
        if (!informacja.TrescLubNic()) continue;
        // Texts made only of spaces are skipped, so they do not count as errors.
        for (const TOdrzKomInformacjaTresc& tresc : *informacja.TrescLubNic())
            if (NiePustyTekst(tresc.Tekst())) lista.Add(tresc.Tekst());
    }
    return lista.Count() > 0;
}
