/*
 * Wraps std::type_index so that types can be compared and ordered as values, one by one or in
 * lists.
 */
#pragma once

#include <string>
#include <typeindex>
#include <vector>

namespace core
{

/// A type as a key.
class TypeId
{
public:
    // Left implicit so that a typeid expression converts by itself, as the return in Of needs.
    TypeId(const std::type_info& type) : m_type(type) {}
    template <class T>
    static TypeId Of()
    {
        return typeid(T);
    }

    /// With its namespace.
    std::string FullName() const;
    std::string Name() const;

    auto operator<=>(const TypeId&) const = default;

private:
    std::type_index m_type;
};

template <class... T>
std::vector<TypeId> TypesOf()
{
    return {TypeId::Of<T>()...};
}

} // namespace core
