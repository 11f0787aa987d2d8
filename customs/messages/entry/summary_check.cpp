// The rules of import control for a whole entry summary declaration. Users know the errors in this order.
#include "base/model/class_kernel.h"
#include "base/text/customs_numbers.h"
#include "base/text/numbers.h"
#include "customs/declaration/permits/permits.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"
#include "customs/messages/entry/summary.h"
#include "customs/messages/entry/summary_parts.h"
#include "services/interfaces/dictionaries.h"
#include <QHash>

namespace {

using TDeklaracjaPDS = TIE315DeklaracjaPrzywozowa;
using TTowarPDS = TIE315Towar;
using TSrodek = TICS_ECS_TransportNaGranicyTow;

constexpr int SlownikKodowCN = 28, SlownikOkolicznosci = 215, SlownikDokumentowTransportowych = 311;
constexpr double TolerancjaMasy = 0.0005;

class TKontrolaIE315 : public TKontrolaKomunikatu {
public:
    explicit TKontrolaIE315(TIE315& komunikat) : FKomunikat(komunikat) {
        SprawdzNaglowek();
        SprawdzOsoby();
        SprawdzTowary();
        SprawdzNadawce();
        SprawdzOdbiorce();
        SprawdzDokumentyTransportowe();
        SprawdzTransportITrase();
        SprawdzZnakiTransportu();
        SprawdzOpakowania();
        SprawdzMiejscaZaladunku();
        SprawdzDaneWspolneZTowarami();
        SprawdzKrajeINumerLotu();
        SprawdzRodzajTransportu();
        SprawdzSumy();
        SprawdzUrzedyINumerPrzewozowy();
    }

private:
    bool Ma(int nrPola) const { return FDeklaracja.GetMaWartosc(nrPola); }
    bool TowarMa(int nrPola) const { return KtorysMaPole(FTowary, nrPola); }
    bool TowarowiBrak(int nrPola) const { return KtoremusBrakPola(FTowary, nrPola); }
    bool Galaz(QStringView cyfry) const { return ZnakWTablicy(QStringView(FRodzaj).left(1), cyfry); }
    bool TransportWDeklaracji() const { return !JestPusty(FTransport.Znaki()) || FRodzaj == u"4"; }

    // An error for the goods that meet the condition; the pattern gets their numbers.
    template<class TWarunek> void DlaTowarow(QStringView wzor, TWarunek warunek) {
        if (const TNumeryElementow numery = NumeryElementow(FTowary, warunek)) Dodaj(Format(wzor, {numery.Tekst}));
    }
    template<class TWarunek> void DlaSrodkowTowarow(QStringView wzor, TWarunek warunek) {
        DlaTowarow(wzor, [&](TTowarPDS& towar) { return KtorysElement(towar.TransportNaGranicy(), warunek); });
    }

    // Each question is a message to the host, and the goods repeat their codes.
    bool SpozaSlownika(int slownik, const QString& kod) {
        if (!JadroKlas().DajInterfejsGdyBrak(FSlowniki)) return false;
        const std::pair klucz(slownik, kod);
        if (const auto znany = FWSlowniku.constFind(klucz); znany != FWSlowniku.cend()) return !*znany;
        QString szukany = kod, opis;
        return !(FWSlowniku[klucz] = FSlowniki->DajOpisWgKodu(slownik, szukany, opis, true));
    }

    bool ZleMiejsce(const QString& miejsce) {
        if (JestPusty(miejsce) || !JadroKlas().DajInterfejsGdyBrak(FKraje)) return false;
        if (miejsce.size() < 3 || miejsce[2] == u' ') return true;
        const QString kraj = miejsce.left(2);
        QString nazwa;
        if (!FZnaneKraje.contains(kraj)) FZnaneKraje[kraj] = FKraje->DajNazweKraju(kraj, nazwa, Now().Data());
        return !FZnaneKraje[kraj];
    }

