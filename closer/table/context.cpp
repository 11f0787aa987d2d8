#include "closer/table/context.h"
#include "base/serialization/stream_writers.h"
#include "closer/closing_records.h"
#include "closer/table/schema.h"
#include "persistence/mapping/mapper.h"

// An identifier that is too long for its column must not cost the record; Dane holds all of it.
void TBazaZorvan::ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) {
    WstawRekord(u"Zorvan"_s, u"Dane, Proc_Cz1, Proc_Cz2, Ident_Cz1, Ident_Cz2, Czy_Sad_Uzup, DataDodaniaWpisu"_s, {},
        {ParamTypowanyMemo(zamkniecie.GetJakoString()), zamkniecie.ProcCz1(), zamkniecie.ProcCz2(),
            zamkniecie.IdentyfikatorCz1().left(RozmiarIdentyfikatoraZorvan),
            zamkniecie.IdentyfikatorCz2().left(RozmiarIdentyfikatoraZorvan), zamkniecie.CzyUzupelniajacy() ? 1 : 0,
            DajBiezacyCzas()},
        u"Id_Zorvan"_s);
}

void TBazaZorvan::DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) {
    lista.ZerujDane();
    const auto zbior = OtworzSQL(u"SELECT s.GuidSadu, s.TypSadu, rw.IdSadu FROM RejWpisy rw "
                                 "INNER JOIN Sadue s ON s.IdSadue = rw.IdSadu WHERE IdSaduUzup = :0"_s,
        {idSADuUzup});
    for (; !zbior->JestKoniec(); zbior->Nastepny()) {
        TSADGuidTypId& sad = lista.Dodaj();
        sad.SetGuid(zbior->PoleNr(0).AsString());
        sad.SetTyp(zbior->PoleNr(1).AsString());
        sad.SetIDSad(zbior->PoleNr(2).AsInteger());
    }
}

// ---- Single records, at the user's wish

void TBazaZorvan::UstawPrzetrminowawny(int idZorvan) {
    const TDateTime teraz = DajBiezacyCzas();
    TTransakcja transakcja = NowyPoziom();
    QString opis;
    if (const auto zbior =
            OtworzSQL(u"SELECT Opis FROM Zorvan WHERE Id_Zorvan = :0"_s, {idZorvan}, transakcja.Polaczenie());
        !zbior->JestPusty())
        opis = zbior->PoleNr(0).AsString();
    WykonajSQL(u"UPDATE Zorvan SET Opis = :0, Przetw_Cz1 = :1, Przetw_Cz2 = :2 WHERE Id_Zorvan = :3"_s,
        {Format(u"(%s) %s", {OpisPrzeterminowanego, opis}).left(RozmiarOpisuZorvan), teraz, teraz, idZorvan},
        transakcja.Polaczenie());
    transakcja.Commit();
}

void TBazaZorvan::UstawDoPrzetworzenia(int idZorvan) {
    WykonajSQL(
        u"UPDATE Zorvan SET Opis = NULL, Przetw_Cz1 = NULL, Przetw_Cz2 = NULL WHERE Id_Zorvan = :0"_s, {idZorvan});
}

bool TBazaZorvan::UsunWgId(int idZorvan) {
    return WykonajSQL(u"DELETE FROM Zorvan WHERE Id_Zorvan = :0"_s, {idZorvan}) > 0;
}

// ---- Many records

// SQL that puts the text :0 before a description. One that no longer fits would fail the statement for all rows.
QString TBazaZorvan::OpisZeZnacznikiem(const QString& opis) {
    const TRef<ISQLWgBazy> sql = DajSQLWgBazy();
    return sql->SubString(u":0 "_s + sql->ZlaczTekst() + u' ' + opis, 1, RozmiarOpisuZorvan);
}

int TBazaZorvan::WykonajNaWpisach(
    const QString& sql, TWartosciSQL wartosci, const std::vector<int>& wpisy, TPolaczenieLubNic transakcja) {
    QStringList klucze;
    for (const int id : wpisy)
        klucze += QString::number(id);
    return Baza().ExecSQLInList(
        sql + u" WHERE"_s, wartosci, BezLimituCzasu, transakcja, WpisowNaRaz, klucze, u"Id_Zorvan"_s);
}

