/*
 * Three modal dialogs edit a range of dates, a single period of the user, and the set of periods
 * on offer. They share a base that puts OK and Anuluj below the content and lets OK close the
 * window only when the derived Zatwierdz accepts the input. The exported functions fill a dialog
 * from the caller's object, show it, and read the result back after mrOk. The list dialog works on
 * its own copy of the periods and opens the single-period dialog for each addition or edit.
 */
#include "gui/filters/dates/period_windows.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "gui/controls/companions.h"
#include "gui/forms/form.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include <QBoxLayout>

namespace {

// A dialog whose OK asks Zatwierdz.
class TOknoOkresu : public TQVForm {
protected:
    TOknoOkresu(const QString& nazwa, const QString& tytul) : TQVForm(nazwa, tytul) {
        UstawBorderStyle(bsDialog);
        Position = poScreenCenter;
    }
    virtual bool Zatwierdz() { return true; }

    // Creates butOk, so it has to run before Powiaz, which hands that pointer on as a neighbour.
    // The cast further down relies on Kolumna giving a box layout.
    void Zbuduj(const QString& naglowek, int szerokosc, QLayout* tresc) {
        butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s);
        TQVButton* butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel);
        setLayout(Kolumna({tresc, Wiersz({{}, butOk, butAnuluj})}));
        DodajNaglowek(naglowek);
        const QMargins marginesy = layout()->contentsMargins();
        // The strut is the least width inside the margins, while szerokosc counts them in: 214
        // with margins of 9 on both sides gives a strut of 196.
        static_cast<QBoxLayout*>(layout())->addStrut(szerokosc - marginesy.left() - marginesy.right());
        butOk->UstawSasiada(sasPrawo, butAnuluj);
        connect(butOk, &QPushButton::clicked, this, [this] {
            if (Zatwierdz()) done(mrOk);
        });
    }
    // Down and next lead from the upper control to the lower one, and from there to OK.
    void Powiaz(TKontrolkaBazowa& gorna, TKontrolkaBazowa& dolna) {
        for (const TSasiad kierunek : {sasDol, sasNastepny}) {
            gorna.UstawSasiada(kierunek, &dolna.Widget());
            dolna.UstawSasiada(kierunek, butOk);
        }
    }
    // The result is false in every case, so a check can show the message, move the focus and
    // refuse OK in one return statement.
    static bool Odmow(QWidget& winna, const QString& tekst) {
        PokazKomunikatOK(tekst, mtInformation);
        winna.setFocus();
        return false;
    }

    TQVButton* butOk = nullptr;
};

class TOknoEdytujZakresDat : public TOknoOkresu {
public:
    TOknoEdytujZakresDat(TDateTime od, TDateTime doDnia, int focusNa)
        : TOknoOkresu(u"OknoEdytujZakresDat"_s, u"Okno edycji zakresu dat"_s),
          edOd(PoleDaty(u"edOd"_s, u"Od dnia:"_s, od)), edDo(PoleDaty(u"edDo"_s, u"Do dnia:"_s, doDnia)) {
        WyrownajOpisy({edOd, edDo});
        Zbuduj(u"Zakres dat"_s, 214, Kolumna({edOd, edDo}));
        Powiaz(*edOd, *edDo);
        (focusNa > FokusNaOd ? edDo : edOd)->setFocus();
    }
    // Text that is no date in the user's settings gives a default TDateTime. The result alone does
    // not tell an empty field from a wrong one, so Zatwierdz also asks CzyPusto.
    static TDateTime Data(const TQVExtEdit& pole) {
        return TryStrToDate(pole.Text(), UstawieniaUzytkownika()).value_or(TDateTime());
    }

