#include "base/system/zip.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include "base/system/streams.h"
#include <QDirIterator>
#include <memory>
#include <zip.h>

namespace {

struct TZwalnianie {
    void operator()(zip_t* archiwum) const { zip_discard(archiwum); }
    void operator()(zip_source_t* zrodlo) const { zip_source_free(zrodlo); }
    void operator()(zip_file_t* plik) const { zip_fclose(plik); }
};
template<class T> using TZip = std::unique_ptr<T, TZwalnianie>;

class TPlikZip : public TStream {
public:
    TPlikZip(zip_t* archiwum, const QByteArray& nazwa, qint64 limit)
        : FPlik(zip_fopen(archiwum, nazwa.constData(), 0)), FLimit(limit) {}
    bool Otwarty() const { return FPlik != nullptr; }
    qint64 Read(void* bufor, qint64 ile) override {
        const zip_int64_t przeczytane = zip_fread(FPlik.get(), bufor, zip_uint64_t(ile));
        if (przeczytane < 0) ZglosBlad(QString::fromUtf8(zip_file_strerror(FPlik.get())));
        FPozycja += przeczytane;
        if (FPozycja > FLimit) ZglosBlad(u"za duży plik w archiwum"_s);
        return przeczytane;
    }

private:
    const TZip<zip_file_t> FPlik;
    const qint64 FLimit;
    qint64 FPozycja = 0;
};

}  // namespace

[[noreturn]] static void ZglosBladZip(zip_t* archiwum) { ZglosBlad(QString::fromUtf8(zip_strerror(archiwum))); }

// The archive stands in `zrodlo`, which the caller keeps.
static TZip<zip_t> Otworz(const TZip<zip_source_t>& zrodlo, int tryb) {
    zip_error_t blad;
    zip_error_init(&blad);
    TZip<zip_t> archiwum(zrodlo ? zip_open_from_source(zrodlo.get(), tryb, &blad) : nullptr);
    const QString tresc = QString::fromUtf8(zip_error_strerror(&blad));
    zip_error_fini(&blad);
    if (!archiwum) ZglosBlad(tresc);
    zip_source_keep(zrodlo.get());
    return archiwum;
}

QByteArray SpakujTekstDoZip(const QByteArray& tekst, const QString& nazwaPliku) {
    const TZip<zip_source_t> wynik(zip_source_buffer_create(nullptr, 0, 0, nullptr));
    TZip<zip_t> archiwum = Otworz(wynik, ZIP_CREATE | ZIP_TRUNCATE);
    TZip<zip_source_t> tresc(zip_source_buffer(archiwum.get(), tekst.constData(), zip_uint64_t(tekst.size()), 0));
    const QByteArray nazwa = nazwaPliku.toUtf8();
    const zip_int64_t nr = tresc ? zip_file_add(archiwum.get(), nazwa.constData(), tresc.get(), ZIP_FL_ENC_UTF_8) : -1;
    if (nr < 0) ZglosBladZip(archiwum.get());
    (void)tresc.release();  // it belongs to the archive now
    constexpr zip_uint16_t pierwszyStycznia1980 = 1 << 5 | 1;
    zip_file_set_dostime(archiwum.get(), zip_uint64_t(nr), 0, pierwszyStycznia1980, 0);
    if (zip_close(archiwum.get()) != 0) ZglosBladZip(archiwum.get());
    (void)archiwum.release();

    zip_source_open(wynik.get());
    zip_source_seek(wynik.get(), 0, SEEK_END);
    QByteArray bajty(zip_source_tell(wynik.get()), Qt::Uninitialized);
    zip_source_seek(wynik.get(), 0, SEEK_SET);
    zip_source_read(wynik.get(), bajty.data(), zip_uint64_t(bajty.size()));
    zip_source_close(wynik.get());
    return bajty;
}

QByteArray RozpakujPlikZZip(const QByteArray& archiwum, const QString& nazwaPliku, qint64 limit) {
    const TZip<zip_source_t> zrodlo(
        zip_source_buffer_create(archiwum.constData(), zip_uint64_t(archiwum.size()), 0, nullptr));
    const TZip<zip_t> otwarte = Otworz(zrodlo, ZIP_RDONLY);
    TPlikZip plik(otwarte.get(), nazwaPliku.toUtf8(), limit > 0 ? limit : TDecompressionStream::ZwyklyLimit);
    if (!plik.Otwarty()) ZglosBladZip(otwarte.get());
    return plik.ReadToEnd();
}

// ---- Files and folders

static TZip<zip_t> OtworzPlik(const QString& nazwaPliku, int tryb) {
    return Otworz(
        TZip<zip_source_t>(zip_source_file_create(QFile::encodeName(nazwaPliku).constData(), 0, -1, nullptr)), tryb);
}