    void SprawdzNaglowek() {
        Wymagaj(FKomunikat, {{TIE315::nrNrWlasny, u"Brak numeru własnego deklaracji przywozowej"}});
        Gdy(JestPusty(FKomunikat.EmailPrzedstawicielaPodmiotu()) && JestPusty(FKomunikat.EmailPodmiotu())
                && JestPusty(FKomunikat.EmailPodmiotuWprowadzajacego()),
            u"Brak adresów e-mail Składającego, Wprowadzającego i Przedstawiciela.\rPodmioty te nie otrzymają "
            u"komunikatów zwrotnych z ICS");
        Wymagaj(FDeklaracja,
            {{TDeklaracjaPDS::nrUCWprowadzenia, u"Brak urzędu celnego wprowadzenia"},
                {TDeklaracjaPDS::nrDataPrzybycia, u"Brak daty przybycia towaru"}});
        Gdy(Ma(TDeklaracjaPDS::nrDataPrzybycia) && FDeklaracja.UCWprowadzenia().startsWith(u"GB")
                && JestKod37WSlowniku84(FDeklaracja.DataPrzybycia()),
            u"Wielka Brytania nie jest już częścią UE");
        Gdy(FDeklaracja.DataPrzybycia().Czas() == TDateTime(), u"Brak godziny przybycia towaru");
        Gdy(FDeklaracja.Skladajacy().TIN().isEmpty(), u"Brak numeru EORI składającego");
        Gdy(Ma(TDeklaracjaPDS::nrPrzedstawicielPodmiotu) && FDeklaracja.PrzedstawicielPodmiotu().TIN().isEmpty(),
            u"Brak numeru EORI przedstawiciela podmiotu");
        const TIE315MiejsceData& wypelnienie = FDeklaracja.MiejsceData();
        Gdy(wypelnienie.Miejsce().isEmpty(), u"Brak miejsca wypełnienia deklaracji");
        Gdy(wypelnienie.Data().Data() == TDateTime(), u"Brak daty wypełnienia deklaracji");
        Gdy(wypelnienie.Data().Czas() == TDateTime(), u"Brak godziny wypełnienia deklaracji");
        Gdy(!JestPusty(FOkolicznosci) && SpozaSlownika(SlownikOkolicznosci, FOkolicznosci),
            u"Niepoprawny kod specyficznych okoliczności");
    }

    template<class T> void SprawdzStrony(T& deklaracjaLubTowar, int pozycja) {
        deklaracjaLubTowar.Nadawca().SprawdzDanePodmICS(&Bledy, u"nadawca", pozycja, u"nadawcy");
        deklaracjaLubTowar.Odbiorca().SprawdzDanePodmICS(&Bledy, u"odbiorca", pozycja, u"odbiorcy");
        deklaracjaLubTowar.OsobaKontaktowa().SprawdzDanePodmICS(
            &Bledy, u"osoba kontaktowa", pozycja, u"osoby kontaktowej");
    }

    void SprawdzOsoby() {
        SprawdzStrony(FDeklaracja, -1);
        const TOsobaICS_ECS& wprowadzajacy = FDeklaracja.PodmiotWprowadzajacy();
        wprowadzajacy.ICSSprawdzKodPoczt(&Bledy, u"podmiotu wprowadzającego");
        wprowadzajacy.SprawdzPelneDane(&Bledy, u"podmiotu wprowadzającego");
        FDeklaracja.PrzedstawicielPodmiotu().ICSSprawdzKodPoczt(&Bledy, u"przedstawiciela");
        FDeklaracja.Skladajacy().ICSSprawdzKodPoczt(&Bledy, u"składającego");
        if (JestPusty(FRodzaj))
            Dodaj(u"Brak rodzaju transportu na granicy deklaracji"_s);
        else if (Galaz(u"148"))
            Gdy(wprowadzajacy.TIN().isEmpty(), u"Brak numeru TIN podmiotu wprowadzającego deklaracji");
        else
            wprowadzajacy.SprawdzEORI(&Bledy, u"podmiot wprowadzający");
    }

