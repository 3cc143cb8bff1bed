/*
 * Turns a type's mangled name into readable text, with or without its namespace.
 */
#include "core/di/TypeId.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace core
{

std::string TypeId::FullName() const
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(m_type.name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : m_type.name();
}

std::string TypeId::Name() const
{
    const std::string name = FullName();
    // Without a colon rfind returns npos, and npos + 1 wraps to 0, which keeps the whole name.
    return name.substr(name.rfind(':') + 1);
}

} // namespace core
