#include "customs/declaration/grouping/position_contents.h"
#include "base/text/line_operations.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "services/interfaces/goods_services.h"

namespace {

using TTowar = TSADTowarFakt;

// What the customs systems take in one position.
constexpr int MaxDokumentow = 99, MaxInformacji = 99, MaxPoprzednich = 99, MaxPoprzednichECS = 9, MaxPoprzednichWPT = 9;

template<class TLista> int Ile(const TLista* lista) { return lista ? lista->GetIleObiektow() : 0; }

template<class TLista, class TWarunek> int IleTakich(const TLista& lista, const TWarunek& warunek) {
    int ile = 0;
    for (const auto& wpis : lista)
        ile += bool(warunek(wpis));
    return ile;
}

const TListaSADOdniesieniePodatkowe& OdniesieniaPozycji(const TPoz& pozycja) {
    return LubPusty(LubPusty(pozycja.DaneAISLubNic()).OdniesieniaPodatkoweLubNic());
}

bool ZgodneOdniesienia(const TTowar& towar, const TPoz& pozycja) {
    const TListaSADOdniesieniePodatkowe& towaru = LubPusty(towar.OdniesPodatTowLubNic());
    const TListaSADOdniesieniePodatkowe& pozycji = OdniesieniaPozycji(pozycja);
    if (towaru.ListaPusta() || pozycji.ListaPusta()) return towaru.ListaPusta() == pozycji.ListaPusta();
    return towaru.PorownajWgPol(pozycji, {TSADOdniesieniePodatkowe::nrNumerVAT}) == 0;
}

// A position is covered by one permit for inward processing.
bool ZgodneC601(const TSADListaDokumPola44& towaru, const TSADListaDokumPola44& pozycji) {
    if (towaru.ListaPusta()) return true;
    const TZnalezione jest = pozycji.JestDokumentOKodzie(u"C601");
    if (!jest) return true;
    const TSADDokumPola44& wzor = *pozycji[jest.Gdzie];
    return !PierwszyTaki(towaru, [&](const TSADDokumPola44& dok) {
        return dok.KodDokum() == u"C601"
            && (dok.NrDokum() != wzor.NrDokum() || dok.JmDokum() != wzor.JmDokum()
                || dok.UwagiDokum() != wzor.UwagiDokum() || dok.DrukDaty() != wzor.DrukujDate()
                || dok.DataDokum() != wzor.DataDokum());
    });
}

TZnalezione JestPoprzedni(const TSADListaDokumPoprz& lista, const TSADDokumPoprz& dok) {
    return lista.JestDokument(dok.Kategoria(), dok.Kod(), dok.Typ(), dok.Numer());
}

// `jest` looks for an entry in a list.
template<class TLista, class TJest>
bool MiesciSieWsrodInformacji(const TLista* wszedzie, const TLista* pozycji, const TLista* towaru, const TJest& jest) {
    const int zajete = Ile(wszedzie) + Ile(pozycji);
    const auto nowa = [&](const auto& info) {
        return !jest(LubPusty(wszedzie), info) && !jest(LubPusty(pozycji), info);
    };
    return zajete + Ile(towaru) <= MaxInformacji || zajete + IleTakich(LubPusty(towaru), nowa) <= MaxInformacji;
}

}  // namespace

