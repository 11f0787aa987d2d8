// How fast the stored forms are read, next to the libraries that one would take otherwise. Each reader gets the
// same documents, and is timed only after its result was compared with the data.
#include "base/forms/parser.h"
#include "base/model/escaping.h"
#include "base/routines/streams.h"
#include "bench/forms_data.h"
#include <QDataStream>
#include <QElapsedTimer>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QXmlStreamReader>
#include <libxml/parser.h>
#include <malloc.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <rapidjson/document.h>

// Of all values with their names, whatever the order. Numbers count as their texts.
struct TSuma {
    void Dodaj(QByteArrayView pole, QByteArrayView wartosc) {
        if (pole == "_type_") return;
        ++Ile;
        Skrot += qHash(pole) * 31 + qHash(wartosc);
    }
    void Dodaj(QByteArrayView pole, double wartosc) { Dodaj(pole, QByteArray::number(wartosc, 'g', 15)); }
    bool operator==(const TSuma&) const = default;

    qint64 Ile = 0;
    quint64 Skrot = 0;
};

class TSumator : public TOdbiorcaDanych {
public:
    explicit TSumator(bool zNazwami) : FZNazwami(zNazwami) {}
    void Obiekt(QByteArrayView) override {}
    void KoniecObiektu() override {}
    void Lista(QByteArrayView) override {}
    void Element() override {}
    void KoniecElementu() override {}
    void KoniecListy() override {}
    void Tekst(QByteArrayView pole, const QString& wartosc) override {
        Suma.Dodaj(FZNazwami ? pole : QByteArrayView(), wartosc.toUtf8());
    }
    void Liczba(QByteArrayView pole, double wartosc) override {
        Suma.Dodaj(FZNazwami ? pole : QByteArrayView(), wartosc);
    }

    TSuma Suma;

private:
    const bool FZNazwami;
};

// A table of readers for one set of data in one form. The others are compared with the first row.
class TTabela {
public:
    TTabela(const TZestawDanych& zestaw, TFormaDanych forma, const char* nazwaFormy)
        : FZestaw(zestaw), FDokumenty(Dokumenty(zestaw, forma)), FDane(forma != fdBinarna) {
        for (int nr = 1; nr <= zestaw.IleDokumentow; ++nr)
            zestaw.Dokument(nr, FDane);
        for (const QByteArray& dokument : FDokumenty)
            FMegabajty += double(dokument.size()) / 1e6;
        std::printf("\n%s, %s, %.1f MB\n%-36s%10s%10s%14s%8s\n", zestaw.Nazwa, nazwaFormy, FMegabajty, "", "ms", "MB/s",
            "objects/s", "ratio");
    }

    // `wczytaj` makes a result of a document; `sumuj` tells what the two hold.
    template<class TWczytaj, class TSumuj> void Wiersz(const char* nazwa, TWczytaj wczytaj, TSumuj sumuj) {
        TSuma suma;
        for (const QByteArray& dokument : FDokumenty)
            sumuj(dokument, wczytaj(dokument), suma);
        if (suma != FDane.Suma) {
            std::printf("%-36s reads something else\n", nazwa);
            Zgodne = false;
            return;
        }
        std::array<double, 9> czasy{};
        for (double& czas : czasy) {
            std::vector<decltype(wczytaj(FDokumenty[0]))> wyniki;  // freed when the time is taken
            wyniki.reserve(FDokumenty.size());
            QElapsedTimer zegar;
            zegar.start();
            for (const QByteArray& dokument : FDokumenty)
                wyniki.push_back(wczytaj(dokument));
            czas = double(zegar.nsecsElapsed()) / 1e9;
        }
        std::ranges::nth_element(czasy, czasy.begin() + 4);
        const double mediana = czasy[4];
        if (FPierwszy == 0) FPierwszy = mediana;
        std::printf("%-36s%10.2f%10.0f%14.0f%8.2f\n", nazwa, mediana * 1e3, FMegabajty / mediana,
            FZestaw.IleObiektow / mediana, mediana / FPierwszy);
    }

    static inline bool Zgodne = true;

private:
    const TZestawDanych& FZestaw;
    const QByteArrayList FDokumenty;
    TSumator FDane;
    double FMegabajty = 0;
    double FPierwszy = 0;
};

// ---- our parser

template<class TParser> static qint64 LiczTokeny(TZrodloTekstu zrodlo) {
    qint64 ile = 1;
    for (TParser parser(std::move(zrodlo)); parser.NextToken() != toKoniec;)
        ++ile;
    return ile;
}

