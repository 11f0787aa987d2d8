// The window in which a report is looked through, printed, saved and sent.
#pragma once

#include "gui/forms/form.h"
#include "gui/kit/clock.h"
#include "gui/kit/cursor.h"

class TPodgladStron;
class TQVButton;
class TQVPopupMenu;
class TRaport;

// Modal. True when printing was started from it. With trybWYSWIG the pages that are shown are printed, not new ones.
bool PodgladWydruku(TRaport& raport, bool moznaDrukowac, bool zamknijPoWydruku = false, IQVDostep* dostep = nullptr,
    bool moznaCSV = false, bool trybWYSWIG = false);

// One object serves one showing: OtwarcieOkna is not raised again after the first page, and
// BylWydruk is not cleared.
class TOknoPodgladuRaportu : public TQVForm {
    Q_OBJECT
    Q_PROPERTY(QString KonfigBiezRap READ KonfigBiezRap WRITE UstawKonfigBiezRap)
public:
    TOknoPodgladuRaportu(TRaport& raport, IQVDostep* dostep);
    ~TOknoPodgladuRaportu() override;

    void UstawMozliwosci(bool moznaDrukowac, bool moznaCSV);
    bool Pokaz();

    QString KonfigBiezRap() const;  // "Printer=Biuro|Duplex=0|OutputBin=0|Copies=1"
    void UstawKonfigBiezRap(const QString& konfiguracja);

    // Drukuj reads both of these, so they are set before Pokaz.
    bool TrybWYSWIG = false;
    bool ZamknijPoWydruku = false;

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    bool CloseQuery() override;

private:
    void DodajMenu();
    void Generuj();
    void PoNowejStronie();
    void PoWygenerowaniu();
    void OdswiezTytul();
    void OdswiezStrone();
    void PowiadomOPrzepieciu(bool ponow);
    void ZapytajOStrone();
    void WybierzDrukarke();
    void Drukuj();
    void WykonajZadanie(const std::function<void()>& zadanie);
    bool SprawdzGotowosc();

    TRaport& Raport;
    TPodgladStron* qrpPodglad;
    TQVButton *butNaPoczatek, *butPoprzedniaStrona, *butNastepnaStrona, *butOstatniaStrona;
    TQVButton *butInne, *butDrukuj, *butKoniec;
    TQVPopupMenu* popWyslijDoPDF = nullptr;
    QAction *opcZapiszWPlikuPDF = nullptr, *opcZapiszWPlikuSCV = nullptr, *opcWyslijPrzezEmail = nullptr;
    TTimer Timer, timOdswiezNaglowek;
    // Holds the wait cursor from just before ShowModal until the first page is displayed or
    // generation ends.
    std::optional<TZKursorem> FKlepsydra;
    // Start of generation in milliseconds of ZegarOkien, from which PoWygenerowaniu counts the
    // time taken.
    qint64 FPoczatek = 0;
    bool BylWydruk = false, OtwarcieOkna = true;
    // FPrzepietoDrukarke is a notice still to be given: a switch to the default printer raises it
    // and PowiadomOPrzepieciu lowers it. FTrwaWydrukDoPliku covers printing as well as saving to a
    // file.
    bool FPrzepietoDrukarke = false, FTrwaWydrukDoPliku = false;
};
