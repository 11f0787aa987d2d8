#include "gui/controls/validation/validation.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "gui/kit/any_control.h"
#include "gui/kit/file_dialogs.h"
#include <QPointer>

// ---- Settings

void TWalidacja::SetTypDanych(TTypDanych typ) {
    if (std::exchange(FTypDanych, typ) == typ) return;
    DopasujMaxLength();
    auto* kontrolka = dynamic_cast<IKontrolkaZWalidacja*>(&FOwner);
    if (!kontrolka) return;
    kontrolka->PrzywrocWyglad();
    const int dlugosc = DajMaxDlugosc(FOwner);
    kontrolka->DostosujDoTypuDanych(typ);
    if ((typ == tdInt || typ == tdInt64) && DajMaxDlugosc(FOwner) != dlugosc)
        FWyliczonaDlugosc = DajMaxDlugosc(FOwner);  // the control has reckoned it from the limits
    kontrolka->UstawIkonePrzycisku();
    kontrolka->ZglosZmiane();
}

void TWalidacja::SetMinWartosc(int wartosc) {
    if (std::exchange(FMinWartosc, wartosc) != wartosc) DopasujMaxLength();
}

void TWalidacja::SetMaxWartosc(int wartosc) {
    if (std::exchange(FMaxWartosc, wartosc) != wartosc) DopasujMaxLength();
}

void TWalidacja::WpiszOpcjeWalidacji(int minWartosc, int maxWartosc, bool ujemneTez, int maxLiczbaCyfr, int precyzja) {
    if (maxWartosc < minWartosc) ZglosBlad(u"MaxWartosc nie może być mniejsza od MinWartosc"_s);
    FMinWartosc = minWartosc;
    FMaxWartosc = maxWartosc;
    UjemneTez = ujemneTez;
    MaxLiczbaCyfr = maxLiczbaCyfr;
    Precyzja = precyzja;
    DopasujMaxLength();
}

void TWalidacja::UstawDomyslneOpcjeWalidacji() {
    SetTypDanych(tdBrak);
    static_cast<TZnakiKodu&>(*this) = {};
    Kolor = clBlue;
    UjemneTez = false;
    DataWaznosci = {};
    Kontekst = KodSlownika = MaxLiczbaCyfr = 0;
    Precyzja = -1;
    SetMinWartosc(0);
    SetMaxWartosc(0);
}

void TWalidacja::UstawOpcjeWgKlasyPola(QStringView klasaPola) {
    static constexpr struct {
        QStringView Klasa;
        int Dlugosc = 0, Min = 0, Max = 0;
    } male[] = {{u"TPoleByte", 3, 0, 255}, {u"TPoleSmallint", 6, -32768, 32767}, {u"TPoleWord", 5, 0, 65535}};
    for (const auto& pole : male) {
        if (klasaPola.compare(pole.Klasa, Qt::CaseInsensitive) != 0) continue;
        if (pole.Min < 0) UjemneTez = true;
        FMinWartosc = pole.Min;
        FMaxWartosc = pole.Max;
        SetTypDanych(tdInt);
        UstawMaxLength(pole.Dlugosc);
    }
}

// ---- The owner's longest text

static int IleZnakow(qint64 liczba) { return int(QString::number(liczba).size()); }

void TWalidacja::UstawMaxLength(int dlugosc) {
    FWyliczonaDlugosc = dlugosc;
    UstawWlasciwosc(FOwner, "MaxLength", dlugosc);
}

void TWalidacja::DopasujMaxLength() {
    if (FTypDanych == tdInt || FTypDanych == tdInt64) MaxLengthWgZakresu();
    if (FTypDanych == tdFloat) MaxLengthWgPrecyzji();
}

void TWalidacja::MaxLengthWgZakresu() {
    if (FMinWartosc != 0 && FMaxWartosc != 0)
        return UstawMaxLength(std::max(IleZnakow(FMinWartosc), IleZnakow(FMaxWartosc)));
    // A length that came from earlier limits would cut the numbers that are allowed now.
    const bool wystarcza = FMaxWartosc > 0 && !UjemneTez && IleZnakow(FMaxWartosc) <= FWyliczonaDlugosc;
    if (!wystarcza && FWyliczonaDlugosc != 0 && DajMaxDlugosc(FOwner) == FWyliczonaDlugosc) UstawMaxLength(0);
}

