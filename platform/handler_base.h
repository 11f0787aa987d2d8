// The base of a plug-in's message handler: its masks, its hooks on the host's windows, and the parts that it owns,
// to which it offers every message. TObslugaKomunikatow adds the way to the host.
#pragma once

#include "base/component/component.h"
#include "base/core/auto_free.h"
#include "platform/message.h"
#include "platform/message_masks.h"
#include "platform/part_list.h"
#include "platform/window_handlers.h"
#include "services/interfaces/message_centre.h"
#include <QRect>
#include <optional>

class TObslugaKomunikatowBazowa : public TComponent, public TNieliczony, public IIdentSluchacza {
public:
    using TComponent::TComponent;
    ~TObslugaKomunikatowBazowa() override;

    // ---- Masks. The host asks for them once, after loading; the handler itself filters nothing.
    void RejestrujMaske(QStringView maska) { FMaski.Rejestruj(maska); }
    int IleMasekWiad();
    const char* DaneMasekWiad(int nrMaski) const { return FMaski.Maska(nrMaski); }

    // ---- Messages, on any thread.
    int OdebranieWiad(QByteArrayView adres, QByteArrayView dane);

    void Odpowiedz(QStringView adres, QStringView dane = {});  // to the sender of the message being handled
    int WyslijPrzezCentrum(QStringView adres, QStringView dane = {});
    virtual void OdpowiedzAnsi(const QByteArray& adres, const QByteArray& dane) = 0;
    virtual int WyslijPrzezCentrumAnsi(const QByteArray& adres, const QByteArray& dane) = 0;

    QString DajIdentSluchacza() const override { return {}; }
    IAutoFreePool& DajAutoFreePool() { return PobierzPuleAutoFree(FAutoFreePool); }

    // ---- The host's windows, on the main thread.

    // Applied whenever the host creates the window. Answers the key; a menu option without one gets a new one.
    QString PodepnijMetode(TMetodaObslugi metoda);

    void PodepnijOpcje(const QString& kontrolka, const QString& opcja, const QString& skrot, const QString& klucz);
    void ZmienNazweOpcji(const QString& klucz, const QString& opcja);
    void UsunOpcjeMenu(const QString& klucz);
    void UstawZaOpcja(const QString& klucz, const QString& innaOpcja);

    void UstawProperty(const QString& kontrolka, const QString& property, const QString& wartosc);
    QString CzytajProperty(const QString& kontrolka, const QString& property);
    std::optional<QRect> DajPozycjeNaEkranie(const QString& kontrolka);

    // Lets the host handle an event itself. Without `dane` it gets the data that came with the event.
    void UruchomDefObsluge(const QString& klucz) { UruchomDefObsluge(klucz, ObslugaOkien.DefDaneMetody(klucz)); }
    void UruchomDefObsluge(const QString& klucz, const QString& dane);

    TObslugaOkien ObslugaOkien;
    TZdarzenie<QMargins()> OnDajRamkeOkna;  // what the desktop draws around a window, with its title; none: nothing

protected:
    virtual void RejestrujMaski() = 0;
    virtual int ObsluzWiad(const TWiadomosc& wiadomosc);
    virtual void PoOtwarciuOkna(const QString& /*nazwaOkna*/) {}  // the hooks have been applied

    TMaskiWiad FMaski;
    TListaPlugow FPlugi;

private:
    friend class TPlugBazowy;

    static constexpr QStringView TagProperty = u"4vC57SWOAAd8ZzYy8XVJxR";

    void ObsluzWiadOkna(const TWiadomosc& wiadomosc);
    int PrzekazPlugom(const TWiadomosc& wiadomosc, QStringView identSluchacza);
    void OtwartoOkno(const QString& nazwaOkna);
    void Zastosuj(const TMetodaObslugi& metoda);
    std::optional<int> CzytajLiczbe(const QString& kontrolka, const QString& property);

    std::mutex FZamekMasek;
    bool FSaMaski = false;
    QString FOtwieraneOkno;
    TRef<IAutoFreePool> FAutoFreePool;
};