    TQVExtEdit *const edOd, *const edDo;

private:
    static TQVExtEdit* PoleDaty(const QString& nazwa, const QString& opis, TDateTime data) {
        auto* pole = Nowa<TQVExtEdit>(nazwa);
        pole->UstawTypDanych(tdData);
        pole->UstawOpisTekst(opis);
        // Without a positive day count the field stays empty, which stands for an open end of the
        // range.
        if (data.Dni > 0) pole->WpiszData(data);
        return pole;
    }
    bool Zatwierdz() override {
        // An empty field is no error, so either end may stay open. A filled one must give a
        // positive day count.
        const auto bledna = [](const TQVExtEdit& pole) { return !pole.CzyPusto() && Data(pole).Dni <= 0; };
        if (bledna(*edOd)) return Odmow(*edOd, u"Niepoprawna data początkowa."_s);
        if (bledna(*edDo)) return Odmow(*edDo, u"Niepoprawna data końcowa."_s);
        // The order matters only when both ends are given, and equal dates pass: 10 May to 10 May
        // is a range of one day, 10 May to 9 May is refused.
        if (!edOd->CzyPusto() && !edDo->CzyPusto() && Data(*edDo) < Data(*edOd))
            return Odmow(*edDo, u"Data końcowa jest mniejsza od daty początkowej."_s);
        return true;
    }
};

class TOknoEdytujUzytOkresWg : public TOknoOkresu {
public:
    explicit TOknoEdytujUzytOkresWg(const TUzytOkresWg& okres)
        : TOknoOkresu(u"OknoEdytujUzytOkresWg"_s, u"Edycja okresu użytkownika"_s) {
        // Five digits are enough for the highest limit, 11000, and keep the number well within an
        // int.
        constexpr int NajwiecejCyfr = 5;
        edIle->UstawTypDanych(tdInt);
        edIle->UstawMaxLength(NajwiecejCyfr);
        edIle->UstawOpisTekst(u"Ile:"_s);
        edIle->UstawText(okres.GetTekstowo(TUzytOkresWg::nrIle));
        cmbDotyczy->UstawStyle(csDropDownList);
        cmbDotyczy->UstawOpisTekst(u"Dotyczy: "_s);
        // Each item carries its unit as data. Czego reads that, so the order of the items may
        // change without harm.
        for (int jednostka = owDzien; jednostka >= owRok; --jednostka)
            cmbDotyczy->addItem(OpisLiczbyOkresow(1, jednostka).toString(), jednostka);
        cmbDotyczy->UstawItemIndex(cmbDotyczy->findData(int(okres.Czego())), 0);
        WyrownajOpisy({edIle, cmbDotyczy});
        Zbuduj(u"Okres użytkownika"_s, 247, Kolumna({Wiersz({edIle, {}}), cmbDotyczy}));
        Powiaz(*edIle, *cmbDotyczy);
        edIle->setFocus();
    }
    // Text that is no number, such as an empty field, counts as 1; OK then accepts it and 1 is
    // what gets stored.
    int Ile() const { return TryStrToInt(edIle->Text()).value_or(1); }
    qint16 Czego() const { return qint16(cmbDotyczy->currentData().toInt()); }

private:
    bool Zatwierdz() override {
        // After 5 Polish takes the genitive plural, the form that the message needs after "Ilość".
        constexpr int FormaMnoga = 5;
        // The limit follows the chosen unit: 400 passes for days, where it is 11000, but not for
        // years, where it is 30.
        const int najwiecej = NajwiecejOkresow(Czego());
        if (Ile() >= 1 && Ile() <= najwiecej) return true;
        return Odmow(*edIle,
            Format(u"Ilość %s musi mieścić się między 1 a %d", {OpisLiczbyOkresow(FormaMnoga, Czego()), najwiecej}));
    }

    TQVExtEdit* const edIle = Nowa<TQVExtEdit>(u"edIle"_s);
    TQVExtComboBox* const cmbDotyczy = Nowa<TQVExtComboBox>(u"cmbDotyczy"_s);
};

class TOknoEdytujOkresWg : public TOknoOkresu {
public:
    explicit TOknoEdytujOkresWg(TOkresWg& okresWg)
        : TOknoOkresu(u"OknoEdytujOkresWg"_s, u"Edycja stałych okresów dat"_s) {
        // From here on the grid and the buttons change only this copy; Spakuj carries it back
        // after OK.
        FOkresy.KopiujDane(okresWg.ListaUzytOkresWg());
        WypelnijStale(okresWg.BezStalych());
        PrzygotujGrid();
        Zbuduj(u"Okresy dat"_s, 302,
            Kolumna({Napis(u"Stałe okresy:"_s), clbStaleOkresy, Napis(u"Okresy użytkownika:"_s), lgrOkresy,
                Wiersz({butDodaj, butEdytuj, butUsun, {}})}));
        resize(sizeHint().width(), 400);
        connect(butDodaj, &QPushButton::clicked, this, [this] { Dodaj(); });
        connect(butEdytuj, &QPushButton::clicked, this, [this] { Edytuj(); });
        connect(butUsun, &QPushButton::clicked, this, [this] { Usun(); });
        Odswiez(nullptr);
    }
    // FOkresy is destroyed before the base class deletes the child widgets, so the grid has to let
    // go of the list first.
    ~TOknoEdytujOkresWg() override { lgrOkresy->SetListaGrida(nullptr); }