    void SprawdzTowary() {
        int nr = 0;
        for (TTowarPDS& towar : FTowary) {
            SprawdzStrony(towar, nr++);
            towar.SetNr(quint16(nr));
            const TNumeryElementow kontenery = NumeryElementow(towar.Kontener(), [](const TIE315Kontener& kontener) {
                return !kontener.Nr().isEmpty() && !SameCyfryILitery(kontener.Nr());
            });
            Gdy(kontenery.Ile > 0,
                u"Niepoprawne znaki kontener%s numer %s w towarze %d (dozwolone tylko duże i małe litery a-z oraz "
                u"cyfry)",
                {TekstWgLiczby(kontenery.Ile, u"a", u"ów"), kontenery.Tekst, nr});
        }
        DlaTowarow(u"Wpisz opis towaru lub kod CN w towarze %s",
            [](const TTowarPDS& towar) { return towar.KodTowarowy().isEmpty() && towar.OpisTowaru().isEmpty(); });
        DlaTowarow(u"Błędna długość kodu CN (wymagane 4, 6, 8, 10 lub 12 cyfr) lub kod CN nie pochodzi ze słownika w "
                   u"towarze %s",
            [&](const TTowarPDS& towar) {
                const QString kod = towar.KodTowarowy();
                return !kod.isEmpty()
                    && (!LiczbaWTablicy(int(kod.size()), {4, 6, 8, 10, 12}) || SpozaSlownika(SlownikKodowCN, kod));
            });
        const TNumeryElementow zaDlugie =
            NumeryElementow(FTowary, [](const TTowarPDS& towar) { return towar.ZaDlugiOpisTowaru(); });
        Gdy(zaDlugie.Ile > 0, u"Za długi opis towaru w pozycj%s %s",
            {TekstWgLiczby(zaDlugie.Ile, u"i", u"ach"), zaDlugie.Tekst});
    }

    void SprawdzNadawce() {
        if (Ma(TDeklaracjaPDS::nrNadawca))
            Gdy(TowarMa(TTowarPDS::nrNadawca),
                u"Ponieważ podany jest nadawca w deklaracji, nie może wystąpić przy towarze");
        else
            Gdy(TowarowiBrak(TTowarPDS::nrNadawca),
                u"Należy wypełnić nadawcę albo w deklaracji, albo przy każdym towarze");
    }

    // The information 10600 says that the consignee is unknown: somebody to notify takes that place.
    void SprawdzOdbiorce() {
        const auto nieznany = [](TTowarPDS& towar) {
            return towar.InformacjaDodatkowa().JestObiekt({TIE315InformacjaDodatkowa::nrKod}, {u"10600"}).Jest;
        };
        if (KtorysElement(FTowary, nieznany)) {
            Gdy(TowarMa(TTowarPDS::nrOdbiorca), u"Nie może wystąpić odbiorca przy towarze");
            Gdy(Ma(TDeklaracjaPDS::nrOdbiorca), u"W deklaracji nie może wystąpić odbiorca");
            if (Ma(TDeklaracjaPDS::nrOsobaKontaktowa))
                Gdy(TowarMa(TTowarPDS::nrOsobaKontaktowa),
                    u"Ponieważ podana jest osoba kontaktowa w deklaracji, nie może wystąpić przy towarze");
            else
                Gdy(TowarowiBrak(TTowarPDS::nrOsobaKontaktowa),
                    u"Należy wypełnić osobę kontaktową albo w deklaracji, albo przy każdym towarze");
            return;
        }
        Gdy(Ma(TDeklaracjaPDS::nrOsobaKontaktowa), u"W deklaracji nie może być podana osoba kontaktowa");
        Gdy(TowarMa(TTowarPDS::nrOsobaKontaktowa), u"Nie może być podana osoba kontaktowa przy towarze");
        if (Ma(TDeklaracjaPDS::nrOdbiorca)) {
            Gdy(TowarMa(TTowarPDS::nrOdbiorca),
                u"Ponieważ podany jest odbiorca w deklaracji, nie może wystąpić przy towarze");
            Gdy(FUpowazniony && FDeklaracja.Odbiorca().TIN().isEmpty(), u"Brak EORI odbiorcy deklaracji");
        } else if (FUpowazniony) {
            const auto bezEORI = [](TTowarPDS& towar) {
                return towar.GetMaWartosc(TTowarPDS::nrOdbiorca) && towar.Odbiorca().TIN().isEmpty();
            };
            Gdy(KtorysElement(FTowary, bezEORI), u"Każdy odbiorca przy towarze musi mieć wypełniony numer EORI");
        }
    }

