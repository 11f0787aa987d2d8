#include "base/core/auto_free.h"

namespace {

class TImplemAutoFree : public IAutoFree, public TLiczony {
public:
    void* AutoFreeObj() const override { return FObject.get(); }
    void ClearAutoFreeObj() override { (void)FObject.release(); }

protected:
    void Przejmij(TDowolnyObiekt obiekt) override {
        if (FObject) ZglosBlad(u"obiekt został już zainicjowany!"_s);
        FObject = std::move(obiekt);
    }

private:
    TDowolnyObiekt FObject{nullptr, [](void*) {}};
};

class TAutoFreePool : public IAutoFreePool, public TLiczony {
public:
    ~TAutoFreePool() override { TAutoFreePool::ClearAutoFreeObjects(); }

    void ClearAutoFreeObjects() override {
        while (Wyjmij([](const TRef<IAutoFree>&) { return true; })) {
        }
    }

protected:
    void Dodaj(TRef<IAutoFree> straznik) override {
        const std::lock_guard blokada(FZamek);
        FAutoFreeList.push_back(std::move(straznik));
    }

    TRef<IAutoFree> Wyjmij(const void* obiekt) override {
        TRef<IAutoFree> straznik =
            Wyjmij([obiekt](const TRef<IAutoFree>& inny) { return inny->AutoFreeObj() == obiekt; });
        if (!straznik) ZglosBlad(u"FreeAutoFreeObject: nie znaleziono obiektu!"_s);
        return straznik;
    }

private:
    // The caller frees the object, after the lock: its end may come back here.
    TRef<IAutoFree> Wyjmij(auto ktory) {
        const std::lock_guard blokada(FZamek);
        const auto miejsce = std::find_if(FAutoFreeList.rbegin(), FAutoFreeList.rend(), ktory);
        if (miejsce == FAutoFreeList.rend()) return {};
        TRef<IAutoFree> straznik = std::move(*miejsce);
        FAutoFreeList.erase(std::next(miejsce).base());
        return straznik;
    }

    std::mutex FZamek;
    std::vector<TRef<IAutoFree>> FAutoFreeList;
};

}  // namespace

TRef<IAutoFree> UtworzAutoFree() { return Utworz<TImplemAutoFree>(); }

IAutoFreePool& PobierzPuleAutoFree(TRef<IAutoFreePool>& pula) {
    static std::mutex zamek;
    const std::lock_guard blokada(zamek);
    if (!pula) pula = Utworz<TAutoFreePool>();
    return *pula;
}