    void Spakuj(TOkresWg& okresWg) const {
        okresWg.ListaUzytOkresWg().KopiujDane(FOkresy);
        // The list holds the fixed periods that are switched off. It is emptied first, or a period
        // that was checked again would stay excluded.
        okresWg.BezStalych().ZerujDane();
        for (int nr = 0; nr < clbStaleOkresy->count(); ++nr) {
            if (!clbStaleOkresy->Checked(nr))
                okresWg.BezStalych().DodajWartosc(clbStaleOkresy->item(nr)->data(Qt::UserRole).toInt());
        }
    }

private:
    void WypelnijStale(const TPoleIntList& bezStalych) {
        TStringList wszystkie;
        // A fresh TOkresWg supplies the names, and the array below sets which fixed periods appear
        // and in what order. The user role keeps the number that Spakuj reads.
        TOkresWg().WczytajListeOkresow(wszystkie, false);
        for (const int okres : {owOstTydzien, owOstDwaTygodnie, owOstMiesiac, owOstKwartal, owDzisiaj}) {
            clbStaleOkresy->Dodaj(wszystkie[wszystkie.IndexOfObject(okres)], !bezStalych.JestWartosc(okres))
                .setData(Qt::UserRole, okres);
        }
        // Has to follow the filling, as the height of row 0 is known only once it exists. Five
        // rows of 17 with a frame of 1 give 5 * 17 + 4 = 89.
        clbStaleOkresy->setFixedHeight(
            clbStaleOkresy->sizeHintForRow(0) * clbStaleOkresy->count() + 4 * clbStaleOkresy->frameWidth());
    }

    void PrzygotujGrid() {
        constexpr int KolumnaCzego = 1;
        lgrOkresy->SetFixedCols(0);
        lgrOkresy->SetOptions(lgrOkresy->Options() | goRowSelect);
        lgrOkresy->Columns().Add(u"Ile"_s, u"Ile"_s, 50).SetAlignment(taRightJustify);
        lgrOkresy->Columns().Add(u"Czego"_s, u"Czego"_s, 153).SetAlignment(taRightJustify);
        // Only the unit column is worded here, since its form depends on the count in the same
        // row. Other columns, and rows without a period, get the grid's own text.
        lgrOkresy->OnGetText = [this](QWidget&, int kolumna, int wiersz) {
            const auto* okres = Jako<TUzytOkresWg>(lgrOkresy->DefGetObiekt(wiersz));
            if (!okres || kolumna != KolumnaCzego) return lgrOkresy->DefGetText(kolumna, wiersz);
            return OpisLiczbyOkresow(okres->Ile(), okres->Czego()).toString();
        };
        lgrOkresy->OnDblClick = [this](QWidget&, int, int) { butEdytuj->click(); };
        lgrOkresy->OnKeyDown = [this](QWidget&, int& klawisz, Qt::KeyboardModifiers mod) {
            const QHash<int, TQVButton*> przyciski = {
                {Qt::Key_Return, butEdytuj}, {Qt::Key_Insert, butDodaj}, {Qt::Key_Delete, butUsun}};
            // The key is taken and left as 0 in one step. A click on a disabled button does
            // nothing, so Enter and Delete have no effect on an empty list.
            if (!mod && przyciski.contains(klawisz)) przyciski[std::exchange(klawisz, 0)]->click();
        };
        lgrOkresy->SetListaGrida(&FOkresy);
    }

    // Runs after each change of FOkresy, as the two buttons make sense only while it has an entry.
    // Null selects no particular row.
    void Odswiez(TUzytOkresWg* biezacy) {
        lgrOkresy->RefreshView();
        if (biezacy) lgrOkresy->SetCurListItem(biezacy);
        butEdytuj->setEnabled(!FOkresy.ListaPusta());
        butUsun->setEnabled(!FOkresy.ListaPusta());
    }

