#include "base/core/value_texts.h"
#include "base/model/lists/parameters.h"
#include "base/model/memory.h"
#include <algorithm>
#include <cmath>
#include <set>

KLASA_DEF(TArrayOfConst);

QByteArrayView NazwaRodzajuStalej(TRodzajStalej rodzaj) {
    static constexpr QByteArrayView nazwy[] = {"vtInteger", "vtBoolean", "vtChar", "vtExtended", "vtString",
        "vtPointer", "vtPChar", "vtObject", "vtClass", "vtWideChar", "vtPWideChar", "vtAnsiString", "vtCurrency",
        "vtVariant", "vtInterface", "vtWideString", "vtInt64", "vtUnicodeString"};
    return nazwy[rodzaj];
}

// An object that may go away meanwhile; those that count their references stay.
static TObiektBazowy* NieliczonyObiekt(const TStala& stala) {
    const bool liczony = stala.Rodzaj() != vtObject || stala.Wartosc().JakoInterfejs();
    return liczony ? nullptr : Jako<TObiektBazowy>(stala.Obiekt());
}

// ---- Places

void TArrayOfConst::Inicjuj(TStale parametry) {
    std::vector<TStala> poprzednie(parametry.begin(), parametry.end());  // first the new ones, maybe out of this array
    FParametry.swap(poprzednie);
    for (const TStala& stala : FParametry)
        if (TObiektBazowy* obiekt = NieliczonyObiekt(stala)) obiekt->DodajReferencje(*this);
    Zwolnij(poprzednie);
}

// Objects that stand in no place any more.
void TArrayOfConst::Zwolnij(TStale usuniete) {
    std::set<TObiektBazowy*> obiekty;
    for (const TStala& stala : usuniete)
        if (TObiektBazowy* obiekt = NieliczonyObiekt(stala)) obiekty.insert(obiekt);
    if (obiekty.empty()) return;
    for (const TStala& stala : FParametry)
        obiekty.erase(NieliczonyObiekt(stala));
    for (TObiektBazowy* obiekt : obiekty)
        obiekt->UsunReferencje(*this);
    std::erase_if(obiekty, [this](const TObiektBazowy* obiekt) { return obiekt->Rodzic() != this; });
    for (const TObiektBazowy* obiekt : obiekty)  // now, as they may take others of them along
        delete obiekt;
}

void TArrayOfConst::ZerujRefDo(TObiektBazowy& obiekt) {
    TObiektBazowy::ZerujRefDo(obiekt);
    for (TStala& stala : FParametry)
        if (stala.Obiekt() == &obiekt) stala = TStala(static_cast<TPole*>(nullptr));
}

void TArrayOfConst::SetIleParam(int ile) {
    if (ile < 0) ZglosBlad(Klasa().Nazwa().toString() + u".SetIleParam"_s);
    const std::vector<TStala> usuniete(FParametry.begin() + std::min(ile, IleParam()), FParametry.end());
    FParametry.resize(ile);
    Zwolnij(usuniete);
}

void TArrayOfConst::Dopisz(TStala stala) {
    if (TObiektBazowy* obiekt = NieliczonyObiekt(stala)) obiekt->DodajReferencje(*this);
    FParametry.push_back(std::move(stala));
}

void TArrayOfConst::DolaczParam(TStale parametry) {
    for (const TStala& stala : std::vector<TStala>(parametry.begin(), parametry.end()))
        Dopisz(stala);
}

void TArrayOfConst::DolaczVarianty(const TArrayOfVariant& wartosci) {
    FParametry.insert(FParametry.end(), wartosci.begin(), wartosci.end());
}

void TArrayOfConst::DodajGdyBrak(TStale parametry) {
    for (const TStala& stala : std::vector<TStala>(parametry.begin(), parametry.end()))
        if (!JestTakiParam(stala)) Dopisz(stala);
}

