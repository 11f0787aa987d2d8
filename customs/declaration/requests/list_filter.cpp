#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/declaration_view.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/sets/set.h"

namespace {

constexpr int ZakladkaJednegoDnia = 7;
constexpr int OkresOdDo = 9, OkresBezDaty = 10;

bool JestWsrodEksportu(const TSADKontekst& kontekst) {
    return kontekst.SADTypuEksport() || (kontekst.JestTypu(u"G") && kontekst.DoPUESC());
}

bool JestNaZakladce(TSADUE& sad, int zakladka) {
    constexpr int uniewazniony = 6, zamkniety = 7;
    const TSADKontekst& kontekst = sad.Kontekst();
    switch (zakladka) {
    case zakWszystkie: return true;
    case zakImport: return kontekst.SADTypuImport();
    case zakEksport: return JestWsrodEksportu(kontekst);
    case zakTranzyt: return kontekst.SADTypuTranzyt();
    case zakTranzytZakonczony:
        return kontekst.SADTypuTranzyt()
            && LiczbaWTablicy(sad.ZestawySADu().DajStatusNCTS(), {uniewazniony, zamkniety});
    case zakUzupelniajace: return kontekst.RodzajSADu() == rsadUzupelniajacy;
    default: return false;
    }
}

TZakladkaSADow ZakladkaDla(const TSADKontekst& kontekst) {
    if (kontekst.RodzajSADu() == rsadUzupelniajacy) return zakUzupelniajace;
    if (kontekst.SADTypuImport()) return zakImport;
    if (JestWsrodEksportu(kontekst)) return zakEksport;
    return kontekst.SADTypuTranzyt() ? zakTranzyt : zakWszystkie;
}

}  // namespace

bool TDaneFiltraSAD::SkorygujWidok(TSADUE& sad, bool trybDodawania) {
    const bool jedenDzien = NrZakladki() == ZakladkaJednegoDnia;
    bool poszerzono = false;
    const auto zasloniety = [&poszerzono](bool warunek) {
        poszerzono |= warunek;
        return warunek;
    };

    if (zasloniety(!JestNaZakladce(sad, NrZakladki()))) SetNrZakladki(ZakladkaDla(sad.Kontekst()));
    const int dlugoscNrAkt = LubPusty<TSADWidok>(nullptr).RozmPolaNr(TSADWidok::nrNrAkt);
    if (zasloniety(NiePustyTekst(NrAktZgodny()) && NrAktZgodny() != sad.NrAktDlaBazy(dlugoscNrAkt))) SetNrAktZgodny({});

    const TSADKontekst& kontekst = sad.Kontekst();
    const QString oddzial = kontekst.KodOddzialu();
    if (zasloniety(!oddzial.isEmpty() && !KodOddzialu().isEmpty() && oddzial != KodOddzialu())) SetKodOddzialu(oddzial);
    if (zasloniety(TylkoUzyt() && !TakiSamTekst(kontekst.UzytkownSADu(), Uzytkownik())))
        SetMaWartosc(nrTylkoUzyt, false);
    if (zasloniety(TylkoProc() && !sad.DajProcSADu().startsWith(ProcSADu()))) SetMaWartosc(nrTylkoProc, false);
    if (zasloniety(IdWidok() != 0 && IdWidok() != kontekst.IDSADu())) SetMaWartosc(nrIdWidok, false);
    if (zasloniety(GetMaWartosc(nrRodzajSADu) && RodzajSADu() != kontekst.RodzajSADu()))
        SetMaWartosc(nrRodzajSADu, false);

    // A new declaration has neither an MRN nor a status.
    if (zasloniety(trybDodawania && !OGLMRNLike().isEmpty())) SetOGLMRNLike({});
    for (const int nrStatusu : {nrStatusDokWCelinie, nrStatusDokWECS, nrStatusDokWNCTS})
        if (zasloniety(trybDodawania && GetMaWartosc(nrStatusu))) SetMaWartosc(nrStatusu, false);

    const TDateTime data = sad.DataSADu();
    const bool zaWczesny = data < DataOd(), zaPozny = DataDo() != TDateTime() && data > DataDo();
    if (zasloniety(jedenDzien || zaWczesny || zaPozny)) {
        SetWgOkresu(qint16(data > TDateTime() ? OkresOdDo : OkresBezDaty));
        if (jedenDzien || zaWczesny) SetDataOd(data);
        if (jedenDzien || zaPozny) SetDataDo(data);
    }
    return poszerzono;
}

QString TDaneFiltraSAD::DajNazwePolaSort() const {
    const std::optional<int> nrPola = TryStrToInt(SortWidok());
    if (!nrPola) return SortWidok();
    return *nrPola == nrDataOd || *nrPola == nrDataDo ? u"DataSADu"_s : QString();
}
