// The quantity of an invoice good in the units of customs.
#include "base/core/value_texts.h"
#include "base/records/additional_fields.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/records/small_records.h"
#include "services/interfaces/goods_services.h"

constexpr int PrecyzjaIlosciWgPozw = 5;

// The additional fields with such names remember what the program has computed last. Another quantity was entered.
constexpr QStringView PoczatekPolaWyliczonej = u"WyliczonaIlosc";
static QString PoleWyliczonej(const QString& czego) { return PoczatekPolaWyliczonej.toString() + czego; }

// The number as it is stored, so that it is still the same after reading.
static QString IloscZJednostka(double ilosc, const QString& jednostka) {
    return PolaczZSeparatorem(FloatNaTekst(ilosc), jednostka, u" ");
}

static QString ZwyklaPisownia(const QString& jednostka) {
    if (TekstWTablicy(jednostka, {u"st", u"st.", u"stk", u"stk.", u"stück", u"szt"}, zlBezWielkosci)) return u"szt."_s;
    if (TekstWTablicy(jednostka, {u"m.", u"mb", u"meter"}, zlBezWielkosci)) return u"m"_s;
    return TekstWTablicy(jednostka, {u"kilo"}, zlBezWielkosci) ? u"kg"_s : jednostka;
}

bool TSADTowarFakt::DajJednSADwgZwycz(
    QString& jednSAD, double& przelicznik, const QString& jednZwycz, IUslugiJednostekZwyczajowych* uslugi) {
    jednSAD = ZwyklaPisownia(PrzytnijTekst(jednZwycz));
    przelicznik = 1;
    if (jednSAD.isEmpty() || !uslugi) return false;
    TJednZwycz jednostka;
    jednostka.SetJednZwycz(jednSAD);
    if (!uslugi->DajJednZwycz(jednostka) || JestPusty(jednostka.JednSAD())) return false;
    jednSAD = jednostka.JednSAD();
    if (jednostka.GetMaWartosc(TJednZwycz::nrPrzelicznik)) przelicznik = jednostka.Przelicznik();
    return true;
}

void TSADTowarFakt::WyznaczIloscUzup(IUslugiJednostekZwyczajowych* uslugi) {
    const QString nazwaPola = PoleWyliczonej(u"Uzup"_s);
    const bool bylaWyliczona = GetMaWartosc(nrIloscUzupTow) && LubPusty(PolaDodTowLubNic()).ReadPoleMaWartosc(nazwaPola)
        && RowneLiczby(PolaDodTow().ReadPoleDouble(nazwaPola), IloscUzupTow());
    if (!uslugi || (GetMaWartosc(nrIloscUzupTow) && !bylaWyliczona)) return;
    double ilosc = 0;
    if (PolaMajaWartosc({nrIloscTow, nrJednMiary, nrJednUzup}, kpdWszystkie)
        && uslugi->PrzeliczIlosc(IloscTow(), JednMiary(), JednUzup(), ilosc)) {
        SetIloscUzupTow(ilosc);
        PolaDodTow().WritePoleDouble(nazwaPola, ilosc);
    } else if (bylaWyliczona) {
        SetMaWartosc(nrIloscUzupTow, false);
        PolaDodTow().WritePoleMaWartosc(nazwaPola, false);
    }
}

std::optional<double> TSADTowarFakt::PrzeliczIloscUzup(
    double ilosc, const QString& zJednostki, const QString& naJednostke, IUslugiJednostekZwyczajowych* uslugi) {
    const QString stara = ZwyklaPisownia(PrzytnijTekst(zJednostki)), nowa = ZwyklaPisownia(PrzytnijTekst(naJednostke));
    if (stara.isEmpty() || nowa.isEmpty() || stara.compare(nowa, Qt::CaseInsensitive) == 0) return ilosc;
    double przeliczona = 0;
    if (uslugi && uslugi->PrzeliczIlosc(ilosc, stara, nowa, przeliczona)) return przeliczona;
    // One of them may be named by its code of customs.
    QString staraJednSAD, nowaJednSAD;
    double staryPrzelicznik = 1, nowyPrzelicznik = 1;
    DajJednSADwgZwycz(staraJednSAD, staryPrzelicznik, stara, uslugi);
    DajJednSADwgZwycz(nowaJednSAD, nowyPrzelicznik, nowa, uslugi);
    if (staraJednSAD != nowaJednSAD || nowyPrzelicznik == 0) return {};
    return ilosc * staryPrzelicznik / nowyPrzelicznik;
}

