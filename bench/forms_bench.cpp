// How fast the stored forms are read, next to the libraries that one would take otherwise. Each reader gets the
// same documents, and is timed only after its result was compared with the data.
#include "base/core/escaping.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"
#include "base/system/streams.h"
#include "bench/forms_objects.h"
#include <QDataStream>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QXmlStreamReader>
#include <libxml/parser.h>
#include <malloc.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <rapidjson/document.h>

// ---- our parser

template<class TParser> static qint64 LiczTokeny(TZrodloTekstu zrodlo) {
    // The parser already stands on its first token once constructed, which SumujTokeny relies on
    // too, so the count starts at 1. With three tokens, NextToken gives two more and then
    // toKoniec: 1 + 2 = 3.
    qint64 ile = 1;
    for (TParser parser(std::move(zrodlo)); parser.NextToken() != toKoniec;)
        ++ile;
    return ile;
}

// Names stand before "=" or ":", values behind it.
template<class TParser> static void SumujTokeny(const QByteArray& tekst, TSuma& suma) {
    TParser parser(tekst);
    while (parser.Token() != toKoniec) {
        // Taken before the parser moves on, since NextToken replaces the current token.
        const QByteArray nazwa = parser.TokenString();
        // NextToken runs first, so both comparisons look at the same token. If it is neither sign,
        // it stays current and the next round tries it as a name: from A B = 5, A is dropped, B
        // becomes the name and 5 its value.
        if (parser.NextToken() != '=' && parser.Token() != ':') continue;
        // Relies on the numbering of the token kinds: those up to toTekst pass as values. A token
        // above it stays current and is looked at again by the next round.
        if (parser.NextToken() > toTekst) continue;
        const QString wartosc = QString::fromUtf8(parser.TokenView());
        // The decoders work on a QString, so a value with escapes goes to UTF-16 and back to
        // UTF-8. One without them is added as the bytes that stand in the text.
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
    // LiczTokeny returns a bare count, which says nothing about the values. The check therefore
    // goes through the text once more and adds up the pairs.
    const auto sumuj = [](const QByteArray& tekst, qint64, TSuma& suma) { SumujTokeny<TParser>(tekst, suma); };
    tabela.Wiersz("our parser, tokens only", LiczTokeny<TParser>, sumuj);
    tabela.Wiersz(
        "our parser, from a stream",
        [](const QByteArray& tekst) {
            // The stream must outlive the parser reading from it. LiczTokeny creates and destroys
            // that parser before this local ends.
            TMemoryStream strumien(tekst);
            return LiczTokeny<TParser>(strumien);
        },
        sumuj);
    // Copying a QByteArray would only share its data, while the constructor from pointer and
    // length really copies the bytes. The check parses the copy, not the document.
    tabela.Wiersz(
        "memcpy", [](const QByteArray& tekst) { return QByteArray(tekst.constData(), tekst.size()); },
        [](const QByteArray&, const QByteArray& kopia, TSuma& suma) { SumujTokeny<TParser>(kopia, suma); });
}

// ---- our objects

template<class TOdczytywacz> static void WierszObiektow(TTabela& tabela) {
    tabela.Wiersz(
        "our objects",
        [](const QByteArray& tekst) {
            // The reader fills the new root in place, and the returned pointer owns the whole
            // result, which the check then walks field by field.
            return NoweDane([&](TDanePomiaru& dane) { TOdczytywacz(tekst).WczytajObiekt(dane); });
        },
        [](const QByteArray&, const TWynikPomiaru& wynik, TSuma& suma) { Sumuj(*wynik, suma); });
}

// What belongs to each document of a table: its objects, or the same data in another form.
template<class T> using TWgDokumentu = std::unordered_map<const QByteArray*, T>;

template<class TOdczytywacz, class TZapisywacz> static void WierszZapisu(TTabela& tabela) {
    // The key is the address of a document, so Wiersz has to hand on the very elements of
    // tabela.Dokumenty(). For a copy with equal bytes, at() would throw std::out_of_range.
    TWgDokumentu<TWynikPomiaru> obiekty;
    // Reading is done before the row is made, so that the lambda of the row does nothing but
    // write.
    for (const QByteArray& tekst : tabela.Dokumenty())
        obiekty[&tekst] = NoweDane([&](TDanePomiaru& dane) { TOdczytywacz(tekst).WczytajObiekt(dane); });
    // The lambda holds obiekty by reference, and the map ends with this function: Wiersz must be
    // done with it on return.
    tabela.Wiersz(
        "our objects, writing",
        [&](const QByteArray& tekst) {
            TZapisywacz zapisywacz;
            zapisywacz.ZapiszObiekt(*obiekty.at(&tekst));
            return zapisywacz.Cel.DajWynik();
        },
        [](const QByteArray&, const QByteArray& wynik, TSuma& suma) {
            // Written bytes are checked by reading them back, so this row needs a working
            // TOdczytywacz as well.
            Sumuj(*NoweDane([&](TDanePomiaru& dane) { TOdczytywacz(wynik).WczytajObiekt(dane); }), suma);
        });
}

static void WierszeBinarne(TTabela& tabela, const TZestawDanych& zestaw) {
    TWgDokumentu<TWynikPomiaru> obiekty;
    TWgDokumentu<QByteArray> bajty;
    // The documents of the binary table hold neither field names nor the limits of elements, so no
    // objects can be filled from them. The same set as text supplies the objects; equal positions
    // in both lists mean the same data.
    const QByteArrayList teksty = Dokumenty(zestaw, fdTekst);
    // Used twice: to prepare the bytes for the reading row and as the measured work of the writing
    // row.
    const auto zapisz = [&](const QByteArray& dokument) {
        TZapisywaczDanych zapisywacz;
        zapisywacz.ZapiszObiekt(*obiekty.at(&dokument));
        return zapisywacz.Cel.DajWynik();
    };
    for (qsizetype nr = 0; nr < teksty.size(); ++nr) {
        const QByteArray& dokument = tabela.Dokumenty()[nr];
        // Must come before the call of zapisz, which looks the object up under the same key.
        obiekty[&dokument] = NoweDane([&](TDanePomiaru& dane) { TOdczytywaczTekstu(teksty[nr]).WczytajObiekt(dane); });
        bajty[&dokument] = zapisz(dokument);
    }
    const auto wczytaj = [](const QByteArray& wynik) {
        return NoweDane([&](TDanePomiaru& dane) { TOdczytywaczDanych(wynik).WczytajObiekt(dane); });
    };
    // What is read here are the bytes of our own writer, not the document itself, which serves
    // only as the key. Names are left out of the sum, because the binary documents have none to
    // compare with.
    tabela.Wiersz(
        "our objects", [&](const QByteArray& dokument) { return wczytaj(bajty.at(&dokument)); },
        [](const QByteArray&, const TWynikPomiaru& wynik, TSuma& suma) { Sumuj(*wynik, suma, false); });
    tabela.Wiersz("our objects, writing", zapisz,
        [&](const QByteArray&, const QByteArray& wynik, TSuma& suma) { Sumuj(*wczytaj(wynik), suma, false); });
}

static void Wypelnij(const nlohmann::json& dokument, TObiekt& obiekt) {
    TWypelniacz pola(obiekt);
    // nlohmann::json keeps its members sorted by name, as QJsonObject does, so the fields do not
    // arrive in the order of the document.
    for (const auto& [nazwa, wartosc] : dokument.items()) {
        if (wartosc.is_array()) {
            // An array stands for a list field: each entry adds one object to the list and is then
            // filled by recursion.
            for (const auto& element : wartosc)
                Wypelnij(element, pola.NowyElement(nazwa));
        } else if (wartosc.is_string()) {
            pola.Tekst(nazwa, QString::fromStdString(wartosc.get_ref<const std::string&>()));
        } else {
            pola.Liczba(nazwa, wartosc.get<double>());
        }
    }
}

static void Wypelnij(const rapidjson::Value& dokument, TObiekt& obiekt) {
    TWypelniacz pola(obiekt);
    for (const auto& czlon : dokument.GetObject()) {
        // Only a view into the document, so it must not be kept beyond the life of the tree.
        const QByteArrayView nazwa(czlon.name.GetString(), qsizetype(czlon.name.GetStringLength()));
        if (czlon.value.IsArray()) {
            for (const auto& element : czlon.value.GetArray())
                Wypelnij(element, pola.NowyElement(nazwa));
        } else if (czlon.value.IsString()) {
            pola.Tekst(nazwa, QString::fromUtf8(czlon.value.GetString(), qsizetype(czlon.value.GetStringLength())));
        } else {
            pola.Liczba(nazwa, czlon.value.GetDouble());
        }
    }
}

static void Wypelnij(const QJsonObject& dokument, TObiekt& obiekt) {
    TWypelniacz pola(obiekt);
    for (auto czlon = dokument.begin(); czlon != dokument.end(); ++czlon) {
        // The local keeps the bytes alive while views of them are passed on, for an array once per
        // entry.
        const QByteArray nazwa = czlon.key().toLatin1();
        if (czlon.value().isArray()) {
            for (const auto& element : czlon.value().toArray())
                Wypelnij(element.toObject(), pola.NowyElement(nazwa));
        } else if (czlon.value().isString()) {
            pola.Tekst(nazwa, czlon.value().toString());
        } else {
            pola.Liczba(nazwa, czlon.value().toDouble());
        }
    }
}

static void Wypelnij(const pugi::xml_node& element, TObiekt& obiekt) {
    TWypelniacz pola(obiekt);
    // An attribute is text even if it holds a number. TWypelniacz::Tekst converts it by the type
    // of the field.
    for (const auto& atrybut : element.attributes())
        pola.Tekst(atrybut.name(), QString::fromUtf8(atrybut.value()));
    // The XML form has no tag for a list as such: each child bears the name of the list field and
    // is one element of it.
    for (const auto& dziecko : element.children())
        Wypelnij(dziecko, pola.NowyElement(dziecko.name()));
}

static void Wypelnij(const xmlNode* element, TObiekt& obiekt) {
    // xmlChar is an unsigned char holding UTF-8, so the cast changes the type and not the bytes.
    const auto tekst = [](const xmlChar* znaki) { return reinterpret_cast<const char*>(znaki); };
    TWypelniacz pola(obiekt);
    for (const xmlAttr* atrybut = element->properties; atrybut; atrybut = atrybut->next)
        pola.Tekst(tekst(atrybut->name), QString::fromUtf8(tekst(atrybut->children->content)));
    // libxml2 keeps the line breaks between the tags as text nodes, which have to be skipped.
    // pugixml drops text of mere white space by default, so its loop needs no such test.
    for (const xmlNode* dziecko = element->children; dziecko; dziecko = dziecko->next)
        if (dziecko->type == XML_ELEMENT_NODE) Wypelnij(dziecko, pola.NowyElement(tekst(dziecko->name)));
}

// From behind the start of an element on.
static void Wypelnij(QXmlStreamReader& czytnik, TObiekt& obiekt) {
    TWypelniacz pola(obiekt);
    // The attributes belong to the current start tag and have to be taken before the reader moves
    // on.
    for (const auto& atrybut : czytnik.attributes())
        pola.Tekst(atrybut.name().toLatin1(), atrybut.value().toString());
    // readNextStartElement returns false at the end tag of the current element. Each recursive
    // call thus uses up its child including the end tag, and the loop goes on with the next
    // sibling.
    while (czytnik.readNextStartElement())
        Wypelnij(czytnik, pola.NowyElement(czytnik.name().toLatin1()));
}

static void Wypelnij(const std::unique_ptr<pugi::xml_document>& dokument, TObiekt& obiekt) {
    // Nodes of pugixml are mere handles into the document, which must stay alive until the objects
    // are filled.
    Wypelnij(dokument->document_element(), obiekt);
}
static void Wypelnij(const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)>& dokument, TObiekt& obiekt) {
    Wypelnij(xmlDocGetRootElement(dokument.get()), obiekt);
}
static void Wypelnij(const std::unique_ptr<QXmlStreamReader>& czytnik, TObiekt& obiekt) {
    // Moves from the start of the text to the root, where the overload for the reader expects to
    // begin.
    czytnik->readNextStartElement();
    Wypelnij(*czytnik, obiekt);
}

