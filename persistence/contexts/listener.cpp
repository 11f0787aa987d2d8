/*
 * Connects services and contexts to the host's message centre. An owner makes its listener on
 * first use and hands it an identity, which is then added to the masks it announces. A message is
 * handled only if its address carries that identity, and the handler gets the address without it.
 */
#include "persistence/contexts/listener.h"
#include "base/core/code_pages.h"
#include "base/text/text_fields.h"
#include <QScopeGuard>

QByteArray TQVObslugaCW::DaneMasekWiad(int nrMaski) {
    return StringNaPolskiAnsi(DopiszDoNaglowkaWiad(DefDaneMasekWiad(nrMaski), IdentSluchacza));
}

QStringList TQVObslugaCW::Maski() {
    QStringList maski;
    for (int nrMaski = 1; nrMaski <= DefIleMasekWiad(); ++nrMaski)
        maski += DefDaneMasekWiad(nrMaski);
    return maski;
}

int TQVObslugaCW::OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) {
    if (adres.isEmpty()) return 0;
    const QString pelnyAdres = PolskiAnsiNaString(adres);
    if (!TakiSamTekst(DajIdentSluch(pelnyAdres), IdentSluchacza) || !DajInterfejsGdyBrak(CentrumWiad)) return 0;
    ++FIleObsluzWiad;
    // Handling may nest, so the outer sender is put back on exit, even after an exception, and the
    // centre is let go only when the outermost call ends.
    const auto przywroc = qScopeGuard([this, poprzedni = std::exchange(Nadawca, nadawca)] {
        Nadawca = poprzedni;
        if (--FIleObsluzWiad == 0) CentrumWiad = {};
    });
    return ObsluzWiadCW(UsunIdentSluch(pelnyAdres), dane);
}

TQVObslugaCW* TWlascicielObslugiCW::ObslugaCW() {
    if (const TKlasaObslugiCW utworz = FObslugaCW ? nullptr : KlasaObslugiCW()) {
        FObslugaCW = utworz(this);
        FObslugaCW->ObiektOwnera = this;
        FObslugaCW->IdentSluchacza = DajIdentSluchacza();
    }
    return FObslugaCW.get();
}

QString TWlascicielObslugiCW::IdentSluchaczaOwnera(IInterface* owner) {
    const auto* sluchacz = dynamic_cast<const IIdentSluchacza*>(owner);
    return sluchacz ? sluchacz->DajIdentSluchacza() : QString();
}
