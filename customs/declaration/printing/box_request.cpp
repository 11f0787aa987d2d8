#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/positions/position_details.h"

TPytanieOPole::TPytanieOPole(
    TWydrukSADu& wydruk, int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran)
    : Wydruk(wydruk), SAD(wydruk.FSAD), Kontekst(SAD.Kontekst()), Pozycja(LubPusty(SAD.Pozycje()[nrPozSADu - 1])),
      NrPozycji(nrPozSADu), NrPola(nrPola), Podpole(nrPodpola), Litera(znakPola.isNull() ? QChar(u'A') : znakPola),
      NaEkran(naEkran), NrZestawu(SAD.KtoryZestaw(nrPozSADu - 1)), NrWZestawie(SAD.KtoraPozWZestawie(nrPozSADu - 1)) {}

bool TPytanieOPole::DrukujWyliczone() const {
    return !BezDruku() || LubPusty(Kontekst.OpcjeObliczenLubNic()).NalezCelne();
}

const TSADDanePozycjaAIS& TPytanieOPole::DaneAISPozycji() const { return LubPusty(Pozycja.DaneAISLubNic()); }

QString TPytanieOPole::Jedno(std::initializer_list<QString> podpola) const {
    return Podpole >= 1 && Podpole <= std::ssize(podpola) ? std::data(podpola)[Podpole - 1] : QString();
}

QString TPytanieOPole::TekstMasy(const TObiekt& obiekt, int nrPola, bool netto) const {
    if (!obiekt.GetMaWartosc(nrPola)) return {};
    return SAD.DajTekstMasy(false, netto, NrPozycji - 1, obiekt.Czytaj<TPoleDouble>(nrPola));
}

QString TPytanieOPole::NumerArkusza(int podpole, int pozycjiNaArkuszu) const {
    if (IleWZestawie() < 2 || (podpole != 1 && podpole != 2)) return {};
    const int nr = podpole == 1 ? NrWZestawie : IleWZestawie() - 1;
    return QString::number((nr + 2) / pozycjiNaArkuszu + 1);
}

QString TekstPolaDruku(TPolaDruku pola, const TPytanieOPole& pytanie) {
    const auto pole = std::ranges::find(pola, pytanie.NrPola, &TPoleDruku::NrPola);
    return pole == pola.end() || pytanie.NrPozycji > pytanie.SAD.IlePozycjiSADu() ? QString() : pole->Tekst(pytanie);
}

int PozycjaNaArkuszu(const TSADUE& sad, int nrZestawu, int nrDokum, int kolumna, int kolumnNaArkuszu) {
    qint64 nr = sad.PoczatekZestawu(nrZestawu - 1);
    if (nrDokum >= 2) nr += qint64(kolumnNaArkuszu) * (nrDokum - 2) + std::max(kolumna, 1);
    return nr >= 0 && nr <= sad.KoniecZestawu(nrZestawu - 1) ? int(nr) + 1 : 0;
}

QString Krzyzyki(int ile) { return u"  XX"_s.repeated(ile).mid(2); }

QString TekstKwoty(const TObiekt& obiekt, int nrPola, int szerokosc, QStringView wzor) {
    return obiekt.GetMaWartosc(nrPola) ? TekstKwoty(obiekt.Czytaj<TPoleDouble>(nrPola), szerokosc, wzor) : QString();
}

const TSADDokumPoprz* OstatniWpisDoRejestru(const TSADPozycjaSADu& pozycja) {
    return PierwszyTaki(DokumPoprzPozycji(pozycja).OdKonca(),
        [](const TSADDokumPoprz& dokument) { return dokument.Kategoria() == u"Y" && dokument.Kod() == u"CLE"; });
}