// The same objects, filled from what another library has read.
template<class TWczytaj> static void WierszWypelniania(TTabela& tabela, const char* nazwa, TWczytaj wczytaj) {
    // What wczytaj returns is a temporary that lives until Wypelnij is done and is released inside
    // the lambda, so this work is part of the row too.
    tabela.Wiersz(
        nazwa,
        [&](const QByteArray& tekst) { return NoweDane([&](TDanePomiaru& dane) { Wypelnij(wczytaj(tekst), dane); }); },
        [](const QByteArray&, const TWynikPomiaru& wynik, TSuma& suma) { Sumuj(*wynik, suma); });
}

// ---- the others

static void Sumuj(const nlohmann::json& wartosc, QByteArrayView pole, TSuma& suma) {
    if (wartosc.is_object()) {
        for (const auto& [nazwa, element] : wartosc.items())
            Sumuj(element, nazwa, suma);
    } else if (wartosc.is_array()) {
        // Entries of an array have no name of their own and go on under that of the array. If they
        // are objects, their members bring new names.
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
        // Held in a local because begin and end must come from the same object; two calls of
        // toObject would give two.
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

// Each library twice: as it reads by itself, and until the data stand in our objects.
static void WierszeBibliotekJSON(TTabela& tabela) {
    const auto rapid = [](const QByteArray& tekst) {
        // Parse copies the strings into the allocator of the document, so the result does not
        // depend on tekst. A Document cannot be copied, only moved out together with that
        // allocator.
        rapidjson::Document dokument;
        dokument.Parse(tekst.constData(), tekst.size());
        return dokument;
    };
    const auto qt = [](const QByteArray& tekst) { return QJsonDocument::fromJson(tekst); };
    // The variable may bear the name of the namespace: before a double colon only namespaces,
    // types and templates are looked up. The same holds for pugi.
    const auto nlohmann = [](const QByteArray& tekst) { return nlohmann::json::parse(tekst.begin(), tekst.end()); };
    tabela.Wiersz("RapidJSON", rapid,
        [](const QByteArray&, const rapidjson::Value& wynik, TSuma& suma) { Sumuj(wynik, {}, suma); });
    WierszWypelniania(tabela, "RapidJSON and objects", rapid);
    tabela.Wiersz("QJsonDocument", qt,
        [](const QByteArray&, const QJsonDocument& wynik, TSuma& suma) { Sumuj(wynik.object(), {}, suma); });
    // The QJsonDocument is gone when the lambda returns, but the QJsonObject holds on to the data
    // by itself.
    WierszWypelniania(tabela, "QJsonDocument and objects", [&](const QByteArray& tekst) { return qt(tekst).object(); });
    tabela.Wiersz("nlohmann-json", nlohmann,
        [](const QByteArray&, const nlohmann::json& wynik, TSuma& suma) { Sumuj(wynik, {}, suma); });
    WierszWypelniania(tabela, "nlohmann-json and objects", nlohmann);
}

static void WierszeBibliotekXML(TTabela& tabela) {
    const auto pugi = [](const QByteArray& tekst) {
        auto dokument = std::make_unique<pugi::xml_document>();
        dokument->load_buffer(tekst.constData(), tekst.size());
        return dokument;
    };
    const auto libxml = [](const QByteArray& tekst) {
        // The deleter is a plain function pointer, so it has to be passed along with the tree.
        // XML_PARSE_HUGE lifts the built-in limits of the parser, which matter for long texts and
        // large documents.
        return std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)>(
            xmlReadMemory(tekst.constData(), int(tekst.size()), nullptr, nullptr, XML_PARSE_HUGE), xmlFreeDoc);
    };
    tabela.Wiersz("pugixml", pugi, [](const QByteArray&, const auto& wynik, TSuma& suma) { Sumuj(*wynik, suma); });
    WierszWypelniania(tabela, "pugixml and objects", pugi);
    tabela.Wiersz("libxml2, tree", libxml,
        [](const QByteArray&, const auto& wynik, TSuma& suma) { Sumuj(xmlDocGetRootElement(wynik.get()), suma); });
    WierszWypelniania(tabela, "libxml2 and objects", libxml);
    tabela.Wiersz(
        "QXmlStreamReader",
        [](const QByteArray& tekst) {
            TSuma suma;
            // This reader builds no tree, so the result is just the number of attributes. The
            // check has to read the text again to get at names and values.
            for (QXmlStreamReader czytnik(tekst); !czytnik.atEnd(); czytnik.readNext())
                suma.Ile += czytnik.attributes().size();
            return suma;
        },
        [](const QByteArray& tekst, const TSuma&, TSuma& suma) {
            for (QXmlStreamReader czytnik(tekst); !czytnik.atEnd(); czytnik.readNext())
                for (const auto& atrybut : czytnik.attributes())
                    suma.Dodaj(atrybut.name().toUtf8(), atrybut.value().toUtf8());
        });
    // A QXmlStreamReader can be neither copied nor moved, hence the pointer. The reading itself
    // happens in Wypelnij, while the objects are being filled.
    WierszWypelniania(tabela, "QXmlStreamReader and objects",
        [](const QByteArray& tekst) { return std::make_unique<QXmlStreamReader>(tekst); });
}

// What WierszQDataStream reads of a document.
using TWartosciBinarne = std::vector<std::variant<QString, double>>;

static TWartosciBinarne WczytajBinarne(const QByteArray& bajty) {
    TWartosciBinarne wartosci;
    QDataStream strumien(bajty);
    // A kind of 0 ends the document. QDataStream also sets the value to 0 when it has nothing left
    // to read, so the loop ends on a truncated document as well.
    for (quint8 rodzaj = 0; strumien >> rodzaj, rodzaj;) {
        if (rodzaj == 1) {
            // The empty value is put into the vector first and read in place. The reference is
            // used up before the next emplace_back can move the elements.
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
            // The form stores no names, so the values are added under an empty one, as the rows of
            // our objects in this table do.
            tekst ? suma.Dodaj({}, tekst->toUtf8()) : suma.Dodaj({}, std::get<double>(wartosc));
        }
    });
}

