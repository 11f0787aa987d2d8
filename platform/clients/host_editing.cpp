/*
 * Sends an object to the host for editing and brings the edited text back into it.
 * EdytujDaneWOknieHosta sends the bare object when there are no parameters, otherwise a
 * TDanePlugDefOknoEdycji record with both. A TPlugDefOknoEdycji part exists only for the time of
 * the exchange and catches the reply. On the side with the window, the record's EdytujDane unpacks
 * what it carries and starts the editing.
 */
#include "platform/clients/host_editing.h"
#include "base/model/class_kernel.h"
#include "base/model/objects/copying.h"
#include "base/model/objects/paths.h"
#include "platform/handler_base.h"
#include "services/access.h"
#include <QScopeGuard>

KLASA_DEF(TDanePlugDefOknoEdycji);

// Parameters inside the object are sent as a path, so they are not written twice and stay the same
// object on the other side. Separate ones become the second object of the list. Parameters that
// are the object itself add nothing.
QByteArray TDanePlugDefOknoEdycji::RozpakujZ(TObiektBazowy& obiekt, bool podglad, TObiektBazowy* parametry) {
    ZerujDane();
    TListaWskObiektow wysylane;
    wysylane.DodajObiekt(obiekt);
    if (parametry && parametry != &obiekt && parametry->StoiW(obiekt))
        SetParamByRef(parametry->DajSciezkeDoSiebie({.OdObiektu = &obiekt}));
    else if (parametry && parametry != &obiekt)
        wysylane.DodajObiekt(*parametry);
    for (int nr = 0; nr < wysylane.GetIleObiektow(); ++nr)
        JadroKlas().RejestrujKlase(wysylane.GetObiekty(nr)->Klasa());  // or the answer could not be read
    WpiszTrueLubZeruj(nrPodglad, podglad);
    // The returned text is built before this local is destroyed, so the objects are still in place
    // while it is written.
    const TWpiecieObiektow naCzasZapisu(Dane(), wysylane);
    return JakoQVAnsiStringZChwilowymi();
}

bool TDanePlugDefOknoEdycji::SpakujDo(const QByteArray& tekst, TObiektBazowy& obiekt, TObiektBazowy* parametry) {
    if (tekst.isEmpty()) return false;
    SetJakoQVAnsiString(tekst);
    // Up to here only the record has been changed, so both early exits leave the caller's object
    // and parameters alone.
    if (Dane().ListaPusta()) return false;
    // Parameters that stand in the object come back with it, and copying the object may free them.
    const bool osobne = parametry && Dane().GetIleObiektow() > 1 && !parametry->StoiW(obiekt);
    TKopierDanych kopier;  // one for both: they may point at each other
    obiekt.KopiujDane(*Dane().GetObiekty(0), &kopier);
    if (osobne) parametry->KopiujDane(*Dane().GetObiekty(1), &kopier);
    return true;
}

// The first argument is ignored, as the parameters come from the record: the second object if
// there is one, but a non-empty ParamByRef takes precedence. Either the argument or the carried
// Podglad is enough for a preview.
bool TDanePlugDefOknoEdycji::EdytujDane(TObiektBazowy*, bool podglad) {
    if (Dane().ListaPusta()) return false;
    TObiektBazowy& obiekt = *Dane().GetObiekty(0);
    TObiektBazowy* parametry = Dane().GetIleObiektow() > 1 ? Dane().GetObiekty(1) : nullptr;
    if (!ParamByRef().isEmpty()) parametry = ObiektPola(obiekt.PoleONazwie(ParamByRef()));
    return obiekt.EdytujDane(parametry, podglad || Podglad());
}

TPlugDefOknoEdycji::TPlugDefOknoEdycji(const TTworzenie& tworzenie, QString oczekiwanaOdp)
    : TPlugBazowy(tworzenie), FOczekiwanaOdp(std::move(oczekiwanaOdp)) {}

// All editings share one address, and the oldest part hears the answer first. So the request is the handler's: the
// answer goes to the innermost one, whichever part takes it.
QByteArray TPlugDefOknoEdycji::Zapytaj(const QByteArray& adres, const QByteArray& dane) {
    // Must exist before the sending, because the answer is taken from it as soon as the sending
    // returns.
    TZapytanie zapytanie(FObsluga, FOczekiwanaOdp, TZapytanie::Bajty);
    FObsluga.WyslijPrzezCentrumAnsi(adres, dane);
    return std::move(zapytanie.DaneAnsi);
}

int TPlugDefOknoEdycji::PrzetworzWiad(const TWiadomosc& wiadomosc) {
    // The message counts as handled only if its address is the awaited one and a waiting request
    // has accepted it.
    return wiadomosc.Adres() == FOczekiwanaOdp && TZapytanie::PrzekazOdpowiedz(FObsluga, FOczekiwanaOdp, wiadomosc);
}

static QByteArray ZapytajHosta(
    TComponent& obsluga, const char* operacja, const char* odpowiedz, const QByteArray& dane) {
    const auto adres = [](const char* czego) { return QByteArray("JadroKlas.") + czego + ".QBAwjYdFvdIQ1cIs8N4w@9"; };
    auto& plug = Nowy<TPlugDefOknoEdycji>(&obsluga, QString::fromLatin1(adres(odpowiedz)));
    // Releases the part on a normal return and on an error alike. An error in the release is held
    // back, since one leaving a guard's destructor would end the program.
    const QScopeGuard zwolnij([&] { WykonajMimoBledow(u"TPlugDefOknoEdycji", [&] { Zwolnij(plug); }); });
    return plug.Zapytaj(adres(operacja), dane);
}

bool EdytujDaneWOknieHosta(TPole& pole, bool podglad, TObiektBazowy* parametry) {
    auto* obsluga = dynamic_cast<TObslugaKomunikatowBazowa*>(DostepDomyslny().Wsk());
    auto* obiekt = Jako<TObiektBazowy>(&pole);
    if (!obsluga || !obiekt) return false;
    // With parameters a preview uses the same address as an edit and differs only in the Podglad
    // field of the record.
    if (parametry) {
        TDanePlugDefOknoEdycji dane;
        const QByteArray tekst = dane.RozpakujZ(*obiekt, podglad, parametry);
        return dane.SpakujDo(ZapytajHosta(*obsluga, "EdytujDaneEx", "DanePoEdycjiEx", tekst), *obiekt, parametry);
    }
    const QByteArray odpowiedz = ZapytajHosta(
        *obsluga, podglad ? "PodgladDanych" : "EdytujDane", "DanePoEdycji", obiekt->JakoQVAnsiStringZChwilowymi());
    // A preview without parameters never changes the object, whatever has come back.
    if (podglad || odpowiedz.isEmpty()) return false;
    Klonuj(*obiekt)->SetJakoQVAnsiString(odpowiedz);  // a damaged answer must fail before the object is cleared
    obiekt->SetJakoQVAnsiString(odpowiedz);
    return true;
}
