// Names of C++ types, for messages about objects that are not of the model.
#pragma once

#include <QString>
#include <typeinfo>

QString NazwaTypu(const std::type_info& typ);  // as in the source: "IRejestr<TFaktura>"