QString TSADTowarFakt::DajJednWgPozw(IUslugiJednostekZwyczajowych* uslugi, TJednZwycz* jednostka) const {
    if (!JednWgPozw().isEmpty() || JednMiary().isEmpty() || !uslugi) return JednWgPozw();
    TJednZwycz wlasna;
    TJednZwycz& szukana = jednostka ? *jednostka : wlasna;
    szukana.Inicjuj({TJednZwycz::nrJednZwycz}, {JednMiary()});
    return uslugi->DajJednZwycz(szukana) ? szukana.JednSAD() : QString();
}

bool TSADTowarFakt::WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak) {
    const bool zachowajJednostke = tylkoGdyBrak && NiePustyTekst(JednWgPozw());
    const bool bylaIlosc = GetMaWartosc(nrIloscWgPozw);
    if (zachowajJednostke && bylaIlosc) return false;
    QString jednSAD;
    double przelicznik = 1;
    if (!DajJednSADwgZwycz(jednSAD, przelicznik, JednMiary(), uslugi)) return false;

    bool zmiana = JednWgPozw() != jednSAD;
    if (zmiana && zachowajJednostke) return false;
    SetJednWgPozw(jednSAD);
    const double ilosc = ZaokraglijDoMiejsc(PrecyzjaIlosciWgPozw, IloscTow() * przelicznik);
    if (!GetMaWartosc(nrIloscTow)) {
        zmiana |= bylaIlosc;
        SetMaWartosc(nrIloscWgPozw, false);
    } else if (!bylaIlosc || !RowneLiczby(ilosc, IloscWgPozw())) {
        zmiana = true;
        SetIloscWgPozw(ilosc);
    }
    PolaDodTow().WritePoleString(PoleWyliczonej(u"WgPozw"_s), IloscZJednostka(IloscWgPozw(), JednWgPozw()));
    return zmiana;
}

const TSADDokumPola44* JedynyDokumentOKodzie(const TSADListaDokumPola44& dokumenty, QStringView kod) {
    const TZnalezione jedyny = dokumenty.JestTylkoJedenDokOKodzie(kod);
    return jedyny ? dokumenty[jedyny.Gdzie] : nullptr;
}

bool TSADTowarFakt::PrzepiszIloscDoDokWymag(
    TSADDokumPola44& dokument, int precyzja, IUslugiJednostekZwyczajowych* uslugi, const QString& wezZKodu) const {
    constexpr int nrJm = TSADDokumPola44::nrJmDokum, nrIlosc = TSADDokumPola44::nrIloscDokum;
    if (!JednWgPozw().isEmpty() || GetMaWartosc(nrIloscWgPozw)) {
        dokument.PrzepiszDane(*this, {nrJednWgPozw, nrIloscWgPozw}, {nrJm, nrIlosc});
        return true;
    }
    const TSADListaDokumPola44& wlasne = LubPusty(DokumTowLubNic());
    const TSADDokumPola44* wlasny = wezZKodu.isEmpty() ? nullptr : JedynyDokumentOKodzie(wlasne, wezZKodu);
    if (wlasny && wlasny != &dokument && !wlasny->JmDokum().isEmpty() && wlasny->GetMaWartosc(nrIlosc)) {
        dokument.KopiujDanePol(*wlasny, {nrJm, nrIlosc});
        return true;
    }

    TRef<IUslugiJednostekZwyczajowych> uslugiHosta;
    if (!uslugi && IloscTow() > 0) {
        uslugiHosta = TSADUE::DajUslugiJednZwycz();
        uslugi = uslugiHosta.Wsk();
    }
    if (!(IloscTow() > 0) || !uslugi) {
        dokument.ZerujDanePol({nrJm, nrIlosc});
        return false;
    }
    QString jednostka;
    double przelicznik = 1, ilosc = IloscTow();
    bool znana = DajJednSADwgZwycz(jednostka, przelicznik, JednMiary(), uslugi);
    if (!znana && IloscUzupTow() > 0) {
        znana = DajJednSADwgZwycz(jednostka, przelicznik, JednUzup(), uslugi);
        if (znana) ilosc = IloscUzupTow();
    }
    dokument.SetJmDokum(znana ? jednostka : u"NAR"_s);
    dokument.SetIloscDokum(ZaokraglijDoMiejsc(precyzja, ilosc * przelicznik));
    return znana;
}

