#include "base/core/data_kinds.h"
#include "base/core/errors.h"
#include <algorithm>

int DomyslnaDlugoscDanych(quint8 typDanych) {
    switch (typDanych & 0x7F) {
    case tdNIP:
    case tdNrAkcyz:
    case tdEAN: return 13;
    case tdTIN:
    case tdEORI: return 17;
    case tdPESEL: return 11;
    case tdKodKraju: return 2;
    case tdData: return 10;
    case tdGodzina:
    case tdUC: return 8;
    case tdWaluta: return 3;
    case tdNrKonta: return 34;
    case tdOGL:
    case tdPWD:
    case tdOglPwd:
    case tdOglPwdMrn: return 25;
    case tdGRN: return 24;
    case tdWIT:
    case tdWIP: return 35;
    case tdSENT: return 18;
    case tdSENTKeyGeneric:
    case tdSENTKeySender:
    case tdSENTKeyCarrier:
    case tdSENTKeyRecipient: return 7;
    case tdFirma:
    case tdSENTZb: return 20;
    case tdDataCzas: return 19;
    case tdIPv4: return 15;
    default: return 0;
    }
}

QString NazwaTypuCechy(quint8 typCechy) {
    struct TNazwa {
        quint8 Typ = 0;
        QStringView Nazwa;
    };
#define NAZWA(TYP) \
    TNazwa { TYP, u"" #TYP }
    static constexpr TNazwa nazwy[] = {NAZWA(tcpNazwa), NAZWA(tcpOpis), NAZWA(tcpTylkoDoOdczytu), NAZWA(tcpNiewidoczne),
        NAZWA(tcpPoleZmieniaCechyPol), NAZWA(tcpPoleKrytyczne), NAZWA(tcpWymagalnosc), NAZWA(tcpRozmiar),
        NAZWA(tcpFunkcjaWalidacji), NAZWA(tcpMaxLiczbaElem), NAZWA(tcpBezWalidacji), NAZWA(tcpPolaUnikalne),
        NAZWA(tcpMinLength), NAZWA(tcpTypDanych), NAZWA(tcpUjemneTez), NAZWA(tcpCyfry), NAZWA(tcpZnaki),
        NAZWA(tcpTylkoDuze), NAZWA(tcpDataWaznosci), NAZWA(tcpKontekstSlownika), NAZWA(tcpKodSlownika),
        NAZWA(tcpMaxLiczbaCyfr), NAZWA(tcpPrecyzja), NAZWA(tcpPolskieTez), NAZWA(tcpZnakiDodatkowe),
        NAZWA(tcpMinWartosc), NAZWA(tcpMaxWartosc), NAZWA(tcpOpisFormatu), NAZWA(tcpFormat), NAZWA(tcpFormatRegEx)};
#undef NAZWA
    const auto znaleziona = std::ranges::find(nazwy, typCechy, &TNazwa::Typ);
    if (znaleziona == std::end(nazwy))
        throw Exception(u"nieznana nazwa typu cechy pola: "_s + QString::number(qint8(typCechy)));
    return znaleziona->Nazwa.toString();
}
