// Boxes 31, 33, 40 and 44 of a position.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"

struct TZmianyWszedzie;

// Which form a text of box 44 is made for; the entries say the same of themselves in DrukujNa.
enum TDrukNa { dnWszystko, dnWPR1, dnSAD };

class TSADPole31 : public TObiekt {
    KLASA(TSADPole31, TObiekt);
    POLE(0, OpisTowaru, TPoleString, .rozmiar = 280);
    PODOBIEKT(1, IlosciTow, TSADListaIloscTow);
    PODOBIEKT(2, Opakowania, TSADListaOpakow);
    PODOBIEKT(3, Kontenery, TSADListaKontenerow);
    PODOBIEKT(4, TowaryWraz, TSADListaTowWraz);
    PODOBIEKT(5, TrescDoDruku, TPoleStrList);
    POLE(6, WgZalacznika, TPoleBoolean);
    POLE(7, TowarJestSamoch, TPoleBoolean);
    PODOBIEKT(8, DaneSamoch, TSADDaneSamoch);
    PODOBIEKT(9, TrescDoDrukuKontenery, TPoleStrList);
    PODOBIEKT(10, TrescDoDrukuOpisTow, TPoleStrList);
    PODOBIEKT(11, TrescDoDrukuOpak, TPoleStrList);
    POLE(12, OpisWgBazyOpisow, TPoleString);
    PODOBIEKT(13, Wagony, TSADListaWagonow);
    POLE(14, OpisObcy, TPoleWideString);
    PODOBIEKT(15, OpisObcyDoDruku, TPoleWideStrList);

    // ---- Print texts. They are stored: whoever changes the box makes them anew.
    // Lays the box out in lines of these widths, and answers whether it has fitted.
    bool GenerujTresc(TStringList& tresc, TTablica<int> obszarOpisu, bool doZalacznika, bool wydrukRejProcZUpr);
    void GenerujTrescDoDruku();
    void GenerujTrescDlaSSD();  // containers, description and packages apart
    void GenerujTrescDlaWPR1(TWPR1Pole31& wpr1Pole31);
    void GenerujOpisObcyDoDruku();
    QString ZalacznikDoPol(int nrPozSADu);  // empty when the text has fitted

    // ---- Entries that stand everywhere. These answer whether the box has changed.
    bool ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany);

    // ---- For the customs systems.
    QString OpisDoEksportu(QStringView typSADu, bool daneSamochTez = false) const;
    static int MaxDlOpisuDoEksp(QStringView typSADu, bool doPUESC);
    bool SaIlosciDoEksp() const;

    QString OpisTekstowy() const override;
};

class TSADPole33 : public TObiekt {
    KLASA(TSADPole33, TObiekt);
    POLE(0, KodCN, TPoleString, .rozmiar = 8);
    POLE(1, KodTaric, TPoleString, .rozmiar = 2);
    PODOBIEKT(2, KodDodUE, TSADListaKodowDod);
    PODOBIEKT(3, KodDodPL, TSADListaKodowDod);
    POLE(4, WPR1P33KodRef, TPoleString, .rozmiar = 12);
    POLE(5, DrukujEx, TPoleBoolean);
    POLE(6, NieDrukuj, TPoleBoolean);
    POLE(7, DrukujOgraniczCN, TPoleByte);
    POLE(8, Drukuj6CyfrCN, TPoleBoolean, .zapisywane = false);
    POLE(9, KodCUS, TPoleString, .rozmiar = 8);
    POLE(10, P1c, TPoleString, .rozmiar = 5);

    QString KodCNiTaric() const { return KodCN() + KodTaric(); }
    void SetKodCNiTaric(const QString& kod);
    int DajDlugoscOgranCN() const;  // how many digits are printed; 0 means all
    void ZerujPolaWgDekl();         // what this kind of declaration does not fill
    bool EksportujDoNCTS() const;
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);  // of the additional codes, from the tariff

    void UstawNiepuste(int nrPola, bool niepuste) override;  // Drukuj6CyfrCN of older data becomes DrukujOgraniczCN
};

class TSADPole40 : public TObiekt {
    KLASA(TSADPole40, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    POLE(1, WgZalacznika, TPoleBoolean);
    PODOBIEKT(2, DokumPoprz, TSADListaDokumPoprz);
    PODOBIEKT(3, DokumPoprzWPT, TSADListaDokPoprzWPT);

    void GenerujTrescDoDruku();  // more than one document goes to the attachment
    QString ZalacznikDoPol(int nrPozSADu) const;
    bool ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany);
};

class TSADPole44 : public TObiekt {
    KLASA(TSADPole44, TObiekt);
    PODOBIEKT(0, TrescDoDruku44, TPoleStrList);
    POLE(1, WgZalacznika44, TPoleBoolean);
    PODOBIEKT(2, DokumWymag, TSADListaDokumPola44);
    PODOBIEKT(3, DokumWymagWPT, TSADListaDokWymagWPT);
    PODOBIEKT(4, InfoDod, TSADListaInfoDod);
    PODOBIEKT(5, InfoDodWPT, TSADListaInfoDodWPT);
    PODOBIEKT(6, KorektyDoDruku, TSADListaKorekt);
    PODOBIEKT(7, KorektyZrodlowe, TSADListaKorekt);
    PODOBIEKT(8, SzczegWart, TSADListaSzczegWart);
    PODOBIEKT(9, DaneUCKontr, TSADUCKontrolny);
    PODOBIEKT(10, WartosciH7, TSADWartosciH7);

    // ---- Print texts. No `ucKontr` means the control office of the declaration.
    bool GenerujTresc(TStringList& tresc, TTablica<int> obszarOpisu, TDrukNa drukNa, bool doZalacznika,
        const TSADUCKontrolny* ucKontr);
    void GenerujTrescDoDruku(const TSADUCKontrolny* ucKontr = nullptr, TDrukNa drukNa = dnSAD);
    void GenerujTrescDlaWPR1(TWPR1Pole44& wpr1Pole44, int nrPoz, const TSADUCKontrolny* ucKontr);
    QString ZalacznikDoPol(int nrPozSADu);  // empty when the text has fitted
    bool SaDrukujNaWPR1() const;

    // ---- Entries that stand everywhere. These answer whether the box has changed.
    bool ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany);

    // ---- Required documents.
    bool UsunDokumWymagOKodzie(const QString& kod);
    bool ZmienKodDokumWymag(const QString& nowyKod, const QString& staryKod);
    void UsunDokWymagDW1();
    bool MoznaPodmienicRefundacje(int& nrRefun) const;                // its only Y913, unless that stands everywhere
    bool DodajKwoteRefundacji(const QString& opisKwoty, int nrElem);  // below 0 adds a document

    // ---- What follows from the source corrections. False means that a rate is missing.
    bool TworzKorektyDoDruku(TSADListaKursowWalut* listaKursow);
    bool OdswiezWartosciH7();

    QString OpisTekstowy() const override;
};

class TSADWartosciH7 : public TObiekt {
    KLASA(TSADWartosciH7, TObiekt);
    POLE(0, KosztyTransportu, TPoleDouble, .etykieta = u"Koszty transportu");
    POLE(1, WalutaKosztTransp, TPoleString, .rozmiar = 3, .etykieta = u"Waluta transportu");
    POLE(2, InneKosztyWWalSAD, TPoleDouble, .etykieta = u"Inne koszty");
};

inline constexpr QStringView KodyFakturPola44[] = {u"N935", u"N325", u"N380"};

bool ZmienKodDokumentow(TSADListaDokumPola44& dokumenty, const QString& staryKod, const QString& nowyKod);  // and sorts
