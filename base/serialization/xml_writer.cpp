/*
 * Writes objects as XML, choosing for a field whether it is left out or becomes an attribute, an
 * element, a nested object or the content. Namespaces take a pass of their own: NapotkanoObiekt
 * notes them and UstalPrefiksy gives them prefixes that do not clash. This must be done before the
 * first tag, which carries the declarations from ZapiszPrzestrzenNazw and whose names already use
 * the prefixes from DajPrefiksy. Text is escaped and encoded in ZapiszTekst, and DlaInnychSystemow
 * switches several details of the notation.
 */
#include "base/core/number_text.h"
#include "base/model/objects/paths.h"
#include "base/serialization/utf8_writer.h"
#include "base/serialization/xml_form.h"
#include <map>

QByteArrayView NazwaPozycji(TTypZapisuXML typ) {
    // An empty name means that the form has no position attribute. The reader asks here too, so
    // both sides agree on the name.
    return typ == tzxVizovo ? QByteArrayView("PozId") : typ == tzxOSOZ ? QByteArrayView("ItemId") : QByteArrayView();
}

QByteArray TZapisywaczXML::AtrybutPozycji(int nrElementu) const {
    const QByteArrayView nazwa = NazwaPozycji(TypZapisuXML);
    if (nazwa.isEmpty()) return {};
    // Elements count from 0 and positions from 1, so element 0 gets "1"; MiejsceWgPozycji in the
    // reader takes the one off again.
    return ' ' + nazwa.toByteArray() + "=\"" + QByteArray::number(nrElementu + 1) + '"';
}

void TZapisywaczXML::ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView) {
    obiekt.ZapiszXMLCalosc(*this);
    Cel.Oproznij();
}

bool TZapisywaczXML::CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) {
    if (!TZapisywaczTekstuZRef::CzyZapisacPoleObiektu(obiekt, nrPola)) return false;
    // With CzyZapisacPole set, the reasons below for leaving a field out are not asked.
    if (CzyZapisacPole) return true;
    return !(BezPomijanych && obiekt.PominPoleWXML(nrPola, *this)) && MaCoZapisac(obiekt.PoleLubNic(nrPola));
}

// For other systems an object with no field to write is left out. CzyZapisacPoleObiektu asks this
// again for inner objects, so one that holds nothing but empty objects can count as empty too.
// Plain fields always pass.
bool TZapisywaczXML::MaCoZapisac(const TPole* pole) {
    const auto* obiekt = DlaInnychSystemow() ? Jako<TObiekt>(pole) : nullptr;
    if (!obiekt) return true;
    for (int nrPola = 0; nrPola <= obiekt->OstUzywanePole(); ++nrPola)
        if (CzyZapisacPoleObiektu(*obiekt, nrPola)) return true;
    return false;
}

TMiejsceWXML TZapisywaczXML::MiejscePola(const TObiekt& obiekt, int nrPola, const TPlanPola* plan) const {
    // A plan holds the answers ready; without one the object and the type of its field are asked.
    const TKlasa* typ = plan ? nullptr : obiekt.TypPolaNr(nrPola);
    if (plan ? plan->Rodzaj == rpObiekt : typ && typ->DziedziczyPo(TObiektBazowy::KlasaStat())) return mxPodobiekt;
    if (plan ? plan->TrescXML : obiekt.NazwaPolaNr(nrPola) == u"_Value_") return mxTresc;
    // The other forms put plain fields into attributes, whatever the class says, so mxElement
    // arises in tzxWierszowy alone.
    if (TypZapisuXML != tzxWierszowy) return mxAtrybut;
    return (plan ? plan->AtrybutXML : obiekt.JestAtrybutem(nrPola)) ? mxAtrybut : mxElement;
}