TZawartoscPozycji::TZawartoscPozycji(TSADUE& sad)
    : FSAD(sad), FOpcje(sad.OpcjeGrupowania()), FPominKody(LubPusty(FOpcje.PominWPolu44LubNic()).Wartosc),
      FJednostki(TSADUE::DajUslugiJednZwycz()), FMaxTowarow(FOpcje.MaxTowWPozycji()),
      FMaxDlOpisu(sad.Kontekst().MaxDlOpisuTow()),
      FMaxDlOpisuWgSys(TSADPole31::MaxDlOpisuDoEksp(sad.Kontekst().TypSADu(), sad.Kontekst().DoPUESC())),
      // The entry in the register will be one more.
      FMaxPoprzednich((sad.Kontekst().DoECSlubZgodny() ? MaxPoprzednichECS : MaxPoprzednich)
          - sad.Kontekst().JestWpisemDoRejestru()),
      FMaxGospodarczych(sad.MaxIleDokPoprzEkspGosp()), FTranzyt(sad.Kontekst().SADTypuTranzyt()),
      FDoECS(sad.Kontekst().DoECS()), FNiekompletny(sad.Kontekst().SADEkspTypu({tseNiekompl})),
      FNieLaczJednostek(sad.OpcjeGrupowania().OpcjeSter().NieLaczRoznychJm()),
      FLaczOdniesienia(sad.OpcjeGrupowania().OpcjeSter().LaczOdniesPodat()) {
    for (int nr = 0; nr < FPominKody.Count(); ++nr)
        FPominKodyJakoTablica.emplace_back(FPominKody[nr]);
}

TZawartoscPozycji::~TZawartoscPozycji() = default;

bool TZawartoscPozycji::Pomijany(const QString& kod) const { return JestNaLiscie(kod, &FPominKody); }

template<class TFunkcja> void TZawartoscPozycji::DlaFaktur(const TTowar& towar, const TFunkcja& funkcja) const {
    const TSADFaktura& faktura = LubPusty(towar.FakturaTow());
    if (QString kod; FSAD.DajKodFaktury(faktura, kod, FTranzyt)) funkcja(kod, faktura.NrFaktury());
    for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic())) {
        const TSADFakturaTransp* transportowa = korekta.MaFaktureTransp();
        if (!transportowa) continue;
        const QString kod = FTranzyt ? transportowa->KodDokWPT() : transportowa->KodDokWym();
        if (!kod.isEmpty()) funkcja(kod, transportowa->NrFaktury());
    }
}

bool TZawartoscPozycji::Dolacz(const TTowar& towar, TPoz& pozycja) {
    const int ileTowarow = Ile(pozycja.TowaryPozycjiLubNic());
    const int maxTowarow = towar.JestSamochodem() ? 1 : FMaxTowarow;
    if (maxTowarow > 0 && ileTowarow >= maxTowarow) return false;
    if (towar.JestSamochodem() != LubPusty(pozycja.P31ZnakiINumeryLubNic()).TowarJestSamoch()) return false;
    if (FNieLaczJednostek && !ZgodneJednostki(towar, pozycja)) return false;
    if (!FTranzyt && !FLaczOdniesienia && ileTowarow > 0 && !ZgodneOdniesienia(towar, pozycja)) return false;

    const bool saMiejsca = FTranzyt
        ? MieszczaSieDokumentyWPT(towar, pozycja) && MieszczaSiePoprzednieWPT(towar, pozycja)
        : MieszczaSieDokumenty(towar, pozycja) && MieszczaSiePoprzednie(towar, pozycja);
    // The description goes last, because trying it is adding it.
    if (!saMiejsca || !MieszczaSieInformacje(towar, pozycja) || !DodajOpis(towar, pozycja)) return false;
    FTranzyt ? DodajWpisyWPT(towar, pozycja) : DodajWpisy(towar, pozycja);
    return true;
}

void TZawartoscPozycji::DodajDoNowej(const TTowar& towar, TPoz& pozycja) {
    DodajOpis(towar, pozycja);
    FTranzyt ? DodajWpisyWPT(towar, pozycja) : DodajWpisy(towar, pozycja);
}

// ---- Whether a good fits

bool TZawartoscPozycji::ZgodneJednostki(const TTowar& towar, const TPoz& pozycja) const {
    std::optional<QString> wgPozwolenia;
    for (const TTowar& inny : TowaryWPozycji(pozycja)) {
        if (towar.JednWgPozw().isEmpty() && inny.JednWgPozw().isEmpty()) {
            if (towar.JednMiary() == inny.JednMiary()) continue;
            if (towar.JednMiary().isEmpty() || inny.JednMiary().isEmpty()) return false;
        }
        if (!wgPozwolenia) wgPozwolenia = towar.DajJednWgPozw(FJednostki.Wsk());
        if (*wgPozwolenia != inny.DajJednWgPozw(FJednostki.Wsk())) return false;
    }
    return true;
}

