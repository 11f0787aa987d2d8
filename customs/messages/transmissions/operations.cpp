#include "customs/messages/transmissions/operations.h"
#include "customs/messages/transmissions/transmission.h"
#include <QFileInfo>

static std::vector<int> RodzajeSystemu(int system) {
    std::unique_ptr<TPoleIntList> lista;
    UtworzListeKodowWgTypu(lista, system);
    return lista->Wartosci();
}

bool JestRodzajemSystemu(int rodzaj, TKodSystemuKom system) {
    static const std::vector<quint64> systemyRodzaju = [] {  // a bit for each system
        std::vector<quint64> bity;
        for (int kod = sysVizovo; kod <= sysPUESCInfo; ++kod) {
            for (const int jego : RodzajeSystemu(kod)) {
                bity.resize(std::max(bity.size(), std::size_t(jego) + 1));
                bity[jego] |= quint64(1) << kod;
            }
        }
        return bity;
    }();
    return rodzaj >= 0 && rodzaj < std::ssize(systemyRodzaju) && systemyRodzaju[rodzaj] >> system & 1;
}

static bool AplikacjaAkcyzowa = false;

void RozpoznajAplikacjeAkcyzowa(const QString& plikProgramu) {
    AplikacjaAkcyzowa = QFileInfo(plikProgramu).fileName().contains(u"FELTRIX", Qt::CaseInsensitive);
}

void TVizovoWysylkaSAD::DajTypPoczKonWysylek(
    TTypKomWysylki typ, qint16& typPocz, qint16& typKon, bool& uwzglPWK, TPoleIntList& listaTypow) {
    const auto zakres = [&](qint16 pierwszy, qint16 ostatni) {
        typPocz = pierwszy;
        typKon = ostatni;
    };
    const auto systemy = [&](std::initializer_list<TKodSystemuKom> kody) {
        for (const TKodSystemuKom system : kody)
            listaTypow.DodajZArray(RodzajeSystemu(system));
    };
    constexpr TTypKomWysylki bezPWK[] = {
        tkwOSOZ, tkwINFOP, tkwVizovoWysl, tkwVizovoOdeb, tkwVizovoOdebZLink, tkwTranzytDE};
    uwzglPWK = std::ranges::count(bezPWK, typ) == 0;
    zakres(-1, -1);
    switch (typ) {
    case tkwWszystkie:
        if (AplikacjaAkcyzowa) return systemy({sysEMCS2, sysZefir2, sysOSOZ2, sysINFOP, sysSENT});
        zakres(komSAD, komOdrzucenie);
        systemy({sysEZalaczniki, sysBramkaTranzytu, sysSENT, sysAIS});
        listaTypow.DodajWartosc(komWiadomoscTekstowa);
        return systemy({sysSATOS, sysAISH7});
    case tkwWywozu: return zakres(komIE09, komIE917);
    case tkwPrzywozu: return zakres(komIE07, komIE58);
    case tkwOSOZ: return zakres(komAccessCode, komUzycieKwotyResponse);
    case tkwINFOP: return zakres(komINFP, komINFR);
    case tkwVizovoWysl:
        zakres(komSAD, komIST);
        return listaTypow.DodajZArray({komSAD, komPowiadomienie, komDS, komIST, komWOU, komIPT});
    case tkwVizovoOdeb:
        zakres(komCLNA, komPZCLink);
        listaTypow.DodajZakres(typPocz, typKon);
        return listaTypow.DodajZArray({komCLNN, komCLNT});
    case tkwVizovoOdebZLink: return zakres(komPODLink, komPZCLink);
    case tkwECS: return zakres(komIE507, komIE583);
    case tkwICS: return zakres(komIE315, komIE330);
    case tkwEMCS: return zakres(komOdpEMCS, komDD839pack);
    case tkwTranzytDE: return zakres(komZgloszenieBramki, komPDFBramki);
    case tkwZefir: return zakres(komUserInfo, komRejectionZefir);
    case tkwAIS: return systemy({sysAIS});
    case tkwNCTS2: return systemy({sysNCTS2});
    case tkwAIS_INTRASTAT: return systemy({sysAISIntrastat});
    case tkwSENT: systemy({sysSENT}); return listaTypow.DodajWartosc(komWiadomoscTekstowa);
    case tkwSATOS: return systemy({sysSATOS});
    case tkwAIS_H7: return systemy({sysAISH7});
    case tkwEzalaczniki: return systemy({sysEZalaczniki});
    }
}
