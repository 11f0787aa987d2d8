#include "base/core/auto_free.h"
#include "testing/printing.h"

namespace {

struct TSlad {
    TSlad(QString& slady, QChar znak) : Slady(slady), Znak(znak) {}
    virtual ~TSlad() { Slady += Znak; }
    QString& Slady;
    const QChar Znak;
};

// Lives behind another base class, so its address differs from that of its TSlad.
struct TInny {
    virtual ~TInny() = default;
    int Liczba = 0;
};
struct TPotomek : TInny, TSlad {
    using TSlad::TSlad;
};

}  // namespace

TEST(AutoFree, StraznikMaJedenObiekt) {
    QString slady;
    const TRef<IAutoFree> straznik = UtworzAutoFree();
    TSlad& obiekt = straznik->Obj(std::make_unique<TSlad>(slady, u'a'));
    EXPECT_EQ(
        TrescBledu([&] { straznik->Obj(std::make_unique<TSlad>(slady, u'b')); }), u"obiekt został już zainicjowany!");
    EXPECT_EQ(slady, u"b");
    EXPECT_EQ(straznik->AutoFreeObj(), &obiekt);
    straznik->ClearAutoFreeObj();
    straznik->Obj(std::make_unique<TSlad>(slady, u'c'));
    delete &obiekt;
    EXPECT_EQ(slady, u"ba");
}

TEST(AutoFree, PulaZwalniaOdKonca) {
    QString slady;
    TSlad* jeden = nullptr;
    TSlad* dwa = nullptr;
    TSlad* trzy = nullptr;
    TRef<IAutoFreePool> pula;
    PobierzPuleAutoFree(pula).Add(jeden, std::make_unique<TSlad>(slady, u'1'));
    PobierzPuleAutoFree(pula).Add(dwa, std::make_unique<TPotomek>(slady, u'2'));
    pula->Add(trzy, std::make_unique<TSlad>(slady, u'3'));
    EXPECT_EQ(TrescBledu([&] { pula->Add(jeden, nullptr); }), u"TAutoFreePool: obiekt jest już zainicjowany!");

    pula->FreeAutoFreeObject(dwa);
    EXPECT_EQ(slady, u"2");
    pula->FreeAutoFreeObject(dwa);  // empty now
    TSlad obcy(slady, u'x');
    TSlad* wskObcego = &obcy;
    EXPECT_EQ(TrescBledu([&] { pula->FreeAutoFreeObject(wskObcego); }), u"FreeAutoFreeObject: nie znaleziono obiektu!");
    pula = {};
    EXPECT_EQ(slady, u"231");
}
