#include "gui/grid/clipboard/copy_options_window.h"
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/controls/standard.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/application.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"

// A control character is typed by its code: a tab is "#9".
static QString SeparatorDoEdycji(const QString& separator) {
    return separator.size() == 1 && separator[0] < u' ' ? u'#' + QString::number(separator[0].unicode()) : separator;
}

static QString SeparatorZEdycji(const QString& tekst) {
    bool jestKod = false;
    const ushort kod = tekst.startsWith(u'#') ? tekst.sliced(1).toUShort(&jestKod) : 0;
    return jestKod ? QString(QChar(kod)) : tekst;
}

TOknoOpcjeKopiujDoSchowka::TOknoOpcjeKopiujDoSchowka()
    : TQVForm(u"OknoOpcjeKopiujDoSchowka"_s, u"Opcje kopiowania do schowka"_s),
      FWskazany(Nowa<TQVRadioButton>(u"rbWskazany"_s, u"&tylko wskazany"_s)),
      FZaznaczone(Nowa<TQVRadioButton>(u"rbZaznaczone"_s, u"&zaznaczone"_s)),
      FWszystkie(Nowa<TQVRadioButton>(u"rbWszystkie"_s, u"&wszystkie"_s)),
      FSchowek(Nowa<TQVRadioButton>(u"rbSchowek"_s, u"&schowek"_s)),
      FExcel(Nowa<TQVRadioButton>(u"rbExcel"_s, u"plik &Excel"_s)),
      FCSV(Nowa<TQVRadioButton>(u"rbCSV"_s, u"plik &CSV"_s)),
      FOtworz(Nowa<TQVCheckBox>(u"chbOtworz"_s, u"Otwó&rz po skopiowaniu"_s)),
      FBezNazw(Nowa<TQVCheckBox>(u"chbBezNazw"_s, u"Kopiuj &bez nazw kolumn"_s)),
      FZNaglowkami(Nowa<TQVCheckBox>(u"chbZNaglowkami"_s, u"Kopiuj z &nagłówkami grup"_s)),
      FJedenWiersz(Nowa<TQVCheckBox>(u"chbJedenWiersz"_s, u"Jako &jeden wiersz"_s)),
      FWybraneKolumny(Nowa<TQVCheckBox>(u"chbWybraneKolumny"_s, u"Tylko wybr&ane kolumny:"_s)),
      FDopisz(Nowa<TQVCheckBox>(u"chbDopisz"_s, u"&Dopisz tę konfigurację do menu podręcznego tabeli"_s)),
      FPubliczna(Nowa<TQVCheckBox>(u"chbPubliczna"_s, u"Publiczna"_s)), FSeparator(Nowa<TQVExtEdit>(u"edSeparator"_s)),
      FKolumny(new TRamkaWybierzElem(u"fraKolumny"_s)) {
    setLayout(Kolumna({
        Wiersz({
            Grupa(u" Wiersze tabeli: "_s, Kolumna({FWskazany, FZaznaczone, FWszystkie})),
            Grupa(u" Kopiuj do: "_s, Kolumna({FSchowek, FExcel, FCSV})),
            Kolumna(
                {FOtworz, FBezNazw, FZNaglowkami, Wiersz({FJedenWiersz, Napis(u"z separatorem"_s), FSeparator, {}})}),
        }),
        FWybraneKolumny,
        FKolumny,
        Wiersz({FDopisz, FPubliczna, {}, Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk),
            Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(u"Kopiuj do schowka Windows ..."_s);
    FSeparator->UstawWidth(48);
    FKolumny->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    setMinimumSize(564, 401);
    setMaximumWidth(675);
    resize(minimumSize());
    Position = poScreenCenter;

    for (QAbstractButton* cel : {FSchowek, FExcel, FCSV})
        connect(cel, &QAbstractButton::toggled, this, [this](bool wybrany) {
            if (wybrany) PoZmianieCelu();
        });
    connect(FWybraneKolumny, &QAbstractButton::toggled, this, &TOknoOpcjeKopiujDoSchowka::UstawDostepnosc);
    FKolumny->OnZmiana = [this](auto&&...) { UstawDostepnosc(); };
}

void TOknoOpcjeKopiujDoSchowka::RozpakujDane(const TOpcjeKopiowDlaGrida& opcje) {
    FOpcje.KopiujDane(opcje);
    const int wiersze = opcje.KtoreWiersze();
    const int cel = opcje.GdzieKopiowac();
    const bool doMenu = opcje.GetMaWartosc(TOpcjeKopiowDlaGrida::nrZapiszKonf);
    const bool zGrupami = opcje.GetMaWartosc(TOpcjeKopiowDlaGrida::nrJestGrupow);
    RozpakujKolumny();
    FOtworz->setChecked(opcje.OtworzPoSkop());
    FBezNazw->setChecked(opcje.BezNazwKolumn());
    FJedenWiersz->setChecked(opcje.Jako1Wiersz());
    FDopisz->setHidden(!doMenu);
    FDopisz->setChecked(opcje.ZapiszKonf());
    FPubliczna->setHidden(doMenu);
    FPubliczna->setChecked(!doMenu && opcje.Publiczna());
    FZNaglowkami->setHidden(!zGrupami);
    FZNaglowkami->setEnabled(opcje.JestGrupow());
    FZNaglowkami->setChecked(zGrupami && opcje.ZNaglowGrup());
    FSeparator->setText(SeparatorDoEdycji(opcje.Separator()));
    (wiersze == kwZaznaczone ? FZaznaczone : wiersze == kwWszystkieWiersze ? FWszystkie : FWskazany)->setChecked(true);
    (cel == gkArkusz ? FExcel : cel == gkCSV ? FCSV : FSchowek)->setChecked(true);
    PoZmianieCelu();
}

void TOknoOpcjeKopiujDoSchowka::RozpakujKolumny() {
    TListaDaneKolumny& pozostale = FOpcje.KolumnyGrida();
    pozostale.PosortujWgPol({TDaneKolumny::nrNazPola});
    TStringList wybrane, dostepne;
    for (TDaneKolumny& kolumna : FOpcje.CoKopiowac()) {
        const TZnalezione miejsce = pozostale.WyszukajWgPol({TDaneKolumny::nrNazPola}, {kolumna.NazPola()});
        kolumna.SetOpisKol(miejsce ? pozostale[miejsce.Gdzie]->OpisKol() : u'<' + kolumna.NazPola() + u'>');
        if (miejsce) pozostale.UsunObiekt(miejsce.Gdzie);
        wybrane.AddObject(kolumna.OpisKol(), &kolumna);
    }
    for (TDaneKolumny& kolumna : pozostale)
        dostepne.AddObject(kolumna.OpisKol(), &kolumna);
    FKolumny->RozpakujDane(wybrane, dostepne);
    FWybraneKolumny->setChecked(wybrane.Count() > 0);
}

void TOknoOpcjeKopiujDoSchowka::SpakujDane(TOpcjeKopiowDlaGrida& opcje) {
    opcje.SetKtoreWiersze(FWszystkie->isChecked() ? kwWszystkieWiersze
            : FZaznaczone->isChecked()            ? kwZaznaczone
                                                  : kwBiezacyWiersz);
    opcje.SetGdzieKopiowac(FExcel->isChecked() ? gkArkusz : FCSV->isChecked() ? gkCSV : gkSchowek);
    opcje.SetOtworzPoSkop(FOtworz->isChecked());
    opcje.SetBezNazwKolumn(FBezNazw->isChecked());
    opcje.CoKopiowac().ZerujDane();
    TStringList wybrane, dostepne;
    if (FWybraneKolumny->isChecked()) FKolumny->SpakujDane(wybrane, dostepne);
    for (int nr = 0; nr < wybrane.Count(); ++nr)
        opcje.CoKopiowac().DopiszObiekt(*wybrane.Objects(nr).Wskaznik<TDaneKolumny>());
    if (!FZNaglowkami->isHidden()) opcje.SetZNaglowGrup(FZNaglowkami->isChecked());
    opcje.SetJako1Wiersz(FJedenWiersz->isEnabled() && FJedenWiersz->isChecked());
    opcje.SetSeparator(SeparatorZEdycji(FSeparator->text()));
    opcje.SetZapiszKonf(FDopisz->isChecked());
    opcje.SetPubliczna(FPubliczna->isChecked());
}

void TOknoOpcjeKopiujDoSchowka::PoZmianieCelu() {
    const auto udostepnij = [](QAbstractButton* opcja, bool dostepna) {
        opcja->setEnabled(dostepna);
        if (!dostepna) opcja->setChecked(false);
    };
    udostepnij(FOtworz, !FSchowek->isChecked());
    if (FOpcje.JestGrupow()) udostepnij(FZNaglowkami, !FCSV->isChecked());
    UstawDostepnosc();
}

void TOknoOpcjeKopiujDoSchowka::UstawDostepnosc() {
    TStringList wybrane, dostepne;
    FKolumny->SpakujDane(wybrane, dostepne);
    FKolumny->SetReadOnly(!FWybraneKolumny->isChecked());
    const bool jednaKolumna = wybrane.Count() + (FWybraneKolumny->isChecked() ? 0 : dostepne.Count()) == 1;
    FJedenWiersz->setEnabled(jednaKolumna);
    FSeparator->setEnabled(jednaKolumna ? !FExcel->isChecked() : FCSV->isChecked());
    FSeparator->UstawTextHint(FCSV->isChecked() ? u";"_s : u"(tab)"_s);
}

bool EdytujOpcjeKopiowania(TPole& pole, bool podglad, TObiektBazowy*) {
    if (!ZapewnijAplikacje()) return false;
    auto& opcje = JakoLubBlad<TOpcjeKopiowDlaGrida>(pole);
    TOknoOpcjeKopiujDoSchowka okno;
    okno.RozpakujDane(opcje);
    if (podglad) UstawPodgladFormy(okno);
    if (okno.ShowModal() != mrOk || podglad) return false;
    okno.SpakujDane(opcje);
    return true;
}