static TZapisywaczXML::TPolaXML WKolejnosci(std::span<const TPoleXML> pola, std::span<const qint16> kolejnosc) {
    TZapisywaczXML::TPolaXML wynik;
    // The order also selects: with fields 1, 2, 3 and the order 3, 1, 5 the result is 3, 1. Field
    // 2 is dropped and 5 passed over.
    for (const int nrPola : kolejnosc) {
        const auto pole = std::ranges::find(pola, nrPola, &TPoleXML::NrPola);
        if (pole != pola.end()) wynik.push_back(*pole);
    }
    return wynik;
}

TZapisywaczXML::TPolaXML TZapisywaczXML::DajPolaDoZapisu(const TObiekt& obiekt) {
    TPolaXML pola;
    const bool wgPlanu = obiekt.Klasa().StaleOdpowiedziWXML();
    DlaPolDoZapisu(obiekt, [&](int nrPola, const TPole& pole, const TPlanPola* plan) {
        if (plan && ((BezPomijanych && obiekt.PominPoleWXML(nrPola, *this)) || !MaCoZapisac(&pole))) return;
        // Done after the test above, which still needs the plan. From here on MiejscePola asks the
        // object itself, as the answers of this class are not fixed.
        if (!wgPlanu) plan = nullptr;
        pola.push_back({nrPola, MiejscePola(obiekt, nrPola, plan), &pole, plan});
    });
    const std::span<const qint16> kolejnosc = obiekt.DajKolejnoscPolXML();
    // Without an order of its own the class keeps the one in which the fields were visited.
    if (!kolejnosc.empty()) pola = WKolejnosci(pola, kolejnosc);
    return pola;
}

QByteArray TZapisywaczXML::Przekoduj(QStringView tekst) const {
    return UnicodeNaAnsi(tekst, StronaKodowaniaXML(KodowanieXML));
}

void TZapisywaczXML::ZapiszTekst(QStringView tekst) {
    const TOpcjeZnakowXML opcje = {Znormalizowany, DlaInnychSystemow()};
    // Escaping works on the recoded bytes here, while UTF-8 is escaped and written in a single
    // step below.
    if (KodowanieXML != tkxUTF8) return ZapiszTxt(KodujZnakiXMLAnsi(Przekoduj(tekst), opcje));
    const auto zabroniony = [](QChar znak) { return znak.unicode() >= 0xFFFE; };  // XML has no way to hold these two
    if (std::any_of(tekst.begin(), tekst.end(), zabroniony)) {
        QString poprawiony = tekst.toString();
        std::replace_if(poprawiony.begin(), poprawiony.end(), zabroniony, u'?');
        // The copy holds neither of the two characters, so this calls itself once at most.
        return ZapiszTekst(poprawiony);
    }
    DopiszUTF8ZeZmianami<'<', '>', '&', '"', '\''>(
        Cel, tekst, [opcje](char znak) { return ZapisZnakuXML(znak, opcje); });
}

void TZapisywaczXML::ZapiszBajty(QByteArrayView bajty) { ZapiszTekst(PolskiAnsiNaString(bajty)); }

void TZapisywaczXML::ZapiszBoolean(bool wartosc) {
    if (DlaInnychSystemow()) {
        ZapiszTxt(wartosc ? "1" : "0");
    } else {
        ZapiszTxt(wartosc ? "true" : "false");
    }
}

// Their decimal types know no exponent.
void TZapisywaczXML::ZapiszDouble(double liczba) {
    const TCyfry cyfry(liczba);
    if (!DlaInnychSystemow() || cyfry.Nazwa) return TZapisywaczTekstuZRef::ZapiszDouble(liczba);
    // Digits behind the point: 1234.5 has 5 digits, 4 of them whole, which leaves one place. For
    // large round numbers the whole places outnumber the digits, and the negative difference
    // becomes 0.
    const int miejsc = std::max(cyfry.Ile - cyfry.Calkowitych, 0);
    ZapiszTxt(FloatToStrF(plStala, cyfry, miejsc, UstawieniaProgramu()).toLatin1());
}

