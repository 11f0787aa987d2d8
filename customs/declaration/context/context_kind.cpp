#include "base/text/text_queries.h"
#include "customs/codes/declaration_types.h"
#include "customs/codes/message_kinds.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration_part.h"

char16_t TSADKontekst::LiteraTypu() const {
    const QString typ = TypSADu();
    return typ.isEmpty() ? u' ' : typ.front().unicode();
}

bool TSADKontekst::JestTypu(QStringView litery) const { return ZnakWTablicy(TypSADu(), litery); }
bool TSADKontekst::SADTypuEksport() const { return JestTypSADuAdoE(TypSADu()); }
bool TSADKontekst::SADTypuTranzyt() const { return JestTypSADuF(TypSADu()); }
bool TSADKontekst::SADTypuImport() const { return JestTypSADuHdoK(TypSADu()); }

bool TSADKontekst::SADEkspTypu(std::initializer_list<TTypSaduEksp> typy) const {
    static constexpr QStringView literyTypow[] = {u"", u"AD", u"CF", u"BE", u"XY", u"Z"};
    if (!DoECS() || !TypDlaECS()) return false;
    const QString dekl2 = Dekl2();
    return std::ranges::any_of(typy,
        [&](TTypSaduEksp typ) { return typ == tseBrak ? dekl2.isEmpty() : ZnakWTablicy(dekl2, literyTypow[typ]); });
}

bool TSADKontekst::SADEkspUprLubNiekompl() const { return ZnakWTablicy(Dekl2(), u"BC"); }
bool TSADKontekst::SADTypuEkspWirtualny() const { return DoECS() && TypDlaECS() && Dekl2() == u"A"; }

bool TSADKontekst::SADImportowyH7() const {
    constexpr int typH7 = 2;
    return TypH6H7() == typH7 && JestTypu(u"H");
}

bool TSADKontekst::SADProcUprBezWpisuDoRej() const { return JestTypu(u"H") && ZnakWTablicy(Dekl2(), u"CY"); }
bool TSADKontekst::CzySprawdzGodzPracUC() const { return !JestTypu(u"G") && JestWpisemDoRejestru(); }
QString TSADKontekst::DajTypPowiadomieniaWImp() const { return ZnakWTablicy(Dekl2(), u"EF") ? u"B"_s : u"A"_s; }

QString TSADKontekst::DajTypZgloszUzup() const {
    if (ZnakWTablicy(Dekl2(), u"BE")) return u"X"_s;
    return ZnakWTablicy(Dekl2(), u"CF") ? u"Y"_s : u"Z"_s;
}

bool TSADKontekst::TypDlaECS() const { return SADTypuEksport() && Dekl1() != u"IM"; }

QString TSADKontekst::NazwaNCTSlubECS() const {
    if (SADTypuTranzyt()) return NazwaSystemuKom(DoPUESC() ? sysNCTS2 : sysNCTS);
    return DoECS() ? NazwaSystemuKom(DoPUESC() ? sysAES : sysECS) : QString();
}

bool TSADKontekst::SADDoDakosy() const { return SADTypuTranzyt() && UCZgloszenia().startsWith(u"DE"); }
bool TSADKontekst::DoBCP() const { return DoPUESCExt() == 1 || DoPUESCExt() == 3; }

int TSADKontekst::DajSystemEksportuSADu() const {
    if (SADTypuImport()) return sysAIS;
    if (SADTypuEksport()) return sysAES;
    if (SADTypuTranzyt()) return sysNCTS2;
    if (JestTypu(u"G")) return DoPUESC() ? sysAES : sysAIS;
    return sysNieznany;
}

bool TSADKontekst::WymaganaWalutaSADu() const {
    return SADTypuTranzyt() ? LubPusty(OpcjeObliczenLubNic()).KalkulujZabezp() : !JestTypu(u"G");
}

int TSADKontekst::RodzJednUzupDlaSAD() const { return SADTypuImport() ? 1 : SADTypuEksport() ? 2 : 0; }
int TSADKontekst::LiczbaCyfrTaryfy() const { return SADImportowyH7() ? 6 : SADTypuImport() ? 10 : 8; }
double TSADKontekst::MaxMasa() const { return SADTypuEksport() && DoECS() ? 999'999'999'999'999. : 99'999'999'999.; }
int TSADKontekst::MaxDlOpisuTow() const { return SADTypuEksport() && DoECS() ? 280 : 260; }
