#include "base/component/data_modules.h"
#include <algorithm>

void TDataModule::AfterConstruction() {
    TQVDataModuleManager& manager = QVDataModuleManager();
    const std::lock_guard blokada(manager.FZamek);
    manager.FListaDM.push_back(this);
}

// Not in BeforeDestruction: that of a descendant may fail before it calls this one.
TDataModule::~TDataModule() {
    TQVDataModuleManager& manager = QVDataModuleManager();
    const std::lock_guard blokada(manager.FZamek);
    std::erase(manager.FListaDM, this);
}

TDataModule* TQVDataModuleManager::Znajdz(QStringView nazwa) const {
    const std::lock_guard blokada(FZamek);
    const auto maNazwe = [nazwa](
                             const TDataModule* modul) { return nazwa.compare(modul->Name, Qt::CaseInsensitive) == 0; };
    const auto znaleziony = std::ranges::find_if(FListaDM, maNazwe);
    return znaleziony == FListaDM.end() ? nullptr : *znaleziony;
}

std::vector<TDataModule*> TQVDataModuleManager::Moduly() const {
    const std::lock_guard blokada(FZamek);
    return FListaDM;
}

TQVDataModuleManager& QVDataModuleManager() {
    static TQVDataModuleManager& manager =
        *new TQVDataModuleManager;  // never freed: modules may outlive every static one
    return manager;
}
