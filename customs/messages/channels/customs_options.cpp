/*
 * Keeps the two places of the proxy settings in step and picks the return address for PUESC. Each
 * class overrides UstawNiepuste, which runs when a field gets or loses its value: the base does
 * its work first, then the change is carried to the other place. As that sets fields there, whose
 * own UstawNiepuste would answer back, two flags stop the echo: FTrwaZmianaProxy for copying
 * between proxies, FTrwaZmianaOpcjiProxy for the kind of connection and the protocol.
 */
#include "customs/messages/channels/customs_options.h"
#include <QScopedValueRollback>

KLASA_DEF(TOpcjeProxyCeliny);
KLASA_DEF(TOpcjePolaczBezpCelny);
KLASA_DEF(TOpcjeInternetoweCeliny);
KLASA_DEF(TAdresyZwrotne);
KLASA_DEF(TOpcjeInfo);
KLASA_DEF(TOpcjePUESC);
KLASA_DEF(TOpcjeBCP);
KLASA_DEF(TOpcjeCeliny);

// The address meant for PUESC goes first. If it is empty, or AdresyZwrotne does not exist, the
// general AdresEmail is returned, which may be empty too.
QString TOpcjeCeliny::DajAdresZwrPUESC() const {
    const TBlokada blokada(*this);
    const QString adres = AdresyZwrotneLubNic() ? AdresyZwrotneLubNic()->EmailPUESC() : QString();
    return adres.isEmpty() ? AdresEmail() : adres;
}

void TOpcjeCeliny::UsunDaneWrazliwe() { ZerujPole(u"OpcjePUESC.PUESCHaslo"); }

// Runs the change only if no other one is under way in these options; a nested call returns
// without doing anything. The flag is put back on every way out, by an exception too, or later
// changes would no longer be carried over.
void TOpcjeCeliny::Uzgodnij(const std::function<void()>& zmiana) {
    const TBlokada blokada(*this);
    if (FTrwaZmianaOpcjiProxy) return;
    const QScopedValueRollback trwa(FTrwaZmianaOpcjiProxy, true);
    zmiana();
}

void TOpcjeCeliny::UstawNiepuste(int nrPola, bool niepuste) {
    TObiektITS::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrProxy_UzyjWlasnychUstawien) UzgodnijRodzajPolaczenia();
}

// Without a choice in the older field the kind is cleared. Otherwise false gives rpiSystemowe,
// true gives rpiPrzezProxy if the own proxy is in use, and rpiBezposrednie if not.
void TOpcjeCeliny::UzgodnijRodzajPolaczenia() {
    Uzgodnij([&] {
        if (!GetMaWartosc(nrProxy_UzyjWlasnychUstawien)) return ZerujPole(u"OpcjeInternetowe.RodzajPolaczenia");
        const auto wlasne = ProxyWlasne().Uzywaj() ? rpiPrzezProxy : rpiBezposrednie;
        OpcjeInternetowe().SetRodzajPolaczenia(Proxy_UzyjWlasnychUstawien() ? wlasne : rpiSystemowe);
    });
}

// The way back from UzgodnijRodzajPolaczenia. Without TOpcjeCeliny as its parent the object stands
// alone and has nothing to agree with.
void TOpcjeInternetoweCeliny::UstawNiepuste(int nrPola, bool niepuste) {
    TOpcjeInternetowe::UstawNiepuste(nrPola, niepuste);
    auto* opcje = nrPola == nrRodzajPolaczenia ? DajRodzica<TOpcjeCeliny>() : nullptr;
    if (!opcje) return;
    opcje->Uzgodnij([&] {
        if (!niepuste) return opcje->SetMaWartosc(TOpcjeCeliny::nrProxy_UzyjWlasnychUstawien, false);
        const quint8 rodzaj = RodzajPolaczenia();
        // A number beyond the three known kinds cannot be expressed in the older fields, so they
        // stay as they are.
        if (rodzaj > rpiPrzezProxy) return;
        opcje->SetProxy_UzyjWlasnychUstawien(rodzaj != rpiSystemowe);
        // With the system's settings the own proxy is not asked, so its Uzywaj keeps its value for
        // later.
        if (rodzaj != rpiSystemowe) opcje->ProxyWlasne().SetUzywaj(rodzaj == rpiPrzezProxy);
    });
}

