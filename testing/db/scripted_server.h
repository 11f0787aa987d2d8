// The server's end of the wire (TDS 7.4), as far as tests need it to see what the real driver sends and to answer it.
// It understands no SQL, and serves one connection.
#pragma once

#include "base/system/start_parameters.h"
#include "db/driver/provider.h"
#include "testing/certificate.h"
#include <QtEndian>
#include <arpa/inet.h>
#include <csignal>
#include <mutex>
#include <netinet/tcp.h>
#include <thread>
#include <unistd.h>

namespace tds {

// The bytes as they lie in memory, which suits the protocol's little-endian numbers on a
// little-endian machine. The type of the argument decides the width, hence the casts in the
// callers.
template<class T> QByteArray Liczba(T liczba) { return {reinterpret_cast<const char*>(&liczba), sizeof liczba}; }
inline QByteArray Hex(const char* cyfry) { return QByteArray::fromHex(cyfry); }
inline QByteArray UTF16(QStringView tekst) { return {reinterpret_cast<const char*>(tekst.data()), tekst.size() * 2}; }
inline QString ZUTF16(QByteArray bajty) {
    return QString(reinterpret_cast<const QChar*>(bajty.data()), bajty.size() / 2);
}
// The length is one byte and counts characters, not bytes: "Ż" becomes 01 7B 01.
inline QByteArray Nazwa(QStringView tekst) { return char(tekst.size()) + UTF16(tekst); }
// Here the length is two bytes and counts bytes, so the content must stay below 64 KB.
inline QByteArray ZDlugoscia(const QByteArray& bajty) { return Liczba(quint16(bajty.size())) + bajty; }
inline QByteArray PolskiPorzadek() { return Hex("1504d00000"); }

// A column with its value in one row, or a parameter: both are written alike.
struct TPole {
    // Type and value are kept as raw bytes of the wire, so that a received parameter can go back
    // as a column without being understood.
    QByteArray Typ;
    QByteArray Wartosc;
    QByteArray Tresc = {};  // of a parameter: the value without its lengths
};
inline TPole Calkowita(int liczba) { return {Hex("2604"), '\4' + Liczba(liczba)}; }
inline TPole Tekst(QStringView tekst) { return {Hex("e70001") + PolskiPorzadek(), ZDlugoscia(UTF16(tekst))}; }

// The end of one statement, with its count or without.
inline QByteArray Wykonano(qint64 ileWierszy = -1, quint16 stan = 0) {
    // Bit 0x01 says that more follows, bit 0x10 that the count is valid. With no count given, the
    // field is still sent, as zero.
    stan |= ileWierszy < 0 ? 0x01 : 0x11;
    return '\xFF' + Liczba(stan) + Hex("c500") + Liczba(std::max<qint64>(ileWierszy, 0));
}

inline QByteArray Kolumny(const std::vector<TPole>& pola) {
    QByteArray bajty = '\x81' + Liczba(quint16(pola.size()));
    for (const TPole& pole : pola)
        bajty += Hex("00000000 0100") + pole.Typ + Nazwa(u"Ż");
    return bajty;
}

inline QByteArray Wiersz(const std::vector<TPole>& pola) {
    QByteArray bajty = "\xD1";
    for (const TPole& pole : pola)
        bajty += pole.Wartosc;
    return bajty;
}

inline QByteArray Wynik(const std::vector<TPole>& pola) { return Kolumny(pola) + Wiersz(pola) + Wykonano(1); }

// A severity above 10 makes it an error, otherwise it is information. The inner length counts the
// characters of the text, the outer one the bytes of all that follows it.
inline QByteArray Komunikat(int numer, QStringView tekst, char waga) {
    const QByteArray tresc = Liczba(numer) + '\1' + waga + Liczba(quint16(tekst.size())) + UTF16(tekst);
    return (waga > 10 ? '\xAA' : '\xAB') + ZDlugoscia(tresc + Hex("00 00 01000000"));
}
inline QByteArray Blad(int numer, QStringView tekst = u"błąd") { return Komunikat(numer, tekst, 16) + Wykonano(-1, 2); }

struct TZadanie {
    QString Sql;
    QString Deklaracje;  // "@P1 INT,@P2 FLOAT"
    std::vector<TPole> Parametry;
};

struct TLogin {
    QString Uzytkownik, Haslo, Baza;
};

// The test's thread scripts and asks, FWatek serves the client. Scripts, requests and the login
// are shared under FBlokada, while FDane, FPozycja and the flags belong to the serving thread
// alone.
class TSerwer {
public:
    // Without a certificate it offers no encryption, and the program is told to do without.
    explicit TSerwer(const TCertyfikat* certyfikat = nullptr) : FTLS(certyfikat ? certyfikat->NowaSesja() : nullptr) {
        if (!certyfikat) WczytajParametry({u"-SQLBezSzyfrowania"_s});
        // Port 0 lets the system choose a free one, which getsockname then reads back. Listening
        // from here on means that a client can connect before Uruchom.
        sockaddr_in adres = {AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t rozmiar = sizeof adres;
        const bool slucha = bind(FGniazdo, reinterpret_cast<sockaddr*>(&adres), rozmiar) == 0
            && listen(FGniazdo, 1) == 0 && getsockname(FGniazdo, reinterpret_cast<sockaddr*>(&adres), &rozmiar) == 0;
        if (!slucha) ZglosBlad(u"serwer testowy nie ma portu"_s);
        FPort = ntohs(adres.sin_port);
    }

    // The shutdowns wake a thread that waits in accept or for data. Only after the join may the
    // TLS session and the sockets go, as the thread uses them to its end.
    ~TSerwer() {
        shutdown(FGniazdo, SHUT_RDWR);
        Rozlacz();
        if (FWatek.joinable()) FWatek.join();
        SSL_free(FTLS);
        close(FKlient);
        close(FGniazdo);
    }

    TUstawieniaPolaczenia Ustawienia() const { return {u"127.0.0.1"_s, FPort, u"baza"_s, u"ala"_s, u"tajne"_s, {}}; }

    // Until then it takes connections and says nothing.
    void Uruchom(QByteArray odmowaLoginu = {}) {
        // Set before the thread starts, so it needs no lock.
        FOdmowa = std::move(odmowaLoginu);
        FWatek = std::thread([this] { Obsluguj(); });
    }

    // It answers the greeting with one byte after another, and never comes to the end.
    void UruchomSaczacy() {
        FWatek = std::thread([this] {
            FKlient = accept(FGniazdo, nullptr, nullptr);
            // The header announces 0x0FFF = 4095 bytes, but only 8 + 4000 are ever sent. At ten a
            // second that takes over six minutes, unless the client or Rozlacz ends it sooner.
            const QByteArray odpowiedz = Hex("0401 0fff 00330100") + QByteArray(4000, 0);
            for (const char bajt : odpowiedz) {
                if (send(FKlient, &bajt, 1, MSG_NOSIGNAL) != 1) return;
                std::this_thread::sleep_for(std::chrono::milliseconds(100));
            }
        });
    }

    // For the next requests, one each. Without an answer the parameters come back as a row.
    // At the end of an answer, in place of its proper end: hangs up, or says nothing more to any request.
    static constexpr char Zerwij[] = "!", Milcz[] = "?";
    // Replaces the answers that are still unused.
    void Odpowiedz(const QByteArrayList& odpowiedzi) {
        const std::lock_guard blokada(FBlokada);
        FOdpowiedzi = odpowiedzi;
    }
    void Zwlekaj(std::chrono::milliseconds czas) { FZwloka = czas; }  // before each answer

    // Only shut down, not closed: the serving thread may still be using the descriptor, and is
    // woken by this.
    void Rozlacz() const { shutdown(FKlient, SHUT_RDWR); }

    std::vector<TZadanie> ZabierzZadania() {
        const std::lock_guard blokada(FBlokada);
        return std::exchange(FZadania, {});
    }

    TLogin Login() {
        const std::lock_guard blokada(FBlokada);
        return FLogin;
    }

private:
    enum TPakiet : char { pkWsad = 1, pkProcedura = 3, pkPrzerwanie = 6, pkLogin = 16, pkPowitanie = 18 };

    void Obsluguj() {
        sigset_t zerwanie;  // OpenSSL may write to a client that has hung up
        sigemptyset(&zerwanie);
        sigaddset(&zerwanie, SIGPIPE);
        // Holds for this thread only. SSL_write has no counterpart of MSG_NOSIGNAL, which guards
        // the plain sends.
        pthread_sigmask(SIG_BLOCK, &zerwanie, nullptr);
        FKlient = accept(FGniazdo, nullptr, nullptr);
        const int tak = 1;
        setsockopt(FKlient, IPPROTO_TCP, TCP_NODELAY, &tak, sizeof tak);
        // Zero means that the client is gone, so no kind of packet may have that number.
        while (const char rodzaj = Odbierz()) {
            const QByteArray odpowiedz = OdpowiedzNa(rodzaj);
            // Once silent, it still reads and records requests but answers none, not even a
            // cancel.
            if (FMilczy) continue;
            std::this_thread::sleep_for(FZwloka.load());
            // The mark is one byte, cut off before sending. What stands before it goes out without
            // the sign of a last packet, so the client goes on waiting for the rest.
            const bool zerwij = odpowiedz.endsWith(Zerwij);
            FMilczy = odpowiedz.endsWith(Milcz);
            const bool cala = !zerwij && !FMilczy;
            Wyslij(cala ? odpowiedz : odpowiedz.chopped(1), cala);
            if (zerwij || (rodzaj == pkPowitanie && FTLS && !UzgodnijTLS())) break;
        }
        Rozlacz();
    }

    // The handshake travels inside of packets; afterwards the packets travel inside of TLS.
    bool UzgodnijTLS() {
        // OpenSSL works on memory here: the content of received packets goes into one buffer, and
        // what it wants to send is taken from the other and wrapped. SSL_set_bio takes ownership
        // of both.
        BIO *wejscie = BIO_new(BIO_s_mem()), *wyjscie = BIO_new(BIO_s_mem());
        SSL_set_bio(FTLS, wejscie, wyjscie);
        while (!SSL_is_init_finished(FTLS)) {
            if (!Odbierz()) return false;
            BIO_write(wejscie, FDane.constData(), int(FDane.size()));
            // The result is not needed: lacking data is normal in mid-handshake, and the loop asks
            // for the state itself.
            SSL_accept(FTLS);
            QByteArray odpowiedz(BIO_pending(wyjscie), 0);
            BIO_read(wyjscie, odpowiedz.data(), int(odpowiedz.size()));
            Wyslij(odpowiedz, true);
        }
        // Replaces the memory buffers by the socket. FSzyfruje is set only now, since the packets
        // of the handshake had to travel in the clear.
        SSL_set_fd(FTLS, FKlient);
        SSL_set_quiet_shutdown(FTLS, 1);
        return FSzyfruje = true;
    }

    // One read may bring only part of what was asked for, so it goes on until all is there. False
    // means a hang-up or an error.
    bool Przyjmij(char* bufor, int ile) const {
        while (ile > 0) {
            const qint64 jest = FSzyfruje ? SSL_read(FTLS, bufor, ile) : recv(FKlient, bufor, ile, 0);
            if (jest <= 0) return false;
            bufor += jest;
            ile -= int(jest);
        }
        return true;
    }

    char Odbierz() {
        FDane.clear();
        FPozycja = 0;
        for (char naglowek[8]; Przyjmij(naglowek, 8);) {
            // The length in the header is big-endian and includes the header's 8 bytes: 00 1A
            // means 18 bytes of content. Contents are joined until a packet has the end bit in its
            // second byte.
            QByteArray tresc(qFromBigEndian<quint16>(naglowek + 2) - 8, 0);
            if (!Przyjmij(tresc.data(), int(tresc.size()))) break;
            FDane += tresc;
            if (naglowek[1] & 1) return naglowek[0];
        }
        return 0;
    }

    void Wyslij(const QByteArray& dane, bool cale) const {
        // With the header a full packet has 4096 bytes. 5000 bytes go as 4088 and 912, and only
        // the second is marked as the last, if cale allows it.
        constexpr qsizetype Pojemnosc = 4088;
        for (qsizetype od = 0; od < dane.size(); od += Pojemnosc) {
            const QByteArray tresc = dane.mid(od, Pojemnosc);
            const bool ostatni = cale && od + Pojemnosc >= dane.size();
            const QByteArray pakiet =
                Hex(ostatni ? "0401" : "0400") + Liczba(htons(tresc.size() + 8)) + Hex("00330100") + tresc;
            if (FSzyfruje) {
                SSL_write(FTLS, pakiet.data(), int(pakiet.size()));
            } else {
                send(FKlient, pakiet.data(), pakiet.size(), MSG_NOSIGNAL);
            }
        }
    }

    QByteArray OdpowiedzNa(char rodzaj) {
        const std::lock_guard blokada(FBlokada);
        constexpr char ZSzyfrowaniem = 1, BezSzyfrowania = 2;
        if (rodzaj == pkPowitanie)
            return Hex("00000b0006 0100110001 ff 0f0007d00000") + (FTLS ? ZSzyfrowaniem : BezSzyfrowania);
        if (rodzaj == pkPrzerwanie) return Hex("fd 2000 0000 0000000000000000");
        if (rodzaj == pkLogin) return Zaloguj();

        // Recorded before an answer is chosen, so even a request that meets silence can be
        // examined. The reference holds because the lock is kept to the end.
        const TZadanie& zadanie = FZadania.emplace_back(CzytajZadanie(rodzaj));
        QByteArray wyniki = !FOdpowiedzi.isEmpty() ? FOdpowiedzi.takeFirst()
            : zadanie.Parametry.empty()            ? Wykonano()
                                                   : Wynik(zadanie.Parametry);
        if (wyniki.endsWith(Zerwij) || wyniki.endsWith(Milcz)) return wyniki;
        // A procedure call gets its own final part, so the statements before it may keep their
        // "more follows".
        if (rodzaj == pkProcedura) return wyniki + Hex("79 00000000 fe 0000 e000 0000000000000000");
        // Overwrites the last 13 bytes in place, so a scripted answer to a batch must end with a
        // Wykonano: FF becomes FD, and a state of 0x11 becomes 0x10.
        char* koniec = wyniki.end() - Wykonano().size();  // that of the last statement ends the batch
        koniec[0] = '\xFD';
        koniec[1] &= ~1;
        return wyniki;
    }

    QByteArray Zaloguj() {
        // At a fixed place of the login stand two numbers: where the text begins, counted from the
        // start of the request, and its length in characters.
        const auto pole = [this](int miejsce) {
            FPozycja = miejsce;
            const int od = Czytaj<quint16>();
            return FDane.mid(od, Czytaj<quint16>() * qsizetype(2));
        };
        QByteArray haslo = pole(44);
        // Undoes the client's scrambling, which swaps the half-bytes and then applies XOR 0xA5:
        // "t", 0x74, arrives as 0xE2; XOR gives 0x47, and the rotation 0x74.
        for (char& bajt : haslo)
            bajt = char(std::rotl(uchar(bajt ^ 0xA5), 4));
        FLogin = {ZUTF16(pole(40)), ZUTF16(haslo), ZUTF16(pole(68))};

        if (!FOdmowa.isEmpty()) return FOdmowa + Hex("fd 0200 0000 0000000000000000");
        return '\xE3' + ZDlugoscia(Hex("0705") + PolskiPorzadek() + '\0') + Komunikat(5701, u"Changed database", 0)
            + '\xAD' + ZDlugoscia(Hex("01 74000004") + Nazwa(u"Microsoft SQL Server") + Hex("0f0007d0"))
            + Hex("fd 0000 0000 0000000000000000");
    }

    TZadanie CzytajZadanie(char rodzaj) {
        // The first number is the size of all headers, itself included, and so is also the
        // position of what follows them.
        FPozycja = Czytaj<quint32>();  // behind the headers
        if (rodzaj == pkWsad) return {ZUTF16(FDane.mid(FPozycja)), {}, {}};
        FPozycja += 6;  // the number of sp_executesql, options
        // Braces evaluate from left to right, so the statement is read before the declarations;
        // the arguments of a function call would have no such order.
        TZadanie zadanie = {ZUTF16(CzytajParametr().Tresc), ZUTF16(CzytajParametr().Tresc), {}};
        while (FPozycja < FDane.size())
            zadanie.Parametry.push_back(CzytajParametr());
        return zadanie;
    }

    TPole CzytajParametr() {
        CzytajBajty(Czytaj<quint8>() * 2 + 1);  // name, direction
        const qsizetype poczatek = FPozycja;
        const quint8 typ = Czytaj<quint8>();
        // Reading moves FPozycja, so the order of these lines matters: the two-byte limit is taken
        // only for the types that have one. The step below skips the rest of the type, such as the
        // 5 bytes of a collation.
        const bool ntext = typ == 0x63, napis = typ == 0xA7 || typ == 0xE7, ciag = napis || typ == 0xA5;
        const bool bezGranicy = ciag && Czytaj<quint16>() == 0xFFFF;
        const bool dziesietny = typ == 0x6A || typ == 0x6C, data = typ == 0x28;
        FPozycja += ntext ? 9 : napis ? 5 : dziesietny ? 3 : ciag || data ? 0 : 1;

        const qsizetype wartosc = FPozycja;
        // The length of a value has 4, 2 or 1 bytes by type. NULL and an empty text both give an
        // empty Tresc; Wartosc still tells them apart.
        QByteArray tresc = bezGranicy ? CzytajKawalki()
                                      : CzytajBajty(ntext ? Czytaj<qint32>()
                                              : ciag      ? Czytaj<qint16>()
                                                          : Czytaj<quint8>());
        return {FDane.mid(poczatek, wartosc - poczatek), FDane.mid(wartosc, FPozycja - wartosc), std::move(tresc)};
    }

    QByteArray CzytajKawalki() {
        QByteArray tresc;
        // A total of -1 stands for NULL and has no pieces after it. Any other total is ignored, as
        // the pieces end with one of length 0.
        if (Czytaj<qint64>() == -1) return tresc;
        while (const int dlugosc = Czytaj<qint32>())
            tresc += CzytajBajty(dlugosc);
        return tresc;
    }

    QByteArray CzytajBajty(int ile) {  // -1 stands for NULL
        // A negative length moves nothing. Unlike mid, sliced requires the range to lie inside the
        // request.
        const qsizetype od = std::exchange(FPozycja, FPozycja + std::max(ile, 0));
        return FDane.sliced(od, FPozycja - od);
    }
    template<class T> T Czytaj() { return qFromLittleEndian<T>(CzytajBajty(sizeof(T)).constData()); }

    const int FGniazdo = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    SSL* const FTLS;
    bool FSzyfruje = false;
    bool FMilczy = false;
    std::atomic<std::chrono::milliseconds> FZwloka = std::chrono::milliseconds(0);
    int FPort = 0;
    // Set by the serving thread while the test's thread may call Rozlacz, hence atomic. Before a
    // client comes, shutdown on -1 merely fails.
    std::atomic<int> FKlient = -1;
    QByteArray FOdmowa;
    QByteArray FDane;  // the request that is being read
    qsizetype FPozycja = 0;

    std::mutex FBlokada;
    QByteArrayList FOdpowiedzi;
    std::vector<TZadanie> FZadania;
    TLogin FLogin;
    std::thread FWatek;
};

}  // namespace tds
