#include "services/dictionary_entries.h"
#include "base/core/date_text.h"

KLASA_DEF(TZakresDat);
LISTA_DEF(TListaZakresowDat);
LISTA_DEF(TListaPolDodPozSl);
KLASA_DEF(TPozycja);
KLASA_DEF(TPozycjaKraj);

bool TListaZakresowDat::JestZakresWaznyNa(TDateTime data) const {
    if (data.Dni == 0) return !ListaPusta();
    for (const TZakresDat& zakres : *this) {
        if (zakres.DataOd() <= data && (!zakres.GetMaWartosc(TZakresDat::nrDataDo) || zakres.DataDo() >= data))
            return true;
    }
    return false;
}

QString TListaZakresowDat::DajOpisOkresow() const {
    const auto granica = [](const QString& slowo, TDateTime data) {
        return data.Dni == 0 ? QString() : slowo + FormatDateTime(u"DD-MM-YYYY", data, UstawieniaProgramu());
    };
    QString opis;
    for (const TZakresDat& zakres : *this) {
        const QString okres = granica(u" od "_s, zakres.DataOd()) + granica(u" do "_s, zakres.DataDo());
        if (!okres.isEmpty()) opis += u',' + okres;
    }
    return opis.mid(2);
}

QString TListaPolDodPozSl::OpisPola(const TPoleDod& pole) const {
    static constexpr std::pair<QStringView, QStringView> cechyAkcyzowe[] = {
        {u"AlcoholStrAppFlag", u"Flaga stosowania zawartości alkoholu"},
        {u"CountableFlag", u"Flaga policzalności"},
        {u"DegPlatoAppFlag", u"Flaga stosowania stopnia Plato"},
        {u"DensityAppFlag", u"Flaga stosowania gęstości"},
        {u"ExciseProdCatCode", u"Kod kategorii wyrobów akcyzowych"},
        {u"UnitOfMeasureCode", u"Kod jednostki miary"},
    };
    for (const auto& [nazwa, opis] : cechyAkcyzowe) {
        if (nazwa == pole.NazwaPola()) return opis.toString();
    }
    return TListaPolDod::OpisPola(pole);
}

bool TPozycja::WaznaNa(TDateTime data) const {
    if (data.Dni <= 0) return true;
    return !(GetMaWartosc(nrWaznyOd) && data < WaznyOd()) && !(GetMaWartosc(nrWaznyDo) && data > WaznyDo());
}

bool TPozycja::ZgodnaPozycja(TDateTime data, int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja) const {
    if (kontekst != KazdyKontekst && GetMaWartosc(nrKontekst) && Kontekst() != kontekst) return false;
    return WaznaNa(data) && (!funZgodnaPozycja || funZgodnaPozycja(*this));
}

static QString TylkoWin1250(QString tekst) {
    tekst.replace(u'≥', u">="_s);
    tekst.removeIf([](QChar znak) {
        if (znak.unicode() < 128) return znak == u'\1';
        return StringNaPolskiAnsi(QStringView(&znak, 1)) == "?";
    });
    return tekst;
}

bool TPozycja::PoprawTrescPol() {
    bool zmiana = false;
    for (const int nrPola : {nrOpis, nrOpisEN}) {
        const QString tekst = Czytaj<TPoleString>(nrPola), poprawiony = TylkoWin1250(tekst);
        if (poprawiony == tekst) continue;
        Pisz<TPoleString>(nrPola, poprawiony);
        zmiana = true;
    }
    return zmiana;
}

bool TPozycjaKraj::UE(TDateTime data) const { return OkresyUELubNic() && OkresyUELubNic()->JestZakresWaznyNa(data); }
bool TPozycjaKraj::WPT(TDateTime data) const { return OkresyWPTLubNic() && OkresyWPTLubNic()->JestZakresWaznyNa(data); }

bool TPozycjaKraj::SprawdzMaskeKraju(int wartosc, int maska, TDateTime data) {
    SetTypKraju(qint16((TypKraju() & ~(KrajWPT | KrajUE)) | (WPT(data) ? KrajWPT : 0) | (UE(data) ? KrajUE : 0)));
    const int rozne = (TypKraju() ^ std::abs(wartosc)) & maska;
    const bool zgodneWPT = !(rozne & KrajWPT), zgodneUE = !(rozne & KrajUE);
    if (!(maska & KrajUE)) return zgodneWPT;
    return wartosc < 0 ? zgodneWPT || zgodneUE : zgodneWPT && zgodneUE;
}
