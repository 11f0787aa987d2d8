#include "base/model/objects/object.h"
#include "base/model/class_kernel.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/memory.h"
#include "base/model/objects/copying.h"
#include "base/model/objects/paths.h"

KLASA_DEF(TObiekt);     // not registered: a base of others
KLASA_DEF(TObiektTS);   // not registered: a base of others
KLASA_DEF(TObiektITS);  // not registered: a base of others

const TKlasa* TObiekt::TypPolaNr(int nrPola) const {
    const TKlasa& klasa = Klasa();
    return klasa.MaPole(nrPola) ? &klasa.Pole(nrPola).Typ() : nullptr;
}

const TKlasa* TObiekt::PoprzTypPolaNr(int nrPola) const {
    const auto typ = Klasa().CechyPola(nrPola).poprzTyp;
    return typ ? &typ() : nullptr;
}

int TObiekt::RozmPolaNr(int nrPola) const {
    return nrPola == -1 ? Klasa().OstatniePole() : Klasa().CechyPola(nrPola).rozmiar;
}

QStringView TObiekt::NazwaPolaNr(int nrPola) const {
    if (nrPola == -1) return Klasa().Nazwa().sliced(1);
    return Klasa().MaPole(nrPola) ? Klasa().Pole(nrPola).Klucz() : QStringView();
}

QString TObiekt::AliasXMLPolaNr(int nrPola) const {
    const QStringView alias = Klasa().CechyPola(nrPola).xml;
    return (alias.isEmpty() ? NazwaPolaNr(nrPola) : alias).toString();
}

QString TObiekt::NazwaEdycjiPolaNr(int nrPola) const {
    const QStringView etykieta = Klasa().CechyPola(nrPola).etykieta;
    return etykieta.isEmpty() ? NazwaPolaNaEkran(NazwaPolaNr(nrPola)) : etykieta.toString();
}

QStringView TObiekt::PoprzNazwaPolaNr(int nrPola) const { return Klasa().CechyPola(nrPola).poprzNazwa; }
QStringView TObiekt::MaskaZapisuPolaNr(int nrPola) const { return Klasa().CechyPola(nrPola).maska; }
int TObiekt::NrPolaONazwie(QAnyStringView nazwa, int poPolu) const { return Klasa().NrPolaONazwie(nazwa, poPolu); }
int TObiekt::NrPolaOPoprzNazwie(QAnyStringView nazwa) const { return Klasa().NrPolaOPoprzNazwie(nazwa); }
int TObiekt::NrPolaOAliasieXML(QAnyStringView nazwa) const { return Klasa().NrPolaOAliasieXML(nazwa); }
bool TObiekt::PoleZapisywane(int nrPola) const { return Klasa().CechyPola(nrPola).zapisywane; }
bool TObiekt::JestWymagane(int nrPola) const { return Klasa().CechyPola(nrPola).wymagane; }
bool TObiekt::JestAtrybutem(int nrPola) const { return Klasa().CechyPola(nrPola).atrybut; }
bool TObiekt::PominPoleWXML(int nrPola, const TZapisywaczXML&) const { return Klasa().CechyPola(nrPola).pomijaneWXML; }

bool TObiekt::PoleNrJestTypu(int nrPola, const TKlasa& klasa) const {
    const TKlasa* typ = TypPolaNr(nrPola);
    return typ && typ->DziedziczyPo(klasa);
}

bool TObiekt::PoleByloTekstowe(int nrPola, bool pominNazwe) const {
    const QStringView poprzednia = PoprzNazwaPolaNr(nrPola);
    if (!pominNazwe && !poprzednia.isEmpty() && poprzednia == NazwaPolaNr(nrPola)) return false;
    const TKlasa* typ = PoprzTypPolaNr(nrPola);
    return typ && (typ->DziedziczyPo(TPoleString::KlasaStat()) || typ->DziedziczyPo(TPoleStrList::KlasaStat()));
}

int TObiekt::DajSumeRozmPol(std::initializer_list<int> pola) const {
    int suma = 0;
    if (pola.size() == 1 && *pola.begin() == -1) {
        for (int nrPola = 0; nrPola <= RozmPolaNr(-1); ++nrPola)
            suma += RozmPolaNr(nrPola);
    } else {
        for (const int nrPola : pola)
            suma += RozmPolaNr(nrPola);
    }
    return suma;
}

TPole& TObiekt::GetPola(int nrPola) {
    const TBlokada blokada(*this);
    if (TPole* pole = PoleLubNic(nrPola)) return *pole;
    const TKlasa& klasa = Klasa();
    const TPlanPola* plan = TPlanKlasy::PlanPola(klasa, nrPola);
    const TKlasa& typ = plan ? *plan->Typ : TypPolaLubBlad(nrPola);
    if (nrPola >= int(FPola.capacity()))  // most objects then never grow, and the others seldom
        FPola.reserve(std::min(klasa.OstatniePole() + 1, std::max(8, 3 * nrPola)));
    WstawPole(nrPola, typ.Utworz(), plan ? plan->Rodzaj : RodzajPola(typ));
    UstawOpcjeList(nrPola);
    return *FPola[nrPola].Pole;
}

const TKlasa& TObiekt::TypPolaLubBlad(int nrPola) const {
    const TKlasa* typ = nrPola >= 0 ? TypPolaNr(nrPola) : nullptr;
    if (!typ) ZglosBladFmt(u"%s: Błędny nr pola = %d w %s", {Klasa().Nazwa(), nrPola, DajSciezkeDoSiebie()});
    return *typ;
}

