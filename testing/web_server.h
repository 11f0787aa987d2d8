// For tests: a small web server on 127.0.0.1.
#pragma once

#include "testing/certificate.h"
#include "testing/threads.h"
#include <arpa/inet.h>
#include <csignal>
#include <unistd.h>

// Answers by the last word of the path, one client after the other.
class TSerwerWWW {
public:
    explicit TSerwerWWW(const TCertyfikat* certyfikat = nullptr) : FCertyfikat(certyfikat) {
        // Holds for the whole process: writing to a connection the client has dropped then returns
        // an error instead of ending the test program.
        std::signal(SIGPIPE, SIG_IGN);
        // Port 0 lets the system choose a free port; getsockname reads it back for Host.
        sockaddr_in adres{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t rozmiar = sizeof adres;
        EXPECT_EQ(bind(FGniazdo, reinterpret_cast<sockaddr*>(&adres), rozmiar), 0);
        listen(FGniazdo, 4);
        getsockname(FGniazdo, reinterpret_cast<sockaddr*>(&adres), &rozmiar);
        Host = u"127.0.0.1:%1"_s.arg(ntohs(adres.sin_port));
        // Started last, when the socket listens and Host is set. Each client is closed before the
        // next accept, and a failed accept ends the loop.
        FWatek = std::thread([this] {
            for (int klient = 0; (klient = accept(FGniazdo, nullptr, nullptr)) >= 0; close(klient))
                Obsluz(klient);
        });
    }
    ~TSerwerWWW() {
        // Shutdown makes the waiting accept fail, so join can return. The descriptor is closed
        // only after the thread has stopped using it.
        shutdown(FGniazdo, SHUT_RDWR);
        FWatek.join();
        close(FGniazdo);
    }
    QString Adres(const QString& sciezka) const {
        return (FCertyfikat ? u"https://"_s : u"http://"_s) + Host + sciezka;
    }

    QString Host;
    TZapiski Zapytania;
    std::atomic<int> WersjaTLS = 0;  // of the last client

private:
    static QByteArray Odpowiedz(const QByteArray& sciezka) {
        if (sciezka == "/plik" || sciezka == "/download/zapas") return "200 OK\r\nContent-Length: 4\r\n\r\nnowy";
        if (sciezka == "/bez-dlugosci") return "200 OK\r\n\r\nnowy";
        // Promises 8 bytes but sends 4: "/urwany" then closes, while "/stoi" keeps the connection
        // open.
        if (sciezka == "/urwany" || sciezka == "/stoi") return "200 OK\r\nContent-Length: 8\r\n\r\nnowy";
        if (sciezka == "/dalej") return "302 Found\r\nLocation: /plik\r\n\r\n";
        if (sciezka == "/donikad") return "302 Found\r\n\r\nstrona";
        if (sciezka == "/na-dysk") return "302 Found\r\nLocation: file:///etc/passwd\r\n\r\n";
        return "404 Not Found\r\n\r\nbrak";
    }

    void Obsluz(int klient) {
        // Without a certificate the pointer is null and the same code speaks plain HTTP.
        const std::unique_ptr<SSL, decltype(&SSL_free)> tls(FCertyfikat ? FCertyfikat->NowaSesja() : nullptr, SSL_free);
        if (tls) SSL_set_max_proto_version(tls.get(), TLS1_3_VERSION);
        // The comma discards the result of SSL_set_fd; only a failed handshake returns here,
        // before anything is recorded.
        if (tls && (SSL_set_fd(tls.get(), klient), SSL_accept(tls.get()) <= 0)) return;
        if (tls) WersjaTLS = SSL_version(tls.get());
        const auto czytaj = [&](char& znak) {
            return (tls ? SSL_read(tls.get(), &znak, 1) : read(klient, &znak, 1)) > 0;
        };
        QByteArray zapytanie;
        char znak = 0;
        // Reads byte by byte up to the blank line that ends the headers, or until the client stops
        // sending.
        while (!zapytanie.endsWith("\r\n\r\n") && czytaj(znak))
            zapytanie += znak;
        if (zapytanie.isEmpty()) return;
        EXPECT_TRUE(zapytanie.contains("Pragma: no-cache"));
        // "GET /plik HTTP/1.1" gives "/plik"; a request without a second word gives an empty path
        // and so the 404.
        const QByteArray sciezka = zapytanie.split(' ').value(1), tekst = "HTTP/1.0 " + Odpowiedz(sciezka);
        // Recorded before the reply, so a client that has its answer finds the request listed.
        Zapytania.Dodaj(QString::fromUtf8(sciezka));
        EXPECT_GT(
            tls ? SSL_write(tls.get(), tekst.data(), int(tekst.size())) : write(klient, tekst.data(), tekst.size()), 0);
        if (sciezka == "/stoi") czytaj(znak);  // until the client goes
    }

    const TCertyfikat* const FCertyfikat;
    const int FGniazdo = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::thread FWatek;
};
