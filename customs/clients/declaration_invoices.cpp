// What the client of declarations asks about invoices.
#include "base/core/number_text.h"
#include "base/core/value_texts.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/declaration_services.h"
#include "customs/declaration/invoices/invoices.h"

using TDaneFaktur = TDanePlugUslugiFakturSAD;

QByteArray TPlugUslugiSAD::PytajOFakture(
    QStringView adres, int idFaktury, IQVDBConnection* transakcja, const QString& ident) {
    if (!transakcja) return WyslijWiadAnsiZOdp(adres, QByteArray::number(idFaktury), ident);
    TDaneFaktur dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    dane.SetIdFaktury(idFaktury);
    return WyslijWiadAnsiZOdp(adres, dane.GetJakoQVAnsiString(), ident);
}

bool TPlugUslugiSAD::ZapiszFakture(TSADFaktura& faktura, IQVDBConnection* transakcja) {
    constexpr int NrIdentyfikatora = 0;
    TDaneFaktur dane;
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(u"BazaFaktur.ZapiszFakture.",
        transakcja ? dane.JakoQVAnsiStringPoWpieciu({{TDaneFaktur::nrFakturaSAD, faktura}})
                   : faktura.GetJakoQVAnsiString());
    if (!odpowiedz.isEmpty()) faktura.SetTekstowoAnsi(NrIdentyfikatora, odpowiedz);
    return !odpowiedz.isEmpty();
}

bool TPlugUslugiSAD::SaFakturyONumerze(const QString& nrFaktury, TSADListaFaktur* znalezione, int bezSADuNr,
    TDateTime dataPocz, TDateTime dataKon, bool test, int dlaSADuNr, IQVDBConnection* transakcja) {
    TDaneSaFakturyONumerze dane;
    dane.SetNrFakt(nrFaktury);
    dane.SetJestInfo(znalezione);
    if (bezSADuNr != 0) dane.SetBezSADuNr(bezSADuNr);
    if (dlaSADuNr != 0) dane.SetDlaSADuNr(dlaSADuNr);
    if (dataPocz.Dni != 0) dane.SetDataPocz(dataPocz);
    if (dataKon.Dni != 0) dane.SetDataKon(dataKon);
    if (test) dane.SetTest(true);
    dane.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"BazaFaktur.SaFakturyONumerze.", dane.GetJakoQVAnsiString())))
        return false;
    if (znalezione) znalezione->PrzepnijLubKopiuj(dane.Info());
    return dane.JestInfo();
}

qint16 TPlugUslugiSAD::UsunFaktureWgID(int idFaktury, const QString& identWywolania, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajOFakture(u"BazaFaktur.UsunFaktureWgID.", idFaktury, transakcja, identWywolania);
    return qint16(odpowiedz.isEmpty() ? 0 : StrToInt(PolskiAnsiNaString(odpowiedz)));
}

bool TPlugUslugiSAD::WczytajFaktureWgID(TSADFaktura& faktura, int idFaktury, IQVDBConnection* transakcja) {
    const QByteArray odpowiedz = PytajOFakture(u"BazaFaktur.WczytajFaktureWgID.", idFaktury, transakcja);
    if (odpowiedz.isEmpty()) ZglosBladWiad(true);
    return WczytajOdpowiedz(&faktura, odpowiedz);
}

bool TPlugUslugiSAD::WczytajFaktury(
    TSADListaFaktur& faktury, TDaneFiltraFakturySAD& filtr, IQVDBConnection* transakcja) {
    filtr.SetQVDBConnection(PolaczenieNaTekst(transakcja));
    WczytajOdpowiedz(&faktury, WyslijWiadAnsiZOdp(u"BazaFaktur.WczytajFaktury.", filtr.GetJakoQVAnsiString()));
    return !faktury.ListaPusta();
}

bool TPlugUslugiSAD::TransferFakturSAD(TSADListaFaktur& faktury) {
    TDaneFaktur dane;
    const QByteArray tekst = dane.JakoQVAnsiStringPoWpieciu({{TDaneFaktur::nrListaFakturSAD, faktury}});
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"BazaFaktur.TransferFakturSAD.", tekst))) return false;
    faktury.PrzepnijLubKopiuj(dane.ListaFakturSAD());
    return dane.Wynik();
}

void TPlugUslugiSAD::OdswiezListeFaktur() { WyslijWiad(u"BazaFaktur.OdswiezListeFaktur."); }
void TPlugUslugiSAD::PokazFakturyLuzem() { WyslijWiad(u"BazaFaktur.PokazFakturyLuzem."); }

bool TPlugUslugiSAD::UslugiFakturSADDostepne(bool pokazKomunikat) {
    const QString odpowiedz = WyslijWiadZOdp(u"BazaFaktur.UslugiFakturSADDostepne.", BooleanNaZnak(pokazKomunikat));
    return !odpowiedz.isEmpty() && TekstNaBoolean(odpowiedz);
}
