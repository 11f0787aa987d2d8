// Paths from any object or list to what stands in it, and back.
#include "base/model/lists/value_lists.h"
#include "base/model/objects/paths.h"

TKrokSciezki PodzielSciezke(QStringView sciezka) {
    qsizetype koniec = 0;
    while (koniec < sciezka.size() && sciezka[koniec] != u'.' && sciezka[koniec] != u'[')
        ++koniec;
    const bool kropka = koniec < sciezka.size() && sciezka[koniec] == u'.';
    return {sciezka.first(koniec), sciezka.sliced(koniec + kropka)};
}

std::optional<TIndeksSciezki> PodzielIndeksSciezki(QStringView sciezka) {
    const qsizetype koniec = sciezka.indexOf(u']');
    if (!sciezka.startsWith(u'[') || koniec < 0) return {};
    const QStringView reszta = sciezka.sliced(koniec + 1);
    return TIndeksSciezki{sciezka.sliced(1, koniec - 1), reszta.sliced(reszta.startsWith(u'.'))};
}

void ZglosBlednaSciezke(QStringView kto, QStringView sciezka) {
    ZglosBladFmt(u"%s: Błędna ścieżka : %s", {kto, sciezka});
}

const TPole* WzorLubNic(const TKlasa* klasa) { return klasa && !klasa->Abstrakcyjna() ? &klasa->Wzor() : nullptr; }

// ---- From the object to a place.

TObiektBazowy::TMiejscePola TObiektBazowy::ObiektIPole(QStringView sciezka, bool tworz) {
    if (sciezka.startsWith(u'^')) {
        if (!FRodzic || sciezka.size() == 1) return {FRodzic};
        return FRodzic->ObiektIPole(sciezka.sliced(1), tworz);
    }
    return {sciezka.compare(u"Self", Qt::CaseInsensitive) == 0 ? this : nullptr};
}

TObiektBazowy::TMiejscePola TObiektBazowy::ZnajdzPole(QStringView sciezka) const {
    return const_cast<TObiektBazowy*>(this)->ObiektIPole(sciezka);  // changes nothing
}

TObiektBazowy::TMiejsceKlasy TObiektBazowy::KlasaIPole(QStringView sciezka) const {
    return {sciezka.compare(u"Self", Qt::CaseInsensitive) == 0 ? &Klasa() : nullptr};
}

bool TObiektBazowy::SciezkaIstnieje(QStringView sciezka) const {
    try {
        return KlasaIPole(sciezka).Klasa;
    } catch (const std::exception&) {
        return false;
    }
}

TPole* TObiektBazowy::PoleONazwie(QStringView sciezka, bool tworz) {
    const auto [obiekt, nrPola] = ObiektIPole(sciezka, tworz);
    return nrPola < 0 ? obiekt : &static_cast<TObiekt*>(obiekt)->GetPola(nrPola);
}

TPole* TObiektBazowy::TMiejscePola::PoleLubNic() const {
    return NrPola < 0 ? Obiekt : static_cast<TObiekt*>(Obiekt)->PoleLubNic(NrPola);
}

QString TObiektBazowy::TMiejscePola::GetTekstowo() const {
    return NrPola < 0 ? Obiekt->GetJakoString() : static_cast<TObiekt*>(Obiekt)->GetTekstowo(NrPola);
}

TVariant TObiektBazowy::TMiejscePola::GetVariantowo() const {
    return NrPola < 0 ? Obiekt->GetJakoVariant() : static_cast<TObiekt*>(Obiekt)->GetVariantowo(NrPola);
}

void TObiektBazowy::TMiejscePola::SetVariantowo(const TVariant& wartosc) const {
    if (NrPola >= 0) {
        static_cast<TObiekt*>(Obiekt)->SetVariantowo(NrPola, wartosc);
    } else if (wartosc.JakoTekst().isEmpty()) {
        Obiekt->SetMaWartosc(-1, false);
    } else {
        Obiekt->SetJakoVariant(wartosc);
    }
}

// ---- Values by path.

