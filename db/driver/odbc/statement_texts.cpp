#include "db/driver/odbc/statement_texts.h"
#include "db/driver/error_numbers.h"
#include "db/driver/odbc/parameter.h"
#include "db/driver/server_texts.h"
#include "db/driver/server_types.h"
#include "db/driver/sql_tokens.h"

namespace {

// The last tokens when they ask for the new identity, else none.
std::span<const TLeksem> OdczytTozsamosci(std::span<const TLeksem> leksemy) {
    if (!leksemy.empty() && leksemy.back().Jest(u";")) leksemy = leksemy.first(leksemy.size() - 1);
    if (leksemy.size() < 6) return {};
    const auto koniec = leksemy.last(6);
    const bool jest = koniec[0].Jest(u"set") && koniec[1].Rodzaj == lkParametr && koniec[2].Jest(u"=")
        && koniec[3].Jest(u"scope_identity") && koniec[4].Jest(u"(") && koniec[5].Jest(u")");
    return jest ? koniec : std::span<const TLeksem>();
}

bool JestWywolaniem(const TLeksem& leksem) {
    return leksem.Jest(u"exec") || leksem.Jest(u"execute") || leksem.Jest(u"call");
}

bool JestZmiana(const TLeksem& leksem) {
    return leksem.Jest(u"insert") || leksem.Jest(u"update") || leksem.Jest(u"delete");
}

// What is appended to a trigger or a procedure would become a part of it.
bool JestDefinicja(const TLeksem& leksem) { return leksem.Jest(u"create") || leksem.Jest(u"alter"); }

// The driver would miss markers behind a comment that is nested or ends with CR alone. And it writes @P1 for a marker,
// which must not touch the word before it.
QString CzytelnyDlaSterownika(QStringView tekstPrzedZnacznikiem) {
    QString wynik;
    const QChar* od = tekstPrzedZnacznikiem.cbegin();
    const auto dopiszOdstep = [&](QStringView odstep) { wynik += odstep.trimmed().isEmpty() ? odstep : u" "; };
    const std::vector<TLeksem> leksemy = PodzielSQL(tekstPrzedZnacznikiem);
    for (const TLeksem& leksem : leksemy) {
        dopiszOdstep({od, leksem.Zapis.cbegin()});
        wynik += leksem.Zapis;
        od = leksem.Zapis.cend();
    }
    dopiszOdstep({od, tekstPrzedZnacznikiem.cend()});
    const bool poSlowie = !leksemy.empty() && leksemy.back().Rodzaj == lkSlowo && od == tekstPrzedZnacznikiem.cend();
    return poSlowie ? wynik + u' ' : wynik;
}

void DopiszWejscie(TPolecenieODBC& polecenie, const TParametrBazy& parametr, int numer, QStringView znacznik = u"?") {
    if (parametr.Typ == ftUnknown && parametr.Wartosc.Pusty()) {
        polecenie.Sql += u"NULL";  // no type of a parameter would suit every column
    } else {
        polecenie.Sql += znacznik;
        polecenie.Wejscia.push_back(numer);
    }
}

// Wide enough for every value of its kind.
QString TypZmiennej(TTypPolaBazy typ) {
    if (KlasaZapisu(typ) == kzZadna) throw EBladSterownika(BladKonwersji, u"nieobsługiwany typ parametru"_s);
    if (typ == ftTime) return u"time(3)"_s;
    if (typ == ftDateTime) return u"datetime2(3)"_s;
    if (JestTypemTekstu(typ)) return NazwaTypuSerwera(JestTypem8Bitowym(typ) ? ftMemo : ftWideMemo) + u"(max)"_s;
    if (typ == ftBlob) return NazwaTypuSerwera(typ) + u"(max)"_s;
    return NazwaTypuSerwera(typ == ftSmallint ? ftInteger : typ);
}

}  // namespace

TTekstZeZnacznikami::TTekstZeZnacznikami(const QString& sql) {
    const std::vector<TLeksem> leksemy = PodzielSQL(sql);
    const QStringList nazwy = NazwyParametrow(sql);
    FIleParametrow = nazwy.size();
    FWolaProcedure = std::ranges::any_of(leksemy, JestWywolaniem);
    FZmieniaWiersze = std::ranges::any_of(leksemy, JestZmiana) && !JestDefinicja(leksemy.front());

    const auto tozsamosc = OdczytTozsamosci(leksemy);
    const QChar* od = sql.cbegin();
    const QChar* koniec = tozsamosc.empty() ? sql.cend() : tozsamosc.front().Zapis.cbegin();
    for (const TLeksem& leksem : leksemy) {
        if (leksem.Rodzaj != lkParametr || leksem.Zapis.cbegin() > koniec) continue;
        FZnaczniki.push_back({CzytelnyDlaSterownika({od, leksem.Zapis.cbegin()}), NrParametru(nazwy, leksem)});
        od = leksem.Zapis.cend();
    }
    FKoniec = QStringView(od, koniec).toString();
    if (!tozsamosc.empty()) FTozsamosc = NrParametru(nazwy, tozsamosc[1]);
}