void TArrayOfConst::SetParametry(int nrParam, TStala wartosc) {
    if (nrParam >= IleParam()) SetIleParam(nrParam + 1);
    if (TObiektBazowy* obiekt = NieliczonyObiekt(wartosc)) obiekt->DodajReferencje(*this);
    Zwolnij({std::exchange(FParametry.at(nrParam), std::move(wartosc))});
}

TObiektBazowy& TArrayOfConst::DodajObiekt(const TKlasa& klasa) {
    auto obiekt = Przejmij<TObiektBazowy>(klasa.Utworz(this));
    Dopisz(obiekt.get());
    if (auto* liczony = dynamic_cast<TLiczony*>(obiekt.get())) {
        liczony->Release();  // the array holds a reference now
    } else {
        obiekt->UstawWlasciciela(this);
    }
    return *obiekt.release();
}

void TArrayOfConst::UsunParamNr(int nrParam) {
    if (!MaParam(nrParam)) return;
    const TStala usunieta = FParametry[nrParam];
    FParametry.erase(FParametry.begin() + nrParam);
    Zwolnij({usunieta});
}

// ---- Values

static bool Takie(const TStala& a, const TStala& b) {
    if (a.Tekstowa() && b.Tekstowa()) return a.Wartosc().JakoTekst() == b.Wartosc().JakoTekst();
    if (a.Rodzaj() != b.Rodzaj()) return false;
    switch (a.Rodzaj()) {
    case vtInteger:
    case vtInt64: return a.Wartosc().JakoInt64() == b.Wartosc().JakoInt64();
    case vtExtended: return a.Ulamek() == b.Ulamek();
    case vtPointer: return true;
    case vtObject: return a.Obiekt() == b.Obiekt();
    case vtClass: return a.Klasa() == b.Klasa();
    case vtInterface: return a.Wartosc().JakoInterfejs().Wsk() == b.Wartosc().JakoInterfejs().Wsk();
    default: return PorownajVarianty(a.Wartosc(), b.Wartosc(), rlRozmLiterWazny, lokOrdynalny) == 0;
    }
}

TZnalezione TArrayOfConst::JestTakiParam(const TStala& param) const {
    int nr = IleParam() - 1;
    while (nr >= 0 && !Takie(FParametry[nr], param))
        --nr;
    return {nr >= 0, nr};
}

[[noreturn]] static void ZglosBlednyTyp(const TStala& stala) {
    ZglosBladFmt(u"błędny typ parametru: %d", {int(stala.Rodzaj())});
}

template<class TLiczba> static TLiczba Calkowita(const TStala& stala) {
    const TVariant& wartosc = stala.Wartosc();
    constexpr bool waska = sizeof(TLiczba) == sizeof(int);
    if (stala.Tekstowa() && stala.Rodzaj() != vtChar)
        return waska ? StrToInt(wartosc.JakoTekst()) : StrToInt64(wartosc.JakoTekst());
    const long double ulamek = stala.Ulamek();
    qint64 liczba = 0;
    switch (stala.Rodzaj()) {
    case vtPointer: return 0;
    case vtBoolean: return wartosc.JakoBoolean();
    case vtChar: return wartosc.Bajty().isEmpty() ? 0 : quint8(wartosc.Bajty()[0]);
    case vtVariant: return waska ? wartosc.JakoInteger() : wartosc.JakoInt64();
    case vtInteger:
    case vtInt64: liczba = wartosc.JakoInt64(); break;
    case vtCurrency:
        if (wartosc.JakoCurrency().Skala % Currency::Jednostka != 0) ZglosBlednyTyp(stala);
        liczba = wartosc.JakoCurrency().Skala / Currency::Jednostka;
        break;
    case vtExtended:
        if (!(ulamek >= -0x1p63L && ulamek < 0x1p63L) || ulamek != std::trunc(ulamek)) ZglosBlednyTyp(stala);
        liczba = qint64(ulamek);
        break;
    default: ZglosBlednyTyp(stala);
    }
    if (!std::in_range<TLiczba>(liczba)) ZglosBlednyTyp(stala);
    return TLiczba(liczba);
}

