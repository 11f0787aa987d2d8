#include "db/login/server_logins.h"
#include "base/core/user_port.h"
#include "base/crypto/cipher.h"
#include "base/records/login_options.h"
#include "base/serialization/documents.h"
#include "base/system/files.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "db/driver/connection.h"
#include "db/login/login_windows.h"
#include <QDateTime>
#include <QDir>
#include <unistd.h>

KLASA_DEF(TOpcjeLogSerw);
LISTA_DEF(TListaOpcjiLogSerw);
KLASA_DEF(TDaneLogSerw);

namespace {

std::unique_ptr<TDaneLogSerw>& Magazyn() {
    static std::unique_ptr<TDaneLogSerw> magazyn;
    return magazyn;
}

bool JestCudzy(const QFileInfo& plik) { return plik.exists() && plik.ownerId() != geteuid(); }

TDaneLogSerw* MagazynDla(const TOpcjeLogowBazy& opcje) {
    TDaneLogSerw* magazyn = JestSerweremLokalnym(opcje.DajAdresSerwera()) ? nullptr : DaneLogSerw();
    return magazyn && !JestCudzy(QFileInfo(magazyn->PlikOpcji())) ? magazyn : nullptr;
}

QByteArray KluczZTekstu(const QString& tekst) { return StringNaPolskiAnsi(ObnizKodyZnakow(tekst)); }
QByteArray KluczWpisu(const TOpcjeLogSerw& wpis) {
    return KluczZTekstu(wpis.AdresSerwera() + u' ' + wpis.LoginSerwera());
}

QString OdszyfrujLubPuste(const QString& haslo, const QByteArray& klucz) {
    try {
        return DeszyfrujTekst(haslo, klucz);
    } catch (const EDecipherError&) {
        return {};
    }
}

TDateTime CzasPliku(const QString& plik) {
    constexpr double MsWDobie = 86'400'000;
    return {EncodeDate(1970, 1, 1).Dni + double(QFileInfo(plik).lastModified().toMSecsSinceEpoch()) / MsWDobie};
}

// The entry of this server and login: of the given kind of server if there is one, else of any other.
TOpcjeLogSerw* ZnajdzWpis(TListaOpcjiLogSerw& lista, const TOpcjeLogowBazy& opcje, TTypBazySerwera typ) {
    TOpcjeLogSerw* innegoTypu = nullptr;
    for (TOpcjeLogSerw& wpis : lista) {
        if (wpis.AdresSerwera().compare(opcje.DajAdresSerwera(), Qt::CaseInsensitive) != 0) continue;
        if (wpis.LoginSerwera().compare(opcje.LoginBazy(), Qt::CaseInsensitive) != 0) continue;
        if (wpis.TypBazy() == typ) return &wpis;
        innegoTypu = &wpis;
    }
    return innegoTypu;
}

}  // namespace

bool TDaneLogSerw::OdswiezDaneLogSerw() {
    const TBlokada blokada(*this);
    if (!QFile::exists(PlikOpcji())) return false;
    const TDateTime czas = CzasPliku(PlikOpcji());
    if (czas == OstOdczyt()) return true;

    QFile::setPermissions(PlikOpcji(), QFile::ReadOwner | QFile::WriteOwner);  // older programs let everybody read it
    TDaneLogSerw zPliku;
    WczytajZPlikuXML(zPliku, PlikOpcji());
    TListaOpcjiLogSerw& lista = zPliku.ListaOpcjiLogSerw();
    const bool bylyLokalne =
        lista.UsunObiektyWgFun([&](int nr) { return JestSerweremLokalnym(lista[nr]->AdresSerwera()); });
    for (TOpcjeLogSerw& wpis : lista) {
        wpis.SetHasloSerwera2(OdszyfrujLubPuste(wpis.HasloSerwera(), KluczZTekstu(wpis.AdresSerwera())));
        const QString haslo = OdszyfrujLubPuste(wpis.HasloSerwera(), KluczWpisu(wpis));
        wpis.SetHasloSerwera(JestPusty(haslo) && !JestPusty(wpis.HasloSerwera2()) ? wpis.HasloSerwera2() : haslo);
    }
    ListaOpcjiLogSerw().KopiujDane(lista);
    SetOstOdczyt(czas);
    if (bylyLokalne) ZapiszDaneLogSerw();  // only now, or the passwords would be enciphered twice
    return true;
}

