#include "base/serialization/parser.h"
#include "base/system/streams.h"
#include "testing/printing.h"
#include <QByteArrayList>

// Hands out three bytes at a time, so that tokens cross the end of the buffer everywhere.
class TSkapyStrumien : public TMemoryStream {
public:
    using TMemoryStream::TMemoryStream;
    qint64 Read(void* bufor, qint64 ile) override { return TMemoryStream::Read(bufor, std::min<qint64>(ile, 3)); }
};

// The tokens as "kind:text", punctuation as it is, an error as its message.
template<class TParser> static QByteArray Tokeny(TZrodloTekstu zrodlo) {
    QByteArrayList tokeny;
    try {
        for (TParser parser(std::move(zrodlo)); parser.Token() != toKoniec; parser.NextToken()) {
            const bool rodzaj = parser.Token() <= toTekst;
            tokeny += (rodzaj ? QByteArray::number(parser.Token()) + ':' : QByteArray()) + parser.TokenString();
        }
    } catch (const EQVParserError& blad) {
        tokeny += blad.Message.toUtf8();
    }
    return tokeny.join(' ');
}

struct TPrzyklad {
    QByteArray Tekst, Tokeny;
};

template<class TParser> static void SprawdzTokeny(const std::vector<TPrzyklad>& przypadki) {
    for (const auto& [tekst, tokeny] : przypadki) {
        EXPECT_EQ(Tokeny<TParser>(tekst), tokeny) << tekst.constData();
        TSkapyStrumien strumien(tekst);
        EXPECT_EQ(Tokeny<TParser>(strumien), tokeny) << "from a stream: " << tekst.constData();
    }
}

TEST(Parser, DzieliTekstObiektu) {
    SprawdzTokeny<TQVParser>({
        {"", ""},
        {"\r\n object\tTFaktura_1 Numer=(12,-3)", "1:object 1:TFaktura_1 1:Numer = ( 3:12 , 3:-3 )"},
        {"- 5 -x $1aF+", "- 3:5 - 1:x 3:$1aF +"},
        {"1.5e-3 12,5 7E2;", "4:1.5e-3 3:12 , 3:5 4:7E2 ;"},
        {"\xB9\xB9x", "1:\xB9 1:\xB9x"},
        {"'it''s' \"a\"\"b\" '' ''''", "2:it's 5:a\"b 2: 2:'"},
        {"'a'#13#10'b' #65#66", "2:a\r\nb 2:AB"},
        {"'a'#9\"b\" #34\"x\"#321 'tab\there'", "5:a\tb 5:\"xA 2:tab\there"},
        {"'abc'\"x' \"abc\"'x\" ", "2:abc\"x 5:abc'x"},
        {"Numer='Łódź'+", "1:Numer = 2:Łódź +"},
        {"a\r\nb 'x\r\n'", "1:a 1:b Nieprawidłowa stała tekstowa w linii 2 na pozycji 3"},
        {"a\r\n'b", "1:a Nieoczekiwany koniec pliku w linii 2 na pozycji 1"},
        {"\"b\"", "Nieoczekiwany koniec pliku w linii 1 na pozycji 1"},
        {"a 1.5", "1:a Nieoczekiwany koniec pliku w linii 1 na pozycji 3"},
        {QByteArray("a \0b", 4), "1:a Błędny token = #0 w linii 1 na pozycji 3"},
        {QByteArray("'a\0b'", 5), "Błędny token = #0 w linii 1 na pozycji 1"},
    });
}