// The quick counts leave one place for the invoice itself.
bool TZawartoscPozycji::MieszczaSieDokumenty(const TTowar& towar, const TPoz& pozycja) const {
    const TSADListaDokumPola44& wszedzie = LubPusty(FSAD.DokWymPomLubNic());
    const TSADListaDokumPola44& pozycji = LubPusty(pozycja.DokWymPozPomLubNic());
    const TSADListaDokumPola44& towaru = LubPusty(towar.DokumTowLubNic());
    const TSADListaKorekt& korekty = LubPusty(towar.KorektyTowLubNic());
    if (!ZgodneC601(towaru, pozycji)) return false;
    if (Ile(&wszedzie) + Ile(&pozycji) + Ile(&towaru) + Ile(&korekty) < MaxDokumentow) return true;

    // Only an incomplete export has places of their own for the missing documents.
    int zwykle = 0, brakujace = 0;
    const auto dolicz = [&](const TSADListaDokumPola44& lista) {
        int ileZwyklych = 0, ileBrakujacych = 0;
        lista.ZliczDokumWymag(ileZwyklych, ileBrakujacych, &FPominKody);
        zwykle += ileZwyklych;
        (FNiekompletny ? brakujace : zwykle) += ileBrakujacych;
    };
    dolicz(wszedzie);
    dolicz(pozycji);
    int ile = zwykle;
    if (std::max(zwykle, brakujace) > MaxDokumentow) return false;
    dolicz(towaru);
    zwykle += korekty.IleFakturDoPola44(false, FPominKodyJakoTablica);
    if (std::max(zwykle, brakujace) < MaxDokumentow) return true;

    DlaFaktur(towar, [&](const QString& kod, const QString& numer) {
        ile += !Pomijany(kod) && !wszedzie.JestDokument(kod, numer) && !pozycji.JestDokument(kod, numer);
    });
    ile += IleTakich(towaru, [&](const TSADDokumPola44& dok) {
        return !Pomijany(dok.KodDokum()) && !wszedzie.JestDokument(dok) && !pozycji.JestDokument(dok);
    });
    return ile <= MaxDokumentow;
}

bool TZawartoscPozycji::MieszczaSieDokumentyWPT(const TTowar& towar, const TPoz& pozycja) const {
    const TSADListaDokWymagWPT& wszedzie = LubPusty(FSAD.DokWymWPTPomLubNic());
    const TSADListaDokWymagWPT& pozycji = LubPusty(pozycja.DokWymWPTPozPomLubNic());
    const TSADListaDokWymagWPT& towaru = LubPusty(towar.DokumTowWPTLubNic());
    const int faktury = LubPusty(towar.KorektyTowLubNic()).IleFakturDoPola44(true, FPominKodyJakoTablica);
    int ile = wszedzie.ZliczDokWymWPT(&FPominKody) + pozycji.ZliczDokWymWPT(&FPominKody);
    if (ile + towaru.ZliczDokWymWPT(&FPominKody) + faktury < MaxDokumentow) return true;

    const auto dolicz = [&](const QString& kod, const QString& numer) {
        ile += !Pomijany(kod) && !wszedzie.JestDokumWPT(kod, numer) && !pozycji.JestDokumWPT(kod, numer);
    };
    DlaFaktur(towar, dolicz);
    for (const TSADDokWymagWPT& dok : towaru)
        dolicz(dok.Kod(), dok.Nr());
    return ile <= MaxDokumentow;
}

