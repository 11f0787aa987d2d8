/*
 * Turns a letter into a list of recipients, attachments and flags, and hands it to the function
 * set by UstawProgramPocztowy or, when there is none, to xdg-email as a single mailto link.
 * WyslijList does this and answers with a code and its text; WyslijPrzezMAPI shows a failure to
 * the user, and WyslijListDoProducenta fills in a letter for it. On the xdg-email route
 * recipients, attachments and length are checked before the program starts, so a refused letter
 * opens nothing.
 */
#include "customs/messages/internet/letter_sending.h"
#include "base/core/errors.h"
#include "base/core/user_port.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/programs.h"
#include "base/system/start_parameters.h"
#include <QFileInfo>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QUrl>

namespace {

// The codes that this code answers by itself. A program set from outside may answer others, which
// TekstKodu turns into text.
enum TKodPoczty {
    kpWyslano = 0,
    kpInnyBlad = 2,
    kpBrakZalacznika = 11,
    kpZalacznikNiedostepny = 12,
    kpZaDlugaTresc = 18,
    kpZlyAdresat = 25,
};

constexpr QStringView PolecenieXdg = u"xdg-email";
int (*ProgramPocztowy)(const TListDlaProgramu&) = nullptr;

QString TekstKodu(int kod) {
    static constexpr std::pair<int, QStringView> teksty[] = {
        {0, u"The call succeeded and the message was sent."},
        {1, u"The user canceled one of the dialog boxes.\rNo message was sent."},
        {2, u"One or more unspecified errors occurred.\rNo message was sent."},
        {3,
            u"There was no default logon,\r"
            u"and the user failed to log on successfully when the logon dialog box was displayed.\r"
            u"No message was sent."},
        {5, u"There was insufficient memory to proceed.\rNo message was sent."},
        {9, u"There were too many file attachments.\rNo message was sent."},
        {10, u"There were too many recipients.\rNo message was sent."},
        {11, u"The specified attachment was not found.\rNo message was sent."},
        {12, u"The specified attachment could not be opened.\rNo message was sent."},
        {14, u"A recipient did not appear in the address list.\rNo message was sent."},
        {15, u"The type of a recipient was not MAPI_TO, MAPI_CC, or MAPI_BCC.\rNo message was sent."},
        {18, u"The text in the message was too large.\rNo message was sent."},
        {21,
            u"A recipient matched more than one of the recipient descriptor structures and MAPI_DIALOG was not set.\r"
            u"No message was sent."},
        {25, u"One or more recipients were invalid or did not resolve to any address."},
    };
    // A code missing from the table still gets a text with its number, for example "Nieznany błąd
    // MAPI: 7".
    for (const auto& [znany, tekst] : teksty) {
        if (znany == kod) return tekst.toString();
    }
    return Format(u"Nieznany błąd MAPI: %d", {kod});
}

bool JestSterujacy(QChar znak) { return znak.category() == QChar::Other_Control; }

// Neither an option, nor a link that could bring headers and attachments of its own.
bool DobryAdresat(const QString& adres) {
    return !adres.startsWith(u'-') && !adres.startsWith(u"mailto:", Qt::CaseInsensitive)
        && std::ranges::none_of(adres, JestSterujacy);
}

// The mail program shows the name of the file itself, so one with another name is handed over as a copy. The program
// reads it whenever it likes: the copy stays in the temporary folder. Empty when it cannot be made.
QString PlikPodNazwa(const QFileInfo& plik, const QString& nazwaZalacznika) {
    // Folders in the given name are dropped: "../IE599.xml" becomes "IE599.xml", so the copy lands
    // in the folder made for it.
    const QString nazwa = QFileInfo(nazwaZalacznika).fileName();
    // The path is made absolute because the mail program may work in another current folder.
    if (nazwa.isEmpty() || nazwa == plik.fileName()) return plik.absoluteFilePath();
    // A new folder for each copy lets two attachments carry the same name.
    QTemporaryDir katalog(DajKatalogTymczasowy() + u"list-XXXXXX"_s);
    if (!katalog.isValid() || !QFile::copy(plik.filePath(), katalog.filePath(nazwa))) return {};
    // Switched off only after the copy has succeeded. On the earlier return the destructor still
    // removes the folder; without this line it would remove the copy too.
    katalog.setAutoRemove(false);
    return katalog.filePath(nazwa);
}

int UruchomXdg(const QString& link) {
    // A refusal is expected within this time. A command still running afterwards counts as a
    // letter handed over.
    constexpr int SekundyNaOdmowe = 3;
    const TWynikProgramu wynik = UruchomProgram(PolecenieXdg.toString(), {link}, SekundyNaOdmowe, true);
    // On some desktops the command lasts for as long as the mail program's window is open.
    if (!wynik.Udany) return wynik.Tekst.contains(u"TimeOut") ? kpWyslano : kpInnyBlad;
    // Here the command has ended and Tekst holds its exit code. Anything but "0" becomes
    // kpInnyBlad, so the detail of the code is lost.
    return wynik.Tekst == u"0" ? kpWyslano : kpInnyBlad;
}

// The command interprets backslashes in texts that it encodes itself. A ready link passes through it unchanged.
int WyslijPrzezXdg(const TListDlaProgramu& list) {
    // The first recipient stands before the question mark, and everything else gathers in pola as
    // fields of the link.
    QByteArray adresat, pola;
    // Leaves "@" and "/" readable but encodes "&", "=" and "%", so a text cannot open a field of
    // its own: "&attach=" becomes "%26attach%3D".
    const auto zakoduj = [](const QString& tekst) { return QUrl::toPercentEncoding(tekst, "@/"); };
    const auto dodaj = [&](const QByteArray& pole, const QString& wartosc) {
        // The separator depends on what is already there, so whichever field comes first gets "?".
        // Empty values leave no field.
        if (!wartosc.isEmpty()) pola += (pola.isEmpty() ? '?' : '&') + pole + '=' + zakoduj(wartosc);
    };
    QString temat = list.Temat, tresc = list.Tresc;
    // The subject is one line. Each control character becomes a space, so a line break with "Bcc:"
    // after it stays part of the subject.
    std::ranges::replace_if(temat, JestSterujacy, QChar(u' '));
    // The order matters: all line ends are first brought to a single "\n" and only then widened.
    // Otherwise an existing "\r\n" would be doubled.
    tresc.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n').replace(u'\n', u"\r\n"_s);
    dodaj("subject", temat);
    dodaj("body", tresc);
    for (const auto& [klasa, adres] : list.Adresaci) {
        if (!DobryAdresat(adres)) return kpZlyAdresat;
        // Only the first MAPI_TO recipient goes before the question mark; later ones become "to"
        // fields. With none the link begins with "mailto:?" or is bare.
        if (klasa == MAPI_TO && adresat.isEmpty())
            adresat = zakoduj(adres);
        else
            dodaj(klasa == MAPI_TO ? "to" : klasa == MAPI_CC ? "cc" : "bcc", adres);
    }
    for (const TZalacznikListu& zalacznik : list.Zalaczniki) {
        const QFileInfo plik(zalacznik.SciezkaDoZalacznika);
        if (!plik.isFile()) return kpBrakZalacznika;
        const QString sciezka = PlikPodNazwa(plik, zalacznik.NazwaPlikuZalacznika);
        // An unrenamed file comes back from PlikPodNazwa without having been opened, so its
        // readability needs a check of its own.
        if (sciezka.isEmpty() || !plik.isReadable()) return kpZalacznikNiedostepny;
        dodaj("attach", sciezka);
    }
    // Linux allows 131072 bytes for one argument, including the closing zero.
    constexpr qsizetype NajdluzszyArgument = 131'071;  // of the system
    const QByteArray link = "mailto:" + adresat + pola;
    // After encoding the link is plain ASCII, so its size in bytes is also its length as an
    // argument. A letter such as "ł" takes six: "%C5%82".
    return link.size() > NajdluzszyArgument ? kpZaDlugaTresc : UruchomXdg(QString::fromLatin1(link));
}

}  // namespace

