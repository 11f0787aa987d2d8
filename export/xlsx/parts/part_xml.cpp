#include "export/xlsx/parts/part_xml.h"

TZapisywaczXML_XSLX::TZapisywaczXML_XSLX(TStream& strumien) : TZapisywaczXML(strumien) {
    TypZapisuXML = tzxWierszowy;
    PominKonceLinii = true;
}

QByteArray TZapisywaczXML_XSLX::DajNaglowekXML() const {
    return "<?xml version=\"1.0\" encoding=\"UTF-8\" standalone=\"yes\"?>\r\n"_ba;
}

void TZapisywaczXML_XSLX::ZapiszTekst(QStringView tekst) {
    const auto zabroniony = [](QChar znak) { return znak < u' ' && znak != u'\t' && znak != u'\n' && znak != u'\r'; };
    if (std::ranges::none_of(tekst, zabroniony)) return TZapisywaczXML::ZapiszTekst(tekst);
    TZapisywaczXML::ZapiszTekst(tekst.toString().removeIf(zabroniony));
}

TOdczytywaczXML_XLSXBazowy::TOdczytywaczXML_XLSXBazowy(TStream& strumien, TTypZapisuXML tryb, int poIluPustych)
    : TOdczytywaczXML(strumien), PoIluPustych(poIluPustych) {
    TypZapisuXML = tryb;
}

void TOdczytywaczXML_XLSXBazowy::OdczytanoWiersz(bool niepusty) {
    if (PoIluPustych <= 0) return;
    IlePustych = niepusty ? 0 : IlePustych + 1;
    if (IlePustych >= PoIluPustych) PrzerwijOdczyt = true;
}
