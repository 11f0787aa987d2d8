#include "base/serialization/id_writer.h"
#include "base/model/lists/arguments.h"
#include <unordered_set>

// In XML and JSON a rule of the caller may also ask for fields without a value.
bool TZapisywaczTekstuZRef::CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) {
    if (CzyZapisacPole) return CzyZapisacPole(obiekt, nrPola);
    return obiekt.PoleNiepuste(nrPola) && (ZapisWszystkichPol || obiekt.PoleZapisywane(nrPola));
}

// A "#" at the beginning of a mask limits the text to the length of the mask.
bool TZapisywaczTekstuZRef::ZapiszWgMaski(const TObiekt& obiekt, int nrPola) {
    const QStringView maska = obiekt.MaskaZapisuPolaNr(nrPola);
    if (maska.isEmpty()) return false;
    const TPole* pole = obiekt.PoleLubNic(nrPola);
    if (const auto* data = Jako<TPoleDateTimeBazowe>(pole)) SprawdzDate(data->Wartosc());
    const QString wartosc = pole->WartWgMaski(maska.toString(), &UstawieniaProgramu());
    if (maska.startsWith(u'#') && wartosc.size() > maska.size())
        ZglosBladFmt(u"błąd zapisu wg maski: \"%s\" <> \"%s\" w %s", {wartosc, maska, obiekt.DajSciezkeDoSiebie()});
    ZapiszTekst(wartosc);
    return true;
}

// The numbers follow the order in which references meet their objects.
void TZapisywaczTekstuZRef::PrzygotujIDObiektow(const TObiektBazowy& korzen) {
    TSpis spis;
    Spisz(korzen, spis);
    if (spis.Cele.empty()) return;
    const std::unordered_set<const TObiektBazowy*> zapisywane(spis.Obiekty.begin(), spis.Obiekty.end());
    for (const TObiektBazowy* cel : spis.Cele)
        if (zapisywane.contains(cel) && !Numer(cel)) DodajObiekt(*cel);
}

void TZapisywaczTekstuZRef::Spisz(const TObiektBazowy& obiekt, TSpis& spis) {
    spis.Obiekty.push_back(&obiekt);
    if (const auto* zPolami = Jako<TObiekt>(&obiekt)) {
        NapotkanoObiekt(*zPolami);
        const TKlasa& klasa = zPolami->Klasa();
        const TPlanPola* plan = klasa.StaleOdpowiedzi() ? TPlanKlasy::Klasy(klasa).Pola.data() : nullptr;
        for (int nrPola = 0; nrPola <= zPolami->OstUzywanePole(); ++nrPola) {
            const TPole* pole = plan && plan[nrPola].Rodzaj == rpWartosc ? nullptr : zPolami->PoleLubNic(nrPola);
            const TRodzajPola rodzaj = pole ? RodzajPola(pole->Klasa()) : rpWartosc;
            if (rodzaj == rpWartosc || !CzyZapisacPoleObiektu(*zPolami, nrPola)) continue;
            if (rodzaj == rpObiekt) {
                Spisz(static_cast<const TObiektBazowy&>(*pole), spis);
            } else if (const TObiektBazowy* cel = static_cast<const TPoleWskObiektu*>(pole)->Wartosc()) {
                spis.Cele.push_back(cel);
            }
        }
    } else if (const auto* lista = Jako<TListaBazowa>(&obiekt)) {
        const bool wskazniki = Jako<TListaWskObiektow>(lista);
        for (int nr = 0; nr < lista->GetIleObiektow(); ++nr) {
            const TObiektBazowy& element = *lista->GetObiekty(nr);
            wskazniki ? spis.Cele.push_back(&element) : Spisz(element, spis);
        }
    } else if (const auto* tablica = Jako<TArrayOfConst>(&obiekt)) {
        for (const TStala& stala : tablica->Dane())
            if (const auto* element = Jako<TObiektBazowy>(stala.Obiekt())) Spisz(*element, spis);
    }
}
