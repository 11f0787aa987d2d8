// For tests: a pool whose default session is a new embedded file, and schemas that are written in the test.
//     Baza->UpdateSchema(*NowaSchema(u"QVDBVER_Test=1.00", {{u"Towary"_s, {{u"Kod"_s, ftString, 10}}}}));
#pragma once

#include "db/login/mssql_options.h"
#include "db/sessions/database_pool.h"
#include "services/db_schema.h"
#include "services/ole_thread.h"
#include "testing/station.h"

class TSchemaTestowa : public TdtmQVDBSchema {
public:
    TSchemaTestowa(QStringView nazwaIWersja, const std::vector<TWzorzecTablicy>& wzorce)
        : TdtmQVDBSchema(nullptr, nazwaIWersja) {
        for (const TWzorzecTablicy& wzorzec : wzorce)
            DodajWzorzec(wzorzec);
    }
    using TdtmQVDBSchema::DodajSkrypt;
};

// A template without an unnamed first index gets the identity column "id".
inline TRef<TSchemaTestowa> NowaSchema(QStringView nazwaIWersja, const std::vector<TWzorzecTablicy>& wzorce) {
    return Utworz<TSchemaTestowa>(nazwaIWersja, wzorce);
}

inline std::unique_ptr<TOpcjeLogowMSSQL> OpcjeBazyWbudowanej(const QString& plik) {
    auto opcje = std::make_unique<TOpcjeLogowMSSQL>();
    opcje->SetAdresBazy(u"sqlite:"_s + plik);
    return opcje;
}

// A station of its own: its locks are not those of other pools.
inline TRef<IQVDatabasePoolEx> NowaPulaBaz(const QString& guid, const TOtoczenieBaz& otoczenie = {}) {
    TRef<IQVDatabasePoolEx> pula = Utworz<TImplemIQVDatabasePoolMS>(KlasaBazyDanych<TdtmQVDatabaseMS>(), otoczenie);
    pula->SetGUID(guid);
    return pula;
}

// All rows of a query: "1,Ala;2,NULL".
inline QString WierszeBazy(IQVDatabase& baza, const QString& sql, TWartosciSQL wartosci = {}) {
    QStringList wiersze;
    for (const auto wynik = baza.OpenSQL(sql, wartosci); !wynik->JestKoniec(); wynik->Nastepny()) {
        QStringList pola;
        for (int nr = 0; nr < wynik->IleKolumn(); ++nr)
            pola.append(wynik->PoleNr(nr).IsNull() ? u"NULL"_s : wynik->PoleNr(nr).AsString());
        wiersze.append(pola.join(u','));
    }
    return wiersze.join(u';');
}

// As between the start and the end of the program: no thread of a pool is the first or the last one that needs OLE.
struct TOLEProgramu {
    TOLEProgramu() { InicjujOLE(); }
    ~TOLEProgramu() { ZwolnijOLE(); }
    Q_DISABLE_COPY(TOLEProgramu)
};

class TTestOtwartejBazy : public TStanowisko {
protected:
    explicit TTestOtwartejBazy(const TOtoczenieBaz& otoczenie = {})
        : Pula(NowaPulaBaz(u"TEST"_s, otoczenie)), Baza(OtworzW(*Pula)) {}

    // The same file as the default session of a pool.
    TRef<IQVDatabase> OtworzW(IQVDatabasePool& pula, IQVDBSchema* schema = nullptr) const {
        return pula.GetDatabase(schema, Opcje.get(), SesjaDomyslna.toString(), /*tworzBaze=*/true, false);
    }
    QString Wiersze(const QString& sql, TWartosciSQL wartosci = {}) const { return WierszeBazy(*Baza, sql, wartosci); }

    const TOLEProgramu OLE;
    const QString PlikBazy = Katalog + u"dane.db"_s;
    const std::unique_ptr<TOpcjeLogowMSSQL> Opcje = OpcjeBazyWbudowanej(PlikBazy);
    TRef<IQVDatabasePoolEx> Pula;
    TRef<IQVDatabase> Baza;
};
