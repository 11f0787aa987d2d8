/*
 * Checks an arrival notice and draws its own number. DokumentPoprawny passes one
 * TKontrolaKomunikatu through the checks of header, presentations, transport and Wprowadzenie;
 * they collect errors in it and Wynik turns them into the answer. The order matters: the
 * presentations are numbered early because later messages quote those numbers, and the values of
 * Wprowadzenie are compared last because the step before may clear some of them at the user's
 * wish.
 */
#include "customs/messages/entry/goods_arrival.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/text/customs_numbers.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"
#include "services/interfaces/dictionaries.h"
#include <QRandomGenerator>
#include <QSet>

KLASA_DEF(TIE347PodmiotWprowadzajacy);
KLASA_DEF(TIE347PrzedstawicielPodmiotu);
KLASA_DEF(TIE347Szczegoly);
LISTA_DEF(TListaIE347Szczegoly);
KLASA_DEF(TIE347DaneCelne);
LISTA_DEF(TListaIE347DaneCelne);
KLASA_DEF(TIE347DokumentPrzewozowy);
KLASA_DEF(TIE347PrzedstawienieTowaru);
LISTA_DEF(TListaIE347PrzedstawienieTowaru);
KLASA_DEF(TIE347TransportNaGranicy);
KLASA_DEF(TIE347ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE347);
KLASA_DEF(TDaneZawPrzybPlug);

