// Hints: tips, warnings and notices that the host shows without stopping the user.
// Their text has tags in square brackets, "[fsBold]Uwaga![]", and links, "{shown text|target}".
#pragma once

#include "base/model/objects/object.h"

enum TTypKomunikatu : quint8 { tkBlad, tkOstrzezenie, tkOstrzezenieWybor, tkPytanie, tkInformacja, tkBezIkony };

// Flagi of a hint. Two bits hold the kind of the message; the meaning of the others is the host's.
enum TFlagiPodpowiedzi : int {
    fpOstrzezenieWybor = 1 << 28,
    fpPytanie = 2 << 28,
    fpInformacja = 3 << 28,
    fpNiezgodnaWersja = fpOstrzezenieWybor | 0x0001'0000,
    fpKomunikatZadania = fpOstrzezenieWybor | 0x4000'0000,
    fpKoniecSesji = fpPytanie | 0x480C'0000,
};

// PozX and PozY below zero are no pixels, but places that the host knows.
constexpr int MiejsceUwag = -3;
constexpr int MiejsceNowosci = -2;

constexpr int CzasDoZamkniecia = std::numeric_limits<int>::max();  // MaxCzasWSek of a hint that the user closes

// What a click on a link does. A hint does not keep it alive: whoever shows the hint holds it.
class TProcLinkOnClick : public TLiczony {
public:
    explicit TProcLinkOnClick(std::function<void(const QString& cel)> procedura) : FProcedura(std::move(procedura)) {}
    void Wykonaj(const QString& cel) const { FProcedura(cel); }

private:
    std::function<void(const QString&)> FProcedura;
};

// PokazPodpowiedz({.Tekst = u"Zapisano."_s, .MaxSzerOkna = 400, .MaxCzasWSek = 10});
struct TPodpowiedz {
    QString Tekst = {};
    int MaxSzerOkna = 0;
    QString Kod = {};  // by which the host remembers the hint
    TRef<TProcLinkOnClick> ProcLinkOnClick = {};
    int Flagi = 0;
    int MaxCzasWSek = 0;
    int PozX = 0;
    int PozY = 0;
};

// A hint as it travels to the host, and as the host's history keeps it.
class TDanePodpowiedzi : public TObiekt {
    KLASA(TDanePodpowiedzi, TObiekt);
    POLE(0, IDHistoria, TPoleInteger);
    POLE(1, Podpowiedz, TPoleString);
    POLE(2, MaxSzerOkna, TPoleInteger);
    POLE(3, KodGUIDPodp, TPoleString);
    POLE(4, PozX, TPoleInteger);
    POLE(5, PozY, TPoleInteger);
    POLE(6, MaxCzasWSek, TPoleInteger);
    POLE(7, Flagi, TPoleInteger);
    POLE(8, Ukryj, TPoleBoolean, .zapisywane = false);
    POLE(9, DataPokazania, TPoleDateTime);
    POLE(10, Uzytkownik, TPoleString);
    POLE(11, Przeczytane, TPoleBoolean);
    POLE(12, Kategoria, TPoleString);
    POLE(13, SkrotTresci, TPoleString);
    POLE(14, IDDane, TPoleInteger);
    POLE(15, ProcLinkOnClick, TPoleString);  // the handler's number among the live objects

    using TObiekt::WpiszDane;
    void WpiszDane(const TPodpowiedz& podpowiedz);  // clears all first
    void WpiszUkrywana(const QString& tekst, const QString& kod);

    // Two bits of Flagi: an error and a message without an icon read back as warnings.
    TTypKomunikatu TypKomunikatu() const;
    void SetTypKomunikatu(TTypKomunikatu typ);

    QString DajTresc() const;  // without the markup
    QString DajSkrotTresci() const;
    TRef<TProcLinkOnClick> DajProcLinkOnClick() const;  // none also when it is gone
};

QByteArray PodpowiedzJakoTekst(const TPodpowiedz& podpowiedz);

// The way to the host's hint service, found in the class kernel. Called from any thread.
class IPodpowiedzi : public virtual IInterface {
public:
    static constexpr QUuid IID = "{6D0B7C52-3E94-4A1F-9C68-B5F2A7D41E03}"_guid;

    virtual bool PokazPodpowiedz(const TDanePodpowiedzi& dane) = 0;  // false: this thread has no way to the host
    virtual void UkryjPodpowiedz(const TDanePodpowiedzi& dane) = 0;
};

// From any thread. A hint that cannot reach the host goes to the log.
void PokazPodpowiedz(const TPodpowiedz& podpowiedz);
void UkryjPodpowiedz(const QString& kod, const QString& tekst = {});
