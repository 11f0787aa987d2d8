// What forms_bench reads: the same data in every form and on every run.
#pragma once

#include <QByteArrayList>
#include <QString>

// Is told the data in the order in which they are written.
class TOdbiorcaDanych {
public:
    virtual ~TOdbiorcaDanych() = default;
    virtual void Obiekt(QByteArrayView klasa) = 0;
    virtual void KoniecObiektu() = 0;
    virtual void Lista(QByteArrayView pole) = 0;
    virtual void Element() = 0;
    virtual void KoniecElementu() = 0;
    virtual void KoniecListy() = 0;
    virtual void Tekst(QByteArrayView pole, const QString& wartosc) = 0;
    virtual void Liczba(QByteArrayView pole, double wartosc) = 0;
};

// One document, or several that are read one by one.
struct TZestawDanych {
    const char* Nazwa;
    int IleDokumentow;
    int IleObiektow;  // in all documents
    void (*Dokument)(int nr, TOdbiorcaDanych& odbiorca);
};

extern const std::array<TZestawDanych, 4> ZestawyDanych;

enum TFormaDanych { fdTekst, fdXML, fdJSON, fdBinarna };
QByteArrayList Dokumenty(const TZestawDanych& zestaw, TFormaDanych forma);