namespace {

// No error may pass through the library, so one of the caller's function waits here.
struct TStanPakowania {
    const TPostepZip& Postep;
    bool Przerwano = false;
    std::exception_ptr Blad = {};

    static void Zglos(zip_t*, double czesc, void* dane) {
        auto& stan = *static_cast<TStanPakowania*>(dane);
        try {
            stan.Przerwano = stan.Przerwano || !stan.Postep(int(czesc * 100));
        } catch (...) {
            stan.Blad = std::current_exception();
            stan.Przerwano = true;
        }
    }
    static int CzyPrzerwac(zip_t*, void* dane) { return static_cast<TStanPakowania*>(dane)->Przerwano; }
};

}  // namespace

bool SpakujKatalogDoZip(
    const QString& katalog, const QString& nazwaPliku, const QString& komentarz, const TPostepZip& postep) {
    constexpr zip_uint32_t Poziom = 5;  // higher ones take much longer for a few percent
    TStanPakowania stan{postep};
    TZip<zip_t> archiwum = OtworzPlik(nazwaPliku, ZIP_CREATE | ZIP_TRUNCATE);
    QStringList pliki;
    for (QDirIterator wpisy(katalog, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories); wpisy.hasNext();)
        pliki += wpisy.next();
    pliki.sort();
    for (const QString& plik : pliki) {
        TZip<zip_source_t> tresc(zip_source_file(archiwum.get(), QFile::encodeName(plik).constData(), 0, -1));
        const QByteArray nazwa = QDir(katalog).relativeFilePath(plik).toUtf8();
        const zip_int64_t nr =
            tresc ? zip_file_add(archiwum.get(), nazwa.constData(), tresc.get(), ZIP_FL_ENC_UTF_8) : -1;
        if (nr < 0) ZglosBladZip(archiwum.get());
        (void)tresc.release();
        zip_set_file_compression(archiwum.get(), zip_uint64_t(nr), ZIP_CM_DEFLATE, Poziom);
    }
    const QByteArray opis = komentarz.toUtf8();  // the library takes no other encoding
    zip_set_archive_comment(archiwum.get(), opis.constData(), zip_uint16_t(opis.size()));
    if (postep) {
        zip_register_progress_callback_with_state(archiwum.get(), 0.01, TStanPakowania::Zglos, nullptr, &stan);
        zip_register_cancel_callback_with_state(archiwum.get(), TStanPakowania::CzyPrzerwac, nullptr, &stan);
    }
    const bool zapisane = zip_close(archiwum.get()) == 0;
    if (zapisane) (void)archiwum.release();
    if (stan.Blad) std::rethrow_exception(stan.Blad);
    if (!zapisane && !stan.Przerwano) ZglosBladZip(archiwum.get());
    return zapisane;
}

static QString BezpiecznaNazwa(const char* wArchiwum) {
    QString nazwa = QString::fromUtf8(wArchiwum).replace(u'\\', u'/');
    if (nazwa.isEmpty() || nazwa.startsWith(u'/') || nazwa.split(u'/').contains(u".."))
        ZglosBladFmt(u"niedozwolona nazwa pliku w archiwum: %s", {nazwa});
    return nazwa;
}

bool RozpakujZipDoKatalogu(const QString& nazwaPliku, const QString& katalog, const TPostepZip& postep) {
    constexpr zip_int64_t NajwiecejPlikow = 10'000;
    constexpr qint64 NajwiekszyZysk = 100, Zapas = qint64(8) << 20;
    const TZip<zip_t> archiwum = OtworzPlik(nazwaPliku, ZIP_RDONLY);
    const zip_int64_t ile = zip_get_num_entries(archiwum.get(), 0);
    if (ile > NajwiecejPlikow) ZglosBlad(u"za dużo plików w archiwum"_s);
    qint64 limit = QFileInfo(nazwaPliku).size() * NajwiekszyZysk + Zapas;
    for (zip_int64_t nr = 0; nr < ile; ++nr) {
        if (postep && !postep(int(nr * 100 / ile))) return false;
        const char* wArchiwum = zip_get_name(archiwum.get(), zip_uint64_t(nr), 0);
        const QString nazwa = QDir(katalog).path() + u'/' + BezpiecznaNazwa(wArchiwum);
        QDir().mkpath(QFileInfo(nazwa).path());
        if (nazwa.endsWith(u'/')) continue;
        TPlikZip zrodlo(archiwum.get(), wArchiwum, limit);
        if (!zrodlo.Otwarty()) ZglosBladZip(archiwum.get());
        TFileStream cel(nazwa, fmCreate);
        limit -= cel.CopyFrom(zrodlo);
        cel.Zatwierdz();
    }
    return !postep || postep(100);
}
