#include "base/crypto/cipher.h"
#include "base/core/digits.h"
#include "base/core/text_cuts.h"
#include "base/crypto/key_file.h"
#include "base/system/streams.h"
#include <QtEndian>
#include <bit>
#include <map>

constexpr int Rundy = 16;
constexpr int SlowaP = Rundy + 2;
constexpr int BajtyBloku = 8;
constexpr qsizetype NajdluzszyKlucz = 255;
constexpr std::size_t NajwiecejGotowych = 64;

TSzyfrator::TSzyfrator(QByteArrayView klucz) {
    const QString bledny = u"Błędny klucz szyfrowania."_s;
    if (klucz.isEmpty()) throw Exception(bledny);
    RozwinKlucz(klucz);
    FSilnyKlucz = MaSilneTablice();
    if (FSilnyKlucz) return;

    // Each attempt goes on with the tables that the last one left: data are stored that way.
    QByteArray zastepczy = klucz.toByteArray() + 'A';
    for (char& litera = zastepczy.back(); litera <= 'Z'; ++litera) {
        RozwinKlucz(zastepczy);
        if (MaSilneTablice()) return;
    }
    throw Exception(bledny);
}

void TSzyfrator::RozwinKlucz(QByteArrayView klucz) {
    for (int i = 0; i < SlowaP * 4; ++i)
        FTablice[i / 4] ^= quint32(quint8(klucz[i % klucz.size()])) << (24 - i % 4 * 8);

    TBlok blok{0, 0};
    for (std::size_t i = 0; i < FTablice.size(); i += 2) {
        blok = SzyfrujBlok(blok);
        FTablice[i] = blok.Lewa;
        FTablice[i + 1] = blok.Prawa;
    }
}

bool TSzyfrator::MaSilneTablice() const {
    for (auto tablica = FTablice.begin() + SlowaP; tablica != FTablice.end(); tablica += 256) {
        std::array<quint32, 256> wartosci{};
        std::copy_n(tablica, 256, wartosci.begin());
        std::ranges::sort(wartosci);
        if (std::ranges::adjacent_find(wartosci) != wartosci.end()) return false;
    }
    return true;
}

quint32 TSzyfrator::Wymieszaj(quint32 polowa) const {
    const quint32* s = FTablice.data() + SlowaP;
    return ((s[polowa >> 24] + s[256 + (polowa >> 16 & 255)]) ^ s[512 + (polowa >> 8 & 255)]) + s[768 + (polowa & 255)];
}

TSzyfrator::TBlok TSzyfrator::SzyfrujBlok(TBlok blok) const {
    auto [lewa, prawa] = blok;
    for (int i = 0; i < Rundy; i += 2) {
        lewa ^= FTablice[i];
        prawa ^= Wymieszaj(lewa) ^ FTablice[i + 1];
        lewa ^= Wymieszaj(prawa);
    }
    return {prawa ^ FTablice[Rundy + 1], lewa ^ FTablice[Rundy]};
}

TSzyfrator::TBlok TSzyfrator::OdszyfrujBlok(TBlok blok) const {
    auto [lewa, prawa] = blok;
    for (int i = Rundy; i > 0; i -= 2) {
        lewa ^= FTablice[i + 1];
        prawa ^= Wymieszaj(lewa) ^ FTablice[i];
        lewa ^= Wymieszaj(prawa);
    }
    return {prawa ^ FTablice[0], lewa ^ FTablice[1]};
}

// The halves stand with their low byte first, unlike in other programs.
template<class TFun> static void ZmienBloki(QByteArray& dane, TFun zmien) {
    char* bajty = dane.data();
    for (char* koniec = bajty + dane.size() / BajtyBloku * BajtyBloku; bajty != koniec; bajty += BajtyBloku) {
        const auto blok = zmien({qFromLittleEndian<quint32>(bajty), qFromLittleEndian<quint32>(bajty + 4)});
        qToLittleEndian(blok.Lewa, bajty);
        qToLittleEndian(blok.Prawa, bajty + 4);
    }
}

// Behind the data stand n ones and the number n, from 1 to 8.
QByteArray TSzyfrator::Szyfruj(QByteArrayView dane) const {
    if (dane.isEmpty()) return {};
    const int ileJedynek = int(BajtyBloku - (dane.size() + 1) % BajtyBloku);
    QByteArray wynik;
    wynik.reserve(dane.size() + ileJedynek + 1);
    wynik.append(dane).append(ileJedynek, 1).append(char(ileJedynek));
    ZmienBloki(wynik, [this](TBlok blok) { return SzyfrujBlok(blok); });
    return wynik;
}

// -1 when these are no data deciphered by the right key.
static qsizetype DlugoscTresci(QByteArrayView odszyfrowane) {
    if (odszyfrowane.size() % BajtyBloku) return -1;
    const int ileJedynek = quint8(odszyfrowane.back());
    const qsizetype dlugosc = odszyfrowane.size() - ileJedynek - 1;
    if (ileJedynek < 1 || ileJedynek > BajtyBloku || dlugosc < 1) return -1;
    const auto jedynki = odszyfrowane.sliced(dlugosc, ileJedynek);
    return std::ranges::all_of(jedynki, [](char bajt) { return bajt == 1; }) ? dlugosc : -1;
}

