/*
 * Hands the class kernel the classes of the base layer in one call. Each entry is the address of
 * the static description that a class returns from KlasaStat, and the headers above are there to
 * declare those classes. Nothing here creates an object or keeps state. A program has to call the
 * function itself, since defining a class does not register it.
 */
#include "base/records/model_classes.h"
#include "base/model/class_kernel.h"
#include "base/model/fields/picture.h"
#include "base/model/lists/parameters.h"
#include "base/model/objects/differences.h"
#include "base/records/additional_fields.h"
#include "base/records/copy_options.h"
#include "base/records/error_lists.h"
#include "base/records/goods.h"
#include "base/records/hints.h"
#include "base/records/login_options.h"
#include "base/records/periods.h"
#include "base/records/personal_data.h"
#include "base/records/program_context.h"
#include "base/records/program_options.h"
#include "base/records/view_data.h"

// A new class with a KLASA_DEF or LISTA_DEF needs its own entry here if it is to be registered.
// TKontekstProgBazowy is defined alongside TPrawaUzytBazowe but stays out: its name methods are
// pure virtual, so it can only be a base for the classes of the programs.
void RejestrujKlasyBazowe() {
    // The entries follow the alphabet without regard to case, which helps to find a missing or
    // double one. The order says nothing about dependence: TListaOkresWg comes before TOkresWg,
    // the class of its items. KlasaStat must return a reference to a lasting object, not a
    // temporary, for its address to be taken here.
    JadroKlas().RejestrujKlasy({
        &TArrayOfConst::KlasaStat(),
        &TDaneFiltrowania::KlasaStat(),
        &TDaneKolumny::KlasaStat(),
        &TDaneLogowania::KlasaStat(),
        &TDaneLogowaniaBazy::KlasaStat(),
        &TDaneOsobowe::KlasaStat(),
        &TDaneOsoboweUzytBazowe::KlasaStat(),
        &TDanePodpowiedzi::KlasaStat(),
        &TDaneQVOF::KlasaStat(),
        &TDaneWidokuBazowe::KlasaStat(),
        &TDaneZakresDat::KlasaStat(),
        &TDodatkowaKolumna::KlasaStat(),
        &TFiltrKonfiguracja::KlasaStat(),
        &THasloUzytkownika::KlasaStat(),
        &TKolekcjaObiektow::KlasaStat(),
        &TKonfigKopiowDoSchowka::KlasaStat(),
        &TKonfKopiowania::KlasaStat(),
        &TKonfKopiowaniaCudza::KlasaStat(),
        &TKonfKopiowaniaUzyt::KlasaStat(),
        &TKonfKopiowDlaGrida::KlasaStat(),
        &TKonfPolDod::KlasaStat(),
        &TKtorePola::KlasaStat(),
        &TLDAPKonfiguracja::KlasaStat(),
        &TListaDaneKolumny::KlasaStat(),
        &TListaDanychFiltrowania::KlasaStat(),
        &TListaDodatkowaKolumna::KlasaStat(),
        &TListaKonfDlaGrida::KlasaStat(),
        &TListaKonfKopiowania::KlasaStat(),
        &TListaKonfKopiowaniaCudza::KlasaStat(),
        &TListaKonfKopiowaniaUzyt::KlasaStat(),
        &TListaKonfPolDod::KlasaStat(),
        &TListaNazwObcych::KlasaStat(),
        &TListaObiektowDB::KlasaStat(),
        &TListaOkresWg::KlasaStat(),
        &TListaOpcjiLogow::KlasaStat(),
        &TListaOpcjiLogowBazy::KlasaStat(),
        &TListaOpisowTowarow::KlasaStat(),
        &TListaPolDod::KlasaStat(),
        &TListaRoznic::KlasaStat(),
        &TListaUzytOkresWg::KlasaStat(),
        &TNazwaObca::KlasaStat(),
        &TObiektDB::KlasaStat(),
        &TOkresWg::KlasaStat(),
        &TOpcjeArchiwum::KlasaStat(),
        &TOpcjeHasel::KlasaStat(),
        &TOpcjeHaselUzyt::KlasaStat(),
        &TOpcjeHaslaBazy::KlasaStat(),
        &TOpcjeKopiowDlaGrida::KlasaStat(),
        &TOpcjeLogow::KlasaStat(),
        &TOpcjeLogowBazy::KlasaStat(),
        &TOpcjeWydajnosci::KlasaStat(),
        &TOpisTowaru::KlasaStat(),
        &TPoleCurrencyList::KlasaStat(),
        &TPoleDod::KlasaStat(),
        &TPoleDoubleList::KlasaStat(),
        &TPoleGraphic::KlasaStat(),
        &TPoleInt64List::KlasaStat(),
        &TPoleIntList::KlasaStat(),
        &TPoleStrList::KlasaStat(),
        &TPoleWideStrList::KlasaStat(),
        &TPrawaUzytBazowe::KlasaStat(),
        &TQVBladBazowy::KlasaStat(),
        &TQVBledyBazowe::KlasaStat(),
        &TQVDaneFiltraBazowe::KlasaStat(),
        &TQVDaneSortowania::KlasaStat(),
        &TQVListaBledowBazowa::KlasaStat(),
        &TQVListaDaneSortowania::KlasaStat(),
        &TQVParam::KlasaStat(),
        &TRoznica::KlasaStat(),
        &TUzytOkresWg::KlasaStat(),
        &TZakresNum::KlasaStat(),
    });
}
