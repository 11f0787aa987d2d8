#include "base/core/value_texts.h"
#include "base/model/fields/field.h"

TStala::TStala(TPole* obiekt) : TStala(vtObject, TRef<IInterface>(dynamic_cast<TLiczony*>(obiekt))) {
    FObiekt = obiekt;
}

static QString TekstInterfejsu(const TRef<IInterface>& interfejs) {
    const auto* obiekt = dynamic_cast<const TPole*>(interfejs.Wsk());
    return obiekt ? u"? (%1)"_s.arg(obiekt->Klasa().Nazwa()) : u"?"_s;
}

QString VarRecNaTekst(const TStala& stala) {
    switch (stala.Rodzaj()) {
    case vtPointer: return u"nil"_s;
    case vtObject: return stala.Obiekt() ? stala.Obiekt()->GetJakoString() : u"nil"_s;
    case vtClass: return stala.Klasa() ? stala.Klasa()->Nazwa().toString() : u"nil"_s;
    case vtInterface: return TekstInterfejsu(stala.Wartosc().JakoInterfejs());
    default: return stala.Wartosc().JakoTekst();
    }
}

TVariant VarRecNaVariant(const TStala& stala) {
    switch (stala.Rodzaj()) {
    case vtPointer:
    case vtObject:
    case vtClass:
    case vtInterface: ZglosBladFmt(u"błędny typ parametru: %d", {stala.Rodzaj()});
    case vtPChar: return stala.Wartosc().JakoTekst();
    default: return stala.Wartosc();
    }
}

void ZglosBlad(const QString& tekst) { throw QVException(tekst); }
void ZglosBladFmt(QStringView wzor, TStale dane) { ZglosBlad(Format(wzor, dane)); }

void ZglosBrakInterfejsu(const QUuid& iid, const QString& wzor) {
    const QString pelny = wzor.isEmpty() ? u"brak interfejsu %s"_s : wzor.contains(u"%s") ? wzor : wzor + u" %s"_s;
    ZglosBladFmt(pelny, {iid.toString().toUpper()});
}