    void SprawdzDokumentyTransportowe() {
        Gdy(FUpowazniony && TowarowiBrak(TTowarPDS::nrDokumentWymagany),
            u"Przy każdym towarze musi wystąpić dokument wymagany");
        if (!JadroKlas().DajInterfejsGdyBrak(FSlowniki)) return;
        const auto bezDokumentu = [&](TTowarPDS& towar) {
            return !KtorysElement(towar.DokumentWymagany(), [&](const TIE315DokumentWymagany& dokument) {
                return !SpozaSlownika(SlownikDokumentowTransportowych, dokument.Kod());
            });
        };
        if (FDeklaracja.PrzedstawienieTowaru() == 1) {
            Gdy(!FTowary.ListaPusta() && bezDokumentu(*FTowary[0]),
                u"Dokument wymagany wskazujący na dokument transportowy musi wystąpić przynajmniej w pierwszym "
                u"towarze");
        } else if (!FPocztowa && !Ma(TDeklaracjaPDS::nrCRN)) {
            DlaTowarow(u"Wypełnij CRN lub dodaj dokument wymagany (wskazujący na dokument transportowy) w towarze %s",
                [&](TTowarPDS& towar) { return !towar.GetMaWartosc(TTowarPDS::nrCRN) && bezDokumentu(towar); });
        }
    }

    void SprawdzTransportITrase() {
        if (TransportWDeklaracji())
            Gdy(TowarMa(TTowarPDS::nrTransportNaGranicy),
                u"Nie należy wypełniać danych transportu na granicy w towarach");
        else
            Gdy(!FPocztowa && TowarowiBrak(TTowarPDS::nrTransportNaGranicy),
                u"Należy wypełnić transport na granicy w każdym z towarów");
        Gdy(!FPocztowa && TowarowiBrak(TTowarPDS::nrOpakowanie), u"Przy każdym towarze należy wypełnić dane opakowań");
        const int ileKrajow = FDeklaracja.Trasa().GetIleObiektow();
        if (FPocztowa)
            Gdy(ileKrajow == 0, u"Musi być przynajmniej jeden element w trasie przejazdu");
        else
            Gdy(!FZaopatrzenie && ileKrajow < 2, u"Muszą być przynajmniej dwa elementy w trasie przejazdu");
    }

