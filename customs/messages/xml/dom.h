// An XML document as a tree, for documents whose layout is not known beforehand. Messages of a known class are read
// by the object model instead.
//
// Nothing here touches the network, or a file that a document names. A document with a DTD is refused, and so is one
// that is deeper than 256 levels.
#pragma once

#include "base/core/errors.h"
#include <memory>

// NOLINTBEGIN(bugprone-reserved-identifier): the libraries' own names
struct _xmlDoc;
struct _xmlNode;
struct _xsltStylesheet;
// NOLINTEND(bugprone-reserved-identifier)

// An element of a document, valid as long as that keeps its content. An empty one answers with empty values.
class TWezelXML {
public:
    TWezelXML() : FWezel(nullptr) {}
    explicit TWezelXML(_xmlNode* wezel) : FWezel(wezel) {}
    explicit operator bool() const { return FWezel; }

    QString Nazwa() const;  // with its prefix
    QString NazwaLokalna() const;
    QString PrzestrzenNazw() const;
    QString Tekst() const;  // of all that stands in it, without blanks at the ends
    QString XML() const;
    QString Atrybut(QStringView nazwa) const;  // by its name as it is written

    // Among elements only.
    TWezelXML Pierwszy() const;
    TWezelXML Nastepny() const;

    // By XPath; QVException for a malformed one.
    TWezelXML Wybierz(const QString& sciezka) const;
    std::vector<TWezelXML> WybierzWszystkie(const QString& sciezka) const;

    void UstawAtrybut(const QString& nazwa, const QString& wartosc) const;
    TWezelXML DodajElement(const QString& nazwa, TWezelXML przed = {}) const;

private:
    _xmlNode* FWezel;
};

class TDomXML : public TLiczony {
public:
    explicit TDomXML(QString progID = {});
    ~TDomXML() override;

    const QString& ProgID() const { return FProgID; }

    // Blank texts between elements are dropped. After a failure the document is empty, and BladParsowania tells why.
    bool Wczytaj(QByteArrayView bajty);
    const QString& BladParsowania() const { return FBlad; }

    TWezelXML Korzen() const;
    TWezelXML DodajKorzen(const QString& nazwa);                                        // an error when there is one
    void UstawPrzestrzenWyboru(const QString& prefiks, const QString& przestrzenNazw);  // for the paths of Wybierz

    QString XML(bool zWcieciami = false) const;                 // without a declaration
    const QByteArray& Kodowanie() const { return FKodowanie; }  // as it was declared; empty: there was no declaration

private:
    friend class TWezelXML;
    friend class TSzablonXSL;

    void Zastap(_xmlDoc* dokument);

    const QString FProgID;
    _xmlDoc* FDokument = nullptr;
    QString FBlad;
    QByteArray FKodowanie;
    std::vector<std::pair<QByteArray, QByteArray>> FPrzestrzenie;
};

// What was received, to be shown: a document in the encoding that it declares, anything else as UTF-8 or Windows-1250.
QString TekstXML(QByteArrayView bajty);

// A compiled XSLT template. It reads and writes no files, so it can neither import nor include others.
class TSzablonXSL : public TLiczony {
public:
    explicit TSzablonXSL(QString progID = {}) : FProgID(std::move(progID)) {}
    ~TSzablonXSL() override;

    const QString& ProgID() const { return FProgID; }

    // Both raise QVException.
    void Wczytaj(const TDomXML& arkusz);
    QByteArray Przeksztalc(const TDomXML& dokument) const;  // in the encoding that the template asks for

private:
    const QString FProgID;
    _xsltStylesheet* FArkusz = nullptr;
};
