#include "gui/filters/stored_settings.h"
#include "base/core/number_text.h"
#include "base/core/text_cuts.h"
#include "base/model/class_kernel.h"
#include "gui/filters/dates/date_range.h"
#include "services/interfaces/program_config.h"
#include <QRegularExpression>

KLASA_DEF(TKonfigKontrolek);
LISTA_DEF(TListaKonfigKontrolek);

namespace {

struct TUstawieniaFiltrow {
    TStringList Panele;
    std::optional<bool> SzybkiWylaczony;
    std::unique_ptr<TListaKonfigKontrolek> Kontrolki;
    bool WczytanoKontrolki = false;
};

TUstawieniaFiltrow& Ustawienia() {
    static TUstawieniaFiltrow ustawienia;
    return ustawienia;
}

bool PoprawnaLinia(const QString& linia) {
    static const QRegularExpression nazwa(uR"(^[0-9A-Za-z_\\]+=)"_s);
    if (!nazwa.match(linia).hasMatch()) return false;
    const QStringView wartosc = TekstPoZnaku(linia, u'=');
    return (wartosc.startsWith(u"object") && wartosc.endsWith(u"end")) || TryStrToInt(wartosc);
}

}  // namespace

void UtworzUstawieniaFiltrow() { Ustawienia().Kontrolki = std::make_unique<TListaKonfigKontrolek>(); }

void ZwolnijUstawieniaFiltrow() {
    TUstawieniaFiltrow& ustawienia = Ustawienia();
    ustawienia.Panele.Clear();
    ustawienia.SzybkiWylaczony.reset();
    ustawienia.Kontrolki.reset();
    ustawienia.WczytanoKontrolki = false;
    ZwolnijListeOkresow();
}

QString TekstWJednejLinii(const TObiektBazowy& obiekt) {
    return ZlaczWiersze(obiekt.GetJakoString(), /*zostawBiale=*/true);
}

bool WczytajLubZeruj(TObiektBazowy& obiekt, const QString& tekst) {
    try {
        obiekt.SetJakoString(tekst);
        return true;
    } catch (const Exception&) {
        obiekt.ZerujDane();
        return false;
    }
}

// ---- Filter panels

TStringList& KonfiguracjePaneliFiltrow() { return Ustawienia().Panele; }
QString DajTekstKonfigFiltrow() { return PrzytnijTekst(KonfiguracjePaneliFiltrow().Text()); }

void UstawTekstKonfigFiltrow(const QString& tekst) {
    TStringList& lista = KonfiguracjePaneliFiltrow();
    lista.SetText(tekst);
    for (int nr = lista.Count() - 1; nr >= 0; --nr) {
        if (!PoprawnaLinia(lista[nr])) lista.Delete(nr);
    }
}

bool CzySzybkiFiltrWylaczony() {
    std::optional<bool>& wylaczony = Ustawienia().SzybkiWylaczony;
    if (!wylaczony) {
        const auto konfig = JadroKlas().DajInterfejs<IKonfigProgramu>();
        wylaczony = konfig && konfig->OdczytajParametr(u"KontekstProg.OpcjeWydajnosci.WylaczSzybkiFiltr"_s) == u"T";
    }
    return *wylaczony;
}

// ---- Controls

void RejestrujKonfigKontrolki(const QString& nazwa, QString& konfig, TProcDajKonfig proc) {
    TListaKonfigKontrolek* lista = Ustawienia().Kontrolki.get();
    if (!lista) return;
    lista->PosortujWgPol({TKonfigKontrolek::nrNazwa});
    auto& wpis = JakoLubBlad<TKonfigKontrolek>(lista->DodajObiektGdyBrak({TKonfigKontrolek::nrNazwa}, {nazwa}));
    wpis.ProcZwrocKonfig = std::move(proc);
    konfig = wpis.Konfig();
}

TListaKonfigKontrolek* DajListeKonfigKontrolek() {
    TListaKonfigKontrolek* lista = Ustawienia().Kontrolki.get();
    if (!lista) return nullptr;
    for (TKonfigKontrolek& wpis : *lista) {
        if (wpis.ProcZwrocKonfig) wpis.SetKonfig(wpis.ProcZwrocKonfig());
    }
    return lista;
}

// After a damaged text the controls begin anew, and store their settings again.
void UstawListeKonfigKontrolek(const QString& tekst) {
    TListaKonfigKontrolek* lista = Ustawienia().Kontrolki.get();
    if (!lista) return;
    Ustawienia().WczytanoKontrolki = true;
    TListaKonfigKontrolek nowa;
    nowa.SetJakoString(ZlaczWiersze(tekst, /*zostawBiale=*/true));
    lista->PrzepnijLubKopiuj(nowa);
    ZwolnijListeOkresow();  // it was read from the old list
}

bool WczytanoKonfigKontrolek() { return Ustawienia().WczytanoKontrolki; }