QByteArray TSzyfrator::Odszyfruj(QByteArrayView dane) const {
    if (dane.isEmpty()) return {};
    QByteArray wynik = dane.toByteArray();
    ZmienBloki(wynik, [this](TBlok blok) { return OdszyfrujBlok(blok); });
    const qsizetype dlugosc = DlugoscTresci(wynik);
    if (dlugosc > 0) {
        wynik.truncate(dlugosc);
        return wynik;
    }
    if (FSilnyKlucz) throw EDecipherError(u"OdszyfrujStrumien: nie udało się odszyfrować danych."_s);
    return dane.toByteArray();
}

static QByteArray WczytajCaly(TStream& strumien) {
    strumien.SetPosition(0);
    return strumien.ReadToEnd();
}

void TSzyfrator::SzyfrujStrumien(TStream& wejscie, TStream& wyjscie) const {
    wyjscie.WriteBuffer(Szyfruj(WczytajCaly(wejscie)));
}

void TSzyfrator::OdszyfrujStrumien(TStream& wejscie, TStream& wyjscie) const {
    wyjscie.WriteBuffer(Odszyfruj(WczytajCaly(wejscie)));
}

void TSzyfrator::SzyfrujStrumien(TMemoryStream& strumien) const { strumien.SetBajty(Szyfruj(strumien.Bajty())); }

void TSzyfrator::OdszyfrujStrumien(TMemoryStream& strumien) const { strumien.SetBajty(Odszyfruj(strumien.Bajty())); }

struct TGotoweSzyfratory {
    std::mutex Zamek;
    std::map<QByteArray, std::shared_ptr<const TSzyfrator>> WgKlucza;
};

static TGotoweSzyfratory& GotoweSzyfratory() {
    static TGotoweSzyfratory gotowe;
    return gotowe;
}

std::shared_ptr<const TSzyfrator> DajSzyfrator(QByteArrayView klucz) {
    const QByteArray caly = klucz.isEmpty() ? DajKluczInstalacji(u"Szyfrator"_s) : klucz.toByteArray();
    const QByteArray uzywany = caly.first(std::min(caly.size(), NajdluzszyKlucz));

    TGotoweSzyfratory& gotowe = GotoweSzyfratory();
    const std::lock_guard blokada(gotowe.Zamek);
    if (const auto znany = gotowe.WgKlucza.find(uzywany); znany != gotowe.WgKlucza.end()) return znany->second;
    auto nowy = std::make_shared<const TSzyfrator>(uzywany);
    if (gotowe.WgKlucza.size() >= NajwiecejGotowych)
        std::erase_if(gotowe.WgKlucza, [](const auto& wpis) { return wpis.second.use_count() == 1; });
    gotowe.WgKlucza[uzywany] = nowy;
    return nowy;
}

void ZwolnijSzyfratory() {
    TGotoweSzyfratory& gotowe = GotoweSzyfratory();
    const std::lock_guard blokada(gotowe.Zamek);
    gotowe.WgKlucza.clear();
}

void SzyfrujStrumienWgKlucza(TMemoryStream& strumien, QByteArrayView klucz) {
    DajSzyfrator(klucz)->SzyfrujStrumien(strumien);
}

void OdszyfrujStrumienWgKlucza(TMemoryStream& strumien, QByteArrayView klucz) {
    DajSzyfrator(klucz)->OdszyfrujStrumien(strumien);
}

QString SzyfrujBuforNaHex(QByteArrayView bufor, QByteArrayView klucz) {
    return QString::fromLatin1(DajSzyfrator(klucz)->Szyfruj(bufor).toHex().toUpper());
}

static_assert(std::endian::native == std::endian::little);  // the texts' bytes are taken as they stand in memory

QString SzyfrujTekst(QStringView tekst, QByteArrayView klucz) {
    if (tekst.isEmpty()) return {};
    const QByteArrayView bajty(reinterpret_cast<const char*>(tekst.utf16()), tekst.size() * 2);
    return u'@' + SzyfrujBuforNaHex(bajty, klucz);
}

QString SzyfrujTekstAnsi(QByteArrayView tekst, QByteArrayView klucz) { return SzyfrujBuforNaHex(tekst, klucz); }

QString SzyfrujSekret(QStringView sekret, QByteArrayView klucz) {
    const QByteArray bajty = StringNaPolskiAnsi(sekret);
    return PolskiAnsiNaString(bajty) == sekret ? SzyfrujTekstAnsi(bajty, klucz) : SzyfrujTekst(sekret, klucz);
}

static uint WartoscHex(QChar znak) {
    const uint cyfra = CyfraSzesnastkowa(znak);
    if (cyfra == BrakCyfry) throw Exception(u"DeszyfrujTekst: "_s + znak);
    return cyfra;
}

static QByteArray BajtyZHex(QStringView cyfry) {
    if (cyfry.size() % 2) throw Exception(u"DeszyfrujTekst : Odd"_s);
    QByteArray bajty(cyfry.size() / 2, Qt::Uninitialized);
    for (qsizetype i = 0; i < bajty.size(); ++i)
        bajty[i] = char(WartoscHex(cyfry[2 * i]) << 4 | WartoscHex(cyfry[2 * i + 1]));
    return bajty;
}

QString DeszyfrujTekst(QStringView tekst, QByteArrayView klucz) {
    const bool szeroki = tekst.startsWith(u'@');
    const QByteArray bajty = DajSzyfrator(klucz)->Odszyfruj(BajtyZHex(tekst.sliced(szeroki)));
    if (!szeroki) return PolskiAnsiNaString(bajty);
    QString wynik(bajty.size() / 2, Qt::Uninitialized);
    std::copy_n(bajty.data(), wynik.size() * 2, reinterpret_cast<char*>(wynik.data()));
    return wynik;
}
