#include "example/weighing.h"
#include "base/core/number_text.h"
#include "example/goods.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/registrar.h"
#include "services/platform_object.h"

namespace {

class TWazenie : public TObiektPlatformyRC, public IWazenie {
public:
    using TObiektPlatformyRC::TObiektPlatformyRC;
    TYP_INSTANCJI(tiSingleton);  // it keeps no state, so one object serves all threads

    qint64 DajGramyBrutto(const TFakturaCelna& faktura) override {
        const TListaTowarowCelnych* towary = faktura.TowaryLubNic();
        if (!towary) return 0;
        qint64 suma = qint64(DajTare()) * towary->GetIleObiektow();
        for (const TTowarCelny& towar : *towary)
            suma += towar.Gramy();
        return suma;
    }

private:
    // A service of the host may be missing, and then the neutral answer holds.
    int DajTare() {
        const auto konfig = DajInterfejs<IKonfigProgramu>();
        return konfig ? TryStrToInt(konfig->OdczytajParametr(u"KontekstUzyt.Tara"_s)).value_or(0) : 0;
    }
};

}  // namespace

void RejestrujWazenie(IQVRejestratorUslug& rejestrator) { rejestrator.RejestrujUsluge<TWazenie, IWazenie>(); }
