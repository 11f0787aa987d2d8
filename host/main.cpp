// Stands in for the host application: loads the plug-in, plays a script with it, and tells what passes.
#include "host/player.h"
#include <cstdlib>
#include <iostream>

int main(int ile, char** argumenty) {
    if (ile < 3) {
        std::cerr << "usage: host LIBRARY SCRIPT [switches for the plug-in, such as '-(KatalogDanych)FOLDER']\n";
        return EXIT_FAILURE;
    }
    try {
        TOdtwarzacz(argumenty[1], std::cout).Odegraj(argumenty[2]);
        std::cout << "\nAll as expected.\n";
        return EXIT_SUCCESS;
    } catch (const std::exception& blad) {
        std::cerr << "FAILED: " << blad.what() << "\n";
        return EXIT_FAILURE;
    }
}