// A reader of ours belongs into the first row of its table.
int main(int argc, char**) try {
    if (argc > 1) TTabela::Powtorzen = 1;  // only to see that it works
    // Freed memory stays with the process: otherwise its pages, given anew for each run, are most of what is measured.
    mallopt(M_MMAP_MAX, 0);
    // With the setting above, large blocks come from the heap as well; this one keeps free from
    // handing the top of the heap back.
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());

    for (const TZestawDanych& zestaw : ZestawyDanych) {
        // The form given to the table has to match the readers, writers and parser named in the
        // calls below. The compiler does not check this.
        TTabela tekst(zestaw, fdTekst, "object text");
        WierszObiektow<TOdczytywaczTekstu>(tekst);
        WierszZapisu<TOdczytywaczTekstu, TZapisywaczTekstu>(tekst);
        WierszeParsera<TQVParser>(tekst);

        TTabela json(zestaw, fdJSON, "JSON");
        WierszObiektow<TOdczytywaczJSON>(json);
        WierszZapisu<TOdczytywaczJSON, TZapisywaczJSON>(json);
        WierszeParsera<TQVJSONParser>(json);
        WierszeBibliotekJSON(json);

        TTabela xml(zestaw, fdXML, "XML");
        WierszObiektow<TOdczytywaczXML>(xml);
        WierszZapisu<TOdczytywaczXML, TZapisywaczXML>(xml);
        WierszeParsera<TQVXMLParser>(xml);
        WierszeBibliotekXML(xml);

        TTabela binarna(zestaw, fdBinarna, "binary");
        // Needs the set besides the table, since it builds its objects from the text form.
        WierszeBinarne(binarna, zestaw);
        WierszQDataStream(binarna);
    }
    // The flag is shared by the tables, so the exit code tells a script whether the results
    // agreed.
    return TTabela::Zgodne ? 0 : 1;
} catch (const std::exception& blad) {
    std::fprintf(stderr, "%s\n", blad.what());
    return 1;
}
