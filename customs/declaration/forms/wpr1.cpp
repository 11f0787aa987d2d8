#include "customs/declaration/forms/wpr1.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/coded_entries.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/customs_offices.h"
#include "customs/declaration/records/errors_and_places.h"
#include "services/access.h"
#include "services/interfaces/customs_registers.h"

KLASA_DEF(TWPR1);
KLASA_DEF(TWPR1Pozycja);
KLASA_DEF(TWPR1PoleC1);
KLASA_DEF(TWPR1Pole9);
KLASA_DEF(TWPR1Pole53);
KLASA_DEF(TWPR1Pole49);
KLASA_DEF(TWPR1Pole31);
KLASA_DEF(TWPR1Pole44);
KLASA_DEF(TWPR1Skladnik);
LISTA_DEF(TWPR1TListaSkladn47);
KLASA_DEF(TWPR1SwiadRefun);
LISTA_DEF(TWPR1ListaSwiadRefun);
KLASA_DEF(TWPR1DeklUzup);
LISTA_DEF(TWPR1ListaDeklUzup);
KLASA_DEF(TWPR1PoleC49);
KLASA_DEF(TWPR1Zawiadom);
KLASA_DEF(TWPR1ZawiadPole1);
KLASA_DEF(TWPR1ZawiadPole2);
KLASA_DEF(TWPR1ZawiadPole5);
KLASA_DEF(TWPR1ZawiadPole10);
KLASA_DEF(TWPR1ZawiadPole11);
KLASA_DEF(TWPR1ZawiadOpcje);

void TWPR1Pole53::GenerujTrescDoDruku() {
    constexpr int MaxDlugNazwy = 30;
    SetTrescDoDruku(KodUC());
    const auto urzedy = TQVDostep::Daj<IUrzedyCelne>();
    TUrzadCelny urzad;
    urzad.SetKodUC(KodUC());
    urzad.SetKraj(u"PL"_s);
    if (urzedy && urzedy->UzupelnijUrzad(urzad))
        SetTrescDoDruku(urzad.NazwaUC().left(MaxDlugNazwy) + Format(u" (%s)", {urzad.Kraj()}));
}

QString TWPR1Pole44::OpisTekstowy() const { return GetTekstowo(nrTrescDoDruku); }

QString TWPR1TListaSkladn47::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Podst. dane ilościowe"_s : TListaTyp::NazwaEdycjiPolaNr(nrPola);
}

// ---- Box C48

QString TWPR1SwiadRefun::OpisTekstowy() const {
    return Format(u"Nr: %s; Wszedzie: %s", {NrSwiad(), TakLubNie(Wszedzie())});
}

void TWPR1SwiadRefun::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDDokum);
}

void TWPR1SwiadRefun::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDDokum && niepuste) UwzglednijUzytyID(IDDokum());
}

QString TWPR1ListaSwiadRefun::OpisTekstowy() const {
    QString opis;
    for (const TWPR1SwiadRefun& swiadectwo : *this)
        opis += swiadectwo.NrSwiad() + u'\r';
    return opis;
}

QString TWPR1ListaSwiadRefun::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"C48 Nr świadectwa"_s : TListaTyp::NazwaEdycjiPolaNr(nrPola);
}

// ---- Box C49

void TWPR1ListaDeklUzup::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikDeklaracjiUzup = 122;
    WczytajBrakujaceOpisyDla(*this, SlownikDeklaracjiUzup, TWPR1DeklUzup::nrKodDekl, TWPR1DeklUzup::nrOpisKodu, sad);
}

bool TWPR1PoleC49::GenerujTresc(QString& tresc, TTablica<int> obszarOpisu, bool doZalacznika) const {
    TGeneratorOpisu generator;
    for (const TWPR1DeklUzup& deklaracja : LubPusty(DeklUzupLubNic())) {
        if (generator.CosJuzDodano()) {
            generator.DodajElement(u";"_s, eoWyraz);
            generator.DodajElement(u" "_s, eoSpacja);
        }
        generator.DodajElement(deklaracja.KodDekl(), eoWyraz);
        if (!deklaracja.KodDekl().isEmpty() && !deklaracja.DodOpis().isEmpty())
            generator.DodajElement(u" "_s, eoSpacja);
        generator.DodajElement(deklaracja.DodOpis(), eoTekst);
    }
    return doZalacznika ? generator.RozmiescElementy(obszarOpisu, NaKoniec, taPominEntery, tresc)
                        : generator.RozmiescElementy(obszarOpisu, -1, taNaOkretke, tresc);
}

void TWPR1PoleC49::OdswiezTrescDoDruku(bool pierwsza, bool generuj) {
    if (!generuj && GetMaWartosc(nrPierwszaPoz) && PierwszaPoz() == pierwsza) return;
    SetPierwszaPoz(pierwsza);
    constexpr int NaPierwszymArkuszu[] = {56, 56, 56, 56, 56, 21, 21, 21, 21, 21, 21};
    constexpr int NaDalszych[] = {27, 27, 27, 27};
    const TTablica<int> obszar = pierwsza ? TTablica<int>(NaPierwszymArkuszu) : TTablica<int>(NaDalszych);
    QString tresc;
    SetWgZalacznika(!GenerujTresc(tresc, obszar, false));
    if (WgZalacznika())
        tresc = QString(pierwsza ? 3 : 1, u'\r') + WysrodkujTekst(u"(wg załącznika)"_s, obszar.front(), true);
    TrescDoDruku().Wartosc.SetText(tresc);
}

QString TWPR1PoleC49::ZalacznikDoWPR1(int nrPozSADu) const {
    if (!WgZalacznika()) return {};
    constexpr int SzerokoscZalacznika = 93;
    QString tresc;
    GenerujTresc(tresc, {SzerokoscZalacznika}, true);
    return QChar(QChar::Nbsp) + Format(u"Pozycja towarowa nr %d. Załącznik do pola C49", {nrPozSADu}) + u'\r'
        + PrzytnijZPrawej(tresc) + u'\r';
}

QString TWPR1PoleC49::OpisTekstowy() const { return GetTekstowo(nrTrescDoDruku); }

// ---- The notification

void TWPR1ZawiadPole2::GenerujTrescDoDruku() {
    TFirma adres;
    adres.PrzepiszDane(UrzadCelny(),
        {TUrzadCelny::nrUlica, TUrzadCelny::nrKodPoczt, TUrzadCelny::nrMiasto, TUrzadCelny::nrKraj},
        {TFirma::nrUlicaDom, TFirma::nrKod, TFirma::nrMiasto, TFirma::nrKraj});
    TrescDoDruku().Wartosc.SetText(PrzytnijTekst(UrzadCelny().NazwaUC() + u'\r' + adres.Adres(true, false)));
}

void TWPR1ZawiadPole5::GenerujTrescDoDruku() {
    const TFirma& osoba = DaneOsoby();
    QString numery;
    if (!osoba.REGON().isEmpty()) numery += Format(u"REGON: %s   ", {osoba.REGON()});
    if (!osoba.CRP().isEmpty()) numery += Format(u"CRP : %s", {osoba.CRP()});
    TrescDoDruku().Wartosc.SetText(
        PrzytnijZPrawej(osoba.Nazwa() + u'\r' + osoba.Adres(true, true) + u'\r' + PrzytnijTekst(numery)));
}