void TBazaZorvan::UstawPrzetrminowawny(const std::vector<int>& wpisy) {
    const TDateTime teraz = DajBiezacyCzas();
    WykonajNaWpisach(Format(u"UPDATE Zorvan SET Opis = %s, Przetw_Cz1 = :1, Przetw_Cz2 = :2",
                         {OpisZeZnacznikiem(u"COALESCE(Opis, '')"_s)}),
        {Format(u"(%s) ", {OpisPrzeterminowanego}), teraz, teraz}, wpisy);
}

void TBazaZorvan::UstawDoPrzetworzenia(const std::vector<int>& wpisy) {
    WykonajNaWpisach(u"UPDATE Zorvan SET Opis = NULL, Przetw_Cz1 = NULL, Przetw_Cz2 = NULL"_s, {}, wpisy);
}

bool TBazaZorvan::UsunWgId(const std::vector<int>& wpisy) {
    TTransakcja transakcja = NowyPoziom();
    if (WykonajNaWpisach(u"DELETE FROM Zorvan"_s, {}, wpisy, transakcja.Polaczenie()) != std::ssize(wpisy))
        return false;
    transakcja.Commit();
    return true;
}

// ---- Old records

int TBazaZorvan::UstawPrzeterminowane() {
    const TDateTime teraz = DajBiezacyCzas(), granica{teraz.Dni - DniDoPrzeterminowania};
    const auto oznacz = [&](const QString& nowyOpis, const QString& znacznik, QStringView warunekOpisu) {
        return WykonajSQL(
            Format(u"UPDATE Zorvan SET Opis = %s, Przetw_Cz1 = :1, Przetw_Cz2 = :2 WHERE Przetw_Cz1 is null "
                   u"and Przetw_Cz2 is null AND DataDodaniaWpisu < :3 and Opis %s",
                {nowyOpis, warunekOpisu}),
            {znacznik, teraz, teraz, granica});
    };
    const QString znacznik = Format(u"(%s)", {OpisPrzeterminowanego});
    const int zOpisem = oznacz(OpisZeZnacznikiem(u"Opis"_s), znacznik + u' ', u"is not null");
    return zOpisem + oznacz(u":0"_s, znacznik, u"is null");
}

int TBazaZorvan::UsunPrzeterminowane() {
    return WykonajSQL(
        u"DELETE FROM Zorvan WHERE DataDodaniaWpisu <= :0"_s, {IncMonth(DajBiezacyCzas(), -12 * LataDoUsuniecia)});
}

// ---- The view

const TKlasa* TBazaZorvan::DefTypObiekt() const { return &TWidokZorvan::KlasaStat(); }
const TKlasa* TBazaZorvan::DefTypListyObiektow() const { return &TListaWidokZorvan::KlasaStat(); }
const TKlasa* TBazaZorvan::DefTypFiltr() const { return &TDaneWidokuZorvan::KlasaStat(); }

// Dane keeps the bytes of UTF-8 as if they were Windows-1250, and the column's collation knows no letter case of those.
static QString WzorzecWDanych(const QString& szukany) {
    const auto zapisane = [](const QString& znak) { return PolskiAnsiNaString(znak.toUtf8()); };
    QString wzorzec;
    for (const QChar znak : szukany) {
        const QString duzy = zapisane(znak.toUpper()), maly = zapisane(znak.toLower());
        if (znak < QChar(0x80) || duzy.size() != maly.size()) {
            wzorzec += znak == u'[' ? u"[[]"_s : zapisane(znak);
            continue;
        }
        for (qsizetype nr = 0; nr < duzy.size(); ++nr) {
            if (duzy[nr] == maly[nr])
                wzorzec += duzy[nr];
            else
                wzorzec.append(u'[').append(duzy[nr]).append(maly[nr]).append(u']');
        }
    }
    return wzorzec;
}