namespace {

using TZawiadomienie = TIE347ZawiadomienieOPrzybyciu;
using TPrzedstawienie = TIE347PrzedstawienieTowaru;

constexpr int SlownikDatZmian = 9000;

// The introducing party must have an EORI number, while the carrier's is optional and only its
// form is checked when given.
void SprawdzNaglowek(TKontrolaKomunikatu& kontrola, TZawiadomienie& tresc) {
    kontrola.Gdy(tresc.UCFWprowadzenia().isEmpty(), u"Brak urzędu celnego faktycznego wprowadzenia");
    // Day and time share one field but are tested apart, so that the message can say which of them
    // is missing.
    kontrola.Gdy(tresc.DataPrzybycia().Data() == TDateTime(), u"Brak oczekiwanej daty przybycia");
    kontrola.Gdy(tresc.DataPrzybycia().Czas() == TDateTime(), u"Brak oczekiwanej godziny przybycia");
    kontrola.Gdy(
        tresc.DataPrzedstawienia().Data() == TDateTime(), u"Brak oczekiwanej daty przedstawienia zawiadomienia");
    kontrola.Gdy(
        tresc.DataPrzedstawienia().Czas() == TDateTime(), u"Brak oczekiwanej godziny przedstawienia zawiadomienia");
    const TOsobaICS_ECS& wprowadzajacy = tresc.PodmiotWprowadzajacy();
    const TOsobaICS_ECS& przewoznik = tresc.Przewoznik();
    if (wprowadzajacy.TIN().isEmpty())
        kontrola.Dodaj(u"Brak numeru EORI podmiotu wprowadzającego"_s);
    else
        kontrola.Gdy(
            CzyBlednyIdentyfikatorOsoby(wprowadzajacy.TIN()), u"Niepoprawny numer EORI podmiotu wprowadzającego");
    kontrola.Gdy(!JestPusty(przewoznik.TIN()) && CzyBlednyIdentyfikatorOsoby(przewoznik.TIN()),
        u"Niepoprawny numer EORI przewoźnika");
    kontrola.Gdy(tresc.TransportNaGranicy().Rodzaj().isEmpty(), u"Brak kodu rodzaju transportu na granicy");
    // Of the party checks only the postcode one runs here, so an incomplete address is no error in
    // this message. No item number is passed, as both parties concern the whole notice.
    przewoznik.ICSSprawdzKodPoczt(&kontrola.Bledy, u"przewoźnika");
    wprowadzajacy.ICSSprawdzKodPoczt(&kontrola.Bledy, u"podmiotu wprowadzającego");
}

// An error for each presentation with such customs data; the pattern gets its number and theirs.
template<class TWarunek>
void DlaDanychCelnych(TKontrolaKomunikatu& kontrola, TZawiadomienie& tresc, QStringView wzor, TWarunek warunek) {
    // Relies on Nr set by SprawdzPrzedstawienia. If elements 1 and 3 of presentation 2 meet the
    // condition, there is one message for presentation 2 naming both. The pattern must take the
    // presentation's number first, as %d, and the element numbers second, as %s.
    for (TPrzedstawienie& przedstawienie : tresc.PrzedstawienieTowaru()) {
        if (const TNumeryElementow numery = NumeryElementow(przedstawienie.DaneCelne(), warunek))
            kontrola.Dodaj(Format(wzor, {przedstawienie.Nr(), numery.Tekst}));
    }
}

void SprawdzPrzedstawienia(TKontrolaKomunikatu& kontrola, TZawiadomienie& tresc) {
    int nr = 0;
    for (TPrzedstawienie& przedstawienie : tresc.PrzedstawienieTowaru()) {
        // Overwrites whatever number was there with the position counted from 1. The checks below
        // and those of Wprowadzenie put Nr in their messages, so this loop has to run before them.
        przedstawienie.SetNr(++nr);
        // Code and number of the transport document go together: both or neither.
        const bool maKod = !JestPusty(przedstawienie.DokumentPrzewozowy().Kod()),
                   maNumer = !JestPusty(przedstawienie.DokumentPrzewozowy().Nr());
        kontrola.Gdy(maKod && !maNumer, u"Wypełnij nr dokumentu przewozowego w przedstawieniu towaru nr %d", {nr});
        kontrola.Gdy(!maKod && maNumer, u"Wypełnij kod dokumentu przewozowego w przedstawieniu towaru nr %d", {nr});
        kontrola.Gdy(
            przedstawienie.DaneCelne().ListaPusta(), u"Wypełnij dane celne w przedstawieniu towaru nr %d", {nr});
    }
    // The office code begins with its country, so its first two characters are compared with the
    // country inside the MRN.
    const QString kraj = tresc.UCFWprowadzenia().left(2);
    DlaDanychCelnych(kontrola, tresc,
        u"W %d. przedstawieniu towaru (pozycje: %s) brak kodu kraju deklaracji w danych celnych",
        [&](const TIE347DaneCelne& dane) {
            // Characters 3 and 4 of an MRN are its country. With an office in PL, an MRN starting
            // 24PL needs no separate country code, while one starting 24DE, or an empty one, does.
            return dane.KodKrajuDeklaracji().isEmpty() && dane.MRN().mid(2, 2) != kraj;
        });
    DlaDanychCelnych(kontrola, tresc, u"W %d. przedstawieniu towaru (pozycje: %s) prawdopodobnie brak numeru MRN",
        [](const TIE347DaneCelne& dane) { return dane.MRN().isEmpty(); });
    // An element caught here has no MRN either, so it has already been named by the check above;
    // this message adds that its details hang on nothing.
    DlaDanychCelnych(kontrola, tresc,
        u"W %d. przedstawieniu towaru (pozycje: %s) są podane szczegóły a brak danych celnych",
        [](TIE347DaneCelne& dane) {
            return dane.MRN().isEmpty() && dane.KodKrajuDeklaracji().isEmpty() && !dane.Szczegoly().ListaPusta();
        });
}

// The first character of Rodzaj decides what is needed: for 2, 3, 5, 7 and 9 an MRN in every
// customs data element and at least one presentation, for others the signs of the vehicle. An
// empty Rodzaj raises nothing here because SprawdzNaglowek has reported it.
void SprawdzTransport(TKontrolaKomunikatu& kontrola, TZawiadomienie& tresc) {
    const QString galaz = tresc.TransportNaGranicy().Rodzaj().left(1), znaki = tresc.TransportNaGranicy().Znaki();
    if (ZnakWTablicy(galaz, u"23579")) {
        DlaDanychCelnych(kontrola, tresc, u"W %d. przedstawieniu towaru brak MRN w danych celnych nr %s",
            [](const TIE347DaneCelne& dane) { return JestPusty(dane.MRN()); });
        kontrola.Gdy(tresc.PrzedstawienieTowaru().ListaPusta(), u"Brak przedstawienia towaru");
    } else if (!galaz.isEmpty()) {
        kontrola.Gdy(JestPusty(znaki), u"Brak znaków środka transportu na granicy");
    }
    kontrola.Gdy(ZnakWTablicy(galaz, u"18") && znaki.size() != 7 && znaki.size() != 8,
        u"Znaki transportu deklaracji muszą być 7-cyfrowe lub 8-cyfrowe");
    // Positions count from 1: three letters, four digits, then perhaps one letter. ABC1234 and
    // ABC1234D pass, AB1234 does not. The size is tested before back(), which must not be called
    // on an empty text.
    const bool numerLotu = SameLitery(znaki, 1, 3) && SameCyfry(znaki, 4, 7)
        && (znaki.size() == 7 || (znaki.size() == 8 && JestLitera(znaki.back())));
    kontrola.Gdy(galaz == u"4" && !numerLotu,
        u"Znaki transporu na granicy muszą być 7 lub 8 cyfrowe - oczekiwany format XXX0000(X) ");
}

// Wprowadzenie belongs on exactly one of the three levels of a presentation, and there to every element.
// False: it stands on none.
bool SprawdzPoziomWprowadzenia(TKontrolaKomunikatu& kontrola, TPrzedstawienie& przedstawienie, bool pytaj) {
    TListaIE347DaneCelne& daneCelne = przedstawienie.DaneCelne();
    // A plain value, as this level is never cleared below. The other two levels are lambdas
    // because their answer changes once the user agrees to clear them.
    const bool wPrzedstawieniu = przedstawienie.GetMaWartosc(TPrzedstawienie::nrWprowadzenie);
    const auto wDanych = [&] { return KtorysMaPole(daneCelne, TIE347DaneCelne::nrWprowadzenie); };
    // Puts the given test to the details of each customs data element; true if it holds for the
    // details of at least one.
    const auto szczegoly = [&](auto warunek) {
        return KtorysElement(daneCelne,
            [&](TIE347DaneCelne& dane) { return warunek(dane.Szczegoly(), TIE347Szczegoly::nrWprowadzenie); });
    };
    // Adds up truth values, so the result runs from 0 to 3.
    const auto ilePoziomow = [&] { return wPrzedstawieniu + wDanych() + szczegoly(KtorysMaPole); };
    const auto zerujSzczegoly = [&] {
        for (TIE347DaneCelne& dane : daneCelne)
            dane.Szczegoly().ZerujDanePol({TIE347Szczegoly::nrWprowadzenie});
    };
    // True means the caller may clear the lower level. Without pytaj there is no question and the
    // answer counts as no; every no records the conflict as an error.
    const auto wyzerowac = [&](const QString& wyzej, const QString& nizej) {
        const QString blad = Format(u"Wypełniono pole Wprowadzenie w%s Przedstawieniu towaru nr %d, ale również w %s.",
            {wyzej, przedstawienie.Nr(), nizej});
        const QString pytanie = blad + u'\r' + Format(u"Czy chcesz wyzerować to pole w %s?", {nizej});
        const bool tak =
            pytaj && PortUzytkownika().ZadajPytanie(u"Ostrzeżenie"_s, pytanie, {odpTak, odpNie}, odpNie) == odpTak;
        kontrola.Gdy(!tak, blad);
        return tak;
    };

    // Counted before anything is cleared. The branches below and the returned value rest on this
    // count, not on the state after the questions.
    const int bylo = ilePoziomow();
    // The higher level always wins. With all three filled, this branch deals with the customs data
    // and the test for 3 below then deals with the details, so the user may get two questions.
    // After two yeses only the presentation keeps its value.
    if (wPrzedstawieniu && wDanych()) {
        if (wyzerowac({}, u" Danych Celnych"_s)) daneCelne.ZerujDanePol({TIE347DaneCelne::nrWprowadzenie});
    } else if (bylo == 2 && wyzerowac(wPrzedstawieniu ? QString() : u" Danych Celnych w "_s, u" Sczegółach"_s)) {
        zerujSzczegoly();
    }
    if (bylo == 3 && wyzerowac(wDanych() ? u" Danych Celnych w"_s : QString(), u" Szczegółach"_s)) zerujSzczegoly();

    // Counted again, after the clearing. If the one level left is below the presentation, every
    // element there needs the field: with three customs data elements and two filled, an error is
    // added.
    if (ilePoziomow() == 1 && !wPrzedstawieniu) {
        const bool niepelne =
            wDanych() ? KtoremusBrakPola(daneCelne, TIE347DaneCelne::nrWprowadzenie) : szczegoly(KtoremusBrakPola);
        kontrola.Gdy(niepelne, u"Nie wypełniono atrybutu Wprowadzenie w%s w Przedstawieniu towaru nr %d",
            {wDanych() ? u" Danych Celnych"_s : u" Szczegółach"_s, przedstawienie.Nr()});
    }
    return bylo > 0;
}

// Compares the values across the whole notice, whichever level they stand on.
void SprawdzWartosciWprowadzenia(TKontrolaKomunikatu& kontrola, TZawiadomienie& tresc) {
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    QString kod = u"2"_s, opis;
    // The rule applies only if the dictionary has code 2 on the day of presentation. With no
    // dictionary service or no such entry the check is skipped without a message.
    if (!slowniki || !slowniki->DajOpisWgKodu(SlownikDatZmian, kod, opis, true, tresc.DataPrzedstawienia())) return;

    QSet<int> wartosci;
    // Only filled fields count, and a set keeps each value once, so its size is the number of
    // different values. Each type brings its own nrWprowadzenie.
    const auto zbierz = [&]<class T>(const T& obiekt) {
        if (obiekt.GetMaWartosc(T::nrWprowadzenie)) wartosci += obiekt.Wprowadzenie();
    };
    for (TPrzedstawienie& przedstawienie : tresc.PrzedstawienieTowaru()) {
        zbierz(przedstawienie);
        for (TIE347DaneCelne& dane : przedstawienie.DaneCelne()) {
            zbierz(dane);
            for (const TIE347Szczegoly& szczegoly : dane.Szczegoly())
                zbierz(szczegoly);
        }
    }
    const QString rodzaj = tresc.TransportNaGranicy().Rodzaj();
    // For 1, 4, 8 or an unknown mode, the value 1 tolerates no other: {1} and {2, 3} pass, {1, 2}
    // fails. For other modes 2 is taken out and anything left is an error, so {2} and an empty set
    // pass.
    if (rodzaj.isEmpty() || ZnakWTablicy(rodzaj, u"148")) {
        kontrola.Gdy(wartosci.contains(1) && wartosci.size() > 1,
            u"Ponieważ w komunikacie występuje Wprowadzenie z wartością 1,\r to nie może istnieć w ramach całego "
            u"komunikatu Wprowadzenie\r z wartością inną niż 1");
    } else {
        wartosci.remove(2);
        kontrola.Gdy(!wartosci.isEmpty(),
            u"Wprowadzenie musi mieć wartość 2 w całym komunikacie, ponieważ środek transportu jest inny niż morski, "
            u"lotniczy i żeglugi śródlądowej");
    }
}

}  // namespace