    // Lets the user edit `zmieniany`, or a new period.
    void Edytuj(TUzytOkresWg* zmieniany) {
        // The user works on a local copy, so Anuluj leaves both the list and the edited entry as
        // they were.
        TUzytOkresWg okres;
        if (zmieniany) okres.KopiujDane(*zmieniany);
        if (!EdytujUzytOkresWg(okres)) return;
        // An entry confirmed without a change finds itself, which is allowed. Only an equal period
        // elsewhere in the list is refused, and the grid then moves to it.
        const TZnalezione taki = FOkresy.JestTakiObiekt(okres);
        if (taki && FOkresy[taki.Gdzie] != zmieniany) {
            PokazKomunikatOK(u"Taki element jest już na liście!"_s, mtInformation);
            return Odswiez(FOkresy[taki.Gdzie]);
        }
        // The new entry is made only now, so a cancelled or duplicate period leaves no blank row
        // behind.
        TUzytOkresWg& wpis = zmieniany ? *zmieniany : FOkresy.Dodaj();
        wpis.KopiujDane(okres);
        Odswiez(&wpis);
    }
    void Dodaj() { Edytuj(nullptr); }
    void Edytuj() {
        if (auto* okres = lgrOkresy->DajBiezacyObiekt<TUzytOkresWg>()) Edytuj(okres);
    }

    void Usun() {
        const auto* okres = lgrOkresy->DajBiezacyObiekt<TUzytOkresWg>();
        if (!okres) return;
        // Any answer but Yes keeps the entry.
        if (PokazKomunikatTyp(u"Czy na pewno usunąć wybrany element?"_s, mtConfirmation, {mbYes, mbNo}) != mrYes)
            return;
        FOkresy.UsunTenObiekt(*okres);
        Odswiez(nullptr);
    }

    TListaUzytOkresWg FOkresy;
    TQVCheckListBox* const clbStaleOkresy = Nowa<TQVCheckListBox>(u"clbStaleOkresy"_s);
    TQVListGrid* const lgrOkresy = Nowa<TQVListGrid>(u"lgrOkresy"_s);
    TQVButton* const butDodaj = Nowa<TQVButton>(u"butDodaj"_s, u"&Dodaj"_s);
    TQVButton* const butEdytuj = Nowa<TQVButton>(u"butEdytuj"_s, u"&Edytuj"_s);
    TQVButton* const butUsun = Nowa<TQVButton>(u"butUsun"_s, u"&Usuń"_s);
};

}  // namespace

int NajwiecejOkresow(int jednostka) {
    constexpr int Najwiecej[] = {11000, 1440, 360, 120, 30};  // about thirty years in each unit
    // The index counts down from the day: owDzien gives 0 and so 11000, owRok gives the last
    // entry, 30. The table needs one entry for each unit between them. With 0 for anything else,
    // Zatwierdz refuses every count.
    return jednostka >= owRok && jednostka <= owDzien ? Najwiecej[owDzien - jednostka] : 0;
}

bool EdytujZakresDat(TDateTime& od, TDateTime& doDnia, int focusNa) {
    if (!ZapewnijAplikacje()) return false;
    TOknoEdytujZakresDat okno(od, doDnia, focusNa);
    if (okno.ShowModal() != mrOk) return false;
    // Zatwierdz has already refused wrong text, so a default date here means a field left empty.
    od = TOknoEdytujZakresDat::Data(*okno.edOd);
    doDnia = TOknoEdytujZakresDat::Data(*okno.edDo);
    return true;
}

bool EdytujOkresWg(TOkresWg& okresWg) {
    if (!ZapewnijAplikacje()) return false;
    TOknoEdytujOkresWg okno(okresWg);
    if (okno.ShowModal() != mrOk) return false;
    okno.Spakuj(okresWg);
    return true;
}

bool EdytujUzytOkresWg(TUzytOkresWg& uzytOkres) {
    if (!ZapewnijAplikacje()) return false;
    TOknoEdytujUzytOkresWg okno(uzytOkres);
    if (okno.ShowModal() != mrOk) return false;
    uzytOkres.SetIle(okno.Ile());
    uzytOkres.SetCzego(okno.Czego());
    return true;
}
