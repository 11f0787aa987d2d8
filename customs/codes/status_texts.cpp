#include "customs/codes/status_texts.h"
#include "customs/codes/code_texts.h"

QString DajTekstStanuKontyngentu(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak wniosku o kontyngent"},
        {10, u"Wysłano wniosek o kontyngent"},
        {20, u"Akceptacja wniosku o kontyngent"},
        {30, u"Odrzucenie wniosku o kontyngent"},
        {40, u"Brakujące dokumenty dot. kontyngentu"},
        {50, u"Przyznano kontyngent"},
        {-1, u"Różne stany kontyngentu w pozycjach"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStanuZabezpieczenia(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Wystarczające zabezpieczenie"},
        {10, u"Brak możliwości uzyskania zabezp. (może być chwilowy)"},
        {20, u"Potrzeba dodatkowego zabezpieczenia"},
        {30, u"Wysłano info. o dod. zabezpieczeniu"},
        {40, u"Akceptacja info. o dod. zabezpieczeniu"},
        {50, u"Odrzucenie info. o dod. zabezpieczeniu"},
        {-1, u"Różne stany zabezpieczenia w pozycjach"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuAISImport(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"W przygotowaniu"},
        {10, u"Odebrane przez PUESC"},
        {20, u"Przedstawiono towar"},
        {30, u"Przyjęto w AIS (nadany MRN)"},
        {40, u"Wstrzymano zwolnienie"},
        {50, u"Kontrola"},
        {60, u"Kontrola dokumentów"},
        {70, u"Skorygowane przez UCS"},
        {80, u"Zwolnione"},
        {85, u"Zwolnienie i kontrola"},
        {87, u"Przesyłka doręczona, należności pobrane"},
        {90, u"Unieważnione, nie przedstawiono towarów"},
        {100, u"Unieważnione"},
        {110, u"Obsługa poza AIS"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuKomunikatowAIS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak statusu"},
        {10, u"Wysłano"},
        {20, u"Odrzucono zgłoszenie"},
        {30, u"Wysłano info. o przedst. tow."},
        {40, u"Odrzucono info. o przedst. tow."},
        {50, u"Wysłano odpowiedź na info.o brak. dok."},
        {60, u"Odrzucono odp. brak. dok"},
        {70, u"Wysłano wniosek o anulowanie"},
        {80, u"Odrzucono wniosek o anulowanie"},
        {90, u"Wysłano sprostowanie"},
        {100, u"Odrzucono sprostowanie"},
        {120, u"Wysłano unieważnienie"},
        {130, u"Odrzucono unieważnienie"},
        {-1, u"Różny status w pozycjach"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuICS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak"},
        {10, u"ICS - wysłano zawiad. o przybyciu"},
        {20, u"ICS - przyjęto zawiadomienie o przybyciu"},
        {30, u"ICS - odrzucono zawiad. o przybyciu"},
        {40, u"ICS - wysłano sprostowanie zawiad. o przybyciu"},
        {50, u"ICS - przyjęto sprostowanie zawiad. o przybyciu"},
        {60, u"ICS - odrzucono sprostowanie zawiad. o przybyciu"},
        {70, u"ICS - kontrola"},
        {80, u"ICS - zwolniono"},
        {90, u"ICS - odmowa wprowadzenia"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuIN(int kod, const QString& szczegoly) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak dokumentu do pobrania"},
        {90, u"Błąd wysyłania/sprawdzania statusu w systemie Zefir"},
        {-100, u"Błąd wczytania komunikatu XML"},
        {-23, u"Błąd autoryzacji – konto zablokowane"},
        {-22, u"Błąd autoryzacji – hasło wygasło (wymaga zmiany)"},
        {-21, u"Błąd autoryzacji – brak uprawnień do wykonania operacji dla danego TIN"},
        {-3, u"Nie odebrano wszystkich komunikatów"},
        {-2, u"Przerwano wysyłanie/odbieranie komunikatów"},
        {-1, u"Błąd wysyłania/odbierania"},
    };
    constexpr int bezBledu = 1;
    const QString tekst = kod == bezBledu ? QString() : u"IN - "_s + TekstKodu(teksty, kod, u"Błąd nieznany");
    return szczegoly.isEmpty() ? tekst : tekst + u": "_s + szczegoly;
}

QString OpisStatusuCeliny(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Niewysłany"},
        {1, u"Błąd przy wysyłaniu"},
        {2, u"Odrzucony"},
        {3, u"Przyjęty z uwagami"},
        {4, u"Przyjęty bez uwag"},
        {5, u"Przyjęty do kolejki bez uwag"},
        {6, u"Przyjęty do kolejki z uwagami"},
        {7, u"Odrzucony z kolejki"},
        {8, u"Wysłany przez email"},
        {9, u"Wysłany do pliku"},
        {10, u"Oczekuje w kolejce na sprawdzenie"},
        {11, u"Oczekuje z uwagami w kolejce na sprawdzenie"},
        {12, u"Brak dokumentu o zadanym ID w systemie"},
        {13, u"Wysłano wniosek o unieważnienie"},
        {14, u"Brak zgody na anulowanie zgł."},
        {15, u"Wysłano informację o przedstawieniu towaru"},
        {99, u"Przyjęto zgłoszenie do Celiny"},
    };
    return TekstKodu(teksty, kod, u"nieznany status");
}

QString DajTekstStatusuWysylki(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {-1, u"Wysłano część zestawów"},
        {0, u"Brak statusu"},
        {1, u"Błąd przy wysyłaniu"},
        {2, u"Odrzucony"},
        {3, u"Przyjęto z uwagami"},
        {4, u"Przyjęty"},
        {5, u"Przyjęto do kolejki"},
        {6, u"Przyjęty z uwagami do kolejki"},
        {7, u"Odrzucony z kolejki"},
        {8, u"Wysłany przez email"},
        {9, u"Wysłany do pliku"},
        {10, u"Oczekuje w kol. na sprawdzenie"},
        {11, u"Oczekuje w kol. na spr. - uwagi"},
        {13, u"Wysłano wniosek o unieważnienie"},
        {14, u"Brak zgody na anulowanie zgł."},
    };
    return TekstKodu(teksty, kod, QString::number(kod));
}

QString OpisStatusuSAD(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak statusu SAD"},
        {-100, u"Brak statusu SAD"},
        {1, u"Czeka"},
        {2, u"Kontrola"},
        {3, u"Pokontrolna zgoda"},
        {15, u"Zgł. zostało unieważnione"},
        {20, u"Korekta zgłoszenia"},
        {256, u"Zwolniony"},
        {-1, u"Błąd rodzaju SAD"},
    };
    return TekstKodu(teksty, kod, QString::number(kod));
}

QString DajTekstStatusuSADTab(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak statusu"},
        {1, u"Czeka lub brak statusu"},
        {2, u"Do kontroli"},
        {3, u"Pokontrolna zgoda"},
        {5, u"Odmowa"},
        {15, u"Unieważniono zgłoszenie"},
        {20, u"Korekta zgłoszenia"},
        {256, u"Zwolniony"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuECS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak statusu dokumentu"},
        {1, u"Zgłoszono IE515 (SAD)"},
        {5, u"Wysłano IE5PT"},
        {7, u"Odebrano IE5TR"},
        {10, u"Nadany MRN"},
        {15, u"Akceptacja sprostowania"},
        {20, u"Zwolniony do procedury"},
        {25, u"Wysłany wniosek o uniew. (IE514)"},
        {30, u"Unieważniono"},
        {40, u"Wysłano IE507"},
        {45, u"Zgoda na przekr. gr."},
        {50, u"Zgłoszono IE547"},
        {55, u"Nadany MRX"},
        {70, u"Eksport zamknięty"},
        {99, u"Przyjęto zgłoszenie"},
        {-2, u"Wysłano do pliku"},
    };
    return TekstKodu(teksty, kod, DajTekstStatusuPaczki(kod));
}

QString OpisStatusuECS(int kod, int typDokumentu) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Niewysłany"},
        {1, u"Wysłane zgł. do ECS"},
        {5, u"Wysłano zawiad. o przedstawieniu towaru"},
        {7, u"Wyznaczono termin przedstawienia towarów"},
        {10, u"Nadany MRN"},
        {15, u"Zakceptowano sprostowanie"},
        {20, u"Zwolniony do eksportu"},
        {25, u"Wysł. wniosek o uniew. (IE014)"},
        {30, u"Unieważniony"},
        {40, u"Wysłano zawiad. o przybyciu"},
        {45, u"Zgoda na przekr. granicy"},
        {50, u"Wysłano manifest"},
        {55, u"Nadano MRX"},
        {70, u"Eksport zamknięty"},
        {99, u"Przyjęto do przetwarzania"},
        {-2, u"Wysłany do pliku"},
    };
    constexpr int wyslanyWniosek = 25, typZWnioskiemIE6UNW = 7;
    if (kod == wyslanyWniosek && typDokumentu == typZWnioskiemIE6UNW) return u"Wysł. wniosek o uniew. (IE6UNW)"_s;
    return TekstKodu(teksty, kod);
}