void TBazaZorvan::PoUtworzeniuMetaDok(TQVMetaDok& metaDok) { metaDok.SetPoleID(u"IdZorvan"_s); }

TRef<IQVDataSetRO> TBazaZorvan::OtworzZbiorWczytaj(IGenZapytSQL& zapytanie, TOpcje opcje) {
    zapytanie.SetSelekt(u"SELECT a.Id_Zorvan, a.Dane, a.Proc_Cz1, a.Proc_Cz2, a.Przetw_Cz1, a.Przetw_Cz2, a.Ident_Cz1, "
                        "a.Ident_Cz2, a.Czy_Sad_Uzup, a.DataDodaniaWpisu, a.Opis FROM Zorvan a"_s);
    zapytanie.SQLDlaID(u"a.Id_Zorvan"_s);
    if (const auto* filtr = Jako<TDaneWidokuZorvan>(zapytanie.GetDaneFiltra())) {
        if (!filtr->DaneLike().isEmpty())
            zapytanie.DodajWarunekParam(u"(a.Dane LIKE :parDane)"_s, {u'%' + WzorzecWDanych(filtr->DaneLike()) + u'%'});
        if (filtr->NiePrzetwCz1()) zapytanie.DodajWarunek(u"(a.Przetw_Cz1 IS NULL)"_s);
        if (filtr->NiePrzetwCz2()) zapytanie.DodajWarunek(u"(a.Przetw_Cz2 IS NULL)"_s);
        if (filtr->PolaMajaWartosc({TDaneWidokuZorvan::nrWpisDataPocz, TDaneWidokuZorvan::nrWpisDataKon}, kpdWszystkie))
            zapytanie.DodajWarunekParam(u"((a.DataDodaniaWpisu >= :parDataOd AND a.DataDodaniaWpisu <= :parDataDo) "
                                        "OR a.DataDodaniaWpisu IS NULL)"_s,
                {filtr->WpisDataPocz(), filtr->WpisDataKon()});
    }
    zapytanie.SetSort(u"ORDER BY a.Id_Zorvan DESC"_s);
    return OtworzZbiorDanych(zapytanie, zapytanie.DajZapytanie(), /*zLimitemWierszy=*/true, opcje.Transakcja);
}

void TBazaZorvan::WczytajDokZWidoku(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL&, TOpcje) {
    enum { kId, kDane, kProc1, kProc2, kPrzetw1, kPrzetw2, kIdent1, kIdent2, kUzup, kDodano, kOpis };
    const auto jest = [&](int kolumna) { return !zbior.PoleNr(kolumna).IsNull(); };
    auto& wpis = JakoLubBlad<TWidokZorvan>(obiekt);
    wpis.SetIdZorvan(zbior.PoleNr(kId).AsInteger());
    wpis.SetDane(zbior.PoleNr(kDane).AsString());
    wpis.SetProcCz1(zbior.PoleNr(kProc1).AsString());
    wpis.SetProcCz2(zbior.PoleNr(kProc2).AsString());
    if (jest(kPrzetw1)) wpis.SetPrzetwCz1(zbior.PoleNr(kPrzetw1).AsDateTime());
    if (jest(kPrzetw2)) wpis.SetPrzetwCz2(zbior.PoleNr(kPrzetw2).AsDateTime());
    wpis.SetIdentCz1(zbior.PoleNr(kIdent1).AsString());
    wpis.SetIdentCz2(zbior.PoleNr(kIdent2).AsString());
    if (jest(kUzup)) wpis.SetCzySadUzup(qint16(zbior.PoleNr(kUzup).AsInteger()));
    if (jest(kDodano)) wpis.SetDataDodaniaWpisu(zbior.PoleNr(kDodano).AsDateTime());
    wpis.SetOpis(zbior.PoleNr(kOpis).AsString());
    wpis.UstawDaneWyswietl();
    wpis.SetDane(TekstZNosnika(wpis.Dane()));  // for people to read
}
