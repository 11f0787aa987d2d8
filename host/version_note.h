// What a plug-in's file says of itself, read without loading it.
#pragma once

#include <map>
#include <string>

std::map<std::string, std::string> CzytajInfoWersji(const std::string& plik);  // empty for a file without the note
