// Firms, their descriptions by country, and the filter of the firm list.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"
#include "customs/declaration/declaration_fwd.h"

enum TRodzajFirmy : quint8 { rfZleceniodawca, rfPrzewoznik, rfOdbiorcaTowaru };

constexpr QStringView NaturalPerson = u"NATURAL PERSON";  // stands for the identifier of a party that has none

// A party of the firm register: a business or a natural person.
class TFirma : public TObiekt {
    KLASA(TFirma, TObiekt);
    POLE(0, GUIDFirmy, TPoleString, .rozmiar = 22);
    POLE(1, Skrot, TPoleString, .rozmiar = 20);
    POLE(2, RodzKon, TPoleString, .rozmiar = 1);
    POLE(3, Nazwa, TPoleString, .rozmiar = 300, .etykieta = u"nazwa");
    POLE(4, Imie, TPoleString, .rozmiar = 30);
    POLE(5, Nazwisko, TPoleString, .rozmiar = 30);
    POLE(6, Opis1, TPoleString, .rozmiar = 60);
    POLE(7, Opis2, TPoleString, .rozmiar = 60);
    POLE(8, UlicaDom, TPoleString, .rozmiar = 35, .etykieta = u"ulica, dom");
    POLE(9, Miasto, TPoleString, .rozmiar = 35, .etykieta = u"miasto");
    POLE(10, Kod, TPoleString, .rozmiar = 9, .etykieta = u"kod pocztowy");
    POLE(11, Poczta, TPoleString, .rozmiar = 35);
    POLE(12, Kraj, TPoleString, .rozmiar = 2, .etykieta = u"kraj");
    POLE(13, REGON, TPoleString, .rozmiar = 20, .etykieta = u"REGON");
    POLE(14, PESEL, TPoleString, .rozmiar = 11, .etykieta = u"PESEL");
    POLE(15, NIP, TPoleString, .rozmiar = 13, .etykieta = u"NIP");
    POLE(16, TIN, TPoleString, .rozmiar = 17, .etykieta = u"TIN");
    POLE(17, Identyfikator, TPoleString, .rozmiar = 30);
    POLE(18, Bank, TPoleString, .rozmiar = 58);
    POLE(19, Konto, TPoleString, .rozmiar = 58);
    POLE(20, Uwagi, TPoleString);
    POLE(21, Telefon, TPoleString, .rozmiar = 20);
    POLE(22, Faks, TPoleString, .rozmiar = 20);
    POLE(23, Email, TPoleString, .rozmiar = 100);
    POLE(24, SkrotDod, TPoleString, .rozmiar = 20);
    POLE(25, SWIFT, TPoleString, .rozmiar = 11);
    POLE(26, CRP, TPoleString, .rozmiar = 19);
    POLE(27, KrajPoAng, TPoleBoolean);
    POLE(28, NrAkcyzowy, TPoleString, .rozmiar = 13);
    POLE(29, EORI, TPoleString, .rozmiar = 17, .etykieta = u"EORI");
    POLE(30, SymbolPKD, TPoleString, .rozmiar = 5);
    POLE(31, AEO, TPoleString, .rozmiar = 4, .etykieta = u"ma status AEO");
    POLE(32, NieGenEORI, TPoleBoolean);
    POLE(33, ReprezPDR, TPoleBoolean, .etykieta = u"reprezentant PDR");
    POLE(34, ZgodaInfCelne, TPoleBoolean);
    POLE(35, LimitKredPLN, TPoleDouble);
    POLE(36, VatNaDekl, TPoleBoolean, .etykieta = u"VAT na deklaracji");
    POLE(37, NrSwiadAEO, TPoleString, .rozmiar = 40, .etykieta = u"nr świadectwa AEO");
    POLE(38, IdFirmy, TPoleInteger);
    POLE(39, DataWeryf, TPoleDateTime);
    POLE(40, DuzaFirma, TPoleBoolean);
    POLE(41, Zleceniodawca, TPoleBoolean);
    POLE(42, ZrodloDanychOsob, TPoleString, .rozmiar = 50);
    POLE(43, RodzajWeryfikacji, TPoleSmallint);
    POLE(44, KomentarzWeryfikacji, TPoleString, .rozmiar = 130);
    PODOBIEKT(45, DokumentyInne, TDokumPowiazane);
    POLE(46, IdSISC, TPoleString, .rozmiar = 17);
    POLE(47, StatusVAT, TPoleString, .etykieta = u"Status weryfikacji VAT");
    POLE(48, Przewoznik, TPoleBoolean);
    POLE(49, OdbiorcaTowaru, TPoleBoolean);
    POLE(50, BlokadaFinansowa, TPoleBoolean);
    POLE(51, KwotaDlugu, TPoleDouble);
    POLE(52, TypRozliczeniaVAT, TPoleString, .rozmiar = 1);
    POLE(53, BlokadaBrakPotwVAT, TPoleBoolean);
    POLE(54, IBS, TPoleString, .rozmiar = 9);
    POLE(55, OpiekunFirmy, TPoleString, .rozmiar = 70);
    POLE(56, NiePrzetwarzajDanych, TPoleBoolean);
    POLE(57, FirmePrzechowujDo, TPoleDate);
    PODOBIEKT(58, DanePolozeniaGeogr, TDanePolozeniaGeogr);
    POLE(59, NazwaZestawuSymboli, TPoleString);
    POLE(60, NumerBDO, TPoleString, .rozmiar = 9);
    POLE(61, CeleMarkDataZgody, TPoleDateTime);
    POLE(62, CeleMarkDataWycofania, TPoleDateTime);
    POLE(63, PocztaElekDataZgody, TPoleDateTime);
    POLE(64, PocztaElekDataWycofania, TPoleDateTime);
    POLE(65, SENT_ZPO, TPoleBoolean);
    POLE(66, SENT_PPO, TPoleBoolean);
    POLE(67, SENT_ZPO_PPO_OstWeryf, TPoleDateTime);
    POLE(68, StawkaUbezp, TPoleDouble);

