// A view's sort text is saved in settings and comes in messages, so it is looked at before it becomes SQL.
#pragma once

#include <QStringView>

// Columns and a few harmless functions of them, with asc or desc: "a.Data desc, Upper(a.Nazwa)".
bool PoprawnyTekstSortowania(QStringView tekst);