// One step of a path that does not lead to a field as a whole: the object behind it.
static TObiektBazowy* NastepnyObiekt(TObiektBazowy& obiekt, QStringView& sciezka, bool tworz) {
    if (sciezka.startsWith(u'^')) {
        sciezka = sciezka.sliced(1);
        return obiekt.Rodzic();
    }
    if (const auto indeks = PodzielIndeksSciezki(sciezka)) {
        const QStringView element = sciezka.first(indeks->Selektor.size() + 2);
        sciezka = indeks->Reszta;
        return obiekt.ObiektIPole(element, tworz).Obiekt;
    }
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    sciezka = reszta;
    auto* zPolami = Jako<TObiekt>(&obiekt);
    const int nrPola = zPolami ? zPolami->NrPolaONazwie(nazwa) : -1;
    if (nrPola >= 0) return ObiektPola(tworz ? &zPolami->GetPola(nrPola) : zPolami->PoleLubNic(nrPola));
    const TOpisWlasciwosci* wlasciwosc = obiekt.Klasa().Wlasciwosc(nazwa);
    return wlasciwosc && wlasciwosc->Obiekt ? Jako<TObiektBazowy>(wlasciwosc->Obiekt(obiekt)) : nullptr;
}

// "[3]"
static std::optional<int> NrElementu(QStringView sciezka) {
    const auto indeks = PodzielIndeksSciezki(sciezka);
    bool liczba = false;
    const int nrElem = indeks && indeks->Reszta.isEmpty() ? indeks->Selektor.toInt(&liczba) : 0;
    return liczba ? std::optional(nrElem) : std::nullopt;
}

TVariant TObiektBazowy::DajTrescWgSciezki(QStringView sciezka, bool preferujTekst, bool sprawdzSciezke) const {
    const TBlokada blokada(*this);
    const auto wynik = [&](const TVariant& wartosc) { return preferujTekst ? wartosc.JakoTekst() : wartosc; };
    TVariant brakWartosci = preferujTekst ? TVariant(QString()) : TVariant::Null();
    auto* obiekt = const_cast<TObiektBazowy*>(this);  // nothing is created
    while (obiekt) {
        if (const TMiejscePola miejsce = obiekt->ObiektIPole(sciezka); miejsce.Obiekt)
            return wynik(miejsce.GetVariantowo());
        const TOpisWlasciwosci* wlasciwosc = obiekt->Klasa().Wlasciwosc(sciezka);
        if (wlasciwosc && wlasciwosc->Odczyt) return wynik(wlasciwosc->Odczyt(*obiekt));
        const auto* wartosci = Jako<TListaWartBazowa>(obiekt);
        if (const auto nrElem = wartosci ? NrElementu(sciezka) : std::nullopt)
            return preferujTekst ? wartosci->TekstowoElemNr(*nrElem) : wartosci->VariantowoElemNr(*nrElem);
        if (sprawdzSciezke && obiekt->SciezkaIstnieje(sciezka)) return brakWartosci;
        obiekt = NastepnyObiekt(*obiekt, sciezka, false);
    }
    return sprawdzSciezke ? TVariant() : brakWartosci;
}

QString TObiektBazowy::GetTekstowoWgSciezki(QStringView sciezka) const {
    const TBlokada blokada(*this);
    const TMiejscePola miejsce = ZnajdzPole(sciezka);
    return miejsce.Obiekt ? miejsce.GetTekstowo() : DajTrescWgSciezki(sciezka, true, false).JakoTekst();
}

TVariant TObiektBazowy::GetVariantowoWgSciezki(QStringView sciezka) const {
    return DajTrescWgSciezki(sciezka, false, false);
}

void TObiektBazowy::SetTekstowoWgSciezki(QStringView sciezka, const QString& tresc) {
    SetVariantowoWgSciezki(sciezka, tresc);
}

void TObiektBazowy::SetVariantowoWgSciezki(QStringView sciezka, const TVariant& wartosc) {
    const TBlokada blokada(*this);
    QStringView reszta = sciezka;
    TObiektBazowy* obiekt = this;
    while (obiekt) {
        if (const TMiejscePola miejsce = obiekt->ObiektIPole(reszta, true); miejsce.Obiekt)
            return miejsce.SetVariantowo(wartosc);
        const TOpisWlasciwosci* wlasciwosc = obiekt->Klasa().Wlasciwosc(reszta);
        if (wlasciwosc && wlasciwosc->Zapis) return wlasciwosc->Zapis(*obiekt, wartosc);
        obiekt = NastepnyObiekt(*obiekt, reszta, true);
    }
    ZglosBlednaSciezke(u"VWS", sciezka);
}

