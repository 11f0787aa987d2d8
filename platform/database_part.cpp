/*
 * Lets requests name the caller's database connection and reads the replies into objects.
 */
#include "platform/database_part.h"
#include "base/model/objects/composite.h"
#include "base/serialization/string_cache.h"
#include "base/text/unique_ids.h"
#include "db/interfaces.h"
#include "platform/handler_base.h"

TPlugBazowyDB::TPlugBazowyDB(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    // An owner without this interface leaves the flag false, and then every connection except null
    // is refused.
    if (const auto* platforma = dynamic_cast<IQVPlatformaPluginuDB*>(&FObsluga))
        FPulaBazDanychAplikacji = platforma->UzywaPuliBazDanychAplikacji();
}

QString TPlugBazowyDB::PolaczenieNaTekst(IQVDBConnection* polaczenie) const {
    if (!polaczenie) return {};
    if (!FPulaBazDanychAplikacji) ZglosBlad(u"niezainicjowana pula baz danych aplikacji"_s);
    return ::PolaczenieNaTekst(polaczenie);
}

bool TPlugBazowyDB::WczytajOdpowiedz(TObiektBazowy* cel, const QByteArray& odpowiedz) {
    constexpr qsizetype DuzaOdpowiedz = 31'457'280;  // its texts repeat often enough to be looked up
    // The cache serves only replies above 30 MiB (30 * 1024 * 1024 bytes). Smaller ones pass a
    // null pointer to the reading.
    const auto napisy = odpowiedz.size() > DuzaOdpowiedz ? std::make_unique<TStringCache>() : nullptr;
    if (cel) cel->WczytajZTekstu(odpowiedz, napisy.get());
    return !odpowiedz.isEmpty();
}