// What a number can be made of.
static const TVariant& WartoscLiczbowa(const TStala& stala) {
    switch (stala.Rodzaj()) {
    case vtBoolean:
    case vtPointer:
    case vtObject:
    case vtClass:
    case vtInterface: ZglosBlednyTyp(stala);
    default: return stala.Wartosc();
    }
}

QString TArrayOfConst::GetParamString(int nrParam) const {
    return MaParam(nrParam) ? VarRecNaTekst(FParametry[nrParam]) : QString();
}

int TArrayOfConst::GetParamInteger(int nrParam) const { return Calkowita<int>(GetParametry(nrParam)); }
qint64 TArrayOfConst::GetParamInt64(int nrParam) const { return Calkowita<qint64>(GetParametry(nrParam)); }

// Of a number the lowest byte counts.
bool TArrayOfConst::GetParamBoolean(int nrParam) const {
    const TStala stala = GetParametry(nrParam);
    switch (stala.Rodzaj()) {
    case vtInteger:
    case vtInt64: return quint8(stala.Wartosc().JakoInt64());
    case vtChar:
    case vtPointer: return Calkowita<int>(stala);
    case vtExtended:
    case vtCurrency:
    case vtObject:
    case vtClass:
    case vtInterface: ZglosBlednyTyp(stala);
    default: return stala.Wartosc().JakoBoolean();
    }
}

long double TArrayOfConst::GetParamExtended(int nrParam) const {
    const TStala stala = GetParametry(nrParam);
    return stala.Rodzaj() == vtExtended ? stala.Ulamek() : WartoscLiczbowa(stala).JakoDouble();
}

Currency TArrayOfConst::GetParamCurrency(int nrParam) const {
    return WartoscLiczbowa(GetParametry(nrParam)).JakoCurrency();
}

TVariant TArrayOfConst::GetParamVariant(int nrParam) const {
    return MaParam(nrParam) ? VarRecNaVariant(FParametry[nrParam]) : TVariant::BrakParametru();
}

TArrayOfVariant TArrayOfConst::JakoVarianty() const {
    TArrayOfVariant wartosci;
    for (const TStala& stala : FParametry)
        wartosci.push_back(VarRecNaVariant(stala));
    return wartosci;
}

// ---- The whole

qint64 TArrayOfConst::ZajmowanaPamiec() const {
    qint64 suma = TObiektBazowy::ZajmowanaPamiec() + PamiecTablicy(8, IleParam());
    for (const TStala& stala : FParametry) {
        const auto* parametry = Jako<TQVParamBazowy>(stala.Obiekt());
        suma += parametry && parametry->RefCount() == 1 ? parametry->ZajmowanaPamiec() : PamiecVarRec(stala);
    }
    return suma;
}

static int PorownajNazwy(const TKlasa* a, const TKlasa* b) {
    if (a == b) return 0;
    return PorownajTekstyDokladnie(a ? a->Nazwa() : QStringView(), b ? b->Nazwa() : QStringView());
}

static int PorownajObiekty(const TPole* a, const TPole* b, TPorownywaczDanych& porownywacz) {
    if (!a || !b) return int(!b) - int(!a);
    if (a == b || porownywacz.SaPorownywane(*a, *b)) return 0;
    if (!a->MoznaPorownywacZ(*b, &porownywacz)) return PorownajNazwy(&a->Klasa(), &b->Klasa());
    porownywacz.Porownuje(*a, *b);
    return a->Porownaj(*b, &porownywacz);
}

