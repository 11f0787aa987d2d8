#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/headers.h"
#include "customs/messages/transit/transit_checks.h"

KLASA_DEF(TIE14);
KLASA_DEF(TIE14WniosekOUniewaznienie);
KLASA_DEF(TIE14UC);
KLASA_DEF(TIE14GlownyZobowiazany);
KLASA_DEF(TIE14Przedstawiciel);

constexpr QStringView PrzedstawicielZPrefiksem = u"typy:Przedstawiciel";

QString TIE14::AliasXMLPolaNr(int nrPola) const { return nrPola == -1 ? u"IE014"_s : TPrzodek::AliasXMLPolaNr(nrPola); }

bool TIE14::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(u"IE014", Qt::CaseInsensitive) == 0 || TPrzodek::MoznaCzytacDaneTypu(nazwaTypu);
}

void TIE14::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) {
    TObiekt::WczytajXMLCalosc(odczytywacz);
    PrzepiszDaneNCTS2DoNCTS();
}

void TIE14::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TObiekt::WykonajOdczytTekstowy(odczytywacz);
    UsunPowtorzoneNumeryNCTS(*this);
}

void TIE14::DajListeBledow(TStringList& listaBledow) {
    TKontrolaKomunikatu kontrola;
    TIE14WniosekOUniewaznienie& tresc = WniosekOUniewaznienie();
    SprawdzNumeryNCTS(kontrola, tresc, DoPUESC(), u"14");
    kontrola.Gdy(tresc.DataWniosku() == TDateTime(), u"brak daty wniosku");
    kontrola.Gdy(tresc.UC().UCZgloszenia().size() != 8, u"błędny numer urzędu celnego");
    kontrola.Gdy(JestPusty(tresc.Powod()), u"brak powodu wypełnienia wniosku");
    using TZobowiazany = TIE14GlownyZobowiazany;
    TZobowiazany& zobowiazany = tresc.GlownyZobowiazany();
    kontrola.WymagajTekstu(zobowiazany,
        {{TZobowiazany::nrNazwa, u"brak Nazwy Głównego Zobowiązanego"},
            {TZobowiazany::nrUlicaNumer, u"brak adresu Głównego Zobowiązanego"},
            {TZobowiazany::nrMiejscowosc, u"brak miejscowości Głównego Zobowiązanego"},
            {TZobowiazany::nrKodPocztowy, u"brak kodu Głównego Zobowiązanego"}});
    kontrola.Gdy(zobowiazany.Kraj().size() != 2, u"błędna długość kodu kraju Głównego Zobowiązanego");
    kontrola.Gdy(JestPusty(zobowiazany.TIN()) && JestPusty(zobowiazany.Przedstawiciel().TIN()),
        u"przy braku EORI Zobowiązanego, należy podać EORI Przedstawiciela");
    listaBledow.AddStrings(kontrola.Bledy);
}

bool TIE14::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    DajListeBledow(kontrola.Bledy);
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

QString TIE14GlownyZobowiazany::AliasXMLPolaNr(int nrPola) const {
    const TIE14* komunikat = nrPola == nrPrzedstawiciel ? DajRodzica<TIE14>() : nullptr;
    return komunikat && komunikat->DoPUESC() ? PrzedstawicielZPrefiksem.toString() : TObiekt::AliasXMLPolaNr(nrPola);
}

int TIE14GlownyZobowiazany::NrPolaOAliasieXML(QAnyStringView nazwa) const {
    return QAnyStringView::compare(nazwa, PrzedstawicielZPrefiksem, Qt::CaseInsensitive) == 0
        ? nrPrzedstawiciel
        : TObiekt::NrPolaOAliasieXML(nazwa);
}
