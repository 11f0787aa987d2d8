// What the client of declarations asks of the host's windows.
#include "base/records/additional_fields.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/declaration_services.h"
#include "customs/clients/main_list.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/fee_sums.h"
#include "platform/handler_base.h"

// ---- The list of declarations

static constexpr TListaGlowna ListaSADow = {u"IDSADUE", u"Brak dokumentu SAD!"};

bool TPlugUslugiSAD::DajGUIDBiezSADu(QString& guid, bool pokazKomunikat) {
    return ListaSADow.DajBiezacy(FObsluga, u"GUIDSADu", guid, pokazKomunikat);
}

bool TPlugUslugiSAD::DajIDBiezSADu(int& idSADu, bool pokazKomunikat) {
    return ListaSADow.DajIDBiezacego(FObsluga, idSADu, pokazKomunikat);
}

bool TPlugUslugiSAD::DajIDZaznaczSADow(TPoleIntList& idSADow, bool pokazKomunikat, bool biezacyGdyBrak) {
    return ListaSADow.DajIDZaznaczonych(FObsluga, idSADow, pokazKomunikat, biezacyGdyBrak);
}

void TPlugUslugiSAD::OdswiezListeSADow() { WyslijWiad(u"GUISAD.OdswiezListeSADow"); }

bool TPlugUslugiSAD::WybierzSADZBazy(TSADUE* sad, int kategoria) {
    return WczytajOdpowiedz(sad, WyslijWiadAnsiZOdp(u"BazaSADow.WybierzSADZBazy.", QByteArray::number(kategoria)));
}

bool TPlugUslugiSAD::DajSADyDoGenDokum(TSADListaSADUE& sady, const QString& nazwaDok, const QString& mianownik,
    const QString& mianownikLM, const QString& dopelniacz) {
    TDaneDajSADyDlaGenDokum dane;
    dane.SetNazwaDok(nazwaDok);
    dane.SetMianownik(mianownik);
    dane.SetMianownikLM(mianownikLM);
    dane.SetDopelniacz(dopelniacz);
    if (!WczytajOdpowiedz(&dane, WyslijWiadAnsiZOdp(u"GUISAD.DajSADyDoGenDokum.", dane.GetJakoQVAnsiString())))
        return false;
    sady.PrzepnijLubKopiuj(dane.SADy());
    return true;
}

// ---- The tab of chosen declarations

void TPlugUslugiSAD::DodajDoWybranych(int idSADu, bool pokazZakladke, bool zaznacz) {
    TPoleIntList idSADow;
    idSADow.DodajWartosc(idSADu);
    DodajDoWybranych(idSADow, pokazZakladke, zaznacz);
}

void TPlugUslugiSAD::DodajDoWybranych(const TPoleIntList& idSADow, bool pokazZakladke, bool zaznacz) {
    TDaneZakladekSAD dane;
    dane.SetZaznacz(zaznacz);
    dane.SetPokazZakladke(pokazZakladke);
    dane.ListaID().KopiujDane(idSADow);
    WyslijWiadAnsi(u"GUISAD.DodajDoWybranych.", dane.GetJakoQVAnsiString());
}

void TPlugUslugiSAD::ZakladkaWybrane(bool pokaz) {
    WyslijWiadAnsi(u"GUISAD.ZakladkaWybrane.", pokaz ? "True" : "False");
}

void TPlugUslugiSAD::CzyscWybrane() { WyslijWiad(u"GUISAD.CzyscWybrane."); }

bool TPlugUslugiSAD::CzySaWybrane(TPoleIntList* idSADow) {
    const QByteArray odpowiedz = WyslijWiadAnsiZOdp(u"GUISAD.CzySaWybrane.", idSADow ? "True" : "False");
    if (!idSADow) return odpowiedz == "True";
    idSADow->SetJakoQVAnsiString(odpowiedz);
    return idSADow->Rozmiar() > 0;
}

// ---- The editor

QString TPlugUslugiSAD::GetPoleEdytowSADu(const QString& sciezka) {
    return FObsluga.CzytajProperty(u"OknoDokumSADUE.lgrGrupyTow"_s, u"ListaGrida.^"_s + sciezka);
}

void TPlugUslugiSAD::SetPoleEdytowSADu(const QString& sciezka, const QString& wartosc) {
    FObsluga.UstawProperty(u"OknoDokumSADUE.lgrGrupyTow"_s, u"ListaGrida.^"_s + sciezka, wartosc);
}

void TPlugUslugiSAD::RozpakujDaneEdycji() { FObsluga.UstawProperty(u"OknoDokumSADUE"_s, u"RozpakujDaneEdycji"_s, {}); }

static QString SciezkaPolaDod(const QString& nazwa) { return u"PolaDodSADu['"_s + nazwa + u"']"_s; }

void TPlugUslugiSAD::OdczytajPoleDodSADu(const QString& nazwa, TPoleDod& pole) {
    pole.SetJakoString(GetPoleEdytowSADu(SciezkaPolaDod(nazwa)));
}

void TPlugUslugiSAD::ZapiszPoleDodSADu(const QString& nazwa, TPoleDod* pole) {
    TPoleDod obecne;
    if (pole) {
        pole->SetNazwaPola(nazwa);
    } else {
        OdczytajPoleDodSADu(nazwa, obecne);
        if (!obecne.GetMaWartosc(-1)) return;
        obecne.ZerujWartoscPola();
    }
    SetPoleEdytowSADu(SciezkaPolaDod(nazwa), (pole ? *pole : obecne).GetJakoString());
}
