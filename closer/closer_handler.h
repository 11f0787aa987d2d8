// The automatic closer. When a declaration is released, or its goods have left the country, it writes closing records
// into the table Zorvan, where the warehouse applications find which of their export cases are closed.
#pragma once

#include "platform/bases/database_platform.h"

class IUslugiZorvan;
class TPlugBazaWysylekVizovo;
class TPlugUslugiRejProcUpr;
class TPlugUslugiSAD;
class TSADUE;

class TObslugaKomZorvan : public TPlatformaPluginuDB {
public:
    // How long the host waits for the next periodic task: after one, and after a call on the main thread.
    static constexpr int CyklMs = 86'400'000, CyklPominietyMs = 60'000;

    explicit TObslugaKomZorvan(const TTworzenie& tworzenie);

protected:
    void RejestrujKlasy(IQVRejestratorUslug& rejestrator) override;
    void PoOtwarciuOkna(const QString& nazwaOkna) override;
    int PrzetworzCykl() override;  // expires and deletes old records, but never on the main thread
    void EdytujKonfig() override;

private:
    // ---- Commands in the host's main window.
    void ZabezpieczPrzedSkopiowaniem();  // a copy would close the same export cases once more
    void PokazDaneZorvan();
    bool DajSADzOknaGlownego(TSADUE& sad);  // a failure is told to the user

    // ---- Events, in closing.cpp. Their errors go to the host: there is no other occasion to write the record.
    void ZwolnionoSAD(QByteArrayView daneZwolSAD) { WyslijDaneOZamknieciu(daneZwolSAD, false, false); }
    void ObsluzZwolnionySAD(QByteArrayView daneZwolSAD) { WyslijDaneOZamknieciu(daneZwolSAD, false, true); }
    void ZmienionoOGL(QByteArrayView daneZwolSAD) { WyslijDaneOZamknieciu(daneZwolSAD, true, false); }
    void WyslijDaneOZamknieciu(QByteArrayView daneZwolSAD, bool zmienionoOGL, bool wymusPrzeniesienieSADu);
    void ObsluzIE599(const QString& daneWysylki);

    TRef<IUslugiZorvan> ZatrzymajUslugi();  // none before the greeting and after the end of work
    void ZamknijZestawy(TSADUE& sad, bool wymusPrzeniesienieSADu, const TRef<IUslugiZorvan>& uslugi);
    void ZamknijWchodzaceDoUzup(TSADUE& uzupelniajacy, const TRef<IUslugiZorvan>& uslugi);

    // A host that does not answer is an error here, with the host's own text if it has sent one.
    void WczytajSAD(TSADUE& sad, int idSADu);
    [[noreturn]] void ZglosBrakDanychSADu();

    TPlugUslugiSAD* FUslugiSAD = nullptr;
    TPlugUslugiRejProcUpr* FUslugiRejProcUpr = nullptr;
    TPlugBazaWysylekVizovo* FBazaWysCel = nullptr;
};

class TObslugaKomZorvanMS : public TObslugaKomZorvan {
public:
    using TObslugaKomZorvan::TObslugaKomZorvan;

protected:
    TKlasaObslugiPlatformy DajKlaseObslugiPlatformy() const override {
        return KlasaObslugiPlatformy<TObslugaPlatformyPluginuMS>;
    }
};

// The only handler; none before the program has started and after it has ended.
TObslugaKomZorvanMS* GlobalnaObslugaKom();
void UtworzObslugeKom();
void ZwolnijObslugeKomWCzasie(int ms);  // the plug-in's own threads get so long to end
inline void ZwolnijObslugeKom() { ZwolnijObslugeKomWCzasie(10'000); }
