// Differences as lines of text.
#include "base/model/objects/differences.h"

KLASA_DEF(TRoznica);
LISTA_DEF(TListaRoznic);

namespace {

// The texts of a difference, which a receiver may change.
struct TTresciRoznicy {
    explicit TTresciRoznicy(const TRoznica& roznica)
        : Pole(roznica.Pole()), Bylo(Tekst(roznica, roznica.Bylo())), Jest(Tekst(roznica, roznica.Jest())) {}

    static QString Tekst(const TRoznica& roznica, const QString& tekst) {
        return roznica.Wide() ? QString::fromUtf8(StringNaPolskiAnsi(tekst)) : tekst;
    }
    QString Zmiana(bool tylkoStan) const { return tylkoStan ? Jest : Bylo + u" -> "_s + Jest; }

    QString Pole, Bylo, Jest;
};

QString DopisekOperacji(bool dodano, bool usunieto) {
    return dodano ? u"(dodano) "_s : usunieto ? u"(usunięto) "_s : QString();
}

}  // namespace

void TOpisRoznic::Dopisz(const TListaRoznic& roznice, const QString& akapit, bool tylkoStan) const {
    for (const TRoznica& roznica : roznice)
        Dopisz(roznica, akapit, tylkoStan);
}

void TOpisRoznic::Dopisz(const TRoznica& roznica, const QString& akapit, bool tylkoStan) const {
    TTresciRoznicy tresci(roznica);
    if (!tresci.Pole.isEmpty() && OnDajTresci) {
        const bool gotowa = OnDajTresci(roznica, tresci.Pole, tresci.Bylo, tresci.Jest);
        if (gotowa && !Wide) {
            if (!tresci.Pole.isEmpty()) Opis.Add(akapit + tresci.Pole);
            return;
        }
    }
    const bool stanPodp = tylkoStan || roznica.Oper() != orZmieniono;
    if (!roznica.MaPodpola()) {
        Opis.Add(akapit + tresci.Pole + u": "_s + tresci.Zmiana(tylkoStan));
    } else if (const TListaRoznic& podp = *roznica.PodpLubNic(); !podp[0]->Pole().isEmpty()) {
        const QString dopisek = DopisekOperacji(roznica.Oper() == orDodano, roznica.Oper() == orUsunieto);
        if (!tresci.Pole.isEmpty()) Opis.Add(akapit + tresci.Pole + u' ' + dopisek + u':');
        Dopisz(podp, akapit + u"  "_s, stanPodp);
    } else {
        for (const TRoznica& element : podp) {
            const bool dodano = element.Oper() == orDodano || roznica.Oper() == orDodano;
            const bool usunieto = element.Oper() == orUsunieto || roznica.Oper() == orUsunieto;
            const QString numer = QString::number(qint64(element.Elem()) + !Wide);
            const QString poczatek = tresci.Pole + u'[' + numer + u"] "_s + DopisekOperacji(dodano, usunieto) + u':';
            DopiszElement(element, poczatek, akapit, stanPodp || element.Oper() != orZmieniono);
        }
    }
}

void TOpisRoznic::DopiszElement(
    const TRoznica& element, const QString& poczatek, const QString& akapit, bool tylkoStan) const {
    if (element.MaPodpola()) {
        Opis.Add(akapit + poczatek);
        return Dopisz(element, akapit, tylkoStan);
    }
    TTresciRoznicy tresci(element);
    const bool gotowa = OnDajTresci && OnDajTresci(element, tresci.Pole, tresci.Bylo, tresci.Jest) && !Wide;
    if (!gotowa) {
        Opis.Add(akapit + poczatek + u' ' + tresci.Zmiana(tylkoStan));
    } else if (!tresci.Pole.isEmpty()) {
        Opis.Add(akapit + tresci.Pole);
    }
}

QString TListaRoznic::DajOpisTekstowy(const TOnDajTresciRoznicy& onDajTresci) const {
    TStringList opis;
    TOpisRoznic{opis, onDajTresci}.Dopisz(*this);
    return opis.Text();
}

QString TListaRoznic::DajOpisTekstowyWide(const TOnDajTresciRoznicy& onDajTresci) const {
    TStringList opis;
    TOpisRoznic{opis, onDajTresci, true}.Dopisz(*this);
    return opis.Text();
}

QString TRoznica::OpisTekstowy() const {
    TStringList opis;
    TOpisRoznic{opis, {}}.Dopisz(*this);
    return opis.Text();
}

QString TRoznica::SciezkaDoPola() const {
    QString sciezka = Pole();
    for (const auto* wyzsza = DajRodzica<TRoznica>(); wyzsza; wyzsza = wyzsza->DajRodzica<TRoznica>()) {
        if (!sciezka.isEmpty() && !sciezka.startsWith(u'[')) sciezka.prepend(u'.');
        if (wyzsza->GetMaWartosc(nrElem)) sciezka.prepend(u'[' + QString::number(wyzsza->Elem()) + u']');
        sciezka.prepend(wyzsza->Pole());
    }
    return sciezka;
}

void TListaRoznic::DajNazwyZmienPol(TStringList& nazwy, const QString& prefiks) const {
    for (const TRoznica& roznica : *this)
        roznica.DajNazwyZmienPol(nazwy, prefiks);
}

void TRoznica::DajNazwyZmienPol(TStringList& nazwy, const QString& prefiks) const {
    const bool element = Pole().isEmpty();  // of a list, which has the name
    if (MaPodpola())
        PodpLubNic()->DajNazwyZmienPol(nazwy, element ? prefiks : prefiks + Pole() + u'.');
    else
        nazwy.Add(element ? prefiks.chopped(prefiks.endsWith(u'.')) : prefiks + Pole());
}

void TListaRoznic::UsunZeroweDaty() {
    for (TRoznica& roznica : *this)
        roznica.UsunZeroweDaty();
}

void TRoznica::UsunZeroweDaty() {
    if (MaPodpola()) return Podp().UsunZeroweDaty();
    constexpr QStringView zerowa = u"1899-12-30 ";
    if (Bylo().startsWith(zerowa)) SetBylo(Bylo().sliced(zerowa.size()));
    if (Jest().startsWith(zerowa)) SetJest(Jest().sliced(zerowa.size()));
}
