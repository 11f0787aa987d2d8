#include "gui/forms/frame.h"
#include "gui/kit/application.h"
#include "services/access.h"

TQVFrameBazowa::TQVFrameBazowa(const QString& nazwa, QWidget* rodzic) : TKontrolka(rodzic) { setObjectName(nazwa); }

TQVFrameBazowa::~TQVFrameBazowa() { BeforeDestruction(); }

void TQVFrameBazowa::AfterConstruction() {
    if (!std::exchange(FUtworzona, true)) DoCreate();
}

void TQVFrameBazowa::BeforeDestruction() {
    if (!std::exchange(FZakonczona, true)) WykonajWOknie([this] { DoDestroy(); });
}

void TQVFrameBazowa::DoCreate() {
    if (OnCreate) OnCreate();
}

void TQVFrameBazowa::DoDestroy() {
    if (OnDestroy) OnDestroy();
}

bool TQVFrameBazowa::event(QEvent* e) {
    if (e->type() == QEvent::Polish) WykonajWOknie([this] { AfterConstruction(); });
    if (e->type() == QEvent::DeferredDelete) BeforeDestruction();
    return TKontrolka::event(e);
}

QString TQVFrameBazowa::DajSciezkeDoRamki() const {
    QString sciezka;
    DajSciezkeKomponentu(*this, /*zRamkami=*/true, sciezka);
    return sciezka + u'\\' + objectName();
}

// The outermost one, since a form may lie inside another.
IInterface* TQVFrameBazowa::FormaNadrzedna() const {
    QWidget* najwyzsza = nullptr;
    for (QWidget* forma = FormaKontrolki(*this); forma;) {
        najwyzsza = forma;
        forma = forma->isWindow() ? nullptr : FormaKontrolki(*forma->parentWidget());
    }
    return dynamic_cast<IInterface*>(najwyzsza);
}

TRef<IInterface> TQVFrameBazowa::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    return DajInterfejsObiektu(opis, FormaNadrzedna(), ident);
}

bool TQVFrameBazowa::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    return JestInterfejsObiektu(opis, FormaNadrzedna(), ident);
}

TObiekt* TQVFrameBazowa::DajKonfigProg() { return DajKonfigProgDla(FormaNadrzedna()); }
TObiekt* TQVFrameBazowa::DajKonfigUzyt() { return DajKonfigUzytDla(FormaNadrzedna()); }
