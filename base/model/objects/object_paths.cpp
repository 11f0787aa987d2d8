// Fields by path or number, and several of them at once.
#include "base/model/lists/value_lists.h"
#include "base/model/objects/paths.h"

TObiektBazowy* ObiektPola(TPole* pole) {
    const auto* wskaznik = Jako<TPoleWskObiektu>(pole);
    return wskaznik ? wskaznik->Wartosc() : Jako<TObiektBazowy>(pole);
}

TObiektBazowy::TMiejscePola TObiekt::ObiektIPole(QStringView sciezka, bool tworz) {
    if (const auto miejsce = TObiektBazowy::ObiektIPole(sciezka, tworz); miejsce.Obiekt || sciezka.startsWith(u'^'))
        return miejsce;
    const TBlokada blokada(*this);
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    const int nrPola = NrPolaONazwie(nazwa);
    if (nrPola < 0 || !(tworz || PoleNiepuste(nrPola))) return {};
    TPole& pole = GetPola(nrPola);
    if (!pole.JestObiektem() && !Jako<TPoleWskObiektu>(&pole)) return {this, nrPola};
    TObiektBazowy* obiekt = ObiektPola(&pole);
    return obiekt && !reszta.isEmpty() ? obiekt->ObiektIPole(reszta, tworz) : TMiejscePola{obiekt};
}

TObiektBazowy::TMiejsceKlasy TObiekt::KlasaIPole(QStringView sciezka) const {
    if (sciezka.compare(u"Self", Qt::CaseInsensitive) == 0) return {&Klasa()};
    if (sciezka.startsWith(u'^')) ZglosBlednaSciezke(Klasa().Nazwa().toString() + u".KIP"_s, sciezka);
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    const int nrPola = NrPolaONazwie(nazwa);
    if (nrPola < 0) return {};
    if (reszta.isEmpty()) return {&Klasa(), nrPola};
    const auto* wzor = Jako<TObiektBazowy>(WzorLubNic(TypPolaNr(nrPola)));
    if (!wzor) ZglosBlednaSciezke(u"KIP", sciezka);
    return wzor->KlasaIPole(reszta);
}

void SprawdzPary(TStale pola, TStale wartosci, QStringView operacja) {
    if (pola.size() > wartosci.size()) ZglosBladFmt(u"%s: pola i wartości nie są parami", {operacja});
}

QString SciezkaPola(const TStala& pole, QStringView operacja) {
    if (pole.Rodzaj() != vtString && pole.Rodzaj() != vtAnsiString && pole.Rodzaj() != vtUnicodeString)
        ZglosBladFmt(u"%s: Błędny typ indeksu", {operacja});
    return pole.Wartosc().JakoTekst();
}

TNumeryPol NumeryPol(const TObiekt& obiekt, TStale pola, QStringView operacja, TCzesciPol* czesci) {
    TNumeryPol numery;
    for (const TStala& pole : pola) {
        if (pole.Rodzaj() == vtInteger) {
            numery.append(pole.Wartosc().JakoInteger());
            continue;
        }
        const QString sciezka = SciezkaPola(pole, operacja);
        const auto [nazwa, reszta] = PodzielSciezke(sciezka);
        const int nrPola = obiekt.NrPolaONazwie(nazwa);
        if (reszta.isEmpty()) {
            if (nrPola >= 0) numery.append(nrPola);
        } else if (czesci) {
            if (nrPola >= 0) (*czesci)[nrPola].push_back(reszta);
        } else {
            ZglosBladFmt(u"%s: Błędne podpole = \"%s\"", {operacja, reszta});
        }
    }
    return numery;
}

TObiektBazowy::TMiejscePola TObiekt::DajObiektIPoleWg(const TStala& pole, bool tworz, QStringView operacja) {
    if (pole.Rodzaj() == vtInteger) return {this, pole.Wartosc().JakoInteger()};
    const QString sciezka = SciezkaPola(pole, operacja);
    const qsizetype kropka = sciezka.lastIndexOf(u'.');
    const TMiejscePola gdzie = kropka < 0 ? TMiejscePola{this} : ObiektIPole(QStringView(sciezka).first(kropka), tworz);
    auto* wlasciciel = gdzie.NrPola < 0 ? Jako<TObiekt>(gdzie.Obiekt) : nullptr;
    const int nrPola = wlasciciel ? wlasciciel->NrPolaONazwie(QStringView(sciezka).sliced(kropka + 1)) : -1;
    if (nrPola >= 0) return {wlasciciel, nrPola};

    const TMiejscePola miejsce = ObiektIPole(sciezka, tworz);
    if (tworz && !miejsce.Obiekt) ZglosBladFmt(u"%s: Błędne podpole = \"%s\"", {operacja, sciezka});
    return miejsce;
}

TObiektBazowy::TMiejscePola TObiekt::ZnajdzPoleWg(const TStala& pole, QStringView operacja) const {
    return const_cast<TObiekt*>(this)->DajObiektIPoleWg(pole, false, operacja);  // changes nothing
}

QString TObiekt::DajSciezkeWgPol(std::initializer_list<int> indeksyPol) const {
    QString sciezka;
    const TObiekt* obiekt = this;
    for (const int nrPola : indeksyPol) {
        const QStringView nazwa = obiekt ? obiekt->NazwaPolaNr(nrPola) : QStringView();
        if (nazwa.isEmpty()) {
            ZglosBladFmt(
                u"błędny indeks pola = %d w ścieżce %s", {nrPola, Klasa().Nazwa().toString() + u':' + sciezka});
        }
        if (!sciezka.isEmpty()) sciezka += u'.';
        sciezka += nazwa;
        obiekt = Jako<TObiekt>(WzorLubNic(obiekt->TypPolaNr(nrPola)));
    }
    return sciezka;
}