void TOpcjePolaczBezpCelny::UstawNiepuste(int nrPola, bool niepuste) {
    TOpcjePolaczBezp::UstawNiepuste(nrPola, niepuste);
    auto* opcje = nrPola == nrProtokol ? DajRodzica<TOpcjeCeliny>() : nullptr;
    if (!opcje) return;
    opcje->Uzgodnij(
        [&] { niepuste ? opcje->ProxyWlasne().SetProtokol(Protokol()) : opcje->ZerujPole(u"ProxyWlasne.Protokol"); });
}

// The same settings on the other side. None for an object that only names the options as its parent.
static TOpcjeProxyCeliny* DrugaStrona(TOpcjeCeliny& opcje, const TOpcjeProxyCeliny* proxy) {
    // The pointer is the caller's own object and never null, so a subobject that does not exist
    // cannot match it. The comparisons use the LubNic accessors for that reason, and only the
    // counterpart is fetched by the ordinary ones.
    if (proxy == opcje.ProxyWlasneLubNic()) return &opcje.OpcjeInternetowe().OpcjeProxy();
    if (proxy == opcje.ProxySystemoweLubNic()) return &opcje.OpcjeInternetowe().OpcjeProxySystemowe();
    const TOpcjeInternetoweCeliny* internetowe = opcje.OpcjeInternetoweLubNic();
    if (internetowe && proxy == internetowe->OpcjeProxyLubNic()) return &opcje.ProxyWlasne();
    if (internetowe && proxy == internetowe->OpcjeProxySystemoweLubNic()) return &opcje.ProxySystemowe();
    return nullptr;
}

void TOpcjeProxyCeliny::UstawNiepuste(int nrPola, bool niepuste) {
    TOpcjeProxy::UstawNiepuste(nrPola, niepuste);
    const TBlokada blokada(*this);
    if (FTrwaZmianaProxy || nrPola < 0) return;
    auto* opcje = DajRodzica<TOpcjeCeliny>();
    TOpcjeProxyCeliny* druga = opcje ? DrugaStrona(*opcje, this) : nullptr;
    if (!druga) return;

    const QScopedValueRollback zmiana(FTrwaZmianaProxy, true);
    // Only the changed field is copied, so differences in other fields are not touched.
    druga->KopiujDanePol(*this, {nrPola}, tkpZawsze);
    // The kind of connection and the protocol depend on the own proxy alone. The system's proxy is
    // finished once it is copied.
    if (this != opcje->ProxyWlasneLubNic()) return;
    // While the system's settings are chosen, Uzywaj has no bearing on the kind.
    if ((nrPola == nrUzywaj || nrPola == nrProxy_Uzywaj) && opcje->Proxy_UzyjWlasnychUstawien())
        opcje->UzgodnijRodzajPolaczenia();
    if (nrPola != nrProtokol && nrPola != nrProxy_Protokol) return;
    opcje->Uzgodnij([&] {
        TOpcjePolaczBezp& bezpieczne = opcje->OpcjeInternetowe().OpcjePolaczBezp();
        niepuste ? bezpieczne.SetProtokol(quint8(Protokol()))
                 : bezpieczne.SetMaWartosc(TOpcjePolaczBezp::nrProtokol, false);
    });
}

// The other side may have filled a text already, and an element would be read as its next line.
void TOpcjeProxyCeliny::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    // Read into a plain object without a parent, so nothing is carried over during the reading.
    // Fields that the XML leaves out then keep what the other side has filled.
    TOpcjeProxy odczytane;
    odczytane.WykonajOdczytXML(odczytywacz, nazwaObiektu);
    KopiujDaneOprocz(odczytane, {}, tkpGdyZrodloNiepuste);
}
