#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace platform
{

class IJavaObject;
using JavaObject = std::shared_ptr<IJavaObject>;

/// An error on the Java side, or a class, a method or a field that isn't there.
struct JavaException : std::runtime_error
{
    using runtime_error::runtime_error;
};

/// What goes to Java and comes back. An empty one is null, and the answer of a method that has none.
struct JavaValue : std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, std::string,
                       JavaObject, std::vector<JavaValue>>
{
    using variant::variant;

    /// Null gives an empty `T`; any other type is an error.
    template <class T>
    T To() const
    {
        if (std::holds_alternative<std::monostate>(*this)) return T();
        if (const T* value = std::get_if<T>(this)) return *value;
        throw JavaException("The answer has another type");
    }
};

using JavaArguments = std::vector<JavaValue>;

} // namespace platform
