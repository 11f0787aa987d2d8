/*
 * Keeps the texts and rich texts of a workbook and gives back the index of each, for cells to
 * store and look up. Two hashes lead from content to index, and a counter tells how many list
 * items they cover, so adding first calls Uporzadkuj to take in items that came from a file. Texts
 * being added are cut to the length a cell may hold.
 */
#include "export/xlsx/parts/shared_strings.h"
#include "base/core/number_text.h"
#include "base/serialization/xml_form.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TExcelRunProperties);
KLASA_DEF(TSiRT);
KLASA_DEF(TExcelRun);
LISTA_DEF(TListaExcelRun);
KLASA_DEF(TSi);
LISTA_DEF(TListaSi);
LISTA_DEF(TListaWskSi);
KLASA_DEF(TSst);

// Other programs drop such blanks unless they are told to keep them.
static bool MaOdstepNaBrzegu(QStringView tekst) {
    return !tekst.isEmpty() && (tekst.front() <= u' ' || tekst.back() <= u' ');
}

// With a longer text, other programs call the file damaged.
static QString TekstCelki(const QString& tekst, int zajete = 0) {
    constexpr int NajdluzszyTekstCelki = 32'767;
    const int ile = NajdluzszyTekstCelki - zajete;
    if (tekst.size() <= ile) return tekst;
    // A cut between the halves of a surrogate pair would leave a broken character, so the whole
    // pair goes.
    return tekst.left(ile > 0 && tekst[ile - 1].isHighSurrogate() ? ile - 1 : ile);
}

TExcelRun& TListaExcelRun::DodajElem(const QString& tekst, bool pogrubiony, TColor kolor) {
    TExcelRun& element = Dodaj();
    element.t().SetValue(tekst);
    if (tekst.isEmpty() || MaOdstepNaBrzegu(tekst)) element.t().Setxml_space(u"preserve"_s);
    if (pogrubiony) element.rPr().b().Setzapisz(true);
    if (kolor != clNone) element.rPr().color().Setrgb(KolorExcelaARGB(kolor));
    return element;
}

QString TListaExcelRun::DajTresc() const {
    QString tresc;
    for (const TExcelRun& element : *this)
        if (const TSiRT* tekst = element.tLubNic()) tresc += tekst->Value();
    return tresc;
}

QString TSi::Tekst() const { return !GetMaWartosc(nrt) && rLubNic() ? rLubNic()->DajTresc() : t(); }

void TSi::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    if (GetMaWartosc(nrr)) return TObiekt::WykonajZapisXML(zapisywacz, nazwaObiektu);
    const QString tekst = t();
    zapisywacz.ZapiszTxt(MaOdstepNaBrzegu(tekst) ? "<si><t xml:space=\"preserve\">" : "<si><t>");
    zapisywacz.ZapiszTekst(tekst);
    zapisywacz.ZapiszTxt("</t></si>");
}

QString TSst::AliasXMLPolaNr(int nrPola) const { return nrPola == -1 ? u"sst"_s : TObiekt::AliasXMLPolaNr(nrPola); }

void TSst::ZerujDane() {
    TObiekt::ZerujDane();
    // The hashes and the counter must go with the list, or old texts would lead to items that are
    // gone.
    FTeksty.clear();
    FTresci.clear();
    FIleWIndeksie = 0;
}

void TSst::Uporzadkuj() {
    // Goes on from the item where the last call ended. When a text is there twice, the later index
    // replaces the earlier one.
    for (const TListaSi& lista = si(); FIleWIndeksie < lista.GetIleObiektow(); ++FIleWIndeksie) {
        TSi& element = *lista[FIleWIndeksie];
        if (element.GetMaWartosc(TSi::nrr)) {
            FTresci.insert(element.r().JakoQVAnsiStringZChwilowymi(), FIleWIndeksie);
        } else {
            FTeksty.insert(element.t(), FIleWIndeksie);
        }
    }
}

int TSst::DajIndeksTekstu(const QString& calyTekst) {
    Uporzadkuj();
    const QString tekst = TekstCelki(calyTekst);
    const qsizetype bylo = FTeksty.size();
    int& indeks = FTeksty[tekst];
    // The lookup puts in a 0 for a new text, and only the growth of the hash tells that from the
    // real index 0.
    if (FTeksty.size() > bylo) {
        si().Dodaj().Sett(tekst);
        indeks = FIleWIndeksie++;
    }
    return indeks;
}

int TSst::DajIndeksTresci(const TListaExcelRun& tresc) {
    Uporzadkuj();
    // The default is the index the next new item will get, so a result below the counter means the
    // content was found.
    const int indeks = FTresci.value(tresc.JakoQVAnsiStringZChwilowymi(), FIleWIndeksie);  // bold is such a field
    if (indeks < FIleWIndeksie) return indeks;
    TListaExcelRun& nowa = si().Dodaj().r();
    nowa.KopiujDane(tresc);
    // The limit is for the whole cell: after a run of 30,000 characters, a run of 5,000 keeps
    // 2,767.
    int zajete = 0;
    for (TExcelRun& element : nowa) {
        element.t().SetValue(TekstCelki(element.t().Value(), zajete));
        zajete += int(element.t().Value().size());
    }
    // The hash is left alone here; the next Uporzadkuj takes the new item in.
    return indeks;
}

QString TSst::DajTekstWspolny(QStringView indeks) {
    if (indeks.isEmpty()) return {};
    const TSi* element = si()[StrToInt(indeks)];
    if (!element) ZglosBladFmt(u"brak tekstu nr %s w skoroszycie", {indeks});
    return element->Tekst();
}
