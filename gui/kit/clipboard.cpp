#include "gui/kit/clipboard.h"
#include "base/text/string_list.h"
#include "gui/kit/any_control.h"
#include "gui/kit/clock.h"
#include "gui/kit/cursor.h"
#include "gui/kit/desktop.h"
#include <QApplication>
#include <QClipboard>
#include <QMimeData>
#include <QUrl>

bool TQVClipBoard::Open() {
    constexpr int IleProb = 5, PrzerwaMs = 150;
    std::optional<TZKursorem> klepsydra;
    for (int proba = 1; proba <= IleProb; ++proba) {
        if (Pulpit().OtworzSchowek()) return true;
        if (!klepsydra) klepsydra.emplace();
        ZegarOkien().Czekaj(proba * PrzerwaMs);
    }
    klepsydra.reset();
    if (!OnOpenError) ZglosBlad(u"Schowek Windows jest niedostępny!"_s);
    OnOpenError();
    return false;
}

QString TQVClipBoard::GetAsWideText() {
    const QMimeData* dane = Open() ? QApplication::clipboard()->mimeData() : nullptr;
    if (!dane) return {};
    const QByteArray bajty = dane->data(u"text/plain"_s);
    return WygladaNaUTF8(bajty) ? dane->text() : PolskiAnsiNaString(bajty);
}

void TQVClipBoard::SetAsWideText(const QString& tekst) {
    if (Open()) QApplication::clipboard()->setText(tekst);
}

bool TQVClipBoard::EnumFiles(const TEnumFilesCallback& dalej) {
    const QMimeData* dane = DajSchowek().Open() ? QApplication::clipboard()->mimeData() : nullptr;
    return !dane || std::ranges::all_of(dane->urls(), [&](const QUrl& adres) {
        return !adres.isLocalFile() || dalej(adres.toLocalFile());
    });
}

void TQVClipBoard::EnumFiles(TStringList& pliki) {
    EnumFiles([&](const QString& plik) {
        pliki.Add(plik);
        return true;
    });
}

TQVClipBoard& DajSchowek() {
    static TQVClipBoard schowek;
    return schowek;
}

void KopiujTekstDoSchowka(const QWidget& kontrolka) { DajSchowek().SetAsWideText(DajTekstKontrolki(kontrolka)); }
