/*
 * Chooses which mapped columns a query reads, writes its select list, and carries the rows that
 * come back into objects. InicjujListaPol settles the choice, DajPolaSQL or DajSelectSQL copies
 * the chosen mappings and numbers their columns, and WczytajZDSDoObiektu reads by those numbers,
 * so the text must be built before rows are read. The text and the reading steps are kept for
 * reuse and dropped when the fields behind them change. The steps point into the lists of copies,
 * which ties their life to those lists.
 */
#include "persistence/mapping/field_selection.h"
#include "base/text/text_queries.h"
#include "db/interfaces.h"

KLASA_DEF(TKtorePolaSQL);  // not registered: declared in code

constexpr int BezWyroznika = -1;

void TKtorePolaSQL::UstawNiepuste(int nrPola, bool niepuste) {
    // The steps hold addresses of elements in the lists that may be about to go, so they are
    // dropped before the base class changes anything. The text goes with them, as it describes the
    // same columns.
    FKroki.clear();
    FPolaSelectSQL.clear();
    TObiekt::UstawNiepuste(nrPola, niepuste);
}

void TKtorePolaSQL::ZerujDane() {
    FKroki.clear();
    FPolaSelectSQL.clear();
    TObiekt::ZerujDane();
}

// ---- The choice

void TKtorePolaSQL::ZacznijOdNowa(int wyroznikPol, int wyroznikPolDod, bool pominPola) {
    // Only the mapper survives. The marks are set after the clearing, which would wipe them;
    // InicjujListaPol compares them next time to see whether the choice is still the same.
    ZerujDaneOprocz({nrMaper});
    SetWyroznikPol(wyroznikPol);
    SetWyroznikPolDod(wyroznikPolDod);
    SetPominPola(pominPola);
}

// Given fields decide first, and additional columns are then ignored. Without any, the choice is
// all columns plus the additional ones asked for.
void TKtorePolaSQL::InicjujListaPol(
    const TQVParam* ktorePola, bool pominPola, const TListaDodatkowaKolumna* dodatkoweKolumny, bool odswiezWyroz) {
    if (ktorePola && ktorePola->IleParam() > 0) {
        const int wyroznik = ktorePola->WyroznikObiektu();
        // The same choice as last time keeps the list and the text already built. Only the marks
        // are compared, not the fields, so equal marks must mean equal lists.
        if (WyroznikPol() == wyroznik && PominPola() == pominPola && WyroznikPolDod() == BezWyroznika) return;
        ZacznijOdNowa(wyroznik, BezWyroznika, pominPola);
        for (int i = 0; i < ktorePola->IleParam(); ++i) {
            TStala pole = ktorePola->GetParamNr(i);
            if (pole.Rodzaj() != vtInteger) pole = ktorePola->ParamToStr(i);
            // Anything but a number has become text by now, and repeats are skipped: 1, 1, "a"
            // leaves 1 and "a". A repeated field would otherwise be selected twice.
            if (!NaLiscie(pole)) ListaPol().DolaczParam({pole});
        }
        return;
    }
    const int wyroznik = dodatkoweKolumny ? dodatkoweKolumny->DajWyroznikObiektu() : BezWyroznika;
    if (WyroznikPol() == BezWyroznika && WyroznikPolDod() == wyroznik && !odswiezWyroz) return;
    // The wish to leave out fields has no meaning without a list of them, so it is stored as false
    // whatever was passed.
    ZacznijOdNowa(BezWyroznika, wyroznik, false);
    if (dodatkoweKolumny) DodatkoweKolumny().KopiujDane(*dodatkoweKolumny);
}

bool TKtorePolaSQL::NaLiscie(const TStala& pole) {
    return std::ranges::any_of(ListaPol().Dane(), [&](const TStala& wpis) {
        // Both kind and text must agree: the number 5 and the text "5" are different entries, one
        // a field number and the other a path.
        return wpis.Rodzaj() == pole.Rodzaj() && wpis.Wartosc().JakoTekst() == pole.Wartosc().JakoTekst();
    });
}

// ---- The select list

template<class TLista>
typename TLista::TElement& TKtorePolaSQL::DodajKopie(TLista& lista, const TPoleMaperaBazoweDB& pole) {
    FKroki.clear();
    auto& kopia = lista.Dodaj();
    kopia.KopiujDane(pole);
    // Only mappings with a column use up a number. If the second of three has none, the first and
    // third get 0 and 1, matching their places in the select list.
    if (kopia.MaKolumneWZapytaniu()) kopia.SetNrPolaWZapyt(qint16(FAktNrPolaZap++));
    return kopia;
}

