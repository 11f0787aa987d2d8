// A certificate for a test server. It signs itself, so its file also serves as that of its authority.
#pragma once

#include "base/core/text.h"
#include <QTemporaryFile>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

// Builds key, certificate and context once in the constructor; a client trusts the file from Plik,
// and the server side talks through NowaSesja.
class TCertyfikat {
public:
    explicit TCertyfikat(const char* nazwaSerwera) {
        EVP_PKEY* klucz = EVP_EC_gen("P-256");
        X509* certyfikat = X509_new();
        X509_set_version(certyfikat, X509_VERSION_3);
        ASN1_INTEGER_set(X509_get_serialNumber(certyfikat), 1);
        // In seconds: valid from an hour before now to an hour after, which allows for small clock
        // differences.
        X509_gmtime_adj(X509_getm_notBefore(certyfikat), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certyfikat), 3600);
        X509_NAME* nazwa = X509_get_subject_name(certyfikat);
        X509_NAME_add_entry_by_txt(nazwa, "CN", MBSTRING_ASC, reinterpret_cast<const uchar*>(nazwaSerwera), -1, -1, 0);
        X509_set_issuer_name(certyfikat, nazwa);
        // The first character decides: "localhost" becomes "DNS:localhost", while a name that
        // begins with a digit gets "IP:", since clients look for an address among the IP entries.
        const QByteArray inneNazwy = (std::isdigit(*nazwaSerwera) ? "IP:"_ba : "DNS:"_ba) + nazwaSerwera;
        Rozszerz(certyfikat, NID_subject_alt_name, inneNazwy.constData());
        Rozszerz(certyfikat, NID_basic_constraints, "CA:TRUE");
        X509_set_pubkey(certyfikat, klucz);
        // Last, because the signature covers all that is set above.
        X509_sign(certyfikat, klucz, EVP_sha256());

        SSL_CTX_set_max_proto_version(FKontekst, TLS1_2_VERSION);  // as a SQL Server
        SSL_CTX_use_certificate(FKontekst, certyfikat);
        SSL_CTX_use_PrivateKey(FKontekst, klucz);
        FPlik.open();
        // BIO_NOCLOSE leaves the descriptor to FPlik, which still owns the file.
        BIO* plik = BIO_new_fd(FPlik.handle(), BIO_NOCLOSE);
        PEM_write_bio_X509(plik, certyfikat);
        BIO_free(plik);
        // The context holds its own references to both, so these can go.
        X509_free(certyfikat);
        EVP_PKEY_free(klucz);
    }
    ~TCertyfikat() { SSL_CTX_free(FKontekst); }
    Q_DISABLE_COPY_MOVE(TCertyfikat)

    QString Plik() const { return FPlik.fileName(); }
    SSL* NowaSesja() const { return SSL_new(FKontekst); }  // the caller frees it

private:
    static void Rozszerz(X509* certyfikat, int rodzaj, const char* tresc) {
        X509_EXTENSION* rozszerzenie = X509V3_EXT_conf_nid(nullptr, nullptr, rodzaj, tresc);
        // The certificate takes a copy, hence the free below.
        X509_add_ext(certyfikat, rozszerzenie, -1);
        X509_EXTENSION_free(rozszerzenie);
    }

    SSL_CTX* const FKontekst = SSL_CTX_new(TLS_server_method());
    QTemporaryFile FPlik;
};
