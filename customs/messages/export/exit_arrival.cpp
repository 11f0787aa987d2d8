#include "customs/messages/export/exit_arrival.h"
#include "base/model/class_kernel.h"
#include "base/text/customs_numbers.h"
#include "customs/messages/common/checks.h"
#include "persistence/facade/document_errors.h"
#include "services/interfaces/dictionaries.h"

KLASA_DEF(TIE507);
KLASA_DEF(TIE507ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE507Towar);
LISTA_DEF(TListaIE507Towar);
KLASA_DEF(TIE507InformacjaDodatkowa);
LISTA_DEF(TIE507ListaInformacjiDodatkowych);
KLASA_DEF(TIE507Przedstawiajacy);
KLASA_DEF(TIE507Opakowanie);
LISTA_DEF(TListaIE507Opakowanie);
KLASA_DEF(TIE507Lokalizacja);
KLASA_DEF(TIE507MiejsceSkladowania);
KLASA_DEF(TIE507MiejsceData);

namespace {

using TZawiadomienieIE507 = TIE507ZawiadomienieOPrzybyciu;

constexpr int SlownikInformacjiDodatkowych = 36;
constexpr int MaksInformacji = 99, MaksTowarow = 999;

void SprawdzInformacje(TKontrolaKomunikatu& kontrola, TZawiadomienieIE507& tresc) {
    const TIE507ListaInformacjiDodatkowych& informacje = tresc.InformacjaDodatkowa();
    if (informacje.GetIleObiektow() > MaksInformacji)
        return kontrola.Dodaj(Format(u"może być co najwyżej %d informacji dodatkowych", {MaksInformacji}));
    int nr = 0;
    for (TIE507InformacjaDodatkowa& informacja : informacje)
        informacja.DokumentPoprawny(false, false, ++nr, &kontrola.Bledy);
    const bool oTranzycie = informacje.JestObiekt({TIE507InformacjaDodatkowa::nrKod}, {u"3PL21"}).Jest;
    if (tresc.Tranzyt())
        kontrola.Gdy(
            !oTranzycie, u"dodaj informację dodatkową z kodem 3PL21, wraz z numerem następnego dokumentu tranzytowego");
    else
        kontrola.Gdy(oTranzycie, u"zaznacz pole \"Tranzyt po wywozie\" (dodano informację dodatkową z kodem 3PL21)");
}

}  // namespace

bool TIE507::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TZawiadomienieIE507& tresc = ZawiadomienieOPrzybyciu();
    kontrola.Wymagaj(*this,
        {{nrNrWlasny, u"brak numeru własnego deklaracji"},
            {nrEmailPodmiotu, u"brak adresu e-mail - komunikaty zwrotne z ECS nie będą przesyłane"}});
    if (tresc.MRN().isEmpty())
        kontrola.Dodaj(u"brak numeru MRN"_s);
    else
        kontrola.Gdy(tresc.ZgloszenieECS() && !CzyPoprawnyMRN(tresc.MRN()), u"niepoprawny numer MRN");
    kontrola.Wymagaj(tresc,
        {{TZawiadomienieIE507::nrDeklaracjaECS, u"brak informacji, czy towar przedstawiany jest w ramach WDS"},
            {TZawiadomienieIE507::nrUCWyprowadzenia, u"brak urzędu celnego wyprowadzenia"}});
    const QString urzad = tresc.UCWyprowadzenia();
    kontrola.Gdy(!urzad.isEmpty() && (!urzad.startsWith(u"PL") || urzad.size() != 8),
        u"niepoprawny kod urzędu celnego - musi być urząd polski");
    kontrola.Gdy(tresc.Skladowanie() && !tresc.GetMaWartosc(TZawiadomienieIE507::nrMiejsceSkladowania),
        u"jeśli towar jest składowany, należy podać kod miejsca lub jego opis");
    if (tresc.GetMaWartosc(TZawiadomienieIE507::nrPrzedstawiajacy))
        WymagajDanychPrzedstawiajacego(kontrola, tresc.Przedstawiajacy());
    else
        kontrola.Dodaj(u"brak danych przedstawiającego"_s);
    kontrola.Wymagaj(tresc, {{TZawiadomienieIE507::nrLokalizacja, u"brak lokalizacji towaru"}});
    kontrola.Wymagaj(tresc.MiejsceData(),
        {{TIE507MiejsceData::nrMiejsce, u"brak miejsca złożenia zawiadomienia"},
            {TIE507MiejsceData::nrData, u"brak daty zawiadomienia"}});

    const int ileTowarow = tresc.Towar().GetIleObiektow();
    if (tresc.ZgloszenieECS())
        kontrola.Gdy(ileTowarow > 0, u"jeśli zgłoszenie było w systemie ECS, to pozycje towarowe nie mogą wystąpić");
    else
        kontrola.Gdy(ileTowarow == 0, u"dla zgłoszenia nie będącego w ECS trzeba wypełnić pozycje towarowe");
    kontrola.Gdy(ileTowarow > MaksTowarow, u"może być co najwyżej %d pozycji towarowych", {MaksTowarow});
    kontrola.SprawdzElementy(tresc.Towar(), u"błędny towar nr %d: %s");
    SprawdzInformacje(kontrola, tresc);
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}

