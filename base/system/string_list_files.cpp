// Lists of byte texts in files and streams.
#include "base/system/streams.h"
#include "base/text/string_list.h"

void TAnsiStringList::LoadFromFile(const QString& nazwaPliku) {
    TFileStream plik(nazwaPliku, fmOpenRead);
    LoadFromStream(plik);
}

void TAnsiStringList::LoadFromStream(TStream& strumien) { SetText(strumien.ReadToEnd()); }

void TAnsiStringList::SaveToFile(const QString& nazwaPliku) const {
    TFileStream plik(nazwaPliku, fmCreate);
    SaveToStream(plik);
    plik.Zatwierdz();
}

void TAnsiStringList::SaveToStream(TStream& strumien) const { strumien.WriteBuffer(Text()); }
