// The summary of fees on the last sheet, and the boxes A to D, which the customs offices use.
#include "base/records/additional_fields.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/sets/import_data.h"

namespace {

using P = const TPytanieOPole&;

QString Podliczenia(P p) {
    constexpr int WierszSumy = 10, Szerokosc = 16;
    const bool ostatniArkusz =
        p.SAD.KtoraStrWZestawie(p.NrPozycji - 1) == p.SAD.KtoraStrWZestawie(p.SAD.KoniecZestawu(p.NrZestawu));
    if (p.NrPozycji < 2 || !ostatniArkusz) return {};
    const TSADPodliczeniaBIS& sumy = LubPusty(p.SAD.PodliczeniaBISLubNic());
    if (p.Podpole == WierszSumy)
        return TekstGdy(p.Litera == u'A', TekstKwoty(sumy, TSADPodliczeniaBIS::nrSumaOplat, Szerokosc, u"0"));
    const TSADOplataBIS* oplata = LubPusty(sumy.OplatyLubNic())[p.Podpole - 1];
    if (!oplata || p.Podpole > WierszSumy) return {};
    switch (p.Litera.unicode()) {
    case u'A': return oplata->Typ();
    case u'B': return TekstKwoty(oplata->Kwota(), Szerokosc, u"0");
    case u'C': return oplata->MP();
    default: return {};
    }
}

// ---- The entry in the register, in box A or, for a transit, in box C

bool JestWpis(P p) { return p.Kontekst.GetMaWartosc(TSADKontekst::nrNrWpisuWRej); }
QString DataWpisu(P p) { return p.Kontekst.GetTekstowo(TSADKontekst::nrDataWpisuWRej); }

// The register numbers either the sets or the positions.
QString NumeryWpisu(P p) {
    const auto numer = [&](int kolejny) {
        return TSADUE::NumerNa6Cyfr(int(std::min<qint64>(qint64(p.Kontekst.NrWpisuWRej()) + kolejny, NaKoniec)));
    };
    if (p.Kontekst.NumWgSADow()) return numer(p.NrZestawu);
    const int pierwsza = p.SAD.PoczatekZestawu(p.NrZestawu);
    return numer(pierwsza) + u'-' + numer(pierwsza + p.IleWZestawie() - 1);
}

QString PoleA(P p) {
    QStringList linie;
    if (!p.Kontekst.JestTypu(u"F") && JestWpis(p)) linie << NumeryWpisu(p) + u' ' + DataWpisu(p);
    if (p.Kontekst.JestTypu(u"G") && p.SAD.OpcjeUzytkownika.DrukOGLWPoluA) linie << p.SAD.DajMRN(p.NrZestawu);
    for (const QString& linia : LubPusty(p.SAD.PAUCPrzeznaczLubNic()).Wartosc)
        linie << linia;
    const int pierwszePodpole = p.Kontekst.SADTypuEksport() ? 2 : 1;
    return u"   "_s + linie.value(p.Podpole - pierwszePodpole);
}

QString PoleC(P p) {
    constexpr int SzerokoscNumerow = 27;
    if (p.Podpole == 1 && p.Litera == u'*' && p.Kontekst.JestTypu(u"F") && JestWpis(p))
        return u"   "_s + DopelnijDoDlugosci(NumeryWpisu(p), SzerokoscNumerow) + DataWpisu(p);
    return p.Linia(p.SAD, TSADUE::nrPCUCWyjscia);
}

// ---- Box B: the numbers of the set and of its notifications from the part 0 on, and then the user's lines

QString NumerOGL(P p, const TSADZestawCeliny& dane) {
    const bool zData = p.SAD.OpcjeUzytkownika.DrukPZCdataPoleB && dane.DataOtrzymPZC().Dni != 0;
    return dane.VizovoOGL() + TekstGdy(zData, u" ZC299:"_s + dane.GetTekstowo(TSADZestawCeliny::nrDataOtrzymPZC));
}

QString NumerWRejestrze(P p) {
    const QString rejestr = LubPusty(p.SAD.PolaDodSADuLubNic()).ReadPoleString(u"SADNazwaSkrocRej");
    return rejestr + TekstGdy(NiePustyTekst(rejestr), u"-"_s) + LubPusty(OstatniWpisDoRejestru(p.Pozycja)).Numer();
}

QString PoleB(P p) {
    const bool typG = p.Kontekst.JestTypu(u"G");
    if ((!p.NaEkran && !typG) || p.Podpole < 0) return {};
    const TSADZestawCeliny& dane = LubPusty(p.Zestaw().DaneCelinyLubNic());
    bool id = false, ogl = false, pwd = false;
    p.SAD.SaIdentyfWPoluB(dane, p.NaEkran, id, ogl, pwd);
    ogl = ogl && !typG;
    const bool rejestr = p.SAD.JestDokumentemUzup() && p.SAD.OpcjeUzytkownika.DrukNrWpisRejPoleB;
    if (pwd && !p.SAD.ObliczonaZawartPolaB()) {
        p.SAD.ZestawySADu().OdswiezDane(odzListaPWDPoleB);
        p.SAD.SetObliczonaZawartPolaB(true);
    }

    QStringList linie;
    if (ogl) linie << NumerOGL(p, dane);
    if (rejestr) linie << NumerWRejestrze(p);
    if (pwd)
        for (const QString& linia : LubPusty(p.Zestaw().ListaPWDPoleBPomLubNic()).Wartosc)
            linie << linia;
    if (rejestr && !ogl) linie << QString();  // the register always takes two lines
    if (p.Podpole < linie.size()) return linie[p.Podpole];
    return p.SAD.GetLiniaPola(TSADUE::nrPBElemKalkul, p.Podpole - std::max(int(linie.size()) - 1, 0));
}

QString PoleD(P p) {
    using T = TSADDanePolaD;
    const T& pole = LubPusty(p.SAD.PDKontrolaPrzezUCLubNic());
    const QString tekst = pole.PolaMajaWartosc({T::nrTrescDoDruku, T::nrUwagi}, kpdKtorekolwiek)
        ? p.Linia(pole, T::nrTrescDoDruku) + u"  "_s + p.Linia(pole, T::nrUwagi)
        : p.Jedno({pole.KodKontroli(), pole.GetTekstowo(T::nrIleZamkniec),
            LubPusty(pole.ZamknieciaLubNic()).OpisTekstowy(), pole.GetTekstowo(T::nrTerminDostarcz)});
    return p.Jedno({Spacje(2), Spacje(11), Spacje(2), Spacje(8)}) + tekst;  // room for the labels of the form
}

constexpr TPoleDruku TekstyUrzedowe[] = {
    {80, Podliczenia}, {NrPolaA, PoleA}, {NrPolaB, PoleB}, {NrPolaC, PoleC}, {NrPolaD, PoleD}};

}  // namespace

TPolaDruku PolaUrzedoweSADu() { return TekstyUrzedowe; }
