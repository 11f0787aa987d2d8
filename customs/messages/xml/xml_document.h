// An XML document with what callers mostly need: loading with readable errors, saving, adding, reading attributes.
// One thread uses it at a time; a document that nobody changes may be read by several.
//
//     const TRef<IDokumentXML> dokument = Utworz<TDokumentXML>();
//     if (dokument->WczytajZeStringu(xml)) mrn = dokument->DokXML()->Korzen().Pierwszy().Atrybut(u"MRN");
#pragma once

#include "customs/messages/xml/dom.h"
#include <QStringList>

class TStream;

class IDokumentXML : public virtual IInterface {
public:
    // Loading never raises for a document that is wrong.
    virtual bool Wczytaj(const QString& nazwaPliku, bool czyWyswietlacInfo = false) = 0;
    virtual bool WczytajZkodemBledu(const QString& nazwaPliku, QString& trescBledu) = 0;

    virtual void Zapisz(
        TStream& strumien, bool wpiszBOM, bool wpiszDeklaracjeXML, const QString& stronaKodowa) = 0;  // indented
    virtual void Zapisz1(const QString& nazwaPliku) = 0;  // indented UTF-8 and nothing before it
    virtual void Zapisz(const QString& nazwaPliku) = 0;   // as it is, in the encoding that it was loaded in
    virtual void Zapisz() = 0;                            // the same to the file that was loaded last

    virtual TWezelXML DodajWezel(const QString& nazwa) = 0;  // the root
    virtual TWezelXML DodajWezel(TWezelXML rodzic, const QString& nazwa) = 0;
    virtual TWezelXML DodajWezelPrzed(TWezelXML rodzic, const QString& nazwa, TWezelXML wstawPrzed) = 0;
    virtual void UstawAtrybut(TWezelXML wezel, const QString& nazwaAtrybutu, const QString& wartosc) = 0;
    virtual QString OdczytajAtrybutJakoString(TWezelXML wezel, QStringView nazwaAtrybutu) = 0;
    virtual TDateTime OdczytajAtrybutJakoData(TWezelXML wezel, QStringView nazwaAtrybutu) = 0;  // YYYY.MM.DD
    virtual TDateTime OdczytajAtrybutJakoData(TWezelXML wezel, QStringView nazwaAtrybutu, QStringView formatDaty) = 0;

    // References to characters that XML forbids are dropped.
    virtual bool WczytajZeStringu(const QByteArray& tresc, bool czyWyswietlacInfo = false) = 0;

    virtual TRef<TDomXML> DokXML() = 0;
    virtual void SetDokXML(TRef<TDomXML> dokument) = 0;
};

class TDokumentXML : public TLiczony, public IDokumentXML {
public:
    // Without a parser both raise QVException; with `czyWyswietlacInfo` the user is offered its installation first.
    explicit TDokumentXML(bool czyWyswietlacInfo = false, bool czyFreeThreaded = false);
    static TRef<TSzablonXSL> UtworzTemplate(bool czyWyswietlacInfo = false);

    bool Wczytaj(const QString& nazwaPliku, bool czyWyswietlacInfo = false) override;
    bool WczytajZkodemBledu(const QString& nazwaPliku, QString& trescBledu) override;
    bool WczytajZeStringu(const QByteArray& tresc, bool czyWyswietlacInfo = false) override;
    bool WczytajZeStringu(const QString& tresc, bool czyWyswietlacInfo = false);  // as Windows-1250

    void Zapisz(TStream& strumien, bool wpiszBOM, bool wpiszDeklaracjeXML, const QString& stronaKodowa) override;
    void Zapisz1(const QString& nazwaPliku) override;
    void Zapisz(const QString& nazwaPliku) override;
    void Zapisz() override { Zapisz(FNazwaPliku); }
    QString ZapiszWStringu() const;

    TWezelXML DodajWezel(const QString& nazwa) override { return FDokXML->DodajKorzen(nazwa); }
    TWezelXML DodajWezel(TWezelXML rodzic, const QString& nazwa) override { return rodzic.DodajElement(nazwa); }
    TWezelXML DodajWezelPrzed(TWezelXML rodzic, const QString& nazwa, TWezelXML wstawPrzed) override {
        return rodzic.DodajElement(nazwa, wstawPrzed);
    }
    void UstawAtrybut(TWezelXML wezel, const QString& nazwaAtrybutu, const QString& wartosc) override {
        wezel.UstawAtrybut(nazwaAtrybutu, wartosc);
    }
    QString OdczytajAtrybutJakoString(TWezelXML wezel, QStringView nazwaAtrybutu) override {
        return wezel.Atrybut(nazwaAtrybutu);
    }
    TDateTime OdczytajAtrybutJakoData(TWezelXML wezel, QStringView nazwaAtrybutu) override {
        return OdczytajAtrybutJakoData(wezel, nazwaAtrybutu, u"YYYY.MM.DD");
    }
    TDateTime OdczytajAtrybutJakoData(TWezelXML wezel, QStringView nazwaAtrybutu, QStringView formatDaty) override;

    TRef<TDomXML> DokXML() override { return FDokXML; }
    void SetDokXML(TRef<TDomXML> dokument) override { FDokXML = std::move(dokument); }

private:
    bool WczytajPlik(const QString& nazwaPliku, QString& powod);

    TRef<TDomXML> FDokXML;
    QString FNazwaPliku;
};

// The letters y, m, d, h, n and s of the format mark where the parts of the date stand. 0 for what is no date.
TDateTime DataWgPozycji(QStringView tekst, QStringView format);

// Parsers are asked for by name, in the version 6.0 and then 3.0, and the name that has worked is remembered.
// All names are there, and lead to the same parser, unless they are taken away here.
void UstawBrakujaceParseryXML(const QStringList& progID);
void ZapomnijParseryXML();  // which are missing, and which have worked