void TDaneLogSerw::ZapiszDaneLogSerw() {
    const TBlokada blokada(*this);
    const auto doZapisu = Klonuj(*this);
    for (TOpcjeLogSerw& wpis : doZapisu->ListaOpcjiLogSerw())
        wpis.SetHasloSerwera(SzyfrujSekret(wpis.HasloSerwera(), KluczWpisu(wpis)));
    QString blad;  // the key is made of what stands beside the password, so only the owner may read the file
    if (!ZapiszPlikWlasciciela(doZapisu->ZapiszWStringuXML({}), PlikOpcji(), blad))
        ZglosBladFmt(u"Błąd zapisu pliku %s:\r%s", {PlikOpcji(), blad});
    SetOstOdczyt(CzasPliku(PlikOpcji()));
}

void InicjujOpcjeLoguSerwera() {
    ZwolnijOpcjeLoguSerwera();
    QString plik = DajWartoscParametru(u"opcjelogserwera").value_or(QString());
    if (plik.isEmpty()) return;
    Magazyn() = std::make_unique<TDaneLogSerw>();
    Magazyn()->SetPlikOpcji(QDir::cleanPath(QDir(DajKatalogDanych()).absoluteFilePath(plik.replace(u'\\', u'/'))));
}

void ZwolnijOpcjeLoguSerwera() { Magazyn().reset(); }
TDaneLogSerw* DaneLogSerw() { return Magazyn().get(); }

bool JestSerweremLokalnym(QStringView adres) {
    return adres.startsWith(u"localhost", Qt::CaseInsensitive) || adres.startsWith(u"127.0.0.1")
        || JestSerweremWbudowanym(adres);
}

bool UzupelnijHasloZSerwera(TOpcjeLogowBazy& opcje, TTypBazySerwera typ) {
    TDaneLogSerw* magazyn = MagazynDla(opcje);
    if (!magazyn) return false;
    const TBlokada blokada(*magazyn);
    magazyn->OdswiezDaneLogSerw();
    const TOpcjeLogSerw* wpis = ZnajdzWpis(magazyn->ListaOpcjiLogSerw(), opcje, typ);
    if (wpis) opcje.SetHasloBazy(wpis->HasloSerwera());
    return wpis;
}

void ZapamietajLoginSerwera(const TOpcjeLogowBazy& opcje, TTypBazySerwera typ) {
    TDaneLogSerw* magazyn = MagazynDla(opcje);
    if (!magazyn) return;
    const TBlokada blokada(*magazyn);
    const bool jestPlik = magazyn->OdswiezDaneLogSerw();
    TOpcjeLogSerw* wpis = ZnajdzWpis(magazyn->ListaOpcjiLogSerw(), opcje, typ);
    if (jestPlik && wpis && wpis->TypBazy() == typ && wpis->HasloSerwera() == opcje.HasloBazy()) return;
    if (!wpis) {
        wpis = &magazyn->ListaOpcjiLogSerw().Dodaj();
        wpis->SetAdresSerwera(opcje.DajAdresSerwera());
        wpis->SetLoginSerwera(opcje.LoginBazy());
    }
    wpis->SetTypBazy(typ);
    wpis->SetHasloSerwera(opcje.HasloBazy());
    magazyn->ZapiszDaneLogSerw();
}

bool ZapytajOZmianeHasla(TOpcjeLogowBazy& opcje) {
    if (!MagazynDla(opcje) || !JestWatekGlowny()) return false;
    const QString pytanie = Format(
        u"Błąd logowania do bazy danych\r%s\r\r- niepoprawny login i/lub hasło.\r\rCzy chcesz zmienić hasło logowania?",
        {opcje.AdresBazy()});
    if (PortUzytkownika().ZadajPytanie(u"Logowanie do bazy danych"_s, pytanie, {odpTak, odpNie}, odpNie) != odpTak)
        return false;
    const auto okna = OknaLogowania();
    const auto haslo = okna ? okna->ZapytajOHaslo(opcje.LoginBazy(), opcje.HasloBazy()) : std::nullopt;
    if (haslo) opcje.SetHasloBazy(*haslo);
    return haslo.has_value();
}
