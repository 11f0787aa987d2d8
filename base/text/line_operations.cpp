#include "base/text/line_operations.h"
#include "base/core/memory_blocks.h"
#include "base/core/value_order.h"
#include "base/text/text_changes.h"
#include <numeric>

static int Porownaj(QStringView jeden, QStringView drugi, bool caseSensitive) {
    return PorownajTekstyWgOpcji(jeden, drugi, caseSensitive ? rlRozmLiterWazny : rlRozmLiterNiewazny, lokPolski);
}

static bool Pusta(const QString& linia, bool takzeBiale) { return takzeBiale ? JestPusty(linia) : linia.isEmpty(); }

void SortStrings(TStringList& lista, bool caseSensitive) {
    lista.CustomSort([&](int nr1, int nr2) { return Porownaj(lista[nr1], lista[nr2], caseSensitive); });
}

bool FindString(const TStringList& posortowana, QStringView tekst, int& nr, bool caseSensitive) {
    nr = 0;
    for (int koniec = posortowana.Count(); nr < koniec;) {
        const int srodek = std::midpoint(nr, koniec);
        if (Porownaj(posortowana[srodek], tekst, caseSensitive) < 0)
            nr = srodek + 1;
        else
            koniec = srodek;
    }
    return nr < posortowana.Count() && Porownaj(posortowana[nr], tekst, caseSensitive) == 0;
}

TStringList& SetSortedDupIgnore(TStringList& lista, bool caseSensitive) {
    lista.Clear();
    lista.SetSorted(true);
    lista.SetDuplicates(dupIgnore);
    lista.SetCaseSensitive(caseSensitive);
    return lista;
}

bool JestNaLiscie(QStringView tekst, const TStringList* lista) { return lista && ContainsString(*lista, tekst); }

bool ContainsString(const TStringList& lista, QStringView tekst) { return lista.IndexOf(tekst) >= 0; }

bool ContainsOneOfStrings(const TStringList& lista, TTeksty teksty) {
    return std::ranges::any_of(teksty, [&](QStringView tekst) { return ContainsString(lista, tekst); });
}

int IndexOfLineContaining(const TStringList& lista, QStringView fragment, bool caseInsensitive) {
    for (int nr = 0; nr < lista.Count(); ++nr)
        if (ZawieraFragment(lista[nr], fragment, caseInsensitive ? zlBezWielkosciAZ : zlDokladna)) return nr;
    return -1;
}

// From the end, so that the numbers of the lines still to be asked about stay. Whether any was deleted.
template<class TWarunek> static bool Usun(TStringList& lista, TWarunek zbedna) {
    const int ile = lista.Count();
    for (int nr = ile - 1; nr >= 0; --nr)
        if (zbedna(nr)) lista.Delete(nr);
    return lista.Count() < ile;
}

bool DeleteString(TStringList& lista, QStringView tekst) {
    return Usun(lista, [&](int nr) { return lista[nr] == tekst; });
}

bool DeleteStrings(TStringList& lista, const TStringList& zbedne) {
    if (&lista == &zbedne) {
        lista.Clear();
        return true;
    }
    bool usunieto = false;
    for (const QString& tekst : zbedne)
        usunieto |= DeleteString(lista, tekst);
    return usunieto;
}

bool RemoveDuplicates(TStringList& lista) {
    if (lista.Sorted()) return Usun(lista, [&](int nr) { return lista.IndexOf(lista[nr]) < nr; });
    TStringList znane;
    SetSortedDupIgnore(znane, lista.CaseSensitive());
    znane.SetDokladna(lista.Dokladna());
    return Usun(lista, [&](int nr) { return !AddedString(znane, lista[nr]); });
}

bool RemoveEmptyStrings(TStringList& lista, bool takzeBiale) {
    return Usun(lista, [&](int nr) { return Pusta(lista[nr], takzeBiale); });
}

bool RemoveLastEmptyStrings(TStringList& lista, bool takzeBiale) {
    int ile = lista.Count();
    while (ile > 0 && Pusta(lista[ile - 1], takzeBiale))
        --ile;
    const bool usuwa = ile < lista.Count();
    ShrinkToSize(lista, ile);
    return usuwa;
}

bool TrimToLength(TStringList& lista, int dlugosc) {
    bool skrocono = false;
    for (int nr = 0; nr < lista.Count(); ++nr) {
        if (lista[nr].size() <= dlugosc) continue;
        lista.SetStrings(nr, lista[nr].left(dlugosc));
        skrocono = true;
    }
    return skrocono;
}

void TrimAllStrings(TStringList& lista, bool usunPuste) {
    const bool sorted = lista.Sorted();
    lista.SetSorted(false);
    for (int nr = 0; nr < lista.Count(); ++nr)
        lista.SetStrings(nr, PrzytnijTekst(lista[nr]));
    if (usunPuste) RemoveEmptyStrings(lista);
    lista.SetSorted(sorted);
}

bool AllStringsEmpty(const TStringList& lista, bool takzeBiale) {
    return DoWhile(lista, [takzeBiale](const QString& linia) { return Pusta(linia, takzeBiale); });
}