void UstawProgramPocztowy(int (*program)(const TListDlaProgramu&)) { ProgramPocztowy = program; }

TWynikWyslaniaListu WyslijList(const TDaneListu& list, quintptr sesja, quintptr oknoRodzica, bool zDialogiem) {
    if (!JestWatekGlowny()) ZglosBlad(u"Próba wysłania e-maila w wątku!"_s);
    // xdg-email is looked for only when no other program is set.
    if (!ProgramPocztowy && QStandardPaths::findExecutable(PolecenieXdg.toString()).isEmpty()) {
        const QString powod = Format(u"brak programu %s", {PolecenieXdg});
        return {false, Format(u"Nie udało się załadować biblioteki MAPI32.DLL: %s", {powod}), kpInnyBlad};
    }
    // With no session the flags are 1, and with a dialog as well 9. Only a program set from
    // outside sees them; the xdg-email route does not read them.
    const int flagi = (sesja == 0 ? MAPI_LOGON_UI : 0) | (zDialogiem ? MAPI_DIALOG : 0);
    TListDlaProgramu dlaProgramu{list.TematListu, list.TrescListu, {}, list.Zalaczniki, flagi, oknoRodzica};
    const auto dodaj = [&](TKlasaAdresata klasa, const QString& adresy) {
        for (const QString& adres : adresy.split(u';')) {
            if (!adres.trimmed().isEmpty()) dlaProgramu.Adresaci.emplace_back(klasa, adres.trimmed());
        }
    };
    dodaj(MAPI_TO, list.AdresAdresata);
    dodaj(MAPI_CC, list.AdresAdresataDW);
    dodaj(MAPI_BCC, list.AdresAdresataUDW);

    const int kod = ProgramPocztowy ? ProgramPocztowy(dlaProgramu) : WyslijPrzezXdg(dlaProgramu);
    if (kod == kpWyslano) return {true, {}, kod};
    return {false, Format(u"Nie wysłano listu.\r%s", {TekstKodu(kod)}), kod};
}

bool WyslijPrzezMAPI(const TDaneListu& list, quintptr oknoRodzica, bool zDialogiem) {
    const TWynikWyslaniaListu wynik = WyslijList(list, 0, oknoRodzica, zDialogiem);
    if (!wynik.Wyslano) PortUzytkownika().PokazKomunikat({}, wynik.Blad, rkOstrzezenie);
    return wynik.Wyslano;
}

bool WyslijListDoProducenta(const QString& temat, const QString& tresc, quintptr oknoGlowne) {
    TDaneListu list;
    list.NazwaAdresata = u"Velmor Software"_s;
    // Without the parameter the address is empty, and the letter is handed over with no recipient.
    list.AdresAdresata = DajWartoscParametru(u"AdresPomocy").value_or(QString());
    list.TematListu = temat;
    list.TrescListu = tresc;
    return WyslijPrzezMAPI(list, oknoGlowne, true);
}