// ---- The way back: the path of an object from its parents.

static QString PozycjaNaLiscie(int nrObiektu, const TObiektBazowy::TOpcjeSciezki& opcje) {
    const QString numer = opcje.BezIndeksow ? QString() : QString::number(nrObiektu + opcje.NaEkran);
    return opcje.NaEkran ? u" ("_s + numer + u')' : u'[' + numer + u']';
}

static QString NazwaPola(const TObiekt& obiekt, int nrPola, bool naEkran) {
    return naEkran ? obiekt.NazwaEdycjiPolaNr(nrPola) : obiekt.NazwaPolaNr(nrPola).toString();
}

static QString MiejsceWRodzicu(const TObiektBazowy& obiekt, const TObiektBazowy::TOpcjeSciezki& opcje) {
    const TObiektBazowy& rodzic = *obiekt.Rodzic();
    if (const auto* lista = Jako<TListaBazowa>(&rodzic)) return PozycjaNaLiscie(lista->ZnajdzObiekt(obiekt), opcje);
    if (const auto* zPolami = Jako<TObiekt>(&rodzic))
        return NazwaPola(*zPolami, zPolami->NrTegoPola(obiekt), opcje.NaEkran);
    return u'<' + rodzic.Klasa().Nazwa().toString() + u'>';
}

QString TObiektBazowy::DajSciezkeDoSiebie(const TOpcjeSciezki& opcje) const {
    const QString odstep = opcje.NaEkran ? u" -> "_s : u"."_s;
    QString sciezka;
    const TObiektBazowy* obiekt = this;
    for (; obiekt->FRodzic && obiekt != opcje.OdObiektu; obiekt = obiekt->FRodzic) {
        if (!sciezka.isEmpty() && Jako<TObiekt>(obiekt)) sciezka.prepend(odstep);
        sciezka.prepend(MiejsceWRodzicu(*obiekt, opcje));
    }
    if (opcje.OdObiektu && obiekt != opcje.OdObiektu) return {};
    if (opcje.NrPodpola < 0) return sciezka;
    const auto* zPolami = Jako<TObiekt>(this);
    return zPolami ? sciezka + odstep + NazwaPola(*zPolami, opcje.NrPodpola, opcje.NaEkran)
                   : sciezka + PozycjaNaLiscie(opcje.NrPodpola, opcje);
}

QString TObiektBazowy::SciezkaNaEkran(QStringView sciezka) const {
    QString wynik;
    const TPole* wzor = this;  // none: the path has left what the classes know
    while (!sciezka.isEmpty()) {
        const TKlasa* nastepna = nullptr;
        if (const auto indeks = PodzielIndeksSciezki(sciezka)) {
            bool liczba = false;
            const qint64 nrObiektu = indeks->Selektor.toInt(&liczba);
            wynik += u" ("_s + (liczba ? QString::number(nrObiektu + 1) : indeks->Selektor.toString()) + u')';
            sciezka = indeks->Reszta;
            if (const auto* lista = Jako<TListaBazowa>(wzor)) nastepna = lista->KlasaElementow();
        } else if (sciezka.startsWith(u'[')) {  // without its end
            return wynik.append(sciezka);
        } else {
            const auto [nazwa, reszta] = PodzielSciezke(sciezka);
            sciezka = reszta;
            const auto* obiekt = Jako<TObiekt>(wzor);
            const int nrPola = obiekt ? obiekt->NrPolaONazwie(nazwa) : -1;
            if (!wynik.isEmpty()) wynik += u" -> "_s;
            wynik += nrPola < 0 ? nazwa.toString() : obiekt->NazwaEdycjiPolaNr(nrPola);
            if (nrPola >= 0) nastepna = obiekt->TypPolaNr(nrPola);
        }
        wzor = WzorLubNic(nastepna);
    }
    return wynik;
}