QString DajTekstBleduKomunikatu(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak błędu"},
        {6, u"Odrzucenie komunikatu"},
        {10, u"Odrzucenie zgłoszenia/sprostowania"},
        {15, u"Planowana kontrola"},
        {20, u"Odmowa unieważnienia"},
        {25, u"Odmowa zwolnienia do eksportu"},
        {35, u"Odrzucenie zawiad. o przybyciu"},
        {40, u"Odrzucenie zmiany trasy"},
        {45, u"Odmowa przekroczenia granicy"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuPaczki(int kod, int ile) {
    static constexpr TTekstKodu teksty[] = {
        {46, u"Brak dokumentów do pobrania"},
        {47, u"Odbieranie dokumentów"},
        {48, u"Odebrano dokumenty"},
        {49, u"Odebrano utracone dokumenty"},
        {-10, u"Błąd zapisu do bazy danych z powodu nieunikalności nr paczki"},
    };
    constexpr int odebrano = 48, odebranoUtracone = 49;
    const QString tekst = TekstKodu(teksty, kod);
    return (kod == odebrano || kod == odebranoUtracone) && ile > 0 ? u"%1 (%2)"_s.arg(tekst).arg(ile) : tekst;
}

QString DajTekstStatusuNCTS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Niewysłany"},
        {1, u"Zgłoszono IE015/odebrano IE928"},
        {2, u"Nadany MRN/ANR"},
        {3, u"Zwolniony do tranzytu"},
        {4, u"Wysł. wniosek o zwoln. (IE054)"},
        {5, u"Wysł. wniosek o uniew. (IE014)"},
        {6, u"Unieważniony"},
        {7, u"Tranzyt zamknięty"},
        {8, u"Wysłano IE007"},
        {9, u"Zgoda na rozładunek"},
        {10, u"Wysłane uwagi rozładunkowe"},
        {11, u"Zwolniony z tranzytu"},
        {12, u"Obsługa poza ATLAS-em"},
        {13, u"Brak IE007"},
        {99, u"Przyjęto zgłoszenie do tranzytu"},
        {-3, u"Wysłany do systemu"},
        {-2, u"Wysłany do pliku"},
    };
    return TekstKodu(teksty, kod, u"nieznany status");
}

