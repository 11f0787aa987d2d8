// What all operations of a context share.
#include "persistence/contexts/context.h"
#include "base/records/error_lists.h"
#include "base/text/text_queries.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/contexts/detail_context.h"

TQVKontekst::TQVKontekst(IInterface* owner) : TQVKontekstBazowyDB(owner) {}
TQVKontekst::~TQVKontekst() = default;

TQVMetaDok& TQVKontekst::DajMetaDok() {
    if (FMetaDok) return *FMetaDok;
    FMetaDok = Przejmij<TQVMetaDok>(DajKlaseMetaDok().Utworz());  // kept first, for the hook may ask for it
    try {
        FMetaDok->MaperObiektDB().SetKlasaObiektu(DefTypObiekt());
        PoUtworzeniuMetaDok(*FMetaDok);
    } catch (...) {
        FMetaDok.reset();  // half of a mapping would save half of each object
        throw;
    }
    return *FMetaDok;
}

TQVDaneFiltraBazowe& TQVKontekst::DaneFiltra() {
    if (!FDaneFiltra) FDaneFiltra = NoweDaneFiltra();
    return *FDaneFiltra;
}

TQVDaneFiltraBazowe& TQVKontekst::DaneFiltraPuste() {
    TQVDaneFiltraBazowe& filtr = DaneFiltra();
    filtr.ZerujDane();
    return filtr;
}

void TQVKontekst::OznaczZPuli() {
    TQVKontekstBazowyDB::OznaczZPuli();
    // One that is shared may be in the middle of a load by this very filter.
    if (FDaneFiltra && FIleOdczytow == 0) FDaneFiltra->ZerujDane();
}

// The classes of deleting and loading are answered crosswise, as callers know it.
const TKlasa& TQVKontekst::DajKlaseObiektuSterKontekstu(TTypOperSterKonteksty typ) {
    switch (typ) {
    case toskZapisz: return TObiektSterZapisz::KlasaStat();
    case toskUsun: return TObiektSterWczytaj::KlasaStat();
    case toskWczytaj: return TObiektSterUsun::KlasaStat();
    }
    ZglosBlad(u"Nieznany typ sterujący dla operacji: "_s + QString::number(typ));
}

bool TQVKontekst::WykonajMetode(const QString& nazwa, TWartosciSQL parametry) {
    for (const TMetodaKontekstu& metoda : DefMetody()) {
        if (metoda.Nazwa.compare(nazwa, Qt::CaseInsensitive) != 0) continue;
        metoda.Wywolaj(parametry);
        return true;
    }
    return false;
}

// ---- Errors

bool TQVKontekst::WykonajZObsluga(const std::function<void()>& krok, TQVBledyBazowe* bledy) {
    for (std::optional<TObiektObslugiWyjatku> obsluga;;) {
        try {
            krok();
            return true;
        } catch (Exception& blad) {
            if (!obsluga) obsluga.emplace();
            obsluga->SetNrWywolania(obsluga->NrWywolania() + 1);
            const TDecyzjaWyjatku decyzja = ObsluzWyjatek(blad, bledy, false, &*obsluga);
            if (decyzja == dwyPorzuc) return false;
            if (decyzja != dwyPonow) throw;
        }
    }
}

void TQVKontekst::ZglosNaLiscie(const QString& tekst, TQVBledyBazowe* bledy, bool pokaz) {
    ZapiszWyjatek(tekst, pokaz, {}, /*logujStos=*/true);
    if (bledy) bledy->DodajTrescBlad(tekst);
}

// ---- Relations

// Asked for under the master's identification, which chooses the database.
TQVKontekst::TKontekstDetali::TKontekstDetali(TQVKontekst& master, const TPoleMaperaRelacjaDB& relacja) {
    const TOpisInterfejsu opis{relacja.GUIDIntKontekstu(), OpisInterfejsu<IQVKontekst>.Jest};
    FKontekst = JakoInterfejs<IQVKontekst>(master.DajInterfejsWgOpisu(opis, master.GetIdentyfikacja()));
    if (!FKontekst) ZglosBrakInterfejsu(opis.IID);
    FZTrybem = dynamic_cast<IQVKontekstBazowyEx*>(FKontekst.Wsk());
    if (!FZTrybem) return;
    FPoprzedniTryb = FZTrybem->GetTrybRelacjiMasterDetail();
    FZTrybem->SetTrybRelacjiMasterDetail(ttrDetail);
}

TQVKontekst::TKontekstDetali::~TKontekstDetali() {
    if (FZTrybem) FZTrybem->SetTrybRelacjiMasterDetail(FPoprzedniTryb);
}

bool TQVKontekst::MaRelacje(const TMaperObiektTabelaDB& maper) {
    return maper.GetMaWartosc(TMaperObiektTabelaDB::nrPolaMaperaRelacje);
}

TObiektBazowy& TQVKontekst::DajObiektRelacji(TObiekt& master, const TPoleMaperaRelacjaDB& relacja) {
    const bool wgIndeksu = relacja.GetMaWartosc(TPoleMaperaRelacjaDB::nrIndeksPola) && relacja.IndeksPola() != -1;
    const QString sciezka = relacja.IndeksPolaSciezka();
    if (!wgIndeksu && JestPusty(sciezka)) ZglosBlad(u"Nie podano indeksu ani ścieżki do pola"_s);
    TPole* pole = wgIndeksu ? &master.GetPola(relacja.IndeksPola()) : master.PoleONazwie(sciezka, true);
    if (!pole) ZglosBlad(u"Brak pola "_s + sciezka);
    return JakoLubBlad<TObiektBazowy>(*pole);
}

// ---- Keys

// A list that is there was asked for: neither a cleared filter nor a copy has an empty one.
bool TQVKontekst::PustaListaID(const TQVDaneFiltraBazowe& filtr) {
    return filtr.ListaIDLubNic() && filtr.ListaIDLubNic()->Rozmiar() == 0;
}

// The same rows, but only their keys. The order stays where it decides which rows these are.
std::unique_ptr<TQVDaneFiltraBazowe> TQVKontekst::FiltrKluczy(const TQVDaneFiltraBazowe& filtr) {
    using TFiltr = TQVDaneFiltraBazowe;
    auto kopia = Klonuj(filtr);
    kopia->ZerujDanePol({TFiltr::nrKtoreKolumny, TFiltr::nrPominKolumny, TFiltr::nrSelectDistinct});
    if (kopia->MaxIle() <= 0) kopia->ZerujDanePol({TFiltr::nrSortowanie, TFiltr::nrSortWidok});
    WpiszKluczDoKolumn(*kopia);
    return kopia;
}

// A context without a mapper selects what it wants, the key first.
void TQVKontekst::WpiszKluczDoKolumn(TQVDaneFiltraBazowe& filtr) {
    if (DajMetaDok().MaMaper()) Maper().WpiszPoleIdDoKtorePola(filtr.KtoreKolumny());
}