    void SprawdzZnakiTransportu() {
        const QString znaki = FTransport.Znaki();
        if (ZnakWTablicy(FRodzaj, u"18"))
            Gdy(JestPusty(znaki), u"Należy wypełnić w deklaracji znaki transportu w transporcie na granicy");
        else
            Gdy(FRodzaj != u"4" && !JestPusty(znaki),
                u"Nie należy wypełnić w deklaracji znaków transportu w transporcie na granicy");

        const auto zlaDlugosc = [](const TSrodek& srodek) {
            return srodek.Znaki().size() != 7 && srodek.Znaki().size() != 8;
        };
        const auto zleZnaki = [](const TSrodek& srodek) { return !ZnakiZDozwolonych(srodek.Znaki()); };
        if (TransportWDeklaracji()) {
            Gdy(Galaz(u"18") && zlaDlugosc(FTransport),
                u"Znaki transportu deklaracji muszą być 7-cyfrowe lub 8-cyfrowe");
            Gdy(Galaz(u"3") && zleZnaki(FTransport),
                u"Znaki transportu deklaracji mogą zawierać tylko duże litery od A do Z, cyfry od 0 do 9 oraz znak "
                u"\"/\" (dla rozdzielenia numerów ciągnika i przyczep)");
        } else if (Galaz(u"18")) {
            DlaSrodkowTowarow(u"Znaki transportu na granicy muszą być 7-cyfrowe lub 8-cyfrowe z zerem na początku "
                              u"(dotyczy pozycji %s)",
                zlaDlugosc);
        } else if (Galaz(u"3")) {
            DlaSrodkowTowarow(u"Znaki transportu mogą zawierać tylko duże litery od A do Z, cyfry od 0 do 9 oraz znak "
                              u"\"/\" (dla rozdzielenia numerów ciągnika i przyczep) - dotyczy pozycji %s)",
                zleZnaki);
        }
    }

    void SprawdzOpakowania() {
        for (TTowarPDS& towar : FTowary) {
            const auto dlaOpakowan = [&](QStringView wzor, auto warunek) {
                if (const TNumeryElementow numery = NumeryElementow(towar.Opakowanie(), warunek))
                    Dodaj(Format(wzor,
                        {TekstWgLiczby(numery.Ile, u"opakowaniu", u"opakowaniach"), numery.Tekst, int(towar.Nr())}));
            };
            dlaOpakowan(u"Należy podać liczbę opakowań (większą lub równą zero) w %s nr %s pozycji towarowej nr %d",
                [](const TIE315Opakowanie& opakowanie) {
                    const QString rodzaj = opakowanie.Rodzaj();
                    if (rodzaj.isEmpty() || RodzajOpakowaniaLuzem(rodzaj) || RodzajBezOpakowania(rodzaj)) return false;
                    return !opakowanie.GetMaWartosc(TIE315Opakowanie::nrLiczbaOpakowan)
                        || opakowanie.LiczbaOpakowan() < 0;
                });
            dlaOpakowan(u"Należy podać liczbę sztuk (większą od zera) w %s nr %s pozycji towarowej nr %d",
                [](const TIE315Opakowanie& opakowanie) {
                    return RodzajBezOpakowania(opakowanie.Rodzaj()) && opakowanie.LiczbaSztuk() < 1;
                });
            dlaOpakowan(u"Należy podać rodzaj opakowania w %s nr %s pozycji towarowej nr %d",
                [](const TIE315Opakowanie& opakowanie) { return opakowanie.Rodzaj().isEmpty(); });
        }
    }

    void SprawdzMiejscaZaladunku() {
        if (FPocztowa)
            Gdy(TowarMa(TTowarPDS::nrMiejsceZaladunku), u"Zbędne miejsce załadunku przy towarach");
        else if (JestPusty(FDeklaracja.MiejsceZaladunku()))
            Gdy(TowarowiBrak(TTowarPDS::nrMiejsceZaladunku), u"Wpisz miejsce załadunku przy każdym towarze");
        else
            Gdy(TowarMa(TTowarPDS::nrMiejsceZaladunku), u"Zbędne miejsca załadunku przy towarach");

        constexpr QStringView wzor =
            u"Pierwsze dwa znaki miejsca %s muszą być kodem kraju, następnie bez spacji nazwa portu morskiego, "
            u"lotniczego, terminalu towarowego, stacji kolejowej lub innego miejsca";
        Gdy(ZleMiejsce(FDeklaracja.MiejsceZaladunku()), wzor, {u"załadunku deklaracji"});
        Gdy(ZleMiejsce(FDeklaracja.MiejsceWyladunku()), wzor, {u"wyładunku deklaracji"});
        DlaTowarow(QString(Format(wzor, {u"załadunku"}) + u" w towarze %s"_s),
            [&](const TTowarPDS& towar) { return ZleMiejsce(towar.MiejsceZaladunku()); });
        DlaTowarow(QString(Format(wzor, {u"wyładunku"}) + u" w towarze %s"_s),
            [&](const TTowarPDS& towar) { return ZleMiejsce(towar.MiejsceWyladunku()); });
    }

