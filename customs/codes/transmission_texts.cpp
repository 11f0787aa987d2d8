#include "customs/codes/transmission_texts.h"
#include "base/text/customs_numbers.h"
#include <algorithm>

QString OpisOperacjiTransmisji(int operacja) {
    const auto jest = [operacja](std::initializer_list<int> kody) { return std::ranges::count(kody, operacja) > 0; };
    const QString odbieranie = u"Odbieranie komunikatu"_s, wysylanie = u"wysyłanie"_s;
    if (jest({17, 18})) return odbieranie + u"e-mail"_s;
    if (jest({16, 20, 30, 31, 32, 38, 41, 52, 54, 56, 58, 60, 62, 64, 66, 69, 72, 74, 77, 80, 90}))
        return wysylanie + u"e-mail"_s;
    if (jest({53, 55, 57, 59, 61, 63, 65, 67, 68, 70, 75, 78, 91})) return wysylanie + u"PUESC IN"_s;
    if (jest({51})) return odbieranie + u"PUESC IN"_s;
    if (jest({81})) return wysylanie + u"BCP IN"_s;
    if (jest({82, 83, 84})) return odbieranie + u"BCP IN"_s;
    return jest({45, 46}) ? u"Operacja ZEFIR"_s : QString();
}

bool DajNrIUzasadnienieZTresci(
    QString& mrn, QString& nrWlasny, QString& uzasadnienie, bool zUzasadnieniem, QStringView tresc) {
    mrn.clear();
    nrWlasny.clear();
    uzasadnienie.clear();

    constexpr QStringView przedNumerem = u" nr ";
    const qsizetype gdzie = tresc.indexOf(przedNumerem);
    if (gdzie < 0) return false;
    const QStringView reszta = tresc.sliced(gdzie + przedNumerem.size());
    const auto znakNumeru = [](QChar znak) { return (znak >= u'0' && znak <= u'9') || (znak >= u'A' && znak <= u'Z'); };
    const QStringView numer(reszta.begin(), std::ranges::find_if_not(reszta, znakNumeru));
    if (numer.size() < 2) return false;
    (CzyPoprawnyMRN(numer) ? mrn : nrWlasny) = numer.toString();

    if (zUzasadnieniem) {
        const qsizetype poczatek = reszta.indexOf(u"uzasadnienie odrzucenia:");
        uzasadnienie = (poczatek < 0 ? tresc : reszta.sliced(poczatek)).toString();
        uzasadnienie.removeIf([](QChar znak) { return znak < u' '; });
    }
    return true;
}