TEST(Parser, DzieliXML) {
    SprawdzTokeny<TQVXMLParser>({
        {"<?xml version=\"1.0\"?>", "< ? 1:xml 1:version = 2:1.0 ? >"},
        {"<ns:a-b.c Ż1=\"x&amp;'y\r\n\"/>", "< 1:ns:a-b.c 1:Ż1 = 2:x&amp;'y\r\n / >"},
        {"<a>\"b\" c</a>", "< 1:a > 2:\"b\" c < / 1:a >"},
        {"<a>12,5</a> -1 -x 7 $F", "< 1:a > 4:12,5 < / 1:a > 3:-1 - 1:x 3:7 3:$F"},
        {"\"a<b\"", "2:a < 1:b Nieoczekiwany koniec pliku w linii 1 na pozycji 5"},
        {"'a' b='<\">'", "' 1:a ' 1:b = 2: < Nieoczekiwany koniec pliku w linii 1 na pozycji 9"},
        {"a=\"b", "1:a = Nieoczekiwany koniec pliku w linii 1 na pozycji 3"},
    });
}

TEST(Parser, DzieliJSON) {
    SprawdzTokeny<TQVJSONParser>({
        {"{\"a\":[true,null]}", "{ 5:a : [ 1:true , 1:null ] }"},
        {"\"a\\\"b\" \"c\\\\\" \"\\u0105\" \"Łódź\"", "5:a\\\"b 5:c\\\\ 5:\\u0105 5:Łódź"},
        {"-1.5E+3 -7 - 12", "4:-1.5E+3 3:-7 3:- 3:12"},
        {"\"a\nb\"", "Nieprawidłowa stała tekstowa w linii 1 na pozycji 1"},
        {"[\"a\\\"", "[ Nieoczekiwany koniec pliku w linii 1 na pozycji 2"},
    });
}

// Behind the first escape a text is scanned in blocks.
TEST(Parser, ZnajdujeKoniecTekstuJSONWKazdymMiejscuBloku) {
    const QByteArray dalej = QByteArray("1").repeated(20);
    for (int ile = 0; ile < 35; ++ile) {
        const QByteArray poczatek = "\\n" + QByteArray("a").repeated(ile);
        for (const char* koniec : {"", "\\\"", "\\\\", "\\\\\\\"", "\\\"\\\\"})
            SprawdzTokeny<TQVJSONParser>(
                {{'"' + poczatek + koniec + "\" " + dalej, "5:" + poczatek + koniec + " 3:" + dalej}});
        EXPECT_THROW(TQVJSONParser('"' + poczatek + '\t' + dalej + '"'), EQVParserError);
        EXPECT_TRUE(TQVJSONParser('"' + poczatek + "ł" + dalej + '"').HasHighBytes());
    }
}

