/*
 * Listens to the message centre on behalf of a view and answers what it hears. Rejestruj fetches
 * the identifier and signs up, after which messages enter through OdbierzWiad, go to the virtual
 * ObsluzWiadomosc and, when that leaves a result, return as a reply. The document variant handles
 * two operations of its own and passes the rest to the event of the base class. FNadawca and
 * FCentrumWiad hold state of the message being handled, so nested messages must put them back as
 * they found them.
 */
#include "gui/views/notifications.h"
#include "base/core/code_pages.h"
#include "base/model/lists/list_base.h"
#include "base/system/process.h"
#include "base/text/string_list.h"
#include "base/text/text_fields.h"
#include "gui/views/view_interfaces.h"
#include "services/access.h"
#include <QScopeGuard>

KLASA_DEF(TDaneOdswiezWidok);

// An address is "identifier.operation.rest".
constexpr int PoleOperacji = 2;
constexpr QStringView OperacjaOdswiez = u"CWGUIOdswiez";
constexpr QStringView OperacjaDajId = u"CWGUIDajIdZObiektu";

TObslugaCWDlaGUI::~TObslugaCWDlaGUI() {
    // By now the derived part is gone, so the call names the version of this class. An exception
    // that left a destructor would end the program, hence the wrapper.
    WykonajMimoBledow(u"TObslugaCWDlaGUI", [this] { TObslugaCWDlaGUI::Wyrejestruj(); });
}

TRef<ICentrumWiad> TObslugaCWDlaGUI::CentrumWiad() {
    TRef<ICentrumWiad> centrum = FCentrumWiad ? FCentrumWiad : TQVDostep::Daj<ICentrumWiad>();
    // The reference is kept only inside OdbierzWiad, whose guard drops it when the outermost
    // message is done. Outside it each call asks for the centre anew.
    if (FIleObsluzWiad > 0) FCentrumWiad = centrum;
    return centrum;
}

void TObslugaCWDlaGUI::Rejestruj() {
    // Calling again while registered does nothing. After a blank identifier or a missing centre
    // the flag stays false, so a later call can still succeed.
    if (FZarejestrowano || !OnDajIdentyfikator) return;
    FIdentyfikator = OnDajIdentyfikator();
    if (JestPusty(FIdentyfikator)) return;
    if (const auto centrum = CentrumWiad()) {
        centrum->RejestrujSluchacza(*this);
        FZarejestrowano = true;
    }
}

void TObslugaCWDlaGUI::Wyrejestruj() {
    // The flag is cleared before the centre is called, so a second call, such as the one from the
    // destructor, ends here.
    if (!std::exchange(FZarejestrowano, false)) return;
    if (const auto centrum = CentrumWiad()) centrum->WyrejestrujSluchacza(*this);
}

const QStringList& TObslugaCWDlaGUI::Maski() {
    if (FMaski) return *FMaski;
    TStringList maski;
    // The event runs before FMaski is filled, so if it throws, the next call asks again. Its masks
    // come first, those of the class after them.
    if (OnDajMaski) OnDajMaski(maski);
    DodajWlasneMaski(maski);
    FMaski.emplace();
    for (int nr = 0; nr < maski.Count(); ++nr)
        FMaski->append(maski[nr]);
    return *FMaski;
}

QString TObslugaCWDlaGUI::DefDaneMasekWiad(int nrMaski) {
    return nrMaski >= 1 && nrMaski <= Maski().size() ? DajAdres(Maski()[nrMaski - 1]) : QString();
}

QByteArray TObslugaCWDlaGUI::DaneMasekWiad(int nrMaski) { return StringNaPolskiAnsi(DefDaneMasekWiad(nrMaski)); }

QString TObslugaCWDlaGUI::DajGUIDAdresu(const QString& adres, int nrElem) {
    const QStringView reszta = DajCzescTekstu(adres, nrElem, NaKoniec);
    return reszta.isEmpty() ? QString() : u'.' + reszta.toString();
}

