// The base of all frames: a named part of a window that reaches interfaces through its form.
#pragma once

#include "gui/forms/window_access.h"
#include "gui/kit/control.h"

class TQVFrameBazowa : public TKontrolka<QWidget>, public TDostepOkna {
    Q_OBJECT
public:
    explicit TQVFrameBazowa(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TQVFrameBazowa() override;

    int IleSasiadow() const override { return 0; }
    QString DajSciezkeDoRamki() const;  // "frmWidok\fraFiltr", a settings key; without an owner "nil\fraFiltr"

    bool RamkaBezTla() const { return testAttribute(Qt::WA_NoSystemBackground); }
    void UstawRamkaBezTla(bool bezTla) { setAttribute(Qt::WA_NoSystemBackground, bezTla); }

    // Each acts once. The first runs by itself before the frame is first shown, the second when its form or
    // deleteLater ends it. A descendant that needs them earlier or always calls them in its constructor and destructor.
    void AfterConstruction();
    void BeforeDestruction();
    virtual void ZwolnijZasobyRamki() {}  // its form is ending, and all controls are still there

    TRef<IAutoFree> AutoFreeRamki() const { return UtworzAutoFree(); }
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    TObiekt* DajKonfigProg() override;
    TObiekt* DajKonfigUzyt() override;

    TZdarzenie<void()> OnCreate, OnDestroy;

protected:
    virtual void DoCreate();
    virtual void DoDestroy();
    bool event(QEvent* e) override;

private:
    IInterface* FormaNadrzedna() const;

    bool FUtworzona = false, FZakonczona = false;
};
