#include "base/core/type_names.h"
#include <cxxabi.h>
#include <memory>

QString NazwaTypu(const std::type_info& typ) {
    const std::unique_ptr<char, decltype(&std::free)> nazwa(
        abi::__cxa_demangle(typ.name(), nullptr, nullptr, nullptr), &std::free);
    return QString::fromLatin1(nazwa ? nazwa.get() : typ.name());
}