QString DajTekstStatusuTranzytuTab(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {-1, u"Błąd przy wysyłaniu"},
        {0, u"Brak błędu"},
        {1, u"Odrzucone zgł. do tranzytu (IE015)"},
        {2, u"Odmowa zwolnienia do tranzytu"},
        {3, u"Odrzucenie wn. o zwoln. do tranz."},
        {4, u"Odmowa unieważnienia zgłoszenia"},
        {5, u"Planowana kontrola"},
        {6, u"Odrzucenie komunikatu"},
        {7, u"Odrzucenie zawiadom. o przybyciu"},
        {8, u"Odrzucenie uwag rozładunkowych"},
        {9, u""},
        {10, u""},
        {11, u""},
        {12, u""},
        {13, u"Błąd przy wysyłaniu"},
    };
    return TekstKodu(teksty, kod, u"nieznany status");
}

QString DajTekstStatusuGwarancji(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {12, u"Wysłany wn. o zmianę kodów"},
        {13, u"Zmiana kodów gwarancji"},
        {14, u"Wysłane zapyt. o gwarancję"},
        {15, u"Wynik zapytania o gwarancję"},
        {16, u"Wysłana rej. sprzedaży karnetu gwar."},
        {17, u"Wynik rej. sprzedaży karnetu gwar."},
        {20, u"Wysłane zapyt. o gwarancję OSOZ2"},
        {21, u"Wynik zapytania o gwarancję OSOZ2"},
    };
    return TekstKodu(teksty, kod, u"nieznany status");
}

