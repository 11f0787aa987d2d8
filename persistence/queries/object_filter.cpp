#include "persistence/queries/object_filter.h"
#include "base/model/class_kernel.h"

KLASA_DEF(TQVObjectFilter);  // not registered: no text names it

TQVParamBinding::TQVParamBinding(TQVOFParamList& lista, const TArrayOfVariant& wartosci)
    : FLista(lista), FWartosci(wartosci) {
    for (const TQVOFParam& parametr : lista)
        FNazwy.insert(parametr.ParamName().toLower());
}

std::optional<TVariant> TQVParamBinding::Take(const QString& nazwa) {
    if (FNazwy.contains(nazwa.toLower())) ZglosBladFmt(u"parameter \"%s\" already exists", {nazwa});
    if (FWartosci.empty()) return std::nullopt;
    if (FUzyte == FWartosci.size()) ZglosBladFmt(u"no value for parameter \"%s\"", {nazwa});
    return FWartosci[FUzyte++];
}

TQVOFParam& TQVParamBinding::Register(const QString& nazwa, TObiektBazowy& wartosc) {
    FNazwy.insert(nazwa.toLower());
    TQVOFParam& parametr = FLista.Dodaj();
    parametr.SetParamName(nazwa);
    parametr.SetQVValueRef(&wartosc);
    return parametr;
}

// ---- The class.

const TKlasa& TQVObjectFilter::KlasaLubBlad() const {
    if (!FQVObjectClass) ZglosBlad(u"TQVObjectFilter.QVObjectClass is not assigned"_s);
    return *FQVObjectClass;
}

void TQVObjectFilter::DopiszKlase(const TKlasa& klasa) {
    if (!klasa.DziedziczyPo(TObiekt::KlasaStat()))
        ZglosBladFmt(u"class \"%s\" does not inherit from TObiekt/TListaBazowa", {klasa.Nazwa()});
    FQVObjectClass = &klasa;
    for (const TKlasa* kolejna = &klasa; kolejna != &TObiekt::KlasaStat(); kolejna = kolejna->Przodek())
        FQVObjectClasses.push_back(kolejna);
    for (const TKlasa* kolejna : FQVObjectClasses)
        QVObjectQuery().ObjectClasses().Wartosc.Add(kolejna->Nazwa().toString());
}

void TQVObjectFilter::SetQVObjectClass(const TKlasa* klasa) {
    ZerujDane();
    if (klasa) DopiszKlase(*klasa);
}

void TQVObjectFilter::SetClassFromQuery(const TKlasa& klasa) {
    SetMaWartosc(nrIsExistsFilter, false);
    QVObjectQuery().ZerujDaneBezZwalniania();
    DopiszKlase(klasa);
}

void TQVObjectFilter::AssignQVObjectClass(const TQVObjectFilter& filtr) {
    FQVObjectClass = filtr.FQVObjectClass;
    FQVObjectClasses = filtr.FQVObjectClasses;
}

void TQVObjectFilter::ZerujDane() {
    FQVObjectClass = nullptr;
    FQVObjectClasses.clear();
    TObiekt::ZerujDane();
}

void TQVObjectFilter::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    if (const auto* filtr = Jako<TQVObjectFilter>(&zrodlo)) AssignQVObjectClass(*filtr);
    TObiekt::WykonajKopiowanie(zrodlo, kopier);
}

// ---- The parts of the query.

void TQVObjectFilter::SetQVObjectQuery(const QString& zapytanie, const TArrayOfVariant& parametry) {
    TQVOFParamList& lista = QVObjectQuery().Params();
    if (!IsExistsFilter()) lista.ZerujDane();
    TQVParamBinding wiazanie(lista, parametry);
    ParseQVObjectQuery(zapytanie, wiazanie);
}

bool TQVObjectFilter::HasConditions() const {
    const TQVObjectQuery* zapytanie = QVObjectQueryLubNic();
    return zapytanie && zapytanie->GetMaWartosc(TQVObjectQuery::nrConditionsSet);
}