TObiekt& TObiekt::Inicjuj(TStale ktorePola, TStale jakieWartosci) {
    const TBlokada blokada(*this);
    ZerujDane();
    return WpiszDane(ktorePola, jakieWartosci);
}

// A field that points to objects points to this one; any other takes a copy of its data.
static void WpiszObiekt(TObiekt& obiekt, int nrPola, TObiektBazowy& wartosc) {
    TPole& pole = obiekt.GetPola(nrPola);
    if (auto* wskaznik = Jako<TPoleWskObiektu>(&pole)) {
        wskaznik->UstawWartosc(&wartosc);
    } else if (auto* cel = Jako<TObiektBazowy>(&pole)) {
        cel->KopiujDanePrzodkow(wartosc);
    } else {
        pole.KopiujDane(wartosc);
    }
    obiekt.UstawNiepuste(nrPola, true);
    obiekt.SetBylyZmiany(nrPola);
}

void TObiekt::WpiszStala(const TMiejscePola& miejsce, const TStala& wartosc) const {
    auto* obiekt = Jako<TObiekt>(miejsce.Obiekt);
    switch (wartosc.Rodzaj()) {
    case vtPointer: miejsce.Obiekt->SetMaWartosc(miejsce.NrPola, false); break;
    case vtObject: {
        auto* zrodlo = Jako<TObiektBazowy>(wartosc.Obiekt());
        if (!zrodlo) {
            ZglosBladFmt(u"Błąd inicjalizacji w %s:\rpróba wpisania wartości typu %s do pola %s",
                {Klasa().Nazwa(), wartosc.Obiekt() ? wartosc.Obiekt()->Klasa().Nazwa() : u"nil",
                    obiekt ? obiekt->NazwaPolaNr(miejsce.NrPola) : QStringView()});
        }
        miejsce.NrPola < 0 ? miejsce.Obiekt->KopiujDanePrzodkow(*zrodlo)
                           : WpiszObiekt(*obiekt, miejsce.NrPola, *zrodlo);
        break;
    }
    case vtClass:
    case vtInterface: ZglosBladFmt(u"%s: Błędny typ wartości %d", {u"WD", int(wartosc.Rodzaj())});
    default: miejsce.SetVariantowo(VarRecNaVariant(wartosc));
    }
}

TObiekt& TObiekt::WpiszDane(TStale ktorePola, TStale jakieWartosci) {
    const TBlokada blokada(*this);
    SprawdzPary(ktorePola, jakieWartosci, u"WpiszDane");
    for (std::size_t i = 0; i < ktorePola.size(); ++i)
        WpiszStala(DajObiektIPoleWg(ktorePola[i], true), jakieWartosci[i]);
    return *this;
}

bool TObiekt::PolaMajaWartosc(TStale ktorePola, TKtorePolaDanych ktorychDotyczy) const {
    const TBlokada blokada(*this);
    const bool wszystkie = ktorychDotyczy == kpdWszystkie;
    if (ktorePola.empty()) return false;
    if (ktorePola.size() == 1 && ktorePola[0].Rodzaj() == vtInteger && ktorePola[0].Wartosc().JakoInteger() == -1) {
        int nrPola = 0;
        while (nrPola <= RozmPolaNr(-1) && PoleNiepuste(nrPola) == wszystkie)
            ++nrPola;
        return (nrPola > RozmPolaNr(-1)) == wszystkie;
    }
    const auto ma = [&](const TStala& pole) {
        const TMiejscePola miejsce = ZnajdzPoleWg(pole);
        return miejsce.Obiekt && miejsce.Obiekt->PoleNiepuste(miejsce.NrPola);
    };
    return wszystkie ? std::ranges::all_of(ktorePola, ma) : std::ranges::any_of(ktorePola, ma);
}

bool TObiekt::PolaPusteOprocz(std::initializer_list<int> pola) const {
    const TBlokada blokada(*this);
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (PoleNiepuste(nrPola) && std::ranges::find(pola, nrPola) == pola.end()) return false;
    return true;
}

TVariant TObiekt::DajJakoVariant(QStringView sciezka) const {
    const TMiejscePola miejsce = ZnajdzPole(sciezka);
    if (!miejsce.Obiekt) return TVariant::Null();
    return miejsce.NrPola < 0 ? TVariant(miejsce.Obiekt->OpisTekstowy()) : miejsce.GetVariantowo();
}

bool TObiekt::WpiszDoStrings(TStringList& lista, TStale ktorePola, bool zerujListe, bool pominPuste) const {
    const TJednaZmiana zmiana(lista);
    const TBlokada blokada(*this);
    if (zerujListe) lista.Clear();
    const int poprzednio = lista.Count();
    const QString operacja = Klasa().Nazwa().toString() + u".WpiszDoStrings"_s;
    const auto dopisz = [&](const QString& tekst) {
        if (!tekst.isEmpty() || !pominPuste) lista.Add(tekst);
    };
    for (const TStala& pole : ktorePola) {
        const TMiejscePola miejsce = ZnajdzPoleWg(pole, operacja);
        const bool ma = miejsce.Obiekt && miejsce.Obiekt->PoleNiepuste(miejsce.NrPola);
        const TPole* tresc = ma ? miejsce.PoleLubNic() : nullptr;
        if (const TObiektBazowy* obiekt = ObiektPola(tresc)) tresc = obiekt;  // not the number of one pointed to
        if (const auto* wartosci = Jako<TListaWartBazowa>(tresc)) {
            for (int nr = 0; nr < wartosci->IleWartosci(); ++nr)
                dopisz(wartosci->TekstowoElemNr(nr));
        } else {
            dopisz(tresc ? tresc->GetJakoString() : QString());
        }
    }
    return lista.Count() > poprzednio;
}
