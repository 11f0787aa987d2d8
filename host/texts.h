// Texts of scripts and transcripts are UTF-8. On the wire they are Windows-1250, but for what an object text holds in
// double quotes. None of this uses the plug-in's routines, so that a mistake in those shows.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

std::string NaLacze(std::string_view tekst);
std::string ZLacza(std::string_view bajty);

std::vector<std::string> PodzielNaKolumny(std::string_view wiersz);  // at " | "; without blanks at their ends

// In a pattern * stands for any text, and <name> for one field of an address, which is kept under that name.
// Names have small letters only: the tags of customs messages stand for themselves.
using TZmienne = std::map<std::string, std::string>;
bool Pasuje(std::string_view wzor, std::string_view tekst, TZmienne& zmienne);
std::string Podstaw(std::string tekst, const TZmienne& zmienne);

// Field by field, in whatever letters; a * in the mask covers all the rest.
bool MaskaObejmuje(std::string_view maska, std::string_view adres);

std::string UkryjHasla(std::string_view dane);  // of an object text

// The value of an object text's own field, without quotes; the lines of a list are joined by blanks.
std::optional<std::string> PoleObiektu(std::string_view tekst, std::string_view nazwa);