void TQVObjectFilter::SelectField(const TVariant& pole) {
    TQVObjectField& wezel = ResolveField(pole);
    wezel.SetSelected(true);
    QVObjectQuery().SelectFields().FieldsToSelect().DodajObiekt(wezel);
}

static void SprawdzTop(int ile) {
    if (ile < 1) ZglosBlad(u"TOP count must be greater than zero"_s);
}

void TQVObjectFilter::SetTopCount(int ile) {
    SprawdzTop(ile);
    QVObjectQuery().SelectFields().SetTopCount(ile);
}

TQVOF_Select TQVObjectFilter::Select(const TArrayOfVariant& pola) {
    KlasaLubBlad();
    QVObjectQuery().SelectFields().ZerujDane();
    if (!pola.empty() && pola[0].Tekstowy() && pola[0].JakoTekst() == u"*") {
        QVObjectQuery().SelectFields().SetSelectAll(true);
    } else {
        for (const TVariant& pole : pola)
            SelectField(pole);
    }
    return TQVOF_Select(*this);
}

TQVOF_Select TQVObjectFilter::SelectTop(int ile, const TArrayOfVariant& pola) {
    KlasaLubBlad();
    SprawdzTop(ile);
    Select(pola);
    SetTopCount(ile);
    return TQVOF_Select(*this);
}

TQVOF_Select TQVObjectFilter::SelectDistinct(const TArrayOfVariant& pola) {
    Select(pola);
    QVObjectQuery().SelectFields().SetDistinct(true);
    return TQVOF_Select(*this);
}

TQVOF_Select TQVObjectFilter::SelectDistinctTop(int ile, const TArrayOfVariant& pola) {
    SelectTop(ile, pola);
    QVObjectQuery().SelectFields().SetDistinct(true);
    return TQVOF_Select(*this);
}

TQVOF_Where TQVObjectFilter::Where() {
    KlasaLubBlad();
    TQVObjectQuery& zapytanie = QVObjectQuery();
    for (TQVObjectField& pole : zapytanie.ObjectFields())
        pole.ZerujDanePol({TQVObjectField::nrExistsField, TQVObjectField::nrExistsResults});
    zapytanie.SelectFields().ExistsFields().ZerujDane();
    zapytanie.Params().ZerujDane();
    zapytanie.ConditionsSet().ZerujDane();
    return TQVOF_Where(*this);
}

void TQVObjectFilter::OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco) {
    KlasaLubBlad();
    QVObjectQuery().OrderByFields().ZerujDane();
    for (std::size_t i = 0; i < pola.size(); ++i)
        AddSorting(pola[i]).SetDesc(i < malejaco.size() && malejaco[i]);
}

TQVObjectField& TQVObjectFilter::PoleWarunku(const TVariant& pole) {
    TQVObjectField& wezel = ResolveField(pole);
    if (!wezel.Selected() && !wezel.QVFieldAlias().isEmpty()) {
        ZglosBladFmt(u"alias \"%s\" for field \"%s\" must be defined in SELECT clause",
            {wezel.QVFieldAlias(), wezel.QVFieldName()});
    }
    return wezel;
}

TQVSorting& TQVObjectFilter::AddSorting(const TVariant& pole) {
    TQVSortingList& lista = QVObjectQuery().OrderByFields().FieldsToOrderBy();
    lista.AddSorting(PoleWarunku(pole), false);
    return *lista[lista.Count() - 1];
}

void TQVObjectFilter::AddField(const TVariant& pole) {
    auto wpis = std::make_unique<TQVObjectFieldRef>();
    wpis->SetOFRef(&PoleWarunku(pole));
    QVObjectQuery().ConditionsSet().AddEntry(std::move(wpis));
}

// Two empty values are equal.
static void DopiszWarunekZawszePrawdziwy(TQVWhereConditions& warunki) {
    auto pusta = std::make_unique<TQVValue>();
    pusta->SetQVDataType(qdtBoolean);
    warunki.AddEntry(std::move(pusta));
    warunki.AddOperator(qopEqual);
    warunki.AddValue(TVariant::Null());
}

