#include "customs/messages/entry/short_declaration_document.h"
#include "base/model/class_kernel.h"
#include "base/text/text_fields.h"
#include "customs/messages/common/own_numbers.h"
#include "customs/messages/entry/short_declaration.h"
#include "services/interfaces/dictionaries.h"
#include <QStringList>

KLASA_DEF(TDeklSkrocUE);
KLASA_DEF(TDeklSkrocUEDaneCeliny);

namespace {

constexpr int SlownikOpakowan = 33;

QString OpisDokumentow(TDSDeklaracjaSkrocona& deklaracja) {
    QStringList opisy;
    const auto dopisz = [&](const TDSListaDokumentPoprzedni& dokumenty) {
        for (const TDSDokumentPoprzedni& dokument : dokumenty) {
            QStringList czesci = {dokument.Kod(), dokument.Nr(), dokument.NrVizovo()};
            czesci.removeAll(QString());
            if (!czesci.isEmpty()) opisy += czesci.join(u' ');
        }
    };
    dopisz(deklaracja.DokumentPoprzedni());
    dopisz(deklaracja.DokumentWymagany());
    return opisy.join(u"; ");
}

QString OpisOpakowan(const TDSListaOpakowan& opakowania) {
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    QStringList opisy;
    for (const TDSOpakowanie& opakowanie : opakowania) {
        QString kod = opakowanie.RodzOpak(), opis;
        if (slowniki && slowniki->DajOpisWgKodu(SlownikOpakowan, kod, opis, true)) opisy += opis;
    }
    return opisy.join(u"; ");
}

void PodzielDoDruku(const QString& adres, TDSAdresuDoDruku& doDruku) {
    if (JestPusty(adres)) return;
    const TCzesciAdresu czesci = PodzielAdres(adres);
    doDruku.SetDrukUlica(czesci.Ulica);
    doDruku.SetDrukNrDomu(czesci.NrDomu);
    doDruku.SetDrukNrLokalu(czesci.NrMieszkania);
}

}  // namespace

int TDeklSkrocUE::NrSprostowania(int nr) { return nr == BezSprostowania ? DaneCeliny().NrWyslanegoSprost() : nr; }

QString TDeklSkrocUE::WyznaczNrWlasnyDeklaracji(int dlaNruSprost) {
    const int rok = DecodeDate(DS().DeklaracjaSkrocona().MiejsceData().Data()).Rok;
    return WyznaczNrWlasny14Zn(u"DS", dbID(), IDOddzialu(), rok, NrSprostowania(dlaNruSprost));
}

bool TDeklSkrocUE::NrWlasnyDoZmiany(int dlaNruSprost) {
    constexpr int zaRokiemPrefiksemIOddzialem = 5;
    return DS().DeklaracjaSkrocona().NrWlasny().mid(zaRokiemPrefiksemIOddzialem, 1)
        != CyfryBazy36(NrSprostowania(dlaNruSprost), 1);
}

void TDeklSkrocUE::OdswiezDane(TDeklSkrocOdswPowiadomCo coOdswiezyc) {
    if (coOdswiezyc) DS().DeklaracjaSkrocona().SetNrWlasny(WyznaczNrWlasnyDeklaracji(BezSprostowania));
}

bool TDeklSkrocUE::StatusNiePozwalaNaBlokade() {
    return LiczbaWTablicy(DaneCeliny().StatusWysylki(), {-1, 0, 1, 2, 7});
}

bool TDeklSkrocUE::DajMRNyTranzytowe(TStringList* lista) {
    if (!lista) return false;
    lista->Clear();
    for (const TDSDokumentPoprzedni& dokument : DS().DeklaracjaSkrocona().DokumentPoprzedni()) {
        if (TekstWTablicy(dokument.Kod(), {u"820", u"821", u"822"})) lista->Add(dokument.Nr());
    }
    return lista->Count() > 0;
}

void TDeklSkrocUE::ZerujDaneWKopii() {
    ZerujDanePol({nrDaneCeliny, nrZablokowane, nrGUIDDekl, nrObsluzone, nrIDOddzialu, nrKodOddzialu});
}

void TDeklSkrocUE::WypelnijDaneNowegoWydruku() {
    TDSDeklaracjaSkrocona& deklaracja = DS().DeklaracjaSkrocona();
    deklaracja.SetDokumPoprzOpis(OpisDokumentow(deklaracja));
    deklaracja.SetOpakowaniaSlownie(OpisOpakowan(deklaracja.Opakowania()));
    PodzielDoDruku(deklaracja.Przedstawiajacy().UlicaNumer(), deklaracja.Przedstawiajacy().AdresDoDruku());
    for (TDSOdbiorca& odbiorca : deklaracja.Odbiorcy())
        PodzielDoDruku(odbiorca.UlicaNumer(), odbiorca.AdresDoDruku());
    TDSLokalizacja& lokalizacja = deklaracja.UC().Lokalizacja();
    if (!JestPusty(lokalizacja.Miejsce()))
        PodzielDoDruku(lokalizacja.MiejsceAdres(), lokalizacja.MiejsceAdresuDoDruku());
}
