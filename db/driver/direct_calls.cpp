/*
 * Runs single statements on a connection that the caller supplies, and frames such work in a
 * transaction. Executing and opening share one preparation, which attaches a command, sets its
 * text and fills its parameters by position; a single value is read from an opened query. The
 * transaction helper leaves its cleanup to the rollback helper, whichever way its scope ends.
 */
#include "db/driver/direct_calls.h"
#include <QScopeGuard>

TTypPolaBazy TypParametruWprost(const TVariant& wartosc) {
    switch (wartosc.Typ()) {
    case varEmpty:
    case varNull: return ftUnknown;
    case varBoolean: return ftBoolean;
    case varInt64: return ftLargeint;
    case varSingle:
    case varDouble: return ftFloat;
    case varCurrency: return ftCurrency;
    case varDate: return ftDateTime;
    case varString: return ftBlob;
    default: return wartosc.Calkowity() ? ftInteger : ftWideString;
    }
}

static void Przygotuj(
    TPolecenieBazy& polecenie, TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci) {
    polecenie.SetConnection(&polaczenie);
    polecenie.SetSQL(sql);
    const std::span<TParametrBazy> parametry = polecenie.Params();
    // The shorter list decides: with three parameters and two values the third parameter stays as
    // it was, and surplus values are passed over.
    for (size_t nr = 0; nr < std::min(parametry.size(), wartosci.size()); ++nr) {
        parametry[nr].Typ = TypParametruWprost(wartosci[nr]);
        parametry[nr].Wartosc = wartosci[nr];
    }
}

int WykonajWprost(TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci) {
    TPolecenieBazy polecenie;
    Przygotuj(polecenie, polaczenie, sql, wartosci);
    return polecenie.Execute();
}

std::unique_ptr<TZapytanieBazy> OtworzWprost(
    TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci) {
    auto zapytanie = std::make_unique<TZapytanieBazy>();
    Przygotuj(*zapytanie, polaczenie, sql, wartosci);
    zapytanie->Open();
    return zapytanie;
}

TVariant WartoscWprost(TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci) {
    const auto wynik = OtworzWprost(polaczenie, sql, wartosci);
    return wynik->IsEmpty() ? TVariant::Null() : wynik->Wiersz().front();
}

void WTransakcjiWprost(TPolaczenieBazy& polaczenie, const std::function<void()>& praca) {
    polaczenie.IsolationLevel = QVTILReadCommited;
    polaczenie.ReadOnly = false;
    polaczenie.StartTransaction();
    // An error from `praca` or from Commit leaves through this guard. After a successful Commit no
    // transaction is open, and it does nothing.
    const auto wycofaj = qScopeGuard([&] { WycofajLubRozlacz(polaczenie); });
    praca();
    polaczenie.Commit();
}

void WycofajLubRozlacz(TPolaczenieBazy& polaczenie) noexcept {
    if (!polaczenie.InTransaction()) return;
    WykonajMimoBledow(u"Rollback", [&] { polaczenie.Rollback(); });
    // A rollback that fails may leave the transaction marked as open. Giving up the connection
    // ends it then, since no error may leave this method.
    if (polaczenie.InTransaction()) polaczenie.Disconnect();
}
