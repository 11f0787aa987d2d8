// One exchange with a customs system: a document sent, a question about its status, or a document received.
// The host keeps these records in its sending database and passes them as object texts:
//
//     TVizovoWysylkaSAD wysylka;
//     wysylka.SetJakoString(dane);
//     TIE599 komunikat;
//     wysylka.WpiszZeStatusuLubPlikuDo(komunikat);
//
// PlikXML is what was sent, OdpowiedzXML the immediate answer, StatusXML what was received. They are bytes as they
// travelled: XML in any encoding, a PDF or a letter. TypDocelowy is the kind of the message.
#pragma once

#include "base/core/auto_free.h"
#include "customs/messages/channels/exchange_data.h"
#include "customs/messages/channels/mail_configuration.h"
#include "customs/messages/transmissions/document_link.h"
#include "customs/messages/transmissions/operations.h"
#include "customs/messages/transmissions/transmission_errors.h"

class TDanePodgladuKomun;
enum TTypZapisuXML : quint8;

class TVizovoWysylkaSAD : public TObiekt {
    KLASA(TVizovoWysylkaSAD, TObiekt);
    POLE(0, GUID, TPoleString);
    POLE(1, Typ, TPoleSmallint);
    POLE(2, NrWlasny, TPoleString, .rozmiar = 70);
    POLE(3, IDwCelinie, TPoleString);
    POLE(4, NrEwid, TPoleString);
    POLE(5, DataNadaniaNrEwid, TPoleDateTime);
    POLE(6, NrDTO, TPoleString);
    POLE(7, MRN, TPoleString, .rozmiar = 25);
    POLE(8, IDDokumentu, TPoleInteger);
    POLE(9, NrZestDokumentu, TPoleByte);
    POLE(10, IDPobDokumentu, TPoleInteger);
    POLE(11, DodatkoweID, TPoleString);
    POLE(12, OpisDokum, TPoleString);
    POLE(13, TypDocelowy, TPoleSmallint);
    POLE(14, Operacja, TPoleByte);
    POLE(15, TypPolaczenia, TPoleSmallint);
    POLE(16, FlagiWysylki, TPoleByte);
    POLE(17, PlikXML, TPoleRawByteString);
    POLE(18, OdpowiedzXML, TPoleRawByteString);
    PODOBIEKT(19, ListaBledowPrzyjecia, TVizovoWysylkaListaBledow);
    POLE(20, StatusXML, TPoleRawByteString);
    POLE(21, StatusTransmisji, TPoleSmallint);
    POLE(22, UwagiStatusu, TPoleString);
    POLE(23, TrescWyjatku, TPoleString);
    POLE(24, DataRozpOper, TPoleDateTime);
    POLE(25, DataWyslania, TPoleDateTime);
    POLE(26, DoZapisaniaWObiekcie, TPoleBoolean);
    POLE(27, Przyjeto, TPoleString);
    POLE(28, TekstStatusowZgloszenia, TPoleString);
    POLE(29, NrWiadomosciWSkrz, TPoleInteger);
    PODOBIEKT(30, KonfNCTS, TKonfNCTS);
    POLE(31, OdbierzPonownie, TPoleBoolean);
    POLE(32, BladPrzetwarzaniaPrzezPluginy, TPoleBoolean);
    POLE(33, WyznaczonyStatus1, TPoleSmallint);
    POLE(34, WyznaczonyStatus2, TPoleSmallint);
    POLE(35, Przypisano, TPoleBoolean);
    POLE(36, BladPrzypisywania, TPoleString);
    POLE(37, IDMejla, TPoleString);
    POLE(38, BezRozglWiad, TPoleBoolean);
    POLE(39, NrSprostowania, TPoleInteger);
    POLE(40, DomyslnyKatalog, TPoleString);
    POLE(41, Data1, TPoleDateTime);
    POLE(42, TematMejla, TPoleString);
    POLE(43, TypSystemu, TPoleByte);
    POLE(44, Podpisany, TPoleBoolean);
    POLE(45, Rozeslano, TPoleByte);
    PODOBIEKT(46, RegonyZgl, TPoleStrList);
    PODOBIEKT(47, WysylkaECS, TWysylkaECS);
    POLE(48, DoWyslania, TPoleBoolean, .zapisywane = false);
    POLE(49, Login_Wysylki, TPoleString, .zapisywane = false);
    POLE(50, Odpowiedziano, TPoleBoolean);
    POLE(51, KodBleduLogVizovo, TPoleSmallint, .zapisywane = false);
    PODOBIEKT(52, DaneDokumZLink, TDokumZLink);
    POLE(53, NrWlasDokLink, TPoleString);
    POLE(54, ID_Wysylki, TPoleInteger);
    POLE(55, HaszKom, TPoleString, .rozmiar = 28);
    POLE(56, Odbiorca_nadawca, TPoleBoolean);
    POLE(57, Oddzial, TPoleString, .rozmiar = 2);
    POLE(58, GUIDDokumentuZrd, TPoleString, .rozmiar = 22);
    POLE(59, Uzytkownik, TPoleString);
    POLE(60, KomEMCSRozpak, TPoleBoolean);
    POLE_WSK(61, PoleZrdDok, TObiektBazowy);
    POLE(62, Odrzucono, TPoleBoolean);
    PODOBIEKT(63, OdbiorcyEmaila, TPoleIntList, .zapisywane = false);
    PODOBIEKT(64, WysylkaZefir, TWysylkaZefir);
    POLE(65, WTle, TPoleBoolean, .zapisywane = false);
    POLE(66, Data2, TPoleDateTime);
    POLE(67, LRN, TPoleString);
    POLE(68, HaszPlikow, TPoleInteger);
    POLE(69, TypDocelowyPoziom2, TPoleSmallint);
    POLE(70, DoPUESC, TPoleBoolean);
    PODOBIEKT(71, WysylkaWS, TWysylkaWS);
    POLE(72, SHA1, TPoleString, .rozmiar = 40);
    POLE(73, KompresjaZIP, TPoleBoolean);
    POLE(74, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(75, DataEmail, TPoleDateTime);
    POLE(76, AdresEmail, TPoleString);
    POLE(77, UzytkownikDokumentu, TPoleString);
    PODOBIEKT(78, WysylkaBCP, TWysylkaBCP);
    POLE(79, DoPUESCExt, TPoleSmallint);
    POLE(80, NazwaPlikuDoWiazania, TPoleString);
    POLE_REF(81, DokumentZrodlowy, TObiektBazowy);
    POLE(82, SHA1wew, TPoleString, .zapisywane = false);
    POLE(83, KomNieTejBazy, TPoleBoolean);
    POLE(84, Wysylany, TPoleBoolean);
    POLE(85, TrescStosu, TPoleString);
    POLE(86, NrWlasnyKom, TPoleString);
    POLE(87, DataUtworzeniaKom, TPoleDateTime);
    POLE(88, NrPozycji, TPoleInteger);
    PODOBIEKT(89, WysylkaINFO, TWysylkaINFO);

    explicit TVizovoWysylkaSAD(TObiektBazowy* rodzic = nullptr);  // with a new GUID, begun now, not in the database
    static TDateTime DajAktualnyCzas();                           // of the time server, where there is one

    FLAGA_POLA(Wyslany, FlagiWysylki, 1);       // the transport has succeeded, or a document has come
    FLAGA_POLA(Przetworzony, FlagiWysylki, 2);  // the answer has been read

    // ---- The documents. The forms with a unique_ptr give the object to a guard, and point `zmienna` at it.
    void WczytajZObiektuDoEd(TObiekt& obiektDocelowy, TTypZapisuXML typZapisu) const;  // PlikXML, or else StatusXML
    void WczytajZeStatusu(TObiekt& obiekt) const;
    void WpiszZeStatusuLubPlikuDo(TObiekt& obiekt) const;  // a blank text counts as none; without both it loads nothing
    template<class T> TRef<IAutoFree> WczytajZeStatusu(T*& zmienna, std::unique_ptr<T> obiekt) const {
        TRef<IAutoFree> straznik = UtworzAutoFree();
        WczytajZeStatusu(*(zmienna = &straznik->Obj(std::move(obiekt))));
        return straznik;
    }
    template<class T> TRef<IAutoFree> WpiszZeStatusuLubPlikuDo(T*& zmienna, std::unique_ptr<T> obiekt) const {
        TRef<IAutoFree> straznik = UtworzAutoFree();
        WpiszZeStatusuLubPlikuDo(*(zmienna = &straznik->Obj(std::move(obiekt))));
        return straznik;
    }
    QByteArray DajXmlKomunikatu() const;  // the message that the record stands for, by its operation
    QString DajSHA1();                    // of that message, hexadecimal; also kept in SHA1wew
    QString UstalHaszKom() const;         // the same in Base64
    QByteArray DajTrescDoHashKod(QByteArray& dokum, QByteArray& odpow, bool komECS) const;  // compressed
    TDateTime UstalDateUtworzenia() const;

    // ---- Files.
    QString UstalNazwePlikuWysylki();                 // also kept in WysylkaWS
    QString PrzygotujPlikDoWysylki(QByteArray& xml);  // the path, and what belongs into the file
    QString PrzygotujPlikDoWysylki();                 // writes it, for its owner only
    QString DajNazwePlikuKomunikatu() const;

    // ---- What the message is.
    bool CzyKomunikatIST() const;
    bool CzyKomunikatISTExt() const;  // also a confirmation of one
    bool CzyKomunikatSENT() const;
    bool CzyKomunikatSENT2() const;
    bool CzyPochodziZPUESC() const;
    bool CzyKomunikatPUESCTxtInfo() const;
    bool DoBCP() const { return DoPUESCExt() == 1 || DoPUESCExt() == 3; }
    bool CzyMoznaWiazWgSHA1() const;
    bool CzyMoznaWiazWgNazwaPliku() const;
    bool CzyNiePrzypisany() const;  // received, and still without its source document

    // What is known already stays, unless it is forced. A negative `nrZest` is none.
    void UstalTypIIDdokOddzial(qint16 typ, int idDok, const QString& kodOddzialu, qint16 nrZest,
        bool wymusDokum = false, bool wymusOddzial = false);
    void WpiszBladPrzypisania(const QString& trescBledu);

    // ---- Statuses: transmission_status.cpp.
    void PrzypiszStatusTransmisji(bool infoZalogowane, bool infoZatrzymaj);  // after a transport; reports a failure
    void WyznaczStatus1();
    void WyznaczStatus2();
    bool NalezyDoSystemu(quint8 system) const;  // or to the system that has succeeded it
    int Status1(quint8 system) const { return NalezyDoSystemu(system) ? WyznaczonyStatus1() : 0; }
    int Status2(quint8 system) const { return NalezyDoSystemu(system) ? WyznaczonyStatus2() : 0; }
    bool SaBledy() const;  // of the operations of ECS and ICS only
    const TListaPobranychKomunikatow& PobraneKomunikaty() const;

    // ---- Their texts: status_texts.cpp.
    QString TekstowyStatus() const;
    QString TekstowyStatusTransmisji() const;
    QString TekstowyStatusDokumECS_ICS() const;
    QString TekstowyStatusDokumEMCS() const;
    QString TekstowyStatusDokumZefir(qint16 operacja) const;

    // ---- Texts of the operation: operation_texts.cpp.
    QString TekstOperacji() const;
    QString TekstOperacjiPUESC(bool zakonczona, bool zOpisem) const;
    QString TekstOperacjiBCP(bool zakonczona, bool zOpisem) const;

    // ---- Details: details.cpp. The preview may be missing.
    QString DajNaglowek() const;
    QString DajNaglowekECS() const;
    QString TekstSzczegolow(TDanePodgladuKomun* danePodgladu, bool bezPelnegoXML = false, bool bezNaglECS = false);
    // The message to show, of a download the one with this number; sets TekstStatusowZgloszenia.
    QByteArray RozpakujWiadomosc(TDanePodgladuKomun* danePodgladu, qint16 nrKom = -1);

    // ---- Reading what was received: the folder received/.
    void RozpakujDaneOdebr();  // after a transport
    void UstalTypSystemu();
    // Recognises StatusXML and takes its numbers and dates. `system` is the one that a PDF is expected from.
    bool RozpakujInne(quint8 system = 0);
    static QByteArray UsunKrzakiZXML(const QByteArray& xml);  // without a byte-order mark, with a declaration
    void UsunKrzakiZeStatusuXML();                            // the same, and mends a false claim of UTF-8

    // ---- Printing, letters, filters.
    QString NazwaSzablonuWydrukuDlaWysylki() const;  // empty: there is none
    QString NazwaSzablonuSENT() const;
    QString DajTematMejla() const;
    static QString DajStackTraceDlaWyjatku();
    // The kinds of message that a view shows: a range (-1 and -1 for none), and others, appended to the list.
    static void DajTypPoczKonWysylek(
        TTypKomWysylki typ, qint16& typPocz, qint16& typKon, bool& uwzglPWK, TPoleIntList& listaTypow);
};

class TVizovoListaWysylek : public TListaTyp<TVizovoWysylkaSAD> {
    LISTA(TVizovoListaWysylek);

    int IleWysylek() const { return GetIleObiektow(); }
    TVizovoWysylkaSAD* Wysylki(int nr) const { return (*this)[nr]; }
    TVizovoWysylkaSAD& DodajWysylke(std::unique_ptr<TVizovoWysylkaSAD> nowyElem = nullptr, int gdzie = NaKoniec) {
        return static_cast<TVizovoWysylkaSAD&>(DodajObiekt(std::move(nowyElem), gdzie));
    }
    bool SaBledy() const;
    void DodajKolejnaProbeWykonania();  // clears the outcome of each record; the derived statuses stay
};