bool TZawartoscPozycji::MieszczaSiePoprzednie(const TTowar& towar, const TPoz& pozycja) const {
    const TSADListaDokumPoprz& wszedzie = LubPusty(FSAD.DokPoprzPomLubNic());
    const TSADListaDokumPoprz& pozycji = LubPusty(pozycja.DokPoprzPozPomLubNic());
    const TSADListaDokumPoprz& towaru = LubPusty(towar.DokumPoprzLubNic());

    // The export system takes the documents of economic procedures apart from the others.
    const auto mieszczaSie = [&](bool tylkoNowe) {
        int poprzednie = 0, gospodarcze = 0;
        wszedzie.ZliczDokumenty(poprzednie, gospodarcze);
        pozycji.ZliczDokumenty(poprzednie, gospodarcze);
        for (const TSADDokumPoprz& dok : towaru)
            if (!tylkoNowe || (!JestPoprzedni(wszedzie, dok) && !JestPoprzedni(pozycji, dok)))
                ++(dok.ProcGosp() ? gospodarcze : poprzednie);
        if (!FDoECS) return poprzednie + gospodarcze <= FMaxPoprzednich;
        return poprzednie <= FMaxPoprzednich && gospodarcze <= FMaxGospodarczych;
    };
    return mieszczaSie(false) || mieszczaSie(true);
}

bool TZawartoscPozycji::MieszczaSiePoprzednieWPT(const TTowar& towar, const TPoz& pozycja) const {
    const TSADListaDokPoprzWPT& wszedzie = LubPusty(FSAD.DokPoprzWPTPomLubNic());
    const TSADListaDokPoprzWPT& pozycji = LubPusty(pozycja.DokPoprzWPTPozPomLubNic());
    const auto nowyWPT = [&](const TSADDokumPoprzWPT& dok) {
        return !wszedzie.JestDokument(dok) && !pozycji.JestDokument(dok);
    };
    const auto nowyZZZ = [&](const TSADDokumPoprz& dok) {
        return dok.MoznaPrzeniescDoP40WPT() && !wszedzie.JestDokument(u"ZZZ"_s, dok.Numer())
            && !pozycji.JestDokument(u"ZZZ"_s, dok.Numer());
    };
    const int nowe = Ile(towar.DokPoprzWPTLubNic()) > 0 ? IleTakich(*towar.DokPoprzWPTLubNic(), nowyWPT)
                                                        : IleTakich(LubPusty(towar.DokumPoprzLubNic()), nowyZZZ);
    return Ile(&wszedzie) + Ile(&pozycji) + nowe <= MaxPoprzednichWPT;
}

bool TZawartoscPozycji::MieszczaSieInformacje(const TTowar& towar, const TPoz& pozycja) const {
    if (FTranzyt)
        return MiesciSieWsrodInformacji<TSADListaInfoDodWPT>(FSAD.InfoDodWPTPomLubNic(),
            pozycja.InfoDodWPTPozPomLubNic(), towar.InfoDodWPTTowLubNic(),
            std::mem_fn(&TSADListaInfoDodWPT::TakaInfDodWPTJuzJest));
    return MiesciSieWsrodInformacji<TSADListaInfoDod>(FSAD.InfoDodPomLubNic(), pozycja.InfoDodPozPomLubNic(),
        towar.InfoDodTowLubNic(),
        [](const TSADListaInfoDod& lista, const TSADInfoDod& info) { return lista.TakaInfDodJuzJest(info); });
}

// ---- Adding a good

bool TZawartoscPozycji::DodajOpis(const TTowar& towar, TPoz& pozycja) {
    FSAD.WyznaczOpisOgolny(pozycja, &towar);
    TSADOpisWgFaktur& opis = pozycja.OpisWgFaktur();
    if (!opis.DodajTowarFakt(towar, FOpcje, FMaxDlOpisu, FMaxDlOpisuWgSys, false)
        && !(FOpcje.OpisWgOpisyTow() && TowaryWPozycji(pozycja).ListaPusta()))
        return false;
    if (const auto* obce = towar.OpisyObceTowLubNic()) opis.DodajOpisyObce(*obce);
    return true;
}