void TZapisywaczXML::ZapiszElementListy(QByteArrayView nazwa, int nrElementu, QStringView tekst) {
    // The break goes between elements, so none stands before the first.
    if (nrElementu > 0) NowaLinia();
    ZapiszTxt("<");
    ZapiszTxt(nazwa);
    if (DlaInnychSystemow()) {
        // The text goes into an attribute that WczytajElementListy takes for the text of the item.
        ZapiszTxt(AtrybutPozycji(nrElementu) + " Txt=\"");
        ZapiszTekst(tekst);
        ZapiszTxt("\"/>");
    } else if (tekst.isEmpty()) {
        ZapiszTxt("/>");
    } else {
        ZapiszTxt(">");
        ZapiszTekst(tekst);
        ZapiszTxt("</");
        ZapiszTxt(nazwa);
        ZapiszTxt(">");
    }
}

void TZapisywaczXML::ZapiszIDObiektu(const TObiektBazowy& obiekt, QByteArrayView prefiks) {
    const int numer = Numer(&obiekt);
    // Zero means that the object has no number, and then no ID is written.
    if (!numer) return;
    ZapiszTxt(" ");
    ZapiszTxt(prefiks);
    ZapiszTxt(prefiks.isEmpty() ? "ID=\"" : ":ID=\"");
    ZapiszInt(numer);
    ZapiszTxt("\"");
}

// ZapiszNaglowekPliku puts the name of the encoding in place of "%s", by cutting the text there
// and not by formatting it.
QByteArray TZapisywaczXML::DajNaglowekXML() const { return "<?xml version=\"1.0\" encoding=\"%s\" ?>\r\n"_ba; }

// A file or an address, as browsers take it.
static QString AdresSzablonu(QString szablon) {
    const bool adres =
        szablon.startsWith(u"http:", Qt::CaseInsensitive) || szablon.startsWith(u"file:", Qt::CaseInsensitive);
    if (!adres) szablon.prepend(u"file://");
    return szablon.replace(u'\\', u'/');
}

void TZapisywaczXML::ZapiszNaglowekPliku() {
    // The same defaults as in WczytajNaglowekXML. They must be settled before the header, which
    // names the encoding.
    if (TypZapisuXML == tzxDomyslny) TypZapisuXML = tzxStandard;
    if (KodowanieXML == tkxDomyslny) KodowanieXML = tkxUTF8;
    const QByteArray wzor = DajNaglowekXML();
    const char* kodowanie = std::strstr(wzor.constData(), "%s");
    // A header without the mark is written whole, and the encoding is then not named.
    ZapiszTxt({wzor.begin(), kodowanie ? kodowanie : wzor.end()});
    if (kodowanie) {
        ZapiszTxt(NazwaKodowaniaXML(KodowanieXML));
        ZapiszTxt({kodowanie + 2, wzor.end()});
    }
    if (SzablonXSL.isEmpty()) return;
    // A template that starts with "<" is a ready line; otherwise it is an address to be wrapped in
    // an instruction.
    const bool calaLinia = SzablonXSL.startsWith(u'<');
    const QString linia = calaLinia
        ? SzablonXSL
        : u"<?xml-stylesheet type=\"text/xsl\" href=\""_s + AdresSzablonu(SzablonXSL) + u"\"?>"_s;
    ZapiszTxt(Przekoduj(linia).trimmed() + "\r\n");
}

// ---- Namespaces.

// Who answers for the class that brought in a field of the object.
static const TObiekt& WzorKlasyPola(const TObiekt& obiekt, int nrPola) {
    const TKlasa* klasa = &obiekt.Klasa();
    const auto& typ = klasa->Pole(nrPola).Typ;
    // Climbs while the ancestor has the field with the same type, so it stops where the field was
    // brought in or given another type. The object itself answers if that is its own class or the
    // class has no pattern object.
    while (klasa->Przodek()->MaPole(nrPola) && klasa->Przodek()->Pole(nrPola).Typ == typ)
        klasa = klasa->Przodek();
    const TPole* wzor = klasa == &obiekt.Klasa() ? nullptr : WzorLubNic(klasa);
    return wzor ? static_cast<const TObiekt&>(*wzor) : obiekt;
}

