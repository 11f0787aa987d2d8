// A declaration with invoices, and a user who answers questions or stops the work, for the tests of grouping.
#pragma once

#include "base/core/user_port.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_reading.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/customs/list_text.h"
#include "testing/printing.h"
#include <gtest/gtest.h>

class TTestGrupowania : public testing::Test, public TPortUzytkownika {
protected:
    using TTowar = TSADTowarFakt;
    using TKwoty = std::vector<double>;

    TTestGrupowania() {
        UstawPortUzytkownika(this);
        Zacznij(TBudowaSADu::Import());
    }
    ~TTestGrupowania() override { UstawPortUzytkownika(nullptr); }

    TOdpowiedz ZadajPytanie(const QString&, const QString&, const std::vector<TOdpowiedz>&, TOdpowiedz) override {
        return Odpowiedzi.isEmpty() ? odpAnuluj : Odpowiedzi.takeFirst();
    }
    bool PrzerwanoPostep() override { return Przerwij && Przerwij(); }

    // In EUR at 4.25, with USD at 4.00, and one invoice without goods.
    void Zacznij(TBudowaSADu budowa) {
        SAD = budowa.Waluta(u"EUR"_s, 4.25).Kurs(u"USD"_s, 4).Faktura(u"F/1"_s, u"EUR"_s).Gotowy();
        Opcje().SetOpisNazwaPolska(true);
    }
    TSADFaktura& NowaFaktura(const QString& numer, const QString& waluta = u"EUR"_s) {
        TSADFaktura& faktura = SAD->FakturySADu().Dodaj();
        faktura.SetNrFaktury(numer);
        faktura.SetWalutaFaktury(waluta);
        return faktura;
    }
    TTowar& Towar(const QString& kodCN, double wartosc = 100, TStale pola = {}, TStale wartosci = {}) {
        TTowar& towar = SAD->FakturySADu()[SAD->FakturySADu().IleFaktur() - 1]->TowaryFakt().Dodaj();
        towar.WpiszDane({TTowar::nrKodCNTow, TTowar::nrWartoscTow, TTowar::nrNazwaPolska}, {kodCN, wartosc, u"towar"});
        towar.WpiszDane(pola, wartosci);
        return towar;
    }

    TSADOpcjeGrupow& Opcje() { return SAD->OpcjeGrupowania(); }
    TPoz& Pozycja(int nr) { return *SAD->Pozycje()[nr]; }

    // The position of each good, in the order of the invoices: "0 1 0".
    QString Miejsca() {
        QStringList miejsca;
        for (const TSADFaktura& faktura : SAD->FakturySADu())
            for (const TTowar& towar : faktura.Towary())
                miejsca +=
                    QString::number(towar.RefPozSADuTow() ? SAD->Pozycje().ZnajdzObiekt(*towar.RefPozSADuTow()) : -1);
        return miejsca.join(u' ');
    }
    QString Pogrupuj() {
        SAD->PogrupujWgFaktur();
        return Miejsca();
    }
    void ZapiszIWczytaj() {
        const QString zapis = SAD->GetJakoString();
        SAD = std::make_unique<TSADUE>();
        SAD->SetJakoString(zapis);
        SAD->PrzywrocBrakujaceRef();
    }

    const QString A = u"10000000"_s, B = u"20000000"_s, C = u"30000000"_s;  // codes of goods

    TKursyTestowe Kursy;
    std::unique_ptr<TSADUE> SAD;
    QList<TOdpowiedz> Odpowiedzi;
    std::function<bool()> Przerwij;
};
