// The numbers by which the server tells what the embedded file refuses too.
#pragma once

enum TNumerBleduSQL {
    BladSkladni = 102,
    BladBrakKolumny = 207,
    BladBrakTabeli = 208,
    BladZakresuDaty = 242,
    BladKonwersji = 245,
    BladBrakWartosci = 515,
    BladCzasBlokady = 1222,
    BladBazaIstnieje = 1801,
    BladIndeksIstnieje = 1913,
    BladPowtorzonyWIndeksie = 2601,
    BladPowtorzonyKlucz = 2627,
    BladKolumnaIstnieje = 2705,
    BladObiektIstnieje = 2714,
    BladBrakProcedury = 2812,
    BladBrakUsuwanego = 3701,
    BladOtwarciaBazy = 4060,
    BladKolumnaWUzyciu = 5074,
    BladPrzepelnienia = 8115,
    BladZaDlugiTekst = 8152,
    BladKonfliktuMigawki = 41302,
};