// Notes which kinds of names the document has of each namespace: that decides on the prefixes.
void TZapisywaczXML::NapotkanoObiekt(const TObiekt& obiekt) {
    if (obiekt.PrzestrzenNazwXML().isEmpty()) return;
    bool atrybuty = false;
    bool elementy = false;
    for (int nrPola = 0; nrPola <= obiekt.OstUzywanePole(); ++nrPola) {
        const TPole* pole = obiekt.PoleLubNic(nrPola);
        if (!pole || !CzyZapisacPoleObiektu(obiekt, nrPola)) continue;
        switch (MiejscePola(obiekt, nrPola, nullptr)) {
        case mxAtrybut: atrybuty = true; break;
        case mxElement: elementy = true; break;
        // The element of a nested object is named by the field that holds it, so its name belongs
        // to the namespace of the class that brought in the field. DajPrefiksy looks it up in the
        // same way.
        case mxPodobiekt: FPrzestrzNazw.DodajPrzestrzen(WzorKlasyPola(obiekt, nrPola), false, true); break;
        case mxTresc: break;
        }
    }
    if (atrybuty || elementy) FPrzestrzNazw.DodajPrzestrzen(obiekt, atrybuty, elementy);
}

void TZapisywaczXML::PrzygotujIDObiektow(const TObiektBazowy& korzen) {
    // Namespaces left from an earlier document would otherwise influence the choice of prefixes.
    FPrzestrzNazw.ZerujDane();
    TZapisywaczTekstuZRef::PrzygotujIDObiektow(korzen);
    // A list as the root is represented by the pattern object of its element class. The result may
    // be null, which UstalPrefiksy allows for.
    const auto* lista = Jako<TListaObiektow>(&korzen);
    UstalPrefiksy(Jako<TObiekt>(lista ? WzorLubNic(lista->KlasaElementow()) : &korzen));
}

// The namespace of the root needs no prefix, unless some names shall belong to none. The others get one of their own:
// classes may prefer the same for different namespaces.
void TZapisywaczXML::UstalPrefiksy(const TObiekt* korzen) {
    // Puts the root's namespace forward without claiming any names in it.
    if (korzen) FPrzestrzNazw.DodajPrzestrzen(*korzen, false, false);
    if (FPrzestrzNazw.ListaPusta()) return;
    const auto* przestrzKorzenia = korzen ? FPrzestrzNazw.DajPrzestrzen(korzen->PrzestrzenNazwXML()) : nullptr;
    bool rozne = false;
    // Must be worked out before the removal below, after which the unqualified namespaces are gone
    // and the difference could no longer be seen.
    for (const TPrzestrzNazwXML& przestrzen : FPrzestrzNazw)
        rozne |= przestrzen.Qualified() != FPrzestrzNazw[0]->Qualified();
    FPrzestrzNazw.UsunObiektyWgFun(
        [&](int nr) { return !FPrzestrzNazw[nr]->Qualified() && FPrzestrzNazw[nr] != przestrzKorzenia; });
    const bool jestDomyslna = korzen && !rozne && EfektywnaFormaXML(korzen->ElemFormDefaultXML()) != fdxUnqualified;
    const auto maPrefiks = [](const QByteArray& prefiks) {
        return [&prefiks](
                   const TPrzestrzNazwXML* inna) { return prefiks.compare(inna->Prefiks(), Qt::CaseInsensitive) == 0; };
    };
    int numer = 0;
    std::vector<const TPrzestrzNazwXML*> gotowe;
    for (TPrzestrzNazwXML& przestrzen : FPrzestrzNazw) {
        QByteArray prefiks = przestrzen.Prefiks();
        if (jestDomyslna && &przestrzen == przestrzKorzenia) {
            prefiks.clear();
        } else {
            // Compared with the prefixes already given, ignoring case. If two namespaces prefer
            // "a", the first keeps it and the second becomes "qv1"; a number whose prefix is taken
            // is passed over.
            while (prefiks.isEmpty() || std::ranges::any_of(gotowe, maPrefiks(prefiks)))
                prefiks = "qv" + QByteArray::number(++numer);
        }
        przestrzen.SetPrefiks(prefiks);
        gotowe.push_back(&przestrzen);
    }
}

