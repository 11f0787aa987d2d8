#include "base/records/login_options.h"
#include "base/core/user_port.h"
#include "base/crypto/cipher.h"
#include "base/crypto/hashes.h"
#include "base/crypto/key_file.h"
#include "base/records/error_reporting.h"
#include "base/serialization/documents.h"
#include "base/system/folders.h"
#include "base/text/text_changes.h"
#include <QFile>

KLASA_DEF(TOpcjeLogow, WLASCIWOSC(OpisOpcji));
KLASA_DEF(TOpcjeLogowBazy);
LISTA_DEF(TListaOpcjiLogow);
LISTA_DEF(TListaOpcjiLogowBazy);
KLASA_DEF(TDaneLogowania);
KLASA_DEF(TDaneLogowaniaBazy);

bool TOpcjeLogow::WczytajOpcjeZPliku(const QString&, QString&, bool, const QString&) {
    TPrzodek::BledneWywolanie(u"WczytajOpcjeZPliku");
}

QString TOpcjeLogow::DefNazwaPlikuOpcji(const QString& nazwa, const QString& katalog) {
    return Format(u"%sDefOpcjeLog%s.xml", {katalog.isEmpty() ? DajKatalogDanych() : katalog, nazwa});
}

bool TOpcjeLogow::WczytajOpcjeONazwie(const QString& nazwa, QString& blad, bool komunikaty) {
    return WczytajOpcjeZPliku(DefNazwaPlikuOpcji(nazwa), blad, komunikaty, {});
}

// ---- Secrets

// Stands before a cipher text in the field itself, so it follows every copy. Nobody can type it.
constexpr QChar Pieczec = u'\x01';

bool TOpcjeLogow::JestNieodszyfrowane(const QString& haslo) { return haslo.startsWith(Pieczec); }

QString TOpcjeLogow::DajDefKodszyfru() const { return QString::fromUtf8(DajKluczInstalacji(u"OpcjeLogow"_s)); }

QByteArray TOpcjeLogow::KluczSzyfru(const QString& kodSzyfru) const {
    return StringNaPolskiAnsi(ObnizKodyZnakow(kodSzyfru.isEmpty() ? DajDefKodszyfru() : kodSzyfru));
}

QString TOpcjeLogow::SzyfrujHaslo(const QString& haslo, const QString& kodSzyfru) const {
    if (JestNieodszyfrowane(haslo)) return haslo.sliced(1);
    return SzyfrujSekret(haslo, KluczSzyfru(kodSzyfru));
}

QString TOpcjeLogow::DeszyfrujHaslo(const QString& zaszyfrowane, const QString& kodSzyfru) const {
    try {
        return DeszyfrujTekst(zaszyfrowane, KluczSzyfru(kodSzyfru));
    } catch (const EDecipherError& blad) {
        ZapiszWyjatek(blad.Message, /*pokaz=*/true,
            Format(u"Nie udało się odszyfrować hasła w opcjach logowania \"%s\".", {Nazwa()}));
        return Pieczec + zaszyfrowane;
    }
}

void TOpcjeLogowBazy::SzyfrujDaneOpcji() {
    const TBlokada blokada(*this);
    SetLoginBazy(SzyfrujHaslo(LoginBazy()));
    SetHasloBazy(SzyfrujHaslo(HasloBazy()));
}

void TOpcjeLogowBazy::DeszyfrujDaneOpcji() {
    const QString login = DeszyfrujHaslo(LoginBazy());
    const QString haslo = DeszyfrujHaslo(HasloBazy());  // an error here leaves both as they were
    const TBlokada blokada(*this);
    SetLoginBazy(login);
    SetHasloBazy(haslo);
}

void TOpcjeLogowBazy::UsunDaneWrazliwe() {
    TOpcjeLogow::UsunDaneWrazliwe();
    SetMaWartosc(nrHasloBazy, false);
}

// ---- Telling options apart

QString TOpcjeLogowBazy::DajWyroznikBazy() const { return QString::number(HaszTekstuCRC(DuzeLitery(AdresBazy()))); }

bool TOpcjeLogowBazy::OpcjeTakieSame(const TOpcjeLogow& inne) const {
    const auto* bazy = Jako<TOpcjeLogowBazy>(&inne);
    return bazy && AdresBazy().compare(bazy->AdresBazy(), Qt::CaseInsensitive) == 0
        && LoginBazy().compare(bazy->LoginBazy(), Qt::CaseInsensitive) == 0 && HasloBazy() == bazy->HasloBazy();
}