TPolecenieODBC TTekstZeZnacznikami::DoOtwarcia(std::span<const TParametrBazy> parametry) const {
    if (std::ssize(parametry) < FIleParametrow)
        throw EBladSterownika(BladBrakParametru, u"brak wartości parametru instrukcji SQL"_s);

    TPolecenieODBC polecenie;
    for (const auto& [tekstPrzed, numer] : FZnaczniki) {
        // The driver sends a datetime2, which is not equal to the datetime that a column has made of it.
        // An argument of a procedure must not be an expression.
        const bool jakoDatetime =
            parametry[numer].Typ == ftDateTime && !JestSamaPora(parametry[numer]) && !FWolaProcedure;
        polecenie.Sql += tekstPrzed;
        DopiszWejscie(polecenie, parametry[numer], numer, jakoDatetime ? u"cast(? as datetime)" : u"?");
    }
    polecenie.Sql += FKoniec;
    return polecenie;
}

// Of the counts that a statement and its triggers send, the driver passes on now one, now another.
TPolecenieODBC TTekstZeZnacznikami::DoWykonania(std::span<const TParametrBazy> parametry) const {
    TPolecenieODBC polecenie = DoOtwarcia(parametry);
    if (FTozsamosc >= 0) {
        polecenie.Sql += u"\nselect cast(scope_identity() as int),@@rowcount";
        polecenie.Wyjscia = {FTozsamosc, LiczbaWierszyWsadu};
    } else if (FZmieniaWiersze) {
        polecenie.Sql += u"\nselect @@rowcount";
        polecenie.Wyjscia = {LiczbaWierszyWsadu};
    }
    return polecenie;
}

QString NazwaProcedurySQL(const QString& nazwa) {
    QString wynik;
    bool poNazwie = false, poprawna = true;
    for (const TLeksem& leksem : PodzielSQL(nazwa)) {
        const bool jestNazwa = leksem.Rodzaj == lkSlowo || leksem.Rodzaj == lkNazwa;
        poprawna = poprawna && (jestNazwa ? !poNazwie : leksem.Jest(u"."));
        wynik += jestNazwa ? NazwaSQL(leksem.Tresc()) : u"."_s;
        poNazwie = jestNazwa;
    }
    if (!poprawna || !poNazwie) throw EBladSterownika(BladBrakProcedury, u"niepoprawna nazwa procedury: "_s + nazwa);
    return wynik;
}

constexpr QStringView ZapytanieOParametry =
    u"select p.name, type_name(p.system_type_id), p.max_length, p.scale, p.is_output from sys.all_objects o "
    u"left join sys.all_parameters p on p.object_id=o.object_id and p.parameter_id>0 "
    u"where o.object_id=object_id(:0) and o.type in ('P','PC') order by p.parameter_id";

std::vector<TParametrBazy> ParametryProcedury(const std::vector<TArrayOfVariant>& wiersze) {
    std::vector<TParametrBazy> parametry = {{u"RETURN_VALUE"_s, ftInteger, ptResult}};
    for (const TArrayOfVariant& wiersz : wiersze) {
        if (wiersz.at(0).Pusty()) continue;
        parametry.push_back({wiersz.at(0).JakoTekst().mid(1),
            TypPolaSerwera(wiersz.at(1).JakoTekst(), wiersz.at(2).JakoInteger() < 0, wiersz.at(3).JakoInteger()),
            wiersz.at(4).JakoBoolean() ? ptInputOutput : ptInput});
    }
    return parametry;
}

// declare @w0 int; declare @w2 money=?; exec @w0=[Suma] ?,@w2 output; select @w0,@w2
// The driver calls its own variables @P1, @P2 and so on.
TPolecenieODBC WywolanieProcedury(const QString& nazwa, std::span<const TParametrBazy> parametry) {
    if (parametry.empty()) return {u"exec "_s + NazwaProcedurySQL(nazwa)};
    TPolecenieODBC polecenie = {.Sql = u"declare @w0 int; "_s, .Wyjscia = {0}};
    QString odczyt = u"; select @w0"_s;
    for (int nr = 1; nr < std::ssize(parametry); ++nr) {
        if (parametry[nr].Kierunek == ptInput) continue;
        polecenie.Sql += u"declare @w%1 %2="_s.arg(nr).arg(TypZmiennej(parametry[nr].Typ));
        DopiszWejscie(polecenie, parametry[nr], nr);
        polecenie.Sql += u"; ";
        polecenie.Wyjscia.push_back(nr);
        odczyt += u",@w%1"_s.arg(nr);
    }

    polecenie.Sql += u"exec @w0="_s + NazwaProcedurySQL(nazwa);
    for (int nr = 1; nr < std::ssize(parametry); ++nr) {
        polecenie.Sql += nr == 1 ? u' ' : u',';
        if (parametry[nr].Kierunek == ptInput)
            DopiszWejscie(polecenie, parametry[nr], nr);
        else
            polecenie.Sql += u"@w%1 output"_s.arg(nr);
    }
    polecenie.Sql += odczyt;
    return polecenie;
}
