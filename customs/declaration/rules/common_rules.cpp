#include "customs/declaration/rules/common_rules.h"
#include "base/core/value_order.h"
#include "base/model/class_kernel.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/codes/declaration_types.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/firms.h"
#include "services/dictionary_entries.h"
#include "services/interfaces/dictionaries.h"

bool JestKodKorektySurowcow(QStringView kod) {
    return ZnajdzBinarnie(kod, {u"025W", u"026W", u"027W", u"028W", u"053W", u"054W", u"055W", u"056W"});
}
bool JestKodCla(QStringView typOplaty) { return TekstWTablicy(typOplaty, {u"A00", u"A10", u"1R1"}); }
bool JestKodClaDodatkowego(QStringView typOplaty) {
    return TekstWTablicy(typOplaty, {u"A20", u"A30", u"A35", u"A40", u"A45", u"1U1", u"1P1"});
}
bool JestKodDokumPrzesylki(QStringView kod) { return TekstWTablicy(kod, {u"C650", u"4DK1", u"N741", u"N703"}); }
bool JestKodDokumPrzesylkiWPT(QStringView kod) { return TekstWTablicy(kod, {u"741", u"703"}); }

bool CzySzczegB02lubB03(QStringView procedura, QStringView proceduraPoprz, QStringView szczegol) {
    return procedura == u"61" && proceduraPoprz == u"21" && TekstWTablicy(szczegol, {u"B02", u"B03"});
}

bool JestKodWSlowniku53(const QString& kod, TDateTime data) {
    constexpr int slownikKrajow = 53;
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    return slowniki && slowniki->JestKod(slownikKrajow, kod, data);
}

bool CzyPoprawnyKodKraju(const QString& kod, TDateTime data) {
    if (kod.isEmpty()) return false;
    if (JestKodWSlowniku53(kod, data)) return true;
    const TRef<ITabelaKrajow> kraje = JadroKlas().DajInterfejs<ITabelaKrajow>();
    TPozycjaKraj kraj;
    kraj.SetKod(kod.left(2));
    return kraje && kraje->DajKraj(kraj, data);
}

int DajTypEZalacznikowSADu(QStringView typSADu, int rodzajSADu, QStringView dekl2, bool importH7) {
    const bool wpis = rodzajSADu == rsadDoRejestru || rodzajSADu == rsadWRejestrze;
    if (importH7) return 1;
    if (ZnakWTablicy(typSADu, u"FG")) return wpis ? 2 : 1;
    if (JestTypSADuAdoE(typSADu) && dekl2 == u"A" && wpis) return 6;
    if (wpis || rodzajSADu == rsadUzupelniajacy || dekl2 == u"Z") return JestTypSADuHdoK(typSADu) ? 3 : 2;
    if (ZnakWTablicy(dekl2, u"AD")) return 1;
    if (ZnakWTablicy(dekl2, u"BEX")) return 4;
    return ZnakWTablicy(dekl2, u"CFY") ? 5 : 0;
}

template<class T> static const T* SamLubRodzic(const TObiektBazowy& obiekt) {
    const T* sam = Jako<T>(&obiekt);
    return sam ? sam : obiekt.DajRodzica<T>();
}

const TSADUE* DajSADObiektu(const TObiektBazowy& obiekt) { return SamLubRodzic<TSADUE>(obiekt); }

bool SADObiektuMaIdentyfikator(const TObiektBazowy& obiekt) {
    const TSADUE* sad = DajSADObiektu(obiekt);
    return sad && sad->MaIdentyfikator();
}

TDateTime DajDateObiektu(const TObiektBazowy& obiekt) {
    const TSADUE* sad = DajSADObiektu(obiekt);
    const TDateTime data =
        sad ? sad->Kontekst().DataDekl() : LubPusty(SamLubRodzic<TSADFaktura>(obiekt)).DataWystawienia();
    return data == TDateTime() ? Now().Data() : data;
}

TDateTime DajDateSADuRodzica(const TObiektBazowy& obiekt, bool dzisGdyBrak) {
    const TDateTime data = LubPusty(DajSADObiektu(obiekt)).DataSADu();
    return dzisGdyBrak && data == TDateTime() ? Now().Data() : data;
}

QString OpisRejestruSADow(const TSADUE* sad) {
    return sad && sad->Kontekst().RodzajSADu() == rsadUzupelniajacy ? u"SAD-ów w rejestrze"_s : u"faktur SAD-u"_s;
}

int TOperSADu::MaxDlInfDodSADu(const TSADUE* sad) {
    constexpr int pozaEksportem = 255;
    return sad && !sad->Kontekst().SADTypuEksport()
        ? pozaEksportem
        : LubPusty<TSADInfoDod>(nullptr).RozmPolaNr(TSADInfoDod::nrTekstInfo);
}

template<class TCechy> static int PorownajWgCech(const TFirma* jedna, const TFirma* druga, TCechy cechy) {
    if (!jedna || !druga) return int(jedna != nullptr) - int(druga != nullptr);
    if (const int roznica = PorownajTekstyWgJezyka(jedna->Nazwa(), druga->Nazwa(), lokPolski)) return roznica;
    const auto a = cechy(*jedna), b = cechy(*druga);
    for (std::size_t i = 0; i < a.size(); ++i) {
        if (a[i].isEmpty() || b[i].isEmpty()) continue;
        if (const int roznica = PorownajTekstyWgJezyka(a[i], b[i], lokPolski)) return roznica;
    }
    return 0;
}

int PorownajFirmy(const TFirma* jedna, const TFirma* druga) {
    return PorownajWgCech(jedna, druga, [](const TFirma& f) {
        return std::array{f.RodzKon(), f.REGON(), TylkoCyfryILitery(f.TINlubNIP(false)), f.Kraj(), f.Kod()};
    });
}

int PorownajFirmyPol2i8(const TFirma* jedna, const TFirma* druga) {
    return PorownajWgCech(jedna, druga, [](const TFirma& f) {
        return std::array{f.UlicaDom(), f.Miasto(), f.Kraj(), f.Kod(), f.TIN()};
    });
}
