// Data modules: components without a window that the rest of the program finds by name.
#pragma once

#include "base/component/component.h"
#include <mutex>

class TDataModule : public TComponent {
public:
    using TComponent::TComponent;
    ~TDataModule() override;

protected:
    void AfterConstruction() override;
};

// Their register. A module stands in it from its making to its end.
class TQVDataModuleManager {
public:
    TDataModule* Znajdz(QStringView nazwa) const;  // the first of that name in whatever letters, or none
    std::vector<TDataModule*> Moduly() const;

private:
    friend class TDataModule;

    mutable std::mutex FZamek;
    std::vector<TDataModule*> FListaDM;
};

TQVDataModuleManager& QVDataModuleManager();
