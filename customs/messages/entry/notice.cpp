#include "customs/messages/entry/notice.h"

KLASA_DEF(TPWD);
KLASA_DEF(TPWDSprostowanie);
KLASA_DEF(TPWDPowiadomienie);
KLASA_DEF(TPWDTransport);
LISTA_DEF(TPWDListaTransport);
KLASA_DEF(TPWDTowar);
LISTA_DEF(TPWDListaTowar);
KLASA_DEF(TPWDDokumentPoprzedni);
LISTA_DEF(TPWDListaDokumentPoprzedni);
KLASA_DEF(TPWDDokumentWymagany);
LISTA_DEF(TPWDListaDokumentWymagany);
KLASA_DEF(TPWDKontener);
LISTA_DEF(TPWDListaKontener);
KLASA_DEF(TPWDInformacjaDodatkowa);
LISTA_DEF(TPWDListaInformacjaDodatkowa);
KLASA_DEF(TPWDZamkniecie);
LISTA_DEF(TPWDListaZamkniecie);
KLASA_DEF(TPWDRodzaj);
KLASA_DEF(TPWDUC);
KLASA_DEF(TPWDLokalizacja);
KLASA_DEF(TPWDFirma);
KLASA_DEF(TPWDTranzyt);
KLASA_DEF(TPWDZamknieciaCelne);
KLASA_DEF(TPWDMiejsceData);
