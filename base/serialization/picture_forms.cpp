// Pictures in the stored forms.
#include "base/core/digits.h"
#include "base/model/fields/picture.h"
#include "base/serialization/xml_form.h"
#include "base/system/streams.h"

constexpr QByteArrayView Base64 = "GraphB64 ";

// ---- The binary form: the name of the class, the size of the picture, the size as it is stored, and so many bytes.

static QByteArray Spakuj(const QByteArray& dane) {
    TQVRawByteStringMaker wynik;
    TCompressionStream strumien(wynik);
    strumien.WriteBuffer(dane);
    strumien.Zakoncz();
    return wynik.DajWynik();
}

static QByteArray Rozpakuj(const QByteArray& spakowane, qint64 rozmiar) {
    TMemoryStream zrodlo(spakowane);
    TDecompressionStream strumien(zrodlo);
    TQVRawByteStringMaker wynik;
    wynik.CopyFrom(strumien, rozmiar);
    return wynik.DajWynik();
}

// "#" before the name: the bytes are as they were, though pictures of this class are compressed elsewhere.
void TPoleGraphic::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    if (!FGraphic) return zapisywacz.ZapiszWartosc(quint8(0));
    const TFormatGrafiki* format = DajKlaseGrafikiWgNazwy(FGraphic->Klasa);
    const bool wprost = format && format->Skompresowany;
    const bool wSkompresowanym = zapisywacz.OpcjeZapisu & TZapisywaczDanych::ozSkompresowany;
    const QByteArray nazwa = (!wprost && wSkompresowanym ? "#" : "") + FGraphic->Klasa.toLatin1();
    const QByteArray dane = wprost || wSkompresowanym ? FGraphic->Dane : Spakuj(FGraphic->Dane);
    zapisywacz.ZapiszWartosc(quint8(nazwa.size()));
    zapisywacz.Cel.Dopisz(nazwa);
    zapisywacz.ZapiszWartosc(quint32(FGraphic->Dane.size()));
    zapisywacz.ZapiszWartosc(quint32(dane.size()));
    zapisywacz.Cel.Dopisz(dane);
}

static bool MaPoczatekFormatu(const TGrafika& grafika) {
    return grafika.Dane.isEmpty() || std::ranges::any_of(DajListeFormatowGrafiki(), [&](const TFormatGrafiki& format) {
        return format.Klasa == grafika.Klasa && grafika.Dane.startsWith(format.Poczatek);
    });
}

void TPoleGraphic::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    ZerujDane();
    QByteArray nazwa = odczytywacz.WczytajBajty(odczytywacz.WczytajWartosc<quint8>());
    if (nazwa.isEmpty()) return;
    const auto rozmiar = odczytywacz.WczytajWartosc<quint32>();
    const QByteArray dane = odczytywacz.WczytajBajty(odczytywacz.WczytajWartosc<quint32>());
    const bool wprost = nazwa.startsWith('#');
    const TFormatGrafiki* format = DajKlaseGrafikiWgNazwy(QString::fromLatin1(nazwa.sliced(wprost)));
    if (!format) return;  // a kind of picture that only another program knows
    TGrafika grafika{format->Klasa.toString(), wprost || format->Skompresowany ? dane : Rozpakuj(dane, rozmiar)};
    if (!MaPoczatekFormatu(grafika)) ZglosBladFmt(u"%s: uszkodzony obraz", {grafika.Klasa});
    SetGraphic(std::move(grafika));
}

// ---- Texts.

QByteArray TPoleGraphic::GetJakoQVAnsiString() const {
    if (!FGraphic) return {};
    TZapisywaczDanych zapisywacz;
    WykonajZapis(zapisywacz);
    return Base64.toByteArray() + zapisywacz.Cel.DajWynik().toBase64();
}

// The older form has "!" before characters that stand for a byte lower by 40.
static QByteArray RozkodujZnaki(QByteArrayView tekst) {
    constexpr int przesuniecie = 40;
    QByteArray bajty;
    for (qsizetype i = 0; i < tekst.size(); ++i) {
        const bool przesuniety = tekst[i] == '!' && i + 1 < tekst.size();
        bajty += przesuniety ? char(tekst[++i] - przesuniecie) : tekst[i];
    }
    return bajty;
}

void TPoleGraphic::SetJakoQVAnsiString(const QByteArray& tekst) {
    ZerujDane();
    if (tekst.isEmpty()) return;
    const bool base64 = tekst.startsWith(Base64);
    WczytajZBajtow(base64 ? QByteArray::fromBase64(tekst.sliced(Base64.size())) : RozkodujZnaki(tekst));
}

void TPoleGraphic::WczytajZBajtow(const QByteArray& bajty) {
    TOdczytywaczDanych odczytywacz(bajty);
    WykonajOdczyt(odczytywacz);
}

void TPoleGraphic::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZwiekszAkapit();
    zapisywacz.ZapiszLinie("Graphic='");
    zapisywacz.ZapiszTxt(GetJakoQVAnsiString());
    zapisywacz.ZapiszTxt("'");
    zapisywacz.ZmniejszAkapit();
}

void TPoleGraphic::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    odczytywacz.Parser->ExpectTokenSymbol("Graphic");
    odczytywacz.Parser->ExpectToken('=');
    SetJakoQVAnsiString(odczytywacz.WczytajTekstAnsi());
}

void TPoleGraphic::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    const QByteArray nazwa = nazwaObiektu.toByteArray();
    zapisywacz.ZapiszTxt('<' + nazwa + '>' + GetJakoQVAnsiString() + "</" + nazwa + '>');
}

// The older form in XML: two digits a byte, the lower one first.
static QByteArray RozkodujGrafikeHex(const QString& tekst, const QString& nazwaElementu) {
    const auto cyfra = [&](qsizetype gdzie) {
        const QChar znak = tekst[std::min(gdzie, tekst.size() - 1)];
        const uint wartosc = gdzie < tekst.size() ? CyfraSzesnastkowa(znak) : BrakCyfry;
        if (wartosc == BrakCyfry) {
            ZglosBladFmt(
                u"%s:%s %s", {nazwaElementu, TPoleGraphic::KlasaStat().Nazwa(), QString(u"błędny znak "_s + znak)});
        }
        return wartosc;
    };
    QByteArray bajty;
    for (qsizetype i = 0; i < tekst.size(); i += 2) {
        const uint niska = cyfra(i);
        bajty += char(niska | cyfra(i + 1) << 4);
    }
    return bajty;
}

void TPoleGraphic::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TOdczytywaczXML::TTresc tresc;
    if (odczytywacz.NastepnyElement(nazwaObiektu, &tresc)) odczytywacz.Parser->CharExpected('/');
    if (tresc.Tekst.isEmpty() || tresc.Tekst.startsWith(QLatin1StringView(Base64))) {
        SetJakoString(tresc.Tekst);
    } else {
        WczytajZBajtow(RozkodujGrafikeHex(tresc.Tekst, odczytywacz.Przekoduj(nazwaObiektu)));
    }
}
