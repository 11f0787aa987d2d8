#include "customs/messages/entry/short_declaration.h"
#include "base/text/numbers.h"
#include "customs/messages/common/checks.h"
#include <QScopedValueRollback>
#include <QStringList>

KLASA_DEF(TDSAdresuDoDruku);
KLASA_DEF(TDSLokalizacja);
KLASA_DEF(TDSUC);
KLASA_DEF(TDSPrzedstawiajacy);
KLASA_DEF(TDSOdbiorca);
LISTA_DEF(TDSListaOdbiorcy);
KLASA_DEF(TDSZamkniecie);
LISTA_DEF(TDSListaZamkniecie);
KLASA_DEF(TDSTransport);
LISTA_DEF(TDSListaTransport);
KLASA_DEF(TDSKontener);
LISTA_DEF(TDSListaKontener);
KLASA_DEF(TDSDokumentPoprzedni);
LISTA_DEF(TDSListaDokumentPoprzedni);
KLASA_DEF(TDSDokumentWymagany);
LISTA_DEF(TDSListaDokumentWymagany);
KLASA_DEF(TDSMiejsceData);
KLASA_DEF(TDSOpakowanie);
LISTA_DEF(TDSListaOpakowan);
KLASA_DEF(TDSDeklaracjaSkrocona);
KLASA_DEF(TDSSprostowanie);
KLASA_DEF(TDS);

bool TDSPrzedstawiajacy::PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const {
    return nrPola == nrTelefon || nrPola == nrNrSwiadAEO ? !DajRodzica<TDSDeklaracjaSkrocona>()
                                                         : TObiekt::PominPoleWXML(nrPola, zapisywacz);
}

bool TDSZamkniecie::PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const {
    return nrPola == nrRodzajSlownie ? !DajRodzica<TDSDeklaracjaSkrocona>()
                                     : TObiekt::PominPoleWXML(nrPola, zapisywacz);
}

bool TDSMiejsceData::PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const {
    return nrPola == nrPouczenie ? !DajRodzica<TDSDeklaracjaSkrocona>() : TObiekt::PominPoleWXML(nrPola, zapisywacz);
}

bool TDSTransport::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(u"TSADTransport", Qt::CaseInsensitive) == 0 || TPrzodek::MoznaCzytacDaneTypu(nazwaTypu);
}

QString TDSListaZamkniecie::OpisTekstowy() const {
    QStringList opisy;
    for (const TDSZamkniecie& zamkniecie : *this) {
        const QString rodzaj = zamkniecie.RodzajSlownie();
        opisy += Format(
            u"%s [%d%s%s]", {zamkniecie.Nr(), zamkniecie.Ilosc(), WybierzTekst(!rodzaj.isEmpty(), u", "_s), rodzaj});
    }
    return opisy.join(u"; ");
}

QString TDSTransport::OpisTekstowy() const {
    const TDSListaZamkniecie* zamkniecia = ZamkniecieLubNic();
    if (!zamkniecia || zamkniecia->ListaPusta()) return TPrzodek::OpisTekstowy();
    return TPrzodek::OpisTekstowy()
        + Format(u"\rZamknięci%s: %s",
            {TekstWgLiczby(zamkniecia->GetIleObiektow(), u"e", u"a"), zamkniecia->OpisTekstowy()});
}

bool TDSListaTransport::DopiszBrakujTransp(TDSListaTransport& skad, bool przenies) {
    const int bylo = GetIleObiektow();
    for (int nr = skad.GetIleObiektow() - 1; nr >= 0; --nr) {
        const TDSTransport& transport = *skad[nr];
        if (JestObiektTakiJak(transport, {TElement::nrZnaki}, rlRozmLiterWazny)) continue;
        const int gdzie = WyszukajWgPol(transport, {TElement::nrZnaki}).Gdzie;  // a sorted list stays so
        if (przenies)
            PrzeniesZListy(skad, nr, gdzie);
        else
            DopiszObiekt(transport, gdzie);
    }
    return GetIleObiektow() > bylo;
}

TDSDokumentPoprzedni& TDSListaDokumentPoprzedni::DajDokumPoprz(const QString& kod, const QString& nr) {
    return static_cast<TElement&>(DopiszObiektGdyBrak({TElement::nrKod, TElement::nrNr}, {kod, nr}, rlRozmLiterWazny));
}

bool TDSListaDokumentPoprzedni::DajNrDokOKodzie(QString& nrDok, const QString& kod) const {
    const TZnalezione dokument = JestObiekt({TElement::nrKod}, {kod}, rlRozmLiterNiewazny, {rwOdPoczatku});
    if (dokument) nrDok = (*this)[dokument.Gdzie]->Nr();
    return dokument.Jest;
}

int TDSListaOpakowan::SumaOpakowan() const {
    qint64 suma = 0;
    for (const TDSOpakowanie& opakowanie : *this)
        suma += RodzajOpakowaniaLuzem(opakowanie.RodzOpak()) ? 1 : opakowanie.Ilosc();
    return int(suma);
}

void TDS::PrzytnijPolaWgRozm(bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    DeklaracjaSkrocona().ZaokraglPola({TDSDeklaracjaSkrocona::nrMasaBrutto}, MiejscaMasyWKomunikacie);
    TObiekt::PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

constexpr QStringView KodRodzajuWXML = u"KodRodzaju";

QString TDSZamkniecie::AliasXMLPolaNr(int nrPola) const {
    return nrPola == nrRodzaj ? KodRodzajuWXML.toString() : TObiekt::AliasXMLPolaNr(nrPola);
}

int TDSZamkniecie::NrPolaOAliasieXML(QAnyStringView nazwa) const {
    if (FCzytaJSON) return -1;
    return nazwa == KodRodzajuWXML ? nrRodzaj : TObiekt::NrPolaOAliasieXML(nazwa);
}

void TDSZamkniecie::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    const QScopedValueRollback czyta(FCzytaJSON, true);
    TObiekt::WykonajOdczytJSON(odczytywacz, odczytanoTyp);
}
