/*
 * Adds up the fields of an object tree for the comparison, and fills such objects from values that
 * another library has read. Both go by the field types of the model, so numbers given as text end
 * up like real ones.
 */
#include "bench/forms_objects.h"

KLASA_DEF(TPozycjaPomiaru);
KLASA_DEF(TGalazPomiaru);
KLASA_DEF(TDanePomiaru);
LISTA_DEF(TPozycjePomiaru);
LISTA_DEF(TGaleziePomiaru);

void Sumuj(const TObiekt& obiekt, TSuma& suma, bool zNazwami) {
    for (int nrPola = 0; nrPola <= obiekt.OstUzywanePole(); ++nrPola) {
        // Empty fields are left out, so they add nothing to the sum.
        if (!obiekt.PoleNiepuste(nrPola)) continue;
        const TPole* pole = obiekt.PoleLubNic(nrPola);
        const QByteArray nazwa = zNazwami ? obiekt.NazwaPolaNr(nrPola).toLatin1() : QByteArray();
        if (const auto* lista = Jako<TListaBazowa>(pole)) {
            for (int nr = 0; nr < lista->GetIleObiektow(); ++nr)
                Sumuj(static_cast<const TObiekt&>(*lista->GetObiekty(nr)), suma, zNazwami);
        } else if (const auto* liczba = Jako<TPoleNumeryczne>(pole)) {
            suma.Dodaj(nazwa, liczba->JakoDouble());
        } else {
            suma.Dodaj(nazwa, pole->GetJakoString().toUtf8());
        }
    }
}

void TWypelniacz::Tekst(QByteArrayView pole, QString wartosc) {
    const int nrPola = Numer(pole);
    // Names that the class does not know are passed over.
    if (nrPola < 0) return;
    // A number from XML arrives as text: "20" becomes 20.0 and then 20 in an integer field.
    if (&FObiekt.Klasa().Pole(nrPola).Typ() != &TPoleString::KlasaStat()) return Liczba(nrPola, wartosc.toDouble());
    FObiekt.Pisz<TPoleString>(nrPola, std::move(wartosc));
}

void TWypelniacz::Liczba(int nrPola, double wartosc) {
    if (&FObiekt.Klasa().Pole(nrPola).Typ() == &TPoleDouble::KlasaStat()) {
        FObiekt.Pisz<TPoleDouble>(nrPola, wartosc);
    } else {
        // The conversion cuts off any fraction.
        FObiekt.Pisz<TPoleInteger>(nrPola, int(wartosc));
    }
}

TObiekt& TWypelniacz::NowyElement(QByteArrayView pole) {
    auto& lista = static_cast<TListaObiektow&>(FObiekt.GetPola(Numer(pole)));
    return static_cast<TObiekt&>(lista.DodajObiekt());
}