static void WyliczIloscPozwolenia(
    TSADTowarFakt& towar, TSADDokumPola44& pozwolenie, int precyzja, IUslugiJednostekZwyczajowych* uslugi) {
    towar.PrzepiszIloscDoDokWymag(pozwolenie, precyzja, uslugi);
    towar.PolaDodTow().WritePoleString(
        PoleWyliczonej(pozwolenie.KodDokum()), IloscZJednostka(pozwolenie.IloscDokum(), pozwolenie.JmDokum()));
}

void TSADTowarFakt::WpiszDokWymZIloscia(
    const TSADDokumPola44& dokument, int precyzja, IUslugiJednostekZwyczajowych* uslugi) {
    TSADDokumPola44& wlasny = *DokumTow().DajDokument(dokument.KodDokum(), dokument.NrDokum());
    if (&wlasny != &dokument) {
        wlasny.ZerujDane();
        TSADListaDokumPola44::KopiujSortowanePola(dokument, wlasny);
    }
    WyliczIloscPozwolenia(*this, wlasny, precyzja, uslugi);
}

void TSADTowarFakt::OdswiezIlosciPozwolen(IUslugiJednostekZwyczajowych* uslugi) {
    if (!uslugi || !PolaDodTowLubNic()) return;
    const auto ostatnia = [this](const QString& czego) { return PolaDodTow().ReadPoleString(PoleWyliczonej(czego)); };
    const QString wgPozw = ostatnia(u"WgPozw"_s);
    const bool wyliczona = GetMaWartosc(nrIloscWgPozw) ? wgPozw == IloscZJednostka(IloscWgPozw(), JednWgPozw())
                                                       : !wgPozw.isEmpty() && wgPozw.endsWith(JednWgPozw());
    if (wyliczona) {
        ZerujDanePol({nrIloscWgPozw, nrJednWgPozw});  // for an unknown unit they stay so
        WyznaczIloscWgPozw(uslugi, false);
    }

    std::vector<TSADDokumPola44*> pozwolenia;
    for (TSADDokumPola44& dokument : LubPusty(DokumTowLubNic()))
        if (ostatnia(dokument.KodDokum()) == IloscZJednostka(dokument.IloscDokum(), dokument.JmDokum()))
            pozwolenia.push_back(&dokument);
    if (pozwolenia.empty()) return;
    WyznaczIloscUzup(uslugi);  // which stands in for a quantity in an unknown unit
    for (TSADDokumPola44* pozwolenie : pozwolenia)
        WyliczIloscPozwolenia(*this, *pozwolenie, TSADUE::DajPrecyzjeIlosciDokWym(), uslugi);
    DokumTow().PosortujDokumenty();  // the unit is one of their keys
}

void TSADTowarFakt::ZerujPolaDod() {
    if (!PolaDodTowLubNic()) return;
    TListaPolDod& pola = PolaDodTow();
    pola.UsunObiektyWgFun([&](int nr) {
        const QString nazwa = pola[nr]->NazwaPola();
        return !nazwa.startsWith(PoczatekPolaWyliczonej) && nazwa != PoleKorektWPozycji;
    });
    if (pola.ListaPusta()) SetMaWartosc(nrPolaDodTow, false);
}
