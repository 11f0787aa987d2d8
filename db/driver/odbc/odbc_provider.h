// SQL Server, reached through unixODBC and FreeTDS.
#pragma once

#include "db/driver/odbc/connection_texts.h"

// What has to differ for another driver that stands in for the server.
struct TProfilODBC {
    QString (*LancuchPolaczenia)(const TUstawieniaPolaczenia& ustawienia) = LancuchFreeTDS;
    QString (*Przeloz)(const QString& sql) = nullptr;  // each text, just before it is sent
};

// A server that cannot be reached is error 11, like one that is lost.
class TDostawcaODBC : public TDostawcaBazy {
public:
    explicit TDostawcaODBC(TProfilODBC profil = {}) : FProfil(profil) {}
    std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) override;

private:
    const TProfilODBC FProfil;
};