// Names stand before "=" or ":", values behind it.
template<class TParser> static void SumujTokeny(const QByteArray& tekst, TSuma& suma) {
    TParser parser(tekst);
    while (parser.Token() != toKoniec) {
        const QByteArray nazwa = parser.TokenString();
        if (parser.NextToken() != '=' && parser.Token() != ':') continue;
        if (parser.NextToken() > toTekst) continue;
        const QString wartosc = QString::fromUtf8(parser.TokenView());
        if (!parser.HasEscapes()) {
            suma.Dodaj(nazwa, parser.TokenView());
        } else if constexpr (std::same_as<TParser, TQVXMLParser>) {
            suma.Dodaj(nazwa, DekodujZnakiXML(wartosc).toUtf8());
        } else {
            suma.Dodaj(nazwa, DekodujZnakiJSON(wartosc).toUtf8());
        }
        parser.NextToken();
    }
}

template<class TParser> static void WierszeParsera(TTabela& tabela) {
    const auto sumuj = [](const QByteArray& tekst, qint64, TSuma& suma) { SumujTokeny<TParser>(tekst, suma); };
    tabela.Wiersz("our parser, tokens only", LiczTokeny<TParser>, sumuj);
    tabela.Wiersz(
        "our parser, from a stream",
        [](const QByteArray& tekst) {
            TMemoryStream strumien(tekst);
            return LiczTokeny<TParser>(strumien);
        },
        sumuj);
    tabela.Wiersz(
        "memcpy", [](const QByteArray& tekst) { return QByteArray(tekst.constData(), tekst.size()); },
        [](const QByteArray&, const QByteArray& kopia, TSuma& suma) { SumujTokeny<TParser>(kopia, suma); });
}

// ---- the others

static void Sumuj(const nlohmann::json& wartosc, QByteArrayView pole, TSuma& suma) {
    if (wartosc.is_object()) {
        for (const auto& [nazwa, element] : wartosc.items())
            Sumuj(element, nazwa, suma);
    } else if (wartosc.is_array()) {
        for (const auto& element : wartosc)
            Sumuj(element, pole, suma);
    } else if (wartosc.is_string()) {
        suma.Dodaj(pole, wartosc.get_ref<const std::string&>());
    } else {
        suma.Dodaj(pole, wartosc.get<double>());
    }
}

static void Sumuj(const rapidjson::Value& wartosc, QByteArrayView pole, TSuma& suma) {
    if (wartosc.IsObject()) {
        for (const auto& czlon : wartosc.GetObject())
            Sumuj(czlon.value, {czlon.name.GetString(), qsizetype(czlon.name.GetStringLength())}, suma);
    } else if (wartosc.IsArray()) {
        for (const auto& element : wartosc.GetArray())
            Sumuj(element, pole, suma);
    } else if (wartosc.IsString()) {
        suma.Dodaj(pole, {wartosc.GetString(), qsizetype(wartosc.GetStringLength())});
    } else {
        suma.Dodaj(pole, wartosc.GetDouble());
    }
}

static void Sumuj(const QJsonValue& wartosc, const QByteArray& pole, TSuma& suma) {
    if (wartosc.isObject()) {
        const QJsonObject obiekt = wartosc.toObject();
        for (auto czlon = obiekt.begin(); czlon != obiekt.end(); ++czlon)
            Sumuj(czlon.value(), czlon.key().toUtf8(), suma);
    } else if (wartosc.isArray()) {
        for (const auto& element : wartosc.toArray())
            Sumuj(element, pole, suma);
    } else if (wartosc.isString()) {
        suma.Dodaj(pole, wartosc.toString().toUtf8());
    } else {
        suma.Dodaj(pole, wartosc.toDouble());
    }
}

static void Sumuj(const pugi::xml_node& element, TSuma& suma) {
    for (const auto& atrybut : element.attributes())
        suma.Dodaj(atrybut.name(), atrybut.value());
    for (const auto& dziecko : element.children())
        Sumuj(dziecko, suma);
}

static void Sumuj(const xmlNode* element, TSuma& suma) {
    for (const xmlAttr* atrybut = element->properties; atrybut; atrybut = atrybut->next)
        suma.Dodaj(
            reinterpret_cast<const char*>(atrybut->name), reinterpret_cast<const char*>(atrybut->children->content));
    for (const xmlNode* dziecko = element->children; dziecko; dziecko = dziecko->next)
        if (dziecko->type == XML_ELEMENT_NODE) Sumuj(dziecko, suma);
}

