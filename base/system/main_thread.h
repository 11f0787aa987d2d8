// Which thread JestWatekGlowny means. Until somebody says otherwise it is the first one of the process.
#pragma once

void UstawWatekGlowny();  // the calling thread, unless one has been named already
void ZapomnijWatekGlowny();
