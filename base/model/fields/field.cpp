#include "base/model/fields/field.h"
#include "base/model/class_kernel.h"
#include "base/model/fields/reference.h"
#include "base/model/memory.h"

KLASA_POLA_DEF(TPole);

void TPole::BledneWywolanie(QStringView metoda) const {
    ZglosBladFmt(u"Błędne wywołanie %s.%s", {Klasa().Nazwa(), metoda});
}

QString TPole::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    if (maska.isEmpty()) return GetJakoString();
    return Format(maska, {GetJakoString()}, ustawienia ? *ustawienia : UstawieniaUzytkownika());
}

qint64 TPole::ZajmowanaPamiec() const { return PamiecObiektu(this); }

bool TPole::MoznaPorownywacZ(const TPole& inne, const TPorownywaczDanych*) const {
    return inne.Klasa().DziedziczyPo(Klasa()) || Klasa().DziedziczyPo(inne.Klasa());
}

int TPole::PorownajZInnymRodzajem(const TPole& inne, const TPorownywaczDanych* porownywacz) const {
    const TVariant wartosc = GetJakoVariant();
    const TVariant innego = inne.GetJakoVariant();
    if (wartosc.Tekstowy() != innego.Tekstowy()) return wartosc.Tekstowy() ? 1 : -1;
    const TOpcjePorownania opcje = porownywacz ? porownywacz->Opcje : TOpcjePorownania();
    return PorownajVarianty(wartosc, innego, opcje.RozmLiter, opcje.LocaleID);
}

int TPole::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    return PorownajWartoscZCecha(GetJakoVariant(), cecha, rozmLiter, localeID);
}

int PorownajWartoscZCecha(const TVariant& wartosc, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) {
    // No value counts as the empty one of the trait's kind.
    const auto porownajLiczbe = [&](const TVariant& liczba) {
        return PorownajVariantyDokladnie(liczba, wartosc.Pusty() ? TVariant(0) : wartosc);
    };
    switch (cecha.Rodzaj()) {
    case vtInteger:
    case vtInt64:
    case vtExtended:
    case vtCurrency: return porownajLiczbe(cecha.Wartosc());
    case vtObject: return porownajLiczbe(DajUchwyt(Jako<TObiektBazowy>(cecha.Obiekt())));
    case vtBoolean: return int(cecha.Wartosc().JakoBoolean()) - int(wartosc.JakoBoolean());
    case vtChar:
    case vtString:
    case vtPChar:
    case vtAnsiString:
    case vtUnicodeString:
        return PorownajTekstyWgOpcji(cecha.Wartosc().JakoTekst(), wartosc.JakoTekst(), rozmLiter, localeID);
    case vtWideChar:
    case vtPWideChar:
    case vtWideString:
        return PorownajWideWgOpcji(cecha.Wartosc().JakoTekst(), wartosc.JakoTekst(), rozmLiter, localeID);
    case vtVariant: return PorownajVarianty(cecha.Wartosc(), wartosc, rozmLiter, localeID);
    default: ZglosBladFmt(u"błędny typ parametru: %d", {int(cecha.Rodzaj())});
    }
}

static TFunEdycji& DomyslnaFunEdycji() {
    static TFunEdycji& funkcja = *new TFunEdycji;  // never freed: objects may outlive every static one
    return funkcja;
}

void UstawDomyslnaFunEdycji(TFunEdycji funkcja) { DomyslnaFunEdycji() = std::move(funkcja); }

bool TPole::EdytujDane(TObiektBazowy* parametry, bool podglad) {
    return WykonajEdycjeDanych(parametry, podglad, Klasa());
}

bool TPole::WykonajEdycjeDanych(TObiektBazowy* parametry, bool podglad, const TKlasa& klasaGraniczna) {
    const TRef<IInterface> trzymane = dynamic_cast<IInterface*>(parametry);  // may count its references
    for (const TKlasa* klasa = &Klasa(); klasa && klasa->DziedziczyPo(klasaGraniczna); klasa = klasa->Przodek()) {
        if (const TFunEdycji funkcja = JadroKlas().JestFunEdycji(*klasa)) return funkcja(*this, podglad, parametry);
    }
    return DomyslnaFunEdycji() && DomyslnaFunEdycji()(*this, podglad, parametry);
}
