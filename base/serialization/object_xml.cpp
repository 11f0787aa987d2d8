// The XML form, as objects see it when they are written.
#include "base/core/value_texts.h"
#include "base/serialization/xml_form.h"
#include <QScopedValueRollback>

// A field with no XML form of its own falls back to the text form.
void TPole::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const { ZapiszTekstowo(zapisywacz); }
bool TPole::WczytajXMLowo(TOdczytywaczXML& odczytywacz) { return WczytajTekstowo(odczytywacz); }

void TPoleDateTime::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const {
    zapisywacz.SprawdzDate(Wartosc());
    // The time is left out when it is zero, unless the writer wants it: a date at midnight is then
    // written alone, one at noon with "T" and the time.
    const bool zCzasem = zapisywacz.ZapisujPustyCzas || Wartosc().Czas().Dni != 0;
    zapisywacz.ZapiszTekst(DataNaTekst(Wartosc()) + (zCzasem ? u'T' + CzasNaTekst(Wartosc()) : QString()));
}

void TObiektBazowy::ZapiszXMLowo(TZapisywaczXML& zapisywacz) const {
    WykonajZapisXML(zapisywacz, Klasa().Nazwa().toLatin1());
}

void TObiektBazowy::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { BledneWywolanie(u"WykonajZapisXML"); }

// The name of the class without its first letter, and without the "_" that C++ may need behind it.
QString NazwaElementuKlasy(const TKlasa& klasa) {
    // TTowar gives Towar, and T_Int gives Int. The name of the class must not be empty.
    QStringView nazwa = klasa.Nazwa().sliced(1);
    while (nazwa.startsWith(u'_'))
        nazwa = nazwa.sliced(1);
    return nazwa.toString();
}

// For a list of TTowar in the row layout the root is ArrayOfTTowar, with the full class name.
// Otherwise an alias of the object itself, asked for with the number -1, comes before the name
// made from the class.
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
    // Any object but a list writes its own outer element. A list passes the given name on to its
    // items, so the element around them is written here.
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

static void ZapiszWartosc(TZapisywaczXML& zapisywacz, const TObiekt& obiekt, const TPoleXML& pole) {
    // The writer must know the field before its value is written, as the code that formats it may
    // ask. Where the plan says that no mask applies, the search for one is spared.
    zapisywacz.ZapisPole = pole.NrPola;
    pole.Plan && !pole.Plan->WgMaski ? pole.Pole->ZapiszXMLowo(zapisywacz)
                                     : obiekt.FormatujWartoscPola(zapisywacz, pole.NrPola);
}

static void ZapiszAtrybut(
    TZapisywaczXML& zapisywacz, const TObiekt& obiekt, const TPoleXML& pole, const QByteArray& prefiks) {
    // The prepared start holds the space, the name and the opening quote but no prefix, so it
    // cannot be used when there is one.
    if (pole.Plan && !pole.Plan->PoczAtrybutu.isEmpty() && prefiks.isEmpty()) {
        zapisywacz.ZapiszTxt(pole.Plan->PoczAtrybutu);
    } else {
        zapisywacz.ZapiszTxt(" ");
        zapisywacz.ZapiszNazwe(prefiks, zapisywacz.Przekoduj(obiekt.AliasXMLPolaNr(pole.NrPola)));
        zapisywacz.ZapiszTxt("=\"");
    }
    ZapiszWartosc(zapisywacz, obiekt, pole);
    zapisywacz.ZapiszTxt("\"");
}

static void ZapiszElement(
    TZapisywaczXML& zapisywacz, const TObiekt& obiekt, const TPoleXML& pole, const QByteArray& prefiks) {
    zapisywacz.NowaLinia();
    const QByteArray nazwa = zapisywacz.Przekoduj(obiekt.AliasXMLPolaNr(pole.NrPola));
    if (pole.Miejsce == mxPodobiekt) {
        zapisywacz.ZapisPole = pole.NrPola;
        // The object writes its own tags and finds its own prefix, so the one passed here is not
        // used.
        return static_cast<const TObiektBazowy*>(pole.Pole)->WykonajZapisXML(zapisywacz, nazwa);
    }
    zapisywacz.ZapiszTxt("<");
    zapisywacz.ZapiszNazwe(prefiks, nazwa);
    zapisywacz.ZapiszTxt(">");
    ZapiszWartosc(zapisywacz, obiekt, pole);
    zapisywacz.ZapiszTxt("</");
    zapisywacz.ZapiszNazwe(prefiks, nazwa);
    zapisywacz.ZapiszTxt(">");
}

void TObiekt::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    const TZapisywaczXML::TPrefiksy prefiksy = zapisywacz.DajPrefiksy(*this);
    zapisywacz.ZapiszTxt("<");
    zapisywacz.ZapiszNazwe(prefiksy.Elementu, nazwaObiektu);
    zapisywacz.ZapiszPrzestrzenNazw(*this);
    // Written once: std::exchange empties it, so the objects inside do not repeat it.
    zapisywacz.ZapiszTxt(std::exchange(zapisywacz.PozIdObiektu, {}));
    zapisywacz.ZapiszIDObiektu(*this, prefiksy.Atrybutow);

    const QScopedValueRollback obiekt(zapisywacz.ZapisObiekt, this);
    const QScopedValueRollback numer(zapisywacz.ZapisPole);
    // Kept until the end of the method, because tresc points into it.
    const auto pola = zapisywacz.DajPolaDoZapisu(*this);
    const TPoleXML* tresc = nullptr;
    bool saElementy = false;
    // Attributes must be written while the start tag is still open. The same pass notes whether
    // anything follows, which decides between "/>" and a separate closing tag.
    for (const TPoleXML& pole : pola) {
        if (pole.Miejsce == mxAtrybut) {
            ZapiszAtrybut(zapisywacz, *this, pole, prefiksy.Atrybutow);
        } else if (pole.Miejsce == mxTresc) {
            tresc = &pole;
        } else {
            saElementy = true;
        }
    }
    if (!saElementy && !tresc) return zapisywacz.ZapiszTxt("/>");

    zapisywacz.ZapiszTxt(">");
    zapisywacz.ZwiekszAkapit();
    for (const TPoleXML& pole : pola)
        if (pole.Miejsce == mxElement || pole.Miejsce == mxPodobiekt)
            ZapiszElement(zapisywacz, *this, pole, prefiksy.Pol);
    zapisywacz.ZmniejszAkapit();
    // Without elements inside, the text has to touch both tags, as in <a>5</a>, since a line break
    // would become part of the value. With both, the text comes after the elements.
    if (saElementy) zapisywacz.NowaLinia();
    if (tresc) ZapiszWartosc(zapisywacz, *this, *tresc);
    zapisywacz.ZapiszTxt("</");
    zapisywacz.ZapiszNazwe(prefiksy.Elementu, nazwaObiektu);
    zapisywacz.ZapiszTxt(">");
}

// An empty field writes nothing, which also ensures that there is a field to call in the last
// line. A mask, if it applies, replaces the usual form.
void TObiekt::FormatujWartoscPola(TZapisywaczXML& zapisywacz, int nrPola) const {
    if (!PoleNiepuste(nrPola) || zapisywacz.ZapiszWgMaski(*this, nrPola)) return;
    PoleLubNic(nrPola)->ZapiszXMLowo(zapisywacz);
}
