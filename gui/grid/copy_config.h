// How the user has chosen to copy each grid to the clipboard. The platform loads and saves it.
#pragma once

class TKonfigKopiowDoSchowka;

TKonfigKopiowDoSchowka* KonfigKopiowDoSchowka();  // none before the start and after the end

void UtworzKonfigKopiowDoSchowka();
void ZwolnijKonfigKopiowDoSchowka();
