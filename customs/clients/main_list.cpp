#include "customs/clients/main_list.h"
#include "base/core/number_text.h"
#include "base/core/user_port.h"
#include "base/model/lists/value_lists.h"
#include "platform/handler_base.h"

static QString Czytaj(TObslugaKomunikatowBazowa& obsluga, QString wiersze, QStringView kolumna) {
    return obsluga.CzytajProperty(u"lgrDokumenty"_s, wiersze.append(kolumna));
}

bool TListaGlowna::Wynik(bool jest, bool pokazKomunikat) const {
    if (!jest && pokazKomunikat) PortUzytkownika().PokazKomunikat({}, GdyBrak.toString(), rkInformacja);
    return jest;
}

bool TListaGlowna::DajBiezacy(
    TObslugaKomunikatowBazowa& obsluga, QStringView kolumna, QString& wartosc, bool pokazKomunikat) const {
    wartosc = Czytaj(obsluga, u"CurListItem."_s, kolumna);
    return Wynik(!wartosc.isEmpty(), pokazKomunikat);
}

bool TListaGlowna::DajIDBiezacego(TObslugaKomunikatowBazowa& obsluga, int& id, bool pokazKomunikat) const {
    QString tekst;
    DajBiezacy(obsluga, KolumnaID, tekst, false);
    id = TryStrToInt(tekst).value_or(0);
    return Wynik(id > 0, pokazKomunikat);
}

bool TListaGlowna::DajIDZaznaczonych(
    TObslugaKomunikatowBazowa& obsluga, TPoleIntList& id, bool pokazKomunikat, bool biezacyGdyBrak) const {
    id.SetJakoString(Czytaj(obsluga, u"SelectedRows."_s, KolumnaID));
    if (int biezacy = 0; id.Rozmiar() == 0 && biezacyGdyBrak && DajIDBiezacego(obsluga, biezacy, false))
        id.DodajWartosc(biezacy);
    return Wynik(id.Rozmiar() > 0, pokazKomunikat);
}
