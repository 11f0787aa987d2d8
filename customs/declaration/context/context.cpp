#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/guarantees/guarantees.h"

KLASA_DEF(TSADKontekst);

// Older data hold the limit of the goods code as a flag.
void TSADKontekst::UstawNiepuste(int nrPola, bool niepuste) {
    if (nrPola != nrSADFDomysl6CyfrCN || !niepuste) return TObiekt::UstawNiepuste(nrPola, niepuste);
    constexpr quint8 DoSzesciuCyfr = 1;
    if (SADFDomysl6CyfrCN()) SetSADFDomyslOgranCN(DoSzesciuCyfr);
    TObiekt::UstawNiepuste(nrPola, false);
}

void TSADKontekst::SkorygujDeklWgTypu() {
    enum TCzescPola1 { czDekl1 = 1, czDekl2, czDekl3, czPodtyp };
    const auto* sad = DajRodzica<TSADUE>();
    if (!sad) return;
    const auto wypelniana = [&](TCzescPola1 czesc) {
        return !TypSADu().isEmpty() && sad->JakWypelnic(1, czesc) != NieWypelniac;
    };

    if (!wypelniana(czDekl1))
        SetDekl1({});
    else if (Dekl1() != u"CO" && (SADTypuEksport() || JestTypu(u"H")))
        SetDekl1(SADTypuEksport() ? u"EX"_s : u"IM"_s);
    SetPodtypSADu(wypelniana(czPodtyp) ? u"A"_s : QString());
    if (!wypelniana(czDekl2))
        SetDekl2({});
    else if (Dekl2().isEmpty())
        SetDekl2(u"A"_s);
    if (!wypelniana(czDekl3)) SetDekl3({});
}

// ---- Restricted goods

// Each text says what its field denies.
static constexpr std::pair<int, QStringView> TowaryMogaByc[] = {
    {TSADKontekst::nrNieZawieraDualUse, u"mogą być podwójnego zastosowania"},
    {TSADKontekst::nrNieZawieraDoTortur, u"mogą być przeznaczone do tortur"},
    {TSADKontekst::nrNieZawieraNiszczOZON, u"mogą zubażać warstwę ozonową"},
    {TSADKontekst::nrNieZawieraDobrKultury, u"mogą być w wykazie dóbr kultury"},
    {TSADKontekst::nrNieZawieraObjCITES, u"mogą być w wykazie gatunków chronionych CITES"},
    {TSADKontekst::nrNieNiebezpChem, u"mogą zawierać niebezpieczne chemikalia"},
    {TSADKontekst::nrNieSkoryKotowPsow, u"mogą być zrobione ze skór kotów i psów"},
    {TSADKontekst::nrNieZawieraGazCiepl, u"mogą zawierać gazy cieplarniane"},
    {TSADKontekst::nrNiePodlKontrWywRyb, u"mogą podlegać kontroli wywozu ryb"},
    {TSADKontekst::nrNieFoki, u"mogą być zrobione ze skór fok (rozp. 737/2010)"},
    {TSADKontekst::nrNieZastrzez, u"mogą być towarami lub technologiami zastrzeżonymi"},
    {TSADKontekst::nrNieOdpady, u"mogą być odpadami (rozp. 1013/2006)"},
};

std::array<int, 12> TSADKontekst::NryPolTowaryNieSa() {
    std::array<int, std::size(TowaryMogaByc)> numery = {};
    std::ranges::transform(TowaryMogaByc, numery.begin(), [](const auto& wiersz) { return wiersz.first; });
    return numery;
}

void TSADKontekst::UstawWszystkieNieSa(bool wartosc) {
    for (const int nrPola : NryPolTowaryNieSa())
        WpiszTrueLubZeruj(nrPola, wartosc);
}

bool TSADKontekst::EdytujTowaryNieSa(bool podglad) {
    TFlagiTowaryNieSa flagi;
    flagi.SetP1Kontekst(this);
    return flagi.EdytujDane(nullptr, podglad);
}

QString TSADKontekst::OpisPolaTowaryNieSa(int nrPola) const {
    if (PoleNrJestTypu(nrPola, TPoleBoolean::KlasaStat()) && Czytaj<TPoleBoolean>(nrPola))
        return NazwaEdycjiPolaNr(nrPola);
    for (const auto& [pole, opis] : TowaryMogaByc)
        if (pole == nrPola) return opis.toString();
    return {};
}
