#include "db/driver/server_texts.h"
#include "base/text/text_changes.h"

QString NazwaSQL(QString nazwa) { return u'[' + PodwojZnak(u']', std::move(nazwa)) + u']'; }

QString LiteralSQL(QString tekst) { return u'\'' + PodwojApostrofy(std::move(tekst)) + u'\''; }

QString TekstPoziomuIzolacji(TQVTransIsolationLevel poziom) {
    switch (poziom) {
    case QVTILReadCommited: return u"SET TRANSACTION ISOLATION LEVEL READ COMMITTED"_s;
    case QVTILSnapshot: return u"SET TRANSACTION ISOLATION LEVEL SNAPSHOT"_s;
    case QVTILReadUncommited: return u"SET TRANSACTION ISOLATION LEVEL READ UNCOMMITTED"_s;
    }
    ZglosBladFmt(u"nieznany rodzaj transakcji: %d", {int(poziom)});
}

QString TekstPoczatkuTransakcji(TQVTransIsolationLevel poziom) {
    const QString poczatek = u"BEGIN TRANSACTION"_s;
    return poziom == QVTILReadCommited ? poczatek : TekstPoziomuIzolacji(poziom) + u"; "_s + poczatek;
}

QString TekstPunktuZapisu(const QString& nazwa) { return u"SAVE TRANSACTION "_s + NazwaSQL(nazwa); }

QString TekstWycofaniaDoPunktu(const QString& nazwa) { return u"ROLLBACK TRANSACTION "_s + NazwaSQL(nazwa); }
