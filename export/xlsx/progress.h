// How the reading and writing of a workbook tell their progress.
#pragma once

#include <QString>
#include <functional>

// Whoever is told sets `przerwij` to stop the operation.
using TPostepOperacjiExcel = std::function<void(const QString& opis, quint8 procent, bool& przerwij)>;

class TObslugaPostepu {
public:
    explicit TObslugaPostepu(TPostepOperacjiExcel postepOperacji) : PostepOperacji(std::move(postepOperacji)) {}

    // Both answer whether the operation may go on.
    bool Zglos(int procent) {
        if (PostepOperacji) PostepOperacji(OpisOperacji, quint8(procent), Przerwano);
        return !Przerwano;
    }
    bool ObsluzPostepOdczytu(qint64 pozycja, qint64 rozmiar) {
        return Zglos(WyliczPostep && rozmiar > 0 ? int((pozycja * 100 + rozmiar / 2) / rozmiar) : 0);
    }

    TPostepOperacjiExcel PostepOperacji;
    QString OpisOperacji;
    bool WyliczPostep = true;
    bool Przerwano = false;
};
