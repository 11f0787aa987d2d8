#include "customs/declaration/grouping/goods_documents.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/goods_services.h"

using TTowar = TSADTowarFakt;

static int PoleIlosci(const TSADDokumPoprz&) { return TSADDokumPoprz::nrIlosc; }
static int PoleIlosci(const TSADDokumPola44&) { return TSADDokumPola44::nrIloscDokum; }
static int PoleIlosci(const TObiekt&) { return -1; }

static void ZerujOpakowania(TSADDokumPoprz& dok) { dok.SetMaWartosc(TSADDokumPoprz::nrOpakowanie, false); }
static void ZerujOpakowania(TObiekt&) {}

// A document that the user has corrected may have come from the goods: their own quantities of it would count again.
static void ZerujWlasneIlosci(TTowar& towar, const TSADDokumPoprz& dok) {
    using T = TSADDokumPoprz;
    for (T& wlasny : towar.DokumPoprz()) {
        if (wlasny.PorownajWgPol(dok, {T::nrKategoria, T::nrKod, T::nrTyp, T::nrNumer, T::nrJM}, rlRozmLiterWazny) != 0)
            continue;
        if (dok.GetMaWartosc(T::nrIlosc)) wlasny.SetMaWartosc(T::nrIlosc, false);
        if (dok.GetMaWartosc(T::nrOpakowanie)) wlasny.SetMaWartosc(T::nrOpakowanie, false);
    }
}
static void ZerujWlasneIlosci(TTowar& towar, const TSADDokumPola44& dok) {
    const TZnalezione wlasny = towar.DokumTow().JestDokument(dok);
    if (wlasny && dok.GetMaWartosc(TSADDokumPola44::nrIloscDokum))
        towar.DokumTow()[wlasny.Gdzie]->SetMaWartosc(TSADDokumPola44::nrIloscDokum, false);
}
static void ZerujWlasneIlosci(TTowar&, const TObiekt&) {}

// Gives the chosen entries of a list to every good of the position, each with its share of the quantity, and deletes
// them. The first good gets all packages. The next grouping brings the entries back as those from the invoices.
template<class TLista, class TWarunek, class TDolacz>
static void PrzeniesDoTowarow(const TPoz& pozycja, TLista& lista, const TWarunek& warunek, const TDolacz& dolacz) {
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja);
    if (towary.ListaPusta()) return;
    TRozbijacz udzialy;
    WyprowadzWpisy(lista, [&](const auto& wpis) {
        if (!warunek(wpis)) return false;
        const auto dlaTowaru = Klonuj(wpis);
        const int nrIlosci = PoleIlosci(wpis);
        const bool zIloscia = nrIlosci >= 0 && wpis.GetMaWartosc(nrIlosci);
        if (zIloscia) {
            udzialy.NapelnijWgListy(towary, TTowar::nrMasaNettoTow);
            udzialy.RozbijKwote(
                wpis.template Czytaj<TPoleDouble>(nrIlosci), wgMasyNetto, nullptr, TSADUE::DajPrecyzjeIlosciDokWym());
        }
        for (int nr = 0; nr < towary.GetIleObiektow(); ++nr) {
            ZerujWlasneIlosci(*towary[nr], wpis);
            if (zIloscia) dlaTowaru->template Pisz<TPoleDouble>(nrIlosci, udzialy.Wartosci(nr));
            dolacz(*towary[nr], *dlaTowaru);
            towary[nr]->SetBylyZmiany(true);
            ZerujOpakowania(*dlaTowaru);
        }
        return true;
    });
}

// ---- Documents

bool TDokumentyTowarow::UsunWszystkieDokumOKodzieZTowarow(const QString& kod) {
    bool usunieto = false;
    for (TPoz& pozycja : sad().Pozycje())
        usunieto |= pozycja.UsunDokumOKodzieZTowarow(kod);
    return usunieto;
}

bool TDokumentyTowarow::UsunWszystkieDokumWymagOKodzie(const QString& kod, bool zaznaczZmiane) {
    bool usunieto = false;
    for (TPoz& pozycja : sad().Pozycje()) {
        if (!pozycja.P44DodInfo().UsunDokumWymagOKodzie(kod)) continue;
        if (zaznaczZmiane) pozycja.SetBylyZmiany(true);
        usunieto = true;
    }
    return usunieto;
}

void TDokumentyTowarow::PrzepiszDokZIlosciaDoTowFaktur() {
    if (sad().Kontekst().SADTypuTranzyt() || sad().Kontekst().GrupujRecznie()) return;
    const TRef<IUslugiJednostekZwyczajowych> uslugi = TSADUE::DajUslugiJednZwycz();
    for (TPoz& pozycja : sad().Pozycje())
        for (const QStringView kod : {u"C601", u"C516", u"C019"})
            PrzeniesDoTowarow(
                pozycja, pozycja.P44DodInfo().DokumWymag(),
                [kod](const TSADDokumPola44& dok) { return dok.KodDokum() == kod && !dok.WgFaktur(); },
                [&](TTowar& towar, const TSADDokumPola44& dok) {
                    towar.WpiszDokWymZIloscia(dok, TSADUE::DajPrecyzjeIlosciDokWym(), uslugi.Wsk());
                });
}

