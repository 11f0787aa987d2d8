// What writes objects. They walk their own fields; a writer knows how values look and which fields belong to the
// document. TZapisywaczDanych writes the binary form and is the base of the others. Each serves one document.
//
//     TZapisywaczTekstu zapisywacz;  // into memory; (strumien) into a stream
//     zapisywacz.ZapiszObiekt(faktura);
//     QByteArray tekst = zapisywacz.Cel.DajWynik();
#pragma once

#include "base/model/class_plan.h"
#include "base/model/fields/reference.h"
#include "base/model/objects/object.h"
#include "base/serialization/byte_sink.h"
#include <QHash>

using TFunNormalizuj = std::function<QString(const QString&)>;

class TZapisywaczDanych {
public:
    TZapisywaczDanych() = default;
    explicit TZapisywaczDanych(TStream& strumien) : Cel(strumien) {}
    virtual ~TZapisywaczDanych() = default;
    Q_DISABLE_COPY_MOVE(TZapisywaczDanych)

    enum {                       // bits of OpcjeZapisu
        ozSkompresowany = 0x80,  // the whole file will be compressed, so nobody needs to compress a part
        ozTekstyAnsi = 0x100,    // the binary form keeps texts in Windows-1250, not in UTF-8
    };

    TUjscie Cel;
    bool ZapisWszystkichPol = false;  // also those that the class does not store
    int OpcjeZapisu = 0;
    TFunCzyZapisac CzyZapisacPole;   // when set, decides instead of the class
    TFunNormalizuj NormalizujTekst;  // when set, changes the texts of the binary form

    // The whole document, locked meanwhile and handed on to the stream at the end.
    // A header given here stands in place of the usual one.
    virtual void ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek = {});

    // ---- For objects, lists and fields.
    virtual bool CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola);

    // Calls krok(nrPola, pole, plan) for the fields that belong to the document, references only when their object
    // does. There is no plan when the class answers for each object anew, or the writer was given a rule of its own.
    template<class TKrok> void DlaPolDoZapisu(const TObiekt& obiekt, TKrok krok);

    // The objects of the document count from 1, in the order of writing; a reference is such a number.
    // They are counted when the first reference asks.
    void DodajObiekt(const TObiektBazowy& obiekt) { FNumery.emplace(&obiekt, int(FNumery.size()) + 1); }
    int Numer(const TObiektBazowy* obiekt);  // 0: not in this document

    // Values of the binary form. Numbers are little-endian; the first two grow with what they hold.
    void ZapiszKrotkaLiczbe(int liczba);  // 0 .. 32767 in one or two bytes
    void ZapiszLiczbe(int liczba);        // from 0 on in two or four bytes
    void ZapiszAnsiDoStrumienia(QByteArrayView bajty);
    void ZapiszTekstDoStrumienia(const QString& tekst);  // normalised, and encoded as the options say
    void ZapiszTekstUTF8DoStrumienia(QStringView tekst);
    [[noreturn]] void ZapiszVariantWStrumieniu(const TVariant& wartosc);
    template<class T> void ZapiszWartosc(T wartosc) {
        static_assert(std::is_arithmetic_v<T>);
        Cel.Dopisz({reinterpret_cast<const char*>(&wartosc), sizeof wartosc});
    }

protected:
    // Numbers the objects that references may name.
    virtual void PrzygotujIDObiektow(const TObiektBazowy& korzen) { korzen.DajObiektyDoZapisu(*this); }

    const TObiektBazowy* FKorzen = nullptr;

private:
    void ZapiszTekstWgOpcji(QStringView tekst);
    bool PoleDoZapisu(const TObiekt& obiekt, int nrPola, const TPole& pole, const TPlanPola* plan);

    QHash<const TObiektBazowy*, int> FNumery;
    bool FPonumerowane = false;
};

inline bool TZapisywaczDanych::PoleDoZapisu(
    const TObiekt& obiekt, int nrPola, const TPole& pole, const TPlanPola* plan) {
    if (plan ? !plan->Zapisywane : !CzyZapisacPoleObiektu(obiekt, nrPola)) return false;
    switch (plan ? plan->Rodzaj : RodzajPola(pole.Klasa())) {
    case rpObiekt: return !plan || static_cast<const TObiektBazowy&>(pole).PoleNiepuste(-1);
    case rpReferencja: return Numer(static_cast<const TPoleWskObiektu&>(pole).Wartosc());
    default: return !plan || obiekt.MaZnacznik(nrPola);
    }
}

template<class TKrok> void TZapisywaczDanych::DlaPolDoZapisu(const TObiekt& obiekt, TKrok krok) {
    const TKlasa& klasa = obiekt.Klasa();
    const bool wgPlanu = klasa.StaleOdpowiedzi() && !CzyZapisacPole && !ZapisWszystkichPol;
    const TPlanPola* plan = wgPlanu ? TPlanKlasy::Klasy(klasa).Pola.data() : nullptr;
    for (int nrPola = 0; nrPola <= obiekt.OstUzywanePole(); ++nrPola) {
        const TPole* pole = obiekt.PoleLubNic(nrPola);
        const TPlanPola* planPola = plan ? plan + nrPola : nullptr;
        if (pole && PoleDoZapisu(obiekt, nrPola, *pole, planPola)) krok(nrPola, *pole, planPola);
    }
}

// The text form:
//
//     object TFaktura
//     Numer="F/1"
//     object Towary
//     object
//     KodCN="01020304"
//     end
//     end
//     RefGlowny=3
//     end
//
// XML and JSON have the same values between other marks, so their writers override how a value looks.
class TZapisywaczTekstu : public TZapisywaczDanych {
public:
    using TZapisywaczDanych::TZapisywaczDanych;

    bool PominAkapity = true;
    bool PominKonceLinii = false;
    char ZnakAkapitu = ' ';
    quint8 RozmAkapitu = 1;

    void ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek = {}) override;

    bool ZwyklyUklad() const { return PominAkapity && !PominKonceLinii; }

    // ---- For objects, lists and fields.
    const TObiekt* ZapisObiekt = nullptr;  // whose fields are being written
    int ZapisPole = -1;

    virtual void ZapiszTekst(QStringView tekst);
    virtual void ZapiszBajty(QByteArrayView bajty);  // Windows-1250
    virtual void ZapiszBoolean(bool wartosc);
    virtual void ZapiszRef(const TObiektBazowy* cel);

    // These stand without quotes.
    void ZapiszInt(qint64 liczba);
    virtual void ZapiszDouble(double liczba);  // an error for what is no number: nobody could read it
    void ZapiszCurrency(Currency kwota);

    // Before the text of a date is written: beyond the years 1-9999 it has none, and that is an error.
    static void SprawdzDate(TDateTime data);

    void ZapiszTxt(QByteArrayView znaki) { Cel.Dopisz(znaki); }
    void ZapiszLinie(QByteArrayView znaki);  // on a new line
    void NowaLinia();
    void ZwiekszAkapit() { FAkapit += RozmAkapitu; }
    void ZmniejszAkapit() { FAkapit -= RozmAkapitu; }

private:
    void ZapiszWCudzyslowach(QByteArrayView bajty, char cudzyslow);
    void ZapiszKodZnaku(char znak);

    int FAkapit = 0;
};
