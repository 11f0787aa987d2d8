#include "base/records/hints.h"
#include "base/core/number_text.h"
#include "base/core/text_cuts.h"
#include "base/model/class_kernel.h"
#include "base/system/log_file.h"

KLASA_DEF(TDanePodpowiedzi, WLASCIWOSC(TypKomunikatu, SetTypKomunikatu));

void TDanePodpowiedzi::WpiszDane(const TPodpowiedz& podpowiedz) {
    ZerujDane();
    SetPodpowiedz(podpowiedz.Tekst);
    SetMaxSzerOkna(podpowiedz.MaxSzerOkna);
    SetKodGUIDPodp(podpowiedz.Kod);
    SetPozX(podpowiedz.PozX);
    SetPozY(podpowiedz.PozY);
    SetMaxCzasWSek(podpowiedz.MaxCzasWSek);
    SetFlagi(podpowiedz.Flagi);
    if (podpowiedz.ProcLinkOnClick) SetProcLinkOnClick(QString::number(DajUchwyt(*podpowiedz.ProcLinkOnClick)));
}

void TDanePodpowiedzi::WpiszUkrywana(const QString& tekst, const QString& kod) {
    SetPodpowiedz(tekst);
    SetKodGUIDPodp(kod);
    SetUkryj(true);
}

constexpr int PierwszyBitTypu = 28;
constexpr int BityTypu = 3 << PierwszyBitTypu;

TTypKomunikatu TDanePodpowiedzi::TypKomunikatu() const {
    if (Flagi() == -1) return tkOstrzezenie;
    return TTypKomunikatu(tkOstrzezenie + ((Flagi() & BityTypu) >> PierwszyBitTypu));
}

void TDanePodpowiedzi::SetTypKomunikatu(TTypKomunikatu typ) {
    const int kod = typ > tkOstrzezenie && typ <= tkInformacja ? typ - tkOstrzezenie : 0;
    SetFlagi((Flagi() & ~BityTypu) | kod << PierwszyBitTypu);
}

static QString BezZnacznikow(QStringView tekst) {
    QString wynik;
    for (;;) {
        const qsizetype poczatek = tekst.indexOf(u'[');
        const qsizetype koniec = poczatek < 0 ? -1 : tekst.indexOf(u']', poczatek);
        if (koniec < 0) return wynik.append(tekst);
        wynik += tekst.first(poczatek);
        tekst = tekst.sliced(koniec + 1);
    }
}

static QString BezLinkow(QStringView tekst) {
    QString wynik;
    for (;;) {
        const qsizetype poczatek = tekst.indexOf(u'{');
        const qsizetype kreska = poczatek < 0 ? -1 : tekst.indexOf(u'|', poczatek);
        const qsizetype koniec = kreska < 0 ? -1 : tekst.indexOf(u'}', kreska);
        if (koniec < 0) return wynik.append(tekst);
        wynik += tekst.first(poczatek);
        wynik += tekst.first(kreska).sliced(poczatek + 1);
        tekst = tekst.sliced(koniec + 1);
    }
}

QString TDanePodpowiedzi::DajTresc() const { return PrzytnijTekst(BezLinkow(BezZnacznikow(Podpowiedz()))); }

QString TDanePodpowiedzi::DajSkrotTresci() const {
    constexpr int najdluzszy = 80;
    constexpr QStringView wielokropek = u"...";
    QString skrot = DajTresc();
    if (skrot.startsWith(u"Czy wiesz, że..."))
        skrot.remove(0, 17);  // with the blank behind it
    else if (skrot.startsWith(u"Uwaga! "))
        skrot.remove(0, 7);
    return skrot.size() > najdluzszy ? skrot.first(najdluzszy - wielokropek.size()).append(wielokropek) : skrot;
}

TRef<TProcLinkOnClick> TDanePodpowiedzi::DajProcLinkOnClick() const {
    const TRef<IInterface> obiekt = InterfejsUchwytu(TryStrToInt(ProcLinkOnClick()).value_or(0));
    return dynamic_cast<TProcLinkOnClick*>(obiekt.Wsk());
}

QByteArray PodpowiedzJakoTekst(const TPodpowiedz& podpowiedz) {
    TDanePodpowiedzi dane;
    dane.WpiszDane(podpowiedz);
    return dane.GetJakoQVAnsiString();
}

void PokazPodpowiedz(const TPodpowiedz& podpowiedz) {
    TDanePodpowiedzi dane;
    dane.WpiszDane(podpowiedz);
    const auto podpowiedzi = JadroKlas().DajInterfejs<IPodpowiedzi>();
    if (!podpowiedzi || !podpowiedzi->PokazPodpowiedz(dane)) DopiszDoLogu(dane.DajTresc());
}

void UkryjPodpowiedz(const QString& kod, const QString& tekst) {
    const auto podpowiedzi = JadroKlas().DajInterfejs<IPodpowiedzi>();
    if (!podpowiedzi) return;
    TDanePodpowiedzi dane;
    dane.WpiszUkrywana(tekst, kod);
    podpowiedzi->UkryjPodpowiedz(dane);
}