bool TDokumentyTowarow::DajKodFaktury(const TSADFaktura& faktura, QString& kod, bool wpt) const {
    if (JestPusty(faktura.NrFaktury())) return false;
    kod = wpt ? faktura.KodDokWPT() : faktura.KodDokWym();
    if (kod.isEmpty()) kod = sad().DefKodFakturySADu();
    return true;
}

// ---- Entries made by hand

void TDokumentyTowarow::SprawdzCzySaDokReczne(bool& saReczne40, bool& saReczne44) const {
    const bool tranzyt = sad().Kontekst().SADTypuTranzyt();
    saReczne40 = PierwszyTaki(sad().Pozycje(), [tranzyt](const TPoz& pozycja) {
        const TSADPole40& pole = LubPusty(pozycja.P40DokumPoprzLubNic());
        return tranzyt ? SaWpisyReczne(pole.DokumPoprzWPTLubNic()) : SaWpisyReczne(pole.DokumPoprzLubNic());
    });
    saReczne44 = PierwszyTaki(sad().Pozycje(), [tranzyt](const TPoz& pozycja) {
        const TSADPole44& pole = LubPusty(pozycja.P44DodInfoLubNic());
        return tranzyt ? SaWpisyReczne(pole.DokumWymagWPTLubNic()) || SaWpisyReczne(pole.InfoDodWPTLubNic())
                       : SaWpisyReczne(pole.DokumWymagLubNic()) || SaWpisyReczne(pole.InfoDodLubNic());
    });
}

static void DolaczWpis(TTowar& towar, const TSADDokumPoprz& dok) { towar.DokumPoprz().DolaczDokum(dok, false); }
static void DolaczWpis(TTowar& towar, const TSADDokumPola44& dok) { towar.DokumTow().DolaczDokum(dok, false); }
static void DolaczWpis(TTowar& towar, const TSADDokWymagWPT& dok) { towar.DokumTowWPT().DolaczDokum(dok, false); }
static void DolaczWpis(TTowar& towar, const TSADInfoDod& info) { towar.InfoDodTow().DolaczInfoDod(info, false); }
static void DolaczWpis(TTowar& towar, const TSADInfoDodWPT& info) {
    towar.InfoDodWPTTow().DolaczInfoDodWPT(info, false);
}

// The ordinary previous documents of a good count only while it has none of the transit form: so they go along.
static void DolaczWpis(TTowar& towar, const TSADDokumPoprzWPT& dok) {
    TSADListaDokPoprzWPT& dokumenty = towar.DokPoprzWPT();
    if (dokumenty.ListaPusta()) dokumenty.DodajDokumZFakt(LubPusty(towar.DokumPoprzLubNic()));
    dokumenty.DajDokument(dok.KodDok(), dok.NrDok(), dok.DataDokWPT(), dok.UwagiDok());
}

template<class TLista> static void PrzeniesReczne(const TPoz& pozycja, TLista& lista) {
    PrzeniesDoTowarow(
        pozycja, lista, [](const auto& wpis) { return WpisanyRecznie(wpis); },
        [](TTowar& towar, const auto& wpis) { DolaczWpis(towar, wpis); });
}

void TDokumentyTowarow::PrzeniesDokReczneDoFakt(bool reczne40, bool reczne44) {
    const bool tranzyt = sad().Kontekst().SADTypuTranzyt();
    if (reczne40 && tranzyt && sad().SaDokumZZZIMlubMRNwPolu40()) sad().PrzeniesZZZIMzPola40doDokPoprzWPTTow();
    for (TPoz& pozycja : sad().Pozycje()) {
        TSADPole40& pole40 = pozycja.P40DokumPoprz();
        TSADPole44& pole44 = pozycja.P44DodInfo();
        if (reczne40 && tranzyt) PrzeniesReczne(pozycja, pole40.DokumPoprzWPT());
        if (reczne40 && !tranzyt) PrzeniesReczne(pozycja, pole40.DokumPoprz());
        if (reczne44 && tranzyt) {
            PrzeniesReczne(pozycja, pole44.DokumWymagWPT());
            PrzeniesReczne(pozycja, pole44.InfoDodWPT());
        } else if (reczne44) {
            PrzeniesReczne(pozycja, pole44.DokumWymag());
            PrzeniesReczne(pozycja, pole44.InfoDod());
        }
    }
}

