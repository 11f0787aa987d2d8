// How documents go to a customs system: by which way, signed or not, as a correction, in the background.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "customs/messages/flags.h"

// These numbers are stored.
enum TTypEksportuCeliny : quint8 { tecNiewizualny, tecEmail, tecPlik };

class TDokumentOpcjiEksportu : public TObiekt {
    KLASA(TDokumentOpcjiEksportu, TObiekt);
    POLE(0, OpisDokumentu, TPoleString);
    POLE(1, NrSprostowania, TPoleSmallint);
    POLE(2, NrOstWyslSprostow, TPoleSmallint);
    POLE(3, OpisNieMoznaSprost, TPoleString);
    POLE(4, PodpisElektr, TPoleBoolean);
    POLE(5, BlokadaZmianyPodpisu, TPoleBoolean);
    POLE(6, Sprostowanie, TPoleBoolean);
    POLE(7, NrTypuSprost, TPoleByte);
    POLE(8, WyjasnijPodpElektr, TPoleString);
    POLE(9, NieZapamietujWyboru, TPoleBoolean);
    POLE_REF(10, RefDokum, TObiekt);
    POLE(11, PodpisElektrStart, TPoleBoolean, .zapisywane = false);
    PODOBIEKT(12, DostTypySprost, TPoleIntList);
};

class TListaDokumentowEksportu : public TListaTyp<TDokumentOpcjiEksportu> {
    LISTA(TListaDokumentowEksportu);
};

// The last choice of signing for each way; a field's number is its TTypEksportuCeliny.
class TPodpisElektrSystemu : public TObiekt {
    KLASA(TPodpisElektrSystemu, TObiekt);
    POLE(0, PodpisNiewizualny, TPoleBoolean);
    POLE(1, PodpisEmail, TPoleBoolean);
    POLE(2, PodpisPlik, TPoleBoolean);
};

// What the window of the export offers.
class TOpcjeOknaEksportu : public TObiekt {
    KLASA(TOpcjeOknaEksportu, TObiekt);
    POLE(0, Flagi, TPoleByte);
    POLE(1, PowodBezBezposrednio, TPoleString);

    FLAGA_POLA(BezBezposrednio, Flagi, 1);
    FLAGA_POLA(BezEmail, Flagi, 2);
    FLAGA_POLA(BezPliku, Flagi, 4);
    FLAGA_POLA(PodpisZawszeDostepny, Flagi, 8);
    FLAGA_POLA(BezSprostowan, Flagi, 16);
    FLAGA_POLA(BezNrSprostowania, Flagi, 32);
    FLAGA_POLA(WidoczneEmailUC, Flagi, 64);
    FLAGA_POLA(BezEmailUC, Flagi, 128);
};

// CertHaslo is clear in memory and enciphered in every stored form.
class TOpcjeEksportuCeliny : public TObiektITS {
    KLASA(TOpcjeEksportuCeliny, TObiektITS);
    POLE(0, TypEksportu, TPoleByte);
    POLE(1, PodpisElektrWszyst, TPoleBoolean);
    POLE(2, DomyslnyKatalog, TPoleString);
    PODOBIEKT(3, Dokumenty, TListaDokumentowEksportu, .zapisywane = false);
    PODOBIEKT(4, OpcjeOkna, TOpcjeOknaEksportu, .zapisywane = false);
    POLE(5, BezDialoguZUzytk, TPoleBoolean);
    POLE(6, WTle, TPoleBoolean);
    POLE(7, BezFlagiECS, TPoleBoolean, .zapisywane = false);
    POLE(8, JakoSprost, TPoleBoolean);
    PODOBIEKT(9, TypySprost, TPoleStrList);
    PODOBIEKT(10, OstPodpisElektrSys, TPodpisElektrSystemu);
    POLE(11, NrSprost, TPoleSmallint);
    POLE(12, ZPluginu, TPoleBoolean);
    POLE(13, UCWysylki, TPoleString);
    POLE(14, AdresEmailDoWysylki, TPoleString);
    POLE(15, NoweUCWysylki, TPoleBoolean, .zapisywane = false);
    POLE(16, TypPolaczVizovo, TPoleSmallint, .zapisywane = false);
    POLE(17, SystemEksportu, TPoleSmallint);
    POLE(18, BezSprBledow, TPoleBoolean);
    POLE(19, BlokadaZmianyBramki, TPoleBoolean);
    POLE(20, BlokadaWTle, TPoleBoolean);
    POLE(21, LiczbaDok_Max, TPoleInteger);
    POLE(22, LiczbaDok_DoWyslania, TPoleInteger);
    POLE(23, CertThumbPrint, TPoleString);
    POLE(24, CertHaslo, TPoleString);
    POLE(25, BezPodpisu, TPoleBoolean);
    POLE(26, Bramka, TPoleSmallint);
    POLE(27, BramkaDomyslna, TPoleSmallint);

    void DajPodpisDlaSys();    // gives the documents the choice of signing that is remembered for this way
    void UstawPodpisDlaSys();  // remembers that of the last document
    void UstawPodpisy(bool podpis);

    bool InterfejsyNiewizualneWTle() const;
    bool ZezwolenieWTle() const;
    bool CzyWTle() const { return WTle() && ZezwolenieWTle(); }

    bool UstawUCWysylkiJesliZgodne(const QString& uc);  // false: another office is set already
    void InicjujEmailUC(bool widoczneEmailUC);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
    const TKlasa* TypPolaNr(int nrPola) const override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

class TListaOpcjiEksportu : public TListaTyp<TOpcjeEksportuCeliny> {
    LISTA(TListaOpcjiEksportu);
};