// The control cuts a longer text, so there must be room for the sign and for all decimals that are allowed.
void TWalidacja::MaxLengthWgPrecyzji() {
    constexpr int CyfrLiczby = 15;
    if (FMinWartosc == 0 && FMaxWartosc == 0) return;
    const int miejsc = Precyzja >= 0 ? Precyzja : MaxLiczbaCyfr > 0 ? MaxLiczbaCyfr : CyfrLiczby;
    const int ulamek = miejsc > 0 ? miejsc + 1 : 0;
    const bool obie = FMinWartosc != 0 && FMaxWartosc != 0;
    if (obie && UjemneTez)
        UstawMaxLength(ulamek + IleZnakow(std::max(std::abs(qint64(FMinWartosc)), std::abs(qint64(FMaxWartosc)))) + 1);
    else if (FMaxWartosc > 0 && !UjemneTez)
        UstawMaxLength(ulamek + IleZnakow(FMaxWartosc));
    else if (obie)
        UstawMaxLength(ulamek);
    else if (FWyliczonaDlugosc != 0 && DajMaxDlugosc(FOwner) == FWyliczonaDlugosc)
        UstawMaxLength(0);  // it came from limits that hold no longer
}

// ---- Checking

bool TWalidacja::SprawdzZakres() const {
    const QString tekst = DajTekstKontrolki(FOwner);
    if (JestPusty(tekst) || (FMinWartosc == 0 && FMaxWartosc == 0)) return true;
    const std::optional<double> liczba = TryStrToFloat(tekst, UstawieniaUzytkownika());
    if (liczba && (FMinWartosc == 0 || *liczba >= FMinWartosc) && (FMaxWartosc == 0 || *liczba <= FMaxWartosc))
        return true;
    UstawKolorCzcionki(FOwner, clRed);
    return false;
}

bool TWalidacja::SprawdzWgTypu(TColor kolor, bool wymagane, int maxLength) {
    switch (FTypDanych) {
    case tdBrak: return !wymagane || !JestPusty(DajTekstKontrolki(FOwner));
    case tdFloat:
        return SprawdzPoleLiczbowe(FOwner, kolor, wymagane, UjemneTez, Precyzja, MaxLiczbaCyfr) && SprawdzZakres();
    case tdInt:
    case tdNumerBDO: return SprawdzPoleCalkowite(FOwner, kolor, wymagane, UjemneTez) && SprawdzZakres();
    case tdInt64: return SprawdzPoleInt64(FOwner, kolor, wymagane, UjemneTez) && SprawdzZakres();
    case tdData: return SprawdzPoleDaty(FOwner, kolor, wymagane, true);
    case tdGodzina:
        return DajTekstKontrolki(FOwner).replace(u'_', u' ') == DajDomyslnaWartosc()
            || SprawdzPoleGodziny(FOwner, kolor, wymagane, true);
    case tdDataCzas: return SprawdzPoleDatyICzasu(FOwner, kolor, wymagane, true);
    case tdSlownik: return SprawdzPoleSlownik(FOwner, kolor, wymagane, *this);
    default: return SprawdzPole(FTypDanych, FOwner, kolor, wymagane, {maxLength, DataWaznosci});
    }
}

bool TWalidacja::DefSprawdzPoprawnosc(TOpcjaWymagalnosci wymagalnosc, int maxLength) {
    if (const TColor teraz = DajKolorTekstu(FOwner); teraz != clRed)
        FZwyklyKolor = teraz;
    else if (FZaczerwieniono)
        UstawKolorCzcionki(FOwner, FZwyklyKolor);  // not every kind colours a good text

    const TColor przed = DajKolorTekstu(FOwner);
    bool poprawne = SprawdzWgTypu(wymagalnosc == wZabronione ? clGray : Kolor, wymagalnosc == wWymagane, maxLength);
    if (const qsizetype dlugosc = DajTekstKontrolki(FOwner).size(); poprawne && dlugosc > 0 && dlugosc < MinLength) {
        UstawKolorCzcionki(FOwner, clRed);
        poprawne = false;
    }
    FZaczerwieniono = !poprawne && przed != clRed;
    return poprawne;
}

// ---- Services

int TWalidacja::PoprawWgMinMax(int wartosc) const {
    if (FMaxWartosc != 0) wartosc = std::min(wartosc, FMaxWartosc);
    if (FMinWartosc != 0 && wartosc < FMinWartosc) return FMinWartosc;
    return UjemneTez ? wartosc : std::max(wartosc, 0);
}

QString TWalidacja::DajDomyslnaWartosc() const {
    return FTypDanych == tdGodzina ? u"  :  :  "_s : FTypDanych == tdDataCzas ? u"    -  -     :  :  "_s : QString();
}

void TWalidacja::PobierzKatalog() {
    const QPointer<QWidget> kontrolka = &FOwner;
    QString katalog = DajTekstKontrolki(FOwner);
    if (WybierzKatalog(u"Wybierz katalog:"_s, katalog) && kontrolka) UstawTekstKontrolki(*kontrolka, katalog);
}
