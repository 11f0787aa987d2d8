#include "customs/declaration/grouping/goods_documents.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/requests/requests.h"
#include "services/access.h"
#include "services/interfaces/goods_services.h"

TOpisyWgKoduCN& TDokumentyTowarow::DajOpisyWgKoduCN(const QString& kodCN) {
    bool dodano = false;
    auto& wpis = static_cast<TOpisyWgKoduCN&>(sad().OpisyWgKoduCNPom().DodajObiektGdyBrak(
        {TOpisyWgKoduCN::nrKodCN}, {kodCN}, rlRozmLiterWazny, rsRosnaco, nullptr, &dodano));
    if (const auto uslugi = TQVDostep::Daj<IUslugiOpisowTowarow>(); uslugi && dodano) {
        uslugi->DajOpisyTowaru(kodCN, wpis.Opisy().Wartosc);
        wpis.Opisy().Wartosc.Sort();
    }
    return wpis;
}
