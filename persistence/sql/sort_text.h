// A view's sort text is saved in settings and comes in messages, so it is looked at before it becomes SQL.
#pragma once

#include <QString>

// Columns and a few harmless functions of them, with asc or desc: "a.Data desc, Upper(a.Nazwa)".
bool PoprawnyTekstSortowania(QStringView tekst);

// Without the columns that stand in it a second time: they change nothing, and the server refuses them.
QString BezPowtorzenWSortowaniu(const QString& tekst);
