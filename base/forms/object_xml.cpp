// The XML form, as objects see it when they are written.
#include "base/forms/xml_form.h"
#include "base/model/value_texts.h"
#include <QScopedValueRollback>

void TPole::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const { ZapiszTekstowo(zapisywacz); }
bool TPole::WczytajXMLowo(TOdczytywaczXML& odczytywacz) { return WczytajTekstowo(odczytywacz); }

void TPoleDateTime::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const {
    const bool zCzasem = zapisywacz.ZapisujPustyCzas || Wartosc().Czas().Dni != 0;
    zapisywacz.ZapiszTekst(DataNaTekst(Wartosc()) + (zCzasem ? u'T' + CzasNaTekst(Wartosc()) : QString()));
}

void TObiektBazowy::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const {
    WykonajZapisXML(zapisywacz, Klasa().Nazwa().toLatin1());
}

void TObiektBazowy::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { BledneWywolanie(u"WykonajZapisXML"); }

// The name of the class without its first letter, and without the "_" that C++ may need behind it.
QString NazwaElementuKlasy(const TKlasa& klasa) {
    QStringView nazwa = klasa.Nazwa().sliced(1);
    while (nazwa.startsWith(u'_'))
        nazwa = nazwa.sliced(1);
    return nazwa.toString();
}

static QString NazwaKorzenia(const TObiektBazowy& korzen, const TListaObiektow* lista, bool wierszowy) {
    const auto* obiekt = Jako<TObiekt>(&korzen);
    if (lista && wierszowy) return u"ArrayOf"_s + lista->TypObiektowListy().Nazwa().toString();
    const QString alias = obiekt ? obiekt->AliasXMLPolaNr(-1) : QString();
    return alias.isEmpty() ? NazwaElementuKlasy(korzen.Klasa()) : alias;
}

void TObiektBazowy::ZapiszXMLCalosc(TZapisywaczXML& zapisywacz) const {
    const TBlokada blokada(*this);
    zapisywacz.ZapiszNaglowekPliku();
    zapisywacz.PrzygotujIDObiektow(*this);
    const bool wierszowy = zapisywacz.TypZapisuXML == tzxWierszowy;
    const auto* lista = Jako<TListaObiektow>(this);
    const QByteArray nazwa = zapisywacz.Przekoduj(NazwaKorzenia(*this, lista, wierszowy));
    if (!lista) return WykonajZapisXML(zapisywacz, nazwa);

    zapisywacz.ZapiszTxt("<" + nazwa);
    zapisywacz.ZapiszPrzestrzenNazw(*this);
    zapisywacz.ZapiszIDObiektu(*this);
    zapisywacz.ZapiszTxt(">");
    zapisywacz.ZwiekszAkapit();
    zapisywacz.NowaLinia();
    WykonajZapisXML(zapisywacz, wierszowy ? lista->TypObiektowListy().Nazwa().toLatin1() : "Item"_ba);
    zapisywacz.ZmniejszAkapit();
    zapisywacz.NowaLinia();
    zapisywacz.ZapiszTxt("</" + nazwa + ">");
}

void TObiekt::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    const TZapisywaczXML::TPrefiksy prefiksy = zapisywacz.DajPrefiksy(*this);
    zapisywacz.ZapiszTxt("<");
    zapisywacz.ZapiszNazwe(prefiksy.Elementu, nazwaObiektu);
    zapisywacz.ZapiszPrzestrzenNazw(*this);
    zapisywacz.ZapiszTxt(std::exchange(zapisywacz.PozIdObiektu, {}));
    zapisywacz.ZapiszIDObiektu(*this, prefiksy.Atrybutow);

    const QScopedValueRollback obiekt(zapisywacz.ZapisObiekt, this);
    const QScopedValueRollback numer(zapisywacz.ZapisPole);
    const auto pola = zapisywacz.DajPolaDoZapisu(*this);
    int nrTresci = -1;
    bool saElementy = false;
    for (const auto [nrPola, miejsce] : pola) {
        zapisywacz.ZapisPole = nrPola;
        if (miejsce == mxTresc) nrTresci = nrPola;
        saElementy |= miejsce == mxElement || miejsce == mxPodobiekt;
        if (miejsce != mxAtrybut) continue;
        zapisywacz.ZapiszTxt(" ");
        zapisywacz.ZapiszNazwe(prefiksy.Atrybutow, zapisywacz.Przekoduj(AliasXMLPolaNr(nrPola)));
        zapisywacz.ZapiszTxt("=\"");
        FormatujWartoscPola(zapisywacz, nrPola);
        zapisywacz.ZapiszTxt("\"");
    }
    if (!saElementy && nrTresci < 0) return zapisywacz.ZapiszTxt("/>");

    zapisywacz.ZapiszTxt(">");
    zapisywacz.ZwiekszAkapit();
    for (const auto [nrPola, miejsce] : pola) {
        if (miejsce != mxElement && miejsce != mxPodobiekt) continue;
        zapisywacz.ZapisPole = nrPola;
        zapisywacz.NowaLinia();
        const QByteArray nazwa = zapisywacz.Przekoduj(AliasXMLPolaNr(nrPola));
        if (miejsce == mxPodobiekt) {
            static_cast<const TObiektBazowy&>(*PoleLubNic(nrPola)).WykonajZapisXML(zapisywacz, nazwa);
            continue;
        }
        zapisywacz.ZapiszTxt("<");
        zapisywacz.ZapiszNazwe(prefiksy.Pol, nazwa);
        zapisywacz.ZapiszTxt(">");
        FormatujWartoscPola(zapisywacz, nrPola);
        zapisywacz.ZapiszTxt("</");
        zapisywacz.ZapiszNazwe(prefiksy.Pol, nazwa);
        zapisywacz.ZapiszTxt(">");
    }
    zapisywacz.ZmniejszAkapit();
    if (saElementy) zapisywacz.NowaLinia();
    if (nrTresci >= 0) {
        zapisywacz.ZapisPole = nrTresci;
        FormatujWartoscPola(zapisywacz, nrTresci);
    }
    zapisywacz.ZapiszTxt("</");
    zapisywacz.ZapiszNazwe(prefiksy.Elementu, nazwaObiektu);
    zapisywacz.ZapiszTxt(">");
}

void TObiekt::FormatujWartoscPola(TZapisywaczXML& zapisywacz, int nrPola) const {
    if (!PoleNiepuste(nrPola) || zapisywacz.ZapiszWgMaski(*this, nrPola)) return;
    PoleLubNic(nrPola)->ZapiszXMLowo(zapisywacz);
}