TPoleSQLWgIndeksu& TKtorePolaSQL::DodajPoleDBDoZapyt(const TPoleMaperaIndeksDB& pole) {
    return DodajKopie(PolaSQLWgIndeksu(), pole);
}

TPoleSQLWgSciezki& TKtorePolaSQL::DodajPoleDBDoZapyt(const TPoleMaperaSciezkaDB& pole) {
    return DodajKopie(PolaSQLWgSciezki(), pole);
}

static bool BrakNazwyKolumny(const TPoleMaperaBazoweDB& pole) {
    return pole.MaKolumneWZapytaniu() && JestPusty(pole.PoleDB());
}

TPoleSQLWgIndeksu* TKtorePolaSQL::DodajPoleDBDoZapyt(int nrPola, bool zglosBlad) {
    const QString tabela = Maper().NazwaTabeli();
    const TPoleMaperaIndeksDB* pole = Maper().ZnajdzWgIndeksu(nrPola);
    // A missing mapping is an error only if the caller wants that, else null. A mapping found
    // without its column name is an error in both cases.
    if (!pole && zglosBlad) ZglosBladFmt(u"Nie odnaleziono pola mapera tabeli %s o indeksie %d", {tabela, nrPola});
    if (!pole) return nullptr;
    if (BrakNazwyKolumny(*pole)) ZglosBladFmt(u"Brak nazwy pola w maperze tabeli %s o indeksie %d", {tabela, nrPola});
    return &DodajPoleDBDoZapyt(*pole);
}

// Looks for the path and, if it is not mapped, for its ancestors, whose column may hold the part
// wanted. For "A.B.C" it tries "A.B.C", then "A.B", then the field "A" by its number in the class
// of the object. Null means that an ancestor is already in the query and nothing has to be added;
// if none fits, it is an error.
TPoleMaperaBazoweDB* TKtorePolaSQL::DodajPoleDBDoZapyt(const QString& sciezka) {
    const TMaperObiektTabelaDB& maper = Maper();
    for (QString szukana = sciezka;;) {
        if (const TPoleMaperaSciezkaDB* pole = maper.ZnajdzWgSciezki(szukana)) {
            if (BrakNazwyKolumny(*pole))
                ZglosBladFmt(u"Brak nazwy pola w maperze tabeli %s o ścieżce %s", {maper.NazwaTabeli(), szukana});
            return &DodajPoleDBDoZapyt(*pole);
        }
        // Without a dot the position is -1, and left(-1) would return the whole path; the lower
        // limit of 0 makes the ancestor empty and so ends the climb.
        const QString przodek = szukana.left(std::max<qsizetype>(szukana.lastIndexOf(u'.'), 0));
        if (przodek.contains(u'.')) {
            if (JestPoleDB(przodek)) return nullptr;
            szukana = przodek;
            continue;
        }
        const TKlasa* klasa = przodek.isEmpty() ? nullptr : maper.KlasaObiektu();
        if (const int nrPola = klasa ? JakoLubBlad<TObiekt>(klasa->Wzor()).NrPolaONazwie(przodek) : -1; nrPola >= 0) {
            if (JestPoleDB(nrPola)) return nullptr;
            if (TPoleSQLWgIndeksu* kopia = DodajPoleDBDoZapyt(nrPola, false)) return kopia;
        }
        ZglosBladFmt(u"Nie odnaleziono pola mapera tabeli %s o ścieżce %s", {maper.NazwaTabeli(), szukana});
    }
}

