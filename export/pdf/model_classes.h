/*
 * Declares the call that registers the model classes for PDF.
 */
#pragma once

void RejestrujKlasyPDF();
