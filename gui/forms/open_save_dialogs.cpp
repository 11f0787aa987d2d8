#include "gui/forms/open_save_dialogs.h"
#include "base/model/class_kernel.h"
#include <QFileInfo>
#include <QScopedValueRollback>

KLASA_DEF(TFormatZapisu);
LISTA_DEF(TListaFormatowZapisu);
KLASA_DEF(TDaneZapisu);

static bool Rowne(const QString& a, const QString& b) { return a.compare(b, Qt::CaseInsensitive) == 0; }

static QString RozszerzenieZKropka(const QString& plik) {
    const QString koncowka = QFileInfo(plik).suffix();
    return koncowka.isEmpty() ? koncowka : u'.' + koncowka;
}

bool TFormatZapisu::ZawieraMaske(const QString& maska) const {
    return MaskaPliku().split(u';').contains(maska, Qt::CaseInsensitive);
}

void TListaFormatowZapisu::DodajTypyPlikow(const QString& filtr) {
    const QStringList czesci = filtr.split(u'|');
    for (qsizetype i = 0; i + 1 < czesci.size(); i += 2) {
        TFormatZapisu& format = Dodaj();
        format.SetOpisFormatu(czesci[i]);
        format.SetMaskaPliku(czesci[i + 1]);
        format.SetIDFormatu(czesci[i]);
    }
}

QString TListaFormatowZapisu::OpisTekstowy() const {
    QStringList czesci;
    for (const TFormatZapisu& format : *this)
        czesci << format.OpisFormatu() << format.MaskaPliku();
    return czesci.join(u'|');
}

void TListaFormatowZapisu::Uporzadkuj() {
    for (int nr = IleFormatow() - 2; nr >= 0; --nr) {
        if ((*this)[nr]->MaskaPliku() != u"*.*") continue;
        DodajObiekt(WyjmijObiekt(nr));
        return;
    }
}

bool TListaFormatowZapisu::WyznaczFilterIndex(
    int& filterIndex, const QString& defaultExt, const QString& defIDFormatu) const {
    for (int nr = 0; nr < IleFormatow() && !defIDFormatu.isEmpty(); ++nr) {
        if ((*this)[nr]->IDFormatu() != defIDFormatu) continue;
        filterIndex = nr + 1;
        return true;
    }
    const QString poczatek = defaultExt.startsWith(u'*') ? QString() : defaultExt.startsWith(u'.') ? u"*"_s : u"*."_s;
    for (int nr = IleFormatow() - 1; nr >= 0 && !defaultExt.isEmpty(); --nr) {
        if (!(*this)[nr]->ZawieraMaske(poczatek + defaultExt)) continue;
        filterIndex = nr + 1;
        return true;
    }
    return false;
}

// ---- The message centre

void TFormatyDialogu::Wyslij(const QString& temat, const QString& dane) {
    if (const TRef<ICentrumWiad> centrum = JadroKlas().DajInterfejs<ICentrumWiad>())
        centrum->WyslijWiad(FKierunek + u'.' + IDTypuDanych + u'.' + temat, dane, this);
}

int TFormatyDialogu::OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad*) {
    const QStringList pola = PolskiAnsiNaString(adres).split(u'.');
    if (IDTypuDanych.isEmpty() || !Rowne(pola.value(0), FKierunek) || !Rowne(pola.value(1), IDTypuDanych))
        return wwNieobsluzona;
    try {
        if (Rowne(pola.value(2), u"TypyPlikow"_s)) {
            ListaFormatow.DodajTypyPlikow(PolskiAnsiNaString(dane));
        } else if (Rowne(pola.value(2), u"FormatZapisu"_s)) {
            auto format = std::make_unique<TFormatZapisu>();
            format->SetJakoQVAnsiString(dane);
            ListaFormatow.DodajObiekt(std::move(format));
        } else if (Rowne(pola.value(2), u"Dane"_s) && OnDaneGotowe) {
            OnDaneGotowe(PolskiAnsiNaString(dane));
        } else {
            return wwNieobsluzona;
        }
    } catch (const std::exception& blad) {
        ZapiszWLogu(FKierunek, blad);
        return wwBlad;
    }
    return wwObsluzona;
}

bool TFormatyDialogu::Wykonaj(TOpenDialog& okno, const std::function<bool()>& pokaz) {
    if (IDTypuDanych.isEmpty() || !JadroKlas().DajInterfejs<ICentrumWiad>()) return pokaz();
    ListaFormatow.ZerujDane();
    ListaFormatow.DodajTypyPlikow(okno.Filter);
    Wyslij(u"DajTypyPlikow"_s, {});
    ListaFormatow.Uporzadkuj();
    const QScopedValueRollback filtr(okno.Filter, ListaFormatow.OpisTekstowy());
    ListaFormatow.WyznaczFilterIndex(okno.FilterIndex, okno.DefaultExt, DefIDFormatu);
    if (!pokaz()) return false;
    if (const TFormatZapisu* format = ListaFormatow[okno.FilterIndex - 1]) {
        DefIDFormatu = format->IDFormatu();
        const QString rozszerzenie = RozszerzenieZKropka(okno.FileName);
        if (!format->ZawieraMaske(u'*' + rozszerzenie))
            ListaFormatow.WyznaczFilterIndex(okno.FilterIndex, rozszerzenie, {});
    }
    return true;
}

// ---- The dialogs

bool TQVOpenDialog::Execute() {
    return Wykonaj(*this, [this] { return TOpenDialog::Execute(); });
}

int TQVOpenDialog::IleDefFormatow() const {
    return int(Filter.split(u'|').size() / 2) - (Filter.indexOf(u"*.*") > 0 ? 1 : 0);
}

void TQVOpenDialog::DefImportDanych(const QString& nazwaPliku) {
    Wyslij(u"ImportujDane"_s + RozszerzenieZKropka(nazwaPliku), nazwaPliku);
}

bool TQVSaveDialog::Execute() {
    return Wykonaj(*this, [this] { return TSaveDialog::Execute(); });
}

void TQVSaveDialog::DefEksportDanych(const QString& nazwaPliku, const QString& dane) {
    const QString rozszerzenie = RozszerzenieZKropka(nazwaPliku);
    const auto pasuje = [&](const TFormatZapisu* format) {
        return format && !format->IDFormatu().isEmpty()
            && (rozszerzenie.isEmpty() || Rowne(format->MaskaPliku(), u'*' + rozszerzenie));
    };
    const TFormatZapisu* format = ListaFormatow[FilterIndex - 1];
    for (int nr = 0; !pasuje(format) && !rozszerzenie.isEmpty() && nr < ListaFormatow.IleFormatow(); ++nr)
        format = ListaFormatow[nr];
    if (!pasuje(format)) return;
    TDaneZapisu zadanie;
    zadanie.SetNazwaPliku(nazwaPliku);
    zadanie.SetDane(dane);
    Wyslij(format->IDFormatu(), PolskiAnsiNaString(zadanie.GetJakoQVAnsiString()));
}