// Of the same kind.
static int PorownajStale(const TStala& a, const TStala& b, TPorownywaczDanych& porownywacz) {
    switch (a.Rodzaj()) {
    case vtPointer:
    case vtInterface: return 0;
    case vtExtended: return a.Ulamek() == b.Ulamek() ? 0 : a.Ulamek() > b.Ulamek() ? 1 : -1;
    case vtObject: return PorownajObiekty(a.Obiekt(), b.Obiekt(), porownywacz);
    case vtClass: return PorownajNazwy(a.Klasa(), b.Klasa());
    case vtChar:
    case vtString:
    case vtPChar:
    case vtAnsiString: return PorownajAnsiTekstyDokladnie(a.Wartosc().Bajty(), b.Wartosc().Bajty());
    case vtWideChar:
    case vtPWideChar:
    case vtWideString:
    case vtUnicodeString: return PorownajWideNiezmiennie(a.Wartosc().Tekst(), b.Wartosc().Tekst());
    case vtVariant:
        return PorownajVarianty(a.Wartosc(), b.Wartosc(), porownywacz.Opcje.RozmLiter, porownywacz.Opcje.LocaleID);
    default: return PorownajVariantyDokladnie(a.Wartosc(), b.Wartosc());
    }
}

int TArrayOfConst::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const auto& inna = JakoLubBlad<TArrayOfConst>(inny);
    if (IleParam() != inna.IleParam()) return IleParam() > inna.IleParam() ? 1 : -1;
    for (int nr = 0; nr < IleParam(); ++nr) {
        const TStala& nasza = FParametry[nr];
        const TStala& obca = inna.FParametry[nr];
        if (nasza.Rodzaj() != obca.Rodzaj()) return nasza.Rodzaj() > obca.Rodzaj() ? 1 : -1;
        if (const int wynik = PorownajStale(nasza, obca, porownywacz)) return wynik;
    }
    return 0;
}

// The objects that the source owns go away with it.
void TArrayOfConst::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    ZerujDane();
    for (const TStala& stala : JakoLubBlad<TArrayOfConst>(zrodlo).FParametry) {
        const TObiektBazowy* obiekt = NieliczonyObiekt(stala);
        if (obiekt && obiekt->Rodzic() == &zrodlo) {
            DodajObiekt(obiekt->Klasa()).KopiujDane(*obiekt, &kopier);
        } else {
            Dopisz(stala);
        }
    }
}

static QString OpisObiektu(const TPole* obiekt) {
    if (!obiekt) return u"nil"_s;
    const auto* calosc = Jako<TObiektBazowy>(obiekt);
    const QString klasa = obiekt->Klasa().Nazwa().toString();
    return calosc ? klasa + u" ("_s + calosc->OpisTekstowy() + u')' : klasa;
}

QString TArrayOfConst::OpisWartosci(const TStala& stala, const QString& akapit) {
    const auto* parametry = Jako<TQVParam>(stala.Obiekt());
    if (parametry && parametry->ParametryLubNic()) return parametry->ParametryLubNic()->Opis(akapit);
    if (stala.Rodzaj() == vtObject) return OpisObiektu(stala.Obiekt());
    QString tekst = VarRecNaTekst(stala);
    if (!stala.Tekstowa()) return tekst;
    QString wCudzyslowie = u'"' + tekst + u'"';
    if (stala.Rodzaj() != vtChar && stala.Rodzaj() != vtWideChar) return wCudzyslowie;
    const int kod = stala.Rodzaj() == vtChar ? Calkowita<int>(stala) : tekst.isEmpty() ? 0 : tekst[0].unicode();
    return Format(u"%s (%d)", {wCudzyslowie, kod});
}

QString TArrayOfConst::Opis(const QString& akapit) const {
    QString opis = Klasa().Nazwa().toString() + u" ("_s;
    const QString poczatekLinii = u'\r' + akapit + u"  "_s;
    for (const TStala& stala : FParametry) {
        opis += poczatekLinii + QString::fromLatin1(NazwaRodzajuStalej(stala.Rodzaj()).sliced(2)) + u": "_s;
        opis += OpisWartosci(stala, poczatekLinii);
    }
    if (!FParametry.empty()) opis += u'\r' + akapit;
    return opis + u')';
}
