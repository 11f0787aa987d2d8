// The text of an object query in its editor, in the settings and in files. Lines of the editor end with "\n".
#pragma once

#include "base/text/string_list.h"

// ---- The one line that the history and the repository keep.
QString PostacZapisanaZapytania(const QString& zapytanie);
QString ZapytanieZPostaciZapisanej(QString linia);

constexpr int DlugoscHistoriiZapytan = 16;
void DopiszDoHistoriiZapytan(TStringList& historia, const QString& zapytanie);  // at the top, and only once

// A query that was copied from a program's source, each line between apostrophes, becomes plain text again.
// It is known by its first line, unless `kazdaLinia`: then a quoted part counts wherever it stands.
QString RozpakujZapytanie(const QString& tekst, bool kazdaLinia);

// ---- Syntax.
int DlugoscKomentarzaZapytania(QStringView zapytanie);  // from an opening brace at the start to the last closing one
// Without the comment, and in one line: the language knows no white space but the blank. Quoted texts stay as they are.
QString ZapytanieDoWykonania(QStringView zapytanie);
std::vector<QStringView> SlowaKluczoweWLinii(QStringView linia);  // parts of `linia`; none from between quotes

// ---- Files: Windows-1250, or Unicode with a mark. One that holds no text is an error.
QString WczytajPlikZapytania(const QString& plik);
void ZapiszPlikZapytania(const QString& plik, const QString& zapytanie);

constexpr int NajdluzszeZapytanie = 134'217'728;