void TZawartoscPozycji::DodajWpisy(const TTowar& towar, TPoz& pozycja) {
    DlaFaktur(towar, [&](const QString& kod, const QString& numer) {
        bool dodano = false;
        if (!Pomijany(kod)) pozycja.DokWymPozPom().DajDokument(kod, numer, false, &dodano);
        if (dodano) pozycja.SetBylyZmiany(true);
    });
    if (const auto* dokumenty = towar.DokumTowLubNic()) pozycja.DokWymPozPom().DodajDokumZFakt(*dokumenty, &FPominKody);

    for (const TSADDokumPoprz& dok : LubPusty(towar.DokumPoprzLubNic()))
        if (!JestPoprzedni(FSAD.DokPoprzPom(), dok) && !JestPoprzedni(pozycja.DokPoprzPozPom(), dok))
            pozycja.DokPoprzPozPom()
                .DajDokument(dok.Kategoria(), dok.Kod(), dok.Numer(), dok.Typ())
                .SetProcGosp(dok.ProcGosp());
    for (const TSADInfoDod& info : LubPusty(towar.InfoDodTowLubNic()))
        if (!FSAD.InfoDodPom().TakaInfDodJuzJest(info)) pozycja.InfoDodPozPom().DodajInfoGdyBrak(info);
    DodajOdniesienia(towar, pozycja);
}

void TZawartoscPozycji::DodajOdniesienia(const TTowar& towar, TPoz& pozycja) const {
    const bool pierwszy = TowaryWPozycji(pozycja).ListaPusta();
    if (!pierwszy && !FLaczOdniesienia) return;
    const TListaSADOdniesieniePodatkowe& towaru = LubPusty(towar.OdniesPodatTowLubNic());
    for (const TSADOdniesieniePodatkowe& odniesienie : towaru)
        pozycja.DaneAIS().OdniesieniaPodatkowe().DajOdniesienie(odniesienie).SetWgFaktur(true);
    if (pierwszy && towaru.ListaPusta() && !OdniesieniaPozycji(pozycja).ListaPusta())
        pozycja.DaneAIS().OdniesieniaPodatkowe().ZerujDane();
}

void TZawartoscPozycji::DodajWpisyWPT(const TTowar& towar, TPoz& pozycja) {
    const auto dodaj = [&](const QString& kod, const QString& numer, const QString& uwagi = {}) {
        if (FSAD.DokWymWPTPom().JestDokumWPT(kod, numer) || pozycja.DokWymWPTPozPom().JestDokumWPT(kod, numer)) return;
        pozycja.DokWymWPTPozPom().DajDokumWPT(kod, numer).SetUwagi(uwagi);
        pozycja.SetBylyZmiany(true);
    };
    DlaFaktur(towar, dodaj);
    for (const TSADDokWymagWPT& dok : LubPusty(towar.DokumTowWPTLubNic()))
        dodaj(dok.Kod(), dok.Nr(), dok.Uwagi());

    const TSADListaDokPoprzWPT& wszedzie = FSAD.DokPoprzWPTPom();
    if (Ile(towar.DokPoprzWPTLubNic()) > 0) {
        for (const TSADDokumPoprzWPT& dok : *towar.DokPoprzWPTLubNic())
            if (!wszedzie.JestDokument(dok))
                pozycja.DokPoprzWPTPozPom().DajDokument(dok.KodDok(), dok.NrDok(), dok.DataDokWPT(), dok.UwagiDok());
    } else {
        for (const TSADDokumPoprz& dok : LubPusty(towar.DokumPoprzLubNic()))
            if (dok.MoznaPrzeniescDoP40WPT() && !wszedzie.JestDokument(u"ZZZ"_s, dok.Numer()))
                pozycja.DokPoprzWPTPozPom().DajDokument(u"ZZZ"_s, dok.Numer());
    }
    for (const TSADInfoDodWPT& info : LubPusty(towar.InfoDodWPTTowLubNic()))
        if (!FSAD.InfoDodWPTPom().TakaInfDodWPTJuzJest(info)) pozycja.InfoDodWPTPozPom().DodajInfDodWPTGdyBrak(info);
}
