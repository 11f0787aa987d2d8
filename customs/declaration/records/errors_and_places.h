// Errors of positions, locations of goods, the principal, and the place and date of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/error_codes.h"

// The errors of a declaration. The group 0 is the document, a positive one a position, a negative one a set.
class TListaBledowPozycji : public TListaTyp<TBledyPozycji, TListaBledowPozDokum> {
    LISTA(TListaBledowPozycji);

    static constexpr int PozycjaSADuUzup = -32768;  // the group of what a supplementary declaration has reported

    QString TekstBleduWgKodu(int kod) const override;

    // An empty `tresc` means the text of the code as it stands; DodajFmt fills that text with arguments.
    TBladPola& Dodaj(int nrPoz, int kod, TDuplikatyBledow duplikaty = dubDefault, const QString& dodDaneBledu = {},
        TObiektBazowy* ref = nullptr, const QString& tresc = {}, int typ = TypBleduZwykly, int pole = 0);
    TBladPola& DodajFmt(int nrPoz, int kod, const QString& dodDaneBledu, TObiektBazowy* ref, TStale argumenty,
        int typ = TypBleduZwykly, int pole = 0);
    void DodajBledySADUzup(const TListaBledowPozycji& bledy);

    // The report for the user. With `tylkoOstrz` no entry is marked as an error.
    QString OpisTekstowyOpc(bool tylkoBledy, bool tylkoOstrz) const;
    QString OpisTekstowy() const override { return OpisTekstowyOpc(false, false); }
    QString OpisTekstowyNagl(int id) const;

    // Between versions of the program codes travel by name. What is not known here stays as it was read.
    static void WpiszNazweKodu(TBladPola& blad);
    static void WpiszKodWgNazwy(TBladPola& blad, bool zerujNazwe);
    void WpiszNazwyKodow();
    void WpiszKodyWgNazw(bool zerujNazwy);
};

class TSADLokalizacja : public TObiekt {
    KLASA(TSADLokalizacja, TObiekt);
    POLE(0, TypLokalizacji, TPoleByte);
    POLE(1, DaneLokalizacji, TPoleString, .rozmiar = 35);

    QString DajOpisTypuLokalizacji() const;
    static bool DobryKodMiejsca(QStringView kod, TDateTime data = {});  // the rules are the same for every day
};

class TSADListaLokalizacji : public TListaTyp<TSADLokalizacja> {
    LISTA(TSADListaLokalizacji);
};

// The principal of a transit procedure.
class TSADGlownyZobow : public TObiekt {
    KLASA(TSADGlownyZobow, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    PODOBIEKT(1, GlZobow, TFirma);
    PODOBIEKT(2, MiejsceData, TMiejsceData);

    virtual void GenerujTrescDoDruku();
    bool TINZamiastEORIDlaNCTS() const;
};

class TSADMiejsceData : public TMiejsceData {
    KLASA(TSADMiejsceData, TMiejsceData);
    POLE(6, NieDrukujDaty, TPoleBoolean);
    POLE(7, Uwagi, TPoleString);
    POLE(8, Imie, TPoleString, .rozmiar = 30);
    POLE(9, Nazwisko, TPoleString, .rozmiar = 30);

    QString OpisTekstowy() const override;
    QString DajNazwiskoImie(int maxDlug = 0) const;
    void GenerujNazwiskoImieZImieINazwisko();
    void GenerujImieINazwiskoZNazwiskoImie();  // only where both are blank
};
