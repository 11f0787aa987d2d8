/*
 * Carries the choice of signing between an export's documents and a memory with one field for each
 * way of sending, and looks after the office and the certificate password of the same options.
 * DajPodpisDlaSys fills the documents from that memory and UstawPodpisDlaSys writes it back; both
 * use TypEksportu as the field number and pass over documents that PamietaWybor refuses.
 */
#include "customs/messages/channels/export_options.h"
#include "customs/codes/message_kinds.h"
#include "customs/messages/channels/secrets.h"

KLASA_DEF(TDokumentOpcjiEksportu);
LISTA_DEF(TListaDokumentowEksportu);
KLASA_DEF(TPodpisElektrSystemu);
KLASA_DEF(TOpcjeOknaEksportu);
KLASA_DEF(TOpcjeEksportuCeliny);
LISTA_DEF(TListaOpcjiEksportu);

static bool PamietaWybor(const TDokumentOpcjiEksportu& dokument) {
    return !dokument.BlokadaZmianyPodpisu() && !dokument.NieZapamietujWyboru();
}

void TOpcjeEksportuCeliny::DajPodpisDlaSys() {
    const TBlokada blokada(*this);
    // The memory's fields end at tecPlik (2), so a greater number has no field to read. Without a
    // remembered value the documents keep what they have.
    if (TypEksportu() > tecPlik || !OstPodpisElektrSys().GetMaWartosc(TypEksportu())) return;
    const bool podpis = OstPodpisElektrSys().Czytaj<TPoleBoolean>(TypEksportu());
    for (TDokumentOpcjiEksportu& dokument : Dokumenty())
        if (PamietaWybor(dokument)) dokument.SetPodpisElektr(podpis);
}

void TOpcjeEksportuCeliny::UstawPodpisDlaSys() {
    const TBlokada blokada(*this);
    // For an empty list the index is -1, which the null check is there to catch.
    const TDokumentOpcjiEksportu* ostatni = Dokumenty()[Dokumenty().GetIleObiektow() - 1];
    if (ostatni && PamietaWybor(*ostatni) && TypEksportu() <= tecPlik)
        OstPodpisElektrSys().Pisz<TPoleBoolean>(TypEksportu(), ostatni->PodpisElektr());
}

// Unlike DajPodpisDlaSys, this also reaches documents marked NieZapamietujWyboru.
void TOpcjeEksportuCeliny::UstawPodpisy(bool podpis) {
    const TBlokada blokada(*this);
    for (TDokumentOpcjiEksportu& dokument : Dokumenty())
        if (!dokument.BlokadaZmianyPodpisu()) dokument.SetPodpisElektr(podpis);
}

bool TOpcjeEksportuCeliny::InterfejsyNiewizualneWTle() const { return JestSystememPUESC(SystemEksportu()); }

bool TOpcjeEksportuCeliny::ZezwolenieWTle() const {
    return TypEksportu() == tecEmail || (TypEksportu() == tecNiewizualny && InterfejsyNiewizualneWTle());
}

bool TOpcjeEksportuCeliny::UstawUCWysylkiJesliZgodne(const QString& uc) {
    const TBlokada blokada(*this);
    // The first office given stays: after A, a call with B returns false and keeps A, while an
    // empty one agrees with whatever is set.
    if (UCWysylki().isEmpty()) SetUCWysylki(uc);
    return uc.isEmpty() || uc == UCWysylki();
}

void TOpcjeEksportuCeliny::InicjujEmailUC(bool widoczneEmailUC) {
    const TBlokada blokada(*this);
    // With the office cleared, the next UstawUCWysylkiJesliZgodne can set a new one.
    SetMaWartosc(nrUCWysylki, false);
    OpcjeOkna().SetWidoczneEmailUC(widoczneEmailUC);
    OpcjeOkna().SetBezEmailUC(false);
}

QString TOpcjeEksportuCeliny::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Opcje eksportu do Celiny"_s : TObiektITS::NazwaEdycjiPolaNr(nrPola);
}

const TKlasa* TOpcjeEksportuCeliny::TypPolaNr(int nrPola) const {
    return nrPola == nrCertHaslo ? &TPoleHasla::KlasaStat() : TObiektITS::TypPolaNr(nrPola);
}

void TOpcjeEksportuCeliny::UstawNiepuste(int nrPola, bool niepuste) {
    TObiektITS::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrCertHaslo) TPoleHasla::Odszyfruj(*this, nrPola);
}