QString DajTekstBleduZefirOSOZ(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {9, u"Błąd komunikatu do ZEFIR/OSOZ"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuRozliczenia(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {18, u"Rozliczenie wpłaty na konto Izby Celnej"},
        {19, u"Stan rozliczenia należności"},
    };
    return TekstKodu(teksty, kod);
}

QString OpisStatusuICS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Niewysłany"},
        {1, u"Wysłano zgł. do ICS"},
        {15, u"Nadano MRN"},
        {20, u"Zaakceptowano sprostowanie"},
        {25, u"Powiadomienie o kontroli / nie ładuj"},
        {30, u"Wysłano wniosek o zmianę trasy"},
        {35, u"Zaakceptowano wniosek o zmianę trasy"},
        {38, u"0 - wysłano zawiad. o przybyciu bez przedst. towaru"},
        {39, u"1 - wysłano zawiad. o przedst. towaru"},
        {40, u"2 - wysłano zawiad. o przybyciu z jednoczesnym przedst. towaru"},
        {45, u"Przyjęto zawiadomienie o przybyciu"},
        {50, u"Zaakceptowano sprost. zaw. o przybyciu"},
        {55, u"Kontrola"},
        {60, u"Zwolniono do wprowadzenia"},
        {65, u"Zwolniono do wprowadzenia/deklaracja"},
        {70, u"Odmowa wprowadzenia"},
        {99, u"Przyjęto zgłoszenie"},
        {-5, u"Statusy różne dla różnych pozycji towarowych"},
        {-2, u"Wysłano do pliku"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstBleduICS(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Brak błędu"},
        {6, u"Odrzucono komunikat"},
        {8, u"Odrzucone zgł."},
        {10, u"Odrzucono sprostowanie"},
        {15, u"Odrzucono wniosek o zmianę trasy"},
        {20, u"Odrzucono zawiadomienie o przybyciu"},
        {25, u"Odrzucono sprostowanie zawiadomienia o przybyciu"},
        {-5, u"Błędy różne dla różnych pozycji towarowych"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStatusuPrzyjecia(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {1, u"Przyjęte zgłoszenie"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstBleduOdrzucenia(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {6, u"Odrzucenie komunikatu"},
    };
    return TekstKodu(teksty, kod);
}

QString DajTekstStanuZwolnienia(int kod) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Niezwolniony"},
        {1, u"Zwolniony"},
        {2, u"Częściowo zwolniony"},
    };
    return TekstKodu(teksty, kod, u"Nieznany stan zwolnienia");
}