bool TIE507Towar::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    auto* komunikat = DajRodzica<TIE507>();
    kontrola.Gdy(
        komunikat && komunikat->ZawiadomienieOPrzybyciu().Skladowanie() && Opakowanie().ListaPusta(), u"brak opakowań");
    kontrola.Gdy(!PolaMajaWartosc({nrKodTowarowy, nrOpisTowaru}, kpdKtorekolwiek), u"brak opisu towaru");
    kontrola.SprawdzElementy(Opakowanie(), u"błędne opakowanie nr %d: %s");
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TIE507Opakowanie::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    const bool maLiczbe = GetMaWartosc(nrLiczbaOpakowan), maSztuki = GetMaWartosc(nrLiczbaSztuk);
    if (Rodzaj().size() != 2) {
        kontrola.Dodaj(u"brak lub błędny rodzaj opakowania"_s);
    } else if (RodzajOpakowaniaLuzem(Rodzaj())) {
        kontrola.Gdy(
            maLiczbe || maSztuki, u"dla opakowań %s nie można podać liczby opakowań ani liczby sztuk", {Rodzaj()});
    } else if (RodzajBezOpakowania(Rodzaj())) {
        kontrola.Gdy(maLiczbe, u"liczba opakowań nie może wystąpić");
        kontrola.Gdy(!maSztuki, u"brak wymaganej liczby sztuk");
    } else {
        kontrola.Gdy(!maLiczbe, u"brak wymaganej liczby opakowań");
        kontrola.Gdy(maSztuki, u"liczba sztuk nie może wystąpić");
    }
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TIE507InformacjaDodatkowa::DokumentPoprawny(
    bool pokazInfo, bool pytajOIgnorowanieBledow, int nrPoz, TStringList* zewnListaBledow) {
    TStringList wlasne;
    TStringList& bledy = zewnListaBledow ? *zewnListaBledow : wlasne;
    const QString gdzie = nrPoz > 0 ? Format(u" w informacji dodatkowej nr %d", {nrPoz}) : QString();
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    QString kod = Kod(), opis;
    if (JestPusty(kod) || (slowniki && !slowniki->DajOpisWgKodu(SlownikInformacjiDodatkowych, kod, opis, true)))
        bledy.Add(u"niepoprawny kod"_s + gdzie);
    if (JestPusty(Tekst())) bledy.Add(u"brak uszczegółowienia"_s + gdzie);
    return bledy.Count() == 0 || (pokazInfo && PokazBledyDokumentu(bledy, pytajOIgnorowanieBledow));
}