bool TDokumentyTowarow::SpytajCzyPrzeniescDokReczne() {
    const QString oPole40 =
        u"UWAGA!\rCzy mogę przypisać dokumenty wpisane ręcznie w polu 40\rdo towarów faktur SAD-u?\r\r"
        "Odświeżenie pogrupowania wymaga usunięcia pozycji SAD-u.\r"
        "W niektórych z nich znaleziono w polu 40 dokumenty poprzednie\r"
        "wpisane ręcznie przez użytkownika. Jeśli nie zostaną przypisane\r"
        "do towarów faktur należacych do tych pozycji SAD-u wówczas znikną\r"
        "z pól 40 po wygenerowaniu nowych pozycji."_s;
    const QString oPole44 =
        u"Czy mogę przypisać dokumenty/inf. dod. wpisane ręcznie w polu 44\rdo towarów faktur SAD-u?"_s;
    const QString objasnienie44 = u"Program za chwilę usunie wszystkie pozycje SAD-u i utworzy je\r"
                                  "ponownie na podstawie faktur. W niektórych pozycjach znaleziono\r"
                                  "w polu 44 dokumenty wymagane/inf.dod. wpisane ręcznie przez użytkownika.\r"
                                  "Jeśli nie zostaną przypisane do towarów faktur należacych do tych\r"
                                  "pozycji SAD-u, wówczas znikną z pól 44 po wygenerowaniu nowych pozycji.[Size=4]\r"
                                  "[]\r[clMaroon,fsBold]UWAGA![clMaroon]\r"
                                  "Dokumenty/inf. dod. zostaną przypisane do wszystkich towarów danej pozycji,\r"
                                  "co nie zawsze jest właściwe (np. świadectwa pochodzenia)![]"_s;

    // Answers whether to go on. Where nobody can be asked, nothing happens.
    const auto spytaj = [](bool& przenies, const QString& pytanie, const QString& objasnienie = {}) {
        if (!przenies) return true;
        const std::vector mozliwe = {odpTak, odpNie, odpAnuluj};
        const TOdpowiedz odpowiedz = objasnienie.isEmpty()
            ? PortUzytkownika().ZadajPytanie({}, pytanie, mozliwe, odpAnuluj)
            : PortUzytkownika().ZadajPytanieZObjasnieniem(pytanie, objasnienie, mozliwe, odpAnuluj);
        przenies = odpowiedz == odpTak;
        return przenies || odpowiedz == odpNie;
    };
    bool reczne40 = false, reczne44 = false;
    SprawdzCzySaDokReczne(reczne40, reczne44);
    if (!spytaj(reczne40, oPole40) || !spytaj(reczne44, oPole44, objasnienie44)) return false;
    PrzeniesDokReczneDoFakt(reczne40, reczne44);
    return true;
}

static void RozbijNaTowary(const TSADKorekta& korekta, const TSADListaRefTowFakt& towary, int precyzja) {
    const bool wgMas = korekta.RozbijWg() == wgMasyBrutto || korekta.RozbijWg() == wgMasyNetto;
    TRozbijacz udzialy;
    bool brakMas = false;
    // A missing rate holds nothing up here: the goods share a position, and what it gets is the same in any case.
    udzialy.NapelnijWgTypu(towary, wgMas ? TTypRozbicia(korekta.RozbijWg()) : wgWartosci, brakMas);
    udzialy.RozbijKwote(korekta.WartKorekty(), wgWartosci, nullptr, precyzja);

    TSADRozbicie* zbiorcza = korekta.KorektaZbiorcza();
    if (zbiorcza) {
        zbiorcza->SetKorWgFakt(true);
        zbiorcza->SetMaWartosc(TSADRozbicie::nrRozbijWg, false);
    }
    for (int nr = 0; nr < towary.GetIleObiektow(); ++nr)
        towary[nr]->KorektyTow().DodajNowaKorekte(
            korekta.KodKorekty(), korekta.WalutaKorekty(), udzialy.Wartosci(nr), false, zbiorcza);
}

// Answers whether there were any.
static bool PrzeniesKorektyReczne(const TSADUE& sad, TPoz& pozycja) {
    const TSADListaRefTowFakt& towary = TowaryWPozycji(pozycja);
    TSADListaKorekt& korekty = pozycja.P44DodInfo().KorektyZrodlowe();
    if (towary.ListaPusta() || !korekty.SaKorektyReczne()) return false;
    for (const TSADKorekta& korekta : korekty)
        if (!korekta.KorWgFakt()) RozbijNaTowary(korekta, towary, sad.PrecyzjaRozbicia(korekta.WalutaKorekty()));
    korekty.ZerujDane();
    DodajKorektyTowarow(korekty, pozycja);
    return true;
}