void ShrinkToSize(TStringList& lista, int ile) {
    while (lista.Count() > std::max(ile, 0))
        DeleteLastLine(lista);
}

QString LastLine(const TStringList& lista) { return DajWierszListy(lista, lista.Count()); }

QString ExtractLastLine(TStringList& lista) {
    QString linia = LastLine(lista);
    DeleteLastLine(lista);
    return linia;
}

void DeleteLastLine(TStringList& lista) {
    if (lista.Count()) lista.Delete(lista.Count() - 1);
}

void NilAllObjects(TStringList& lista) {
    for (int nr = 0; nr < lista.Count(); ++nr)
        lista.SetObjects(nr, nullptr);
}

void DoInsert(TStringList& lista, int nr, const QString& tekst) { lista.InsertItem(std::max(nr, 0), tekst); }

void DoInsertObject(TStringList& lista, int nr, const QString& tekst, TObiektLinii obiekt) {
    lista.InsertItem(nr, tekst, obiekt);
}

int AddFormatted(TStringList& lista, QStringView wzor, TStale dane) { return lista.Add(Format(wzor, dane)); }

bool AddedString(TStringList& lista, const QString& tekst) {
    int nr = 0;
    return AddedStringAt(lista, tekst, nr);
}

bool AddedStringAt(TStringList& lista, const QString& tekst, int& nr) {
    const int ile = lista.Count();
    nr = lista.Add(tekst);
    return lista.Count() > ile;
}

bool AddedFormatted(TStringList& lista, QStringView wzor, TStale dane) {
    return AddedString(lista, Format(wzor, dane));
}

bool AddedFormattedAt(TStringList& lista, QStringView wzor, TStale dane, int& nr) {
    return AddedStringAt(lista, Format(wzor, dane), nr);
}

int AddIfMissing(TStringList& lista, const QString& tekst, bool tylkoNiepusty) {
    return (tylkoNiepusty && tekst.isEmpty()) || ContainsString(lista, tekst) ? -1 : lista.Add(tekst);
}

int AddStringsIfMissing(TStringList& lista, const TStringList& teksty, bool tylkoNiepuste) {
    int ostatni = -1;
    for (const QString& tekst : teksty)
        if (const int nr = AddIfMissing(lista, tekst, tylkoNiepuste); nr >= 0) ostatni = nr;
    return ostatni;
}

int AddIfNotEmpty(TStringList& lista, const QString& tekst) { return tekst.isEmpty() ? -1 : lista.Add(tekst); }

void AddStrings(TStringList& lista, const TStringList& teksty, int ileWLinii, QStringView separator) {
    if (ileWLinii < 1) ZglosBladFmt(u"Niepoprawna liczba tekstów w linii: %d", {ileWLinii});
    const int ile = teksty.Count();  // it may be the same list
    QString linia;
    for (int nr = 0; nr < ile; ++nr) {
        linia += teksty[nr];
        if (nr < ile - 1) linia += separator;
        if ((nr + 1) % ileWLinii == 0) lista.Add(std::exchange(linia, {}));
    }
    AddIfNotEmpty(lista, linia);
}

void AssignStrings(TStringList& lista, const TStringList& teksty) {
    if (&lista == &teksty) return;
    RemoveAllStrings(lista);
    lista.AddStrings(teksty);
}

TStringList& AddWideStrings(TStringList& lista, const TWideStringList& teksty) {
    const TJednaZmiana zmiana(lista);
    AssignStrings(lista, teksty);
    return lista;
}

QString DajWierszListy(const TStringList& lista, int nrWiersza) {
    return nrWiersza < 1 || nrWiersza > lista.Count() ? QString() : lista[nrWiersza - 1];
}

QString PolaczListe(const TStringList& lista, int pierwszy, int ostatni, QStringView cudzyslow, QStringView separator) {
    QString tekst;
    pierwszy = std::max(pierwszy, 1);
    for (int nr = pierwszy; nr <= std::min(ostatni, lista.Count()); ++nr) {
        if (nr > pierwszy) tekst += separator;
        tekst.append(cudzyslow).append(lista[nr - 1]).append(cudzyslow);
    }
    return tekst;
}

QString PolaczTekstyListy(const TStringList& lista, QStringView separator, bool przytnij, bool pominPuste) {
    QString tekst;
    bool pierwszy = true;
    for (const QString& linia : lista) {
        const QStringView czesc = przytnij ? PrzytnijBiale(linia) : QStringView(linia);
        if (pominPuste && czesc.isEmpty()) continue;
        if (!std::exchange(pierwszy, false)) tekst += separator;
        tekst += czesc;
    }
    return tekst;
}

QString GetApostrophedList(const TStringList& lista) {
    QString tekst;
    for (const QString& linia : lista) {
        if (!tekst.isEmpty()) tekst += u',';
        tekst += u'\'' + PodwojApostrofy(linia) + u'\'';
    }
    return tekst;
}

