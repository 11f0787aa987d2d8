// The locks of SQLite do not reach another computer: of two that write to one file on a network share, each loses what
// it was told is stored. So such a file serves one computer at a time, whose name stands in a file beside it.
#pragma once

#include "base/core/text.h"

// Each connection holds one. The last on its computer removes the file beside the database. After a crash that file
// stays, and stops only other computers.
class TWylacznoscKomputera {
public:
    TWylacznoscKomputera(const QString& plikBazy, const QString& komputer);  // an error while another one has the file
    ~TWylacznoscKomputera();
    Q_DISABLE_COPY_MOVE(TWylacznoscKomputera)

private:
    void Utworz(const QByteArray& komputer);        // unless it is there
    QByteArray Dolacz(const QByteArray& komputer);  // answers whose file it is; empty: its name is not there yet
    bool StoiPodNazwa() const;                      // or the opened file has been removed

    const QByteArray FNazwa;
    int FPlik = -1;
};