bool TDokumentyTowarow::PrzeniesKorReczneDoFakt() {
    const bool recznie = sad().Kontekst().GrupujRecznie();
    if (recznie) OddajKorektyFakturom(sad());
    bool przeniesiono = false;
    int nr = 0;
    for (TPoz& pozycja : sad().PozycjeSADuZNum(nr)) {
        const bool zTej = PrzeniesKorektyReczne(sad(), pozycja);
        przeniesiono |= zTej;
        // The shares of kept splits may have changed in any position.
        if (zTej || (recznie && pozycja.BylyZmiany())) pozycja.PrzygotujDoDruku(sad(), nr);
    }
    if (!przeniesiono && !recznie) return false;
    if (recznie) ZapamietajKorektyTowarow(sad(), true);
    sad().KorektyZbiorcze().PosortujKorekty();  // KorWgFakt is one of their keys
    sad().ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzSumyOplatZestawu | odzP46WartStatZestawu);
    return przeniesiono;
}

// ---- Descriptions

bool TDokumentyTowarow::SaZaDlOpisyTow() const {
    constexpr int MaxDlNazwy = 104;
    const auto zaDluga = [](const TTowar& towar) { return towar.NazwaPolska().size() > MaxDlNazwy; };
    return !sad().Kontekst().GrupujRecznie() && LubPusty(sad().FakturySADuLubNic()).DajTowarWgFunc(zaDluga);
}

bool TDokumentyTowarow::KrajPochWymagany() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.GrupujRecznie() || !kontekst.DoECS()) return true;
    if (kontekst.SADEkspUprLubNiekompl()) return false;
    return TekstWTablicy(sad().P37ProceduraCz1(), {u"76", u"77"})
        || PierwszyTaki(sad().Pozycje(), [](const TPoz& pozycja) { return pozycja.P37Szczegoly().startsWith(u'E'); });
}

TOpisyWgKoduCN& TDokumentyTowarow::DajOpisyWgKoduCN(const QString& kodCN) {
    bool dodano = false;
    auto& wpis = static_cast<TOpisyWgKoduCN&>(sad().OpisyWgKoduCNPom().DodajObiektGdyBrak(
        {TOpisyWgKoduCN::nrKodCN}, {kodCN}, rlRozmLiterWazny, rsRosnaco, nullptr, &dodano));
    if (const auto uslugi = TQVDostep::Daj<IUslugiOpisowTowarow>(); uslugi && dodano) {
        uslugi->DajOpisyTowaru(kodCN, wpis.Opisy().Wartosc);
        wpis.Opisy().Wartosc.Sort();
    }
    return wpis;
}

void TDokumentyTowarow::WyznaczOpisOgolny(TPoz& pozSADu, const TTowar* towar, TPoz* pozLaczona) {
    const TSADOpcjeGrupow& opcje = sad().OpcjeGrupowania();
    if (!opcje.OpisWgOpisyTow() || opcje.SposobGenPola31() == TSADOpcjeGrupow::OpisWgKoduCN) return;
    TSADOpisWgFaktur& opis = pozSADu.OpisWgFaktur();
    if (!opis.OpisyTow().ListaPusta()) return;

    TPoz& zrodlo = pozLaczona ? *pozLaczona : pozSADu;
    TSADPole31& pole31 = zrodlo.P31ZnakiINumery();
    TOpisyWgKoduCN& znane = DajOpisyWgKoduCN(pozSADu.DajKodCNTaricPozycji());
    const QString tresc = pole31.OpisTowaru();
    const QString pierwszaLinia = PrzytnijZPrawej(tresc.section(u'\r', 0, 0).section(u'\n', 0, 0));
    QString wybrany;
    if (znane.JestTakiOpis(pole31.OpisWgBazyOpisow())) {
        wybrany = pole31.OpisWgBazyOpisow();
    } else if (znane.Opisy().Wartosc.Count() == 1) {
        wybrany = znane.Opisy().Wartosc[0];
    } else if (znane.JestTakiOpis(pierwszaLinia)) {
        wybrany = pierwszaLinia;
        pole31.SetOpisWgBazyOpisow(wybrany);
    } else if (const auto uslugi = TQVDostep::Daj<IUslugiOpisowTowarow>();
               uslugi && !opcje.BezOkienDialog() && JestWatekGlowny()) {
        const TSADPole33& pole33 = pozSADu.P33KodTowaru();
        wybrany = uslugi->DajOpisTowaru(pole33.KodCN(), pole33.KodTaric(), zrodlo.DajKontekstDlaOpisyTow(towar));
    } else {
        pozSADu.SetBylyZmiany(true);
    }
    if (pole31.OpisWgBazyOpisow() != wybrany) {
        pole31.SetOpisWgBazyOpisow(wybrany);
        pozSADu.SetBylyZmiany(true);
    }
    opis.SetOpisOgolny(wybrany);
    opis.SetIleZajete(int(wybrany.size()) + 1);
}