    virtual int MaxDlugNazwyDlaCeliny() const { return 35; }
    virtual int MaxDlugNazwyDlaAES() const { return 35; }
    virtual int MaxDlugNazwyDlaAIS() const { return 70; }
    virtual int DlugoscNazwyFirmy() const { return 60; }

    // ---- Identifiers.
    QString RegonLubPesel() const { return REGON().isEmpty() ? PESEL() : REGON(); }
    QString NIPLubPesel() const { return NIP().isEmpty() ? PESEL() : NIP(); }
    QString TINlubNIP(bool nieGenDlaNatPerson = false) const;  // the flag lets a TIN of NaturalPerson stand
    QString DajPLNIP() const;
    QString DajPLTIN() const;
    static QString DajPelnyREGON(const QString& regon);  // of 14 digits
    QString PelnyREGON() const { return DajPelnyREGON(REGON()); }
    QString DajEORI(bool bezGenTIN = false) const;  // given or derived; failing both the TIN, unless `bezGenTIN`
    bool NiepewnyEORI() const;                      // it is only derived
    QString DajIdentOsobyFizDlaAES() const;
    QString OpisIdentyfikatora() const;

    // ---- Kind.
    static bool JestOsobaFizyczna(QStringView rodzKon) { return rodzKon == u"F" || rodzKon == u"Z"; }
    bool JestOsobaFizyczna() const { return JestOsobaFizyczna(RodzKon()); }
    bool JestPodmiotemGosp() const;
    bool JestRodzaju(TRodzajFirmy rodzaj) const;
    void UstawRodzKonWgKraju();

    // ---- Texts. Poland is named only with `polskaTez`.
    QString Adres(bool dwieLinie, bool polskaTez) const;
    QString KodMiastoKraj(bool polskaTez) const;
    QString OpisTekstowy() const override;
    QString OpisTekstowyPelny() const;
    QString DajImie() const;
    QString DajNazwisko() const;

    // The name and Opis1 in one line: with `pelnyOpis` whole, otherwise as far as the system takes them.
    QString DajNazweDlaCeliny(bool pelnyOpis = false) const;
    QString DajNazweDlaAES(bool pelnyOpis = false) const;
    QString DajNazweDlaAIS(bool pelnyOpis = false) const;

    // ---- Cleaning.
    void TrymujPolaTekstowe(bool podobiektyTez) override;
    void WyczyscPolaTekstowe();  // each becomes one line
    void PrzytnijNazweFirmy();
    void UsunNazwyObcojezyczne();  // those that Windows-1250 cannot hold

    // Whether it is the same party, by the first identifier that both have, or else by name and address.
    bool FirmaZgodna(const TFirma& firma, TStringList* roznice = nullptr) const;

    TOpisyWgKraju* DajOpisyWgKraju();  // none, unless a descendant has such a field
};

class TListaFirm : public TListaTyp<TFirma> {
    LISTA(TListaFirm);

    void PrzytnijNazwyFirm();
};

class TListaWskFirm : public TListaTyp<TFirma, TListaWskObiektow> {
    LISTA(TListaWskFirm);
};