std::vector<TPoleMaperaBazoweDB*> TKtorePolaSQL::WezWszystkie() {
    std::vector<TPoleMaperaBazoweDB*> kopie;
    const auto wez = [&](const auto& pole, const TStala& klucz) {
        // The list holds what to leave out here. It is empty when no fields were given, and then
        // nothing is skipped.
        if (!pole.MaKolumneWZapytaniu() || NaLiscie(klucz)) return;
        // Columns marked as additional come in only when they were asked for by name or number.
        if (pole.JestZapOdczyt(cpmDodatkowe) && !DodatkoweKolumny().JestKolumna(klucz)) return;
        kopie.push_back(&DodajPoleDBDoZapyt(pole));
    };
    for (const TPoleMaperaIndeksDB& pole : Maper().PolaMaperaIndeks())
        wez(pole, pole.IndeksPolaOb());
    for (const TPoleMaperaSciezkaDB& pole : Maper().PolaMaperaSciezka())
        wez(pole, pole.SciezkaPolaOb());
    // Relations are copied regardless of the list and are not returned, for the result is only
    // used to write columns.
    for (const TPoleMaperaRelacjaDB& relacja : Maper().PolaMaperaRelacje())
        PolaSQLRelacyjne().Dodaj().KopiujDane(relacja);
    return kopie;
}

std::vector<TPoleMaperaBazoweDB*> TKtorePolaSQL::WezWybrane() {
    std::vector<TPoleMaperaBazoweDB*> kopie;
    const TListaPolMaperRelacja& relacje = Maper().PolaMaperaRelacje();
    for (const TStala& pole : ListaPol().Dane()) {
        if (pole.Rodzaj() != vtInteger) {
            // May add a null when an ancestor already covers the path; DajPolaSQL passes over it.
            kopie.push_back(DodajPoleDBDoZapyt(pole.Wartosc().JakoTekst()));
            continue;
        }
        const int nrPola = pole.Wartosc().JakoInteger();
        // A number that belongs to a relation brings no column, so relations are searched first;
        // looked up as a column it could end in an error.
        const TZnalezione relacja = relacje.JestObiekt({TPoleMaperaRelacjaDB::nrIndeksPola}, {nrPola});
        if (relacja && nrPola >= 0)
            PolaSQLRelacyjne().Dodaj().KopiujDane(*relacje[relacja.Gdzie]);
        else
            kopie.push_back(DodajPoleDBDoZapyt(nrPola, true));
    }
    return kopie;
}

QString TKtorePolaSQL::DajPolaSQL(int numerujOd) {
    // Once built, the text is returned as it is and numerujOd has no effect, so the numbers stay
    // those of the first build.
    if (!FPolaSelectSQL.isEmpty()) return FPolaSelectSQL;
    FAktNrPolaZap = numerujOd;
    // The copies are made anew, or a second build would add them to the old ones.
    ZerujDanePol({nrPolaSQLWgIndeksu, nrPolaSQLWgSciezki, nrPolaSQLRelacyjne});
    QStringList kolumny;
    // No list takes all columns, a list with PominPola takes all but those listed, and a list
    // alone takes just those listed, in their order.
    for (const TPoleMaperaBazoweDB* pole : !GetMaWartosc(nrListaPol) || PominPola() ? WezWszystkie() : WezWybrane())
        if (pole && pole->MaKolumneWZapytaniu()) kolumny += Maper().PrefiksKolumny(*pole) + pole->PoleDBzAliasemPola();
    return FPolaSelectSQL = kolumny.join(u", ");
}

QString TKtorePolaSQL::DajSelectSQL(bool dolaczQVOF, bool dodZlacz, bool distinct) {
    TMaperObiektTabelaDB& maper = Maper();
    const TDaneMaperQVOF& qvof = maper.DaneMaperQVOF();
    QString sql = u"Select "_s + (distinct ? u" distinct "_s : QString()) + DajPolaSQL(0);
    // Must follow DajPolaSQL, which leaves the next free number behind: after three columns 0 to 2
    // the added one is 3. Without it the number is -1.
    FNrPolaZapytQVOF = dolaczQVOF && !qvof.PoleQVOF().isEmpty() ? FAktNrPolaZap : -1;
    if (FNrPolaZapytQVOF >= 0) sql += u',' + qvof.PoleQVOF();
    sql += u" From "_s + maper.NazwaTabeli();
    if (!JestPusty(maper.AliasTabeli())) sql += u' ' + PrzytnijTekst(maper.AliasTabeli());
    if (dodZlacz) sql += u' ' + qvof.DodZlaczQVOF();
    return sql;
}

std::optional<int> TKtorePolaSQL::DajNrPolaZapyt(int nrPola) const {
    // Searched from the end, so of several copies of one field the last counts. No value means
    // that the field is not in the query.
    for (const TPoleSQLWgIndeksu& pole : ListaLubPusta(PolaSQLWgIndeksuLubNic()).OdKonca())
        if (pole.IndeksPolaOb() == nrPola) return pole.NrPolaWZapyt();
    return {};
}