static void WierszeBibliotekJSON(TTabela& tabela) {
    tabela.Wiersz(
        "RapidJSON",
        [](const QByteArray& tekst) {
            rapidjson::Document dokument;
            dokument.Parse(tekst.constData(), tekst.size());
            return dokument;
        },
        [](const QByteArray&, const rapidjson::Value& wynik, TSuma& suma) { Sumuj(wynik, {}, suma); });
    tabela.Wiersz(
        "QJsonDocument", [](const QByteArray& tekst) { return QJsonDocument::fromJson(tekst); },
        [](const QByteArray&, const QJsonDocument& wynik, TSuma& suma) { Sumuj(wynik.object(), {}, suma); });
    tabela.Wiersz(
        "nlohmann-json", [](const QByteArray& tekst) { return nlohmann::json::parse(tekst.begin(), tekst.end()); },
        [](const QByteArray&, const nlohmann::json& wynik, TSuma& suma) { Sumuj(wynik, {}, suma); });
}

static void WierszeBibliotekXML(TTabela& tabela) {
    tabela.Wiersz(
        "pugixml",
        [](const QByteArray& tekst) {
            auto dokument = std::make_unique<pugi::xml_document>();
            dokument->load_buffer(tekst.constData(), tekst.size());
            return dokument;
        },
        [](const QByteArray&, const auto& wynik, TSuma& suma) { Sumuj(*wynik, suma); });
    tabela.Wiersz(
        "libxml2, tree",
        [](const QByteArray& tekst) {
            return std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)>(
                xmlReadMemory(tekst.constData(), int(tekst.size()), nullptr, nullptr, XML_PARSE_HUGE), xmlFreeDoc);
        },
        [](const QByteArray&, const auto& wynik, TSuma& suma) { Sumuj(xmlDocGetRootElement(wynik.get()), suma); });
    tabela.Wiersz(
        "QXmlStreamReader",
        [](const QByteArray& tekst) {
            TSuma suma;
            for (QXmlStreamReader czytnik(tekst); !czytnik.atEnd(); czytnik.readNext())
                suma.Ile += czytnik.attributes().size();
            return suma;
        },
        [](const QByteArray& tekst, const TSuma&, TSuma& suma) {
            for (QXmlStreamReader czytnik(tekst); !czytnik.atEnd(); czytnik.readNext())
                for (const auto& atrybut : czytnik.attributes())
                    suma.Dodaj(atrybut.name().toUtf8(), atrybut.value().toUtf8());
        });
}

// What WierszBinarny reads of a document.
using TWartosciBinarne = std::vector<std::variant<QString, double>>;

static TWartosciBinarne WczytajBinarne(const QByteArray& bajty) {
    TWartosciBinarne wartosci;
    QDataStream strumien(bajty);
    for (quint8 rodzaj = 0; strumien >> rodzaj, rodzaj;) {
        if (rodzaj == 1) {
            strumien >> std::get<QString>(wartosci.emplace_back(QString()));
        } else {
            strumien >> std::get<double>(wartosci.emplace_back(0.0));
        }
    }
    return wartosci;
}

static void WierszQDataStream(TTabela& tabela) {
    tabela.Wiersz("QDataStream", WczytajBinarne, [](const QByteArray&, const TWartosciBinarne& wynik, TSuma& suma) {
        for (const auto& wartosc : wynik) {
            const auto* tekst = std::get_if<QString>(&wartosc);
            tekst ? suma.Dodaj({}, tekst->toUtf8()) : suma.Dodaj({}, std::get<double>(wartosc));
        }
    });
}

// A reader of ours belongs into the first row of its table.
int main() try {
    // Freed memory stays with the process: otherwise its pages, given anew for each run, are most of what is measured.
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());

    for (const TZestawDanych& zestaw : ZestawyDanych) {
        TTabela tekst(zestaw, fdTekst, "object text");
        WierszeParsera<TQVParser>(tekst);

        TTabela json(zestaw, fdJSON, "JSON");
        WierszeParsera<TQVJSONParser>(json);
        WierszeBibliotekJSON(json);

        TTabela xml(zestaw, fdXML, "XML");
        WierszeParsera<TQVXMLParser>(xml);
        WierszeBibliotekXML(xml);

        TTabela binarna(zestaw, fdBinarna, "binary");
        WierszQDataStream(binarna);
    }
    return TTabela::Zgodne ? 0 : 1;
} catch (const std::exception& blad) {
    std::fprintf(stderr, "%s\n", blad.what());
    return 1;
}
