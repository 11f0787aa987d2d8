#include "base/serialization/writer.h"
#include "base/serialization/utf8_writer.h"

void TZapisywaczDanych::ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek) {
    const TBlokada blokada(obiekt);
    FKorzen = &obiekt;
    Cel.Dopisz(naglowek);
    obiekt.WykonajZapis(*this);
    Cel.Oproznij();
}

bool TZapisywaczDanych::CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) {
    if (!obiekt.PoleNiepuste(nrPola)) return false;
    return CzyZapisacPole ? CzyZapisacPole(obiekt, nrPola) : ZapisWszystkichPol || obiekt.PoleZapisywane(nrPola);
}

int TZapisywaczDanych::Numer(const TObiektBazowy* obiekt) {
    if (!std::exchange(FPonumerowane, true) && FKorzen) PrzygotujIDObiektow(*FKorzen);
    return FNumery.value(obiekt);
}

void TZapisywaczDanych::ZapiszKrotkaLiczbe(int liczba) {
    if (liczba > 127) Cel.Dopisz(char(0x80 | liczba >> 8));
    Cel.Dopisz(char(liczba));
}

void TZapisywaczDanych::ZapiszLiczbe(int liczba) {
    if (liczba > 32767) ZapiszWartosc(quint16(0x8000 | liczba >> 16));
    ZapiszWartosc(quint16(liczba));
}

void TZapisywaczDanych::ZapiszAnsiDoStrumienia(QByteArrayView bajty) {
    constexpr qsizetype najdluzszy = 0x3FFFFFFF;
    const qsizetype ile = bajty.size();
    if (ile > najdluzszy) ZglosBladFmt(u"przekroczono pojemność formatu: string (%d)", {ile});
    if (ile <= 0x3FFF) {
        ZapiszKrotkaLiczbe(int(ile));
    } else {
        Cel.Dopisz(char(0xC0 | ile >> 24));
        Cel.Dopisz(char(ile >> 16));
        ZapiszWartosc(quint16(ile));
    }
    Cel.Dopisz(bajty);
}

void TZapisywaczDanych::ZapiszTekstDoStrumienia(const QString& tekst) {
    if (NormalizujTekst) return ZapiszTekstWgOpcji(NormalizujTekst(tekst));
    ZapiszTekstWgOpcji(tekst);
}

void TZapisywaczDanych::ZapiszTekstWgOpcji(QStringView tekst) {
    if (OpcjeZapisu & ozTekstyAnsi) return ZapiszAnsiDoStrumienia(StringNaPolskiAnsi(tekst));
    ZapiszTekstUTF8DoStrumienia(tekst);
}

void TZapisywaczDanych::ZapiszTekstUTF8DoStrumienia(QStringView tekst) {
    constexpr qsizetype dlugoscWBajcie = 127;
    if (tekst.size() * 3 > dlugoscWBajcie) return ZapiszAnsiDoStrumienia(tekst.toUtf8());
    char* dlugosc = Cel.Miejsce(dlugoscWBajcie + 16);
    Cel.Zajeto(dlugosc + 1);
    while (!tekst.isEmpty()) {
        tekst = tekst.sliced(DopiszUTF8<>(Cel, tekst));
        if (tekst.isEmpty()) break;
        Cel.Dopisz(char(tekst.front().unicode()));  // a control character
        tekst = tekst.sliced(1);
    }
    *dlugosc = char(Cel.Miejsce(0) - dlugosc - 1);
}

void TZapisywaczDanych::ZapiszVariantWStrumieniu(const TVariant&) {
    ZglosBladFmt(u"Brak implementacji %s", {u"ZapiszVariantWStrumieniu"});
}