std::optional<int> TKtorePolaSQL::DajNrPolaZapyt(const QString& sciezka) const {
    // Paths are compared without regard to case.
    for (const TPoleSQLWgSciezki& pole : ListaLubPusta(PolaSQLWgSciezkiLubNic()).OdKonca())
        if (PorownajWgCp1250(pole.SciezkaPolaOb(), sciezka, rlRozmLiterNiewazny) == 0) return pole.NrPolaWZapyt();
    return {};
}

// ---- Reading

// A column with the whole object goes first, for reading it clears the object.
void TKtorePolaSQL::UlozKroki() {
    const auto dodaj = [this](auto& pole, int nrPola, const QString& sciezka) {
        // Columns marked as not to be copied stay in the query but get no step.
        if (pole.MaKolumneWZapytaniu() && !pole.JestZapOdczyt(cpmBezPrzepisania))
            FKroki.push_back({&pole, pole.NrPolaWZapyt(), nrPola, sciezka, pole.FunWczytajPoleZDS()});
    };
    // A whole-object column without a reading function of its own gets no step at all, since the
    // next loop takes only numbers from 0 up.
    for (TPoleSQLWgIndeksu& pole : PolaSQLWgIndeksu())
        if (pole.IndeksPolaOb() < 0 && pole.FunWczytajPoleZDS()) dodaj(pole, pole.IndeksPolaOb(), {});
    for (TPoleSQLWgIndeksu& pole : PolaSQLWgIndeksu().OdKonca())
        if (pole.IndeksPolaOb() >= 0) dodaj(pole, pole.IndeksPolaOb(), {});
    for (TPoleSQLWgSciezki& pole : PolaSQLWgSciezki())
        dodaj(pole, -1, pole.SciezkaPolaOb());
}

void TKtorePolaSQL::WczytajWiersz(IQVDataSetRO& zbior, TObiekt& obiekt) {
    for (TKrokOdczytu& krok : FKroki) {
        IQVFieldRO& kolumna = zbior.PoleNr(krok.NrKolumny);
        // A null writes nothing, so the field keeps its earlier value. An object that is used
        // again must be cleared by the caller.
        if (kolumna.IsNull()) continue;
        TPoleObiektuMapera cel{&obiekt, krok.NrPola};
        // Found anew for each row, because every row of a list has its own object and the path may
        // lead into one nested in it.
        if (!krok.Sciezka.isEmpty()) cel = TPoleObiektuMapera::Z(obiekt.ObiektIPole(krok.Sciezka, true));
        if (!cel.Obiekt) ZglosBlad(u"Brak pola "_s + krok.Sciezka);
        if (krok.Wlasny) {
            krok.Wlasny(*cel.Obiekt, cel.NrPola, kolumna);
            continue;
        }
        // The class of the field is looked at once, at the first row with a value, and the reading
        // found is used for the rows after it.
        if (!krok.Domyslny) {
            const TKlasa* klasa = cel.NrPola < 0 ? &cel.Obiekt->Klasa() : cel.Obiekt->TypPolaNr(cel.NrPola);
            krok.Domyslny = krok.Pole->UstawFunWczytajPole(klasa);
        }
        krok.Domyslny(*cel.Obiekt, cel.NrPola, kolumna);
    }
}

void TKtorePolaSQL::WczytajZDSDoObiektu(IQVDataSetRO& zbior, TObiektBazowy& cel) {
    if (FKroki.empty()) UlozKroki();
    // A single object takes the current row and does not move the data set, so the caller must
    // stand on a row. A list is cleared first and takes the rows from the current one to the end.
    if (auto* obiekt = Jako<TObiekt>(&cel)) {
        WczytajWiersz(zbior, *obiekt);
    } else {
        auto& lista = JakoLubBlad<TListaObiektow>(cel);
        lista.ZerujDane();
        for (; !zbior.JestKoniec(); zbior.Nastepny())
            WczytajWiersz(zbior, JakoLubBlad<TObiekt>(lista.DodajObiekt()));
    }
    // Called once after the reading, with the list as a whole when a list was filled, not for each
    // of its rows.
    if (const TOnCalcFields& poOdczycie = Maper().OnCalcFields) poOdczycie(cel, zbior, *this);
}