QString WrappedText(const TStringList& lista, int szerokosc, QStringView separator, bool przytnij) {
    QString tekst;
    qsizetype poczatekLinii = 0;
    for (int nr = 0; nr < lista.Count(); ++nr) {
        QString czesc = przytnij ? PrzytnijTekst(lista[nr]) : lista[nr];
        if (nr < lista.Count() - 1) czesc += separator;
        if (nr > 0 && tekst.size() - poczatekLinii + czesc.size() > szerokosc) {
            tekst += u'\r';
            poczatekLinii = tekst.size();
        }
        tekst += czesc;
    }
    return tekst;
}

void AlignNames(TStringList& lista) {
    qsizetype najdluzsza = 0;
    for (const QString& linia : lista)
        najdluzsza = std::max(najdluzsza, TekstPrzedZnakiem(linia, u'=').size());
    for (int nr = 0; nr < lista.Count(); ++nr) {
        const auto [nazwa, wartosc] = PodzielTekstNaZnaku(lista[nr], u'=');
        lista.SetStrings(nr, DopelnijDoDlugosci(nazwa.toString(), int(najdluzsza)) + u" = "_s + wartosc.toString());
    }
}

int TextLength(const TStringList& lista) {
    qsizetype dlugosc = lista.Count() * lista.LineBreak().size();
    for (const QString& linia : lista)
        dlugosc += linia.size();
    return int(dlugosc);
}

qint64 SavedMemory(const TStringList& lista) {
    qint64 bajty = 0;
    for (QString linia : lista) {
        const auto* blok = linia.data_ptr().d_ptr();                              // none for literals
        if (blok) bajty += (blok->ref_.loadRelaxed() - 2) * PamiecTekstu(linia);  // without the list and this copy
    }
    return bajty;
}

QString NormalizujListeKodow(QString kody, TStringList* lista, bool duzeLitery) {
    if (!lista) {
        TStringList posortowana;
        return NormalizujListeKodow(kody, &SetSortedDupIgnore(posortowana, false), duzeLitery);
    }
    for (QChar& znak : kody)
        if (znak == u';' || znak <= u' ')
            znak = u',';
        else if (duzeLitery && JestLitera(znak))
            znak = DuzaLitera(znak);
    lista->SetCommaText(kody);
    RemoveEmptyStrings(*lista, true);
    return lista->CommaText();
}

void ForEachString(const TStringList& lista, const std::function<void(const QString&)>& akcja) {
    for (const QString& linia : lista)
        akcja(linia);
}

void ForEachString(const TStringList& lista, const std::function<void(const QString&, int)>& akcja) {
    for (int nr = 0; nr < lista.Count(); ++nr)
        akcja(lista[nr], nr);
}

bool DoWhile(const TStringList& lista, const std::function<bool(const QString&)>& warunek) {
    return !AnyString(lista, std::not_fn(warunek));
}

bool AnyString(const TStringList& lista, const std::function<bool(const QString&)>& warunek) {
    for (const QString& linia : lista)
        if (warunek(linia)) return true;
    return false;
}

qintptr IncrementObject(TStringList& lista, int nr, int oIle) {
    const qintptr liczba = lista.Objects(nr).Liczba() + oIle;
    lista.SetObjects(nr, liczba);
    return liczba;
}

void ZliczTekst(const QString& tekst, TStringList& lista, int ile, bool pominBialy) {
    if (pominBialy && JestPusty(tekst)) return;
    IncrementObject(lista, lista.Add(tekst), ile);
}

// Of equally good lines the first one, unless it is empty.
template<class TLepsza> static QString NajlepszaLinia(const TStringList& lista, TLepsza lepsza) {
    int wybrana = 0;
    for (int nr = 1; nr < lista.Count(); ++nr) {
        const qintptr liczba = lista.Objects(nr).Liczba();
        const qintptr dotad = lista.Objects(wybrana).Liczba();
        if (lepsza(liczba, dotad) || (liczba == dotad && lista[wybrana].isEmpty())) wybrana = nr;
    }
    return DajWierszListy(lista, wybrana + 1);
}

QString DajNajczestszyTekst(const TStringList& lista) { return NajlepszaLinia(lista, std::greater()); }

QString DajNajrzadszyTekst(const TStringList& lista) { return NajlepszaLinia(lista, std::less()); }

QString DajMedianeTekstu(const TStringList& lista) {
    const int srodek = lista.Count() / 2;
    if (lista.Sorted()) return DajWierszListy(lista, srodek + 1);
    std::vector<int> kolejnosc(lista.Count());
    std::iota(kolejnosc.begin(), kolejnosc.end(), 0);
    std::ranges::stable_sort(kolejnosc, {}, [&](int nr) { return lista.Objects(nr).Liczba(); });
    return kolejnosc.empty() ? QString() : lista[kolejnosc[srodek]];
}

QChar OstatniZnakBuildera(const QString& budowany) { return budowany.isEmpty() ? QChar() : budowany.back(); }

void DopiszListeDoBuildera(QString& budowany, const TStringList& lista, QStringView separator) {
    budowany += PolaczTekstyListy(lista, separator);
}
