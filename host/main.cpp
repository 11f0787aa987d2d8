// Stands in for the host application: loads the plug-in, plays a script with it, and tells what happens.
#include "host/player.h"
#include <cstdlib>
#include <iostream>

constexpr std::string_view Uzycie = R"(usage: host LIBRARY SCRIPT [SWITCH...]
    --traffic                   shows every message
    --name=VALUE                what <name> stands for in the script
    '-(KatalogDanych)FOLDER'    the data folder, with the database and the log; the plug-in reads its switches too
)";

// Switches it doesn't know are passed over without an error, since the plug-in may read them. When
// one is repeated, the last holds.
static TOpcjeOdtwarzania CzytajOpcje(const std::vector<std::string>& przelaczniki) {
    constexpr std::string_view Katalog = "-(KatalogDanych)";
    TOpcjeOdtwarzania opcje;
    for (const std::string& przelacznik : przelaczniki) {
        // The first equals sign ends the name, so --a=b=c makes <a> stand for "b=c".
        const std::size_t rownasie = przelacznik.find('=');
        if (przelacznik == "--traffic")
            opcje.PokazRuch = true;
        else if (przelacznik.starts_with(Katalog))
            opcje.KatalogDanych = przelacznik.substr(Katalog.size());
        else if (przelacznik.starts_with("--") && rownasie != std::string::npos)
            opcje.Stale['<' + przelacznik.substr(2, rownasie - 2) + '>'] = przelacznik.substr(rownasie + 1);
    }
    return opcje;
}

int main(int ile, char** argumenty) {
    if (ile < 3) {
        std::cerr << Uzycie;
        return EXIT_FAILURE;
    }
    // Done before the plug-in is loaded, so that it finds the environment already without them.
    unsetenv("DISPLAY");  // nobody is there to answer a window
    unsetenv("QT_QPA_PLATFORM");
    try {
        // The player is a temporary, so its destructor has told the plug-in of its end before
        // success is written. The switches start after the program, the library and the script.
        TOdtwarzacz(argumenty[1], std::cout, CzytajOpcje({argumenty + 3, argumenty + ile})).Odegraj(argumenty[2]);
        std::cout << "\nAll as expected.\n";
        return EXIT_SUCCESS;
    } catch (const std::exception& blad) {
        std::cerr << "FAILED: " << blad.what() << "\n";
        return EXIT_FAILURE;
    }
}