void TQVObjectFilter::AddExists(const TVariant& pole, const QString& zapytanie, TQVParamBinding& parametry) {
    constexpr int NajwiecejPodzapytan = 16;  // one in another; each is read and run by a call of its own
    TQVWhereConditions& warunki = QVObjectQuery().ConditionsSet();
    TQVObjectField& lista = ResolveField(pole);
    const QString nazwa = pole.JakoTekst();
    if (!lista.QVFieldClass || lista.QVDataType() != qdtObjectList) {
        warunki.RemoveLastEntry();
        if (lista.QVDataType() == qdtUnknown) ZglosBladFmt(u"invalid EXISTS field name: %s", {nazwa});
        ZglosBladFmt(u"EXISTS function field parameter \"%s\" does not inherit from TListaBazowa", {nazwa});
    }
    const auto niewybrane = [&](const QString& rada) {
        ZglosBlad(Format(u"EXISTS field \"%s\" is not selected", {lista.QVFieldName()}) + rada);
    };
    const auto* poprzedni = Jako<TQVOperator>(warunki.Conditions().Last());
    if (lista.Selected() && poprzedni && poprzedni->OpType() != qopAnd)
        ZglosBlad(u"only AND operator is allowed before EXISTS when EXISTS field is selected"_s);
    if (!lista.Selected() && !lista.QVFieldAlias().isEmpty())
        niewybrane(Format(u", remove alias \"%s\"", {lista.QVFieldAlias()}));
    lista.SetExistsField(true);

    const TKlasa* klasaElementow = TJadroKlas::TypObiektowListy(lista.QVFieldClass);
    if (!klasaElementow) ZglosBladFmt(u"method TypObiektow is not defined in field %s", {lista.QVFieldName()});
    auto funkcja = std::make_unique<TQVFunctionExists>();
    TQVObjectFilter& podfiltr = funkcja->QVOFExists();
    podfiltr.SetQVObjectClass(klasaElementow);
    podfiltr.SetIsExistsFilter(true);
    if (++parametry.Depth > NajwiecejPodzapytan) ZglosBlad(u"EXISTS functions are nested too deeply"_s);
    podfiltr.ParseQVObjectQuery(zapytanie, parametry);
    --parametry.Depth;

    TQVObjectQuery& podzapytanie = podfiltr.QVObjectQuery();
    if (!lista.Selected()) {
        if (podzapytanie.GetMaWartosc(TQVObjectQuery::nrSelectFields)) niewybrane(u", remove SELECT clause"_s);
        if (podzapytanie.GetMaWartosc(TQVObjectQuery::nrOrderByFields)) niewybrane(u", remove ORDER BY clause"_s);
    }
    if (!podfiltr.HasConditions()) DopiszWarunekZawszePrawdziwy(podzapytanie.ConditionsSet());
    funkcja->SetFunType(qfnExists);
    funkcja->SetExistsFieldRef(&lista);
    warunki.AddEntry(std::move(funkcja));
    if (lista.Selected()) QVObjectQuery().SelectFields().ExistsFields().DodajObiekt(lista);
}

void TQVObjectFilter::BuildExistsTrees() {
    QVObjectQuery().ConditionsStructure();
    for (TQVFunctionExists& funkcja : QVObjectQuery().ConditionsSet().FunExistsRefList())
        funkcja.QVOFExists().BuildExistsTrees();
}

void SprawdzZakresListy(int poczatek, int koniec, const QString& przedrostekBledu) {
    if (poczatek < 0)
        ZglosBlad(przedrostekBledu + Format(u"start list index %d must be greater or equal zero", {poczatek}));
    if (koniec < poczatek)
        ZglosBlad(przedrostekBledu + Format(u"start list index %d greater than end list index %d", {poczatek, koniec}));
}