    void SprawdzDaneWspolneZTowarami() {
        Gdy(TowarowiBrak(TTowarPDS::nrMasaBrutto) && !(FUpowazniony && Ma(TDeklaracjaPDS::nrMasaBrutto)),
            u"Należy wpisać masę brutto przy każdym towarze");
        Gdy(Ma(TDeklaracjaPDS::nrOplatyTransportoweMP) && TowarMa(TTowarPDS::nrOplatyTransportoweMP),
            u"Usuń metody płatności opłat transportowych przy towarach lub w zgłoszeniu");
        if (Ma(TDeklaracjaPDS::nrMiejsceWyladunku))
            Gdy(TowarMa(TTowarPDS::nrMiejsceWyladunku),
                u"Miejsce wyładunku nie może być podane i w deklaracji i przy towarze");
        else
            Gdy(!FZaopatrzenie && !FUpowazniony && TowarowiBrak(TTowarPDS::nrMiejsceWyladunku),
                u"Wypełnij miejsce wyładunku przy każdym towarze");

        if (!FUpowazniony) return;
        const auto bez = [](QStringView kod) {
            return [kod](TTowarPDS& towar) {
                return !towar.DokumentWymagany().JestObiekt({TIE315DokumentWymagany::nrKod}, {kod}, rlRozmLiterWazny);
            };
        };
        DlaTowarow(u"Brak dokumentu wymaganego z kodem Y023 w towarze %s", bez(u"Y023"));
        DlaTowarow(u"Brak dokumentu wymaganego z kodem Y024 w towarze %s", bez(u"Y024"));
    }

    void SprawdzKrajeINumerLotu() {
        if (JestPusty(FRodzaj) || Galaz(u"2579")) return;
        DlaSrodkowTowarow(u"Należy podać kraje środka transportu na granicy w towarze numer %s",
            [](const TSrodek& srodek) { return srodek.Kraj().isEmpty(); });
        const QString lot = FDeklaracja.NrPrzewozowy();
        Gdy(Galaz(u"4") && (lot.size() > 8 || !SameCyfryILitery(lot, 1, 3) || !SameCyfry(lot, 4, 7)),
            u"Nieprawidłowy format numeru przewozowego - oczekiwany \"XXX0000(X)\", gdzie \"XXX\" to 3-znakowy "
            u"identyfikator linii lotniczych, \"0000\" to 4-cyfry numeru lotu, a \"(X)\" to opcjonalny znak. Nie mogą "
            u"być rozdzielone żadnymi separatorami.");
    }

    void SprawdzRodzajTransportu() {
        if (FPocztowa)
            Gdy(Galaz(u"79"), u"Rodzaj środka transportu na granicy nie może mieć wartości '7' i '9'");
        else if (FOkolicznosci == u"C")  // by road
            Gdy(Galaz(u"124789"),
                u"Rodzaj środka transportu na granicy nie może mieć wartości '1', '2', '4', '7', '8' i '9'");
        else if (FOkolicznosci == u"D")  // by rail
            Gdy(Galaz(u"134789"),
                u"Rodzaj środka transportu na granicy nie może mieć wartości '1', '3', '4', '7', '8' i '9'");
        else
            Gdy(JestPusty(FRodzaj), u"Należy podać rodzaj środka transportu na granicy w zgłoszeniu");

        if (Galaz(u"3") && !JestPusty(FTransport.Znaki()))
            Gdy(JestPusty(FTransport.Kraj()), u"Należy podać kraj środka transportu na granicy w zgłoszeniu");
        else
            Gdy(!JestPusty(FTransport.Kraj()), u"Nie należy wypełniać kraju środka transportu na granicy w zgłoszeniu");
    }

