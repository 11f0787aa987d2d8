/*
 * Draws two things from a received PWK2: the bytes of the rejected document and a description of
 * the errors for the user. Both methods walk down the object tree and answer empty when a branch
 * on the way is missing.
 */
#include "customs/messages/rejections/gateway_rejection.h"
#include "base/core/value_texts.h"
#include "base/crypto/hashes.h"
#include "base/text/numbers.h"

KLASA_DEF(TPWK2Blad);
LISTA_DEF(TPWK2ListaBlad);
KLASA_DEF(TICS_ECS_PWK2OdrzucenieDokument);
KLASA_DEF(TICS_ECS_PWK2OdrzucenieEmail);
KLASA_DEF(TICS_ECS_PWK2OdrzucenieZalacznik);
LISTA_DEF(TListaICS_ECS_PWK2OdrzucenieZalacznik);
KLASA_DEF(TPWK2OdrzucenieDokumentu);
KLASA_DEF(TPWK2);

QString TICS_ECS_PWK2OdrzucenieDokument::AliasXMLPolaNr(int nrPola) const {
    // -1 asks for the element name of the object itself; field numbers start at 0 and go to the
    // base class.
    return nrPola == -1 ? u"Dokument"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QString TICS_ECS_PWK2OdrzucenieEmail::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Email"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QByteArray TPWK2::TrescKomOdrzucWPWK2() const {
    const auto* dokument = OdrzucenieLubNic() ? OdrzucenieLubNic()->DokumentLubNic() : nullptr;
    if (!dokument) return {};
    const QByteArray base64 = dokument->ZawartoscB64();
    // Base64 content comes first and its bytes are returned undecoded, in whatever encoding the
    // document had. Plain text is returned as UTF-8.
    return NiePustyAnsi(base64) ? DekodujBase64(base64) : dokument->Zawartosc().toUtf8();
}

QString TPWK2::TrescBleduVizovo() const {
    const auto* bledy = OdrzucenieLubNic() ? OdrzucenieLubNic()->BladLubNic() : nullptr;
    if (!bledy || bledy->ListaPusta()) return {};

    QString opis;
    if (const QString czas = OdrzucenieLubNic()->CzasOdrzucenia(); NiePustyTekst(czas)) {
        // A time that cannot be read leaves Dni at zero, and the received text is shown instead:
        // "[wczoraj]".
        const TDateTime chwila = ProbujTekstNaDataCzas(czas).value_or(TDateTime());
        opis =
            u'[' + (chwila.Dni > 0 ? FormatDateTime(u"yy-mm-dd hh:nn", chwila, UstawieniaProgramu()) : czas) + u"] "_s;
    }
    // The count appears only for two errors or more, as in "2 błędy:".
    if (const int ile = bledy->GetIleObiektow(); ile > 1)
        opis += Format(u"%d %s:", {ile, TekstWgLiczbyZTablicy(ile, {u"błąd", u"błędy", u"błędów"})});
    int nr = 0;
    for (const TPWK2Blad& blad : *bledy) {
        // Each item brings its own leading space, so a single error after the time is preceded by
        // two.
        opis += Format(u" %d. %s", {++nr, blad.Tekst()});
        if (NiePustyTekst(blad.Wskaznik())) opis += u'[' + blad.Wskaznik() + u']';
    }
    return opis;
}
