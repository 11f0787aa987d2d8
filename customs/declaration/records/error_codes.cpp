/*
 * Keeps one table that ties each error code to its name and its message pattern, and answers
 * lookups in both directions by walking through it. A code leads to a pattern or a name, and a
 * name read from another program leads back to the code.
 */
#include "customs/declaration/records/error_codes.h"
#include <algorithm>

namespace {

// The views point at string literals, so they stay valid for the whole run and can be returned
// freely.
struct TOpisKodu {
    TKodBleduSADu Kod;
    QStringView Nazwa;
    QStringView Wzor;
};

// Gives the code and its spelling from one word, so renaming an enumerator also changes the name
// that travels.
#define KOD(NAZWA) NAZWA, u"" #NAZWA
// Patterns may pick arguments by index, from 0: with "X", "" and "e" the AEO pattern gives
// "certyfikat AEO X nie występuje we wszystkich pozycjach".
constexpr TOpisKodu Kody[] = {
    {KOD(bsWPR1ZaDuzoWPolu44), u"za dużo danych w polu 44 dokumentu %s"},
    {KOD(bsWPR1ZaDuzoWPoluC47), u"za dużo danych w polu C47 dokumentu %s"},
    {KOD(bsWPR1ZaDuzoWPoluC48), u"za dużo danych w polu C48 dokumentu %s"},
    {KOD(bsBladDocelowegoSADuUzup), u"docelowy SAD uzupełniający%s: %s"},
    {KOD(bsBladKrytycznyZPluginu), u"błąd krytyczny: %s"},
    {KOD(bsIdentNadOdb), u"nadawca jest odbiorcą"},
    {KOD(bsInneDanePola2NizwBF), u"dane firmy %s w polu 2 są inne niż w bazie firm: %s"},
    {KOD(bsInneDanePola8NizwBF), u"dane firmy %s w polu 8 są inne niż w bazie firm: %s"},
    {KOD(bsFirmaNieZarejstrWPDR), u"firma z pola 8 nie ma reprezentanta zarejestrowanego w PDR"},
    {KOD(bsNieWszedzieDokWymagZCertAEO), u"certyfikat%1:s AEO %0:s nie występuj%2:s we wszystkich pozycjach"},
    {KOD(bsDokWymagZCertAEONiepowiazany), u"dokument %s nr %s nie odpowiada certyfikatowi AEO %s (%s)"},
    {KOD(bsDokWymagZCertAEONiepotrzebny), u"niepotrzebny dokument z certyfikatem AEO: %s"},
    {KOD(bsBladnyNrGwarCAL), u"błędny nr obciążenia \"%s\" (nie ma go w zabezpieczeniach SAD-u)"},
    {KOD(bsBlednaWalutaCAL), u"dla obciążenia nr %s waluta niezgodna z walutą zabezpieczenia (%s zamiast %s)"},
    {KOD(bsGwarNieGRNCAL), u"obciążenie nr %s nie dotyczy zabezpieczenia GRN"},
    {KOD(bsBlednaKwotaCAL),
        u"dla waluty %s podana kwota obciążenia (%.2f) jest większa niż kwota wolna zabezpieczenia (%.2f)"},
    {KOD(bsZaDuzaKwotaCAL), u"dla waluty %s przekroczona dostępna kwota zabezpieczenia"},
    {KOD(bsBrakKursuCAL), u"brak kursu waluty %s zabezpieczenia nr %s"},
};
#undef KOD

TOpisKodu OpisKodu(int kod) {
    const auto* opis = std::ranges::find_if(Kody, [kod](const TOpisKodu& znany) { return znany.Kod == kod; });
    // The empty result has Kod 0, which is a real code, so only its texts may be used.
    return opis == std::end(Kody) ? TOpisKodu{} : *opis;
}

}  // namespace

QStringView WzorBleduSADu(int kod) { return OpisKodu(kod).Wzor; }

QStringView NazwaKoduBleduSADu(int kod) { return OpisKodu(kod).Nazwa; }

// Optional for the same reason: 0 could not stand for "not found". An empty name matches nothing.
std::optional<TKodBleduSADu> KodBleduSADuONazwie(QStringView nazwa) {
    for (const TOpisKodu& opis : Kody)
        if (opis.Nazwa.compare(nazwa, Qt::CaseInsensitive) == 0) return opis.Kod;
    return {};
}