    void SprawdzSumy() {
        qint64 opakowan = 0;
        for (TTowarPDS& towar : FTowary)
            opakowan += towar.Opakowanie().SumaOpakowan();
        Gdy(opakowan != FDeklaracja.LiczbaOpakowan(),
            u"Sumaryczna liczba opakowań zgłoszenia wynosi %d - wpisz %d w liczbie opakowań na zakładce 1",
            {opakowan, opakowan});

        const double masa = FDeklaracja.MasaBrutto(), suma = FTowary.DajSumeMasBruttoTow();
        Gdy(!CzyPoprawnaLiczba(11, MiejscaMasyWKomunikacie, true, masa),
            u"Niepoprawna postać masy brutto (maks. 11 cyfr, w tym maks. 3 cyfry po przecinku)");
        const bool rowne = std::abs(masa - suma) <= TolerancjaMasy;
        if (!TowarowiBrak(TTowarPDS::nrMasaBrutto))
            Gdy(!rowne, u"Masa brutto zgłoszenia musi być równa sumie mas brutto towarów (%s)",
                {FormatujZaokraglona(MiejscaMasyWKomunikacie, u"0.000", suma)});
        else if (!rowne && !(suma <= masa))
            Dodaj(Format(u"Masa brutto zgłoszenia musi być większa lub równa sumie mas brutto towarów (%f)", {suma}));
        else
            Gdy(Ma(TDeklaracjaPDS::nrMasaBrutto) && std::abs(masa) <= TolerancjaMasy,
                u"Masa brutto zgłoszenia musi być większa od 0");
    }

    void SprawdzUrzedyINumerPrzewozowy() {
        const QString urzad = FDeklaracja.UCWprowadzenia();
        Gdy(!JestPusty(urzad)
                && FDeklaracja.KolejnyUrzadWprowadzenia().JestObiekt(
                    {TIE315KolejnyUrzadWprowadzenia::nrUC}, {urzad}, rlRozmLiterWazny),
            u"UC wprowadzenia (zakładka 1) nie może wystąpić na liście kolejnych UC wprowadzenia (zakładka 6)");
        Gdy(FRodzaj != u"1" && FDeklaracja.NrPrzewozowy().startsWith(u"XFER"),
            u"Numer przewozowy nie może się zaczynać od znaków \"XFER\"");
    }

    TIE315& FKomunikat;
    TDeklaracjaPDS& FDeklaracja = FKomunikat.DeklaracjaPrzywozowa();
    const TListaIE315Towar& FTowary = FDeklaracja.Towary();
    const TICS_ECSTransportNaGranDekl& FTransport = FDeklaracja.TransportNaGranicy();
    const QString FRodzaj = FTransport.Rodzaj();  // its first digit: 1 sea, 3 road, 4 air, 8 inland waterway
    const QString FOkolicznosci = FDeklaracja.SpecyficzneOkolicznosci();
    const bool FPocztowa = FOkolicznosci == u"A";      // post and express consignments
    const bool FZaopatrzenie = FOkolicznosci == u"B";  // supplies of ships and aircraft
    const bool FUpowazniony = FOkolicznosci == u"E";   // of an authorised economic operator

    TRef<ISlowniki> FSlowniki;
    TRef<INazwyKrajow> FKraje;
    QHash<std::pair<int, QString>, bool> FWSlowniku;
    QHash<QString, bool> FZnaneKraje;
};

}  // namespace

bool TIE315::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    return TKontrolaIE315(*this).Wynik(pokazInfo, pytajOIgnorowanieBledow);
}