TEST(Parser, CzytaBajtyNaMiejscu) {
    const QByteArray tekst = "'jeden'";
    TQVParser parser(tekst);
    EXPECT_EQ(parser.TokenView().data(), tekst.constData() + 1);

    const std::vector<char> cudze = {'a', 'b'};  // without a 0 behind it
    TQVParser zCudzych(QByteArray::fromRawData(cudze.data(), 2));
    EXPECT_EQ(zCudzych.TokenString(), "ab");
    EXPECT_EQ(zCudzych.NextToken(), toKoniec);
    EXPECT_EQ(TQVParser(QByteArray::fromRawData(cudze.data(), 0)).Token(), toKoniec);

    const std::vector<char> dlugie(300'000, 'a');
    TQVParser zDlugich(QByteArray::fromRawData(dlugie.data(), std::ssize(dlugie)));
    EXPECT_EQ(zDlugich.TokenStringLength(), std::ssize(dlugie));
    EXPECT_EQ(zDlugich.NextToken(), toKoniec);
}

TEST(Parser, CzytaTokenyDluzszeOdBufora) {
    const QByteArray dlugi = QByteArray("0123456789").repeated(50'000);
    const QByteArray odstepy = QByteArray(" \r\n").repeated(100'000);
    TMemoryStream strumien("'" + dlugi + "'" + odstepy + "'" + dlugi + "'#65 x  " + "'");
    TQVParser parser(strumien);
    EXPECT_EQ(parser.TokenView(), dlugi);
    parser.NextToken();
    EXPECT_EQ(parser.TokenView(), dlugi + 'A');
    parser.NextToken();
    EXPECT_EQ(parser.FormatErrStr(u"Błąd"), u"Błąd w linii 100001 na pozycji 500007");
}

TEST(Parser, ZostawiaStrumienNaTokenie) {
    TMemoryStream strumien("pierwszy 'drugi' trzeci");
    strumien.SetPosition(9);
    {
        TQVParser parser(strumien);
        EXPECT_EQ(parser.TokenString(), "drugi");
        EXPECT_EQ(parser.SourcePos(), 9);
        parser.NextToken();
        EXPECT_EQ(parser.SourcePos(), 17);
        strumien.SetPosition(0);
        parser.Reset();
        EXPECT_EQ(parser.TokenString(), "pierwszy");
        parser.NextToken();
    }
    EXPECT_EQ(strumien.Position(), 9);
    EXPECT_EQ(TQVParser(strumien).TokenString(), "drugi");
}

TEST(Parser, CzytaDoOgranicznika) {
    const QByteArray tekst = "<a> 12 jabłek &lt;\r\n</a><b>" + QByteArray("pomijane\r\n").repeated(30'000) + "<!x";
    TMemoryStream strumien(tekst);
    for (const TZrodloTekstu& zrodlo : {TZrodloTekstu(tekst), TZrodloTekstu(strumien)}) {
        TQVXMLParser parser(zrodlo);
        parser.ExpectToken('<');
        parser.ExpectTokenSymbol("A");
        parser.CheckToken('>');
        EXPECT_FALSE(parser.HasHighBytes() || parser.HasEscapes() || parser.WasEndOfLine());
        EXPECT_EQ(parser.ReadTextUpTo('<'), " 12 jabłek &lt;\r\n");
        EXPECT_EQ(parser.Token(), toSymbol);
        EXPECT_TRUE(parser.HasHighBytes() && parser.HasEscapes() && parser.WasEndOfLine());
        parser.NextToken();
        parser.SkipTextUpTo('b');
        parser.SkipTextUpTo('<');
        parser.ExpectToken(toSymbol);
        parser.CheckToken('<');
        EXPECT_EQ(parser.ReadNextChar(), '!');
        EXPECT_EQ(parser.SourcePos(), tekst.size() - 2);
        EXPECT_THROW(parser.ReadTextUpTo('<'), EQVParserError);
        EXPECT_THROW(parser.SkipTextUpTo('<'), EQVParserError);
    }
}

// Only the bytes of the token itself count, not those scanned along with them.
TEST(Parser, ZnaCechyTekstu) {
    TQVJSONParser parser(QByteArray("\"ab\" \"Łódź i Gdańsk\" \"a\\nb\" \"c\""));
    const auto cechy = [&] { return std::pair(parser.HasHighBytes(), parser.HasEscapes()); };
    EXPECT_EQ(cechy(), std::pair(false, false));
    parser.NextToken();
    EXPECT_EQ(cechy(), std::pair(true, false));
    parser.NextToken();
    EXPECT_EQ(cechy(), std::pair(false, true));
    parser.NextToken();
    EXPECT_EQ(cechy(), std::pair(false, false));
}

TEST(Parser, ZachowujeSpacjeNaZyczenie) {
    TQVXMLParser parser(QByteArray("> x"));
    parser.ZachowajSpacje = true;
    EXPECT_EQ(parser.NextToken(), ' ');
    EXPECT_EQ(parser.NextToken(), toSymbol);
}

TEST(Parser, CzytaWartosciBinarne) {
    TMemoryStream cel;
    const QByteArray bajty = QByteArray("Aż\n").repeated(300);
    TQVParser parser("{ " + bajty.toHex() + "\r\n 0F }x");
    parser.HexToBinary(cel);
    EXPECT_EQ(cel.Bajty(), bajty + '\x0F');
    EXPECT_EQ(parser.Token(), '}');
    for (const QByteArray zle : {"{0G}", "{012}", "{01"})
        EXPECT_THROW(TQVParser(zle).HexToBinary(cel), EQVParserError) << zle.constData();
}

// Which tokens serve as a value of which kind.
TEST(Parser, SprawdzaRodzajTokenu) {
    const auto blad = [](const QByteArray& tekst, char rodzaj) {
        try {
            TQVParser(tekst + ' ').CheckToken(rodzaj);
        } catch (const EQVParserError& wyjatek) {
            return wyjatek.Message.section(u" w linii"_s, 0, 0);
        }
        return QString();
    };
    const QString identyfikator = u"Spodziewany identyfikator"_s, napis = u"Spodziewany tekst"_s,
                  calkowita = u"Spodziewana liczba całkowita"_s, ulamkowa = u"Spodziewana liczba ułamkowa"_s;
    const struct {
        QByteArray Tekst;
        char Rodzaj;
        QString Blad;
    } przypadki[] = {
        {"a", toSymbol, {}},
        {"1", toSymbol, identyfikator},
        {"'a'", toBajty, {}},
        {"\"a\"", toBajty, napis},
        {"a", toTekst, napis},
        {"'12'", toCalkowita, {}},
        {"'T'", toCalkowita, {}},
        {"'t'", toCalkowita, calkowita},
        {"\"12\"", toCalkowita, calkowita},
        {"'3000000000'", toCalkowita, calkowita},
        {"'3000000000'", toCalkowita64, {}},
        {"1", toCalkowita64, {}},
        {"1.5", toCalkowita64, calkowita},
        {"1", toUlamkowa, {}},
        {"'x'", toUlamkowa, {}},
        {"x", toUlamkowa, ulamkowa},
        {"=", '=', {}},
        {"x", '=', u"Spodziewany znak #61 ('=')"_s},
        {"x", '\n', u"Spodziewany znak #10"_s},
    };
    for (const auto& [tekst, rodzaj, oczekiwany] : przypadki)
        EXPECT_EQ(blad(tekst, rodzaj), oczekiwany) << tekst.constData() << " as " << int(rodzaj);
}

TEST(Parser, ZamieniaNaLiczby) {
    const std::vector<std::pair<QByteArray, qint64>> calkowite = {
        {"-9223372036854775808 ", std::numeric_limits<qint64>::min()}, {"$FF", 255}, {"'12'", 12}, {"'T'", 1},
        {"nie", 0}};
    for (const auto& [tekst, liczba] : calkowite)
        EXPECT_EQ(TQVParser(tekst).TokenInt(), liczba) << tekst.constData();
    EXPECT_THROW(TQVParser(QByteArray("12345678901234567890")).TokenInt(), EQVParserError);

    const TQVParser parser(QByteArray{});
    const std::vector<std::pair<QByteArray, double>> ulamkowe = {
        {"-1.5e-3", -0.0015}, {"12,5", 12.5}, {"1 234,56", 1234.56}};
    for (const auto& [tekst, liczba] : ulamkowe)
        EXPECT_EQ(parser.StringToFloat(tekst), liczba) << tekst.constData();
    const std::vector<std::pair<QByteArray, qint64>> kwoty = {
        {"123456789012.3456", 1234567890123456}, {"0,12345", 1234}};
    for (const auto& [tekst, skala] : kwoty)
        EXPECT_EQ(parser.StringToCurrency(tekst).Skala, skala) << tekst.constData();
    for (const char* zle : {"", "x", "inf", "nan", "1.5x"}) {
        EXPECT_THROW(parser.StringToFloat(zle), EQVParserError) << zle;
        EXPECT_THROW(parser.StringToCurrency(zle), EQVParserError) << zle;
    }
}

static void Zaglebiaj(TQVParser& parser) {
    const TPoziomZagniezdzenia poziom(parser);
    if (parser.NextToken() == '(') Zaglebiaj(parser);
}

TEST(Parser, OgraniczaZagniezdzenie) {
    TQVParser dozwolone(QByteArray("(").repeated(500));
    Zaglebiaj(dozwolone);
    Zaglebiaj(dozwolone);  // the levels were given back
    TQVParser zaGlebokie(QByteArray("(").repeated(501));
    EXPECT_THROW(Zaglebiaj(zaGlebokie), EQVParserError);
}