TZapisywaczXML::TPrefiksy TZapisywaczXML::DajPrefiksy(const TObiekt& obiekt) const {
    if (FPrzestrzNazw.ListaPusta()) return {};
    const bool nazwyPolZPrefiksem = EfektywnaFormaXML(obiekt.ElemFormDefaultXML()) == fdxQualified;
    const QByteArray wlasny = FPrzestrzNazw.DajPrefiksPrzestrzNazw(obiekt.PrzestrzenNazwXML());
    TPrefiksy prefiksy;
    // Until the declarations are written, the element at hand is the root, which uses its own
    // namespace. The prefixes of the root must therefore be asked for before ZapiszPrzestrzenNazw
    // is called.
    if (!FPrzestrzZapisana) {
        prefiksy.Elementu = wlasny;
    } else if (ZapisObiekt) {  // named by its field
        const TObiekt& wzor = WzorKlasyPola(*ZapisObiekt, ZapisPole);
        if (EfektywnaFormaXML(wzor.ElemFormDefaultXML()) == fdxQualified)
            prefiksy.Elementu = FPrzestrzNazw.DajPrefiksPrzestrzNazw(wzor.PrzestrzenNazwXML());
    }
    if (EfektywnaFormaXML(obiekt.AttrFormDefaultXML()) == fdxQualified) prefiksy.Atrybutow = wlasny;
    // Fields are elements of their own in this form alone; elsewhere they are attributes and
    // follow the rule above.
    if (TypZapisuXML == tzxWierszowy && nazwyPolZPrefiksem) prefiksy.Pol = wlasny;
    return prefiksy;
}

// A name with a prefix of its own gets this one in its place.
void TZapisywaczXML::ZapiszNazwe(QByteArrayView prefiks, QByteArrayView nazwa) {
    if (!prefiks.isEmpty()) {
        ZapiszTxt(prefiks);
        ZapiszTxt(":");
        // Without a colon indexOf gives -1, so the slice starts at 0 and keeps the whole name;
        // "a:b" loses "a:".
        nazwa = nazwa.sliced(nazwa.indexOf(':') + 1);
    }
    ZapiszTxt(nazwa);
}

bool TZapisywaczXML::MaAtrybut(const TObiekt& obiekt, const QByteArray& nazwa) {
    int nrPola = obiekt.NrPolaOAliasieXML(nazwa);
    if (nrPola < 0) nrPola = obiekt.NrPolaONazwie(nazwa);
    // A field that is not written does not count, or the declaration would be missing from the
    // document.
    return nrPola >= 0 && CzyZapisacPoleObiektu(obiekt, nrPola);
}

void TZapisywaczXML::ZapiszPrzestrzenNazw(const TObiektBazowy& obiekt) {
    // The flag is set even when there are no namespaces, because DajPrefiksy uses it to tell the
    // root from later elements.
    if (std::exchange(FPrzestrzZapisana, true) || FPrzestrzNazw.ListaPusta()) return;
    const auto* zPolami = Jako<TObiekt>(&obiekt);
    std::map<QByteArray, QString> wgPrefiksu;
    for (const TPrzestrzNazwXML& przestrzen : FPrzestrzNazw)
        wgPrefiksu[przestrzen.Prefiks()] = przestrzen.Przestrzen();
    for (const auto& [prefiks, przestrzen] : wgPrefiksu) {
        const QByteArray nazwa = prefiks.isEmpty() ? "xmlns"_ba : "xmlns:" + prefiks;
        if (zPolami && MaAtrybut(*zPolami, nazwa)) continue;  // the object tells it itself
        ZapiszTxt(" " + nazwa + "=\"");
        ZapiszTekst(przestrzen);
        ZapiszTxt("\"");
    }
}
