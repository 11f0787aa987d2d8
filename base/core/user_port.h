// The one way from the program to its user. Without windows, messages go to the log and the rest does nothing;
// the windows put themselves in its place.
#pragma once

#include "base/core/text.h"
#include <optional>
#include <vector>

enum TRodzajKomunikatu { rkInformacja, rkOstrzezenie, rkBlad };

// The numbers are those of a closed dialog.
enum TOdpowiedz { odpOK = 1, odpAnuluj = 2, odpTak = 6, odpNie = 7, odpTakDlaWszystkich = 14 };

class TPortUzytkownika {
public:
    virtual ~TPortUzytkownika() = default;

    virtual void PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu rodzaj);

    // One of the `mozliwe` answers. Without windows it is the `domyslna` one.
    virtual TOdpowiedz ZadajPytanie(const QString& /*tytul*/, const QString& /*pytanie*/,
        const std::vector<TOdpowiedz>& /*mozliwe*/, TOdpowiedz domyslna) {
        return domyslna;
    }

    // The same with an explanation below the question. That may hold the markup of messages, so never outside text.
    virtual TOdpowiedz ZadajPytanieZObjasnieniem(const QString& pytanie, const QString& /*objasnienie*/,
        const std::vector<TOdpowiedz>& mozliwe, TOdpowiedz domyslna) {
        return ZadajPytanie({}, pytanie, mozliwe, domyslna);
    }

    // What the user has typed in place of the proposed text; none when the question was cancelled.
    virtual std::optional<QString> ZapytajOTekst(
        const QString& /*tytul*/, const QString& /*pytanie*/, const QString& /*propozycja*/) {
        return {};
    }

    virtual void ZakonczSesje() {}  // the program cannot go on: the application is asked to close

    // While something runs that takes its time. The calls may nest; TPostep makes them in pairs.
    virtual void PokazPostep(const QString& /*tytul*/) {}
    virtual void ZmienTekstPostepu(const QString& /*tekst*/) {}
    virtual void ZmienProcentPostepu(int /*procent*/) {}
    virtual bool PrzerwanoPostep() { return false; }  // asking also offers the user the button for it
    virtual void UkryjPostep() {}

    // While the program waits for another one: the active window takes no input, yet all windows are redrawn.
    virtual void UdostepnijOkno(bool /*dostepne*/) {}
    virtual void PrzetworzKomunikaty() {}
};

// The windows show nothing for another thread than the main one: it gets the log and the default answers.
TPortUzytkownika& PortUzytkownika();
void UstawPortUzytkownika(TPortUzytkownika* port);  // belongs to the caller; none: without windows

// Shows the progress of a long operation for as long as it lives.
class TPostep {
public:
    explicit TPostep(const QString& tytul) { FPort.PokazPostep(tytul); }
    ~TPostep() { FPort.UkryjPostep(); }
    Q_DISABLE_COPY_MOVE(TPostep)

    void Tekst(const QString& tekst) { FPort.ZmienTekstPostepu(tekst); }
    void Procent(int procent) { FPort.ZmienProcentPostepu(procent); }
    void Krok(qint64 nr, qint64 ile) { Procent(ile > 0 ? int(nr * 100 / ile) : 100); }
    bool Przerwano() { return FPort.PrzerwanoPostep(); }

private:
    TPortUzytkownika& FPort = PortUzytkownika();
};