// A firm's description in the language of a country.
class TOpisFirmyWgKraju : public TObiekt {
    KLASA(TOpisFirmyWgKraju, TObiekt);
    POLE(0, KodKraju, TPoleString);
    POLE(1, Nazwa, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(2, Imie, TPoleString);
    POLE(3, Nazwisko, TPoleString);
    POLE(4, Opis1, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(5, Opis2, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(6, UlicaDom, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(7, Poczta, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(8, Miasto, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(9, Kod, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(10, NazwaKraju, TPoleString, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(11, OpisKraju, TPoleString, .zapisywane = false);

    bool OpisJestPusty() const { return PolaPusteOprocz({nrKodKraju, nrOpisKraju}); }
    QString KodMiastoKrajWgKraju() const;
    QString AdresWgKraju(bool dwieLinie) const;
};

class TListaOpisowWgKraju : public TListaTyp<TOpisFirmyWgKraju> {
    LISTA(TListaOpisowWgKraju);

    // "DE,FR", at most `maxDlug` characters (-1: all). True when there is room for one more.
    bool DajKrajeOpisow(QString& kraje, int maxDlug) const;
    void WczytajBrakujaceOpisy(TDateTime dataSlownikow);
};

class TOpisyWgKraju : public TObiekt {
    KLASA(TOpisyWgKraju, TObiekt);
    PODOBIEKT(0, Opisy, TListaOpisowWgKraju);
    POLE(1, WybranyOpis, TPoleString);
};

class TListyAtrybutowIdentyfikujacych : public TObiekt {
    KLASA(TListyAtrybutowIdentyfikujacych, TObiekt);
    PODOBIEKT(0, NIP, TPoleStrList);
    PODOBIEKT(1, EORI, TPoleStrList);
    PODOBIEKT(2, PESEL, TPoleStrList);
    PODOBIEKT(3, Identyfikator, TPoleStrList);
};

class TDaneFiltraFirmy : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraFirmy, TQVDaneFiltraBazowe);
    POLE(17, GUIDFIrmy, TPoleString, .rozmiar = 22);
    POLE(18, Opis1, TPoleString, .rozmiar = 60);
    POLE(19, Opis2, TPoleString, .rozmiar = 60);
    POLE(20, Nazwa, TPoleString, .rozmiar = 300);
    POLE(21, Ulica, TPoleString, .rozmiar = 35);
    POLE(22, Kod, TPoleString, .rozmiar = 9);
    POLE(23, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(24, Kraj, TPoleString, .rozmiar = 2);
    POLE(25, Regon, TPoleString, .rozmiar = 20);
    POLE(26, NIPBezKresek, TPoleString, .rozmiar = 13);
    POLE(27, TIN, TPoleString, .rozmiar = 17, .etykieta = u"17");
    POLE(28, Telefon, TPoleString, .etykieta = u"20");
    POLE(29, Email, TPoleString, .rozmiar = 100);
    POLE(30, Skrot, TPoleString, .rozmiar = 20);
    POLE(31, SkrotDod, TPoleString, .rozmiar = 20);
    POLE(32, EORI, TPoleString, .rozmiar = 17);
    POLE(33, NazwaLike, TPoleString, .rozmiar = 300);
    POLE(34, SkrotLike, TPoleString, .rozmiar = 20);
    POLE(35, EORILike, TPoleString, .rozmiar = 17);
    POLE(36, TINLIke, TPoleString, .rozmiar = 17);
    POLE(37, REGONLike, TPoleString, .rozmiar = 20);
    POLE(38, SkrotDodLike, TPoleString, .rozmiar = 20);
    POLE(39, PESEL, TPoleString, .rozmiar = 11);
    POLE(40, WgPola, TPoleString);
    POLE(41, WartosciPola, TPoleString);
    POLE(42, TypFirmy, TPoleSmallint);
    POLE(43, KtoreEORI, TPoleSmallint);
    POLE(44, KtoreZabr, TPoleSmallint);
    POLE(45, OstWeryf, TPoleDateTime);
    POLE(46, KrajOpis, TPoleString);
    POLE(47, TylkoKrajOpis, TPoleBoolean);
    POLE(48, SzukajWg, TPoleSmallint);
    POLE(49, MiastoLike, TPoleString, .rozmiar = 35);
    POLE(50, KodLike, TPoleString, .rozmiar = 9);
    POLE(51, NIPBezKresekLike, TPoleString, .rozmiar = 13);
    POLE(52, InfoOUpowWazn, TPoleBoolean);
    POLE(53, TylkoZUpowaz, TPoleBoolean);
    PODOBIEKT(54, ListaGUID, TPoleStrList);
    POLE(55, PominUwagi, TPoleBoolean);
    POLE(56, BezSort, TPoleBoolean);
    POLE(57, JestZleceniodawca, TPoleBoolean);
    POLE(58, IdSISC, TPoleString, .rozmiar = 17);
    POLE(59, JestPrzewoznikiem, TPoleBoolean);
    POLE(60, JestOdbiorcaTowaru, TPoleBoolean);
    POLE(61, RodzajFirmy, TPoleSmallint);
    POLE(62, BlokadaFinansowa, TPoleBoolean);
    POLE(63, Identyfikator, TPoleString, .rozmiar = 30);
    POLE(64, Imie, TPoleString, .rozmiar = 30);
    POLE(65, Nazwisko, TPoleString, .rozmiar = 30);
    POLE(66, OpiekunFirmy, TPoleString, .rozmiar = 70);
    PODOBIEKT(67, RodzKonWZbiorze, TPoleStrList);
    PODOBIEKT(68, RodzKonNieWZbiorze, TPoleStrList);
    POLE(69, NazwaZestawuSymboli, TPoleString);
    PODOBIEKT(70, ListaNazwZestSymbol, TPoleStrList);
    POLE(71, PESELLike, TPoleString);
    PODOBIEKT(72, ListyAtrybutowIdent, TListyAtrybutowIdentyfikujacych);
    PODOBIEKT(73, OproczListaGUID, TPoleStrList);
};