// The place must be empty.
void TObiekt::WstawPole(int nrPola, std::unique_ptr<TPole> pole, TRodzajPola rodzaj) {
    while (nrPola > OstUzywanePole())  // mostly once, which is quicker than resize
        FPola.emplace_back();
    if (rodzaj == rpObiekt) static_cast<TObiektBazowy&>(*pole).UstawWlasciciela(this);
    if (rodzaj == rpReferencja) static_cast<TPoleWskObiektu&>(*pole).UstawRodzica(this, nrPola);
    FPola[nrPola].Zlozone = rodzaj == rpObiekt;
    FPola[nrPola].Pole = std::move(pole);
}

void TObiekt::UstawPole(int nrPola, std::unique_ptr<TPole> pole) {
    std::unique_ptr<TPole> poprzednie;  // freed when the new one is in, and without the lock, as in ZerujDane
    const TBlokada blokada(*this);
    if (pole && !pole->Klasa().DziedziczyPo(TypPolaLubBlad(nrPola)))
        ZglosBladFmt(u"%s: Błędny typ pola %d", {Klasa().Nazwa(), nrPola});
    poprzednie = WyjmijPole(nrPola);
    if (!pole) return;
    const auto* wskaznik = Jako<TPoleWskObiektu>(pole.get());
    const bool niepuste = !wskaznik || wskaznik->Wartosc();
    const TRodzajPola rodzaj = RodzajPola(pole->Klasa());
    WstawPole(nrPola, std::move(pole), rodzaj);
    FPola[nrPola].MaWartosc = niepuste;
}

std::unique_ptr<TPole> TObiekt::WyjmijPole(int nrPola) {
    const TBlokada blokada(*this);
    if (!PoleLubNic(nrPola)) return nullptr;
    TMiejsce miejsce = std::move(FPola[nrPola]);
    if (miejsce.Wpiete) return nullptr;  // its owner keeps it
    if (auto* obiekt = Jako<TObiektBazowy>(miejsce.Pole.get())) obiekt->UstawWlasciciela(nullptr);
    if (auto* wskaznik = Jako<TPoleWskObiektu>(miejsce.Pole.get())) wskaznik->UstawRodzica(nullptr, -1);
    return std::move(miejsce.Pole);
}

void TObiekt::UstawSortowanieListy(int nrPola, TDuplicates duplikaty, TRozmiarLiter rozmLiter) {
    TStringList& linie = dynamic_cast<TListaTekstowPola&>(GetPola(nrPola)).Wartosc;
    linie.Clear();
    linie.SetSorted(true);
    linie.SetDuplicates(duplikaty);
    linie.SetCaseSensitive(rozmLiter == rlRozmLiterWazny);
}

int TObiekt::NrTegoPola(const TPole& pole) const {
    int nrPola = OstUzywanePole();
    while (nrPola >= 0 && FPola[nrPola].Pole.get() != &pole)
        --nrPola;
    return nrPola;
}

bool TObiekt::PoleNiepuste(int nrPola) const {
    if (nrPola == -1) return JakiesPoleNiepuste();
    const TPole* pole = PoleLubNic(nrPola);
    if (!pole) return false;
    return FPola[nrPola].Zlozone ? static_cast<const TObiektBazowy*>(pole)->PoleNiepuste(-1) : FPola[nrPola].MaWartosc;
}

[[gnu::noinline]] bool TObiekt::JakiesPoleNiepuste() const {  // would slow down the question for one field
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (PoleNiepuste(nrPola)) return true;
    return false;
}

bool TObiekt::PoleMaDaneDoZapisu(int nrPola) const {
    if (nrPola == -1) {
        for (int nr = 0; nr <= OstUzywanePole(); ++nr)
            if (PoleMaDaneDoZapisu(nr)) return true;
        return false;
    }
    const TPole* pole = PoleLubNic(nrPola);
    if (!pole || !PoleZapisywane(nrPola)) return false;
    const auto* obiekt = Jako<TObiektBazowy>(pole);
    return obiekt ? obiekt->PoleMaDaneDoZapisu(-1) : FPola[nrPola].MaWartosc;
}

void TObiekt::UstawNiepuste(int nrPola, bool niepuste) {
    if (nrPola == -1 && !niepuste) ZerujDane();
    TPole* pole = PoleLubNic(nrPola);
    if (!pole) return;
    FPola[nrPola].MaWartosc = niepuste;
    if (!niepuste) pole->ZerujDane();
}

qint64 TObiekt::ZajmowanaPamiec() const {
    const TBlokada blokada(*this);
    const int ile = int(FPola.size());
    qint64 suma = TObiektBazowy::ZajmowanaPamiec() + PamiecTablicy(4, ile) + PamiecTablicy(1, (ile + 7) / 8);
    for (const TMiejsce& miejsce : FPola)
        if (miejsce.Pole) suma += miejsce.Pole->ZajmowanaPamiec();
    return suma;
}

bool TObiekt::WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone) {
    if (odwiedzone && odwiedzone->contains(this)) return true;
    if (!TObiektBazowy::WykonajDlaDrzewa(funkcja, dlaKlasy, odwiedzone)) return false;
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola) {
        if (!PoleNiepuste(nrPola)) continue;
        TPole* pole = PoleLubNic(nrPola);
        TObiektBazowy* obiekt = odwiedzone ? ObiektPola(pole) : Jako<TObiektBazowy>(pole);
        if (obiekt && !obiekt->WykonajDlaDrzewa(funkcja, dlaKlasy, odwiedzone)) return false;
    }
    return true;
}

void TObiekt::ZerujDane() {
    while (true) {
        // Leaves the object before it is freed, and is freed without its lock: those who refer to it have other locks.
        TMiejsce ostatnie;
        const TBlokada blokada(*this);
        if (FPola.empty()) return;
        ostatnie.Zamien(FPola.back());
        FPola.pop_back();
    }
}