QString TIE347DokumentPrzewozowy::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"DokumentPrzewozowy"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

QString TIE347ZawiadomienieOPrzybyciu::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"ZawiadomienieOPrzybyciu"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

// The upper bound is exclusive, so the draw gives 0 to 1679615, as many values as four base-36
// digits can hold. Each call replaces the previous number.
void TIE347::NadajNrWlasny() {
    SetNrWlasny(WyznaczNrWlasny22Zn(u"IE347", QRandomGenerator::global()->bounded(36 * 36 * 36 * 36), 0));
}

bool TIE347::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TZawiadomienie& tresc = ZawiadomienieOPrzybyciu();
    SprawdzNaglowek(kontrola, tresc);
    SprawdzPrzedstawienia(kontrola, tresc);
    SprawdzTransport(kontrola, tresc);
    // More than a count: for every presentation the call also records errors and, with pokazInfo,
    // may ask the user and clear fields. Only presentations without Wprowadzenie on any level are
    // listed.
    const TNumeryElementow bezWprowadzenia =
        NumeryElementow(tresc.PrzedstawienieTowaru(), [&](TPrzedstawienie& przedstawienie) {
            return !SprawdzPoziomWprowadzenia(kontrola, przedstawienie, pokazInfo);
        });
    kontrola.Gdy(bezWprowadzenia.Ile > 0, u"Nie wypełniono atrybutu Wprowadzenie w Przedstawieniu towaru nr %s",
        {bezWprowadzenia.Tekst});
    SprawdzWartosciWprowadzenia(kontrola, tresc);
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}
