// The host's main window: two sample declarations, the commands that concern the plug-in, and a place for its hints.
// Settings are files in the data folder; all other requests are answered by the table of scripts/window/start.txt.
#pragma once

#include "host/player.h"
#include <QMainWindow>

class QPlainTextEdit;
class QTreeWidget;

class TOknoHosta : public QMainWindow {
public:
    TOknoHosta(const std::string& biblioteka, std::filesystem::path skrypty, const TOpcjeOdtwarzania& opcje);

    void RozpocznijPrace();  // an error when the plug-in cannot work
    void ZakonczPrace();

private:
    using TOdpowiedzi = TRozmowa::TOdpowiedzi;

    bool Wyslij(const std::string& adres, const std::string& dane = {});  // shows an error
    void PokazBlad(const QString& blad);
    void Zglos(const std::string& zdarzenie, const char* plik, const QString& stan);
    void Kopiuj(const std::string& kontrolka);
    void Podpowiedz(const QString& tekst);  // from any thread
    int NrBiezacego() const;

    TOdpowiedzi Odbierz(const TWiadomosc& wiadomosc);
    TOdpowiedzi ObsluzMenu(const TWiadomosc& wiadomosc);
    TOdpowiedzi ObsluzUstawienia(const TWiadomosc& wiadomosc) const;

    const std::filesystem::path FSkrypty, FUstawienia;
    QTreeWidget* const lgrDokumenty;
    QPlainTextEdit* const memPodpowiedzi;
    QMenu* opcNarzedzia = nullptr;
    std::map<std::string, std::string> FPrzejete;  // a control, and the key under which the plug-in wants its clicks
    std::string FPowitanie;                        // the plug-in's reply
    TOdtwarzacz FOdtwarzacz;                       // ends first: the plug-in may speak until then
};