TZnalezione TListaOpcjiLogowBazy::ZnajdzOpcjeLogow(const TOpcjeLogow& opcje) const {
    return JestObiektWgFun(
        [&](int nr) { return (*this)[nr]->TOpcjeLogowBazy::OpcjeTakieSame(opcje); }, {.Kierunek = rwOdPoczatku});
}

TOpcjeLogow* TListaOpcjiLogow::DodajOpcjeDoListy(std::unique_ptr<TOpcjeLogow> opcje, const QString& opis) {
    if (ZnajdzOpcjeLogow(*opcje)) return nullptr;
    const auto nazwa = ZapytajONazwe(opis.isEmpty() ? u"Nazwa opcji logowania"_s : opis);
    if (!nazwa) return nullptr;
    opcje->SetNazwa(*nazwa);
    return &static_cast<TOpcjeLogow&>(DodajObiekt(std::move(opcje)));
}

std::optional<QString> TListaOpcjiLogow::ZapytajONazwe(const QString& tytul) const {
    TPortUzytkownika& port = PortUzytkownika();
    std::optional<QString> nazwa = QString();
    while ((nazwa = port.ZapytajOTekst(tytul, u"Podaj nazwę:"_s, *nazwa))) {
        if (nazwa->isEmpty())
            port.PokazKomunikat(tytul, u"Nazwa opcji nie może być pusta"_s, rkBlad);
        else if (JestObiekt({TOpcjeLogow::nrNazwa}, {*nazwa}))
            port.PokazKomunikat(
                tytul, Format(u"Są już opcje o nazwie \"%s\".\rWprowadź inną nazwę.", {*nazwa}), rkBlad);
        else
            break;
    }
    return nazwa;
}

// ---- Files of login data

bool TDaneLogowania::WczytajDaneLogowZPliku(const QString&, QString&) {
    TPrzodek::BledneWywolanie(u"WczytajDaneLogowZPliku");
}
void TDaneLogowania::ZapiszDaneLogowWPliku(const QString&) const {
    TPrzodek::BledneWywolanie(u"ZapiszDaneLogowWPliku");
}

bool TDaneLogowania::WczytajDaneLogowONazwie(const QString& nazwa, QString& blad, const QString& katalog) {
    return WczytajDaneLogowZPliku(TOpcjeLogow::DefNazwaPlikuOpcji(nazwa, katalog), blad);
}

void TDaneLogowania::ZapiszDaneLogowONazwie(const QString& nazwa, const QString& katalog) const {
    ZapiszDaneLogowWPliku(TOpcjeLogow::DefNazwaPlikuOpcji(nazwa, katalog));
}

bool TDaneLogowaniaBazy::WczytajDaneLogowZPliku(const QString& plik, QString& blad) {
    if (!QFile::exists(plik)) {
        blad = Format(u"Brak pliku %s", {plik});
        return false;
    }
    try {
        WczytajZPlikuXML(*this, plik);
        for (TOpcjeLogowBazy& opcje : ListaOpcjiLogow())
            opcje.SetHasloBazy(opcje.DeszyfrujHaslo(opcje.HasloBazy()));
        blad.clear();
        return true;
    } catch (const Exception& wyjatek) {
        ZerujDane();
        blad = wyjatek.Message;
        const auto* obcyTyp = dynamic_cast<const EQVObcyTypError*>(&wyjatek);
        if (!obcyTyp || !JestNazwaOpcji(obcyTyp->OdczytanyTyp())) return false;
    }
    if (ListaOpcjiLogow().Dodaj().WczytajOpcjeZPliku(plik, blad, /*komunikaty=*/true, {})) return true;
    ZerujDane();
    return false;
}

// Options may call their XML element otherwise than their class.
bool TDaneLogowaniaBazy::JestNazwaOpcji(QStringView nazwaTypu) {
    const TKlasa& klasa = ListaOpcjiLogow().TypObiektowListy();
    return nazwaTypu.compare(klasa.Nazwa().sliced(1), Qt::CaseInsensitive) == 0
        || nazwaTypu.compare(JakoLubBlad<TObiekt>(klasa.Wzor()).AliasXMLPolaNr(-1), Qt::CaseInsensitive) == 0;
}

void TDaneLogowaniaBazy::ZapiszDaneLogowWPliku(const QString& plik) const {
    const auto doZapisu = Klonuj(*this);
    for (TOpcjeLogowBazy& opcje : doZapisu->ListaOpcjiLogow())
        opcje.SetHasloBazy(opcje.SzyfrujHaslo(opcje.HasloBazy()));
    ZapiszWPlikuXML(*doZapisu, plik);
}
