#include "base/serialization/reader.h"

TOdczytywaczTekstu::TOdczytywaczTekstu(TZrodloTekstu zrodlo, TStringCache* stringCache)
    : TOdczytywaczTekstu(std::make_unique<TQVParser>(std::move(zrodlo)), stringCache) {}

TOdczytywaczTekstu::TOdczytywaczTekstu(std::unique_ptr<TQVParser> parser, TStringCache* stringCache)
    : TOdczytywaczDanych(stringCache), Parser(std::move(parser)) {}

bool TOdczytywaczTekstu::WczytajObiekt(TObiektBazowy& obiekt) {
    const TBlokada blokada(obiekt);
    obiekt.ZerujDane();
    Parser->ExpectTokenSymbol("object");
    Parser->CheckToken(toSymbol);
    const QString typ = QString::fromLatin1(Parser->TokenView());
    if (typ != obiekt.Klasa().Nazwa() && !obiekt.MoznaCzytacDaneTypu(typ))
        throw EQVObcyTypError(typ, obiekt.Klasa().Nazwa().toString());
    Parser->NextToken();
    obiekt.WczytajTekstowo(*this);
    if (PrzerwijOdczyt) return false;
    Parser->ExpectTokenSymbol("end");
    KorygujReferencje();
    return PominietoDane == 0;
}

// Pieces of a long text stand on lines of their own; a letter of several bytes may be cut between them.
QByteArray TOdczytywaczTekstu::PolaczNapisy(QByteArray napis, bool& utf8) {
    while (Parser->Token() == '+') {
        if (Parser->NextToken() != toTekst) Parser->CheckToken(toBajty);
        utf8 |= Parser->Token() == toTekst;
        napis += Parser->TokenView();
        Parser->NextToken();
    }
    return napis;
}

QByteArray TOdczytywaczTekstu::WczytajTekstAnsi() {
    if (Parser->Token() != toTekst) Parser->CheckToken(toBajty);
    QByteArray napis = Parser->TokenString();
    Parser->NextToken();
    bool utf8 = false;
    return PolaczNapisy(std::move(napis), utf8);
}

QString TOdczytywaczTekstu::WczytajTekst() {
    const char token = Parser->Token();
    bool utf8 = token == toTekst;
    if (!Parser->HasHighBytes()) {
        QString tekst = DekodujASCII(Parser->TokenView());
        if (Parser->NextToken() != '+' || (token != toTekst && token != toBajty)) return tekst;
        const QByteArray napis = PolaczNapisy(tekst.toLatin1(), utf8);
        return utf8 ? DekodujTrescUTF8(napis) : DekodujTrescAnsi(napis);
    }
    QByteArray napis = Parser->TokenString();
    if (Parser->NextToken() == '+') napis = PolaczNapisy(std::move(napis), utf8);
    return utf8 ? DekodujTrescUTF8(napis) : DekodujTrescAnsi(napis);
}

QString TOdczytywaczTekstu::WczytajTekstWide() {
    return Parser->Token() == toBajty ? DekodujTrescUTF8(WczytajTekstAnsi()) : WczytajTekst();
}

void TOdczytywaczTekstu::WczytajRef(TObiektBazowy& gdzie, int miejsce) {
    Parser->CheckToken(toCalkowita);
    using TGranice = std::numeric_limits<int>;
    DodajRef(gdzie, miejsce, int(std::clamp<qint64>(Parser->TokenInt(), TGranice::min(), TGranice::max())));
    Parser->NextToken();
}

void TOdczytywaczTekstu::ZglosWartoscDlaObiektu() const { ZglosBlad(u"próba odczytu pola prostego obiektem"_s); }

void TOdczytywaczTekstuZRef::PrzypiszObiektDoID(TObiektBazowy& obiekt, const QByteArray& id) {
    int& numer = FNumeryObiektow[NrIdentyfikatora(id)];
    if (numer) ZglosBladFmt(u"zdublowany ID=\"%s\"", {id});
    numer = FObiekty.NumerLubDodaj(obiekt);
}

void TOdczytywaczTekstuZRef::WczytajRef(TObiektBazowy& gdzie, int miejsce) {
    DodajRef(gdzie, miejsce, NrIdentyfikatora(Parser->TokenString()));
    Parser->NextToken();
}

int TOdczytywaczTekstuZRef::NrIdentyfikatora(const QByteArray& id) {
    const auto [wpis, nowy] = FIdentyfikatory.emplace(id, int(FNumeryObiektow.size()));
    if (nowy) FNumeryObiektow.push_back(0);
    return wpis->second;
}

// An identifier that no object bears means none.
TObiektBazowy* TOdczytywaczTekstuZRef::CelReferencji(int cel) { return FObiekty.Obiekt(FNumeryObiektow[cel]); }

QString NazwaZDeklaracjiObiektu(QByteArrayView tekst) {
    constexpr QByteArrayView poczatek = "object ";
    constexpr qsizetype najdluzsza = 56;
    if (tekst.size() < poczatek.size() || tekst.first(poczatek.size()).compare(poczatek, Qt::CaseInsensitive) != 0)
        return {};
    const QByteArrayView reszta = tekst.sliced(poczatek.size(), std::min(tekst.size() - poczatek.size(), najdluzsza));
    const auto wNazwie = [](char znak) { return znak == '_' || (znak > 0 && QChar::isLetterOrNumber(uint(znak))); };
    return QString::fromLatin1(reszta.first(std::ranges::find_if_not(reszta, wNazwie) - reszta.begin()));
}