QString TObslugaCWDlaGUI::DajAdresOdpowiedzi(const QString& adres, const QString& adresOdebrany) const {
    // For the operation "CWGUIDajIdZObiektu" and the received "X.CWGUIDajIdZObiektu.K" this gives
    // "X.CWGUIDajIdZObiektuWynik.K": what follows the operation is repeated, so the asker can
    // match the reply to its question.
    return DajAdres(adres) + u"Wynik"_s + DajGUIDAdresu(adresOdebrany, PoleOperacji + 1);
}

int TObslugaCWDlaGUI::Odpowiedz(const QString& adresOdp, const QByteArray& daneOdp, int wynik) {
    if (FNadawca) {
        FNadawca->OdbierzWiad(StringNaPolskiAnsi(adresOdp), daneOdp, this);
    } else if (const auto centrum = CentrumWiad()) {
        centrum->WyslijWiad(adresOdp, PolskiAnsiNaString(daneOdp), this);
    }
    return wynik;
}

int TObslugaCWDlaGUI::OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) {
    if (adres.isEmpty()) return false;
    const QString tekstAdresu = PolskiAnsiNaString(adres);
    // Checked before the counter and the sender are touched, since neither is protected against
    // use from two threads.
    if (!JestWatekGlowny())
        ZglosBladFmt(u"Próba wywołania TObslugaCWDlaGUI.OdbierzWiad dla %s poza wątkiem głównym.", {tekstAdresu});
    ++FIleObsluzWiad;
    // Runs on every way out, exceptions included. A nested message gets its own sender, and the
    // outer one finds its sender again before it replies.
    const auto przywroc = qScopeGuard([this, poprzedni = std::exchange(FNadawca, nadawca)] {
        FNadawca = poprzedni;
        if (--FIleObsluzWiad == 0) FCentrumWiad = {};
    });
    QByteArray wynik;
    if (!ObsluzWiadomosc(tekstAdresu, dane, wynik, nadawca)) return false;
    // A blank result means the message was handled but needs no reply.
    if (JestPustyAnsi(wynik)) return true;
    return Odpowiedz(
        DajAdresOdpowiedzi(DajCzescTekstu(tekstAdresu, PoleOperacji).toString(), tekstAdresu), wynik, true);
}

bool TObslugaCWDlaGUI::ObsluzWiadomosc(
    const QString& adres, const QByteArray& dane, QByteArray& wynik, IOdbiorcaWiad* nadawca) {
    return OnObsluzWiadomosc && OnObsluzWiadomosc(adres, dane, wynik, nadawca);
}

void TObslugaCWDlaGUIDok::Rejestruj(IGUIDok& widok) {
    FGUIDok = &widok;
    Rejestruj();
}

void TObslugaCWDlaGUIDok::DodajWlasneMaski(TStringList& maski) {
    for (const QStringView operacja : {OperacjaOdswiez, OperacjaDajId})
        maski.Add(operacja.toString() + u".*"_s);
}

bool TObslugaCWDlaGUIDok::ObsluzWiadomosc(
    const QString& adres, const QByteArray& dane, QByteArray& wynik, IOdbiorcaWiad* nadawca) {
    const QStringView operacja = DajCzescTekstu(adres, PoleOperacji);
    // Without a view both operations fall through to the event.
    if (FGUIDok && operacja == OperacjaDajId) {
        wynik = QByteArray::number(FGUIDok->DajIdZObiektu());
        return true;
    }
    if (FGUIDok && operacja == OperacjaOdswiez) {
        TDaneOdswiezWidok jak;
        jak.WczytajZTekstu(dane);
        FGUIDok->OdswiezWidok(jak.TylkoBiezacyWidok(), jak.UstawNaBiezacym(), jak.DlaID());
        return true;
    }
    return TObslugaCWDlaGUI::ObsluzWiadomosc(adres, dane, wynik, nadawca);
}
