#include "gui/kit/file_dialogs.h"
#include "base/text/text_queries.h"
#include "gui/kit/application.h"
#include "gui/kit/desktop.h"
#include "gui/kit/owner_window.h"
#include <QFileDialog>
#include <QRegularExpression>

TKlasaOknaZapisu& KlasaOknaZapisu() {
    static TKlasaOknaZapisu obsluga;
    return obsluga;
}

QStringList FiltryPlikowQt(const QString& filtr) {
    static const QRegularExpression maskiWOpisie(uR"(\s*\([^()]*\*[^()]*\)\s*$)"_s);
    const QStringList czesci = filtr.split(u'|');
    QStringList filtry;
    for (qsizetype i = 0; i + 1 < czesci.size(); i += 2) {
        const QString maski = QString(czesci[i + 1]).replace(u"*.*"_s, u"*"_s).replace(u';', u' ').simplified();
        filtry += QString(czesci[i]).remove(maskiWOpisie) + u" ("_s + maski + u')';
    }
    return filtry;
}

bool TOpenDialog::Pokaz(bool zapis) {
    if (!ZapewnijAplikacje()) return false;
    QFileDialog okno(nullptr, Title, InitialDir);
    okno.setAcceptMode(zapis ? QFileDialog::AcceptSave : QFileDialog::AcceptOpen);
    okno.setFileMode(zapis     ? QFileDialog::AnyFile
            : AllowMultiSelect ? QFileDialog::ExistingFiles
                               : QFileDialog::ExistingFile);
    okno.setOption(QFileDialog::DontConfirmOverwrite, !OverwritePrompt);
    const QStringList filtry = FiltryPlikowQt(Filter);
    if (!filtry.isEmpty()) {
        okno.setNameFilters(filtry);
        okno.selectNameFilter(filtry.value(FilterIndex - 1, filtry.first()));
    }
    const auto ustawRozszerzenie = [&](const QString& filtr) {
        static const QRegularExpression pierwszaMaska(uR"(\(\*\.(\w+)[^()]*\)$)"_s);
        const QString zFiltra = pierwszaMaska.match(filtr).captured(1);
        const bool pasuje = filtr.contains(u"*."_s + DefaultExt + u' ') || filtr.contains(u"*."_s + DefaultExt + u')');
        okno.setDefaultSuffix(DefaultExt.isEmpty() || zFiltra.isEmpty() || pasuje ? DefaultExt : zFiltra);
    };
    ustawRozszerzenie(okno.selectedNameFilter());
    QObject::connect(&okno, &QFileDialog::filterSelected, &okno, ustawRozszerzenie);
    if (!FileName.isEmpty()) okno.selectFile(FileName);

    PrzypnijDoWlasciciela(okno);
    const bool wybrano = okno.exec() == QDialog::Accepted;
    if (const qsizetype nr = okno.nameFilters().indexOf(okno.selectedNameFilter()); nr >= 0) FilterIndex = int(nr) + 1;
    if (!wybrano || okno.selectedFiles().isEmpty()) return false;
    Files = okno.selectedFiles();
    FileName = Files.first();
    return true;
}

bool WybierzPlikDoZapisu(QString& plik, const QString& rozszerzenie, const QString& katalog, const QString& filtr,
    const QString& tytul, bool pytajONadpisanie, int nrFiltra) {
    const std::unique_ptr<TSaveDialog> okno = KlasaOknaZapisu() ? KlasaOknaZapisu()() : std::make_unique<TSaveDialog>();
    if (!JestPusty(tytul)) okno->Title = tytul;
    okno->FileName = plik;
    okno->Filter = filtr;
    okno->FilterIndex = nrFiltra;
    okno->InitialDir = katalog;
    okno->DefaultExt = rozszerzenie;
    okno->OverwritePrompt = pytajONadpisanie;
    if (!okno->Execute()) return false;
    plik = okno->FileName;
    return true;
}

bool WybierzKatalog(const QString& tytul, QString& katalog) { return Pulpit().WybierzKatalog(tytul, katalog); }
