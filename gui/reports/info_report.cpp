#include "gui/reports/info_report.h"
#include "base/core/date_text.h"
#include "base/core/format_settings.h"
#include "base/text/string_list.h"
#include "export/reports/label.h"
#include "gui/kit/application.h"
#include "gui/reports/preview.h"
#include "gui/reports/report_jobs.h"
#include <QScopeGuard>

TfrmRaportInfo::TfrmRaportInfo(const QString& tytul, const QString& tekst, bool stala) {
    Name = u"rapInfo"_s;
    ReportTitle = tytul.isEmpty() ? u"Raport"_s : tytul;
    Description = {u"WYDRINFO"_s, u"Wydruk informacji"_s};
    TStringList wiersze;
    wiersze.SetText(tekst);
    for (const QString& wiersz : wiersze)
        FTresc += wiersz;

    const auto etykieta = [this](TPasmoRaportu& pasmo, const QString& napis,
                              Qt::AlignmentFlag wyrownanie) -> TQVQRLabelWide& {
        auto& nowa = pasmo.Dodaj<TQVQRLabelWide>();
        nowa.Alignment = wyrownanie;
        nowa.AutoSize = false;
        nowa.Width = SzerokoscPasm();
        nowa.SetCaption(napis);
        return nowa;
    };
    Tytul.Height = 56;
    etykieta(Tytul, u"Data: "_s + DateToStr(Now(), UstawieniaUzytkownika()), Qt::AlignRight);
    TQVQRLabelWide& QRLabRaportOpis = etykieta(Tytul, tytul, Qt::AlignHCenter);
    QRLabRaportOpis.Top = 20;
    QRLabRaportOpis.Font = CzcionkaRaportu(u"Arial"_s, 16, true);
    QRLabRaportOpis.AutoStretch = true;

    TQVQRLabelWide& labRaport = etykieta(Szczegoly, {}, Qt::AlignLeft);
    labRaport.AutoStretch = true;
    if (stala) labRaport.Font = CzcionkaRaportu(u"Courier New"_s, 10);
    labRaport.FormatujLinie();
    Szczegoly.Height = labRaport.Height;  // a line that did not fit would stretch its band by another line

    Stopka.Height = 24;
    TQVQRLabelWide& numer = etykieta(Stopka, u"Strona: "_s, Qt::AlignRight);
    numer.Top = 6;
    Stopka.Height = std::max(Stopka.Height, numer.Top + numer.Height);
    numer.OnPrint = [this](QString& napis) { napis += QString::number(PageNumber()); };

    BeforePrint = [this] { FNrLinii = 0; };
    OnNeedData = [this, &labRaport](bool& saDane) {
        saDane = FNrLinii < FTresc.size();
        if (saDane) labRaport.SetCaption(FTresc[FNrLinii++]);
    };
}

void DrukujInformacje(const QString& tytul, const QString& tekst, bool stala) {
    if (!ZapewnijAplikacje() || !ZajmijDrukRaportow()) return;
    PrzywrocKursor();  // the hourglass of the lock would hide the cursors of the preview
    const auto zwolnij = qScopeGuard([] {
        UstawKursor(Qt::WaitCursor);
        ZwolnijDrukRaportow();
    });
    TfrmRaportInfo raport(tytul, tekst, stala);
    PodgladWydruku(raport, true);
}
