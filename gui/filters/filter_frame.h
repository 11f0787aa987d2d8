// A filter frame edits one criterion of a view: it copies its value into the filter data and back, and tells its panel
// of each change. docs/filters.md has the recipe.
#pragma once

#include "base/model/objects/object.h"
#include "gui/forms/frame.h"
#include "gui/kit/colours.h"

class TfraFiltr;

constexpr qint16 BiezacaZakladka = -1;
constexpr int BrakPolaFiltra = -1;
constexpr TColor KolorEtykietyFiltra(bool czeka) { return czeka ? clRed : clNavy; }

using TZmianaFiltra = TZdarzenie<void(TfraFiltr* nadawca, qint16 zakladka)>;  // the panel itself is no sender

class TfraFiltr : public TQVFrameBazowa {
    Q_OBJECT
public:
    explicit TfraFiltr(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TfraFiltr() override { disconnect(FZmianaFokusu); }

    virtual QString DajNazweFiltra() const = 0;  // as the user sees it
    virtual QWidget* DajGlownaKontrolke() const { return nullptr; }
    virtual void OdswiezFiltr() {}
    virtual void RozpakujDaneFiltra(TObiekt& daneFiltra) = 0;
    virtual void PakujDaneFiltra(TObiekt& daneFiltra) = 0;                              // for a query
    virtual void PakujDlaKonfigu(TObiekt& daneFiltra) { PakujDaneFiltra(daneFiltra); }  // to be remembered
    virtual void UstawDomyslne() = 0;
    virtual void ZmienGdyReczny(bool /*wlacz*/) {}  // shows that its change waits for the filter button

    // The panel sets both.
    TZdarzenie<void(TfraFiltr&)> OnWybranoFiltr;
    TZmianaFiltra GdyZmianaFiltra;

protected:
    void WywolajGdyZmianaFiltra();  // a hidden frame stays silent

private:
    void FrameEnter();

    QMetaObject::Connection FZmianaFokusu;
};

class TOpcjeFiltraBazowe {
public:
    TOpcjeFiltraBazowe() = default;
    virtual ~TOpcjeFiltraBazowe() = default;
    Q_DISABLE_COPY_MOVE(TOpcjeFiltraBazowe)

    bool NiePakuj = false;  // the frame is left out of packing and unpacking
};

class TOpcjeFiltraNrPola : public TOpcjeFiltraBazowe {
public:
    int NrPolaObiektu = BrakPolaFiltra;  // of the filter data
    QString SciezkaPolaObiektu;          // when there is no number

    TStala Pole() const;                                                             // whichever of the two holds
    std::optional<TObiekt::TMiejscePola> PoleZWartoscia(const TObiekt& dane) const;  // none: it has no value
};

class TOpcjeFiltraNrPolEtyk : public TOpcjeFiltraNrPola {
public:
    virtual QString Etykieta() const = 0;
    virtual void SetEtykieta(const QString& etykieta) = 0;
};

// A frame with a name and options. A double click on it resets it.
class TfraFiltrKomponent : public TfraFiltr {
    Q_OBJECT
public:
    using TfraFiltr::TfraFiltr;

    QString DajNazweFiltra() const override { return FNazwaFiltra; }
    const QString& NazwaFiltra() const { return FNazwaFiltra; }
    virtual void SetNazwaFiltra(const QString& nazwa);  // an empty label gets it too
    virtual void SprawdzIndeksPola();                   // an error unless the options name a field
    virtual TOpcjeFiltraBazowe& DajOpcjeFiltra() = 0;
    virtual bool ZapiszNazweFiltra() const { return true; }
    virtual bool BlokujGdyReczny() const { return true; }  // false: its change does not wait for the filter button

protected:
    void mouseDoubleClickEvent(QMouseEvent* e) override;

private:
    QString FNazwaFiltra;
};
